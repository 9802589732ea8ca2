/*
 * Draws the three figures of the topic: which variables to control, how far eight estimates fall
 * from the true effect, and how a difference in differences is built. Each exported function
 * assembles its drawing when called, from data kept at module level, and hands it to figura with a
 * description and a caption. The estimates come from medidas in the guided project, so that chart
 * follows the project's numbers, while the store averages are written here. Parts of the
 * descriptions and captions are fixed prose and have to be updated by hand when the data changes.
 */
import { comSinal, formatar } from '../../../src/formato';
import {
  type Cor,
  type Desenho,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  type Ligacao,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { quebrar, tag, texto } from '../../figuras/base';
import { medidas } from '../projetos/inferencia-causal';

// ---------------------------------------------------------------- o que controlar

/** A terceira variável de um diagrama: o papel dela, as setas que a ligam às outras duas e o que fazer com ela. */
interface Papel {
  titulo: string;
  /**
   * Shown inside the third box, which is only part of a narrow panel, hence the shortened "engaj."
   * for the longer word used in the description.
   */
  variavel: string;
  /**
   * Paints both the panel title and the third box, which ties the role's name to its variable.
   */
  cor: Cor;
  /**
   * Ends are box keys of diagrama (aderiu, gasto, terceira), not the text in variavel. The arrow
   * from aderiu to gasto is left out because diagrama adds it to every panel.
   */
  setas: Ligacao[];
  /**
   * Wrapped to the panel width; diagrama reserves height for three lines at most.
   */
  conselho: string;
}

/**
 * Only the direction of the two arrows separates the roles: both leave the third variable
 * (confounder), one enters and one leaves (mediator), or both enter (collider). The order here is
 * the order of the panels, and the handwritten description in figuraControlar follows it.
 */
const papeis: Papel[] = [
  {
    titulo: 'Confundidor',
    variavel: 'engaj.',
    cor: 1,
    setas: [
      { de: 'terceira', para: 'aderiu' },
      { de: 'terceira', para: 'gasto' },
    ],
    conselho: 'Controle',
  },
  {
    titulo: 'Mediador',
    variavel: 'cupom',
    cor: 2,
    setas: [
      { de: 'aderiu', para: 'terceira' },
      { de: 'terceira', para: 'gasto' },
    ],
    conselho: 'Não controle (se quer o efeito total)',
  },
  {
    titulo: 'Colisor',
    variavel: 'vip',
    cor: 'erro',
    setas: [
      { de: 'aderiu', para: 'terceira' },
      { de: 'gasto', para: 'terceira' },
    ],
    conselho: 'Não controle',
  },
];

/**
 * Turns one role into a panel: title on top, flow diagram in the middle, wrapped advice below. The
 * three pieces are placed by hand in one coordinate system, so their offsets and the returned
 * height must change together.
 */
function diagrama({ titulo, variavel, cor, setas, conselho }: Papel): Desenho {
  // One third of the phone width, since there are three roles; with a fourth entry in papeis the
  // panels would add up to more than the full width.
  const largura = LARGURA_DO_CELULAR / 3;
  // Treatment and outcome sit in the left column on rows 0 and 2, and the third variable in the
  // right column on row 1. That leaves the direct arrow a straight path down the left side, with
  // the other two arrows forming a triangle. The grid is the same for every role, so the panels
  // can be compared at a glance.
  const { altura, svg } = fluxo({
    largura,
    alturaDaLinha: 58,
    caixas: {
      aderiu: { coluna: 0, linha: 0, titulo: 'aderiu' },
      gasto: { coluna: 0, linha: 2, titulo: 'gasto' },
      terceira: { coluna: 1, linha: 1, titulo: variavel, cor },
    },
    ligacoes: [{ de: 'aderiu', para: 'gasto' }, ...setas],
  });
  // The const assertion keeps 'middle' as a literal type; without it the property would widen to
  // string.
  const centrado = { ancora: 'middle' } as const;
  // Subtracting 8 leaves a margin of 4 on each side, because the lines are centred at half the
  // width.
  const linhas = quebrar(conselho, largura - 8);
  // The diagram is shifted down 24 to clear the title, whose baseline is at 16. Advice lines start
  // at altura + 38 and advance by 15, so three lines land at +38, +53 and +68, inside the total of
  // altura + 75. Room for three is reserved even when the advice is shorter, which keeps text
  // length from changing the panel height; a fourth line would fall at +83, outside it.
  return {
    largura,
    altura: altura + 30 + 15 * 3,
    svg: [
      texto(largura / 2, 16, titulo, { ...centrado, negrito: true, cor }),
      tag('g', { transform: 'translate(0 24)' }, svg),
      ...linhas.map((l, i) => texto(largura / 2, altura + 38 + 15 * i, l, centrado)),
    ].join(''),
  };
}

/**
 * Maps each role to a panel and joins them. The description spells out every arrow for readers who
 * cannot see the drawing, and it is plain text, so editing papeis does not update it.
 */
export const figuraControlar = () =>
  figura(paineis(papeis.map(diagrama)), {
    descricao:
      'Três diagramas em que a adesão causa o gasto. Confundidor: o engajamento causa os dois; controle. Mediador: a adesão causa o cupom, e o cupom causa o gasto; não controle se quer o efeito total. Colisor: a adesão e o gasto causam o vip; não controle.',
    legenda:
      'Cada seta é uma causa. Controle a variável que causa o tratamento e o resultado. Não controle a que está no caminho entre os dois nem a que recebe setas dos dois.',
  });

// ---------------------------------------------------------------- oito respostas

const VERDADEIRO = 20;
/**
 * The estimates are read from the project's measurements instead of being copied, so only the true
 * value, 20, is fixed here.
 */
const { ingenua, faixas, regressao, propensao } = medidas;

/**
 * Rows appear in this order, and the same pairs supply the axis names, points, labels and
 * description. Adding or removing one also means correcting the word "oito" in the description and
 * the caption.
 */
const estimativas: [metodo: string, efeito: number][] = [
  ['Comparação ingênua', ingenua],
  ['Estratificado, 2 faixas', faixas.com2],
  ['Estratificado, 5 faixas', faixas.com5],
  ['Estratificado, 20 faixas', faixas.com20],
  ['Regressão com o engajamento', regressao.comEngajamento],
  ['Regressão com engajamento e vip', regressao.comVip],
  ['IPW', propensao.ipw],
  ['IPW com o escore aparado', propensao.aparado],
];

/**
 * Category 0 is blank, so estimate i is drawn at row i + 1; every layer repeats that shift, and
 * missing it in one would separate a point from its name. Each segment runs from the true 20 to
 * the estimate, making its length the error. Estimates below 20 have their segment on the right,
 * so their label goes up and to the left; those at 20 or above get it directly above. The x axis
 * is fixed from −5 to 70, so an estimate beyond that range needs new limits.
 */
export const figuraEstimativas = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 400,
        x: {
          de: -5,
          ate: 70,
          marcas: [0, 10, 20, 30, 40, 50, 60, 70],
          grade: true,
          titulo: 'efeito estimado (R$)',
        },
        // A primeira linha, vazia, dá lugar ao nome da referência.
        y: { categorias: ['', ...estimativas.map(([metodo]) => metodo)] },
      },
      referencia('x', VERDADEIRO, { cor: 'texto', tracejada: true, rotulo: `verdadeiro: R$ ${VERDADEIRO}` }),
      segmentos(
        estimativas.map(([, efeito], i) => [VERDADEIRO, i + 1, efeito, i + 1]),
        { cor: 1, largura: 2 },
      ),
      pontos(
        estimativas.map(([, efeito], i) => [efeito, i + 1]),
        { raio: 5 },
      ),
      ...estimativas.map(([, efeito], i) =>
        rotulo(efeito, i + 1, formatar(efeito, 1), {
          lado: efeito < VERDADEIRO ? 'acima-esquerda' : 'acima',
          cor: 1,
          negrito: true,
        }),
      ),
    ),
    {
      descricao: `Efeito estimado por oito métodos, em reais; o verdadeiro é ${VERDADEIRO}. ${estimativas
        .map(([metodo, efeito]) => `${metodo}: ${formatar(efeito, 1)}`)
        .join('; ')}.`,
      legenda:
        'Os mesmos dados, oito respostas. O traço é o erro. Ajustar pelo confundidor, o engajamento, chega perto dos R$&nbsp;20. Ajustar também por um colisor, o vip, que vem depois do tratamento, estraga a estimativa.',
    },
  );

// ---------------------------------------------------------------- diferença em diferenças

/** As vendas médias por semana do exemplo resolvido, antes e depois da mudança. */
const exemploLojas = { adotaram: [520, 548], outras: [380, 395] } as const;

/**
 * Plots the adopters, the other stores and the path the adopters would have followed with the
 * others' growth. Position 0 means before and 1 means after, which is why the tick formatter can
 * test the value for truth. The x range runs past 1 to leave room for the effect label on the
 * right. The y range, 360 to 570, does not start at zero and must still enclose the lowest and
 * highest averages, 380 and 548.
 */
export const figuraDifEmDif = () => {
  // Each pair is before, then after. The same four numbers are typed again in the sample of
  // exercise ic-02 and in question ic-q7, so changing them here alone would make the lesson
  // disagree with itself.
  const { adotaram, outras } = exemploLojas;
  // The adopters' starting point plus the others' growth: 520 + 395 − 380 = 535. This is what
  // makes the dashed line parallel to the other stores' line.
  const semLayout = adotaram[0] + outras[1] - outras[0];
  // 548 − 535 = 13, the same as (548 − 520) − (395 − 380). It becomes the length of the thick
  // vertical bar at position 1.
  const did = adotaram[1] - semLayout;
  // The bar joins 535 to 548, and its label sits at the midpoint, 541.5. Group names are placed
  // halfway along each line, at 387.5 and 534, so they follow the data if the averages change. The
  // description is built from the same variables, so its numbers stay in step with the drawing.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 330,
        x: { de: -0.25, ate: 1.45, marcas: [0, 1], formato: (v) => (v ? 'depois' : 'antes') },
        y: { de: 360, ate: 570, titulo: 'vendas por semana' },
      },
      linha(
        [
          [0, outras[0]],
          [1, outras[1]],
        ],
        { cor: 2 },
      ),
      linha(
        [
          [0, adotaram[0]],
          [1, semLayout],
        ],
        { cor: 'texto-sec', largura: 2, tracejada: true },
      ),
      linha([
        [0, adotaram[0]],
        [1, adotaram[1]],
      ]),
      pontos(
        outras.map((v, i) => [i, v]),
        { cor: 2 },
      ),
      segmentos([[1, semLayout, 1, adotaram[1]]], { cor: 'texto', largura: 3 }),
      pontos([[1, semLayout]], { cor: 'texto-sec' }),
      pontos(adotaram.map((v, i) => [i, v])),
      rotulo(0, adotaram[0], String(adotaram[0]), { cor: 1 }),
      rotulo(1, adotaram[1], String(adotaram[1]), { cor: 1 }),
      rotulo(1, (semLayout + adotaram[1]) / 2, comSinal(did, 0), { lado: 'direita', negrito: true }),
      rotulo(1, semLayout, `sem o layout: ${semLayout}`, { lado: 'abaixo', cor: 'texto-sec' }),
      rotulo(0, outras[0], String(outras[0]), { cor: 2 }),
      rotulo(1, outras[1], String(outras[1]), { cor: 2 }),
      rotulo(0.5, (outras[0] + outras[1]) / 2, 'não adotaram', { lado: 'abaixo', cor: 2 }),
      rotulo(0.5, (adotaram[0] + adotaram[1]) / 2, 'adotaram', { cor: 1 }),
    ),
    {
      descricao: `As lojas que adotaram foram de ${adotaram.join(' para ')}; as outras, de ${outras.join(' para ')}. Crescendo como as outras, as que adotaram chegariam a ${semLayout}: a diferença em diferenças é ${comSinal(did, 0)}.`,
      legenda:
        'A linha tracejada é paralela à das outras lojas. Ela mostra aonde as que adotaram chegariam sem o layout novo, se as tendências forem paralelas. O que passa dela é o efeito.',
    },
  );
};
