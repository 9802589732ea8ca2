/**
 * Os números do artigo que vêm de simulações, feitas com scipy e scikit-learn. Os 20 sorteios usam `RandomState(s)`,
 * com s de 0 a 19, e "o primeiro sorteio" é o de s = 0. Uma nuvem (n, centro, desvio) é
 * `normal(centro, desvio, (n, colunas))`; as de uma mesma base são sorteadas na ordem em que aparecem. Os cortes são
 * de `fcluster` com `'maxclust'`, no número verdadeiro de grupos.
 */

/** ARI médio das ligações simples, completa, média e de Ward e de `KMeans(k, n_init=10, random_state=0)`. */
export const formas = [
  // Nuvens de 100 pontos e desvio 1 em (0, 0), (6, 0) e (3, 5).
  { forma: 'Três bolas iguais', ari: [0.4, 0.96, 0.97, 0.98, 0.99] },
  // make_moons(300, noise=0.05, random_state=s)
  { forma: 'Duas luas', ari: [1, 0.4, 0.34, 0.38, 0.24] },
  // make_circles(300, noise=0.04, factor=0.4, random_state=s)
  { forma: 'Dois anéis', ari: [1, 0.12, 0.1, 0, 0] },
  // (400, (0, 0), 1.5), (20, (7, 2), 0.3) e (20, (7, −2), 0.3).
  { forma: 'Um grupo enorme e dois pequenos', ari: [0.9, 0.34, 0.92, 0.27, 0.24] },
  // A base de `ponte`.
  { forma: 'Dois grupos com uma ponte', ari: [0, 0.95, 0.97, 0.98, 1] },
  // Nuvens de 150 pontos e desvios (5, 0.3) em (0, 0) e (0, 2). Com `scale`, Ward tem 0,95, e o K-Means, 1,00.
  { forma: 'Faixas compridas e próximas', ari: [0, 0, 0, 0, 0] },
];

/** Nas faixas, o ARI médio de `GaussianMixture(2, n_init=50, init_params='random_from_data', random_state=0)`. */
export const misturaNasFaixas = 1;

/**
 * O primeiro sorteio de duas nuvens de 200 pontos e desvio 0,6, em (0, 0) e (6, 0), e uma fila de 12 pontos de (1,5; 0)
 * a (4,5; 0), metade de cada grupo. Só 90 pontos de cada nuvem estão aqui, em vigésimos, com x e y alternados; um dos da
 * esquerda é `isolado`, que a ligação simples deixa sozinho. A completa leva 7 pontos da fila para a esquerda.
 */
export const ponte = {
  esquerda: [
    21, 5, 12, 27, 22, -12, 11, -2, -1, 5, 2, 17, 9, 1, 5, 4, 18, -2, 4, -10, -31, 8, 10, -9, 27, -17, 1, -2,
    18, 18, 2, 5, -11, -24, -4, 2, 15, 14, -5, -4, -13, -17, -20, 23, -6, -5, -15, 9, -19, -3, -11, 5, -6,
    -14, 0, 5, 1, 4, -8, -4, -8, -4, -10, -21, 2, -5, -20, 6, -11, 1, 9, 2, 14, -15, 5, -8, -10, -7, -4, 1,
    -14, 11, 6, -18, 18, 23, 14, -2, -13, 13, -5, 15, 2, 12, 4, 8, 0, 21, 2, 5, 23, -16, -15, 12, -14, 23, -5,
    -9, 23, 18, 22, 11, -10, 23, -3, 10, 11, -2, 7, 11, 5, -13, 4, 16, -8, -2, -5, 22, 8, 5, -9, 6, -8, 0, -8,
    8, 7, -2, 5, -13, -18, 5, 2, 8, 29, 11, -11, 13, -16, -6, -1, 21, -9, -10, -1, -8, 14, -13, -14, -5, -6,
    23, 11, 1, -15, 10, -12, -19, 14, 4, 11, 4, 10, -8, -12, 8, -10, -8,
  ],
  isolado: [0.24, -1.66],
  direita: [
    113, -13, 129, 4, 99, 4, 130, 1, 118, -10, 103, 10, 116, -3, 141, 8, 124, 2, 138, 21, 131, 7, 95, 1, 118,
    1, 131, -33, 113, 3, 114, -17, 130, 3, 108, 4, 130, 0, 130, 1, 115, -14, 119, 2, 131, -1, 125, -12, 111,
    -1, 107, 10, 126, 3, 124, 24, 114, -26, 122, -1, 114, -12, 115, 2, 114, 29, 108, -10, 93, 3, 96, -6, 117,
    -9, 141, 12, 136, -11, 134, 6, 129, 12, 109, -5, 130, -32, 138, 7, 119, 3, 108, -4, 133, 16, 152, -1, 112,
    -6, 108, -1, 125, 0, 133, -3, 116, -7, 100, -19, 106, 16, 131, 16, 104, -24, 112, 2, 126, 13, 123, 21,
    117, -11, 100, -11, 123, -11, 131, 17, 92, 10, 93, 5, 135, 1, 105, -7, 117, -2, 118, -1, 123, -15, 117,
    18, 115, -5, 133, -31, 134, -8, 122, 1, 131, -3, 112, 16, 92, 0, 104, -9, 144, -1, 122, -21, 111, 2, 124,
    7, 120, 6, 125, -22, 120, 9, 127, -4, 110, -13, 118, 14,
  ],
  filaParaAEsquerda: 7,
  ari: { simples: 0, completa: 0.99 },
} as const;

/**
 * As três bolas e mais os pontos (20, 20), (−18, 15) e (3, −22): os tamanhos no primeiro sorteio e o ARI médio nos 300
 * pontos das bolas. No primeiro sorteio, um só outlier em (40, 40) deixa Ward com grupos de 201, 99 e 1.
 */
export const comOutliers = {
  outras: { tamanhos: [301, 1, 1], ari: 0 },
  ward: { tamanhos: [106, 100, 97], ari: 0.98 },
};

/** De 50 bases `RandomState(s).normal(size=(40, 2))`, em quantas a ligação do centroide não é monótona. */
export const inversoes = 31;

/**
 * Duas bases de 300 pontos e 4 colunas. `alturas` são as 10 últimas de Ward no primeiro sorteio; `razao`, o mínimo e
 * o máximo, nos 20 sorteios, da maior razão entre duas delas que sejam vizinhas; `cofenetica`, a média de cada ligação.
 */
export const comGrupos = {
  // Nuvens de 75 pontos e desvio 1 em (0, 0, 0, 0), (10, 0, 0, 0), (0, 10, 0, 0) e (10, 10, 0, 0).
  alturas: [8.4, 8.5, 8.7, 9.2, 9.4, 10.8, 11, 85.1, 90.4, 124],
  razao: [6.6, 8.3],
  cofenetica: [0.88, 0.89, 0.9, 0.9],
} as const;
export const semGrupos = {
  // Uma só nuvem, de desvio 1.
  alturas: [6.9, 7, 8, 8.6, 9.7, 12.3, 13.2, 13.7, 15.2, 17.8],
  razao: [1.2, 1.3],
  cofenetica: [0.58, 0.4, 0.58, 0.4],
} as const;

/** A maior dessas razões nos 20 sorteios de `uniform(size=(300, 2))`. */
export const razaoNoQuadrado = 1.96;

/**
 * ARI médio da ligação média em 60 perfis de 24 horas: `exp(normal(4.5, 0.9, (60, 1)))` vezes a forma, vezes
 * `1 + 0.06 * normal(size=(60, 24))`. A forma é 1 + 0,5·sen(2πt/24) nos 30 primeiros e 1 − 0,5·sen(2πt/24) nos outros.
 * Com as colunas padronizadas, o ARI da euclidiana também é 0,00.
 */
export const porDistancia = { euclidiana: 0, correlacao: 1, cosseno: 1 };

/**
 * O projeto guiado refeito com `gerar_perfis(150, s)`, s de 1 a 20: em quantas bases a maior razão aponta 5 grupos (a
 * maior diferença aponta 4 em todas) e o menor ARI de Ward quando cada linha é só dividida pela sua média.
 */
export const outrasBases = { razaoAponta5: 6, ariDividindoPelaMedia: 1 };

/**
 * Segundos de processador de `linkage(X, 'ward')` e de `KMeans(4, n_init=1)` em `normal(size=(n, 10))`, fora do
 * navegador. Com 8.000 pontos, a memória do processo cresceu 500 MB: duas cópias das distâncias.
 */
export const tempos = [
  { pontos: 1000, ward: 0.03, kMeans: 0.003 },
  { pontos: 2000, ward: 0.1, kMeans: 0.003 },
  { pontos: 4000, ward: 0.5, kMeans: 0.005 },
  { pontos: 8000, ward: 2, kMeans: 0.01 },
  { pontos: 16_000, ward: 10, kMeans: 0.02 },
];

/**
 * O primeiro sorteio de nuvens de 50 pontos e desvio 1 em (0, 0), (3, 0), (0, 3) e (3, 3). Do mesmo gerador saem 40
 * subamostras, `permutation(200)[:180]`, e o ARI compara o corte de cada uma com o da base inteira.
 */
export const estabilidades = [
  { ligacao: 'Simples', media: 0.84, pior: 0.38, tamanhos: [194, 4, 1, 1] },
  { ligacao: 'Média', media: 0.81, pior: 0.55, tamanhos: [58, 48, 48, 46] },
  { ligacao: 'Ward', media: 0.71, pior: 0.56, tamanhos: [76, 54, 41, 29] },
  { ligacao: 'Completa', media: 0.61, pior: 0.21, tamanhos: [73, 48, 45, 34] },
];

/** Nos 20 sorteios dessa base: em quantos a ligação simples foi a mais estável, e o mínimo do seu maior grupo. */
export const simplesEstavel = { vezes: 17, maiorGrupo: 194 };

/** A média, nesses 20 sorteios, do ARI médio da ligação média e do de Ward. */
export const estabilidadeEm20Bases = { media: 0.68, ward: 0.73 };
