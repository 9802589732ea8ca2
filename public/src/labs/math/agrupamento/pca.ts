import { produtoInterno, quociente } from '../comum';
import { centroide } from './pontos';

export type Ponto2d = readonly [x: number, y: number];

const EIXO_X: Ponto2d = [1, 0];
const EIXO_Y: Ponto2d = [0, 1];

/**
 * Os eixos principais de uma nuvem no plano: a direção em que os pontos mais variam e a perpendicular a ela,
 * cada uma com a sua variância e a parte que lhe cabe da variância total.
 *
 * São os autovetores e autovalores da matriz de covariância, que no plano têm fórmula fechada. As variâncias
 * dividem por n − 1: medir os desvios em torno da média da própria amostra subestima a variação, e o divisor
 * menor corrige isso.
 *
 * @example
 * pca2d([[0, 0], [2, 2]]);
 * // { media: [1, 1], componentes: [[0.71, 0.71], [-0.71, 0.71]], variancias: [4, 0], razao: [1, 0] }
 */
export function pca2d(pontos: readonly Ponto2d[]): {
  media: Ponto2d;
  componentes: [Ponto2d, Ponto2d];
  variancias: [number, number];
  razao: [number, number];
} {
  const media = centroide(pontos);
  const dx = pontos.map(([x]) => x - media[0]);
  const dy = pontos.map(([, y]) => y - media[1]);
  const graus = pontos.length - 1;
  const varX = produtoInterno(dx, dx) / graus;
  const varY = produtoInterno(dy, dy) / graus;
  const cov = produtoInterno(dx, dy) / graus;

  const meio = (varX + varY) / 2;
  const raio = Math.sqrt(((varX - varY) / 2) ** 2 + cov ** 2);
  // Pontos numa reta têm a segunda variância zero, que o arredondamento deixaria às vezes negativa.
  const variancias: [number, number] = [meio + raio, Math.max(0, meio - raio)];

  const direcao = (variancia: number): Ponto2d => {
    const tamanho = Math.hypot(variancia - varY, cov);
    return [(variancia - varY) / tamanho, cov / tamanho];
  };
  let componentes: [Ponto2d, Ponto2d] = [direcao(variancias[0]), direcao(variancias[1])];
  if (Math.abs(cov) <= 1e-12) {
    // Sem covariância, as direções já são os eixos do gráfico.
    componentes = varX >= varY ? [EIXO_X, EIXO_Y] : [EIXO_Y, EIXO_X];
  }

  const total = variancias[0] + variancias[1];
  return {
    media,
    componentes,
    variancias,
    razao: [quociente(variancias[0], total), quociente(variancias[1], total)],
  };
}
