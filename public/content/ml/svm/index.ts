/*
 * Gathers the theory, the exercises, the questions, the guided project and the reading list of the
 * SVM topic into one object, the default export. Exercises, questions and project are attached as
 * ready values when the module loads, while the theory is built only when it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/svm';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation checks the object against Topico here, so a missing or misspelled field fails at
 * compile time in this module and not where the topic is used. The 8 steps in the project's title
 * are plain text and do not follow the content of projeto.
 */
const topico: Topico = {
  id: 'svm',
  titulo: 'SVM (Máquina de Vetores de Suporte)',
  grupo: 'Supervisionados',
  labs: ['svm-margem'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: do dado à decisão, em 8 etapas',
  referencias: [
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 9: Support Vector Machines (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, capítulo 12: Support Vector Machines and Flexible Discriminants (PDF gratuito)',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo:
        'Pattern Recognition and Machine Learning, capítulos 6 e 7: Kernel Methods e Sparse Kernel Machines (PDF gratuito)',
      fonte: 'Christopher Bishop',
      url: 'https://www.microsoft.com/en-us/research/people/cmbishop/prml-book/',
      idioma: 'en',
    },
    {
      titulo: 'Support Vector Machines, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/svm.html',
      idioma: 'en',
    },
    {
      titulo: 'Hands-On Machine Learning, notebook do capítulo 5: Support Vector Machines',
      fonte: 'Aurélien Géron',
      url: 'https://github.com/ageron/handson-ml3/blob/main/05_support_vector_machines.ipynb',
      idioma: 'en',
    },
    {
      titulo: 'Support-Vector Networks, o artigo de 1995 que apresentou o método',
      fonte: 'Cortes e Vapnik, Machine Learning',
      url: 'https://link.springer.com/article/10.1007/BF00994018',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not pay for the page: teoria() trains four small SVMs
  // for its figures. Code that copies the object with a spread triggers the getter and keeps the
  // resulting value in the copy.
  get teoria() {
    // Nothing is stored here, so each read builds the whole page again. Code that needs the text
    // several times should read it once and hold on to it.
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Exports the object itself. Destructuring teoria from it at import time would run the getter at
 * once and lose the delay.
 */
export default topico;
