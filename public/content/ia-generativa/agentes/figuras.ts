/*
 * Draws the lesson's figures as strings: six small diagrams of call patterns, two charts of
 * success rates and a pair of charts of input tokens per call. The diagram helpers return SVG
 * fragments that a panel function joins inside a frame, while the charts hand their data to the
 * shared chart functions. Each exported function then wraps its drawing with figura, giving it a
 * description and a caption. Wherever a drawing must exist at two widths, it is written as a
 * callback that receives the width. Numbers come from medidas and PEDIDO, but much of the caption
 * prose is typed by hand and has to be reread when they change.
 */
import { formatar, inteiro } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import {
  barras,
  type Cor,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  legendaDeCores,
  paineis,
  rotulo,
} from '../../figuras';
import { seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/agentes';
import { PEDIDO } from './dados';

/** Um valor que já está em porcentagem. */
export const pc = (valor: number, casas = 1): string => `${formatar(valor, casas)}%`;

// ---------------------------------------------------------------- os seis padrões

const MODELO: Cor = 1;
/**
 * Marks what plain code does: the "juntar" box and the "ferramentas" box. The boxes and the colour
 * legend read the same two constants, so changing a number here recolours both together.
 */
const CODIGO: Cor = 2;
/**
 * Every coordinate in the six diagrams is local to a panel of this size. figuraPadroes also
 * divides by this width to get the number of panels per row, so a new width moves the boxes, the
 * arrows and the grid.
 */
const PAINEL = { largura: 180, altura: 164 };
/** As três alturas em que ficam as caixas de um painel, e o meio dele. */
const [ALTO, CENTRO, BAIXO] = [48, 88, 128];
/**
 * The horizontal centre, 90. Titles, stacked boxes and loop arrows are placed as offsets from it.
 */
const MEIO = PAINEL.largura / 2;

/**
 * x and y are the centre of the box, not its corner, so arrows can be computed from the same
 * centres. The label is concatenated after the rectangle because SVG paints in document order and
 * the text has to end up on top. Nothing measures the text: the caller must pass a width that fits
 * the name.
 */
function caixa(x: number, y: number, largura: number, nome: string, cor: Cor = MODELO, tracejada = false) {
  // Turns the centre into the top-left corner that a rect needs. For caixa(90, 48, 76) this gives
  // x = 52 and y = 37, so the box covers 52 to 128 across and 37 to 59 down. The stroke attributes
  // are spread over this object next and fill is written last, so the tint wins if both set a
  // fill.
  const forma = { x: x - largura / 2, y: y - 11, width: largura, height: 22, rx: 6 };
  return (
    tag('rect', { ...forma, ...tracos({ cor, tracejada }), fill: tinta(cor), 'fill-opacity': 0.15 }) +
    texto(x, y + 4, nome, { ancora: 'middle', tamanho: 11 })
  );
}

/**
 * Shared by all the arrows of the six diagrams, which keeps their stroke equal and changeable in
 * one place.
 */
const FINA = { largura: 1.1 };
/**
 * Takes the centres of two boxes and trims 12 units at both ends: half of the box height, 11, plus
 * a gap of 1. From ALTO to CENTRO the arrow runs from 60 to 76. Centres closer than 24 units
 * vertically would turn the arrow upside down.
 */
const descer = (x1: number, y1: number, x2: number, y2: number) => seta(x1, y1 + 12, x2, y2 - 12, FINA);
/**
 * The anchor decides to which side of x the text grows. The loop panels rely on this: the left
 * note ends at 70 and the right one starts at 110, so neither runs over the arrows at 78 and 102,
 * however long the words are.
 */
const nota = (x: number, y: number, dito: string, ancora: 'start' | 'middle' | 'end' = 'middle') =>
  texto(x, y, dito, { ancora, tamanho: 11, cor: 'texto-sec' });

/**
 * The parts are SVG strings, drawn in the order given and over the frame and title, so a later
 * part covers an earlier one. The fragment holds panel-local coordinates and no offset; placing it
 * in the grid is left to paineis.
 */
function painel(titulo: string, ...partes: string[]): Desenho {
  const { largura, altura } = PAINEL;
  // The inset of 3 keeps the whole stroke inside the drawing, since SVG centres a stroke on its
  // edge. The frame runs from 3 to 177 across and from 3 to 161 down, which bounds where boxes and
  // notes may go.
  const moldura = { x: 3, y: 3, width: largura - 6, height: altura - 6, rx: 8 };
  // The title sits at 22 and the highest box starts at 37, so the two don't touch. The parts are
  // joined with an empty separator because the default one would put commas into the markup.
  const svg =
    tag('rect', { ...moldura, ...tracos({ cor: 'borda', largura: 1 }) }) +
    texto(MEIO, 22, titulo, { ancora: 'middle', negrito: true }) +
    partes.join('');
  return { largura, altura, svg };
}

/** Duas caixas que trocam mensagens, e a saída do laço embaixo. */
const vaiEVolta = (ida: string, volta: string, saida: string) => [
  seta(MEIO - 12, ALTO + 12, MEIO - 12, CENTRO - 2, FINA),
  seta(MEIO + 12, CENTRO - 2, MEIO + 12, ALTO + 12, FINA),
  nota(MEIO - 20, ALTO + 29, ida, 'end'),
  nota(MEIO + 20, ALTO + 29, volta, 'start'),
  nota(MEIO, BAIXO + 10, saida),
];

/**
 * The order of the panels follows the numbers in their titles, the description in figuraPadroes
 * and the numbered list in the lesson text. The caption also speaks of the first five and the
 * sixth, so moving or adding a panel means editing all of these.
 */
function padroes(): Desenho[] {
  // Indexed below by the position of a name, with a non-null assertion that does nothing at run
  // time. A fourth name in one of those lists would read undefined and produce NaN coordinates
  // instead of an error.
  const alturas = [ALTO, CENTRO, BAIXO];
  // Gives 38, 90 and 142. With boxes 36 wide they cover 20 to 56, 72 to 108 and 124 to 160, which
  // leaves gaps of 16 and stays inside the frame.
  const colunas = [MEIO - 52, MEIO, MEIO + 52];
  // Sideways arrows have hand-computed ends, 1 unit away from the boxes. In panel 2 the router's
  // right edge is 42 + 31 = 73 and the specialists' left edge is 135 - 36 = 99, hence 74 and 98.
  // In panel 3 the edges are 85 and 118, hence 86 and 117, and the heads land at heights 81, 88
  // and 95 so they don't pile up. In panels 5 and 6 the lower box is centred at 98, its top is 87,
  // and the loop arrows stop at 86. Changing a box's width or position means recomputing these
  // ends.
  return [
    painel(
      '1. Encadeamento',
      ...['extrair', 'redigir', 'revisar'].map((nome, i) => caixa(MEIO, alturas[i]!, 76, nome)),
      descer(MEIO, ALTO, MEIO, CENTRO),
      descer(MEIO, CENTRO, MEIO, BAIXO),
    ),
    painel(
      '2. Roteamento',
      caixa(42, CENTRO, 62, 'roteador'),
      ...['financeiro', 'suporte', 'comercial'].map(
        (nome, i) => caixa(135, alturas[i]!, 72, nome) + seta(74, CENTRO, 98, alturas[i]!, FINA),
      ),
    ),
    painel(
      '3. Paralelização',
      ...alturas.map(
        (y, i) => caixa(48, y, 74, `chamada ${i + 1}`) + seta(86, y, 117, CENTRO + 7 * (i - 1), FINA),
      ),
      caixa(144, CENTRO, 52, 'juntar', CODIGO),
    ),
    painel(
      '4. Orquestrador',
      caixa(MEIO, ALTO, 132, 'decide as subtarefas'),
      ...colunas.map((x, i) => {
        // Gives 70, 90 and 110: the points where the arrows leave the upper box and reach the
        // lower one. They are closer together than the columns because the lower box only covers
        // 52 to 128, so arrows at 38 and 142 would miss it.
        const perto = MEIO + 20 * (i - 1);
        // The dashed outline and the question mark show subtasks that are decided during the run.
        // MODELO has to be passed although it is the default, because the dashed flag comes after
        // the colour in the parameter list.
        return (
          caixa(x, CENTRO, 36, '?', MODELO, true) +
          descer(perto, ALTO, x, CENTRO) +
          descer(x, CENTRO, perto, BAIXO)
        );
      }),
      caixa(MEIO, BAIXO, 76, 'síntese'),
    ),
    painel(
      '5. Avaliador-otimizador',
      caixa(MEIO, ALTO, 88, 'gerador'),
      caixa(MEIO, CENTRO + 10, 88, 'avaliador'),
      ...vaiEVolta('rascunho', 'crítica', 'até passar'),
    ),
    painel(
      '6. Agente',
      caixa(MEIO, ALTO, 88, 'modelo'),
      caixa(MEIO, CENTRO + 10, 88, 'ferramentas', CODIGO),
      ...vaiEVolta('ação', 'resultado', 'até a resposta ou o limite'),
    ),
  ];
}

/**
 * Combines the six panels with a colour key and returns the finished figure. The key is what tells
 * a model call from a step done by code, so a box in a third colour would need an entry there too.
 */
export function figuraPadroes(): string {
  // Built once, outside the callback, because the panels have a fixed size and don't depend on the
  // width. Only their arrangement and the legend do.
  const seis = padroes();
  const desenhar = (largura: number) => {
    // Rebuilt for each width, since the legend takes the available width as an option.
    const legenda = legendaDeCores(
      [
        [MODELO, 'chamada ao modelo'],
        [CODIGO, 'seu código'],
      ],
      { largura },
    );
    // The inner call arranges the panels by how many fit: 540 / 180 = 3, so two rows of three. The
    // outer call uses a single column, which puts the legend under the grid.
    return paineis([paineis(seis, largura / PAINEL.largura), legenda], 1);
  };
  // The description repeats the box names by hand for readers who can't see the drawing. It isn't
  // derived from padroes, so a renamed box has to be renamed here as well.
  return figura(emDuasLarguras(3 * PAINEL.largura, desenhar), {
    descricao:
      'Seis diagramas. Encadeamento: três chamadas em fila. Roteamento: um roteador manda para financeiro, suporte ou comercial. Paralelização: três chamadas que o código junta. Orquestrador: decide as subtarefas na hora e faz a síntese. Avaliador-otimizador: gerador e avaliador se alternam até passar. Agente: modelo e ferramentas se alternam até a resposta ou o limite.',
    legenda: 'Nos cinco primeiros, a ordem das etapas está no código. No sexto, o código só tem o laço.',
  });
}

// ---------------------------------------------------------------- as taxas do simulador

type Barra = readonly [nome: string, taxa: number, cor: Cor];

/** Barras deitadas, de `base` a 100%, com a taxa na ponta. */
function taxas(linhas: readonly Barra[], base: number, titulo: string): Desenho {
  // Drops the ticks that would fall before the start of the axis. With base 30 all four stay; with
  // base 50 the tick at 30 goes and 50, 75 and 100 remain. A base outside this list would leave
  // the axis start without a tick.
  const marcas = [30, 50, 75, 100].filter((marca) => marca >= base);
  // The data area grows by 40 units per row, so four rows take 160 and the bars keep their
  // thickness. A row's index ties its bar and its label to its category name, so all three must
  // come from the same array in the same order. Bars start at base, not at zero: with base 50,
  // rates of 87 and 99 are drawn 37 and 49 units long. That is why the captions state where the
  // axis begins.
  return emDuasLarguras(520, (largura) =>
    grafico(
      {
        largura,
        alturaDosDados: 40 * linhas.length,
        // O eixo passa de 100 para caber o rótulo da maior barra.
        x: { de: base, ate: 114, marcas, formato: (v) => pc(v, 0), titulo, grade: true },
        y: { categorias: linhas.map(([nome]) => nome) },
      },
      ...linhas.flatMap(([, taxa, cor], y) => [
        barras([[y, taxa]], { cor, base, deitadas: true, largura: 0.6 }),
        rotulo(taxa, y, pc(taxa), { lado: 'direita', folga: 5, negrito: true }),
      ]),
    ),
  );
}

/**
 * Plots success against the step limit, with one extra bar for the run that also had the loop
 * warning. The token cost goes into the row name instead of a second axis, so both quantities can
 * be read on one line.
 */
export function figuraLimite(): string {
  // The lesson text reads the same object, which keeps the chart and the prose in agreement. Here
  // sucesso is already a percentage and mil is a count in thousands of tokens.
  const { porLimite, comAviso } = medidas;
  // Espaços fixos, para a linha só quebrar antes dos parênteses.
  const gasto = (mil: number) => `(${formatar(mil, 1)}\u00a0mil\u00a0tokens)`;
  // Object.entries lists integer-like keys in ascending order, whatever order they were written
  // in, so the limits appear from smallest to largest and the run with the warning comes last. The
  // Barra return type makes the compiler treat the literal as a tuple; without it the callback
  // would yield a plain array of mixed values.
  const linhas: Barra[] = [
    ...Object.entries(porLimite).map(
      ([passos, { sucesso, mil }]): Barra => [`${passos} passos ${gasto(mil)}`, sucesso, 1],
    ),
    [`40, com o aviso ${gasto(comAviso.mil)}`, comAviso.sucesso, 'ok'],
  ];
  // The description is generated from the rows and follows the data. The caption is fixed text:
  // its statements about limits 12 and 40, and the 30% that repeats the base passed to taxas, must
  // be checked again whenever the measurements or the base change.
  return figura(taxas(linhas, 30, 'tarefas resolvidas'), {
    descricao: `Sucesso por limite de passos. ${linhas.map(([nome, taxa]) => `${nome}: ${pc(taxa)}`).join('; ')}.`,
    legenda:
      'O sucesso com cada limite de passos e, entre parênteses, a entrada média por tarefa. Depois de 12, o gasto sobe muito mais que o sucesso. Com o aviso de laço, o limite de 40 gasta menos que o de 12. O eixo começa em 30%.',
  });
}

/**
 * Shows that one set of runs yields different rates depending on the question. A task that
 * succeeds in 3 of its 4 rounds adds 1 to the first count, 0.75 to the average and 0 to the last,
 * so the first three bars can never increase from one to the next.
 */
export function figuraRodadas(): string {
  // seIndependentes arrives already computed. The lesson text gives its origin: 0.8717 to the
  // fourth power, about 57.7%.
  const { emAlguma, emMedia, emTodas, seIndependentes } = medidas.rodadas;
  // The second colour singles out the rate that demands success in all four rounds, and the muted
  // one sets apart a calculated reference from the measured rates.
  const linhas: Barra[] = [
    ['pass@4: em alguma rodada', emAlguma, 1],
    ['pass^1: em uma rodada', emMedia, 1],
    ['pass^4: nas quatro rodadas', emTodas, 2],
    ['se fossem independentes', seIndependentes, 'texto-sec'],
  ];
  // The bars and the description show one decimal and the caption rounds to none, all from the
  // same values. The base of 50 is repeated in the caption's last sentence, so change both
  // together.
  return figura(taxas(linhas, 50, 'tarefas resolvidas'), {
    descricao: `${linhas.map(([nome, taxa]) => `${nome}, ${pc(taxa)}`).join('; ')}.`,
    legenda: `O mesmo agente, nas mesmas execuções, vale ${pc(emAlguma, 0)}, ${pc(emMedia, 0)} ou ${pc(emTodas, 0)}, conforme a pergunta. A última barra é o pass^1 elevado à quarta. O eixo começa em 50%.`,
  });
}

// ---------------------------------------------------------------- o exemplo resolvido

export function figuraEntradas(): string {
  // Both charts use the same fixed vertical range, and this is what makes their columns
  // comparable: an entry of 3,950 tokens fills about 90% of the height and one of 1,400 about 32%,
  // in either chart. An automatic range would stretch the smaller chart. The top of 4,400 also
  // leaves room for the label above the highest column, so raise it if an entry gets near. There
  // are no axis ticks because each column carries its own number.
  const desenhar = (nome: string, entradas: readonly number[], cor: Cor, largura: number) =>
    grafico(
      {
        largura,
        altura: 240,
        titulo: nome,
        nota: `total: ${inteiro(soma(entradas))}`,
        x: { categorias: entradas.map((_, i) => `${i + 1}ª`), titulo: 'chamada' },
        y: { de: 0, ate: 4400, marcas: [] },
      },
      barras(
        entradas.map((tokens, i) => [i, tokens]),
        { cor },
      ),
      ...entradas.map((tokens, i) => rotulo(i, tokens, inteiro(tokens), { folga: 4, tamanho: 11 })),
    );
  // The lists hold input tokens per call, in call order; the position becomes the ordinal under
  // the column. The worked example in the lesson states its token counts by hand, so edits to this
  // data must be matched there.
  const { agente, workflow } = PEDIDO;
  // Spells out the values and their sum for the description. Since map passes the index as a
  // second argument, giving inteiro a second parameter would change what this prints.
  const lista = (entradas: readonly number[]) =>
    `${entradas.map(inteiro).join(', ')}; total de ${inteiro(soma(entradas))}`;
  // The widths are split 70/30 because the lesson's example has six agent calls against two
  // workflow calls. At 520 that is 364 and 156, and the two shares must add up to the whole width.
  // The series is passed through unchanged to both the charts and the description, so they can't
  // disagree.
  return figura(
    emDuasLarguras(520, (largura) =>
      paineis([
        desenhar('Agente', agente, 1, largura * 0.7),
        desenhar('Workflow', workflow, 2, largura * 0.3),
      ]),
    ),
    {
      descricao: `Tokens de entrada de cada chamada. Agente: ${lista(agente)}. Workflow: ${lista(workflow)}.`,
      legenda:
        'Os tokens de entrada de cada chamada, na mesma escala. O agente relê o histórico a cada passo, e as barras formam uma escada. No workflow, cada chamada recebe só o que precisa.',
    },
  );
}
