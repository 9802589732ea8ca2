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

/**
 * O recall@1 do projeto, em porcentagem, quando cada consulta tem duas palavras de conteúdo, e não uma. Foi o mesmo em
 * vinte sorteios: gerar_frases(400, s, grupos_min=2, grupos_max=2), com s de 2 a 21.
 */
export const recallComDuasPalavras = 100;

/**
 * O recall@1 do projeto, em porcentagem, com o sinal dos vetores girados: a média de 50 giros. Cada giro é a matriz Q
 * de np.linalg.qr(r.randn(k, k)), com r = np.random.RandomState(0). Nos vinte sorteios acima, a média foi de 69,4% a
 * 86,1% com 16 dimensões, e de 44,4% a 89,5% com 64.
 */
export const binarioGirado = { com16: 88.1, com64: 92.1 } as const;
