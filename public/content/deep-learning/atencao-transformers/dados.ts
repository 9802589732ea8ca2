import { produtoInterno, type Vetor } from '../../../src/labs/math/comum';
import { softmaxTemperatura } from '../../../src/labs/math/llm';

// ---------------------------------------------------------------- o exemplo resolvido

export const TOKENS = ['gato', 'comeu', 'peixe'];

export const Q: Vetor[] = [
  [1, 0],
  [0, 2],
  [1, 1],
];
export const K: Vetor[] = [
  [1, 0],
  [0, 1],
  [1, 1],
];
export const V: Vetor[] = [
  [1, 0],
  [0, 1],
  [2, 2],
];

/** Os pesos e as saídas da atenção nos três tokens, uma linha por token. */
export function atencaoDoExemplo({ causal = false } = {}) {
  const pesos = Q.map((q, i) => {
    const escores = K.map((k, j) => (causal && j > i ? -Infinity : produtoInterno(q, k)));
    return softmaxTemperatura(escores, Math.sqrt(q.length));
  });
  const colunasDeV = [0, 1].map((coluna) => V.map((v) => v[coluna]!));
  return { pesos, saidas: pesos.map((linha) => colunasDeV.map((coluna) => produtoInterno(linha, coluna))) };
}

// ---------------------------------------------------------------- a ordem, em outros sorteios

/**
 * As acurácias da etapa 7 com outros pesos e outros dados (sementes 1 a 20), por simulacoes.py. `sem` e `semAtencao`
 * são medianas; a segunda é a da média dos tokens somados às posições, sem passar pela atenção.
 */
export const ordemRepetida = {
  sorteios: 20,
  sem: 0.5012,
  com: { menor: 0.555, mediana: 0.8525, maior: 0.9975 },
  semAtencao: 0.4988,
};
