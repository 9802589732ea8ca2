/*
 * Shows how the share of traffic sent to a new model affects how long a bad release survives and
 * how many extra errors it causes. The error-rate slider recomputes the time to fall for the whole
 * list of fractions and then redraws. The fraction slider only redraws, because the chart's values
 * do not depend on it. Those values are kept in a variable shared by the two nested functions, so
 * the rate handler has to run before the first draw.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { canario, minutosAteCair } from './math/mlops';
import {
  contar,
  controles,
  deslizante,
  explicacao,
  grafico,
  haste,
  horizontal,
  metricas,
  paragrafo,
  porcento,
  texto,
} from './pecas';
import { escala } from './svg';

/** As frações do tráfego que o gráfico compara. */
const FRACOES = [0.01, 0.02, 0.05, 0.1, 0.25, 0.5];
/** O modelo atual erra `taxaBase` das vezes; o lançamento que chega a `maxMin`, quatro horas, não caiu. */
const CENARIO = { taxaBase: 0.005, maxMin: 240 };
/**
 * Lies far above the slider's maximum of 0.05, so the severe case is a fixed comparison that moves
 * only with the fraction.
 */
const TAXA_GRAVE = 0.3;
/**
 * Serves both as the slider's starting value and as the constant rate of the false-alarm run.
 */
const TAXA_INICIAL = 0.015;

export function montar(container: HTMLElement): Limpeza {
  const fracao = deslizante({
    rotulo: 'Fração do tráfego no canário = ',
    min: 0.01,
    max: 0.5,
    passo: 0.01,
    valor: 0.05,
    formato: porcento,
    aoMudar: desenhar,
  });
  const taxa = deslizante({
    rotulo: 'Taxa de erro do modelo novo = ',
    min: 0.005,
    max: 0.05,
    passo: 0.0025,
    valor: TAXA_INICIAL,
    // The slider moves in steps of 0.25 percentage points, so a value such as 1.75% needs two
    // decimals.
    formato: (v) => porcento(v, 2),
    aoMudar: mudarTaxa,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);
  /** Os minutos até cair com cada uma das `FRACOES`. */
  let minutos: number[];

  container.append(
    el('h3', null, '🐤 Laboratório: o tamanho do canário'),
    paragrafo(
      'O serviço recebe 600 requisições por minuto, com 0,5% de erro no modelo atual. A cada minuto, o canário é comparado com o controle e cai quando a diferença passa de 3 erros padrão.',
    ),
    controles(fracao.elemento, taxa.elemento),
    desenho,
    painel,
  );
  // Starts with mudarTaxa and not desenhar, because minutos has no value until this call fills it.
  mudarTaxa();
  return () => {};

  function mudarTaxa() {
    // Keeps the order of FRACOES; the chart pairs bars and fractions by index.
    minutos = FRACOES.map((f) => minutosAteCair({ ...CENARIO, fracao: f, taxaNova: taxa.valor }));
    desenhar();
  }

  function desenhar() {
    const lancamento = canario({ ...CENARIO, fracao: fracao.valor, taxaNova: taxa.valor });
    // Passes its own sims, while the other two runs leave it at the default.
    const grave = canario({ ...CENARIO, fracao: fracao.valor, taxaNova: TAXA_GRAVE, sims: 40 });
    // O alarme falso não depende do modelo novo: vem sempre dos mesmos sorteios.
    const semBug = canario({ ...CENARIO, fracao: fracao.valor, taxaNova: TAXA_INICIAL });
    // True at the slider's minimum, 0.005, where the new model errs as often as the current one.
    // There is then no defect to catch, so the first metric turns into the false-alarm rate and
    // the extra errors are shown as 0.
    const semDefeito = taxa.valor <= CENARIO.taxaBase;
    const alarmeFalso = porcento(semBug.alarmeFalso);
    /** Quem não caiu a tempo ainda vai demorar, e errar, mais do que se viu. */
    const maisDe = lancamento.minutos < CENARIO.maxMin ? '' : 'mais de ';

    desenho.replaceChildren(desenharMinutos(minutos, fracao.valor));
    painel.replaceChildren(
      metricas(
        semDefeito
          ? ['Candidatos sem bug derrubados', alarmeFalso]
          : ['Minutos até cair', `${maisDe}${lancamento.minutos}`],
        ['Erros a mais até cair', semDefeito ? '0' : `${maisDe}${formatar(lancamento.errosAMais, 1)}`],
        [
          `Se o modelo errasse ${porcento(TAXA_GRAVE)}`,
          `${contar(Math.round(grave.errosAMais), 'erro', 'erros')} a mais`,
        ],
      ),
      paragrafo(
        `Alarme falso: um candidato sem bug cairia em cerca de ${alarmeFalso} das vezes em 4 horas, porque o teste é olhado a cada minuto.`,
      ),
      explicacao(
        'Para pegar um defeito sutil, é preciso juntar um certo número de erros no canário: um canário menor demora mais a juntá-los, mas não precisa de mais pedidos ruins para chegar lá. Um defeito grave aparece no primeiro minuto, e aí o tamanho do canário é o tamanho do estrago.',
      ),
    );
  }
}

function desenharMinutos(minutos: readonly number[], escolhida: number) {
  // Bars are placed by index, not by the fraction itself, so 0.01 and 0.02 do not crowd together
  // at the left while 0.5 sits far away.
  const x = escala(0, FRACOES.length - 1, 60, 480);
  // The floor of 1 keeps the scale from collapsing when all the values are 0. The output is
  // reversed so that longer times reach higher, up to 44, which leaves room for the labels.
  const y = escala(0, Math.max(1, ...minutos), 160, 44);
  // A bar that reaches the 240-minute limit is labelled "240+", since the real time is unknown
  // beyond it. The highlight tolerance is half the slider's step: a slider at 0.05 matches its bar
  // despite rounding, and one at 0.03 matches none.
  return grafico(
    520,
    205,
    'Minutos até o canário cair, para cada fração do tráfego',
    texto(6, 14, 'minutos até o canário cair (mediana)'),
    horizontal(160, [50, 500], { stroke: 'var(--texto-sec)' }),
    FRACOES.map((fracao, i) =>
      haste(x(i), [y(minutos[i]!), y(0)], {
        valor: minutos[i]! < CENARIO.maxMin ? `${minutos[i]} min` : `${CENARIO.maxMin}+`,
        nome: porcento(fracao),
        destaque: Math.abs(fracao - escolhida) < 0.005,
      }),
    ),
    texto(270, 197, 'fração do tráfego no canário', 'middle'),
  );
}
