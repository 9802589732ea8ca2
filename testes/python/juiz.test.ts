/*
 * Checks the verdicts of `julgar` in its two modes, running real Python. In the stdin mode a
 * program is compared with the model solution on each input; in the verification mode, Python
 * checks inspect the variables and functions the program left behind. The helper `verificacao`
 * wraps the second mode, and the tables vary the student's program to cover reused names, early
 * exits and broken checks. The interpreter is shared by all the tests.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { abrirPython } from '../../interpretador/node';
import { montarAquecimentos } from '../../public/content/ml/projetos/montar';
import { julgar } from '../../public/src/judge/juiz';
import type { ChecagemLab, Julgavel } from '../../public/src/tipos';

let python: Awaited<ReturnType<typeof abrirPython>>;
beforeAll(async () => {
  python = await abrirPython();
});
afterAll(() => python?.fechar());

/**
 * The cases carry inputs but no expected outputs: those come from running `solucao`, which gives
 * 2.0 for the first input and 4.5 for the second.
 */
const media: Julgavel = {
  id: 'media',
  modo: 'stdin',
  setup: '',
  casos: [{ stdin: '1 2 3' }, { stdin: '4 5' }],
  tolerancia: 0.01,
  solucao: 'ns = [int(n) for n in input().split()]\nprint(sum(ns) / len(ns))',
};

test('um programa é julgado pelo que imprime em cada caso', async () => {
  const certo = 'import statistics as s\nprint(s.mean(map(float, input().split())))';
  expect(await julgar(media, certo, python.executar)).toMatchObject({ veredito: 'Accepted' });

  // For `1 2 3` the integer division prints 2, which matches 2.0 within the tolerance. For `4 5`
  // it prints 4 instead of 4.5, so the failing case is index 1.
  const soInteiros = 'ns = [int(n) for n in input().split()]\nprint(sum(ns) // len(ns))';
  expect(await julgar(media, soInteiros, python.executar)).toMatchObject({
    veredito: 'Wrong Answer',
    casoIndice: 1,
    esperado: '4.5\n',
    obtido: '4\n',
  });
});

test.each([
  ['exit()', 'Accepted'],
  ['import sys\nsys.exit()', 'Accepted'],
  ['raise SystemExit(0)', 'Accepted'],
  ['exit(1)', 'Runtime Error'],
])('depois da saída certa, %j dá %s', async (fim, veredito) => {
  // The output is already right when the ending runs, so the verdict depends on the exit code
  // alone: no code or 0 is a normal end, and 1 is an error even after a correct answer.
  const programa = `${media.solucao}\n${fim}`;
  expect(await julgar(media, programa, python.executar)).toMatchObject({ veredito });
});

/**
 * A single case without stdin, because the answer is judged by the checks and not by its output;
 * `solucao` can therefore stay empty.
 */
const verificacao = (codigo: string, checagens: string, setup = '') =>
  julgar(
    {
      id: 'v',
      modo: 'verificacao',
      setup,
      casos: [{}],
      tolerancia: null,
      solucao: '',
      verificacao: checagens,
    },
    codigo,
    python.executar,
  );

/**
 * `inteiro` looks up `math` and `max` when it is called, not when it is defined. A student who
 * reassigns either name could break it, and some of the cases below do exactly that.
 */
const PREPARO = `
import math
def inteiro(x): return math.floor(max(x, 0))`;

/**
 * The lambdas delay the reading of `total` and `dobro`, so a missing name fails its own check and
 * the other still runs. `_esperado` is 6, computed directly with `sum`, a name that one of the
 * programs overwrites.
 */
const DOBRO = `
_esperado = sum([1, 2, 3])
_checar('total é a soma', lambda: total == inteiro(_esperado))
_checar('dobro dobra', lambda: dobro(2) == 4)`;

// Each row gives the program, the results of the two checks and the expected output. Reused names
// pull in opposite directions: `max = 0` must not stop `dobro` from calling the builtin, yet with
// `max = 2` the function `return max * x` must read 2 and give 4. The last program prints text
// that looks like a passed check, and it must count only as output.
test.each([
  ['o que o estudante criou', 'total = 6\ndef dobro(x): return 2 * x', [true, true], ''],
  ['uma variável que falta é uma checagem que falha', 'print("oi", end="")\ntotal = 6', [true, false], 'oi'],
  [
    'nomes do Python tomados pelo estudante',
    'total = 6\ndobro = lambda x: x + x\nsum = len = globals = list = hasattr = 3\ndef print(*a): pass',
    [true, true],
    '',
  ],
  [
    'uma função com o nome de uma do Python, que outra função do estudante chama',
    'total = 6\ndef pow(x, n): return x * n\ndef dobro(x): return pow(x, 2)',
    [true, true],
    '',
  ],
  [
    'uma variável max, quando o preparo e o estudante chamam max',
    'total = 6\ndef dobro(x): return max(2 * x, 0)\nmax = 0',
    [true, true],
    '',
  ],
  [
    'um tipo com o nome de uma função do Python',
    'total = 6\ndef dobro(x): return max(2 * x, 0)\nfor max in (int, float): pass',
    [true, true],
    '',
  ],
  [
    'uma variável max que a função do estudante lê',
    'total = 6\nmax = 2\ndef dobro(x): return max * x',
    [true, true],
    '',
  ],
  [
    'uma variável com o nome de um módulo do preparo',
    'total = 6\ndef dobro(x): return 2 * x\nmath = 7.5',
    [true, true],
    '',
  ],
  [
    'uma função que deixa meia linha na saída não esconde a falha seguinte',
    'total = 6\ndef dobro(x):\n    print("dobro de", x, end="")',
    [true, false],
    '',
  ],
  [
    'um programa que imprime a própria marca',
    'print("@@VERIFICACAO@@\\n✔ de mentira")\ntotal = 0\ndobro = None',
    [false, false],
    '@@VERIFICACAO@@\n✔ de mentira\n',
  ],
])('as checagens leem as variáveis do programa: %s', async (_, codigo, resultados, obtido) => {
  const veredito = await verificacao(codigo, DOBRO, PREPARO);
  expect(veredito.checagens).toEqual([
    { ok: resultados[0], texto: 'total é a soma' },
    { ok: resultados[1], texto: 'dobro dobra' },
  ]);
  // One failed check is enough for `Wrong Answer`, and `casoIndice` stays null because no input
  // case is to blame.
  expect(veredito).toMatchObject({
    veredito: resultados.every(Boolean) ? 'Accepted' : 'Wrong Answer',
    casoIndice: null,
    obtido,
  });
});

test.each([
  ['max = 2\ndef dobro(x): return max * x', 'Accepted', null],
  // O erro que aparece é o da função, e não o de chamar a variável.
  [
    'def dobro(x): return max(x, 0) / 0\nmax = 2',
    'Runtime Error',
    expect.stringContaining('ZeroDivisionError'),
  ],
])(
  'as checagens também guardam o que uma função do estudante devolve: %j',
  async (codigo, veredito, erro) => {
    // `dobro` is called outside any `_checar`, so an exception there ends the verification as
    // `Runtime Error` instead of failing one check. In the second program, a division error proves
    // that `max` was callable; reading the variable 2 would have raised a TypeError.
    const checagens = "_quatro = dobro(2)\n_checar('dobro dobra', lambda: _quatro == 4)";
    expect(await verificacao(codigo, checagens)).toMatchObject({ veredito, erro });
  },
);

test('uma tabela preenchida linha a linha, e um array tirado dela, conferem como quaisquer outros', async () => {
  // The checks pass through `montarAquecimentos`, as a real warm-up exercise would, and only the
  // resulting `verificacao` is used.
  const [{ verificacao: checagens }] = montarAquecimentos([
    {
      id: 'a-01',
      titulo: '',
      enunciado: '',
      setup: '',
      template: '',
      dica: '',
      solucao: '',
      verificacao: `
import numpy as np
_checar('notas confere', lambda: np.allclose(notas, [7, 9.5]))
_checar('valores confere', lambda: np.allclose(valores, [[7], [9.5]]))
_checar('faltas confere', lambda: faltas[0] is None)`,
    },
  ]) as [ChecagemLab];
  // All three values have dtype object. The numeric ones must compare like ordinary numbers, while
  // `faltas` must keep its None: turning everything into floats would make it NaN and fail the
  // last check.
  const codigo =
    'import pandas as pd\nnotas = pd.Series(dtype=object)\nnotas["ana"] = 7\nnotas["rui"] = 9.5\nvalores = notas.to_frame().to_numpy()\nfaltas = pd.Series([None, 2], dtype=object).to_numpy()';
  expect(await verificacao(codigo, checagens)).toMatchObject({ veredito: 'Accepted' });
});

test('sem nenhuma checagem, nada foi verificado', async () => {
  // "All checks passed" would be trivially true for an empty list, so this case has to be refused
  // explicitly.
  expect(await verificacao('x = 1', 'print("nada")')).toMatchObject({
    veredito: 'Wrong Answer',
    checagens: [],
  });
});

// The last two columns are a fragment of the error and the output shown. The output keeps the line
// printed by the setup, plus what the program printed before things stopped, and is matched
// loosely where more text may follow.
test.each([
  ['erro de sintaxe', 'x = (', '', 'SyntaxError', 'preparo\n'],
  ['exit() antes das checagens', 'exit()', '', 'A verificação não chegou a rodar', 'preparo\n'],
  [
    'exit() dentro de uma função conferida',
    'def f(): exit()',
    '_checar("a", lambda: True)\n_checar("b", f)',
    'A verificação não chegou a rodar',
    expect.stringContaining('preparo\n'),
  ],
  ['checagens que quebram', 'print(1)', '{}["a"]', 'KeyError', expect.stringContaining('preparo\n1\n')],
  [
    'saída desviada',
    'import io, sys\nsys.stdout = io.StringIO()',
    '',
    'A verificação não chegou a rodar',
    'preparo\n',
  ],
])(
  'quando a verificação não roda, o veredito diz por quê: %s',
  async (_, codigo, checagens, erro, obtido) => {
    const veredito = await verificacao(codigo, checagens, 'print("preparo")');
    expect(veredito).toMatchObject({
      veredito: 'Runtime Error',
      erro: expect.stringContaining(erro),
      obtido,
    });
  },
);
