/*
 * Gathers the theory, exercises, questions and guided project of the PyTorch lesson into one
 * Topico object, the default export. Nothing is computed here apart from the theory, which is
 * produced by a function call when the property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/pytorch-essencial';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check every property against Topico. The project comes from
 * the same module that supplies the measurements drawn in the accuracy figure, so the challenges
 * and that figure share a source. The summary in tituloDesafios, with its count of 8 steps, is
 * plain text and does not follow changes in the project.
 */
const topico: Topico = {
  id: 'pytorch-essencial',
  titulo: 'PyTorch essencial',
  grupo: 'Fundamentos',
  labs: ['backprop-passos'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o broadcasting silencioso, os limites de cada dtype, nn.Linear, nn.Sequential e state_dict, o gradiente que acumula, o DataLoader, o laço de cinco passos, o shuffle e train()/eval(), em 8 etapas',
  referencias: [
    {
      titulo: 'Learn the Basics: tensores, autograd, modelos e o laço de treino',
      fonte: 'Documentação do PyTorch',
      url: 'https://docs.pytorch.org/tutorials/beginner/basics/intro.html',
      idioma: 'en',
    },
    {
      titulo: 'Autograd mechanics: como o grafo é gravado, e os modos que desligam a gravação',
      fonte: 'Documentação do PyTorch',
      url: 'https://docs.pytorch.org/docs/stable/notes/autograd.html',
      idioma: 'en',
    },
    {
      titulo: 'Automatic Mixed Precision: autocast e GradScaler',
      fonte: 'Documentação do PyTorch',
      url: 'https://docs.pytorch.org/docs/stable/amp.html',
      idioma: 'en',
    },
    {
      titulo: 'micrograd: um autograd de escalares em cerca de cem linhas',
      fonte: 'Andrej Karpathy',
      url: 'https://github.com/karpathy/micrograd',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning, seção 2.5: Automatic Differentiation (livro aberto)',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_preliminaries/autograd.html',
      idioma: 'en',
    },
    {
      titulo: 'PyTorch internals: o que há por dentro de um tensor',
      fonte: 'Edward Z. Yang',
      url: 'https://blog.ezyang.com/2019/05/pytorch-internals/',
      idioma: 'en',
    },
    {
      titulo: 'Mixed Precision Training (ICLR 2018)',
      fonte: 'Micikevicius, Narang, Alben e outros',
      url: 'https://arxiv.org/abs/1710.03740',
      idioma: 'en',
    },
  ],
  // A getter, so importing this module does not build the theory. Each read calls the function
  // again, since no result is stored here; code that needs the value several times can keep it in
  // a variable.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
