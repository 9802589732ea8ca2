/*
 * Builds the minimal page into a temporary folder, adds the data files and serves both along with
 * the interpreter the caller supplies. The caller gets the address and must call encerrar, or the
 * server and the folder remain.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import type { Origem } from '../../../interpretador/origem';
import { abrirServidor } from '../../../interpretador/servidor';
import { ARQUIVOS_DADOS } from '../../../public/src/py/runner-core';
import configuracao from '../../../vite.config';

/** Constrói a página mínima como a do curso se constrói e a serve com três arquivos de dados de uma linha. */
export async function servir(interpretador: Origem) {
  const pagina = mkdtempSync(join(tmpdir(), 'trevamo-interpretador-'));
  // With configFile off, the course's configuration is not loaded as a whole; its worker options
  // alone are passed on.
  await build({
    configFile: false,
    logLevel: 'error',
    root: import.meta.dirname,
    base: './',
    worker: configuracao.worker,
    build: { outDir: pagina, target: 'es2022' },
  });
  mkdirSync(join(pagina, 'data'));
  // The accented word makes a wrong text encoding visible to whoever reads the file.
  for (const nome of ARQUIVOS_DADOS) writeFileSync(join(pagina, 'data', nome), `${nome}: ação\n`);

  const servidor = await abrirServidor({ pagina, interpretador });
  return {
    pagina,
    endereco: servidor.endereco,
    // The server stops before the folder it serves is removed.
    async encerrar() {
      await servidor.encerrar();
      rmSync(pagina, { recursive: true });
    },
  };
}
