import { resolve } from 'node:path';
import type { Plugin } from 'vite';

const CATALOGO = resolve(import.meta.dirname, '../testes/navegador/topicos-de-teste.ts');

/** Põe o catálogo pequeno dos testes no lugar do catálogo do curso, ao construir ou servir a página. */
export const comTopicosDeTeste: Plugin = {
  name: 'topicos-de-teste',
  load: (id) =>
    id.endsWith('/public/content/index.ts') ? `export * from ${JSON.stringify(CATALOGO)}` : undefined,
};
