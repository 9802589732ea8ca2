import { criarRng, sortearNormal } from './math/sorteio';

export type Ponto = [x: number, y: number];

/** A cor de cada grupo, pela posição do rótulo. */
export const CORES_CLUSTER = [1, 2, 3, 4, 5, 6].map((n) => `var(--serie-${n})`);

/** A cor dos pontos que não ficaram em grupo nenhum. */
export const COR_RUIDO = 'var(--texto-sec)';

/**
 * Nuvens de pontos em torno de cada centro, no quadro de 10 por 10 dos laboratórios de agrupamento. A mesma
 * semente dá sempre os mesmos pontos; quem cairia fora fica preso à borda.
 */
export function gerarNuvens(
  semente: number,
  centros: readonly Ponto[],
  porNuvem: number,
  desvio: number,
): Ponto[] {
  const rng = criarRng(semente);
  const coordenada = (centro: number) => Math.min(9.8, Math.max(0.2, centro + desvio * sortearNormal(rng)));
  return centros.flatMap(([cx, cy]) =>
    Array.from({ length: porNuvem }, (): Ponto => [coordenada(cx), coordenada(cy)]),
  );
}
