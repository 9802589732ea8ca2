/*
 * Builds and exports the single record that describes the LangChain lesson, joining descriptive
 * data written here with content produced by sibling modules. The exercises, the quiz and the
 * guided project are ready values once their modules have loaded, while the theory text is
 * produced by a function that runs only when the property is read. The project module has two
 * roles: its default export supplies the challenges here, and its measurements feed the theory
 * text.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/langchain';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The `Topico` annotation checks the shape, but several values agree with other content only by
 * hand. `tituloDesafios` says the project has 8 stages and is not computed from `projeto`, so a
 * stage added there needs this text changed too. The closing section of the theory sends readers
 * to the reading list for its addresses, so removing an entry from `referencias` can leave a
 * recommendation in the prose without its source.
 */
const topico: Topico = {
  id: 'langchain',
  titulo: 'LangChain (e LlamaIndex)',
  grupo: 'Frameworks',
  labs: ['cadeia-lcel'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um mini-LCEL do zero e o que o framework faz por baixo, com concorrência, limite do provedor, reserva, cache, parser e rastreamento, em 8 etapas',
  referencias: [
    {
      titulo: 'LangChain overview: o que há na versão 1',
      fonte: 'Documentação do LangChain',
      url: 'https://docs.langchain.com/oss/python/langchain/overview',
      idioma: 'en',
    },
    {
      titulo: 'Models: init_chat_model, batch, saída estruturada e limite de chamadas',
      fonte: 'Documentação do LangChain',
      url: 'https://docs.langchain.com/oss/python/langchain/models',
      idioma: 'en',
    },
    {
      titulo: 'LangChain Expression Language (2023): por que compor com o operador |',
      fonte: 'Equipe do LangChain',
      url: 'https://blog.langchain.com/langchain-expression-language/',
      idioma: 'en',
    },
    {
      titulo: 'Runnables: RunnableSequence, RunnableParallel, with_retry e with_fallbacks',
      fonte: 'Referência da API do langchain-core',
      url: 'https://reference.langchain.com/python/langchain-core/runnables/base/Runnable',
      idioma: 'en',
    },
    {
      titulo: 'Middleware: o que roda em volta de cada passo de um agente',
      fonte: 'Documentação do LangChain',
      url: 'https://docs.langchain.com/oss/python/langchain/middleware/overview',
      idioma: 'en',
    },
    {
      titulo: 'Starter Tutorial (Using Local LLMs): um primeiro RAG, com modelos no seu computador',
      fonte: 'Documentação do LlamaIndex',
      url: 'https://developers.llamaindex.ai/python/framework/getting_started/starter_example_local/',
      idioma: 'en',
    },
    {
      titulo: 'Building effective agents (2024): a seção "When and how to use frameworks"',
      fonte: 'Erik Schluntz e Barry Zhang, Anthropic',
      url: 'https://www.anthropic.com/engineering/building-effective-agents',
      idioma: 'en',
    },
    {
      titulo: 'Timeouts, retries, and backoff with jitter',
      fonte: "Marc Brooker, Amazon Builders' Library",
      url: 'https://aws.amazon.com/builders-library/timeouts-retries-and-backoff-with-jitter/',
      idioma: 'en',
    },
  ],
  // An accessor delays the work: importing the topic does not build the page, and each read builds
  // the whole string again because nothing is stored. Code that needs the text more than once
  // should keep it in a variable. Copying the topic with object spread also triggers the read, and
  // the copy then holds a fixed string in place of the accessor.
  get teoria() {
    // The bare name reaches the imported function, because properties of an object literal are not
    // in scope inside its accessors. Writing `this.teoria` here would call the accessor again and
    // recurse until the stack overflows.
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
