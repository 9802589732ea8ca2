/** Os números do artigo que o projeto guiado não imprime, ou que dependem do Python em que ele roda. */

/**
 * O tamanho dos pickles no Python do navegador, de 32 bits: a logística em kB, as florestas em MB. Em 64 bits,
 * cada nó de uma árvore ocupa mais, e a maior floresta chega a `maiorEm64Bits`.
 */
export const tamanhos = { logistica: 1.2, escolhida: 1.2, maior: 17.7, maiorEm64Bits: 19.7 };

/**
 * As etapas 1, 5 e 8 refeitas com outros sorteios: cada `_rng` do projeto ganha uma última parte, de 0 a 19. A
 * floresta é a de 200 árvores sem limite, e o p95 vai do menor ao maior dos vinte, em ms.
 */
export const outrosSorteios = {
  vezes: 20,
  logistica: { media: 0.848, vitorias: 11 },
  floresta: { media: 0.847 },
  p95: { 5: [193, 458], 6: [93, 127] },
};

/** O p95 de `simular(chegadas(50), janela)`, da etapa 4, com `OVERHEAD_MS = 100`, conforme a janela. */
export const p95ComCustoFixoAlto = { 0: 201, 50: 200 };
