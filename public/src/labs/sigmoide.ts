/*
 * Shows the sigmoid curve by itself and then as a logistic regression over a small set of
 * students. Four `slider` controls hold the state, and input on any of them runs `desenhar`, which
 * settles the threshold once and passes it to both charts. `desenhar1` places a single z on the
 * curve, while `desenhar2` turns hours into z with w and b and scores the predictions. Both stop
 * early, leaving their chart as it was, when the typed numbers are too large.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { logLoss } from './math/classificacao';
import { sigmoide } from './math/regressao';
import {
  avisoDeGrandes,
  botao,
  type Controle,
  controles,
  corDeLetra,
  curva,
  explicacao,
  gradeX,
  gradeY,
  grafico,
  grandesDemais,
  horizontal,
  linha,
  operando,
  paragrafo,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, s } from './svg';

/** Horas de estudo e se o aluno passou (1) ou não (0). */
const ALUNOS = [
  [0.5, 0],
  [1, 0],
  [1.5, 0],
  [2, 0],
  [2.5, 0],
  [3, 1],
  [3, 0],
  [3.5, 0],
  [4, 1],
  [4.5, 1],
  [5, 0],
  [5.5, 1],
  [6, 1],
  [7, 1],
  [8, 1],
  [9, 1],
] as const;

/**
 * Shared by both charts, with probability 0 at pixel 230 and 1 at 15, so 0.5 falls at 122.5.
 */
const y = escala(0, 1, 230, 15);

const prender = (v: number, min: number, max: number) => Math.min(max, Math.max(min, v));

/** O z em que a sigmoide vale p. */
const logito = (p: number) => Math.log(p / (1 - p));

export function montar(container: HTMLElement): Limpeza {
  const z = slider('z', -8, 8, 0.1, 1.5);
  const limiar = slider('Limiar de decisão', 0.05, 0.95, 0.05, 0.5);
  const peso = slider('Peso w', -3, 3, 0.05, 1.2);
  const vies = slider('Viés b', -10, 10, 0.1, -4.5);
  const [desenho1, texto1, desenho2, texto2] = [
    el('div', { class: 'grafico' }),
    explicacao(),
    el('div', { class: 'grafico' }),
    explicacao(),
  ];

  container.append(
    el('h3', null, '〰️ Laboratório: a função sigmoide'),
    paragrafo(
      'A sigmoide "espreme" qualquer número z para uma probabilidade entre 0 e 1. Digite ou arraste o z.',
    ),
    controles(z.elemento, limiar.elemento),
    desenho1,
    texto1,
    el('h3', { style: 'margin-top: 24px' }, '🎓 Regressão logística em ação: horas de estudo → aprovado?'),
    paragrafo(
      'Agora z vem de uma feature: z = w·x + b. Os valores do começo já acertam o máximo de alunos: mude w e b e veja o que piora. O fit() acha os melhores minimizando o log-loss.',
    ),
    controles(
      peso.elemento,
      vies.elemento,
      botao('Mostrar um bom ajuste', () => {
        // Setting values from code fires no input event, so the redraw has to be called by hand,
        // once both are in place.
        peso.definir(1.15);
        vies.definir(-4.4);
        desenhar();
      }),
    ),
    desenho2,
    texto2,
  );
  // Listens on the label around both inputs. The event bubbles, so the inner listeners have
  // already copied the new value from bar to field by the time `desenhar` reads it.
  for (const { elemento } of [z, limiar, peso, vies]) elemento.addEventListener('input', desenhar);
  desenhar();
  return () => {};

  function desenhar() {
    // Um limiar 0 ou apagado não separa nada: vale o de costume.
    const t = limiar.valor || 0.5;
    desenhar1(t);
    desenhar2(t);
  }

  function desenhar1(t: number) {
    if (grandesDemais(z.valor, t)) {
      texto1.replaceChildren(avisoDeGrandes());
      return;
    }
    const p = sigmoide(z.valor);
    const passa = p >= t;
    // Perto do limiar, o arredondamento faria os dois parecerem iguais.
    let casas = 3;
    // Adds decimals until the rounded p falls on the same side of the threshold as the real one.
    // With t = 0.5 and p = 0.4996, three places give 0.500, which seems to pass; four give 0.4996,
    // which does not. Nine places is the limit, so the loop ends even when p is closer than that.
    while (casas < 9 && passa !== Number(p.toFixed(casas)) >= t) casas += 1;
    const x = escala(-8, 8, 40, 585);
    // Um limiar digitado pode ficar fora do alcance da curva: a área dele não sai do quadro.
    const inicio = x(prender(logito(prender(t, 0, 1)), -8, 8));

    // The shaded area runs from the z where the curve reaches the threshold to the right edge: t =
    // 0.5 gives z = 0, pixel 312.5. A threshold of 1 or more gives an infinite z, held at 8, so
    // the area has no width. The marker for z is left out when z is beyond ±8, off the axis,
    // though the text below still gives its result.
    desenho1.replaceChildren(
      grafico(
        600,
        270,
        'Curva sigmoide',
        s('rect', {
          x: inicio,
          y: 15,
          width: 585 - inicio,
          height: 215,
          fill: 'var(--ok-suave)',
          opacity: 0.6,
        }),
        gradeX(x, marcas(-8, 8, 8), [15, 230]),
        gradeY(y, [0, 0.5, 1], [40, 585], (v) => formatar(v, 1)),
        linhaDoLimiar(t, 2),
        texto(582, y(t) + (t < 0.9 ? -6 : 16), `limiar ${formatar(t)}`, 'end', {
          style: `fill: ${corDeLetra('var(--serie-2)')}`,
        }),
        linha(curva(sigmoide, [-8, 8], x, y), 'var(--serie-1)', { 'stroke-width': 3 }),
        Math.abs(z.valor) <= 8
          ? [
              vertical(x(z.valor), [y(0), y(p)], { stroke: 'var(--texto-sec)', 'stroke-dasharray': '3 3' }),
              s('circle', { cx: x(z.valor), cy: y(p), r: 7, fill: passa ? 'var(--ok)' : 'var(--erro)' }),
            ]
          : null,
        texto(585, 264, 'z', 'end'),
      ),
    );
    // Uses the decimals found above, so the number shown agrees with the "≥" or "<" beside it.
    texto1.replaceChildren(
      `σ(${formatar(z.valor, 1)}) = 1 / (1 + e`,
      el('sup', null, `−${operando(formatar(z.valor, 1))}`),
      ') = ',
      el('b', null, formatar(p, casas)),
      ` → como ${formatar(p, casas)} ${passa ? '≥' : '<'} ${formatar(t)}, a classe prevista é `,
      el('b', null, passa ? '1 (positivo)' : '0 (negativo)'),
      `. A área verde é onde o modelo diz "1": z ≥ ${formatar(logito(t), casas - 1)}.`,
    );
  }

  function desenhar2(t: number) {
    const [w, b] = [peso.valor, vies.valor];
    if (grandesDemais(w, b, t)) {
      texto2.replaceChildren(avisoDeGrandes());
      return;
    }
    const prever = (horas: number) => sigmoide(w * horas + b);
    // A student counts as correct when "p reaches the threshold" equals "really passed". At the
    // start, 3 hours gives z = 1.2 × 3 − 4.5 = −0.9 and p ≈ 0.29, so of the two students with 3
    // hours the one who passed is a miss and the other a hit.
    const alunos = ALUNOS.map(([horas, passou]) => {
      const p = prever(horas);
      return { horas, passou, p, acerto: p >= t === (passou === 1) };
    });
    const acertos = alunos.filter((a) => a.acerto).length;
    // Real classes and probabilities go in as parallel arrays, both taken from `alunos`, so index
    // i is the same student in each.
    const perda = logLoss(
      alunos.map((a) => a.passou),
      alunos.map((a) => a.p),
      1e-12,
    );
    // Solves w·x + b = logito(t) for x. At the start, (0 + 4.5) / 1.2 = 3.75 hours. With w = 0 the
    // curve is flat and the division gives an infinity or NaN, so the text below leaves the
    // boundary out.
    const fronteira = (logito(t) - b) / w;
    const x = escala(0, 10, 40, 585);

    // Students are placed at their real result, 0 or 1, not on the curve; the colour shows whether
    // the prediction agreed and the tooltip gives p.
    desenho2.replaceChildren(
      grafico(
        600,
        270,
        'Regressão logística sobre os dados',
        gradeX(x, marcas(0, 10, 10), [15, 230]),
        [1, 0].map((v) => texto(34, y(v) + 4, v, 'end')),
        linhaDoLimiar(t),
        linha(curva(prever, [0, 10], x, y), 'var(--serie-1)', { 'stroke-width': 3 }),
        alunos.map(({ horas, passou, p, acerto }) =>
          s(
            'circle',
            {
              cx: x(horas),
              cy: y(passou),
              r: 7,
              fill: acerto ? 'var(--ok)' : 'var(--erro)',
              stroke: 'var(--superficie)',
              'stroke-width': 2,
            },
            s(
              'title',
              {},
              `${horas} h · real: ${passou ? 'aprovado' : 'reprovado'} · P(aprovar) = ${formatar(p)}`,
            ),
          ),
        ),
        texto(585, 264, 'x: horas de estudo', 'end'),
      ),
    );
    texto2.replaceChildren(
      `z = ${formatar(w)}·x ${b >= 0 ? '+' : '−'} ${formatar(Math.abs(b), 1)} → P(aprovado) = σ(z). Acertos: `,
      el('b', null, `${acertos}/${alunos.length}`),
      ' · log-loss médio: ',
      el('b', null, formatar(perda, 3)),
      ' (menor = melhor). ',
      Number.isFinite(fronteira) ? `Fronteira de decisão: x = ${formatar(fronteira)} h.` : '',
      el('br'),
      'Mexa no ',
      el('b', null, 'w'),
      ': curva mais íngreme ou mais suave (e negativa, inverte!). Mexa no ',
      el('b', null, 'b'),
      ': a curva desliza para os lados. Verde = acerto, vermelho = erro.',
    );
  }
}

const linhaDoLimiar = (t: number, largura = 1) =>
  horizontal(y(t), [40, 585], {
    stroke: 'var(--serie-2)',
    'stroke-width': largura,
    'stroke-dasharray': '6 4',
  });

/**
 * Uma barra e um campo de número que andam juntos. O valor é o do campo, que também aceita o que passa dos
 * limites da barra; apagado, vale 0.
 */
function slider(rotulo: string, min: number, max: number, step: number, valor: number): Controle<number> {
  // Both inputs get the same limits, step and start, so they agree from the beginning.
  const atributos = { min, max, step, value: valor, 'aria-label': rotulo };
  const barra = el('input', { type: 'range', ...atributos });
  const campo = el('input', { type: 'number', ...atributos });
  // Assigning `value` from code fires no input event, so these two listeners do not call each
  // other in a loop.
  barra.addEventListener('input', () => {
    campo.value = barra.value;
  });
  // The browser keeps a range input within its limits, while the field keeps what was typed: 50 in
  // z moves the bar to 8, but the value read remains 50.
  campo.addEventListener('input', () => {
    barra.value = campo.value;
  });
  return {
    elemento: el('label', null, rotulo, el('span', { class: 'barra-e-campo' }, barra, campo)),
    get valor() {
      return Number(campo.value);
    },
    // Updates both inputs but notifies nobody; the caller redraws.
    definir(novo) {
      barra.value = campo.value = String(novo);
    },
  };
}
