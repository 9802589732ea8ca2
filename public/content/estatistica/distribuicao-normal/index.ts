/*
 * Gathers the lesson's theory, exercises, questions and challenges into the single topic object
 * that the module exports, along with its title, group and reading list. Exercises and questions
 * are passed on as they are, while the theory is produced on demand.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/distribuicao-normal';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The challenge title states three warm-ups and eight project steps in plain text, so it has to be
 * updated by hand when either list changes. In desafiosLab the warm-ups come before the project.
 */
const topico: Topico = {
  id: 'distribuicao-normal',
  titulo: 'Distribuição normal e z-score',
  grupo: 'Probabilidade e distribuições',
  labs: ['curva-normal'],
  tituloDesafios: 'Desafios em Python: três aquecimentos e um projeto guiado de envase e oficina em 8 etapas',
  referencias: [
    {
      titulo: 'Distribuição normal',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Distribui%C3%A7%C3%A3o_normal',
      idioma: 'pt',
    },
    {
      titulo: 'Normal Distribution, no e-Handbook of Statistical Methods',
      fonte: 'NIST/SEMATECH',
      url: 'https://www.itl.nist.gov/div898/handbook/eda/section3/eda3661.htm',
      idioma: 'en',
    },
    {
      titulo: 'StandardScaler',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/generated/sklearn.preprocessing.StandardScaler.html',
      idioma: 'en',
    },
    {
      titulo: 'What Teachers Should Know About the Bootstrap (Hesterberg, 2015)',
      fonte: 'The American Statistician',
      url: 'https://doi.org/10.1080/00031305.2015.1089789',
      idioma: 'en',
    },
    {
      titulo: 'An Analysis of Variance Test for Normality (Shapiro e Wilk, 1965)',
      fonte: 'Biometrika',
      url: 'https://doi.org/10.1093/biomet/52.3-4.591',
      idioma: 'en',
    },
    {
      titulo: 'OpenIntro Statistics, 4ª edição',
      fonte: 'OpenIntro',
      url: 'https://www.openintro.org/book/os/',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the theory. teoria() runs again on every read,
  // and a caller that needs the result repeatedly should keep it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
