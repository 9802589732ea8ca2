/*
 * Runs a small 2D convolution and explains one output pixel of it step by step. The controls
 * supply image, weights, padding, stride and ReLU; atualizar computes the map, packs everything
 * into one Cena and hands that same object to the drawing and to the written calculation, so the
 * two describe the same state. The chosen pixel is the one value remembered between updates, and a
 * click on the output map changes it and starts another update. Image and window positions use
 * padded coordinates, from which the padding is subtracted to read the real image.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos, soma } from './math/comum';
import {
  aoVirar,
  caixaDeMarcar,
  chavesENomes,
  contaExplicada,
  controles,
  estreito,
  explicacao,
  grafico,
  operando,
  paragrafo,
  parteClicavel,
  redesenhar,
  selecao,
  texto,
} from './pecas';
import { s } from './svg';

/**
 * Rows first, then columns. The readonly levels let the shared images and filters be passed around
 * without a caller being able to write to them through this type.
 */
type Matriz = readonly (readonly number[])[];

/** Uma matriz escrita linha a linha, com uma barra entre elas. */
const matriz = (linhas: string): Matriz => linhas.split(' / ').map((linha) => linha.split(' ').map(Number));

/** As imagens, de 6 por 6, com intensidades de 0 a 9. */
export const IMAGENS = {
  quadrado: {
    nome: 'Quadrado',
    m: matriz('0 0 0 0 0 0 / 0 9 9 9 0 0 / 0 9 9 9 0 0 / 0 9 9 9 0 0 / 0 0 0 0 0 0 / 0 0 0 0 0 0'),
  },
  t: {
    nome: 'Letra T',
    m: matriz('0 0 0 0 0 0 / 0 9 9 9 9 0 / 0 0 9 9 0 0 / 0 0 9 9 0 0 / 0 0 9 9 0 0 / 0 0 9 9 0 0'),
  },
  diagonal: {
    nome: 'Diagonal',
    m: matriz('9 3 0 0 0 0 / 3 9 3 0 0 0 / 0 3 9 3 0 0 / 0 0 3 9 3 0 / 0 0 0 3 9 3 / 0 0 0 0 3 9'),
  },
  degrau: {
    nome: 'Degrau (escuro | claro)',
    m: matriz('1 1 1 8 8 8 / 1 1 1 8 8 8 / 1 1 1 8 8 8 / 1 1 1 8 8 8 / 1 1 1 8 8 8 / 1 1 1 8 8 8'),
  },
  ruido: {
    nome: 'Ruído',
    m: matriz('3 7 1 8 2 5 / 6 0 9 4 7 1 / 2 8 5 3 9 6 / 9 1 4 7 0 8 / 5 6 2 9 3 4 / 0 7 8 1 6 2'),
  },
};

/** Os pesos de cada filtro, e por quanto se divide a soma. */
export const FILTROS = {
  sobelV: { nome: 'Borda vertical (Sobel)', k: matriz('-1 0 1 / -2 0 2 / -1 0 1'), div: 1 },
  sobelH: { nome: 'Borda horizontal (Sobel)', k: matriz('-1 -2 -1 / 0 0 0 / 1 2 1'), div: 1 },
  media: { nome: 'Desfoque (média 3x3)', k: matriz('1 1 1 / 1 1 1 / 1 1 1'), div: 9 },
  nitidez: { nome: 'Nitidez', k: matriz('0 -1 0 / -1 5 -1 / 0 -1 0'), div: 1 },
  identidade: { nome: 'Identidade', k: matriz('0 0 0 / 0 1 0 / 0 0 0'), div: 1 },
  custom: { nome: 'Personalizado', k: matriz('1 0 -1 / 1 0 -1 / 1 0 -1'), div: 1 },
};

/**
 * Desliza o filtro pela imagem, cercada de `padding` linhas e colunas de zeros, e soma em cada parada os
 * produtos da janela pelos pesos. O filtro não é virado, como nas redes convolucionais.
 *
 * @example
 * convolucao2d([[1, 2, 3]], [[1, -1]]); // [[-1, -1]]
 */
export function convolucao2d(imagem: Matriz, filtro: Matriz, padding = 0, stride = 1): number[][] {
  // Counts the positions of the window along one axis. Size 6, window 3, padding 1 and stride 2
  // give floor(5 ÷ 2) + 1 = 3. A window larger than the padded image gives a negative number,
  // which floor rounds down, so the count ends at 0 and not at a false single stop. The zero
  // defaults cover an empty matrix, whose first row is undefined.
  const paradas = (tamanho = 0, janela = 0) =>
    Math.max(0, Math.floor((tamanho + 2 * padding - janela) / stride) + 1);
  const linhas = paradas(imagem.length, filtro.length);
  const colunas = paradas(imagem[0]?.length, filtro[0]?.length);
  // A filter that does not fit in one direction yields an empty map, not a list of empty rows.
  if (!linhas || !colunas) return [];

  const somar = (r: number, c: number) => {
    let total = 0;
    filtro.forEach((pesos, a) => {
      pesos.forEach((peso, b) => {
        // The zero border is never built. Subtracting the padding makes border indices fall
        // outside the image, where the lookup is undefined and counts as 0: with padding 1, the
        // first window starts at row −1, column −1.
        total += (imagem[r * stride + a - padding]?.[c * stride + b - padding] ?? 0) * peso;
      });
    });
    return total;
  };
  return Array.from({ length: linhas }, (_, r) => Array.from({ length: colunas }, (_, c) => somar(r, c)));
}

/** Inteiros sem casas, o resto com duas; a folga é para 0,1 + 0,2 − 0,3 valer zero. */
const num = (v: number) => formatar(v, Math.abs(v - Math.round(v)) < 1e-9 ? 0 : 2);

const op = (v: number) => operando(num(v));

/** O que está na tela: a imagem, o filtro, o mapa que sai deles e o pixel escolhido no mapa. */
interface Cena {
  /**
   * The bare image, without its border of zeros; readers add the padding themselves.
   */
  imagem: Matriz;
  /**
   * The weights are kept as written, before division by div, because both the drawing and the
   * calculation show the two separately.
   */
  filtro: { k: Matriz; div: number };
  padding: number;
  stride: number;
  relu: boolean;
  /**
   * Final values, already divided by div and, when relu is on, cut at zero.
   */
  mapa: number[][];
  /**
   * Counted from 0 in the output map. Multiplied by the stride, it gives the top left corner of
   * the window in the padded image.
   */
  pixel: readonly [linha: number, coluna: number];
}

export function montar(container: HTMLElement): Limpeza {
  // Lives outside atualizar so that the choice survives a change of image or filter.
  let pixel: Cena['pixel'] = [0, 0];

  const imagem = selecao({ rotulo: 'Imagem 6x6', opcoes: chavesENomes(IMAGENS), aoMudar: atualizar });
  const filtro = selecao({ rotulo: 'Filtro', opcoes: chavesENomes(FILTROS), aoMudar: atualizar });
  const padding = selecao({
    rotulo: 'Padding',
    opcoes: [
      ['0', 'p = 0'],
      ['1', 'p = 1'],
    ],
    aoMudar: atualizar,
  });
  const stride = selecao({
    rotulo: 'Stride',
    opcoes: [
      ['1', 's = 1'],
      ['2', 's = 2'],
    ],
    aoMudar: atualizar,
  });
  const relu = caixaDeMarcar({ rotulo: 'Aplicar ReLU na saída', aoMudar: atualizar });
  // The inputs are created once and later just hidden, so typed weights are still there when the
  // custom filter is selected again. The nested arrays keep the shape of the filter, which lets
  // atualizar read them back row by row.
  const pesos = FILTROS.custom.k.map((linha, a) =>
    linha.map((peso, b) =>
      el('input', {
        type: 'number',
        step: 1,
        value: peso,
        style: 'width: 56px',
        'aria-label': `Peso da linha ${a + 1}, coluna ${b + 1}`,
        oninput: atualizar,
      }),
    ),
  );
  const personalizado = controles(
    el('span', { class: 'texto-sec' }, 'Valores do filtro (linha a linha):'),
    el('div', { style: 'display: grid; grid-template-columns: repeat(3, auto); gap: 4px' }, pesos),
  );
  const desenho = el('div', { class: 'grafico', style: 'max-width: 678px' });
  const contas = el('div', null);

  container.append(
    el('h3', null, 'Laboratório: convolução 2D'),
    paragrafo(
      'O filtro 3x3 desliza pela imagem. Em cada posição ele multiplica elemento a elemento a janela da imagem e soma tudo: esse número vira um pixel do mapa de saída. Clique num pixel da saída para ver a conta.',
    ),
    controles([imagem, filtro, padding, stride, relu].map((controle) => controle.elemento)),
    personalizado,
    desenho,
    contas,
  );
  atualizar();
  // The value returned here serves as the cleanup. Passing atualizar is enough for a new layout,
  // since it asks estreito again on each run.
  return aoVirar(container, atualizar);

  function atualizar() {
    const ehPersonalizado = filtro.valor === 'custom';
    personalizado.hidden = !ehPersonalizado;
    const { m } = IMAGENS[imagem.valor];
    // The divisor comes from the table even for the custom filter, where it is 1, so typed weights
    // are used as they are.
    const { div } = FILTROS[filtro.valor];
    // Um campo vazio ou ilegível vale 0.
    const k = ehPersonalizado
      ? pesos.map((linha) => linha.map((campo) => campo.valueAsNumber || 0))
      : FILTROS[filtro.valor].k;
    // The selections hold text, and the index arithmetic needs numbers: adding a text padding
    // would join digits.
    const [p, passo] = [Number(padding.valor), Number(stride.valor)];

    // Division comes before ReLU, the same order in which escreverConta writes the steps. Keep the
    // two in agreement, or the explained result will differ from the pixel drawn.
    const mapa = convolucao2d(m, k, p, passo).map((linha) =>
      linha.map((total) => (relu.valor ? Math.max(0, total / div) : total / div)),
    );
    // A smaller map may no longer contain the chosen pixel. With padding 1 and stride 1 the map is
    // 6x6 and [5, 5] exists; without padding it is 4x4, so the choice returns to the first pixel
    // before the outline and the calculation use it.
    if (mapa[pixel[0]]?.[pixel[1]] === undefined) pixel = [0, 0];

    const cena: Cena = {
      imagem: m,
      filtro: { k, div },
      padding: p,
      stride: passo,
      relu: relu.valor,
      mapa,
      pixel,
    };
    redesenhar(desenho, desenharCena(cena, estreito(container) ? EM_PE : DEITADO, escolher));
    contas.replaceChildren(...escreverConta(cena));
  }

  // Stores the choice first, because atualizar copies it into the new Cena.
  function escolher(linha: number, coluna: number) {
    pixel = [linha, coluna];
    atualizar();
  }
}

// ---------------------------------------------------------------- o desenho

/** O lado de uma célula. */
const CEL = 34;

/** Onde ficam o filtro e o mapa: ao lado da imagem ou, num celular, embaixo dela. */
interface Arranjo {
  largura: number;
  altura: number;
  filtro: readonly [x: number, y: number];
  mapa: readonly [x: number, y: number];
  vezes: readonly [x: number, y: number];
}

/**
 * Sized for the largest case. A padded image of 8 cells spans 10 to 282, the filter 322 to 424 and
 * a 6-cell map 464 to 668, inside the width of 678. Changing CEL means checking these positions
 * again.
 */
const DEITADO: Arranjo = {
  largura: 678,
  altura: 320,
  filtro: [322, 34 + CEL],
  mapa: [464, 34],
  vezes: [302, 34 + 2.5 * CEL],
};

/**
 * The padded image ends at y = 306, the operator sits at 322, and filter and map share the space
 * below. A 6-cell map ends at x = 340 and y = 572, just inside the frame.
 */
const EM_PE: Arranjo = {
  largura: 346,
  altura: 582,
  filtro: [6, 368 + CEL],
  mapa: [136, 368],
  vezes: [6 + 1.5 * CEL, 322],
};

const NEGRITO = 'fill: var(--texto); font-weight: 700; --letra: 12px';

/**
 * Paints an opaque base and then the colour over it with opacity forca, so a weak colour blends
 * with the theme's surface. At zero strength the second rect is left out. The fill for letra comes
 * after NEGRITO in the style, so it wins over the fill set there.
 */
function celula(x: number, y: number, valor: number, cor: string, forca: number, letra = 'var(--texto)') {
  const quadrado = { x, y, width: CEL, height: CEL };
  const escrito = num(valor);
  return s(
    'g',
    {},
    s('rect', { ...quadrado, fill: 'var(--superficie)', stroke: 'var(--borda)' }),
    forca > 0 ? s('rect', { ...quadrado, fill: cor, opacity: forca.toFixed(3) }) : null,
    texto(x + CEL / 2, y + CEL / 2 + 4, escrito, 'middle', {
      style: `${NEGRITO}; fill: ${letra}`,
      // Um número comprido, de um filtro personalizado, é espremido para caber.
      ...(escrito.length > 5 ? { textLength: CEL - 4, lengthAdjust: 'spacingAndGlyphs' } : {}),
    }),
  );
}

/** Azul para cima de zero e laranja para baixo, tanto mais forte quanto maior o valor. */
function celulasComSinal([x, y]: readonly [number, number], valores: Matriz): SVGElement[][] {
  // The largest absolute value sets the scale and gets opacity 0.5, which keeps the number
  // readable. With Sobel weights the limit is 2, so a weight of −1 gets 0.25. The tiny minimum
  // avoids 0 ÷ 0 when all the values are zero.
  const [menor, maior] = extremos(valores.flat());
  const limite = Math.max(1e-9, -menor, maior);
  return valores.map((linha, r) =>
    linha.map((v, c) =>
      celula(
        x + c * CEL,
        y + r * CEL,
        v,
        v >= 0 ? 'var(--serie-1)' : 'var(--serie-2)',
        (0.5 * Math.abs(v)) / limite,
      ),
    ),
  );
}

/**
 * The outline lies over the cells, and without pointer-events set to none it would take clicks
 * meant for the pixel below it.
 */
const contorno = (x: number, y: number, lado: number) =>
  s('rect', {
    x,
    y,
    width: lado,
    height: lado,
    fill: 'none',
    stroke: 'var(--serie-2)',
    'stroke-width': 3,
    'pointer-events': 'none',
  });

function desenharCena(
  { imagem, filtro, padding, stride, relu, mapa, pixel: [linha, coluna] }: Cena,
  { largura, altura, filtro: [fx, fy], mapa: [mx, my], vezes }: Arranjo,
  escolher: (linha: number, coluna: number) => void,
) {
  // Sem padding, sobra uma célula de cada lado da imagem.
  const [ix, iy] = [10 + CEL * (1 - padding), 34 + CEL * (1 - padding)];
  // Cells per side as drawn, 6 without padding and 8 with it. One count serves rows and columns,
  // so the image has to be square.
  const lado = imagem.length + 2 * padding;
  const indices = Array.from({ length: lado }, (_, i) => i);

  // The cells come back in the same shape as mapa, so r and i index both. The label counts from 1
  // for the reader, while escolher receives indices from 0.
  const saida = celulasComSinal([mx, my], mapa).map((celulas, r) =>
    celulas.map((c, i) =>
      parteClicavel(`Pixel de saída [${r + 1}, ${i + 1}]: ${num(mapa[r]![i]!)}`, () => escolher(r, i), c),
    ),
  );

  const sinal = (x: number, y: number, qual: string) =>
    texto(x, y + 7, qual, 'middle', { style: '--letra: 20px; font-weight: 700' });
  // In SVG later children cover earlier ones, so each outline has to follow the cells it
  // surrounds. The window outline moves by stride cells for each output step and has a fixed side
  // of 3 cells, which ties the drawing to 3x3 filters.
  return grafico(
    largura,
    altura,
    'Imagem, filtro e mapa de saída da convolução',
    texto(10, 16, padding ? 'Imagem com padding (zeros)' : 'Imagem', 'start', { style: NEGRITO }),
    texto(fx + 1.5 * CEL, my - 18, 'Filtro', 'middle', { style: NEGRITO }),
    texto(mx, my - 18, `Mapa de saída ${mapa.length}x${mapa[0]!.length}${relu ? ' (ReLU)' : ''}`, 'start', {
      style: NEGRITO,
    }),
    indices.map((r) =>
      indices.map((c) => {
        const valor = imagem[r - padding]?.[c - padding] ?? 0;
        // Um pixel é o mesmo nos dois temas: 0 é preto, e 9, branco.
        const cinza = `hsl(0 0% ${(100 * valor) / 9}%)`;
        // The letter colour follows the grey and not the theme: 5 ÷ 9 is above one half and gets
        // black, 4 ÷ 9 gets white.
        return celula(ix + c * CEL, iy + r * CEL, valor, cinza, 1, valor / 9 > 0.5 ? 'black' : 'white');
      }),
    ),
    contorno(ix + coluna * stride * CEL, iy + linha * stride * CEL, 3 * CEL),
    celulasComSinal([fx, fy], filtro.k),
    filtro.div === 1
      ? null
      : texto(fx + 1.5 * CEL, fy + 3 * CEL + 18, `dividido por ${filtro.div}`, 'middle'),
    sinal(vezes[0], vezes[1], '∗'),
    sinal((fx + 3 * CEL + mx) / 2, fy + 1.5 * CEL, '='),
    saida,
    contorno(mx + coluna * CEL, my + linha * CEL, CEL),
  );
}

// ---------------------------------------------------------------- a conta

function escreverConta({ imagem, filtro, padding, stride, relu, mapa, pixel }: Cena): HTMLElement[] {
  const [linha, coluna] = pixel;
  // Top left corner of the window, from 0 in the padded image. The text adds 1 to it, and r + 3 is
  // then the last row covered.
  const [r, c] = [linha * stride, coluna * stride];
  // Must follow the same indexing and zero border as convolucao2d, since the sum is worked out
  // again here instead of being read from the map.
  const noPixel = (a: number, b: number) => imagem[r + a - padding]?.[c + b - padding] ?? 0;
  // One subtotal per filter row. For the step image, vertical Sobel, no padding and output pixel
  // [0, 1], the rows give 8 − 1 = 7, 2 × 7 = 14 and 7, a total of 28.
  const parciais = filtro.k.map((pesos, a) => soma(pesos.map((peso, b) => noPixel(a, b) * peso)));
  const total = soma(parciais);
  const dividido = total / filtro.div;

  const negrito = (valor: number) => el('b', null, num(valor));
  const cheio = imagem.length + 2 * padding;
  // The row count also stands for the columns, which holds because image and filter are both
  // square.
  const saida = mapa.length;
  // A step that does not apply is passed as false in its place, so the remaining lines keep their
  // order.
  return [
    contaExplicada(
      [
        el('b', null, `Pixel de saída [${linha + 1}, ${coluna + 1}]`),
        ` (janela laranja: linhas ${r + 1} a ${r + 3}, colunas ${c + 1} a ${c + 3} da imagem${padding ? ' com padding' : ''})`,
      ],
      ...filtro.k.map((pesos, a) => [
        `linha ${a + 1}: ${pesos.map((peso, b) => `${noPixel(a, b)}·${op(peso)}`).join(' + ')} = `,
        negrito(parciais[a]!),
      ]),
      [`soma = ${parciais.map(op).join(' + ')} = `, negrito(total)],
      filtro.div !== 1 && [`divide por ${filtro.div}: ${num(total)} / ${filtro.div} = `, negrito(dividido)],
      relu && [`ReLU: max(0; ${num(dividido)}) = `, negrito(Math.max(0, dividido))],
    ),
    explicacao(
      el('b', null, 'Tamanho da saída: '),
      `⌊(n + 2p − k) / s⌋ + 1 = ⌊(6 + 2·${padding} − 3) / ${stride}⌋ + 1 = ⌊${cheio - 3} / ${stride}⌋ + 1 = `,
      el('b', null, saida),
      ` (então o mapa é ${saida}x${saida}).`,
      el(
        'div',
        null,
        'Dica: a borda vertical (Sobel) dá positivo onde a imagem clareia, da esquerda para a direita, e negativo onde escurece; com 1 0 −1 em cada linha, é o contrário; o desfoque dá a média da janela; ReLU zera os negativos.',
      ),
    ),
  ];
}
