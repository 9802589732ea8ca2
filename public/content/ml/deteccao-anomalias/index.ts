/*
 * Assembles the anomaly detection topic as one `Topico` object, joining the theory, exercises,
 * questions and guided project with the metadata and the reading list. The theory is produced on
 * request through a getter, while the other parts are plain values ready once the imports have
 * run.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/deteccao-anomalias';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project's default export goes in whole as `desafiosLab`. The number of stages in
 * `tituloDesafios` is fixed text, so it must be updated by hand if the project gains or loses one.
 */
const topico: Topico = {
  id: 'deteccao-anomalias',
  titulo: 'Detecção de anomalias',
  grupo: 'Não supervisionados',
  labs: ['zscore-robusto'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: monitore os sensores de um compressor, em 8 etapas',
  referencias: [
    {
      titulo: 'Novelty and Outlier Detection, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/outlier_detection.html',
      idioma: 'en',
    },
    {
      titulo: 'Isolation Forest (ICDM, 2008)',
      fonte: 'Liu, Ting e Zhou',
      url: 'https://doi.org/10.1109/ICDM.2008.17',
      idioma: 'en',
    },
    {
      titulo: 'LOF: Identifying Density-Based Local Outliers (SIGMOD, 2000)',
      fonte: 'Breunig, Kriegel, Ng e Sander',
      url: 'https://doi.org/10.1145/342009.335388',
      idioma: 'en',
    },
    {
      titulo: 'Como achar outliers em dados numéricos, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/numerical-data/first-steps?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Anomaly Detection: A Survey (ACM Computing Surveys, 2009)',
      fonte: 'Chandola, Banerjee e Kumar',
      url: 'https://doi.org/10.1145/1541880.1541882',
      idioma: 'en',
    },
    {
      titulo: 'A Fast Algorithm for the Minimum Covariance Determinant Estimator (Technometrics, 1999)',
      fonte: 'Rousseeuw e Van Driessen',
      url: 'https://doi.org/10.1080/00401706.1999.10485670',
      idioma: 'en',
    },
    {
      titulo:
        'On the Evaluation of Unsupervised Outlier Detection (Data Mining and Knowledge Discovery, 2016)',
      fonte: 'Campos, Zimek, Sander e colegas',
      url: 'https://doi.org/10.1007/s10618-015-0444-8',
      idioma: 'en',
    },
    {
      titulo: 'ADBench: Anomaly Detection Benchmark (NeurIPS, 2022)',
      fonte: 'Han, Hu, Huang, Jiang e Zhao',
      url: 'https://arxiv.org/abs/2206.09426',
      idioma: 'en',
    },
  ],
  // Calls `teoria()` at every read and keeps no result, so importing the topic does not build the
  // theory. Code that needs it repeatedly should hold on to the value, and copying the object with
  // a spread triggers the call.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
