/*
 * Draws the article's figures as SVG from the fitted lines and margins in dados.ts, plus two sets
 * made here: seeded random residuals and weight paths computed from five fixed weights. Small
 * helpers build marks or whole panels, and the exported functions combine them and hand the result
 * to `figura` with a description and a caption. Many labels are computed from the data, but
 * several descriptions, captions and equations carry typed numbers such as 0,667 and 1,5. Changing
 * the students in dados.ts therefore means updating those texts by hand.
 */
import { comSinal, formatar, n3 } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  curva,
  type Desenho,
  emDuasLarguras,
  faixa,
  figura,
  grafico,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { segmento, seta, tag, texto, tinta, tracos } from '../../figuras/base';
import {
  alunos,
  HORAS_NOVAS,
  horasMedias,
  margemDaMedia,
  margemDaPredicao,
  notaDaTurma,
  notaMedia,
  notaPrevista,
  reta,
  turma,
} from './dados';

/**
 * Shared by the anatomy and worked-example figures. It starts at 0 so that the intercept, drawn at
 * x = 0, falls on the axis, and ends at 4 because the example predicts the grade for 4 hours.
 */
const HORAS = { de: 0, ate: 4, titulo: 'horas de estudo' };
/**
 * The highest point drawn on this axis is the prediction for 4 hours, 1.5·4 + 0.667 = 6.667, so 7
 * is just enough.
 */
const NOTA = { de: 0, ate: 7, titulo: 'nota' };

/** Os resíduos como traços em pé, da reta até cada ponto. */
const residuos = (prever: (horas: number) => number): Marca =>
  segmentos(
    alunos.map(([horas, nota]) => [horas, prever(horas), horas, nota]),
    { cor: 'erro', largura: 2.5 },
  );

// ---------------------------------------------------------------- anatomia da reta

const [horasDoMeio, notaDoMeio] = alunos[1]!;
/**
 * For the middle student this is 1.5·2 + 0.667 = 3.667 against a real grade of 4, a residual of
 * +0.333. The residual's label sits halfway between the two heights, at 3.833.
 */
const previstaDoMeio = notaPrevista(horasDoMeio);
/** O degrau de uma hora que mostra a inclinação. */
const [de, ate] = [2.3, 3.3] as const;

/**
 * The slope step runs from x = 2.3 to 3.3, where the line goes from 4.117 to 5.617. The rise
 * equals β only because the step is exactly one hour wide, so `de` and `ate` must stay 1 apart for
 * the Δy = β label to hold. The text of ŷᵢ is half typed and half computed: "0,667 + 1,5·2"
 * doesn't follow the data, while the result after it does.
 */
export const figuraAnatomia = () =>
  figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        { largura, altura: 340, x: HORAS, y: NOTA },
        curva(notaPrevista),
        residuos(notaPrevista),
        pontos(alunos, { cor: 'texto', raio: 3 }),
        pontos([[0, reta.b]], { cor: 2, raio: 5 }),
        rotulo(0, reta.b, `α = ${n3(reta.b)}: onde a reta corta o eixo`, {
          lado: 'direita',
          cor: 2,
          folga: 12,
        }),
        linha(
          [
            [de, notaPrevista(de)],
            [ate, notaPrevista(de)],
            [ate, notaPrevista(ate)],
          ],
          { cor: 3, largura: 2 },
        ),
        rotulo((de + ate) / 2, notaPrevista(de), 'Δx = 1 hora', { lado: 'abaixo', cor: 3 }),
        rotulo(ate, notaPrevista((de + ate) / 2), `Δy = β = ${formatar(reta.a, 1)}`, {
          lado: 'direita',
          cor: 3,
        }),
        rotulo(horasDoMeio, notaDoMeio, `yᵢ = ${notaDoMeio}`, { lado: 'acima' }),
        rotulo(horasDoMeio, previstaDoMeio, `ŷᵢ = 0,667 + 1,5·2 = ${n3(previstaDoMeio)}`, {
          lado: 'abaixo-direita',
          cor: 1,
        }),
        rotulo(
          horasDoMeio,
          (notaDoMeio + previstaDoMeio) / 2,
          `eᵢ = yᵢ − ŷᵢ = ${comSinal(notaDoMeio - previstaDoMeio, 3)}`,
          { lado: 'esquerda', cor: 'erro' },
        ),
        rotulo(2.9, 1, 'y = α + β·x + ε', { negrito: true, tamanho: 15 }),
      ),
    ),
    {
      descricao:
        'A reta ŷ = 0,667 + 1,5·x sobre três alunos. Ela corta o eixo em α = 0,667 e sobe β = 1,5 a cada hora. Em x = 2, o ponto real 4 fica 0,333 acima da previsão 3,667.',
      legenda:
        'As peças do modelo na reta do exemplo resolvido, logo adiante. O ε de cada aluno não se vê; o resíduo eᵢ é a estimativa dele.',
    },
  );

// ---------------------------------------------------------------- exemplo resolvido

export const figuraExemplo = () =>
  figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        { largura, altura: 320, x: HORAS, y: NOTA },
        curva(notaPrevista),
        pontos([[2, notaMedia]], { cor: 2, raio: 5 }),
        residuos(notaPrevista),
        pontos(alunos, { cor: 'texto', raio: 3 }),
        pontos([[4, notaPrevista(4)]], { raio: 5 }),
        ...alunos.map(([horas, nota]) =>
          rotulo(horas, nota, comSinal(nota - notaPrevista(horas), 3), {
            lado: nota > notaPrevista(horas) ? 'acima' : 'abaixo',
            cor: 'erro',
          }),
        ),
        rotulo(2, notaMedia, `(x̄, ȳ) = (2; ${n3(notaMedia)})`, { lado: 'abaixo-direita', cor: 2 }),
        rotulo(4, notaPrevista(4), `4 horas: ${formatar(notaPrevista(4))}`, {
          lado: 'esquerda',
          cor: 1,
          folga: 12,
        }),
        rotulo(0.3, notaPrevista(0.3), 'ŷ = 1,5·x + 0,667', { lado: 'abaixo-direita', cor: 1 }),
      ),
    ),
    {
      descricao:
        'Três alunos e a reta ŷ = 1,5x + 0,667. Os resíduos são −0,167, +0,333 e −0,167. A reta passa pelo ponto médio (2; 3,667) e prevê 6,67 para 4 horas.',
      legenda:
        'Os traços vermelhos são os resíduos. A reta de mínimos quadrados passa sempre pelo ponto médio (x̄, ȳ).',
    },
  );

// ---------------------------------------------------------------- os quadrados

/** Cada resíduo como um quadrado: o lado é o erro, a área é o que ele custa. */
function quadrados(titulo: string, prever: (horas: number) => number): Desenho {
  // Signs are kept here because the note shows Σe, where positive and negative errors cancel. For
  // the mean line they are −1.667, +0.333 and +1.333, which add up to zero.
  const erros = alunos.map(([horas, nota]) => nota - prever(horas));
  // For the mean line: 2.778 + 0.111 + 1.778 = 4.667. For least squares: 0.028 + 0.111 + 0.028 =
  // 0.167.
  const areas = erros.map((e) => e ** 2);
  // Each region is |e| wide and |e| tall in data units, so it looks square only if both axes use
  // the same scale. The squares grow to the right of their point: under the mean line, the student
  // at x = 3 needs room up to 4.333, which is why the axis goes past the data to 5.
  return grafico(
    {
      largura: 270,
      titulo,
      nota: `Σe = ${formatar(soma(erros), 0)} e Σe² = ${areas.map(n3).join(' + ')} = ${n3(soma(areas))}`,
      mesmaEscala: true,
      x: { de: 0, ate: 5, titulo: 'horas' },
      y: { de: 0, ate: 6, titulo: 'nota' },
    },
    curva(prever),
    ...alunos.map(([horas, nota], i) =>
      regiao([horas, prever(horas), horas + Math.abs(erros[i]!), nota], { cor: 'erro', opacidade: 0.25 }),
    ),
    residuos(prever),
    pontos(alunos, { cor: 'texto', raio: 3 }),
  );
}

/**
 * The mean line is passed as a function that ignores the hours. Both lines go through (2; 3.667)
 * and both have Σe = 0, so only the areas, 4.667 against 0.167, tell them apart.
 */
export const figuraQuadrados = () =>
  figura(
    paineis([quadrados('Reta da média', () => notaMedia), quadrados('Mínimos quadrados', notaPrevista)]),
    {
      descricao:
        'Os mesmos três pontos com duas retas. Na reta da média, os quadrados dos resíduos são grandes e somam 4,667. Na de mínimos quadrados, quase somem e somam 0,167. A soma dos resíduos é zero nas duas.',
      legenda:
        'A área de cada quadrado é eᵢ². As duas retas empatam na soma dos resíduos; mínimos quadrados escolhe α e β que deixam a menor área total.',
    },
  );

// ---------------------------------------------------------------- projeção

type Posicao = [x: number, y: number];

/**
 * Shows least squares as a projection, in an oblique view built from plain coordinates. Only x
 * scales with the width; heights stay fixed, so a narrower drawing is squeezed sideways while
 * vertical lines remain vertical. SVG's y grows downwards, hence the subtractions from 274. At
 * width 520, noPapel(1, 1) gives x = 16 + 300 + 188 = 504 and y = 274 − 112 = 162.
 */
function projecao(largura: number): Desenho {
  /** Um ponto do espaço no papel: dois eixos deitados, que formam o plano, e a altura acima dele. */
  const noPapel = (a: number, b: number, altura = 0): Posicao => [
    (largura / 520) * (16 + 300 * a + 188 * b),
    274 - 112 * b - 176 * altura,
  ];
  // The corners go round the perimeter; swapping the last two would make the outline cross itself.
  // When joined with 'L' below, each pair turns into "x,y", which is valid path syntax.
  const cantos = [noPapel(0, 0), noPapel(1, 0), noPapel(1, 1), noPapel(0, 1)];
  // Common tail of the four arrows, set a little inside the plane instead of on its corner.
  const origem = noPapel(0.08, 0.16);
  // Foot of the perpendicular, at height 0. It must use the same two plane coordinates as y on the
  // next line, or the residual would no longer be drawn upright.
  const sombra = noPapel(0.68, 0.48);
  // One unit of height above the foot, so at width 520 it moves from 220.24 up to 44.24 while x
  // stays at 310.24.
  const y = noPapel(0.68, 0.48, 1);
  // Returns the arrow and its name as one SVG string. The name goes 8 units to the right of the
  // tip and 5 below it.
  const vetor = (ponta: Posicao, nome: string, cor: Cor) =>
    seta(...origem, ...ponta, { cor, largura: 2.5 }) + texto(ponta[0] + 8, ponta[1] + 5, nome, { cor });

  // O esquadro no pé da perpendicular: um lado em pé e o outro deitado no plano, na direção da origem.
  const aoLado = sombra.map((v, i) => v + 0.06 * (origem[i]! - v));
  // Starts 6% of the way from the foot towards the origin, rises 14 units, then joins the point 14
  // above the foot. Both ends are raised by the same amount, so the top edge runs parallel to the
  // plane's direction and the mark reads as a right angle in perspective.
  const esquadro = `M${aoLado.join(' ')}v-14L${sombra[0]} ${sombra[1] - 14}`;

  // SVG paints in document order, so the filled plane has to come first or it would cover the
  // arrows. The arrows for ŷ and y come last and stay on top where lines meet at the foot and at
  // the tail.
  const svg = [
    tag('path', { d: `M${cantos.join('L')}Z`, fill: tinta('acento-suave') }),
    texto(...noPapel(0.98, 1.05), 'o que X·w alcança', { cor: 'texto-sec', ancora: 'end' }),
    vetor(noPapel(0.6, 0.1), 'coluna de 1s', 'texto-sec'),
    vetor(noPapel(0.14, 0.84), 'coluna x', 'texto-sec'),
    tag('path', { d: esquadro, ...tracos({ cor: 'erro' }) }),
    segmento(...sombra, ...y, { cor: 'erro', largura: 2.5, tracejada: true }),
    texto(y[0] + 8, (y[1] + sombra[1]) / 2, 'e = y − ŷ', { cor: 'erro' }),
    vetor(sombra, 'ŷ = X·w', 1),
    vetor(y, 'y', 'texto'),
  ];
  // The height can be constant because noPapel never scales y: the lowest corners of the plane are
  // at 274 for any width.
  return { largura, altura: 290, svg: svg.join('') };
}

/**
 * The caption's sum uses rounded residuals. With the exact values −1/6, 1/3 and −1/6, it is −1/6 +
 * 2/3 − 1/2 = 0, whereas the three-decimal figures would leave −0.002.
 */
export const figuraProjecao = () =>
  figura(emDuasLarguras(520, projecao), {
    descricao:
      'Um plano gerado pela coluna de 1s e pela coluna x. O vetor y aponta para fora do plano. A sombra dele no plano é ŷ = X·w, e o resíduo e = y − ŷ liga os dois em ângulo reto com o plano.',
    legenda:
      'O resíduo é perpendicular às duas colunas. Com a coluna de 1s, isso diz que Σeᵢ = 0; com a coluna x, que Σxᵢ·eᵢ = 0. No exemplo: −0,167·1 + 0,333·2 − 0,167·3 = 0.',
  });

// ---------------------------------------------------------------- os dois intervalos

/** Um intervalo em volta da reta: a faixa na turma toda e o que ele diz do aluno novo. */
function intervalo(margem: (horas: number) => number, opacidade: number, largura: number) {
  // Centre of both intervals: the mean and the prediction share the same estimate and differ only
  // in margin.
  const prevista = notaDaTurma(HORAS_NOVAS);
  // Half the width at this one x. The band below calls `margem` again at each h, because the
  // margin grows with the distance from the mean of the hours, so the band's edges curve away from
  // the line.
  const m = margem(HORAS_NOVAS);
  // The three pieces come back separately so that the caller can choose the painting order and
  // reuse the text in both the labels and the description.
  return {
    faixa: faixa(
      (h) => notaDaTurma(h) + margem(h),
      (h) => notaDaTurma(h) - margem(h),
      { opacidade },
    ),
    barra: segmentos([[HORAS_NOVAS, prevista - m, HORAS_NOVAS, prevista + m]], { cor: 2, largura }),
    texto: `${formatar(prevista)} ± ${formatar(m)}`,
  };
}

/**
 * Draws the two 95% intervals around the class line and marks them at HORAS_NOVAS. The same
 * `texto` values feed the labels and the description, so these stay equal when the data changes.
 * The wide band is passed before the narrow one, and the line and points after both.
 */
export function figuraIntervalos(): string {
  // The wider interval gets the fainter fill and the thinner bar, because the other one lies
  // entirely inside it.
  const predicao = intervalo(margemDaPredicao, 0.14, 2);
  // At 9 hours both bars share the same x and centre. The thick short bar over the thin long one
  // keeps both visible.
  const daMedia = intervalo(margemDaMedia, 0.35, 7);
  // t and σ cancel in this ratio, leaving √((1 + u)/u), with u the uncertainty at that x. At the
  // mean of the hours, 5.12, u = 1/30 and the ratio is √31 ≈ 5.6, its maximum. At 0 hours u ≈
  // 0.118 and it is about 3.1, the minimum on this axis since 0 is further from 5.12 than 10 is.
  // That is why the caption quotes these two points.
  const vezes = (horas: number) => formatar(margemDaPredicao(horas) / margemDaMedia(horas), 1);
  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 360,
          x: { de: 0, ate: 10, titulo: 'horas de estudo' },
          y: { de: 0, ate: 10, titulo: 'nota' },
        },
        predicao.faixa,
        daMedia.faixa,
        curva(notaDaTurma),
        pontos(turma, { cor: 'texto-sec', raio: 3 }),
        predicao.barra,
        daMedia.barra,
        rotulo(10, 3, `${HORAS_NOVAS} horas de estudo`, { lado: 'esquerda', negrito: true, cor: 2 }),
        rotulo(10, 2.4, `predição: ${predicao.texto}`, { lado: 'esquerda', cor: 2 }),
        rotulo(10, 1.8, `média: ${daMedia.texto}`, { lado: 'esquerda', cor: 2 }),
      ),
    ),
    {
      descricao: `Trinta alunos e a reta de mínimos quadrados, dentro de uma faixa estreita e de outra bem mais larga. Para ${HORAS_NOVAS} horas, a predição é ${predicao.texto} e a média, ${daMedia.texto}.`,
      legenda: `Na faixa estreita está a nota média, com 95% de confiança. Na larga cai a nota de um aluno novo: ela é de ${vezes(0)} a ${vezes(horasMedias)} vezes mais larga e cobre cerca de 95% dos pontos. Com infinitos dados, a estreita encolhe até virar a reta, e a larga nunca passa para dentro de ± 1,96·σ.`,
    },
  );
}

// ---------------------------------------------------------------- gráficos de resíduos

export function figuraResiduos(): string {
  // One generator serves the three panels in turn, so changing the number of points, the order of
  // the draws or the order of the panels also changes the panels that come after. Creating it
  // inside the function makes each call start again from the same seed.
  const rng = criarRng(343);

  /** 120 resíduos contra o valor previsto, que vai de 0 a 1. */
  const painel = (titulo: string, nota: string, residuo: (previsto: number, ruido: number) => number) =>
    grafico(
      {
        largura: 180,
        altura: 250,
        titulo,
        nota,
        x: { de: -0.02, ate: 1.02, marcas: [], titulo: 'valor previsto' },
        y: { de: -3.5, ate: 3.5, marcas: [0], titulo: 'resíduo' },
        moldura: true,
      },
      referencia('y', 0, { largura: 1 }),
      pontos(
        Array.from({ length: 120 }, (_, i) => {
          // Splits 0 to 1 into 120 equal strips and puts one point at random in each: i = 60 falls
          // between 0.5 and about 0.508. This covers the whole axis evenly without looking like a
          // grid.
          const previsto = (i + rng()) / 120;
          return [previsto, residuo(previsto, sortearNormal(rng))];
        }),
        { raio: 2 },
      ),
    );

  // The three formulas shape the same kind of noise. The U is 14·0.25 − 1.2 = 2.3 at the ends and
  // −1.2 in the middle; its average over the axis is 14/12 − 1.2 ≈ −0.03, so it looks like
  // residuals that still centre on zero. In the funnel, the noise is multiplied by 0.15 at the
  // left and 1.25 at the right.
  return figura(
    paineis([
      painel('Tudo certo', 'uma nuvem sem forma em volta do zero', (_, ruido) => 0.9 * ruido),
      painel(
        'Curva',
        'um U: falta no modelo um termo não linear',
        (x, ruido) => 14 * (x - 0.5) ** 2 - 1.2 + 0.5 * ruido,
      ),
      painel('Funil', 'a variância cresce com o valor previsto', (x, ruido) => (0.15 + 1.1 * x) * ruido),
    ]),
    {
      descricao:
        'Três gráficos de resíduos contra valores previstos, com 120 pontos cada. No primeiro, uma nuvem sem forma em volta do zero. No segundo, os pontos formam um U. No terceiro, eles se abrem como um funil.',
      legenda:
        'Se o modelo pegou tudo o que é sistemático, sobra a primeira nuvem. Uma forma nos resíduos é informação que ficou de fora.',
    },
  );
}

// ---------------------------------------------------------------- regularização

/** Os pesos de mínimos quadrados, perto dos verdadeiros 3; 1,5; 0; −2 e 0. */
const semPenalidade = [2.9, 1.6, 0.3, -2.1, -0.2];
/** A correlação entre as duas primeiras features; as outras não se correlacionam. */
const CORRELACAO = 0.9;
/**
 * Matched by position to `semPenalidade`, so both need the same length and order. Grey goes to w₃
 * and w₅, whose true weights are zero, and the caption relies on that.
 */
const CORES: Cor[] = [1, 2, 'texto-sec', 3, 'texto-sec'];

/**
 * With indices from 0 up, i + j = 1 happens only for the pair 0 and 1, in either order. The
 * diagonal is 1 because the features are taken as having unit variance.
 */
const correlacao = (i: number, j: number) => (i === j ? 1 : i + j === 1 ? CORRELACAO : 0);

/**
 * Os pesos conforme λ cresce, por descida coordenada: cada peso, na sua vez, vai para o melhor valor com os
 * outros parados. Só a conta desse valor muda entre Ridge e Lasso.
 */
function caminhos(melhorPeso: (covariancia: number, lambda: number) => number) {
  // Covariance of each feature with the target, worked backwards from the unpenalised weights, so
  // no dataset is needed. For the first: 2.9 + 0.9·1.6 = 4.34; for the second: 1.6 + 0.9·2.9 =
  // 4.21. Uncorrelated features keep their own weight. This makes `semPenalidade` the exact
  // solution at λ = 0.
  const covariancias = semPenalidade.map((_, i) =>
    soma(semPenalidade.map((peso, j) => correlacao(i, j) * peso)),
  );
  // A copy, since the loop overwrites it and `semPenalidade` is still needed for the other path
  // and for the labels. It lives outside the λ loop on purpose: each λ starts from the previous
  // solution, which is already close.
  const pesos = [...semPenalidade];
  // 81 values make 80 gaps, 20 for each of the four powers of ten.
  return Array.from({ length: 81 }, (_, passo) => {
    // Evenly spaced on a log scale: step 0 gives 0.01, step 40 gives 1 and step 80 gives 100, the
    // same ends as the panel's x axis.
    const lambda = 10 ** (passo / 20 - 2);
    // Only the two correlated weights need repeated rounds; the others settle in the first. For
    // Ridge with λ near 0, a round keeps about 0.9² = 0.81 of the error, so ten leave roughly 12%
    // of it. Starting from the previous λ keeps that error small to begin with.
    for (let volta = 0; volta < 10; volta++)
      for (let i = 0; i < pesos.length; i++) {
        // Part of the covariance already explained by the other weights. It reads the live array,
        // so weights updated earlier in the same round count with their new values.
        const dosOutros = soma(pesos.map((peso, j) => (i === j ? 0 : correlacao(i, j) * peso)));
        // What is left for this weight alone, then shrunk by the penalty. In the first update,
        // 4.34 − 0.9·1.6 = 2.9, which becomes 2.9/1.01 ≈ 2.871 in Ridge and 2.9 − 0.01 = 2.89 in
        // Lasso. With unit variances there is no further division.
        pesos[i] = melhorPeso(covariancias[i]! - dosOutros, lambda);
      }
    // The copy is essential: returning `pesos` itself would make all 81 entries point to one
    // array, and the curves would be flat at the final values.
    return { lambda, pesos: [...pesos] };
  });
}

/**
 * Draws one curve for each weight and names it near the left edge, at λ = 0.02, at the height of
 * its unpenalised value, where the curve has barely moved. The label goes on the side away from
 * zero. A log axis can't start at 0, so the path begins at 0.01 instead.
 */
const painelDePesos = (titulo: string, nota: string, caminho: ReturnType<typeof caminhos>): Desenho =>
  grafico(
    {
      largura: 270,
      altura: 290,
      titulo,
      nota,
      x: { de: 0.01, ate: 100, log: true, titulo: 'λ' },
      y: { de: -3, ate: 3, marcas: [-2, 0, 2], titulo: 'peso' },
    },
    ...semPenalidade.flatMap((inicio, j) => [
      linha(
        caminho.map(({ lambda, pesos }) => [lambda, pesos[j]!]),
        { cor: CORES[j], largura: 2 },
      ),
      rotulo(0.02, inicio, `w${'₁₂₃₄₅'[j]}`, {
        lado: inicio < 0 ? 'abaixo' : 'acima',
        cor: CORES[j],
        folga: 5,
      }),
    ]),
  );

/**
 * Ridge divides what is left by 1 + λ, so a nonzero weight gets smaller without ever being cut to
 * zero. Lasso subtracts λ from its size and stops at zero: w₅ goes at λ = 0.2, w₃ at 0.3, w₄ at
 * 2.1, w₂ near 3.04 and w₁ at 4.34. In Ridge, the correlated pair shares weight: at λ = 0.1 the
 * solution has w₁ down from 2.9 to about 2.46 and w₂ up from 1.6 to about 1.81.
 */
export const figuraRegularizacao = () =>
  figura(
    paineis([
      painelDePesos(
        'Ridge',
        'todos encolhem juntos',
        caminhos((c, lambda) => c / (1 + lambda)),
      ),
      painelDePesos(
        'Lasso',
        'zeram um a um',
        caminhos((c, lambda) => Math.sign(c) * Math.max(0, Math.abs(c) - lambda)),
      ),
    ]),
    {
      descricao:
        'Os pesos de cinco features conforme λ cresce. No Ridge, todos encolhem juntos e só chegam a zero no limite. No Lasso, w₅ e w₃ zeram primeiro, depois w₄ e w₂, e w₁ por último.',
      legenda:
        'Os pesos verdadeiros são 3; 1,5; 0; −2 e 0. No Ridge, w₂ primeiro sobe um pouco: a feature dele se parece com a de w₁ e herda parte do peso. No Lasso, os inúteis w₃ e w₅ (em cinza) zeram antes, e os importantes resistem mais. Na fórmula, com n linhas, este λ seria n vezes maior no Ridge e 2n vezes no Lasso.',
    },
  );
