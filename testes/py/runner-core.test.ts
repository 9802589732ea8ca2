/*
 * Checks where the page fetches Python from and that the configured version equals the installed
 * package's. Local hosts use the copy under /vendor on their own port, and other hosts use the
 * CDN.
 */
import { version } from 'pyodide/package.json';
import { expect, test } from 'vitest';
import { INTERPRETADOR_CDN, VERSAO_INTERPRETADOR } from '../../public/src/configuracao';
import { origemInterpretador } from '../../public/src/py/runner-core';

// localhost.example begins like a local name, so the host has to match whole and not by prefix.
test.each([
  ['localhost', 'http://localhost:1/vendor/pyodide-0.26.4/'],
  ['127.0.0.1', 'http://127.0.0.1:1/vendor/pyodide-0.26.4/'],
  ['[::1]', 'http://[::1]:1/vendor/pyodide-0.26.4/'],
  ['curso.example', INTERPRETADOR_CDN],
  ['localhost.example', INTERPRETADOR_CDN],
])('uma página de %s busca o Python em %s', (host, origem) => {
  expect(origemInterpretador(host, `http://${host}:1/src/py/worker.js`)).toBe(origem);
});

test('a página publicada roda o mesmo Python que o pacote instalado', () => {
  expect(VERSAO_INTERPRETADOR).toBe(version);
});
