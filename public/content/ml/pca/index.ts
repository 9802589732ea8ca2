/*
 * Assembles the topic object for dimensionality reduction from four sibling modules and exports it
 * as the default. The guided project, exercises and questions are plain values, fixed when the
 * modules load. The theory is a function, and it runs only when the property of that name is read.
 * The descriptive fields and the reading list are written inline.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/pca';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project title repeats facts that live in other modules: 12 sensors, which the theory text
 * also uses, and 8 stages. They are plain text here, so a change to the project does not reach
 * them. The question ids begin with this same id, 'pca'.
 */
const topico: Topico = {
  id: 'pca',
  titulo: 'PCA, t-SNE e UMAP',
  grupo: 'Não supervisionados',
  labs: ['pca'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: monitore um compressor por 12 sensores, em 8 etapas',
  referencias: [
    {
      titulo:
        'An Introduction to Statistical Learning, capítulo 12: aprendizado não supervisionado e PCA (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'PCA, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/decomposition.html#pca',
      idioma: 'en',
    },
    {
      titulo: 'How to Use t-SNE Effectively: como ler os desenhos, com exemplos interativos',
      fonte: 'Wattenberg, Viégas e Johnson, Distill',
      url: 'https://distill.pub/2016/misread-tsne/',
      idioma: 'en',
    },
    {
      titulo: 'Principal component analysis: a review and recent developments (2016)',
      fonte: 'Ian Jolliffe e Jorge Cadima',
      url: 'https://doi.org/10.1098/rsta.2015.0202',
      idioma: 'en',
    },
    {
      titulo: 'A rationale and test for the number of factors in factor analysis (1965): a análise paralela',
      fonte: 'John Horn',
      url: 'https://doi.org/10.1007/BF02289447',
      idioma: 'en',
    },
    {
      titulo:
        'Process analysis, monitoring and diagnosis, using multivariate projection methods (1995): T² e SPE',
      fonte: 'Theodora Kourti e John MacGregor',
      url: 'https://doi.org/10.1016/0169-7439(95)80036-9',
      idioma: 'en',
    },
    {
      titulo: 'Documentação da biblioteca UMAP',
      fonte: 'umap-learn',
      url: 'https://umap-learn.readthedocs.io/',
      idioma: 'en',
    },
  ],
  // A getter delays building the article until something reads it, so importing the topic does not
  // render the figures. Nothing is cached: two reads build the article twice, so a caller that
  // needs it repeatedly should keep the result. Copying the topic with object spread reads the
  // getter once and leaves an ordinary property holding that result.
  get teoria() {
    // Inside the getter the bare name resolves to the imported function, not to this property, so
    // there is no recursion. Reaching it through "this" would call the getter again without end.
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
