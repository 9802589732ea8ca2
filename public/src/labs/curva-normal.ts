/*
 * Draws a normal curve for a chosen mean and deviation, shades an interval and writes out its
 * probability. A change of control runs desenhar, which puts the interval's ends in order,
 * converts them to z-scores and passes the ordered values on to the chart and the formula. The
 * chart works in centimetres and the formula in z, two routes to the same area. Nothing is stored
 * apart from the controls' own values.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { areaNormal, normalCdf, normalPdf } from './math/estatistica';
import {
  areaSob,
  caixaDeMarcar,
  controles,
  curva,
  deslizante,
  formula,
  grafico,
  horizontal,
  linha,
  paragrafo,
  porcento,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/** As alturas que o gráfico mostra, em centímetros, quaisquer que sejam a média e o desvio. */
const MENOR = 120;
const MAIOR = 220;

/**
 * The horizontal scale is fixed, so moving the mean shifts the curve and a larger deviation
 * visibly widens it.
 */
const x = escala(MENOR, MAIOR, 16, 384);

const umaCasa = (v: number) => formatar(v, 1);
const cm = (v: number) => `${umaCasa(v)} cm`;

export function montar(container: HTMLElement): Limpeza {
  const media = deslizante({
    rotulo: 'Média = ',
    min: 150,
    max: 190,
    valor: 170,
    formato: (v) => `${v} cm`,
    aoMudar: desenhar,
  });
  const desvio = deslizante({
    rotulo: 'Desvio = ',
    min: 2,
    max: 15,
    passo: 0.5,
    valor: 7.5,
    formato: cm,
    aoMudar: desenhar,
  });
  // Both ends share the chart's limits, so the shaded interval cannot leave the drawing.
  const ponta = (rotulo: string, valor: number) =>
    deslizante({ rotulo, min: MENOR, max: MAIOR, passo: 0.5, valor, formato: cm, aoMudar: desenhar });
  const a = ponta('De a = ', 170);
  const b = ponta('Até b = ', 185);
  const faixas = caixaDeMarcar({ rotulo: ' mostrar as faixas de 1, 2 e 3 desvios', aoMudar: desenhar });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🔔 Laboratório: a curva normal'),
    paragrafo(
      'Alturas de adultos (em cm) seguem bem de perto uma normal. Mude a média e o desvio, escolha um intervalo de a até b e veja que fração das pessoas cai nele. A conta passa sempre pelo z-score.',
    ),
    controles(media.elemento, desvio.elemento, a.elemento, b.elemento),
    faixas.elemento,
    desenho,
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const m = media.valor;
    const d = desvio.valor;
    // Os dois controles podem se cruzar: as contas chamam sempre de `a` a ponta menor.
    const lo = Math.min(a.valor, b.valor);
    const hi = Math.max(a.valor, b.valor);
    // With the starting values, z runs from (170 − 170) ÷ 7.5 = 0 to (185 − 170) ÷ 7.5 = 2, and
    // the area is 0.9772 − 0.5 = 0.4772. The deviation slider starts at 2, so there is no division
    // by zero.
    const za = (lo - m) / d;
    const zb = (hi - m) / d;

    desenho.replaceChildren(desenharCurva(m, d, lo, hi, faixas.valor));
    // In these texts a and b mean the ordered ends lo and hi, not the sliders of the same name.
    // The extra sentence tells the reader when the two differ.
    resultado.replaceChildren(
      formula(
        [
          `z_a = (${umaCasa(lo)} − ${m}) ÷ ${umaCasa(d)} = ${formatar(za)}`,
          `z_b = (${umaCasa(hi)} − ${m}) ÷ ${umaCasa(d)} = ${formatar(zb)}`,
          `P(a ≤ X ≤ b) = Φ(${formatar(zb)}) − Φ(${formatar(za)}) = ${formatar(normalCdf(zb), 4)} − ${formatar(normalCdf(za), 4)} = ${formatar(areaNormal(za, zb), 4)}`,
        ].join('\n'),
      ),
      paragrafo(
        a.valor > b.valor &&
          `Os controles se cruzaram, e a conta os põe em ordem: a = ${cm(lo)} e b = ${cm(hi)}. `,
        `Φ(z) é a área à esquerda de z na normal padrão (média 0, desvio 1). Acima de b ficam ${porcento(1 - normalCdf(zb), 1)} das pessoas, e abaixo de a, ${porcento(normalCdf(za), 1)}. Ligue as faixas e leve a e b às bordas de uma delas para conferir a regra 68-95-99,7. Ela vale com qualquer média e desvio: em z, a curva é sempre a mesma.`,
      ),
    );
  }
}

function desenharCurva(m: number, d: number, lo: number, hi: number, comFaixas: boolean) {
  // The density peaks at the mean, so altura(m) can set the vertical scale below. The factor 1.15
  // leaves headroom: the peak lands at 200 − 180 ÷ 1.15, about 43.5, under the top limit of 20.
  const altura = (valor: number) => normalPdf(valor, m, d);
  // O pico fica sempre na mesma altura: um desvio maior aparece só como uma curva mais larga.
  const y = escala(0, 1.15 * altura(m), 200, 20);
  // Um intervalo na borda não leva o número para fora do quadro.
  const meio = Math.min(378, Math.max(22, x((lo + hi) / 2)));
  // Shades the same function that the line follows, using the same scales, so fill and curve meet
  // exactly.
  const area = (de: number, ate: number, fill: string, opacity: number) =>
    s('path', { d: areaSob(altura, [de, ate], x, y), fill, opacity });

  // Painting order matters: the widest band goes first and the narrower ones add their opacity
  // over it, so the centre is darkest, and the chosen interval and the line stay on top. Bands are
  // cut at the chart's limits: mean 190 and deviation 15 would reach 235 but stop at 220. The axis
  // labels are written by hand and have to follow those limits.
  return grafico(
    400,
    240,
    'Curva normal com a área entre a e b sombreada',
    comFaixas
      ? [
          [3, 0.12],
          [2, 0.2],
          [1, 0.3],
        ].map(([k, opacidade]) =>
          area(Math.max(MENOR, m - k! * d), Math.min(MAIOR, m + k! * d), 'var(--serie-3)', opacidade!),
        )
      : null,
    area(lo, hi, 'var(--serie-1)', 0.45),
    linha(curva(altura, [MENOR, MAIOR], x, y), 'var(--serie-1)'),
    horizontal(y(0), [x(MENOR), x(MAIOR)], { stroke: 'var(--texto-sec)' }),
    [120, 140, 160, 180, 200, 220].map((v) => texto(x(v), 216, v, 'middle')),
    vertical(x(m), [y(altura(m)), y(0)], { stroke: 'var(--texto-sec)', 'stroke-dasharray': '4 3' }),
    texto(meio, 232, porcento(areaNormal(lo, hi, m, d), 1), 'middle', {
      style: '--letra: 13px; fill: var(--serie-1); font-weight: 700',
    }),
  );
}
