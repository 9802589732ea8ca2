import { media, quociente } from '../comum';
import { desvioPadrao } from './descritiva';
import { normalCdf, normalQuantil, tQuantil } from './distribuicoes';

/**
 * O teste z de um teste A/B: `c` conversões em `n` visitantes de cada lado. O teste supõe que as taxas são
 * iguais, e por isso o seu erro padrão (`ep`) usa a taxa dos dois grupos juntos (`pAgr`). O intervalo de 95%
 * da diferença não supõe isso, e o dele (`epIc`) usa a taxa de cada grupo.
 *
 * @example
 * testeDuasProporcoes({ nA: 5000, cA: 500, nB: 5000, cB: 570 }); // dif 0.014, z 2.26…, p 0.0235…
 */
export function testeDuasProporcoes({ nA, cA, nB, cB }: { nA: number; cA: number; nB: number; cB: number }) {
  const pA = cA / nA;
  const pB = cB / nB;
  const dif = pB - pA;
  const pAgr = (cA + cB) / (nA + nB);
  const ep = Math.sqrt(pAgr * (1 - pAgr) * (1 / nA + 1 / nB));
  const z = quociente(dif, ep, Number.NaN);
  const p = 2 * (1 - normalCdf(Math.abs(z)));
  const epIc = Math.sqrt((pA * (1 - pA)) / nA + (pB * (1 - pB)) / nB);
  return { pA, pB, dif, pAgr, ep, z, p, epIc, icInf: dif - 1.96 * epIc, icSup: dif + 1.96 * epIc };
}

/**
 * O intervalo de confiança da média: a média da amostra, mais ou menos `q` erros padrão. O quantil da t
 * alarga o intervalo quando há poucos dados; o da normal (`'z'`) finge que o desvio é conhecido.
 *
 * @example
 * intervaloMedia([2, 4, 4, 4, 5, 5, 7, 9]); // media 5, inf 3.21…, sup 6.78…
 */
export function intervaloMedia(xs: readonly number[], confianca = 0.95, metodo: 't' | 'z' = 't') {
  const m = media(xs);
  const ep = desvioPadrao(xs) / Math.sqrt(xs.length);
  const p = 1 - (1 - confianca) / 2;
  const q = metodo === 'z' ? normalQuantil(p) : tQuantil(p, xs.length - 1);
  return { media: m, ep, q, inf: m - q * ep, sup: m + q * ep };
}

/**
 * O intervalo de Wilson de uma proporção: k sucessos em n tentativas. Continua valendo com taxas perto de 0
 * ou de 1, onde o intervalo comum encolhe até sumir.
 *
 * @example
 * wilson(5, 50); // { inf: 0.043…, sup: 0.213… }
 */
export function wilson(k: number, n: number, z = 1.96): { inf: number; sup: number } {
  const p = k / n;
  const escala = 1 + z ** 2 / n;
  const centro = (p + z ** 2 / (2 * n)) / escala;
  const margem = (z * Math.sqrt((p * (1 - p)) / n + z ** 2 / (4 * n ** 2))) / escala;
  return { inf: centro - margem, sup: centro + margem };
}
