import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, mergeConfig, type Plugin } from 'vite';
import type { TestProject } from 'vitest/node';
import { comTopicosDeTeste } from '../../ferramentas/topicos-de-teste';
import { abrirSubstituto, adiar } from '../../interpretador/origem';
import { abrirServidor } from '../../interpretador/servidor';
import configuracao from '../../vite.config';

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
    servirPagina(join(pasta, 'teste'), [comTopicosDeTeste]),
    servirPagina(join(pasta, 'curso'), []),
  ]);
  projeto.provide('enderecos', { teste: teste.endereco, curso: curso.endereco });
  return async () => {
    await Promise.all([teste.encerrar(), curso.encerrar()]);
    rmSync(pasta, { recursive: true, force: true });
  };
}

async function servirPagina(pagina: string, plugins: Plugin[]) {
  await build(
    mergeConfig(configuracao, {
      configFile: false,
      logLevel: 'error',
      plugins,
      build: { outDir: pagina, reportCompressedSize: false },
    }),
  );
  return abrirServidor({ pagina, interpretador: adiar(abrirSubstituto) });
}
