/*
 * Draws the figures of the ensembles chapter and returns each one as a string. Measured numbers
 * come from dados.ts and from the ensembles project, are paired with their x positions, and go
 * through the drawing helpers before figura adds a description and a caption. Two figures plot
 * those measurements, one lays out a decision path, and one computes a tiny boosting example by
 * itself. Each call builds its figure from scratch, with no state kept between calls.
 */
import { comSinal, formatar, porcento } from '../../../src/formato';
import { media } from '../../../src/labs/math/comum';
import {
  type Caixa,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  type Ligacao,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas, RODADAS } from '../projetos/ensembles';
import { comRuido, pontosPerdidos, TROCADOS } from './dados';

// ---------------------------------------------------------------- rótulos trocados

export function figuraRuido(): string {
  // The colour stored here ties together the line, points, end label and legend entry of one
  // model. Each accuracy list runs parallel to TROCADOS, so index 2 means 30% of labels swapped.
  const modelos = [
    { nome: 'AdaBoost', cor: 1, acuracias: comRuido.adaBoost },
    { nome: 'gradient boosting', cor: 2, acuracias: comRuido.gradient },
    { nome: 'random forest', cor: 3, acuracias: comRuido.floresta },
    { nome: 'gradient boosting com parada', cor: 4, acuracias: comRuido.comParada },
  ] as const;
  // The x axis runs past 0.3 so that the end labels fit to the right of the last points. Nothing
  // was measured at the 0.1 tick: the line there only joins 0 to 0.2.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 340,
      x: {
        de: -0.01,
        ate: 0.34,
        marcas: [0, 0.1, 0.2, 0.3],
        formato: (v) => porcento(v),
        titulo: 'rótulos trocados no treino',
      },
      y: { de: 0.7, ate: 0.91, marcas: [0.7, 0.75, 0.8, 0.85, 0.9], titulo: 'acurácia no teste limpo' },
    },
    ...modelos.flatMap(({ cor, acuracias }) => {
      // Pairs by position: for AdaBoost, index 1 gives the point [0.2, 0.789].
      const medidos = TROCADOS.map((fracao, i) => [fracao, acuracias[i]!] as const);
      return [linha(medidos, { cor }), pontos(medidos, { cor, raio: 3.5 })];
    }),
    ...modelos.map(({ cor, acuracias }) =>
      rotulo(0.3, acuracias[2]!, formatar(acuracias[2]), { cor, lado: 'direita', negrito: true }),
    ),
  );
  const cores = legendaDeCores(
    modelos.map(({ cor, nome }) => [cor, nome]),
    { largura: LARGURA_DO_CELULAR },
  );
  // The points lost come from their own constants, not from the curves, so both must be updated
  // together. For AdaBoost, 0.9 − 0.719 = 0.181, which matches the 18 in the caption.
  return figura(paineis([cores, grafo], 1), {
    descricao: `Quatro modelos partem de cerca de 0,90 de acurácia. Com 30% dos rótulos trocados, ficam assim: ${modelos.map(({ nome, acuracias }) => `${nome}, ${formatar(acuracias[2])}`).join('; ')}.`,
    legenda: `Médias de 20 bases, com 1.500 linhas de treino. Com a mesma profundidade, 3, o AdaBoost perde ${pontosPerdidos.adaBoost} pontos, e o gradient boosting de 200 rodadas, ${pontosPerdidos.gradient}. Com parada antecipada, são ${pontosPerdidos.comParada} pontos, como na random forest.`,
  });
}

// ---------------------------------------------------------------- taxa e rodadas

export function figuraTaxas(): string {
  // Each logLoss list must be aligned with RODADAS, and fundo must be one of those rounds:
  // otherwise indexOf gives −1 and the marked point has no height. There are colours for three
  // curves only.
  const curvas = medidas.curvas.map(({ taxa, fundo, logLoss }, i) => ({
    nome: `taxa ${formatar(taxa, 1)}`,
    cor: ([1, 2, 3] as const)[i]!,
    medidos: RODADAS.map((rodada, j) => [rodada, logLoss[j]!] as const),
    fundo: [fundo, logLoss[RODADAS.indexOf(fundo)]!] as const,
    fim: logLoss.at(-1)!,
  }));
  // End labels are pinned to x = 400, so the last measured round has to be 400. The numbers of the
  // best rounds sit at a fixed height of 0.36, not at the height of their curves.
  const grafo = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 330,
      x: { de: -20, ate: 400, marcas: [1, 100, 200, 300, 400], titulo: 'rodadas' },
      y: { de: 0.3, ate: 0.85, marcas: [0.3, 0.4, 0.5, 0.6, 0.7, 0.8], titulo: 'log loss na validação' },
    },
    ...curvas.map(({ medidos, cor }) => linha(medidos, { cor, largura: 2 })),
    ...curvas.map(({ fundo, cor }) => pontos([fundo], { cor, raio: 4.5 })),
    ...curvas.map(({ nome, fim, cor }) =>
      rotulo(400, fim, `${nome}: ${formatar(fim)}`, {
        cor,
        lado: cor === 3 ? 'abaixo-esquerda' : 'acima-esquerda',
        folga: 12,
        negrito: true,
      }),
    ),
    ...curvas.map(({ fundo, cor }) =>
      rotulo(fundo[0], 0.36, String(fundo[0]), { cor, lado: cor === 1 ? 'abaixo-esquerda' : 'abaixo' }),
    ),
  );
  const fundos = curvas.map(({ nome, fundo }) => `${fundo[0]} com ${nome} (${formatar(fundo[1], 3)})`);
  return figura(grafo, {
    descricao: `Três curvas de log loss na validação descem e voltam a subir. Na rodada 400, terminam assim: ${curvas.map(({ nome, fim }) => `${nome}, ${formatar(fim)}`).join('; ')}.`,
    legenda: `Os pontos marcam o fundo de cada curva: a rodada ${fundos[0]}, a ${fundos[1]} e a ${fundos[2]}. Depois do fundo, a taxa 1,0 dobra o log loss até a rodada 400. A taxa 0,1 quase não sobe.`,
  });
}

// ---------------------------------------------------------------- a escolha do modelo

const PERGUNTAS = [
  {
    pergunta: 'É uma tabela, com colunas que têm sentido sozinhas?',
    sai: 'não',
    titulo: 'Rede neural',
    nota: 'imagem, texto, som',
  },
  {
    pergunta: 'Relação quase linear, ou poucas centenas de linhas?',
    sai: 'sim',
    titulo: 'Linear ou logística',
    nota: 'com regularização',
  },
  {
    pergunta: 'Quer robustez, pouco ajuste e treino em paralelo?',
    sai: 'sim',
    titulo: 'Random forest',
    nota: 'o padrão já serve',
  },
  {
    pergunta: 'Há modelos bons e diferentes, e cada milésimo vale dinheiro?',
    sai: 'sim',
    titulo: 'Stacking',
    nota: 'com previsões fora do fold',
  },
];

/**
 * Turns PERGUNTAS into a flowchart. Question i sits in the left column of row i, with its answer
 * box on the right, and the order of the list is the order in which the reader decides.
 */
export function figuraEscolha(): string {
  const caixas: Record<string, Caixa> = {};
  const ligacoes: Ligacao[] = [];
  PERGUNTAS.forEach(({ pergunta, sai, titulo, nota }, i) => {
    caixas[`pergunta${i}`] = { coluna: 0.15, linha: i, titulo: pergunta, largura: 180 };
    caixas[`resposta${i}`] = { coluna: 1.45, linha: i, titulo, nota, cor: 1, largura: 112 };
    // The answer in sai leaves for the right, and the opposite one goes down. The first question
    // leaves on "não" and continues on "sim"; the other three do the reverse.
    ligacoes.push(
      { de: `pergunta${i}`, para: `resposta${i}`, rotulo: sai },
      { de: `pergunta${i}`, para: `pergunta${i + 1}`, rotulo: sai === 'sim' ? 'não' : 'sim' },
    );
  });
  // The last question already points to pergunta4, so this final box must use the list length as
  // its index to receive that arrow.
  caixas[`pergunta${PERGUNTAS.length}`] = {
    coluna: 0.15,
    linha: PERGUNTAS.length,
    titulo: 'Gradient boosting com parada antecipada',
    nota: ['HistGradientBoosting, XGBoost, LightGBM, CatBoost', 'compare com um baseline'],
    cor: 'ok',
    largura: 180,
  };
  // The description is written by hand, so a change in PERGUNTAS has to be repeated here.
  return figura(fluxo({ largura: LARGURA_DO_CELULAR, caixas, ligacoes, alturaDaLinha: 112 }), {
    descricao:
      'Quatro perguntas em sequência. Se não é uma tabela, rede neural. Se a relação é quase linear ou há poucas linhas, modelo linear. Se a prioridade é pouco ajuste, random forest. Se há modelos diferentes e cada milésimo conta, stacking. Senão, gradient boosting com parada antecipada.',
    legenda:
      'Em tabelas, o caminho mais comum desce até o fim. Mesmo ali, o boosting só fica se vencer um baseline linear.',
  });
}

// ---------------------------------------------------------------- duas rodadas à mão

export function figuraRodadas(): string {
  const alvos = [1, 1, 5, 5];
  const titulos = ['F₀ = média = 3', 'F₁ = F₀ + 0,5 × h₁', 'F₂ = F₁ + 0,5 × h₂'];
  // No tree is fitted: a stump split at 2.5 separates the two target values exactly, so the
  // residual simply halves each round. For y = 1 and mean 3, the prediction goes 3, 2, 1.5; for y
  // = 5 it goes 3, 4, 4.5.
  const desenhos = titulos.map((titulo, rodada) => {
    // O toco acerta o resíduo inteiro, e cada rodada soma a metade dele.
    const previstos = alvos.map((y) => y - (y - media(alvos)) * 0.5 ** rodada);
    // The first and last predictions stand for both halves, since the targets are equal within
    // each half.
    const [baixo, alto] = [previstos[0]!, previstos[3]!];
    return grafico(
      {
        largura: 152,
        altura: 200,
        titulo,
        x: { de: 0.3, ate: 4.7, marcas: [1, 2, 3, 4], titulo: 'x' },
        y: { de: 0, ate: 6, marcas: [1, 3, 5], grade: false },
      },
      segmentos(
        alvos.map((y, i) => [i + 1, y, i + 1, previstos[i]!]),
        { cor: 'erro', tracejada: true },
      ),
      linha(
        [
          [0.5, baixo],
          [2.5, baixo],
          [2.5, alto],
          [4.5, alto],
        ],
        { cor: 'ok' },
      ),
      pontos(alvos.map((y, i) => [i + 1, y])),
      ...alvos.map((y, i) =>
        rotulo(i + 1, y, comSinal(y - previstos[i]!, rodada === 2 ? 1 : 0).replace('+', ''), {
          cor: 'erro',
          lado: y > 3 ? 'acima' : 'abaixo',
          tamanho: 10,
          folga: 6,
        }),
      ),
    );
  });
  return figura(paineis(desenhos), {
    descricao:
      'Quatro pontos, dois em y = 1 e dois em y = 5. A previsão começa plana em 3, vira um degrau de 2 a 4 e depois um degrau de 1,5 a 4,5.',
    legenda:
      'Cada rodada ajusta um toco aos resíduos, em vermelho, e soma a metade dele à previsão, em verde. O tamanho dos resíduos cai de 2 para 1 e para 0,5.',
  });
}
