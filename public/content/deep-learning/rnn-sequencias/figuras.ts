/*
 * Draws the topic's figures as SVG and returns each one as a string, with a text description and a
 * caption added by figura. Diagrams are placed by hand from small helpers for boxes, circles and
 * centred text, while charts hand axes and marks to grafico. Where a figure goes through
 * emDuasLarguras, the drawing is a function of the width: horizontal positions derive from it and
 * heights stay fixed. Measured values come from medidas, so drawing, description and caption can
 * quote the same numbers. The functions share constants and helpers but keep no state between
 * calls.
 */
import { formatar, n4 } from '../../../src/formato';
import {
  barras,
  type Cor,
  curva,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { type EstiloTexto, seta, setaPor, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/rnn-sequencias';
import { doisAlgarismos, fator, potenciaDeDez, vetor } from './numeros';

const NOTA = { tamanho: 11, cor: 'texto-sec' } as const;

const noMeio = (x: number, y: number, conteudo: string, estilo: EstiloTexto = {}) =>
  texto(x, y, conteudo, { ancora: 'middle', ...estilo });

/**
 * The fill keys come after the spread so that they win over any same key from tracos. Fading only
 * the fill leaves the outline at full strength and the text inside readable.
 */
const pintura = (cor: Cor) => ({ ...tracos({ cor }), fill: tinta(cor), 'fill-opacity': 0.14 });

/** Uma caixa de centro em (x, y), com uma linha de texto para cada item. */
function caixa(x: number, y: number, largura: number, linhas: readonly string[], cor: Cor = 1): string {
  // One line gives a height of 29 and two give 44. The first baseline sits 18.5 below the top, so
  // a single line lands at y + 4, the same offset circulo uses. Arrows that touch a box are placed
  // from these heights: a one-line box at y = 80 spans 65.5 to 94.5, and the arrow from the loss
  // stops at 64.
  const altura = 14 + 15 * linhas.length;
  const topo = y - altura / 2;
  return (
    tag('rect', { x: x - largura / 2, y: topo, width: largura, height: altura, rx: 6, ...pintura(cor) }) +
    linhas.map((linha, k) => noMeio(x, topo + 18.5 + 15 * k, linha, { tamanho: 11 })).join('')
  );
}

const circulo = (x: number, y: number, raio: number, conteudo: string) =>
  tag('circle', { cx: x, cy: y, r: raio, ...pintura('texto-sec') }) + noMeio(x, y + 4, conteudo);

export function figuraVoltaNoTempo(): string {
  const gradientes = ['0,0625', '0,125', '0,25', '0,5', '1'];
  const desenho = emDuasLarguras(520, (largura) => {
    // Each step owns an equal slot and its box fills 54% of it. At 520 the slot is 104 wide and
    // the box about 56, which leaves some 48 between neighbours for the two arrows and the ×0,5
    // label. Raising 0.27 squeezes that gap first on the narrower drawing.
    const vao = largura / gradientes.length;
    const meia = 0.27 * vao;
    const centro = (k: number) => vao * (k + 0.5);
    const passos = gradientes.flatMap((gradiente, k) => [
      caixa(centro(k), 80, 2 * meia, [`t = ${k + 1}`]),
      noMeio(centro(k), 124, gradiente, { cor: 'erro', negrito: true }),
    ]);
    // Five steps have four links, so k stops at 3 and centro(k + 1) stays inside the drawing. The
    // state arrow runs from de to ate and the gradient arrow swaps the two ends, 14 units lower,
    // so the directions don't overlap. Four halvings take the gradient from 1 to 0,0625.
    const ligacoes = [0, 1, 2, 3].flatMap((k) => {
      const [de, ate] = [centro(k) + meia + 2, centro(k + 1) - meia - 2];
      return [
        seta(de, 73, ate, 73),
        seta(ate, 87, de, 87, { cor: 'erro' }),
        noMeio((de + ate) / 2, 105, '×0,5', { tamanho: 11, cor: 'erro' }),
      ];
    });
    const svg = [
      caixa(centro(4), 22, 60, ['perda L'], 'erro'),
      seta(centro(4), 38, centro(4), 64, { cor: 'erro' }),
      ...passos,
      ...ligacoes,
      noMeio(largura / 2, 142, 'gradiente que chega a cada passo', NOTA),
      seta(largura / 2 - 150, 166, largura / 2 - 126, 166),
      texto(largura / 2 - 120, 170, 'o estado avança'),
      seta(largura / 2 + 28, 166, largura / 2 + 4, 166, { cor: 'erro' }),
      texto(largura / 2 + 34, 170, 'o gradiente volta'),
    ];
    return { largura, altura: 182, svg: svg.join('') };
  });
  return figura(desenho, {
    descricao:
      'Cinco passos de uma RNN. A perda entra no último, e o gradiente volta valendo 1; 0,5; 0,25; 0,125 e, no primeiro passo, 0,0625',
    legenda: 'A cada passo para trás, o gradiente cai pela metade. Quatro passos depois, sobra 1/16 dele.',
  });
}

export function figuraDecaimento(): string {
  // These pairs feed both the dots and the description. On an axis from 0 to 1, k = 1 sits at 0.5
  // and can take a plain label, but k = 5 is already at 0.03125 and k = 10 at 1/1024, too low for
  // text beside the dot. The label for k = 20 is anchored at its end because that point is on the
  // right edge.
  const marcados = [1, 5, 10, 20].map((k) => [k, 0.5 ** k] as const);
  // Os três últimos pontos estão colados no eixo: os rótulos sobem em degraus, cada um com o seu fio.
  const chamada = (k: number, altura: number, ancora: 'start' | 'end'): Marca[] => [
    segmentos([[k, 0.5 ** k, k, altura]], { largura: 1 }),
    ({ x, y }) =>
      texto(x(k) + (ancora === 'start' ? -4 : 4), y(altura) - 5, `k = ${k}: ${doisAlgarismos(0.5 ** k)}`, {
        ancora,
        contorno: true,
      }),
  ];
  const desenho = emDuasLarguras(520, (largura) =>
    grafico(
      {
        largura,
        altura: 260,
        titulo: 'fator do gradiente: 0,5 elevado a k',
        x: { de: 0, ate: 20, marcas: [0, 5, 10, 15, 20], titulo: 'k = passos para trás no tempo' },
        y: { de: 0, ate: 1, marcas: [0, 0.5, 1], grade: false },
      },
      referencia('y', 1, { tracejada: true }),
      curva((k) => 0.5 ** k, { cor: 'erro' }),
      ...chamada(5, 0.36, 'start'),
      ...chamada(10, 0.24, 'start'),
      ...chamada(20, 0.1, 'end'),
      pontos(marcados, { cor: 'erro' }),
      rotulo(1, 0.5, 'k = 1: 0,5', { lado: 'direita' }),
    ),
  );
  return figura(desenho, {
    descricao: `A curva de 0,5 elevado a k despenca: ${marcados.map(([k, v]) => `${doisAlgarismos(v)} em k = ${k}`).join('; ')}`,
    legenda: `Dez passos deixam o gradiente cerca de mil vezes menor. Um fator acima de 1 faz o contrário e explode: 1,5²⁰ ≈ ${fator(1.5 ** 20)}.`,
  });
}

export function figuraGanhos(): string {
  const { ganhos, caminhoDaCelula } = medidas;
  const nomeDe = (rho: number) => `RNN, ρ = ${formatar(rho, rho === 1 ? 0 : 1)}`;
  // Rows are plotted at negative y so that row 0 is at the top and later rows go down. The name
  // sits 13 above the row and the value 20 below its dot. The axis runs from 0.5 to −4.5, which
  // fits five rows: four entries of ganhos and the LSTM at −ganhos.length. One more entry needs a
  // lower limit.
  const nome =
    (linha: number, conteudo: string, negrito = false): Marca =>
    ({ y, area }) =>
      texto(area.esquerda, y(-linha) - 13, conteudo, { negrito, contorno: true });
  const valor = (linha: number, ganho: number, cor: Cor): Marca[] => [
    pontos([[ganho, -linha]], { cor, raio: 5.5 }),
    ({ x, y }) => noMeio(x(ganho), y(-linha) + 20, fator(ganho), { cor, negrito: true, contorno: true }),
  ];
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      alturaDosDados: 300,
      titulo: 'Quanto de um sinal no passo 0 chega ao passo 20',
      x: {
        de: 1e-14,
        ate: 1e5,
        log: true,
        grade: true,
        marcas: [1e-12, 1e-8, 1e-4, 1, 1e4],
        // The axis hands over the value, not its exponent, so the logarithm recovers it: 1e-8
        // becomes −8. Rounding removes any floating-point residue, and it works because each mark
        // is a whole power of ten. A log axis also needs gains above zero.
        formato: (v) => potenciaDeDez(Math.round(Math.log10(v))),
        titulo: 'ganho (escala logarítmica)',
      },
      y: { de: -4.5, ate: 0.5, marcas: [] },
    },
    ...ganhos.flatMap(({ rho, semEntrada, saturada }, linha) => [
      referencia('y', -linha - 0.5, { cor: 'borda', largura: 1 }),
      nome(linha, nomeDe(rho)),
      segmentos([[saturada, -linha, semEntrada, -linha]], { cor: 'borda', largura: 4 }),
      ...valor(linha, semEntrada, 1),
      ...valor(linha, saturada, 2),
    ]),
    nome(ganhos.length, 'LSTM, célula f = 0,99', true),
    ...valor(ganhos.length, caminhoDaCelula, 3),
  );
  const cores = legendaDeCores(
    [
      [1, 'entradas zero (tanh linear)'],
      [2, 'entradas grandes (tanh saturada)'],
    ],
    { largura: LARGURA_DO_CELULAR },
  );
  const casos = ganhos.map((g) => `${nomeDe(g.rho)}: ${fator(g.semEntrada)} e ${fator(g.saturada)}`);
  return figura(paineis([desenho, cores], 1), {
    descricao: `O ganho em 20 passos, com entradas zero e com entradas grandes. ${casos.join('; ')}. Célula da LSTM: ${fator(caminhoDaCelula)}`,
    legenda:
      'Com entradas zero, o sinal some se ρ é menor que 1 e explode se é maior; só ρ = 1 o conserva. Com a tanh saturada, ele some nos quatro casos. Pela célula da LSTM, com f = 0,99, passa quase tudo.',
  });
}

export function figuraBaselines(): string {
  const { persistencia, rnn, linear, piso } = medidas.previsao;
  // The position in this list sets the row, with k = 0 at the top, and each bar gets its own
  // barras call so that it can have its own colour. The same list builds the labels and the
  // description. Bold is chosen by comparing erro with linear, so a model with exactly the same
  // error would be bold too.
  const modelos = [
    { nome: 'persistência', erro: persistencia, cor: 'texto-sec' },
    { nome: 'RNN (8 neurônios)', erro: rnn, cor: 1 },
    { nome: 'regressão linear', erro: linear, cor: 3 },
  ] as const;
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      alturaDosDados: 200,
      titulo: 'Erro quadrático no teste',
      nota: '(90 previsões do próximo valor)',
      x: {
        de: 0,
        ate: 0.01,
        marcas: [0, 0.0025, 0.005, 0.0075, 0.01],
        // Zero is falsy, so the origin takes the short label '0' and the other marks go through
        // n4.
        formato: (v) => (v ? n4(v) : '0'),
      },
      y: { de: -2.5, ate: 1.2, marcas: [] },
    },
    ...modelos.map(({ erro, cor }, k) =>
      barras([[-k, erro]], { cor, deitadas: true, largura: 0.42, opacidade: 0.7 }),
    ),
    referencia('x', piso, { cor: 'erro', tracejada: true, rotulo: 'piso do ruído' }),
    ...modelos.map(
      ({ nome, erro }, k): Marca =>
        ({ x, y }) =>
          texto(x(piso) + 8, y(-k) - 16, `${nome}: ${n4(erro)}`, { negrito: erro === linear }),
    ),
  );
  return figura(desenho, {
    descricao: `Erro no teste. ${modelos.map(({ nome, erro }) => `${nome}: ${n4(erro)}`).join('; ')}; piso do ruído: ${n4(piso)}`,
    legenda:
      'Os dois modelos que aprendem batem a persistência. A regressão ganha da RNN: uma combinação linear dos valores anteriores já prevê bem uma senoide. Ninguém desce abaixo do piso do ruído, 0,05².',
  });
}

export function figuraDesenrolada(): string {
  const entradas = ['1', '0,5', '−1'];
  // The number of measured states decides how many steps are drawn, while entradas is matched to
  // them by index and the width is divided by 3. A fourth state would need a fourth input and a
  // new divisor, or its label would read undefined.
  const estados = medidas.estados.map((estado) => vetor(estado, 2));
  const desenho = emDuasLarguras(540, (largura) => {
    const vao = (largura - 90) / 3;
    const meia = 0.32 * vao;
    const passos = estados.flatMap((estado, k) => {
      const x = 70 + vao * (k + 0.5);
      const h = `h${k + 1}`;
      // An arrow normally ends at the left edge of the next box, but the last step has no next
      // box. At a width of 540 the slot is 150 and meia is 48, so the third arrow would end at 445
      // + 150 − 48 = 547, outside the drawing; the minimum stops it at 530.
      const fim = Math.min(x + vao - meia, largura - 10);
      // Lines are stacked upwards, 14 apart, from y = 64. The narrow version therefore lists the
      // state first and the name second, so that the name reads above its value.
      const emCima = largura > LARGURA_DO_CELULAR ? [`${h} = ${estado}`] : [estado, `${h} =`];
      return [
        ...emCima.map((linha, n) => noMeio(x, 64 - 14 * n, linha, { tamanho: 11, cor: 1, negrito: true })),
        seta(x, 92, x, 72, { cor: 1 }),
        caixa(x, 114, 2 * meia, ['RNN', 'tanh(…)']),
        seta(x + meia, 114, fim, 114, { cor: 1 }),
        noMeio((x + meia + fim) / 2, 105, h, { tamanho: 11, cor: 1 }),
        seta(x, 160, x, 137),
        noMeio(x, 175, `x${k + 1} = ${entradas[k]}`),
        noMeio(x, 192, `passo ${k + 1}`, NOTA),
      ];
    });
    const svg = [
      tag('rect', {
        x: 4,
        y: 6,
        width: largura - 8,
        height: 198,
        rx: 10,
        ...tracos({ tracejada: true, largura: 1 }),
      }),
      noMeio(largura / 2, 26, 'mesmos pesos Wx, Wh e b em todos os passos', { cor: 'texto-sec' }),
      circulo(36, 114, 26, 'h0 = 0'),
      seta(62, 114, 70 + vao / 2 - meia, 114, { cor: 1 }),
      ...passos,
    ];
    return { largura, altura: 210, svg: svg.join('') };
  });
  return figura(desenho, {
    descricao: `A célula desenrolada em três passos. Ela lê 1, 0,5 e −1, e o estado passa por ${estados.join(', ')}`,
    legenda: 'As três caixas são a mesma célula. De um passo para o outro, só mudam a entrada e o estado.',
  });
}

export function figuraLstm(): string {
  // Gate outputs, c and h are read from the measurements, but 0,8, 0,5848, 0,5089 and 0,7982 are
  // typed into the drawing. They belong to the same step: 0,5848 + 0,5089 = 1,0937, and tanh of
  // that is 0,7982. If the measured example changes, these literals must change with it.
  const { f, i, g, o, c, h } = medidas.lstm;
  const portoes = [
    ['esquecimento', `σ → ${n4(f)}`, 2],
    ['entrada', `σ → ${n4(i)}`, 2],
    ['candidato', `tanh → ${n4(g)}`, 1],
    ['saída', `σ → ${n4(o)}`, 2],
  ] as const;
  const desenho = emDuasLarguras(540, (largura) => {
    const coluna = (k: number) => (largura * (k + 0.5)) / 4;
    const [meio, saida, fim] = [largura / 2, largura - 106, largura - 4];
    // These heights tie the layout together. A two-line gate box is 44 tall, so centring it at
    // topoDosPortoes + 22 puts its top exactly at 192, where the outgoing arrows begin. Arrows on
    // the belt stop at raio from each centre, so no line crosses a circle.
    const [esteira, produtos, topoDosPortoes, raio] = [46, 138, 192, 11];
    const pelaEsteira = (de: number, ate: number) => seta(de, esteira, ate, esteira, { cor: 3, largura: 3 });
    // Goes straight up from a gate to the height of the products, then sideways to the circle. The
    // input gate arrives at the left edge and the candidate at the right, so ate must be the near
    // side of the circle for each.
    const aoProduto = (x: number, ate: number) =>
      setaPor([
        [x, topoDosPortoes],
        [x, produtos],
        [ate, produtos],
      ]);
    const svg = [
      texto(4, 20, 'c(t−1) = 0,8', { cor: 3, negrito: true }),
      texto(fim, 20, `c(t) = ${n4(c)}`, { cor: 3, negrito: true, ancora: 'end' }),
      pelaEsteira(4, coluna(0) - raio),
      circulo(coluna(0), esteira, raio, '×'),
      pelaEsteira(coluna(0) + raio, meio - raio),
      noMeio((coluna(0) + meio) / 2, esteira - 9, 'f×c = 0,5848', { tamanho: 11 }),
      circulo(meio, esteira, raio, '+'),
      pelaEsteira(meio + raio, fim),

      seta(coluna(0), topoDosPortoes, coluna(0), esteira + raio),
      aoProduto(coluna(1), meio - raio),
      aoProduto(coluna(2), meio + raio),
      circulo(meio, produtos, raio, '×'),
      seta(meio, produtos - raio, meio, esteira + raio),
      texto(meio - 8, 98, 'i×g = 0,5089', { tamanho: 11, ancora: 'end' }),

      seta(saida, esteira, saida, 73),
      caixa(saida, 88, 44, ['tanh'], 'texto-sec'),
      texto(saida + 28, 92, '= 0,7982', { tamanho: 11 }),
      seta(saida, 103, saida, produtos - raio),
      circulo(saida, produtos, raio, '×'),
      setaPor([
        [coluna(3), topoDosPortoes],
        [coluna(3), 174],
        [saida, 174],
        [saida, produtos + raio],
      ]),
      seta(saida + raio, produtos, fim, produtos, { cor: 1, largura: 2 }),
      texto(fim, produtos - 12, `h(t) = ${n4(h)}`, { cor: 1, negrito: true, ancora: 'end' }),

      ...portoes.flatMap(([nome, valor, cor], k) => [
        caixa(coluna(k), topoDosPortoes + 22, Math.min(108, largura / 4 - 3), [nome, valor], cor),
        seta(coluna(k), 260, coluna(k), topoDosPortoes + 45),
      ]),
      caixa(meio, 275, largura - 8, ['entrada dos portões: [h(t−1) = 0,5 ; x(t) = 1]'], 'texto-sec'),
    ];
    return { largura, altura: 296, svg: svg.join('') };
  });
  return figura(desenho, {
    descricao: `Um passo de LSTM. A célula entra com 0,8, é multiplicada pelo portão de esquecimento, recebe 0,5089 e sai com ${n4(c)}. A tanh dela, vezes o portão de saída, dá h = ${n4(h)}`,
    legenda:
      'A linha grossa, no alto, é a esteira. Nela, a memória só encontra um produto e uma soma: nenhuma matriz de pesos, nenhuma tanh.',
  });
}
