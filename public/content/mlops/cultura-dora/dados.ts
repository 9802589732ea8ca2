/** O que só o artigo simulou: os dois times em outros semestres. O gerador é simulacoes.py, nesta pasta. */
export const repeticoes = {
  /** Em todos, o fluxo vence nas cinco métricas e nas horas com algo quebrado, e tem mais falhas por semana. */
  semestres: 20,
  /** A menor e a maior taxa de falha de cada time. */
  falha: { fluxo: [0.032, 0.065], lotes: [0.577, 0.808] },
  /** Em quantos semestres a janela de 24 h perde uma ou duas falhas do lotes. */
  janelaPerde: 13,
} as const;

/** As horas por semana com algo quebrado no lotes, em valor esperado, se ele consertasse como o fluxo. */
export const horasComConsertoDoFluxo = 2.6;
