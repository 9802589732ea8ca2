/*
 * Assembles the backpropagation topic into a single object: metadata, labs, guided project,
 * reading list, theory, exercises and questions. The content comes from sibling modules and is
 * only wired together here. The theory is the one piece produced on demand, while the others are
 * plain values ready once the module loads.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/backpropagation';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The default export of the project module is the challenge set, and the same module's named
 * export medidas supplies the figures and the theory with numbers. Changing the project can
 * therefore change what the lesson says. The project title lists the stages and their count as
 * typed text, so it has to follow when a stage is added or removed.
 */
const topico: Topico = {
  id: 'backpropagation',
  titulo: 'Backpropagation e gradiente descendente',
  grupo: 'Fundamentos',
  labs: ['backprop-passos', 'otimizadores'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um autograd de bolso, diferenças finitas e o eps, o backward de um MLP conferido, o custo do numérico, MSE contra entropia cruzada, o limite da taxa de aprendizado, o ruído do mini-batch e a memória do backward, em 8 etapas',
  referencias: [
    {
      titulo: 'What is backpropagation really doing?, vídeo animado da série sobre redes neurais',
      fonte: '3Blue1Brown',
      url: 'https://www.3blue1brown.com/lessons/backpropagation',
      idioma: 'en',
    },
    {
      titulo:
        'The spelled-out intro to neural networks and backpropagation, aula em vídeo que constrói um autograd do zero',
      fonte: 'Andrej Karpathy',
      url: 'https://www.youtube.com/watch?v=VMj-3S1tku0',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning: Forward Propagation, Backward Propagation, and Computational Graphs',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_multilayer-perceptrons/backprop.html',
      idioma: 'en',
    },
    {
      titulo: 'A Gentle Introduction to torch.autograd, tutorial de diferenciação automática',
      fonte: 'PyTorch',
      url: 'https://docs.pytorch.org/tutorials/beginner/blitz/autograd_tutorial.html',
      idioma: 'en',
    },
    {
      titulo: 'Deep Learning, seção 6.5: Back-Propagation and Other Differentiation Algorithms',
      fonte: 'Goodfellow, Bengio e Courville',
      url: 'https://www.deeplearningbook.org/contents/mlp.html',
      idioma: 'en',
    },
    {
      titulo: 'Training Deep Nets with Sublinear Memory Cost (2016), o artigo do checkpointing',
      fonte: 'Chen, Xu, Zhang e Guestrin',
      url: 'https://arxiv.org/abs/1604.06174',
      idioma: 'en',
    },
  ],
  // A getter delays building the long HTML string and its figures until someone reads the
  // property, so importing the topic stays cheap. Nothing is cached: each read runs teoria again,
  // and so does spreading the object into another, since a spread evaluates getters.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Importers share this one object, so a change made to it by one of them would be seen by the
 * others.
 */
export default topico;
