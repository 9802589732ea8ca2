/*
 * Draws two panels side by side that test the same score surface under the same budget, one with
 * points on a grid and one with points drawn from a seed, and compares the best scores found. The
 * shaded backgrounds are built once at mount. Each slider change then runs one update that
 * recomputes the points, replaces the front layer of marks and circles, and rewrites the metrics
 * and text below. Scores, point lists and summaries come from the math module; the code here turns
 * them into SVG and sentences.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import {
  compararMetodos,
  desempenho,
  pontosAleatorios,
  pontosGrade,
  resumo,
  type Tentativa,
} from './math/hiperparametros';
import {
  conta,
  controles,
  deslizante,
  explicacao,
  grafico,
  metricas,
  paragrafo,
  texto,
  vertical,
} from './pecas';
import { s } from './svg';

/** O lado de cada quadro. */
const TAM = 250;
/** Em quantas casas por lado o fundo mostra a nota. */
const CELULAS = 25;
/** Onde começa cada quadro. */
const X_GRADE = 26;
/**
 * The right panel spans 360 to 610 of the 640 units of width and the left one 26 to 276, so they
 * don't overlap.
 */
const X_ALEATORIA = 360;

const f3 = (v: number | undefined) => formatar(v, 3);

/** O fundo de um quadro: quanto melhor a nota, mais forte a cor. */
function mapaDeNotas(x0: number): SVGElement {
  const lado = TAM / CELULAS;
  const indices = Array.from({ length: CELULAS }, (_, i) => i);
  // Each cell is scored at its centre: cell 0 uses 0.02 and cell 24 uses 0.98. The opacity
  // stretches scores from 0.6 to 1 over the range 0 to 1, so a score of 0.8 gives 0.500. Rows are
  // placed from the bottom up because SVG's y grows downwards.
  return s(
    'g',
    // Sem suavizar as bordas, não aparecem frestas entre as casas.
    { transform: `translate(${x0},30)`, fill: 'var(--serie-1)', 'shape-rendering': 'crispEdges' },
    indices.flatMap((i) =>
      indices.map((j) =>
        s('rect', {
          x: lado * i,
          y: TAM - lado * (j + 1),
          width: lado,
          height: lado,
          opacity: ((desempenho((i + 0.5) / CELULAS, (j + 0.5) / CELULAS) - 0.6) / 0.4).toFixed(3),
        }),
      ),
    ),
  );
}

export function montar(container: HTMLElement): Limpeza {
  const orcamento = deslizante({
    rotulo: 'Orçamento N (testes) = ',
    min: 4,
    max: 36,
    valor: 9,
    aoMudar: atualizar,
  });
  const semente = deslizante({
    rotulo: 'Semente do sorteio = ',
    min: 1,
    max: 30,
    valor: 1,
    aoMudar: atualizar,
  });
  // As 1.250 casas do fundo nunca mudam: só o que fica na frente delas é redesenhado.
  const frente = s('g');
  // The accessible label starts empty because it quotes the number of grid points, which atualizar
  // fills in. The front group comes last, so the points are painted over both backgrounds.
  const desenho = grafico(640, 322, '', mapaDeNotas(X_GRADE), mapaDeNotas(X_ALEATORIA), frente);
  const saida = el('div', null);

  container.append(
    el('h3', null, '🎯 Laboratório: grade contra busca aleatória'),
    paragrafo(
      'O fundo mostra a nota de validação para cada par de hiperparâmetros (cor mais forte = melhor). Só o eixo horizontal importa de verdade (pense no learning rate em escala log); o vertical quase não muda a nota. Os dois métodos têm o mesmo orçamento de N testes. As marcas sob cada quadro mostram os valores do eixo horizontal que cada um chegou a testar.',
    ),
    controles(orcamento.elemento, semente.elemento),
    el('div', { class: 'grafico', style: 'max-width: 640px' }, desenho),
    saida,
  );
  // This first call has to wait until the sliders, frente, desenho and saida exist, since
  // atualizar uses them all. The function itself is hoisted, which is why the sliders above can
  // already name it.
  atualizar();
  return () => {};

  function atualizar() {
    const n = orcamento.valor;
    const pontos = { grade: pontosGrade(n), aleatoria: pontosAleatorios(n, semente.valor) };
    const grade = resumo(pontos.grade);
    const aleatoria = resumo(pontos.aleatoria);
    // Receives the budget but not the seed on the slider: it sums up many seeds, to set the
    // general tendency beside the single draw shown in the panels.
    const geral = compararMetodos(n, 200);

    desenho.setAttribute(
      'aria-label',
      `Grade com ${grade.n} pontos e busca aleatória com ${n} pontos sobre a mesma superfície de desempenho, com as projeções nos eixos`,
    );
    frente.replaceChildren(
      quadro(X_GRADE, `Grade (${grade.n} testes)`, pontos.grade, grade.melhor),
      quadro(X_ALEATORIA, `Aleatória (${n} testes)`, pontos.aleatoria, aleatoria.melhor),
    );

    // The assertions rely on both lists having at least one point; the budget slider's minimum of
    // 4 keeps them from being asked for none.
    const [notaGrade, notaAleatoria] = [grade.melhor!.nota, aleatoria.melhor!.nota];
    // The explanation below prints k × k, so it counts on the grid having as many distinct values
    // on the vertical axis as on the horizontal one.
    const k = grade.distintosX;
    saida.replaceChildren(
      metricas(
        ['Grade: valores distintos de x', k],
        ['Aleatória: valores distintos de x', aleatoria.distintosX],
        ['Grade: melhor nota', f3(notaGrade)],
        ['Aleatória: melhor nota', f3(notaAleatoria)],
      ),
      conta(
        `grade: ${grade.n} pontos = ${k} × ${grade.distintosY} (só ${k} valores do eixo que importa)`,
        `aleatória: ${n} pontos, ${aleatoria.distintosX} valores do eixo que importa e ${aleatoria.distintosY} do outro`,
        `em ${geral.sementes} sementes: média da melhor nota aleatória = ${f3(geral.mediaAleatoria)}; grade = ${f3(geral.grade)}; a aleatória ganhou em ${geral.vitorias} de ${geral.sementes}`,
      ),
      explicacao(
        notaAleatoria > notaGrade
          ? 'Com esta semente a busca aleatória achou um ponto melhor'
          : 'Com esta semente a grade empatou ou ganhou',
        ` (${f3(Math.max(notaAleatoria, notaGrade))} contra ${f3(Math.min(notaAleatoria, notaGrade))}). `,
        grade.n < n
          ? `Como ${n} não é quadrado perfeito, a grade usa só ${grade.n} pontos (${k} × ${k}). `
          : '',
        `A grade repete os mesmos poucos valores do eixo que importa; a aleatória testa um valor novo a cada tentativa. De N = 16 a 24, a grade tem sorte e ganha em quase todas as sementes; nos outros N, perde na maioria.`,
      ),
    );
  }
}

/** Um quadro com os pontos testados e, embaixo dele, uma marca para cada valor do eixo que importa. */
function quadro(x0: number, titulo: string, pontos: Tentativa[], melhor: Tentativa | null): SVGElement {
  const cx = (p: Tentativa) => TAM * p.x;
  // Both coordinates run from 0 to 1, and y is flipped so that larger values sit higher: x = 0.2
  // and y = 0.8 land at (50, 50).
  const cy = (p: Tentativa) => TAM * (1 - p.y);
  // Later children cover earlier ones, so the ring of the best point comes after the dots and
  // surrounds its own, with radius 8.5 against 4.5. Marks with equal x fall on top of each other:
  // nine points in a 3 × 3 grid leave three visible marks. A null melhor creates no ring.
  return s(
    'g',
    { transform: `translate(${x0},30)` },
    texto(0, -12, titulo, 'start', { style: '--letra: 13px; fill: var(--texto); font-weight: 700' }),
    s('rect', { width: TAM, height: TAM, fill: 'none', stroke: 'var(--borda)', 'stroke-width': 1.5 }),
    pontos.map((p) => vertical(cx(p), [254, 266], { stroke: 'var(--serie-4)', 'stroke-width': 2 })),
    pontos.map((p) =>
      s('circle', {
        cx: cx(p),
        cy: cy(p),
        r: 4.5,
        fill: 'var(--superficie)',
        stroke: 'var(--serie-4)',
        'stroke-width': 2,
      }),
    ),
    melhor &&
      s('circle', {
        cx: cx(melhor),
        cy: cy(melhor),
        r: 8.5,
        fill: 'none',
        stroke: 'var(--ok)',
        'stroke-width': 2.5,
      }),
    texto(125, 282, 'hiperparâmetro que importa →', 'middle'),
  );
}
