/*
 * Checks what the result area shows for a program run and for a verdict, and that focus returns to
 * a button that was switched off. Both tables give a detached div to the function under test and
 * flatten its child elements to "class: text" strings, so the order and number of blocks count as
 * much as their wording. Rows carry just the fields that matter to them, filled in from an empty
 * stdout or from SEM_DETALHES.
 */
import { expect, test } from 'vitest';
import type { ResultadoExecucao, Veredito } from '../../public/src/tipos';
import { desligar, mostrarSaida, mostrarVeredito } from '../../public/src/ui/resultado';

/** Os blocos mostrados, como "classe: texto". */
function blocos(area: HTMLElement): string[] {
  // textContent joins nested elements with nothing between them, so a comparison reads
  // "Esperado4Sua saída(vazio)".
  return [...area.children].map((e) => `${e.className}: ${e.textContent}`);
}

test.each<[string, Partial<ResultadoExecucao>, string[]]>([
  ['só a saída', { stdout: 'oi\n', stderr: ' \n' }, ['saida-texto: oi\n']],
  [
    'o tempo esgotado cala o resto',
    { stdout: 'oi', erro: 'x', tempoEsgotado: true },
    ['saida-erro: Time Limit: o código passou do limite de tempo e foi interrompido.'],
  ],
  [
    'a saída antes do erro',
    { stdout: 'oi', erro: 'NameError' },
    ['saida-texto: oi', 'saida-erro: NameError'],
  ],
  ['um exit(), que não é um erro', { stdout: 'oi', erro: 'Traceback\nSystemExit: 0\n' }, ['saida-texto: oi']],
  [
    'avisos, mas nada impresso',
    { stderr: 'cuidado' },
    [
      'rotulo: Avisos do Python (não contam na correção)',
      'saida-aviso: cuidado',
      'saida-vazia: (nada foi impresso; use print())',
    ],
  ],
])('a saída de um programa: %s', (_, r, esperado) => {
  const area = document.createElement('div');
  area.textContent = 'o que havia antes';
  // The row is spread last, so its own stdout replaces the empty default.
  mostrarSaida(area, { stdout: '', ...r });
  expect(blocos(area)).toEqual(esperado);
});

const SEM_DETALHES = { casoIndice: null, esperado: null, obtido: null, erro: null };

test.each<[string, Veredito, string[]]>([
  ['aceito', { ...SEM_DETALHES, veredito: 'Accepted' }, ['veredito ok: ✔ Accepted']],
  [
    'errado no segundo caso, sem imprimir nada',
    { ...SEM_DETALHES, veredito: 'Wrong Answer', casoIndice: 1, esperado: '4', obtido: '' },
    ['veredito falha: ✖ Wrong Answer no caso de teste 2', 'comparacao: Esperado4Sua saída(vazio)'],
  ],
  [
    'checagens no lugar da comparação',
    {
      ...SEM_DETALHES,
      veredito: 'Wrong Answer',
      obtido: 'x',
      checagens: [
        { ok: true, texto: 'a' },
        { ok: false, texto: 'b' },
      ],
    },
    ['veredito falha: ✖ Wrong Answer', 'checagens: ✔ a✖ b'],
  ],
  [
    'erro',
    { ...SEM_DETALHES, veredito: 'Runtime Error', casoIndice: 0, erro: 'KeyError' },
    ['veredito falha: ✖ Runtime Error no caso de teste 1', 'saida-erro: KeyError'],
  ],
])('o veredito: %s', (_, r, esperado) => {
  const area = document.createElement('div');
  // casoIndice counts from zero and the heading from one: 1 reads "no caso de teste 2", and null
  // names no case.
  mostrarVeredito(area, r);
  expect(blocos(area)).toEqual(esperado);
});

test('o foco volta ao botão que ficou desligado até o Python recomeçar', () => {
  const botao = document.createElement('button');
  document.body.replaceChildren(botao);
  botao.focus();
  // Order matters: the focus is asked back first, then the button is enabled, and focus is checked
  // only after 'python-estado' announces 'pronto'.
  const devolverFoco = desligar(botao);
  botao.blur();
  devolverFoco();
  botao.disabled = false;
  document.dispatchEvent(new CustomEvent('python-estado', { detail: 'pronto' }));
  expect(document.activeElement).toBe(botao);
});
