/*
 * Gathers the topic's theory, exercises, questions and lab challenges into the single object
 * exported by default. The lists are taken when the module loads, whereas the theory is produced
 * only when someone reads it.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/inferencia-causal';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The warm-ups come before the project in desafiosLab, and the spreads copy both lists once, so
 * later additions to either source array would not show up here. The counts in tituloDesafios,
 * three warm-ups and eight stages, are plain text to be kept in line with those lists by hand.
 */
const topico: Topico = {
  id: 'inferencia-causal',
  titulo: 'Inferência causal sem experimento',
  grupo: 'Inferência',
  labs: ['confundimento'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de programa de fidelidade e lojas em 8 etapas',
  referencias: [
    {
      titulo: 'Causal Inference: What If',
      fonte: 'Miguel Hernán e James Robins',
      url: 'https://miguelhernan.org/whatifbook',
      idioma: 'en',
    },
    {
      titulo: 'Causal Inference: The Mixtape',
      fonte: 'Scott Cunningham',
      url: 'https://mixtape.scunning.com/',
      idioma: 'en',
    },
    {
      titulo: 'Causal Inference for The Brave and True',
      fonte: 'Matheus Facure',
      url: 'https://matheusfacure.github.io/python-causality-handbook/landing-page.html',
      idioma: 'en',
    },
    {
      titulo: 'Statistics and Causal Inference (Holland, 1986)',
      fonte: 'Journal of the American Statistical Association',
      url: 'https://doi.org/10.1080/01621459.1986.10478354',
      idioma: 'en',
    },
    {
      titulo:
        'The Central Role of the Propensity Score in Observational Studies for Causal Effects (Rosenbaum e Rubin, 1983)',
      fonte: 'Biometrika',
      url: 'https://doi.org/10.1093/biomet/70.1.41',
      idioma: 'en',
    },
    {
      titulo:
        'Comparison of treatment of renal calculi by open surgery, percutaneous nephrolithotomy, and extracorporeal shockwave lithotripsy (Charig e outros, 1986)',
      fonte: 'British Medical Journal',
      url: 'https://doi.org/10.1136/bmj.292.6524.879',
      idioma: 'en',
    },
    {
      titulo: 'Paradoxo de Simpson',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Paradoxo_de_Simpson',
      idioma: 'pt',
    },
  ],
  // A getter, so teoria() runs on access and not while the module is loading. Nothing is cached
  // here: each read calls it again, and spreading the topic into another object also triggers it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
