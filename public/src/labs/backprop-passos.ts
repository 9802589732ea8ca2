/*
 * Computes one training step of a small sigmoid network and shows the numbers behind it. passo
 * goes from the input to the loss and back to the gradients, and atualizar turns those into new
 * parameters; neither touches the page. In montar the input fields are the source of the
 * parameters, so an edit, a step or a reset ends in atualizarTela, which reads the fields,
 * recomputes and redraws. The loss history and the last step live beside the fields and are shared
 * by those handlers.
 */
import type { Limpeza } from '../tipos';
import { el, type Filho, formatar } from '../ui/dom';
import { produtoInterno } from './math/comum';
import { sigmoide } from './math/regressao';
import {
  aoVirar,
  avisoDeGrandes,
  botao,
  campo,
  contaExplicada,
  controles,
  corDeLetra,
  estreito,
  formatarCurto,
  grafico,
  grandesDemais,
  horizontal,
  linha,
  metricas,
  operando,
  paragrafo,
  texto,
} from './pecas';
import { escala, s } from './svg';

/** A rede 2-2-1, o exemplo que passa por ela e a taxa de aprendizado. */
interface Parametros {
  /**
   * Two entries, which passo reads by position as x[0] and x[1].
   */
  x: number[];
  /** O alvo. */
  y: number;
  /** `W1[i][j]` liga a entrada i ao neurônio oculto j. */
  W1: number[][];
  /**
   * One bias per hidden neuron; passo takes the number of hidden neurons from this length.
   */
  b1: number[];
  /**
   * `W2[j]` links hidden neuron j to the output.
   */
  W2: number[];
  b2: number;
  /**
   * Used by atualizar and the written sums; passo ignores it, so the gradients do not depend on
   * it.
   */
  eta: number;
}

/** O exemplo resolvido do artigo de backpropagation. */
export const INICIAL: Parametros = {
  x: [1, 0.5],
  y: 1,
  W1: [
    [0.5, -0.3],
    [0.8, 0.2],
  ],
  b1: [0, 0],
  W2: [0.6, -0.4],
  b2: 0,
  eta: 0.5,
};

/**
 * Each d field has the shape of the parameter it belongs to, so atualizar can subtract position by
 * position. The deltas are the derivatives of the loss with respect to z1 and z2, from which the
 * others follow.
 */
interface Gradientes {
  delta2: number;
  dW2: number[];
  db2: number;
  delta1: number[];
  dW1: number[][];
  db1: number[];
}

interface Passo {
  forward: { z1: number[]; a1: number[]; z2: number; yhat: number; perda: number };
  grad: Gradientes;
}

/** Da entrada à perda, e de volta da perda ao gradiente de cada peso. */
export function passo({ x, y, W1, b1, W2, b2 }: Parametros): Passo {
  // Hidden neuron j takes column j of W1. With INICIAL, the first gets 1·0.5 + 0.5·0.8 + 0 = 0.9
  // and the second 1·(−0.3) + 0.5·0.2 + 0 = −0.2.
  const z1 = b1.map((b, j) => x[0]! * W1[0]![j]! + x[1]! * W1[1]![j]! + b);
  const a1 = z1.map(sigmoide);
  // Continuing with INICIAL, a1 is about 0.711 and 0.450, so z2 is 0.711·0.6 − 0.450·0.4 ≈ 0.2465
  // and yhat ≈ 0.561.
  const z2 = produtoInterno(a1, W2) + b2;
  const yhat = sigmoide(z2);

  // Chain rule: yhat − y comes from the halved square, yhat·(1 − yhat) from the sigmoid. With
  // INICIAL it is −0.439·0.561·0.439 ≈ −0.108, negative because the output must rise. Near 0 or 1
  // the sigmoid factor shrinks towards 0, and the gradient with it, even when the answer is wrong.
  const delta2 = (yhat - y) * yhat * (1 - yhat);
  // The output delta returns through the same W2 that the forward used. Both layers' gradients are
  // therefore taken at the old weights, before anything is updated.
  const delta1 = a1.map((a, j) => delta2 * W2[j]! * a * (1 - a));
  // A weight's gradient is the delta at its end times the value at its start; a bias acts like a
  // weight on a constant 1, so its gradient is the delta itself. dW1 maps inputs outside and
  // deltas inside to keep the [i][j] order of W1.
  return {
    forward: { z1, a1, z2, yhat, perda: 0.5 * (yhat - y) ** 2 },
    grad: {
      delta2,
      dW2: a1.map((a) => delta2 * a),
      db2: delta2,
      delta1,
      dW1: x.map((xi) => delta1.map((delta) => delta * xi)),
      db1: [...delta1],
    },
  };
}

/** Os parâmetros depois de um passo contra o gradiente. */
export function atualizar(params: Parametros, grad: Gradientes): Parametros {
  const { x, y, W1, b1, W2, b2, eta } = params;
  // Subtracting moves against the slope: with INICIAL, W2[0] has gradient −0.108·0.711 ≈ −0.0768,
  // so it goes from 0.6 to 0.6 + 0.5·0.0768 ≈ 0.638. map builds new arrays, leaving the received
  // parameters intact for callers that still show them.
  const descer = (pesos: number[], gradientes: number[]) => pesos.map((w, i) => w - eta * gradientes[i]!);
  return {
    x: [...x],
    y,
    W1: W1.map((linha, i) => descer(linha, grad.dW1[i]!)),
    b1: descer(b1, grad.db1),
    W2: descer(W2, grad.dW2),
    b2: b2 - eta * grad.db2,
    eta,
  };
}

const AZUL = corDeLetra('var(--serie-1)');
const LARANJA = corDeLetra('var(--serie-2)');

/** Um número no meio de uma conta. */
const op = (valor: number, casas: number) => operando(formatar(valor, casas));

/**
 * Gives an element, whereas the result of op is placed inside template strings. That is why the
 * sums below are arrays that alternate text and bold results.
 */
const negrito = (valor: number, casas: number) => el('b', null, formatar(valor, casas));

/** Um número dentro do desenho, onde um comprido não cabe. */
const curto = (valor: number, casas = 2) => formatarCurto(valor, casas, 1000);

/** Os campos da tela, na ordem em que aparecem e com que os valores são lidos e escritos. */
const ROTULOS = [
  ['x1', 'x2', 'alvo y', 'taxa η'],
  ['W1[1→1]', 'W1[1→2]', 'W1[2→1]', 'W1[2→2]', 'b1 (oculto 1)', 'b1 (oculto 2)'],
  ['W2[1]', 'W2[2]', 'b2'],
].flat();

/**
 * This order is a contract with ROTULOS, daLista and the slices in montar: 0–1 x, 2 y, 3 eta, 4–7
 * W1 row by row, 8–9 b1, 10–11 W2, 12 b2. Moving one entry here alone would put values under the
 * wrong label.
 */
const paraLista = ({ x, y, eta, W1, b1, W2, b2 }: Parametros) => [
  ...x,
  y,
  eta,
  ...W1.flat(),
  ...b1,
  ...W2,
  b2,
];

/**
 * Inverse of paraLista, expecting its 13 numbers. The pair at 4–5 leaves the first input and the
 * pair at 6–7 the second.
 */
const daLista = (v: number[]): Parametros => ({
  x: v.slice(0, 2),
  y: v[2]!,
  eta: v[3]!,
  W1: [v.slice(4, 6), v.slice(6, 8)],
  b1: v.slice(8, 10),
  W2: v.slice(10, 12),
  b2: v[12]!,
});

export function montar(container: HTMLElement): Limpeza {
  // Os campos guardam os parâmetros: toda conta começa lendo o que está escrito neles.
  const campos = paraLista(INICIAL).map((valor, i) =>
    campo({
      rotulo: ROTULOS[i]!,
      valor,
      atributos: { type: 'number', step: 0.1, style: 'width: 92px; padding-right: 2px' },
      aoMudar: atualizarTela,
    }),
  );
  const elementos = campos.map((controle) => controle.elemento);
  /** A perda de cada estado por que a rede passou, a partir do inicial. */
  let historico: number[] = [];
  // Stays null until the first step, which keeps the "Último passo" metric off the screen.
  let ultimo: { antes: number; depois: number } | null = null;
  const desenho = el('div', { class: 'grafico', style: 'max-width: 700px' });
  const resumo = el('div', null);
  const contas = el('div', null);

  container.append(
    el('h3', null, 'Laboratório: backpropagation passo a passo'),
    paragrafo(
      'Rede 2-2-1 com sigmoide em todos os neurônios e perda L = ½(ŷ−y)². O forward calcula z, a, ŷ e L; o backward volta com os gradientes (δ) até cada peso. Mude qualquer valor e acompanhe a conta.',
    ),
    controles(elementos.slice(0, 4)),
    controles(elementos.slice(4, 10)),
    controles(
      elementos.slice(10),
      botao('Dar um passo (w ← w − η·grad)', darPasso, 'botao primario'),
      botao('Reiniciar', reiniciar),
    ),
    desenho,
    resumo,
    contas,
  );
  atualizarTela();
  // The redraw is also handed to aoVirar because the choice between the two arrangements depends
  // on the container; what it returns becomes this lab's cleanup.
  return aoVirar(container, atualizarTela);

  function ler(): Parametros {
    // An empty field converts to 0 and unreadable text to NaN, which the next line also turns into
    // 0, so a half-typed number does not spread NaN through the network.
    const numeros = campos.map((controle) => Number(controle.valor));
    return daLista(numeros.map((valor) => (Number.isFinite(valor) ? valor : 0)));
  }

  function escrever(parametros: Parametros) {
    // Positions below 4 are x, y and eta, written unchanged. For the rest, Number removes the
    // zeros that toFixed pads: 0.5 becomes "0.5000" and then 0.5.
    paraLista(parametros).forEach((valor, i) => {
      // A rede anda em frações longas: pesos e vieses ficam com 4 casas, o que se lê num campo.
      campos[i]!.definir(String(i < 4 ? valor : Number(valor.toFixed(4))));
    });
  }

  function darPasso() {
    const antes = ler();
    const { forward, grad } = passo(antes);
    const depois = atualizar(antes, grad);
    // This loss comes from the unrounded new weights. The screen then recomputes it from the
    // four-decimal fields, so the last digits of "Perda atual" may differ from it.
    ultimo = { antes: forward.perda, depois: passo(depois).forward.perda };
    // Opens a new entry before the redraw, which overwrites the last one; without it the loss of
    // the previous state would be lost.
    historico.push(ultimo.depois);
    escrever(depois);
    atualizarTela();
  }

  function reiniciar() {
    escrever(INICIAL);
    // Emptied before the redraw, which then stores the initial loss as the first entry and brings
    // the step count back to 0.
    historico = [];
    ultimo = null;
    atualizarTela();
  }

  function atualizarTela() {
    const parametros = ler();
    // Leaves before historico is touched, so values too large to show do not enter the loss
    // record.
    if (grandesDemais(paraLista(parametros))) {
      resumo.replaceChildren(avisoDeGrandes());
      contas.replaceChildren();
      return;
    }
    const resultado = passo(parametros);
    // On the first draw historico is empty, and the index max(0, −1) = 0 creates its first entry.
    const { perda, yhat } = resultado.forward;
    // Mudar um campo muda o estado atual, não acrescenta um passo.
    historico[Math.max(0, historico.length - 1)] = perda;

    desenho.replaceChildren(desenharRede(parametros, resultado, estreito(container) ? EM_PE : DEITADA));
    // The first entry of historico is the starting state, not a step, hence length − 1 as the
    // number of steps.
    resumo.replaceChildren(
      metricas(
        ['Perda atual', formatar(perda, 5)],
        ['Saída ŷ', formatar(yhat, 4)],
        ['Passos dados', historico.length - 1],
        ...(ultimo
          ? [['Último passo', `${formatar(ultimo.antes, 5)} → ${formatar(ultimo.depois, 5)}`] as const]
          : []),
      ),
      el('div', { class: 'grafico', style: 'max-width: 600px' }, desenharHistorico(historico)),
    );
    contas.replaceChildren(...escreverContas(parametros, resultado));
  }
}

// ---------------------------------------------------------------- os desenhos

type Lugar = readonly [x: number, y: number];

/** Onde fica cada parte da rede: da esquerda para a direita ou, num celular, de cima para baixo. */
interface Arranjo {
  largura: number;
  altura: number;
  /**
   * Positions follow the parameters: entry i here is x[i] and row i of W1, and entry j of ocultos
   * is column j.
   */
  entradas: readonly Lugar[];
  ocultos: readonly Lugar[];
  saida: Lugar;
  /** Os deltas dos dois neurônios ocultos e o da saída. */
  deltas: readonly Lugar[];
  /** A que parte do caminho fica o rótulo de uma ligação reta e o de uma cruzada. */
  rotulos: readonly [reta: number, cruzada: number];
}

/**
 * At 0.32 of the way the straight labels sit at y = 90 and 250 and the crossed ones near 141 and
 * 199, so boxes 32 high do not touch.
 */
const DEITADA: Arranjo = {
  largura: 700,
  altura: 340,
  entradas: [
    [70, 90],
    [70, 250],
  ],
  ocultos: [
    [330, 90],
    [330, 250],
  ],
  saida: [620, 170],
  deltas: [
    [330, 48],
    [330, 300],
    [620, 128],
  ],
  rotulos: [0.32, 0.32],
};

/**
 * Here labels sit side by side, so boxes 74 wide would overlap if both kinds stood at the same
 * fraction. At 0.62 the straight ones fall near y = 223, and at 0.26 the crossed ones near y =
 * 140, centred at x ≈ 128 and 218.
 */
const EM_PE: Arranjo = {
  largura: 346,
  altura: 560,
  entradas: [
    [80, 80],
    [266, 80],
  ],
  ocultos: [
    [80, 310],
    [266, 310],
  ],
  saida: [173, 480],
  deltas: [
    [50, 356],
    [296, 356],
    [173, 528],
  ],
  rotulos: [0.62, 0.26],
};

function desenharRede(
  { x, W1, W2 }: Parametros,
  { forward, grad }: Passo,
  { largura, altura, entradas, ocultos, saida, deltas, rotulos }: Arranjo,
) {
  const { z1, a1, z2, yhat, perda } = forward;
  // SVG paints in order, so the links come first and the circles then cover their ends. Equal
  // indices mean a straight link and different ones a crossed link, which selects the label
  // fraction. The hidden deltas precede the output delta to match the order of deltas.
  return grafico(
    largura,
    altura,
    'Grafo da rede 2-2-1 com valores do forward e gradientes do backward',
    entradas.map((de, i) =>
      ocultos.map((para, j) => ligacao(de, para, rotulos[i === j ? 0 : 1], W1[i]![j]!, grad.dW1[i]![j]!)),
    ),
    ocultos.map((de, j) => ligacao(de, saida, 0.5, W2[j]!, grad.dW2[j]!)),
    entradas.map((lugar, i) => unidade(lugar, `x${i + 1}`, curto(x[i]!))),
    ocultos.map((lugar, j) => unidade(lugar, `z=${curto(z1[j]!, 3)}`, `a=${curto(a1[j]!, 3)}`)),
    unidade(saida, `z=${curto(z2, 3)}`, `ŷ=${curto(yhat, 3)}`),
    [...grad.delta1, grad.delta2].map((delta, i) => letras(...deltas[i]!, `δ=${curto(delta, 4)}`, LARANJA)),
    letras(10, 18, 'azul: forward (valores e pesos w)', AZUL, 'start'),
    letras(10, 34, 'laranja: backward (∂ = ∂L/∂w e δ)', LARANJA, 'start'),
    texto(largura - 10, altura - 10, `L = ${formatarCurto(perda, 5)}`, 'end'),
  );
}

const letras = (x: number, y: number, conteudo: string, cor: string, ancora: 'start' | 'middle' = 'middle') =>
  texto(x, y, conteudo, ancora, { style: `fill: ${cor}; font-weight: 700` });

/** Uma ligação da rede, com o peso e o gradiente dele a uma `parte` do caminho. */
function ligacao([x1, y1]: Lugar, [x2, y2]: Lugar, parte: number, peso: number, gradiente: number) {
  // Linear interpolation: from (330, 90) to (620, 170) at 0.5 the label is centred on (475, 130).
  // The box then goes back half its width and height, 37 and 16.
  const [x, y] = [x1 + parte * (x2 - x1), y1 + parte * (y2 - y1)];
  return s(
    'g',
    {},
    s('line', { x1, y1, x2, y2, stroke: 'var(--texto-sec)', 'stroke-width': 1.5 }),
    s('rect', {
      x: x - 37,
      y: y - 16,
      width: 74,
      height: 32,
      rx: 4,
      fill: 'var(--superficie)',
      stroke: 'var(--borda)',
    }),
    letras(x, y - 3, `w=${curto(peso)}`, AZUL),
    letras(x, y + 11, `∂=${curto(gradiente, 4)}`, LARANJA),
  );
}

function unidade([cx, cy]: Lugar, emCima: string, embaixo: string) {
  return [
    s('circle', { cx, cy, r: 30, fill: 'var(--superficie)', stroke: 'var(--serie-1)', 'stroke-width': 2 }),
    texto(cx, cy - 4, emCima, 'middle', { style: '--letra: 10px' }),
    letras(cx, cy + 11, embaixo, AZUL),
  ];
}

function desenharHistorico(historico: number[]) {
  // The tiny floor keeps the vertical scale from having zero length when the recorded losses are
  // all 0.
  const maximo = Math.max(1e-9, ...historico);
  const x = escala(0, historico.length - 1, 86, 580);
  const y = escala(0, maximo, 116, 20);
  const pontos = historico.map((perda, k) => [x(k), y(perda)] as const);
  return grafico(
    600,
    140,
    'Histórico da perda a cada passo',
    horizontal(116, [86, 580], { class: 'eixo' }),
    texto(80, 24, curto(maximo, 4), 'end'),
    texto(80, 120, '0', 'end'),
    texto(580, 134, 'passo', 'end'),
    linha(pontos, 'var(--serie-1)', { 'stroke-width': 2.5 }),
    pontos.map(([cx, cy]) => s('circle', { cx, cy, r: 3.5, fill: 'var(--serie-1)' })),
  );
}

// ---------------------------------------------------------------- as contas

function escreverContas({ x, y, W1, b1, W2, b2, eta }: Parametros, { forward, grad }: Passo): HTMLElement[] {
  const { z1, a1, z2, yhat, perda } = forward;
  const { delta1, delta2, dW1, dW2, db1, db2 } = grad;
  // Recomputed here for display; atualizar returns new arrays, so showing the result does not take
  // the step.
  const depois = atualizar({ x, y, W1, b1, W2, b2, eta }, grad);
  const [saida, alvo, d3] = [op(yhat, 4), op(y, 2), op(delta2, 5)];

  // Operands are shown rounded, but the bold results come from the full values, so redoing a sum
  // from the screen can differ in the last digits. Labels count from 1 while the arrays count from
  // 0.
  return [
    el('h4', null, '1. Forward (da entrada para a saída)'),
    contaExplicada(
      ...z1.map((z, j) => [
        `z${j + 1} = ${op(x[0]!, 2)}·${op(W1[0]![j]!, 2)} + ${op(x[1]!, 2)}·${op(W1[1]![j]!, 2)} + ${op(b1[j]!, 2)} = `,
        negrito(z, 4),
        `  →  a${j + 1} = σ(z${j + 1}) = `,
        negrito(a1[j]!, 4),
      ]),
      [
        `z3 = ${op(a1[0]!, 4)}·${op(W2[0]!, 2)} + ${op(a1[1]!, 4)}·${op(W2[1]!, 2)} + ${op(b2, 2)} = `,
        negrito(z2, 4),
        '  →  ŷ = σ(z3) = ',
        negrito(yhat, 4),
      ],
      [`L = ½·(ŷ − y)² = ½·(${saida} − ${alvo})² = `, negrito(perda, 5)],
    ),
    el('h4', null, '2. Backward (da perda de volta para cada peso)'),
    contaExplicada(
      'δ saída = (ŷ − y)·ŷ·(1 − ŷ)',
      [`δ3 = (${saida} − ${alvo})·${saida}·(1 − ${saida}) = `, negrito(delta2, 5)],
      'Saída: ∂L/∂W2[j] = δ3·a_j  e  ∂L/∂b2 = δ3',
      ...dW2.map((d, j): Filho => [`∂L/∂W2[${j + 1}] = ${d3}·${op(a1[j]!, 4)} = `, negrito(d, 5)]),
      ['∂L/∂b2 = ', negrito(db2, 5)],
      'Ocultos: δ_j = δ3·W2[j]·a_j·(1 − a_j)',
      ...delta1.map((d, j): Filho => {
        // Formatted once because the sigmoid derivative a·(1 − a) shows it twice.
        const a = op(a1[j]!, 4);
        return [`δ${j + 1} = ${d3}·${op(W2[j]!, 2)}·${a}·(1 − ${a}) = `, negrito(d, 5)];
      }),
      'Primeira camada: ∂L/∂W1[i→j] = δ_j·x_i  e  ∂L/∂b1[j] = δ_j',
      ...dW1.flatMap((linha, i) =>
        linha.map(
          (d, j): Filho => [
            `∂L/∂W1[${i + 1}→${j + 1}] = ${op(delta1[j]!, 5)}·${op(x[i]!, 2)} = `,
            negrito(d, 5),
          ],
        ),
      ),
      ...db1.map((d, j): Filho => [`∂L/∂b1[${j + 1}] = δ${j + 1} = `, negrito(d, 5)]),
    ),
    el('h4', null, '3. Atualização (descida do gradiente)'),
    contaExplicada(
      [`W2[1] ← ${op(W2[0]!, 4)} − ${op(eta, 2)}·${op(dW2[0]!, 5)} = `, negrito(depois.W2[0]!, 5)],
      [
        `W1[1→1] ← ${op(W1[0]![0]!, 4)} − ${op(eta, 2)}·${op(dW1[0]![0]!, 5)} = `,
        negrito(depois.W1[0]![0]!, 5),
      ],
      '(os demais pesos seguem a mesma regra w ← w − η·gradiente)',
    ),
  ];
}
