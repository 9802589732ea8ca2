/*
 * Computes self-attention for short sentences with small fixed matrices and writes out the
 * arithmetic behind it. For the chosen sentence, each word's vector is projected into q, k and v,
 * atencao turns these into scores, weights and outputs, and the same result feeds both the heat
 * map and the step-by-step account of one word. Changing the sentence refills the list of words
 * before recalculating. A separate experiment with random vectors shows why scores are divided by
 * √d, and it redraws independently of the sentence.
 */
import type { Limpeza } from '../tipos';
import { el, type Filho, formatar } from '../ui/dom';
import { produtoInterno, soma, type Vetor } from './math/comum';
import { softmaxTemperatura } from './math/llm';
import { type Rng, sortearNormal } from './math/sorteio';
import {
  caixaDeMarcar,
  contaExplicada,
  controles,
  corDeLetra,
  grafico,
  operando,
  paragrafo,
  parteClicavel,
  redesenhar,
  selecao,
  tabela,
  texto,
} from './pecas';
import { s } from './svg';

/**
 * A list of rows: one per word for Q, K and V, one per input dimension for WQ, WK and WV.
 */
type Matriz = readonly Vetor[];

/** As palavras em quatro dimensões: função gramatical, ser animado, ação e coisa. */
const EMB: Record<string, Vetor> = {
  o: [1, 0, 0, 0],
  a: [1, 0, 0, 0],
  no: [1, 0, 0, 1],
  gato: [0, 2, 0, 1],
  menina: [0, 2, 0, 0],
  cachorro: [0, 2, 0, 1],
  peixe: [0, 0, 0, 2],
  livro: [0, 0, 0, 2],
  parque: [0, 0, 0, 2],
  comeu: [0, 1, 2, 0],
  leu: [0, 1, 2, 0],
  correu: [0, 1, 2, 0],
};

/**
 * Row i says what dimension i of the word adds to q. For "gato", [0, 2, 0, 1], twice the second
 * row plus the fourth gives q = [1, 0, 2, 2]; the same sum over WK gives k = [3, 0, 2, 1].
 */
const WQ: Matriz = [
  [0, 1, 0, 0],
  [0, 0, 1, 1],
  [1, 1, 0, 0],
  [1, 0, 0, 0],
];
const WK: Matriz = [
  [0, 1, 0, 1],
  [1, 0, 1, 0],
  [0, 1, 1, 0],
  [1, 0, 0, 1],
];
const WV: Matriz = [
  [1, 0, 0, 1],
  [0, 1, 0, 0],
  [0, 0, 1, 0],
  [1, 0, 0, 1],
];

/**
 * Split at spaces and looked up in EMB without a check, so each word used here needs an entry
 * there, written identically.
 */
const FRASES = ['o gato comeu o peixe', 'a menina leu o livro', 'o cachorro correu no parque'];

/** O vetor linha x vezes a matriz W. */
const projetar = (x: Vetor, W: Matriz) => W[0]!.map((_, c) => soma(x.map((xi, i) => xi * W[i]![c]!)));

/** O que cada palavra (linha) tira de cada uma das outras (coluna). */
interface Atencao {
  scores: number[][];
  /** Os scores divididos por √d; −∞ onde a máscara esconde a palavra. */
  escalados: number[][];
  pesos: number[][];
  saida: number[][];
  n: number;
}

/** A auto-atenção de uma frase; com `mascara`, nenhuma palavra consulta as que vêm depois dela. */
export function atencao(Q: Matriz, K: Matriz, V: Matriz, mascara = false, escalar = true): Atencao {
  // d is the length of a query, 4 in this lab, so the divisor is 2. An empty Q falls back to 1.
  const divisor = escalar ? Math.sqrt(Q[0]?.length ?? 1) : 1;
  const scores = Q.map((q) => K.map((k) => produtoInterno(q, k)));
  // The mask goes in before the softmax: e^−∞ is 0, so hidden words get no weight and the visible
  // ones still sum to 1. Zeroing the weights afterwards would break that sum. The diagonal is not
  // hidden, so each row keeps at least one finite score.
  const escalados = scores.map((linha, i) =>
    linha.map((score, j) => (mascara && j > i ? Number.NEGATIVE_INFINITY : score / divisor)),
  );
  const pesos = escalados.map((linha) => softmaxTemperatura(linha, 1));
  // projetar serves a second purpose here: weights times V is the average of the V rows weighted
  // by attention. The raw scores are returned as well because the written account starts from
  // them.
  return { scores, escalados, pesos, saida: pesos.map((linha) => projetar(linha, V)), n: Q.length };
}

/** O gerador do experimento: congruência linear, em inteiros de 32 bits. */
function congruencial(semente: number): Rng {
  let estado = semente;
  return () => {
    // Math.imul keeps the low 32 bits but as a signed number; >>> 0 brings the sum back to 0 … 2³²
    // − 1. Without it the state could turn negative, and so could the result, which must stay from
    // 0 up to but not including 1.
    estado = (Math.imul(estado, 1664525) + 1013904223) >>> 0;
    return estado / 2 ** 32;
  };
}

/** Cinco chaves e uma consulta sorteadas em d dimensões: os scores crescem com √d. */
function experimento(d: number) {
  // The fixed seed makes each d give the same numbers every time. The query is drawn before the
  // keys, so changing that order would change the figures on screen.
  const rng = congruencial(12345);
  const vetor = () => Array.from({ length: d }, () => sortearNormal(rng));
  const q = vetor();
  const crus = Array.from({ length: 5 }, () => produtoInterno(vetor(), q));
  // Each score adds d products of variance 1, so its standard deviation is √d: 8 for d = 64.
  // Dividing by √d brings it back to 1 for whatever d is chosen.
  return { crus, escalados: crus.map((score) => score / Math.sqrt(d)) };
}

// ---------------------------------------------------------------- a tela

const lista = (valores: Vetor, casas: number) => valores.map((v) => numero(v, casas)).join(' ;  ');

/**
 * Handles −∞ before formatting, since masked scores reach the written account through lista.
 */
const numero = (v: number, casas: number) => (v === Number.NEGATIVE_INFINITY ? '−∞' : formatar(v, casas));

const vetorEscrito = (v: Vetor, casas = 0) => `[${v.map((x) => formatar(x, casas)).join('; ')}]`;

export function montar(container: HTMLElement): Limpeza {
  const frase = selecao({
    rotulo: 'Frase',
    opcoes: FRASES.map((f, i) => [String(i), f] as const),
    aoMudar: trocarFrase,
  });
  // Starts without options; trocarFrase supplies them, which is why it runs once at the end of
  // montar.
  const consulta = selecao({ rotulo: 'Palavra que consulta (linha)', opcoes: [], aoMudar: atualizar });
  const mascara = caixaDeMarcar({ rotulo: 'máscara causal (decoder)', aoMudar: atualizar });
  const semEscala = caixaDeMarcar({ rotulo: 'sem dividir por √d', aoMudar: atualizar });
  const dimensao = selecao({
    rotulo: 'Dimensão d do experimento',
    opcoes: [4, 16, 64, 256].map((d) => [String(d), `d = ${d}`] as const),
    aoMudar: experimentar,
  });
  const resultado = el('div', null);
  const sorteio = el('div', null);

  container.append(
    el('h3', null, 'Laboratório: auto-atenção (Q, K, V)'),
    paragrafo(
      'Cada palavra vira um vetor (d = 4). Q diz o que a palavra procura, K diz o que ela oferece, V é o conteúdo que ela entrega. Pesos = softmax(Q·Kᵀ/√d); a saída de cada palavra é a média dos V ponderada por esses pesos.',
    ),
    controles([frase, consulta, mascara, semEscala].map((controle) => controle.elemento)),
    resultado,
    el('h4', null, 'Por que dividir por √d?'),
    controles(dimensao.elemento),
    sorteio,
  );
  trocarFrase();
  experimentar();
  return () => {};

  function palavras() {
    return FRASES[Number(frase.valor)]!.split(' ');
  }

  function trocarFrase() {
    // The value is the position, not the word: "o" appears twice in the first sentence and each
    // occurrence has its own row. The number in the label tells them apart for the reader.
    const opcoes = palavras().map((palavra, i) => el('option', { value: i }, `${i + 1}. ${palavra}`));
    // The control property of a label is the field it labels, here the select. Replacing its
    // options makes the browser select the first one, so the query returns to word 1 before
    // atualizar reads it.
    consulta.elemento.control!.replaceChildren(...opcoes);
    atualizar();
  }

  function atualizar() {
    const ps = palavras();
    // No position enters the vectors, so both "o" in "o gato comeu o peixe" have the same q, k and
    // v. Their rows of weights match without the mask and differ with it.
    const X = ps.map((p) => EMB[p]!);
    const projetados = (W: Matriz) => X.map((x) => projetar(x, W));
    const [Q, K, V] = [projetados(WQ), projetados(WK), projetados(WV)];
    const escalar = !semEscala.valor;
    const conta = atencao(Q, K, V, mascara.valor, escalar);
    const i = Number(consulta.valor);

    // Clicking a name in the map goes through the select, so the list, the highlighted row and the
    // account agree on the same word.
    const escolher = (linha: number) => {
      consulta.definir(String(linha));
      atualizar();
    };
    redesenhar(
      resultado,
      el('div', { class: 'grafico', style: 'max-width: 520px' }, desenharMapa(ps, conta, i, escolher)),
      nota('Cada linha soma 1. Clique no nome de uma palavra (à esquerda) para ver a conta dela.'),
      escreverLinha(ps, { Q, K, V }, conta, i, escalar),
      el('h4', null, 'Vetores de cada palavra (x·Wq, x·Wk, x·Wv)'),
      tabela(
        ['palavra', 'x (d=4)', 'q', 'k', 'v'],
        ps.map((p, j) => [`${j + 1}. ${p}`, ...[X, Q, K, V].map((vetores) => vetorEscrito(vetores[j]!))]),
      ),
      nota(
        'Dimensões do x (inventadas para o exemplo): [função gramatical; ser animado; ação; coisa]. Na prática, x, Wq, Wk e Wv são aprendidos.',
      ),
    );
  }

  function experimentar() {
    const d = Number(dimensao.valor);
    const { crus, escalados } = experimento(d);
    // Run on both the raw and the divided scores of the same draw, so the difference between the
    // two lines comes from the division alone.
    const pesos = (scores: number[]) => {
      const softmax = softmaxTemperatura(scores, 1);
      return [lista(softmax, 3), el('b', null, `   (maior peso ${formatar(Math.max(...softmax), 3)})`)];
    };
    sorteio.replaceChildren(
      contaExplicada(
        `Vetores aleatórios (média 0, variância 1) com d = ${d}: o produto q·k tem desvio padrão ≈ √d = ${formatar(Math.sqrt(d))}.`,
        `Scores sem dividir: ${lista(crus, 2)}`,
        `Scores ÷ √d: ${lista(escalados, 2)}`,
        ['Softmax sem dividir: ', ...pesos(crus)],
        ['Softmax dividindo: ', ...pesos(escalados)],
        'Este é um sorteio só, e o acaso pesa. Em média, quanto maior d, mais os scores crescem; sem a divisão o softmax satura (um peso perto de 1) e o gradiente quase some.',
      ),
    );
  }
}

const nota = (conteudo: string) => el('p', { class: 'texto-sec', style: 'font-size: 0.85rem' }, conteudo);

// ---------------------------------------------------------------- o mapa de calor

const CEL = 56;
/** Onde começa a grade, depois dos nomes. */
const ESQ = 96;
/**
 * Height reserved above the grid for the title and the column names. With five words, the drawing
 * measures 96 + 5 × 56 + 10 = 386 by 40 + 5 × 56 + 10 = 330.
 */
const ALTO = 40;

function desenharMapa(
  palavras: string[],
  { pesos, escalados, n }: Atencao,
  consulta: number,
  escolher: (linha: number) => void,
) {
  const letras = (cor: string) => `--letra: 12px; font-weight: 700; fill: ${cor}`;
  // Centre of cell i, measured from the start of the grid: 28, 84, 140 and so on. Callers add ESQ
  // or ALTO.
  const meio = (i: number) => (i + 0.5) * CEL;
  const nomes = palavras.map((palavra, i) => {
    const cor = i === consulta ? corDeLetra('var(--serie-2)') : 'var(--texto)';
    const nome = texto(ESQ - 8, ALTO + meio(i) + 4, palavra, 'end', { style: letras(cor) });
    // Toda a faixa à esquerda da linha responde, não só as letras.
    const area = s('rect', { x: 0, y: ALTO + i * CEL, width: ESQ, height: CEL, fill: 'transparent' });
    // The transparent rectangle still receives clicks, which a fill of none would not by default.
    // It comes before the name so the text is painted on top.
    return parteClicavel(`${i + 1}. ${palavra}`, () => escolher(i), area, nome);
  });

  // SVG paints in order, so the frame of the chosen row comes last, above the cells. It ignores
  // the pointer because it is decoration.
  return grafico(
    ESQ + CEL * n + 10,
    ALTO + CEL * n + 10,
    'Mapa de calor dos pesos de atenção; cada linha soma 1',
    texto(ESQ + (CEL * n) / 2, 14, 'chaves (K): quem é consultado', 'middle', {
      style: 'font-weight: 700',
    }),
    palavras.map((palavra, j) =>
      texto(ESQ + meio(j), ALTO - 6, palavra, 'middle', { style: letras('var(--texto)') }),
    ),
    nomes,
    pesos.map((linha, i) =>
      linha.map((peso, j) => {
        const quadrado = { x: ESQ + j * CEL, y: ALTO + i * CEL, width: CEL, height: CEL };
        // Looks at the masked score, not the weight: a visible word can also have a weight that
        // rounds to zero, and only the hidden one gets the bare "0".
        const escondida = escalados[i]![j] === Number.NEGATIVE_INFINITY;
        // Two layers: an opaque square underneath and the series colour above it, with the weight
        // as its opacity. A weight of 0.25 lets three quarters of the background through.
        return [
          s('rect', { ...quadrado, fill: 'var(--superficie)', stroke: 'var(--borda)' }),
          s('rect', { ...quadrado, fill: 'var(--serie-1)', opacity: peso.toFixed(3) }),
          texto(ESQ + meio(j), ALTO + meio(i) + 4, escondida ? '0' : formatar(peso), 'middle', {
            // Até 0,75 a cor do texto ainda se lê melhor, no tema claro e no escuro.
            style: letras(peso > 0.75 ? 'var(--superficie)' : 'var(--texto)'),
          }),
        ];
      }),
    ),
    s('rect', {
      x: ESQ,
      y: ALTO + consulta * CEL,
      width: CEL * n,
      height: CEL,
      fill: 'none',
      stroke: 'var(--serie-2)',
      'stroke-width': 3,
      'pointer-events': 'none',
    }),
  );
}

// ---------------------------------------------------------------- a conta de uma palavra

function escreverLinha(
  palavras: string[],
  { Q, K, V }: Record<'Q' | 'K' | 'V', Matriz>,
  { scores, escalados, pesos, saida }: Atencao,
  i: number,
  escalar: boolean,
): HTMLElement {
  const palavra = palavras[i]!;
  const q = Q[i]!;
  const linha = escalados[i]!;
  // Finite even under the mask, because a word can always see itself.
  const maior = Math.max(...linha);
  // Subtracting the maximum makes the largest exponential e⁰ = 1 and cancels out in the division.
  // For "gato" in the first sentence, unmasked, the scaled scores 1, 4.5, 3.5, 1 and 3 give 0.030,
  // 1, 0.368, 0.030 and 0.223. They add up to 1.651, so "gato" gives itself a weight of 1 ÷ 1.651
  // ≈ 0.606.
  const exponenciais = linha.map((v) => Math.exp(v - maior));
  const total = formatar(soma(exponenciais), 3);
  const op = (v: number) => operando(formatar(v, 0));
  const titulo = (conteudo: string) => el('h4', null, conteudo);

  // The final weights printed come from atencao; the exponentials and their total explain them and
  // are not used to compute the output. The heading of step 2 spells out √4 = 2, so it depends on
  // the matrices keeping four columns.
  return contaExplicada(
    [el('b', null, 'Consulta: '), `"${palavra}"  q = x·Wq = `, el('b', null, vetorEscrito(q))],
    titulo('1. Scores q·kⱼ (produto escalar com cada chave)'),
    ...palavras.map((outra, j): Filho => {
      const produtos = q.map((qi, c) => `${op(qi)}·${op(K[j]![c]!)}`).join(' + ');
      return [
        `score(${palavra}, ${outra}) = q·k${j + 1} = ${produtos} = `,
        el('b', null, formatar(scores[i]![j], 0)),
        linha[j] === Number.NEGATIVE_INFINITY && '  → futuro: máscara coloca −∞',
      ];
    }),
    titulo(escalar ? '2. Dividir por √d = √4 = 2' : '2. (sem dividir por √d: os scores ficam como estão)'),
    lista(linha, 2),
    titulo(`3. Softmax: e^(x − máx) / soma (subtrair o máximo, ${formatar(maior)}, não muda o resultado)`),
    `e^(x − máx) = ${lista(exponenciais, 3)}   soma = ${total}`,
    ...palavras.map(
      (outra, j): Filho => [
        `peso(${outra}) = ${formatar(exponenciais[j], 3)} / ${total} = `,
        el('b', null, formatar(pesos[i]![j], 3)),
      ],
    ),
    titulo('4. Saída = soma dos pesos × V'),
    ...palavras.map((_, j) => `${formatar(pesos[i]![j], 3)} · v${j + 1} ${vetorEscrito(V[j]!)}`),
    [`saída de "${palavra}" = `, el('b', null, vetorEscrito(saida[i]!, 2))],
    // Com uma palavra só à vista, o peso é todo dela de qualquer jeito.
    !escalar &&
      linha.filter(Number.isFinite).length > 1 &&
      el(
        'span',
        { class: 'texto-sec' },
        'Sem dividir, os scores são 2 vezes maiores: o softmax fica mais "pontudo", com o peso concentrado nos maiores scores. Compare marcando e desmarcando a caixa.',
      ),
  );
}
