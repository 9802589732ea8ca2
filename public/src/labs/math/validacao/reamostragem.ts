import { comparar } from '../comum';
import { embaralhar, type Rng } from '../sorteio';

function indices(n: number): number[] {
  return Array.from({ length: n }, (_, i) => i);
}

/**
 * Divide n exemplos em k partes seguidas; as primeiras levam os que sobram da divisão. Para um K-Fold
 * embaralhado, passe uma `permutacao` como ordem.
 *
 * @example
 * kfold(10, 3); // [[0, 1, 2, 3], [4, 5, 6], [7, 8, 9]]
 */
export function kfold(n: number, k: number, ordem: readonly number[] = indices(n)): number[][] {
  const comeco = (parte: number) => parte * Math.floor(n / k) + Math.min(parte, n % k);
  return indices(k).map((parte) => ordem.slice(comeco(parte), comeco(parte + 1)));
}

/**
 * Divide os exemplos em k partes com a mistura de classes do total, tão perto quanto os números deixam:
 * distribui uma classe por vez, como cartas, e a seguinte continua de onde a anterior parou.
 *
 * @example
 * kfoldEstratificado([0, 0, 0, 0, 0, 1, 1, 1], 3); // [[0, 3, 6], [1, 4, 7], [2, 5]]
 */
export function kfoldEstratificado(
  classes: readonly (number | string)[],
  k: number,
  ordem: readonly number[] = indices(classes.length),
): number[][] {
  const partes = indices(k).map((): number[] => []);
  const porClasse = [...ordem].sort((i, j) => comparar(classes[i]!, classes[j]!));
  porClasse.forEach((exemplo, carta) => {
    partes[carta % k]!.push(exemplo);
  });
  return partes.map((parte) => parte.sort((i, j) => i - j));
}

/** Os números de 0 a n − 1 embaralhados. */
export function permutacao(n: number, rng: Rng): number[] {
  return embaralhar(indices(n), rng);
}

/**
 * Uma amostra bootstrap: n sorteios com reposição entre n exemplos. Alguns saem repetidos, e cerca de um
 * terço fica de fora (`oob`, out-of-bag) e pode servir de teste.
 */
export function bootstrap(
  n: number,
  rng: Rng,
): {
  indices: number[];
  /** Quantas vezes cada exemplo saiu. */
  contagem: number[];
  oob: number[];
} {
  const sorteados = indices(n).map(() => Math.floor(rng() * n));
  const contagem = indices(n).map(() => 0);
  for (const i of sorteados) contagem[i]! += 1;
  return { indices: sorteados, contagem, oob: indices(n).filter((i) => contagem[i] === 0) };
}
