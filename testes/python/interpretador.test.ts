/*
 * Exercises the Python interpreter through Node: isolation between consecutive programs, the shape
 * of results, data files, memory, time limits and the end of its process. The tests share one
 * interpreter and run in order, which the isolation and process tests rely on, since they compare
 * one execution with the next.
 */
import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import { acabar } from './acabar';
import { ESTRAGOS, RESULTADOS } from './casos';

let python: Awaited<ReturnType<typeof abrirPython>>;

beforeAll(async () => {
  python = await abrirPython();
});
afterAll(() => python.fechar());

const imprime = async (code: string) => (await python.executar({ code })).stdout.trim();

test.each(ESTRAGOS)('um programa não estraga o próximo: %s', async (_, antes, depois, saida) => {
  expect((await python.executar({ code: antes })).erro).toBeNull();
  // Runs in the same interpreter right after `antes`, so whatever that program left behind would
  // show up in this output or error.
  expect(await python.executar({ code: depois })).toMatchObject({ stdout: saida, erro: null });
});

test.each(RESULTADOS)('%s', async (_, pedido, [stdout, stderr, erro]) => {
  const resultado = await python.executar(pedido);
  expect(resultado).toMatchObject({ stdout, stderr, tempoEsgotado: false });
  // Only the end of the error is compared. Every text ends with an empty string, so the second
  // condition is what makes an empty `erro` demand that there be no error at all.
  expect(resultado.erro ?? '').toSatisfy((texto: string) => texto.endsWith(erro) && !erro === !texto);
});

test('os leitores do pandas acham os arquivos de dados', async () => {
  const code = 'import pandas\nprint(pandas.read_csv("/dados/titanic.csv").shape)';
  expect(await imprime(code)).toBe('(891, 12)');
});

test('a saída que ninguém vai ler não ocupa memória', async () => {
  const pico = 'import resource\nprint(resource.getrusage(resource.RUSAGE_SELF).ru_maxrss)';
  // `ru_maxrss` is a peak that never goes down within a process, so memory used and then released
  // would still show. The loop prints about 500 MB, and the peak may grow by less than 30%.
  const antes = Number(await imprime(pico));
  await python.executar({ code: 'for _ in range(500):\n    print("a" * 1_000_000)' });
  expect(Number(await imprime(pico)) / antes).toBeLessThan(1.3);
});

test('o programa que passa do tempo acaba junto com o processo dele', async () => {
  // Asked in a separate run beforehand, because the program that exceeds its time never gets to
  // report anything.
  const pid = Number(await imprime('import os\nprint(os.getpid())'));
  // Uma conta só, em C, que o próprio Python não consegue interromper.
  const { tempoEsgotado } = await python.executar({ code: 'print(9 ** 9 ** 9)', limiteMs: 500 });
  expect(tempoEsgotado).toBe(true);
  await acabar(pid);
  expect(await imprime('print(1)')).toBe('1');
});

test('nada sobra de um Node que morre de repente com um programa rodando', async () => {
  const node = execFile(process.execPath, ['--import', 'tsx', join(import.meta.dirname, 'preso.ts')]);
  // The first output of the child is read as a process id; later calls to `achar` change nothing,
  // since a promise settles once.
  const pid = await new Promise<number>((achar) => node.stdout?.on('data', (texto) => achar(Number(texto))));
  // SIGKILL cannot be caught, so Node has no chance to run any cleanup of its own.
  node.kill('SIGKILL');
  await acabar(pid);
});
