/*
 * Draws an interactive comparison of a month's prompt cost with and without caching. The four
 * controls share one callback, desenhar, which reads their current values, asks custoComCache for
 * the costs of one request, scales them by the monthly volume and rebuilds the chart and the
 * panel. The controls hold the state, so no separate copy has to be kept in step. desenharCustos
 * receives finished numbers and turns them into SVG.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { custoComCache } from './math/producao';
import {
  aviso,
  controles,
  deslizante,
  explicacao,
  formula,
  grafico,
  horizontal,
  linha,
  metricas,
  paragrafo,
  porcento,
  selecao,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/** Preços ilustrativos, em dólares por milhão de tokens. */
const BASE = { tokensVariaveis: 500, tokensSaida: 300, precoEntrada: 3, precoSaida: 15 };
/**
 * Multiplies the input price when the prefix is read from the cache. The simulation, the written
 * formula and the introduction share this constant, so the text and the numbers change together.
 */
const FATOR_LEITURA = 0.1;

const dinheiro = (valor: number) => `US$ ${formatar(valor, 0)}`;

export function montar(container: HTMLElement): Limpeza {
  const prefixo = deslizante({
    rotulo: 'Prefixo fixo = ',
    min: 0,
    max: 20_000,
    passo: 500,
    valor: 3000,
    formato: (v) => `${formatar(v, 0)} tokens`,
    aoMudar: desenhar,
  });
  const acerto = deslizante({
    rotulo: 'Taxa de acerto = ',
    min: 0,
    max: 1,
    passo: 0.05,
    valor: 0.9,
    formato: porcento,
    aoMudar: desenhar,
  });
  const volume = deslizante({
    rotulo: 'Requisições por mês = ',
    min: 10_000,
    max: 1_000_000,
    passo: 10_000,
    valor: 100_000,
    formato: (v) => formatar(v, 0),
    aoMudar: desenhar,
  });
  const validade = selecao({
    rotulo: 'Cache',
    opcoes: [
      ['1.25', 'TTL de 5 minutos (escrita 1,25 ×)'],
      ['2', 'TTL de 1 hora (escrita 2 ×)'],
    ],
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '💾 Laboratório: quanto o prompt caching economiza'),
    paragrafo(
      `Cada requisição tem um prefixo fixo (instruções, políticas, exemplos), ${BASE.tokensVariaveis} tokens que mudam e ${BASE.tokensSaida} de saída, a US$ ${BASE.precoEntrada} e US$ ${BASE.precoSaida} por milhão (ilustrativo). A leitura do cache custa ${formatar(FATOR_LEITURA, 1)} × o preço de entrada.`,
    ),
    controles(prefixo.elemento, acerto.elemento, volume.elemento, validade.elemento),
    desenho,
    painel,
  );
  // The first draw comes last because desenhar is hoisted but the constants it reads are not:
  // calling it before desenho and painel exist would throw.
  desenhar();
  return () => {};

  function desenhar() {
    const taxaAcerto = acerto.valor;
    // The option keys are strings, so '1.25' becomes 1.25 here. A new option needs a key that
    // Number can parse, or the costs turn into NaN.
    const fatorEscrita = Number(validade.valor);
    /** Os custos de um mês inteiro, com a taxa de acerto dada. */
    const porMes = (taxa: number) => {
      // BASE is spread first and the control values are added after it. The rate comes from the
      // parameter, not from the slider, so the same function serves both the chosen point and the
      // whole curve.
      const r = custoComCache({
        ...BASE,
        tokensPrefixo: prefixo.valor,
        taxaAcerto: taxa,
        fatorEscrita,
        fatorLeitura: FATOR_LEITURA,
      });
      // The two costs grow with the number of requests. The break-even is a hit rate, so it is
      // passed on without scaling.
      return { sem: volume.valor * r.semCache, com: volume.valor * r.comCache, equilibrio: r.equilibrio };
    };
    const { sem, com, equilibrio } = porMes(taxaAcerto);
    // Samples the rate at 0, 0.05, 0.10 and so on up to 1. Dividing integers by 20 avoids the
    // drift of adding 0.05 repeatedly. The spacing equals the slider's step, so the marked point
    // sits on a sampled point of the curve.
    const curva = Array.from({ length: 21 }, (_, i) => [i / 20, porMes(i / 20).com] as const);

    const p = prefixo.valor;
    // A prefix of 0 is falsy, so null is passed and the chart leaves out the break-even mark.
    desenho.replaceChildren(desenharCustos(curva, sem, p ? equilibrio : null, [taxaAcerto, com]));

    // Expected input tokens per request for the prefix, after weighting hits by the read factor
    // and misses by the write factor. With the initial values: 3000 × (0.9 × 0.1 + 0.1 × 1.25) =
    // 645 tokens.
    const equivalente = p * (taxaAcerto * FATOR_LEITURA + (1 - taxaAcerto) * fatorEscrita);
    // Prices are per million tokens, hence the division by 1e6. With 100,000 requests: 100,000 ×
    // 300 × 15 / 1e6 = 450 dollars, whatever the hit rate.
    const saidaPorMes = (volume.valor * BASE.tokensSaida * BASE.precoSaida) / 1e6;
    painel.replaceChildren(
      formula(
        `prefixo equivalente = ${formatar(taxaAcerto)} × ${p} × ${formatar(FATOR_LEITURA, 1)} + ${formatar(1 - taxaAcerto)} × ${p} × ${formatar(fatorEscrita)} = ${Math.round(equivalente)} tokens`,
      ),
      metricas(
        ['Sem cache, por mês', dinheiro(sem)],
        ['Com cache, por mês', dinheiro(com)],
        ['Economia', porcento(1 - com / sem, 1)],
      ),
      com <= sem
        ? explicacao(
            p === 0
              ? 'Sem prefixo fixo, não há o que guardar, e o cache não muda a conta.'
              : `Acima de ${porcento(equilibrio, 1)} de acerto o cache compensa. Quanto maior o prefixo fixo em relação ao resto, maior a economia: a saída (${dinheiro(saidaPorMes)} por mês) não muda com o cache.`,
          )
        : aviso(
            `Com ${porcento(taxaAcerto)} de acerto, o prêmio de escrita custa mais que a economia das leituras. Causas comuns: algo muda no começo do prompt a cada requisição (data, id, ordem das ferramentas) ou as requisições chegam espaçadas demais para o TTL.`,
          ),
    );
  }
}

type Ponto = readonly [taxa: number, custo: number];

function desenharCustos(curva: readonly Ponto[], semCache: number, equilibrio: number | null, atual: Ponto) {
  // The uncached cost takes part in the maximum because it can lie above the whole curve;
  // otherwise the dashed line could leave the chart.
  const maior = Math.max(semCache, ...curva.map(([, custo]) => custo));
  const x = escala(0, 1, 50, 340);
  // The pixel range is reversed because SVG's y grows downwards. The extra 10% leaves room above
  // the highest cost for its label.
  const y = escala(0, 1.1 * maior, 170, 20);
  const eixo = { stroke: 'var(--texto-sec)' };

  return grafico(
    360,
    210,
    'Custo mensal com cache conforme a taxa de acerto, comparado ao custo sem cache, com o ponto de equilíbrio',
    horizontal(170, [50, 340], eixo),
    // O eixo vertical acaba no maior custo, escrito em cima dele.
    vertical(50, [y(maior), 170], eixo),
    texto(4, 20, dinheiro(maior), 'start', { style: '--letra: 10px' }),
    [0, 0.25, 0.5, 0.75, 1].map((taxa) => texto(x(taxa), 186, porcento(taxa), 'middle')),
    texto(195, 204, 'taxa de acerto do cache', 'middle'),
    horizontal(y(semCache), [50, 340], { 'stroke-width': 2, 'stroke-dasharray': '5 4', ...eixo }),
    texto(338, y(semCache) - 10, 'sem cache', 'end'),
    linha(
      curva.map(([taxa, custo]) => [x(taxa), y(custo)]),
      'var(--serie-1)',
      { 'stroke-width': 2.5 },
    ),
    // Sem prefixo, o cache nunca muda o custo, e não há equilíbrio a marcar.
    equilibrio === null
      ? null
      : [
          vertical(x(equilibrio), [20, 170], {
            stroke: 'var(--aviso)',
            'stroke-width': 1.5,
            'stroke-dasharray': '3 3',
          }),
          texto(x(equilibrio) + 4, 162, `equilíbrio ${porcento(equilibrio, 1)}`, 'start', {
            style: 'font-weight: 700; fill: var(--texto-aviso)',
          }),
        ],
    s('circle', {
      cx: x(atual[0]),
      cy: y(atual[1]),
      r: 6,
      fill: 'var(--serie-1)',
      stroke: 'var(--superficie)',
      'stroke-width': 2,
    }),
  );
}
