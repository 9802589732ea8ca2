/*
 * Assembles everything the k-NN topic offers into one object: identity, group, lab key, guided
 * project, reading list, theory, exercises and quiz questions. The exercises, questions and
 * project are ready values once their modules have loaded, while the theory stays a function call
 * that runs when the property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/knn';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check the whole object against Topico. The title given to
 * desafiosLab says "8 etapas" as fixed text, so a change in the number of project steps must be
 * repeated there by hand.
 */
const topico: Topico = {
  id: 'knn',
  titulo: 'k-NN (k vizinhos mais próximos)',
  grupo: 'Supervisionados',
  labs: ['knn'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: do dado à decisão, em 8 etapas',
  referencias: [
    {
      titulo:
        'An Introduction to Statistical Learning, seções 2.2 e 3.5 (PDF gratuito): k-NN, viés e variância, comparação com a regressão linear',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, capítulo 13: Prototype Methods and Nearest-Neighbors (PDF gratuito)',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo:
        'Pattern Recognition and Machine Learning, seção 2.5: Nonparametric Methods (PDF gratuito): de onde vêm as probabilidades do k-NN',
      fonte: 'Christopher Bishop',
      url: 'https://www.microsoft.com/en-us/research/people/cmbishop/prml-book/',
      idioma: 'en',
    },
    {
      titulo:
        'Probabilistic Machine Learning: An Introduction, capítulo 16: Exemplar-based Methods (PDF gratuito)',
      fonte: 'Kevin Murphy',
      url: 'https://probml.github.io/pml-book/book1.html',
      idioma: 'en',
    },
    {
      titulo: 'Nearest Neighbors, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/neighbors.html',
      idioma: 'en',
    },
    {
      titulo: 'Introduction to Machine Learning with Python, notebooks: o k-NN está no do capítulo 2',
      fonte: 'Andreas Müller e Sarah Guido',
      url: 'https://github.com/amueller/introduction_to_ml_with_python',
      idioma: 'en',
    },
    {
      titulo: 'Machine Learning with PyTorch and Scikit-Learn, notebooks: o k-NN está no do capítulo 3',
      fonte: 'Sebastian Raschka, Yuxi Liu e Vahid Mirjalili',
      url: 'https://github.com/rasbt/machine-learning-book',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the long page or its figures. Each read calls
  // the imported function again, because the bare name resolves to the import and not to this
  // property. Spreading or copying the object reads the getter once and stores that result as a
  // plain value.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Importers share this single object. Its teoria has no setter, so assigning to it from module
 * code throws a TypeError.
 */
export default topico;
