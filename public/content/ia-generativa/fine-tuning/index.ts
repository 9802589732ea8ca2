/*
 * Gathers the lesson's theory, exercises, questions and guided project into a single `Topico`
 * object and exports it as the default. Exercises, questions and project are ready values taken
 * from their modules at load time, while the theory is produced by a function call whenever the
 * property is read. The object adds only the identifiers, the lab, the project title and the
 * reading list.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/fine-tuning';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The `Topico` annotation makes the compiler check the shape here, next to the data, instead of
 * where the object is used. `tituloDesafios` lists the project's stages and their number by hand,
 * so adding or removing a stage in `projeto` means editing this sentence too.
 */
const topico: Topico = {
  id: 'fine-tuning',
  titulo: 'Fine-tuning',
  grupo: 'Fine-tuning',
  labs: ['lora-parametros'],
  desafiosLab: projeto,
  tituloDesafios:
    'Projeto guiado em Python: a memória do treino, um LoRA do zero, LoRA contra treino completo, duplicatas que inflam a validação, quantidade contra qualidade dos rótulos, esquecimento e replay, o DPO e o viés de tamanho, e o portão antes de publicar, em 8 etapas',
  referencias: [
    {
      titulo: 'LoRA: Low-Rank Adaptation of Large Language Models',
      fonte: 'Hu e outros (2021)',
      url: 'https://arxiv.org/abs/2106.09685',
      idioma: 'en',
    },
    {
      titulo: 'QLoRA: Efficient Finetuning of Quantized LLMs',
      fonte: 'Dettmers, Pagnoni, Holtzman e Zettlemoyer (2023)',
      url: 'https://arxiv.org/abs/2305.14314',
      idioma: 'en',
    },
    {
      titulo: 'Direct Preference Optimization: Your Language Model is Secretly a Reward Model',
      fonte: 'Rafailov e outros (2023)',
      url: 'https://arxiv.org/abs/2305.18290',
      idioma: 'en',
    },
    {
      titulo: 'LoRA Learns Less and Forgets Less',
      fonte: 'Biderman e outros (2024)',
      url: 'https://arxiv.org/abs/2405.09673',
      idioma: 'en',
    },
    {
      titulo: 'Disentangling Length from Quality in Direct Preference Optimization',
      fonte: 'Park, Rafailov, Ermon e Finn (2024)',
      url: 'https://arxiv.org/abs/2403.19159',
      idioma: 'en',
    },
    {
      titulo: 'SFT Trainer: formatos de dados, perda só na resposta e treino de adaptadores com o PEFT',
      fonte: 'Documentação do TRL',
      url: 'https://huggingface.co/docs/trl/sft_trainer',
      idioma: 'en',
    },
  ],
  // A getter delays the call until someone reads the property, so importing this module doesn't
  // build the theory. Nothing is cached: two reads call `teoria()` twice, and a caller that needs
  // it repeatedly should keep the result. Copying the object with spread runs the getter once and
  // stores a plain value in the copy.
  get teoria() {
    return teoria();
  },
  exercicios,
  questoes,
};

export default topico;
