import { produtoInterno, type Vetor } from '../../../src/labs/math/comum';
import type { PontoComSinal } from '../../../src/labs/math/modelos';

export type Kernel = (a: Vetor, b: Vetor) => number;

export const linear: Kernel = produtoInterno;

export const rbf =
  (gama: number): Kernel =>
  (a, b) => {
    // Um laço simples: uma figura chama esta conta milhões de vezes.
    let distancia2 = 0;
    for (let i = 0; i < a.length; i++) distancia2 += (a[i]! - b[i]!) ** 2;
    return Math.exp(-gama * distancia2);
  };

export interface Svm {
  /** O αᵢ·yᵢ de cada ponto do treino; zero para quem não é vetor de suporte. */
  pesos: number[];
  b: number;
  /** O escore: acima de zero, a classe positiva; 1 e −1 são as bordas da margem. */
  f: (x: Vetor) => number;
}

/**
 * Uma SVM de margem suave, com y = 1 ou −1. Resolve o problema dual de dois em dois pesos (SMO): passa peso do
 * ponto que mais pede para perder ao que mais pede para ganhar, e a soma de αᵢ·yᵢ continua zero.
 *
 * @example
 * treinarSvm([{ x: [0], y: -1 }, { x: [2], y: 1 }], linear).pesos; // [-0.5, 0.5]
 */
export function treinarSvm(dados: readonly PontoComSinal[], kernel: Kernel, C = 1): Svm {
  const K = dados.map((p) => dados.map((q) => kernel(p.x, q.x)));
  const pesos = dados.map(() => 0);
  const limites = dados.map(({ y }) => (y > 0 ? { menor: 0, maior: C } : { menor: -C, maior: 0 }));
  // Quanto falta, sem contar b, para cada escore chegar à borda da margem do seu lado.
  const falta = dados.map(({ y }) => y);

  for (;;) {
    let [ganha, perde] = [-1, -1];
    for (let i = 0; i < pesos.length; i++) {
      const { menor, maior } = limites[i]!;
      if (pesos[i]! < maior && (ganha < 0 || falta[i]! > falta[ganha]!)) ganha = i;
      if (pesos[i]! > menor && (perde < 0 || falta[i]! < falta[perde]!)) perde = i;
    }
    const diferenca = falta[ganha]! - falta[perde]!;
    if (diferenca < 1e-3) {
      const b = (falta[ganha]! + falta[perde]!) / 2;
      const suporte = dados.flatMap(({ x }, i) => (pesos[i] ? [{ x, peso: pesos[i]! }] : []));
      return { pesos, b, f: (x) => suporte.reduce((total, v) => total + v.peso * kernel(v.x, x), b) };
    }

    const [Kg, Kp] = [K[ganha]!, K[perde]!];
    const passo = Math.min(
      diferenca / (Kg[ganha]! + Kp[perde]! - 2 * Kg[perde]!),
      limites[ganha]!.maior - pesos[ganha]!,
      pesos[perde]! - limites[perde]!.menor,
    );
    pesos[ganha]! += passo;
    pesos[perde]! -= passo;
    for (let i = 0; i < falta.length; i++) falta[i]! -= passo * (Kg[i]! - Kp[i]!);
  }
}
