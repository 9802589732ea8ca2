/*
 * Draws the three figures of the AutoML article and returns each as a string. Every figure goes
 * through figura, which takes the drawing plus a descricao and a legenda in words. The first
 * figure is built from the fixed lists below, the second from the guided project's medidas, the
 * third from the buscaNoRuido table. The drawings follow their data on their own, but much of the
 * wording is typed by hand, so a change in a list or a measurement also means rereading the texts
 * beside it.
 */
import { formatar } from '../../../src/formato';
import {
  comparacao,
  type Desenho,
  emDuasLarguras,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  type Ligacao,
  linha,
  paineis,
  referencia,
  rotulo,
} from '../../figuras';
import { seta, texto } from '../../figuras/base';
import { medidas } from '../projetos/automl';
import { buscaNoRuido } from './dados';

// ---------------------------------------------------------------- quem faz o quê

const VOCE_DECIDE = ['Pergunta de negócio', 'Coluna da resposta', 'Métrica'];
/**
 * Each string is both the text of a box and its key in suaParte, so two equal items would collapse
 * into one box. The phone layout puts these lists in three columns, which three items fill in a
 * single row; a fourth would open a second row.
 */
const VOCE_CONFERE = ['Vazamento', 'Custo do erro', 'Modelo simples empata?'];
const O_AUTOML_FAZ = [
  ['Analisa', 'tipos e faltantes'],
  ['Prepara', 'imputa e codifica'],
  ['Testa modelos', 'vários algoritmos'],
  ['Busca', 'hiperparâmetros'],
  ['Valida', 'com dados à parte'],
  ['Combina', 'ensemble'],
] as const;

/** O lugar do i-ésimo item numa grade que se enche linha a linha. */
const naGrade = (i: number, colunas: number) => ({ coluna: i % colunas, linha: Math.floor(i / colunas) });

/**
 * Builds one of the two blocks that belong to the reader: a heading stacked over a grid of boxes
 * without arrows between them. The caller picks the shape through colunas, 1 for a tall column
 * beside the AutoML block and 3 for a single row on the phone.
 */
function suaParte(titulo: string, itens: readonly string[], largura: number, colunas: number): Desenho {
  // The heading is centred on half the block's width and placed at y = 23 of a panel 24 high, so
  // it sits right above the boxes that follow it.
  const cabecalho = texto(largura / 2, 23, titulo, { cor: 2, negrito: true, ancora: 'middle' });
  // The index alone decides the cell: with one column the three items go to rows 0, 1 and 2, and
  // with three columns they go to columns 0, 1 and 2 of row 0. Without the const assertion, cor
  // would widen to number and lose its literal type.
  const caixas = Object.fromEntries(
    itens.map((item, i) => [item, { ...naGrade(i, colunas), titulo: item, cor: 2 as const }]),
  );
  // The heading is a separate panel because fluxo places its boxes from its own origin; the final
  // 1 keeps both panels in one column, heading first.
  return paineis(
    [{ largura, altura: 24, svg: cabecalho }, fluxo({ largura, caixas, alturaDaLinha: 54, ocupacao: 0.92 })],
    1,
  );
}

/**
 * Draws the tool's six steps as a chain inside a titled frame. The order of O_AUTOML_FAZ is the
 * order of the arrows as well as of the grid, so moving an entry there changes the story the
 * figure tells. With 3 columns the steps take two rows, with 2 columns three.
 */
function parteDoAutoml(largura: number, colunas: number): Desenho {
  // These names are the keys of the boxes, and the arrows and the frame refer to boxes by key.
  // Taking all of them from one list keeps a renamed step connected.
  const nomes = O_AUTOML_FAZ.map(([nome]) => nome);
  // In the links, slice(1) drops the first name, so index i points at the previous step in nomes
  // while the target sits at position i + 1. When i + 1 is a multiple of colunas the target opens
  // a new row, and the arrow needs the vertical path. With 3 columns that happens only on the way
  // to Busca (position 3); with 2, on the way to Testa modelos (2) and to Valida (4).
  return fluxo({
    largura,
    ocupacao: 0.8,
    caixas: Object.fromEntries(
      O_AUTOML_FAZ.map(([titulo, nota], i) => [
        titulo,
        { ...naGrade(i, colunas), titulo, nota, cor: 1 as const },
      ]),
    ),
    ligacoes: nomes
      .slice(1)
      .map(
        (para, i): Ligacao => ({ de: nomes[i]!, para, caminho: (i + 1) % colunas ? undefined : 'vertical' }),
      ),
    quadros: [{ titulo: 'O AUTOML FAZ', caixas: nomes, cor: 1 }],
  });
}

/**
 * Composes the same three blocks twice, side by side for wide screens and stacked for the phone,
 * and hands both to figura. Both versions read the same lists, so they differ in layout and not in
 * content.
 */
export function figuraQuemFaz(): string {
  // A horizontal arrow, since both ends are at y = 108, in a panel just 22 wide. It holds no
  // reference to its neighbours, which is why the same drawing serves before and after the AutoML
  // block.
  const paraOLado: Desenho = { largura: 22, altura: 120, svg: seta(0, 108, 21, 108) };
  // The stacked panels are all as wide as the phone drawing, so half of that width lines the arrow
  // up with the centred headings.
  const meio = LARGURA_DO_CELULAR / 2;
  // The arrow runs from -2 to 20 in a panel 18 high, passing each edge by 2 units to come closer
  // to the blocks above and below.
  const paraBaixo: Desenho = { largura: LARGURA_DO_CELULAR, altura: 18, svg: seta(meio, -2, meio, 20) };
  // The widths add up to 126 + 22 + 394 + 22 + 126 = 690, before any gap between panels. Widening
  // one block makes the whole drawing wider unless another gives up the same amount.
  const deitado = paineis([
    suaParte('VOCÊ DECIDE', VOCE_DECIDE, 126, 1),
    paraOLado,
    parteDoAutoml(394, 3),
    paraOLado,
    suaParte('VOCÊ CONFERE', VOCE_CONFERE, 126, 1),
  ]);
  // Here the reader's blocks go from one column to three and the AutoML block from three to two,
  // because its boxes carry a note besides the title and need more width.
  const emPe = paineis(
    [
      suaParte('VOCÊ DECIDE', VOCE_DECIDE, LARGURA_DO_CELULAR, 3),
      paraBaixo,
      parteDoAutoml(LARGURA_DO_CELULAR, 2),
      paraBaixo,
      suaParte('VOCÊ CONFERE', VOCE_CONFERE, LARGURA_DO_CELULAR, 3),
    ],
    1,
  );
  // The wide drawing is the base and the stacked one travels in noCelular. One descricao serves
  // both, and it spells out the items of all three lists, so it has to be edited along with them.
  return figura(
    { ...deitado, noCelular: emPe },
    {
      descricao:
        'Um fluxo em três blocos. Você decide a pergunta de negócio, a coluna da resposta e a métrica. O AutoML analisa, prepara, testa modelos, busca hiperparâmetros, valida e combina. Você confere o vazamento, o custo do erro e se um modelo simples empata.',
      legenda:
        'A ferramenta cobre o miolo do projeto. As decisões de antes e as conferências de depois continuam suas.',
    },
  );
}

// ---------------------------------------------------------------- o vazamento

const MODELOS = [
  ['logistica', 'Logística'],
  ['floresta', 'Floresta'],
  ['boosting', 'Boosting'],
  ['knn', 'k-NN'],
  ['arvore', 'Árvore'],
] as const;

/**
 * Compares each model's AUC without and with the leaked column. The ids in MODELOS index both
 * tables of medidas, and the order inside valores must match the order of series: first the real
 * score, then the leaked one. Swapping just one of the two would show the inflated scores as the
 * real ones. The ranges in descricao and the gain of about 0.2 in legenda are typed by hand and do
 * not follow medidas.
 */
export const figuraVazamento = (): string =>
  figura(
    comparacao({
      largura: 510,
      series: [
        [1, 'sem a coluna vazada (nota real)'],
        ['erro', 'com a coluna vazada'],
      ],
      linhas: MODELOS.map(([id, nome]) => ({ nome, valores: [medidas.semMulta[id], medidas.comMulta[id]] })),
      // A folga dos dois lados é o lugar dos números, que no celular ocupam boa parte do eixo.
      eixo: { de: 0.62, ate: 1.04, marcas: [0.7, 0.8, 0.9, 1], titulo: 'AUC na validação cruzada' },
      // Three decimals keep close models apart: 0.788 and 0.786 would both read 0.79 with two.
      formato: (auc) => formatar(auc, 3),
    }),
    {
      descricao:
        'A AUC de cinco modelos. Com a coluna vazada, todos ficam entre 0,93 e 0,97. Sem ela, caem para a faixa de 0,71 a 0,79.',
      legenda:
        'Notas de validação cruzada na parte de treino, com o mini-AutoML do projeto guiado. A coluna vazada dá cerca de 0,2 de AUC a cada modelo.',
    },
  );

// ---------------------------------------------------------------- a maldição do vencedor

const emPorcento = (fracao: number, casas = 0) => `${formatar(100 * fracao, casas)} %`;

/** Cada valor vale até chegar o seguinte. */
const emDegraus = (pontos: readonly (readonly [x: number, y: number])[]) =>
  pontos.flatMap(([x, y], i) => [[x, y] as const, [pontos[i + 1]?.[0] ?? x, y] as const]);

/**
 * Shows how the winner's validation score climbs with the number of attempts while its test score
 * stays near chance. Both curves go through emDegraus, because the best score holds until a later
 * attempt beats it: the rows (1, 0.5205) and (2, 0.557) become (1, 0.5205), (2, 0.5205), (2,
 * 0.557), (3, 0.557). The last row has no successor, so its point is simply repeated.
 */
export function figuraVencedor(): string {
  // The validation score after a single attempt, used only as the starting value in descricao,
  // where 0.5205 is shown without decimals, as 52 %.
  const [, noInicio] = buscaNoRuido[0]!;
  // The last row must be the one with the most attempts, since it sets the end of the x axis, the
  // position of both labels and the closing figures in the text. That holds while the table stays
  // in ascending order. An empty table would throw here, as there would be nothing to destructure.
  const [tentativas, validacao, teste] = buscaNoRuido.at(-1)!;
  // The x axis starts at 1 because a log scale has no place for 0. The labels are anchored at the
  // right end and grow to the left, moved off the curves: the validation one up to 0.6695, the
  // test one down to 0.4742, both inside the 0.4 to 0.7 range. The test value keeps one decimal,
  // 49.9 %, so that it is not confused with the 50 % reference line.
  return figura(
    emDuasLarguras(510, (largura) =>
      grafico(
        {
          largura,
          altura: 270,
          x: {
            de: 1,
            ate: tentativas,
            log: true,
            marcas: [1, 3, 10, 30, 100, 300],
            titulo: 'configurações testadas (escala log)',
          },
          y: {
            de: 0.4,
            ate: 0.7,
            marcas: [0.4, 0.5, 0.6, 0.7],
            formato: emPorcento,
            titulo: 'acurácia em dados 100 % aleatórios',
          },
        },
        linha(emDegraus(buscaNoRuido.map(([n, , nota]) => [n, nota])), { cor: 1, largura: 2.4 }),
        referencia('y', 0.5, { tracejada: true, rotulo: '50 %: chute' }),
        linha(emDegraus(buscaNoRuido.map(([n, nota]) => [n, nota])), { cor: 'erro', largura: 2.4 }),
        rotulo(tentativas, validacao + 0.02, `melhor nota na validação: ${emPorcento(validacao)}`, {
          cor: 'erro',
          negrito: true,
          lado: 'esquerda',
          folga: 2,
        }),
        rotulo(tentativas, teste - 0.025, `o mesmo modelo no teste: ${emPorcento(teste, 1)}`, {
          cor: 1,
          negrito: true,
          lado: 'esquerda',
          folga: 2,
        }),
      ),
    ),
    {
      descricao: `De 1 a ${tentativas} configurações testadas, a melhor acurácia de validação sobe de ${emPorcento(noInicio)} para ${emPorcento(validacao)}. No teste, o mesmo modelo fica sempre perto de 50 %.`,
      legenda:
        'Média de vinte buscas, com validação cruzada de 5 folds. Cada configuração nova é mais uma chance para a sorte: a nota da campeã sobe, e a capacidade dela continua sendo a de um chute.',
    },
  );
}
