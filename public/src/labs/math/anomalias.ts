import { media } from './comum';
import { desvioPadrao as desvio, mediana } from './estatistica';

export { desvio, media, mediana };

/** Vinte medições sem nada de estranho. */
export const BASE: readonly number[] = [
  44, 46, 47, 48, 49, 49, 50, 50, 51, 51, 52, 52, 53, 53, 54, 55, 56, 57, 58, 60,
];

/**
 * O desvio absoluto mediano: metade dos valores fica a menos que isto da mediana. Faz o papel do desvio
 * padrão, mas um valor extremo quase não o move.
 *
 * @example
 * mad([1, 2, 3, 4, 100]); // 1
 */
export function mad(v: readonly number[]): number {
  const centro = mediana(v);
  return mediana(v.map((x) => Math.abs(x - centro)));
}

/** `BASE` com mais k outliers a partir de `valor`, de três em três para que não caiam no mesmo ponto. */
export function amostra(k: number, valor: number): number[] {
  return [...BASE, ...Array.from({ length: k }, (_, i) => valor + 3 * i)];
}

/**
 * Procura outliers de dois jeitos: pelo z-score clássico (média e desvio) e pelo robusto (mediana e MAD).
 * Os próprios outliers inflam o desvio e assim escondem uns aos outros do primeiro. O fator 0,6745 põe os
 * dois na mesma escala: numa normal, o MAD é 0,6745 desvio.
 *
 * @example
 * analisar(amostra(3, 90)); // nClassico 0, nRobusto 3
 */
export function analisar(v: readonly number[], limiteClassico = 3, limiteRobusto = 3.5) {
  const m = media(v);
  const s = desvio(v);
  const centro = mediana(v);
  const d = mad(v);
  const pontos = v.map((x) => {
    // Sem variação não há valor fora do comum.
    const z = s > 0 ? (x - m) / s : 0;
    const zr = d > 0 ? (0.6745 * (x - centro)) / d : 0;
    return { x, z, zr, classico: Math.abs(z) > limiteClassico, robusto: Math.abs(zr) > limiteRobusto };
  });
  return {
    media: m,
    desvio: s,
    mediana: centro,
    mad: d,
    pontos,
    nClassico: pontos.filter((p) => p.classico).length,
    nRobusto: pontos.filter((p) => p.robusto).length,
  };
}
