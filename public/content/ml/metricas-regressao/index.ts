/*
 * Gathers the pieces of one topic, its theory, exercises, questions, guided project and reading
 * list, into a single object of type `Topico` and exports it as the default. The content itself is
 * imported; only the titles, the group and the references are written here. Exercises, questions
 * and project go in as ready values, while the theory is built when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/metricas-regressao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The type annotation makes the compiler check the shape of the object, but not whether the texts
 * agree with the content: the "8 etapas" in the project title has to match the imported project by
 * hand. In the references, `idioma` is the language of the source, which is why it says `en` even
 * where the title carries a note in Portuguese.
 */
const topico: Topico = {
  id: 'metricas-regressao',
  titulo: 'Métricas de regressão e resíduos',
  grupo: 'Avaliação e validação',
  labs: ['metricas-regressao'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: dimensione o estoque de um almoxarifado, em 8 etapas',
  referencias: [
    {
      titulo: 'Metrics and scoring: Regression metrics, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/model_evaluation.html#regression-metrics',
      idioma: 'en',
    },
    {
      titulo:
        'An Introduction to Statistical Learning, seção 3.3.3: Potential Problems (PDF gratuito): resíduos, outliers e alavancagem',
      fonte: 'James, Witten, Hastie e Tibshirani',
      url: 'https://www.statlearning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Forecasting: Principles and Practice, seção 5.8: Evaluating point forecast accuracy',
      fonte: 'Hyndman e Athanasopoulos',
      url: 'https://otexts.com/fpp3/accuracy.html',
      idioma: 'en',
    },
    {
      titulo:
        'Another look at measures of forecast accuracy (2006): os defeitos do MAPE e a proposta do MASE',
      fonte: 'Hyndman e Koehler, International Journal of Forecasting',
      url: 'https://doi.org/10.1016/j.ijforecast.2006.03.001',
      idioma: 'en',
    },
    {
      titulo: 'Making and Evaluating Point Forecasts (2011): que perda pede a média, a mediana ou um quantil',
      fonte: 'Tilmann Gneiting, Journal of the American Statistical Association',
      url: 'https://arxiv.org/abs/0912.0902',
      idioma: 'en',
    },
    {
      titulo: 'Quantile Regression (2001)',
      fonte: 'Koenker e Hallock, Journal of Economic Perspectives',
      url: 'https://doi.org/10.1257/jep.15.4.143',
      idioma: 'en',
    },
    {
      titulo: 'Detection of Influential Observation in Linear Regression (1977)',
      fonte: 'R. Dennis Cook, Technometrics',
      url: 'https://doi.org/10.1080/00401706.1977.10489493',
      idioma: 'en',
    },
    {
      titulo: 'Smearing Estimate: A Nonparametric Retransformation Method (1983): como voltar do log',
      fonte: 'Naihua Duan, Journal of the American Statistical Association',
      url: 'https://doi.org/10.1080/01621459.1983.10478017',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not call `teoria()`; the call happens on reading the
  // property. Inside it, the name means the imported function and not this property, so there is
  // no recursion. Nothing is stored: two reads make two calls, so keep the result if you need it
  // more than once. Copying the object with a spread also triggers the call and leaves a plain
  // value in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Whoever imports this receives the same object, with the same arrays of exercises and questions,
 * so a change made by one importer would be seen by the others.
 */
export default topico;
