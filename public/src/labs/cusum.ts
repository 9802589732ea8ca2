/*
 * Compares how many days two alarm rules, Shewhart and CUSUM, take to notice a shift in the mean.
 * A change in any of the three sliders runs desenhar, which simulates the chosen shift, a fixed
 * shift for the false alarms and the list in SALTOS, then rebuilds the chart and the panel.
 * comparar puts the chosen result into words and desenharAtrasos plots the averages on a log
 * scale. The same k, h and day limit go into these runs, so the curves and the numbers are
 * comparable.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { cusumShewhart } from './math/mlops';
import {
  controles,
  corDeLetra,
  deslizante,
  explicacao,
  formatarAte,
  gradeY,
  grafico,
  linha,
  metricas,
  paragrafo,
  texto,
} from './pecas';
import { escala, s } from './svg';

/** Os saltos que o gráfico compara, em desvios do dia. */
const SALTOS = [0.5, 0.75, 1, 1.5, 2, 3];

/** Uma simulação sem alarme até este dia para ali. */
const MAX_DIAS = 400;

/**
 * Taken from the cusum half of the result, and used for the shewhart half as well, so both must
 * keep the fields read here: atraso and parcial.
 */
type Detector = ReturnType<typeof cusumShewhart>['cusum'];

/**
 * A partial average includes runs cut at the day limit, so it is a lower bound and gets "mais de"
 * in front of it.
 */
const dias = ({ atraso, parcial }: Detector) => `${parcial ? 'mais de ' : ''}${formatar(atraso, 1)}`;

export function montar(container: HTMLElement): Limpeza {
  const salto = deslizante({
    rotulo: 'Tamanho do salto (em desvios do dia) = ',
    min: 0.3,
    max: 3,
    passo: 0.1,
    valor: 1,
    formato: (v) => formatar(v, 1),
    aoMudar: desenhar,
  });
  const k = deslizante({
    rotulo: 'k do CUSUM = ',
    min: 0.1,
    max: 1.5,
    passo: 0.05,
    valor: 0.5,
    formato: formatar,
    aoMudar: desenhar,
  });
  const h = deslizante({
    rotulo: 'h do CUSUM = ',
    min: 1,
    max: 10,
    passo: 0.5,
    valor: 5,
    formato: (v) => formatar(v, 1),
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '📈 Laboratório: Shewhart ou CUSUM'),
    paragrafo(
      'O sinal é o escore médio do dia, padronizado pela referência (z). Num certo dia, um canal novo desloca a média em alguns desvios, de vez. O Shewhart alarma quando um dia passa de 3 desvios; o CUSUM soma o que cada dia passa de k e alarma quando a soma passa de h.',
    ),
    controles(salto.elemento, k.elemento, h.elemento),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // MAX_DIAS is also the top of the log axis in desenharAtrasos, so the simulation limit and the
    // chart's range move together.
    const ajuste = { k: k.valor, h: h.valor, maxDias: MAX_DIAS };
    const escolhido = cusumShewhart({ salto: salto.valor, ...ajuste });
    // These two results feed both the metrics and the sentence built by comparar, so the panel
    // can't contradict itself.
    const { shewhart, cusum } = escolhido;
    // Os alarmes falsos não dependem do salto: vêm sempre dos mesmos sorteios.
    const falsos = cusumShewhart({ salto: 1, ...ajuste });
    // O ponto do salto escolhido é o mesmo resultado que os números abaixo do gráfico contam.
    const atrasos = SALTOS.map((tamanho) =>
      tamanho === salto.valor ? escolhido : cusumShewhart({ salto: tamanho, ...ajuste, anos: 1 }),
    );

    // The chart reads just atraso and parcial from these runs. Their false-alarm counts go unused,
    // and the panel takes those from falsos instead.
    desenho.replaceChildren(desenharAtrasos(atrasos, salto.valor));
    painel.replaceChildren(
      metricas(
        ['Shewhart: dias até alarmar', dias(shewhart)],
        ['CUSUM: dias até alarmar', dias(cusum)],
        [
          'Alarmes falsos por ano (Shewhart e CUSUM)',
          `${formatar(falsos.shewhart.falsosPorAno, 1)} e ${formatar(falsos.cusum.falsosPorAno, 1)}`,
        ],
      ),
      paragrafo(
        comparar(shewhart, cusum, salto.valor),
        ` As simulações param em ${MAX_DIAS} dias: "mais de" e o ponto vazado marcam médias que, sem esse corte, seriam pelo menos uns 10% maiores.`,
      ),
      explicacao(
        'O k é metade do menor salto que importa pegar depressa; o h controla os alarmes falsos. Baixar o h deixa o CUSUM mais rápido e mais nervoso: confira os alarmes falsos por ano antes de escolher.',
      ),
    );
  }
}

function comparar(shewhart: Detector, cusum: Detector, salto: number): string {
  // The floor of 0.01 keeps the division finite when the CUSUM delay is zero. Example: delays of
  // 40 and 10 days give 4, while 3 and 6 give 0.5 and fall through to the Shewhart messages. A tie
  // gives 1 and stays in the CUSUM branch.
  const vezes = shewhart.atraso / Math.max(cusum.atraso, 0.01);
  if (vezes >= 1) {
    // This test must come before the ratio is printed. With a partial CUSUM average the divisor is
    // a lower bound, so the quotient would overstate the advantage.
    if (cusum.parcial) return 'Com esse salto, o CUSUM alarma antes do Shewhart.';
    // Here the divisor is complete. If the Shewhart average is partial, the true ratio is larger
    // still, which is why "mais de" is added.
    return `Com esse salto, o CUSUM alarma ${shewhart.parcial ? 'mais de ' : ''}${formatar(vezes, 1)} vezes mais rápido que o Shewhart.`;
  }
  // O salto explica a vitória quando o Shewhart também vence o CUSUM com o k e o h de costume.
  const deCostume = cusumShewhart({ salto });
  // Compares the detectors again with k and h left to the defaults of cusumShewhart. If Shewhart
  // still wins, the size of the shift is the reason; if not, the slider settings are.
  return deCostume.shewhart.atraso < deCostume.cusum.atraso
    ? 'Com esse salto, o Shewhart alarma antes: um salto grande aparece num dia só, e o CUSUM ainda está somando.'
    : 'Com esse salto, o Shewhart alarma antes por causa do k e do h escolhidos: o CUSUM desconta demais de cada dia ou espera uma soma grande demais.';
}

function desenharAtrasos(atrasos: readonly ReturnType<typeof cusumShewhart>[], escolhido: number) {
  // Positions follow the index, not the shift itself, so the six columns are evenly spaced
  // although the steps between shifts are not.
  const x = escala(0, SALTOS.length - 1, 70, 480);
  // Maps the exponent, not the number of days. From log10(0.5) ≈ −0.30 to log10(400) ≈ 2.60, a
  // delay of 10 days (exponent 1) lands near pixel 102.
  const expoente = escala(Math.log10(0.5), Math.log10(MAX_DIAS), 160, 30);
  /** Em escala logarítmica; menos de meio dia fica na borda de baixo. */
  const y = (dias: number) => expoente(Math.log10(Math.max(dias, 0.5)));
  const series = [
    { nome: 'Shewhart', cor: 'var(--serie-2)', medias: atrasos.map((a) => a.shewhart) },
    { nome: 'CUSUM', cor: 'var(--serie-1)', medias: atrasos.map((a) => a.cusum) },
  ];

  return grafico(
    520,
    205,
    'Dias até alarmar, em média, para cada tamanho de salto, com Shewhart e com CUSUM',
    texto(6, 14, 'dias até alarmar (média, escala log)'),
    gradeY(expoente, [0, 1, 2], [60, 500], (e) => String(10 ** e)),
    series.map(({ nome, cor, medias }, i) => {
      // The index j ties a point to its column and, further down, to medias[j], where a partial
      // average gets a hollow marker.
      const pontos = medias.map(({ atraso }, j) => [x(j), y(atraso)] as const);
      return [
        linha(pontos, cor),
        pontos.map(([cx, cy], j) =>
          s('circle', {
            cx,
            cy,
            r: 4,
            fill: medias[j]!.parcial ? 'var(--superficie)' : cor,
            stroke: cor,
            'stroke-width': 2,
          }),
        ),
        texto(500, 14 + 16 * i, nome, 'end', { style: `font-weight: 700; fill: ${corDeLetra(cor)}` }),
      ];
    }),
    SALTOS.map((salto, i) =>
      texto(x(i), 178, formatarAte(salto, 2), 'middle', {
        style: Math.abs(salto - escolhido) < 0.01 ? 'fill: var(--texto); font-weight: 700' : null,
      }),
    ),
    texto(275, 197, 'salto da média (em desvios do dia)', 'middle'),
  );
}
