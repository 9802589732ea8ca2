/*
 * Runs iniciar.sh as a child process and follows its whole life: the printed address, a page where
 * Python gets ready, a second launch refused and the end by SIGINT. The second launch has to
 * happen while the first still holds the port.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { resolve } from 'node:path';
import { text } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { abrirPagina } from './pagina';

/**
 * Port 0 lets the system pick a free one. The address is read before close, because a closed
 * server no longer has one.
 */
async function portaLivre(): Promise<string> {
  const servidor = createServer().listen(0, '127.0.0.1');
  await once(servidor, 'listening');
  const endereco = servidor.address();
  servidor.close();
  return typeof endereco === 'object' ? String(endereco?.port) : '';
}

function iniciar(porta: string) {
  const env = { ...process.env, PORTA: porta, DISPLAY: '', WAYLAND_DISPLAY: '' };
  return spawn(resolve(import.meta.dirname, '../../iniciar.sh'), { env, stdio: ['ignore', 'pipe', 'pipe'] });
}

test('iniciar.sh mostra o endereço, o Python fica pronto e Ctrl+C encerra tudo', async () => {
  const porta = await portaLivre();
  const curso = iniciar(porta);
  // Listening starts now, so an exit at any later moment is not missed.
  const fim = once(curso, 'exit');
  let dito = '';
  // Without destroyOnReturn: false, leaving the loop would destroy stdout and the script could
  // fail on its next write.
  for await (const pedaco of curso.stdout.iterator({ destroyOnReturn: false })) {
    dito += pedaco;
    if (dito.includes('http')) break;
  }
  const endereco = `http://127.0.0.1:${porta}/`;
  expect(dito).toContain(`O curso está em ${endereco}`);

  const pagina = await abrirPagina({ python: true });
  await pagina.goto(endereco);
  await pagina.locator('#status-python.pronto').waitFor({ timeout: 240_000 });

  const segundo = iniciar(porta);
  const [recusa, [codigo]] = await Promise.all([text(segundo.stderr), once(segundo, 'exit')]);
  expect([codigo, recusa]).toEqual([1, expect.stringMatching(/^A porta \d+ já está em uso.*\n$/)]);

  curso.kill('SIGINT');
  // The exit event carries code and signal: 0 with null means the script ended by itself after
  // SIGINT instead of being killed by it.
  expect(await fim).toEqual([0, null]);
  await expect(fetch(endereco)).rejects.toThrow();
}, 300_000);
