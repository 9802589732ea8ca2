/** As leituras do exemplo resolvido, em °C. A última é a falha. */
export const FORNO = [21, 22, 20, 23, 22, 21, 24, 22, 21, 60];

/** `IsolationForest(n_estimators=200, random_state=s)` em 20 sorteios de `RandomState(s)`, s de 0 a 19. */
export const cortesPerdidos = {
  /**
   * Em `normal(size=(1000, colunas))`, os 10 primeiros pontos têm ±5 nas duas primeiras colunas. Quantos deles estão, em
   * média, entre os 10 maiores escores. Pela distância ao 20º vizinho, 10 e 9,9.
   */
  noTopo: { com2Colunas: 10, com30: 2.2 },
  /**
   * O lugar mediano de (2, −2, 0, …, 0) na fila, com 500 pontos de variância 1 e correlação 0,8 entre todas as
   * variáveis. Pela distância de Mahalanobis, é sempre o 1º.
   */
  lugar: { com2Variaveis: 5, com10: 77 },
};

/**
 * O código do projeto guiado repetido com `gerar_compressor(s)`, s de 1 a 20, e `gerar_compressor(s + 100)` como
 * segundo dia. As APs são as gerais, na média das 20 repetições.
 */
export const repeticoes = {
  quantas: 20,
  /** `IsolationForest(n_estimators=200, random_state=0)` nos sensores padronizados e nas cinco componentes de `PCA()`. */
  floresta: { nosSensores: 0.62, nasComponentes: 0.89 },
  /** Com 30 e com 300 vizinhos, e a fração de picos entre os 30 vizinhos de um pico. */
  lof: { com30: 0.26, com300: 0.9, vizinhosPicos: 0.99 },
  /** O z por regime, a distância clássica e a média dos postos dos dois, que vence ambos nas 20. */
  parelhos: { regime: 0.899, maha: 0.895, juntos: 0.913 },
  /**
   * `vitorias`: em quantas o boosting com o escore do MCD passa o MCD sozinho. O sem escore nunca passa. `arvores`:
   * `ExtraTreesClassifier(random_state=0)` com os mesmos rótulos, só com os sensores.
   */
  comRotulos: { mcd: 0.958, juntos: 0.965, vitorias: 17, arvores: 0.957 },
};
