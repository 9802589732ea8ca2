/*
 * Shows one support request as a waterfall of timed bars, and below it the latency distribution of
 * 200 simulated requests against an adjustable limit. The observations and latencies are built
 * once, when the module loads, and are only read afterwards. What changes is the selected bar and
 * the slider value. A click on a bar or a move of the slider runs the same routine, which redraws
 * the waterfall, the details, the histogram and the verdict together.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { media, soma } from './math/comum';
import { type Observacao, percentil, resumirTrace } from './math/producao';
import { criarRng, sortearNormal } from './math/sorteio';
import {
  aviso,
  controles,
  deslizante,
  explicacao,
  grafico,
  horizontal,
  metricas,
  paragrafo,
  parteClicavel,
  porcento,
  redesenhar,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

type Tipo = 'trace' | 'generation' | 'ferramenta' | 'span';

/**
 * Typing this as a Record makes the compiler demand a colour whenever a new kind is added to Tipo.
 */
const COR: Record<Tipo, string> = {
  trace: 'var(--texto-sec)',
  generation: 'var(--serie-2)',
  ferramenta: 'var(--serie-3)',
  span: 'var(--serie-1)',
};

/** A chamada de um modelo: tokens de entrada e de saída e os seus preços, em dólares por milhão. */
interface Chamada {
  entrada: number;
  saida: number;
  pe: number;
  ps: number;
}

/**
 * Prices are per million tokens, hence the division by 1e6. The classification step costs (600 ×
 * 0.5 + 20 × 2.5) / 1e6 = 0.00035 dollars. An observation without a model call costs 0, so costs
 * can be added up without checking for a call.
 */
const observacao = (
  nome: string,
  tipo: Tipo,
  [inicio, fim]: [number, number],
  papel: string,
  c?: Chamada,
) => ({
  nome,
  tipo,
  inicio,
  fim,
  papel,
  chamada: c,
  custo: c ? (c.entrada * c.pe + c.saida * c.ps) / 1e6 : 0,
});

/**
 * Order matters: the root must stay first, since the steps are taken with slice(1), and the
 * initial selection is picked by position. Times are seconds from the start of the request. Names
 * must be unique, because the bottleneck is looked up by name.
 */
const OBS = [
  observacao(
    'atendimento',
    'trace',
    [0, 4.15],
    'A requisição inteira: a raiz do trace, com o usuário e a sessão.',
  ),
  observacao(
    'classificar intenção',
    'generation',
    [0.05, 0.45],
    'Um modelo pequeno decide se é dúvida, troca ou pedido atrasado.',
    { entrada: 600, saida: 20, pe: 0.5, ps: 2.5 },
  ),
  observacao('consultar pedido', 'ferramenta', [0.5, 0.9], 'Chama a API de pedidos com o número informado.'),
  observacao(
    'buscar na central',
    'span',
    [0.5, 1.3],
    'Busca híbrida nos artigos da central de ajuda, em paralelo com a consulta.',
  ),
  observacao(
    'gerar resposta',
    'generation',
    [1.35, 3.9],
    'O modelo médio escreve a resposta com os trechos e o status do pedido.',
    { entrada: 3200, saida: 350, pe: 3, ps: 15 },
  ),
  observacao(
    'checar política',
    'span',
    [3.9, 4.05],
    'Regra que confere se a resposta não promete reembolso fora da política.',
  ),
  observacao('registrar', 'span', [4.05, 4.15], 'Grava o atendimento no CRM.'),
];

/** A raiz cobre o trace inteiro; as etapas são as outras. */
const ETAPAS = OBS.slice(1);

/** As latências de um dia, em segundos: quase todas perto de 2,2 s, e umas poucas bem mais lentas. */
const LATENCIAS = gerarLatencias();
/**
 * These three depend only on the fixed sample, so they are computed once and not at each slider
 * move.
 */
const MEDIA = media(LATENCIAS);
const P50 = percentil(LATENCIAS, 50);
const P95 = percentil(LATENCIAS, 95);

/**
 * The fixed seed repeats the same sample on every load, which keeps the percentiles stable between
 * visits.
 */
function gerarLatencias(): number[] {
  const rng = criarRng(42);
  return Array.from({ length: 200 }, () => {
    // The exponential of a normal draw is always positive and has a longer tail on the slow side.
    // A draw of 0 gives 2.2 s, +1 gives about 2.97 s and −1 about 1.63 s. A request that then
    // falls in the 6% tail is tripled, so 2.2 s becomes 6.6 s. The order of the two draws is part
    // of the sequence: swapping them changes the whole sample.
    const normal = 2.2 * Math.exp(0.3 * sortearNormal(rng));
    // Novas tentativas e respostas compridas.
    return rng() < 0.06 ? 3 * normal : normal;
  });
}

const duracao = ({ inicio, fim }: Observacao) => fim - inicio;
const segundos = (valor: number) => `${formatar(valor)} s`;

export function montar(container: HTMLElement): Limpeza {
  // Starts on "gerar resposta", the longest step. The selection is compared by identity when
  // drawing, so it must be one of the objects in OBS and not a copy.
  let escolhida = OBS[4]!;

  const sla = deslizante({
    rotulo: 'SLA do p95 = ',
    min: 2,
    max: 10,
    passo: 0.25,
    valor: 4,
    formato: segundos,
    aoMudar: desenhar,
  });
  const cascata = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const resumo = el('div', null);
  const histograma = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const veredito = el('div', null);

  container.append(
    el('h3', null, '🔎 Laboratório: o trace de um atendimento'),
    paragrafo(
      'Um agente de suporte respondeu à pergunta "meu pedido 4821 está atrasado?". Cada barra é uma observação do trace, no lugar dela no tempo. Toque numa barra para ver os detalhes.',
    ),
    cascata,
    resumo,
    el('h4', null, `A cauda de ${LATENCIAS.length} requisições do mesmo dia`),
    controles(sla.elemento),
    histograma,
    veredito,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // The root is left out because it spans everything and would count all the time twice. The
    // bars add up to 4.4 s although the steps run from 0.05 to 4.15, which is 4.1 s: the parallel
    // stretch adds 0.4 and two pauses of 0.05 take 0.1 away.
    const { custo, porEtapa, gargalo, ...trace } = resumirTrace(ETAPAS);
    const parte = porEtapa.find(({ nome }) => nome === gargalo)!;
    // Changes the selection first and redraws afterwards, so that the bars and the details come
    // from the same choice.
    const escolher = (obs: typeof escolhida) => {
      escolhida = obs;
      desenhar();
    };

    redesenhar(cascata, desenharCascata(escolhida, escolher));
    resumo.replaceChildren(
      detalhar(escolhida),
      metricas(
        ['Duração das etapas', segundos(trace.duracao)],
        ['Soma das barras', segundos(soma(porEtapa.map((etapa) => etapa.duracao)))],
        ['Custo do trace', `US$ ${formatar(custo, 4)}`],
      ),
      paragrafo(
        `Gargalo: ${gargalo}, com ${porcento(parte.fracaoTempo)} do tempo e ${porcento(parte.fracaoCusto)} do custo. A soma passa da duração das etapas porque a consulta do pedido e a busca rodam ao mesmo tempo.`,
      ),
    );

    const limite = sla.valor;
    // A latency equal to the limit does not count as above it, which matches the comparison of the
    // p95 on the next line, where equality still fits.
    const acima = LATENCIAS.filter((v) => v > limite).length / LATENCIAS.length;
    const cabe = P95 <= limite;
    histograma.replaceChildren(desenharHistograma(limite));
    veredito.replaceChildren(
      (cabe ? explicacao : aviso)(
        `Média ${segundos(MEDIA)}, p50 ${segundos(P50)}, p95 ${segundos(P95)}. `,
        `${porcento(acima, 1)} das requisições passam de ${segundos(limite)}: `,
        cabe
          ? 'o p95 cabe no SLA.'
          : [
              `o p95 estoura o SLA${MEDIA < limite ? ', mesmo com a média abaixo dele' : ''}. `,
              'Abra os traces da cauda (as barras vermelhas) para achar a causa.',
            ],
      ),
    );
  }
}

/**
 * Only model calls carry token counts; for the other observations chamada is undefined and the
 * price line is left out.
 */
function detalhar(obs: (typeof OBS)[number]): HTMLElement {
  const { nome, tipo, inicio, fim, papel, chamada, custo } = obs;
  return explicacao(
    el('b', null, `${nome} (${tipo})`),
    el('br'),
    `De ${segundos(inicio)} a ${segundos(fim)} (${segundos(duracao(obs))}). ${papel}`,
    chamada && [
      el('br'),
      `${chamada.entrada} tokens de entrada × US$ ${formatar(chamada.pe)} + ${chamada.saida} de saída × US$ ${formatar(chamada.ps)}, por milhão = US$ ${formatar(custo, 5)}`,
    ],
  );
}

function desenharCascata(escolhida: (typeof OBS)[number], escolher: (obs: typeof escolhida) => void) {
  // The 4.2 s domain is slightly longer than the trace, so the last bar, ending at 4.15 s, stops
  // at about x = 326, short of the axis end at 330.
  const x = escala(0, 4.2, 10, 330);
  const linhas = OBS.map((obs, i) => {
    // Rows are 36 apart. The seventh starts at 222 and ends at 256, just above the time axis at
    // 260, so another observation needs a taller drawing and a lower axis.
    const y = 6 + 36 * i;
    const [de, ate] = [x(obs.inicio), x(obs.fim)];
    // Uma etapa do fim tem o nome à esquerda, para ele caber.
    const noFim = de > 180;
    const rotulo = `${obs.nome} · ${segundos(duracao(obs))}`;
    // The transparent rectangle makes the whole row clickable, not just the painted bar, which can
    // be as narrow as 3 units.
    return parteClicavel(
      rotulo,
      () => escolher(obs),
      s('rect', { x: 0, y, width: 340, height: 34, fill: 'transparent' }),
      texto(noFim ? ate : de, y + 12, rotulo, noFim ? 'end' : 'start', {
        style: `--letra: 12px; fill: var(--texto)${obs === escolhida ? '; font-weight: 700' : ''}`,
      }),
      s('rect', {
        x: de,
        y: y + 16,
        width: Math.max(3, ate - de),
        height: 14,
        rx: 3,
        fill: COR[obs.tipo],
        'fill-opacity': obs.tipo === 'trace' ? 0.35 : 1,
        stroke: obs === escolhida ? 'var(--texto)' : null,
        'stroke-width': 2,
      }),
    );
  });
  return grafico(
    340,
    282,
    `Cascata do trace do atendimento com as ${OBS.length} observações no tempo`,
    linhas,
    horizontal(260, [10, 330], { stroke: 'var(--texto-sec)' }),
    [0, 1, 2, 3, 4].map((t) => texto(x(t), 274, `${t} s`, 'middle')),
  );
}

function desenharHistograma(sla: number) {
  const LARGURA = 0.5;
  // The 24 bands cover 0 to 12 s, and each includes its start but not its end: 2.5 s counts in the
  // band from 2.5 to 3 and nowhere else. Latencies of 12 s or more enter no band, though they
  // still weigh in the mean and the percentiles.
  const faixas = Array.from({ length: 24 }, (_, i) => {
    const de = LARGURA * i;
    return { de, contagem: LATENCIAS.filter((v) => v >= de && v < de + LARGURA).length };
  });
  const x = escala(0, 12, 24, 350);
  // The fullest band reaches y = 20 and an empty one stays at 170, the base line, so a bar's
  // height is 170 minus its y.
  const y = escala(0, Math.max(...faixas.map((f) => f.contagem)), 170, 20);

  // The cor value completes two CSS variable names, one for the line and one for its label. The
  // position in the list sets the label's height, 14 units apart, so close marks do not write over
  // each other.
  const marcas = [
    { valor: P50, rotulo: `p50 ${formatar(P50)}`, cor: 'ok' },
    { valor: P95, rotulo: `p95 ${formatar(P95)}`, cor: 'aviso' },
    { valor: sla, rotulo: 'SLA', cor: 'erro' },
  ];
  // A bar turns red only when its whole band starts at or after the limit. With 4.25 s, the band
  // from 4 to 4.5 keeps the normal colour and the red begins at 4.5.
  return grafico(
    360,
    200,
    `Histograma das ${LATENCIAS.length} latências com as marcas de p50, p95 e do SLA`,
    faixas.map(({ de, contagem }) =>
      s('rect', {
        x: x(de) + 1,
        y: y(contagem),
        width: x(LARGURA) - x(0) - 2,
        height: 170 - y(contagem),
        opacity: 0.8,
        fill: de >= sla ? 'var(--erro)' : 'var(--serie-1)',
      }),
    ),
    horizontal(170, [24, 350], { stroke: 'var(--texto-sec)' }),
    [0, 2, 4, 6, 8, 10, 12].map((t) => texto(Math.min(x(t), 346), 184, `${t} s`, 'middle')),
    marcas.map(({ valor, cor }) =>
      vertical(x(valor), [14, 170], {
        stroke: `var(--${cor})`,
        'stroke-width': 2,
        'stroke-dasharray': '4 3',
      }),
    ),
    // O contorno separa cada nome da linha de outra marca que passe por ele.
    marcas.map(({ valor, rotulo, cor }, i) =>
      texto(x(valor) + 4, 24 + 14 * i, rotulo, 'start', {
        class: 'contorno',
        style: `font-weight: 700; fill: var(--texto-${cor})`,
      }),
    ),
  );
}
