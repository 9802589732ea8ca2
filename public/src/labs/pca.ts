/*
 * Draws an interactive two-dimensional PCA demonstration: two sliders shape a cloud of points, and
 * a checkbox collapses it onto its first component. Mounting builds the controls and two empty
 * boxes, then runs the drawing function once. Each later change of a control runs that function
 * again, and it reads the controls afresh, rebuilds the cloud, recomputes the PCA and replaces the
 * contents of both boxes. No result is kept between drawings, so the controls hold the only state.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { type Ponto2d, pca2d } from './math/agrupamento';
import { produtoInterno } from './math/comum';
import { criarRng, sortearNormal } from './math/sorteio';
import {
  caixaDeMarcar,
  controles,
  corDeLetra,
  deslizante,
  explicacao,
  grafico,
  paragrafo,
  porcento,
  texto,
} from './pecas';
import { escala, s } from './svg';

/** Oitenta pontos, sempre os mesmos, achatados e depois girados em torno de (5, 5). */
function nuvem(angulo: number, achatamento: number): Ponto2d[] {
  // The generator is created anew with the same seed on each call, so moving a slider reshapes the
  // same cloud instead of drawing a new one.
  const rng = criarRng(5);
  const t = (angulo * Math.PI) / 180;
  return Array.from({ length: 80 }, () => {
    // Both axes use the same kind of draw, so the thickness is the ratio of their spreads. At 0.3
    // the variances stand near 1 to 0.09, which gives PC1 about 1 / 1.09, or 92%.
    const u = 2 * sortearNormal(rng);
    const v = 2 * achatamento * sortearNormal(rng);
    // Standard rotation followed by a shift to (5, 5). At 90° the long axis u ends up entirely in
    // the second coordinate.
    return [5 + u * Math.cos(t) - v * Math.sin(t), 5 + u * Math.sin(t) + v * Math.cos(t)];
  });
}

const CORES = ['var(--serie-1)', 'var(--serie-2)'];

// Uma unidade mede o mesmo nos dois eixos: só assim o ângulo reto entre as componentes se vê.
const x = escala(-1, 11, 110, 490);
/**
 * Both ranges cover 12 units in 380 pixels, about 31.7 per unit, so a change to one scale needs
 * the same change in the other. The output runs from 400 down to 20 because SVG's y grows
 * downwards.
 */
const y = escala(-1, 11, 400, 20);

const segmento = ([x1, y1]: Ponto2d, [x2, y2]: Ponto2d, atributos: Record<string, string | number>) =>
  s('line', { x1: x(x1), y1: y(y1), x2: x(x2), y2: y(y2), ...atributos });

export function montar(container: HTMLElement): Limpeza {
  // `desenhar` reads all three controls, so it must not run before the last one exists. Building a
  // control does not call `aoMudar`, which is why the first drawing is requested explicitly below.
  const angulo = deslizante({
    rotulo: 'Ângulo da nuvem: ',
    min: 0,
    max: 180,
    valor: 35,
    formato: (v) => `${v}°`,
    aoMudar: desenhar,
  });
  const espessura = deslizante({
    rotulo: 'Espessura: ',
    min: 0.05,
    max: 1,
    passo: 0.05,
    valor: 0.3,
    formato: formatar,
    aoMudar: desenhar,
  });
  const projetar = caixaDeMarcar({
    rotulo: 'Projetar os pontos na PC1 (reduzir de 2D para 1D)',
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🧭 Laboratório: os eixos principais'),
    paragrafo(
      'O PCA procura a direção em que os dados mais variam (PC1) e, perpendicular a ela, a próxima (PC2). Gire e achate a nuvem e veja a variância explicada de cada componente.',
    ),
    controles(angulo.elemento, espessura.elemento, projetar.elemento),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const pontos = nuvem(angulo.valor, espessura.valor);
    const { media, componentes, variancias, razao } = pca2d(pontos);
    const [pc1] = componentes;
    /** O ponto à distância `t` da média, na direção de uma componente. */
    const andar = (direcao: Ponto2d, t: number): Ponto2d => [
      media[0] + t * direcao[0],
      media[1] + t * direcao[1],
    ];
    // The dot product of the centred point with PC1 gives its signed distance along that axis,
    // which relies on PC1 having length 1. With mean (5, 5), PC1 = (1, 0) and point (7, 8), the
    // distance is 2 and the projection is (7, 5). When the box is off, the empty list makes both
    // projection layers vanish.
    const projecoes = projetar.valor
      ? pontos.map(([px, py]) => andar(pc1, produtoInterno([px - media[0], py - media[1]], pc1)))
      : [];

    // SVG paints in document order, so the axis line lies at the back and the component arms and
    // their labels stay on top of the points.
    desenho.replaceChildren(
      grafico(
        600,
        420,
        'PCA',
        segmento(andar(pc1, -9), andar(pc1, 9), { class: 'grade' }),
        projecoes.map((projecao, i) =>
          segmento(pontos[i]!, projecao, { stroke: 'var(--erro)', opacity: 0.4 }),
        ),
        pontos.map(([px, py]) =>
          s('circle', {
            cx: x(px),
            cy: y(py),
            r: 5,
            fill: 'var(--serie-3)',
            opacity: projetar.valor ? 0.35 : 0.85,
          }),
        ),
        projecoes.map(([px, py]) => s('circle', { cx: x(px), cy: y(py), r: 4, fill: 'var(--serie-1)' })),
        componentes.map((componente, i) => {
          // Variance is in squared units, so the root brings it back to the scale of the data. A
          // variance of 4 gives an arm of 4 units, two standard deviations.
          const ponta = andar(componente, 2 * Math.sqrt(variancias[i]!));
          return [
            segmento(media, ponta, { stroke: CORES[i]!, 'stroke-width': 4, 'stroke-linecap': 'round' }),
            texto(x(ponta[0]) + 6, y(ponta[1]) - 6, `PC${i + 1}`, 'start', {
              class: 'contorno',
              style: `--letra: 14px; font-weight: 700; fill: ${corDeLetra(CORES[i]!)}`,
            }),
          ];
        }),
      ),
    );

    const par = ([a, b]: readonly [number, number], entre: string) => `${formatar(a)}${entre}${formatar(b)}`;
    painel.replaceChildren(
      ...razao.map((parte, i) => {
        // The width uses `toFixed` because CSS needs a decimal point, while the visible figure
        // goes through `porcento`.
        return el(
          'div',
          { class: 'barra-variancia' },
          `PC${i + 1}`,
          el(
            'div',
            { class: 'barra' },
            el('div', { style: `width: ${(100 * parte).toFixed(1)}%; background: ${CORES[i]}` }),
          ),
          el('b', null, porcento(parte, 1)),
        );
      }),
      paragrafo(`PC1 = (${par(pc1, '; ')}) · variâncias: ${par(variancias, ' e ')}`),
      explicacao(explicar(razao[0])),
    );
  }
}

/**
 * Both comparisons are strict, so exactly 0.9 and exactly 0.6 get the middle message.
 */
function explicar(parteDaPc1: number): string {
  if (parteDaPc1 > 0.9) {
    return `A nuvem é quase uma linha: só a PC1 já guarda ${porcento(parteDaPc1)} da variância. Dá para trocar 2 colunas por 1 perdendo pouca informação. É assim que o PCA reduz dimensão. Ligue a projeção para ver os pontos "achatados" na PC1.`;
  }
  return parteDaPc1 < 0.6
    ? 'Nuvem quase redonda: as duas direções variam parecido, e jogar fora a PC2 perderia muita informação. Nesse caso, reduzir dimensão não compensa.'
    : 'A PC1 é a direção de maior variância, e a PC2 é perpendicular a ela. Achate a nuvem e veja a PC1 dominar. Repare que o PCA não liga para a orientação: as componentes acompanham a nuvem.';
}
