import { createServer, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { chamadoPeloNome, criarArquivos, recusar } from './arquivos';
import { recusarConexao } from './conexoes';
import type { Origem } from './origem';

export interface Servidor {
  /** Com a barra no fim. */
  endereco: string;
  encerrar(): Promise<void>;
}

interface Opcoes {
  /** A pasta da página construída. */
  pagina: string;
  interpretador: Origem;
  /** 0 escolhe uma porta livre. */
  porta?: number;
}

/** Serve o curso só a este computador. */
export async function abrirServidor({ pagina, interpretador, porta = 0 }: Opcoes): Promise<Servidor> {
  const arquivos = criarArquivos(pagina);
  const responder: RequestListener = (pedido, resposta) => {
    if (!chamadoPeloNome(pedido)) return recusar(resposta, 403);
    const atender = pedido.url?.startsWith('/vendor/') ? interpretador.atender : arquivos;
    // `false` means the handler wrote nothing, so a 404 can still go out.
    if (!atender(pedido, resposta)) recusar(resposta, 404);
  };
  const servidor = createServer(responder);
  servidor.on('upgrade', (pedido, conexao, inicio) => {
    const doPython = chamadoPeloNome(pedido) && pedido.url?.startsWith('/vendor/');
    // An origin that serves from disk has no `conectar`, so its upgrades are refused.
    if (doPython && interpretador.conectar) interpretador.conectar(pedido, conexao, inicio);
    else recusarConexao(conexao);
  });
  await new Promise<void>((pronto, falhou) => {
    // A busy port rejects here, and the caller sees `EADDRINUSE`.
    servidor.once('error', falhou).listen(porta, '127.0.0.1', pronto);
  });

  return {
    endereco: `http://127.0.0.1:${(servidor.address() as AddressInfo).port}/`,
    async encerrar() {
      servidor.close();
      // `close` alone would let requests in progress run on; upgraded sockets are not covered here
      // and are left to the origin.
      servidor.closeAllConnections();
      await interpretador.encerrar();
    },
  };
}
