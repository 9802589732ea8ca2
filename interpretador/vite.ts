import { ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import type { Plugin } from 'vite';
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
    // O Vite escuta os WebSockets à parte, e por isso eles não chegam como os outros pedidos.
    servidor.httpServer?.on('upgrade', (pedido, conexao) => {
      if (!pedido.url?.startsWith('/vendor/')) return;
      const resposta = new ServerResponse(pedido);
      resposta.assignSocket(conexao as Socket);
      origem.atender(pedido, resposta);
    });
    servidor.httpServer?.on('close', origem.encerrar);
  },
};
