/*
 * Assembles the overfitting lesson into one Topico object, the module's default export. Exercises,
 * questions and the guided project are plain values, ready once their modules have been imported.
 * The theory is the exception: a getter calls its builder when the property is read, so importing
 * the topic does not build the lesson body. The project module also feeds the theory text with its
 * measurements, so a change there can reach both the challenges and the prose.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/overfitting';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The step count in tituloDesafios is typed by hand and not taken from projeto, so adding or
 * removing a project step means editing this title too. Each entry in referencias carries its own
 * idioma, which follows the language of the linked material and not that of the lesson: the Google
 * course is 'pt', the others are 'en'.
 */
const topico: Topico = {
  id: 'overfitting',
  titulo: 'Overfitting e curvas de aprendizado',
  grupo: 'Avaliação e validação',
  labs: ['complexidade'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: diagnostique os modelos de uma metalúrgica, em 8 etapas',
  referencias: [
    {
      titulo:
        'An Introduction to Statistical Learning, capítulos 2 e 6 (PDF gratuito): viés e variância; Ridge e Lasso',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo:
        'The Elements of Statistical Learning, capítulo 7: Model Assessment and Selection (PDF gratuito)',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo:
        'Pattern Recognition and Machine Learning, seção 3.2: The Bias-Variance Decomposition (PDF gratuito)',
      fonte: 'Christopher Bishop',
      url: 'https://www.microsoft.com/en-us/research/people/cmbishop/prml-book/',
      idioma: 'en',
    },
    {
      titulo: 'Overfitting, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/overfitting/overfitting?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Validation curves: plotting scores to evaluate models, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/learning_curve.html',
      idioma: 'en',
    },
    {
      titulo:
        'Reconciling modern machine-learning practice and the classical bias–variance trade-off (2019): o artigo da dupla descida',
      fonte: 'Belkin, Hsu, Ma e Mandal',
      url: 'https://arxiv.org/abs/1812.11118',
      idioma: 'en',
    },
    {
      titulo: 'Understanding Deep Learning (Still) Requires Rethinking Generalization (2021)',
      fonte: 'Zhang, Bengio, Hardt, Recht e Vinyals, Communications of the ACM',
      url: 'https://cacm.acm.org/research/understanding-deep-learning-still-requires-rethinking-generalization/',
      idioma: 'en',
    },
    {
      titulo: 'Deep Double Descent: Where Bigger Models and More Data Hurt (2020)',
      fonte: 'Nakkiran e outros, ICLR',
      url: 'https://arxiv.org/abs/1912.02292',
      idioma: 'en',
    },
  ],
  // As a getter, this still reads like an ordinary property, topico.teoria without parentheses.
  // Spreading or serialising the object reads it too, which runs the builder at that moment and
  // leaves a fixed value in the copy.
  get teoria() {
    // The name resolves to the imported function and not to this property, so there is no
    // recursion. Nothing is cached: two reads run the whole template twice.
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
