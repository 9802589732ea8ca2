/*
 * Lets the reader shape a next-token distribution with temperature, top-k and top-p, then sample
 * from it. distribuicao is the single source of probabilities for both the bars and the draw, and
 * it keeps the order of CANDIDATOS so that positions can be matched back to words. Changing a
 * slider redraws the bars and clears the last sample; the button samples without touching the
 * bars.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { softmaxTemperatura, topK, topP } from './math/llm';
import { criarRng, type Rng } from './math/sorteio';
import { botao, controles, deslizante, explicacao, paragrafo, porcento, trilho } from './pecas';

/** As continuações e as notas delas, da mais alta à mais baixa: nenhuma temperatura muda essa ordem. */
const CANDIDATOS = [
  ['azul', 3.2],
  ['nublado', 2.6],
  ['limpo', 2.1],
  ['escuro', 1.5],
  ['lindo', 1.1],
  ['cinza', 0.8],
  ['estrelado', 0.2],
  ['verde', -1.5],
] as const;

const SORTEIOS = 20;

/** O índice sorteado, cada um com a sua probabilidade. */
function sortear(probs: readonly number[], rng: Rng): number {
  // Walks along the probabilities, subtracting each from the random number until it drops below
  // zero. With 0.5, 0.3, 0.2 and a draw of 0.6, the remainder goes to 0.1 and then -0.2, so index
  // 1 wins. The strict comparison matters: a token cut to 0 leaves the remainder unchanged and
  // can't be chosen.
  let resto = rng();
  const sorteado = probs.findIndex((p) => {
    resto -= p;
    return resto < 0;
  });
  // As probabilidades podem somar um nada menos que 1.
  return sorteado >= 0 ? sorteado : probs.findLastIndex((p) => p > 0);
}

/** "azul ×9 · nublado ×6": do que mais saiu ao que menos saiu. */
function contar(sorteados: readonly string[]): string {
  const contagens = new Map<string, number>();
  for (const token of sorteados) contagens.set(token, (contagens.get(token) ?? 0) + 1);
  // Ties keep the order in which the words first came out, because a Map iterates in insertion
  // order and the sort is stable.
  return [...contagens]
    .sort(([, a], [, b]) => b - a)
    .map(([token, vezes]) => `${token} ×${vezes}`)
    .join(' · ');
}

function comentar(temperatura: number, probs: readonly number[]): string {
  // Temperature 0 is handled first, as its message about the cuts would otherwise be lost to the
  // low-temperature one. Exactly 0.7 and 1.3 fall through to the last message.
  if (temperatura === 0) {
    return 'Temperatura 0: sai sempre o mais provável ("greedy"). Os cortes de top-k e top-p não mudam nada.';
  }
  const podem = `${probs.filter((p) => p > 0).length} de ${probs.length} tokens podem sair. `;
  if (temperatura < 0.7) return `${podem}Temperatura baixa concentra a probabilidade nos favoritos.`;
  if (temperatura > 1.3) {
    return `${podem}Temperatura alta espalha a probabilidade: até "verde" ganha chance se não for cortado.`;
  }
  return `${podem}Com temperatura 1 e sem cortes, a distribuição é a do modelo.`;
}

export function montar(container: HTMLElement): Limpeza {
  // Grows by one per click and is not reset by the sliders, so repeated clicks give new samples
  // while a freshly mounted lab repeats the same sequence.
  let semente = 1;

  const temperatura = deslizante({
    rotulo: 'Temperatura: ',
    min: 0,
    max: 2,
    passo: 0.05,
    valor: 1,
    formato: formatar,
    aoMudar: desenhar,
  });
  const k = deslizante({
    rotulo: 'Top-k: ',
    min: 1,
    max: CANDIDATOS.length,
    valor: CANDIDATOS.length,
    aoMudar: desenhar,
  });
  const p = deslizante({
    rotulo: 'Top-p: ',
    min: 0.1,
    max: 1,
    passo: 0.05,
    valor: 1,
    formato: formatar,
    aoMudar: desenhar,
  });
  const saida = el('div', null);
  const sorteio = el('div', null);

  container.append(
    el('h3', null, '🎛️ Laboratório: escolhendo o próximo token'),
    paragrafo(
      'O modelo deu uma nota (logit) para cada continuação de "O céu está…". Os números são de brinquedo, mas as contas são as de verdade: a temperatura muda a softmax, e o top-k e o top-p cortam quem pode ser sorteado.',
    ),
    controles(
      temperatura.elemento,
      k.elemento,
      p.elemento,
      botao(`🎲 Sortear ${SORTEIOS} vezes`, mostrarSorteio),
    ),
    saida,
    sorteio,
  );
  desenhar();
  return () => {};

  function distribuicao() {
    // Temperature rescales the gaps between scores. "azul" leads "nublado" by 0.6, a ratio of
    // e^0.6 ≈ 1.82 at temperature 1, e^1.2 ≈ 3.32 at 0.5 and e^0.3 ≈ 1.35 at 2.
    const base = softmaxTemperatura(
      CANDIDATOS.map(([, logit]) => logit),
      temperatura.valor,
    );
    // Top-p works on what top-k left, so swapping the two can change who survives. Cut tokens must
    // stay in the list with probability 0: removing them would shift the indices used by desenhar
    // and sortear.
    return topP(topK(base, k.valor), p.valor).probs;
  }

  function desenhar() {
    const probs = distribuicao();
    saida.replaceChildren(
      el(
        'div',
        { class: 'barras-tokens' },
        CANDIDATOS.map(([token], i) => {
          const prob = probs[i]!;
          return el(
            'div',
            { class: prob > 0 ? 'linha-token' : 'linha-token cortado' },
            el('span', { class: 'nome-token' }, token),
            trilho(100 * prob),
            el('span', { class: 'valor-token' }, prob > 0 ? porcento(prob, 1) : 'cortado'),
          );
        }),
      ),
      explicacao(comentar(temperatura.valor, probs)),
    );
    // The old sample came from the previous settings and would contradict the new bars.
    sorteio.replaceChildren();
  }

  function mostrarSorteio() {
    const probs = distribuicao();
    const rng = criarRng(semente);
    semente += 1;
    // One generator serves all 20 draws; creating it inside the callback would repeat the same
    // word 20 times.
    const sorteados = Array.from({ length: SORTEIOS }, () => CANDIDATOS[sortear(probs, rng)]![0]);
    sorteio.replaceChildren(
      explicacao(
        `${SORTEIOS} respostas para "O céu está…": ${contar(sorteados)}. Clique de novo para outro sorteio.`,
      ),
    );
  }
}
