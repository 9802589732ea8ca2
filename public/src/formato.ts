const formatos = new Map<number, Intl.NumberFormat>();

/**
 * Um número como o curso o mostra: vírgula decimal, ponto de milhar, exatamente `casas` decimais e nunca
 * "-0,00". O que não é número finito vira "—".
 *
 * @example
 * formatar(1234.5, 1); // "1.234,5"
 */
export function formatar(numero: unknown, casas = 2): string {
  if (typeof numero !== 'number' || !Number.isFinite(numero)) return '—';
  const valor = Math.round(Math.abs(numero) * 10 ** casas) === 0 ? 0 : numero;
  let formato = formatos.get(casas);
  if (!formato) {
    formato = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: casas, maximumFractionDigits: casas });
    formatos.set(casas, formato);
  }
  return formato.format(valor);
}

/**
 * Uma fração escrita em porcentagem.
 *
 * @example
 * porcento(0.125, 1); // "12,5%"
 */
export const porcento = (fracao: number, casas = 0): string => `${formatar(100 * fracao, casas)}%`;

/**
 * Um número com o sinal à vista, também o de mais: resíduos, desvios, ganhos.
 *
 * @example
 * comSinal(-0.1667, 3); // "−0,167"
 */
export function comSinal(valor: number, casas = 2): string {
  const texto = numero(valor, casas);
  return texto.startsWith('−') ? texto : `+${texto}`;
}

/**
 * Um número no meio de uma frase, com o sinal de menos de verdade.
 *
 * @example
 * numero(-0.1667, 3); // "−0,167"
 */
export const numero = (valor: number, casas = 2): string => formatar(valor, casas).replace('-', '−');

/** `numero` com as casas já escolhidas, para servir a um `map`. */
const comCasas = (casas: number) => (valor: number) => numero(valor, casas);

export const inteiro = comCasas(0);
export const n1 = comCasas(1);
export const n2 = comCasas(2);
export const n3 = comCasas(3);
export const n4 = comCasas(4);

/** `porcento` com uma casa. */
export const p1 = (fracao: number) => porcento(fracao, 1);
