/*
 * Draws four figures for a lesson on hierarchical clustering and returns each one as a string: a
 * chart or set of panels wrapped by figura with a description and a caption. Two of them plot
 * stored numbers directly, as a scatter of points and as bars of junction heights. The other two
 * pass leaves and junctions through dendrograma, which turns them into line marks, and then lay
 * cut lines on top. The figures share no mutable state, so they can be built in any order. Many
 * numbers in the descriptions and captions are typed by hand and must follow the data when it
 * changes.
 */
import { formatar } from '../../../src/formato';
import { aglomerativo } from '../../../src/labs/math/agrupamento';
import {
  barras,
  type Cor,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
} from '../../figuras';
import { tag } from '../../figuras/base';
import { medidas } from '../projetos/clustering-hierarquico';
import { comGrupos, ponte, semGrupos } from './dados';

/**
 * Serves both as an (x, y) point in the scatter panels and as an (index, height) pair for the
 * bars, in the units of the chart's axes and not in pixels.
 */
type Par = readonly [number, number];

// ---------------------------------------------------------------- a ponte

const emPares = (vigesimos: readonly number[]) =>
  Array.from(
    { length: vigesimos.length / 2 },
    (_, i): Par => [vigesimos[2 * i]! / 20, vigesimos[2 * i + 1]! / 20],
  );

/**
 * Both panels show the same points in the same places, and only the split into two groups changes.
 * The group's position in the list picks its colour, so a point changes colour between panels when
 * the linkage puts it in the other group.
 */
export function figuraPonte(): string {
  // The clouds are stored as flat lists x, y, x, y… in twentieths, so a stored 30, -10 becomes the
  // point (1.5, -0.5). The lists need an even length: with an odd one, the last value would be
  // dropped without an error.
  const [esquerda, direita] = [emPares(ponte.esquerda), emPares(ponte.direita)];
  // Dividing by 11, one less than the number of points, makes the row include both ends: i = 0
  // gives 1.5 and i = 11 gives 4.5, in steps of about 0.27. The caption also says 12 points, so
  // the two must change together.
  const fila = Array.from({ length: 12 }, (_, i): Par => [1.5 + (3 * i) / 11, 0]);
  // The axis ranges are fixed here and not taken from the data, which keeps the two panels
  // comparable point by point. The first group gets colour 1 and any later one colour 2, so a
  // third group could not be told from the second. Extra marks come after the points in the
  // argument list, as the label of the isolated point does.
  const painel = (nome: string, ari: number, grupos: readonly Par[][], ...outras: Marca[]) =>
    grafico(
      {
        largura: 285,
        titulo: `Ligação ${nome}: ARI ${formatar(ari)}`,
        mesmaEscala: true,
        moldura: true,
        x: { de: -2, ate: 8, marcas: [] },
        y: { de: -2.6, ate: 2.2, marcas: [] },
      },
      ...grupos.map((grupo, i) => pontos(grupo, { cor: i ? 2 : 1, raio: 2.6 })),
      ...outras,
    );

  // The two slices of the row use the same count, filaParaAEsquerda, so a point of the row falls
  // in exactly one of the two groups. The isolated point is a group of its own under simple
  // linkage and joins the left cloud under complete linkage. The caption's totals agree with each
  // other: 200 + 200 + 12 = 412 = 411 + 1, which means the isolated point is counted inside the
  // 400.
  return figura(
    paineis([
      painel(
        'simples',
        ponte.ari.simples,
        [[...esquerda, ...fila, ...direita], [ponte.isolado]],
        rotulo(...ponte.isolado, 'o segundo grupo', { lado: 'abaixo-direita', cor: 2, folga: 6 }),
      ),
      painel('completa', ponte.ari.completa, [
        [...esquerda, ponte.isolado, ...fila.slice(0, ponte.filaParaAEsquerda)],
        [...fila.slice(ponte.filaParaAEsquerda), ...direita],
      ]),
    ]),
    {
      descricao:
        'Duas nuvens ligadas por uma fila de pontos. Na ligação simples, tudo tem a mesma cor, menos um ponto. Na completa, cada nuvem tem a sua cor, e a fila se parte perto do meio.',
      legenda:
        'Uma fila de 12 pontos liga dois grupos de 200 (o desenho mostra 90 de cada). A ligação simples atravessa a ponte sem esforço: junta 411 pontos e deixa 1 isolado.',
    },
  );
}

// ---------------------------------------------------------------- o salto nas alturas

export function figuraAlturas(): string {
  // Labels count junctions back from the end, so index 0 reads "10" and index 9 reads "1", the
  // final junction. This holds only for lists of exactly ten heights; an eleventh would be
  // labelled "0". The entries of marcadas are indices into alturas, not these labels, and have to
  // exist in the list. The axis ceiling is given by the caller, so it must stay above the tallest
  // bar.
  const painel = (titulo: string, alturas: readonly number[], cor: Cor, ate: number, marcadas: number[]) =>
    grafico(
      {
        largura: 285,
        altura: 230,
        titulo,
        x: { categorias: alturas.map((_, i) => String(10 - i)), titulo: 'junção, contada do fim' },
        y: { de: 0, ate, titulo: 'altura' },
      },
      barras(
        alturas.map((altura, i): Par => [i, altura]),
        { cor },
      ),
      ...marcadas.map((i) => rotulo(i, alturas[i]!, formatar(alturas[i], 0), { folga: 4, tamanho: 11 })),
    );
  // Index 7 is the third junction from the end. Before it happens there are still 4 groups, after
  // it 3, so the jump from index 6 to index 7 is the one that points to 4 groups. The values are
  // formatted just like the bar labels, which keeps the caption and the drawing in agreement.
  const [antes, depois, fim] = [comGrupos.alturas[6], comGrupos.alturas[7], semGrupos.alturas[9]].map(
    (altura) => formatar(altura, 0),
  );

  // The indices marked in the panels, 6 and 7 on the left and 9 on the right, are the ones quoted
  // in the caption, so change them together. The ceilings of 140 and 20 make equal bar lengths
  // mean different heights, which is why the caption warns about the scales.
  return figura(
    paineis([
      painel('Com 4 grupos', comGrupos.alturas, 1, 140, [6, 7, 9]),
      painel('Sem grupos', semGrupos.alturas, 2, 20, [0, 9]),
    ]),
    {
      descricao:
        'Dois gráficos de dez barras. Com quatro grupos, sete barras são baixas e as três últimas, muito altas. Sem grupos, as barras sobem aos poucos.',
      legenda: `As 10 últimas junções de Ward, em 300 pontos. Com 4 grupos, a altura salta de ${antes} para ${depois} na antepenúltima junção. Sem grupos, ela sobe devagar até ${fim}. As escalas são diferentes.`,
    },
  );
}

// ---------------------------------------------------------------- dendrogramas

/** Os dois ramos e a altura. Com n folhas, a junção na posição p cria o ramo n + p. */
type Juncao = readonly [a: number, b: number, altura: number];

/**
 * Os ramos de uma árvore cujas folhas ficam em x = 0, 1, 2…, e o meio de cada junção. Um ramo tem a cor das suas
 * folhas enquanto todas tiverem a mesma.
 */
function dendrograma(cores: readonly Cor[], juncoes: readonly Juncao[]) {
  // Starts with the leaves, whose index is at once their branch number and their x position.
  // Junctions are appended to this same array, so with 12 leaves the first junction becomes entry
  // 12, the number later junctions use to refer to it.
  const nos = cores.map((cor, x) => ({ x, y: 0, cor }));
  // Junctions must come in order of creation, because a and b are looked up among the nodes built
  // so far. A junction that names a later branch would find undefined and fail on reading its x.
  const ramos = juncoes.flatMap(([a, b, y]) => {
    const lados = [nos[a]!, nos[b]!] as const;
    // The midpoint is taken between the two branches, not over all the leaves below them. For
    // leaves 0 to 4 joined as (0, 1), (2, 3), then those two, then leaf 4, the midpoints are 0.5,
    // 2.5, 1.5 and (1.5 + 4) / 2 = 2.75.
    const x = (lados[0].x + lados[1].x) / 2;
    // Once two colours meet, the new branch is neutral, and it stays neutral all the way up:
    // neutral against a family colour differs, and neutral against neutral is equal.
    const cor = lados[0].cor === lados[1].cor ? lados[0].cor : 'texto-sec';
    // Exactly one push per junction, in order, is what keeps the numbering n + p true. Skipping or
    // filtering a junction here would shift the branches that later ones refer to.
    nos.push({ x, y, cor });
    // One elbow per side: up from the child's own height to the junction, then across to the
    // midpoint. The horizontal bar is thus made of two halves, each in the colour of its child. A
    // leaf at x = 0 joined at height 1 with a leaf at x = 1 gives (0, 0), (0, 1), (0.5, 1).
    return lados.map((lado) =>
      linha(
        [
          [lado.x, lado.y],
          [lado.x, y],
          [x, y],
        ],
        { cor: lado.cor, largura: 2.5 },
      ),
    );
  });
  // Cutting off the leaves leaves one node per junction, in junction order, with the x and height
  // where a label can be placed.
  return { ramos, meios: nos.slice(cores.length) };
}

/** As famílias do projeto, da esquerda para a direita, com quantos ramos do desenho cada uma tem. */
const FAMILIAS = [
  { nome: 'manhã', cor: 1, ramos: 2 },
  { nome: 'madrugada', cor: 2, ramos: 1 },
  { nome: 'contínuo', cor: 3, ramos: 6 },
  { nome: 'tarde', cor: 4, ramos: 1 },
  { nome: 'noite', cor: 5, ramos: 2 },
] as const;

/**
 * The number of colours from FAMILIAS must equal the number of leaves that the junctions assume: 2
 * + 1 + 6 + 1 + 2 = 12 leaves, so that 11 junctions close the tree and the first one creates
 * branch 12. A different total would make the branch numbers point to the wrong nodes.
 */
export function figuraProjeto(): string {
  // These ramos are the unit counts printed under the leaves. The drawn lines are a different
  // thing, arvore.ramos.
  const { ramos, juncoes, familias } = medidas;
  // Expands the families into one colour per leaf, from left to right: 1, 1, 2, then 3 six times,
  // 4, 5, 5. The order of FAMILIAS therefore has to match the leaf order of both juncoes and the
  // unit counts.
  const arvore = dendrograma(
    FAMILIAS.flatMap((familia) => Array<Cor>(familia.ramos).fill(familia.cor)),
    juncoes,
  );
  // Gives the two marks of a cut, the dashed line and its label, so the caller spreads the result
  // into the chart. The label sits at x = 6.6, between the leaves at positions 6 and 7.
  const corte = (k: number): Marca[] => {
    // Puts the line halfway between the junction that leaves k groups and the next one up. With 11
    // junctions and k = 4, these are indices 7 and 8: the 3 junctions above the line are undone,
    // which leaves 4 groups. It needs heights in ascending order and k from 2 to 11. With k = 1,
    // at(0) would wrap round to the first junction instead of finding nothing.
    const altura = (juncoes.at(-k)![2] + juncoes.at(1 - k)![2]) / 2;
    return [
      referencia('y', altura, { cor: 'texto', tracejada: true }),
      rotulo(6.6, altura, `${k} grupos`, { folga: 4, negrito: true }),
    ];
  };

  // The tree is built once outside the callback because its coordinates are in axis units and
  // don't depend on the width; only the chart and the colour legend take largura. The sizes in the
  // description are typed by hand and add up: 48 + 42 + 27 + 33 = 150 units, and 16 + 26 = 42 for
  // the group split by the lower cut.
  return figura(
    emDuasLarguras(500, (largura) =>
      paineis(
        [
          grafico(
            {
              largura,
              altura: 310,
              x: { categorias: ramos.map(String), titulo: 'unidades em cada ramo' },
              y: { de: 0, ate: 46, marcas: [0, 10, 20, 30, 40], titulo: 'altura da junção' },
            },
            ...arvore.ramos,
            ...corte(4),
            ...corte(5),
          ),
          legendaDeCores(
            FAMILIAS.map(({ cor, nome }) => [cor, nome] as const),
            { largura },
          ),
        ],
        1,
      ),
    ),
    {
      descricao:
        'Dendrograma de 12 ramos com duas linhas de corte. A mais alta deixa grupos de 48, 42, 27 e 33 unidades. A mais baixa parte o de 42 em 16 e 26.',
      legenda: `As últimas 11 junções de Ward nas 150 unidades do projeto. O corte em 4 reúne as duas menores famílias, a da madrugada (${familias.madrugada} unidades) e a de operação contínua (${familias.continuo}). O corte em 5 as separa e não mexe nas outras.`,
    },
  );
}

/**
 * Kept in ascending order because leaf i is drawn at x = i. Neighbours on the line are then
 * neighbours in the drawing, and the branches don't cross.
 */
const PONTOS_DO_EXEMPLO = [1, 2, 6, 7, 15];

/**
 * Here the tree is computed from the points and not read from stored measures, but the cut
 * heights, the axis and the texts are fixed for these five values. Changing a point means revising
 * them too.
 */
export function figuraExemplo(): string {
  // A single colour for the leaves keeps the whole tree in that colour, so only the cuts stand
  // out. Under single linkage the heights are the gaps between neighbours: 2 − 1 = 1, 7 − 6 = 1, 6
  // − 2 = 4 and 15 − 7 = 8. The result is passed on in order, since dendrograma numbers new
  // branches by position.
  const { ramos, meios } = dendrograma(
    PONTOS_DO_EXEMPLO.map(() => 1),
    aglomerativo(
      PONTOS_DO_EXEMPLO.map((valor) => [valor]),
      'single',
    ).map(({ a, b, distancia }) => [a, b, distancia]),
  );
  // A mark is a function of the chart's plane, so it can be wrapped by another one that calls it
  // and puts the result inside a group. The line inherits the dash pattern from the group, as SVG
  // does for stroke properties, which gives the lower cut a look distinct from the dashed one.
  const pontilhada: Marca = (plano) =>
    tag('g', { 'stroke-dasharray': '2 4' }, referencia('y', 2.5, { cor: 'aviso', largura: 2 })(plano));

  // The cut at 6 lies between the heights 4 and 8, so it undoes only the last junction and leaves
  // {1, 2, 6, 7} and {15}. The one at 2.5 lies between 1 and 4 and leaves {1, 2}, {6, 7} and {15}.
  // The h labels print the raw number, which reads well because these heights are whole; the shift
  // of 0.4 places them to the right of the junction's midpoint.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 300,
        x: { categorias: PONTOS_DO_EXEMPLO.map(String), titulo: 'pontos' },
        y: { de: 0, ate: 8.6, marcas: [0, 2, 4, 6, 8], titulo: 'altura da junção', grade: false },
      },
      ...ramos,
      referencia('y', 6, { cor: 'ok', largura: 2, tracejada: true }),
      pontilhada,
      rotulo(0.5, 6, '2 grupos', { cor: 'ok', folga: 4, negrito: true }),
      rotulo(1.5, 2.5, '3 grupos', { cor: 'aviso', folga: 4, negrito: true }),
      ...meios.map(({ x, y }) => rotulo(x + 0.4, y, `h = ${y}`, { folga: 5 })),
    ),
    {
      descricao:
        'Dendrograma dos pontos 1, 2, 6, 7 e 15, com junções nas alturas 1, 1, 4 e 8. Um corte na altura 6 dá dois grupos, e outro, em 2,5, dá três.',
      legenda:
        'Cada junção fica na altura da distância entre os grupos. O maior salto vai de 4 a 8, e um corte nesse vão dá os grupos mais separados: {1, 2, 6, 7} e {15}. Uma linha de corte cruza tantas hastes quantos são os grupos.',
    },
  );
}
