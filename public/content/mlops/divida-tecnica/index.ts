/*
 * Gathers the pieces of one topic, its theory, exercises, questions, guided project and reading
 * list, into a single object and exports it as the default. The object is almost entirely plain
 * data; the theory is the exception, built by a function when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/divida-tecnica';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The type annotation makes the compiler check the shape here, next to the data, rather than where
 * the topic is used.
 */
const topico: Topico = {
  id: 'divida-tecnica',
  titulo: 'Dívida técnica e arquitetura de sistemas de ML',
  grupo: 'Operação',
  labs: ['exploracao'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: features entrelaçadas, features que não pagam o aluguel, dependências de dados, a cascata de correção, o consumidor não declarado, o laço de feedback, as flags mortas e o relatório antes e depois, em 8 etapas',
  referencias: [
    {
      titulo: 'Hidden Technical Debt in Machine Learning Systems',
      fonte: 'Sculley e colegas, NeurIPS 2015',
      url: 'https://papers.nips.cc/paper/5656-hidden-technical-debt-in-machine-learning-systems',
      idioma: 'en',
    },
    {
      titulo: 'Machine Learning: The High-Interest Credit Card of Technical Debt',
      fonte: 'Sculley e colegas, workshop SE4ML, 2014',
      url: 'https://research.google/pubs/machine-learning-the-high-interest-credit-card-of-technical-debt/',
      idioma: 'en',
    },
    {
      titulo: 'Rules of Machine Learning: Best Practices for ML Engineering',
      fonte: 'Martin Zinkevich, Google',
      url: 'https://developers.google.com/machine-learning/guides/rules-of-ml',
      idioma: 'en',
    },
    {
      titulo:
        'The Selective Labels Problem: Evaluating Algorithmic Predictions in the Presence of Unobservables',
      fonte: 'Lakkaraju, Kleinberg, Leskovec, Ludwig e Mullainathan, KDD 2017',
      url: 'https://doi.org/10.1145/3097983.3098066',
      idioma: 'en',
    },
    {
      titulo: 'In the Matter of Knight Capital Americas LLC: a decisão sobre o incidente de 2012 (PDF)',
      fonte: 'U.S. Securities and Exchange Commission (SEC), 2013',
      url: 'https://www.sec.gov/litigation/admin/2013/34-70694.pdf',
      idioma: 'en',
    },
    {
      titulo: 'Technical Debt',
      fonte: 'Martin Fowler',
      url: 'https://martinfowler.com/bliki/TechnicalDebt.html',
      idioma: 'en',
    },
  ],
  // A getter delays the call until the property is read, so importing the topic does not build the
  // theory. Nothing is cached here: every read calls teoria again.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Importers share this one object. Copying it with a spread would run the getter at once and store
 * its result as an ordinary value.
 */
export default topico;
