/*
 * Weighs what a model loses each month against what a retraining costs. Three sliders share one
 * redraw callback, which reads their current values, gets the table of options and its best entry
 * from melhorFrequencia, and rebuilds both the chart and the panel from that single result.
 * Between redraws the sliders hold the only state. They and the two containers must exist before
 * the first redraw, which closes the setup.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos } from './math/comum';
import { melhorFrequencia } from './math/mlops';
import {
  controles,
  deslizante,
  explicacao,
  grafico,
  horizontal,
  metricas,
  paragrafo,
  porcento,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

const ACURACIA_INICIAL = 0.9;
const MESES = 24;

const reais = (valor: number) => `R$ ${formatar(valor, 0)}`;

export function montar(container: HTMLElement): Limpeza {
  const perda = deslizante({
    rotulo: 'Perda por mês = ',
    min: 0,
    max: 0.05,
    passo: 0.0025,
    valor: 0.01,
    // The loss is a fraction of accuracy but is shown in percentage points: 0.01 reads as 1
    // ponto(s).
    formato: (v) => `${formatar(100 * v)} ponto(s)`,
    aoMudar: desenhar,
  });
  const custo = deslizante({
    rotulo: 'Custo de um retreino = ',
    min: 0,
    max: 20_000,
    passo: 500,
    valor: 3000,
    formato: reais,
    aoMudar: desenhar,
  });
  const ponto = deslizante({
    rotulo: 'Valor de 1 ponto por mês = ',
    min: 100,
    max: 5000,
    passo: 100,
    valor: 1000,
    formato: reais,
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🔁 Laboratório: de quanto em quanto tempo retreinar'),
    paragrafo(
      `O modelo sai com ${porcento(ACURACIA_INICIAL)} de acerto e perde um pouco a cada mês sem retreino. Cada ponto de acerto vale um tanto por mês; cada retreino custa dinheiro e horas de gente.`,
    ),
    controles(perda.elemento, custo.elemento, ponto.elemento),
    desenho,
    painel,
  );
  desenhar();
  // montar itself starts no timer and adds no global listener, so the cleanup it has to return is
  // empty.
  return () => {};

  function desenhar() {
    const { tabela, melhor } = melhorFrequencia({
      acuracia0: ACURACIA_INICIAL,
      decaimento: perda.valor,
      custoRetreino: custo.valor,
      valorPonto: ponto.valor,
      meses: MESES,
    });

    // Se nada se perde e nada se gasta, todas valem o mesmo.
    const tantoFaz = tabela.every(({ valor }) => valor === melhor.valor);

    // On a tie null goes in and no circle stands out; otherwise the circle and the panel speak of
    // the same option.
    desenho.replaceChildren(desenharFrequencias(tabela, tantoFaz ? null : melhor));
    // A k of 0 means no retraining, so its falsy value picks "não retreinar". The tie is tested
    // first because melhor still holds one of the options in that case.
    painel.replaceChildren(
      metricas(
        [
          'Melhor frequência',
          tantoFaz ? 'tanto faz' : melhor.k ? `a cada ${melhor.k} mês(es)` : 'não retreinar',
        ],
        ['Acerto médio', porcento(melhor.mediaAcuracia, 1)],
        [`Retreinos em ${MESES} meses`, tantoFaz ? '—' : melhor.retreinos],
      ),
      paragrafo(
        `Valor em R$ no horizonte de ${MESES} meses: acurácia × 100 × valor do ponto, somada mês a mês, menos os retreinos.`,
      ),
      explicacao(
        'Com um retreino a cada k meses, o modelo perde em média uns (k − 1) ÷ 2 meses de decaimento. Retreino barato e automático pede frequência maior; retreino caro, ou um modelo que quase não decai, pede retreinos raros. É essa a conta por trás do treino contínuo.',
      ),
    );
  }
}

type Tabela = ReturnType<typeof melhorFrequencia>['tabela'];

/**
 * melhor is matched by identity, so it must be the very object inside tabela; an equal copy would
 * leave the chart without a highlight.
 */
function desenharFrequencias(tabela: Tabela, melhor: Tabela[number] | null) {
  const [menor, maior] = extremos(tabela.map(({ valor }) => valor));
  // The extra 1 keeps the axis from collapsing when the values are equal: with both extremes at
  // 2000 it runs from 1999 to 2001. With 1000 and 2000 the margin is 101.
  const folga = 0.1 * (maior - menor) + 1;
  const x = escala(0, tabela.length - 1, 60, 340);
  // The output goes from 170 to 50 because y grows downwards in SVG, so a larger value sits
  // higher.
  const y = escala(menor - folga, maior + folga, 170, 50);

  return grafico(
    360,
    210,
    `Valor em ${MESES} meses para cada frequência de retreino`,
    texto(6, 14, 'valor em R$ (eixo não começa no zero)'),
    tabela.map((opcao, i) => {
      const [cx, cy] = [x(i), y(opcao.valor)];
      const escolhida = opcao === melhor;
      const letra = { class: 'contorno', style: `fill: var(--texto); font-weight: ${escolhida ? 700 : 400}` };
      return [
        vertical(cx, [40, 170], { class: 'grade' }),
        s('circle', {
          cx,
          cy,
          r: escolhida ? 7 : 5,
          fill: escolhida ? 'var(--ok)' : 'var(--serie-1)',
        }),
        // Em duas linhas, para caber entre os vizinhos: "2.115 mil".
        texto(cx, cy - 22, formatar(opcao.valor / 1000, 0), 'middle', letra),
        texto(cx, cy - 11, ' mil', 'middle', letra),
        texto(cx, 186, opcao.k ? `${opcao.k} m` : 'nunca', 'middle'),
      ];
    }),
    horizontal(170, [50, 350], { stroke: 'var(--texto-sec)' }),
    texto(200, 203, 'retreinar a cada', 'middle'),
  );
}
