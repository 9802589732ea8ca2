/**
 * O único caminho da página até o Python, que mora num worker para que um programa sem fim nunca a congele.
 * Roda um programa por vez, na ordem pedida; quem passa do limite de tempo leva o worker junto, e outro
 * começa do zero.
 */

import type { Cliente, EstadoPython, Limpeza, PedidoExecucao, ResultadoExecucao } from '../tipos';

export interface MensagemAoWorker {
  tipo: 'executar';
  id: number;
  setup: string;
  code: string;
  stdin: string;
}

export type MensagemDoWorker =
  | { tipo: 'pronto' }
  | { tipo: 'erro-carregamento'; mensagem: string }
  | { tipo: 'resultado'; id: number; stdout: string; stderr?: string; erro: string | null };

/** O que o cliente usa de um `Worker`. */
export interface WorkerPython {
  postMessage(mensagem: MensagemAoWorker): void;
  terminate(): void;
  onmessage: ((evento: MessageEvent<MensagemDoWorker>) => void) | null;
  onerror: ((evento: ErrorEvent) => void) | null;
}

/** O limite das execuções que não pedem o seu próprio. */
export const LIMITE_MS = 10_000;

const SEGUNDO = 1000;

interface Opcoes {
  criarWorker: () => WorkerPython;
  limiteMs?: number;
}

interface Pendente {
  id: number;
  pararRelogio: Limpeza;
  concluir(resultado: ResultadoExecucao): void;
}

const SEM_SAIDA: ResultadoExecucao = { stdout: '', stderr: '', erro: null, tempoEsgotado: false };

export function criarCliente({ criarWorker, limiteMs = LIMITE_MS }: Opcoes): Cliente {
  const ouvintes: ((estado: EstadoPython) => void)[] = [];
  let estado: EstadoPython = 'carregando';
  let mensagemErro: string | null = null;
  /** Solta a execução que espera o carregamento: só a primeira da fila chega a esperar. */
  let liberar = () => {};
  let fila: Promise<unknown> = Promise.resolve();
  let pendente: Pendente | null = null;
  let proximoId = 1;
  let worker = iniciarWorker();

  function mudarEstado(novo: EstadoPython) {
    estado = novo;
    for (const avisar of ouvintes) avisar(novo);
    if (novo !== 'carregando') liberar();
  }

  function iniciarWorker(): WorkerPython | null {
    try {
      const novo = criarWorker();
      novo.onmessage = ({ data }) => receber(data);
      novo.onerror = ({ message = '' }) => aoQuebrar(message.replace(/^Uncaught (Error: )?/, ''));
      return novo;
    } catch (falha) {
      desistir(
        `Não consegui carregar o Python: este navegador não o deixa rodar. ${(falha as Error).message}`,
      );
      return null;
    }
  }

  function receber(mensagem: MensagemDoWorker) {
    if (mensagem.tipo === 'pronto') mudarEstado('pronto');
    if (mensagem.tipo === 'erro-carregamento') desistir(mensagem.mensagem);
    if (mensagem.tipo === 'resultado' && mensagem.id === pendente?.id) {
      const { stdout, stderr = '', erro } = mensagem;
      concluir({ stdout, stderr, erro, tempoEsgotado: false });
    }
  }

  /** Um worker que não chega a começar, ou que morre, não manda mensagem nenhuma: só este aviso. */
  function aoQuebrar(motivo: string) {
    if (estado === 'carregando') {
      worker?.terminate();
      desistir(`Não consegui carregar o Python. Recarregue a página. ${motivo}`.trim());
    } else if (estado === 'pronto') {
      recomecar({ ...SEM_SAIDA, erro: `O Python parou de repente e está recomeçando. ${motivo}`.trim() });
    }
  }

  function desistir(mensagem: string) {
    mensagemErro = mensagem;
    mudarEstado('erro');
  }

  /** Interromper um programa só é possível matando o worker; o próximo da fila espera o novo carregar. */
  function recomecar(resultado: ResultadoExecucao) {
    worker?.terminate();
    mudarEstado('carregando');
    worker = iniciarWorker();
    concluir(resultado);
  }

  function concluir(resultado: ResultadoExecucao) {
    if (!pendente) return;
    pendente.pararRelogio();
    pendente.concluir(resultado);
    pendente = null;
  }

  async function rodar({ setup = '', code, stdin = '', limiteMs: limite = limiteMs }: PedidoExecucao) {
    if (estado === 'carregando') await new Promise<void>((carregou) => (liberar = carregou));
    if (estado === 'erro') return { ...SEM_SAIDA, erro: mensagemErro };
    return new Promise<ResultadoExecucao>((resolver) => {
      const id = proximoId++;
      const pararRelogio = esperar(limite, () => recomecar({ ...SEM_SAIDA, tempoEsgotado: true }));
      pendente = { id, pararRelogio, concluir: resolver };
      worker?.postMessage({ tipo: 'executar', id, setup, code, stdin });
    });
  }

  return {
    executar(pedido) {
      const execucao = fila.then(() => rodar(pedido));
      fila = execucao.catch(() => {});
      return execucao;
    },
    estado: () => estado,
    mensagemErro: () => mensagemErro,
    aoMudarEstado: (cb) => void ouvintes.push(cb),
  };
}

/**
 * Chama `cb` depois de `ms` com a página acordada. Um celular a suspende, e o Python com ela, quando o estudante troca
 * de aplicativo: contado de segundo em segundo, esse tempo vale no máximo um.
 */
function esperar(ms: number, cb: () => void): Limpeza {
  let relogio: ReturnType<typeof setTimeout>;
  const contar = (faltam: number) => {
    const seguir = () => (faltam > SEGUNDO ? contar(faltam - SEGUNDO) : cb());
    relogio = setTimeout(seguir, Math.min(faltam, SEGUNDO));
  };
  contar(ms);
  return () => clearTimeout(relogio);
}
