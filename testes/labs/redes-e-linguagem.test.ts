/*
 * Exercises the neural-network and language labs, from optimisers and backpropagation to
 * attention, sampling and JSON validation. A table replays lists of actions, clicks and control
 * changes in order, and looks for the resulting text in the card. The pure functions behind some
 * labs, such as the convolution, the level curves and the verdict between two vectors, are also
 * called directly. The remaining tests cover what text alone cannot show: timers, rebuilt fields,
 * selections that survive a change, and dragging.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { convolucao2d } from '../../public/src/labs/convolucao';
import { curvasDeNivel, montar as montarOtimizadores } from '../../public/src/labs/otimizadores';
import { num, veredito } from '../../public/src/labs/vetores-passos';
import { abrirLab } from './cartao';

/** Um controle que muda, pelo rótulo, ou o texto de um botão clicado. */
type Acao = [rotulo: string, valor: string | number | boolean] | string;

/** O que cada laboratório mostra depois de algumas ações: trechos do texto do cartão. */
const CASOS: [id: string, acoes: Acao[], ...trechos: string[]][] = [
  [
    'otimizadores',
    ['1 passo'],
    'η (taxa de aprendizado) = 0,100',
    'gradiente g = (-1,6000; 16,0000) no ponto (-8,0000; 4,0000)x ← (-8,0000) − 0,100·(-1,6000) = -7,8400',
    'vx ← 0,90·0,0000 + (-1,6000) = -1,6000',
    'posição (-7,900; 3,900)',
    'mx ← 0,9·0,00000 + 0,1·(-1,6000) = -0,16000vx ← 0,999·0,00000 + 0,001·2,56000 = 0,00256m̂ = m/(1−0,9^1) = -1,60000;  v̂ = v/(1−0,999^1) = 2,56000x ← (-8,0000) − 0,100·(-1,60000)/(√2,56000 + 10⁻⁸) = -7,9000',
  ],
  ['otimizadores', ['⏩ N passos'], 'f = 2,8525', 'f = 2,2047', 'f = 12,2972', '20 passos'],
  ['otimizadores', [['N', ''], '⏩ N passos'], '1 passo ·'],
  ['otimizadores', [['N', -4], '⏩ N passos'], '1 passo ·'],
  ['otimizadores', [['N', 2.6], '⏩ N passos'], '3 passos'],
  ['otimizadores', [['N', 5000], '⏩ N passos'], '1.000 passos'],
  ['otimizadores', [['Superfície', 'banana']], '= 0,020', '(-1,50; 1,50)', '0 passos'],
  [
    'otimizadores',
    [['η', 0], ['N', 1000], '⏩ N passos'],
    'SGD divergiu',
    'Momentum divergiu',
    'diverge12 passos',
    'diverge29 passos',
    'f = 0,0000',
  ],
  [
    'backprop-passos',
    [],
    'z1 = 1,00·0,50 + 0,50·0,80 + 0,00 = 0,9000  →  a1 = σ(z1) = 0,7109',
    'L = ½·(ŷ − y)² = ½·(0,5613 − 1,00)² = 0,09622',
    '∂L/∂W2[1] = (-0,10802)·0,7109 = -0,07680∂L/∂W2[2] = (-0,10802)·0,4502 = -0,04863',
    '= -0,01332∂L/∂W1[1→2] = 0,01069·1,00 = 0,01069∂L/∂W1[2→1] = (-0,01332)·0,50 = -0,00666',
    '= 0,63840W1[1→1] ← 0,5000 − 0,50·(-0,01332) = 0,50666',
  ],
  ['convolucao', [], 'Mapa de saída 4x4', 'linha 2: 0·(-2) + 9·0 + 9·2 = 18', 'soma = 0 + 18 + 9 = 27'],
  ['convolucao', [['Padding', '1']], 'Imagem com padding (zeros)', '⌊5 / 1⌋ + 1 = 6 (então o mapa é 6x6)'],
  ['convolucao', [['Stride', '2']], '⌊3 / 2⌋ + 1 = 2 (então o mapa é 2x2)'],
  [
    'convolucao',
    [
      ['Padding', '1'],
      ['Stride', '2'],
    ],
    '⌊5 / 2⌋ + 1 = 3 (então o mapa é 3x3)',
  ],
  // O mapa e a conta mostram o mesmo número: 1, e não 1,00.
  [
    'convolucao',
    [
      ['Imagem', 'degrau'],
      ['Filtro', 'media'],
    ],
    '=13,335,678',
    'divide por 9: 9 / 9 = 1',
  ],
  [
    'convolucao',
    [
      ['Filtro', 'custom'],
      ['Peso da linha 1, coluna 1', ''],
    ],
    '0·0 + 0·0 + 0·(-1) = 0',
  ],
  [
    'atencao',
    [],
    'score(o, comeu) = q·k3 = 0·1 + 1·2 + 0·3 + 0·0 = 2',
    '0,50 ;  0,00 ;  1,00 ;  0,50 ;  0,00',
    'e^(x − máx) = 0,607 ;  0,368 ;  1,000 ;  0,607 ;  0,368   soma = 2,949',
    'peso(gato) = 0,368 / 2,949 = 0,125',
    'saída de "o" = [0,79; 0,59; 0,68; 0,79]',
    '(maior peso 0,986)',
    '(maior peso 0,833)',
  ],
  [
    'atencao',
    [
      ['Palavra', '1'],
      ['sem dividir', true],
    ],
    '0,000,840,110,000,04',
    'mais "pontudo", com o peso concentrado',
  ],
  [
    'atencao',
    [['máscara', true]],
    '1,0000000',
    '0,240,140,390,240',
    'score(o, gato) = q·k2 = 0·3 + 1·0 + 0·2 + 0·1 = 0  → futuro',
  ],
  ['atencao', [['Dimensão', '16']], '(maior peso 0,686)', '(maior peso 0,399)'],
  ['atencao', [['Dimensão', '64']], '(maior peso 0,505)', '(maior peso 0,255)'],
  ['atencao', [['Dimensão', '256']], '(maior peso 1,000)', '(maior peso 0,419)'],
  [
    'amostragem',
    ['Sortear'],
    'azul42,8%nublado23,5%limpo14,2%escuro7,8%lindo5,2%cinza3,9%estrelado2,1%verde0,4%',
    '8 de 8 tokens podem sair. Com temperatura 1',
    'azul ×9 · nublado ×6 · estrelado ×2 · limpo ×2 · cinza ×1.',
  ],
  // Mexer nos controles não recomeça os sorteios.
  [
    'amostragem',
    ['Sortear', ['Temperatura', 2], ['Temperatura', 1], 'Sortear'],
    'azul ×9 · limpo ×4 · nublado ×4 · escuro ×2 · cinza ×1.',
  ],
  ['amostragem', [['Temperatura', 0], 'Sortear'], 'azul100,0%nubladocortado', '("greedy")', ': azul ×20.'],
  ['amostragem', [['Top-k', 3]], 'azul53,1%nublado29,2%limpo17,7%escurocortado', '3 de 8'],
  ['amostragem', [['Top-p', 0.5]], 'azul64,6%nublado35,4%limpocortado'],
  ['amostragem', [['Temperatura', 2]], 'verde2,6%', 'Temperatura alta'],
  [
    'similaridade',
    [],
    'pagar hoje (0,999)Boleto vencido: como pago? (0,974)Fui cobrado duas vezes (0,748)',
    'como pago? (0,89)Fui cobrado duas vezes (2,09)Como troco a senha? (3,24)',
    'Os rankings discordam',
  ],
  [
    'similaridade',
    [['Consulta', '9']],
    'Fui cobrado duas vezes (0,101)Como encerro minha assinatura? (-0,080)',
  ],
  ['similaridade', [['Normalizar', true]], 'os dois rankings concordam'],
  [
    'vetores-passos',
    [],
    'q·A = q₁·A₁ + q₂·A₂ = 3·6 + 4·8 = 18 + 32 = 50',
    '‖q‖ = √(3² + 4²) = √25 = 5 e ‖A‖ = √(6² + 8²) = √100 = 10',
    'cos = 24 ÷ (5 · 5) = 0,960 → ângulo de 16,26°',
    'q − A = (3 − 6; 4 − 8) = (−3; −4)Eleva ao quadrado e soma: (−3)² + (−4)² = 9 + 16 = 25',
    'Pelo cosseno, A ganha (1,000 contra 0,960). Pela distância, B ganha (1,41 contra 5). Os dois discordam',
  ],
  [
    'vetores-passos',
    [['Normalizar', true]],
    'A ÷ ‖A‖ = (6 ÷ 10; 8 ÷ 10) = (0,6; 0,8)',
    'Pela distância, A ganha (0 contra 0,28)',
    '√(2 − 2·1,000) = 0.',
  ],
  ['montador-prompt', [], '≈ 48 tokens', '≈ 4,8 milhões', 'falta:Sem regras claras'],
  [
    'montador-prompt',
    [['Papel', false]],
    '"system": "(vazio)"',
    '≈ 14 tokens',
    '≈ 1,4 milhão de',
    'falta:Sem papel',
  ],
  [
    'montador-prompt',
    [
      ['Papel', false],
      ['Instruções', true],
    ],
    'falta:As regras mandam usar <documentos>',
  ],
  [
    'montador-prompt',
    [
      ['Instruções', true],
      ['Documentos', true],
      ['Exemplo', true],
      ['Pedir citação', true],
    ],
    '≈ 216 tokens',
    '21,6 milhões',
    '</documentos>\\n<pergunta>Fui contratado',
    'como [2].\\n\\n<exemplo>',
    'Prompt completo',
  ],
  ['validador-json', [], '✔ Passou no esquema'],
  ['validador-json', ['Texto antes do JSON'], 'JSON.parse falhou: ', 'o modelo escreve algo antes ou depois'],
  ['validador-json', [['Resposta do LLM', '{"categoria": "app", "urg']], 'aqui não sobra um JSON válido'],
  [
    'validador-json',
    ['Tipo errado'],
    '1 erro(s) de esquema:urgencia: esperado integer, veio stringNa retentativa',
  ],
  [
    'validador-json',
    ['Campo faltando'],
    '3 erro(s) de esquema:urgencia: campo obrigatório ausentecategoria: "cobrança indevida" não está em app, atendimento, cobranca, tarifa, outroscancelar: esperado boolean, veio string',
  ],
  ['validador-json', ['Campo a mais'], '1 erro(s) de esquema:sentimento: campo não permitido'],
];

// Order matters inside a row: N is set before the button that uses it. The rows also fix how N is
// read: empty or −4 becomes 1, 2.6 becomes 3 and 5000 stops at 1,000. The first step of plain
// descent can be redone by hand: −8 − 0.1 × (−1.6) = −7.84.
test.each(CASOS)('%s depois de %j', async (id, acoes, ...trechos) => {
  const lab = await abrirLab(id);
  for (const acao of acoes) {
    // A bare string is the text of a button to click; a pair is spread into the label and the new
    // value.
    if (typeof acao === 'string') lab.clicar(acao);
    else lab.mudar(...acao);
  }
  // Neighbouring elements run together in textContent, which explains pieces such as
  // 'azul42,8%nublado23,5%'. Keep that in mind when changing the markup of a lab.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});

// Keeps the frozen clock of the animation test from reaching the tests that follow it.
afterEach(() => {
  vi.useRealTimers();
});

test('a animação dos otimizadores para com o botão, ao recomeçar e com o cartão', () => {
  vi.useFakeTimers();
  const cartao = document.createElement('section');
  // Mounted directly, because the cleanup function is one of the things being tested.
  const limpar = montarOtimizadores(cartao);
  const clicar = (texto: string) =>
    [...cartao.querySelectorAll('button')].find((b) => b.textContent.includes(texto))!.click();

  clicar('Animar');
  vi.advanceTimersByTime(1000);
  // One second of fake time must amount to exactly four steps.
  expect(cartao.textContent).toContain('4 passos');
  // Each pass expects a running animation, stops it in its own way and starts it again for the
  // next pass.
  for (const parar of [() => clicar('Pausar'), () => clicar('Reiniciar'), limpar]) {
    expect(vi.getTimerCount()).toBe(1);
    parar();
    expect(vi.getTimerCount()).toBe(0);
    clicar('Animar');
  }
  // The loop ends by starting the animation once more, so one timer is still alive here.
  limpar();
});

test('a curva de nível fica no nível, e a célula em sela dá dois segmentos', () => {
  // For x² + y² at level 1 the curve is the unit circle, so both ends of each segment must lie
  // about 1 from the origin.
  const circulo = curvasDeNivel((x, y) => x * x + y * y, [-2, 2, -2, 2], 1);
  // Guards the loop below, which would pass without checking anything if no segments came back.
  expect(circulo.length).toBeGreaterThan(100);
  for (const [x1, y1, x2, y2] of circulo) {
    expect([Math.hypot(x1, y1), Math.hypot(x2, y2)]).toEqual([expect.closeTo(1, 2), expect.closeTo(1, 2)]);
  }
  // One cell with corner values 1, −1, 1, −1 has a crossing in the middle of all four sides. They
  // are joined in two pairs, each cutting off a positive corner: (−1, −1) and (1, 1).
  expect(curvasDeNivel((x, y) => x * y, [-1, 1, -1, 1], 0, 1, 1)).toEqual([
    [0, -1, -1, 0],
    [1, 0, 0, 1],
  ]);
});

test('um passo da rede fica escrito nos campos, e mudar um peso não conta como passo', async () => {
  const lab = await abrirLab('backprop-passos');
  // Reads the fields in document order, so the joined string also fixes their sequence.
  const valores = () => [...lab.cartao.querySelectorAll('input')].map((campo) => campo.value).join(' ');
  lab.clicar('Dar um passo');
  // The first four fields, the inputs, the target and the rate, stay as they were. The weights
  // move by rate times gradient: 0.6 − 0.5 × (−0.0768) = 0.6384.
  expect(valores()).toBe('1 0.5 1 0.5 0.5067 -0.3053 0.8033 0.1973 0.0067 -0.0053 0.6384 -0.3757 0.054');
  // Clearing a weight changes the network but not its history: the count stays at 1 and the last
  // step keeps its two losses.
  lab.mudar('W2[1]', '');
  expect(lab.medidas()).toMatchObject({ 'Passos dados': '1', 'Último passo': '0,09622 → 0,08626' });
  // One step gives two dots, the loss before it and the loss after it.
  expect(lab.cartao.querySelectorAll('[aria-label^=Hist] circle')).toHaveLength(2);
  lab.clicar('Reiniciar');
  // The full comparison also shows that 'Último passo' is gone after a restart.
  expect(lab.medidas()).toEqual({ 'Perda atual': '0,09622', 'Saída ŷ': '0,5613', 'Passos dados': '0' });
});

describe('convolução', () => {
  test('desliza sem virar o filtro, com qualquer tamanho de imagem', () => {
    const imagem = [
      [1, 2, 3, 4],
      [5, 6, 7, 8],
      [9, 10, 11, 12],
    ];
    // The first cell is 1·1 + 2·0 + 3·(−2) = −5; a flipped filter would give −2 + 3 = 1.
    expect(convolucao2d(imagem, [[1, 0, -2]])).toEqual([
      [-5, -6],
      [-9, -10],
      [-13, -14],
    ]);
    // Padding 1 makes the image 5 × 6, and stride 3 visits rows 0 and 3 and columns 0 and 3. Three
    // of those cells are padding, and the fourth is the 11.
    expect(convolucao2d(imagem, [[1]], 1, 3)).toEqual([
      [0, 0],
      [0, 11],
    ]);
    // A filter wider than the image fits nowhere, and the result is an empty array, not a row
    // without columns.
    expect(convolucao2d([[1]], [[1, 1]])).toEqual([]);
  });

  test('o pixel escolhido fica enquanto o mapa ainda o tem', async () => {
    const lab = await abrirLab('convolucao');
    const pixel = () => /Pixel de saída \[\d, \d\]/.exec(lab.cartao.textContent)?.[0];
    // The last group in the drawings is the bottom right cell of the 4 × 4 output map.
    const ultimo = [...lab.cartao.querySelectorAll<SVGGElement>('svg g')].at(-1)!;
    ultimo.dispatchEvent(new MouseEvent('click', { bubbles: true }));
    expect(pixel()).toBe('Pixel de saída [4, 4]');
    lab.mudar('Padding', '1');
    // With padding 1 the map grows to 6 × 6, so position [4, 4] still exists.
    expect(pixel()).toBe('Pixel de saída [4, 4]');
    lab.mudar('Stride', '2');
    // Stride 2 shrinks the map to 3 × 3; the old position is gone and the choice returns to the
    // first pixel.
    expect(pixel()).toBe('Pixel de saída [1, 1]');
  });
});

test('o nome de uma palavra a escolhe, e outra frase volta à primeira', async () => {
  const lab = await abrirLab('atencao');
  const nome = [...lab.cartao.querySelectorAll('svg g')].find((g) => g.textContent === 'gato')!;
  // The event bubbles, so it works whether the word or a parent element listens.
  nome.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  // The control stores a position counted from 0, though its visible list counts from 1.
  expect(lab.controle('Palavra').value).toBe('1');
  expect(lab.cartao.textContent).toContain('"gato"  q = x·Wq = [1; 0; 2; 2]');
  lab.mudar('Frase', '2');
  expect(lab.cartao.textContent).toContain('"o"  q = x·Wq');
  // The list of words must be rebuilt for the new sentence, with nothing left over from the old
  // one.
  expect(lab.controle('Palavra').textContent).toBe('1. o2. cachorro3. correu4. no5. parque');
});

describe('cosseno contra distância', () => {
  // Em lados opostos de q, A e B não apontam para o mesmo lugar: só o ângulo é igual.
  test.each([
    [[8, 6], [4, 3], false, 'explicacao', 'Mesmo ângulo com q, tamanhos diferentes'],
    [[4, 3], [4, 3], false, 'explicacao', 'Arraste A ou B para desempatar.'],
    [[0.8, 0.6], [0.8, 0.6], true, 'explicacao', 'Desmarque "Normalizar"'],
    [[3, 5], [4, 4], false, 'explicacao', 'só o cosseno separa os dois.'],
    [[3, 4], [4, 3], false, 'explicacao', 'Aqui os dois concordam.'],
    [[6, 8], [4, 3], false, 'aviso', '‖q‖ = 5, ‖A‖ = 10 e ‖B‖ = 5'],
  ])('A = %j e B = %j', (A, B, normalizado, tipo, trecho) => {
    // Normalising [3, 4] divides it by its length 5. In the first row A and B both have cosine
    // 0.96 with q but different lengths; in the fourth, [3, 5] and [4, 4] are both at distance 1
    // from q, which leaves the cosine to decide.
    const q = normalizado ? [0.6, 0.8] : [3, 4];
    expect(veredito(q, A, B, normalizado)).toEqual({ tipo, texto: expect.stringContaining(trecho) });
  });

  test('números de uma conta', () => {
    // Up to two decimals, without trailing zeros and with a true minus sign. A value that rounds
    // to zero loses its sign, so −0.001 becomes '0' and not '−0'.
    expect([2.5, -3, 16.2602, -0.001, 0.125].map(num)).toEqual(['2,5', '−3', '16,26', '0', '0,13']);
  });
});

describe('com o ponteiro', () => {
  // Sends mouse events under pointer names, which is enough to carry the coordinates.
  const apontar = (alvo: Element, evento: string, clientX = 0, clientY = 0) =>
    alvo.dispatchEvent(new MouseEvent(evento, { bubbles: true, clientX, clientY }));

  test('a ponta de um vetor anda de meio em meio, dentro do quadro e nunca até a origem', async () => {
    const { cartao } = await abrirLab('vetores-passos');
    const svg = cartao.querySelector('svg')!;
    /** Leva a ponta de A para perto de (x, y) e diz onde ela ficou. */
    const levar = (x: number, y: number) => {
      apontar(cartao.querySelector('[data-vetor=A]')!, 'pointerdown');
      // Turns graph units into drawing positions: x from −1.5 to 9.5 spans 20 to 360, and y runs
      // the other way because screen positions grow downwards. For x = 7.9 this gives about 310.5.
      apontar(svg, 'pointermove', 20 + ((x + 1.5) / 11) * 340, 360 - ((y + 1.5) / 11) * 340);
      apontar(svg, 'pointerup');
      // A move after release must change nothing; if the drag were still active, the tip would
      // jump here and the text read next would differ.
      apontar(svg, 'pointermove', 200, 200);
      return /A \(.*?\)/.exec(svg.textContent)?.[0];
    };
    // Each coordinate goes to the nearest half: 7.9 to 8 and 6.3 to 6.5.
    expect(levar(7.9, 6.3)).toBe('A (8; 6,5)');
    // This point would round to the origin, where a vector has no angle, so the tip keeps its
    // previous place.
    expect(levar(0.1, -0.2)).toBe('A (8; 6,5)');
    // Far outside the frame, each coordinate stops at its own limit.
    expect(levar(30, -30)).toBe('A (9; −1)');

    const seta = new KeyboardEvent('keydown', { key: 'ArrowUp' });
    cartao.querySelector('[data-vetor=A]')!.dispatchEvent(seta);
    // One press of the arrow moves the tip by the same half unit, from −1 to −0.5.
    expect(svg.textContent).toContain('A (9; −0,5)');
  });

  test('um clique no gráfico escolhe o início e para a animação; na margem, nada muda', async () => {
    const lab = await abrirLab('otimizadores');
    const svg = lab.cartao.querySelector('svg')!;
    lab.clicar('Animar');
    // A click in the margin is ignored completely: the start stays and the animation goes on, as
    // the 'Pausar' button shows.
    apontar(svg, 'click', 335, 390);
    expect(lab.cartao.textContent).toContain('Início: (-8,00; 4,00)');
    expect(lab.cartao.textContent).toContain('⏸ Pausar');
    // This position is inside the plot and maps to the origin; choosing a new start also ends the
    // running animation.
    apontar(svg, 'click', 337, 193);
    expect(lab.cartao.textContent).toContain('Início: (0,00; 0,00)');
    expect(lab.cartao.textContent).toContain('▶ Animar');
  });
});
