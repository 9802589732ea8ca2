/*
 * Checks that address fragments are read into routes and written back in one canonical form. Each
 * table row gives a fragment, the route expected from it and the address that route produces.
 */
import { expect, test } from 'vitest';
import { montarRota, parseRota } from '../public/src/rotas';

const inicio = { tela: 'inicio' };
const knn = (aba: string) => ({ tela: 'topico', area: 'ml', topico: 'knn', aba });

// Empty segments and extra ones are dropped, an unknown tab falls back to teoria, and an area
// without a topic leads home. The escape in k%2Dmeans stays encoded both ways.
test.each([
  ['', inicio, '#/'],
  ['#', inicio, '#/'],
  ['#/', inicio, '#/'],
  ['#/ml', inicio, '#/'],
  ['#/simulado/abc', { tela: 'simulado' }, '#/simulado'],
  ['#/receita', { tela: 'receita' }, '#/receita'],
  ['#/meus-estudos', { tela: 'meus-estudos' }, '#/meus-estudos'],
  ['#/desafios/', { tela: 'desafios' }, '#/desafios'],
  ['#/desafios/titanic', { tela: 'desafio', id: 'titanic' }, '#/desafios/titanic'],
  ['#/ml/knn', knn('teoria'), '#/ml/knn/teoria'],
  ['#/ml/knn/xyz', knn('teoria'), '#/ml/knn/teoria'],
  ['#/ml/knn/questoes/extra', knn('questoes'), '#/ml/knn/questoes'],
  ['#//ml//knn//exercicios', knn('exercicios'), '#/ml/knn/exercicios'],
  ['#/ml/k%2Dmeans', { ...knn('teoria'), topico: 'k%2Dmeans' }, '#/ml/k%2Dmeans/teoria'],
])('%s', (fragmento, rota, canonico) => {
  expect(parseRota(fragmento)).toEqual(rota);
  expect(montarRota(parseRota(fragmento))).toBe(canonico);
});

test('um destino incompleto leva à teoria do tópico ou ao início', () => {
  // Without aba, the writer itself has to supply teoria, since no parsing comes before it here.
  expect(montarRota({ tela: 'topico', area: 'ml', topico: 'knn' })).toBe('#/ml/knn/teoria');
  expect(montarRota({})).toBe('#/');
});
