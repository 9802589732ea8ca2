/** O exemplo do artigo e o que só ele simulou. O gerador é `simulacoes.py`, sobre o código do projeto. */

/** O trace da primeira figura e do exemplo resolvido: segundos e dólares. */
export const RAIZ = { nome: 'requisição (raiz)', inicio: 0, fim: 3, custo: 0.0121 };
export const ETAPAS = [
  { nome: 'embedding da pergunta', inicio: 0.1, fim: 0.3, custo: 0.0001 },
  { nome: 'busca BM25', inicio: 0.3, fim: 0.7, custo: 0 },
  { nome: 'busca vetorial', inicio: 0.3, fim: 0.9, custo: 0 },
  { nome: 'geração', inicio: 0.9, fim: 2.9, custo: 0.012, tokens: '2.500 + 300 tokens' },
];

/** A duração média dos 2.000 traces, e quanto ela cai quando uma etapa leva a metade do tempo. */
export const espera = { media: 3.15, semMetadeDe: { bm25: 0.03, vetorial: 0.14, geracao: 1.04 } };

/** O p95 do dia, interpolado na soma dos histogramas dos minutos, com faixas de meio segundo. */
export const p95DoHistograma = 5.79;

/** O PSI do dia 18 somando 5 a cada contagem, no lugar de 0,5. */
export const psiComOutraSuavizacao = 0.32;

/** O alerta por limiar com janela de 20 minutos: o atraso no incidente lento e os alarmes falsos de outras 20 semanas. */
export const limiarDe20Minutos = { lento: 10, falsosNasOutras: 1 };

/** O projeto refeito com as sementes 0 a 19. Um par traz o menor valor e o maior. */
export const outrasSementes = {
  /** O erro relativo médio, em módulo, da taxa de erro estimada. */
  erroDaAmostra: { cabeca: 0.22, cauda: 0.01 },
  topo: [0.165, 0.334],
  falsosDoLimiar: [4, 10],
  /** Nas 20 semanas juntas. */
  falsosDoBurnRate: 1,
  /** A mediana dos minutos que o alerta por burn rate segue ligado depois do fim do incidente rápido. */
  desliga: { comAsCurtas: 4, semElas: 51 },
  /** A estimativa menos a taxa real, em pontos percentuais, na média das duas versões. */
  viesDoJuiz: { bruto: 3.0, corrigido: 0.1 },
} as const;
