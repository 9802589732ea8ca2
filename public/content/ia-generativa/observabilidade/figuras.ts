/*
 * Builds the SVG figures of the lesson as strings: a Gantt chart of one trace, a four-box cycle, a
 * daily PSI chart and a comparison of A/A tests. The first is drawn by hand from `RAIZ` and
 * `ETAPAS`, with one time scale shared by grid, bars and bracket; the others hand their data to
 * the chart helpers. The PSI and A/A figures read `medidas`, so their numbers follow the project's
 * results, in the labels and in the captions alike. Each exported function takes no arguments and
 * returns finished markup, which the lesson text interpolates.
 */
import { formatar, porcento } from '../../../src/formato';
import { escala } from '../../../src/labs/math/escala';
import {
  comparacao,
  type Desenho,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
} from '../../figuras';
import { type Cor, quebrar, segmento, setaPor, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/observabilidade';
import { ETAPAS, RAIZ } from './dados';

/**
 * Passed both to `quebrar`, which splits the notes, and to `texto`, which draws them. Sharing one
 * object keeps the measured size equal to the drawn one; if the two differed, notes could run past
 * the name column.
 */
const MIUDO = { tamanho: 11, cor: 'texto-sec' } as const;

/** Os nomes numa coluna e, ao lado, as barras no tempo. */
function cascata(largura: number): Desenho {
  // `LINHA` is the height given to each bar's row and `TOPO` the gap above the first. The label
  // block and the 18-pixel bar must both fit in `LINHA`: a name with two lines of notes already
  // spans 28 pixels from its first baseline to its last.
  const [LINHA, TOPO] = [50, 6];
  // The narrow drawing gives up label width so that the bars keep room. Notes then wrap at 172 -
  // 10 = 162 pixels instead of 225, and may take more lines.
  const coluna = largura > LARGURA_DO_CELULAR ? 235 : 172;
  // Maps seconds to pixels, starting where the name column ends. The root's end is the right
  // limit, so a stage must not end after the root or its bar would leave the plot. The 14 pixels
  // on the right leave space for half of the last tick label, which is centred on its line. At
  // width 560, with a root of 3 s, the plot runs from 235 to 546, about 104 pixels per second.
  const x = escala(0, RAIZ.fim, coluna, largura - 14);
  // Vertical centre of row `i`. Row 0 belongs to the root, so stage `k` of `ETAPAS` sits in row `k
  // + 1`. Row 0 is centred at 6 + 25 = 31 and row 2 at 131. A half index falls on the border
  // between two rows, which is how the "em paralelo" label lands between the two searches.
  const meio = (i: number) => TOPO + LINHA * (i + 0.5);
  // Bottom edge of the rows, counting one more than the stages because the root has its own. With
  // four stages it is 6 + 50 × 5 = 256. The tick labels, the axis caption and the total height are
  // all measured from here, so adding a stage makes the drawing grow by itself.
  const base = TOPO + LINHA * (ETAPAS.length + 1);

  // Returns the pieces of one row: the name, its notes below and the bar. `inicio` and `fim` are
  // absolute times within the request, not offsets from the previous stage, which is why bars of
  // parallel stages overlap horizontally. Row 0 is drawn at 0.3 opacity, so that the root reads as
  // a backdrop for its stages.
  const barra = (i: number, { nome, inicio, fim }: typeof RAIZ, gasto: string, cor: Cor) => {
    // The duration is computed here from the two ends rather than stored, so the note cannot
    // disagree with the bar's length. The line count is needed before anything is placed, because
    // the next line centres the block with it.
    const notas = quebrar(`${formatar(fim - inicio)} s, ${gasto}`, coluna - 10, MIUDO);
    // Baseline of the name, chosen so that name and notes together are centred on the bar.
    // Baselines are 14 pixels apart, so each note pushes the name up by half of that, 7; the extra
    // 4 makes up for text being placed by its baseline and not its middle. One note puts the name
    // at centre - 3 and the note at centre + 11; two notes put them at -10, +4 and +18.
    const y = meio(i) + 4 - 7 * notas.length;
    return [
      texto(6, y, nome, { negrito: true }),
      ...notas.map((nota, k) => texto(6, y + 14 * (k + 1), nota, MIUDO)),
      tag('rect', {
        x: x(inicio),
        y: meio(i) - 9,
        width: x(fim) - x(inicio),
        height: 18,
        rx: 3,
        fill: tinta(cor),
        opacity: i ? null : 0.3,
      }),
    ];
  };
  // Four decimals, because the cost of one request is a small fraction of a dollar: 0.0121 would
  // show as 0,01 with two. The non-breaking space ties the currency to its amount.
  const dolares = (custo: number) => `US$\u00a0${formatar(custo, 4)}`;
  // Left edge of the bracket that joins the two searches, 6 pixels after 0.9 s, when the slower
  // one ends. The time is typed in, not read from `ETAPAS`: if that search changes its end, this
  // value has to change too, or the bracket will cut the bar or float away from it.
  const chave = x(0.9) + 6;

  // SVG paints in document order, so the grid comes first and stays behind the bars, and the
  // bracket and its label come last, on top. The ticks are a fixed list up to 3 s, while the scale
  // follows `RAIZ.fim`; a longer or shorter root needs a new list. The bracket uses rows 2 and 3,
  // the second and third stages, so it also depends on the order of `ETAPAS`.
  const svg = [
    ...[0, 0.5, 1, 1.5, 2, 2.5, 3].flatMap((t) => [
      segmento(x(t), TOPO, x(t), base, { cor: 'borda', largura: 1 }),
      texto(x(t), base + 15, formatar(t, 1), { ...MIUDO, ancora: 'middle' }),
    ]),
    texto(largura - 6, base + 33, 'segundos desde o início da requisição', { ...MIUDO, ancora: 'end' }),
    ...barra(0, RAIZ, `${dolares(RAIZ.custo)} no total`, 'texto-sec'),
    ...ETAPAS.flatMap((etapa, i) => {
      // A cost of zero is falsy and takes the wording branch, so a stage that spends no tokens
      // does not show a row of zeros as if it were a measured price.
      const gasto = etapa.custo ? dolares(etapa.custo) : 'sem custo de tokens';
      // Having `tokens` is what marks a stage as a call to the LLM: it gets colour 2, the
      // "generation" of the legend, and the token text before the price. Cost alone does not
      // decide it. A stage with a cost but no `tokens` shows just the amount and keeps colour 1,
      // the "span". The `i + 1` skips the root's row.
      return barra(i + 1, etapa, etapa.tokens ? `${etapa.tokens}: ${gasto}` : gasto, etapa.tokens ? 2 : 1);
    }),
    setaPor(
      [
        [chave, meio(2) - 9],
        [chave + 8, meio(2) - 9],
        [chave + 8, meio(3) + 9],
        [chave, meio(3) + 9],
      ],
      { cor: 'texto' },
      false,
    ),
    texto(chave + 14, meio(2.5) + 4, 'em paralelo', { contorno: true }),
  ];
  // The 42 pixels below the rows hold the tick labels, at `base + 15`, and the axis caption, at
  // `base + 33`, with a little space under the latter. Moving either text down means raising this
  // number.
  return { largura, altura: base + 42, svg: svg.join('') };
}

/**
 * The drawing follows `RAIZ` and `ETAPAS`, but the description and the caption are fixed text with
 * the times written out. A change to the stages must be repeated there. The caption's sums come
 * from the same bars: 0.2 + 0.4 + 0.6 + 2.0 = 3.2 s against 3.0 s of real duration, because the
 * searches share 0.4 s and 0.2 s in total is spent before the first stage and after the last. The
 * generation takes 2.0 ÷ 3.0, two thirds.
 */
export const figuraTrace = (): string =>
  figura(
    paineis(
      [
        emDuasLarguras(560, cascata),
        legendaDeCores(
          [
            [1, 'span (etapa do seu código)'],
            [2, 'generation (chamada ao LLM)'],
          ],
          { largura: 560 },
        ),
      ],
      1,
    ),
    {
      descricao:
        'Gráfico de Gantt de uma requisição de 3 segundos: o embedding da pergunta vai de 0,1 a 0,3 s; as buscas BM25 e vetorial começam juntas em 0,3 s e terminam em 0,7 e 0,9 s; a geração vai de 0,9 a 2,9 s',
      legenda:
        'O trace de uma pergunta a um RAG. A duração real (3,0 s) é menor que a soma das quatro etapas (3,2 s), porque as buscas rodam juntas. A geração leva dois terços do tempo e quase todo o custo.',
    },
  );

/**
 * Places four boxes on a two-by-two grid and links them clockwise: top left, top right, bottom
 * right, bottom left. The numbers in the titles follow that path, so moving a box means checking
 * its number, its place and its position in the list of links.
 */
export function figuraCiclo(): string {
  // The keys of `caixas` are the names used in `ligacoes`, so renaming one means renaming it in
  // both. `traces` appears at both ends of the list: the repetition is what adds the link from the
  // prompt back to the start, without which the figure would be a line of four steps.
  const ciclo = fluxo({
    largura: LARGURA_DO_CELULAR,
    alturaDaLinha: 125,
    ocupacao: 0.82,
    caixas: {
      traces: { coluna: 0, linha: 0, titulo: '1. Traces em produção', nota: 'o que aconteceu' },
      notas: { coluna: 1, linha: 0, titulo: '2. Feedback e scores', nota: 'o que saiu ruim', cor: 2 },
      dataset: {
        coluna: 1,
        linha: 1,
        titulo: '3. Dataset e experimento',
        nota: 'a falha vira teste',
        cor: 3,
      },
      prompt: {
        coluna: 0,
        linha: 1,
        titulo: '4. Nova versão do prompt',
        nota: 'se passou, vai ao ar',
        cor: 4,
      },
    },
    ligacoes: emFila('traces', 'notas', 'dataset', 'prompt', 'traces'),
  });
  // Needs the finished size of the diagram, so it can only be made after `fluxo` returns. The
  // middle of a two-by-two grid falls between the boxes, where the text covers nothing; the extra
  // 4 pixels lower the baseline so that the words look vertically centred.
  const centro = texto(ciclo.largura / 2, ciclo.altura / 2 + 4, 'o ciclo recomeça', {
    cor: 'texto-sec',
    ancora: 'middle',
  });
  // Keeps the size computed by `fluxo` and replaces just the markup, with the central text
  // appended so that it is painted last. The text lies inside the existing bounds, and so the
  // width and height remain valid.
  return figura(
    { ...ciclo, svg: ciclo.svg + centro },
    {
      descricao:
        'Um ciclo de quatro caixas, em sentido horário: traces em produção, feedback e scores, dataset e experimento, nova versão do prompt',
      legenda:
        'Os traces ruins viram casos de um dataset. Cada versão nova do prompt é testada neles antes de receber o rótulo <code>production</code>.',
    },
  );
}

/**
 * Charts the PSI of each day against the first week. The curve, the three highlighted values and
 * most numbers in the captions come from `medidas.deriva.psi`. The launch day, 18, is typed into
 * the reference line, the labels and the texts, and so is the "cerca de 6%" of the caption; those
 * need a manual check if the simulation changes.
 */
export function figuraPsi(): string {
  // The first seven days are the reference, so the series begins on day 8: index 0 is day 8, index
  // 10 is day 18. `as const` keeps each pair a fixed tuple of x and y rather than a loose array of
  // numbers.
  const dias = medidas.deriva.psi.map((psi, i) => [8 + i, psi] as const);
  // The inverse of the shift above, so both must use the same 8. The `!` silences the compiler
  // about a missing index, so callers have to ask for a day that the series covers; day 7 would
  // look up index -1 and give `undefined`. The calls here use 17, 18 and 22.
  const doDia = (dia: number) => medidas.deriva.psi[dia - 8]!;
  // The first ten values are days 8 to 17, all before the launch on day 18. Their maximum is the
  // noise level quoted in the caption. Including one more value would take in the launch and turn
  // "no máximo" into the height of the jump.
  const antes = formatar(Math.max(...medidas.deriva.psi.slice(0, 10)), 3);
  // Style shared by the three labelled values. It is spread where a label also needs a side or a
  // gap, and passed whole for day 22, where the default position will do.
  const destaque = { cor: 1, negrito: true } as const;
  // The callback receives the width, so the same chart can be laid out for two screens. The axes
  // are fixed: x has half a day of margin at each end, and y starts below zero to leave room for
  // the label under day 17. A PSI above 3.9 would need a taller range, and the two lines of launch
  // text, at 3.7 and 3.42, would have to move with it.
  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 310,
          titulo: 'PSI dos temas contra a primeira semana, dia a dia',
          x: { de: 7.5, ate: 30.5, marcas: [8, 12, 18, 22, 26, 30], titulo: 'dia' },
          y: { de: -0.35, ate: 3.9, marcas: [0, 1, 2, 3], grade: true },
        },
        referencia('x', 18, { tracejada: true }),
        referencia('y', 0.2, { cor: 'erro', tracejada: true, rotulo: 'alerta: PSI > 0,2' }),
        linha(dias),
        pontos(dias, { raio: 3 }),
        rotulo(18, 3.7, 'lançamento do', { lado: 'esquerda', cor: 'texto-sec' }),
        rotulo(18, 3.42, 'produto novo (dia 18)', { lado: 'esquerda', cor: 'texto-sec' }),
        rotulo(16.6, doDia(17), formatar(doDia(17), 3), { ...destaque, lado: 'abaixo', folga: 5 }),
        rotulo(18, doDia(18), formatar(doDia(18), 3), { ...destaque, lado: 'esquerda' }),
        rotulo(22, doDia(22), formatar(doDia(22)), destaque),
      ),
    ),
    {
      descricao: `O PSI fica perto de zero do dia 8 ao 17, salta para ${formatar(doDia(18), 3)} no dia 18, chega a ${formatar(doDia(22))} no dia 22 e continua perto de 3`,
      legenda: `Antes do lançamento, o PSI é só ruído (no máximo ${antes}). No primeiro dia do produto novo, com cerca de 6% das perguntas sobre ele, já passa de 0,2. A latência e o custo podem nem se mexer.`,
    },
  );
}

/**
 * Compares three ways of reading the same kind of A/A test, where both arms are equal and so any
 * declared winner is a false positive. The bars differ in one thing at a time: from the first to
 * the second, the number of looks; from the second to the third, the threshold on |z|.
 */
export function figuraEspiar(): string {
  // `noFim`, `espiando` and `comLimiar` are fractions between 0 and 1, which `porcento` turns into
  // text, and they share the axis with the 0.05 reference line. `limiar` is a value of |z|, not a
  // fraction, and so goes through `formatar` instead.
  const { noFim, espiando, limiar, comLimiar } = medidas.aa;
  // Non-breaking spaces hold the inequality together, so a wrapped row name does not leave the
  // threshold alone on a line.
  const junto = (z: number) => `|z|\u00a0>\u00a0${formatar(z)}`;
  // The axis ends at 0.27, enough for a bar near 22% plus a margin. It is fixed, so a much higher
  // rate from `medidas` would need a longer axis and more marks. The 5% line is typed in because
  // it is the level promised by |z| > 1.96, not a measured result.
  return figura(
    comparacao(
      {
        titulo: 'Testes A/A que declaram um vencedor',
        nota: '(falso positivo)',
        linhas: [
          { nome: `olhando só no dia 14, ${junto(1.96)}`, valores: [noFim] },
          { nome: `espiando todo dia, ${junto(1.96)}`, valores: [espiando] },
          { nome: `espiando todo dia, ${junto(limiar)}`, valores: [comLimiar] },
        ],
        eixo: { de: 0, ate: 0.27, marcas: [0, 0.05, 0.1, 0.15, 0.2, 0.25], formato: (v) => porcento(v) },
        // The bars show one decimal and the axis none: the marks are round multiples of 5%, while
        // the first and third bars can both lie close to 5% and need the decimal to be told apart.
        formato: (v) => porcento(v, 1),
      },
      referencia('x', 0.05, { tracejada: true }),
      rotulo(0.05, 0.5, 'o que se promete: 5%', { lado: 'direita', cor: 'texto-sec' }),
    ),
    {
      descricao: `Falsos positivos: ${porcento(noFim, 1)} olhando só no fim, ${porcento(espiando, 1)} espiando todo dia e ${porcento(comLimiar, 1)} espiando com o limiar ${formatar(limiar)}`,
      legenda: `Com 14 olhadas, o teste de 5% vira um teste de ${porcento(espiando)}. Decida só no fim ou suba o limiar.`,
    },
  );
}
