import { join, resolve } from 'node:path';
import { INTERPRETADOR_CDN } from '../public/src/configuracao';
import { PASTA_INTERPRETADOR } from '../public/src/py/runner-core';
import { type Atender, criarArquivos, recusar } from './arquivos';
import { type Conectar, recusarConexao } from './conexoes';
import { trazerDistribuicao } from './distribuicao';

/** Quem responde pelos endereços em `/vendor/`: a distribuição em disco ou o Python deste computador. */
export interface Origem {
  atender: Atender;
  /** Só o Python deste computador fala por WebSocket. */
  conectar?: Conectar;
  encerrar(): Promise<void>;
}

const RAIZ = resolve(import.meta.dirname, '..');
const VENDOR = join(RAIZ, 'public/vendor');

/** Onde fica o interpretador da página, depois de baixado. */
export const DISTRIBUICAO = join(VENDOR, PASTA_INTERPRETADOR);

/**
 * Responde desde já por uma origem que ainda vai abrir. Os pedidos esperam por ela; sem nenhum, e sem
 * `abrir`, ela nem começa.
 */
export function adiar(criar: () => Promise<Origem>): Required<Origem> & { abrir(): Promise<void> } {
  let abrindo: Promise<Origem> | undefined;
  let aberta: Origem | undefined;
  async function abrir() {
    abrindo ??= criar();
    aberta = await abrindo;
  }
  return {
    abrir,
    atender(pedido, resposta) {
      abrir().then(
        () => aberta?.atender(pedido, resposta) || recusar(resposta, 404),
        () => recusar(resposta, 503),
      );
      return true;
    },
    conectar(pedido, conexao, inicio) {
      // Quem tem o direito de se conectar já buscou o módulo, e com isso abriu a origem.
      if (aberta?.conectar) aberta.conectar(pedido, conexao, inicio);
      else recusarConexao(conexao);
    },
    encerrar: async () => aberta?.encerrar(),
  };
}

/** O interpretador em disco, baixado se ainda não estiver lá; sem acesso à CDN, o Python deste computador. */
export async function abrirInterpretador(avisar: (mensagem: string) => void): Promise<Origem> {
  try {
    await trazerDistribuicao({
      destino: DISTRIBUICAO,
      nucleo: join(RAIZ, 'node_modules/pyodide'),
      cdn: INTERPRETADOR_CDN,
      avisar,
    });
  } catch (erro) {
    avisar(`${(erro as Error).message}; por enquanto, o curso roda com o Python deste computador.`);
    return abrirSubstituto(avisar);
  }
  return { atender: criarArquivos(VENDOR, '/vendor/'), encerrar: async () => {} };
}

export async function abrirSubstituto(avisar?: (mensagem: string) => void): Promise<Origem> {
  const { prepararAmbiente } = await import('./substituto/ambiente');
  const { criarSubstituto } = await import('./substituto/index');
  return criarSubstituto({ python: await prepararAmbiente({ avisar }) });
}
