import { soma } from '../../../src/labs/math/comum';
import { sigmoide } from '../../../src/labs/math/regressao';

/**
 * O projeto guiado refeito em 20 outras fábricas, com o mesmo código: para i de 0 a 19, o treino é
 * `gerar_cnc(100 + 2 * i, 5000)`, e o teste, `gerar_cnc(101 + 2 * i, 3000)`.
 */
export const repeticoes = {
  fabricas: 20,
  /** A média da importância por permutação no teste. */
  permutacao: { operador: 0, tipo: 0.006 },
  /** A queda da AUC com os dois torques juntos, dividida pela soma das duas quedas isoladas. */
  grupoSobreSoma: { minima: 1.3, mediana: 2, maxima: 2.7 },
  /** Em quantas o risco do tipo H sobe mais que o do L, de 25 a 55 N·m. */
  hSobeMais: 19,
};

/**
 * A floresta do projeto, sem treinar de novo, nos 20 testes acima. Por tipo: em quantos o risco médio previsto fica
 * acima da taxa observada, e a média de previsto − observado.
 */
export const testesNovos = {
  quantos: 20,
  H: { acima: 8, diferenca: 0.001 },
  L: { acima: 18, diferenca: 0.009 },
};

const INTERCEPTO = -2.25;
const features = [
  { nome: 'renda', unidade: 'mil R$', peso: -0.25, valor: 3, media: 5 },
  { nome: 'renda comprometida', unidade: '%', peso: 0.05, valor: 55, media: 30 },
  { nome: 'atrasos', unidade: 'no ano', peso: 0.6, valor: 2, media: 1 },
].map((f) => ({ ...f, contribuicao: f.peso * (f.valor - f.media) }));
const base = INTERCEPTO + soma(features.map((f) => f.peso * f.media));
const escore = base + soma(features.map((f) => f.contribuicao));

/** O pedido de crédito do exemplo resolvido. */
export const pedido = { features, base, escore, risco: sigmoide(escore), riscoDaBase: sigmoide(base) };
