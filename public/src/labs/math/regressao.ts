import { mediaExata, mse, produtoInterno, quociente } from './comum';
import { variancia } from './estatistica';

export interface Reta {
  /** Inclinação: quanto y muda quando x aumenta 1. */
  a: number;
  /** Intercepto: o valor da reta em x = 0. */
  b: number;
  r2: number;
  mse: number;
}

/**
 * A reta de mínimos quadrados: entre todas as retas, a de menor erro quadrático médio. `null` quando os
 * pontos não definem uma reta só (menos de dois, ou todos com o mesmo x).
 *
 * O R² compara o erro da reta com o de prever sempre a média de y: 1 é acerto perfeito e 0 é não melhorar
 * nada. Pontos todos na mesma altura não deixam o que explicar, e a reta horizontal acerta todos: 1.
 *
 * @example
 * ajusteLinear([{ x: 0, y: 1 }, { x: 1, y: 3 }, { x: 2, y: 5 }]); // { a: 2, b: 1, r2: 1, mse: 0 }
 */
export function ajusteLinear(pontos: readonly { x: number; y: number }[]): Reta | null {
  const xs = pontos.map((p) => p.x);
  const ys = pontos.map((p) => p.y);
  const mx = mediaExata(xs);
  const my = mediaExata(ys);
  const dx = xs.map((x) => x - mx);
  const dy = ys.map((y) => y - my);
  const variacaoX = produtoInterno(dx, dx);
  if (variacaoX === 0) return null;

  const a = produtoInterno(dx, dy) / variacaoX;
  const b = my - a * mx;
  const previsto = xs.map((x) => a * x + b);
  const erroDaReta = mse(ys, previsto);
  // O erro de prever sempre a média é a própria variância.
  const erroDaMedia = variancia(ys, false);
  return { a, b, r2: 1 - quociente(erroDaReta, erroDaMedia), mse: erroDaReta };
}

/**
 * A função logística: espreme qualquer número para uma probabilidade entre 0 e 1.
 *
 * As duas fórmulas são a mesma conta. Cada uma só calcula potências que não transbordam no seu lado.
 *
 * @example
 * sigmoide(0); // 0.5
 */
export function sigmoide(z: number): number {
  if (z >= 0) return 1 / (1 + Math.exp(-z));
  const e = Math.exp(z);
  return e / (1 + e);
}
