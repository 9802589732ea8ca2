/*
 * Takes the figure examples out of the guide, runs them and saves a photo of each at the path the
 * guide gives for its image. `exemplosDoGuia` does the reading and running by itself, so it can be
 * imported without opening a browser; `fotografar` draws each result with the course's styles and
 * reports defects before saving.
 */
import { mkdirSync, readFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import * as figuras from '../public/content/figuras';
import { defeitosDosDesenhos } from './desenhos';
import { abrirChromium } from './navegador';

/** Refaz as fotos de CONTRIBUINDO.md rodando os exemplos que estão lá. */

const RAIZ = resolve(import.meta.dirname, '..');

/** Cada exemplo de figura do guia, com o arquivo da foto que vem depois dele. */
export function exemplosDoGuia(): { foto: string; figura: string }[] {
  const guia = readFileSync(join(RAIZ, 'CONTRIBUINDO.md'), 'utf8');
  // Matches only a js block that begins with "figura(" and is followed by one blank line and an
  // image. The groups are the code and the image's path.
  const exemplos = guia.matchAll(/```js\n(figura\(.*?)```\n\n!\[[^\]]*\]\(([^)]+)\)/gs);
  return [...exemplos].map(([, codigo, foto]) => {
    // Each export of `figuras` becomes a parameter, so an example can use those names without
    // importing them. Names and values come from the same object and therefore line up.
    const rodar = new Function(...Object.keys(figuras), `return ${codigo}`);
    return { foto: foto!, figura: rodar(...Object.values(figuras)) };
  });
}

async function fotografar(): Promise<void> {
  const navegador = await abrirChromium();
  const pagina = await navegador.newPage({ viewport: { width: 620, height: 700 }, deviceScaleFactor: 1.5 });
  const estilo = ['tema', 'artigo'].map((nome) =>
    readFileSync(join(RAIZ, `public/src/estilo/${nome}.css`), 'utf8'),
  );
  for (const { foto, figura } of exemplosDoGuia()) {
    await pagina.setContent(`<style>${estilo.join('')}</style><div class="teoria">${figura}</div>`);
    for (const defeito of await defeitosDosDesenhos(pagina)) console.error(`${foto}: ${defeito}`);
    const path = join(RAIZ, foto);
    mkdirSync(dirname(path), { recursive: true });
    await pagina.locator('figure').screenshot({ path });
    console.log(path);
  }
  await navegador.close();
}

// Takes photos only when run directly, not when imported.
if (process.argv[1] === import.meta.filename) await fotografar();
