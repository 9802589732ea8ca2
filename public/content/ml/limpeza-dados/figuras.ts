/*
 * Turns fixed simulation results and the project's error measures into the charts of the lesson,
 * each returned with a spoken-style description and a caption. The numbers sit in constants or at
 * the top of a function, and the marks, most labels and the description read them from there, so
 * these agree after an edit. Captions hold conclusions written as prose, so a new number means
 * rereading them. In charts with categories, a row is addressed by its index in the category list,
 * and points, segments and labels must use that same index. Nothing is drawn at import: the work
 * happens when a function is called.
 */
import { formatar } from '../../../src/formato';
import {
  blocos,
  type Cor,
  emDuasLarguras,
  figura,
  fileira,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/limpeza-dados';

/** Clientes simulados, com a renda ligada à idade e 30% das rendas apagadas: veja simulacoes.py. */
const MECANISMOS = {
  verdadeira: 5349,
  linhas: [
    { nome: 'MCAR (ao acaso)', completos: 5342, regressao: 5345 },
    { nome: 'MAR (depende da idade)', completos: 5753, regressao: 5350 },
    { nome: 'MNAR (depende da renda)', completos: 4546, regressao: 4690 },
  ],
};

/**
 * Joins the two estimates of each mechanism with a segment, so its length shows how much the
 * regression moved the mean, and the dashed reference shows how far both still are from the truth.
 * For MAR, row 1, the segment runs from 5753 to 5350, beside the true 5349. For MNAR it runs from
 * 4546 to 4690, which recovers 144 of the 803 that were lost.
 */
export function figuraMecanismos(): string {
  // The position in linhas is the y of the row, and the names come from the same array, so
  // reordering the entries moves names, points and labels together. The x range does not follow
  // the data: a new estimate has to fit between 4400 and 6000.
  const { verdadeira, linhas } = MECANISMOS;
  // Fixes the decimals at 0, so the axis can receive a formatter of one argument, and ticks,
  // labels and description write the numbers the same way.
  const inteiro = (v: number) => formatar(v, 0);
  // The labels of the regression go below the point because in the MCAR row the two values, 5342
  // and 5345, are almost in the same place on an axis 1600 wide, and texts on the same side would
  // collide. The flatMap yields two labels per row, spread as separate arguments of grafico. The
  // 30% in the caption is plain text and does not come from MECANISMOS.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [2, 'só os casos completos'],
            [3, 'imputação por regressão na idade'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 230,
            x: { de: 4400, ate: 6000, marcas: [4400, 4800, 5200, 5600, 6000], formato: inteiro },
            y: { categorias: linhas.map((l) => l.nome) },
          },
          referencia('x', verdadeira, {
            tracejada: true,
            rotulo: `média verdadeira ${inteiro(verdadeira)}`,
            lado: 'esquerda',
          }),
          segmentos(
            linhas.map((l, i) => [l.completos, i, l.regressao, i] as const),
            { cor: 'texto-sec' },
          ),
          pontos(
            linhas.map((l, i) => [l.completos, i]),
            { cor: 2, raio: 5 },
          ),
          pontos(
            linhas.map((l, i) => [l.regressao, i]),
            { cor: 3, raio: 5 },
          ),
          ...linhas.flatMap((l, i) => [
            rotulo(l.completos, i, inteiro(l.completos), { cor: 2 }),
            rotulo(l.regressao, i, inteiro(l.regressao), { cor: 3, lado: 'abaixo' }),
          ]),
        ),
      ],
      1,
    ),
    {
      descricao: `Renda média estimada; a verdadeira é ${inteiro(verdadeira)}. ${linhas
        .map(
          (l) =>
            `${l.nome}: ${inteiro(l.completos)} nos casos completos, ${inteiro(l.regressao)} com regressão.`,
        )
        .join(' ')}`,
      legenda:
        'Com 30% das rendas apagadas. A idade corrige o MAR, porque é ela que explica a falta. No MNAR, nenhuma coluna corrige tudo.',
    },
  );
}

/**
 * Plots ratios, not raw values: each measure after imputation is divided by the true one, so 1
 * means that nothing changed, below 1 it shrank and above 1 it grew. Row 0 is the standard
 * deviation and row 1 the correlation. The regression has a point in row 1 alone.
 */
export function figuraMedia(): string {
  // With a fraction p missing at random, filling with the mean multiplies the variance by 1 − p,
  // and so the standard deviation by √(1 − p). The covariance also shrinks by 1 − p, and dividing
  // it by the smaller deviation leaves √(1 − p) in the correlation. Here √0.7 ≈ 0.8367, shown as
  // 0,837. The unrounded value places the line. The label repeats 0,30 as text, so both have to
  // change together.
  const previsto = Math.sqrt(1 - 0.3);
  // Simulated ratios, matched to their names by position. The 1.133 is the source of the "13%" in
  // the caption, and the lesson text quotes 0,836 and 0,837, so new results have to be carried to
  // both places.
  const [desvio, correlacao, regressao] = [0.836, 0.837, 1.133];
  // The dashed segment goes from y = −0.3 to y = 1.5 in order to cross both rows, 0 and 1, and its
  // label sits at 0.5, in the gap between them. The prediction and the two points of the mean
  // differ by less than 0.001, so the line passes practically through the points: that is the
  // agreement the figure is meant to show.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [2, 'imputação pela média'],
            [3, 'imputação por regressão'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 210,
            x: { de: 0.7, ate: 1.2, marcas: [0.7, 0.8, 0.9, 1, 1.1, 1.2] },
            y: { categorias: ['Desvio padrão da renda', 'Correlação renda × idade'] },
          },
          referencia('x', 1, { rotulo: 'verdadeiro = 1' }),
          segmentos([[previsto, -0.3, previsto, 1.5]], { cor: 'texto-sec', tracejada: true }),
          pontos(
            [
              [desvio, 0],
              [correlacao, 1],
            ],
            { cor: 2, raio: 5 },
          ),
          pontos([[regressao, 1]], { cor: 3, raio: 5 }),
          rotulo(desvio, 0, formatar(desvio, 3), { cor: 2, lado: 'direita' }),
          rotulo(correlacao, 1, formatar(correlacao, 3), { cor: 2, lado: 'direita' }),
          rotulo(regressao, 1, formatar(regressao, 3), { cor: 3 }),
          rotulo(previsto, 0.5, `√(1 − 0,30) = ${formatar(previsto, 3)}`, {
            cor: 'texto-sec',
            lado: 'direita',
          }),
        ),
      ],
      1,
    ),
    {
      descricao: `Valor depois de imputar, dividido pelo verdadeiro. Com a média: desvio padrão ${formatar(desvio, 3)} e correlação ${formatar(correlacao, 3)}; previsto ${formatar(previsto, 3)}. Com regressão: correlação ${formatar(regressao, 3)}.`,
      legenda:
        'A média encolhe o desvio e a correlação pelo fator previsto. A regressão erra para o outro lado: a correlação sobe 13%.',
    },
  );
}

/** AUC em validação cruzada ao prever inadimplência, com 25% das rendas apagadas, mais entre quem ganha menos. */
const IMPUTACOES = [
  ['Sem faltas (referência)', 0.691],
  ['Mediana', 0.646],
  ['Mediana + indicador', 0.666],
  ['Iterativa', 0.661],
  ['Iterativa + indicador', 0.674],
  ['Boosting com NaN nativo', 0.665],
] as const;

/**
 * The index in IMPUTACOES ties each name to its point and label, so the list order is the row
 * order. The axis covers just 0.64 to 0.70, which makes small gaps visible: the indicator adds
 * 0.020 to the median (0.646 to 0.666) and 0.013 to the iterative imputer (0.661 to 0.674). A
 * value outside that range needs new limits. The caption relies on the median being the lowest and
 * on no method reaching 0.691.
 */
export const figuraImputacoes = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 270,
        x: { de: 0.64, ate: 0.7, marcas: [0.64, 0.66, 0.68, 0.7], titulo: 'AUC', grade: true },
        y: { categorias: IMPUTACOES.map(([nome]) => nome) },
      },
      pontos(
        IMPUTACOES.map(([, auc], i) => [auc, i]),
        { raio: 5 },
      ),
      ...IMPUTACOES.map(([, auc], i) => rotulo(auc, i, formatar(auc, 3))),
    ),
    {
      descricao: `AUC ao prever inadimplência: ${IMPUTACOES.map(([nome, auc]) => `${nome} ${formatar(auc, 3)}`).join('; ')}.`,
      legenda:
        'Nada volta à referência, e a mediana sozinha é a que mais perde. A ordem das outras muda de uma base para outra: imputar com o indicador é a aposta segura.',
    },
  );

/**
 * Compares two models on one axis of error in reais, where further left is better. Row 0 takes
 * three of its four errors from the project's measures, and the remaining numbers are literals
 * kept here, because they come from runs outside the project's steps.
 */
export function figuraModelo(): string {
  // These values are subtracted in the caption, which assumes sujo ≥ limpo ≥ indicador: in another
  // order the sentence would announce a negative gain. They are also written with String, without
  // rounding, so decimals would appear in full in the labels. The quiz quotes the gain of the
  // indicator as text and does not follow a change made here.
  const { sujo, limpo, indicador } = medidas.erro;
  // Fora das etapas do projeto, com as mesmas rodadas: o Ridge nos dados verdadeiros, e um
  // HistGradientBoostingRegressor(random_state=0) do aluguel em reais, com tipo e bairro num OrdinalEncoder.
  const [verdadeiros, boostingSujo, boostingLimpo] = [268, 281, 278];
  // Each tuple is error, row and colour. The order also matters for the labels: an even index goes
  // above the point and an odd one below, so consecutive values alternate and close numbers such
  // as 281 and 278 do not overlap. Inserting an item in the middle flips the side of those after
  // it. The annotation keeps the items as tuples; without it TypeScript would infer arrays of
  // mixed elements, and the destructuring would lose the type of each position.
  const valores: [number, number, Cor][] = [
    [sujo, 0, 2],
    [limpo, 0, 1],
    [indicador, 0, 3],
    [verdadeiros, 0, 'texto-sec'],
    [boostingSujo, 1, 2],
    [boostingLimpo, 1, 1],
  ];
  // The true-data result is marked twice: a point of radius 5 in its own colour, then one of
  // radius 3 in the surface colour over it, which leaves the ring that the colour legend calls an
  // empty circle. The smaller one must come after the points of valores, or it would be covered.
  // There is one pontos call per value because the colour is an option of the whole call.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [2, 'sem limpar'],
            [1, 'limpo'],
            [3, 'limpo + indicador'],
            ['texto-sec', 'dados verdadeiros (círculo vazio)'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 190,
            x: { de: 260, ate: 325, marcas: [260, 280, 300, 320], titulo: 'erro médio (R$)', grade: true },
            y: { categorias: ['Regressão linear (Ridge)', 'Boosting (HGB)'] },
          },
          ...valores.map(([erro, linha, cor]) => pontos([[erro, linha]], { cor, raio: 5 })),
          pontos([[verdadeiros, 0]], { cor: 'superficie', raio: 3 }),
          ...valores.map(([erro, linha, cor], i) =>
            rotulo(erro, linha, String(erro), { cor, lado: i % 2 ? 'abaixo' : 'acima' }),
          ),
        ),
      ],
      1,
    ),
    {
      descricao: `Erro médio do aluguel, em reais. Ridge: ${sujo} sem limpar, ${limpo} limpo, ${indicador} com indicador, ${verdadeiros} nos dados verdadeiros. Boosting: ${boostingSujo} sem limpar, ${boostingLimpo} limpo.`,
      legenda: `A limpeza tirou R$ ${sujo - limpo} do erro do modelo linear, e o indicador do condomínio, mais R$ ${limpo - indicador}. O boosting quase não sentiu a sujeira: erra mais nos poucos anúncios com a área × 10, e quase o mesmo nos outros.`,
    },
  );
}

/**
 * Draws the boxplot of the lesson's worked example from literal coordinates; nothing is computed.
 * With Q1 = 3350 and Q3 = 4650, the IQR is 1300 and 1.5 × IQR is 1950, hence the limits 1400 and
 * 6600. The whiskers stop at 2800 and 5100, the furthest incomes inside the limits, not at the
 * limits themselves. The income of 95.000 is placed at x = 9000, after the slanted strokes that
 * break the axis. Changing one income means redoing quartiles, limits, whiskers, labels and
 * description. The width comes from the callback, so nothing inside should assume a fixed one.
 */
export const figuraCaixa = () =>
  figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 230,
          x: {
            de: 0,
            ate: 9600,
            marcas: [0, 2000, 4000, 6000, 8000],
            // Applies to the ticks, which stop at 8000 although the axis goes to 9600: a number
            // under x = 9000 would contradict the label 95.000 of the point drawn there. The y
            // axis has no ticks because its 0 to 1 is just layout height.
            formato: (v) => formatar(v, 0),
            titulo: 'renda (R$)',
          },
          y: { de: 0, ate: 1, marcas: [] },
        },
        referencia('x', 1400, { cor: 'aviso', tracejada: true, rotulo: 'Q1 − 1,5 × IQR = 1.400' }),
        referencia('x', 6600, { cor: 'aviso', tracejada: true, rotulo: 'Q3 + 1,5 × IQR = 6.600' }),
        segmentos([
          [2800, 0.45, 3350, 0.45],
          [4650, 0.45, 5100, 0.45],
          [2800, 0.38, 2800, 0.52],
          [5100, 0.38, 5100, 0.52],
        ]),
        blocos([{ de: 3350, ate: 4650, y: 0.45 }], { altura: 44 }),
        segmentos([[3900, 0.32, 3900, 0.58]], { largura: 3 }),
        fileira([2800, 3100, 3600, 3900, 4200, 5100], { y: 0.15, cor: 'texto-sec' }),
        pontos([[9000, 0.15]], { cor: 'erro', raio: 5 }),
        // O eixo se interrompe antes do ponto que não cabe nele.
        segmentos([
          [8400, -0.04, 8500, 0.04],
          [8550, -0.04, 8650, 0.04],
        ]),
        rotulo(3350, 0.28, 'Q1 = 3.350', { lado: 'esquerda', folga: 2 }),
        rotulo(4650, 0.28, 'Q3 = 4.650', { lado: 'direita', folga: 2 }),
        rotulo(3900, 0.6, 'mediana = 3.900', { negrito: true }),
        rotulo(9000, 0.3, '95.000', { cor: 'erro', negrito: true }),
        rotulo(9000, 0.42, 'fora da escala', { cor: 'erro' }),
      ),
    ),
    {
      descricao:
        'Boxplot das rendas: Q1 3.350, mediana 3.900, Q3 4.650, bigodes em 2.800 e 5.100, limites em 1.400 e 6.600. O valor 95.000 fica fora da escala.',
      legenda: 'Seis rendas cabem entre os limites. A de 95.000 está muito além, e é ela que puxa a média.',
    },
  );
