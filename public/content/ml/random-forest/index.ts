/*
 * Gathers the theory, exercises, questions and guided project of the random forest topic into one
 * object, together with its title, group, lab and reading list, and exports it as the default.
 * Exercises, questions and project are plain references to imported values, while the theory is
 * produced by a function call each time the property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/random-forest';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The `Topico` annotation makes the compiler check the whole shape here. The project title states
 * 8 stages as fixed text, so it must be edited if the imported project gains or loses one. Each
 * reference carries its own language code, since the list mixes Portuguese and English sources.
 */
const topico: Topico = {
  id: 'random-forest',
  titulo: 'Random Forest',
  grupo: 'Supervisionados',
  labs: ['voto-majoritario'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: do dado à decisão, em 8 etapas',
  referencias: [
    {
      titulo: 'Florestas de decisão',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/decision-forests?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo:
        'An Introduction to Statistical Learning, capítulo 8: Tree-Based Methods (PDF gratuito), sobre bagging e random forests',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Ensembles, no guia do usuário: random forests',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/ensemble.html',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, capítulo 15: Random Forests (PDF gratuito): variância de árvores correlacionadas, out-of-bag, importância e proximidade',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo: 'Random Forests (2001), o artigo que apresentou o método',
      fonte: 'Leo Breiman, Machine Learning',
      url: 'https://doi.org/10.1023/A:1010933404324',
      idioma: 'en',
    },
    {
      titulo: 'Hands-On Machine Learning, notebook do capítulo 7: Ensemble Learning and Random Forests',
      fonte: 'Aurélien Géron',
      url: 'https://github.com/ageron/handson-ml3/blob/main/07_ensemble_learning_and_random_forests.ipynb',
      idioma: 'en',
    },
  ],
  // A getter delays `teoria()` until someone reads the property, so importing this module does not
  // build the theory text. Nothing is cached here: each read calls the function again. Copying the
  // object with a spread also triggers the call and freezes its result in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
