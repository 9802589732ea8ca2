/*
 * Assembles the ensemble topic as one object and exports it as the module's default. The project,
 * exercises and quiz are placed on the object once, when the module loads. The lesson text takes
 * another path: it sits behind a getter, so its HTML is built when someone reads the property.
 * Importing the topic therefore runs the data modules but does not render the lesson.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/ensembles';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The counts and names in these strings are written by hand and are not derived from the imported
 * project. The title promises 8 stages, and the lesson text sends the reader to stages by number,
 * up to stage 8, so adding, removing or reordering project stages means updating both places. The
 * Topico annotation makes the compiler check the shape of the object, but not whether the wording
 * agrees with the data.
 */
const topico: Topico = {
  id: 'ensembles',
  titulo: 'Bagging, Boosting e Stacking',
  grupo: 'Combinação de modelos',
  labs: ['boosting'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: preveja porosidade em peças fundidas e decida o raio-X, em 8 etapas',
  referencias: [
    {
      titulo: 'Ensembles: gradient boosting, random forests, bagging, voting, stacking, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/ensemble.html',
      idioma: 'en',
    },
    {
      titulo: 'An Introduction to Statistical Learning, capítulo 8: Tree-Based Methods (PDF gratuito)',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Greedy Function Approximation: A Gradient Boosting Machine (2001)',
      fonte: 'Jerome Friedman',
      url: 'https://doi.org/10.1214/aos/1013203451',
      idioma: 'en',
    },
    {
      titulo: 'A Decision-Theoretic Generalization of On-Line Learning and an Application to Boosting (1997)',
      fonte: 'Freund e Schapire',
      url: 'https://doi.org/10.1006/jcss.1997.1504',
      idioma: 'en',
    },
    {
      titulo: 'XGBoost: A Scalable Tree Boosting System (2016)',
      fonte: 'Chen e Guestrin',
      url: 'https://arxiv.org/abs/1603.02754',
      idioma: 'en',
    },
    {
      titulo: 'LightGBM: A Highly Efficient Gradient Boosting Decision Tree (2017)',
      fonte: 'Ke e outros',
      url: 'https://papers.nips.cc/paper/6907-lightgbm-a-highly-efficient-gradient-boosting-decision-tree',
      idioma: 'en',
    },
    {
      titulo: 'Stacked Generalization (1992)',
      fonte: 'David Wolpert',
      url: 'https://doi.org/10.1016/S0893-6080(05)80023-1',
      idioma: 'en',
    },
    {
      titulo: 'Why do tree-based models still outperform deep learning on tabular data? (2022)',
      fonte: 'Grinsztajn, Oyallon e Varoquaux',
      url: 'https://arxiv.org/abs/2207.08815',
      idioma: 'en',
    },
  ],
  // Inside the getter, teoria() resolves to the imported function and not to this property,
  // because an accessor's name creates no variable in its own body; there is no recursion. Nothing
  // is cached: each read calls the function again and builds the whole lesson string anew, so a
  // caller that needs it several times should keep the result. The import must stay a function
  // call here, since returning the function itself would hand over a function in place of the
  // HTML.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * The object is exported as it is, so the getter stays live for importers. Copying it with a
 * spread or Object.assign would call the getter during the copy and leave a plain string in its
 * place, which means the lesson would be built at that moment even if nobody opens it.
 */
export default topico;
