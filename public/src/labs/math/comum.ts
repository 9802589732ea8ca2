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
