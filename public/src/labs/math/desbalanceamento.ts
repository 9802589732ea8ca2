import { type Contagens, type Metricas, metricas as metricasDaMatriz } from './classificacao';
import { quociente } from './comum';
import { normalCdf } from './estatistica';

/** Como as notas do modelo se distribuem: uma curva normal para os negativos (0) e outra para os positivos (1). */
export const MODELO = { mu0: 0.25, sd0: 0.12, mu1: 0.62, sd1: 0.18 };

/**
 * A matriz de confusão que se espera de n casos, em números inteiros, sem sortear nenhum: a fração de cada
 * classe com nota a partir do limiar é a área da sua curva à direita dele.
 *
 * @example
 * contagens({ n: 10000, prevalencia: 0.01, limiar: 0.5 }); // { pos: 100, vp: 75, fp: 184… }
 */
export function contagens({
  n,
  prevalencia,
  limiar,
  modelo = MODELO,
}: {
  n: number;
  /** A fração de positivos. */
  prevalencia: number;
  limiar: number;
  modelo?: typeof MODELO;
}): Contagens & { pos: number; neg: number; tpr: number; fpr: number } {
  const pos = Math.round(n * prevalencia);
  const neg = n - pos;
  const tpr = 1 - normalCdf(limiar, modelo.mu1, modelo.sd1);
  const fpr = 1 - normalCdf(limiar, modelo.mu0, modelo.sd0);
  const vp = Math.round(pos * tpr);
  const fp = Math.round(neg * fpr);
  return { pos, neg, vp, fn: pos - vp, fp, vn: neg - fp, tpr, fpr };
}

/** As métricas da matriz e o `baseline`: a acurácia de quem responde sempre negativo. */
export function metricas(matriz: Contagens): Metricas & { baseline: number } {
  const { vp, fp, vn, fn } = matriz;
  return { ...metricasDaMatriz(matriz), baseline: quociente(vn + fp, vp + fp + vn + fn) };
}
