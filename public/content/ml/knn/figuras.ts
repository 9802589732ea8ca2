/*
 * Draws the k-NN lesson's figures, each exported figure function returning a string built by
 * figura from one or more charts plus a description and a caption. Data comes from constant tables
 * or a closed formula, passes through the same knn, distancia, media and mediana helpers used by
 * the labs, and ends up as marks handed to grafico. Markers and many labels are computed from that
 * data, but much of the prose and several label positions are fixed text. Changing a table
 * therefore means rereading the descriptions beside it. The functions share no mutable state and
 * can be called in any order once the module has loaded.
 */
import { formatar } from '../../../src/formato';
import { distancia, media } from '../../../src/labs/math/comum';
import { mediana } from '../../../src/labs/math/estatistica/descritiva';
import { knn } from '../../../src/labs/math/modelos';
import {
  type Cor,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  regioesDeDecisao,
  rotulo,
  segmentos,
} from '../../figuras';
import { tag, tinta } from '../../figuras/base';

/**
 * The fixed length of two matters: pairs are spread straight into argument lists and segment
 * tuples, as in rotulo(...x, …) and [cx, cy, ...vizinho], which a plain number array would not
 * satisfy.
 */
type Par = readonly [x: number, y: number];

/** Um círculo nas unidades dos dados; o gráfico precisa de `mesmaEscala`. */
const circulo = ([cx, cy]: Par, raio: number, traco: Parameters<typeof linha>[1]): Marca =>
  linha(
    Array.from({ length: 73 }, (_, i) => {
      // There are 73 points for 72 steps of 5°, so the last one, at i = 72, lands back on the
      // first and closes the outline. With 72 points the circle would show a gap.
      const angulo = (2 * Math.PI * i) / 72;
      // With centre (30, 4) and radius 2.83, i = 0 gives (32.83, 4) and i = 18, a quarter turn,
      // gives (30, 6.83). The radius is applied equally to both axes, so unequal scales would turn
      // the circle into an ellipse.
      return [cx + raio * Math.cos(angulo), cy + raio * Math.sin(angulo)];
    }),
    traco,
  );

// ---------------------------------------------------------------- a fronteira conforme k

/** Os 60 pontos de make_moons(60, noise=0.3, random_state=0), por classe. */
const LUAS: Record<'A' | 'B', readonly Par[]> = {
  // biome-ignore format: uma tabela de números
  A: [
    [-1.212, 0.187], [-0.75, 0.177], [0.062, 1.072], [1.364, -0.004], [-1.246, 1.185], [1.598, 0.279],
    [0.847, 0.532], [0.722, 0.7], [0.642, 0.939], [-1.067, -0.126], [-0.739, 0.987], [-0.455, 0.393],
    [-0.217, 0.483], [0.683, 0.944], [-0.065, 1.197], [-0.472, 0.7], [0.401, 0.432], [0.188, 1.124],
    [-0.778, 1.042], [-0.415, 1.662], [0.67, -0.1], [-0.435, 1.462], [-0.489, 0.482], [0.414, 0.615],
    [-0.657, 0.711], [-0.999, 0.205], [-0.512, 0.738], [0.327, 1.192], [1.266, 0.288], [1.043, 0.175],
  ],
  // biome-ignore format: uma tabela de números
  B: [
    [-0.019, -0.413], [1.966, 0.772], [-0.389, 0.377], [2.027, 0.278], [0.566, -0.28], [0.32, 0.29],
    [0.673, -0.309], [0.06, 0.497], [0.816, -0.687], [1.455, -0.492], [0.123, -0.146], [1.569, 0.008],
    [1.032, -0.334], [1.662, -0.465], [1.648, 0.07], [0.089, 0.629], [1.764, -0.275], [2.244, -0.448],
    [0.113, -0.601], [1.595, -0.573], [1.124, -0.877], [2.134, 0.389], [0.57, -0.874], [1.079, -0.711],
    [-0.115, -0.184], [-0.198, -0.369], [1.782, -0.042], [2.202, 0.033], [1.072, -0.464], [1.213, -0.845],
  ],
};
/**
 * The keys must cover the classes in LUAS, because the region painter looks up whatever class knn
 * returns and asserts that a colour exists. The same 1 and 2 are repeated by hand in the point
 * layers and in the legend, so a colour change has to reach all three.
 */
const COR_DA_CLASSE: Record<string, Cor> = { A: 1, B: 2 };

/** O acerto em 2.000 pontos novos, de make_moons(2000, noise=0.3, random_state=99). */
const FRONTEIRAS = [
  { k: 1, nota: 'recortada: segue o ruído', novos: 0.861 },
  { k: 5, nota: 'lisa: segue o padrão', novos: 0.8975 },
  { k: 25, nota: 'lisa demais: perde a curva', novos: 0.8375 },
];

/**
 * Shows the same training points under three values of k, with the decision regions and the
 * training accuracy computed on the spot by knn. Accuracy on new points is not computed: it comes
 * from the stored novos values, which hold only for the current LUAS and k. With k = 1 each
 * training point is its own nearest neighbour at distance 0, and no two points coincide, which is
 * why training accuracy reaches 1.00 there.
 */
export function figuraFronteiras(): string {
  // Flattens the table by class into the { x, classe } records that knn takes, giving 60 entries
  // with the 30 of class A first.
  const treino = Object.entries(LUAS).flatMap(([classe, dados]) => dados.map((x) => ({ x, classe })));
  const desenhos = FRONTEIRAS.map(({ k, nota, novos }) => {
    // Fixes k for this panel, so the training score below and the coloured background come from
    // the same classifier and cannot disagree.
    const prever = (x: Par) => knn(treino, x, k).classe;
    // Averaging hits as 1 and misses as 0 gives the accuracy; 56 hits in 60, for instance, would
    // be 0.93. The points being scored are also the ones knn searches, so this is a training score
    // and runs optimistic for small k.
    const noTreino = media(treino.map(({ x, classe }) => Number(prever(x) === classe)));
    // The axis limits are the same literals in each panel, so the boundaries can be compared by
    // eye. They must enclose the data, which now spans -1.246 to 2.244 in x and -0.877 to 1.662 in
    // y. With no tick marks to show, the x-axis title is used to carry the two accuracies.
    return grafico(
      {
        largura: 196,
        altura: 246,
        titulo: `k = ${k}`,
        nota,
        x: {
          de: -1.6,
          ate: 2.6,
          marcas: [],
          titulo: `treino ${formatar(noTreino)}, novos ${formatar(novos)}`,
        },
        y: { de: -1.3, ate: 2, marcas: [] },
        moldura: true,
      },
      regioesDeDecisao((x, y) => COR_DA_CLASSE[prever([x, y])]!),
      pontos(LUAS.A, { cor: 1, raio: 3 }),
      pontos(LUAS.B, { cor: 2, raio: 3 }),
    );
  });
  // One legend serves the three panels, which works because they all use colour 1 for A and 2 for
  // B.
  const legenda = legendaDeCores([
    [1, 'classe A'],
    [2, 'classe B'],
  ]);
  // The accuracies in the description are typed in, unlike those under the panels. They are
  // rounded to two decimals: 0.861 appears as 0,86, 0.8975 as 0,90 and 0.8375 as 0,84.
  return figura(paineis([paineis(desenhos), legenda], 1), {
    descricao:
      'Os mesmos 60 pontos, em duas luas que se misturam, com três valores de k. Com k = 1, a fronteira é toda recortada: acerta 1,00 no treino e 0,86 em pontos novos. Com k = 5, é lisa e acompanha a curva: 0,93 e 0,90. Com k = 25, é quase reta: 0,85 e 0,84.',
    legenda:
      'O fundo tem a cor da classe que o modelo prevê em cada lugar. Embaixo, o acerto nos 60 pontos do treino e em 2.000 pontos novos.',
  });
}

// ---------------------------------------------------------------- a curva do erro

/**
 * O erro (%) para k = 1, 3, …, 101 em make_moons(300, noise=0.35, random_state=0), com 210 pontos no treino por
 * train_test_split(test_size=0.3, random_state=0). O de validação é a média de cross_val_score(cv=5).
 */
const ERRO = {
  // biome-ignore format: uma tabela de números
  treino: [
    0, 5.7, 7.6, 8.1, 7.1, 8.1, 8.6, 8.6, 9, 9, 9.5, 9.5, 9.5, 8.6, 10, 9, 9,
    9, 10, 10, 11, 11, 11, 10.5, 12.9, 12.4, 13.3, 13.8, 14.3, 14.3, 15.2, 15.2, 16.2, 16.2,
    15.7, 16.2, 16.2, 16.2, 16.2, 15.7, 16.2, 17.1, 17.1, 16.2, 17.6, 17.6, 17.6, 18.1, 19.5, 19.5, 19,
  ],
  // biome-ignore format: uma tabela de números
  validacao: [
    13.8, 11.4, 11.4, 10.5, 11, 10.5, 9.5, 10.5, 11.9, 11.9, 11.4, 11, 10.5, 10.5, 10, 10.5, 12.4,
    12.9, 14.3, 13.3, 13.3, 13.3, 13.8, 14.8, 14.8, 16.2, 17.6, 17.6, 17.6, 17.1, 18.6, 17.6, 17.1, 16.7,
    17.6, 18.1, 18.6, 19.5, 19.5, 19, 19, 19, 19, 19, 19.5, 19.5, 20, 21, 21, 21.9, 22.9,
  ],
};

/**
 * Plots the stored training and validation errors against k and marks the k with the lowest
 * validation error. The optimum is found from the table, so the dashed line, the dot and its label
 * move with new data. The curve names, the axis limits and the numbers in the description do not.
 */
export function figuraErro(): string {
  // Position stands in for k: index 0 is k = 1, index 6 is k = 13 and index 50 is k = 101. Each
  // list therefore needs its 51 values in order, since one missing entry would shift every later
  // point two units to the left.
  const serie = (erros: readonly number[]) => erros.map((erro, i): Par => [2 * i + 1, erro]);
  // The strict comparison keeps the earlier pair on a tie, so the smaller k would win. Here 9.5
  // occurs once, at index 6, giving kOtimo = 13. Having no initial value, reduce would throw on an
  // empty table.
  const [kOtimo, menor] = serie(ERRO.validacao).reduce((a, b) => (b[1] < a[1] ? b : a));
  // The y-axis stops at 25, just above the largest stored error of 22.9. The labels for the two
  // curves sit at hand-picked coordinates near their lines, and the overfitting text starts from
  // kOtimo while the underfitting text is anchored at the right edge, k = 101.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 280,
        x: { de: 1, ate: 101, marcas: [1, 21, 41, 61, 81, 101], titulo: 'k (mais flexível à esquerda)' },
        y: { de: 0, ate: 25, marcas: [0, 5, 10, 15, 20, 25], formato: (v) => `${v}%`, titulo: 'erro' },
      },
      referencia('x', kOtimo, { cor: 'ok', tracejada: true }),
      linha(serie(ERRO.treino)),
      linha(serie(ERRO.validacao), { cor: 2 }),
      pontos([[kOtimo, menor]], { cor: 'ok', raio: 5 }),
      rotulo(kOtimo, 23, `k = ${kOtimo}: ${formatar(menor, 1)}%`, {
        lado: 'direita',
        cor: 'ok',
        negrito: true,
      }),
      rotulo(65, 17.6, 'validação', { lado: 'acima', cor: 2, negrito: true }),
      rotulo(61, 15.2, 'treino', { lado: 'abaixo-direita', cor: 1, negrito: true }),
      rotulo(kOtimo, 4.4, '← overfitting', { lado: 'direita', cor: 'texto-sec' }),
      rotulo(kOtimo, 2.6, 'variância alta', { lado: 'direita', cor: 'texto-sec' }),
      rotulo(101, 4.4, 'underfitting →', { lado: 'esquerda', cor: 'texto-sec' }),
      rotulo(101, 2.6, 'viés alto', { lado: 'esquerda', cor: 'texto-sec' }),
    ),
    {
      descricao:
        'O erro conforme k vai de 1 a 101. O de treino sai de 0% e sobe. O de validação começa em 13,8%, desce até 9,5% em k = 13 e sobe até 22,9%.',
      legenda:
        'Em azul, o erro no próprio treino; em laranja, o de validação. Só a curva laranja tem um fundo, e é nela que se escolhe k.',
    },
  );
}

// ---------------------------------------------------------------- viés e variância

const VARIANCIA_DO_RUIDO = 0.3 ** 2;

/**
 * O erro esperado do k-NN em x₀ = 0,25, o pico de sen(2πx), com 100 pontos igualmente espaçados entre 0 e 1 e ruído
 * de desvio 0,3. O viés é o que a média dos k vizinhos fica abaixo do pico.
 */
export function errosNoPico(k: number) {
  // Each point sits in the middle of its hundredth, from 0.005 to 0.995, so none falls exactly on
  // 0.25; the closest are 0.245 and 0.255.
  const xs = Array.from({ length: 100 }, (_, i) => (i + 0.5) / 100);
  // Neighbours come in pairs at equal distance on both sides of 0.25, and the sine is symmetric
  // there, so it makes no difference which of a pair is taken first. Sorting in place is harmless
  // because xs is created anew on each call. k must be a whole number from 1 to 100: slice cannot
  // return more points than exist, while the variance would go on dividing by k.
  const vizinhos = xs.sort((a, b) => Math.abs(a - 0.25) - Math.abs(b - 0.25)).slice(0, k);
  // The 1 is the true value at the peak, sin(2π · 0.25). Neighbours lie below it, so their mean
  // falls short and the gap widens with k: for k = 16 the mean is about 0.9586, which gives
  // 0.0414² ≈ 0.0017.
  const vies2 = (1 - media(vizinhos.map((x) => Math.sin(2 * Math.PI * x)))) ** 2;
  // Averaging k independent noise terms divides their variance by k: 0.09 for one neighbour, 0.009
  // for ten.
  const variancia = VARIANCIA_DO_RUIDO / k;
  // The noise variance enters whole, since a new observation brings its own noise whatever the k.
  // For k = 16 the sum is 0.09 + 0.0017 + 0.0056 ≈ 0.0973.
  return { vies2, variancia, total: VARIANCIA_DO_RUIDO + vies2 + variancia };
}

/**
 * Splits the expected error into its parts and plots them for k from 1 to 45, all taken from
 * errosNoPico. Variance falls while squared bias grows, so their sum with the constant noise has
 * an interior minimum, at k = 16 with the present constants.
 */
export function figuraViesVariancia(): string {
  // The range matches the chart's x-axis and starts at 1, which both the division by k and the
  // logarithmic scale require.
  const erros = Array.from({ length: 45 }, (_, i) => ({ k: i + 1, ...errosNoPico(i + 1) }));
  // On equal totals the smaller k stays. The contest is close: k = 15 gives about 0.09736 and k =
  // 16 about 0.09734.
  const melhor = erros.reduce((a, b) => (b.total < a.total ? b : a));
  const serie = (parte: 'vies2' | 'variancia' | 'total') => erros.map((e): Par => [e.k, e[parte]]);
  // The curve labels are anchored by calling errosNoPico for the k where they sit, so they stay on
  // their lines if the formula changes. The upper limit of 0.2 leaves room for the two ends of the
  // total curve, about 0.18 each. In the description only the best k is computed; the 0,09 and the
  // remark about k = 20 are fixed text.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 280,
        x: { de: 1, ate: 45, log: true, marcas: [1, 2, 5, 10, 20, 45], titulo: 'k (escala logarítmica)' },
        y: { de: 0, ate: 0.2, marcas: [0, 0.05, 0.1, 0.15, 0.2], titulo: 'erro esperado em x₀' },
      },
      referencia('y', VARIANCIA_DO_RUIDO, { tracejada: true }),
      linha(serie('variancia'), { cor: 2 }),
      linha(serie('vies2'), { cor: 4 }),
      linha(serie('total')),
      pontos([[melhor.k, melhor.total]], { cor: 'ok', raio: 5 }),
      rotulo(melhor.k, melhor.total, `mínimo: k = ${melhor.k}`, { cor: 'ok', negrito: true, folga: 12 }),
      rotulo(2, errosNoPico(2).total, 'total', { lado: 'acima-direita', cor: 1, negrito: true }),
      rotulo(3, errosNoPico(3).variancia, 'variância: σ²/k', {
        lado: 'acima-direita',
        cor: 2,
        negrito: true,
      }),
      rotulo(30, errosNoPico(30).vies2, 'viés²', { lado: 'esquerda', cor: 4, negrito: true }),
      rotulo(1, VARIANCIA_DO_RUIDO, `ruído: σ² = ${formatar(VARIANCIA_DO_RUIDO)}`, {
        lado: 'abaixo-direita',
        cor: 'texto-sec',
      }),
    ),
    {
      descricao: `O erro esperado conforme k. A variância cai como 1/k, o viés ao quadrado é quase zero até k = 20 e depois dispara. A soma dos dois com o ruído, 0,09, é mínima em k = ${melhor.k}.`,
      legenda:
        'O erro total é a soma das três partes. Nenhum k desce abaixo do ruído, a linha tracejada: essa parte não depende do modelo.',
    },
  );
}

// ---------------------------------------------------------------- as bolas unitárias

export function figuraBolas(): string {
  // This point tells the three measures apart: its coordinates add up to 1.4, its Euclidean length
  // is √(0.36 + 0.64) = 1, and its larger coordinate is 0.8. It thus falls outside, on and inside
  // the three unit outlines.
  const p: Par = [0.6, 0.8];
  const [a, b] = p.map((v) => formatar(v, 1));
  // Keeps each outline with its colour and its line of arithmetic, so the chart can draw the
  // shapes and the texts from one list. The polygons repeat their first corner to close the line.
  // The numbers follow p, but the words saying where the point lies do not, so moving p means
  // checking them.
  const formas: { cor: Cor; forma: Marca; conta: string }[] = [
    {
      cor: 2,
      // biome-ignore format: os cantos, na ordem em que se ligam
      forma: linha([[1, 0], [0, 1], [-1, 0], [0, -1], [1, 0]], { cor: 2 }),
      conta: `p = 1: ${a} + ${b} = ${formatar(p[0] + p[1], 1)}, fora do losango`,
    },
    {
      cor: 1,
      forma: circulo([0, 0], 1, { cor: 1 }),
      conta: `p = 2: √(${a}² + ${b}²) = ${formatar(distancia([0, 0], p), 1)}, no círculo`,
    },
    {
      cor: 3,
      // biome-ignore format: os cantos, na ordem em que se ligam
      forma: linha([[1, 1], [-1, 1], [-1, -1], [1, -1], [1, 1]], { cor: 3 }),
      conta: `p → ∞: máx(${a}; ${b}) = ${formatar(Math.max(...p), 1)}, dentro do quadrado`,
    },
  ];
  // The y-axis reaches down to -2, well past the shapes, to make room for the three lines of
  // arithmetic at -1.35, -1.62 and -1.89. Equal scales are needed here, or the circle and the
  // square would be distorted and the comparison lost.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { de: -1.9, ate: 1.9, marcas: [] },
        y: { de: -2, ate: 1.15, marcas: [] },
      },
      // biome-ignore format: os dois eixos
      segmentos([[-1.1, 0, 1.1, 0], [0, -1.1, 0, 1.1]], { cor: 'borda', largura: 1 }),
      ...formas.map(({ forma }) => forma),
      pontos([[0, 0]], { cor: 'texto', raio: 3 }),
      pontos([p], { cor: 'erro', raio: 5 }),
      rotulo(1, p[1], `(${a}; ${b})`, { lado: 'direita', cor: 'erro' }),
      ...formas.map(({ cor, conta }, i) =>
        rotulo(-1.85, -1.35 - 0.27 * i, conta, { lado: 'direita', cor, folga: 0 }),
      ),
    ),
    {
      descricao:
        'Os pontos à distância 1 da origem formam um losango com p = 1, um círculo com p = 2 e um quadrado com p infinito. O ponto (0,6; 0,8) está a 1,4, fora do losango; a 1,0, sobre o círculo; e a 0,8, dentro do quadrado.',
      legenda:
        'Cada contorno reúne os pontos à distância 1 da origem. O ponto vermelho não saiu do lugar; mudou a régua.',
    },
  );
}

// ---------------------------------------------------------------- KD-tree

const CONSULTA: Par = [6.1, 3.2];
// biome-ignore format: uma tabela de números
const NO_PLANO: readonly Par[] = [
  [1.2, 1.8], [2.8, 4.6], [4.8, 2.6], [3.9, 6.4], [1.6, 8.3], [5.2, 9.1],
  [8.8, 1.4], [7.9, 4.1], [6.8, 6.7], [7.4, 8.5], [9.4, 8.9], [8.7, 9.5],
];

/**
 * Cuts the plane at medians, as a KD-tree does, and shows which cuts a nearest-neighbour search
 * has to cross. No tree is built or searched: the cuts are worked out one by one and the neighbour
 * is found by scanning all the points. A cut matters only when it is closer to the query than the
 * neighbour found. It uses quadrado, a const declared further down, so it can run only after the
 * module has finished loading.
 */
export function figuraKdTree(): string {
  const xs = (dados: readonly Par[]) => mediana(dados.map(([x]) => x));
  const ys = (dados: readonly Par[]) => mediana(dados.map(([, y]) => y));
  // The middle x values are 5.2 and 6.8, so a median that averages them puts the first cut at 6.0,
  // just 0.1 to the left of the query.
  const corte1 = xs(NO_PLANO);
  // The strict comparisons here and for the right side would both drop a point lying exactly on
  // the cut. None does now, and the twelve points split six and six.
  const esquerda = NO_PLANO.filter(([x]) => x < corte1);
  // The second level switches to y and uses only the left half, whose middle values 4.6 and 6.4
  // give 5.5.
  const corte2 = ys(esquerda);
  // The third level goes back to x for the three points below corte2. Their median is 2.8, so this
  // cut passes through one of the points.
  const corte3 = xs(esquerda.filter(([, y]) => y < corte2));
  // The right half gets its own y cut, between 6.7 and 8.5, at 7.6.
  const corte4 = ys(NO_PLANO.filter(([x]) => x > corte1));

  const [cx, cy] = CONSULTA;
  // Returns the very element held in NO_PLANO, not a copy, and the chart relies on that identity
  // when it leaves the neighbour out of the grey points with p !== vizinho. The winner is (4.8,
  // 2.6), which lies across the first cut from the query.
  const vizinho = NO_PLANO.reduce((a, b) => (distancia(b, CONSULTA) < distancia(a, CONSULTA) ? b : a));
  // √(1.3² + 0.6²) ≈ 1.43. This is larger than the 0.1 to cut 1, but smaller than the 2.3, 3.3 and
  // 4.4 to the others.
  const raio = distancia(vizinho, CONSULTA);
  // The absolute value is needed because the query may lie on either side of a cut: for cut 2 the
  // difference is 3.2 - 5.5 = -2.3, shown as a distance of 2.3.
  const nome = (corte: number, longe: number) => `corte ${corte}: a ${formatar(Math.abs(longe))}`;
  const podado = { cor: 'texto-sec', tracejada: true } as const;

  // Each dashed segment stops at the cut that contains it: cut 2 ends at cut 1, cut 3 at cut 2,
  // and cut 4 starts from cut 1. The prose takes the radius and the distance to cut 1 from the
  // data, but it states as fixed text that the ball crosses that cut and misses the rest. It also
  // prints cx - corte1 without an absolute value, so the query has to stay to the right of cut 1.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { de: 0, ate: 10 },
        y: { de: 0, ate: 10, grade: false },
        moldura: true,
      },
      segmentos([[corte1, 0, corte1, 10]], { cor: 1, largura: 2.5 }),
      segmentos(
        [
          [0, corte2, corte1, corte2],
          [corte3, 0, corte3, corte2],
          [corte1, corte4, 10, corte4],
        ],
        podado,
      ),
      circulo(CONSULTA, raio, { cor: 'ok', largura: 1.5 }),
      segmentos([[cx, cy, ...vizinho]], { cor: 'ok' }),
      pontos(
        NO_PLANO.filter((p) => p !== vizinho),
        { cor: 'texto-sec' },
      ),
      pontos([vizinho], { cor: 'ok', raio: 6 }),
      quadrado(CONSULTA),
      rotulo(corte1, 9.6, nome(1, cx - corte1), { lado: 'direita', cor: 1, negrito: true }),
      rotulo(0.1, corte2, nome(2, cy - corte2), { lado: 'acima-direita', cor: 'texto-sec', folga: 6 }),
      rotulo(corte3, 0.5, nome(3, cx - corte3), { lado: 'direita', cor: 'texto-sec' }),
      rotulo(10, corte4, nome(4, cy - corte4), { lado: 'abaixo-esquerda', cor: 'texto-sec', folga: 6 }),
      rotulo(cx, cy + raio, `raio ${formatar(raio)}`, { lado: 'acima-direita', cor: 'ok' }),
    ),
    {
      descricao: `Doze pontos num plano dividido por quatro cortes. O vizinho mais próximo da consulta está a ${formatar(raio)}, do outro lado do corte 1, que passa a ${formatar(cx - corte1)} dela. Os cortes 2, 3 e 4 estão mais longe que isso.`,
      legenda: `O quadrado vermelho é a consulta, e o ponto verde, o vizinho dela. A bola de raio ${formatar(raio)} atravessa o corte 1: é preciso olhar o outro lado. Ela não alcança os cortes tracejados, e o que está além deles nem é medido.`,
    },
  );
}

/** A consulta: um quadrado, para não se confundir com os pontos guardados. */
const quadrado =
  ([px, py]: Par): Marca =>
  ({ x, y, rotulos }) => {
    // x and y turn data coordinates into drawing coordinates. The 6 passed along with the centre
    // is one unit more than the square's half side.
    rotulos.ocuparPonto(x(px), y(py), 6);
    // Subtracting half of the side of 10 centres the square on the query. Its size is in drawing
    // units, so it does not change with the axis ranges.
    return tag('rect', { x: x(px) - 5, y: y(py) - 5, width: 10, height: 10, fill: tinta('erro') });
  };

// ---------------------------------------------------------------- exemplo resolvido

export const NOVO: Par = [30, 4];
/**
 * Distances to NOVO are 1 for A, √5 ≈ 2.24 for B, √8 ≈ 2.83 for C and √34 ≈ 5.83 for D. With k = 3
 * the vote is two compra against one não. The records go straight to knn, which is given x and
 * classe, while nome is used for the labels.
 */
export const CLIENTES: readonly { nome: string; x: Par; classe: string }[] = [
  { nome: 'A', x: [31, 4], classe: 'compra' },
  { nome: 'B', x: [28, 5], classe: 'não' },
  { nome: 'C', x: [32, 6], classe: 'compra' },
  { nome: 'D', x: [25, 1], classe: 'não' },
];

/**
 * Draws the worked example: knn picks the three nearest clients, and the distance of the last one
 * becomes the radius of the dashed circle. Client labels are computed with distancia, while the
 * ages, radius and votes in the description are fixed text that must follow NOVO and CLIENTES.
 */
export function figuraExemplo(): string {
  // Anything other than the exact text compra gets the erro colour, so a third class would look
  // the same as não.
  const cor = (classe: string): Cor => (classe === 'compra' ? 'ok' : 'erro');
  // The circle takes its radius from the last element, so it encloses all three only if the
  // neighbours come in increasing order of distance. Here that is C, at 2.83.
  const { vizinhos } = knn(CLIENTES, NOVO, 3);
  // The axes just contain the circle, which reaches 32.83 in x against a limit of 33 and 6.83 in y
  // against 7. Client labels go above their points except where the y value is below 4, which now
  // applies only to D.
  return figura(
    paineis(
      [
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            mesmaEscala: true,
            x: { de: 24, ate: 33, marcas: [24, 26, 28, 30, 32], titulo: 'idade' },
            y: { de: 0, ate: 7, marcas: [0, 2, 4, 6], titulo: 'visitas' },
          },
          circulo(NOVO, vizinhos.at(-1)!.distancia, { cor: 'texto-sec', largura: 1.5, tracejada: true }),
          ...CLIENTES.map(({ x, classe }) => segmentos([[...NOVO, ...x]], { cor: cor(classe) })),
          ...CLIENTES.map(({ x, classe }) => pontos([x], { cor: cor(classe), raio: 6 })),
          pontos([NOVO], { cor: 'texto', raio: 6 }),
          ...CLIENTES.map(({ nome, x, classe }) =>
            rotulo(...x, `${nome}: ${formatar(distancia(x, NOVO))}`, {
              lado: x[1] < 4 ? 'direita' : 'acima',
              cor: cor(classe),
              negrito: true,
            }),
          ),
          rotulo(...NOVO, 'novo', { lado: 'abaixo', negrito: true }),
        ),
        legendaDeCores(
          [
            ['ok', 'compra'],
            ['erro', 'não'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
      ],
      1,
    ),
    {
      descricao:
        'O cliente novo, de 30 anos e 4 visitas, e os quatro conhecidos. Um círculo de raio 2,83 contém A e C, que compraram, e B, que não comprou. D está fora, a 5,83.',
      legenda: 'O círculo cresce até alcançar três clientes. Dentro dele, dois compraram e um não.',
    },
  );
}
