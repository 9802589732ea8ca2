/*
 * Gathers the theory, exercises, questions and coding challenges of the contingency-table topic
 * into one object and exports it as the default. The content comes from sibling modules, and only
 * the titles, lab list and references are written here.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/testes-tabelas';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The id is also the path segment the theory text uses in its link to the lab, so changing one
 * means changing the other. The challenge title states three warm-ups and eight steps as fixed
 * text; it has to follow the arrays joined in desafiosLab, where the warm-ups come before the
 * project.
 */
const topico: Topico = {
  id: 'testes-tabelas',
  titulo: 'Testes para tabelas (qui-quadrado, Fisher, McNemar)',
  grupo: 'Inferência',
  labs: ['tabela-2x2'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de cancelamentos de uma operadora em 8 etapas',
  referencias: [
    {
      titulo: 'Teste qui-quadrado',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Qui-quadrado',
      idioma: 'pt',
    },
    {
      titulo: 'chi2_contingency',
      fonte: 'SciPy',
      url: 'https://docs.scipy.org/doc/scipy/reference/generated/scipy.stats.chi2_contingency.html',
      idioma: 'en',
    },
    {
      titulo: 'fisher_exact',
      fonte: 'SciPy',
      url: 'https://docs.scipy.org/doc/scipy/reference/generated/scipy.stats.fisher_exact.html',
      idioma: 'en',
    },
    {
      titulo:
        'On the Criterion that a Given System of Deviations from the Probable… (Pearson, 1900), o qui-quadrado',
      fonte: 'Philosophical Magazine',
      url: 'https://doi.org/10.1080/14786440009463897',
      idioma: 'en',
    },
    {
      titulo:
        'On the Interpretation of χ² from Contingency Tables, and the Calculation of P (Fisher, 1922), os graus de liberdade',
      fonte: 'Journal of the Royal Statistical Society',
      url: 'https://doi.org/10.2307/2340521',
      idioma: 'en',
    },
    {
      titulo:
        'Note on the Sampling Error of the Difference Between Correlated Proportions or Percentages (McNemar, 1947)',
      fonte: 'Psychometrika',
      url: 'https://doi.org/10.1007/BF02295996',
      idioma: 'en',
    },
    {
      titulo: 'OpenIntro Statistics, capítulo 6: Inference for Categorical Data',
      fonte: 'OpenIntro',
      url: 'https://www.openintro.org/book/os/',
      idioma: 'en',
    },
  ],
  // A getter puts off building the text and its figures until the property is read. Nothing is
  // cached here, so each read calls teoria() again, and the per-plan numbers are still computed at
  // import.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

/**
 * Spreading or copying this object with Object.assign would run the getter and store its result as
 * a plain value, losing the deferred build.
 */
export default topico;
