/*
 * Builds an interactive panel where a click or the arrow keys place a new client among 44
 * generated points and k-NN predicts its class. The state lives in the closure of the mounting
 * function: the seed, the points, the new client and a cache of painted regions. Each control
 * changes that state or its own value and then runs the same redraw, which classifies again,
 * rebuilds the whole SVG and replaces the votes panel. New data must empty the cache before
 * redrawing.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { knn, type PontoRotulado } from './math/modelos';
import { criarRng, sortearNormal } from './math/sorteio';
import type { Ponto } from './nuvens';
import {
  aviso,
  botao,
  caixaDeMarcar,
  controles,
  deslizante,
  explicacao,
  grafico,
  LADO_DO_QUADRO,
  metricas,
  moverComSetas,
  paragrafo,
  quadro,
  redesenhar,
  texto,
} from './pecas';
import { type Escala, pontoNoSvg, s } from './svg';

const NOMES: Record<string, string> = { A: 'compra', B: 'não compra' };
const CORES: Record<string, string> = { A: 'var(--serie-1)', B: 'var(--serie-2)' };

/** O centro de cada nuvem e a classe da maioria dos seus pontos. */
const NUVENS = [
  [2.8, 2.8, 'A'],
  [7.2, 7.2, 'A'],
  [7.2, 2.8, 'B'],
  [2.8, 7.2, 'B'],
] as const;

/** Onze clientes por nuvem; em média, um em cada dez é da outra classe. */
function gerar(semente: number): PontoRotulado[] {
  // One generator feeds positions and labels in sequence, so the same seed repeats the same
  // clients, and adding or reordering a draw changes all that follow it.
  const rng = criarRng(semente);
  // Clamping keeps points off the edges of the 0 to 10 square: centre 7.2 with a draw of 2.5 gives
  // 10.45, which becomes 9.7.
  const perto = (centro: number) => Math.min(9.7, Math.max(0.3, centro + 1.3 * sortearNormal(rng)));
  return NUVENS.flatMap(([cx, cy, classe]) =>
    Array.from({ length: 11 }, () => {
      const x = [perto(cx), perto(cy)];
      const trocada = classe === 'A' ? 'B' : 'A';
      return { x, classe: rng() < 0.1 ? trocada : classe };
    }),
  );
}

export function montar(container: HTMLElement): Limpeza {
  // The seed starts fixed, so the panel opens with the same points on each mount; the button just
  // adds 1 to it.
  let semente = 7;
  let pontos = gerar(semente);
  let novo: Ponto = [5.2, 4.4];
  /** As regiões já pintadas destes dados, por k: não dependem do cliente novo. */
  const pintadas = new Map<number, SVGGElement>();

  // The maximum of 21 stays below the 44 points, so there are enough neighbours for any k on the
  // slider.
  const vizinhos = deslizante({ rotulo: 'k = ', min: 1, max: 21, valor: 3, aoMudar: desenhar });
  const regioes = caixaDeMarcar({ rotulo: 'Mostrar regiões de decisão', aoMudar: desenhar });
  const desenho = el('div', { class: 'grafico quadrado' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '📍 Laboratório: k-NN, os vizinhos decidem'),
    paragrafo(
      'Cada ponto é um cliente: azul comprou, laranja não comprou. Clique no gráfico para colocar um cliente novo. O k-NN olha os k clientes mais próximos e a maioria decide.',
    ),
    controles(
      vizinhos.elemento,
      regioes.elemento,
      botao('🎲 Novos dados', () => {
        semente += 1;
        pontos = gerar(semente);
        // The cache key is k alone, so regions computed from the previous points would reappear
        // under the new ones without this.
        pintadas.clear();
        desenhar();
      }),
    ),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function pintar(k: number, x: Escala, y: Escala) {
    // A miss costs 1600 classifications, a hit none. The cached paths keep the scales of the call
    // that made them, so reuse depends on quadro() giving equal scales each time. This name hides
    // the checkbox of the outer scope.
    const regioes = pintadas.get(k) ?? desenharRegioes(pontos, k, x, y);
    pintadas.set(k, regioes);
    return regioes;
  }

  function colocar(px: number, py: number) {
    // Clicks on the margins and arrow steps past the border stop at the edge: 10.4 becomes 10.
    const noQuadro = (v: number) => Math.min(10, Math.max(0, v));
    novo = [noQuadro(px), noQuadro(py)];
    desenhar();
  }

  function desenhar() {
    const k = vizinhos.valor;
    const r = knn(pontos, novo, k);
    const { x, y, grade, recortar } = quadro();
    const [cx, cy] = [x(novo[0]), y(novo[1])];
    // The last neighbour sets the radius of the dashed circle, which relies on knn returning them
    // from nearest to farthest. With k at least 1 the list is not empty.
    const alcance = r.vizinhos.at(-1)!.distancia;
    const cliente = s(
      'rect',
      {
        x: cx - 9,
        y: cy - 9,
        width: 18,
        height: 18,
        rx: 3,
        fill: CORES[r.classe],
        stroke: 'var(--texto)',
        'stroke-width': 3,
      },
      s('title', {}, 'O cliente novo anda também com as setas do teclado'),
    );
    // A unit of dx or dy moves the client by 0.25, measured from its position when the key is
    // pressed.
    moverComSetas(cliente, (dx, dy) => colocar(novo[0] + dx / 4, novo[1] + dy / 4));

    // SVG paints in child order: regions lie at the back, lines run under the points, and the new
    // client stays on top.
    const svg = grafico(
      LADO_DO_QUADRO,
      LADO_DO_QUADRO,
      'k-NN',
      regioes.valor ? pintar(k, x, y) : null,
      grade,
      texto(x(10), LADO_DO_QUADRO - 4, 'x: visitas ao site no mês', 'end'),
      texto(34, 22, 'y: tempo no site (min)'),
      recortar(
        'area-knn',
        s('circle', {
          cx,
          cy,
          r: x(alcance) - x(0),
          fill: 'none',
          stroke: 'var(--texto-sec)',
          'stroke-dasharray': '4 4',
        }),
      ),
      r.vizinhos.map(({ indice, classe }) => {
        const [px, py] = pontos[indice]!.x as Ponto;
        return s('line', { x1: cx, y1: cy, x2: x(px), y2: y(py), stroke: CORES[classe], 'stroke-width': 2 });
      }),
      pontos.map((p) => {
        const [px, py] = p.x as Ponto;
        return s('circle', {
          cx: x(px),
          cy: y(py),
          r: 8,
          fill: CORES[p.classe],
          stroke: 'var(--superficie)',
          'stroke-width': 1.5,
        });
      }),
      cliente,
    );
    svg.style.cursor = 'crosshair';
    svg.addEventListener('click', (evento) => {
      const clique = pontoNoSvg(svg, evento);
      // The click goes from screen to SVG coordinates and then, through the inverse scales, to
      // data units, which is what colocar expects.
      colocar(x.inversa(clique.x), y.inversa(clique.y));
    });
    redesenhar(desenho, svg);

    const votos = Object.entries(r.votos);
    // With a single entry the equality test would hold trivially, hence the length check. Two
    // votes against two is a tie; two against one is not.
    const empate = votos.length > 1 && votos.every(([, n]) => n === votos[0]![1]);
    painel.replaceChildren(
      metricas(
        ['Cliente novo', `(${formatar(novo[0], 1)}; ${formatar(novo[1], 1)})`],
        ['Votos', votos.map(([classe, n]) => `${n} ${NOMES[classe]}`).join(' × ')],
        ['Previsão', NOMES[r.classe]],
      ),
      empate
        ? aviso(
            'Empate! O scikit-learn desempata pela classe de menor rótulo (aqui, "compra"). Por isso, em problemas binários, prefira k ímpar.',
          )
        : '',
      explicacao(explicarK(k)),
    );
  }
}

function explicarK(k: number): string {
  if (k === 1) {
    return 'Com k = 1, quem decide é o vizinho mais próximo. Ligue as regiões: aparecem "ilhas" em volta de cada ponto misturado. Isso é overfitting (variância alta).';
  }
  return k >= 15
    ? `Com k = ${k}, cada voto envolve muita gente, e a fronteira fica mais lisa. Com k grande demais, o modelo ignora os padrões locais (underfitting).`
    : `Com k = ${k}, a fronteira fica mais suave que com k = 1. Use k ímpar em problemas binários para evitar empate, e escolha o k com validação cruzada.`;
}

/** O que o modelo diria em cada canto do quadro, em células de um quarto de unidade. */
function desenharRegioes(pontos: readonly PontoRotulado[], k: number, x: Escala, y: Escala) {
  // A quarter is exact in binary, so the loops take exactly 40 steps per axis with no rounding
  // drift.
  const lado = 0.25;
  const celulas: Record<string, string> = { A: '', B: '' };
  for (let cx = 0; cx < 10; cx += lado) {
    for (let cy = 0; cy < 10; cy += lado) {
      // Each cell takes the class found at its centre; the first one is tested at (0.125, 0.125).
      const { classe } = knn(pontos, [cx + lado / 2, cy + lado / 2], k);
      // The rectangles of one class are joined in a single path string, so the drawing needs two
      // elements instead of 1600. The keys of celulas must cover the classes that gerar produces.
      celulas[classe] += `M${x(cx)},${y(cy + lado)}H${x(cx + lado)}V${y(cy)}H${x(cx)}z`;
    }
  }
  return s(
    'g',
    { opacity: 0.16, 'shape-rendering': 'crispEdges' },
    Object.entries(celulas).map(([classe, d]) => s('path', { d, fill: CORES[classe] })),
  );
}
