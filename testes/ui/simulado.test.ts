/*
 * Drives the mock exam through its visible buttons and labels: choosing subjects, answering,
 * handing in, retrying mistakes and reading the history. Each screen test mounts into the shared
 * `tela` with a fresh `progresso`, and the helpers read by selector or click by visible name, so
 * the exact wording is part of what is checked. Faked time makes the timer, the recorded date and
 * the count of pending timers exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import type { Area, Progresso, Topico } from '../../public/src/tipos';
import { montarSimulado, tempo } from '../../public/src/ui/simulado';

/**
 * The statement ends with the topic id, which lets a test tell where a drawn question came from.
 * The right alternative is the first one, and its text is "certa".
 */
function topico(id: string, grupo: string, quantidade: number): Topico {
  const questoes = Array.from({ length: quantidade }, (_, i) => ({
    id: `${id}-q${i + 1}`,
    enunciado: `<p>Questão ${i + 1} de ${id}</p>`,
    correta: 0,
    alternativas: ['certa', 'x', 'y', 'z'].map((texto) => ({ texto, explicacao: texto })),
  }));
  return { id, titulo: `Tópico ${id}`, grupo, labs: [], teoria: '', exercicios: [], questoes };
}

/**
 * Neither 'vazio', with no questions, nor 'futuro', marked emBreve, may be offered as a subject.
 * Topics of one group share one option: 3 + 20 gives the 23 questions of "Modelos".
 */
const areas: Area[] = [
  {
    id: 'area1',
    icone: '',
    titulo: '',
    topicos: [
      topico('a', 'Bases', 4),
      topico('vazio', 'Vazio', 0),
      { id: 'futuro', titulo: '', grupo: 'Futuro', emBreve: true },
    ],
  },
  { id: 'area2', icone: '', titulo: '', topicos: [topico('b', 'Modelos', 3), topico('c', 'Modelos', 20)] },
];

let progresso: Progresso;
const tela = document.createElement('main');
const texto = (seletor: string) => tela.querySelector(seletor)?.textContent;
const textos = (seletor: string) => [...tela.querySelectorAll(seletor)].map((e) => e.textContent);
/**
 * The name must match the whole button text, counts included, and a missing button makes the click
 * throw, which fails the test.
 */
const clicar = (nome: string) =>
  [...tela.querySelectorAll('button')].find((b) => b.textContent === nome)!.click();
const assunto = (nome: string) =>
  [...tela.querySelectorAll<HTMLElement>('.opcao-assunto')].find((o) => o.textContent?.startsWith(nome))!;

/** Responde a partir da primeira questão: `true` marca a certa, `false` uma errada e `null` deixa em branco. */
function responder(respostas: (boolean | null)[]): void {
  // Answer i goes to card i in screen order; cards beyond the end of the list stay blank.
  const cartoes = tela.querySelectorAll('.questao');
  respostas.forEach((certa, i) => {
    if (certa === null) return;
    const rotulos = [...cartoes[i]!.querySelectorAll('label')];
    // Comparing the two booleans serves both cases: `true` finds the label ending in "certa",
    // `false` the first one that does not.
    rotulos.find((r) => r.textContent?.endsWith('certa') === certa)!.click();
  });
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2025-03-01T12:00:00Z') });
  // jsdom does not implement window.scrollTo.
  vi.stubGlobal('scrollTo', vi.fn());
  progresso = criarProgresso(null);
  document.body.replaceChildren(tela);
  tela.replaceChildren();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('só os assuntos marcados entram na prova, e sem nenhum ela não começa', () => {
  montarSimulado(tela, { areas, progresso });
  expect(textos('.opcao-assunto')).toEqual([
    'Bases · Tópico a (4 questões)',
    'Modelos · Tópico b, Tópico c (23 questões)',
  ]);
  expect(textos('h2')).toEqual(['Quais assuntos entram?']);

  // Subjects start out marked, so these two clicks clear them both; the later click on "Bases"
  // marks it again.
  assunto('Bases').click();
  assunto('Modelos').click();
  clicar('Começar simulado');
  expect(tela.querySelector('.aviso:not([hidden])')?.textContent).toBe('Escolha ao menos um assunto.');

  assunto('Bases').click();
  clicar('Começar simulado');
  // The clock "00:00" and the count "0/4 respondidas" are separate elements, joined here without a
  // space.
  expect(texto('.barra-simulado')).toBe('⏱ 00:000/4 respondidas');
  expect(textos('.enunciado').every((e) => e?.endsWith('de a'))).toBe(true);
});

test('uma prova inteira: cronômetro, questões em branco, resultado, treino e histórico', () => {
  const confirmar = vi.fn(() => false);
  vi.stubGlobal('confirm', confirmar);
  montarSimulado(tela, { areas, progresso });
  clicar('Começar simulado');
  // Out of 10 drawn questions, this leaves 7 right, 1 wrong and 2 blank.
  responder([...Array(7).fill(true), false]);
  // O relógio do aparelho, acertado no meio da prova, não muda o tempo dela.
  vi.setSystemTime(new Date('2025-03-01T11:00:00Z'));
  // 75.9 seconds show as 01:15, cut and not rounded. The clock was set to 11:00, so the record is
  // dated 11:01:15.900, while a duration taken from the two dates would come out negative.
  vi.advanceTimersByTime(75_900);
  expect(texto('.barra-simulado')).toBe('⏱ 01:158/10 respondidas');
  // No answer is corrected on screen before the exam is handed in.
  expect(tela.querySelector('.correta')).toBeNull();

  // confirm returns false here, so the exam must go on with its answers kept.
  clicar('Entregar simulado');
  expect(confirmar).toHaveBeenLastCalledWith('2 questões em branco contam como erro. Entregar mesmo assim?');
  expect(texto('.placar')).toBeUndefined();
  // The eight nulls skip the cards already answered; the ninth gets a wrong answer, leaving one
  // blank.
  responder([...Array(8).fill(null), false]);
  confirmar.mockReturnValue(true);
  clicar('Entregar simulado');
  expect(confirmar).toHaveBeenLastCalledWith('1 questão em branco conta como erro. Entregar mesmo assim?');

  expect(tela.querySelector('.placar')?.classList.contains('bom')).toBe(true);
  expect(textos('.placar p')).toEqual([
    '7/10',
    '70% de acerto',
    'Tempo: 01:15 · Escopo: Bases, Modelos',
    'Mandou bem! 🎉',
  ]);
  // Two wrong answers and one blank: the blank gets the same error feedback.
  expect(tela.querySelectorAll('.feedback-questao.errado')).toHaveLength(3);
  const registro = {
    data: '2025-03-01T11:01:15.900Z',
    acertos: 7,
    total: 10,
    pct: 70,
    segundos: 75,
    escopo: 'Bases, Modelos',
  };
  expect(progresso.simulados()).toEqual([registro]);
  // A questão em branco não conta como respondida.
  const guardadas = areas
    .flatMap((area) => area.topicos)
    .flatMap((t) => (t.emBreve ? [] : (t.questoes ?? [])))
    .filter((q) => progresso.questao(q.id));
  expect(guardadas).toHaveLength(9);

  // The retry holds those same 3 questions and starts its own clock at zero.
  clicar('Refazer as que errei (3)');
  expect(texto('.barra-simulado')).toBe('⏱ 00:000/3 respondidas');
  responder([true, true, true]);
  // mockClear forgets the earlier calls, so the next check proves that an exam with no blanks asks
  // for no confirmation.
  confirmar.mockClear();
  clicar('Entregar simulado');
  expect(confirmar).not.toHaveBeenCalled();
  expect(texto('.placar')).toContain('Escopo: questões que errei · treino, não entra no histórico');
  expect(tela.textContent).not.toContain('Refazer as que errei');
  expect(progresso.simulados()).toEqual([registro]);

  clicar('Novo simulado');
  expect(textos('.historico li')).toHaveLength(1);
  expect(texto('.historico li')).toMatch(/^7\/10 · 70% · 01:15 · Bases, Modelos · 01\/03\/2025/);
});

test('o resultado por tópico leva à teoria do que ainda falta rever', () => {
  montarSimulado(tela, { areas: [areas[0]!], progresso });
  clicar('Começar simulado');
  responder([true, true, false, false]);
  clicar('Entregar simulado');
  expect(tela.querySelector('.placar')?.classList.contains('medio')).toBe(true);
  // Two of four is 50%, which gives the 'medio' class and a link built from the area and topic
  // ids.
  expect(textos('tbody td')).toEqual(['Tópico a', '2/4', 'revisar a teoria']);
  expect(tela.querySelector('tbody a')?.getAttribute('href')).toBe('#/area1/a/teoria');
});

test('o histórico mostra os cinco mais novos, também os que não guardavam tempo nem porcentagem', () => {
  for (let acertos = 0; acertos < 7; acertos++) {
    // The records share one date and lack pct and segundos, so order follows registration: 0 to 6
    // are saved and 6 down to 2 are shown. The missing percentage is worked out as 6/8 = 75%, and
    // the missing time reads 00:00.
    progresso.registrarSimulado({ data: '2025-01-02T12:00:00Z', acertos, total: 8, escopo: 'Bases' });
  }
  montarSimulado(tela, { areas, progresso });
  expect(textos('.historico strong')).toEqual(['6/8', '5/8', '4/8', '3/8', '2/8']);
  expect(texto('.historico li')).toContain('6/8 · 75% · 00:00 · Bases');
});

test('sair no meio da prova para o cronômetro e não registra nada', () => {
  const limpar = montarSimulado(tela, { areas, progresso });
  clicar('Começar simulado');
  responder([true]);
  limpar();
  // Fake timers count what is still pending, so a clock left running would show up here.
  expect(vi.getTimerCount()).toBe(0);
  expect(progresso.simulados()).toEqual([]);
});

test('sem questões no curso, a tela só avisa', () => {
  montarSimulado(tela, { areas: [], progresso });
  expect(tela.textContent).toContain('Ainda não há questões cadastradas.');
  expect(tela.querySelector('button')).toBeNull();
});

test('tempo em minutos e segundos', () => {
  // Minutes do not roll over into hours: 6000 seconds are 100:00.
  expect([0, 75, 6000].map(tempo)).toEqual(['00:00', '01:15', '100:00']);
});
