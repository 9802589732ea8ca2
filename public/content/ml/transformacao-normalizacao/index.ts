/*
 * Gathers the pieces of one lesson into a single `Topico` object and exports it as the default.
 * The theory, exercises and questions come from sibling modules and the guided project from
 * another folder; only the titles, identifiers and reading list are written here. The exercises
 * and questions are passed on as loaded, whereas the theory is produced when it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/transformacao-normalizacao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The `Topico` annotation makes the compiler check the fields here, next to the data. The project
 * title states the number of stages as text, so it does not follow changes in `projeto`.
 */
const topico: Topico = {
  id: 'transformacao-normalizacao',
  titulo: 'Transformação, codificação e normalização',
  grupo: 'Preparação dos dados',
  labs: ['codificacao-normalizacao'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: prepare os dados de risco de falha de motores elétricos, em 8 etapas',
  referencias: [
    {
      titulo: 'Dados numéricos: normalização',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/numerical-data/normalization?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Dados categóricos: vocabulário e codificação one-hot',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/categorical-data/one-hot-encoding?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Preprocessing data, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/preprocessing.html',
      idioma: 'en',
    },
    {
      titulo: 'Pipelines and composite estimators, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/compose.html',
      idioma: 'en',
    },
    {
      titulo: 'Compare the effect of different scalers on data with outliers',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/auto_examples/preprocessing/plot_all_scaling.html',
      idioma: 'en',
    },
    {
      titulo: 'An Analysis of Transformations: o artigo da Box-Cox',
      fonte: 'Box e Cox, Journal of the Royal Statistical Society B, 1964',
      url: 'https://doi.org/10.1111/j.2517-6161.1964.tb00553.x',
      idioma: 'en',
    },
    {
      titulo:
        'A New Family of Power Transformations to Improve Normality or Symmetry: o artigo da Yeo-Johnson',
      fonte: 'Yeo e Johnson, Biometrika, 2000',
      url: 'https://doi.org/10.1093/biomet/87.4.954',
      idioma: 'en',
    },
    {
      titulo: 'Feature Engineering and Selection, capítulo 6: Engineering Numeric Predictors',
      fonte: 'Max Kuhn e Kjell Johnson',
      url: 'https://feat.engineering/06-Engineering_Numeric_Predictors.html',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the page or draw its figures. The work happens
  // on each read of the property and nothing is cached here; code that needs the text repeatedly
  // should keep the result. Copying the object with a spread would also trigger the read and store
  // a plain string.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
