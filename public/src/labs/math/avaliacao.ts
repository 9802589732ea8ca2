import { media, soma } from './comum';

// ---------------------------------------------------------------- concordância e comparação

const fracaoDe = <T>(rotulos: readonly T[], rotulo: T) =>
  rotulos.filter((r) => r === rotulo).length / rotulos.length;

/**
 * O kappa de Cohen: quanto dois avaliadores concordam além do que o acaso já daria. 1 é concordância total e
 * 0, a do acaso. `po` é a concordância observada e `pe`, a esperada por acaso, dadas as preferências de cada um.
 *
 * @example
 * kappaCohen(['A', 'A', 'B', 'B'], ['A', 'A', 'B', 'A']); // { po: 0.75, pe: 0.5, kappa: 0.5 }
 */
export function kappaCohen(
  a: readonly string[],
  b: readonly string[],
): { po: number; pe: number; kappa: number } {
  const po = media(a.map((rotulo, i) => Number(rotulo === b[i])));
  const pe = soma([...new Set([...a, ...b])].map((rotulo) => fracaoDe(a, rotulo) * fracaoDe(b, rotulo)));
  // Quando os dois só usam um mesmo rótulo, não há acaso a descontar.
  return { po, pe, kappa: pe === 1 ? 1 : (po - pe) / (1 - pe) };
}

export type VereditoPar = 'A' | 'B' | 'empate';

/** O mesmo par julgado com A na primeira posição e com B na primeira posição. */
export interface JulgamentoPar {
  ab: VereditoPar;
  ba: VereditoPar;
}

export interface Placar {
  vitoriasA: number;
  vitoriasB: number;
  empates: number;
  /** Dos empates, os que vêm de um veredito que mudou com a ordem. */
  inconsistentes: number;
  /** A taxa de vitória de A; um empate vale meia. */
  taxaA: number;
}

/**
 * O placar de uma comparação em pares. Uma vitória só vale quando se repete na ordem trocada; senão, o que
 * decidiu foi a posição, e o par conta como empate.
 *
 * @example
 * compararPares([{ ab: 'A', ba: 'A' }, { ab: 'A', ba: 'B' }]).taxaA; // 0.75
 */
export function compararPares(julgamentos: readonly JulgamentoPar[]): Placar {
  const vitorias = (de: VereditoPar) => julgamentos.filter(({ ab, ba }) => ab === de && ba === de).length;
  const [vitoriasA, vitoriasB] = [vitorias('A'), vitorias('B')];
  const empates = julgamentos.length - vitoriasA - vitoriasB;
  return {
    vitoriasA,
    vitoriasB,
    empates,
    inconsistentes: julgamentos.filter(({ ab, ba }) => ab !== ba).length,
    taxaA: (vitoriasA + empates / 2) / julgamentos.length,
  };
}

// ---------------------------------------------------------------- custo, latência e qualidade

interface ModeloAvaliado {
  nome: string;
  custo: number;
  qualidade: number;
}

/** Tão barato e tão bom quanto o outro, e melhor em pelo menos um dos dois. */
const domina = (a: ModeloAvaliado, b: ModeloAvaliado) =>
  a.custo <= b.custo && a.qualidade >= b.qualidade && (a.custo < b.custo || a.qualidade > b.qualidade);

/**
 * A fronteira de Pareto: os nomes dos modelos que nenhum outro domina, do mais barato ao mais caro. Fora dela,
 * sempre há uma escolha melhor.
 *
 * @example
 * fronteiraPareto([
 *   { nome: 'caro', custo: 3, qualidade: 90 },
 *   { nome: 'ruim', custo: 2, qualidade: 70 },
 *   { nome: 'barato', custo: 1, qualidade: 80 },
 * ]); // ['barato', 'caro']
 */
export function fronteiraPareto(modelos: readonly ModeloAvaliado[]): string[] {
  return modelos
    .filter((modelo) => !modelos.some((outro) => domina(outro, modelo)))
    .sort((a, b) => a.custo - b.custo)
    .map(({ nome }) => nome);
}

/**
 * O custo de uma requisição, com preços por milhão de tokens.
 *
 * @example
 * custoRequisicao({ tokensEntrada: 2000, tokensSaida: 400, precoEntrada: 3, precoSaida: 15 }); // 0.012
 */
export function custoRequisicao(r: {
  tokensEntrada: number;
  tokensSaida: number;
  precoEntrada: number;
  precoSaida: number;
}): number {
  return (r.tokensEntrada * r.precoEntrada + r.tokensSaida * r.precoSaida) / 1e6;
}

/**
 * Os segundos até a resposta completa: a espera pelo primeiro token (`ttft`) e a geração de todos.
 *
 * @example
 * latenciaTotal({ ttft: 0.5, tokensSaida: 400, tokensPorSegundo: 100 }); // 4.5
 */
export function latenciaTotal(r: { ttft: number; tokensSaida: number; tokensPorSegundo: number }): number {
  return r.ttft + r.tokensSaida / r.tokensPorSegundo;
}

/**
 * O custo médio de uma requisição que passa por modelos em cascata: cada etapa só recebe o que a anterior não
 * resolveu. A última responde a tudo o que chega a ela, qualquer que seja a sua `taxaAceite`.
 *
 * @example
 * custoCascata([{ custo: 1, taxaAceite: 0.75 }, { custo: 8, taxaAceite: 1 }]);
 * // { custoEsperado: 3, fracaoPorEtapa: [1, 0.25] }
 */
export function custoCascata(etapas: readonly { custo: number; taxaAceite: number }[]): {
  custoEsperado: number;
  fracaoPorEtapa: number[];
} {
  let chega = 1;
  const fracaoPorEtapa = etapas.map(({ taxaAceite }) => {
    const fracao = chega;
    chega *= 1 - taxaAceite;
    return fracao;
  });
  return { custoEsperado: soma(etapas.map(({ custo }, i) => custo * fracaoPorEtapa[i]!)), fracaoPorEtapa };
}

// ---------------------------------------------------------------- ajuste fino

/**
 * Quantos parâmetros o LoRA treina. No lugar de cada matriz adaptada, ele treina duas estreitas, de posto r,
 * cujo produto tem o tamanho dela.
 *
 * @example
 * parametrosLora({ dEntrada: 4096, dSaida: 4096, r: 8, matrizesPorCamada: 4, camadas: 32 }); // 8388608
 */
export function parametrosLora(lora: {
  dEntrada: number;
  dSaida: number;
  r: number;
  matrizesPorCamada: number;
  camadas: number;
}): number {
  return lora.r * (lora.dEntrada + lora.dSaida) * lora.matrizesPorCamada * lora.camadas;
}

/**
 * A memória que os pesos de um modelo ocupam, em gigabytes de 10⁹ bytes.
 *
 * @example
 * memoriaPesosGB(7e9, 4); // 3.5
 */
export function memoriaPesosGB(parametros: number, bits: number): number {
  return (parametros * bits) / 8 / 1e9;
}
