/*
 * Lets the user reorder two search rankings and shows how Reciprocal Rank Fusion merges them.
 * `montar` owns the two id arrays and hands each to `listaOrdenavel`, which swaps items in place
 * and then calls back. The callback is `desenhar`, which reads the same arrays and the k slider,
 * recomputes the merged ranking and says where the right document ended up.
 */
import type { Limpeza } from '../tipos';
import { el, type Filho, formatar } from '../ui/dom';
import { rrf } from './math/rag';
import { botao, controles, deslizante, explicacao, paragrafo } from './pecas';

const CONSULTA = 'erro E-4102 no roteador AX3000';

/** O documento que responde à consulta. */
const CERTO = 'e4102';

/** O título de cada documento. */
export const DOCS: Readonly<Record<string, string>> = {
  e4102: 'Código E-4102: falha ao gravar o firmware do AX3000; refaça a atualização pelo cabo',
  naoLiga: 'Roteador não liga depois de atualizar: segure o reset por 10 segundos',
  atualizar: 'Como atualizar o firmware do seu roteador pelo painel',
  luzes: 'O que significa cada luz do roteador',
  e4101: 'Código E-4101: senha do painel incorreta várias vezes',
  ax1800: 'Manual do AX1800: instalação e primeiros passos',
  lento: 'Internet lenta no Wi-Fi: mude o canal da rede',
  garantia: 'Garantia: troca do AX3000 em até 12 meses',
};

/** O que cada busca devolveu: uma acha o código exato; a outra, textos sobre problemas de roteador. */
const INICIAL = {
  bm25: ['e4102', 'e4101', 'garantia', 'ax1800', 'atualizar'],
  vetor: ['naoLiga', 'atualizar', 'luzes', 'e4102', 'lento'],
};

/** Uma linha de lista: o título do documento e, à direita, o que se diz dele ou se faz com ele. */
const linha = (id: string, aDireita: Filho) =>
  el(
    'li',
    { class: id === CERTO ? 'certo' : null },
    el('div', { class: 'linha-rrf' }, el('span', null, DOCS[id]), aDireita),
  );

/** Uma lista que o estudante reordena; `ids` muda com ela. */
function listaOrdenavel(ids: string[], aoMudar: () => void): HTMLElement {
  const lista = el('ol', { class: 'lista-rrf' });

  // Makes one arrow button for the item at position `de`. The target is the neighbouring position,
  // and the button is disabled when that falls off either end of the list.
  const seta = (rotulo: 'subir' | 'descer', de: number) => {
    const para = rotulo === 'subir' ? de - 1 : de + 1;
    const mover = () => {
      // Swaps inside the caller's array instead of making a new one, because `desenhar` in
      // `montar` reads that same array.
      [ids[de], ids[para]] = [ids[para]!, ids[de]!];
      // The list is rebuilt before focus is handled, since this destroys the button that was just
      // pressed.
      mostrar();
      aoMudar();
      // O foco acompanha o documento, e quem usa o teclado continua a movê-lo; na ponta, só resta a outra seta.
      const movida = lista.children[para]!;
      const ativa = (seletor: string) => movida.querySelector<HTMLButtonElement>(`${seletor}:enabled`);
      // Prefers the same arrow on the moved item. If the item has reached an end, that arrow is
      // disabled and cannot take focus, so the other one gets it.
      (ativa(`[aria-label=${rotulo}]`) ?? ativa('button'))?.focus();
    };
    const elemento = botao(rotulo === 'subir' ? '↑' : '↓', mover, 'botao discreto');
    // The label is also what the focus selector above looks for, so the two must stay in step.
    elemento.setAttribute('aria-label', rotulo);
    elemento.disabled = para < 0 || para === ids.length;
    return elemento;
  };
  // The rows are all recreated because each arrow has its position fixed when it is made; after a
  // swap, old buttons would move the wrong items.
  const mostrar = () =>
    lista.replaceChildren(
      ...ids.map((id, i) =>
        linha(id, el('span', { class: 'acoes-rrf' }, seta('subir', i), seta('descer', i))),
      ),
    );

  mostrar();
  return lista;
}

export function montar(container: HTMLElement): Limpeza {
  // Copies, because the lists are changed in place; without them a second mount would start from
  // the order left by the first.
  const bm25 = [...INICIAL.bm25];
  const vetor = [...INICIAL.vetor];

  const k = deslizante({ rotulo: 'k do RRF: ', min: 1, max: 100, valor: 60, aoMudar: desenhar });
  const resultado = el('div', null);
  const coluna = (titulo: string, ids: string[]) =>
    el('div', null, el('b', null, titulo), listaOrdenavel(ids, desenhar));

  container.append(
    el('h3', null, '🔀 Laboratório: juntando duas buscas com RRF'),
    paragrafo(
      `Consulta: "${CONSULTA}". A busca por palavra (BM25) acha o código exato; a busca vetorial entende "problema no roteador" mas é fraca com códigos. O RRF soma 1/(k + posição) de cada lista. Use ↑ e ↓ para mudar as posições.`,
    ),
    controles(k.elemento),
    el(
      'div',
      { class: 'pros-contras' },
      coluna('Palavra-chave (BM25)', bm25),
      coluna('Vetorial (embeddings)', vetor),
    ),
    resultado,
  );
  // Filling the lists does not trigger the callback, so the first merged ranking has to be asked
  // for here.
  desenhar();
  return () => {};

  function desenhar() {
    // With k = 60, `e4102` is 1st and 4th, scoring 1/61 + 1/64 ≈ 0.0320, and `atualizar` is 5th
    // and 2nd, scoring 1/65 + 1/62 ≈ 0.0315, so the right document starts ahead.
    const combinado = rrf([bm25, vetor], k.valor);
    // Turns the zero-based index into a place. Reordering never removes an id, so the right
    // document is still found in both lists.
    const posicao = (ids: string[]) => `${ids.indexOf(CERTO) + 1}º`;

    resultado.replaceChildren(
      el('b', null, 'Ranking combinado (RRF)'),
      el(
        'ol',
        { class: 'lista-rrf' },
        combinado.map(({ id, nota }) => linha(id, el('span', { class: 'texto-sec' }, formatar(nota, 4)))),
      ),
      explicacao(
        `O documento certo está em ${posicao(bm25)} no BM25 e em ${posicao(vetor)} no vetor; no combinado, em ${posicao(combinado.map(({ id }) => id))}. `,
        k.valor <= 5
          ? 'Com k pequeno, as primeiras posições valem muito mais que as seguintes: ser 1º numa lista só já pesa bastante.'
          : 'Com k grande (60 é o valor do artigo original), as diferenças entre posições ficam suaves, e aparecer nas duas listas pesa mais que ser 1º numa só.',
        ' Repare que o RRF só usa as posições: não precisa comparar a nota do BM25 com o cosseno, que estão em escalas diferentes.',
      ),
    );
  }
}
