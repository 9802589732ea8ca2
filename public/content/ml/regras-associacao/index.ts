/*
 * Assembles the topic object and exports it as the default, joining the theory, the exercises, the
 * questions and the guided project from their own modules with the titles and reading list written
 * here.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/regras-associacao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project's default export goes in whole as `desafiosLab`. The "8 etapas" in its title is
 * plain text, so it does not follow the project if a step is added or removed.
 */
const topico: Topico = {
  id: 'regras-associacao',
  titulo: 'Regras de associação',
  grupo: 'Não supervisionados',
  labs: ['cestas'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: descubra combos nas cestas de um supermercado, em 8 etapas',
  referencias: [
    {
      titulo: 'apriori: conjuntos frequentes, no guia do usuário',
      fonte: 'mlxtend',
      url: 'https://rasbt.github.io/mlxtend/user_guide/frequent_patterns/apriori/',
      idioma: 'en',
    },
    {
      titulo: 'association_rules: as regras e as suas medidas, no guia do usuário',
      fonte: 'mlxtend',
      url: 'https://rasbt.github.io/mlxtend/user_guide/frequent_patterns/association_rules/',
      idioma: 'en',
    },
    {
      titulo: 'Fast Algorithms for Mining Association Rules (1994), o artigo do Apriori',
      fonte: 'Agrawal e Srikant, VLDB',
      url: 'https://www.vldb.org/conf/1994/P487.PDF',
      idioma: 'en',
    },
    {
      titulo: 'Mining Frequent Patterns without Candidate Generation (2000), o artigo do FP-Growth',
      fonte: 'Han, Pei e Yin, SIGMOD',
      url: 'https://doi.org/10.1145/342009.335372',
      idioma: 'en',
    },
    {
      titulo: 'Selecting the Right Objective Measure for Association Analysis (2004)',
      fonte: 'Tan, Kumar e Srivastava, Information Systems',
      url: 'https://doi.org/10.1016/S0306-4379(03)00072-3',
      idioma: 'en',
    },
    {
      titulo: 'Discovering Significant Patterns (2007)',
      fonte: 'Webb, Machine Learning',
      url: 'https://doi.org/10.1007/s10994-007-5006-x',
      idioma: 'en',
    },
  ],
  // A getter, so the theory is built when someone reads `teoria`, not when this module loads.
  // Nothing is cached here: each read calls the function again, and copying the object with a
  // spread also triggers it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
