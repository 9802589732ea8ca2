/*
 * Feeds the content checker two invented topics and compares its findings with the defects planted
 * in them. Helpers build valid exercises and a two-step project, and each test entry then
 * overrides just the field that breaks it. The checker reports through a callback, once per topic,
 * which is how the results are collected.
 */
import { expect, test } from 'vitest';
import { conferir, type Resultado } from '../../ferramentas/conferencia';
import { montarProjeto } from '../../public/content/ml/projetos/montar';
import type { Exercicio, Topico } from '../../public/src/tipos';

/**
 * Valid as it stands: the solution prints 1 and the only case sets no expected output. resto is
 * spread last, so each exercise below differs only in its defect.
 */
const exercicio = (id: string, resto: Partial<Exercicio>): Exercicio => ({
  id,
  titulo: id,
  nivel: 'pratica',
  modo: 'stdin',
  enunciado: '',
  setup: '',
  casos: [{}],
  tolerancia: null,
  template: '',
  dica: '',
  solucao: 'print(1)',
  ...resto,
});

const etapa = { titulo: 'e', enunciado: '', dica: '' };

/**
 * Every topic carries the same project, whose second step is wrong on purpose: b = a gives 1 while
 * the check wants 2. With the prefix, topic x names that step px-02.
 */
const topico = (id: string, exercicios: Exercicio[]): Topico => ({
  id,
  titulo: id,
  grupo: '',
  labs: [],
  teoria: '',
  exercicios,
  desafiosLab: montarProjeto({
    prefixo: `p${id}`,
    setup: '',
    etapas: [
      { ...etapa, esqueleto: 'a = None', codigo: 'a = 1', verificacao: '_checar("a é 1", lambda: a == 1)' },
      { ...etapa, esqueleto: 'b = None', codigo: 'b = a', verificacao: '_checar("b é 2", lambda: b == 2)' },
    ],
  }),
});

test('cada defeito do conteúdo é achado, com o lugar e o motivo', async () => {
  const topicos = [
    topico('x', [
      exercicio('certo', { casos: [{ stdin: '1' }, { stdin: '2' }], solucao: 'print(input())' }),
      exercicio('caso-errado', { casos: [{ esperado: '1' }, { esperado: '1\n2' }] }),
      exercicio('sorteio', { solucao: 'import random\nprint(random.random())' }),
      exercicio('pronto', { template: 'print(1)' }),
      exercicio('nem-roda', { template: 'y' }),
      exercicio('quebrado', { solucao: 'x = 1\nprint(y)' }),
    ]),
    topico('y', []),
  ];
  const conferidos: [string, Resultado[]][] = [];
  await conferir(topicos, ({ id }, resultados) => conferidos.push([id, resultados]));

  // Topic y has no exercises, so its 4 results come from the project alone; in x the other 14 come
  // from its six exercises.
  expect(conferidos.map(([id, resultados]) => [id, resultados.length])).toEqual([
    ['x', 18],
    ['y', 4],
  ]);
  const achados = conferidos[0]![1]
    .filter((r) => r.achado)
    .map((r) => `${r.exercicio.id}, ${r.programa}: ${r.achado}`);
  // certo and the first project step are missing because they have no defect. In caso-errado the
  // solution prints 1, so case 1 passes and case 2 lacks its second line. The text for sorteio is
  // matched in part because the number drawn changes at each run.
  expect(achados).toEqual([
    'caso-errado, caso 2: esperava "2" e saiu ""',
    expect.stringContaining('sorteio, solução: muda a cada execução: esperava "0.'),
    'pronto, template: é aceito sem que o estudante escreva nada',
    "nem-roda, template: NameError: name 'y' is not defined (linha 1)",
    "quebrado, solução: NameError: name 'y' is not defined (linha 2)",
    'px-02, solução: não passa em "b é 2"',
  ]);
});
