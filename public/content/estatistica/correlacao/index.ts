/*
 * Gathers the theory, exercises, questions and challenges on correlation, together with the labs
 * and reading list, into the one `Topico` object this module exports.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/correlacao';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The challenge title states its counts as fixed text, so adding a warm-up or a project stage
 * means editing it by hand. `desafiosLab` joins the two lists with the warm-ups first, in the
 * order the title announces.
 */
const topico: Topico = {
  id: 'correlacao',
  titulo: 'Correlação (Pearson)',
  grupo: 'Probabilidade e distribuições',
  labs: ['correlacao'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de seleção de técnicos em 8 etapas',
  referencias: [
    {
      titulo: 'Coeficiente de correlação de Pearson',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Coeficiente_de_correla%C3%A7%C3%A3o_de_Pearson',
      idioma: 'pt',
    },
    {
      titulo: 'pandas.DataFrame.corr',
      fonte: 'pandas',
      url: 'https://pandas.pydata.org/docs/reference/api/pandas.DataFrame.corr.html',
      idioma: 'en',
    },
    {
      titulo: 'Spurious Correlations, uma coleção de correlações absurdas',
      fonte: 'Tyler Vigen',
      url: 'https://www.tylervigen.com/spurious-correlations',
      idioma: 'en',
    },
    {
      titulo: 'The Proof and Measurement of Association between Two Things (Spearman, 1904)',
      fonte: 'The American Journal of Psychology',
      url: 'https://doi.org/10.2307/1412159',
      idioma: 'en',
    },
    {
      titulo:
        'Frequency Distribution of the Values of the Correlation Coefficient in Samples from an Indefinitely Large Population (Fisher, 1915)',
      fonte: 'Biometrika',
      url: 'https://doi.org/10.1093/biomet/10.4.507',
      idioma: 'en',
    },
    {
      titulo: 'A New Measure of Rank Correlation (Kendall, 1938)',
      fonte: 'Biometrika',
      url: 'https://doi.org/10.1093/biomet/30.1-2.81',
      idioma: 'en',
    },
    {
      titulo: 'Ecological Correlations and the Behavior of Individuals (Robinson, 1950)',
      fonte: 'American Sociological Review',
      url: 'https://doi.org/10.2307/2087176',
      idioma: 'en',
    },
    {
      titulo: 'OpenIntro Statistics, 4ª edição',
      fonte: 'OpenIntro',
      url: 'https://www.openintro.org/book/os/',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the theory: `teoria()` runs when the property
  // is read, and again on each later read. Copying the object with a spread also reads it, leaving
  // a fixed value in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
