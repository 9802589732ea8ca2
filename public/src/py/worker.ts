/**
 * O worker do Python: carrega o interpretador assim que nasce e depois atende um pedido por vez. O cliente
 * nunca manda o segundo antes da resposta do primeiro.
 */

import { INTERPRETADOR_CDN } from '../configuracao';
import type { MensagemAoWorker, MensagemDoWorker } from './cliente';
import {
  ARQUIVOS_DADOS,
  type Carregador,
  carregarPython,
  criarExecutor,
  type Executor,
  instalarDados,
  origemInterpretador,
} from './runner-core';

const aqui = import.meta.url;
const origem = origemInterpretador(location.hostname, aqui);

const SEM_VENDOR =
  'Não achei a pasta vendor/ ao lado da página. Para servi-la de outro jeito, rode npm run construir depois que ./iniciar.sh baixar o Python.';

const responder = (mensagem: MensagemDoWorker) => postMessage(mensagem);

async function iniciar(): Promise<Executor> {
  const modulo = `${origem}pyodide.mjs`;
  const { loadPyodide }: { loadPyodide: Carregador } = await import(/* @vite-ignore */ modulo).catch(
    async (falha) => {
      // A importação não diz por que falhou: o servidor pode só estar desligado.
      const resposta = await fetch(modulo).catch(() => null);
      throw origem !== INTERPRETADOR_CDN && resposta?.status === 404 ? new Error(SEM_VENDOR) : falha;
    },
  );
  const [python, arquivos] = await Promise.all([
    carregarPython(loadPyodide, origem),
    Promise.all(ARQUIVOS_DADOS.map(async (nome) => ({ nome, conteudo: await buscar(nome) }))),
  ]);
  instalarDados(python, arquivos);
  return criarExecutor(python);
}

async function buscar(nome: string): Promise<string> {
  const resposta = await fetch(new URL(`../../data/${nome}`, aqui));
  if (!resposta.ok) throw new Error(`não achei data/${nome}`);
  return resposta.text();
}

/** Sem o núcleo, ou com ele pela metade, o Pyodide só escreve no console e espera para sempre. */
function faltarNucleo(): Promise<never> {
  const { instantiateStreaming } = WebAssembly;
  return new Promise((_, falhar) => {
    const instanciar: typeof instantiateStreaming = (...nucleo) => {
      const instancia = instantiateStreaming(...nucleo);
      instancia.catch(falhar);
      return instancia;
    };
    Object.assign(WebAssembly, { instantiateStreaming: instanciar });
  });
}

function contarFalha(falha: Error) {
  const conselho =
    origem === INTERPRETADOR_CDN
      ? `Confira a internet (ele vem de ${new URL(INTERPRETADOR_CDN).host}) e recarregue a página.`
      : 'Rode ./iniciar.sh (com internet na primeira vez) e recarregue a página.';
  const mensagem = `Não consegui carregar o Python. ${conselho} ${falha.message}`;
  responder({ tipo: 'erro-carregamento', mensagem });
}

const executor = Promise.race([iniciar(), faltarNucleo()]);
executor.then(() => {
  addEventListener('unhandledrejection', aoEscapar);
  responder({ tipo: 'pronto' });
}, contarFalha);

addEventListener('message', async ({ data }: MessageEvent<MensagemAoWorker>) => {
  if (data.tipo !== 'executar') return;
  const executar = await executor;
  responder({ tipo: 'resultado', id: data.id, ...(await executar(data)) });
});

/**
 * Quando o interpretador quebra de vez, a resposta nunca vem e a falha só aparece aqui. Solta como erro, ela
 * chega ao cliente, que começa outro worker. O `exit()` de um programa também passa por aqui, mas vai no
 * resultado como qualquer erro dele.
 */
function aoEscapar(evento: PromiseRejectionEvent) {
  evento.preventDefault();
  if (!['SystemExit', 'KeyboardInterrupt'].includes(evento.reason?.type)) reportError(evento.reason);
}
