/*
 * Measures a fixed set of search results against an answer key that the user can edit. The
 * checkboxes and the k slider hold the state, and a change in any of them redraws everything: the
 * cards recompute their own metrics from the current marks, then the summary averages what they
 * return. A null metric means there was nothing relevant to find, and it stays out of the average
 * instead of counting as zero.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { media } from './math/comum';
import { ndcgEmK, precisaoEmK, recallEmK, reciprocalRank } from './math/rag';
import {
  caixaDeMarcar,
  contar,
  controles,
  deslizante,
  explicacao,
  metricas as medidas,
  paragrafo,
} from './pecas';

interface Pergunta {
  texto: string;
  /** O que a busca devolveu, do primeiro ao último. */
  trechos: readonly string[];
  /** As posições dos relevantes, contadas de 0. */
  relevantes: readonly number[];
  /** Quantos relevantes existem na base e a busca não trouxe. */
  fora: number;
}

/**
 * The three questions cover different cases: all relevant passages retrieved, one missing from the
 * results, and none existing. At k = 3 the first has recall 1/2, precision 1/3 and RR 1/2; the
 * second scores 0 in all three, as its relevant passage sits in position 4.
 */
export const PERGUNTAS: readonly Pergunta[] = [
  {
    texto: 'Qual o prazo para devolver um produto com defeito?',
    trechos: [
      'Trocas em até 30 dias corridos',
      'Produtos com defeito: prazo de 90 dias',
      'Frete grátis acima de 199 reais',
      'Defeito de fábrica: leve à assistência',
      'Estorno no cartão em até duas faturas',
      'Itens de higiene não são devolvidos',
    ],
    relevantes: [1, 3],
    fora: 0,
  },
  {
    texto: 'Como peço o estorno de uma compra no cartão?',
    trechos: [
      'Parcelamento sem juros no cartão',
      'Cupom de desconto não aplicado',
      'Cancelar o pedido antes do envio',
      'Estorno no cartão em até duas faturas',
      'Nota fiscal: segunda via',
      'Pagamento via Pix aprovado na hora',
    ],
    relevantes: [3],
    fora: 1,
  },
  {
    texto: 'Vocês entregam no Japão?',
    trechos: [
      'Prazo de entrega para capitais',
      'Frete grátis acima de 199 reais',
      'Rastrear a encomenda',
      'Alterar o endereço de entrega',
      'Entrega no interior',
      'Pedido entregue mas não recebido',
    ],
    relevantes: [],
    fora: 0,
  },
];

interface Metricas {
  recall: number | null;
  /**
   * Never null: with nothing relevant it is 0, so the third question still lowers the average
   * precision.
   */
  precisao: number;
  rr: number | null;
  ndcg: number | null;
}

/** As métricas de uma pergunta quando os trechos nas posições `relevantes` são os certos. */
export function metricas(p: Pergunta, relevantes: Iterable<number>, k: number): Metricas {
  // The ids come from the position, not the text, so two passages with the same wording would
  // remain distinct.
  const recuperados = p.trechos.map((_, i) => `t${i}`);
  // The "fora" ids match no retrieved id, so they enlarge the set to be found without ever
  // counting as found. In the second question at k = 4, recall is therefore 1/2 and not 1.
  const certos = [
    ...Array.from(relevantes, (i) => `t${i}`),
    ...Array.from({ length: p.fora }, (_, i) => `fora${i}`),
  ];
  // The list is cut before reciprocalRank, which receives no k; without the cut, a relevant
  // passage beyond k would still score. An empty key gives null, while a key with no hit up to k
  // gives 0.
  return {
    recall: recallEmK(recuperados, certos, k),
    precisao: precisaoEmK(recuperados, certos, k),
    rr: certos.length ? reciprocalRank(recuperados.slice(0, k), certos) : null,
    ndcg: ndcgEmK(recuperados, Object.fromEntries(certos.map((id) => [id, 1])), k),
  };
}

/** A média dos que têm valor. */
const mediaDe = (valores: (number | null)[]) => media(valores.filter((v) => v !== null));

export function montar(container: HTMLElement): Limpeza {
  const posicoes = deslizante({ rotulo: 'k = ', min: 1, max: 6, valor: 3, aoMudar: desenhar });
  const cartoes = PERGUNTAS.map((pergunta, i) => criarCartao(pergunta, i + 1, desenhar));
  const resumo = el('div', null);

  container.append(
    el('h3', null, '📏 Laboratório: a busca está trazendo o trecho certo?'),
    paragrafo(
      'Um golden set de 3 perguntas, cada uma com os 6 trechos que a busca devolveu, em ordem. Marque quais são relevantes (o gabarito) e mude o k. A 2ª pergunta tem um trecho relevante que a busca nem trouxe; a 3ª não tem resposta na base.',
    ),
    controles(posicoes.elemento),
    ...cartoes.map(({ elemento }) => elemento),
    resumo,
  );
  // Needed for the initial state: until medir runs, the cards have an empty metrics line and no
  // highlighted passages.
  desenhar();
  return () => {};

  function desenhar() {
    const k = posicoes.valor;
    // Besides returning numbers, medir updates the card on screen, so this step must run even for
    // a card whose values end up outside the averages.
    const resultados = cartoes.map((cartao) => cartao.medir(k));
    const semRelevantes = resultados.filter(({ recall }) => recall === null).length;
    // Unmarking every box still leaves the second question with its missing passage in the key, so
    // the recall average always has a value to work with.
    const mediaDa = (nome: keyof Metricas) => formatar(mediaDe(resultados.map((r) => r[nome])));

    resumo.replaceChildren(
      medidas(
        [`Recall@${k} médio`, mediaDa('recall')],
        [`Precisão@${k} média`, mediaDa('precisao')],
        [`MRR@${k}`, mediaDa('rr')],
        [`nDCG@${k} médio`, mediaDa('ndcg')],
      ),
      explicacao(
        'Recall@k: dos trechos relevantes, quantos vieram até a posição k. Precisão@k: dos k primeiros, quantos são relevantes. RR@k: 1/posição do primeiro relevante, ou 0 se nenhum aparecer até k. nDCG: premia relevantes no topo. ',
        semRelevantes > 0 &&
          `${contar(semRelevantes, 'pergunta sem nenhum relevante ficou', 'perguntas sem nenhum relevante ficaram')} fora das médias de recall, RR e nDCG. Sem resposta na base, o que importa é o sistema responder "não encontrei". `,
        'No RAG, o recall costuma ser a métrica principal: o que não foi recuperado, o LLM não tem como usar.',
      ),
    );
  }
}

/** O cartão de uma pergunta, com o gabarito para marcar. `medir` mostra e devolve as métricas até k. */
function criarCartao(pergunta: Pergunta, numero: number, aoMudar: () => void) {
  // The question supplies just the initial marks. From then on the checkboxes are the answer key,
  // and PERGUNTAS is not modified.
  const caixas = pergunta.trechos.map((trecho, i) =>
    caixaDeMarcar({
      rotulo: trecho,
      marcada: pergunta.relevantes.includes(i),
      classe: 'opcao-assunto',
      aoMudar,
    }),
  );
  const itens = caixas.map(({ elemento }) => el('li', null, elemento));
  const linha = el('p', null);

  return {
    elemento: el(
      'div',
      { class: 'cartao-pergunta' },
      el('b', null, `${numero}. ${pergunta.texto}`),
      el('ol', { class: 'lista-relevantes' }, itens),
      pergunta.fora > 0 &&
        paragrafo(`+ ${pergunta.fora} trecho relevante que a busca não trouxe (conta no recall).`),
      linha,
    ),
    medir(k: number): Metricas {
      // Box indexes equal passage positions, which is what metricas expects as relevantes.
      const marcados = [...caixas.keys()].filter((i) => caixas[i]!.valor);
      const m = metricas(pergunta, marcados, k);
      // Positions count from 0, so k = 3 highlights items 0, 1 and 2.
      itens.forEach((item, i) => {
        item.className = i < k ? 'dentro-k' : 'fora-k';
      });
      linha.replaceChildren(
        `recall@${k} ${formatar(m.recall)} · precisão@${k} ${formatar(m.precisao)} · RR@${k} ${formatar(m.rr)} · nDCG@${k} ${formatar(m.ndcg)}`,
        m.recall === null
          ? el('span', { class: 'texto-sec' }, ' (sem relevantes: fica fora das médias de recall, RR e nDCG)')
          : '',
      );
      return m;
    },
  };
}
