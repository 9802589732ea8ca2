/*
 * Covers the path from typed text to summary statistics: `parseNumeros` splits and reads the
 * numbers, and the other functions reduce lists of them. Reference lists fix the conventions for
 * quartiles and variance. The remaining cases settle what comes back for empty, single or constant
 * data, where a formula would divide by zero or pick up rounding noise.
 */
import { describe, expect, it } from 'vitest';
import {
  desvioPadrao,
  media,
  mediana,
  moda,
  parseNumeros,
  pearson,
  quartis,
  variancia,
  zscore,
} from '../../../../public/src/labs/math/estatistica';

describe('parseNumeros', () => {
  // A comma may be a decimal mark or a separator, and its surroundings decide. `1,2` is one number
  // but `1,2,3` is three; `1.200,00` has a thousands dot, while `0.125,3` splits because a group
  // cannot start with 0. Tokens that are not finite numbers, such as `1e999`, are returned as
  // invalid instead of being dropped.
  it.each([
    ['1,5 2,5', [1.5, 2.5], []],
    ['1.200,00; -15.000,5 1.234.567,8', [1200, -15000.5, 1234567.8], []],
    ['0.125,3 1.200', [0.125, 3, 1.2], []],
    ['1,2,3', [1, 2, 3], []],
    ['8,5, 9,5,', [8.5, 9.5], []],
    ['1.200,00, 2.500,00', [1200, 2500], []],
    ['1,2', [1.2], []],
    ['1.5,2', [1.5, 2], []],
    ['3; 4;\n5', [3, 4, 5], []],
    ['-3,25', [-3.25], []],
    ['+1,5', [1, 5], []],
    [',,5,,', [5], []],
    ['1e3 0x10 .5 5.', [1000, 16, 0.5, 5], []],
    ['abc 4 1e999 Infinity 2x', [4], ['abc', '1e999', 'Infinity', '2x']],
    [' \n', [], []],
    ['', [], []],
  ])('%j', (texto, numeros, invalidos) => {
    expect(parseNumeros(texto)).toEqual({ numeros, invalidos });
  });
});

// Calculados com numpy e pandas.
const NOTAS = [7, 8.5, 6, 9, 10, 5.5, 8, 7];
const OUTRAS = [2.1, -3, 4.7, 0.25, 9, 1, 1, 12];

describe('medidas', () => {
  it('concordam com o numpy e o pandas', () => {
    expect(media(NOTAS)).toBe(7.625);
    // Quartiles interpolate at position (n − 1)·q of the sorted list: q1 sits at 1.75, between 6
    // and 7, giving 6.75.
    expect(quartis(NOTAS)).toEqual({ q1: 6.75, q2: 7.5, q3: 8.625 });
    expect(variancia(NOTAS)).toBeCloseTo(2.3392857142857144, 14);
    // `false` divides by n; the default divides by n − 1.
    expect(desvioPadrao(NOTAS, false)).toBeCloseTo(1.4306903927824497, 14);

    const { q1, q2, q3 } = quartis(OUTRAS);
    expect([q1, q2, q3]).toEqual([0.8125, 1.55, 5.775]);
    expect(mediana(OUTRAS)).toBe(1.55);
    expect(variancia(OUTRAS)).toBeCloseTo(24.4428125, 12);
    expect(pearson(NOTAS, OUTRAS)).toBeCloseTo(0.016884989399101227, 14);
  });

  it('ordenam pelo valor e não mudam a lista', () => {
    const xs = [10, 9, 100, -1];
    // JavaScript's default sort compares text and would order these as -1, 10, 100, 9, with a
    // median of 55.
    expect(mediana(xs)).toBe(9.5);
    expect(moda([10, 9, 10, 9, -1, -1, 3])).toEqual([-1, 9, 10]);
    expect(xs).toEqual([10, 9, 100, -1]);
  });

  it('não têm valor quando faltam dados', () => {
    expect(media([])).toBeNaN();
    expect(quartis([])).toEqual({ q1: Number.NaN, q2: Number.NaN, q3: Number.NaN });
    expect(quartis([7])).toEqual({ q1: 7, q2: 7, q3: 7 });
    // One value has no sample variance, since n − 1 is 0, but its population variance is 0.
    expect([variancia([]), variancia([], false), variancia([5]), pearson([], [])]).toEqual(
      Array(4).fill(Number.NaN),
    );
    expect(variancia([5], false)).toBe(0);
    // When no value repeats there is no mode, rather than every value being one.
    expect([moda([]), moda([1, 2, 3])]).toEqual([[], []]);
  });

  it('veem que dados iguais não variam, mesmo quando a média arredonda', () => {
    const iguais = [0.1, 0.1, 0.1];
    // The mean of three 0.1s comes out slightly above 0.1, so a plain sum of squares would be tiny
    // but not zero, and `pearson` would return a number instead of NaN.
    expect([variancia(iguais), variancia(iguais, false), desvioPadrao(iguais)]).toEqual([0, 0, 0]);
    expect(pearson(iguais, [1, 2, 3])).toBeNaN();
    expect(pearson([1, 2, 3], iguais)).toBeNaN();
  });

  it('zscore conta desvios, e sem desvio não dá número', () => {
    expect(zscore(185, 170, 7.5)).toBe(2);
    expect(zscore(5, 5, 0)).toBeNaN();
    expect(zscore(6, 5, 0)).toBe(Number.POSITIVE_INFINITY);
  });
});
