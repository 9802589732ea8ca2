import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

/** Atende ou recusa um pedido de WebSocket, que o Node entrega à parte, no evento `upgrade`. */
export type Conectar = (pedido: IncomingMessage, conexao: Duplex, inicio: Buffer) => void;

/** Depois de um `upgrade`, o Node larga a conexão: se ela cai sem ninguém ouvindo, leva o servidor junto. */
export const deixarCair = (conexao: Duplex): void => void conexao.on('error', () => {});

export function recusarConexao(conexao: Duplex): void {
  deixarCair(conexao);
  conexao.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n', () => conexao.destroy());
}
