/*
 * Draws the figures of a lesson on imbalanced data. Every exported function follows the same path:
 * it builds drawings from tables, charts, flows or bars, arranges them with paineis where there
 * are several, and hands the result to figura with a descricao and a legenda. The numbers come
 * from the evaluated thresholds in dados, from the project's medidas, or from literals typed here.
 * The functions keep no state and can run in any order, but much of the prose repeats figures by
 * hand, so a change in the data means rereading the texts too.
 */
import { formatar, n3, porcento } from '../../../src/formato';
import {
  type Cor,
  celulas,
  comparacao,
  type Desenho,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  letreiro,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { tag, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/dados-desbalanceados';
import { avaliar, CORRECOES, maisBarato, melhorF1, porLimiar } from './dados';

/**
 * An (x, y) point in axis units, not pixels; the chart's scales convert it when a mark is drawn.
 */
type Par = readonly [number, number];

// ---------------------------------------------------------------- duas matrizes de confusão

function matriz(
  titulo: string,
  { vp, fn, fp, vn }: ReturnType<typeof avaliar>,
  cor: Cor,
  conclusoes: readonly string[],
): Desenho {
  // Counts are shown with zero decimals. The colour tells the kind of outcome: both hits are 'ok',
  // a missed fraud is 'erro' and a false alarm is the milder 'aviso'.
  const celula = (quantas: number, nota: string, fundo: Cor) => ({
    texto: formatar(quantas, 0),
    nota,
    cor: fundo,
  });
  // Rows are the real class and columns the predicted one, fraud first in both, so each row adds
  // up to a real total: 73 + 27 = 100 frauds and 63 + 9,837 = 9,900 legitimate at threshold 0.6.
  // Swapping fn and fp would still compile but would put each count under the wrong headings.
  const grade = celulas(
    [
      [celula(vp, 'VP', 'ok'), celula(fn, 'FN', 'erro')],
      [celula(fp, 'FP', 'aviso'), celula(vn, 'VN', 'ok')],
    ],
    {
      colunas: ['fraude', 'legítima'],
      linhas: ['fraude', 'legítima'],
      tituloColunas: 'Previsto',
      tituloLinhas: 'Real',
      lado: 98,
      altura: 44,
    },
  );
  // Shared by the text above and below the grid, so that both blocks have the same width.
  const largura = 290;
  // Title, grid and conclusions are stacked in one column. Only the conclusions take the caller's
  // colour. The as const keeps each [text, options] pair a tuple instead of widening it to an
  // array.
  return paineis(
    [
      letreiro(
        largura,
        [titulo, { negrito: true }],
        ['10.000 transações, 100 fraudes', { cor: 'texto-sec' }],
      ),
      grade,
      letreiro(largura, ...conclusoes.map((frase) => [frase, { cor }] as const)),
    ],
    1,
  );
}

/**
 * Contrasts a model that never raises an alert with the trained one at its best F1. The counts in
 * the grids are computed, but the conclusions are typed text and must be kept in step with them:
 * accuracy (73 + 9,837) / 10,000 = 99.10%, recall 73/100, precision 73 / (73 + 63) = 53.7%.
 */
export const figuraMatrizes = () =>
  figura(
    paineis([
      matriz('Responde sempre "legítima"', avaliar(0, 0), 'erro', [
        'acurácia: 9.900/10.000 = 99,00%',
        'recall: 0/100 = 0%',
        'não pega nenhuma fraude',
      ]),
      matriz('Modelo treinado, limiar 0,6', melhorF1, 'ok', [
        'acurácia: 9.910/10.000 = 99,10%',
        'recall: 73/100 = 73%',
        'precisão: 73/136 = 53,7%',
      ]),
    ]),
    {
      descricao:
        'Duas matrizes de confusão. Responder sempre "legítima" dá acurácia de 99,00% e recall de 0%. O modelo treinado tem acurácia de 99,10%, recall de 73% e precisão de 53,7%.',
      legenda:
        'Ignorar o problema já rende 99%. O modelo útil ganha só 0,1 ponto de acurácia, mas vai de 0 a 73 fraudes pegas. Quem enxerga a diferença são o recall e a precisão.',
    },
  );

// ---------------------------------------------------------------- SMOTE

const COMUNS: readonly Par[] = [
  [0.6, 1.2],
  [1.3, 0.7],
  [2.2, 1.3],
  [3, 0.6],
  [3.6, 1.6],
  [4.3, 0.9],
  [5.4, 1.1],
  [6.1, 0.6],
  [6.5, 1.9],
  [7.3, 1.2],
  [6, 3.2],
  [7, 2.9],
  [7.6, 3.8],
  [6.6, 4.2],
  [5.7, 5.4],
  [7.2, 5.1],
  [6.4, 6],
  [7.5, 6.6],
  [6.9, 7.4],
  [6.2, 8.2],
  [7.4, 8.4],
  [0.5, 4.4],
];

/**
 * Returns a mark that waits for the chart's scales before it draws. The path starts 8 units above
 * the centre and goes to the right, bottom and left corners before closing, so the diamond is 16
 * units wide and tall whatever the axis ranges are.
 */
const losango =
  ([px, py]: Par, cor: Cor): Marca =>
  ({ x, y, rotulos }) => {
    // Registers the diamond's place with the chart's label handling. The 8 is the same half-width
    // used in the path below, so the two should change together.
    rotulos.ocuparPonto(x(px), y(py), 8);
    return tag('path', {
      d: `M${x(px).toFixed(1)} ${(y(py) - 8).toFixed(1)}l8 8l-8 8l-8 -8z`,
      fill: tinta(cor),
    });
  };

/**
 * Works out by hand the synthetic point that figuraSmote plots: v − x = (4 − 2; 7 − 3) = (2; 4),
 * times 0.4 gives (0.8; 1.6), plus x = (2; 3) gives (2.8; 4.6). The lines are plain text, so
 * changing the points in figuraSmote means redoing this sum.
 */
function contaDoSmote(): Desenho {
  const largura = 240;
  // The as const keeps 'texto-sec' as a literal type; as a plain string it would not fit a colour
  // option.
  const apagado = { cor: 'texto-sec' } as const;
  // Built before the frame because the frame's height depends on the height of this text.
  const conta = letreiro(
    largura,
    ['novo = x + λ·(v − x)', { negrito: true }],
    ['λ sorteado entre 0 e 1: aqui, 0,4', apagado],
    ['v − x = (2; 4)', {}],
    ['λ·(v − x) = (0,8; 1,6)', {}],
    ['novo = (2,8; 4,6)', { negrito: true, cor: 4 }],
    ['λ = 0 cai em x; λ = 1, em v;', apagado],
    ['λ = 0,5, no meio do caminho.', apagado],
    ['Sempre entre duas fraudes.', apagado],
  );
  // The frame is inset 4 units on each side (240 − 8 = 232 wide) and reaches 4 units above and
  // below the text. Its negative y only fits in the drawing because the group is moved down
  // afterwards.
  const moldura = tag('rect', {
    x: 4,
    y: -4,
    width: largura - 8,
    height: conta.altura + 8,
    rx: 8,
    ...tracos({ cor: 'borda' }),
  });
  // Moving everything down 16 units puts the frame between 12 and conta.altura + 20, and the extra
  // 28 of height leaves 8 free below it. The frame comes before the text because SVG paints in
  // document order, which keeps the text on top.
  return {
    largura,
    altura: conta.altura + 28,
    svg: tag('g', { transform: 'translate(0 16)' }, moldura + conta.svg),
  };
}

/**
 * Plots one SMOTE step beside its arithmetic. The three highlighted points are the ones
 * contaDoSmote explains, and the description repeats their coordinates as text, so all three
 * places must agree.
 */
export function figuraSmote(): string {
  // The as const makes each point a tuple of fixed length, which is what lets it be spread into
  // the two coordinate arguments of rotulo. The third point must lie on the segment between the
  // others: from x it moves 0.8 across and 1.6 up, the same 1 to 2 ratio as the full (2; 4).
  const [x, v, novo] = [
    [2, 3],
    [4, 7],
    [2.8, 4.6],
  ] as const;
  // Used by both the chart and its colour legend, so that they line up when stacked.
  const largura = 340;
  // Spreading both ends turns the segment into four numbers, [2, 3, 4, 7]. The points (5, 2.5) and
  // (1.5, 6) are further frauds that take no part in the interpolation. Only the synthetic point
  // is a diamond, so shape as well as colour sets it apart from the real ones.
  const plano = grafico(
    {
      largura,
      altura: 300,
      x: { de: 0, ate: 8, marcas: [0, 2, 4, 6, 8], titulo: 'x₁: valor médio dos pedidos' },
      y: { de: 0, ate: 9, marcas: [0, 3, 6, 9], titulo: 'x₂: idade da conta' },
    },
    pontos(COMUNS, { cor: 6, raio: 3.5, opacidade: 0.55 }),
    segmentos([[...x, ...v]], { cor: 4, largura: 2, tracejada: true }),
    pontos([x, v, [5, 2.5], [1.5, 6]], { cor: 2, raio: 6 }),
    losango(novo, 4),
    rotulo(...x, 'x = (2; 3)', { lado: 'abaixo', cor: 2, folga: 10 }),
    rotulo(...v, 'v = (4; 7)', { cor: 2, folga: 10 }),
    rotulo(...novo, 'ponto novo', { lado: 'direita', cor: 4, negrito: true, folga: 12 }),
  );
  // The colour numbers repeat those given to the marks above: 6 for the common class, 2 for real
  // frauds, 4 for the synthetic point and its segment. Changing one side alone would make the
  // legend wrong.
  const cores = legendaDeCores(
    [
      [6, 'classe comum'],
      [2, 'fraude real'],
      [4, 'sintética'],
    ],
    { largura },
  );
  // The inner one-column panel ties the legend to its chart, so the outer arrangement treats both
  // as a single drawing next to the calculation.
  return figura(paineis([paineis([plano, cores], 1), contaDoSmote()]), {
    descricao:
      'A classe comum em cinza-azulado e quatro fraudes em laranja: (2; 3), (4; 7), (5; 2,5) e (1,5; 6). Um segmento tracejado liga (2; 3) a (4; 7), e o ponto sintético (2,8; 4,6) fica sobre ele, junto da conta que o produz.',
    legenda:
      'O SMOTE pega um exemplo da classe rara, sorteia um dos seus k vizinhos mais próximos na mesma classe e cria um ponto a uma fração λ do caminho entre os dois.',
  });
}

// ---------------------------------------------------------------- a ordem das operações

export function figuraOrdem(): string {
  // Start box shared by both flows. It has no coluna because the position differs: 0.5 centres it
  // over two columns in the right flow, and 0 fits the single column of the wrong one.
  const dados = { linha: 0, titulo: 'Dados', nota: '10.000, 1% de fraudes' };
  // Column 0 is the training branch and column 1 the test branch. Two chains leave 'separar' and
  // meet at 'metricas', and none links 'reamostrar' to 'teste', which is the point of the figure.
  // 'modelo' and 'metricas' share row 4, so their link runs sideways. A stratified 80/20 split of
  // 100 frauds gives the 80 and 20 in the notes.
  const certo = fluxo({
    largura: 330,
    ocupacao: 0.88,
    alturaDaLinha: 66,
    caixas: {
      dados: { ...dados, coluna: 0.5 },
      separar: { coluna: 0.5, linha: 1, titulo: 'Separar', nota: 'estratificado' },
      treino: { coluna: 0, linha: 2, titulo: 'Treino (80%)', nota: '80 fraudes' },
      reamostrar: { coluna: 0, linha: 3, titulo: 'Reamostrar aqui', nota: 'SMOTE, over ou under', cor: 4 },
      modelo: { coluna: 0, linha: 4, titulo: 'Treinar o modelo' },
      teste: { coluna: 1, linha: 2, titulo: 'Teste (20%)', nota: '20 fraudes, intocado' },
      metricas: { coluna: 1, linha: 4, titulo: 'Métricas honestas', cor: 'ok' },
    },
    ligacoes: [
      ...emFila('dados', 'separar', 'treino', 'reamostrar', 'modelo', 'metricas'),
      ...emFila('separar', 'teste', 'metricas'),
    ],
  });
  // The last box sits at row 3.25, a quarter of 66, or 16.5 units, lower than a whole row would
  // put it; its note is the longest in this flow. The links are copied with the error colour
  // placed after the spread, so it wins over any colour already there.
  const errado = fluxo({
    largura: 250,
    alturaDaLinha: 66,
    caixas: {
      dados: { ...dados, coluna: 0 },
      reamostrar: { coluna: 0, linha: 1, titulo: 'Reamostrar tudo', nota: 'SMOTE ou over', cor: 4 },
      separar: { coluna: 0, linha: 2, titulo: 'Separar', nota: 'treino | teste' },
      vazou: {
        coluna: 0,
        linha: 3.25,
        titulo: 'O teste já foi visto',
        nota: 'cópias e vizinhos do mesmo ponto caem dos dois lados',
        cor: 'erro',
      },
    },
    ligacoes: emFila('dados', 'reamostrar', 'separar', 'vazou').map((ligacao) => ({
      ...ligacao,
      cor: 'erro',
    })),
  });
  // Takes the title's width from the drawing below it, so the same helper serves flows of 330 and
  // 250 units.
  const comTitulo = (titulo: string, cor: Cor, desenho: Desenho) =>
    paineis([letreiro(desenho.largura, [titulo, { cor, negrito: true }]), desenho], 1);

  // Both flows get their titles before being paired, so each heading stays attached to its own
  // drawing.
  return figura(
    paineis([
      comTitulo('Certo: separar antes', 'ok', certo),
      comTitulo('Errado: separar depois', 'erro', errado),
    ]),
    {
      descricao:
        'No fluxo certo, os dados são separados, só o treino é reamostrado e o teste fica intocado. No errado, todos os dados são reamostrados antes da separação, e cópias do mesmo ponto caem no treino e no teste.',
      legenda:
        'Separe primeiro e reamostre só o treino. Na validação cruzada, o <code>Pipeline</code> do imbalanced-learn repete essa ordem em cada fold.',
    },
  );
}

// ---------------------------------------------------------------- as correções no projeto

export function figuraCorrecoes(): string {
  // logistica and boosting are read with the ids in CORRECOES, so each correction listed there
  // needs an entry in both.
  const { logistica, boosting, teste } = medidas;
  // The spoken description is built from the same values as the bars, with the same formatter, so
  // the two cannot drift apart.
  const ditos = CORRECOES.map(([id, nome]) => `${nome}: ${n3(logistica[id])} e ${n3(boosting[id])}`);
  // The axis starts at 0.06, not zero, so lengths on it are not proportional to the AP, and its
  // limits are fixed: new measurements must fit between 0.06 and 0.195. Labels stay only where the
  // rounded hundredths divide by 4: 0.08, 0.12 and 0.16 are written, while 0.10 gives 10 % 4 = 2
  // and stays blank. Rounding comes first because 100 * ap may not be a whole number in floating
  // point. In the legend the numbers follow medidas, but the claims about which correction does
  // better are fixed wording.
  return figura(
    comparacao({
      series: [
        [1, 'regressão logística'],
        [2, 'boosting'],
      ],
      linhas: CORRECOES.map(([id, nome]) => ({
        nome,
        valores: [logistica[id], boosting[id]],
      })),
      eixo: {
        de: 0.06,
        ate: 0.195,
        marcas: [0.08, 0.1, 0.12, 0.14, 0.16, 0.18],
        // No celular só cabe o número de uma linha de grade a cada duas.
        formato: (ap) => (Math.round(100 * ap) % 4 ? '' : formatar(ap)),
        titulo: 'AP no mês seguinte',
      },
      formato: n3,
    }),
    {
      descricao: `A precisão média da logística e a do boosting, com cada correção. ${ditos.join('. ')}.`,
      legenda: `Nenhuma correção melhorou a ordem da logística: a AP fica entre ${n3(logistica.smote)} e ${n3(logistica.nenhuma)}. No boosting, todas baixaram a AP neste mês, e o SMOTE mais que as outras. O undersampling guarda 10% dos pedidos normais. Uma ordem sorteada daria ${n3(teste.prevalencia)}.`,
    },
  );
}

// ---------------------------------------------------------------- o custo de cada limiar

export function figuraCustos(): string {
  // These costs are in reais and are read ready-made; nothing about them is computed here except
  // the change of unit and one ratio in the legend.
  const { custo } = medidas;
  // Converts reais to thousands once, so 70,000 becomes 70, the unit of the axis title, the bars
  // and the description. Each row carries an array with a single value because the comparison
  // takes a list of values per row, and here there is just one series.
  const linhas = (
    [
      ['Sem peso, limiar 0,5', custo.semPeso],
      ['Balanced, limiar 0,5', custo.comPeso],
      ['Sem peso, limiar fora do fold', custo.foraDoFold],
      ['Sem peso, limiar dos custos (1/30)', custo.pelaConta],
      ['Sem peso, melhor limiar no teste', custo.noTeste],
    ] as const
  ).map(([nome, reais]) => ({ nome, valores: [reais / 1000] }));
  // One decimal of a thousand, so the shown costs are rounded to the nearest R$ 100.
  const mil = (valor: number) => formatar(valor, 1);
  // The axis runs from 68 to 126 thousand, so costs outside that range would need new limits. The
  // non-null assertion on valores[0] holds because every row above is built with exactly one
  // value. The percentage in the legend is a ratio minus one: a cost 1.05 times the one in the
  // last row would read as 5%.
  return figura(
    comparacao({
      linhas,
      eixo: { de: 68, ate: 126, marcas: [70, 80, 90, 100, 110], titulo: 'custo do mês seguinte (mil R$)' },
      formato: mil,
    }),
    {
      descricao: `O custo do mês, em milhares de reais. ${linhas.map(({ nome, valores }) => `${nome}: ${mil(valores[0]!)}`).join('. ')}.`,
      legenda: `O modelo com pesos só parecia melhor porque 0,5 era o limiar errado para o outro. O limiar dos custos fica a ${porcento(custo.pelaConta / custo.noTeste - 1, 1)} da última linha, que é otimista: ela escolhe o limiar olhando o próprio teste. O limiar fora do fold, procurado só no treino, é explicado mais adiante.`,
    },
  );
}

// ---------------------------------------------------------------- as métricas contra o limiar

export function figuraLimiares(): string {
  // Each entry holds the property name in porLimiar, the colour and the label. The name has no
  // accent ('precisao') because it is a key, while the label does. The as const keeps the names
  // literal, so that caso[metrica] type-checks.
  const series = [
    ['recall', 2, 'recall'],
    ['precisao', 1, 'precisão'],
    ['f1', 3, 'F1'],
  ] as const;
  // The y axis goes up to 1.16 although no metric passes 1, which leaves free space above the
  // curves. The x marks come from the evaluated thresholds, but the range 0.2 to 0.8 is fixed, so
  // a threshold outside it needs new limits. The label for the lowest cost, at 0.5, goes to the
  // left, away from the neighbouring line for the best F1 at 0.6.
  const curvas = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 290,
      x: {
        de: 0.2,
        ate: 0.8,
        marcas: porLimiar.map(({ limiar }) => limiar),
        titulo: 'limiar (é fraude se escore ≥ limiar)',
      },
      y: { de: 0, ate: 1.16, marcas: [0, 0.25, 0.5, 0.75, 1] },
    },
    referencia('x', maisBarato.limiar, {
      cor: 'erro',
      tracejada: true,
      rotulo: 'menor custo',
      lado: 'esquerda',
    }),
    referencia('x', melhorF1.limiar, { cor: 'ok', tracejada: true, rotulo: `melhor F1: ${n3(melhorF1.f1)}` }),
    ...series.flatMap(([metrica, cor]) => {
      // The Par return type matters: without it the literal would be inferred as number[], not as
      // a pair.
      const valores = porLimiar.map((caso): Par => [caso.limiar, caso[metrica]]);
      // Each metric gives two marks, a line and its points, and flatMap joins them into one flat
      // argument list. F1 is dashed to set it apart from precision and recall, from which it is
      // derived.
      return [linha(valores, { cor, tracejada: metrica === 'f1' }), pontos(valores, { cor, raio: 3.5 })];
    }),
  );
  // Reuses the series table in the same order, so colours and names match the curves by
  // construction.
  const cores = legendaDeCores(
    series.map(([, cor, nome]) => [cor, nome] as const),
    { largura: LARGURA_DO_CELULAR },
  );
  // The highlighted row is found by object identity, so melhorF1 has to be the very element of
  // porLimiar; a copy with equal numbers would leave the row uncoloured. The order precision,
  // recall, F1 must match colunas, and it differs from the order in series, which starts with
  // recall.
  const valores = celulas(
    porLimiar.map((caso) =>
      [caso.precisao, caso.recall, caso.f1].map((valor) => ({
        texto: formatar(valor),
        cor: caso === melhorF1 ? ('ok' as const) : undefined,
      })),
    ),
    {
      colunas: ['precisão', 'recall', 'F1'],
      linhas: porLimiar.map(({ limiar }) => formatar(limiar, 1)),
      tituloLinhas: 'limiar',
      lado: 56,
      altura: 28,
    },
  );
  // Only the F1 value is computed: with 73 hits, 136 alerts and 100 frauds it is 2 × 73 / (136 +
  // 100), about 0.619. The range ends, the thresholds 0.5 and 0.6 and the cost ratio of 25 are
  // typed, so they need checking whenever the evaluated data change.
  return figura(paineis([paineis([curvas, cores], 1), valores]), {
    descricao: `Quando o limiar sobe de 0,2 a 0,8, o recall cai de 1,00 a 0,24 e a precisão sobe de 0,03 a 0,92. O F1 é maior em 0,6, onde vale ${n3(melhorF1.f1)}. O custo é menor em 0,5.`,
    legenda:
      'Subir o limiar troca recall por precisão. O melhor F1 está em 0,6. Quando uma fraude perdida custa 25 vezes um alarme falso, o melhor limiar desce para 0,5.',
  });
}
