/*
 * Gathers the parts of the imbalanced-data lesson into one Topico object and exports it as
 * default. The exercises, questions and guided project are values already built when their modules
 * load, while the theory is produced by a function that runs only when the property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/dados-desbalanceados';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation checks the fields here instead of where the topic is used. The "8 etapas"
 * in tituloDesafios is typed by hand, so adding or removing a step in the project means updating
 * it.
 */
const topico: Topico = {
  id: 'dados-desbalanceados',
  titulo: 'Dados desbalanceados',
  grupo: 'Avaliação e validação',
  labs: ['limiar-desbalanceamento'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: marque pedidos suspeitos de fraude num e-commerce, em 8 etapas',
  referencias: [
    {
      titulo: 'Conjuntos de dados desequilibrados, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/overfitting/imbalanced-datasets?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo: 'User Guide: oversampling, undersampling e os enganos mais comuns',
      fonte: 'imbalanced-learn',
      url: 'https://imbalanced-learn.org/stable/user_guide.html',
      idioma: 'en',
    },
    {
      titulo: 'Tuning the decision threshold for class prediction, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/classification_threshold.html',
      idioma: 'en',
    },
    {
      titulo: 'SMOTE: Synthetic Minority Over-sampling Technique',
      fonte: 'Chawla, Bowyer, Hall e Kegelmeyer, Journal of Artificial Intelligence Research, 2002',
      url: 'https://doi.org/10.1613/jair.953',
      idioma: 'en',
    },
    {
      titulo:
        'The harm of class imbalance corrections for risk prediction models: illustration and simulation using logistic regression',
      fonte: 'van den Goorbergh, van Smeden, Timmerman e Van Calster, JAMIA, 2022',
      url: 'https://doi.org/10.1093/jamia/ocac093',
      idioma: 'en',
    },
    {
      titulo: 'To SMOTE, or not to SMOTE?',
      fonte: 'Elor e Averbuch-Elor, 2022',
      url: 'https://arxiv.org/abs/2201.08528',
      idioma: 'en',
    },
    {
      titulo: 'Calibrating Probability with Undersampling for Unbalanced Classification',
      fonte: 'Dal Pozzolo, Caelen, Johnson e Bontempi, IEEE SSCI, 2015',
      url: 'https://doi.org/10.1109/SSCI.2015.33',
      idioma: 'en',
    },
    {
      titulo: 'Logistic Regression in Rare Events Data',
      fonte: 'King e Zeng, Political Analysis, 2001',
      url: 'https://doi.org/10.1093/oxfordjournals.pan.a004868',
      idioma: 'en',
    },
  ],
  // Builds the theory on every read and caches nothing, so importing the topic does not pay for
  // it, but reading it twice builds it twice. Inside the getter, teoria is the imported function
  // and not this property, so the call does not recurse.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Importers share this one object, with its getter intact. A spread copy would run the getter once
 * and keep that result.
 */
export default topico;
