/*
 * Pins down the building of elements, the subscription to the interpreter's state and the
 * formatting of numbers, by comparing exact HTML, call lists and strings.
 */
import { expect, test, vi } from 'vitest';
import { aoEstadoPython, el, formatar } from '../../public/src/ui/dom';

test('el: o que é nulo ou falso não deixa rastro', () => {
  const elemento = el('div', { class: null, hidden: false, onclick: undefined }, null, false, undefined);
  expect(elemento.outerHTML).toBe('<div></div>');
});

test('el: atributos, marcação e filhos, nesta ordem', () => {
  const clicar = vi.fn();
  // The `html` attribute is parsed as markup, while the string child is escaped. Nested arrays are
  // flattened, and 0 and true appear as text, unlike the null and false of the test above.
  const elemento = el('details', { open: true, 'data-n': 42, html: '<b>1</b>', onclick: clicar }, '<i>', [
    0,
    [[true, el('hr')]],
  ]);
  elemento.click();
  expect(elemento.outerHTML).toBe('<details open="" data-n="42"><b>1</b>&lt;i&gt;0true<hr></details>');
  expect(clicar).toHaveBeenCalledOnce();
});

test('aoEstadoPython: avisa já e a cada mudança, até a limpeza', () => {
  const cliente = {
    estado: () => 'pronto' as const,
    executar: vi.fn(),
    mensagemErro: vi.fn(),
    aoMudarEstado: vi.fn(),
  };
  const ouvir = vi.fn();
  const mudar = (detail: string) => document.dispatchEvent(new CustomEvent('python-estado', { detail }));
  const limpar = aoEstadoPython(cliente, ouvir);
  mudar('carregando');
  limpar();
  mudar('erro');
  expect(ouvir.mock.calls).toEqual([['pronto'], ['carregando']]);
});

// A result that rounds to zero loses its sign, so -0.004 gives 0,00, while the ties -0.005 and
// -2.5 round away from zero. A numeric string is not converted: it gets the dash.
test.each([
  [Math.PI, undefined, '3,14'],
  [1234.5, 1, '1.234,5'],
  [7, 0, '7'],
  [-0.001, 2, '0,00'],
  [-0.004, 2, '0,00'],
  [-0, 0, '0'],
  [-0.005, 2, '-0,01'],
  [-2.5, 0, '-3'],
  [0.1 + 0.2, 2, '0,30'],
  [Number.NaN, 2, '—'],
  [Number.NEGATIVE_INFINITY, 2, '—'],
  ['3', 2, '—'],
  [null, 2, '—'],
])('formatar(%s, %s) = %s', (numero, casas, texto) => {
  expect(formatar(numero, casas)).toBe(texto);
});
