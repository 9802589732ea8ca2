import { produtoInterno, quociente, soma } from '../comum';
import { betaPdf } from './distribuicoes';

/**
 * Um exame aplicado a n pessoas: doentes com resultado positivo (`vp`) e negativo (`fn`), saudáveis com
 * positivo (`fp`) e negativo (`vn`), e quanto vale cada resultado. Numa doença rara, mesmo um exame bom dá
 * mais alarmes falsos do que acertos, porque os saudáveis são muitos.
 *
 * @example
 * bayesTeste({ prevalencia: 0.01, sensibilidade: 0.99, especificidade: 0.95, n: 1000 });
 * // vp 10, fn 0, fp 50, vn 940: só 1 em cada 6 positivos está doente
 */
export function bayesTeste({
  prevalencia,
  sensibilidade,
  especificidade,
  n,
}: {
  prevalencia: number;
  sensibilidade: number;
  especificidade: number;
  n: number;
}) {
  const doentes = Math.round(n * prevalencia);
  const vp = Math.round(doentes * sensibilidade);
  const fn = doentes - vp;
  const fp = Math.round((n - doentes) * (1 - especificidade));
  const vn = n - doentes - fp;
  return {
    vp,
    fn,
    fp,
    vn,
    pDoenteDadoPositivo: quociente(vp, vp + fp, Number.NaN),
    pSaudavelDadoNegativo: quociente(vn, vn + fn, Number.NaN),
  };
}

/**
 * O trecho em que uma Beta(a, b) tem densidade que se veja: a média, menos e mais 8 desvios. Não toca 0 nem
 * 1, e a folga encolhe com a média para não cortar taxas de um em um milhão.
 */
function alcance(a: number, b: number): [lo: number, hi: number] {
  const media = a / (a + b);
  const desvio = Math.sqrt((a * b) / ((a + b) ** 2 * (a + b + 1)));
  const folga = Math.min(1e-6, media / 1000, (1 - media) / 1000);
  return [Math.max(folga, media - 8 * desvio), Math.min(1 - folga, media + 8 * desvio)];
}

/**
 * O teste A/B bayesiano: a taxa de conversão de cada versão é uma Beta, e as duas são comparadas ponto a
 * ponto numa grade comum. `perdaA` é quanto se espera perder, em taxa, ao escolher A: a média do que B tem a
 * mais, contando zero quando A é a melhor.
 *
 * @example
 * abBayesiano({ aA: 201, bA: 3801, aB: 237, bB: 3765 }); // pBmaior 0.961…, perdaA 0.0090…, perdaB 0.00007…
 */
export function abBayesiano({
  aA,
  bA,
  aB,
  bB,
  pontos = 2000,
}: {
  aA: number;
  bA: number;
  aB: number;
  bB: number;
  pontos?: number;
}) {
  const [loA, hiA] = alcance(aA, bA);
  const [loB, hiB] = alcance(aB, bB);
  const lo = Math.min(loA, loB);
  const hi = Math.max(hiA, hiB);
  const h = (hi - lo) / (pontos - 1);
  const xs = Array.from({ length: pontos }, (_, i) => lo + i * h);

  /** A chance de a taxa ser cada ponto da grade. */
  const chances = (a: number, b: number) => {
    const densidades = xs.map((x) => betaPdf(x, a, b));
    const total = soma(densidades);
    return densidades.map((d) => d / total);
  };
  const pA = chances(aA, bA);
  const pB = chances(aB, bB);

  let pBmaior = 0;
  let perdaB = 0;
  // O que B tem até o ponto atual da grade: a chance de estar ali e a soma de taxa × chance.
  let chanceB = 0;
  let taxaB = 0;
  pA.forEach((p, i) => {
    chanceB += pB[i]!;
    taxaB += xs[i]! * pB[i]!;
    // No mesmo ponto da grade, metade das vezes B está à frente.
    pBmaior += p * (1 - chanceB + pB[i]! / 2);
    perdaB += p * (xs[i]! * chanceB - taxaB);
  });
  // O que cada escolha perde difere da outra só pela diferença entre as taxas médias.
  const perdaA = perdaB + taxaB - produtoInterno(xs, pA);

  return {
    xs,
    densA: pA.map((p) => p / h),
    densB: pB.map((p) => p / h),
    pBmaior,
    perdaA,
    perdaB,
  };
}
