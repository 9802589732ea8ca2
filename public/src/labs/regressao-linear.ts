/*
 * Draws a scatter plot whose points the user adds and removes, fits a least-squares line to them
 * and can compare it with a line set by hand. The array `pontos` is the state behind the chart:
 * `trocar` replaces it and calls `desenhar`, which refits, rebuilds the SVG and refills the panel.
 * Clicks come back through the rebuilt SVG, either on a point, which removes it, or on the
 * background, where `acrescentar` turns pixels into data coordinates.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { media } from './math/comum';
import { ajusteLinear } from './math/regressao';
import {
  aviso,
  botao,
  caixaDeMarcar,
  controles,
  deslizante,
  explicacao,
  formula,
  gradeX,
  gradeY,
  grafico,
  metricas,
  paragrafo,
  parteClicavel,
  redesenhar,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, pontoNoSvg, s } from './svg';

/** Horas de estudo e nota de onze alunos. */
const EXEMPLO = [
  [1, 3.2],
  [2, 4.1],
  [2.5, 4.8],
  [3, 5.5],
  [4, 6.1],
  [4.5, 6.0],
  [5, 7.2],
  [6, 7.4],
  [7, 8.6],
  [8, 8.9],
  [9, 9.6],
] as const;

/**
 * Builds new objects on each call; points are told apart by identity, not by their coordinates.
 */
const exemplo = () => EXEMPLO.map(([x, y]): { x: number; y: number } => ({ x, y }));

const x = escala(0, 10, 40, 585);
/**
 * The pixel range runs backwards because SVG y grows downwards: grade 0 sits at 345 and grade 10
 * at 15, so 5 falls at 180.
 */
const y = escala(0, 10, 345, 15);

export function montar(container: HTMLElement): Limpeza {
  let pontos = exemplo();

  const palpite = caixaDeMarcar({ rotulo: 'Tente você: ajuste a reta na mão', aoMudar: desenhar });
  const inclinacao = deslizante({
    rotulo: 'a (inclinação) = ',
    min: -3,
    max: 3,
    passo: 0.05,
    valor: 0.5,
    formato: (v) => formatar(v, 2),
    aoMudar: desenhar,
  });
  const intercepto = deslizante({
    rotulo: 'b (intercepto) = ',
    min: -5,
    max: 10,
    passo: 0.1,
    valor: 2,
    formato: (v) => formatar(v, 1),
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico' });
  const painel = el('div', null);

  // Changes to the points go through here with a new array, so the data and the drawing never
  // drift apart.
  const trocar = (novos: typeof pontos) => {
    pontos = novos;
    desenhar();
  };

  container.append(
    el('h3', null, '📈 Laboratório: regressão linear ao vivo'),
    paragrafo(
      'Clique no gráfico para adicionar um ponto e clique num ponto para removê-lo. A reta se ajusta na hora.',
    ),
    el(
      'div',
      { class: 'acoes' },
      botao('Limpar', () => trocar([])),
      botao('Exemplo (horas × nota)', () => trocar(exemplo())),
      botao('Adicionar um outlier', () => trocar([...pontos, { x: 9.5, y: 1 }])),
    ),
    desenho,
    controles(palpite.elemento, inclinacao.elemento, intercepto.elemento),
    painel,
  );
  // The first drawing waits until the controls and both containers exist, since `desenhar` reads
  // them.
  desenhar();
  return () => {};

  function desenhar() {
    const reta = ajusteLinear(pontos);
    const minha = { a: inclinacao.valor, b: intercepto.valor };

    // Two ends are enough for a straight line, so it is evaluated at x = 0 (giving b) and at x =
    // 10 (giving 10a + b).
    const retaInteira = ({ a, b }: { a: number; b: number }, atributos: Record<string, string | number>) =>
      s('line', { x1: x(0), y1: y(b), x2: x(10), y2: y(10 * a + b), 'stroke-width': 3, ...atributos });

    // Steep lines leave the 0 to 10 range: a = 3 and b = 10 give y = 40 at the right edge, so
    // residuals and lines are clipped to the plot area. The points stay outside the clipped group,
    // which keeps those on the border whole, and come last so that they are painted on top.
    const svg = grafico(
      600,
      380,
      'Regressão linear',
      s('clipPath', { id: 'area-rl' }, s('rect', { x: 40, y: 15, width: 545, height: 330 })),
      gradeX(x, marcas(0, 10, 10), [15, 345]),
      gradeY(y, marcas(0, 10, 10), [40, 585]),
      texto(585, 376, 'x: horas de estudo', 'end'),
      texto(44, 12, 'y: nota'),
      s(
        'g',
        { 'clip-path': 'url(#area-rl)' },
        reta &&
          pontos.map((p) =>
            vertical(x(p.x), [y(p.y), y(reta.a * p.x + reta.b)], {
              stroke: 'var(--erro)',
              'stroke-width': 1.5,
              opacity: 0.6,
            }),
          ),
        reta && retaInteira(reta, { stroke: 'var(--serie-1)' }),
        palpite.valor ? retaInteira(minha, { stroke: 'var(--serie-2)', 'stroke-dasharray': '8 5' }) : null,
      ),
      pontos.map((p, i) => {
        const lugar = `(${formatar(p.x, 1)}, ${formatar(p.y, 1)})`;
        // The filter compares object references, so of two points with equal coordinates only the
        // clicked one goes.
        return parteClicavel(
          `Remover o ponto ${lugar}`,
          () => trocar(pontos.filter((outro) => outro !== p)),
          s(
            'circle',
            { cx: x(p.x), cy: y(p.y), r: 7, fill: 'var(--serie-3)', 'data-i': i },
            s('title', {}, `${lugar}. Clique para remover`),
          ),
        );
      }),
    );
    svg.style.cursor = 'crosshair';
    // The SVG is new on each redraw, so the listener has to be attached again each time. Clicks on
    // circles bubble up to it too, and `acrescentar` recognises them by `data-i`.
    svg.addEventListener('click', acrescentar);
    redesenhar(desenho, svg);

    // Without a fit there are no coefficients to show, but the points above are already drawn, so
    // the user can go on adding.
    if (!reta) {
      painel.replaceChildren(aviso('Adicione pelo menos 2 pontos com x diferentes para ajustar a reta.'));
      return;
    }
    const { a, b, r2, mse } = reta;
    // The sign is written apart from the absolute value, so b = -1.5 reads as "− 1.5" and not "+
    // -1.5".
    painel.replaceChildren(
      formula(`ŷ = ${formatar(a, 2)}·x ${b >= 0 ? '+' : '−'} ${formatar(Math.abs(b), 2)}`),
      metricas(
        ['Pontos', pontos.length],
        ['Inclinação (a)', formatar(a, 2)],
        ['Intercepto (b)', formatar(b, 2)],
        ['R²', formatar(r2, 3)],
        ['MSE', formatar(mse, 3)],
        ['RMSE', formatar(Math.sqrt(mse), 3)],
      ),
      explicacao(
        `Interpretação: a cada 1 hora a mais de estudo, a nota prevista ${a < 0 ? 'cai' : 'sobe'} ${formatar(Math.abs(a), 2)} ponto(s). `,
        'As linhas vermelhas são os resíduos (erro de cada ponto). ',
        'A reta azul é a que minimiza a média dos resíduos ao quadrado (MSE).',
      ),
    );
    if (palpite.valor) painel.append(compararPalpite(minha, mse));
  }

  function compararPalpite({ a, b }: { a: number; b: number }, otimo: number) {
    // Mean squared error of the manual line over the same points, comparable with the `mse` of the
    // fit.
    const meu = media(pontos.map((p) => (p.y - (a * p.x + b)) ** 2));
    const placar = `Seu palpite (laranja): MSE = ${formatar(meu, 3)} × ótimo = ${formatar(otimo, 3)}. `;
    // Up to 5% above the optimum counts as a win: an optimum of 0.200 accepts up to 0.210. If the
    // optimum is 0, the guess must have no error at all.
    return meu <= 1.05 * otimo
      ? explicacao(placar, '🎉 Quase perfeito!')
      : aviso(placar, 'Ajuste os sliders para chegar mais perto.');
  }

  function acrescentar(evento: MouseEvent) {
    // O clique num ponto é para removê-lo.
    if ((evento.target as Element).closest('[data-i]')) return;
    const clique = pontoNoSvg(evento.currentTarget as SVGSVGElement, evento);
    const novo = { x: x.inversa(clique.x), y: y.inversa(clique.y) };
    // Clicks on the margins map to values outside the axes and are dropped: a click at pixel 20
    // gives x = (20 − 40) / 54.5 ≈ −0.37.
    if (Math.min(novo.x, novo.y) < 0 || Math.max(novo.x, novo.y) > 10) return;
    trocar([...pontos, novo]);
  }
}
