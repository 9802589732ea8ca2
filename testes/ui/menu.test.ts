/*
 * Mounts the side menu for a given address and checks which screen is marked, which area is open
 * and which marks the lessons carry. The address goes through the real route parser, so the tests
 * start from the same text a link would have. The menu is built once per call, and a change in
 * progress is seen by calling `abrir` again.
 */
import { expect, test } from 'vitest';
import { criarProgresso } from '../../public/src/progresso';
import { parseRota } from '../../public/src/rotas';
import { montarMenu } from '../../public/src/ui/menu';
import { areas } from '../topicos-de-teste';

function abrir(fragmento: string, progresso = criarProgresso(null)) {
  const menu = document.createElement('nav');
  montarMenu(menu, { areas, progresso, rota: parseRota(fragmento) });
  const textos = (seletor: string) => [...menu.querySelectorAll(seletor)].map((e) => e.textContent);
  return { menu, textos };
}

// The lists are compared whole, so a second marked item or open area would fail. Screens outside
// an area open Machine Learning, while an unknown area opens and marks nothing.
test.each([
  ['#/', ['🏠 Início'], ['🤖Machine Learning']],
  ['#/simulado', ['📝 Simulado'], ['🤖Machine Learning']],
  ['#/desafios/projeto-zero', ['🏆 Desafios'], ['🤖Machine Learning']],
  ['#/estatistica/correlacao/questoes', ['Correlação (Pearson)'], ['📊Estatística']],
  ['#/area-que-nao-existe/x', [], []],
])('%s marca a tela e abre só a área dela', (fragmento, atual, abertas) => {
  const { textos } = abrir(fragmento);
  expect(textos('.atual')).toEqual(atual);
  expect(textos('details[open] > summary')).toEqual(abertas);
});

test('lista os tópicos por grupo e apaga o que ainda não foi escrito', () => {
  const { menu, textos } = abrir('#/');
  // The areas come in catalogue order; the empty slot skips Estatística.
  const [, ml, visao, mlops] = menu.querySelectorAll('.areas > li');
  expect([...ml!.querySelectorAll('.grupo-menu')].map((e) => e.textContent)).toEqual([
    'Supervisionados',
    'Não supervisionados',
  ]);
  expect(ml!.querySelector('a')!.getAttribute('href')).toBe('#/ml/regressao-linear/teoria');
  expect(ml!.querySelector('li.apagado')!.innerHTML).toBe('K-Means<span class="tag">em breve</span>');
  // An area with no topics gets the label itself. One that has only coming topics does not, since
  // its items can carry their own, but both titles are greyed.
  expect(visao!.textContent).toBe('👁️Visão computacionalem breve');
  expect(mlops!.querySelector('.em-breve')).toBeNull();
  expect(textos('summary.apagado')).toEqual(['👁️Visão computacional', '🚀MLOps e produção']);
});

test('mostra as marcas de cada lição e quantas há para rever', () => {
  const progresso = criarProgresso(null);
  expect(abrir('#/', progresso).textos('.item-topo .contador')).toEqual([]);
  progresso.alternarConcluido('svm');
  progresso.alternarRever('svm');
  // The counter includes challenges too: `svm` and this one make 2, although the menu is not given
  // the list of challenges.
  progresso.alternarRever('projeto-zero');
  const { textos } = abrir('#/', progresso);
  expect(textos('.areas a').find((t) => t?.startsWith('SVM'))).toMatch(/🔖✔$/);
  expect(textos('.item-topo .contador')).toEqual(['2']);
});
