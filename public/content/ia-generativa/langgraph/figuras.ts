/*
 * Draws the topic's three figures as markup strings for the theory page. The two diagrams behind
 * figuraGrafo are laid out here from fixed coordinates and sample data, while figuraTempo and
 * figuraMemoria turn numbers from medidas into bar comparisons. In each case a drawing goes to
 * figura together with a description and a caption, and those texts restate what the drawing
 * shows, so data, description and caption have to change together.
 */
import { formatar } from '../../../src/formato';
import { comparacao, type Desenho, figura, fluxo, LARGURA_DO_CELULAR, paineis } from '../../figuras';
import { type EstiloTexto, segmento, tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/langgraph';

/**
 * Shared by both panels of figuraGrafo so that they come out equally tall. It has to hold the
 * table, whose eighth row ends at 54 + 26 × 8 = 262, and the graph's note, placed at 276 - 14 =
 * 262.
 */
const ALTURA = 276;

/**
 * Lays out boxes and arrows with fluxo, then appends hand-placed labels to the SVG it returns. The
 * names in de and para must match keys of caixas. The fractional linha values put START closer to
 * agente and leave more room under it for the labels of the two downward arrows.
 */
function grafoDoReembolso(): Desenho {
  // Spread into the three arrows that leave agente, since the next node there depends on the last
  // message. The note at the bottom of the drawing explains the dashes, so a fixed edge must not
  // use this style.
  const condicional = { tracejada: true, cor: 2 } as const;
  const { largura, svg } = fluxo({
    largura: 340,
    ocupacao: 0.56,
    alturaDaLinha: 92,
    caixas: {
      inicio: { coluna: 0, linha: 0.15, titulo: 'START', redonda: true },
      agente: { coluna: 0, linha: 1, titulo: 'agente', nota: 'o modelo', cor: 1 },
      ferramentas: { coluna: 1, linha: 1, titulo: 'ferramentas', nota: 'o seu código', cor: 3 },
      fim: { coluna: 0, linha: 2.1, titulo: 'END', redonda: true },
      aprovacao: { coluna: 1, linha: 2.1, titulo: 'aprovação', nota: 'uma pessoa', cor: 'aviso' },
    },
    ligacoes: [
      { de: 'inicio', para: 'agente' },
      { de: 'agente', para: 'ferramentas', rotulo: 'tool_calls', ...condicional },
      { de: 'ferramentas', para: 'agente' },
      { de: 'agente', para: 'fim', ...condicional },
      { de: 'agente', para: 'aprovacao', ...condicional },
      { de: 'aprovacao', para: 'ferramentas', rotulo: '⏸ interrupt', cor: 'aviso' },
    ],
  });
  // Uses the same cor as the dashed arrows, which ties each label to its arrow. With the anchor at
  // the end, x is the right edge of the text, so longer words grow to the left, away from the
  // line.
  const aoLado = { cor: 2, tamanho: 11, ancora: 'end' } as const;
  // These coordinates are absolute and don't follow the layout: moving a box, or changing
  // alturaDaLinha or ocupacao, means placing the first four labels again. Each pair is one label
  // split over two lines, 13 units apart.
  const rotulos = [
    texto(78, 162, 'sem', aoLado),
    texto(78, 175, 'tool_calls', aoLado),
    texto(168, 184, 'reembolso', aoLado),
    texto(168, 197, '> R$ 500', aoLado),
    texto(largura / 2, ALTURA - 14, 'tracejada = aresta condicional', { ...aoLado, ancora: 'middle' }),
  ];
  return { largura, altura: ALTURA, svg: svg + rotulos.join('') };
}

/**
 * The order is that of the table's columns, because linha destructures by position. The step is a
 * string since the pause row carries a symbol instead of a number.
 */
type Passo = readonly [passo: string, no: string, muda: string, mensagens: string];

/**
 * The last column counts messages after the step: agente and ferramentas add one each, while the
 * pause and the approval add none, so it stays at 4 for three rows. The description in figuraGrafo
 * repeats these totals (1 to 6 messages, 6 steps, pause after the third).
 */
const PASSOS: readonly Passo[] = [
  ['0', 'entrada', '"reembolso de R$ 800"', '1'],
  ['1', 'agente', 'pede consultar_pedido', '2'],
  ['2', 'ferramentas', '"entregue com defeito"', '3'],
  ['3', 'agente', 'pede reembolsar(800)', '4'],
  ['⏸', 'pausa', 'checkpoint 3 salvo; espera', '4'],
  ['4', 'aprovação', 'aprovado = True', '4'],
  ['5', 'ferramentas', '"reembolso feito"', '5'],
  ['6', 'agente', 'a resposta; depois, END', '6'],
];

function estadoACadaPasso(): Desenho {
  const largura = LARGURA_DO_CELULAR;
  // Used for the header as well as the rows, so both share the same x positions. The anchor comes
  // after the spread and therefore wins over one in estilo; the first and last columns are centred
  // on their x.
  const linha = ([passo, no, muda, mensagens]: Passo, y: number, estilo: EstiloTexto = {}) =>
    texto(24, y, passo, { ...estilo, ancora: 'middle' }) +
    texto(50, y, no, estilo) +
    texto(138, y, muda, estilo) +
    texto(336, y, mensagens, { ...estilo, ancora: 'middle' });
  const linhas = PASSOS.map((passo, i) => {
    // Rows are 26 high and start below the header: row 0 begins at 54 with its text at 71, and the
    // pause, row 4, begins at 158.
    const topo = 54 + 26 * i;
    // The highlight depends on the exact text 'pausa' in the second column, so rewording that cell
    // in PASSOS would drop it. The rectangle is as high as one row.
    const fundo =
      passo[1] === 'pausa'
        ? tag('rect', { x: 4, y: topo, width: largura - 8, height: 26, fill: tinta('aviso-suave') })
        : '';
    // SVG paints in document order, so the background must come first or it would cover the rule
    // and the text.
    return (
      fundo + segmento(4, topo, largura - 4, topo, { cor: 'borda', largura: 1 }) + linha(passo, topo + 17)
    );
  });
  const titulo = texto(largura / 2, 20, 'O estado a cada passo', { negrito: true, ancora: 'middle' });
  const colunas = linha(['passo', 'nó', 'o que muda no estado', 'msgs'], 46, {
    cor: 'texto-sec',
    tamanho: 11,
  });
  return { largura, altura: ALTURA, svg: titulo + colunas + linhas.join('') };
}

/**
 * The panels sit side by side or stacked as paineis decides; the description has to make sense
 * without seeing either, so it walks through the arrows and the table in words.
 */
export const figuraGrafo = (): string =>
  figura(paineis([grafoDoReembolso(), estadoACadaPasso()]), {
    descricao:
      'O grafo de um agente de reembolsos. START leva ao agente, que segue para ferramentas, para aprovação ou para END. Aprovação leva a ferramentas, que volta ao agente. Uma tabela mostra o estado crescer de 1 a 6 mensagens em 6 passos, com uma pausa depois do terceiro',
    legenda:
      'O agente e as ferramentas se revezam, e cada um acrescenta uma mensagem. Como R$ 800 passa do limite, o grafo pausa antes de concluir o nó de aprovação. O checkpoint do passo 3 guarda tudo até alguém decidir.',
  });

export function figuraTempo(): string {
  const { sequencia, paralelo } = medidas.tempo;
  const segundos = (valor: number) => `${formatar(valor, 2)} s`;
  // The pairs in valores follow the order of series, sequence first and parallel second; swapping
  // one without the other would mislabel the bars. The axis is fixed at 0 to 10 and isn't derived
  // from the measurements, so new values above 10 need a new range.
  return figura(
    comparacao({
      titulo: 'Tempo por ticket, em 300 tickets',
      series: [
        [2, '3 buscas em sequência'],
        [1, '3 buscas no mesmo super-step'],
      ],
      linhas: [
        { nome: 'tempo médio', valores: [sequencia.media, paralelo.media] },
        { nome: 'p95 (1 em 20 demora mais)', valores: [sequencia.p95, paralelo.p95] },
      ],
      eixo: { de: 0, ate: 10, marcas: [0, 2, 4, 6, 8, 10], titulo: 'segundos' },
      // Two decimals, as in segundos, so that the bars and the description show the same figures.
      // The caption subtracts the unrounded means and rounds once, to one decimal.
      formato: (valor) => formatar(valor, 2),
    }),
    {
      descricao: `Com as buscas em paralelo, o tempo médio cai de ${segundos(sequencia.media)} para ${segundos(paralelo.media)}, e o p95, de ${segundos(sequencia.p95)} para ${segundos(paralelo.p95)}`,
      legenda: `A média caiu ${formatar(sequencia.media - paralelo.media, 1)} s. Só não cai mais porque a classificação e a resposta continuam em sequência, e o passo das buscas espera pela mais lenta.`,
    },
  );
}

export function figuraMemoria(): string {
  // Rounds to the nearest hundred before scaling, which leaves one decimal of a thousand: 108,150
  // gives 1081.5, then 1082, then 108.2.
  const emMil = (tokens: number) => `${formatar(Math.round(tokens / 100) / 10, 1)} mil`;
  // Bars appear in the key order of medidas.memoria, and the keys are shown to the reader as
  // names. The accuracy goes into the label because the axis measures tokens. The const tuple
  // keeps valores[0] typed as a number for the description below.
  const linhas = Object.entries(medidas.memoria).map(([politica, [tokens, acerto]]) => ({
    nome: `${politica} (acerta ${acerto}%)`,
    valores: [tokens] as const,
  }));
  // The caption's claims are fixed text: the summary costing half of the full history, for
  // example, comes from about 54,600 against 108,150 tokens. New measurements may call for new
  // wording as well as a new axis limit.
  return figura(
    comparacao({
      largura: LARGURA_DO_CELULAR,
      linhas,
      eixo: {
        de: 0,
        ate: 120_000,
        marcas: [0, 30_000, 60_000, 90_000, 120_000],
        // Ticks drop the word "mil" because the axis title already gives the unit: 30,000 is shown
        // as 30. The bars keep it through emMil.
        formato: (tokens) => formatar(tokens / 1000, 0),
        titulo: 'entrada por conversa (mil tokens)',
      },
      formato: emMil,
    }),
    {
      descricao: `Tokens de entrada por conversa: ${linhas.map(({ nome, valores }) => `${nome}, ${emMil(valores[0])}`).join('; ')}`,
      legenda:
        'O histórico completo lembra tudo, mas o total dele cresce com o quadrado do número de turnos. A janela é barata e esquece o começo da conversa. O resumo gasta metade do completo e perde alguns fatos.',
    },
  );
}
