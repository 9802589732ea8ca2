/*
 * Builds the lesson's five figures, each as a drawing plus a text description and a caption. Two
 * of them share sino, which draws a bell curve over a ruler of deviations and receives the
 * coloured bands and labels as extra marks. The before-and-after figure and the QQ figure share
 * padronizar, which turns a list into z-scores. Percentages shown beside the bells are computed
 * from the normal functions and reused in the descriptions, so picture and text agree. The
 * coverage figure instead plots stored results, two of them read from the project's medidas.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import {
  areaNormal,
  desvioPadrao,
  normalCdf,
  normalPdf,
  normalQuantil,
  zscore,
} from '../../../src/labs/math/estatistica';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  curva,
  type Desenho,
  faixa,
  figura,
  fileira,
  grafico,
  LARGURA_DO_CELULAR,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/distribuicao-normal';

/**
 * An axis with no tick marks, for panels where position along it carries no value to read. The
 * same object is handed to several charts, so changing it affects them all.
 */
const SEM_EIXO = { marcas: [] };

/** Quantos pixels sobe uma unidade da densidade, nas figuras do sino. */
const UNIDADE = 280;

/**
 * A curva normal em pé sobre uma régua de desvios. Sob cada z da régua vêm as linhas de `marcar`; `abaixo` é o
 * espaço sob a régua, em pixels.
 */
function sino({ regua, marcar, abaixo, titulo }: Regua, ...marcas: Marca[]): Desenho {
  // The standard normal density peaks at about 0.399, so 0.42 leaves some 6 pixels of air above
  // the curve. The height and the y range must be changed together: both use UNIDADE, which keeps
  // one unit of density at 280 pixels. With abaixo = 84, y runs from −0.3 to 0.42, and 0.72 × 280
  // = 201.6, the same as 117.6 + 84. The 22 or 40 pixels added to the height lie outside that
  // range, the larger value making room for a title.
  const pico = 0.42;
  return grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: UNIDADE * pico + abaixo + (titulo ? 40 : 22),
      x: { de: -3.8, ate: 3.8, marcas: [], titulo },
      y: { de: -abaixo / UNIDADE, ate: pico, marcas: [] },
    },
    segmentos([[-3.8, 0, 3.8, 0], ...regua.map((z) => [z, 0, z, -0.015] as const)], { largura: 1 }),
    ...regua.flatMap((z) =>
      marcar(z).map((texto, linha) =>
        rotulo(z, 0, texto, { lado: 'abaixo', folga: 7 + 14 * linha, tamanho: 11, cor: 'texto-sec' }),
      ),
    ),
    ...marcas,
  );
}

/**
 * Options for sino that describe the strip under the curve. The marks drawn over the bell travel
 * separately, as the remaining arguments.
 */
interface Regua {
  /**
   * Positions in deviations, not in the variable's own unit. The horizontal range is fixed at −3.8
   * to 3.8, so values beyond it would fall outside the drawing.
   */
  regua: readonly number[];
  /**
   * Called once per ruler position. Each string returned becomes its own line, the first 7 pixels
   * below the ruler and each following one 14 pixels lower.
   */
  marcar: (z: number) => string[];
  /**
   * Must cover whatever hangs below the ruler, since it sets the lower end of the y range. The 84
   * in figuraRegra just holds the deepest bracket, which sits at 81 pixels.
   */
  abaixo: number;
  /**
   * When present, it labels the horizontal axis and makes the drawing 18 pixels taller.
   */
  titulo?: string;
}

// ---------------------------------------------------------------- a regra 68-95-99,7

const desviosAteMedia = (z: number) =>
  z === 0 ? 'μ' : `μ ${z < 0 ? '−' : '+'} ${Math.abs(z) === 1 ? '' : Math.abs(z)}σ`;

/**
 * The area between −k and k under the standard normal, as a percentage: roughly 68.3 for k = 1,
 * 95.4 for k = 2 and 99.7 for k = 3. Both the brackets and the figure's description call it, so
 * they cannot disagree.
 */
const dentroDe = (k: number) => porcento(areaNormal(-k, k), 1);

/** Um colchete sob a régua, com a fração dos valores que ele abraça. */
const colchete = (k: number): Marca[] => {
  // Converts a depth in pixels to density units, stacking the brackets 21 pixels apart so they
  // don't overlap: 39 pixels down for k = 1, 60 for k = 2 and 81 for k = 3. The added 0.02 below
  // makes end strokes of 5.6 pixels that point up towards the ruler.
  const y = -(18 + 21 * k) / UNIDADE;
  return [
    segmentos(
      [
        [-k, y, k, y],
        [-k, y, -k, y + 0.02],
        [k, y, k, y + 0.02],
      ],
      { cor: 1 },
    ),
    rotulo(0, y, dentroDe(k), { cor: 1, negrito: true, folga: 3 }),
  ];
};

/**
 * The three bands are nested rather than side by side, so their opacities build up towards the
 * middle. Beyond two deviations only the 0.12 band shows, between one and two it is joined by the
 * 0.22 band, and the centre gets all three. Changing one opacity therefore also alters the tone of
 * the zones inside it.
 */
export const figuraRegra = () =>
  figura(
    sino(
      { regua: [-3, -2, -1, 0, 1, 2, 3], marcar: (z) => [desviosAteMedia(z)], abaixo: 84 },
      faixa(normalPdf, undefined, { de: -3, ate: 3, opacidade: 0.12 }),
      faixa(normalPdf, undefined, { de: -2, ate: 2, opacidade: 0.22 }),
      faixa(normalPdf, undefined, { de: -1, ate: 1, opacidade: 0.4 }),
      curva(normalPdf, { largura: 2 }),
      ...[1, 2, 3].flatMap(colchete),
    ),
    {
      descricao: `Uma curva em forma de sino com três faixas pintadas em volta da média: a até um desvio estão ${dentroDe(1)} dos valores; a até dois, ${dentroDe(2)}; a até três, ${dentroDe(3)}.`,
      legenda:
        'Além de três desvios sobram só 3 valores em cada 1.000. Por isso |z| > 3 é uma regra tão usada para achar outliers.',
    },
  );

// ---------------------------------------------------------------- antes e depois de padronizar

const rendas = [2500, 3500, 5000, 6500, 8000];
/**
 * These ages and the incomes above must stay inside the fixed axes of figuraPadronizacao, 0 to 100
 * and 0 to 10,000. Their smallest and largest values are also typed by hand in that figure's
 * description.
 */
const idades = [22, 30, 40, 48, 62];

/**
 * Returns a new array in the same order as the input and leaves the input untouched. The list must
 * not be empty or made of equal values, because z needs a deviation other than zero.
 */
const padronizar = (xs: readonly number[]) => {
  // Both numbers are computed once, over the whole list, before any value is converted. With
  // division by n, the incomes have mean 5,100 and deviation near 1,985, so 8,000 becomes about
  // 1.46. The ages have mean 40.4 and deviation near 13.9, so 62 becomes about 1.55, which puts
  // the two columns on a comparable scale.
  const [m, d] = [media(xs), desvioPadrao(xs, false)];
  return xs.map((x) => zscore(x, m, d));
};

/**
 * Stacks three panels in a single column. The first two keep separate scales, while the third
 * places both standardised lists on one ruler from −3 to 3. In that last panel each row of dots
 * and its label share a height, 0.75 for income and 0.28 for age, so the pairs have to move
 * together.
 */
export const figuraPadronizacao = () =>
  figura(
    paineis(
      [
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 92,
            titulo: 'antes: cada coluna na sua escala',
            x: { de: 0, ate: 10000, marcas: [0, 5000, 10000] },
            y: SEM_EIXO,
          },
          fileira(rendas, { y: 0.25, raio: 5 }),
          rotulo(0, 0.7, 'renda (R$)', { lado: 'direita', folga: 0, cor: 1 }),
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 72,
            x: { de: 0, ate: 100, marcas: [0, 50, 100] },
            y: SEM_EIXO,
          },
          fileira(idades, { y: 0.25, cor: 2, raio: 5 }),
          rotulo(0, 0.7, 'idade (anos)', { lado: 'direita', folga: 0, cor: 2 }),
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 120,
            titulo: 'depois: z = (x − média) ÷ desvio,',
            nota: 'as duas na mesma régua',
            x: { de: -3, ate: 3, marcas: [-3, -2, -1, 0, 1, 2, 3] },
            y: SEM_EIXO,
          },
          rotulo(-3, 0.75, 'renda', { lado: 'direita', folga: 0, cor: 1 }),
          rotulo(-3, 0.28, 'idade', { lado: 'direita', folga: 0, cor: 2 }),
          fileira(padronizar(rendas), { y: 0.75, raio: 5 }),
          fileira(padronizar(idades), { y: 0.28, cor: 2, raio: 5 }),
        ),
      ],
      1,
    ),
    {
      descricao:
        'Antes de padronizar, a renda vai de 2.500 a 8.000 e a idade, de 22 a 62, cada uma na sua escala. Depois, as duas ficam na mesma régua de z, entre −2 e 2.',
      legenda:
        'Sem padronizar, uma diferença de R$ 1.000 pesaria mil vezes a de 1 ano no KNN. Numa regressão regularizada, a penalidade encolheria o efeito da idade e pouparia o da renda. Com o z, as duas colunas têm média 0 e desvio 1. É o que o <code>StandardScaler</code> faz.',
    },
  );

// ---------------------------------------------------------------- cobertura do intervalo de 95%

/**
 * Em que fração das amostras o intervalo contém a média verdadeira, com 30 e com 200 dados. A linha do meio é
 * a etapa 4 do projeto; as outras repetem a conta com outro desvio e 100.000 amostras, sorteadas nesta ordem de
 * `np.random.RandomState(0)`.
 */
const coberturas: [nome: string, com30: number, com200: number][] = [
  ['Log-normal, σ = 0,5 (pouca cauda)', 92.6, 94.6],
  ['Log-normal, σ = 1 (tempos de reparo)', medidas.cobertura.com30, medidas.cobertura.com200],
  ['Log-normal, σ = 1,5 (muita cauda)', 77.7, 87.5],
];
/**
 * Expects a number already in percent, such as 92.6. The values given to porcento elsewhere are
 * fractions from 0 to 1, and passing one of those here would show 0.9% instead of 92.6%.
 */
const umaCasa = (v: number) => `${formatar(v, 1)}%`;

/**
 * Row 0 has an empty category name and serves as the legend, with one sample dot per colour at x =
 * 75. That is why the data rows use i + 1. The two labels of a row go on different sides of the
 * line, since close values such as 92.6 and 94.6 would otherwise collide. Coverage values must
 * stay within the 74 to 97 axis. The caption's "one in eight" comes from the last row: 100 − 87.5
 * = 12.5%.
 */
export const figuraCobertura = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 270,
        x: { de: 74, ate: 97, marcas: [75, 80, 85, 90, 95], formato: (v) => `${v}%`, grade: true },
        y: { categorias: ['', ...coberturas.map(([nome]) => nome)] },
      },
      referencia('x', 95, { cor: 'texto', tracejada: true, lado: 'esquerda', rotulo: 'prometido: 95%' }),
      segmentos(
        coberturas.map(([, com30, com200], i) => [com30, i + 1, com200, i + 1]),
        { largura: 2 },
      ),
      pontos([[75, 0], ...coberturas.map(([, com30], i) => [com30, i + 1] as const)], { cor: 2, raio: 5 }),
      pontos([[75, 0.35], ...coberturas.map(([, , com200], i) => [com200, i + 1] as const)], { raio: 5 }),
      rotulo(75, 0, '30 dados por amostra', { lado: 'direita', cor: 2 }),
      rotulo(75, 0.35, '200 dados por amostra', { lado: 'direita', cor: 1 }),
      ...coberturas.flatMap(([, com30, com200], i) => [
        rotulo(com30, i + 1, umaCasa(com30), { cor: 2 }),
        rotulo(com200, i + 1, umaCasa(com200), { lado: 'abaixo', cor: 1 }),
      ]),
    ),
    {
      descricao: `Quantas vezes o intervalo de 95% contém a média verdadeira, com 30 e com 200 dados. ${coberturas
        .map(([nome, com30, com200]) => `${nome}: ${umaCasa(com30)} e ${umaCasa(com200)}`)
        .join('. ')}.`,
      legenda:
        'O intervalo só cumpre os 95% quando a média já ficou normal. Com cauda longa, nem 200 dados bastam: com σ&nbsp;=&nbsp;1,5, ele erra uma vez em cada oito. A regra dos 30 dados só vale para dados quase simétricos.',
    },
  );

// ---------------------------------------------------------------- gráfico QQ

const LEITURAS = 400;

/**
 * Pairs the i-th smallest standardised reading with the normal quantile at the same rank. Adding
 * 0.5 keeps the probabilities strictly between 0 and 1: with 400 readings they run from 0.00125 to
 * 0.99875, or about −3.02 to 3.02 in z. Using i ÷ 400 would begin at probability 0, whose quantile
 * is minus infinity. The reference line is y = x because both axes are in deviations.
 */
const painelQQ = (titulo: string, nota: string, sortear: () => number): Desenho => {
  // The comparator is needed because the default sort compares numbers as text, and the rank i is
  // only meaningful on an ascending list. Sorting in place is harmless here, as padronizar has
  // just created the array.
  const leituras = padronizar(Array.from({ length: LEITURAS }, sortear)).sort((a, b) => a - b);
  return grafico(
    {
      largura: LARGURA_DO_CELULAR / 2,
      altura: 260,
      titulo,
      nota,
      moldura: true,
      x: { de: -3.8, ate: 3.8, marcas: [-3, 0, 3] },
      y: { de: -6.8, ate: 6.8, marcas: [] },
    },
    curva((z) => z, { cor: 2, largura: 1.5 }),
    pontos(
      leituras.map((z, i) => [normalQuantil((i + 0.5) / LEITURAS), z]),
      { raio: 2, opacidade: 0.7 },
    ),
  );
};

/**
 * The two panels draw from one shared generator, so their order matters: the normal panel takes
 * its 400 readings first and the heavy-tailed one continues from there. Swapping the panels or
 * changing LEITURAS changes the dots.
 */
export function figuraQQ(): string {
  // Created inside the function so that every call starts again from the same seed, instead of
  // continuing a sequence left by an earlier call.
  const rng = criarRng(209);
  // Each t3 reading calls this four times, once for the numerator and three times for the squares
  // under the root. A small mean of squares gives a small divisor, which is where the extreme
  // values come from.
  const normal = () => sortearNormal(rng);
  /** Uma t de Student com 3 graus de liberdade: a normal dividida por um desvio que também é sorteado. */
  const t3 = () => normal() / Math.sqrt(media([normal() ** 2, normal() ** 2, normal() ** 2]));

  // The inner group sets the two half-width panels side by side, and the outer one stacks a strip
  // beneath them. That strip is a chart with no marks, there just to carry the axis note at full
  // width.
  return figura(
    paineis(
      [
        paineis([
          // A nota em branco deixa os dois painéis na mesma altura.
          painelQQ('ruído normal', '\u00a0', normal),
          painelQQ('ruído de cauda pesada', '(t com 3 g.l.)', t3),
        ]),
        grafico({
          largura: LARGURA_DO_CELULAR,
          altura: 46,
          nota: 'eixo horizontal: quantis da normal; vertical: quantis dos dados padronizados',
          x: SEM_EIXO,
          y: SEM_EIXO,
        }),
      ],
      1,
    ),
    {
      descricao: `Dois gráficos QQ de ${LEITURAS} pontos. Com o ruído normal, os pontos seguem a reta de ponta a ponta. Com o de cauda pesada, seguem a reta no meio e escapam nas duas pontas: para baixo à esquerda, para cima à direita.`,
      legenda:
        'Dados normais ficam na reta. A cauda pesada faz um S, porque os extremos são mais extremos do que a normal prevê. Uma curva para um lado só é sinal de assimetria.',
    },
  );
}

// ---------------------------------------------------------------- exemplo resolvido

const [MEDIA, DESVIO] = [170, 7.5];
/**
 * Undoes the z-score to get back to centimetres: z = 2 gives 170 + 7.5 × 2 = 185, and z = −1 gives
 * 162.5.
 */
const alturaEm = (z: number) => MEDIA + DESVIO * z;
/**
 * Limits are given in z, since 170 cm is z = 0 and 185 cm is z = 2. The results are about 47.7%
 * and 2.3%, which together with the half below the mean make 100%. The heights 170 and 185 are
 * typed in the figure's description, so a new MEDIA or DESVIO means editing that text as well.
 */
const [entre170e185, acimaDe185] = [porcento(areaNormal(0, 2), 1), porcento(1 - normalCdf(2), 1)];

/**
 * The upper band gets no end point, because it stands for everything above 185 cm. Its label does
 * not fit inside so thin a tail, so it sits at (2.9, 0.13) with an arrow down to (2.3, 0.02), a
 * point under the curve, whose height there is about 0.028.
 */
export const figuraAlturas = () =>
  figura(
    sino(
      {
        regua: [-2, -1, 0, 1, 2, 3],
        // Even steps of 7.5 land on whole centimetres and odd ones do not: z = 2 shows 185 and z =
        // 1 shows 177.5. Negative positions work too, as −2 % 2 is −0, which equals 0 in a strict
        // comparison.
        marcar: (z) => [formatar(alturaEm(z), z % 2 === 0 ? 0 : 1), `z = ${inteiro(z)}`],
        abaixo: 34,
        titulo: `altura (cm): média ${MEDIA}, desvio ${formatar(DESVIO, 1)}`,
      },
      faixa(normalPdf, undefined, { de: 0, ate: 2, opacidade: 0.35 }),
      faixa(normalPdf, undefined, { cor: 'erro', de: 2, opacidade: 0.45 }),
      curva(normalPdf, { cor: 'texto-sec', largura: 2 }),
      rotulo(0.75, 0.05, entre170e185, { cor: 1, negrito: true, tamanho: 14 }),
      segmentos([[2.9, 0.13, 2.3, 0.02]], { cor: 'erro', comSeta: true }),
      rotulo(2.9, 0.13, acimaDe185, { cor: 'erro', negrito: true, tamanho: 14 }),
    ),
    {
      descricao: `A curva das alturas, com média 170 cm e desvio 7,5 cm. Entre 170 e 185 cm, isto é, de z = 0 a z = 2, estão ${entre170e185} das pessoas. Acima de 185 cm, ${acimaDe185}.`,
      legenda: 'A receita é sempre a mesma: troque os limites por z e use a área da normal padrão.',
    },
  );
