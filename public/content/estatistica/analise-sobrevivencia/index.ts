/*
 * Assembles the survival analysis topic as one object, joining the lesson's metadata and
 * references with its theory, exercises, questions and Python challenges from the neighbouring
 * modules. Everything is put in place when the module loads, except the theory text, which is
 * built when it is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/analise-sobrevivencia';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * desafiosLab puts the warm-ups before the guided project, in the order tituloDesafios announces.
 * The counts in that title, three warm-ups and 8 stages, are typed by hand, so adding or removing
 * a challenge means editing the title too.
 */
const topico: Topico = {
  id: 'analise-sobrevivencia',
  titulo: 'Análise de sobrevivência (tempo até o evento)',
  grupo: 'Inferência',
  labs: ['kaplan-meier'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de cancelamento de assinantes em 8 etapas',
  referencias: [
    {
      titulo: 'Nonparametric Estimation from Incomplete Observations (Kaplan e Meier, 1958)',
      fonte: 'Journal of the American Statistical Association',
      url: 'https://doi.org/10.1080/01621459.1958.10501452',
      idioma: 'en',
    },
    {
      titulo: 'Regression Models and Life-Tables (Cox, 1972)',
      fonte: 'Journal of the Royal Statistical Society, série B',
      url: 'https://doi.org/10.1111/j.2517-6161.1972.tb00899.x',
      idioma: 'en',
    },
    {
      titulo: 'Evaluating the Yield of Medical Tests (Harrell e outros, 1982)',
      fonte: 'JAMA',
      url: 'https://doi.org/10.1001/jama.1982.03320430047030',
      idioma: 'en',
    },
    {
      titulo: 'Documentação do lifelines, com uma introdução à análise de sobrevivência',
      fonte: 'lifelines',
      url: 'https://lifelines.readthedocs.io/',
      idioma: 'en',
    },
    {
      titulo: 'Documentação do scikit-survival',
      fonte: 'scikit-survival',
      url: 'https://scikit-survival.readthedocs.io/',
      idioma: 'en',
    },
    {
      titulo: 'scipy.stats.logrank',
      fonte: 'SciPy',
      url: 'https://docs.scipy.org/doc/scipy/reference/generated/scipy.stats.logrank.html',
      idioma: 'en',
    },
    {
      titulo: 'Análise de sobrevivência',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/An%C3%A1lise_de_sobreviv%C3%AAncia',
      idioma: 'pt',
    },
  ],
  // Inside the getter, teoria is the imported function, not this property, so there is no
  // recursion. Each read builds the whole text and both charts again, and spreading or copying the
  // topic also triggers it and leaves a plain string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
