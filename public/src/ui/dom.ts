import type { Cliente, EstadoPython, Limpeza } from '../tipos';

export { formatar } from '../formato';

// biome-ignore lint/suspicious/noExplicitAny: um ouvinte declara o tipo do evento que espera
type Ouvinte = (evento: any) => void;
export type Atributos = Record<string, string | number | boolean | null | undefined | Ouvinte>;
export type Filho = Node | string | number | boolean | null | undefined | readonly Filho[];

/**
 * Cria um elemento. Atributos nulos ou falsos somem, `true` vira atributo vazio, `onclick` ouve "click" e
 * `html` entra como marcação (só para texto do próprio curso). Filhos são achatados; textos nunca viram
 * marcação.
 *
 * @example
 * el('button', { class: 'botao', onclick: rodar }, '▶ Rodar')
 */
export function el<T extends keyof HTMLElementTagNameMap>(
  tag: T,
  atributos?: Atributos | null,
  ...filhos: Filho[]
): HTMLElementTagNameMap[T] {
  const elemento = document.createElement(tag);
  for (const [nome, valor] of Object.entries(atributos ?? {})) {
    if (valor === null || valor === undefined || valor === false) continue;
    if (nome.startsWith('on')) elemento.addEventListener(nome.slice(2), valor as Ouvinte);
    else if (nome === 'html') elemento.innerHTML = String(valor);
    else elemento.setAttribute(nome, valor === true ? '' : String(valor));
  }
  for (const filho of (filhos as unknown[]).flat(Number.POSITIVE_INFINITY) as Exclude<
    Filho,
    readonly Filho[]
  >[]) {
    if (filho === null || filho === undefined || filho === false) continue;
    elemento.append(filho instanceof Node ? filho : String(filho));
  }
  return elemento;
}

/** Chama `cb` com o estado do interpretador agora e a cada mudança, até a limpeza devolvida ser chamada. */
export function aoEstadoPython(cliente: Cliente, cb: (estado: EstadoPython) => void): Limpeza {
  const ouvir = (evento: Event) => cb((evento as CustomEvent<EstadoPython>).detail);
  document.addEventListener('python-estado', ouvir);
  cb(cliente.estado());
  return () => document.removeEventListener('python-estado', ouvir);
}
