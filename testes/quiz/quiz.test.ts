/*
 * Pins down the quiz logic: seeded draws, the order of alternatives in a topic, the mock exam and
 * its marking. The two builders make small questions whose texts are single letters, and vista
 * squeezes a question into a string such as cbad2, so a whole shuffle can be compared at once. The
 * expected strings depend on the exact sequence of the generator, so one draw more or less changes
 * them.
 */
import { describe, expect, test, vi } from 'vitest';
import {
  bancoDeQuestoes,
  corrigir,
  criarRng,
  embaralhar,
  ordemDoTopico,
  pctDoSimulado,
  semente,
  sortearQuestoes,
} from '../../public/src/quiz/quiz';
import type { Questao, RegistroSimulado, Topico } from '../../public/src/tipos';

/** Uma questão com as alternativas a, b, c…; cada vez outra é a certa. */
function questao(id: string, correta: number, alternativas = 4): Questao {
  // At most five letters exist, so asking for more alternatives still gives five.
  const letras = [...'abcde'].slice(0, alternativas);
  return { id, enunciado: id, alternativas: letras.map((texto) => ({ texto, explicacao: texto })), correta };
}

/**
 * The right answer cycles through positions 0 to 3, and ids count from 1, so topic x starts with
 * x1.
 */
function topico(id: string, questoes: number): Topico {
  return {
    id,
    titulo: id,
    grupo: '',
    labs: [],
    teoria: '',
    exercicios: [],
    questoes: Array.from({ length: questoes }, (_, i) => questao(`${id}${i + 1}`, i % 4)),
  };
}

/** O que o estudante vê: a ordem das alternativas e a posição da certa. */
const vista = (q: Questao) => `${q.alternativas.map((a) => a.texto).join('')}${q.correta}`;

describe('sorteios com semente', () => {
  test('o gerador dá a mesma sequência em todo aparelho', () => {
    const rng = criarRng(1);
    // Exact equality is meant here: a difference in the last digit would already be another
    // sequence.
    expect([rng(), rng(), rng()]).toEqual([0.6270739405881613, 0.002735721180215478, 0.5274470399599522]);
  });

  // The rows follow conversion to an unsigned 32-bit integer: values wrap at 2 ** 32, fractions
  // are cut, and NaN and infinity become 0.
  test.each([
    [2 ** 32 + 1, 1],
    [1.9, 1],
    [-1, 2 ** 32 - 1],
    [Number.NaN, 0],
    [Number.POSITIVE_INFINITY, 0],
  ])('a semente %d vale como %d', (a, b) => {
    expect(criarRng(a)()).toBe(criarRng(b)());
  });

  // The last text has letters outside ASCII, so a change in how characters turn into numbers shows
  // up here.
  test.each([
    ['', 2166136261],
    ['abc', 440920331],
    ['ação', 266193499],
  ])('a semente do texto "%s"', (texto, esperada) => {
    expect(semente(texto)).toBe(esperada);
  });

  test('embaralhar copia a lista e gasta um sorteio a menos que os elementos', () => {
    const lista = [0, 1, 2, 3];
    expect(embaralhar(lista, criarRng(1))).toEqual([3, 1, 0, 2]);
    expect(lista).toEqual([0, 1, 2, 3]);
    const rng = vi.fn(() => 0);
    expect([embaralhar([], rng), embaralhar(['a'], rng)]).toEqual([[], ['a']]);
    // A list of zero or one element must not touch the generator, or later draws from the same
    // seed would shift.
    expect(rng).not.toHaveBeenCalled();
  });
});

describe('a ordem das questões de um tópico', () => {
  // Referências: o mesmo algoritmo escrito à parte em Python.
  test('é sempre a mesma, e cada letra é a certa quase o mesmo número de vezes', () => {
    const questoes = Array.from({ length: 10 }, (_, i) => questao(`t-q${i + 1}`, i % 4));
    const ordem = ordemDoTopico(questoes, 'knn');
    // In cbad2 the right answer sits at index 2, which is a, as in the source question. Over the
    // ten questions, positions 0 and 1 come up three times and 2 and 3 twice.
    expect(ordem.map(vista)).toEqual(
      'cbad2 bacd0 bdac3 dbca0 dabc1 adcb3 bcda1 cadb2 acdb0 cbda1'.split(' '),
    );
    // Comparing by index also requires the questions to keep their own order; only the
    // alternatives move.
    const certas = ordem.map((q, i) => q.alternativas[q.correta]!.texto === 'abcd'[questoes[i]!.correta]);
    expect(certas).not.toContain(false);
  });

  test('aceita questões com números diferentes de alternativas, e nenhuma questão', () => {
    // The sizes run 2, 3, 4, 2, 3, and the right index is 0 or 1, so it exists even with two
    // alternatives.
    const questoes = Array.from({ length: 5 }, (_, i) => questao(`t-q${i + 1}`, i % 2, 2 + (i % 3)));
    expect(ordemDoTopico(questoes, 'mista').map(vista)).toEqual('ab0 bac0 cdab2 ab1 bac1'.split(' '));
    expect(ordemDoTopico([], 'x')).toEqual([]);
  });
});

describe('o simulado', () => {
  // The bank holds 26 questions: five from x, one from y and twenty from z. Topic w has none
  // defined and must simply be skipped.
  const banco = bancoDeQuestoes([
    topico('x', 5),
    { ...topico('w', 0), questoes: undefined },
    topico('y', 1),
    topico('z', 20),
  ]);

  test('reveza os tópicos, e a mesma semente dá a mesma prova', () => {
    const prova = sortearQuestoes(banco, 10, criarRng(1)).map(
      (item) => `${item.questao.id}:${vista(item.questao)}`,
    );
    // Balance shows in the counts, not in the sequence: y gives its only question, and the other
    // nine split into four from x and five from z.
    expect(prova.join(' ')).toBe(
      'z1:bacd1 x2:bcad0 x5:dcab2 z9:dabc1 z15:cdab0 z17:cbad2 x3:dabc3 x4:abdc2 y1:abdc0 z7:bcad1',
    );
  });

  test('com poucas questões no banco, usa todas, sem repetir', () => {
    // The first seven entries are all of x, y1 and z1, fewer than the ten asked for.
    const prova = sortearQuestoes(banco.slice(0, 7), 10, criarRng(4));
    expect(new Set(prova.map((item) => item.questao.id)).size).toBe(7);
  });

  test('a correção conta por tópico e separa as erradas e as em branco', () => {
    const itens = banco.slice(4, 7);
    // One right, one blank and one wrong answer, each from a different topic. The blank also lands
    // in erradas, and 1 / 3 rounds to 33.
    const correcao = corrigir(itens, [itens[0]!.questao.correta, undefined, itens[2]!.questao.correta + 1]);
    expect(correcao).toEqual({
      acertos: 1,
      total: 3,
      pct: 33,
      porTopico: { x: { acertos: 1, total: 1 }, y: { acertos: 0, total: 1 }, z: { acertos: 0, total: 1 } },
      erradas: itens.slice(1),
    });
    // An empty exam gives 0 instead of the NaN of 0 / 0.
    expect(corrigir([], [])).toMatchObject({ total: 0, pct: 0 });
  });

  // A stored pct wins even where the division disagrees: 1 / 8 is 12.5, which rounds to 13 when
  // there is no pct.
  test.each([
    [{ acertos: 1, total: 8, pct: 12 }, 12],
    [{ acertos: 1, total: 8 }, 13],
    [{ acertos: 0, total: 0 }, 0],
  ])('a porcentagem de %j', (registro, esperada) => {
    expect(pctDoSimulado(registro as RegistroSimulado)).toBe(esperada);
  });
});
