/*
 * Draws the lesson's three figures from two sources: the intervals measured in the guided project
 * and a five-chunk worked example. Interval rows are prepared once at import, while the drawings
 * are built on each call. The ranking and the weights figures share the same chunk list and
 * relevance list, so a change to either list moves both drawings. The metrics of the example and
 * the position weight are exported so that the lesson text quotes numbers from the same
 * calculations.
 */
import { comSinal, formatar } from '../../../src/formato';
import { ndcgEmK, precisaoEmK, recallEmK } from '../../../src/labs/math/rag';
import {
  barras,
  blocos,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/avaliacao-rag';

// ---------------------------------------------------------------- quantas perguntas

const intervalos = Object.entries(medidas.icPorN).map(([n, [de, ate]]) => ({ n, de, ate }));

/**
 * Row 0 is an empty category, so interval i sits on row i + 1 for its segment, dots and labels
 * alike. Integer-like keys come out of Object.entries in ascending order, which puts the smallest
 * question set first. The x range is fixed at -0.1 to 0.115 and has to hold both ends of each
 * interval.
 */
export const figuraIntervalos = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 230,
        titulo: 'Ganho de B em nDCG@5',
        x: { de: -0.1, ate: 0.115, marcas: [-0.1, -0.05, 0, 0.05, 0.1], grade: true },
        y: { categorias: ['', ...intervalos.map(({ n }) => `${n} perguntas`)] },
      },
      referencia('x', 0, { rotulo: 'sem diferença', tracejada: true }),
      segmentos(
        intervalos.map(({ de, ate }, i) => [de, i + 1, ate, i + 1]),
        { largura: 3 },
      ),
      pontos(
        intervalos.flatMap(({ de, ate }, i) => [
          [de, i + 1],
          [ate, i + 1],
        ]),
        { cor: 2, raio: 5 },
      ),
      ...intervalos.flatMap(({ de, ate }, i) =>
        [de, ate].map((ponta) => rotulo(ponta, i + 1, comSinal(ponta, 3), { negrito: true })),
      ),
    ),
    {
      descricao: `Intervalos de 95% do ganho de B. ${intervalos.map(({ n, de, ate }) => `Com ${n} perguntas, de ${comSinal(de, 3)} a ${comSinal(ate, 3)}`).join('. ')}.`,
      legenda:
        'A mesma comparação com golden sets de três tamanhos. Só com 300 perguntas o intervalo deixa o zero de fora. Ele difere do intervalo do texto na terceira casa porque veio de outro sorteio.',
    },
  );

// ---------------------------------------------------------------- a pergunta do exemplo

const TRECHOS = [
  'Trocas: 30 dias',
  'Defeito: 90 dias',
  'Frete grátis',
  'Defeito: assistência',
  'Estorno no cartão',
];
/**
 * Indices 1 and 3 are positions 2 and 4 of the ranking. Relevance is matched by text, so two
 * chunks with equal wording would both count as relevant.
 */
const RELEVANTES = [TRECHOS[1]!, TRECHOS[3]!];

/** As métricas do exemplo resolvido quando k trechos vão para o modelo. */
export const noExemplo = (k: number) => ({
  recall: recallEmK(TRECHOS, RELEVANTES, k)!,
  precisao: precisaoEmK(TRECHOS, RELEVANTES, k),
  ndcg: ndcgEmK(TRECHOS, Object.fromEntries(RELEVANTES.map((trecho) => [trecho, 1])), k)!,
});

/**
 * Eight unnamed rows serve as a layout grid: 0 is the heading, 1 to 5 the chunks, 6 and 7 the
 * sums. The shaded region ends at 3.5, just below the third chunk.
 */
export const figuraRanking = () => {
  // The cut of 3 is also written into the labels, the region and the description, so they change
  // together.
  const { recall, precisao } = noExemplo(3);
  // Drawing and description reuse these strings and cannot disagree. The fractions are literal;
  // just the results are computed.
  const [contaRecall, contaPrecisao] = [
    `recall@3 = 1 ÷ 2 = ${formatar(recall)}`,
    `precisão@3 = 1 ÷ 3 ≈ ${formatar(precisao)}`,
  ];
  // Labels for the two relevant chunks are placed by hand on rows 2 and 4, so they must follow any
  // change in relevance. The legend recomputes recall with k = 5, where both are found: 2 ÷ 2 = 1.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: { de: 0, ate: 100, marcas: [] },
        y: { categorias: Array(8).fill('') },
      },
      regiao([0, -0.5, 100, 3.5], { cor: 1, opacidade: 0.08 }),
      rotulo(2, 0, 'k = 3: o que vai para o LLM', { lado: 'direita', folga: 0, cor: 1, negrito: true }),
      blocos(
        TRECHOS.map((trecho, i) => {
          // True for the 2nd and 4th chunks, whatever the cut.
          const relevante = RELEVANTES.includes(trecho);
          // Blocks end at x = 54, where the side labels begin.
          return {
            de: 2,
            ate: 54,
            y: i + 1,
            texto: `${i + 1}º ${trecho}${relevante ? ' ✓' : ''}`,
            cor: relevante ? 'ok' : 'texto-sec',
          };
        }),
      ),
      rotulo(54, 2, '1º relevante: RR = 1/2', { lado: 'direita', cor: 'ok' }),
      rotulo(54, 4, 'relevante, mas fora', { lado: 'direita', cor: 'erro' }),
      rotulo(2, 6, contaRecall, { lado: 'direita', folga: 0, negrito: true }),
      rotulo(2, 7, contaPrecisao, { lado: 'direita', folga: 0, negrito: true }),
    ),
    {
      descricao: `Os cinco trechos que a busca trouxe, em ordem. São relevantes o 2º e o 4º. Com k = 3, só o 2º vai para o LLM: ${contaRecall} e ${contaPrecisao}.`,
      legenda: `Em verde, os trechos relevantes. Só o da posição 2 está entre os 3 primeiros. Com k = 5, entrariam os dois, e o recall seria ${formatar(noExemplo(5).recall)}.`,
    },
  );
};

// ---------------------------------------------------------------- os pesos do DCG

export const pesoDaPosicao = (posicao: number) => 1 / Math.log2(posicao + 1);

/**
 * Weights follow 1/log₂(position + 1) with positions counted from 1; position 0 would divide by
 * log₂(1) = 0.
 */
export const figuraPesos = () => {
  // Index 3 becomes position 4, with weight 1/log₂(5) ≈ 0.431.
  const pesos = TRECHOS.map((trecho, i) => ({
    posicao: i + 1,
    peso: pesoDaPosicao(i + 1),
    relevante: RELEVANTES.includes(trecho),
  }));
  // Categories count from 0, so 2.5 falls between the 3rd and 4th bars. One call per bar lets
  // colour and opacity vary; just the relevant bar past the cut is faded. The axis reaches 1.3
  // because two labels are stacked above the tallest bar, whose weight is 1.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 260,
        x: { categorias: pesos.map(({ posicao }) => `${posicao}ª`), titulo: 'posição' },
        y: { de: 0, ate: 1.3, marcas: [0, 0.5, 1], titulo: 'peso' },
      },
      referencia('x', 2.5, { cor: 1, tracejada: true, rotulo: 'corte k = 3' }),
      ...pesos.map(({ posicao, peso, relevante }, i) =>
        barras([[i, peso]], {
          cor: relevante ? 'ok' : 'borda',
          opacidade: relevante && posicao > 3 ? 0.4 : 0.85,
        }),
      ),
      ...pesos.flatMap(({ posicao, peso }, i) => [
        rotulo(i, peso, `1/log₂(${posicao + 1})`, { folga: 4, tamanho: 11, cor: 'texto-sec' }),
        rotulo(i, peso, formatar(peso, 3), { folga: 18, negrito: true }),
      ]),
    ),
    {
      descricao: `O peso de cada posição no DCG: ${pesos.map(({ posicao, peso }) => `${formatar(peso, 3)} na ${posicao}ª`).join(', ')}. Os relevantes estão na 2ª e na 4ª, e o corte k = 3 deixa a 4ª de fora.`,
      legenda: `O peso cai devagar. O DCG@3 soma só a barra verde da 2ª posição, ${formatar(pesoDaPosicao(2), 3)}. O ideal teria os dois relevantes no topo: 1 + ${formatar(pesoDaPosicao(2), 3)}.`,
    },
  );
};
