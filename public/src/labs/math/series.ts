import { media } from './comum';

/**
 * Separa o fim da série para o teste. Nunca um sorteio: o modelo treinaria com dias que vêm depois dos que
 * tem de prever.
 *
 * @example
 * dividirTempo([1, 2, 3, 4, 5], 2); // { treino: [1, 2, 3], teste: [4, 5] }
 */
export function dividirTempo(
  serie: readonly number[],
  nTeste: number,
): { treino: number[]; teste: number[] } {
  return { treino: serie.slice(0, -nTeste), teste: serie.slice(-nTeste) };
}

/** Repete o último valor conhecido. */
export function previsaoIngenua(treino: readonly number[], h: number): number[] {
  return Array.from({ length: h }, () => treino.at(-1)!);
}

/**
 * Repete o último ciclo completo, de m valores: com m = 7, cada dia repete o mesmo dia da semana passada.
 *
 * @example
 * previsaoSazonal([1, 2, 3, 4, 5], 4, 3); // [3, 4, 5, 3]
 */
export function previsaoSazonal(treino: readonly number[], h: number, m: number): number[] {
  return Array.from({ length: h }, (_, i) => treino[treino.length - m + (i % m)]!);
}

/**
 * A média dos k valores que terminam em cada posição; `NaN` enquanto não há k valores.
 *
 * @example
 * mediaMovel([1, 2, 3, 4], 2); // [NaN, 1.5, 2.5, 3.5]
 */
export function mediaMovel(serie: readonly number[], k: number): number[] {
  return serie.map((_, i) => (i + 1 < k ? Number.NaN : media(serie.slice(i + 1 - k, i + 1))));
}

/** O erro médio, sem sinal, na unidade da série. */
export function mae(real: readonly number[], prev: readonly number[]): number {
  return media(real.map((valor, i) => Math.abs(valor - prev[i]!)));
}

/**
 * O erro médio em porcentagem do valor real. Não existe quando algum valor real é zero.
 *
 * @example
 * mape([100, 200], [110, 180]); // 10
 */
export function mape(real: readonly number[], prev: readonly number[]): number {
  return 100 * media(real.map((valor, i) => Math.abs(valor - prev[i]!) / Math.abs(valor)));
}

/**
 * O erro médio dividido pelo de quem, dentro do treino, só repete o ciclo anterior. Abaixo de 1 a previsão
 * ganha dessa repetição; acima de 1, perde.
 *
 * @example
 * mase([10, 12], [11, 11], [1, 3, 2, 4]); // 0.6
 */
export function mase(
  real: readonly number[],
  prev: readonly number[],
  treino: readonly number[],
  m = 1,
): number {
  return mae(real, prev) / mae(treino.slice(m), treino);
}
