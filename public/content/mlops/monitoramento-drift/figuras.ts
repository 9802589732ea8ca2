/*
 * Draws the article's three figures as strings, from the numbers that the guided project exports
 * in medidas. Each figure function describes its drawing as a function of the width, stacks charts
 * and legends with paineis, and hands the result to figura with a text description and a caption.
 * The local helpers place text, rings and upright lines in data coordinates; those that return a
 * Marca directly wait for the x and y scales of the chart they end up in. Most numbers in the
 * texts are read from medidas, but axis limits, thresholds and a few phrases are typed, so new
 * measurements call for rereading them.
 */
import { formatar, n3 } from '../../../src/formato';
import {
  type Cor,
  emDuasLarguras,
  figura,
  grafico,
  legendaDeCores,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { type EstiloTexto, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/monitoramento-drift';

/**
 * Labels the day axes of figuraAtraso and of the lower panel in figuraCartas: 60 becomes "dia 60".
 * The upper panel of figuraCartas uses a run of non-breaking spaces in place of these labels, so
 * the two are best changed together.
 */
const emDias = (dia: number) => `dia ${dia}`;

/** Os quatro mundos do projeto, com o nome que têm no artigo. */
export const MUNDOS = [
  ['nenhum', 'nada muda'],
  ['covariado', 'covariado'],
  ['rotulo', 'só a proporção'],
  ['conceito', 'conceito'],
] as const;

/** Um texto preso a um ponto dos dados, deslocado de `dx` e `dy` unidades do desenho. */
const escrito =
  (px: number, py: number, conteudo: string, estilo: EstiloTexto & { dx?: number; dy?: number }): Marca =>
  ({ x, y }) =>
    texto(x(px) + (estilo.dx ?? 0), y(py) + (estilo.dy ?? 0), conteudo, { contorno: true, ...estilo });

/**
 * A dashed upright is a single segment with the same x at both ends. The heights are in the units
 * of the chart's y axis, not in pixels: emPe(150, -9.8, 2.6, cor) runs from −9.8 to 2.6 points.
 * The x need not be a day either, since figuraMundos passes an AUC, with row positions as heights.
 */
const emPe = (dia: number, de: number, ate: number, cor: Cor) =>
  segmentos([[dia, de, dia, ate]], { cor, tracejada: true });

// ---------------------------------------------------------------- a AUC real e a estimada

const anel =
  (px: number, py: number): Marca =>
  ({ x, y }) =>
    tag('circle', {
      cx: x(px),
      cy: y(py),
      r: 7.5,
      fill: 'var(--fundo)',
      stroke: tinta(2),
      'stroke-width': 2,
    });

/**
 * Gives each world one row, with the real AUC as a dot, the estimated one as a ring and a segment
 * between them, so the length of the segment is the error of the estimate. The highlighted labels
 * use typed rows, 2 for covariado and 4 for conceito, which are their positions in MUNDOS plus
 * one; reordering MUNDOS would leave those labels on the wrong rows. The x range is typed too, so
 * an AUC outside 0.685 to 0.82 would fall off the axis.
 */
export function figuraMundos(): string {
  const { mundos, aucValidacao } = medidas;
  const { covariado, conceito } = mundos;
  // A coluna do KS fica à direita da última marca do eixo.
  const [inicio, fim] = [0.685, 0.82];

  // Chart and legend receive the same largura, which keeps them matched at whatever width the
  // drawing is asked for. What belongs to the right edge is anchored at fim with its text ending
  // there, so it follows the edge instead of relying on a fixed pixel position.
  const desenho = emDuasLarguras(520, (largura) =>
    paineis(
      [
        grafico(
          {
            largura,
            alturaDosDados: 220,
            nota: 'AUC real e AUC estimada sem rótulo, em cada mundo',
            x: { de: inicio, ate: fim, marcas: [0.7, 0.72, 0.74, 0.76, 0.78], grade: true },
            // A primeira linha, sem nome, é a dos cabeçalhos.
            y: { categorias: ['', ...MUNDOS.map(([, nome]) => nome)] },
          },
          emPe(aucValidacao, 0.2, 4.5, 'texto-sec'),
          escrito(aucValidacao, 0, `validação: ${n3(aucValidacao)}`, {
            ancora: 'end',
            dx: 10,
            cor: 'texto-sec',
          }),
          escrito(fim, 0, 'KS máx.', { ancora: 'end', dx: 6, dy: -4, cor: 'texto-sec' }),
          escrito(fim, 0, 'entradas', { ancora: 'end', dx: 6, dy: 11, cor: 'texto-sec' }),
          ...MUNDOS.flatMap(([mundo], i) => {
            // Row i + 1 skips the header row, so nenhum, at index 0, lands on row 1. The order of
            // the marks matters, because SVG paints later shapes over earlier ones: the ring is
            // filled with the background colour and covers the end of the segment, and the dot
            // comes last. With a radius of 4.5 against 7.5, the dot still shows inside the ring
            // when the two AUCs almost coincide.
            const { auc, estimada, ks } = mundos[mundo];
            return [
              segmentos([[auc, i + 1, estimada, i + 1]], { largura: 2 }),
              anel(estimada, i + 1),
              pontos([[auc, i + 1]], { raio: 4.5 }),
              escrito(fim, i + 1, n3(ks), { ancora: 'end', dx: 6, dy: 4, negrito: mundo === 'covariado' }),
            ];
          }),
          escrito(covariado.auc, 2, n3(covariado.auc), {
            ancora: 'end',
            dx: -13,
            dy: 4,
            cor: 1,
            negrito: true,
          }),
          escrito(conceito.auc, 4, `real ${n3(conceito.auc)}`, { dx: -18, dy: -13, cor: 1, negrito: true }),
          escrito(conceito.estimada, 4, `estimada ${n3(conceito.estimada)}`, {
            ancora: 'middle',
            dy: -13,
            cor: 2,
            negrito: true,
          }),
        ),
        legendaDeCores(
          [
            [1, 'AUC real (com rótulo)'],
            [2, 'AUC estimada pelas probabilidades', 'anel'],
          ],
          { largura },
        ),
      ],
      1,
    ),
  );

  // Repeats the rows as text for the description, walking the same MUNDOS list and using the same
  // n3 format, so that the words and the drawing agree in order and in rounding.
  const valores = MUNDOS.map(([mundo, nome]) => {
    const { auc, estimada, ks } = mundos[mundo];
    return `${nome}: real ${n3(auc)}, estimada ${n3(estimada)}, KS ${n3(ks)}`;
  });
  // The KS and the validation AUC follow medidas, but the fall of "0,07, ou 7 pontos" is typed,
  // and so are the statements about which estimate follows the real AUC. They have to be checked
  // against the numbers whenever the project is run again with other results.
  return figura(desenho, {
    descricao: `AUC real e AUC estimada sem rótulo, em cada mundo. ${valores.join('; ')}. Na validação, a AUC era ${n3(aucValidacao)}.`,
    legenda: `Quando mudam só as entradas ou só a proporção, a estimativa sem rótulo acompanha a AUC real, inclusive na queda do covariado. Quando muda o conceito, as entradas continuam iguais (KS de ${n3(conceito.ks)}), a estimativa não se mexe e a AUC real cai 0,07, ou 7 pontos.`,
  });
}

// ---------------------------------------------------------------- o rótulo que atrasa

export function figuraAtraso(): string {
  // Both labels come with the same fields, which is why serie can draw either one: the delay, the
  // list of falls, the alarm day, the base AUC and the number of loans exposed. Each is compared
  // with its own base, so the curves show falls and not the AUC itself, and a worse label can
  // still share the axis with a better one.
  const { calote, proxy } = medidas.rotulos;
  // The list holds only the falls, so the day is rebuilt from the position: 30 plus the delay,
  // then one point every 3 days. With a delay of 30 the points fall on days 60, 63, 66; with 90,
  // the first one is on day 120. That is why the calote curve starts further to the right. The
  // step has to match the spacing with which quedas was measured, or the curve would drift away
  // from the alarm lines.
  const serie = ({ atraso, quedas }: typeof calote, cor: Cor) =>
    linha(
      quedas.map((queda, i) => [30 + atraso + 3 * i, queda]),
      { cor },
    );
  // Returns two marks, which the caller spreads into the chart. The line starts at the bottom of
  // the y axis, −9.8, and ends 0.6 above the label, which sits to its left. The callers use
  // heights 2, 3.1 and 4.2 so that labels of nearby days do not run into each other; the tallest
  // line reaches 4.8, just under the axis limit of 5. A change to either limit of the axis has to
  // be carried here.
  const evento = (dia: number, altura: number, nome: string, cor: Cor) => [
    emPe(dia, -9.8, altura + 0.6, cor),
    escrito(dia, altura, `${nome} (${dia})`, { ancora: 'end', dx: -5, cor }),
  ];

  // The axis goes up to 5 although no fall is marked above 0: that space is for the event labels.
  // Its formato puts the minus sign in front of −v, so it suits marks that are zero or negative:
  // −3 gives "−3 pt" and 0 gives "0". The alarm threshold of −3 is typed in the reference line and
  // again in the position of its two labels.
  const desenho = emDuasLarguras(520, (largura) =>
    paineis(
      [
        grafico(
          {
            largura,
            alturaDosDados: 250,
            nota: 'Queda da AUC na janela mais recente com rótulo, dia a dia',
            x: { de: 60, ate: 300, marcas: [60, 120, 180, 240, 300], formato: emDias },
            y: { de: -9.8, ate: 5, marcas: [0, -3, -6, -9], formato: (v) => (v ? `−${-v} pt` : '0') },
          },
          referencia('y', -3, { cor: 3, tracejada: true }),
          ...evento(150, 2, 'conceito muda', 'texto-sec'),
          ...evento(proxy.alarme, 3.1, 'proxy alarma', 2),
          ...evento(calote.alarme, 4.2, 'calote alarma', 1),
          serie(proxy, 2),
          serie(calote, 1),
          escrito(60, -3, 'alarme: 3 pontos', { dx: 2, dy: 15, cor: 3 }),
          escrito(60, -3, 'abaixo da base', { dx: 2, dy: 30, cor: 3 }),
        ),
        legendaDeCores(
          [
            [2, 'atraso de 30 dias (sai em 30 dias)'],
            [1, 'calote (sai em 90 dias)'],
          ],
          { largura },
        ),
      ],
      1,
    ),
  );

  // The two subtractions assume that the calote alarms later and exposes more loans than the
  // proxy; in the other order they would turn negative and the sentence would no longer make
  // sense. Day 150, the two delays and the 3 points are typed, here and in the drawing, while the
  // alarm days, bases and loans come from medidas.
  return figura(desenho, {
    descricao: `A AUC da janela menos a base, do dia 60 ao 300. O conceito muda no dia 150. Medida com o atraso de 30 dias, a queda passa de 3 pontos no dia ${proxy.alarme}; medida com o calote, no dia ${calote.alarme}.`,
    legenda: `O modelo piora no dia 150, e o calote só começa a contar isso 90 dias depois. O atraso de 30 dias é um rótulo pior (a base dele é ${formatar(proxy.base)}, contra ${formatar(calote.base)}) e mesmo assim alarma ${calote.alarme - proxy.alarme} dias antes: são ${formatar(calote.expostos - proxy.expostos, 0)} empréstimos a menos concedidos pelo modelo errado.`,
  });
}

// ---------------------------------------------------------------- Shewhart e CUSUM

/** A soma das subidas do CUSUM, com k = 0,5, depois de cada dia. */
export function somasDoCusum(zs: readonly number[]): number[] {
  // The running sum lives outside the callback, so each day starts from the previous one and the
  // list has to be in order of days. For [1.5, 0.2, −1] the sums are 1, 0.7 and 0. An empty list
  // gives an empty list, and each call starts again from 0.
  let soma = 0;
  return zs.map((z) => {
    // The floor at 0 keeps quiet days from building up credit. Without it, forty days with z = 0
    // would take the sum to −20, and a real rise would have to climb all of that before reaching
    // the limit. Nothing here compares the sum with h or restarts it after an alarm: the caller
    // decides where to stop.
    soma = Math.max(0, soma + z - 0.5);
    return soma;
  });
}

/**
 * Puts two panels over the same days: the daily z with the Shewhart limits above, and the CUSUM
 * sum below. The alarm days come ready from medidas, but the curve of sums is computed again here
 * from z, so it only meets the marked alarm if somasDoCusum uses the same k as the project did.
 */
export function figuraCartas(): string {
  const { z, salto } = medidas.fluxo;
  const { shewhart, cusum } = medidas.cartas;
  // The day of the change is derived instead of stored: the alarm day minus the days it took to
  // detect. An alarm on day 90 after 10 days, for example, would put the change on day 80.
  const canal = cusum.dia - cusum.deteccao;
  // Days count from 0 and slice leaves out its end, so the + 1 is what keeps the alarm day in.
  // Stopping there matters, because the chart says that the sum restarts after the alarm and
  // somasDoCusum would simply go on adding.
  const somas = somasDoCusum(z.slice(0, cusum.dia + 1));
  // The last sum is the one of the alarm day as long as z reaches that day; with a shorter z it
  // would silently be that of the last day available. The ! only holds because the slice has at
  // least one element.
  const noAlarme = somas.at(-1)!;
  // One range for both panels, so that a given day has the same x in each. With 160 values it goes
  // from 0 to 159.
  const dias = { de: 0, ate: z.length - 1 };

  // The three uprights are repeated in both panels to tie each alarm to the z and to the sum of
  // that day. In the upper panel they end at 6.8, 5.7 and 3.9, a step for each label, so that the
  // texts do not pile up. Colour 1 stands for the CUSUM, 2 for the Shewhart chart and 3 for the
  // limits. Those limits, ±3 and 5, are typed here and do not follow a change in the project.
  const desenho = emDuasLarguras(520, (largura) =>
    paineis(
      [
        grafico(
          {
            largura,
            alturaDosDados: 210,
            nota: 'O score médio de cada dia (z) e a soma do CUSUM',
            // Sem marcas, mas com a margem do painel de baixo: os dias ficam alinhados.
            x: { ...dias, marcas: [dias.ate], formato: () => '\u00a0'.repeat(11) },
            y: {
              de: -3.6,
              ate: 7,
              marcas: [-3, 0, 3],
              // Zero is falsy and falls through to a plain "0", while the other marks get an
              // explicit sign: −3 gives "−3" and 3 gives "+3". The sign is written by hand in
              // front of −v to get the typographic minus instead of the hyphen.
              formato: (v) => (v < 0 ? `−${-v}` : v ? `+${v}` : '0'),
            },
          },
          referencia('y', 0, { largura: 1 }),
          ...[-3, 3].map((limite) => referencia('y', limite, { cor: 3, tracejada: true })),
          emPe(canal, -3.6, 6.8, 'texto-sec'),
          emPe(cusum.dia, -3.6, 5.7, 1),
          emPe(shewhart.dia, -3.6, 3.9, 2),
          pontos(
            z.map((valor, dia) => [dia, valor]),
            { cor: 2, raio: 2.2 },
          ),
          escrito(0, 3, 'z do dia', { dy: -10, negrito: true }),
          escrito(canal, 6.3, `canal novo (dia ${canal})`, { dx: 5, cor: 'texto-sec' }),
          escrito(cusum.dia, 5.2, `CUSUM alarma (dia ${cusum.dia})`, { dx: 5, cor: 1 }),
          escrito(shewhart.dia, 4.15, `Shewhart alarma (dia ${shewhart.dia})`, {
            ancora: 'middle',
            dx: 12,
            cor: 2,
          }),
          escrito(dias.ate, -3, 'Shewhart: |z| > 3', { ancora: 'end', dy: -6, cor: 3 }),
        ),
        grafico(
          {
            largura,
            alturaDosDados: 120,
            x: { ...dias, marcas: [0, 40, 80, 120, dias.ate], formato: emDias },
            y: { de: 0, ate: 10, marcas: [0, 5, 10] },
          },
          referencia('y', 5, { cor: 3, tracejada: true }),
          emPe(canal, 0, 10, 'texto-sec'),
          emPe(cusum.dia, 0, 10, 1),
          emPe(shewhart.dia, 0, 10, 2),
          linha(somas.map((soma, dia) => [dia, soma])),
          pontos([[cusum.dia, noAlarme]], { raio: 5.5 }),
          rotulo(cusum.dia, noAlarme, `${formatar(noAlarme, 1)}: alarme, e a soma recomeça`, {
            lado: 'direita',
            cor: 1,
          }),
          escrito(dias.ate, 5, 'CUSUM: soma > h = 5', { ancora: 'end', dy: 15, cor: 3 }),
        ),
      ],
      1,
    ),
  );

  return figura(desenho, {
    descricao: `O z de 160 dias, com um salto de ${formatar(salto)} desvio padrão a partir do dia ${canal}. A soma do CUSUM passa de 5 no dia ${cusum.dia}, quando vale ${formatar(noAlarme, 1)}. O primeiro z acima de 3 só vem no dia ${shewhart.dia}.`,
    legenda: `Nenhum dia parece estranho sozinho: depois do canal novo, quase todos os pontos continuam entre −3 e +3. A soma do CUSUM junta os desvios pequenos do mesmo lado e passa do limite em ${cusum.deteccao} dias. O Shewhart esperou ${shewhart.deteccao}.`,
  });
}
