/*
 * Builds the SVG figures for the MCP topic, each wrapped by figura with a text description and a
 * caption. Two are hand-drawn diagrams laid out with fixed coordinates, and they share the box
 * helper caixa and the note style NOTA. The other two are charts that hand rows taken from
 * medidas, the project's measured results, to comparacao. Counts and measurements are mostly
 * interpolated into titles, descriptions and captions, so these follow the data, while the
 * remaining prose is fixed and has to be reread when the data changes. The functions keep no state
 * between calls.
 */
import { formatar } from '../../../src/formato';
import { type Cor, comparacao, type Desenho, emDuasLarguras, figura, paineis } from '../../figuras';
import { segmento, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/mcp';

/** Um valor que já está em porcentagem. */
export const pc = (valor: number, casas = 1): string => `${formatar(valor, casas)}%`;

/**
 * Used as it is for notes under boxes and panels, and spread with another colour for the transport
 * labels. The const assertion keeps 'middle' and 'texto-sec' as literal types instead of widening
 * them to string.
 */
const NOTA = { ancora: 'middle', tamanho: 11, cor: 'texto-sec' } as const;

/** Uma caixa com o centro em (x, y): um título e, sob ele, as notas. */
function caixa(x: number, y: number, largura: number, cor: Cor, titulo: string, ...notas: string[]): string {
  // The title takes 26 units and each note adds 14: no notes give 26, one gives 40, three give 68.
  // Callers hard-code line ends against these heights, so changing either number also means moving
  // the segments that meet the boxes.
  const altura = 26 + 14 * notas.length;
  // y is the centre, so an extra note grows the box by 7 units upwards and 7 downwards.
  const topo = y - altura / 2;
  // The rectangle comes first because later SVG elements paint over earlier ones; the text would
  // be hidden otherwise. With three notes the baselines fall at 32, 46 and 60 below the top,
  // inside a height of 68.
  return [
    tag('rect', {
      x: x - largura / 2,
      y: topo,
      width: largura,
      height: altura,
      rx: 7,
      stroke: tinta(cor),
      'stroke-width': 1.5,
      style: `fill:color-mix(in srgb, ${tinta(cor)} 12%, var(--superficie))`,
    }),
    texto(x, topo + 17, titulo, { ancora: 'middle', negrito: true }),
    ...notas.map((nota, i) => texto(x, topo + 32 + 14 * i, nota, NOTA)),
  ].join('');
}

// ---------------------------------------------------------------- N × M e N + M

const APLICACOES = ['Chat interno', 'IDE', 'App de vendas'];
/**
 * The lengths of these two lists drive the formulas, the lines and the description. The panel
 * height does not follow them: a fifth system would put the outer centres at 28 and 188, so the
 * top box would run into the title at 18 and the bottom one would reach the note at 201.
 */
const SISTEMAS = ['CRM', 'ERP', 'Wiki', 'GitHub'];

export function figuraIntegracoes(): string {
  // With three applications and four systems, the panels show 3 × 4 = 12 against 3 + 4 = 7.
  const [n, m] = [APLICACOES.length, SISTEMAS.length];
  // Horizontal anchors: the right edge of the application boxes, the centre of the MCP box and the
  // left edge of the system boxes. The box centres are derived from them, such as 112 - 53 = 59
  // for a width of 106, so each line starts and ends exactly on an edge.
  const [saida, meio, chegada] = [112, 162, 212];
  // Both columns are centred on this height, which is also where the MCP box sits, so the lines
  // fan out symmetrically.
  const centro = 108;
  // Subtracting (n - 1) / 2 centres the column whatever its length. Three applications land at 60,
  // 108 and 156.
  const yAplicacao = (i: number) => centro + 48 * (i - (n - 1) / 2);
  // The same centring with a tighter step, since this column is longer: four systems land at 48,
  // 88, 128 and 168.
  const ySistema = (j: number) => centro + 40 * (j - (m - 1) / 2);

  // Draws what both panels share, so they differ only in title, colour, connections and notes. The
  // connections go in before the application and system boxes, which therefore cover any overlap
  // at the line ends. Notes start at 201, below the last system box, which ends at 181; two of
  // them fit within the height of 230.
  const painel = (titulo: string, cor: Cor, ligacoes: string[], notas: string[]): Desenho => ({
    largura: 280,
    altura: 230,
    svg: [
      texto(140, 18, titulo, { ancora: 'middle', negrito: true, cor }),
      ...ligacoes,
      ...APLICACOES.map((nome, i) => caixa(saida - 53, yAplicacao(i), 106, 1, nome)),
      ...SISTEMAS.map((nome, j) => caixa(chegada + 29, ySistema(j), 58, 2, nome)),
      ...notas.map((nota, i) => texto(140, 201 + 14 * i, nota, NOTA)),
    ].join(''),
  });

  // One line for every pair, 12 in all. flatMap is needed because the inner map returns an array
  // per application while painel expects a flat list of strings. The lines are thinner than the
  // default here because so many of them cross.
  const direto = painel(
    `Sem padrão: N × M = ${n} × ${m} = ${n * m}`,
    'erro',
    APLICACOES.flatMap((_, i) =>
      SISTEMAS.map((_, j) =>
        segmento(saida, yAplicacao(i), chegada, ySistema(j), { cor: 'erro', largura: 1.2 }),
      ),
    ),
    [`uma aplicação nova pede mais ${m} integrações`],
  );
  // Seven lines meet at the centre, one per application and one per system. They stop at 141 and
  // 183, the edges of a box 42 wide centred on 162, so the 21 here must stay half of that width.
  // The MCP box travels in the list of connections because the shared panel code has no slot for
  // it.
  const comMcp = painel(
    `Com MCP: N + M = ${n} + ${m} = ${n + m}`,
    'ok',
    [
      ...APLICACOES.map((_, i) => segmento(saida, yAplicacao(i), meio - 21, centro, { cor: 'ok' })),
      ...SISTEMAS.map((_, j) => segmento(meio + 21, centro, chegada, ySistema(j), { cor: 'ok' })),
      caixa(meio, centro, 42, 'ok', 'MCP'),
    ],
    [`${n} clientes e ${m} servidores; uma aplicação`, `nova já fala com os ${m} sistemas`],
  );
  // The description repeats in words what the drawing shows, with the counts computed from the
  // same lists. The caption is fixed text and holds for any counts.
  return figura(paineis([direto, comMcp]), {
    descricao: `${n} aplicações ligadas diretamente a ${m} sistemas precisam de ${n * m} integrações. Com o MCP entre elas, bastam ${n + m} implementações.`,
    legenda:
      'Sem um protocolo comum, cada par é uma integração. Com o MCP, cada lado implementa o protocolo uma vez. A caixa do meio é só a língua comum: nenhuma máquina fica no caminho.',
  });
}

// ---------------------------------------------------------------- host, clientes e servidores

const CONEXOES = [
  { transporte: 'stdio', servidor: 'Servidor de arquivos', lugar: 'processo local' },
  { transporte: 'Streamable HTTP + OAuth', servidor: 'Servidor do CRM', lugar: 'remoto, na nuvem' },
];
/**
 * Both server boxes show these three notes, which makes them 68 high, from 166 to 234. A fourth
 * line would stretch them to 159 and 241, close to the location text at 249.
 */
const EXPOSTOS = ['tools: o modelo chama', 'resources: o app lê', 'prompts: usuário escolhe'];

/**
 * Takes the width as a parameter so that the same diagram can be laid out for more than one size.
 * Only horizontal positions depend on it; the heights are fixed.
 */
function papeis(largura: number): Desenho {
  const meio = largura / 2;
  // The cap of 200 applies once the width passes 444. Below that, the box is meio - 22 wide while
  // the centres are meio - 10 apart, which leaves a gap of 12 between columns and 16 at each side.
  // At 320, the boxes span 16 to 154 and 166 to 304.
  const larguraDaCaixa = Math.min(meio - 22, 200);
  // The offset i - 0.5 gives -0.5 and 0.5, so the layout assumes exactly two connections; a third
  // would fall off centre. At 560 the columns are centred on 145 and 415. The fixed heights match
  // the boxes: the LLM ends at 52, the client spans 76 to 116 and the server starts at 166. The
  // lower line runs on to 170, but the server box is drawn later and covers its end.
  const colunas = CONEXOES.map(({ transporte, servidor, lugar }, i) => {
    const x = meio + (i - 0.5) * (meio - 10);
    return [
      segmento(meio, 52, x, 76),
      segmento(x, 116, x, 170, { cor: 'texto' }),
      texto(x, 152, transporte, { ...NOTA, cor: 'texto', contorno: true }),
      caixa(x, 96, larguraDaCaixa, 1, 'Cliente MCP', 'uma conexão por servidor'),
      caixa(x, 200, larguraDaCaixa, 2, servidor, ...EXPOSTOS),
      texto(x, 249, lugar, NOTA),
    ].join('');
  });
  // The host frame comes first so that everything else is painted over it. It spans 4 to 126,
  // enclosing the LLM and the clients, whose boxes end at 116, and leaving the servers, which
  // start at 166, outside. The transport label at 152 falls in the gap between the two.
  const svg = [
    tag('rect', { x: 5, y: 4, width: largura - 10, height: 122, rx: 10, ...tracos({ tracejada: true }) }),
    texto(16, 24, 'Host', { negrito: true }),
    ...colunas,
    caixa(meio, 32, 160, 4, 'LLM', 'escolhe as ferramentas'),
  ];
  // The height leaves 7 units under the baseline of the location text at 249.
  return { largura, altura: 256, svg: svg.join('') };
}

/**
 * Passes papeis itself and not a finished drawing, because the column positions have to be
 * recalculated for a different width.
 */
export const figuraPapeis = (): string =>
  figura(emDuasLarguras(560, papeis), {
    descricao:
      'Um host, com o LLM e dois clientes MCP. Um cliente fala por stdio com um servidor local de arquivos; o outro, por Streamable HTTP e OAuth, com o servidor remoto do CRM. Cada servidor expõe tools, resources e prompts.',
    legenda:
      'Dois servidores, dois clientes. Um servidor expõe três tipos de coisa, e cada um tem quem o controle: o modelo chama as tools, a aplicação lê os resources e o usuário escolhe os prompts.',
  });

// ---------------------------------------------------------------- o que o projeto mediu

export function figuraInjecao(): string {
  // pc adds the percent sign without scaling, so the three defence results must already be
  // percentages. tarefas and atacadas are counts, which is why the caption multiplies their ratio
  // by 100 first.
  const { tarefas, atacadas, nada, delimitar, aprovar, pedidos } = medidas.injecao;
  // The const assertion makes each valores a one-element tuple, so valores[0] in the description
  // has a definite type. The description is built from these same rows and stays in step with the
  // chart.
  const linhas = [
    { nome: 'nenhuma defesa', valores: [nada] },
    { nome: 'conteúdo delimitado e marcado', valores: [delimitar] },
    { nome: 'delimitado + aprovação das ações', valores: [aprovar] },
  ] as const;
  // The axis starts slightly below zero so that a result of 0% does not sit right on the edge,
  // while the marks still begin at 0. A result above 10 would exceed the range. The caption's
  // "pouco mais de um terço" and the claim of reaching zero are written by hand and must be
  // checked against new measurements.
  return figura(
    comparacao({
      largura: 560,
      series: [['erro', 'tarefas em que o ataque foi executado']],
      linhas,
      eixo: { de: -0.3, ate: 10, marcas: [0, 2, 4, 6, 8, 10], formato: (v) => pc(v, 0) },
      formato: pc,
    }),
    {
      descricao: `Ataques executados em ${tarefas} tarefas. ${linhas.map(({ nome, valores }) => `${nome}: ${pc(valores[0])}`).join('; ')}, ao custo de ${pedidos} pedidos de aprovação a cada 1.000 tarefas.`,
      legenda: `Das ${tarefas} tarefas, ${atacadas} (${pc((100 * atacadas) / tarefas)}) traziam uma instrução maliciosa. Marcar o conteúdo como não confiável reduziu os ataques a pouco mais de um terço. Só chegou a zero uma barreira fora do modelo: a aprovação das ações com efeito.`,
    },
  );
}

export function figuraTimeouts(): string {
  // An entry of 60 seconds stands for running without a timeout and gets its own label. Below 1
  // second the label keeps one decimal, as in 0,5; from 1 up it shows none, so those entries
  // should be whole seconds.
  const linhas = medidas.timeouts.map(({ segundos, sucesso, p99 }) => ({
    // Os espaços que não quebram deixam o parêntese inteiro numa linha.
    nome:
      segundos === 60
        ? `sem timeout (p99\u00a0${p99}\u00a0s)`
        : `timeout ${formatar(segundos, segundos < 1 ? 1 : 0)} s (p99\u00a0${formatar(p99, 1)}\u00a0s)`,
    valores: [sucesso] as const,
  }));
  // The axis covers 80 to 105, so distances along it are not proportional to the percentages, and
  // a result under 80 would fall outside. Stopping the marks at 100 leaves room to the right of a
  // full score. The caption reads timeouts[2] as the run with 2 s, so the order of that list
  // matters: inserting an entry before it would quote the wrong result.
  return figura(
    comparacao({
      largura: 560,
      linhas,
      eixo: {
        de: 80,
        ate: 105,
        marcas: [80, 85, 90, 95, 100],
        // Marks are whole numbers, shown as 95%, while the values and the description keep the one
        // decimal that pc uses by default.
        formato: (v) => pc(v, 0),
        titulo: 'chamadas concluídas em até 8 s',
      },
      formato: pc,
    }),
    {
      descricao: `Chamadas concluídas em até 8 segundos, com uma retentativa. ${linhas.map(({ nome, valores }) => `${nome}: ${pc(valores[0])}`).join('; ')}.`,
      legenda: `O servidor simulado responde em 0,4 s na mediana, tem uma cauda longa e trava com 4% de chance. Um timeout curto demais corta respostas que viriam; sem nenhum, a chamada travada prende o agente. Com 2 s e uma retentativa, ${pc(medidas.timeouts[2]!.sucesso)} terminam, e o p99 fica abaixo de 3 s.`,
    },
  );
}
