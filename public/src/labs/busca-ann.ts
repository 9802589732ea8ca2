/*
 * Compares an exact nearest-neighbour search with an IVF search over the same 2D points and draws
 * where the two disagree. The points and their groups are built once per mount. After that, a
 * click or an arrow key replaces the query, the slider changes how many groups are visited, and
 * both routes end in a redraw that reruns the two searches. The query lives in a variable of
 * montar that its nested functions share, so the setup code must create the slider, the svg and
 * the panel before the first draw reads them.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { kmeans } from './math/agrupamento';
import { buscaExata, buscaIVF } from './math/rag';
import { criarRng } from './math/sorteio';
import { gerarNuvens, type Ponto } from './nuvens';
import {
  controles,
  deslizante,
  explicacao,
  grafico,
  metricas,
  moverComSetas,
  paragrafo,
  porcento,
} from './pecas';
import { type AtributosSvg, escala, pontoNoSvg, s } from './svg';

/**
 * These coordinates sit inside the 0 to 10 square that the scales and the query clamp assume.
 */
const CENTROS: Ponto[] = [
  [2, 2.5],
  [5, 7.5],
  [8, 3],
  [2.5, 7.8],
  [7.6, 8],
  [5, 4.5],
];

/** Quantos vizinhos se procuram. */
const K = 10;
/**
 * Twice the number of entries in CENTROS, so the groups cannot match the clouds one to one. It is
 * also the slider's maximum, which lets nprobe reach the point where no group is skipped.
 */
const GRUPOS = 12;

const x = escala(0, 10, 16, 504);
/**
 * The output range is reversed because SVG y grows downwards: data 0 lands at 404, near the
 * bottom, and data 10 at 16.
 */
const y = escala(0, 10, 404, 16);

/**
 * rotulos runs parallel to pontos, and its values are positions in centroides. Reordering one
 * array without the others would colour points by the wrong group.
 */
interface Indice {
  pontos: Ponto[];
  /** O grupo de cada ponto. */
  rotulos: number[];
  centroides: Ponto[];
}

/** Os vetores da base, já divididos em grupos. */
export function prepararIndice(): Indice {
  const pontos = gerarNuvens(7, CENTROS, 50, 1.3);
  const { rotulos, centroides } = kmeans(pontos, GRUPOS, criarRng(5), 3);
  return { pontos, rotulos, centroides };
}

/** No meio do caminho entre dois grupos vizinhos, onde visitar um só deixa vizinhos de fora. */
function consultaInicial(centroides: Ponto[]): Ponto {
  // Searching the centroids with centroid 0 as the query returns that centroid itself, at distance
  // zero, plus its closest neighbour. Asking for one result would give no second group. Their
  // order does not matter to the midpoint below.
  const [a, b] = buscaExata(centroides, centroides[0]!, 2).ids.map((i) => centroides[i]!);
  return [(a![0] + b![0]) / 2, (a![1] + b![1]) / 2];
}

export function montar(container: HTMLElement): Limpeza {
  const indice = prepararIndice();
  const { pontos, rotulos, centroides } = indice;
  let consulta = consultaInicial(centroides);

  const nprobe = deslizante({
    rotulo: 'nprobe (grupos visitados): ',
    min: 1,
    max: GRUPOS,
    valor: 1,
    aoMudar: desenhar,
  });
  const svg = grafico(520, 420, 'Pontos, grupos visitados e vizinhos encontrados');
  svg.style.cursor = 'crosshair';
  svg.addEventListener('click', (evento) => {
    // The event becomes SVG coordinates first and data units second, since the searches work in
    // the 0 to 10 space.
    const clique = pontoNoSvg(svg, evento);
    consultar(x.inversa(clique.x), y.inversa(clique.y));
  });
  // Reads consulta at the moment of each move, so repeated presses add up. One unit from the
  // helper shifts the query by 0.25 in data units.
  moverComSetas(svg, (dx, dy) => consultar(consulta[0] + dx / 4, consulta[1] + dy / 4));
  const painel = el('div', null);

  container.append(
    el('h3', null, '🗂️ Laboratório: quantos grupos visitar?'),
    paragrafo(
      `São ${pontos.length} vetores (em 2D para caber na tela), divididos em ${GRUPOS} grupos pelo K-Means, como num índice IVF. A busca aproximada compara a consulta com os ${GRUPOS} centroides e depois só com os pontos dos nprobe grupos mais próximos. Clique no gráfico para mudar a consulta.`,
    ),
    controles(nprobe.elemento),
    el('div', { class: 'grafico', style: 'max-width: 520px' }, svg),
    painel,
  );
  desenhar();
  return () => {};

  function consultar(px: number, py: number) {
    // The svg has margins outside the scales, so a click there maps beyond the data: 10.2 becomes
    // 10 and -0.3 becomes 0.
    const noQuadro = (valor: number) => Math.min(10, Math.max(0, valor));
    consulta = [noQuadro(px), noQuadro(py)];
    desenhar();
  }

  function desenhar() {
    // The exact result is the ground truth that the approximate one is scored against.
    const exata = buscaExata(pontos, consulta, K);
    const aproximada = buscaIVF(pontos, centroides, rotulos, consulta, K, nprobe.valor);
    // Finds the visited groups again for colouring, by ranking the centroids against the query.
    // This has to agree with the choice buscaIVF makes, or the green points would not be the ones
    // it compared.
    const visitados = new Set(buscaExata(centroides, consulta, nprobe.valor).ids);
    const achados = new Set(aproximada.ids);
    const perdidos = exata.ids.filter((i) => !achados.has(i));
    // Counts down from K, which relies on the exact search returning K ids: 3 lost neighbours give
    // 7/10.
    const acertos = K - perdidos.length;
    // The share of comparisons saved: 75 against 300 gives 0.75. It reaches zero or less when the
    // approximate search compares as much as the exact one, and that switches the explanation
    // below.
    const economia = 1 - aproximada.comparacoes / exata.comparacoes;

    // Replaces the children and keeps the svg element, so its click listener survives each redraw.
    svg.replaceChildren(desenharBusca(indice, consulta, { achados, perdidos, visitados }));
    painel.replaceChildren(
      paragrafo(
        '■ consulta · ✚ centroides (grossos = visitados) · verde: pontos dos grupos visitados · ',
        `azul grande: os ${K} vizinhos que a busca aproximada achou · anel laranja: vizinho verdadeiro que ela perdeu`,
      ),
      metricas(
        [`Recall@${K}`, `${acertos}/${K}`],
        ['Comparações (aprox.)', aproximada.comparacoes],
        ['Comparações (exata)', exata.comparacoes],
      ),
      explicacao(
        economia <= 0
          ? 'Visitando muitos grupos, a busca aproximada faz tantas comparações quanto a exata (ou mais, contando os centroides): perdeu a vantagem. Com milhões de vetores, a conta é a mesma, só que em escala.'
          : [
              `A busca aproximada fez ${porcento(economia)} menos comparações e achou ${acertos} dos ${K} vizinhos verdadeiros. `,
              perdidos.length
                ? 'Os que faltaram estão em grupos vizinhos que não foram visitados: aumente o nprobe.'
                : 'Nesta consulta, os grupos visitados bastaram. Clique perto da fronteira entre dois grupos.',
              ' Esse é o equilíbrio recall × latência que se ajusta em todo banco vetorial (nprobe no IVF, ef_search no HNSW).',
            ],
      ),
    );
  }
}

/**
 * Later SVG siblings paint over earlier ones, so the order is points, rings for lost neighbours,
 * centroid crosses and finally the query square.
 */
function desenharBusca(
  { pontos, rotulos, centroides }: Indice,
  consulta: Ponto,
  { achados, perdidos, visitados }: { achados: Set<number>; perdidos: number[]; visitados: Set<number> },
) {
  // The found test comes first because a found point also belongs to a visited group and would
  // otherwise turn green.
  const corDe = (i: number) => {
    if (achados.has(i)) return 'var(--serie-1)';
    return visitados.has(rotulos[i]!) ? 'var(--serie-3)' : 'var(--borda)';
  };
  const circulo = ([px, py]: Ponto, r: number, atributos: AtributosSvg) =>
    s('circle', { cx: x(px), cy: y(py), r, ...atributos });
  const [qx, qy] = [x(consulta[0]), y(consulta[1])];

  return s(
    'g',
    {},
    pontos.map((ponto, i) => circulo(ponto, achados.has(i) ? 6 : 3.5, { fill: corDe(i) })),
    perdidos.map((i) =>
      circulo(pontos[i]!, 7, { fill: 'none', stroke: 'var(--serie-2)', 'stroke-width': 2.5 }),
    ),
    centroides.map(([cx, cy], grupo) =>
      s('path', {
        d: `M${x(cx) - 6},${y(cy)}h12M${x(cx)},${y(cy) - 6}v12`,
        stroke: visitados.has(grupo) ? 'var(--texto)' : 'var(--texto-sec)',
        'stroke-width': visitados.has(grupo) ? 3 : 1.5,
      }),
    ),
    s('rect', {
      x: qx - 7,
      y: qy - 7,
      width: 14,
      height: 14,
      rx: 2,
      fill: 'var(--serie-2)',
      stroke: 'var(--texto)',
      'stroke-width': 2,
    }),
  );
}
