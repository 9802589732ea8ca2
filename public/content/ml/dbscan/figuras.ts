/*
 * Builds the three figures for the theory text, each as a drawing with a `descricao` and a
 * `legenda`. One plots the fraction of the mancha held together against eps, from the project's
 * `medidas`. Another draws the same chapa twice, coloured by the group labels stored with its
 * points. The last runs `dbscan` on eight small points when it is called and colours them by the
 * type it returns. Much of the wording is fixed text, so a change in the data, the labels or the
 * example must be carried into the captions by hand.
 */
import { formatar } from '../../../src/formato';
import { dbscan } from '../../../src/labs/math/agrupamento';
import {
  type Cor,
  emDuasLarguras,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
} from '../../figuras';
import { medidas } from '../projetos/dbscan';
import { chapa, lerPontos } from './dados';

/**
 * Callbacks that build points declare this as their return type, because TypeScript would
 * otherwise infer `number[]` for a literal such as `[x, y]` and lose the fixed length of two.
 */
type Par = [x: number, y: number];

// ---------------------------------------------------------------- nenhum eps resolve

export function figuraEps() {
  // The two limits feed both the drawing and the text: `epsMaxSepara` sets the right edge of the
  // green band and the centre of its label, and both limits are interpolated in the captions, so
  // these parts move together when the measurements change.
  const { mancha, epsMaxSepara, epsMinMancha, ariMelhor } = medidas;
  // The array holds no eps values, so the position stands for them: index 0 is 10 mm, index 4 is
  // 30 mm and index 12 is 70 mm. The measurements must therefore start at 10, go up in steps of 5
  // and have no gaps, or the curve shifts sideways without any error.
  const fracoes = mancha.map((fracao, i): Par => [10 + 5 * i, fracao]);
  // The chart is a function of `largura`, so nothing in it may assume one fixed width. The band
  // reaches 1.05 because the y axis ends there; change both together. The 0.9 of the dashed line,
  // its label and the "90%" in the description are separate literals for the same threshold, as
  // are the 10 mm and 70 mm quoted for the ends of the curve.
  return figura(
    emDuasLarguras(520, (largura) =>
      grafico(
        {
          largura,
          altura: 280,
          x: { de: 0, ate: 74, marcas: [10, 20, 30, 45, 60, 70], titulo: 'eps (mm)' },
          y: { de: 0, ate: 1.05, marcas: [0, 0.5, 1], titulo: 'fração da mancha no seu maior grupo' },
        },
        regiao([0, 0, epsMaxSepara, 1.05], { cor: 'ok', opacidade: 0.15 }),
        referencia('y', 0.9, { tracejada: true }),
        linha(fracoes),
        pontos(fracoes),
        rotulo(epsMaxSepara / 2, 0.6, 'carepas separadas', { cor: 'ok' }),
        rotulo(30, 0.9, '90% da mancha', { cor: 'texto-sec' }),
        rotulo(58, 0.2, 'nenhum eps resolve', { negrito: true }),
      ),
    ),
    {
      descricao: `A fração da mancha que fica num grupo só sobe de 0, com eps de 10 mm, a 1, com 70 mm, e passa de 90% em ${epsMinMancha} mm. As carepas só ficam separadas até ${epsMaxSepara} mm.`,
      legenda: `Com min_samples = 10, as carepas só ficam separadas até eps = ${epsMaxSepara}, e a mancha só fica inteira a partir de eps = ${epsMinMancha}. Nenhum valor entre os dois resolve. O melhor ARI nos defeitos foi ${formatar(ariMelhor, 3)}.`,
    },
  );
}

// ---------------------------------------------------------------- o mapa da chapa

/** A cor de cada grupo, na ordem em que o método os numera: a mesma para o mesmo defeito nos dois mapas. */
const CORES = { dbscan: [1, 5, 2, 4, 6], hdbscan: [1, 2, 3, 4, 5] } as const satisfies Record<string, Cor[]>;

/**
 * Draws the chapa as one method grouped it. `metodo` does two jobs: it picks the palette in
 * `CORES` and names the field of each trecho that holds the label, so the keys of `CORES` must
 * also be fields of the trechos. No clustering runs here.
 */
function mapa(metodo: keyof typeof CORES, titulo: string, nota: string) {
  // The label belongs to the whole trecho, so all its points share one colour. Several trechos may
  // carry the same label, and `flatMap` joins their points in a single list; a label that no
  // trecho has gives an empty one.
  const doGrupo = (grupo: number) =>
    chapa.filter((trecho) => trecho[metodo] === grupo).flatMap((trecho) => lerPontos(trecho.pontos));
  // The position in the palette is the group number: for `dbscan`, group 1 gets colour 5. Only −1
  // and the labels 0 to 4 are drawn, so a sixth group needs a sixth colour. Each map takes half
  // the phone width, which lets two of them share one row, and the axes keep the 1500 by 3000
  // proportion of the chapa.
  return grafico(
    {
      largura: LARGURA_DO_CELULAR / 2,
      mesmaEscala: true,
      moldura: true,
      titulo,
      nota,
      x: { de: 0, ate: 1500, marcas: [] },
      y: { de: 0, ate: 3000, marcas: [] },
    },
    pontos(doGrupo(-1), { cor: 'texto-sec', raio: 1, opacidade: 0.45 }),
    ...CORES[metodo].map((cor, grupo) => pontos(doGrupo(grupo), { cor, raio: 1.5 })),
  );
}

/**
 * Titles, notes and captions state the result as fixed text: eps = 60, the two carepas together,
 * the risco broken in two, five groups on the right. The colours come from the labels in `chapa`,
 * so new labels there call for rereading every sentence here.
 */
export const figuraChapa = () =>
  figura(
    paineis([
      mapa('dbscan', 'DBSCAN, eps = 60', 'as duas carepas juntas'),
      mapa('hdbscan', 'HDBSCAN', 'cinco grupos certos'),
    ]),
    {
      descricao:
        'O mapa de defeitos da chapa, duas vezes. O DBSCAN junta as duas placas de carepa e quebra o risco. O HDBSCAN separa o risco, o anel, a mancha e as duas placas de carepa. Os pontos do fundo estão em cinza.',
      legenda:
        'Cada cor é um grupo; em cinza, o ruído. À esquerda, as duas placas de carepa, embaixo à direita, são um grupo só, e o risco se quebrou em dois. À direita, cada defeito é um grupo, mas alguns pontos do fundo entraram junto.',
    },
  );

// ---------------------------------------------------------------- o exemplo resolvido

const exemplo = {
  A: [1, 1],
  B: [2, 1],
  C: [1, 2],
  D: [3, 2],
  E: [6, 4],
  F: [7, 4],
  G: [6, 5],
  H: [8, 1],
} as const;
/**
 * Shared by the `dbscan` call and the dashed circles, so that the drawing shows the same radius
 * that decided the types. The value matters: B and D are √2 ≈ 1.41 apart, within 1.5, while C and
 * D are 2 apart. With 1.4, D would reach nobody and become ruído. The captions and the theory text
 * write 1,5 by hand.
 */
const EPS = 1.5;

/**
 * Classifies the points with the real algorithm, then draws them in three calls, one per type,
 * with the circles of B, D and H to show one case of each: núcleo, borda and ruído.
 */
export function figuraExemplo() {
  // Keeps name and coordinates together, since the names are needed later for the labels. The keys
  // are letters, so `Object.entries` and `Object.values` both follow the order in which they were
  // written.
  const dados = Object.entries(exemplo);
  // `tipos` is read by position, parallel to `dados`, so neither list may be sorted or filtered on
  // its own. The 3 is min_samples and counts the point itself: A has A, B and C and is núcleo; D
  // has only B and D, but B is núcleo, so D is borda; H has only itself and is ruído.
  const { tipos } = dbscan(Object.values(exemplo), EPS, 3);
  // The index must come from the full `dados` list, which is why the filter runs before the names
  // are dropped. A type string that matches nothing gives an empty list, not an error.
  const doTipo = (tipo: string) => dados.filter((_, i) => tipos[i] === tipo).map(([, ponto]) => ponto);
  // A circle as a polyline: 61 points for 60 steps of 6 degrees, because the last one has to
  // repeat the first to close the line.
  const raio = ([x, y]: readonly [number, number]) =>
    Array.from({ length: 61 }, (_, i): Par => {
      // Runs from 0 at i = 0 to a full turn at i = 60. Dividing by 61 would leave a gap at the
      // end.
      const angulo = (2 * Math.PI * i) / 60;
      // Around B (2, 1), i = 0 gives (3.5, 1) and i = 15 gives (2, 2.5). These are data units, so
      // the outline is a true circle only while both axes use the same scale.
      return [x + EPS * Math.cos(angulo), y + EPS * Math.sin(angulo)];
    });
  // The captions list the neighbours and the type of each point as fixed text, and the resolved
  // example in the theory repeats the coordinates. Moving a point, or changing eps or min_samples,
  // recolours the drawing but leaves those sentences as they were.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [1, 'núcleo'],
            [2, 'borda'],
            ['texto-sec', 'ruído'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            mesmaEscala: true,
            x: { de: -1, ate: 10, marcas: [0, 2, 4, 6, 8, 10] },
            y: { de: -1, ate: 6, marcas: [0, 2, 4, 6] },
          },
          ...[exemplo.B, exemplo.D, exemplo.H].map((centro) =>
            linha(raio(centro), { cor: 'texto-sec', largura: 1, tracejada: true }),
          ),
          pontos(doTipo('nucleo'), { cor: 1, raio: 5 }),
          pontos(doTipo('borda'), { cor: 2, raio: 5 }),
          pontos(doTipo('ruido'), { cor: 'texto-sec', raio: 5 }),
          ...dados.map(([nome, [x, y]]) => rotulo(x, y, nome, { negrito: true, folga: 7 })),
        ),
      ],
      1,
    ),
    {
      descricao:
        'Oito pontos e o círculo de raio 1,5 em volta de B, D e H. O de B contém A, B, C e D; o de D, só B e D; o de H, só H. A, B, C, E, F e G são núcleos, D é borda e H é ruído.',
      legenda:
        'Os círculos têm raio eps. O de B contém 4 pontos: B é núcleo. O de D contém só 2, mas um deles é B: D é borda. O de H está vazio, a não ser por ele.',
    },
  );
}
