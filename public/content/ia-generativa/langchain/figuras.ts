/*
 * Builds the chapter's four figures as strings: the chain of steps, batch time by concurrency,
 * requests served by each retry policy, and the gain from batch and cache. Two of them plot the
 * measurements in medidas, while the batch figure computes its times from JOB through tempoDoLote.
 * The chain and batch figures hand a drawing function of the width to emDuasLarguras; the others
 * go through comparacao. Text descriptions are generated from the same data as the drawings, but
 * the legends hold handwritten numbers that must be checked when the data changes.
 */
import { formatar, inteiro } from '../../../src/formato';
import {
  type Caixa,
  comparacao,
  type Desenho,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  LARGURA_DO_CELULAR,
  paineis,
  referencia,
} from '../../figuras';
import { tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/langchain';
import { JOB, tempoDoLote } from './dados';

/** Um valor que já está em porcentagem. */
export const pc = (valor: number, casas = 2): string => `${formatar(valor, casas)}%`;
/**
 * Expects a value already in seconds. Bar labels and text descriptions both use it, so a time
 * reads the same in each.
 */
export const segundos = (valor: number): string => `${inteiro(valor)} s`;

// ---------------------------------------------------------------- a linha de montagem

const ETAPAS = [
  { titulo: 'entrada', papel: 'a pergunta', tipo: 'str', cor: 'texto-sec' },
  { titulo: 'retriever', papel: 'junta o contexto', tipo: 'dict', cor: 6 },
  { titulo: 'prompt', papel: 'template', tipo: 'mensagens', cor: 1 },
  { titulo: 'modelo', papel: 'init_chat_model', tipo: 'AIMessage', cor: 2 },
  { titulo: 'parser', papel: 'lê a resposta', tipo: 'objeto', cor: 'ok' },
] as const;

/**
 * Depends on nothing but the width and ETAPAS, so it can be called once for each layout that
 * emDuasLarguras needs.
 */
function linhaDeMontagem(largura: number): Desenho {
  // The phone width itself counts as narrow. Narrow drawings stack the steps in one column with a
  // one-line note; wide ones put them side by side and split the note in two lines, as each box
  // has less room across.
  const emPe = largura <= LARGURA_DO_CELULAR;
  // The title doubles as the key of the box, so titles in ETAPAS must be unique:
  // Object.fromEntries would keep only the last of two equal ones. The tuple return type is needed
  // because an inferred array type would mix strings and boxes and lose the pair.
  const caixas = ETAPAS.map(({ titulo, papel, tipo, cor }, i): [string, Caixa] => [
    titulo,
    emPe
      ? { coluna: 0, linha: i, titulo, cor, nota: `${papel} · sai: ${tipo}` }
      : { coluna: i, linha: 0, titulo, cor, nota: [papel, `sai: ${tipo}`] },
  ]);
  // The links name the boxes by the same titles used as keys above. Both come from ETAPAS, so
  // renaming or reordering a step there keeps boxes and links in agreement.
  const cadeia = fluxo({
    largura,
    caixas: Object.fromEntries(caixas),
    ligacoes: emFila(...ETAPAS.map(({ titulo }) => titulo)),
    alturaDaLinha: 62,
    ocupacao: emPe ? 0.7 : 0.84,
  });
  // Two centred lines with baselines at 14 and 33, measured from the top of their own panel.
  const rodape =
    texto(largura / 2, 14, 'cadeia = retriever | prompt | modelo | parser', {
      ancora: 'middle',
      negrito: true,
    }) +
    texto(largura / 2, 33, 'Cada etapa é um Runnable: invoke, batch e stream', {
      ancora: 'middle',
      cor: 'texto-sec',
    });
  // The footer shares the width of the chain so that its middle matches. Its height of 42 leaves 9
  // units below the second baseline; a third line would need a larger value.
  return paineis([cadeia, { largura, altura: 42, svg: rodape }], 1);
}

/**
 * The list of types follows ETAPAS, but the word 'Cinco' is fixed text and must change with the
 * number of steps.
 */
export const figuraCadeia = (): string =>
  figura(emDuasLarguras(640, linhaDeMontagem), {
    descricao: `Cinco caixas em fila, cada uma com o tipo que sai dela. ${ETAPAS.map(({ titulo, tipo }) => `${titulo}: ${tipo}`).join('; ')}.`,
    legenda:
      'A cadeia é uma linha de montagem: cada etapa tem que receber o tipo que espera. Se o modelo devolve prosa a um parser de JSON, o erro só aparece no fim, com a chamada já paga.',
  });

// ---------------------------------------------------------------- concorrência

export function figuraConcorrencia(): string {
  // Object.entries gives the keys as strings, with integer-like ones in ascending order whatever
  // order they were written in. Zero refusals is falsy and adds nothing to the name. The
  // non-breaking space keeps the count and its word on one line. The pair order, livre then
  // limitado, must match the order of series below.
  const linhas = Object.entries(medidas.lotes).map(([concorrencia, { livre, limitado, recusas }]) => ({
    nome: `concorrência ${concorrencia}${recusas ? ` (${inteiro(recusas)}\u00a0recusas)` : ''}`,
    valores: [livre, limitado] as const,
  }));
  // The dashed line at 200 is 1000 ÷ 300 × 60, the least time in seconds that the limit allows. It
  // is a fixed number, as are the axis bounds, the series label and the legend, so a new limit or
  // batch size means changing all of them by hand.
  return figura(
    comparacao(
      {
        series: [
          [1, 'sem limite do provedor'],
          [2, 'limite de 300 por minuto'],
        ],
        linhas,
        eixo: {
          de: -60,
          ate: 540,
          marcas: [0, 100, 200, 300, 400, 500],
          titulo: 'segundos para 1.000 chamadas',
        },
        formato: inteiro,
      },
      referencia('x', 200, { cor: 2, tracejada: true, opacidade: 0.6 }),
    ),
    {
      descricao: linhas
        .map(
          ({ nome, valores: [livre, limitado] }) =>
            `${nome}: ${segundos(livre)} sem limite e ${segundos(limitado)} com ele.`,
        )
        .join(' '),
      legenda:
        'Sem limite, dobrar a concorrência corta o tempo pela metade. Com 300 chamadas por minuto, ele estaciona perto de 1.000 ÷ 300 × 60 = 200 s, a linha tracejada. A concorrência 10 já chega perto; acima dela, o que cresce são as recusas 429.',
    },
  );
}

// ---------------------------------------------------------------- retentativas e reserva

export function figuraDisponibilidade(): string {
  // These strings are both the labels shown and the keys into medidas.politicas, so rewording one
  // here alone breaks the lookup. The const assertion keeps their literal types, which lets the
  // compiler check them as keys. Their order is the order of the rows.
  const nomes = [
    'sem retentativa',
    '2 retentativas de 1 s',
    '4 retentativas exponenciais',
    'reserva depois de 1 falha',
  ] as const;
  // One series still needs a list of values, hence the one-element tuple, which the description
  // below unpacks.
  const linhas = nomes.map((nome) => ({ nome, valores: [medidas.politicas[nome].atendidos] as const }));
  // The axis is cut at 95 to make gaps of a few points visible, and the legend warns the reader of
  // it. The bounds don't follow the data: a policy measured below 95 would fall outside them. The
  // 15 s in the legend is the sum of the waits, 1 + 2 + 4 + 8.
  return figura(
    comparacao({
      linhas,
      eixo: {
        de: 95,
        ate: 100.3,
        marcas: [95, 96, 97, 98, 99, 100],
        // Marks are whole numbers, so zero decimals are asked for here and 95 reads as 95%; the
        // default of pc is two.
        formato: (valor) => pc(valor, 0),
        titulo: 'pedidos atendidos, de 2.000',
      },
      formato: pc,
    }),
    {
      descricao: linhas.map(({ nome, valores: [atendidos] }) => `${nome}: ${pc(atendidos)}.`).join(' '),
      legenda:
        'Retentar cura a falha ao acaso, mas não a queda: as novas tentativas caem na mesma janela. Esperas de 1, 2, 4 e 8 s só salvam quem chega nos últimos 15 s dela. Quem cobre a queda inteira é o segundo provedor. O eixo começa em 95%.',
    },
  );
}

// ---------------------------------------------------------------- batch e cache

export function figuraLote(): string {
  const { perguntas, repetidas, latencia, concorrencia } = JOB;
  // Each tuple is name, calls made, calls in parallel and colour. With JOB as it stands, the times
  // are 1000 × 2 = 2000 s, ⌈1000 ÷ 10⌉ × 2 = 200 s and ⌈700 ÷ 10⌉ × 2 = 140 s, the last because
  // the 300 repeated questions cost no call. The formula shown under a bar drops the division when
  // calls run one at a time, since rounding up has no effect there.
  const barras = (
    [
      ['um por um, sem cache', perguntas, 1, 2],
      [`batch, ${concorrencia} em paralelo`, perguntas, concorrencia, 1],
      [
        `batch + cache (${pc((100 * repetidas) / perguntas, 0)} repetidas)`,
        perguntas - repetidas,
        concorrencia,
        'ok',
      ],
    ] as const
  ).map(([nome, chamadas, juntas, cor]) => ({
    nome,
    cor,
    tempo: tempoDoLote(chamadas, juntas),
    conta: `${juntas > 1 ? `⌈${inteiro(chamadas)} ÷ ${juntas}⌉` : inteiro(chamadas)} × ${latencia} s`,
  }));
  // The bars are computed once, outside, so both widths show the same times and differ only in
  // scale.
  const desenhar = (largura: number): Desenho => {
    const [margem, passo] = [10, 72];
    // The sequential time is the longest of the three, so it sets the scale and no bar overflows.
    // The 66 units kept on the right hold the label after that bar. At a width of 520 the scale is
    // (520 − 10 − 66) ÷ 2000 = 0.222 units per second, which makes the bars 444, 44.4 and about 31
    // units long.
    const escala = (largura - margem - 66) / tempoDoLote(perguntas, 1);
    const svg = barras.map(({ nome, cor, tempo, conta }, i) => {
      // Bar tops fall at 24, 96 and 168. The first 24 units leave space for the name, drawn 7
      // above the bar, and each step of 72 must hold a name, a bar of 20 and the formula 36 below
      // the top.
      const [y, width] = [24 + passo * i, tempo * escala];
      return (
        texto(margem, y - 7, nome, { negrito: true }) +
        tag('rect', { x: margem, y, width, height: 20, rx: 3, fill: tinta(cor), opacity: 0.85 }) +
        texto(margem + width + 7, y + 14, segundos(tempo), { negrito: true }) +
        texto(margem, y + 36, conta, { cor: 'texto-sec' })
      );
    });
    // Three bars give 216. The last formula has its baseline at 168 + 36 = 204, so it stays inside
    // the drawing.
    return { largura, altura: passo * barras.length, svg: svg.join('') };
  };
  return figura(emDuasLarguras(520, desenhar), {
    descricao: barras.map(({ nome, tempo }) => `${nome}: ${segundos(tempo)}.`).join(' '),
    legenda: `${inteiro(perguntas)} perguntas, a ${latencia} s por chamada. A concorrência poupa tempo. O cache poupa tempo e tokens.`,
  });
}
