/*
 * Draws the lesson's five figures and returns each one as a string. An exported function gathers
 * its data, hands a drawing callback to emDuasLarguras, and passes the result to figura with a
 * description and a caption. The callback receives a width and derives its layout from it,
 * comparing it with LARGURA_DO_CELULAR to choose between side-by-side and stacked or tighter
 * arrangements. Data comes from constants kept here, from small calculations in contas, or from
 * the measurements in medidas. Text built from medidas follows new measurements, while numbers
 * typed into the captions have to be changed by hand.
 */
import { formatar, porcento } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { sigmoide } from '../../../src/labs/math/regressao';
import {
  barras,
  type Cor,
  curva,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/do-mlp-ao-deep';
import { camadasDe, cientifica, dezElevadoA, softmax } from './contas';

/**
 * An x, y pair. In desenharRede it holds drawing coordinates with y growing downwards; in the
 * charts it holds data values, which the x and y functions given to a Marca turn into positions.
 */
type Par = readonly [number, number];

/**
 * Without `as const`, the colour and anchor would widen to plain string and lose their literal
 * types. The size of 11 goes with the 16-unit step of comRodape, which places line i at height + 8
 * + 16·i. Under a chart 160 high, two lines land at 168 and 184, and the drawing grows to 200.
 */
const PEQUENO = { tamanho: 11, cor: 'texto-sec', ancora: 'middle' } as const;

/** Um título comprido não cabe numa linha do celular: lá, ele vira nota, que quebra. */
const cabecalho = (largura: number, titulo: string) =>
  largura > LARGURA_DO_CELULAR ? { titulo } : { nota: titulo };

/** O desenho com algumas linhas pequenas de texto embaixo. */
const comRodape = ({ largura, altura, svg }: Desenho, ...linhas: string[]): Desenho => ({
  largura,
  altura: altura + 16 * linhas.length + 8,
  svg: svg + linhas.map((t, i) => texto(largura / 2, altura + 8 + 16 * i, t, PEQUENO)).join(''),
});

// ---------------------------------------------------------------- a rede

const COLUNAS = [
  { nome: 'entrada', neuronios: 3, cor: 6 },
  { nome: 'oculta 1', neuronios: 4, cor: 1 },
  { nome: 'oculta 2', neuronios: 2, cor: 2 },
  { nome: 'saída', neuronios: 1, cor: 3 },
] as const;

/**
 * Lays out the columns first, then derives arrows, circles and sums from the same centres, so a
 * change in COLUNAS moves them together. The vertical positions are fixed: headings at 20 and 36,
 * neurons around 148, sums at 270 and 286. A column with many more neurons would run into the text
 * above and below.
 */
function desenharRede(largura: number): Desenho {
  const raio = 15;
  const margem = largura > LARGURA_DO_CELULAR ? 60 : 38;
  // Spreads the columns evenly between the two margins and also accepts fractions. With a width of
  // 560 and a margin of 60, column 0 falls at 60, column 3 at 500, and x(0.5), about 133, is
  // halfway between the first two. The layer sums depend on that midpoint.
  const x = (coluna: number) => margem + ((largura - 2 * margem) * coluna) / (COLUNAS.length - 1);
  // Centres each column on y = 148, with 52 between neighbours, by measuring i from the middle of
  // the column. Three neurons land at 96, 148 and 200; four land at 70, 122, 174 and 226; a single
  // one stays at 148.
  const centros = COLUNAS.map(({ neuronios }, coluna) =>
    Array.from({ length: neuronios }, (_, i): Par => [x(coluna), 148 + 52 * (i - (neuronios - 1) / 2)]),
  );

  // Shortens the line between two centres at both ends, so that the arrowhead stops at the rim of
  // the circle instead of being hidden inside it.
  const ligar = ([x1, y1]: Par, [x2, y2]: Par) => {
    // A fraction of the distance, not a length: with centres 100 apart it is 16 / 100 = 0.16, and
    // the next line turns it into a 16-unit step along the line. The extra 1 covers the half of
    // the 2-wide outline that lies outside the radius. The two centres must differ, or this
    // divides by zero; here they are in different columns, so x differs.
    const folga = (raio + 1) / Math.hypot(x2 - x1, y2 - y1);
    const [dx, dy] = [folga * (x2 - x1), folga * (y2 - y1)];
    return seta(x1 + dx, y1 + dy, x2 - dx, y2 - dy, { largura: 1, opacidade: 0.75 });
  };
  // Because slice(1) drops the input column, destinos at index i is column i + 1, while centros[i]
  // is the column feeding it. Pairing each origin with each destination gives 3·4 + 4·2 + 2·1 = 22
  // arrows, one for each weight.
  const setas = centros
    .slice(1)
    .flatMap((destinos, i) => centros[i]!.flatMap((de) => destinos.map((para) => ligar(de, para))));

  const colunas = COLUNAS.flatMap(({ nome, neuronios, cor }, i) => [
    texto(x(i), 20, nome, { ancora: 'middle', negrito: true }),
    texto(x(i), 36, `${neuronios} ${neuronios > 1 ? 'neurônios' : 'neurônio'}`, PEQUENO),
    ...centros[i]!.map(([cx, cy]) =>
      tag('circle', {
        cx,
        cy,
        r: raio,
        ...tracos({ cor, largura: 2 }),
        fill: tinta(cor),
        'fill-opacity': 0.25,
      }),
    ),
  ]);

  // camadasDe gets the sizes 3, 4, 2, 1 and yields one entry per gap between columns, so i + 0.5
  // puts each sum under its own arrows. The results are 3×4 + 4 = 16, 4×2 + 2 = 10 and 2×1 + 1 =
  // 3.
  const contas = camadasDe(COLUNAS.map((c) => c.neuronios)).flatMap(({ entradas, saidas, total }, i) => [
    texto(x(i + 0.5), 270, `${entradas}×${saidas} + ${saidas} = ${total}`, {
      ancora: 'middle',
      cor: 4,
      negrito: true,
      tamanho: largura > LARGURA_DO_CELULAR ? 13 : 11,
    }),
    texto(x(i + 0.5), 286, 'pesos + vieses', PEQUENO),
  ]);

  // SVG paints in document order, so the arrows go first and the circles and text stay on top of
  // them.
  return { largura, altura: 300, svg: [...setas, ...colunas, ...contas].join('') };
}

/**
 * The 29 parameters are the 22 arrows plus 7 biases, one for each neuron outside the input column
 * (4 + 2 + 1). The drawing computes its sums from COLUNAS, but the description and caption spell
 * out 16, 10, 3 and 29, so a new network shape needs new text as well.
 */
export const figuraRede = (): string =>
  figura(emDuasLarguras(560, desenharRede), {
    descricao:
      'Uma rede com 3 entradas, camadas ocultas de 4 e de 2 neurônios e 1 saída. Cada neurônio se liga a todos os da camada seguinte. As três camadas de pesos têm 16, 10 e 3 parâmetros.',
    legenda:
      'Cada seta é um peso, e cada neurônio que recebe setas tem ainda um viés. Ao todo, são 16 + 10 + 3 = 29 parâmetros.',
  });

// ---------------------------------------------------------------- as ativações

const CURVAS = [
  { nome: 'sigmoide', f: sigmoide, formula: '1 / (1 + e⁻ᶻ)', faixa: 'saída em (0, 1)', y: [-0.2, 1.2] },
  {
    nome: 'tanh',
    f: Math.tanh,
    formula: '(eᶻ − e⁻ᶻ) / (eᶻ + e⁻ᶻ)',
    faixa: 'saída em (−1, 1)',
    y: [-1.3, 1.3],
  },
  {
    nome: 'ReLU',
    // Zeroes a negative z and passes a positive one through: −2 gives 0 and 3 gives 3. The corner
    // at z = 0 is the bend that figuraDobra later puts to use.
    f: (z: number) => Math.max(0, z),
    formula: 'máx(0, z)',
    faixa: '0 ou o próprio z',
    y: [-0.5, 3],
  },
] as const;

/**
 * Three panels plot a function of a single z, but softmax needs the whole vector of z at once, so
 * its panel shows bars for one example instead. All four charts share the same height and get two
 * footer lines, which keeps their rows level.
 */
function desenharAtivacoes(largura: number): Desenho {
  const emLinha = largura > LARGURA_DO_CELULAR;
  // In a row, 3 × 132 + 164 = 560, the full width requested by figuraAtivacoes. The other layout
  // uses two columns of 180. These sizes are fixed rather than derived from largura, so a
  // different total width means working them out again.
  const [daCurva, daSoftmax] = emLinha ? [132, 164] : [180, 180];
  const quadro = { altura: 160, moldura: true, x: { de: -4, ate: 4, marcas: [] } };

  // The index picks the colour: 0, 1, 2 become 1, 2, 3. The compiler sees i + 1 as an ordinary
  // number, hence the cast, which also means it will not warn if a longer CURVAS runs past the
  // available colours.
  const curvas = CURVAS.map(({ nome, f, formula, faixa, y: [de, ate] }, i) =>
    comRodape(
      grafico(
        { ...quadro, largura: daCurva, titulo: nome, y: { de, ate, marcas: [] } },
        referencia('y', 0, { largura: 1 }),
        referencia('x', 0, { largura: 1 }),
        curva(f, { cor: (i + 1) as Cor }),
      ),
      formula,
      faixa,
    ),
  );

  // Here x is just a place on the −4 to 4 axis, not a value of z: the three bars stand at −2.5, 0
  // and 2.5. Softmax of 2, 1 and 0.1 divides 7.389, 2.718 and 1.105 by their sum, 11.212, which
  // gives 0.659, 0.242 and 0.099.
  const probabilidades = softmax([2, 1, 0.1]).map((p, i): Par => [2.5 * (i - 1), p]);
  // Ending the y axis at 0.85 leaves room above the tallest bar, 0.659, for its label.
  const colunas = comRodape(
    grafico(
      { ...quadro, largura: daSoftmax, titulo: 'softmax', y: { de: 0, ate: 0.85, marcas: [] } },
      barras(probabilidades, { cor: 4, largura: 1.7 }),
      ...probabilidades.map(([x, p]) => rotulo(x, p, formatar(p, 3), { folga: 4, tamanho: 11 })),
    ),
    'eᶻⁱ / Σ eᶻʲ (z = 2; 1; 0,1)',
    'probabilidades, soma 1',
  );

  return paineis([...curvas, colunas], emLinha ? 4 : 2);
}

/**
 * The three probabilities in the description are typed in, so they have to follow the vector given
 * to softmax in the drawing.
 */
export const figuraAtivacoes = (): string =>
  figura(emDuasLarguras(560, desenharAtivacoes), {
    descricao:
      'Quatro painéis. A sigmoide sobe em S de 0 a 1, e a tanh, de −1 a 1. A ReLU vale 0 até z = 0 e depois sobe em linha reta. A softmax de 2, 1 e 0,1 dá três barras: 0,659, 0,242 e 0,099.',
    legenda:
      'As três primeiras são curvas: a saída de um neurônio, para z de −4 a 4. A softmax é diferente. Ela recebe todos os z da camada de uma vez e devolve probabilidades que somam 1.',
  });

// ---------------------------------------------------------------- largura ou profundidade

const aneis =
  (dados: readonly Par[], cor: Cor): Marca =>
  ({ x, y }) =>
    dados
      .map(([px, py]) => tag('circle', { cx: x(px), cy: y(py), r: 5, ...tracos({ cor, largura: 2 }) }))
      .join('');

/**
 * Each row is a category whose index serves as its y value: 0 for the wide network, 1 for the deep
 * one. Rings mark the first and dots the second, so shape as well as colour tells them apart. The
 * comparison rests on equal size: (2·44 + 44) + (44 + 1) = 177, and (2·8 + 8) + 2·(8·8 + 8) + (8 +
 * 1) = 177.
 */
export function figuraForma(): string {
  const { larga, profunda } = medidas.forma;
  // Returns two marks, a short stroke across the row at the mean and its label, which the callers
  // spread into grafico. For row 0 and a mean of 0.777, the stroke runs from y = −0.2 to 0.2 at x
  // = 0.777. Accuracies are fractions, the same unit as the x axis, which starts at 0.6; a lower
  // value would fall outside its range.
  const comMedia = (acuracias: readonly number[], y: number, cor: Cor) => {
    const m = media(acuracias);
    return [
      segmentos([[m, y - 0.2, m, y + 0.2]], { cor, largura: 3 }),
      rotulo(m, y - 0.2, `média ${porcento(m, 1)}`, { cor, negrito: true, folga: 3 }),
    ];
  };
  // Feeds the description from the same arrays as the points, so the two cannot disagree. A
  // semicolon separates the items because the decimal mark is already a comma.
  const emLista = (acuracias: readonly number[]) => acuracias.map((a) => porcento(a, 1)).join('; ');

  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          alturaDosDados: 112,
          ...cabecalho(largura, 'Espirais, 177 parâmetros nas duas: acurácia no teste em 3 sementes'),
          x: { de: 0.6, ate: 1, marcas: [0.6, 0.7, 0.8, 0.9, 1], formato: (v) => porcento(v), grade: true },
          // Os espaços inquebráveis mantêm cada arquitetura numa linha só.
          y: {
            categorias: [
              'larga 2\u00a0→\u00a044\u00a0→\u00a01',
              `profunda ${[2, 8, 8, 8, 1].join('\u00a0→\u00a0')}`,
            ],
          },
        },
        aneis(
          larga.map((a): Par => [a, 0]),
          2,
        ),
        pontos(
          profunda.map((a): Par => [a, 1]),
          { raio: 5.5 },
        ),
        ...comMedia(larga, 0, 2),
        ...comMedia(profunda, 1, 1),
      ),
    ),
    {
      descricao: `A acurácia nas espirais, em três sementes. Rede larga: ${emLista(larga)}. Rede profunda: ${emLista(profunda)}.`,
      legenda:
        'Com 300 épocas e a taxa de aprendizado em 0,03 nas duas, as três camadas estreitas acertam mais, em média. Cada ponto é uma semente, e elas se espalham muito. Por isso uma só não basta.',
    },
  );
}

// ---------------------------------------------------------------- o gradiente que some

export function figuraGradiente(): string {
  // Each list in normas runs from the input side to the output side: index 0 is layer 1 and index
  // 10 is layer 11, the last one. The gradient travels the other way, so the curves are read from
  // right to left.
  const { normas } = medidas;
  const series = [
    { nome: 'sigmoide', valores: normas.sigmoide, cor: 2 },
    { nome: 'tanh', valores: normas.tanh, cor: 3 },
    { nome: 'ReLU', valores: normas.relu, cor: 1 },
  ] as const;
  const primeira = normas.sigmoide[0];
  // Expresses the ratio between the last and first layers in millions, rounded to the nearest ten.
  // A ratio of 234,000,000, for example, gives 23.4, rounds to 23 and becomes 230. It needs a
  // first norm other than zero, and a ratio below five million would round down to 0.
  const milhoes = 10 * Math.round(normas.sigmoide[10] / primeira / 1e7);

  return figura(
    emDuasLarguras(560, (largura) => {
      // The narrow version shows bare layer numbers under one axis title. It also extends the axis
      // to 14.6 instead of 13.2, because a series name written to the right of layer 11 takes up a
      // larger share of a small drawing.
      const larga = largura > LARGURA_DO_CELULAR;
      return grafico(
        {
          largura,
          alturaDosDados: 210,
          ...cabecalho(largura, 'Norma do gradiente dos pesos, camada a camada, na rede recém-iniciada'),
          x: {
            de: 0.4,
            ate: larga ? 13.2 : 14.6,
            marcas: [1, 3, 5, 7, 9, 11],
            ...(larga ? { formato: (v: number) => `camada ${v}` } : { titulo: 'camada' }),
          },
          y: {
            de: 1e-10,
            ate: 20,
            log: true,
            marcas: [1e-9, 1e-6, 1e-3, 1],
            // Shows 1 as itself rather than as a power of ten. For the other marks, rounding
            // clears any floating-point residue from log10, so 1e-6 passes exactly −6 to
            // dezElevadoA. On this logarithmic axis the values must be positive: a norm of zero
            // would have no position.
            formato: (v) => (v === 1 ? '1' : dezElevadoA(Math.round(Math.log10(v)))),
          },
        },
        ...series.flatMap(({ valores, cor }) => {
          // Shifts the array index to the layer number, so valores[0] is drawn at x = 1. That is
          // why the series name, placed at x = 11, uses valores[10].
          const porCamada = valores.map((norma, i): Par => [i + 1, norma]);
          return [linha(porCamada, { cor, largura: 2 }), pontos(porCamada, { cor, raio: 3 })];
        }),
        ...series.map(({ nome, valores, cor }) =>
          rotulo(11, valores[10], nome, { cor, lado: 'direita', negrito: true }),
        ),
        rotulo(1, primeira, cientifica(primeira, 1), { cor: 2, lado: 'direita', folga: 12 }),
      );
    }),
    {
      descricao: `A norma do gradiente nas 11 camadas, em escala logarítmica. Com a sigmoide, cai de 0,5 na última para ${cientifica(primeira, 1)} na primeira. Com a tanh, fica entre 0,008 e 0,05. Com a ReLU, entre 0,19 e 4.`,
      legenda: `Leia da camada 11 para a 1, como o gradiente anda. A derivada de cada sigmoide o multiplica por no máximo 0,25. Neste sorteio, ele chega à primeira camada ${milhoes} milhões de vezes menor. A derivada da ReLU é 1 onde o neurônio está ativo: por ali, o gradiente passa inteiro.`,
    },
  );
}

// ---------------------------------------------------------------- a dobra

const CIRCULOS: readonly Par[] = [
  [0, 0.8],
  [-0.7, 1.8],
  [0.8, 1.9],
  [-1.3, 2.8],
  [0, 2.5],
  [1.2, 2.9],
];
/**
 * Placed so that no straight line can split the two groups: the circle at (0, 0.8) lies inside the
 * triangle formed by the squares at (−2.1, 1), (2.2, 1) and (0, −0.8). The V-shaped boundary y =
 * |x| does split them, since each circle has y above |x| and each square has y below it. A moved
 * point has to keep both properties, or the captions stop being true.
 */
const QUADRADOS: readonly Par[] = [
  [-3.4, 2.5],
  [3.4, 2.6],
  [-2.1, 1],
  [2.2, 1],
  [-1.3, -0.1],
  [1.4, 0],
  [0, -0.8],
];

/**
 * The −5 centres a 10-unit square on its point, since a rect is positioned by its top-left corner.
 */
const quadrados: Marca = ({ x, y }) =>
  QUADRADOS.map(([px, py]) =>
    tag('rect', { x: x(px) - 5, y: y(py) - 5, width: 10, height: 10, fill: tinta(2) }),
  ).join('');

/**
 * Shows the same points twice with identical axes, so the boundary is what changes between the
 * panels. Side by side, 260 + 40 + 260 fills the width of 560, with the 40 taken by the arrow.
 */
function desenharDobra(larguraTotal: number): Desenho {
  const emLinha = larguraTotal > LARGURA_DO_CELULAR;
  const largura = emLinha ? (larguraTotal - 40) / 2 : larguraTotal;
  // One function both draws the line and decides which points are wrong, so the count in the
  // footer matches the picture. It ignores x because the line is flat; a sloping one would need x
  // passed in the filters below.
  const reta = () => 1.4;
  // Circles belong above the line and squares below it. The circle at height 0.8 and the squares
  // at 2.5 and 2.6 fail, which makes 3 errors out of 13. Both comparisons are strict, so a point
  // exactly on 1.4 would count as correct.
  const errados = [...CIRCULOS.filter(([, y]) => y < reta()), ...QUADRADOS.filter(([, y]) => y > reta())];
  const marcarErros: Marca = ({ x, y }) =>
    errados
      .map(([px, py]) => tag('circle', { cx: x(px), cy: y(py), r: 11, ...tracos({ cor: 'erro' }) }))
      .join('');

  const painel = (titulo: string, ...marcas: Marca[]) =>
    grafico(
      {
        largura,
        altura: 212,
        titulo,
        moldura: true,
        x: { de: -4, ate: 4, marcas: [] },
        y: { de: -1.4, ate: 3.6, marcas: [] },
      },
      ...marcas,
      pontos(CIRCULOS, { raio: 5.5 }),
      quadrados,
    );
  const linear = comRodape(
    painel('duas camadas lineares', curva(reta, { cor: 'erro', tracejada: true }), marcarErros),
    `uma reta só: ${errados.length} de ${CIRCULOS.length + QUADRADOS.length} pontos errados`,
    'ŷ = (x·W₁)·W₂ = x·(W₁W₂)',
  );
  // The V is drawn directly from the absolute value, not taken from a trained network. ReLU
  // neurons can build it, as |x| = máx(0, x) + máx(0, −x). The "0 erros" is fixed text that relies
  // on how the points were placed: the square at (3.4, 2.6), for instance, stays under 3.4.
  const comRelu = comRodape(
    painel('com ReLU no meio', curva(Math.abs, { cor: 3 })),
    'a fronteira dobra: 0 erros',
    'ŷ = máx(0, x·W₁)·W₂',
  );

  const traco = { largura: 4 };
  // The arrows are drawings in their own right, so paineis can lay them out as cells between the
  // charts. This one borrows the height of the panel with its footer; its y of 117 goes with the
  // chart height of 212 set in painel.
  const paraOLado = { largura: 40, altura: linear.altura, svg: seta(0, 117, 40, 117, traco) };
  const paraBaixo = { largura, altura: 34, svg: seta(largura / 2, 0, largura / 2, 32, traco) };

  // The 1 asks for a single column, which stacks chart, arrow and chart on a phone. That is why
  // the arrow differs in each case: it has to point along the reading direction.
  return emLinha ? paineis([linear, paraOLado, comRelu]) : paineis([linear, paraBaixo, comRelu], 1);
}

/**
 * The text states 13 points, 6 circles, 7 squares and three misplaced points by hand, while the
 * panel footer counts them from the arrays.
 */
export function figuraDobra(): string {
  return figura(emDuasLarguras(560, desenharDobra), {
    descricao:
      'Os mesmos 13 pontos em dois painéis: 6 círculos no alto, ao centro, e 7 quadrados dos lados e embaixo. No primeiro, uma reta deixa um círculo e dois quadrados do lado errado. No segundo, uma fronteira em V separa todos.',
    legenda:
      'Sem ativação, W₁ e W₂ se fundem numa matriz só, e a fronteira é uma reta. Nenhuma reta separa estes pontos. A ReLU entre as camadas dobra a fronteira, aqui em forma de V.',
  });
}
