/*
 * Gathers the lesson, exercises, quiz and guided project on observability into the single `Topico`
 * object that it exports. The parts come from the sibling modules and from the project module;
 * what is written here is the metadata, the title of the project and the reading list. Exercises,
 * questions and project are plain values, ready once the imports have run, while the lesson text
 * is built on demand by a getter.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/observabilidade';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * `desafiosLab` is the default export of the module whose named export `medidas` feeds the lesson
 * and its figures, so the project and the numbers quoted in the text have one source.
 * `tituloDesafios` is typed by hand and lists eight subjects, in the order of the sections in the
 * lesson; adding or dropping a stage of the project means editing both the list and the "8 etapas"
 * at its end.
 */
const topico: Topico = {
  id: 'observabilidade',
  titulo: 'Observabilidade (Langfuse)',
  grupo: 'Produção (LLMOps)',
  labs: ['trace-cascata'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: caminho crítico do trace, percentis que não se tiram média, amostragem na cabeça e na cauda, custo concentrado e agentes em laço, alerta por burn rate do SLO, feedback raro contra juiz numa amostra, deriva das entradas com PSI e o perigo de espiar um A/B, em 8 etapas',
  referencias: [
    {
      titulo: 'Observability overview: traces, observações e o SDK de Python',
      fonte: 'Langfuse',
      url: 'https://langfuse.com/docs/observability/overview',
      idioma: 'en',
    },
    {
      titulo: 'Prompt management: versões, rótulos e a ligação com os traces',
      fonte: 'Langfuse',
      url: 'https://langfuse.com/docs/prompt-management/overview',
      idioma: 'en',
    },
    {
      titulo:
        'The Site Reliability Workbook, capítulo 5: Alerting on SLOs, com o burn rate em várias janelas',
      fonte: 'Google',
      url: 'https://sre.google/workbook/alerting-on-slos/',
      idioma: 'en',
    },
    {
      titulo: 'Sampling: amostragem na cabeça e na cauda',
      fonte: 'OpenTelemetry',
      url: 'https://opentelemetry.io/docs/concepts/sampling/',
      idioma: 'en',
    },
    {
      titulo: 'How Not To Run an A/B Test (2010): por que espiar infla os falsos positivos',
      fonte: 'Evan Miller',
      url: 'https://www.evanmiller.org/how-not-to-run-an-ab-test.html',
      idioma: 'en',
    },
    {
      titulo:
        'Semantic conventions for generative AI spans: os nomes padronizados de modelo, tokens e operação',
      fonte: 'OpenTelemetry',
      url: 'https://github.com/open-telemetry/semantic-conventions-genai/blob/main/docs/gen-ai/gen-ai-spans.md',
      idioma: 'en',
    },
  ],
  // A getter, so the long HTML and its figures are not built when the module loads, just when the
  // property is read. Nothing is cached: each read calls `teoria()` again and returns a newly
  // built string. Code that needs the text several times should keep it in a variable. Spreading
  // the topic into another object also triggers the getter, and leaves a plain string in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
