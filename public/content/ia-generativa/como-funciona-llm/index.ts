/*
 * Assembles the lesson as one Topico object: its metadata, the guided project, the reading list,
 * the theory, the exercises and the quiz. The parts come from sibling modules and are attached by
 * reference, except the theory, which is generated when someone reads it. The project attached
 * here is the default export of the module whose medidas feed the theory and its figures.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/como-funciona-llm';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The theory text sends readers to this reading list by author, for example Alammar, Sennrich,
 * Holtzman and Hoffmann, so removing an entry from referencias leaves a dangling mention there.
 * The number of steps in tituloDesafios is plain text and does not follow the project's contents.
 */
const topico: Topico = {
  id: 'como-funciona-llm',
  titulo: 'Como um LLM funciona',
  grupo: 'Fundamentos de LLM',
  labs: ['amostragem'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um modelo de linguagem de brinquedo do zero, da tokenização BPE ao custo de uma conversa, em 8 etapas',
  referencias: [
    {
      titulo: 'Introdução aos modelos de linguagem grandes, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/llm?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'The Illustrated Transformer',
      fonte: 'Jay Alammar',
      url: 'https://jalammar.github.io/illustrated-transformer/',
      idioma: 'en',
    },
    {
      titulo: 'Attention Is All You Need',
      fonte: 'Vaswani e outros, 2017, arXiv',
      url: 'https://arxiv.org/abs/1706.03762',
      idioma: 'en',
    },
    {
      titulo: 'Lost in the Middle: How Language Models Use Long Contexts',
      fonte: 'Liu e outros, 2023, arXiv',
      url: 'https://arxiv.org/abs/2307.03172',
      idioma: 'en',
    },
    {
      titulo: 'Context windows, na documentação da API',
      fonte: 'Anthropic',
      url: 'https://platform.claude.com/docs/en/build-with-claude/context-windows',
      idioma: 'en',
    },
    {
      titulo: 'Neural Machine Translation of Rare Words with Subword Units',
      fonte: 'Sennrich, Haddow e Birch, 2016, arXiv',
      url: 'https://arxiv.org/abs/1508.07909',
      idioma: 'en',
    },
    {
      titulo: 'The Curious Case of Neural Text Degeneration',
      fonte: 'Holtzman e outros, 2020, arXiv',
      url: 'https://arxiv.org/abs/1904.09751',
      idioma: 'en',
    },
    {
      titulo: 'Training Compute-Optimal Large Language Models',
      fonte: 'Hoffmann e outros, 2022, arXiv',
      url: 'https://arxiv.org/abs/2203.15556',
      idioma: 'en',
    },
  ],
  // A getter puts off building the page and its figures until the property is read, so importing
  // the topic does not pay for it. Nothing is cached: every read builds the whole string again, so
  // keep the result if it is needed twice. Copying the object with a spread also triggers the
  // getter and leaves a plain string in the copy. Inside the body, teoria is the imported
  // function, not this property.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
