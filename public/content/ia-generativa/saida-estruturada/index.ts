/*
 * Gathers the lesson's theory, exercises, questions and guided project into one Topico object and
 * exports it as the default. The exercises, the questions and the project are ready values
 * attached when the module loads, while the theory is a getter that builds its text when read. The
 * rest is descriptive data: titles, the group, the lab and the reading list that the end of the
 * theory points to.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/saida-estruturada';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The type annotation makes the compiler check the object here, so a missing or misspelled field
 * is reported at its source rather than where the topic is read. The getter satisfies it like a
 * plain property.
 */
const topico: Topico = {
  id: 'saida-estruturada',
  titulo: 'Saída estruturada e validação',
  grupo: 'Engenharia de prompt',
  labs: ['validador-json'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um extrator de pedidos medido nos três modos, com validação, retentativas, "nao_identificado", regras de negócio e custo, em 8 etapas',
  referencias: [
    {
      titulo: 'Structured outputs: o esquema imposto e os recursos de JSON Schema aceitos',
      fonte: 'Documentação da API da Anthropic (SDK 1.x)',
      url: 'https://platform.claude.com/docs/en/build-with-claude/structured-outputs',
      idioma: 'en',
    },
    {
      titulo: 'Structured model outputs: o esquema imposto, o modo JSON e as recusas',
      fonte: 'Documentação da API da OpenAI (SDK 3.x, Responses API)',
      url: 'https://developers.openai.com/api/docs/guides/structured-outputs',
      idioma: 'en',
    },
    {
      titulo: 'Pydantic: modelos, geração de JSON Schema e validadores',
      fonte: 'Documentação do Pydantic 2',
      url: 'https://docs.pydantic.dev/latest/',
      idioma: 'en',
    },
    {
      titulo: 'Type-specific keywords: o que se pode exigir de cada tipo',
      fonte: 'JSON Schema',
      url: 'https://json-schema.org/understanding-json-schema/reference/type',
      idioma: 'en',
    },
    {
      titulo: 'Efficient Guided Generation for Large Language Models (2023)',
      fonte: 'Brandon Willard e Rémi Louf',
      url: 'https://arxiv.org/abs/2307.09702',
      idioma: 'en',
    },
    {
      titulo:
        'Let Me Speak Freely? A Study on the Impact of Format Restrictions on Performance of Large Language Models (2024)',
      fonte: 'Zhi Rui Tam e colegas',
      url: 'https://arxiv.org/abs/2408.02442',
      idioma: 'en',
    },
  ],
  // Importing the topic doesn't draw the figures or assemble the page; that work happens on
  // access. It is repeated on each access, as nothing is stored, so code that needs the text
  // several times should keep the string. Copying the object with a spread would run the getter
  // once and leave a fixed string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
