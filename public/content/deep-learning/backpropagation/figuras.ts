/*
 * Builds the four SVG figures of the lesson as strings: the two cross-entropy curves, the error of
 * the numerical derivative, accuracy per training step, and the graph of the worked example. The
 * curves of the first are computed here, the next two plot arrays from medidas, and the graph
 * takes its numbers from exemploResolvido. Each exported function composes a Desenho and hands it
 * to figura with a description and a caption. No state is shared between them, so they can be
 * called in any order. Part of the text quotes typed numbers, which have to follow the data when
 * it changes.
 */
import { formatar, n4, porcento } from '../../../src/formato';
import {
  type Cor,
  curva,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  letreiro,
  linha,
  paineis,
  pontos,
  rotulo,
} from '../../figuras';
import { seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/backpropagation';
import { exemploResolvido, X } from './dados';
import { cientifico, exato, potencia } from './numeros';

/**
 * Serves both as a chart point in axis units and as a pixel position in the graph legend. The map
 * callbacks annotate it as their return type because a bare array literal would be inferred as
 * number[], which is not a pair.
 */
type Par = readonly [number, number];

/** Um gráfico sob um título que, no celular, quebra em mais linhas. */
const comTitulo = (titulo: string, desenhar: (largura: number) => Desenho): Desenho =>
  emDuasLarguras(520, (largura) =>
    paineis([letreiro(largura, [titulo, { negrito: true }]), desenhar(largura)], 1),
  );

// ---------------------------------------------------------------- a entropia cruzada de um exemplo

export function figuraEntropia(): string {
  // One record per label value feeds the curve, the dot, the number beside it and the legend
  // entry, so colour and formula cannot drift apart. The const assertion keeps cor and lado as
  // literal types instead of widening them to number and string.
  const ramos = [
    { cor: 1, nome: 'y = 1: perda = −ln(p)', perda: (p: number) => -Math.log(p), lado: 'acima-direita' },
    {
      cor: 2,
      nome: 'y = 0: perda = −ln(1−p)',
      // Mirror of the other branch: the loss at p here equals the loss at 1 − p there. At p = 0.8
      // it gives −ln(0.2) = 1.609, against 0.223 for label 1. It grows without bound as p
      // approaches 1, as the other does near 0.
      perda: (p: number) => -Math.log(1 - p),
      lado: 'acima-esquerda',
    },
  ] as const;
  // The curves stop at 0.05 and 0.95 because −ln(0.05) = 2.996 lands just under the axis ceiling
  // of 3. A wider range would leave the plot and, at 0 or 1, reach infinity. The two dots share p
  // = 0.8, so they show one prediction priced under both labels.
  const desenho = emDuasLarguras(560, (largura) =>
    grafico(
      {
        largura,
        altura: 236,
        x: { de: 0, ate: 1, marcas: [0, 0.5, 1], titulo: 'p = probabilidade que o modelo deu à classe 1' },
        y: { de: 0, ate: 3, marcas: [0, 1, 2, 3], titulo: 'perda' },
      },
      ...ramos.map(({ cor, perda }) => curva(perda, { cor, de: 0.05, ate: 0.95 })),
      ...ramos.flatMap(({ cor, perda, lado }) => [
        pontos([[0.8, perda(0.8)]], { cor, raio: 5 }),
        rotulo(0.8, perda(0.8), formatar(perda(0.8), 3), { cor, lado, negrito: true }),
      ]),
    ),
  );
  // The width repeats the 560 given to emDuasLarguras, so the legend and the chart stacked under
  // it are laid out for the same width.
  const legenda = legendaDeCores(
    ramos.map(({ cor, nome }) => [cor, nome]),
    { largura: 560 },
  );
  // The texts quote 0.8, 0.223, 1.609 and the range 0.05 to 0.95 as typed literals, while the
  // chart computes its labels. Moving the dots or the limits of the curves means editing these
  // sentences too.
  return figura(paineis([legenda, desenho], 1), {
    descricao:
      'Duas curvas espelhadas. Com rótulo 1, a perda cai de 3 a quase zero quando p vai de 0,05 a 0,95. Com rótulo 0, ela sobe de quase zero a 3.',
    legenda:
      'A entropia cruzada cobra pouco de quem acerta com confiança e muito de quem erra com confiança. A mesma previsão, p = 0,8, custa 0,223 se o rótulo é 1 e 1,609 se é 0.',
  });
}

// ---------------------------------------------------------------- o erro da derivada numérica

export function figuraEps(): string {
  // Both arrays are indexed by the size of eps: position i holds the error for eps = 10 to the
  // power −(i + 1). That is why the labels below read frente[3] at x = 4 and central[2] at x = 3.
  const { frente, central } = medidas.erroPorEps;
  // Turns a position into the exponent used on the x axis, so the first error sits at x = 1, shown
  // as 10⁻¹, and eps shrinks towards the right.
  const porExpoente = (erros: readonly number[]) => erros.map((erro, i): Par => [i + 1, erro]);
  // Draws the same points twice, as a joined line and as dots, so the measured values of eps stay
  // visible on the line.
  const serie = (erros: readonly number[], cor: Cor) => [
    linha(porExpoente(erros), { cor }),
    pontos(porExpoente(erros), { cor, raio: 3.5 }),
  ];
  // The minimum is a value taken from the array itself, so the indexOf used for its label finds it
  // by exact equality. On a tie the label goes to the first position, which is the larger eps.
  const menor = Math.min(...central);

  // The minima in the description are computed, but their positions are typed: 10⁻⁸ for the
  // forward difference and 10⁻⁵ for the central one. The text therefore holds only while the
  // smallest errors sit at indexes 7 and 4. On the logarithmic y axis an error of exactly zero
  // would have no position.
  return figura(
    comTitulo('Erro da derivada numérica de eʷ sen w em w = 1, conforme o eps', (largura) =>
      grafico(
        {
          largura,
          altura: 260,
          x: {
            de: 0.5,
            ate: 12.5,
            marcas: [1, 3, 5, 7, 9, 11],
            // The axis counts positive exponents, while potencia expects a negative one and writes
            // the minus sign itself. For k = 5 it receives −5 and returns 10⁻⁵.
            formato: (k) => potencia(-k),
            titulo: 'eps, do maior para o menor',
          },
          y: {
            de: 1e-13,
            ate: 1,
            log: true,
            marcas: [1e-12, 1e-9, 1e-6, 1e-3, 1],
            // The value 1 needs its own case because potencia always writes a minus sign and would
            // print 10⁻⁰. Rounding removes any floating-point residue of log10, since potencia
            // converts its argument digit by digit and has no superscript for a decimal point.
            formato: (erro) => (erro === 1 ? '1' : potencia(Math.round(Math.log10(erro)))),
          },
        },
        ...serie(frente, 2),
        ...serie(central, 1),
        rotulo(4, frente[3]!, 'para frente', { lado: 'acima-direita', cor: 2, negrito: true }),
        rotulo(3, central[2]!, 'central', { lado: 'abaixo-esquerda', cor: 1, negrito: true }),
        rotulo(central.indexOf(menor) + 1, menor, `melhor: ${cientifico(menor)}`, { lado: 'abaixo', cor: 1 }),
      ),
    ),
    {
      descricao: `Os dois erros formam um V. O da diferença para frente cai de 0,14 a ${cientifico(Math.min(...frente))}, com eps = 10⁻⁸, e volta a subir. O da central cai mais depressa, até ${cientifico(menor)}, com eps = 10⁻⁵, e também sobe.`,
      legenda:
        'Com eps grande, a fórmula erra por causa da curvatura: o erro cai com eps na diferença para frente e com eps² na central. Com eps pequeno demais, f(w + eps) e f(w) têm os mesmos primeiros algarismos, e a subtração perde precisão. Por isso a conferência usa a central, com eps perto de 10⁻⁵.',
    },
  );
}

// ---------------------------------------------------------------- MSE ou entropia cruzada

export function figuraPerdas(): string {
  // passos, entropia and mse are parallel arrays: the accuracy at index i was measured at the step
  // passos[i]. passoDos90 is a step number, not an index.
  const { passos, entropia, mse, passoDos90 } = medidas.logistica;
  // Pairs by index, so passos must be at least as long as the accuracies. The non-null assertion
  // only silences the compiler, and a shorter array would give points without an x.
  const porPasso = (acuracias: readonly number[]) => acuracias.map((a, i): Par => [passos[i]!, a]);
  // Goes back from the step number to its index to read the height of the dot. The step has to be
  // present in passos, because indexOf would otherwise return −1 and the height would be
  // undefined.
  const chegada: Par = [passoDos90, entropia[passos.indexOf(passoDos90)]!];
  // Formatted once, so the label in the chart and the description show the same figure. The dot
  // and both texts place this last value at step 300, so the series has to end there.
  const fimDoMse = porcento(mse.at(-1)!, 1);

  // The y axis runs to 1.13 although accuracy ends at 1. The extra band holds the cross-entropy
  // label, placed at 1.07 so that it stays above both curves. The MSE label hangs from the right
  // edge and extends to the left, so it does not run out of the plot.
  return figura(
    comTitulo('Acurácia passo a passo, partindo de pesos confiantes e errados', (largura) =>
      grafico(
        {
          largura,
          altura: 240,
          x: { de: 1, ate: 300, marcas: [1, 101, 201, 300], formato: (passo) => `passo ${passo}` },
          y: { de: 0, ate: 1.13, marcas: [0, 0.25, 0.5, 0.75, 1], formato: (a) => porcento(a) },
        },
        linha(porPasso(mse), { cor: 2 }),
        linha(porPasso(entropia), { cor: 1 }),
        pontos([chegada], { cor: 1, raio: 5 }),
        pontos([[300, mse.at(-1)!]], { cor: 2, raio: 5 }),
        rotulo(1, 1.07, `sigmoide + entropia cruzada: 90% no passo ${passoDos90}`, {
          lado: 'direita',
          cor: 1,
          folga: 0,
          tamanho: 11,
        }),
        rotulo(300, 0.58, `sigmoide + MSE: ${fimDoMse} no passo 300`, {
          lado: 'esquerda',
          cor: 2,
          folga: 0,
          tamanho: 11,
        }),
      ),
    ),
    {
      descricao: `As duas curvas partem de ${porcento(mse[0]!)}. A da entropia cruzada dispara, passa de 90% no passo ${passoDos90} e termina em ${porcento(entropia.at(-1)!, 1)}. A do MSE sobe devagar e termina em ${fimDoMse}.`,
      legenda:
        'Os exemplos mais errados têm p perto de 0 ou de 1. O MSE multiplica o gradiente deles por p·(1 − p), quase zero, e o modelo mal se mexe. A entropia cruzada cancela esse fator, e o gradiente em z vira p − y.',
    },
  );
}

// ---------------------------------------------------------------- o grafo do exemplo resolvido

const IDA = { cor: 1, largura: 2 } as const;
/**
 * IDA and VOLTA style all the arrows of the graph, the legend included, so a change here reaches
 * both layouts. The colour is the one used for the gradient texts.
 */
const VOLTA = { cor: 'erro', tracejada: true } as const;

/** Um nome em negrito e, abaixo dele, uma linha para cada valor. `y` é o meio do conjunto. */
function escrito(x: number, y: number, [nome, ...valores]: readonly string[], cor: Cor): string {
  // Lines are 15 apart, so each value added lifts the name by half of that and the block stays
  // centred. With y = 88 and two values the name goes to 77 and the values to 92 and 107, whose
  // mean is 92. The extra 4 over y makes up for SVG text being placed by its baseline.
  const topo = y + 4 - 7.5 * valores.length;
  return (
    texto(x, topo, nome!, { ancora: 'middle', negrito: true, cor }) +
    valores.map((valor, i) => texto(x, topo + 15 * (i + 1), valor, { ancora: 'middle', cor })).join('')
  );
}

/**
 * Takes the centre of the box, as escrito does, and converts it to the top-left corner that a rect
 * needs: centre (50, 88) with size 72 by 60 starts at (14, 58). The fill is listed after the
 * spread so that it wins over one coming from tracos.
 */
const quadro = (x: number, y: number, largura: number, altura: number, cor: Cor) =>
  tag('rect', {
    x: x - largura / 2,
    y: y - altura / 2,
    width: largura,
    height: altura,
    rx: 8,
    ...tracos({ cor }),
    fill: tinta(cor),
    'fill-opacity': 0.08,
  });

/**
 * The backward sample is drawn from right to left, ending at xDaVolta, to match the direction it
 * explains. Its position is a parameter because the wide layout has room for both samples on one
 * row, at (340, 14), while the narrow one puts it underneath, at (12, 34).
 */
const legendaDoGrafo = (rumo: string, [xDaVolta, yDaVolta]: Par) =>
  seta(12, 14, 44, 14, IDA) +
  texto(52, 18, `forward: os valores vão para ${rumo}`) +
  seta(xDaVolta + 32, yDaVolta, xDaVolta, yDaVolta, VOLTA) +
  texto(xDaVolta + 40, yDaVolta + 4, 'backward: os gradientes voltam');

/** Os textos do grafo: cada nó com a conta que chega a ele, e os gradientes dos parâmetros de cada camada. */
function textosDoGrafo() {
  // Uses the state before the update, in which activations and gradients belong to the same
  // weights.
  const { z1, h, z2, previsto, perda, dz1, dh, dz2, dPrevisto, gradiente } = exemploResolvido().antes;
  // Rest parameters let a scalar and a spread vector go through the same path, both giving a list
  // of strings. The arrow passes on the value alone, so the index supplied by map never reaches
  // n4.
  const escritos = (...valores: readonly number[]) => valores.map((v) => n4(v));
  // Joins one vector into a single line. Mapped over gradiente.W1 it gives one line per input row,
  // so the matrix keeps its shape in the drawing. The separator is a semicolon because the comma
  // is the decimal mark.
  const emLinha = (valores: readonly number[]) => escritos(...valores).join('; ');
  // The order of nos is the order of the forward pass, and both layouts place nodes by index. The
  // field no in camadas points into that list, 1 being z₁ and 3 being z₂, so inserting a node
  // means updating it. The input has neither conta nor volta, and the drawing functions use those
  // absences to skip its arrow and gradient. The gradient of L with respect to itself is the
  // constant 1 from which the backward pass starts.
  return {
    nos: [
      { valores: ['x', ...X.map(exato)] },
      { conta: 'x·W₁ + b₁', valores: ['z₁', ...z1.map(exato)], volta: ['∂L/∂z₁', ...escritos(...dz1)] },
      { conta: 'σ(z₁)', valores: ['h', ...escritos(...h)], volta: ['∂L/∂h', ...escritos(...dh)] },
      { conta: 'h·W₂ + b₂', valores: ['z₂', ...escritos(z2)], volta: ['∂L/∂z₂', ...escritos(dz2)] },
      { conta: 'σ(z₂)', valores: ['ŷ', ...escritos(previsto)], volta: ['∂L/∂ŷ', ...escritos(dPrevisto)] },
      { conta: '½(ŷ − y)²', valores: ['L', ...escritos(perda)], volta: ['∂L/∂L', '1'] },
    ],
    camadas: [
      { no: 1, pesos: ['∂L/∂W₁', ...gradiente.W1.map(emLinha)], vies: ['∂L/∂b₁', emLinha(gradiente.b1)] },
      { no: 3, pesos: ['∂L/∂W₂', emLinha(gradiente.W2)], vies: ['∂L/∂b₂', ...escritos(gradiente.b2)] },
    ],
  };
}

/**
 * Derived from the function so the layouts follow its shape. TypeScript gives nodes lacking conta
 * or volta an optional undefined property, which is what lets the layouts destructure all nodes
 * alike.
 */
type TextosDoGrafo = ReturnType<typeof textosDoGrafo>;

/**
 * The frame spans y − 48 to y + 48. In the tallest case, a name with the two rows of W₁, the
 * baselines fall at y − 29, y − 14 and y + 1, and those of the bias at y + 22.5 and y + 37.5. A
 * third row of weights would collide with the bias.
 */
const quadroDaCamada = (x: number, y: number, { pesos, vies }: TextosDoGrafo['camadas'][number]) =>
  quadro(x, y, 150, 96, 'erro') + escrito(x, y - 18, pesos, 'erro') + escrito(x, y + 26, vies, 'erro');

/**
 * Lays the graph out in three bands: values at y = 88, their gradients at y = 150 in the same
 * column, and the parameter gradients in frames at y = 252. Reading down a column pairs a value
 * with its own gradient.
 */
function grafoDeitado({ nos, camadas }: TextosDoGrafo): Desenho {
  // With six nodes the centres run from 50 to 610. Boxes are 72 wide, so the drawing spans 14 to
  // 646 and fits the declared width of 660. A seventh node would not fit.
  const coluna = (i: number) => 50 + 112 * i;
  // Optional pieces are written as condition && string, so the list mixes strings with undefined
  // and false until it is filtered at the end.
  const svg = [
    legendaDoGrafo('a direita', [340, 14]),
    ...nos.flatMap(({ conta, valores, volta }, i) => {
      // The previous box ends at x − 76 and this one starts at x − 36, so the forward arrow from x
      // − 74 to x − 38 leaves 2 units free on each side. Backward arrows start at index 2, because
      // each one runs to the node before it and the input at index 0 receives no gradient. The
      // last one therefore ends at z₁.
      const x = coluna(i);
      return [
        quadro(x, 88, 72, 60, 1),
        escrito(x, 88, valores, 'texto'),
        conta && texto(x, 50, conta, { ancora: 'middle', cor: 'texto-sec' }),
        conta && seta(x - 74, 88, x - 38, 88, IDA),
        volta && escrito(x, 150, volta, 'erro'),
        i > 1 && seta(x - 36, 150, x - 76, 150, VOLTA),
      ];
    }),
    ...camadas.flatMap((camada) => {
      // Puts the frame under the column of the layer's ∂L/∂z, the gradient it is computed from.
      // The arrow stops at 202, just above the frame's top edge at 204. The columns 162 and 386
      // are far enough apart for two frames 150 wide.
      const x = coluna(camada.no);
      return [seta(x, 176, x, 202, VOLTA), quadroDaCamada(x, 252, camada)];
    }),
  ];
  // Filtering is needed because join would print the word false for each backward arrow that was
  // skipped.
  return { largura: 660, altura: 308, svg: svg.filter(Boolean).join('') };
}

/**
 * Stacks the nodes from top to bottom, with values in the left column and gradients in the right
 * one, so the forward pass reads downwards and the backward pass upwards. It uses the same texts
 * as the wide layout but gives each node a single line of values.
 */
function grafoEmPe({ nos, camadas }: TextosDoGrafo): Desenho {
  // Centres of the two columns. The boxes and frames are 150 wide, so they span 20 to 170 on the
  // left and 190 to 340 on the right without touching.
  const [ida, retorno] = [95, 265];
  // Collapses a node's values into one line, for example h, 0,7109 and 0,4502 into h and 0,7109;
  // 0,4502. Node heights then stay at 40 however many values there are.
  const emDuasLinhas = ([nome, ...valores]: readonly string[]) => [nome!, valores.join('; ')];
  // Holds the same mix of strings and falsy entries as the wide layout, and needs the same filter
  // before joining.
  const svg = [
    legendaDoGrafo('baixo', [12, 34]),
    ...nos.flatMap(({ conta, valores, volta }, i) => {
      // Rows are 68 apart and boxes 40 high, which leaves a gap from y − 48 to y − 20 for the
      // arrow, with the operation written to its right. The six centres run from 74 to 414.
      const y = 74 + 68 * i;
      return [
        quadro(ida, y, 150, 40, 1),
        escrito(ida, y, emDuasLinhas(valores), 'texto'),
        conta && texto(ida + 12, y - 30, conta, { cor: 'texto-sec' }),
        conta && seta(ida, y - 47, ida, y - 21, IDA),
        volta && escrito(retorno, y, emDuasLinhas(volta), 'erro'),
        i > 1 && seta(retorno, y - 20, retorno, y - 48, VOLTA),
      ];
    }),
    ...camadas.flatMap((camada, i) => {
      // Down here the columns change meaning: they no longer separate values from gradients but
      // the first layer, on the left, from the second, on the right.
      const x = i ? retorno : ida;
      // Words replace the arrow that the wide layout draws, since these frames do not sit under
      // their source node. The first item of volta is the gradient's name, such as ∂L/∂z₁. The
      // assertions hold because the nodes at indexes 1 and 3 both have a volta.
      const origem = `de ${nos[camada.no]!.volta![0]} saem`;
      return [texto(x, 466, origem, { ancora: 'middle', cor: 'texto-sec' }), quadroDaCamada(x, 522, camada)];
    }),
  ];
  // The frames end at 522 + 48 = 570, so the height of 578 leaves a small margin. An extra node
  // would push the rows into the text at 466.
  return { largura: LARGURA_DO_CELULAR, altura: 578, svg: svg.filter(Boolean).join('') };
}

/**
 * Draws the worked example twice, wide and upright, and returns both in a single figure.
 */
export function figuraGrafo(): string {
  // Computed once and handed to both layouts, so the two drawings cannot show different numbers.
  const textos = textosDoGrafo();
  // The wide drawing supplies the base fields and the upright one travels beside it under
  // noCelular. Here the layouts differ in structure, so redrawing one function at another width,
  // as the charts do, would not be enough. The description refers to the list and table that the
  // theory text fills from the same worked example.
  return figura(
    { ...grafoDeitado(textos), noCelular: grafoEmPe(textos) },
    {
      descricao:
        'O grafo da rede 2-2-1. Os valores passam por x, z₁, h, z₂, ŷ e L. Os gradientes voltam de L até z₁. De ∂L/∂z₂ saem os gradientes de W₂ e b₂, e de ∂L/∂z₁, os de W₁ e b₁. Os números são os da lista e da tabela a seguir.',
      legenda:
        'Em cada seta tracejada, o gradiente é multiplicado por uma derivada local. Os gradientes dos pesos e dos vieses, nos dois quadros de baixo, saem do ∂L/∂z da própria camada.',
    },
  );
}
