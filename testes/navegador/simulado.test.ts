import { expect, test } from 'vitest';
import { abrirPagina } from './pagina';

test('uma prova com uma questão em branco, o treino da que faltou e o histórico', async () => {
  const pagina = await abrirPagina({ rota: '#/simulado' });
  const avisos: string[] = [];
  pagina.on('dialog', (dialogo) => {
    avisos.push(dialogo.message());
    dialogo.accept();
  });
  const botao = (nome: string | RegExp) => pagina.getByRole('button', { name: nome });
  /** A alternativa certa é a única cuja explicação, ainda escondida, começa com "Correta". */
  const certa = pagina.locator('.alternativas li', { hasText: 'Correta' }).locator('label');

  await botao('Começar simulado').click();
  expect(await pagina.getByRole('radiogroup').count()).toBe(2);
  // O clique no canto da alternativa também vale: ela é clicável inteira.
  await certa.first().click({ position: { x: 3, y: 3 } });
  expect(await pagina.getByRole('status').filter({ hasText: 'respondidas' }).textContent()).toBe(
    '1/2 respondidas',
  );

  await botao('Entregar simulado').click();
  expect(avisos).toEqual(['1 questão em branco conta como erro. Entregar mesmo assim?']);
  expect(await pagina.locator('.placar.medio .nota').textContent()).toBe('1/2');
  expect(await pagina.getByText('Em branco. A correta é a').count()).toBe(1);

  await botao('Refazer as que errei (1)').click();
  await certa.locator('input').focus();
  await pagina.keyboard.press('Space');
  await botao('Entregar simulado').click();
  expect(await pagina.locator('.placar.bom').textContent()).toContain('treino, não entra no histórico');

  await botao('Novo simulado').first().click();
  expect(await pagina.locator('.historico li').allTextContents()).toEqual([
    expect.stringMatching(/^1\/2 · 50% · 00:\d\d · Supervisionados · /),
  ]);
  // O que foi respondido no simulado aparece na aba do tópico, também depois de recarregar.
  await pagina.goto(`${pagina.url().split('#')[0]}#/ml/regressao-linear/questoes`);
  await pagina.reload();
  expect(await pagina.getByText('✔ acertou da última vez').count()).toBe(2);
});
