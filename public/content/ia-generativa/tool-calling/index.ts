/*
 * Assembles the tool-calling topic and exports it as the default. It joins the guided project, the
 * exercises, the questions and the theory with the topic's own title, group, lab and references.
 * Exercises and questions are ready-made arrays, built when their modules load, while the theory
 * is produced by a function only when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/tool-calling';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

const topico: Topico = {
  id: 'tool-calling',
  titulo: 'Uso de ferramentas (tool calling)',
  grupo: 'Agentes',
  labs: ['ciclo-ferramentas'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: 60 ferramentas de atendimento, com validação, retentativa, roteador, descrições, paralelismo, idempotência e custo, em 8 etapas',
  referencias: [
    {
      titulo: 'Tool use: as definições, o ciclo das mensagens e as ferramentas de servidor',
      fonte: 'Documentação da API da Anthropic (SDK 1.x)',
      url: 'https://platform.claude.com/docs/en/agents-and-tools/tool-use/overview',
      idioma: 'en',
    },
    {
      titulo: 'Function calling: o mesmo ciclo, com outros nomes',
      fonte: 'Documentação da API da OpenAI (SDK 3.x, Responses API)',
      url: 'https://developers.openai.com/api/docs/guides/function-calling',
      idioma: 'en',
    },
    {
      titulo: 'Writing effective tools for agents: como escrever e avaliar ferramentas',
      fonte: 'Anthropic',
      url: 'https://www.anthropic.com/engineering/writing-tools-for-agents',
      idioma: 'en',
    },
    {
      titulo: 'Toolformer: Language Models Can Teach Themselves to Use Tools (2023)',
      fonte: 'Timo Schick e colegas',
      url: 'https://arxiv.org/abs/2302.04761',
      idioma: 'en',
    },
    {
      titulo: 'ToolLLM: Facilitating Large Language Models to Master 16000+ Real-world APIs (2023)',
      fonte: 'Yujia Qin e colegas',
      url: 'https://arxiv.org/abs/2307.16789',
      idioma: 'en',
    },
    {
      titulo: 'Gorilla: Large Language Model Connected with Massive APIs (2023)',
      fonte: 'Shishir Patil e colegas',
      url: 'https://arxiv.org/abs/2305.15334',
      idioma: 'en',
    },
    {
      titulo: 'Idempotent requests: a chave de idempotência numa API de pagamentos',
      fonte: 'Documentação da API da Stripe',
      url: 'https://docs.stripe.com/api/idempotent_requests',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the theory text. Each read calls the function
  // again and nothing is stored here, so code that needs the text several times should keep it in
  // a variable. Copying the object with spread reads the property too, and freezes the result in
  // the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
