import { distancia, type Vetor } from '../comum';

export interface PontoRotulado {
  x: Vetor;
  classe: string;
}

export interface Vizinho {
  /** A posição do ponto na lista de entrada. */
  indice: number;
  distancia: number;
  classe: string;
}

/**
 * k-NN: a classe de um ponto novo é a mais comum entre os seus k vizinhos mais próximos (k ≥ 1). No empate de
 * votos ganha o menor rótulo, como no scikit-learn; no de distâncias, fica o ponto que vem antes na lista.
 *
 * @example
 * const pontos = [{ x: [0], classe: 'B' }, { x: [2], classe: 'A' }, { x: [9], classe: 'B' }];
 * knn(pontos, [0.5], 2).classe; // 'A': um voto para cada lado
 */
export function knn(
  pontos: readonly PontoRotulado[],
  novo: Vetor,
  k: number,
): { classe: string; vizinhos: Vizinho[]; votos: Record<string, number> } {
  const vizinhos = pontos
    .map(({ x, classe }, indice) => ({ indice, distancia: distancia(x, novo), classe }))
    .sort((a, b) => a.distancia - b.distancia)
    .slice(0, k);
  const votos: Record<string, number> = {};
  for (const { classe } of vizinhos) votos[classe] = (votos[classe] ?? 0) + 1;
  const [vencedora] = Object.keys(votos)
    .sort()
    .sort((a, b) => votos[b]! - votos[a]!);
  return { classe: vencedora!, vizinhos, votos };
}
