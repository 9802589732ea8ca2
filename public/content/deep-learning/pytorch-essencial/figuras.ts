/*
 * Draws the SVG figures of a PyTorch lesson: a broadcasting sum, the training loop, batches cut
 * from a shuffled dataset, the float16 range and the accuracy cost of three mistakes. Each
 * exported function takes no arguments and passes a drawing, a description and a caption to
 * figura. Three of them wrap the drawing in a callback of the width, so every position must be
 * computed from that argument; the other two draw once at the phone width. Most numbers are
 * written by hand and repeated in captions, while the accuracies come from the measurements of the
 * guided project.
 */
import { porcento } from '../../../src/formato';
import {
  barras,
  type Caixa,
  type Cor,
  type Desenho,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  letreiro,
  paineis,
  pontos,
  regiao,
  rotulo,
} from '../../figuras';
import { seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/pytorch-essencial';

/** Um quadrado com um número; sem `conteudo`, só o contorno tracejado. */
function casa(x: number, y: number, lado: number, cor: Cor, conteudo?: number): string {
  // The test is against undefined, not falsiness, because 0 is a real sample number: the dataset
  // row and the first batch both contain it and must get a filled square.
  const vazia = conteudo === undefined;
  // The outline is inset by 1.5 on each side, so squares placed exactly one side apart still show
  // a gap of 3 between them. Callers can therefore step by the full side without adding spacing of
  // their own.
  const quadrado = tag('rect', {
    x: x + 1.5,
    y: y + 1.5,
    width: lado - 3,
    height: lado - 3,
    rx: 4,
    ...tracos({ cor, largura: 1.2, tracejada: vazia }),
    ...(vazia ? {} : { fill: tinta(cor), 'fill-opacity': 0.2 }),
  });
  if (vazia) return quadrado;
  // Half the side finds the centre of the square; the extra 4 lowers the text baseline so the
  // digits look vertically centred.
  return (
    quadrado + texto(x + lado / 2, y + lado / 2 + 4, String(conteudo), { ancora: 'middle', negrito: true })
  );
}

/**
 * Shows a (3, 1) column plus a (1, 4) row giving a (3, 4) grid. The result squares are computed
 * from the two arrays, but the shapes, the description and the caption are fixed text, so changing
 * the arrays means rewriting those too.
 */
export function figuraBroadcasting(): string {
  const A = [10, 20, 30];
  const B = [1, 2, 3, 4];
  const desenhar = (largura: number): Desenho => {
    // Nove casas, dois vãos para os sinais e as margens.
    const lado = largura / 12;
    // Positions count in squares, with twelve to the full width. The column covers 0.6 to 1.6, the
    // row 2.5 to 6.5 and the sum 7.4 to 11.4, which leaves 0.9 for each sign and 0.6 of margin at
    // both ends. A longer array would break this budget.
    const [xA, xB, xSoma] = [0.6 * lado, 2.5 * lado, 7.4 * lado];
    // Accepts fractions as well as row numbers: 1.5 is the middle of the three rows, where the
    // signs go, and 3 is the bottom edge of the grid, from which the names and the panel height
    // are measured.
    const y = (linha: number) => 10 + linha * lado;
    const sinal = (x: number, conteudo: string) =>
      texto(x, y(1.5) + 6, conteudo, { ancora: 'middle', tamanho: 18 });
    const nome = (x: number, conteudo: string, cor: Cor) =>
      texto(x, y(3) + 18, conteudo, { ancora: 'middle', negrito: true, cor });
    // Row i = 1 is the only one where B shows its numbers; the other two rows pass undefined and
    // become dashed copies. That is also the row the caption works through: with i = 1 and j = 2,
    // the sum square gets 20 + 3 = 23. The signs sit 0.45 of a square before the next block, the
    // middle of the 0.9 gap.
    const svg = [
      ...A.flatMap((a, i) => [
        casa(xA, y(i), lado, 1, a),
        ...B.map((b, j) => casa(xB + j * lado, y(i), lado, 2, i === 1 ? b : undefined)),
        ...B.map((b, j) => casa(xSoma + j * lado, y(i), lado, 3, a + b)),
      ]),
      sinal(xB - 0.45 * lado, '+'),
      sinal(xSoma - 0.45 * lado, '='),
      nome(xA + lado / 2, 'A: (3, 1)', 1),
      nome(xB + 2 * lado, 'B: (1, 4)', 2),
      nome(xSoma + 2 * lado, 'A + B: (3, 4)', 3),
    ];
    const aviso =
      'As cópias tracejadas de B e a repetição de A nas colunas são só um modo de pensar: nada é copiado na memória.';
    return paineis(
      [{ largura, altura: y(3) + 28, svg: svg.join('') }, letreiro(largura, [aviso, { cor: 'texto-sec' }])],
      1,
    );
  };
  return figura(emDuasLarguras(500, desenhar), {
    descricao:
      'Uma coluna com 10, 20 e 30 somada a uma linha com 1, 2, 3 e 4 dá uma grade de três linhas e quatro colunas, de 11 a 34',
    legenda:
      'A casa da linha i e da coluna j recebe A[i] + B[j]. Na segunda linha e na terceira coluna, 20 + 3 = 23.',
  });
}

/**
 * Lays the five steps on a grid of two columns and three rows, down the right side and back along
 * the bottom. The left cell of the middle row stays empty, which leaves room for the label of the
 * returning arrow.
 */
export function figuraLaco(): string {
  const caixas: Record<string, Caixa> = {
    zerar: { coluna: 0, linha: 0, titulo: '1. zero_grad', nota: 'limpa o .grad', cor: 2 },
    forward: { coluna: 1, linha: 0, titulo: '2. forward', nota: 'ŷ = model(x)', cor: 1 },
    perda: { coluna: 1, linha: 1, titulo: '3. loss', nota: 'L = loss(ŷ, y)', cor: 1 },
    backward: { coluna: 1, linha: 2, titulo: '4. backward', nota: 'preenche o .grad', cor: 3 },
    passo: { coluna: 0, linha: 2, titulo: '5. step', nota: 'w ← w − lr × grad', cor: 3 },
  };
  // The links follow the insertion order of the keys in caixas, so reordering those entries
  // changes the arrows even if their grid positions stay the same. The dashed link that closes the
  // cycle, from step back to zero_grad, is added by hand because the chain ends at the last key.
  const ligacoes = [...emFila(...Object.keys(caixas)), { de: 'passo', para: 'zerar', tracejada: true }];
  const desenhar = (largura: number): Desenho => {
    // The flow has to be built first, since the label is placed from its height: its two lines sit
    // 3 above and 11 below the vertical middle.
    const anel = fluxo({ largura, caixas, ligacoes });
    // Numa linha só, o rótulo da volta alcançaria a caixa vizinha.
    const volta = ['a cada lote', 'de cada época'].map((linha, i) =>
      texto(largura / 4 + 8, anel.altura / 2 - 3 + 14 * i, linha, { tamanho: 11, cor: 'texto-sec' }),
    );
    const aviso = letreiro(largura, [
      'Sem o passo 1, os gradientes de lotes diferentes se somam.',
      { cor: 'texto-sec' },
    ]);
    // Spreading anel keeps the measurements of the flow and replaces only its svg. The label is
    // appended after the boxes and arrows, so SVG paints it over them.
    return paineis([{ ...anel, svg: anel.svg + volta.join('') }, aviso], 1);
  };
  return figura(emDuasLarguras(440, desenhar), {
    descricao:
      'Cinco caixas em ciclo: zero_grad, forward, loss, backward e step, e de volta à primeira a cada lote',
    legenda: 'Só o passo 5 muda os pesos. Os quatro primeiros preparam o gradiente que ele usa.',
  });
}

export function figuraCarregador(): string {
  // One fixed example of a shuffle, not a random draw, so the figure matches its description.
  // Together the batches must hold each number from 0 to 9 exactly once, and only the last may
  // have fewer than four.
  const lotes = [
    [7, 2, 9, 0],
    [4, 5, 1, 8],
    [3, 6],
  ];
  // Batch indexes start at 0 and the colours used here at 1, so the three batches get colours 1, 2
  // and 3. The cast silences the compiler, which will not warn if a longer list reaches a number
  // outside Cor.
  const corDoLote = (lote: number) => (lote + 1) as Cor;
  const desenhar = (largura: number): Desenho => {
    const lado = largura / 12;
    const centro = largura / 2;
    // The shuffled row starts 62 below the bottom of the dataset row. That space holds the
    // DataLoader line, at 24, and an arrow running from 32 to 57, which stops 5 short of the
    // squares.
    const ySorteio = 26 + lado + 62;
    const svg = [
      texto(centro, 18, 'Dataset: 10 amostras, na ordem guardada', { ancora: 'middle', negrito: true }),
      ...Array.from({ length: 10 }, (_, i) => casa((i + 1) * lado, 26, lado, 'texto-sec', i)),
      texto(centro, 26 + lado + 24, 'DataLoader(batch_size=4, shuffle=True)', {
        ancora: 'middle',
        negrito: true,
      }),
      seta(centro, 26 + lado + 32, centro, ySorteio - 5),
      ...lotes.flatMap((amostras, lote) => {
        // Each batch starts 4.5 squares after the previous one: four for its samples and half for
        // the gap. The starts are 0.4, 4.9 and 9.4, and the last batch, with two samples, ends at
        // 11.4 of the 12 available.
        const inicio = (0.4 + 4.5 * lote) * lado;
        // The count comes from the array, so the last batch is labelled with 2 samples. The
        // caption is centred on the batch's real width, not on a four-square slot.
        const linhas = [`lote ${lote + 1}:`, `${amostras.length} amostras`];
        return [
          ...amostras.map((amostra, i) => casa(inicio + i * lado, ySorteio, lado, corDoLote(lote), amostra)),
          ...linhas.map((linha, i) =>
            texto(inicio + (amostras.length * lado) / 2, ySorteio + lado + 16 + 15 * i, linha, {
              ancora: 'middle',
              cor: corDoLote(lote),
            }),
          ),
        ];
      }),
    ];
    const conta = '10 ÷ 4 = 2,5: são 3 lotes, e o último é menor. Com drop_last=True, ele é descartado.';
    return paineis(
      [
        { largura, altura: ySorteio + lado + 40, svg: svg.join('') },
        letreiro(largura, [conta, { cor: 'texto-sec' }]),
      ],
      1,
    );
  };
  return figura(emDuasLarguras(500, desenhar), {
    descricao: 'Dez amostras, de 0 a 9, sorteadas em três lotes: 7, 2, 9 e 0; 4, 5, 1 e 8; 3 e 6',
    legenda:
      'Cada lote passa pelos cinco passos do laço. Passar por todos os lotes é uma época. Na época seguinte, o sorteio é outro.',
  });
}

/**
 * Places four values on a logarithmic axis against the limits of float16. The bands use exact
 * powers of two, while the names of the points and the caption carry rounded figures that must be
 * kept in step by hand.
 */
export function figuraFloat16(): string {
  // In decimal these are about 5.96e-8, 6.10e-5 and 65,504: the smallest positive float16, the
  // smallest one with full precision, and the largest finite one.
  const [menor, menorNormal, maior] = [2 ** -24, 2 ** -14, 65_504];
  const largura = LARGURA_DO_CELULAR;
  // Maps each label to its value, so ticks and their text share one source. JavaScript lists the
  // integer-like key '1' before the others, so Object.values does not follow the written order;
  // the labels stay right because they are looked up by value.
  const marcas = { '10⁻⁹': 1e-9, '10⁻⁶': 1e-6, '10⁻³': 1e-3, '1': 1, '10³': 1e3, '10⁶': 1e6 };
  // 1e-8 is less than half of the smallest float16, about 2.98e-8, so it rounds to 0. Multiplied
  // by 65,536 it becomes about 6.6e-4, above 6.1e-5 and so in the normal band. The two large
  // values put their names on the left, because the axis ends at 1e6. The const assertion keeps
  // the colours and sides as literal types instead of plain strings.
  const valores = [
    { valor: 1e-8, nome: 'gradiente de 10⁻⁸: vira 0', cor: 'erro', lado: 'direita' },
    { valor: 1e-8 * 65_536, nome: '× 65.536: sobrevive', cor: 'ok', lado: 'direita' },
    { valor: maior, nome: 'o máximo: 65.504', cor: 'texto', lado: 'esquerda' },
    { valor: Math.exp(12), nome: 'e¹² = 162.755: vira infinito', cor: 'erro', lado: 'esquerda' },
  ] as const;
  // Height has no meaning in this chart. It only gives each point its own row, at 3.5, 2.5, 1.5
  // and 0.5, below the band names at 4.7.
  const altura = (i: number) => 3.5 - i;
  // The name goes at the geometric mean of the limits, which is the visual middle on a logarithmic
  // axis: for 2^-24 to 2^-14 that is 2^-19. An arithmetic mean would push it almost to the right
  // edge.
  const faixa = (de: number, ate: number, opacidade: number, ...nome: string[]) => [
    regiao([de, 0, ate, 5.2], { opacidade }),
    ...nome.map((linha, i) =>
      rotulo(Math.sqrt(de * ate), 4.7 - 0.5 * i, linha, { folga: 0, tamanho: 11, cor: 'texto-sec' }),
    ),
  ];
  return figura(
    grafico(
      {
        largura,
        altura: 250,
        titulo: 'O que cabe num float16',
        x: {
          de: 1e-9,
          ate: 1e6,
          log: true,
          titulo: 'valor absoluto (escala logarítmica)',
          marcas: Object.values(marcas),
          // Finds the label by strict equality, which works because the ticks are the very numbers
          // stored in marcas. For a number not in that map, find returns undefined and the index
          // after the non-null assertion throws.
          formato: (valor) => Object.entries(marcas).find(([, marca]) => marca === valor)![0],
        },
        y: { de: 0, ate: 5.2, marcas: [] },
      },
      ...faixa(menor, menorNormal, 0.08, 'subnormal'),
      ...faixa(menorNormal, maior, 0.22, 'normal: uns 3 algarismos'),
      ...valores.map(({ valor, cor }, i) => pontos([[valor, altura(i)]], { cor, raio: 4.5 })),
      ...valores.map(({ valor, nome, cor, lado }, i) => rotulo(valor, altura(i), nome, { cor, lado })),
    ),
    {
      descricao:
        'O float16 vai de 6 × 10⁻⁸ a 65.504. Um gradiente de 10⁻⁸ fica abaixo da faixa e, multiplicado por 65.536, dentro dela; e elevado a 12 fica acima',
      legenda:
        'O float16 ocupa 2 bytes e é rápido na GPU, mas a faixa dele é estreita. Na parte subnormal, de 6 × 10⁻⁸ a 6,1 × 10⁻⁵, ele já perde algarismos. O treino em <strong>precisão mista</strong> guarda os pesos em float32 e faz as contas em float16. Antes do backward, o <code>GradScaler</code> multiplica a perda por um fator grande, que começa em 65.536; antes do passo, divide os gradientes de volta. O bfloat16 tem a faixa do float32, com menos algarismos.',
    },
  );
}

/**
 * Compares the validation accuracy of the right loop with that of the same loop carrying one
 * mistake. Bars, value labels and description all derive from the same pairs, so new measurements
 * reach the three together; the caption's figures are typed by hand.
 */
export function figuraPrecos(): string {
  const { zerar, embaralhar, modos } = medidas;
  const pares = [
    { erro: 'esquecer o zero_grad', certo: zerar.com.acuracia, errado: zerar.sem.acuracia },
    {
      erro: 'shuffle=False, treino ordenado',
      certo: embaralhar.com.acuracia,
      errado: embaralhar.sem.acuracia,
    },
    { erro: 'validar sem model.eval()', certo: modos.eval, errado: modos.train },
  ];
  // The bars grow from 0.85, not from zero, and that base must equal the start of the x axis set
  // below. An accuracy under 0.85 would fall outside the axis, so both numbers would have to go
  // down together, along with the 85% quoted in the caption.
  const barra = (lugar: number, valor: number, cor: Cor) => [
    barras([[lugar, valor]], { cor, deitadas: true, base: 0.85, largura: 0.34 }),
    rotulo(valor, lugar, porcento(valor, 1), { lado: 'direita', folga: 5, negrito: true }),
  ];
  const largura = LARGURA_DO_CELULAR;
  // The two bars of a pair sit 0.19 to either side of the category index. Being 0.34 thick, they
  // reach from 0.02 to 0.36 away from it, which leaves a thin gap inside the pair and a wider one,
  // 0.28, between neighbouring pairs.
  const desenho = grafico(
    {
      largura,
      alturaDosDados: 180,
      titulo: 'Acurácia na validação',
      nota: 'o laço certo e o mesmo laço com um erro',
      x: { de: 0.85, ate: 1, marcas: [0.85, 0.9, 0.95, 1], formato: (v) => porcento(v), grade: true },
      y: { categorias: pares.map(({ erro }) => erro) },
    },
    ...pares.flatMap(({ certo, errado }, i) => [
      ...barra(i - 0.19, certo, 'ok'),
      ...barra(i + 0.19, errado, 'erro'),
    ]),
  );
  const cores = legendaDeCores(
    [
      ['ok', 'laço certo'],
      ['erro', 'com o erro'],
    ],
    { largura },
  );
  return figura(paineis([desenho, cores], 1), {
    descricao: pares
      .map(({ erro, certo, errado }) => `${erro}: de ${porcento(certo, 1)} para ${porcento(errado, 1)}`)
      .join('; '),
    legenda:
      'O eixo começa em 85%, para a diferença aparecer. Compare só dentro de cada par: o segundo usa a taxa 0,3, e o terceiro, uma rede 3 → 64 → 1 com dropout de 0,5. A última barra é a média de 20 medições.',
  });
}
