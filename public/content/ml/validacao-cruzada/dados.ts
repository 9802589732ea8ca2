/** Os números do artigo que vêm de simulacoes.py, guardados prontos porque levam minutos, e os do exemplo resolvido. */

/**
 * Uma regressão logística avaliada 150 vezes com 100 linhas, contra a acurácia de cada modelo em 20.000 linhas
 * separadas: quanto a estimativa erra em média (`vies`), quanto oscila e quanto acompanha a nota verdadeira.
 */
export const estimativas = [
  { metodo: 'Holdout 70/30', vies: 0.001, desvio: 0.088, correlacao: 0.02 },
  { metodo: '2 folds', vies: -0.015, desvio: 0.058, correlacao: 0.15 },
  { metodo: '5 folds', vies: 0, desvio: 0.054, correlacao: 0.14 },
  { metodo: '10 folds', vies: 0.003, desvio: 0.051, correlacao: 0.13 },
  { metodo: 'Leave-One-Out', vies: 0.005, desvio: 0.05, correlacao: 0.14 },
];

/**
 * O erro padrão ingênuo, o desvio real da estimativa e a cobertura do intervalo t de 95%, em 400 sorteios.
 */
export const errosPadrao = [
  { linhas: 100, folds: 5, ingenuo: 0.041, real: 0.048, cobertura: 0.925 },
  { linhas: 100, folds: 10, ingenuo: 0.043, real: 0.047, cobertura: 0.9425 },
  { linhas: 1000, folds: 5, ingenuo: 0.013, real: 0.015, cobertura: 0.9375 },
  { linhas: 1000, folds: 10, ingenuo: 0.013, real: 0.015, cobertura: 0.9375 },
];

/** A mesma avaliação sem e com vazamento. A escala é dos tumores do scikit-learn; os outros dados são simulados. */
export const vazamentos = {
  escala: { nome: 'Escala fora do fold (acurácia)', honesta: 0.979, vazada: 0.979 },
  selecao: { nome: 'Seleção de features em ruído (acurácia)', honesta: 0.524, vazada: 0.871 },
  oversampling: { nome: 'Oversampling antes do corte (AUC)', honesta: 0.502, vazada: 1 },
  entidade: { nome: 'Mesma entidade nos dois lados (AUC)', honesta: 0.494, vazada: 0.664 },
};

/** Bootstrap percentil da AUC: 300 testes de cada tamanho, 500 sorteios em cada, AUC verdadeira de 0,802. */
export const intervalosDaAuc = [
  { linhas: 100, largura: 0.208, cobertura: 0.94 },
  { linhas: 300, largura: 0.12, cobertura: 0.93 },
  { linhas: 1000, largura: 0.066, cobertura: 0.94 },
];

/** As acurácias dos 5 folds do exemplo resolvido. */
export const notasDosFolds = [0.8, 0.85, 0.78, 0.82, 0.75];
