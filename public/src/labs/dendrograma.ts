/*
 * Builds a hierarchical clustering of thirteen fixed points and shows it as a tree beside a
 * scatter plot. When the linkage or k changes, desenhar recomputes the merges, cuts them into k
 * labels and hands both to the drawing functions. Merges and points share one numbering, which
 * folhas and desenharArvore use to walk the tree. The same labels colour both pictures, so a
 * branch and its points match.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { aglomerativo, cortar, type Fusao, type Ligacao } from './math/agrupamento';
import { CORES_CLUSTER, type Ponto } from './nuvens';
import {
  controles,
  corDeLetra,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  horizontal,
  paragrafo,
  selecao,
  texto,
} from './pecas';
import { escala, marcas, s } from './svg';

/** Três grupos e, no fim, dois pontos que fazem uma ponte entre o primeiro e o terceiro. */
const PONTOS: Ponto[] = [
  [1.5, 7.8],
  [2.4, 8.6],
  [2.0, 7.1],
  [3.0, 7.9],
  [7.2, 8.1],
  [8.1, 8.6],
  [7.8, 7.4],
  [6.0, 2.2],
  [6.9, 2.9],
  [7.4, 1.8],
  [6.5, 1.3],
  [4.6, 4.9],
  [5.3, 4.05],
];

/** Cada ponto tem a sua letra. */
const NOMES = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';

const LIGACOES: readonly (readonly [Ligacao, string])[] = [
  ['single', 'Simples (single): menor distância'],
  ['complete', 'Completa (complete): maior distância'],
  ['average', 'Média (average)'],
  ['ward', 'Ward: menor aumento da variância'],
];

/**
 * Typing this as a Record makes the compiler demand a text for each linkage, so a new one can't be
 * added to the type without its explanation.
 */
const EXPLICACOES: Record<Ligacao, string> = {
  single:
    'A ligação simples junta pelo par mais próximo. Com k = 2, os pontos L e M (a "ponte") encadeiam os grupos A–D e H–K, embora estejam longe um do outro. É o efeito corrente (chaining). Compare com Ward. A ligação simples acha formatos alongados, mas costuma criar um grupo gigante e outros minúsculos.',
  complete:
    'A ligação completa usa o par mais distante: prefere grupos compactos, de diâmetro pequeno, e é sensível a outliers.',
  average:
    'A ligação média fica entre a simples e a completa: usa a média de todas as distâncias entre os dois grupos.',
  ward: 'Ward junta os grupos que menos aumentam a variância interna. Cria grupos compactos e de tamanho parecido, como o K-Means. É o padrão do AgglomerativeClustering.',
};

/**
 * Ids below n are points, and id n + i is the group created by merge i. With 13 points, id 13 is
 * the first merge and id 24 the last.
 */
const n = PONTOS.length;

/** Os pontos de um grupo, na ordem em que aparecem embaixo do dendrograma. */
function folhas(fusoes: readonly Fusao[], id: number): number[] {
  // For a point the index is negative, so the lookup gives undefined and the recursion ends. Id 3
  // reads fusoes[-10] and returns [3], while id 13 reads fusoes[0] and expands its two sides.
  const fusao = fusoes[id - n];
  return fusao ? [...folhas(fusoes, fusao.a), ...folhas(fusoes, fusao.b)] : [id];
}

export function montar(container: HTMLElement): Limpeza {
  const ligacao = selecao({ rotulo: 'Ligação', opcoes: LIGACOES, valor: 'ward', aoMudar: desenhar });
  // The labels index CORES_CLUSTER directly, without wrapping, so raising this maximum needs a
  // palette with at least that many colours.
  const corte = deslizante({ rotulo: 'Cortar em k = ', min: 1, max: 6, valor: 2, aoMudar: desenhar });
  const arvore = el('div', { class: 'grafico' });
  const plano = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🌿 Laboratório: o dendrograma'),
    paragrafo(
      'Começa com cada ponto sozinho. A cada passo, os dois grupos mais próximos se juntam. A altura de cada "U" no dendrograma é a distância da junção. Cortar numa altura dá os grupos.',
    ),
    controles(ligacao.elemento, corte.elemento),
    el('div', { class: 'lado-a-lado' }, arvore, plano),
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const k = corte.valor;
    const fusoes = aglomerativo(PONTOS, ligacao.valor);
    const rotulos = cortar(fusoes, n, k);
    // Counts the labels 0 to k − 1 and sorts the sizes from largest to smallest, so the text
    // doesn't depend on how the groups are numbered.
    const tamanhos = [...Array(k).keys()]
      .map((grupo) => rotulos.filter((r) => r === grupo).length)
      .sort((a, b) => b - a);

    arvore.replaceChildren(desenharArvore(fusoes, rotulos, k));
    plano.replaceChildren(desenharPontos(rotulos));
    painel.replaceChildren(
      explicacao(`Grupos: ${tamanhos.join(' + ')} pontos. ${EXPLICACOES[ligacao.valor]}`),
    );
  }
}

function desenharArvore(fusoes: readonly Fusao[], rotulos: readonly number[], k: number) {
  // Thirteen points give 12 merges, at positions 0 to 11. A cut at k = 2 averages the heights at
  // positions 10 and 11. For k = 1 it would need position 12, which doesn't exist, so no line is
  // drawn.
  const altura = (posicao: number) => fusoes[posicao]!.distancia;
  // Takes the last merge as the highest and adds 8% of headroom.
  const topo = 1.08 * altura(n - 2);
  const x = escala(0, n - 1, 34, 310);
  const y = escala(0, topo, 234, 10);
  // 2n − 2 is the id of the last merge, the root. Its leaves, read from left to right, give the
  // horizontal order that keeps branches from crossing.
  const ordem = folhas(fusoes, 2 * n - 2);

  /** Onde fica o alto de cada grupo: os pontos no chão, as junções na sua distância. */
  const lugares = PONTOS.map((_, ponto) => ({ x: x(ordem.indexOf(ponto)), y: y(0) }));
  // Merges must be visited in order. Each step appends its own position to lugares, so the entry
  // for merge i ends up at index n + i, where a later merge looks it up through a or b.
  const ramos = fusoes.map(({ a, b, distancia }, posicao) => {
    const [de, ate] = [lugares[a]!, lugares[b]!];
    const alto = y(distancia);
    lugares.push({ x: (de.x + ate.x) / 2, y: alto });
    // Collects the cut labels found under this merge. One label means the merge lies inside a
    // group and takes its colour; more than one means it joins groups above the cut and stays
    // neutral.
    const grupos = new Set(folhas(fusoes, n + posicao).map((ponto) => rotulos[ponto]!));
    const [grupo] = grupos;
    // Draws the "U" from the top of the left branch up to the merge height, across, and down to
    // the top of the right branch.
    return s('path', {
      d: `M${de.x},${de.y}V${alto}H${ate.x}V${ate.y}`,
      fill: 'none',
      stroke: grupos.size === 1 ? CORES_CLUSTER[grupo!] : 'var(--texto-sec)',
      'stroke-width': 2.5,
    });
  });
  // O corte passa no meio, entre a última junção feita e a primeira desfeita.
  const yCorte = k > 1 ? y((altura(n - k - 1) + altura(n - k)) / 2) : null;

  return grafico(
    320,
    260,
    'Dendrograma',
    gradeY(y, marcas(0, topo, 4), [34, 310], (v) => formatar(v, 1)),
    ramos,
    ordem.map((ponto, i) => texto(x(i), 250, NOMES[ponto]!, 'middle')),
    yCorte &&
      horizontal(yCorte, [34, 310], {
        stroke: 'var(--erro)',
        'stroke-width': 2,
        'stroke-dasharray': '6 4',
      }),
  );
}

function desenharPontos(rotulos: readonly number[]) {
  const x = escala(0, 10, 20, 310);
  const y = escala(0, 10, 240, 10);
  return grafico(
    320,
    260,
    'Pontos agrupados',
    PONTOS.map(([px, py], i) => [
      s('circle', { cx: x(px), cy: y(py), r: 9, fill: corDeLetra(CORES_CLUSTER[rotulos[i]!]!) }),
      texto(x(px), y(py) + 4, NOMES[i]!, 'middle', { style: 'fill: var(--superficie); font-weight: 700' }),
    ]),
  );
}
