/*
 * Runs K-Means in half steps, so that assigning the points and moving the centroids can be seen
 * separately. The algorithm's state is a round object from which avancar makes a new one, and
 * mostrar is the one place that stores the current round and redraws the chart, buttons and
 * numbers from it. One button advances a half step and another repeats until convergence; a change
 * of k, start or data begins again from seeded centroids.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { atribuir, atualizarCentroides, inercia } from './math/agrupamento';
import { criarRng } from './math/sorteio';
import { CORES_CLUSTER, gerarNuvens, type Ponto } from './nuvens';
import {
  botao,
  controles,
  deslizante,
  explicacao,
  grafico,
  LADO_DO_QUADRO,
  metricas,
  paragrafo,
  quadro,
} from './pecas';
import { s } from './svg';

/**
 * The data come from these four centres whatever k is. The last two are the closest pair, about
 * 3.3 apart.
 */
const CENTROS: Ponto[] = [
  [2.5, 7.5],
  [7.5, 7.5],
  [5, 2.5],
  [8.2, 3.2],
];

interface Rodada {
  centroides: number[][];
  /** O grupo de cada ponto; nenhum antes da primeira atribuição. */
  rotulos: number[] | null;
  /**
   * The half step still to be done, which the button's text follows. The two alternate, beginning
   * with atribuir.
   */
  proximo: 'atribuir' | 'atualizar';
  /** A inércia depois de cada atribuição. */
  historico: number[];
  /**
   * True when an assignment repeats the previous labels exactly.
   */
  convergiu: boolean;
}

/** Os centroides começam em k pontos diferentes, sorteados. */
function comecar(pontos: Ponto[], k: number, semente: number): Rodada {
  const rng = criarRng(semente);
  const sorteados = new Set<number>();
  // The set ignores repeated indices, so the loop goes on until it holds k different ones. It
  // needs at least k points, or it would never end.
  while (sorteados.size < k) sorteados.add(Math.floor(rng() * pontos.length));
  return {
    centroides: [...sorteados].map((i) => [...pontos[i]!]),
    rotulos: null,
    proximo: 'atribuir',
    historico: [],
    convergiu: false,
  };
}

/** Meio passo do algoritmo: ou os pontos escolhem o centroide, ou os centroides vão para o meio dos pontos. */
function avancar(rodada: Rodada, pontos: Ponto[]): Rodada {
  const { centroides, rotulos, proximo, historico } = rodada;
  // The labels are kept while the centroids move, so until the next assignment a point may belong
  // to a centroid that is no longer its nearest. No inertia is recorded in this half step.
  if (proximo === 'atualizar' && rotulos) {
    return {
      ...rodada,
      centroides: atualizarCentroides(pontos, rotulos, centroides.length, centroides),
      proximo: 'atribuir',
    };
  }
  // Inertia is measured with the new labels and the centroids they were chosen from. On the first
  // assignment rotulos is null, so convergiu becomes false; convergence takes at least two
  // assignments.
  const novos = atribuir(pontos, centroides);
  return {
    centroides,
    rotulos: novos,
    proximo: 'atualizar',
    historico: [...historico, inercia(pontos, novos, centroides)],
    convergiu: rotulos?.every((r, i) => r === novos[i]) ?? false,
  };
}

export function montar(container: HTMLElement): Limpeza {
  let semente = 3;
  let inicio = 1;
  let pontos = gerarNuvens(semente, CENTROS, 18, 0.9);
  // Has no value until reiniciar, at the end of mounting, makes mostrar store the first round. The
  // button handlers read it after that.
  let rodada: Rodada;

  const k = deslizante({ rotulo: 'k = ', min: 2, max: 6, valor: 4, aoMudar: reiniciar });
  const passo = botao('', () => mostrar(avancar(rodada, pontos)), 'botao primario');
  const rodar = botao('⏩ Rodar até convergir', () => {
    let r = rodada;
    // The cap of 200 half steps, or 100 full rounds, bounds the loop. It works on a local
    // variable, so the intermediate rounds aren't drawn.
    for (let i = 0; i < 200 && !r.convergiu; i++) r = avancar(r, pontos);
    mostrar(r);
  });
  const desenho = el('div', { class: 'grafico quadrado' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🎯 Laboratório: o K-Means passo a passo'),
    paragrafo(
      'Os centroides (✚) começam em pontos sorteados. Cada passo alterna: (1) cada ponto vai para o centroide mais próximo; (2) cada centroide vai para a média dos seus pontos. Quando nada muda, convergiu.',
    ),
    controles(
      k.elemento,
      passo,
      rodar,
      botao('🎲 Outro início', () => {
        inicio += 1;
        reiniciar();
      }),
      botao(
        'Novos dados',
        () => {
          semente += 1;
          // The new points have to exist before reiniciar, which picks the starting centroids
          // among them.
          pontos = gerarNuvens(semente, CENTROS, 18, 0.9);
          reiniciar();
        },
        'botao discreto',
      ),
    ),
    desenho,
    painel,
  );
  reiniciar();
  return () => {};

  function reiniciar() {
    // Both counters enter the seed, so a start can be reproduced: data 3 with start 1 gives 3001,
    // and the next start 3002.
    mostrar(comecar(pontos, k.valor, 1000 * semente + inicio));
  }

  function mostrar(nova: Rodada) {
    rodada = nova;
    const { centroides, rotulos, proximo, historico, convergiu } = rodada;
    const { x, y, grade } = quadro();
    // Points are grey until the first assignment; after that the group's index picks the same
    // colour as its cross.
    const cor = (i: number) => (rotulos ? CORES_CLUSTER[rotulos[i]!] : 'var(--texto-sec)');

    desenho.replaceChildren(
      grafico(
        LADO_DO_QUADRO,
        LADO_DO_QUADRO,
        'K-Means',
        grade,
        rotulos &&
          pontos.map(([px, py], i) => {
            // The current centroid is used, so after a move the lines stretch to the new position
            // while the groups are still the old ones.
            const [cx, cy] = centroides[rotulos[i]!] as Ponto;
            return s('line', { x1: x(px), y1: y(py), x2: x(cx), y2: y(cy), stroke: cor(i), opacity: 0.25 });
          }),
        pontos.map(([px, py], i) =>
          s('circle', {
            cx: x(px),
            cy: y(py),
            r: 7,
            fill: cor(i),
            stroke: 'var(--superficie)',
            'stroke-width': 1.5,
          }),
        ),
        (centroides as Ponto[]).map(([cx, cy], c) => cruz(x(cx), y(cy), CORES_CLUSTER[c]!)),
      ),
    );

    // Both buttons stay off after convergence until a restart brings a round with convergiu false.
    passo.disabled = rodar.disabled = convergiu;
    passo.textContent = convergiu
      ? '✔ Convergiu'
      : proximo === 'atribuir'
        ? '▶ Passo: atribuir pontos'
        : '▶ Passo: mover centroides';

    // The iterations are counted as assignments, including the last one, which changed nothing.
    // Before the first, the history is empty and formatar receives undefined.
    painel.replaceChildren(
      metricas(['Iterações', historico.length], ['Inércia', formatar(historico.at(-1), 1)]),
      historico.length > 1
        ? paragrafo(`Inércia a cada atribuição: ${historico.map((v) => formatar(v, 1)).join(' → ')}`)
        : '',
      explicacao(
        convergiu
          ? 'Convergiu: nenhum ponto trocou de grupo. A inércia nunca sobe de um passo para o outro. Clique em "Outro início" algumas vezes e compare a inércia. Quando ela fica bem maior (com k = 4, são dois centroides dividindo uma nuvem), é um mínimo local ruim. Por isso o sklearn usa k-means++ e pode rodar várias vezes (n_init), ficando com a menor inércia.'
          : 'Inércia = soma das distâncias ao quadrado de cada ponto até o seu centroide. O K-Means tenta deixá-la a menor possível para o k escolhido.',
      ),
    );
  }
}

/** O centroide: uma cruz colorida com contorno, para se ver sobre qualquer ponto. */
function cruz(cx: number, cy: number, cor: string) {
  // Both strokes share this path, 24 units each way and centred on the centroid. The wide one goes
  // first, so the coloured one leaves 2 units of outline on each side.
  const d = `M${cx - 12},${cy}h24M${cx},${cy - 12}v24`;
  return [
    s('path', { d, stroke: 'var(--texto)', 'stroke-width': 8, 'stroke-linecap': 'round' }),
    s('path', { d, stroke: cor, 'stroke-width': 4, 'stroke-linecap': 'round' }),
  ];
}
