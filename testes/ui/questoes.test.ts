/*
 * Checks the question card in its two modes and the tab that lists a topic's questions. In the
 * study mode the card corrects itself when Responder is pressed; in the exam mode it only reports
 * choices, and whoever created it calls `revelar`. The tab joins the cards to the progress, where
 * the last answer to each question is kept. The tests read classes, texts and focus, as these are
 * what tells the student the result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import type { Questao } from '../../public/src/tipos';
import { montarCartaoQuestao, montarQuestoes } from '../../public/src/ui/questoes';

/**
 * The right answer is index 1, shown as letter B. Its explanation is the only one with the word
 * "Correta", and the last test uses that to find it.
 */
const questao = (id: string): Questao => ({
  id,
  enunciado: `<p>Enunciado de <code>${id}</code></p>`,
  correta: 1,
  alternativas: ['zero', 'um', 'dois', 'três'].map((texto, i) => ({
    texto,
    explicacao: i === 1 ? 'Correta: é um.' : `Não é ${texto}.`,
  })),
});

const opcoes = (cartao: Element) => [...cartao.querySelectorAll('input')];
const itens = (cartao: Element) => [...cartao.querySelectorAll('.alternativas > li')];
/**
 * Compares the whole text and may return undefined, which one test uses to state that a button has
 * gone.
 */
const botao = (cartao: Element, texto: string) =>
  [...cartao.querySelectorAll('button')].find((b) => b.textContent === texto);

// The last test searches the whole document, so cards left by an earlier test would change its
// counts.
beforeEach(() => document.body.replaceChildren());

test('"Responder" espera uma escolha e, com a errada, marca as duas alternativas e explica todas', () => {
  const aoResponder = vi.fn();
  const { elemento } = montarCartaoQuestao(questao('q1'), { numero: 3, aoResponder });
  document.body.append(elemento);
  const responder = botao(elemento, 'Responder')!;
  expect(responder.disabled).toBe(true);
  expect(elemento.querySelector('.explicacao-alt:not([hidden])')).toBeNull();

  // Index 2 is the letter C in the feedback, and its item gets the class `errada`.
  opcoes(elemento)[2]!.click();
  responder.click();

  expect(aoResponder).toHaveBeenCalledExactlyOnceWith(false);
  expect(itens(elemento).map((li) => li.className)).toEqual(['', 'correta', 'errada', '']);
  expect(elemento.querySelectorAll('.explicacao-alt:not([hidden])')).toHaveLength(4);
  expect(opcoes(elemento).every((opcao) => opcao.disabled)).toBe(true);
  const feedback = elemento.querySelector('.feedback-questao')!;
  expect(feedback.className).toBe('feedback-questao errado');
  expect(feedback.textContent).toBe('✖ Você marcou a C), mas a correta é a B)');
  // The pressed button is removed, so the focus moves to the feedback instead of falling back to
  // the body.
  expect(document.activeElement).toBe(feedback);
  expect(botao(elemento, 'Responder')).toBeUndefined();
});

test('na prova, o cartão só anota a escolha até quem o criou revelar a correção', () => {
  const aoEscolher = vi.fn();
  const respondida = montarCartaoQuestao(questao('q1'), { numero: 1, modo: 'prova', aoEscolher });
  const emBranco = montarCartaoQuestao(questao('q1'), { numero: 2, modo: 'prova' });
  document.body.append(respondida.elemento, emBranco.elemento);

  opcoes(respondida.elemento)[0]!.click();
  opcoes(respondida.elemento)[1]!.click();
  // Changing one's mind reports each choice in turn, so the last call holds the answer that
  // counts.
  expect(aoEscolher.mock.calls).toEqual([[0], [1]]);
  expect(respondida.elemento.querySelector('button, .correta')).toBeNull();
  // A mesma questão duas vezes na página: marcar numa não marca na outra.
  expect(opcoes(emBranco.elemento).some((opcao) => opcao.checked)).toBe(false);

  // The choice is passed in by the caller, and the return value says whether it was right.
  expect(respondida.revelar(1)).toBe(true);
  expect(respondida.elemento.querySelector('.feedback-questao.certo')?.textContent).toBe('✔ Você acertou!');
  // With no argument the question is blank: it counts as not right, but no alternative is marked
  // as wrong.
  expect(emBranco.revelar()).toBe(false);
  expect(emBranco.elemento.querySelector('.feedback-questao.errado')?.textContent).toBe(
    'Em branco. A correta é a B)',
  );
  expect(itens(emBranco.elemento).some((li) => li.className === 'errada')).toBe(false);
});

test('a aba mostra o resultado da última vez, e tentar de novo troca a resposta guardada', () => {
  const progresso = criarProgresso(null);
  progresso.responderQuestao('q2', true);
  const aoResponder = vi.fn();
  const topico = {
    id: 't',
    titulo: 'T',
    grupo: 'G',
    labs: [],
    teoria: '',
    exercicios: [],
    questoes: [questao('q1'), questao('q2')],
  };
  montarQuestoes(document.body, { topico, progresso, aoResponder });
  // Searched again on each use, so it stays valid if the card is replaced when trying again.
  const segundo = () => document.querySelectorAll('.questao')[1]!;
  const textos = () => itens(segundo()).map((li) => li.querySelector('label')!.textContent);
  const responder = (certa: boolean) => {
    // Finds the alternative by its explanation, which is in the text even while hidden, so the
    // test does not assume an order in the tab. For a wrong answer it takes the first item without
    // "Correta".
    const i = itens(segundo()).findIndex((li) => li.textContent?.includes('Correta') === certa);
    opcoes(segundo())[i]!.click();
    botao(segundo(), 'Responder')!.click();
  };
  const ordem = textos();

  // Only `q2` has a saved answer, so just one of the two cards carries the seal.
  expect(document.querySelectorAll('.selo')).toHaveLength(1);
  expect(segundo().querySelector('.selo.certo')?.textContent).toBe('✔ acertou da última vez');
  responder(false);
  expect(progresso.questao('q2')).toEqual({ acertou: false });

  botao(segundo(), '↻ Tentar de novo')!.click();
  // The seal now shows the answer given a moment ago, not the one saved before mounting.
  expect(segundo().querySelector('.selo.errado')?.textContent).toBe('✖ errou da última vez');
  // Trying again clears the choice but keeps the alternatives where they were.
  expect(textos()).toEqual(ordem);
  expect(opcoes(segundo()).some((opcao) => opcao.checked || opcao.disabled)).toBe(false);
  expect(document.activeElement).toBe(opcoes(segundo())[0]);

  responder(true);
  expect(progresso.questao('q2')).toEqual({ acertou: true });
  expect(aoResponder).toHaveBeenCalledTimes(2);
});
