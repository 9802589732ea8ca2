/*
 * Draws the two charts of the DORA lesson as SVG and supplies the number helpers that the lesson
 * text and the quiz share. The numbers come from `medidas`, so a change in the simulated project
 * reaches drawings, captions and prose together. Each exported figure function hands
 * `emDuasLarguras` a drawing function that takes a width, then lets `figura` wrap the result with
 * a text description and a caption. The first chart places both teams on one ruler per metric; the
 * second stacks work and waiting for each stage of a model change.
 */
import { formatar, p1 } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import {
  barras,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  legendaDeCores,
  letreiro,
  paineis,
  rotulo,
} from '../../figuras';
import { segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/cultura-dora';

/** Uma medida com uma casa decimal, se ela a tem. */
export const num = (valor: number): string => formatar(valor, Number.isInteger(valor) ? 0 : 1);
/**
 * Joins number and unit with a non-breaking space, so a line break can't separate "5,5" from "h".
 * The decimals follow `num`: a whole value such as 4 asks for none, 5.5 asks for one. The strings
 * are also used as axis labels and inside HTML, so they carry no markup.
 */
export const horas = (valor: number): string => `${num(valor)}\u00a0h`;

/**
 * Read once when the module loads and shared by `reguas` and `figuraDosTimes`, so the dots and the
 * written description can't come from different numbers.
 */
const { fluxo, lotes } = medidas.times;

// ---------------------------------------------------------------- as cinco métricas

/** Cada métrica tem a sua régua, de 0 a `ate`. */
const REGUAS = [
  { chave: 'entregas', nome: 'Entregas por semana', melhor: 'mais', ate: 30, formato: num },
  { chave: 'lead', nome: 'Lead time (mediana, h)', melhor: 'menos', ate: 130, formato: horas },
  { chave: 'recuperacao', nome: 'Recuperação (mediana, h)', melhor: 'menos', ate: 20, formato: horas },
  { chave: 'falha', nome: 'Taxa de falha', melhor: 'menos', ate: 0.8, formato: p1 },
  { chave: 'retrabalho', nome: 'Retrabalho', melhor: 'menos', ate: 0.5, formato: p1 },
] as const;

/**
 * Vertical distance between two rulers. It sets both the row positions and the total height in
 * `reguas`, so a metric added to `REGUAS` gets its own space without further changes.
 */
const ALTURA_DA_REGUA = 46;

/**
 * Draws one row per metric: a track, a dot for each team and a line that joins the two. The left
 * 186 units are kept for the metric names and 10 stay free on the right, so at a width of 520 the
 * track runs from 186 to 510, which is 324 units. A narrower drawing shortens the tracks, not the
 * name column.
 */
function reguas(largura: number): Desenho {
  const [inicio, fim] = [186, largura - 10];
  // `as const` on `REGUAS` keeps `chave` as a literal type, which lets the compiler check that
  // both teams' `cinco` have that field. A new row needs a key present in both.
  const linhas = REGUAS.map(({ chave, nome, melhor, ate, formato }, i) => {
    // Centre line of the track; the texts are placed relative to it. The five rows fall at 28, 74,
    // 120, 166 and 212, and the 28 at the top leaves room for the values written 11 units above
    // the first track.
    const y = 28 + ALTURA_DA_REGUA * i;
    // Rates stay as fractions here, in the same unit as `ate` (0.8, not 80). They become
    // percentages only when `formato` writes them.
    const [deFluxo, deLotes] = [fluxo.cinco[chave], lotes.cinco[chave]];
    // Linear scale from 0 to `ate`, separate for each row because the units differ. With a width
    // of 520 and `ate` 30, a value of 15 lands at 186 + 324 × 15 / 30 = 348. Nothing clamps the
    // result, so `ate` has to be at least as large as both teams' values or the dot leaves the
    // track.
    const x = (valor: number) => inicio + ((fim - inicio) * valor) / ate;
    // The label is centred over its dot and takes the same colour number, 1 for fluxo and 2 for
    // lotes, so a reader can pair them without going back to the legend.
    const escrito = (valor: number, cor: 1 | 2) =>
      texto(x(valor), y - 11, formato(valor), { cor, negrito: true, ancora: 'middle' });
    // SVG paints in document order, so this order matters: track, joining line, dots, labels. The
    // dots come after the line to hide its ends, and the lotes ring is filled with the surface
    // colour so that the line doesn't show through it. If the two values coincided, the ring,
    // drawn last with an outer radius of 6.5, would cover the full dot of radius 6.
    return [
      texto(6, y - 2, nome),
      texto(6, y + 12, `${melhor} é melhor`, { cor: 'texto-sec', tamanho: 11 }),
      segmento(inicio, y, fim, y, { cor: 'borda', largura: 4 }),
      segmento(x(deFluxo), y, x(deLotes), y, { cor: 'texto-sec' }),
      tag('circle', { cx: x(deFluxo), cy: y, r: 6, fill: tinta(1) }),
      tag('circle', {
        cx: x(deLotes),
        cy: y,
        r: 5.5,
        fill: tinta('superficie'),
        stroke: tinta(2),
        'stroke-width': 2,
      }),
      escrito(deFluxo, 1),
      escrito(deLotes, 2),
    ].join('');
  });
  // With five rows the height is 4 + 46 × 5 = 234. The lowest text sits at 212 + 12 = 224, so it
  // still fits.
  return { largura, altura: 4 + ALTURA_DA_REGUA * REGUAS.length, svg: linhas.join('') };
}

/**
 * Returns the finished figure as a string that the lesson inserts into its HTML. Colours 1 and 2
 * in the legend, and the "anel" mark for lotes, have to match the circles drawn by `reguas`;
 * nothing in the code ties them together.
 */
export function figuraDosTimes(): string {
  // Text version of the chart for the description. It walks the same `REGUAS` with the same
  // `formato` as the labels, so a new metric shows up in the drawing and in the words at once.
  const valores = REGUAS.map(
    ({ chave, nome, formato }) =>
      `${nome}: ${formato(fluxo.cinco[chave])} no fluxo e ${formato(lotes.cinco[chave])} no lotes`,
  );
  // Takes the width as a parameter because `emDuasLarguras` decides the sizes. Title, rulers and
  // legend receive the same value, so they stay aligned with each other.
  const desenhar = (largura: number) =>
    paineis(
      [
        letreiro(largura, ['Os dois times nas cinco métricas, em 26 semanas', { negrito: true }]),
        reguas(largura),
        legendaDeCores(
          [
            [1, 'fluxo: entrega a cada 4 h'],
            [2, 'lotes: uma vez por semana', 'anel'],
          ],
          { largura },
        ),
      ],
      1,
    );
  // The description is computed, but the caption is fixed prose: it says that the team delivering
  // more often also fails less and recovers faster. Check that sentence again if the simulation's
  // numbers change. Its remark about the scales relies on `x(0)` being the start of each track.
  return figura(emDuasLarguras(520, desenhar), {
    descricao: valores.join('; '),
    legenda:
      'Quem entrega mais vezes também falha menos a cada entrega e se recupera mais depressa. Velocidade e estabilidade dependem do mesmo hábito: lotes pequenos. Cada linha tem a sua escala, a partir do zero.',
  });
}

// ---------------------------------------------------------------- o fluxo de valor

export function figuraDoFluxoDeValor(): string {
  // Each item of `etapas` is a tuple of name, hours of work and hours of waiting, in that order.
  // The code below reads it by position, so swapping the last two would swap the bars' meaning
  // without a type error.
  const { etapas, valor } = medidas;
  // The data area grows by 34 units per stage. The stage index `linha` is the position of the bar,
  // so the categories and the bars must come from the same list in the same order. The axis ends
  // at 130, a little past its last mark, and a longer stage would need both limits and marks
  // changed.
  const desenhar = (largura: number) =>
    paineis(
      [
        letreiro(largura, [
          'Trabalho e espera em cada etapa de uma mudança no modelo (médias, h)',
          { negrito: true },
        ]),
        grafico(
          {
            largura,
            alturaDosDados: 34 * etapas.length,
            x: { de: 0, ate: 130, marcas: [0, 25, 50, 75, 100, 125], formato: horas, grade: true },
            y: { categorias: etapas.map(([nome]) => nome) },
          },
          ...etapas.flatMap(([, trabalho, espera], linha) => {
            // The label is anchored at the end of the whole bar, so its side depends on the total
            // and not on either part. A stage of 5 + 20 ends at 25 and has free space to its
            // right; one of 4 + 120 ends at 124, only 6 hours before the end of the axis. A total
            // of exactly 100 still goes to the right.
            const total = trabalho + espera;
            // Ao lado da barra mais comprida não sobra lugar: o rótulo vai dentro dela.
            const lado = total > 100 ? 'esquerda' : 'direita';
            // The waiting bar is given the total as its value and the work as its base. For 5
            // hours of work and 20 of waiting it covers 5 to 25, while the work bar covers 0 to 5,
            // so the two meet without overlapping. Colours 1 and 3 must agree with the legend
            // below.
            return [
              barras([[linha, total]], { cor: 3, base: trabalho, deitadas: true, opacidade: 0.55 }),
              barras([[linha, trabalho]], { cor: 1, deitadas: true, opacidade: 1 }),
              rotulo(total, linha, `${num(trabalho)} + ${num(espera)}`, { lado, folga: 6, negrito: true }),
            ];
          }),
        ),
        legendaDeCores(
          [
            [1, 'trabalho'],
            [3, 'espera na fila'],
          ],
          { largura },
        ),
      ],
      1,
    );
  // The description lists work first and waiting second, the same order as the "a + b" labels in
  // the chart.
  const pares = etapas.map(([nome, trabalho, espera]) => `${nome}, ${num(trabalho)} e ${num(espera)}`);
  // Two kinds of number meet in this caption. The sums add the stage averages shown in the bars,
  // while `eficiencia`, `comComite` and `semComite` describe the median over the simulated
  // changes, so the medians need not equal the sum of the bars. The 500 is typed by hand and has
  // to follow the simulation.
  return figura(emDuasLarguras(520, desenhar), {
    descricao: `Horas de trabalho e de espera em cada etapa: ${pares.join('; ')}`,
    legenda: `O trabalho soma ${soma(etapas.map((e) => e[1]))} horas, e a espera, ${soma(etapas.map((e) => e[2]))}. Na mediana de 500 mudanças simuladas, o trabalho é ${p1(valor.eficiencia)} do lead time, e a fila do comitê, sozinha, é a maior parte dele. Com um portão automático no lugar do comitê, a mediana cai de ${horas(valor.comComite)} para ${horas(valor.semComite)}, sem ninguém trabalhar mais depressa.`,
  });
}
