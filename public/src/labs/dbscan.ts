/*
 * Runs DBSCAN on two interleaved moons plus scattered points and explains the outcome in words.
 * gerar builds the data from a seed, and montar keeps the current seed and points, which the
 * button replaces while the sliders and the checkbox leave them alone. desenhar clusters those
 * points again, then draws them and counts the types. grupoDaLua and explicar judge the labels by
 * position, so they depend on the order in which gerar lays out the points.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { dbscan } from './math/agrupamento';
import { maisFrequentes } from './math/comum';
import { criarRng } from './math/sorteio';
import { COR_RUIDO, CORES_CLUSTER, type Ponto } from './nuvens';
import {
  botao,
  caixaDeMarcar,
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
 * Points per moon. Besides sizing the data, it tells grupoDaLua and explicar where the moon points
 * end: indexes 0 to 89 are moons and 90 to 97 are scattered.
 */
const POR_LUA = 45;

/** Duas luas que se encaixam e oito pontos soltos. */
function gerar(semente: number): Ponto[] {
  // The points come from this generator alone, so a redraw with the same seed and the same order
  // of calls can reproduce them. Adding or moving a call to rng changes the points drawn after it.
  const rng = criarRng(semente);
  const tremor = () => 0.7 * (rng() - 0.5);
  // A single angle t, from 0 to π, yields one point of each moon. At i = 22, t is π/2 and, before
  // the jitter, the pair is (3, 7.2) and (5.6, 2.8): the first arc bulges upwards, the second
  // downwards. Flattening these pairs puts the first moon on even indexes and the second on odd
  // ones.
  const luas = Array.from({ length: POR_LUA }, (_, i): Ponto[] => {
    const t = (Math.PI * i) / (POR_LUA - 1);
    return [
      [3 + 2.6 * Math.cos(t) + tremor(), 4.6 + 2.6 * Math.sin(t) + tremor()],
      [5.6 - 2.6 * Math.cos(t) + tremor(), 5.4 - 2.6 * Math.sin(t) + tremor()],
    ];
  });
  const soltos = Array.from({ length: 8 }, (): Ponto => [0.5 + 9 * rng(), 0.5 + 9 * rng()]);
  // Jitter can carry the left end of the first moon close to the border: 3 − 2.6 − 0.35 = 0.05 is
  // pulled back to 0.2.
  const noQuadro = (v: number) => Math.min(9.8, Math.max(0.2, v));
  return [...luas.flat(), ...soltos].map(([x, y]) => [noQuadro(x), noQuadro(y)]);
}

export function montar(container: HTMLElement): Limpeza {
  let semente = 2;
  let pontos = gerar(semente);

  const eps = deslizante({
    rotulo: 'eps = ',
    min: 0.2,
    max: 2.5,
    passo: 0.05,
    valor: 0.75,
    formato: formatar,
    aoMudar: desenhar,
  });
  const minPts = deslizante({ rotulo: 'minPts = ', min: 2, max: 12, valor: 4, aoMudar: desenhar });
  const raios = caixaDeMarcar({ rotulo: 'Mostrar o raio eps dos núcleos', aoMudar: desenhar });
  const desenho = el('div', { class: 'grafico quadrado' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🫧 Laboratório: DBSCAN, grupos por densidade'),
    paragrafo(
      'Um ponto é núcleo se tiver ao menos minPts pontos (contando ele) a até eps de distância. Núcleos vizinhos formam um grupo. Borda é quem está perto de um núcleo sem ser núcleo. Ruído é quem não está perto de nenhum.',
    ),
    controles(
      eps.elemento,
      minPts.elemento,
      raios.elemento,
      botao(
        'Novos dados',
        () => {
          semente += 1;
          // The points are replaced before drawing, since desenhar reads this shared variable.
          pontos = gerar(semente);
          desenhar();
        },
        'botao discreto',
      ),
    ),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // rotulos and tipos run parallel to pontos, and a negative label means the point belongs to no
    // group.
    const { rotulos, tipos } = dbscan(pontos, eps.valor, minPts.valor);
    const { x, y, grade, recortar } = quadro();
    const marcados = pontos.map(([px, py], i) => {
      const rotulo = rotulos[i]!;
      // The remainder reuses colours when there are more groups than palette entries. Noise is
      // handled first because a negative index would find no colour.
      const cor = rotulo < 0 ? COR_RUIDO : CORES_CLUSTER[rotulo % CORES_CLUSTER.length]!;
      return { cx: x(px), cy: y(py), tipo: tipos[i]!, cor };
    });

    // SVG paints in order, so the translucent eps circles come before the points and stay behind
    // them.
    desenho.replaceChildren(
      grafico(
        LADO_DO_QUADRO,
        LADO_DO_QUADRO,
        'DBSCAN',
        grade,
        raios.valor
          ? recortar(
              'area-dbscan',
              marcados
                .filter(({ tipo }) => tipo === 'nucleo')
                .map(({ cx, cy, cor }) =>
                  s('circle', {
                    cx,
                    cy,
                    r: x(eps.valor) - x(0),
                    fill: cor,
                    opacity: 0.08,
                  }),
                ),
            )
          : null,
        marcados.map(({ cx, cy, tipo, cor }) => {
          if (tipo === 'ruido') {
            const d = `M${cx - 5},${cy - 5}l10,10M${cx + 5},${cy - 5}l-10,10`;
            return s('path', { d, stroke: cor, 'stroke-width': 2.5 });
          }
          return tipo === 'nucleo'
            ? s('circle', { cx, cy, r: 7, fill: cor, stroke: cor })
            : s('circle', { cx, cy, r: 5, fill: 'var(--superficie)', stroke: cor, 'stroke-width': 2.5 });
        }),
      ),
    );

    // Noise is filtered out before counting distinct labels; otherwise it would count as one more
    // group.
    const grupos = new Set(rotulos.filter((rotulo) => rotulo >= 0)).size;
    const quantos = (tipo: (typeof tipos)[number]) => tipos.filter((t) => t === tipo).length;
    painel.replaceChildren(
      metricas(
        ['Grupos', grupos],
        ['Núcleo (●)', quantos('nucleo')],
        ['Borda (○)', quantos('borda')],
        ['Ruído (✕)', quantos('ruido')],
      ),
      explicacao(explicar(rotulos, grupos)),
    );
  }
}

/** O grupo que ficou com quase toda uma lua; nenhum, se ela se partiu ou virou ruído. */
function grupoDaLua(rotulos: readonly number[], lua: 0 | 1): number | null {
  // Os pontos das luas vêm primeiro, um de cada por vez.
  const daLua = rotulos.filter((_, i) => i < 2 * POR_LUA && i % 2 === lua);
  // The most frequent label may be the noise label, so the next line also checks its sign.
  const { valores, vezes } = maisFrequentes(daLua);
  // At least 0.8 × 45 = 36 points of the moon must share a label. With 35 the moon counts as
  // broken and the result is null.
  return valores[0]! >= 0 && vezes >= 0.8 * POR_LUA ? valores[0]! : null;
}

/**
 * The order of the tests matters: each later message relies on the earlier cases having been ruled
 * out, from no groups, through broken or merged moons, to a loose piece.
 */
function explicar(rotulos: readonly number[], grupos: number): string {
  if (grupos === 0) {
    return 'Nenhum grupo: com esse eps, ninguém tem minPts vizinhos. Aumente o eps ou diminua o minPts.';
  }
  const [cima, baixo] = [grupoDaLua(rotulos, 0), grupoDaLua(rotulos, 1)];
  if (cima === null || baixo === null) {
    return `${grupos} ${grupos === 1 ? 'grupo' : 'grupos'}. Eps pequeno demais quebra as luas em pedaços e manda muitos pontos para o ruído. Dica prática: escolha o eps olhando o "joelho" do gráfico de distâncias até o k-ésimo vizinho.`;
  }
  if (cima === baixo) {
    return `${grupos === 1 ? 'Um grupo só: o' : 'O'} eps está tão grande que as duas luas se tocam. Diminua o eps (ou aumente o minPts).`;
  }
  const dasLuas = rotulos.slice(0, 2 * POR_LUA);
  // Noise within a moon is tolerated here; what triggers this message is a third group that
  // contains moon points.
  if (dasLuas.some((rotulo) => rotulo >= 0 && rotulo !== cima && rotulo !== baixo)) {
    return `${grupos} grupos: as luas ficaram quase inteiras, mas um pedaço delas se soltou. O eps está um pouco pequeno: aumente-o até o pedaço voltar.`;
  }
  // No moon point is in a third group by now, so any group beyond two consists of scattered
  // points.
  const soltos = grupos === 2 ? 'quem fica isolado vira ruído' : 'pontos soltos vizinhos formaram outro';
  return `As duas luas viraram dois grupos, e ${soltos}. O K-Means não consegue isso: ele cortaria as luas com uma reta.`;
}
