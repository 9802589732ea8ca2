/*
 * Draws the topic's figures and returns each one as a string, with a description and a caption.
 * Points are either built to a requested r, simulated from a seed, written by hand or, for the
 * summary chart, taken from the measurements of the project. The r shown beside a simulated cloud
 * is measured again from the points drawn, so label and picture agree. Seeds fix the pictures, but
 * the generators carry state: adding, removing or reordering a draw changes whatever is drawn
 * after it. Some captions state results as fixed text and must be reread when the data changes.
 */
import { comSinal, n2, numero } from '../../../src/formato';
import { media, produtoInterno } from '../../../src/labs/math/comum';
import { pearson } from '../../../src/labs/math/estatistica';
import { padronizar } from '../../../src/labs/math/preprocessamento';
import { criarRng, type Rng, sortearExponencial, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  type Desenho,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  type Marca,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
} from '../../figuras';
import { medidas } from '../projetos/correlacao';

/**
 * A position in data units, x first. The readonly tuple lets the functions below destructure by
 * position and keeps them from altering a cloud that several panels share.
 */
type Ponto = readonly [x: number, y: number];

/**
 * Splits the pairs into two columns of equal length and order, which is what a Pearson calculation
 * pairs up by index.
 */
const rDe = (nuvem: readonly Ponto[]) =>
  pearson(
    nuvem.map(([x]) => x),
    nuvem.map(([, y]) => y),
  );

/** Pontos sorteados em que o r é exatamente o pedido. As duas colunas têm média 0 e desvio 1. */
function nuvem(r: number, quantos: number, rng: Rng): Ponto[] {
  // Both columns are standardized over the same number of points. That lets the inner product
  // divided by `quantos` be read directly as their correlation.
  const sortear = () => padronizar(Array.from({ length: quantos }, () => sortearNormal(rng)));
  // The x column consumes the generator first and the noise second. Swapping the two would keep
  // the requested r but give another cloud for the same seed.
  const [x, ruido] = [sortear(), sortear()];
  // Sem a parte que x explicaria, sobra um ruído sem correlação nenhuma com x.
  const explicado = produtoInterno(x, ruido) / quantos;
  // Removing the share explained by x also shrinks the noise: with a chance correlation of 0.2,
  // its variance falls to 1 − 0.04 = 0.96. Standardizing again restores deviation 1, which the mix
  // below depends on.
  const resto = padronizar(ruido.map((v, i) => v - explicado * x[i]!));
  // The weights keep y at variance r² + (1 − r²) = 1 while its covariance with x is exactly r. For
  // r = 0.72 the noise weighs √(1 − 0.5184) ≈ 0.69. An r outside −1 to 1 would make the root NaN.
  return x.map((v, i) => [v, r * v + Math.sqrt(1 - r ** 2) * resto[i]!]);
}

/** Os limites de um eixo em que cabem todos os valores, com uma folga dos dois lados. */
function limites(valores: readonly number[]) {
  // Needs at least one value: with an empty list, Math.min gives Infinity and Math.max gives
  // −Infinity.
  const [menor, maior] = [Math.min(...valores), Math.max(...valores)];
  // The slack is 8% of the range on each side, so values from 0 to 10 give an axis from −0.8 to
  // 10.8. It keeps points at the edge from being cut by the frame. If all values are equal, the
  // slack is zero and the axis has no width.
  const folga = 0.08 * (maior - menor);
  return { de: menor - folga, ate: maior + folga, marcas: [] };
}

// ---------------------------------------------------------------- seis nuvens

const painelDeNuvem = (pontosDaNuvem: readonly Ponto[], cor: Cor, nome = ''): Desenho =>
  grafico(
    {
      largura: LARGURA_DO_CELULAR / 3,
      altura: 136,
      titulo: `${nome}r = ${n2(rDe(pontosDaNuvem))}`,
      moldura: true,
      x: limites(pontosDaNuvem.map(([x]) => x)),
      y: limites(pontosDaNuvem.map(([, y]) => y)),
    },
    pontos(pontosDaNuvem, { cor, raio: 2.5, opacidade: 0.85 }),
  );

/**
 * The five random panels take turns on one generator, in the order of the array, so moving a panel
 * or changing its 40 points redraws the ones after it. The U uses no random numbers and can change
 * without touching them.
 */
export function figuraNuvens(): string {
  // Uma semente sem pontos extremos, que roubariam a atenção da forma das nuvens.
  const rng = criarRng(10978);
  const painel = (r: number, cor: Cor) => painelDeNuvem(nuvem(r, 40, rng), cor);
  // Um lado do U é um pouco mais comprido, e por isso o r não dá exatamente zero.
  const emU = Array.from({ length: 30 }, (_, i): Ponto => [i - 15, (i - 15) ** 2]);

  // The U runs from x = −15 to 14, so the left arm is one point longer and its r comes out near
  // −0.13. Each panel is a third of the phone width, in step with the 3 passed to `paineis`.
  return figura(
    paineis(
      [
        painel(-0.93, 'erro'),
        painel(-0.65, 'erro'),
        painel(-0.06, 'texto-sec'),
        painel(0.72, 1),
        painel(0.95, 1),
        painelDeNuvem(emU, 'aviso', 'em U: '),
      ],
      3,
    ),
    {
      descricao:
        'Seis nuvens de pontos: relação negativa forte, negativa moderada, nenhuma relação, positiva moderada, positiva forte e um U com r perto de zero.',
      legenda:
        'O sinal do r dá a direção. O tamanho diz quanto os pontos se alinham. No U, y depende só de x, e mesmo assim o r fica perto de zero: Pearson só enxerga retas.',
    },
  );
}

// ---------------------------------------------------------------- um ponto extremo

export function figuraExtremo(): string {
  // The cloud has r = −0.09 by construction, not just on average, so the contrast with the second
  // panel comes entirely from the added point.
  const semRelacao = nuvem(-0.09, 25, criarRng(1247));
  // Both columns of the cloud have deviation 1, so this point sits 8.5 deviations away on each
  // axis. It adds about 69.5 to each of the three sums behind r, against 25 for the squares of the
  // whole cloud, and lifts r to about 0.71.
  const extremo: Ponto = [8.5, 8.5];
  const todos = [...semRelacao, extremo];
  // Flattening mixes x and y values into one range, used for both axes of both panels. Without the
  // extreme point in it, the left panel would zoom in and the same 25 points would look different
  // on each side.
  const eixo = limites(todos.flat());
  const [sem, com] = [rDe(semRelacao), rDe(todos)].map((r) => n2(r));

  const painel = (titulo: string, nota: string, ...marcas: Marca[]) =>
    grafico(
      { largura: LARGURA_DO_CELULAR / 2, altura: 190, titulo, nota, moldura: true, x: eixo, y: eixo },
      pontos(semRelacao, { raio: 3 }),
      ...marcas,
    );

  return figura(
    paineis([
      painel(`r = ${sem}`, 'sem o ponto'),
      painel(`r = ${com}`, 'com um ponto extremo', pontos([extremo], { cor: 'erro', raio: 5 })),
    ]),
    {
      descricao: `À esquerda, 25 pontos sem relação, com r = ${sem}. À direita, os mesmos 25 e um ponto extremo no canto de cima: o r sobe para ${com}.`,
      legenda:
        'Um ponto só pode fabricar uma correlação forte, ou esconder uma. Olhe primeiro o gráfico e compare com o Spearman, que usa posições e se abala bem menos.',
    },
  );
}

// ---------------------------------------------------------------- faixa restrita

const CORTE = 65;

/** A nota e o desempenho de 700 candidatos, pela receita do projeto. */
function sortearCandidatos(): Ponto[] {
  // The order of draws is part of the recipe: first the 30 unit effects, then each candidate's
  // unit, experience, grade noise and performance noise.
  const rng = criarRng(1);
  const normal = () => sortearNormal(rng);
  const unidades = Array.from({ length: 30 }, normal);
  return Array.from({ length: 700 }, () => {
    // Candidates who land on the same index share one effect, which ties their grades and
    // performances together. Units are picked at random, so their sizes differ.
    const efeito = unidades[Math.floor(30 * rng())]!;
    // The sum of two exponentials is never negative and has a long tail to the right: little
    // experience is common and a lot is rare.
    const experiencia = sortearExponencial(rng, 3) + sortearExponencial(rng, 3);
    // The grade is clamped to 0–100 before it is used below, so performance depends on the grade
    // as recorded and not on the raw draw.
    const nota = Math.min(100, Math.max(0, 50 + 12 * normal() + 0.8 * experiencia + 6 * efeito));
    // Experience and unit effect enter both grade and performance, so the correlation carries more
    // than the direct 0.35 per grade point. With grade 70, experience 5 and no effect or noise,
    // performance is 60 + 7 + 6 = 73.
    return [nota, 60 + 0.35 * (nota - 50) + 1.2 * experiencia + 4 * efeito + 9 * normal()];
  });
}

/**
 * Compares r over all candidates with r over those at or above the cut, measured on the same draw.
 * Both values feed the labels and the description.
 */
export function figuraFaixaRestrita(): string {
  const todos = sortearCandidatos();
  // A grade equal to the cut counts as hired. The gray layer below uses the strict opposite, so
  // each candidate is drawn in exactly one of the two colors.
  const contratados = todos.filter(([nota]) => nota >= CORTE);
  const [rTodos, rContratados] = [rDe(todos), rDe(contratados)].map((r) => n2(r));
  const emNegrito = { lado: 'direita', folga: 0, negrito: true } as const;

  // The shaded region repeats the right, lower and upper limits of the axes (100, 30 and 130), and
  // the labels sit near the top in the same units. Changing an axis means moving these too.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 300,
        x: { de: 10, ate: 100, marcas: [20, 40, CORTE, 80, 100], titulo: 'nota no teste de seleção' },
        y: { de: 30, ate: 130, marcas: [40, 60, 80, 100], titulo: 'desempenho no 1º ano' },
      },
      regiao([CORTE, 30, 100, 130], { cor: 'acento-suave', opacidade: 1 }),
      pontos(
        todos.filter(([nota]) => nota < CORTE),
        { cor: 'texto-sec', raio: 2, opacidade: 0.6 },
      ),
      pontos(contratados, { cor: 2, raio: 2, opacidade: 0.6 }),
      rotulo(12, 125, 'todos os candidatos:', emNegrito),
      rotulo(12, 118, `r = ${rTodos}`, emNegrito),
      rotulo(CORTE + 1, 125, 'contratados:', { ...emNegrito, cor: 2 }),
      rotulo(CORTE + 1, 118, `r = ${rContratados}`, { ...emNegrito, cor: 2 }),
    ),
    {
      descricao: `A nota e o desempenho de ${todos.length} candidatos. A nuvem inteira sobe, com r = ${rTodos}. Na faixa estreita dos contratados, de ${CORTE} para cima, ela sobe igual, mas o ruído pesa mais: r = ${rContratados}.`,
      legenda:
        'Outros 700 candidatos, sorteados como os do projeto. A empresa só vê a faixa colorida, em que a nota varia pouco. O teste funciona igual para todo mundo. A inclinação é a mesma; só o r encolheu, porque a seleção cortou a faixa da nota.',
    },
  );
}

// ---------------------------------------------------------------- cinco correlações

const correlacoes: [nome: string, r: number][] = [
  ['Nota × desempenho, todos', medidas.r.todos],
  ['Nota × desempenho, só contratados', medidas.r.contratados],
  ['Nota × desempenho, médias de 30 unidades', medidas.r.unidades],
  ['Treinamento × desempenho', medidas.r.treinamento],
  ['Treinamento × desempenho, fixada a experiência', medidas.r.semExperiencia],
];

/**
 * The index in `correlacoes` is the row: the same i places the point, its label and the category
 * name, so the list can be reordered freely. The axis starts slightly below zero to leave room for
 * a point near 0; a clearly negative r would fall outside it.
 */
export const figuraCorrelacoes = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 300,
        x: { de: -0.08, ate: 1.04, marcas: [0, 0.2, 0.4, 0.6, 0.8, 1], grade: true },
        y: { categorias: correlacoes.map(([nome]) => nome) },
      },
      pontos(
        correlacoes.map(([, r], i) => [r, i]),
        { raio: 5 },
      ),
      ...correlacoes.map(([, r], i) => rotulo(r, i, numero(r, 3), { negrito: true })),
    ),
    {
      descricao: `Cinco correlações na mesma escala. ${correlacoes.map(([nome, r]) => `${nome}: ${numero(r, 3)}`).join('. ')}.`,
      legenda:
        'O mesmo par de variáveis dá números muito diferentes. Depende de quem entra na conta, do nível (pessoas ou unidades) e do que fica fixo. Ao citar um r, diga sempre de onde ele veio.',
    },
  );

// ---------------------------------------------------------------- exemplo resolvido

const horas = [1, 2, 3, 4, 5];
/**
 * Paired with `horas` by index, so both lists must keep the same length. These are the numbers of
 * the first case of co-01, and the caption below states their sum of products, 6, as fixed text.
 */
const notas = [2, 4, 5, 4, 5];

/**
 * Shows how the sign of each product of deviations depends on the quadrant that the two means cut
 * around the point.
 */
export function figuraQuadrantes(): string {
  const [mx, my] = [media(horas), media(notas)];
  // With means 3 and 4 the products are 4, 0, 0, 0 and 2, which add up to 6. The three zeros are
  // points lying on one of the mean lines.
  const produtos = horas.map((x, i) => (x - mx) * (notas[i]! - my));
  // Shared by the axes and the upper green region, so the shading reaches the edge of the plot.
  // The values leave space past the last point, at (5, 5), for the quadrant labels.
  const [maxX, maxY] = [5.8, 6.6];
  const sinal = (x: number, y: number, nome: string, cor: Cor) => rotulo(x, y, nome, { folga: 0, cor });

  // In the description, the replacement turns the last comma into "e", giving "4, 0, 0, 0 e 2".
  // Its pattern expects the list to end in a whole number without a sign.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 270,
        x: { de: 0, ate: maxX, marcas: horas, titulo: 'horas de estudo (x)' },
        y: { de: 0, ate: maxY, marcas: [2, 4, 6], titulo: 'nota (y)', grade: false },
      },
      regiao([mx, my, maxX, maxY], { cor: 'ok' }),
      regiao([0, 0, mx, my], { cor: 'ok' }),
      referencia('x', mx, { tracejada: true }),
      referencia('y', my, { tracejada: true }),
      ...horas.flatMap((x, i) => {
        const cor = produtos[i] === 0 ? 'texto-sec' : 'ok';
        // The exact comparison works because both means are whole numbers. It also catches the
        // negative zero from (2 − 3) × (4 − 4), so that point shows a plain 0 without a sign.
        const produto = produtos[i] === 0 ? '0' : comSinal(produtos[i]!, 0);
        return [
          pontos([[x, notas[i]!]], { cor, raio: 6 }),
          rotulo(x, notas[i]!, produto, { cor, negrito: true, lado: 'acima-direita' }),
        ];
      }),
      rotulo(mx, 0.4, `x̄ = ${mx}`, { lado: 'direita', negrito: true }),
      rotulo(0.1, my, `ȳ = ${my}`, { lado: 'acima-direita', negrito: true }),
      sinal(4.9, 6, 'produto +', 'ok'),
      sinal(0.9, 0.8, 'produto +', 'ok'),
      sinal(0.9, 6, 'produto −', 'erro'),
      sinal(4.9, 0.8, 'produto −', 'erro'),
    ),
    {
      descricao: `Os cinco alunos e as linhas das médias. Os produtos dos desvios são ${produtos.join(', ').replace(/, (\d+)$/, ' e $1')}.`,
      legenda:
        'As médias cortam o plano em quatro. Um ponto no quadrante de cima à direita ou no de baixo à esquerda dá um produto positivo e puxa o r para cima. Os outros dois quadrantes puxam para baixo. Aqui a soma é 6, e o r é positivo.',
    },
  );
}
