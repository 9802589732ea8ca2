/** As contas pequenas que os módulos numéricos repetiriam. */

export function soma(xs: readonly number[]): number {
  let total = 0;
  for (const x of xs) total += x;
  return total;
}

/** A média; `NaN` para uma lista vazia. */
export function media(xs: readonly number[]): number {
  return soma(xs) / xs.length;
}

/**
 * Todos os valores são iguais? Comparar o menor com o maior é exato; uma soma de desvios não é: a média de
 * três vezes 0,1 não dá exatamente 0,1.
 */
export function semVariacao(xs: readonly number[]): boolean {
  return xs.every((x) => x === xs[0]);
}

/** a ÷ b, ou `semDivisor` quando b é zero. */
export function quociente(a: number, b: number, semDivisor = 0): number {
  return b === 0 ? semDivisor : a / b;
}

/**
 * A área sob a curva ROC, pela sua definição: a chance de um positivo receber nota maior que um negativo,
 * valendo meio ponto o empate. `NaN` quando falta um dos lados.
 *
 * @example
 * aucPorPares([0.9, 0.4], [0.4, 0.1]); // 0.875
 */
export function aucPorPares(positivos: readonly number[], negativos: readonly number[]): number {
  let ganhos = 0;
  for (const p of positivos) for (const n of negativos) ganhos += p > n ? 1 : p === n ? 0.5 : 0;
  return ganhos / (positivos.length * negativos.length);
}

/** O menor e o maior valor; `[Infinity, -Infinity]` para uma lista vazia. */
export function extremos(xs: readonly number[]): [menor: number, maior: number] {
  let menor = Number.POSITIVE_INFINITY;
  let maior = Number.NEGATIVE_INFINITY;
  for (const x of xs) {
    if (x < menor) menor = x;
    if (x > maior) maior = x;
  }
  return [menor, maior];
}

/**
 * Os valores que mais se repetem, na ordem em que aparecem, e quantas vezes cada um deles ocorre.
 *
 * @example
 * maisFrequentes(['b', 'a', 'b', 'a', 'c']); // { valores: ['b', 'a'], vezes: 2 }
 */
export function maisFrequentes<T>(xs: readonly T[]): { valores: T[]; vezes: number } {
  const contagens = new Map<T, number>();
  let vezes = 0;
  for (const x of xs) {
    const contagem = (contagens.get(x) ?? 0) + 1;
    contagens.set(x, contagem);
    vezes = Math.max(vezes, contagem);
  }
  return { valores: [...contagens.keys()].filter((x) => contagens.get(x) === vezes), vezes };
}

/** As coordenadas de um ponto, as entradas de um modelo ou os seus pesos. */
export type Vetor = readonly number[];

/** A soma dos produtos, posição a posição. */
export function produtoInterno(a: Vetor, b: Vetor): number {
  let total = 0;
  for (let i = 0; i < a.length; i++) total += a[i]! * b[i]!;
  return total;
}

/** O tamanho de um vetor. */
export const norma = (v: Vetor): number => Math.sqrt(produtoInterno(v, v));

/**
 * O cosseno do ângulo entre dois vetores, que ignora o tamanho deles. Um vetor nulo não tem direção: dá 0.
 *
 * @example
 * cosseno([3, 4], [4, 3]); // 0.96
 */
export function cosseno(a: Vetor, b: Vetor): number {
  return quociente(produtoInterno(a, b), norma(a) * norma(b));
}

/**
 * A distância em linha reta entre dois pontos.
 *
 * @example
 * distancia([0, 0], [3, 4]); // 5
 */
export function distancia(a: Vetor, b: Vetor): number {
  let quadrados = 0;
  for (let i = 0; i < a.length; i++) quadrados += (a[i]! - b[i]!) ** 2;
  // `hypot` não deixa os quadrados transbordarem nem sumirem, mas é bem mais lenta: só entra quando é preciso.
  if (quadrados > 1e-290 && quadrados < Number.POSITIVE_INFINITY) return Math.sqrt(quadrados);
  return Math.hypot(...a.map((x, i) => x - b[i]!));
}

/**
 * A média, exata também quando todos os valores são iguais. Os desvios em torno dela são então zeros de
 * verdade, e quem divide por uma soma de desvios reconhece os dados sem variação.
 *
 * @example
 * media([0.1, 0.1, 0.1]); // 0.10000000000000002
 * mediaExata([0.1, 0.1, 0.1]); // 0.1
 */
export function mediaExata(xs: readonly number[]): number {
  return xs.length > 0 && semVariacao(xs) ? xs[0]! : media(xs);
}

/**
 * O erro quadrático médio: a média dos quadrados de quanto cada previsão errou.
 *
 * @example
 * mse([1, 2], [1, 4]); // 2
 */
export function mse(y: readonly number[], previsto: readonly number[]): number {
  return media(y.map((real, i) => (real - previsto[i]!) ** 2));
}

/** A ordem natural, para `sort`: números pelo valor, textos pelos códigos dos caracteres. */
export function comparar<T extends number | string>(a: T, b: T): number {
  return a < b ? -1 : a > b ? 1 : 0;
}
