import { distancia, media, type Vetor } from '../comum';
import { centroide } from './pontos';

/** Como se mede a distância entre dois grupos. */
export type Ligacao = 'single' | 'complete' | 'average' | 'ward';

/** Uma junção da árvore. Os pontos têm os ids de 0 a n − 1, e a junção na posição p cria o grupo n + p. */
export interface Fusao {
  a: number;
  b: number;
  distancia: number;
  /** Quantos pontos há no grupo novo. */
  tamanho: number;
}

/** Distâncias que só diferem por arredondamento contam como iguais. */
const FOLGA = 1e-12;

/**
 * Agrupamento hierárquico: começa com cada ponto sozinho e junta, a cada passo, os dois grupos mais próximos,
 * até sobrar um. No empate, fica o primeiro par.
 *
 * @example
 * aglomerativo([[0], [1], [5]], 'single');
 * // [{ a: 0, b: 1, distancia: 1, tamanho: 2 }, { a: 2, b: 3, distancia: 4, tamanho: 3 }]
 */
export function aglomerativo(pontos: readonly Vetor[], ligacao: Ligacao): Fusao[] {
  const grupos = new Map(pontos.map((ponto, id) => [id, [ponto]]));
  const fusoes: Fusao[] = [];
  while (grupos.size > 1) {
    const par = parMaisProximo(grupos, ligacao);
    const membros = [...grupos.get(par.a)!, ...grupos.get(par.b)!];
    grupos.delete(par.a);
    grupos.delete(par.b);
    grupos.set(pontos.length + fusoes.length, membros);
    fusoes.push({ ...par, tamanho: membros.length });
  }
  return fusoes;
}

function parMaisProximo(grupos: ReadonlyMap<number, Vetor[]>, ligacao: Ligacao) {
  const lista = [...grupos];
  let melhor = { a: -1, b: -1, distancia: Number.POSITIVE_INFINITY };
  lista.forEach(([a, pontosA], i) => {
    for (const [b, pontosB] of lista.slice(i + 1)) {
      const d = distanciaGrupos(pontosA, pontosB, ligacao);
      if (d < melhor.distancia - FOLGA) melhor = { a, b, distancia: d };
    }
  });
  return melhor;
}

function distanciaGrupos(a: readonly Vetor[], b: readonly Vetor[], ligacao: Ligacao): number {
  if (ligacao === 'ward') {
    // O quanto a junção aumenta a soma dos quadrados dentro dos grupos, na escala que o scipy usa.
    const peso = (2 * a.length * b.length) / (a.length + b.length);
    return Math.sqrt(peso) * distancia(centroide(a), centroide(b));
  }
  const distancias = a.flatMap((p) => b.map((q) => distancia(p, q)));
  if (ligacao === 'single') return Math.min(...distancias);
  if (ligacao === 'complete') return Math.max(...distancias);
  return media(distancias);
}

/**
 * Corta a árvore em k grupos: desfaz as k − 1 últimas junções. Os grupos são numerados na ordem em que
 * aparecem ao longo dos pontos.
 *
 * @example
 * cortar(aglomerativo([[0], [1], [5]], 'single'), 3, 2); // [0, 0, 1]
 */
export function cortar(fusoes: readonly Fusao[], n: number, k: number): number[] {
  let grupos = Array.from({ length: n }, (_, i) => i);
  fusoes.slice(0, n - k).forEach(({ a, b }, p) => {
    grupos = grupos.map((id) => (id === a || id === b ? n + p : id));
  });
  const ids = [...new Set(grupos)];
  return grupos.map((id) => ids.indexOf(id));
}
