/*
 * Draws the lesson's two figures as SVG strings: a grid with the four test targets, and a chart
 * comparing the AUC of the current model and the candidate in each slice. Both exports pass a
 * drawing function to emDuasLarguras, so the layout must come from the width received and not from
 * fixed positions. The drawing functions turn data into coordinates and return a Desenho, which
 * figura joins to a description and a caption. The targets come from a constant here, while the
 * slices come from medidas, the measurements the theory text also quotes.
 */
import { comSinal, formatar } from '../../../src/formato';
import { escala } from '../../../src/labs/math/escala';
import { type Cor, type Desenho, emDuasLarguras, figura, legendaDeCores, paineis } from '../../figuras';
import { quebrar, segmento, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/testes-ml';

/**
 * Width of the wide layout. desenharAlvos compares its argument with this same constant to choose
 * four columns, so the value given to emDuasLarguras and the one compared must stay equal.
 */
const LARGURA = 560;

/**
 * The baseline at 18 leaves room for the content, which starts at 30 in both figures.
 */
const titulo = (largura: number, conteudo: string) =>
  texto(largura / 2, 18, conteudo, { ancora: 'middle', negrito: true });

// ---------------------------------------------------------------- os quatro alvos

interface Alvo {
  nome: string;
  quando: string;
  /**
   * Colours the frame of the target only; the inner boxes and the text keep neutral colours.
   */
  cor: Cor;
  /**
   * At most three entries fit: the third box ends 163 below the top of a frame 172 high, and a
   * fourth would end at 203.
   */
  testes: string[];
}

/**
 * The order sets both the position in the grid and the order of the spoken description. The number
 * of targets should stay a multiple of four, because desenharAlvos divides it by the columns to
 * get the height, and only full rows give a whole number of rows in both layouts.
 */
const ALVOS: Alvo[] = [
  {
    nome: 'Dados',
    quando: 'a cada lote',
    cor: 1,
    testes: ['esquema: tipos, faixas', 'nulos e colunas', 'distribuição'],
  },
  {
    nome: 'Código',
    quando: 'a cada commit',
    cor: 3,
    testes: ['features: casos de borda', 'treino roda e converge', 'pipeline ponta a ponta'],
  },
  {
    nome: 'Modelo',
    quando: 'a cada candidato',
    cor: 'ok',
    testes: ['ganha do trivial', 'invariância e direção', 'fatias contra o atual'],
  },
  {
    nome: 'Serviço',
    quando: 'em produção',
    cor: 2,
    testes: ['latência e erros', 'skew treino/serviço', 'deriva e qualidade'],
  },
];

/**
 * Covers the two header lines and three test boxes, with 9 left below the last box. The row step
 * in desenharAlvos also derives from it.
 */
const ALTURA_DO_ALVO = 172;

/**
 * Takes the top left corner and the width from desenharAlvos and computes the rest relative to
 * them, so the same code serves both layouts.
 */
function desenharAlvo({ nome, quando, cor, testes }: Alvo, x: number, y: number, largura: number): string {
  const meio = x + largura / 2;
  const caixas = testes.flatMap((teste, i) => {
    // The first box starts at 48, clear of the header baselines at 21 and 38. A step of 40 with
    // boxes 35 high leaves a gap of 5.
    const topo = y + 48 + 40 * i;
    // Wrapping to 20 less than the frame keeps the text 3 inside each edge of its box, which is
    // only 14 narrower. The lines are then centred around 21.5: one line sits there, two sit at
    // 14.5 and 28.5. A third would fall at 35.5, below the box, so texts must fit in two lines.
    const linhas = quebrar(teste, largura - 20);
    return [
      tag('rect', { x: x + 7, y: topo, width: largura - 14, height: 35, rx: 5, fill: tinta('superficie-2') }),
      ...linhas.map((linha, j) =>
        texto(meio, topo + 21.5 + 14 * (j - (linhas.length - 1) / 2), linha, { ancora: 'middle' }),
      ),
    ];
  });
  // SVG paints in document order, so the frame comes first and the filled boxes and their text go
  // over it.
  return [
    tag('rect', { x, y, width: largura, height: ALTURA_DO_ALVO, rx: 8, ...tracos({ cor, largura: 2 }) }),
    texto(meio, y + 21, nome, { ancora: 'middle', negrito: true, tamanho: 14 }),
    texto(meio, y + 38, quando, { ancora: 'middle', cor: 'texto-sec' }),
    ...caixas,
  ].join('');
}

/** Os quatro lado a lado ou, no celular, dois em cima e dois embaixo. */
function desenharAlvos(largura: number): Desenho {
  const porLinha = largura === LARGURA ? 4 : 2;
  // At width 560 with four columns the horizontal step is 140. Each frame takes 132 of it, because
  // 8 is given up as the gap between neighbours.
  const [passoX, passoY] = [largura / porLinha, ALTURA_DO_ALVO + 8];
  // The remainder gives the column and the floored quotient gives the row. With two columns, the
  // third target (i = 2) lands in column 0, row 1, at y = 30 + 180 = 210.
  const alvos = ALVOS.map((alvo, i) =>
    desenharAlvo(alvo, 4 + passoX * (i % porLinha), 30 + passoY * Math.floor(i / porLinha), passoX - 8),
  );
  // Four columns give 28 + 180 = 208 of height, and two give 28 + 360 = 388. In both cases 6
  // remain under the last row.
  return {
    largura,
    altura: 28 + (passoY * ALVOS.length) / porLinha,
    svg: titulo(largura, 'Quatro alvos de teste, quatro momentos') + alvos.join(''),
  };
}

/**
 * The description is built from ALVOS, so a change to a target reaches the drawing and the
 * alternative text together. The caption is fixed text that mentions "o segundo quadro", so it
 * depends on Código staying second.
 */
export const figuraAlvos = (): string =>
  figura(emDuasLarguras(LARGURA, desenharAlvos), {
    descricao: ALVOS.map(({ nome, quando, testes }) => `${nome}, ${quando}: ${testes.join('; ')}.`).join(' '),
    legenda:
      'O software comum testa quase só o segundo quadro. Em ML, o comportamento vem dos dados. Por isso os dados e o modelo também precisam de testes, cada um no momento em que pode mudar.',
  });

// ---------------------------------------------------------------- as fatias

const nomeDaFatia = (nome: string) => nome.replace('=', ' ').replace('agencia', 'agência');

/**
 * Draws one row per slice, with a ring for the current model, a dot for the candidate and a
 * segment joining them. The height grows with the number of slices: seven rows put the base at 30
 * + 34 × 7 = 268.
 */
function desenharFatias(largura: number): Desenho {
  // The third value is the right edge of the name column: names are anchored at their end there,
  // so long ones grow to the left.
  const [topo, passo, nomes] = [30, 34, 104];
  const base = topo + passo * medidas.fatias.length;
  // The horizontal axis covers AUC from 0.7 to 0.8, and the measured values need to stay in that
  // range. The 16 separates the marks from the names, and the 72 on the right is reserved for the
  // difference in points.
  const x = escala(0.7, 0.8, nomes + 16, largura - 72);

  const grade = [0.7, 0.73, 0.76, 0.79].flatMap((auc) => [
    segmento(x(auc), topo, x(auc), base, { cor: 'borda', largura: 1 }),
    texto(x(auc), base + 16, formatar(auc), { ancora: 'middle', cor: 'texto-sec' }),
  ]);
  const linhas = medidas.fatias.flatMap(({ nome, n, atual, candidato }, i) => {
    // The half step centres the row in its band: the first row is at 47 and the second at 81.
    const y = topo + passo * (i + 0.5);
    // The emphasis follows the list in medidas, not the sign of the difference. A small loss can
    // therefore show a negative number without turning red. The lookup uses the raw slice name,
    // before nomeDaFatia changes it for display.
    const piorou = medidas.suite['arvores monotonas'].pioras.includes(nome);
    // The order matters: the segment goes under the circles, and the smaller candidate dot goes
    // over the larger ring. When the two AUCs nearly coincide, as 0.724 and 0.725 do, the dot is
    // still visible inside the ring. The difference is multiplied by 100 to read in points, so
    // that pair gives 0.1.
    return [
      texto(nomes, y - 1, nomeDaFatia(nome), { ancora: 'end', negrito: piorou }),
      texto(nomes, y + 12, `n = ${formatar(n, 0)}`, { ancora: 'end', cor: 'texto-sec', tamanho: 10.5 }),
      segmento(x(atual), y, x(candidato), y, piorou ? { cor: 'erro', largura: 4 } : {}),
      tag('circle', { cx: x(atual), cy: y, r: 6.5, ...tracos({ cor: 2, largura: 2 }), fill: 'var(--fundo)' }),
      tag('circle', { cx: x(candidato), cy: y, r: 4.5, fill: tinta(1) }),
      texto(largura - 8, y + 4, `${comSinal(100 * (candidato - atual), 1)} pt`, {
        ancora: 'end',
        cor: piorou ? 'erro' : 'texto-sec',
        negrito: piorou,
      }),
    ];
  });
  // The grid comes before the rows so that its vertical lines stay behind the marks.
  const svg = [titulo(largura, 'AUC por fatia: modelo atual e candidato'), ...grade, ...linhas].join('');
  // Colours 2 and 1 and the ring shape repeat the choices made for the circles in each row, so
  // change them together.
  const legenda = legendaDeCores(
    [
      [2, 'atual (logística)', 'anel'],
      [1, 'candidato (árvores monotônicas)'],
    ],
    { largura },
  );
  // The height of base + 22 includes the axis labels, whose baseline is at base + 16.
  return paineis([{ largura, altura: base + 22, svg }, legenda], 1);
}

/**
 * The numbers in the description are typed by hand, while the drawing reads medidas. If the
 * measurements change, this text has to be updated too.
 */
export const figuraFatias = (): string =>
  figura(emDuasLarguras(LARGURA, desenharFatias), {
    descricao:
      'O candidato ganha em cinco fatias, por 0,1 a 1,6 ponto de AUC. Perde 0,4 ponto no canal agência e 2,1 pontos na renda baixa, de 750 clientes (0,762 contra 0,740). A renda alta tem a menor AUC nos dois modelos, 0,72.',
    legenda:
      'Diante da AUC geral, a renda alta parece ser o problema do candidato, mas o modelo atual tem a mesma AUC ali. A piora de verdade está na renda baixa, que passa no teste absoluto e só aparece na comparação fatia a fatia. Um ponto (pt) é 0,01 de AUC.',
  });
