/*
 * Exercises the site around the lessons in a real browser: routes, menu, focus, themes, saved
 * progress, loading failures, visit counting and accessibility. Each test gets its page from
 * abrirPagina and then acts through roles and visible text, as a reader would. Many checks read
 * the page once without retrying, so a wait for a heading, a card or a message usually has to come
 * first. Tests that alter the network or the browser globals do so after the first opening and
 * then load the page again to make the change count.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { MEDICAO } from '../../public/src/configuracao';
import { abrirPagina } from './pagina';

/**
 * Narrower than the 800 pixels at which the menu starts to slide over the page, so tests using it
 * get the sliding menu.
 */
const CELULAR = { viewport: { width: 390, height: 844 } };

/** O nome acessível do que está com o foco. */
const comFoco = (pagina: Page) =>
  pagina.evaluate(
    () => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent,
  );

test('as marcas de uma lição vão para outro aparelho pelo arquivo exportado', async () => {
  const daqui = await abrirPagina();
  await daqui.getByRole('link', { name: 'Regressão Linear' }).click();
  await daqui.getByRole('button', { name: 'Marcar como concluída' }).click();
  await daqui.getByRole('button', { name: 'Rever depois' }).click();
  const item = daqui.locator('#menu .atual');
  expect(await item.textContent()).toBe('Regressão Linear🔖✔');

  await daqui.getByRole('link', { name: /Rever e concluídos/ }).click();
  // The wait for the download is registered before the click; the other way round, a fast download
  // could start before anyone listens for it.
  const [baixado] = await Promise.all([
    daqui.waitForEvent('download'),
    daqui.getByRole('button', { name: 'Baixar meu progresso' }).click(),
  ]);
  expect(baixado.suggestedFilename()).toMatch(/^meu-progresso-\d{4}-\d\d-\d\d\.json$/);
  const buffer = await readFile(await baixado.path());

  const dela = await abrirPagina({ rota: '#/meus-estudos' });
  // The second page starts with no progress, which shows that it does not share storage with the
  // first and that the list below can only come from the file.
  expect(await dela.locator('.lista-progresso').count()).toBe(0);
  await dela
    .locator('input[type=file]')
    .setInputFiles({ name: 'p.json', mimeType: 'application/json', buffer });
  await dela.getByText('Progresso importado: 1 lição(ões)').waitFor();
  expect(await dela.locator('.lista-progresso').allTextContents()).toEqual(
    await daqui.locator('.lista-progresso').allTextContents(),
  );

  // The reload discards what was in memory, so the link to continue has to come from stored data.
  // This page never opened the lesson itself: its name arrived with the import.
  await dela.reload();
  await dela.getByRole('link', { name: 'Início' }).click();
  expect(await dela.locator('.continuar').textContent()).toBe('Continuar: Regressão Linear →');
});

test('um link para a tela aberta volta ao começo dela', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/exercicios' });
  await pagina.getByRole('button', { name: 'O triplo' }).click();
  await pagina.locator('.editor').waitFor();
  // A link to the fragment already in the address fires no hashchange event, so returning from the
  // editor to the list cannot depend on that event alone.
  await pagina.getByRole('tab', { name: 'Exercícios' }).click();
  await pagina.getByRole('button', { name: 'O triplo' }).waitFor();
});

test.each([
  ['#/estatistica/regressao-linear', 'Página não encontrada. Voltar ao início'],
  ['#/ml/k-means/teoria', 'Página não encontrada. Voltar ao início'],
  ['#/desafios/xyz', 'Página não encontrada. Voltar ao início'],
  ['#/estatistica/correlacao/questoes', 'O que a correlação mede'],
  ['#/desafios/projeto-zero', 'Ler a tabela'],
])('%s mostra "%s"', async (rota, texto) => {
  const pagina = await abrirPagina({ rota });
  expect(await pagina.locator('#principal').innerText()).toContain(texto);
});

test('um laboratório que não abre avisa, e os seguintes e o playground aparecem', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/svm/laboratorio' });
  // allInnerTexts does not wait for anything, so the cards are read only after the playground has
  // appeared. The comparison also fixes their number: one card with the warning and one that
  // opened.
  await pagina.locator('.playground').waitFor();
  const cartoes = await pagina.locator('.lab').allInnerTexts();
  expect(cartoes).toEqual([
    expect.stringMatching(/^Este laboratório não abriu/),
    expect.stringContaining('Laboratório: '),
  ]);
});

test('o tema segue o sistema', async () => {
  const pagina = await abrirPagina({ colorScheme: 'light' });
  const fundo = () => pagina.evaluate(() => getComputedStyle(document.body).backgroundColor);
  expect(await fundo()).toBe('rgb(246, 247, 251)');
  // There is no reload here: the open page must change colour by itself when the system preference
  // changes.
  await pagina.emulateMedia({ colorScheme: 'dark' });
  expect(await fundo()).toBe('rgb(18, 20, 27)');
});

test('com 801 pixels o menu fica ao lado; com 800, desliza por cima da página', async () => {
  // With reduced motion the menu should not be caught halfway through its slide when its position
  // is read right after the click.
  const pagina = await abrirPagina({ viewport: { width: 801, height: 600 }, reducedMotion: 'reduce' });
  const menu = pagina.locator('#menu');
  const botao = pagina.locator('#abrir-menu');
  expect([await menu.isVisible(), await botao.isVisible()]).toEqual([true, false]);

  await pagina.setViewportSize({ width: 800, height: 600 });
  expect([await menu.isVisible(), await botao.isVisible()]).toEqual([false, true]);
  await botao.click();
  expect((await menu.boundingBox())?.x).toBe(0);
  await menu.getByRole('link', { name: 'Regressão Linear' }).click();
  // Waiting for the new heading ensures the navigation has happened before checking that it also
  // closed the menu.
  await pagina.getByRole('heading', { name: 'Regressão Linear' }).waitFor();
  expect(await menu.isVisible()).toBe(false);
});

test('o menu e as abas que não cabem inteiros mostram o que está aberto', async () => {
  const pagina = await abrirPagina({
    rota: '#/ml/regressao-linear/questoes',
    viewport: { width: 810, height: 300 },
  });
  const escondidos = await pagina.locator('#menu .atual, .abas .ativa').evaluateAll((abertos) =>
    abertos.filter((aberto) => {
      // Each open item is measured against the nav that contains it. The extra pixel absorbs
      // fractional layout: an item ending at 300.6 in a list ending at 300 still counts as
      // visible.
      const [item, lista] = [aberto, aberto.closest('nav')!].map((e) => e.getBoundingClientRect());
      return item!.bottom > lista!.bottom + 1 || item!.right > lista!.right + 1;
    }),
  );
  expect(escondidos).toEqual([]);
});

test('no celular, o teclado abre o menu, segue um link e marca a lição', async () => {
  const pagina = await abrirPagina({ ...CELULAR, reducedMotion: 'reduce' });
  const tecla = (nome: string) => pagina.keyboard.press(nome);
  const botao = pagina.locator('#abrir-menu');

  // Fechado, o menu não está no caminho: do alto da página passa-se direto ao conteúdo.
  await tecla('Tab');
  await tecla('Tab');
  await tecla('Tab');
  expect(await comFoco(pagina)).toBe('Começar');

  await botao.focus();
  await tecla('Enter');
  expect(await botao.getAttribute('aria-expanded')).toBe('true');
  await tecla('Tab');
  await tecla('Tab');
  expect(await comFoco(pagina)).toBe('🏠 Início');
  // The link is focused directly instead of by repeated Tab, so the test does not depend on how
  // many items come before it in the menu.
  await pagina.locator('#menu').getByRole('link', { name: 'Regressão Linear' }).focus();
  await tecla('Enter');
  await pagina.getByRole('heading', { name: 'Regressão Linear' }).waitFor();
  expect(await botao.getAttribute('aria-expanded')).toBe('false');

  // A single Tab reaches the first button of the lesson, so following the link must leave the
  // focus at the start of the content and not back in the menu.
  await tecla('Tab');
  expect(await comFoco(pagina)).toBe('✔ Marcar como concluída');
  await tecla('Space');
  expect(await pagina.getByRole('button', { pressed: true }).allTextContents()).toEqual(['✔ Concluída']);
});

test('sem um dos arquivos, a página diz que o curso não carregou', async () => {
  const pagina = await abrirPagina();
  // The route only affects requests made from now on; the reload is what makes the page ask for
  // the file again and receive the 404.
  await pagina.route('**/assets/bibliotecas*', (pedido) => pedido.fulfill({ status: 404 }));
  await pagina.reload();
  await pagina.getByText('O curso não carregou.').waitFor();
  expect(await pagina.getByText('Carregando Python…').isVisible()).toBe(false);
});

test('onde não há workers, só o Python falta', async () => {
  const pagina = await abrirPagina();
  // An init script runs before the page's own scripts, but only on later loads, hence the reload.
  // With the constructor gone, the lesson must still open.
  await pagina.addInitScript('delete window.Worker');
  await pagina.reload();
  expect(await pagina.locator('#status-python.erro').textContent()).toContain(
    'Não consegui carregar o Python',
  );
  await pagina.getByRole('link', { name: 'Regressão Linear' }).click();
  await pagina.getByRole('heading', { name: 'Regressão Linear' }).waitFor();
});

test('um erro longo do interpretador cabe na barra do celular e não cobre um exercício aberto', async () => {
  const pagina = await abrirPagina({ ...CELULAR, rota: '#/ml/regressao-linear/exercicios' });
  await pagina.context().route('**/vendor/**', (pedido) => pedido.abort());
  await pagina.reload();
  const aviso = pagina.locator('#status-python.erro');
  await aviso.waitFor();
  // Three ways for the message not to fit: text wider than its own box, a bottom edge below the
  // bar, or a right edge beyond the window.
  const cortado = await aviso.evaluate((e) => {
    const [texto, barra] = [e.getBoundingClientRect(), e.parentElement!.getBoundingClientRect()];
    return e.scrollWidth > e.clientWidth || texto.bottom > barra.bottom || texto.right > innerWidth;
  });
  expect(cortado).toBe(false);

  await pagina.getByRole('button', { name: 'O triplo' }).click();
  const barra = await pagina.locator('.topo').boundingBox();
  const voltar = await pagina.getByRole('button', { name: '← Exercícios' }).boundingBox();
  // Both boxes are measured from the top of the viewport, so a back button starting lower than the
  // bar's height is clear of a bar placed at the top.
  expect(voltar!.y).toBeGreaterThan(barra!.height);
});

/**
 * Takes the first host and token pair from the configuration. With no pairs it is undefined and
 * the next test is skipped, which is what makes the later non-null assertion valid.
 */
const [publicado] = Object.entries(MEDICAO.codigos);

test.skipIf(!publicado)('só os sites publicados contam as visitas', async () => {
  const pagina = await abrirPagina();
  const contadores = () =>
    pagina
      .locator('script[data-cf-beacon]')
      .evaluateAll((scripts) =>
        (scripts as HTMLScriptElement[]).map((s) => [s.src, s.defer, s.getAttribute('data-cf-beacon')]),
      );
  expect(await contadores()).toEqual([]);

  const local = pagina.url().split('#')[0]!;
  // Nenhum pedido sai deste computador: quem faz o papel dos sites é a página daqui.
  await pagina.context().route(/^https:/, async (pedido) => {
    const { pathname } = new URL(pedido.request().url());
    // The counter is recognised by path alone and answered with an empty script, so its tag is
    // present but nothing runs.
    if (pathname === new URL(MEDICAO.contador).pathname) return pedido.fulfill({ body: '' });
    // The leading dot makes the path relative to the local page's address: "/assets/a.js" becomes
    // "./assets/a.js", which also works when that page is served from a subfolder.
    return pedido.fulfill({ response: await pedido.fetch({ url: new URL(`.${pathname}`, local).href }) });
  });
  const [host, token] = publicado!;
  await pagina.goto(`https://${host}/`);
  expect(await contadores()).toEqual([[MEDICAO.contador, true, `{"token":"${token}","spa":true}`]]);
  // A subdomain of a published host must not count visits: the host has to match exactly.
  await pagina.goto(`https://previa.${host}/`);
  expect(await contadores()).toEqual([]);
  // A página ainda busca o Python: um pedido no meio do caminho não pode falhar quando ela se fecha.
  await pagina.context().unrouteAll({ behavior: 'ignoreErrors' });
});

const TELAS = [
  '#/',
  '#/simulado',
  '#/receita',
  '#/desafios',
  '#/desafios/projeto-zero',
  '#/ml/regressao-linear/teoria',
  '#/ml/regressao-linear/laboratorio',
  '#/ml/regressao-linear/exercicios',
  '#/ml/regressao-linear/questoes',
  '#/meus-estudos',
];

test.each([
  ['claro, no computador', { colorScheme: 'light' }],
  ['escuro, no celular', { colorScheme: 'dark', ...CELULAR }],
] as const)('nenhuma tela tem barreiras de acessibilidade: %s', async (_, perfil) => {
  const pagina = await abrirPagina(perfil);
  // The path is relative to the working directory, so the tests must be started from the folder
  // that holds node_modules.
  await pagina.addScriptTag({ path: 'node_modules/axe-core/axe.min.js' });
  const barreiras: string[] = [];
  for (const tela of TELAS) {
    // Changing only the fragment keeps the same document, so the axe script injected once remains
    // available on every screen of the loop.
    await pagina.evaluate((fragmento) => location.assign(fragmento), tela);
    if (tela.endsWith('laboratorio')) await pagina.locator('.playground').waitFor();
    // The function is serialised and runs inside the page. It may use the page's globals, such as
    // axe, but no import or constant of this module.
    barreiras.push(...(await pagina.evaluate(acharBarreiras)).map((barreira) => `${tela} ${barreira}`));
  }
  expect(barreiras).toEqual([]);
});

test('no celular, o teclado alcança e rola o que não cabe num artigo', async () => {
  const pagina = await abrirPagina({ ...CELULAR, curso: true, rota: '#/ml/regressao-linear/teoria' });
  const codigo = pagina.locator('pre[tabindex="0"]').first();
  await codigo.press('ArrowRight');
  // Scrolling may finish after the key press returns, so the position is polled until it leaves
  // zero.
  await expect.poll(() => codigo.evaluate((pre) => pre.scrollLeft)).toBeGreaterThan(0);

  await pagina.addScriptTag({ path: 'node_modules/axe-core/axe.min.js' });
  const { violations } = await pagina.evaluate(() =>
    axe.run({ runOnly: ['scrollable-region-focusable', 'empty-table-header'] }),
  );
  expect(violations).toEqual([]);
});

/**
 * Only a type for the compiler: the value exists in the page after addScriptTag, never in the test
 * process.
 */
declare const axe: typeof import('axe-core');

async function acharBarreiras(): Promise<string[]> {
  // Ligadas, as marcas têm cores próprias.
  for (const marca of document.querySelectorAll<HTMLElement>('.marcador:not(.ligado)')) marca.click();
  // Lets the browser reach its next frame with the new state before axe measures the colours.
  await new Promise(requestAnimationFrame);
  const { violations } = await axe.run({ runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'] });
  // Gives one line per offending element, in the form "rule: selector", so a failure shows where
  // to look.
  return violations.flatMap(({ id, nodes }) => nodes.map((no) => `${id}: ${no.target.join(' ')}`));
}
