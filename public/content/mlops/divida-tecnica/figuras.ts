/*
 * Draws a lesson's figures as strings of SVG markup: a map of a credit system with numbered debts,
 * a chart of the AUC drop without a given feature, and a line chart of approvals over retraining
 * cycles. The exported functions take no arguments and return what figura makes of a drawing, a
 * description and a caption. The map is laid out by hand from the constants DIVIDAS and PECAS,
 * while the two charts take their numbers from medidas. Parts of the prose are typed by hand, so a
 * change in the data can call for a change in the text.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  type Cor,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { quebrar, seta, setaPor, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/divida-tecnica';

// ---------------------------------------------------------------- o mapa da dívida

const DIVIDAS = [
  'entrelaçamento',
  'features que não pagam',
  'dependência instável',
  'cascata de correção',
  'consumidor não declarado',
  'laço de feedback',
  'flags mortas',
];

/**
 * A box of the map, placed in grid units rather than pixels; lugar turns these into coordinates
 * for the width being drawn.
 */
interface Peca {
  /**
   * From 0 to 2, left to right. Column 2 also moves the debt marker from the left corner of the
   * box to the right one.
   */
  coluna: number;
  /**
   * Counts down from 0 and may be a fraction. The flags box uses 3.85, which at 78 units a row
   * puts it 66.3 below row 3, leaving a gap of 22.3 under a box 44 tall.
   */
  linha: number;
  titulo: string;
  /**
   * Wrapped in a smaller size below the title; its lines count when the text is centred in the
   * box.
   */
  nota?: string;
  /**
   * Setting it also thickens the outline, from 1.5 to 2.5.
   */
  cor?: Cor;
  tracejada?: boolean;
  /** Ocupa as três colunas. */
  inteira?: boolean;
  /** Os números das dívidas que moram aqui, contados de 1. */
  dividas?: number[];
  /**
   * Puts the marker at the bottom edge instead of the top one. In features, the top edge is where
   * the three arrows from row 0 land.
   */
  numeroEmbaixo?: boolean;
}

/**
 * Using satisfies checks the entries against Peca and still keeps the exact keys, so em, descer
 * and aoLado reject a misspelt name at compile time. The numbers in dividas are positions in
 * DIVIDAS counted from 1: reordering that list means renumbering here, or the markers will point
 * at the wrong legend entry.
 */
const PECAS = {
  cadastro: { coluna: 0, linha: 0, titulo: 'cadastro', nota: 'bureau, cartões...' },
  formulario: { coluna: 1, linha: 0, titulo: 'formulário' },
  legado: {
    coluna: 2,
    linha: 0,
    titulo: 'legado 1,\u00a02,\u00a03',
    tracejada: true,
    dividas: [3],
    numeroEmbaixo: true,
  },
  treino: { coluna: 0, linha: 1, titulo: 'treino', nota: 'histórico + novos' },
  features: {
    coluna: 1,
    linha: 1,
    titulo: '20 features',
    nota: 'renda e renda\u00a0decl.',
    dividas: [1, 2],
    numeroEmbaixo: true,
  },
  marketing: {
    coluna: 0,
    linha: 2,
    titulo: 'marketing',
    nota: 'lê o score cru',
    tracejada: true,
    dividas: [5],
  },
  modelo: { coluna: 1, linha: 2, titulo: 'modelo A', cor: 1 },
  correcao: { coluna: 2, linha: 2, titulo: 'correção B', nota: 'só autônomos', dividas: [4] },
  rotulos: { coluna: 0, linha: 3, titulo: 'rótulos', nota: 'só dos aprovados', dividas: [6] },
  decisao: { coluna: 1, linha: 3, titulo: 'decisão de crédito' },
  flags: {
    coluna: 1,
    linha: 3.85,
    titulo: '10 flags de configuração',
    nota: '7 sem mudar há 90 dias',
    tracejada: true,
    inteira: true,
    dividas: [7],
  },
} satisfies Record<string, Peca>;

/**
 * Works from the top down: the wrapped title sets where the grid starts, the grid sets where the
 * legend starts, and the legend sets the height returned. All positions derive from largura, so
 * the same function serves a narrow and a wide drawing.
 */
function desenharSistema(largura: number): Desenho {
  // The narrow layout halves the gaps between columns and makes the boxes taller, since text wraps
  // into more lines there.
  const estreito = largura <= LARGURA_DO_CELULAR;
  // Wrapped before anything is placed, because the number of lines pushes the whole grid down. The
  // 60 taken off leaves 30 free on either side.
  const titulos = quebrar('O sistema de crédito do projeto, e onde mora a dívida', largura - 60, {
    negrito: true,
  });
  // A margem da esquerda é por onde os rótulos voltam ao treino.
  const [margem, vao, alturaDaPeca, passo] = [24, estreito ? 22 : 44, estreito ? 52 : 44, estreito ? 84 : 78];
  // Three boxes and two gaps share what remains after the left margin and 8 on the right. At 540
  // wide: (540 - 24 - 8 - 88) / 3 = 140, so the columns start at 24, 208 and 392 and the last one
  // ends at 532.
  const larguraDaPeca = (largura - margem - 8 - 2 * vao) / 3;
  // With a title of one line the grid starts at 35, with two lines at 50.
  const topo = 20 + 15 * titulos.length;

  // Gives the centre and the four edges of a box. Boxes, markers and arrows all take their
  // positions from here, so they stay aligned when the grid changes.
  const lugar = (peca: Peca) => {
    const x = margem + (larguraDaPeca + vao) * peca.coluna + larguraDaPeca / 2;
    const y = topo + passo * peca.linha + alturaDaPeca / 2;
    // A full-width box must sit in column 1, as it grows equally to both sides of its centre. At
    // 540 wide the centre is 278 and the half width 1.5 * 140 + 44 = 254, which spans 24 to 532,
    // the outer edges of the grid.
    const meia = peca.inteira ? 1.5 * larguraDaPeca + vao : larguraDaPeca / 2;
    return {
      x,
      y,
      esquerda: x - meia,
      direita: x + meia,
      alto: y - alturaDaPeca / 2,
      base: y + alturaDaPeca / 2,
    };
  };
  const em = (nome: keyof typeof PECAS) => lugar(PECAS[nome]);

  // Draws the rectangle first and the text after it, because SVG paints in document order and the
  // fill would hide the words. The height is fixed and does not follow the text: 44 has room for
  // three lines of 14.
  const caixa = (peca: Peca) => {
    const { x, y, esquerda, direita, alto } = lugar(peca);
    const nomes = quebrar(peca.titulo, direita - esquerda - 8, { negrito: true });
    const notas = peca.nota ? quebrar(peca.nota, direita - esquerda - 8, { tamanho: 11 }) : [];
    // Baseline of the first line, chosen so that title and note are centred together. One line
    // falls at y + 4; two fall at y - 3 and y + 11.
    const inicio = y - 7 * (nomes.length + notas.length) + 11;
    return [
      tag('rect', {
        x: esquerda,
        y: alto,
        width: direita - esquerda,
        height: alturaDaPeca,
        rx: 7,
        ...tracos({ cor: peca.cor, tracejada: peca.tracejada, largura: peca.cor ? 2.5 : 1.5 }),
        fill: tinta('superficie-2'),
      }),
      ...nomes.map((nome, i) => texto(x, inicio + 14 * i, nome, { ancora: 'middle', negrito: true })),
      ...notas.map((nota, i) =>
        texto(x, inicio + 14 * (nomes.length + i), nota, { ancora: 'middle', tamanho: 11, cor: 'texto-sec' }),
      ),
    ].join('');
  };

  // Draws a numbered circle for each entry in dividas, and nothing for a box without that list.
  const marcadores = (peca: Peca) => {
    const { esquerda, direita, alto, base } = lugar(peca);
    const y = peca.numeroEmbaixo ? base + 3 : alto;
    return (peca.dividas ?? []).map((numero, i) => {
      // On the left, further numbers step 21 to the right, enough to clear circles 19 wide. In
      // column 2 the position ignores i, so a box there can carry one number at most.
      const x = peca.coluna === 2 ? direita - 6 : esquerda + 6 + 21 * i;
      return (
        tag('circle', { cx: x, cy: y, r: 9.5, fill: tinta(2) }) +
        texto(x, y + 4, String(numero), { ancora: 'middle', negrito: true, cor: 'superficie' })
      );
    });
  };

  /** De uma peça à da linha de baixo; entre colunas, a seta sai e chega perto dos cantos. */
  const descer = (de: keyof typeof PECAS, para: keyof typeof PECAS) => {
    const [a, b] = [em(de), em(para)];
    // Math.sign gives 0 for boxes in the same column, which leaves the arrow vertical. Otherwise
    // both ends move 30% of a box towards each other: at 540 wide, cadastro to features runs from
    // x 136 to 236. The three arrows into features thus land apart, at 236, 278 and 320.
    const desvio = Math.sign(b.x - a.x) * larguraDaPeca * 0.3;
    return seta(a.x + desvio, a.base + 2, b.x - desvio, b.alto - 2);
  };
  // Compares the centres to join the two edges that face each other, so the arguments can go in
  // either direction. The arrow is level when both boxes share a row.
  const aoLado = (de: keyof typeof PECAS, para: keyof typeof PECAS) => {
    const [a, b] = [em(de), em(para)];
    return a.x < b.x
      ? seta(a.direita + 1, a.y, b.esquerda - 1, b.y)
      : seta(a.esquerda - 1, a.y, b.direita + 1, b.y);
  };
  // Ends of the return path, which leaves rotulos on the left, climbs at x = 5 inside the margin
  // of 24 and enters treino from the left without crossing a box.
  const [rotulos, treino] = [em('rotulos'), em('treino')];

  // Measured from the flags box because it is the lowest; a box placed further down would run into
  // the legend.
  const inicioDaLegenda = em('flags').base + 24;
  // Rounded up so that the left column takes the odd item: 7 debts give 4 on the left and 3 on the
  // right.
  const porColuna = Math.ceil(DIVIDAS.length / 2);
  // The order is the stacking order: arrows first, then boxes, then markers, so that a circle
  // sitting on an edge is not covered by a box.
  const svg = [
    ...titulos.map((titulo, i) =>
      texto(largura / 2, 18 + 15 * i, titulo, { ancora: 'middle', negrito: true }),
    ),
    descer('cadastro', 'features'),
    descer('formulario', 'features'),
    descer('legado', 'features'),
    descer('features', 'modelo'),
    descer('features', 'correcao'),
    descer('modelo', 'decisao'),
    descer('correcao', 'decisao'),
    aoLado('modelo', 'correcao'),
    aoLado('modelo', 'marketing'),
    aoLado('decisao', 'rotulos'),
    aoLado('treino', 'features'),
    setaPor([
      [rotulos.esquerda - 1, rotulos.y],
      [5, rotulos.y],
      [5, treino.y],
      [treino.esquerda - 1, treino.y],
    ]),
    ...Object.values(PECAS).map(caixa),
    ...Object.values(PECAS).flatMap(marcadores),
    ...DIVIDAS.map((nome, i) =>
      texto(
        i < porColuna ? margem : largura / 2 + 8,
        inicioDaLegenda + 17 * (i % porColuna),
        `${i + 1} ${nome}`,
        {
          tamanho: estreito ? 11 : 12,
        },
      ),
    ),
  ];
  // The last baseline of the left column is at inicioDaLegenda + 51 and the height at
  // inicioDaLegenda + 62, which leaves 11 below it for descending letters.
  return { largura, altura: inicioDaLegenda + 17 * porColuna - 6, svg: svg.join('') };
}

/**
 * Passes the drawing function itself, not a finished drawing, so that it can be called with a
 * width. In the description the list of debts comes from DIVIDAS, but the counts and the flow are
 * typed by hand and must follow PECAS.
 */
export function figuraSistema(): string {
  return figura(emDuasLarguras(540, desenharSistema), {
    descricao: `O sistema de crédito. Cadastro, formulário e três sistemas legados alimentam 20 features, que vão ao modelo A e à correção B. A alimenta B, a decisão de crédito e o marketing. A decisão gera rótulos só dos aprovados, que voltam ao treino. Das 10 flags, 7 não mudam há 90 dias. Sete marcadores apontam as dívidas: ${DIVIDAS.join(', ')}.`,
    legenda:
      'O modelo é uma caixa pequena no meio. A dívida está nas setas: no que entra, no que sai e no que volta.',
  });
}

// ---------------------------------------------------------------- o aluguel

/** Em pontos de AUC. */
const CORTE = 0.1;

/**
 * Splits the features at CORTE and draws a stem and a dot for each, with the value written beside
 * those above the cut. The x range, from -0.15 to 3.45, is fixed and does not adapt to new
 * measurements, and the sentence about the nine legado columns is typed by hand.
 */
export function figuraAluguel(): string {
  // The row number is stored before the split, so that after filtering each feature still lines up
  // with its name on the y axis.
  const linhas = medidas.quedas.map(([nome, queda], y) => ({ nome, queda, y }));
  const pagam = linhas.filter(({ queda }) => queda > CORTE);
  // A drop exactly equal to the cut falls in this group. The two conditions complement each other,
  // so no measured number is drawn twice or left out.
  const naoPagam = linhas.filter(({ queda }) => queda <= CORTE);
  // The stem runs from zero to the value, so a negative drop points left. Stems come before dots
  // to keep the dots on top.
  const pirulitos = (grupo: typeof linhas, cor: Cor) => [
    segmentos(
      grupo.map(({ queda, y }) => [0, y, queda, y] as const),
      { cor, largura: 2 },
    ),
    pontos(
      grupo.map(({ queda, y }) => [queda, y] as const),
      { cor },
    ),
  ];
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        alturaDosDados: 18 * linhas.length,
        titulo: 'Quanto a AUC cai sem cada feature',
        x: { de: -0.15, ate: 3.45, marcas: [0, 1, 2, 3], formato: (v) => (v ? `${v} pt` : '0'), grade: true },
        y: { categorias: linhas.map(({ nome }) => nome) },
      },
      referencia('x', CORTE, { cor: 'erro', tracejada: true }),
      ...pirulitos(pagam, 1),
      ...pirulitos(naoPagam, 'texto-sec'),
      ...pagam.map(({ queda, y }) =>
        rotulo(queda, y, formatar(queda), { lado: 'direita', cor: 1, tamanho: 11 }),
      ),
      rotulo(CORTE, 15, `corte: ${formatar(CORTE, 1)} ponto`, { lado: 'direita', cor: 'erro' }),
    ),
    {
      descricao: `Queda da AUC, em pontos, sem cada feature: ${pagam.map(({ nome, queda }) => `${nome}, ${formatar(queda)}`).join('; ')}. As nove colunas legado ficam entre −0,02 e 0, abaixo do corte de 0,1 ponto.`,
      legenda:
        'As nove colunas antigas não contribuem com nada. Juntas, custam três sistemas a mais para manter, e uma delas, quebrada, derruba o modelo.',
    },
  );
}

// ---------------------------------------------------------------- o laço

export function figuraLaco(): string {
  // Both runs must cover the same cycles: the x axis takes its categories from sem alone, and the
  // points of com are placed by index on it.
  const { sem, com } = medidas.laco;
  // The as const keeps the colours as literal values, which lets them pass as Cor instead of
  // widening to string or number. Chart, legend and description all read this list, so names and
  // colours agree among them.
  const series = [
    { nome: 'sem exploração', cor: 'texto-sec', valores: sem.autonomos },
    { nome: '5% dos recusados aprovados por sorteio', cor: 1, valores: com.autonomos },
  ] as const;
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 260,
      titulo: 'Autônomos aprovados, ciclo a ciclo',
      x: { categorias: sem.autonomos.map((_, i) => `ciclo ${i + 1}`) },
      y: { de: 0, ate: 0.5, marcas: [0, 0.1, 0.2, 0.3, 0.4, 0.5], formato: (v) => porcento(v) },
    },
    ...series.flatMap(({ cor, valores }) => {
      // The index stands for the cycle on the x axis: index 0 lies on the category "ciclo 1".
      const pares = valores.map((valor, i) => [i, valor] as const);
      // The last pair anchors the value written at the end of the line. An empty series would
      // throw here, as there is nothing to destructure.
      const [ultimo, fim] = pares.at(-1)!;
      return [
        linha(pares, { cor }),
        pontos(pares, { cor }),
        rotulo(ultimo, fim, porcento(fim, 1), { cor, negrito: true }),
      ];
    }),
  );
  const legenda = legendaDeCores(
    series.map(({ cor, nome }) => [cor, nome] as const),
    { largura: LARGURA_DO_CELULAR },
  );
  // The percentages in the description follow the data, but the phrase about cycles 1 to 6 is
  // fixed text and has to change if the number of cycles does.
  return figura(paineis([desenho, legenda], 1), {
    descricao: `Autônomos aprovados do ciclo 1 ao 6. ${series.map(({ nome, valores }) => `Linha "${nome}": ${valores.map((v) => porcento(v, 1)).join('; ')}.`).join(' ')}`,
    legenda: `As duas linhas têm os mesmos candidatos e os mesmos retreinos. A exploração traz os rótulos que corrigem o modelo, e a AUC na população toda vai de ${formatar(sem.auc, 3)} a ${formatar(com.auc, 3)}.`,
  });
}
