import { formatar, numero } from '../../../src/formato';

/** Como o artigo, as figuras e as questões escrevem os números desta lição. */

export const vetor = (valores: readonly number[], casas = 4): string =>
  `(${valores.map((valor) => numero(valor, casas)).join('; ')})`;

/** Um valor menor que 1, com dois algarismos significativos: 0,031 e 0,00098. */
export const doisAlgarismos = (valor: number): string => formatar(valor, 1 - Math.floor(Math.log10(valor)));

export function potenciaDeDez(expoente: number): string {
  const algarismos = [...String(Math.abs(expoente))].map((d) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(d)]).join('');
  return expoente ? `10${expoente < 0 ? '⁻' : ''}${algarismos}` : '1';
}

/** Um fator que pode ter qualquer ordem de grandeza: 3.325, 0,12 e 9,5 × 10⁻⁷. */
export function fator(valor: number): string {
  if (valor >= 1) return formatar(valor, 0);
  if (valor >= 1e-3) return doisAlgarismos(valor);
  const expoente = Math.floor(Math.log10(valor));
  return `${formatar(valor / 10 ** expoente, 1)} × ${potenciaDeDez(expoente)}`;
}
