/*
 * Assembles the topic on prompt patterns into one object and exports it as the default. The quiz
 * questions, the exercises and the guided project go in as ready values, while the lesson text is
 * produced only when someone reads it. The project module also feeds the lesson, which takes its
 * measured numbers from there, so a change in that module can reach both parts of the topic.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/engenharia-prompt';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

const topico: Topico = {
  id: 'engenharia-prompt',
  titulo: 'Padrões de prompt',
  grupo: 'Engenharia de prompt',
  labs: ['montador-prompt'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o prompt como experimento, com golden set, versões, McNemar, variação, votação, viés dos exemplos e custo, em 8 etapas',
  referencias: [
    {
      titulo: 'Prompt engineering overview: instruções claras, exemplos, tags e contexto longo',
      fonte: 'Documentação da API da Anthropic (SDK 1.x)',
      url: 'https://platform.claude.com/docs/en/build-with-claude/prompt-engineering/overview',
      idioma: 'en',
    },
    {
      titulo: 'Prompt engineering: os papéis das mensagens, few-shot e modelos de raciocínio',
      fonte: 'Documentação da API da OpenAI (SDK 3.x)',
      url: 'https://developers.openai.com/api/docs/guides/prompt-engineering',
      idioma: 'en',
    },
    {
      titulo: 'Guia de Engenharia de Prompt',
      fonte: 'DAIR.AI, traduzido pela comunidade',
      url: 'https://www.promptingguide.ai/pt',
      idioma: 'pt',
    },
    {
      titulo: 'Chain-of-Thought Prompting Elicits Reasoning in Large Language Models (2022)',
      fonte: 'Wei e colegas',
      url: 'https://arxiv.org/abs/2201.11903',
      idioma: 'en',
    },
    {
      titulo: 'Self-Consistency Improves Chain of Thought Reasoning in Language Models (2023)',
      fonte: 'Wang e colegas',
      url: 'https://arxiv.org/abs/2203.11171',
      idioma: 'en',
    },
    {
      titulo: 'Calibrate Before Use: Improving Few-Shot Performance of Language Models (2021)',
      fonte: 'Zhao, Wallace, Feng, Klein e Singh',
      url: 'https://arxiv.org/abs/2102.09690',
      idioma: 'en',
    },
  ],
  // A getter delays building the lesson until the property is read, and each read builds the
  // string again. The call inside reaches the imported function, not this property, because an
  // accessor's name is not a variable in its own body. Spreading or copying the object runs the
  // getter and leaves a fixed string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
