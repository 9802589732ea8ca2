/*
 * Cuts a store policy into overlapping word chunks and shows whether the sentence that answers a
 * test question survives in one piece. The sliders and the checkbox feed gerarTrechos. Its chunks
 * are then checked twice: once for the whole answer, and once, by position in the document, for
 * fragments of it. The drawing and the explanation follow from those two results. Words are the
 * unit throughout, and a section title counts as one word.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { soma } from './math/comum';
import { dividirEmTrechos } from './math/rag';
import { CORES_CLUSTER } from './nuvens';
import { caixaDeMarcar, contar, controles, deslizante, explicacao, paragrafo } from './pecas';

/** A política de uma loja, seção por seção. */
export const SECOES: readonly (readonly [titulo: string, texto: string])[] = [
  [
    'Prazo',
    'Você pode trocar ou devolver um produto em até 30 dias corridos após o recebimento. Produtos com defeito têm prazo de 90 dias, contados a partir da entrega. Os mesmos prazos valem para as compras feitas na loja física.',
  ],
  [
    'Condições',
    'O produto deve estar com a etiqueta, na embalagem original e sem nenhum sinal de uso. Itens de higiene, roupas íntimas e produtos personalizados não podem ser devolvidos, a não ser que tenham defeito.',
  ],
  [
    'Reembolso',
    'Depois que o produto chega ao centro de distribuição, a análise leva até 5 dias úteis. Com a devolução aprovada, o reembolso por Pix cai em até 2 dias úteis. No cartão de crédito, o estorno aparece em até duas faturas, dependendo da data de fechamento do seu cartão.',
  ],
];

/**
 * Answered by the last sentence of the Reembolso section, whose opening words are repeated in
 * RESPOSTA. Editing that sentence means editing RESPOSTA as well.
 */
export const PERGUNTA = 'Comprei no cartão de crédito. Em quanto tempo o estorno aparece?';

/** As palavras da frase que responde à pergunta. */
export const RESPOSTA = 'No cartão de crédito, o estorno aparece em até duas faturas'.split(' ');

/**
 * palavras includes the repeated words, so the new content of a trecho starts at index repetidas.
 */
export interface Trecho {
  palavras: string[];
  /** Quantas das primeiras palavras repetem o fim do trecho anterior. */
  repetidas: number;
}

/** As palavras de cada seção; o título conta como uma só. */
const BLOCOS = SECOES.map(([titulo, texto]) => [`# ${titulo}`, ...texto.split(' ')]);

export function gerarTrechos(tamanho: number, sobreposicao: number, porSecao: boolean): Trecho[] {
  // By section, each block is split on its own and no trecho mixes two subjects. Otherwise the
  // sections become one long list and a trecho may run across a title.
  const blocos = porSecao ? BLOCOS : [BLOCOS.flat()];
  // The index restarts in each block, so the first trecho of a section has no repeated words even
  // when the overlap is above zero. The overlap must stay below the size, which desenhar ensures
  // before calling.
  return blocos.flatMap((bloco) =>
    dividirEmTrechos(bloco, tamanho, sobreposicao).map((palavras, i) => ({
      palavras,
      repetidas: i ? sobreposicao : 0,
    })),
  );
}

/**
 * Removes one trailing mark so that "faturas," in the policy matches "faturas" in RESPOSTA. Both
 * sides of the comparison go through it.
 */
const semPontuacao = (palavra: string) => palavra.replace(/[.,;:]$/, '');

/** Em que palavra começa a resposta inteira; −1 quando ela não está toda ali. */
const inicioDaResposta = (palavras: readonly string[]) =>
  palavras.findIndex((_, inicio) =>
    RESPOSTA.every((palavra, i) => semPontuacao(palavra) === semPontuacao(palavras[inicio + i] ?? '')),
  );

/** O índice do primeiro trecho com a resposta inteira; −1 quando nenhum a tem. */
export function trechoComResposta(trechos: readonly Trecho[]): number {
  // With overlap the answer may be whole in two neighbouring trechos; the first one wins.
  return trechos.findIndex(({ palavras }) => inicioDaResposta(palavras) !== -1);
}

/** Quais trechos têm ao menos uma palavra da resposta, pelo lugar de cada um no documento. */
function pedacosDaResposta(trechos: readonly Trecho[]): boolean[] {
  // Positions count over the joined sections, where the answer starts at word 106 and ends before
  // word 117.
  const inicio = inicioDaResposta(BLOCOS.flat());
  let fimDoTrecho = 0;
  return trechos.map(({ palavras, repetidas }) => {
    // Steps back over the repeated words to find where the trecho really starts. With size 28 and
    // overlap 5, the first covers 0 to 28 and the second starts at 23. A new section repeats
    // nothing, so it continues from the previous end.
    const inicioDoTrecho = fimDoTrecho - repetidas;
    fimDoTrecho = inicioDoTrecho + palavras.length;
    // Two half-open ranges overlap when each starts before the other ends. With 28 words and no
    // overlap, the trechos 84 to 112 and 112 to 125 both hold part of the answer.
    return inicioDoTrecho < inicio + RESPOSTA.length && fimDoTrecho > inicio;
  });
}

/**
 * Meant for a size that could hold the answer but still cuts it. The section wording stays true
 * because Reembolso has 50 words: a trecho that long would contain it whole.
 */
export function avisoCorte(porSecao: boolean): string {
  return porSecao
    ? 'A resposta ficou cortada: a seção Reembolso é maior que o trecho, então ela também é dividida, e o corte caiu no meio da frase. Aumente a sobreposição ou o tamanho do trecho.'
    : 'A resposta ficou cortada entre dois trechos. A busca traz um deles, e o LLM vê só metade da informação: pode responder "não encontrei" ou completar o resto inventando. Aumente a sobreposição ou marque "Respeitar as seções".';
}

export function montar(container: HTMLElement): Limpeza {
  // One formatter for both sliders and the trecho labels, so the singular and plural agree
  // everywhere.
  const palavras = (n: number) => contar(n, 'palavra', 'palavras');
  const tamanho = deslizante({
    rotulo: 'Tamanho do trecho: ',
    min: 10,
    max: 60,
    valor: 28,
    formato: palavras,
    aoMudar: desenhar,
  });
  const sobreposicao = deslizante({
    rotulo: 'Sobreposição: ',
    min: 0,
    max: 15,
    valor: 0,
    formato: palavras,
    aoMudar: desenhar,
  });
  const porSecao = caixaDeMarcar({
    rotulo: 'Respeitar as seções (# título)',
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '✂️ Laboratório: onde cortar o documento?'),
    paragrafo(
      `A política abaixo vai virar trechos para a busca do RAG. O tamanho é contado em palavras (num sistema real, em tokens ou caracteres). Pergunta de teste: "${PERGUNTA}"`,
    ),
    controles(tamanho.elemento, sobreposicao.elemento, porSecao.elemento),
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // Runs before the split because an overlap as large as the trecho would leave no room for new
    // words. With size 10 and overlap 12, the overlap drops to 9.
    if (sobreposicao.valor >= tamanho.valor) sobreposicao.definir(tamanho.valor - 1);
    const trechos = gerarTrechos(tamanho.valor, sobreposicao.valor, porSecao.valor);
    const comResposta = trechoComResposta(trechos);
    const pedacos = pedacosDaResposta(trechos);

    // Counts repeated words again, as an index would store them, so the total grows with the
    // overlap while the document stays the same.
    const total = soma(trechos.map((t) => t.palavras.length));
    const repetidas = soma(trechos.map((t) => t.repetidas));
    // Fragments are labelled only when no trecho holds the whole answer; otherwise they would
    // distract from the one that does.
    const marca = (i: number) => {
      if (i === comResposta) return ' · ✔ resposta inteira';
      return comResposta === -1 && pedacos[i] ? ' · pedaço da resposta' : '';
    };

    // Each trecho is split at repetidas: the part before it goes inside a mark and the rest
    // follows, so no word is shown twice. The explanation tests the size first, because below 11
    // words the answer cannot fit and more overlap would not help.
    resultado.replaceChildren(
      el(
        'p',
        null,
        `${contar(trechos.length, 'trecho', 'trechos')} · ${total} palavras indexadas`,
        sobreposicao.valor > 0 && ` (${repetidas} repetidas pela sobreposição)`,
      ),
      el(
        'div',
        { class: 'trechos' },
        trechos.map((trecho, i) =>
          el(
            'div',
            {
              class: i === comResposta ? 'trecho com-resposta' : 'trecho',
              style: `border-left-color: ${CORES_CLUSTER[i % CORES_CLUSTER.length]}`,
            },
            el(
              'div',
              { class: 'rotulo-trecho' },
              `Trecho ${i + 1} · ${palavras(trecho.palavras.length)}${marca(i)}`,
            ),
            trecho.repetidas > 0 && [
              el('mark', null, trecho.palavras.slice(0, trecho.repetidas).join(' ')),
              ' ',
            ],
            trecho.palavras.slice(trecho.repetidas).join(' '),
          ),
        ),
      ),
      explicacao(
        comResposta === -1
          ? tamanho.valor < RESPOSTA.length
            ? `A resposta tem ${RESPOSTA.length} palavras e não cabe inteira em nenhum trecho de ${tamanho.valor}. Aumente o tamanho do trecho.`
            : avisoCorte(porSecao.valor)
          : [
              `A frase da resposta ("${RESPOSTA.join(' ')}") está inteira no trecho ${comResposta + 1}: a busca pode trazê-lo, e o LLM responde com segurança.`,
              porSecao.valor && ' Respeitar as seções evita misturar assuntos num trecho só.',
            ],
      ),
    );
  }
}
