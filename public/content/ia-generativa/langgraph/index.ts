/*
 * Assembles the topic object that the rest of the app imports by default. Exercises, questions and
 * the guided project are plain values ready at import, whereas the theory is produced on demand
 * through a getter.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/langgraph';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The page name is appended to a fixed base, so it must be the last part of the address, without a
 * leading slash. The const assertion keeps 'en' as a literal type instead of widening it to
 * string.
 */
const documentacao = (titulo: string, pagina: string) =>
  ({
    titulo,
    fonte: 'Documentação do LangGraph 1.x',
    url: `https://docs.langchain.com/oss/python/langgraph/${pagina}`,
    idioma: 'en',
  }) as const;

const topico: Topico = {
  id: 'langgraph',
  titulo: 'LangGraph',
  grupo: 'Frameworks',
  labs: ['grafo-estado'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um mini-LangGraph do zero, com reducer, super-steps em paralelo, checkpoints contra quedas, pausa que não paga duas vezes, memória e viagem no tempo, em 8 etapas',
  referencias: [
    documentacao('LangGraph overview: a visão geral', 'overview'),
    documentacao('Graph API: estado, reducers, nós e arestas', 'graph-api'),
    documentacao('Persistence: checkpoints e threads', 'persistence'),
    documentacao('Interrupts: pausar e retomar', 'interrupts'),
    documentacao('LangGraph runtime: o Pregel, os super-steps e os canais', 'pregel'),
    documentacao('Time travel: refazer a partir de um checkpoint', 'use-time-travel'),
  ],
  // Builds the whole page, figures included, on each read, and keeps no copy; importing the topic
  // costs nothing for it, but spreading the object would run it. The inner name is the imported
  // function, not this property, so there is no recursion.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
