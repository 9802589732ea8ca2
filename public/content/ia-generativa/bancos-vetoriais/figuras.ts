/*
 * Draws the lesson's four figures, each returned as a string by its own exported function. The
 * functions share no mutable state and can run in any order. Two patterns appear: the boundary and
 * recall figures hand data coordinates to a chart helper that places them, while the layer and
 * memory figures compute pixel positions themselves and join SVG pieces into one string. Either
 * way the drawing passes through `figura` with a description and a caption. Those texts are
 * written by hand, so a change to the data or geometry has to be carried into them too.
 */
import { formatar } from '../../../src/formato';
import {
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  linha,
  type Marca,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { segmento, seta, type Traco, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/bancos-vetoriais';

/**
 * The fixed length of two matters: it lets a point be spread straight into a call that expects x
 * and y as separate arguments, as the labels of the recall chart do. A plain number[] would not
 * type-check there.
 */
type Par = readonly [number, number];

/**
 * The centre is in pixels, not data units, and the radius stays at 10, so the ring clears the dots
 * of radius 6 in the layer figure. `traco` is spread after the default width, so a caller that
 * passes `largura` replaces the 2.
 */
const anel = (cx: number, cy: number, traco: Traco) =>
  tag('circle', { cx, cy, r: 10, ...tracos({ largura: 2, ...traco }) });

// ---------------------------------------------------------------- a fronteira entre dois grupos

const CENTROIDES: Par[] = [
  [2.5, 7.5],
  [7.5, 7.5],
  [2.5, 2.5],
  [7.5, 2.5],
];
/**
 * The position is chosen so that the nearest centroid and the nearest point lie in different
 * groups. The centroid at (2.5, 7.5) is √(2.1² + 0.5²) ≈ 2.16 away and the one at (7.5, 7.5) is
 * about 2.94, so one probe visits the upper left group only. With two probes the upper right group
 * is next.
 */
const CONSULTA: Par = [4.6, 7];
/**
 * Nearest point to the query inside the visited group: √(1.2² + 0.8²) ≈ 1.44. It must keep x below
 * 5 and y above 5 to stay in that group.
 */
const ACHADO: Par = [3.4, 6.2];
/**
 * True nearest neighbour: √(0.8² + 0.3²) ≈ 0.85, closer than the 1.44 of ACHADO. Its x of 5.4 puts
 * it past the boundary at x = 5, and this is what makes a single probe miss it. Moving it below 5
 * would contradict the figure's labels and caption.
 */
const PERDIDO: Par = [5.4, 6.7];
/**
 * Background points, spread over the four quadrants. The closest to the query is (3.2, 8.4), at
 * about 1.98, so none of them competes with ACHADO or PERDIDO. A point added here has to stay
 * farther than 1.44 from the query, or the labels stop being true.
 */
const OUTROS: Par[] = [
  [1, 8.2],
  [1.3, 6.7],
  [2, 8.5],
  [3.2, 8.4],
  [1.8, 6.1],
  [6.6, 8.5],
  [7.9, 8.9],
  [8.9, 7.9],
  [8.6, 6.9],
  [6.9, 7.1],
  [1, 3.2],
  [1.6, 1.4],
  [2.3, 3.8],
  [3.3, 1.2],
  [3.9, 2.9],
  [3, 3.1],
  [6.1, 3.3],
  [6.7, 1.3],
  [7.8, 3.7],
  [8.4, 1.7],
  [9, 2.9],
];

/**
 * Points, boundaries and texts are all given in data units from 0 to 10, and the chart converts
 * them to pixels. The claim the picture makes rests on the distances between the constants above;
 * nothing here computes a nearest neighbour, so editing a coordinate means checking those
 * distances again by hand.
 */
export function figuraFronteira(): string {
  // One object serves both axes, so they cover the same range. Together with `mesmaEscala` this
  // keeps distances comparable by eye in every direction, which the figure depends on. The empty
  // `marcas` leaves the axes without tick values, since the coordinates mean nothing in
  // themselves.
  const eixo = { de: 0, ate: 10, marcas: [] };
  // Returns a function instead of markup because the pixel position is not known yet: the chart
  // supplies the `x` and `y` scales when it calls the mark. The centre follows the scale, while
  // the ring keeps its radius in pixels.
  const emVolta =
    ([px, py]: Par, traco: Traco): Marca =>
    ({ x, y }) =>
      anel(x(px), y(py), traco);
  // Same deferral as `emVolta`, for text. Size 11 comes before the spread, so a style that carries
  // its own `tamanho` would win. Taking the style type from the parameters of `texto` keeps the
  // two in step if that signature changes.
  const escrito =
    (px: number, py: number, conteudo: string, estilo: Parameters<typeof texto>[3]): Marca =>
    ({ x, y }) =>
      texto(x(px), y(py), conteudo, { tamanho: 11, ...estilo });

  // The dashed lines sit at 5 because the centroids are at 2.5 and 7.5 on each axis, and the
  // border between two nearest-centroid groups is halfway: (2.5 + 7.5) / 2. The shaded region
  // spans x 0 to 5 and y 5 to 10, the query's group. Each centroid cross is two diagonals, one per
  // sign of `dy`: for (2.5, 7.5) and dy = 0.17 the stroke runs from (2.33, 7.33) to (2.67, 7.67).
  // Moving a centroid means moving the lines and the region as well.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        moldura: true,
        nota: '× = centroide do grupo. Linhas tracejadas = fronteiras.',
        x: eixo,
        y: eixo,
      },
      regiao([0, 5, 5, 10], { cor: 1, opacidade: 0.16 }),
      referencia('x', 5, { tracejada: true }),
      referencia('y', 5, { tracejada: true }),
      pontos([...OUTROS, ACHADO, PERDIDO], { cor: 'texto-sec' }),
      ...CENTROIDES.map(([x, y]) =>
        segmentos(
          [-0.17, 0.17].map((dy) => [x - 0.17, y - dy, x + 0.17, y + dy] as const),
          { cor: 'texto', largura: 2 },
        ),
      ),
      pontos([CONSULTA], { cor: 2, raio: 6 }),
      emVolta(ACHADO, { cor: 'ok' }),
      emVolta(PERDIDO, { cor: 'erro', tracejada: true }),
      escrito(0.15, 9.5, 'grupo visitado (nprobe = 1)', { cor: 1 }),
      escrito(4.85, 7.35, 'consulta', { cor: 2, negrito: true, ancora: 'end' }),
      escrito(3.4, 5.45, 'achado', { cor: 'ok', negrito: true, ancora: 'middle' }),
      escrito(5.1, 5.95, 'mais perto de verdade, mas', { cor: 'erro' }),
      escrito(5.1, 5.5, 'em outro grupo: perdido', { cor: 'erro' }),
    ),
    {
      descricao:
        'Um plano dividido em quatro grupos. A consulta está perto da fronteira do grupo visitado, e o ponto mais próximo dela fica logo do outro lado.',
      legenda:
        'Com nprobe = 1, a busca só olha o grupo do centroide mais próximo. O vizinho verdadeiro estava do outro lado da fronteira. Visitando dois grupos, ela o acharia.',
    },
  );
}

// ---------------------------------------------------------------- as camadas do HNSW

/** De cima para baixo: os nós que cada camada tem, e de qual a qual a busca anda nela. */
const CAMADAS = [
  { nome: 'camada 2: poucos nós, saltos longos', nos: [0, 6], de: 0, para: 6 },
  { nome: 'camada 1', nos: [0, 2, 4, 6], de: 6, para: 4 },
  { nome: 'camada 0: todos os pontos', nos: [0, 1, 2, 3, 4, 5, 6, 7], de: 4, para: 5 },
];

/**
 * Draws one band per entry of CAMADAS and the search path through them. The entries must form a
 * chain: each `para` equals the next entry's `de` (6, then 4), because the descending arrow drops
 * straight down from `para`. Both ends must also be listed in `nos` of their layer, or an arrow
 * would touch a place with no dot.
 */
export function figuraCamadas(): string {
  // Depends on the node number alone, not on the layer, so a node keeps its column in every layer
  // and a descent is a vertical line. Nodes 0 to 7 land between 36 and 330.
  const x = (no: number) => 36 + 42 * no;
  // Top edge of a band: 6, 94 and 182. The step of 88 is the band height of 78 plus a gap of 10.
  const topo = (camada: number) => 6 + 88 * camada;
  // Shared by the horizontal and the descending arrows, so the whole route reads as one line and
  // stands apart from the plain links between nodes.
  const caminho: Traco = { cor: 2, largura: 2.5 };

  // Kept apart from the graphs so that all the bands can be placed before them in the SVG. Later
  // elements are painted over earlier ones, and the arrows that descend cross from one band into
  // the next.
  const faixas = CAMADAS.map((_, i) =>
    tag('rect', { x: 4, y: topo(i), width: 352, height: 78, rx: 8, fill: tinta(1), opacity: 0.1 }),
  );
  // `flatMap` flattens the pieces of each layer into a single list of strings. An empty string
  // stands for a piece that a layer does not have, and it vanishes when the list is joined.
  const grafos = CAMADAS.flatMap(({ nome, nos, de, para }, i) => {
    // Height of the row of nodes: 48, 136 and 224. The offset of 42 leaves room above for the
    // layer's name, whose baseline is at 18, and below for the labels under the nodes.
    const y = topo(i) + 42;
    // Keeps both ends of the arrow 8 px from the node centres, just outside the radius of 6. The
    // sign follows the direction of travel: +8 when going right, −8 for the step back from 6 to 4,
    // which therefore runs from 288 − 8 = 280 to 204 + 8 = 212. Equal `de` and `para` would give 0
    // and no gap at all.
    const folga = 8 * Math.sign(para - de);
    // The last layer ends the search, so it gets the ring and the label where the others get a
    // descending arrow. Without this test the arrow would point to a band that does not exist.
    const ultima = i === CAMADAS.length - 1;
    // The link is drawn from the first to the last node, so `nos` must be non-empty and in
    // ascending order. In the last layer the arrow stops 12 px short, at 246 − 12 = 234, because
    // the ring reaches 11 px from the centre (radius 10 plus half its width of 2). That 12 is
    // subtracted without a sign, so it assumes the last step goes right. A descending arrow starts
    // 8 px below its node and ends at the next top plus 34, which is 8 px above the next row at
    // plus 42.
    return [
      texto(12, topo(i) + 18, nome, { cor: 'texto-sec' }),
      segmento(x(nos[0]!), y, x(nos.at(-1)!), y),
      ...nos.map((no) => tag('circle', { cx: x(no), cy: y, r: 6, fill: tinta(1) })),
      seta(x(de) + folga, y, x(para) - (ultima ? 12 : folga), y, caminho),
      i === 0 ? texto(x(de), y + 24, 'entrada', { cor: 2, negrito: true, ancora: 'middle' }) : '',
      ultima
        ? anel(x(para), y, { cor: 'ok' }) +
          texto(x(para), y + 27, 'vizinho achado', { cor: 'ok', negrito: true, ancora: 'middle' })
        : seta(x(para), y + 8, x(para), topo(i + 1) + 34, caminho),
    ];
  });

  // The height is tied to the bands: the last one starts at 182 and ends at 260, and 6 more pixels
  // repeat the top margin. Another layer would need 88 more. Bands come first in the join so that
  // nodes, arrows and texts are painted on top.
  return figura(
    { largura: LARGURA_DO_CELULAR, altura: 266, svg: [...faixas, ...grafos].join('') },
    {
      descricao:
        'Três camadas, com 2, 4 e 8 nós. A busca dá um salto longo na de cima, desce, volta um nó, desce de novo e avança um nó até o vizinho.',
      legenda:
        'A busca começa no alto, com poucos nós e saltos longos. O primeiro salto passa do ponto; cada camada abaixo corrige com passos menores, até a que tem todos os pontos.',
    },
  );
}

// ---------------------------------------------------------------- recall contra custo

export function figuraRecallECusto(): string {
  // Only appends the sign: the measurements are already percentages, so 82 means 82% and must not
  // be multiplied by 100. Both axes use it.
  const emPorcento = (valor: number) => `${valor}%`;
  // Fixes the orientation of the chart in one place: cost goes on x and recall on y. Curve, dots
  // and labels all pass through it, so they cannot disagree about which is which.
  const noPlano = ({ custo, recall }: { custo: number; recall: number }): Par => [custo, recall];
  // The line joins the points in the order of this array. `Object.values` visits integer-like keys
  // in ascending order, so the nprobe values 1, 2, 5, 10 and 20 come out sorted however the object
  // was written, and the curve does not double back.
  const ivf = Object.values(medidas.ivf).map(noPlano);
  // `as const` keeps the names as literal types, so they can index `medidas.lsh`; as plain strings
  // they would not type-check. The same list feeds the dots and their labels, which keeps the two
  // matched. Each name reads as tables × bits.
  const lsh = ['8×10', '16×8'] as const;
  // Looks a point up by its nprobe, so each label is anchored to a measurement and moves with it.
  // The `keyof` type rejects at compile time an nprobe that was not measured.
  const com = (nprobe: keyof typeof medidas.ivf) => noPlano(medidas.ivf[nprobe]);
  // Common look of the IVF labels, in colour 1. It is spread first in each label, and the side is
  // then set one by one because the points at low nprobe sit close together.
  const estilo = { cor: 1, tamanho: 11 } as const;

  // The drawing is a callback of the width, so the same chart can be laid out at more than one
  // size; the points are computed outside it and shared. The curve links only the IVF points,
  // since they are one index with one setting varied. The LSH points are separate configurations
  // and stay unlinked. Axis limits are fixed at 22 and 100, so a measurement costing more than 22%
  // would need a wider x axis.
  return figura(
    emDuasLarguras(540, (largura) =>
      grafico(
        {
          largura,
          altura: 340,
          x: {
            de: 0,
            ate: 22,
            marcas: [0, 5, 10, 15, 20],
            formato: emPorcento,
            titulo: 'fração dos vetores comparados por consulta',
          },
          y: { de: 0, ate: 100, marcas: [0, 25, 50, 75, 100], formato: emPorcento, titulo: 'recall@10' },
        },
        linha(ivf),
        pontos(ivf, { raio: 4.5 }),
        pontos(
          lsh.map((nome) => noPlano(medidas.lsh[nome])),
          { cor: 2, raio: 5 },
        ),
        rotulo(...com(1), 'IVF, nprobe 1', { ...estilo, lado: 'abaixo-direita' }),
        rotulo(...com(2), 'nprobe 2', { ...estilo, lado: 'acima', folga: 10 }),
        rotulo(...com(5), 'nprobe 5', { ...estilo, lado: 'abaixo' }),
        rotulo(...com(10), 'nprobe 10', { ...estilo, lado: 'abaixo' }),
        rotulo(...com(20), 'nprobe 20', { ...estilo, lado: 'abaixo' }),
        ...lsh.map((nome) =>
          rotulo(...noPlano(medidas.lsh[nome]), `LSH ${nome}`, { cor: 2, lado: 'direita' }),
        ),
      ),
    ),
    {
      descricao:
        'Recall contra a fração dos vetores comparados. A curva do IVF começa acima de 80% e sobe cada vez mais devagar. Os dois pontos do LSH ficam muito abaixo dela.',
      legenda:
        'Recall e custo em 20.000 vetores simulados: quanto mais para cima e para a esquerda, melhor. O IVF acha mais de 9 em cada 10 vizinhos comparando cerca de 10% dos vetores, e a curva se deita: chegar a 99% custa muito mais que chegar a 90%. O LSH (tabelas × bits) precisaria de muito mais tabelas para se aproximar.',
    },
  );
}

// ---------------------------------------------------------------- a memória

const FORMATOS = [
  { nome: 'float32', cor: 1, bytes: 4096, casas: 1, conta: '1.000.000 × 1.024 × 4 bytes' },
  { nome: 'int8', cor: 3, bytes: 1024, casas: 1, conta: '1.000.000 × 1.024 × 1 byte' },
  { nome: 'binária', cor: 4, bytes: 128, casas: 2, conta: '1.000.000 × 128 bytes (1 bit por número)' },
] as const;

/**
 * Draws one bar per entry of FORMATOS, all for one million vectors of 1,024 dimensions. The
 * `bytes` field is per vector: 1,024 × 4 = 4,096 for float32, 1,024 for int8 and 1,024 / 8 = 128
 * for binary. The `conta` text spells out the same product by hand, so the two must be changed
 * together.
 */
export function figuraMemoria(): string {
  // Shared left edge of bars and captions. The format names end 8 px before it, at 58, so a longer
  // name grows towards the left border and not into the bar.
  const inicio = 66;
  // Each format yields its name, bar, size and calculation, in that order, and the rows are joined
  // into one SVG string.
  const svg = FORMATOS.flatMap(({ nome, cor, bytes, casas, conta }, i) => {
    // Rows start at 10, 68 and 126. The step of 58 holds the bar of 26 and the caption, whose
    // baseline is at 42.
    const y = 10 + 58 * i;
    // The first format sets the scale and fills 230 px: int8 gets 230 × 1024 / 4096 = 57.5 and
    // binary about 7.2. The first entry must therefore stay the largest, or a bar would exceed 230
    // and push its label to the right.
    const comprimento = (230 * bytes) / FORMATOS[0].bytes;
    // Dividing by 1000 gives gigabytes because there are a million vectors: bytes × 10⁶ / 10⁹. So
    // 4096 becomes 4.096 and is shown as 4,1. `casas` exists for the small value: 0.128 with one
    // decimal would read 0,1, and with two it reads 0,13.
    return [
      texto(inicio - 8, y + 17, nome, { ancora: 'end' }),
      tag('rect', { x: inicio, y, width: comprimento, height: 26, fill: tinta(cor) }),
      texto(inicio + comprimento + 6, y + 17, `${formatar(bytes / 1000, casas)} GB`, { negrito: true }),
      texto(inicio, y + 42, conta, { cor: 'texto-sec', tamanho: 11 }),
    ];
  }).join('');

  // The last caption has its baseline at 126 + 42 = 168, so a height of 180 leaves 12 px below it.
  // A fourth format would need 58 more. The sizes in the description are typed in and have to
  // follow FORMATOS.
  return figura(
    { largura: LARGURA_DO_CELULAR, altura: 180, svg },
    {
      descricao: 'Três barras em escala: 4,1 GB em float32, 1,0 GB em int8 e 0,13 GB na quantização binária',
      legenda:
        'Memória é quantidade × dimensões × bytes por número. Cada passo de quantização encurta a barra e cobra em recall: pouco no int8, bem mais na binária.',
    },
  );
}
