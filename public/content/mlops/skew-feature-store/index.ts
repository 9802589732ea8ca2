/*
 * Assembles the topic about training-serving skew and feature stores into a single object, the
 * module's default export. The guided project, the exercises and the questions are attached as
 * values imported from their own modules. The theory is the exception: it is produced by a
 * function call when someone reads the property. Titles, lab name and references are written here
 * directly.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/skew-feature-store';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project title lists its subjects and says there are 8 steps. That text is fixed and isn't
 * derived from projeto, so adding or removing a step there means updating it here as well.
 */
const topico: Topico = {
  id: 'skew-feature-store',
  titulo: 'Skew entre treino e serviço e loja de features',
  grupo: 'Qualidade',
  labs: ['frescor-rajada'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: features no instante certo, o vazamento do fim do dia, o join as-of com snapshots, o frescor da loja online, o skew de código que muda o limiar, o log que acha o skew, os valores padrão e uma loja de features com uma definição só, em 8 etapas',
  referencias: [
    {
      titulo: 'Rules of Machine Learning: Best Practices for ML Engineering',
      fonte: 'Martin Zinkevich, Google; seção Training-Serving Skew',
      url: 'https://developers.google.com/machine-learning/guides/rules-of-ml#training-serving_skew',
      idioma: 'en',
    },
    {
      titulo: 'TensorFlow Data Validation (TFDV): detecção de skew e de drift',
      fonte: 'Documentação do TFX',
      url: 'https://www.tensorflow.org/tfx/guide/tfdv',
      idioma: 'en',
    },
    {
      titulo: 'Feast: lojas offline e online, materialização e features históricas',
      fonte: 'Documentação do Feast',
      url: 'https://docs.feast.dev/',
      idioma: 'en',
    },
    {
      titulo: 'pandas.merge_asof: o join pela chave mais próxima, com tolerância',
      fonte: 'Documentação do pandas',
      url: 'https://pandas.pydata.org/docs/reference/api/pandas.merge_asof.html',
      idioma: 'en',
    },
    {
      titulo: 'Common pitfalls and recommended practices: pré-processamento inconsistente e vazamento',
      fonte: 'scikit-learn, guia do usuário',
      url: 'https://scikit-learn.org/stable/common_pitfalls.html',
      idioma: 'en',
    },
    {
      titulo: 'The ML Test Score: A Rubric for ML Production Readiness and Technical Debt Reduction',
      fonte: 'Breck, Cai, Nielsen, Salib e Sculley, IEEE Big Data, 2017',
      url: 'https://doi.org/10.1109/BigData.2017.8258038',
      idioma: 'en',
    },
    {
      titulo:
        'Designing Machine Learning Systems, capítulos 5 (vazamento de dados) e 7 (features em lote e de streaming)',
      fonte: 'Chip Huyen, O’Reilly, 2022',
      url: 'https://www.oreilly.com/library/view/designing-machine-learning/9781098107956/',
      idioma: 'en',
    },
  ],
  // As a getter, this runs teoria() on each read and not when the module loads, and nothing here
  // caches the result. Copying the topic with a spread would trigger the call and freeze that one
  // result in the copy. There is no setter, so assigning to it throws in module code.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
