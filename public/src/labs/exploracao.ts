/*
 * Shows how a lender that sees outcomes only for the loans it approves can stay wrong about a
 * group, and what random approvals cost and teach. Two sliders feed one redraw, which runs
 * lacoFeedback five times: once for the main curve and the figures, and four more with other seeds
 * for the pale curves. Each redraw replaces the chart and the panel, so no result is kept between
 * draws.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { lacoFeedback } from './math/mlops';
import {
  controles,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  horizontal,
  linha,
  metricas,
  paragrafo,
  porcento,
  texto,
} from './pecas';
import { escala } from './svg';

/** O mesmo cenário com outros sorteios: mostra quanto da curva principal é sorte. */
const OUTRAS_SEMENTES = [5, 7, 13, 17];
/**
 * limiar and real are fractions that the prose in montar and the chart's title repeat as 30% and
 * 20%, and the chart's tick list ends at 12 by hand, so a change here has to reach those places
 * too.
 */
const CENARIO = { ciclos: 12, limiar: 0.3, real: 0.2 };

export function montar(container: HTMLElement): Limpeza {
  const sorteio = deslizante({
    rotulo: 'Recusados aprovados por sorteio = ',
    min: 0,
    max: 0.2,
    passo: 0.005,
    valor: 0.05,
    // The step is half a percentage point, so one decimal is needed for 0.005 to read as 0.5%.
    formato: (v) => porcento(v, 1),
    aoMudar: desenhar,
  });
  const peso = deslizante({
    rotulo: 'Peso do histórico antigo = ',
    min: 0.1,
    max: 1,
    passo: 0.05,
    valor: 0.5,
    formato: formatar,
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🔁 Laboratório: exploração no laço de feedback'),
    paragrafo(
      'Numa crise antiga, 75% dos autônomos não pagaram; hoje são 20%, como todo mundo. O modelo aprova quem tem risco estimado abaixo de 30% e, por isso, recusa todos eles. Quem é recusado nunca mostra se pagaria. Chegam 1.200 autônomos por ciclo, e o histórico antigo tem 3.000.',
    ),
    controles(sorteio.elemento, peso.elemento),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const exploracao = sorteio.valor;
    // Without an argument semente goes in as undefined, which leaves the seed to lacoFeedback. The
    // runs share the slider values, so what separates the curves is the draw alone.
    const simular = (semente?: number) =>
      lacoFeedback({ ...CENARIO, exploracao, pesoHistorico: peso.valor, semente });
    const { crenca, corrige, bonsRecusados, calotesExplorados } = simular();
    // Formatted once, so the metrics and the sentence below them show the same text.
    const bons = formatar(bonsRecusados, 0);
    const calotes = formatar(calotesExplorados, 0);

    desenho.replaceChildren(
      desenharCrencas(
        crenca,
        OUTRAS_SEMENTES.map((semente) => simular(semente).crenca),
      ),
    );
    // The ?? replaces only a missing cycle, so a 0 would still appear as a number. With the weight
    // 1 ÷ exploração given in the text, one explored outcome counts 20 times at 5% and 200 times
    // at 0.5%. At exactly 0 that division has no meaning and nobody is explored, hence the
    // separate sentence.
    painel.replaceChildren(
      metricas(
        ['Volta a aprovar depois do ciclo', corrige ?? `nunca, em ${CENARIO.ciclos}`],
        ['Bons pagadores recusados', bons],
        ['Calotes dos explorados', calotes],
      ),
      paragrafo(
        exploracao === 0
          ? 'Sem exploração, nenhum autônomo é aprovado, nenhum rótulo chega, e o modelo nunca descobre que errou.'
          : `Cada calote dos explorados é o preço de aprender; cada bom pagador recusado é o preço de não aprender. Com ${porcento(exploracao, 1)}, são ${calotes} contra ${bons}.`,
      ),
      explicacao(
        'Exploração muito pequena aprende com muito ruído: cada rótulo explorado pesa 1 ÷ exploração, então poucos casos mexem muito na estimativa (veja as linhas claras). O peso do histórico antigo decide quanto o passado segura a correção.',
      ),
    );
  }
}

/**
 * The position in each list is its cycle, so entry 0 sits on the left edge of the chart.
 */
function desenharCrencas(principal: readonly number[], outras: readonly (readonly number[])[]) {
  const x = escala(0, CENARIO.ciclos, 60, 490);
  // The output range is reversed because y grows downwards in SVG: 0 maps to 165 and 0.8 to 30,
  // which puts the 0.3 threshold at about 114.
  const y = escala(0, 0.8, 165, 30);
  const desenharCrenca = (crenca: readonly number[], atributos: Record<string, number>) =>
    linha(
      crenca.map((risco, ciclo) => [x(ciclo), y(risco)]),
      'var(--serie-1)',
      atributos,
    );

  // Later elements paint over earlier ones, so the main curve comes after the pale ones, and the
  // labels on the right come after both.
  return grafico(
    520,
    205,
    'Risco estimado para os autônomos, ciclo a ciclo, com o limiar de aprovação de 30% e o risco real de 20%',
    texto(6, 14, 'risco estimado dos autônomos (linhas claras: outras sementes)'),
    gradeY(y, [0, 0.2, 0.4, 0.6, 0.8], [60, 490], (v) => porcento(v)),
    horizontal(y(CENARIO.limiar), [60, 490], {
      stroke: 'var(--texto)',
      'stroke-width': 1.3,
      'stroke-dasharray': '4 3',
    }),
    outras.map((crenca) => desenharCrenca(crenca, { 'stroke-width': 1, opacity: 0.35 })),
    desenharCrenca(principal, { 'stroke-width': 2.2 }),
    texto(490, y(CENARIO.limiar) - 6, `limiar de aprovação: ${porcento(CENARIO.limiar)}`, 'end', {
      class: 'contorno',
      style: 'fill: var(--texto); font-weight: 700',
    }),
    texto(490, y(CENARIO.real) + 13, `risco real: ${porcento(CENARIO.real)}`, 'end', { class: 'contorno' }),
    [0, 3, 6, 9, 12].map((ciclo) => texto(x(ciclo), 183, ciclo, 'middle')),
    texto(275, 200, 'ciclo', 'middle'),
  );
}
