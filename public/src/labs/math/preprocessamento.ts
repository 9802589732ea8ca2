import { extremos, maisFrequentes, media, mediaExata } from './comum';
import { mediana, quartis } from './estatistica';

/** O que uma coluna guarda: números ou textos. */
type Valor = number | string;
export type Estrategia = 'media' | 'mediana' | 'moda' | 'remover';

const textos = new Intl.Collator('pt-BR');

/** Números em ordem de valor; o resto como num dicionário, com o "é" junto do "e". */
function emOrdem(a: Valor, b: Valor): number {
  return typeof a === 'number' && typeof b === 'number' ? a - b : textos.compare(String(a), String(b));
}

/** O valor mais frequente. No empate, o menor, como a primeira linha do `mode()` do pandas. */
function maisFrequente(xs: readonly Valor[]): Valor | null {
  return maisFrequentes(xs).valores.sort(emOrdem)[0] ?? null;
}

/**
 * Trata os valores ausentes (`null` ou `NaN`): preenche todos com um mesmo valor, tirado dos presentes, ou os
 * remove. A média e a mediana só servem para números.
 *
 * @example
 * imputar([34, null, 45, 250], 'mediana'); // { valores: [34, 45, 45, 250], preenchido: 45, ausentes: 1 }
 */
export function imputar<T extends Valor>(valores: readonly (T | null)[], estrategia: Estrategia) {
  const presente = (v: T | null): v is T => v !== null && !Number.isNaN(v);
  const presentes = valores.filter(presente);
  const ausentes = valores.length - presentes.length;
  if (estrategia === 'remover') return { valores: presentes, preenchido: null, ausentes };
  const resumos = { media, mediana, moda: maisFrequente };
  const preenchido = resumos[estrategia](presentes as number[]) as T | null;
  return { valores: valores.map((v) => (presente(v) ? v : preenchido)), preenchido, ausentes };
}

/**
 * A regra do boxplot: é outlier o que passa de uma vez e meia a distância entre os quartis (`iqr`) para fora
 * deles.
 *
 * @example
 * outliersIQR([1, 2, 3, 4, 50]); // q1 2, q3 4, inferior -1, superior 7, outliers [50]
 */
export function outliersIQR(xs: readonly number[]) {
  const { q1, q3 } = quartis(xs);
  const iqr = q3 - q1;
  const inferior = q1 - 1.5 * iqr;
  const superior = q3 + 1.5 * iqr;
  return { q1, q3, iqr, inferior, superior, outliers: xs.filter((x) => x < inferior || x > superior) };
}

/**
 * Leva o menor valor a 0 e o maior a 1. Um valor extremo espreme todos os outros perto de uma das pontas.
 *
 * @example
 * minMax([10, 15, 20]); // [0, 0.5, 1]
 */
export function minMax(xs: readonly number[]): number[] {
  const [menor, maior] = extremos(xs);
  return xs.map((x) => (maior > menor ? (x - menor) / (maior - menor) : 0));
}

/**
 * Troca cada valor pela sua distância até a média, contada em desvios (o populacional, como o
 * StandardScaler). Os dados de teste usam a média e o desvio do treino: o modelo aprendeu nessa escala.
 *
 * @example
 * padronizar([1, 2, 3]); // [-1.22…, 0, 1.22…]
 * padronizar([4], { media: 2, desvio: 1 }); // [2]
 */
export function padronizar(
  xs: readonly number[],
  treino: { media?: number; desvio?: number } = {},
): number[] {
  const m = treino.media ?? mediaExata(xs);
  const d = treino.desvio ?? Math.sqrt(media(xs.map((x) => (x - m) ** 2)));
  return xs.map((x) => (d > 0 ? (x - m) / d : 0));
}

/**
 * Uma coluna de 0 e 1 para cada categoria, em ordem alfabética. Com `dropFirst`, a primeira fica sem coluna:
 * ela é a linha toda em 0.
 *
 * @example
 * oneHot(['P', 'M', 'P']); // { colunas: ['M', 'P'], linhas: [[0, 1], [1, 0], [0, 1]] }
 */
export function oneHot<T extends Valor>(categorias: readonly T[], { dropFirst = false } = {}) {
  const distintas = [...new Set(categorias)].sort((a, b) => textos.compare(String(a), String(b)));
  const colunas = dropFirst ? distintas.slice(1) : distintas;
  const linhas = categorias.map((categoria) => colunas.map((coluna) => (coluna === categoria ? 1 : 0)));
  return { colunas, linhas };
}

/**
 * A posição de cada categoria numa ordem dada; `null` para a que não está nela.
 *
 * @example
 * ordinal(['M', 'P', 'GG'], ['P', 'M', 'G']); // [1, 0, null]
 */
export function ordinal<T extends Valor>(categorias: readonly T[], ordem: readonly T[]): (number | null)[] {
  return categorias.map((categoria) => {
    const posicao = ordem.indexOf(categoria);
    return posicao < 0 ? null : posicao;
  });
}
