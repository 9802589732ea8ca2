import type { Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { esperarLabs, moverControles, TODOS_OS_LABS } from '../../ferramentas/controles';
import { defeitosDosDesenhos } from '../../ferramentas/desenhos';
import { abrirPagina } from './pagina';

let pagina: Page;

beforeAll(async () => {
  pagina = await abrirPagina({ rota: TODOS_OS_LABS });
  await esperarLabs(pagina);
});

test('todo laboratório aparece com seu título e sem avisar de falha', async () => {
  const semTitulo = await pagina
    .locator('.lab')
    .evaluateAll((cartoes) =>
      cartoes
        .filter((cartao) => !cartao.querySelector('h3')?.textContent?.includes('Laboratório: '))
        .map((cartao) => cartao.textContent),
    );
  expect(semTitulo).toEqual([]);
});

// Um erro num redesenho derruba o teste. Quanto cada um demora é assunto de `npm run medir`.
test('todo controle vai de um extremo ao outro sem erro', async () => {
  // Requiring a result that is not empty keeps the test from passing when there was no control to
  // move.
  expect(await moverControles(pagina, 4)).not.toEqual([]);
}, 300_000);

test('os desenhos não têm textos cortados nem um sobre o outro', async () => {
  expect(await defeitosDosDesenhos(pagina)).toEqual([]);
});

test('num celular pequeno, também depois de virá-lo, as letras dos desenhos se leem', async () => {
  const celular = await abrirPagina({ rota: TODOS_OS_LABS, viewport: { width: 780, height: 360 } });
  await esperarLabs(celular);
  // The page opened lying down, at 780 by 360, so this turn makes the drawings adapt to less than
  // half the width.
  await celular.setViewportSize({ width: 360, height: 780 });
  // Waits for a frame, giving the page a chance to react to the new size before anything is
  // measured.
  await celular.evaluate(() => new Promise(requestAnimationFrame));
  // The size on screen is the font size times the drawing's horizontal scale: 12 px at 0.7 gives
  // 8.4, below the limit of 9, while 0.75 gives exactly 9 and passes.
  const miudas = await celular
    .locator('.lab svg text')
    .evaluateAll((textos) =>
      (textos as SVGTextElement[])
        .filter(
          (t) => Number.parseFloat(getComputedStyle(t).fontSize) * t.ownerSVGElement!.getScreenCTM()!.a < 9,
        )
        .map((t) => t.closest('svg')!.ariaLabel),
    );
  expect([...new Set(miudas), ...(await defeitosDosDesenhos(celular))]).toEqual([]);
}, 150_000);
