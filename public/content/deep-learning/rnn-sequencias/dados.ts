/** O que `simulacoes.py` imprime: o projeto repetido com outras sementes, vinte onde não se diz quantas. */
export const repeticoes = {
  /** O erro médio no teste e em quantas séries a regressão erra menos que a RNN de 200 e a de 1.000 épocas. */
  previsao: { linear: 0.00355, rnn: 0.00459, vitorias: 19, rnnLonga: 0.0037, vitoriasSobreALonga: 13 },
  /** A acurácia média no teste. */
  ordem: { resumo: 0.501, rnn: 0.998 },
  /** O ganho com ρ = 1,5 e entradas grandes, em 500 sorteios. */
  ganhoSaturado: { mediana: 0.00086, maior: 0.053 },
} as const;
