/*
 * Builds the home screen and the list of challenges from the course content and the student's
 * progress. Both are drawn once and appended to the container, with nothing kept to update later.
 * Counts are worked out at drawing time by filtering topics, exercises and questions through
 * `progresso`. Topics marked `emBreve` are left out of the totals and of the link to continue.
 */
import { pctDoSimulado, porcentagem } from '../quiz/quiz';
import { montarRota } from '../rotas';
import type { Area, Desafio, Progresso, Topico } from '../tipos';
import { el } from './dom';
import { cabecalho, cartaoEmLinha } from './pecas';

interface Opcoes {
  areas: readonly Area[];
  desafios: readonly Desafio[];
  progresso: Progresso;
}

export function montarInicio(container: HTMLElement, { areas, desafios, progresso }: Opcoes): void {
  // Keeps each topic paired with its area, because the route to a lesson needs both ids.
  const licoes = areas.flatMap((area) =>
    area.topicos.filter((t) => !t.emBreve).map((topico) => ({ area, topico })),
  );
  // Stays undefined when nothing was seen yet, or when the last id isn't an available topic; the
  // continue button is then left out.
  const ultima = licoes.find(({ topico }) => topico.id === progresso.ultimoVisto());

  container.append(
    cabecalho(
      'IA e Machine Learning na prática',
      'Bora estudar? 🚀',
      el(
        'p',
        { class: 'texto-sec' },
        'Cada tópico tem Teoria, um Laboratório para mexer, Exercícios em Python corrigidos na hora e ' +
          'Questões objetivas com a explicação de cada alternativa. Tudo roda no seu navegador.',
      ),
    ),
  );
  if (ultima) {
    const href = rotaDaTeoria(ultima.area, ultima.topico);
    container.append(
      el('a', { class: 'botao primario continuar', href }, `Continuar: ${ultima.topico.titulo} →`),
    );
  }
  container.append(
    cartaoSimulado(progresso),
    cartaoRever(progresso),
    el('h2', null, 'Seu progresso'),
    el(
      'ul',
      { class: 'lista-progresso' },
      areas.map((area) => linhaDaArea(area, progresso)),
    ),
  );
  // With no challenges the link is dropped altogether, instead of announcing zero.
  if (desafios.length > 0) {
    const texto = `🏆 ${desafios.length} desafio(s) com casos completos →`;
    container.append(el('p', null, el('a', { href: montarRota({ tela: 'desafios' }) }, texto)));
  }
}

/**
 * One card per area, or null when the area has no available topic, since there would be nothing
 * for its button to open. With three topics, one of them `emBreve`, the card counts out of two.
 */
function linhaDaArea(area: Area, progresso: Progresso): HTMLElement | null {
  const topicos = area.topicos.filter((t) => !t.emBreve);
  const primeiro = topicos[0];
  if (!primeiro) return null;
  const exercicios = topicos.flatMap((t) => t.exercicios);
  // `questoes` is optional in a topic; one without it adds nothing to the total.
  const questoes = topicos.flatMap((t) => t.questoes ?? []);
  const concluidos = topicos.filter((t) => progresso.concluido(t.id)).length;
  const resolvidos = exercicios.filter((e) => progresso.resolvido(e.id)).length;
  // A question never answered has no record and counts as not yet right.
  const acertadas = questoes.filter((q) => progresso.questao(q.id)?.acertou).length;
  // The bar measures exercises only. With topics of 3 and 5 exercises and 2 solved, it shows the
  // percentage of 2 in 8, however many lessons are concluded or questions right.
  const pct = porcentagem(resolvidos, exercicios.length);

  const detalhes = [
    `${concluidos}/${topicos.length} tópicos concluídos`,
    `${resolvidos}/${exercicios.length} exercícios resolvidos`,
  ];
  // Areas without questions skip this part, so the card never reads 0/0 questions.
  if (questoes.length > 0) detalhes.push(`${acertadas}/${questoes.length} questões acertadas`);

  // The same `pct` feeds the width and `aria-valuenow`, so what is seen and what is read aloud
  // agree.
  return cartaoEmLinha('li', {
    icone: area.icone,
    titulo: area.titulo,
    detalhe: detalhes.join(' · '),
    extra: el(
      'div',
      {
        class: 'barra',
        role: 'progressbar',
        'aria-label': 'Exercícios resolvidos',
        'aria-valuenow': pct,
        'aria-valuemin': 0,
        'aria-valuemax': 100,
      },
      el('div', { style: `width: ${pct}%` }),
    ),
    acao: el('a', { class: 'botao', href: rotaDaTeoria(area, primeiro) }, 'Abrir'),
  });
}

function cartaoSimulado(progresso: Progresso): HTMLElement {
  // The first entry is taken as the latest one. It is undefined before the first attempt, which
  // switches both the detail and the button text.
  const ultimo = progresso.simulados()[0];
  return cartaoEmLinha('section', {
    icone: '📝',
    titulo: 'Simulado',
    detalhe: ultimo
      ? `Último: ${ultimo.acertos}/${ultimo.total} (${pctDoSimulado(ultimo)}%)`
      : '10 questões objetivas sorteadas, com cronômetro e revisão no final.',
    acao: el(
      'a',
      { class: 'botao primario', href: montarRota({ tela: 'simulado' }) },
      ultimo ? 'Fazer outro' : 'Começar',
    ),
  });
}

function cartaoRever(progresso: Progresso): HTMLElement {
  // The two lists may share a lesson, which then counts in both. The sum below only tests whether
  // there is anything to show.
  const rever = progresso.listaRever().length;
  const concluidas = progresso.listaConcluidos().length;
  return cartaoEmLinha('section', {
    icone: '🔖',
    titulo: 'Rever e concluídos',
    detalhe:
      rever + concluidas > 0
        ? `${rever} para rever · ${concluidas} concluída(s)`
        : 'Use os botões "Marcar como concluída" e "Rever depois" no topo de cada lição.',
    acao: el('a', { class: 'botao', href: montarRota({ tela: 'meus-estudos' }) }, 'Abrir'),
  });
}

/**
 * Shared by the continue button and the area cards, so both link to a topic in the same way.
 */
const rotaDaTeoria = (area: Area, topico: Topico) =>
  montarRota({ tela: 'topico', area: area.id, topico: topico.id });

/**
 * The heading appears even with no challenges; a sentence then takes the place of the list.
 */
export function montarListaDesafios(
  container: HTMLElement,
  { desafios, progresso }: Omit<Opcoes, 'areas'>,
): void {
  container.append(
    cabecalho('Desafios', 'Projetos completos'),
    el(
      'p',
      { class: 'texto-sec' },
      'Casos maiores que misturam vários tópicos, como no trabalho de um cientista de dados.',
    ),
    desafios.length === 0
      ? el('p', null, 'Nenhum desafio ainda.')
      : el(
          'ul',
          { class: 'lista-progresso' },
          desafios.map((desafio) => linhaDoDesafio(desafio, progresso)),
        ),
  );
}

/**
 * Solved steps and the concluded mark are independent: the first comes from the exercises, the
 * second from the id of the challenge itself, so 2/5 steps may sit beside a concluded mark.
 */
function linhaDoDesafio(desafio: Desafio, progresso: Progresso): HTMLElement {
  const resolvidas = desafio.exercicios.filter((e) => progresso.resolvido(e.id)).length;
  const concluido = progresso.concluido(desafio.id) ? ' · ✔ concluído' : '';
  return cartaoEmLinha('li', {
    icone: '🏆',
    titulo: desafio.titulo,
    detalhe: `${resolvidas}/${desafio.exercicios.length} etapas resolvidas${concluido}`,
    acao: el('a', { class: 'botao', href: montarRota({ tela: 'desafio', id: desafio.id }) }, 'Abrir'),
  });
}
