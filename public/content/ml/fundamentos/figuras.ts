/*
 * Draws the fundamentals topic's figures as SVG: the map of learning families, the CRISP-DM cycle,
 * the log loss chart, the AUC chart for swapped labels and the real-estate example. Smaller
 * functions return a Desenho, a width, a height and an svg string, and each exported function
 * wraps one or more of them with figura, which adds a description and a caption. The map is built
 * from the FAMILIAS table twice, once as a wide tree and once as a phone list, both sharing the
 * same pill helpers. The log loss and AUC charts read their numbers from medidas; the real-estate
 * figure has its numbers typed in.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  barras,
  blocos,
  type Caixa,
  type Cor,
  type Desenho,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  type Ligacao,
  legendaDeCores,
  paineis,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { larguraDoTexto, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/fundamentos';

// ---------------------------------------------------------------- o mapa

/** O que a pílula de um modelo avisa, além do nome. */
type Aviso = 'duas-tarefas' | 'apesar-do-nome' | 'regra';
/**
 * A bare string is an ordinary pill in the family's colour. The tuple form adds exactly one aviso,
 * so a model cannot carry two at once.
 */
type Modelo = string | readonly [nome: string, aviso: Aviso];

/**
 * One row of the wide map. The pergunta is drawn as the note of the task's box there, and at the
 * right edge of the task's line in the phone list.
 */
interface Tarefa {
  titulo: string;
  pergunta: string;
  modelos: readonly Modelo[];
}

/**
 * These six names are spread into both Regressão and Classificação, so each one is drawn twice,
 * and the shared aviso gives both copies the same colour. The Modelo[] annotation is what makes
 * the callback's array check as a name and aviso pair instead of a plain string[].
 */
const DAS_DUAS: Modelo[] = ['árvore', 'random forest', 'k-NN', 'SVM/SVR', 'boosting', 'rede neural'].map(
  (nome) => [nome, 'duas-tarefas'],
);

/**
 * The order here is the drawing order, top to bottom, in both layouts. Family and task titles also
 * become the keys of the boxes in mapa, so no two of them may be equal: a repeated title would
 * overwrite the earlier box and redirect its links. The seven tasks fill rows 0 to 6, and mapa
 * places the root box by hand in the middle of them.
 */
const FAMILIAS: { titulo: string; nota: string; cor: Cor; tarefas: Tarefa[] }[] = [
  {
    titulo: 'Supervisionado',
    nota: 'tem a resposta',
    cor: 1,
    tarefas: [
      { titulo: 'Regressão', pergunta: 'Quanto?', modelos: ['regressão linear', ...DAS_DUAS] },
      {
        titulo: 'Classificação',
        pergunta: 'De que tipo?',
        modelos: [['regressão logística', 'apesar-do-nome'], ...DAS_DUAS],
      },
    ],
  },
  {
    titulo: 'Não supervisionado',
    nota: 'não tem a resposta',
    cor: 2,
    tarefas: [
      {
        titulo: 'Agrupamento',
        pergunta: 'Quem se parece?',
        modelos: ['K-Means', 'DBSCAN', 'hierárquico'],
      },
      {
        titulo: 'Redução de dimensão',
        pergunta: 'Dá para resumir?',
        modelos: ['PCA', 't-SNE', 'UMAP'],
      },
      {
        titulo: 'Detecção de anomalias',
        pergunta: 'O que foge do normal?',
        modelos: ['Isolation Forest', 'LOF', ['z-score', 'regra'], ['IQR', 'regra']],
      },
      {
        titulo: 'Regras de associação',
        pergunta: 'O que vem junto?',
        modelos: ['Apriori', 'FP-Growth'],
      },
    ],
  },
  {
    titulo: 'Por reforço',
    nota: 'tem recompensas',
    cor: 3,
    tarefas: [{ titulo: 'Tentativa e erro', pergunta: 'Que ação rende mais?', modelos: ['jogos', 'robôs'] }],
  },
];

/**
 * Height of one task row in the wide map. The tree and the column of pills are separate drawings
 * and stay level only because both use this value.
 */
const LINHA = 77;
/**
 * The folga separates pills both sideways and between rows, so pill rows repeat every 24 units.
 */
const PILULA = { altura: 20, folga: 4 };

/** A pílula de um modelo, com a ponta esquerda em x, e a largura que ocupa. */
function pilula(x: number, y: number, modelo: Modelo, corDaFamilia: Cor) {
  // A plain string leaves aviso undefined, so every test below falls through to the ordinary look.
  const [nome, aviso] = typeof modelo === 'string' ? [modelo] : modelo;
  // Two of the avisos replace the family colour. A 'regra' pill keeps it and is set apart by its
  // dashed outline and empty fill.
  const cor = aviso === 'duas-tarefas' ? 5 : aviso === 'apesar-do-nome' ? 'erro' : corDaFamilia;
  // U+FE0E asks for the text form of the warning sign, not the colour emoji. The sign is joined to
  // the name before measuring, so the pill grows to hold it.
  const escrito = aviso === 'apesar-do-nome' ? `⚠\uFE0E ${nome}` : nome;
  // The extra 10 leaves 5 on each side, because the text is centred on the pill's middle. The size
  // 11 must match the one used to draw the text below, or the name would no longer fit its
  // outline.
  const largura = larguraDoTexto(escrito, { tamanho: 11 }) + 10;
  const contorno = tag('rect', {
    x,
    y,
    width: largura,
    height: PILULA.altura,
    rx: PILULA.altura / 2,
    fill: tinta(cor),
    'fill-opacity': aviso === 'regra' ? 0 : 0.12,
    stroke: tinta(cor),
    'stroke-dasharray': aviso === 'regra' ? '4 3' : null,
  });
  // With y as the top of the pill, y + 14 is the text's baseline inside the height of 20.
  const dentro = texto(x + largura / 2, y + 14, escrito, { tamanho: 11, ancora: 'middle' });
  return { largura, svg: contorno + dentro };
}

/** Os modelos de uma tarefa em linhas que cabem na largura. */
function emLinhas(modelos: readonly Modelo[], cor: Cor, largura: number) {
  // Starting with one empty row means at(-1) finds a row from the first model on. An empty list
  // therefore returns a single blank row, not an empty array.
  const linhas = [{ x: 0, svg: '' }];
  for (const modelo of modelos) {
    // This first call only measures. The pill's final x depends on whether it fits the current
    // row, so it is drawn by a second call once the row is chosen.
    const { largura: ocupa } = pilula(0, 0, modelo, cor);
    // The row's x already includes the gap after the last pill. With a width of 268 and pills of
    // 100, 100 and 80, x goes from 0 to 104 to 208; 208 + 80 is 288, so the third pill opens a new
    // row at 0. Pills are neither cut nor shrunk, so the width has to exceed the widest one.
    if (linhas.at(-1)!.x + ocupa > largura) linhas.push({ x: 0, svg: '' });
    const linha = linhas.at(-1)!;
    // Pills are drawn at y 0, and the caller moves the whole row with a translate. That lets the
    // wide map and the phone list share the same rows.
    linha.svg += pilula(linha.x, 0, modelo, cor).svg;
    linha.x += ocupa + PILULA.folga;
  }
  return linhas;
}

/** As mesmas linhas, centradas na altura `meio`. */
function pilulas(modelos: readonly Modelo[], cor: Cor, largura: number, meio: number): string {
  const linhas = emLinhas(modelos, cor, largura);
  const passo = PILULA.altura + PILULA.folga;
  // The last row has no gap beneath it, so one folga comes off the block's height. Two rows
  // measure 2 × 24 − 4 = 44; centred on 31, they start at 9 and 33.
  const topo = meio - (linhas.length * passo - PILULA.folga) / 2;
  // The shift of 8 is the left margin. mapa asks for rows 16 narrower than the panel, which leaves
  // another 8 on the right.
  return linhas
    .map(({ svg }, i) => tag('g', { transform: `translate(8 ${topo + passo * i})` }, svg))
    .join('');
}

function mapa(): Desenho {
  // Links name their ends by these keys, so a box's key and the de or para that points to it must
  // be the same string. The root's linha of 3 is the middle of rows 0 to 6 and is not computed:
  // adding or removing a task in FAMILIAS means changing it too.
  const caixas: Record<string, Caixa> = {
    ml: { coluna: -0.16, linha: 3, titulo: 'Machine Learning', largura: 84 },
  };
  const ligacoes: Ligacao[] = [];
  const modelos: string[] = [];
  // Taken out of the total of 780, which leaves 496 for the tree. Widening one panel narrows the
  // other.
  const larguraDosModelos = 284;

  // Runs on across families without being reset, so it is the task's row in the whole map.
  let linha = 0;
  for (const { titulo, nota, cor, tarefas } of FAMILIAS) {
    // The family box sits halfway down its own tasks, so it must be placed before the inner loop
    // advances linha. Supervisionado has two tasks from row 0 and lands on 0.5; Não supervisionado
    // has four from row 2 and lands on 3.5; Por reforço has one at row 6 and stays on 6.
    caixas[titulo] = {
      coluna: 0.82,
      linha: linha + (tarefas.length - 1) / 2,
      titulo,
      nota,
      cor,
      largura: 128,
    };
    ligacoes.push({ de: 'ml', para: titulo, caminho: 'horizontal', semPonta: true, cor });
    for (const tarefa of tarefas) {
      caixas[tarefa.titulo] = {
        coluna: 2,
        linha,
        titulo: tarefa.titulo,
        nota: tarefa.pergunta,
        cor,
        largura: 158,
      };
      ligacoes.push({ de: titulo, para: tarefa.titulo, caminho: 'horizontal', semPonta: true, cor });
      // O centro da primeira linha de caixas fica a 31 do alto: 10 de margem e meia caixa.
      modelos.push(pilulas(tarefa.modelos, cor, larguraDosModelos - 16, 31 + LINHA * linha));
      // Advances only after the box and its pills have both used the row. Moving it between them
      // would put the pills one row below their task.
      linha++;
    }
  }
  // The pills become a second panel with the tree's own height, so both panels share one vertical
  // scale and each group of pills faces its task box.
  const arvore = fluxo({ largura: 780 - larguraDosModelos, alturaDaLinha: LINHA, caixas, ligacoes });
  return paineis([arvore, { largura: larguraDosModelos, altura: arvore.altura, svg: modelos.join('') }]);
}

/** No celular, a árvore vira uma lista: cada família, as tarefas dela e, embaixo de cada uma, os modelos. */
function mapaEmPe(): Desenho {
  const largura = LARGURA_DO_CELULAR;
  const pequeno = { tamanho: 11, cor: 'texto-sec' } as const;
  // Running vertical position, changed inside the expressions below. It works because flatMap and
  // map visit items in order and arguments are evaluated left to right, so reordering the elements
  // of the arrays also moves them on the page.
  let y = 0;
  // For the first family the title falls at 28, the note at 43 and the first task at 65.
  const svg = FAMILIAS.flatMap(({ titulo, nota, cor, tarefas }) => [
    texto(8, (y += 28), titulo, { negrito: true, tamanho: 14, cor }),
    texto(8, (y += 15), nota, pequeno),
    ...tarefas.flatMap((tarefa) => {
      // The 24 taken off is the indent of 16 on the left plus a margin of 8 on the right.
      const linhas = emLinhas(tarefa.modelos, cor, largura - 24);
      // The title advances y and the question reuses it, so both sit on one line, the question
      // aligned to the right edge. The title has to come first.
      return [
        texto(16, (y += 22), tarefa.titulo, { negrito: true }),
        texto(largura - 8, y, tarefa.pergunta, { ...pequeno, ancora: 'end' }),
        ...linhas.map((linha) => {
          // Here y moves to the end of the pill row before the row is placed, so the translate
          // steps back by the pill's height. After a task at 65, y becomes 89 and the pills run
          // from 71 to 91.
          y += PILULA.altura + PILULA.folga;
          return tag('g', { transform: `translate(16 ${y - PILULA.altura + 2})` }, linha.svg);
        }),
      ];
    }),
  ]);
  // Read after the list has been built, when y holds its final position. The last pills end at y +
  // 2, so 12 units remain below them.
  return { largura, altura: y + 14, svg: svg.join('') };
}

/** O que as pílulas diferentes querem dizer. */
function avisosDoMapa(largura: number): Desenho {
  let [x, y] = [14, 12];
  // Each sample is a real pill, so the key follows any change in how pills look. The empty name in
  // the second entry leaves only the warning sign inside the pill.
  const avisos: [Modelo, string][] = [
    [['modelo', 'duas-tarefas'], 'faz regressão e classificação'],
    [['', 'apesar-do-nome'], 'classificação, apesar do nome'],
    [['regra', 'regra'], 'regra simples, não é modelo de ML'],
  ];
  const svg = avisos.map(([modelo, significado]) => {
    // The neutral colour passed here shows only on the 'regra' sample, since the other two avisos
    // set their own.
    const amostra = pilula(x, y, modelo, 'texto-sec');
    const explicado = texto(x + amostra.largura + 6, y + 14, significado, { tamanho: 11, cor: 'texto-sec' });
    // On the phone width the entries stack, 26 apart; on any other width they run along one line.
    // The 18 is the gap of 6 between pill and text plus 12 before the next entry.
    if (largura === LARGURA_DO_CELULAR) y += 26;
    else x += amostra.largura + larguraDoTexto(significado, { tamanho: 11 }) + 18;
    return amostra.svg + explicado;
  });
  // Must follow the map call, which moves y. Stacked, y goes from 12 to 90 and the height is 96;
  // in one line y stays at 12, so the minimum of 48 applies.
  return { largura, altura: Math.max(48, y + 6), svg: svg.join('') };
}

/**
 * The map carries its phone drawing in noCelular, while avisosDoMapa is handed over as a function
 * because its layout depends on the width it receives. The description is assembled from FAMILIAS,
 * so it follows the table by itself, as in "Supervisionado (tem a resposta): regressão,
 * classificação." The caption is fixed text and does not.
 */
export const figuraMapa = () =>
  figura(paineis([{ ...mapa(), noCelular: mapaEmPe() }, emDuasLarguras(780, avisosDoMapa)], 1), {
    descricao: `O mapa do machine learning. ${FAMILIAS.map(
      ({ titulo, nota, tarefas }) =>
        `${titulo} (${nota}): ${tarefas.map((t) => t.titulo.toLowerCase()).join(', ')}.`,
    ).join(' ')}`,
    legenda:
      'Regressão e classificação só existem no supervisionado, que tem a resposta. O não supervisionado se divide pelo tipo de estrutura que se procura.',
  });

// ---------------------------------------------------------------- CRISP-DM

export const figuraCrisp = () =>
  figura(
    fluxo({
      largura: LARGURA_DO_CELULAR,
      ocupacao: 0.78,
      caixas: {
        negocio: { coluna: 0, linha: 0, titulo: 'Negócio', nota: 'fase 1', cor: 1 },
        dados: { coluna: 1, linha: 0, titulo: 'Dados', nota: 'fase 2', cor: 1 },
        preparacao: { coluna: 2, linha: 0, titulo: 'Preparação', nota: 'fase 3', cor: 1 },
        modelagem: { coluna: 2, linha: 1, titulo: 'Modelagem', nota: 'fase 4', cor: 1 },
        avaliacao: { coluna: 1, linha: 1, titulo: 'Avaliação', nota: 'fase 5', cor: 1 },
        implantacao: { coluna: 0, linha: 1, titulo: 'Implantação', nota: 'fase 6', cor: 1 },
      },
      ligacoes: [
        ...emFila('negocio', 'dados', 'preparacao', 'modelagem', 'avaliacao', 'implantacao', 'negocio'),
        { de: 'dados', para: 'negocio' },
        { de: 'modelagem', para: 'preparacao' },
      ],
    }),
    {
      descricao:
        'As seis fases do CRISP-DM em ciclo, da primeira à sexta e de volta à primeira. Entre negócio e dados, e entre preparação e modelagem, há setas nos dois sentidos.',
      legenda: 'O caminho não é reto: o que se descobre numa fase manda refazer a anterior.',
    },
  );

// ---------------------------------------------------------------- o limite do possível

export function figuraLimite(): string {
  const { media, boosting, logistica, bayes } = medidas.logLoss;
  // Single source for the category names, the points and their labels: a row's index is its
  // position on the y axis, so reordering here moves all three together. The as const keeps each
  // row a name and number pair; without it the values would be typed as string or number.
  const linhas = [
    [`Sempre a taxa média (${porcento(medidas.defeitos)})`, media],
    ['Boosting', boosting],
    ['Regressão logística', logistica],
    ['Probabilidade verdadeira (Bayes)', bayes],
  ] as const;
  // Four decimals for the labels and the description; the caption rounds the same values to three.
  const n4 = (valor: number) => formatar(valor, 4);

  // The x axis is fixed from 0.32 to 0.4 and does not adapt when the measured values change.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 200,
        x: { de: 0.32, ate: 0.4, marcas: [0.32, 0.34, 0.36, 0.38, 0.4], grade: true },
        y: { categorias: linhas.map(([nome]) => nome) },
      },
      pontos(
        linhas.map(([, logLoss], i) => [logLoss, i]),
        { raio: 5 },
      ),
      ...linhas.map(([, logLoss], i) => rotulo(logLoss, i, n4(logLoss), { negrito: true })),
    ),
    {
      descricao: `Log loss no teste: prever sempre a taxa média ${n4(media)}; boosting ${n4(boosting)}; regressão logística ${n4(logistica)}; probabilidade verdadeira ${n4(bayes)}.`,
      legenda: `O log loss no teste; quanto menor, melhor. Entre a régua (${formatar(media, 3)}) e o melhor possível com as cinco colunas (${formatar(bayes, 3)}), a regressão logística andou ${porcento(medidas.caminho)} do caminho. O ${formatar(bayes, 3)} que sobra até para o melhor é erro irredutível: só uma informação nova o tira.`,
    },
  );
}

// ---------------------------------------------------------------- rótulos errados

export function figuraLaudos(): string {
  const { laudosTrocados } = medidas;
  // Each row holds the swap rate, the AUC against correct labels and the AUC against equally bad
  // ones. This takes the second value of the first row, skips the second row and takes both AUCs
  // of the third, so at least three rows are needed. The caption says 20% in fixed text, so the
  // third row has to be the one for that rate.
  const [[, semTroca], , [, certo, ruim]] = laudosTrocados;
  const n3 = (valor: number) => formatar(valor, 3);
  // A rate of 0 is falsy and gets its own wording instead of a percentage. The names serve as axis
  // categories and again in the description, matched by index.
  const nomes = laudosTrocados.map(([taxa]) =>
    taxa ? `${porcento(taxa)} dos laudos trocados` : 'Nenhum laudo trocado',
  );

  // The joining segment is passed first, then the points for bad labels, then those for correct
  // labels. When a row's two AUCs are equal, the segment has no length and both points share one
  // spot, so the second label is left out to avoid printing the same number twice.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [1, 'AUC medida com laudos certos'],
            [2, 'AUC medida com laudos igualmente ruins'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 186,
            x: { de: 0.55, ate: 0.8, marcas: [0.55, 0.6, 0.65, 0.7, 0.75, 0.8], grade: true },
            y: { categorias: nomes },
          },
          segmentos(
            laudosTrocados.map(([, a, b], i) => [a, i, b, i]),
            { cor: 'borda', largura: 4 },
          ),
          pontos(
            laudosTrocados.map(([, , b], i) => [b, i]),
            { cor: 2, raio: 5 },
          ),
          pontos(
            laudosTrocados.map(([, a], i) => [a, i]),
            { raio: 5 },
          ),
          ...laudosTrocados.flatMap(([, a, b], i) => [
            rotulo(a, i, n3(a), { cor: 1, negrito: true }),
            ...(a === b ? [] : [rotulo(b, i, n3(b), { cor: 2, negrito: true })]),
          ]),
        ),
      ],
      1,
    ),
    {
      descricao: `A AUC do modelo, medida com laudos certos e com laudos igualmente ruins. ${laudosTrocados
        .map(([, a, b], i) => `${nomes[i]}: ${n3(a)} e ${n3(b)}.`)
        .join(' ')}`,
      legenda: `Treinar com 20% de laudos errados quase não piorou o modelo: de ${n3(semTroca)} para ${n3(certo)}. Medi-lo com laudos igualmente ruins o faz parecer um modelo de ${n3(ruim)}.`,
    },
  );
}

// ---------------------------------------------------------------- a imobiliária

export const figuraImobiliaria = () =>
  figura(
    paineis(
      [
        grafico(
          { largura: LARGURA_DO_CELULAR, altura: 62, x: { de: 0, ate: 1000, marcas: [] }, y: { marcas: [] } },
          blocos(
            [
              { de: 0, ate: 800, y: 0.5, texto: 'treino: 800 imóveis' },
              { de: 800, ate: 1000, y: 0.5, texto: 'teste: 200', cor: 2 },
            ],
            { altura: 32 },
          ),
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 128,
            titulo: 'Erro médio no teste',
            x: { de: 0, ate: 150, marcas: [] },
            y: { categorias: ['baseline', 'regressão linear'] },
          },
          barras([[0, 95]], { cor: 'erro', deitadas: true }),
          barras([[1, 30]], { cor: 'ok', deitadas: true }),
          rotulo(95, 0, 'R$ 95 mil', { lado: 'direita', negrito: true }),
          rotulo(30, 1, 'R$ 30 mil', { lado: 'direita', negrito: true }),
        ),
      ],
      1,
    ),
    {
      descricao:
        'Barra de 1.000 imóveis dividida em 800 de treino e 200 de teste; abaixo, barras de erro: o baseline erra R$ 95 mil em média e a regressão linear, R$ 30 mil',
      legenda: 'Os dois modelos aprendem com os mesmos 800 imóveis e são medidos nos mesmos 200.',
    },
  );
