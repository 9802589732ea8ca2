/*
 * Assembles the `treinamento` topic as a single `Topico` object. The metadata, the lab name and
 * the reading list are written in place, while the guided project, the exercises, the questions
 * and the lesson text come from neighbouring modules. Exercises and questions are passed on as
 * ready arrays, but the lesson text sits behind a getter, so its HTML is produced when a consumer
 * reads the property.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/treinamento';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check the whole shape here, where a missing field is easy to
 * trace. `tituloDesafios` describes the project in prose, including its 8 steps, so it has to be
 * edited by hand whenever `projeto` gains or loses one.
 */
const topico: Topico = {
  id: 'treinamento',
  titulo: 'Treinando redes: lotes, otimizadores e estabilidade',
  grupo: 'Fundamentos',
  labs: ['otimizadores'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: a escala do sinal com cada inicialização, a simetria dos pesos iguais, SGD, momento e Adam, o lote e a taxa, a agenda da taxa, a normalização de lote e a leitura das curvas de loss, em 8 etapas',
  referencias: [
    {
      titulo: 'Adam: A Method for Stochastic Optimization (2015)',
      fonte: 'Kingma e Ba',
      url: 'https://arxiv.org/abs/1412.6980',
      idioma: 'en',
    },
    {
      titulo: 'Delving Deep into Rectifiers (2015): a inicialização de He está na seção 2.2',
      fonte: 'He, Zhang, Ren e Sun',
      url: 'https://arxiv.org/abs/1502.01852',
      idioma: 'en',
    },
    {
      titulo:
        'Batch Normalization: Accelerating Deep Network Training by Reducing Internal Covariate Shift (2015)',
      fonte: 'Ioffe e Szegedy',
      url: 'https://arxiv.org/abs/1502.03167',
      idioma: 'en',
    },
    {
      titulo: 'Accurate, Large Minibatch SGD (2017): a taxa proporcional ao lote e o warmup',
      fonte: 'Goyal e colegas',
      url: 'https://arxiv.org/abs/1706.02677',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning, capítulo Optimization Algorithms',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_optimization/index.html',
      idioma: 'en',
    },
    {
      titulo: 'A Recipe for Training Neural Networks (2019)',
      fonte: 'Andrej Karpathy',
      url: 'https://karpathy.github.io/2019/04/25/recipe/',
      idioma: 'en',
    },
    {
      titulo: 'torch.optim: os otimizadores e as agendas da taxa de aprendizado',
      fonte: 'PyTorch',
      url: 'https://pytorch.org/docs/stable/optim.html',
      idioma: 'en',
    },
  ],
  // Importing the topic does not build the page; each read of the property does, and nothing is
  // cached. Keep a reference to the string if it is needed repeatedly. Spreading or copying this
  // object with `Object.assign` runs the getter once and leaves a plain string in the copy.
  get teoria() {
    // `teoria` here is the imported function, not the property being defined: property names are
    // not in scope inside a getter, so this does not recurse.
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
