/*
 * Assembles the lesson's single record: fixed metadata and a reading list written here, plus the
 * guided project, exercises, questions and theory text brought in from other modules. Those parts
 * are loaded when this module is imported, but the theory text is built only when its property is
 * read. The project module is used twice along the way: its default export is attached here, and
 * its named measurements feed the numbers in the theory. The finished object leaves as the default
 * export.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/feature-engineering';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * Several strings here must agree by hand with text kept elsewhere. The closing section of the
 * theory sends the reader to this reading list and cites Kuhn e Johnson, Micci-Barreca, Pargent,
 * Kaufman, and Zheng e Casari, so dropping one of those entries leaves a mention with no source.
 * The theory also tells the reader to compare two moments in this lesson's lab, which relies on
 * the labs entry staying. The "8 etapas" in tituloDesafios is plain text and isn't counted from
 * projeto, so a change in the number of steps has to be repeated here.
 */
const topico: Topico = {
  id: 'feature-engineering',
  titulo: 'Feature engineering e seleção de features',
  grupo: 'Preparação dos dados',
  labs: ['codificacao-ciclica'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: preveja a recompra de clientes de um atacarejo a partir das transações, em 8 etapas',
  referencias: [
    {
      titulo: 'Feature Engineering for Machine Learning: Principles and Techniques for Data Scientists',
      fonte: 'Alice Zheng e Amanda Casari',
      url: 'https://www.oreilly.com/library/view/feature-engineering-for/9781491953235/',
      idioma: 'en',
    },
    {
      titulo: 'Feature selection, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/feature_selection.html',
      idioma: 'en',
    },
    {
      titulo: 'Preprocessing data, no guia do usuário: TargetEncoder, KBinsDiscretizer e SplineTransformer',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/preprocessing.html',
      idioma: 'en',
    },
    {
      titulo: 'Como trabalhar com dados numéricos, no Curso intensivo de machine learning',
      fonte: 'Google',
      url: 'https://developers.google.com/machine-learning/crash-course/numerical-data?hl=pt-br',
      idioma: 'pt',
    },
    {
      titulo:
        'Feature Engineering and Selection, capítulo 5: Encoding Categorical Predictors (gratuito na internet)',
      fonte: 'Max Kuhn e Kjell Johnson',
      url: 'https://feat.engineering/',
      idioma: 'en',
    },
    {
      titulo:
        'A preprocessing scheme for high-cardinality categorical attributes in classification and prediction problems (2001)',
      fonte: 'Daniele Micci-Barreca, SIGKDD Explorations',
      url: 'https://doi.org/10.1145/507533.507538',
      idioma: 'en',
    },
    {
      titulo:
        'Regularized target encoding outperforms traditional methods in supervised machine learning with high cardinality features (2022)',
      fonte: 'Pargent, Pfisterer, Thomas e Bischl, Computational Statistics',
      url: 'https://doi.org/10.1007/s00180-022-01207-6',
      idioma: 'en',
    },
    {
      titulo: 'Leakage in data mining: formulation, detection, and avoidance (2012)',
      fonte: 'Kaufman, Rosset, Perlich e Stitelman, ACM TKDD',
      url: 'https://doi.org/10.1145/2382577.2382579',
      idioma: 'en',
    },
  ],
  // A getter postpones building the long HTML string until someone reads topico.teoria, so
  // importing the lesson costs only the loading of its modules. Nothing is cached: two reads run
  // teoria() twice, and a caller that needs the text repeatedly should keep the result. An
  // exception raised while building the text surfaces at the read, not at import. Copying the
  // object with spread or Object.assign reads the property, which builds the text at once and
  // leaves an ordinary string in the copy. exercicios and questoes, by contrast, are values that
  // already exist when this object is created.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Modules are evaluated once, so importers of this default export share the same object. A change
 * made to it, or to its referencias array, would be seen by the others, so treat it as read-only
 * data.
 */
export default topico;
