/** Os números do artigo que vêm de simulações, feitas com numpy e scikit-learn e a semente 0 (`default_rng(0)`). */

/**
 * 200 mil casos por fila. A nota é uma normal padrão, mais 1,5 nos positivos, e o limiar é 1. As métricas: AUC,
 * recall, FPR, precisão, acurácia, F1 e precisão média. Com 1% de positivos, o limiar que alerta 1% dos casos tem
 * precisão de 0,18, pela conta exata com as duas normais.
 */
export const filas = [
  { positivos: 0.5, metricas: [0.855, 0.69, 0.158, 0.815, 0.766, 0.747, 0.854] },
  { positivos: 0.1, metricas: [0.853, 0.686, 0.16, 0.325, 0.825, 0.441, 0.474] },
  { positivos: 0.01, metricas: [0.852, 0.686, 0.159, 0.042, 0.839, 0.08, 0.12] },
];

/**
 * Log loss em 20 mil casos de `make_classification` (20 features, 8 informativas, 6 redundantes, 20% de positivos,
 * `flip_y=0.02`). Os modelos treinam com 4.000 linhas; a calibração usa outras, 200 ou 4.000.
 */
export const calibracoes = [
  { modelo: 'Naive Bayes', sem: 0.219, sigmoide: [0.202, 0.197], isotonica: [0.352, 0.198] },
  { modelo: 'Random Forest', sem: 0.195, sigmoide: [0.126, 0.121], isotonica: [0.255, 0.126] },
];

/**
 * F1 de uma regressão logística em 10 bases de 1.500 casos, com 1% de positivos e 10 folds. São três features
 * normais, com média 1,6 nos positivos.
 */
export const folds = { media: 0.368, juntas: 0.469, real: 0.486 };
