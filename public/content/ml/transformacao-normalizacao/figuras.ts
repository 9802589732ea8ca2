/*
 * Builds the four figures of a lesson, each returned as a string by an exported function that
 * takes no arguments. Two of them list AUC values taken from `medidas` through a shared row chart,
 * one compares gradient descent on a round and on a stretched error surface, and one draws the
 * same incomes on three rulers. Each function computes its coordinates, hands the drawing to
 * `figura`, and adds a description and a caption. Labels and captions mix values formatted from
 * the data with numbers typed by hand, so a change in the data or in `TREINO` also means rereading
 * the texts.
 */
import { formatar, n1, n2 } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { desvioPadrao } from '../../../src/labs/math/estatistica';
import {
  type Cor,
  type Desenho,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  rotulo,
} from '../../figuras';
import { segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/transformacao-normalizacao';

/**
 * The explicit tuple matters in the arrow functions below: without this return type, `[x, y]`
 * would be inferred as `number[]`, which does not fit a two-number point.
 */
type Par = readonly [x: number, y: number];

// ---------------------------------------------------------------- AUCs em linhas

interface Versao {
  /**
   * Used as the category on the vertical axis. The row is the position in the array, since
   * `linhasDeAuc` plots each point at `[auc, i]`, so array order is display order. A version
   * without `cor` gets colour 1.
   */
  nome: string;
  auc: number;
  cor?: Cor;
}

/** Uma versão do modelo por linha, com a AUC num ponto. */
const linhasDeAuc = (versoes: readonly Versao[], de: number, ate: number): Desenho =>
  grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 48 + 36 * versoes.length,
      x: {
        de,
        ate,
        marcas: [0.5, 0.55, 0.6, 0.65, 0.7, 0.75].filter((m) => m >= de && m <= ate),
        titulo: 'AUC',
        grade: true,
      },
      y: { categorias: versoes.map(({ nome }) => nome) },
    },
    ...versoes.flatMap(({ auc, cor = 1 }, i) => [
      pontos([[auc, i]], { cor, raio: 5 }),
      rotulo(auc, i, formatar(auc, 3), { cor, negrito: true }),
    ]),
  );

/**
 * Four rows, one per scaling choice, on an axis from 0.5 to 0.7. `linhasDeAuc` keeps only the
 * ticks inside that range, here 0.5, 0.55, 0.6, 0.65 and 0.7, so widening the axis past 0.75 would
 * also need new candidate ticks there.
 */
export function figuraKnn(): string {
  // `minMax` is renamed because the module already has a function called `minMax`, used by the
  // rulers; the plain name would shadow it here.
  const { semEscala, minMax: comMinMax, padronizado, robusto } = medidas.knn;
  // The AUCs appear both in the rows and in the description, formatted to three decimals in both
  // places so that they agree. `medidas.espremidas` is a fraction, hence the factor of 100: 0.97
  // would read as 97%. The 25 neighbours and the 0,05 threshold are typed into the text and do not
  // follow the data.
  return figura(
    linhasDeAuc(
      [
        { nome: 'sem escala', auc: semEscala },
        { nome: 'Min-Max', auc: comMinMax },
        { nome: 'padronização', auc: padronizado },
        { nome: 'robusto', auc: robusto },
      ],
      0.5,
      0.7,
    ),
    {
      descricao: `AUC do k-NN com 25 vizinhos: sem escala ${formatar(semEscala, 3)}; Min-Max ${formatar(comMinMax, 3)}; padronização ${formatar(padronizado, 3)}; robusto ${formatar(robusto, 3)}.`,
      legenda: `O k-NN com 25 vizinhos. Sem escala, as horas decidem quem é vizinho. Com Min-Max, os picos de vibração espremem ${formatar(100 * medidas.espremidas, 0)}% das leituras abaixo de 0,05. O robusto não se deixa levar pelos picos.`,
    },
  );
}

/**
 * Shows the AUC after each stage of preparation, with a boosting model as the last row for
 * comparison. The chart rows and the description come from the same `versoes` array, while the
 * caption picks its two numbers straight from `medidas.escada`.
 */
export function figuraEscada(): string {
  // These names pair with `medidas.escada` by index, 0 to 4. Inserting, removing or reordering a
  // name without doing the same to the measurements would put a label on another model's AUC, with
  // no error.
  const nomes = [
    'Cru, parado em 100 iterações',
    'Padronizado',
    'Log nas caudas longas',
    '+ condição (ordem certa)',
    '+ marcas (raras agrupadas)',
  ];
  // The `!` only silences the compiler: a sixth name with no matching measurement would carry
  // `undefined` into the chart and the formatter. Boosting is added after the mapped names because
  // it is not a stage of the ladder, and colour 2 sets it apart from the default 1.
  const versoes: Versao[] = [
    ...nomes.map((nome, i) => ({ nome, auc: medidas.escada[i]! })),
    { nome: 'Boosting, só numéricas', auc: medidas.boosting.semLog, cor: 2 },
  ];
  // Index 4 is the last stage of the logistic regression. Taking the last item of `versoes`
  // instead would pick the boosting row, and the caption speaks of one and the same algorithm.
  const [primeira, ultima] = [medidas.escada[0], medidas.escada[4]].map((v) => formatar(v, 3));
  // With six versions the chart is 48 + 36 × 6 = 264 units high. The range 0.6 to 0.75 is fixed,
  // so an AUC outside it calls for new limits.
  return figura(linhasDeAuc(versoes, 0.6, 0.75), {
    descricao: `AUC de cada versão. ${versoes.map(({ nome, auc }) => `${nome}: ${formatar(auc, 3)}`).join('; ')}.`,
    legenda: `O mesmo algoritmo foi de ${primeira} a ${ultima} só com a preparação. Com o log, a regressão logística passou o boosting, porque o risco destes motores é multiplicativo.`,
  });
}

// ---------------------------------------------------------------- o vale

/** A curva de nível de raio horizontal `raio`, achatada `achatamento` vezes. */
const nivel = (raio: number, achatamento: number) =>
  linha(
    Array.from({ length: 73 }, (_, i): Par => {
      // 72 steps of 5 degrees need 73 points: the last one, at 2π, falls back on the first and
      // closes the curve. With 72 points a gap would remain.
      const angulo = (2 * Math.PI * i) / 72;
      // Only the vertical coordinate shrinks, so the points satisfy x² + (achatamento × y)² =
      // raio². With `achatamento` equal to √κ this is a level curve of x² + κy², whose curvature
      // is κ times larger vertically than horizontally.
      return [raio * Math.cos(angulo), (raio * Math.sin(angulo)) / achatamento];
    }),
    { cor: 'texto-sec', largura: 1 },
  );

/** O erro visto de cima, com o caminho da descida do gradiente. */
const vale = (
  opcoes: { titulo: string; nota: string; meiaAltura: number },
  raios: readonly number[],
  kappa: number,
  caminho: readonly Par[],
): Desenho => {
  const { titulo, nota, meiaAltura } = opcoes;
  // The curves get √κ, not κ, because κ is a ratio of curvatures and the axes of the ellipse
  // differ by its square root: κ = 10 flattens the curves about 3.16 times. `mesmaEscala` goes
  // with this geometry, since circles look round only when both axes use the same unit. The limits
  // of ±108 leave room for the path that starts at x = −99. The minimum is the fixed point [0, 0],
  // so a path must be given in coordinates centred there.
  return grafico(
    {
      largura: LARGURA_DO_CELULAR,
      titulo,
      nota,
      mesmaEscala: true,
      x: { de: -108, ate: 108, marcas: [] },
      y: { de: -meiaAltura, ate: meiaAltura, marcas: [] },
    },
    ...raios.map((raio) => nivel(raio, Math.sqrt(kappa))),
    linha(caminho, { cor: 2, largura: 1.5 }),
    pontos(caminho, { cor: 2, raio: 3 }),
    pontos([[0, 0]], { cor: 'texto', raio: 3.5 }),
  );
};

/**
 * Draws the two surfaces with the same helper, changing κ, the radii and the path. The round case
 * has its two path points written out; the stretched one is computed from the convergence factor.
 */
export function figuraVale(): string {
  // Feeds the title, the flattening of the curves and the convergence factor of the stretched
  // panel, so changing it keeps the three consistent. The heights and the starting point are fixed
  // and would need checking.
  const kappa = 10;
  // Also quoted in the description, which says the descent is still far from the centre. With κ =
  // 10 the factor to the 14th power is about 0.06, which leaves x near −6.
  const passos = 14;
  // The contraction per step with the best fixed step size. For curvatures 1 and κ that step is 2
  // / (1 + κ): the flat direction is multiplied by 1 − 2/11 = 9/11 and the steep one by 1 − 20/11
  // = −9/11, about 0.818 in size for κ = 10.
  const fator = (kappa - 1) / (kappa + 1);
  // One point more than the steps, because index 0 is the start. The horizontal coordinate keeps
  // its sign while the vertical one flips each time, which makes the zigzag: (−99, 28.6), then
  // (−81, −23.4), then about (−66.3, 19.1). The parentheses in `(-fator) ** i` are required, as
  // JavaScript rejects a bare unary minus before `**`.
  const ziguezague = Array.from(
    { length: passos + 1 },
    (_, i): Par => [-99 * fator ** i, 28.6 * (-fator) ** i],
  );
  // With κ = 1 the factor is 0, so a single step lands on the minimum and the path has just two
  // points. The start (−57, 33) is about 65.9 from the centre, practically on the outer curve of
  // radius 66, and a half-height of 68 still contains it. The κ in this title is typed by hand and
  // must match the argument 1.
  const redondo = vale(
    {
      titulo: 'com escala: κ = 1, um passo',
      nota: 'curvas de nível redondas',
      meiaAltura: 68,
    },
    [22, 44, 66],
    1,
    [
      [-57, 33],
      [0, 0],
    ],
  );
  // Flattening lets this panel be half as tall: the largest curve, of radius 88, reaches only 88 /
  // √10 ≈ 27.8 vertically, and the path starts at 28.6, both inside the half-height of 34.
  const esticado = vale(
    {
      titulo: `sem escala: κ = ${kappa}, zigue-zague`,
      nota: 'curvas de nível esticadas',
      meiaAltura: 34,
    },
    [22, 44, 66, 88],
    kappa,
    ziguezague,
  );
  // These counts come from the project's optimiser and appear only in the caption. The zigzag
  // above is an illustration with its own κ and its own number of steps.
  const { semEscala, comEscala } = medidas.iteracoes;
  return figura(paineis([redondo, esticado], 1), {
    descricao: `Duas superfícies de erro vistas de cima. Com escala, as curvas de nível são círculos e o gradiente descendente vai ao centro num passo. Sem escala, as curvas são elipses esticadas e a descida faz zigue-zague, ainda longe do centro depois de ${passos} passos.`,
    legenda: `O menor erro está no ponto do centro. No projeto, o otimizador levou cerca de ${semEscala} iterações sem escala e ${comEscala} com ela.`,
  });
}

// ---------------------------------------------------------------- três réguas

/** As rendas do exemplo resolvido. Mínimo, máximo, média e desvio saem só delas. */
const TREINO = [2000, 3000, 4000, 7000];
/**
 * Taken from the training incomes alone, 2000 and 7000. Adding the test values here would turn the
 * maximum into 9000 and remove the very case the figure is meant to show.
 */
const [MINIMO, MAXIMO] = [Math.min(...TREINO), Math.max(...TREINO)];

/**
 * No clipping to [0, 1]: 5000 gives 0.6, and 9000 gives 1.4 because it exceeds the training
 * maximum. The incomes in `TREINO` must not all be equal, or the denominator becomes zero.
 */
const minMax = (renda: number) => (renda - MINIMO) / (MAXIMO - MINIMO);
/**
 * The result must use the deviation that divides by n, √3,500,000 ≈ 1,870.8, because the ruler
 * title and the lesson's worked example quote it. Dividing by n − 1 would give about 2,160.2. With
 * a mean of 4000, 5000 becomes 0.53 and 9000 becomes 2.67.
 */
const z = (renda: number) => (renda - media(TREINO)) / desvioPadrao(TREINO, false);

/**
 * Places each income at the same horizontal position on three rulers and changes only the printed
 * value. That is legitimate because Min-Max and the z-score are both linear with a positive slope,
 * so they preserve order and relative spacing.
 */
export function figuraReguas(): string {
  // Colour tells the role: 1 for training, 2 for the test income inside the training range, and
  // `erro` for the one beyond it. The casts to `Cor` stop the literals from widening to plain
  // `number` or `string`.
  const rendas = [
    ...TREINO.map((renda) => ({ renda, cor: 1 as Cor })),
    { renda: 5000, cor: 2 as Cor },
    { renda: 9000, cor: 'erro' as Cor },
  ];
  // Maps the incomes to horizontal drawing units: 2000 falls at 26, 7000 at about 244.6 and 9000
  // at 332. The divisor 7000 is the displayed span, 9000 − 2000; it equals the training maximum
  // only by coincidence. An income above 9000 would need a wider span.
  const x = (renda: number) => 26 + ((renda - MINIMO) * 306) / 7000;
  // The titles repeat the minimum, the range, the mean and the deviation as text, while the values
  // under the points are computed. A change in `TREINO` would update the values and leave the
  // titles behind.
  const reguas = [
    { titulo: 'renda (R$)', valor: (renda: number) => formatar(renda, 0) },
    { titulo: 'Min-Max: (x − 2.000) / 5.000', valor: (renda: number) => n1(minMax(renda)) },
    { titulo: 'z-score: (x − 4.000) / 1.870,8', valor: (renda: number) => n2(z(renda)) },
  ];
  // The baselines of the three rulers fall at 36, 112 and 188. The other vertical positions are
  // offsets from these.
  const altura = (i: number) => 36 + 76 * i;

  // Marks where Min-Max gives 0 to 1, so it sits on the middle ruler, index 1, and runs from the
  // training minimum to the maximum, about 218.6 units wide. The 9 subtracted from the baseline is
  // half the height of 18, which centres the band on the line.
  const faixa = tag('rect', {
    x: x(MINIMO),
    y: altura(1) - 9,
    width: x(MAXIMO) - x(MINIMO),
    height: 18,
    fill: tinta('acento-suave'),
  });
  // Vertical dashed links between neighbouring rulers, two per income. They start 26 below one
  // baseline and end 30 above the next, for instance from 62 to 82, so they stay clear of the
  // values printed at +20 and of the next title at −16.
  const ligacoes = rendas.map(({ renda, cor }) =>
    [0, 1].map((i) =>
      segmento(x(renda), altura(i) + 26, x(renda), altura(i + 1) - 30, { cor, largura: 1, tracejada: true }),
    ),
  );
  // Each ruler yields an array of fragments: title, axis, and one string per income that joins the
  // circle to its value. The nesting is flattened later, when the drawing is put together.
  const linhas = reguas.map(({ titulo, valor }, i) => [
    texto(10, altura(i) - 16, titulo, { negrito: true }),
    segmento(10, altura(i), LARGURA_DO_CELULAR - 10, altura(i), { largura: 1 }),
    ...rendas.map(
      ({ renda, cor }) =>
        tag('circle', { cx: x(renda), cy: altura(i), r: 5, fill: tinta(cor) }) +
        texto(x(renda), altura(i) + 20, valor(renda), { cor, ancora: 'middle' }),
    ),
  ]);
  // The join order is the stacking order, since SVG paints later elements on top: the band first,
  // then the links, then the axes, points and texts. Moving the band to the end would cover the
  // points of the middle ruler. The height is 188 + 30 = 218, enough for the last values at 208.
  const desenho = {
    largura: LARGURA_DO_CELULAR,
    altura: altura(2) + 30,
    svg: [faixa, ...ligacoes.flat(), ...linhas.flat()].join(''),
  };
  // The colours repeat the ones given to `rendas` and `faixa`, with nothing linking them, so a
  // colour changed above must be changed here too.
  const legenda = legendaDeCores(
    [
      [1, 'treino'],
      [2, 'teste 5.000'],
      ['erro', 'teste 9.000'],
      ['acento-suave', 'faixa [0, 1]'],
    ],
    { largura: LARGURA_DO_CELULAR },
  );
  // Both texts are fixed strings that name the incomes one by one, so they have to be edited by
  // hand together with `TREINO` or the test incomes.
  return figura(paineis([desenho, legenda], 1), {
    descricao:
      'As rendas do treino 2.000, 3.000, 4.000 e 7.000 e as de teste 5.000 e 9.000 em três escalas: a original, o Min-Max de 0 a 1 e o z-score centrado em 0',
    legenda:
      'As duas transformações só trocam a régua: os pontos não saem do lugar. Os parâmetros vêm do treino, e por isso 9.000 passa de 1.',
  });
}
