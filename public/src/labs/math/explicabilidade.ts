import { media, soma } from './comum';
import { desvioPadrao } from './estatistica';
import { embaralhar, type Rng } from './sorteio';

export { aucPares as auc } from './classificacao';

/**
 * Por que um modelo linear deu este escore: quanto cada atributo o afastou do escore de um caso médio. A base
 * mais as contribuições dá o escore; num modelo linear, elas são os valores de Shapley.
 *
 * @example
 * contribuicoesLineares([2, -1], [10, 5], [12, 8]); // { base: 15, contribuicoes: [4, -3], escore: 16 }
 */
export function contribuicoesLineares(
  pesos: readonly number[],
  medias: readonly number[],
  x: readonly number[],
  intercepto = 0,
): { base: number; contribuicoes: number[]; escore: number } {
  const escoreDe = (valores: readonly number[]) => intercepto + soma(pesos.map((w, i) => w * valores[i]!));
  return {
    base: escoreDe(medias),
    contribuicoes: pesos.map((w, i) => w * (x[i]! - medias[i]!)),
    escore: escoreDe(x),
  };
}

/** A fração dos casos em que a previsão é igual ao rótulo. */
export function acuracia(y: readonly number[], previsto: readonly number[]): number {
  return media(y.map((rotulo, i) => (rotulo === previsto[i] ? 1 : 0)));
}

/**
 * Quanto a métrica cai quando só uma coluna é embaralhada e perde a sua ligação com o alvo; uma coluna que o
 * modelo ignora não faz diferença. Cada coluna é embaralhada `repeticoes` vezes, porque um único sorteio
 * engana.
 */
export function importanciaPermutacao(
  prever: (X: readonly (readonly number[])[]) => number[],
  X: readonly (readonly number[])[],
  y: readonly number[],
  metrica: (y: readonly number[], escores: readonly number[]) => number,
  rng: Rng,
  repeticoes = 5,
): { media: number; desvio: number }[] {
  const referencia = metrica(y, prever(X));
  const quedaSem = (j: number) => {
    const coluna = embaralhar(
      X.map((linha) => linha[j]!),
      rng,
    );
    const embaralhada = X.map((linha, i) => linha.map((valor, k) => (k === j ? coluna[i]! : valor)));
    return referencia - metrica(y, prever(embaralhada));
  };
  return X[0]!.map((_, j) => {
    const quedas = Array.from({ length: repeticoes }, () => quedaSem(j));
    return { media: media(quedas), desvio: desvioPadrao(quedas, false) };
  });
}

/** As partes de um prompt, na ordem em que ele as leva: o caso a responder vem por último. */
export const ORDEM_DO_PROMPT = [
  'papel',
  'contexto',
  'tarefa',
  'restricoes',
  'formato',
  'exemplos',
  'entrada',
] as const;

export type PartesDoPrompt = Partial<Record<(typeof ORDEM_DO_PROMPT)[number], string>>;

/** Junta as partes preenchidas, na ordem do prompt, com uma linha em branco entre elas. */
export function montarPrompt(partes: PartesDoPrompt): string {
  return ORDEM_DO_PROMPT.map((parte) => partes[parte]?.trim())
    .filter(Boolean)
    .join('\n\n');
}

/** O que se espera de um campo da resposta; `min` e `max` vêm juntos e fazem parte da faixa. */
export interface Regra {
  tipo: 'texto' | 'inteiro' | 'booleano';
  valores?: readonly unknown[];
  min?: number;
  max?: number;
}

function temTipo(valor: unknown, tipo: Regra['tipo']): boolean {
  if (tipo === 'texto') return typeof valor === 'string';
  if (tipo === 'inteiro') return Number.isInteger(valor);
  return typeof valor === 'boolean';
}

/** O objeto escrito em JSON, ou `null` quando o texto é outra coisa. */
function lerObjeto(texto: string): Record<string, unknown> | null {
  try {
    const valor: unknown = JSON.parse(texto);
    return typeof valor === 'object' && !Array.isArray(valor)
      ? (valor as Record<string, unknown> | null)
      : null;
  } catch {
    return null;
  }
}

function problemaDoCampo(resposta: Record<string, unknown>, campo: string, regra: Regra): string | null {
  if (!Object.hasOwn(resposta, campo)) return `campo ausente: ${campo}`;
  const valor = resposta[campo];
  if (!temTipo(valor, regra.tipo)) return `tipo errado em ${campo}`;
  if (regra.valores && !regra.valores.includes(valor)) return `valor não permitido em ${campo}: ${valor}`;
  const { min, max } = regra;
  if (min !== undefined && max !== undefined && (Number(valor) < min || Number(valor) > max)) {
    return `${campo} fora de ${min} a ${max}: ${valor}`;
  }
  return null;
}

/**
 * Confere a resposta de um modelo contra o que o programa espera receber. Devolve os problemas, um por campo
 * no máximo; nenhum quando a resposta serve.
 *
 * @example
 * validarResposta('{"urgencia": 7}', { urgencia: { tipo: 'inteiro', min: 1, max: 5 } });
 * // ['urgencia fora de 1 a 5: 7']
 */
export function validarResposta(texto: string, esquema: Readonly<Record<string, Regra>>): string[] {
  const resposta = lerObjeto(texto);
  if (!resposta) return ['JSON inválido'];
  return Object.entries(esquema)
    .map(([campo, regra]) => problemaDoCampo(resposta, campo, regra))
    .filter((problema) => problema !== null);
}
