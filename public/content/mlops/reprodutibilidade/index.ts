/*
 * Gathers the parts of the reproducibility topic into one `Topico` object and exports it as the
 * default. The exercises, questions and guided project are imported ready-made and attached as
 * they are, whereas the theory is produced by calling a function when the property is read. The
 * title, group and reference list are written here directly.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/reprodutibilidade';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * `tituloDesafios` lists the project's steps and their number, 8, as plain text. Nothing ties it
 * to the imported `projeto`, so adding, removing or reordering steps there means editing this
 * string too.
 */
const topico: Topico = {
  id: 'reprodutibilidade',
  titulo: 'Reprodutibilidade e versionamento',
  grupo: 'Do notebook à produção',
  labs: ['ruido-metrica'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o ruído das sementes, a melhora pareada, o split estável por hash, o hash canônico dos dados, a unidade trocada, o log de experimentos, o random_state e o portão do registro, em 8 etapas',
  referencias: [
    {
      titulo: 'Hidden Technical Debt in Machine Learning Systems',
      fonte: 'Sculley e colegas, NeurIPS 2015',
      url: 'https://papers.nips.cc/paper/2015/hash/86df7dcfd896fcaf2674f757a2463eba-Abstract.html',
      idioma: 'en',
    },
    {
      titulo: 'Accounting for Variance in Machine Learning Benchmarks',
      fonte:
        'Bouthillier e colegas, 2021: quanto a amostra, a semente e a escolha dos hiperparâmetros mudam o resultado',
      url: 'https://arxiv.org/abs/2103.03098',
      idioma: 'en',
    },
    {
      titulo: 'Common pitfalls and recommended practices: Controlling randomness',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/common_pitfalls.html#controlling-randomness',
      idioma: 'en',
    },
    {
      titulo: 'MLflow Tracking: runs, parâmetros, métricas e artefatos',
      fonte: 'documentação do MLflow',
      url: 'https://mlflow.org/docs/latest/ml/tracking/',
      idioma: 'en',
    },
    {
      titulo: 'MLflow Model Registry: versões, apelidos e endereços models:/',
      fonte: 'documentação do MLflow',
      url: 'https://mlflow.org/docs/latest/ml/model-registry/',
      idioma: 'en',
    },
    {
      titulo: 'DVC: dados e pipelines versionados junto com o Git',
      fonte: 'documentação do DVC',
      url: 'https://doc.dvc.org',
      idioma: 'en',
    },
    {
      titulo: 'Improving Reproducibility in Machine Learning Research',
      fonte: 'Pineau e colegas, Journal of Machine Learning Research, 2021',
      url: 'https://arxiv.org/abs/2003.12206',
      idioma: 'en',
    },
  ],
  // Being a getter, this runs `teoria()` on access and not while the module loads, so importing
  // the topic does not build the theory. The result is not kept here: every read calls the
  // function again, and copying the object with a spread or serialising it also triggers the call.
  // Code that needs the value several times should hold on to it.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
