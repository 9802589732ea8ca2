/*
 * Runs a table of expected and obtained outputs through comparar and checks the answer for a given
 * tolerance.
 */
import { expect, test } from 'vitest';
import { comparar } from '../../public/src/judge/comparar';

// A null tolerance compares text, forgiving whitespace at line ends and blank lines at the end. A
// number, even 0, compares token by token, so '1.50' matches '1.5' at 0.01 but not at null.
test.each<[esperado: string, obtido: string, tolerancia: number | null, iguais: boolean]>([
  ['1.50', '1.5 \n\n', 0.01, true],
  ['1.50', '1.5 \n\n', null, false],
  ['1 2', '1.0 2.0', 0, true],
  ['1 2', '1.0 2.0 3', 0, false],
  ['0.3', '0.30000000000000004', 0, true],
  ['10.0', '10.02', 0.01, false],
  ['6.02E+23 -.5 7.', '602e21 -0.50 +7', 0, true],
  ['  a b', 'a  b', null, false],
  ['  a b', 'a  b', 0, true],
  ['a\nb', 'a\t\r\nb\r\n\n \n', null, true],
  ['a', '\na', null, false],
  ['a', 'a\nb', 0, false],
  ['', ' \n\n', null, true],
  ['nan', 'nan', 0, true],
  ['1.5', '1,5', 1, false],
  ['16', '0x10', 1, false],
  ['1000', '1_000', 1, false],
])('a saída esperada %j e a obtida %j, com tolerância %j: %j', (esperado, obtido, tolerancia, iguais) => {
  expect(comparar(esperado, obtido, tolerancia)).toBe(iguais);
});
