/*
 * Gathers the lesson on evaluating clusterings into a single object and exports it. Exercises,
 * questions and the project are passed along as they were imported, while the theory is a function
 * that runs when its property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/metricas-clustering';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The 8 steps in tituloDesafios are fixed text, so the title has to be edited if the project gains
 * or loses a step.
 */
const topico: Topico = {
  id: 'metricas-clustering',
  titulo: 'Avaliação de agrupamentos',
  grupo: 'Avaliação e validação',
  labs: ['avaliacao-clusters'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: avalie agrupamentos de lotes de sementes, em 8 etapas',
  referencias: [
    {
      titulo: 'Clustering performance evaluation, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/clustering.html#clustering-performance-evaluation',
      idioma: 'en',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 12: Unsupervised Learning (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Comparing Partitions (1985): o artigo do ARI',
      fonte: 'Lawrence Hubert e Phipps Arabie',
      url: 'https://doi.org/10.1007/BF01908075',
      idioma: 'en',
    },
    {
      titulo:
        'Information Theoretic Measures for Clusterings Comparison: Variants, Properties, Normalization and Correction for Chance (2010)',
      fonte: 'Vinh, Epps e Bailey',
      url: 'https://jmlr.org/papers/v11/vinh10a.html',
      idioma: 'en',
    },
    {
      titulo: 'An Extensive Comparative Study of Cluster Validity Indices (2013)',
      fonte: 'Arbelaitz, Gurrutxaga, Muguerza, Pérez e Perona',
      url: 'https://doi.org/10.1016/j.patcog.2012.07.021',
      idioma: 'en',
    },
    {
      titulo: 'Clustering: Science or Art? (2012)',
      fonte: 'von Luxburg, Williamson e Guyon',
      url: 'https://proceedings.mlr.press/v27/luxburg12a.html',
      idioma: 'en',
    },
  ],
  // As a getter, the page is not built when this module loads, but on reading the property.
  // Nothing is cached: each read builds the text and its figures again, and copying the object
  // with a spread also triggers it.
  get teoria() {
    // Inside the getter the bare name is the imported function. The property of the same name
    // would need "this", so the call does not recurse.
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
