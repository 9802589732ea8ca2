/*
 * Assembles the topic object that this folder exports by default, joining the exercises,
 * questions, theory and guided project with the titles and reading list. Exercises, questions and
 * project are plain values ready once their modules load, while the theory is produced on demand.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/escolha-modelos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * Common prefix of the four documentation links below; the two papers carry full addresses.
 */
const DOCS = 'https://platform.claude.com/docs/en';

/**
 * The challenge title lists the project's stages and says there are 8, as fixed text, so adding or
 * removing a stage in the project means editing it here.
 */
const topico: Topico = {
  id: 'escolha-modelos',
  titulo: 'Como escolher e comparar modelos',
  grupo: 'Avaliação e escolha de modelos',
  labs: ['fronteira-modelos'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: custo real a partir do log, latência em percentis, custo do erro, Pareto com incerteza, roteador, cascata, cache do prompt e API contra GPU própria, em 8 etapas',
  referencias: [
    {
      titulo: 'Choosing the right model: capacidade, velocidade e custo',
      fonte: 'Anthropic',
      url: `${DOCS}/about-claude/models/choosing-a-model`,
      idioma: 'en',
    },
    {
      titulo: 'Pricing: uma tabela de preços por token',
      fonte: 'Anthropic',
      url: `${DOCS}/about-claude/pricing`,
      idioma: 'en',
    },
    {
      titulo: 'Reducing latency: TTFT, tamanho da saída e streaming',
      fonte: 'Anthropic',
      url: `${DOCS}/test-and-evaluate/strengthen-guardrails/reduce-latency`,
      idioma: 'en',
    },
    {
      titulo: 'FrugalGPT: How to Use Large Language Models While Reducing Cost and Improving Performance',
      fonte: 'Chen, Zaharia e Zou (2023)',
      url: 'https://arxiv.org/abs/2305.05176',
      idioma: 'en',
    },
    {
      titulo: 'Prompt caching: preços de escrita e leitura e tempo de validade',
      fonte: 'Anthropic',
      url: `${DOCS}/build-with-claude/prompt-caching`,
      idioma: 'en',
    },
    {
      titulo: 'Efficient Memory Management for Large Language Model Serving with PagedAttention',
      fonte: 'Kwon e outros (2023)',
      url: 'https://arxiv.org/abs/2309.06180',
      idioma: 'en',
    },
  ],
  // A getter delays the call to `teoria()` until the property is read, so importing the topic does
  // not build the theory. Each read calls it again, and copying the object with a spread would
  // trigger it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
