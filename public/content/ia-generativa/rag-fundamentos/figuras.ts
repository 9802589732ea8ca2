/*
 * Builds the four figures of the RAG lesson, each exported as a function without arguments that
 * returns a finished figure with its description and caption. The numbers come from three places:
 * the project's medidas, the same dividirEmTrechos that the lab code uses, and constants declared
 * beside the figure that needs them. The small tables and block lists are computed once when the
 * module loads; the drawing happens at each call. Only the pipeline figure changes its layout with
 * the width, while the other three are drawn at LARGURA_DO_CELULAR. Descriptions repeat in words
 * what the drawing shows, so both have to change together.
 */
import { porcento } from '../../../src/formato';
import { dividirEmTrechos } from '../../../src/labs/math/rag';
import {
  type Bloco,
  blocos,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  type Marca,
  pontos,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/rag-fundamentos';

// ---------------------------------------------------------------- o pipeline

const INDEXACAO = {
  documentos: { titulo: 'Documentos', nota: 'PDF, wiki, HTML', cor: 6 },
  chunking: { titulo: 'Chunking', nota: 'trechos', cor: 6 },
  embeddings: { titulo: 'Embeddings', nota: 'por trecho', cor: 6 },
  banco: { titulo: 'Banco vetorial', nota: '+ metadados', cor: 6 },
} as const;
/**
 * The keys are the box ids that the links use, and their order is the order of the arrows. Busca
 * has to stay third: on the phone this lane starts one row lower, so its index 2 lands on row 3,
 * the row of banco. Both lanes end up in a single object, so a key repeated between them would
 * drop a box; embedding and embeddings are two different ids.
 */
const CONSULTA = {
  pergunta: { titulo: 'Pergunta', nota: 'do usuário', cor: 1 },
  embedding: { titulo: 'Embedding', nota: 'da pergunta', cor: 1 },
  busca: { titulo: 'Busca top-k', nota: '+ filtros', cor: 1 },
  contexto: { titulo: 'Contexto', nota: 'trechos com id', cor: 1 },
  llm: { titulo: 'LLM', nota: 'resposta com [n]', cor: 2 },
} as const;

/** Duas faixas deitadas ou, no celular, em pé e com a busca na altura do banco. */
function pipeline(largura: number) {
  // An exact comparison, so any width other than the phone constant gets the horizontal layout,
  // even a narrower one.
  const emPe = largura === LARGURA_DO_CELULAR;
  // The position in this list matters: 0 is the indexing lane and 1 the query lane. The same index
  // serves as row, as column, as the phone offset and as the choice of frame title below.
  const faixas = [INDEXACAO, CONSULTA];
  // Gives each box its grid cell. Upright, the lane is the column and the row is i + faixa, so
  // banco (i = 3, lane 0) and busca (i = 2, lane 1) both fall on row 3. Lying down, the lane is
  // the row and i the column, which puts banco at column 3 of row 0 and busca at column 2 of row
  // 1.
  const caixas = faixas.flatMap((etapas, faixa) =>
    Object.entries(etapas).map(([nome, caixa], i) => [
      nome,
      { ...caixa, ...(emPe ? { coluna: faixa, linha: i + faixa } : { coluna: i, linha: faixa }) },
    ]),
  );
  // The index of each title is the row of its lane, so the order has to follow that of faixas. The
  // phone layout uses shorter titles, written in the quadros below.
  const titulos = ['Indexação (antes, uma vez)', 'Consulta (a cada pergunta)'];
  // The one link that crosses from one lane to the other, shared by the two layouts. The const
  // assertion keeps the ids and the colour as literal types when the object is spread below.
  const doBanco = { de: 'banco', para: 'busca', cor: 6, largura: 2.5 } as const;
  // Lanes and frames exclude each other: the horizontal layout fills faixas and leaves quadros
  // empty, and the phone layout does the reverse. The links inside a lane come from the key order
  // of its object, so reordering the stages also reorders the arrows. The link from banco to busca
  // gets a vertical path and a label only when the boxes are on different rows; on the phone they
  // sit side by side.
  return fluxo({
    largura,
    caixas: Object.fromEntries(caixas),
    ocupacao: emPe ? 0.7 : 0.8,
    faixas: emPe ? [] : titulos.map((titulo, linha) => ({ linha, titulo })),
    quadros: emPe
      ? faixas.map((etapas, i) => ({ titulo: i ? 'Consulta' : 'Indexação', caixas: Object.keys(etapas) }))
      : [],
    ligacoes: [
      ...faixas.flatMap((etapas) => emFila(...Object.keys(etapas))),
      emPe ? doBanco : { ...doBanco, caminho: 'vertical', rotulo: 'k mais próximos' },
    ],
  });
}

/**
 * Passes pipeline itself and not its result, because the layout depends on the width it receives.
 * The description and the caption are shared, so they have to hold for both layouts.
 */
export const figuraPipeline = () =>
  figura(emDuasLarguras(540, pipeline), {
    descricao:
      'Duas faixas de caixas ligadas por setas. Indexação, antes: documentos, chunking, embeddings por trecho e banco vetorial. Consulta, a cada pergunta: pergunta, embedding da pergunta, busca top-k, contexto e LLM. O banco vetorial entrega à busca os k trechos mais próximos.',
    legenda:
      'A indexação roda uma vez por documento, antes. A consulta roda a cada pergunta e procura no banco que a indexação encheu.',
  });

// ---------------------------------------------------------------- cinco cortes

const cortes: [nome: string, recall: number][] = [
  ['15 palavras', medidas.recall.fixo],
  ['15 palavras + título', medidas.recall.comTitulo],
  ['15 palavras + título + sobreposição de 5', medidas.recall.comSobra],
  ['40 palavras + título', medidas.recallPorTamanho[40]],
  ['Uma seção por trecho', medidas.recall.secao],
];

/*
 * Com o mesmo texto no contexto: 12 janelas de 15 palavras, com título e sobreposição, levam 232 palavras e acham 100%;
 * 3 seções levam 239 e acham 95,6%. Em vinte outras bases, 99,5% e 98,0%: gerar_base(s), com
 * gerar_perguntas(fatos, s + 1000), para s = 100 a 119.
 */
export const figuraCortes = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 270,
        titulo: 'Recall com os 3 primeiros trechos',
        x: {
          de: 0,
          ate: 1,
          marcas: [0, 0.25, 0.5, 0.75, 1],
          // The arrow function hands over the value alone. Porcento takes the number of decimals
          // as its second argument, so passing it directly would let an extra argument, such as an
          // index, be read as decimals.
          formato: (v) => porcento(v),
          grade: true,
        },
        y: { categorias: cortes.map(([nome]) => nome) },
      },
      pontos(
        cortes.map(([, recall], i) => [recall, i]),
        { raio: 6 },
      ),
      ...cortes.map(([, recall], i) => rotulo(recall, i, porcento(recall, 1), { negrito: true, folga: 10 })),
    ),
    {
      descricao: `Recall com os 3 primeiros trechos, por jeito de cortar. ${cortes.map(([nome, recall]) => `${nome}: ${porcento(recall, 1)}`).join('. ')}.`,
      legenda: `A mesma base e as mesmas ${medidas.comResposta} perguntas, com cinco cortes. Um trecho de 15 palavras sem o nome da seção não diz de que política fala. Repetir o título e sobrepor as janelas recupera boa parte da perda. O que falta vem das paráfrases, que o TF-IDF não reconhece. A seção ganha, mas leva quatro vezes o texto das janelas de 15 palavras. Com o mesmo tanto de texto no contexto, as janelas com título e sobreposição a alcançam.`,
    },
  );

// ---------------------------------------------------------------- sobreposição

const TEXTO = Array.from({ length: 100 }, (_, i) => String(i));
/**
 * Both ends are inclusive, so the answer has 10 words and is drawn up to 45. It has to cross word
 * 40 for the lower half of the figure to make its point. With windows of 40 and step 30, 10 words
 * fit whole wherever they start: at worst they begin 29 words after the start of a window and end
 * at its word 38, before the last one, 39.
 */
const RESPOSTA = { de: 35, ate: 44 };

/** Os trechos de 40 palavras como blocos na régua. A palavra 39 vai de 39 a 40, onde começa a seguinte. */
const trechosDe40 = (sobreposicao: number): (Bloco & { ultima: number })[] =>
  dividirEmTrechos(TEXTO, 40, sobreposicao).map((palavras) => {
    // Works because each word of TEXTO is its own position written as text: the first and last
    // words of a chunk are its limits. With real words, or with an empty chunk, Number would give
    // NaN.
    const [de, ultima] = [Number(palavras[0]), Number(palavras.at(-1))];
    // Keeps both ends: ate is exclusive and gives the block its width, while ultima is inclusive
    // and goes into labels and into the test of whether the answer fits. The chunk 0–39 becomes de
    // 0, ate 40, ultima 39.
    return { de, ultima, ate: ultima + 1 };
  });

/**
 * Each chunk gets its own row, 1 to 3, because neighbours share 10 words and would cover each
 * other on a single row. A chunk is marked ok when it contains both ends of the answer: 0–39 fails
 * since 39 < 44, 30–69 passes, and 60–99 fails since 60 > 35.
 */
const comSobreposicao = trechosDe40(10).map((t, i) => ({
  ...t,
  y: i + 1,
  texto: `trecho ${i + 1}: ${t.de}–${t.ultima}`,
  cor: t.de <= RESPOSTA.de && t.ultima >= RESPOSTA.ate ? ('ok' as const) : (6 as const),
}));
/**
 * These chunks do not overlap, so they all fit on row 5. They are 0–39, 40–79 and 80–99: the last
 * one has just the 20 words that are left. None is tested against the answer, as the cut at 40
 * splits it.
 */
const semSobreposicao = trechosDe40(0).map((t) => ({
  ...t,
  y: 5,
  texto: `${t.de}–${t.ultima}`,
  cor: 6 as const,
}));

/**
 * Anchors the text at x = 0 and lets it grow to the right with no gap, so the subtitle lines up
 * with the start of the axis. It takes up a row of the chart, which is why the figures below leave
 * rows without blocks.
 */
const subtitulo = (linha: number, conteudo: string): Marca =>
  rotulo(0, linha, conteudo, { lado: 'direita', folga: 0, negrito: true });

/**
 * The seven blank categories only create rows 0 to 6, and fractional values of y fall between
 * them. The answer band is drawn in two pieces, 0.5 to 3.5 over the three chunks and 4.5 to 5.5
 * over row 5, so that it does not cross the subtitle on row 4. The dashed line stands at 40, the
 * first word after the cut, and goes down to 5.9 to meet its label on row 6. The label at 70
 * starts where chunk 2 ends, 69 + 1.
 */
export const figuraSobreposicao = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 270,
        x: {
          de: 0,
          ate: 100,
          marcas: [0, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100],
          titulo: 'palavra do texto',
        },
        y: { categorias: Array(7).fill('') },
      },
      ...[[0.5, 3.5] as const, [4.5, 5.5] as const].map(([alto, baixo]) =>
        regiao([RESPOSTA.de, alto, RESPOSTA.ate + 1, baixo], { cor: 'aviso', opacidade: 0.3 }),
      ),
      subtitulo(0, 'Tamanho 40, sobreposição 10: passo 30'),
      blocos(comSobreposicao),
      rotulo(RESPOSTA.ate + 1, 1, `resposta: ${RESPOSTA.de}–${RESPOSTA.ate}`, {
        lado: 'direita',
        cor: 'aviso',
      }),
      rotulo(70, 2, '← cabe inteira', { lado: 'direita', cor: 'ok' }),
      subtitulo(4, 'Tamanho 40, sem sobreposição: passo 40'),
      blocos(semSobreposicao),
      segmentos([[40, 4.5, 40, 5.9]], { cor: 'erro', largura: 2, tracejada: true }),
      rotulo(40, 6, 'a resposta fica partida aqui', { lado: 'direita', cor: 'erro' }),
    ),
    {
      descricao:
        'Uma régua de 100 palavras. Com sobreposição de 10, os trechos vão de 0 a 39, de 30 a 69 e de 60 a 99, e a resposta, nas palavras 35 a 44, cabe inteira no segundo. Sem sobreposição, o corte na palavra 40 parte a resposta em duas.',
      legenda:
        'A faixa vertical é a resposta. Com sobreposição, os trechos se cobrem, e o trecho 2 tem a resposta inteira. Sem ela, o corte na palavra 40 parte a resposta em duas.',
    },
  );

// ---------------------------------------------------------------- orçamento

const ORCAMENTO = 500;
/**
 * Sizes in tokens, in descending order of score and not of size. The example needs A + B to exceed
 * the budget (620 > 500) and A + C to fit (370 ≤ 500). The worked example in teoria.ts has the
 * same sizes and totals written by hand, so a change here has to be repeated there.
 */
const [A, B, C] = [220, 400, 150];

/**
 * The axis goes to A + B = 620, past the budget, to leave room for the excess. Row 1 shows the
 * result: A from 0 to 220, C from 220 to 370 and an empty block with the 130 left over. Row 3
 * shows the failed attempt: B is split at the limit, 280 tokens inside and 120 outside, though its
 * label gives the full 400. The sums follow the constants, but the conclusions, B out and C in,
 * are fixed text.
 */
export const figuraOrcamento = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 230,
        x: { de: 0, ate: A + B, marcas: [] },
        y: { categorias: Array(6).fill('') },
      },
      subtitulo(0, 'Contexto montado em ordem de nota'),
      blocos([
        { de: 0, ate: A, y: 1, texto: `A · ${A}`, cor: 1 },
        { de: A, ate: A + C, y: 1, texto: `C · ${C}`, cor: 3 },
        {
          de: A + C,
          ate: ORCAMENTO,
          y: 1,
          texto: `sobra ${ORCAMENTO - A - C}`,
          cor: 'texto-sec',
          vazio: true,
        },
      ]),
      subtitulo(2, 'Tentativa de pôr B logo depois de A'),
      blocos([
        { de: 0, ate: A, y: 3, texto: `A · ${A}`, cor: 1, opacidade: 0.5 },
        { de: A, ate: ORCAMENTO, y: 3, texto: `B · ${B}`, cor: 2 },
        { de: ORCAMENTO, ate: A + B, y: 3, texto: `+${A + B - ORCAMENTO}`, cor: 'erro' },
      ]),
      segmentos([[ORCAMENTO, 0.5, ORCAMENTO, 3.5]], { cor: 'erro', largura: 2, tracejada: true }),
      rotulo(ORCAMENTO, 3.9, `orçamento: ${ORCAMENTO} tokens`, { lado: 'esquerda', cor: 'erro' }),
      rotulo(0, 4.6, `${A} + ${B} = ${A + B} > ${ORCAMENTO}: B fica de fora`, { lado: 'direita', folga: 0 }),
      rotulo(0, 5.2, `${A} + ${C} = ${A + C} ≤ ${ORCAMENTO}: C entra`, { lado: 'direita', folga: 0 }),
    ),
    {
      descricao: `O contexto tem lugar para ${ORCAMENTO} tokens. A, com ${A}, e C, com ${C}, cabem e deixam ${ORCAMENTO - A - C} livres. B, com ${B}, posto depois de A passaria ${A + B - ORCAMENTO} tokens do limite.`,
      legenda:
        'A linha vermelha é o orçamento. Os trechos entram em ordem de nota enquanto cabem: B não cabe depois de A, e C, menor, fica com o lugar.',
    },
  );
