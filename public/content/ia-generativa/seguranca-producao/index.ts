/*
 * Gathers the parts of the lesson into one `Topico` object: theory, exercises, quiz questions,
 * guided project, labs and reading list. The content comes from the neighbouring modules, and this
 * object adds the titles and the references. Everything is attached when the module loads, except
 * the theory text, which is built on request.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/seguranca-producao';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * `tituloDesafios` summarises the project and states that it has 8 stages. That text is written
 * out and not derived from `projeto`, so adding or removing a stage there means editing it here.
 * The same goes for editions and versions in `referencias`, which the theory text also discusses.
 */
const topico: Topico = {
  id: 'seguranca-producao',
  titulo: 'Segurança, custo e deploy',
  grupo: 'Produção (LLMOps)',
  labs: ['defesas-llm', 'custo-cache'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: regras e classificador contra prompt injection, camadas que falham juntas, privilégio mínimo e teto com revisão humana, CPF com dígito verificador, token bucket, o limiar do cache semântico e quantos ataques bastam num red team, em 8 etapas',
  referencias: [
    {
      titulo: 'OWASP Top 10 for LLM Applications (edição de 2026)',
      fonte: 'OWASP GenAI Security Project',
      url: 'https://genai.owasp.org/resource/owasp-genai-llm-top-10-2026/',
      idioma: 'en',
    },
    {
      titulo: 'LLM Prompt Injection Prevention Cheat Sheet: as defesas, camada por camada',
      fonte: 'OWASP Cheat Sheet Series',
      url: 'https://cheatsheetseries.owasp.org/cheatsheets/LLM_Prompt_Injection_Prevention_Cheat_Sheet.html',
      idioma: 'en',
    },
    {
      titulo: 'Prompt caching: preços, validade e tamanho mínimo do prefixo',
      fonte: 'Documentação da API da Anthropic',
      url: 'https://platform.claude.com/docs/en/build-with-claude/prompt-caching',
      idioma: 'en',
    },
    {
      titulo: 'OpenAI-Compatible Server: como servir um modelo aberto',
      fonte: 'Documentação do vLLM (0.32)',
      url: 'https://docs.vllm.ai/en/stable/serving/online_serving/openai_compatible_server/',
      idioma: 'en',
    },
    {
      titulo: 'Defending Against Indirect Prompt Injection Attacks With Spotlighting (2024)',
      fonte: 'Hines e colegas',
      url: 'https://arxiv.org/abs/2403.14720',
      idioma: 'en',
    },
    {
      titulo:
        "Not what you've signed up for: Compromising Real-World LLM-Integrated Applications with Indirect Prompt Injection (2023)",
      fonte: 'Greshake, Abdelnabi, Mishra, Endres, Holz e Fritz',
      url: 'https://arxiv.org/abs/2302.12173',
      idioma: 'en',
    },
  ],
  // A getter delays the work: the page, with its tables and figures, is built when someone reads
  // the property and not when the module loads. Nothing is stored, so every read builds the whole
  // string again, and copying the object with a spread would trigger it too. Inside the body,
  // `teoria` is the imported function and not this property, so there is no recursion.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
