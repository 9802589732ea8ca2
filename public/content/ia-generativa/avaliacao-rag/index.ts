/*
 * Joins the lesson text, exercises, questions and guided project of the RAG evaluation topic into
 * the single object that the application receives. The parts are ready at import, except the
 * lesson text, which is built on reading.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/avaliacao-rag';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project enters whole as the lab challenges, and its measures also feed the questions and the
 * lesson, so replacing it affects all three.
 */
const topico: Topico = {
  id: 'avaliacao-rag',
  titulo: 'Avaliação de RAG',
  grupo: 'RAG',
  labs: ['metricas-busca'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: duas versões de um RAG comparadas com bootstrap, EM, F1, fidelidade, juiz LLM, kappa, viés de posição e auditoria, em 8 etapas',
  referencias: [
    {
      titulo: 'RAGAS: Automated Evaluation of Retrieval Augmented Generation (Es et al., 2023)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2309.15217',
      idioma: 'en',
    },
    {
      titulo: 'List of available metrics',
      fonte: 'Documentação do Ragas',
      url: 'https://docs.ragas.io/en/stable/concepts/metrics/available_metrics/',
      idioma: 'en',
    },
    {
      titulo: 'Define success criteria and build evaluations',
      fonte: 'Documentação da API da Anthropic',
      url: 'https://platform.claude.com/docs/en/test-and-evaluate/develop-tests',
      idioma: 'en',
    },
    {
      titulo:
        'BEIR: A Heterogenous Benchmark for Zero-shot Evaluation of Information Retrieval Models (Thakur et al., 2021)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2104.08663',
      idioma: 'en',
    },
    {
      titulo: 'Judging LLM-as-a-Judge with MT-Bench and Chatbot Arena (Zheng et al., 2023)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2306.05685',
      idioma: 'en',
    },
    {
      titulo: 'A Coefficient of Agreement for Nominal Scales (Cohen, 1960)',
      fonte: 'Educational and Psychological Measurement',
      url: 'https://doi.org/10.1177/001316446002000104',
      idioma: 'en',
    },
  ],
  // Being a getter, this builds the HTML and its figures again at each read and costs nothing at
  // import. Spreading or copying the object also triggers it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * The annotation on the constant makes a missing or misnamed field fail at type checking.
 */
export default topico;
