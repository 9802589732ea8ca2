import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import type { ChecagemLab } from '../../public/src/tipos';

/** Os números que um artigo cita do projeto guiado são os que o projeto dá. */

/** A exportação padrão de cada `medidas/<topico>.ts`. */
interface Comparacao {
  projeto: ChecagemLab[];
  /** O que o artigo cita. */
  medidas: unknown;
  /** Uma expressão em Python que, depois da última etapa, dá os mesmos valores. */
  contas: string;
}

const PASTA = join(import.meta.dirname, 'medidas');

/** Um resultado em JSON, sem as últimas casas, em que duas somas iguais podem discordar. */
const ler = (json: string) =>
  JSON.parse(json, (_, valor) => (typeof valor === 'number' ? Number(valor.toPrecision(12)) : valor));

let python: Awaited<ReturnType<typeof abrirPython>>;
beforeAll(async () => {
  python = await abrirPython();
});
afterAll(() => python?.fechar());

test.each(readdirSync(PASTA).map((arquivo) => basename(arquivo, '.ts')))('%s', async (topico) => {
  const { projeto, medidas, contas }: Comparacao = (await import(join(PASTA, `${topico}.ts`))).default;
  const { setup, solucao } = projeto.at(-1)!;
  const code = `${solucao}\nimport json\nprint(json.dumps(${contas}))`;
  const { stdout, erro } = await python.executar({ setup, code, limiteMs: 100_000 });
  expect(erro).toBeNull();
  expect(ler(stdout.trim().split('\n').at(-1)!)).toEqual(ler(JSON.stringify(medidas)));
});
