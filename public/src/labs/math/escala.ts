/** Do valor à posição no desenho, e os valores redondos que um eixo mostra. */

export interface Escala {
  (valor: number): number;
  /** Da posição no desenho de volta ao valor. */
  inversa(posicao: number): number;
}

/**
 * Escala linear do domínio [d0, d1] para o intervalo [r0, r1], sem prender valores de fora. Um intervalo
 * que desce (r0 > r1) põe os valores maiores mais alto na tela.
 *
 * @example
 * escala(0, 10, 40, 440)(5); // 240
 */
export function escala(d0: number, d1: number, r0: number, r1: number): Escala {
  const dominio = d1 - d0 || 1;
  const intervalo = r1 - r0 || 1;
  const f = (v: number) => r0 + ((v - d0) / dominio) * (r1 - r0);
  return Object.assign(f, { inversa: (p: number) => d0 + ((p - r0) / intervalo) * (d1 - d0) });
}

/**
 * Valores redondos para as marcas de um eixo, no máximo `quantidade` + 1. Limites infinitos não têm marcas.
 *
 * @example
 * marcas(0, 12.5); // [0, 2.5, 5, 7.5, 10, 12.5]
 */
export function marcas(min: number, max: number, quantidade = 5): number[] {
  if (!Number.isFinite(min) || !Number.isFinite(max)) return [];
  const bruto = (max - min) / quantidade || 1;
  const potencia = 10 ** Math.floor(Math.log10(bruto));
  const passo = [1, 2, 2.5, 5, 10].map((m) => m * potencia).find((p) => p >= bruto);
  const valores: number[] = [];
  if (!passo) return valores;
  // O teto de valores também encerra o laço quando o passo some diante do tamanho dos números.
  for (let v = Math.ceil(min / passo) * passo; v <= max + 1e-9 && valores.length <= quantidade; v += passo) {
    valores.push(Number(v.toFixed(10)) || 0); // nunca −0
  }
  return valores;
}
