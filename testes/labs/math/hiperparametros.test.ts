/*
 * Compares grid search with random search on a two-variable score where x matters far more than y.
 * Points come from a grid or from a seeded generator, resumo reduces them to counts and a best
 * point, and compararMetodos repeats the contest over many seeds. Exact expectations hold because
 * the seeds fix the draws.
 */
import { describe, expect, it } from 'vitest';
import {
  compararMetodos,
  desempenho,
  mulberry32,
  pontosAleatorios,
  pontosGrade,
  resumo,
} from '../../../public/src/labs/math/hiperparametros';

describe('hiperparâmetros', () => {
  it('o gerador repete a sequência da semente', () => {
    const rng = mulberry32(1);
    expect([rng(), rng(), rng()]).toEqual([0.6270739405881613, 0.002735721180215478, 0.5274470399599522]);
  });

  it('a nota depende de x, e quase nada de y', () => {
    expect(desempenho(0.63, 0.5)).toBeCloseTo(0.95, 12);
    expect(desempenho(0, 1)).toBeCloseTo(0.6108, 4);
    expect(desempenho(0.63, 0.5) - desempenho(0.63, 0)).toBeLessThan(0.02);
  });

  it.each([
    [9, 9, 3, 0.5, 0.5, 0.687],
    [10, 9, 3, 0.5, 0.5, 0.687],
    [16, 16, 4, 0.625, 0.375, 0.947],
  ])('a grade com orçamento %i', (n, usados, porEixo, x, y, nota) => {
    // The grid uses the largest square that fits the budget, so 10 still gives 3 × 3 = 9 points.
    // The best points fit cell centres: 4 per axis gives 0.125, 0.375, 0.625 and 0.875.
    expect(resumo(pontosGrade(n))).toEqual({
      n: usados,
      distintosX: porEixo,
      distintosY: porEixo,
      melhor: { x, y, nota: expect.closeTo(nota, 3) },
    });
  });

  it('a busca aleatória testa um valor novo de cada eixo a cada vez', () => {
    expect(resumo(pontosAleatorios(9, 1))).toEqual({
      n: 9,
      distintosX: 9,
      distintosY: 9,
      melhor: { x: expect.closeTo(0.6128, 4), y: expect.closeTo(0.7207, 4), nota: expect.closeTo(0.935, 3) },
    });
  });

  it('sem pontos não há melhor', () => {
    expect(resumo(pontosGrade(0))).toEqual({ n: 0, distintosX: 0, distintosY: 0, melhor: null });
  });

  it.each([
    [4, 0.697, 0.792, 141],
    [9, 0.687, 0.867, 187],
    [16, 0.947, 0.908, 20],
  ])('em 200 sementes com %i testes', (n, grade, mediaAleatoria, vitorias) => {
    // vitorias counts seeds where random search beats the grid: 141 of 200 with 4 tests, but just
    // 20 with 16, when the grid happens to hit x = 0.625, near the good 0.63.
    expect(compararMetodos(n, 200)).toEqual({
      grade: expect.closeTo(grade, 3),
      mediaAleatoria: expect.closeTo(mediaAleatoria, 3),
      vitorias,
      sementes: 200,
    });
  });
});
