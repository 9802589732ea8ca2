/*
 * Builds the figures of a time series lesson as strings, one exported function per figure and no
 * arguments. Each function prepares its data, hands it to the drawing helpers, and wraps the
 * result in `figura` with a `descricao` and a `legenda`. The data come from three places:
 * constants and formulas written here, the project's `medidas`, and the two weeks in `loja`. The
 * functions share no mutable state and can run in any order. Many captions state numbers as fixed
 * text, so a change in the data or in a constant has to be carried into them by hand.
 */
import { formatar, n1 } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { previsaoIngenua, previsaoSazonal } from '../../../src/labs/math/series';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  barras,
  blocos,
  comparacao,
  curva,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
} from '../../figuras';
import { medidas } from '../projetos/series-temporais';
import { DIAS, loja } from './dados';

/**
 * A point as [x, y]. In the daily charts, x is the day counted from 0, so `dia % 7` gives the
 * position in the week.
 */
type Par = readonly [number, number];

/** Os valores como pontos de um gráfico, um por dia, a partir do dia `inicio`. */
const porDia = (valores: readonly number[], inicio = 0) => valores.map((v, i): Par => [inicio + i, v]);

// ---------------------------------------------------------------- os três componentes

const SUBIDA_POR_SEMANA = 2.5;
/**
 * One value per weekday, where index 5 is the Saturday that the figure highlights. The mean is 60
 * / 7, about 8.57, and it is subtracted when the series is built, so only the differences between
 * days matter here. There must be seven entries, because the index is `dia % 7`.
 */
const EFEITO_DO_DIA = [0, 3, 2, 4, 12, 24, 15];

/**
 * The series is the sum of trend, weekly effect and noise, and it is computed once, outside the
 * `emDuasLarguras` callback. That way each width draws the same points. Generating it inside would
 * take new draws from `rng` and the versions would differ.
 */
export function figuraComponentes(): string {
  // The generator is created on each call with the same fixed argument, so no draw made elsewhere
  // shifts this sequence.
  const rng = criarRng(1);
  // The slope is given per week and the x axis is in days, hence the division by 7. Day 0 gives
  // 60, day 28 gives 70 and day 56, the end of the axis, gives 80, which are the limits quoted in
  // the description.
  const tendencia = (dia: number) => 60 + (SUBIDA_POR_SEMANA * dia) / 7;
  // Subtracting the mean makes the weekly effect add up to zero over a week, so the dashed line
  // runs through the middle of the sales instead of below them. For day 5, the first Saturday, the
  // trend is about 61.8 and the effect is 24 − 8.57 = 15.43, or about 77.2 before noise. Each day
  // takes one draw, in day order.
  const vendas = Array.from(
    { length: 56 },
    (_, dia) => tendencia(dia) + EFEITO_DO_DIA[dia % 7]! - media(EFEITO_DO_DIA) + 2 * sortearNormal(rng),
  );
  // Kept apart because the line uses all the points and the highlighted dots use only those with
  // `dia % 7 === 5`.
  const dias = porDia(vendas);
  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 280,
          x: { de: 0, ate: 56, marcas: [0, 14, 28, 42, 56], titulo: 'dia' },
          y: { de: 40, ate: 110, marcas: [40, 60, 80, 100], titulo: 'vendas' },
        },
        linha(dias, { largura: 2 }),
        curva(tendencia, { cor: 'texto', largura: 2, tracejada: true }),
        pontos(
          dias.filter(([dia]) => dia % 7 === 5),
          { cor: 2 },
        ),
        rotulo(0, 104, 'sazonalidade semanal: pico aos sábados', { lado: 'direita', cor: 2 }),
        rotulo(56, 46, `tendência: cerca de +${n1(SUBIDA_POR_SEMANA)} por semana`, { lado: 'esquerda' }),
      ),
    ),
    {
      descricao:
        'Oito semanas de vendas diárias. Uma reta tracejada sobe devagar, de 60 a 80. Em volta dela, as vendas repetem o mesmo desenho toda semana, com o pico no sábado.',
      legenda:
        'Oito semanas de uma loja simulada. A reta tracejada é a tendência, e o serrote, a sazonalidade. O ruído é o que faz nenhuma semana ser igual à outra.',
    },
  );
}

// ---------------------------------------------------------------- os folds no tempo

export function figuraFolds(): string {
  // Training blocks in each fold; the test is the next two. In fold 1, `i` from 0 to 2 is
  // training, 3 and 4 are test, and 5 to 10 are left empty and unnumbered. The sizes grow by 2, so
  // each test block enters the next training set. The last one must satisfy `treino + 2 <= 11`,
  // and 9 + 2 fills the row exactly. With 11 rows and 4 splits, `TimeSeriesSplit` gives these same
  // sizes by default.
  const treinos = [3, 5, 7, 9];
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 180,
        x: { de: 0, ate: 11, marcas: [], titulo: 'tempo →' },
        y: { categorias: treinos.map((_, i) => `fold ${i + 1}`) },
      },
      ...treinos.map((treino, y) =>
        blocos(
          Array.from({ length: 11 }, (_, i) => ({
            de: i,
            ate: i + 1,
            y,
            texto: i < treino + 2 ? String(i + 1) : undefined,
            cor: i < treino ? 1 : i < treino + 2 ? 2 : 'borda',
            vazio: i >= treino + 2,
          })),
        ),
      ),
    ),
    {
      descricao:
        'Quatro folds sobre 11 blocos de tempo. O treino começa sempre no primeiro bloco e cresce de 3 para 5, 7 e 9 blocos. O teste são os 2 blocos seguintes.',
      legenda:
        'É o que o <code>TimeSeriesSplit</code> faz. O treino, em azul, cresce a cada fold. O teste, em laranja, vem sempre logo depois dele. O que vem depois do teste não é usado.',
    },
  );
}

// ---------------------------------------------------------------- o peso de cada dia

export function figuraPesos(): string {
  // The color legend and the description repeat 0,3 and the resulting weights as text, so they
  // have to change along with this value.
  const alfa = 0.3;
  // Lags start at 1, the day before the forecast. The moving average uses the first seven, each
  // weighing 1/7, and gets no bars from 8 to 12. The two sets of bars are shifted by 0.2 to
  // opposite sides of the lag, and a width of 0.38 keeps them from touching.
  const atrasos = Array.from({ length: 12 }, (_, i) => i + 1);
  // Each step back multiplies the weight by 0.7: 0.3, then 0.21, then 0.147, and about 0.025 at
  // lag 8. The exponent is `atraso - 1` so that the most recent day gets the full `alfa`. The 12
  // weights drawn add up to about 0.986; the rest belongs to older days.
  const exponencial = (atraso: number) => alfa * (1 - alfa) ** (atraso - 1);
  // The chart and its color legend receive the same width so that they line up in the panel.
  const largura = LARGURA_DO_CELULAR;
  return figura(
    paineis(
      [
        grafico(
          {
            largura,
            altura: 250,
            x: { de: 0.4, ate: 12.6, marcas: [1, 4, 7, 10, 12], formato: (v) => `t−${v}`, titulo: 'dia' },
            y: { de: 0, ate: 0.34, marcas: [0, 0.1, 0.2, 0.3], titulo: 'peso na previsão do dia t' },
          },
          barras(
            atrasos.slice(0, 7).map((k): Par => [k + 0.2, 1 / 7]),
            { largura: 0.38 },
          ),
          barras(
            atrasos.map((k): Par => [k - 0.2, exponencial(k)]),
            { cor: 2, largura: 0.38 },
          ),
          ...[1, 2, 3].map((k) =>
            rotulo(k - 0.4, exponencial(k) + 0.018, formatar(exponencial(k), k), {
              lado: 'direita',
              folga: 0,
              cor: 2,
            }),
          ),
          rotulo(7.4, 1 / 7, '1/7', { lado: 'direita', folga: 4, cor: 1 }),
          rotulo(10.3, exponencial(8), 'nunca chega a zero', { cor: 2 }),
        ),
        legendaDeCores(
          [
            [2, 'exponencial, α = 0,3'],
            [1, 'média móvel de 7 dias'],
          ],
          { largura },
        ),
      ],
      1,
    ),
    {
      descricao:
        'O peso de cada um dos 12 dias anteriores. Na média móvel, os sete primeiros pesam 1/7 e os outros, zero. Na suavização exponencial, os pesos são 0,3, 0,21, 0,147 e seguem caindo, sem chegar a zero.',
      legenda:
        'A média móvel trata sete dias como iguais e esquece o oitavo de uma vez. A suavização exponencial esquece aos poucos.',
    },
  );
}

// ---------------------------------------------------------------- o que cada validação promete

export function figuraValidacao(): string {
  // The values of each row follow the order of `series`: shuffled K-Fold, `TimeSeriesSplit`, test.
  // Swapping one list without the other would give an error the wrong name and color. The
  // description reads its numbers from `medidas`, but the 19 MWh in the caption and the 10 to 45
  // axis are fixed.
  const { boosting, ridge } = medidas;
  return figura(
    comparacao({
      series: [
        [2, 'K-Fold embaralhado'],
        [1, 'TimeSeriesSplit'],
        ['texto', 'teste de verdade'],
      ],
      linhas: [
        { nome: 'boosting', valores: [boosting.kFold, boosting.noTempo, boosting.teste] },
        { nome: 'Ridge', valores: [ridge.kFold, ridge.noTempo, ridge.teste] },
      ],
      eixo: { de: 10, ate: 45, marcas: [10, 20, 30, 40], titulo: 'MAE (MWh por dia)' },
      formato: n1,
    }),
    {
      descricao: `Para o boosting, o K-Fold embaralhado estima ${n1(boosting.kFold)}, o TimeSeriesSplit estima ${n1(boosting.noTempo)} e o teste dá ${n1(boosting.teste)}. Para o Ridge, ${n1(ridge.kFold)}, ${n1(ridge.noTempo)} e ${n1(ridge.teste)}.`,
      legenda:
        'O K-Fold embaralhado promete cerca de 19 MWh para os dois modelos, e nenhum cumpre. A validação no tempo chega mais perto do teste e acerta qual deles é o melhor.',
    },
  );
}

// ---------------------------------------------------------------- o alvo relativo

export function figuraAlvoRelativo(): string {
  // Here `relativo` is the error of the same model family with the other target, drawn beside
  // `teste` on the same MWh scale.
  const { sazonal, boosting, ridge } = medidas;
  // This list feeds both the bars and the description, so the two can't disagree. Each row needs
  // one value, because the description reads `valores[0]!`. The order matters too: the caption
  // calls the relative models the two at the bottom.
  const linhas = [
    { nome: 'baseline sazonal', valores: [sazonal.teste] },
    { nome: 'boosting', valores: [boosting.teste] },
    { nome: 'Ridge', valores: [ridge.teste] },
    { nome: 'boosting relativo', valores: [boosting.relativo] },
    { nome: 'Ridge relativo', valores: [ridge.relativo] },
  ];
  // Without `series`, each row has a single bar and the row name alone identifies it.
  return figura(
    comparacao({
      linhas,
      eixo: { de: 0, ate: 55, marcas: [0, 10, 20, 30, 40, 50], titulo: 'MAE no teste (MWh por dia)' },
      formato: n1,
    }),
    {
      descricao: `O MAE no teste: ${linhas.map(({ nome, valores }) => `${nome}, ${n1(valores[0]!)}`).join('; ')}.`,
      legenda: 'As features são as mesmas nos quatro modelos. Nos dois de baixo, só mudou o alvo.',
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

export function figuraDuasSemanas(): string {
  // The split is drawn at x = 6.5, between days 6 and 7, which requires `treino` to have exactly
  // seven days.
  const { treino, teste } = loja;
  // Training comes first, so its days are 0 to 6 and the test days are 7 to 13, matching the axis
  // from −0.5 to 13.5.
  const reais = porDia([...treino, ...teste]);
  // Both forecasts are made from `treino` alone and start at day 7, so they fall over the test
  // week. Without that offset they would be drawn on top of the week they were computed from.
  const sazonal = porDia(previsaoSazonal(treino, 7, 7), 7);
  // Only the tick marks depend on the width. The wide version marks all 14 days; the narrow one
  // marks 0, 2, 5, 7, 9 and 12, the same three weekdays in each week, so that the names fit.
  return figura(
    emDuasLarguras(560, (largura) =>
      paineis(
        [
          grafico(
            {
              largura,
              altura: 270,
              x: {
                de: -0.5,
                ate: 13.5,
                marcas: largura > LARGURA_DO_CELULAR ? reais.map(([dia]) => dia) : [0, 2, 5, 7, 9, 12],
                // The remainder brings the second week back to the same names: day 7 uses index 0
                // and day 12 uses index 5. The marks are whole numbers from 0 up, so the index
                // stays between 0 and 6.
                formato: (dia) => DIAS[dia % 7]!,
              },
              y: { de: 0, ate: 40, marcas: [0, 10, 20, 30, 40], titulo: 'vendas' },
            },
            regiao([6.5, 0, 13.5, 40], { cor: 2, opacidade: 0.08 }),
            referencia('x', 6.5, { largura: 1 }),
            linha(reais, { cor: 'texto', largura: 2 }),
            pontos(reais, { cor: 'texto', raio: 3.5 }),
            linha(porDia(previsaoIngenua(treino, 7), 7), { cor: 'erro', tracejada: true }),
            linha(sazonal, { cor: 'ok' }),
            pontos(sazonal, { cor: 'ok', raio: 3.5 }),
            rotulo(3, 2, 'semana 1: treino', { cor: 'texto-sec', folga: 2 }),
            rotulo(10, 2, 'semana 2: teste', { cor: 'texto-sec', folga: 2 }),
          ),
          legendaDeCores(
            [
              ['texto', 'real'],
              ['erro', 'ingênua'],
              ['ok', 'sazonal'],
            ],
            { largura },
          ),
        ],
        1,
      ),
    ),
    {
      descricao:
        'Duas semanas de vendas. Na segunda, a previsão ingênua é uma reta em 25, longe dos dias de segunda a quinta. A sazonal repete a primeira semana e fica logo abaixo do real.',
      legenda:
        'A previsão ingênua leva o domingo para a semana inteira. A sazonal acerta o desenho e fica sempre um pouco abaixo, porque a loja está crescendo.',
    },
  );
}
