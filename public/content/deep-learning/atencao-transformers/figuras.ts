/*
 * Draws the attention lesson's figures and returns them as strings, each with a description and a
 * caption. Small helpers produce either SVG placed at given coordinates or a Desenho with its own
 * size, which paineis can then stack. The mask and heat map take their numbers from
 * atencaoDoExemplo, the peak-weight and memory charts from medidas, and the remaining figures from
 * constants written here. Some captions and descriptions quote values as fixed text, so a change
 * to the data also means checking the prose.
 */
import { formatar } from '../../../src/formato';
import { soma, type Vetor } from '../../../src/labs/math/comum';
import { softmaxTemperatura } from '../../../src/labs/math/llm';
import {
  barras,
  type Caixa,
  type Cor,
  celulas,
  comparacao,
  type Desenho,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  paineis,
  referencia,
  rotulo,
} from '../../figuras';
import { type EstiloTexto, seta, setaPor, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/atencao-transformers';
import { atencaoDoExemplo, K, Q, TOKENS, V } from './dados';

/**
 * The semicolon keeps the items apart in Portuguese text, where the comma is the decimal mark.
 */
export const lista = (valores: Vetor, casas: number) => valores.map((v) => formatar(v, casas)).join('; ');
/**
 * Zero decimals suit the whole-number Q, K and V; fractional vectors such as the outputs must pass
 * casas, or 1.2033 would lose its fraction.
 */
export const vetor = (valores: Vetor, casas = 0) => `(${lista(valores, casas)})`;

const NOTA: EstiloTexto = { tamanho: 11, cor: 'texto-sec' };

/**
 * The anchor comes after the spread, so a style that brings its own anchor cannot undo the
 * centring.
 */
const noMeio = (x: number, y: number, conteudo: string, estilo: EstiloTexto = {}) =>
  texto(x, y, conteudo, { ...estilo, ancora: 'middle' });

/** Linhas de texto centradas, para ficar acima ou abaixo de um desenho. */
const dizeres = (largura: number, linhas: readonly string[], estilo = NOTA): Desenho => ({
  largura,
  altura: 8 + 15 * linhas.length,
  svg: linhas.map((linha, i) => noMeio(largura / 2, 15 * (i + 1), linha, estilo)).join(''),
});

/** Uma caixa com centro em (x, y), um título e, se houver, uma nota. */
function caixa(x: number, y: number, largura: number, cor: Cor, titulo: string, nota?: string): string {
  // Arrows elsewhere are placed by these heights: a box with a note reaches 21 above and below y,
  // one without reaches 14. Changing them means moving the arrow ends in figuraBloco.
  const altura = nota ? 42 : 28;
  const cores = { ...tracos({ cor }), fill: tinta(cor), 'fill-opacity': 0.1 };
  return [
    tag('rect', { x: x - largura / 2, y: y - altura / 2, width: largura, height: altura, rx: 7, ...cores }),
    noMeio(x, y + (nota ? -3 : 4), titulo, { negrito: true }),
    nota ? noMeio(x, y + 12, nota, NOTA) : '',
  ].join('');
}

// ---------------------------------------------------------------- por que dividir por √d

const PAINEL = 300;

/** Os pesos de três tokens numa barra de comprimento 1, que começa na altura `y`. */
function barraDePesos(y: number, nome: string, escores: Vetor, moral: string): string {
  // Temperature 1 leaves the scores as given, because the caller has already divided them where
  // the figure calls for it. [8, 4, 0] gives about 0.98, 0.02 and 0.00, while [2, 1, 0] gives
  // 0.67, 0.24 and 0.09.
  const pesos = softmaxTemperatura(escores, 1);
  const [margem, comprimento] = [14, PAINEL - 28];
  // Each segment starts where the previous weights end. For [2, 1, 0] the second starts at 14 +
  // 272 × 0.665 ≈ 195 and is about 67 wide. As the weights sum to 1, the bar fills the same length
  // for both sets of scores. The fixed tuple requires exactly three scores.
  const partes = ([1, 2, 3] as const).map((cor, i) =>
    tag('rect', {
      x: margem + comprimento * soma(pesos.slice(0, i)),
      y: y + 8,
      width: comprimento * pesos[i]!,
      height: 24,
      fill: tinta(cor),
      opacity: 0.85,
    }),
  );
  return [
    texto(margem, y, `${nome}: ${vetor(escores)}`),
    ...partes,
    texto(margem, y + 48, pesos.map((peso) => formatar(peso)).join(' / '), { negrito: true }),
    texto(PAINEL - margem, y + 48, moral, { ...NOTA, ancora: 'end' }),
  ].join('');
}

export function figuraRaizDeD(): string {
  // Perfect squares keep the labels whole, since the root is printed unrounded: 1, 2, 4 and 8. The
  // axis stops at 9.5 to leave room for the label above the tallest bar, so a larger d needs a
  // higher limit.
  const dimensoes = [1, 4, 16, 64];
  const desvios = grafico(
    {
      largura: PAINEL,
      altura: 224,
      titulo: 'desvio padrão do produto escalar',
      nota: 'cresce como √d',
      x: { categorias: dimensoes.map((d) => `d = ${d}`) },
      y: { de: 0, ate: 9.5, marcas: [] },
    },
    barras(
      dimensoes.map((d, i) => [i, Math.sqrt(d)]),
      { cor: 'texto-sec', opacidade: 0.6 },
    ),
    ...dimensoes.map((d, i) => rotulo(i, Math.sqrt(d), String(Math.sqrt(d)), { negrito: true, folga: 4 })),
  );
  // The second set of scores is the first divided by 4, worked out by hand, so both must change
  // together. The lower bar's text sits at 130 + 48 = 178, inside the height of 192.
  const pesos = {
    largura: PAINEL,
    altura: 192,
    svg: [
      noMeio(PAINEL / 2, 18, 'softmax dos scores, com d = 16', { negrito: true }),
      barraDePesos(50, 'sem dividir', [8, 4, 0], 'quase só um token'),
      barraDePesos(130, 'dividindo por √16 = 4', [2, 1, 0], 'ainda distribui o foco'),
    ].join(''),
  };
  const cores = legendaDeCores(
    ([1, 2, 3] as const).map((cor) => [cor, `token ${cor}`]),
    { largura: PAINEL },
  );
  // The inner call stacks the bars and their colour key in one column, so they travel as a single
  // panel beside the chart.
  return figura(paineis([desvios, paineis([pesos, cores], 1)]), {
    descricao:
      'O desvio padrão do produto escalar vale 1, 2, 4 e 8 para d igual a 1, 4, 16 e 64. Com d = 16, os escores 8, 4 e 0 dão os pesos 0,98, 0,02 e 0,00; divididos por 4, dão 0,67, 0,24 e 0,09.',
    legenda:
      'Quanto maior a dimensão, mais os escores se afastam uns dos outros. Sem a divisão, o token 1 leva quase todo o peso. Com ela, continua sendo o preferido, mas os outros dois ainda contam.',
  });
}

// ---------------------------------------------------------------- várias cabeças

/** O caminho de X à saída: da esquerda para a direita ou, `emPe`, de cima para baixo. */
function cabecas(largura: number, emPe: boolean): Desenho {
  // Boxes are described by stage along the path and position across it; swapping which one becomes
  // the row turns the same diagram from horizontal to vertical.
  const em = (etapa: number, lado = 1) =>
    emPe ? { linha: etapa, coluna: lado } : { coluna: etapa, linha: lado };
  // O vão maior antes da última cabeça é o lugar das reticências.
  const [primeira, segunda, ultima] = emPe ? [0, 1, 2.2] : [0, 0.8, 2];
  // Halfway between the first and last heads, (0 + 2.2) / 2 or (0 + 2) / 2, so X and the boxes
  // after the heads line up with the middle of the group.
  const meio = emPe ? 1.1 : 1;
  const cabeca = (numero: number, lado: number): Caixa => ({
    ...em(1, lado),
    titulo: `cabeça ${numero}`,
    nota: 'atenção em 64 dims',
    cor: 1,
  });
  const caminho = emPe ? 'vertical' : 'de-lado';
  // A head must appear both in caixas and in the list of ids under ligacoes, which links X to it
  // and it to concat. Only these branching links receive the chosen path style; the straight run
  // from concat to the output does not.
  const desenho = fluxo({
    largura,
    alturaDaLinha: emPe ? 78 : 80,
    ocupacao: emPe ? 0.84 : 0.74,
    caixas: {
      x: { ...em(0, meio), titulo: 'X', nota: 'n × 512' },
      c1: cabeca(1, primeira),
      c2: cabeca(2, segunda),
      c8: cabeca(8, ultima),
      concat: { ...em(2, meio), titulo: 'concat', nota: '8 × 64 = 512' },
      wo: { ...em(3, meio), titulo: 'Wo', nota: '512 × 512', cor: 2 },
      saida: { ...em(4, meio), titulo: 'saída', nota: 'n × 512' },
    },
    ligacoes: [
      ...['c1', 'c2', 'c8'].flatMap((c) => emFila('x', c, 'concat').map((l) => ({ ...l, caminho }) as const)),
      ...emFila('concat', 'wo', 'saida'),
    ],
  });
  // The dots go midway between heads 2 and 8, taking cell centres at position + 0.5. Upright, (1 +
  // 2.2) / 2 + 0.5 = 2.1 of 3.2 columns; sideways, stage 1 is centred at 1.5 / 5 = 0.3 of the
  // width. The fixed heights follow alturaDaLinha and must move with it.
  const reticencias = emPe
    ? noMeio((largura * 2.1) / 3.2, 113, '⋯', { tamanho: 16 })
    : noMeio(largura * 0.3, 156, '⋮', { tamanho: 18 });
  return paineis(
    [
      { ...desenho, svg: desenho.svg + reticencias },
      dizeres(largura, ['cada cabeça tem as suas Wq, Wk e Wv, de 512 × 64']),
    ],
    1,
  );
}

export const figuraCabecas = (): string =>
  figura(
    emDuasLarguras(620, (largura) => cabecas(largura, largura === LARGURA_DO_CELULAR)),
    {
      descricao:
        'A entrada X, de n × 512, alimenta oito cabeças de atenção de 64 dimensões. As oito saídas são concatenadas, voltam a ter 512 colunas e passam pela matriz Wo, de 512 × 512.',
      legenda:
        'As oito cabeças leem a mesma entrada, cada uma com os seus pesos. A saída tem o formato da entrada, e por isso dá para empilhar uma camada sobre a outra.',
    },
  );

// ---------------------------------------------------------------- a máscara causal

/** Quanto da cor aparece na célula de um peso, sem apagar o número escrito nela. */
const forcaDe = (peso: number) => 0.6 * peso;

export function figuraMascara(): string {
  const { pesos } = atencaoDoExemplo({ causal: true });
  // The test j > i repeats the mask condition in atencaoDoExemplo, so the cells labelled as hidden
  // are exactly those whose weight is 0. In the row for "comeu", 0.1956 and 0.8044 are tinted at
  // 0.6 of their value and the third cell has no tint.
  const grade = celulas(
    pesos.map((linha, i) =>
      linha.map((peso, j) =>
        j > i ? { texto: '−∞ → 0' } : { texto: formatar(peso), cor: 1, forca: forcaDe(peso) },
      ),
    ),
    { colunas: TOKENS, linhas: TOKENS, lado: 96, altura: 46 },
  );
  return figura(
    paineis(
      [
        dizeres(grade.largura, ['pesos com máscara causal (linha = quem pergunta)'], {}),
        grade,
        dizeres(grade.largura, ['cada linha ainda soma 1; o futuro pesa exatamente 0']),
      ],
      1,
    ),
    {
      descricao: `Pesos com máscara causal, zerados acima da diagonal. ${TOKENS.map((token, i) => `Linha de ${token}: ${lista(pesos[i]!, 2)}.`).join(' ')}`,
      legenda:
        'Os três tokens do exemplo resolvido, mais adiante. "gato" só vê a si mesmo, "comeu" vê dois tokens e "peixe", o último, vê todos.',
    },
  );
}

// ---------------------------------------------------------------- o bloco

export function figuraBloco(): string {
  // The box spans 92 to 288, so the detour at 312 clears its right side and still stays within the
  // frame, which ends at 330.
  const [x, largura, desvio] = [190, 196, 312];
  // SVG y grows downwards, so an upward arrow needs de greater than ate.
  const sobe = (de: number, ate: number) => seta(x, de, x, ate);

  /** Uma metade do bloco, de baixo para cima: a camada, a soma com o atalho e a LayerNorm. */
  const metade = (base: number, cor: Cor, titulo: string, nota: string) => {
    // All heights hang from base, and the LayerNorm box ends at base - 160. That is why the second
    // half starts at 389 - 160 = 229 and the arrow to the output at 229 - 160 = 69. The shortcut
    // leaves at base - 17, before the layer, so the sum receives the untouched input, and it stops
    // at x + 13, just outside the circle of radius 11.
    const ySoma = base - 104;
    return [
      sobe(base, base - 32),
      caixa(x, base - 54, largura, cor, titulo, nota),
      sobe(base - 75, ySoma + 12),
      tag('circle', { cx: x, cy: ySoma, r: 11, ...tracos({}) }),
      noMeio(x, ySoma + 5, '+', { negrito: true, tamanho: 15 }),
      setaPor(
        [
          [x, base - 17],
          [desvio, base - 17],
          [desvio, ySoma],
          [x + 13, ySoma],
        ],
        { cor: 'ok', tracejada: true },
      ),
      texto(desvio - 4, ySoma - 7, 'residual', { cor: 'ok', tamanho: 11, ancora: 'end' }),
      sobe(ySoma - 11, ySoma - 27),
      caixa(x, ySoma - 42, 110, 'texto-sec', 'LayerNorm'),
    ].join('');
  };

  // The frame comes first so that everything else is painted over it. Its bottom edge, 380, lies
  // below the first shortcut's start at 372, which keeps both residual paths inside the repeated
  // block.
  const svg = [
    tag('rect', { x: 80, y: 58, width: 250, height: 322, rx: 10, ...tracos({ cor: 'borda' }) }),
    texto(4, 222, '× N blocos', { negrito: true, tamanho: 11 }),
    caixa(x, 410, largura, 'texto-sec', 'entrada', 'n vetores de dimensão d'),
    metade(389, 1, 'Auto-atenção', 'multi-cabeça'),
    metade(229, 2, 'Feed-forward', 'em cada token, separadamente'),
    sobe(69, 39),
    caixa(x, 24, 110, 'texto-sec', 'saída'),
  ].join('');
  return figura(
    { largura: 340, altura: 440, svg },
    {
      descricao:
        'O bloco Transformer, de baixo para cima: entrada, auto-atenção multi-cabeça, soma com a entrada, LayerNorm, feed-forward, outra soma, LayerNorm e saída. O bloco se repete N vezes.',
      legenda:
        'Leia de baixo para cima. Os atalhos tracejados são as conexões residuais: cada parte só precisa aprender o que acrescentar ao vetor que recebeu.',
    },
  );
}

// ---------------------------------------------------------------- o que o projeto mediu

export function figuraPesoMaximo(): string {
  const { escala } = medidas;
  // Gathers one measurement across the dimensions, so the description and caption quote the same
  // data the bars plot.
  const de = (nome: 'desvio' | 'sem' | 'com', casas: number) =>
    lista(
      escala.map((medida) => medida[nome]),
      casas,
    );
  // The reference at 0.1 is the even share among 10 keys, and the largest weight can never be
  // below it. Another number of keys would change this line, its label and the note. The axis runs
  // past 1 to leave some space after a full bar.
  return figura(
    comparacao(
      {
        largura: LARGURA_DO_CELULAR,
        nota: 'Peso médio do token mais olhado, entre 10 chaves',
        series: [
          [2, 'sem dividir: QKᵀ'],
          [1, 'dividindo: QKᵀ ÷ √d'],
        ],
        // A linha vazia, no alto, dá lugar ao nome da referência.
        linhas: [
          { nome: '', valores: [] },
          ...escala.map(({ d, sem, com }) => ({ nome: `d = ${d}`, valores: [sem, com] })),
        ],
        eixo: { de: 0, ate: 1.08, marcas: [0, 0.25, 0.5, 0.75, 1], formato: (v) => formatar(v) },
      },
      referencia('x', 0.1, { tracejada: true, rotulo: 'espalhado (0,1)' }),
    ),
    {
      descricao: `Peso médio do token mais olhado para d igual a 4, 16, 64 e 256. Sem dividir: ${de('sem', 2)}. Dividindo por raiz de d: ${de('com', 2)}.`,
      legenda: `Os desvios padrão medidos do produto escalar foram ${de('desvio', 1)}, perto de √d. Com a divisão, o peso máximo fica perto de 0,3 em todas as dimensões.`,
    },
  );
}

/**
 * The unit is chosen before rounding, and casas applies after the division: 2048 GB with one
 * decimal reads as 2.0 TB, written with a decimal comma.
 */
export const emBytes = (gb: number, casas = 1) =>
  gb < 1000 ? `${formatar(gb, casas)} GB` : `${formatar(gb / 1000, casas)} TB`;

export function figuraMemoria(): string {
  const { memoria } = medidas;
  // A logarithmic axis cannot start at zero, so both the axis and the bars start at 1 GB, and a
  // smaller value would have no proper bar. By the caption's formula, 1000 tokens take 1000² ×
  // 2048 bytes, about 2 GB. The upper limit of 20,000 leaves space for labels to the right of the
  // bars.
  return figura(
    paineis(
      [
        dizeres(LARGURA_DO_CELULAR, ['Matriz de notas inteira,', '32 cabeças × 32 camadas, 16 bits'], {
          negrito: true,
        }),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            alturaDosDados: 170,
            x: {
              de: 1,
              ate: 20_000,
              log: true,
              grade: true,
              marcas: [1, 10, 100, 1000],
              // The marks are whole powers of ten, so decimals would only add zeros; the last one,
              // 1000, reads as 1 TB.
              formato: (gb) => emBytes(gb, 0),
              titulo: 'memória (escala logarítmica)',
            },
            y: { categorias: memoria.map(({ n }) => `n = ${formatar(n, 0)}`) },
          },
          barras(
            memoria.map(({ gb }, i) => [i, gb]),
            { deitadas: true, base: 1 },
          ),
          ...memoria.map(({ gb }, i) =>
            rotulo(gb, i, emBytes(gb), { lado: 'direita', folga: 5, negrito: true }),
          ),
        ),
      ],
      1,
    ),
    {
      descricao: `Memória das matrizes de escores: ${memoria.map(({ n, gb }) => `${emBytes(gb)} com ${formatar(n, 0)} tokens`).join('; ')}.`,
      legenda:
        'A matriz de notas é a dos escores: são n² × 32 × 32 × 2 bytes, para uma sequência só. A FlashAttention escapa dessa conta: calcula a softmax em blocos, sem nunca montar a matriz inteira.',
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

function mapaDeCalor(largura: number): Desenho {
  // The plain call gives unmasked weights, so cells above the diagonal are filled too, unlike in
  // figuraMascara.
  const { pesos, saidas } = atencaoDoExemplo();
  const estreito = largura === LARGURA_DO_CELULAR;
  const [consulta, lado, saida] = estreito ? [88, 47, 102] : [120, 92, 140];
  const inicio = consulta + (estreito ? 6 : 18);
  // The narrow layout starts the grid lower because its key labels take two lines, at 38 and 52,
  // with the token name at 68; the wide one needs a single line.
  const [topo, altura] = [estreito ? 74 : 60, 50];
  // Takes fractions as well: meio(1) is the centre of the three columns and meio(2.5) the right
  // edge of the last, where the output arrows begin.
  const meio = (j: number) => inicio + lado * (j + 0.5);
  const base = topo + altura * TOKENS.length;

  const chaves = TOKENS.flatMap((token, j) => {
    const linhas = estreito ? [`K${j + 1} =`, vetor(K[j]!)] : [`K${j + 1} = ${vetor(K[j]!)}`];
    return [
      ...linhas.map((linha, i) => noMeio(meio(j), 38 + 14 * i, linha, NOTA)),
      noMeio(meio(j), topo - 6, token, { negrito: true }),
    ];
  });
  // The weight serves directly as fill opacity, which works because a softmax stays between 0 and
  // 1. In the 600-wide version the cells end at 138 + 3 × 92 = 414 and the output box starts at
  // 458, so the arrow runs from 417 to 456.
  const linhas = TOKENS.flatMap((token, i) => {
    const y = topo + altura * (i + 0.5);
    return [
      caixa(2 + consulta / 2, y, consulta, 'texto-sec', token, `Q${i + 1} = ${vetor(Q[i]!)}`),
      ...pesos[i]!.flatMap((peso, j) => [
        tag('rect', {
          x: inicio + lado * j + 1,
          y: y - altura / 2 + 1,
          width: lado - 2,
          height: altura - 2,
          rx: 4,
          fill: tinta(1),
          'fill-opacity': peso,
        }),
        noMeio(meio(j), y + 4, formatar(peso), { negrito: true }),
      ]),
      seta(meio(2.5) + 3, y, largura - saida - 4, y),
      caixa(largura - 2 - saida / 2, y, saida, 2, vetor(saidas[i]!, 2), `saída de ${token}`),
    ];
  });
  const notas = [
    'cada linha soma 1; saída = soma de peso × V',
    V.map((v, j) => `V${j + 1} = ${vetor(v)}`).join(', '),
  ];
  return {
    largura,
    altura: base + 44,
    svg: [
      noMeio(meio(1), 18, 'chaves K (quem é consultado)', { cor: 'texto-sec' }),
      ...chaves,
      ...linhas,
      ...notas.map((nota, i) => noMeio(largura / 2, base + 20 + 15 * i, nota, NOTA)),
    ].join(''),
  };
}

export function figuraExemplo(): string {
  const { pesos, saidas } = atencaoDoExemplo();
  // The description is generated from the computed weights, but the caption quotes 0.1978 and
  // 0.1084 as fixed, rounded text, so new example vectors require rewriting it.
  return figura(emDuasLarguras(600, mapaDeCalor), {
    descricao: `Mapa de calor da atenção entre três tokens. ${TOKENS.map((token, i) => `Linha de ${token}: pesos ${lista(pesos[i]!, 2)} e saída ${vetor(saidas[i]!, 2)}.`).join(' ')}`,
    legenda:
      'Cada linha é uma consulta, e a cor mais forte marca quem ela mais olha. A matriz não é simétrica: "gato" dá 0,20 a "comeu", e "comeu" dá 0,11 a "gato".',
  });
}
