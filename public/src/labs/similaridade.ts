/*
 * Ranks ten short support phrases against a chosen one, once by cosine and once by Euclidean
 * distance, and shows whether the two orders agree. The selector and the checkbox hold the state;
 * a change in either runs `desenhar`, which derives the vectors afresh, calls `maisProximas` with
 * two different measures and replaces the whole result area. A phrase is identified by its index
 * in `FRASES` throughout, so vectors, rankings, drawing and labels must keep that same order.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { distancia, type Vetor } from './math/comum';
import { cosseno, normalizar } from './math/llm';
import {
  caixaDeMarcar,
  controles,
  explicacao,
  grafico,
  horizontal,
  legenda,
  paragrafo,
  selecao,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/** Frases de atendimento: a direção do vetor é o assunto, e o tamanho cresce com a frase e a ênfase dela. */
const FRASES: readonly (readonly [frase: string, vetor: Vetor])[] = [
  ['Como tiro a 2ª via do boleto?', [3.0, 0.6]],
  ['Segunda via da fatura, por favor, preciso pagar hoje', [6.2, 1.5]],
  ['Boleto vencido: como pago?', [2.2, 1.0]],
  ['Esqueci minha senha', [0.6, 3.1]],
  ['Não consigo entrar no app, a senha não funciona e já tentei de tudo', [1.4, 6.0]],
  ['Como troco a senha?', [0.3, 2.4]],
  ['Quero cancelar o plano', [-2.6, 1.6]],
  ['Como encerro minha assinatura?', [-1.8, 1.0]],
  ['Fui cobrado duas vezes', [2.4, -1.4]],
  ['Qual o horário de atendimento?', [-1.0, -2.2]],
];

/** As quatro frases mais próximas da consulta, da menor `medida` à maior. */
function maisProximas(vetores: Vetor[], consulta: number, medida: (a: Vetor, b: Vetor) => number): number[] {
  // Measured once per phrase, the query included, so that position `i` here still means phrase `i`
  // when the sort below looks values up.
  const medidas = vetores.map((v) => medida(v, vetores[consulta]!));
  // What gets sorted is the indices, not the vectors. The query is dropped first, since it would
  // otherwise win its own ranking. The sort is stable, so phrases with equal measures keep their
  // order in `FRASES`.
  return [...vetores.keys()]
    .filter((i) => i !== consulta)
    .sort((a, b) => medidas[a]! - medidas[b]!)
    .slice(0, 4);
}

export function montar(container: HTMLElement): Limpeza {
  // The option value is the phrase's index as text; `desenhar` turns it back into a number.
  const consulta = selecao({
    rotulo: 'Consulta',
    opcoes: FRASES.map(([frase], i) => [String(i), frase] as const),
    aoMudar: desenhar,
  });
  const normalizados = caixaDeMarcar({
    rotulo: 'Normalizar os vetores (norma 1)',
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧭 Laboratório: quem está mais perto?'),
    paragrafo(
      'Cada frase virou um vetor de brinquedo em 2D (num modelo real seriam centenas de dimensões). A direção representa o assunto; frases mais longas e enfáticas ganharam vetores mais compridos. Escolha a consulta e compare os dois rankings.',
    ),
    controles(consulta.elemento, normalizados.elemento),
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const escolhida = Number(consulta.valor);
    // The vectors are rebuilt from `FRASES` at each draw, so unticking the box brings the original
    // lengths back.
    const vetores = FRASES.map(([, v]) => (normalizados.valor ? normalizar(v) : v));
    const q = vetores[escolhida]!;
    // Cosine grows with similarity while `maisProximas` sorts upwards, hence the minus sign. For
    // phrase 0, [3.0, 0.6], phrase 1, [6.2, 1.5], comes first here, being only about 2° away. By
    // distance it is fourth, at about 3.32, behind phrase 2 at about 0.89.
    const porCosseno = maisProximas(vetores, escolhida, (a, b) => -cosseno(a, b));
    const porDistancia = maisProximas(vetores, escolhida, distancia);
    // Position by position: the same four phrases in another order count as disagreement.
    const concordam = porCosseno.every((i, posicao) => i === porDistancia[posicao]);

    resultado.replaceChildren(
      el(
        'div',
        { class: 'grafico', style: 'max-width: 440px' },
        desenharVetores(vetores, escolhida, porCosseno.slice(0, 3), normalizados.valor),
        legenda(['var(--serie-2)', 'a consulta'], ['var(--serie-1)', 'as 3 mais próximas pelo cosseno']),
      ),
      el(
        'div',
        { class: 'pros-contras' },
        ranking('Ranking por cosseno (direção)', porCosseno, (i) => formatar(cosseno(vetores[i]!, q), 3)),
        ranking('Ranking por distância euclidiana', porDistancia, (i) => formatar(distancia(vetores[i]!, q))),
      ),
      explicacao(
        !concordam
          ? 'Os rankings discordam: a distância euclidiana se deixa levar pelo tamanho do vetor, e uma frase do mesmo assunto pode ficar "longe" só por ser mais longa ou mais curta. Marque "Normalizar".'
          : normalizados.valor
            ? 'Com os vetores normalizados, os dois rankings concordam: a distância passou a depender só do ângulo.'
            : 'Nesta consulta os dois rankings coincidiram. Experimente outra consulta.',
      ),
    );
  }
}

/**
 * The score is computed by the callback from the phrase index, so one list layout serves both
 * measures. The cosine list shows the plain cosine, not the negated value used for sorting.
 */
function ranking(titulo: string, indices: number[], nota: (i: number) => string) {
  return el(
    'div',
    null,
    el('h4', null, titulo),
    el(
      'ol',
      null,
      indices.map((i) =>
        el('li', null, FRASES[i]![0], ' ', el('span', { class: 'texto-sec' }, `(${nota(i)})`)),
      ),
    ),
  );
}

function desenharVetores(vetores: Vetor[], consulta: number, perto: number[], normalizados: boolean) {
  // Half the width of the visible plane. The largest coordinate in `FRASES` is 6.2, which fits in
  // 7; unit vectors never pass 1, so 1.3 leaves a rim around the circle. A longer vector added to
  // the data needs a larger limit.
  const limite = normalizados ? 1.3 : 7;
  const x = escala(-limite, limite, 20, 340);
  // The range is reversed because SVG's y grows downwards.
  const y = escala(-limite, limite, 340, 20);

  // The query is tested first, so it keeps its own colour whatever `perto` holds.
  const estilo = (i: number) => {
    if (i === consulta) return { linha: 'var(--serie-2)', ponta: 'var(--serie-2)', largura: 3, raio: 7 };
    if (perto.includes(i)) return { linha: 'var(--serie-1)', ponta: 'var(--serie-1)', largura: 2, raio: 5 };
    return { linha: 'var(--borda)', ponta: 'var(--texto-sec)', largura: 2, raio: 5 };
  };
  return grafico(
    360,
    360,
    'Vetores das frases em 2D',
    horizontal(y(0), [20, 340], { class: 'eixo' }),
    vertical(x(0), [20, 340], { class: 'eixo' }),
    normalizados
      ? s('circle', {
          class: 'grade',
          cx: x(0),
          cy: y(0),
          r: x(1) - x(0),
          fill: 'none',
        })
      : null,
    vetores.map(([vx, vy], i) => {
      const { linha, ponta, largura, raio } = estilo(i);
      const [cx, cy] = [x(vx!), y(vy!)];
      return [
        s('line', { x1: x(0), y1: y(0), x2: cx, y2: cy, stroke: linha, 'stroke-width': largura }),
        s('circle', { cx, cy, r: raio, fill: ponta }, s('title', {}, FRASES[i]![0])),
      ];
    }),
  );
}
