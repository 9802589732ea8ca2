/*
 * Assembles the record for the ML testing topic, joining the theory, exercises, questions and
 * guided project from the neighbouring modules with titles, a lab and references. Exercises and
 * questions are ready when the module is imported, while the theory is built only when it is read.
 * The record holds no logic beyond that getter.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/testes-ml';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The step count in tituloDesafios is plain text, so adding or removing a step in the project
 * means editing it here as well. The strings in id and labs are identifiers, not display text.
 */
const topico: Topico = {
  id: 'testes-ml',
  titulo: 'Testes de ML e validação de dados',
  grupo: 'Qualidade',
  labs: ['alarme-validacao'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o esquema inferido, a validação de cada lote, a distância entre distribuições com limiar calibrado, os testes de invariância e direcional, as fatias contra o modelo atual, o teste contra o trivial e a suíte que decide o deploy, em 8 etapas',
  referencias: [
    {
      titulo: 'The ML Test Score: A Rubric for ML Production Readiness and Technical Debt Reduction (2017)',
      fonte: 'Breck, Cai, Nielsen, Salib e Sculley',
      url: 'https://doi.org/10.1109/BigData.2017.8258038',
      idioma: 'en',
    },
    {
      titulo: 'Beyond Accuracy: Behavioral Testing of NLP Models with CheckList (2020)',
      fonte: 'Ribeiro, Wu, Guestrin e Singh',
      url: 'https://arxiv.org/abs/2005.04118',
      idioma: 'en',
    },
    {
      titulo: 'Data Validation for Machine Learning (2019)',
      fonte: 'Breck, Polyzotis, Roy, Whang e Zinkevich',
      url: 'https://research.google/pubs/data-validation-for-machine-learning/',
      idioma: 'en',
    },
    {
      titulo: 'TensorFlow Data Validation (TFDV): esquema, estatísticas, drift e skew',
      fonte: 'Documentação do TFX',
      url: 'https://www.tensorflow.org/tfx/guide/tfdv',
      idioma: 'en',
    },
    {
      titulo: 'Expectativas sobre os dados e validação de lotes',
      fonte: 'Documentação do Great Expectations',
      url: 'https://docs.greatexpectations.io/',
      idioma: 'en',
    },
    {
      titulo: 'Monotonic Constraints, no guia do usuário (Ensembles)',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/modules/ensemble.html#monotonic-constraints',
      idioma: 'en',
    },
    {
      titulo:
        'Designing Machine Learning Systems, capítulo 6: testes de perturbação, invariância, direção e fatias',
      fonte: 'Chip Huyen',
      url: 'https://github.com/chiphuyen/dmls-book',
      idioma: 'en',
    },
  ],
  // A getter keeps the import cheap: the long HTML, its tables and its figures are produced when
  // the property is read. Nothing is cached, so each read builds the string again. Code that needs
  // it repeatedly should keep the result.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
