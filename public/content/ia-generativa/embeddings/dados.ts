/**
 * O projeto guiado refeito vinte vezes, com as sementes s, s + 1 e s + 2 no corpus, na FAQ e nas consultas, para
 * s = 10, 20, …, 200. As faixas vão do menor ao maior recall@1, em porcentagem.
 */
export const vinteSorteios = {
  tfidf: [56.5, 67.8],
  denso16: [92.8, 96.5],
  /** Em quantos sorteios "conta" fica mais perto de "boleto" que de "senha". */
  contaPendeParaBoleto: 9,
  /** O que centralizar acrescenta ao recall@1, em média, em pontos percentuais. */
  ganhoAoCentralizar: 0.1,
} as const;
