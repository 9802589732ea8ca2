/*
 * Shares one Python interpreter origin across the development server: HTTP paths under /vendor/
 * and their WebSocket upgrades go to it, while other requests continue through Vite's middlewares.
 */
import type { Plugin } from 'vite';
import { deixarCair, recusarConexao } from './conexoes';
import { abrirInterpretador, adiar } from './origem';

/** No servidor de desenvolvimento, o Python responde como na página construída. */
export const interpretador: Plugin = {
  name: 'interpretador',
  configureServer(servidor) {
    const origem = adiar(() => abrirInterpretador(console.log));
    servidor.middlewares.use((pedido, resposta, seguir) => {
      if (pedido.url?.startsWith('/vendor/')) origem.atender(pedido, resposta);
      else seguir();
    });
    servidor.httpServer?.on('upgrade', (pedido, conexao, inicio) => {
      // Da recarga automática cuida o próprio Vite.
      const recarga =
        /^\/(\?|$)/.test(pedido.url ?? '') &&
        /^vite-(hmr|ping)$/.test(pedido.headers['sec-websocket-protocol'] ?? '');
      // Reload sockets must match before the last branch, which would otherwise hand Vite's own
      // connection to recusarConexao.
      if (recarga) deixarCair(conexao);
      else if (pedido.url?.startsWith('/vendor/')) origem.conectar(pedido, conexao, inicio);
      else recusarConexao(conexao);
    });
    servidor.httpServer?.on('close', origem.encerrar);
  },
};
