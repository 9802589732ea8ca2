/*
 * Assembles the sequence topic into one Topico object: its identity and labs, the guided project,
 * reading references, theory, exercises and questions. The content itself comes from sibling
 * modules and the project module; only the titles and references are written here. The object is
 * the default export, so whoever loads the topic gets all parts from a single import.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/rnn-sequencias';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

const topico: Topico = {
  id: 'rnn-sequencias',
  titulo: 'Sequências: RNN, LSTM e GRU',
  grupo: 'Arquiteturas',
  labs: ['sigmoide'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: a célula conferida, a contagem de parâmetros, o gradiente que some ou explode no tempo, a esteira da LSTM, janelas e corte no tempo, a RNN contra as linhas de base, a ordem e o preenchimento com máscara, em 8 etapas',
  referencias: [
    {
      titulo: 'Understanding LSTM Networks: a LSTM desenhada, um portão por vez',
      fonte: 'Christopher Olah',
      url: 'https://colah.github.io/posts/2015-08-Understanding-LSTMs/',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning, capítulo Recurrent Neural Networks (livro interativo e gratuito)',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_recurrent-neural-networks/index.html',
      idioma: 'en',
    },
    {
      titulo:
        'The Unreasonable Effectiveness of Recurrent Neural Networks: redes que escrevem letra por letra',
      fonte: 'Andrej Karpathy',
      url: 'https://karpathy.github.io/2015/05/21/rnn-effectiveness/',
      idioma: 'en',
    },
    {
      titulo: 'torch.nn.LSTM: as fórmulas, os formatos e os nomes dos pesos',
      fonte: 'Documentação do PyTorch',
      url: 'https://docs.pytorch.org/docs/stable/generated/torch.nn.LSTM.html',
      idioma: 'en',
    },
    {
      titulo: 'On the difficulty of training Recurrent Neural Networks (ICML 2013)',
      fonte: 'Pascanu, Mikolov e Bengio',
      url: 'https://arxiv.org/abs/1211.5063',
      idioma: 'en',
    },
    {
      titulo: 'Mamba: Linear-Time Sequence Modeling with Selective State Spaces (2023)',
      fonte: 'Gu e Dao',
      url: 'https://arxiv.org/abs/2312.00752',
      idioma: 'en',
    },
  ],
  // A getter, so teoria() runs when the property is read and not while this module loads. Each
  // read calls it again, and copying the object with a spread also triggers it, so keep the result
  // if it is needed more than once. The exercises and questions, by contrast, are the imported
  // values themselves.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
