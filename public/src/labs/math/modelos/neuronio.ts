import { produtoInterno, type Vetor } from '../comum';
import { sigmoide } from '../regressao';

const ATIVACOES = {
  sigmoide,
  relu: (z: number) => Math.max(0, z),
  tanh: (z: number) => Math.tanh(z),
  degrau: (z: number) => (z >= 0 ? 1 : 0),
};

export type Ativacao = keyof typeof ATIVACOES;

export function ativacao(nome: Ativacao, z: number): number {
  return ATIVACOES[nome](z);
}

/**
 * Um neurônio: soma as entradas, cada uma com o seu peso, junta o viés e passa o total pela ativação.
 *
 * @example
 * neuronio([1, 0.5, 2], [0.8, -1.2, 0.4], -0.5, 'relu'); // { z: 0.5, saida: 0.5 }
 */
export function neuronio(x: Vetor, w: Vetor, b: number, nome: Ativacao): { z: number; saida: number } {
  const z = produtoInterno(x, w) + b;
  return { z, saida: ativacao(nome, z) };
}
