/*
 * Runs SGD, momentum and Adam side by side from the same starting point on a chosen surface,
 * drawing their paths over contour lines and spelling out the arithmetic of the last step. The
 * optimizers sit behind a common step signature, and each run keeps its own position, memory and
 * step count. Changing the surface sets the axes and the background and then restarts the runs;
 * stepping advances the runs that have not diverged and redraws once at the end. Axes and runs
 * exist only after the first surface is set, so nothing may be drawn before that.
 */
import type { Limpeza } from '../tipos';
import { el, type Filho, formatar } from '../ui/dom';
import type { Vetor } from './math/comum';
import {
  aviso,
  botao,
  caixaDeMarcar,
  campo,
  contar,
  controles,
  corDeLetra,
  deslizante,
  formatarCurto,
  gradeX,
  gradeY,
  grafico,
  linha,
  moverComSetas,
  operando,
  paragrafo,
  selecao,
  texto,
} from './pecas';
import { type Escala, escala, marcas, pontoNoSvg, s } from './svg';

// ---------------------------------------------------------------- superfícies

type Dominio = readonly [x0: number, x1: number, y0: number, y1: number];

interface Superficie {
  nome: string;
  f: (x: number, y: number) => number;
  /**
   * Written by hand, not derived from `f`. The two must be changed together, or the optimizers
   * would descend a different surface from the one drawn.
   */
  gradiente: (x: number, y: number) => number[];
  dominio: Dominio;
  inicio: Vetor;
  minimo: Vetor;
  eta: number;
  /** Quanto f sobe de uma curva de nível à seguinte. */
  entreNiveis: number;
}

const SUPERFICIES = {
  simples: {
    nome: 'Vale alongado: f = 0,1·x² + 2·y²',
    f: (x, y) => 0.1 * x ** 2 + 2 * y ** 2,
    // The slope is twenty times steeper per unit in y than in x, which makes the valley narrow. An
    // SGD step multiplies y by 1 − 4η and x by 1 − 0.2η: with η = 0.1 the start (−8, 4) moves to
    // (−7.84, 2.4), while any η above 0.5 makes y grow with alternating sign.
    gradiente: (x, y) => [0.2 * x, 4 * y],
    dominio: [-10, 10, -6, 6],
    inicio: [-8, 4],
    minimo: [0, 0],
    eta: 0.1,
    entreNiveis: 4,
  },
  banana: {
    nome: 'Vale curvo tipo banana (Rosenbrock suavizado): f = (1−x)² + 2·(y−x²)²',
    f: (x, y) => (1 - x) ** 2 + 2 * (y - x ** 2) ** 2,
    // Both components vanish at (1, 1), the stated minimum. At the start (−1.5, 1.5), y − x² is
    // −0.75, so the gradient is (−14, −3) and SGD with η = 0.02 moves to (−1.22, 1.56).
    gradiente: (x, y) => [-2 * (1 - x) - 8 * x * (y - x ** 2), 4 * (y - x ** 2)],
    dominio: [-2.5, 2.5, -1, 2],
    inicio: [-1.5, 1.5],
    minimo: [1, 1],
    eta: 0.02,
    entreNiveis: 2,
  },
} satisfies Record<string, Superficie>;

type Segmento = [x1: number, y1: number, x2: number, y2: number];

/**
 * A curva em que f vale `nivel`, em segmentos soltos: numa grade de nx por ny células, cada lado em que f passa
 * pelo nível dá um ponto da curva.
 */
export function curvasDeNivel(
  f: (x: number, y: number) => number,
  [x0, x1, y0, y1]: Dominio,
  nivel: number,
  nx = 110,
  ny = 66,
): Segmento[] {
  // There is one more corner than cells in each direction, so both ends of the domain are part of
  // the grid.
  const xs = Array.from({ length: nx + 1 }, (_, i) => x0 + ((x1 - x0) * i) / nx);
  const ys = Array.from({ length: ny + 1 }, (_, j) => y0 + ((y1 - y0) * j) / ny);
  // Um nada acima do nível, para ele não cair bem num canto da grade.
  const alvo = nivel * (1 + 1e-7);
  // Signed height over the level at each corner, computed once and shared by the neighbouring
  // cells. Two cells with a common side therefore find exactly the same crossing, and their
  // segments meet without gaps.
  const acima = xs.map((x) => ys.map((y) => f(x, y) - alvo));

  /** Onde a curva cruza o lado que vai do canto (i, j) ao (k, l). */
  const cruzamento = (i: number, j: number, k: number, l: number): [number, number] | null => {
    const [a, b] = [acima[i]![j]!, acima[k]![l]!];
    // Equal signs mean the side is not crossed. It also guarantees opposite signs below, so a − b
    // cannot be zero.
    if (a * b >= 0) return null;
    // Linear interpolation to the point where the height would be 0: a = −1 and b = 3 give t =
    // 0.25, a quarter of the way along the side.
    const t = a / (a - b);
    return [xs[i]! + t * (xs[k]! - xs[i]!), ys[j]! + t * (ys[l]! - ys[j]!)];
  };

  const segmentos: Segmento[] = [];
  for (let i = 0; i < nx; i++) {
    for (let j = 0; j < ny; j++) {
      // Quase toda célula fica inteira de um lado da curva.
      const cantos = [acima[i]![j]!, acima[i + 1]![j]!, acima[i]![j + 1]!, acima[i + 1]![j + 1]!];
      // The product is positive when the lowest and highest corners share a sign, so no side can
      // be crossed and the four interpolations are skipped.
      if (Math.min(...cantos) * Math.max(...cantos) > 0) continue;
      // The sides come in the order bottom, right, top, left, and the filter keeps that order. The
      // pairing below depends on it.
      const [a, b, c, d] = [
        cruzamento(i, j, i + 1, j),
        cruzamento(i + 1, j, i + 1, j + 1),
        cruzamento(i, j + 1, i + 1, j + 1),
        cruzamento(i, j, i, j + 1),
      ].filter((ponto) => ponto !== null);
      // Four crossings mean the corners alternate in sign around the cell. The corners alone do
      // not tell how the crossings connect, so one pairing is fixed: bottom with left, right with
      // top. Joining them in that way keeps the two segments from crossing each other.
      if (a && b && c && d) segmentos.push([...a, ...d], [...b, ...c]);
      else if (a && b) segmentos.push([...a, ...b]);
    }
  }
  return segmentos;
}

// ---------------------------------------------------------------- otimizadores

export function passoSGD(w: Vetor, g: Vetor, eta: number): { w: number[] } {
  // Builds a new array and leaves `w` untouched, which the callers rely on, since old positions
  // stay in the recorded path.
  return { w: w.map((x, i) => x - eta * g[i]!) };
}

/** A velocidade acumula gradientes; a taxa de aprendizado só entra ao andar. */
export function passoMomentum(
  w: Vetor,
  g: Vetor,
  v: Vetor,
  eta: number,
  beta: number,
): { w: number[]; v: number[] } {
  // Under a constant gradient the velocity approaches g / (1 − β), ten times g for β = 0.9. That
  // is why momentum can overshoot at a rate where SGD is still calm.
  const velocidade = v.map((x, i) => beta * x + g[i]!);
  return { w: w.map((x, i) => x - eta * velocidade[i]!), v: velocidade };
}

/**
 * Adam: cada coordenada anda a média dos seus gradientes, `m`, dividida pelo tamanho típico deles, a raiz de
 * `v`. As duas médias começam em zero; `mhat` e `vhat` corrigem isso nos primeiros passos. `t` é o número deste
 * passo, a partir de 1.
 */
export function passoAdam(
  w: Vetor,
  g: Vetor,
  m: Vetor,
  v: Vetor,
  t: number,
  eta: number,
  beta1 = 0.9,
  beta2 = 0.999,
  eps = 1e-8,
): Record<'w' | 'm' | 'v' | 'mhat' | 'vhat' | 'delta', number[]> {
  const m2 = m.map((x, i) => beta1 * x + (1 - beta1) * g[i]!);
  const v2 = v.map((x, i) => beta2 * x + (1 - beta2) * g[i]! ** 2);
  // On the first step m is 0.1·g, and dividing by 1 − 0.9 restores g; v likewise returns to g².
  // The first move is therefore about η in each coordinate with a nonzero gradient, whatever its
  // size. A `t` of 0 would divide zero by zero.
  const mhat = m2.map((x) => x / (1 - beta1 ** t));
  const vhat = v2.map((x) => x / (1 - beta2 ** t));
  // `eps` keeps the division defined where a coordinate has had no gradient at all: 0 / (0 + eps)
  // is 0, so it stays in place.
  const delta = mhat.map((x, i) => (eta * x) / (Math.sqrt(vhat[i]!) + eps));
  return { w: w.map((x, i) => x - delta[i]!), m: m2, v: v2, mhat, vhat, delta };
}

/** Um número como este laboratório o mostra, também quando um otimizador dispara. */
const numero = (valor: number, casas: number) =>
  Number.isFinite(valor) ? formatarCurto(valor, casas) : 'NaN';

/** O mesmo número no meio de uma conta. */
const op = (valor: number, casas: number) => operando(numero(valor, casas));

/** A taxa de aprendizado, com ao menos três algarismos que contam: 0,100, mas 0,00141. */
const taxa = (eta: number) => formatar(eta, Math.max(3, 2 - Math.floor(Math.log10(eta))));

const negrito = (valor: number, casas: number) => el('b', null, numero(valor, casas));

interface Passo {
  w: number[];
  /** O que o otimizador leva para o passo seguinte: a velocidade, ou as duas médias do Adam. */
  memoria: number[][];
  /** As linhas da conta da coordenada `i`, chamada `c`. */
  conta: (i: number, c: string) => Filho[];
}

interface Otimizador {
  nome: string;
  cor: string;
  /**
   * A common signature for all three: `memoria` goes in as the previous step returned it, and
   * arguments an optimizer has no use for are ignored. Only the optimizer itself knows the layout
   * of its memory.
   */
  passo: (w: Vetor, g: Vetor, memoria: Vetor[], t: number, eta: number, beta: number) => Passo;
}

/**
 * One shared array serves as the starting value of all memories, so step functions must not write
 * into the vectors they receive.
 */
const ZERO = [0, 0];

/**
 * The position in this list also indexes the runs and the visibility boxes, so the three must keep
 * the same order and length.
 */
const OTIMIZADORES: readonly Otimizador[] = [
  {
    nome: 'SGD',
    cor: 'var(--serie-1)',
    passo(w, g, _memoria, _t, eta) {
      const novo = passoSGD(w, g, eta);
      return {
        w: novo.w,
        memoria: [],
        conta: (i, c) => [
          [`${c} ← ${op(w[i]!, 4)} − ${taxa(eta)}·${op(g[i]!, 4)} = `, negrito(novo.w[i]!, 4)],
        ],
      };
    },
  },
  {
    nome: 'Momentum',
    cor: 'var(--serie-2)',
    // A run starts with an empty memory, so the default supplies a zero velocity on the first
    // step.
    passo(w, g, [v = ZERO], _t, eta, beta) {
      const novo = passoMomentum(w, g, v, eta, beta);
      return {
        w: novo.w,
        memoria: [novo.v],
        conta: (i, c) => [
          [`v${c} ← ${numero(beta, 2)}·${op(v[i]!, 4)} + ${op(g[i]!, 4)} = `, negrito(novo.v[i]!, 4)],
          [`${c} ← ${op(w[i]!, 4)} − ${taxa(eta)}·${op(novo.v[i]!, 4)} = `, negrito(novo.w[i]!, 4)],
        ],
      };
    },
  },
  {
    nome: 'Adam',
    cor: 'var(--serie-3)',
    // The momentum β from the slider is not taken here; Adam runs on the default decay rates of
    // `passoAdam`.
    passo(w, g, [m = ZERO, v = ZERO], t, eta) {
      const novo = passoAdam(w, g, m, v, t, eta);
      return {
        w: novo.w,
        memoria: [novo.m, novo.v],
        // The 0,9, 0,999 and 10⁻⁸ in these lines are plain text that repeats the defaults of
        // `passoAdam`. Changing the defaults means changing the text as well, or the displayed sum
        // would no longer match its result.
        conta: (i, c) => {
          const [mhat, vhat] = [novo.mhat[i]!, novo.vhat[i]!];
          return [
            [`m${c} ← 0,9·${op(m[i]!, 5)} + 0,1·${op(g[i]!, 4)} = `, negrito(novo.m[i]!, 5)],
            [`v${c} ← 0,999·${numero(v[i]!, 5)} + 0,001·${numero(g[i]! ** 2, 5)} = `, negrito(novo.v[i]!, 5)],
            [`m̂ = m/(1−0,9^${t}) = `, negrito(mhat, 5), `;  v̂ = v/(1−0,999^${t}) = `, negrito(vhat, 5)],
            [
              `${c} ← ${op(w[i]!, 4)} − ${taxa(eta)}·${op(mhat, 5)}/(√${numero(vhat, 5)} + 10⁻⁸) = `,
              negrito(novo.w[i]!, 4),
            ],
          ];
        },
      };
    },
  },
];

/** O caminho de um otimizador desde o ponto inicial. */
interface Corrida {
  w: Vetor;
  caminho: Vetor[];
  passos: number;
  /** Quem divergiu não anda mais. */
  diverge: boolean;
  memoria: number[][];
  /** De onde saiu no último passo, e a conta dele. */
  ultimo?: { w: Vetor; g: Vetor; conta: Passo['conta'] };
}

/** A partir deste valor, um otimizador disparou e não volta mais. */
const LIMITE = 1e6;

function andar(corrida: Corrida, otimizador: Otimizador, g: Vetor, eta: number, beta: number): void {
  // Takes the old position before it is overwritten; `ultimo` needs it, because the displayed
  // arithmetic starts from where the step began.
  const { w, caminho, memoria } = corrida;
  // Counted before the step is taken, so Adam receives 1 on the first one, as its bias correction
  // requires.
  corrida.passos += 1;
  const passo = otimizador.passo(w, g, memoria, corrida.passos, eta, beta);
  corrida.w = passo.w;
  corrida.memoria = passo.memoria;
  corrida.ultimo = { w, g, conta: passo.conta };
  // Asking whether all coordinates are below the limit and negating the answer also catches NaN,
  // since any comparison with NaN is false. Testing for values above the limit would let NaN
  // through.
  corrida.diverge = !passo.w.every((x) => Math.abs(x) < LIMITE);
  caminho.push(passo.w);
  // Bounds the memory of a long animation. The chart draws at most the last 400 points, so
  // dropping the oldest does not show.
  if (caminho.length > 3000) caminho.shift();
}

// ---------------------------------------------------------------- o gráfico

const ESQ = 44;
const DIR = 630;
const ALTO = 10;
const BASE = 376;

interface Eixos {
  x: Escala;
  y: Escala;
}

/** O que só depende da superfície: grade, curvas de nível e o mínimo. */
function desenharFundo({ f, dominio, minimo, entreNiveis }: Superficie, { x, y }: Eixos): SVGElement[] {
  // The corner (x0, y0) sets how many levels are drawn. On the simple surface f(−10, −6) = 10 + 72
  // = 82, and 82 / 4 rounds down to 20 levels, from 4 to 80. A new surface that peaks elsewhere
  // would lack its upper contours.
  const [x0, x1, y0, y1] = dominio;
  // O canto de baixo, à esquerda, é um dos pontos mais altos das duas superfícies.
  const niveis = Array.from({ length: Math.floor(f(x0, y0) / entreNiveis) }, (_, i) => entreNiveis * (i + 1));
  const valor = (v: number) => formatar(v, Number.isInteger(v) ? 0 : 1);
  const [mx, my] = [x(minimo[0]!), y(minimo[1]!)];
  return [
    ...gradeX(x, marcas(x0, x1, 6), [ALTO, BASE], valor),
    ...gradeY(y, marcas(y0, y1, 5), [ESQ, DIR], valor),
    s('rect', { class: 'eixo', x: ESQ, y: ALTO, width: DIR - ESQ, height: BASE - ALTO, fill: 'none' }),
    ...niveis.map((nivel) =>
      s('path', {
        d: curvasDeNivel(f, dominio, nivel)
          .map(
            ([ax, ay, bx, by]) =>
              `M${x(ax).toFixed(1)},${y(ay).toFixed(1)}L${x(bx).toFixed(1)},${y(by).toFixed(1)}`,
          )
          .join(''),
        'data-nivel': nivel,
        fill: 'none',
        stroke: 'var(--texto-sec)',
        opacity: 0.55,
      }),
    ),
    s('path', { d: `M${mx - 7},${my}h14M${mx},${my - 7}v14`, stroke: 'var(--erro)', 'stroke-width': 2.5 }),
    texto(mx + 9, my - 9, 'mínimo', 'start', { style: 'fill: var(--texto-erro); font-weight: 700' }),
  ];
}

function desenharInicio([ix, iy]: Vetor, { minimo }: Superficie, { x, y }: Eixos): SVGElement[] {
  const [px, py] = [x(ix!), y(iy!)];
  // O rótulo foge da borda e, perto do mínimo, do rótulo dele, que fica acima.
  const abaixoDoMinimo = py - y(minimo[1]!);
  // All of this is in drawing units, where y grows downwards: a positive `abaixoDoMinimo` means
  // the start lies below the minimum on screen.
  const perto = Math.abs(px - x(minimo[0]!)) < 90 && Math.abs(abaixoDoMinimo) < 40;
  // Close to the minimum the label goes below unless the start is more than 17 units above it.
  // Elsewhere it goes below only when the top edge leaves no room above.
  const embaixo = perto ? abaixoDoMinimo > -17 : py < ALTO + 18;
  const aEsquerda = px > DIR - 60;
  return [
    s('path', {
      d: `M${px - 5},${py - 5}l10,10M${px - 5},${py + 5}l10,-10`,
      stroke: 'var(--texto)',
      'stroke-width': 2.5,
    }),
    texto(px + (aEsquerda ? -8 : 8), py + (embaixo ? 24 : -8), 'início', aEsquerda ? 'end' : 'start', {
      style: 'fill: var(--texto); font-weight: 700',
    }),
  ];
}

function desenharCaminho({ caminho }: Corrida, cor: string, dominio: Dominio, { x, y }: Eixos): SVGElement[] {
  // Coordinates are clamped to one full domain width beyond either edge: −10 to 10 allows −30 to
  // 30. The line still leaves the frame in roughly the right direction, but without huge numbers
  // in the SVG.
  const [x0, x1, y0, y1] = dominio;
  // Um ponto muito longe é trazido para perto da moldura, que o esconde do mesmo jeito.
  const posicao = (valor: number, de: number, ate: number, eixo: Escala) =>
    Number(eixo(Math.min(2 * ate - de, Math.max(2 * de - ate, valor))).toFixed(1));
  // Non-finite points cannot be drawn. A run stops at its first one, so at most the last point is
  // dropped and the marker stays at the previous position.
  const pontos = caminho
    .slice(-400)
    .filter((w) => w.every(Number.isFinite))
    .map(([wx, wy]) => [posicao(wx!, x0, x1, x), posicao(wy!, y0, y1, y)] as const);
  const [cx, cy] = pontos.at(-1) ?? [];
  return [
    linha(pontos, cor, { 'stroke-dasharray': '5 3' }),
    ...pontos.slice(-150).map(([px, py]) => s('circle', { cx: px, cy: py, r: 2.5, fill: cor })),
    s('circle', { cx, cy, r: 6, fill: cor, stroke: 'var(--texto)', 'stroke-width': 1.5 }),
  ];
}

// ---------------------------------------------------------------- a tela

export function montar(container: HTMLElement): Limpeza {
  let superficie: Superficie = SUPERFICIES.simples;
  let inicio = superficie.inicio;
  let eixos: Eixos;
  let corridas: Corrida[];
  // Doubles as the playing flag: undefined means paused, and the animation button decides by it.
  let relogio: ReturnType<typeof setInterval> | undefined;

  const escolha = selecao({
    rotulo: 'Superfície',
    opcoes: Object.entries(SUPERFICIES).map(
      ([chave, { nome }]) => [chave as keyof typeof SUPERFICIES, nome] as const,
    ),
    aoMudar: () => trocarSuperficie(SUPERFICIES[escolha.valor]),
  });
  // The slider holds the exponent, not η itself, so equal moves multiply the rate by equal
  // factors: −3 to 0 covers 0.001 to 1. Moving it does not restart the runs; the new rate applies
  // from the next step.
  const expoente = deslizante({
    rotulo: 'η (taxa de aprendizado) = ',
    min: -3,
    max: 0,
    passo: 0.05,
    valor: -1,
    formato: (v) => taxa(10 ** v),
    aoMudar: desenhar,
  });
  const beta = deslizante({
    rotulo: 'β do momentum = ',
    min: 0,
    max: 0.99,
    passo: 0.01,
    valor: 0.9,
    formato: formatar,
    aoMudar: desenhar,
  });
  // A box hides the path only. The hidden optimizer keeps stepping and its card stays in the
  // panel, so it reappears in step with the others.
  const visiveis = OTIMIZADORES.map(({ nome, cor }) =>
    caixaDeMarcar({
      rotulo: el('b', { style: `color: ${corDeLetra(cor)}` }, nome),
      marcada: true,
      aoMudar: desenhar,
    }),
  );
  // Created without a label; the text is set by `pausar`, which the first restart calls.
  const animar = botao('', () => (relogio ? pausar() : comecar()), 'botao primario');
  const quantos = campo({
    rotulo: 'N',
    valor: 20,
    atributos: { type: 'number', min: 1, max: 1000, step: 1, style: 'width: 70px' },
  });
  // O fundo só muda com a superfície: a cada passo, só o que fica na frente dele é redesenhado.
  const fundo = s('g');
  const frente = s('g');
  const desenho = grafico(
    640,
    400,
    'Curvas de nível da perda com o caminho de cada otimizador',
    s(
      'clipPath',
      { id: 'area-otimizadores' },
      s('rect', { x: ESQ, y: ALTO, width: DIR - ESQ, height: BASE - ALTO }),
    ),
    fundo,
    frente,
  );
  desenho.style.cursor = 'crosshair';
  desenho.addEventListener('click', (evento) => {
    const { x, y } = pontoNoSvg(desenho, evento);
    // Clicks on the axis labels or margins fall outside the frame and are ignored, so the start
    // stays within the domain.
    if (x >= ESQ && x <= DIR && y >= ALTO && y <= BASE) comecarEm(x, y);
  });
  moverComSetas(desenho, (dx, dy) => {
    // Works in drawing units so that a key press moves the same distance on screen on both
    // surfaces. The vertical part is subtracted because the drawing's y grows downwards.
    const [x, y] = [eixos.x(inicio[0]!) + 10 * dx, eixos.y(inicio[1]!) - 10 * dy];
    comecarEm(Math.min(DIR, Math.max(ESQ, x)), Math.min(BASE, Math.max(ALTO, y)));
  });
  const nota = el('p', { class: 'texto-sec', style: 'font-size: 0.85rem' });
  const avisos = el('div', null);
  const painel = el('div', {
    class: 'metricas',
    style: 'grid-template-columns: repeat(auto-fit, minmax(min(250px, 100%), 1fr))',
  });

  container.append(
    el('h3', null, 'Laboratório: SGD, momentum e Adam na mesma superfície'),
    paragrafo(
      'As curvas são níveis da perda (todos os pontos de uma curva têm o mesmo f). Clique no gráfico para escolher o ponto inicial. Os três otimizadores partem dele, com a mesma taxa de aprendizado η, e você compara os caminhos.',
    ),
    controles(escolha.elemento, expoente.elemento, beta.elemento),
    controles(
      el(
        'div',
        { style: 'display: flex; gap: 20px' },
        visiveis.map((caixa) => caixa.elemento),
      ),
      animar,
      botao('1 passo', () => darPassos(1)),
      quantos.elemento,
      botao('⏩ N passos', () => {
        // Empty text, non-numbers and 0 all become 1 through the fallback. The next line limits
        // the rest, because the field's min and max do not stop typed values: 2.6 runs 3 steps, −5
        // runs 1 and 5000 runs 1000.
        const n = Math.round(Number(quantos.valor)) || 1;
        darPassos(Math.min(1000, Math.max(1, n)));
      }),
      botao('Reiniciar', reiniciar),
    ),
    el('div', { class: 'grafico', style: 'max-width: 640px' }, desenho, nota),
    avisos,
    painel,
  );
  // Gives the axes, the background, the runs and the button label their first values, so it must
  // come after all the elements exist.
  trocarSuperficie(superficie);
  // The cleanup is the pause itself: without it the interval would go on stepping and drawing
  // after the lab is removed.
  return pausar;

  function comecar() {
    animar.textContent = '⏸ Pausar';
    relogio = setInterval(() => darPassos(1), 250);
  }

  function pausar() {
    clearInterval(relogio);
    relogio = undefined;
    animar.textContent = '▶ Animar passo a passo';
  }

  function trocarSuperficie(nova: Superficie) {
    superficie = nova;
    inicio = nova.inicio;
    expoente.definir(Math.log10(nova.eta));
    const [x0, x1, y0, y1] = nova.dominio;
    // The vertical scale goes from `BASE` to `ALTO`, bottom to top, so larger y values appear
    // higher. The axes must be replaced before the background and the restart, since both draw
    // with them.
    eixos = { x: escala(x0, x1, ESQ, DIR), y: escala(y0, y1, BASE, ALTO) };
    fundo.replaceChildren(...desenharFundo(nova, eixos));
    reiniciar();
  }

  function reiniciar() {
    // Stops a running animation first, so the new runs wait at the start instead of moving off at
    // once.
    pausar();
    corridas = OTIMIZADORES.map(() => ({
      w: inicio,
      caminho: [inicio],
      passos: 0,
      diverge: false,
      memoria: [],
    }));
    desenhar();
  }

  function darPassos(quantidade: number) {
    // The rate is read once per batch, turning the slider's exponent back into η.
    const eta = 10 ** expoente.valor;
    for (let n = 0; n < quantidade; n++) {
      corridas.forEach((corrida, i) => {
        // Leaves out this optimizer alone; the others still take their step, so step counts can
        // differ after a divergence.
        if (corrida.diverge) return;
        const [x, y] = corrida.w;
        // The gradient is taken at this run's own position, as the paths separate after the first
        // step.
        andar(corrida, OTIMIZADORES[i]!, superficie.gradiente(x!, y!), eta, beta.valor);
      });
    }
    // One redraw after the whole batch: a thousand steps cost a single update of the page.
    desenhar();
  }

  function desenhar() {
    frente.replaceChildren(
      ...desenharInicio(inicio, superficie, eixos),
      s(
        'g',
        { 'clip-path': 'url(#area-otimizadores)' },
        OTIMIZADORES.map(({ cor }, i) =>
          visiveis[i]!.valor ? desenharCaminho(corridas[i]!, cor, superficie.dominio, eixos) : null,
        ),
      ),
    );
    nota.textContent = `As curvas de nível marcam f de ${superficie.entreNiveis} em ${superficie.entreNiveis}. Quanto mais juntas, mais íngreme o terreno. Início: ${ponto(inicio, 2)}.`;
    avisos.replaceChildren(
      ...OTIMIZADORES.filter((_, i) => corridas[i]!.diverge).map(({ nome }) =>
        aviso(
          `${nome} divergiu: os valores explodiram (ou viraram NaN). Reduza η e reinicie. O otimizador foi parado.`,
        ),
      ),
    );
    painel.replaceChildren(
      ...OTIMIZADORES.map((otimizador, i) => cartao(otimizador, corridas[i]!, superficie)),
    );
  }

  /** O ponto vem nas coordenadas do desenho. */
  function comecarEm(x: number, y: number) {
    // `inversa` turns drawing units back into surface coordinates. The runs start over because
    // their paths and memories belong to the old starting point.
    inicio = [eixos.x.inversa(x), eixos.y.inversa(y)];
    reiniciar();
  }
}

const ponto = ([x, y]: Vetor, casas: number) => `(${numero(x!, casas)}; ${numero(y!, casas)})`;

/** Onde um otimizador está e a conta do seu último passo. */
function cartao({ nome, cor }: Otimizador, corrida: Corrida, { f }: Superficie): HTMLElement {
  const { w, passos, diverge, ultimo } = corrida;
  // Before the first step there is no `ultimo`, so the card shows a hint. Afterwards the gradient
  // and the sums refer to the point the step left from, while the f and position above them refer
  // to where it arrived.
  const linhas = ultimo
    ? [
        `gradiente g = ${ponto(ultimo.g, 4)} no ponto ${ponto(ultimo.w, 4)}`,
        ...ultimo.conta(0, 'x'),
        ...ultimo.conta(1, 'y'),
      ]
    : ['Dê um passo para ver a conta.'];
  return el(
    'div',
    { class: 'metrica', style: `border-left: 4px solid ${cor}` },
    el('div', { class: 'rotulo', style: `color: ${corDeLetra(cor)}` }, nome),
    el('div', { class: 'valor' }, diverge ? 'diverge' : `f = ${numero(f(w[0]!, w[1]!), 4)}`),
    el('div', { class: 'rotulo' }, `${contar(passos, 'passo', 'passos')} · posição ${ponto(w, 3)}`),
    el(
      'div',
      { class: 'conta', style: 'font-size: 0.82rem' },
      linhas.map((linha) => el('div', null, linha)),
    ),
  );
}
