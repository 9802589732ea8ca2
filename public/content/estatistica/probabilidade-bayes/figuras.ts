/*
 * Draws the topic's three figures: raw ad rates pulled toward a prior mean, a tree of test results
 * for a rare disease, and a bar splitting the positives into sick and healthy. Numbers are
 * computed once when the module loads, from the project's medidas and from bayesTeste, and the
 * figure functions then read those shared constants. The tree and the bar therefore quote the same
 * counts. Each function hands figura a drawing plus a description and caption, and these mix
 * computed values with hand-written ones that must be kept in step.
 */
import { inteiro, porcento } from '../../../src/formato';
import { bayesTeste } from '../../../src/labs/math/estatistica';
import {
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/probabilidade-bayes';

// ---------------------------------------------------------------- taxas encolhidas

const { a, b } = medidas.priori;
/**
 * Mean of a Beta(a, b) prior, the point toward which the rates shrink. A prior of 2 and 48, for
 * example, would give 2/50 = 0.04. The figure uses it for the dashed vertical line, that line's
 * label and the description.
 */
const MEDIA_DA_PRIORI = a / (a + b);

/** Onde fica cada eixo, na altura do gráfico. */
const [BRUTA, ENCOLHIDA] = [1, 0];

/**
 * The vertical position carries no quantity: 1 is the row of raw rates and 0 the row of shrunken
 * ones, and the y range runs slightly past both to leave room for circles and labels. The
 * horizontal range is fixed at 0 to 0.13, and that limit is repeated in the raw-rate line, both
 * row labels and the description. The description also states 60 ads in plain text, so new data in
 * medidas means checking these values by hand.
 */
export function figuraEncolhimento(): string {
  // Clicks and conversions are parallel arrays, matched by index: position i in both must refer to
  // the same ad.
  const anuncios = medidas.cliques.map((cliques, i) => {
    // The exclamation mark affects type checking alone. If conversoes were shorter than cliques,
    // the value would be undefined at run time and both rates would become NaN.
    const conversoes = medidas.conversoes[i]!;
    // The shrunken rate is the Beta posterior mean, a weighted average of raw rate and prior mean
    // in which the data weigh cliques / (cliques + a + b). With a prior of 2 and 48, 3 conversions
    // in 20 clicks move from 0.15 to 5/70 = 0.071, while 300 in 2,000 move just to 302/2050 =
    // 0.147. The raw rate needs cliques above zero. The radius grows linearly from a base of 3, so
    // 130 clicks give 4 and 1,300 give 13, and small ads stay visible.
    return {
      bruta: conversoes / cliques,
      encolhida: (conversoes + a) / (cliques + a + b),
      raio: 3 + cliques / 130,
    };
  });
  // Style shared by both circles of an ad; half opacity lets overlapping ads show through one
  // another.
  const circulo = { opacidade: 0.5 };

  // Marks go to grafico as separate arguments after the axis options, so flatMap yields one flat
  // list, two circles per ad, that is spread into the call. The connecting segments come from the
  // same anuncios array, which makes each line end at the centres of its own two circles.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 250,
        x: {
          de: 0,
          ate: 0.13,
          marcas: [0, 0.03, 0.06, 0.09, 0.12],
          // The arrow function passes on just the value. porcento also takes a second argument,
          // used elsewhere here as 1, and handing it over directly would let any extra callback
          // argument land there.
          formato: (v) => porcento(v),
          grade: true,
        },
        y: { de: -0.04, ate: 1.35, marcas: [] },
      },
      segmentos([[0, BRUTA, 0.13, BRUTA]], { largura: 1 }),
      segmentos(
        anuncios.map(({ bruta, encolhida }) => [bruta, BRUTA, encolhida, ENCOLHIDA]),
        { largura: 0.8, opacidade: 0.4 },
      ),
      ...anuncios.flatMap(({ bruta, encolhida, raio }) => [
        pontos([[bruta, BRUTA]], { ...circulo, raio, cor: 2 }),
        pontos([[encolhida, ENCOLHIDA]], { ...circulo, raio }),
      ]),
      referencia('x', MEDIA_DA_PRIORI, {
        cor: 'texto',
        tracejada: true,
        rotulo: `média da priori ${porcento(MEDIA_DA_PRIORI, 1)}`,
      }),
      rotulo(0.13, BRUTA, 'taxa bruta', { lado: 'acima-esquerda', folga: 12, cor: 2, negrito: true }),
      rotulo(0.13, ENCOLHIDA, 'encolhida', { lado: 'acima-esquerda', folga: 12, cor: 1, negrito: true }),
    ),
    {
      descricao: `As taxas dos 60 anúncios em dois eixos, de 0% a 13%. No de cima, as brutas vão de 0% a ${porcento(medidas.campeaoBruto.taxa, 1)}. No de baixo, as encolhidas ficam mais juntas, em volta da média da priori, ${porcento(MEDIA_DA_PRIORI, 1)}.`,
      legenda:
        'Cada linha liga a taxa bruta de um anúncio à sua estimativa encolhida. O tamanho do círculo é o número de cliques: os anúncios com poucos cliques andam mais em direção à média, e os que têm muitos quase não saem do lugar.',
    },
  );
}

// ---------------------------------------------------------------- o teste da doença rara

const PESSOAS = 10_000;
/**
 * With these rates, 10,000 people split into 100 sick and 9,900 healthy; 99 of the sick test
 * positive and 1 negative, while 495 of the healthy test positive and 9,405 negative. The tree's
 * notes repeat the rates as fixed text (1%, 99%, 95%, 5%), and the false-negative box has a
 * singular noun that suits a count of 1, so changing an input here means revising those strings.
 * Several texts insert vp, fn and fp unformatted, which reads well with small whole numbers.
 */
const { vp, fn, fp, vn } = bayesTeste({
  prevalencia: 0.01,
  sensibilidade: 0.99,
  especificidade: 0.95,
  n: PESSOAS,
});
/**
 * Everyone who tests positive, 99 + 495 = 594, and the denominator of P(doente | positivo): 99/594
 * is about 16.7%. The reverse question, P(positivo | doente), divides by vp + fn instead and gives
 * 99%. In figuraPositivos this total is also the end of the x axis, so one unit of width is one
 * person and the two regions meet at vp without a gap.
 */
const POSITIVOS = vp + fp;

/** As caixas de uma ramificação ficam em pé sobre o ramo que importa; os negativos saem para os lados. */
export const figuraArvore = () =>
  figura(
    fluxo({
      largura: LARGURA_DO_CELULAR,
      alturaDaLinha: 70,
      ocupacao: 0.92,
      caixas: {
        todos: {
          coluna: 1.3,
          linha: 0,
          largura: 126,
          titulo: `${inteiro(PESSOAS)} pessoas`,
          nota: 'testadas',
        },
        doentes: {
          coluna: 0.62,
          linha: 1,
          largura: 126,
          titulo: `${inteiro(vp + fn)} doentes`,
          nota: '1% (prevalência)',
          cor: 'erro',
        },
        saudaveis: {
          coluna: 1.98,
          linha: 1,
          largura: 126,
          titulo: `${inteiro(fp + vn)} saudáveis`,
          nota: '99%',
          cor: 'ok',
        },
        fn: { coluna: 0, linha: 2.15, titulo: `${inteiro(fn)} negativo`, nota: 'falso negativo' },
        vn: { coluna: 2.6, linha: 2.15, titulo: `${inteiro(vn)} negativos`, nota: 'especificidade 95%' },
        vp: {
          coluna: 0.62,
          linha: 3.35,
          largura: 126,
          titulo: `${inteiro(vp)} positivos`,
          nota: 'sensibilidade 99%',
          cor: 'erro',
        },
        fp: {
          coluna: 1.98,
          linha: 3.35,
          largura: 126,
          titulo: `${inteiro(fp)} positivos`,
          nota: 'falsos positivos (5%)',
          cor: 'aviso',
        },
      },
      ligacoes: [
        { de: 'todos', para: 'doentes', caminho: 'vertical' },
        { de: 'todos', para: 'saudaveis', caminho: 'vertical' },
        { de: 'doentes', para: 'fn', caminho: 'vertical' },
        { de: 'saudaveis', para: 'vn', caminho: 'vertical' },
        { de: 'doentes', para: 'vp', cor: 1, largura: 2.5 },
        { de: 'saudaveis', para: 'fp', cor: 1, largura: 2.5 },
      ],
      quadros: [
        {
          titulo: `positivos: ${inteiro(vp)} + ${inteiro(fp)} = ${inteiro(POSITIVOS)}`,
          caixas: ['vp', 'fp'],
          cor: 1,
          tituloEmbaixo: true,
        },
      ],
    }),
    {
      descricao: `De ${inteiro(PESSOAS)} pessoas testadas, ${vp + fn} são doentes e ${inteiro(fp + vn)}, saudáveis. Dos doentes, ${vp} têm resultado positivo e ${fn}, negativo. Dos saudáveis, ${fp} têm resultado positivo e ${inteiro(vn)}, negativo. São ${POSITIVOS} positivos ao todo.`,
      legenda: `Siga os ramos contornados: só ${vp} dos ${POSITIVOS} positivos estão doentes. Cinco por cento de alarmes falsos entre muitos saudáveis dão mais gente que todos os doentes juntos.`,
    },
  );

// ---------------------------------------------------------------- quem são os positivos

export const figuraPositivos = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 150,
        titulo: `quem são os ${POSITIVOS} positivos?`,
        x: { de: 0, ate: POSITIVOS, marcas: [] },
        y: { de: 0, ate: 100, marcas: [] },
      },
      regiao([0, 45, vp, 75], { cor: 'erro', opacidade: 0.75 }),
      regiao([vp, 45, POSITIVOS, 75], { cor: 'aviso', opacidade: 0.75 }),
      rotulo(0, 88, `${vp} doentes`, { lado: 'direita', folga: 0, cor: 'erro', negrito: true }),
      rotulo(POSITIVOS, 88, `${fp} saudáveis (alarme falso)`, {
        lado: 'esquerda',
        folga: 0,
        cor: 'aviso',
        negrito: true,
      }),
      rotulo(0, 26, `P(doente | positivo) = ${vp} ÷ ${POSITIVOS} ≈ ${porcento(vp / POSITIVOS, 1)}`, {
        lado: 'direita',
        folga: 0,
      }),
      rotulo(0, 6, `P(positivo | doente) = ${vp} ÷ ${vp + fn} = ${porcento(vp / (vp + fn))}`, {
        lado: 'direita',
        folga: 0,
      }),
    ),
    {
      descricao: `Uma barra dividida em duas partes: ${vp} doentes e ${fp} saudáveis com alarme falso. A chance de um positivo estar doente é ${porcento(vp / POSITIVOS, 1)}; a de um doente dar positivo, ${porcento(vp / (vp + fn))}.`,
      legenda:
        'As duas parecem a mesma pergunta, e não são. Trocar uma pela outra é a confusão mais comum com a probabilidade condicional.',
    },
  );
