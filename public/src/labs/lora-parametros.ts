/*
 * Estimates how many parameters a LoRA trains and how much GPU memory that takes, compared with
 * full fine-tuning and with a base in 4 bits. The calculation is a pure function of model size,
 * rank and number of adapted matrices. The panel reads those three from its controls, calls it on
 * each change and prints the same figures as formulas, metrics, bars and a list of what fits on
 * each GPU.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { memoriaPesosGB, parametrosLora } from './math/avaliacao';
import {
  conta,
  contar,
  controles,
  deslizante,
  explicacao,
  formatarAte,
  linhaComBarra,
  metricas,
  paragrafo,
  selecao,
} from './pecas';

/** Modelos típicos: `d` é a dimensão oculta, e `ffn`, a dimensão interna da MLP. */
const MODELOS = {
  '1B': { parametros: 1e9, d: 2048, ffn: 8192, camadas: 16 },
  '7B': { parametros: 7e9, d: 4096, ffn: 11008, camadas: 32 },
  '70B': { parametros: 70e9, d: 8192, ffn: 28672, camadas: 80 },
};

type Tamanho = keyof typeof MODELOS;

/** Por parâmetro treinado com o Adam: peso e gradiente em 16 bits, uma cópia e os dois momentos em 32. */
const BYTES_TREINO = 16;

const GPUS = [
  { nome: 'GPU de 24 GB', gb: 24 },
  { nome: 'GPU de 80 GB', gb: 80 },
];

/** A parte da GPU que os pesos podem ocupar; o resto é das ativações. */
const OCUPACAO = 0.8;

/**
 * O tamanho de um LoRA com `matrizes` adaptadas por camada: até quatro da atenção, tratadas como d × d, e as
 * outras da MLP. A memória é em gigabytes.
 */
export function calcularLora({ tamanho, r, matrizes }: { tamanho: Tamanho; r: number; matrizes: number }) {
  const modelo = MODELOS[tamanho];
  const { parametros, d, ffn, camadas } = modelo;
  // Attention takes the first four matrices and the MLP the remainder: 7 splits into 4 and 3,
  // while 2 leaves the MLP with 0.
  const atencao = Math.min(matrizes, 4);
  const mlp = matrizes - atencao;
  // For the 7B model with rank 8 and 4 matrices: 8 × (4096 + 4096) = 65,536 per matrix, times 4
  // and 32 layers, gives 8,388,608. The MLP matrices are all passed as d to ffn; the direction
  // does not matter, since the cost depends on the sum of both sides.
  const treinaveis =
    parametrosLora({ dEntrada: d, dSaida: d, r, matrizesPorCamada: atencao, camadas }) +
    parametrosLora({ dEntrada: d, dSaida: ffn, r, matrizesPorCamada: mlp, camadas });
  // Uses decimal gigabytes: 7 billion parameters at 16 bytes give 112.
  const treino = (quantos: number) => (quantos * BYTES_TREINO) / 1e9;
  // Full training charges the 16 bytes on all parameters. The two LoRA variants charge them only
  // on the adapters and add the frozen weights, so in the 7B example they need about 14.1 and 3.6
  // GB.
  return {
    treinaveis,
    percentual: (100 * treinaveis) / parametros,
    porMatriz: r * (d + d),
    porMatrizMlp: r * (d + ffn),
    mlp,
    cheia: d * d,
    memoria: {
      full: treino(parametros),
      lora: memoriaPesosGB(parametros, 16) + treino(treinaveis),
      qlora: memoriaPesosGB(parametros, 4) + treino(treinaveis),
    },
    modelo,
  };
}

const inteiro = (numero: number) => formatar(numero, 0);
const milhoes = (numero: number) => `${formatarAte(numero / 1e6, 1)} mi`;

export function montar(container: HTMLElement): Limpeza {
  const tamanho = selecao<Tamanho>({
    rotulo: 'Modelo',
    opcoes: (Object.keys(MODELOS) as Tamanho[]).map((chave) => [chave, `modelo de ${chave}`]),
    valor: '7B',
    aoMudar: desenhar,
  });
  const posto = deslizante({
    rotulo: 'Posto r = ',
    min: 0,
    max: 6,
    valor: 3,
    // The slider holds the exponent, so positions 0 to 6 give ranks 1 to 64 and the initial 3
    // means 8. The redraw repeats this power and both must agree.
    formato: (v) => String(2 ** v),
    aoMudar: desenhar,
  });
  const matrizes = selecao({
    rotulo: 'Matrizes',
    opcoes: [
      ['2', 'q e v (2 por camada)'],
      ['4', 'q, k, v e o (4 por camada)'],
      ['7', 'atenção + MLP (7 por camada)'],
    ],
    valor: '4',
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧮 Laboratório: o tamanho de um LoRA'),
    paragrafo(
      'No LoRA, cada matriz escolhida ganha duas matrizes pequenas, B (d × r) e A (r × d). Só elas são treinadas; o modelo-base fica congelado. Escolha o modelo, o posto r e as matrizes, e veja quantos parâmetros são treinados e quanta memória de GPU isso pede. As contas são aproximadas: num modelo grande, as matrizes k e v costumam ser menores que d × d.',
    ),
    controles(tamanho.elemento, posto.elemento, matrizes.elemento),
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const r = 2 ** posto.valor;
    // The selector works with text values, so the count is converted before any arithmetic.
    const n = Number(matrizes.valor);
    const lora = calcularLora({ tamanho: tamanho.valor, r, matrizes: n });
    const { treinaveis, porMatriz, porMatrizMlp, mlp, memoria, modelo } = lora;
    const { d, ffn, camadas, parametros } = modelo;
    // Full fine-tuning is the reference for the bar widths and fills 100%; QLoRA on the 7B model
    // with rank 8 takes about 3.2%.
    const barras = [
      ['Fine-tuning completo', memoria.full, 'var(--erro)'],
      ['LoRA (base em 16 bits)', memoria.lora, 'var(--serie-2)'],
      ['QLoRA (base em 4 bits)', memoria.qlora, 'var(--ok)'],
    ] as const;

    // When mlp is 0 the formula is a single product. Otherwise a line for the MLP is added and the
    // total sums both kinds, with n - mlp giving the attention matrices. With 7 matrices at rank 8
    // on the 7B model: (65,536 × 4 + 120,832 × 3) × 32 = 19,988,480.
    resultado.replaceChildren(
      conta(
        `atenção, por matriz: r × (d + k) = ${r} × (${d} + ${d}) = ${inteiro(porMatriz)}`,
        ...(mlp
          ? [
              `MLP, por matriz: r × (d + ffn) = ${r} × (${d} + ${ffn}) = ${inteiro(porMatrizMlp)}`,
              `total: (${inteiro(porMatriz)} × ${n - mlp} + ${inteiro(porMatrizMlp)} × ${mlp}) × ${camadas} camadas = ${inteiro(treinaveis)}`,
            ]
          : [`total: ${inteiro(porMatriz)} × ${n} matrizes × ${camadas} camadas = ${inteiro(treinaveis)}`]),
      ),
      metricas(
        ['Parâmetros treináveis', milhoes(treinaveis)],
        ['Do modelo inteiro', `${formatarAte(lora.percentual, 3)}%`],
        ['Uma matriz cheia', milhoes(lora.cheia)],
      ),
      el('h4', null, 'Memória de GPU para treinar (aproximada, sem ativações)'),
      ...barras.map(([nome, gb, cor]) =>
        linhaComBarra(`${nome}: ≈ ${formatarAte(gb, 1)} GB`, Math.max(1, (100 * gb) / memoria.full), cor),
      ),
      paragrafo(
        `O completo treina todos os parâmetros (${contar(parametros / 1e9, 'bilhão', 'bilhões')}) a ≈ ${BYTES_TREINO} bytes cada (peso, gradiente e o estado do Adam). No LoRA, o modelo-base só é lido (2 bytes por parâmetro em 16 bits, 0,5 em 4 bits) e o custo de treino fica nos adaptadores.`,
      ),
      explicacao(GPUS.map((gpu) => oQueCabe(gpu, memoria)).join(' · '), ' (deixando 20% para as ativações).'),
    );
  }
}

function oQueCabe({ nome, gb }: (typeof GPUS)[number], memoria: ReturnType<typeof calcularLora>['memoria']) {
  // The limit is 80% of the card, inclusive: 19.2 GB out of 24 and 64 out of 80. The 7B model at
  // rank 8 thus fits both cards as LoRA or QLoRA, but not with full training at 112.
  const cabem = [
    ['completo', memoria.full] as const,
    ['LoRA', memoria.lora] as const,
    ['QLoRA', memoria.qlora] as const,
  ].filter(([, precisa]) => precisa <= OCUPACAO * gb);
  // An empty list gets its own wording, as the 70B model does on the 24 GB card.
  return `${nome}: ${cabem.length ? `cabe ${cabem.map(([config]) => config).join(', ')}` : 'nenhum cabe'}`;
}
