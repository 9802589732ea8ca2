/*
 * Follows the k-means lab through its buttons, first one step at a time and then straight to
 * convergence. Inertia is read from the page as text, so the second test turns it back into
 * numbers before comparing.
 */
import { expect, test } from 'vitest';
import { abrirLab } from './cartao';

test('os passos alternam entre atribuir e mover, e só a atribuição conta', async () => {
  const lab = await abrirLab('kmeans-passos');
  expect(lab.medidas()).toEqual({ Iterações: '0', Inércia: '—' });
  lab.clicar('Passo: atribuir');
  const { Inércia: primeira } = lab.medidas();
  lab.clicar('Passo: mover');
  // Moving the centroids completes an iteration but leaves the inertia of the last assignment on
  // display.
  expect(lab.medidas()).toEqual({ Iterações: '1', Inércia: primeira });
  lab.clicar('Passo: atribuir');
  expect(lab.cartao.textContent).toContain(
    `Inércia a cada atribuição: ${primeira} → ${lab.medidas().Inércia}`,
  );
});

test('roda até convergir sem a inércia subir, e outro início recomeça', async () => {
  const lab = await abrirLab('kmeans-passos');
  lab.clicar('Rodar até convergir');
  const [, historico = ''] = /atribuição: ([\d,.→ ]+)/.exec(lab.cartao.textContent) ?? [];
  // Turns "1.234,5" into 1234.5. If the history is not found, the list has one element and the
  // length check fails.
  const inercias = historico.split(' → ').map((v) => Number(v.replace('.', '').replace(',', '.')));
  expect(inercias.length).toBeGreaterThan(2);
  expect(inercias).toEqual(inercias.toSorted((a, b) => b - a));
  // The button is kept as an element because its text changes after the restart.
  const passo = [...lab.cartao.querySelectorAll('button')].find((b) => b.textContent === '✔ Convergiu');
  expect(passo?.disabled).toBe(true);
  lab.clicar('Outro início');
  expect(passo?.disabled).toBe(false);
  expect(lab.medidas()).toMatchObject({ Iterações: '0' });
});
