// @vitest-environment node
import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { trazerDistribuicao } from '../../interpretador/distribuicao';

const NUCLEO = ['pyodide.asm.js', 'pyodide.asm.wasm', 'pyodide.mjs', 'python_stdlib.zip'];
/**
 * The dependency graph of the fake lock file. `matplotlib` is there to be left out: the first test
 * expects the other five packages and not this one.
 */
const DEPENDENCIAS: Record<string, string[]> = {
  numpy: [],
  pandas: ['numpy', 'six'],
  'scikit-learn': ['scipy'],
  scipy: ['numpy'],
  six: [],
  matplotlib: ['numpy'],
};
/**
 * Long enough that the defects below, at byte 5000 and after 4000 bytes, fall inside the file: for
 * `scipy`, 17 characters times 1000.
 */
const conteudo = (nome: string) => `conteúdo de ${nome}`.repeat(1000);

let pasta: string;
let cdn: Server;
let pedidos: string[];
/** O que a CDN faz de errado, por arquivo. */
let defeitos: Record<string, (resposta: ServerResponse, corpo: Buffer) => void>;

// Each test gets its own folder, with the core files and a lock file, and its own local server in
// the role of the CDN.
beforeEach(async () => {
  pasta = mkdtempSync(join(tmpdir(), 'trevamo-distribuicao-'));
  pedidos = [];
  defeitos = {};
  const packages = Object.fromEntries(
    Object.entries(DEPENDENCIAS).map(([nome, depends]) => {
      // Hashes the same text that the server sends, so a package matches its lock entry unless a
      // defect changes it.
      const sha256 = createHash('sha256').update(conteudo(nome)).digest('hex');
      return [nome, { depends, file_name: `${nome}.whl`, sha256 }];
    }),
  );
  mkdirSync(join(pasta, 'npm'));
  writeFileSync(join(pasta, 'npm/pyodide-lock.json'), JSON.stringify({ packages }));
  for (const nome of NUCLEO) writeFileSync(join(pasta, 'npm', nome), nome);

  cdn = createServer((pedido, resposta) => {
    // Turns `/full/scipy.whl` into `scipy`, the key used in both `pedidos` and `defeitos`.
    const nome = pedido.url?.replace(/^\/full\/|\.whl$/g, '') ?? '';
    pedidos.push(nome);
    const corpo = Buffer.from(conteudo(nome));
    const defeito = defeitos[nome];
    if (defeito) defeito(resposta, corpo);
    else resposta.end(corpo);
  });
  // Port 0 lets the system pick a free one; `trazer` reads it from `cdn.address()` afterwards.
  await new Promise<void>((pronto) => cdn.listen(0, '127.0.0.1', pronto));
});

afterEach(() => {
  vi.useRealTimers();
  cdn.close();
  // `close` just stops new connections; the request that the silent CDN test leaves unanswered has
  // to be cut here.
  cdn.closeAllConnections();
  rmSync(pasta, { recursive: true });
});

/**
 * Not emptied between tests, so the count of five in the first test depends on it running before
 * the others.
 */
const avisos: string[] = [];
const destino = () => join(pasta, 'vendor/python');
const trazer = () =>
  trazerDistribuicao({
    destino: destino(),
    nucleo: join(pasta, 'npm'),
    cdn: `http://127.0.0.1:${(cdn.address() as AddressInfo).port}/full/`,
    avisar: (mensagem) => avisos.push(mensagem),
  });

test('traz o núcleo e os pacotes com tudo de que dependem, uma vez só', async () => {
  await trazer();
  const pacotes = ['numpy', 'pandas', 'scikit-learn', 'scipy', 'six'].map((nome) => `${nome}.whl`);
  expect(readdirSync(destino()).sort()).toEqual([...NUCLEO, 'pyodide-lock.json', ...pacotes].sort());
  expect(readFileSync(join(destino(), 'scipy.whl'), 'utf8')).toBe(conteudo('scipy'));
  expect(avisos).toHaveLength(5);

  // With everything in place, a second run must not reach the network at all.
  pedidos = [];
  await trazer();
  expect(pedidos).toEqual([]);
});

test.each<[string, (typeof defeitos)[string]]>([
  ['chega com defeito', (resposta, corpo) => resposta.end(Buffer.from(corpo).fill('x', 5000, 5001))],
  [
    'para no meio',
    (resposta, corpo) => {
      // Announces the full length, so the client can tell that the 4000 bytes it receives are not
      // the whole file.
      resposta.setHeader('content-length', corpo.length);
      resposta.write(corpo.subarray(0, 4000), () => resposta.destroy());
    },
  ],
  ['não existe', (resposta) => resposta.writeHead(404).end('nada aqui')],
])('um arquivo que %s não deixa nada no lugar, e a próxima vez continua daí', async (_, defeito) => {
  defeitos.scipy = defeito;
  await expect(trazer()).rejects.toThrow(/scipy\.whl|127\.0\.0\.1/);
  // No partial destination may appear, even when other packages came down well before the failure.
  expect(existsSync(destino())).toBe(false);

  // Whatever else was requested in the failed run must not be requested again, so the downloads
  // have to survive outside `destino`.
  const jaVieram = pedidos.filter((nome) => nome !== 'scipy');
  pedidos = [];
  defeitos = {};
  await trazer();
  expect(pedidos).toContain('scipy');
  expect(pedidos.filter((nome) => jaVieram.includes(nome))).toEqual([]);
  expect(readFileSync(join(destino(), 'scipy.whl'), 'utf8')).toBe(conteudo('scipy'));
});

test('uma CDN que emudece é abandonada em segundos', async () => {
  // Fakes just these two functions, so the sockets keep working in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Never answers the request, and moves the clock forward ten seconds from inside it, so the
  // timeout fires without a real wait.
  defeitos.numpy = () => vi.advanceTimersByTime(10_000);
  await expect(trazer()).rejects.toThrow('Não consegui baixar');
});
