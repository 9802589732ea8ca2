/*
 * Checks the analysis of contingency tables: the chi-square statistic with its p and effect size,
 * Fisher's exact test, and a simulated confounder. Tables range from empty to counts of 1e15,
 * because the exact test must stay accurate for tiny p values and still finish on huge inputs.
 * Small p values are compared as ratios so that a result of 0 cannot pass by being close.
 */
import { describe, expect, it } from 'vitest';
import { confundimento, fisherExato, quiQuadradoTabela } from '../../../../public/src/labs/math/estatistica';

/** A tabela 2 × 2 escrita numa linha só: a primeira linha, depois a segunda. */
const tabela = (a: number, b: number, c: number, d: number) =>
  [
    [a, b],
    [c, d],
  ] as const;

// As referências são do scipy.

describe('quiQuadradoTabela', () => {
  it.each([
    [10, 20, 30, 40, 0.7936507936507936, 0.37299848361348686, 0.0890870806374748],
    [2, 58, 3, 3, 16.965245901639346, 3.807036049126267e-5, 0.5070001778381038],
    [519, 2529, 80, 1107, 74.4594991755298, 6.189513860035995e-18, 0.13259689306651387],
  ])('%i %i / %i %i', (a, b, c, d, qui2, p, v) => {
    const r = quiQuadradoTabela(tabela(a, b, c, d));
    // Each cell contributes (observed − expected)² / expected. In the first row every difference
    // is 2, so the sum is 4/12 + 4/18 + 4/28 + 4/42 ≈ 0.7937, and `v` is √(0.7937 / 100).
    expect(r.qui2).toBeCloseTo(qui2, 10);
    expect(r.p / p).toBeCloseTo(1, 10);
    expect(r.v).toBeCloseTo(v, 12);
  });

  it.each([
    [10, 20, 30, 40, 0.4464285714285714, 0.5040358664525046, 0.066815],
    [2, 58, 3, 3, 10.954918032786887, 0.0009335550187729346, 0.407411],
    [1, 0, 0, 1, 0, 1, 0],
  ])('%i %i / %i %i com a correção de Yates', (a, b, c, d, qui2, p, v) => {
    const r = quiQuadradoTabela(tabela(a, b, c, d), true);
    // Yates takes 0.5 off each absolute difference before squaring. In the last row the
    // differences are exactly 0.5, so the statistic falls to 0 and p to 1.
    expect(r.qui2).toBeCloseTo(qui2, 10);
    expect(r.p / p).toBeCloseTo(1, 10);
    expect(r.v).toBeCloseTo(v, 6);
  });

  it('aceita mais linhas e colunas', () => {
    const r = quiQuadradoTabela([
      [10, 20, 30],
      [6, 9, 17],
      [12, 3, 8],
    ]);
    // The degrees of freedom are (3 − 1)·(3 − 1), and the smallest expected count is 23·28 / 115 =
    // 5.6.
    expect([r.gl, r.menorEsperado]).toEqual([4, expect.closeTo(5.6, 12)]);
    expect(r.qui2).toBeCloseTo(12.706663453733768, 12);
    expect(r.p).toBeCloseTo(0.012801688276181859, 14);
    expect(r.v).toBeCloseTo(0.23504544846118744, 14);
  });

  it('dá os esperados, e uma linha vazia não soma nada', () => {
    expect(quiQuadradoTabela(tabela(10, 20, 30, 40)).esperados).toEqual(tabela(12, 18, 28, 42));
    // An empty row has expected counts of 0, and its 0 / 0 terms must be skipped or the whole
    // statistic would become NaN.
    const vazia = quiQuadradoTabela(tabela(0, 0, 3, 4));
    expect([vazia.qui2, vazia.p, vazia.menorEsperado]).toEqual([0, 1, 0]);
  });
});

describe('fisherExato', () => {
  it.each([
    [3, 1, 1, 3, 17 / 35],
    [1, 9, 11, 3, 0.0027594561852200836],
    [2, 58, 3, 3, 0.004062469788276239],
    [9, 11, 4, 16, 0.17599563650731614],
    [519, 2529, 80, 1107, 6.537490720678607e-20],
    [0, 9, 4, 2, 0.010989010989010992],
    [30, 1000000, 60, 1000000, 0.002059792884246771],
    [200000, 201000, 300000, 299000, 0.04151434910766314],
    [1, 0, 0, 1, 1],
    [12, 5, 0, 0, 1],
    [0, 0, 0, 0, 1],
  ])('%i %i / %i %i', (a, b, c, d, p) => {
    // The two-sided p adds the tables with the same margins that are no likelier than the observed
    // one. For 3 1 / 1 3 the weights are 1, 16, 36, 16, 1 out of 70, giving 34 / 70 = 17 / 35. A
    // table with an empty row has no alternative, so p is 1.
    expect(fisherExato(tabela(a, b, c, d)) / p).toBeCloseTo(1, 9);
  });

  it('dá zero quando a associação é forte demais para o p caber num número', () => {
    expect(fisherExato(tabela(100000, 1, 1, 100000))).toBe(0);
  });

  it('responde, por maiores que sejam as contagens', () => {
    // Balanced tables are the likeliest for their margins, hence p = 1. Visiting every possible
    // table at 1e15 would never end.
    for (let n = 1; n <= 1e15; n *= 10) expect(fisherExato(tabela(n, n, n, n))).toBeCloseTo(1, 9);
  });

  it('não dá um salto onde passa à aproximação das contagens imensas', () => {
    // The log odds ratio is about 6 / √n and its error 2 / √n, so the table stays three deviations
    // from balance whatever n is. The p values at 0.98e10 and 1.02e10 should therefore nearly
    // match.
    const comTresDesvios = (n: number) => fisherExato(tabela(n, n + 6 * Math.sqrt(n), n, n));
    expect(comTresDesvios(1.02e10) / comTresDesvios(0.98e10)).toBeCloseTo(1, 3);
  });
});

describe('confundimento', () => {
  const hospital = { nLeve: 600, nGrave: 400, tratLeve: 0.2, tratGrave: 0.8, baseLeve: 0.7, baseGrave: 0.3 };

  it('a comparação ingênua inverte o sinal do efeito; a ajustada o recupera', () => {
    const r = confundimento({ ...hospital, efeito: 0.05 });
    // Mild cases: 600·0.2 = 120 treated, of whom 120·(0.7 + 0.05) = 90 recover, against 480·0.7 =
    // 336 controls.
    expect([r.leve, r.grave].map(({ nt, nc, ct, cc }) => [nt, nc, ct, cc])).toEqual([
      [120, 480, 90, 336],
      [320, 80, 112, 24],
    ]);
    expect(r.tratados).toBeCloseTo(0.459091, 6);
    expect(r.controles).toBeCloseTo(0.642857, 6);
    // Treated patients recover at 202 / 440 and controls at 360 / 560, because most of the treated
    // are severe cases. Comparing within each severity group and weighting by its size removes
    // that imbalance.
    expect(r.ingenua).toBeCloseTo(-0.183766, 6);
    expect(r.ajustada).toBeCloseTo(0.05, 12);
  });

  it('no máximo, todos os tratados se recuperam', () => {
    // 0.95 + 0.1 exceeds 1, so the recovery rate is capped.
    const { leve } = confundimento({ ...hospital, baseLeve: 0.95, efeito: 0.1 });
    expect(leve.ct).toBe(leve.nt);
  });
});
