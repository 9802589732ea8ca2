/*
 * Checks the figures drawn by the guide's examples, naming `foto` on failure; the length check
 * stops an empty list from passing.
 */
import { expect, test } from 'vitest';
import { exemplosDoGuia } from '../../ferramentas/guia';

test('os exemplos do guia de quem escreve lições desenham figuras', () => {
  const exemplos = exemplosDoGuia();
  expect(exemplos.length).toBeGreaterThan(0);
  for (const { foto, figura } of exemplos) {
    expect(figura, foto).toMatch(/^<figure/);
    expect(figura, foto).not.toMatch(/NaN|undefined|Infinity/);
  }
});
