/*
 * Draws the lesson's figures as strings, combining SVG drawings with a description and a caption.
 * Numbers come from three places: measurements of the guided project in medidas, the repeated runs
 * in dados, and small formulas evaluated here. Series become x, y pairs, then marks such as lines,
 * points and bars, which grafico places on axes; panels and legends are stacked and figura wraps
 * the result. Several figures are built by a callback that receives the width, so their layout
 * must be computed from that argument. Descriptions and captions are mostly handwritten text that
 * quotes the data, so a change in the numbers calls for rereading them.
 */
import { formatar, numero, porcento } from '../../../src/formato';
import { sigmoide } from '../../../src/labs/math/regressao';
import {
  barras,
  type Cor,
  curva,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  legendaDeCores,
  letreiro,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { quebrar, segmento, seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/treinamento';
import { SEMENTES, varredura } from './dados';

/**
 * A point in data coordinates, x first and then y; the chart converts it to pixels.
 */
type Par = readonly [number, number];

/** Os valores de uma lista contra a sua posição, contada de 1: épocas, camadas. */
const numerados = (valores: readonly number[]) => valores.map((valor, i): Par => [i + 1, valor]);

/** Dez elevado a um inteiro, como em 10⁻⁷. */
export function potencia(expoente: number): string {
  // Ten to the zero is written as a plain 1, so an axis reads 10⁻², 1, 10² rather than showing
  // 10⁰.
  if (expoente === 0) return '1';
  // Each decimal digit indexes the string of superscripts, so 15 becomes ¹⁵. The sign is removed
  // here because it has no digit, and is put back in the return. The exponent must be an integer:
  // a decimal point would find no superscript and vanish, turning 0.5 into 10⁰⁵.
  const algarismos = [...String(Math.abs(expoente))].map((d) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(d)]);
  return `10${expoente < 0 ? '⁻' : ''}${algarismos.join('')}`;
}

/** Um número sem zeros sobrando: 0,001; 0,3; 1. */
export const enxuto = (valor: number): string => String(valor).replace('.', ',');

// ---------------------------------------------------------------- uma época

const LOTES = [
  { cor: 1, nome: 'lote 1', tamanho: '128 amostras' },
  { cor: 2, nome: 'lote 2', tamanho: '128 amostras' },
  { cor: 3, nome: 'lote 3', tamanho: '128 amostras' },
  { cor: 4, nome: 'lote 391', tamanho: 'só 80 amostras' },
] as const;

/**
 * Draws the training set as a wide bar with arrows down to four batch boxes, the last one set
 * apart by an ellipsis that stands for batches 4 to 390.
 */
function treinoEmLotes(largura: number): Desenho {
  const [margem, vao, reticencias] = [8, 6, 24];
  // Space left for each box once the two margins, three gaps and the ellipsis are taken out. At
  // width 540 that is (540 − 16 − 18 − 24) / 4 = 120.5. The 3 is the number of gaps between four
  // boxes, so adding a batch to LOTES means changing it here and in the ellipsis position.
  const lado = (largura - 2 * margem - 3 * vao - reticencias) / LOTES.length;
  const caixa = (x: number, y: number, width: number, height: number, cor: Cor) =>
    tag('rect', { x, y, width, height, rx: 6, ...tracos({ cor }), fill: tinta(cor), 'fill-opacity': 0.15 });
  const pequeno = { tamanho: 11, ancora: 'middle' } as const;
  // Wraps with the same style used to draw the text, so the measured width matches what appears,
  // and leaves 4 pixels free on each side of the box.
  const linhasDe = (tamanho: string) => quebrar(tamanho, lado - 8, pequeno);
  // The tallest label sets the height of every box, keeping them aligned when only one wraps: 44
  // for a single line, 58 for two.
  const alto = 30 + 14 * Math.max(...LOTES.map(({ tamanho }) => linhasDe(tamanho).length));

  const lotes = LOTES.flatMap(({ cor, nome, tamanho }, i) => {
    // Only the last box is pushed right by the ellipsis width. At width 540 it starts at 8 + 3 ×
    // 126.5 + 24 = 411.5 and ends at 532, exactly one margin from the edge.
    const x = margem + i * (lado + vao) + (i === LOTES.length - 1 ? reticencias : 0);
    const meio = x + lado / 2;
    return [
      seta(meio, 38, meio, 62),
      caixa(x, 64, lado, alto, cor),
      texto(meio, 83, nome, { ancora: 'middle', negrito: true }),
      ...linhasDe(tamanho).map((l, k) => texto(meio, 99 + 14 * k, l, pequeno)),
    ];
  });
  // The ellipsis is centred in the space between the third and fourth boxes. At width 540 that
  // space runs from 381.5 to 411.5, and the formula gives its middle, 396.5; subtracting the gap
  // accounts for the one already included in 3 × (lado + vao).
  const svg = [
    caixa(margem, 6, largura - 2 * margem, 30, 'texto-sec'),
    texto(largura / 2, 25, 'o treino, embaralhado a cada época', { ancora: 'middle' }),
    ...lotes,
    texto(margem + 3 * (lado + vao) + (reticencias - vao) / 2, 66 + alto / 2, '…', { ancora: 'middle' }),
  ];
  return { largura, altura: 68 + alto, svg: svg.join('') };
}

/**
 * Stacks the diagram between lines of text. The counts are written by hand and must agree with
 * each other and with LOTES: 390 × 128 + 80 = 50000, hence 391 steps.
 */
export function figuraEpoca(): string {
  return figura(
    emDuasLarguras(540, (largura) =>
      emColuna([
        letreiro(largura, ['Uma época = passar por TODAS as 50.000 amostras uma vez', { negrito: true }]),
        treinoEmLotes(largura),
        letreiro(largura, [
          'cada lote dá um passo: forward, perda, backward e atualização',
          { cor: 'texto-sec' },
        ]),
        letreiro(largura, ['390 lotes de 128 + 1 lote de 80 = 391 passos por época', { negrito: true }]),
      ]),
    ),
    {
      descricao:
        'As 50.000 amostras do treino, embaralhadas, se repartem em 390 lotes de 128 e um último lote de 80. Cada lote dá um passo: são 391 passos por época.',
      legenda:
        'Passos por época = ⌈amostras ÷ lote⌉. Como 50.000 não é múltiplo de 128, o último lote fica só com o resto, e conta como um passo igual aos outros.',
    },
  );
}

/**
 * Stacks drawings in a single column. It is a const, so figuraEpoca above can use it only because
 * the name is looked up when the function is called, after the module has loaded.
 */
const emColuna = (desenhos: readonly Desenho[]) => paineis(desenhos, 1);

// ---------------------------------------------------------------- o gradiente que some

/** Um texto sob a ponta de uma barra pendurada, estendido para a esquerda, onde as barras são mais curtas. */
const sobABarra =
  (n: number, valor: number, conteudo: string): Marca =>
  ({ x, y }) =>
    texto(x(n + 0.4), y(valor) + 14, conteudo, { ancora: 'end', tamanho: 11, cor: 4, contorno: true });

/**
 * Pairs the cause with the effect: on the left the derivative of each activation, on the right
 * what remains after multiplying it through n layers.
 */
export function figuraDerivadas(): string {
  // Maps each labelled layer count to the decimals its product needs to show two or more
  // significant digits: 0.25² = 0.0625 takes 4, 0.25⁵ ≈ 0.00098 takes 5 and 0.25¹⁰ ≈ 0.00000095
  // takes 8. Its keys also decide which bars get the highlight colour.
  const destacadas = new Map([
    [2, 4],
    [5, 5],
    [10, 8],
  ]);
  const produtos = Array.from({ length: 10 }, (_, i): Par => [i + 1, 0.25 ** (i + 1)]);

  // The sigmoid's derivative is s(z) × (1 − s(z)), and 1 − s(z) equals s(−z), hence the product in
  // the curve; at z = 0 it is 0.5 × 0.5 = 0.25. ReLU's derivative jumps at 0, so it is drawn as
  // two flat segments joined by a dashed vertical, not as a curve. The y axis starts below 0 to
  // make room for the label under the left segment.
  const derivadas = grafico(
    {
      largura: 270,
      altura: 260,
      titulo: 'Derivada da ativação',
      x: { de: -6, ate: 6, marcas: [-6, -3, 0, 3, 6], titulo: 'z' },
      y: { de: -0.14, ate: 1.2, marcas: [0, 0.25, 1], formato: enxuto, grade: false },
    },
    segmentos([[-6, 0.25, 0, 0.25]], { largura: 1, tracejada: true }),
    segmentos([[0, 0, 0, 1]], { cor: 3, tracejada: true }),
    segmentos(
      [
        [-6, 0, 0, 0],
        [0, 1, 6, 1],
      ],
      { cor: 3, largura: 2.5 },
    ),
    curva((z) => sigmoide(z) * sigmoide(-z)),
    rotulo(0, 0.25, 'máx 0,25', { lado: 'acima-esquerda', cor: 1 }),
    rotulo(1.6, 0.17, 'sigmoide', { lado: 'direita', cor: 1 }),
    rotulo(2.6, 1, 'ReLU: 1 se z > 0', { cor: 3 }),
    rotulo(-2.7, 0, 'ReLU: 0 se z < 0', { lado: 'abaixo', folga: 4, cor: 3 }),
  );
  // A log axis has no zero for bars to stand on, so their base is 1 and they hang down, since the
  // products are all below 1. The x axis starts at −1.6 to leave room for the labels, which extend
  // left from their bar; the lower y limit, 5e-8, leaves space below the last bar, at about
  // 9.5e-7.
  const produto = grafico(
    {
      largura: 310,
      altura: 260,
      titulo: 'Produto das derivadas em n camadas',
      x: { de: -1.6, ate: 10.6, marcas: [1, 2, 5, 10], titulo: 'camadas (n)' },
      y: {
        de: 5e-8,
        ate: 10,
        log: true,
        marcas: [1e-6, 1e-4, 1e-2, 1],
        // Rounding guards against a logarithm that lands a hair off the integer, because potencia
        // accepts only whole exponents.
        formato: (v) => potencia(Math.round(Math.log10(v))),
      },
    },
    ...produtos.map((barra) => barras([barra], { base: 1, cor: destacadas.has(barra[0]) ? 4 : 1 })),
    referencia('y', 1, { cor: 3, largura: 2.5, rotulo: 'ReLU: 1^n = 1' }),
    ...[...destacadas].map(([n, casas]) => sobABarra(n, 0.25 ** n, `n=${n}: ${formatar(0.25 ** n, casas)}`)),
  );
  return figura(paineis([derivadas, produto]), {
    descricao:
      'A derivada da sigmoide chega no máximo a 0,25; a da ReLU é 0 para z negativo e 1 para z positivo. Em escala logarítmica, 0,25 elevado a n cai para 0,0625 com 2 camadas, 0,00098 com 5 e 0,00000095 com 10, enquanto o produto da ReLU fica em 1.',
    legenda:
      'Mesmo no seu melhor ponto, cada sigmoide divide o gradiente por 4. Com 10 sigmoides, sobra menos de um milionésimo. O segundo gráfico está em escala logarítmica.',
  });
}

// ---------------------------------------------------------------- a normalização de lote

/** O lote do exemplo: antes da normalização, depois dela e depois de γ = 2 e β = 1. */
export function loteDoExemplo(): Record<'entrada' | 'normalizado' | 'saida', number[]> {
  const entrada = [1, 3, 5, 7];
  // The 4 and the 5 are the mean and the population variance of the input, written as constants:
  // (9 + 1 + 1 + 9) / 4 = 5. Changing the input requires changing both, as well as the formula
  // shown in figuraNormalizacao. The first value becomes −3 / √5.00001 ≈ −1.342.
  const normalizado = entrada.map((x) => (x - 4) / Math.sqrt(5 + 1e-5));
  // Applies γ = 2 and β = 1, so −1.342 becomes −1.683 and 1.342 becomes 3.683. Each call builds
  // new arrays, so a caller may alter its own copy.
  return { entrada, normalizado, saida: normalizado.map((x) => 2 * x + 1) };
}

/**
 * One row of the normalization figure.
 */
interface Estagio {
  nome: string;
  /**
   * Needs at least two values, in ascending order and evenly spaced, because retaNumerada judges
   * crowding from the gap between the first two.
   */
  valores: readonly number[];
  casas: number;
  /**
   * Printed as given, not computed from the values, so it has to be kept in step with them.
   */
  media: number;
  cor: Cor;
}

function retaNumerada({ nome, valores, casas, media, cor }: Estagio, largura: number): Desenho {
  // Maps −2 to 8 onto the width less 22 pixels on each side. All stages share this scale, which is
  // what makes the shift and the change in spread visible. At width 540 one unit is 49.6 pixels,
  // so normalized neighbours, 0.894 apart, sit about 44 pixels from each other, just over the
  // crowding limit of 42.
  const x = (valor: number) => 22 + ((largura - 44) * (valor + 2)) / 10;
  const reta = 58;
  // Na tela estreita, os valores normalizados ficam tão juntos que os seus números se revezam em duas alturas.
  const apertados = x(valores[1]!) - x(valores[0]!) < 42;
  // When the row is crowded, values at odd positions are raised to 23 pixels above the line while
  // the others stay at 10, so neighbouring numbers do not collide.
  const svg = [
    texto(8, 18, nome),
    texto(largura - 8, 18, `média ${media}`, { cor, negrito: true, ancora: 'end' }),
    segmento(x(-2), reta, x(8), reta),
    ...[-2, 0, 2, 4, 6, 8].flatMap((marca) => [
      segmento(x(marca), reta - 3, x(marca), reta + 3),
      texto(x(marca), reta + 18, numero(marca, 0), { cor: 'texto-sec', tamanho: 11, ancora: 'middle' }),
    ]),
    ...valores.flatMap((valor, i) => [
      tag('circle', { cx: x(valor), cy: reta, r: 5.5, fill: tinta(cor) }),
      texto(x(valor), reta - (apertados && i % 2 ? 23 : 10), numero(valor, casas), {
        cor,
        tamanho: 11,
        ancora: 'middle',
      }),
    ]),
  ];
  return { largura, altura: 88, svg: svg.join('') };
}

export function figuraNormalizacao(): string {
  const { entrada, normalizado, saida } = loteDoExemplo();
  // The means are 4 for the raw input, 0 after normalizing and β = 1 after the final shift;
  // scaling by γ does not move a mean of 0.
  const estagios: Estagio[] = [
    { nome: 'entrada', valores: entrada, casas: 0, media: 4, cor: 1 },
    { nome: '(x − 4) ÷ √(5 + ε)', valores: normalizado, casas: 3, media: 0, cor: 2 },
    { nome: 'γ·x̂ + β, com γ = 2 e β = 1', valores: saida, casas: 3, media: 1, cor: 3 },
  ];
  return figura(
    emDuasLarguras(540, (largura) =>
      emColuna([
        letreiro(largura, ['Batch normalization em um mini-lote de 4 valores', { negrito: true }]),
        ...estagios.map((estagio) => retaNumerada(estagio, largura)),
      ]),
    ),
    {
      descricao:
        'Três retas numeradas. Na primeira, os valores 1, 3, 5 e 7, de média 4. Na segunda, normalizados, eles vão de −1,342 a 1,342, com média 0. Na terceira, depois de γ = 2 e β = 1, vão de −1,683 a 3,683, com média 1.',
      legenda:
        'Os quatro pontos continuam na mesma ordem e igualmente espaçados. Só mudam o centro, que passa a ser β, e o desvio padrão, que passa a ser γ.',
    },
  );
}

// ---------------------------------------------------------------- as agendas

export function figuraAgendas(): string {
  // Falls from 0.1 at fraction 0, through 0.05 halfway, to 0 at fraction 1. The argument is the
  // share of the decay completed, not the epoch.
  const cosseno = (fracao: number) => 0.05 * (1 + Math.cos(Math.PI * fracao));
  // Samples a schedule at 201 points, epochs 0 to 100 in steps of a half, with both ends included.
  const aCadaMeiaEpoca = (taxa: (epoca: number) => number) =>
    Array.from({ length: 201 }, (_, i): Par => [i / 2, taxa(i / 2)]);
  // The comparisons are strict, so epoch 40 already uses 0.01 and epoch 70 uses 0.001. Each drop
  // is drawn between two neighbouring samples, such as 39.5 and 40, and so looks almost vertical.
  const degraus = aCadaMeiaEpoca((t) => (t < 40 ? 0.1 : t < 70 ? 0.01 : 0.001));
  // The ramp reaches 0.05 at epoch 2.5 and would reach 0.1 at 5, where the cosine starts from the
  // same 0.1, so there is no jump. Dividing by the 95 remaining epochs makes the decay end at 0
  // exactly at epoch 100.
  const comWarmup = aCadaMeiaEpoca((t) => (t < 5 ? (0.1 * t) / 5 : cosseno((t - 5) / 95)));
  // The curve labels are anchored with the same formulas as the lines: epoch 55 in the warmup
  // schedule is (55 − 5) / 95 = 50 / 95 of the decay. Changing the warmup length means updating
  // that fraction too.
  return figura(
    emDuasLarguras(540, (largura) =>
      grafico(
        {
          largura,
          altura: 270,
          titulo: 'Learning rate ao longo de 100 épocas',
          x: { de: 0, ate: 100, marcas: [0, 20, 40, 60, 80, 100], titulo: 'época' },
          y: { de: 0, ate: 0.115, marcas: [0, 0.05, 0.1], formato: enxuto },
        },
        linha(degraus),
        linha(
          aCadaMeiaEpoca((t) => cosseno(t / 100)),
          { cor: 2, tracejada: true },
        ),
        linha(comWarmup, { cor: 3 }),
        rotulo(32, 0.1, 'degraus', { cor: 1 }),
        rotulo(28, cosseno(0.28), 'cosseno', { lado: 'abaixo-esquerda', cor: 2 }),
        rotulo(55, cosseno(50 / 95), 'warmup + cosseno', { lado: 'acima-direita', cor: 3 }),
      ),
    ),
    {
      descricao:
        'Três agendas da taxa de aprendizado. Em degraus, ela fica em 0,1 até a época 40, em 0,01 até a 70 e depois em 0,001. No cosseno, desce suavemente de 0,1 a 0. Com warmup, sobe de 0 a 0,1 em 5 épocas e depois desce em cosseno.',
      legenda:
        'As três dão passos grandes na primeira parte do treino e passos pequenos no fim. O warmup acrescenta uma rampa nas 5 primeiras épocas.',
    },
  );
}

// ---------------------------------------------------------------- as curvas de perda

export function figuraCurvas(): string {
  // The caso values are keys of medidas.curvas, and as const keeps them as literal types so the
  // lookup is checked. Three panels share the limit 0.8 to stay comparable; the diverging run
  // needs 4.5 because its loss reaches about 4.1.
  const casos = [
    { caso: 'ok', titulo: 'Saudável', nota: 'Adam, taxa 0,01', ate: 0.8 },
    { caso: 'lento', titulo: 'Lento', nota: 'SGD, taxa 0,0005', ate: 0.8 },
    { caso: 'diverge', titulo: 'Diverge', nota: 'SGD, taxa 20', ate: 4.5 },
    { caso: 'overfitting', titulo: 'Overfitting', nota: 'Adam, só 40 exemplos', ate: 0.8 },
  ] as const;
  const desenhos = casos.map(({ caso, titulo, nota, ate }) => {
    const { treino, validacao } = medidas.curvas[caso];
    // The x axis ends at the length of the run's own training list, so runs with different numbers
    // of epochs each fill their panel. The limit also picks the ticks: above 1 they are 0, 2 and
    // 4.
    return grafico(
      {
        largura: 180,
        altura: 200,
        titulo,
        nota,
        x: { de: 1, ate: treino.length, marcas: [1, treino.length], titulo: 'época' },
        y: { de: 0, ate, marcas: ate > 1 ? [0, 2, 4] : [0, 0.4, 0.8] },
      },
      linha(numerados(treino)),
      linha(numerados(validacao), { cor: 2, tracejada: true }),
    );
  });
  // One legend serves the four panels, since colours 1 and 2 mean the same in each; 360 is the
  // width of two 180-pixel panels.
  const legenda = legendaDeCores(
    [
      [1, 'perda de treino'],
      [2, 'perda de validação'],
    ],
    { largura: 360 },
  );
  return figura(emColuna([paineis(desenhos, 2), legenda]), {
    descricao:
      'Quatro pares de curvas de perda. No treino saudável, as duas caem até perto de 0,1. No lento, descem em linha reta de 0,61 a 0,53. No que diverge, saltam entre 0,7 e 4,1. No overfitting, a de treino cai para 0,11 e a de validação sobe de 0,33 para 0,66.',
    legenda:
      'Quatro treinos da última etapa do projeto. No lento e no que diverge, as duas curvas andam coladas. Repare na escala do que diverge: ela passa de 4, e as outras param em 0,8.',
  });
}

// ---------------------------------------------------------------- o que o projeto mede

export function figuraSinal(): string {
  // The measurements are already exponents of ten, so the y axis is linear and only its labels,
  // through potencia, read as powers: −20 appears as 10⁻²⁰. Setting log on this axis would apply
  // the logarithm twice and fail on negative values. Layers count from 1 and lists from 0, which
  // is why the label at layer 16 reads index 15.
  const { pequeno, xavier, he, grande } = medidas.sinal;
  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 330,
          x: { de: 1, ate: 20, marcas: [1, 5, 10, 15, 20], titulo: 'camada' },
          y: {
            de: -23,
            ate: 7,
            marcas: [-20, -15, -10, -5, 0, 5],
            formato: potencia,
            titulo: 'desvio padrão das ativações',
          },
        },
        linha(numerados(grande.expoentes), { cor: 4 }),
        linha(numerados(he.expoentes), { cor: 3 }),
        linha(numerados(xavier.expoentes), { cor: 2 }),
        linha(numerados(pequeno.expoentes), { cor: 1 }),
        rotulo(16, grande.expoentes[15]!, 'desvio 0,2', { cor: 4 }),
        rotulo(19, 0, 'He', { cor: 3, folga: 5, negrito: true }),
        rotulo(17, xavier.expoentes[16]!, 'Xavier', { lado: 'abaixo', cor: 2 }),
        rotulo(12, pequeno.expoentes[11]!, 'desvio 0,01', { lado: 'acima-direita', cor: 1 }),
      ),
    ),
    {
      descricao:
        'A escala das ativações em 20 camadas, em eixo logarítmico. Com He, fica perto de 1. Com desvio 0,2, sobe até 10 mil. Com Xavier, cai para menos de um milésimo. Com desvio 0,01, cai 22 ordens de grandeza.',
      legenda:
        'Em escala logarítmica, as quatro são quase retas: cada camada multiplica o sinal pelo mesmo fator. Só com He esse fator é 1.',
    },
  );
}

/**
 * Plots accuracy against learning rate for three optimizers. The x axis is logarithmic because the
 * rates span from 0.001 to 3; a linear one would squeeze most of them against the left edge.
 */
export function figuraVarredura(): string {
  const series = [
    [1, 'SGD', varredura.sgd],
    [2, 'momento', varredura.momento],
    [3, 'Adam', varredura.adam],
  ] as const;
  const marcas = series.flatMap(([cor, , acuracias]) => {
    // Pairs by position, so each accuracy list must have one entry per rate, in the same order;
    // the non-null assertion hides a shorter list from the type checker.
    const dados = varredura.taxas.map((taxa, i): Par => [taxa, acuracias[i]!]);
    // The y axis starts at 0.8, so points below it get no dot: two for momentum, 0.723 and 0.501,
    // and one for Adam, 0.664. The line still receives all ten values, so its fall past the bottom
    // of the scale remains in the data.
    return [
      linha(dados, { cor, largura: 2 }),
      pontos(
        dados.filter(([, acuracia]) => acuracia >= 0.8),
        { cor, raio: 3.5 },
      ),
    ];
  });
  return figura(
    emDuasLarguras(520, (largura) =>
      emColuna([
        grafico(
          {
            largura,
            altura: 290,
            x: { de: 0.0008, ate: 3.6, log: true, titulo: 'taxa de aprendizado' },
            y: {
              de: 0.8,
              ate: 1,
              marcas: [0.8, 0.85, 0.9, 0.95, 1],
              formato: porcento,
              titulo: 'acurácia na validação',
            },
          },
          ...marcas,
        ),
        legendaDeCores(
          series.map(([cor, nome]) => [cor, nome] as const),
          { largura },
        ),
      ]),
    ),
    {
      descricao:
        'Acurácia contra a taxa de aprendizado. Os três otimizadores chegam a 96%: o Adam a partir da taxa 0,01, o momento a partir de 0,05 e o SGD a partir de 0,5. Com taxas maiores, o momento e o Adam despencam.',
      legenda: `Cada ponto é a mediana de ${SEMENTES} treinos de 15 épocas. Os três chegam à mesma altura, em taxas diferentes. A subida do SGD é a do momento, deslocada 10 vezes para a direita.`,
    },
  );
}

export function figuraFimDoTreino(): string {
  // The second item does double duty as the key into medidas.agendas and as the text in the
  // legend, so renaming a label breaks the lookup.
  const series = [
    [4, 'constante'],
    [1, 'degraus'],
    [2, 'cosseno'],
  ] as const;
  // The training lists start at epoch 1 and are passed whole; the axis range, from 5, is what
  // defines the stretch of interest. The y axis spans only 0.05 to 0.105, not from zero, so that
  // the swings of the constant rate, between 0.057 and 0.088, can be seen next to the schedules
  // that settle.
  return figura(
    emDuasLarguras(520, (largura) =>
      emColuna([
        grafico(
          {
            largura,
            altura: 260,
            x: { de: 5, ate: 20, marcas: [5, 10, 15, 20], titulo: 'época' },
            y: { de: 0.05, ate: 0.105, marcas: [0.06, 0.08, 0.1], titulo: 'perda de treino' },
          },
          ...series.map(([cor, nome]) => linha(numerados(medidas.agendas[nome].treino), { cor })),
        ),
        legendaDeCores(series, { largura }),
      ]),
    ),
    {
      descricao:
        'A perda de treino das épocas 5 a 20. Com a taxa constante, ela salta entre 0,057 e 0,088 até o fim. Com degraus, assenta em 0,062, e com o cosseno, em 0,056.',
      legenda:
        'O Adam com taxa 0,05, da quinta época em diante. Com a taxa constante, a perda chega ao fundo e quica. Com uma agenda, ela assenta.',
    },
  );
}
