/** Aprendizado não supervisionado: grupos, eixos principais, regras de associação e índices de qualidade. */

export { type Regra, regras, suporte } from './associacao';
export { dbscan, type TipoDePonto } from './dbscan';
export { aglomerativo, cortar, type Fusao, type Ligacao } from './hierarquico';
export { calinskiHarabasz, daviesBouldin, silhueta } from './indices';
export { type Agrupamento, atribuir, atualizarCentroides, inercia, kmeans } from './kmeans';
export { type Ponto2d, pca2d } from './pca';
