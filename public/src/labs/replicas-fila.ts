/*
 * Simulates a queue served by 1 to 12 replicas and finds the smallest number whose p95 latency
 * meets the chosen SLA. Each slider change runs `desenhar`, which draws one list of requests,
 * serves it with each replica count and turns the latencies into a p95 array. That array and the
 * chosen minimum feed both the chart in `desenharFilas` and the panel of figures.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { atender, sortearPedidos, utilizacao } from './math/mlops';
import { percentil } from './math/producao';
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
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/**
 * Counts start at 1 while array indexes start at 0, so the result for n replicas is found at index
 * n − 1.
 */
const REPLICAS = Array.from({ length: 12 }, (_, i) => i + 1);

export function montar(container: HTMLElement): Limpeza {
  const taxa = deslizante({
    rotulo: 'Requisições por segundo = ',
    min: 10,
    max: 400,
    passo: 10,
    valor: 120,
    aoMudar: desenhar,
  });
  const servico = deslizante({
    rotulo: 'Tempo médio de serviço = ',
    min: 10,
    max: 200,
    passo: 5,
    valor: 40,
    formato: (v) => `${v} ms`,
    aoMudar: desenhar,
  });
  const sla = deslizante({
    rotulo: 'SLA do p95 = ',
    min: 50,
    max: 1000,
    passo: 25,
    valor: 150,
    formato: (v) => `${v} ms`,
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🚦 Laboratório: réplicas, fila e o p95'),
    paragrafo(
      'Requisições chegam ao acaso; cada réplica atende uma por vez, com tempo de serviço variável. O gráfico mostra o p95 da latência para 1 a 12 réplicas (30 s simulados, semente fixa).',
    ),
    controles(taxa.elemento, servico.elemento, sla.elemento),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // The requests are drawn once and reused for the 12 counts, so the points of the curve differ
    // by the replicas and not by the draw.
    const pedidos = sortearPedidos({ taxa: taxa.valor, servicoMedioMs: servico.valor });
    const p95 = REPLICAS.map((replicas) => percentil(atender(pedidos, replicas), 95));
    // Average number of busy replicas: 120 requests/s × 40 ms / 1000 = 4.8, which needs at least
    // 5. A load of exactly 4 also needs 5, because 4 replicas would be 100% busy; that is why the
    // next step uses floor plus one and not a ceiling.
    const carga = (taxa.valor * servico.valor) / 1000;
    /** Com menos réplicas, a fila cresce sem parar, mesmo que em 30 s ainda não se note. */
    const bastantes = Math.floor(carga) + 1;
    // Counts are in ascending order, so the first match is the smallest. Both conditions matter: a
    // short simulation can meet the SLA with a queue that is still growing. The result is
    // undefined if none of the 12 qualifies, and since counts start at 1, testing it for truth is
    // enough.
    const minimo = REPLICAS.find((replicas, i) => replicas >= bastantes && p95[i]! <= sla.valor);

    desenho.replaceChildren(desenharFilas(p95, sla.valor, minimo));
    painel.replaceChildren(
      formula(
        `réplicas ocupadas em média = taxa × serviço = ${taxa.valor} × ${formatar(servico.valor / 1000, 3)} s = ${formatar(carga)}`,
      ),
      minimo
        ? metricas(
            ['Mínimo de réplicas', minimo],
            ['p95 nele', `${Math.round(p95[minimo - 1]!)} ms`],
            ['Utilização', porcento(utilizacao(pedidos, minimo))],
          )
        : aviso(
            'Nem 12 réplicas cumprem o SLA: o tempo de serviço sozinho já passa do limite, ou a carga é grande demais.',
          ),
      explicacao(
        bastantes > 1
          ? `Com menos de ${bastantes} réplicas, a utilização chega a 100% e a fila cresce sem parar, mesmo que o p95 destes 30 s ainda caiba no SLA. Perto de 100%, `
          : 'Perto de 100% de utilização, ',
        'qualquer rajada vira espera; por isso se planeja com folga, para uma utilização de 60% a 80%.',
      ),
    );
  }
}

/** `p95[i]` é o de i + 1 réplicas. */
function desenharFilas(p95: readonly number[], sla: number, minimo: number | undefined) {
  /** Uma fila que cresce sem parar iria muito além: o que passa do teto fica nele. */
  const teto = 3 * sla;
  const x = escala(1, 12, 60, 340);
  // With an SLA of 150 the ceiling is 450, so the SLA line always falls a third of the way up, at
  // pixel 120.
  const y = escala(0, teto, 170, 20);
  // Values above the ceiling are flattened onto it: with a ceiling of 450, a p95 of 900 is drawn
  // at pixel 20, the top of the axis, whose label carries "≥" for this reason.
  const pontos = p95.map((valor, i) => [x(i + 1), y(Math.min(valor, teto))] as const);
  const eixo = { stroke: 'var(--texto-sec)' };

  // The larger circle marks the minimum count; when `minimo` is undefined no index matches and the
  // circles keep the same size.
  return grafico(
    360,
    210,
    'p95 da latência por número de réplicas, com a linha do SLA',
    horizontal(170, [52, 340], eixo),
    vertical(52, [20, 170], eixo),
    [1, 4, 8, 12].map((n) => texto(x(n), 186, n, 'middle')),
    texto(200, 203, 'réplicas', 'middle'),
    [0, sla, 2 * sla, teto].map((v) => texto(46, y(v) + 4, v === teto ? `≥ ${v}` : v, 'end')),
    texto(6, 11, 'p95 (ms)'),
    horizontal(y(sla), [52, 340], { stroke: 'var(--aviso)', 'stroke-width': 1.5, 'stroke-dasharray': '5 4' }),
    linha(pontos, 'var(--serie-1)', { 'stroke-width': 2.5 }),
    pontos.map(([cx, cy], i) =>
      s('circle', { cx, cy, r: i + 1 === minimo ? 6 : 3.5, fill: 'var(--serie-1)' }),
    ),
    texto(340, y(sla) - 6, `SLA ${sla} ms`, 'end', {
      class: 'contorno',
      style: 'font-weight: 700; fill: var(--texto-aviso)',
    }),
  );
}
