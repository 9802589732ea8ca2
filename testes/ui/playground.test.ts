/*
 * Drives the laboratory's code area, where a free draft sits beside the steps of a guided project.
 * The steps come from the real project builder, the editor is a text field and the interpreter is
 * a fake whose answers each test chooses. Typing leads to drafts in the progress, and Verificar
 * leads to a verdict and, if accepted, to a solved step. The clock is fake in every test, so
 * delayed saves happen only when time is moved on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { montarProjeto } from '../../public/content/ml/projetos/montar';
import { criarProgresso } from '../../public/src/progresso';
import type { Progresso } from '../../public/src/tipos';
import { montarPlayground } from '../../public/src/ui/playground';
import { criarClienteFalso, respostaAdiada, saidaVerificada } from './cliente-falso';

vi.mock('../../public/src/ui/editor', () => import('./editor-falso'));

const etapa = (titulo: string) => ({
  titulo,
  enunciado: `<p>Faça ${titulo}.</p>`,
  esqueleto: `${titulo} = ...`,
  dica: 'Pense.',
  codigo: `${titulo} = 1`,
  verificacao: `_checar('${titulo}', lambda: ${titulo} == 1)`,
});
/**
 * The builder numbers the steps from the prefix, `pt-01` and `pt-02`, which are the ids the tests
 * look up in the progress. The setup is common to both.
 */
const desafiosLab = montarProjeto({ prefixo: 'pt', setup: 'import math', etapas: [etapa('a'), etapa('b')] });
const [primeira, segunda] = desafiosLab;

let progresso: Progresso;
let tela: HTMLElement;
beforeEach(() => {
  // While the clock is fake, `vi.waitFor` moves it forward between attempts, so waiting does not
  // hang.
  vi.useFakeTimers();
  progresso = criarProgresso(null);
  tela = document.createElement('div');
  document.body.replaceChildren(tela);
});
afterEach(() => {
  vi.useRealTimers();
});

const botao = (texto: string) =>
  [...tela.querySelectorAll('button')].find((b) => b.textContent?.includes(texto))!;
const codigo = () => tela.querySelector<HTMLTextAreaElement>('.codigo')!;
/**
 * Setting the value from code fires nothing, so the event is sent by hand for the editor to report
 * the change.
 */
const digitar = (texto: string) => {
  codigo().value = texto;
  codigo().dispatchEvent(new Event('input'));
};

test('só o que o estudante mudou vira rascunho, e trocar de etapa o guarda na hora', () => {
  const { cliente } = criarClienteFalso(() => ({}));
  montarPlayground(tela, { cliente, progresso, topico: { desafiosLab } });
  digitar('rascunho');

  botao('1. a').click();
  expect(codigo().value).toBe(primeira!.template);
  // The fake editor reports this replacement just like typing, but the text equals the template,
  // so no draft exists even after the save delay has passed.
  botao('Recomeçar').click();
  vi.advanceTimersByTime(1000);
  expect(progresso.rascunho('pt-01')).toBeNull();

  // No time passes between typing and the change of step, so the draft must be saved by the change
  // itself. The second step was only opened, and gets none.
  digitar('a = 2');
  botao('2. b').click();
  expect(progresso.rascunho('pt-01')).toBe('a = 2');
  expect(progresso.rascunho('pt-02')).toBeNull();

  botao('Rascunho livre').click();
  expect(codigo().value).toBe('rascunho');
  botao('1. a').click();
  expect(codigo().value).toBe('a = 2');
});

test('uma verificação aceita conta mesmo que o estudante já esteja em outra etapa', async () => {
  const verificacao = respostaAdiada();
  const { cliente } = criarClienteFalso(() => verificacao.resposta);
  montarPlayground(tela, { cliente, progresso, topico: { desafiosLab } });
  botao('1. a').click();
  botao('Verificar').click();
  botao('2. b').click();
  // The answer arrives with the second step on screen: the first gets its mark, but its verdict
  // must not appear in the result area of the other.
  verificacao.responder(saidaVerificada('impresso', true));
  await vi.waitFor(() => expect(botao('1. a').textContent).toBe('✔ 1. a'));
  expect(progresso.resolvido('pt-01')).toBe(true);
  expect(tela.querySelector('.resultado')!.textContent).toBe('');
});

test('o veredito vem com o que o programa imprimiu', async () => {
  // The client calls this variable through an arrow, so assigning a new function later changes the
  // next answers without mounting again.
  let responder = () => saidaVerificada('impresso', true, false);
  const { cliente } = criarClienteFalso(() => responder());
  montarPlayground(tela, { cliente, progresso, topico: { desafiosLab } });
  botao('2. b').click();
  botao('Verificar').click();
  await vi.waitFor(() => expect(tela.querySelector('.saida')!.textContent).toBe('impresso'));
  // One failed check out of two is enough to refuse the step, and the verdict lists both.
  expect(tela.querySelector('.resultado')!.textContent).toBe('✖ Wrong Answer✔ checagem✖ checagem');
  expect(progresso.resolvido('pt-02')).toBe(false);

  // The program prints nothing this time, so the output of the previous run has to disappear.
  responder = () => saidaVerificada('', true, true);
  botao('Verificar').click();
  await vi.waitFor(() => expect(progresso.resolvido('pt-02')).toBe(true));
  expect(tela.querySelector('.saida')!.textContent).toBe('');
});

test('uma etapa tem para rodar o mesmo tempo da verificação; o rascunho livre, o comum', async () => {
  const { cliente, executar } = criarClienteFalso(() => ({}));
  montarPlayground(tela, { cliente, progresso, topico: { desafiosLab } });
  botao('Rodar').click();
  // The first run must end before the next one, because the button is disabled while it lasts.
  await vi.waitFor(() => expect(botao('Rodar').disabled).toBe(false));
  botao('2. b').click();
  botao('Rodar').click();
  // The free draft sends no limit and leaves it to the client, with a setup that imports numpy and
  // pandas. A step sends 30 seconds and the project's own setup.
  expect(executar.mock.calls.map(([pedido]) => [pedido.limiteMs, pedido.setup])).toEqual([
    [undefined, 'import numpy as np\nimport pandas as pd'],
    [30_000, 'import math'],
  ]);
  expect(executar.mock.lastCall![0].code).toBe(segunda!.template);
});
