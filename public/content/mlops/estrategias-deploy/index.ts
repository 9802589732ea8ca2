/*
 * Gathers the theory, exercises, quiz questions and guided project of the deploy strategies lesson
 * into one `Topico` object, together with its title, group, lab and reading list. The exercises
 * and questions are ready-made values taken when the module loads, while the theory is produced by
 * a function call each time the property is read.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/estrategias-deploy';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The type annotation makes the compiler check every field here. `tituloDesafios` spells out the
 * project's stages and their count, eight, as plain text, so adding or removing a stage in the
 * project means editing this sentence as well.
 */
const topico: Topico = {
  id: 'estrategias-deploy',
  titulo: 'Estratégias de deploy: sombra, canário e A/B',
  grupo: 'Operação',
  labs: ['canario'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: atribuição por hash, modo sombra, o tempo que o canário leva, a rampa com portões, o tamanho de um A/B, a unidade de randomização, o desbalanceamento da amostra e bandit contra A/B, em 8 etapas',
  referencias: [
    {
      titulo: 'Trustworthy Online Controlled Experiments: A Practical Guide to A/B Testing',
      fonte: 'Ron Kohavi, Diane Tang e Ya Xu (Cambridge University Press, 2020)',
      url: 'https://doi.org/10.1017/9781108653985',
      idioma: 'en',
    },
    {
      titulo:
        'Designing Machine Learning Systems, capítulo 9: Continual Learning and Test in Production (sombra, A/B, canário, interleaving e bandits)',
      fonte: 'Chip Huyen (2022)',
      url: 'https://www.oreilly.com/library/view/designing-machine-learning/9781098107956/',
      idioma: 'en',
    },
    {
      titulo: 'The Site Reliability Workbook, capítulo 16: Canarying Releases',
      fonte: 'Alec Warner, Štěpán Davidovič e colegas (2018)',
      url: 'https://sre.google/workbook/canarying-releases/',
      idioma: 'en',
    },
    {
      titulo:
        'Diagnosing Sample Ratio Mismatch in Online Controlled Experiments: A Taxonomy and Rules of Thumb for Practitioners',
      fonte: 'Aleksander Fabijan e colegas (KDD, 2019)',
      url: 'https://doi.org/10.1145/3292500.3330722',
      idioma: 'en',
    },
    {
      titulo: 'A Tutorial on Thompson Sampling',
      fonte: 'Russo, Van Roy, Kazerouni, Osband e Wen (2018)',
      url: 'https://arxiv.org/abs/1707.02038',
      idioma: 'en',
    },
    {
      titulo: 'Argo Rollouts: canário e azul e verde no Kubernetes, com análise e rollback',
      fonte: 'Documentação do projeto',
      url: 'https://argoproj.github.io/argo-rollouts/',
      idioma: 'en',
    },
  ],
  // A getter, so importing the topic does not run `teoria()`; the call happens on reading, and
  // again on each later read. Inside it, `teoria` is the imported function and not this property,
  // so there is no recursion. Copying the topic with a spread would call it once and keep that
  // result as a plain value.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
