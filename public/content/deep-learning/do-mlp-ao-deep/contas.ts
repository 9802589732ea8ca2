import { formatar } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';

/** As contas que o artigo e as figuras têm em comum. */

/** As camadas de pesos de uma rede densa, dados os tamanhos da entrada à saída. */
export const camadasDe = (tamanhos: readonly number[]) =>
  tamanhos.slice(1).map((saidas, i) => {
    const entradas = tamanhos[i]!;
    return { entradas, saidas, pesos: entradas * saidas, total: entradas * saidas + saidas };
  });

export function softmax(z: readonly number[]): number[] {
  const exponenciais = z.map((v) => Math.exp(v - Math.max(...z)));
  return exponenciais.map((e) => e / soma(exponenciais));
}

/** 10⁻⁹, para o expoente −9. */
export const dezElevadoA = (expoente: number): string =>
  `10${[...String(expoente)].map((c) => (c === '-' ? '⁻' : '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(c)])).join('')}`;

/** 1,8 × 10⁻⁹, para 1,83e-9 com uma casa. */
export function cientifica(valor: number, casas = 0): string {
  const [mantissa, expoente] = valor.toExponential(casas).split('e').map(Number);
  return `${formatar(mantissa, casas)} × ${dezElevadoA(expoente!)}`;
}
