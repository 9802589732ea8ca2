/*
 * Draws four PCA charts, each returned by a function that hands a drawing and its description and
 * caption to figura. Three of them pass emDuasLarguras a callback that builds the chart for
 * whatever width it receives, while the worked example uses fixed panel widths. The data comes
 * from constants beside each function, except for the monitoring chart, which reads imported
 * measurements and limits. Some numbers in the texts are computed and others are typed by hand, so
 * a change in the data also calls for rereading the texts.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  barras,
  emDuasLarguras,
  figura,
  grafico,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/pca';
import { leituras, lerLeituras } from './dados';

/**
 * A fixed-length tuple rather than number[], which is what lets a point be spread into the first
 * two arguments of rotulo and destructured without undefined checks.
 */
type Par = [x: number, y: number];

// ---------------------------------------------------------------- análise paralela

/**
 * Os 12 primeiros autovalores de 200 linhas e 20 colunas padronizadas. Com r = np.random.default_rng(1), as cargas são
 * r.normal(size=(3, 20)); depois vêm os fatores, r.normal(size=(200, 3)), e o ruído, 1.5 * r.normal(size=(200, 20)).
 */
const reais = [5.03, 3.39, 1.81, 1.03, 0.91, 0.87, 0.85, 0.77, 0.7, 0.64, 0.59, 0.57];
/** O quantil 0,95 de cada posição em 30 conjuntos de ruído puro, do mesmo tamanho. */
const doRuido = [1.76, 1.57, 1.49, 1.38, 1.31, 1.25, 1.21, 1.16, 1.09, 1.04, 0.99, 0.96];

/**
 * The two curves are compared position by position, so reais and doRuido must keep the same length
 * and order. The third eigenvalue, 1.81, beats its limit of 1.49, but the fourth, 1.03, falls
 * under 1.38, so three components stand out although four exceed 1. The labels, description and
 * caption state this by hand and do not follow the arrays.
 */
export function figuraParalela() {
  // Turns zero-based indexes into component positions, so 5.03 becomes [1, 5.03]. The Par return
  // type is needed because the literal would otherwise be inferred as number[].
  const porPosicao = (valores: number[]) => valores.map((valor, i): Par => [i + 1, valor]);
  return figura(
    emDuasLarguras(510, (largura) =>
      grafico(
        {
          largura,
          altura: 280,
          x: { de: 0.5, ate: 12.5, marcas: reais.map((_, i) => i + 1), titulo: 'posição da componente' },
          y: { de: 0, ate: 6, marcas: [0, 2, 4, 6], titulo: 'autovalor' },
        },
        linha(porPosicao(doRuido), { cor: 2, tracejada: true }),
        linha(porPosicao(reais)),
        pontos(porPosicao(reais)),
        rotulo(2, reais[1]!, '3 componentes reais acima do ruído', { cor: 1, lado: 'direita', folga: 14 }),
        rotulo(8, doRuido[7]!, 'quantil 95% do ruído puro', { cor: 2, folga: 12 }),
      ),
    ),
    {
      descricao:
        'Os autovalores reais caem de 5,03 para 3,39, 1,81 e 1,03. Os três primeiros ficam acima da curva do ruído, que vai de 1,76 a 0,96. Do quarto em diante, ficam abaixo.',
      legenda:
        'Dados com 3 fatores reais, n = 200 e p = 20. A curva tracejada é o quantil 95% de 30 conjuntos de ruído puro. O quarto autovalor já está abaixo dela, embora ainda passe de 1.',
    },
  );
}

// ---------------------------------------------------------------- tirar ruído

/** O erro por pixel até a imagem limpa, com cada número de componentes, em imagens fora do treino. */
const erroPorComponentes: Par[] = [
  [2, 3.7],
  [5, 3.15],
  [10, 2.76],
  [20, 2.68],
  [30, 2.93],
  [40, 3.27],
  [50, 3.56],
  [64, 3.96],
];

/**
 * The best point and the final error are looked up in the data, but the 3,70 at the start, the 64
 * components, and the 63% and 95% of variance are literal text. With the current data the minimum
 * is 2.68 at 20 components, and the reduction is 1 − 2.68 / 3.96, about 32%.
 */
export function figuraRuido() {
  // Relies on the last entry being the one that keeps all 64 components, where nothing is filtered
  // out, so the list must stay in ascending order of components.
  const semFiltro = erroPorComponentes.at(-1)!;
  // The strict comparison keeps the earlier entry on a tie, which means the smaller number of
  // components. There is no initial value, so an empty list would throw.
  const melhor = erroPorComponentes.reduce((a, b) => (b[1] < a[1] ? b : a));
  const [k, erro] = melhor;
  return figura(
    emDuasLarguras(490, (largura) =>
      grafico(
        {
          largura,
          altura: 270,
          x: { de: 0, ate: 66, marcas: [2, 10, 20, 30, 40, 50, 64], titulo: 'componentes guardadas' },
          y: { de: 2.4, ate: 4.1, marcas: [2.5, 3, 3.5, 4], titulo: 'erro até a imagem limpa' },
        },
        linha(erroPorComponentes),
        pontos(erroPorComponentes),
        rotulo(k, erro, `${k} componentes: ${formatar(erro)}`, { lado: 'abaixo', negrito: true }),
        rotulo(...semFiltro, `sem filtro: ${formatar(semFiltro[1])}`, { lado: 'esquerda', folga: 12 }),
      ),
    ),
    {
      descricao: `O erro cai de 3,70, com 2 componentes, a ${formatar(erro)}, com ${k}, e volta a subir até ${formatar(semFiltro[1])}, com todas as 64.`,
      legenda: `Poucas componentes perdem sinal, e muitas trazem o ruído de volta. O melhor ponto guarda só 63% da variância e corta o erro em ${porcento(1 - erro / semFiltro[1])}. Guardar 95% seria pior.`,
    },
  );
}

// ---------------------------------------------------------------- T² e SPE

export function figuraMonitor() {
  // Each limit becomes a line across the other axis: limT2 is drawn at an x value and limSpe at a
  // y value, splitting the chart into four regions. Both axes are logarithmic, so the limits and
  // readings have to be positive to have a position.
  const { limT2, limSpe } = medidas;
  // The colours in the legend are repeated by hand in the four pontos calls below, so a change to
  // one must be made in the other.
  return figura(
    paineis(
      [
        legendaDeCores([
          ['texto-sec', 'normal'],
          [1, 'vazamento'],
          [2, 'mancal'],
          [3, 'regime novo'],
        ]),
        emDuasLarguras(520, (largura) =>
          grafico(
            {
              largura,
              altura: 320,
              x: {
                log: true,
                de: 0.04,
                ate: 1000,
                marcas: [0.1, 1, 10, 100, 1000],
                titulo: 'T²: longe do normal, dentro do modelo',
              },
              y: {
                log: true,
                de: 0.01,
                ate: 10,
                marcas: [0.01, 0.1, 1, 10],
                titulo: 'SPE: o que o modelo não explica',
              },
            },
            pontos(lerLeituras(leituras.normal), { cor: 'texto-sec', raio: 1.5, opacidade: 0.6 }),
            pontos(lerLeituras(leituras.vazamento), { cor: 1, raio: 2.5 }),
            pontos(lerLeituras(leituras.mancal), { cor: 2, raio: 2.5 }),
            pontos(lerLeituras(leituras.regime), { cor: 3, raio: 2.5 }),
            referencia('x', limT2, { cor: 'texto', tracejada: true }),
            referencia('y', limSpe, { cor: 'texto', tracejada: true }),
          ),
        ),
      ],
      1,
    ),
    {
      descricao:
        'T² e SPE de cada leitura. As normais ficam abaixo dos dois limites. As de vazamento e de mancal passam do limite de SPE, com T² normal. As do regime novo passam do limite de T², com SPE normal.',
      legenda:
        'As linhas tracejadas são os limites de 99%. As falhas sobem no SPE, porque quebram as relações entre os sensores. O regime novo vai para a direita: é extremo, mas combina com o modelo.',
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

const centrados: Par[] = [
  [-2, -2],
  [-1, -1],
  [0, 1],
  [1, 0],
  [2, 2],
];

/**
 * Finds the components without an eigenvalue routine. When both coordinates have the same variance
 * v and their covariance is c, the directions are the two diagonals and the eigenvalues are v + c
 * and v − c. The points in centrados must therefore keep equal variances, or the arrows and
 * percentages stop being right.
 */
export function figuraExemplo() {
  const soma = (f: (ponto: Par) => number) => centrados.reduce((total, ponto) => total + f(ponto), 0);
  // Uses x alone, since y has the same variance. The points already have mean zero, so nothing is
  // subtracted, and 4 is n − 1 for five points: 10 / 4 = 2.5.
  const variancia = soma(([x]) => x * x) / 4;
  // Divides by the same n − 1 as the variance: 9 / 4 = 2.25.
  const covariancia = soma(([x, y]) => x * y) / 4;
  // Gives 4.75 and 0.25. The names hold only while the covariance is positive; a negative one
  // would swap them and put the main direction on the other diagonal.
  const [maior, menor] = [variancia + covariancia, variancia - covariancia];
  // As componentes estão a 45 graus: cada lado do triângulo é o comprimento da seta sobre √2.
  const [pc1, pc2] = [Math.sqrt(maior / 2), Math.sqrt(menor / 2)];
  // Here 4.75 / 5 = 0.95. The second bar takes the remainder, 0.05, so the two add up to 1, but
  // the 95% and 5% in the texts are typed in.
  const fracao = maior / (maior + menor);
  // Shared by x and y so that both cover the same range, which the 45-degree arrows depend on. The
  // limit of 2.6 leaves a margin around the outermost points at ±2 and matches the ends of the
  // axis and diagonal lines drawn below.
  const eixo = { de: -2.6, ate: 2.6, marcas: [] };
  return figura(
    paineis([
      grafico(
        { largura: 230, mesmaEscala: true, nota: 'dados centrados', x: eixo, y: eixo },
        segmentos(
          [
            [-2.6, 0, 2.6, 0],
            [0, -2.6, 0, 2.6],
          ],
          { cor: 'borda', largura: 1 },
        ),
        linha(
          [
            [-2.6, -2.6],
            [2.6, 2.6],
          ],
          { tracejada: true, largura: 1 },
        ),
        pontos(centrados, { cor: 'texto-sec' }),
        segmentos([[0, 0, pc1, pc1]], { comSeta: true, largura: 2.5, cor: 1 }),
        segmentos([[0, 0, -pc2, pc2]], { comSeta: true, largura: 2.5, cor: 2 }),
        rotulo(pc1, pc1, 'PC1', { cor: 1, lado: 'direita', negrito: true }),
        rotulo(-pc2, pc2, 'PC2', { cor: 2, lado: 'esquerda', negrito: true }),
      ),
      grafico(
        {
          largura: 130,
          altura: 230,
          nota: 'variância explicada',
          x: { categorias: ['PC1', 'PC2'] },
          y: { de: 0, ate: 1.1, marcas: [] },
        },
        barras([[0, fracao]], { cor: 1 }),
        barras([[1, 1 - fracao]], { cor: 2 }),
        rotulo(0, fracao, porcento(fracao), { folga: 4 }),
        rotulo(1, 1 - fracao, porcento(1 - fracao), { folga: 4 }),
      ),
    ]),
    {
      descricao:
        'Os cinco pontos centrados, com a seta da PC1 na diagonal e a da PC2, bem mais curta, perpendicular a ela. Ao lado, duas barras: a PC1 explica 95% da variância, e a PC2, 5%.',
      legenda:
        'A PC1 segue a diagonal, e a PC2 é perpendicular. O comprimento de cada seta é a raiz do autovalor: o desvio padrão naquela direção. Como a PC1 guarda 95%, o par (x, y) pode virar uma coluna só.',
    },
  );
}
