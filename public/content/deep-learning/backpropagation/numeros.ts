import { formatar } from '../../../src/formato';

/** Com o sinal de menos de verdade. */
export const numero = (valor: number, casas = 4) => formatar(valor, casas).replace('-', '−');

/** Até 4 casas, sem os zeros do fim: para os valores exatos, como 0,5. */
export const exato = (valor: number) => numero(valor).replace(/,?0+$/, '');

export const vetor = (valores: readonly number[], escrever: (valor: number) => string = numero) =>
  `(${valores.map((v) => escrever(v)).join('; ')})`;

/** 10 elevado a um expoente negativo: 10⁻⁵. */
export const potencia = (expoente: number) =>
  `10⁻${[...String(-expoente)].map((algarismo) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(algarismo)]).join('')}`;

/** Um número pequeno em notação científica: 2,7 × 10⁻³. */
export function cientifico(valor: number, casas = 0): string {
  const [mantissa, expoente] = valor.toExponential(casas).split('e').map(Number);
  return `${formatar(mantissa, casas)} × ${potencia(expoente!)}`;
}
