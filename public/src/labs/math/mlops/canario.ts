import { sortearNormal } from '../sorteio';
import { guardarSorteios } from './fita';

/**
 * Os momentos de acontecimentos ao acaso, um por unidade de tempo em média: o intervalo entre dois deles é
 * exponencial. O primeiro é o zero.
 */
const acontecimentos = guardarSorteios((rng) => {
  let agora = 0;
  return () => {
    const momento = agora;
    // Um sorteio que dê zero é um intervalo longo, não um sem fim.
    agora -= Math.log(rng() || Number.MIN_VALUE);
    return momento;
  };
});

/**
 * Devolve um sorteio de Poisson: quantos acontecimentos caem num período com `lambda` deles em média. Cada
 * período começa no acontecimento que encerrou o anterior.
 */
function contador(semente: number): (lambda: number) => number {
  const { valores: momentos, prolongar } = acontecimentos(semente);
  let ultimo = 0;
  const uniforme = () => Math.exp(momentos[ultimo]! - momentos[++ultimo]!);

  return (lambda) => {
    if (lambda <= 0) return 0;
    if (ultimo + 4 >= momentos.length) prolongar();
    // Com médias grandes, a contagem já tem a forma de uma normal.
    if (lambda > 30) return Math.max(0, Math.round(lambda + Math.sqrt(lambda) * sortearNormal(uniforme)));

    const fim = momentos[ultimo]! + lambda;
    let i = ultimo + 1;
    for (let dentro = 4; dentro === 4; i += dentro) {
      if (i + 4 > momentos.length) prolongar();
      // De quatro em quatro: um laço que parasse no primeiro de fora levaria quase metade a mais do tempo, porque
      // o processador não tem como adivinhar onde ele para.
      dentro =
        Number(momentos[i]! < fim) +
        Number(momentos[i + 1]! < fim) +
        Number(momentos[i + 2]! < fim) +
        Number(momentos[i + 3]! < fim);
    }
    const contagem = i - ultimo - 1;
    ultimo = i;
    return contagem;
  };
}

interface Cenario {
  /** A parte do tráfego que vai para o modelo novo. */
  fracao: number;
  taxaNova: number;
  taxaBase?: number;
  /** Pedidos por minuto, somando canário e controle. */
  trafegoMin?: number;
  sims?: number;
  maxMin?: number;
  semente?: number;
}

function preparar({
  fracao,
  taxaNova,
  taxaBase = 0.005,
  trafegoMin = 600,
  sims = 200,
  maxMin = 240,
  semente = 11,
}: Cenario) {
  const contar = contador(semente);
  const porMinuto = Math.round(trafegoMin * fracao);
  const noControle = trafegoMin - porMinuto;

  /** O minuto em que um canário com esta taxa de erro cai; depois de `maxMin`, se ele chega ao fim. */
  const lancar = (taxa: number): number => {
    let ec = 0;
    let ek = 0;
    let minuto = 1;
    for (; minuto <= maxMin; minuto++) {
      const novos = contar(porMinuto * taxa);
      ec += novos;
      ek += contar(noControle * taxaBase);
      // Sem erro novo no canário, a diferença só diminui: não é preciso testar.
      if (novos === 0) continue;
      const nc = porMinuto * minuto;
      const nk = noControle * minuto;
      const media = (ec + ek) / (nc + nk);
      const erroPadrao = Math.sqrt(media * (1 - media) * (1 / nc + 1 / nk));
      if ((ec / nc - ek / nk) / erroPadrao > 3) break;
    }
    return minuto;
  };

  return {
    porMinuto,
    sims,
    maxMin,
    aumento: taxaNova - taxaBase,
    comDefeito: () => lancar(taxaNova),
    semDefeito: () => lancar(taxaBase),
  };
}

/** Com um número par de lançamentos, o de cima dos dois do meio. */
const mediana = (minutos: number[]) => minutos.sort((a, b) => a - b)[Math.floor(minutos.length / 2)]!;

/**
 * Um lançamento em que uma fração do tráfego vai para o modelo novo. A cada minuto, os erros acumulados do
 * canário são comparados com os do controle, e ele cai quando a diferença passa de 3 erros padrão.
 *
 * Devolve a mediana dos minutos até cair (`maxMin` para o lançamento que não cai), os erros a mais que o modelo
 * novo causa até lá, a fração dos lançamentos que chegam ao fim e a dos que cairiam sem defeito nenhum.
 *
 * @example
 * canario({ fracao: 0.05, taxaNova: 0.015 }).minutos; // 14
 */
export function canario(cenario: Cenario) {
  const { porMinuto, sims, maxMin, aumento, comDefeito, semDefeito } = preparar(cenario);
  const quedas: number[] = [];
  let alarmesFalsos = 0;
  while (quedas.length < sims) {
    quedas.push(comDefeito());
    if (semDefeito() <= maxMin) alarmesFalsos++;
  }
  const minutos = Math.min(maxMin, mediana(quedas));
  return {
    minutos,
    errosAMais: minutos * porMinuto * aumento,
    naoCaiu: quedas.filter((minuto) => minuto > maxMin).length / sims,
    alarmeFalso: alarmesFalsos / sims,
    porMinuto,
  };
}

/**
 * Só os `minutos` de `canario`. Quando metade dos lançamentos já chegou ao fim, a mediana está decidida, e o resto
 * não é simulado.
 */
export function minutosAteCair(cenario: Cenario): number {
  const { sims, maxMin, comDefeito, semDefeito } = preparar(cenario);
  const quedas: number[] = [];
  for (let chegaram = 0; quedas.length < sims; semDefeito()) {
    const minuto = comDefeito();
    quedas.push(minuto);
    if (minuto > maxMin && ++chegaram >= sims / 2) return maxMin;
  }
  return mediana(quedas);
}
