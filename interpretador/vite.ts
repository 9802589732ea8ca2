import type { Plugin } from 'vite';
import { abrirInterpretador, adiar } from './origem';
import { respostaAoWebSocket } from './substituto/websocket';

/** No servidor de desenvolvimento, o Python responde como na página construída. */
export const interpretador: Plugin = {
  name: 'interpretador',
  configureServer(servidor) {
    const origem = adiar(() => abrirInterpretador(console.log));
    servidor.middlewares.use((pedido, resposta, seguir) => {
      if (pedido.url?.startsWith('/vendor/')) origem.atender(pedido, resposta);
      else seguir();
    });
    // Os outros WebSockets são do próprio Vite, que cuida deles.
    servidor.httpServer?.on('upgrade', (pedido, conexao) => {
      if (!pedido.url?.startsWith('/vendor/')) return;
      origem.atender(pedido, respostaAoWebSocket(pedido, conexao));
    });
    servidor.httpServer?.on('close', origem.encerrar);
  },
};
