import { mediaExata, type Vetor } from '../comum';

/** O ponto médio: a média de cada coordenada. */
export function centroide<P extends Vetor>(pontos: readonly P[]): P {
  const medias: Vetor = pontos[0]!.map((_, j) => mediaExata(pontos.map((p) => p[j]!)));
  return medias as P;
}

/** O quadrado da distância. Dispensa a raiz, que não muda quem é o mais próximo. */
export function distancia2(a: Vetor, b: Vetor): number {
  let total = 0;
  for (let i = 0; i < a.length; i++) total += (a[i]! - b[i]!) ** 2;
  return total;
}
