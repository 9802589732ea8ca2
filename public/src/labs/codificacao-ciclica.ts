/*
 * Compares two moments of a repeating cycle by their plain difference and by the straight-line
 * distance between their points on a unit circle. Picking a cycle rebuilds the two sliders, and
 * moving a slider redraws the picture and the written calculation from the current values.
 * desenhar and explicar keep no state: both receive the cycle and the two values and take sine and
 * cosine from pontoCiclico, so picture and text agree.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { CICLOS, type Ciclo, distancias, pontoCiclico } from './math/ciclico';
import {
  type Controle,
  chavesENomes,
  conta,
  controles,
  corDeLetra,
  deslizante,
  grafico,
  horizontal,
  metricas,
  paragrafo,
  selecao,
  texto,
  vertical,
} from './pecas';
import { s } from './svg';

const f3 = (v: number) => formatar(v, 3);

export function montar(container: HTMLElement): Limpeza {
  // trocarCiclo assigns both sliders and replaces them at a change of cycle, so it has to run
  // before atualizar reads them, and a saved copy of either would go stale.
  let a: Controle<number>;
  let b: Controle<number>;

  const tipo = selecao({
    rotulo: 'Ciclo',
    opcoes: chavesENomes(CICLOS),
    aoMudar: trocarCiclo,
  });
  // display: contents takes the wrapper out of the layout, so the sliders line up as if they were
  // direct children of the controls.
  const momentos = el('div', { style: 'display: contents' });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 420px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🕐 Laboratório: codificação cíclica'),
    paragrafo(
      'Escolha um ciclo e dois momentos, A e B. Como número, a distância é |A − B|; no círculo (seno e cosseno), é a distância entre os dois pontos. Deixe A = 23h e B = 0h: na escala crua estão a 23 unidades, no círculo, a 0,26.',
    ),
    controles(tipo.elemento, momentos),
    desenho,
    painel,
  );
  trocarCiclo();
  return () => {};

  /** Os momentos recomeçam nos dois valores entre os quais o ciclo vira. */
  function trocarCiclo() {
    const { min, max, rotulo } = CICLOS[tipo.valor];
    const momento = (nome: string, valor: number) =>
      deslizante({ rotulo: `${nome} = `, min, max, valor, formato: rotulo, aoMudar: atualizar });
    // Starting at the two ends gives the widest plain gap between neighbours on the circle: with
    // 24 hours, 23 and 0 are 23 apart as numbers but 2 × sin(7.5°) ≈ 0.261 as points.
    a = momento('A', max);
    b = momento('B', min);
    momentos.replaceChildren(a.elemento, b.elemento);
    atualizar();
  }

  function atualizar() {
    const ciclo = CICLOS[tipo.valor];
    desenho.replaceChildren(desenhar(ciclo, a.valor, b.valor));
    painel.replaceChildren(...explicar(ciclo, a.valor, b.valor));
  }
}

function desenhar({ periodo, min, max, rotulo }: Ciclo, a: number, b: number) {
  /** O lugar de um valor a `raio` do centro: o começo do ciclo fica no alto, e o resto segue o relógio. */
  const lugar = (valor: number, raio = 100) => {
    const { sen, cos } = pontoCiclico(valor, periodo);
    // The sine moves right and the cosine moves up; it is subtracted because y grows downwards in
    // SVG. With a period of 24, 0 lands at (210, 50) and 6 at (310, 150).
    return [210 + raio * sen, 150 - raio * cos] as const;
  };
  // Both ends are included, hence the + 1: 0 to 23 gives 24 points.
  const valores = Array.from({ length: max - min + 1 }, (_, i) => min + i);
  const [ax, ay] = lugar(a);
  const [bx, by] = lugar(b);

  const momento = (letra: string, cx: number, cy: number, cor: string) => [
    s('circle', { cx, cy, r: 8, fill: corDeLetra(cor), stroke: 'var(--superficie)', 'stroke-width': 2 }),
    texto(cx, cy + 4, letra, 'middle', {
      style: '--letra: 10px; fill: var(--superficie); font-weight: 700',
    }),
  ];

  return grafico(
    420,
    300,
    'Círculo com um ponto para cada valor do ciclo e os pontos A e B ligados por uma linha',
    s('circle', { cx: 210, cy: 150, r: 100, fill: 'none', stroke: 'var(--borda)', 'stroke-width': 1.5 }),
    horizontal(150, [96, 324], { stroke: 'var(--texto-sec)' }),
    vertical(210, [36, 264], { stroke: 'var(--texto-sec)' }),
    texto(324, 166, 'seno', 'end'),
    texto(196, 36, 'cosseno', 'end'),
    valores.map((valor) => {
      const [cx, cy] = lugar(valor);
      return s('circle', { cx, cy, r: 3.5, fill: 'var(--texto-sec)', opacity: 0.5 });
    }),
    // As 24 horas não cabem todas em volta do círculo.
    valores
      .filter((valor) => periodo <= 12 || valor % 3 === 0)
      .map((valor) => {
        // Radius 124 puts the label outside the circle of radius 100, and y + 4 lowers the
        // baseline to centre the text roughly. With hours 0 to 23, the filter leaves eight labels:
        // 0, 3, 6 and so on up to 21.
        const [x, y] = lugar(valor, 124);
        return texto(x, y + 4, rotulo(valor), 'middle', { style: '--letra: 10px' });
      }),
    s('line', { x1: ax, y1: ay, x2: bx, y2: by, stroke: 'var(--ok)', 'stroke-width': 3 }),
    // No mesmo lugar, B cobriria A.
    a === b ? null : momento('A', ax, ay, 'var(--serie-1)'),
    momento('B', bx, by, 'var(--serie-2)'),
  );
}

function explicar({ periodo, min, max, rotulo }: Ciclo, a: number, b: number): HTMLElement[] {
  const pa = pontoCiclico(a, periodo);
  const pb = pontoCiclico(b, periodo);
  // The formula below prints coordinates rounded to three decimals, while circulo is computed
  // separately, so redoing the sum by hand may differ in the last digit.
  const { linear, circulo } = distancias(a, b, periodo);
  // For 23 in a period of 24: 360 × 23 ÷ 24 = 345°, with sine −0.259 and cosine 0.966.
  const angulo = (nome: string, valor: number, { graus, sen, cos }: typeof pa) =>
    `${nome} = ${rotulo(valor)}: ângulo = 360° × ${valor} ÷ ${periodo} = ${formatar(graus, 1)}°  →  sen = ${f3(sen)}, cos = ${f3(cos)}`;
  // Só um ciclo de período par tem um valor bem em frente a outro.
  const opostos =
    periodo % 2 === 0 ? ` (lados opostos, como ${rotulo(min)} e ${rotulo(min + periodo / 2)})` : '';

  // The opposite pair in the text is min and min plus half the period, such as 0 and 12 for 24
  // hours.
  return [
    conta(
      angulo('A', a, pa),
      angulo('B', b, pb),
      `distância no círculo = √((${f3(pa.sen)} − ${f3(pb.sen)})² + (${f3(pa.cos)} − ${f3(pb.cos)})²) = ${f3(circulo)}`,
      `distância como número = |${a} − ${b}| = ${linear}`,
    ),
    metricas(['Distância crua', linear], ['Distância no círculo', f3(circulo)]),
    paragrafo(
      `O círculo tem diâmetro 2, então nenhuma distância passa de 2${opostos}. Valores vizinhos no ciclo ficam sempre perto, inclusive quando "viram a página" (${rotulo(max)} e ${rotulo(min)}).`,
    ),
  ];
}
