import { extremos, media } from '../../../src/labs/math/comum';
import { medidas } from '../projetos/reprodutibilidade';

/** O que só o artigo simulou, com os dados e as florestas do projeto. O gerador é simulacoes.py, nesta pasta. */
export const simulado = {
  /** O desvio padrão da acurácia sem a coluna nova, nas sementes 0 a 399. */
  desvioCom400Sementes: 0.0129,
  /** O ganho médio da coluna nova, nas sementes 0 a 19, em clientes que nenhum modelo viu. */
  foraDaBase: { clientes: 50_400, ganho: 0.0123 },
  /** A acurácia no teste antigo, média das sementes 0 a 19: treinando com o split refeito e sem esses clientes. */
  noTesteAntigo: { refeito: 0.8388, limpo: 0.7747 },
  /** A fração do teste que vai para o treino, com `random_state=42` antes e depois dos clientes novos. */
  migramComAMesmaSemente: 0.575,
  /** Os clientes novos apontados como maus pagadores, com a renda em cada unidade. */
  apontados: { certa: 0.368, errada: 0.855 },
  /** O primeiro de 20 pares de florestas sem semente, e a menor e a maior discordância entre os 20. */
  semSemente: { acuracias: [0.837, 0.83], discordam: 0.07, de: 0.068, ate: 0.097 },
  /** Duas florestas com `random_state=42`, uma delas com as linhas de trás para a frente. */
  discordamComOutraOrdem: 0.083,
} as const;

/** As 20 sementes do projeto, em frações, e o que se diz delas. */
export function sementes() {
  const { acertos, noTeste } = medidas;
  const resumir = (contagens: readonly number[]) => {
    const valores = contagens.map((n) => n / noTeste);
    const [menor, maior] = extremos(valores);
    return { valores, menor, maior, media: media(valores) };
  };
  return {
    sem: resumir(acertos.sem),
    com: resumir(acertos.com),
    ganhos: resumir(acertos.com.map((n, i) => n - acertos.sem[i]!)),
  };
}
