/*
 * Builds the lesson's figures and returns each as a string, with a drawing plus a text description
 * and a legend. The numbers come from two sources: a softmax over three fixed logits, computed
 * here, and measurements exported by the guided project as medidas. The path, temperature and
 * top-p figures share the first source, while the cost and new-pairs figures read the second. The
 * history figure uses its own small token counts. The prose in descriptions and legends is partly
 * interpolated and partly written by hand, so a change in the data can leave sentences that need
 * editing too.
 */
import { formatar, porcento } from '../../../src/formato';
import { softmaxTemperatura } from '../../../src/labs/math/llm';
import {
  barras,
  blocos,
  comparacao,
  emFila,
  empilhadas,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  paineis,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/como-funciona-llm';

/** Os candidatos do exemplo resolvido, com a cor de cada um. */
const CANDIDATOS = [
  { nome: 'azul', logit: 2, cor: 1 },
  { nome: 'nublado', logit: 1, cor: 2 },
  { nome: 'limpo', logit: 0, cor: 3 },
] as const;

/**
 * Returns the probabilities in the order of CANDIDATOS, so callers read them by position. At
 * temperature 1 the logits 2, 1 and 0 give 7.389, 2.718 and 1 over a sum of 11.107, that is 0.665,
 * 0.245 and 0.090. The cast to a three-element tuple lets callers destructure without undefined
 * checks, but nothing verifies it at run time: a fourth candidate would still compile and be
 * silently dropped by code that unpacks three names.
 */
const probabilidades = (temperatura: number) =>
  softmaxTemperatura(
    CANDIDATOS.map((c) => c.logit),
    temperatura,
  ) as [number, number, number];

/**
 * Formats amounts in the cost description only; the chart itself shows bare numbers, because its
 * axis title already carries the currency.
 */
const dolares = (valor: number) => `US$ ${formatar(valor)}`;

/** Quantas vezes a conversa longa do projeto custa a curta, e que parte do seu custo o cache corta. */
export function contaDaConversa() {
  // Reads the first and third entries and skips the second, so medidas.custos must keep its order
  // of short, middle and long conversation. Both results are already formatted strings, shared by
  // the cost legend and the lesson text so that the two quote the same figures. The cut is a
  // fraction of the long conversation's own cost: with 1.60 uncached and 0.40 cached, 1 − 0.40 /
  // 1.60 hands 0.75 to porcento.
  const [curta, , longa] = medidas.custos;
  return {
    vezes: formatar(longa.semCache / curta.semCache, 0),
    corte: porcento(1 - longa.comCache / longa.semCache),
  };
}

/**
 * Lays the generation loop on a grid of two columns and four rows: text at the top of column 0,
 * across to tokens, down column 1 to the logits, across to softmax and up to the draw. Column 0,
 * row 1 stays empty, which leaves a gap for the dashed link that returns from the draw to the
 * text. The names given to emFila and to de and para are the keys of caixas, so renaming a box
 * means changing them in the links as well.
 */
export function figuraCaminho(): string {
  // Computed once and used in both the softmax box and the description, so they agree on 0.665 in
  // the locale's format. The logits quoted beside it, 2 and 1, are typed by hand and do not follow
  // CANDIDATOS.
  const azul = formatar(probabilidades(1)[0], 3);
  return figura(
    fluxo({
      largura: LARGURA_DO_CELULAR,
      ocupacao: 0.72,
      caixas: {
        texto: { coluna: 0, linha: 0, titulo: 'Texto', nota: 'O céu está' },
        tokens: { coluna: 1, linha: 0, titulo: 'Tokens', nota: '[O] [céu] [está]' },
        vetores: { coluna: 1, linha: 1, titulo: 'Vetores', nota: 'um por token' },
        transformer: { coluna: 1, linha: 2, titulo: 'Transformer', nota: 'atenção, N camadas', cor: 2 },
        logits: { coluna: 1, linha: 3, titulo: 'Logits', nota: 'azul 2, nublado 1…' },
        softmax: { coluna: 0, linha: 3, titulo: 'Softmax', nota: `azul ${azul}…` },
        sorteio: { coluna: 0, linha: 2, titulo: 'Sorteio', nota: 'saiu "azul"', cor: 'ok' },
      },
      ligacoes: [
        ...emFila('texto', 'tokens', 'vetores', 'transformer', 'logits', 'softmax', 'sorteio'),
        { de: 'sorteio', para: 'texto', rotulo: 'junta e repete', tracejada: true },
      ],
    }),
    {
      descricao: `O texto "O céu está" vira três tokens e três vetores e passa pelo transformer. Saem os logits (azul 2, nublado 1), e a softmax dá ${azul} a azul. O token sorteado volta ao texto.`,
      legenda:
        'O texto vira tokens, e os tokens, vetores. O transformer mistura o contexto e dá um escore a cada token do vocabulário. A softmax converte os escores em probabilidades. A volta inteira rende um token só.',
    },
  );
}

/**
 * Compares the share of generated word pairs that the training text did not contain, one row per
 * temperature. The axis starts at −3 so that the row for T = 0, whose legend says no pair is new,
 * does not sit on the edge, and it runs to 62 to leave room past the last mark at 50.
 */
export function figuraParesNovos(): string {
  // These values are already percentages from 0 to 100, not fractions, which is why they are
  // formatted without multiplying by 100 and plotted straight on an axis marked up to 50.
  const { zero, baixa, um, alta } = medidas.paresNovos;
  const linhas = [
    { nome: 'T = 0 (sempre o mais provável)', valores: [zero] },
    { nome: 'T = 0,7', valores: [baixa] },
    { nome: 'T = 1', valores: [um] },
    { nome: 'T = 2', valores: [alta] },
  ];
  // Shared by the chart and the description, so a value reads the same in both, with one decimal
  // place. Each row holds exactly one value, which is what makes the valores[0]! in the
  // description sound.
  const formato = (valor: number) => `${formatar(valor, 1)}%`;
  return figura(
    comparacao({
      linhas,
      formato,
      eixo: {
        de: -3,
        ate: 62,
        marcas: [0, 10, 20, 30, 40, 50],
        // The marks are whole numbers, so they skip formatar and its decimal place: 10 becomes
        // "10%" here, while a measured value of 10 goes through the one-decimal format above.
        formato: (v) => `${v}%`,
        titulo: 'pares nunca vistos no treino',
      },
    }),
    {
      descricao: `Pares de palavras nunca vistos no treino. ${linhas.map((l) => `${l.nome}: ${formato(l.valores[0]!)}`).join('; ')}.`,
      legenda:
        'O modelo de brinquedo gerando 2.000 tokens. Com T = 2, quase metade dos pares nunca existiu: é a invenção em miniatura. Com T = 0, nenhum par é novo, mas a mesma frase se repete.',
    },
  );
}

/**
 * Draws two values per conversation length, without and with the cache. The pair in valores
 * follows the order of series, and swapping one without the other would give each cost the wrong
 * label. Rows come from medidas.custos, but the legend names 5 and 50 turns literally, so those
 * must remain its first and third entries.
 */
export function figuraCusto(): string {
  const { vezes, corte } = contaDaConversa();
  return figura(
    comparacao({
      series: [
        [2, 'sem cache'],
        [1, 'com cache do histórico'],
      ],
      linhas: medidas.custos.map((c) => ({ nome: `${c.turnos} turnos`, valores: [c.semCache, c.comCache] })),
      // The wrapper passes on the value alone. Handing over formatar itself would let any second
      // argument from the caller land in its decimal-places parameter.
      formato: (v) => formatar(v),
      eixo: { de: -0.35, ate: 1.9, marcas: [0, 0.4, 0.8, 1.2, 1.6], titulo: 'custo da conversa (US$)' },
    }),
    {
      descricao: medidas.custos
        .map(
          (c) => `${c.turnos} turnos: ${dolares(c.semCache)} sem cache e ${dolares(c.comCache)} com cache.`,
        )
        .join(' '),
      legenda: `O histórico reenviado cresce com o quadrado dos turnos: de 5 para 50, a conversa fica ${vezes} vezes mais cara. Lê-lo do cache, a um décimo do preço, corta ${corte} do custo dos 50 turnos.`,
    },
  );
}

/**
 * Shows the same three logits at three temperatures as grouped bars, with each candidate keeping
 * its colour across the groups. The vertical axis goes to 1.18, beyond any probability, to make
 * room for the words placed above the line at 1: one over group 0, where T = 0.5 concentrates, and
 * one over group 2, where T = 2 spreads.
 */
export function figuraTemperaturas(): string {
  // One row per temperature, one column per candidate: about 0.867, 0.117 and 0.016 at 0.5, and
  // 0.506, 0.307 and 0.186 at 2. Because map also passes the index, probabilidades must keep a
  // single parameter; an optional second one would silently receive 0, 1 and 2.
  const grupos = [0.5, 1, 2].map(probabilidades);
  // Paired with grupos by index, both on the axis and in the description, so the two lists have to
  // be changed together and in the same order.
  const categorias = ['T = 0,5', 'T = 1', 'T = 2'];
  // Walks by candidate rather than by temperature, because a set of bars takes one colour. Each
  // pass yields one bar set and three value labels, and flatMap flattens them into the single list
  // that is spread into the chart.
  const marcas = CANDIDATOS.flatMap(({ cor }, i) => {
    // Groups sit at x = 0, 1 and 2, and the candidate index shifts each bar by −0.3, 0 or 0.3.
    // "limpo" at T = 1 therefore lands at x = 1.3 with height 0.090. A width of 0.27 leaves a gap
    // of 0.03 between neighbours. The i − 1 centres exactly three candidates: a fourth would fall
    // at 0.6, only 0.1 from the next group's first bar, and overlap it.
    const topos = grupos.map((probs, grupo) => [grupo + 0.3 * (i - 1), probs[i]!] as const);
    return [
      barras(topos, { cor, largura: 0.27 }),
      ...topos.map(([x, p]) => rotulo(x, p, formatar(p), { lado: 'acima', folga: 3, tamanho: 11 })),
    ];
  });
  // Given to both the chart and the colour legend so that the two panels line up at the same
  // width.
  const largura = LARGURA_DO_CELULAR;
  return figura(
    paineis(
      [
        grafico(
          {
            largura,
            altura: 260,
            x: { categorias },
            y: { de: 0, ate: 1.18, marcas: [0, 0.5, 1], titulo: 'probabilidade' },
          },
          ...[0.5, 1].map((p) => referencia('y', p, { largura: 1, tracejada: true })),
          ...marcas,
          rotulo(0, 1, 'concentra', { lado: 'acima', negrito: true }),
          rotulo(2, 1, 'espalha', { lado: 'acima', negrito: true }),
        ),
        legendaDeCores(
          CANDIDATOS.map((c) => [c.cor, c.nome] as const),
          { largura },
        ),
      ],
      1,
    ),
    {
      descricao: `Probabilidades de azul, nublado e limpo. ${grupos.map((probs, i) => `${categorias[i]}: ${probs.map((p) => formatar(p)).join(', ')}`).join('; ')}.`,
      legenda:
        'Os mesmos logits, 2, 1 e 0, em três temperaturas. Um T pequeno aumenta as diferenças, e a softmax se concentra em "azul". Um T grande as diminui. A ordem nunca muda.',
    },
  );
}

/**
 * Draws the cumulative sum behind top-p as one bar from 0 to 1, with a dashed line at 0.8. The
 * vertical axis has no marks because its 0 to 6 scale is only for layout: the bar sits at 3.6, the
 * names of the narrow blocks above it and the running sums below. The 0.8, the verdicts beside the
 * sums and the pointer at 0.955, the middle of the block from 0.910 to 1, are fixed by hand and
 * hold for the present logits.
 */
export function figuraTopP(): string {
  // Top-p adds from the largest probability down, and nothing here sorts. The figure is right
  // because CANDIDATOS lists its logits in descending order.
  const [azul, nublado, limpo] = probabilidades(1);
  // Rounds for the labels alone. The block edges use the unrounded values, so the blocks meet
  // without gaps or overlaps.
  const n3 = (valor: number) => formatar(valor, 3);
  // About 0.665 + 0.245 = 0.910. It is the end of the second block and the start of the third, and
  // since it is the first sum to reach 0.8, the first two tokens stay and the last is cut.
  const soma = azul + nublado;
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 210,
        x: { de: 0, ate: 1, titulo: 'probabilidade acumulada' },
        y: { de: 0, ate: 6, marcas: [] },
      },
      blocos(
        [
          { de: 0, ate: azul, y: 3.6, texto: `azul ${n3(azul)}`, cor: 1 },
          { de: azul, ate: soma, y: 3.6, cor: 2 },
          { de: soma, ate: 1, y: 3.6, cor: 3, vazio: true },
        ],
        { altura: 30 },
      ),
      segmentos([[0.8, 2.4, 0.8, 4.4]], { cor: 'erro', largura: 2, tracejada: true }),
      rotulo(0.8, 2.5, 'p = 0,8', { lado: 'esquerda', cor: 'erro', negrito: true }),
      rotulo(soma, 4.7, `nublado ${n3(nublado)}`, { lado: 'esquerda', cor: 2, folga: 0 }),
      rotulo(1, 5.6, `limpo ${n3(limpo)}: cortado`, { lado: 'esquerda', cor: 'texto-sec', folga: 0 }),
      segmentos([[0.955, 5.2, 0.955, 4.3]], { cor: 'texto-sec', largura: 1 }),
      rotulo(0, 1.5, `azul: ${n3(azul)}, ainda não chega`, { lado: 'direita' }),
      rotulo(0, 0.7, `azul + nublado: ${n3(soma)}, passou e para`, { lado: 'direita' }),
    ),
    {
      descricao: `Uma barra dividida em azul (${n3(azul)}), nublado (${n3(nublado)}) e limpo (${n3(limpo)}). A linha de p = 0,8 cai dentro de nublado, e limpo é cortado.`,
      legenda:
        'O top-p soma as probabilidades, da maior para a menor, até chegar a p. O token que cruza a linha fica inteiro. Os que vêm depois dele não podem mais sair.',
    },
  );
}

/**
 * Stacks the input tokens of five consecutive turns to show that the resent history is the part
 * that grows. The totals in the description are typed by hand and must be redone if the sizes
 * below change.
 */
export function figuraHistorico(): string {
  // A small example of its own, separate from the sizes used in the project; the lesson's worked
  // example repeats the same three numbers. The answer has no series, since the chart counts
  // input: an answer enters as history from the following turn on.
  const [sistema, pergunta, resposta] = [500, 100, 300];
  // With antes earlier turns, the history is antes × 400 tokens. The fifth turn has 4 × 400 =
  // 1,600, and with 500 and 100 that makes 2,200. In the first turn the product is 0, which ||
  // turns into null, so the row carries no history value instead of a zero-sized one. The three
  // values follow the order of series.
  const linhas = [0, 1, 2, 3, 4].map((antes) => ({
    nome: `turno ${antes + 1}`,
    valores: [sistema, antes * (pergunta + resposta) || null, pergunta],
  }));
  return figura(
    empilhadas({
      largura: 470,
      series: [
        [1, 'prompt de sistema'],
        [2, 'histórico reenviado'],
        [3, 'mensagem nova'],
      ],
      linhas,
      eixo: {
        de: 0,
        ate: 2800,
        marcas: [0, 1000, 2000],
        // Token counts are whole, so the marks ask for zero decimal places.
        formato: (v) => formatar(v, 0),
        titulo: 'tokens de entrada',
      },
    }),
    {
      descricao: 'Tokens de entrada nos turnos de 1 a 5: 600, 1.000, 1.400, 1.800 e 2.200.',
      legenda:
        'O prompt de sistema e a mensagem nova têm sempre o mesmo tamanho. O que cresce é o histórico, reenviado inteiro a cada chamada.',
    },
  );
}
