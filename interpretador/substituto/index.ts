/**
 * Responde no lugar da distribuição do Pyodide, rodando os programas no Python deste computador. Isso é dar a
 * quem pergunta o computador inteiro, então só a página servida daqui é atendida:
 *
 * - o pedido tem que vir deste computador e chamá-lo pelo nome dele: um site que aponta o próprio nome para cá
 *   não passa;
 * - quem abre o Python tem que ser uma página deste mesmo endereço, o que o `Origin` diz e nenhum site muda;
 * - e tem que conhecer o segredo sorteado a cada início, que vai dentro do módulo: outro site não consegue
 *   ler o que há nele.
 */

import { randomBytes } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { PASTA_INTERPRETADOR } from '../../public/src/py/runner-core';
import { chamadoPeloNome } from '../arquivos';
import { abrirProcesso, type Processo } from './processo';
import { aceitarWebSocket } from './websocket';

const PREFIXO = `/vendor/${PASTA_INTERPRETADOR}/`;

export interface Substituto {
  /**
   * Responde ao que for da pasta do interpretador, e diz se o pedido era dela. Os pedidos de WebSocket, que o
   * Node entrega no evento `upgrade`, também têm que chegar aqui.
   */
  atender(pedido: IncomingMessage, resposta: ServerResponse): boolean;
  encerrar(): Promise<void>;
}

export function criarSubstituto({ python }: { python: string }): Substituto {
  const segredo = randomBytes(24).toString('base64url');
  const modulo = traduzirModulo(segredo);
  const processos = new Set<Processo>();

  /** O processo vive enquanto a conexão viver. A página pode ter desistido dela antes de chegar aqui. */
  function abrirPython(pedido: IncomingMessage, resposta: ServerResponse) {
    if (pedido.socket.destroyed) return;
    const processo = abrirProcesso(python);
    const responder = aceitarWebSocket(pedido, resposta, (linha) => {
      // Se o processo acabar antes da resposta, a conexão se fecha, e a página entende.
      processo.perguntar(linha).then(responder, () => {});
    });
    processos.add(processo);
    pedido.socket.on('close', processo.encerrar);
    processo.fim.then(() => {
      processos.delete(processo);
      pedido.socket.destroy();
    });
  }

  return {
    atender(pedido, resposta) {
      if (!pedido.url?.startsWith(PREFIXO)) return false;
      const recurso = pedido.url.slice(PREFIXO.length);
      if (!doComputador(pedido)) resposta.writeHead(403).end();
      else if (recurso === 'pyodide.mjs')
        modulo.then((codigo) => resposta.writeHead(200, MODULO).end(codigo));
      else if (recurso === segredo && daPagina(pedido)) abrirPython(pedido, resposta);
      else resposta.writeHead(404).end();
      return true;
    },
    async encerrar() {
      const abertos = [...processos];
      for (const { encerrar } of abertos) encerrar();
      await Promise.all(abertos.map(({ fim }) => fim));
    },
  };
}

const MODULO = {
  'content-type': 'text/javascript; charset=utf-8',
  'cache-control': 'no-store',
  'cross-origin-resource-policy': 'same-origin',
};

/** O módulo que a página importa, em JavaScript e com o segredo no lugar. */
async function traduzirModulo(segredo: string): Promise<string> {
  const { transformWithOxc } = await import('vite');
  const arquivo = join(import.meta.dirname, 'pyodide.ts');
  const { code } = await transformWithOxc(await readFile(arquivo, 'utf8'), arquivo);
  return code.replace('%SEGREDO%', segredo);
}

function doComputador(pedido: IncomingMessage): boolean {
  return chamadoPeloNome(pedido) && /^(::1$|(::ffff:)?127\.)/.test(pedido.socket.remoteAddress ?? '');
}

function daPagina({ headers }: IncomingMessage): boolean {
  return headers.upgrade === 'websocket' && headers.origin === `http://${headers.host}`;
}
