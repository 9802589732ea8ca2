import { extremos, produtoInterno } from '../comum';

/**
 * O polinômio de mínimos quadrados, devolvido como função de x. O grau nunca passa de n − 1, que já acerta
 * todos os pontos.
 *
 * As potências de x (1, x, x²…) ficam tão parecidas nos graus altos que o arredondamento estraga a conta. Os
 * polinômios de Chebyshev, com x levado para [−1, 1], geram as mesmas curvas sem esse problema.
 *
 * @example
 * ajustePolinomial([0, 1, 2, 3], [0, 1, 4, 9], 2)(4); // 16
 */
export function ajustePolinomial(
  xs: readonly number[],
  ys: readonly number[],
  grau: number,
): (x: number) => number {
  const colunas = Math.min(grau, xs.length - 1) + 1;
  const [menor, maior] = extremos(xs);
  const centro = (menor + maior) / 2;
  const meiaLargura = (maior - menor) / 2 || 1;
  const base = (x: number) => chebyshev((x - centro) / meiaLargura, colunas);
  const coeficientes = minimosQuadrados(xs.map(base), ys, colunas);
  return (x) => produtoInterno(coeficientes, base(x));
}

/** Os primeiros polinômios de Chebyshev em t; cada um sai dos dois anteriores. */
function chebyshev(t: number, quantos: number): number[] {
  const valores = [1, t];
  for (let k = 2; k < quantos; k++) valores.push(2 * t * valores[k - 1]! - valores[k - 2]!);
  return valores;
}

/**
 * Os coeficientes que deixam a combinação das colunas mais perto de `ys`, por reflexões de Householder (QR):
 * cada uma zera uma coluna abaixo da diagonal sem mudar distâncias, até sobrar um sistema triangular. É mais
 * preciso que resolver as equações normais, que elevam ao quadrado o mau condicionamento.
 */
function minimosQuadrados(linhas: readonly number[][], ys: readonly number[], colunas: number): number[] {
  const a = Array.from({ length: colunas }, (_, j) => linhas.map((linha) => linha[j]!));
  let b = [...ys];
  for (let j = 0; j < colunas; j++) {
    const v = a[j]!.map((valor, i) => (i < j ? 0 : valor));
    const norma = Math.sqrt(produtoInterno(v, v));
    if (norma === 0) continue;
    // Somar com o mesmo sinal evita subtrair números quase iguais.
    v[j]! += v[j]! > 0 ? norma : -norma;
    for (let c = j; c < colunas; c++) a[c] = refletir(a[c]!, v);
    b = refletir(b, v);
  }

  // Um pivô que só o arredondamento afasta do zero, e ele cresce com o número de pontos.
  const nulo = 1e-12 * Math.sqrt(linhas.length);
  const coeficientes: number[] = new Array(colunas).fill(0);
  for (let j = colunas - 1; j >= 0; j--) {
    const pivo = a[j]![j]!;
    let resto = b[j]!;
    for (let c = j + 1; c < colunas; c++) resto -= a[c]![j]! * coeficientes[c]!;
    // Um pivô nulo é uma coluna que as anteriores já explicam (x repetidos, por exemplo): ela fica de fora.
    coeficientes[j] = Math.abs(pivo) < nulo ? 0 : resto / pivo;
  }
  return coeficientes;
}

/** O reflexo de x no espelho perpendicular a v. */
function refletir(x: readonly number[], v: readonly number[]): number[] {
  const fator = (2 * produtoInterno(v, x)) / produtoInterno(v, v);
  return x.map((valor, i) => valor - fator * v[i]!);
}
