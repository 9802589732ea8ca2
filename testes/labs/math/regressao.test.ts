/*
 * Checks a least-squares line and the sigmoid function. Number pairs become point objects through
 * pontos, and ajusteLinear returns slope, intercept, r2 and mse, or null when the points define no
 * line. Ordinary data is compared to ten decimals, while the degenerate cases must match exactly.
 */
import { expect, test } from 'vitest';
import { ajusteLinear, sigmoide } from '../../../public/src/labs/math/regressao';

const pontos = (pares: [number, number][]) => pares.map(([x, y]) => ({ x, y }));

const HORAS_E_NOTAS: [number, number][] = [
  [1, 3.2],
  [2, 4.1],
  [2.5, 4.8],
  [3, 5.5],
  [4, 6.1],
  [4.5, 6.0],
  [5, 7.2],
  [6, 7.4],
  [7, 8.6],
  [8, 8.9],
  [9, 9.6],
];

// Referências: scipy.stats.linregress.
test.each([
  ['horas e notas', HORAS_E_NOTAS, [0.79128027682, 2.75031141869, 0.97848878322, 0.08219062598]],
  [
    'com um ponto fora da curva',
    [...HORAS_E_NOTAS, [9.5, 1]],
    [0.32288808664, 4.37853188929, 0.12954146443, 5.05349538708],
  ],
  [
    'dois pontos',
    [
      [1, 5],
      [3, 1],
    ],
    [-2, 7, 1, 0],
  ],
] as [string, [number, number][], number[]][])('a reta de %s', (_, pares, [a, b, r2, mse]) => {
  // By hand for the two points: slope (1 − 5) ÷ (3 − 1) = −2 and intercept 5 + 2 = 7, with no
  // residual left.
  const reta = ajusteLinear(pontos(pares))!;
  expect(reta.a).toBeCloseTo(a!, 10);
  expect(reta.b).toBeCloseTo(b!, 10);
  expect(reta.r2).toBeCloseTo(r2!, 10);
  expect(reta.mse).toBeCloseTo(mse!, 10);
});

test('pontos na mesma altura dão a reta horizontal exata, mesmo quando a média deles arredonda', () => {
  const alturas = pontos([
    [1, 0.1],
    [2, 0.1],
    [4, 0.1],
  ]);
  // With no variation in y, r2 would be 0 ÷ 0; the agreed answer is 1.
  expect(ajusteLinear(alturas)).toEqual({ a: 0, b: 0.1, r2: 1, mse: 0 });
});

test.each<[string, [number, number][]]>([
  ['nenhum ponto', []],
  ['um ponto', [[2, 3]]],
  [
    'todos com o mesmo x',
    [
      [0.1, 1],
      [0.1, 5],
      [0.1, 2],
    ],
  ],
])('%s não define uma reta', (_, pares) => {
  // The repeated 0.1 matters: a rounded mean could leave a tiny spread in x and yield a huge slope
  // instead of null.
  expect(ajusteLinear(pontos(pares))).toBeNull();
});

test('a sigmoide vai de 0 a 1 sem transbordar', () => {
  // Exact equality rules out NaN, which e^x ÷ (1 + e^x) would give at 1000.
  expect([-1000, 0, 1000].map(sigmoide)).toEqual([0, 0.5, 1]);
  expect(sigmoide(1.5)).toBeCloseTo(0.8175744762, 10);
  expect(sigmoide(-1.5)).toBeCloseTo(1 - 0.8175744762, 10);
});
