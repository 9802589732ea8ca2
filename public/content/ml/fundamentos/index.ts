/*
 * Gathers the fundamentals topic into one Topico object: its title and group, its lab, the guided
 * project, the reading list, the theory, the exercises and the questions. The long content comes
 * from neighbouring modules and is only joined here.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/fundamentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project comes from the same module that supplies medidas to the figures. The "8 etapas" in
 * tituloDesafios is typed text, so it has to be kept in step with the project by hand.
 */
const topico: Topico = {
  id: 'fundamentos',
  titulo: 'Fundamentos de ML',
  grupo: 'Primeiros passos',
  labs: ['supervisionado-vs-nao'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: do laudo ao modelo de peças rejeitadas numa fábrica de cerâmica, em 8 etapas',
  referencias: [
    {
      titulo: 'Introdução ao machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/intro-to-ml?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 2: Statistical Learning (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Cross-industry standard process for data mining (CRISP-DM)',
      fonte: 'Wikipedia',
      url: 'https://en.wikipedia.org/wiki/Cross-industry_standard_process_for_data_mining',
      idioma: 'en',
    },
    {
      titulo: 'Getting Started, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/getting_started.html',
      idioma: 'en',
    },
    {
      titulo: 'The Lack of A Priori Distinctions Between Learning Algorithms: o teorema no free lunch',
      fonte: 'David Wolpert, Neural Computation, 1996',
      url: 'https://doi.org/10.1162/neco.1996.8.7.1341',
      idioma: 'en',
    },
    {
      titulo: 'Failing Loudly: An Empirical Study of Methods for Detecting Dataset Shift',
      fonte: 'Rabanser, Günnemann e Lipton, NeurIPS 2019',
      url: 'https://arxiv.org/abs/1810.11953',
      idioma: 'en',
    },
    {
      titulo: 'Pervasive Label Errors in Test Sets Destabilize Machine Learning Benchmarks',
      fonte: 'Northcutt, Athalye e Mueller, NeurIPS 2021',
      url: 'https://arxiv.org/abs/2103.14749',
      idioma: 'en',
    },
  ],
  // A getter, so teoria() runs when the property is read and not when this module loads. Nothing
  // is cached: each read calls it again, and spreading the topic into another object calls it once
  // and stores the result as a plain value.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
