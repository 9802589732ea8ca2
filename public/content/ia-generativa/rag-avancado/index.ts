/*
 * Gathers the theory, exercises, questions, guided project, lab and references of the advanced RAG
 * topic into one object for the application. The questions arrive as a ready array, but the theory
 * is read through a getter and built at that moment. The content itself lives in the imported
 * modules; what is written here is the catalogue data around it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/rag-avancado';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * Some of this data repeats facts held elsewhere. The challenge title names the techniques and the
 * eight steps of the project in fixed words, so it must follow changes in the project. The closing
 * section of the theory sends the reader to these references by subject, among them BM25, RRF,
 * HyDE, re-ranking and contextual retrieval, so removing one leaves that section pointing at
 * nothing.
 */
const topico: Topico = {
  id: 'rag-avancado',
  titulo: 'RAG avançado: híbrida, re-ranking e consultas',
  grupo: 'RAG',
  labs: ['rrf'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: busca num catálogo com BM25, denso, RRF, pesos, re-ranker, reescrita e orçamento de latência, em 8 etapas',
  referencias: [
    {
      titulo:
        'Reciprocal Rank Fusion outperforms Condorcet and individual Rank Learning Methods (Cormack et al., 2009)',
      fonte: 'SIGIR',
      url: 'https://plg.uwaterloo.ca/~gvcormac/cormacksigir09-rrf.pdf',
      idioma: 'en',
    },
    {
      titulo: 'Precise Zero-Shot Dense Retrieval without Relevance Labels (Gao et al., 2022)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2212.10496',
      idioma: 'en',
    },
    {
      titulo: 'Introducing Contextual Retrieval',
      fonte: 'Anthropic',
      url: 'https://www.anthropic.com/news/contextual-retrieval',
      idioma: 'en',
    },
    {
      titulo: 'From Local to Global: A Graph RAG Approach to Query-Focused Summarization (Edge et al., 2024)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/2404.16130',
      idioma: 'en',
    },
    {
      titulo: 'Cross-Encoder: Usage',
      fonte: 'Documentação do Sentence Transformers',
      url: 'https://sbert.net/docs/cross_encoder/usage/usage.html',
      idioma: 'en',
    },
    {
      titulo: 'The Probabilistic Relevance Framework: BM25 and Beyond (Robertson e Zaragoza, 2009)',
      fonte: 'Foundations and Trends in Information Retrieval',
      url: 'https://www.staff.city.ac.uk/~sbrp622/papers/foundations_bm25_review.pdf',
      idioma: 'en',
    },
    {
      titulo: 'Passage Re-ranking with BERT (Nogueira e Cho, 2019)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/1901.04085',
      idioma: 'en',
    },
  ],
  // Being a getter, it runs teoria() on every read, not on import. Loading the topic therefore
  // does not draw the figures or assemble the page, and a mistake such as an unknown document name
  // in the worked example shows up only when the theory is read. Nothing is cached: a caller that
  // reads the property twice builds the page twice. Copying the object with spread reads the
  // getter too and leaves a fixed value in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * The module is evaluated once, so those who import this default share the same object, and a
 * change made to it by one would be seen by the others.
 */
export default topico;
