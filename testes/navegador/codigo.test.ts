/*
 * Exercises the Python editor from the reader's side: code is typed, run or submitted, and the
 * verdict, output and saved text are read back from the page. Most tests open an exercise from its
 * list by name and then submit through enviar, which returns the verdict as text. Tests that
 * execute code ask abrirPagina for Python and allow long waits, since the interpreter may still be
 * loading or restarting.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { abrirPagina } from './pagina';

const editor = (pagina: Page) => pagina.getByRole('textbox', { name: 'Código Python' });
const botao = (pagina: Page, nome: string) => pagina.getByRole('button', { name: nome });

async function enviar(pagina: Page, codigo: string): Promise<string> {
  await editor(pagina).fill(codigo);
  await pagina.locator('.acoes .primario').click();
  // textContent waits for a verdict to exist, not for a new one. Consecutive submissions therefore
  // rely on the click removing the previous verdict before this line runs.
  return (await pagina.locator('.veredito').textContent({ timeout: 40_000 })) ?? '';
}

test('um exercício de cada modo é resolvido e conta no progresso', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/exercicios', python: true });
  await botao(pagina, 'O dobro').click();
  expect(await enviar(pagina, 'print(int(input()) * 2)')).toBe('✔ Accepted');
  await botao(pagina, '← Exercícios').click();
  await botao(pagina, 'A soma da lista').click();
  expect(await enviar(pagina, 'print(sum(valores))')).toBe('✔ Accepted');
  expect(await pagina.locator('.abas .contador').first().textContent()).toBe('2/3');

  // Only the fragment differs, so this moves within the same document and does not load the page
  // again.
  await pagina.goto(`${pagina.url().split('#')[0]}#/desafios/projeto-zero`);
  await botao(pagina, 'Ler a tabela').click();
  const codigo = 'import pandas as pd\nclientes = pd.read_csv("/dados/clientes.csv")';
  expect(await enviar(pagina, codigo)).toBe('✔ Accepted');
  expect(await pagina.locator('.checagens').textContent()).toBe('✔ clientes tem a coluna cancelou');
});

test('os vereditos de quem ainda não acertou, e o Python que volta depois de um laço sem fim', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/exercicios', python: true });
  await botao(pagina, 'O dobro').click();
  // The constant 42 satisfies the first case and fails the second, whose expected output is −8;
  // the minus sign in the comparison below belongs to the number.
  expect(await enviar(pagina, 'print(42)')).toBe('✖ Wrong Answer no caso de teste 2');
  expect(await pagina.locator('.comparacao').textContent()).toBe('Esperado-8\nSua saída42\n');
  expect(await enviar(pagina, 'print(dobro)')).toBe('✖ Runtime Error no caso de teste 1');
  expect(await pagina.locator('.saida-erro').textContent()).toContain(
    "NameError: name 'dobro' is not defined",
  );
  expect(await enviar(pagina, 'while True: pass')).toBe('✖ Time Limit no caso de teste 1');
  // After the endless loop a correct answer must be accepted without reloading the page, so the
  // interpreter has to be usable again by itself.
  expect(await enviar(pagina, 'print(2 * int(input()))')).toBe('✔ Accepted');
});

test('quem usa só o teclado escreve, roda e sai do editor, e nada se perde ao fechar a página', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/exercicios', python: true });
  await botao(pagina, 'O dobro').press('Enter');
  await editor(pagina).fill('');
  await pagina.keyboard.type('if True:\nprint("oi")');
  await pagina.keyboard.press('Home');
  // Tab indents here instead of leaving the editor: the shortcut below only works because the
  // focus is still inside it.
  await pagina.keyboard.press('Tab');
  // A key press, unlike a click on a button, does not wait for anything to be enabled, so the test
  // waits for Python before using the shortcut.
  await pagina.locator('.status-python.pronto').waitFor();
  await pagina.keyboard.press('Control+Enter');
  expect(await pagina.locator('.saida-texto').textContent()).toBe('oi\n');

  // Escape makes the next Tab move the focus out, so keyboard users are not trapped in the editor.
  await pagina.keyboard.press('Escape');
  await pagina.keyboard.press('Tab');
  expect(await botao(pagina, '▶ Rodar').evaluate((b) => b === document.activeElement)).toBe(true);
  await botao(pagina, 'Enviar').press('Enter');
  await pagina.locator('.veredito').waitFor();
  expect(await botao(pagina, 'Enviar').evaluate((b) => b === document.activeElement)).toBe(true);

  await editor(pagina).fill('print("até o último instante")');
  // The reload follows the edit immediately, so saving cannot rely on a delay that the closing
  // page would cut short.
  await pagina.reload();
  await botao(pagina, 'O dobro').click();
  expect(await editor(pagina).textContent()).toBe('print("até o último instante")');
});

test('o editor fica com as cores com que abriu, e Tab troca a seleção por quatro espaços', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/exercicios', colorScheme: 'dark' });
  await botao(pagina, 'O dobro').click();
  const cores = () =>
    pagina
      .locator('.cm-editor')
      .evaluate((e) => [getComputedStyle(e).color, getComputedStyle(e).backgroundColor]);
  const escuras = await cores();
  await pagina.emulateMedia({ colorScheme: 'light' });
  // The system has switched to light, yet the open editor must keep the dark colours it started
  // with.
  expect(await cores()).toEqual(escuras);

  await editor(pagina).press('Control+a');
  await pagina.keyboard.press('Tab');
  expect(await editor(pagina).textContent()).toBe('    ');
});

test('as duas receitas rodam até o fim e podem ser copiadas', async () => {
  const pagina = await abrirPagina({
    rota: '#/receita',
    python: true,
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  for (const titulo of ['Receita de classificação', 'Receita de regressão']) {
    const receita = pagina.locator('.receita-codigo', { hasText: titulo });
    await receita.getByRole('button', { name: '▶ Rodar aqui' }).click();
    await receita.locator('.saida-texto').waitFor({ timeout: 40_000 });
    expect(await receita.locator('.saida-erro').count()).toBe(0);
    await receita.getByRole('button', { name: 'Copiar código' }).click();
    // The changed label signals that the copy is done; reading the clipboard earlier could return
    // its old content. The search stays within this recipe, so the other one's button cannot
    // satisfy it.
    await receita.getByRole('button', { name: 'Copiado ✔' }).waitFor();
    const codigo = await receita.locator('.codigo-receita').textContent();
    expect(await pagina.evaluate(() => navigator.clipboard.readText())).toBe(codigo);
  }
});
