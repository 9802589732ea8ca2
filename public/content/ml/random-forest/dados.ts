/**
 * Os resultados das simulações que o artigo e as suas figuras mostram. As florestas são do scikit-learn e não rodam
 * no navegador: por isso, aqui ficam só as medidas.
 */

/**
 * Erro no teste, em %, conforme se somam árvores: médias de 20 sorteios, em simulacoes.py. De lá vêm também os 75%
 * de acerto médio das árvores e as correlações 0,53 e 0,42.
 */
export const errosPorArvores = [
  { arvores: 1, bagging: 22.86, floresta: 25.71 },
  { arvores: 2, bagging: 22.16, floresta: 24.2 },
  { arvores: 3, bagging: 18, floresta: 19.9 },
  { arvores: 5, bagging: 16.14, floresta: 17.67 },
  { arvores: 8, bagging: 15.25, floresta: 16.08 },
  { arvores: 12, bagging: 14.13, floresta: 14.45 },
  { arvores: 20, bagging: 13.65, floresta: 14 },
  { arvores: 30, bagging: 13.24, floresta: 13.28 },
  { arvores: 50, bagging: 13.06, floresta: 12.88 },
  { arvores: 80, bagging: 12.92, floresta: 12.58 },
  { arvores: 120, bagging: 12.84, floresta: 12.42 },
  { arvores: 200, bagging: 12.76, floresta: 12.31 },
  { arvores: 300, bagging: 12.66, floresta: 12.32 },
] as const;

/** O erro, em %, de uma árvore completa nos mesmos dados. */
export const ERRO_DE_UMA_ARVORE = 19.5;

/** O que muda com `m`, as features sorteadas por corte: médias de 20 sorteios, em simulacoes.py. */
export const sorteioDeFeatures = [
  { m: 1, correlacao: 0.26, erroDaArvore: 26.03, erroDaFloresta: 8.39 },
  { m: 2, correlacao: 0.43, erroDaArvore: 19.04, erroDaFloresta: 5.56 },
  { m: 3, correlacao: 0.54, erroDaArvore: 15.58, erroDaFloresta: 4.61 },
  { m: 4, correlacao: 0.61, erroDaArvore: 13.56, erroDaFloresta: 4.22 },
  { m: 6, correlacao: 0.67, erroDaArvore: 11.89, erroDaFloresta: 4.09 },
  { m: 10, correlacao: 0.71, erroDaArvore: 11.08, erroDaFloresta: 4.16 },
] as const;

/** Quatro features de verdade e duas de puro acaso, medidas dos dois jeitos em simulacoes.py. */
export const importancias = [
  { feature: 'x4', mdi: 0.519, permutacao: 0.283 },
  { feature: 'x2', mdi: 0.14, permutacao: 0.038 },
  { feature: 'x1', mdi: 0.139, permutacao: 0.039 },
  { feature: 'x3', mdi: 0.101, permutacao: 0.007 },
  { feature: 'ruído contínuo', mdi: 0.089, permutacao: 0.002 },
  { feature: 'ruído binário', mdi: 0.013, permutacao: 0.001 },
] as const;

/** A chance de churn que cada árvore do exemplo resolvido dá ao cliente. */
export const chancesDeChurn = [0.9, 0.6, 0.4, 0.7, 0.3] as const;
