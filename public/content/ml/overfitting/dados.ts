/** Os números das figuras e tabelas do artigo que vêm de simulações, guardados prontos porque levam minutos. */

/** Acurácia nos dígitos do scikit-learn com 5 folds: é o que o exercício ov-05 imprime. */
export const digitos = {
  imagens: [143, 359, 718, 1077, 1437],
  knn: { treino: [0.971, 0.996, 0.994, 0.994, 0.994], validacao: [0.834, 0.902, 0.943, 0.956, 0.967] },
  // biome-ignore lint/suspicious/noApproximativeNumericConstant: 0,434 é uma acurácia.
  arvore: { treino: [0.589, 0.447, 0.492, 0.462, 0.471], validacao: [0.351, 0.316, 0.423, 0.421, 0.434] },
};

export const RUIDO = 0.09;

/**
 * Polinômios em y = sen(2πx) + ruído de variância 0,09: 500 treinos de 40 pontos para cada grau. `soma` junta o
 * ruído às duas partes; `media` e `mediana` são dos erros dos 500 modelos em dados novos.
 */
export const partesPorGrau = [
  { grau: 1, vies2: 0.204, variancia: 0.018, soma: 0.311, media: 0.302, mediana: 0.299, treino: 0.268 },
  { grau: 3, vies2: 0.005, variancia: 0.011, soma: 0.106, media: 0.105, mediana: 0.104, treino: 0.087 },
  { grau: 5, vies2: 0, variancia: 0.023, soma: 0.113, media: 0.112, mediana: 0.105, treino: 0.075 },
  { grau: 7, vies2: 0.001, variancia: 0.152, soma: 0.243, media: 0.215, mediana: 0.115, treino: 0.073 },
  { grau: 9, vies2: 0.067, variancia: 19.3, soma: 19.5, media: 17.2, mediana: 0.133, treino: 0.068 },
  { grau: 12, vies2: 0.113, variancia: 471, soma: 472, media: 319, mediana: 0.195, treino: 0.06 },
];

/**
 * Erro de teste de uma regressão em p features aleatórias, com 40 linhas de treino e a média de 40 repetições:
 * [p, sem penalidade, com um Ridge leve].
 */
export const duplaDescida: readonly (readonly [p: number, livre: number, ridge: number])[] = [
  [5, 0.99, 0.99],
  [10, 0.9, 0.89],
  [20, 0.98, 0.91],
  [30, 1.9, 0.97],
  [36, 6.3, 0.93],
  [40, 104, 0.89],
  [44, 6.4, 0.89],
  [50, 3.1, 0.82],
  [60, 1.7, 0.74],
  [80, 1.06, 0.65],
  [120, 0.75, 0.55],
  [200, 0.57, 0.47],
  [400, 0.47, 0.42],
  [800, 0.43, 0.39],
];

/** Os três modelos de churn do exemplo resolvido, com a acurácia em cada parte. */
export const modelosDeChurn = [
  {
    nome: 'Regressão logística com 2 features',
    treino: 0.68,
    validacao: 0.67,
    laudo: 'underfitting',
    cor: 'aviso',
    porque: 'erra muito nos dois',
  },
  {
    nome: 'Árvore sem limite de profundidade',
    treino: 1,
    validacao: 0.74,
    laudo: 'overfitting',
    cor: 'erro',
    porque: '26 pontos de distância',
  },
  {
    nome: 'Floresta com folhas de 5 ou mais',
    treino: 0.88,
    validacao: 0.85,
    laudo: 'bom equilíbrio',
    cor: 'ok',
    porque: '3 pontos de distância',
  },
] as const;
