/** Os exemplos feitos à mão no artigo e o que `simulacoes.py` imprime. */

/** Seis neurônios sob uma máscara de dropout com p = 0,5. */
export const NEURONIOS = [
  { h: 0.8, fica: 1 },
  { h: 1.2, fica: 0 },
  { h: 0.5, fica: 1 },
  { h: 2, fica: 1 },
  { h: 1, fica: 0 },
  { h: 1.5, fica: 0 },
] as const;

/** As perdas de dez épocas, no exemplo da parada antecipada. */
export const DEZ_EPOCAS = {
  treino: [1.1, 0.7, 0.5, 0.38, 0.3, 0.24, 0.19, 0.15, 0.12, 0.09],
  validacao: [0.9, 0.62, 0.48, 0.41, 0.39, 0.4, 0.42, 0.41, 0.44, 0.47],
} as const;

/**
 * Vinte repetições do projeto, cada uma com os seus dados, pesos iniciais e máscaras. A acurácia e a perda são as
 * médias em 5.000 pontos novos; `vitorias` conta as repetições em que a rede acerta mais que a grande.
 */
export const repeticoes = {
  grande: { acuracia: 0.813, perda: 0.722, vitorias: 0 },
  pequena: { acuracia: 0.846, perda: 0.382, vitorias: 16 },
  'dropout 0.2': { acuracia: 0.856, perda: 0.407, vitorias: 18 },
  'dropout 0.5': { acuracia: 0.883, perda: 0.39, vitorias: 19 },
  'wd 0.01': { acuracia: 0.817, perda: 0.716, vitorias: 10 },
  'wd 0.3': { acuracia: 0.832, perda: 0.462, vitorias: 19 },
  'wd 1.0': { acuracia: 0.876, perda: 0.33, vitorias: 20 },
  'wd 10.0': { acuracia: 0.738, perda: 0.611, vitorias: 4 },
  'dropout 0.5 e wd 1.0': { acuracia: 0.874, perda: 0.376, vitorias: 19 },
  'parada antecipada': { acuracia: 0.86, perda: 0.334, vitorias: 17 },
  'aumento ruido': { acuracia: 0.886, perda: 0.314, vitorias: 20 },
  'aumento espelho': { acuracia: 0.72, perda: 0.767, vitorias: 0 },
  '800 pontos': { acuracia: 0.93, perda: 0.274, vitorias: 20 },
} as const;

/** As mesmas repetições, sem nenhum rótulo trocado. */
export const semTroca = {
  grande: { acuracia: 0.905, perda: 0.613 },
  'wd 1.0': { acuracia: 0.923, perda: 0.219 },
  'parada antecipada': { perda: 0.263, vitorias: 9 },
} as const;

/** Os excessos médios das vinte repetições, com 40 testes de 200 pontos em cada uma. */
export const excessos = { honesto: 0.0005, otimista: 0.0088 } as const;

/** A parada antecipada nas vinte repetições: as épocas treinadas e a perda em dados novos, em média. */
export const paciencias = [
  { paciencia: 1, epocas: 6.45, perda: 0.357 },
  { paciencia: 5, epocas: 11.65, perda: 0.349 },
  { paciencia: 20, epocas: 41.95, perda: 0.334 },
  { paciencia: 200, epocas: 200, perda: 0.324 },
] as const;

/** A rede do projeto com p = 0,5, avaliada vinte vezes com o dropout ligado; `mudam` compara duas chamadas. */
export const dropoutLigado = { acuracia: 0.843, mudam: 0.155 } as const;

/** A acurácia do melhor classificador possível para as luas, em 100 mil pontos. */
export const TETO = 0.942;
