/*
 * Assembles the K-Means topic into one object and exports it as the default. Exercises, questions
 * and the guided project are imported values placed in it when the module loads, while the theory
 * is produced by a function call each time it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/k-means';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

const topico: Topico = {
  id: 'k-means',
  titulo: 'K-Means',
  grupo: 'Não supervisionados',
  labs: ['kmeans-passos'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: segmente os clientes de uma distribuidora, em 8 etapas',
  referencias: [
    {
      titulo: 'O que é o clustering k-means?, no curso de clustering',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/clustering/kmeans/overview?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 12: Unsupervised Learning (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'K-means, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/clustering.html#k-means',
      idioma: 'en',
    },
    {
      titulo: 'Least Squares Quantization in PCM (1982): o artigo que deu os dois passos do algoritmo',
      fonte: 'Stuart Lloyd',
      url: 'https://doi.org/10.1109/TIT.1982.1056489',
      idioma: 'en',
    },
    {
      titulo: 'k-means++: The Advantages of Careful Seeding (2007)',
      fonte: 'David Arthur e Sergei Vassilvitskii',
      url: 'https://theory.stanford.edu/~sergei/papers/kMeansPP-soda.pdf',
      idioma: 'en',
    },
    {
      titulo: 'Estimating the Number of Clusters in a Data Set via the Gap Statistic (2001)',
      fonte: 'Tibshirani, Walther e Hastie',
      url: 'https://hastie.su.domains/Papers/gap.pdf',
      idioma: 'en',
    },
    {
      titulo: 'Clustering Stability: An Overview (2010)',
      fonte: 'Ulrike von Luxburg',
      url: 'https://arxiv.org/abs/1007.1075',
      idioma: 'en',
    },
  ],
  // A getter delays the work: loading the module doesn't call teoria(), and every read of the
  // property calls it again. Code that needs the result more than once can keep it in a variable.
  // Copying the object with a spread would run the getter once and store its result as an ordinary
  // value.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
