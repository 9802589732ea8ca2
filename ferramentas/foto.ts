/*
 * Photographs one screen in three variants and prints the paths of the images, with any warnings
 * on stderr. The arguments become a route and an ordered list of actions; a server for the sources
 * and one browser are then shared by three pages that run side by side. Each page loads, settles,
 * performs the actions with a settling wait after each, is checked for overflow and drawing
 * defects, and only then is photographed. Warnings from all of them meet in the `avisos` set, and
 * the exit code depends only on whether there are photos.
 */
import { mkdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import type { BrowserContextOptions, Locator, Page, Request } from 'playwright-core';
import { montarRota, parseRota } from '../public/src/rotas';
import { defeitosDosDesenhos } from './desenhos';
import { servirFontes } from './fontes';
import { abrirChromium } from './navegador';
import { comTopicosDeTeste, comUmTopico } from './topicos';

const USO = `Tira fotos de uma tela: clara, escura e na largura do celular.

  npm run foto -- ml/knn/teoria
  npm run foto -- '#/simulado'
  npm run foto -- lab/kmeans-passos      um laboratório sozinho, pelo id

Para chegar a outro estado da tela, quantas vezes for preciso e na ordem escrita:
  --clicar "Rodar"                       o botão, o link ou a aba com este texto
  --clicar "css=svg circle"              ou o que o seletor achar primeiro
  --valor "input[type=range]=7"          muda um campo e avisa a página

  --recorte ".cartao"                    fotografa só os elementos que o seletor acha
  --python                               espera o Python ficar pronto, e depois cada programa acabar
  --sozinho                              carrega só o tópico da rota, esteja ou não no catálogo
  --teste                                usa os tópicos pequenos dos testes, não os do curso`;

const FOTOS = resolve(import.meta.dirname, '../fotos');

/** Uma tela mais alta que isto sai em pedaços, que ainda se leem quando a foto é reduzida. */
const ALTURA_MAXIMA = 1600;

/**
 * The key of each variant ends up in the file name and in the warnings.
 */
const VARIANTES: Record<string, BrowserContextOptions> = {
  clara: { viewport: { width: 1280, height: 900 }, colorScheme: 'light' },
  escura: { viewport: { width: 1280, height: 900 }, colorScheme: 'dark' },
  celular: { viewport: { width: 390, height: 844 }, colorScheme: 'light', hasTouch: true },
};

type Acao = { nome: string; texto: string };

/** Devolve uma espera que termina quando a página não busca mais nada há um instante. */
function vigiarBuscas(pagina: Page): () => Promise<void> {
  const buscas = new Set<Request>();
  pagina.on('request', (pedido) => {
    // Without `--python` the server leaves requests under /vendor/ unanswered. Counted here, they
    // would stay pending and make every wait last the full 20 seconds.
    if (values.python || !pedido.url().includes('/vendor/')) buscas.add(pedido);
  });
  pagina.on('requestfinished', (pedido) => buscas.delete(pedido));
  pagina.on('requestfailed', (pedido) => buscas.delete(pedido));
  return async () => {
    const limite = Date.now() + 20_000;
    // Calm means five checks in a row, 60 ms apart, with nothing pending; one pending request puts
    // the count back to zero. After 20 seconds the wait ends anyway, without an error.
    for (let calmo = 0; calmo < 5 && Date.now() < limite; ) {
      await pagina.waitForTimeout(60);
      calmo = buscas.size ? 0 : calmo + 1;
    }
  };
}

async function agir(pagina: Page, { nome, texto }: Acao): Promise<void> {
  if (nome === 'clicar') return (await acharBotao(pagina, texto)).click({ timeout: 5000 });
  // Splits at the first equals sign outside square brackets, so "input[type=range]=7" gives
  // "input[type=range]" and "7". The value may be empty or hold more equals signs. Text that
  // doesn't match leaves the selector empty, which the next check rejects.
  const [, seletor = '', valor = ''] = /^((?:\[[^\]]*\]|[^[=])+)=(.*)$/s.exec(texto) ?? [];
  if (!seletor) throw new Error(`--valor espera "seletor=valor", não "${texto}".`);
  await pagina
    .locator(seletor)
    .first()
    .evaluate(
      (campo: HTMLInputElement, novo) => {
        // For a checkbox or radio button, any value other than "false" checks it.
        if (campo.type === 'checkbox' || campo.type === 'radio') campo.checked = novo !== 'false';
        else campo.value = novo;
        // Changing a field from a script fires no events, so both are sent by hand. They bubble to
        // reach listeners placed on an ancestor.
        campo.dispatchEvent(new Event('input', { bubbles: true }));
        campo.dispatchEvent(new Event('change', { bubbles: true }));
      },
      valor,
      { timeout: 5000 },
    );
}

/** O que tem exatamente este texto vem antes do que só o contém. */
async function acharBotao(pagina: Page, texto: string): Promise<Locator> {
  if (texto.startsWith('css=')) return pagina.locator(texto).first();
  const botoes = pagina
    .locator('button, a, summary, label, [role=tab], [role=button]')
    .locator('visible=true');
  const exatos = botoes.and(pagina.getByText(texto, { exact: true }));
  // `count` looks at the page as it is now, without waiting. If there is no exact match yet, the
  // looser locator is returned, and the click itself waits for it to appear.
  return (await exatos.count()) ? exatos.first() : botoes.filter({ hasText: texto }).first();
}

async function fotografar(pagina: Page, nome: string, recorte?: string): Promise<string[]> {
  // Number zero leaves the suffix out: "ml-knn-teoria-clara.png" for a single photo,
  // "ml-knn-teoria-clara-2.png" for the second piece.
  const caminho = (numero: number) => join(FOTOS, `${nome}${numero ? `-${numero}` : ''}.png`);
  if (recorte) {
    // This doesn't wait either: a selector that matches nothing visible gives an empty list and no
    // photo.
    const elementos = await pagina.locator(recorte).locator('visible=true').all();
    for (const [i, elemento] of elementos.entries()) await elemento.screenshot({ path: caminho(i + 1) });
    return elementos.map((_, i) => caminho(i + 1));
  }
  const { largura, altura } = await pagina.evaluate(() => ({
    largura: document.documentElement.scrollWidth,
    altura: document.documentElement.scrollHeight,
  }));
  // A page 3500 px tall becomes three pieces, of 1600, 1600 and 300 px. The last is cut to what
  // remains, so the clip stays inside the page.
  const pedacos = Math.ceil(altura / ALTURA_MAXIMA);
  const caminhos: string[] = [];
  for (let i = 0; i < pedacos; i += 1) {
    const y = i * ALTURA_MAXIMA;
    const clip = { x: 0, y, width: largura, height: Math.min(ALTURA_MAXIMA, altura - y) };
    const path = caminho(pedacos > 1 ? i + 1 : 0);
    // `fullPage` lets the clip reach parts of the page below the window.
    await pagina.screenshot({ path, clip, fullPage: true });
    caminhos.push(path);
  }
  return caminhos;
}

const { values, positionals, tokens } = parseArgs({
  allowPositionals: true,
  tokens: true,
  options: {
    clicar: { type: 'string', multiple: true },
    valor: { type: 'string', multiple: true },
    recorte: { type: 'string' },
    python: { type: 'boolean' },
    sozinho: { type: 'boolean' },
    teste: { type: 'boolean' },
  },
});
const [pedida] = positionals;
if (pedida === undefined) {
  console.log(USO);
  process.exit(1);
}
const rota = pedida.replace(/^#?\/?/, '');
// The route is parsed and built again: an address the app doesn't know fails to come back with the
// same beginning. Comparing only the beginning accepts a route that gets completed at the end. A
// lab on its own skips this, as it opens another page of the server.
if (!rota.startsWith('lab/') && !montarRota(parseRota(rota)).startsWith(`#/${rota}`)) {
  console.error(`Nenhuma tela tem o endereço "${rota}". O de uma lição é <area>/<topico>/teoria.`);
  process.exit(1);
}
/**
 * `values` groups the texts by option and loses how `--clicar` and `--valor` were interleaved; the
 * tokens keep the order in which they were typed.
 */
const acoes = tokens.flatMap((t): Acao[] =>
  t.kind === 'option' && (t.name === 'clicar' || t.name === 'valor')
    ? [{ nome: t.name, texto: t.value ?? '' }]
    : [],
);

mkdirSync(FOTOS, { recursive: true });
/**
 * A set, because the three variants often raise the same warning and it should be printed once.
 */
const avisos = new Set<string>();
const { python, sozinho, teste, recorte } = values;
const [area = '', topico = ''] = rota.split('/');
/**
 * `--sozinho` wins when `--teste` is given too.
 */
const catalogo = sozinho ? comUmTopico(area, topico) : teste ? comTopicosDeTeste : undefined;
const avisar = (aviso: string) => avisos.add(aviso);
const [base, navegador] = await Promise.all([servirFontes({ python, catalogo, avisar }), abrirChromium()]);
const endereco = rota.startsWith('lab/') ? `${base}foto-lab?id=${rota.slice(4)}` : `${base}#/${rota}`;
const nome = rota.replace(/[^\w-]+/g, '-') || 'inicio';

/**
 * One variant that fails empties the whole list, so no path is printed and the exit code is 1,
 * even if another variant has already written its files.
 */
const fotos = await Promise.all(
  Object.entries(VARIANTES).map(async ([variante, opcoes]) => {
    const pagina = await navegador.newPage({ ...opcoes, locale: 'pt-BR', reducedMotion: 'reduce' });
    pagina.on('pageerror', (erro) => avisar(`Erro na página: ${erro.stack ?? erro.message}`));
    pagina.on('console', (m) => {
      if (m.type() === 'error' || m.type() === 'warning') avisar(`Console: ${m.text()}`);
    });
    const acalmar = vigiarBuscas(pagina);
    // Sem `--sozinho`, são centenas de módulos, compilados um a um.
    await pagina.goto(endereco, { timeout: 180_000 });
    if (python) {
      await pagina.locator('#status-python.carregando').waitFor({ state: 'detached', timeout: 300_000 });
    }
    await acalmar();
    // Has to come after the settling wait, since the app draws this message itself once loaded.
    if (await pagina.getByText('Página não encontrada').count()) {
      throw new Error(`Não há lição nem desafio em "${rota}": confira a área e o nome.`);
    }
    for (const acao of acoes) {
      await agir(pagina, acao).catch((erro: Error) => {
        throw new Error(`Não consegui --${acao.nome} "${acao.texto}": ${erro.message.split('\n')[0]}`);
      });
      await acalmar();
    }
    // Um editor só acerta a altura dos números das linhas quando aparece na janela.
    for (const editor of await pagina.locator('.cm-editor').locator('visible=true').all()) {
      await editor.scrollIntoViewIfNeeded();
      await acalmar();
    }
    // The loop over the editors may have scrolled the page, so it goes back to the top before
    // measuring and photographing.
    await pagina.evaluate('scrollTo(0, 0)');
    const sobra = await pagina.evaluate(() => document.documentElement.scrollWidth - innerWidth);
    if (sobra > 0) avisar(`Na foto ${variante}, a tela passa ${sobra} px da largura da janela.`);
    for (const defeito of await defeitosDosDesenhos(pagina)) avisar(`Na foto ${variante}, ${defeito}.`);
    return fotografar(pagina, `${nome}-${variante}`, recorte);
  }),
).catch((erro: Error) => {
  avisar(erro.message);
  return [];
});

for (const caminho of fotos.flat()) console.log(caminho);
for (const aviso of avisos) console.error(aviso);
await navegador.close();
process.exit(fotos.flat().length ? 0 : 1);
