import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { TestProject } from 'vitest/node';
import { servirConstruida } from '../../ferramentas/construida';
import { comTopicosDeTeste } from '../../ferramentas/topicos';

declare module 'vitest' {
  interface ProvidedContext {
    /** Onde está a página construída com o catálogo de teste e onde está a do curso. */
    enderecos: { teste: string; curso: string };
  }
}

/** Constrói as duas páginas uma vez para todos os testes do navegador e as serve enquanto eles rodam. */
export default async function preparar(projeto: TestProject) {
  const pasta = mkdtempSync(join(tmpdir(), 'trevamo-paginas-'));
  const [teste, curso] = await Promise.all([
    servirConstruida(join(pasta, 'teste'), [comTopicosDeTeste]),
    servirConstruida(join(pasta, 'curso')),
  ]);
  projeto.provide('enderecos', { teste: teste.endereco, curso: curso.endereco });
  return async () => {
    await Promise.all([teste.encerrar(), curso.encerrar()]);
    rmSync(pasta, { recursive: true, force: true });
  };
}
