import { existsSync, readdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Plugin } from 'vite';

const CONTEUDO = resolve(import.meta.dirname, '../public/content');
const CATALOGO_DE_TESTE = resolve(import.meta.dirname, '../testes/topicos-de-teste.ts');

/** Onde está o registro de um tópico ou desafio, esteja ou não no catálogo. */
export function arquivoDoTopico(id: string): string {
  const arquivo = readdirSync(CONTEUDO)
    .flatMap((area) => [join(CONTEUDO, area, id, 'index.ts'), join(CONTEUDO, area, `${id}.ts`)])
    .find(existsSync);
  if (!arquivo) throw new Error('não há tópico escrito com este nome');
  return arquivo;
}

/** Põe outro módulo no lugar do catálogo do curso, ao construir ou servir a página. */
const trocarCatalogo = (codigo: string): Plugin => ({
  name: 'outro-catalogo',
  load: (id) => (id.endsWith('/public/content/index.ts') ? codigo : undefined),
});

/** O catálogo pequeno dos testes. */
export const comTopicosDeTeste = trocarCatalogo(`export * from ${JSON.stringify(CATALOGO_DE_TESTE)}`);

/** Um catálogo de um tópico ou desafio só: abre depressa, mesmo que os outros estejam pela metade. */
export const comUmTopico = (area: string, id: string): Plugin =>
  trocarCatalogo(`
    import topico from ${JSON.stringify(arquivoDoTopico(id))};
    const area = { id: ${JSON.stringify(area)}, icone: '', titulo: 'Rascunho', topicos: [topico] };
    export const areas = area.id === 'desafios' ? [] : [area];
    export const desafios = area.id === 'desafios' ? [topico] : [];
    export const pronto = () => true;
  `);
