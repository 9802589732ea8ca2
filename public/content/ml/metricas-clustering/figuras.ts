/*
 * Builds three lesson figures as strings. Two of them plot the numbers in medidas, and the third
 * draws a worked silhouette example from constants kept here. Data flows one way: a callback
 * receives a width, composes legend and marks into a drawing, and emDuasLarguras hands the result
 * on to figura, which adds the description and the caption. The two charts share doisValores,
 * which turns a row's pair of values into dots and labels. Nothing is kept between calls, so the
 * figures can be built in any order.
 */
import { formatar, numero } from '../../../src/formato';
import {
  type Cor,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  type Marca,
  paineis,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { type Desenho, segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/metricas-clustering';

/** Dois valores de uma linha: o primeiro escrito acima do seu ponto, e o segundo, abaixo. */
function doisValores(
  linha: number,
  [cima, baixo]: readonly [number, number],
  [corDeCima, corDeBaixo]: readonly [Cor, Cor],
  casas: number,
): Marca[] {
  // Quando os dois coincidem, o primeiro aparece como um anel em volta do segundo.
  const raio = Math.abs(cima - baixo) < 0.005 ? 8 : 5.5;
  // SVG paints later shapes over earlier ones, so the first dot has to come before the second.
  // With 0.400 and 0.403 the gap is 0.003, below 0.005, and the first dot grows to radius 8,
  // leaving a ring 2.5 wide around the second. In the opposite order it would hide the second dot.
  // The labels sit on opposite sides of the row, so they stay apart even when the values are
  // equal.
  return [
    pontos([[cima, linha]], { cor: corDeCima, raio }),
    pontos([[baixo, linha]], { cor: corDeBaixo, raio: 5.5 }),
    rotulo(cima, linha, numero(cima, casas), { cor: corDeCima, lado: 'acima', folga: 10, negrito: true }),
    rotulo(baixo, linha, numero(baixo, casas), { cor: corDeBaixo, lado: 'abaixo', folga: 10, negrito: true }),
  ];
}

// ---------------------------------------------------------------- NMI e AMI ao acaso

export function figuraAcaso(): string {
  // The position of an entry in acaso is also its row number in the chart: it picks the category
  // name, the height of the segment and the height of the two dots.
  const { acaso } = medidas;
  // Sizes inside the callback come from the width it receives. The axis starts at −0.06 because a
  // chance-corrected index can fall slightly below zero, and it ends at 0.7, so a larger NMI would
  // need a longer axis. The colour pair [2, 1] given to doisValores has to match the legend, where
  // 2 is NMI and 1 is AMI. The segment comes before the dots so that they cover its ends.
  const desenho = emDuasLarguras(560, (largura) =>
    paineis(
      [
        legendaDeCores(
          [
            [2, 'NMI'],
            [1, 'AMI'],
          ],
          { largura },
        ),
        grafico(
          {
            largura,
            alturaDosDados: 60 * acaso.length,
            x: { de: -0.06, ate: 0.7, marcas: [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7], grade: true },
            y: { categorias: acaso.map(({ grupos }) => `${grupos} grupos`) },
          },
          segmentos(acaso.map(({ nmi, ami }, linha) => [ami, linha, nmi, linha])),
          ...acaso.flatMap(({ nmi, ami }, linha) => doisValores(linha, [nmi, ami], [2, 1], 3)),
        ),
      ],
      1,
    ),
  );
  // The description repeats the plotted rows in words, at the same 3 decimals as the labels, so
  // whoever cannot see the chart gets the same numbers.
  const valores = acaso.map(
    ({ grupos, nmi, ami }) => `Com ${grupos} grupos, NMI ${numero(nmi, 3)} e AMI ${numero(ami, 3)}.`,
  );
  // The per-row values follow medidas, but the 1.200 points and the conclusions in the caption are
  // fixed text. New measurements mean reading both again.
  return figura(desenho, {
    descricao: `Dois agrupamentos de 1.200 pontos, sorteados de forma independente. ${valores.join(' ')}`,
    legenda:
      'Os dois agrupamentos não têm relação nenhuma. Mesmo assim, o NMI sobe quando os grupos são muitos e pequenos. O AMI desconta o acaso e fica no zero, assim como o ARI.',
  });
}

// ---------------------------------------------------------------- a silhueta e o ARI de cada k

const anel = (cx: number, cy: number) =>
  tag('circle', { cx, cy, r: 4.5, fill: 'var(--fundo)', stroke: tinta('texto-sec'), 'stroke-width': 1.5 });

/** A legenda das cores, com mais uma linha para o ponto vazado. */
function legendaDosIndices(largura: number): Desenho {
  // Its height is needed before the extra line can be placed, since that line starts where the
  // colour legend ends.
  const { altura, svg } = legendaDeCores(
    [
      [1, 'silhueta'],
      [2, 'ARI contra a variedade'],
    ],
    { largura },
  );
  // The text baseline lies 4 units below the centre of the ring, which makes the two look level on
  // the line.
  const vazado = anel(18, altura + 8) + texto(28, altura + 12, 'silhueta sem grupos');
  // The 18 extra units hold the ring, whose outer edge reaches 8 + 4.5 + 0.75 = 13.25 below the
  // colour legend. Without them the chart stacked underneath would run into this line.
  return { largura, altura: altura + 18, svg: svg + vazado };
}

export function figuraIndices(): string {
  // Joins three parallel lists by position, where position 0 is k = 2. The silhouette list sets
  // the number of rows, so the other two must be at least as long: the "!" only quiets the type
  // checker and would let an undefined through to the scales.
  const linhas = medidas.silhueta.map((silhueta, i) => ({
    silhueta,
    semGrupos: medidas.semGrupos[i]!,
    ari: medidas.ari[i]!,
  }));
  // The segment runs from the lower of the two silhouettes to the higher of silhouette and ARI. It
  // therefore touches the three marks as long as the ARI is not the smallest and the uniform
  // reference is not the largest. The ring is filled with the background colour and follows the
  // segment, so the line does not show through it. It is drawn by a function because it needs the
  // scales x and y to place itself.
  const desenho = emDuasLarguras(560, (largura) =>
    paineis(
      [
        legendaDosIndices(largura),
        grafico(
          {
            largura,
            alturaDosDados: 56 * linhas.length,
            x: {
              de: 0.1,
              ate: 0.9,
              marcas: [0.1, 0.3, 0.5, 0.7, 0.9],
              // The wrapper passes the value alone. formatar takes the number of decimals as its
              // second argument, so an extra argument from the caller, such as an index, would
              // otherwise be read as decimals.
              formato: (v) => formatar(v),
              grade: true,
            },
            y: { categorias: linhas.map((_, i) => `k = ${i + 2}`) },
          },
          segmentos(
            linhas.map((l, i) => [Math.min(l.silhueta, l.semGrupos), i, Math.max(l.silhueta, l.ari), i]),
          ),
          ({ x, y }) => linhas.map(({ semGrupos }, i) => anel(x(semGrupos), y(i))).join(''),
          ...linhas.flatMap(({ silhueta, ari }, i) => doisValores(i, [silhueta, ari], [1, 2], 2)),
        ),
      ],
      1,
    ),
  );
  // Positions 1 and 2 stand for k = 3 and k = 4. The two numbers follow the data, but the claim
  // that these are the maxima, the range of k and the 0,2 are written by hand.
  return figura(desenho, {
    descricao: `Silhueta, silhueta em dados sem grupos e ARI contra a variedade, para k de 2 a 7. A silhueta é máxima em k = 3 (${numero(medidas.silhueta[1], 3)}), e o ARI, em k = 4 (${numero(medidas.ari[2], 3)}). Em dados uniformes, a silhueta fica perto de 0,2 para todo k.`,
    legenda:
      'A silhueta prefere 3 grupos. As variedades são 4, e é em k = 4 que o ARI fica mais alto, por pouco. Os índices internos não erraram: duas variedades se sobrepõem nas medidas, e 3 grupos descrevem melhor a forma dos dados. A pergunta da cooperativa é que era outra.',
  });
}

// ---------------------------------------------------------------- a silhueta de um ponto

const DISTANCIAS = [
  { grupo: 'A (o próprio)', distancia: 2, escrito: 'a = 2', cor: 1 },
  { grupo: 'B (o vizinho)', distancia: 5, escrito: 'b = 5', cor: 2 },
  { grupo: 'C (fora da conta)', distancia: 9, escrito: '9', cor: 'texto-sec' },
] as const;

/**
 * Each s must stay between −1 and 1, the ends of the drawn scale. The 0.6 is the result of the
 * example above it, (5 − 2) ÷ 5, and −0.6 is the same pair swapped, (2 − 5) ÷ 5. The const
 * assertion keeps each cor as a literal instead of a plain string.
 */
const LEITURAS = [
  { s: -0.6, nome: 'grupo errado', cor: 'erro' },
  { s: 0, nome: 'fronteira', cor: 'aviso' },
  { s: 0.6, nome: 'bem agrupado', cor: 'ok' },
] as const;

/**
 * Places everything by hand, from top to bottom: bars from 30 to 100, formula at 129, scale at
 * 172. A fourth bar would go from 108 to 126 and touch the formula, so the lower positions and the
 * total height would have to move with it.
 */
export function figuraSilhueta(): string {
  const desenho = emDuasLarguras(460, (largura) => {
    // The narrow drawing shrinks the unit so the longest bar still fits: 9 × 22 = 198 instead of 9
    // × 26 = 234.
    const porUnidade = largura > LARGURA_DO_CELULAR ? 26 : 22;
    // Centres the longest bar and then shifts it 54 to the right, which makes room for the group
    // names that end at its left. With a width of 460 and 26 per unit, the bars start at 113 + 54
    // = 167 and the longest ends at 401. The 9 is the largest value in DISTANCIAS and must change
    // with it.
    const inicio = (largura - 9 * porUnidade) / 2 + 54;
    // Names are anchored at their end, 8 units before the bars, so they line up on the right
    // whatever their length. The values start 6 units after each bar.
    const barras = DISTANCIAS.map(({ grupo, distancia, escrito, cor }, i) => {
      // Rows are 26 apart and bars are 18 high, leaving a gap of 8. The second bar, at 26 per
      // unit, starts at y = 56 and is 5 × 26 = 130 wide.
      const [y, width] = [30 + 26 * i, distancia * porUnidade];
      // Group C does not enter the silhouette, so its bar is faded. The test looks at the colour,
      // which means that giving another bar 'texto-sec' would fade it too.
      const opacity = cor === 'texto-sec' ? 0.4 : 0.85;
      return (
        texto(inicio - 8, y + 13, grupo, { ancora: 'end' }) +
        tag('rect', { x: inicio, y, width, height: 18, rx: 3, fill: tinta(cor), opacity }) +
        texto(inicio + width + 6, y + 13, escrito, { cor, negrito: true })
      );
    });

    // Maps s from −1 to 1 onto the width, keeping 34 units free at each end for the '−1' and the
    // '1' written outside the line. With a width of 460, −1 falls at 34, 0 at 230 and 0.6 at
    // 347.6.
    const lugar = (s: number) => largura / 2 + s * (largura / 2 - 34);
    // The line, the three circles and their labels are placed relative to this height, so the
    // scale moves as one piece.
    const reta = 172;
    // Zero is written with no decimals, to read 0 and not 0,0, while the other two keep one.
    const leituras = LEITURAS.map(
      ({ s, nome, cor }) =>
        tag('circle', { cx: lugar(s), cy: reta, r: 5.5, fill: tinta(cor) }) +
        texto(lugar(s), reta - 11, numero(s, s === 0 ? 0 : 1), { ancora: 'middle', cor, negrito: true }) +
        texto(lugar(s), reta + 21, nome, { ancora: 'middle', cor }),
    );

    // The scale line comes before the readings so the circles are painted over it. The formula is
    // fixed text: it repeats the 2 and 5 of DISTANCIAS and the 0.6 of LEITURAS, and the three have
    // to change together.
    const svg = [
      texto(largura / 2, 19, 'Distância média de P a cada grupo', { ancora: 'middle', cor: 'texto-sec' }),
      ...barras,
      texto(largura / 2, 129, 's = (b − a) ÷ max(a, b) = (5 − 2) ÷ 5 = 0,6', {
        ancora: 'middle',
        negrito: true,
      }),
      segmento(lugar(-1), reta, lugar(1), reta),
      texto(lugar(-1) - 6, reta + 4, '−1', { ancora: 'end', cor: 'texto-sec' }),
      texto(lugar(1) + 6, reta + 4, '1', { cor: 'texto-sec' }),
      ...leituras,
    ];
    // The lowest text has its baseline at 172 + 21 = 193, and the remaining 11 units leave room
    // for descenders.
    return { largura, altura: 204, svg: svg.join('') };
  });
  // These sentences spell out the distances and readings in the constants above, which are not
  // interpolated here, so a new example means editing them too.
  return figura(desenho, {
    descricao:
      'Três barras com a distância média de P a cada grupo: 2 ao próprio, 5 ao vizinho e 9 ao grupo C, que fica fora da conta. Abaixo, a escala da silhueta, de −1 a 1: −0,6 é grupo errado, 0 é fronteira e 0,6 é bem agrupado.',
    legenda:
      'A silhueta pesa a coesão (a) contra a separação (b). Quando <em>b</em> é muito maior que <em>a</em>, ela se aproxima de 1. Quando <em>a</em> passa de <em>b</em>, fica negativa.',
  });
}
