// @vitest-environment node
import { spawnSync } from 'node:child_process';
import {
  chmodSync,
  cpSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { acabar } from '../python/acabar';

const RAIZ = resolve(import.meta.dirname, '../..');

let pasta: string;

// Works on a copy of the scripts in `curso`, so an installation that fails or is interrupted never
// touches the real project.
beforeEach(() => {
  pasta = mkdtempSync(join(tmpdir(), 'trevamo-instalar-'));
  mkdirSync(join(pasta, 'bin'));
  for (const arquivo of ['iniciar.sh', 'ferramentas/instalar.sh', 'package-lock.json']) {
    cpSync(join(RAIZ, arquivo), join(pasta, 'curso', arquivo));
  }
});

afterEach(() => rmSync(pasta, { recursive: true }));

/**
 * Creates a fake executable in `bin`, the folder that `iniciar` uses as the whole PATH. Call it
 * before `iniciar`.
 */
function programa(nome: string, codigo: string): void {
  writeFileSync(join(pasta, 'bin', nome), `#!/bin/sh\n${codigo}\n`);
  chmodSync(join(pasta, 'bin', nome), 0o755);
}

/** Roda `iniciar.sh` de outra pasta, num computador que só tem os programas criados acima. */
function iniciar(curso = 'curso') {
  // The two outside commands that are linked in from the real system. `symlinkSync` fails if the
  // link exists, so a test can call `iniciar` once.
  for (const nome of ['dirname', 'cat']) {
    const caminho = spawnSync('/bin/sh', ['-c', `command -v ${nome}`], { encoding: 'utf8' }).stdout.trim();
    symlinkSync(caminho, join(pasta, 'bin', nome));
  }
  // Replaces the environment instead of extending it; otherwise the real `node` and `npm` would be
  // found.
  const env = { PATH: join(pasta, 'bin') };
  return spawnSync('/bin/bash', [join(pasta, curso, 'iniciar.sh')], { env, encoding: 'utf8', cwd: pasta });
}

test('sem Node.js, diz o que instalar', () => {
  const { status, stderr } = iniciar();
  // In these patterns `.` doesn't match a line break, so the message must be exactly one line,
  // with no shell errors around it.
  expect([status, stderr]).toEqual([1, expect.stringMatching(/^O curso precisa do Node\.js 22\.12.*\n$/)]);
});

// The edges matter: 22.11.0 is just under the 22.12 named in the message, and 21.7.3 is refused
// although 20.19.0 gets as far as the installation in a later test.
test.each(['18.20.4', '20.9.0', '21.7.3', '22.11.0'])('o Node.js %s não serve', (versao) => {
  programa('node', `echo v${versao}`);
  programa('npm', 'exit 0');
  const { status, stderr } = iniciar();
  expect([status, stderr]).toEqual([1, expect.stringMatching(new RegExp(`^O curso .* v${versao}: .*\n$`))]);
});

test('uma pasta em que a página não se constrói é recusada antes de tudo', () => {
  // No `node` was created here, so getting the message about "#" and not the one about Node.js
  // proves that the folder is checked first.
  cpSync(join(pasta, 'curso'), join(pasta, 'C#/curso'), { recursive: true });
  const { status, stderr } = iniciar('C#/curso');
  expect([status, stderr]).toEqual([
    1,
    expect.stringMatching(/^O curso não funciona numa pasta com "#".*\n$/),
  ]);
});

test('fechar o terminal no meio da instalação não deixa o npm rodando', async () => {
  programa('node', 'echo v20.19.0');
  // Ignores HUP and TERM, writes its own process number and hangs up the parent script. `exec`
  // keeps both the number and the ignored signals, so a polite request to stop has no effect on
  // the `sleep`. The full path is needed because PATH has no `sleep`.
  programa('npm', 'trap "" HUP TERM; echo $$; kill -HUP $PPID; exec /bin/sleep 600');
  expect(iniciar().status).toBe(130);
  // The log is the output of the fake npm, here just the process number, so it converts straight
  // to a number.
  await acabar(Number(readFileSync(join(pasta, 'curso/instalacao.log'), 'utf8')));
});

test('uma instalação que falha vira uma frase, com o relato do npm ao lado', () => {
  programa('node', 'echo v22.12.0');
  // Echoes its arguments to stderr, so finding `network ci` in the log proves both the subcommand
  // used and that stderr is kept there.
  programa('npm', 'echo "npm error network $*" >&2; exit 1');
  const { status, stderr } = iniciar();
  expect([status, stderr]).toEqual([1, expect.stringMatching(/^Não consegui instalar as dependências.*\n$/)]);
  expect(readFileSync(join(pasta, 'curso/instalacao.log'), 'utf8')).toContain('npm error network ci');
});

test('uma instalação feita por um Node.js que não serve é refeita', () => {
  programa('node', 'echo v22.12.0');
  programa('npm', 'echo "$*"; exit 1');
  // O npm terminou, mas pulou a parte nativa do Vite.
  mkdirSync(join(pasta, 'curso/node_modules'));
  // npm leaves this file in `node_modules` after installing, so the folder looks complete. The
  // `ci` in the log shows that npm was called anyway.
  writeFileSync(join(pasta, 'curso/node_modules/.package-lock.json'), '{}');
  iniciar();
  expect(readFileSync(join(pasta, 'curso/instalacao.log'), 'utf8')).toContain('ci');
});
