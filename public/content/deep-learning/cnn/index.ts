/*
 * Assembles the lesson on convolutional networks into one Topico object, which is the default
 * export. The guided project, the exercises and the questions are attached as soon as the module
 * loads, while the theory text is built by calling teoria() at the moment the property is read.
 * The reading list is literal data kept here, and the closing section of the theory text refers
 * back to it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/cnn';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The title of the guided project promises 8 stages and names their subjects as fixed text, so it
 * has to be edited by hand when projeto changes. The theory text ends by saying that three texts
 * are in the reading list: the course notes, the guide to convolution arithmetic and the paper on
 * visualizing networks. Removing one of those from referencias leaves that section pointing at an
 * entry that does not exist.
 */
const topico: Topico = {
  id: 'cnn',
  titulo: 'Redes convolucionais (CNN)',
  grupo: 'Arquiteturas',
  labs: ['convolucao'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: a convolução com padding e stride, o filtro de borda, o mapa que anda junto e o pooling que esquece, os parâmetros do compartilhamento, o campo receptivo e uma CNN contra um MLP no mesmo problema, em 8 etapas',
  referencias: [
    {
      titulo: 'Convolutional Neural Networks, nas notas do curso CS231n',
      fonte: 'Universidade Stanford',
      url: 'https://cs231n.github.io/convolutional-networks/',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning, capítulo 7: Convolutional Neural Networks (livro aberto)',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_convolutional-neural-networks/index.html',
      idioma: 'en',
    },
    {
      titulo: 'Deep Residual Learning for Image Recognition (2015), o artigo da ResNet',
      fonte: 'He, Zhang, Ren e Sun',
      url: 'https://arxiv.org/abs/1512.03385',
      idioma: 'en',
    },
    {
      titulo: 'Transfer Learning for Computer Vision Tutorial',
      fonte: 'PyTorch',
      url: 'https://docs.pytorch.org/tutorials/beginner/transfer_learning_tutorial.html',
      idioma: 'en',
    },
    {
      titulo: 'A guide to convolution arithmetic for deep learning (2016)',
      fonte: 'Dumoulin e Visin',
      url: 'https://arxiv.org/abs/1603.07285',
      idioma: 'en',
    },
    {
      titulo: 'Visualizing and Understanding Convolutional Networks (ECCV 2014)',
      fonte: 'Zeiler e Fergus',
      url: 'https://arxiv.org/abs/1311.2901',
      idioma: 'en',
    },
  ],
  // The getter postpones building the HTML until topico.teoria is read, and it runs the builder
  // again on every read because nothing is cached here. Inside the body the bare name teoria is
  // the imported function and not this property, so the call does not recurse. Spreading the
  // object also triggers the getter, and the copy then holds the finished string instead of a
  // getter.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
