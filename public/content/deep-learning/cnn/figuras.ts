/*
 * Draws the six figures of the article as SVG, each exported function returning the finished
 * figure as a string. Four of them hand a local `desenhar` to `emDuasLarguras`; it derives its
 * horizontal positions from the width it receives, so one drawing routine serves more than one
 * width. The comparison chart goes through `comparacao`, and the learned filter has a fixed
 * layout. `grade` paints every matrix, asking a callback for the look of each cell. Many numbers
 * are computed from the data, but most descriptions and captions are typed by hand and must be
 * updated along with it.
 */
import { inteiro, numero, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import {
  type Cor,
  comparacao,
  type Desenho,
  emDuasLarguras,
  figura,
  LARGURA_DO_CELULAR,
  referencia,
} from '../../figuras';
import { type EstiloTexto, segmento, seta, setaPor, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/cnn';
import { ANTES_DO_POOLING, BORDA_VERTICAL, IMAGEM, MAPA, type Matriz } from './dados';

/**
 * The style is spread last, so a caller that passes `ancora` overrides the centring.
 */
const centrado = (x: number, y: number, conteudo: string, estilo: EstiloTexto = {}) =>
  texto(x, y, conteudo, { ancora: 'middle', ...estilo });

/**
 * `forca` acts on the fill alone, so the outline keeps its full colour. A `forca` of 0 with a
 * positive `traco` therefore draws an empty frame, which is how the convolution window is outlined
 * over cells already painted.
 */
const retangulo = (x: number, y: number, width: number, height: number, cor: Cor, forca: number, traco = 0) =>
  tag('rect', {
    x,
    y,
    width,
    height,
    rx: 3,
    fill: tinta(cor),
    'fill-opacity': forca,
    stroke: traco ? tinta(cor) : null,
    'stroke-width': traco || null,
  });

/**
 * The answer of a painting callback for one cell. Every field is optional, and `{}` leaves the
 * cell in the neutral look that `grade` sets as default.
 */
interface Pintura {
  cor?: Cor;
  /**
   * Used as the fill opacity, so it belongs between 0 and 1; the number in the cell is not
   * affected.
   */
  forca?: number;
  /** Em negrito e com contorno. */
  destacada?: boolean;
}

/** Uma matriz com o canto em (x, y), um número por célula. */
function grade(
  matriz: Matriz,
  { x, y, lado, casas = 0 }: { x: number; y: number; lado: number; casas?: number },
  pintar: (valor: number, linha: number, coluna: number) => Pintura,
): string {
  const celula = (valor: number, linha: number, coluna: number) => {
    const { cor = 'texto-sec', forca = 0.12, destacada } = pintar(valor, linha, coluna);
    const [esquerda, topo] = [x + coluna * lado, y + linha * lado];
    // The rectangle is inset by 1 on every side, leaving a gap of 2 between neighbours. SVG places
    // text by its baseline, hence the extra 4.5 that makes the number look vertically centred.
    // With x = 15 and a side of 50, column 1 spans 65 to 115, its rectangle 66 to 114, and its
    // number is centred at 90.
    return (
      retangulo(esquerda + 1, topo + 1, lado - 2, lado - 2, cor, forca, destacada ? 2 : 0) +
      centrado(esquerda + lado / 2, topo + lado / 2 + 4.5, numero(valor, casas), {
        tamanho: 13,
        negrito: destacada,
      })
    );
  };
  // The callback receives row and column counted from 0. The strings are joined with nothing
  // between them, since converting the array directly would put commas into the SVG.
  return matriz.flatMap((valores, linha) => valores.map((v, coluna) => celula(v, linha, coluna))).join('');
}

// ---------------------------------------------------------------- a convolução

export function figuraConvolucao(): string {
  // Rows and columns 1 to 3 of the image: 1 3 1, 1 0 2 and 0 1 3. Against weights 1, 0, −1 the
  // rows give 0, −1 and −3, whose sum, −4, has to equal the centre of `MAPA`, drawn beside it.
  const janela = IMAGEM.slice(1, 4).map((linha) => linha.slice(1, 4));
  const parcelas = janela.map((linha, u) => soma(linha.map((pixel, v) => pixel * BORDA_VERTICAL[u]![v]!)));
  const contas = janela.map((linha, u) => {
    // Negative weights get parentheses so that a product never shows × followed by a bare sign.
    const pesos = BORDA_VERTICAL[u]!.map((peso) => (peso < 0 ? `(${inteiro(peso)})` : peso));
    return `linha ${u + 1}: ${linha.map((pixel, v) => `${pixel}×${pesos[v]}`).join(' + ')} = ${inteiro(parcelas[u]!)}`;
  });
  // Must cover the same indices as the two slices above and the frame drawn from cell 1 with a
  // side of 3 cells; otherwise the highlighted cells and the sums would describe different
  // windows.
  const naJanela = (indice: number) => indice >= 1 && indice <= 3;

  const desenhar = (largura: number): Desenho => {
    // The row takes 13 cells: 5 of image, 1 for the ∗, 3 of filter, 1 for the = and 3 of map, with
    // a margin of 6 at each end. A width of 480 gives cells of 36.
    const lado = (largura - 12) / 13;
    const em = (celulas: number) => 6 + celulas * lado;
    // The filter and the map are 3 cells high and start one cell below `topo`, so their middle
    // falls at 2.5 cells, the same `meio` as the image. The 28 above leaves room for the titles.
    const [topo, meio, base] = [28, 28 + 2.5 * lado, 28 + 5 * lado];
    const svg = [
      centrado(em(2.5), topo - 8, 'imagem 5 × 5'),
      grade(IMAGEM, { x: em(0), y: topo, lado }, (_, linha, coluna) =>
        naJanela(linha) && naJanela(coluna) ? { cor: 1, forca: 0.3 } : {},
      ),
      retangulo(em(1), topo + lado, 3 * lado, 3 * lado, 1, 0, 2),
      centrado(em(5.5), meio + 6, '∗', { tamanho: 18 }),
      centrado(em(7.5), topo + lado - 8, 'filtro 3 × 3'),
      grade(BORDA_VERTICAL, { x: em(6), y: topo + lado, lado }, () => ({ cor: 2, forca: 0.25 })),
      centrado(em(9.5), meio + 6, '=', { tamanho: 18 }),
      centrado(em(11.5), topo + lado - 8, 'mapa 3 × 3'),
      grade(MAPA, { x: em(10), y: topo + lado, lado }, (_, linha, coluna) =>
        linha === 1 && coluna === 1 ? { cor: 1, forca: 0.3, destacada: true } : {},
      ),
      texto(em(13), topo + 4 * lado + 17, '−4: posição central', { cor: 1, ancora: 'end', negrito: true }),
      centrado(largura / 2, base + 26, 'janela destacada × filtro', { cor: 'texto-sec' }),
      ...contas.map((conta, u) => texto(largura / 2 - 115, base + 48 + 20 * u, conta, { tamanho: 13 })),
      texto(largura / 2 - 115, base + 110, `total: ${inteiro(soma(parcelas))}`, {
        tamanho: 13,
        cor: 1,
        negrito: true,
      }),
    ];
    return { largura, altura: base + 122, svg: svg.join('') };
  };
  return figura(emDuasLarguras(480, desenhar), {
    descricao:
      'Uma imagem 5 por 5 com a janela central destacada, um filtro com 1, 0 e −1 em cada linha e o mapa 3 por 3 que resulta. As três linhas da janela dão 0, −1 e −3, e a soma, −4, é o centro do mapa.',
    legenda:
      'Um filtro de borda vertical: positivo à esquerda, negativo à direita. Um valor longe de zero, com qualquer sinal, marca uma borda vertical.',
  });
}

// ---------------------------------------------------------------- o pooling

export function figuraPooling(): string {
  // Indexed by block row and block column. Input cells and the output cell of the same block read
  // the same entry, so the colour links each maximum to its origin.
  const CORES = [
    [1, 2],
    [3, 4],
  ] as const;
  const bloco = (i: number, j: number) =>
    ANTES_DO_POOLING.slice(2 * i, 2 * i + 2).flatMap((linha) => linha.slice(2 * j, 2 * j + 2));
  // Yields [[6, 5], [3, 4]], which serves both as the output grid and as the reference for
  // highlighting the input.
  const maximos = [0, 1].map((i) => [0, 1].map((j) => Math.max(...bloco(i, j))));

  const desenhar = (largura: number): Desenho => {
    // Four cells of input, 3.4 for the arrow and its labels, and 2 of output starting at 7.4 make
    // 9.4 cells, with a margin of 8 at each end.
    const lado = (largura - 16) / 9.4;
    const em = (celulas: number) => 8 + celulas * lado;
    const [topo, meio, base] = [28, 28 + 2 * lado, 28 + 4 * lado];
    const svg = [
      centrado(em(2), topo - 8, 'entrada 4 × 4'),
      grade(ANTES_DO_POOLING, { x: em(0), y: topo, lado }, (valor, linha, coluna) => {
        // Halving the indices finds the block: the cell in row 3, column 1 belongs to block (1,
        // 0).
        const [i, j] = [Math.floor(linha / 2), Math.floor(coluna / 2)];
        // The comparison is by value, not by position, so a tie would highlight several cells in a
        // block. In this matrix no block repeats a value.
        const destacada = valor === maximos[i]![j];
        return { cor: CORES[i]![j], forca: destacada ? 0.42 : 0.18, destacada };
      }),
      centrado(em(5.7), meio - 10, 'max', { negrito: true, tamanho: 13 }),
      seta(em(4.4), meio, em(7), meio),
      centrado(em(5.7), meio + 20, '2 × 2, stride 2', { cor: 'texto-sec' }),
      centrado(em(8.4), topo + lado - 8, 'saída 2 × 2'),
      grade(maximos, { x: em(7.4), y: topo + lado, lado }, (_, i, j) => ({
        cor: CORES[i]![j],
        forca: 0.42,
        destacada: true,
      })),
      centrado(largura / 2, base + 24, '16 números viram 4.'),
      centrado(largura / 2, base + 42, 'O primeiro bloco tem 1, 3, 4 e 6, e passa o 6.'),
    ];
    return { largura, altura: base + 54, svg: svg.join('') };
  };
  return figura(emDuasLarguras(420, desenhar), {
    descricao:
      'Uma matriz 4 por 4 dividida em quatro blocos coloridos. Os máximos dos blocos, 6, 5, 3 e 4, formam a saída 2 por 2.',
    legenda:
      'De cada bloco, só o maior valor segue adiante. O <em>average pooling</em> ficaria com a média: 3,5 no primeiro bloco.',
  });
}

// ---------------------------------------------------------------- os parâmetros

export function figuraParametros(): string {
  // The dense count, 100,352, has weights only, while the 80 of the conv includes its 8 biases;
  // the labels say "pesos" and "parâmetros" accordingly. The ratio is 1,254.4, and the rounded
  // 1.250 in the text below is typed by hand.
  const [densa, conv] = [784 * 128, 3 * 3 * 8 + 8];
  const desenhar = (largura: number): Desenho => {
    // The dense bar fills this length, but the conv bar is fixed at 5 so that it can be seen. The
    // true size is calculated from this width for the last line: at 440 it is 420 · 80 / 100,352,
    // about 0.3.
    const barra = largura - 20;
    const svg = [
      texto(10, 20, 'Parâmetros para uma imagem 28 × 28', { negrito: true, tamanho: 13 }),
      texto(10, 48, 'camada densa (784 → 128)'),
      retangulo(10, 56, barra, 26, 2, 0.35),
      texto(barra, 73, `${inteiro(densa)} pesos`, { ancora: 'end', negrito: true }),
      texto(10, 106, 'conv (3 × 3, 8 filtros)'),
      retangulo(10, 114, 5, 26, 1, 1),
      texto(23, 131, `${conv} parâmetros`, { negrito: true }),
      texto(10, 166, `${inteiro(densa)} ÷ ${conv}: cerca de 1.250 vezes menos.`, { cor: 'texto-sec' }),
      texto(10, 184, 'A barra da conv está fora de escala.', { cor: 'texto-sec' }),
      texto(10, 202, `Na escala, teria ${numero((barra * conv) / densa, 1)} pixel de largura.`, {
        cor: 'texto-sec',
      }),
    ];
    return { largura, altura: 214, svg: svg.join('') };
  };
  return figura(emDuasLarguras(440, desenhar), {
    descricao: 'Duas barras: 100.352 pesos na camada densa e 80 parâmetros na convolução.',
    legenda: 'Dobre o lado da imagem, e a camada densa fica quatro vezes maior. A conv continua com 80.',
  });
}

// ---------------------------------------------------------------- o bloco residual

export function figuraResidual(): string {
  const desenhar = (largura: number): Desenho => {
    const em = (fracao: number) => fracao * largura;
    const y = 76;
    // Listed from left to right, because each arrow goes to the next entry. `meio` is a fraction
    // of the width, whereas `raio` is already in drawing units. The literal types from `as const`
    // let the destructuring below yield definite elements and let `'cor' in peca` tell the boxed
    // layers from x and +.
    const pecas = [
      { meio: 0.035, raio: 8, nome: ['x'] },
      { meio: 0.2, raio: em(0.064), nome: ['conv', '3 × 3'], cor: 1 },
      { meio: 0.39, raio: em(0.064), nome: ['ReLU'], cor: 'texto-sec' },
      { meio: 0.58, raio: em(0.064), nome: ['conv', '3 × 3'], cor: 1 },
      { meio: 0.755, raio: 13, nome: ['+'] },
      { meio: 0.92, raio: em(0.064), nome: ['ReLU'], cor: 'texto-sec' },
    ] as const;
    const [entrada, primeira, , segunda, juncao] = pecas;
    // The line under F(x) runs from the left edge of the first conv to the right edge of the
    // second, taking in the ReLU between them but not the sum.
    const [inicioDeF, fimDeF] = [em(primeira.meio) - primeira.raio, em(segunda.meio) + segunda.raio];
    const svg = [
      tag('circle', {
        cx: em(juncao.meio),
        cy: y,
        r: juncao.raio,
        fill: 'none',
        stroke: tinta(2),
        'stroke-width': 2,
      }),
      ...pecas.flatMap((peca, i) => {
        // For the last piece `seguinte` is undefined, so no arrow leaves it.
        const [x, seguinte] = [em(peca.meio), pecas[i + 1]];
        // Lines of a name are 15 apart and centred as a group: two lines shift by −7.5 and +7.5, a
        // single one by 0.
        return [
          'cor' in peca ? retangulo(x - peca.raio, y - 21, 2 * peca.raio, 42, peca.cor, 0.15, 1.5) : '',
          ...peca.nome.map((linha, l) =>
            centrado(x, y + 4 + 15 * (l - (peca.nome.length - 1) / 2), linha, { negrito: true }),
          ),
          seguinte ? seta(x + peca.raio + 1, y, em(seguinte.meio) - seguinte.raio - 2, y) : '',
        ];
      }),
      setaPor(
        [
          [em(entrada.meio), y - 12],
          [em(entrada.meio), 28],
          [em(juncao.meio), 28],
          [em(juncao.meio), y - juncao.raio - 2],
        ],
        { cor: 2, largura: 2 },
      ),
      centrado(em(0.39), 19, 'atalho: x passa direto', { cor: 2, negrito: true }),
      segmento(inicioDeF, y + 31, fimDeF, y + 31, { cor: 1, largura: 2 }),
      centrado(em(0.39), y + 48, 'F(x): o que as camadas aprendem', { cor: 1 }),
      centrado(em(juncao.meio), y + 33, 'F(x) + x', { cor: 2, negrito: true }),
      centrado(largura / 2, y + 78, 'Com F(x) = 0, o bloco é a identidade,', { cor: 'texto-sec' }),
      centrado(largura / 2, y + 95, 'e o gradiente volta pelo atalho.', { cor: 'texto-sec' }),
    ];
    return { largura, altura: y + 107, svg: svg.join('') };
  };
  return figura(emDuasLarguras(520, desenhar), {
    descricao:
      'Um bloco residual: x passa por conv, ReLU e conv, que formam F(x). Um atalho leva x direto até a soma F(x) + x, seguida de outra ReLU.',
    legenda:
      'As camadas só aprendem a correção a fazer em x. Se não há o que corrigir, x sai como entrou. Nem a ReLU do fim o altera: x vem de outra ReLU e já não tem negativos.',
  });
}

// ---------------------------------------------------------------- a disputa

export function figuraDisputa(): string {
  // The chart and its description both read this list, so they stay in agreement. `as const` keeps
  // each entry a pair, which the destructuring of name and measurements relies on.
  const cenarios = [
    ['mesma região do treino (600 imagens)', medidas.teste],
    ['colunas nunca vistas no treino', medidas.deslocado],
    ['só 20 imagens de treino', medidas.poucos],
  ] as const;
  return figura(
    comparacao(
      {
        largura: LARGURA_DO_CELULAR,
        titulo: 'Acurácia no teste',
        nota: 'cruz contra xis, em imagens 10 × 10 com ruído',
        series: [
          [1, `CNN (${medidas.parametros.cnn} parâmetros)`],
          [2, `MLP (${inteiro(medidas.parametros.mlp)} parâmetros)`],
        ],
        linhas: cenarios.map(([nome, { cnn, mlp }]) => ({ nome, valores: [cnn, mlp] })),
        eixo: {
          de: 0.4,
          ate: 1.05,
          marcas: [0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1],
          // The axis works in fractions, so the mark 0.4 is labelled 40, and the percent sign is
          // left to the axis title.
          formato: (v) => inteiro(100 * v),
          titulo: 'acertos (%)',
        },
        // Only an exact 1 loses its decimal place; a value such as 0.9996 is still formatted with
        // one.
        formato: (v) => porcento(v, v === 1 ? 0 : 1),
      },
      referencia('x', 0.5, { rotulo: 'acaso', tracejada: true }),
    ),
    {
      descricao: cenarios
        .map(([nome, { cnn, mlp }]) => `${nome}: CNN ${porcento(cnn, 1)}, MLP ${porcento(mlp, 1)}`)
        .join('; '),
      legenda:
        'As duas redes acertam 100% do treino. A CNN generaliza porque usa o mesmo filtro em toda parte e guarda o máximo de cada mapa. O MLP, com pesos próprios para cada pixel, fica perto do acaso fora da região em que treinou.',
    },
  );
}

// ---------------------------------------------------------------- o filtro aprendido

export function figuraFiltro(): string {
  // An xis has 1 on both diagonals and a cruz has 1 in the middle row and column. Subtracting
  // leaves 1 in the corners, −1 on the sides and 0 in the centre, which the two share.
  const XIS_MENOS_CRUZ = [
    [1, -1, 1],
    [-1, 0, -1],
    [1, -1, 1],
  ];
  // Two grids of 150, starting at 15 and 195, are centred at 90 and 270 under their titles and lie
  // symmetrically around 180, where the cosine is written. Changing the side means moving all of
  // these.
  const lado = 50;
  // The sign picks the colour and the magnitude the opacity: 0.5 gives 0.20 and −1 gives 0.32 in
  // the other colour. The base of 0.08 keeps small weights visible, and an exact zero falls back
  // to the neutral look.
  const pelaForca = (valor: number): Pintura =>
    valor === 0 ? {} : { cor: valor > 0 ? 1 : 2, forca: 0.08 + 0.24 * Math.abs(valor) };
  const svg = [
    centrado(90, 20, 'filtro aprendido', { negrito: true }),
    grade(medidas.filtro, { x: 15, y: 30, lado, casas: 2 }, pelaForca),
    centrado(270, 20, 'xis menos cruz', { negrito: true }),
    grade(XIS_MENOS_CRUZ, { x: 195, y: 30, lado }, pelaForca),
    centrado(180, 204, `cosseno entre os dois: ${numero(medidas.cosseno, 2)}`, { tamanho: 13 }),
  ];
  return figura(
    { largura: LARGURA_DO_CELULAR, altura: 216, svg: svg.join('') },
    {
      descricao:
        'Duas grades 3 por 3: o filtro aprendido e o xis menos a cruz. Nas duas, os cantos são positivos e os lados, negativos.',
      legenda:
        'Ninguém disse à rede como é um xis. O filtro de maior peso a favor dessa classe terminou com cantos positivos e lados negativos: a diferença entre os dois padrões. Ele dá um valor alto sobre um xis e um valor baixo sobre uma cruz, e o máximo global pega o maior, onde quer que esteja.',
    },
  );
}
