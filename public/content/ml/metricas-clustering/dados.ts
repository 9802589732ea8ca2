/** O que só o artigo simulou, com numpy e scikit-learn. Os lotes e os modelos são os do projeto guiado. */

/**
 * A silhueta de `km(3)` em 1.200 pontos de `default_rng(s).uniform`, pelo número de colunas. Média das sementes 0
 * a 19.
 */
export const uniformes = { duasColunas: 0.39, dezColunas: 0.07 };

/** As etapas do projeto repetidas com `gerar_sementes(s)`, de s = 1 a 20. As contagens são de bases. */
export const repeticoes = {
  bases: 20,
  /** Em quantas o ARI contra a variedade é maior com k = 4 que com k = 3, e a vantagem média. O AMI, em nenhuma. */
  quatroGanha: 16,
  vantagem: 0.01,
  /** Em quantas a mistura junta B com D e parte A ou C ao meio (ARI abaixo de 0,75). O piloto não a escolhe em nenhuma. */
  misturaFalha: 10,
  /** Em quantas o piloto escolhe o melhor dos três candidatos. Nas outras, perde menos de 0,02 de ARI. */
  pilotoAcerta: 15,
  /** A estabilidade média com 4 e com 5 grupos. Com 2 e com 3, ela passa de 0,99 em todas. */
  estabilidade: { k4: 0.93, k5: 0.83 },
  /** O η² médio da germinação. O de k = 4 é maior que o de k = 3 em todas. */
  explicada: { k3: 0.13, k4: 0.26 },
  /** O mesmo para as previsões, nos outros 900 lotes, de uma `LogisticRegression()` treinada no piloto. */
  classificador: 0.27,
};
