/*
 * Mounts the home page and the list of challenges over the small catalogue and compares what each
 * progress card says. `linhas` turns the cards into plain objects, so a test states the whole
 * page, in order, as data. The progress is filled in before mounting, since the page is read once,
 * right after it is built.
 */
import { expect, test } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import { montarInicio, montarListaDesafios } from '../../public/src/ui/inicio';
import { areas, desafios } from '../topicos-de-teste';

/**
 * A card without a bar gives null, which tells "no percentage" apart from a bar at "0". The
 * percentage is compared as a string because it comes from an attribute.
 */
const linhas = (tela: HTMLElement) =>
  [...tela.querySelectorAll('.progresso-disc')].map((cartao) => ({
    detalhe: cartao.querySelector('.texto-sec')!.textContent,
    acao: cartao.querySelector('a')!.textContent,
    href: cartao.querySelector('a')!.getAttribute('href'),
    pct: cartao.querySelector('.barra')?.getAttribute('aria-valuenow') ?? null,
  }));

function inicio(progresso = criarProgresso(null)) {
  const tela = document.createElement('div');
  montarInicio(tela, { areas, desafios, progresso });
  return tela;
}

test('na primeira visita, convida a começar', () => {
  const tela = inicio();
  expect(tela.querySelector('.continuar')).toBeNull();
  // Two fixed cards come first, then the areas that have a ready topic, so the empty area and the
  // one with only a coming topic do not appear. Machine Learning shows 0/3 because `k-means` is
  // not counted, and its three exercises all come from `regressao-linear`.
  expect(linhas(tela)).toEqual([
    {
      detalhe: '10 questões objetivas sorteadas, com cronômetro e revisão no final.',
      acao: 'Começar',
      href: '#/simulado',
      pct: null,
    },
    {
      detalhe: 'Use os botões "Marcar como concluída" e "Rever depois" no topo de cada lição.',
      acao: 'Abrir',
      href: '#/meus-estudos',
      pct: null,
    },
    {
      detalhe: '0/1 tópicos concluídos · 0/1 exercícios resolvidos',
      acao: 'Abrir',
      href: '#/estatistica/correlacao/teoria',
      pct: '0',
    },
    {
      detalhe: '0/3 tópicos concluídos · 0/3 exercícios resolvidos · 0/2 questões acertadas',
      acao: 'Abrir',
      href: '#/ml/regressao-linear/teoria',
      pct: '0',
    },
  ]);
  expect(tela.querySelector('a[href="#/desafios"]')!.textContent).toBe(
    '🏆 1 desafio(s) com casos completos →',
  );
});

test('quem volta continua de onde parou e vê o que já fez', () => {
  const progresso = criarProgresso(null);
  progresso.marcarVisto('svm');
  progresso.alternarConcluido('svm');
  progresso.alternarRever('correlacao');
  progresso.marcarResolvido('rl-01');
  progresso.marcarResolvido('rl-02');
  progresso.responderQuestao('rl-q1', true);
  progresso.responderQuestao('rl-q2', false);
  // 3 right out of 4 is the 75% shown in the first card.
  progresso.registrarSimulado({ data: '2025-01-02T10:00:00.000Z', acertos: 3, total: 4, escopo: 'RAG' });
  const tela = inicio(progresso);
  const continuar = tela.querySelector('.continuar')!;
  expect(continuar.textContent).toBe('Continuar: SVM (Máquina de Vetores de Suporte) →');
  expect(continuar.getAttribute('href')).toBe('#/ml/svm/teoria');
  // `toMatchObject` checks only the fields given, so the empty object just holds the place of the
  // Estatística card; the number of cards must still match. The 67 follows the exercises, 2/3
  // rounded, and not the topics (33) or the questions (50).
  expect(linhas(tela)).toMatchObject([
    { detalhe: 'Último: 3/4 (75%)', acao: 'Fazer outro' },
    { detalhe: '1 para rever · 1 concluída(s)' },
    {},
    { detalhe: '1/3 tópicos concluídos · 2/3 exercícios resolvidos · 1/2 questões acertadas', pct: '67' },
  ]);
});

test('um último tópico que saiu do curso não é oferecido', () => {
  const progresso = criarProgresso(null);
  // This id is still in the catalogue, but as a coming topic, so there is no lesson to go back to.
  progresso.marcarVisto('k-means');
  expect(inicio(progresso).querySelector('.continuar')).toBeNull();
});

test('a lista de desafios conta as etapas resolvidas', () => {
  const progresso = criarProgresso(null);
  progresso.marcarResolvido('pz-01');
  // Marking as concluded does not depend on the steps: the challenge shows the mark with one of
  // its two steps still unsolved.
  progresso.alternarConcluido('projeto-zero');
  const tela = document.createElement('div');
  montarListaDesafios(tela, { desafios, progresso });
  expect(linhas(tela)).toMatchObject([
    { detalhe: '1/2 etapas resolvidas · ✔ concluído', href: '#/desafios/projeto-zero' },
  ]);

  const vazia = document.createElement('div');
  montarListaDesafios(vazia, { desafios: [], progresso });
  expect(vazia.textContent).toContain('Nenhum desafio ainda.');
});
