/*
 * Checks `py` with one program nested in another: template indentation goes, relative indentation
 * and the written `\n` stay.
 */
import { expect, test } from 'vitest';
import { py } from '../../public/content/texto';

test('um programa perde o recuo do molde, e um trecho de várias linhas ganha o do seu lugar', () => {
  const corpo = py`
    a = 1

    print(a, end='\n')
  `;
  expect(py`
    def f():
        ${corpo}
    f()
  `).toBe("def f():\n    a = 1\n\n    print(a, end='\\n')\nf()\n");
});
