/*
 * Draws the five charts of the logistic regression lesson, which teoria.ts places between its
 * paragraphs. A chart function gathers numbers from dados or from small formulas of its own, hands
 * curves, points and labels to grafico, and wraps the result with figura, which also takes a
 * description and a legend. Labels are placed by evaluating the same function that draws the
 * curve, so they follow it when the data change. The functions share constants but no mutable
 * state, so they can be called in any order. Some numbers inside the Portuguese texts are typed by
 * hand and must be kept in step with the data.
 */
import { comSinal, formatar } from '../../../src/formato';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  curva,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import {
  ajusteLogistico,
  alunos,
  BLOQUEAR_BOA,
  DEIXAR_FRAUDE,
  limiarDaFraude,
  retaDosAlunos,
  separaveis,
} from './dados';

/**
 * The second number changes meaning with the caller. In porClasse it is the class, and it must be
 * exactly 0 or 1, because the position in the colour list is compared with it: an example with
 * another value lands in neither group and is not drawn. In figuraFronteira the pair is a point
 * (x₁, x₂), and in figuraCusto it is a probability and its cost. The readonly tuple lets the
 * entries of CENTROS, declared as const, be passed without a copy.
 */
type Par = readonly [number, number];

/** Os exemplos de cada classe na sua cor: em vermelho a 0, em verde a 1. */
const porClasse = (exemplos: readonly Par[]) =>
  (['erro', 'ok'] as const).map((cor, classe) =>
    pontos(
      exemplos.filter(([, y]) => y === classe),
      { cor, raio: 5 },
    ),
  );

// ---------------------------------------------------------------- reta ou sigmoide

export function figuraRetaOuSigmoide(): string {
  // The line is evaluated at 0 and 8 because those are the ends of the x axis below. Each value
  // serves twice, as the height of its label and as the text printed there, so the two cannot
  // disagree. If the axis range changes, these two arguments and the x of the two labels must
  // change with it.
  const [inicio, fim] = [retaDosAlunos(0), retaDosAlunos(8)];
  // Formatted once and reused in the labels, the description and the legend, so the three quote
  // the same digits. The start goes through comSinal because the line falls below zero there.
  const [noInicio, noFim] = [comSinal(inicio), formatar(fim)];
  // The two red regions fill what lies above 1 and below 0, and their outer edges, 1.4 and −0.35,
  // repeat the limits of the y axis: widen the axis alone and a strip stays unpainted. The
  // crossing at 3,75 hours in the description is typed text, unlike the two interpolated ends, so
  // a change to alunos calls for checking it by hand.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 320,
        x: { de: 0, ate: 8, titulo: 'horas de estudo' },
        y: { de: -0.35, ate: 1.4, marcas: [0, 0.5, 1], titulo: 'probabilidade de passar' },
      },
      regiao([0, 1, 8, 1.4], { cor: 'erro' }),
      regiao([0, -0.35, 8, 0], { cor: 'erro' }),
      ...[0, 0.5, 1].map((p) => referencia('y', p, { largura: 1, tracejada: true })),
      curva(retaDosAlunos, { cor: 2, tracejada: true }),
      curva(ajusteLogistico(alunos).prever, { largura: 3 }),
      ...porClasse(alunos),
      rotulo(0, inicio, noInicio, { lado: 'direita', cor: 2, folga: 14 }),
      rotulo(8, fim, noFim, { lado: 'esquerda', cor: 2, folga: 14 }),
      rotulo(2.4, 1.2, 'P > 1: impossível', { cor: 'erro' }),
      rotulo(5.6, -0.25, 'P < 0: impossível', { cor: 'erro' }),
      rotulo(2.4, retaDosAlunos(2.4), 'reta', { lado: 'acima-esquerda', cor: 2 }),
      rotulo(2.9, 0.22, 'sigmoide', { lado: 'abaixo-direita', cor: 1 }),
    ),
    {
      descricao: `Quinze alunos, reprovados em 0 e aprovados em 1, contra as horas de estudo. A reta vai de ${noInicio} a ${noFim} e sai da faixa possível. A sigmoide fica entre 0 e 1 e cruza 0,5 perto de 3,75 horas.`,
      legenda: `A reta tracejada prevê ${noInicio} para quem não estudou e ${noFim} para quem estudou 8 horas, e nenhum dos dois é uma probabilidade. A sigmoide fica sempre entre 0 e 1 e muda mais depressa onde aprovados e reprovados se misturam.`,
    },
  );
}

// ---------------------------------------------------------------- a fronteira

/** Duas nuvens normais, de mesmo desvio em toda direção. */
const CENTROS = [
  [1, 3],
  [3, 1],
] as const;
/**
 * Drives both the spread of the points and the distance between the probability lines. With 0.8
 * the variance is 0.64, so PESO = (3 − 1)/0.64 = 3.125. A larger deviation gives a smaller weight
 * and pushes the lines P = 0,1 and P = 0,9 further apart. The zero intercept rests on the centres
 * being mirror images across x₂ = x₁: their midpoint (2, 2) gives z = 0.
 */
const DESVIO = 0.8;
/** O peso de x₁ que essas nuvens dão, a distância dos centros em x₁ sobre a variância. O de x₂ é o oposto, e b = 0. */
const PESO = (CENTROS[1][0] - CENTROS[0][0]) / DESVIO ** 2;

/**
 * Draws the points at random but computes the lines from the centres and the deviation, without
 * fitting a model to the points. The lines are therefore the exact ones for the two distributions,
 * and some points may fall on the wrong side of them.
 */
export function figuraFronteira(): string {
  // One generator serves both clouds, and it is created inside the call with a fixed argument, so
  // no draws carry over from one call to the next.
  const rng = criarRng(24);
  // Each point takes two draws, first for x₁ and then for x₂, each scaled by the deviation and
  // shifted to the centre. The draws are independent and share the same deviation, which is what
  // makes the level lines straight and the weights equal and opposite.
  const nuvem = ([c1, c2]: Par) =>
    Array.from(
      { length: 24 },
      (): Par => [c1 + DESVIO * sortearNormal(rng), c2 + DESVIO * sortearNormal(rng)],
    );
  // Class 0 is drawn first and uses up the first 48 calls to sortearNormal. Swapping the two, or
  // changing the number of points in a cloud, shifts the sequence and moves points of the other
  // class too.
  const [classe0, classe1] = [nuvem(CENTROS[0]), nuvem(CENTROS[1])];

  /** A reta em que o modelo dá a probabilidade p: x₂ = x₁ − z/peso. */
  const nivel = (p: number) => {
    // Inverse of the sigmoid. It gives 0 for p = 0.5, about 2.197 for 0.9 and −2.197 for 0.1. The
    // probability must lie strictly between 0 and 1, since either end gives an infinite z and no
    // line to draw.
    const z = Math.log(p / (1 - p));
    // From z = PESO·(x₁ − x₂), solved for x₂. With PESO = 3.125 the line P = 0,9 runs 2.197/3.125
    // ≈ 0.70 below the diagonal and P = 0,1 the same distance above it. The slope is 1 for any p,
    // which is why the lines are parallel.
    return (x1: number) => x1 - z / PESO;
  };
  // The last argument is the x₁ where the dashed line begins. For P = 0,9 it is 0.9, so the line
  // starts near height 0.2, above the label of the central line at −0.3. Started from the edge of
  // the chart, it would pass that height at x₁ ≈ 0.4, to the right of where the label is anchored.
  const paralela = (p: number, cor: Cor, de: number) =>
    curva(nivel(p), { cor, largura: 2, tracejada: true, de });

  // The equal scale on both axes is needed for the arrow to look perpendicular to the lines;
  // stretching one axis would spoil the right angle. The arrow goes from the midpoint (2, 2) to
  // the centre of class 1 at (3, 1), direction (1, −1), whose product with the direction (1, 1) of
  // the lines is 0. It shows the direction of w and not its length, which is 3.125 times larger.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { de: -1, ate: 5, titulo: 'x₁' },
        y: { de: -1, ate: 5, titulo: 'x₂' },
      },
      pontos(classe0, { cor: 2 }),
      pontos(classe1, { cor: 1 }),
      paralela(0.1, 2, 0.2),
      paralela(0.9, 1, 0.9),
      curva(nivel(0.5), { cor: 'texto' }),
      segmentos([[2, 2, 3, 1]], { cor: 'texto', largura: 3, comSeta: true }),
      rotulo(3, 1, 'w', { lado: 'abaixo-direita', cor: 'texto', negrito: true, tamanho: 15 }),
      rotulo(3.6, nivel(0.1)(3.6), 'P = 0,1', { lado: 'esquerda', cor: 2, folga: 12 }),
      rotulo(3.9, nivel(0.9)(3.9), 'P = 0,9', { lado: 'direita', cor: 1 }),
      rotulo(-0.3, -0.3, 'P = 0,5 (z = 0)', { lado: 'direita' }),
    ),
    {
      descricao:
        'Duas nuvens de 24 pontos, a classe 0 no alto à esquerda e a classe 1 embaixo à direita. Entre elas, a reta P = 0,5 e duas paralelas, P = 0,1 e P = 0,9. A seta w é perpendicular às três e aponta para a classe 1.',
      legenda:
        'Em laranja, a classe 0; em azul, a classe 1. Mudar o limiar só leva a linha de decisão para uma das paralelas. A direção, dada por w, continua a mesma.',
    },
  );
}

// ---------------------------------------------------------------- o custo de um exemplo

export function figuraCusto(): string {
  // Grows without bound as p nears 0, so its curve starts at 0.0067, where the cost is about
  // 5.006, right at the top of the y axis. Raising the axis limit means lowering that start as
  // well.
  const custo = (p: number) => -Math.log(p);
  // Finite over the whole interval, with its maximum of 1 at p = 0, so unlike the logarithm it can
  // be drawn from the left edge.
  const quadrado = (p: number) => (1 - p) ** 2;
  // Feeds both the dots and their labels. The costs are about 3.91, 2.30 and 0.69. A value added
  // here must be above 0.0067 for its dot to fit under the axis limit of 5.
  const marcados = [0.02, 0.1, 0.5];
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: { de: 0, ate: 1, titulo: 'probabilidade dada à classe certa' },
        y: { de: 0, ate: 5, titulo: 'custo do exemplo' },
      },
      curva(quadrado, { cor: 2, tracejada: true }),
      curva(custo, { de: 0.0067 }),
      pontos(marcados.map((p): Par => [p, custo(p)])),
      ...marcados.map((p) =>
        rotulo(p, custo(p), `${formatar(p)}: custa ${formatar(custo(p))}`, { lado: 'direita', cor: 1 }),
      ),
      rotulo(1, 3.5, 'log loss: −ln(p)', { lado: 'esquerda', cor: 1, negrito: true }),
      rotulo(1, 3, 'ao quadrado: (1 − p)²', { lado: 'esquerda', cor: 2, negrito: true }),
    ),
    {
      descricao:
        'O custo −ln(p) é zero quando o modelo dá probabilidade 1 à classe certa e dispara quando ela chega perto de zero. O erro ao quadrado nunca passa de 1.',
      legenda:
        'O log loss de um exemplo é −ln da probabilidade que o modelo deu ao que aconteceu. Errar com certeza sai muito caro.',
    },
  );
}

// ---------------------------------------------------------------- o limiar pelos custos

export function figuraLimiar(): string {
  // Releasing costs something just when the purchase is a fraud, hence the factor p. With the 80
  // and 20 reais quoted in the description, p = 0.2 gives 80·0.2 = 16.
  const liberar = (p: number) => DEIXAR_FRAUDE * p;
  // Blocking costs something just when the purchase is good, hence 1 − p. At p = 0.2 it gives
  // 20·0.8 = 16, the same as releasing, and that is where the lines cross.
  const bloquear = (p: number) => BLOQUEAR_BOA * (1 - p);
  // The name is reused for the fixed threshold; the p inside the two functions above is their own
  // parameter and hides this one.
  const p = limiarDaFraude;
  // The dot takes its height from liberar alone, so it sits on both lines as long as
  // limiarDaFraude is the ratio of the blocking cost to the sum of the costs. The axis top, the
  // region and the vertical segment all use a literal 80, and the description and legend spell out
  // 80, 20 and four times, so changing the costs in dados means updating these too.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: { de: 0, ate: 1, titulo: 'probabilidade de fraude' },
        y: { de: 0, ate: 80, titulo: 'custo esperado (R$)' },
      },
      regiao([p, 0, 1, 80], { cor: 'erro', opacidade: 0.08 }),
      curva(liberar, { cor: 2 }),
      curva(bloquear),
      segmentos([[p, 0, p, 80]], { cor: 'texto-sec', tracejada: true }),
      pontos([[p, liberar(p)]], { cor: 'texto', raio: 5 }),
      rotulo(0.65, liberar(0.65), 'liberar a compra', { lado: 'esquerda', cor: 2 }),
      rotulo(0.5, bloquear(0.5), 'bloquear a compra', { lado: 'acima', cor: 1 }),
      rotulo(p, 72, `p* = ${formatar(p, 1)}`, { lado: 'direita', negrito: true }),
    ),
    {
      descricao: `O custo esperado de liberar sobe de 0 a 80 reais com a probabilidade de fraude. O de bloquear desce de 20 a 0. As retas se cruzam em ${formatar(p, 1)}.`,
      legenda: `À direita de p*, bloquear sai mais barato. O cruzamento fica em ${formatar(p, 1)}, longe de 0,5, porque uma fraude custa quatro vezes uma compra boa bloqueada.`,
    },
  );
}

// ---------------------------------------------------------------- dados separáveis

const FORCAS = [
  { c: 0.1, cor: 3 },
  { c: 1, cor: 1 },
  { c: 10_000, cor: 2 },
] as const;

/**
 * Goes through FORCAS twice, first for the curves and then for the labels, with the example dots
 * in between. The colour travels with C in the same entry, which keeps a label matched to its
 * curve. The boundary at 3,5 hours quoted in the texts is typed by hand.
 */
export const figuraSeparaveis = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 290,
        x: { de: 0, ate: 7, titulo: 'horas de estudo' },
        y: { de: 0, ate: 1, marcas: [0, 0.5, 1], titulo: 'probabilidade de passar' },
      },
      ...FORCAS.map(({ c, cor }) => curva(ajusteLogistico(separaveis, c).prever, { cor })),
      ...porClasse(separaveis),
      ...FORCAS.map(({ c, cor }, i) => {
        // Asks for the fit with the same data and the same C as the curve above, so the printed
        // weight belongs to the sigmoid drawn in that colour.
        const { w } = ajusteLogistico(separaveis, c);
        // The index stacks the labels at heights 0.38, 0.28 and 0.18. They start at 3.9 hours,
        // past the boundary at 3.5, where the rising curves are already above 0.5, so the text
        // stays beneath them. One decimal is asked for when C is below 1, because 0.1 with no
        // decimals would round to 0; the other two values are whole.
        return rotulo(3.9, 0.38 - 0.1 * i, `C = ${formatar(c, c < 1 ? 1 : 0)}: w = ${formatar(w)}`, {
          lado: 'direita',
          cor,
        });
      }),
    ),
    {
      descricao:
        'Seis alunos que um corte em 3,5 horas separa. Com C pequeno, a sigmoide é quase deitada. Com C enorme, ela vira um degrau entre 3 e 4 horas.',
      legenda:
        'Os mesmos seis alunos e três valores de C. A fronteira fica em 3,5 horas nos três; o que muda é a certeza do modelo.',
    },
  );
