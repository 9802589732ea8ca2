/*
 * Compares the distribution functions with reference values, using a tolerance suited to each
 * method. Some tests only bound the error, while others pin the digits of the approximation
 * itself, so swapping in a more exact formula can fail them. Tail probabilities are compared as
 * ratios, because an absolute tolerance would accept 0 for a very small p.
 */
import { describe, expect, it } from 'vitest';
import {
  areaNormal,
  betaPdf,
  logGama,
  normalCdf,
  normalPdf,
  normalQuantil,
  quiQuadradoSf,
  tQuantil,
} from '../../../../public/src/labs/math/estatistica';

// As referências são do scipy; cada aproximação tem a tolerância que promete.

describe('normal', () => {
  it.each([
    [-4, 3.167124183311986e-5],
    [-2.5, 0.006209665325776132],
    [-1, 0.15865525393145707],
    [-0.3, 0.3820885778110474],
    [0.7, 0.758036347776927],
    [1.96, 0.9750021048517795],
    [3, 0.9986501019683699],
  ])('normalCdf(%f) erra menos de 1e-7', (x, exato) => {
    expect(Math.abs(normalCdf(x) - exato)).toBeLessThan(1e-7);
    // Shifting and scaling by mean 170 and deviation 7.5 must leave the probability unchanged.
    expect(normalCdf(170 + 7.5 * x, 170, 7.5)).toBeCloseTo(normalCdf(x), 12);
  });

  it('a curva é mais baixa quanto maior o desvio', () => {
    expect(normalPdf(0)).toBeCloseTo(0.3989422804014327, 14);
    expect(normalPdf(185, 170, 7.5)).toBeCloseTo(0.00719879553509174, 14);
  });

  it('é exata no meio e nas pontas', () => {
    expect(normalCdf(0)).toBe(0.5);
    expect([normalCdf(Number.NEGATIVE_INFINITY), normalCdf(Number.POSITIVE_INFINITY)]).toEqual([0, 1]);
    // With deviation 0 the curve becomes a step: 0 below the mean, 1 above it, and undefined on
    // it.
    expect([normalCdf(1, 2, 0), normalCdf(3, 2, 0), normalCdf(2, 2, 0)]).toEqual([0, 1, Number.NaN]);
  });

  it('usa a aproximação combinada até o último algarismo', () => {
    // The exact value is 0.9750021049, so this expectation includes the approximation's error of
    // about 7e-8.
    expect(normalCdf(1.96)).toBeCloseTo(0.9750021739, 10);
    expect(areaNormal(-1, 1)).toBeCloseTo(0.6826894723, 10);
    // Reversed limits change the sign, as with an integral.
    expect(areaNormal(1, -1)).toBe(-areaNormal(-1, 1));
  });

  it.each([
    [1e-6, -4.753424308822899],
    [0.001, -3.090232306167813],
    [0.02, -2.053748910631823],
    [0.3, -0.5244005127080409],
    [0.9, 1.2815515655446004],
    [0.975, 1.959963984540054],
    [0.99, 2.3263478740408408],
    [0.9999, 3.719016485455709],
  ])('normalQuantil(%f) tem erro relativo menor que 1,2e-9', (p, exato) => {
    // The error is relative, so p = 0.5, whose quantile is 0, cannot be in this table and is
    // tested separately.
    expect(Math.abs(normalQuantil(p) / exato - 1)).toBeLessThan(1.2e-9);
  });

  it('normalQuantil nos limites', () => {
    expect(normalQuantil(0.5)).toBe(0);
    expect([normalQuantil(0), normalQuantil(1)]).toEqual([
      Number.NEGATIVE_INFINITY,
      Number.POSITIVE_INFINITY,
    ]);
    expect(normalQuantil(Number.NaN)).toBeNaN();
  });
});

describe('t de Student', () => {
  it.each([
    [0.9, 3, 1.637744357215907],
    [0.975, 3, 3.182446305284263],
    [0.975, 9, 2.2621571627409915],
    [0.025, 9, -2.262157162740992],
    [0.995, 5, 4.032142983557536],
    [0.975, 199, 1.971956544249395],
  ])('tQuantil(%f, %i) erra menos de 0,01', (p, gl, exato) => {
    expect(Math.abs(tQuantil(p, gl) - exato)).toBeLessThan(0.01);
  });

  it.each([
    [9, 2.26214358],
    [3, 3.178617],
    [1, 11.3001176],
  ])('com %i graus de liberdade, dá o valor da série de quatro correções', (gl, valor) => {
    // The series loses accuracy as the degrees of freedom fall: with 1 it gives 11.30 where the
    // exact quantile is about 12.71. These values fix the series, not the true distribution.
    expect(tQuantil(0.975, gl)).toBeCloseTo(valor, 7);
  });
});

describe('gama, qui-quadrado e beta', () => {
  it.each([
    [0.1, 2.252712651734206],
    [0.5, 0.5723649429247],
    [1, 0],
    [3.7, 1.428072326665388],
    [5, Math.log(24)],
    [171.5, 709.1431630309283],
    [1e5, 1051287.7089736569],
    [-0.5, 1.2655121234846454],
    [-2.3, 0.36956666345500805],
  ])('logGama(%f)', (x, exato) => {
    // The result is ln|Γ(x)|, so negative non-integers work too: Γ(−0.5) ≈ −3.545 gives 1.2655.
    // The tolerance is relative for large results and absolute below 1, because `logGama(1)` is 0.
    expect(Math.abs(logGama(x) - exato)).toBeLessThan(2e-15 * Math.max(1, Math.abs(exato)));
  });

  // Metade dos casos cai na série, metade na fração contínua.
  it.each([
    [0.5, 1, 0.47950012218695337],
    [3.841458820694124, 1, 0.05],
    [74.46, 1, 6.187943838402437e-18],
    [6, 2, Math.exp(-3)],
    [2, 4, 0.7357588823428847],
    [20, 4, 0.0004993992273873336],
    [30, 50, 0.9888352197284497],
    [80, 50, 0.00448265656557319],
  ])('quiQuadradoSf(%f, %i)', (x, gl, exato) => {
    // Computing 1 minus the cumulative probability would lose 6e-18 entirely, so the tail must be
    // calculated directly. With 2 degrees of freedom it is simply exp(−x / 2).
    expect(quiQuadradoSf(x, gl) / exato).toBeCloseTo(1, 12);
  });

  it('quiQuadradoSf de uma estatística nula é 1', () => {
    expect(quiQuadradoSf(0, 3)).toBe(1);
  });

  it.each([
    [0.5, 2, 2, 1.5],
    [0.05, 201, 3801, 115.74983607442284],
    [0.06, 237, 3765, 103.32195053701122],
    [0.3, 0.5, 0.5, 0.6946091180428566],
    [0, 2, 2, 0],
    [1, 0.5, 0.5, 0],
  ])('betaPdf(%f, %f, %f)', (x, a, b, exato) => {
    // The parameters in the thousands require logarithms, since Γ itself overflows a double just
    // above 171. Both end points return 0.
    expect(betaPdf(x, a, b)).toBeCloseTo(exato, 8);
  });
});
