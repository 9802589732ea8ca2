/*
 * Draws the lesson's figures as strings, from the dropout diagram to the mirrored moons. Each
 * exported function builds its drawing and hands it to figura with a description and a caption.
 * The first four go through comTitulo, which asks for the drawing at two widths, so their layout
 * is computed from the width received. Plotted values come partly from small data sets and partly
 * from the project's measurements in medidas. Many labels, arrows and captions carry fixed
 * numbers, so they have to be revised whenever that data changes.
 */
import { formatar } from '../../../src/formato';
import {
  type Cor,
  curva,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  letreiro,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  regioesDeDecisao,
  rotulo,
  segmentos,
} from '../../figuras';
import {
  type EstiloTexto,
  quebrar,
  segmento,
  seta,
  setaPor,
  tag,
  texto,
  tinta,
  tracos,
} from '../../figuras/base';
import { medidas } from '../projetos/regularizacao';
import { DEZ_EPOCAS, NEURONIOS } from './dados';

/**
 * An x and y pair for the plotting helpers. Annotating a map callback with it matters, since
 * TypeScript would otherwise infer an array literal such as [i + 1, perda] as number[], with no
 * fixed length.
 */
type Par = readonly [number, number];

/**
 * Vertical distance between wrapped lines. The split figure also uses it to work out how tall a
 * text block is, so both must share this value or wrapped labels would lose their vertical
 * centring.
 */
const ENTRELINHA = 15;

/** Um texto centrado em x, quebrado na largura. A primeira linha fica em y. */
const centrado = (x: number, y: number, conteudo: string, largura: number, estilo: EstiloTexto = {}) =>
  quebrar(conteudo, largura, estilo)
    .map((parte, i) => texto(x, y + ENTRELINHA * i, parte, { ...estilo, ancora: 'middle' }))
    .join('');

/** Desenhos um sob o outro, com um título que pode ocupar duas linhas e, se houver, uma frase no pé. */
const comTitulo = (titulo: string, desenhar: (largura: number) => Desenho[], pe?: string) =>
  emDuasLarguras(520, (largura) =>
    paineis(
      [
        letreiro(largura, [titulo, { negrito: true }]),
        ...desenhar(largura),
        ...(pe ? [letreiro(largura, [pe, { cor: 'texto-sec' }])] : []),
      ],
      1,
    ),
  );

/**
 * Outline and fill share one colour, but the fill is kept at 0.18 opacity so text drawn on top
 * stays legible. The fill is set after the spread, so it wins over any fill that tracos might
 * supply.
 */
const pintado = (cor: Cor) => ({ ...tracos({ cor }), fill: tinta(cor), 'fill-opacity': 0.18 });

/**
 * The x and y are the top left corner, as in any SVG rect, so callers that want a centred box
 * subtract half its size themselves.
 */
const caixa = (x: number, y: number, width: number, height: number, cor: Cor) =>
  tag('rect', { x, y, width, height, rx: 5, ...pintado(cor) });

// ---------------------------------------------------------------- dropout

export function figuraDropout(): string {
  const RAIO = 16;
  // Runs once for each width requested, so horizontal positions are fractions of largura, while
  // vertical ones are fixed.
  const desenhar = (largura: number): Desenho => {
    // Centres of three equal columns. For a width of 600 they fall at 100, 300 and 500.
    const [xAntes, xMascara, xDepois] = [largura / 6, largura / 2, (5 * largura) / 6];
    // The formula (2i + 1) / 6 yields the same three centres as the columns below. Each header
    // wraps within a third of the width, and two lines, at 14 and 29, fit above the first circle,
    // whose top is at 40.
    const cabecalhos = ['ativações h', 'máscara (p = 0,5)', 'saída = h × máscara ÷ 0,5'].map((nome, i) =>
      centrado((largura * (2 * i + 1)) / 6, 14, nome, largura / 3, { cor: 'texto-sec' }),
    );
    const linhas = NEURONIOS.map(({ h, fica }, i) => {
      // Rows are 40 apart. Six of them put the last centre at 256 and its lower edge at 272, just
      // inside the fixed height of 280, so a seventh row would need a taller drawing.
      const y = 56 + 40 * i;
      const neuronio = (cx: number, valor: number, cor: Cor) =>
        tag('circle', { cx, cy: y, r: RAIO, ...pintado(cor) }) +
        texto(cx, y + 4, formatar(valor, 1), { ancora: 'middle' });
      // The two values of d draw the two diagonals of a cross: 7 goes from upper left to lower
      // right, and −7 from lower left to upper right. The dashed circle keeps the place of the
      // neuron that was switched off.
      const desligado =
        tag('circle', { cx: xDepois, cy: y, r: RAIO, ...tracos({ cor: 'erro', tracejada: true }) }) +
        [7, -7].map((d) => segmento(xDepois - 7, y - d, xDepois + 7, y + d, { cor: 'erro' })).join('');
      // The mask value fica is both printed and used as a condition, so it has to be 1 or 0. A
      // kept neuron shows h / 0.5, for example 0.8 becoming 1.6. That 0.5 is 1 − p and is tied to
      // the header and the caption, which also state p = 0.5. Arrows stop 4 units short of the
      // circles.
      return [
        neuronio(xAntes, h, 1),
        seta(xAntes + RAIO + 4, y, xMascara - 20, y),
        caixa(xMascara - 15, y - 13, 30, 26, fica ? 'texto-sec' : 'erro'),
        texto(xMascara, y + 4, String(fica), {
          ancora: 'middle',
          negrito: true,
          cor: fica ? 'texto' : 'erro',
        }),
        seta(xMascara + 20, y, xDepois - RAIO - 4, y, { tracejada: !fica }),
        fica ? neuronio(xDepois, h / 0.5, 3) : desligado,
      ].join('');
    });
    return { largura, altura: 280, svg: [...cabecalhos, ...linhas].join('') };
  };
  return figura(
    comTitulo(
      'Dropout invertido no treino: sorteia quem fica e reescala quem fica',
      (largura) => [desenhar(largura)],
      'Na inferência não há máscara nem reescala.',
    ),
    {
      descricao:
        'Seis ativações, 0,8, 1,2, 0,5, 2, 1 e 1,5, passam pela máscara 1, 0, 1, 1, 0, 0. As três que ficam saem dobradas: 1,6, 1 e 4. As outras são desligadas.',
      legenda:
        'Com p = 0,5, metade dos neurônios é desligada, em média. Os outros são multiplicados por 1/(1&nbsp;−&nbsp;p)&nbsp;=&nbsp;2.',
    },
  );
}

// ---------------------------------------------------------------- a penalidade L2

export function figuraPenalidade(): string {
  const perda = (w: number) => (w - 3) ** 2;
  // This is the penalty with λ = 1, which makes its derivative simply w.
  const penalidade = (w: number) => w ** 2 / 2;
  // The minimum is where 2(w − 3) + w = 0, so at w = 2, where the sum is 1 + 2 = 3. The point and
  // label drawn at 2 rely on this result.
  const soma = (w: number) => perda(w) + penalidade(w);
  // Takes 61 samples from −1 to 5 in steps of 0.1 and drops those above 12, the top of the y axis;
  // the loss at −1, for instance, is 16. All three curves are convex, so the samples that remain
  // are contiguous and the line never bridges a gap.
  const amostras = (f: (w: number) => number) =>
    Array.from({ length: 61 }, (_, i): Par => [i / 10 - 1, f(i / 10 - 1)]).filter(([, y]) => y <= 12);
  // The red arrow runs along the straight line from the loss minimum (3, 0) to the minimum of the
  // sum (2, 3), stopping a little short at both ends so that the points stay visible. Its
  // coordinates are typed in, so they must move if either function changes.
  return figura(
    comTitulo(
      'L2: a penalidade puxa o mínimo para perto de zero',
      (largura) => [
        grafico(
          {
            largura,
            altura: 280,
            x: { de: -1, ate: 5, marcas: [-1, 0, 1, 2, 3, 4, 5], titulo: 'peso w' },
            y: { de: 0, ate: 12, marcas: [] },
          },
          linha(amostras(perda), { largura: 2 }),
          linha(amostras(penalidade), { cor: 2, largura: 2, tracejada: true }),
          linha(amostras(soma), { cor: 3, largura: 3.5 }),
          segmentos([[2.95, 0.15, 2.07, 2.79]], { cor: 'erro', largura: 2, comSeta: true }),
          pontos([[3, perda(3)]], { raio: 5.5 }),
          pontos([[2, soma(2)]], { cor: 3, raio: 5.5 }),
          rotulo(3.15, 0.3, 'w = 3', { cor: 1, negrito: true }),
          rotulo(2, soma(2), 'w = 2', { cor: 3, negrito: true, folga: 12 }),
          rotulo(2.4, 1.95, 'encolhe', { cor: 'erro', lado: 'direita' }),
        ),
        legendaDeCores(
          [
            [1, 'perda: (w − 3)²'],
            [2, 'penalidade: ½·w²'],
            [3, 'soma'],
          ],
          { largura },
        ),
      ],
      'É a mesma ideia do Ridge, da lição de overfitting.',
    ),
    {
      descricao:
        'A perda é uma parábola com o mínimo em w = 3, e a penalidade, outra com o mínimo em zero. A soma das duas tem o mínimo em w = 2.',
      legenda:
        'O melhor peso anda em direção a zero: aqui, com λ = 1, de 3 para 2. Quanto maior o λ, mais ele anda.',
    },
  );
}

// ---------------------------------------------------------------- parada antecipada

const TREINO_E_VALIDACAO = [
  [1, 'treino'],
  [2, 'validação'],
] as const;

/**
 * The two loss series come from DEZ_EPOCAS, but the markers for epochs 5 and 8, the value 0.39 and
 * the patience of 3 are typed in, so they hold only while the data has its best validation loss at
 * epoch 5.
 */
export function figuraParada(): string {
  const serie = (perdas: readonly number[], cor: Cor) => {
    // Array positions start at 0 and epochs at 1, hence the shift.
    const pares = perdas.map((perda, i): Par => [i + 1, perda]);
    return [linha(pares, { cor }), pontos(pares, { cor, raio: 3.5 })];
  };
  return figura(
    comTitulo(
      'Early stopping com paciência 3',
      (largura) => [
        grafico(
          {
            largura,
            altura: 280,
            x: { de: 0.6, ate: 10.4, marcas: DEZ_EPOCAS.treino.map((_, i) => i + 1), titulo: 'época' },
            y: { de: 0, ate: 1.25, marcas: [], titulo: 'loss' },
          },
          segmentos([[5, 0, 5, 1.12]], { cor: 3, tracejada: true }),
          segmentos([[8, 0, 8, 0.95]], { cor: 'erro', tracejada: true }),
          ...serie(DEZ_EPOCAS.treino, 1),
          ...serie(DEZ_EPOCAS.validacao, 2),
          segmentos([[5.05, 0.62, 7.95, 0.62]], { comSeta: true }),
          rotulo(5, 1.12, 'melhor época: 5 (val 0,39)', { cor: 3, negrito: true }),
          rotulo(8, 0.95, 'para na época 8', { cor: 'erro', negrito: true }),
          ({ x, y }) => centrado(x(6.5), y(0.62) - 24, '3 épocas sem melhorar', 100),
        ),
        legendaDeCores(TREINO_E_VALIDACAO, { largura }),
      ],
      'restaura os pesos da época 5',
    ),
    {
      descricao:
        'Em dez épocas, a perda de treino cai sempre. A de validação chega a 0,39 na época 5 e não melhora nas três seguintes. O treino para na época 8.',
      legenda:
        'O treino continua melhorando, mas a validação chega ao fundo na época 5. Com paciência 3, paramos na época 8 e ficamos com os pesos da época 5, e não com os últimos. As épocas 9 e 10 nem chegam a rodar.',
    },
  );
}

// ---------------------------------------------------------------- treino, validação e teste

export function figuraDivisoes(): string {
  // The de and ate values are cumulative fractions, so each part has to start where the previous
  // one ends and the last must reach 1. A span of 0.15 over 10,000 examples gives the 1,500
  // written in the name. The as const keeps each cor a literal colour instead of a plain number.
  const partes = [
    { nome: 'treino: 7.000', de: 0, ate: 0.7, cor: 1, papel: 'ajusta os pesos (gradiente e perda)' },
    { nome: 'val: 1.500', de: 0.7, ate: 0.85, cor: 2, papel: 'escolhe época e hiperparâmetros' },
    { nome: 'teste: 1.500', de: 0.85, ate: 1, cor: 4, papel: 'dá a nota final, uma única vez' },
  ] as const;
  const desenhar = (largura: number): Desenho => {
    // Maps a fraction of the data to a horizontal position, with a margin of 4 on both sides. At
    // width 520, 0.7 falls at 4 + 0.7 × 512 = 362.4.
    const x = (fracao: number) => 4 + fracao * (largura - 8);
    // The bar spans 62 to 106, leaving room above for two lines of warning and the return arrow.
    // The role boxes start at 156 and are 60 tall.
    const [topo, base, papeis] = [62, 106, 156];
    const divisoes = partes.map(({ nome, de, ate, cor, papel }, i) => {
      // The first value is the centre of the part in the bar, the second the centre of one of
      // three equal columns. Validation goes from 0.775 to 0.5. The columns are needed because a
      // 15% slice is too narrow for the sentence about its role.
      const [meio, destino] = [x((de + ate) / 2), x((2 * i + 1) / 6)];
      // Subtracting two mapped positions cancels the margin and leaves a pure width.
      const [largo, terco] = [x(ate) - x(de), x(1 / 3) - x(0)];
      // Finds the first baseline that centres the whole block on y: one line starts at y + 4, two
      // lines start 7.5 higher. It must wrap with the same text, width and style as centrado, or
      // the line count, and with it the centring, would be wrong.
      const noMeio = (y: number, conteudo: string, cabe: number, estilo: EstiloTexto) =>
        y + 4 - (ENTRELINHA * (quebrar(conteudo, cabe, estilo).length - 1)) / 2;
      const escrever = (cx: number, cy: number, conteudo: string, cabe: number, estilo: EstiloTexto) =>
        centrado(cx, noMeio(cy, conteudo, cabe, estilo), conteudo, cabe, estilo);
      return [
        caixa(x(de) + 1, topo, largo - 2, base - topo, cor),
        escrever(meio, (topo + base) / 2, nome, largo - 12, { negrito: true }),
        seta(meio, base + 3, destino, papeis - 4, { cor }),
        caixa(destino - terco / 2 + 2, papeis, terco - 4, 60, cor),
        escrever(destino, papeis + 30, papel, terco - 10, { tamanho: 11 }),
      ].join('');
    });
    // The dashed path leaves the centre of the test part (0.925), rises to 39, just under the
    // warning text, crosses left and comes down on the centre of validation (0.775). The order of
    // the points sets the direction of the arrow.
    const vazamento = [
      texto(x(1), 14, 'ERRO: escolher pelo teste = vazamento', { cor: 'erro', negrito: true, ancora: 'end' }),
      texto(x(1), 29, 'o teste vira validação e a nota fica otimista', { cor: 'erro', ancora: 'end' }),
      setaPor(
        [
          [x(0.925), topo - 2],
          [x(0.925), 39],
          [x(0.775), 39],
          [x(0.775), topo - 2],
        ],
        { cor: 'erro', tracejada: true },
      ),
    ];
    return { largura, altura: papeis + 66, svg: [...divisoes, ...vazamento].join('') };
  };
  return figura(
    comTitulo('Três divisões para 10.000 exemplos (70% / 15% / 15%)', (largura) => [desenhar(largura)]),
    {
      descricao:
        'Uma barra dividida em treino, com 7.000 exemplos, validação, com 1.500, e teste, com 1.500. Uma seta de erro volta do teste para a validação.',
      legenda:
        'O treino ajusta os pesos. A validação decide a época, o dropout e a taxa de aprendizado. O teste só mede, no fim. Se uma escolha olha para o teste, ele vira validação.',
    },
  );
}

// ---------------------------------------------------------------- as luas do projeto

/** O pedaço do plano e a grade de `medidas.mapas`. */
const PLANO = { x: { de: -1.6, ate: 2.6, marcas: [] }, y: { de: -1.2, ate: 1.6, marcas: [] } };
/**
 * Cells measure 4.2 / 70 = 0.06 by 2.8 / 70 = 0.04. The column numbers stored in the maps are
 * counted on this grid, so changing the value here alone would shift the boundaries.
 */
const DIVISOES = 70;

const corDaClasse = (classe: number): Cor => (classe ? 2 : 1);

const planoDasLuas = (opcoes: { titulo: string; nota?: string }, ...marcas: Marca[]) =>
  grafico({ largura: 320, mesmaEscala: true, moldura: true, ...PLANO, ...opcoes }, ...marcas);

/**
 * Rebuilds a decision map from a compact string: rows are separated by a bar, and each row lists
 * the columns where the predicted class changes.
 */
function mapa(nome: keyof typeof medidas.mapas): Marca {
  // An empty row means no change, so class 0 throughout. It needs its own branch because splitting
  // an empty string yields one empty item, which Number turns into 0, and a change at column 0
  // would flip the whole row.
  const linhas = medidas.mapas[nome]
    .split('|')
    .map((trocas) => (trocas ? trocas.split(' ').map(Number) : []));
  // Converts a coordinate to a cell index: x = 0.53 gives 70 × 2.13 / 4.2 = 35.5, so cell 35. The
  // upper limit itself would give 70, one past the last cell, so y has to stay below it for the
  // row to exist.
  const celula = (valor: number, { de, ate }: typeof PLANO.x) =>
    Math.floor((DIVISOES * (valor - de)) / (ate - de));
  // Each row starts in class 0 and flips at every listed column, so the parity of the changes up
  // to this column is the class. With changes at 10 and 25, column 12 has one behind it and is
  // class 1, while column 30 has two and is class 0 again.
  return regioesDeDecisao(
    (x, y) =>
      corDaClasse(linhas[celula(y, PLANO.y)]!.filter((coluna) => coluna <= celula(x, PLANO.x)).length % 2),
    { divisoes: DIVISOES },
  );
}

/**
 * Both panels share one set of points and differ only in the network measured, so the background
 * is the sole thing that changes between them.
 */
export function figuraFronteiras(): string {
  const { x, y } = medidas.pontos;
  const trocados: readonly number[] = medidas.pontos.trocados;
  const treino = x.map((px, i): Par => [px, y[i]!]);
  // The true class is the parity of the index, and a swapped point gets the opposite one: point 4
  // goes from 0 to 1, and point 7 from 1 to 0. This depends on the points being stored with
  // alternating classes.
  const rotuloDe = (i: number) => (i + Number(trocados.includes(i))) % 2;
  // Order matters here. The larger dark dots go first and the coloured ones, of radius 3.5, cover
  // them, leaving a ring of 2 units that marks the swapped labels.
  const marcas = [
    pontos(
      trocados.map((i) => treino[i]!),
      { cor: 'texto', raio: 5.5 },
    ),
    ...[0, 1].map((classe) =>
      pontos(
        treino.filter((_, i) => rotuloDe(i) === classe),
        { cor: corDaClasse(classe), raio: 3.5 },
      ),
    ),
  ];
  const painel = (nome: keyof typeof medidas.mapas, titulo: string) => {
    const { accTreino, verdade } = medidas.redes[nome];
    const nota = `treino: ${formatar(100 * accTreino, 0)}%; dados novos: ${formatar(100 * verdade, 1)}%`;
    // The map comes before the points, as a background drawn later would hide them.
    return planoDasLuas({ titulo, nota }, mapa(nome), ...marcas);
  };
  return figura(
    paineis([painel('grande', 'Sem regularização'), painel('dropout 0.5', 'Com dropout de 0,5')]),
    {
      descricao:
        'As regiões de decisão da mesma rede sobre os 80 pontos de treino. Sem regularização, há ilhas e pontas em volta dos rótulos trocados. Com dropout, a fronteira é uma linha só, em zigue-zague entre as luas.',
      legenda:
        'A cor do ponto é o rótulo que a rede recebeu, e os trocados têm contorno. A do fundo é o que ela responde. A primeira rede abre ilhas para buscar os trocados. A segunda desiste da maioria.',
    },
  );
}

export function figuraCurva(): string {
  // The curve data is renamed to perdas because curva is already the imported drawing function.
  const { curva: perdas, parada, redes } = medidas;
  // Losses were recorded every other epoch, so position 0 is epoch 1, position 1 is epoch 3 and
  // position 44 is epoch 89.
  const pares = (valores: readonly number[]) => valores.map((perda, i): Par => [2 * i + 1, perda]);
  const guardada = redes['parada antecipada'].perdaVal;
  // Dots, the stopping line and the epoch numbers follow the measurements, but the heights of some
  // labels and the 0.1 to 0.6 axis are fixed. New measurements can therefore leave a label away
  // from its curve or push a loss out of range.
  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 300,
          x: { de: 0, ate: 200, titulo: 'época' },
          y: { de: 0.1, ate: 0.6, titulo: 'perda' },
        },
        referencia('x', parada.parou, { cor: 'erro', tracejada: true, rotulo: `para na ${parada.parou}` }),
        linha(pares(perdas.treino), { largura: 2 }),
        linha(pares(perdas.validacao), { cor: 2, largura: 2 }),
        pontos([[parada.melhorEpoca, guardada]], { cor: 3, raio: 5 }),
        pontos([[perdas.melhorEpoca, perdas.menorPerda]], { cor: 'texto', raio: 4 }),
        rotulo(parada.melhorEpoca - 8, 0.36, `guarda a ${parada.melhorEpoca}`, { cor: 3, negrito: true }),
        rotulo(perdas.melhorEpoca, perdas.menorPerda, `mínimo: ${perdas.melhorEpoca}`, { lado: 'direita' }),
        rotulo(175, 0.43, 'validação', { cor: 2, negrito: true }),
        rotulo(175, 0.16, 'treino', { cor: 1, negrito: true }),
      ),
    ),
    {
      descricao: `A perda de treino da rede grande cai de 0,58 a 0,13. A de validação oscila, desce até perto de 0,33 e depois sobe até 0,43. A parada acontece na época ${parada.parou} e guarda a ${parada.melhorEpoca}. O mínimo é um bico isolado na época ${perdas.melhorEpoca}.`,
      legenda:
        'As perdas da rede grande, época sim, época não. A de treino começa acima da de validação porque só o treino tem rótulos trocados.',
    },
  );
}

/**
 * Mirroring around x = 0.5 sends x to 1 − x. Each arc is symmetric about its own centre, so its
 * copy is the same arc with the centre swapped between 0 and 1. Class 0 bulges upward, peaking at
 * (0, 1), and class 1 is turned over and raised by 0.5, reaching down to (1, −0.5). The Math.max
 * keeps rounding at the tips from putting a negative number under the root, which would give NaN.
 */
export function figuraEspelho(): string {
  /** O arco de uma lua, sem ruído, com o centro em x = `centro`. */
  const arco = (classe: number, centro: number, tracejada = false) =>
    curva((x) => Math.sqrt(Math.max(0, 1 - (x - centro) ** 2)) * (1 - 2 * classe) + 0.5 * classe, {
      de: centro - 1,
      ate: centro + 1,
      cor: corDaClasse(classe),
      largura: tracejada ? 2.5 : 5,
      tracejada,
    });
  // The solid moons use centres 0 and 1, and the dashed copies swap them. The copies come last and
  // are thinner, so where arcs meet the original still shows around them.
  return figura(
    grafico(
      { largura: LARGURA_DO_CELULAR, mesmaEscala: true, moldura: true, ...PLANO },
      segmentos([[0.5, -0.9, 0.5, 1.3]], { largura: 1 }),
      arco(0, 0),
      arco(1, 1),
      arco(0, 1, true),
      arco(1, 0, true),
      rotulo(0.5, 1.3, 'espelho', { cor: 'texto-sec' }),
      rotulo(-0.7, 1, 'classe 0', { cor: 1, negrito: true }),
      rotulo(1.8, 1, 'cópia da 0', { cor: 1 }),
      rotulo(1.7, -0.5, 'classe 1', { cor: 2, negrito: true, lado: 'abaixo' }),
      rotulo(-0.8, -0.5, 'cópia da 1', { cor: 2, lado: 'abaixo' }),
    ),
    {
      descricao:
        'As duas luas e as suas cópias espelhadas. As pontas da cópia de cada classe caem em cima das pontas da outra classe.',
      legenda:
        'Em traço cheio, as luas; em tracejado, as cópias espelhadas. As pontas de cada cópia caem em cima da lua da outra cor, levando o rótulo errado.',
    },
  );
}
