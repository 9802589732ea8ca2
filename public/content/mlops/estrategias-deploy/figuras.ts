/*
 * Builds two SVG figures for the lesson on deploy strategies: a grid of four panels showing how
 * traffic splits between two models, and a staircase chart of three candidates climbing a staged
 * ramp. Small helpers return SVG strings, which are wrapped with a width and a height so that
 * `paineis` can lay them out and `figura` can attach the description and the caption. The four
 * panels use shares written here by hand. The ramp reads its stages and request counts from
 * `medidas`, so its lines and outcome texts follow those measurements.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  type Marca,
  paineis,
} from '../../figuras';
import { segmento, seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/estrategias-deploy';

// ---------------------------------------------------------------- quatro jeitos

interface Destino {
  /**
   * Text drawn beside the arrow. It is free text, not a number: the shadow panel uses 'cópia', so
   * nothing adds the shares up.
   */
  fatia: string;
  nome: string;
  nota?: string;
  setaTracejada?: boolean;
  caixaTracejada?: boolean;
}

/**
 * Width of one panel. Two of them side by side make 560, the width given to the wide title in
 * `figuraQuatroJeitos`.
 */
const PAINEL = 280;
const MIUDO = { tamanho: 11, cor: 'texto-sec', ancora: 'middle' } as const;

/** Uma caixa de 42 de altura, com o meio em `y`. */
function caixa(x: number, y: number, largura: number, destino: Omit<Destino, 'fatia'>, nova = false): string {
  // `y` is the middle of the box, so the rectangle starts 21 above it. With a note, the name moves
  // up to y - 3 and the note sits at y + 12; without one, the name alone goes to y + 4, which
  // looks centred because SVG text is placed by its baseline.
  const { nome, nota, caixaTracejada } = destino;
  const meio = x + largura / 2;
  return [
    tag('rect', {
      x,
      y: y - 21,
      width: largura,
      height: 42,
      rx: 7,
      ...tracos({ cor: nova ? 1 : 'borda', largura: nova ? 2 : 1.5, tracejada: caixaTracejada }),
      fill: tinta('superficie-2'),
    }),
    texto(meio, y + (nota ? -3 : 4), nome, { ancora: 'middle', negrito: true }),
    nota ? texto(meio, y + 12, nota, MIUDO) : '',
  ].join('');
}

/** O tráfego e as duas setas que saem dele: em cima, a do modelo atual; embaixo, a do novo. */
function painel(titulo: string, subtitulo: string, atual: Destino, novo: Destino): Desenho {
  // The order of the pair matters: index 0 becomes the upper, neutral branch and index 1 the
  // lower, highlighted one. Swapping them would give the new model's colour to the current one.
  const ramos = [atual, novo].map((destino, i) => {
    // `lado` is a sign that mirrors the branch around the middle line at 106. The `as const` keeps
    // each pair a tuple, so the number and the colour keep separate types when destructured.
    const [lado, cor] = i ? ([1, 1] as const) : ([-1, 'texto-sec'] as const);
    // Gives 79 for the upper box and 133 for the lower one. At 42 high they span 58 to 100 and 112
    // to 154, which leaves a gap of 12 between them and keeps both inside the frame that ends at
    // 166.
    const y = 106 + 27 * lado;
    return (
      seta(90, 106 + 7 * lado, 176, y, { cor, largura: 2, tracejada: destino.setaTracejada }) +
      texto(126, 110 + 30 * lado, destino.fatia, { cor, ancora: 'middle', negrito: true }) +
      caixa(180, y, 82, destino, i === 1)
    );
  });
  // The frame comes first because SVG paints in document order. The traffic box spans 18 to 86 and
  // the destinations 180 to 262, so both sides keep a margin of 15 to the frame, and the arrows
  // run from 90 to 176, 4 short of the boxes at each end.
  const svg = [
    tag('rect', {
      x: 3,
      y: 4,
      width: PAINEL - 6,
      height: 162,
      rx: 10,
      ...tracos({ cor: 'borda', largura: 1 }),
    }),
    texto(PAINEL / 2, 25, titulo, { ancora: 'middle', negrito: true, tamanho: 13 }),
    texto(PAINEL / 2, 42, subtitulo, { ...MIUDO, tamanho: 10.5 }),
    caixa(18, 106, 68, { nome: 'tráfego' }),
    ...ramos,
  ];
  return { largura: PAINEL, altura: 170, svg: svg.join('') };
}

export function figuraQuatroJeitos(): string {
  // A function rather than a constant because the text is centred at half the width: 280 for the
  // wide drawing, 150 for the one of 300.
  const titulo = (largura: number): Desenho => ({
    largura,
    altura: 28,
    svg: texto(largura / 2, 18, 'Quatro jeitos de pôr o modelo novo no ar', {
      ancora: 'middle',
      negrito: true,
    }),
  });
  // In each panel the first destination is the upper branch and the second the lower. Dashed
  // strokes carry meaning: the shadow copy, whose answer is not used, and the blue side, which is
  // kept in reserve with 0%.
  const quadros = [
    painel(
      'Sombra',
      'o novo responde, mas ninguém usa',
      { fatia: '100%', nome: 'atual', nota: 'responde' },
      { fatia: 'cópia', nome: 'novo', nota: 'só registra', setaTracejada: true, caixaTracejada: true },
    ),
    painel(
      'Canário',
      'uma fatia pequena, comparada ao resto',
      { fatia: '95%', nome: 'atual' },
      { fatia: '5%', nome: 'novo', nota: 'observado' },
    ),
    painel(
      'Azul e verde',
      'troca tudo de uma vez; o azul fica de reserva',
      { fatia: '0%', nome: 'azul', nota: 'reserva', setaTracejada: true },
      { fatia: '100%', nome: 'verde', nota: 'novo' },
    ),
    painel(
      'Teste A/B',
      'metade dos usuários, até o tamanho planejado',
      { fatia: '50%', nome: 'A', nota: 'atual' },
      { fatia: '50%', nome: 'B', nota: 'novo' },
    ),
  ];
  // The inner `paineis` arranges the panels in two columns and the outer one stacks the title over
  // them. The shares in the description are typed again by hand, so a change in `quadros` has to
  // be repeated there.
  return figura(paineis([{ ...titulo(2 * PAINEL), noCelular: titulo(300) }, paineis(quadros, 2)], 1), {
    descricao:
      'Quatro painéis. Na sombra, o modelo atual responde a 100% do tráfego, e o novo recebe uma cópia e só registra. No canário, 95% vão para o atual e 5% para o novo, que é observado. No azul e verde, 100% passam para o verde, o novo, e o azul fica de reserva. No teste A/B, 50% vão para A, o atual, e 50% para B, o novo.',
    legenda:
      'Cada jeito responde a uma pergunta. A sombra: o modelo quebra? O canário: ele piora o serviço, com pouca gente exposta? O azul e verde garante a volta instantânea. O A/B: ele melhora o negócio?',
  });
}

// ---------------------------------------------------------------- a rampa

/** Os níveis do eixo vertical, igualmente espaçados. O estágio do nível k termina no minuto 30·k. */
const NIVEIS = [0, 0.01, 0.05, 0.25, 0.5, 1];
/**
 * The chart's time axis, which ends at 150 = 5 × 30, and the description's "30 minutos" are
 * written separately. Changing this value alone would make the steps disagree with both.
 */
const MINUTOS_POR_ESTAGIO = 30;

/**
 * `nome` is also the key into `medidas.rampas`, so it must match a key there. A null `motivo`
 * marks a candidate that was not rolled back, and both the chart and the outcome list branch on
 * it. The array order sets the offset of each line and the order of the list.
 */
const CANDIDATOS = [
  { nome: 'bom', cor: 'ok', motivo: null },
  { nome: 'lento', cor: 2, motivo: 'p99' },
  { nome: 'sutil', cor: 'erro', motivo: 'erros' },
] as const;

/**
 * Draws inside the chart through its `x` and `y` scales: `x` takes minutes, and `y` takes a level
 * index from 0 to 5, not a fraction of traffic.
 */
const degraus: Marca = ({ x, y }) =>
  CANDIDATOS.map(({ nome, cor, motivo }, i) => {
    // Turns the fraction reached into its level, for example 0.25 into 3. The fraction has to
    // equal an entry of `NIVEIS` exactly: for any other value `indexOf` gives -1, and the loop
    // below would add no steps.
    const ultimo = NIVEIS.indexOf(medidas.rampas[nome].estagio);
    // As três linhas sobem juntas: o desvio impede que uma cubra a outra.
    const desvio = 4 * (i - 1);
    // The offset goes into x as well as y. With y alone, the horizontal stretches would separate
    // but the vertical rises, which happen at the same minutes, would still lie on top of each
    // other.
    const fimDe = (nivel: number) => x(nivel * MINUTOS_POR_ESTAGIO) + desvio;
    // The path starts at level 1, since a candidate already receives 1% at minute 0. The start is
    // not shifted in x, so the three lines leave from the axis itself.
    let d = `M${x(0)} ${y(1) + desvio}H${fimDe(1)}`;
    // Each turn rises to the next level and then runs to the end of its stage. A candidate that
    // stops at 25% has `ultimo` 3: it runs at 1% to minute 30, at 5% to minute 60 and at 25% to
    // minute 90.
    for (let nivel = 2; nivel <= ultimo; nivel++) d += `V${y(nivel) + desvio}H${fimDe(nivel)}`;
    const subida = tag('path', { d, ...tracos({ cor, largura: 2.5 }) });
    // Without a reason for falling, the line just ends at the close of its last stage, with no
    // drop and no cross.
    if (!motivo) return subida;
    // The point where the climb ended, with the same offsets as the path, so the dashed drop
    // starts exactly at its tip. The drop goes down to y(0) without an offset and lands on the
    // axis.
    const [px, py] = [fimDe(ultimo), y(ultimo) + desvio];
    return (
      subida +
      segmento(px, py, px, y(0), { cor, largura: 2, tracejada: true }) +
      texto(px + 5, py + 15, '×', { cor, negrito: true, tamanho: 18 })
    );
  }).join('');

/** A cor, o nome e o fim de cada candidato, um sob o outro, a partir da altura `topo`. */
function desfechos(largura: number, topo: number, passo: number): Desenho {
  const svg = CANDIDATOS.map(({ nome, cor, motivo }, i) => {
    const { estagio, servidas } = medidas.rampas[nome];
    // A fallen candidate shows the stage it fell in, the reason and the requests served; one that
    // did not fall shows only its last stage and the requests.
    const fim = motivo
      ? `caiu em ${porcento(estagio)} (${motivo}): ${formatar(servidas, 0)}`
      : `${porcento(estagio)}: ${formatar(servidas, 0)} requisições`;
    const y = topo + passo * i;
    return (
      segmento(8, y - 4, 26, y - 4, { cor, largura: 3 }) +
      texto(32, y, nome, { cor, negrito: true }) +
      texto(8, y + 16, fim, { tamanho: 11 })
    );
  });
  // Each entry uses two lines, at y and y + 16, so `passo` must leave room for both. With topo 18
  // and passo 38, the last name is at 94, its second line at 110, and the height is 18 + 114 - 10
  // = 122.
  return { largura, altura: topo + passo * CANDIDATOS.length - 10, svg: svg.join('') };
}

export function figuraRampa(): string {
  const { bom, lento, sutil } = medidas.rampas;
  // The callback receives the total width to fill and must return a complete drawing for it, so
  // every position below derives from `total` or `largura`.
  const desenho = emDuasLarguras(600, (total) => {
    const estreito = total <= LARGURA_DO_CELULAR;
    // In the wide version the chart takes 410 of the 600, and the remaining 190 go to the list of
    // outcomes. In the narrow one the chart uses the full width and the list goes underneath.
    const largura = estreito ? total : 410;
    // The vertical scale works on level indexes, so 1%, 5% and 25% are equally far apart and the
    // low stages stay readable. The labels turn an index back into its percentage; the `!` holds
    // because the marks are the array's own keys. Ending at 5.2 rather than 5 leaves some space
    // above the 100% line.
    const escada = grafico(
      {
        largura,
        altura: 250,
        titulo: 'Fração do tráfego no candidato, minuto a minuto',
        x: { de: 0, ate: 150, marcas: [0, 30, 60, 90, 120, 150], formato: (minuto) => `${minuto} min` },
        y: { de: 0, ate: 5.2, marcas: [...NIVEIS.keys()], formato: (nivel) => porcento(NIVEIS[nivel]!) },
      },
      degraus,
    );
    const nota = texto(largura / 2, 10, 'eixo vertical em estágios, não proporcional', MIUDO);
    const comNota = paineis([escada, { largura, altura: 20, svg: nota }], 1);
    const { altura, svg } = comNota;
    // The list starts at 18 when stacked, right under the note, and at 44 when beside the chart,
    // where there is height for a wider step.
    const juntos = estreito
      ? paineis([{ largura, altura, svg }, desfechos(largura, 18, 38)], 1)
      : paineis([{ largura, altura, svg }, desfechos(total - largura, 44, 44)]);
    return { largura: juntos.largura, altura: juntos.altura, svg: juntos.svg };
  });
  // Only the request counts come from `medidas`. The stages, minutes, error rates and the 200 ms
  // limit are plain text, so new measurements that change the outcome of the ramp need this text
  // edited too.
  return figura(desenho, {
    descricao: `Três candidatos numa rampa de estágios de 30 minutos. O bom chega a 100% no minuto 120 e atende ${formatar(bom.servidas, 0)} requisições. O lento sobe até 50% e cai no minuto 120, porque o cluster saturou e o p99 passou de 200 ms; atendeu ${formatar(lento.servidas, 0)}. O sutil, com 0,8% de erros contra 0,5%, cai no fim do estágio de 25%, no minuto 90; atendeu ${formatar(sutil.servidas, 0)}.`,
    legenda:
      'Cada estágio é um portão. Nesta rodada, o erro sutil só ficou visível com o volume dos 25%. A saturação só aparece com mais de 30% do tráfego. Um deploy de uma vez teria mandado tudo para os dois.',
  });
}
