import { media, soma } from '../../../src/labs/math/comum';

interface Exemplo {
  x: readonly number[];
  y: number;
}

/** Uma folha: onde ela começa e acaba em cada feature e a média do alvo dos exemplos que caem nela. */
export interface Folha {
  de: number[];
  ate: number[];
  media: number;
}

/** A soma dos quadrados em volta da média. Com classes 0 e 1, é n/2 vezes o Gini: os cortes saem os mesmos. */
export function somaDosQuadrados(valores: readonly number[]): number {
  const centro = media(valores);
  return soma(valores.map((v) => (v - centro) ** 2));
}

/** Os limiares candidatos de uma feature: o meio entre cada dois valores vizinhos. */
export function limiares(valores: readonly number[]): number[] {
  const ordenados = [...new Set(valores)].sort((a, b) => a - b);
  return ordenados.slice(1).map((valor, i) => (ordenados[i]! + valor) / 2);
}

/** As folhas da árvore que CART faz na região dada, sem passar da profundidade. */
export function folhas(
  exemplos: readonly Exemplo[],
  profundidade: number,
  de: number[],
  ate: number[],
): Folha[] {
  const alvos = (lado: readonly Exemplo[]) => lado.map((e) => e.y);
  const folha = { de, ate, media: media(alvos(exemplos)) };
  if (profundidade === 0 || somaDosQuadrados(alvos(exemplos)) === 0) return [folha];

  const cortes = de.flatMap((_, feature) =>
    limiares(exemplos.map((e) => e.x[feature]!)).map((limiar) => {
      const esquerda = exemplos.filter((e) => e.x[feature]! <= limiar);
      const direita = exemplos.filter((e) => e.x[feature]! > limiar);
      const resto = somaDosQuadrados(alvos(esquerda)) + somaDosQuadrados(alvos(direita));
      return { feature, limiar, esquerda, direita, resto };
    }),
  );
  const { feature, limiar, esquerda, direita } = cortes.reduce((a, b) => (b.resto < a.resto ? b : a));
  // `with` faria o mesmo, mas não existe em navegadores de 2022.
  const cortar = (limites: number[]) => limites.map((valor, i) => (i === feature ? limiar : valor));
  return [
    ...folhas(esquerda, profundidade - 1, de, cortar(ate)),
    ...folhas(direita, profundidade - 1, cortar(de), ate),
  ];
}
