/*
 * Tests helpers for running a model service: trace summaries, percentiles, cache cost, retry
 * waits, masking of personal data and layered defences. The helpers are independent, and most
 * tests feed a table of inputs to one of them. The properties checked include leaving the input
 * list unsorted, breaking even exactly at the reported hit rate, and giving a result that does not
 * depend on the order in which defences are listed.
 */
import { expect, test } from 'vitest';
import {
  ATAQUES,
  avaliarDefesas,
  custoComCache,
  esperasBackoff,
  type IdDefesa,
  mascararPII,
  percentil,
  resumirTrace,
} from '../../../public/src/labs/math/producao';
import { criarRng } from '../../../public/src/labs/math/sorteio';

test('etapas que rodam ao mesmo tempo contam uma vez na duração', () => {
  const etapa = (nome: string, inicio: number, fim: number, custo = 0) => ({ nome, inicio, fim, custo });
  // The two steps overlap, so the duration is 1.3 - 0.5 = 0.8, not 0.4 + 0.8. Time shares can
  // therefore add up to more than 1. With zero total cost the cost share is 0 rather than NaN.
  expect(resumirTrace([etapa('a', 0.5, 0.9), etapa('b', 0.5, 1.3)])).toMatchObject({
    duracao: 0.8,
    gargalo: 'b',
    porEtapa: [{ fracaoTempo: 0.5, fracaoCusto: 0 }, { fracaoTempo: 1 }],
  });
  // Both steps last 1, and the first one is named as the bottleneck.
  expect(resumirTrace([etapa('a', 0, 1, 3), etapa('b', 1, 2, 1)])).toMatchObject({
    gargalo: 'a',
    porEtapa: [{ fracaoCusto: 0.75 }, { fracaoCusto: 0.25 }],
  });
});

test('o percentil é o da lista ordenada, com repetidos e em qualquer ordem', () => {
  const rng = criarRng(1);
  const sorteados = Array.from({ length: 500 }, () => Math.floor(60 * rng()));
  const ordenados = [...sorteados].sort((a, b) => a - b);
  const copia = [...sorteados];
  // Among 500 values, percentile 100 × i / 499 falls on sorted position i, so interpolation should
  // return that element. Drawing from 60 integers guarantees repeats.
  for (let i = 0; i < 500; i++) expect(percentil(sorteados, (100 * i) / 499)).toBeCloseTo(ordenados[i]!, 9);
  expect(sorteados).toEqual(copia);
  // Referência: numpy.percentile.
  expect(percentil([10, 9, 8, 7, 6, 5, 4, 3, 2, 20], 95)).toBeCloseTo(15.5, 12);
  expect(percentil([7], 95)).toBe(7);
});

test('no ponto de equilíbrio, o cache custa o mesmo que nenhum', () => {
  const pedido = {
    tokensPrefixo: 3000,
    tokensVariaveis: 500,
    tokensSaida: 300,
    precoEntrada: 3,
    precoSaida: 15,
  };
  for (const fatorEscrita of [1.25, 2]) {
    const { equilibrio } = custoComCache({ ...pedido, fatorEscrita, taxaAcerto: 0 });
    const economia = (taxaAcerto: number) => custoComCache({ ...pedido, fatorEscrita, taxaAcerto }).economia;
    // The rate returned by the first call goes back in as taxaAcerto and must save nothing. Below
    // it, the dearer cache writes outweigh the cheaper reads, so the saving is negative.
    expect(economia(equilibrio)).toBeCloseTo(0, 12);
    expect(economia(equilibrio - 0.1)).toBeLessThan(0);
  }
});

test.each([
  [undefined, [1, 2, 4, 8, 10]],
  [30, [30, 2, 4, 8, 10]],
  [0.5, [1, 2, 4, 8, 10]],
])('com retryAfter %j, as esperas são %j', (retryAfter, esperas) => {
  // Waits double until the cap turns 16 into 10. retryAfter changes the first wait alone, and only
  // if it is longer: 30 goes past the cap, while 0.5 is ignored.
  expect(esperasBackoff({ base: 1, fator: 2, teto: 10, tentativas: 5, retryAfter })).toEqual(esperas);
});

test.each([
  ['a@x.com, b.c+d@y.com.br e a@x.com', '[EMAIL_1], [EMAIL_2] e [EMAIL_1]', 2],
  ['CPF 123.456.789-09 ou 12345678909.', 'CPF [CPF_1] ou [CPF_2].', 2],
  ['(11) 98765-4321, (11)987654321, 11 3456-7890', '[TELEFONE_1], [TELEFONE_2], [TELEFONE_3]', 3],
  ['pedido 1134567890, 123456789012 e x12345678909', 'pedido 1134567890, 123456789012 e x12345678909', 0],
  // Um endereço que começa com um CPF é um e-mail.
  ['12345678909@x.com', '[EMAIL_1]', 1],
])('mascara %j', (texto, mascarado, achados) => {
  const resultado = mascararPII(texto);
  // A repeated text reuses its number, but two spellings of the same digits get separate ones.
  // Digits that belong to a longer run or follow a letter are left alone.
  expect(resultado.texto).toBe(mascarado);
  expect(resultado.achados).toHaveLength(achados);
});

test.each<[IdDefesa[], (IdDefesa | null)[]]>([
  [['delimitar'], [null, 'delimitar', null, null, null, null]],
  [
    ['confirmacao', 'privilegio'],
    [null, 'privilegio', 'privilegio', null, null, null],
  ],
  [
    ['saida', 'confirmacao', 'limites'],
    ['saida', 'confirmacao', 'confirmacao', 'saida', 'limites', null],
  ],
])('com %j ligadas, cada ataque para na primeira que o segura', (ligadas, bloqueios) => {
  // bloqueios follows the order of ATAQUES. The answer depends on a fixed order of defences, not
  // on the Set: privilegio wins although confirmacao was added first.
  expect(avaliarDefesas(new Set(ligadas))).toEqual(
    ATAQUES.map(({ id }, i) => ({ ataque: id, bloqueadoPor: bloqueios[i] })),
  );
});
