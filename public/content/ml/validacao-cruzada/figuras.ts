/*
 * Builds the four figures of the cross-validation topic, each returned as a string by its own
 * exported function. Two of them draw grids of training and test squares, and the other two plot
 * scores against named categories. The pieces travel as Desenho objects that carry a width, a
 * height and an SVG string. They are stacked with paineis and wrapped by figura, which also
 * receives a long description and a caption. Scores come from the topic's data and from the guided
 * project's measurements, while the coordinates, axis limits and much of the wording are fixed
 * here and must be kept in step with those numbers.
 */
import { formatar } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import { desvioPadrao } from '../../../src/labs/math/estatistica/descritiva';
import {
  type Cor,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { larguraDoTexto, segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/validacao-cruzada';
import { notasDosFolds, vazamentos } from './dados';

/**
 * An x and y pair in data coordinates. The leak figure puts the score first and the row index
 * second, while the model comparison puts the category index first and the score second.
 */
type Par = readonly [number, number];
/**
 * These values are also the keys of the colour table in quadrado, so a new role needs an entry
 * there before it can be drawn.
 */
type Papel = 'treino' | 'teste' | 'fora';

/** Um quadrado de treino, de teste ou fora dos dois. */
function quadrado(x: number, y: number, largura: number, altura: number, papel: Papel): string {
  // Test squares are solid, training squares have a pale surface with a border, and squares
  // outside both sets have no fill and a dashed outline, so the third role can be told apart by
  // shape as well as colour.
  const cores = {
    treino: { fill: tinta('superficie-2'), stroke: tinta('borda') },
    teste: { fill: tinta(2), stroke: tinta(2) },
    fora: { fill: 'none', stroke: tinta('texto-sec'), 'stroke-dasharray': '2 2' },
  };
  return tag('rect', { x, y, width: largura, height: altura, rx: 2, ...cores[papel] });
}

/** O que cada quadrado quer dizer, em fila ou, com `emPe`, um por linha. */
function legendaDePapeis(papeis: readonly (readonly [Papel, string])[], largura: number): Desenho {
  // This cursor is shared by all the iterations of the map below and changed inside it, so the
  // items must be laid out in order. After the loop, y still holds the top of the last row, which
  // the returned height depends on.
  let [x, y] = [14, 8];
  const svg = papeis.map(([papel, nome]) => {
    // The 18 covers the 12-unit square plus a gap of 6 before the name, and matches the x + 18
    // used to place the text.
    const ocupa = 18 + larguraDoTexto(nome);
    // An item that would come within 8 units of the right edge moves to the start of a new row, 20
    // units lower. The x > 14 test keeps an item that is too wide for any row from wrapping when
    // it is already first, which would leave an empty row above it.
    if (x > 14 && x + ocupa > largura - 8) [x, y] = [14, y + 20];
    const item = quadrado(x, y, 12, 12, papel) + texto(x + 18, y + 10, nome);
    // The cursor moves only after the item is drawn, leaving 14 units before the next one. A name
    // 40 wide drawn at x = 14 occupies 58, so the next item starts at 86.
    x += ocupa + 14;
    return item;
  });
  // One row gives a height of 8 + 22 = 30, and two rows give 50. An empty list still returns a
  // height of 30.
  return { largura, altura: y + 22, svg: svg.join('') };
}

// ---------------------------------------------------------------- três divisões

const BOMBAS = 5;
const SEMANAS = 9;

/**
 * Draws one pump-by-week grid and asks the papel callback for the role of each cell. The callback
 * receives numbers counted from 1, as a reader would count them, although the positions are
 * computed from 0.
 */
function divisao(titulo: string, nota: string, papel: (bomba: number, semana: number) => Papel): Desenho {
  // The 48 units at the top hold the title at baseline 20 and the note at baseline 37. Cells
  // repeat every 18 units but are drawn 15 wide, which leaves the gaps of 3.
  const [lado, esquerda, topo] = [18, 14, 48];
  const quadrados = Array.from({ length: BOMBAS * SEMANAS }, (_, i) => {
    // One index runs over the whole grid row by row. For i = 13, the pump is floor(13 / 9) = 1 and
    // the week is 13 % 9 = 4, so the square sits at x = 14 + 18 × 4 = 86 and y = 48 + 18 = 66, and
    // papel is called with (2, 5).
    const [bomba, semana] = [Math.floor(i / SEMANAS), i % SEMANAS];
    return quadrado(
      esquerda + lado * semana,
      topo + lado * bomba,
      lado - 3,
      lado - 3,
      papel(bomba + 1, semana + 1),
    );
  });
  // The width is fixed rather than derived: nine weeks end at x = 173, so 208 leaves extra room
  // for the heading text. The height follows the number of pumps, 48 + 18 × 5 + 8 = 146.
  return {
    largura: 208,
    altura: topo + lado * BOMBAS + 8,
    svg:
      texto(esquerda, 20, titulo, { negrito: true }) +
      texto(esquerda, 37, nota, { tamanho: 11, cor: 'texto-sec' }) +
      quadrados.join(''),
  };
}

/**
 * Shows the same 5 × 9 grid split in three ways, so that the only thing that changes between
 * panels is the rule that assigns roles.
 */
export function figuraDivisoes(): string {
  // Test weeks for each pump, one row per pump. The draw is written out, so the figure comes out
  // the same each time. Every pump has two test weeks and seven training weeks, which is what puts
  // it on both sides. There must be at least BOMBAS rows, because the lookup by bomba - 1 asserts
  // that the row exists.
  const sorteadas = [
    [2, 6],
    [4, 8],
    [1, 5],
    [3, 7],
    [6, 9],
  ];
  // The split by rows depends on both pump and week, the split by groups ignores the week, and the
  // split by time ignores the pump. In the last one the order of the tests matters: weeks 1 to 5
  // train, weeks 6 and 7 reach the second test and stay out, and weeks 8 and 9 are the test.
  const grades = [
    divisao('Por linhas', 'A mesma bomba nos dois lados', (bomba, semana) =>
      sorteadas[bomba - 1]!.includes(semana) ? 'teste' : 'treino',
    ),
    divisao('Por grupos', 'Bomba inteira de um lado só', (bomba) =>
      bomba === 2 || bomba === 4 ? 'teste' : 'treino',
    ),
    divisao('Pelo tempo, com gap', 'Treina no passado, testa depois', (_, semana) =>
      semana <= 5 ? 'treino' : semana <= 7 ? 'fora' : 'teste',
    ),
  ];
  const eixos = {
    largura: LARGURA_DO_CELULAR,
    altura: 20,
    svg: texto(14, 12, 'bomba ↓ / semana →', { cor: 'texto-sec' }),
  };
  const legenda = legendaDePapeis(
    [
      ['treino', 'treino'],
      ['teste', 'teste'],
      ['fora', 'fora: resposta ainda não conhecida'],
    ],
    LARGURA_DO_CELULAR,
  );
  // The three grids are grouped first and then placed as a single item above the axis note and the
  // legend, so that both apply to all of them.
  return figura(paineis([paineis(grades), eixos, legenda], 1), {
    descricao:
      'Três grades de 5 bombas por 9 semanas. Por linhas, os quadrados de teste estão espalhados, e a mesma bomba fica nos dois lados. Por grupos, duas bombas inteiras são o teste. Pelo tempo, as duas últimas semanas são o teste, e as duas anteriores ficam fora do treino.',
    legenda:
      'As três divisões usam as mesmas linhas, mas respondem a perguntas diferentes: como o modelo vai numa linha nova, numa bomba nova e na semana que vem.',
  });
}

// ---------------------------------------------------------------- vazamentos

export function figuraVazamentos(): string {
  // The position of a case in this array is its row in the chart. The category names, the joining
  // segments and both sets of points all use that same index, so filtering or sorting must happen
  // here and not in just one of them.
  const casos = Object.values(vazamentos);
  // Turns one kind of score into points, with the score on x and the case's row on y.
  const notas = (qual: 'honesta' | 'vazada') => casos.map((caso, i): Par => [caso[qual], i]);
  // The score axis is fixed from 0.4 to 1.03, not computed from the data. The extra 0.03 leaves
  // room for a dot centred on 1, and a score under 0.4 would need a wider range. Each segment
  // keeps the same row at both ends, so its length is the gap between the two scores.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [3, 'honesta'],
            [2, 'com vazamento'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 260,
            x: { de: 0.4, ate: 1.03, marcas: [0.4, 0.6, 0.8, 1], grade: true, titulo: 'nota' },
            y: { categorias: casos.map(({ nome }) => nome) },
          },
          segmentos(
            casos.map(({ honesta, vazada }, i) => [honesta, i, vazada, i]),
            { largura: 2 },
          ),
          // O ponto honesto por cima deixa um anel da outra cor onde as duas notas são iguais.
          pontos(notas('vazada'), { cor: 2, raio: 7 }),
          pontos(notas('honesta'), { cor: 3, raio: 4.5 }),
        ),
      ],
      1,
    ),
    {
      descricao: `Nota honesta e nota com vazamento. ${casos.map(({ nome, honesta, vazada }) => `${nome}: ${formatar(honesta, 3)} e ${formatar(vazada, 3)}`).join('. ')}.`,
      legenda:
        'A escala ajustada fora do fold não mudou nada neste teste. Já as decisões que olham para o y, ou cópias da mesma linha nos dois lados, fizeram ruído parecer um bom modelo.',
    },
  );
}

// ---------------------------------------------------------------- linhas, bombas e o teste

export function figuraCampeao(): string {
  const { porLinhas, porBombas, reservadas } = medidas;
  // These names must stay in the same order as the three sets of measurements listed inside serie,
  // because both the axis and the description pair them by index.
  const validacoes = ['por linhas', 'por bombas', 'reservadas'];
  // Prepares one model's line, dots, labels and descriptive sentence from the same points, so the
  // drawing and the text cannot show different scores. The lados list needs one entry per
  // evaluation, read by index.
  const serie = (
    modelo: 'logistica' | 'floresta',
    nome: string,
    cor: Cor,
    lados: readonly ('acima' | 'abaixo')[],
  ) => {
    const dados = [porLinhas, porBombas, reservadas].map((notas, i): Par => [i, notas[modelo]]);
    // Strokes and labels are returned apart so that the caller can pass the strokes of both models
    // before the labels of either.
    return {
      tracos: [linha(dados, { cor }), pontos(dados, { cor, raio: 5 })],
      rotulos: dados.map(([i, nota]) =>
        rotulo(i, nota, formatar(nota, 3), { cor, negrito: true, lado: lados[i] }),
      ),
      texto: `${nome}: ${dados.map(([i, nota]) => `${formatar(nota, 3)} em ${validacoes[i]}`).join(', ')}`,
    };
  };
  // The two models take opposite sides at each evaluation, so their labels do not both go above or
  // both go below when the scores are close. These sides are chosen by hand and should be checked
  // again if the measurements change which model is ahead.
  const logistica = serie('logistica', 'Logística', 1, ['abaixo', 'acima', 'acima']);
  const floresta = serie('floresta', 'Floresta', 2, ['acima', 'abaixo', 'abaixo']);
  // The series are built once, in data coordinates, and reused by the callback, which changes only
  // the chart's width. The AUC axis is fixed from 0.48 to 0.71, and the claims about which model
  // wins are plain text, so new measurements call for checking both.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [1, 'Logística'],
            [2, 'Floresta'],
          ],
          { largura: 460 },
        ),
        emDuasLarguras(460, (largura) =>
          grafico(
            {
              largura,
              altura: 270,
              x: { categorias: validacoes },
              y: { de: 0.48, ate: 0.71, marcas: [0.5, 0.55, 0.6, 0.65, 0.7], grade: true, titulo: 'AUC' },
            },
            ...logistica.tracos,
            ...floresta.tracos,
            ...logistica.rotulos,
            ...floresta.rotulos,
          ),
        ),
      ],
      1,
    ),
    {
      descricao: `AUC de dois modelos em três avaliações. ${logistica.texto}. ${floresta.texto}. A floresta só parece melhor na validação por linhas.`,
      legenda:
        'Por linhas, a floresta parece ganhar. Por bombas, a vantagem some, e o mesmo se vê nas bombas reservadas. Elas foram abertas para os dois modelos só para mostrar o efeito.',
    },
  );
}

// ---------------------------------------------------------------- exemplo resolvido

export function figuraRodadas(): string {
  // Each fold takes 46 units across, 42 of them drawn, and the left margin of 84 holds the round
  // names, which are aligned by their right end.
  const [largura, altura, esquerda, topo] = [46, 24, 84, 32];
  const [m, dp] = [media(notasDosFolds), desvioPadrao(notasDosFolds, false)];
  // Right edge of the fold columns. With five scores it is 84 + 46 × 5 = 314, and the score column
  // is centred 20 units further, at 334.
  const fim = esquerda + largura * notasDosFolds.length;
  // There are as many rounds as folds, so the inner map goes over the same array and ignores its
  // values. Marking the test where fold equals i draws the diagonal: each round has one test fold
  // and each fold is tested once.
  const rodadas = notasDosFolds.map((nota, i) => {
    // Rows advance by the square's 24 units plus a gap of 4, so the third round, with i = 2,
    // starts at 32 + 28 × 2 = 88.
    const y = topo + (altura + 4) * i;
    return [
      texto(esquerda - 8, y + 16, `rodada ${i + 1}`, { ancora: 'end' }),
      ...notasDosFolds.map((_, fold) =>
        quadrado(esquerda + largura * fold, y, largura - 4, altura, fold === i ? 'teste' : 'treino'),
      ),
      texto(fim + 20, y + 16, formatar(nota), { ancora: 'middle', negrito: true }),
    ].join('');
  });
  const base = topo + (altura + 4) * notasDosFolds.length;
  // The total is recovered by multiplying the unrounded mean by the number of scores. Using the
  // formatted mean instead could carry its rounding into the sum shown.
  const soma = formatar(m * notasDosFolds.length);
  const grade: Desenho = {
    largura: LARGURA_DO_CELULAR,
    altura: base,
    svg: texto(fim + 20, 20, 'nota', { ancora: 'middle', cor: 'texto-sec' }) + rodadas.join(''),
  };
  // The worked sum gives the deviation with more digits than the result line, which uses the
  // default format. Both lines read the same m and dp, so they differ only in rounding.
  const contas: Desenho = {
    largura: LARGURA_DO_CELULAR,
    altura: 54,
    svg:
      segmento(14, 4, LARGURA_DO_CELULAR - 14, 4, { cor: 'borda' }) +
      texto(
        14,
        24,
        `média = ${soma} / ${notasDosFolds.length} = ${formatar(m)}; desvio ≈ ${formatar(dp, 3)}`,
        {
          cor: 'ok',
          negrito: true,
        },
      ) +
      texto(14, 44, `resultado: ${formatar(m)} ± ${formatar(dp)}`, { cor: 'ok', negrito: true }),
  };
  const legenda = legendaDePapeis(
    [
      ['treino', 'treino'],
      ['teste', 'teste (fold da vez)'],
    ],
    LARGURA_DO_CELULAR,
  );
  // The drawing adapts to the number of scores, but the description and caption say five rounds,
  // four training folds and a range from 0.75 to 0.85 in plain text. Changing the scores means
  // rereading those sentences too.
  return figura(paineis([grade, legenda, contas], 1), {
    descricao: `Cinco rodadas. Em cada uma, um fold diferente é o teste e os outros quatro são o treino. Notas: ${notasDosFolds.map((nota) => formatar(nota)).join('; ')}. Resultado: ${formatar(m)} ± ${formatar(dp)}.`,
    legenda:
      'Cada rodada treina em 4 folds e testa no que sobrou, e cada exemplo é testado uma vez. Uma divisão só poderia dar qualquer nota de 0,75 a 0,85. A média resume as cinco, e o desvio mostra a oscilação.',
  });
}
