/*
 * Drives julgar with a fake interpreter, so that verdicts and requested runs can be checked
 * without executing a program. The fake answers by the program text it receives: SOLUCAO is the
 * exercise's solution and aluno the student's program. The tests share one exercise, which the
 * last one adapts to verification mode.
 */
import { expect, test, vi } from 'vitest';
import { julgar, LIMITE_VERIFICACAO_MS } from '../../public/src/judge/juiz';
import type { Executar, Julgavel, ResultadoExecucao } from '../../public/src/tipos';

/**
 * The second case brings its own esperado, so the solution need not run for it. The third is empty
 * and must be run with an empty stdin and just the shared setup.
 */
const exercicio: Julgavel = {
  id: 'x-01',
  modo: 'stdin',
  setup: 'base = 1',
  casos: [{ stdin: 'a' }, { stdin: 'b', setup: 'extra = 2', esperado: 'dado' }, {}],
  tolerancia: null,
  solucao: 'SOLUCAO',
};

/** Um interpretador em que cada programa tem uma resposta combinada. */
function interpretador(respostas: Record<string, Partial<ResultadoExecucao>>) {
  // The agreed answer is spread last, so it overrides the defaults of a silent, successful run. A
  // program without an entry spreads undefined and keeps them.
  return vi.fn<Executar>(async ({ code }) => ({
    stdout: '',
    stderr: '',
    erro: null,
    tempoEsgotado: false,
    ...respostas[code],
  }));
}

test('cada caso roda a solução, se falta a saída esperada, e depois o programa, com a mesma entrada', async () => {
  const executar = interpretador({
    SOLUCAO: { stdout: 'dado' },
    aluno: { stdout: 'dado\n', stderr: 'aviso' },
  });
  expect(await julgar(exercicio, 'aluno', executar)).toMatchObject({
    veredito: 'Accepted',
    casoIndice: null,
  });
  // Three cases give 2 + 1 + 2 = 5 runs. The shared setup ends in a newline, so that a case's own
  // setup starts on a new line.
  expect(executar.mock.calls.map(([pedido]) => pedido)).toEqual([
    { setup: 'base = 1\n', stdin: 'a', code: 'SOLUCAO' },
    { setup: 'base = 1\n', stdin: 'a', code: 'aluno' },
    { setup: 'base = 1\nextra = 2', stdin: 'b', code: 'aluno' },
    { setup: 'base = 1\n', stdin: '', code: 'SOLUCAO' },
    { setup: 'base = 1\n', stdin: '', code: 'aluno' },
  ]);
});

test.each<[Partial<ResultadoExecucao>, object]>([
  [{ stdout: 'outro' }, { veredito: 'Wrong Answer', esperado: 'dado', obtido: 'outro', erro: null }],
  [
    { stdout: 'meio', erro: 'ZeroDivisionError' },
    { veredito: 'Runtime Error', esperado: null, obtido: 'meio', erro: 'ZeroDivisionError' },
  ],
  [{ tempoEsgotado: true }, { veredito: 'Time Limit', esperado: null, obtido: null, erro: null }],
])('o primeiro caso que falha encerra o julgamento: %j', async (resposta, veredito) => {
  const executar = interpretador({ SOLUCAO: { stdout: 'dado' }, aluno: resposta });
  expect(await julgar(exercicio, 'aluno', executar)).toEqual({ ...veredito, casoIndice: 0 });
  // One run of the solution and one of the student's program, both for case 0; a third would mean
  // that judging went on to case 1.
  expect(executar).toHaveBeenCalledTimes(2);
});

test.each([
  [{ erro: 'NameError: x' }, 'Solução do exercício x-01 falhou no caso 0: NameError: x'],
  [{ tempoEsgotado: true }, 'Solução do exercício x-01 falhou no caso 0: tempo esgotado'],
])('uma solução que não roda é defeito do exercício, não do estudante: %j', async (resposta, mensagem) => {
  const executar = interpretador({ SOLUCAO: resposta });
  await expect(julgar(exercicio, 'aluno', executar)).rejects.toThrow(mensagem);
});

test('a verificação é uma execução só, com o limite maior, que também pode se esgotar', async () => {
  const executar = vi.fn<Executar>(async () => ({ stdout: '', stderr: '', erro: null, tempoEsgotado: true }));
  const verificavel: Julgavel = { ...exercicio, modo: 'verificacao', casos: [{}], verificacao: '' };
  // A timeout here belongs to no case, hence the null index, unlike the 0 reported in stdin mode.
  expect(await julgar(verificavel, 'aluno', executar)).toMatchObject({
    veredito: 'Time Limit',
    casoIndice: null,
  });
  expect(executar).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ limiteMs: LIMITE_VERIFICACAO_MS }),
  );
});
