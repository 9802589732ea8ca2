import { sortearNormal } from './math/sorteio';

/** O que os gráficos dos laboratórios têm em comum: elementos SVG, escalas, marcas de eixo e o ponteiro. */

export type AtributosSvg = Record<string, string | number | null | undefined>;
export type FilhoSvg = Node | string | number | null | undefined | readonly FilhoSvg[];

/**
 * Cria um elemento SVG; atributos e filhos nulos são deixados de fora.
 *
 * @example
 * s('circle', { cx: 10, cy: 20, r: 5, fill: 'var(--serie-1)' })
 */
export function s<T extends keyof SVGElementTagNameMap>(
  tag: T,
  atributos: AtributosSvg = {},
  ...filhos: FilhoSvg[]
): SVGElementTagNameMap[T] {
  const elemento = document.createElementNS('http://www.w3.org/2000/svg', tag);
  for (const [nome, valor] of Object.entries(atributos)) {
    if (valor !== null && valor !== undefined) elemento.setAttribute(nome, String(valor));
  }
  for (const filho of (filhos as unknown[]).flat(Number.POSITIVE_INFINITY) as Exclude<
    FilhoSvg,
    readonly FilhoSvg[]
  >[]) {
    if (filho !== null && filho !== undefined) elemento.append(filho instanceof Node ? filho : String(filho));
  }
  return elemento;
}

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
    valores.push(Number(v.toFixed(10)));
  }
  return valores;
}

/** Onde o ponteiro está, nas coordenadas do viewBox, qualquer que seja o tamanho do desenho na tela. */
export function pontoNoSvg(svg: SVGSVGElement, evento: MouseEvent): { x: number; y: number } {
  const paraSvg = svg.getScreenCTM()?.inverse();
  const { x, y } = new DOMPoint(evento.clientX, evento.clientY).matrixTransform(paraSvg);
  return { x, y };
}

/** Um sorteio da normal, sem semente: cada chamada dá outro número. */
export function normalAleatoria(mediaV = 0, desvio = 1): number {
  return mediaV + desvio * sortearNormal(Math.random);
}
