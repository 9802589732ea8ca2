/*
 * Pins the formulas for judging and pricing models with small inputs whose answers can be worked
 * out by hand. One group covers agreement between judges and paired verdicts, another the choice
 * of models by cost and quality. The rest covers request cost, latency, sizes and cascades.
 */
import { expect, test } from 'vitest';
import {
  compararPares,
  custoCascata,
  custoRequisicao,
  fronteiraPareto,
  kappaCohen,
  latenciaTotal,
  memoriaPesosGB,
  parametrosLora,
} from '../../../public/src/labs/math/avaliacao';

// In the first row 6 of 8 labels match, and chance agreement is (5·3 + 1·3 + 2·2) / 64 = 0.34375.
// Two constant, equal judges would give 0 / 0, which is fixed at kappa 1.
test.each([
  ['A A = A B A A =', 'A B = A B B A =', { po: 0.75, pe: 0.34375, kappa: 0.6190476 }],
  ['A A', 'A A', { po: 1, pe: 1, kappa: 1 }],
  ['A A', 'B B', { po: 0, pe: 0, kappa: 0 }],
  ['A B', 'B A', { po: 0, pe: 0.5, kappa: -1 }],
])('o kappa entre %s e %s', (a, b, esperado) => {
  const obtido = kappaCohen(a.split(' '), b.split(' '));
  expect(obtido.po).toBe(esperado.po);
  expect(obtido.pe).toBe(esperado.pe);
  expect(obtido.kappa).toBeCloseTo(esperado.kappa, 6);
});

test('um veredito que muda com a ordem conta como empate', () => {
  // 'A' names the candidate, not the position: winning in both orders is one victory. The last
  // pair raises both `empates` and `inconsistentes`.
  expect(
    compararPares([
      { ab: 'A', ba: 'A' },
      { ab: 'B', ba: 'B' },
      { ab: 'empate', ba: 'empate' },
      { ab: 'A', ba: 'B' },
    ]),
  ).toEqual({ vitoriasA: 1, vitoriasB: 1, empates: 2, inconsistentes: 1, taxaA: 0.5 });
});

test('na fronteira ficam os que nenhum outro domina, do mais barato ao mais caro', () => {
  const modelos = (...lista: [nome: string, custo: number, qualidade: number][]) =>
    lista.map(([nome, custo, qualidade]) => ({ nome, custo, qualidade }));

  // C falls to B, which is cheaper and better, and E falls to D for the same reason.
  expect(
    fronteiraPareto(
      modelos(['F', 20, 92], ['A', 2, 70], ['B', 4, 78], ['C', 6, 74], ['D', 12, 88], ['E', 15, 85]),
    ),
  ).toEqual(['A', 'B', 'D', 'F']);
  // Dois iguais ficam; quem custa o mesmo e é pior, ou é tão bom e custa mais, sai.
  expect(fronteiraPareto(modelos(['x', 1, 80], ['pior', 1, 79], ['caro', 2, 80], ['y', 1, 80]))).toEqual([
    'x',
    'y',
  ]);
});

test('custos, latência e tamanhos', () => {
  // Prices are per million tokens: (2000·3 + 400·15) / 1e6 = 0.012.
  expect(
    custoRequisicao({ tokensEntrada: 2000, tokensSaida: 400, precoEntrada: 3, precoSaida: 15 }),
  ).toBeCloseTo(0.012, 12);
  expect(latenciaTotal({ ttft: 0.5, tokensSaida: 400, tokensPorSegundo: 90 })).toBeCloseTo(4.9444, 4);
  // Each adapted matrix adds r·(dEntrada + dSaida) parameters: 8·5120·4·32.
  expect(parametrosLora({ dEntrada: 4096, dSaida: 1024, r: 8, matrizesPorCamada: 4, camadas: 32 })).toBe(
    5_242_880,
  );
  // The second argument is bits per weight, and a GB is 1e9 bytes.
  expect(memoriaPesosGB(7e9, 4)).toBe(3.5);
});

test.each([
  [0.7, 0.01, [1, 0.3]],
  [0, 0.024, [1, 1]],
])('uma cascata cuja primeira etapa resolve %d', (taxaAceite, custo, fracoes) => {
  const r = custoCascata([
    { custo: 0.004, taxaAceite },
    { custo: 0.02, taxaAceite: 0.5 },
  ]);
  // The second stage is paid only for what the first rejects: 0.004 + 0.3·0.02 = 0.01. Its own
  // acceptance rate changes neither result.
  expect(r.custoEsperado).toBeCloseTo(custo, 12);
  expect(r.fracaoPorEtapa).toEqual(fracoes.map((f) => expect.closeTo(f, 12)));
});
