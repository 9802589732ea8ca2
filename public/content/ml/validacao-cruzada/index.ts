/*
 * Gathers the cross-validation topic into one Topico object, which is the module's default export.
 * The exercises, the questions and the guided Python project are imported ready-made and attached
 * as they are, while the theory is produced by a function that runs when the property is read. The
 * titles and the list of references are written here directly.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/validacao-cruzada';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check the object against Topico. The same string serves as the
 * topic's id and as the entry in labs, but they are separate fields, so renaming one does not
 * change the other.
 */
const topico: Topico = {
  id: 'validacao-cruzada',
  titulo: 'Holdout, validação cruzada e bootstrapping',
  grupo: 'Avaliação e validação',
  labs: ['validacao-cruzada'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: valide uma frota de bombas, em 8 etapas',
  referencias: [
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 5: Resampling Methods (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, seções 7.10 a 7.12 (PDF gratuito): validação cruzada, bootstrap e o que a nota estima',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo: 'Cross-validation: evaluating estimator performance, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/cross_validation.html',
      idioma: 'en',
    },
    {
      titulo: 'Common pitfalls and recommended practices: Data leakage, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/common_pitfalls.html#data-leakage',
      idioma: 'en',
    },
    {
      titulo: 'Cross-validation: what does it estimate and how well does it do it? (2023)',
      fonte: 'Bates, Hastie e Tibshirani, Journal of the American Statistical Association',
      url: 'https://arxiv.org/abs/2104.00673',
      idioma: 'en',
    },
    {
      titulo: 'Inference for the Generalization Error (2003): a origem do t corrigido',
      fonte: 'Nadeau e Bengio, Machine Learning',
      url: 'https://doi.org/10.1023/A:1024068626366',
      idioma: 'en',
    },
    {
      titulo:
        'Cross-validation strategies for data with temporal, spatial, hierarchical, or phylogenetic structure (2017)',
      fonte: 'Roberts e outros, Ecography',
      url: 'https://doi.org/10.1111/ecog.02881',
      idioma: 'en',
    },
    {
      titulo: 'Leakage and the reproducibility crisis in machine-learning-based science (2023)',
      fonte: 'Kapoor e Narayanan, Patterns',
      url: 'https://doi.org/10.1016/j.patter.2023.100804',
      idioma: 'en',
    },
  ],
  // As a getter, this delays the call to teoria until someone reads the property, so importing the
  // topic does not build the theory text. Nothing is stored here, so each read calls the function
  // again. Copying the object with a spread also counts as a read and leaves a plain value in the
  // copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
