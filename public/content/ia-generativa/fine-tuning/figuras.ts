/*
 * Builds the four figures of the fine-tuning lesson, each returned as a string: the LoRA matrices,
 * the ladder of techniques, the error by rank and the loss of general accuracy. The first two are
 * drawn by hand, joining SVG pieces whose coordinates derive from the width handed to a callback.
 * The other two turn the numbers in `medidas` into rows and leave the drawing to `comparacao`. All
 * of them end in `figura`, which takes the drawing plus a description and a caption. No state is
 * kept between calls, so the functions can run in any order.
 */
import { formatar } from '../../../src/formato';
import { type Cor, comparacao, emDuasLarguras, figura, LARGURA_DO_CELULAR, referencia } from '../../figuras';
import { seta, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/fine-tuning';

/**
 * Fill and stroke use the same colour, but the opacity applies only to the fill. The outline
 * therefore stays at full strength even at the default 0.16, and a label drawn inside the box
 * stays readable. Callers raise the value when a box is too thin for a pale fill to show.
 */
const caixa = (x: number, y: number, width: number, height: number, cor: Cor, opacidade = 0.16) =>
  tag('rect', {
    x,
    y,
    width,
    height,
    rx: 3,
    fill: tinta(cor),
    'fill-opacity': opacidade,
    stroke: tinta(cor),
  });

/**
 * `estilo` is spread after `ancora`, so a caller could still replace the centred anchor. Its type
 * is taken from the fourth parameter of `texto`, so the two signatures can't drift apart.
 */
const noMeio = (x: number, y: number, conteudo: string, estilo: Parameters<typeof texto>[3] = {}) =>
  texto(x, y, conteudo, { ancora: 'middle', ...estilo });

/**
 * Draws W + B × A from left to right, then the parameter counts and the formula underneath.
 * Horizontal positions are fractions of the width, while text offsets and the thin side are fixed.
 * The counts are typed as text, so a change of rank or matrix size must reach the labels, the
 * description and the caption together: 4096 × 4096 = 16,777,216, and divided by 65,536 that gives
 * the 256 in the caption.
 */
export function figuraLora(): string {
  const desenho = emDuasLarguras(480, (largura) => {
    // The thin side is not to scale. At width 480 the square measures 144, and 8/4096 of that
    // would be about 0.28, too little to see. `topo` leaves 52 units above the square for the two
    // label lines.
    const [topo, fina] = [52, 12];
    const lado = 0.3 * largura;
    // The fractions leave equal side margins: W starts at 4% of the width, and A ends at 66% + 30%
    // = 96%. At width 480 that puts W at 19.2, B at 225.6 and A at 316.8, ending at 460.8.
    const [xW, xB, xA] = [0.04 * largura, 0.47 * largura, 0.66 * largura];
    // `meio` is the vertical centre shared by W, B, the signs and the thin strip A. `base` is the
    // bottom edge from which the captions below are measured. At width 480 they are 124 and 196.
    const [meio, base] = [topo + lado / 2, topo + lado];
    // The adapter's centre is taken over B and A as one block, from the left edge of B to the
    // right edge of A: (225.6 + 316.8 + 144) / 2 = 343.2 at width 480. The trainable count thus
    // sits under the pair, not under one of them.
    const [centroDeW, centroDoAdaptador] = [xW + lado / 2, (xB + xA + lado) / 2];
    // `y` is the top edge of the box being labelled, and both lines go above it: the name 22 units
    // up, the shape 7 units up. For A this is the top of the strip, not `topo`, so its label
    // follows it down to the middle of the drawing.
    const nomear = (x: number, y: number, nome: string, forma: string, cor: Cor) =>
      noMeio(x, y - 22, nome, { negrito: true, tamanho: 15, cor }) + noMeio(x, y - 7, forma);
    // Each sign is centred in the gap between two boxes, from the right edge of one to the left
    // edge of the next. The 7 added to `meio` compensates for text being placed by its baseline. B
    // and A use opacity 0.6 because a strip 12 units thick would fade at the default.
    const svg = [
      caixa(xW, topo, lado, lado, 'texto-sec'),
      nomear(centroDeW, topo, 'W', '4096 × 4096', 'texto'),
      noMeio((xW + lado + xB) / 2, meio + 7, '+', { tamanho: 22 }),
      caixa(xB, topo, fina, lado, 1, 0.6),
      nomear(xB + fina / 2, topo, 'B', '4096 × 8', 1),
      noMeio((xB + fina + xA) / 2, meio + 7, '×', { tamanho: 22 }),
      caixa(xA, meio - fina / 2, lado, fina, 1, 0.6),
      nomear(xA + lado / 2, meio - fina / 2, 'A', '8 × 4096', 1),
      noMeio(centroDeW, base + 20, 'congelados', { negrito: true }),
      noMeio(centroDeW, base + 36, '≈ 16,8 milhões'),
      noMeio(centroDoAdaptador, base + 20, 'treináveis', { negrito: true, cor: 1 }),
      noMeio(centroDoAdaptador, base + 36, '8 × (4096 + 4096) = 65.536'),
      noMeio(largura / 2, base + 68, 'saída = W x + (B × A) x', { negrito: true, tamanho: 14 }),
    ];
    // The last line of text has its baseline at `base + 68`, so this height leaves 14 units below
    // it. A further line of text needs a larger height, or it falls outside the drawing.
    return { largura, altura: base + 82, svg: svg.join('') };
  });
  return figura(desenho, {
    descricao:
      'A matriz congelada W, de 4096 por 4096, somada ao produto de duas matrizes finas: B, de 4096 por 8, e A, de 8 por 4096. São 65.536 números treináveis contra cerca de 16,8 milhões congelados',
    legenda:
      'Com posto 8, o LoRA treina 256 vezes menos números que a matriz inteira. B começa em zero: antes do primeiro passo, o modelo é exatamente o modelo-base.',
  });
}

/**
 * Order matters: the index of a step sets its place on the ladder, from cheapest to most
 * expensive. `as const` keeps each `cor` as a literal instead of widening it to `string` or
 * `number`, so it can be passed as a `Cor`. Each `usos` entry is one printed line, already broken
 * by hand, because nothing here wraps text.
 */
const DEGRAUS = [
  { nome: '1. Prompt', prazo: 'horas', cor: 'ok', usos: ['instrução, formato', 'e exemplos'] },
  {
    nome: '2. RAG',
    prazo: 'dias',
    cor: 1,
    usos: ['conhecimento novo, privado, que muda', 'ou que precisa de fonte'],
  },
  {
    nome: '3. Fine-tuning',
    prazo: 'semanas',
    cor: 2,
    usos: ['estilo e formato fixos, tarefa estreita de', 'alto volume, modelo menor e mais barato'],
  },
] as const;

/**
 * Places the boxes of `DEGRAUS` so that each step lies further right and higher than the one
 * before, with a vertical effort arrow on the left. The layout is tied to three steps: both the
 * division by 2 in `avanco` and the `2 - i` in the vertical position assume that the last index is
 * 2.
 */
export function figuraEscada(): string {
  const desenho = emDuasLarguras(480, (largura) => {
    // The left margin of 30 keeps the boxes clear of the arrow at x = 14. `passo` exceeds `altura`
    // by 6, which is the vertical gap between steps. Raising the height above 68 would make
    // neighbouring boxes overlap where they share horizontal space.
    const [margem, comprimento, altura, passo] = [30, 284, 62, 68];
    // Shares the free width between the two moves to the right, keeping 4 units at the edge. At
    // width 480: (480 - 30 - 284 - 4) / 2 = 81, so the boxes start at 30, 111 and 192, and the
    // last ends at 476. Below a width of 318 the value would turn negative and the ladder would
    // lean left.
    const avanco = (largura - margem - comprimento - 4) / 2;
    const degraus = DEGRAUS.map(({ nome, prazo, cor, usos }, i) => {
      // SVG's y axis grows downwards, so the index is inverted to put the first step at the
      // bottom. The tops come out at 164, 96 and 28.
      const [x, y] = [margem + i * avanco, 28 + (2 - i) * passo];
      // The usage lines have baselines at 37 and 52 units from the top of a box 62 high. Two lines
      // fit; a third would land at 67, outside the box.
      return [
        caixa(x, y, comprimento, altura, cor),
        texto(x + 8, y + 19, nome, { negrito: true, tamanho: 13 }),
        texto(x + comprimento - 8, y + 19, prazo, { ancora: 'end', negrito: true }),
        ...usos.map((uso, linha) => texto(x + 8, y + 37 + 15 * linha, uso)),
      ].join('');
    });
    // Bottom edge of the lowest step: 28 + 136 + 62 = 226. The arrow and the total height both
    // start from it, so they follow a change in `passo` or `altura`.
    const base = 28 + 2 * passo + altura;
    const eixo = seta(14, base, 14, 24) + texto(6, 15, 'mais custo e esforço', { cor: 'texto-sec' });
    return { largura, altura: base + 8, svg: eixo + degraus.join('') };
  });
  return figura(desenho, {
    descricao:
      'Uma escada de três degraus, de custo e esforço crescentes: o prompt leva horas, o RAG leva dias e o fine-tuning leva semanas',
    legenda:
      'Suba um degrau só quando o de baixo não bastar. O fine-tuning ensina como responder, não o que é verdade hoje.',
  });
}

/**
 * Compares the validation error without LoRA with the error at each measured rank. Rows come
 * straight from `medidas`, so a new rank there appears in both the chart and the description. The
 * noise floor of 0.09 does not: it is written in the reference line, its label and the
 * description, and the three must change together.
 */
export function figuraPosto(): string {
  // Every row carries exactly one value, which is what allows `l.valores[0]!` further down.
  // `Object.entries` returns integer-like keys in ascending order, so ranks come out from smallest
  // to largest however they were written.
  const linhas = [
    { nome: 'sem LoRA', valores: [medidas.erroSemLora] },
    ...Object.entries(medidas.errosPorPosto).map(([r, erro]) => ({ nome: `r = ${r}`, valores: [erro] })),
  ];
  // One formatter serves both the chart and the description, so a reader of either gets the same
  // three decimals.
  const n3 = (erro: number) => formatar(erro, 3);
  // Above the phone width the whole context fits in the title. Otherwise it is split into a short
  // title and a note, so the narrow drawing says the same thing without one long line. The axis is
  // fixed from 0 to 0.7, so new measurements must stay within that range.
  const desenho = emDuasLarguras(520, (largura) =>
    comparacao(
      {
        largura,
        ...(largura > LARGURA_DO_CELULAR
          ? { titulo: 'Erro na validação, 300 exemplos, mudança de posto 4' }
          : { titulo: 'Erro na validação', nota: '300 exemplos, mudança de posto 4' }),
        linhas,
        eixo: { de: 0, ate: 0.7, titulo: 'erro quadrático médio' },
        formato: n3,
      },
      referencia('x', 0.09, { tracejada: true, rotulo: 'piso: 0,09' }),
    ),
  );
  return figura(desenho, {
    descricao: `O erro na validação, com o piso do ruído em 0,09. ${linhas.map((l) => `${l.nome}: ${n3(l.valores[0]!)}`).join('; ')}`,
    legenda:
      'Abaixo do posto da tarefa, o LoRA não consegue representar a mudança. Acima dele, o posto que sobra só aprende ruído.',
  });
}

/**
 * Shows general accuracy as the plotted value and puts task accuracy in the row's name, since the
 * point is what the training costs outside the task. The description and caption index epochs 30
 * and replay shares 10, 20 and 50 directly, so those keys must exist in `medidas` even though the
 * rows accept whatever keys are there.
 */
export function figuraEsquecimento(): string {
  // Each row fills only the slot of its own series and leaves `null` in the other two, which ties
  // it to that series' colour and legend. With `serie` 1 and a general accuracy of 66.8, the
  // values are [null, 66.8, null]. The list length must match the three entries in `series`. The
  // non-breaking space keeps the percentage on the same line as its label.
  const linha = (nome: string, serie: number, [geral, tarefa]: readonly [number, number]) => ({
    nome: `${nome} (tarefa:\u00a0${tarefa}%)`,
    valores: [0, 1, 2].map((i) => (i === serie ? geral : null)),
  });
  const { base, porEpoca, replay } = medidas;
  // Used for the chart values and the description, so both show one decimal. The axis marks have
  // their own formatter because they are whole numbers.
  const pct = (valor: number) => `${formatar(valor, 1)}%`;
  // The axis starts at 60, not at zero, which widens the visible differences: 66.8 lies 6.8 above
  // the start and 88.1 lies 28.1 above it. A result below 60 would need a new range and new marks.
  // The caption computes its gap from the data; with the 88.1 and 86.5 quoted in the questions, it
  // gives 1.6. Keys from `Object.entries` are strings, hence the comparison with '1' for the
  // singular.
  return figura(
    comparacao({
      titulo: 'Acerto na tarefa geral depois do fine-tuning',
      series: [
        ['texto-sec', 'base'],
        ['erro', 'só a tarefa'],
        ['ok', '30 épocas com replay'],
      ],
      linhas: [
        linha('modelo-base', 0, base),
        ...Object.entries(porEpoca).map(([n, par]) => linha(n === '1' ? '1 época' : `${n} épocas`, 1, par)),
        ...Object.entries(replay).map(([parte, par]) => linha(`replay de ${parte}%`, 2, par)),
      ],
      eixo: { de: 60, ate: 90, marcas: [60, 70, 80, 90], formato: (v) => `${v}%` },
      formato: pct,
    }),
    {
      descricao: `O acerto geral cai de ${pct(base[0])} para ${pct(porEpoca[30][0])} em 30 épocas só na tarefa. Com 10%, 20% e 50% de replay, fica em ${pct(replay[10][0])}, ${pct(replay[20][0])} e ${pct(replay[50][0])}`,
      legenda: `O replay segura o uso geral sem custar a tarefa nova, cujo acerto vai entre parênteses. Com 50%, o geral fica a ${formatar(base[0] - replay[50][0], 1)} ponto da base.`,
    },
  );
}
