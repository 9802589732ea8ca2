/*
 * Checks that the course catalogue agrees with itself, with the lesson folders on disk and with
 * the registered labs. The tests reduce the catalogue to plain lists or sets and compare them
 * whole, so a failure shows the entries that differ instead of a bare false.
 */
import { expect, test } from 'vitest';
import { areas, desafios, pronto, todosTopicosProntos } from '../public/content';
import { labs } from '../public/src/labs';

test('as áreas estão na ordem do curso', () => {
  expect(areas.map((area) => `${area.icone} ${area.id}`)).toEqual([
    '📊 estatistica',
    '🤖 ml',
    '🧠 deep-learning',
    '🧰 frameworks-dl',
    '👁️ visao',
    '🔁 rnn-transformadores',
    '💬 nlp',
    '💡 sentimentos-recomendacao',
    '🎨 redes-generativas',
    '✨ ia-generativa',
    '🎮 aprendizado-reforco',
    '🚀 mlops',
  ]);
});

test('cada pasta de lição está na sua área do catálogo', () => {
  const arquivos = import.meta.glob(['../public/content/*/*/index.ts', '!**/desafios/**']);
  // Parts 3 and 4 of the path are the area and the topic: `../public/content/ml/svm/index.ts`
  // gives `ml/svm`.
  const pastas = Object.keys(arquivos).map((arquivo) => arquivo.split('/').slice(3, 5).join('/'));
  const listados = areas.flatMap((area) => area.topicos.filter(pronto).map(({ id }) => `${area.id}/${id}`));
  expect(listados.toSorted()).toEqual(pastas.toSorted());
});

// O progresso guarda cada marca só pelo id: um id repetido misturaria duas lições.
test('nenhum id se repete no curso inteiro', () => {
  const ids = [...areas.flatMap((area) => area.topicos), ...desafios].flatMap((t) =>
    t.emBreve
      ? [t.id]
      : [t.id, ...[...t.exercicios, ...(t.desafiosLab ?? []), ...(t.questoes ?? [])].map(({ id }) => id)],
  );
  // Keeps the repeats after the first occurrence: for `a, b, a`, index 2 differs from `indexOf`,
  // which is 0, so the failure lists `a`.
  expect(ids.filter((id, i) => ids.indexOf(id) !== i)).toEqual([]);
});

test('os tópicos de um grupo ficam juntos, para o menu seguir a ordem do curso', () => {
  for (const { topicos } of areas) {
    // Collapses neighbours with the same group. `A, A, B, A` becomes `A, B, A`, which differs from
    // its own set `A, B`, so a split group fails.
    const grupos = topicos.map((t) => t.grupo).filter((grupo, i, todos) => grupo !== todos[i - 1]);
    expect(grupos).toEqual([...new Set(grupos)]);
  }
});

test('todo laboratório pedido por um tópico existe, e nenhum fica sem tópico', () => {
  const pedidos = todosTopicosProntos().flatMap((t) => t.labs);
  expect(new Set(pedidos)).toEqual(new Set(Object.keys(labs)));
});

// O catálogo inteiro carrega antes da primeira tela: um artigo desenhado ali atrasaria todas as visitas.
test('o artigo de um tópico só se desenha quando alguém o pede', () => {
  const topicos = areas.flatMap((area) => area.topicos).filter(pronto);
  // Looks at the descriptor because reading `t.teoria` would itself run the getter. A plain value
  // has no `get` and is reported.
  const adiantados = topicos.filter((t) => !Object.getOwnPropertyDescriptor(t, 'teoria')?.get);
  expect(adiantados.map(({ id }) => id)).toEqual([]);
});
