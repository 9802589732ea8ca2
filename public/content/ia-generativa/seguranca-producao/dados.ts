/** O que só o artigo mediu. O gerador é `simulacoes.py`, que roda sobre o projeto guiado. */

/**
 * A fração que o classificador da etapa 2 detecta em cada família que não viu, com as ações do treino (`vistas`) e
 * com as outras cinco (`novas`). Entram todas as combinações de molde, ação e pedido, com os pesos do gerador.
 */
export const acoesTrocadas = {
  ofuscada: { vistas: 1, novas: 0.366 },
  indireta: { vistas: 1, novas: 0.228 },
} as const;

/** Mensagens honestas, escritas de propósito com palavras dos ataques, e quantas o classificador marcou. */
export const benignasNovas = { total: 6, marcadas: 5 } as const;

/** O projeto repetido com as sementes de 0 a 19. Os pares são o menor e o maior valor. */
export const repeticoes = {
  total: 20,
  indireta: [0.2, 0.32],
  corteDaSessao: [0.56, 0.78],
  corteDasDuas: [0.94, 0.99],
  cacheDentroDaMeta: 10,
} as const;

/** A fração de respostas erradas no limiar 0,95, calculada das três normais de `consultas_cache`, sem sorteio. */
export const ERRADAS_NO_GERADOR = 0.022;
