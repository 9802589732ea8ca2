/*
 * Mounts the topic page on a chosen tab and checks what it shows, which marks it saves and what
 * remains after leaving. The labs and the playground are replaced: `labs` is one object shared
 * with the mocked module, emptied before each test and filled by those that need a lab, so a test
 * decides whether a lab loads, fails or hangs. Lab tests depend on order: fill `labs`, open the
 * page, wait for the mounting or leave before it, then look at the cleanups.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import type { Aba, ModuloLab } from '../../public/src/tipos';
import { montarTopico } from '../../public/src/ui/topico';
import { areas, desafios } from '../topicos-de-teste';

/**
 * vi.mock is lifted above the imports, so the object its factory returns has to be created by
 * vi.hoisted to exist in time.
 */
const labs = vi.hoisted((): Record<string, () => Promise<ModuloLab>> => ({}));
vi.mock('../../public/src/labs', () => ({ labs }));
// The word "playground" doubles as a signal: once the tab's text ends with it, the labs before it
// have been dealt with.
vi.mock('../../public/src/ui/playground', () => ({
  montarPlayground(corpo: HTMLElement) {
    corpo.append('playground');
    return () => {};
  },
}));

const topicos = areas.flatMap((area) => area.topicos).filter((t) => !t.emBreve);
const regressao = topicos.find((t) => t.id === 'regressao-linear')!;
const svm = topicos.find((t) => t.id === 'svm')!;

const cliente = {
  estado: () => 'pronto' as const,
  executar: vi.fn(),
  mensagemErro: () => null,
  aoMudarEstado: vi.fn(),
};

/**
 * Options are spread last and can replace any default, `progresso` included, which is why the
 * returned `progresso` prefers the one passed in.
 */
function abrir(aba: Aba, opcoes: Partial<Parameters<typeof montarTopico>[1]> = {}) {
  const tela = document.createElement('main');
  // Replacing the body's children also removes whatever an earlier page put there outside its own
  // `main`.
  document.body.replaceChildren(tela);
  const progresso = criarProgresso(null);
  const hrefAba = (nome: Aba) => `#${nome}`;
  const limpar = montarTopico(tela, { topico: regressao, aba, cliente, progresso, hrefAba, ...opcoes });
  const textos = (seletor: string) => [...tela.querySelectorAll(seletor)].map((e) => e.textContent);
  return { tela, limpar, progresso: opcoes.progresso ?? progresso, textos };
}

/** Um laboratório que escreve o próprio nome no cartão. */
const laboratorio = (nome: string) => ({
  montar: vi.fn((cartao: HTMLElement) => {
    cartao.append(nome);
    // Each mount returns its own spy as cleanup; tests reach it through montar.mock.results.
    return vi.fn();
  }),
});

beforeEach(() => {
  // The keys are deleted one by one because the mocked module holds this very object; a new one
  // would go unnoticed there.
  for (const id of Object.keys(labs)) delete labs[id];
});

test('a teoria marca o tópico como visto e traz as referências e o tutor, que sai com a página', () => {
  const { tela, limpar, progresso, textos } = abrir('teoria');
  expect(progresso.ultimoVisto()).toBe('regressao-linear');
  expect(textos('.referencias li')).toEqual([
    'Regressão linear · Wikipédia',
    'Linear models · scikit-learn · em inglês',
  ]);
  expect(textos('[aria-selected=true]')).toEqual(['Teoria']);
  expect(document.querySelector('.tutor-botao')).not.toBeNull();
  limpar();
  // The tutor lives in the body, outside `tela`, so the page's cleanup must remove it; `tela`
  // itself stays.
  expect([...document.body.children]).toEqual([tela]);
});

test('a aba de questões só existe para quem tem questões', () => {
  expect(abrir('teoria').textos('[role=tab]')).toEqual([
    'Teoria',
    'Laboratório',
    'Exercícios0/3',
    'Questões0/2',
  ]);
  // Without questions the tab disappears, while the exercises tab stays even at 0/0.
  expect(abrir('teoria', { topico: svm }).textos('[role=tab]')).toEqual([
    'Teoria',
    'Laboratório',
    'Exercícios0/0',
  ]);
});

test('um desafio mostra a introdução e só a aba de exercícios', () => {
  const topico = desafios[0]!;
  const { tela, textos } = abrir('exercicios', { topico, abas: ['exercicios'], intro: topico.teoria });
  expect(textos('.cabecalho-topico .grupo, h1, [role=tab]')).toEqual([
    'Desafios',
    'Projeto do zero',
    'Exercícios0/2',
  ]);
  expect(tela.querySelector('.teoria strong')!.textContent).toBe('duas etapas');
});

test('o contador de questões acompanha cada resposta e conta a última', () => {
  const { tela, textos } = abrir('questoes');
  const certa = [...tela.querySelectorAll('label')].find((l) =>
    l.textContent?.includes('A diferença entre'),
  )!;
  certa.querySelector('input')!.click();
  // The first button in the question's section confirms the choice, and the counter read right
  // afterwards must already include it.
  certa.closest('section')!.querySelector('button')!.click();
  expect(textos('.ativa .contador')).toEqual(['1/2']);
});

test('os botões da lição mostram e mudam as marcas', () => {
  const aoMarcar = vi.fn();
  const { tela, progresso } = abrir('exercicios', { aoMarcar });
  const [concluir, rever] = tela.querySelectorAll<HTMLElement>('.marcador');
  // Where the DOM does not reflect ariaPressed as a property, the attribute is read instead.
  const estado = (botao?: HTMLElement) => [
    botao!.textContent,
    botao!.ariaPressed ?? botao!.getAttribute('aria-pressed'),
  ];
  expect([estado(concluir), estado(rever)]).toEqual([
    ['✔ Marcar como concluída', 'false'],
    ['🔖 Rever depois', 'false'],
  ]);
  concluir!.click();
  rever!.click();
  expect([estado(concluir), estado(rever)]).toEqual([
    ['✔ Concluída', 'true'],
    ['🔖 Na lista para rever', 'true'],
  ]);
  // The third click undoes the completion alone: the two marks are independent, and aoMarcar hears
  // of all three clicks.
  concluir!.click();
  expect([progresso.concluido('regressao-linear'), progresso.paraRever('regressao-linear')]).toEqual([
    false,
    true,
  ]);
  expect(aoMarcar).toHaveBeenCalledTimes(3);
});

test('um clique não desfaz a marca que já veio de outra aba do navegador', () => {
  const { tela, progresso } = abrir('exercicios');
  // The mark changes behind the page's back, so the button still offers to mark. A plain toggle on
  // click would remove the mark; the click must leave it set and bring the label up to date.
  progresso.alternarConcluido('regressao-linear');
  const concluir = tela.querySelector<HTMLElement>('.concluir')!;
  concluir.click();
  expect(concluir.textContent).toBe('✔ Concluída');
  expect(progresso.concluido('regressao-linear')).toBe(true);
});

test('um laboratório que falha avisa no cartão, e os seguintes e o playground aparecem', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Three ways to fail are covered: a load that rejects, a montar that throws halfway, and a name
  // absent from `labs`.
  labs.a = () => Promise.reject(new Error('sem rede'));
  labs.b = async () => ({
    montar(cartao) {
      // This half-written text must be gone in the end, as the card is expected to hold the
      // warning alone.
      cartao.append('metade');
      throw new Error('quebrou');
    },
  });
  const c = laboratorio('c');
  labs.c = async () => c;
  const { limpar, textos } = abrir('laboratorio', {
    topico: { ...regressao, labs: ['a', 'b', 'c', 'nao-existe'] },
  });
  await vi.waitFor(() => expect(textos('.corpo-aba')[0]).toMatch(/playground$/));
  const falhou = 'Este laboratório não abriu. Confira a internet e recarregue a página.';
  expect(textos('.lab')).toEqual([falhou, falhou, 'c', falhou]);
  limpar();
  // The failures before and after it do not keep the lab that did mount from being cleaned up,
  // exactly once.
  expect(c.montar.mock.results[0]!.value).toHaveBeenCalledOnce();
});

test('quem sai enquanto um laboratório carrega não o encontra montado depois', async () => {
  const lento = laboratorio('lento');
  // Holds the resolver of the pending load, so the test decides when the lab arrives: after the
  // page was left.
  let chegar = (_lab: ModuloLab) => {};
  labs.lento = () => new Promise((resolver) => (chegar = resolver));
  const { limpar, tela } = abrir('laboratorio', { topico: { ...regressao, labs: ['lento', 'lento'] } });
  limpar();
  chegar(lento);
  // A timer turn lets the pending promise callbacks run first; checked at once, the next line
  // would pass without proving anything.
  await new Promise((resolver) => setTimeout(resolver));
  expect(lento.montar).not.toHaveBeenCalled();
  // One card, not two: the second 'lento' never gets its turn after leaving.
  expect(tela.querySelector('.corpo-aba')!.innerHTML).toBe('<section class="cartao lab"></section>');
});

test('um laboratório sem nada a limpar não impede a saída da página', async () => {
  const seguinte = laboratorio('b');
  // montar returns undefined here, so leaving must skip it and still run the cleanup of the lab
  // that follows.
  labs.a = async () => ({ montar: () => undefined });
  labs.b = async () => seguinte;
  const { limpar, textos } = abrir('laboratorio', { topico: { ...regressao, labs: ['a', 'b'] } });
  await vi.waitFor(() => expect(textos('.corpo-aba')[0]).toMatch(/playground$/));
  limpar();
  expect(seguinte.montar.mock.results[0]!.value).toHaveBeenCalledOnce();
});
