/*
 * Gathers the lesson's theory, exercises, quiz, guided project and reading list into the one
 * `Topico` object that the module exports.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/cultura-dora';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The exercises, quiz and project are ready-made values, taken as they are when the module loads.
 * The project description says 8 stages in plain text, so it has to be updated by hand if the
 * project gains or loses one.
 */
const topico: Topico = {
  id: 'cultura-dora',
  titulo: 'Cultura e métricas DORA',
  grupo: 'Operação',
  labs: ['tamanho-lote'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: as cinco métricas a partir do log, a cauda do lead time, o tamanho do lote, o fluxo de valor, a lei de Little, o que conta como falha, a métrica que vira meta e a recuperação de um modelo, em 8 etapas',
  referencias: [
    {
      titulo: "DORA's software delivery performance metrics: as cinco métricas e as suas armadilhas",
      fonte: 'DORA',
      url: 'https://dora.dev/guides/dora-metrics/',
      idioma: 'en',
    },
    {
      titulo: 'State of DevOps: os relatórios anuais da pesquisa',
      fonte: 'DORA e Google Cloud',
      url: 'https://dora.dev/research/',
      idioma: 'en',
    },
    {
      titulo: 'Accelerate: The Science of Lean Software and DevOps',
      fonte: 'Nicole Forsgren, Jez Humble e Gene Kim, IT Revolution, 2018',
      url: 'https://itrevolution.com/product/accelerate/',
      idioma: 'en',
    },
    {
      titulo: 'Generative organizational culture: a tipologia de Westrum e como medi-la',
      fonte: 'DORA',
      url: 'https://dora.dev/capabilities/generative-organizational-culture/',
      idioma: 'en',
    },
    {
      titulo: 'Postmortem Culture: Learning from Failure',
      fonte: 'John Lunney e Sue Lueder, em Site Reliability Engineering, Google, 2016',
      url: 'https://sre.google/sre-book/postmortem-culture/',
      idioma: 'en',
    },
  ],
  // A getter postpones building the long HTML and its two figures until someone reads the
  // property. Nothing is cached, so each read builds the text again. The inner `teoria()` is the
  // imported function, not this property, so there is no recursion.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * A default export, so the importing module chooses the name.
 */
export default topico;
