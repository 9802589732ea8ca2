/*
 * Assembles the lesson on hyperparameter tuning into a single `Topico` object and exports it as
 * the default. Theory, exercises, questions and the guided project are written in their own
 * modules, and this one joins them with the title, the group, the lab and the reading list.
 * Exercises and questions are ready values taken at import, whereas the theory is produced only
 * when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/ajuste-hiperparametros';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check the whole object against `Topico`. The "8 etapas" in
 * `tituloDesafios` is plain text, not derived from `projeto`, so adding or removing a step there
 * means editing this title as well.
 */
const topico: Topico = {
  id: 'ajuste-hiperparametros',
  titulo: 'Ajuste de hiperparâmetros',
  grupo: 'Avaliação e validação',
  labs: ['grid-vs-random'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: ajuste um modelo de cancelamento de assinantes, em 8 etapas',
  referencias: [
    {
      titulo: 'Tuning the hyper-parameters of an estimator, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/grid_search.html',
      idioma: 'en',
    },
    {
      titulo: 'Random Search for Hyper-Parameter Optimization (JMLR, 2012)',
      fonte: 'Bergstra e Bengio',
      url: 'https://jmlr.org/papers/v13/bergstra12a.html',
      idioma: 'en',
    },
    {
      titulo: 'Nested versus non-nested cross-validation: um exemplo com código',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/auto_examples/model_selection/plot_nested_cross_validation_iris.html',
      idioma: 'en',
    },
    {
      titulo: 'Documentação do Optuna: tutoriais, amostradores e poda',
      fonte: 'Optuna',
      url: 'https://optuna.readthedocs.io/en/stable/',
      idioma: 'en',
    },
    {
      titulo: 'Tunability: Importance of Hyperparameters of Machine Learning Algorithms (JMLR, 2019)',
      fonte: 'Probst, Boulesteix e Bischl',
      url: 'https://jmlr.org/papers/v20/18-444.html',
      idioma: 'en',
    },
    {
      titulo: 'Automated Machine Learning (2019), capítulo 1: Hyperparameter Optimization (acesso aberto)',
      fonte: 'Feurer e Hutter',
      url: 'https://doi.org/10.1007/978-3-030-05318-5_1',
      idioma: 'en',
    },
    {
      titulo: 'Hyperband: A Novel Bandit-Based Approach to Hyperparameter Optimization (JMLR, 2018)',
      fonte: 'Li, Jamieson, DeSalvo, Rostamizadeh e Talwalkar',
      url: 'https://jmlr.org/papers/v18/16-558.html',
      idioma: 'en',
    },
    {
      titulo: 'Optuna: A Next-generation Hyperparameter Optimization Framework (KDD, 2019)',
      fonte: 'Akiba, Sano, Yanase, Ohta e Koyama',
      url: 'https://arxiv.org/abs/1907.10902',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the theory. The work happens on reading the
  // property and is repeated on each read, because nothing is stored; spreading or copying the
  // object also triggers it. Inside the body, `teoria` is the imported function and not this
  // property, so there is no recursion.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
