/*
 * Assembles the lesson on vector databases into one `Topico` object and exports it as the default.
 * Exercises, questions and the guided project are plain references resolved when the module loads,
 * while the theory text is produced by a function only when somebody reads it. Nothing is computed
 * here; the object just ties together content defined in its neighbours.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/bancos-vetoriais';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The `Topico` annotation makes the compiler check that each required part is present and of the
 * right shape. `desafiosLab` receives the guided project's default export; the measurements quoted
 * in the theory come from the same module, so text and project share one source. `tituloDesafios`
 * is written by hand, so its list of subjects and its count of 8 stages must follow the project
 * when that changes.
 */
const topico: Topico = {
  id: 'bancos-vetoriais',
  titulo: 'Bancos vetoriais e busca aproximada',
  grupo: 'RAG',
  labs: ['busca-ann'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: busca exata, IVF, LSH, int8 e binário com reordenação, filtros e a conta de memória, em 8 etapas',
  referencias: [
    {
      titulo:
        'Efficient and robust approximate nearest neighbor search using Hierarchical Navigable Small World graphs',
      fonte: 'Malkov e Yashunin, 2016',
      url: 'https://arxiv.org/abs/1603.09320',
      idioma: 'en',
    },
    {
      titulo: 'README do pgvector: índices, filtros e vários clientes no PostgreSQL',
      fonte: 'pgvector',
      url: 'https://github.com/pgvector/pgvector',
      idioma: 'en',
    },
    {
      titulo: 'Filtering, na documentação',
      fonte: 'Qdrant',
      url: 'https://qdrant.tech/documentation/search/filtering/',
      idioma: 'en',
    },
    {
      titulo: 'Configure Multitenancy, na documentação',
      fonte: 'Qdrant',
      url: 'https://qdrant.tech/documentation/manage-data/multitenancy/',
      idioma: 'en',
    },
    {
      titulo: 'Wiki do Faiss: índices IVF, HNSW e de quantização',
      fonte: 'Faiss',
      url: 'https://github.com/facebookresearch/faiss/wiki',
      idioma: 'en',
    },
    {
      titulo: 'Product Quantization for Nearest Neighbor Search',
      fonte: 'Jégou, Douze e Schmid, 2011',
      url: 'https://doi.org/10.1109/TPAMI.2010.57',
      idioma: 'en',
    },
    {
      titulo: 'The Faiss library',
      fonte: 'Douze e colegas, 2024',
      url: 'https://arxiv.org/abs/2401.08281',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the long HTML string or the figures inside it.
  // The price is that each read of `teoria` builds everything again: a caller that needs the text
  // twice should keep the result. Copying the object with a spread also triggers the getter and
  // leaves a fixed string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
