/*
 * Checks that placing a periodic value on a unit circle brings the two ends of its cycle together,
 * and that the cycles label their limits.
 */
import { describe, expect, it } from 'vitest';
import { CICLOS, distancias, pontoCiclico } from '../../../public/src/labs/math/ciclico';

describe('codificação cíclica', () => {
  it.each([
    [23, 0, 24, 23, 0.261],
    [0, 12, 24, 12, 2],
    [6, 0, 7, 6, 0.868],
    [12, 1, 12, 11, 0.518],
  ])('de %i a %i num ciclo de %i', (a, b, periodo, linear, circulo) => {
    // `circulo` is the chord 2·sin(π·d / periodo): 23h and 0h are 23 apart in a line, but 2·sin(π
    // / 24) ≈ 0.261 on the circle.
    expect(distancias(a, b, periodo)).toEqual({ linear, circulo: expect.closeTo(circulo, 3) });
  });

  it('começa no topo e anda no sentido do relógio', () => {
    expect(pontoCiclico(0, 7)).toEqual({ sen: 0, cos: 1, graus: 0 });
    expect(pontoCiclico(23, 24)).toEqual({
      sen: expect.closeTo(-0.259, 3),
      cos: expect.closeTo(0.966, 3),
      graus: 345,
    });
    // A full turn stays 360 and is not wrapped back to 0.
    expect(pontoCiclico(12, 12).graus).toBe(360);
  });

  it('cada valor de cada ciclo tem o seu rótulo', () => {
    const pontas = Object.values(CICLOS).map((c) => [c.nome, c.rotulo(c.min), c.rotulo(c.max)]);
    expect(pontas).toEqual([
      ['hora do dia', '0h', '23h'],
      ['dia da semana', 'seg', 'dom'],
      ['mês', 'jan', 'dez'],
    ]);
  });
});
