/*
 * Gathers the theory, exercises, quiz and guided project of the AutoML topic into a single Topico
 * object, the module's default export. Exercises, questions and project are finished values by the
 * time this object is created, while the theory is produced only when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/automl';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The number of steps in tituloDesafios is plain text and is not taken from projeto, so adding or
 * removing a step there means correcting the title here.
 */
const topico: Topico = {
  id: 'automl',
  titulo: 'AutoML e ferramentas de apoio',
  grupo: 'Avaliação e validação',
  labs: ['grid-vs-random'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: monte um mini-AutoML, em 8 etapas',
  referencias: [
    {
      titulo: 'Choosing the right estimator: o mapa de escolha de modelos',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/machine_learning_map.html',
      idioma: 'en',
    },
    {
      titulo: 'AutoGluon Tabular: Essential Functionality',
      fonte: 'Documentação do AutoGluon',
      url: 'https://auto.gluon.ai/stable/tutorials/tabular/tabular-essentials.html',
      idioma: 'en',
    },
    {
      titulo: 'What is automated machine learning (AutoML)?',
      fonte: 'Microsoft, documentação do Azure Machine Learning',
      url: 'https://learn.microsoft.com/en-us/azure/machine-learning/concept-automated-ml',
      idioma: 'en',
    },
    {
      titulo: 'SageMaker Autopilot',
      fonte: 'Documentação da AWS',
      url: 'https://docs.aws.amazon.com/sagemaker/latest/dg/autopilot-automate-model-development.html',
      idioma: 'en',
    },
    {
      titulo: 'AutoML training overview',
      fonte: 'Google Cloud, documentação da plataforma Gemini',
      url: 'https://docs.cloud.google.com/gemini-enterprise-agent-platform/machine-learning/training/automl-training-overview',
      idioma: 'en',
    },
    {
      titulo: 'FLAML: A Fast and Lightweight AutoML Library',
      fonte: 'Wang, Wu, Weimer e Zhu (MLSys, 2021)',
      url: 'https://arxiv.org/abs/1911.04706',
      idioma: 'en',
    },
    {
      titulo: 'Leakage in Data Mining: Formulation, Detection, and Avoidance',
      fonte: 'Kaufman, Rosset e Perlich (KDD, 2011)',
      url: 'https://doi.org/10.1145/2020408.2020496',
      idioma: 'en',
    },
    {
      titulo: 'Automated Machine Learning: Methods, Systems, Challenges (livro gratuito)',
      fonte: 'Hutter, Kotthoff e Vanschoren, organizadores (2019)',
      url: 'https://doi.org/10.1007/978-3-030-05318-5',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not build the theory. Nothing is cached: each read calls
  // teoria() again, and copying the object with a spread would run it once and freeze the result
  // in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
