/*
 * Checks the machine-learning labs by what they show on screen. A table gives a lab id, the
 * changes to make, and the measures and pieces of text expected; a single parameterised test opens
 * the lab, applies the changes and compares. Separate tests cover what the table cannot express,
 * such as typing in a number field, clicking a button or the chart, and reading positions from the
 * drawing. The voting test also recomputes a curve with the model functions and a seeded
 * generator.
 */
import { expect, test } from 'vitest';
import { votoCorrelacionado } from '../../public/src/labs/math/modelos';
import { criarRng } from '../../public/src/labs/math/sorteio';
import { abrirLab } from './cartao';

/**
 * Keys are control labels and values are what mudar receives: booleans switch an option and an
 * empty string clears a field. A label may be shortened, as 'Vizinhos' is in one row for 'Vizinhos
 * baseados em'.
 */
type Mudancas = Record<string, string | number | boolean>;

/** O que cada laboratório mostra depois de algumas mudanças: medidas pelo rótulo e trechos do texto. */
const CASOS: [id: string, mudancas: Mudancas, medidas: Record<string, string>, ...trechos: string[]][] = [
  [
    'sigmoide',
    {},
    {},
    'σ(1,5) = 1 / (1 + e−1,5) = 0,818 → como 0,818 ≥ 0,50, a classe prevista é 1 (positivo)',
    'z ≥ 0,00.',
    'z = 1,20·x − 4,5 →',
    'Acertos: 14/16 · log-loss médio: 0,336 (menor = melhor). Fronteira de decisão: x = 3,75 h.',
  ],
  [
    'sigmoide',
    { 'Peso w': 0, 'Viés b': 0 },
    {},
    'Acertos: 8/16 · log-loss médio: 0,693 (menor = melhor). Mexa',
  ],
  ['sigmoide', { Limiar: 0.95 }, {}, 'z ≥ 2,94', '< 0,95'],
  ['sigmoide', { z: -2.2, Limiar: 0.1 }, {}, 'como 0,0998 < 0,10', 'z ≥ -2,197.'],
  ['neuronio', {}, {}, 'z = 0,80·1,00 + (-1,20)·0,50 + 0,40·2,00 + (-0,50) = 0,500 → Sigmoide(z) = 0,6225'],
  // 0,3 − 0,1 − 0,2 não dá exatamente zero, e o degrau cairia para o lado errado.
  [
    'neuronio',
    { Ativação: 'degrau', x1: 0.3, x2: 0.1, x3: 0.2, w1: 1, w2: -1, w3: -1, 'viés b': 0 },
    {},
    '= 0,000 → Degrau(z) = 1,0000',
  ],
  // O eixo vertical, 0, 10 e 20, acompanha a ReLU, que não satura.
  ['neuronio', { Ativação: 'relu', w3: 10 }, {}, 'ReLU(z) = 19,7000', '01020'],
  ['neuronio', { x1: 1e308, w1: 10 }, {}, 'Valores grandes demais'],
  ['knn', {}, { 'Cliente novo': '(5,2; 4,4)', Votos: '2 não compra × 1 compra', Previsão: 'não compra' }],
  ['knn', { k: 4 }, { Votos: '2 não compra × 2 compra', Previsão: 'compra' }, 'Empate!'],
  ['knn', { k: 15 }, {}, 'Com k = 15, cada voto'],
  [
    'arvore-impureza',
    {},
    {},
    '5 bons · 5 maus (n = 10)Gini = 0,500',
    '= 5/10 · 0,320 + 5/10 · 0,320 = 0,320. Ganho = 0,500 − 0,320 = 0,180. A árvore',
  ],
  ['arvore-impureza', { Medida: 'entropia' }, {}, 'Ganho = 1,000 − 0,722 = 0,278.'],
  // Os filhos são puros, mas o pai já era.
  ['arvore-impureza', { 'Esquerda: maus': 0, 'Direita: maus': 0 }, {}, '= 0,000. Ganho zero'],
  ['arvore-impureza', { 'Esquerda: bons': '', 'Esquerda: maus': 0.7 }, {}, 'precisa de ao menos 1 cliente'],
  [
    'svm-margem',
    {},
    {
      'Pontos do lado errado': '0',
      'Margem desta reta': '0,34',
      'Margem máxima possível': '1,44',
      'Vetores de suporte': '1',
    },
    'Os pontos com contorno grosso',
    'esta reta ainda não chegou lá',
  ],
  [
    'svm-margem',
    { 'Adicionar um ponto': true },
    {
      'Pontos do lado errado': '1',
      'Margem desta reta': '—',
      'Margem máxima possível': 'não separável',
      'Vetores de suporte': '—',
    },
    'Com o intruso',
  ],
  [
    'boosting',
    {},
    { 'MSE treino': '0,69', 'MSE validação': '1,15', 'Melhor nº de rodadas (validação)': '56' },
    'ainda está caindo',
  ],
  ['boosting', { Rodadas: 0 }, { 'MSE treino': '2,32', 'MSE validação': '3,08' }, 'Rodada 0'],
  ['boosting', { Rodadas: 56 }, {}, 'Perto do melhor'],
  ['boosting', { Rodadas: 300 }, { 'MSE validação': '0,85' }, 'subiu 0,14 desde a rodada 56'],
  [
    'boosting',
    { learning_rate: 0.05, Rodadas: 300 },
    { 'Melhor nº de rodadas (validação)': '299 ou mais' },
    'ainda pode cair depois dali',
  ],
  [
    'dbscan',
    {},
    { Grupos: '2', 'Núcleo (●)': '92', 'Borda (○)': '1', 'Ruído (✕)': '5' },
    'As duas luas viraram dois grupos',
  ],
  // O terceiro grupo é a ponta de uma lua, e não os pontos soltos.
  ['dbscan', { eps: 0.6 }, { Grupos: '3' }, 'um pedaço delas se soltou'],
  ['dbscan', { eps: 0.75, minPts: 2 }, { Grupos: '3' }, 'pontos soltos vizinhos formaram outro'],
  ['dbscan', { eps: 0.2, minPts: 5 }, { Grupos: '0', 'Ruído (✕)': '98' }, 'Nenhum grupo'],
  ['dbscan', { eps: 2.5, minPts: 2 }, { Grupos: '1' }, 'Um grupo só'],
  // Dois pedaços pequenos não são as duas luas.
  ['dbscan', { eps: 0.2, minPts: 4 }, { Grupos: '2', 'Ruído (✕)': '90' }, 'quebra as luas em pedaços'],
  ['dendrograma', {}, {}, 'LMHKIJFEGACBD', 'Grupos: 7 + 6 pontos. Ward', '0,05,010,0'],
  ['dendrograma', { Ligação: 'single' }, {}, 'FEGACBDLMIJHK', 'Grupos: 10 + 3 pontos. A ligação simples'],
  ['dendrograma', { Ligação: 'average', Cortar: 3 }, {}, 'Grupos: 6 + 4 + 3 pontos'],
  ['dendrograma', { Cortar: 1 }, {}, 'Grupos: 13 pontos'],
  ['pca', {}, {}, 'PC190,9%PC29,1%', 'PC1 = (0,83; 0,55) · variâncias: 3,86 e 0,39', 'guarda 91%'],
  ['pca', { Ângulo: 180 }, {}, 'PC190,9%', 'PC1 = (1,00; -0,03) · variâncias: 3,86 e 0,39'],
  ['pca', { Espessura: 0.75 }, {}, 'A PC1 é a direção'],
  ['pca', { Espessura: 0.8 }, {}, 'Nuvem quase redonda'],
  [
    'cestas',
    {},
    {},
    '12 cestas · suporte de cada item: cafe 58%, pao 58%, leite 50%, manteiga 33%, pao de queijo 25%, achocolatado 17%, biscoito 8%',
    'achocolatado → leite17%100%2,00manteiga → pao33%100%1,71pao → manteiga33%57%1,71pao de queijo → cafe25%100%1,71cafe → pao33%57%0,98pao → cafe33%57%0,98leite → pao25%50%0,86manteiga → cafe17%50%0,86',
  ],
  ['cestas', { 'Suporte mínimo': 0.6 }, {}, '12 cestas', 'Nenhuma regra passa nos mínimos'],
  [
    'cestas',
    { 'Cestas de compras': ' Pao , PAO,\n , \nleite,pao' },
    {},
    '2 cestas · suporte de cada item: pao 100%, leite 50%',
  ],
  ['cestas', { 'Cestas de compras': 'pao, leite\n , \n\n' }, {}, 'Digite ao menos 2 cestas'],
  [
    'filtragem-colaborativa',
    {},
    { 'Previsão (limitada a 1–5)': '1,29', 'Nota real': 'ainda sem nota', 'Erro absoluto': '—' },
    'Duda30,8982vizinhoBia30,8021vizinhoEdu3-0,5185similaridade ≤ 0Caio3-0,9554similaridade ≤ 0',
    '= 3,25 + [0,898 × (2 − 3,75) + 0,802 × (1 − 3,20)] ÷ (0,898 + 0,802) = 1,288',
  ],
  [
    'filtragem-colaborativa',
    { 'Vizinhos baseados em': 'item' },
    { 'Previsão (limitada a 1–5)': '1,00' },
    'Titanic30,8161vizinho',
  ],
  [
    'filtragem-colaborativa',
    { Item: 4 },
    { 'Previsão (limitada a 1–5)': '4,46', 'Nota real': '1', 'Erro absoluto': '3,46' },
  ],
  [
    'filtragem-colaborativa',
    { Usuário: 1, Item: 3 },
    {},
    'a previsão cai na média de Bia = 3,000.',
    'Sem vizinhos úteis',
  ],
  // A similaridade exata é zero, e a conta erra na última casa.
  [
    'filtragem-colaborativa',
    { Usuário: 2, Item: 0, Vizinhos: 'item', 'Vizinhos k': 3 },
    {},
    '0,0005similaridade ≤ 0',
  ],
  [
    'avaliacao-clusters',
    {},
    {},
    '20,47274,60,97830,550101,80,61040,661232,10,43550,581202,60,66260,519187,20,807',
    'Com k = 4: silhueta média 0,661. k = 4',
  ],
  [
    'avaliacao-clusters',
    { 'Ver o resultado': 2 },
    {},
    'silhueta média 0,472, e 1 ponto(s) com silhueta negativa',
  ],
  ['avaliacao-clusters', { 'Nuvens mais misturadas': true }, {}, '40,43983,30,735'],
];

// Some rows worked out: the tree's gain is 0,500 − 0,320 = 0,180. The sigmoid's threshold in z is
// ln(p ÷ (1 − p)), so 0.95 gives ln 19 = 2,94 and 0.1 gives −2,197. With weight and bias at 0, σ
// is 0,5 at any x, and the log-loss is ln 2 = 0,693.
test.each(CASOS)('%s com %j', async (id, mudancas, medidas, ...trechos) => {
  const lab = await abrirLab(id);
  // Changes are applied in the order in which the row writes them, on a lab opened for that row.
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  // A row names just the measures it cares about; an empty object checks none and leaves the row
  // to its text.
  expect(lab.medidas()).toMatchObject(medidas);
  // Neighbouring table cells join without a space in textContent: 'Duda30,8982vizinho' is Duda, 3,
  // 0,898, 2 and vizinho. Those values feed the prediction 3,25 + (0,898 × −1,75 + 0,802 × −2,20)
  // ÷ 1,700 = 1,288, which the measure rounds to 1,29.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

test('a sigmoide calcula com o que se digita, e a área verde não sai do gráfico', async () => {
  const lab = await abrirLab('sigmoide');
  // Left edge and width of the green area, rounded to whole drawing units and read again at each
  // call, after the lab has redrawn.
  const area = () => {
    const retangulo = lab.cartao.querySelector('rect')!;
    return ['x', 'width'].map((nome) => Math.round(Number(retangulo.getAttribute(nome))));
  };
  const limiar = lab.cartao.querySelector<HTMLInputElement>('[type=number][aria-label^=Limiar]')!;
  // Imitates typing: the value is set first, then a bubbling input event announces it, so a
  // handler on an ancestor hears it too.
  const digitar = (valor: string) => {
    limiar.value = valor;
    limiar.dispatchEvent(new Event('input', { bubbles: true }));
  };
  digitar('1.2');
  expect(lab.cartao.textContent).toContain('como 0,818 < 1,20');
  // σ never exceeds 1, so no z reaches a threshold of 1.2 and the area shrinks to zero width at
  // the right edge, 585. At −1 any z reaches it, and the area runs from 40 to 40 + 545 = 585.
  expect(area()).toEqual([585, 0]);
  digitar('-1');
  expect(area()).toEqual([40, 545]);
  digitar('1e308');
  // The z equivalent to a threshold outside 0 to 1 is not finite, and such a number must not reach
  // the drawing's attributes.
  expect(lab.cartao.innerHTML).not.toContain('Infinity');
  digitar('');
  // An emptied field counts as 0.50, the threshold the lab opens with.
  expect(lab.cartao.textContent).toContain('como 0,818 ≥ 0,50');

  lab.clicar('Mostrar um bom ajuste');
  expect(lab.controle('Peso w').value).toBe('1.15');
  // The boundary is where w·x + b = 0, so x = 3,83 with w = 1,15 puts b near −4,4.
  expect(lab.cartao.textContent).toContain('x = 3,83 h');
});

test('o botão do SVM acha a reta de maior margem, que não cai num valor redondo', async () => {
  const lab = await abrirLab('svm-margem');
  lab.clicar('Mostrar a margem máxima');
  expect(lab.controle('Ângulo').value).toBe('34');
  expect(Number(lab.controle('Deslocamento').value)).toBeCloseTo(-0.3355, 4);
  // The lab opens with a margin of 0,34 and one support vector; the button reaches the maximum of
  // 1,44, held by three.
  expect(lab.medidas()).toMatchObject({ 'Margem desta reta': '1,44', 'Vetores de suporte': '3' });
  expect(lab.cartao.textContent).not.toContain('ainda não chegou lá');
  // Um grau ao lado, a margem é quase a mesma, mas um dos três pontos já não segura a reta.
  lab.mudar('Ângulo', 35);
  expect(lab.cartao.textContent).toContain('ainda não chegou lá');

  // Sem reta que separe, não há margem a mostrar, e o botão não estraga a reta que há.
  lab.mudar('Adicionar um ponto', true);
  lab.clicar('Mostrar a margem máxima');
  expect(lab.medidas()).toMatchObject({ 'Pontos do lado errado': '1' });
});

test('o clique põe o cliente novo do k-NN no quadro, e os dados novos o deixam onde está', async () => {
  const lab = await abrirLab('knn');
  lab.clicar('Novos dados');
  // The position is the one the lab opened with, while the votes went from 2 × 1 to three on the
  // same side, which shows that the data did change.
  expect(lab.medidas()).toMatchObject({ 'Cliente novo': '(5,2; 4,4)', Votos: '3 não compra' });
  // In this chart the click at 10 across and 210 down stands for the values 0,0 and 5,0.
  lab.cartao.querySelector('svg')!.dispatchEvent(new MouseEvent('click', { clientX: 10, clientY: 210 }));
  expect(lab.medidas()).toMatchObject({ 'Cliente novo': '(0,0; 5,0)' });
});

// Columns are the number of trees, the accuracy of one tree, the chance of copying, and the
// majority's accuracy with independent and with correlated trees. Voting amplifies what a tree
// already does: at 0.65, 25 independent trees reach 94,0%, but at 0.4, 101 trees fall to 2,1%.
// That last row leaves out the correlated value.
test.each<[number, number, number, string, string?]>([
  [25, 0.65, 0.2, '94,0%', '85,3%'],
  [25, 0.65, 0, '94,0%', '94,0%'],
  [1, 0.65, 0.2, '65,0%', '65,0%'],
  [101, 0.65, 0.6, '99,9%', '65,8%'],
  [101, 0.4, 0.2, '2,1%'],
  [51, 0.5, 0.35, '50,0%', '50,0%'],
])('%d árvores com p = %d e chance de copiar %d', async (n, p, copia, independentes, correlacionadas) => {
  const lab = await abrirLab('voto-majoritario');
  lab.mudar('Árvores', n);
  lab.mudar('Correlação', copia);
  lab.mudar('Acurácia', p);
  // Measures are taken by display order, skipping the first.
  const [, deIndependentes, deCorrelacionadas] = Object.values(lab.medidas());
  expect(deIndependentes).toBe(independentes);
  if (correlacionadas) expect(deCorrelacionadas).toBe(correlacionadas);

  // Repeats the lab's simulation for the odd sizes 1 to 101. The 51 calls share one generator, so
  // a call starts where the previous one left it; another seed, order or number of calls would
  // give other values.
  const rng = criarRng(1);
  const simulada = Array.from({ length: 51 }, (_, i) => votoCorrelacionado(2 * i + 1, p, copia, 1200, rng));
  // curvas is a const declared further down, which works because this callback runs after the
  // module has loaded. It reads the number after each comma in the path data, the height of a
  // point. The paths come in document order, first the exact curve of independent trees.
  const [azul, laranja] = curvas(lab.cartao);
  // A probability is drawn at 270 − 258 × p, so 0,65 lies at 102,3 and certainty at 12. With one
  // tree, no copying or p = 0.5, correlation changes nothing, and the orange curve must take the
  // exact heights instead of simulated ones.
  expect(laranja).toEqual(
    azul!.map((exato, i) =>
      i === 0 || copia === 0 || p === 0.5 ? exato : expect.closeTo(270 - 258 * simulada[i]!, 6),
    ),
  );
});

/** A altura de cada ponto das curvas de um gráfico. */
const curvas = (cartao: Element) =>
  [...cartao.querySelectorAll('path')].map((curva) =>
    [...curva.getAttribute('d')!.matchAll(/,([\d.]+)/g)].map(([, y]) => Number(y)),
  );
