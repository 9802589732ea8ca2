/*
 * Tests the building blocks of classic models: distances, nearest neighbours, split quality,
 * majority votes, a maximum-margin line, a neuron and regression metrics. Expected values come
 * from hand arithmetic or from the reference libraries named beside them. The data is either
 * written out or generated from fixed seeds. Several rows use extreme or degenerate input, where a
 * direct formula would overflow, divide by zero or return a negative zero.
 */
import { describe, expect, test } from 'vitest';
import {
  type Ativacao,
  ativacao,
  distancia,
  distanciaReta,
  entropia,
  ganhoInformacao,
  gini,
  knn,
  melhorSeparacao,
  metricasRegressao,
  neuronio,
  votoCorrelacionado,
  votoMajoritario,
} from '../../../public/src/labs/math/modelos';
import { criarRng } from '../../../public/src/labs/math/sorteio';
import { gerarNuvens } from '../../../public/src/labs/nuvens';

test.each([
  [[0, 0], [3, 4], 5],
  [[3e200, 0], [0, 4e200], 5e200],
  [[3e-200, 0], [0, 4e-200], 5e-200],
  [[], [], 0],
])('a distância de %j a %j', (a, b, esperada) => {
  // Squaring 3e200 overflows and squaring 3e-200 underflows to 0, so the distance has to be
  // scaled. Dividing by the expected value turns the check into a relative one, since toBeCloseTo
  // uses an absolute tolerance. When 0 is expected, the division is by 1 and the target is 0.
  expect(distancia(a, b) / (esperada || 1)).toBeCloseTo(esperada && 1, 12);
});

describe('k-NN', () => {
  // Referência: KNeighborsClassifier do scikit-learn sobre as mesmas nuvens, numa grade de 10 por 10.
  test.each([
    [
      3,
      'AAAAABBBBBAAAAABBBBBAAAAABBBBBAAAAABBBBBAAAAABBBAABAABBAAAAABBBBBBAAAABBBBBAAAAABBBBBAAAAABBBBAAAAAA',
    ],
    [
      4,
      'AAAAABBBBBAAAAABBBBBAAAAABBBBBAAAAABBBBBAAAAAAAAAAAAAABAAAAABBBBBBAAAABBBBBAAAAABBBBBAAAAABBBBAAAAAA',
    ],
  ])('com k = %d, as regiões são as do scikit-learn', (k, esperado) => {
    const nuvens = gerarNuvens(
      7,
      [
        [3, 3],
        [7, 7],
        [7, 3],
        [3, 7],
      ],
      11,
      1.6,
    );
    // Eleven points per centre make 44, so the first 22 belong to the first two centres. This
    // depends on the clouds coming back in centre order.
    const pontos = nuvens.map((x, i) => ({ x, classe: i < 22 ? 'A' : 'B' }));
    // Walks the centres of the unit cells with the first coordinate changing slowest: i = 37 gives
    // [3.5, 7.5]. The expected string follows the same order.
    const grade = Array.from({ length: 100 }, (_, i) => [Math.floor(i / 10) + 0.5, (i % 10) + 0.5]);
    expect(grade.map((novo) => knn(pontos, novo, k).classe).join('')).toBe(esperado);
  });

  test('no empate ganha o menor rótulo, e entre distâncias iguais vale a ordem da lista', () => {
    const pontos = [
      { x: [5], classe: 'B' },
      { x: [1], classe: 'B' },
      { x: [-1], classe: 'A' },
    ];
    const { classe, vizinhos, votos } = knn(pontos, [0], 2);
    // Points 1 and 2 are both at distance 1, so they keep list order, although their labels would
    // sort the other way.
    expect(vizinhos).toEqual([
      { indice: 1, distancia: 1, classe: 'B' },
      { indice: 2, distancia: 1, classe: 'A' },
    ]);
    // Entries are compared as a list because toEqual on an object ignores key order. Votes appear
    // in neighbour order, so B comes first even though A wins the tie.
    expect(Object.entries(votos)).toEqual([
      ['B', 1],
      ['A', 1],
    ]);
    expect(classe).toBe('A');
    // A k larger than the list uses all the points there are.
    expect(knn(pontos, [0], 9).votos).toEqual({ B: 2, A: 1 });
  });
});

test.each([
  [[5, 5], 0.5, 1],
  [[4, 1], 0.32, 0.7219280949],
  [[1, 2, 3, 4], 0.7, 1.8464393447],
  [[5, 0], 0, 0],
  [[0, 0], 0, 0],
])('a impureza de %j', (contagens, deGini, deEntropia) => {
  // For [4, 1] the Gini impurity is 1 - 0.64 - 0.04 = 0.32. A node with no samples counts as pure
  // instead of giving NaN.
  expect(gini(contagens)).toBeCloseTo(deGini, 10);
  expect(entropia(contagens)).toBeCloseTo(deEntropia, 10);
  // toBe tells 0 from -0 and toBeCloseTo does not. Negating 1 × log2(1) would give -0, so the pure
  // nodes need this stricter check.
  if (deEntropia === 0) expect(entropia(contagens)).toBe(0);
});

test.each([
  [
    [
      [4, 1],
      [1, 4],
    ],
    0.18,
    0.2780719051,
  ],
  [
    [
      [5, 0],
      [0, 5],
    ],
    0.5,
    1,
  ],
  [
    [
      [3, 3],
      [2, 2],
    ],
    0,
    0,
  ],
])('o ganho de dividir [5, 5] em %j', (filhos, deGini, deEntropia) => {
  // The gain is the parent impurity minus the weighted impurity of the children: 0.5 - 0.32 = 0.18
  // for the first row. Children with the parent's proportions gain nothing.
  expect(ganhoInformacao([5, 5], filhos, 'gini')).toBeCloseTo(deGini, 10);
  // Leaving out the criterion selects entropy.
  expect(ganhoInformacao([5, 5], filhos)).toBeCloseTo(deEntropia, 10);
});

// Referência: a soma das probabilidades de scipy.stats.binom.
test.each([
  [0, 0.9, 0.5],
  [1, 0.65, 0.65],
  [2, 0.65, 0.65],
  [3, 0.7, 0.784],
  [25, 0.65, 0.9395550864],
  [50, 0.6, 0.9224244377],
  [101, 0.65, 0.9990127119],
  [101, 0.4, 0.020896691],
  [101, 0.5, 0.5],
  [3, 1, 1],
])('a maioria de %d votos que acertam %d das vezes', (n, p, esperada) => {
  // A tied vote counts as half a win. With two voters at 0.65 that is 0.4225 + 0.455 / 2 = 0.65,
  // no better than one, and with no voters it is 0.5.
  expect(votoMajoritario(n, p)).toBeCloseTo(esperada, 10);
});

// Referência: a mesma simulação escrita à parte em Python, sorteio por sorteio.
test.each([
  [0, 0.9358333333, 0.9983333333],
  [0.2, 0.8533333333, 0.8775],
  [0.6, 0.6808333333, 0.6583333333],
])('votos com correlação %d dão sempre a mesma curva', (rho, com25, com101) => {
  const rng = criarRng(1);
  // The sizes run 1, 3, 5 up to 101, so index 12 is 25 votes and index 50 is 101. One generator
  // feeds the whole curve, so a size computed alone would give a different number.
  const curva = Array.from({ length: 51 }, (_, i) => votoCorrelacionado(2 * i + 1, 0.65, rho, 1200, rng));
  expect(curva[12]).toBeCloseTo(com25, 9);
  expect(curva[50]).toBeCloseTo(com101, 9);
});

describe('margem máxima', () => {
  // Turns text such as "6.4,6.1 7.2,7.6" into labelled points, with y as 1 or -1 so that it can
  // also serve as the sign of a distance.
  const classe = (texto: string, y: number) =>
    texto.split(' ').map((par) => ({ x: par.split(',').map(Number), y }));
  const PONTOS = [
    ...classe('6.4,6.1 7.2,7.6 8.1,6.4 6.9,8.6 8.6,8.1 7.7,5.4 5.9,7.4 8.9,6.9 7.4,6.8', 1),
    ...classe('3.1,3.4 2.2,4.6 3.9,2.1 1.6,2.6 4.4,3.9 2.7,1.4 3.6,5.1 1.4,4.0 2.9,2.8', -1),
  ];

  // O SVC linear do scikit-learn, sem folga, acha margem 1.44222 no ângulo 33.690.
  test.each([
    [0.01, PONTOS, 33.69, 1.44222],
    [0.25, PONTOS, 33.75, 1.44184],
    [1, PONTOS, 34, 1.44025],
    [1, [...PONTOS, ...classe('3.4,4.2', 1)], 34, -0.33454],
  ])('com passo de %d grau', (passo, pontos, angulo, margem) => {
    const reta = melhorSeparacao(pontos, passo);
    // The search tries angles at multiples of the step, so a coarser step lands on 33.75 or 34 and
    // gets a slightly smaller margin. The last row adds a positive point among the negatives: no
    // line separates them, and the best margin becomes negative.
    expect(reta.angulo).toBeCloseTo(angulo, 8);
    expect(reta.margem).toBeCloseTo(margem, 5);
    // A reta fica no meio do vão: o ponto mais próximo de cada lado está à mesma distância.
    const distancias = (sinal: number) =>
      pontos.filter((p) => p.y === sinal).map((p) => sinal * distanciaReta(p.x, reta.w, reta.b));
    expect(Math.min(...distancias(1))).toBeCloseTo(reta.margem, 10);
    expect(Math.min(...distancias(-1))).toBeCloseTo(reta.margem, 10);
  });

  test('a distância à reta não depende do tamanho de w', () => {
    // (2 × 4 - 2) / 2 = 3. Scaling w and b by -10 describes the same line but reverses its
    // direction, so the size stays and the sign flips.
    expect(distanciaReta([3, 4], [0, 2], -2)).toBe(3);
    expect(distanciaReta([3, 4], [0, -20], 20)).toBe(-3);
  });
});

test.each<[Ativacao, number, number]>([
  ['sigmoide', 0.5, 0.6224593312],
  ['sigmoide', -1000, 0],
  ['relu', -2, 0],
  ['relu', 3, 3],
  ['tanh', 0.5, 0.4621171573],
  ['degrau', 0, 1],
  ['degrau', -0.1, 0],
])('a ativação %s em %d', (nome, z, esperada) => {
  // The step function counts z = 0 as active, and a sigmoid at -1000 must settle at 0 even though
  // exp(1000) overflows.
  expect(ativacao(nome, z)).toBeCloseTo(esperada, 10);
});

test('o neurônio soma as entradas com os seus pesos e o viés', () => {
  const { z, saida } = neuronio([1, 0.5, 2], [0.8, -1.2, 0.4], -0.5, 'sigmoide');
  // 0.8 - 0.6 + 0.8 - 0.5 = 0.5, which then goes through the sigmoid.
  expect(z).toBeCloseTo(0.5, 12);
  expect(saida).toBeCloseTo(0.6224593312, 10);
});

describe('métricas de regressão', () => {
  const VENDAS = [120, 150, 180, 210, 240, 270, 300, 330];

  // Referências: sklearn.metrics e numpy.corrcoef.
  test.each([
    [
      VENDAS,
      [126, 146, 185, 204, 247, 262, 306, 325],
      [5.875, 35.875, 0.9924074074, 2.8370460558, 0.9962920585],
    ],
    [
      VENDAS,
      [126, 146, 185, 204, 247, 262, 306, 450],
      [20.25, 1832.75, 0.6121164021, 7.1931066619, 0.9406399813],
    ],
    [VENDAS, VENDAS.map((y) => y + 30), [30, 900, 0.8095238095, 14.8318001443, 1]],
  ])('reais %j, previstos %j', (y, yhat, [mae, mse, r2, mape, correlacao]) => {
    // Changing the last prediction from 325 to 450 moves its error from 5 to 120: the mean
    // absolute error grows about 3 times, the squared one about 51 times. Adding 30 to everything
    // keeps the correlation at 1 while R² drops.
    const m = metricasRegressao(y, yhat);
    expect(m).toEqual({
      mae: expect.closeTo(mae!, 9),
      mse: expect.closeTo(mse!, 9),
      rmse: expect.closeTo(Math.sqrt(mse!), 9),
      r2: expect.closeTo(r2!, 9),
      mape: expect.closeTo(mape!, 9),
      correlacao: expect.closeTo(correlacao!, 9),
      residuos: y.map((real, i) => real - yhat[i]!),
    });
  });

  test.each([
    ['um real 0', [0, 2, 3], [1, 2, 4], ['mape']],
    ['reais iguais', [0.1, 0.1, 0.1], [1, 2, 4], ['r2', 'correlacao']],
    ['previstos iguais', [1, 2, 4], [0.1, 0.1, 0.1], ['correlacao']],
    ['listas vazias', [], [], ['mae', 'mse', 'rmse', 'r2', 'mape', 'correlacao']],
  ])('%s: o que não se define é NaN', (_, y, yhat, indefinidas) => {
    const m = Object.entries(metricasRegressao(y, yhat));
    // Names are compared in the order of the returned keys. Three values of 0.1 average to
    // slightly more than 0.1 in floating point, so a plain test for zero variance would miss that
    // they are equal.
    expect(m.filter(([, valor]) => Number.isNaN(valor)).map(([nome]) => nome)).toEqual(indefinidas);
  });
});
