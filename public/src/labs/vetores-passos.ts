/*
 * Lets the user drag three plane vectors and redoes, with the numbers on screen, the cosine and
 * distance between q and each of the other two. The raw vectors are the main state; normalized
 * copies are derived at each drawing, so unticking the box brings the originals back. Pointer and
 * arrow-key moves are snapped to a grid, replace the state and trigger a full redraw. That redraw
 * computes the steps once for the arrows and the cards, rebuilds the axes, and asks for a verdict
 * on which vector is closer.
 */
import type { Limpeza } from '../tipos';
import { el, type Filho, formatar } from '../ui/dom';
import type { Vetor } from './math/comum';
import { normalizar, type PassosComparacao, passosComparacao } from './math/llm';
import {
  botao,
  caixaDeMarcar,
  controles,
  corDeLetra,
  grafico,
  horizontal,
  linha,
  moverComSetas,
  operando,
  paragrafo,
  redesenhar,
  texto,
  vertical,
} from './pecas';
import { type Escala, escala, marcas, pontoNoSvg, s } from './svg';

type Nome = 'q' | 'A' | 'B';

type Vetores = Record<Nome, Vetor>;

/** O exemplo resolvido do artigo de embeddings. */
export const EXEMPLO: Vetores = { q: [3, 4], A: [6, 8], B: [4, 3] };

/**
 * The order matters for the labels: the first ones written get the best places.
 */
const NOMES: readonly Nome[] = ['q', 'A', 'B'];

const CORES: Record<Nome, string> = { q: 'var(--serie-2)', A: 'var(--serie-1)', B: 'var(--serie-3)' };

/**
 * Um número como se escreve numa conta: até duas casas, sem zeros à direita.
 *
 * @example
 * num(-2.5); // "−2,5"
 */
export function num(n: number): string {
  // Somar zero desfaz o −0.
  return String(Math.round(n * 100) / 100 + 0)
    .replace('-', '−')
    .replace('.', ',');
}

/** O mesmo número no meio de uma conta: o negativo vai entre parênteses, como em 3·(−2). */
export const termo = (n: number): string => operando(num(n));

/** As parcelas de uma soma; a negativa entra subtraindo. */
const somaEscrita = ([primeira, ...outras]: number[]) =>
  num(primeira!) + outras.map((n) => (n < 0 ? ` − ${num(-n)}` : ` + ${num(n)}`)).join('');

/**
 * Coordinates are separated by semicolons because the comma is already the decimal mark.
 */
const vetorEscrito = (v: Vetor) => `(${v.map(num).join('; ')})`;

const cos3 = (cosseno: number) => formatar(cosseno, 3);

/** Quem está mais perto de q por cada critério, e por que os dois podem discordar. */
export function veredito(
  q: Vetor,
  A: Vetor,
  B: Vetor,
  normalizado: boolean,
): { tipo: 'explicacao' | 'aviso'; texto: string } {
  // With the starting example, A has cosine 1 and distance 5, while B has cosine 24/25 = 0.96 and
  // distance √2, about 1.41. A wins by angle and B by distance, so the result is a warning.
  const [a, b] = [passosComparacao(q, A), passosComparacao(q, B)];
  /** O vencedor, com a sua medida e a do outro; ninguém no empate. */
  const comparar = (medidaA: number, medidaB: number, ganhaA: boolean) =>
    Math.abs(medidaA - medidaB) < 1e-9
      ? null
      : ganhaA
        ? { nome: 'A', dele: medidaA, doOutro: medidaB }
        : { nome: 'B', dele: medidaB, doOutro: medidaA };
  // The larger cosine wins, but the smaller distance does, so the caller states who wins.
  // Differences under 1e-9 count as a tie; otherwise floating-point noise could pick a winner
  // between parallel vectors.
  const angulo = comparar(a.cosseno, b.cosseno, a.cosseno > b.cosseno);
  const distancia = comparar(a.distancia, b.distancia, a.distancia < b.distancia);

  const placar = [
    angulo
      ? `Pelo cosseno, ${angulo.nome} ganha (${cos3(angulo.dele)} contra ${cos3(angulo.doOutro)}).`
      : 'Pelo cosseno, empate: A e B fazem o mesmo ângulo com q.',
    distancia
      ? `Pela distância, ${distancia.nome} ganha (${num(distancia.dele)} contra ${num(distancia.doOutro)}).`
      : 'Pela distância, empate: as pontas de A e B estão à mesma distância da ponta de q.',
  ].join(' ');

  // Both criteria need a winner before they can disagree; a tie in just one of them is explained
  // further down.
  if (angulo && distancia && angulo.nome !== distancia.nome) {
    // These sizes let the reader check the formula in the message. For A in the starting example,
    // (5 − 10)² + 2·5·10·(1 − 1) = 25, and the distance is 5.
    const tamanhos = `‖q‖ = ${num(a.normaQ)}, ‖A‖ = ${num(a.normaV)} e ‖B‖ = ${num(b.normaV)}`;
    return {
      tipo: 'aviso',
      texto: `${placar} Os dois discordam porque a distância mistura ângulo e tamanho: d² = (‖q‖ − ‖v‖)² + 2·‖q‖·‖v‖·(1 − cos). Aqui, ${tamanhos}. Marque "Normalizar" para deixar todas as flechas com tamanho 1 e ver os dois concordarem.`,
    };
  }
  return { tipo: 'explicacao', texto: `${placar} ${porque()}` };

  function porque(): string {
    // The double tie must be tested first, since each of the next two tests would also accept it
    // and give an explanation for a single tie.
    if (!angulo && !distancia) {
      return normalizado
        ? 'Desmarque "Normalizar" para poder arrastar as flechas e desempatar.'
        : 'Arraste A ou B para desempatar.';
    }
    if (!angulo) {
      return 'Mesmo ângulo com q, tamanhos diferentes: o cosseno não vê diferença nenhuma, a distância vê.';
    }
    if (!distancia) {
      return 'As pontas estão à mesma distância, mas os ângulos são diferentes: só o cosseno separa os dois.';
    }
    if (normalizado) {
      // Rounding can leave the cosine slightly above 1, which would put a negative number under
      // the root and show NaN. A cosine of 0.96 gives √0.08, about 0.28.
      const d = Math.sqrt(Math.max(0, 2 - 2 * a.cosseno));
      return `Com todas as flechas de tamanho 1, a distância passa a depender só do ângulo: d = √(2 − 2·cos). Confira com A: √(2 − 2·${cos3(a.cosseno)}) = ${num(d)}.`;
    }
    return `Aqui os dois concordam. Estique ou encurte ${angulo.nome} na mesma direção: o cosseno fica igual, e a distância pode mudar de opinião.`;
  }
}

// ---------------------------------------------------------------- a tela

const LADO = 380;

export function montar(container: HTMLElement): Limpeza {
  let vetores = EXEMPLO;
  // Assigned by the first drawing, before any pointer event can arrive. The handlers use it to
  // turn screen positions back into coordinates, so it must match what is currently drawn.
  let eixos: Eixos;
  // The vector being dragged, or null when there is no drag; pointer moves are ignored while it is
  // null.
  let arrastado: Nome | null = null;

  const normalizados = caixaDeMarcar({
    rotulo: 'Normalizar (deixar toda flecha com tamanho 1)',
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  // O desenho fica e só os filhos mudam: trocá-lo por outro soltaria a ponta no meio do arraste.
  const svg = grafico(LADO, LADO, 'Vetores q, A e B saindo da origem');
  // The image role presents its content as one picture. As a group, the draggable tips inside can
  // be reached one by one by assistive technology.
  svg.setAttribute('role', 'group');
  // Listens on the svg and not on the tips, because every redraw replaces the tips while the svg
  // stays.
  svg.addEventListener('pointerdown', (evento) => {
    const alca = (evento.target as Element).closest<SVGElement>('[data-vetor]');
    if (!alca) return;
    arrastado = alca.dataset.vetor as Nome;
    // Keeps the moves coming to the svg even when the pointer leaves it, so the drag does not
    // stall at the edge.
    svg.setPointerCapture(evento.pointerId);
    evento.preventDefault();
  });
  svg.addEventListener('pointermove', (evento) => {
    if (!arrastado) return;
    const { x, y } = pontoNoSvg(svg, evento);
    levar(arrastado, eixos.x.inversa(x), eixos.y.inversa(y));
  });
  // A cancelled pointer, as when the browser takes over the gesture, must end the drag too;
  // otherwise the tip would keep following later moves.
  for (const fim of ['pointerup', 'pointercancel']) {
    svg.addEventListener(fim, () => {
      arrastado = null;
    });
  }
  const painel = el('div', null);

  container.append(
    el('h3', null, '📐 Laboratório: cosseno e distância, conta por conta'),
    paragrafo(
      'Cada vetor é uma flecha que sai do ponto (0, 0). Arraste a ponta de q, A ou B. O arco mostra o ângulo, que é o que o cosseno mede. A linha tracejada liga as pontas, que é o que a distância mede. Embaixo, cada conta é refeita com os números da tela.',
    ),
    controles(
      botao('Voltar ao exemplo do texto', () => mudar(EXEMPLO)),
      normalizados.elemento,
    ),
    el('div', { class: 'grafico', style: 'max-width: 520px' }, svg),
    painel,
  );
  desenhar();
  return () => {};

  // Every change of vectors passes through here, so state and drawing stay together. A new object
  // is stored instead of editing the old one, which keeps EXEMPLO intact for the reset button.
  function mudar(novos: Vetores) {
    vetores = novos;
    desenhar();
  }

  /** Leva a ponta de um vetor ao lugar mais próximo na grade de meio em meio; um vetor nulo não tem ponta. */
  function levar(nome: Nome, x: number, y: number) {
    // Doubling, rounding and halving snaps to steps of 0.5: 3.3 becomes 6.6, then 7, then 3.5. The
    // limits −1 and 9 keep the tip half a unit inside the visible range.
    const naGrade = (v: number) => Math.min(9, Math.max(-1, Math.round(2 * v) / 2));
    const [vx, vy] = [naGrade(x), naGrade(y)];
    const [antesX, antesY] = vetores[nome];
    const nulo = vx === 0 && vy === 0;
    // A zero vector is refused because it has no direction to normalize or measure, so the tip
    // stays where it was. An unchanged position is skipped too, since many pointer moves fall on
    // the same grid point.
    if (nulo || (vx === antesX && vy === antesY)) return;
    mudar({ ...vetores, [nome]: [vx, vy] });
  }

  function desenhar() {
    const normalizado = normalizados.valor;
    const { q, A, B } = vetores;
    // The normalized vectors live only in this drawing. Division by zero is not a concern here:
    // the example has no zero vector and levar never stores one.
    const emUso = normalizado ? { q: normalizar(q), A: normalizar(A), B: normalizar(B) } : vetores;
    const passos = { A: passosComparacao(emUso.q, emUso.A), B: passosComparacao(emUso.q, emUso.B) };

    const [min, max] = normalizado ? [-1.25, 1.25] : [-1.5, 9.5];
    // The vertical range is reversed because y grows downwards on screen. Both axes map the same
    // interval to 340 units, which keeps angles true and the unit circle round.
    eixos = { min, max, x: escala(min, max, 20, 360), y: escala(min, max, 360, 20) };
    // With normalized vectors levar is not passed on, so no handles are drawn and no drag can
    // begin.
    redesenhar(svg, ...desenharVetores(emUso, passos, eixos, normalizado ? null : levar));

    const { tipo, texto: frase } = veredito(emUso.q, emUso.A, emUso.B, normalizado);
    painel.replaceChildren(
      ...(normalizado ? [cartaoNormalizacao(vetores)] : []),
      el(
        'div',
        { class: 'pros-contras' },
        cartaoComparacao('A', emUso.q, emUso.A, passos.A),
        cartaoComparacao('B', emUso.q, emUso.B, passos.B),
      ),
      el('div', { class: tipo }, frase),
    );
  }
}

// ---------------------------------------------------------------- o desenho

interface Eixos {
  min: number;
  max: number;
  x: Escala;
  y: Escala;
}

/** A distância dos arcos à origem: um por dentro do outro. */
const RAIOS = { A: 30, B: 52 };

/** A direção de q e a volta mais curta dela até v, em radianos. */
function abertura(q: Vetor, v: Vetor): { inicio: number; giro: number } {
  const inicio = Math.atan2(q[1]!, q[0]!);
  // The difference of two directions can go beyond half a turn, so the last step adds or removes a
  // full one. With q at 170° and v at −170°, the difference of −340° becomes +20°. The result is
  // above −π and at most π.
  const giro = Math.atan2(v[1]!, v[0]!) - inicio;
  const volta = 2 * Math.PI;
  return { inicio, giro: giro > Math.PI ? giro - volta : giro <= -Math.PI ? giro + volta : giro };
}

function desenharVetores(
  vetores: Vetores,
  passos: Record<'A' | 'B', PassosComparacao>,
  eixos: Eixos,
  /** Nulo quando os vetores têm tamanho 1 e não se arrastam. */
  levar: ((nome: Nome, x: number, y: number) => void) | null,
): SVGElement[] {
  const { x, y } = eixos;
  const ponta = (nome: Nome) => [x(vetores[nome][0]!), y(vetores[nome][1]!)] as const;
  // The sine is subtracted because screen y grows downwards while the angles grow anticlockwise.
  const noArco = (angulo: number, raio: number) =>
    [x(0) + raio * Math.cos(angulo), y(0) - raio * Math.sin(angulo)] as const;

  const documentos = ['A', 'B'] as const;
  // Below one degree the arc would be too small to see, so neither it nor its label is drawn. A
  // null angle, from a vector without direction, counts as 0 and is left out as well.
  const comArco = documentos.filter((nome) => (passos[nome].angulo ?? 0) >= 1);
  // When the two tips coincide there is no segment to draw, and its label would only cover the
  // others.
  const separados = documentos.filter((nome) => passos[nome].distancia >= 1e-9);

  const valores = valoresDaGrade(eixos);
  const rotular = rotuladora(eixos, valores);
  // Quem é rotulado primeiro fica no melhor lugar.
  const rotulos = [
    ...NOMES.map((nome) => {
      // Vector names come before distances and angles, so they are the least likely to be pushed
      // away from their tips.
      const [px, py] = ponta(nome);
      return rotular(px + 10, py - 8, `${nome} ${vetorEscrito(vetores[nome])}`, nome, 13);
    }),
    ...separados.map((nome) => {
      const [[x1, y1], [x2, y2]] = [ponta('q'), ponta(nome)];
      return rotular((x1 + x2) / 2 + 8, (y1 + y2) / 2 - 6, `d = ${num(passos[nome].distancia)}`, nome);
    }),
    ...comArco.map((nome) => {
      const { inicio, giro } = abertura(vetores.q, vetores[nome]);
      // The angle label sits at the middle of the opening, 14 units outside its arc.
      const [px, py] = noArco(inicio + giro / 2, RAIOS[nome] + 14);
      return rotular(px - 18, py + 4, `${num(passos[nome].angulo!)}°`, nome);
    }),
  ];

  // Later elements are painted over earlier ones, so the order is grid, arcs, dashed lines, arrows
  // and then labels. The labels are placed before this list is built but painted last.
  return [
    s(
      'defs',
      {},
      NOMES.map((nome) =>
        s(
          'marker',
          {
            id: `seta-vp-${nome}`,
            viewBox: '0 0 10 10',
            refX: 9,
            refY: 5,
            markerWidth: 7,
            markerHeight: 7,
            orient: 'auto-start-reverse',
          },
          s('path', { d: 'M0,0L10,5L0,10Z', fill: CORES[nome] }),
        ),
      ),
    ),
    ...desenharGrade(eixos, valores),
    ...(levar ? [] : [circuloUnitario(eixos)]),
    ...comArco.map((nome) => {
      const { inicio, giro } = abertura(vetores.q, vetores[nome]);
      const raio = RAIOS[nome];
      // Inside the template, the points turn into "x,y" text. The large-arc flag stays 0 because
      // the opening never exceeds half a turn. A positive opening is anticlockwise on screen,
      // which in SVG is sweep flag 0.
      return s('path', {
        d: `M${noArco(inicio, raio)}A${raio},${raio},0,0,${giro > 0 ? 0 : 1},${noArco(inicio + giro, raio)}`,
        fill: 'none',
        stroke: CORES[nome],
        'stroke-width': 2,
      });
    }),
    ...separados.map((nome) =>
      linha([ponta('q'), ponta(nome)], CORES[nome], { 'stroke-width': 1.5, 'stroke-dasharray': '6 4' }),
    ),
    // A consulta vem por último, por cima das outras.
    ...(['A', 'B', 'q'] as const).flatMap((nome) => {
      const seta = linha([[x(0), y(0)], ponta(nome)], CORES[nome], {
        'stroke-width': nome === 'q' ? 3.5 : 3,
        'marker-end': `url(#seta-vp-${nome})`,
      });
      // The move is halved, so a step of 1 from the keys shifts the tip by 0.5, exactly one grid
      // position. A smaller step could be rounded back to where it started.
      const [vx, vy] = vetores[nome];
      return levar
        ? [seta, alca(nome, ponta(nome), (dx, dy) => levar(nome, vx! + dx / 2, vy! + dy / 2))]
        : [seta];
    }),
    ...rotulos,
  ];
}

/** Por onde se arrasta um vetor; a borda invisível dá espaço para o dedo. */
function alca(
  nome: Nome,
  [cx, cy]: readonly [number, number],
  mover: (dx: number, dy: number) => void,
): SVGElement {
  // The transparent stroke still receives pointer events. It adds 8 units outside the radius of
  // 14, giving a grab area of radius 22. The data-vetor attribute is how the svg's pointerdown
  // handler finds out which vector was grabbed.
  const circulo = s(
    'circle',
    {
      cx,
      cy,
      r: 14,
      fill: CORES[nome],
      'fill-opacity': 0.18,
      stroke: 'transparent',
      'stroke-width': 16,
      'data-vetor': nome,
    },
    s('title', {}, `Arraste a ponta de ${nome}`),
  );
  circulo.style.cursor = 'grab';
  // Sem isto, num celular, arrastar a ponta rolaria também a página.
  circulo.addEventListener('touchstart', (evento) => evento.preventDefault(), { passive: false });
  moverComSetas(circulo, mover);
  return circulo;
}

/**
 * Escreve um rótulo de cada vez: o que sairia do desenho volta para dentro, e o que cobriria outro sobe ou desce
 * até a altura livre mais próxima.
 */
function rotuladora({ x, y: alturaDe }: Eixos, marcas: number[]) {
  // The axis numbers are reserved first, as boxes below the horizontal axis and to the left of the
  // vertical one, so no label is written over them.
  const escritos = marcas.flatMap((m) => [
    { esquerda: x(m) - 10, direita: x(m) + 10, y: alturaDe(0) + 14 },
    { esquerda: x(0) - 26, direita: x(0) - 6, y: alturaDe(m) + 4 },
  ]);
  // The returned function remembers what it has written, so the result depends on the order of the
  // calls, and a new drawing needs a new one.
  return (x: number, y: number, conteudo: string, nome: Nome, letra = 11) => {
    // An estimate from the number of characters, with no need to measure the text on the page: 10
    // characters at size 11 take about 68 units.
    const largura = 0.62 * letra * conteudo.length;
    const esquerda = Math.max(4, Math.min(x, LADO - largura - 4));
    const direita = esquerda + largura;
    // A height is free when it stays inside the drawing and no label that shares part of its width
    // is closer than 13 units vertically.
    const livre = (altura: number) =>
      altura > 14 &&
      altura < LADO - 6 &&
      !escritos.some((r) => r.esquerda < direita && esquerda < r.direita && Math.abs(r.y - altura) < 13);
    // The smallest shifts are tried first, so a label stays near what it names. The search ends
    // only at a free height, so the drawing must have room for its labels, at most seven.
    let fuga = 0;
    // 2, −2, 4, −4…
    while (!livre(y + fuga)) fuga = fuga > 0 ? -fuga : 2 - fuga;
    // Records the final height, not the requested one, so the next labels avoid where the text
    // really is.
    escritos.push({ esquerda, direita, y: y + fuga });
    return texto(esquerda, y + fuga, conteudo, 'start', {
      class: 'contorno',
      'pointer-events': 'none',
      style: `fill: ${corDeLetra(CORES[nome])}; font-weight: 700; --letra: ${letra}px`,
    });
  };
}

/** De 2 em 2 com os vetores crus e de meio em meio com os normalizados, sem o zero. */
function valoresDaGrade({ min, max }: Eixos): number[] {
  // The raw range is 11 units wide and the normalized one 2.5, so 5 tells them apart. Zero is
  // dropped because both axes would write it at the corner where they cross.
  const amplo = max - min > 5;
  return marcas(min, max, amplo ? 10 : 5).filter((m) => m !== 0);
}

function desenharGrade({ min, max, x, y }: Eixos, valores: number[]): SVGElement[] {
  const largura = [x(min), x(max)] as const;
  const altura = [y(min), y(max)] as const;
  return [
    ...valores.flatMap((m) => [
      vertical(x(m), altura, { class: 'grade' }),
      horizontal(y(m), largura, { class: 'grade' }),
      texto(x(m), y(0) + 14, num(m), 'middle'),
      texto(x(0) - 6, y(m) + 4, num(m), 'end'),
    ]),
    horizontal(y(0), largura, { class: 'eixo' }),
    vertical(x(0), altura, { class: 'eixo' }),
  ];
}

/**
 * The radius is the length of one unit on screen: 340 / 2.5 = 136. Tips of normalized vectors fall
 * on this circle.
 */
const circuloUnitario = ({ x, y }: Eixos) =>
  s('circle', { class: 'grade', cx: x(0), cy: y(0), r: x(1) - x(0), fill: 'none' });

// ---------------------------------------------------------------- as contas

const negrito = (conteudo: string) => el('b', null, conteudo);

const passosDaConta = (...linhas: Filho[]) =>
  el(
    'ol',
    { class: 'passos-vetor' },
    linhas.map((linha) => el('li', null, linha)),
  );

/**
 * Receives the raw vectors, since it shows the division itself. For q = (3; 4) the size is 5 and
 * the result (0,6; 0,8).
 */
function cartaoNormalizacao(vetores: Vetores): HTMLElement {
  return el(
    'div',
    { class: 'cartao-pergunta' },
    negrito('Normalização: divide cada vetor pelo próprio tamanho'),
    el(
      'ul',
      { class: 'passos-vetor' },
      NOMES.map((k) => {
        const v = vetores[k];
        const tamanho = num(Math.hypot(...v));
        const divisoes = v.map((c) => `${num(c)} ÷ ${tamanho}`).join('; ');
        return el('li', null, `${k} ÷ ‖${k}‖ = (${divisoes}) = ${vetorEscrito(normalizar(v))}`);
      }),
    ),
    paragrafo('Os números aparecem arredondados para 2 casas. As contas usam o valor exato.'),
  );
}

function cartaoComparacao(nome: 'A' | 'B', q: Vetor, v: Vetor, passos: PassosComparacao): HTMLElement {
  const { produtos, produto, normaQ, normaV, cosseno, angulo, diferencas, quadrados, somaQuadrados } = passos;
  // Negative values get parentheses through termo, because −2² without them would read as minus
  // four.
  const aoQuadrado = (u: Vetor) => u.map((c) => `${termo(c)}²`).join(' + ');
  // Squares the norm to show the number under the root, 25 for q = (3; 4), and returns text and
  // bold element as separate pieces to be placed inside a list item.
  const tamanho = (qual: string, u: Vetor, norma: number) => [
    `‖${qual}‖ = √(${aoQuadrado(u)}) = √${num(norma ** 2)} = `,
    negrito(num(norma)),
  ];
  const subtracoes = q.map((c, i) => `${num(c)} − ${termo(v[i]!)}`).join('; ');

  // With q = (3; 4) and B = (4; 3), the first list goes 12 + 12 = 24, then 24 ÷ (5 · 5) = 0.96,
  // about 16.26°. The second goes (−1; 1), then 1 + 1 = 2, then √2, about 1.41. A null angle gets
  // a note in place of degrees.
  return el(
    'div',
    { class: 'cartao-pergunta' },
    el('b', { style: `color: ${corDeLetra(CORES[nome])}` }, `q × ${nome}`),
    el('div', { class: 'rotulo-trecho' }, 'Cosseno: o ângulo entre as flechas'),
    passosDaConta(
      [
        `Produto escalar: q·${nome} = q₁·${nome}₁ + q₂·${nome}₂ = `,
        `${q.map((c, i) => `${termo(c)}·${termo(v[i]!)}`).join(' + ')} = ${somaEscrita(produtos)} = `,
        negrito(num(produto)),
      ],
      ['Tamanho de cada flecha: ', tamanho('q', q, normaQ), ' e ', tamanho(nome, v, normaV)],
      [
        `Divide: cos = ${num(produto)} ÷ (${num(normaQ)} · ${num(normaV)}) = `,
        negrito(cos3(cosseno)),
        angulo === null ? ' (vetor de tamanho 0 não tem direção)' : ` → ângulo de ${num(angulo)}°`,
      ],
    ),
    el('div', { class: 'rotulo-trecho' }, 'Distância euclidiana: o tamanho da linha entre as pontas'),
    passosDaConta(
      `Subtrai coordenada por coordenada: q − ${nome} = (${subtracoes}) = ${vetorEscrito(diferencas)}`,
      `Eleva ao quadrado e soma: ${aoQuadrado(diferencas)} = ${somaEscrita(quadrados)} = ${num(somaQuadrados)}`,
      [`Tira a raiz: d = √${num(somaQuadrados)} = `, negrito(num(passos.distancia))],
    ),
  );
}
