/** O Python sem página nenhuma, para julgar exercícios nos testes e na conferência do conteúdo. */

import { readFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { criarCliente, type MensagemDoWorker, type WorkerPython } from '../public/src/py/cliente';
import {
  ARQUIVOS_DADOS,
  type ArquivoDados,
  carregarPython,
  criarExecutor,
  instalarDados,
} from '../public/src/py/runner-core';
import type { Executar } from '../public/src/tipos';
import { prepararAmbiente } from './substituto/ambiente';
import { abrirProcesso, type Processo } from './substituto/processo';
import { criarInterpretador } from './substituto/pyodide';

const DADOS = resolve(import.meta.dirname, '../public/data');

/** Um interpretador só de quem o abriu, com a fila e os limites de tempo que a página tem. */
export async function abrirPython(): Promise<{ executar: Executar; fechar(): Promise<void> }> {
  const python = await prepararAmbiente();
  const dados = await lerDados();
  let processo: Processo;
  let worker: WorkerPython;
  const { executar } = criarCliente({
    criarWorker() {
      processo = abrirProcesso(python);
      worker = criarWorker(processo, dados);
      return worker;
    },
  });
  return {
    executar,
    async fechar() {
      // Uma execução em curso termina antes: interrompida, ela faria o cliente abrir outro processo.
      await executar({ code: '' });
      worker.terminate();
      await processo.fim;
    },
  };
}

const lerDados = (): Promise<ArquivoDados[]> =>
  Promise.all(
    ARQUIVOS_DADOS.map(async (nome) => ({ nome, conteudo: await readFile(join(DADOS, nome), 'utf8') })),
  );

/** Faz o papel do worker da página, neste mesmo processo do Node. */
function criarWorker({ perguntar, encerrar, fim }: Processo, dados: ArquivoDados[]): WorkerPython {
  const interpretador = criarInterpretador(async (pedido) =>
    JSON.parse(await perguntar(JSON.stringify(pedido))),
  );
  const executor = carregarPython(async () => interpretador, '').then((python) => {
    instalarDados(python, dados);
    return criarExecutor(python);
  });

  const worker: WorkerPython = {
    onmessage: null,
    onerror: null,
    async postMessage({ id, ...pedido }) {
      const executar = await executor;
      // Uma falha aqui é o fim do processo, que se anuncia abaixo.
      await executar(pedido).then(
        (resultado) => responder({ tipo: 'resultado', id, ...resultado }),
        () => {},
      );
    },
    terminate() {
      worker.onerror = null;
      encerrar();
    },
  };
  const responder = (data: MensagemDoWorker) => worker.onmessage?.(new MessageEvent('message', { data }));
  executor.then(
    () => responder({ tipo: 'pronto' }),
    (falha: Error) => responder({ tipo: 'erro-carregamento', mensagem: falha.message }),
  );
  fim.then(() => worker.onerror?.({ message: 'O processo do Python acabou.' } as ErrorEvent));
  return worker;
}
