/*
 * Draws the article's figures, each by a function without arguments that returns what figura makes
 * of a drawing, a description and a caption. The first three start from the movie ratings: the
 * matrix itself, the neighbours that prever picks, and the product of the ALS factors. The fourth
 * works out ranking metrics for one short list, and the last two compare models with the numbers
 * in medidas. Most numbers in the texts come from the same values as the drawing, but some
 * sentences state names and rankings as fixed text, so new data calls for rereading them.
 */
import { n1, n2, n3, porcento } from '../../../src/formato';
import { produtoInterno, soma } from '../../../src/labs/math/comum';
import { ITENS, MATRIZ, prever, transpor, USUARIOS } from '../../../src/labs/math/recomendacao';
import {
  type Celula,
  celulas,
  comparacao,
  type Desenho,
  figura,
  LARGURA_DO_CELULAR,
  paineis,
} from '../../figuras';
import { quebrar, tag, texto } from '../../figuras/base';
import { medidas } from '../projetos/sistemas-recomendacao';
import { fatores, LISTA, outrasLivrarias } from './dados';

/**
 * These positions index both the rows or columns of MATRIZ and the factors in dados.ts, so the two
 * must keep the same order of people and films. A name that is missing gives −1: no cell would
 * match it, and reading a factor at that index would give undefined.
 */
const ANA = USUARIOS.indexOf('Ana');
const ALIEN = ITENS.indexOf('Alien');
const EMMA = ITENS.indexOf('Emma');

/** Com este tamanho, os seis filmes e os nomes cabem no celular. */
const CELULA = { lado: 51, altura: 32 };

/** Parágrafos curtos junto de uma grade. Um par é uma frase em negrito e a explicação dela. */
function anotacoes(
  paragrafos: readonly (readonly [forte: string, resto: string])[],
  largura: number,
): Desenho {
  // Baseline of the last line written. The first line lands at 4 + 16 = 20; a pair of one-line
  // phrases uses 20 and 36, and the gap after it takes y to 46, which is also the height returned
  // when there is no other pair.
  let y = 4;
  let svg = '';
  for (const [forte, resto] of paragrafos) {
    for (const [frase, estilo] of [
      [forte, { negrito: true }],
      [resto, { cor: 'texto-sec' }],
    ] as const) {
      // Text starts at x = 12, so wrapping at largura − 20 leaves 8 units free on the right. The
      // style goes to quebrar as well as to texto, so that lines are broken for the same style
      // they are drawn in.
      for (const linha of quebrar(frase, largura - 20, estilo)) {
        y += 16;
        svg += texto(12, y, linha, estilo);
      }
    }
    y += 10;
  }
  return { largura, altura: y, svg };
}

/** Uma grade sob um título, encostada à direita: assim as colunas de duas grades da mesma largura se alinham. */
const comTitulo = (titulo: string, grade: Desenho, largura = grade.largura): Desenho => ({
  largura,
  altura: grade.altura + 22,
  svg:
    texto(12, 18, titulo, { negrito: true, tamanho: 13 }) +
    tag('g', { transform: `translate(${Math.round(largura - grade.largura)} 22)` }, grade.svg),
});

/** As notas dos filmes, com a de Ana para "Emma" em aberto. `realce` pinta as outras células. */
const notas = (realce: (usuario: number, filme: number) => Celula) =>
  celulas(
    MATRIZ.map((linha, u) =>
      linha.map((nota, i): Celula => {
        // Has to come before the null test, or an open rating would be drawn as a dot like the
        // other empty cells.
        if (u === ANA && i === EMMA) return { texto: '?', cor: 2, forca: 0.5 };
        // realce runs only for cells that have a rating, which is what lets figuraMatriz read
        // MATRIZ with a non-null assertion and multiply the result.
        return nota === null ? { texto: '·' } : { texto: String(nota), ...realce(u, i) };
      }),
    ),
    { colunas: ITENS, linhas: USUARIOS, ...CELULA },
  );

export function figuraMatriz(): string {
  const todas = MATRIZ.flat();
  const cheias = todas.filter((nota) => nota !== null).length;
  // The strength of the blue grows with the rating, from 0.09 for a 1 to 0.45 for a 5, so it stays
  // under the 0.5 of the question mark. The share 1 − 50 ÷ 20,000 is 0.9975, which needs two
  // decimals as a percentage: rounded to a whole number it would read 100%.
  return figura(
    paineis([
      notas((u, i) => ({ cor: 1, forca: 0.09 * MATRIZ[u]![i]! })),
      anotacoes(
        [
          [
            `Aqui: ${cheias} de ${todas.length} células`,
            `A matriz está ${porcento(cheias / todas.length)} preenchida.`,
          ],
          [
            'Na prática: 50 de 20.000',
            `Quem vê 50 itens deixa ${porcento(1 - 50 / 20_000, 2)} da sua linha vazia.`,
          ],
          ['Vazio não é nota 0', 'É o que falta prever.'],
        ],
        250,
      ),
    ]),
    {
      descricao: `As notas de cinco pessoas para seis filmes, com ${todas.length - cheias} células vazias. A de Ana para Emma tem um ponto de interrogação.`,
      legenda:
        'Notas de 1 a 5. Os quatro primeiros filmes são de ficção científica, e os dois últimos, romances. Um ponto é um filme que a pessoa não avaliou. Que nota Ana daria a "Emma"?',
    },
  );
}

/**
 * Runs the same prediction twice, by user and by item, and paints the same grid from the
 * neighbours each run returns. The colours and predictions follow the data, but Duda, Bia,
 * Titanic, their ratings and k = 2 are written into the texts.
 */
export function figuraVizinhos(): string {
  const [porUsuario, porItem] = [prever(MATRIZ, ANA, EMMA), prever(MATRIZ, ANA, EMMA, { base: 'item' })];
  /** O alvo em laranja e os vizinhos em azul, mais forte nas notas que entram na média. */
  const realce = (
    { vizinhos }: typeof porItem,
    indice: number,
    doAlvo: boolean,
    naMedia: boolean,
  ): Celula => {
    // indice is a row in the user-based panel and a column in the item-based one. The stronger
    // blue marks where a neighbour crosses the target: the "Emma" column in the first, Ana's row
    // in the second. Neighbours are tested first, so blue would win over orange if both applied.
    if (vizinhos.some((v) => v.indice === indice)) return { cor: 1, forca: naMedia ? 0.55 : 0.2 };
    return doAlvo ? { cor: 2, forca: 0.2 } : {};
  };
  const painel = (titulo: string, grade: Desenho, conclusao: readonly [string, string]) =>
    paineis([comTitulo(titulo, grade), anotacoes([conclusao], grade.largura)], 1);

  return figura(
    paineis([
      painel(
        'User-based: compara linhas',
        notas((u, i) => realce(porUsuario, u, u === ANA, i === EMMA)),
        [`Previsão: ${n2(porUsuario.previsao)}`, 'Ana se parece com Duda e Bia, que deram 2 e 1 a "Emma".'],
      ),
      painel(
        'Item-based: compara colunas',
        notas((u, i) => realce(porItem, i, i === EMMA, u === ANA)),
        [`Previsão: ${n2(porItem.previsao)}`, '"Emma" se parece com "Titanic", a que Ana deu 1.'],
      ),
    ]),
    {
      descricao: `A matriz de notas duas vezes. Na primeira, as linhas de Duda e Bia preveem ${n2(porUsuario.previsao)} para Ana em Emma. Na segunda, a coluna de Titanic prevê ${n2(porItem.previsao)}.`,
      legenda:
        'Em laranja, a linha ou a coluna do alvo; em azul, os vizinhos. A conta é a mesma média ponderada, com k = 2. No item-based entra um vizinho só, porque nenhum outro filme tem similaridade positiva com "Emma".',
    },
  );
}

export function figuraFatoracao(): string {
  const { usuarios, filmes } = fatores;
  const nomes = ['f1', 'f2'];
  const grade = (
    valores: readonly (readonly number[])[],
    realce: (linha: number, coluna: number) => Celula,
  ) => valores.map((linha, l) => linha.map((valor, c): Celula => ({ texto: n1(valor), ...realce(l, c) })));
  // Multiplies the four-decimal factors, not the rounded ones on screen. First person and first
  // film: 0.6818 × 0.6509 + 1.8849 × 2.003 ≈ 4.22, shown as 4.2, while the one-decimal values 0.7
  // × 0.7 + 1.9 × 2.0 would give 4.3. Nothing limits the result to the range of 1 to 5.
  const previstas = usuarios.map((p) => filmes.map((q) => produtoInterno(p, q)));

  const R = comTitulo(
    'Notas previstas: U × Vᵀ',
    celulas(
      grade(previstas, (u, i) => {
        if (u === ANA && i === ALIEN) return { cor: 2, forca: 0.5 };
        return MATRIZ[u]![i] === null ? { cor: 1 } : {};
      }),
      { colunas: ITENS, linhas: USUARIOS, ...CELULA },
    ),
  );
  const U = comTitulo(
    'U: as pessoas',
    celulas(
      grade(usuarios, (u) => (u === ANA ? { cor: 2 } : {})),
      { colunas: nomes, linhas: USUARIOS, ...CELULA },
    ),
  );
  // Comes after R because it borrows its width: with both grids pushed to the right, each film in
  // Vᵀ sits above its own column of predictions. filmes has one row per film, so transpor turns it
  // into two rows of factors.
  const V = comTitulo(
    'Vᵀ: os filmes',
    celulas(
      grade(transpor(filmes), (_, i) => (i === ALIEN ? { cor: 2 } : {})),
      { colunas: ITENS, linhas: nomes, ...CELULA },
    ),
    R.largura,
  );
  // These readings were matched to the signs in fatores: f1 is positive for the first four films
  // and negative for the two romances, and f2 is positive for all. A new fit may flip a sign or
  // swap the factors without changing the product, and the labels would then be wrong.
  const leitura = anotacoes(
    [
      ['f1', 'ficção (+) ou romance (−)'],
      ['f2', 'o nível das notas'],
    ],
    U.largura,
  );

  const [ana, alien] = [usuarios[ANA]!, filmes[ALIEN]!];
  const conta = ana.map((valor, f) => `${n2(valor)} × ${n2(alien[f]!)}`).join(' + ');
  const nota = n1(previstas[ANA]![ALIEN]!);
  // In two columns, Vᵀ lies above R and U to its left, so each prediction is where a row of U
  // meets a column of Vᵀ. The phone layout gives that up for a single column and starts with U,
  // keeping the reading of the factors next to it.
  return figura(
    { ...paineis([leitura, V, U, R], 2), noCelular: paineis([paineis([U, leitura]), V, R], 1) },
    {
      descricao: `Uma matriz U de cinco pessoas por dois fatores, uma de dois fatores por seis filmes e o produto delas, com as 30 notas previstas. A de Ana para Alien é ${nota}.`,
      legenda: `Dois fatores, ajustados por ALS com λ = 1. Em laranja, a linha de Ana vezes a coluna de "Alien": ${conta} ≈ ${nota}. Em azul, as outras células que estavam vazias.`,
    },
  );
}

export function figuraMetricas(): string {
  const { acertos, relevantes } = LISTA;
  // i starts at 0, so position p = i + 1 has discount 1 ÷ log₂(p + 1) = 1 ÷ log₂(i + 2): 1, 0.631,
  // 0.5, 0.431 and 0.387. Starting at i + 1 would divide by log₂ 1 = 0.
  const descontos = acertos.map((_, i) => 1 / Math.log2(i + 2));
  // For this list, 2 hits, a DCG of 1 + 0.5 = 1.5 and an ideal of 1 + 0.631 + 0.5 = 2.131.
  // Dividing AP by relevantes below equals the min(T, k) rule of rec-03 only while relevantes is
  // not greater than the length of the list.
  const [certos, dcg, ideal] = [
    soma(acertos),
    produtoInterno(acertos, descontos),
    soma(descontos.slice(0, relevantes)),
  ];
  // Precision at each hit alone: a miss returns an empty array, which flatMap drops. Here it gives
  // 1 ÷ 1 and 2 ÷ 3, whose sum over 3 relevant items is an AP of 0.556.
  const precisoes = acertos.flatMap((acerto, i) => (acerto ? [soma(acertos.slice(0, i + 1)) / (i + 1)] : []));
  const linha = (escrever: (posicao: number) => string) =>
    acertos.map((acerto, i): Celula => ({ texto: escrever(i), cor: acerto ? 'ok' : undefined }));

  return figura(
    paineis([
      celulas(
        [
          linha((i) => (acertos[i] ? 'sim' : 'não')),
          linha((i) => n3(descontos[i]!)),
          linha((i) => (acertos[i] ? n3(descontos[i]!) : '0')),
        ],
        {
          tituloColunas: 'posição na lista',
          colunas: acertos.map((_, i) => String(i + 1)),
          linhas: ['relevante', 'desconto', 'ganho'],
          lado: 54,
          altura: 42,
        },
      ),
      anotacoes(
        [
          [`precision@5 = ${n2(certos / acertos.length)}`, `${certos} ÷ ${acertos.length}`],
          [`recall@5 = ${n3(certos / relevantes)}`, `${certos} ÷ ${relevantes}`],
          [
            `AP@5 = ${n3(soma(precisoes) / relevantes)}`,
            `(${precisoes.map(n3).join(' + ')}) ÷ ${relevantes}`,
          ],
          [`NDCG@5 = ${n3(dcg / ideal)}`, `${n3(dcg)} ÷ ${n3(ideal)}`],
        ],
        200,
      ),
    ]),
    {
      descricao: `Uma lista de cinco itens, relevantes nas posições 1 e 3. Os descontos são ${descontos.map(n3).join('; ')}. Os ganhos somam ${n1(dcg)}, e o NDCG é ${n3(dcg / ideal)}.`,
      legenda: `O DCG é a soma dos ganhos, ${n1(dcg)}. O terceiro item relevante ficou fora da lista: isso baixa o recall, o AP e o NDCG.`,
    },
  );
}

/**
 * The keys are the ones medidas uses for its models, so a single m finds both the label and the
 * numbers. Adding a model to a chart takes an entry here as well.
 */
const NOMES = {
  ano: 'mais vendidos do ano',
  mes: 'mais vendidos do mês',
  knn: 'item-kNN',
  ease: 'EASE',
  conteudo: 'gênero × vendas do mês',
  hibrido: 'híbrido (EASE + gênero)',
};

export function figuraSorteio(): string {
  const { noTempo, noSorteio } = medidas;
  // as const keeps the literal keys, so TypeScript can check each m against NOMES, noSorteio and
  // noTempo. In noSorteio a model is just its recall, while in noTempo it is an object with recall
  // inside.
  const modelos = ['ano', 'mes', 'knn', 'ease'] as const;
  // Each pair in valores follows the order of series: random split first, then the split by time.
  // The axis starts below zero, but its marks begin at 0.
  return figura(
    comparacao({
      largura: LARGURA_DO_CELULAR,
      series: [
        [2, 'compras sorteadas'],
        [1, 'depois do dia 300'],
      ],
      linhas: modelos.map((m) => ({ nome: NOMES[m], valores: [noSorteio[m], noTempo[m].recall] })),
      eixo: { de: -0.13, ate: 0.49, marcas: [0, 0.1, 0.2, 0.3, 0.4], titulo: 'recall@10' },
      formato: n3,
    }),
    {
      descricao: `O recall no sorteio e no tempo. ${modelos.map((m) => `${NOMES[m]}: ${n3(noSorteio[m])} e ${n3(noTempo[m].recall)}`).join('; ')}.`,
      legenda: `O sorteio faz o EASE parecer ${n1(noSorteio.ease / noTempo.ease.recall)} vezes melhor do que é e põe os mais vendidos do mês em último lugar. No teste no tempo desta livraria, eles ficam em primeiro (etapas 2 a 5).`,
    },
  );
}

export function figuraPlacar(): string {
  const { noTempo, ganhoDoHibrido } = medidas;
  const modelos = ['mes', 'knn', 'ease', 'conteudo', 'hibrido'] as const;
  // Recall and coverage can share one axis because both are fractions. The gain, the coverages and
  // the number of bookstores are read from data, but the sentence that the hybrid came first in
  // all of them is fixed text, backed by the comment on outrasLivrarias; rerunning those
  // simulations means checking it again.
  return figura(
    comparacao({
      largura: LARGURA_DO_CELULAR,
      series: [
        [1, 'recall@10'],
        [3, 'cobertura do catálogo'],
      ],
      linhas: modelos.map((m) => ({ nome: NOMES[m], valores: [noTempo[m].recall, noTempo[m].cobertura] })),
      eixo: { de: -0.18, ate: 0.68, marcas: [0, 0.25, 0.5] },
      formato: n3,
    }),
    {
      descricao: `O recall e a cobertura. ${modelos.map((m) => `${NOMES[m]}: ${n3(noTempo[m].recall)} e ${n3(noTempo[m].cobertura)}`).join('; ')}.`,
      legenda: `Os mais vendidos mostram ${porcento(noTempo.mes.cobertura)} do catálogo a todo mundo. O EASE cobre quase metade, mas passa longe dos lançamentos. O híbrido acerta ${porcento(ganhoDoHibrido)} mais que a vitrine e cobre ${porcento(noTempo.hibrido.cobertura)} (etapa 8). Em ${outrasLivrarias.quantas} livrarias simuladas, ele foi sempre o de maior recall entre os cinco.`,
    },
  );
}
