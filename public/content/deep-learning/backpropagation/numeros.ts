import { formatar, n4 } from '../../../src/formato';

/** Até 4 casas, sem os zeros do fim: para os valores exatos, como 0,5. */
export const exato = (valor: number) => n4(valor).replace(/,?0+$/, '');

export const vetor = (valores: readonly number[], escrever: (valor: number) => string = n4) =>
  `(${valores.map((v) => escrever(v)).join('; ')})`;

/** 10 elevado a um expoente negativo: 10⁻⁵. */
export const potencia = (expoente: number) =>
  `10⁻${[...String(-expoente)].map((algarismo) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(algarismo)]).join('')}`;

/** Um número pequeno em notação científica: 2,7 × 10⁻³. */
export function cientifico(valor: number, casas = 0): string {
  const [mantissa, expoente] = valor.toExponential(casas).split('e').map(Number);
  return `${formatar(mantissa, casas)} × ${potencia(expoente!)}`;
}
