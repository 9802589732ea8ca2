/** Sorteios com semente: a mesma semente dá a mesma questão, o mesmo laboratório e a mesma figura. */

/** Devolve o próximo número da sua sequência, em [0, 1). */
export type Rng = () => number;

/**
 * Um gerador com semente (mulberry32). A sequência é a mesma em todo aparelho.
 *
 * @example
 * const rng = criarRng(1);
 * rng(); // 0.6270739405881613
 */
export function criarRng(seed: number): Rng {
  // Numa variável comum, cada estado acima de 2³¹ viraria um objeto novo na memória, e sortear milhões de
  // números ficaria várias vezes mais lento.
  const estado = Uint32Array.of(seed);
  return () => {
    estado[0]! += 0x6d2b79f5;
    let t = estado[0]!;
    t = Math.imul(t ^ (t >>> 15), t | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

/** Uma cópia embaralhada (Fisher-Yates, do fim para o começo). */
export function embaralhar<T>(lista: readonly T[], rng: Rng): T[] {
  const copia = [...lista];
  for (let i = copia.length - 1; i > 0; i--) {
    const j = Math.floor(rng() * (i + 1));
    [copia[i], copia[j]] = [copia[j]!, copia[i]!];
  }
  return copia;
}

/**
 * Um sorteio da normal padrão a partir de um gerador uniforme (Box-Muller, ramo do cosseno). Gasta sempre
 * dois números do gerador.
 */
export function sortearNormal(rng: Rng): number {
  const u1 = rng();
  const u2 = rng();
  return Math.sqrt(-2 * Math.log(1 - u1)) * Math.cos(2 * Math.PI * u2);
}

/** Um sorteio da exponencial, o tempo até o próximo acontecimento ao acaso. Gasta um número do gerador. */
export function sortearExponencial(rng: Rng, media: number): number {
  return -Math.log(1 - rng()) * media;
}
