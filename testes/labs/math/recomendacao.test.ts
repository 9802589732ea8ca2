/*
 * Checks a neighbour-based rating predictor and the similarity measure beneath it. Row and column
 * indices go into prever with the options, and the prediction, neighbour order and semVizinhos
 * flag are compared with fixed numbers. One test then opens a single prediction to show its
 * candidates, and the last table passes tiny matrices straight to similaridade.
 */
import { expect, test } from 'vitest';
import { MATRIZ, prever, similaridade } from '../../../public/src/labs/math/recomendacao';

const [ANA, BIA, CAIO, DUDA, EDU] = [0, 1, 2, 3, 4];
/**
 * Column indices into MATRIZ; column 1 has no constant, so one table row lists a bare 1 as a
 * neighbour.
 */
const [DUNA, BLADE, ALIEN, TITANIC, EMMA] = [0, 2, 3, 4, 5];

// Referência: as mesmas fórmulas feitas à parte com numpy.
test.each([
  [ANA, EMMA, {}, 1.2877907331, [DUDA, BIA]],
  [ANA, EMMA, { k: 1 }, 1.5, [DUDA]],
  [ANA, EMMA, { k: 4 }, 1.2877907331, [DUDA, BIA]],
  [ANA, EMMA, { base: 'item' }, 1, [TITANIC]],
  [ANA, EMMA, { modo: 'cosseno', k: 1 }, 2, [DUDA]],
  [ANA, EMMA, { modo: 'cosseno', k: 3 }, 2.3688074883, [DUDA, BIA, EDU]],
  [ANA, EMMA, { modo: 'cosseno', k: 4 }, 2.6289589423, [DUDA, BIA, EDU, CAIO]],
  [ANA, TITANIC, {}, 4.4615384615, [EDU, BIA]],
  [CAIO, ALIEN, { modo: 'cosseno', base: 'item', k: 3 }, 2.5, [DUNA, 1, TITANIC]],
  [BIA, ALIEN, {}, 3, []],
  [EDU, BLADE, {}, 3, []],
  [ANA, TITANIC, { base: 'item' }, 11 / 3, []],
] as const)('usuário %d, item %d, %j', (u, i, opcoes, previsao, vizinhos) => {
  const r = prever(MATRIZ, u, i, opcoes);
  // ANA and EMMA by hand: DUDA deviates 2 − 3.75 = −1.75 and BIA 1 − 3.2 = −2.2; weighted by
  // 0.8983 and 0.8017 that is −1.962, and 3.25 − 1.962 ≈ 1.288. With k = 4 the result stays,
  // because CAIO and EDU have negative similarity.
  expect(r.previsao).toBeCloseTo(previsao, 9);
  expect(r.vizinhos.map((v) => v.indice)).toEqual(vizinhos);
  expect(r.semVizinhos).toBe(vizinhos.length === 0);
});

test('os candidatos trazem os números da conta, e a nota prevista fica escondida', () => {
  const emma = prever(MATRIZ, ANA, EMMA);
  expect(emma).toMatchObject({ mediaAlvo: 3.25, real: null });
  expect(emma.candidatos).toEqual([
    { indice: BIA, similaridade: expect.closeTo(0.8017, 4), comuns: 3, nota: 1, media: 3.2 },
    { indice: CAIO, similaridade: expect.closeTo(-0.9549, 4), comuns: 3, nota: 4, media: 2.6 },
    { indice: DUDA, similaridade: expect.closeTo(0.8983, 4), comuns: 3, nota: 2, media: 3.75 },
    { indice: EDU, similaridade: expect.closeTo(-0.5181, 4), comuns: 3, nota: 5, media: 2.8 },
  ]);
  // The hidden rating leaves the mean too: ANA's four ratings sum to 13, and without this 1 the
  // mean is 12 ÷ 3 = 4.
  expect(prever(MATRIZ, ANA, TITANIC)).toMatchObject({ mediaAlvo: 4, real: 1 });
  expect(MATRIZ[ANA]![TITANIC]).toBe(1);
});

test.each([
  [
    'uma coluna em comum, centrada',
    [
      [5, 1],
      [4, null],
    ],
    'centrada',
    { valor: 0, comuns: 1 },
  ],
  [
    'uma coluna em comum, notas cruas',
    [
      [5, 1],
      [4, null],
    ],
    'cosseno',
    { valor: 1, comuns: 1 },
  ],
  [
    'nada em comum',
    [
      [5, null],
      [null, 4],
    ],
    'cosseno',
    { valor: 0, comuns: 0 },
  ],
  [
    'quem dá sempre a mesma nota',
    [
      [0.1, 0.1, 0.1],
      [1, 2, 5],
    ],
    'centrada',
    { valor: 0, comuns: 3 },
  ],
] as const)('a similaridade com %s', (_, notas, modo, esperada) => {
  // The constant row must give exactly 0, although (0.1 + 0.1 + 0.1) ÷ 3 is not exactly 0.1 in
  // floating point.
  expect(similaridade(notas, 0, 1, modo)).toEqual(esperada);
});
