/*
 * Tests the retrieval side of a question-answering pipeline: cutting text into overlapping chunks,
 * merging rankings, scoring a ranking and searching vectors exactly or by groups. Rankings are
 * lists of ids, best first, so position carries the meaning throughout. Tie order is part of the
 * expected results, because several cases have equal scores or distances.
 */
import { expect, test } from 'vitest';
import {
  buscaExata,
  buscaIVF,
  dividirEmTrechos,
  ndcgEmK,
  precisaoEmK,
  recallEmK,
  reciprocalRank,
  rrf,
} from '../../../public/src/labs/math/rag';

/** Um texto de n palavras, cada uma o seu número. */
const palavras = (n: number) => Array.from({ length: n }, (_, i) => String(i + 1));

test.each([
  [10, 4, 1, ['1 2 3 4', '4 5 6 7', '7 8 9 10']],
  [10, 4, 0, ['1 2 3 4', '5 6 7 8', '9 10']],
  // O texto acaba junto com o segundo trecho: não há um terceiro só com a sobreposição.
  [7, 4, 1, ['1 2 3 4', '4 5 6 7']],
  [3, 9, 8, ['1 2 3']],
  [0, 4, 1, []],
])('%d palavras em trechos de %d com sobreposição %d', (n, tamanho, sobreposicao, trechos) => {
  // Chunks start tamanho - sobreposicao words apart: with 4 and 1 they begin at words 1, 4 and 7.
  expect(dividirEmTrechos(palavras(n), tamanho, sobreposicao).map((t) => t.join(' '))).toEqual(trechos);
});

test.each([
  [4, 4],
  [4, -1],
  [0, 0],
  [Number.NaN, 0],
  [4, Number.NaN],
])('tamanho %d com sobreposição %d é recusado', (tamanho, sobreposicao) => {
  // An overlap equal to the size would give a step of 0 and no progress. NaN makes every
  // comparison false, so the check has to be written to reject it.
  expect(() => dividirEmTrechos(palavras(10), tamanho, sobreposicao)).toThrow(
    'Use tamanho ≥ 1 e 0 ≤ sobreposição < tamanho.',
  );
});

test('o RRF soma as posições e, no empate, mantém a ordem de chegada', () => {
  // The default constant is 60 and positions start at 1: b is second in one list and first in the
  // other, so it gets 1/62 + 1/61.
  expect(
    rrf([
      ['a', 'b'],
      ['b', 'c'],
    ]),
  ).toEqual([
    { id: 'b', nota: 1 / 62 + 1 / 61 },
    { id: 'a', nota: 1 / 61 },
    { id: 'c', nota: 1 / 62 },
  ]);
  // All four ids tie at 1/2. A plain object would list the integer-like keys first, as 2, 9, 10,
  // and lose the order of arrival.
  expect(rrf([['10'], ['9'], ['b'], ['2']], 1).map(({ id }) => id)).toEqual(['10', '9', 'b', '2']);
  expect(rrf([])).toEqual([]);
});

test('as métricas contam os relevantes que a busca não trouxe', () => {
  const busca = ['t0', 't1', 't2', 't3'];
  // The repeated t1 counts once, so one of two relevant ids was found.
  expect(recallEmK(busca, ['t1', 'fora0', 't1'], 3)).toBe(0.5);
  // The divisor is k even when fewer results exist: 2 / 8.
  expect(precisaoEmK(busca, ['t1', 't3'], 8)).toBe(0.25);
  expect(reciprocalRank(busca, ['t3', 't1'])).toBe(0.5);
  // t1 at position 2 earns 1 / log2(3) = 0.6309, and t3 lies outside the first three. The ideal
  // order would earn 1.6309, hence 0.3869.
  expect(ndcgEmK(busca, { t1: 1, t3: 1 }, 3)).toBeCloseTo(0.3869, 4);
  // Referência: ndcg_score do scikit-learn.
  expect(ndcgEmK(busca, { t0: 1, t1: 3, t3: 2 }, 4)).toBeCloseTo(0.7884, 4);
});

test('sem nenhum relevante, recall e nDCG não têm valor', () => {
  expect(recallEmK(['a'], [], 1)).toBeNull();
  // The id constructor must not pick up the property that {} inherits as if it were a relevance
  // grade.
  expect(ndcgEmK(['a', 'constructor'], {}, 2)).toBeNull();
  expect(precisaoEmK(['a'], [], 1)).toBe(0);
  expect(reciprocalRank(['a'], [])).toBe(0);
});

test('a busca por grupos só vê os visitados; visitando todos, acha o mesmo que a exata', () => {
  const pontos = [[0], [2], [4], [6], [10], [4]];
  const centroides = [[1], [5], [10]];
  const grupos = [0, 0, 1, 1, 2, 1];
  const aproximada = (nprobe: number) => buscaIVF(pontos, centroides, grupos, [3], 3, nprobe);

  // Os pontos 1, 2 e 5 estão à mesma distância da consulta, e os dois primeiros centroides também.
  expect(buscaExata(pontos, [3], 3)).toEqual({ ids: [1, 2, 5], comparacoes: 6 });
  expect(aproximada(0)).toEqual({ ids: [], comparacoes: 3 });
  // The comparisons are 3 centroids plus the 2 points of the first group. Just those two can be
  // returned although 3 were asked for, and points 2 and 5 are missed. Visiting all the groups
  // costs 3 + 6 = 9, more than the exact search.
  expect(aproximada(1)).toEqual({ ids: [1, 0], comparacoes: 5 });
  expect(aproximada(3)).toEqual({ ids: [1, 2, 5], comparacoes: 9 });
});
