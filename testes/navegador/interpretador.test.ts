/*
 * Runs programs through the real client and worker in a browser, over the folder that montarNucleo
 * assembles. The tests up to the fatal error share one page and therefore one interpreter history,
 * so their order counts: the timeout test expects a worker not yet replaced. The loading tests
 * open pages of their own, with some address blocked before the visit.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirChromium } from '../../ferramentas/navegador';
import { criarArquivos } from '../../interpretador/arquivos';
import { prepararAmbiente } from '../../interpretador/substituto/ambiente';
import type { PedidoExecucao } from '../../public/src/tipos';
import { ESTRAGOS, RESULTADOS } from '../python/casos';
import { montarNucleo } from './interpretador/nucleo';
import { servir } from './interpretador/servir';

const vendor = mkdtempSync(join(tmpdir(), 'trevamo-nucleo-'));
let site: Awaited<ReturnType<typeof servir>>;
let navegador: Browser;
let pagina: Page;

beforeAll(async () => {
  montarNucleo(vendor, await prepararAmbiente());
  // The interpreter here is just a folder of files, so there is nothing to shut down besides the
  // server itself.
  site = await servir({ atender: criarArquivos(vendor, '/vendor/'), encerrar: async () => {} });
  navegador = await abrirChromium();
  pagina = await navegador.newPage();
  await pagina.goto(site.endereco);
});

// The browser goes before the server it uses, and the folder goes last because the server reads
// from it.
afterAll(async () => {
  await navegador.close();
  await site.encerrar();
  rmSync(vendor, { recursive: true });
});

const executar = (pedido: PedidoExecucao) => pagina.evaluate((p) => window.cliente.executar(p), pedido);
const estados = () => pagina.evaluate(() => window.estados);

// The first program must finish without error; otherwise the damage might not have been done and
// the second check would prove nothing.
test.each(ESTRAGOS)('um programa não estraga o próximo: %s', async (_, antes, depois, saida) => {
  expect((await executar({ code: antes })).erro).toBeNull();
  expect(await executar({ code: depois })).toMatchObject({ stdout: saida, erro: null });
});

test.each(RESULTADOS)('%s', async (_, pedido, [stdout, stderr, erro]) => {
  const resultado = await executar(pedido);
  expect(resultado).toMatchObject({ stdout, stderr, tempoEsgotado: false });
  // Any text ends with an empty string, so endsWith alone would accept an unexpected error where
  // none is expected. The second half requires both to be empty or both filled: with nothing
  // expected and "NameError" received, true differs from false and the test fails.
  expect(resultado.erro ?? '').toSatisfy((texto: string) => texto.endsWith(erro) && !erro === !texto);
});

// Closing the file from open(0) also closes descriptor 0, so the second open fails. The next
// program shows that errors still get their text afterwards.
test('um erro tem texto mesmo depois de o programa fechar o descritor da entrada', async () => {
  expect((await executar({ code: 'open(0).close()\nopen(0)' })).erro).toContain('OSError');
  expect((await executar({ code: '1 / 0' })).erro).toContain('ZeroDivisionError');
});

test('um programa sem fim leva o worker junto, e o próximo roda num novo', async () => {
  expect(await estados()).toEqual(['pronto']);
  // The second program is already waiting when the first reaches its 1500 ms. It must run in the
  // new worker without inheriting the timeout.
  const presos = await Promise.all([
    executar({ code: 'while True: print("a" * 1000)', limiteMs: 1500 }),
    executar({ code: 'print(2)' }),
  ]);
  expect(presos).toEqual([
    { stdout: '', stderr: '', erro: null, tempoEsgotado: true },
    { stdout: '2\n', stderr: '', erro: null, tempoEsgotado: false },
  ]);
  // One extra "carregando" and "pronto" pair means that the worker was replaced exactly once.
  expect(await estados()).toEqual(['pronto', 'carregando', 'pronto']);
});

test('um interpretador que quebra de vez é trocado, e o programa que o quebrou fica sabendo', async () => {
  const { erro } = await executar({ code: 'import _pyodide_core\n_pyodide_core.trigger_fatal_error()' });
  // The final space and dot of the pattern require some detail after the fixed sentence.
  expect(erro).toMatch(/^O Python parou de repente e está recomeçando\. ./);
  expect((await executar({ code: 'print(3)' })).stdout).toBe('3\n');
});

/**
 * Ends in a space because some messages continue straight after it.
 */
const CONSELHO = 'Rode ./iniciar.sh (com internet na primeira vez) e recarregue a página. ';

test.each([
  [
    'um arquivo de dados',
    '**/data/clientes.csv',
    `Não consegui carregar o Python. ${CONSELHO}não achei data/clientes.csv`,
  ],
  ['a pasta do interpretador', '**/vendor/**', `${CONSELHO}Não achei a pasta vendor/`],
  ['um pacote', '**/pandas*.whl', `Não consegui carregar o Python. ${CONSELHO}`],
  ['o núcleo', '**/pyodide.asm.wasm', `Não consegui carregar o Python. ${CONSELHO}`],
  ['o próprio worker', '**/worker*.js', 'Não consegui carregar o Python. Recarregue a página.'],
])('sem %s, o carregamento falha e diz por quê', async (_, endereco, mensagem) => {
  const outra = await navegador.newPage();
  // The block has to be in place before the visit, since the page starts loading the interpreter
  // as soon as it opens.
  await outra.route(endereco, (rota) => rota.fulfill({ status: 404 }));
  await outra.goto(site.endereco);
  const resultado = await outra.evaluate(() => window.cliente.executar({ code: 'print(1)' }));
  expect(resultado.erro).toContain(mensagem);
  // The page goes straight to "erro", and the client keeps the same message that the program
  // received.
  expect(await outra.evaluate(() => [window.estados, window.cliente.mensagemErro()])).toEqual([
    ['erro'],
    resultado.erro,
  ]);
  await outra.close();
});

test('com o servidor desligado, o conselho é só o de ligá-lo', async () => {
  const outra = await navegador.newPage();
  // abort makes the request fail as if nobody answered, unlike the 404 above, which is an answer.
  // The page itself still loads, as its address lies outside vendor.
  await outra.route('**/vendor/**', (rota) => rota.abort());
  await outra.goto(site.endereco);
  const { erro } = await outra.evaluate(() => window.cliente.executar({ code: 'print(1)' }));
  expect(erro).toContain(CONSELHO);
  expect(erro).not.toContain('npm run construir');
  await outra.close();
});
