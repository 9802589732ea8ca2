// biome-ignore-all lint/suspicious/noApproximativeNumericConstant: 0,707 é uma acurácia medida.
/** Os números que só o artigo usa, medidos com o scikit-learn. */

/** O exemplo resolvido: o que dá o programa da seção "Como usar no scikit-learn". */
export const svm = {
  cs: ['0,1', '1', '10', '100'],
  gammas: ['0,001', '0,01', '0,1', '1'],
  /** A acurácia média nos 5 folds: uma linha para cada C, uma coluna para cada gamma. */
  acuracias: [
    [0.53, 0.527, 0.553, 0.5],
    [0.59, 0.697, 0.747, 0.527],
    [0.677, 0.703, 0.75, 0.543],
    [0.687, 0.707, 0.75, 0.543],
  ],
  melhor: { linha: 2, coluna: 2, nota: 0.75 },
  externas: [0.667, 0.733, 0.767, 0.75, 0.683],
  aninhada: 0.72,
  teste: 0.71,
  /** O pipeline com o SVC padrão, nos folds da grade. */
  semAjuste: 0.73,
};

/**
 * O mesmo programa em 40 bases, com `random_state` de 1 a 40 em `make_classification`. As notas são médias, e o SVC
 * padrão foi medido nos folds externos da validação aninhada.
 */
export const quarentaBases = { otimismo: 0.015, aninhada: 0.8, semAjuste: 0.807, vezesOtimista: 31 };

/**
 * O projeto refeito em 20 amostras, `gerar_assinantes(s)` com s de 101 a 120, que é também a semente da busca aleatória.
 * Os folds e o mês seguinte são os do projeto. As AUCs e os ganhos são médias; as AUCs, do mês seguinte.
 */
export const vinteAmostras = {
  padrao: 0.695,
  logistica: 0.722,
  ajustado: 0.729,
  profundidade2: 0.732,
  /** A logística com mais uma coluna, `idade ** 2`. Venceu o boosting ajustado nas 20 amostras. */
  comQuadrado: 0.748,
  ganho: { validacao: 0.038, mesSeguinte: 0.034, vezesMenor: 11 },
  /** A mesma contagem com s de 201 a 220. Os dois ganhos médios se repetem até a terceira casa. */
  vezesMenorNaSegundaLeva: 15,
  vezesAcimaDaLogistica: 16,
  /** A regra de um desvio (0,008) aplicada aos 8 sorteios. */
  regra: { trocas: 10, auc: 0.73 },
  /** O desvio padrão, entre as amostras, da AUC de validação do boosting de profundidade 2. */
  desvioEntreAmostras: 0.016,
};

/** Dois modelos que o projeto não treina, nos dados dele: a AUC no mês seguinte. */
export const foraDoProjeto = { profundidade2: 0.724, comQuadrado: 0.743 };

/** O valor esperado da maior de k normais padrão independentes: a integral de z·k·φ(z)·Φ(z)^(k − 1). */
export const maiorDeK = [
  { k: 2, desvios: 0.564 },
  { k: 5, desvios: 1.163 },
  { k: 20, desvios: 1.867 },
  { k: 100, desvios: 2.508 },
];
