/*
 * Assembles a Pyodide folder that loads like the real one but with tiny Python packages.
 * montarNucleo copies the core from the npm package, has criarPacote write each entry of PACOTES
 * into the folder and then corrects the lock file, through which Pyodide finds and checks
 * packages. The lock is written back once, after all the entries have been changed.
 */
import { createHash } from 'node:crypto';
import { cpSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { PASTA_INTERPRETADOR } from '../../../public/src/py/runner-core';
import { criarPacote } from '../../python/pacote';

const NPM = resolve(import.meta.dirname, '../../../node_modules/pyodide');

/** O bastante de cada pacote para o interpretador carregar e o estado dele ser guardado e devolvido. */
const PACOTES: Record<string, Record<string, string>> = {
  numpy: {
    'numpy/__init__.py': `
_impressao = {'precision': 8}
def get_printoptions(): return dict(_impressao)
def set_printoptions(**opcoes): _impressao.update(opcoes)
`,
  },
  pandas: {
    'pandas/_config/__init__.py': '',
    'pandas/_config/config.py': `_registered_options = {'display.max_rows': 60}\n_deprecated_options = {}`,
    'pandas/__init__.py': `
from pandas._config.config import _registered_options as _opcoes
def get_option(nome): return _opcoes[nome]
def set_option(nome, valor): _opcoes[nome] = valor
`,
  },
  'scikit-learn': Object.fromEntries(
    'compose datasets dummy ensemble linear_model metrics model_selection pipeline preprocessing tree'
      .split(' ')
      .map((modulo) => [`sklearn/${modulo}.py`, ''])
      .concat([['sklearn/__init__.py', '']]),
  ),
};

/** Monta em `vendor` o núcleo verdadeiro do Pyodide, com pacotes minúsculos no lugar dos de verdade. */
export function montarNucleo(vendor: string, python: string) {
  const pasta = join(vendor, PASTA_INTERPRETADOR);
  mkdirSync(pasta, { recursive: true });
  // Works on a copy because the lock file is rewritten below, and node_modules must stay as
  // installed.
  cpSync(NPM, pasta, { recursive: true });

  const trava = JSON.parse(readFileSync(join(pasta, 'pyodide-lock.json'), 'utf8'));
  for (const [nome, modulos] of Object.entries(PACOTES)) {
    const arquivo = criarPacote({ python, pasta, nome, versao: '1.0', modulos });
    // The hash is taken from the file on disk, since Pyodide compares what it downloads with the
    // sha256 in the lock.
    const sha256 = createHash('sha256')
      .update(readFileSync(join(pasta, arquivo)))
      .digest('hex');
    // Overwrites just these fields and keeps the rest of the original entry. The empty depends
    // stops Pyodide from fetching the real package's dependencies. A name absent from the lock
    // would throw here.
    Object.assign(trava.packages[nome], { file_name: arquivo, sha256, depends: [], version: '1.0' });
  }
  writeFileSync(join(pasta, 'pyodide-lock.json'), JSON.stringify(trava));
}
