/** Um número como o Python o imprime; "nan", "1,5", "1_000" e "50%" são texto. */
const NUMERO = /^[+-]?(\d+(\.\d*)?|\.\d+)([eE][+-]?\d+)?$/;

/** Folga para as contas da própria comparação: 0.3 - 0.1 passa um nada de 0.2. */
const FOLGA = 1e-9;

/**
 * A saída do estudante vale como a esperada? Brancos no fim das linhas e do texto nunca contam. Com
 * `tolerancia`, os números podem diferir até ela, e a quantidade de espaços entre as palavras não importa.
 *
 * @example
 * comparar('1.50', '1.5 \n', 0.01); // true
 * comparar('1.50', '1.5 \n', null); // false: são textos diferentes
 */
export function comparar(esperado: string, obtido: string, tolerancia?: number | null): boolean {
  const iguais =
    typeof tolerancia === 'number'
      ? (a: string, b: string) => mesmaLista(palavras(a), palavras(b), (x, y) => proximos(x, y, tolerancia))
      : (a: string, b: string) => a === b;
  return mesmaLista(linhas(esperado), linhas(obtido), iguais);
}

const linhas = (texto: string) =>
  texto
    .trimEnd()
    .split('\n')
    .map((linha) => linha.trimEnd());

const palavras = (linha: string) => linha.trim().split(/\s+/);

function mesmaLista(a: string[], b: string[], iguais: (x: string, y: string) => boolean): boolean {
  return a.length === b.length && a.every((x, i) => iguais(x, b[i]!));
}

function proximos(a: string, b: string, tolerancia: number): boolean {
  if (a === b) return true;
  return NUMERO.test(a) && NUMERO.test(b) && Math.abs(Number(a) - Number(b)) <= tolerancia + FOLGA;
}
