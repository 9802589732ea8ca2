/*
 * Builds the SVG figures of the anomaly detection topic, each as a function that computes its own
 * numbers and returns drawn marks together with a description and a caption. The theoretical
 * figures generate their points here, from small geometric helpers that work on [x, y] pairs, and
 * the same computed values feed both the drawing and the text, so the two agree. The comparison
 * figures read measured results from `medidas` instead. The last one works on the readings in
 * `FORNO`. Several captions also state conclusions as fixed prose, so a change of data or geometry
 * needs those sentences reread.
 */
import { formatar, n1, n3, porcento } from '../../../src/formato';
import { mad } from '../../../src/labs/math/anomalias';
import { distancia, media, soma } from '../../../src/labs/math/comum';
import { desvioPadrao, mediana } from '../../../src/labs/math/estatistica';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  comparacao,
  curva,
  figura,
  fileira,
  grafico,
  LARGURA_DO_CELULAR,
  linha,
  type Marca,
  paineis,
  pontos,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/deteccao-anomalias';
import { FORNO } from './dados';

type Par = readonly [number, number];

/**
 * Returns a closed outline: 73 points in steps of 5 degrees, so the last one (i = 72, a full turn)
 * lands on the first. With 72 points the line would stop one step short and leave a gap.
 */
const circulo = ([x, y]: Par, raio: number): Par[] =>
  Array.from({ length: 73 }, (_, i) => {
    const angulo = (i * Math.PI) / 36;
    return [x + raio * Math.cos(angulo), y + raio * Math.sin(angulo)];
  });

// ---------------------------------------------------------------- Mahalanobis

const CORRELACAO = 0.8;

/** Leva uma nuvem redonda, de variância 1, à nuvem inclinada. Um círculo de raio D vira a elipse da distância D. */
const inclinar = ([u, v]: Par): Par => [u, CORRELACAO * u + Math.sqrt(1 - CORRELACAO ** 2) * v];

/**
 * Undoes `inclinar`: the distance of an inclined point equals the plain length of the round point
 * it came from, because the cross terms cancel and 1 − 0.8² = 0.36 divides out. For (2, 2) it
 * gives √(1.6 ÷ 0.36) ≈ 2.11, and for (2, −2) it gives √(14.4 ÷ 0.36) ≈ 6.32. The formula assumes
 * mean zero and variance 1 on both axes, and a correlation strictly between −1 and 1.
 */
const mahalanobis = ([x, y]: Par) =>
  Math.sqrt((x * x - 2 * CORRELACAO * x * y + y * y) / (1 - CORRELACAO ** 2));

export function figuraMahalanobis(): string {
  const rng = criarRng(1);
  const nuvem = Array.from({ length: 140 }, () => inclinar([sortearNormal(rng), sortearNormal(rng)]));
  const a: Par = [2, 2];
  const b: Par = [2, -2];
  // A and B differ only in the sign of one coordinate, so the length of A, √8 ≈ 2.83, serves for
  // both and one dashed circle passes through the two. Moving just one of them would break that
  // tie.
  const raio = Math.hypot(...a);
  const [dA, dB] = [formatar(mahalanobis(a)), formatar(mahalanobis(b))];
  // Shared by both axes. The ellipse of distance 3 reaches exactly ±3 on each of them, so it fits
  // inside −4 to 4.
  const eixo = { de: -4, ate: 4, marcas: [-4, -2, 0, 2, 4], grade: true };

  // `mesmaEscala` matters here, since with unequal scales the circle of equal Euclidean distance
  // would look like an ellipse too. The green ellipse is a circle of radius 3 passed through
  // `inclinar`, point by point.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { ...eixo, titulo: 'x₁' },
        y: { ...eixo, titulo: 'x₂' },
      },
      pontos(nuvem, { cor: 'texto-sec', raio: 2.5, opacidade: 0.55 }),
      linha(circulo([0, 0], raio), { cor: 'texto', largura: 1.5, tracejada: true }),
      linha(circulo([0, 0], 3).map(inclinar), { cor: 'ok' }),
      pontos([a], { cor: 1, raio: 6 }),
      pontos([b], { cor: 'erro', raio: 6 }),
      rotulo(2.75, 2, 'A', { lado: 'esquerda', cor: 1, negrito: true, tamanho: 14 }),
      rotulo(...b, 'B', { lado: 'abaixo-direita', cor: 'erro', negrito: true, tamanho: 14 }),
      rotulo(-2.3, 2.9, `euclidiana = ${formatar(raio)}`),
      rotulo(-2.3, -3.1, 'Mahalanobis = 3', { lado: 'abaixo', cor: 'ok', negrito: true }),
      rotulo(4, 3.5, `D(A) = ${dA}`, { lado: 'esquerda', cor: 1, negrito: true }),
      rotulo(4, -3.5, `D(B) = ${dB}`, { lado: 'esquerda', cor: 'erro', negrito: true }),
    ),
    {
      descricao: `Uma nuvem inclinada, um círculo tracejado e uma elipse que acompanha a nuvem. A, em (2; 2), e B, em (2; −2), estão sobre o círculo. A fica dentro da elipse, com D = ${dA}, e B fica fora, com D = ${dB}.`,
      legenda:
        'No círculo tracejado, A e B empatam. Mas A segue a correlação e fica dentro da elipse verde, e B vai contra ela. Uma variável por vez não mostraria isso: em cada uma, os dois estão a só 2 desvios padrão da média.',
    },
  );
}

// ---------------------------------------------------------------- Isolation Forest

const AFASTADO: Par = [8.9, 6.8];
/**
 * Its eight cuts end in the rectangle x 3.7 to 4.85, y 3.2 to 4.4, which holds no point of
 * `COLUNAS`. Nothing in the code checks this, so moving a point or a cut means checking the
 * isolation again by hand.
 */
const CENTRAL: Par = [4.25, 3.75];

/** Os outros pontos, em colunas: para cada x, as alturas. */
const COLUNAS: readonly (readonly [x: number, ...ys: number[]])[] = [
  [1.2, 3.5],
  [1.7, 2.3, 4.8],
  [2.45, 2.1, 4],
  [2.7, 3.55, 5.2],
  [3, 1.1, 2.7],
  [3.1, 4.1, 6.3],
  [3.45, 4.85],
  [3.9, 2.2],
  [4.05, 2.85, 5.3],
  [4.45, 0.9, 4.75],
  [4.55, 2.6, 6.2],
  [5.15, 3, 4.05],
  [5.4, 2.1, 5.1],
  [5.7, 3.6],
  [6.1, 2.7, 4.2],
  [6.4, 5.3],
  [7.3, 3.3],
];

/**
 * The axis number doubles as the index into a point and into the rectangle corners: 0 cuts at a
 * fixed x and draws a vertical line, 1 cuts at a fixed y and draws a horizontal one.
 */
type Corte = readonly [eixo: 0 | 1, valor: number];

/** Os cortes de uma árvore, cada um atravessando só o retângulo em que o alvo ficou depois do anterior. */
function painelDeCortes(alvo: Par, cor: Cor, cortes: readonly Corte[], nota: string) {
  // `de` and `ate` are the lower and upper corners of the current rectangle. They start at the
  // full plot, so they must match the axis ranges below, and they are changed in place as the cuts
  // are applied.
  const de: [number, number] = [0, 0];
  const ate: [number, number] = [10, 8];
  // This `map` has a side effect, so the order of `cortes` counts: each segment takes its ends
  // from the rectangle left by the cuts before it. For `AFASTADO`, the first cut at x = 3.65 runs
  // from y = 0 to 8, the second at y = 4.45 runs only from x = 3.65 to 10, and the third at x =
  // 7.6 only from y = 4.45 to 8.
  const tracos = cortes.map(([eixo, valor]) => {
    const traco =
      eixo === 0 ? ([valor, de[1], valor, ate[1]] as const) : ([de[0], valor, ate[0], valor] as const);
    // Keeps the side that holds the target: if it lies above the cut the lower corner moves up,
    // otherwise the upper corner moves down. A target exactly on the cut counts as below it. Only
    // the cut axis changes, while the segment spans the other axis, so the update affects later
    // cuts and not the current one.
    (alvo[eixo] > valor ? de : ate)[eixo] = valor;
    return traco;
  });
  // Both highlighted points go in the grey set, so the two panels show the same cloud. The target
  // gets a grey dot as well, which its larger coloured dot covers because it is drawn later.
  const outros = [...COLUNAS.flatMap(([x, ...ys]) => ys.map((y): Par => [x, y])), AFASTADO, CENTRAL];

  // By now `de` and `ate` hold the final rectangle, and that is what `regiao` shades. Building the
  // marks before `tracos` would shade the whole plot.
  return grafico(
    {
      largura: 320,
      mesmaEscala: true,
      moldura: true,
      titulo: `Sozinho depois de ${cortes.length} cortes`,
      x: { de: 0, ate: 10, marcas: [], titulo: nota },
      y: { de: 0, ate: 8, marcas: [] },
    },
    regiao([...de, ...ate], { cor, opacidade: 0.18 }),
    segmentos(tracos, { cor, largura: 1.5 }),
    pontos(outros, { cor: 'texto-sec', raio: 3, opacidade: 0.7 }),
    pontos([alvo], { cor, raio: 5.5 }),
    // Cada número fica em cima do seu corte, num ponto em que nenhum outro passa.
    ...tracos.map(([x1, y1, x2, y2], i): Marca => {
      // Equal x values at both ends mean a vertical cut, and the exact comparison works because
      // both ends are the same `valor`. The number sits 0.4 units in from the lower or left end:
      // cut 1 of `AFASTADO` gets (3.65, 0.4) and cut 2 gets (4.05, 4.45).
      const [px, py] = x1 === x2 ? [x1, y1 + 0.4] : [x1 + 0.4, y2];
      return ({ x, y }) =>
        tag('circle', { cx: x(px), cy: y(py), r: 7.5, fill: 'var(--fundo)', stroke: tinta(cor) }) +
        texto(x(px), y(py) + 4, String(i + 1), { cor, negrito: true, tamanho: 11, ancora: 'middle' });
    }),
  );
}

/**
 * The cuts are a hand-written sequence, not a random draw. The panel titles count them through
 * `cortes.length`, but the 3 and the 8 in the description are fixed text and must follow any
 * change in these lists.
 */
export const figuraIsolamento = () =>
  figura(
    paineis([
      painelDeCortes(
        AFASTADO,
        'erro',
        [
          [0, 3.65],
          [1, 4.45],
          [0, 7.6],
        ],
        'caminho curto, escore alto',
      ),
      painelDeCortes(
        CENTRAL,
        'ok',
        [
          [0, 6.9],
          [1, 1.6],
          [0, 2.1],
          [1, 5.7],
          [0, 4.85],
          [1, 3.2],
          [1, 4.4],
          [0, 3.7],
        ],
        'caminho longo, escore baixo',
      ),
    ]),
    {
      descricao:
        'A mesma nuvem duas vezes, com cortes horizontais e verticais numerados. O ponto afastado, em vermelho, fica sozinho depois de 3 cortes. O ponto do meio da nuvem, em verde, só depois de 8.',
      legenda:
        'Cada corte divide o retângulo em que o ponto ficou. Uma árvore sozinha depende da sorte. O escore vem do comprimento médio do caminho em muitas árvores.',
    },
  );

// ---------------------------------------------------------------- LOF

/** Pontos espalhados por igual num disco, como as sementes de um girassol. */
const disco = ([x, y]: Par, raio: number, n: number): Par[] =>
  Array.from({ length: n }, (_, i) => {
    // The square root makes the points even by area: a circle of half the radius has a quarter of
    // the area and gets about a quarter of the points. With r growing linearly they would crowd at
    // the centre. The 0.5 keeps the first point off the centre and the last just inside the edge,
    // at 0.987 of the radius for n = 20.
    const r = raio * Math.sqrt((i + 0.5) / n);
    // Each point turns 2.4 radians, about 137.5 degrees, from the previous one, so neighbouring
    // indices fall far apart and no straight spokes form.
    return [x + r * Math.cos(2.4 * i), y + r * Math.sin(2.4 * i)];
  });

/** Um grupo denso, um espalhado, e o que o LOF com 5 vizinhos diz de p e de q. */
export function exemploDoLof() {
  const denso = disco([0.16, 0.36], 0.045, 20);
  const espalhado = disco([0.82, 0.38], 0.366, 24);
  // Lies 0.125 from the centre of the dense group, whose radius is 0.045, so it is 0.08 beyond the
  // edge: close in absolute terms, but far by the standards of that group.
  const p: Par = [0.285, 0.36];
  const todos = [p, ...denso, ...espalhado];

  const vizinhos = (a: Par) =>
    todos
      .filter((b) => b !== a)
      .sort((b, c) => distancia(a, b) - distancia(a, c))
      .slice(0, 5);
  // The list is sorted from near to far, so its last item is the fifth neighbour. With 45 points
  // there are always five to take, which is what the non-null assertion relies on.
  const raio = (a: Par) => distancia(a, vizinhos(a).at(-1)!);
  // Inverse of the mean reachability distance. A neighbour b counts as at least its own
  // fifth-neighbour radius away, which evens out tiny distances inside a group. If b is 0.02 away
  // and has radius 0.03, it enters the mean as 0.03.
  const densidade = (a: Par) => 1 / media(vizinhos(a).map((b) => Math.max(distancia(a, b), raio(b))));
  // The LOF is the mean density of the neighbours divided by the point's own: neighbours at 30
  // around a point at 10 give 3, and equal densities give 1. `raio` and `lof` come out formatted
  // for text, while `lugar` and `volta` stay as coordinates for drawing.
  const medir = (lugar: Par) => ({
    lugar,
    raio: formatar(raio(lugar)),
    volta: circulo(lugar, raio(lugar)),
    lof: formatar(media(vizinhos(lugar).map(densidade)) / densidade(lugar), 1),
  });
  return { denso, espalhado, p: medir(p), q: medir(espalhado[8]!) };
}

/**
 * Only the numbers in the texts follow `exemploDoLof`. The claims that p has the smaller circle
 * and that q would be flagged first by distance alone are fixed, and have to be checked if the
 * groups or p move.
 */
export function figuraLof(): string {
  const { denso, espalhado, p, q } = exemploDoLof();
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        nota: `Distância ao 5º vizinho: ${p.raio} em p e ${q.raio} em q. Só por ela, q seria marcado antes de p.`,
        x: { de: 0.08, ate: 1.22, marcas: [] },
        y: { de: 0, ate: 0.76, marcas: [] },
      },
      pontos(denso, { cor: 'texto-sec', raio: 1.8 }),
      pontos(espalhado, { cor: 'texto-sec', raio: 2.5 }),
      linha(p.volta, { cor: 'erro', largura: 1.5, tracejada: true }),
      linha(q.volta, { cor: 'ok', largura: 1.5, tracejada: true }),
      pontos([p.lugar], { cor: 'erro', raio: 5 }),
      pontos([q.lugar], { cor: 'ok', raio: 5 }),
      rotulo(...p.lugar, 'p', { lado: 'direita', cor: 'erro', negrito: true }),
      rotulo(...q.lugar, 'q', { lado: 'direita', cor: 'ok', negrito: true }),
      rotulo(p.lugar[0], 0.47, `LOF = ${p.lof}`, { cor: 'erro', negrito: true }),
      rotulo(1.08, 0.63, `LOF = ${q.lof}`, { cor: 'ok', negrito: true }),
    ),
    {
      descricao: `Um grupo denso e um espalhado. O ponto p, ao lado do denso, tem LOF ${p.lof}. O ponto q, dentro do espalhado, tem LOF ${q.lof}. O círculo que vai até o 5º vizinho é menor em p que em q.`,
      legenda:
        'Os círculos vão até o 5º vizinho. O de p é menor, mas os vizinhos de p vivem muito mais apertados que ele. Os de q vivem tão folgados quanto q.',
    },
  );
}

// ---------------------------------------------------------------- erro de reconstrução

const INCLINACAO = 0.5;

/** O ponto que anda `aoLongo` na reta do PCA e se afasta `fora` dela, em ângulo reto. */
const junto = (aoLongo: number, fora: number): Par => {
  // Length of the direction vector (1, 0.5), about 1.118. Dividing by it makes both steps unit
  // length, so `fora` is the true perpendicular distance to the line and can be squared directly
  // as the error.
  const passo = Math.hypot(1, INCLINACAO);
  return [(aoLongo - INCLINACAO * fora) / passo, (INCLINACAO * aoLongo + fora) / passo];
};

export function figuraReconstrucao(): string {
  const rng = criarRng(1);
  // For `rng()` between 0 and 1, the position along the line runs from −2.8 to 2.8. The normal
  // draw, scaled by 0.13, keeps the cloud in a thin band around it.
  const nuvem = Array.from({ length: 50 }, () => junto(5.6 * rng() - 2.8, 0.13 * sortearNormal(rng)));
  const normal = { aoLongo: 1.7, fora: -0.224, cor: 'ok' } as const;
  const anomalia = { aoLongo: -0.5, fora: 1.685, cor: 'erro' } as const;
  // The sign of `fora` only tells the side of the line and vanishes in the square: −0.224 gives
  // about 0.05 and 1.685 gives about 2.84. The destructuring follows the order of the array,
  // normal first.
  const [erroNormal, erroAnomalia] = [normal, anomalia].map(({ fora }) => formatar(fora ** 2));

  // `junto(aoLongo, 0)` is the foot of the perpendicular, that is, the reconstruction, and the
  // segment from the point to it is the error before squaring. The right angle shows only because
  // both axes share one scale.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { de: -3, ate: 3, marcas: [], titulo: 'sensor 1' },
        y: { de: -1.8, ate: 2, marcas: [], titulo: 'sensor 2' },
        moldura: true,
      },
      pontos(nuvem, { cor: 'texto-sec', raio: 2.5, opacidade: 0.55 }),
      curva((x) => INCLINACAO * x),
      ...[normal, anomalia].flatMap(({ aoLongo, fora, cor }) => [
        segmentos([[...junto(aoLongo, fora), ...junto(aoLongo, 0)]], { cor, largura: 2 }),
        pontos([junto(aoLongo, 0)], { cor, raio: 3 }),
        pontos([junto(aoLongo, fora)], { cor, raio: 5 }),
      ]),
      rotulo(...junto(anomalia.aoLongo, anomalia.fora), `anomalia: erro ${erroAnomalia}`, {
        cor: 'erro',
        negrito: true,
      }),
      rotulo(1.8, 0.35, `normal: erro ${erroNormal}`, { lado: 'abaixo', cor: 'ok', negrito: true }),
      rotulo(-1.9, -1.4, 'PCA com uma componente', { lado: 'direita', cor: 1 }),
    ),
    {
      descricao: `Pontos ao longo da reta azul do PCA. Um ponto normal, quase sobre a reta, tem erro ${erroNormal}. Uma anomalia, longe dela, tem erro ${erroAnomalia}.`,
      legenda:
        'A reconstrução de cada ponto é o lugar mais próximo dele na reta azul. O erro é essa distância, ao quadrado. Um autoencoder usa uma curva no lugar da reta.',
    },
  );
}

// ---------------------------------------------------------------- os detectores no compressor

export const DETECTORES = [
  ['global', 'z robusto, sensor a sensor'],
  ['regime', 'z robusto por regime'],
  ['maha', 'Mahalanobis clássico'],
  ['mcd', 'Mahalanobis robusto (MCD)'],
  ['floresta', 'Isolation Forest'],
  ['lof', 'LOF'],
] as const;

/** A fração de anomalias do primeiro dia. */
export const prevalencia = () => 1 - medidas.leituras.normal / soma(Object.values(medidas.leituras));

type Resultado = readonly [nome: string, ap: number];

/**
 * One value per row, wrapped in a list, in the order received. Any sorting has to happen before
 * this call.
 */
const emLinhas = (resultados: readonly Resultado[]) =>
  resultados.map(([nome, ap]) => ({ nome, valores: [ap] }));
/**
 * Text counterpart of the chart, for the description. It adds no final full stop, so the callers'
 * templates supply it.
 */
const emPalavras = (resultados: readonly Resultado[]) =>
  resultados.map(([nome, ap]) => `${nome}: ${n3(ap)}`).join('; ');

/**
 * The ids in `DETECTORES` are keys of `medidas.ap`, and `as const` keeps them literal so the
 * compiler can check them. `map` creates a new array, so sorting by descending AP leaves
 * `DETECTORES` untouched, and chart and description share that order. The caption's ranking is
 * fixed prose and does not follow the sort.
 */
export function figuraDetectores(): string {
  const resultados = DETECTORES.map(([id, nome]): Resultado => [nome, medidas.ap[id].geral]).sort(
    (a, b) => b[1] - a[1],
  );
  // The axis starts at 0.2, so an AP below that would fall outside it. The marks stop at 1, the
  // highest possible AP, although the axis runs on to 1.18.
  return figura(
    comparacao({
      linhas: emLinhas(resultados),
      eixo: {
        de: 0.2,
        ate: 1.18,
        marcas: [0.2, 0.4, 0.6, 0.8, 1],
        titulo: `AP geral, com ${porcento(prevalencia(), 1)} de anomalias`,
      },
      formato: n3,
    }),
    {
      descricao: `A AP geral de cada detector, com ${porcento(prevalencia(), 1)} de anomalias. ${emPalavras(resultados)}.`,
      legenda: `Os métodos que usam a forma da nuvem ou o contexto ficam muito à frente do Isolation Forest e do LOF. Uma ordem sorteada daria a prevalência, ${n3(prevalencia())}.`,
    },
  );
}

export function figuraRotulos(): string {
  const { mcd, supervisionado, juntos } = medidas.comRotulos;
  // Left unsorted on purpose of reading: no labels, labels alone, then both together. The caption
  // relies on the last value being the highest.
  const resultados: Resultado[] = [
    ['MCD, sem rótulo nenhum', mcd],
    ['supervisionado, 40 rótulos', supervisionado],
    ['supervisionado + escore do MCD', juntos],
  ];
  // The axis covers only 0.84 to 1.01, which magnifies small differences; a result under 0.84
  // would not fit.
  return figura(
    comparacao({
      linhas: emLinhas(resultados),
      eixo: { de: 0.84, ate: 1.01, marcas: [0.85, 0.9, 0.95], titulo: 'AP no dia seguinte' },
      formato: n3,
    }),
    {
      descricao: `A AP no dia seguinte. ${emPalavras(resultados)}.`,
      legenda:
        'Quarenta rótulos não bastaram a este boosting. Com o escore do MCD como feature, o classificador passa os dois.',
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

export function figuraForno(): string {
  // With ten values, none can lie more than 3 standard deviations from the mean, whether the
  // variance divides by n or by n − 1. So this band contains the 60 by construction, and a larger
  // outlier would only widen it.
  const [centro, tresDesvios] = [media(FORNO), 3 * desvioPadrao(FORNO)];
  // The robust rule 0.6745 × |x − median| ÷ MAD > 3.5, solved for the distance. A MAD of 1 gives a
  // half-width of about 5.19. A MAD of 0 would shrink the band to the median alone.
  const [meio, folga] = [mediana(FORNO), (3.5 * mad(FORNO)) / 0.6745];
  const classica = `de ${n1(centro - tresDesvios)} a ${n1(centro + tresDesvios)}`;
  const robusta = `de ${n1(meio - folga)} a ${n1(meio + folga)}`;
  // The failure is taken by position: `FORNO` must end with it, since `slice(0, -1)` below draws
  // the rest as ordinary readings. Sorting or appending to the list could highlight the wrong
  // point.
  const falha = FORNO.at(-1)!;
  // Left end of the axis and also where the mean band is cut. Its real lower limit falls below 8
  // for these readings, so the label carries an arrow and states the true range.
  const inicio = 8;

  // The vertical axis has no meaning and only stacks the rows. The dashed line rises from the
  // failure at the bottom to 8.9, the top of the mean band, so it crosses that band and passes to
  // the right of the median one.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 260,
        x: { de: inicio, ate: 70, marcas: [10, 20, 30, 40, 50, 60, 70], titulo: 'temperatura (°C)' },
        y: { de: 0, ate: 10, marcas: [] },
      },
      rotulo(inicio, 9.6, `média ± 3 desvios = ${n1(centro)} ± ${n1(tresDesvios)}`, {
        lado: 'direita',
        folga: 2,
        cor: 3,
        negrito: true,
      }),
      regiao([inicio, 7.7, centro + tresDesvios, 8.9], { cor: 3, opacidade: 0.25 }),
      rotulo(inicio, 8.3, `← ${classica}`, { lado: 'direita' }),
      rotulo(inicio, 6.4, 'mediana ± 3,5 × MAD ÷ 0,6745', {
        lado: 'direita',
        folga: 2,
        cor: 2,
        negrito: true,
      }),
      rotulo(inicio, 5.6, `= ${meio} ± ${formatar(folga)}`, {
        lado: 'direita',
        folga: 2,
        cor: 2,
        negrito: true,
      }),
      regiao([meio - folga, 3.7, meio + folga, 4.9], { cor: 2, opacidade: 0.35 }),
      rotulo(meio + folga, 4.3, robusta, { lado: 'direita' }),
      segmentos([[falha, 0.6, falha, 8.9]], { cor: 'erro', tracejada: true }),
      fileira(FORNO.slice(0, -1), { y: 0.4, raio: 2.6 }),
      pontos([[falha, 0.4]], { cor: 'erro', raio: 5 }),
      rotulo(falha, 1, 'a falha', { lado: 'esquerda', cor: 'erro' }),
    ),
    {
      descricao: `Dez leituras numa reta: nove entre 20 e 24 e uma em 60. A faixa da média vai ${classica} e contém o 60. A da mediana vai ${robusta} e o deixa de fora.`,
      legenda: `O 60 puxa a média para ${n1(centro)} e o desvio padrão para ${n1(desvioPadrao(FORNO))}, e a faixa de três desvios acaba por incluí-lo: é o mascaramento. A mediana e o MAD não se mexem.`,
    },
  );
}
