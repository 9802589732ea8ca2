/*
 * Opens the data-preparation and explanation labs, works their controls and compares what the
 * student would read. The table drives most of it: each row names a lab, the changes to make, the
 * measures expected under their labels and pieces of text expected in the card. The K-Means lab is
 * also mounted directly, under a fake clock, to follow its animation and its cleanup. The last
 * test goes through the choices of a quiz scenario one at a time.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { montar } from '../../public/src/labs/supervisionado-vs-nao';
import { abrirLab } from './cartao';

/**
 * Keys are control labels. Changes are applied in the order they are written, because string keys
 * like these keep insertion order.
 */
type Mudancas = Record<string, string | number | boolean>;

/**
 * Shared by three rows of the table. Switching these on takes the lab from 10 rows to 9 and from 5
 * distinct cities to 3, while the empty cells rise from 3 to 4, so the rules for missing values
 * have more to deal with. Spread first, these changes run before the ones a row adds.
 */
const LIMPAR = {
  'Remover duplicados': true,
  'Padronizar cidade': true,
  'Idade fora': true,
};

/** O que cada laboratório mostra depois de algumas mudanças: medidas pelo rótulo e trechos do texto. */
const CASOS: [id: string, mudancas: Mudancas, medidas: Record<string, string>, ...trechos: string[]][] = [
  [
    'zscore-robusto',
    {},
    {
      Média: '57,13',
      'Desvio padrão': '14,74',
      Mediana: '52,00',
      MAD: '3,00',
      'Marcados (clássico)': '0',
      'Marcados (robusto)': '3',
    },
    'média ± 3 desvios: 57,1 ± 44,2',
    '0,6745: 52,0 ± 15,6',
    '(96 − 57,13) ÷ 14,74 = 2,64',
    '÷ 3,00 = 9,89',
    '3 dos 3 outliers escaparam do z-score clássico, porque eles mesmos inflaram o desvio (de 4,13 para 14,74). O MAD foi de 2,5 para 3,0 e o critério robusto continua pegando todos.',
  ],
  ['zscore-robusto', { Quantidade: 0 }, { Média: '51,75' }, 'do maior ponto (60)', 'Sem outliers'],
  ['zscore-robusto', { Quantidade: 1, Valor: 70 }, { 'Marcados (clássico)': '1' }, 'Com poucos outliers'],
  // Perto do grupo, nem o critério robusto pega todos.
  [
    'zscore-robusto',
    { Quantidade: 6, Valor: 70 },
    { MAD: '4,00', 'Marcados (robusto)': '4' },
    '6 dos 6 outliers escaparam',
    'o critério robusto pega 4 dos 6',
  ],
  [
    'serie-vendas',
    {},
    {},
    'Ingênua (repete o último dia)7,98,6%1,31',
    '🏆 Sazonal (repete a última semana)6,16,6%1,00',
    'Média das últimas k semanas8,48,3%1,38',
    'Média do mesmo dia nas últimas k semanas7,68,2%1,25',
  ],
  // Com uma semana só, a média do mesmo dia é a própria previsão sazonal, que fica com o troféu.
  ['serie-vendas', { k: 1 }, {}, '🏆 Sazonal', 'k semanas7,77,7%1,26', 'k semanas6,16,6%1,00'],
  ['serie-vendas', { k: 8 }, {}, 'k semanas11,111,2%1,83', 'k semanas11,112,0%1,82'],
  [
    'codificacao-ciclica',
    {},
    { 'Distância crua': '23', 'Distância no círculo': '0,261' },
    'A = 23h: ângulo = 360° × 23 ÷ 24 = 345,0°  →  sen = -0,259, cos = 0,966',
    '(lados opostos, como 0h e 12h)',
    '"viram a página" (23h e 0h).',
  ],
  [
    'codificacao-ciclica',
    { A: 3, Ciclo: 'semana' },
    { 'Distância crua': '6', 'Distância no círculo': '0,868' },
    'A = dom: ângulo = 360° × 6 ÷ 7 = 308,6°',
    'nenhuma distância passa de 2. Valores',
  ],
  [
    'codificacao-ciclica',
    { Ciclo: 'mes' },
    { 'Distância crua': '11', 'Distância no círculo': '0,518' },
    '360,0°  →  sen = 0,000, cos = 1,000',
    'como jan e jul',
  ],
  [
    'limpeza-dados',
    {},
    { Linhas: '10', 'Células vazias': '3', 'Cidades distintas': '5', 'Média da renda': '15.100' },
    'Q1 = 3.100, Q3 = 4.425, limites 1.113 a 6.413',
  ],
  [
    'limpeza-dados',
    LIMPAR,
    { Linhas: '9', 'Células vazias': '4', 'Cidades distintas': '3', 'Média da renda': '16.814' },
  ],
  [
    'limpeza-dados',
    { ...LIMPAR, 'Ausentes em idade': 'mediana', 'Ausentes em renda': 'mediana' },
    { Linhas: '9', 'Células vazias': '0', 'Média da renda': '13.944', 'Mediana da renda': '3.900' },
    '3"CONTAGEM"342800',
    '5"BETIM"343900',
  ],
  [
    'limpeza-dados',
    { ...LIMPAR, 'Ausentes em idade': 'remover', 'Ausentes em renda': 'remover' },
    { Linhas: '5', 'Cidades distintas': '2', 'Média da renda': '22.200', 'Mediana da renda': '4.200' },
  ],
  [
    'limpeza-dados',
    { 'Ausentes em idade': 'media', 'Ausentes em renda': 'media' },
    { 'Células vazias': '0', 'Média da renda': '15.100' },
    '3"Contagem"592800',
  ],
  [
    'codificacao-normalizacao',
    {},
    {},
    '4 coluna(s)valorfundamentalmédiopóssuperiormédio0100',
    'códigomédio1superior2fundamental0superior2pós3médio1',
    '1.200,000,000-0,828',
    '÷ 4.976,50',
    'Bruno623.200203',
    'virou Bruno, que tem 37 anos a mais',
  ],
  [
    'codificacao-normalizacao',
    { Ordem: '', drop_first: true, 'Valores da feature': '5 5', 'Padronizar idade': true },
    {},
    '3 coluna(s)',
    'Fora da ordem definida: médio, superior, fundamental, pós.',
    '5,000,0000,000',
    'Carla274.1000,47',
    'mais parecido com a Ana é Carla',
  ],
  [
    'codificacao-normalizacao',
    { 'Valores da coluna': ' , ', 'Valores da feature': 'abc 5' },
    {},
    'Digite ao menos uma categoria.',
    'Digite pelo menos 2 números.',
  ],
  [
    'explicacao',
    {},
    { 'Risco previsto': '83%', Decisão: 'Recusado', 'Maior fator': 'comprometimento' },
    'valor base: -1,50comprometimento = 55%: +1,25atrasos = 2: +0,60renda = 3,0 mil: +0,50consultas_cpf = 5: +0,45tempo_cliente = 1 ano: +0,30escore final: 1,60',
    'recusou o pedido (risco de 83%; recusa a partir de 30%)',
    '\n\n- Renda comprometida com dívidas (%) = 55: +1,25\n',
  ],
  [
    'explicacao',
    { Renda: 15, 'Renda comprometida': 0, Atrasos: 0, Tempo: 20, Consultas: 0 },
    { 'Risco previsto': '0,0%', Decisão: 'Aprovado' },
    'escore final: -8,00',
  ],
  [
    'explicacao',
    { Visão: 'global' },
    { 'ROC-AUC do modelo (300 clientes)': '0,743' },
    'renda7,3comprometimento5,3atrasos10,7tempo_cliente0,6consultas_cpf0,8',
    'comprometimento0,05013,70,69',
  ],
  [
    'explicacao',
    { Visão: 'global', Incluir: true },
    { 'ROC-AUC do modelo (300 clientes)': '0,742' },
    'renda2,3',
    'renda_declarada2,6',
    '(−0,125 em cada)',
  ],
  [
    'prompt-features',
    {},
    { 'Respostas válidas': '0 de 3', 'Iguais ao rótulo humano': '0 de 3' },
    'cancelar a conta.\n\nReclamação: "Fui cobrado',
    'Ligue o formato de saída.',
  ],
  [
    'prompt-features',
    { Formato: true },
    { 'Respostas válidas': '1 de 3', 'Iguais ao rótulo humano': '1 de 3' },
    'Claro! Aqui está a classificação:\n{"categoria": "cobrança indevida", "urgencia": 5, "cancelar": true}JSON inválido',
    'valor não permitido em categoria: problema no app',
    'Ligue as restrições.',
  ],
  [
    'prompt-features',
    { Formato: true, Restrições: true },
    { 'Respostas válidas': '2 de 3', 'Iguais ao rótulo humano': '1 de 3' },
    'Ligue o exemplo.',
  ],
  [
    'prompt-features',
    { Formato: true, Restrições: true, Exemplo: true },
    { 'Respostas válidas': '3 de 3', 'Iguais ao rótulo humano': '2 de 3' },
    'tarifa ✗',
    'Ligue o contexto.',
  ],
  [
    'prompt-features',
    { Formato: true, Restrições: true, Exemplo: true, Contexto: true },
    { 'Respostas válidas': '3 de 3', 'Iguais ao rótulo humano': '3 de 3' },
    'Respostas válidas e iguais',
  ],
  [
    'grid-vs-random',
    {},
    {
      'Aleatória: valores distintos de x': '9',
      'Grade: melhor nota': '0,687',
      'Aleatória: melhor nota': '0,935',
    },
    'aleatória = 0,867; grade = 0,687; a aleatória ganhou em 187 de 200',
    'achou um ponto melhor (0,935 contra 0,687). A grade repete',
  ],
  [
    'grid-vs-random',
    { Orçamento: 10 },
    {},
    'Como 10 não é quadrado perfeito, a grade usa só 9 pontos (3 × 3).',
  ],
  ['grid-vs-random', { Orçamento: 16 }, {}, 'ganhou em 20 de 200', 'a grade empatou ou ganhou'],
];

// Vitest spreads each row into the arguments, and the trailing strings gather in trechos, so a row
// may have none. Many expected values come from arithmetic that can be redone by hand: in the
// explanation lab −1.50 + 1.25 + 0.60 + 0.50 + 0.45 + 0.30 = 1.60, whose sigmoid is about 0.83,
// above the 30% limit and therefore a refusal.
test.each(CASOS)('%s com %j', async (id, mudancas, medidas, ...trechos) => {
  // The lab is opened anew for each row, so a row describes its changes from the initial state and
  // does not build on the row before.
  const lab = await abrirLab(id);
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  // This is a partial match: measures that a row leaves out are not compared, and an empty object
  // accepts any set of measures. Rows with {} therefore depend on their text pieces. In the first
  // row, z = 2.64 stays under the limit of 3 deviations, which is why the classic count is 0 while
  // the robust one is 3.
  expect(lab.medidas()).toMatchObject(medidas);
  // textContent joins neighbouring cells without a space, so '7,98,6%1,31' reads as 7,9, then
  // 8,6%, then 1,31. Changing the order of the columns or adding text between cells breaks these
  // pieces even when the numbers stay right.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

// Restores the clock even when an assertion stops the animation test halfway; otherwise the next
// test would run on frozen timers.
afterEach(() => {
  vi.useRealTimers();
});

test('o K-Means anda sozinho até convergir, e para quando o estudante muda de modo ou sai', () => {
  // The clock is faked before the lab is mounted, so its timers are the ones counted below.
  // Starting at 7 ms also fixes what Date.now returns, and anything derived from it repeats
  // between runs.
  vi.useFakeTimers({ now: 7 });
  const cartao = document.createElement('section');
  // Mounting hands back the function that ends the lab; it is used below as one of the two ways
  // out.
  const limpar = montar(cartao);
  // A missing button is silently skipped here, so each click has to be confirmed by the assertion
  // after it.
  const clicar = (texto: string) =>
    [...cartao.querySelectorAll('button')].find((b) => b.textContent.includes(texto))?.click();
  // Counts distinct fills and not points: three labelled classes give a set of 3, and unlabelled
  // points share one neutral colour.
  const cores = () =>
    new Set([...cartao.querySelectorAll('circle[r="6"]')].map((c) => c.getAttribute('fill')));

  expect(cores().size).toBe(3);
  clicar('Não supervisionado');
  expect(cores()).toEqual(new Set(['var(--texto-sec)']));

  clicar('Deixar o algoritmo agrupar');
  clicar('Deixar o algoritmo agrupar');
  // Asking twice must not stack two timers, which would run the iterations at double speed and
  // leave one behind on stopping.
  expect(vi.getTimerCount()).toBe(1);
  // One period of 700 ms brings exactly the first iteration.
  vi.advanceTimersByTime(700);
  expect(cartao.textContent).toContain('Iteração 1: cada ponto');
  expect(cores().size).toBeGreaterThan(1);
  // Allows up to 16 more periods. The exact iteration of convergence is left open, but by then the
  // message must be there and the timer gone.
  vi.advanceTimersByTime(16 * 700);
  expect(cartao.textContent).toContain('Convergiu!');
  expect(vi.getTimerCount()).toBe(0);

  // Each way out starts from a running animation, so the drop from 1 timer to 0 is caused by that
  // exit. The cleanup comes last because the mode switch still needs a working lab.
  for (const sair of [() => clicar('🏷️ Supervisionado'), limpar]) {
    clicar('🔍 Não supervisionado');
    clicar('Deixar o algoritmo agrupar');
    expect(vi.getTimerCount()).toBe(1);
    sair();
    expect(vi.getTimerCount()).toBe(0);
  }
});

test('o quiz só julga com as duas escolhas feitas, e julga de novo a cada mudança', async () => {
  const { cartao } = await abrirLab('supervisionado-vs-nao');
  // Takes the first scenario only, and the searches below stay inside it, because other scenarios
  // could offer buttons with the same text.
  const cenario = cartao.querySelector('.quiz-item')!;
  const feedback = cenario.querySelector('.feedback')!;
  // Compares the whole text and fails at once if the button is missing.
  const escolher = (texto: string) =>
    [...cenario.querySelectorAll('button')].find((b) => b.textContent === texto)!.click();

  escolher('Supervisionado');
  // One answer out of two gives no verdict, not even a partial one.
  expect(feedback.textContent).toBe('');
  escolher('Agrupamento');
  expect(feedback.textContent).toBe(
    '✖ Ainda não. Existe uma resposta conhecida nos dados históricos (rótulo). A resposta é um número.',
  );
  // Replaces the second answer while the first stays chosen; the verdict changes without any
  // confirming click.
  escolher('Regressão');
  expect(feedback.textContent).toBe('✔ Isso! Supervisionado · Regressão.');
  // Choosing 'Regressão' must take the mark off 'Agrupamento', leaving one marked button per
  // question.
  expect([...cenario.querySelectorAll('.ativo')].map((b) => b.textContent)).toEqual([
    'Supervisionado',
    'Regressão',
  ]);
});
