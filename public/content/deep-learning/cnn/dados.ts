/** Os exemplos feitos à mão no artigo e o que `simulacoes.py` imprime. */

export type Matriz = readonly (readonly number[])[];

export const IMAGEM: Matriz = [
  [1, 2, 0, 1, 3],
  [0, 1, 3, 1, 0],
  [2, 1, 0, 2, 1],
  [1, 0, 1, 3, 2],
  [0, 2, 1, 0, 1],
];

export const BORDA_VERTICAL: Matriz = [
  [1, 0, -1],
  [1, 0, -1],
  [1, 0, -1],
];

/** O filtro de borda vertical sobre a imagem, sem padding e com stride 1. */
export const MAPA: Matriz = [
  [0, 0, -1],
  [-1, -4, 1],
  [1, -2, -2],
];

export const ANTES_DO_POOLING: Matriz = [
  [1, 3, 2, 1],
  [4, 6, 5, 0],
  [3, 2, 1, 4],
  [0, 1, 2, 3],
];

/**
 * Vinte repetições da disputa, cada uma com as suas imagens e os seus pesos iniciais: as acurácias médias no teste.
 * A CNN vence as vinte em todos os cenários. Em `espalhado`, o treino tem 600 imagens com o padrão em qualquer coluna.
 */
export const repeticoes = {
  teste: { cnn: 0.999, mlp: 0.854 },
  deslocado: { cnn: 0.986, mlp: 0.506 },
  poucos: { cnn: 0.988, mlp: 0.5 },
  espalhado: { cnn: 0.999, mlp: 0.748 },
  /** Em quantas o filtro que mais vota no xis tem cosseno acima de 0,8 com o xis menos a cruz. */
  filtrosParecidos: 13,
} as const;

/** A acurácia da CNN com o padrão encostado à direita. Nas outras colunas, a do projeto passa de 99%. */
export const naBeirada = {
  projeto: 0.93,
  /** Das vinte repetições, quantas seguem acima de 99%, e a acurácia da pior. */
  ilesas: 14,
  pior: 0.62,
} as const;
