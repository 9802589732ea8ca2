/*
 * Checks the SVM training on points few enough to work out by hand, first with a high C and then
 * with a low one.
 */
import { expect, test } from 'vitest';
import { linear, treinarSvm } from '../../public/content/ml/svm/treino';

test('a SVM das figuras dá os pesos e a reta que o artigo confere à mão', () => {
  const dados = [
    { x: [1, 1], y: -1 },
    { x: [3, 3], y: 1 },
    { x: [4, 1], y: 1 },
    { x: [5, 5], y: 1 },
  ];
  const { pesos, b, f } = treinarSvm(dados, linear, 1e6);
  // Weights carry the sign of `y` and add up to zero: -5 + 3 + 2 = 0. They give the direction (12,
  // 6) / 18, so f([5, 5]) = 5 - 2 = 3.
  [-5, 3, 2, 0].forEach((dezoitoAvos, i) => {
    expect(18 * pesos[i]!).toBeCloseTo(dezoitoAvos, 1);
  });
  expect(b).toBeCloseTo(-2, 2);
  expect(f([5, 5])).toBeCloseTo(3, 2);
});

test('com C baixo, quem está dentro da margem ou do lado errado pesa exatamente C', () => {
  const dados = [-3, -2, 0.5, -0.5, 2, 3].map((x, i) => ({ x: [x], y: i < 3 ? -1 : 1 }));
  const { pesos, f } = treinarSvm(dados, linear, 0.1);
  dados.forEach(({ x, y }, i) => {
    // Positive inside the margin or on the wrong side, negative beyond it. Values near zero are
    // skipped, since a point on the margin may have a weight between 0 and C.
    const folga = 1 - y * f(x);
    if (folga > 0.01) expect(Math.abs(pesos[i]!)).toBeCloseTo(0.1);
    if (folga < -0.01) expect(pesos[i]).toBe(0);
  });
});
