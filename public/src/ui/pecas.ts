/** O que várias telas mostram do mesmo jeito. */

import { el, type Filho } from './dom';

/** O alto de uma tela: a linha do assunto, o título e o que vier abaixo dele. */
export function cabecalho(grupo: string, titulo: string, ...resto: Filho[]): HTMLElement {
  return el(
    'header',
    { class: 'cabecalho-topico' },
    el('p', { class: 'grupo' }, grupo),
    el('h1', null, titulo),
    resto,
  );
}

export function botao(texto: Filho, onclick: () => void, classe = 'botao'): HTMLButtonElement {
  return el('button', { type: 'button', class: classe, onclick }, texto);
}

interface Linha {
  icone: string;
  titulo: Filho;
  detalhe: string;
  /** O que vem abaixo do detalhe, como uma barra de progresso. */
  extra?: Filho;
  /** O botão, link ou rótulo à direita. */
  acao: Filho;
}

/** Um cartão de uma linha: ícone, título com um detalhe embaixo e uma ação. */
export function cartaoEmLinha(tag: 'li' | 'section', linha: Linha): HTMLElement {
  const { icone, titulo, detalhe, extra, acao } = linha;
  return el(
    tag,
    { class: 'cartao progresso-disc' },
    el('div', { class: 'num', 'aria-hidden': 'true' }, icone),
    el('div', null, el('b', null, titulo), el('span', { class: 'texto-sec' }, detalhe), extra),
    acao,
  );
}
