/*
 * Checks a binary classifier's scores from the confusion matrix up to the ROC curve, AUC and log
 * loss. The same 40 labelled scores feed most of the reference values, so editing one of them
 * invalidates several expectations at once. Small hand-made inputs cover ties, odd labels and
 * missing classes.
 */
import { describe, expect, test } from 'vitest';
import {
  aucPares,
  curvaRoc,
  logLoss,
  matrizConfusao,
  metricas,
} from '../../../public/src/labs/math/classificacao';

// Os 40 casos do laboratório: 18 positivos e 22 negativos.
const POSITIVOS = [
  0.31, 0.38, 0.45, 0.52, 0.58, 0.61, 0.66, 0.7, 0.73, 0.77, 0.8, 0.83, 0.86, 0.88, 0.91, 0.93, 0.95, 0.97,
];
const NEGATIVOS = [
  0.02, 0.04, 0.07, 0.09, 0.12, 0.15, 0.18, 0.2, 0.23, 0.27, 0.3, 0.33, 0.36, 0.4, 0.44, 0.48, 0.55, 0.6,
  0.64, 0.69, 0.74, 0.81,
];
/**
 * Labels and scores are matched by index, so both lists must join the classes in the same order.
 */
const REAIS = [...POSITIVOS.map(() => 1), ...NEGATIVOS.map(() => 0)];
const NOTAS = [...POSITIVOS, ...NEGATIVOS];

// Referências: confusion_matrix e as métricas do scikit-learn.
test.each([
  [0.05, { vp: 18, fp: 20, vn: 2, fn: 0 }, [0.5, 0.4736842105, 1, 0.6428571429]],
  [0.5, { vp: 15, fp: 6, vn: 16, fn: 3 }, [0.775, 0.7142857143, 0.8333333333, 0.7692307692]],
  [0.95, { vp: 2, fp: 0, vn: 22, fn: 16 }, [0.6, 1, 0.1111111111, 0.2]],
])('a matriz e as métricas no limiar %d', (limiar, matriz, [acuracia, precisao, recall, f1]) => {
  // The threshold is inclusive: at 0.95 the positives scoring 0.95 and 0.97 both count, giving
  // `vp` 2.
  expect(matrizConfusao(REAIS, NOTAS, limiar)).toEqual(matriz);
  expect(metricas(matriz)).toEqual({
    acuracia: expect.closeTo(acuracia!, 9),
    precisao: expect.closeTo(precisao!, 9),
    recall: expect.closeTo(recall!, 9),
    f1: expect.closeTo(f1!, 9),
  });
});

test('métrica sem casos embaixo da divisão vale 0', () => {
  const zeros = { acuracia: 0, precisao: 0, recall: 0, f1: 0 };
  expect(metricas({ vp: 0, fp: 0, vn: 0, fn: 0 })).toEqual(zeros);
  // Here precision is 0 / 2 and recall 0 / 3, so only F1 faces a zero denominator.
  expect(metricas({ vp: 0, fp: 2, vn: 0, fn: 3 })).toEqual(zeros);
});

describe('curva ROC', () => {
  test.each([
    ['notas iguais entram juntas', [1, 0, 1, 0], [0.8, 0.8, 0.3, 0.1], '0,0 0.5,0.5 0.5,1 1,1'],
    ['sem negativos', [1, 1], [0.2, 0.9], '0,0 0,0.5 0,1'],
    ['um rótulo diferente de 1 é negativo', [1, 2], [0.9, 0.2], '0,0 0,1 1,1'],
  ])('%s', (_, reais, notas, esperada) => {
    // Tied scores move the curve in one step: the two 0.8s, one of each class, jump straight to
    // (0.5, 0.5). With no negatives, `fpr` stays 0 rather than NaN.
    const curva = curvaRoc(reais, notas);
    expect(curva.map((p) => `${p.fpr},${p.tpr}`).join(' ')).toBe(esperada);
    // The curve opens at Infinity, where no case passes, then has one point per distinct score.
    expect(curva.map((p) => p.limiar)).toEqual([Infinity, ...new Set(notas.toSorted((a, b) => b - a))]);
  });

  test('a área sob ela é a chance de um positivo ter nota maior que um negativo', () => {
    const curva = curvaRoc(REAIS, NOTAS);
    const area = curva.slice(1).reduce((soma, p, i) => {
      // `slice(1)` shifts the indices, so `curva[i]` is the point before `p`, as the trapezoid
      // rule needs.
      const anterior = curva[i]!;
      return soma + ((p.fpr - anterior.fpr) * (p.tpr + anterior.tpr)) / 2;
    }, 0);
    // There are 18·22 = 396 pairs, and the positive scores higher in 345 of them.
    expect(aucPares(REAIS, NOTAS)).toBeCloseTo(345 / 396, 12);
    expect(area).toBeCloseTo(345 / 396, 12);
  });
});

test.each([
  ['empate', [1, 0], [0.5, 0.5], 0.5],
  ['um rótulo 2 fica fora dos pares', [1, 0, 2], [0.9, 0.1, 1], 1],
  ['uma classe só', [1, 1], [0.5, 0.6], Number.NaN],
])('a AUC com %s', (_, reais, notas, esperada) => {
  // A tie is worth half a pair. Label 2 is ignored here, though `curvaRoc` treats it as negative;
  // counted as one, its score of 1 would lower the second result to 0.5.
  expect(aucPares(reais, notas)).toBe(esperada);
});

test.each([
  ['os 40 casos', REAIS, NOTAS, 0.4573657479],
  ['dúvida total', [1], [0.5], Math.LN2],
  ['certeza errada num positivo', [1], [0], 34.5387763949],
  ['certeza errada num negativo', [0], [1], 34.5395759923],
])('o log loss de %s é finito', (_, reais, notas, esperado) => {
  // Probabilities are clipped to 1e-15 from either end, since ln 0 is infinite. The two extremes
  // differ slightly because 1 − (1 − 1e-15) does not round back to exactly 1e-15.
  expect(logLoss(reais, notas)).toBeCloseTo(esperado, 9);
});
