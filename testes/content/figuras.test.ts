/*
 * Checks the figure helpers through the SVG text and the sizes they return. Positions are compared
 * with one another or with the bounds of the drawing, so the tests don't fix exact coordinates.
 */
import { expect, test } from 'vitest';
import {
  curva,
  grafico,
  legendaDeCores,
  type Marca,
  paineis,
  pontos,
  regiao,
  rotulo,
} from '../../public/content/figuras';

const EIXOS = { x: { de: 0, ate: 4, marcas: [] }, y: { de: 0, ate: 4, marcas: [] } };

test('um rótulo fica do lado pedido, a não ser que ali já haja uma linha, um ponto ou outro texto', () => {
  // Draws the given marks before the label and returns the label's attributes, so two equal
  // strings mean the same placement.
  const lugar = (...antes: Marca[]) => {
    const { svg } = grafico(EIXOS, ...antes, rotulo(2, 2, 'aqui', { lado: 'direita' }));
    return /<text ([^>]+)>aqui/.exec(svg)![1];
  };
  const livre = lugar();
  expect(lugar(pontos([[1, 2]]))).toBe(livre);
  // Three ways to occupy the right side: a line through the anchor (4 - 2 = 2), a point just
  // beside it, and an earlier label with the same anchor.
  for (const ocupado of [curva((x) => 4 - x), pontos([[2.2, 2]]), rotulo(2, 2, 'antes', { lado: 'direita' })])
    expect(lugar(ocupado)).not.toBe(livre);
});

test('com mesmaEscala, um quadrado dos dados é um quadrado no desenho', () => {
  const { svg } = grafico({ ...EIXOS, y: { de: 0, ate: 7 }, mesmaEscala: true }, regiao([1, 1, 2, 2]));
  const [, largura, altura] = /width="([\d.]+)" height="([\d.]+)"/.exec(svg)!;
  expect(largura).toBe(altura);
});

test('uma curva que foge para o infinito não sai da área dos dados', () => {
  const { svg, altura } = grafico(
    EIXOS,
    curva((x) => 1 / (x - 2)),
  );
  // The y of the `M` and `L` path commands; near x = 2 the function has no bound, so these would
  // leave the drawing if nothing limited them.
  const ys = [...svg.matchAll(/[ML][\d.-]+ ([\d.-]+)/g)].map((m) => Number(m[1]));
  expect(Math.min(...ys)).toBeGreaterThanOrEqual(0);
  expect(Math.max(...ys)).toBeLessThanOrEqual(altura);
});

test.each([
  { larguras: [270, 270], linhasNoCelular: 2 },
  { larguras: [180, 180, 180], linhasNoCelular: 2 },
  { larguras: [520], linhasNoCelular: undefined },
])('painéis de $larguras com legenda se empilham no celular, se cada um couber', (caso) => {
  const legenda = legendaDeCores([[1, 'treino']]);
  const desenhos = caso.larguras.map((largura) => grafico({ ...EIXOS, largura, altura: 100 }));
  const { noCelular } = paineis([paineis(desenhos), legenda], 1);
  // Without the legend, what remains is rows of height 100: three panels of 180 leave 200, so 2
  // rows. A panel of 520 exceeds the 360 limit and gets no phone version, hence `undefined`.
  expect(noCelular && (noCelular.altura - legenda.altura) / 100).toBe(caso.linhasNoCelular);
  expect(noCelular?.largura ?? 0).toBeLessThanOrEqual(360);
});
