import { distancia, soma, type Vetor } from './comum';

// ---------------------------------------------------------------- trechos

/**
 * Corta um texto, já separado em palavras, em trechos de `tamanho` palavras. Cada trecho começa com as
 * últimas `sobreposicao` palavras do anterior.
 *
 * @example
 * dividirEmTrechos(['a', 'b', 'c', 'd', 'e'], 3, 1); // [['a', 'b', 'c'], ['c', 'd', 'e']]
 */
export function dividirEmTrechos(
  palavras: readonly string[],
  tamanho: number,
  sobreposicao: number,
): string[][] {
  if (!(tamanho >= 1 && sobreposicao >= 0 && sobreposicao < tamanho)) {
    throw new Error('Use tamanho ≥ 1 e 0 ≤ sobreposição < tamanho.');
  }
  const trechos: string[][] = [];
  for (let inicio = 0; inicio < palavras.length; inicio += tamanho - sobreposicao) {
    trechos.push(palavras.slice(inicio, inicio + tamanho));
    // Depois do fim do texto, um novo trecho só repetiria a ponta deste.
    if (inicio + tamanho >= palavras.length) break;
  }
  return trechos;
}

// ---------------------------------------------------------------- ordem dos resultados

/**
 * Junta várias listas de resultados numa só (Reciprocal Rank Fusion). Cada lista dá a um documento
 * 1 ÷ (k + posição); as notas das buscas não entram, então elas podem estar em escalas diferentes. No empate,
 * vem antes quem apareceu primeiro.
 *
 * @example
 * rrf([['a', 'b'], ['b', 'c']]).map(({ id }) => id); // ['b', 'a', 'c']
 */
export function rrf(rankings: readonly (readonly string[])[], k = 60): { id: string; nota: number }[] {
  // Um Map guarda a ordem de chegada também de ids como "10", que um objeto poria na frente dos outros.
  const notas = new Map<string, number>();
  for (const ranking of rankings) {
    ranking.forEach((id, i) => {
      notas.set(id, (notas.get(id) ?? 0) + 1 / (k + i + 1));
    });
  }
  return [...notas].map(([id, nota]) => ({ id, nota })).sort((a, b) => b.nota - a.nota);
}

const acertosEmK = (recuperados: readonly string[], relevantes: ReadonlySet<string>, k: number) =>
  recuperados.slice(0, k).filter((id) => relevantes.has(id)).length;

/**
 * Dos relevantes, que parte veio até a posição k. Uma pergunta sem nenhum relevante dá `null`: deve ser contada
 * à parte.
 *
 * @example
 * recallEmK(['a', 'b', 'c'], ['b', 'x'], 3); // 0.5
 */
export function recallEmK(
  recuperados: readonly string[],
  relevantes: readonly string[],
  k: number,
): number | null {
  const distintos = new Set(relevantes);
  return distintos.size ? acertosEmK(recuperados, distintos, k) / distintos.size : null;
}

/**
 * Das k primeiras posições, que parte é relevante. Uma posição vazia conta como erro.
 *
 * @example
 * precisaoEmK(['a', 'b'], ['b'], 4); // 0.25
 */
export function precisaoEmK(
  recuperados: readonly string[],
  relevantes: readonly string[],
  k: number,
): number {
  return acertosEmK(recuperados, new Set(relevantes), k) / k;
}

/**
 * 1 ÷ a posição do primeiro relevante, ou 0 quando nenhum veio.
 *
 * @example
 * reciprocalRank(['a', 'b', 'c'], ['b']); // 0.5
 */
export function reciprocalRank(recuperados: readonly string[], relevantes: readonly string[]): number {
  const primeiro = recuperados.findIndex((id) => relevantes.includes(id));
  return primeiro === -1 ? 0 : 1 / (primeiro + 1);
}

/**
 * O quanto a ordem dos resultados chega perto da ideal, em que os mais relevantes vêm primeiro: 1 é a ordem
 * ideal. `relevancias` diz o ganho de cada documento relevante; sem nenhum, `null`.
 *
 * @example
 * ndcgEmK(['a', 'b'], { b: 1 }, 2); // 0.63
 */
export function ndcgEmK(
  recuperados: readonly string[],
  relevancias: Readonly<Record<string, number>>,
  k: number,
): number | null {
  // Num Map só há o que se pôs nele; um objeto herda nomes como "constructor".
  const ganhos = new Map(Object.entries(relevancias));
  // Quanto mais embaixo na lista, menos vale cada ganho.
  const descontar = (lista: readonly number[]) =>
    soma(lista.slice(0, k).map((ganho, i) => ganho / Math.log2(i + 2)));

  const ideal = descontar([...ganhos.values()].sort((a, b) => b - a));
  return ideal === 0 ? null : descontar(recuperados.map((id) => ganhos.get(id) ?? 0)) / ideal;
}

// ---------------------------------------------------------------- vizinhos mais próximos

export interface Busca {
  /** Os índices dos pontos achados, do mais perto ao mais longe. */
  ids: number[];
  /** Quantas distâncias foi preciso calcular. */
  comparacoes: number;
}

/** Os k candidatos mais perto de q; na mesma distância, o de menor índice vem antes. */
function maisProximos(
  pontos: readonly Vetor[],
  candidatos: readonly number[],
  q: Vetor,
  k: number,
): number[] {
  return candidatos
    .map((i) => ({ i, longe: distancia(pontos[i]!, q) }))
    .sort((a, b) => a.longe - b.longe)
    .slice(0, k)
    .map(({ i }) => i);
}

/**
 * Os k pontos mais próximos de q, comparando-o com todos.
 *
 * @example
 * buscaExata([[0], [5], [2]], [1.5], 2); // { ids: [2, 0], comparacoes: 3 }
 */
export function buscaExata(pontos: readonly Vetor[], q: Vetor, k: number): Busca {
  return { ids: maisProximos(pontos, [...pontos.keys()], q, k), comparacoes: pontos.length };
}

/**
 * A mesma busca só entre os pontos dos `nprobe` grupos de centroide mais próximo (índice IVF). Faz menos
 * comparações e pode perder um vizinho que mora num grupo não visitado. `grupoDe` diz o grupo de cada ponto.
 *
 * @example
 * buscaIVF([[0], [1], [9]], [[0.5], [9]], [0, 0, 1], [8], 1, 1); // { ids: [2], comparacoes: 3 }
 */
export function buscaIVF(
  pontos: readonly Vetor[],
  centroides: readonly Vetor[],
  grupoDe: readonly number[],
  q: Vetor,
  k: number,
  nprobe: number,
): Busca {
  const visitados = new Set(buscaExata(centroides, q, nprobe).ids);
  const candidatos = [...pontos.keys()].filter((i) => visitados.has(grupoDe[i]!));
  return {
    ids: maisProximos(pontos, candidatos, q, k),
    comparacoes: centroides.length + candidatos.length,
  };
}
