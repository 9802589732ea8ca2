/*
 * Builds the two charts of the survival lesson from the project's computed measures. One sets four
 * estimates of the fraction staying beyond 12 months against the true value; the other sets each
 * month's risk against the constant exponential risk. In both, a dashed reference line marks the
 * baseline, a segment runs from it to each dot, and the segment's length is the gap. Row 0 is left
 * empty for the reference label, so item i is drawn at row i + 1.
 */
import { formatar, porcento } from '../../../src/formato';
import { figura, grafico, LARGURA_DO_CELULAR, pontos, referencia, rotulo, segmentos } from '../../figuras';
import { medidas } from '../projetos/analise-sobrevivencia';

/**
 * These are fractions from 0 to 1, not percentages, and they are scaled only when formatted.
 * riscoPorMes needs at least 12 entries, because index 11 is read below for the description of the
 * risk chart.
 */
const { s12, riscoPorMes, exponencial } = medidas;

// ---------------------------------------------------------------- quem fica mais de 12 meses

const estimativas: [metodo: string, fracao: number][] = [
  ['Descartando os censurados', s12.descartando],
  ['Exponencial (risco constante)', s12.exponencial],
  ['Kaplan-Meier', s12.kaplanMeier],
  ['Como classificação ("cancelou em 12 meses?")', s12.classificacao],
];

/**
 * The order of estimativas sets the row names, segments, dots and labels together, so a method is
 * added or moved in that one array. A label goes to the left when its estimate is below the truth,
 * which keeps it off the segment coming from the right; an equal or larger estimate gets its label
 * above. The axis stops at 0.7, so a larger estimate would need a wider range and new marks.
 */
export const figuraAtalhos = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: {
          de: 0,
          ate: 0.7,
          marcas: [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7],
          // The tick value is a fraction, so 0.3 becomes 30; the axis title already carries the
          // percent unit.
          formato: (v) => formatar(100 * v, 0),
          grade: true,
          titulo: 'ficam mais de 12 meses (%)',
        },
        // A primeira linha, vazia, dá lugar ao nome da referência.
        y: { categorias: ['', ...estimativas.map(([metodo]) => metodo)] },
      },
      referencia('x', s12.verdade, {
        cor: 'texto',
        tracejada: true,
        lado: 'esquerda',
        rotulo: `verdade: ${porcento(s12.verdade)}`,
      }),
      segmentos(
        estimativas.map(([, fracao], i) => [s12.verdade, i + 1, fracao, i + 1]),
        { cor: 1, largura: 2 },
      ),
      pontos(
        estimativas.map(([, fracao], i) => [fracao, i + 1]),
        { raio: 5 },
      ),
      ...estimativas.map(([, fracao], i) =>
        rotulo(fracao, i + 1, porcento(fracao, 1), {
          cor: 1,
          negrito: true,
          lado: fracao < s12.verdade ? 'esquerda' : 'acima',
        }),
      ),
    ),
    {
      descricao: `A fração dos clientes que fica mais de 12 meses, por quatro métodos; a verdadeira é ${porcento(s12.verdade)}. ${estimativas
        .map(([metodo, fracao]) => `${metodo}: ${porcento(fracao, 1)}`)
        .join('; ')}.`,
      legenda:
        'A fração que fica mais de 12 meses, segundo cada método. O traço é o erro. Descartar os censurados deixa só quem cancelou depressa. Contá-los como quem não cancela esquece que muitos entraram há pouco. O Kaplan-Meier usa cada um enquanto ele foi observado.',
    },
  );

// ---------------------------------------------------------------- o risco de cada mês

const [primeiro, ultimo] = [riscoPorMes[0], riscoPorMes[11]];

/**
 * Index i of riscoPorMes is month i + 1. A risk above the exponential one is labelled on the
 * right, any other on the left, so the text always sits on the far side of the dot from its
 * segment. The description takes its first and last values from the data, but "12 primeiros meses"
 * and "perto de 4% a partir do oitavo" are fixed text and have to be checked again if the measures
 * change.
 */
export const figuraRisco = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 420,
        x: {
          de: 0,
          ate: 0.12,
          marcas: [0, 0.03, 0.06, 0.09, 0.12],
          // The arrow passes on the value alone. porcento also takes a number of decimals, so
          // handing it over directly would let any extra callback argument be read as that.
          formato: (v) => porcento(v),
          grade: true,
          titulo: 'cancelam no mês, dos que ainda assinam',
        },
        y: { categorias: ['', ...riscoPorMes.map((_, i) => `mês ${i + 1}`)] },
      },
      referencia('x', exponencial.risco, {
        cor: 'texto',
        tracejada: true,
        lado: 'esquerda',
        rotulo: `exponencial: ${porcento(exponencial.risco, 1)} ao mês`,
      }),
      segmentos(
        riscoPorMes.map((risco, i) => [exponencial.risco, i + 1, risco, i + 1]),
        { cor: 1, largura: 2 },
      ),
      pontos(
        riscoPorMes.map((risco, i) => [risco, i + 1]),
        { raio: 5 },
      ),
      ...riscoPorMes.map((risco, i) =>
        rotulo(risco, i + 1, porcento(risco, 1), {
          cor: 1,
          negrito: true,
          lado: risco > exponencial.risco ? 'direita' : 'esquerda',
        }),
      ),
    ),
    {
      descricao: `O risco de cancelar em cada um dos 12 primeiros meses cai de ${porcento(primeiro, 1)} no primeiro para ${porcento(ultimo, 1)} no último, e fica perto de 4% a partir do oitavo. O modelo exponencial supõe ${porcento(exponencial.risco, 1)} em todos.`,
      legenda:
        'Quanto mais tempo de casa, menor o risco. O modelo de risco constante erra nas duas pontas: prevê cancelamentos de menos no começo e de mais depois.',
    },
  );
