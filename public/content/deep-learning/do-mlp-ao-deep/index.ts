/*
 * Assembles the lesson as one Topico object: identification, theory, exercises, questions, guided
 * project and reading list. The project module plays two parts, since its default export supplies
 * the practical challenges here and its medidas supply the numbers shown in the theory and
 * figures. Theory is built when someone reads it, while exercises and questions are plain
 * references ready once the module has loaded.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/do-mlp-ao-deep';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The title of the challenges names eight subjects and says "8 etapas", so it has to be kept in
 * step with projeto by hand. The closing section of the theory refers to several of these readings
 * by title or author, so removing one here leaves that text pointing at nothing.
 */
const topico: Topico = {
  id: 'do-mlp-ao-deep',
  titulo: 'Do perceptron ao MLP profundo',
  grupo: 'Fundamentos',
  labs: ['neuronio'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: camadas e parâmetros, o colapso sem ativação, a largura mínima para uma curva, profundidade contra largura, o gradiente que some, a softmax estável, ReLU morta e MLP contra boosting, em 8 etapas',
  referencias: [
    {
      titulo: 'Redes neurais, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/neural-networks?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Neural Networks, série de vídeos',
      fonte: '3Blue1Brown',
      url: 'https://www.3blue1brown.com/topics/neural-networks',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning, capítulo Multilayer Perceptrons',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_multilayer-perceptrons/index.html',
      idioma: 'en',
    },
    {
      titulo: 'Build the Neural Network, nos tutoriais',
      fonte: 'PyTorch',
      url: 'https://pytorch.org/tutorials/beginner/basics/buildmodel_tutorial.html',
      idioma: 'en',
    },
    {
      titulo: 'Deep Learning, capítulo 6: Deep Feedforward Networks',
      fonte: 'Goodfellow, Bengio e Courville',
      url: 'https://www.deeplearningbook.org/contents/mlp.html',
      idioma: 'en',
    },
    {
      titulo: 'Why do tree-based models still outperform deep learning on tabular data?',
      fonte: 'Grinsztajn, Oyallon e Varoquaux (NeurIPS 2022)',
      url: 'https://arxiv.org/abs/2207.08815',
      idioma: 'en',
    },
  ],
  // A getter delays the work: importing the topic does not build the page, and the text and its
  // figures are generated when the property is read. Nothing is cached here, so each read runs
  // teoria() again. Code that copies the object by spreading it also triggers the getter and keeps
  // the resulting string.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
