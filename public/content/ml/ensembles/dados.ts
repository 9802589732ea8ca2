/**
 * O que só o artigo simulou. Onde nada se diz, cada número é a média de 20 bases, com as sementes de 0 a 19:
 * `make_classification(treino + 3000, 12, n_informative=6, flip_y=0.08, class_sep=0.8, random_state=semente)`, com as
 * últimas 3.000 linhas no teste. Os modelos têm `random_state=0`.
 */

/** Acurácia de um modelo sozinho e de um bagging de 100 deles, com 1.000 linhas de treino. */
export const bagging = {
  arvore: { sozinha: 0.771, emCem: 0.845 },
  logistica: { sozinha: 0.756, emCem: 0.757 },
};

/** A fração dos rótulos do treino que é trocada: `RandomState(1000 + semente).uniform(size=1500) < fração`. */
export const TROCADOS = [0, 0.2, 0.3];

/**
 * Acurácia no teste limpo para cada fração, com 1.500 linhas de treino e `flip_y=0`. Os boostings têm 200 rodadas de
 * profundidade 3; a parada usa 20% do treino e espera 20 rodadas; a floresta tem 100 árvores.
 */
export const comRuido = {
  adaBoost: [0.9, 0.789, 0.719],
  gradient: [0.895, 0.826, 0.754],
  floresta: [0.902, 0.864, 0.803],
  comParada: [0.889, 0.826, 0.79],
};

/**
 * Os pontos de acurácia perdidos entre 0% e 30% de rótulos trocados. Os quatro últimos mudam uma coisa só: o AdaBoost
 * com tocos, o `GradientBoostingClassifier` com `loss='exponential'` e com `learning_rate=1.0`, e o AdaBoost com
 * `learning_rate=0.1`.
 */
export const pontosPerdidos = {
  adaBoost: 18,
  gradient: 14,
  floresta: 10,
  comParada: 10,
  tocos: 6,
  exponencial: 14,
  taxaUm: 21,
  adaBoostLento: 6,
};

/** Onde termina o AdaBoost com taxa 0,1, com 30% dos rótulos trocados. Sem troca, ele acerta 0,858. */
export const ACURACIA_DO_ADABOOST_LENTO = 0.796;

/** De onde parte o AdaBoost com tocos, sem nenhum rótulo trocado. */
export const ACURACIA_DOS_TOCOS = 0.81;

/** `GradientBoostingClassifier(learning_rate=1.0)`, com 1.500 linhas de treino: no fundo do log loss e na rodada 600. */
export const acuraciaQueEsconde = {
  noFundo: { rodada: 6, logLoss: 0.43, acuracia: 0.821 },
  noFim: { rodada: 600, logLoss: 1.53, acuracia: 0.846 },
};

/**
 * R² no teste de um `HistGradientBoostingRegressor` de 500 rodadas, com profundidade 1, 2 e 3. `RandomState(semente)`
 * sorteia 5 colunas uniformes entre −1 e 1 e depois o ruído, de desvio 0,3; são 2.000 linhas de treino e 3.000 de teste.
 */
export const porProfundidade = [
  { alvo: 'Aditivo: sen(3x₀) + x₁²', r2: [0.868, 0.861, 0.853] },
  { alvo: 'Interação pura: 2·x₀·x₁', r2: [-0.021, 0.742, 0.794] },
];

/**
 * O log loss em 20.000 peças novas menos o mínimo visto em 300 de validação, na rodada desse mínimo: a média e os
 * percentis 2,5 e 97,5 de 1.000 lotes, `gerar_lotes(100 + i, 21300)`. O modelo treina com as 5 colunas numéricas de
 * 1.000 peças: 50 rodadas, taxa 0,3, profundidade 3.
 */
export const otimismo = { medio: 0.007, de: -0.06, ate: 0.08 };

/** Com 3.000 linhas de treino. Os gradient boostings são `HistGradientBoostingClassifier` de profundidade 3. */
export const calibracao = [
  { modelo: 'AdaBoost, 300 tocos', acuracia: 0.787, logLoss: 0.626, ece: 0.237, faixa: [0.31, 0.69] },
  {
    modelo: 'Gradient boosting, 200 rodadas, taxa 0,1',
    acuracia: 0.86,
    logLoss: 0.359,
    ece: 0.033,
    faixa: [0.002, 0.998],
  },
  {
    modelo: 'Gradient boosting, 1.000 rodadas, taxa 0,3',
    acuracia: 0.858,
    logLoss: 0.669,
    ece: 0.098,
    faixa: [0, 1],
  },
  {
    modelo: 'Random forest, 200 árvores',
    acuracia: 0.876,
    logLoss: 0.356,
    ece: 0.074,
    faixa: [0.002, 0.997],
  },
] as const;

/** O ECE do mesmo AdaBoost treinado em 2.400 linhas, com uma sigmoide ajustada nas outras 600. */
export const ECE_DO_ADABOOST_CALIBRADO = 0.035;

/** A base da semente 3, dividida como no exercício `ens-07`. O ganho sobre o melhor modelo é o das 20 bases. */
export const empilhamento = {
  modelos: [
    { nome: 'Árvore sem poda', treino: 1, teste: 0.775 },
    { nome: 'k-NN, k = 15', treino: 0.858, teste: 0.824 },
    { nome: 'Logística', treino: 0.812, teste: 0.791 },
  ],
  dentro: { teste: 0.775, logLoss: 0.919, pesos: [8.15, 1.74, 0.93] },
  fora: { teste: 0.827, logLoss: 0.403, pesos: [0.61, 4.91, 1.21] },
  mediaSimples: 0.808,
  correlacaoDosErros: [0.36, 0.61],
  ganho: { medio: 0.008, bases: 18 },
} as const;

/**
 * Log loss em 3.000 linhas de teste: logística, floresta de 100 árvores e `HistGradientBoostingClassifier` com parada
 * (20% do treino, 20 rodadas). `RandomState(semente)` sorteia 10 colunas normais e os rótulos. As log-odds são
 * `X @ linspace(-1, 1, 10)` ou `2·[x₀ > 0,5] − 2·[x₁ < −0,5] + 2·sinal(x₂·x₃)`.
 */
export const disputas = [
  { alvo: 'Linear', linhas: 300, logLoss: [0.483, 0.549, 0.588] },
  { alvo: 'Linear', linhas: 3000, logLoss: [0.462, 0.51, 0.509] },
  { alvo: 'Degraus e interação', linhas: 300, logLoss: [0.682, 0.626, 0.591] },
  { alvo: 'Degraus e interação', linhas: 3000, logLoss: [0.665, 0.528, 0.445] },
];

/** O boosting com 3.000 linhas e alvo linear, mas com `max_depth=1`: ganhou da logística de 300 linhas em 9 das 20 bases. */
export const TOCOS_NO_LINEAR = 0.48;

/** y = 3x mais um ruído de desvio 1, em 1.000 valores uniformes entre 0 e 10 (`RandomState(0)`), modelos no padrão. */
export const extrapolacao = { emNoveEMeio: 28.6, depoisDoFim: 30.1, reta: [36, 44.9, 59.9] };

/**
 * Médias de 5 bases, `make_classification(20000, 20, n_informative=10)` com as sementes de 0 a 4, num núcleo: segundos
 * para treinar com 15.000 linhas e milissegundos para prever as outras 5.000.
 */
export const tempos = [
  { modelo: 'GradientBoosting, profundidade 3', treino: 12, previsao: 8, acuracia: 0.938 },
  { modelo: 'HistGradientBoosting, profundidade 3', treino: 0.2, previsao: 15, acuracia: 0.935 },
  { modelo: 'HistGradientBoosting, 31 folhas (o padrão)', treino: 0.5, previsao: 40, acuracia: 0.965 },
  { modelo: 'RandomForest', treino: 6, previsao: 50, acuracia: 0.959 },
];

/** As etapas 6 a 8 do projeto refeitas em `gerar_lotes(1)` a `gerar_lotes(20)`: contagens de lotes e log loss médio. */
export const emVinteLotes = {
  vazioVenceMediana: 17,
  pilhaPerde: 17,
  /** O boosting com restrição, a pilha da etapa 8 e a mesma pilha com `logit` nas entradas do meta-modelo. */
  comite: { boosting: 0.358, probabilidades: 0.361, logOdds: 0.358 },
  /** Os extremos do limiar achado na validação, e os lotes em que 10/60 custou menos que ele no teste. */
  limiar: { de: 0.12, ate: 0.24, contaVence: 14 },
  nativo: 0.358,
  oneHot: 0.358,
  codigos: 0.36,
};

/** A média das probabilidades verdadeiras, as do gerador, nas peças do teste do projeto em que o sensor falhou. */
export const RISCO_COM_SENSOR_FALHO = 0.31;

/** A etapa 7 do projeto com as categóricas no fim da tabela, no scikit-learn 1.4.2. A partir do 1.5, dá zero. */
export const VIOLACOES_NA_COLUNA_ERRADA = 278;
