import { aucPorPares, media, quociente } from './comum';

/** As contas de um classificador de duas classes. O rótulo 1 é o positivo. */

export interface Contagens {
  /** Verdadeiros positivos: positivos que o modelo achou. */
  vp: number;
  /** Falsos positivos: alarmes falsos. */
  fp: number;
  /** Verdadeiros negativos. */
  vn: number;
  /** Falsos negativos: positivos que escaparam. */
  fn: number;
}

export interface Metricas {
  /** A fração de acertos, sobre todos os casos. */
  acuracia: number;
  /** Dos que o modelo chamou de positivos, quantos eram. */
  precisao: number;
  /** Dos positivos de verdade, quantos o modelo achou. */
  recall: number;
  /** A média harmônica de precisão e recall: só é alta quando as duas são. */
  f1: number;
}

export interface PontoRoc {
  /** Dos negativos, a fração chamada de positiva. */
  fpr: number;
  /** Dos positivos, a fração achada: o recall. */
  tpr: number;
  /** A nota a partir da qual se prevê positivo. */
  limiar: number;
}

/**
 * Compara previsto e real quando se prevê positivo a partir de um limiar, ele incluído.
 *
 * @example
 * matrizConfusao([1, 0], [0.5, 0.5], 0.5); // { vp: 1, fp: 1, vn: 0, fn: 0 }
 */
export function matrizConfusao(yReal: readonly number[], prob: readonly number[], limiar: number): Contagens {
  const contagens = { vp: 0, fp: 0, vn: 0, fn: 0 };
  yReal.forEach((real, i) => {
    const previstoPositivo = prob[i]! >= limiar;
    if (real === 1) contagens[previstoPositivo ? 'vp' : 'fn'] += 1;
    else contagens[previstoPositivo ? 'fp' : 'vn'] += 1;
  });
  return contagens;
}

/** As quatro métricas da matriz. Uma fração sem casos embaixo vale 0. */
export function metricas({ vp, fp, vn, fn }: Contagens): Metricas {
  const precisao = quociente(vp, vp + fp);
  const recall = quociente(vp, vp + fn);
  return {
    acuracia: quociente(vp + vn, vp + fp + vn + fn),
    precisao,
    recall,
    f1: quociente(2 * precisao * recall, precisao + recall),
  };
}

/**
 * A curva ROC: um ponto para cada nota usada como limiar, da mais alta para a mais baixa, a partir do canto
 * em que nada é previsto positivo. Casos de mesma nota entram juntos.
 *
 * @example
 * curvaRoc([1, 0], [0.9, 0.2]); // (0, 0), (0, 1) e (1, 1)
 */
export function curvaRoc(yReal: readonly number[], prob: readonly number[]): PontoRoc[] {
  const limiares = [...new Set(prob)].sort((a, b) => b - a);
  return [Number.POSITIVE_INFINITY, ...limiares].map((limiar) => {
    const { vp, fp, vn, fn } = matrizConfusao(yReal, prob, limiar);
    return { fpr: quociente(fp, fp + vn), tpr: quociente(vp, vp + fn), limiar };
  });
}

/**
 * A área sob a curva ROC. Casos com rótulo diferente de 0 e 1 não entram.
 *
 * @example
 * aucPares([1, 0, 1, 0], [0.9, 0.1, 0.5, 0.5]); // 0.875
 */
export function aucPares(yReal: readonly number[], prob: readonly number[]): number {
  const notas = (rotulo: number) => prob.filter((_, i) => yReal[i] === rotulo);
  return aucPorPares(notas(1), notas(0));
}

/**
 * O log loss: a surpresa média do modelo com o que aconteceu. Errar com muita certeza custa muito mais que
 * errar em dúvida.
 *
 * As probabilidades são afastadas de 0 e de 1 por `eps`. Sem isso, um único erro com certeza absoluta
 * tornaria o total infinito.
 *
 * @example
 * logLoss([1], [0.5]); // 0.693…
 */
export function logLoss(yReal: readonly number[], prob: readonly number[], eps = 1e-15): number {
  const custos = yReal.map((real, i) => {
    const p = Math.min(Math.max(prob[i]!, eps), 1 - eps);
    return -Math.log(real === 1 ? p : 1 - p);
  });
  return media(custos);
}
