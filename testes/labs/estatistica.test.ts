/*
 * Drives the statistics labs as a student would, through abrirLab, and checks the numbers and
 * sentences they print. The rows of CASOS share one test that applies the changes in order and
 * then reads the measures and the text, so a row describes a final state only. Behaviour that
 * depends on a sequence has its own test below: switching a scenario and coming back, loading
 * another example table, and drawing new samples. Those tests lean on the default values fixed in
 * the table, since a result equal to the default would prove nothing.
 */
import { expect, test } from 'vitest';
import { abrirLab } from './cartao';

/**
 * Values go into the control raw, not in the format the page prints: 10_000 is typed as "10000",
 * '0.8' keeps its point although the page shows 80%, and '' empties the field. A string can also
 * pick an option by its value, as 'outlier' does for Cenário. Numbers outside a sensible range,
 * such as -3 for a count, are passed on as they are, so the lab itself has to deal with them.
 */
type Mudancas = Record<string, string | number | boolean>;

/** O que cada laboratório mostra depois de algumas mudanças: medidas pelo rótulo e trechos do texto. */
const CASOS: [id: string, mudancas: Mudancas, medidas: Record<string, string>, ...trechos: string[]][] = [
  [
    'ab-teste',
    {},
    { 'Diferença (B − A)': '1,40 pp', z: '2,26', 'p-valor': '0,0235', 'IC de 95% (pp)': '[0,19; 2,61]' },
    'p̂A = 500 ÷ 5.000 = 0,1000   p̂B = 570 ÷ 5.000 = 0,1140',
    'EP = √( 0,1070 × 0,8930 × (1/5000 + 1/5000) ) = 0,00618',
    'p = 2 × (1 − Φ(2,26)) = 2 × 0,0118 = 0,0235',
    '< 0,05: rejeita H0',
  ],
  [
    'ab-teste',
    { 'Visitantes de A': 1000, 'Visitantes de B': 1000 },
    { z: '1,01', 'p-valor': '0,3112', 'IC de 95% (pp)': '[-1,31; 4,11]' },
    '≥ 0,05: não rejeita H0',
    'veja o p-valor cair',
  ],
  // O teste rejeita, e o intervalo inclui o zero.
  [
    'ab-teste',
    { 'Visitantes de A': 10_000, 'Conversão de A': 2, 'Visitantes de B': 1000, 'Conversão de B': 3.1 },
    {},
    'rejeita H0. Mas o IC, de -0,01 a 2,21 pontos, inclui o zero.',
  ],
  [
    'ab-bayesiano',
    {},
    { 'P(B > A)': '96,2%', 'Perda se escolher A': '0,907 p.p.', 'Perda se escolher B': '0,008 p.p.' },
    'A = Beta(1 + 200; 1 + 3800); de B = Beta(1 + 236; 1 + 3764)',
    'a decisão é B',
  ],
  [
    'ab-bayesiano',
    {
      'Visitas de A': 200,
      'Conversões de A': 10,
      'Visitas de B': 200,
      'Conversões de B': 16,
      Priori: '10000',
    },
    { 'P(B > A)': '57,6%', 'Perda se escolher A': '0,154 p.p.', 'Perda se escolher B': '0,095 p.p.' },
    'Nenhuma das duas perdas',
  ],
  // Um campo vazio vale zero, e as conversões nunca passam das visitas.
  [
    'ab-bayesiano',
    { 'Visitas de A': '', 'Visitas de B': 0 },
    { 'P(B > A)': '50,0%' },
    'A = Beta(1 + 0; 1 + 0); de B = Beta(1 + 0; 1 + 0)',
  ],
  [
    'bayes-teste',
    {},
    { 'P(doente | positivo)': '16,7%', 'P(saudável | negativo)': '100,0%' },
    '10 doentes com positivo',
    '0 doentes com negativo',
    '50 saudáveis com positivo',
    '940 saudáveis com negativo',
    'A maioria dos positivos é alarme falso',
  ],
  [
    'bayes-teste',
    { Prevalência: 5 },
    { 'P(doente | positivo)': '51,0%' },
    '48 saudáveis com positivo',
    'Agora um positivo é mais provável doente',
  ],
  [
    'tabela-2x2',
    {},
    {
      'Qui-quadrado': '16,97 (p 3,8e-5)',
      'Com Yates': 'p 0,0009',
      'Exato de Fisher': 'p 0,0041',
      'V de Cramér': '0,507',
    },
    'A menor casa esperada é 0,45, abaixo de 5',
  ],
  // O qui-quadrado rejeita; Yates e Fisher, não.
  [
    'tabela-2x2',
    {
      'Fornecedor A, Com defeito': 9,
      'Fornecedor A, Sem defeito': 11,
      'Fornecedor B, Com defeito': 3,
      'Fornecedor B, Sem defeito': 17,
    },
    { 'Com Yates': 'p 0,0845', 'Exato de Fisher': 'p 0,0824' },
    'os p-valores ficam dos dois lados de 0,05',
  ],
  // Este p é pequeno demais para um número, mas não é zero.
  [
    'tabela-2x2',
    { 'Fornecedor A, Com defeito': 9000, 'Fornecedor B, Sem defeito': 9000 },
    { 'Com Yates': 'p < 1e-300', 'Exato de Fisher': 'p < 1e-300' },
  ],
  [
    'tabela-2x2',
    { 'Fornecedor A, Com defeito': '', 'Fornecedor A, Sem defeito': -3 },
    {},
    'Toda linha e toda coluna precisam ter ao menos uma contagem.',
  ],
  [
    'curva-normal',
    {},
    {},
    '47,7%',
    'z_b = (185,0 − 170) ÷ 7,5 = 2,00',
    'P(a ≤ X ≤ b) = Φ(2,00) − Φ(0,00) = 0,9772 − 0,5000 = 0,4772',
    'Acima de b ficam 2,3% das pessoas, e abaixo de a, 50,0%',
  ],
  [
    'curva-normal',
    { 'De a': 185, 'Até b': 170 },
    {},
    'De a = 185,0 cm',
    'a conta os põe em ordem: a = 170,0 cm',
    'z_a = (170,0 − 170) ÷ 7,5 = 0,00',
    '0,4772',
  ],
  ['correlacao', {}, { 'r de Pearson': '0,70', 'r²': '0,49' }, 'a relação linear é forte e positiva.'],
  ['correlacao', { 'r desejado': 0 }, { 'r de Pearson': '0,00' }, 'a relação linear é quase inexistente.'],
  ['correlacao', { Cenário: 'outlier' }, { 'r de Pearson': '0,37', 'r²': '0,14' }],
  [
    'intervalos',
    {},
    { Acertaram: '46 de 50', Prometido: '95%', 'Quantil usado': '2,262', 'Largura média': '4,0' },
  ],
  [
    'intervalos',
    { População: 'lognormal', Tamanho: 5 },
    { Acertaram: '38 de 50', 'Quantil usado': '2,776', 'Largura média': '183,8' },
  ],
  ['intervalos', { Quantil: 'z', Confiança: '0.8' }, { Prometido: '80%', 'Quantil usado': '1,282' }],
  [
    'confundimento',
    {},
    {},
    '114 de 120 (95,0%)',
    '40 de 80 (50,0%)',
    'muda a recuperação em +5,0 p.p., mas no total os tratados parecem -18,4 p.p.',
  ],
  [
    'confundimento',
    { 'Leves tratados': 0.5, 'Graves tratados': 0.5 },
    {},
    '(600 × +5,0 p.p. + 400 × +5,0 p.p.) ÷ 1.000 = +5,0 p.p.',
  ],
  // Nos 30 leves tratados, o arredondamento esconde o efeito.
  [
    'confundimento',
    { 'Leves tratados': 0.05, 'Graves tratados': 0.15, Efeito: 0.01 },
    {},
    'dentro dos grupos o tratamento muda a recuperação em +0,7 p.p., em média',
  ],
  // Sem efeito nenhum não há sinal que se inverta.
  ['confundimento', { Efeito: 0 }, {}, '-23,4 p.p.', '÷ 1.000 = +0,0 p.p.'],
  [
    'kaplan-meier',
    {},
    {
      Censurados: '6 de 16',
      'S(12), Kaplan-Meier': '41%',
      'S(12), descartando': '10%',
      'S(12), verdade': '44%',
    },
    'mês 12: × (1 − 1/6) → mês 14: × (1 − 1/5) = 32,4%',
  ],
  [
    'kaplan-meier',
    { 'Data de corte': 6 },
    { Censurados: '5 de 7', 'S(12), Kaplan-Meier': '—', 'S(12), descartando': '0%' },
    'mês 1: × (1 − 1/7) → mês 2: × (1 − 1/6) = 71,4%',
  ],
  [
    'estatistica-descritiva',
    {},
    { n: '8', Média: '7,63', Moda: '7,0', 'Desvio (n−1)': '1,53', IQR: '1,88', CV: '20,1%' },
    'z = (10,00 − 7,63) ÷ 1,53 = 1,55 → x está a 1,55 desvio(s) acima da média.',
  ],
  [
    'estatistica-descritiva',
    { 'Variância/desvio': 'populacional' },
    { 'Variância (n)': '2,05', 'Desvio (n)': '1,43', CV: '18,8%' },
    '÷ 1,43 = 1,66',
  ],
  [
    'estatistica-descritiva',
    { 'Seus números': 'abc 5 5' },
    { Moda: '5,0', 'Desvio (n−1)': '0,00' },
    'Ignorei o que não é número: abc',
    'o z não existe',
  ],
  ['estatistica-descritiva', { 'Seus números': '1 1 2 2 3 3 4 4 5' }, { Moda: '1,0 · 2,0 · 3,0 · …' }],
  ['estatistica-descritiva', { 'Seus números': '5' }, {}, 'Digite pelo menos 2 números.'],
];

// The name of each run is built from the id and the changes in JSON, so rows of the same lab can
// be told apart when one fails. Whatever follows the third element of a row is gathered into
// trechos, and a row may have none.
test.each(CASOS)('%s com %j', async (id, mudancas, medidas, ...trechos) => {
  const lab = await abrirLab(id);
  // Object.entries keeps the written order, and each change dispatches input and change before the
  // next one starts. A label that matches no control makes mudar throw, so a renamed control fails
  // here and not as a puzzling difference in the numbers.
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  // A partial comparison: measures left out of the row are not checked. The strings are compared
  // exactly, including decimal commas, units and the rounding. In the first row 570/5000 −
  // 500/5000 = 0.0140 must appear as "1,40 pp", and 0.0140 ÷ 0.00618 as "2,26".
  expect(lab.medidas()).toMatchObject(medidas);
  // These pieces hold the worked formulas and the conclusions. They are searched one by one over
  // the whole card, so their order in the row does not matter.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

test('a força da relação só se escolhe no cenário linear, e volta como estava', async () => {
  const lab = await abrirLab('correlacao');
  // The strongest negative value is set while the control is still enabled. The table above shows
  // 0,70 as the default, so a later -1,00 can only come from this choice and not from a reset.
  lab.mudar('r desejado', -1);
  lab.mudar('Cenário', 'u');
  expect(lab.controle('r desejado').disabled).toBe(true);
  // In this scenario the correlation comes from the shape of the points, so the -1 chosen before
  // must not show through.
  expect(lab.medidas()).toMatchObject({ 'r de Pearson': '-0,23' });
  lab.mudar('Cenário', 'linear');
  expect(lab.controle('r desejado').disabled).toBe(false);
  // Returning to the linear scenario brings back -1,00 without touching the control again:
  // disabling it must not erase its value.
  expect(lab.medidas()).toMatchObject({ 'r de Pearson': '-1,00' });
});

test('outro exemplo de tabela traz os seus nomes e contagens', async () => {
  const lab = await abrirLab('tabela-2x2');
  // The button is found by part of its text, and the first one that contains it is clicked.
  lab.clicar('Cancelamentos');
  // Finding this control already proves that the labels follow the new example, since controle
  // throws for an unknown name. The value is the raw text of the field, so it has no thousands
  // separator.
  expect(lab.controle('Premium, Ficou').value).toBe('1107');
  // The two measures are meant to disagree in tone: with counts this large the p-value is tiny
  // although the association, 0,133, is weak.
  expect(lab.medidas()).toMatchObject({ 'Exato de Fisher': 'p 6,5e-20', 'V de Cramér': '0,133' });
});

test('cada sorteio traz outras 50 amostras', async () => {
  const lab = await abrirLab('intervalos');
  lab.clicar('Sortear outras');
  // The first draw gives 46 of 50, as the default row of the table fixes, so 47 shows that the
  // samples changed. An exact count can be expected only because the sequence of draws repeats
  // from one run to the next; a different seed or an extra draw would change it.
  expect(lab.medidas()).toMatchObject({ Acertaram: '47 de 50' });
});
