/*
 * Checks the maths for explaining a model: splitting a linear score into parts, scoring
 * predictions, measuring how much a column matters by shuffling it, building a prompt and checking
 * a JSON reply. The shuffling tests share one synthetic data set, built once while the describe
 * body runs. It comes from a seeded generator, so changing the order or number of draws changes
 * the values those tests expect.
 */
import { describe, expect, it } from 'vitest';
import {
  acuracia,
  auc,
  contribuicoesLineares,
  importanciaPermutacao,
  montarPrompt,
  type Regra,
  validarResposta,
} from '../../../public/src/labs/math/explicabilidade';
import { criarRng, sortearNormal } from '../../../public/src/labs/math/sorteio';

describe('contribuicoesLineares', () => {
  it('a base mais as contribuições dá o escore', () => {
    // The second list is the reference point and the third is the case explained. The base is
    // -2.25 + 0.75 = -1.5, and a part is weight times distance from the reference: -0.25 × (3 - 5)
    // = 0.5.
    const r = contribuicoesLineares(
      [-0.25, 0.05, 0.6, -0.1, 0.15],
      [5, 30, 1, 4, 2],
      [3, 55, 2, 1, 5],
      -2.25,
    );
    expect([r.base, ...r.contribuicoes, r.escore].map((v) => Number(v.toFixed(12)))).toEqual([
      -1.5, 0.5, 1.25, 0.6, 0.3, 0.45, 1.6,
    ]);
  });
});

describe('métricas', () => {
  it('a AUC concorda com o scikit-learn e conta meio ponto no empate', () => {
    // Of the 4 positive-negative pairs, 3 are ordered correctly and the 0.5 against 0.5 tie counts
    // half, so 3.5 / 4 = 0.875.
    expect(auc([1, 0, 1, 0], [0.9, 0.1, 0.5, 0.5])).toBe(0.875);
    const escores = [0.1, 0.8, 0.35, 0.35, 0.9, 0.6, 0.2, 0.6, 0.35, 0.35];
    expect(auc([0, 1, 1, 0, 1, 0, 0, 1, 1, 0], escores)).toBeCloseTo(0.82, 12);
  });

  it('sem casos para contar, não há valor', () => {
    // With no negatives there are no pairs to rank, and with no cases there is nothing to divide
    // by. toEqual accepts NaN as equal to NaN.
    expect([auc([1, 1], [0.2, 0.3]), acuracia([], [])]).toEqual([Number.NaN, Number.NaN]);
    expect(acuracia([1, 0, 1, 1], [1, 1, 1, 0])).toBe(0.5);
  });
});

describe('importanciaPermutacao', () => {
  // Renda, dívidas, atrasos, tempo de cliente e consultas: média, desvio, mínimo, máximo e peso no escore.
  const ATRIBUTOS = [
    [5, 2.5, 1, 15, -0.25],
    [30, 15, 0, 80, 0.05],
    [1, 1.2, 0, 6, 0.6],
    [4, 3, 0, 20, -0.1],
    [2, 1.5, 0, 10, 0.15],
  ] as const;
  // A sigmoid over the weighted sum with intercept -2.25. At the five means the sum is 0.75, so
  // the risk is 1 / (1 + e^1.5), about 0.18.
  const risco = (linha: readonly number[]) =>
    1 / (1 + Math.exp(2.25 - linha.reduce((total, valor, j) => total + valor * ATRIBUTOS[j]![4], 0)));
  const prever = (linhas: readonly (readonly number[])[]) => linhas.map(risco);

  const rng = criarRng(7);
  const y: number[] = [];
  const X = Array.from({ length: 300 }, () => {
    const linha = ATRIBUTOS.map(([media, desvio, min, max]) =>
      Math.min(max, Math.max(min, media + desvio * sortearNormal(rng))),
    );
    // The result is dropped on purpose: the call still sits between the attributes and the label
    // in the draw order, so removing it would shift the labels and the rows that follow.
    sortearNormal(rng);
    y.push(rng() < risco(linha) ? 1 : 0);
    return linha;
  });

  it('diz quanto da AUC vem de cada atributo, com um só gerador para todos', () => {
    expect(auc(y, prever(X))).toBeCloseTo(0.743, 3);
    // The shuffles use their own generator, seeded with 11 and shared by the columns, so column
    // order affects the result. The means are AUC drops, shown here in points: 10.7 is a fall of
    // about 0.107.
    const quedas = importanciaPermutacao(prever, X, y, auc, criarRng(11));
    expect(quedas.map(({ media }) => (100 * media).toFixed(1))).toEqual(['7.3', '5.3', '10.7', '0.6', '0.8']);
  });

  it('uma coluna que o modelo ignora não importa', () => {
    // Returns the raw third column, not a probability, which is enough because AUC depends on
    // order alone. Shuffling income leaves these predictions untouched, hence a drop of exactly 0
    // with no spread.
    const soAtrasos = (linhas: readonly (readonly number[])[]) => linhas.map((linha) => linha[2]!);
    const [renda, , atrasos] = importanciaPermutacao(soAtrasos, X, y, auc, criarRng(1));
    expect(renda).toEqual({ media: 0, desvio: 0 });
    expect(atrasos!.media).toBeGreaterThan(0.05);
  });
});

describe('montarPrompt', () => {
  it('põe as partes na ordem do prompt e deixa de fora as vazias', () => {
    // The keys are given out of order to show that the output order does not follow the object.
    // Parts are trimmed before joining with a blank line, so the whitespace-only contexto leaves
    // no gap.
    const prompt = montarPrompt({
      entrada: 'Caso 1',
      tarefa: '  Classifique.\n',
      contexto: '   ',
      papel: 'Você',
    });
    expect(prompt).toBe('Você\n\nClassifique.\n\nCaso 1');
    expect(montarPrompt({})).toBe('');
  });
});

describe('validarResposta', () => {
  const esquema: Record<string, Regra> = {
    categoria: { tipo: 'texto', valores: ['app', 'tarifa'] },
    urgencia: { tipo: 'inteiro', min: 1, max: 5 },
    cancelar: { tipo: 'booleano' },
  };

  it.each([
    ['{"categoria": "app", "urgencia": 3.0, "cancelar": false, "extra": 1}', []],
    ['Categoria: app', ['JSON inválido']],
    ['Aqui está: {"categoria": "app"}', ['JSON inválido']],
    ['[1]', ['JSON inválido']],
    ['null', ['JSON inválido']],
    ['{"categoria": "app", "urgencia": 7, "cancelar": true}', ['urgencia fora de 1 a 5: 7']],
    ['{"categoria": "app", "urgencia": 2.5, "cancelar": true}', ['tipo errado em urgencia']],
    [
      '{"categoria": "App", "urgencia": "2"}',
      ['valor não permitido em categoria: App', 'tipo errado em urgencia', 'campo ausente: cancelar'],
    ],
  ])('%s', (texto, problemas) => {
    // Problems come back in schema order. 3.0 parses to the integer 3 and passes, "2" is not
    // converted, and extra fields are ignored. Valid JSON that is not an object, such as [1] or
    // null, gets the same message as broken JSON.
    expect(validarResposta(texto, esquema)).toEqual(problemas);
  });

  it('um campo com nome de método de objeto também pode faltar', () => {
    const regra: Regra = { tipo: 'texto' };
    // The parsed {} inherits toString from Object.prototype, so a lookup that follows the
    // prototype chain would wrongly find the field.
    expect(validarResposta('{}', { toString: regra })).toEqual(['campo ausente: toString']);
  });
});
