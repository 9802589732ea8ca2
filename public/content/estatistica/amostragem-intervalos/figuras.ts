/*
 * Builds two captioned charts for the lesson: one compares how often naive and corrected 95%
 * intervals contain the true value, the other compares the mean-score error of a large e-mail
 * survey with that of 500 drawn customers. The numbers come from `medidas`, plus the exact pair in
 * `coberturaCom5`. They are arranged in two small tables when the module loads, and the chart
 * functions read those tables when called. Marks, value labels and the text description come from
 * the same rows, so a changed measurement reaches them together. The captions are fixed prose and
 * have to be kept in step by hand.
 */
import { formatar, porcento } from '../../../src/formato';
import { figura, grafico, LARGURA_DO_CELULAR, pontos, referencia, rotulo, segmentos } from '../../figuras';
import { medidas } from '../projetos/amostragem-intervalos';

/**
 * Em que fração das amostras de 5 valores normais o intervalo de 95% contém a média verdadeira, com o quantil da
 * normal e com o da t. São valores exatos: o primeiro é 1 − 2 × `t.sf(1.96, 4)`.
 */
export const coberturaCom5 = { normal: 0.878, t: 0.95 };

// ---------------------------------------------------------------- cobertura

const { proporcaoRara, lojas, pesquisa } = medidas;

/** O que se estima, o intervalo ingênuo e o corrigido, cada um com a sua cobertura. */
const coberturas: [caso: string, ingenuo: [string, number], certo: [string, number]][] = [
  ['Média, população normal, n\u00a0=\u00a05', ['1,96', coberturaCom5.normal], ['t', coberturaCom5.t]],
  ['Proporção de 2%, n\u00a0=\u00a0100', ['Wald', proporcaoRara.wald], ['Wilson', proporcaoRara.wilson]],
  ['Nota de 1.000 clientes de 40 lojas', ['clientes', lojas.ingenua], ['lojas', lojas.certa]],
];

/**
 * Gives the chart labels and the text description the same wording for a method and its coverage.
 * The second item of the pair is a fraction, not a percentage: `['1,96', 0.878]` reads as 87.8%.
 * The one decimal matters, because rounding to whole numbers would show 88%, which no longer
 * matches the 87,8% quoted in the questions.
 */
const dizer = ([metodo, cobertura]: [string, number]) => `${metodo}: ${porcento(cobertura, 1)}`;

/**
 * Row 0 of the y axis has an empty category name and holds the legend, drawn by hand as two dots
 * at x = 0.62, so the case at index i sits at height i + 1. For the first case the segment runs
 * from (0.878, 1) to (0.95, 1), and its corrected end falls on the dashed line. Removing the empty
 * category, or the `+ 1` in just one place, would set marks against the wrong names. The x axis
 * starts at 0.6, so a lower coverage would fall outside its range. Labels go left and below so
 * that close values do not overlap their texts.
 */
export const figuraCobertura = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 280,
        x: { de: 0.6, ate: 1, marcas: [0.6, 0.7, 0.8, 0.9, 1], formato: porcento, grade: true },
        y: { categorias: ['', ...coberturas.map(([caso]) => caso)] },
      },
      referencia('x', 0.95, { cor: 'texto', tracejada: true, lado: 'esquerda', rotulo: 'prometido: 95%' }),
      segmentos(
        coberturas.map(([, [, ingenuo], [, certo]], i) => [ingenuo, i + 1, certo, i + 1]),
        { largura: 2 },
      ),
      pontos([[0.62, 0], ...coberturas.map(([, [, ingenuo]], i) => [ingenuo, i + 1] as const)], {
        cor: 2,
        raio: 5,
      }),
      pontos([[0.62, 0.35], ...coberturas.map(([, , [, certo]], i) => [certo, i + 1] as const)], { raio: 5 }),
      rotulo(0.62, 0, 'ingênuo', { lado: 'direita', cor: 2 }),
      rotulo(0.62, 0.35, 'corrigido', { lado: 'direita', cor: 1 }),
      ...coberturas.flatMap(([, ingenuo, certo], i) => [
        rotulo(ingenuo[1], i + 1, dizer(ingenuo), { lado: 'esquerda', cor: 2 }),
        rotulo(certo[1], i + 1, dizer(certo), { lado: 'abaixo', cor: 1 }),
      ]),
    ),
    {
      descricao: `Quantas vezes o intervalo de 95% contém o valor verdadeiro, feito do jeito ingênuo e corrigido. ${coberturas
        .map(([caso, ingenuo, certo]) => `${caso}: ${dizer(ingenuo)}; ${dizer(certo)}`)
        .join('. ')}.`,
      legenda:
        'Todos se dizem intervalos de 95%. Os ingênuos entregam bem menos, até serem corrigidos. Cada porcentagem é a parte das amostras em que o intervalo contém o valor verdadeiro: exata na média de 5 valores, medida em simulações nas outras duas.',
    },
  );

// ---------------------------------------------------------------- viés de seleção

const erros: [nome: string, erro: number][] = [
  ['31 mil respostas por e-mail', pesquisa.erro],
  ['500 clientes sorteados', pesquisa.erroDos500],
];

/**
 * There is no legend row here, so the index of the row is its height: the e-mail survey at 0, the
 * drawn customers at 1. Errors must be distances without a sign, between 0 and 1.4, to stay on the
 * axis; the 1,24 quoted in the questions fits. They are points of a score, which is why they go
 * through `formatar` and not `porcento`. The "20 vezes" of the caption is typed, not computed: an
 * error of 1.24 needs about 0.062 on the other side for it to hold, so check that ratio whenever
 * the measurements change.
 */
export const figuraVies = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 150,
        x: {
          de: 0,
          ate: 1.4,
          marcas: [0, 0.35, 0.7, 1.05, 1.4],
          grade: true,
          titulo: 'erro da nota média (pontos)',
        },
        y: { categorias: erros.map(([nome]) => nome) },
      },
      pontos(
        erros.map(([, erro], i) => [erro, i]),
        { cor: 2, raio: 6 },
      ),
      ...erros.map(([, erro], i) => rotulo(erro, i, formatar(erro), { cor: 2, negrito: true })),
    ),
    {
      descricao: `Erro da nota média, em pontos: ${erros.map(([nome, erro]) => `${nome}, ${formatar(erro)}`).join('; ')}.`,
      legenda:
        'O erro é em pontos de uma nota de 0 a 10. Nenhum tamanho de amostra corrige a autosseleção: 31 mil respostas erram 20 vezes mais que 500 clientes sorteados.',
    },
  );
