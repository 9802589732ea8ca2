import { soma } from '../comum';

/** O quanto as classes estão misturadas num nó de árvore, a partir de quantos exemplos há de cada uma. */

type Contagens = readonly number[];

function proporcoes(contagens: Contagens): number[] {
  const total = soma(contagens);
  return total === 0 ? [] : contagens.map((c) => c / total);
}

/**
 * A impureza de Gini: a chance de errar a classe de um exemplo do nó dando a ele o rótulo de outro, sorteado.
 * Vale 0 num nó puro.
 *
 * @example
 * gini([5, 5]); // 0.5
 */
export function gini(contagens: Contagens): number {
  if (soma(contagens) === 0) return 0;
  return 1 - soma(proporcoes(contagens).map((p) => p ** 2));
}

/**
 * A entropia, em bits: quantas perguntas de sim ou não faltam, em média, para saber a classe de um exemplo do
 * nó. Vale 0 num nó puro.
 *
 * @example
 * entropia([5, 5]); // 1
 */
export function entropia(contagens: Contagens): number {
  const presentes = proporcoes(contagens).filter((p) => p > 0);
  return presentes.reduce((bits, p) => bits - p * Math.log2(p), 0);
}

/**
 * O quanto uma pergunta limpa o nó: a impureza do pai menos a média da dos filhos, cada filho pesando pelos
 * exemplos que recebeu.
 *
 * @example
 * ganhoInformacao([5, 5], [[4, 1], [1, 4]], 'gini'); // 0.18
 */
export function ganhoInformacao(
  pai: Contagens,
  filhos: readonly Contagens[],
  medida: 'gini' | 'entropia' = 'entropia',
): number {
  const impureza = medida === 'gini' ? gini : entropia;
  const total = soma(pai);
  return impureza(pai) - soma(filhos.map((filho) => (soma(filho) / total) * impureza(filho)));
}
