/*
 * Drives the list of exercises and the open exercise through their buttons, with a fake
 * interpreter supplying the output. The hook before each test renews the screen and the progress,
 * and the helpers read those shared variables at the moment of the call. A click leads to a run,
 * the output is judged, and the test then looks at both the page and the saved progress. Runs
 * answer through promises, so their effects are awaited with `vi.waitFor`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import type { Exercicio, Progresso, ResultadoExecucao } from '../../public/src/tipos';
import { montarExercicios } from '../../public/src/ui/exercicios';
import { criarClienteFalso, respostaAdiada } from './cliente-falso';

// Vitest hoists this call above the imports, so the factory loads the replacement with a dynamic
// import instead of using a name imported at the top.
vi.mock('../../public/src/ui/editor', () => import('./editor-falso'));

const dobro: Exercicio = {
  id: 'ex-01',
  titulo: 'Dobro',
  nivel: 'aquecimento',
  modo: 'stdin',
  enunciado: '<p>Imprima o <b>dobro</b>.</p>',
  setup: '',
  casos: [{ stdin: '2', esperado: '4' }],
  tolerancia: null,
  template: 'n = int(input())\n',
  dica: 'Multiplique por 2.',
  solucao: 'print(2 * int(input()))',
};
/**
 * Both exercises share everything but id and title, so the template and the expected output of the
 * first also hold for the second.
 */
const topico = { exercicios: [dobro, { ...dobro, id: 'ex-02', titulo: 'Triplo' }] };

let progresso: Progresso;
let tela: HTMLElement;
beforeEach(() => {
  vi.restoreAllMocks();
  // A plain assignment, not a spy, so `restoreAllMocks` does not undo it. It keeps the page from
  // depending on scrolling, which a DOM without layout may not offer.
  Element.prototype.scrollIntoView = () => {};
  progresso = criarProgresso(null);
  tela = document.createElement('div');
  // The container has to be in the document, because an element outside it cannot become
  // `document.activeElement`.
  document.body.replaceChildren(tela);
});

/**
 * Searches again on each call, so it finds buttons redrawn since the last one. The first button
 * that contains the text wins, and a missing one only shows up as an error when its result is
 * used.
 */
const botao = (texto: string) =>
  [...tela.querySelectorAll('button')].find((b) => b.textContent?.includes(texto))!;
const codigo = () => tela.querySelector<HTMLTextAreaElement>('.codigo')!;
const resposta = (stdout: string): Partial<ResultadoExecucao> => ({ stdout });

test('um envio aceito marca o exercício, mesmo que o estudante já tenha voltado à lista', async () => {
  // The answer stays pending until the test gives it, which leaves room to go back to the list in
  // the middle of the judging.
  const julgamento = respostaAdiada();
  const aoResolver = vi.fn();
  const { cliente } = criarClienteFalso(() => julgamento.resposta);
  montarExercicios(tela, { topico, cliente, progresso, aoResolver });

  botao('Dobro').click();
  botao('Enviar').click();
  expect(botao('Rodar').disabled).toBe(true);
  botao('← Exercícios').click();
  expect(document.activeElement).toBe(botao('Dobro'));

  // The trailing line break does not spoil the match with the expected 4.
  julgamento.responder(resposta('4\n'));
  await vi.waitFor(() => expect(aoResolver).toHaveBeenCalledOnce());
  expect(tela.textContent).toBe('AquecimentoDobro✔AquecimentoTriplo');
  botao('Dobro').click();
  expect(tela.querySelector('h2')!.textContent).toBe('Dobro ✔');
});

test('o rascunho é guardado quando a digitação para e também ao sair antes disso', () => {
  vi.useFakeTimers();
  vi.spyOn(window, 'confirm').mockReturnValue(true);
  const { cliente } = criarClienteFalso(() => resposta(''));
  const limpar = montarExercicios(tela, { topico, cliente, progresso });
  // Saved after mounting but before the exercise is opened, so the draft must be read on opening.
  progresso.salvarRascunho('ex-01', 'meu código');

  botao('Dobro').click();
  expect(codigo().value).toBe('meu código');
  botao('Restaurar template').click();
  // The draft is written 500 ms after the last change: at 499 the old text is still stored, and
  // one more millisecond replaces it.
  vi.advanceTimersByTime(499);
  expect(progresso.rascunho('ex-01')).toBe('meu código');
  vi.advanceTimersByTime(1);
  expect(progresso.rascunho('ex-01')).toBe(dobro.template);

  progresso.salvarRascunho('ex-02', 'outro');
  botao('← Exercícios').click();
  botao('Triplo').click();
  botao('Restaurar template').click();
  // The clock does not move after the restore, so only the cleanup can have written the pending
  // text.
  limpar();
  expect(progresso.rascunho('ex-02')).toBe(dobro.template);
  vi.useRealTimers();
});

test('▶ Rodar usa a entrada escrita pelo estudante', async () => {
  const { cliente, executar } = criarClienteFalso(({ stdin }) => resposta(`li ${stdin}`));
  montarExercicios(tela, { topico, cliente, progresso });
  botao('Dobro').click();
  // The field starts with the input of the first case. The test changes its value without firing
  // an event, so the text has to be read when Rodar is clicked.
  const entrada = tela.querySelector<HTMLTextAreaElement>('.stdin')!;
  expect(entrada.value).toBe('2');
  entrada.value = '21';
  botao('Rodar').click();
  await vi.waitFor(() => expect(tela.querySelector('.saida')!.textContent).toBe('li 21'));
  expect(executar).toHaveBeenCalledWith(
    expect.objectContaining({ code: dobro.template, limiteMs: undefined }),
  );
});

test('a solução pede confirmação até o primeiro envio', async () => {
  const confirmar = vi.spyOn(window, 'confirm').mockReturnValue(false);
  const { cliente } = criarClienteFalso(() => resposta('5'));
  montarExercicios(tela, { topico, cliente, progresso });
  botao('Dobro').click();
  botao('Ver solução').click();
  expect(tela.querySelector('.solucao')).toBeNull();

  // The output 5 differs from the expected 4, so this attempt is rejected. Even so it frees the
  // solution: the second request shows it with no new question, and `confirm` stays at one call.
  botao('Enviar').click();
  await vi.waitFor(() => expect(tela.querySelector('.veredito')).not.toBeNull());
  botao('Ver solução').click();
  expect(tela.querySelector('.solucao')!.textContent).toBe(dobro.solucao);
  expect(confirmar).toHaveBeenCalledOnce();
  expect(progresso.resolvido('ex-01')).toBe(false);
});

test('um exercício com defeito diz qual é e deixa o estudante seguir', async () => {
  // With no expected output in the case, the solution itself has to be run to obtain it. The fake
  // answers that run with an error, and the message names the exercise and the case, counted from
  // 0.
  const quebrado = { ...dobro, casos: [{}] };
  const { cliente } = criarClienteFalso(() => ({ erro: 'NameError' }));
  montarExercicios(tela, { topico: { exercicios: [quebrado] }, cliente, progresso });
  botao('Dobro').click();
  botao('Enviar').click();
  await vi.waitFor(() =>
    expect(tela.querySelector('.resultado')!.textContent).toBe(
      'Erro interno do exercício: Solução do exercício ex-01 falhou no caso 0: NameError',
    ),
  );
  expect(botao('Enviar').disabled).toBe(false);
});

test('os botões esperam o interpretador', () => {
  const { cliente, mudarEstado } = criarClienteFalso(() => resposta(''));
  // Changed before mounting, so the page must read the current state at the start; the later
  // change to `pronto` reaches it through the event.
  mudarEstado('carregando');
  montarExercicios(tela, { topico, cliente, progresso });
  botao('Dobro').click();
  expect(botao('Carregando Python…').disabled).toBe(true);
  expect(botao('Enviar').disabled).toBe(true);
  mudarEstado('pronto');
  expect(botao('▶ Rodar').disabled).toBe(false);
  expect(botao('Enviar').disabled).toBe(false);
});
