/*
 * Checks the drawing helpers of the labs with exact numbers: building SVG nodes, mapping values to
 * pixels and back, choosing axis ticks and sampling a normal distribution. Math.random is replaced
 * in the last test and restored at its end.
 */
import { expect, test, vi } from 'vitest';
import { escala, marcas, normalAleatoria, s } from '../../public/src/labs/svg';

test('monta elementos SVG e deixa de fora o que é nulo', () => {
  const grupo = s(
    'g',
    { x: 0, y: null, fill: undefined },
    [null, [s('circle', { r: 0.1 }), ['a', [0]]]],
    undefined,
  );
  expect(grupo.namespaceURI).toBe('http://www.w3.org/2000/svg');
  expect(grupo.outerHTML).toBe('<g x="0"><circle r="0.1"></circle>a0</g>');
});

test('a escala vai e volta, também em intervalos que descem', () => {
  const x = escala(0, 10, 40, 440);
  // Values outside the domain are extrapolated, not clamped: 12 gives 40 + 12 × 40 = 520.
  expect([x(5), x(12), x.inversa(440)]).toEqual([240, 520, 10]);
  const y = escala(0, 0.5, 190, 20);
  expect([y(0), y(0.5), y.inversa(105)]).toEqual([190, 20, 0.25]);
});

test('um domínio ou um intervalo sem largura conta como de largura 1', () => {
  const f = escala(5, 5, 10, 20);
  expect([f(5), f(6)]).toEqual([10, 20]);
  const g = escala(0, 4, 7, 7);
  // Going forward, the empty interval keeps everything at 7; only the inverse needs the width of
  // 1: (8 − 7) / 1 × 4 = 4.
  expect([g(0), g(4), g.inversa(8)]).toEqual([7, 7, 4]);
});

test.each([
  [
    [0, 10],
    [0, 2, 4, 6, 8, 10],
  ],
  [
    [0, 1],
    [0, 0.2, 0.4, 0.6, 0.8, 1],
  ],
  [
    [0, 0.42],
    [0, 0.1, 0.2, 0.3, 0.4],
  ],
  [
    [0, 12.5],
    [0, 2.5, 5, 7.5, 10, 12.5],
  ],
  [
    [-3, 3],
    [-2, 0, 2],
  ],
  [
    [-1, 1, 10],
    [-1, -0.8, -0.6, -0.4, -0.2, 0, 0.2, 0.4, 0.6, 0.8, 1],
  ],
  [
    [0.1, 0.7],
    [0.2, 0.4, 0.6],
  ],
  [
    [0, 0.3, 3],
    [0, 0.1, 0.2, 0.3],
  ],
  [
    [0, 100, 4],
    [0, 25, 50, 75, 100],
  ],
  [
    [1, 1000],
    [200, 400, 600, 800, 1000],
  ],
  [[5, 5], [5]],
  [[2.5, 2.5], []],
  [[3, 1], []],
  [[0, 1, 0], []],
  [[0, Number.POSITIVE_INFINITY], []],
  [[Number.NaN, 1], []],
] as [[number, number, number?], number[]][])('as marcas de %j', (limites, esperadas) => {
  expect(marcas(...limites)).toEqual(esperadas);
});

test('as marcas sempre terminam, por maiores que sejam os números', () => {
  // Near 1e20 neighbouring doubles are 16384 apart, so adding a smaller step would never advance.
  // In the next case the width itself, 2e308, overflows to Infinity.
  expect(marcas(1e20, 1e20 + 16384 * 2).length).toBeLessThanOrEqual(6);
  expect(marcas(-1e308, 1e308).length).toBeLessThanOrEqual(6);
});

test('o sorteio da normal usa dois números do gerador da plataforma', () => {
  // A draw of 0 must give the mean, not the logarithm of zero. Two draws of 0.5 give radius √(2 ln
  // 2) and cosine −1, hence the subtraction below.
  const sorteio = vi.spyOn(Math, 'random').mockReturnValueOnce(0).mockReturnValueOnce(0.3);
  expect(normalAleatoria(7, 2)).toBe(7);
  expect(sorteio).toHaveBeenCalledTimes(2);
  sorteio.mockReturnValueOnce(0.5).mockReturnValueOnce(0.5);
  expect(normalAleatoria(7, 2)).toBeCloseTo(7 - 2 * Math.sqrt(2 * Math.LN2), 12);
  sorteio.mockRestore();
});
