import type { Rng } from '../sorteio';

/** O quanto vale uma votação com esse número de votos certos; o empate se resolve na moeda. */
function acertoDaMaioria(certos: number, n: number): number {
  if (2 * certos === n) return 0.5;
  return 2 * certos > n ? 1 : 0;
}

/**
 * A chance de a maioria acertar quando n modelos votam e cada um acerta com probabilidade p, sem combinar os
 * erros. Soma as probabilidades da binomial em que os certos ganham.
 *
 * @example
 * votoMajoritario(3, 0.7); // 0.784
 */
export function votoMajoritario(n: number, p: number): number {
  let chance = 0;
  // De quantas maneiras se escolhem os k que acertam; cada valor sai do anterior.
  let combinacoes = 1;
  for (let k = 0; k <= n; k++) {
    if (k > 0) combinacoes = (combinacoes * (n - k + 1)) / k;
    chance += acertoDaMaioria(k, n) * combinacoes * p ** k * (1 - p) ** (n - k);
  }
  return chance;
}

/**
 * O mesmo quando os modelos erram juntos. Em cada caso simulado há um resultado comum, que cada modelo copia
 * com probabilidade rho; quem não copia acerta ou erra por conta própria.
 *
 * A ordem dos sorteios é fixa: o resultado comum e, para cada modelo, se ele copia e, se não, o seu próprio.
 * Um gerador com semente dá sempre a mesma curva.
 */
export function votoCorrelacionado(n: number, p: number, rho: number, amostras: number, rng: Rng): number {
  let acertos = 0;
  for (let caso = 0; caso < amostras; caso++) {
    const comum = rng() < p;
    let certos = 0;
    for (let i = 0; i < n; i++) {
      const acertou = rng() < rho ? comum : rng() < p;
      if (acertou) certos += 1;
    }
    acertos += acertoDaMaioria(certos, n);
  }
  return acertos / amostras;
}
