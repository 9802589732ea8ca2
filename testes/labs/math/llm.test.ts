/*
 * Covers small calculations around language models: turning logits into probabilities and cutting
 * the tail, comparing vectors, estimating tokens, and validating a parsed reply against a schema.
 * The functions are tested as plain input to output, with no state carried between cases. Many
 * rows sit on an edge, such as a tie, a zero vector, a rounding error or an inherited property
 * name.
 */
import { describe, expect, it, test } from 'vitest';
import {
  contarTokensAprox,
  cosseno,
  type Esquema,
  normalizar,
  passosComparacao,
  softmaxTemperatura,
  topK,
  topP,
  validarEsquema,
} from '../../../public/src/labs/math/llm';

const perto = (valores: readonly number[]) => valores.map((v) => expect.closeTo(v, 4));

describe('o próximo token', () => {
  const LOGITS = [3.2, 2.6, 2.1, 1.5, 1.1, 0.8, 0.2, -1.5];

  it('a temperatura concentra ou espalha a probabilidade', () => {
    expect(softmaxTemperatura(LOGITS, 1)).toEqual(
      perto([0.428, 0.2349, 0.1425, 0.0782, 0.0524, 0.0388, 0.0213, 0.0039]),
    );
    // A temperature of zero or below cannot be divided by sensibly, so the whole probability goes
    // to the largest logit, the first one on a tie.
    expect(softmaxTemperatura([1, 3, 3], 0)).toEqual([0, 1, 0]);
    expect(softmaxTemperatura([1, 3, 3], -1)).toEqual([0, 1, 0]);
    // 1000 / 0.001 is a million, whose exponential overflows to Infinity. Working from the gap to
    // the maximum gives exp(0) = 1 and exp(-1000) = 0 instead.
    expect(softmaxTemperatura([1000, 999], 0.001)).toEqual([1, 0]);
    expect(softmaxTemperatura([], 1)).toEqual([]);
  });

  it('top-k fica com os k mais prováveis, e no empate com o de menor índice', () => {
    // Keeps 0.5 and the first 0.25, then divides by their sum of 0.75 to get 2/3 and 1/3. The
    // result keeps the input positions.
    expect(topK([0.25, 0.25, 0.5], 2)).toEqual(perto([1 / 3, 0, 2 / 3]));
    expect(topK([0.5, 0.5], 0)).toEqual([0, 0]);
    expect(topK([0.5, 0.5], 9)).toEqual([0.5, 0.5]);
  });

  it.each([
    // 0,5 + 0,2 + 0,1 dá 0,7999…, que já vale 0,8.
    [[0.5, 0.2, 0.1, 0.2], 0.9, [true, true, false, true]],
    [[0.5, 0.1, 0.2, 0.2], 0.8, [true, false, true, true]],
    [[0.5, 0.3, 0.2], 0.8, [true, true, false]],
    [[0.5, 0.3, 0.2], 0.81, [true, true, true]],
    [[0.5, 0, 0.5], 1, [true, false, true]],
    [[0.2, 0.8], 0, [false, true]],
  ])('top-p de %j com p = %d', (probs, p, mantidos) => {
    const corte = topP(probs, p);
    // Tokens are taken from most to least likely until the sum reaches p. In the first row 0.5 +
    // 0.2 + 0.2 falls just under 0.9 in floating point, so without a tolerance the fourth token
    // would be kept too. With p = 0 one token still remains.
    expect(corte.mantidos).toEqual(mantidos);
    expect(corte.probs.map((v) => v > 0)).toEqual(mantidos);
    expect(corte.probs.reduce((a, b) => a + b)).toBeCloseTo(1);
  });
});

test('cada passo da comparação de dois vetores, e um vetor nulo, que não tem direção', () => {
  // The cosine is 24 / (5 × 5) = 0.96, and the angle is in degrees. Differences are first vector
  // minus second, so 3 - 4 comes first as -1.
  expect(passosComparacao([3, 4], [4, 3])).toEqual({
    produtos: [12, 12],
    produto: 24,
    normaQ: 5,
    normaV: 5,
    cosseno: 0.96,
    angulo: expect.closeTo(16.2602, 4),
    diferencas: [-1, 1],
    quadrados: [1, 1],
    somaQuadrados: 2,
    distancia: Math.SQRT2,
  });
  expect(passosComparacao([0, 0], [1, 2])).toMatchObject({
    angulo: null,
    cosseno: 0,
    distancia: Math.sqrt(5),
  });
  // Aqui o cosseno passa um nada de 1, e o ângulo ainda existe.
  expect(cosseno([1, 5], [2, 10])).toBeGreaterThan(1);
  // Math.acos gives NaN above 1, so the cosine has to be limited before the angle is taken.
  expect(passosComparacao([1, 5], [2, 10]).angulo).toBe(0);
  expect(normalizar([0, 0])).toEqual([0, 0]);
});

test('a conta de tokens arredonda para cima', () => {
  // Four characters count as one token, so 5 / 4 rounds up to 2 and the empty text stays at 0.
  expect(['', 'a', 'abcd', 'abcde'].map(contarTokensAprox)).toEqual([0, 1, 1, 2]);
});

describe('validarEsquema', () => {
  // Both the root and cliente reject unknown fields. The empty schema for id accepts any value,
  // even null, but the key must be present.
  const CHAMADO: Esquema = {
    type: 'object',
    properties: {
      categoria: { type: 'string', enum: ['app', 'tarifa'] },
      urgencia: { type: 'integer', minimum: 1, maximum: 5 },
      notas: { type: 'array', items: { type: 'number', minimum: 0 } },
      cliente: { type: 'object', properties: { id: {} }, required: ['id'], additionalProperties: false },
    },
    required: ['urgencia'],
    additionalProperties: false,
  };

  it.each<[string, string[]]>([
    ['{"urgencia": 5.0, "categoria": "app", "notas": [0, 2.5], "cliente": {"id": null}}', []],
    ['[]', ['resposta: esperado object, veio array']],
    ['null', ['resposta: esperado object, veio null']],
    ['{"urgencia": 2.5}', ['urgencia: esperado integer, veio number']],
    ['{"urgencia": 7}', ['urgencia: 7 é maior que 5']],
    ['{"urgencia": 0}', ['urgencia: 0 é menor que 1']],
    [
      '{"categoria": "cobrança \\"x\\"", "extra": 1}',
      [
        'urgencia: campo obrigatório ausente',
        'categoria: "cobrança \\"x\\"" não está em app, tarifa',
        'extra: campo não permitido',
      ],
    ],
    [
      '{"urgencia": 1, "notas": [1, "2", -0.5], "cliente": {"nome": "Ana"}}',
      [
        'notas[1]: esperado number, veio string',
        'notas[2]: -0.5 é menor que 0',
        'cliente.id: campo obrigatório ausente',
        'cliente.nome: campo não permitido',
      ],
    ],
    // Nomes que todo objeto herda não são campos dele nem do esquema.
    [
      '{"urgencia": 1, "toString": 1, "__proto__": 2}',
      ['toString: campo não permitido', '__proto__: campo não permitido'],
    ],
  ])('%s', (json, erros) => {
    // A wrong type at the root stops there, so [] does not also report urgencia. Within an object,
    // missing required fields come first, then the problems of the fields present. JSON.parse
    // makes __proto__ an own property, so it must be reported like any unknown field.
    expect(validarEsquema(JSON.parse(json), CHAMADO)).toEqual(erros);
  });

  it('um campo obrigatório não vale por ser herdado, e sem esquema tudo serve', () => {
    expect(validarEsquema({}, { required: ['constructor'] })).toEqual([
      'constructor: campo obrigatório ausente',
    ]);
    // Paths start empty, so an item of a root array is just [0].
    expect(validarEsquema([1], { items: { type: 'string' } })).toEqual([
      '[0]: esperado string, veio integer',
    ]);
    expect(validarEsquema({ a: [null] }, {})).toEqual([]);
  });
});
