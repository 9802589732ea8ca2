import { media, soma } from '../../../src/labs/math/comum';
import { normalQuantil } from '../../../src/labs/math/estatistica';
import { metricasRegressao } from '../../../src/labs/math/modelos';
import { ajusteLinear } from '../../../src/labs/math/regressao';

/** Os exemplos do artigo e o que só ele simulou. Texto e figuras leem daqui. */

/** Quanto custa, em R$, cada peça que falta e cada peça que sobra. */
export const FALTA = 8;
export const SOBRA = 2;

/** O desvio padrão do log da lognormal dos exemplos; é o mesmo do ruído de `gerar_demanda`. */
export const SIGMA = 0.8;

/** A melhor previsão fixa de cada perda para essa lognormal, com μ = 0. São valores exatos. */
export const melhoresConstantes = () => ({
  mape: Math.exp(-(SIGMA ** 2)),
  mediana: 1,
  media: Math.exp(SIGMA ** 2 / 2),
  quantil90: Math.exp(SIGMA * normalQuantil(0.9)),
});

/**
 * O projeto guiado refeito cinco vezes, com as sementes de treino e teste (1, 2), (3, 4)… (9, 10), no scikit-learn
 * 1.4.2. São as médias; `total` é a soma prevista sobre a real. As contagens "em 20" do artigo seguem até (39, 40).
 *
 * Com as previsões multiplicadas pelo fator de menor custo no treino, o modelo com MAE passa a custar 29,1, e o com MSE,
 * 30,6. Nas vinte rodadas, o primeiro custa menos que o de quantil em 16, e o segundo, em nenhuma.
 */
export const almoxarifado = {
  mse: { rmse: 12.15, mae: 6.65, r2: 0.13, mape: 1.34, custo: 33.3, total: 1 },
  mae: { rmse: 12.08, mae: 5.95, r2: 0.15, mape: 0.91, custo: 38.1, total: 0.7 },
  quantil: { rmse: 12.36, mae: 8.01, r2: 0.1, mape: 2.02, custo: 29.3, total: 1.39 },
  log: { rmse: 12.05, mae: 6.02, r2: 0.15, mape: 0.91, custo: 37.9, total: 0.72 },
};

/** O RMSE nas linhas de treino, nas mesmas cinco rodadas: o do modelo com MSE e o do segundo colocado, o modelo em log. */
export const rmseNoTreino = { mse: 9, segundo: 10.5 };

/** Das vinte rodadas, a de sementes (21, 22): a maior demanda do treino e o RMSE de dois modelos no teste. */
export const rodadaDoPico = { pico: 1286, mse: 34, mae: 13 };

/** O custo, nas mesmas cinco rodadas, de prever sempre a média ou o quantil 0,8 do treino. */
export const custoSemFeatures = { media: 38.2, quantil: 36.1 };

/**
 * Os resíduos do modelo com MSE nas mesmas cinco rodadas: a fração além de ±1,96 RMSE, a parte do erro quadrático que
 * está no 1% dos piores casos e o desvio padrão no terço das menores e no das maiores previsões.
 */
export const residuosDoAlmoxarifado = {
  acima: 0.03,
  abaixo: 0.008,
  piores: { media: 0.47, de: 0.42, ate: 0.52 },
  desvio: { menores: 4.9, maiores: 18.6 },
};

/** O R² exato de prever x quando y = x + ruído de desvio 10, e x é uniforme na faixa. */
export const r2NaFaixa = (de: number, ate: number) => 1 - 100 / (100 + (ate - de) ** 2 / 12);

/** Probabilidades exatas (`scipy.stats`) de um resíduo passar de 1,96 RMSE, de cada lado, e de 3 RMSE. */
export const caudas = [
  { forma: 'Normal', acima: 0.025, abaixo: 0.025, alemDeTres: 0.0027 },
  { forma: 'Cauda pesada', acima: 0.0213, abaixo: 0.0213, alemDeTres: 0.0138 },
  { forma: 'Assimétrica', acima: 0.04348, abaixo: 0, alemDeTres: 0.0187 },
];

/**
 * `default_rng(0)`: x uniforme de 1 a 10 e y = 2x + normal(0, 0,85x), com 1.000 linhas de treino e 20 mil de teste. A
 * faixa fixa é 1,96 RMSE do treino; a crescente, 1,96·√(π/2) vezes a reta de |e| contra x, também do treino.
 */
export const funil = {
  fixa: 10.4,
  crescente: { em2: 3.9, em9: 14.9 },
  breuschPagan: 133,
  coberturas: {
    baixa: { fixa: 1, crescente: 0.98 },
    media: { fixa: 0.97, crescente: 0.95 },
    alta: { fixa: 0.84, crescente: 0.95 },
    total: { fixa: 0.94, crescente: 0.96 },
  },
};

/**
 * `default_rng(0)`: 4.000 séries de 100 linhas, com y = x + erro. Os dois são AR(1) estacionários com choques normais
 * padrão: x com ρ = 0,8, e o erro com o ρ da linha.
 */
export const autocorrelacao = [
  { rho: 0, dw: 2.02, informado: 0.065, real: 0.065, cobertura: 0.95 },
  { rho: 0.5, dw: 1.07, informado: 0.073, real: 0.111, cobertura: 0.81 },
  { rho: 0.8, dw: 0.5, informado: 0.101, real: 0.211, cobertura: 0.65 },
] as const;

type Par = readonly [x: number, y: number];

/** Pontos montados para o exemplo de alavancagem, em torno de y = 2 + x. */
const XS = [
  0.2, 0.4, 0.6, 0.9, 1.4, 1.7, 1.9, 2.3, 2.5, 2.9, 3.2, 3.4, 3.9, 4.1, 4.5, 4.8, 5.3, 5.5, 5.8, 6.2, 6.4,
  6.8, 7.3, 7.6, 8, 8.3, 8.8, 9.1, 9.4,
];
const YS = [
  1.8, 0.6, 1.7, 2.1, 3.4, 3.4, 3.7, 3, 3.8, 5.3, 6.4, 3.5, 7.1, 7.1, 6.9, 6.6, 6.5, 8.7, 9.6, 9.8, 9.5, 8.8,
  7.6, 9.3, 10.4, 8.6, 11, 11.3, 11.9,
];
export const nuvem = XS.map((x, i): Par => [x, YS[i]!]);
export const isolado: Par = [30, 12];

function ajustar(pontos: readonly Par[]) {
  const { a, b, mse } = ajusteLinear(pontos.map(([x, y]) => ({ x, y })))!;
  return { inclinacao: a, rmse: Math.sqrt(mse), prever: (x: number) => a * x + b };
}

/** As retas com e sem o ponto isolado, e a alavancagem, o resíduo e a distância de Cook de cada ponto. */
export function influencia() {
  const todos = [...nuvem, isolado];
  const n = todos.length;
  const com = ajustar(todos);
  const centro = media(todos.map(([x]) => x));
  const variacao = soma(todos.map(([x]) => (x - centro) ** 2));
  const s2 = (n * com.rmse ** 2) / (n - 2);
  const medir = ([x, y]: Par) => {
    const h = 1 / n + (x - centro) ** 2 / variacao;
    const e = y - com.prever(x);
    return { h, e, cook: (e ** 2 / (2 * s2)) * (h / (1 - h) ** 2) };
  };
  return { com, sem: ajustar(nuvem), s2, ponto: medir(isolado), outros: nuvem.map(medir) };
}

/** As quatro previsões do exemplo resolvido. */
export const REAIS = [10, 20, 30, 40];
export const PREVISTOS = [12, 18, 33, 36];
export const resolvido = () => metricasRegressao(REAIS, PREVISTOS);
