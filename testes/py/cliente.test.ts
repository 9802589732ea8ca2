/*
 * Tests the client that queues Python runs and hands them to a worker one at a time. The worker is
 * a recorder: the tests play its part by calling the handlers the client installed, then let fake
 * time advance so that the queue moves. Each replacement worker is appended to a shared list, so
 * the last one is the current one and the list's length tells how many were created. Both shared
 * lists are emptied before each test.
 */
import { afterEach, beforeEach, expect, type Mock, test, vi } from 'vitest';
import { criarCliente, type MensagemDoWorker, type WorkerPython } from '../../public/src/py/cliente';

type WorkerFalso = WorkerPython & { postMessage: Mock<WorkerPython['postMessage']>; terminate: Mock };

let workers: WorkerFalso[];
let estados: string[];

/** Um worker que só anota o que recebe; quem testa responde por ele. */
function criarWorker(): WorkerFalso {
  // The handlers start as null and are filled in by the client; responder and the error test call
  // whatever it put there.
  const worker = { postMessage: vi.fn(), terminate: vi.fn(), onmessage: null, onerror: null };
  workers.push(worker);
  return worker;
}

function abrirCliente() {
  const cliente = criarCliente({ criarWorker });
  // The listener is added after the client exists, so estados holds only later changes and not the
  // initial loading state.
  cliente.aoMudarEstado((estado) => estados.push(estado));
  return cliente;
}

/** Entrega uma mensagem do worker mais novo e deixa a fila andar. */
async function responder(data: MensagemDoWorker) {
  workers.at(-1)?.onmessage?.(new MessageEvent('message', { data }));
  // Advancing by zero runs due timers and pending promise callbacks, so the next request has been
  // posted by the time the caller checks.
  await vi.advanceTimersByTimeAsync(0);
}

const resultado = (id: number, stdout = ''): MensagemDoWorker => ({
  tipo: 'resultado',
  id,
  stdout,
  erro: null,
});
/**
 * The default is evaluated at each call, so after a replacement this lists the ids sent to the new
 * worker, not to the old one.
 */
const pedidos = (worker = workers.at(-1)) => worker?.postMessage.mock.calls.map(([mensagem]) => mensagem.id);

beforeEach(() => {
  // Fake timers have to be in place before a test opens a client, so that its time limits run on
  // them.
  vi.useFakeTimers();
  workers = [];
  estados = [];
});
afterEach(() => void vi.useRealTimers());

test('uma execução por vez, na ordem, só depois de o Python carregar', async () => {
  const { executar } = abrirCliente();
  const primeira = executar({ code: 'a' });
  const segunda = executar({ code: 'b', stdin: '1' });
  // A minute of loading neither posts a request nor uses up the limit of the runs that wait.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(pedidos()).toEqual([]);

  await responder({ tipo: 'pronto' });
  expect(pedidos()).toEqual([1]);
  // No run has id 7, so this answer must be ignored and not handed to the run in progress.
  await responder(resultado(7, 'de outra'));
  await responder(resultado(1, 'a'));
  expect(await primeira).toEqual({ stdout: 'a', stderr: '', erro: null, tempoEsgotado: false });
  // The second request leaves only after the first is answered, with the omitted setup filled in
  // as an empty string.
  expect(workers[0]?.postMessage).toHaveBeenLastCalledWith({
    tipo: 'executar',
    id: 2,
    setup: '',
    code: 'b',
    stdin: '1',
  });
  await responder(resultado(2, 'b'));
  expect((await segunda).stdout).toBe('b');
});

test('passar do limite troca o worker, e a fila espera o novo', async () => {
  const { executar } = abrirCliente();
  await responder({ tipo: 'pronto' });
  const longa = executar({ code: 'a', limiteMs: 30_000 });
  const presa = executar({ code: 'b' });
  executar({ code: 'c' });

  // One millisecond short of the requested limit: the first run is still valid, and the second,
  // though queued all along, has not started its own.
  await vi.advanceTimersByTimeAsync(29_999);
  expect(estados).toEqual(['pronto']);
  await responder(resultado(1, 'a'));
  expect((await longa).tempoEsgotado).toBe(false);

  // presa was posted when longa was answered and asked for no limit of its own, so the default one
  // runs out within these 10 seconds.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await presa).toEqual({ stdout: '', stderr: '', erro: null, tempoEsgotado: true });
  expect(workers[0]?.terminate).toHaveBeenCalledOnce();
  expect(estados).toEqual(['pronto', 'carregando']);
  // Looks at the replacement worker, which gets nothing before it says it is ready. Then only 3 is
  // sent: the run that timed out is not repeated.
  expect(pedidos()).toEqual([]);
  await responder({ tipo: 'pronto' });
  expect(pedidos()).toEqual([3]);
});

test('o tempo em que o aparelho suspendeu a página não conta', async () => {
  const { executar } = abrirCliente();
  await responder({ tipo: 'pronto' });
  const suspensa = executar({ code: 'a' });
  // Lets the request go out and its timer be set before time jumps to the next timer.
  await vi.advanceTimersByTimeAsync(0);
  // Ao acordar, a página atende primeiro o relógio atrasado e só depois a resposta.
  await vi.advanceTimersToNextTimerAsync();
  // The answer arrives after a timer has already fired and still has to count, so one late firing
  // cannot by itself end a run.
  await responder(resultado(1, 'a'));
  expect((await suspensa).stdout).toBe('a');
});

test('se o carregamento falha, toda execução responde na hora com o motivo', async () => {
  const { executar, estado, mensagemErro } = abrirCliente();
  const antes = executar({ code: 'a' });
  await responder({ tipo: 'erro-carregamento', mensagem: 'sem internet' });
  const esperado = { stdout: '', stderr: '', erro: 'sem internet', tempoEsgotado: false };
  // The run queued before the failure and the one requested after it get the same answer.
  expect([await antes, await executar({ code: 'b' })]).toEqual([esperado, esperado]);
  expect([estado(), mensagemErro(), pedidos()]).toEqual(['erro', 'sem internet', []]);
});

test('sem workers, o cliente existe e diz que não há Python', async () => {
  const { executar, estado } = criarCliente({
    criarWorker() {
      throw new ReferenceError('Worker is not defined');
    },
  });
  // The exception from criarWorker has to be caught while the client is being created, since the
  // state is already an error here.
  expect(estado()).toBe('erro');
  expect((await executar({ code: 'a' })).erro).toMatch(/^Não consegui carregar o Python/);
});

test('um worker que morre não deixa ninguém esperando', async () => {
  const { executar, estado, mensagemErro } = abrirCliente();
  const morrer = () =>
    workers.at(-1)?.onerror?.(new ErrorEvent('error', { message: 'Uncaught Error: Sem memória' }));
  await responder({ tipo: 'pronto' });

  const interrompida = executar({ code: 'a' });
  await vi.advanceTimersByTimeAsync(0);
  morrer();
  // The browser's "Uncaught Error: " prefix is cut and only the message itself is kept.
  expect((await interrompida).erro).toBe('O Python parou de repente e está recomeçando. Sem memória');
  await responder({ tipo: 'pronto' });

  // Parado, ele também é trocado; e, se nem carrega, não adianta insistir.
  morrer();
  // The second worker died idle after loading, so a third replaces it. That one dies before being
  // ready, which ends the attempts: the count stays at 3 and later runs get the stored message.
  expect([estado(), workers.length]).toEqual(['carregando', 3]);
  morrer();
  expect([estado(), workers.length]).toEqual(['erro', 3]);
  expect((await executar({ code: 'b' })).erro).toBe(mensagemErro());
});
