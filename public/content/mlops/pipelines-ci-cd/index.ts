/*
 * Assembles the topic record for pipelines and CI/CD/CT: fixed metadata and references, plus the
 * guided project, exercises, questions and theory text pulled in from sibling modules. The first
 * three are attached as imported values, while the theory page is produced by a function call when
 * its property is read. The result is one default-exported object with no state of its own.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/pipelines-ci-cd';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The lab is named by a string id, unlike the project, exercises and questions, which are imported
 * values. The "8 etapas" in the project title is plain text, so it has to be edited by hand if the
 * number of steps in the project changes.
 */
const topico: Topico = {
  id: 'pipelines-ci-cd',
  titulo: 'Pipelines e CI/CD/CT',
  grupo: 'Do notebook à produção',
  labs: ['frequencia-retreino'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o pipeline como grafo, cache por hash das entradas, o portão do CI que falha à toa, retreino sob drift, a janela de treino, a validação dos dados, o custo do retreino e o portão de deploy, em 8 etapas',
  referencias: [
    {
      titulo:
        'MLOps: Continuous delivery and automation pipelines in machine learning: os níveis 0, 1 e 2 e o treino contínuo',
      fonte: 'Google Cloud Architecture Center',
      url: 'https://cloud.google.com/architecture/mlops-continuous-delivery-and-automation-pipelines-in-machine-learning',
      idioma: 'en',
    },
    {
      titulo: 'Machine Learning Operations (MLOps): Overview, Definition, and Architecture',
      fonte: 'Kreuzberger, Kühl e Hirschl, arXiv, 2022',
      url: 'https://arxiv.org/abs/2205.02302',
      idioma: 'en',
    },
    {
      titulo: 'The ML Test Score: A Rubric for ML Production Readiness and Technical Debt Reduction',
      fonte: 'Breck, Cai, Nielsen, Salib e Sculley, IEEE Big Data, 2017',
      url: 'https://doi.org/10.1109/BigData.2017.8258038',
      idioma: 'en',
    },
    {
      titulo: 'Data Validation for Machine Learning',
      fonte: 'Breck, Polyzotis, Roy, Whang e Zinkevich, SysML, 2019',
      url: 'https://research.google/pubs/data-validation-for-machine-learning/',
      idioma: 'en',
    },
    {
      titulo: 'TensorFlow Data Validation: o esquema, as estatísticas e as anomalias dos dados',
      fonte: 'Documentação do TFX',
      url: 'https://www.tensorflow.org/tfx/guide/tfdv',
      idioma: 'en',
    },
    {
      titulo: 'Designing Machine Learning Systems, capítulo 9: Continual Learning and Test in Production',
      fonte: 'Chip Huyen, O’Reilly, 2022',
      url: 'https://www.oreilly.com/library/view/designing-machine-learning/9781098107956/',
      idioma: 'en',
    },
  ],
  // A getter delays building the long HTML string until someone reads the property, so loading
  // this module does not call teoria(). Nothing is cached here, so each read builds the page
  // again. Spreading or copying the object runs the getter and leaves a plain string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
