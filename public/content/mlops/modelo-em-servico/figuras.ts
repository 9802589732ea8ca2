/*
 * Draws the lesson's figures as SVG strings: three figure-eight life cycles, the path of one
 * request and a bar chart of accuracies. For the cycles, a Ciclo of plain data goes through
 * figuraDoCiclo, which has infinito draw the loops and stacks the title and the return note around
 * them. Each figure is built by a callback that receives the width, and the cycle and request
 * drawings turn upright when that width is at most LARGURA_DO_CELULAR. The chart takes its numbers
 * from medidas, so its bars, labels and description come from the same values.
 */
import { p1, porcento } from '../../../src/formato';
import {
  barras,
  type Caixa,
  type Desenho,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  letreiro,
  paineis,
  referencia,
  rotulo,
} from '../../figuras';
import { type Cor, quebrar, seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/modelo-em-servico';

/**
 * A screen point, as [x, y]. The arguments of naTela are distances along and across the axis of
 * the eight, so they must go through naTela before they can be used as a Par.
 */
type Par = readonly [number, number];

// ---------------------------------------------------------------- os três ciclos

interface Ciclo {
  /**
   * Serves both as the heading above the drawing and as the opening of the text description, where
   * a full stop is added after it. It should therefore not end in one.
   */
  titulo: string;
  /**
   * Index 0 is the left loop, or the upper one on a phone, and holds steps 1 to 4. Index 1 holds
   * steps 5 to 8.
   */
  lacos: readonly [string, string];
  /** Oito: quatro em cada laço. */
  etapas: readonly (readonly [nome: string, nota?: string])[];
  /** O que leva da última etapa à primeira. */
  volta: string;
}

/** Onde ficam as etapas de um laço, em graus a partir da ponta mais distante do cruzamento. */
const ANGULOS = [90, 30, -30, -90];
/**
 * Passed to quebrar when a note is split and to texto when it is drawn, so the lines are measured
 * at the size they are shown in. Changing the size in only one of the two would make the notes
 * overflow or break too early.
 */
const NOTA = { tamanho: 11, cor: 'texto-sec' } as const;

/** Dois círculos unidos pelas tangentes que se cruzam. No celular, o oito fica em pé. */
function infinito({ lacos, etapas }: Ciclo, largura: number): Desenho {
  const emPe = largura <= LARGURA_DO_CELULAR;
  // The radius must stay below the distance from the crossing to each centre, or Math.asin gives
  // NaN and there is no tangent to draw. Lying down, the loops take 152 of the 252 units of
  // height, which leaves 50 above and below for labels. Upright, they take 2 × (96 + 66) = 324 of
  // 380.
  const [raio, afastamento, altura] = emPe ? [66, 96, 380] : [76, 116, 252];
  // All the geometry is written once, along and across the axis of the eight, and only this
  // function knows which way the axis points. Upright, the distance along the axis becomes y, so
  // the left loop becomes the upper one and the top of a loop becomes its left side.
  const naTela = (aoLongo: number, deTraves: number): Par =>
    emPe ? [largura / 2 + deTraves, altura / 2 + aoLongo] : [largura / 2 + aoLongo, altura / 2 + deTraves];
  const cruzamento = naTela(0, 0);
  // The angle, in degrees from the far tip, at which a straight line from the crossing touches the
  // circle. The radius meets the tangent at a right angle, which gives 90 + asin(raio /
  // afastamento). With 76 and 116 that is about 131°, and with 66 and 96 about 133°. The mirrored
  // point, at the negative angle, closes the loop.
  const tangente = 90 + (Math.asin(raio / afastamento) * 180) / Math.PI;

  // Places a step's name and its wrapped note outside the loop, away from the crossing. Labels go
  // beside the circle, except for the ±90° steps of the lying eight, which have them centred above
  // or below.
  function nomeDaEtapa([x, y]: Par, graus: number, [nome, nota]: Ciclo['etapas'][number]): string {
    const naPonta = Math.abs(graus) < 90;
    const aoLado = emPe || naPonta;
    // Signs pointing away from the crossing: -1 is left or up, 1 is right or down. They let one
    // formula serve both loops and both orientations.
    const [paraX, paraY] = [Math.sign(x - cruzamento[0]), Math.sign(y - cruzamento[1])];
    // The circle has radius 11, so 17 leaves a gap of 6 and the 22 used at the upright tips leaves
    // 11.
    const px = aoLado ? x + paraX * (emPe && naPonta ? 22 : 17) : x;
    const ancora = aoLado ? (paraX < 0 ? 'end' : 'start') : 'middle';
    // A label at the side grows outwards from px, so its room is the distance to the nearer edge,
    // less a margin of 4. Labels above or below are centred on circles 232 apart (2 × 116), and a
    // limit of 210 keeps the two neighbours from touching.
    const notas = nota ? quebrar(nota, aoLado ? Math.min(px, largura - px) - 4 : 210, NOTA) : [];
    // Half the height of the block, at 13 units a line: 6.5 for a name alone, 13 with one line of
    // note.
    const meia = 6.5 * (1 + notas.length);
    // The vertical centre of the block. At the upright tips, the shift of meia - 4 keeps the inner
    // edge 4 units past the circle's centre towards the crossing, so extra lines grow outwards and
    // not over the curve. Above or below a circle, the block starts 16 from its centre: with one
    // line of note it ends at 16 + 26 = 42, inside the 50 units that the height leaves.
    const meio = y + paraY * (aoLado ? (emPe && naPonta ? meia - 4 : 0) : 16 + meia);
    // SVG text is placed by its baseline, so this goes from the top of the block to the baseline
    // of the first line. For a name alone it gives meio + 4, the same offset used for the number
    // inside the circle.
    const base = meio - meia + 10.5;
    return (
      texto(px, base, nome, { ancora, negrito: true }) +
      notas.map((linha, i) => texto(px, base + 13 * (i + 1), linha, { ...NOTA, ancora })).join('')
    );
  }

  // Draws one loop with its arrows, centre name and four numbered steps. The angles fall from 90
  // to -90 in both loops, yet the mirroring by lado makes them turn in opposite directions, as a
  // continuous figure eight requires: step 4 leads through the crossing to step 5, and step 8 to
  // step 1.
  function laco(indice: 0 | 1): string {
    const [lado, cor]: [number, Cor] = indice ? [1, 2] : [-1, 1];
    const em = (graus: number) => {
      const angulo = (graus * Math.PI) / 180;
      // The minus sign is there because y grows downwards on the screen: a positive angle must
      // land at the top, or at the left when the eight is upright.
      return naTela(lado * (afastamento + raio * Math.cos(angulo)), -raio * Math.sin(angulo));
    };
    // A point on the straight stretch between the crossing (fraction 0) and the point of the
    // circle at that angle (fraction 1). It follows the drawn line only when given tangente or its
    // negative.
    const naReta = (graus: number, fracao: number): Par => {
      const [x, y] = em(graus);
      return [cruzamento[0] + fracao * (x - cruzamento[0]), cruzamento[1] + fracao * (y - cruzamento[1])];
    };
    // Samples the arc in 60 equal steps: i = 0 gives tangente, i = 30 gives 0, the far tip, and i
    // = 60 gives -tangente. Each step is about 4.4°, short enough for the straight segments to
    // look like a curve.
    const arco = Array.from({ length: 61 }, (_, i) => em(tangente * (1 - i / 30)));
    // Adding the crossing at both ends draws the two tangent lines, since the path joins
    // consecutive points with straight segments.
    const pontos = [cruzamento, ...arco, cruzamento].map((p) => p.map((v) => v.toFixed(1)).join(' '));
    // Each pair goes from tail to head, in the order of the steps. The first arrow leaves the
    // crossing and the last returns to it, hence the swapped fractions. Those on the arc sit at
    // 60, 0 and -60, halfway between the step circles, and run towards smaller angles, for example
    // from 65° to 54°.
    const setas: [Par, Par][] = [
      [naReta(tangente, 0.55), naReta(tangente, 0.75)],
      ...[60, 0, -60].map((graus): [Par, Par] => [em(graus + 5), em(graus - 6)]),
      [naReta(-tangente, 0.75), naReta(-tangente, 0.55)],
    ];
    const [cx, cy] = naTela(lado * afastamento, 0);
    // The order is the painting order. The circles come after the path and the arrows because
    // their surface-coloured fill has to hide the line beneath the number.
    return [
      tag('path', { d: `M${pontos.join('L')}`, ...tracos({ cor, largura: 3.5 }) }),
      ...setas.map(([de, ate]) => seta(...de, ...ate, { cor, largura: 3.5 })),
      texto(cx, cy + 4, lacos[indice], { cor, ancora: 'middle', negrito: true, tamanho: emPe ? 11 : 14 }),
      ...ANGULOS.map((graus, i) => {
        const [x, y] = em(graus);
        // Index in the list of eight, counted from zero, while the circle shows it plus one. The
        // third step of the second loop is 4 × 1 + 2 = 6 and appears as 7. The type does not
        // enforce the length, so a shorter list would fail when nomeDaEtapa unpacks the missing
        // step.
        const etapa = 4 * indice + i;
        return (
          tag('circle', {
            cx: x,
            cy: y,
            r: 11,
            ...tracos({ cor, largura: 2.5 }),
            fill: tinta('superficie'),
          }) +
          texto(x, y + 4, String(etapa + 1), { ancora: 'middle', negrito: true }) +
          nomeDaEtapa([x, y], graus, etapas[etapa]!)
        );
      }),
    ].join('');
  }

  return { largura, altura, svg: laco(0) + laco(1) };
}

/**
 * Turns a cycle into a complete figure. The drawing is made anew for each width, while the
 * description is written once from the same data, so editing a step updates both. The split at 4
 * and the "8 → 1" text depend on there being eight steps.
 */
function figuraDoCiclo(ciclo: Ciclo, legenda: string): string {
  const { titulo, lacos, etapas, volta } = ciclo;
  // Used only in the description, where a note goes in brackets, as in "construir (build)". Steps
  // without a note keep just the name.
  const nomes = etapas.map(([nome, nota]) => (nota ? `${nome} (${nota})` : nome));
  return figura(
    emDuasLarguras(640, (largura) =>
      paineis(
        [
          letreiro(largura, [titulo, { negrito: true }]),
          infinito(ciclo, largura),
          letreiro(largura, [`8 → 1: ${volta}`, { cor: 'texto-sec' }]),
        ],
        1,
      ),
    ),
    {
      descricao: `${titulo}. Dois laços formam um símbolo de infinito. No laço ${lacos[0]}: ${nomes.slice(0, 4).join(', ')}. No laço ${lacos[1]}: ${nomes.slice(4).join(', ')}. A última etapa leva de volta à primeira.`,
      legenda,
    },
  );
}

/**
 * The caption leans on the steps: CI covers "construir" and "testar", the last two of the first
 * loop, and CD leads on to the release and deploy that open the second.
 */
export const figuraDevOps = (): string =>
  figuraDoCiclo(
    {
      titulo: 'DevOps: o ciclo do software',
      lacos: ['Dev', 'Ops'],
      etapas: [
        ['planejar'],
        ['codificar'],
        ['construir', 'build'],
        ['testar'],
        ['lançar', 'release'],
        ['implantar', 'deploy'],
        ['operar'],
        ['monitorar'],
      ],
      volta: 'o que se aprende volta para o plano',
    },
    'Uma mudança no código começa outra volta. A integração contínua (CI) constrói e testa cada commit, e a entrega contínua (CD) o leva até a produção.',
  );

/**
 * Keeps the shape of the DevOps cycle so the two can be compared step by step; what changes is
 * that the data, and not a commit, starts a turn.
 */
export const figuraDataOps = (): string =>
  figuraDoCiclo(
    {
      titulo: 'DataOps: o ciclo dos dados',
      lacos: ['pipeline', 'operação'],
      etapas: [
        ['ingerir', 'fontes'],
        ['validar', 'esquema e faixas'],
        ['transformar'],
        ['testar', 'os dados'],
        ['publicar', 'tabela, painel'],
        ['orquestrar', 'agendas'],
        ['servir', 'consumidores'],
        ['monitorar', 'qualidade e atraso'],
      ],
      volta: 'dado novo ou quebrado volta ao começo',
    },
    'Aqui é o próprio dado que começa outra volta, sem que ninguém mexa no código. Validar e monitorar a qualidade fazem por ele o que os testes fazem pelo código.',
  );

/**
 * Here the notes name course topics instead of explaining the step. The caption calls this lesson
 * step 7, which holds while "servir" is the seventh item, so reordering the list means revising
 * the caption too.
 */
export const figuraMLOps = (): string =>
  figuraDoCiclo(
    {
      titulo: 'MLOps: o ciclo do modelo, com cada etapa no tópico do curso',
      lacos: ['experimentação', 'operação'],
      etapas: [
        ['dados', 'Testes de ML'],
        ['features', 'Skew e loja de features'],
        ['treinar', 'Reprodutibilidade'],
        ['avaliar', 'Testes de ML'],
        ['empacotar', 'Pipelines CI/CD/CT'],
        ['implantar', 'Estratégias de deploy'],
        ['servir', 'Do notebook ao serviço'],
        ['monitorar', 'Monitoramento e drift'],
      ],
      volta: 'drift → retreino',
    },
    'Uma volta começa com código novo, com dados novos ou com drift. Esta lição é a etapa 7. Os dois últimos tópicos, dívida técnica e métricas DORA, valem para o ciclo inteiro.',
  );

// ---------------------------------------------------------------- o caminho de uma requisição

export function figuraCaminho(): string {
  const caminho = (largura: number) => {
    const emPe = largura <= LARGURA_DO_CELULAR;
    // Gives a box its cell from its step on the main path and its distance from that path. The
    // timeout box, em(3, 1), is in column 3, row 1 when wide, and in column 1, row 3 on a phone.
    // Boxes and links are thus declared once for both layouts.
    const em = (passo: number, desvio = 0): Pick<Caixa, 'coluna' | 'linha'> =>
      emPe ? { coluna: desvio, linha: passo } : { coluna: passo, linha: desvio };
    // The main path has five boxes, with two side boxes one cell away. The refusal ends there,
    // whereas the fallback rejoins the path at the response, so a request that times out is still
    // answered. Dashed links mark these exceptions.
    const caixas = fluxo({
      largura,
      alturaDaLinha: emPe ? 76 : 92,
      caixas: {
        requisicao: { ...em(0), titulo: 'requisição', nota: 'JSON do app' },
        contrato: { ...em(1), titulo: 'contrato', nota: 'valida campos', cor: 1 },
        features: { ...em(2), titulo: 'features', nota: 'código do treino', cor: 1 },
        modelo: { ...em(3), titulo: 'modelo', nota: 'artefato versionado', cor: 2 },
        resposta: { ...em(4), titulo: 'resposta', nota: 'com a versão', cor: 'ok' },
        recusa: {
          ...em(1, 1),
          titulo: '4xx com o motivo',
          nota: '(nunca 500, nunca em silêncio)',
          cor: 'erro',
          largura: 144,
        },
        reserva: {
          ...em(3, 1),
          titulo: 'passou do timeout?',
          nota: 'regra de reserva',
          cor: 'aviso',
          largura: 144,
        },
      },
      ligacoes: [
        ...emFila('requisicao', 'contrato', 'features', 'modelo', 'resposta'),
        { de: 'contrato', para: 'recusa', cor: 'erro', tracejada: true },
        ...emFila('modelo', 'reserva', 'resposta').map((l) => ({
          ...l,
          cor: 'aviso' as const,
          tracejada: true,
        })),
      ],
    });
    return paineis(
      [letreiro(largura, ['O que o serviço faz além de chamar predict()', { negrito: true }]), caixas],
      1,
    );
  };
  return figura(emDuasLarguras(540, caminho), {
    descricao:
      'Uma requisição passa pelo contrato, pelas features e pelo modelo, e vira uma resposta com a versão. O contrato pode recusá-la com um erro 4xx. Se o modelo passa do timeout, uma regra de reserva responde.',
    legenda:
      'Chamar o modelo é a menor parte do código. O resto cuida do que entra, de quanto demora e do que responder quando algo falha.',
  });
}

// ---------------------------------------------------------------- quatro formas de servir

export function figuraQuatroFormas(): string {
  const { acuracia, pagam } = medidas;
  // The order matters in several places: the index is each bar's position on the category axis,
  // the first entry is the only one coloured as correct, and the caption speaks of three wrong
  // forms and of the last bar.
  const formas = [
    ['pipeline inteiro, colunas pelo nome', acuracia.pipeline],
    ['só o modelo, sem o scaler', acuracia.soModelo],
    ['scaler reajustado em cada requisição', acuracia.scalerNaRequisicao],
    ['colunas em ordem alfabética', acuracia.alfabetica],
  ] as const;
  // Shared by the start of the axis, its first tick and the base of the bars, which must agree for
  // the bars to begin at the edge of the chart. Lengths therefore show the distance above 60%, not
  // the whole accuracy, and the caption says so.
  const inicio = 0.6;
  // Each label starts at the larger of the bar's value and the dashed reference, so the line does
  // not cut through the number. If a bar ended at 0.70 and the reference stood at 0.78, the label
  // would be placed from 0.78, still showing 70%.
  return figura(
    emDuasLarguras(560, (largura) =>
      grafico(
        {
          largura,
          alturaDosDados: largura > LARGURA_DO_CELULAR ? 150 : 190,
          titulo: 'O mesmo modelo, servido de quatro formas',
          nota: `tracejada: responder sempre "paga" acerta ${p1(pagam)}`,
          x: { de: inicio, ate: 0.9, marcas: [inicio, 0.7, 0.8, 0.9], formato: porcento, titulo: 'acurácia' },
          y: { categorias: formas.map(([nome]) => nome) },
        },
        ...formas.map(([, valor], i) =>
          barras([[i, valor]], { deitadas: true, base: inicio, largura: 0.6, cor: i ? 'erro' : 'ok' }),
        ),
        referencia('x', pagam, { cor: 'texto', tracejada: true }),
        ...formas.map(([, valor], i) =>
          rotulo(Math.max(valor, pagam), i, p1(valor), { lado: 'direita', negrito: true, folga: 6 }),
        ),
      ),
    ),
    {
      descricao: `Acurácia em produção: ${formas.map(([nome, valor]) => `${nome}, ${p1(valor)}`).join('; ')}. Responder sempre "paga" acerta ${p1(pagam)}.`,
      legenda:
        'Nenhuma das três formas erradas levanta uma exceção, e duas não acertam mais do que responder sempre "paga". O eixo começa em 60%. A última barra conta só as requisições que o contrato aceita.',
    },
  );
}
