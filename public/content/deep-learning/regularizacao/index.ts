/*
 * Assembles the regularization topic from its parts: theory, exercises, questions and the guided
 * project, plus the list of further reading. The exercises and questions are passed on as ready
 * arrays, while the theory is produced by a function call. The result is the default export, so
 * code that needs the topic has to import only this object.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/regularizacao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project enters as desafiosLab, and its title is written by hand, including the list of
 * subjects and the count of 8 steps, so it has to be edited when the project gains or loses a
 * step.
 */
const topico: Topico = {
  id: 'regularizacao',
  titulo: 'Regularização em redes neurais',
  grupo: 'Fundamentos',
  labs: ['complexidade'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o overfitting medido em rótulos trocados, a máscara do dropout invertido, dropout no treino, o U do weight decay, a distorção do L2 no Adam, a parada antecipada, o aumento que preserva o rótulo e a escolha honesta do modelo, em 8 etapas',
  referencias: [
    {
      titulo: 'Dive into Deep Learning: Dropout',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_multilayer-perceptrons/dropout.html',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning: Weight Decay',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_linear-regression/weight-decay.html',
      idioma: 'en',
    },
    {
      titulo: 'Dropout: A Simple Way to Prevent Neural Networks from Overfitting (JMLR, 2014)',
      fonte: 'Srivastava, Hinton, Krizhevsky, Sutskever e Salakhutdinov',
      url: 'https://jmlr.org/papers/v15/srivastava14a.html',
      idioma: 'en',
    },
    {
      titulo: 'Decoupled Weight Decay Regularization (2017): o artigo do AdamW',
      fonte: 'Loshchilov e Hutter',
      url: 'https://arxiv.org/abs/1711.05101',
      idioma: 'en',
    },
    {
      titulo:
        'Understanding Deep Learning Requires Rethinking Generalization (ICLR, 2017): redes que decoram rótulos sorteados',
      fonte: 'Zhang, Bengio, Hardt, Recht e Vinyals',
      url: 'https://arxiv.org/abs/1611.03530',
      idioma: 'en',
    },
    {
      titulo: 'torch.optim.AdamW, na documentação',
      fonte: 'PyTorch',
      url: 'https://docs.pytorch.org/docs/stable/generated/torch.optim.AdamW.html',
      idioma: 'en',
    },
    {
      titulo: 'Deep Learning, capítulo 7: Regularization for Deep Learning',
      fonte: 'Goodfellow, Bengio e Courville',
      url: 'https://www.deeplearningbook.org/contents/regularization.html',
      idioma: 'en',
    },
  ],
  // A getter postpones the call until someone reads the property, so importing the topic does not
  // build the theory text. Nothing is stored here: every read calls the function again, so a
  // caller that needs the text repeatedly should keep it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
