/*
 * Draws the four figures on decision trees and returns each as a string. The first plots the
 * candidate cuts already worked out in dados.ts; the next two generate points from a fixed seed,
 * grow a tree on them with folhas and turn its leaves into steps or rectangles; the last lays out
 * a solved example by hand, in raw coordinates. Each figure carries a description and a legend, in
 * which some numbers are computed and others typed, so a change to data, seed or depth also means
 * rereading the text.
 */
import { formatar } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { gini } from '../../../src/labs/math/modelos';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  barras,
  curva,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { seta, tag, texto, tinta } from '../../figuras/base';
import { type Folha, folhas } from './arvore';
import { clientes, cortesPorIdade, giniDoPai, melhorCorte } from './dados';

const f3 = (valor: number) => formatar(valor, 3);

// ---------------------------------------------------------------- os cortes candidatos

export function figuraCortes(): string {
  // Comparing limiar === melhor further down is exact despite the fractions, because melhorCorte
  // is itself one of the elements of cortesPorIdade and not a recomputed value.
  const melhor = melhorCorte.limiar;
  // The axis starts below zero to leave a strip under the bars for the clients. Its marks still
  // begin at 0, since a negative Gini has no meaning.
  const chao = -0.09;
  // Returns the dots of one class, not a yes or no. They all sit at chao / 2 = −0.045, the middle
  // of the strip, so only their age tells them apart.
  const comprou = (sim: 0 | 1) =>
    clientes.filter(([, c]) => c === sim).map(([idade]) => [idade, chao / 2] as const);
  // The order of the layers matters. Those who did not buy are drawn twice, a dot of radius 5 and
  // then one of radius 3 in the background colour, which leaves the ring that the legend calls
  // 'anel'. Each bar has its own barras call because the winning one takes another colour. The y
  // axis ends at 0.56 to fit the parent's line, at 1 − (3/8)² − (5/8)² = 0.469, and the label of
  // the best cut at 0.5.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 350,
      x: { de: 16, ate: 54, marcas: clientes.map(([idade]) => idade), titulo: 'idade' },
      y: { de: chao, ate: 0.56, marcas: [0, 0.25, 0.5], titulo: 'Gini ponderado dos dois filhos' },
    },
    segmentos(
      cortesPorIdade.map(({ limiar }) => [limiar, chao, limiar, 0]),
      { tracejada: true },
    ),
    ...cortesPorIdade.map(({ limiar, ponderado }) =>
      barras([[limiar, ponderado]], {
        largura: 1.5,
        ...(limiar === melhor ? { cor: 'ok' } : { cor: 1, opacidade: 0.5 }),
      }),
    ),
    pontos(comprou(0), { cor: 'erro', raio: 5 }),
    pontos(comprou(0), { cor: 'superficie', raio: 3 }),
    pontos(comprou(1), { cor: 'ok', raio: 5 }),
    referencia('y', giniDoPai, { tracejada: true, rotulo: `pai: ${f3(giniDoPai)}` }),
    ...cortesPorIdade.map(({ limiar, ponderado }) =>
      rotulo(limiar, ponderado, f3(ponderado), {
        folga: 4,
        tamanho: 11,
        ...(limiar === melhor && { cor: 'ok', negrito: true }),
      }),
    ),
    segmentos([[melhor, melhorCorte.ponderado + 0.05, melhor, 0.5]], { cor: 'ok', largura: 1 }),
    rotulo(melhor, 0.5, `melhor corte: idade ≤ ${melhor}`, { cor: 'ok', negrito: true, folga: 4 }),
  );
  const legenda = legendaDeCores(
    [
      ['ok', 'comprou'],
      ['erro', 'não comprou', 'anel'],
    ],
    { largura: LARGURA_DO_CELULAR },
  );
  // The description takes its Ginis and best threshold from the data, but the legend has 0,1875,
  // 31 and 23,5 typed in. Changing clientes means redoing those by hand. The runner-up at 23.5 has
  // a pure left side and 1 against 5 on the right: 6/8 · 0.278 = 0.208.
  return figura(paineis([grafo, legenda], 1), {
    descricao: `Os oito clientes no eixo da idade e, entre cada dois vizinhos, uma barra com o Gini ponderado do corte: ${cortesPorIdade.map((c) => f3(c.ponderado)).join('; ')}. A menor é a de idade ≤ ${melhor}. O Gini do pai é ${f3(giniDoPai)}.`,
    legenda:
      'Cada barra é um corte candidato, entre duas idades vizinhas. O menor Gini ponderado, 0,1875, está em idade ≤ 31: à direita só há quem comprou. O segundo colocado, 23,5, isola dois clientes que não compraram, mas deixa o lado direito mais misturado.',
  });
}

// ---------------------------------------------------------------- a árvore de regressão

/** A tendência verdadeira dos 60 pontos: sobe, com ondas leves. */
const tendencia = (x: number) => 1 + 0.9 * x - 0.3 * Math.sin(1.15 * x);
/**
 * Where the shaded area begins. It must stay to the right of the largest x drawn in
 * sessentaPontos, which is 0.4 + 9.3 = 9.7 at most with rng() between 0 and 1. The texts of the
 * figure repeat this 10 by hand.
 */
const FIM_DO_TREINO = 10;
/**
 * Serves as the end of the axis and as the upper limit of the region given to folhas, so the last
 * step of each tree runs to the edge of the chart instead of stopping at the last point.
 */
const FIM_DO_EIXO = 14;

function sessentaPontos() {
  // One seeded generator supplies both the positions and the noise. The order of the draws is
  // therefore part of the data: taking the noise before x, or adding a draw, would change all the
  // points that follow.
  const rng = criarRng(73204);
  return Array.from({ length: 60 }, () => {
    const x = 0.4 + 9.3 * rng();
    // x goes in a list of one item because folhas treats each example as a vector of features.
    return { x: [x], y: tendencia(x) + 0.8 * sortearNormal(rng) };
  });
}

export function figuraRegressao(): string {
  const exemplos = sessentaPontos();
  // Turns each leaf into two points at the height of its mean, one at its start and one at its
  // end. folhas returns the left side before the right, so the points come out in rising x, and
  // neighbouring leaves share a limit, which makes the line draw the vertical riser. Cuts fall
  // only between training values, so nothing splits the stretch after the last point and the step
  // there stays flat.
  const escada = (profundidade: number) =>
    folhas(exemplos, profundidade, [0], [FIM_DO_EIXO]).flatMap(({ de, ate, media }) => [
      [de[0]!, media] as const,
      [ate[0]!, media] as const,
    ]);
  // The trend at x = 14 is 1 + 12.6 plus a small wave, about 13.7. The label, the description and
  // the legend all reuse this text, so they agree if the trend changes.
  const real = formatar(tendencia(FIM_DO_EIXO), 1);
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 290,
      x: { de: 0, ate: FIM_DO_EIXO, marcas: [0, 2, 4, 6, 8, 10, 12, 14], titulo: 'x' },
      y: { de: 0, ate: 16, marcas: [0, 4, 8, 12, 16], titulo: 'y' },
    },
    regiao([FIM_DO_TREINO, 0, FIM_DO_EIXO, 16], { cor: 'erro-suave', opacidade: 1 }),
    pontos(
      exemplos.map(({ x, y }) => [x[0]!, y]),
      { cor: 'texto-sec', raio: 2.5, opacidade: 0.7 },
    ),
    curva(tendencia, { cor: 'texto', largura: 1.5, tracejada: true }),
    linha(escada(5), { cor: 1, largura: 2 }),
    linha(escada(2), { cor: 2 }),
    rotulo(12, 1, 'fora do treino', { cor: 'erro' }),
    rotulo(FIM_DO_EIXO, tendencia(FIM_DO_EIXO), `valor real: ${real}`, { lado: 'esquerda', folga: 14 }),
  );
  const legenda = legendaDeCores(
    [
      [2, 'profundidade 2 (4 folhas)'],
      [1, 'profundidade 5'],
      ['texto', 'tendência real (tracejada)'],
    ],
    { largura: LARGURA_DO_CELULAR },
  );
  return figura(paineis([grafo, legenda], 1), {
    descricao: `Sessenta pontos que sobem, de x = 0,4 a 9,7. A árvore de profundidade 2 faz quatro degraus; a de profundidade 5, muitos, que seguem os pontos. Depois de x = 10 as duas ficam planas, e a tendência real continua até ${real}.`,
    legenda: `Os mesmos 60 pontos. A profundidade 2 faz uma escada grosseira; a 5 já segue o ruído. Depois de x = 10 não há dados de treino: as duas ficam planas, enquanto a tendência real vai até ${real} em x = 14.`,
  });
}

// ---------------------------------------------------------------- a fronteira em degraus

/** 160 pontos num quadrado; a classe diz se estão acima da diagonal. */
function pontosDaDiagonal() {
  const rng = criarRng(1);
  return Array.from({ length: 160 }, () => {
    // x₁ is drawn before x₂, and swapping them would mirror the cloud. A point exactly on the
    // diagonal would get class 0, because the comparison is strict.
    const [x1, x2] = [rng(), rng()];
    return { x: [x1, x2] as const, y: x2 > x1 ? 1 : 0 };
  });
}

/**
 * Takes either the class of a point, 0 or 1, or the mean of a leaf, which is its share of class 1.
 * One function thus gives points and regions matching colours: a leaf with mean 0.8 is painted
 * like class 1, and an even 0.5 goes with class 0.
 */
const corDaClasse = (acima: number) => (acima > 0.5 ? 1 : 2);

function retangulo({ de, ate, media }: Folha) {
  // Reads the leaf's limits as two opposite corners, de with the smaller values and ate with the
  // larger. The casts hold only for trees grown on exactly two features.
  const [[x1, y1], [x2, y2]] = [de as [number, number], ate as [number, number]];
  // The first corner is repeated at the end so that the line closes the rectangle.
  const contorno = [
    [x1, y1],
    [x2, y1],
    [x2, y2],
    [x1, y2],
    [x1, y1],
  ] as const;
  return [
    regiao([x1, y1, x2, y2], { cor: corDaClasse(media), opacidade: 0.14 }),
    linha(contorno, { cor: 'texto-sec', largura: 1 }),
  ];
}

export function figuraDegraus(): string {
  const exemplos = pontosDaDiagonal();
  // Depth 6 allows up to 64 leaves, but a node with a single class has a sum of squares of 0 and
  // stops early. That is why the texts below use regioes.length and not a fixed number.
  const regioes = folhas(exemplos, 6, [0, 0], [1, 1]);
  const daClasse = (y: number) => exemplos.filter((e) => e.y === y).map((e) => e.x);
  // The rectangles come first so that the points and the dashed diagonal are drawn over them.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      mesmaEscala: true,
      x: { marcas: [], titulo: 'x₁' },
      y: { marcas: [], titulo: 'x₂' },
    },
    ...regioes.flatMap(retangulo),
    pontos(daClasse(0), { cor: corDaClasse(0), raio: 2.5 }),
    pontos(daClasse(1), { cor: corDaClasse(1), raio: 2.5 }),
    segmentos([[0, 0, 1, 1]], { cor: 'texto', largura: 2, tracejada: true }),
  );
  return figura(grafo, {
    descricao: `Um quadrado com ${daClasse(1).length} pontos de uma classe acima da diagonal e ${daClasse(0).length} da outra abaixo. A árvore o divide em ${regioes.length} retângulos, que acompanham a diagonal em degraus.`,
    legenda: `Tracejada, a fronteira real, x₂ = x₁. Uma árvore de profundidade 6 precisou de ${regioes.length} folhas para imitá-la, e ainda erra nos cantos dos degraus. Uma regressão logística faria isso com uma reta só. A árvore, com um corte numa feature nova: x₂\u00a0−\u00a0x₁\u00a0≤\u00a00.`,
  });
}

// ---------------------------------------------------------------- o exemplo resolvido

type Mistura = readonly [bons: number, maus: number];

/** Um nó: quantos clientes, uma barra com a mistura de bons e maus e o Gini. */
function no(centro: number, topo: number, mistura: Mistura): string {
  const [bons, maus] = mistura;
  const [largura, barra] = [164, 140];
  // The bar is centred in the box and its green part is proportional to the good clients. For [4,
  // 1] around x = 92, it starts at 22, green takes 140 · 4/5 = 112 and red the remaining 28. The
  // mixture cannot be empty, since the total is the divisor.
  const [x, verde] = [centro - barra / 2, (barra * bons) / (bons + maus)];
  const faixa = { y: topo + 28, height: 14 };
  const dizer = (y: number, conteudo: string, negrito = false) =>
    texto(centro, topo + y, conteudo, { ancora: 'middle', negrito });
  // SVG paints in document order, so the box must come before the texts and bars that sit on it.
  // All the heights are offsets from topo and fit within its 84 units.
  return [
    tag('rect', {
      x: centro - largura / 2,
      y: topo,
      width: largura,
      height: 84,
      rx: 7,
      fill: tinta('superficie'),
      stroke: tinta('texto-sec'),
      'stroke-width': 1.5,
    }),
    dizer(19, `${bons + maus} clientes`, true),
    tag('rect', { x, width: verde, ...faixa, fill: tinta('ok') }),
    tag('rect', { x: x + verde, width: barra - verde, ...faixa, fill: tinta('erro') }),
    dizer(58, `${bons} ${bons > 1 ? 'bons' : 'bom'}, ${maus} ${maus > 1 ? 'maus' : 'mau'}`),
    dizer(75, `Gini ${formatar(gini(mistura))}`),
  ].join('');
}

export function figuraExemplo(): string {
  // Must equal the sum of filhos, class by class: 4 + 1 and 1 + 4. Its total is the divisor of the
  // weights, so otherwise they would not add up to 1.
  const pai: Mistura = [5, 5];
  const filhos: [Mistura, Mistura] = [
    [4, 1],
    [1, 4],
  ];
  // Each child has Gini 1 − 0.64 − 0.04 = 0.32 and weighs 5/10, so the average is 0.16 + 0.16 =
  // 0.32 and the gain is 0.5 − 0.32 = 0.18.
  const ponderado = soma(filhos.map((f) => (soma(f) / soma(pai)) * gini(f)));
  const n = (valor: number) => formatar(valor);
  const parcelas = filhos.map((f) => `${soma(f)}/${soma(pai)} · ${n(gini(f))}`).join(' + ');
  const meio = { ancora: 'middle' } as const;
  // The coordinates are fixed and mirror around x = 180. The parent ends at 8 + 84 = 92, the
  // question and arrows fill the gap down to the children at 160, and those end at 244, above the
  // two lines of sums. Moving a box means moving its arrow and labels too.
  const svg = [
    no(180, 8, pai),
    texto(180, 110, 'renda ≤ 3.000?', { ...meio, negrito: true }),
    seta(150, 118, 104, 156),
    seta(210, 118, 256, 156),
    texto(114, 136, 'sim', { ancora: 'end' }),
    texto(246, 136, 'não'),
    no(92, 160, filhos[0]),
    no(268, 160, filhos[1]),
    texto(180, 270, `média ponderada: ${parcelas} = ${n(ponderado)}`, meio),
    texto(180, 292, `ganho: ${n(gini(pai))} − ${n(ponderado)} = ${n(gini(pai) - ponderado)}`, {
      ...meio,
      negrito: true,
      cor: 'ok',
    }),
  ];
  // The description has the counts and Ginis typed in, while the drawing computes its own, so new
  // values for pai or filhos call for a new text here.
  return figura(
    { largura: LARGURA_DO_CELULAR, altura: 304, svg: svg.join('') },
    {
      descricao:
        'Um nó com 5 clientes bons e 5 maus, de Gini 0,5. A pergunta "renda ≤ 3.000?" manda 4 bons e 1 mau para a esquerda e 1 bom e 4 maus para a direita, cada lado com Gini 0,32. O ganho é 0,18.',
      legenda:
        'As barras mostram a mistura de cada nó: verde para os bons, vermelho para os maus. Quanto mais pura a barra, menor o Gini. A árvore escolhe a pergunta que mais o reduz.',
    },
  );
}
