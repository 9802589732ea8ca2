import { soma } from '../../../src/labs/math/comum';
import { gini } from '../../../src/labs/math/modelos';
import { limiares, somaDosQuadrados } from './arvore';

/** Oito clientes de uma loja: a idade e se compraram (1) ou não (0). O exercício arv-05 usa os mesmos. */
export const clientes = [
  [18, 0],
  [22, 0],
  [25, 1],
  [29, 0],
  [33, 1],
  [38, 1],
  [45, 1],
  [52, 1],
] as const;

/** Quantos não compraram e quantos compraram. */
type Contagem = [nao: number, sim: number];
const contar = (grupo: readonly (readonly [number, number])[]): Contagem => {
  const sim = soma(grupo.map(([, comprou]) => comprou));
  return [grupo.length - sim, sim];
};

export const giniDoPai = gini(contar(clientes));

export const cortesPorIdade = limiares(clientes.map(([idade]) => idade)).map((limiar) => {
  const esquerda = contar(clientes.filter(([idade]) => idade <= limiar));
  const direita = contar(clientes.filter(([idade]) => idade > limiar));
  const ponderado = (soma(esquerda) * gini(esquerda) + soma(direita) * gini(direita)) / clientes.length;
  return { limiar, esquerda, direita, ponderado };
});

export const melhorCorte = cortesPorIdade.reduce((a, b) => (b.ponderado < a.ponderado ? b : a));

/** Seis pontos com um degrau no meio; o exercício arv-06 usa os mesmos. */
const degrau = [
  [1, 10],
  [2, 12],
  [3, 11],
  [4, 30],
  [5, 32],
  [6, 31],
] as const;

export const cortesDoDegrau = limiares(degrau.map(([x]) => x)).map((limiar) => {
  const esquerda = degrau.filter(([x]) => x <= limiar).map(([, y]) => y);
  const direita = degrau.filter(([x]) => x > limiar).map(([, y]) => y);
  return { limiar, esquerda, direita, sq: somaDosQuadrados(esquerda) + somaDosQuadrados(direita) };
});
