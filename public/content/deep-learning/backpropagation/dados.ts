import { produtoInterno } from '../../../src/labs/math/comum';
import { sigmoide } from '../../../src/labs/math/regressao';

// ---------------------------------------------------------------- o exemplo resolvido

/** Os parâmetros da rede 2-2-1, ou os gradientes deles. A linha i de `W1` é a da entrada i. */
interface Parametros {
  W1: readonly (readonly number[])[];
  b1: readonly number[];
  W2: readonly number[];
  b2: number;
}

export const X = [1, 0.5];
const Y = 1;
const ETA = 0.5;

const INICIO: Parametros = {
  W1: [
    [0.5, -0.3],
    [0.8, 0.2],
  ],
  b1: [0, 0],
  W2: [0.6, -0.4],
  b2: 0,
};

/** O forward e o backward. Um nome começado em d é a derivada da perda em relação ao resto dele. */
function propagar(rede: Parametros) {
  const z1 = rede.b1.map((b, j) => X[0]! * rede.W1[0]![j]! + X[1]! * rede.W1[1]![j]! + b);
  const h = z1.map(sigmoide);
  const z2 = produtoInterno(h, rede.W2) + rede.b2;
  const previsto = sigmoide(z2);

  const dPrevisto = previsto - Y;
  const dz2 = dPrevisto * previsto * (1 - previsto);
  const dh = rede.W2.map((w) => dz2 * w);
  const dz1 = dh.map((d, j) => d * h[j]! * (1 - h[j]!));
  const gradiente: Parametros = {
    W1: X.map((x) => dz1.map((d) => x * d)),
    b1: dz1,
    W2: h.map((a) => dz2 * a),
    b2: dz2,
  };
  return { rede, z1, h, z2, previsto, perda: dPrevisto ** 2 / 2, dPrevisto, dz2, dh, dz1, gradiente };
}

/** A rede do exemplo, antes e depois de um passo. */
export function exemploResolvido() {
  const antes = propagar(INICIO);
  const { gradiente } = antes;
  const descer = (pesos: readonly number[], g: readonly number[]) => pesos.map((w, i) => w - ETA * g[i]!);
  const depois = propagar({
    W1: INICIO.W1.map((linha, i) => descer(linha, gradiente.W1[i]!)),
    b1: descer(INICIO.b1, gradiente.b1),
    W2: descer(INICIO.W2, gradiente.W2),
    b2: INICIO.b2 - ETA * gradiente.b2,
  });
  return { antes, depois };
}

// ---------------------------------------------------------------- simulações com o código do projeto

/**
 * `treinar_logistica` em 20 outros sorteios dos dados, `_rng('logistica', s)` com s de 0 a 19: entre que passos a
 * entropia cruzada chega a 90%. O MSE não chega em nenhum, em 300 passos. Partindo de w = 0, as acurácias finais das
 * duas perdas diferem no máximo 0,004. `passosDoMse` é dos dados do projeto, com `passos=8000`: dá 3.789.
 */
export const outrasLogisticas = { primeiro: 28, ultimo: 35, passosDoMse: 3800 };

/** O passo dos 90% nos mesmos 20 sorteios, com a melhor `lr`: a do MSE, entre 0,5 e 1.000; a da entropia, entre 0,5 e 50. */
export const comTaxaPropria = {
  mse: { taxa: 500, passos: '5 ou 6' },
  entropia: { taxa: 20, passos: '2 ou 3' },
};

/**
 * `perda_rede` nas 4.096 linhas de `dados(4096, 10, s)` depois de 5 épocas, partindo de `iniciar([10, 16, 1], s)` e
 * embaralhando cada época com `_rng('ordem', s)`. São médias de s = 0 a 19. A taxa é 0,1; com os dados inteiros,
 * a melhor entre 0,1, 1 e 3, que é 3. O lote de 8 termina com a perda menor nas 20 sementes.
 */
export const cincoEpocas = { loteDe8: 0.275, dadosInteiros: 0.604 };
