/*
 * Mounts a panel where two sliders, the batch size and the defect chance per change, feed one
 * calculation. Moving either slider reruns the same drawing routine, which reads both values and
 * replaces the chart and the text below it. Nothing else is stored, so the sliders are the only
 * state.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { tamanhoLote } from './math/mlops';
import {
  contar,
  controles,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  linha,
  metricas,
  paragrafo,
  porcento,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/**
 * Shared by the slider and the curve: the slider cannot go past the last point computed. The axis
 * numbers in the chart are written by hand up to 60 and have to follow any change here.
 */
const MAIOR_LOTE = 60;

export function montar(container: HTMLElement): Limpeza {
  const lote = deslizante({
    rotulo: 'Mudanças por entrega = ',
    min: 1,
    max: MAIOR_LOTE,
    valor: 20,
    aoMudar: desenhar,
  });
  const defeito = deslizante({
    rotulo: 'Chance de defeito por mudança = ',
    min: 0.005,
    max: 0.1,
    passo: 0.005,
    valor: 0.03,
    formato: (v) => porcento(v, 1),
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '📦 Laboratório: o tamanho do lote'),
    paragrafo(
      'O time faz 42 mudanças por semana. Cada uma tem uma chance pequena de trazer um defeito. Quantas mudanças vão em cada entrega?',
    ),
    controles(lote.elemento, defeito.elemento),
    desenho,
    painel,
  );
  // The first drawing has to wait until both sliders exist, because it reads their values.
  desenhar();
  return () => {};

  function desenhar() {
    const [k, p] = [lote.valor, defeito.valor];
    const r = tamanhoLote({ k, p });

    desenho.replaceChildren(desenharFalhas(k, p));
    painel.replaceChildren(
      metricas(
        ['Entregas por semana', formatar(r.entregasPorSemana, 1)],
        ['Taxa de falha', porcento(r.falha)],
        ['Mudanças desfeitas por semana', formatar(r.mudancasRevertidasPorSemana, 1)],
      ),
      paragrafo(
        `Os defeitos por semana são os mesmos em qualquer lote: ${formatar(r.mudancasComDefeitoPorSemana, 1)}. O que muda é o estrago de cada um: com ${contar(k, 'mudança', 'mudanças')}, cada rollback desfaz ${k}, e achar a culpada leva ${contar(r.passos, 'entrega', 'entregas')} de teste.`,
      ),
      explicacao(
        'Lotes pequenos não diminuem os defeitos; eles diminuem quanto trabalho bom vai junto com cada defeito e quanto tempo leva para achá-lo. Por isso frequência alta e taxa de falha baixa costumam andar juntas.',
      ),
    );
  }
}

function desenharFalhas(escolhido: number, p: number) {
  const x = escala(1, MAIOR_LOTE, 60, 490);
  // The range runs backwards because y grows downwards in SVG: 0 lands at 165 and 1 at 30.
  const y = escala(0, 1, 165, 30);
  // Index i holds the batch of i + 1 changes, so a batch of 20 is read from index 19.
  const falhas = Array.from({ length: MAIOR_LOTE }, (_, i) => tamanhoLote({ k: i + 1, p }).falha);
  const falha = falhas[escolhido - 1]!;
  const [cx, cy] = [x(escolhido), y(falha)];
  // Beyond 45 the label moves to the left of the point. At 60 the point sits at x = 490 in a
  // drawing 520 wide, too close to the edge for text on its right.
  const aDireita = escolhido <= 45;

  return grafico(
    520,
    205,
    'Chance de uma entrega falhar conforme o número de mudanças nela',
    texto(6, 14, 'chance de a entrega falhar'),
    gradeY(y, [0, 0.25, 0.5, 0.75, 1], [60, 490], (v) => porcento(v)),
    [1, 10, 20, 30, 40, 50, 60].map((k) => texto(x(k), 183, k, 'middle')),
    texto(275, 200, 'mudanças por entrega', 'middle'),
    linha(
      falhas.map((f, i) => [x(i + 1), y(f)]),
      'var(--serie-1)',
    ),
    vertical(cx, [y(0), cy], { stroke: 'var(--texto-sec)', 'stroke-width': 1.2, 'stroke-dasharray': '4 3' }),
    s('circle', { cx, cy, r: 5.5, fill: 'var(--serie-1)' }),
    texto(cx + (aDireita ? 6 : -6), cy - 12, porcento(falha), aDireita ? 'start' : 'end', {
      class: 'contorno',
      style: 'fill: var(--texto); font-weight: 700',
    }),
  );
}
