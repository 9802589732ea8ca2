/*
 * Compares the clustering, PCA and association-rule functions with reference values from other
 * implementations, and with small inputs whose answer can be derived by hand. Point clouds come
 * from seeded generators, so a reference holds only while the seed, the centres and the number of
 * draws stay the same. The hand-made inputs cover what random clouds rarely reach: exact ties,
 * repeated points, empty or single-point groups, and rounding at a boundary.
 */
import { describe, expect, test, vi } from 'vitest';
import {
  aglomerativo,
  atribuir,
  atualizarCentroides,
  calinskiHarabasz,
  cortar,
  daviesBouldin,
  dbscan,
  kmeans,
  type Ligacao,
  type Ponto2d,
  pca2d,
  regras,
  silhueta,
  suporte,
} from '../../../public/src/labs/math/agrupamento';
import { criarRng } from '../../../public/src/labs/math/sorteio';
import { gerarNuvens, type Ponto } from '../../../public/src/labs/nuvens';

/** Pontos escritos em linha: "0,0 2,2". */
function pontos(texto: string): Ponto[] {
  // Splits on spaces and then on commas, so "0,0 2,2" gives [[0, 0], [2, 2]]. The cast does not
  // check that a pair has two numbers. Some tests also use it to write pairs that are not points,
  // such as merges or components.
  return texto.split(' ').map((par) => par.split(',').map(Number) as Ponto);
}

const CENTROS = pontos('2.5,7.5 7.5,7.8 3.2,2.6 7.6,3');

describe('K-Means', () => {
  // Referências: KMeans com n_init=50 e os três índices do scikit-learn.
  test.each([
    [0.8, 2, 503.254051056, 0.471705118, 74.639616367, 0.978298144],
    [0.8, 3, 270.327463994, 0.550314766, 101.758923709, 0.609629151],
    [0.8, 4, 96.898736337, 0.661218851, 232.141133092, 0.434945089],
    [0.8, 5, 83.422219996, 0.580629469, 202.599972224, 0.661537064],
    [0.8, 6, 72.163097105, 0.519186041, 187.179128525, 0.80730745],
    [1.6, 4, 276.454284743, 0.439089697, 83.312838958, 0.734773574],
  ])('nuvens de desvio %d em %d grupos', (desvio, k, inercia, mediaSilhueta, ch, db) => {
    const nuvens = gerarNuvens(11, CENTROS, 20, desvio);
    // The seed depends on k, so each row has its own sequence and gives the same result alone or
    // with the others.
    const resultado = kmeans(nuvens, k, criarRng(100 + k));
    expect(resultado.inercia).toBeCloseTo(inercia, 8);
    expect(silhueta(nuvens, resultado.rotulos).media).toBeCloseTo(mediaSilhueta, 8);
    expect(calinskiHarabasz(nuvens, resultado.rotulos)).toBeCloseTo(ch, 8);
    expect(daviesBouldin(nuvens, resultado.rotulos)).toBeCloseTo(db, 8);
  });

  test('a mesma semente dá sempre os mesmos grupos', () => {
    const centros = pontos('2,2.5 5,7.5 8,3 2.5,7.8 7.6,8 5,4.5');
    // The spy keeps the real generator and only counts its calls. The cloud is built from its own
    // seed and does not use this one.
    const rng = vi.fn(criarRng(5));
    const { rotulos, centroides, inercia } = kmeans(gerarNuvens(7, centros, 50, 1.3), 12, rng, 3);
    // Referência: o mesmo algoritmo escrito à parte em Python.
    expect(inercia).toBeCloseTo(329.80776319246, 8);
    expect(centroides[0]![0]).toBeCloseTo(4.417549, 6);
    expect(centroides[11]![1]).toBeCloseTo(6.845071, 6);
    expect(rotulos.slice(0, 16)).toEqual([9, 4, 4, 4, 4, 2, 4, 9, 2, 9, 9, 4, 4, 9, 4, 2]);
    // With 12 groups and 3 as the last argument, exactly 36 draws are allowed. One more or one
    // less would shift the random numbers that follow and change the groups.
    expect(rng).toHaveBeenCalledTimes(3 * 12);
  });

  test('o empate vai para o menor centroide, e um centroide sem pontos fica onde estava', () => {
    // From the origin, centroids 1 and 3 are both at distance 1, and the lower index wins.
    expect(atribuir(pontos('0,0'), pontos('5,5 0,1 9,9 1,0'))).toEqual([1]);
    // Group 0 moves to the mean of its points, (1, 2). Group 1 received none, so it keeps 7,7
    // instead of dividing by zero.
    expect(atualizarCentroides(pontos('0,0 2,4'), [0, 0], 2, pontos('9,9 7,7'))).toEqual(pontos('1,2 7,7'));
  });

  test('pontos repetidos não impedem de sortear os centroides', () => {
    // Once one centroid sits on 0.1, every point is at distance 0, so distances give nothing to
    // choose the second by. Both centroids end up equal, and the tie puts all points in group 0.
    const { inercia, rotulos } = kmeans([[0.1], [0.1], [0.1]], 2, criarRng(1));
    expect({ inercia, rotulos }).toEqual({ inercia: 0, rotulos: [0, 0, 0] });
  });
});

// Referência: DBSCAN do scikit-learn. Número é núcleo, letra é a borda do grupo (a = 0) e ponto é ruído.
test.each([
  [0.9, 4, '.0aa1.1b.a1.01....2ccc.2c..2.23...dd.3d33.33........4..44.4e'],
  [1.2, 5, '.00a0.00.00a00..111b1b.11b.1.12c.cc2.2c22.22c.....c.3d.dd.3d'],
  [0.01, 2, '.'.repeat(60)],
])('DBSCAN com eps %d e minPts %d', (eps, minPts, esperado) => {
  const { rotulos, tipos } = dbscan(gerarNuvens(3, CENTROS, 15, 1.1), eps, minPts);
  // Draws one character per point, so labels and types are checked together: a core point of group
  // 1 is "1", its border is "b". Only five letters exist, enough for the groups expected here.
  const desenho = rotulos.map((r, i) => ({ nucleo: String(r), borda: 'abcde'[r], ruido: '.' })[tipos[i]!]);
  expect(desenho.join('')).toBe(esperado);
});

test('no DBSCAN, um ponto a exatamente eps é vizinho, e com minPts 1 não há ruído', () => {
  // The point counts itself: 0 has only 0.3 as a neighbour and still reaches minPts 2. The gap
  // from 0.3 to 0.7 is larger than eps.
  expect(dbscan([[0], [0.3], [0.7]], 0.3, 2).tipos).toEqual(['nucleo', 'nucleo', 'ruido']);
  // With 1 the lone point is enough by itself and opens group 1.
  expect(dbscan([[0], [0.3], [0.7]], 0.3, 1).rotulos).toEqual([0, 0, 1]);
});

describe('agrupamento hierárquico', () => {
  // Três grupos e, no fim, dois pontos que fazem ponte entre o primeiro e o terceiro.
  const PONTOS = pontos(
    '1.5,7.8 2.4,8.6 2,7.1 3,7.9 7.2,8.1 8.1,8.6 7.8,7.4 6,2.2 6.9,2.9 7.4,1.8 6.5,1.3 4.6,4.9 5.3,4.05',
  );

  // Referências: linkage e fcluster do scipy.
  test.each<[Ligacao, number[], string, string]>([
    ['single', [1.2041594579, 1.9704060495, 3.4, 4.0607881008], '0000111000000', '0101222343355'],
    ['complete', [1.6492422502, 4.1773197148, 6.6483080554, 8.4403791384], '0000000111111', '0101222344355'],
    ['average', [1.3851328532, 3.0454808762, 5.5241567169, 6.0355477422], '0000000111111', '0101222344355'],
    ['ward', [1.756416807, 4.8834755383, 10.1434121243, 13.4735818706], '0000000111111', '0101222344355'],
  ])('%s', (ligacao, alturas, emDois, emSeis) => {
    const fusoes = aglomerativo(PONTOS, ligacao);
    // Thirteen points need twelve merges; only the last four heights are compared, the ones that
    // decide the cuts into few groups.
    expect(fusoes.slice(-4).map((f) => f.distancia)).toEqual(alturas.map((a) => expect.closeTo(a, 9)));
    expect(fusoes.at(-1)!.tamanho).toBe(13);
    // The bridge points matter here: single linkage chains the first and third groups through
    // them, while the other methods join the first and second. At three groups, the next cut, all
    // agree.
    expect(cortar(fusoes, 13, 2).join('')).toBe(emDois);
    expect(cortar(fusoes, 13, 3).join('')).toBe('0000111222222');
    expect(cortar(fusoes, 13, 6).join('')).toBe(emSeis);
  });

  test('distâncias iguais se juntam na ordem dos pontos, apesar do arredondamento', () => {
    const pares = aglomerativo(PONTOS, 'single').map(({ a, b }) => [a, b]);
    // Pairs 1-3 and 4-6 are both at √0.85, about 0.922, so the one with the lower points must come
    // first even if rounding separates them. Numbers from 13 up name merged groups: 15 is 13 + 2,
    // the group made by the third merge, of points 4 and 6.
    expect(pares.slice(0, 4)).toEqual(pontos('0,2 1,3 4,6 5,15'));
  });

  test('os cortes extremos, e um ponto só', () => {
    const fusoes = aglomerativo(PONTOS, 'ward');
    expect(cortar(fusoes, 13, 1)).toEqual(PONTOS.map(() => 0));
    // Asking for as many groups as points undoes every merge, so each point keeps its own number.
    expect(cortar(fusoes, 13, 13)).toEqual([...PONTOS.keys()]);
    expect(aglomerativo([[1, 1]], 'ward')).toEqual([]);
  });
});

describe('PCA', () => {
  const R = Math.SQRT1_2;

  // Referência da nuvem: PCA do scikit-learn.
  test.each([
    ['reta que sobe', '0,0 2,2', `${R},${R} ${-R},${R}`, [4, 0], [1, 0]],
    ['reta que desce', '0,0 2,-2', `${R},${-R} ${-R},${-R}`, [4, 0], [1, 0]],
    ['retângulo deitado', '0,0 2,0 0,1 2,1', '1,0 0,1', [4 / 3, 1 / 3], [0.8, 0.2]],
    ['retângulo em pé', '0,0 0,2 1,0 1,2', '0,1 1,0', [4 / 3, 1 / 3], [0.8, 0.2]],
    ['pontos iguais', '0.1,0.7 0.1,0.7 0.1,0.7', '1,0 0,1', [0, 0], [0, 0]],
    [
      'nuvem',
      '',
      '0.8381991805,0.5453642212 -0.5453642212,0.8381991805',
      [2.6962148359, 1.5508659078],
      [0.6348395518, 0.3651604482],
    ],
  ])('%s', (_, texto, componentes, variancias, razao) => {
    // Wraps each number in a tolerant matcher, so toEqual can compare whole nested arrays without
    // demanding equal last digits.
    const perto = (valores: number[]) => valores.map((v) => expect.closeTo(v, 9));
    const pca = pca2d(texto ? pontos(texto) : gerarNuvens(4, pontos('5,5 6,7'), 10, 1));
    // A direction and its opposite describe the same axis, so comparing signs also fixes which of
    // the two is returned.
    expect(pca.componentes).toEqual(pontos(componentes).map(perto));
    // The variances divide by n − 1: for 0,0 and 2,2 the squared distances to the mean add up to
    // 4, and 4 / 1 = 4.
    expect(pca.variancias).toEqual(perto(variancias));
    // Equal points have no variance to share, and the ratio must be 0 rather than the NaN of 0 /
    // 0.
    expect(pca.razao).toEqual(perto(razao));
  });

  test('pontos numa reta nunca têm variância negativa', () => {
    for (let inclinacao = 0.1; inclinacao < 5; inclinacao += 0.1) {
      const reta = [1, 2, 3, 4, 7].map((x): Ponto2d => [x, inclinacao * x]);
      // The exact value is 0 on any straight line, but rounding can leave a tiny negative number;
      // the many slopes try different roundings.
      expect(pca2d(reta).variancias[1]).toBeGreaterThanOrEqual(0);
    }
  });
});

describe('regras de associação', () => {
  const CESTAS = [
    'pao, manteiga, cafe',
    'pao, manteiga',
    'pao, leite, cafe',
    'cafe, pao de queijo',
    'pao, manteiga, leite',
    'leite, achocolatado',
    'pao, cafe',
    'pao de queijo, cafe, leite',
    'pao, manteiga, cafe',
    'cafe, pao de queijo',
    'pao, leite',
    'achocolatado, leite, biscoito',
  ].map((linha) => linha.split(', '));

  test('saem da maior para a menor no lift e, nos iguais, em ordem alfabética', () => {
    // For pao → manteiga, 4 of 12 baskets hold both, giving support 0.333. pao is in 7, so
    // confidence is 4/7 = 0.571, and dividing by the 0.333 of manteiga gives lift 1.714. The
    // reverse rule has the same lift but confidence 4/4.
    const linhas = regras(CESTAS, 0.15, 0.5).map((r) =>
      [r.antecedente, r.consequente, ...[r.suporte, r.confianca, r.lift].map((v) => v.toFixed(3))].join(' '),
    );
    expect(linhas).toEqual([
      'achocolatado leite 0.167 1.000 2.000',
      'manteiga pao 0.333 1.000 1.714',
      'pao manteiga 0.333 0.571 1.714',
      'pao de queijo cafe 0.250 1.000 1.714',
      'cafe pao 0.333 0.571 0.980',
      'pao cafe 0.333 0.571 0.980',
      'leite pao 0.250 0.500 0.857',
      'manteiga cafe 0.167 0.500 0.857',
    ]);
  });

  test('quem está exatamente no mínimo passa; quem nunca ocorre junto, não', () => {
    const dez = ['ab', 'ab', 'ab', 'c', 'c', 'c', 'c', 'c', 'c', 'c'].map((itens) => itens.split(''));
    // a and b occur together in 3 of 10 baskets, support 0.3, while 0.1 + 0.2 is slightly above
    // 0.3 in floating point. A strict comparison would drop both rules, a → b and b → a.
    expect(regras(dez, 0.1 + 0.2, 1)).toHaveLength(2);
    // Even with both minimums at 0, a pair that never occurs together makes no rule.
    expect(regras([['a'], ['b']], 0, 0)).toEqual([]);
    // Every basket contains the empty set, so its support is 1.
    expect(suporte(CESTAS, [])).toBe(1);
  });
});

describe('índices de qualidade', () => {
  const QUATRO = pontos('0,0 0,1 10,0 10,1');

  test('dois pares distantes', () => {
    // The mean distance from a point to the other pair is (10 + √101)/2, about 10.02, and its
    // partner is at 1. The silhouette is (10.02 − 1)/10.02, about 0.90, and by symmetry it is the
    // same for all four points.
    const valor = (10 + Math.sqrt(101)) / 2;
    const esperado = expect.closeTo((valor - 1) / valor, 12);
    expect(silhueta(QUATRO, [0, 0, 1, 1])).toEqual({ media: esperado, valores: Array(4).fill(esperado) });
    // Between groups: 4 × 5² = 100 over 1. Within: 4 × 0.5² = 1 over 2. The ratio is 200.
    expect(calinskiHarabasz(QUATRO, [0, 0, 1, 1])).toBeCloseTo(200, 10);
    // Each point is 0.5 from its centre and the centres are 10 apart: (0.5 + 0.5)/10.
    expect(daviesBouldin(QUATRO, [0, 0, 1, 1])).toBeCloseTo(0.1, 12);
  });

  test('um grupo só não tem com quem se comparar', () => {
    // The single label is 2, so groups have to be counted by the labels present, not by the
    // highest number.
    expect(silhueta(QUATRO, [2, 2, 2, 2])).toEqual({ media: Number.NaN, valores: Array(4).fill(Number.NaN) });
    expect(calinskiHarabasz(QUATRO, [2, 2, 2, 2])).toBeNaN();
    expect(daviesBouldin(QUATRO, [2, 2, 2, 2])).toBeNaN();
  });

  test('um ponto sozinho no grupo tem silhueta 0', () => {
    expect(silhueta(QUATRO, [0, 0, 1, 2]).valores.slice(2)).toEqual([0, 0]);
  });

  test('grupos sem dispersão dão os extremos exatos, mesmo quando a média dos pontos arredonda', () => {
    // In floating point the mean of three 0.1 comes out slightly above 0.1. That residue would
    // give a huge finite index instead of infinity, and a tiny value instead of 0, so both results
    // are compared with toBe.
    const repetidos = [[0.1], [0.1], [0.1], [0.7], [0.7], [0.7]];
    expect(calinskiHarabasz(repetidos, [0, 0, 0, 1, 1, 1])).toBe(Number.POSITIVE_INFINITY);
    expect(daviesBouldin(repetidos, [0, 0, 0, 1, 1, 1])).toBe(0);
  });
});
