/*
 * Shows how the decision threshold and the share of the rare class change a confusion matrix and
 * the metrics drawn from it. Both sliders call one update, which computes the expected counts for
 * the current pair, derives the metrics from them, and refills three containers: matrix, results
 * and curves. The curves repeat that calculation over the whole threshold range at the chosen
 * prevalence. Nothing is kept between updates except the slider positions.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import type { Contagens } from './math/classificacao';
import { contagens, MODELO, metricas as medir } from './math/desbalanceamento';
import {
  aviso,
  conta,
  controles,
  corDeLetra,
  deslizante,
  explicacao,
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
 * Shared by the counts, the printed formulas and the distance from the baseline, so the three stay
 * consistent when it changes.
 */
const N = 10_000;

/** As frações da classe rara que o controle percorre. */
const PREVALENCIAS = [0.005, 0.01, 0.02, 0.05, 0.1, 0.2, 0.3, 0.5] as const;

/** Todos os limiares do controle, de 0,05 a 0,95. */
const LIMIARES = Array.from({ length: 91 }, (_, i) => 0.05 + i * 0.01);

const inteiro = (v: number) => formatar(v, 0);

export function montar(container: HTMLElement): Limpeza {
  // The slider moves over indexes of PREVALENCIAS, not over fractions, because the steps between
  // them are uneven. The initial value 1 therefore means 0.01, or 1%.
  const posicao = deslizante({
    rotulo: 'Proporção da classe rara = ',
    min: 0,
    max: PREVALENCIAS.length - 1,
    valor: 1,
    // Below 1% a decimal place is needed: 0.005 would lose its half point if shown without one.
    formato: (i) => porcento(PREVALENCIAS[i]!, PREVALENCIAS[i]! < 0.01 ? 1 : 0),
    aoMudar: atualizar,
  });
  const limiar = deslizante({
    rotulo: 'Limiar = ',
    min: 0.05,
    max: 0.95,
    passo: 0.01,
    valor: 0.5,
    formato: formatar,
    aoMudar: atualizar,
  });
  const matriz = el('div', { class: 'grafico', style: 'max-width: 420px' });
  const resultado = el('div', null);
  const curvas = el('div', { class: 'grafico', style: 'max-width: 520px' });

  container.append(
    el('h3', null, '⚖️ Laboratório: desbalanceamento e limiar'),
    paragrafo(
      `${inteiro(N)} casos. O modelo dá uma nota entre 0 e 1: para os negativos ela fica em torno de ${formatar(MODELO.mu0)} e para os positivos, em torno de ${formatar(MODELO.mu1)} (com sobreposição). Prevê-se positivo quando a nota é maior ou igual ao limiar. Com poucos positivos e o limiar em 0,50, repare que a acurácia quase não sai do baseline "sempre negativo", enquanto a precision despenca. As contagens são esperadas e arredondadas.`,
    ),
    controles(posicao.elemento, limiar.elemento),
    matriz,
    resultado,
    curvas,
  );
  // The first drawing has to come after both sliders and the three containers exist, since
  // atualizar reads them all.
  atualizar();
  return () => {};

  function atualizar() {
    const prevalencia = PREVALENCIAS[posicao.valor]!;
    const c = contagens({ n: N, prevalencia, limiar: limiar.valor });
    const { acuracia, baseline, precisao, recall, f1 } = medir(c);
    // The names on the left follow the order of the array on the right; swapping one side alone
    // would put counts under the wrong name in the formulas.
    const [vp, fn, fp, vn] = [c.vp, c.fn, c.fp, c.vn].map(inteiro);
    // These rounded texts serve both the metrics and the formulas. F1 itself comes from medir, so
    // redoing it by hand from the three-digit values may differ in the last digit.
    const [precisaoTexto, recallTexto, f1Texto] = [precisao, recall, f1].map((v) => formatar(v, 3));

    matriz.replaceChildren(desenharMatriz(c));
    resultado.replaceChildren(
      metricas(
        ['Acurácia', porcento(acuracia, 2)],
        ['Baseline "sempre negativo"', porcento(baseline, 2)],
        ['Precision', precisaoTexto],
        ['Recall', recallTexto],
        ['F1', f1Texto],
      ),
      conta(
        `acurácia = (${vp} + ${vn}) ÷ ${inteiro(N)} = ${formatar(acuracia, 4)}`,
        `precision = ${vp} ÷ (${vp} + ${fp}) = ${precisaoTexto}`,
        `recall = ${vp} ÷ (${vp} + ${fn}) = ${recallTexto}`,
        `F1 = 2 × ${precisaoTexto} × ${recallTexto} ÷ (${precisaoTexto} + ${recallTexto}) = ${f1Texto}`,
      ),
      comparar(c, porcento(acuracia, 2), porcento(baseline, 2)),
    );
    // The curves depend on the prevalence, and the threshold only places the vertical marker; even
    // so, both are redrawn on any change.
    curvas.replaceChildren(desenharCurvas(prevalencia, limiar.valor));
  }
}

function comparar({ vp, fp }: Contagens, acuracia: string, baseline: string): HTMLElement {
  // Em relação a quem responde sempre negativo, cada positivo achado é um acerto a mais, e cada alarme falso,
  // um a menos.
  const pontos = (100 * (vp - fp)) / N;
  // The value is in percentage points: 400 true positives and 100 false alarms in 10,000 cases
  // give 3, which ends here. What goes on below is under 1, and may be negative.
  if (pontos >= 1) {
    return explicacao(
      `Com a classe rara mais frequente, a acurácia já se afasta do baseline (${baseline}) e passa a dizer algo. Suba o limiar: o recall cai e a precision sobe; baixe: o contrário.`,
    );
  }
  // Portuguese keeps the singular below two, so 1.5 takes "ponto" and 2 takes "pontos". The sign
  // is flipped because the sentence already says "abaixo".
  const comparacao =
    pontos < 0
      ? `está ${formatar(-pontos)} ${pontos > -2 ? 'ponto' : 'pontos'} abaixo`
      : 'está a menos de 1 ponto acima';
  // This cut is separate from the one above: at -0.4 the text says the accuracy is below the
  // baseline, yet the lesson is only that it fails to tell the models apart. From -1 down the
  // lesson becomes the stronger one.
  const licao =
    pontos <= -1
      ? 'por ela, seria melhor ignorar a classe rara, porque os alarmes falsos são mais numerosos que os positivos achados'
      : 'ela não distingue este modelo de um que ignora a classe rara';
  return aviso(
    `A acurácia (${acuracia}) ${comparacao} do baseline que nunca acerta um positivo (${baseline}): ${licao}. Olhe a precision e o recall.`,
  );
}

function desenharMatriz({ vp, fn, fp, vn }: Contagens) {
  const titulo = { style: '--letra: 12px; fill: var(--texto); font-weight: 700' };
  // Returns the box, the count and the name as a group. Text is centred at x + 75, half the width
  // of 150, so the column headings at 180 and 340 match cells starting at 105 and 265.
  const celula = (x: number, y: number, nome: string, valor: number, cor: string) => [
    s('rect', {
      x,
      y,
      width: 150,
      height: 66,
      rx: 8,
      fill: cor,
      'fill-opacity': 0.22,
      stroke: cor,
      'stroke-width': 1.5,
    }),
    texto(x + 75, y + 30, inteiro(valor), 'middle', {
      style: `--letra: 20px; fill: ${corDeLetra(cor)}; font-weight: 700`,
    }),
    texto(x + 75, y + 52, nome, 'middle', { style: 'fill: var(--texto)' }),
  ];

  return grafico(
    430,
    190,
    'Matriz de confusão com verdadeiros positivos, falsos negativos, falsos positivos e verdadeiros negativos',
    texto(270, 14, 'previsto', 'middle', { style: '--letra: 12px' }),
    texto(180, 32, 'positivo', 'middle', titulo),
    texto(340, 32, 'negativo', 'middle', titulo),
    texto(98, 76, 'real positivo', 'end', titulo),
    texto(98, 146, 'real negativo', 'end', titulo),
    celula(105, 40, 'VP', vp, 'var(--ok)'),
    celula(265, 40, 'FN', fn, 'var(--erro)'),
    celula(105, 112, 'FP', fp, 'var(--aviso)'),
    celula(265, 112, 'VN', vn, 'var(--ok)'),
  );
}

function desenharCurvas(prevalencia: number, t: number) {
  // Threshold 0.05 falls at pixel 40 and 0.95 at 340, so 0.5 lands on 190. The axis path below
  // repeats these limits by hand and must change with them.
  const x = escala(0.05, 0.95, 40, 340);
  // The range is reversed because SVG y grows downwards: 0 sits at 170, 1 at 38 and 0.5 at 104.
  const y = escala(0, 1, 170, 38);
  // Holds 91 results in the same order as LIMIARES; evolucao pairs the two by index.
  const serie = LIMIARES.map((limiar) => medir(contagens({ n: N, prevalencia, limiar })));
  const evolucao = (medida: 'recall' | 'precisao' | 'f1', cor: string) =>
    linha(
      serie.map((m, i) => [x(LIMIARES[i]!), y(m[medida])]),
      cor,
      { 'stroke-width': 2.5 },
    );
  // The coloured names work as the legend, so each must use the same colour variable as its curve.
  const nome = (esquerda: number, conteudo: string, cor: string) =>
    texto(esquerda, 14, conteudo, 'start', {
      style: `--letra: 12px; fill: ${corDeLetra(cor)}; font-weight: 700`,
    });

  return grafico(
    360,
    215,
    'Precision, recall e F1 em função do limiar, com o limiar atual marcado',
    s('path', { d: 'M40,38V170H340', fill: 'none', stroke: 'var(--texto-sec)' }),
    [0.2, 0.4, 0.6, 0.8].map((v) => texto(x(v), 186, formatar(v, 1), 'middle')),
    [0, 0.5, 1].map((v) => texto(34, y(v) + 4, formatar(v, 1), 'end')),
    evolucao('recall', 'var(--serie-2)'),
    evolucao('precisao', 'var(--serie-1)'),
    evolucao('f1', 'var(--serie-3)'),
    vertical(x(t), [170, 38], { stroke: 'var(--erro)', 'stroke-dasharray': '4 3' }),
    texto(340, 204, 'limiar', 'end'),
    nome(46, 'recall', 'var(--serie-2)'),
    nome(120, 'precision', 'var(--serie-1)'),
    nome(215, 'F1', 'var(--serie-3)'),
  );
}
