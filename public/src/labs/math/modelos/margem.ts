import { produtoInterno, type Vetor } from '../comum';

export interface PontoComSinal {
  x: Vetor;
  /** Acima de 0, a classe positiva. */
  y: number;
}

/** A reta w·x + b = 0, no meio do vão entre as duas classes. */
export interface Separacao {
  /** A direção de w, em graus. */
  angulo: number;
  w: [number, number];
  b: number;
  /** A distância da reta ao ponto mais próximo de cada lado; negativa quando nenhuma reta separa as classes. */
  margem: number;
}

/**
 * A distância de um ponto à reta w·x + b = 0, positiva no lado para onde w aponta.
 *
 * @example
 * distanciaReta([3, 4], [0, 2], -2); // 3
 */
export function distanciaReta(ponto: Vetor, w: Vetor, b: number): number {
  return (produtoInterno(w, ponto) + b) / Math.hypot(...w);
}

/**
 * A reta de maior margem, como a de um SVM de margem rígida. Em vez de otimizar, experimenta as direções uma
 * a uma: em cada uma, a melhor reta passa no meio do vão entre as classes.
 *
 * @example
 * melhorSeparacao([{ x: [0, 0], y: -1 }, { x: [4, 0], y: 1 }]); // { angulo: 0, w: [1, 0], b: -2, margem: 2 }
 */
export function melhorSeparacao(pontos: readonly PontoComSinal[], passoGraus = 0.25): Separacao {
  const positivos = pontos.filter((p) => p.y > 0);
  const negativos = pontos.filter((p) => !(p.y > 0));
  let melhor: Separacao = { angulo: 0, w: [1, 0], b: 0, margem: Number.NEGATIVE_INFINITY };
  for (let angulo = 0; angulo < 360; angulo += passoGraus) {
    const radianos = (angulo * Math.PI) / 180;
    const w: [number, number] = [Math.cos(radianos), Math.sin(radianos)];
    const primeiroPositivo = Math.min(...positivos.map((p) => produtoInterno(w, p.x)));
    const ultimoNegativo = Math.max(...negativos.map((p) => produtoInterno(w, p.x)));
    const margem = (primeiroPositivo - ultimoNegativo) / 2;
    // A folga evita trocar de direção por causa do arredondamento.
    if (margem > melhor.margem + 1e-12) {
      melhor = { angulo, w, b: -(primeiroPositivo + ultimoNegativo) / 2, margem };
    }
  }
  return melhor;
}
