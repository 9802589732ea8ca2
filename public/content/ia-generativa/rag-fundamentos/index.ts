/*
 * Gathers the pieces of the RAG topic, theory, exercises, quiz and guided project, into the one
 * object that it exports by default. The quiz and the theory also read the measurements of the
 * project module imported here, so the numbers in the lesson and the challenges have a common
 * source.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/rag-fundamentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

const topico: Topico = {
  id: 'rag-fundamentos',
  titulo: 'RAG: o pipeline',
  grupo: 'RAG',
  labs: ['chunking'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um RAG sobre as políticas de uma loja, do chunking à checagem de citação, em 8 etapas',
  referencias: [
    {
      titulo: 'Retrieval-Augmented Generation for Knowledge-Intensive NLP Tasks (Lewis et al., 2020)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2005.11401',
      idioma: 'en',
    },
    {
      titulo: 'Citations',
      fonte: 'Documentação da API da Anthropic',
      url: 'https://platform.claude.com/docs/en/build-with-claude/citations',
      idioma: 'en',
    },
    {
      titulo: 'Introducing Contextual Retrieval',
      fonte: 'Anthropic',
      url: 'https://www.anthropic.com/news/contextual-retrieval',
      idioma: 'en',
    },
    {
      titulo: 'Text splitters',
      fonte: 'Documentação do LangChain',
      url: 'https://reference.langchain.com/python/langchain_text_splitters/',
      idioma: 'en',
    },
    {
      titulo: 'Lost in the Middle: How Language Models Use Long Contexts (Liu et al., 2023)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2307.03172',
      idioma: 'en',
    },
    {
      titulo: 'A Survey on RAG Meeting LLMs (Fan et al., 2024)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2405.06211',
      idioma: 'en',
    },
  ],
  // A getter, so the theory is built when someone reads the property and not when the topic is
  // loaded. Nothing is kept: each read calls teoria() again and redraws its figures, so a caller
  // that needs the text more than once should hold on to the value.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
