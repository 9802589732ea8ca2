/*
 * Checks the tools that draw conclusions from samples: tests of two proportions, intervals,
 * diagnostic tests, Bayesian A/B comparison and survival curves. Most cases can be redone by hand
 * or have a closed form; the others come from scipy. Impossible calculations are expected to yield
 * NaN in the affected field while the remaining fields stay usable. For survival, `kaplanMeier`
 * builds the steps and `sobrevivenciaEm` reads them at a given time.
 */
import { describe, expect, it } from 'vitest';
import {
  abBayesiano,
  bayesTeste,
  intervaloMedia,
  kaplanMeier,
  sobrevivenciaEm,
  testeDuasProporcoes,
  wilson,
} from '../../../../public/src/labs/math/estatistica';

describe('testeDuasProporcoes', () => {
  it('refaz a conta de 10% contra 11,4% com 5.000 visitantes', () => {
    const r = testeDuasProporcoes({ nA: 5000, cA: 500, nB: 5000, cB: 570 });
    expect(r.dif).toBeCloseTo(0.014, 12);
    // The test pools both groups, 1070 / 10000, because it assumes equal rates.
    expect(r.pAgr).toBeCloseTo(0.107, 12);
    expect(r.z).toBeCloseTo(2.2645, 4);
    expect(r.p).toBeCloseTo(0.0235, 4);
    // The interval uses each group's own variance instead of the pooled one. Five decimals are
    // enough to tell them apart: pooling would give 0.00188 and 0.02612.
    expect([r.icInf, r.icSup].map((v) => v.toFixed(5))).toEqual(['0.00189', '0.02611']);
  });

  it('sem nenhuma conversão não há teste, mas há intervalo', () => {
    // Pooled variance is 0, so z is 0 / 0, while the interval merely collapses to a point.
    const { z, p, icInf, icSup } = testeDuasProporcoes({ nA: 100, cA: 0, nB: 100, cB: 0 });
    expect([z, p, icInf, icSup]).toEqual([Number.NaN, Number.NaN, 0, 0]);
  });
});

describe('intervalos', () => {
  const xs = [2, 4, 4, 4, 5, 5, 7, 9];

  // O scipy dá 3,21251 e 6,78749 com a t exata.
  it.each([
    ['t', 2.364575, 3.21255, 6.78745],
    ['z', 1.959964, 3.51841, 6.48159],
  ] as const)('intervaloMedia com o quantil %s', (metodo, q, inf, sup) => {
    const r = intervaloMedia(xs, 0.95, metodo);
    // The squared deviations add up to 32, so the standard error is √(32 / 7) / √8 ≈ 0.755929.
    // Both methods share it and differ only in the quantile.
    expect([r.media, Number(r.ep.toFixed(6)), Number(r.q.toFixed(6))]).toEqual([5, 0.755929, q]);
    expect([r.inf, r.sup].map((v) => Number(v.toFixed(5)))).toEqual([inf, sup]);
  });

  it('um valor só não diz nada do desvio', () => {
    const { media, inf, sup } = intervaloMedia([5]);
    expect([media, inf, sup]).toEqual([5, Number.NaN, Number.NaN]);
  });

  // Do scipy, com o quantil exato no lugar de 1,96.
  it.each([
    [5, 50, 0.04347576, 0.21360231],
    [0, 100, 0, 0.0369935],
    [500, 5000, 0.09198918, 0.10862498],
  ])('wilson(%i, %i)', (k, n, inf, sup) => {
    // With 0 successes in 100 the upper limit is still about 0.037; a plain p ± z·error interval
    // would have no width there.
    expect(wilson(k, n).inf).toBeCloseTo(inf, 5);
    expect(wilson(k, n).sup).toBeCloseTo(sup, 5);
  });
});

describe('bayesTeste', () => {
  const exame = { sensibilidade: 0.99, especificidade: 0.95, n: 1000 };

  it.each([
    [0.01, [10, 0, 50, 940], 1 / 6, 1],
    [0.05, [50, 0, 48, 902], 50 / 98, 1],
    [0.1, [99, 1, 45, 855], 99 / 144, 855 / 856],
  ])('com prevalência %f', (prevalencia, contagens, doente, saudavel) => {
    const r = bayesTeste({ ...exame, prevalencia });
    // Only one cell per group is rounded and the other is the remainder. At 5% prevalence 49.5
    // becomes 50 true positives, leaving 0 false negatives; rounding 0.5 separately would make 51
    // sick people out of 50.
    expect([r.vp, r.fn, r.fp, r.vn]).toEqual(contagens);
    // The chances come from the rounded counts, hence exactly 50 / 98 rather than 49.5 / 97.
    expect([r.pDoenteDadoPositivo, r.pSaudavelDadoNegativo]).toEqual([doente, saudavel]);
  });

  it('sem nenhum positivo, não há chance a calcular', () => {
    const r = bayesTeste({ prevalencia: 0, sensibilidade: 1, especificidade: 1, n: 10 });
    expect([r.pDoenteDadoPositivo, r.pSaudavelDadoNegativo]).toEqual([Number.NaN, 1]);
  });
});

describe('abBayesiano', () => {
  const posterioris = (nA: number, cA: number, nB: number, cB: number) =>
    abBayesiano({ aA: 1 + cA, bA: 1 + nA - cA, aB: 1 + cB, bB: 1 + nB - cB });

  it('compara 200 com 236 conversões em 4.000 visitas', () => {
    const r = posterioris(4000, 200, 4000, 236);
    expect(r.pBmaior).toBeCloseTo(0.96179, 5);
    // `perdaA` is the rate lost on average by choosing A when B is better. The two losses differ
    // by the gap between the posterior means, 36 / 4002 ≈ 0.0089955, which gives a quick check.
    expect(r.perdaA).toBeCloseTo(0.0090734, 7);
    expect(r.perdaB).toBeCloseTo(0.0000779, 7);
    expect([r.xs.length, r.densA.length, r.densB.length]).toEqual([2000, 2000, 2000]);
    // The points are evenly spaced, so the sum of densities times one step approximates the area.
    const area = r.densA.reduce((total, d) => total + d) * (r.xs[1]! - r.xs[0]!);
    expect(area).toBeCloseTo(1, 9);
  });

  it('sem dados, as duas são iguais e a perda esperada é um sexto', () => {
    const r = posterioris(0, 0, 0, 0);
    expect(r.pBmaior).toBeCloseTo(0.5, 9);
    // The continuous answer is 1/6; on 2000 evenly spaced points it becomes 2001 / 12000 =
    // 0.16675.
    expect([r.perdaA, r.perdaB].map((v) => v.toFixed(5))).toEqual(['0.16675', '0.16675']);
    expect([r.xs[0], r.xs.at(-1)]).toEqual([1e-6, expect.closeTo(1 - 1e-6, 12)]);
  });

  it('acha a perda mesmo quando uma posterior cabe entre dois pontos da grade da outra', () => {
    // A is squeezed against 1 while B is uniform with mean 0.5, so choosing B costs about 0.5.
    const r = posterioris(1e6, 1e6, 0, 0);
    expect([r.perdaA, r.perdaB]).toEqual([expect.closeTo(0, 3), expect.closeTo(0.5, 3)]);
  });

  // Entre taxas tão pequenas, P(B > A) tem forma fechada: 3/4 e 1/11.
  it.each([
    [1e6, 0, 1e6, 1, 0.75],
    [1e7, 0, 1e8, 0, 1 / 11],
  ])('enxerga taxas menores que uma em um milhão', (nA, cA, nB, cB, esperado) => {
    // Here the posteriors are nearly exponential or gamma. In the second row the rates have scales
    // 1e-7 and 1e-8, so B wins with chance 1e7 / (1e7 + 1e8) = 1 / 11.
    expect(posterioris(nA, cA, nB, cB).pBmaior).toBeCloseTo(esperado, 2);
  });
});

describe('kaplanMeier', () => {
  it('quem é censurado no instante do evento ainda estava em risco', () => {
    // Survival multiplies 4/5, 3/4 and 1/2, giving 0.8, 0.6 and 0.3. The censored subject at 2
    // counts among the 4 at risk but not among the 2 at time 3. Time 4 has no event and therefore
    // no step.
    const curva = kaplanMeier([1, 2, 2, 3, 4], [true, true, false, true, false]);
    expect(curva.map(({ t, risco, eventos }) => [t, risco, eventos])).toEqual([
      [1, 5, 1],
      [2, 4, 1],
      [3, 2, 1],
    ]);
    expect([0.5, 1, 2.5, 10].map((t) => sobrevivenciaEm(curva, t).toFixed(12))).toEqual(
      [1, 0.8, 0.6, 0.3].map((S) => S.toFixed(12)),
    );
  });

  it('concorda com o scipy', () => {
    const tempos = [2, 14, 18, 5, 20, 9, 1, 18, 3, 15, 7, 12, 2, 9, 4, 5];
    const censurados = [0, 0, 1, 0, 1, 0, 0, 1, 0, 1, 0, 0, 0, 1, 0, 1];
    // The second argument marks observed events, the opposite of `censurados`, so the flags are
    // inverted here.
    const curva = kaplanMeier(
      tempos,
      censurados.map((c) => c === 0),
    );
    expect(curva.map(({ t, S }) => [t, Number(S.toFixed(8))])).toEqual([
      [1, 0.9375],
      [2, 0.8125],
      [3, 0.75],
      [4, 0.6875],
      [5, 0.625],
      [7, 0.55555556],
      [9, 0.48611111],
      [12, 0.40509259],
      [14, 0.32407407],
    ]);
  });

  it('sem nenhum evento, a curva não desce', () => {
    // The curve has no steps, and the reading falls back to the initial survival of 1.
    expect(sobrevivenciaEm(kaplanMeier([3, 5], [false, false]), 10)).toBe(1);
  });
});
