/*
 * Builds clouds of points with a known structure and compares Pearson's r with what the eye sees.
 * Two fixed random lists are prepared once at load, made uncorrelated with each other, and each
 * scenario combines them into its points. A change of control regenerates the points, computes r
 * from them and replaces the drawing and the text. The r shown is thus measured on the points,
 * even where the slider asked for it.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos, produtoInterno } from './math/comum';
import { desvioPadrao, media, pearson, zscore } from './math/estatistica';
import { criarRng, sortearNormal } from './math/sorteio';
import { aviso, controles, deslizante, explicacao, grafico, metricas, paragrafo, selecao } from './pecas';
import { escala, s } from './svg';

type Modo = 'linear' | 'u' | 'outlier';

/**
 * The number 60 is also written by hand in the texts shown to the reader, so change them together.
 */
const PONTOS = 60;
/**
 * Used for both coordinates of the added point, and again in the drawing to recognise it.
 */
const EXTREMO = 6;

/**
 * The fixed seed makes the list repeatable, so the cloud does not jump when the slider moves.
 */
function gerar(semente: number, n: number): number[] {
  const rng = criarRng(semente);
  return Array.from({ length: n }, () => sortearNormal(rng));
}

/** Os mesmos valores com média 0 e desvio 1. */
function padronizar(v: number[]): number[] {
  const m = media(v);
  const desvio = desvioPadrao(v, false);
  return v.map((x) => zscore(x, m, desvio));
}

/** Duas listas sem correlação nenhuma: da segunda se tira a parte que a primeira explicaria. */
const Z1 = padronizar(gerar(7, PONTOS));
/**
 * Removes the projection of the second list on Z1. Dividing by PONTOS gives the coefficient
 * because the squares of a standardised list add up to its length. The subtraction shrinks the
 * spread, hence the second standardisation, which leaves the correlation at zero. Z1 has to be
 * initialised first.
 */
const Z2 = (() => {
  const z = padronizar(gerar(99, PONTOS));
  const c = produtoInterno(z, Z1) / PONTOS;
  return padronizar(z.map((v, i) => v - c * Z1[i]!));
})();

/** Os pontos de um cenário. No linear, a mistura das duas listas dá exatamente a correlação `alvo`. */
export function pontosCenario(modo: string, alvo: number): [x: number, y: number][] {
  const pontos = (y: (z1: number, z2: number) => number) =>
    Z1.map((z1, i): [number, number] => [z1, y(z1, Z2[i]!)]);
  if (modo === 'u') return pontos((z1, z2) => z1 ** 2 + 0.3 * z2);
  // With two uncorrelated lists, the single point at (6, 6) is enough to raise r from 0 to about
  // 0.37.
  if (modo === 'outlier') return [...pontos((_, z2) => z2), [EXTREMO, EXTREMO]];
  // The weights' squares add up to 1, so y keeps deviation 1 and its correlation with z1 equals
  // alvo. For 0.7 the rest is √0.51 ≈ 0.714; for ±1 it is 0 and the points form a line. The lower
  // bound of 0 keeps the root real.
  const resto = Math.sqrt(Math.max(0, 1 - alvo ** 2));
  return pontos((z1, z2) => alvo * z1 + resto * z2);
}

function forca(r: number): string {
  const tamanho = Math.abs(r);
  if (tamanho >= 0.7) return 'forte';
  if (tamanho >= 0.4) return 'moderada';
  return tamanho >= 0.2 ? 'fraca' : 'quase inexistente';
}

/**
 * Below 0.2 no direction is named, the same limit at which forca says the relation is almost
 * absent; the two must move together. The leading space belongs to the result because it is
 * appended to that word.
 */
function sinal(r: number): string {
  if (Math.abs(r) < 0.2) return '';
  return r > 0 ? ' e positiva' : ' e negativa';
}

export function montar(container: HTMLElement): Limpeza {
  const alvo = deslizante({
    rotulo: 'r desejado = ',
    min: -1,
    max: 1,
    passo: 0.05,
    valor: 0.7,
    formato: (v) => formatar(v),
    aoMudar: atualizar,
  });
  const modo = selecao<Modo>({
    rotulo: 'Cenário',
    opcoes: [
      ['linear', 'relação linear com o r escolhido'],
      ['u', 'relação em U (y = x²)'],
      ['outlier', 'sem relação + um ponto extremo'],
    ],
    aoMudar: atualizar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 420px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '📈 Laboratório: o que o r de Pearson enxerga'),
    paragrafo(
      'Mova o slider para escolher a força da relação e veja a nuvem de 60 pontos. Depois troque para a relação em U e para o ponto extremo: o r continua contando a história certa?',
    ),
    controles(alvo.elemento, modo.elemento),
    desenho,
    painel,
  );
  atualizar();
  return () => {};

  function atualizar() {
    // The slider affects the linear scenario alone. Elsewhere it is disabled but keeps its value
    // for the way back.
    alvo.elemento.querySelector('input')!.disabled = modo.valor !== 'linear';
    const pontos = pontosCenario(modo.valor, alvo.valor);
    const calculado = pearson(
      pontos.map(([px]) => px),
      pontos.map(([, py]) => py),
    );
    // A conta erra na última casa, e um r de 0,6999… não seria chamado de forte.
    const r = Number(calculado.toFixed(12));

    desenho.replaceChildren(desenharNuvem(pontos));
    painel.replaceChildren(
      metricas(['r de Pearson', formatar(r)], ['r²', formatar(r ** 2)]),
      explicar(modo.valor, r),
    );
  }
}

function explicar(modo: Modo, r: number): HTMLElement {
  switch (modo) {
    case 'u':
      return aviso(
        `O r é ${formatar(r)}, fraco, mas y é praticamente uma função de x! Pearson só mede relação linear: os lados do U quase se cancelam. Sempre olhe o gráfico.`,
      );
    case 'outlier':
      return aviso(
        `Os 60 pontos não têm relação nenhuma, mas um único ponto extremo levou o r a ${formatar(r)}. Remova ou investigue extremos, e compare com a correlação de Spearman.`,
      );
    default:
      return explicacao(
        `Com r = ${formatar(r)}, a relação linear é ${forca(r)}${sinal(r)}. O r² = ${formatar(r ** 2)} é a fração da variação de y que uma reta em x explica.`,
      );
  }
}

/** Os pontos sempre enchem o quadro: o que se compara é a forma da nuvem. */
function desenharNuvem(pontos: [number, number][]) {
  // The ranges stop 10 units short of the frame, so even the extreme point, with radius 7, stays
  // inside it. The vertical one runs from 270 to 20 because y grows downwards in SVG.
  const x = escala(...extremos(pontos.map(([px]) => px)), 30, 390);
  const y = escala(...extremos(pontos.map(([, py]) => py)), 270, 20);
  return grafico(
    420,
    290,
    'Diagrama de dispersão dos pontos do cenário escolhido',
    s('rect', {
      x: 20,
      y: 10,
      width: 380,
      height: 270,
      rx: 4,
      fill: 'var(--superficie-2)',
      stroke: 'var(--borda)',
    }),
    pontos.map(([px, py]) => {
      // Exact comparison works because the extreme point carries the constant itself, with no
      // arithmetic in between.
      const extremo = px === EXTREMO && py === EXTREMO;
      return s('circle', {
        cx: x(px),
        cy: y(py),
        r: extremo ? 7 : 4,
        fill: extremo ? 'var(--erro)' : 'var(--serie-1)',
        opacity: 0.8,
      });
    }),
  );
}
