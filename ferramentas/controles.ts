import type { Page } from 'playwright-core';

/** No catálogo dos testes, a aba que mostra todos os laboratórios. */
export const TODOS_OS_LABS = '#/ml/todos-os-laboratorios/laboratorio';

/** O playground vem depois do último laboratório. */
export const esperarLabs = (pagina: Page) => pagina.locator('.playground').waitFor({ timeout: 100_000 });

export interface Redesenhos {
  lab: string;
  controle: string;
  /** Quanto levou cada um, já com o novo layout. */
  ms: number[];
}

/** Leva cada controle de cada laboratório aos extremos e ao meio, tantas `vezes`, e cronometra os redesenhos. */
export async function moverControles(pagina: Page, vezes: number): Promise<Redesenhos[]> {
  // O tsx embrulha em `__name` as funções que têm nome, também as que vão rodar na página.
  await pagina.evaluate('globalThis.__name = (funcao) => funcao');
  return pagina.evaluate((vezes) => {
    const medidas: Redesenhos[] = [];
    for (const cartao of document.querySelectorAll<HTMLElement>('.lab')) {
      const lab = cartao.querySelector('h3')?.textContent ?? '';
      const cronometrar = (controle: string, mudar: (vez: number) => void, quantas = vezes) => {
        const ms = Array.from({ length: quantas }, (_, vez) => {
          const inicio = performance.now();
          mudar(vez);
          void cartao.offsetHeight;
          return performance.now() - inicio;
        });
        medidas.push({ lab, controle, ms });
      };
      const nome = (campo: Element) => campo.closest('label')?.textContent ?? '';
      const avisar = (campo: Element) => {
        for (const evento of ['input', 'change']) campo.dispatchEvent(new Event(evento, { bubbles: true }));
      };
      for (const barra of cartao.querySelectorAll<HTMLInputElement>('input[type=range]')) {
        const [min, max] = [Number(barra.min), Number(barra.max)];
        for (const parte of [0, 0.5, 1]) {
          cronometrar(`${nome(barra)} (${100 * parte}% da barra)`, (vez) => {
            // Um passo para lá e para cá: o mesmo valor duas vezes poderia sair de uma memória.
            barra.value = String(min + parte * (max - min) + (vez % 2 ? 1 : -1) * (Number(barra.step) || 0));
            avisar(barra);
          });
        }
      }
      for (const caixa of cartao.querySelectorAll<HTMLInputElement>('input[type=checkbox]')) {
        cronometrar(nome(caixa), () => caixa.click());
      }
      for (const lista of cartao.querySelectorAll('select')) {
        const escolher = (vez: number) => {
          lista.selectedIndex = vez % lista.options.length;
          avisar(lista);
        };
        cronometrar(nome(lista), escolher, Math.max(vezes, lista.options.length));
      }
    }
    return medidas;
  }, vezes);
}
