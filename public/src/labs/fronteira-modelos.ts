/*
 * Compares six models on quality, cost and latency and picks the cheapest one that meets the
 * limits set on the sliders. Cost and latency per request are worked out once, when the module
 * loads; each slider move then runs recomendar and hands its single result to the chart, the table
 * and the message, so that they agree. A second part prices a cascade that tries B first and falls
 * back to F. It depends on the acceptance slider alone, though the same callback redraws
 * everything.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { custoCascata, custoRequisicao, fronteiraPareto, latenciaTotal } from './math/avaliacao';
import {
  aviso,
  controles,
  deslizante,
  explicacao,
  formatarAte,
  formula,
  grafico,
  horizontal,
  linha,
  metricas,
  paragrafo,
  porcento,
  tabela,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

const TOKENS_ENTRADA = 2000;
const TOKENS_SAIDA = 400;
/** Requisições por mês. */
const VOLUME = 100_000;

/** Preços inventados, em dólares por milhão de tokens; a qualidade é a porcentagem de acertos. */
const MODELOS = [
  { nome: 'A', precoEntrada: 0.5, precoSaida: 2.5, qualidade: 70, ttft: 0.2, tps: 200 },
  { nome: 'B', precoEntrada: 1, precoSaida: 5, qualidade: 78, ttft: 0.3, tps: 150 },
  { nome: 'C', precoEntrada: 1.5, precoSaida: 7.5, qualidade: 74, ttft: 0.4, tps: 120 },
  { nome: 'D', precoEntrada: 3, precoSaida: 15, qualidade: 88, ttft: 0.5, tps: 90 },
  { nome: 'E', precoEntrada: 3.75, precoSaida: 18.75, qualidade: 85, ttft: 0.6, tps: 100 },
  { nome: 'F', precoEntrada: 5, precoSaida: 25, qualidade: 92, ttft: 0.9, tps: 60 },
].map((m) => ({
  ...m,
  custo: custoRequisicao({ ...m, tokensEntrada: TOKENS_ENTRADA, tokensSaida: TOKENS_SAIDA }),
  latencia: latenciaTotal({ ...m, tokensSaida: TOKENS_SAIDA, tokensPorSegundo: m.tps }),
}));

/**
 * The ! holds as long as the name comes from MODELOS, as it does for the frontier names and for
 * the literals below. Renaming B or F in the list would break the next two lines at load time.
 */
const modelo = (nome: string) => MODELOS.find((m) => m.nome === nome)!;
const CUSTO_B = modelo('B').custo;
const CUSTO_F = modelo('F').custo;

interface Recomendacao {
  /** Os que cabem na latência e que nenhum outro que cabe domina, do mais barato ao mais caro. */
  fronteira: string[];
  /**
   * Null when no model on the frontier reaches the minimum quality, which includes the case of an
   * empty frontier.
   */
  recomendado: string | null;
  /** Os que respondem dentro da latência máxima. */
  cabem: string[];
}

/** O modelo mais barato que atende aos dois cortes. */
export function recomendar({
  qualidadeMin,
  latenciaMax,
}: {
  qualidadeMin: number;
  latenciaMax: number;
}): Recomendacao {
  // Latency is cut before the frontier is computed, so that a model too slow to use can't rule out
  // one that fits. D is cheaper and better than E, but if D is too slow and E fits, D no longer
  // dominates it. The limit itself is accepted.
  const cabem = MODELOS.filter((m) => m.latencia <= latenciaMax);
  // The search below takes the first name that is good enough, and this is the cheapest just
  // because the frontier runs from cheapest to dearest. With every model within the latency limit
  // the frontier is A, B, D, F, and a minimum of 85 skips A (70) and B (78) and stops at D (88).
  const fronteira = fronteiraPareto(cabem);
  return {
    fronteira,
    recomendado: fronteira.find((nome) => modelo(nome).qualidade >= qualidadeMin) ?? null,
    cabem: cabem.map((m) => m.nome),
  };
}

/**
 * The order of the tests matters. A slow model is absent from the frontier too, so testing the
 * frontier first would call it "dominado". What passes the three tests is on the frontier and good
 * enough, hence either the chosen one or a dearer one. qualidadeMin must be the value given to
 * recomendar, or the labels would contradict the choice.
 */
function situacao(nome: string, { fronteira, recomendado, cabem }: Recomendacao, qualidadeMin: number) {
  if (!cabem.includes(nome)) return 'lento';
  if (!fronteira.includes(nome)) return 'dominado';
  if (modelo(nome).qualidade < qualidadeMin) return 'fraco';
  return nome === recomendado ? '✅ escolhido' : 'mais caro';
}

const dolares = (valor: number, casas = 4) => `US$ ${formatar(valor, casas)}`;
/**
 * Takes the cost of one request: 0.012 becomes US$ 1200 for the 100,000 requests of a month.
 */
const porMes = (custo: number) => dolares(custo * VOLUME, 0);
const segundos = (valor: number) => `${formatarAte(valor, 2)} s`;

export function montar(container: HTMLElement): Limpeza {
  const qualidade = deslizante({
    rotulo: 'Qualidade mínima = ',
    min: 65,
    max: 95,
    valor: 85,
    // Quality is kept as a percentage from 0 to 100, like the qualidade field it is compared with,
    // whereas the acceptance rate is a fraction from 0 to 1 and needs porcento.
    formato: (v) => `${v}%`,
    aoMudar: desenhar,
  });
  const latencia = deslizante({
    rotulo: 'Latência máxima = ',
    min: 2,
    max: 8,
    passo: 0.25,
    valor: 8,
    formato: segundos,
    aoMudar: desenhar,
  });
  const aceite = deslizante({
    rotulo: 'Taxa de aceite do B = ',
    min: 0,
    max: 1,
    passo: 0.05,
    valor: 0.7,
    formato: porcento,
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const escolha = el('div', null);
  const cascata = el('div', null);

  container.append(
    el('h3', null, '📈 Laboratório: qualidade × custo × latência'),
    paragrafo(
      `Seis modelos ilustrativos (preços inventados, confira sempre a página de preços atual) numa tarefa com ${TOKENS_ENTRADA} tokens de entrada e ${TOKENS_SAIDA} de saída. A qualidade é a taxa de acerto no seu golden set. Defina o mínimo de qualidade e o máximo de latência e veja qual sai mais barato.`,
    ),
    controles(qualidade.elemento, latencia.elemento),
    desenho,
    paragrafo(
      'Na tabela: "lento" passa da latência máxima, "dominado" tem outro modelo mais barato e melhor, "fraco" fica abaixo da qualidade mínima.',
    ),
    escolha,
    el('h4', null, 'Cascata: o modelo B primeiro, o F só quando o B não resolve'),
    paragrafo(
      'Um verificador (regra, classificador ou o próprio modelo dizendo que não sabe) decide se a resposta do B serve. Se não serve, a pergunta vai para o F.',
    ),
    controles(aceite.elemento),
    cascata,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const recomendacao = recomendar({ qualidadeMin: qualidade.valor, latenciaMax: latencia.valor });
    const { recomendado } = recomendacao;

    desenho.replaceChildren(desenharFronteira(recomendacao, qualidade.valor));
    escolha.replaceChildren(
      tabela(
        ['Modelo', 'Qualid.', 'US$/req.', 'Latência', 'Situação'],
        MODELOS.map((m) => [
          m.nome,
          `${m.qualidade}%`,
          formatar(m.custo, 3),
          segundos(m.latencia),
          situacao(m.nome, recomendacao, qualidade.valor),
        ]),
        'tabela compacta apertada',
      ),
      recomendado
        ? explicacao(
            `Escolhido: ${recomendado}, a ${porMes(modelo(recomendado).custo)} por mês em ${formatar(VOLUME, 0)} requisições. Com esta latência máxima, os "dominados" nunca são boa escolha: existe outro mais barato e melhor.`,
          )
        : aviso(
            'Nenhum modelo atende aos dois cortes. Relaxe a latência (streaming ajuda o usuário a esperar), baixe a qualidade mínima ou melhore o prompt e meça de novo.',
          ),
    );

    // B is paid for on each request and F just on the share that B doesn't settle. The last stage
    // accepts everything, so nothing is left over. At per-million prices B costs 0.004 and F 0.02;
    // with 0.7 accepted the result is 0.004 + 0.3 × 0.02 = 0.01, a saving of 50%. Below an
    // acceptance of 0.004 ÷ 0.02 = 20% the saving turns negative.
    const { custoEsperado } = custoCascata([
      { custo: CUSTO_B, taxaAceite: aceite.valor },
      { custo: CUSTO_F, taxaAceite: 1 },
    ]);
    cascata.replaceChildren(
      formula(
        `custo = c_B + (1 − aceite) × c_F = ${dolares(CUSTO_B)} + ${formatarAte(1 - aceite.valor, 2)} × ${dolares(CUSTO_F)} = ${dolares(custoEsperado)}`,
      ),
      metricas(
        ['Só o F, por mês', porMes(CUSTO_F)],
        ['Cascata, por mês', porMes(custoEsperado)],
        ['Economia', porcento(1 - custoEsperado / CUSTO_F)],
      ),
      paragrafo(
        `A cascata só compensa se o B resolver mais de c_B ÷ c_F = ${porcento(CUSTO_B / CUSTO_F)} dos casos. E ela só mantém a qualidade se o verificador for bom: uma resposta ruim do B que passa no verificador chega ao usuário.`,
      ),
    );
  }
}

/**
 * The domain is given as logarithms because x takes the logarithm of the cost before calling this
 * scale. Costs must be above zero, since the logarithm of 0 is minus infinity. A model outside
 * 0.001 to 0.03 would call for new limits and new tick marks.
 */
const posicaoDoCusto = escala(Math.log10(0.001), Math.log10(0.03), 60, 440);
/** Em escala logarítmica: de um modelo ao outro, o que importa é quantas vezes mais ele custa. */
const x = (custo: number) => posicaoDoCusto(Math.log10(custo));
/**
 * The domain matches the range of the quality slider, 65 to 95, which keeps the dashed minimum
 * line inside the plot.
 */
const y = escala(65, 95, 200, 30);

/**
 * The frontier line comes before the models so that the dots are painted over it. Its points join
 * in the order of fronteira, so cost order is also what keeps the line from doubling back.
 */
function desenharFronteira({ fronteira, recomendado, cabem }: Recomendacao, qualidadeMin: number) {
  const cinza = { stroke: 'var(--texto-sec)' };
  const miudo = { style: '--letra: 10px' };

  return grafico(
    460,
    240,
    'Dispersão de qualidade por custo dos 6 modelos, com a fronteira de Pareto e a linha de qualidade mínima',
    horizontal(200, [60, 440], cinza),
    vertical(60, [30, 200], cinza),
    [0.001, 0.003, 0.01, 0.03].map((c) => texto(x(c), 216, formatarAte(c, 3), 'middle', miudo)),
    [70, 80, 90].map((q) => texto(53, y(q) + 3, `${q}%`, 'end', miudo)),
    texto(250, 234, 'custo por requisição (US$, escala log)', 'middle'),
    horizontal(y(qualidadeMin), [60, 440], {
      stroke: 'var(--erro)',
      'stroke-width': 1.5,
      'stroke-dasharray': '5 4',
    }),
    linha(
      fronteira.map((nome) => [x(modelo(nome).custo), y(modelo(nome).qualidade)]),
      'var(--serie-1)',
    ),
    MODELOS.map(({ nome, custo, qualidade }) => {
      const [cx, cy] = [x(custo), y(qualidade)];
      // Models over the latency limit stay in place but faded, and the group lets one opacity
      // cover both dot and name. A filled dot is on the frontier, a hollow one is not, and the
      // ring marks the recommended model.
      return s(
        'g',
        { opacity: cabem.includes(nome) ? 1 : 0.3 },
        s('circle', {
          cx,
          cy,
          r: 6,
          ...(fronteira.includes(nome)
            ? { fill: 'var(--serie-1)' }
            : { fill: 'var(--superficie)', 'stroke-width': 1.5, ...cinza }),
        }),
        nome === recomendado
          ? s('circle', { cx, cy, r: 11, fill: 'none', stroke: 'var(--ok)', 'stroke-width': 2 })
          : null,
        // Embaixo do ponto, o nome fica fora do anel e longe do modelo ao lado.
        texto(cx, cy + 22, nome, 'middle', {
          class: 'contorno',
          style: '--letra: 12px; font-weight: 700; fill: var(--texto)',
        }),
      );
    }),
  );
}
