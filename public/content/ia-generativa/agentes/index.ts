/*
 * Gathers the lesson on agents into one topic record: its identity and titles, the reading list,
 * the guided project, the exercises, the quiz and the theory text. The exercises, quiz and project
 * are values imported when the module loads, while the theory is produced by a function that runs
 * when the property is read. The record is the default export.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/agentes';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation makes the compiler check the shape of this record, but not what its
 * strings say. The challenge title states 300 tasks and 8 stages by hand, so it has to be updated
 * if the project changes. The entry in labs is a plain string id, so a typo in it compiles.
 */
const topico: Topico = {
  id: 'agentes',
  titulo: 'Agentes: padrões e quando não usar',
  grupo: 'Agentes',
  labs: ['agente-passos'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um agente de atendimento com 300 tarefas, limite de passos, laço, compactação, pass^k, verificador, roteador e aprovação humana, em 8 etapas',
  referencias: [
    {
      titulo: 'Building effective agents (2024): os padrões de workflow e quando usar um agente',
      fonte: 'Anthropic',
      url: 'https://www.anthropic.com/engineering/building-effective-agents',
      idioma: 'en',
    },
    {
      titulo: 'How we built our multi-agent research system (2025): vários agentes e o custo em tokens',
      fonte: 'Anthropic',
      url: 'https://www.anthropic.com/engineering/multi-agent-research-system',
      idioma: 'en',
    },
    {
      titulo: 'ReAct: Synergizing Reasoning and Acting in Language Models (2022)',
      fonte: 'Shunyu Yao e colegas',
      url: 'https://arxiv.org/abs/2210.03629',
      idioma: 'en',
    },
    {
      titulo: 'Reflexion: Language Agents with Verbal Reinforcement Learning (2023)',
      fonte: 'Noah Shinn e colegas',
      url: 'https://arxiv.org/abs/2303.11366',
      idioma: 'en',
    },
    {
      titulo: 'τ-bench: A Benchmark for Tool-Agent-User Interaction in Real-World Domains (2024)',
      fonte: 'Shunyu Yao, Noah Shinn, Pedram Razavi e Karthik Narasimhan',
      url: 'https://arxiv.org/abs/2406.12045',
      idioma: 'en',
    },
    {
      titulo: 'ReWOO: Decoupling Reasoning from Observations for Efficient Augmented Language Models (2023)',
      fonte: 'Binfeng Xu e colegas',
      url: 'https://arxiv.org/abs/2305.18323',
      idioma: 'en',
    },
  ],
  // A getter delays the work: importing the topic doesn't render the lesson or draw its figures.
  // Nothing is cached here, so two reads build the whole text twice, and spreading or serialising
  // the object triggers a build as well. Code that needs the text more than once should keep the
  // string it got.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
