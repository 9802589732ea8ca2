/*
 * Assembles the topic on prompts for feature work into a single object and exports it as the
 * default. The exercises, questions and guided project are attached as values already built when
 * their modules load, while the theory is produced by a function call each time it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/prompts-features';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation makes the compiler check the shape of the whole object. The topic id and
 * the lab id differ by one letter, prompts-features against prompt-features, and are separate
 * strings that should not be merged. The number of stages in tituloDesafios is plain text, so it
 * has to be edited by hand if the project gains or loses one.
 */
const topico: Topico = {
  id: 'prompts-features',
  titulo: 'Prompts para criar e avaliar features',
  grupo: 'Interpretação e IA generativa',
  labs: ['prompt-features'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: avalie features extraídas por um LLM de chamados de clientes, em 8 etapas',
  referencias: [
    {
      titulo: 'Prompt engineering overview, na documentação',
      fonte: 'Anthropic',
      url: 'https://platform.claude.com/docs/en/build-with-claude/prompt-engineering/overview',
      idioma: 'en',
    },
    {
      titulo: 'Introdução aos modelos de linguagem grandes, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/llm?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: "Cohen's kappa: definição, exemplos e limitações",
      fonte: 'Wikipedia',
      url: 'https://en.wikipedia.org/wiki/Cohen%27s_kappa',
      idioma: 'en',
    },
    {
      titulo: 'Lei nº 13.709/2018, a Lei Geral de Proteção de Dados Pessoais (LGPD)',
      fonte: 'Presidência da República',
      url: 'https://www.planalto.gov.br/ccivil_03/_ato2015-2018/2018/lei/l13709.htm',
      idioma: 'pt',
    },
    {
      titulo: 'ChatGPT outperforms crowd workers for text-annotation tasks (2023)',
      fonte: 'Gilardi, Alizadeh e Kubli',
      url: 'https://doi.org/10.1073/pnas.2305016120',
      idioma: 'en',
    },
    {
      titulo: 'The Measurement of Observer Agreement for Categorical Data (1977): a escala usual do kappa',
      fonte: 'Landis e Koch',
      url: 'https://doi.org/10.2307/2529310',
      idioma: 'en',
    },
    {
      titulo: 'Self-Consistency Improves Chain of Thought Reasoning in Language Models (ICLR 2023)',
      fonte: 'Wang e colegas',
      url: 'https://arxiv.org/abs/2203.11171',
      idioma: 'en',
    },
  ],
  // A getter delays the call until someone reads the property, so importing this module does not
  // build the theory. The result is not cached: each read calls the function again, and copying
  // the object with a spread would call it once and store that result. Inside the body, teoria is
  // the imported function and not this property, so there is no recursion.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
