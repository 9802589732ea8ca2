/*
 * Builds the four figures of the SVM theory page, each as a string holding the drawing plus a text
 * description and a caption. Two of them only plot fixed formulas and points. The other two train
 * real models with treinarSvm at call time and draw what comes back: the point weights in one, the
 * decision function in the others' place for three values of γ. Colour 1 stands for class +1 and
 * colour 2 for class −1 wherever classes are drawn. Several numbers in the captions and labels are
 * typed by hand, so data and text have to change together.
 */
import { formatar, porcento } from '../../../src/formato';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  curva,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  regiao,
  regioesDeDecisao,
  rotulo,
} from '../../figuras';
import { linear, rbf, treinarSvm } from './treino';

/**
 * A fixed-length tuple, not number[]: rotulo(...x, ...) spreads it into two separate arguments,
 * and TypeScript accepts that only when the length is known.
 */
type Par = readonly [x: number, y: number];

// ---------------------------------------------------------------- as três perdas

export function figuraPerdas(): string {
  // Both functions take m = y·f(x). The hinge gives 2.2 at m = −1.2, 1 at m = 0 and 0 from m = 1
  // on. The logistic loss uses log2 so that it is also 1 at m = 0, since log2(1 + 1) = 1; with the
  // natural log it would be about 0.69 there and miss the point the description mentions. The
  // hinge is drawn from its two ends and its bend, which is exact because it is straight on both
  // sides of 1.
  const hinge = (m: number) => Math.max(0, 1 - m);
  const logistica = (m: number) => Math.log2(1 + Math.exp(-m));
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: {
          de: -2,
          ate: 3,
          marcas: [-2, -1, 0, 1, 2, 3],
          titulo: 'y·f(x): à direita de 0, o lado certo',
        },
        y: { de: 0, ate: 3, marcas: [0, 1, 2, 3], titulo: 'perda de um ponto' },
      },
      regiao([1, 0, 3, 3], { cor: 'ok' }),
      referencia('x', 0, { cor: 'borda' }),
      referencia('x', 1, { cor: 'ok', tracejada: true }),
      // biome-ignore format: os cantos do degrau
      linha([[-2, 1], [0, 1], [0, 0], [3, 0]], { cor: 'texto-sec' }),
      curva(logistica, { cor: 2 }),
      // biome-ignore format: a dobra e as duas pontas
      linha([[-2, hinge(-2)], [1, 0], [3, 0]], { cor: 1, largura: 3 }),
      rotulo(1, 2.8, 'borda da margem', { lado: 'direita', cor: 'ok' }),
      rotulo(1, 1.6, 'hinge zero:', { lado: 'direita', cor: 'ok' }),
      rotulo(1, 1.38, 'ponto ignorado', { lado: 'direita', cor: 'ok' }),
      rotulo(-1.2, hinge(-1.2), 'hinge (SVM)', { lado: 'acima-direita', cor: 1, negrito: true }),
      rotulo(1.5, logistica(1.5), 'logística', { lado: 'acima-direita', cor: 2, negrito: true }),
      rotulo(-1.2, 1, 'erro 0-1', { lado: 'abaixo', cor: 'texto-sec', negrito: true }),
    ),
    {
      descricao:
        'Três perdas conforme y·f(x). A 0-1 é um degrau: 1 do lado errado, 0 do lado certo. A hinge desce em linha reta e é zero a partir de 1, a borda da margem. A logística, em base 2, passa pelo mesmo ponto em 0, desce em curva e nunca chega a zero.',
      legenda:
        'Na área verde, a hinge é zero: esses pontos não pesam na SVM, e por isso sobram poucos vetores de suporte. Na perda logística, todo ponto pesa um pouco.',
    },
  );
}

// ---------------------------------------------------------------- quatro pontos e seus α

const QUATRO: readonly { nome: string; x: Par; y: number }[] = [
  { nome: 'A', x: [1, 1], y: -1 },
  { nome: 'B', x: [3, 3], y: 1 },
  { nome: 'C', x: [4, 1], y: 1 },
  { nome: 'D', x: [5, 5], y: 1 },
];
/**
 * Takes a label or a raw score, because figuraGamas passes f(x) straight in. A score of exactly 0
 * gets the colour of class −1.
 */
const corDaClasse = (y: number): Cor => (y > 0 ? 1 : 2);

/**
 * Trains on the four points to get their α, but draws the boundary and the margin edges from fixed
 * equations. Moving a point in QUATRO changes the α labels by itself, while the three lines, the
 * description and the caption stay as typed.
 */
export function figuraDual(): string {
  // With C = 1e6 the upper limit on α is far above the values needed here (the largest is 5/18),
  // so these separable points get a margin with no violations. The weights come in the order of
  // QUATRO, which is what lets alfa look them up by index.
  const { pesos } = treinarSvm(QUATRO, linear, 1e6);
  // Solves 2x₁ + x₂ = soma for x₂. With w = (2/3, 1/3) and b = −2, f is (soma − 6) / 3, so the
  // sums 3, 6 and 9 are the lines f = −1, f = 0 and f = +1.
  const reta = (soma: number) => (x: number) => soma - 2 * x;
  // Turns the weight of point i into the fraction shown in its label. The denominator 18 fits this
  // data set only: the exact solution is 5/18, 3/18, 2/18 and 0.
  const alfa = (i: number) => {
    // The absolute value drops the sign, so A, of class −1, also shows a positive α. Rounding
    // absorbs the small error of a numerical solution: for A, 18 × 0.2778 ≈ 5.0004 becomes 5.
    const dezoitoAvos = Math.round(18 * Math.abs(pesos[i]!));
    // A weight that rounds to zero is shown as a plain 0, which is the case of D, instead of 0/18.
    return dezoitoAvos ? `${dezoitoAvos}/18` : '0';
  };
  // The index from QUATRO.map goes to alfa, so points, labels and weights must keep the same
  // order. Both axes share one scale, which keeps the slope of −2 and the width of the margin true
  // to the eye.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { de: 0, ate: 6, marcas: [0, 1, 2, 3, 4, 5, 6], titulo: 'x₁' },
        y: { de: 0, ate: 6, marcas: [0, 1, 2, 3, 4, 5, 6], titulo: 'x₂' },
      },
      curva(reta(3), { cor: 'texto-sec', largura: 1.5, tracejada: true }),
      curva(reta(9), { cor: 'texto-sec', largura: 1.5, tracejada: true }),
      curva(reta(6), { cor: 'acento' }),
      ...QUATRO.map(({ x, y }) => pontos([x], { cor: corDaClasse(y), raio: 6 })),
      ...QUATRO.map(({ nome, x, y }, i) =>
        rotulo(...x, `${nome}: α = ${alfa(i)}`, {
          lado: nome === 'D' ? 'acima' : 'direita',
          cor: corDaClasse(y),
          tamanho: 11,
        }),
      ),
      rotulo(0.1, 2.8, 'f = −1', { lado: 'direita', cor: 'texto-sec' }),
      rotulo(0.4, 5.2, 'f = 0', { lado: 'direita', cor: 'acento' }),
      rotulo(1.9, 5.2, 'f = +1', { lado: 'direita', cor: 'texto-sec' }),
    ),
    {
      descricao:
        'Quatro pontos. A (1, 1), da classe −1, tem α = 5/18. B (3, 3) e C (4, 1), da classe +1, têm 3/18 e 2/18. D (5, 5), também +1, tem α = 0. A fronteira é 2x₁ + x₂ = 6; as bordas da margem, 2x₁ + x₂ = 3 e 2x₁ + x₂ = 9.',
      legenda:
        'É a reta do exemplo resolvido, na escala em que w = (2/3, 1/3) e b = −2. A, B e C estão nas bordas da margem, em f = ±1. D está em f = 3: sem ele, a reta seria a mesma.',
    },
  );
}

// ---------------------------------------------------------------- uma dimensão a mais

const MEIO = [-1.25, -0.75, -0.25, 0.25, 0.75, 1.25];
/**
 * Mirrors the same distances on both sides of 0, with MEIO in between, so any single cut on x
 * leaves one class on both sides. The squares do not mix: the largest in MEIO is 1.25² = 1.5625,
 * and the smallest here is 1.75² = 3.0625.
 */
const PONTAS = [-2.75, -2.25, -1.75, 1.75, 2.25, 2.75];

/**
 * Draws the same twelve points twice, one panel above the other: first on a line, then lifted to
 * (x, x²), where a horizontal line separates them.
 */
export function figuraKernel(): string {
  // Shared by both panels so that they cover the same range and a point keeps its horizontal
  // place. The upper panel spreads this object and clears only the title, leaving the axis name to
  // the lower one.
  const x = { de: -3, ate: 3, marcas: [-3, -2, -1, 0, 1, 2, 3], titulo: 'x' };
  // Must stay between 1.5625 and 3.0625, the gap between the two classes in x². The label and the
  // two cuts in the caption (±√2.2 ≈ ±1.48) are computed from it, but the 2,2 in the description
  // and at the start of the caption is typed by hand.
  const corte = 2.2;
  // Height 0 is the middle of the upper panel, whose y axis goes from −1 to 1.
  const naReta = (v: number): Par => [v, 0];
  // Keeps x and adds its square as the height: −2.25 goes to (−2.25, 5.0625). The largest height
  // is 2.75² = 7.5625, which fits under the axis limit of 8.
  const naParabola = (v: number): Par => [v, v * v];
  // Sem números no eixo y, os dois desenhos têm as mesmas margens, e cada ponto fica embaixo de si mesmo.
  return figura(
    paineis(
      [
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 110,
            titulo: 'Só x: nenhum corte único separa',
            x: { ...x, titulo: undefined },
            y: { de: -1, ate: 1, marcas: [] },
          },
          pontos(MEIO.map(naReta), { cor: 1, raio: 5 }),
          pontos(PONTAS.map(naReta), { cor: 2, raio: 5 }),
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 250,
            titulo: 'Com x²: uma reta separa',
            x,
            y: { de: 0, ate: 8, marcas: [], titulo: 'x²' },
          },
          curva((v) => v * v, { cor: 'borda', largura: 1.5 }),
          referencia('y', corte, { cor: 'ok', largura: 2, tracejada: true }),
          pontos(MEIO.map(naParabola), { cor: 1, raio: 5 }),
          pontos(PONTAS.map(naParabola), { cor: 2, raio: 5 }),
          rotulo(0, corte, `x² = ${formatar(corte, 1)}`, { cor: 'ok', negrito: true }),
        ),
      ],
      1,
    ),
    {
      descricao:
        'Doze pontos numa linha: seis azuis no meio e três laranja em cada ponta. Embaixo, os mesmos pontos na parábola (x, x²): a reta x² = 2,2 deixa os azuis embaixo e os laranja em cima.',
      legenda: `A reta x² = 2,2, de volta à linha, vira dois cortes: um em x = −${formatar(Math.sqrt(corte))} e outro em x = ${formatar(Math.sqrt(corte))}.`,
    },
  );
}

// ---------------------------------------------------------------- o efeito de γ

/** Duas luas encaixadas, com ruído normal de desvio 0,3. */
function sortearLuas(quantos: number, seed: number): { x: Par; y: number }[] {
  // One generator serves the whole sample, so the points depend on the order of the draws: angle
  // first, then the noise in x, then the noise in y. Changing that order changes the data set for
  // the same seed, and the scores written in GAMAS would no longer belong to it.
  const rng = criarRng(seed);
  return Array.from({ length: quantos }, (_, i) => {
    // Even positions get −1 and odd ones +1, so the classes are balanced without a draw: 420
    // points give 210 of each.
    const y = i % 2 ? 1 : -1;
    // Scales the draw to half a turn, so each class covers half a circle and not a full one.
    const angulo = Math.PI * rng();
    const [cx, cy] = [Math.cos(angulo), Math.sin(angulo)];
    // Class −1 keeps the upper half circle. Class +1 gets it turned upside down and moved, so that
    // the two arcs interlock. At an angle of π/2, the first gives (0, 1) and the second (1, −0.5).
    const [px, py] = y > 0 ? [1 - cx, 0.5 - cy] : [cx, cy];
    // The two coordinates get separate noise draws, so a point can leave its arc in any direction.
    return { x: [px + 0.3 * sortearNormal(rng), py + 0.3 * sortearNormal(rng)], y };
  });
}

/** Os acertos nos 420 pontos do treino e em 10.000 novos, os de `sortearLuas(10000, 2)`. */
const GAMAS = [
  { gama: 0.05, nome: 'γ = 0,05', nota: 'quase reta', treino: 0.86, novos: 0.846 },
  { gama: 1, nome: 'γ = 1', nota: 'segue as luas', treino: 0.914, novos: 0.904 },
  { gama: 100, nome: 'γ = 100', nota: 'ilhas em volta dos pontos', treino: 0.962, novos: 0.878 },
];

/**
 * Trains one RBF model per row of GAMAS on the same points and paints the class each one predicts
 * over the plane. The three trainings run again on every call.
 */
export function figuraGamas(): string {
  // The size and the seed are part of the result: the training scores in GAMAS were measured on
  // 420 points, and the theory text quotes that number too.
  const luas = sortearLuas(420, 1);
  // Returns only the coordinates of one class, ready for pontos. The strict comparison works
  // because sortearLuas gives labels of exactly 1 or −1.
  const daClasse = (sinal: number) => luas.filter(({ y }) => y === sinal).map(({ x }) => x);
  // The two percentages are printed as stored in GAMAS and are not computed from the model trained
  // here. After a change to a γ, to the data or to the trainer, they have to be measured again.
  const desenhos = GAMAS.map(({ gama, nome, nota, treino, novos }) => {
    // No C is passed, so the default of treinarSvm applies. The theory text presents this figure
    // as having C = 1, so the two have to agree.
    const { f } = treinarSvm(luas, rbf(gama));
    // The axes have the same limits in the three panels, which makes the boundaries comparable.
    // The background goes first and is partly transparent, and the training points come after it.
    return grafico(
      {
        largura: 178,
        altura: 226,
        titulo: nome,
        nota,
        x: { de: -1.8, ate: 2.8, marcas: [], titulo: `treino ${porcento(treino)}, novos ${porcento(novos)}` },
        y: { de: -1.5, ate: 2, marcas: [] },
        moldura: true,
      },
      regioesDeDecisao((x, y) => corDaClasse(f([x, y])), { divisoes: 40, opacidade: 0.3 }),
      pontos(daClasse(1), { cor: 1, raio: 1.7 }),
      pontos(daClasse(-1), { cor: 2, raio: 1.7 }),
    );
  });
  // A single legend serves the three panels. Its colours must match corDaClasse: 1 for class +1
  // and 2 for class −1.
  const legenda = legendaDeCores([
    [1, 'classe +1'],
    [2, 'classe −1'],
  ]);
  // The inner paineis groups the three plots, and the outer one, with a single column, puts the
  // legend below the group. The description is assembled from GAMAS, so its percentages follow the
  // panel titles, and the note of each row has to read well after a colon.
  return figura(paineis([paineis(desenhos), legenda], 1), {
    descricao: `As mesmas duas luas com três valores de γ. ${GAMAS.map((g) => `Com ${g.nome}, a fronteira é assim: ${g.nota}; acerta ${porcento(g.treino)} no treino e ${porcento(g.novos)} em pontos novos.`).join(' ')}`,
    legenda:
      'O fundo tem a cor da classe prevista, e a fronteira é onde ela muda. Com γ alto, cada ponto só influi em volta de si: o acerto sobe no treino e cai em pontos novos.',
  });
}
