/*
 * Assembles the topic object that ties together the theory, exercises, questions and Python
 * challenges on practical Bayesian statistics, and exports it as the default.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/bayesiana-pratica';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * tituloDesafios states the counts in words, so it has to change along with the warm-ups or the
 * project. desafiosLab keeps the warm-ups ahead of the project steps.
 */
const topico: Topico = {
  id: 'bayesiana-pratica',
  titulo: 'Estatística bayesiana na prática',
  grupo: 'Inferência',
  labs: ['ab-bayesiano'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de teste A/B bayesiano em 8 etapas',
  referencias: [
    {
      titulo: 'Statistical Rethinking, 2ª edição (McElreath, 2020), livro com aulas gravadas gratuitas',
      fonte: 'Richard McElreath',
      url: 'https://xcelab.net/rm/',
      idioma: 'en',
    },
    {
      titulo: 'Bayesian Data Analysis, 3ª edição (Gelman e outros, 2013), PDF gratuito',
      fonte: 'Universidade Columbia',
      url: 'https://sites.stat.columbia.edu/gelman/book/',
      idioma: 'en',
    },
    {
      titulo:
        'Bayesian Modeling and Computation in Python (Martin, Kumar e Lao, 2021), livro gratuito com PyMC',
      fonte: 'Site do livro',
      url: 'https://bayesiancomputationbook.com/',
      idioma: 'en',
    },
    {
      titulo: 'Bayesian Estimation Supersedes the t Test (Kruschke, 2013), a ROPE',
      fonte: 'Journal of Experimental Psychology: General',
      url: 'https://doi.org/10.1037/a0029146',
      idioma: 'en',
    },
    {
      titulo: 'Documentação do PyMC, modelos bayesianos em Python',
      fonte: 'PyMC',
      url: 'https://www.pymc.io/',
      idioma: 'en',
    },
  ],
  // As a getter, this calls teoria() at each read and not when the module loads. Spreading or
  // copying the topic object would trigger the call and freeze its result.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
