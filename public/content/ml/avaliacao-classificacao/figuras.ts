/*
 * Builds the article's figures as strings: precision-recall curves, a calibration diagram, a
 * decision flow, a confusion matrix, a ROC staircase and the log loss curve. Each exported
 * function prepares its own data, turns it into drawing pieces and passes them to figura together
 * with a description and a caption. The data comes from a closed formula, from the measurements of
 * the companion project or from small literal examples. The functions share constants and helpers
 * but no mutable state, so they can be called in any order. Part of the text is computed from the
 * data and part is written by hand, so a change in the numbers may also need a change in the
 * sentences.
 */
import { formatar, porcento } from '../../../src/formato';
import { normalCdf } from '../../../src/labs/math/estatistica';
import {
  celulas,
  curva,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/avaliacao-classificacao';

/**
 * An x, y pair. Annotating callbacks with it keeps their results as two-element tuples; without it
 * TypeScript would widen them to number[].
 */
type Par = readonly [number, number];

const umaCasa = (v: number) => formatar(v, 1);
/**
 * Base for axes that run from 0 to 1. Each use spreads it into a new object and adds its own
 * title, so the constant itself stays unchanged.
 */
const DECIMOS = { de: 0, ate: 1, marcas: [0, 0.2, 0.4, 0.6, 0.8, 1], formato: umaCasa, grade: true };

// ---------------------------------------------------------------- prevalência

/** As notas dos negativos seguem a normal padrão; as dos positivos, a mesma curva 1,5 à direita. */
const SEPARACAO = 1.5;

/** O ponto [recall, precisão] de um limiar, quando a fração `prevalencia` dos casos é positiva. */
function pontoPR(limiar: number, prevalencia: number): Par {
  // The positives' curve is centred on 1.5, so subtracting that shift turns their tail into a
  // standard normal one. At threshold 1 it is 1 − Φ(−0.5) = 0.69.
  const recall = 1 - normalCdf(limiar - SEPARACAO);
  // The negatives need no shift: at threshold 1 the tail is 1 − Φ(1) = 0.16. Neither rate depends
  // on the prevalence, which is why the three populations share one ROC curve.
  const fpr = 1 - normalCdf(limiar);
  // Both rates are weighted by the share of their class before they are compared. At threshold 1
  // and 1% of positives, that is 0.0069 / (0.0069 + 0.1571) = 0.04; with 50% it is 0.81. The
  // denominator stays above zero for the finite thresholds and prevalences used here.
  return [recall, (recall * prevalencia) / (recall * prevalencia + fpr * (1 - prevalencia))];
}

/**
 * Keeps the model and the threshold fixed and varies only the prevalence, so any difference
 * between the curves comes from the population. The three highlighted points share a recall of
 * 0.69 and therefore line up vertically.
 */
export function figuraPrevalencia(): string {
  // Runs from 3.5 down to −3.5 in steps of 0.05. A falling threshold makes recall grow from about
  // 0.02 to almost 1, so the line is traced from left to right.
  const limiares = Array.from({ length: 141 }, (_, i) => 3.5 - 0.05 * i);
  // The prevalence also sets the height of the dashed line. With random scores, recall equals FPR
  // and cancels out of the precision formula, leaving the prevalence itself.
  const filas = [
    { prevalencia: 0.5, cor: 1 },
    { prevalencia: 0.1, cor: 2 },
    { prevalencia: 0.01, cor: 3 },
  ] as const;
  // Precisions at threshold 1, in the order of filas: 0.81, 0.33 and 0.04. The labels pick them up
  // by index and the description joins them in sequence, so this order must follow filas.
  const precisoes = filas.map(({ prevalencia }) => formatar(pontoPR(1, prevalencia)[1], 2));
  return figura(
    paineis(
      [
        legendaDeCores(
          filas.map(({ prevalencia, cor }) => [cor, `${porcento(prevalencia)} de positivos`] as const),
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 330,
            x: { ...DECIMOS, titulo: 'recall (TPR)' },
            y: { ...DECIMOS, titulo: 'precisão' },
          },
          ...filas.map(({ prevalencia, cor }) =>
            referencia('y', prevalencia, { cor, tracejada: true, largura: 1 }),
          ),
          ...filas.map(({ prevalencia, cor }) =>
            linha(
              limiares.map((t) => pontoPR(t, prevalencia)),
              { cor },
            ),
          ),
          ...filas.map(({ prevalencia, cor }) => pontos([pontoPR(1, prevalencia)], { cor, raio: 5 })),
          // O rótulo da curva mais baixa fica acima do tracejado de 0,1.
          ...filas.map(({ prevalencia, cor }, i) =>
            rotulo(pontoPR(1, prevalencia)[0], Math.max(0.11, pontoPR(1, prevalencia)[1]), precisoes[i]!, {
              cor,
              negrito: true,
            }),
          ),
        ),
      ],
      1,
    ),
    {
      descricao: `Curvas precisão × recall do mesmo modelo com 50%, 10% e 1% de positivos. No mesmo recall de 0,69, a precisão é ${precisoes.join(', depois ')}. A AUC ROC é 0,86 nas três.`,
      legenda:
        'Uma só curva ROC, com AUC de 0,86, vira três curvas precisão × recall. Os pontos são o mesmo limiar, com recall de 0,69. O tracejado de cada cor é o acaso, que aqui é a própria prevalência.',
    },
  );
}

// ---------------------------------------------------------------- calibração

export function figuraCalibracao(): string {
  // Both series are [predicted, observed] points measured in the project and are plotted as they
  // come. The description and caption quote 0.55, 10% and 28% as fixed text, so new measurements
  // require editing those sentences too.
  const { antes, depois } = medidas.calibracao;
  // On the dashed diagonal the predicted probability equals the observed rate. A point below it
  // means the model predicts too much: 0.55 predicted against 0.10 observed before the correction.
  return figura(
    paineis(
      [
        legendaDeCores(
          [
            [1, 'treino com 25%'],
            [2, 'corrigido para 3%'],
          ],
          { largura: LARGURA_DO_CELULAR },
        ),
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            mesmaEscala: true,
            x: { ...DECIMOS, titulo: 'probabilidade prevista (média da faixa)' },
            y: { ...DECIMOS, titulo: 'taxa real de defeito' },
          },
          segmentos([[0, 0, 1, 1]], { tracejada: true }),
          linha(antes),
          pontos(antes),
          linha(depois, { cor: 2 }),
          pontos(depois, { cor: 2 }),
          rotulo(0.45, 0.45, 'calibrado perfeito', { lado: 'esquerda', cor: 'texto-sec' }),
        ),
      ],
      1,
    ),
    {
      descricao:
        'Diagrama de calibração na produção. Com as probabilidades do laboratório, a faixa de 0,55 tem só 10% de defeitos. Corrigidos para 3%, os pontos se aproximam da diagonal, e essa faixa tem 28%.',
      legenda:
        'As soldas da produção, em faixas de 0,1 de probabilidade. Sem correção, o modelo exagera muito. Depois dela, as faixas do meio ainda exageram (0,55 previsto, 28% real): a correção acerta a prevalência, e não o resto da calibração. A ordem das soldas não mudou, nem a AUC.',
    },
  );
}

// ---------------------------------------------------------------- que métrica usar

export function figuraDecisao(): string {
  // Each entry holds a question, the metric for a yes and a note, which may be one string or a
  // pair. Order carries meaning, since a question is reached only after a no to the ones before
  // it. The cost threshold is where both errors weigh the same: if a false positive costs 1 and a
  // false negative 9, alerting pays from 1 / (1 + 9) = 0.1.
  const passos = [
    [
      'Uma fila examina os k casos de maior risco por dia?',
      'Precisão e recall no topo k',
      'AUC ROC para comparar modelos',
    ],
    ['Os custos de FP e de FN são conhecidos?', 'Custo esperado', ['limiar =', 'C_FP / (C_FP + C_FN)']],
    [
      'A probabilidade vira dinheiro, preço ou risco somado?',
      'Log loss e Brier',
      'com o diagrama de calibração',
    ],
    ['Os positivos são raros, menos de 10%?', 'Precisão média', 'e a precisão no limiar, sem a acurácia'],
  ] as const;
  // Questions become p0 to p3, one per row in the first column. Inside this callback linha is the
  // row index and hides the imported drawing function of the same name.
  const perguntas = passos.map(([titulo], linha) => [`p${linha}`, { coluna: 0, linha, titulo }] as const);
  // Answers become r0 to r3, on the row of their question but in the second column. The skipped
  // first element of the tuple is the question text.
  const respostas = passos.map(
    ([, titulo, nota], linha) => [`r${linha}`, { coluna: 1, linha, titulo, nota, cor: 1 }] as const,
  );
  // The final box takes the row after the last question and, below, the id that follows in the p
  // series. The no link of the last question therefore reaches it without a special case.
  const fim = {
    coluna: 0,
    linha: passos.length,
    titulo: 'F1 ou F-beta',
    nota: 'no limiar da validação; ou acurácia, com classes parecidas',
    cor: 'ok',
  } as const;
  // Every question gets two links: yes to the answer beside it and no to the next p box, eight in
  // all for four questions. A new entry in passos moves the final box and adds its links by
  // itself, but the description still says four questions in fixed text.
  return figura(
    fluxo({
      largura: LARGURA_DO_CELULAR,
      ocupacao: 0.78,
      caixas: { ...Object.fromEntries([...perguntas, ...respostas]), [`p${passos.length}`]: fim },
      ligacoes: passos.flatMap((_, i) => [
        { de: `p${i}`, para: `r${i}`, rotulo: 'sim' },
        { de: `p${i}`, para: `p${i + 1}`, rotulo: 'não' },
      ]),
    }),
    {
      descricao:
        'Quatro perguntas em ordem: há uma fila com capacidade, os custos são conhecidos, a probabilidade é usada como número, a classe é rara. Cada sim leva a uma métrica. Depois de quatro nãos, F1 ou F-beta.',
      legenda:
        'O primeiro "sim" dá a métrica que guia a decisão. As outras continuam úteis como apoio. Em todos os caminhos, informe o intervalo de confiança e use a prevalência da produção.',
    },
  );
}

// ---------------------------------------------------------------- exemplo resolvido: fraude

export function figuraMatriz(): string {
  // Same counts and order as the first example of the exercises: VP, FP, VN, FN. They add up to
  // 100 cases.
  const [vp, fp, vn, fn] = [40, 10, 45, 5];
  // Builds a cell with the ratio and, beneath it, the fraction it came from, such as 0.89 over 40
  // / 45. The total must be above zero.
  const conta = (certos: number, total: number, cor: 1 | 2) => ({
    texto: formatar(certos / total, 2),
    nota: `${certos} / ${total}`,
    cor,
  });
  // The rows have different lengths on purpose: each metric sits at the end of the cells it adds
  // up. Recall closes the row of real frauds, VP + FN = 45, and precision closes the column of
  // predicted frauds, VP + FP = 50. FN stands beside VP here, unlike in the array above.
  return figura(
    celulas(
      [
        [
          { texto: `${vp}`, nota: 'VP', cor: 'ok' },
          { texto: `${fn}`, nota: 'FN', cor: 'erro' },
          conta(vp, vp + fn, 2),
        ],
        [
          { texto: `${fp}`, nota: 'FP', cor: 'erro' },
          { texto: `${vn}`, nota: 'VN', cor: 'ok' },
        ],
        [conta(vp, vp + fp, 1)],
      ],
      {
        colunas: ['fraude', 'legítima', 'recall'],
        linhas: ['fraude', 'legítima', 'precisão'],
        tituloColunas: 'Previsto',
        tituloLinhas: 'Real',
        lado: 78,
        altura: 52,
      },
    ),
    {
      descricao:
        'Matriz de confusão com VP = 40, FN = 5, FP = 10 e VN = 45. A coluna das fraudes previstas dá precisão de 0,80; a linha das fraudes reais dá recall de 0,89.',
      legenda:
        'A precisão olha a coluna do que o modelo chamou de fraude: 40 certas em 50 alertas. O recall olha a linha das fraudes reais: 40 pegas de 45. Cada erro, em vermelho, entra numa das contas: o FP baixa a precisão, e o FN, o recall.',
    },
  );
}

// ---------------------------------------------------------------- exemplo resolvido: ROC

export function figuraRoc(): string {
  // The example has three positives and three negatives, so each case moves the curve by exactly
  // one third.
  const [t1, t2] = [1 / 3, 2 / 3];
  // Thresholds go down one case at a time, and linha follows this order. A positive entering
  // raises TPR, as at 0.9, 0.8 and 0.6; a negative moves FPR to the right, as at 0.7, 0.4 and 0.2.
  const limiares: [limiar: number, fpr: number, tpr: number][] = [
    [0.9, 0, t1],
    [0.8, 0, t2],
    [0.7, t1, t2],
    [0.6, t1, 1],
    [0.4, t2, 1],
    [0.2, 1, 1],
  ];
  // Drops the threshold and keeps only the coordinates. The origin is added later to the line
  // alone, so it gets neither a dot nor a label.
  const lugares = limiares.map(([, fpr, tpr]): Par => [fpr, tpr]);
  const tercos = {
    de: 0,
    ate: 1,
    marcas: [0, t1, t2, 1],
    // Multiplying by 3 and rounding turns a mark into an index despite floating-point error: 2/3
    // gives 2 and prints as 2/3. It works for marks from 0 to 1; from about 1.17 upwards the index
    // would leave the list.
    formato: (v: number) => ['0', '1/3', '2/3', '1'][Math.round(3 * v)]!,
  };
  // The two shaded rectangles make up the area under the staircase: 1/3 × 2/3 = 2/9 plus 2/3 × 1 =
  // 6/9, which is 8/9. It equals the share of well-ordered pairs: of nine, only the positive at
  // 0.6 against the negative at 0.7 is lost.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 350,
        // A folga além de 1 dá lugar aos rótulos das pontas.
        x: { ...tercos, ate: 1.12, titulo: 'FPR: falsos positivos ÷ negativos' },
        y: { ...tercos, ate: 1.12, titulo: 'TPR (recall)' },
      },
      regiao([0, 0, t1, t2], { opacidade: 0.15 }),
      regiao([t1, 0, 1, 1], { opacidade: 0.15 }),
      segmentos([[0, 0, 1, 1]], { tracejada: true }),
      linha([[0, 0], ...lugares]),
      pontos(lugares),
      ...limiares.map(([limiar, fpr, tpr]) =>
        rotulo(fpr, tpr, `≥ ${umaCasa(limiar)}`, { lado: fpr === 0 ? 'direita' : 'acima', tamanho: 11 }),
      ),
      rotulo(0.67, 0.29, 'AUC = 8/9 ≈ 0,89', { cor: 1, negrito: true }),
      rotulo(0.67, 0.1, 'tracejado: aleatório (0,5)', { cor: 'texto-sec', tamanho: 11 }),
    ),
    {
      descricao:
        'Curva ROC em escada, de (0, 0) a (1, 1), com os limiares de 0,9 a 0,2 nos seus pontos. A área pintada sob ela é 8/9. A diagonal tracejada é o modelo aleatório.',
      legenda:
        'Cada ponto é um limiar. De 0,9 a 0,2, o modelo pega mais positivos (sobe) e mais falsos positivos (vai para a direita). A área sob a escada é a AUC. Quem chuta fica na diagonal.',
    },
  );
}

// ---------------------------------------------------------------- log loss

export function figuraLogLoss(): string {
  // The cost is 0 at probability 1 and grows without limit near 0, so p must be greater than zero.
  const custo = (p: number) => -Math.log(p);
  // One list feeds the dots, their labels and the description. The costs are 4.61, 2.30, 0.69 and
  // 0.11.
  const exemplos = [0.01, 0.1, 0.5, 0.9];
  // Values below 0.1 need two decimals, otherwise 0.01 would be shown as zero.
  const probabilidade = (p: number) => formatar(p, p < 0.1 ? 2 : 1);
  // The curve starts at 0.01 because the logarithm has no finite value at 0. Its cost there, 4.61,
  // still fits under the axis limit of 5. The description recomputes its numbers from exemplos,
  // while the caption repeats 0.69 and 4.61 as fixed text.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 280,
        x: { de: 0, ate: 1, marcas: [0, 0.25, 0.5, 0.75, 1], titulo: 'probabilidade dada à classe certa' },
        y: { de: 0, ate: 5, marcas: [0, 1, 2, 3, 4], titulo: 'custo' },
      },
      curva(custo, { cor: 'erro', de: 0.01 }),
      pontos(
        exemplos.map((p): Par => [p, custo(p)]),
        { cor: 'erro' },
      ),
      ...exemplos.map((p) =>
        rotulo(
          p,
          custo(p),
          `${probabilidade(p)} → ${formatar(custo(p), 2)}${p === 0.5 ? ' (o chute)' : ''}`,
          {
            lado: p < 0.5 ? 'direita' : 'acima',
          },
        ),
      ),
    ),
    {
      descricao: `O custo de uma previsão, −ln da probabilidade dada à classe certa: ${exemplos.map((p) => `${probabilidade(p)} custa ${formatar(custo(p), 2)}`).join('; ')}.`,
      legenda:
        'Acertar com confiança custa quase nada. Ficar em cima do muro (0,5) custa 0,69. Dar 1% ao que aconteceu custa 4,61, tanto quanto dezenas de acertos. O log loss é a média desse custo.',
    },
  );
}
