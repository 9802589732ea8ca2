/*
 * Checks seeded point clouds: a seed, a list of centres, the number of points per centre and a
 * spread go in, and one flat list of points comes out. The fixed coordinates pin both the order of
 * the random draws and the limits of the drawing area.
 */
import { expect, test } from 'vitest';
import { gerarNuvens } from '../../public/src/labs/nuvens';

test('a mesma semente dá sempre a mesma nuvem', () => {
  expect(gerarNuvens(1, [[5, 5]], 2, 1)).toEqual([
    [expect.closeTo(6.404339, 6), expect.closeTo(6.215755, 6)],
    [expect.closeTo(4.489623, 6), expect.closeTo(4.748182, 6)],
  ]);
  expect(gerarNuvens(2, [[5, 5]], 2, 1)).not.toEqual(gerarNuvens(1, [[5, 5]], 2, 1));
});

test('as nuvens vêm uma depois da outra, e quem cairia fora fica preso à borda', () => {
  const pontos = gerarNuvens(
    7,
    [
      [5, 5],
      [1, 1],
    ],
    2,
    1.3,
  );
  expect(pontos).toHaveLength(4);
  // Two points for each of two centres put index 3 in the second cloud; its x is held at the lower
  // limit.
  expect(pontos[3]).toEqual([0.2, expect.closeTo(0.418378, 6)]);
  // Zero spread puts each point on its centre, so only the limits act: 20 becomes 9.8 and −1
  // becomes 0.2.
  expect(
    gerarNuvens(
      7,
      [
        [3, 4],
        [20, -1],
      ],
      1,
      0,
    ),
  ).toEqual([
    [3, 4],
    [9.8, 0.2],
  ]);
});
