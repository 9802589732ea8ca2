/*
 * Assembles the Bayes topic into a single Topico object, the module's default export. It brings
 * together theory, exercises, questions, reference links and a challenge list made by joining the
 * warm-ups with the guided project. The theory is produced on demand, while the other parts are
 * plain values set when the module loads.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/probabilidade-bayes';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The challenge title says in words that there are three warm-ups and a project of 8 steps.
 * Nothing computes those counts, so adding or removing a challenge means editing the title too.
 */
const topico: Topico = {
  id: 'probabilidade-bayes',
  titulo: 'Probabilidade e Teorema de Bayes',
  grupo: 'Probabilidade e distribuições',
  labs: ['bayes-teste'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de inspeção, central de atendimento e anúncios em 8 etapas',
  referencias: [
    {
      titulo: 'Probabilidade condicionada',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Probabilidade_condicionada',
      idioma: 'pt',
    },
    {
      titulo: 'Teorema de Bayes',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Teorema_de_Bayes',
      idioma: 'pt',
    },
    {
      titulo: 'Naive Bayes',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/naive_bayes.html',
      idioma: 'en',
    },
    {
      titulo: 'Statistics 110: Probability, curso com aulas em vídeo e livro',
      fonte: 'Universidade Harvard',
      url: 'https://stat110.hsites.harvard.edu/',
      idioma: 'en',
    },
    {
      titulo: 'Bayesian Data Analysis, 3ª edição (Gelman e outros, 2013)',
      fonte: 'Universidade Columbia',
      url: 'https://sites.stat.columbia.edu/gelman/book/',
      idioma: 'en',
    },
    {
      titulo: "Data Analysis Using Stein's Estimator and Its Generalizations (Efron e Morris, 1975)",
      fonte: 'Journal of the American Statistical Association',
      url: 'https://doi.org/10.1080/01621459.1975.10479864',
      idioma: 'en',
    },
  ],
  // Being a getter, this calls teoria() on every read instead of at load time, and keeps no result
  // here. Copying the topic with object spread would run it once and freeze the value in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
