/** As contas dos modelos supervisionados, com as convenções do scikit-learn. */

export { distancia } from '../comum';
export { entropia, ganhoInformacao, gini } from './impureza';
export { knn, type PontoRotulado, type Vizinho } from './knn';
export { distanciaReta, melhorSeparacao, type PontoComSinal, type Separacao } from './margem';
export { metricasRegressao } from './metricas';
export { type Ativacao, ativacao, neuronio } from './neuronio';
export { votoCorrelacionado, votoMajoritario } from './votacao';
