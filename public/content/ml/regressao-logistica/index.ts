/*
 * Gathers the lesson's theory, exercises, questions and guided project into one Topico object and
 * exports it as the default. The exercises, the questions and the project are taken as they are at
 * import time, while the theory is built when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/regressao-logistica';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The closing section of the theory sends readers to this reading list for its two textbooks, so
 * removing either of those entries would leave that text pointing at nothing. The number of stages
 * in tituloDesafios is typed by hand and has to match projeto.
 */
const topico: Topico = {
  id: 'regressao-logistica',
  titulo: 'Regressão Logística',
  grupo: 'Supervisionados',
  labs: ['sigmoide'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: do dado à decisão, em 8 etapas',
  referencias: [
    {
      titulo: 'Regressão logística, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/logistic-regression?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 4: Classification (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Logistic regression, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/linear_model.html#logistic-regression',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, seção 4.4: Logistic Regression (PDF gratuito): ajuste, inferência e comparação com a análise discriminante',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo:
        'Pattern Recognition and Machine Learning, seção 4.3: Probabilistic Discriminative Models (PDF gratuito): regressão logística e softmax',
      fonte: 'Christopher Bishop',
      url: 'https://www.microsoft.com/en-us/research/people/cmbishop/prml-book/',
      idioma: 'en',
    },
    {
      titulo:
        'Hands-On Machine Learning, notebook do capítulo 4: Training Models, com regressão logística e softmax',
      fonte: 'Aurélien Géron',
      url: 'https://github.com/ageron/handson-ml3/blob/main/04_training_linear_models.ipynb',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not run the fits and charts that the article calls for.
  // The body calls the imported function, not the property of the same name, so it does not
  // recurse. Each read builds the article again, since nothing is stored here; a caller that needs
  // it repeatedly should keep the string. Copying the object with spread also triggers the read
  // and leaves a plain string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
