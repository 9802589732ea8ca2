/*
 * Gathers the explainability topic into a single object and exports it as the default. The theory,
 * the exercises and the questions come from sibling modules, while the guided project comes from
 * the projects folder; its module also supplies the measurements quoted in the figures and in the
 * questions. Exercises, questions and project are ready-made values taken in at import, whereas
 * the theory is produced on request.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/explicabilidade';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The title of the guided project is plain text, so the number of steps it announces is not
 * derived from projeto and has to be updated along with it. The reading list is also written by
 * hand, with idioma giving the language of each source and not that of its title here.
 */
const topico: Topico = {
  id: 'explicabilidade',
  titulo: 'Explicabilidade e limitações das métricas',
  grupo: 'Interpretação e IA generativa',
  labs: ['explicacao'],
  desafiosLab: projeto,
  tituloDesafios: 'Projeto guiado em Python: explique um modelo de falhas em máquinas CNC, em 8 etapas',
  referencias: [
    {
      titulo: 'Interpretable Machine Learning (livro gratuito): Permutation Feature Importance',
      fonte: 'Christoph Molnar',
      url: 'https://christophm.github.io/interpretable-ml-book/feature-importance.html',
      idioma: 'en',
    },
    {
      titulo: 'Interpretable Machine Learning (livro gratuito): SHAP',
      fonte: 'Christoph Molnar',
      url: 'https://christophm.github.io/interpretable-ml-book/shap.html',
      idioma: 'en',
    },
    {
      titulo: 'Interpretable Machine Learning (livro gratuito): LIME',
      fonte: 'Christoph Molnar',
      url: 'https://christophm.github.io/interpretable-ml-book/lime.html',
      idioma: 'en',
    },
    {
      titulo: 'Permutation feature importance, no guia do usuário',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/permutation_importance.html',
      idioma: 'en',
    },
    {
      titulo: 'Lei Geral de Proteção de Dados Pessoais (Lei 13.709/2018), artigo 20',
      fonte: 'Presidência da República',
      url: 'https://www.planalto.gov.br/ccivil_03/_ato2015-2018/2018/lei/l13709.htm#art20',
      idioma: 'pt',
    },
    {
      titulo: 'A Unified Approach to Interpreting Model Predictions (2017): o artigo do SHAP',
      fonte: 'Lundberg e Lee',
      url: 'https://arxiv.org/abs/1705.07874',
      idioma: 'en',
    },
    {
      titulo:
        'Bias in Random Forest Variable Importance Measures: Illustrations, Sources and a Solution (2007)',
      fonte: 'Strobl, Boulesteix, Zeileis e Hothorn',
      url: 'https://doi.org/10.1186/1471-2105-8-25',
      idioma: 'en',
    },
    {
      titulo:
        'Unrestricted Permutation Forces Extrapolation (2021): o que dá errado ao embaralhar colunas correlacionadas',
      fonte: 'Hooker, Mentch e Zhou',
      url: 'https://arxiv.org/abs/1905.03151',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not call teoria(); the call happens when the property is
  // read, and again on each later read. Copying the object with a spread would read it once and
  // freeze the result as an ordinary property.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
