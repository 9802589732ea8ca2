import { soma, type Vetor } from '../comum';
import type { Rng } from '../sorteio';
import { centroide, distancia2 } from './pontos';

export interface Agrupamento<P> {
  /** O grupo de cada ponto, de 0 a k − 1. */
  rotulos: number[];
  centroides: P[];
  inercia: number;
}

const MAXIMO_DE_PASSOS = 100;

/** O índice do centroide mais próximo de cada ponto; no empate, o menor. */
export function atribuir(pontos: readonly Vetor[], centroides: readonly Vetor[]): number[] {
  return pontos.map((ponto) => {
    const distancias = centroides.map((c) => distancia2(ponto, c));
    return distancias.indexOf(Math.min(...distancias));
  });
}

/** Leva cada centroide para o meio dos seus pontos. Quem ficou sem pontos não sai do lugar. */
export function atualizarCentroides<P extends Vetor>(
  pontos: readonly P[],
  rotulos: readonly number[],
  k: number,
  anteriores: readonly P[],
): P[] {
  return Array.from({ length: k }, (_, c) => {
    const membros = pontos.filter((_, i) => rotulos[i] === c);
    return membros.length > 0 ? centroide(membros) : anteriores[c]!;
  });
}

/**
 * A soma dos quadrados das distâncias de cada ponto ao centroide do seu grupo: quanto menor, mais apertados
 * os grupos. É o que o K-Means tenta diminuir.
 *
 * @example
 * inercia([[0, 0], [0, 2], [5, 5]], [0, 0, 1], [[0, 1], [5, 5]]); // 2
 */
export function inercia(
  pontos: readonly Vetor[],
  rotulos: readonly number[],
  centroides: readonly Vetor[],
): number {
  return soma(pontos.map((p, i) => distancia2(p, centroides[rotulos[i]!]!)));
}

/**
 * K-Means: divide os pontos em k grupos em torno de centroides.
 *
 * O resultado depende de onde os centroides começam. Por isso há `nInit` tentativas, e fica a de menor
 * inércia; entre iguais, a primeira. Cada tentativa gasta exatamente k números do gerador.
 *
 * @example
 * kmeans([[0, 0], [0, 2], [9, 9]], 2, criarRng(1)).inercia; // 2
 */
export function kmeans<P extends Vetor>(
  pontos: readonly P[],
  k: number,
  rng: Rng,
  nInit = 5,
): Agrupamento<P> {
  const tentativas = Array.from({ length: nInit }, () => tentar(pontos, k, rng));
  return tentativas.reduce((melhor, t) => (t.inercia < melhor.inercia ? t : melhor));
}

/** Uma tentativa: alterna atribuir e mover até nenhum ponto trocar de grupo. */
function tentar<P extends Vetor>(pontos: readonly P[], k: number, rng: Rng): Agrupamento<P> {
  let centroides = sortearCentroides(pontos, k, rng);
  let rotulos = atribuir(pontos, centroides);
  for (let passo = 0; passo < MAXIMO_DE_PASSOS; passo++) {
    centroides = atualizarCentroides(pontos, rotulos, k, centroides);
    const novos = atribuir(pontos, centroides);
    if (novos.every((rotulo, i) => rotulo === rotulos[i])) break;
    rotulos = novos;
  }
  return { rotulos, centroides, inercia: inercia(pontos, rotulos, centroides) };
}

/**
 * O começo do k-means++: cada novo centroide é um ponto sorteado com chance proporcional ao quadrado da
 * distância ao centroide mais próximo, para que eles comecem espalhados.
 */
function sortearCentroides<P extends Vetor>(pontos: readonly P[], k: number, rng: Rng): P[] {
  const primeiro = pontos[Math.floor(rng() * pontos.length)]!;
  const centroides = [centroide([primeiro])];
  while (centroides.length < k) {
    const pesos = pontos.map((p) => Math.min(...centroides.map((c) => distancia2(p, c))));
    centroides.push(centroide([pontos[sortearPeso(pesos, rng)]!]));
  }
  return centroides;
}

/** Um índice sorteado com chance proporcional ao seu peso. */
function sortearPeso(pesos: readonly number[], rng: Rng): number {
  let falta = rng() * soma(pesos);
  const indice = pesos.findIndex((peso) => (falta -= peso) <= 0);
  // O arredondamento pode deixar um resto depois do último peso.
  return indice === -1 ? pesos.length - 1 : indice;
}
