/**
 * Índices internos: julgam um agrupamento só pelos pontos, sem rótulos verdadeiros. Com menos de dois grupos
 * não há o que comparar, e o resultado é `NaN`.
 */

import { distancia, media, soma, type Vetor } from '../comum';
import { centroide, distancia2 } from './pontos';

/** Os pontos de cada rótulo. */
function porCluster(pontos: readonly Vetor[], rotulos: readonly number[]): Map<number, Vetor[]> {
  const grupos = new Map<number, Vetor[]>();
  pontos.forEach((ponto, i) => {
    const grupo = grupos.get(rotulos[i]!);
    if (grupo) grupo.push(ponto);
    else grupos.set(rotulos[i]!, [ponto]);
  });
  return grupos;
}

/**
 * A silhueta de cada ponto compara a distância média ao próprio grupo (a) com a do grupo vizinho mais
 * próximo (b): perto de 1, o ponto está bem colocado; perto de 0, na fronteira; negativa, provavelmente no
 * grupo errado. Um ponto sozinho no grupo vale 0.
 *
 * @example
 * silhueta([[0, 0], [0, 1], [10, 0], [10, 1]], [0, 0, 1, 1]).media; // 0.90025
 */
export function silhueta(
  pontos: readonly Vetor[],
  rotulos: readonly number[],
): { media: number; valores: number[] } {
  const grupos = porCluster(pontos, rotulos);
  if (grupos.size < 2) return { media: Number.NaN, valores: pontos.map(() => Number.NaN) };

  const valores = pontos.map((ponto, i) => {
    const proprio = grupos.get(rotulos[i]!)!;
    if (proprio.length === 1) return 0;
    const somaAte = (grupo: readonly Vetor[]) => soma(grupo.map((outro) => distancia(ponto, outro)));
    // O ponto não conta como vizinho de si mesmo.
    const a = somaAte(proprio) / (proprio.length - 1);
    const outros = [...grupos.values()].filter((grupo) => grupo !== proprio);
    const b = Math.min(...outros.map((grupo) => somaAte(grupo) / grupo.length));
    return (b - a) / Math.max(a, b);
  });
  return { media: media(valores), valores };
}

/**
 * Calinski-Harabasz: o quanto os grupos se espalham entre si, dividido pelo quanto os pontos se espalham
 * dentro deles. Maior é melhor.
 *
 * Cada dispersão é dividida pelos seus graus de liberdade (k − 1 e n − k), para que o índice não cresça só
 * por haver mais grupos.
 *
 * @example
 * calinskiHarabasz([[0, 0], [0, 1], [10, 0], [10, 1]], [0, 0, 1, 1]); // 200
 */
export function calinskiHarabasz(pontos: readonly Vetor[], rotulos: readonly number[]): number {
  const grupos = [...porCluster(pontos, rotulos).values()];
  if (grupos.length < 2) return Number.NaN;
  const geral = centroide(pontos);
  let entre = 0;
  let dentro = 0;
  for (const grupo of grupos) {
    const centro = centroide(grupo);
    entre += grupo.length * distancia2(centro, geral);
    dentro += soma(grupo.map((p) => distancia2(p, centro)));
  }
  return entre / (grupos.length - 1) / (dentro / (pontos.length - grupos.length));
}

/**
 * Davies-Bouldin: para cada grupo, o quanto ele se confunde com o vizinho mais parecido (os dois tamanhos
 * somados, divididos pela distância entre os centros); depois, a média. Menor é melhor.
 *
 * @example
 * daviesBouldin([[0, 0], [0, 1], [10, 0], [10, 1]], [0, 0, 1, 1]); // 0.1
 */
export function daviesBouldin(pontos: readonly Vetor[], rotulos: readonly number[]): number {
  const grupos = [...porCluster(pontos, rotulos).values()];
  if (grupos.length < 2) return Number.NaN;
  const discos = grupos.map((grupo) => {
    const centro = centroide(grupo);
    return { centro, raio: media(grupo.map((p) => distancia(p, centro))) };
  });
  const confusoes = discos.map((d) =>
    Math.max(
      ...discos
        .filter((outro) => outro !== d)
        .map((outro) => (d.raio + outro.raio) / distancia(d.centro, outro.centro)),
    ),
  );
  return media(confusoes);
}
