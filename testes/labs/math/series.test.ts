/*
 * Checks the time-series helpers: splitting a series, two baseline forecasts, a moving average and
 * three error measures. The split keeps time order, so the training part comes before the test
 * part. The edge cases fix what happens with short series and zero denominators.
 */
import { describe, expect, it } from 'vitest';
import {
  dividirTempo,
  mae,
  mape,
  mase,
  mediaMovel,
  previsaoIngenua,
  previsaoSazonal,
} from '../../../public/src/labs/math/series';

const DEZ = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

describe('séries temporais', () => {
  it('o teste é sempre o fim da série', () => {
    expect(dividirTempo(DEZ, 3)).toEqual({ treino: [1, 2, 3, 4, 5, 6, 7], teste: [8, 9, 10] });
    // Asking for more test points than exist gives the whole series to the test and leaves
    // training empty.
    expect(dividirTempo([1, 2], 5)).toEqual({ treino: [], teste: [1, 2] });
  });

  it('as previsões repetem o último valor ou o último ciclo', () => {
    expect(previsaoIngenua([1, 2, 3], 4)).toEqual([3, 3, 3, 3]);
    // The last cycle of 3 is 8, 9, 10, and the fourth and fifth steps wrap round to its start.
    expect(previsaoSazonal(DEZ, 5, 3)).toEqual([8, 9, 10, 8, 9]);
  });

  it('a média móvel espera ter k valores', () => {
    // The first k − 1 positions hold NaN so that the result stays aligned with the input; toEqual
    // accepts NaN as equal to NaN.
    expect(mediaMovel([1, 2, 3, 4], 2)).toEqual([Number.NaN, 1.5, 2.5, 3.5]);
    expect(mediaMovel([1, 2, 3], 1)).toEqual([1, 2, 3]);
  });

  it('os erros concordam com o scikit-learn', () => {
    const real = [112, 98, 130, 125];
    const prev = [110, 105, 120, 131];
    // The absolute errors are 2, 7, 10 and 6, so 25 ÷ 4 = 6.25.
    expect(mae(real, prev)).toBe(6.25);
    expect(mape(real, prev)).toBeCloseTo(5.35521978021978, 12);
    expect(mape([0, 1], [1, 1])).toBe(Number.POSITIVE_INFINITY);
  });

  it('o MASE compara com repetir o ciclo anterior dentro do treino', () => {
    // The error is 1 and the training steps differ by 2, 1 and 2, a mean of 5/3, hence 0.6. With
    // period 2 below, both differences are 1 and the ratio becomes 1.
    expect(mase([10, 12], [11, 11], [1, 3, 2, 4])).toBeCloseTo(0.6, 12);
    expect(mase([10, 12], [11, 11], [1, 3, 2, 4], 2)).toBe(1);
    expect(mase([10], [11], [5, 5, 5])).toBe(Number.POSITIVE_INFINITY);
    // One training value leaves no pair to compare, so the scale is undefined, unlike the constant
    // series above whose scale is 0.
    expect(mase([10], [11], [5], 1)).toBeNaN();
  });
});
