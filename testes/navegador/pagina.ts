import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, afterEach, beforeEach, expect, inject } from 'vitest';
import { abrirChromium } from '../../ferramentas/navegador';

/**
 * Abre a página construída num Chromium de verdade:
 *
 *     import { expect, test } from 'vitest';
 *     import { abrirPagina } from './pagina';
 *
 *     test('o menu leva ao tópico', async () => {
 *       const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/teoria' });
 *       expect(await pagina.locator('h1').textContent()).toBe('Regressão Linear');
 *     });
 *
 * Cada chamada abre um perfil novo, sem progresso guardado; `pagina.context().newPage()` abre outra aba do
 * mesmo perfil. Cada página se fecha com o teste que a abriu; a de um `beforeAll`, no fim do arquivo. Um erro que
 * a página não trate derruba o teste.
 */
export async function abrirPagina({ rota = '', curso, python, ...perfil }: OpcoesPagina = {}): Promise<Page> {
  navegador ??= abrirChromium();
  const contexto = await (await navegador).newContext({
    locale: 'pt-BR',
    viewport: { width: 1280, height: 900 },
    ...perfil,
  });
  doTeste.push(contexto);
  contexto.on('weberror', (erro) => erros.push(erro.error()));
  if (!python) await contexto.route('**/vendor/**', () => {});
  const pagina = await contexto.newPage();
  await pagina.goto(inject('enderecos')[curso ? 'curso' : 'teste'] + rota);
  return pagina;
}

/** Além destas, as opções de um perfil do Playwright: `viewport`, `colorScheme`, `hasTouch`... */
export interface OpcoesPagina extends BrowserContextOptions {
  /** O fragmento do endereço, como "#/simulado". */
  rota?: string;
  /** O catálogo verdadeiro, no lugar do pequeno que está em `topicos-de-teste.ts`. */
  curso?: boolean;
  /** Deixa a página carregar o Python. Sem isto, ele fica "carregando" para sempre e não gasta nada. */
  python?: boolean;
}

let navegador: Promise<Browser> | undefined;
let doTeste: BrowserContext[] = [];
const erros: Error[] = [];

beforeEach(() => {
  doTeste = [];
});

afterEach(async () => {
  await Promise.all(doTeste.map((contexto) => contexto.close()));
  expect(erros.splice(0)).toEqual([]);
});

afterAll(async () => {
  await (await navegador)?.close();
});
