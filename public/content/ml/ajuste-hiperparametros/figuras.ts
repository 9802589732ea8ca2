/*
 * Builds the SVG figures for a lesson on hyperparameter tuning, one exported function per figure,
 * each returning the result of `figura` for a drawing plus its description and caption. Numbers
 * come from three places: constants written here, the `svm` results of the worked example, and the
 * `medidas` of the guided project. The functions share only read-only constants and small helpers,
 * so they can be called in any order. Many sentences in labels, descriptions and captions state
 * conclusions by hand while the numbers beside them are computed, so a change in the data means
 * rereading the text of the same figure.
 */
import { formatar, inteiro, n3 } from '../../../src/formato';
import {
  type Cor,
  comparacao,
  emDuasLarguras,
  figura,
  fileira,
  grafico,
  LARGURA_DO_CELULAR,
  letreiro,
  type Marca,
  paineis,
  regiao,
} from '../../figuras';
import { type EstiloTexto, segmento, seta, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/ajuste-hiperparametros';
import { svm } from './dados';

/**
 * A test in the unit square, as (x, y). The x coordinate is the hyperparameter that changes the
 * score and y the nearly irrelevant one, so only x decides whether a test hits the good band.
 */
type Par = readonly [number, number];

/**
 * This and `NOTA` are partial styles meant to be spread into others. They have no key in common,
 * so `{ ...NOTA, ...NO_MEIO }` gives the same result in either order.
 */
const NO_MEIO: EstiloTexto = { ancora: 'middle' };
const NOTA: EstiloTexto = { cor: 'texto-sec', tamanho: 11 };

/**
 * Returns the markup of a rounded rectangle without any label. Callers append or list the text
 * after it, since SVG paints later elements on top.
 */
function caixa(x: number, y: number, largura: number, altura: number, borda: Cor, fundo: Cor): string {
  const contorno = tracos({ cor: borda });
  // `fill` comes after the spread, so the background chosen here wins over any fill that the
  // stroke attributes might carry.
  return tag('rect', { x, y, width: largura, height: altura, rx: 5, ...contorno, fill: tinta(fundo) });
}

// ---------------------------------------------------------------- grade ou sorteio

const FAIXA_BOA = [0.57, 0.7] as const;
/**
 * Centres of three equal slices of the axis: about 0.167, 0.5 and 0.833. The good band runs from
 * 0.57 to 0.7, so it falls between the second and the third and the grid misses it.
 */
const TERCOS = [1 / 6, 1 / 2, 5 / 6];
/**
 * Fixed points rather than a call to a random generator, so the drawing always agrees with its
 * text. The nine x values are distinct, and exactly two, 0.62 and 0.66, lie inside the band; 0.54
 * falls just short of it. Moving a point or the band may falsify "duas caem na faixa boa" and the
 * description.
 */
const SORTEADOS: Par[] = [
  [0.62, 0.83],
  [0.12, 0.31],
  [0.93, 0.62],
  [0.31, 0.9],
  [0.66, 0.2],
  [0.78, 0.47],
  [0.45, 0.14],
  [0.06, 0.74],
  [0.54, 0.55],
];

/** Um anel para cada teste e, sob o quadrado, uma marca na posição horizontal dele. */
const testes =
  (lugares: readonly Par[], cor: Cor): Marca =>
  ({ x, y, area }) =>
    lugares
      .map(
        ([px, py]) =>
          tag('circle', { cx: x(px), cy: y(py), r: 5.5, ...tracos({ cor, largura: 2.5 }) }) +
          segmento(x(px), area.base, x(px), area.base + 9, { cor, largura: 2.5 }),
      )
      .join('');

/**
 * Stacks the two words, 13 units apart, because the band covers only 0.13 of the axis. They are
 * centred on x = (0.57 + 0.7) / 2 = 0.635, and their start at y = 0.4 lies between the two sampled
 * points inside the band, at 0.2 and 0.83.
 */
const nomeDaFaixa: Marca = ({ x, y }) =>
  ['faixa', 'boa']
    .map((palavra, i) =>
      texto(x((FAIXA_BOA[0] + FAIXA_BOA[1]) / 2), y(0.4) + 13 * i, palavra, {
        ...NO_MEIO,
        cor: 'ok',
        tamanho: 11,
      }),
    )
    .join('');

/**
 * Compares nine grid tests with nine random ones over the same good band. Both squares go through
 * `painel`, so they differ only in points, colour and verdict.
 */
export function figuraGradeOuSorteio(): string {
  const largura = 280;
  // Counts the distinct x positions from the points themselves, but takes the verdict in
  // `resultado` from the caller. Nothing checks that verdict against `FAIXA_BOA`. The marks are
  // passed as band, band name, then tests, which keeps the rings last.
  const painel = (titulo: string, lugares: Par[], cor: Cor, resultado: readonly [string, EstiloTexto]) => {
    // A `Set` compares numbers exactly, which works because the grid reuses the very same three
    // values. Its nine points collapse to 3, while the sampled ones stay at 9.
    const distintos = new Set(lugares.map(([x]) => x)).size;
    const nota = `${distintos} valores do hiperparâmetro que importa`;
    // One object serves both axes, so the panel is a unit square, and the empty `marcas` asks for
    // no ticks: the positions are illustrative and have no unit.
    const eixo = { de: 0, ate: 1, marcas: [] };
    return paineis(
      [
        grafico(
          { largura, titulo, nota, x: eixo, y: eixo, mesmaEscala: true, moldura: true },
          regiao([FAIXA_BOA[0], 0, FAIXA_BOA[1], 1], { cor: 'ok', opacidade: 0.2 }),
          nomeDaFaixa,
          testes(lugares, cor),
        ),
        letreiro(largura, [`${distintos} marcas distintas no eixo x`, { cor, negrito: true }], resultado),
      ],
      1,
    );
  };
  // Cartesian product in which each x is paired with the three y values, giving 9 points but
  // repeating every x three times. That repetition is the waste the figure shows.
  const grade = TERCOS.flatMap((x) => TERCOS.map((y): Par => [x, y]));
  const quadrados = paineis([
    painel('Grade 3 × 3: 9 testes', grade, 4, ['nenhuma cai na faixa boa', { cor: 'erro' }]),
    painel('Busca aleatória: 9 testes', SORTEADOS, 2, ['duas caem na faixa boa', { cor: 'ok' }]),
  ]);
  // The axis notes are a function of the available width because they are laid out twice: once for
  // 560, the two 280-wide squares together, and once for the phone width.
  const eixos = (disponivel: number) =>
    letreiro(
      disponivel,
      ['Horizontal: o hiperparâmetro que muda a nota (a taxa de aprendizado, em escala log).', NOTA],
      ['Vertical: um quase irrelevante.', NOTA],
    );
  // The wide version of the notes is spread into a new object and the phone version travels with
  // it under `noCelular`, so both stay attached to the same panel.
  return figura(paineis([quadrados, { ...eixos(2 * largura), noCelular: eixos(LARGURA_DO_CELULAR) }], 1), {
    descricao:
      'Dois quadrados com a mesma faixa boa no eixo horizontal. A grade 3 × 3 testa só 3 posições horizontais, e nenhum ponto cai na faixa. A busca aleatória testa 9, e dois pontos caem nela.',
    legenda:
      'A grade pode passar por cima da faixa boa, porque gasta o orçamento repetindo os mesmos 3 valores ao longo do eixo que não importa. Com os mesmos 9 testes, o sorteio olha 9 valores do eixo que importa.',
  });
}

// ---------------------------------------------------------------- escala linear ou log

const UNIFORMES = [6.7, 10.3, 15.5, 22.2, 23.6, 27.7, 39.6, 40.2, 53.7, 76.5, 80, 91.8];
/**
 * Exponents of 10, not values of C. The five decades from -3 to 2 receive 2, 3, 2, 2 and 3 of
 * them, which is what the label "2 ou 3 testes" relies on. In `UNIFORMES`, by contrast, 6.7 is the
 * only value up to 10, which gives the "11 dos 12". Keep twelve in both lists so the comparison
 * stays fair.
 */
const EXPOENTES = [-2.8, -2.3, -1.9, -1.5, -1.1, -0.6, -0.2, 0.3, 0.7, 1.1, 1.6, 1.9];

/**
 * Shows twelve values of C drawn on a linear axis and twelve whose exponent was drawn, over the
 * same interval up to 100. The second list becomes values of C only when plotted, through `10 **
 * u`: -2.8 gives about 0.0016 and 1.9 about 79.
 */
export function figuraEscalas(): string {
  // The vertical axis carries no data. It only gives the rows of dots a range in which to sit, at
  // 0.3.
  const y = { de: 0, ate: 1, marcas: [] };
  // Takes the width as a parameter because `emDuasLarguras` receives the function itself, not a
  // finished drawing. Anything that depends on the width has to be computed inside it.
  const desenhar = (largura: number) =>
    paineis(
      [
        grafico(
          {
            largura,
            alturaDosDados: 34,
            titulo: 'Sorteio uniforme na escala linear',
            nota: 'C entre 0,001 e 100',
            x: { de: 0, ate: 100, marcas: [0, 25, 50, 75, 100], grade: true },
            y,
          },
          fileira(UNIFORMES, { y: 0.3, cor: 4, raio: 5 }),
        ),
        letreiro(largura, ['11 dos 12 acima de 10, e nenhum abaixo de 1', { cor: 'erro' }]),
        grafico(
          {
            largura,
            alturaDosDados: 34,
            titulo: 'Sorteio uniforme na escala log',
            nota: 'expoente de 10 entre −3 e 2',
            // A folga à esquerda é o lugar do rótulo 0,001.
            x: { de: 0.0008, ate: 100, log: true, grade: true },
            y,
          },
          fileira(
            EXPOENTES.map((u) => 10 ** u),
            { y: 0.3, cor: 2, raio: 5 },
          ),
        ),
        letreiro(largura, ['cada ordem de grandeza recebe 2 ou 3 testes', { cor: 'ok' }]),
      ],
      1,
    );
  return figura(emDuasLarguras(560, desenhar), {
    descricao:
      'Duas retas com 12 valores de C. Na escala linear, 11 ficam acima de 10 e nenhum abaixo de 1. Na escala log, cada ordem de grandeza entre 0,001 e 100 recebe 2 ou 3.',
    legenda:
      'Doze valores de C, no mesmo intervalo. Sorteados na escala linear, eles se amontoam acima de 10. Sorteando o expoente, todas as ordens de grandeza são visitadas.',
  });
}

// ---------------------------------------------------------------- validação aninhada

export function figuraAninhada(): string {
  // The layout is made of absolute coordinates designed for this single width, unlike the figures
  // that are redrawn by a function of the width.
  const largura = LARGURA_DO_CELULAR;
  const [margem, fold] = [10, 68];
  // Right edge of the four training folds: 10 + 4 × 68 = 282. The inner loop spans exactly this
  // stretch, and the external test fold starts here, so the picture shows the inner loop never
  // touching it.
  const fimDoTreino = margem + 4 * fold;
  // The keys are both the lookup names and the words printed in the boxes, so renaming one changes
  // the drawing. `as const` keeps the pairs as literal types, so they can be passed on as colours.
  const CORES = {
    treino: [1, 'superficie-2'],
    teste: ['ok', 'ok-suave'],
    validação: ['aviso', 'aviso-suave'],
  } as const;
  // Draws a row of labelled boxes of pitch `lado`. The outer row uses 68 for five folds; the inner
  // one uses 4 × 68 / 3, about 90.7, so its three boxes fill the width of the four training folds.
  const fila = (y: number, lado: number, nomes: (keyof typeof CORES)[]) =>
    nomes.map((nome, i) => {
      const [borda, fundo] = CORES[nome];
      const x = margem + lado * i;
      // The box is 3 units narrower than its pitch and shifted by 1, which leaves a gap between
      // neighbours. The label is centred on the full pitch.
      return caixa(x + 1, y, lado - 3, 30, borda, fundo) + texto(x + lado / 2, y + 19, nome, NO_MEIO);
    });
  // Centre of the training stretch, (10 + 282) / 2 = 146, not of the whole figure. The inner
  // loop's texts and the downward arrow hang from it.
  const meio = (margem + fimDoTreino) / 2;
  // Builds one column of the closing comparison: the score at y = 318 and the explanatory lines
  // from 334 on, 14 apart. Two lines end at 348, which fits the height of 358; a third would need
  // a taller figure.
  const resultado = (x: number, cor: Cor, nome: string, nota: number, linhas: string[]) => [
    texto(x, 318, `${nome}: ${n3(nota)}`, { ...NO_MEIO, cor, negrito: true }),
    ...linhas.map((linha, i) => texto(x, 334 + 14 * i, linha, { ...NOTA, ...NO_MEIO })),
  ];

  // Elements are listed from top to bottom, with heights that depend on one another. The outer
  // boxes end at y = 96 and the inner ones start at 142, so the dashed lines run from 98 to 140 to
  // show one expanding into the other. The green arrow goes upwards, from 228 to 99, because the
  // chosen pair returns to the external test fold. Moving a row means moving its connectors too.
  const svg = [
    texto(largura / 2, 18, 'Validação cruzada aninhada', { ...NO_MEIO, negrito: true }),
    texto(margem, 44, 'Laço externo (5 folds)', { negrito: true }),
    texto(margem, 59, 'cada fold vira o teste externo uma vez', NOTA),
    ...fila(66, fold, ['treino', 'treino', 'treino', 'treino', 'teste']),
    ...[margem + 2, fimDoTreino - 3].map((x) => segmento(x, 98, x, 140, { cor: 1, tracejada: true })),
    texto(meio, 130, 'Laço interno (3 folds)', { ...NO_MEIO, negrito: true }),
    ...fila(142, (4 * fold) / 3, ['treino', 'treino', 'validação']),
    texto(meio, 188, 'a grade testa aqui as 16 combinações', { ...NOTA, ...NO_MEIO }),
    texto(meio, 202, 'e escolhe o melhor (C, γ)', { ...NOTA, ...NO_MEIO }),
    seta(meio, 208, meio, 228),
    caixa(margem, 230, largura - 2 * margem, 44, 'texto-sec', 'superficie'),
    texto(largura / 2, 248, 'O melhor (C, γ) treina em todo o treino externo', NO_MEIO),
    texto(largura / 2, 264, 'e é medido uma vez no teste externo.', NO_MEIO),
    seta(fimDoTreino + fold / 2, 228, fimDoTreino + fold / 2, 99, { cor: 'ok' }),
    texto(largura / 2, 299, 'Duas notas diferentes', { ...NO_MEIO, negrito: true }),
    ...resultado(92, 'erro', 'best_score_', svm.melhor.nota, ['a maior de 16 médias:', 'otimista']),
    ...resultado(268, 'ok', 'aninhada', svm.aninhada, ['a média dos 5', 'testes externos']),
  ];
  return figura(
    { largura, altura: 358, svg: svg.join('') },
    {
      descricao: `O laço externo separa um de 5 folds para teste. Nos outros quatro, um laço interno de 3 folds escolhe C e gamma. O par escolhido treina de novo e é medido no teste externo. No exemplo, o best_score_ é ${n3(svm.melhor.nota)}, e a nota aninhada, ${n3(svm.aninhada)}.`,
      legenda:
        'O teste externo nunca participa da escolha. Por isso, a média das 5 notas externas avalia o procedimento inteiro, sem o otimismo do <code>best_score_</code>. As duas notas são as do exemplo resolvido, que usa 5 folds também no laço interno.',
    },
  );
}

// ---------------------------------------------------------------- successive halving

export function figuraHalving(): string {
  // Candidates fall by 3 while rows grow by 3: 27 × 100, 9 × 300, 3 × 900 and 1 × 2,700. Every
  // round therefore costs 2,700. The divisions are exact because 27 is a power of 3; another
  // starting number could give fractional candidates.
  const rodadas = [0, 1, 2, 3].map((i) => ({ candidatos: 27 / 3 ** i, linhas: 100 * 3 ** i }));
  // Adds the four equal rounds to 10,800 trained rows. Training all 27 on 2,700 rows would cost
  // 72,900, so the ratio shown in the drawing is 6.75.
  const total = rodadas.reduce((soma, r) => soma + r.candidatos * r.linhas, 0);
  const semCorte = 27 * 2700;

  // Recomputes bar widths and text anchors for the width it is given, while the vertical layout
  // stays fixed. Totals are computed outside because they do not depend on the width.
  const desenhar = (largura: number) => {
    // Bar length per candidate, leaving 12 units of margin on each side. At the full width of 402
    // both terms give 14, since 378 / 27 = 14; on a narrower drawing the second term wins and the
    // 27-candidate bar still fits.
    const porCandidato = Math.min(14, (largura - 24) / 27);
    const barras = rodadas.flatMap(({ candidatos, linhas }, i) => {
      // Rounds are 44 apart, so the last one starts at 150 and its bar ends at 174, inside the
      // panel's height of 184. A fifth round would overflow it, and the opacity, which climbs from
      // 0.35 to 0.95, would pass 1.
      const y = 18 + 44 * i;
      const quem = `${candidatos} ${candidatos > 1 ? 'candidatos' : 'candidato'}`;
      return [
        texto(12, y, `${i + 1}ª: ${quem} × ${inteiro(linhas)} linhas`),
        texto(largura - 12, y, `custo ${inteiro(candidatos * linhas)}`, { cor: 'texto-sec', ancora: 'end' }),
        tag('rect', {
          x: 12,
          y: y + 6,
          width: porCandidato * candidatos,
          height: 18,
          rx: 3,
          fill: tinta(1),
          'fill-opacity': 0.35 + 0.2 * i,
        }),
      ];
    });
    return paineis(
      [
        letreiro(
          largura,
          ['Successive halving com fator 3', { negrito: true }],
          ['a cada rodada, dois terços saem e os dados triplicam', NOTA],
        ),
        { largura, altura: 184, svg: barras.join('') },
        letreiro(
          largura,
          [`Total: ${inteiro(total)} linhas treinadas`, { cor: 'ok', negrito: true }],
          [
            `Sem cortes: 27 × 2.700 = ${inteiro(semCorte)}, ou ${formatar(semCorte / total)} vezes isso`,
            NOTA,
          ],
        ),
      ],
      1,
    );
  };
  // The caption's 24 are the 18 dropped after the first round and the 6 dropped after the second.
  // The finalists' share includes their earlier rounds: 300 + 900 + 2,700 + 2,700 = 6,600 of
  // 10,800 rows, about 61%.
  return figura(emDuasLarguras(402, desenhar), {
    descricao: `Quatro barras que encolhem: 27, 9, 3 e 1 candidatos, treinados com 100, 300, 900 e 2.700 linhas. O custo total é ${inteiro(total)}, contra ${inteiro(semCorte)} para treinar todos com tudo.`,
    legenda:
      'Dos 27 candidatos, 24 saem depois de ver só 100 ou 300 linhas, e a maior parte do custo vai para os 3 finalistas. É a ideia do <code>HalvingGridSearchCV</code> e do <code>HalvingRandomSearchCV</code>.',
  });
}

// ---------------------------------------------------------------- o projeto

export function figuraRuido(): string {
  // Sets the gap between tree depths against the spread of one depth under different fold draws.
  // Depth rows carry a single value, while the last row carries two, the lowest and highest score.
  const { porProfundidade, outrosFolds } = medidas;
  // Both calls need a non-empty list: with no values they would return Infinity and -Infinity, and
  // those would reach the chart and the text.
  const [menor, maior] = [Math.min(...outrosFolds), Math.max(...outrosFolds)];
  // Integer-like keys are enumerated in ascending order whatever order they were written in, so
  // the rows go from shallow to deep. The depth arrives as a string, which is enough for a label.
  const profundidades = Object.entries(porProfundidade);
  // A signed difference, printed as a distance, so it reads properly only while depth 3 scores at
  // least as high as depth 4. The caption also says the fold spread is larger than this gap, which
  // must be confirmed whenever the measurements change.
  const entre3e4 = porProfundidade[3] - porProfundidade[4];
  return figura(
    comparacao({
      largura: 560,
      linhas: [
        ...profundidades.map(([d, auc]) => ({ nome: `profundidade ${d}`, valores: [auc] })),
        { nome: 'profundidade 3, outras dobras', valores: [menor, maior] },
      ],
      eixo: { de: 0.66, ate: 0.72, marcas: [0.66, 0.68, 0.7, 0.72], titulo: 'AUC na validação cruzada' },
      formato: n3,
    }),
    {
      descricao: `AUC da validação cruzada por profundidade: ${profundidades.map(([d, auc]) => `${d}, ${n3(auc)}`).join('; ')}. Com cinco sorteios de folds, a mesma profundidade 3 vai de ${n3(menor)} a ${n3(maior)}.`,
      legenda: `Na última linha, só o sorteio dos folds (as dobras) mudou. A nota do mesmo modelo andou ${n3(maior - menor)}, mais que os ${n3(entre3e4)} que separam as profundidades 3 e 4. Meça o ruído da régua antes de comparar configurações.`,
    },
  );
}

/**
 * Puts the cross-validation score of three models beside their score in the following month. The
 * gains in the caption come ready from `ganho` and are not recomputed from the printed scores, so
 * they can differ from a subtraction of the rounded numbers.
 */
export function figuraPromessaEEntrega(): string {
  const { padrao, logistica, ajustado, ganho } = medidas;
  // The keys double as row labels, and `Object.entries` keeps the insertion order for non-numeric
  // keys, so the order written here is the order drawn and described.
  const modelos = Object.entries({
    'Boosting padrão': padrao,
    'Logística padrão': logistica,
    'Boosting ajustado (8 sorteios)': ajustado,
  });
  // The pair in `valores` must follow the order of `series`, validation first and next month
  // second. Swapping only one of them would attach the scores to the opposite legend.
  return figura(
    comparacao({
      largura: 560,
      series: [
        [2, 'validação cruzada (3 mil clientes)'],
        [1, 'mês seguinte (20 mil clientes)'],
      ],
      linhas: modelos.map(([nome, m]) => ({ nome, valores: [m.validacao, m.mesSeguinte] })),
      eixo: { de: 0.65, ate: 0.745, marcas: [0.66, 0.68, 0.7, 0.72, 0.74], titulo: 'AUC' },
      formato: n3,
    }),
    {
      descricao: `AUC na validação cruzada e no mês seguinte. ${modelos.map(([nome, m]) => `${nome}: ${n3(m.validacao)} e ${n3(m.mesSeguinte)}.`).join(' ')}`,
      legenda: `A busca ganhou ${n3(ganho.validacao)} na validação e ${n3(ganho.mesSeguinte)} no mês seguinte. Contra a logística sem ajuste, sobrou ${n3(ganho.sobreLogistica)} (contas feitas antes de arredondar). As três notas sobem no mês seguinte, em parte porque o modelo final treina com os 3 mil clientes, e não com dois terços deles, em parte pelo acaso das amostras.`,
    },
  );
}

// ---------------------------------------------------------------- o exemplo resolvido

export function figuraGradeDoExemplo(): string {
  // Draws the 4 × 4 accuracy table of the worked example, with C in rows and gamma in columns.
  // `acuracias` is indexed by row and then column, and the same indices locate the labels and the
  // winner.
  const { cs, gammas, acuracias, melhor } = svm;
  const largura = LARGURA_DO_CELULAR;
  // Left margin for the C labels, top margin for the gamma labels, then cell width and height.
  // Four columns end at 52 + 4 × 72 = 340.
  const [esquerda, topo, lado, altura] = [52, 44, 72, 40];
  // Horizontal centre of a column, shared by headers and scores so they stay aligned: column 0
  // gives 88 and column 3 gives 304.
  const meio = (coluna: number) => esquerda + lado * (coluna + 0.5);

  const celula = (nota: number, linha: number, coluna: number) => {
    // The winner is found by position and not by comparing scores. The text says C = 100 ties with
    // it, so testing for the highest score could outline more than one cell.
    const campea = linha === melhor.linha && coluna === melhor.coluna;
    const y = topo + altura * linha;
    // The opacity grows with accuracy: 0.5 gives 0.06 and 0.75 gives 0.56. The formula has no
    // clamp, so it stays between 0 and 1 only for scores from 0.47 to 0.97.
    const fundo = tag('rect', {
      x: esquerda + lado * coluna + 2,
      y: y + 2,
      width: lado - 4,
      height: altura - 4,
      rx: 4,
      ...(campea ? tracos({ cor: 'ok', largura: 3 }) : {}),
      fill: tinta(1),
      // Até onde o número ainda se lê por cima, nos dois temas.
      'fill-opacity': 0.06 + 2 * (nota - 0.5),
    });
    // The number follows the rectangle so that it is painted over it. The extra 4 lowers the
    // baseline to centre the digits visually, and the C labels use the same offset to share the
    // line.
    return fundo + texto(meio(coluna), y + altura / 2 + 4, n3(nota), { ...NO_MEIO, negrito: campea });
  };
  const mapa = [
    texto(esquerda + 2 * lado, 18, 'gamma (γ)', { ...NO_MEIO, cor: 'texto-sec' }),
    texto(esquerda - 8, topo - 6, 'C', { ancora: 'end', cor: 'texto-sec' }),
    ...gammas.map((gamma, coluna) => texto(meio(coluna), topo - 6, gamma, NO_MEIO)),
    ...cs.map((c, linha) => texto(esquerda - 8, topo + altura * (linha + 0.5) + 4, c, { ancora: 'end' })),
    ...acuracias.flatMap((notas, linha) => notas.map((nota, coluna) => celula(nota, linha, coluna))),
  ];
  // The winning pair, the tie and the 0,750 and 0,747 of the caption are written by hand, while
  // the scores passed to `n3` follow the data. `acuracias[2]![3]!` is the third row and fourth
  // column, quoted as the γ = 1 case; the assertions depend on the table keeping its size and
  // order.
  return figura(
    paineis(
      [
        { largura, altura: topo + 4 * altura + 4, svg: mapa.join('') },
        letreiro(largura, ['acurácia média nos 5 folds (300 casos de treino)', NOTA]),
        letreiro(
          largura,
          ['Como ler', { negrito: true }],
          [`Melhor: C = 10 e γ = 0,1, com média ${n3(melhor.nota)}.`, { cor: 'ok' }],
          ['C = 100 empata: é um platô, sem valor mágico.', {}],
          [`γ = 1 é ruim: overfitting (média ${n3(acuracias[2]![3]!)}).`, { cor: 'erro' }],
        ),
      ],
      1,
    ),
    {
      descricao: `Tabela 4 × 4 com a acurácia média de cada par de C e gamma, de 0,500 a ${n3(melhor.nota)}. O melhor par, em destaque, é C = 10 com gamma = 0,1.`,
      legenda:
        'O resultado da grade: 16 combinações, com 5 folds cada. A coluna γ = 0,1 tem um platô, em que escolher entre 0,750 e 0,747 é escolher ruído. Com γ = 1, a nota despenca.',
    },
  );
}
