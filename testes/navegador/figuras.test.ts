/*
 * Opens each route of ARTIGOS at a desktop and at a phone width and collects what
 * defeitosDosDesenhos reports, prefixed with the route. The comparison comes after the last
 * article, so one bad figure does not hide the others.
 */
import { expect, test } from 'vitest';
import { defeitosDosDesenhos } from '../../ferramentas/desenhos';
import { ARTIGOS } from '../../ferramentas/telas';
import { abrirPagina } from './pagina';

test.each([
  ['computador', 1280],
  ['celular', 390],
])('as figuras dos artigos se leem inteiras no %s', async (_, largura) => {
  const pagina = await abrirPagina({ curso: true, viewport: { width: largura, height: 800 } });
  const defeitos: string[] = [];
  for (const rota of ARTIGOS) {
    await pagina.evaluate((hash) => {
      // Sem isto, a espera abaixo se contentaria com o artigo anterior.
      document.querySelector('article.teoria')?.remove();
      location.hash = hash;
    }, rota);
    await pagina.locator('article.teoria').waitFor();
    for (const defeito of await defeitosDosDesenhos(pagina)) defeitos.push(`${rota}: ${defeito}`);
  }
  expect(defeitos).toEqual([]);
});
