/** O que só o artigo simulou. Os números saem de simulacoes.py, que continua o projeto guiado. */

/** Com os clientes e os sorteios do próprio projeto. */
export const noProjeto = {
  /** Quantos pontos a AUC cai sem `renda` e `renda_declarada` ao mesmo tempo. */
  quedaSemAsDuasRendas: 3.12,
  trocadasSemOLegado: 0.014,
  /** Nos seis ciclos com 5% de exploração. */
  explorados: 723,
  calotesDosExplorados: 272,
  /** Autônomos aprovados no 6º ciclo, explorando 5%, mas com peso 1 para todos. */
  autonomosSemOsPesos: 0.095,
  /** O 6º ciclo sem exploração, mas treinando só com os três ciclos anteriores, do 4º em diante. */
  semACrise: { autonomos: 0.789, auc: 0.769, bonsRecusados: 136 },
  /** Treinando assim, os calotes de autônomos do 4º ciclo, se a crise continuar e até lá só os sorteados forem aprovados. */
  calotesSeACriseContinua: { semExplorar: 698, explorando: 70 },
} as const;

/**
 * As sementes de 0 a 19, cada uma com outros clientes de treino, de teste e dos ciclos. Em todas, a AUC de quem esquece a
 * crise passa a de quem explora 5%.
 */
export const emVinteSementes = {
  /** Decisões que mudam quando o mesmo modelo de 20 features é treinado com outra amostra. */
  trocadasNumRetreino: { minimo: 0.018, maximo: 0.028 },
  /** Pontos de AUC perdidos com `legado_1` multiplicada por 50. */
  quebra: { minimo: 0, mediana: 9, maximo: 18 },
  /** Pontos de AUC que A2 + B perde para A1 + B, nos autônomos. */
  cascata: { minimo: 0.2, maximo: 2.2 },
  /** Autônomos aprovados no 6º ciclo. */
  semExploracao: { minimo: 0.01, maximo: 0.04 },
  comExploracao: { minimo: 0.36, maximo: 0.48 },
} as const;
