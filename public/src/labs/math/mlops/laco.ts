import { criarRng } from '../sorteio';

/**
 * Um grupo que o histórico antigo chama de mau pagador é recusado, e quem é recusado nunca mostra se pagaria.
 * Aprovar por sorteio uma fração dos recusados, a `exploracao`, traz os rótulos que faltam; cada um pesa por
 * todos os que não foram sorteados.
 *
 * `crenca` é o risco estimado no começo e depois de cada ciclo; `corrige`, o ciclo em que ele fica abaixo do
 * limiar e o grupo volta a ser aprovado.
 *
 * @example
 * lacoFeedback({ exploracao: 0.05, pesoHistorico: 0.5 }).corrige; // 7
 * lacoFeedback({ exploracao: 0 }).corrige; // undefined
 */
export function lacoFeedback({
  exploracao,
  historico = 3000,
  pesoHistorico = 1,
  crenca0 = 0.75,
  real = 0.2,
  porCiclo = 1200,
  limiar = 0.3,
  ciclos = 12,
  semente = 3,
}: {
  exploracao: number;
  /** Quantos registros antigos há e quanto vale cada um diante de um novo. */
  historico?: number;
  pesoHistorico?: number;
  /** A taxa de calote no histórico antigo e a de hoje. */
  crenca0?: number;
  real?: number;
  porCiclo?: number;
  limiar?: number;
  ciclos?: number;
  semente?: number;
}) {
  const rng = criarRng(semente);
  let calotes = historico * pesoHistorico * crenca0;
  let total = historico * pesoHistorico;
  const crenca = [calotes / total];
  let bonsRecusados = 0;
  let calotesExplorados = 0;

  for (let ciclo = 1; ciclo <= ciclos; ciclo++) {
    const aprovado = calotes / total < limiar;
    let vistos = 0;
    let caloteiros = 0;
    for (let i = 0; i < porCiclo; i++) {
      if (!aprovado && rng() >= exploracao) continue;
      vistos++;
      if (rng() < real) caloteiros++;
    }
    if (vistos > 0) {
      const fracaoVista = aprovado ? 1 : exploracao;
      calotes += caloteiros / fracaoVista;
      total += vistos / fracaoVista;
    }
    if (!aprovado) {
      bonsRecusados += (porCiclo - vistos) * (1 - real);
      calotesExplorados += caloteiros;
    }
    crenca.push(calotes / total);
  }

  const corrige = crenca.findIndex((risco, ciclo) => ciclo > 0 && risco < limiar);
  return { crenca, corrige: corrige > 0 ? corrige : undefined, bonsRecusados, calotesExplorados };
}
