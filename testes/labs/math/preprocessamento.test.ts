/*
 * Tests the steps that prepare a table for a model: filling gaps, flagging outliers, rescaling
 * numbers and encoding categories. They are independent functions from a list to a new result, so
 * the tests may run in any order. The cases fix the conventions that vary between tools, such as
 * quartile interpolation, which deviation is used, tie breaking and sort order.
 */
import { describe, expect, it } from 'vitest';
import {
  imputar,
  minMax,
  oneHot,
  ordinal,
  outliersIQR,
  padronizar,
} from '../../../public/src/labs/math/preprocessamento';

describe('imputar', () => {
  const idades = [34, 28, null, 45, 250, 39, 28, 51, 23, 31];

  it.each([
    ['media', 529 / 9],
    ['mediana', 34],
    ['moda', 28],
  ] as const)('preenche com a %s', (estrategia, valor) => {
    // Statistics use the nine ages present: they sum to 529, the middle one is 34, and 28 appears
    // twice. The 250 pulls the mean up to about 58.8 but leaves the median alone.
    const r = imputar(idades, estrategia);
    expect([r.preenchido, r.ausentes]).toEqual([valor, 1]);
    expect(r.valores).toEqual(idades.map((v) => v ?? valor));
  });

  it('remove os ausentes, NaN também, e mantém o zero', () => {
    // Removal shortens the list, so positions no longer match the input. Zero must survive, which
    // rules out a simple truthiness test for missing values.
    expect(imputar([0, Number.NaN, null, 2], 'remover')).toEqual({
      valores: [0, 2],
      preenchido: null,
      ausentes: 2,
    });
  });

  it('no empate da moda, fica o menor', () => {
    // 30 and 4 both appear twice. Numbers have to be compared as numbers, since "30" sorts before
    // "4" as text, and água must come before bolo despite the accent.
    expect(imputar([30, 4, 30, 4, null], 'moda').preenchido).toBe(4);
    expect(imputar(['ovo', 'água', null, 'bolo'], 'moda').preenchido).toBe('água');
  });

  it('sem nenhum valor presente, não há com que preencher', () => {
    // The mean of nothing is NaN, while the mode has no candidate and leaves the null in place.
    expect(imputar<number>([null], 'media').valores).toEqual([Number.NaN]);
    expect(imputar<number>([null], 'moda').valores).toEqual([null]);
  });
});

describe('outliersIQR', () => {
  it('marca só o que passa dos limites', () => {
    // Quartiles interpolate between sorted values: q3 sits at position 5.25, so 4200 + 0.25 × 900
    // = 4425. The limits lie 1.5 × 1325 = 1987.5 beyond the quartiles.
    expect(outliersIQR([4200, 3100, 2800, 3900, 5100, 3100, 95000, 3600])).toEqual({
      q1: 3100,
      q3: 4425,
      iqr: 1325,
      inferior: 1112.5,
      superior: 6412.5,
      outliers: [95000],
    });
    // 7 está exatamente no limite superior.
    expect(outliersIQR([1, 2, 3, 4, 7])).toMatchObject({ superior: 7, outliers: [] });
  });
});

describe('escalas', () => {
  const rendas = [1200, 2500, 3100, 4800, 15000];
  const arredondar = (xs: number[]) => xs.map((x) => Number(x.toFixed(8)));

  it('concordam com o MinMaxScaler e o StandardScaler', () => {
    expect(arredondar(minMax(rendas))).toEqual([0, 0.0942029, 0.13768116, 0.26086957, 1]);
    // The deviation divides by n, not n - 1: the squared distances from 5320 average 24765600,
    // whose root is about 4976.5.
    expect(arredondar(padronizar(rendas))).toEqual([
      -0.82789029, -0.56666277, -0.44609622, -0.10449101, 1.94514029,
    ]);
  });

  it('o teste usa os números do treino', () => {
    expect(padronizar([4, 0], { media: 2, desvio: 4 })).toEqual([0.5, -0.5]);
    // Só com a média dada, a dispersão é em torno dela.
    expect(padronizar([5, 7], { media: 4 })).toEqual([1 / Math.sqrt(5), 3 / Math.sqrt(5)]);
  });

  it.each([[[5, 5, 5]], [[0.1, 0.1, 0.1]], [[7]]])('%j não varia: tudo vira 0', (xs) => {
    const zeros = xs.map(() => 0);
    // A constant column has no range and no deviation, and dividing by either would give NaN. The
    // 0.1 row also covers a mean that rounding moves off the value.
    expect([minMax(xs), padronizar(xs)]).toEqual([zeros, zeros]);
  });
});

describe('categorias', () => {
  const escolaridade = ['médio', 'superior', 'fundamental', 'superior', 'pós', 'médio'];

  it('o one-hot tem uma coluna por categoria, em ordem alfabética', () => {
    const { colunas, linhas } = oneHot(escolaridade);
    expect(colunas).toEqual(['fundamental', 'médio', 'pós', 'superior']);
    expect(linhas.map((linha) => linha.join(''))).toEqual(['0100', '0001', '1000', '0001', '0010', '0100']);
  });

  it('com dropFirst, a primeira categoria é a linha de zeros', () => {
    const { colunas, linhas } = oneHot(escolaridade, { dropFirst: true });
    expect(colunas).toEqual(['médio', 'pós', 'superior']);
    // Row 2 is fundamental, the column that was dropped, so all zeros still identifies it.
    expect(linhas[2]).toEqual([0, 0, 0]);
  });

  it('ordena como um dicionário: acentos junto da letra, números como texto', () => {
    // Plain code-unit order would put Bolo first and água last.
    expect(oneHot(['uva', 'água', 'abacate', 'Bolo']).colunas).toEqual(['abacate', 'água', 'Bolo', 'uva']);
    expect(oneHot(['9', '10']).colunas).toEqual(['10', '9']);
  });

  it('o ordinal dá a posição, e nada a quem está fora da ordem', () => {
    // médio appears twice in the given order and takes its first position, 0. The unknown mestrado
    // becomes null, which cannot be mistaken for a rank.
    expect(ordinal(['pós', 'mestrado', 'médio'], ['médio', 'superior', 'pós', 'médio'])).toEqual([
      2,
      null,
      0,
    ]);
  });
});
