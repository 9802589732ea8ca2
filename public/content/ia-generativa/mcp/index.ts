/*
 * Assembles the MCP topic as a single object and exports it as the module's default. Theory,
 * exercises and questions come from sibling modules and the guided project from the projects
 * folder; only the metadata and the reference list are written here. Exercises, questions and
 * project are plain values taken when the module loads, while the theory is produced on demand.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/mcp';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The annotation makes the compiler check the whole literal against Topico. The project title is
 * handwritten and names its subjects and its 8 stages, so it has to be updated together with the
 * imported project.
 */
const topico: Topico = {
  id: 'mcp',
  titulo: 'MCP (Model Context Protocol)',
  grupo: 'Agentes',
  labs: ['fluxo-mcp'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: um servidor JSON-RPC e um host com cinco servidores, com erros, nomes repetidos, custo, réplicas, descrições fixadas, injeção, timeout e escopos, em 8 etapas',
  referencias: [
    {
      titulo: 'A especificação do Model Context Protocol, revisão 2026-07-28',
      fonte: 'modelcontextprotocol.io',
      url: 'https://modelcontextprotocol.io/specification/2026-07-28',
      idioma: 'en',
    },
    {
      titulo: 'MCP Python SDK: servidores, clientes e a migração da versão 1',
      fonte: 'Documentação do SDK (versão 2.x)',
      url: 'https://py.sdk.modelcontextprotocol.io/',
      idioma: 'en',
    },
    {
      titulo: 'Security Best Practices: ataques conhecidos e as suas defesas',
      fonte: 'modelcontextprotocol.io (revisão 2026-07-28)',
      url: 'https://modelcontextprotocol.io/docs/2026-07-28/tutorials/security/security_best_practices',
      idioma: 'en',
    },
    {
      titulo: 'Introducing the Model Context Protocol (novembro de 2024)',
      fonte: 'Anthropic',
      url: 'https://www.anthropic.com/news/model-context-protocol',
      idioma: 'en',
    },
    {
      titulo: 'JSON-RPC 2.0 Specification',
      fonte: 'JSON-RPC Working Group',
      url: 'https://www.jsonrpc.org/specification',
      idioma: 'en',
    },
    {
      titulo:
        "Not what you've signed up for: Compromising Real-World LLM-Integrated Applications with Indirect Prompt Injection (2023)",
      fonte: 'Kai Greshake e colegas',
      url: 'https://arxiv.org/abs/2302.12173',
      idioma: 'en',
    },
    {
      titulo: 'MCP Safety Audit: LLMs with the Model Context Protocol Allow Major Security Exploits (2025)',
      fonte: 'Brandon Radosevich e John Halloran',
      url: 'https://arxiv.org/abs/2504.03767',
      idioma: 'en',
    },
  ],
  // A getter, so teoria() runs when the property is read and not when this module loads. It runs
  // again on every read, and spreading or copying the topic also triggers it, leaving a plain
  // value in the copy. Code that needs the result several times should keep it in a variable.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
