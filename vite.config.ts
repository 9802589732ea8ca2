import { cpSync, existsSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { defineConfig, type Plugin } from 'vite';
import { DISTRIBUICAO } from './interpretador/origem';
import { interpretador } from './interpretador/vite';
import { MEDICAO } from './public/src/configuracao';
import { PASTA_INTERPRETADOR } from './public/src/py/runner-core';

const pasta = (nome: string) => resolve(import.meta.dirname, nome);

/**
 * Leva para a página construída os arquivos de dados que o código do estudante lê e, se já foi baixado, o
 * interpretador: servida por este computador ou pelo aplicativo do celular, é ao lado dela que ele é procurado.
 */
const dados: Plugin = {
  name: 'dados',
  apply: 'build',
  writeBundle({ dir = '' }) {
    cpSync(pasta('public/data'), join(dir, 'data'), { recursive: true });
    if (existsSync(DISTRIBUICAO))
      cpSync(DISTRIBUICAO, join(dir, 'vendor', PASTA_INTERPRETADOR), { recursive: true });
  },
};

/** Escreve na página a tabela do contador de visitas, que roda antes de qualquer módulo. */
const medicao: Plugin = {
  name: 'medicao',
  transformIndexHtml: (html) => html.replace('%MEDICAO%', JSON.stringify(MEDICAO)),
};

/** "ml/knn/teoria.ts" e "ml/projetos/knn.ts" ficam juntos, no arquivo "ml-knn". */
function nomeDoConteudo(id: string): string | null {
  const achado = /\/public\/content\/([^/]+)\/(?:projetos\/)?([^/.]+)/.exec(id);
  return achado ? `${achado[1]}-${achado[2]}` : null;
}

/**
 * O que tópicos e laboratórios usam em comum fica à parte. Senão iria dentro de um tópico, ou do arquivo que importa
 * todos eles, e uma palavra mudada numa lição trocaria o nome de dezenas de outros arquivos.
 */
const COMUM =
  /\/public\/(content\/(figuras|texto|ml\/projetos\/(montar|credito))|src\/(formato|ui\/(dom|pecas)|labs\/math))/;

export default defineConfig({
  root: pasta('public'),
  base: './',
  publicDir: false,
  plugins: [dados, interpretador, medicao],
  build: {
    outDir: pasta('dist'),
    emptyOutDir: true,
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
    // Cada tópico em seu arquivo: o navegador os busca em paralelo e só baixa de novo o que mudou.
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: 'bibliotecas', test: /\/node_modules\//, priority: 2 },
            { name: 'comum', test: COMUM, priority: 1 },
            { name: nomeDoConteudo, debugName: 'conteudo' },
          ],
        },
      },
    },
  },
  // O worker procura `data/` e `vendor/` duas pastas acima de si, tanto aqui como na página construída.
  worker: {
    format: 'es',
    rolldownOptions: { output: { entryFileNames: 'src/py/[name]-[hash].js' } },
  },
});
