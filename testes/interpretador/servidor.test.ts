// @vitest-environment node
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { type IncomingMessage, type OutgoingHttpHeaders, request } from 'node:http';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { brotliDecompressSync, gunzipSync } from 'node:zlib';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { adiar, type Origem } from '../../interpretador/origem';
import { abrirServidor, type Servidor } from '../../interpretador/servidor';

/**
 * Repetitive, so it compresses well, and accented, so a wrong decoding would show in the
 * comparison.
 */
const TEXTO = 'export const licao = "média, mediana e moda";\n'.repeat(500);

let raiz: string;
let servidor: Servidor;
/** Abre o interpretador, que começa fechado. */
let chegou: (origem: Origem) => void;
let encerrado: boolean;

// Serves `dist` with an interpreter that stays pending until a test calls `chegou`. Tests that
// never call it also show that their answers don't wait for the interpreter.
beforeEach(async () => {
  raiz = mkdtempSync(join(tmpdir(), 'trevamo-servidor-'));
  mkdirSync(join(raiz, 'dist/assets'), { recursive: true });
  // Sits beside `dist`, not in it, so a path that climbs out of the served folder would find a
  // real file.
  writeFileSync(join(raiz, 'segredo.txt'), 'segredo');
  writeFileSync(join(raiz, 'dist/index.html'), '<!doctype html><title>Curso</title>');
  writeFileSync(join(raiz, 'dist/assets/app-abc12345.js'), TEXTO);
  writeFileSync(join(raiz, 'dist/python.wasm'), Buffer.from([0, 97, 115, 109]));
  encerrado = false;
  // `chegou` receives its value when this function runs, and calling it then resolves the promise
  // with the given origin.
  const interpretador = adiar(() => new Promise<Origem>((resolver) => (chegou = resolver)));
  servidor = await abrirServidor({ pagina: join(raiz, 'dist'), interpretador });
});

afterEach(async () => {
  // Also runs after the test that closes the server itself, so `encerrar` has to accept a second
  // call.
  await servidor.encerrar();
  rmSync(raiz, { recursive: true });
});

const python: Origem = {
  // Returns true when it has answered: `end` returns the response, which `Boolean` turns into
  // true. For another address it returns false and writes nothing, which leaves the 404 to the
  // server.
  atender: (pedido, resposta) => pedido.url === '/vendor/python.mjs' && Boolean(resposta.end('python')),
  encerrar: async () => void (encerrado = true),
};

/** Pede um caminho tal como escrito: `fetch` arrumaria os "..". */
async function pedir(caminho: string, headers: OutgoingHttpHeaders = {}) {
  const resposta = await new Promise<IncomingMessage>((receber, falhar) => {
    const { port } = new URL(servidor.endereco);
    request({ host: '127.0.0.1', port, path: caminho, headers }, receber).on('error', falhar).end();
  });
  // Reads the body to its end as raw bytes, since the compression test has to decode it itself.
  return { status: resposta.statusCode, headers: resposta.headers, corpo: await buffer(resposta) };
}

test('a página é conferida a cada visita, e o que tem um resumo no nome fica guardado', async () => {
  const pagina = await pedir('/');
  expect(pagina).toMatchObject({
    status: 200,
    headers: { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' },
  });
  // The query string doesn't change which file is served, so the same etag still matches and the
  // answer comes without a body.
  const repetida = await pedir('/?x=1', { 'if-none-match': pagina.headers.etag });
  expect([repetida.status, repetida.corpo.length]).toEqual([304, 0]);

  const modulo = await pedir('/assets/app-abc12345.js');
  expect(modulo.headers['cache-control']).toContain('immutable');
  expect((await pedir('/python.wasm')).headers['content-type']).toBe('application/wasm');
});

// Each row has the accepted encodings, the one expected and the function that undoes it. With
// several on offer Brotli wins, even over zstd; `identity` must leave the header out.
test.each([
  ['gzip, deflate, br, zstd', 'br', brotliDecompressSync],
  ['gzip', 'gzip', gunzipSync],
  ['identity', undefined, (corpo: Buffer) => corpo],
])('para quem aceita "%s", o texto sai como %s', async (aceita, forma, abrir) => {
  const { headers, corpo } = await pedir('/assets/app-abc12345.js', { 'accept-encoding': aceita });
  expect(headers['content-encoding']).toBe(forma);
  expect(abrir(corpo).toString()).toBe(TEXTO);
});

// Paths that climb out, written plainly and with escapes, then a broken escape, a null byte, a
// name too long for a file system and a folder. They must all end in an ordinary 404, not in an
// exception.
test.each([
  '/../segredo.txt',
  '/%2e%2e/segredo.txt',
  '/assets/..%2f..%2fsegredo.txt',
  '/%',
  '/%00',
  `/${'x'.repeat(5000)}`,
  '/assets',
])('nada responde em %.40s', async (caminho) => expect((await pedir(caminho)).status).toBe(404));

test('um site que aponta o nome dele para este computador não lê nada', async () => {
  expect((await pedir('/', { host: 'site.example:80' })).status).toBe(403);
  expect((await pedir('/vendor/python.mjs', { host: 'site.example' })).status).toBe(403);
  expect((await pedir('/', { host: 'localhost:8765' })).status).toBe(200);
});

test.each(['/index.html', '/vendor/outro'])(
  'um WebSocket para %s é recusado, e o servidor segue de pé',
  async (caminho) => {
    // `host` includes the port, so the Host header is the server's own and the 403 comes from the
    // upgrade itself.
    const { host, port } = new URL(servidor.endereco);
    const conexao = connect(Number(port), '127.0.0.1');
    conexao.write(
      `GET ${caminho} HTTP/1.1\r\nHost: ${host}\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n`,
    );
    expect(String(await once(conexao, 'data'))).toMatch(/^HTTP\/1.1 403/);
    // Drops the connection with a reset instead of a normal close; the next request shows that the
    // server survived it.
    conexao.resetAndDestroy();
    expect((await pedir('/')).status).toBe(200);
  },
);

test('a página abre antes do interpretador, e quem o pede espera por ele', async () => {
  // Left without `await` on purpose: this request has to stay open while the page is served, and
  // finishes after `chegou`.
  const pedido = pedir('/vendor/python.mjs');
  expect((await pedir('/')).status).toBe(200);
  chegou(python);
  expect((await pedido).corpo.toString()).toBe('python');
  expect((await pedir('/vendor/outro')).status).toBe(404);
  // Closing the server must also close the interpreter it received, which `encerrado` records.
  await servidor.encerrar();
  expect(encerrado).toBe(true);
});

test('um interpretador que não abre é dito a quem o pede', async () => {
  // The opening fails instead of staying pending, so the request gets a 503 rather than waiting
  // forever.
  const interpretador = adiar(() => Promise.reject(new Error('sem Python')));
  const outro = await abrirServidor({ pagina: raiz, interpretador });
  // `endereco` ends with a slash, so the path is joined without one.
  expect((await fetch(`${outro.endereco}vendor/python.mjs`)).status).toBe(503);
  await outro.encerrar();
});
