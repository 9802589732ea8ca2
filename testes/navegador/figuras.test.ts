import { expect, test } from 'vitest';
import { defeitosDosDesenhos } from '../../ferramentas/desenhos';
import { areas, pronto } from '../../public/content';
import { abrirPagina } from './pagina';

const artigos = areas.flatMap((area) =>
  area.topicos.filter(pronto).map((topico) => `#/${area.id}/${topico.id}/teoria`),
);

test.each([
  ['computador', 1280],
  ['celular', 390],
])('as figuras dos artigos se leem inteiras no %s', async (_, largura) => {
  const pagina = await abrirPagina({ curso: true, viewport: { width: largura, height: 800 } });
  const defeitos: string[] = [];
  for (const rota of artigos) {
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
