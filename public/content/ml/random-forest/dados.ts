/**
 * Os resultados das simulações que o artigo e as suas figuras mostram. As florestas são do scikit-learn e não rodam
 * no navegador: por isso, aqui ficam só as medidas.
 */

/**
 * Erro no teste, em %, conforme se somam árvores. Os dados são `make_classification(n_samples=1500, n_features=20,
 * n_informative=6, n_redundant=4, flip_y=0.05, random_state=1)`, com 40% no teste (`random_state=1`); as florestas,
 * de `random_state=0`. Delas vêm também os 74% de acerto médio das árvores e as correlações 0,53 e 0,42.
 */
export const errosPorArvores = [
  { arvores: 1, bagging: 19.33, floresta: 24.67 },
  { arvores: 2, bagging: 22.83, floresta: 27.17 },
  { arvores: 3, bagging: 19, floresta: 19.33 },
  { arvores: 5, bagging: 17.5, floresta: 19 },
  { arvores: 8, bagging: 17.33, floresta: 17 },
  { arvores: 12, bagging: 15.83, floresta: 15.5 },
  { arvores: 20, bagging: 14.5, floresta: 15.67 },
  { arvores: 30, bagging: 14.67, floresta: 14.83 },
  { arvores: 50, bagging: 15, floresta: 14.17 },
  { arvores: 80, bagging: 15.33, floresta: 13.83 },
  { arvores: 120, bagging: 15, floresta: 13.5 },
  { arvores: 200, bagging: 14.83, floresta: 14 },
  { arvores: 300, bagging: 14.5, floresta: 13.83 },
] as const;

/** O erro, em %, de uma árvore completa nos mesmos dados. */
export const ERRO_DE_UMA_ARVORE = 21.2;

/**
 * O que muda com `m`, as features sorteadas por corte. Os dados são `make_friedman1(n_samples=1200, noise=1,
 * random_state=2)`, em que só 5 das 10 features contam, com 40% no teste (`random_state=2`); as florestas têm 200
 * árvores e `random_state=0`. O erro de uma árvore é a média das primeiras 60, e a correlação, a média entre cada
 * uma delas e a seguinte.
 */
export const sorteioDeFeatures = [
  { m: 1, correlacao: 0.25, erroDaArvore: 26.5, erroDaFloresta: 8.08 },
  { m: 2, correlacao: 0.41, erroDaArvore: 20.1, erroDaFloresta: 5.29 },
  { m: 3, correlacao: 0.54, erroDaArvore: 15.4, erroDaFloresta: 4.32 },
  { m: 4, correlacao: 0.62, erroDaArvore: 13.1, erroDaFloresta: 4.11 },
  { m: 6, correlacao: 0.68, erroDaArvore: 11.8, erroDaFloresta: 4.17 },
  { m: 10, correlacao: 0.71, erroDaArvore: 11.3, erroDaFloresta: 4.1 },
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
