/*
 * Draws the lesson's two SVG figures, a dot chart of format against content and a three-bar funnel
 * of one day's complaints. Both follow the same path: numbers come from medidas or DIA, a drawing
 * function turns a width into a Desenho, emDuasLarguras runs that function, and figura joins the
 * result to a description and a caption. Because the width is a parameter, horizontal positions
 * are derived from it, while heights and gaps are fixed. The description and the caption are built
 * from the same numbers as the shapes, so the text follows the drawing when the data changes.
 */
import { formatar, inteiro, porcento } from '../../../src/formato';
import { type Cor, type Desenho, emDuasLarguras, figura, legendaDeCores, paineis } from '../../figuras';
import { quebrar, segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/saida-estruturada';
import { DIA } from './dados';

/** Um valor que já está em porcentagem. */
export const pc = (valor: number, casas = 1): string => `${formatar(valor, casas)}%`;

// ---------------------------------------------------------------- formato e conteúdo

export function figuraModos(): string {
  // These numbers are already percentages, so they go straight to pc and to the 30-to-100 axis
  // without being multiplied by 100.
  const { validos, certos, certosComSaida } = medidas;
  // The last row repeats validos.esquema because adding "nao_identificado" changes which answers
  // are right, not which are well formed. The drawing and the description both read this list, so
  // a row added here appears in both. as const keeps valores a pair in the types, which lets the
  // code below unpack it as valid first, right second.
  const linhas = [
    { nome: 'Pedir JSON no prompt', valores: [validos.texto, certos.texto] },
    { nome: 'Modo JSON', valores: [validos.json, certos.json] },
    { nome: 'Esquema imposto', valores: [validos.esquema, certos.esquema] },
    { nome: 'Esquema com "nao_identificado"', valores: [validos.esquema, certosComSaida] },
  ] as const;
  // Captures linhas and takes only the width, so the same rows can be laid out again at another
  // size.
  const desenhar = (largura: number): Desenho => {
    // inicio reserves the left 140 units for the row names, and the plot begins there. passo is
    // the height given to one row.
    const [inicio, topo, passo] = [140, 6, 52];
    // The bottom of the plot grows with the number of rows: four rows give 6 + 52 × 4 = 214.
    const fundo = topo + passo * linhas.length;
    // The axis starts at 30, not at zero: 30 falls on inicio and 100 falls 30 units before the
    // right edge, which leaves room for a centred label. At a width of 560, 65 gives 140 + (35 /
    // 70) × 390 = 335. A value below 30 would land left of inicio, among the row names, so lower
    // data needs a new origin here and in the grid marks.
    const x = (valor: number) => inicio + ((valor - 30) / 70) * (largura - 30 - inicio);
    // The marks use the same x as the dots, so a change of scale moves both together. Their labels
    // sit 15 units under the plot, inside the 22 that the panel height adds to fundo.
    const grade = [30, 50, 70, 90].map(
      (marca) =>
        segmento(x(marca), topo, x(marca), fundo, { cor: 'borda', largura: 1 }) +
        texto(x(marca), fundo + 15, pc(marca, 0), { cor: 'texto-sec', ancora: 'middle' }),
    );
    const pares = linhas.map(({ nome, valores: [valido, certo] }, i) => {
      // The half step centres the row in its band: the first is at 6 + 26 = 32 and the second at
      // 84.
      const y = topo + passo * (i + 0.5);
      // dy places the label relative to the dot: negative is above it, positive below, since y
      // grows downwards in SVG.
      const ponto = (valor: number, cor: Cor, dy: number) =>
        tag('circle', { cx: x(valor), cy: y, r: 5.5, fill: tinta(cor) }) +
        texto(x(valor), y + dy, pc(valor), { cor, ancora: 'middle', negrito: true, contorno: true });
      // Long names wrap to the 130 units left of the plot, and the block stays centred on the row
      // whatever its number of lines. One line has its baseline at y + 4; two lines go to y - 3
      // and y + 11, because k - (length - 1) / 2 gives -0.5 and 0.5.
      const nomes = quebrar(nome, inicio - 10).map((parte, k, { length }) =>
        texto(inicio - 10, y + 4 + 14 * (k - (length - 1) / 2), parte, { ancora: 'end' }),
      );
      // SVG paints in document order, so the connecting segment must come before the dots or it
      // would cross them. The valid label goes above and the right one below, which keeps them
      // apart even when both values are close.
      return (
        nomes.join('') + segmento(x(certo), y, x(valido), y) + ponto(valido, 2, -10) + ponto(certo, 1, 19)
      );
    });
    // The colour numbers must match the ones passed to ponto: 2 for valid format, 1 for four right
    // fields.
    const legenda = legendaDeCores(
      [
        [2, 'formato válido'],
        [1, 'os quatro campos certos'],
      ],
      { largura },
    );
    // The grid is joined before the rows so that its lines stay behind the dots and labels.
    return paineis([legenda, { largura, altura: fundo + 22, svg: [...grade, ...pares].join('') }], 1);
  };
  // The description spells out every row in words, giving a reader who can't see the chart the
  // same pairs of values. In the caption, the 100% is fixed text that relies on validos.esquema
  // being 100, while the other two percentages follow medidas.
  return figura(emDuasLarguras(560, desenhar), {
    descricao: linhas
      .map(
        ({ nome, valores: [valido, certo] }) =>
          `${nome}: ${pc(valido)} com formato válido e ${pc(certo)} com os quatro campos certos.`,
      )
      .join(' '),
    legenda: `No modelo simulado, o esquema imposto resolve o formato, e não o conteúdo: 100% das respostas são válidas e ${pc(certos.esquema, 0)}, certas. Poder responder "nao_identificado" aos pedidos vagos leva o acerto a ${pc(certosComSaida, 0)}.`,
  });
}

// ---------------------------------------------------------------- o funil das reclamações

type Parte = readonly [quantas: number, cor: Cor, nome: string];

/**
 * Stacks three bars at fixed heights and links the first two with a shaded shape, so the invalid
 * slice of the first bar is seen to widen into the whole second bar. Each bar fills the full
 * usable width, so lengths can be compared inside a bar but not between bars.
 */
function funil(largura: number): Desenho {
  const { total, validas, invalidas, causas, corrigidas, revisao, resolvidas } = DIA;
  const [margem, altura] = [10, 26];
  const util = largura - 2 * margem;

  /** Uma barra inteira: o título em cima, a contagem dentro de cada parte e o nome dela embaixo. */
  const barra = (y: number, titulo: string, partes: readonly Parte[]) => {
    // The scale comes from the parts themselves, not from DIA.total, which is what lets a small
    // group fill the whole width. At least one count must be above zero, or the division below has
    // no usable result.
    const soma = partes.reduce((s, [quantas]) => s + quantas, 0);
    // x is the running left edge of the next part; the parts are laid end to end in the order
    // given.
    let x = margem;
    let svg = texto(margem, y - 7, titulo, { negrito: true });
    for (const [quantas, cor, nome] of partes) {
      // With util at 500, a part holding 30 of 120 gets 500 × 30 / 120 = 125 units.
      const width = (util * quantas) / soma;
      // The centre has to be taken before x advances, since the count and the name are both placed
      // on it.
      const meio = x + width / 2;
      svg += tag('rect', {
        x,
        y,
        width,
        height: altura,
        fill: tinta(cor),
        'fill-opacity': 0.4,
        stroke: tinta(cor),
      });
      svg += texto(meio, y + 17, inteiro(quantas), { ancora: 'middle', negrito: true });
      // Advancing here, before the name is drawn, makes x the right edge of the current part. The
      // narrow case below anchors its text to that edge, so moving this line after it would shift
      // the name to the left edge.
      x += width;
      // O nome de uma parte estreita, sempre a última, se encosta na borda para não sair do desenho.
      const estreita = width < 70;
      // A wide part wraps its name to its own width less 4 units, so neighbouring names don't
      // touch. A narrow one may use the whole bar width and runs leftwards from its right edge.
      // With util at 500, the 70-unit threshold is a share of 14%.
      svg += quebrar(nome, estreita ? util : width - 4)
        .map((linha, k) =>
          texto(estreita ? x : meio, y + altura + 15 + 14 * k, linha, {
            ancora: estreita ? 'end' : 'middle',
          }),
        )
        .join('');
    }
    return svg;
  };

  // Top edges of the three bars, 90 apart. Each gap has to hold the names under one bar and the
  // title of the next, whose baseline is 7 units above its bar.
  const [primeira, segunda, terceira] = [22, 112, 202];
  // corte is where the valid part ends on the first bar. It matches the edge drawn by barra as
  // long as validas and invalidas add up to total. With 900 valid of 1,000 and util at 500, it is
  // 10 + 450 = 460.
  const [corte, fim] = [margem + (util * validas) / total, margem + util];
  // The four corners go from the bottom of the invalid slice, between corte and fim, down to the
  // top of the second bar across its full width.
  const lupa = tag('polygon', {
    points: `${corte},${primeira + altura} ${fim},${primeira + altura} ${fim},${segunda} ${margem},${segunda}`,
    fill: tinta('erro'),
    opacity: 0.12,
  });
  // lupa comes first so that the bars, names and the second title are painted over the shading.
  // The colours keep their meaning between bars: 'ok' marks the good outcome in the first and the
  // third, while the causes use numbered colours. The closing sum adds the answers valid at once
  // to the corrected ones, and its share is taken over the total, not over the invalid ones.
  const svg = [
    lupa,
    barra(primeira, `Todas as ${inteiro(total)} respostas`, [
      [validas, 'ok', `válidas de primeira (${porcento(validas / total)})`],
      [invalidas, 'erro', 'inválidas'],
    ]),
    barra(segunda, `Por que as ${invalidas} falharam`, [
      [causas.textoAntes, 2, 'texto antes do JSON'],
      [causas.urgenciaComoTexto, 4, 'urgência como texto'],
      [causas.foraDaLista, 5, 'categoria fora da lista'],
    ]),
    barra(terceira, 'Depois da retentativa com o erro no prompt', [
      [corrigidas, 'ok', 'corrigidas'],
      [revisao, 'aviso', 'revisão'],
    ]),
    texto(
      largura / 2,
      terceira + 66,
      `${inteiro(validas)} + ${corrigidas} = ${inteiro(resolvidas)} (${porcento(resolvidas / total)})`,
      { ancora: 'middle', negrito: true },
    ),
  ].join('');
  // The closing sum has its baseline at terceira + 66, so 10 units remain below it. A fourth bar
  // or a longer wrapped name would need this height to grow.
  return { largura, altura: terceira + 76, svg };
}

/**
 * Pairs the funnel drawing with its words. funil is handed over uncalled, because emDuasLarguras
 * decides the widths, and the counts are read from DIA again here for the description and the
 * caption.
 */
export function figuraFunil(): string {
  const { total, validas, invalidas, causas, corrigidas, revisao } = DIA;
  return figura(emDuasLarguras(520, funil), {
    descricao: `De ${inteiro(total)} respostas, ${inteiro(validas)} são válidas de primeira. Das ${invalidas} inválidas, ${causas.textoAntes} têm texto antes do JSON, ${causas.urgenciaComoTexto} trazem a urgência como texto e ${causas.foraDaLista}, uma categoria fora da lista. A retentativa corrige ${corrigidas}, e ${revisao} vão para a revisão.`,
    legenda: `A barra de cima é o total. As outras duas ampliam as ${invalidas} respostas inválidas: primeiro pela causa, depois pelo que aconteceu na segunda tentativa.`,
  });
}
