/*
 * Builds three charts about averaging trees, each returned as a string by its own function that
 * takes no arguments. Each one maps data to marks, passes them to `grafico` after the axis
 * settings, and hands the result to `figura` with a description and a caption. The first chart
 * plots a formula, while the other two read measured errors and per-tree probabilities from
 * `./dados`. The functions share no mutable state and can run in any order. Part of the caption
 * text is computed from the data and part is typed by hand, so a change in the data means
 * rereading the prose too.
 */
import { formatar } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import {
  barras,
  curva,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  linha,
  type Marca,
  pontos,
  referencia,
  rotulo,
} from '../../figuras';
import { texto } from '../../figuras/base';
import { chancesDeChurn, ERRO_DE_UMA_ARVORE, errosPorArvores } from './dados';

/**
 * Appends the percent sign without multiplying by 100, so the value must already be on a 0 to 100
 * scale: 15.5 is a valid input for fifteen and a half percent, 0.155 is not. The error chart
 * follows the same scale, with an axis from 10 to 30.
 */
const porcento = (valor: number) => `${formatar(valor, 1)}%`;

// ---------------------------------------------------------------- o piso da variância

const correlacoes = [
  { rho: 0.8, cor: 4 },
  { rho: 0.5, cor: 2 },
  { rho: 0.2, cor: 1 },
  { rho: 0, cor: 3 },
] as const;

/**
 * Plots the variance of the mean of B trees with σ² = 1, as ρ + (1 − ρ)/B. At B = 1 the two terms
 * add up to 1 whatever ρ is, so all the curves share a starting point. As B grows only the second
 * term shrinks, which leaves ρ as the floor. For ρ = 0.8 the value is 0.81 at 20 trees and 0.802
 * at 100.
 */
export function figuraPiso(): string {
  // The logarithmic x axis has to start above zero, and 1/B needs that as well. A floor line is
  // added only when ρ > 0, since at ρ = 0 it would lie on the bottom of the y range. Labels sit on
  // their curves at B = 30, for example 0.8 + 0.2/30 ≈ 0.807, using the same formula as the curve,
  // so the two must change together. For ρ = 0, `rho && ...` short-circuits and prints a bare 0
  // with no decimals. The note about the floor depends on the literal 0.8.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 300,
      x: { de: 1, ate: 100, log: true, marcas: [1, 2, 5, 10, 20, 50, 100], titulo: 'B, o número de árvores' },
      y: { de: 0, ate: 1, marcas: [0, 0.25, 0.5, 0.75, 1], titulo: 'variância da média (σ² = 1)' },
    },
    ...correlacoes.flatMap(({ rho, cor }) => [
      ...(rho > 0 ? [referencia('y', rho, { cor, tracejada: true, largura: 1 })] : []),
      curva((B) => rho + (1 - rho) / B, { cor }),
    ]),
    ...correlacoes.map(({ rho, cor }) =>
      rotulo(
        30,
        rho + (1 - rho) / 30,
        `ρ = ${rho && formatar(rho, 1)}${rho === 0.8 ? ' (piso: ρ·σ²)' : ''}`,
        {
          cor,
          negrito: true,
        },
      ),
    ),
  );
  // Both texts are fixed strings that repeat the values in `correlacoes` and the range of the x
  // axis. Adding, removing or changing a ρ requires editing them by hand, including the count of
  // four curves and the comparison between 20 and 100 trees.
  return figura(grafo, {
    descricao:
      'Quatro curvas da variância da média de 1 a 100 árvores, todas a partir de 1. Com correlação 0, ela cai até zero; com 0,2, 0,5 e 0,8, para nesses mesmos valores.',
    legenda:
      'Com árvores independentes (ρ\u00a0=\u00a00), a variância da média vai a zero. Com qualquer correlação, a curva para no piso ρ·σ², tracejado. Com ρ\u00a0=\u00a00,8, passar de 20 para 100 árvores quase não muda nada.',
  });
}

// ---------------------------------------------------------------- o erro conforme se somam árvores

export function figuraErros(): string {
  // Each row becomes an [x, y] pair, and `as const` keeps it a two-element tuple instead of a
  // plain number array. That is what lets the last pair be spread into the first two arguments of
  // `rotulo` further down.
  const daFloresta = errosPorArvores.map((e) => [e.arvores, e.floresta] as const);
  const doBagging = errosPorArvores.map((e) => [e.arvores, e.bagging] as const);
  // The last row supplies both the label position and the final error quoted in the description,
  // so `errosPorArvores` must be sorted by ascending number of trees. The `!` only silences the
  // type checker: with an empty list these would be undefined, and spreading them into `rotulo`
  // would throw.
  const [fimDaFloresta, fimDoBagging] = [daFloresta.at(-1)!, doBagging.at(-1)!];
  // The y axis starts at 10, not zero, so the gap between the curves looks larger than its share
  // of the total error. Values outside 10 to 30 fall beyond the declared range. Line and points of
  // a series come from the same array and share a colour, which keeps them aligned. The labels go
  // to the left of the last points, bagging above and forest below, an arrangement that suits data
  // where bagging ends with the higher error.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 300,
      x: { de: 1, ate: 300, log: true, marcas: [1, 3, 10, 30, 100, 300], titulo: 'número de árvores' },
      y: { de: 10, ate: 30, marcas: [10, 15, 20, 25, 30], formato: (v) => `${v}%`, titulo: 'erro no teste' },
    },
    referencia('y', ERRO_DE_UMA_ARVORE, {
      cor: 'erro',
      tracejada: true,
      rotulo: `uma árvore completa: ${porcento(ERRO_DE_UMA_ARVORE)}`,
    }),
    linha(doBagging, { cor: 2 }),
    pontos(doBagging, { cor: 2, raio: 3 }),
    linha(daFloresta, { cor: 1 }),
    pontos(daFloresta, { cor: 1, raio: 3 }),
    rotulo(...fimDoBagging, `bagging: ${porcento(fimDoBagging[1])}`, {
      cor: 2,
      lado: 'acima-esquerda',
      negrito: true,
    }),
    rotulo(...fimDaFloresta, `random forest: ${porcento(fimDaFloresta[1])}`, {
      cor: 1,
      lado: 'abaixo-esquerda',
      negrito: true,
    }),
  );
  // The description takes its percentages from the first and last rows, so it follows the data.
  // The caption does not: the 20 draws, the 30 to 50 tree range and the tally of 13 wins, 2 ties
  // and 5 losses are typed in. The tally has to add up to the number of draws, 13 + 2 + 5 = 20.
  return figura(grafo, {
    descricao: `O erro no teste de 1 a 300 árvores. O bagging vai de ${porcento(doBagging[0]![1])} a ${porcento(fimDoBagging[1])}; a random forest, de ${porcento(daFloresta[0]![1])} a ${porcento(fimDaFloresta[1])}. Uma árvore completa erra ${porcento(ERRO_DE_UMA_ARVORE)}.`,
    legenda:
      'A média de 20 sorteios dos dados. Com só 1 ou 2 árvores, o erro fica acima do de uma árvore completa: cada uma viu apenas um bootstrap e, na random forest, só algumas features por corte. Entre 30 e 50 árvores, a curva assenta. A vantagem da random forest é pequena: ela ganhou em 13 sorteios, empatou em 2 e perdeu em 5.',
  });
}

// ---------------------------------------------------------------- o exemplo resolvido

const LIMIAR = 0.5;

/** O voto de cada árvore, entre a sua barra e o seu nome. */
const votos: Marca = ({ x, y }) =>
  chancesDeChurn
    .map((p, i) =>
      texto(x(i), y(0) + 15, p >= LIMIAR ? 'churn' : 'não', {
        ancora: 'middle',
        negrito: true,
        cor: p >= LIMIAR ? 1 : 'texto-sec',
      }),
    )
    .join('');

/**
 * Contrasts voting with averaging on the same set of trees. Bars are split at `LIMIAR`, and a
 * probability exactly equal to it counts as churn both here and in `votos`, so a bar's colour and
 * the word beneath it agree. With three of five trees over the threshold the vote share is 0.60,
 * while the caption gives 0.58 for the mean, because averaging keeps how confident each tree was.
 */
export function figuraVotos(): string {
  // The index is attached before any filtering so that each bar keeps its own category slot.
  // Numbering after the split would restart at 0 in each group and put bars under the wrong tree.
  const lugares = chancesDeChurn.map((p, i) => [i, p] as const);
  // Computed once and reused for the reference line, its label and the description, so the three
  // cannot disagree. It averages the probabilities themselves, not the 0 or 1 votes.
  const mediaDasArvores = media(chancesDeChurn);
  // The y range goes down to −0.1, although no probability is negative, to open a strip below the
  // bars: `votos` writes its text 15 units under y(0), between the bar and the category name. The
  // two `barras` calls use complementary conditions, so each tree is drawn exactly once. Raising
  // the lower limit to 0 would push the votes into the category labels.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 320,
      x: { categorias: chancesDeChurn.map((_, i) => `árvore ${i + 1}`) },
      y: { de: -0.1, ate: 1, marcas: [0, 0.5, 1], formato: (v) => formatar(v, 1), titulo: 'chance de churn' },
    },
    barras(
      lugares.filter(([, p]) => p >= LIMIAR),
      { cor: 1, largura: 0.46 },
    ),
    barras(
      lugares.filter(([, p]) => p < LIMIAR),
      { cor: 'texto-sec', largura: 0.46, opacidade: 0.45 },
    ),
    votos,
    referencia('y', LIMIAR, { tracejada: true, rotulo: `limiar ${formatar(LIMIAR, 1)}` }),
    referencia('y', mediaDasArvores, {
      cor: 'ok',
      largura: 2,
      rotulo: `média ${formatar(mediaDasArvores)}`,
    }),
    ...lugares.map(([i, p]) => rotulo(i, p, formatar(p, 1), { folga: 4, negrito: true })),
  );
  // The listed probabilities and the mean in the description are computed, but the words for five
  // bars and three above the threshold, the 0,5 and the caption's 0,58 are literal. Changing
  // `chancesDeChurn` or `LIMIAR` means updating them, along with the claim that the mean ends
  // above the threshold. The mention of blue refers to colour 1 on the bars over the threshold.
  return figura(grafo, {
    descricao: `Cinco barras com a chance de churn de cada árvore: ${chancesDeChurn.map((p) => formatar(p, 1)).join('; ')}. Três passam do limiar 0,5. A média é ${formatar(mediaDasArvores)}.`,
    legenda:
      'Em azul, as três árvores que passam do limiar; duas não passam. A floresta usa a média das barras, 0,58, que fica acima de 0,5: churn. Uma árvore muito confiante pesa mais na média do que no voto.',
  });
}
