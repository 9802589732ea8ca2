import { sortearNormal } from './math/sorteio';

export { type Escala, escala, marcas } from './math/escala';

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
