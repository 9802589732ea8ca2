/*
 * Gathers the theory, exercises, questions and guided project of the embeddings lesson into one
 * Topico object and exports it as the default. The lists are built when their modules load and are
 * passed on by reference, while the theory is produced only when its property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/embeddings';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation makes the compiler check the fields here, at the definition. The labs are
 * referred to by id, as plain strings, so renaming one means updating this list too. The 8 steps
 * in tituloDesafios are fixed text and do not follow the length of projeto.
 */
const topico: Topico = {
  id: 'embeddings',
  titulo: 'Embeddings e similaridade',
  grupo: 'Fundamentos de LLM',
  labs: ['vetores-passos', 'similaridade'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: embeddings do zero (coocorrência, PPMI e SVD) contra TF-IDF numa busca de FAQ, em 8 etapas',
  referencias: [
    {
      titulo: 'Embeddings, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/embeddings?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Quickstart: embeddings de frases no seu computador',
      fonte: 'Sentence Transformers',
      url: 'https://www.sbert.net/docs/quickstart.html',
      idioma: 'en',
    },
    {
      titulo: 'MTEB Leaderboard: modelos de embedding comparados por tarefa e por idioma',
      fonte: 'Hugging Face',
      url: 'https://huggingface.co/spaces/mteb/leaderboard',
      idioma: 'en',
    },
    {
      titulo: 'MTEB: Massive Text Embedding Benchmark',
      fonte: 'Muennighoff, Tazi, Magne e Reimers (2022)',
      url: 'https://arxiv.org/abs/2210.07316',
      idioma: 'en',
    },
    {
      titulo: 'Efficient Estimation of Word Representations in Vector Space: o artigo do word2vec',
      fonte: 'Mikolov, Chen, Corrado e Dean (2013)',
      url: 'https://arxiv.org/abs/1301.3781',
      idioma: 'en',
    },
    {
      titulo: 'How Contextual are Contextualized Word Representations? A anisotropia, medida',
      fonte: 'Kawin Ethayarajh (2019)',
      url: 'https://arxiv.org/abs/1909.00512',
      idioma: 'en',
    },
    {
      titulo: 'Matryoshka Representation Learning',
      fonte: 'Kusupati e colegas (2022)',
      url: 'https://arxiv.org/abs/2205.13147',
      idioma: 'en',
    },
  ],
  // A getter, so the HTML is not built at import time. Nothing is cached: each read runs teoria()
  // again, figures included. Spreading the object into another would read it once and leave a
  // plain string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
