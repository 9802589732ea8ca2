/*
 * Gathers the parts of the hierarchical clustering lesson into one Topico object and exports it as
 * the default. Theory, exercises, questions and the guided project come from their own modules,
 * while titles and references are written here. The exercises, questions and project are plain
 * values passed along, but the theory is produced by a function call when the property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/clustering-hierarquico';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project goes in whole as desafiosLab, while its title is typed here, including the count of
 * 8 stages, which has to be updated by hand if the project gains or loses one.
 */
const topico: Topico = {
  id: 'clustering-hierarquico',
  titulo: 'Clustering Hierárquico',
  grupo: 'Não supervisionados',
  labs: ['dendrograma'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: descubra famílias de consumo de energia, em 8 etapas',
  referencias: [
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 12: Unsupervised Learning (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Hierarchical clustering, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/clustering.html#hierarchical-clustering',
      idioma: 'en',
    },
    {
      titulo: 'Hierarchical Grouping to Optimize an Objective Function (1963): o critério de Ward',
      fonte: 'Joe H. Ward Jr.',
      url: 'https://doi.org/10.1080/01621459.1963.10500845',
      idioma: 'en',
    },
    {
      titulo:
        'A General Theory of Classificatory Sorting Strategies: 1. Hierarchical Systems (1967): a atualização das distâncias',
      fonte: 'Lance e Williams',
      url: 'https://doi.org/10.1093/comjnl/9.4.373',
      idioma: 'en',
    },
    {
      titulo: 'Minimum Spanning Trees and Single Linkage Cluster Analysis (1969)',
      fonte: 'Gower e Ross',
      url: 'https://doi.org/10.2307/2346439',
      idioma: 'en',
    },
    {
      titulo: 'The Comparison of Dendrograms by Objective Methods (1962): a correlação cofenética',
      fonte: 'Sokal e Rohlf',
      url: 'https://doi.org/10.2307/1217208',
      idioma: 'en',
    },
    {
      titulo: 'Modern hierarchical, agglomerative clustering algorithms (2011)',
      fonte: 'Daniel Müllner',
      url: 'https://arxiv.org/abs/1109.2378',
      idioma: 'en',
    },
  ],
  // As a getter, this delays the call to teoria() until someone reads the property, so importing
  // the topic doesn't build the text. Nothing is cached here: a second read calls the function
  // again. Copying the object with a spread also triggers the call and leaves a fixed value in the
  // copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
