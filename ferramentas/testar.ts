import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { acharChromium } from './navegador';

/** Roda todas as conferências do projeto, mesmo depois de uma falha, e fecha com a soma delas. */

interface Contagem {
  passaram: number;
  falharam: number;
}

/** Roda um programa à vista de todos e devolve também o que ele escreveu. */
function rodar(comando: string, ...argumentos: string[]): Promise<{ passou: boolean; saida: string }> {
  const filho = spawn(comando, argumentos, {
    cwd: resolve(import.meta.dirname, '..'),
    stdio: ['ignore', 'pipe', 'inherit'],
    env: { DEBIAN_FRONTEND: 'noninteractive', ...process.env },
  });
  let saida = '';
  filho.stdout.setEncoding('utf8').on('data', (texto) => {
    process.stdout.write(texto);
    saida += texto;
  });
  return new Promise((acabar, falhar) => {
    filho.on('error', falhar).on('close', (codigo) => acabar({ passou: codigo === 0, saida }));
  });
}

/** Um script do package.json vale uma conferência, a não ser que termine com a sua própria contagem. */
async function conferir(script: string): Promise<Contagem> {
  console.log(`\n== ${script}`);
  const { passou, saida } = await rodar('npm', 'run', '--silent', script);
  const [, passaram = passou, falharam = 0] = /(\d+) passed, (\d+) failed\s*$/.exec(saida) ?? [];
  return contar(passou, Number(passaram), Number(falharam));
}

async function testar(): Promise<Contagem> {
  console.log('\n== testes');
  const pasta = mkdtempSync(join(tmpdir(), 'trevamo-testes-'));
  const relato = join(pasta, 'relato.json');
  const relatores = ['--reporter=default', '--reporter=json', `--outputFile.json=${relato}`];
  const { passou } = await rodar('npx', 'vitest', 'run', ...relatores);
  const { numPassedTests = 0, numFailedTests = 0 } = existsSync(relato)
    ? JSON.parse(readFileSync(relato, 'utf8'))
    : {};
  rmSync(pasta, { recursive: true });
  return contar(passou, numPassedTests, numFailedTests);
}

/** O que termina mal sem apontar o culpado, como um arquivo que nem carrega, ainda é uma falha. */
function contar(passou: boolean, passaram: number, falharam: number): Contagem {
  return { passaram, falharam: passou ? falharam : Math.max(1, falharam) };
}

async function instalarChromium(): Promise<void> {
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Instalando o Chromium…');
    await rodar('apt-get', 'update', '-qq');
    await rodar('apt-get', 'install', '-y', '-qq', 'chromium');
  }
  if (!acharChromium()) {
    console.error(
      'Os testes abrem a página no Chromium: instale-o (no Debian, sudo apt-get install chromium).',
    );
  }
}

if (!acharChromium()) await instalarChromium();

const contagens = [
  await conferir('tipos'),
  await conferir('lint'),
  await conferir('construir'),
  await testar(),
  await conferir('conferir'),
];
const somar = (chave: keyof Contagem) => contagens.reduce((soma, contagem) => soma + contagem[chave], 0);
console.log(`\n${somar('passaram')} passed, ${somar('falharam')} failed`);
process.exitCode = somar('falharam') ? 1 : 0;
