/** O exemplo do artigo e o que só ele simulou. O gerador é `simulacoes.py`, sobre o código do projeto. */

/** As horas do dia em que acontecem as compras da rajada, e a da compra avaliada. */
export const RAJADA = [10, 11.5, 13, 14, 15, 17];
export const AVALIADA = 14;

/** O serviço reescrito com só uma parte dos seus erros: a janela, a média padrão, as horas padrão ou os dois padrões. */
export const soAJanela = { auc: 0.936, alertasPorDia: 52 };
export const semHistoricoAlertadas = { soAMedia: 1, soAsHoras: 0, osDoisPadroes: 59 };

/** O projeto refeito em vinte bases, com as sementes 0 a 19. Cada par é o menor e o maior valor. */
export const vinteBases = {
  /** O que o treino com a defasagem soma à AUC servida: em média com 1 hora; os extremos com 24. */
  ganhoDoAlinhado: { umaHora: 0.001, umDia: [0.03, 0.21] },
  /** Quanto o serviço reescrito muda a AUC e, em fração, o número de alertas. */
  reescrito: { auc: [-0.002, 0.015], alertas: [0.64, 0.86] },
  /** A fração das compras sem histórico alertadas só com a média errada e com os dois padrões errados. */
  padroes: { soAMedia: [0, 0.41], osDois: [0.5, 0.98] },
} as const;
