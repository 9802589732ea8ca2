/*
 * Gathers the lesson into a single Topico object: its identity, the guided project, the
 * references, the theory, the exercises and the questions. The content comes from sibling modules
 * and the project module, and only the metadata is written here. Exercises and questions are ready
 * when the module loads, while the theory is produced on request.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/modelo-em-servico';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The project title counts its stages and lists their subjects by hand, so it must be revised
 * whenever the project gains, loses or reorders a stage.
 */
const topico: Topico = {
  id: 'modelo-em-servico',
  titulo: 'Do notebook ao serviço',
  grupo: 'Do notebook à produção',
  labs: ['replicas-fila'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: o pré-processamento que viaja com o modelo, o contrato de entrada, colunas pelo nome, micro-batching, réplicas e fila, lote contra na hora, timeout com reserva e o tamanho do modelo, em 8 etapas',
  referencias: [
    {
      titulo: 'Designing Machine Learning Systems, capítulos 7 (implantação) e 10 (infraestrutura)',
      fonte: "Chip Huyen, O'Reilly, 2022",
      url: 'https://www.oreilly.com/library/view/designing-machine-learning/9781098107956/',
      idioma: 'en',
    },
    {
      titulo: 'Model persistence: pickle, joblib, skops e ONNX, segurança e versões',
      fonte: 'scikit-learn',
      url: 'https://scikit-learn.org/stable/model_persistence.html',
      idioma: 'en',
    },
    {
      titulo: 'Request Body: a entrada de uma API, declarada e validada',
      fonte: 'FastAPI',
      url: 'https://fastapi.tiangolo.com/tutorial/body/',
      idioma: 'en',
    },
    {
      titulo: 'Batchers: o lote dinâmico e a espera máxima na fila',
      fonte: 'NVIDIA Triton Inference Server',
      url: 'https://docs.nvidia.com/deeplearning/triton-inference-server/user-guide/docs/user_guide/batcher.html',
      idioma: 'en',
    },
    {
      titulo: 'Challenges in Deploying Machine Learning: a Survey of Case Studies',
      fonte: 'Paleyes, Urma e Lawrence, ACM Computing Surveys, 2022',
      url: 'https://arxiv.org/abs/2011.09926',
      idioma: 'en',
    },
    {
      titulo: 'Rules of Machine Learning: Best Practices for ML Engineering',
      fonte: 'Martin Zinkevich, Google',
      url: 'https://developers.google.com/machine-learning/guides/rules-of-ml',
      idioma: 'en',
    },
    {
      titulo: 'MLOps: Continuous delivery and automation pipelines in machine learning (os níveis 0, 1 e 2)',
      fonte: 'Google Cloud',
      url: 'https://cloud.google.com/architecture/mlops-continuous-delivery-and-automation-pipelines-in-machine-learning',
      idioma: 'en',
    },
    {
      titulo: 'Machine Learning Operations (MLOps): Overview, Definition, and Architecture',
      fonte: 'Kreuzberger, Kühl e Hirschl, IEEE Access, 2023',
      url: 'https://arxiv.org/abs/2205.02302',
      idioma: 'en',
    },
  ],
  // A getter, so teoria() runs when the property is read and not on import. It runs again on every
  // read, so code that needs the value repeatedly should keep it. Copying the object with a spread
  // would call it once and store that result in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
