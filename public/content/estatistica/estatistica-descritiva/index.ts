/*
 * Joins the topic's separately written parts into the single object that the module exports by
 * default: theory, exercises, questions and challenges, along with titles and references. Most
 * parts are plain values that are ready once the imports have loaded; the theory is the exception,
 * produced by a function call when it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/estatistica-descritiva';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The challenge list puts the warm-ups before the project, and its title states four warm-ups and
 * 8 steps in words. Nothing computes those numbers, so adding or removing a challenge means
 * editing the title too.
 */
const topico: Topico = {
  id: 'estatistica-descritiva',
  titulo: 'Estatística descritiva',
  grupo: 'Estatística Descritiva',
  labs: ['estatistica-descritiva'],
  tituloDesafios:
    'Desafios em Python: quatro aquecimentos e um projeto guiado de latência de um serviço de modelo em 8 etapas',
  referencias: [
    {
      titulo: 'Estatística descritiva',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Estat%C3%ADstica_descritiva',
      idioma: 'pt',
    },
    {
      titulo: 'Diagrama de caixa (boxplot)',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Diagrama_de_caixa',
      idioma: 'pt',
    },
    {
      titulo: 'DataFrame.describe',
      fonte: 'pandas',
      url: 'https://pandas.pydata.org/docs/reference/api/pandas.DataFrame.describe.html',
      idioma: 'en',
    },
    {
      titulo: 'OpenIntro Statistics, 4ª edição',
      fonte: 'OpenIntro',
      url: 'https://www.openintro.org/book/os/',
      idioma: 'en',
    },
    {
      titulo: 'Graphs in Statistical Analysis (Anscombe, 1973)',
      fonte: 'The American Statistician',
      url: 'https://doi.org/10.1080/00031305.1973.10478966',
      idioma: 'en',
    },
    {
      titulo: 'Same Stats, Different Graphs (Matejka e Fitzmaurice, 2017)',
      fonte: 'ACM CHI',
      url: 'https://doi.org/10.1145/3025453.3025912',
      idioma: 'en',
    },
    {
      titulo: 'Sample Quantiles in Statistical Packages (Hyndman e Fan, 1996)',
      fonte: 'The American Statistician',
      url: 'https://doi.org/10.1080/00031305.1996.10473566',
      idioma: 'en',
    },
    {
      titulo: 'The t-digest: Efficient estimates of distributions (Dunning, 2021)',
      fonte: 'Software Impacts',
      url: 'https://doi.org/10.1016/j.simpa.2020.100049',
      idioma: 'en',
    },
  ],
  // A getter delays the call until someone reads the property, so importing the topic doesn't
  // build the theory. Nothing is stored here: two reads make two calls, and copying the object
  // with spread also triggers one. Code that needs the value repeatedly should keep it in a
  // variable.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
