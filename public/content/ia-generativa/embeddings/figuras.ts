/*
 * Builds the two figures of the embeddings lesson as strings that teoria places in its HTML. One
 * compares the recall@1 of several searches and takes its values from medidas; the other draws
 * three arrows from coordinates written here. In both, a chart from the shared helpers goes to
 * figura with a description and a caption. The captions are fixed text, so new measurements or
 * coordinates mean rereading them by hand.
 */
import { formatar } from '../../../src/formato';
import { comparacao, figura, grafico, LARGURA_DO_CELULAR, linha, rotulo, segmentos } from '../../figuras';
import { medidas } from '../projetos/embeddings';

/** Um valor que já está em porcentagem, com uma casa. */
export const pct = (valor: number) => `${formatar(valor, 1)}%`;

/**
 * Bars and description come from the same list of pairs, so a variant added there reaches both.
 * The caption does not: its 400 questions, its 8 themes and its verdict on int8 stay as written
 * when medidas changes.
 */
export function figuraRecall(): string {
  // These values are already on a 0 to 100 scale. pct only rounds and appends the sign, so a
  // fraction such as 0.9 would come out as 0.9% and fall below the axis.
  const { recall, comprimido } = medidas;
  // The tuple type is needed: without it TypeScript would infer arrays of string or number, and
  // valor could not go to pct. Numeric keys of recall are dimension counts. The last two entries
  // compress the 16-dimension vectors, so recall[16] is their baseline.
  const variantes: [string, number][] = [
    ['TF-IDF (palavras iguais)', recall.tfidf],
    ['Denso, 2 dimensões', recall[2]],
    ['Denso, 8 dimensões', recall[8]],
    ['Denso, 16 dimensões', recall[16]],
    ['Denso, 64 dimensões', recall[64]],
    ['Denso 16, em int8', comprimido.int8],
    ['Denso 16, binário', comprimido.binario],
  ];
  // The axis starts at 20, not 0, so lengths do not compare as ratios and a recall below 20% would
  // leave the range. Each valor is wrapped in a one-item list because comparacao takes a list per
  // row. Axis marks are whole numbers and skip pct; the values use it.
  return figura(
    comparacao({
      linhas: variantes.map(([nome, valor]) => ({ nome, valores: [valor] })),
      eixo: { de: 20, ate: 100, marcas: [20, 40, 60, 80, 100], formato: (v) => `${v}%`, titulo: 'recall@1' },
      formato: pct,
    }),
    {
      descricao: `Recall@1 na busca da FAQ. ${variantes.map(([nome, valor]) => `${nome}: ${pct(valor)}`).join('; ')}.`,
      legenda:
        'A mesma busca, com as mesmas 400 perguntas. Os vetores densos feitos do zero acham os sinônimos que o TF-IDF não vê. Duas dimensões não separam os 8 temas; de 8 em diante, dá empate. O int8 não perde nada; guardar só o sinal dessas 16 dimensões perde muito, se os vetores não forem girados antes.',
    },
  );
}

/**
 * Draws the solved example of the lesson, with q (3, 4), A (6, 8) and B (4, 3). Labels and caption
 * hold the results as text: d(q, A) = √(9 + 16) = 5,00 and d(q, B) = √(1 + 1) ≈ 1,41. Moving a
 * point means changing its arrow, the dashed lines, the arc angles, the labels and the same
 * numbers in teoria.
 */
export function figuraSetas(): string {
  // Math.atan2 takes y before x, so B (4, 3) is atan2(3, 4), about 36.9°, and q (3, 4) is about
  // 53.1°. The difference, 16.3°, is the 16° on the label.
  const [anguloDeB, anguloDeQ] = [Math.atan2(3, 4), Math.atan2(4, 3)];
  // Nine points make eight steps, hence the division by 8: i = 0 falls on B's arrow and i = 8 on
  // q's. The return type keeps each point a pair instead of a number[].
  const arco = Array.from({ length: 9 }, (_, i): [number, number] => {
    // Linear interpolation between the two angles, in radians. At i = 4 it gives the middle, 45°.
    const angulo = anguloDeB + ((anguloDeQ - anguloDeB) * i) / 8;
    // Radius 3 is shorter than the length 5 of q and B, so the arc meets both arrows before their
    // tips, at (2.4, 1.8) and (1.8, 2.4). It looks circular only while both axes share one scale,
    // which mesmaEscala asks for.
    return [3 * Math.cos(angulo), 3 * Math.sin(angulo)];
  });
  // One style for both distances, so they read as the same kind of line. The as const keeps
  // 'texto' as a literal type instead of widening it to string.
  const distancia = { cor: 'texto', largura: 1.5, tracejada: true } as const;
  // q lies on the first half of A, so its arrow is wider (4 against 2.5) to stand out. The dashed
  // line from q to A is shifted by (0.2, −0.15), which is perpendicular to (3, 4): it runs
  // parallel and keeps the length 5. Its label sits at the shifted midpoint, (4.7, 5.85).
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        mesmaEscala: true,
        x: { de: 0, ate: 8.5, marcas: [3, 4, 6] },
        y: { de: 0, ate: 8.8, marcas: [3, 4, 8] },
      },
      segmentos([[0, 0, 6, 8]], { cor: 1, largura: 2.5, comSeta: true }),
      segmentos([[0, 0, 4, 3]], { cor: 3, largura: 2.5, comSeta: true }),
      // A distância de q a A cai em cima da seta de A: o tracejado corre ao lado dela, para ser visto.
      segmentos([[3.2, 3.85, 6.2, 7.85]], distancia),
      segmentos([[3, 4, 4, 3]], distancia),
      linha(arco, { cor: 'texto-sec', largura: 1.5 }),
      segmentos([[0, 0, 3, 4]], { cor: 2, largura: 4, comSeta: true }),
      rotulo(3, 4, 'q (3, 4)', { lado: 'esquerda', cor: 2, negrito: true, folga: 14 }),
      rotulo(6, 8, 'A (6, 8)', { lado: 'acima', cor: 1, negrito: true }),
      rotulo(4, 3, 'B (4, 3)', { lado: 'abaixo-direita', cor: 3, negrito: true }),
      rotulo(4.7, 5.85, 'd = 5,00', { lado: 'direita', folga: 12 }),
      rotulo(3.6, 3.6, 'd = 1,41', { lado: 'direita' }),
      rotulo(2.55, 2.35, '16°', { lado: 'acima', folga: 2 }),
    ),
    {
      descricao:
        'Três setas saem da origem: q (3, 4), A (6, 8) e B (4, 3). A tem a direção de q e fica a 5,00 de distância. B faz 16° com q e fica a 1,41.',
      legenda:
        'A aponta para o mesmo lado que q (0°), mas tem o dobro do comprimento. B tem o comprimento de q, mas desvia 16°. Os tracejados são as distâncias entre as pontas.',
    },
  );
}
