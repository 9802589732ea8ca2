/*
 * Gathers the recommender-systems topic into one record: its labels and reading list are written
 * here, while the guided project, exercises, questions and theory page come from sibling modules.
 * The project, exercises and questions are attached as values when the module loads. The theory
 * page is exposed through a getter, so its HTML is built on access instead of at import.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/sistemas-recomendacao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation makes the compiler check the literal's shape, but not its wording. The "8
 * etapas" in tituloDesafios is typed by hand and does not follow the project, so adding or
 * removing a step means editing that title too.
 */
const topico: Topico = {
  id: 'sistemas-recomendacao',
  titulo: 'Sistemas de recomendação',
  grupo: 'Não supervisionados',
  labs: ['filtragem-colaborativa'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: recomende livros numa livraria on-line, em 8 etapas',
  referencias: [
    {
      titulo: 'Sistemas de recomendação: curso on-line, da filtragem por conteúdo à fatoração de matrizes',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/recommendation?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Matrix Factorization Techniques for Recommender Systems (2009): fatores, vieses, SGD e ALS',
      fonte: 'Koren, Bell e Volinsky',
      url: 'https://doi.org/10.1109/MC.2009.263',
      idioma: 'en',
    },
    {
      titulo: 'Item-Based Collaborative Filtering Recommendation Algorithms (2001)',
      fonte: 'Sarwar, Karypis, Konstan e Riedl',
      url: 'https://doi.org/10.1145/371920.372071',
      idioma: 'en',
    },
    {
      titulo: 'Documentação do Surprise: vizinhança e fatoração para notas explícitas',
      fonte: 'Surprise',
      url: 'https://surprise.readthedocs.io/en/stable/',
      idioma: 'en',
    },
    {
      titulo: 'Embarrassingly Shallow Autoencoders for Sparse Data (2019): o artigo do EASE',
      fonte: 'Harald Steck',
      url: 'https://arxiv.org/abs/1905.03375',
      idioma: 'en',
    },
    {
      titulo:
        'Are We Really Making Much Progress? A Worrying Analysis of Recent Neural Recommendation Approaches (2019)',
      fonte: 'Ferrari Dacrema, Cremonesi e Jannach',
      url: 'https://arxiv.org/abs/1907.06902',
      idioma: 'en',
    },
    {
      titulo: 'On Sampled Metrics for Item Recommendation (2020)',
      fonte: 'Krichene e Rendle',
      url: 'https://doi.org/10.1145/3394486.3403226',
      idioma: 'en',
    },
    {
      titulo: 'Collaborative Filtering for Implicit Feedback Datasets (2008)',
      fonte: 'Hu, Koren e Volinsky',
      url: 'https://doi.org/10.1109/ICDM.2008.22',
      idioma: 'en',
    },
  ],
  // Inside the getter, teoria is the imported function and not this property, so the call does not
  // recurse. Nothing is cached: two reads build the page twice, similarity calculations and
  // figures included. Copying the object with spread runs the getter once and leaves a fixed
  // string in the copy. There is no setter, so an assignment from module code throws.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * The object is created once per module load, so importers share the same instance and a change
 * made by one is seen by the others.
 */
export default topico;
