/*
 * Draws the two figures of the topic and formats the RRF numbers that the theory text quotes. One
 * figure plots the measured recall of five searches. The other follows a small worked example, in
 * which two ranked lists are merged by rrf once, when the module loads. The merged list feeds the
 * middle column, the description and notaDe, so the drawing and the prose show the same scores.
 * The figures are functions, so their SVG is built on each call, while the example data are
 * constants shared by all the helpers.
 */
import { formatar, porcento } from '../../../src/formato';
import { rrf } from '../../../src/labs/math/rag';
import {
  type Caixa,
  type Desenho,
  emDuasLarguras,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  type Ligacao,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { tag, texto } from '../../figuras/base';
import { medidas } from '../projetos/rag-avancado';

// ---------------------------------------------------------------- as buscas, medidas

const { recall } = medidas;

/**
 * Each recall is a pair, first the queries by code, then the queries with synonyms, and the figure
 * reads it by that order. The row number starts at 1 because category 0 of the y axis is the blank
 * row kept for the legend: BM25 gets row 1 and the rewritten query gets row 5. Reordering this
 * array moves the points and the category names together, since both come from it.
 */
const buscas = [
  { nome: 'BM25', recall: recall.bm25 },
  { nome: 'Denso', recall: recall.denso },
  { nome: 'Híbrida (RRF)', recall: recall.hibrida },
  { nome: 'Híbrida + re-ranker (20)', recall: recall.rerank },
  { nome: 'Reescrita + híbrida', recall: recall.reescrita },
].map((busca, i) => ({ ...busca, linha: i + 1 }));

/**
 * Each search becomes one row, with a segment between its two recalls and a labelled point at each
 * end. The pair [2, 1] ties colour to query type by index: colour 2 goes with recall[0], the
 * codes, and colour 1 with recall[1], the synonyms, which must match the two legend labels written
 * by hand. Code labels go above the point and synonym labels below, so two close or equal recalls
 * on a row do not print over each other. The description is generated from the same array, but the
 * caption is fixed prose and has to be reread when the measurements change.
 */
export const figuraBuscas = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 350,
        titulo: 'Recall com os 5 primeiros produtos',
        // Uma folga nas pontas, para os rótulos de 0% e de 100%.
        x: {
          de: -0.08,
          ate: 1.08,
          marcas: [0, 0.25, 0.5, 0.75, 1],
          // The wrapper passes the value alone. porcento takes a second argument, used below as
          // the number of decimals, so handing it over directly would let an extra argument from
          // the chart change the format.
          formato: (v) => porcento(v),
          grade: true,
        },
        // A primeira linha é da legenda.
        y: { categorias: ['', ...buscas.map(({ nome }) => nome)] },
      },
      rotulo(-0.08, -0.2, '● consultas por código', { cor: 2, lado: 'direita', folga: 0 }),
      rotulo(-0.08, 0.2, '● consultas com sinônimos', { cor: 1, lado: 'direita', folga: 0 }),
      segmentos(
        buscas.map(({ recall: [codigo, sinonimos], linha }) => [codigo, linha, sinonimos, linha]),
        { cor: 'texto-sec', largura: 2 },
      ),
      ...([2, 1] as const).flatMap((cor, tipo) => [
        pontos(
          buscas.map((busca) => [busca.recall[tipo]!, busca.linha]),
          { cor, raio: 6 },
        ),
        ...buscas.map((busca) =>
          rotulo(busca.recall[tipo]!, busca.linha, porcento(busca.recall[tipo]!, 1), {
            cor,
            negrito: true,
            lado: cor === 2 ? 'acima' : 'abaixo',
          }),
        ),
      ]),
    ),
    {
      descricao: `Recall com os 5 primeiros produtos, por busca. ${buscas.map(({ nome, recall: [codigo, sinonimos] }) => `${nome}: ${porcento(codigo, 1)} nas consultas por código e ${porcento(sinonimos, 1)} nas consultas com sinônimos`).join('. ')}.`,
      legenda:
        'Cada busca falha num tipo de consulta: o BM25, nos sinônimos; o embedding, nos códigos. A híbrida fica com o melhor das duas. O re-ranker melhora o topo da lista, e reescrever a consulta com as palavras do catálogo fecha quase toda a distância, ao preço de uma chamada a um LLM.',
    },
  );

// ---------------------------------------------------------------- o RRF, passo a passo

const K = 60;
/**
 * The document the example follows, and the only one present in both lists: 1st in BM25 and 4th in
 * the vector list. Colours and link styles are chosen by comparing with this constant. The theory
 * text asks for the score of 'E-4102' by its literal name, so a new value here has to be changed
 * there too.
 */
const CERTO = 'E-4102';
/**
 * The order inside each array is the data: index 0 is 1st place. The keys also serve as prefixes
 * of the box names, so they must equal the column names given to coluna. The theory's worked
 * example and the figure's caption describe these lists in fixed words, including the tie for 3rd
 * place, and must change with them.
 */
const listas = {
  bm25: [CERTO, 'E-4101', 'Garantia AX3000'],
  vetor: ['Roteador não liga', 'Atualizar o firmware', 'Luzes do roteador', CERTO],
};
/**
 * Uses the same K as the fractions written in the boxes, so the sums shown match the scores.
 * E-4102 gets 1/61 + 1/64 ≈ 0.03202, 'Roteador não liga' gets 1/61 ≈ 0.01639, and the two
 * documents in 2nd place get 1/62 ≈ 0.01613 each. The figure takes rows and positions from the
 * index in this array, so it relies on the highest score coming first.
 */
const combinada = rrf([listas.bm25, listas.vetor], K);

/** A parcela de uma posição, contada de 1, e a nota de um documento, como o artigo as escreve. */
export const parcela = (posicao: number) => formatar(1 / (K + posicao), 5);
/**
 * The name must be spelled exactly as in listas. Nothing handles a miss: find would give
 * undefined, and reading nota from it would throw while the theory page is being built. Rounding
 * happens after the sum, on the full value.
 */
export const notaDe = (documento: string) => formatar(combinada.find(({ id }) => id === documento)!.nota, 5);

/**
 * Writes the sum behind a score as text, with the BM25 term first because Object.values follows
 * the order of the keys. indexOf gives -1 for a list that lacks the document, and the filter has
 * to drop it, or the box would show a false term of 1/60. E-4102 has indexes 0 and 3 and gives
 * "1/61 + 1/64"; 'Garantia AX3000' has 2 and -1 and gives just "1/63".
 */
const contaDe = (documento: string) =>
  Object.values(listas)
    .map((lista) => lista.indexOf(documento))
    .filter((i) => i >= 0)
    .map((i) => `1/${K + i + 1}`)
    .join(' + ');

/**
 * Boxes and links both take their colour from here, so a document can be followed by colour across
 * the three columns. The caption calls E-4102 orange in words, so a change of the 2 has to reach
 * that sentence as well.
 */
const corDe = (documento: string) => (documento === CERTO ? 2 : 6);

/** Uma coluna de caixas, com nomes como "vetor:E-4102". */
const coluna = (
  nome: string,
  numero: number,
  itens: { id: string; posicao: number; nota?: string | string[] }[],
  largura?: number,
) =>
  itens.map(({ id, posicao, nota }, linha): [string, Caixa] => [
    `${nome}:${id}`,
    {
      coluna: numero,
      linha,
      titulo: `${posicao}º ${id}`,
      nota,
      cor: corDe(id),
      largura,
    },
  ]);

/**
 * Turns an index into the position counted from 1 that RRF uses. It serves the two side columns,
 * where no positions are tied; the middle column works out its own positions because equal scores
 * share one there.
 */
const emOrdem = (lista: readonly string[]) => lista.map((id, i) => ({ id, posicao: i + 1 }));

/**
 * Makes one link per document of a list, from its box in that column to its box in the middle.
 * Both names must match the keys that coluna builds, "bm25:E-4102" and "rrf:E-4102" for instance.
 * As E-4102 is in both lists, it receives two thick solid links, which show its two terms, while
 * the other documents get a single thin dashed one.
 */
const ligarA = (nome: keyof typeof listas): Ligacao[] =>
  listas[nome].map((id) => ({
    de: `${nome}:${id}`,
    para: `rrf:${id}`,
    caminho: 'de-lado',
    semPonta: true,
    cor: corDe(id),
    largura: id === CERTO ? 3 : 1.2,
    tracejada: id !== CERTO,
  }));

/** As três colunas com os seus títulos em cima e a conta embaixo. */
function comTitulos({ largura, altura, svg }: Desenho): Desenho {
  // The order must follow the column numbers 0, 1 and 2 used in figuraFusao. Each title is centred
  // on its third of the width: at 560 the centres are about 93, 280 and 467. The drawing moves
  // down 20 to make room for them, and the 44 added to the height cover that shift plus the
  // formula line, which sits 10 above the new bottom edge.
  const titulos = ['BM25 (palavras)', 'RRF', 'Vetor (sentido)'];
  return {
    largura,
    altura: altura + 44,
    svg: [
      ...titulos.map((t, i) => texto((largura / 3) * (i + 0.5), 18, t, { ancora: 'middle', negrito: true })),
      tag('g', { transform: 'translate(0 20)' }, svg),
      texto(largura / 2, altura + 34, `nota = Σ 1/(${K} + posição em cada lista)`, {
        ancora: 'middle',
        cor: 'texto-sec',
      }),
    ].join(''),
  };
}

/**
 * The callback sizes everything from the width it receives, so the same code serves both versions;
 * at 560 each side box is 128.8 wide. The column prefix keeps the keys unique in
 * Object.fromEntries, where E-4102 would otherwise overwrite itself. Tied documents take the
 * position of the first one with the same score: the E-4101 and the firmware article sit at
 * indexes 2 and 3, and both show 3º. Strict equality is enough for this, because each of the two
 * scores is the single term 1/62.
 */
export const figuraFusao = () =>
  figura(
    emDuasLarguras(560, (largura) =>
      comTitulos(
        fluxo({
          largura,
          ocupacao: 0.75,
          alturaDaLinha: 82,
          caixas: Object.fromEntries([
            ...coluna('bm25', 0, emOrdem(listas.bm25), 0.23 * largura),
            ...coluna(
              'rrf',
              1,
              combinada.map(({ id, nota }) => ({
                id,
                // Notas iguais dividem a posição.
                posicao: combinada.findIndex((outro) => outro.nota === nota) + 1,
                nota: [contaDe(id), `= ${formatar(nota, 5)}`],
              })),
            ),
            ...coluna('vetor', 2, emOrdem(listas.vetor), 0.23 * largura),
          ]),
          ligacoes: [...ligarA('bm25'), ...ligarA('vetor')],
        }),
      ),
    ),
    {
      descricao: `Três colunas. BM25: ${listas.bm25.join(', ')}. Vetor: ${listas.vetor.join(', ')}. No meio, a lista combinada pelo RRF: ${combinada.map(({ id, nota }) => `${id}, ${formatar(nota, 5)}`).join('; ')}. Linhas ligam cada documento ao seu lugar na lista combinada.`,
      legenda: `Cada documento recebe 1/(${K} + posição) de cada lista em que está. O ${CERTO}, em laranja, está nas duas, soma duas parcelas e passa os que são primeiros numa lista só. Notas iguais dividem a posição: o E-4101 e o artigo do firmware são ambos 3º.`,
    },
  );
