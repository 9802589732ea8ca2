/*
 * Gathers the drift topic into the single object that the module exports by default. The
 * exercises, the questions and the guided project are passed on as they were imported, while the
 * theory is only produced when someone reads it. The titles, the lab key and the reading list are
 * written here.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/monitoramento-drift';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project title lists its contents and says "em 8 etapas" in plain text, so adding or removing
 * a stage in projeto means editing it too. In the references, idioma is the language of the source
 * and not of the title shown: some titles are described in Portuguese and still carry 'en'.
 */
const topico: Topico = {
  id: 'monitoramento-drift',
  titulo: 'Monitoramento, drift e retreino',
  grupo: 'Operação',
  labs: ['cusum'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: os três tipos de drift, quarenta testes por dia, o rótulo que atrasa, o AUC estimado sem rótulo, o classificador de domínio, Shewhart contra CUSUM, a recalibração pelo EM e o painel que decide a ação, em 8 etapas',
  referencias: [
    {
      titulo: 'Failing Loudly: An Empirical Study of Methods for Detecting Dataset Shift',
      fonte: 'Rabanser, Günnemann e Lipton, NeurIPS, 2019',
      url: 'https://arxiv.org/abs/1810.11953',
      idioma: 'en',
    },
    {
      titulo: 'Adjusting the Outputs of a Classifier to New a Priori Probabilities: A Simple Procedure',
      fonte: 'Saerens, Latinne e Decaestecker, Neural Computation, 2002',
      url: 'https://doi.org/10.1162/089976602753284446',
      idioma: 'en',
    },
    {
      titulo: 'A Survey on Concept Drift Adaptation',
      fonte: 'Gama, Žliobaitė, Bifet, Pechenizkiy e Bouchachia, ACM Computing Surveys, 2014',
      url: 'https://doi.org/10.1145/2523813',
      idioma: 'en',
    },
    {
      titulo: 'CUSUM Control Charts, no e-Handbook of Statistical Methods',
      fonte: 'NIST/SEMATECH',
      url: 'https://www.itl.nist.gov/div898/handbook/pmc/section3/pmc323.htm',
      idioma: 'en',
    },
    {
      titulo: 'Designing Machine Learning Systems, capítulo 8: Data Distribution Shifts and Monitoring',
      fonte: 'Chip Huyen, O’Reilly, 2022',
      url: 'https://www.oreilly.com/library/view/designing-machine-learning/9781098107956/',
      idioma: 'en',
    },
    {
      titulo: 'Estimativa de desempenho sem rótulo (CBPE) e detecção de drift, na documentação',
      fonte: 'NannyML',
      url: 'https://nannyml.readthedocs.io/',
      idioma: 'en',
    },
    {
      titulo: 'Relatórios de drift e de qualidade dos dados, na documentação',
      fonte: 'Evidently',
      url: 'https://docs.evidentlyai.com/',
      idioma: 'en',
    },
  ],
  // As a getter, it runs teoria() on access and not when the module loads, so importing the topic
  // does not build the article. Nothing is kept between reads: each access calls teoria() again,
  // and code that needs the result more than once can hold on to it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
