/*
 * Assembles the data-cleaning topic into one object and exports it as default. The theory,
 * exercises, quiz and guided project come from their own modules, and what is written here is the
 * identification, the titles and the reading list. Exercises and questions are ready at import,
 * while the theory is built on demand.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/limpeza-dados';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project's default export goes in whole as the lab challenges, and its step count is repeated
 * as text in tituloDesafios, so the two must be kept in step. The closing section of the theory
 * cites several of these references by author, so removing one here leaves a mention there without
 * its link.
 */
const topico: Topico = {
  id: 'limpeza-dados',
  titulo: 'Limpeza e preparação de dados',
  grupo: 'Preparação dos dados',
  labs: ['limpeza-dados'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: limpe uma base de anúncios de aluguel, em 8 etapas',
  referencias: [
    {
      titulo: 'Imputation of missing values, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/impute.html',
      idioma: 'en',
    },
    {
      titulo: 'Common pitfalls: data leakage, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/common_pitfalls.html#data-leakage',
      idioma: 'en',
    },
    {
      titulo: 'Working with missing data, no guia do usuário',
      fonte: 'pandas',
      url: 'https://pandas.pydata.org/docs/user_guide/missing_data.html',
      idioma: 'en',
    },
    {
      titulo: 'Flexible Imputation of Missing Data (livro gratuito na web)',
      fonte: 'Stef van Buuren',
      url: 'https://stefvanbuuren.name/fimd/',
      idioma: 'en',
    },
    {
      titulo: 'Feature Engineering and Selection, capítulo 8: Handling Missing Data (livro gratuito na web)',
      fonte: 'Max Kuhn e Kjell Johnson',
      url: 'http://www.feat.engineering/',
      idioma: 'en',
    },
    {
      titulo: 'Inference and Missing Data (1976), o artigo que deu nome aos mecanismos',
      fonte: 'Donald Rubin, Biometrika',
      url: 'https://doi.org/10.1093/biomet/63.3.581',
      idioma: 'en',
    },
    {
      titulo: 'Benchmarking missing-values approaches for predictive models on health databases (2022)',
      fonte: 'Perez-Lebel e outros, GigaScience',
      url: 'https://arxiv.org/abs/2202.10580',
      idioma: 'en',
    },
    {
      titulo: "What's a good imputation to predict with missing values? (2021)",
      fonte: 'Le Morvan e outros, NeurIPS',
      url: 'https://arxiv.org/abs/2106.00311',
      idioma: 'en',
    },
  ],
  // A getter, so the page and its figures are built when the property is read, not when the module
  // loads. The result is not kept: each read calls teoria() again, and copying the object with a
  // spread reads it once and stores the finished value. Inside, teoria is the imported function,
  // not this property.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
