/*
 * Draws the topic's figures from small data arrays, using the shared chart helpers for axes, marks
 * and captions. Means, medians, deviations and the fitted line are computed once when the module
 * loads, then formatted into the marks and much of the text, so those numbers follow the arrays.
 * Axis ranges, label positions and some sentences are literals and must be adjusted by hand when
 * the data change. The exports are functions, so a chart is put together when it is called, from
 * constants that are already in place. The latency figure differs in its source: its bar counts
 * are written here, while its median and mean come from the project module.
 */
import { formatar } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { desvioPadrao, mediana, pearson, zscore } from '../../../src/labs/math/estatistica';
import { ajusteLinear } from '../../../src/labs/math/regressao';
import {
  curva,
  emDuasLarguras,
  figura,
  fileira,
  grafico,
  histograma,
  LARGURA_DO_CELULAR,
  type Marca,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas as doProjeto } from '../projetos/estatistica-descritiva';

/**
 * For charts whose height carries no data: the marks drawn over this axis sit at fractions between
 * 0 and 1, such as 0.08 for a row of dots near the bottom. Several charts share this one object,
 * so a change here reaches them all.
 */
const SEM_EIXO = { marcas: [] };

// ---------------------------------------------------------------- salários

const funcionarios = [2000, 2200, 2500, 2800, 3000];
/**
 * Kept apart from the other five so that the wide panel can draw it in its own colour and size,
 * and the close-up can leave it out.
 */
const dono = 50000;
/**
 * Six values, so the median averages the two in the middle: (2500 + 2800) / 2 = 2650. The mean is
 * 62500 / 6, about 10417, which is higher than five of the six salaries.
 */
const salarios = [...funcionarios, dono];
const [salarioMedio, salarioMediano] = [media(salarios), mediana(salarios)];

/**
 * Two panels are needed because no single scale shows both facts: from 0 to 52,000 the five lower
 * salaries merge into a clump, and from 1,800 to 3,200 the mean of about 10,417 falls outside the
 * axis. The second panel therefore replaces the mean's line with an arrow that stops at 3190, just
 * inside the right edge. The ranges, the arrow and the words about five salaries are fixed, so new
 * data in the arrays would need them revised too.
 */
export const figuraSalarios = () =>
  figura(
    paineis(
      [
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 128,
            titulo: 'A escala inteira: de R$ 0 a 52.000',
            x: { de: 0, ate: 52000, marcas: [0, 10000, 20000, 30000, 40000, 50000] },
            y: SEM_EIXO,
          },
          referencia('x', salarioMedio, {
            cor: 2,
            largura: 2,
            rotulo: `média ${formatar(salarioMedio, 0)}`,
          }),
          rotulo(salarioMedio, 0.5, 'ninguém ganha isto', {
            lado: 'direita',
            tamanho: 11,
            cor: 'texto-sec',
          }),
          fileira(funcionarios, { y: 0.08, raio: 3 }),
          pontos([[dono, 0.12]], { cor: 'erro', raio: 6 }),
          rotulo(dono, 0.12, `dono: ${formatar(dono, 0)}`, { lado: 'esquerda', cor: 'erro', folga: 10 }),
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 128,
            titulo: 'De perto, de 1.800 a 3.200: os outros cinco',
            x: { de: 1800, ate: 3200, marcas: [2000, 2400, 2800, 3200] },
            y: SEM_EIXO,
          },
          referencia('x', salarioMediano, {
            cor: 'ok',
            largura: 2,
            tracejada: true,
            lado: 'esquerda',
            rotulo: `mediana ${formatar(salarioMediano, 0)}`,
          }),
          fileira(funcionarios, { y: 0.08, raio: 5 }),
          segmentos([[2720, 0.5, 3190, 0.5]], { cor: 2, largura: 2, comSeta: true }),
          rotulo(2940, 0.5, 'a média está lá fora', { cor: 2, tamanho: 11 }),
        ),
      ],
      1,
    ),
    {
      descricao: `Duas retas com os seis salários. Na escala inteira, a média de ${formatar(salarioMedio, 0)} fica longe de todos: cinco salários estão perto de 2.500 e o do dono, em 50.000. De perto, a mediana de ${formatar(salarioMediano, 0)} fica entre os cinco salários típicos.`,
      legenda:
        'Na escala inteira, a média fica longe de todo mundo. A mediana fica no meio dos cinco salários típicos.',
    },
  );

// ---------------------------------------------------------------- duas turmas

const turmaA = [6.5, 7, 7, 7, 7.5];
/**
 * Must keep the same mean as turmaA, since the figure draws one line for both: each set adds up to
 * 35 over five grades, which gives 7. What differs is the spread, with squared deviations adding
 * up to 0.5 in the first set and 22.5 in this one.
 */
const turmaB = [4, 5.5, 7, 8.5, 10];

/** As notas de uma turma numa linha do gráfico, sobre a faixa de um desvio para cada lado da média. */
const turma = (nome: string, notas: number[], linha: number, cor: 1 | 2): Marca[] => {
  // Both the band's width and the printed deviation come from this one pair, so the label can't
  // disagree with the drawing.
  const [m, s] = [media(notas), desvioPadrao(notas)];
  // Drops the decimal from whole grades, so a range reads 4 to 10 rather than 4.0 to 10.0, while
  // 6.5 keeps its one decimal place.
  const curta = (nota: number) => formatar(nota, Number.isInteger(nota) ? 0 : 1);
  // Takes the first and last items as the minimum and maximum, so notas must be in ascending order
  // and not empty. The exclamation marks only quiet the type checker; they don't test anything at
  // run time.
  const intervalo = `${curta(notas[0]!)} a ${curta(notas.at(-1)!)}`;
  // Heights are offsets from the row number, which keeps the rows from overlapping. For row 1 the
  // band runs from 0.9 to 1.45, the dots sit at 1.33 and the two texts at 0.72, below the band.
  return [
    regiao([m - s, linha - 0.1, m + s, linha + 0.45], { cor }),
    fileira(notas, { y: linha + 0.33, cor, raio: 5 }),
    rotulo(3, linha - 0.28, `Turma ${nome}: ${intervalo}`, { lado: 'direita', folga: 0, cor, negrito: true }),
    rotulo(m, linha - 0.28, `desvio ${formatar(s)}`, { lado: 'direita', cor, negrito: true }),
  ];
};

/**
 * The two empty categories reserve rows 0 and 1 without naming them, because turma writes the
 * names itself next to the grades. The row numbers passed to turma must match those positions. The
 * shared mean goes into its label without formatting, which reads well because it is exactly 7.
 */
export const figuraTurmas = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 220,
        x: { de: 3, ate: 11, titulo: 'nota', marcas: [3, 4, 5, 6, 7, 8, 9, 10, 11] },
        y: { categorias: ['', ''] },
      },
      ...turma('A', turmaA, 0, 1),
      ...turma('B', turmaB, 1, 2),
      referencia('x', media(turmaA), {
        cor: 'texto',
        tracejada: true,
        rotulo: `média das duas: ${media(turmaA)}`,
      }),
    ),
    {
      descricao: `As notas de duas turmas de média 7. Na turma A elas vão de 6,5 a 7,5, com desvio ${formatar(desvioPadrao(turmaA))}; na B, de 4 a 10, com desvio ${formatar(desvioPadrao(turmaB))}.`,
      legenda:
        'A faixa vai de um desvio abaixo a um desvio acima da média: estreita na turma A, larga na turma B.',
    },
  );

// ---------------------------------------------------------------- renda

const FAIXA_DE_RENDA = 2;
/**
 * Head counts for consecutive bands of width 2, starting at 0: 8 people from 0 to 2, 22 from 2 to
 * 4, and so on up to 14, for a total of 60. Adding a band lengthens the histogram's edges by
 * itself, but the x axis still ends at 14.
 */
const pessoas = [8, 22, 15, 8, 4, 2, 1];

/** As rendas de cada faixa, espalhadas por igual dentro dela. */
const rendas = pessoas.flatMap((n, faixa) =>
  Array.from({ length: n }, (_, i) => FAIXA_DE_RENDA * (faixa + (i + 0.5) / n)),
);
/**
 * Estimates, since people are placed evenly inside their band: the 8 in the first one get 0.125,
 * 0.375 and so on up to 1.875. The mean comes to 276 / 60 = 4.6. The median averages the 30th and
 * 31st values, about 3.95 and 4.07, and comes to about 4.0. That is why the labels carry the ≈
 * sign.
 */
const [rendaMedia, rendaMediana] = [media(rendas), mediana(rendas)];

/**
 * A histogram needs one more edge than it has bars, hence pessoas.length + 1: seven counts give
 * the eight edges 0, 2, 4 up to 14. The y axis goes to 28 to leave room above the tallest bar, 22.
 */
export const figuraRenda = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 250,
        x: { de: 0, ate: 14, marcas: [0, 2, 4, 6, 8, 10, 12, 14], titulo: 'renda por mês, em R$ mil' },
        y: { de: 0, ate: 28, marcas: [0, 10, 20], titulo: 'pessoas' },
      },
      histograma(
        Array.from({ length: pessoas.length + 1 }, (_, i) => FAIXA_DE_RENDA * i),
        pessoas,
        { comValores: true },
      ),
      referencia('x', rendaMediana, {
        cor: 'ok',
        largura: 2,
        tracejada: true,
        lado: 'esquerda',
        rotulo: `mediana ≈ ${formatar(rendaMediana, 1)}`,
      }),
      referencia('x', rendaMedia, { cor: 2, largura: 2, rotulo: `média ≈ ${formatar(rendaMedia, 1)}` }),
      segmentos([[8.2, 10, 13.6, 10]], { comSeta: true }),
      rotulo(10.9, 10, 'longa cauda à direita', { cor: 'texto-sec' }),
    ),
    {
      descricao: `Histograma da renda de ${rendas.length} pessoas. A maioria ganha de 2 a 6 mil, e poucas rendas altas formam uma cauda à direita. A mediana é cerca de ${formatar(rendaMediana, 1)} mil e a média, cerca de ${formatar(rendaMedia, 1)} mil.`,
      legenda:
        'Poucas rendas altas formam a cauda e puxam a média. Renda, preço de imóvel e duração de visita quase sempre têm essa forma.',
    },
  );

// ---------------------------------------------------------------- quarteto de Anscombe

const xs = [10, 8, 13, 9, 11, 14, 6, 4, 12, 7, 5];
/**
 * Within a set, x and y are paired by position, so both arrays need the same length and order. The
 * first three sets share xs, and a change to it moves them together. The first entry is also the
 * one whose measures are quoted in the caption, so the order of the sets matters.
 */
const quarteto: [nome: string, x: number[], y: number[]][] = [
  ['I', xs, [8.04, 6.95, 7.58, 8.81, 8.33, 9.96, 7.24, 4.26, 10.84, 4.82, 5.68]],
  ['II', xs, [9.14, 8.14, 8.74, 8.77, 9.26, 8.1, 6.13, 3.1, 9.13, 7.26, 4.74]],
  ['III', xs, [7.46, 6.77, 12.74, 7.11, 7.81, 8.84, 6.08, 5.39, 8.15, 6.42, 5.73]],
  [
    'IV',
    [8, 8, 8, 8, 8, 8, 8, 19, 8, 8, 8],
    [6.58, 5.76, 7.71, 8.84, 8.47, 7.04, 5.25, 12.5, 5.56, 7.91, 6.89],
  ],
];

/** As medidas do primeiro conjunto, que são também as dos outros três. */
const [, x1, y1] = quarteto[0]!;
/**
 * In the result, a is the slope and b the intercept, as the drawing below uses them: a * v + b.
 * The type allows for no result, and the final exclamation mark rules that out because these x
 * values vary.
 */
const reta = ajusteLinear(x1.map((x, i) => ({ x, y: y1[i]! })))!;
/**
 * The intercept is printed before the slope, so the text reads y = 3 + 0.5x although the fields
 * are named the other way round. The mean of x needs no rounding: 99 / 11 is exactly 9.
 */
const medidas = [
  `média de x ${media(x1)}`,
  `média de y ${formatar(media(y1))}`,
  `correlação ${formatar(pearson(x1, y1), 3)}`,
  `reta y = ${formatar(reta.b, 0)} + ${formatar(reta.a, 1)}x`,
];

/**
 * The four panels share the same ranges and the same line, so the differences the eye sees come
 * from the points alone. The ranges must hold the extremes of all sets, x from 4 to 19 and y from
 * 3.1 to 12.74. Two columns of half the phone width fill the same width as the other figures.
 */
export const figuraQuarteto = () =>
  figura(
    paineis(
      quarteto.map(([titulo, x, y]) =>
        grafico(
          {
            largura: LARGURA_DO_CELULAR / 2,
            altura: 150,
            titulo,
            moldura: true,
            x: { de: 3, ate: 20, marcas: [] },
            y: { de: 2, ate: 14, marcas: [] },
          },
          curva((v) => reta.a * v + reta.b, { cor: 2, largura: 2 }),
          pontos(x.map((v, i) => [v, y[i]!])),
        ),
      ),
      2,
    ),
    {
      descricao:
        'Quatro gráficos de onze pontos com a mesma reta de regressão. I é uma nuvem em torno da reta. II é uma curva. III é uma reta perfeita com um ponto fora dela. Em IV, todos os x são 8, menos um ponto em 19.',
      legenda: `Nos quatro: ${medidas.join('; ')}. Só o gráfico mostra que são uma reta com ruído, uma curva, uma reta estragada por um ponto e relação nenhuma.`,
    },
  );

// ---------------------------------------------------------------- latências do projeto

/** Quantas requisições sem timeout caem em cada uma das 35 faixas de 8 a 1.200 ms, iguais no logaritmo. */
const requisicoes = [
  23, 94, 308, 793, 1497, 2027, 2120, 1681, 1055, 547, 366, 262, 187, 197, 182, 303, 482, 731, 851, 970, 1052,
  1046, 877, 728, 506, 361, 265, 182, 91, 67, 31, 19, 12, 6, 1,
];

/**
 * Taken from the project, with timeouts left out like the counts above, so the figure quotes the
 * same values as the project. Those counts are literals: if the project's data change, these two
 * numbers move and the bars don't.
 */
const { mediana: latenciaMediana, media: latenciaMedia } = doProjeto.semTimeouts;

/**
 * The edges grow by a constant factor, 150 ** (1 / 35), or about 1.15, which gives bars of equal
 * width on the log axis. For i = 0 the edge is 8 and for i = 35 it is 1200, the same limits as the
 * axis; changing one side alone would shift the bars out of the frame. The group names are placed
 * by hand at the peaks, 2120 in the bin from about 19 to 22 ms and 1052 in the one from about 140
 * to 162 ms.
 */
export const figuraLatencias = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 240,
        x: {
          de: 8,
          ate: 1200,
          log: true,
          marcas: [10, 30, 100, 300, 1000],
          titulo: 'latência em ms, escala log',
        },
        y: { de: 0, ate: 2900, marcas: [] },
      },
      histograma(
        Array.from({ length: requisicoes.length + 1 }, (_, i) => 8 * (1200 / 8) ** (i / requisicoes.length)),
        requisicoes,
      ),
      referencia('x', latenciaMediana, {
        cor: 3,
        largura: 2,
        tracejada: true,
        lado: 'esquerda',
        rotulo: `mediana ${formatar(latenciaMediana, 1)}`,
      }),
      referencia('x', latenciaMedia, { cor: 2, largura: 2, rotulo: `média ${formatar(latenciaMedia, 1)}` }),
      rotulo(18, 2120, 'cache', { negrito: true }),
      rotulo(160, 1052, 'modelo', { negrito: true }),
    ),
    {
      descricao: `Histograma das latências com dois picos: um perto de 20 ms, das respostas do cache, e outro perto de 150 ms, das respostas do modelo. A mediana, ${formatar(latenciaMediana, 1)} ms, e a média, ${formatar(latenciaMedia, 1)} ms, ficam longe dos dois.`,
      legenda: 'Só 8% das requisições ficam a até 20% da média. Resuma cada grupo separado.',
    },
  );

// ---------------------------------------------------------------- exemplo resolvido

const notas = [6, 7, 7, 8, 10];
/**
 * 38 / 5 = 7.6, the point where the deviation arrows start and the centre of the shaded band.
 */
const mediaDasNotas = media(notas);
const desvioDasNotas = desvioPadrao(notas);
/**
 * Distance of grade 10 from the mean, in deviations: 2.4 / 1.52, about 1.58, when the deviation is
 * the n − 1 one that the caption works out. The 10 is repeated in the label's text and position,
 * so the three must change together.
 */
const z = zscore(10, mediaDasNotas, desvioDasNotas);
/**
 * Edges of the shaded band, about 6.08 and 9.12, so the grades 7, 7 and 8 fall inside it while 6
 * and 10 stay out.
 */
const [abaixo, acima] = [mediaDasNotas - desvioDasNotas, mediaDasNotas + desvioDasNotas];

/**
 * Lists the distinct grades rather than mapping over notas, because the two 7s would give two
 * arrows of the same length and label. A new grade in notas has to be added here as well.
 */
const desvios: Marca[] = [6, 7, 8, 10].flatMap((nota, i) => {
  const desvio = nota - mediaDasNotas;
  const cor = desvio < 0 ? 'erro' : 'ok';
  // Steps up by 0.1 per grade, from 0.3 to 0.6, so that arrows leaving from the same mean don't
  // lie on top of one another.
  const altura = 0.3 + 0.1 * i;
  // The sign is written by hand and the number goes in as an absolute value; otherwise a negative
  // deviation would show two signs. Rounding to one place also hides floating-point residue in
  // results such as 7 − 7.6.
  const valor = `${desvio < 0 ? '−' : '+'}${formatar(Math.abs(desvio), 1)}`;
  return [
    segmentos([[mediaDasNotas, altura, nota, altura]], { cor, largura: 2, comSeta: true }),
    rotulo(nota, altura, valor, { lado: desvio < 0 ? 'esquerda' : 'direita', cor, negrito: true }),
  ];
});

/**
 * The chart is built inside a callback that receives its width, so anything that depends on the
 * width must use largura and not a fixed number. The arrows don't depend on it, which is why they
 * can be prepared once outside. The z label shares the height of the dot for 10, and its gap of 14
 * clears the dot's radius of 6. The signed deviations in the description are literals and must
 * follow notas.
 */
export const figuraExemplo = () =>
  figura(
    emDuasLarguras(540, (largura) =>
      grafico(
        {
          largura,
          altura: 250,
          x: { de: 5, ate: 11, marcas: [5, 6, 7, 8, 9, 10, 11], titulo: 'nota' },
          y: SEM_EIXO,
        },
        regiao([abaixo, 0, acima, 1], { opacidade: 0.08 }),
        rotulo(acima, 0.93, 'média ± 1 desvio:', { lado: 'direita', cor: 1 }),
        rotulo(acima, 0.84, `${formatar(abaixo)} a ${formatar(acima)}`, { lado: 'direita', cor: 1 }),
        referencia('x', mediaDasNotas, { largura: 2, cor: 1, rotulo: `média ${formatar(mediaDasNotas, 1)}` }),
        referencia('x', mediana(notas), {
          largura: 2,
          cor: 4,
          tracejada: true,
          lado: 'esquerda',
          rotulo: `mediana ${mediana(notas)}`,
        }),
        ...desvios,
        fileira(notas, { y: 0.06, cor: 2, raio: 6 }),
        rotulo(
          10,
          0.06,
          `z = (10 − ${formatar(mediaDasNotas, 1)}) ÷ ${formatar(desvioDasNotas)} ≈ ${formatar(z)}`,
          { cor: 2, folga: 14 },
        ),
      ),
    ),
    {
      descricao: `As notas 6, 7, 7, 8 e 10 numa reta, com a média 7,6 e a mediana 7. Setas saem da média até cada nota: −1,6, −0,6, +0,4 e +2,4. Uma faixa de ${formatar(abaixo)} a ${formatar(acima)} marca um desvio para cada lado da média. O z-score da nota 10 é ${formatar(z)}.`,
      legenda:
        'Cada seta é o desvio de uma nota; os dois 7 têm o mesmo, −0,6. A variância soma os quadrados das setas e divide por n − 1: 9,2 ÷ 4 = 2,3. O desvio padrão é a raiz, e volta à unidade das notas.',
    },
  );
