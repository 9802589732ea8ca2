/*
 * Shows the trade-off behind a data gate's tolerance: how often it blocks a good batch against how
 * often it catches a changed one. The three sliders feed alarmeValidacao, which is evaluated once
 * for the chosen change and then along a range of changes to trace the curve. desenhar rebuilds
 * both the chart and the panel on each slider move, and desenharChances turns the numbers into SVG
 * while keeping the two labels apart.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { alarmeValidacao } from './math/mlops';
import {
  aviso,
  controles,
  deslizante,
  explicacao,
  formula,
  gradeY,
  grafico,
  linha,
  metricas,
  paragrafo,
  porcento,
  texto,
} from './pecas';
import { escala, s } from './svg';

/** A fração de positivos na referência. */
const P = 0.35;
const LOTES_POR_MES = 30;
/**
 * Shared by the slider's maximum, the curve's range and the x scale, so the chosen point can't
 * leave the chart.
 */
const MAIOR_MUDANCA = 0.15;

/**
 * Percentage points, not percent of the value: 0.03 becomes 100 × 0.03 = 3 points.
 */
const pontos = (fracao: number) => `${formatar(100 * fracao, 1)} ponto(s)`;

export function montar(container: HTMLElement): Limpeza {
  const linhas = deslizante({
    rotulo: 'Linhas por lote = ',
    min: 100,
    max: 20_000,
    passo: 100,
    valor: 500,
    formato: (v) => formatar(v, 0),
    aoMudar: desenhar,
  });
  const tolerancia = deslizante({
    rotulo: 'Tolerância = ',
    min: 0.005,
    max: 0.1,
    passo: 0.005,
    valor: 0.03,
    formato: pontos,
    aoMudar: desenhar,
  });
  const mudanca = deslizante({
    rotulo: 'Mudança real num lote ruim = ',
    min: 0,
    max: MAIOR_MUDANCA,
    passo: 0.005,
    valor: 0.05,
    formato: pontos,
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🚦 Laboratório: a tolerância do portão de dados'),
    paragrafo(
      `Todo dia chega um lote para o retreino, e o portão confere a fração de positivos: na referência, ${porcento(P)}. Se a fração do lote se afastar mais que a tolerância, o lote é barrado.`,
    ),
    controles(linhas.elemento, tolerancia.elemento, mudanca.elemento),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const [n, tol] = [linhas.valor, tolerancia.valor];
    // Fixes everything except the change, so the chosen point and the curve share the same batch
    // size and tolerance.
    const comMudanca = (desvio: number) => alarmeValidacao({ p: P, n, tol, desvio });
    // With 500 rows the formula in the panel gives √(0.35 × 0.65 ÷ 500) ≈ 0.0213, or 2.13 points,
    // so a tolerance of 3 points is worth about 1.4 deviations.
    const { dp0, falso, deteccao, tolParaAlvo } = comMudanca(mudanca.valor);
    // 61 points make 60 equal steps of 0.0025. The slider moves by 0.005, two of those steps, so
    // the chosen point falls on a computed point of the curve.
    const curva = Array.from({ length: 61 }, (_, j) => {
      const desvio = (MAIOR_MUDANCA * j) / 60;
      return [desvio, comMudanca(desvio).deteccao] as const;
    });
    // An expected count, not a simulation: a chance of 0.16 gives 30 × 0.16 = 4.8 good batches a
    // month. Exactly 1 still gets the calm message below, as the test is strict.
    const falsosPorMes = LOTES_POR_MES * falso;

    desenho.replaceChildren(desenharChances(curva, falso, [mudanca.valor, deteccao]));
    painel.replaceChildren(
      formula(
        `desvio da fração num lote bom = √(${formatar(P)} × ${formatar(1 - P)} ÷ ${n}) = ${formatar(100 * dp0)} pontos; a tolerância vale ${formatar(tol / dp0, 1)} desvios`,
      ),
      metricas(
        ['Lotes bons barrados por mês', formatar(falsosPorMes, 1)],
        ['Chance de pegar o lote ruim', porcento(deteccao)],
        ['Tolerância p/ 1 alarme falso por ano', `${formatar(100 * tolParaAlvo, 1)} pt`],
      ),
      falsosPorMes > 1
        ? aviso(
            'O portão dispara à toa mais de uma vez por mês: o time vai aprender a ignorar. Aumente a tolerância ou junte lotes maiores.',
          )
        : explicacao(
            'Poucos alarmes falsos. Agora confira se a mudança que importa ainda é pega: tolerância folgada demais deixa passar o lote ruim.',
          ),
    );
  }
}

type Ponto = readonly [mudanca: number, chance: number];

function desenharChances(curva: readonly Ponto[], falso: number, [mudanca, deteccao]: Ponto) {
  const x = escala(0, MAIOR_MUDANCA, 50, 500);
  // The range runs from 170 down to 30 because SVG's y grows downwards: chance 0 sits at the
  // bottom and chance 1 at the top.
  const y = escala(0, 1, 170, 30);
  const ponto = (cx: number, chance: number, fill: string) => s('circle', { cx, cy: y(chance), r: 5, fill });
  const nome = (px: number, py: number, conteudo: string) =>
    texto(px, py, conteudo, 'start', { class: 'contorno', style: 'font-weight: 700; fill: var(--texto)' });

  /** Em cima do ponto, ou embaixo quando ele já está no alto. */
  const altura = (chance: number) => y(chance) + (chance > 0.85 ? 18 : -8);
  // A chance of 1 puts the point at y = 30 and its label at 48; above the point it would land at
  // 22, almost on the axis title at 14.
  const alturaFalso = altura(falso);
  let alturaPega = altura(deteccao);
  // Com uma mudança pequena, os dois nomes cairiam no mesmo lugar: um fica depois do outro.
  if (x(mudanca) < 250 && Math.abs(alturaPega - alturaFalso) < 16) {
    // Moves away from the false-alarm label on the side that has room: up normally, down when that
    // label is already near the top.
    alturaPega = alturaFalso + (falso > 0.85 ? 16 : -16);
  }

  // The false alarm is drawn at zero change, since it is a good batch being blocked. The other
  // label starts at x = 400 at most, which leaves it 120 pixels before the right edge.
  return grafico(
    520,
    210,
    'Chance de o portão barrar o lote conforme a mudança real da fração de positivos',
    gradeY(y, [0, 0.25, 0.5, 0.75, 1], [50, 500], (v) => porcento(v)),
    [0, 0.05, 0.1, 0.15].map((v) => texto(x(v), 189, `${formatar(100 * v, 0)} pt`, 'middle')),
    texto(275, 206, 'mudança real da fração de positivos', 'middle'),
    texto(6, 14, 'chance de barrar o lote'),
    linha(
      curva.map(([desvio, chance]) => [x(desvio), y(chance)]),
      'var(--serie-1)',
    ),
    ponto(x(0), falso, 'var(--erro)'),
    ponto(x(mudanca), deteccao, 'var(--ok)'),
    nome(x(0) + 8, alturaFalso, `alarme falso ${porcento(falso, 1)}`),
    nome(Math.min(400, x(mudanca) + 8), alturaPega, `pega ${porcento(deteccao)}`),
  );
}
