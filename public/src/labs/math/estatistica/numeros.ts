const DECIMAL_COM_VIRGULA = /^-?(\d+|[1-9]\d{0,2}(\.\d{3})+),\d+$/;

/**
 * Lê os números que o estudante digita, separados por espaço, quebra de linha ou ponto e vírgula. Uma
 * vírgula sozinha entre algarismos é decimal ("8,5" e "1.200,00"); as outras separam ("1,2,3" e "8,5, 9,5").
 *
 * @example
 * parseNumeros('7; 8,5 abc'); // { numeros: [7, 8.5], invalidos: ['abc'] }
 */
export function parseNumeros(texto: string): { numeros: number[]; invalidos: string[] } {
  const numeros: number[] = [];
  const invalidos: string[] = [];
  const pedacos = texto
    .split(/,?(?:[;\s]+|$)/)
    .flatMap((bloco) =>
      DECIMAL_COM_VIRGULA.test(bloco) ? bloco.replaceAll('.', '').replace(',', '.') : bloco.split(','),
    )
    .filter((pedaco) => pedaco !== '');
  for (const pedaco of pedacos) {
    const numero = Number(pedaco);
    if (Number.isFinite(numero)) numeros.push(numero);
    else invalidos.push(pedaco);
  }
  return { numeros, invalidos };
}
