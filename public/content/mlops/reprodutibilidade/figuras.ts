/*
 * Builds the three SVG figures of the topic and returns each one as a string ready to embed. In
 * every case a `Desenho` is drawn, given a title through `comTitulo`, and handed to `figura` with
 * a description and a caption. The inputs and MLflow figures pass through `emDuasLarguras`, so
 * their drawing functions take the width as a parameter, while the seeds chart is drawn once at
 * `LARGURA_DO_CELULAR`. The seeds chart takes its numbers from `sementes()` and `medidas`; the
 * other two draw the constant tables `ENTRADAS` and `PECAS`.
 */
import { comSinal, porcento } from '../../../src/formato';
import {
  type Cor,
  type Desenho,
  emDuasLarguras,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  letreiro,
  paineis,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { quebrar, segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/reprodutibilidade';
import { sementes } from './dados';

/** Um desenho sob um título que, se for comprido, ocupa duas linhas. */
function comTitulo(titulo: string, desenho: Desenho): Desenho {
  // The title panel takes its width from the drawing, so the two stacked panels line up and the
  // title wraps within the same space as the content below it.
  const { largura } = desenho;
  // Destructuring into `_` serves only to leave `noCelular` out of the returned object. Callers
  // that need a second width wrap this function in `emDuasLarguras` instead, so each call here has
  // to yield a drawing for a single width.
  const { noCelular: _, ...juntos } = paineis([letreiro(largura, [titulo, { negrito: true }]), desenho], 1);
  return juntos;
}

// ---------------------------------------------------------------- as quatro entradas

const ENTRADAS = [
  ['dados', 'hash do conteúdo'],
  ['código', 'commit'],
  ['ambiente', 'versões fixadas'],
  ['configuração', 'parâmetros e sementes'],
] as const;

/**
 * Lays the boxes out on a grid: the four inputs in column 0, rows 0 to 3, the training step in
 * column 1 and the artifact in column 2. Row 1.5 is the middle of rows 0 to 3, which centres the
 * artifact against the inputs. Each input's title is also its key in `caixas`, and `ligacoes`
 * refers to boxes by that key, so titles must stay unique and must not be `treino` or `artefato`.
 */
function desenharEntradas(largura: number): Desenho {
  // The outer boxes take 29% of the width but never less than 112, so their text keeps some room
  // on a narrow drawing. At 560 this gives 162.4; the minimum takes over below a width of about
  // 386.
  const caixa = Math.max(112, 0.29 * largura);
  // The four input links are marked `semPonta`, so they run into `treino` without arrowheads, and
  // only the final link to the artifact keeps its head.
  return fluxo({
    largura,
    alturaDaLinha: 60,
    caixas: {
      ...Object.fromEntries(
        ENTRADAS.map(([titulo, nota], linha) => [
          titulo,
          { coluna: 0, linha, titulo, nota, cor: 1, largura: caixa },
        ]),
      ),
      // Fora da linha do artefato por um fio, para não ficar da altura dele.
      treino: { coluna: 1, linha: 1.49, titulo: 'treino', largura: 52 },
      artefato: {
        coluna: 2,
        linha: 1.5,
        titulo: 'artefato + manifesto',
        nota: ['• o modelo salvo', '• as quatro entradas', '• as métricas e onde foram medidas'],
        cor: 'ok',
        largura: caixa,
      },
    },
    ligacoes: [
      ...ENTRADAS.map(([de]) => ({ de, para: 'treino', caminho: 'de-lado' as const, semPonta: true })),
      { de: 'treino', para: 'artefato' },
    ],
  });
}

/**
 * Shows which inputs must be recorded to rebuild a model, and what the training produces from
 * them.
 */
export function figuraEntradas(): string {
  // The title is added inside the callback, not around its result, so it is laid out again for
  // whichever width is being drawn.
  const desenho = emDuasLarguras(560, (largura) =>
    comTitulo('O que precisa estar registrado para refazer um modelo', desenharEntradas(largura)),
  );
  // This description is fixed text that repeats the contents of `ENTRADAS` and of the artifact
  // box. A change to either has to be copied here by hand, or the text will no longer match the
  // drawing.
  return figura(desenho, {
    descricao:
      'Quatro entradas levam ao treino: os dados, pelo hash do conteúdo; o código, pelo commit; o ambiente, pelas versões fixadas; e a configuração, pelos parâmetros e sementes. Dele saem o artefato e o manifesto, com as quatro entradas, as métricas e onde foram medidas.',
    legenda:
      'Se faltar uma das quatro entradas, o modelo vira um arquivo que ninguém sabe refazer, e a métrica dele não se compara com nenhuma outra.',
  });
}

// ---------------------------------------------------------------- as 20 sementes

export function figuraSementes(): string {
  // The three series are read by position: index i in `sem.valores`, `com.valores` and
  // `ganhos.valores` must refer to the same seed, since the pairing below relies on nothing else.
  const { sem, com, ganhos } = sementes();
  const pct = (fracao: number) => porcento(fracao, 1);
  // The interval ends are stored as fractions and shown as percentage points, hence the factor of
  // 100: an end of 0.004 is printed from the value 0.4, with its sign.
  const [de, ate] = medidas.intervalos.pareado.map((ponta) => comSinal(100 * ponta, 1));

  // Picks the seeds whose gain has the given sign (1, -1 or 0) and returns their lines with a
  // colour and a counted label. The three calls below cover every sign a number can have, so each
  // seed lands in exactly one group as long as its gain is not NaN.
  const grupo = (sinal: number, cor: Cor, nome: string) => {
    // Mapping comes before filtering so that the index seen by `filter` is still the seed's
    // original position; filtering first would shift the later lookups. Each tuple is a line x1,
    // y1, x2, y2: a seed going from 0.757 to 0.767 becomes [0, 0.757, 1, 0.767]. The sign is
    // tested exactly, so only a gain of precisely zero counts as unchanged.
    const pares = sem.valores
      .map((antes, i) => [0, antes, 1, com.valores[i]!] as const)
      .filter((_, i) => Math.sign(ganhos.valores[i]!) === sinal);
    // The count comes from the filtered pairs, so the label follows the data. An empty group still
    // gets its label, starting with 0.
    return { pares, cor, legenda: `${pares.length} ${nome}` };
  };
  // The order here also sets the order of the labels beside the chart: group i is written at
  // height 0.804 - 0.0045 * i, that is 0.804, 0.7995 and 0.795.
  const grupos = [
    grupo(1, 1, 'sementes sobem'),
    grupo(-1, 2, 'descem'),
    grupo(0, 'texto-sec', 'ficam iguais'),
  ];
  // Positions are in chart units, not pixels. The x of 1.06 lies just right of the second column
  // of points, and the x axis runs on to 2.1 to leave room for this text. `altura` is an accuracy
  // on the y axis, so changing that axis range also moves the labels.
  const aoLado = (altura: number, conteudo: string, cor: Cor) =>
    rotulo(1.06, altura, conteudo, { lado: 'direita', cor, folga: 4 });

  // The y axis is fixed at 0.75 to 0.81 to spread out small differences, so new accuracies outside
  // that range require new limits and marks. Each group contributes its lines and then the points
  // at both ends: the destructuring skips the constant x, turning [0, 0.757, 1, 0.767] into [0,
  // 0.757] and [1, 0.767]. The mean is split over two labels, 0.782 and 0.7775, using the same
  // 0.0045 step as the group labels.
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 320,
      x: { de: -0.2, ate: 2.1, marcas: [0, 1], formato: (v) => (v ? 'com a coluna' : 'sem a coluna') },
      y: { de: 0.75, ate: 0.81, marcas: [0.75, 0.77, 0.79, 0.81], formato: (v) => porcento(v), grade: true },
    },
    ...grupos.flatMap(({ pares, cor }) => [
      segmentos(pares, { cor, opacidade: 0.8 }),
      pontos(
        pares.flatMap(([, antes, , depois]) => [[0, antes] as const, [1, depois] as const]),
        { cor, raio: 3 },
      ),
    ]),
    ...grupos.map(({ legenda, cor }, i) => aoLado(0.804 - 0.0045 * i, legenda, cor)),
    aoLado(0.782, `média: ${pct(sem.media)}`, 'texto'),
    aoLado(0.7775, `→ ${pct(com.media)}`, 'texto'),
  );
  // The description is assembled from the computed series and follows them. In the caption only
  // the interval ends are computed; "quase 4 pontos" and "1 ponto", like the 20 in the title, are
  // typed in and must be checked again when the data changes.
  return figura(comTitulo('Acurácia no teste, 20 sementes, com e sem a coluna nova', desenho), {
    descricao: `Uma linha por semente. Sem a coluna, a acurácia vai de ${pct(sem.menor)} a ${pct(sem.maior)}; com ela, de ${pct(com.menor)} a ${pct(com.maior)}. ${grupos.map((g) => g.legenda).join(', ')}. A média passa de ${pct(sem.media)} a ${pct(com.media)}.`,
    legenda: `Cada linha é uma semente. A distância entre as sementes, quase 4 pontos, é maior que o ganho da coluna, 1 ponto. O ganho aparece quando cada semente é comparada com ela mesma: o intervalo pareado vai de ${de} a ${ate} ponto.`,
  });
}

// ---------------------------------------------------------------- as peças do MLflow

const PECAS: { nome: string; cor: Cor; guarda: string; etapa: string; licao: string }[] = [
  {
    nome: 'Tracking',
    cor: 1,
    guarda: 'runs, parâmetros, métricas',
    etapa: 'treinar e avaliar',
    licao: 'Reprodutibilidade',
  },
  {
    nome: 'Model Registry',
    cor: 3,
    guarda: 'versões e apelidos',
    etapa: 'empacotar',
    licao: 'Pipelines CI/CD/CT',
  },
  {
    nome: 'Models',
    cor: 2,
    guarda: 'formato único (pyfunc)',
    etapa: 'servir',
    licao: 'Do notebook ao serviço',
  },
  {
    nome: 'Evaluate e Tracing',
    cor: 4,
    guarda: 'avaliação e rastros de LLM',
    etapa: 'monitorar',
    licao: 'Avaliação e Observabilidade',
  },
];

/** As quatro caixas em fila: lado a lado, ou uma sob a outra no celular. */
function desenharPecas(largura: number): Desenho {
  // One flag chooses between the stacked and the side-by-side layout, and the box size, positions,
  // connectors and total height below must all follow it together.
  const emPe = largura <= LARGURA_DO_CELULAR;
  const [margem, vao] = [8, 14];
  // Side by side, the boxes share what remains after two margins and three gaps: at 700 wide, (700
  // - 16 - 42) / 4 = 160.5 each. They are taller than the stacked ones (122 against 94) because
  // narrower boxes wrap their notes onto more lines. The 4 and the 3 assume that `PECAS` has four
  // entries; adding one means changing them here and in the returned height.
  const [w, h] = emPe ? [260, 94] : [(largura - 2 * margem - 3 * vao) / 4, 122];

  const caixas = PECAS.map(({ nome, cor, guarda, etapa, licao }, i) => {
    // Stacked boxes are centred horizontally, with tops at 8, 116, 224 and 332. Side by side at
    // 700, the left edges are 8, 182.5, 357 and 531.5, and the last box ends at 692, which leaves
    // the same margin of 8 on the right.
    const [x, y] = emPe ? [(largura - w) / 2, margem + i * (h + vao)] : [margem + i * (w + vao), margem];
    // `regua` is the vertical middle of the box: it places the divider, anchors the text of the
    // lower half and sets the height of the horizontal connectors.
    const [meio, regua] = [x + w / 2, y + h / 2];
    const nota = (conteudo: string, alto: number) =>
      quebrar(conteudo, w - 12).map((linha, j) =>
        texto(meio, alto + 14 * j, linha, { ancora: 'middle', cor: 'texto-sec' }),
      );
    // The connector fills the gap before the current box, so it reaches back to the previous one.
    // The first box has none before it, which is why index 0 yields an empty string in the list
    // below.
    const ligacao = emPe ? segmento(meio, y - vao, meio, y) : segmento(x - vao, regua, x, regua);
    // SVG paints in document order, so the filled rectangle has to come before the texts and the
    // divider or it would cover them.
    return [
      i ? ligacao : '',
      tag('rect', {
        x,
        y,
        width: w,
        height: h,
        rx: 7,
        fill: tinta('superficie-2'),
        stroke: tinta(cor),
        'stroke-width': 1.5,
      }),
      texto(meio, y + 21, nome, { ancora: 'middle', negrito: true, tamanho: 13, cor }),
      ...nota(guarda, y + 38),
      segmento(x + 10, regua, x + w - 10, regua, { cor: 'borda', largura: 1 }),
      texto(meio, regua + 19, `etapa: ${etapa}`, {
        ancora: 'middle',
        negrito: true,
        tamanho: emPe ? 12 : 11,
      }),
      ...nota(licao, regua + 36),
    ].join('');
  });
  // The height mirrors the layout: stacked, 16 + 4 * 94 + 3 * 14 = 434; side by side, 16 + 122 =
  // 138.
  return { largura, altura: 2 * margem + (emPe ? 4 * h + 3 * vao : h), svg: caixas.join('') };
}

/**
 * Shows the MLflow pieces beside the lifecycle stage each one serves and the lesson that covers
 * it.
 */
export function figuraMlflow(): string {
  // The description is generated from `PECAS`, so edits to the table reach it as well as the
  // drawing. The caption is fixed and speaks of four pieces.
  return figura(
    emDuasLarguras(700, (largura) =>
      comTitulo('Onde cada peça do MLflow entra no ciclo do MLOps', desenharPecas(largura)),
    ),
    {
      descricao: `As quatro peças do MLflow, em fila. ${PECAS.map((p) => `${p.nome}: ${p.guarda}, na etapa de ${p.etapa}.`).join(' ')}`,
      legenda:
        'As quatro peças cobrem a metade do ciclo do MLOps que cuida do modelo. No pé de cada caixa, onde o curso trata dessa etapa. Dá para adotar uma de cada vez, a começar pelo Tracking.',
    },
  );
}
