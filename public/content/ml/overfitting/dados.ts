/** Os números das figuras e tabelas do artigo que vêm de simulacoes.py, guardados prontos porque levam minutos. */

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
  { grau: 1, vies2: 0.2, variancia: 0.016, soma: 0.306, media: 0.307, mediana: 0.304, treino: 0.272 },
  { grau: 3, vies2: 0.005, variancia: 0.012, soma: 0.106, media: 0.106, mediana: 0.105, treino: 0.083 },
  { grau: 5, vies2: 0, variancia: 0.024, soma: 0.114, media: 0.113, mediana: 0.106, treino: 0.076 },
  { grau: 7, vies2: 0, variancia: 0.129, soma: 0.219, media: 0.218, mediana: 0.117, treino: 0.071 },
  { grau: 9, vies2: 0.005, variancia: 2.341, soma: 2.437, media: 2.437, mediana: 0.139, treino: 0.067 },
  { grau: 12, vies2: 0.24, variancia: 191.494, soma: 191.825, media: 191.838, mediana: 0.268, treino: 0.06 },
];

/**
 * Erro de teste de uma regressão em p features aleatórias, com 40 linhas de treino e a média de 40 repetições:
 * [p, sem penalidade, com um Ridge leve].
 */
export const duplaDescida: readonly (readonly [p: number, livre: number, ridge: number])[] = [
  [5, 1.05, 1.03],
  [10, 1.01, 0.94],
  [20, 1.11, 0.77],
  [30, 2.14, 0.65],
  [36, 5.31, 0.59],
  [40, 2259.36, 0.55],
  [44, 3.84, 0.54],
  [50, 1.64, 0.52],
  [60, 0.97, 0.46],
  [80, 0.52, 0.41],
  [120, 0.38, 0.37],
  [200, 0.31, 0.34],
  [400, 0.26, 0.31],
  [800, 0.24, 0.3],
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
