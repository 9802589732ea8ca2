/*
 * Exercises the interpreter that runs programs in a Python process on this computer, reached by
 * the page through a WebSocket. The tests wrap criarSubstituto in a server and drive it from the
 * page's client or from a raw connection. Programs print their process id, which the tests pass to
 * acabar once that process is due to be gone. The last test puts a small script in Python's place,
 * so a file on disk tells whether a connection launched it.
 */
import { once } from 'node:events';
import { existsSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { abrirChromium } from '../../ferramentas/navegador';
import { prepararAmbiente } from '../../interpretador/substituto/ambiente';
import { criarSubstituto } from '../../interpretador/substituto/index';
import { acabar } from '../python/acabar';
import { servir } from './interpretador/servir';

let navegador: Browser;

beforeAll(async () => {
  navegador = await abrirChromium();
});
afterAll(() => navegador.close());

test('a página roda os pacotes de verdade, e nenhum programa sobrevive a ela', async () => {
  const site = await servir(criarSubstituto({ python: await prepararAmbiente() }));
  const pagina = await navegador.newPage();
  await pagina.goto(site.endereco);
  // The request travels as an argument because the function runs in the browser and cannot see
  // variables of this process.
  const executar = (code: string, limiteMs = 30_000) =>
    pagina.evaluate((pedido) => window.cliente.executar(pedido), { code, limiteMs });
  const mostrarPid =
    'import os, pandas\nprint(os.getpid(), pandas.read_csv("/dados/clientes.csv").columns[0])';

  // Comprido o bastante para a conexão ter que o repartir, na ida e na volta.
  const longo = 'ã'.repeat(100_000);
  // Each ã takes two bytes in UTF-8, about 200,000 in all, so a character broken between two
  // pieces would show up as a difference here.
  expect((await executar(`print("${longo}")`)).stdout).toBe(`${longo}\n`);

  // The data file holds the single line "clientes.csv: ação", which pandas takes as the header.
  // The output is therefore like "123 clientes.csv: ação", and the split into two keeps "123" and
  // "clientes.csv:".
  const [primeiro, coluna] = (await executar(mostrarPid)).stdout.trim().split(' ', 2);
  expect(coluna).toBe('clientes.csv:');
  // The endless program runs in the process whose id was just printed, so exceeding the 500 ms
  // limit must bring that process down.
  expect((await executar('while True: print("a" * 1000)', 500)).tempoEsgotado).toBe(true);
  await acabar(Number(primeiro));

  // Asks again for the id, since the timeout ended the first process and another one now answers.
  const segundo = Number((await executar(mostrarPid)).stdout.split(' ')[0]);
  // void discards the promise; otherwise evaluate would wait for a program that does not end.
  await pagina.evaluate(() => void window.cliente.executar({ code: 'while True: print("a" * 1000)' }));
  await pagina.close();
  await acabar(segundo);
  await site.encerrar();
});

test('um Python que morre é trocado, e o programa que o matou fica sabendo', async () => {
  const site = await servir(criarSubstituto({ python: await prepararAmbiente() }));
  const pagina = await navegador.newPage();
  await pagina.goto(site.endereco);
  // Both programs are handed over at once, so the second is already waiting when the first kills
  // the process with os._exit. Its "1" shows that the queue outlives the replacement.
  const resultados = await pagina.evaluate(() =>
    Promise.all(['import os\nos._exit(1)', 'print(1)'].map((code) => window.cliente.executar({ code }))),
  );
  expect(resultados.map(({ stdout, erro }) => stdout || erro)).toEqual([
    expect.stringMatching(/^O Python parou de repente e está recomeçando\./),
    '1\n',
  ]);
  await pagina.close();
  await site.encerrar();
});

// terminate cuts the socket without a closing handshake, while the other case sends a single
// message of 9 * 2 ** 20 letters, that is 9 MiB.
test.each<[string, (conexao: WebSocket) => void]>([
  ['cai de repente', (conexao) => conexao.terminate()],
  ['manda um pedido imenso', (conexao) => conexao.send('a'.repeat(9 * 2 ** 20))],
])('um ping não atrapalha, e o programa acaba quando a página %s', async (_, estragar) => {
  const site = await servir(criarSubstituto({ python: await prepararAmbiente() }));
  const pasta = `${site.endereco}vendor/pyodide-0.26.4/`;
  // The secret is the last segment of the connection address. The origin has to be given by hand,
  // because ws, unlike a browser, does not send one on its own.
  const conexao = new WebSocket(pasta + (await lerSegredo(pasta)), { origin: new URL(pasta).origin });
  const rodar = (codigo: string) =>
    conexao.send(JSON.stringify({ codigo, espaco: 1, novos: [[1, {}]], soltos: [], arquivos: {} }));
  // ws throws if something is sent while the connection is still opening.
  await once(conexao, 'open');
  // An error event without a listener would bring down the test process, and these connections are
  // broken on purpose.
  conexao.on('error', () => {}).ping();
  rodar('import os\nprint(os.getpid(), flush=True)');
  // once resolves to the list of the event's arguments, hence the [0]. The reply to the ping does
  // not arrive as a message event, so this is the program's result.
  const pid = Number(JSON.parse((await once(conexao, 'message'))[0]).stdout);

  // This program prints nothing; the test counts on it running in the same process as the previous
  // one, whose id is already known.
  rodar('while True: pass');
  estragar(conexao);
  await acabar(pid);
  await site.encerrar();
});

/**
 * Takes the secret from the text of the served module. The result is undefined when the pattern is
 * not found.
 */
async function lerSegredo(pasta: string) {
  const modulo = await (await fetch(`${pasta}pyodide.mjs`)).text();
  return /SEGREDO = "(.+?)"/.exec(modulo)?.[1];
}

/**
 * Devolve por quais caminhos se entrou, mesmo conhecendo o segredo. Em texto, porque o `import` tem que ser o
 * do navegador.
 */
const ATAQUES = `async (alvo, segredo) => {
  const conectar = (nome) => new Promise((sim, nao) => {
    const conexao = new WebSocket('ws://' + alvo + nome);
    conexao.onopen = sim;
    conexao.onerror = nao;
  });
  const modulo = 'http://' + alvo + 'pyodide.mjs';
  const tentativas = {
    conexao: conectar(segredo),
    'conexao sem o segredo': conectar('segredo'),
    modulo: import(modulo),
    leitura: fetch(modulo).then((resposta) => resposta.ok || Promise.reject()),
    script: new Promise((onload, onerror) => {
      document.head.append(Object.assign(document.createElement('script'), { src: modulo, onload, onerror }));
    }),
  };
  const fins = await Promise.allSettled(Object.values(tentativas));
  return Object.keys(tentativas).filter((_, i) => fins[i].status === 'fulfilled');
}`;

// The refused origins come first and the accepted one last, because the trace file cannot tell who
// caused it: it must be absent after the former and present after the latter.
test('só a página servida daqui põe o Python para rodar', async () => {
  // No lugar do Python, um programa que só deixa um rastro de que alguém o abriu.
  const pasta = mkdtempSync(join(tmpdir(), 'trevamo-rastro-'));
  const rastro = join(pasta, 'rastro');
  // The file is run directly as a program, so it needs the execute permission as well as the #!
  // line.
  writeFileSync(join(pasta, 'python'), `#!/bin/sh\ntouch '${rastro}'\n`, { mode: 0o755 });
  const substituto = criarSubstituto({ python: join(pasta, 'python') });
  // Gives each origin an empty document to open, from which the attempts can be made.
  const vazia: RequestListener = (_, resposta) => resposta.setHeader('content-type', 'text/html').end('');
  // A truthy result from atender means the request was taken; the others get the empty page.
  const nosso = await escutar(
    (pedido, resposta) => substituto.atender(pedido, resposta) || vazia(pedido, resposta),
  );
  // Node delivers WebSocket handshakes as upgrade events, apart from ordinary requests, so they
  // need their own wiring.
  nosso.on('upgrade', substituto.conectar);
  const alheio = await escutar(vazia);
  const alvo = `127.0.0.1:${porta(nosso)}/vendor/pyodide-0.26.4/`;

  const segredo = await lerSegredo(`http://${alvo}`);

  // Opens a page at the given origin and calls the function text there, returning the names of the
  // attempts that succeeded. The target can differ from the usual one, which the renamed host
  // needs.
  async function atacar(origem: string, endereco = alvo): Promise<string[]> {
    const pagina = await navegador.newPage();
    await pagina.goto(origem);
    const entradas: string[] = await pagina.evaluate(`(${ATAQUES})('${endereco}', '${segredo}')`);
    await pagina.close();
    return entradas;
  }

  // De outro site, e de um que fez o próprio nome apontar para cá.
  expect(await atacar(`http://127.0.0.1:${porta(alheio)}/`)).toEqual([]);
  // Chromium resolves names under localhost to this computer. Page and target then share one
  // origin, so the browser's cross-origin rules do not come into play and the refusal has to come
  // from the server.
  const renomeado = `mal.localhost:${porta(nosso)}/`;
  expect(await atacar(`http://${renomeado}`, `${renomeado}vendor/pyodide-0.26.4/`)).toEqual([]);
  expect(existsSync(rastro)).toBe(false);
  // O mesmo, da própria página: é o que mostra que as tentativas valem.
  expect(await atacar(`http://127.0.0.1:${porta(nosso)}/`)).toEqual([
    'conexao',
    'modulo',
    'leitura',
    'script',
  ]);
  await substituto.encerrar();
  expect(existsSync(rastro)).toBe(true);

  nosso.close();
  alheio.close();
  rmSync(pasta, { recursive: true });
});

/**
 * Resolves once the server is listening, which porta depends on to read the address.
 */
async function escutar(atender: RequestListener): Promise<Server> {
  const servidor = createServer(atender);
  await new Promise<void>((pronto) => servidor.listen(0, '127.0.0.1', pronto));
  return servidor;
}

/**
 * The cast holds for a server listening on TCP; before listen, address() returns null.
 */
const porta = (servidor: Server) => (servidor.address() as AddressInfo).port;
