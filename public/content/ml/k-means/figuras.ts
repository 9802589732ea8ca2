/*
 * Draws the four K-Means figures, each through an exported function without arguments that returns
 * the result of figura(): a drawing plus a description and a caption. Two of them run the
 * algorithm while drawing, with helpers from the labs, and the other two plot stored measurements.
 * The random draws use fixed seeds, so the same points and groups come out on every call. That
 * matters because much of the text, such as the ARI scores and several numbers in the captions, is
 * typed by hand and describes exactly these results. A change to a seed, a point or a measurement
 * therefore means checking the text beside it.
 */
import { n2 } from '../../../src/formato';
import { atribuir, atualizarCentroides, kmeans } from '../../../src/labs/math/agrupamento';
import { soma } from '../../../src/labs/math/comum';
import { criarRng } from '../../../src/labs/math/sorteio';
import {
  barras,
  type Cor,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/k-means';

/**
 * A fixed-length pair, so that it can be spread into calls that take x and y as separate
 * arguments, as in rotulo(...c0, ...), and joined with another pair into the four numbers of a
 * segment. Being readonly, it also accepts the `as const` points of the worked example.
 */
type Par = readonly [x: number, y: number];

// ---------------------------------------------------------------- o início

/** A inércia média de 60 execuções, dividida pela menor que se conhece: 3.000 pontos em 15 grupos. */
const inicios: { nome: string; razao: number; cor: Cor }[] = [
  { nome: 'aleatório, 1 tentativa', razao: 16.99, cor: 2 },
  { nome: 'aleatório, 10 tentativas', razao: 6.9, cor: 2 },
  { nome: 'k-means++, 1 tentativa', razao: 1.03, cor: 1 },
  { nome: 'k-means++, 10 tentativas', razao: 1, cor: 1 },
];

/**
 * Ties rows together by index: position i in inicios picks the category on the y axis, the bar and
 * its value label, so the three must keep the same order. Each row is its own barras call because
 * the colour is set per call. The x axis runs to 24 although the longest bar ends at 16.99, which
 * leaves room for the label on its right. The description is built from inicios, but the caption
 * is fixed text.
 */
export const figuraInicio = () =>
  figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 210,
          x: {
            de: 0,
            ate: 24,
            marcas: [0, 5, 10, 15, 20],
            titulo: 'inércia média ÷ melhor inércia conhecida',
          },
          y: { categorias: inicios.map((i) => i.nome) },
        },
        ...inicios.map(({ razao, cor }, i) => barras([[i, razao]], { cor, deitadas: true, largura: 0.6 })),
        referencia('x', 1, { tracejada: true }),
        ...inicios.map(({ razao }, i) => rotulo(razao, i, n2(razao), { lado: 'direita', negrito: true })),
      ),
    ),
    {
      descricao: `Inércia média dividida pela melhor conhecida. ${inicios.map((i) => `${i.nome}: ${n2(i.razao)}`).join('; ')}.`,
      legenda:
        'O ideal é 1,00. Com 15 grupos, um início aleatório pode juntar dois deles e cortar um terceiro ao meio. No pior caso de uma tentativa só, a inércia foi 43 vezes a melhor.',
    },
  );

// ---------------------------------------------------------------- as faixas

const ALTURAS = [0, 1.5, 3];

/** Três faixas horizontais de 120 pontos, muito mais compridas que distantes uma da outra. */
function sortearFaixas(): Par[] {
  // One generator serves all three bands, so the points depend on the order of the draws. Drawing
  // y before x, or changing the number of points, would give a different data set.
  const rng = criarRng(2);
  // With draws between 0 and 1, a band reaches at most 0.3 above or below its height, so
  // neighbours 1.5 apart keep a gap of about 0.9 and never mix. Length is what misleads K-Means: x
  // has a variance of about 100 / 12 = 8.3. Grouping by band leaves about 8.4 of squared distance
  // per point, while three upright cuts leave about 0.9 in x plus 1.5 in y, roughly 2.5.
  return ALTURAS.flatMap((altura) =>
    Array.from({ length: 120 }, (): Par => [10 * rng(), altura + 0.6 * (rng() - 0.5)]),
  );
}

/**
 * `grupos` runs parallel to `dados`: the label at position i belongs to point i. Group 0 gets
 * colour 1, group 1 colour 2 and group 2 colour 3, and a label outside 0 to 2 would leave its
 * point undrawn. The axis limits are fixed, so both panels share one scale and can be compared by
 * eye.
 */
const painelDeGrupos = (titulo: string, nota: string, dados: Par[], grupos: number[]): Desenho =>
  grafico(
    {
      largura: 270,
      altura: 190,
      titulo,
      nota,
      x: { de: -0.4, ate: 10.4, marcas: [] },
      y: { de: -0.8, ate: 3.8, marcas: [] },
      moldura: true,
    },
    ...([1, 2, 3] as const).map((cor, grupo) =>
      pontos(
        dados.filter((_, i) => grupos[i] === grupo),
        { cor, raio: 2.5 },
      ),
    ),
  );

/** Uma mistura de gaussianas, com um desvio para cada eixo, ajustada por EM a partir dos centros dados. */
function misturar(dados: Par[], centros: Par[]): number[] {
  // `as const` keeps the type as 0 | 1, so reading a pair by axis gives a number and not a
  // possible undefined.
  const eixos = [0, 1] as const;
  // Group g starts at centros[g] and keeps that index to the end, so the order of the centres sets
  // the labels. Equal weights and variances make the first round depend on distance alone.
  let grupos = centros.map((centro) => ({
    peso: 1,
    eixos: eixos.map((e) => ({ media: centro[e], variancia: 1 })),
  }));
  // Declared outside the loop because the labels are read from the shares of the last round.
  let partes: number[][] = [];
  // Runs a fixed 30 rounds with no convergence test. Each round first shares the points out among
  // the current groups and then refits the groups to those shares; the second step needs the first
  // one's result.
  for (let rodada = 0; rodada < 30; rodada++) {
    // partes[i][g] is the share of point i that belongs to group g. It is a fraction, not a hard
    // choice as in K-Means.
    partes = dados.map((ponto) => {
      // Multiplies the group's weight by one bell curve per axis, which treats the axes as
      // independent. The constant with 2π is left out because it is the same for every group and
      // cancels when the shares are normalised. The division by the root of the variance has to
      // stay, since variances differ between groups.
      const densidades = grupos.map((grupo) =>
        grupo.eixos.reduce(
          (p, { media, variancia }, e) =>
            (p * Math.exp(-((ponto[e]! - media) ** 2) / (2 * variancia))) / Math.sqrt(variancia),
          grupo.peso,
        ),
      );
      // Makes the shares of a point add up to 1. In the first round, a point at (5, 0.3) has
      // densities of about 0.956, 0.487 and 0.026 for centres at heights 0, 1.5 and 3, so its
      // shares are about 0.65, 0.33 and 0.02.
      return densidades.map((d) => d / soma(densidades));
    });
    // Refits every group from the shares alone; the old means and variances are not read here.
    grupos = grupos.map((_, g) => {
      // The weight is the sum of the shares, a soft count of points: near 120 for a band that is
      // fully separated. It isn't divided by the number of points, because that common factor
      // cancels in the next normalisation.
      const peso = soma(partes.map((p) => p[g]!));
      // Averages f over all points, each counted by its share in group g. Dividing by peso turns
      // the sum into a mean, so the weight has to be known first and be above zero.
      const esperado = (f: (ponto: Par) => number) =>
        soma(dados.map((ponto, i) => partes[i]![g]! * f(ponto))) / peso;
      return {
        peso,
        eixos: eixos.map((e) => {
          // The mean comes first because the variance is measured around this new mean, not around
          // the one from the previous round.
          const media = esperado((ponto) => ponto[e]);
          return { media, variancia: esperado((ponto) => (ponto[e] - media) ** 2) };
        }),
      };
    });
  }
  // Turns shares into one label per point, the group with the largest share. In a tie, indexOf
  // returns the lowest index. These shares were computed before the final refit of the groups.
  return partes.map((p) => p.indexOf(Math.max(...p)));
}

/**
 * Compares two methods on one data set. The points are drawn once and passed to both panels, so
 * the difference in colour comes from the method and not from the sample.
 */
export function figuraFaixas() {
  const dados = sortearFaixas();
  // One starting centre per band, all at x = 5, the middle of the length. With the same x, only
  // the height separates the groups in the first round, and group g starts on band ALTURAS[g]. The
  // caption tells the reader about this favourable start.
  const faixas = misturar(
    dados,
    ALTURAS.map((altura) => [5, altura]),
  );
  // K-Means gets its own generator, so its start doesn't depend on how many numbers the data used
  // up. The ARI notes on the panels are fixed text, not computed from the labels.
  return figura(
    paineis([
      painelDeGrupos('K-Means', 'ARI 0,00', dados, kmeans(dados, 3, criarRng(1)).rotulos),
      painelDeGrupos('Mistura de gaussianas', 'iniciada nas faixas: ARI 1,00', dados, faixas),
    ]),
    {
      descricao:
        'Os mesmos 360 pontos, em três faixas horizontais compridas, pintados pelo grupo encontrado. O K-Means corta as faixas em pé, em três blocos lado a lado. A mistura de gaussianas segue cada faixa.',
      legenda:
        'A cor é o grupo encontrado. As faixas são mais compridas do que distantes entre si, e por isso o K-Means baixa mais a inércia cortando-as em pé. A mistura segue as três: aqui, ela começou com um centro em cada uma.',
    },
  );
}

// ---------------------------------------------------------------- quantos grupos

export function figuraEstabilidade() {
  // The measurements carry no k of their own: position 0 stands for k = 2, hence i + 2. For
  // example, position 2 is drawn at x = 4.
  const porK = (valores: readonly number[]) => valores.map((valor, i): Par => [i + 2, valor]);
  const [estabilidade, silhueta] = [porK(medidas.estabilidade), porK(medidas.silhueta)];
  // Skips the value for k = 2 and takes those for k = 3 and k = 4, the dip and the recovery that
  // the labels point out.
  const [, comTres, comQuatro] = medidas.estabilidade;
  // The labels read their heights from medidas and follow the data, while the description and
  // caption quote values as fixed text. The silhouette label sits at x = 3.5, the middle of the
  // stretch from 2 to 5, and borrows the height measured at k = 3. The y axis goes up to 1.1 so
  // that points near 1 don't touch the edge.
  return figura(
    paineis(
      [
        legendaDeCores([
          [1, 'estabilidade'],
          [2, 'silhueta'],
        ]),
        emDuasLarguras(520, (largura) =>
          grafico(
            {
              largura,
              altura: 280,
              x: { de: 1.8, ate: 8.2, marcas: [2, 3, 4, 5, 6, 7, 8], titulo: 'número de grupos (k)' },
              y: { de: 0, ate: 1.1, marcas: [0, 0.25, 0.5, 0.75, 1] },
            },
            linha(estabilidade, { cor: 1 }),
            pontos(estabilidade, { cor: 1 }),
            linha(silhueta, { cor: 2 }),
            pontos(silhueta, { cor: 2 }),
            rotulo(3, comTres, `k = 3: ${n2(comTres)}`, { lado: 'abaixo', cor: 1 }),
            rotulo(4, comQuatro, `k = 4: ${n2(comQuatro)}`, { cor: 1 }),
            rotulo(3.5, medidas.silhueta[1], 'quase igual até k = 5', { lado: 'abaixo', cor: 2 }),
          ),
        ),
      ],
      1,
    ),
    {
      descricao:
        'A silhueta fica perto de 0,37 de k = 2 a k = 5. A estabilidade cai de 0,99 para 0,91 em k = 3, volta a 0,99 em k = 4 e depois desce até 0,75.',
      legenda:
        'Os clientes da distribuidora do projeto guiado. A silhueta não separa k&nbsp;=&nbsp;2 de k&nbsp;=&nbsp;5; a estabilidade cai em k = 3 e volta em k = 4. As duas dividem o eixo, mas medem coisas diferentes: não compare uma com a outra.',
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

const exemplo = { A: [1, 1], B: [2, 1], C: [8, 9], D: [9, 8], E: [5, 5] } as const satisfies Record<
  string,
  Par
>;

/**
 * Computes one K-Means iteration with the lab functions and draws the before and after. The points
 * and starting centroids are those of the first sample exercise, so the two should change
 * together.
 */
export function figuraExemplo() {
  const { A, D, E } = exemplo;
  const dados: Par[] = Object.values(exemplo);
  // The order matters: A becomes centroid 0 and D centroid 1, and the labels c₀ and c₁ rely on it.
  const iniciais: Par[] = [A, D];
  // Points are assigned to the initial centroids before any centroid moves. A and B go to group 0
  // and C, D and E to group 1, which gives (1.5, 1) and (22 / 3, 22 / 3).
  const novos = atualizarCentroides(dados, atribuir(dados, iniciais), 2, iniciais);
  const [c0, c1] = [novos[0]!, novos[1]!];
  // Squared distance to E, with no root because comparing squares gives the same winner: 16 + 16 =
  // 32 for A and 16 + 9 = 25 for D.
  const quadrado = ([x, y]: Par) => (x - E[0]) ** 2 + (y - E[1]) ** 2;
  // Midpoint of the segment to E, where its distance label is anchored: (3, 3) for A and (7, 6.5)
  // for D.
  const meio = ([x, y]: Par): Par => [(x + E[0]) / 2, (y + E[1]) / 2];
  // Sets a maximum of decimals but no minimum, so 22 / 3 reads 7,33 while 1.5 stays 1,5 and 1
  // stays 1.
  const curto = (valor: number) => valor.toLocaleString('pt-BR', { maximumFractionDigits: 2 });
  // A semicolon separates the coordinates because pt-BR already uses the comma for decimals.
  const lugar = ([x, y]: Par) => `(${curto(x)}; ${curto(y)})`;
  // The radii fall from 8 to 5.5 to 3, so a data point still shows inside the initial centroid
  // that shares its place, as at A and D. The note and distance labels are computed, but the
  // description and caption hold the same numbers as fixed text.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [2, 'centroide inicial'],
            [1, 'centroide novo'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            mesmaEscala: true,
            nota: `O ponto E fica com c₁, porque ${quadrado(D)} < ${quadrado(A)}`,
            x: { de: 0, ate: 10, marcas: [0, 5, 10] },
            y: { de: 0, ate: 10, marcas: [0, 5, 10] },
          },
          segmentos([[...E, ...A]], { tracejada: true }),
          segmentos([[...E, ...D]], { tracejada: true }),
          pontos(iniciais, { cor: 2, raio: 8 }),
          segmentos([[...D, ...c1]], { cor: 1, comSeta: true }),
          pontos(novos, { cor: 1, raio: 5.5 }),
          pontos(dados, { cor: 'texto', raio: 3 }),
          ...Object.entries(exemplo).map(([nome, [x, y]]) => rotulo(x, y, nome, { negrito: true })),
          rotulo(...c0, `c₀ ${lugar(c0)}`, { lado: 'abaixo', cor: 1 }),
          rotulo(...c1, `c₁ ${lugar(c1)}`, { lado: 'abaixo', cor: 1 }),
          rotulo(...meio(A), `distância² = ${quadrado(A)}`, { lado: 'direita', cor: 'texto-sec' }),
          rotulo(...meio(D), `distância² = ${quadrado(D)}`, { lado: 'esquerda', cor: 'texto-sec' }),
        ),
      ],
      1,
    ),
    {
      descricao:
        'Os pontos A, B, C, D e E. Os centroides começam em A e em D. O ponto E está a distância² 32 de A e 25 de D, e fica com c₁. O centroide c₀ vai para (1,5; 1), e c₁, para (7,33; 7,33).',
      legenda:
        'Uma iteração: E escolhe c₁, já que 25 < 32, e cada centroide vai para a média do seu grupo. Na seguinte, ninguém troca de grupo, e o algoritmo para.',
    },
  );
}
