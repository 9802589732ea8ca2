/*
 * Drives the linear regression lab through its controls and checks what the reader sees: the
 * fitted line, the error measures and the points on the plane. Numbers are compared as displayed
 * text, with a decimal comma, so a change in rounding breaks these tests too.
 */
import { expect, test } from 'vitest';
import { abrirLab } from './cartao';

test('o exemplo tem a sua reta, e um outlier a derruba', async () => {
  const lab = await abrirLab('regressao-linear');
  expect(lab.cartao.textContent).toContain('ŷ = 0,79·x + 2,75');
  expect(lab.medidas()).toMatchObject({ Pontos: '11', 'R²': '0,978', MSE: '0,082', RMSE: '0,287' });
  lab.clicar('outlier');
  expect(lab.medidas()).toMatchObject({ Pontos: '12', 'Inclinação (a)': '0,32', 'R²': '0,130' });
});

test('o palpite é comparado com a melhor reta', async () => {
  const lab = await abrirLab('regressao-linear');
  lab.mudar('Tente você', true);
  expect(lab.cartao.textContent).toContain('MSE = 5,114 × ótimo = 0,082. Ajuste os sliders');
  lab.mudar('a (inclinação)', 0.8);
  lab.mudar('b (intercepto)', 2.7);
  expect(lab.cartao.textContent).toContain('Quase perfeito!');
});

test('o clique acrescenta um ponto no plano, remove o ponto clicado e ignora a margem', async () => {
  const lab = await abrirLab('regressao-linear');
  const clicar = (seletor: string, clientX = 0, clientY = 0) =>
    lab.cartao
      .querySelector(seletor)!
      .dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY }));
  // Ten characters hold all of "(5,0, 5,0)" but cut the closing parenthesis off "(10,0, 0,0)".
  const pontos = () =>
    [...lab.cartao.querySelectorAll('circle title')].map((t) => t.textContent.slice(0, 10));

  lab.clicar('Limpar');
  // The clicks imply x = 0 at pixel 40 with 54.5 pixels per unit: (312.5 − 40) / 54.5 = 5. Pixel
  // 30 falls left of 40, in the margin, and adds nothing.
  clicar('svg', 312.5, 180);
  clicar('svg', 585, 345);
  clicar('svg', 30, 180);
  expect(pontos()).toEqual(['(5,0, 5,0)', '(10,0, 0,0']);
  clicar('[data-i="0"]');
  expect(pontos()).toEqual(['(10,0, 0,0']);
  expect(lab.cartao.textContent).toContain('Adicione pelo menos 2 pontos com x diferentes');
});
