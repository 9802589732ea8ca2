/*
 * Assembles the topic on hypothesis tests and A/B tests into a single Topico object, the module's
 * default export. The text, exercises, questions and challenges come from neighbouring modules;
 * only the identification, the titles and the references are written here. Most parts are read
 * when the module loads, while the theory is produced when someone asks for it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/testes-hipotese-ab';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The warm-ups are spread before the project, so desafiosLab keeps the order announced in
 * tituloDesafios. That title also states how many warm-ups and project steps there are, as plain
 * text: adding or removing a challenge does not update it.
 */
const topico: Topico = {
  id: 'testes-hipotese-ab',
  titulo: 'Testes de hipótese e testes A/B',
  grupo: 'Inferência',
  labs: ['ab-teste'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de teste A/B de checkout em 8 etapas',
  referencias: [
    {
      titulo: 'Testes de hipóteses',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Testes_de_hip%C3%B3teses',
      idioma: 'pt',
    },
    {
      titulo: 'Statistical functions (scipy.stats)',
      fonte: 'SciPy',
      url: 'https://docs.scipy.org/doc/scipy/reference/stats.html',
      idioma: 'en',
    },
    {
      titulo: 'Power and Sample Size Calculations, na página de estatística',
      fonte: 'statsmodels',
      url: 'https://www.statsmodels.org/stable/stats.html',
      idioma: 'en',
    },
    {
      titulo: "The ASA's Statement on p-Values: Context, Process, and Purpose (Wasserstein e Lazar, 2016)",
      fonte: 'The American Statistician',
      url: 'https://doi.org/10.1080/00031305.2016.1154108',
      idioma: 'en',
    },
    {
      titulo:
        'Improving the Sensitivity of Online Controlled Experiments by Utilizing Pre-Experiment Data (Deng e outros, 2013)',
      fonte: 'WSDM, ACM',
      url: 'https://doi.org/10.1145/2433396.2433413',
      idioma: 'en',
    },
    {
      titulo: 'Peeking at A/B Tests: Why It Matters, and What to Do About It (Johari e outros, 2017)',
      fonte: 'KDD, ACM',
      url: 'https://doi.org/10.1145/3097983.3097992',
      idioma: 'en',
    },
    {
      titulo: 'Applying the Delta Method in Metric Analytics (Deng, Knoblich e Lu, 2018)',
      fonte: 'arXiv',
      url: 'https://arxiv.org/abs/1803.06336',
      idioma: 'en',
    },
    {
      titulo:
        'Controlling the False Discovery Rate: A Practical and Powerful Approach to Multiple Testing (Benjamini e Hochberg, 1995)',
      fonte: 'Journal of the Royal Statistical Society',
      url: 'https://doi.org/10.1111/j.2517-6161.1995.tb02031.x',
      idioma: 'en',
    },
  ],
  // A getter, so teoria() runs on each read of the property and not while the module loads.
  // Nothing is cached here: code that needs the value several times should keep it. Copying the
  // object with spread also triggers the call and leaves a fixed value in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
