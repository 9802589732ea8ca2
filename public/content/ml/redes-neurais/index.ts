/*
 * Gathers the neural networks topic into one object and exports it as the default. Exercises,
 * questions and the guided project are plain references to other modules, ready at import, while
 * the article is built when it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/redes-neurais';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * `desafiosLab` receives the default export of the project module whose `medidas` feed the article
 * and its figures, so text and project come from one source. The number of steps in
 * `tituloDesafios` is typed by hand and must follow the project.
 */
const topico: Topico = {
  id: 'redes-neurais',
  titulo: 'Redes Neurais (introdução)',
  grupo: 'Supervisionados',
  labs: ['neuronio'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: uma rede do zero em numpy, em 8 etapas',
  referencias: [
    {
      titulo: 'Redes neurais, no Curso intensivo de machine learning',
      fonte: 'Google for Developers',
      url: 'https://developers.google.com/machine-learning/crash-course/neural-networks?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Neural networks, série de vídeos',
      fonte: '3Blue1Brown',
      url: 'https://www.3blue1brown.com/topics/neural-networks',
      idioma: 'en',
    },
    {
      titulo: 'Playground: treine redes pequenas no navegador',
      fonte: 'TensorFlow',
      url: 'https://playground.tensorflow.org/',
      idioma: 'en',
    },
    {
      titulo: 'Neural network models (supervised), no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/neural_networks_supervised.html',
      idioma: 'en',
    },
    {
      titulo: 'Neural Networks and Deep Learning, capítulo 1 (livro gratuito)',
      fonte: 'Michael Nielsen',
      url: 'http://neuralnetworksanddeeplearning.com/chap1.html',
      idioma: 'en',
    },
    {
      titulo: 'Deep Learning, capítulo 6: Deep Feedforward Networks (livro gratuito)',
      fonte: 'Goodfellow, Bengio e Courville',
      url: 'https://www.deeplearningbook.org/contents/mlp.html',
      idioma: 'en',
    },
    {
      titulo: 'The Elements of Statistical Learning, capítulo 11: Neural Networks (PDF gratuito)',
      fonte: 'Hastie, Tibshirani e Friedman',
      url: 'https://hastie.su.domains/ElemStatLearn/',
      idioma: 'en',
    },
    {
      titulo: 'Hands-On Machine Learning, notebook do capítulo 10: Neural Networks with Keras',
      fonte: 'Aurélien Géron',
      url: 'https://github.com/ageron/handson-ml3/blob/main/10_neural_nets_with_keras.ipynb',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the article or its figures. Nothing is cached
  // here: a second read runs `teoria()` again. Copying the object with a spread would also run it
  // and leave a fixed string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
