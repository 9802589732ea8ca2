/*
 * Shows what happens to a survival curve when observation stops at a chosen month. For each
 * cutoff, the subscribers who had already joined are reduced to a time and a flag saying whether
 * the cancellation was seen. Those records feed a timeline and two Kaplan-Meier curves, one with
 * the censored subscribers and one without them, drawn against a reference curve that uses the
 * full durations and is computed once. Moving the slider repeats the whole path from the fixed
 * list.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { type Degrau, kaplanMeier, sobrevivenciaEm } from './math/estatistica';
import {
  conta,
  controles,
  deslizante,
  grafico,
  horizontal,
  legenda,
  metricas,
  paragrafo,
  porcento,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/** O mês em que cada assinante entrou e quantos meses ficou; alguns não cancelam nunca. */
const ASSINANTES: readonly [entrada: number, duracao: number][] = [
  [0, 2],
  [0, 14],
  [1, 30],
  [2, 5],
  [3, Number.POSITIVE_INFINITY],
  [4, 9],
  [5, 1],
  [6, 20],
  [8, 3],
  [9, Number.POSITIVE_INFINITY],
  [10, 7],
  [12, 12],
  [13, 2],
  [15, Number.POSITIVE_INFINITY],
  [17, 4],
  [19, 16],
];

/** O último mês das curvas de sobrevivência. */
const HORIZONTE = 36;

/** A curva que se veria com todos acompanhados até cancelar. */
const VERDADE = kaplanMeier(
  ASSINANTES.map(([, duracao]) => duracao),
  ASSINANTES.map(([, duracao]) => Number.isFinite(duracao)),
);

interface Observacao {
  entrada: number;
  /** Por quantos meses se acompanhou o assinante. */
  tempo: number;
  /** Se o cancelamento foi visto; senão, o assinante é censurado. */
  evento: boolean;
}

/** O que se sabe de cada assinante no mês do corte. */
function observar(corte: number): Observacao[] {
  // Someone who joins in the cutoff month has no observed time yet and is left out. With cutoff
  // 24, entry 12 and duration 12 give time 12 and a seen cancellation, because the limit is
  // inclusive; entry 1 and duration 30 give time 23, censored. An infinite duration needs no
  // special case: the minimum picks the observed time and the flag is false.
  return ASSINANTES.filter(([entrada]) => entrada < corte).map(([entrada, duracao]) => ({
    entrada,
    tempo: Math.min(duracao, corte - entrada),
    evento: duracao <= corte - entrada,
  }));
}

/**
 * The legend and the curves both take their colours from here, so they can't drift apart.
 */
const CURVAS = {
  km: { cor: 'var(--serie-1)', nome: 'Kaplan-Meier' },
  descartando: { cor: 'var(--erro)', nome: 'descartando censurados' },
  verdade: { cor: 'var(--texto-sec)', nome: 'verdade (todos até o fim)' },
};

export function montar(container: HTMLElement): Limpeza {
  // At the minimum of 6 some subscribers have already joined and some of them have cancelled, so
  // neither curve is computed from an empty list. The maximum of 60 is also the end of the
  // timeline's scale.
  const corte = deslizante({ rotulo: 'Data de corte: mês ', min: 6, max: 60, valor: 24, aoMudar: atualizar });
  const linhaDoTempo = el('div', { class: 'grafico', style: 'max-width: 560px' });
  const sobrevivencia = el('div', { class: 'grafico', style: 'max-width: 560px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '⏳ Laboratório: censura e Kaplan-Meier'),
    paragrafo(
      'Cada linha é um assinante, do mês em que entrou até cancelar (×) ou até a data de corte (○, ainda assinando: censurado). Mova a data de corte: com o corte cedo, a maioria é censurada, e descartá-la deixa só quem cancelou rápido. O Kaplan-Meier usa cada assinante enquanto ele está em observação.',
    ),
    controles(corte.elemento),
    linhaDoTempo,
    sobrevivencia,
    legenda(...Object.values(CURVAS).map(({ cor, nome }) => [cor, nome] as const)),
    painel,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const observados = observar(corte.valor);
    const cancelados = observados.filter(({ evento }) => evento);
    const km = curvaDe(observados);
    // With the censored removed, each remaining record is a cancellation, so this curve falls to
    // zero at the longest of them, however many people are still subscribed.
    const descartando = curvaDe(cancelados);
    // Tells how far the data reach: with cutoff 24 it is 23, from the subscriber who joined in
    // month 1. An empty list would give -Infinity, which the slider's minimum rules out.
    const maisLongo = Math.max(...observados.map(({ tempo }) => tempo));
    const noAno = (curva: Degrau[]) => porcento(sobrevivenciaEm(curva, 12));

    linhaDoTempo.replaceChildren(desenharLinhaDoTempo(observados, corte.valor));
    sobrevivencia.replaceChildren(desenharSobrevivencia(km, descartando, maisLongo));
    painel.replaceChildren(
      metricas(
        ['Censurados', `${observados.length - cancelados.length} de ${observados.length}`],
        // Antes de alguém completar um ano, a curva ainda não chegou lá.
        ['S(12), Kaplan-Meier', maisLongo < 12 ? '—' : noAno(km)],
        ['S(12), descartando', noAno(descartando)],
        ['S(12), verdade', noAno(VERDADE)],
      ),
      conta([
        el('b', null, 'Os degraus: '),
        km.map(({ t, eventos, risco }) => `mês ${formatar(t, 0)}: × (1 − ${eventos}/${risco})`).join(' → '),
        ` = ${porcento(sobrevivenciaEm(km, HORIZONTE), 1)}`,
      ]),
    );
  }
}

/**
 * The two lists are matched by position, so they must come from the same array in the same order.
 */
const curvaDe = (observados: Observacao[]) =>
  kaplanMeier(
    observados.map(({ tempo }) => tempo),
    observados.map(({ evento }) => evento),
  );

function desenharLinhaDoTempo(observados: Observacao[], corte: number) {
  const x = escala(0, 60, 40, 540);
  const cancelados = observados.filter(({ evento }) => evento).length;
  // Com o corte perto da borda, a palavra fica do lado de dentro.
  const dentro = corte > 54;
  return grafico(
    560,
    226,
    `Linha do tempo de ${observados.length} assinantes até o mês ${corte}: ${cancelados} cancelaram e ${observados.length - cancelados} são censurados`,
    vertical(x(corte), [4, 206], { stroke: 'var(--texto)', 'stroke-dasharray': '4 3' }),
    texto(x(corte) + (dentro ? -4 : 4), 12, 'corte', dentro ? 'end' : 'start', {
      style: 'fill: var(--texto); font-weight: 700',
    }),
    observados.map(({ entrada, tempo, evento }, i) => {
      // ASSINANTES is ordered by entry, so a later cutoff adds rows at the bottom and the others
      // keep their height. The sixteenth row falls at 206, where the cutoff line ends.
      const y = 26 + 12 * i;
      // A censored line ends exactly at the cutoff, since entry plus time gives the cutoff back; a
      // cancelled one ends at or before it.
      const fim = x(entrada + tempo);
      const cor = evento ? 'var(--erro)' : 'var(--serie-1)';
      return [
        horizontal(y, [x(entrada), fim], { stroke: cor, 'stroke-width': 3 }),
        evento
          ? s('path', { d: `M${fim - 3},${y - 3}l6,6m0,-6l-6,6`, stroke: cor, 'stroke-width': 2 })
          : s('circle', {
              cx: fim,
              cy: y,
              r: 3.5,
              fill: 'var(--superficie)',
              stroke: cor,
              'stroke-width': 2,
            }),
      ];
    }),
    [0, 12, 24, 36, 48, 60].map((mes) => texto(Math.min(530, x(mes)), 222, `mês ${mes}`, 'middle')),
  );
}

function desenharSobrevivencia(km: Degrau[], descartando: Degrau[], ultimoTempo: number) {
  const x = escala(0, HORIZONTE, 52, 540);
  // The output range is reversed because SVG's y grows downwards: survival 1 sits at 14, 0.5 at 92
  // and 0 at 170.
  const y = escala(0, 1, 170, 14);

  // Builds a step path: from survival 1 at month 0 it runs level to each step's month and then
  // drops to the new S, because survival is constant between cancellations. The last level stretch
  // goes to fim, cut at the horizon; an undefined fim takes the default.
  const degraus = (deg: Degrau[], cor: string, tracejado: boolean, fim = HORIZONTE) => {
    // Steps after month 36 would be drawn past the axis. If none remain, the path is a level line
    // at 1 and data-s is 1.
    const visiveis = deg.filter(({ t }) => t <= HORIZONTE);
    return s('path', {
      d: [
        `M${x(0)},${y(1)}`,
        ...visiveis.map(({ t, S }) => `H${x(t)}V${y(S)}`),
        `H${x(Math.min(fim, HORIZONTE))}`,
      ].join(''),
      fill: 'none',
      stroke: cor,
      'stroke-width': 2.5,
      'stroke-dasharray': tracejado ? '5 4' : null,
      'data-s': visiveis.at(-1)?.S ?? 1,
    });
  };

  // Later curves cover earlier ones, so Kaplan-Meier is drawn last. It stops at the longest
  // observed time, since nothing is known beyond it, while the reference goes on to month 36,
  // where 3 of the 16 subscribers, 18.75%, remain.
  return grafico(
    560,
    196,
    'Curvas de sobrevivência: Kaplan-Meier com os censurados, Kaplan-Meier descartando os censurados e a verdade com todos acompanhados',
    horizontal(y(0), [x(0), x(HORIZONTE)], { stroke: 'var(--texto-sec)' }),
    [0, 0.5, 1].map((S) => texto(x(0) - 4, y(S) + 4, `${100 * S}%`, 'end')),
    [0, 6, 12, 18, 24, 30, 36].map((mes) => texto(x(mes), 186, mes, 'middle')),
    degraus(VERDADE, CURVAS.verdade.cor, true),
    degraus(descartando, CURVAS.descartando.cor, false, descartando.at(-1)?.t),
    degraus(km, CURVAS.km.cor, false, ultimoTempo),
  );
}
