/*
 * Checks the chain from prevalence and threshold to whole-number counts, and from those counts to
 * metrics that are compared with an always-negative baseline.
 */
import { expect, test } from 'vitest';
import { contagens, metricas } from '../../../public/src/labs/math/desbalanceamento';

test.each([
  [10000, 0.01, 0.5, { pos: 100, neg: 9900, vp: 75, fn: 25, fp: 184, vn: 9716 }],
  [10000, 0.5, 0.5, { pos: 5000, neg: 5000, vp: 3738, fn: 1262, fp: 93, vn: 4907 }],
  [10000, 0.005, 0.95, { pos: 50, neg: 9950, vp: 2, fn: 48, fp: 0, vn: 9950 }],
  [10, 0.25, 0.5, { pos: 3, neg: 7 }],
  [10000, 0, 0.05, { pos: 0, vp: 0 }],
])('%d casos, %d de positivos, limiar %d', (n, prevalencia, limiar, esperadas) => {
  // Counts are rounded: 10·0.25 becomes 3 positives, and 9900·0.01861 becomes 184 false alarms.
  // The complements come from subtraction, so each class keeps its total.
  expect(contagens({ n, prevalencia, limiar })).toMatchObject(esperadas);
});

test('as frações acima do limiar são áreas da curva de cada classe', () => {
  // Referência: scipy.stats.norm.sf; a aproximação da casa erra menos de 1e-7.
  const { tpr, fpr } = contagens({ n: 100, prevalencia: 0.1, limiar: 0.5 });
  expect(tpr).toBeCloseTo(0.7475074625, 6);
  expect(fpr).toBeCloseTo(0.0186103, 6);
  const modelo = { mu0: 0, sd0: 1, mu1: 0.5, sd1: 1 };
  // A threshold at the mean of the positives leaves exactly half of them above it.
  expect(contagens({ n: 100, prevalencia: 0.1, limiar: 0.5, modelo }).tpr).toBe(0.5);
});

test.each([
  ['poucos positivos', { vp: 75, fn: 25, fp: 184, vn: 9716 }, [0.9791, 0.99, 0.28958, 0.75, 0.41783]],
  ['sem casos', { vp: 0, fn: 0, fp: 0, vn: 0 }, [0, 0, 0, 0, 0]],
])('a acurácia ao lado de quem sempre responde negativo: %s', (_, matriz, esperadas) => {
  // The baseline gets the 9900 negatives right, or 0.99, and so beats the model's 0.9791 although
  // it finds no positive.
  const { acuracia, baseline, precisao, recall, f1 } = metricas(matriz);
  expect([acuracia, baseline, precisao, recall, f1]).toEqual(esperadas.map((v) => expect.closeTo(v, 5)));
});
