/*
 * Joins the parts of one lesson on classification metrics into a single typed object and hands it
 * out as the module's default export. The exercises, questions, warm-up challenges and guided
 * project come from separate modules as ready lists, and this code adds the titles, the lab ids
 * and the bibliography. The lists are wired in while the module loads, whereas the lesson text is
 * produced when its property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/avaliacao-classificacao';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The counts in tituloDesafios, three warm-ups and 8 stages, are typed text, so adding an entry to
 * aquecimentos or projeto means editing that string by hand. desafiosLab is a new flat array built
 * once at load, with the warm-ups ahead of the project entries; pushing into either source list
 * later would not lengthen it. exercicios and questoes are the imported arrays themselves, so a
 * change made through this object also shows in their modules.
 */
const topico: Topico = {
  id: 'avaliacao-classificacao',
  titulo: 'Métricas de classificação: matriz de confusão, ROC e AUC',
  grupo: 'Avaliação e validação',
  labs: ['matriz-confusao', 'curva-roc'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de inspeção de soldas em 8 etapas',
  referencias: [
    {
      titulo: 'Classificação: ROC e AUC, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/classification/roc-and-auc?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'Classification metrics, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/model_evaluation.html#classification-metrics',
      idioma: 'en',
    },
    {
      titulo: 'An introduction to ROC analysis (2006)',
      fonte: 'Tom Fawcett, Pattern Recognition Letters',
      url: 'https://doi.org/10.1016/j.patrec.2005.10.010',
      idioma: 'en',
    },
    {
      titulo: 'The relationship between Precision-Recall and ROC curves (2006)',
      fonte: 'Davis e Goadrich, ICML',
      url: 'https://doi.org/10.1145/1143844.1143874',
      idioma: 'en',
    },
    {
      titulo:
        'The Precision-Recall Plot Is More Informative than the ROC Plot When Evaluating Binary Classifiers on Imbalanced Datasets (2015)',
      fonte: 'Saito e Rehmsmeier, PLOS ONE',
      url: 'https://doi.org/10.1371/journal.pone.0118432',
      idioma: 'en',
    },
    {
      titulo: 'Thresholding Classifiers to Maximize F1 Score (2014)',
      fonte: 'Lipton, Elkan e Narayanaswamy',
      url: 'https://arxiv.org/abs/1402.1892',
      idioma: 'en',
    },
    {
      titulo:
        'The advantages of the Matthews correlation coefficient (MCC) over F1 score and accuracy in binary classification evaluation (2020)',
      fonte: 'Chicco e Jurman, BMC Genomics',
      url: 'https://doi.org/10.1186/s12864-019-6413-7',
      idioma: 'en',
    },
    {
      titulo:
        'Apples-to-apples in cross-validation studies: pitfalls in classifier performance measurement (2010)',
      fonte: 'Forman e Scholz, SIGKDD Explorations',
      url: 'https://doi.org/10.1145/1882471.1882479',
      idioma: 'en',
    },
  ],
  // A getter delays building the lesson until somebody reads the property, so importing the topic
  // does not run the tables and figures. The result is not stored: two reads build the lesson
  // twice. Spreading or Object.assign on this object reads the getter and leaves a plain value in
  // the copy.
  get teoria() {
    // The bare name resolves to the imported function, not to the getter around it, so there is no
    // recursion. Writing this.teoria here would call the getter again without end.
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
