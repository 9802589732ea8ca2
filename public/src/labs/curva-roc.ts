/*
 * Ties a decision threshold to its point on the ROC curve and, separately, shows what one
 * prediction costs in log loss. Labels and scores come from the cases of the confusion matrix lab;
 * the curve and its AUC are computed from them once, when the module loads. Moving either slider
 * runs the same update, which recounts the matrix for the threshold and rewrites the cost panel.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { aucPares, curvaRoc, logLoss, matrizConfusao } from './math/classificacao';
import { CASOS } from './matriz-confusao';
import {
  aviso,
  conta,
  controles,
  corDeLetra,
  deslizante,
  explicacao,
  formula,
  grafico,
  linha,
  paragrafo,
  porcento,
  texto,
  tracado,
} from './pecas';
import { escala, s } from './svg';

/**
 * REAIS and NOTAS are read in pairs by position, so both must come from CASOS in the same order.
 */
const REAIS = CASOS.map((caso) => caso.real);
const NOTAS = CASOS.map((caso) => caso.p);

/**
 * Neither the curve nor the AUC depends on the chosen threshold, so they stay outside atualizar.
 */
const CURVA = curvaRoc(REAIS, NOTAS);
const AUC = aucPares(REAIS, NOTAS);

export function montar(container: HTMLElement): Limpeza {
  // The range is symmetric around 0.5: a minimum of 0.05 gives a maximum of 0.95. For the
  // prediction, the minimum of 0.01 also keeps the logarithm finite, with a highest cost of
  // −ln(0.01) ≈ 4.605.
  const probabilidade = (rotulo: string, min: number, valor: number) =>
    deslizante({
      rotulo,
      min,
      max: 1 - min,
      passo: 0.01,
      valor,
      formato: formatar,
      aoMudar: atualizar,
    });
  const limiar = probabilidade('Limiar = ', 0.05, 0.5);
  const previsao = probabilidade('P(positivo) prevista = ', 0.01, 0.8);
  const desenho = el('div', { class: 'grafico', style: 'max-width: 380px' });
  const leitura = el('div', null);
  const custo = el('div', null);

  container.append(
    el('h3', null, '📉 Laboratório: a curva ROC e o log loss'),
    paragrafo(
      `Os mesmos ${CASOS.length} casos do laboratório da matriz de confusão. Cada limiar vira um ponto da curva; mova o limiar e veja onde você está nela.`,
    ),
    controles(limiar.elemento),
    desenho,
    leitura,
    el('h4', null, 'Quanto custa uma previsão no log loss?'),
    paragrafo('Um caso que é positivo de verdade. Escolha a probabilidade que o modelo deu a ele.'),
    controles(previsao.elemento),
    custo,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const { vp, fn, fp, vn } = matrizConfusao(REAIS, NOTAS, limiar.valor);
    // The denominator is the number of real positives, and in the next line that of real
    // negatives. The threshold moves cases within each sum without changing it, but CASOS needs at
    // least one of each kind.
    const tpr = vp / (vp + fn);
    const fpr = fp / (fp + vn);

    desenho.replaceChildren(desenharCurva(fpr, tpr));
    leitura.replaceChildren(
      conta(
        `TPR = VP ÷ (VP + FN) = ${vp} ÷ ${vp + fn} = ${formatar(tpr)}`,
        `FPR = FP ÷ (FP + VN) = ${fp} ÷ ${fp + vn} = ${formatar(fpr)}`,
      ),
      paragrafo(
        `A AUC (${formatar(AUC, 3)}) não muda com o limiar: ela resume a curva inteira. Leia como uma chance: sorteando um positivo e um negativo, em ${porcento(AUC, 1)} das vezes o modelo dá nota maior ao positivo. O log loss destes ${CASOS.length} casos é ${formatar(logLoss(REAIS, NOTAS), 3)}.`,
      ),
    );

    const p = previsao.valor;
    // The warning box starts at the same 0.2 as the last message of comentarCusto; change both
    // limits together.
    const caixa = p < 0.2 ? aviso : explicacao;
    custo.replaceChildren(
      formula(`custo = −ln(${formatar(p)}) = ${formatar(-Math.log(p), 3)}`),
      caixa(comentarCusto(p)),
    );
  }
}

/**
 * The limits are tested from high to low, so each test can assume that the previous ones failed.
 * At 0.8 the cost is about 0.223, at 0.4 about 0.916 and at 0.2 about 1.609.
 */
function comentarCusto(p: number): string {
  if (p >= 0.8) return 'Acertou com confiança: custo baixo.';
  if (p >= 0.4) {
    return `Ficou perto do muro: custo médio. Prever sempre 0,5 dá log loss de ln 2 ≈ ${formatar(Math.LN2, 3)}, o baseline do log loss.`;
  }
  if (p >= 0.2) {
    return `Errou: o custo já passa de ln 2 ≈ ${formatar(Math.LN2, 3)}, o de prever sempre 0,5.`;
  }
  // Finds how many predictions of 0.90 add up to the same cost. Both logarithms are negative, so
  // the ratio is positive: for p = 0.01 it is 4.605 ÷ 0.105 ≈ 43.7, shown as 44.
  const acertos = Math.round(Math.log(p) / Math.log(0.9));
  return `Errou com confiança: o custo explode. Um único erro assim pesa como ${acertos} acertos com P = 0,90, e é por isso que o log loss pune modelos "metidos".`;
}

function desenharCurva(fpr: number, tpr: number) {
  // Both axes span 300 units, which keeps the plot square and the diagonal at 45 degrees. The
  // vertical range is reversed so that a higher TPR appears higher up.
  const x = escala(0, 1, 40, 340);
  const y = escala(0, 1, 310, 10);
  const pontos = CURVA.map((ponto) => [x(ponto.fpr), y(ponto.tpr)] as const);
  const reta = (x2: number, y2: number, atributos = {}) =>
    s('line', { x1: x(0), y1: y(0), x2: x(x2), y2: y(y2), stroke: 'var(--texto-sec)', ...atributos });
  // Serves as the label's position and as the centre of its rotation, so the text turns in place.
  // With different values it would swing away from the axis.
  const meio = y(0.5);

  // The fill adds the corner (1, 0) to the curve and closes back to the first point, so it covers
  // the area below only if CURVA is ordered from (0, 0) to (1, 1). The threshold's circle comes
  // after the line and stays visible over it.
  return grafico(
    360,
    350,
    `Curva ROC dos ${CASOS.length} casos com o ponto do limiar escolhido`,
    s('path', { d: `${tracado([...pontos, [x(1), y(0)]])}Z`, fill: 'var(--serie-1)', opacity: 0.15 }),
    reta(1, 1, { 'stroke-dasharray': '5 4' }),
    reta(1, 0),
    reta(0, 1),
    linha(pontos, 'var(--serie-1)', { 'stroke-width': 2.5 }),
    s('circle', {
      cx: x(fpr),
      cy: y(tpr),
      r: 7,
      fill: 'var(--erro)',
      stroke: 'var(--superficie)',
      'stroke-width': 2,
    }),
    texto(x(0.5), 336, 'FPR (falsos positivos)', 'middle', { style: '--letra: 12px' }),
    texto(12, meio, 'TPR (recall)', 'middle', {
      style: '--letra: 12px',
      transform: `rotate(-90 12 ${meio})`,
    }),
    texto(x(0.55), y(0.25), `AUC = ${formatar(AUC, 3)}`, 'start', {
      style: `--letra: 14px; fill: ${corDeLetra('var(--serie-1)')}; font-weight: 700`,
    }),
  );
}
