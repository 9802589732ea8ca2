import { comparar, maisFrequentes, media, soma } from '../comum';

/** Árvores de um corte só: quem fica até o limiar recebe um valor; quem passa dele, outro. */
export interface Toco<T> {
  /** Infinito quando o toco não corta. */
  limiar: number;
  esquerda: T;
  direita: T;
  prever(x: number): T;
}

function criarToco<T>(limiar: number, esquerda: T, direita: T): Toco<T> {
  return { limiar, esquerda, direita, prever: (x) => (x <= limiar ? esquerda : direita) };
}

/**
 * Os exemplos em ordem crescente de x e os cortes possíveis: o meio entre cada dois vizinhos diferentes, com
 * o número de exemplos que ficam à esquerda.
 */
function divisoes(xs: readonly number[]): {
  ordem: number[];
  cortes: { limiar: number; aEsquerda: number }[];
} {
  const ordem = [...xs.keys()].sort((i, j) => xs[i]! - xs[j]!);
  const ordenados = ordem.map((i) => xs[i]!);
  const cortes = ordenados.slice(1).map((x, i) => ({ limiar: (ordenados[i]! + x) / 2, aEsquerda: i + 1 }));
  return { ordem, cortes: cortes.filter((_, i) => ordenados[i] !== ordenados[i + 1]) };
}

/** O rótulo mais comum e quantas vezes aparece; no empate, o menor. */
function maioria<C extends number | string>(rotulos: readonly C[]): { rotulo: C; vezes: number } {
  const { valores, vezes } = maisFrequentes(rotulos);
  return { rotulo: valores.sort(comparar)[0]!, vezes };
}

/**
 * O corte em x que mais acerta quando cada lado prevê a sua classe mais comum. Só corta se isso acertar mais
 * do que prever a mesma classe para todos; entre cortes iguais, fica o de menor limiar.
 *
 * @example
 * tocoClassificacao([1, 2, 3, 4], [0, 0, 1, 1]); // corta em 2.5: 0 à esquerda, 1 à direita
 */
export function tocoClassificacao<C extends number | string>(
  xs: readonly number[],
  ys: readonly C[],
): Toco<C> {
  const { ordem, cortes } = divisoes(xs);
  const rotulos = ordem.map((i) => ys[i]!);
  const todos = maioria(ys);
  let melhor = criarToco(Number.POSITIVE_INFINITY, todos.rotulo, todos.rotulo);
  let acertos = todos.vezes;
  for (const { limiar, aEsquerda } of cortes) {
    const esquerda = maioria(rotulos.slice(0, aEsquerda));
    const direita = maioria(rotulos.slice(aEsquerda));
    if (esquerda.vezes + direita.vezes > acertos) {
      melhor = criarToco(limiar, esquerda.rotulo, direita.rotulo);
      acertos = esquerda.vezes + direita.vezes;
    }
  }
  return melhor;
}

/**
 * O corte em x de menor erro quadrático quando cada lado prevê a sua média. Corta sempre que há dois valores
 * diferentes de x; entre cortes iguais, fica o de menor limiar.
 *
 * @example
 * tocoRegressao([1, 2, 3, 4], [1, 1, 5, 5]); // corta em 2.5: 1 à esquerda, 5 à direita
 */
export function tocoRegressao(xs: readonly number[], ys: readonly number[]): Toco<number> {
  const { ordem, cortes } = divisoes(xs);
  // A soma dos primeiros 0, 1, 2… exemplos dá a média e o erro de cada lado de qualquer corte, sem percorrê-los
  // de novo: os quadrados dos desvios em torno da média somam Σy² − (Σy)²/n.
  const somas = [0];
  for (const i of ordem) somas.push(somas.at(-1)! + ys[i]!);
  const quadrados = soma(ys.map((y) => y ** 2));
  const n = ys.length;
  const mediaGeral = media(ys);
  let melhor = criarToco(Number.POSITIVE_INFINITY, mediaGeral, mediaGeral);
  let menorErro = Number.POSITIVE_INFINITY;
  for (const { limiar, aEsquerda } of cortes) {
    const somaEsquerda = somas[aEsquerda]!;
    const somaDireita = somas[n]! - somaEsquerda;
    const aDireita = n - aEsquerda;
    const erro = quadrados - somaEsquerda ** 2 / aEsquerda - somaDireita ** 2 / aDireita;
    // A folga evita trocar de corte por causa do arredondamento.
    if (erro < menorErro - 1e-12) {
      melhor = criarToco(limiar, somaEsquerda / aEsquerda, somaDireita / aDireita);
      menorErro = erro;
    }
  }
  return melhor;
}

/**
 * Gradient boosting para regressão: começa prevendo a média e, a cada rodada, soma um toco ajustado ao erro
 * que ainda resta. A taxa de aprendizado diz que fração de cada toco entra na soma.
 *
 * `prever(x, m)` para nas primeiras m rodadas.
 *
 * @example
 * const modelo = gradientBoosting([1, 2, 3, 4], [1, 1, 5, 5], 2, 0.5);
 * modelo.prever(1, 0); // 3, a média
 * modelo.prever(1); // 1.5, a caminho do 1
 */
export function gradientBoosting(
  xs: readonly number[],
  ys: readonly number[],
  rodadas: number,
  taxa: number,
): { f0: number; tocos: Toco<number>[]; prever(x: number, m?: number): number } {
  const f0 = media(ys);
  const tocos: Toco<number>[] = [];
  let previsto = ys.map(() => f0);
  for (let rodada = 0; rodada < rodadas; rodada++) {
    const residuos = ys.map((y, i) => y - previsto[i]!);
    const toco = tocoRegressao(xs, residuos);
    tocos.push(toco);
    previsto = previsto.map((p, i) => p + taxa * toco.prever(xs[i]!));
  }
  function prever(x: number, m = rodadas): number {
    let correcao = 0;
    for (let i = 0; i < Math.min(m, rodadas); i++) correcao += tocos[i]!.prever(x);
    return f0 + taxa * correcao;
  }
  return { f0, tocos, prever };
}
