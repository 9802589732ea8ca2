import { distancia, type Vetor } from '../comum';

export type TipoDePonto = 'nucleo' | 'borda' | 'ruido';

const SEM_GRUPO = -1;

/**
 * DBSCAN: grupos são regiões densas, de qualquer forma. Um ponto é núcleo quando há ao menos `minPts` pontos
 * a até `eps` dele, contando ele mesmo. Núcleos vizinhos formam um grupo, que leva junto quem está ao alcance
 * deles (a borda). O resto é ruído, de rótulo −1.
 *
 * @example
 * dbscan([[0], [1], [2], [9]], 1, 3);
 * // { rotulos: [0, 0, 0, -1], tipos: ['borda', 'nucleo', 'borda', 'ruido'] }
 */
export function dbscan(
  pontos: readonly Vetor[],
  eps: number,
  minPts: number,
): { rotulos: number[]; tipos: TipoDePonto[] } {
  const indices = [...pontos.keys()];
  const vizinhos = pontos.map((p) => indices.filter((j) => distancia(p, pontos[j]!) <= eps));
  const ehNucleo = vizinhos.map((lista) => lista.length >= minPts);
  const rotulos = pontos.map(() => SEM_GRUPO);

  let grupo = 0;
  for (const inicio of indices) {
    if (!ehNucleo[inicio] || rotulos[inicio] !== SEM_GRUPO) continue;
    rotulos[inicio] = grupo;
    const fila = [inicio];
    // A fila cresce enquanto é percorrida: cada núcleo alcançado traz os seus vizinhos.
    for (const i of fila) {
      if (!ehNucleo[i]) continue;
      for (const j of vizinhos[i]!) {
        if (rotulos[j] !== SEM_GRUPO) continue;
        rotulos[j] = grupo;
        fila.push(j);
      }
    }
    grupo += 1;
  }

  const tipos = indices.map((i) => (ehNucleo[i] ? 'nucleo' : rotulos[i] === SEM_GRUPO ? 'ruido' : 'borda'));
  return { rotulos, tipos };
}
