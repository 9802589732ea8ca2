/*
 * Builds six figures about regression errors and returns each one as a string ready to embed. The
 * numbers come from `./dados` or are computed on the spot, become marks inside `grafico`, and
 * reach `figura` together with a `descricao` and a `legenda`. On the way, some drawings go through
 * `emDuasLarguras` or `paineis`. The exported functions take no arguments and share no mutable
 * state, so they can be called in any order. Computed values are interpolated into the texts, but
 * several captions also carry hand-written numbers that have to be kept in step with the data.
 */
import { comSinal, formatar } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { desvioPadrao, normalPdf, normalQuantil, tQuantil } from '../../../src/labs/math/estatistica';
import { criarRng } from '../../../src/labs/math/sorteio';
import {
  barras,
  type Cor,
  curva,
  type Desenho,
  emDuasLarguras,
  faixa,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { segmento, tag, texto, tinta, tracos } from '../../figuras/base';
import {
  almoxarifado,
  custoSemFeatures,
  FALTA,
  influencia,
  isolado,
  melhoresConstantes,
  nuvem,
  PREVISTOS,
  REAIS,
  resolvido,
  SIGMA,
  SOBRA,
} from './dados';

// ---------------------------------------------------------------- uma resposta para cada perda

export function figuraConstantes(): string {
  // The four constants come ready from the data module, so this function only places them over the
  // curve. The log of y has mean 0 here, so the median sits at e^0 = 1.
  const melhores = melhoresConstantes();
  // Lognormal density: the normal density of log y, divided by y because of the change of
  // variable. The guard matters because the axis starts at 0, where the logarithm is −Infinity and
  // the division would be by zero.
  const densidade = (y: number) => (y > 0 ? normalPdf(Math.log(y), 0, SIGMA) / y : 0);
  // `altura` is not data: it is how tall each vertical line is drawn, and its label sits at the
  // top. The heights go down from left to right so that neighbouring labels fall on different
  // rows, since the first three values are close together. `as const` keeps the colours as literal
  // numbers and the names as literal strings, which the label code compares against.
  const marcas = [
    { nome: 'MAPE', valor: melhores.mape, cor: 4, altura: 1 },
    { nome: 'MAE (mediana)', valor: melhores.mediana, cor: 3, altura: 0.84 },
    { nome: 'MSE (média)', valor: melhores.media, cor: 1, altura: 0.68 },
    { nome: 'Quantil 90%', valor: melhores.quantil90, cor: 2, altura: 0.36 },
  ] as const;
  // The chart labels and the text description both use this, so the two cannot show different
  // numbers.
  const escrito = ({ nome, valor }: (typeof marcas)[number]) => `${nome}: ${formatar(valor)}`;
  // The builder receives the width as a parameter, so nothing inside it should assume 560. The y
  // axis has no marks because only the shape of the density matters. It goes up to 1.06 to leave
  // room above the tallest line, which ends at 1. The 90% quantile has its label above the line
  // because it lies far to the right, with little room before the axis ends at 4.
  return figura(
    emDuasLarguras(560, (largura) =>
      grafico(
        {
          largura,
          altura: 240,
          x: { de: 0, ate: 4, titulo: 'valor de y' },
          y: { de: 0, ate: 1.06, marcas: [] },
        },
        faixa(densidade, undefined, { cor: 'texto-sec', opacidade: 0.15 }),
        curva(densidade, { cor: 'texto-sec', largura: 1.5 }),
        ...marcas.flatMap(({ valor, cor, altura }) => [
          segmentos([[valor, 0, valor, altura]], { cor, largura: 2.5 }),
          pontos([[valor, 0]], { cor }),
        ]),
        ...marcas.map((marca) =>
          rotulo(marca.valor, marca.altura, escrito(marca), {
            lado: marca.nome === 'Quantil 90%' ? 'acima' : 'direita',
            negrito: true,
          }),
        ),
      ),
    ),
    {
      descricao: `Uma distribuição com cauda longa à direita e a melhor previsão fixa para cada perda. ${marcas.map(escrito).join('; ')}.`,
      legenda:
        'Os mesmos dados têm quatro "melhores previsões", conforme o jeito de cobrar o erro. A curva é uma lognormal com σ = 0,8, e os quatro valores são exatos. O quantil 90% é a resposta quando faltar custa nove vezes o que custa sobrar.',
    },
  );
}

// ---------------------------------------------------------------- o custo de cada modelo

export function figuraCustos(): string {
  // The order of the rows is the order of the chart, written by hand and not sorted by cost. The
  // first row is the one that gets a bold label, so the model to highlight must stay at index 0.
  const linhas: [nome: string, custo: number, cor: Cor][] = [
    ['Modelo de quantil 0,8', almoxarifado.quantil.custo, 3],
    ['Modelo com MSE', almoxarifado.mse.custo, 1],
    ['Quantil fixo, sem features', custoSemFeatures.quantil, 6],
    ['Modelo em log', almoxarifado.log.custo, 1],
    ['Modelo com MAE', almoxarifado.mae.custo, 1],
    ['Média fixa, sem features', custoSemFeatures.media, 6],
  ];
  // One decimal place, for the bar labels and the description alike.
  const reais = (custo: number) => `R$ ${formatar(custo, 1)}`;
  // The row index `i` ties everything together: it is the position of the bar, of its label and of
  // its name in `categorias`. The bar takes [category, value], while the label takes x first and
  // so receives (cost, `i`). The height follows the number of rows: 36 × 6 = 216. On a narrow
  // drawing the axis goes to 54 instead of 46, which shortens the bars and leaves room for the
  // values written to their right; the marks stop at 40 in both cases.
  return figura(
    emDuasLarguras(560, (largura) =>
      grafico(
        {
          largura,
          alturaDosDados: 36 * linhas.length,
          x: {
            de: 0,
            ate: largura > LARGURA_DO_CELULAR ? 46 : 54,
            marcas: [0, 10, 20, 30, 40],
            titulo: 'custo médio por semana e item (R$)',
          },
          y: { categorias: linhas.map(([nome]) => nome) },
        },
        ...linhas.flatMap(([, custo, cor], i) => [
          barras([[i, custo]], { cor, deitadas: true, largura: 0.6 }),
          rotulo(custo, i, reais(custo), { lado: 'direita', folga: 5, negrito: i === 0 }),
        ]),
      ),
    ),
    {
      descricao: `Custo médio por semana e item. ${linhas.map(([nome, custo]) => `${nome}: ${reais(custo)}`).join('; ')}.`,
      legenda:
        'O modelo treinado com a perda certa já sai com o menor custo. O modelo com MAE tem o melhor MAE de todos e custa quase o mesmo que comprar sempre a média. Para alcançar o primeiro, ele precisa de uma correção: multiplicar as previsões por um fator, escolhido no treino.',
    },
  );
}

// ---------------------------------------------------------------- a forma das perdas

export function figuraPerdas(): string {
  // The factor 0.8 makes the parabola touch the top of the axis exactly at the edges: 0.8 × 10² =
  // 80. A positive constant changes the height of the loss, but not where its average is smallest.
  const quadratica = (e: number) => 0.8 * e ** 2;
  // With the factor 4, the V reaches 40 at both edges, half the height of the chart.
  const absoluta = (e: number) => 4 * Math.abs(e);
  // The error is y − ŷ, so a positive one means that a part was missing. The minus sign on the
  // other branch turns a negative error into a positive cost. With 8 for a missing part and 2 for
  // a spare one, an error of 5 costs 40 and an error of −5 costs 10.
  const assimetrica = (e: number) => (e > 0 ? FALTA * e : -SOBRA * e);
  // O que cada metade do eixo quer dizer. Fica abaixo do gráfico, e o desenho cresce para caber.
  const lados: Marca = ({ x, area }) =>
    (
      [
        [-5, '← sobrou peça', '(y − ŷ negativo)'],
        [5, 'faltou peça →', '(y − ŷ positivo)'],
      ] as const
    )
      .map(([onde, ...partes]) =>
        partes
          .map((parte, i) =>
            texto(x(onde), area.base + 34 + 14 * i, parte, { ancora: 'middle', cor: 'texto-sec' }),
          )
          .join(''),
      )
      .join('');
  // Two labels take their height from the function itself and follow the curve if it changes: the
  // asymmetric one sits at 8 × 6.6 = 52.8. The label of the absolute loss is placed by hand at (8,
  // 13), below its line, which passes at 32 there, so it has to be moved by hand if the scale
  // changes.
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 270,
      x: { de: -10, ate: 10, marcas: [-10, -5, 0, 5, 10] },
      y: { de: 0, ate: 80, marcas: [0, 20, 40, 60, 80], titulo: 'perda' },
    },
    curva(quadratica, { cor: 1 }),
    curva(absoluta, { cor: 3, tracejada: true }),
    curva(assimetrica, { cor: 2, largura: 3.5 }),
    rotulo(-9.3, quadratica(-9.3), 'Quadrática', { lado: 'direita', cor: 1 }),
    rotulo(8, 13, 'Absoluta', { cor: 3 }),
    rotulo(6.6, assimetrica(6.6), 'Assimétrica', { lado: 'esquerda', cor: 2, negrito: true, folga: 12 }),
    lados,
  );
  // The side captions have their baselines 34 and 48 units below the plot area, lower than the
  // axis title needs. The 30 extra units belong to that offset: whoever moves the captions or adds
  // a third line must adjust both. The spread makes a copy and leaves `desenho` as it was.
  return figura(
    { ...desenho, altura: desenho.altura + 30 },
    {
      descricao:
        'Três perdas contra o erro y − ŷ. A absoluta é um V simétrico. A quadrática cresce depressa dos dois lados. A assimétrica cobra 8 por peça que falta e 2 por peça que sobra: o lado direito é quatro vezes mais íngreme.',
      legenda:
        'A forma da perda diz o que importa: os erros grandes (quadrática), todos por igual (absoluta) ou o lado do erro (assimétrica). As duas primeiras foram multiplicadas por uma constante para caber na escala, o que não muda a melhor previsão.',
    },
  );
}

// ---------------------------------------------------------------- gráficos Q-Q

export function figuraQQ(): string {
  // Sets both the number of probability slices and the plotting positions further down. The 200 in
  // the description and in the caption is typed by hand and does not follow this constant.
  const N = 200;
  // The fixed seed keeps the figure the same from one build to the next. The three panels draw
  // from this single generator in sequence, so changing `N` or the order of the panels also
  // changes the points of the panels that come later.
  const rng = criarRng(1);
  // Each shape is given by its quantile function, which turns a probability into a residual. All
  // three are increasing, and the code below depends on that. In the lognormal one, p = 0.5 gives
  // e^0 = 1, the median.
  const formas = [
    { titulo: 'Normal', cor: 1, quantil: normalQuantil },
    { titulo: 'Cauda pesada (t, 3 graus)', cor: 2, quantil: (p: number) => tQuantil(p, 3) },
    { titulo: 'Assimétrica (lognormal)', cor: 3, quantil: (p: number) => Math.exp(SIGMA * normalQuantil(p)) },
  ] as const;

  // The draws come out already in ascending order: slice `i` only covers probabilities from i/N to
  // (i + 1)/N, and the quantile function is increasing. That is why there is no sort before the
  // points are paired by index. Shuffling the residuals or using a quantile function that
  // decreases would break the chart.
  const desenhos = formas.map(({ titulo, cor, quantil }) => {
    // Um sorteio em cada fatia de probabilidade 1/N: numa amostra solta deste tamanho, uma cauda pode nem aparecer.
    const residuos = Array.from({ length: N }, (_, i) => quantil((i + rng()) / N));
    // Centring and dividing by the standard deviation puts the three distributions on the same
    // scale, so that one diagonal serves as reference for all of them.
    const [centro, desvio] = [media(residuos), desvioPadrao(residuos, false)];
    // Pairs the residual of rank i + 1 with the value a normal sample of this size would be
    // expected to show at that rank. The 0.375 and the 0.25 keep the probability away from 0 and
    // 1, where the normal quantile is infinite. For i = 0 it is 0.625/200.25 ≈ 0.003, or about
    // −2.7 on the horizontal axis; the last point is the mirror image, near +2.7, and both fit
    // between −3 and 3.
    const pares = residuos.map(
      (e, i) => [normalQuantil((i + 1 - 0.375) / (N + 0.25)), (e - centro) / desvio] as const,
    );
    // The axes are fixed rather than fitted to each sample, so distances from the diagonal can be
    // compared between panels. The dashed line is y = z, where standardized residuals would fall
    // if they were normal. The vertical range is much wider than the horizontal one to make room
    // for the long tails, which makes the diagonal look flatter than 45 degrees.
    return grafico(
      {
        largura: 220,
        altura: 240,
        titulo,
        moldura: true,
        x: { de: -3, ate: 3, marcas: [-2, 0, 2], titulo: 'quantil esperado numa normal' },
        y: { de: -8, ate: 8, marcas: [-8, -4, 0, 4, 8], titulo: 'resíduo padronizado' },
      },
      curva((z) => z, { cor: 'texto-sec', largura: 1.5, tracejada: true }),
      pontos(pares, { cor, raio: 2 }),
    );
  });
  // These texts describe what the seeded draw shows and contain no computed value. After a change
  // in the seed, in `N` or in the shapes, they need to be read again against the drawing.
  return figura(paineis(desenhos), {
    descricao:
      'Três gráficos Q-Q de 200 resíduos simulados. Os normais seguem a diagonal. Os de cauda pesada saem dela nas duas pontas. Os assimétricos formam uma curva, com a ponta direita muito acima da diagonal.',
    legenda:
      'São 200 resíduos em cada painel, sorteados de modo a cobrir toda a distribuição. Os normais seguem a diagonal, com pequenas oscilações nas pontas. Os de cauda pesada fogem dela nas duas pontas. Os assimétricos fazem uma curva, com a ponta direita muito acima.',
  });
}

// ---------------------------------------------------------------- um ponto que manda na reta

export function figuraAlavancagem(): string {
  // Two fits, one with the isolated point and one without it. Each brings its slope, its RMSE and
  // a `prever` function, which goes straight to `curva` to draw the line.
  const { com, sem } = influencia();
  // Formatted once, because the same two slopes appear in the chart labels and in the description.
  const [semEle, comEle] = [formatar(sem.inclinacao), formatar(com.inclinacao)];
  // The dashed line is the fit without the point. Its label follows the line through
  // `sem.prever(28)`, while the other one is fixed at (27, 19.5). `isolado` is an [x, y] pair,
  // used as a point and spread into the first two arguments of `rotulo`. Its coordinates are also
  // typed in the label, the description and the caption, as are the count of 29 points and the
  // true slope of 1, so a change in the data means revising those texts.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: { de: 0, ate: 32, marcas: [0, 10, 20, 30], titulo: 'x' },
        y: { de: 0, ate: 37, marcas: [0, 10, 20, 30], titulo: 'y' },
      },
      curva(sem.prever, { cor: 1, tracejada: true }),
      curva(com.prever, { cor: 2 }),
      pontos(nuvem, { cor: 'texto-sec', raio: 3 }),
      pontos([isolado], { cor: 'erro', raio: 5.5 }),
      rotulo(28, sem.prever(28), `Sem o ponto: inclinação ${semEle}`, {
        lado: 'esquerda',
        cor: 1,
        folga: 14,
      }),
      rotulo(27, 19.5, `Com o ponto: ${comEle}`, { cor: 2, folga: 4 }),
      rotulo(...isolado, 'x = 30, y = 12', { lado: 'esquerda', folga: 10 }),
    ),
    {
      descricao: `Vinte e nove pontos com x entre 0 e 10 e um ponto isolado em x = 30, y = 12. Com ele, a inclinação da reta cai de ${semEle} para ${comEle}.`,
      legenda: `A inclinação verdadeira é 1. Um único ponto, em x = 30, cortou a inclinação estimada para menos da metade e levou o RMSE de ${formatar(sem.rmse)} a ${formatar(com.rmse)}.`,
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

const quadrado = (x: number, y: number) =>
  tag('rect', { x: x - 4.5, y: y - 4.5, width: 9, height: 9, fill: tinta(2) });

/**
 * Works in drawing coordinates, not in data values: whoever calls it from a chart must pass them
 * through the `x` and `y` scales first. One decimal place keeps the path short with no visible
 * loss. The pattern draws 2 units and skips 3.
 */
const pontilhado = (x1: number, y1: number, x2: number, y2: number) =>
  tag('path', {
    d: `M${x1.toFixed(1)} ${y1.toFixed(1)}L${x2.toFixed(1)} ${y2.toFixed(1)}`,
    ...tracos({ largura: 2 }),
    'stroke-dasharray': '2 3',
  });

/**
 * A key drawn by hand, with fixed positions in a strip 28 units high. It reuses `quadrado` and
 * `pontilhado`, and repeats the radius 5 and the bar width 4 of the chart, so that the symbols
 * match. A change of style in the chart has to be repeated here. The width is the same as that of
 * the chart below it.
 */
const legendaDoExemplo = (): Desenho => ({
  largura: LARGURA_DO_CELULAR,
  altura: 28,
  svg: [
    tag('circle', { cx: 16, cy: 16, r: 5, fill: tinta(1) }),
    texto(26, 20, 'real y'),
    quadrado(78, 16),
    texto(88, 20, 'previsto ŷ'),
    segmento(164, 16, 178, 16, { cor: 'erro', largura: 4 }),
    texto(183, 20, 'resíduo y − ŷ'),
    pontilhado(282, 16, 299, 16),
    texto(304, 20, 'y − ȳ'),
  ].join(''),
});

export function figuraExemplo(): string {
  // The mean of the real values is the baseline that R² compares against. It sets the horizontal
  // reference line and the end of every dotted line.
  const centro = media(REAIS);
  // The residuals are used only as text here: the bars are drawn from the real and predicted
  // values. Both must follow the order of `REAIS`, or a label would end up beside the wrong bar.
  const { residuos, r2 } = resolvido();
  // Signed and without decimals, so a fractional residual would appear rounded both in the chart
  // and in the description.
  const escritos = residuos.map((e) => comSinal(e, 0));
  // Each example yields four marks, which `flatMap` joins into one flat list for `grafico`. The
  // first is a function written here because it needs the scales to combine two raw shapes; the
  // others come from the ready-made helpers.
  const casos = REAIS.flatMap((real, i): Marca[] => {
    // The `!` assumes one prediction for each real value, in the same order. A shorter `PREVISTOS`
    // would compile and give undefined coordinates.
    const previsto = PREVISTOS[i]!;
    // The dotted line goes 0.15 to the left of the example and the residual bar 0.15 to the right,
    // so the two distances, to the mean and to the prediction, do not cover each other. The
    // residual is written at the middle of its bar: a real value of 10 and a prediction of 14
    // would put it at 12.
    return [
      ({ x, y }) => pontilhado(x(i - 0.15), y(real), x(i - 0.15), y(centro)) + quadrado(x(i), y(previsto)),
      pontos([[i, real]], { raio: 5 }),
      segmentos([[i + 0.15, real, i + 0.15, previsto]], { cor: 'erro', largura: 4 }),
      rotulo(i + 0.15, (real + previsto) / 2, escritos[i]!, { lado: 'direita', cor: 'erro', negrito: true }),
    ];
  });
  // The four category names are typed by hand, so a fifth example in the data would have no name
  // on the axis. The values must also stay between 0 and 45. The label of the mean starts at −0.1,
  // close to the first example.
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 300,
      x: { categorias: ['1', '2', '3', '4'], titulo: 'exemplo' },
      y: { de: 0, ate: 45, marcas: [0, 10, 20, 30, 40] },
    },
    referencia('y', centro, { tracejada: true }),
    rotulo(-0.1, centro, `ȳ = ${centro}`, { cor: 'texto-sec' }),
    ...casos,
  );
  // The key goes first so that the symbols are explained before the chart. The R² is computed, but
  // the 33 and the 500 are typed: they are the sum of the squared residuals and the sum of the
  // squared distances to the mean. 33/500 = 0.066, which leaves 0.934. New data means redoing
  // these two sums.
  return figura(paineis([legendaDoExemplo(), desenho], 1), {
    descricao: `Quatro exemplos, cada um com o valor real, o previsto, uma barra entre os dois e uma linha pontilhada do real até a média, ${centro}. Os resíduos são ${escritos.join(', ')}.`,
    legenda: `O MAE e o RMSE resumem as barras vermelhas. O R² as compara com as linhas pontilhadas: em somas de quadrados, são 33 contra 500, e R² = 1 − 33/500 = ${formatar(r2, 3)}.`,
  });
}
