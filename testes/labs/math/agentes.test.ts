/*
 * Checks the agent helpers with tiny tools, a scripted model and a two-node graph, so each
 * expected trace can be worked out by hand. Tool calls are first validated alone and then run
 * through the agent loop, where a tool error has to become data in the trace. The graph tests
 * share REVEZAR and vary only the start, the state and the options, which makes pause, resume, END
 * and the step limit comparable.
 */
import { expect, test } from 'vitest';
import {
  aplicarAtualizacao,
  executarGrafo,
  type Ferramentas,
  mensagemJsonRpc,
  modeloDeRoteiro,
  rodarAgente,
  validarChamada,
} from '../../../public/src/labs/math/agentes';

/**
 * One tool with a strict schema and one that accepts anything but throws when run, so its error
 * can only come from execution and not from validation.
 */
const FERRAMENTAS: Ferramentas = {
  dobrar: {
    esquema: { type: 'object', properties: { n: { type: 'integer', maximum: 9 } }, required: ['n'] },
    executar: ({ n }) => String(2 * Number(n)),
  },
  falhar: {
    esquema: {},
    executar: () => {
      throw new Error('fora do ar');
    },
  },
};

// The name is checked before the arguments: somar with the invalid text x reports only the unknown
// tool.
test.each([
  ['dobrar', '{"n":4}', { ok: true, args: { n: 4 } }],
  ['somar', 'x', { ok: false, erro: 'ferramenta desconhecida: somar' }],
  // Todo objeto herda estes nomes; nenhum deles é uma ferramenta.
  ['toString', '{}', { ok: false, erro: 'ferramenta desconhecida: toString' }],
  ['__proto__', '{}', { ok: false, erro: 'ferramenta desconhecida: __proto__' }],
  ['dobrar', 'x', { ok: false, erro: 'argumentos não são JSON válido: x' }],
  ['dobrar', 'null', { ok: false, erro: 'resposta: esperado object, veio null' }],
])('a chamada %s(%s) é conferida antes de executar', (nome, argumentos, esperado) => {
  expect(validarChamada({ nome, argumentos }, FERRAMENTAS)).toEqual(esperado);
});

test('os erros do esquema vêm todos juntos', () => {
  const { esquema, executar } = FERRAMENTAS.dobrar!;
  // Asking for m while sending n = 10 breaks two rules at once, one of presence and one of range.
  const exigente = { dobrar: { esquema: { ...esquema, required: ['m'] }, executar } };
  expect(validarChamada({ nome: 'dobrar', argumentos: '{"n":10}' }, exigente)).toEqual({
    ok: false,
    erro: 'm: campo obrigatório ausente; n: 10 é maior que 9',
  });
});

test('uma ferramenta que falha não para o agente nem as outras do mesmo pedido', () => {
  const pedido = [
    { id: 'a', nome: 'falhar', argumentos: '{}' },
    { id: 'b', nome: 'dobrar', argumentos: '{"n":2}' },
  ];
  // The script has a single request; after it, the callback writes the final answer from whether
  // an earlier result failed.
  const modelo = modeloDeRoteiro([pedido], (houveErro) => (houveErro ? 'deu erro' : 'deu certo'));
  const trace = [
    { tipo: 'pedido', chamadas: pedido },
    {
      tipo: 'resultados',
      resultados: [
        { id: 'a', erro: 'fora do ar' },
        { id: 'b', resultado: '4' },
      ],
    },
    { tipo: 'resposta', texto: 'deu erro' },
  ];

  // The request with its results uses one turn and the answer another, so 2 is just enough. With 1
  // the trace keeps its first two entries, and with 0 the model's request never appears.
  expect(rodarAgente(modelo, FERRAMENTAS, 2)).toEqual({ trace, motivo: 'resposta' });
  expect(rodarAgente(modelo, FERRAMENTAS, 1)).toEqual({ trace: trace.slice(0, 2), motivo: 'limite' });
  expect(rodarAgente(modelo, FERRAMENTAS, 0)).toEqual({ trace: [], motivo: 'limite' });
});

test('uma notificação não tem id; zero e nulo são ids', () => {
  // Comparing the serialized text proves that the id key is absent, not just null, and also fixes
  // the order of the keys.
  expect(JSON.stringify(mensagemJsonRpc('aviso', {}))).toBe('{"jsonrpc":"2.0","method":"aviso","params":{}}');
  expect(JSON.stringify(mensagemJsonRpc('m', {}, 0))).toBe(
    '{"jsonrpc":"2.0","id":0,"method":"m","params":{}}',
  );
  expect(mensagemJsonRpc('m', {}, null)).toHaveProperty('id', null);
});

test('o estado antigo não muda quando uma lista cresce', () => {
  const antes: { lista?: string[]; outra: string[] } = { outra: ['x'] };
  const depois = aplicarAtualizacao(antes, { lista: ['a'], outra: ['y'] }, { lista: 'adicionar' });
  const fim = aplicarAtualizacao(depois, { lista: ['b'] }, { lista: 'adicionar' });
  // The three states are compared only at the end, so an append that changed the list of depois in
  // place would show up as ['a', 'b'] there. The key without a reducer, outra, is simply replaced.
  expect([antes, depois, fim]).toEqual([
    { outra: ['x'] },
    { lista: ['a'], outra: ['y'] },
    { lista: ['a', 'b'], outra: ['y'] },
  ]);
});

/** Dois nós que se revezam, e o segundo encerra quando a conta chega a 4. */
const REVEZAR = {
  inicio: 'soma' as const,
  nos: {
    soma: ({ n }: { n: number }) => ({ n: n + 1 }),
    // An empty update leaves the state as it was; this node exists for the decision taken after
    // it.
    revisa: () => ({}),
  },
  arestas: { soma: 'revisa' as const, revisa: 'soma' as const },
  condicionais: { revisa: ({ n }: { n: number }) => (n === 4 ? ('END' as const) : ('soma' as const)) },
};

test('um grafo pausa antes do nó marcado, e retomar libera só o primeiro', () => {
  const pausar = { interromperAntes: ['revisa' as const] };
  const pausa = executarGrafo(REVEZAR, { n: 2 }, pausar);
  expect(pausa).toEqual({
    estados: [{ no: 'soma', estado: { n: 3 } }],
    estado: { n: 3 },
    fim: 'interrompido',
    proximo: 'revisa',
  });

  const daPausa = { ...REVEZAR, inicio: 'revisa' as const };
  // Without retomar the same pause stops the run again before any node executes.
  expect(executarGrafo(daPausa, pausa.estado, pausar).estados).toEqual([]);
  const depois = executarGrafo(daPausa, pausa.estado, { ...pausar, retomar: true });
  // Resuming lets revisa run once; n is 3, so it goes to soma, which makes it 4, and the next
  // revisa is held again.
  expect(depois.estados.map(({ no }) => no)).toEqual(['revisa', 'soma']);
  expect(depois).toMatchObject({ fim: 'interrompido', proximo: 'revisa' });
});

test('um grafo termina em END, e o que não termina para no limite', () => {
  const fim = executarGrafo(REVEZAR, { n: 2 });
  // n goes 2, 3, 4, and the second revisa sees 4 and ends.
  expect(fim.estados.map(({ no }) => no)).toEqual(['soma', 'revisa', 'soma', 'revisa']);
  expect(fim).not.toHaveProperty('proximo');
  expect(executarGrafo({ ...REVEZAR, inicio: 'END' }, { n: 2 })).toEqual({
    estados: [],
    estado: { n: 2 },
    fim: 'END',
  });

  // soma makes 6 at once, so n never equals 4. The default limit stops it after 25 steps; the odd
  // ones are soma, which leaves revisa as the next.
  const semFim = executarGrafo(REVEZAR, { n: 5 });
  expect(semFim.estados).toHaveLength(25);
  expect(semFim).toMatchObject({ fim: 'limite', proximo: 'revisa' });
  // O limite vale antes da pausa.
  expect(executarGrafo(REVEZAR, { n: 5 }, { maxPassos: 0, interromperAntes: ['soma'] }).fim).toBe('limite');
});

test('um nó de nome herdado segue a sua aresta fixa; um destino que não existe é um erro', () => {
  // Plain objects inherit constructor, so a lookup by bare name could find that function where no
  // edge or condition was declared.
  const nos = { constructor: () => ({}) };
  expect(executarGrafo({ inicio: 'constructor', nos, arestas: { constructor: 'END' } }, {}).fim).toBe('END');
  expect(() => executarGrafo({ inicio: 'constructor', nos }, {})).toThrow('não tem para onde ir');
});
