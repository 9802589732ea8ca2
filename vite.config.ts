import { cpSync } from 'node:fs';
import { resolve } from 'node:path';
import { defineConfig, type Plugin } from 'vite';
import { MEDICAO } from './public/src/configuracao';

const pasta = (nome: string) => resolve(import.meta.dirname, nome);

/** Leva para a página construída os arquivos de dados que o código do estudante lê. */
const dados: Plugin = {
  name: 'dados',
  apply: 'build',
  writeBundle: () => cpSync(pasta('public/data'), pasta('dist/data'), { recursive: true }),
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

export default defineConfig({
  root: pasta('public'),
  base: './',
  publicDir: false,
  plugins: [dados, medicao],
  build: {
    outDir: pasta('dist'),
    emptyOutDir: true,
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
    // Cada tópico em seu arquivo: o navegador os busca em paralelo e só baixa de novo o que mudou.
    rolldownOptions: { output: { codeSplitting: { groups: [{ name: nomeDoConteudo }] } } },
  },
  // O worker procura `data/` e `vendor/` duas pastas acima de si, tanto aqui como na página construída.
  worker: {
    format: 'es',
    rolldownOptions: { output: { entryFileNames: 'src/py/[name]-[hash].js' } },
  },
});
