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
import type { IncomingMessage } from 'node:http';
import { join } from 'node:path';
import { type WebSocket, WebSocketServer } from 'ws';
import { PASTA_INTERPRETADOR } from '../../public/src/py/runner-core';
import { chamadoPeloNome } from '../arquivos';
import { recusarConexao } from '../conexoes';
import type { Origem } from '../origem';
import { abrirProcesso, type Processo } from './processo';

const PREFIXO = `/vendor/${PASTA_INTERPRETADOR}/`;

/** O maior pedido de verdade leva um programa e os três arquivos de dados: bem menos que isto. */
const MAIOR_PEDIDO = 8 * 2 ** 20;

export function criarSubstituto({ python }: { python: string }): Required<Origem> {
  const segredo = randomBytes(24).toString('base64url');
  const modulo = traduzirModulo(segredo);
  const processos = new Set<Processo>();
  const porteiro = new WebSocketServer({ noServer: true, maxPayload: MAIOR_PEDIDO });

  /** O processo vive enquanto a conexão viver. */
  function abrirPython(pagina: WebSocket) {
    const processo = abrirProcesso(python);
    processos.add(processo);
    pagina.on('message', (linha) => {
      // Se o processo acabar antes da resposta, a conexão se fecha, e a página entende.
      processo.perguntar(String(linha)).then(
        (resposta) => pagina.send(resposta),
        () => {},
      );
    });
    pagina.on('close', processo.encerrar).on('error', processo.encerrar);
    processo.fim.then(() => {
      processos.delete(processo);
      pagina.terminate();
    });
  }

  return {
    atender(pedido, resposta) {
      if (!pedido.url?.startsWith(PREFIXO)) return false;
      if (!doComputador(pedido)) resposta.writeHead(403).end();
      else if (pedido.url === `${PREFIXO}pyodide.mjs`)
        modulo.then((codigo) => resposta.writeHead(200, MODULO).end(codigo));
      else resposta.writeHead(404).end();
      return true;
    },
    conectar(pedido, conexao, inicio) {
      const pode = doComputador(pedido) && daPagina(pedido) && pedido.url === PREFIXO + segredo;
      if (pode) porteiro.handleUpgrade(pedido, conexao, inicio, abrirPython);
      else recusarConexao(conexao);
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
  return headers.origin === `http://${headers.host}`;
}
