/*
 * Assembles the lesson as one Topico object from its theory, exercises, quiz and guided project,
 * and exports it as the default. The exercises and questions are ready-made values taken at import
 * time, while the theory text is produced when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/avaliacao-llm';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * Fixes the language once for the whole reference list. The const assertion keeps idioma as the
 * literal 'en' instead of widening it to string.
 */
const emIngles = (titulo: string, fonte: string, url: string) => ({
  titulo,
  fonte,
  url,
  idioma: 'en' as const,
});

/**
 * The project title names its topics and its 8 steps in plain text. Nothing derives them from
 * projeto, so a step added there has to be reflected here.
 */
const topico: Topico = {
  id: 'avaliacao-llm',
  titulo: 'Avaliação de LLMs',
  grupo: 'Avaliação e escolha de modelos',
  labs: ['juiz-pares'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: checadores por código, ruído entre execuções, benchmark contaminado, Elo contra Bradley–Terry com intervalo, vieses de tamanho e de autopreferência do juiz e o portão de regressão no CI, em 8 etapas',
  referencias: [
    emIngles(
      'Judging LLM-as-a-Judge with MT-Bench and Chatbot Arena',
      'Zheng et al., 2023, arXiv',
      'https://arxiv.org/abs/2306.05685',
    ),
    emIngles(
      'Large Language Models are not Fair Evaluators',
      'Wang et al., 2023, arXiv: o viés de posição',
      'https://arxiv.org/abs/2305.17926',
    ),
    emIngles(
      'Evaluation best practices',
      'Documentação da OpenAI',
      'https://developers.openai.com/api/docs/guides/evaluation-best-practices',
    ),
    emIngles(
      'cohen_kappa_score',
      'Documentação do scikit-learn',
      'https://scikit-learn.org/stable/modules/generated/sklearn.metrics.cohen_kappa_score.html',
    ),
    emIngles(
      'Chatbot Arena: An Open Platform for Evaluating LLMs by Human Preference',
      'Chiang et al., 2024, arXiv: Bradley–Terry e intervalos',
      'https://arxiv.org/abs/2403.04132',
    ),
    emIngles(
      'Length-Controlled AlpacaEval: A Simple Way to Debias Automatic Evaluators',
      'Dubois et al., 2024, arXiv: o controle do viés de tamanho',
      'https://arxiv.org/abs/2404.04475',
    ),
    emIngles(
      'LLM Evaluators Recognize and Favor Their Own Generations',
      'Panickssery, Bowman e Feng, 2024, arXiv',
      'https://arxiv.org/abs/2404.13076',
    ),
    emIngles(
      'A Careful Examination of Large Language Model Performance on Grade School Arithmetic',
      'Zhang et al., 2024, arXiv: um teste inédito e a contaminação',
      'https://arxiv.org/abs/2405.00332',
    ),
  ],
  // A getter delays the work: importing this module does not build the page or its figures. Each
  // read calls teoria() again, and copying the object with a spread also triggers it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
