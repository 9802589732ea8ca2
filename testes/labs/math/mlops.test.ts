/*
 * Pins the results of small simulations and formulas about running models in production: queues,
 * stale data, drift alarms, feedback loops, canary releases, retraining, test size and batch size.
 * Most simulations are called with parameters alone and rely on their default seed, so repeated
 * calls must agree. Where a closed rule exists, the tests check the exact point at which the
 * answer changes.
 */
import { expect, test } from 'vitest';
import {
  canario,
  cusumShewhart,
  frescorRajada,
  lacoFeedback,
  melhorFrequencia,
  minutosAteCair,
  ruidoMetrica,
  simularFila,
  tamanhoLote,
} from '../../../public/src/labs/math/mlops';

// Os artigos citam estes números: outra ordem de sorteios daria outros.
test('as simulações dão sempre os mesmos números', () => {
  // 120 requests a second at 40 ms need 4.8 busy replicas. Six run at about 80%, while five run
  // near 96%, which is why p95 roughly triples with one fewer.
  const fila = (replicas: number) => simularFila({ taxa: 120, servicoMedioMs: 40, replicas });
  expect(fila(6)).toMatchObject({
    n: 3683,
    p95: expect.closeTo(123.4, 1),
    utilizacao: expect.closeTo(0.795, 3),
  });
  expect(fila(5).p95).toBeCloseTo(379.7, 1);

  const frescor = (H: number) => frescorRajada({ H, intervaloH: 1.5, compras: 8, rajadas: 2000 });
  expect(frescor(6)).toEqual({ visivel: expect.closeTo(0.7176, 4), cegasPorRajada: 2.9765 });
  // With H at 0 the visible share is exactly 1, yet cegasPorRajada stays at 1 and does not drop to
  // 0.
  expect(frescor(0)).toEqual({ visivel: 1, cegasPorRajada: 1 });

  // The pair of calls shows the trade-off: CUSUM notices a small shift much sooner, 9.26 against
  // 51.51, but is slightly slower on a large one.
  expect(cusumShewhart({ salto: 1 })).toEqual({
    shewhart: { atraso: expect.closeTo(51.51, 2), parcial: false, falsosPorAno: 0.9 },
    cusum: { atraso: expect.closeTo(9.26, 2), parcial: false, falsosPorAno: 0.55 },
  });
  expect(cusumShewhart({ salto: 3 })).toMatchObject({
    shewhart: { atraso: expect.closeTo(1.01, 2) },
    cusum: { atraso: expect.closeTo(1.6, 2) },
  });

  expect(lacoFeedback({ exploracao: 0.05, pesoHistorico: 0.5 })).toMatchObject({
    corrige: 7,
    bonsRecusados: expect.closeTo(6397.6, 6),
    calotesExplorados: 77,
  });
  const semExplorar = lacoFeedback({ exploracao: 0, pesoHistorico: 0.5 });
  // Without exploration the belief stays at 0.75 throughout, so there is no correction point to
  // return. The Set reduces the whole series to its distinct values.
  expect(semExplorar.corrige).toBeUndefined();
  expect(new Set(semExplorar.crenca)).toEqual(new Set([0.75]));
});

test('outra semente não muda o que a primeira dá depois', () => {
  const antes = cusumShewhart({ salto: 2 });
  // The run with seed 6 sits between two identical calls to show that it leaves nothing behind,
  // such as an advanced shared generator.
  expect(cusumShewhart({ salto: 2, semente: 6 })).not.toEqual(antes);
  expect(cusumShewhart({ salto: 2 })).toEqual(antes);
});

test('o canário cai pelo que juntou, e a mediana sozinha é a mesma', () => {
  // The extra errors are 14 minutes × 30 requests × 0.01 = 4.2, the new rate of 0.015 being 0.01
  // above 0.005.
  expect(canario({ fracao: 0.05, taxaNova: 0.015 })).toEqual({
    minutos: 14,
    errosAMais: expect.closeTo(4.2, 9),
    naoCaiu: 0,
    alarmeFalso: 0.075,
    porMinuto: 30,
  });
  expect(canario({ fracao: 0.05, taxaNova: 0.005 })).toMatchObject({ minutos: 240, naoCaiu: 0.93 });
  // Com 90 erros por minuto, a contagem é sorteada de outro jeito.
  for (const [fracao, taxaNova] of [
    [0.5, 0.3],
    [0.01, 0.0075],
    [0.02, 0.0075],
    [0.5, 0.005],
  ] as const) {
    const cenario = { fracao, taxaNova, sims: 41 };
    // minutosAteCair must match the full simulation on the same scenario. A share of 0.05 gives 30
    // requests a minute, so 0.5 gives 300, and at a rate of 0.3 that is the 90 errors mentioned
    // above.
    expect(minutosAteCair(cenario)).toBe(canario(cenario).minutos);
  }
  expect(canario({ fracao: 0.5, taxaNova: 0.3, sims: 40 }).minutos).toBe(1);
});

test('no empate, retreina-se o mais vezes possível; sem perda, nunca', () => {
  const base = { acuracia0: 0.9, decaimento: 0.01, custoRetreino: 3000, valorPonto: 1000 };
  const { tabela, melhor } = melhorFrequencia(base);
  // Values are in thousands, out of 24 periods × 90 = 2160. k = 2 pays 11 × 3 for retraining and
  // loses 12 to decay; k = 3 pays 7 × 3 and loses 24. Both cost 45, so they tie at 2115. The last
  // entry is no retraining at all.
  expect(tabela.map(({ valor }) => Math.round(valor / 1000))).toEqual([
    2091, 2115, 2115, 2109, 2091, 2025, 1884,
  ]);
  expect(melhor).toMatchObject({ k: 2, retreinos: 11 });
  expect(melhorFrequencia({ ...base, decaimento: 0 }).melhor.k).toBe(0);
  expect(melhorFrequencia({ ...base, decaimento: 0, custoRetreino: 0 }).melhor.k).toBe(1);
});

test('uma diferença convence a partir do tamanho de teste que a conta pede', () => {
  const { nParaConvencer } = ruidoMetrica({ acuracia: 0.85, nTeste: 1000, diferenca: 0.01 });
  const convence = (nTeste: number) => ruidoMetrica({ acuracia: 0.85, nTeste, diferenca: 0.01 }).convence;
  // The size agrees with 1.96² × 2 × 0.85 × 0.15 / 0.01² = 9796.08, rounded up. Testing one less
  // proves it is the smallest that convinces.
  expect([nParaConvencer, convence(nParaConvencer - 1), convence(nParaConvencer)]).toEqual([
    9797,
    false,
    true,
  ]);
});

test('acha-se a mudança culpada dividindo a entrega ao meio', () => {
  const passos = [1, 2, 3, 4, 5, 8, 20, 33, 60].map((k) => tamanhoLote({ k, p: 0.03 }).passos);
  // Halving takes log2(k) steps rounded up: 8 needs 3, 33 needs 6, and a single change needs none.
  expect(passos).toEqual([0, 1, 2, 2, 3, 3, 5, 6, 6]);
});
