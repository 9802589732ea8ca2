/*
 * Gathers the pieces of the DBSCAN topic into one `Topico` object, the module's default export.
 * The project, exercises and questions are handed over as imported values, while the theory is a
 * function that runs only when the property is read. Importing the topic therefore does not build
 * the theory's HTML or its figures.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/dbscan';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check the fields against `Topico`, but not the prose: the "8
 * etapas" in `tituloDesafios` is typed by hand and has to follow the number of stages in
 * `projeto`.
 */
const topico: Topico = {
  id: 'dbscan',
  titulo: 'DBSCAN',
  grupo: 'Não supervisionados',
  labs: ['dbscan'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: encontre grupos de defeitos numa chapa de aço, em 8 etapas',
  referencias: [
    {
      titulo: 'DBSCAN, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/clustering.html#dbscan',
      idioma: 'en',
    },
    {
      titulo: 'How HDBSCAN Works: a hierarquia passo a passo, com desenhos',
      fonte: 'Documentação da biblioteca hdbscan',
      url: 'https://hdbscan.readthedocs.io/en/latest/how_hdbscan_works.html',
      idioma: 'en',
    },
    {
      titulo:
        'A Density-Based Algorithm for Discovering Clusters in Large Spatial Databases with Noise (1996): o artigo que criou o DBSCAN',
      fonte: 'Ester, Kriegel, Sander e Xu',
      url: 'https://cdn.aaai.org/KDD/1996/KDD96-037.pdf',
      idioma: 'en',
    },
    {
      titulo: 'DBSCAN Revisited, Revisited: Why and How You Should (Still) Use DBSCAN (2017)',
      fonte: 'Schubert, Sander, Ester, Kriegel e Xu',
      url: 'https://doi.org/10.1145/3068335',
      idioma: 'en',
    },
    {
      titulo: 'Density-Based Clustering Based on Hierarchical Density Estimates (2013): o HDBSCAN',
      fonte: 'Campello, Moulavi e Sander',
      url: 'https://doi.org/10.1007/978-3-642-37456-2_14',
      idioma: 'en',
    },
    {
      titulo: 'OPTICS: Ordering Points To Identify the Clustering Structure (1999)',
      fonte: 'Ankerst, Breunig, Kriegel e Sander',
      url: 'https://doi.org/10.1145/304182.304187',
      idioma: 'en',
    },
    {
      titulo: 'DBSCAN Revisited: Mis-Claim, Un-Fixability, and Approximation (2015): quanto o DBSCAN custa',
      fonte: 'Junhao Gan e Yufei Tao',
      url: 'https://doi.org/10.1145/2723372.2737792',
      idioma: 'en',
    },
    {
      titulo: 'When Is "Nearest Neighbor" Meaningful? (1999): a distância com muitas colunas',
      fonte: 'Beyer, Goldstein, Ramakrishnan e Shaft',
      url: 'https://doi.org/10.1007/3-540-49257-7_15',
      idioma: 'en',
    },
  ],
  // A getter, so that the text is built on reading and not on import. The inner `teoria` is the
  // imported function, not this property, so there is no recursion. Nothing is cached: each read
  // builds the HTML again, including the figures and the small `dbscan` run of the example.
  // Copying the topic with a spread would trigger it once and keep the resulting value.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
