/*
 * Shows in what share of the purchases after the first a burst is already visible, given how often
 * the features are recalculated. The two burst sliders go through mudarRajada, which simulates the
 * fixed intervals, stores the results and redraws. The recalculation slider goes straight to
 * desenhar, which reuses the stored bars and simulates just the chosen interval for the panel. The
 * first call must therefore be mudarRajada, or the chart would read visiveis before it has a
 * value.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { frescorRajada } from './math/mlops';
import {
  aviso,
  controles,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  haste,
  metricas,
  paragrafo,
  porcento,
  texto,
} from './pecas';
import { escala } from './svg';

/** De quantas em quantas horas uma loja de features costuma recalcular; 0 é tempo real. */
const INTERVALOS = [0, 1, 2, 4, 6, 12, 24];

const horas = (valor: number, casas = 1) => `${formatar(valor, casas)} h`;

export function montar(container: HTMLElement): Limpeza {
  const recalculo = deslizante({
    rotulo: 'Recalcular as features a cada = ',
    min: 0,
    max: 24,
    passo: 0.5,
    valor: 6,
    formato: (v) => (v === 0 ? 'tempo real' : horas(v)),
    aoMudar: desenhar,
  });
  const intervalo = deslizante({
    rotulo: 'Intervalo médio entre compras da rajada = ',
    min: 0.25,
    max: 6,
    passo: 0.25,
    valor: 1.5,
    formato: (v) => horas(v, 2),
    aoMudar: mudarRajada,
  });
  const compras = deslizante({
    rotulo: 'Compras na rajada = ',
    min: 3,
    max: 20,
    valor: 8,
    aoMudar: mudarRajada,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);
  /** A fração das compras seguintes à primeira em que a rajada é visível, para cada um dos `INTERVALOS`. */
  let visiveis: number[];

  container.append(
    el('h3', null, '⏱️ Laboratório: o frescor da loja de features'),
    paragrafo(
      'Um cartão fraudado faz várias compras seguidas. O modelo só percebe se as features que o serviço lê (compras nas últimas 24 h, horas desde a última) já contam as compras anteriores da rajada.',
    ),
    controles(recalculo.elemento, intervalo.elemento, compras.elemento),
    desenho,
    painel,
  );
  mudarRajada();
  return () => {};

  function simular(H: number) {
    return frescorRajada({ H, intervaloH: intervalo.valor, compras: compras.valor, rajadas: 2000 });
  }

  function mudarRajada() {
    // The bars depend on the burst and not on the chosen interval, so moving the recalculation
    // slider costs one simulation instead of eight.
    visiveis = INTERVALOS.map((H) => simular(H).visivel);
    desenhar();
  }

  function desenhar() {
    const H = recalculo.valor;
    const { visivel, cegasPorRajada } = simular(H);
    // Purchases have one gap fewer than their count: 8 purchases 1.5 h apart last 7 × 1.5 = 10.5
    // h. This is the threshold for the warning below: 12 h triggers it, while exactly 10.5 h still
    // gets the explanation.
    const duracao = (compras.valor - 1) * intervalo.valor;

    desenho.replaceChildren(desenharVisiveis(visiveis, H));
    painel.replaceChildren(
      metricas(
        ['Compras seguintes em que a rajada é visível', porcento(visivel)],
        ['Compras às cegas por rajada', formatar(cegasPorRajada, 1)],
        ['Duração média da rajada', horas(duracao)],
      ),
      H > duracao
        ? aviso(
            'A loja recalcula mais devagar do que a rajada dura: boa parte das fraudes passa antes de qualquer sinal. Treinar com a mesma defasagem ajuda o modelo a não esperar o que não vai ver, mas não devolve o sinal.',
          )
        : explicacao(
            `A loja recalcula mais rápido do que a rajada dura: ${porcento(visivel)} das compras seguintes já carregam o sinal. Quanto mais curta a rajada, mais frescor é preciso; é o argumento para features de streaming.`,
          ),
    );
  }
}

/**
 * visiveis must keep the order and length of INTERVALOS, since the two are paired by index. A bar
 * stands out when its interval equals escolhido exactly: 6 marks one, while 2.5, which the slider
 * allows, marks none.
 */
function desenharVisiveis(visiveis: readonly number[], escolhido: number) {
  // Bars are spaced by index and not by hours, so 12 and 24 stand as far apart as 1 and 2.
  const x = escala(0, INTERVALOS.length - 1, 60, 480);
  const y = escala(0, 1, 160, 42);
  return grafico(
    520,
    205,
    'Fração das compras seguintes em que a rajada já é visível, para cada intervalo de recálculo',
    texto(6, 14, 'compras seguintes em que o modelo já vê a rajada'),
    gradeY(y, [0, 0.5, 1], [50, 500], (v) => porcento(v)),
    INTERVALOS.map((H, i) =>
      haste(x(i), [y(visiveis[i]!), y(0)], {
        valor: porcento(visiveis[i]!),
        nome: H === 0 ? 'real' : `${H} h`,
        destaque: H === escolhido,
      }),
    ),
    texto(270, 197, 'recalcular a cada', 'middle'),
  );
}
