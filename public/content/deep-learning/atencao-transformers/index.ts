/*
 * Bundles one lesson on attention and Transformers into a single default-exported object: its
 * identity, a linked lab, a guided Python project, reading references, the theory page, exercises
 * and quiz questions. Everything except the theory is a plain value fixed when the module loads,
 * while the theory is a getter that builds its HTML when read. The project module is used twice,
 * here for its default export and in teoria.ts for its measured figures, so a change there can
 * affect both the challenges and the text of the lesson.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/atencao-transformers';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The Topico annotation has the compiler check the shape of this object, but not the agreement
 * between its texts and the imported content. The tituloDesafios string is typed by hand and
 * announces 8 stages with their subjects, so adding, removing or reordering stages in projeto
 * means editing it too. The reference titles mix Portuguese with original English titles; idioma
 * records the language of the linked material, not that of the title.
 */
const topico: Topico = {
  id: 'atencao-transformers',
  titulo: 'Atenção e Transformers',
  grupo: 'Arquiteturas',
  labs: ['atencao'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: a atenção conferida, o √d, a máscara causal, a ordem e a codificação posicional, várias cabeças, o custo quadrático, o saco de tokens e a conta dos 124 milhões do GPT-2, em 8 etapas',
  referencias: [
    {
      titulo: 'Attention Is All You Need (2017): o artigo que propôs o Transformer',
      fonte: 'Vaswani e colegas',
      url: 'https://arxiv.org/abs/1706.03762',
      idioma: 'en',
    },
    {
      titulo: 'FlashAttention: Fast and Memory-Efficient Exact Attention with IO-Awareness (2022)',
      fonte: 'Dao, Fu, Ermon, Rudra e Ré',
      url: 'https://arxiv.org/abs/2205.14135',
      idioma: 'en',
    },
    {
      titulo: 'The Illustrated Transformer: cada matriz, desenhada',
      fonte: 'Jay Alammar',
      url: 'https://jalammar.github.io/illustrated-transformer/',
      idioma: 'en',
    },
    {
      titulo: 'The Annotated Transformer: o artigo de 2017 implementado linha por linha',
      fonte: 'Harvard NLP',
      url: 'https://nlp.seas.harvard.edu/annotated-transformer/',
      idioma: 'en',
    },
    {
      titulo: 'Dive into Deep Learning, capítulo Attention Mechanisms and Transformers',
      fonte: 'Zhang, Lipton, Li e Smola',
      url: 'https://d2l.ai/chapter_attention-mechanisms-and-transformers/index.html',
      idioma: 'en',
    },
    {
      titulo: 'nn.MultiheadAttention, na documentação',
      fonte: 'PyTorch',
      url: 'https://docs.pytorch.org/docs/stable/generated/torch.nn.MultiheadAttention.html',
      idioma: 'en',
    },
    {
      titulo: 'Attention in transformers, step-by-step (vídeo)',
      fonte: '3Blue1Brown',
      url: 'https://www.3blue1brown.com/lessons/attention',
      idioma: 'en',
    },
  ],
  // A getter rather than a stored string, so importing the topic does not build the page: the
  // large template and its figures are produced when the property is read. Nothing is cached here,
  // so two reads run the whole build twice; a caller that needs the text repeatedly should keep
  // the result. Copying the object with spread or Object.assign reads the getter, which builds the
  // page at that moment and leaves a plain string in the copy.
  get teoria() {
    // The bare name resolves to the imported function, because members of an object literal are
    // not in scope inside its accessors. Writing this.teoria here instead would call the getter
    // again and recurse until the stack overflows.
    return teoria();
  },
  exercicios,
  questoes,
};

/**
 * Modules are evaluated once, so importers share this one object, getter included, and a mutation
 * made by one of them is visible to the others.
 */
export default topico;
