/*
 * Assembles the linear regression topic as a single object for the rest of the program to import.
 * The project, the exercises and the questions are imported values that go into the object
 * unchanged, while the theory page arrives as a function and is exposed through a getter. Reading
 * that property is therefore what builds the HTML; importing the topic does not. The reading list
 * and the titles are written in place, so they are the only content here that does not come from a
 * sibling module or the project.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/regressao-linear';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation makes the compiler reject a missing or misspelled field at this spot
 * instead of where the topic is used. The same text serves as id and as the entry in labs, but the
 * two are independent strings, so renaming one leaves the other behind. The count in
 * tituloDesafios, 8 etapas, is also typed by hand and does not follow projeto: adding or removing
 * a step there means editing this title too. Entries in referencias keep their array order, and
 * idioma gives the language of the linked material, not that of its title here.
 */
const topico: Topico = {
  id: 'regressao-linear',
  titulo: 'Regressão Linear',
  grupo: 'Supervisionados',
  labs: ['regressao-linear'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: do dado à decisão, em 8 etapas',
  referencias: [
    {
      titulo: 'Regressão linear, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/linear-regression?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 3: Linear Regression (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Ordinary Least Squares, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/linear_model.html#ordinary-least-squares',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, capítulo 3: Linear Methods for Regression (PDF gratuito): Gauss-Markov, Ridge e Lasso',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo:
        'Pattern Recognition and Machine Learning, capítulo 3: Linear Models for Regression (PDF gratuito): geometria, viés e variância, versão bayesiana',
      fonte: 'Christopher Bishop',
      url: 'https://www.microsoft.com/en-us/research/people/cmbishop/prml-book/',
      idioma: 'en',
    },
    {
      titulo:
        'Hands-On Machine Learning, notebook do capítulo 4: Training Models, com equação normal, gradiente descendente, Ridge, Lasso e Elastic Net',
      fonte: 'Aurélien Géron',
      url: 'https://github.com/ageron/handson-ml3/blob/main/04_training_linear_models.ipynb',
      idioma: 'en',
    },
  ],
  // Inside the body, teoria is the imported function, not this property, because a bare name never
  // resolves to a member of the object; writing this.teoria instead would recurse until the stack
  // overflows. Nothing is cached, so two reads run the whole template twice, and a caller that
  // needs the text repeatedly should keep the result. Spreading the object or passing it to
  // Object.assign also reads the getter, and the copy then holds a fixed result instead of
  // building one on demand. An error thrown while the page is built surfaces at the read, not at
  // import.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * A module is evaluated once, so importers that load this same module receive the same object, and
 * a change made to it by one of them is visible to the others.
 */
export default topico;
