/*
 * Checks the pieces used to validate and build small models: fold splitting, random resampling,
 * one-cut stumps, boosting and polynomial fitting. Small inputs have results that can be worked
 * out by hand, while the noisy curves are compared with outside references. Boosting builds on the
 * regression stump, fitting one per round to what the previous rounds left over. Random data comes
 * from a seeded generator, so the order of the draws is part of each expected number.
 */
import { describe, expect, test } from 'vitest';
import { criarRng, sortearNormal } from '../../../public/src/labs/math/sorteio';
import {
  ajustePolinomial,
  bootstrap,
  gradientBoosting,
  kfold,
  kfoldEstratificado,
  mse,
  permutacao,
  tocoClassificacao,
  tocoRegressao,
} from '../../../public/src/labs/math/validacao';

describe('divisões', () => {
  test('o K-Fold corta a ordem em partes seguidas, as primeiras maiores', () => {
    expect(kfold(10, 3)).toEqual([
      [0, 1, 2, 3],
      [4, 5, 6],
      [7, 8, 9],
    ]);
    // With more folds than items, the surplus folds stay in the result as empty arrays, so the
    // fold count is still k.
    expect(kfold(3, 5)).toEqual([[0], [1], [2], [], []]);
    expect(kfold(4, 2, [3, 0, 2, 1])).toEqual([
      [3, 0],
      [2, 1],
    ]);
  });

  test('o estratificado distribui cada classe a partir de onde a anterior parou', () => {
    const classes = [...Array(12).fill(0), ...Array(8).fill(1)];
    // Class 0 fills folds 0 to 4 twice and then 0 and 1, so index 12, the first of class 1, lands
    // in fold 2. That keeps the folds at four items each.
    expect(kfoldEstratificado(classes, 5)).toEqual([0, 1, 2, 3, 4].map((i) => [i, i + 5, i + 10, i + 15]));
    // The classes are dealt in sorted order, 'a' before 'b', though 'b' comes first in the data.
    // Going through the given order, 3 and 1 go to folds 0 and 1, then 4, 2 and 0 to folds 0, 1
    // and 0; each fold comes back in ascending order.
    expect(kfoldEstratificado(['b', 'a', 'b', 'a', 'b'], 2, [4, 3, 2, 1, 0])).toEqual([
      [0, 3, 4],
      [1, 2],
    ]);
  });

  test('a permutação e o bootstrap seguem os sorteios do gerador', () => {
    // Queues fixed draws in place of a generator; once they run out it returns undefined, so an
    // extra draw would spoil the result.
    const sorteios =
      (...valores: number[]) =>
      () =>
        valores.shift()!;
    // Swapping from the end: [0, 1, 2] becomes [2, 1, 0] with draw 0 for the last place, then [1,
    // 2, 0] with draw 0 for the middle one. Three items take two draws.
    expect(permutacao(3, sorteios(0, 0))).toEqual([1, 2, 0]);
    expect(permutacao(3, sorteios(0.999, 0.999))).toEqual([0, 1, 2]);
    // Each draw times 4, rounded down, is an index: 0.6 gives 2 and 0.9 gives 3. Index 1 is never
    // drawn, so it alone is out of the bag.
    expect(bootstrap(4, sorteios(0.1, 0.6, 0.1, 0.9))).toEqual({
      indices: [0, 2, 0, 3],
      contagem: [2, 0, 1, 1],
      oob: [1],
    });
  });
});

const SEM_CORTE = Number.POSITIVE_INFINITY;

test.each([
  ['duas classes separadas', [4, 1, 3, 2], [1, 0, 1, 0], [2.5, 0, 1]],
  ['uma classe só', [1, 2, 3], [1, 1, 1], [SEM_CORTE, 1, 1]],
  ['três cortes com os mesmos erros', [1, 2, 3, 4, 5, 6], [0, 1, 0, 1, 0, 1], [1.5, 0, 1]],
  ['x iguais não se separam', [2, 2, 2, 2], [1, 0, 1, 0], [SEM_CORTE, 0, 0]],
])('o toco de classificação com %s', (_, xs, ys, [limiar, esquerda, direita]) => {
  const toco = tocoClassificacao(xs, ys);
  // In the tied row the cuts 1.5, 3.5 and 5.5 each leave two errors, and the lowest wins. An
  // infinite threshold means no cut was made, so both sides hold the same answer; a 2 to 2 vote
  // goes to class 0.
  expect(toco).toMatchObject({ limiar, esquerda, direita });
  // A value equal to the threshold belongs to the left side.
  expect(toco.prever(limiar!)).toBe(esquerda);
});

test.each([
  ['dois degraus', [4, 1, 3, 2], [5, 1, 5, 1], [2.5, 1, 5]],
  ['alvos iguais', [1, 2], [3, 3], [1.5, 3, 3]],
  ['x iguais', [2, 2], [1, 3], [SEM_CORTE, 2, 2]],
])('o toco de regressão com %s', (_, xs, ys, [limiar, esquerda, direita]) => {
  // Equal targets still get a cut at 1.5, unlike the single-class case of the classification
  // stump; equal x values cannot be cut, and both sides take the mean.
  expect(tocoRegressao(xs, ys)).toMatchObject({ limiar, esquerda, direita });
});

describe('gradient boosting', () => {
  test('cada rodada soma uma fração do toco ajustado ao que falta', () => {
    const modelo = gradientBoosting([1, 2, 3, 4], [1, 1, 5, 5], 2, 0.5);
    // The start is the mean, 3, which leaves −2, −2, 2, 2. Half of the first stump moves the
    // predictions to 2 and 4, leaving −1 and 1 for the second.
    expect(modelo.f0).toBe(3);
    expect(modelo.tocos).toMatchObject([
      { limiar: 2.5, esquerda: -2, direita: 2 },
      { limiar: 2.5, esquerda: -1, direita: 1 },
    ]);
    // The second argument limits how many rounds are added: 3, then 3 − 1 = 2, then 2 − 0.5 = 1.5
    // with both.
    expect([modelo.prever(1, 0), modelo.prever(1, 1), modelo.prever(1), modelo.prever(4)]).toEqual([
      3, 2, 1.5, 4.5,
    ]);
  });

  // Referência: GradientBoostingRegressor do scikit-learn, com árvores de profundidade 1.
  test.each([
    [0.05, 1.8564757288, 0.3398183858],
    [0.5, 0.6861027694, 0.023888961],
    [1, 0.3052938042, 0.0020755094],
  ])('300 rodadas com taxa %d numa curva com ruído', (taxa, com10, com300) => {
    const rng = criarRng(1);
    // The 30 x values are drawn before any noise; mixing the two kinds of draw would change the
    // data and the reference errors.
    const xs = Array.from({ length: 30 }, () => 10 * rng());
    const ys = xs.map((x) => 2 * Math.sin(x) + 0.3 * x + 0.6 * sortearNormal(rng));
    const modelo = gradientBoosting(xs, ys, 300, taxa);
    // One model of 300 rounds serves both checks, since stopping at m gives the error as it stood
    // after m rounds.
    const erro = (m: number) =>
      mse(
        ys,
        xs.map((x) => modelo.prever(x, m)),
      );
    expect(erro(10)).toBeCloseTo(com10, 8);
    expect(erro(300)).toBeCloseTo(com300, 8);
  });
});

describe('ajuste polinomial', () => {
  // The 240 points make 40 blocks of six, so each x gets the noise +1 and −1 equally often and the
  // mean at x stays x².
  const REPETIDOS = Array.from({ length: 240 }, (_, i) => 1 + (i % 3));

  test.each([
    ['uma reta', [0, 1, 2], [1, 3, 5], 1, 3, 7],
    ['grau maior que os pontos permitem', [0, 1, 2], [1, 3, 5], 5, 3, 7],
    ['uma parábola', [0, 1, 2, 3], [0, 1, 4, 9], 2, 4, 16],
    ['todos com o mesmo x', [2, 2, 2], [1, 2, 3], 2, 9, 2],
    // Três valores de x definem no máximo uma parábola, por mais pontos que haja em cada um.
    ['x repetidos e ruído', REPETIDOS, REPETIDOS.map((x, i) => x * x + (-1) ** i), 3, 1.5, 2.25],
    ['um ponto', [5], [7], 3, -1, 7],
    ['nenhum ponto', [], [], 3, 1, 0],
  ])('%s', (_, xs, ys, grau, x, esperado) => {
    // The requested degree drops to what the distinct x values can support: three points on 2x + 1
    // with degree 5 still give 7 at x = 3. One x value gives the mean of y, and no points give 0.
    expect(ajustePolinomial(xs, ys, grau)(x)).toBeCloseTo(esperado, 12);
  });

  // Referência: numpy.polynomial.Chebyshev.fit.
  test.each([
    [3, 0.0802358753, 0.355646154],
    [12, 0.0492678109, -2.6175516292],
  ])('grau %d sobre uma senoide com ruído', (grau, noMeio, noFim) => {
    const rng = criarRng(2);
    const xs = Array.from({ length: 20 }, (_, i) => (i + rng()) / 20);
    const ys = xs.map((x) => Math.sin(2 * Math.PI * x) + 0.3 * sortearNormal(rng));
    const p = ajustePolinomial(xs, ys, grau);
    expect(p(0.5)).toBeCloseTo(noMeio, 8);
    // The right edge exposes the higher degree: 12 swings to about −2.62 where degree 3 stays near
    // 0.36.
    expect(p(1)).toBeCloseTo(noFim, 8);
  });
});
