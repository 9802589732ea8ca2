/*
 * Assembles the decision tree lesson into one default-exported object, joining its own title,
 * group and reading list with the guided project, exercises, quiz and theory text that the
 * imported modules supply. Exercises, quiz and project are plain values, ready once those modules
 * have loaded. The theory is the exception: its HTML is built only when the property is read, so
 * importing the lesson does not pay for the tables and figures in it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/arvore-decisao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation makes the compiler check this literal, so a missing or misspelled field
 * fails here and not at a reader of the lesson. The labs entry and the id are plain strings, so a
 * typo in either still compiles. Each reference states its language in idioma, 'pt' or 'en',
 * separately from the title, which may be in Portuguese even when the work is in English.
 */
const topico: Topico = {
  id: 'arvore-decisao',
  titulo: 'Árvore de Decisão',
  grupo: 'Supervisionados',
  labs: ['arvore-impureza'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: do dado à decisão, em 8 etapas',
  referencias: [
    {
      titulo: 'Árvores de decisão, no curso Florestas de decisão',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/decision-forests/decision-trees?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 8: Tree-Based Methods (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Decision Trees, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/tree.html',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, seção 9.2: Tree-Based Methods (PDF gratuito): CART, impurezas, poda por custo-complexidade e valores ausentes',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo: 'Pattern Recognition and Machine Learning, seção 14.4: Tree-based Models (PDF gratuito)',
      fonte: 'Christopher Bishop',
      url: 'https://www.microsoft.com/en-us/research/people/cmbishop/prml-book/',
      idioma: 'en',
    },
    {
      titulo: 'Hands-On Machine Learning, notebook do capítulo 6: Decision Trees',
      fonte: 'Aurélien Géron',
      url: 'https://github.com/ageron/handson-ml3/blob/main/06_decision_trees.ipynb',
      idioma: 'en',
    },
  ],
  // A getter keeps the property looking like a plain value to readers while delaying the work
  // until access. Nothing is cached: two reads run the builder twice and give two equal results,
  // so a caller that needs the text repeatedly should keep it in a variable. Copying the object
  // with spread reads the getter once and freezes the result into an ordinary property.
  get teoria() {
    // The name here resolves to the imported function, not to this property, because a getter adds
    // no binding to its own scope. The call is therefore not recursive; writing this.teoria would
    // be.
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
