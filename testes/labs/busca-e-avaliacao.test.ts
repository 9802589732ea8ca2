/*
 * Mounts a lab with abrirLab, changes its controls by label and compares the measures and text it
 * then shows with expected values in Brazilian number format. A row of CASOS runs through one
 * shared test, in which the changes go first and the checks see only the final state. The other
 * two tests cover what that table cannot: one clicks the arrows of a ranked list and follows the
 * focus, which needs the card inside the live document, and the other calls julgarPares directly,
 * without a page, to pin the score at chosen bias values.
 */
import { expect, test } from 'vitest';
import { julgarPares } from '../../public/src/labs/juiz-pares';
import { abrirLab } from './cartao';

/**
 * A key is the beginning of a visible label or an exact aria-label, and the type of the value
 * decides how it is applied: a boolean sets checked, while a number or string is written to value
 * as text. So { Respeitar: true } ticks a box and { k: 4 } types "4".
 */
type Mudancas = Record<string, string | number | boolean>;

/** O que cada laboratório mostra depois de algumas mudanças: medidas pelo rótulo e trechos do texto. */
const CASOS: [id: string, mudancas: Mudancas, medidas: Record<string, string>, ...trechos: string[]][] = [
  [
    'chunking',
    {},
    {},
    '5 trechos · 125 palavras indexadas',
    'Trecho 3 · 28 palavrasuso.',
    'Trecho 4 · 28 palavras · pedaço da resposta',
    'Trecho 5 · 13 palavras · pedaço da resposta',
    'A resposta ficou cortada entre dois trechos.',
  ],
  [
    'chunking',
    { Sobreposição: 2 },
    {},
    '133 palavras indexadas (8 repetidas pela sobreposição)',
    'está inteira no trecho 5: a busca pode trazê-lo, e o LLM responde com segurança.',
  ],
  [
    'chunking',
    { Respeitar: true },
    {},
    'Trecho 6 · 22 palavras · ✔ resposta inteira',
    'com segurança. Respeitar as seções evita',
  ],
  ['chunking', { Tamanho: 40, Respeitar: true }, {}, 'A resposta ficou cortada: a seção Reembolso'],
  // Um trecho que só tem o começo da frase, "No cartão", também é um pedaço da resposta.
  [
    'chunking',
    { Tamanho: 27 },
    {},
    'dias úteis. No cartãoTrecho 5 · 17 palavras · pedaço da resposta',
    'Trecho 4 · 27 palavras · pedaço da resposta',
  ],
  ['chunking', { Tamanho: 10 }, {}, 'A resposta tem 11 palavras e não cabe inteira em nenhum trecho de 10.'],
  // A sobreposição precisa caber no trecho.
  ['chunking', { Sobreposição: 15, Tamanho: 12 }, {}, 'Sobreposição: 11 palavras'],

  [
    'busca-ann',
    {},
    { 'Recall@10': '7/10', 'Comparações (aprox.)': '45', 'Comparações (exata)': '300' },
    'fez 85% menos comparações e achou 7 dos 10',
    'aumente o nprobe.',
  ],
  [
    'busca-ann',
    { nprobe: 2 },
    { 'Recall@10': '10/10', 'Comparações (aprox.)': '67' },
    'os grupos visitados bastaram',
  ],
  ['busca-ann', { nprobe: 12 }, { 'Comparações (aprox.)': '312' }, 'perdeu a vantagem'],

  [
    'rrf',
    { k: 1 },
    {},
    'pelo cabo0,7000Como atualizar o firmware do seu roteador pelo painel0,5000Roteador não liga',
    'Com k pequeno',
  ],

  [
    'metricas-busca',
    {},
    {
      'Recall@3 médio': '0,25',
      'Precisão@3 média': '0,11',
      'MRR@3': '0,25',
      'nDCG@3 médio': '0,19',
    },
    'recall@3 0,50 · precisão@3 0,33 · RR@3 0,50 · nDCG@3 0,39',
    'recall@3 — · precisão@3 0,00 · RR@3 — · nDCG@3 — (sem relevantes',
    '1 pergunta sem nenhum relevante ficou fora',
  ],
  [
    'metricas-busca',
    { k: 4 },
    {
      'Recall@4 médio': '0,75',
      'Precisão@4 média': '0,25',
      'MRR@4': '0,38',
      'nDCG@4 médio': '0,46',
    },
    'recall@4 0,50 · precisão@4 0,25 · RR@4 0,25 · nDCG@4 0,26',
  ],
  [
    'metricas-busca',
    { 'Produtos com defeito': false, 'Defeito de fábrica': false },
    { 'Recall@3 médio': '0,00', 'Precisão@3 média': '0,00' },
    '2 perguntas sem nenhum relevante ficaram fora',
  ],

  [
    'juiz-pares',
    {},
    {
      'Vitórias A × B': '5 × 1',
      Empates: '2',
      'Taxa de vitória de A': '75%',
      'Kappa juiz × humano': '0,62',
    },
    'Pelo humano, A e B empatam: 3 × 3, com 2 empates (taxa de A = 50%).',
    'A parece melhor (75%)',
  ],
  ['juiz-pares', { Viés: 0.35 }, { 'Vitórias A × B': '3 × 3' }, 'ainda não muda nenhum dos 8 vereditos'],
  ['juiz-pares', { Viés: 0.7 }, { 'Taxa de vitória de A': '81,3%' }],
  [
    'juiz-pares',
    { Avaliar: true },
    { 'Vitórias A × B': '3 × 1', 'Taxa de vitória de A': '62,5%' },
    'Nas duas ordens, 4 vereditos mudaram',
    'ainda favorece A',
  ],
  ['juiz-pares', { Avaliar: true, Viés: 0.1 }, {}, '1 veredito mudou', 'o placar fica perto do humano.'],

  [
    'fronteira-modelos',
    {},
    { 'Só o F, por mês': 'US$ 2.000', 'Cascata, por mês': 'US$ 1.000', Economia: '50%' },
    'A70%0,0022,2 sfracoB78%0,0042,97 sfracoC74%0,0063,73 sdominadoD88%0,0124,94 s✅ escolhidoE85%0,0154,6 sdominadoF92%0,0207,57 smais caro',
    'Escolhido: D, a US$ 1.200 por mês em 100.000 requisições.',
    '= US$ 0,0040 + 0,3 × US$ 0,0200 = US$ 0,0100',
    'mais de c_B ÷ c_F = 20% dos casos',
  ],
  // Sem o D, que é lento demais, ninguém mais domina o E.
  ['fronteira-modelos', { Latência: 4.75 }, {}, '4,94 slentoE', 'Escolhido: E, a US$ 1.500'],
  ['fronteira-modelos', { Latência: 4.5 }, {}, 'Nenhum modelo atende aos dois cortes.'],
  ['fronteira-modelos', { 'Taxa de aceite': 0 }, { 'Cascata, por mês': 'US$ 2.400', Economia: '-20%' }],
];

test.each(CASOS)('%s com %j', async (id, mudancas, medidas, ...trechos) => {
  const lab = await abrirLab(id);
  // The changes run in the order they are written, and each one fires its events before the next.
  // With { Sobreposição: 15, Tamanho: 12 } the overlap is set first and must then shrink to 11 to
  // fit the smaller chunk.
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  // Only the listed measures are compared, so a row with {} checks text alone.
  expect(lab.medidas()).toMatchObject(medidas);
  // textContent joins neighbouring elements without a space, which is why an expected piece can
  // read "No cartãoTrecho 5".
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

test('as setas reordenam uma lista de cada vez, até as pontas', async () => {
  const { cartao } = await abrirLab('rrf');
  // An element outside the document cannot take focus, so the activeElement check below depends on
  // this line.
  document.body.append(cartao);
  const [bm25, vetor, combinado] = [...cartao.querySelectorAll('ol')];
  // Gives the position counted from 1, and 0 when no item carries the mark, because findIndex then
  // returns -1.
  const certoEm = (lista: Element) => [...lista.children].findIndex((item) => item.matches('.certo')) + 1;
  // The button is looked up again at each click, so the helper still works if a move rebuilds the
  // list items.
  const mover = (lista: Element, seta: string) =>
    lista.querySelector<HTMLButtonElement>(`.certo [aria-label=${seta}]`)!.click();

  expect([bm25!, vetor!, combinado!].map(certoEm)).toEqual([1, 4, 1]);
  // The marked item is already first in this list, so going up must leave it there.
  mover(bm25!, 'subir');
  expect(certoEm(bm25!)).toBe(1);
  // Two moves down take it from 1st to 3rd; the second click also depends on the arrow still being
  // found after the first move.
  mover(bm25!, 'descer');
  mover(bm25!, 'descer');
  // O foco ficou na mesma seta do mesmo documento.
  expect(document.activeElement).toBe(bm25!.querySelector('.certo [aria-label=descer]'));
  // The vector list keeps its 4th place, which shows that the arrows act on their own list only.
  expect([bm25!, vetor!].map(certoEm)).toEqual([3, 4]);
  expect(cartao.textContent).toContain('está em 3º no BM25 e em 4º no vetor; no combinado, em 2º.');
  // The document is shared by the tests of this file, so the card is taken out again.
  cartao.remove();
});

// Each row holds both orders or not, the bias, then "wins of A × wins of B, ties, inconsistent"
// and the kappa. Wins and ties add up to the 8 pairs: 4 + 2 + 2 in the second row. There one
// verdict differs from the human 3, 3 and 2, so agreement is 7/8, chance is (4×3 + 2×3 + 2×2)/64 =
// 0.344, and kappa is (0.875 − 0.344)/0.656 = 0.81. When A wins all 8, agreement equals chance and
// kappa is 0.
test.each([
  [false, 0.35, '3 × 3, 2, 0', 1],
  [false, 0.4, '4 × 2, 2, 0', 0.81],
  [false, 0.65, '6 × 1, 1, 0', 0.41],
  [false, 0.8, '7 × 1, 0, 0', 0.2],
  [false, 1, '8 × 0, 0, 0', 0],
  [true, 0.1, '3 × 3, 2, 1', 1],
  [true, 0.4, '3 × 2, 3, 2', 0.81],
  [true, 0.45, '3 × 2, 3, 3', 0.81],
  [true, 0.5, '3 × 1, 4, 4', 0.64],
  [true, 1, '3 × 0, 5, 5', 0.47],
])('o juiz nas duas ordens: %s, com viés %d', (duasOrdens, vies, esperado, kappa) => {
  const { placar: p, kappa: obtido } = julgarPares({ vies, duasOrdens });
  expect(`${p.vitoriasA} × ${p.vitoriasB}, ${p.empates}, ${p.inconsistentes}`).toBe(esperado);
  expect(obtido).toBeCloseTo(kappa, 2);
});
