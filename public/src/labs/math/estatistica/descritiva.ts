import { maisFrequentes, mediaExata, soma } from '../comum';

/**
 * Troca valores de lugar até o da posição `k` ser o que estaria ali com a lista ordenada, com os menores antes
 * dele e os maiores depois. Ordenar tudo seria bem mais lento.
 */
function separarEm(k: number, xs: number[]): void {
  let de = 0;
  let ate = xs.length - 1;
  while (de < ate) {
    const pivo = xs[k]!;
    let i = de;
    let j = ate;
    while (i <= j) {
      while (xs[i]! < pivo) i++;
      while (xs[j]! > pivo) j--;
      if (i <= j) {
        const x = xs[i]!;
        xs[i++] = xs[j]!;
        xs[j--] = x;
      }
    }
    if (j < k) de = i;
    if (i > k) ate = j;
  }
}

/**
 * O valor que deixa p% dos dados abaixo de si. Quando a posição cai entre dois valores, anda em linha reta
 * de um ao outro, como o numpy faz por padrão.
 *
 * @example
 * percentil([1, 2, 3, 4], 25); // 1.75
 */
export function percentil(valores: readonly number[], p: number): number {
  const xs = [...valores];
  const posicao = ((xs.length - 1) * p) / 100;
  const base = Math.floor(posicao);
  separarEm(base, xs);
  const abaixo = xs[base] ?? Number.NaN;
  if (posicao === base) return abaixo;
  let acima = Number.POSITIVE_INFINITY;
  for (let i = base + 1; i < xs.length; i++) acima = Math.min(acima, xs[i]!);
  return abaixo + (posicao - base) * (acima - abaixo);
}

/**
 * O valor do meio: metade dos dados fica abaixo dele. Um valor extremo quase não o move.
 *
 * @example
 * mediana([1, 2, 3, 100]); // 2.5
 */
export function mediana(xs: readonly number[]): number {
  return percentil(xs, 50);
}

/**
 * Os valores que dividem os dados em quatro partes iguais. O segundo é a mediana.
 *
 * @example
 * quartis([1, 2, 3, 4]); // { q1: 1.75, q2: 2.5, q3: 3.25 }
 */
export function quartis(xs: readonly number[]): { q1: number; q2: number; q3: number } {
  return { q1: percentil(xs, 25), q2: percentil(xs, 50), q3: percentil(xs, 75) };
}

/**
 * Os valores mais frequentes, do menor para o maior. Vazia quando nenhum valor se repete: aí não há moda.
 *
 * @example
 * moda([1, 2, 2, 3, 3]); // [2, 3]
 */
export function moda(xs: readonly number[]): number[] {
  const { valores, vezes } = maisFrequentes(xs);
  return vezes > 1 ? valores.sort((a, b) => a - b) : [];
}

/**
 * A distância média dos valores até a média, ao quadrado. Uma amostra fica sempre mais perto da sua própria
 * média do que da média da população; dividir por n − 1, em vez de n, corrige essa falta.
 *
 * @example
 * variancia([1, 2, 3, 4]); // 1.666…, a amostral
 * variancia([1, 2, 3, 4], false); // 1.25, a populacional
 */
export function variancia(xs: readonly number[], amostral = true): number {
  const divisor = amostral ? xs.length - 1 : xs.length;
  if (divisor < 1) return Number.NaN;
  const m = mediaExata(xs);
  return soma(xs.map((x) => (x - m) ** 2)) / divisor;
}

/** A raiz da variância: a dispersão na mesma unidade dos dados. */
export function desvioPadrao(xs: readonly number[], amostral = true): number {
  return Math.sqrt(variancia(xs, amostral));
}

/**
 * A quantos desvios da média o valor está; negativo abaixo dela.
 *
 * @example
 * zscore(185, 170, 7.5); // 2
 */
export function zscore(x: number, m: number, desvio: number): number {
  return (x - m) / desvio;
}

/**
 * A correlação de Pearson: de −1 a 1, quanto os pontos se aproximam de uma reta que desce ou que sobe.
 * `NaN` quando um dos lados não varia.
 *
 * @example
 * pearson([1, 2, 3], [2, 4, 6]); // 1
 */
export function pearson(xs: readonly number[], ys: readonly number[]): number {
  const mx = mediaExata(xs);
  const my = mediaExata(ys);
  let sxy = 0;
  let sxx = 0;
  let syy = 0;
  xs.forEach((x, i) => {
    const dx = x - mx;
    const dy = ys[i]! - my;
    sxy += dx * dy;
    sxx += dx * dx;
    syy += dy * dy;
  });
  // Sem variação num dos lados, a conta é 0 ÷ 0.
  return sxy / Math.sqrt(sxx * syy);
}
