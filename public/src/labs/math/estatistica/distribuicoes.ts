/** Um polinômio em x, com os coeficientes da maior potência para a menor. */
function polinomio(x: number, coeficientes: readonly number[]): number {
  return coeficientes.reduce((total, c) => total * x + c);
}

/** A função erro, pela aproximação 7.1.26 de Abramowitz e Stegun: erra menos de 1,5e-7. */
function erf(x: number): number {
  const t = 1 / (1 + 0.3275911 * Math.abs(x));
  const cauda =
    t * polinomio(t, [1.061405429, -1.453152027, 1.421413741, -0.284496736, 0.254829592]) * Math.exp(-x * x);
  return Math.sign(x) * (1 - cauda);
}

/**
 * P(X ≤ x): a área sob a curva normal à esquerda de x.
 *
 * @example
 * normalCdf(1.96); // 0.975…
 * normalCdf(185, 170, 7.5); // 0.977…, a fração das pessoas com até 185 cm
 */
export function normalCdf(x: number, m = 0, desvio = 1): number {
  return 0.5 * (1 + erf((x - m) / (desvio * Math.SQRT2)));
}

/**
 * A altura da curva normal em x.
 *
 * @example
 * normalPdf(0); // 0.398…
 */
export function normalPdf(x: number, m = 0, desvio = 1): number {
  return Math.exp(-(((x - m) / desvio) ** 2) / 2) / (desvio * Math.sqrt(2 * Math.PI));
}

/** P(a ≤ X ≤ b): a área sob a curva normal entre a e b. */
export function areaNormal(a: number, b: number, m = 0, desvio = 1): number {
  return normalCdf(b, m, desvio) - normalCdf(a, m, desvio);
}

const CENTRO_NUMERADOR = [
  -3.969683028665376e1, 2.209460984245205e2, -2.759285104469687e2, 1.38357751867269e2, -3.066479806614716e1,
  2.506628277459239,
];
const CENTRO_DENOMINADOR = [
  -5.447609879822406e1, 1.615858368580409e2, -1.556989798598866e2, 6.680131188771972e1, -1.328068155288572e1,
  1,
];
const CAUDA_NUMERADOR = [
  -7.784894002430293e-3, -3.223964580411365e-1, -2.400758277161838, -2.549732539343734, 4.374664141464968,
  2.938163982698783,
];
const CAUDA_DENOMINADOR = [
  7.784695709041462e-3, 3.224671290700398e-1, 2.445134137142996, 3.754408661907416, 1,
];

/** O quantil de uma probabilidade pequena, onde a curva é quase plana e pede outra fórmula. */
function quantilDaCauda(p: number): number {
  const q = Math.sqrt(-2 * Math.log(p));
  return polinomio(q, CAUDA_NUMERADOR) / polinomio(q, CAUDA_DENOMINADOR);
}

/**
 * O z que deixa a fração p da normal padrão à sua esquerda: o inverso de `normalCdf`. É a aproximação de
 * Acklam, com erro relativo menor que 1,2e-9.
 *
 * @example
 * normalQuantil(0.975); // 1.95996…
 */
export function normalQuantil(p: number): number {
  if (p <= 0) return Number.NEGATIVE_INFINITY;
  if (p >= 1) return Number.POSITIVE_INFINITY;
  if (p < 0.02425) return quantilDaCauda(p);
  if (p > 1 - 0.02425) return -quantilDaCauda(1 - p);
  const q = p - 0.5;
  return (polinomio(q * q, CENTRO_NUMERADOR) * q) / polinomio(q * q, CENTRO_DENOMINADOR);
}

/**
 * O quantil da t de Student: o da normal mais quatro correções, que crescem quando há poucos graus de
 * liberdade, porque o desvio estimado de poucos dados também é incerto (Abramowitz e Stegun, 26.7.5). Até 95%
 * de confiança, erra menos de 0,01 a partir de 3 graus de liberdade; a 99%, a partir de 5. Com 1 ou 2, não
 * serve.
 *
 * @example
 * tQuantil(0.975, 9); // 2.262…
 */
export function tQuantil(p: number, gl: number): number {
  const z = normalQuantil(p);
  const correcoes = [
    (z ** 3 + z) / 4,
    (5 * z ** 5 + 16 * z ** 3 + 3 * z) / 96,
    (3 * z ** 7 + 19 * z ** 5 + 17 * z ** 3 - 15 * z) / 384,
    (79 * z ** 9 + 776 * z ** 7 + 1482 * z ** 5 - 1920 * z ** 3 - 945 * z) / 92160,
  ];
  return correcoes.reduce((t, correcao, i) => t + correcao / gl ** (i + 1), z);
}

const LANCZOS = [
  676.5203681218851, -1259.1392167224028, 771.32342877765313, -176.61502916214059, 12.507343278686905,
  -0.13857109526572012, 9.9843695780195716e-6, 1.5056327351493116e-7,
];

/**
 * ln Γ(x), com Γ(n) = (n − 1)!. O logaritmo cabe num número mesmo quando o fatorial já não cabe.
 *
 * @example
 * Math.exp(logGama(5)); // 24, o fatorial de 4
 */
export function logGama(x: number): number {
  // A série de Lanczos só vale à direita de 0,5; à esquerda, a reflexão leva até ela.
  if (x < 0.5) return Math.log(Math.PI / Math.abs(Math.sin(Math.PI * x))) - logGama(1 - x);
  const z = x - 1;
  const t = z + 7.5;
  const serie = LANCZOS.reduce((total, c, i) => total + c / (z + i + 1), 0.99999999999980993);
  return 0.5 * Math.log(2 * Math.PI) + (z + 0.5) * Math.log(t) - t + Math.log(serie);
}

const MAX_TERMOS = 500;

/** A série de potências da gama incompleta inferior: converge depressa quando x é pequeno diante de a. */
function serieGama(a: number, x: number): number {
  let termo = 1 / a;
  let total = termo;
  for (let n = 1; n < MAX_TERMOS; n++) {
    termo *= x / (a + n);
    total += termo;
    if (Math.abs(termo) < Math.abs(total) * 1e-15) break;
  }
  return total;
}

/** A fração contínua da gama incompleta superior, de cima para baixo (método de Lentz modificado). */
function fracaoGama(a: number, x: number): number {
  const semZero = (v: number) => (Math.abs(v) < 1e-300 ? 1e-300 : v);
  let b = x + 1 - a;
  let c = 1e300;
  let d = 1 / b;
  let h = d;
  for (let i = 1; i < MAX_TERMOS; i++) {
    const an = -i * (i - a);
    b += 2;
    d = 1 / semZero(an * d + b);
    c = semZero(b + an / c);
    h *= d * c;
    if (Math.abs(d * c - 1) < 1e-15) break;
  }
  return h;
}

/** Γ(a, x) ÷ Γ(a): a parte da função gama que fica à direita de x. */
function gamaQ(a: number, x: number): number {
  if (x <= 0) return 1;
  const fator = Math.exp(-x + a * Math.log(x) - logGama(a));
  return x < a + 1 ? 1 - serieGama(a, x) * fator : fator * fracaoGama(a, x);
}

/**
 * P(X > x) numa qui-quadrado com `gl` graus de liberdade: o p-valor de uma estatística qui-quadrado.
 *
 * @example
 * quiQuadradoSf(3.8415, 1); // 0.05
 */
export function quiQuadradoSf(x: number, gl: number): number {
  return gamaQ(gl / 2, x / 2);
}

/**
 * A densidade da Beta(a, b) em x. A conta é feita em logaritmos: com milhares de visitas, os fatoriais não
 * cabem num número.
 *
 * @example
 * betaPdf(0.5, 2, 2); // 1.5
 */
export function betaPdf(x: number, a: number, b: number): number {
  if (x <= 0 || x >= 1) return 0;
  return Math.exp(
    (a - 1) * Math.log(x) + (b - 1) * Math.log(1 - x) + logGama(a + b) - logGama(a) - logGama(b),
  );
}
