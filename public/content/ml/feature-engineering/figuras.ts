/*
 * Builds the article's figures as strings, one exported function per figure. Each function turns
 * data into rows, points or boxes, passes them to the shared drawing helpers, and hands the
 * drawing to figura together with a description and a caption. Numbers come from dados and from
 * the project's medidas, but some labels and captions spell out values or rankings in fixed text,
 * so a change in the data means rereading that prose. Colours carry meaning within a figure: the
 * number used for a series must match the one in its legend. The functions share no mutable state
 * and can be called in any order.
 */
import { n2, n3 } from '../../../src/formato';
import {
  barras,
  type Celula,
  celulas,
  comparacao,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  letreiro,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/feature-engineering';
import { cidades, dependencias, MEDIA_GLOBAL, noCiclo, PESO_DA_GLOBAL, suavizada } from './dados';

// ---------------------------------------------------------------- a hora no círculo

export function figuraCiclo(): string {
  // One width serves the line chart, both text blocks and the circle, so the two halves of the
  // figure match.
  const largura = 320;
  // Hours 0 to 23. Hour 24 is left out because on the circle it would land on hour 0 and draw that
  // point twice.
  const horas = Array.from({ length: 24 }, (_, hora) => hora);
  // Fixes the period at 24 and takes a single parameter, which is what makes horas.map(ponto)
  // work: map also passes the index, and noCiclo used directly would take that index as the
  // period. The result is [sine, cosine], used as [x, y], so 0h is (0, 1) at the top, 6h is (1, 0)
  // at the right, and the hours run clockwise. Fractions of an hour are accepted too.
  const ponto = (hora: number) => noCiclo(hora, 24);

  // The hours all sit at y = 0; the rest of the 0 to 1 range only makes room for the arrows and
  // their label, so it has no marks. Both arrows start at 11.5, the midpoint of 0 and 23, and run
  // outwards at height 0.4, so together they span the full distance of 23. Hours 0 and 23 are
  // drawn a second time, larger and in the colours they also have on the circle.
  const reta = grafico(
    {
      largura,
      altura: 120,
      titulo: 'A hora como número',
      x: { de: 0, ate: 23, marcas: [0, 6, 12, 18, 23], formato: (hora) => `${hora}h` },
      y: { de: 0, ate: 1, marcas: [] },
    },
    pontos(
      horas.map((hora) => [hora, 0]),
      { cor: 'texto-sec', raio: 2.5 },
    ),
    pontos([[0, 0]], { cor: 1, raio: 6 }),
    pontos([[23, 0]], { cor: 2, raio: 6 }),
    segmentos(
      [
        [11.5, 0.4, 0, 0.4],
        [11.5, 0.4, 23, 0.4],
      ],
      { cor: 'erro', comSeta: true },
    ),
    rotulo(11.5, 0.4, 'distância = 23', { cor: 'erro', negrito: true }),
  );
  // The pair of text and style colours this one sentence; the plain strings in the next block take
  // the default style.
  const aviso = letreiro(largura, [
    '23h e 0h são vizinhas na vida real, mas extremos para o modelo.',
    { cor: 'texto-sec' },
  ]);
  // These lines are fixed text, not results of noCiclo, so they must be edited by hand if the
  // example hours change. The differences between the points are 0.259 in sine and 1 − 0.966 =
  // 0.034 in cosine, and the root of 0.0671 + 0.0012 is about 0.26, the same length as the thick
  // segment on the circle.
  const contas = letreiro(
    largura,
    'seno = sen(2π × hora ÷ 24)',
    'cosseno = cos(2π × hora ÷ 24)',
    '23h vira (−0,259; 0,966)',
    '0h vira (0; 1)',
    'distância = √(0,259² + 0,034²) = 0,26',
  );

  // The limits go past the unit circle by 0.3 to leave space for the labels outside it. The
  // vertical axis spreads this object and then overrides de with -1.15, since no label sits below
  // the circle; the override has to come after the spread to take effect.
  const eixo = { de: -1.3, ate: 1.3, marcas: [-1, 0, 1], grade: true };
  // The outline takes 97 points, a quarter of an hour apart: the last is 96 ÷ 4 = 24, which
  // coincides with 0h and closes the curve. With 96 points a gap would remain. mesmaEscala keeps a
  // unit equally long on both axes, without which the circle could become an ellipse and the
  // chord's length would mislead. The segment spreads two points into [x1, y1, x2, y2]. The labels
  // of 0h, 23h and the distance have hand-picked coordinates, while those of 6h, 12h and 18h
  // follow their points and are placed towards the centre.
  const circulo = grafico(
    {
      largura,
      titulo: 'A hora no círculo',
      mesmaEscala: true,
      x: { ...eixo, titulo: 'seno' },
      y: { ...eixo, de: -1.15, titulo: 'cosseno' },
    },
    linha(
      Array.from({ length: 97 }, (_, quarto) => ponto(quarto / 4)),
      { cor: 'borda', largura: 1.5 },
    ),
    pontos(horas.map(ponto), { cor: 'texto-sec', raio: 2.5 }),
    pontos([6, 12, 18].map(ponto), { cor: 'texto', raio: 4.5 }),
    segmentos([[...ponto(23), ...ponto(0)]], { cor: 'ok', largura: 4 }),
    pontos([ponto(0)], { cor: 1, raio: 6 }),
    pontos([ponto(23)], { cor: 2, raio: 6 }),
    rotulo(0.45, 1.05, '0h (0; 1)', { cor: 1, negrito: true }),
    rotulo(-0.66, 1.05, '23h (−0,26; 0,97)', { cor: 2, negrito: true }),
    rotulo(-0.13, 0.95, '0,26', { lado: 'abaixo', cor: 'ok', negrito: true }),
    rotulo(...ponto(6), '6h', { lado: 'esquerda' }),
    rotulo(...ponto(12), '12h', { lado: 'acima' }),
    rotulo(...ponto(18), '18h', { lado: 'direita' }),
  );

  // The inner paineis call groups the line, the warning and the sums into one panel, set against
  // the circle as the other. The caption's equal values follow from symmetry: 2h and 10h are at
  // 30° and 150°, both with sine 0.5, and 2h and 22h are at 30° and 330°, with the same cosine.
  return figura(paineis([paineis([reta, aviso, contas], 1), circulo]), {
    descricao:
      'Numa reta de 0h a 23h, as duas pontas ficam à distância 23. Num círculo, com o seno na horizontal e o cosseno na vertical, 0h fica no alto, as horas correm no sentido do relógio e 23h fica a 0,26 de 0h.',
    legenda:
      'Juntos, seno e cosseno põem as horas num círculo, e o fim do dia encosta no começo. Um só não basta: o seno vale 0,5 às 2h e às 10h, e o cosseno é o mesmo às 2h e às 22h. O par é único para cada hora.',
  });
}

// ---------------------------------------------------------------- o prometido e o entregue

export function figuraVazamento(): string {
  // Row order matters, because the caption refers to the second and fourth rows as the ones with
  // leakage. Each spread must bring validacao and novembro, which both the chart and the
  // description read. The spread comes after nome, so a nome inside medidas would replace the
  // label written here.
  const modelos = [
    { nome: 'RFM no ponto do tempo', ...medidas.rfm },
    { nome: 'RFM com a tabela inteira', ...medidas.vazado },
    { nome: 'RFM + histórico relativo', ...medidas.relativas },
    { nome: '+ média do bairro ingênua', ...medidas.ingenuo },
  ];
  // The values of a row pair with series by position: validation first, in colour 2, then
  // November, in colour 1. Swapping one list without the other would mislabel the points. The axis
  // starts at 0.71 rather than zero to make small AUC differences visible, so new measurements
  // need to fit between 0.71 and 0.93. The description is generated from modelos and follows the
  // data, but the ranking stated in the caption does not.
  return figura(
    comparacao({
      largura: 560,
      series: [
        [2, 'validação cruzada em outubro'],
        [1, 'o mês seguinte (novembro)'],
      ],
      linhas: modelos.map(({ nome, validacao, novembro }) => ({ nome, valores: [validacao, novembro] })),
      eixo: { de: 0.71, ate: 0.93, marcas: [0.75, 0.8, 0.85, 0.9], titulo: 'AUC' },
      formato: n3,
    }),
    {
      descricao: `A AUC na validação cruzada e no mês seguinte. ${modelos.map((m) => `${m.nome}: ${n3(m.validacao)} e ${n3(m.novembro)}.`).join(' ')}`,
      legenda:
        'Os dois modelos com vazamento, na segunda e na quarta linha, são os que mais impressionam na validação cruzada e os piores no mês seguinte. O melhor em novembro usa o histórico relativo, que na validação era só o terceiro.',
    },
  );
}

// ---------------------------------------------------------------- target encoding fora do fold

export function figuraForaDoFold(): string {
  // The texts, the colour legend and the flow boxes all take this width, so the stacked pieces
  // line up.
  const largura = LARGURA_DO_CELULAR;
  // Three of the five rounds are enough to show the pattern; the line of text below the grid
  // stands for the remaining two.
  const rodadas = [1, 2, 3];
  // One row per round and one column per fold. The fold whose number equals the round is the one
  // being encoded, so the highlight moves along the diagonal: in round 2, fold 2 takes colour 2,
  // and folds 1, 3, 4 and 5 take colour 1 because they supply the means. These colours must agree
  // with the legend under the grid.
  const grade = celulas(
    rodadas.map((rodada) =>
      [1, 2, 3, 4, 5].map(
        (fold): Celula => ({
          texto: `dobra ${fold}`,
          ...(fold === rodada ? { cor: 2, forca: 0.45 } : { cor: 1 }),
        }),
      ),
    ),
    { linhas: rodadas.map((rodada) => `rodada ${rodada}`), lado: 56, altura: 34 },
  );
  // The pieces are listed in reading order: title, grid, continuation, legend, then the two boxes.
  // Those boxes share row 0 and have no links, since they are alternatives to compare and not
  // steps of a process. The caption contains markup, while the description is plain text.
  return figura(
    paineis(
      [
        letreiro(largura, [
          'Target encoding sem vazamento: cada linha é codificada com médias de outras dobras',
          { negrito: true },
        ]),
        grade,
        letreiro(largura, ['… e assim até a dobra 5', { cor: 'texto-sec' }]),
        legendaDeCores(
          [
            [2, 'recebe o valor codificado'],
            [1, 'dá as médias das categorias e a média global'],
          ],
          { largura },
        ),
        fluxo({
          largura,
          ocupacao: 0.92,
          caixas: {
            teste: {
              coluna: 0,
              linha: 0,
              titulo: 'Teste / produção',
              nota: 'usa as médias do treino inteiro, já calculadas; nenhuma linha de teste entra na conta',
              cor: 'ok',
            },
            vazamento: {
              coluna: 1,
              linha: 0,
              titulo: 'Vazamento',
              nota: 'codificar com uma média que inclui a própria linha: o alvo entra na feature',
              cor: 'erro',
            },
          },
        }),
      ],
      1,
    ),
    {
      descricao:
        'O treino repartido em cinco folds. Em cada rodada, um fold recebe os valores codificados, e os outros quatro dão as médias. O teste usa as médias do treino inteiro. Usar uma média que inclui a própria linha é vazamento.',
      legenda:
        'Se uma linha entra na média da própria categoria, a feature carrega um pedaço do alvo dela, e o modelo acha um padrão que não vai existir em produção. Fora do fold, cada linha só vê as outras. O <code>TargetEncoder</code> já faz isso no <code>fit_transform</code>.',
    },
  );
}

// ---------------------------------------------------------------- seleção

const FAMILIAS = [
  {
    titulo: 'Filtro',
    cor: 1,
    nota: [
      'antes do modelo, uma coluna por vez: variância, correlação com o alvo, informação mútua',
      'rápido, cego a interações',
      'SelectKBest, VarianceThreshold',
    ],
  },
  {
    titulo: 'Wrapper',
    cor: 2,
    nota: [
      'treina vários modelos: o RFE tira a feature mais fraca até sobrarem k',
      'caro, e arriscado com poucas linhas',
      'RFE, RFECV',
    ],
  },
  {
    titulo: 'Embutida',
    cor: 3,
    nota: [
      'durante o treino: o Lasso zera pesos, as árvores dão uma importância a cada feature',
      'bom custo-benefício',
      'Lasso, feature_importances_',
    ],
  },
] as const;

/**
 * Combines two diagrams: the families of methods, generated from FAMILIAS, and the right and wrong
 * order of steps, written out by hand.
 */
export function figuraSelecao(): string {
  // The array index becomes the row, so Filtro, Wrapper and Embutida take rows 0, 1 and 2, and a
  // new family lands below them. The title doubles as the key of the box: two families with the
  // same title would collapse into one, the later replacing the earlier.
  const familias = fluxo({
    largura: 320,
    ocupacao: 0.92,
    alturaDaLinha: 100,
    caixas: Object.fromEntries(
      FAMILIAS.map((familia, i) => [familia.titulo, { coluna: 0, linha: i, ...familia }]),
    ),
  });
  // The columns hold the same kind of steps in a different order: on the left the fold's training
  // part exists before the selection, on the right the selection comes at row 0 and the split only
  // at row 1. Links and frames refer to boxes by key, not by title, which lets two boxes both read
  // "modelo" under the keys modelo and viciado. Each frame names just the first and last box of
  // its column, so a step added at either end requires updating quadros as well as the emFila
  // list.
  const ordens = fluxo({
    largura: 320,
    ocupacao: 0.78,
    alturaDaLinha: 70,
    caixas: {
      treino: { coluna: 0, linha: 0, titulo: 'treino do fold', cor: 'ok' },
      selecionar: { coluna: 0, linha: 1, titulo: 'selecionar k', cor: 'ok' },
      modelo: { coluna: 0, linha: 2, titulo: 'modelo', cor: 'ok' },
      nota: { coluna: 0, linha: 3, titulo: 'nota no teste do fold', cor: 'ok' },
      todos: { coluna: 1, linha: 0, titulo: 'selecionar k nos dados todos', cor: 'erro' },
      folds: { coluna: 1, linha: 1, titulo: 'separar os folds', cor: 'erro' },
      viciado: { coluna: 1, linha: 2, titulo: 'modelo', cor: 'erro' },
      inflada: {
        coluna: 1,
        linha: 3,
        titulo: 'nota inflada',
        nota: 'o teste já votou nas features',
        cor: 'erro',
      },
    },
    ligacoes: [
      ...emFila('treino', 'selecionar', 'modelo', 'nota'),
      ...emFila('todos', 'folds', 'viciado', 'inflada'),
    ],
    quadros: [
      { titulo: 'Certo', caixas: ['treino', 'nota'], cor: 'ok' },
      { titulo: 'Errado', caixas: ['todos', 'inflada'], cor: 'erro' },
    ],
  });
  // Both diagrams are 320 wide, which gives the two panels equal weight.
  return figura(paineis([familias, ordens]), {
    descricao:
      'As três famílias de seleção: filtro, wrapper e embutida. A ordem certa é separar o treino do fold, selecionar, treinar e medir no teste do fold. A errada é selecionar nos dados todos e só então separar os folds.',
    legenda:
      'O filtro olha uma coluna por vez, o wrapper testa subconjuntos com o modelo, e a embutida seleciona enquanto treina. Qualquer método que aprenda com o alvo só pode rodar na parte de treino de cada fold.',
  });
}

/**
 * Contrasts the two measures on the same features: the U-shaped one has correlation 0.023 but
 * information 0.174, while the linear one has 0.282 and 0.033, so the two measures rank them in
 * opposite order.
 */
export function figuraInformacao(): string {
  // Object.values keeps the order in which the keys were written, so the order in dados is the
  // order of the rows and of the sentences in the description.
  const features = Object.values(dependencias);
  // The series label says absolute correlation, but no absolute value is taken here: the data must
  // already hold non-negative numbers. The axis begins at -0.14 although no value is below zero,
  // which keeps the noise feature, with information 0, away from the edge. Marks start at 0, so
  // the extra stretch isn't read as part of the scale.
  return figura(
    comparacao({
      largura: 560,
      series: [
        [2, '|correlação| com o alvo'],
        [1, 'informação mútua'],
      ],
      linhas: features.map(({ nome, correlacao, informacao }) => ({
        nome,
        valores: [correlacao, informacao],
      })),
      eixo: { de: -0.14, ate: 0.39, marcas: [0, 0.1, 0.2, 0.3] },
      formato: n3,
    }),
    {
      descricao: `A correlação absoluta e a informação mútua de três features. ${features.map((f) => `${f.nome}: ${n3(f.correlacao)} e ${n3(f.informacao)}.`).join(' ')}`,
      legenda:
        'No efeito em U, a correlação é quase zero, e um filtro de correlação jogaria fora a feature mais útil. A informação mútua mede qualquer dependência. As duas escalas são diferentes: compare os pontos da mesma cor.',
    },
  );
}

// ---------------------------------------------------------------- a suavização

export function figuraSuavizacao(): string {
  // The position of a city in this list is also its position on the category axis, so the bars and
  // the number labels must use the same indices.
  const lista = Object.values(cidades);
  // The offsets place two bars around each city's index. With a bar width of 0.34, one covers
  // -0.36 to -0.02 and the other 0.02 to 0.36, so they don't touch each other or the next city's.
  // Changing the width means changing desvio too. Smoothed rates come from the shared formula:
  // Recife goes from 0.80 to (4 + 3) ÷ 15 = 0.47, while São Paulo stays at 0.28.
  const series = [
    { cor: 2, desvio: -0.19, taxas: lista.map(({ media }) => media) },
    { cor: 1, desvio: 0.19, taxas: lista.map(suavizada) },
  ] as const;

  // Takes the width as a parameter so the same drawing can be made at more than one size. The
  // coordinates swap between helpers: barras receives [position, rate] even with the bars lying
  // down, while rotulo receives the rate as x and the position as y. São Paulo's rates of 0.28
  // have their labels anchored at 0.30, but the text still shows 0.28. The x axis runs to 1.15 to
  // leave room for the label after Natal's bar, which reaches 1.
  const desenhar = (largura: number) =>
    paineis(
      [
        letreiro(
          largura,
          ['taxa de atraso por cidade: média bruta × suavizada', { negrito: true }],
          [`(m = ${PESO_DA_GLOBAL}, média global = ${n2(MEDIA_GLOBAL)})`, { negrito: true }],
        ),
        grafico(
          {
            largura,
            altura: 240,
            x: { de: 0, ate: 1.15, marcas: [0, MEDIA_GLOBAL, 0.6, 1] },
            y: { categorias: lista.map(({ nome, n }) => `${nome}, n = ${n}`) },
          },
          ...series.map(({ cor, desvio, taxas }) =>
            barras(
              taxas.map((taxa, i) => [i + desvio, taxa]),
              { cor, deitadas: true, largura: 0.34 },
            ),
          ),
          referencia('x', MEDIA_GLOBAL, { cor: 'texto', tracejada: true }),
          // Nenhum número começa antes da linha da média global, para não ficar por cima dela.
          ...series.flatMap(({ cor, desvio, taxas }) =>
            taxas.map((taxa, i) =>
              rotulo(Math.max(taxa, MEDIA_GLOBAL), i + desvio, n2(taxa), { lado: 'direita', cor, folga: 6 }),
            ),
          ),
        ),
        legendaDeCores(
          [
            [2, 'média bruta da cidade'],
            [1, 'suavizada: (n × média + m × global) ÷ (n + m)'],
          ],
          { largura },
        ),
      ],
      1,
    );

  // emDuasLarguras receives the function itself, not a finished drawing. The description is
  // computed for every city, but the caption is mixed: Natal's terms are typed in and only the
  // result, 4 ÷ 11 = 0.364, is calculated. A change to the weight, the global mean or Natal's data
  // would leave the written sum out of step with its result.
  return figura(emDuasLarguras(560, desenhar), {
    descricao: `A taxa de atraso bruta e a suavizada de quatro cidades. ${lista.map((c) => `${c.nome}, com n = ${c.n}: ${n2(c.media)} e ${n2(suavizada(c))}.`).join(' ')}`,
    legenda: `Com poucas linhas, a média bruta é instável: Natal tem 1 entrega e 100% de atraso. A suavização puxa cada cidade para a média global, a linha tracejada, e quem tem mais linhas anda menos. Natal: (1 × 1,00 + 10 × 0,30) ÷ 11 = ${n3(suavizada(cidades.natal))}.`,
  });
}
