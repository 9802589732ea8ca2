/*
 * Builds two figures as strings: a timeline of what three 24-hour windows count for one purchase,
 * and a chart comparing the AUC of six ways to assemble the features. Both end in figura, which
 * takes the drawing plus a description and a caption. The timeline takes its hours from RAJADA and
 * AVALIADA, but its counts and clock times are also written out in notes, labels and description,
 * so a change in those constants means editing the prose too. The AUC numbers in the second figure
 * are all read from medidas.
 */
import { formatar } from '../../../src/formato';
import { type Cor, comparacao, type Desenho, emDuasLarguras, figura } from '../../figuras';
import { segmento, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/skew-feature-store';
import { AVALIADA, RAJADA } from './dados';

// ---------------------------------------------------------------- as três janelas

/** Cada janela dura 24 horas e termina em `fim`, contado a partir da meia-noite de hoje. */
const JANELAS: { nome: string; fim: number; nota: string; cor: Cor }[] = [
  { nome: 'Ponto no tempo (certo)', fim: AVALIADA, nota: 'vê 3 compras da rajada', cor: 'ok' },
  { nome: 'Linha da data (vazamento)', fim: 24, nota: 'vê 6: esta e 2 do futuro', cor: 'erro' },
  { nome: 'Loja diária (defasada)', fim: 0, nota: 'vê 0: ponto cego desde 0h', cor: 2 },
];

/**
 * The anchors keep the edge labels inside the drawing: the first grows rightwards from the left
 * margin, the last leftwards from the right margin.
 */
const DIAS = [
  { hora: -24, nome: '0h de ontem', ancora: 'start' },
  { hora: 0, nome: '0h de hoje', ancora: 'middle' },
  { hora: 24, nome: '0h de amanhã', ancora: 'end' },
] as const;

function desenharJanelas(largura: number): Desenho {
  const margem = 6;
  // The axis spans 48 hours, from -24 to 24, between the two margins. At width 560, an hour takes
  // 548 / 48, about 11.42 units.
  const porHora = (largura - 2 * margem) / 48;
  // Shifting by 24 makes yesterday's midnight land on the margin. At width 560, hour -24 gives 6,
  // hour 0 gives 280 and hour 24 gives 554.
  const x = (hora: number) => margem + (hora + 24) * porHora;
  const compras = (horas: readonly number[], cy: number) =>
    horas.map((hora) => {
      const esta = hora === AVALIADA;
      // The radius follows the hour scale, so the dots shrink with the drawing. The evaluated dot
      // and a neighbour touch only when less than 0.56 + 0.38 = 0.94 hour apart.
      const r = porHora * (esta ? 0.56 : 0.38);
      return tag('circle', { cx: x(hora), cy, r, fill: tinta(esta ? 'texto' : 'erro') });
    });
  const agora = (de: number, ate: number) =>
    segmento(x(AVALIADA), de, x(AVALIADA), ate, { cor: 'texto', largura: 1.2, tracejada: true });

  const yDasCompras = 74;
  // Rows are centred at 134, 188 and 242. The filter is strict, so a window ending at AVALIADA
  // leaves out the evaluated purchase itself. It checks no lower bound, which holds while the
  // whole burst falls after the start of every window still open to it. Within a row, the dots
  // come last so that they cover the bar and the dashed line.
  const linhas = JANELAS.flatMap(({ nome, fim, nota, cor }, i) => {
    const y = 134 + 54 * i;
    return [
      texto(margem, y - 20, nome, { cor, negrito: true, tamanho: 11.5 }),
      texto(largura - margem, y - 20, nota, { ancora: 'end', tamanho: 11.5 }),
      segmento(x(-24), y, x(24), y, { cor: 'borda' }),
      tag('rect', {
        x: x(fim - 24),
        y: y - 10,
        width: 24 * porHora,
        height: 20,
        rx: 3,
        ...tracos({ cor }),
        fill: tinta(cor),
        'fill-opacity': 0.2,
      }),
      agora(y - 15, y + 17),
      ...compras(
        RAJADA.filter((hora) => hora < fim),
        y,
      ),
    ];
  });

  // The last row's dashed line ends at 242 + 17 = 259, just above the axis ticks at 262. A fourth
  // window would be centred at 296, below this axis, so adding one means moving this value down by
  // 54.
  const yDoEixo = 266;
  // The burst label is placed left of RAJADA[0], which therefore has to exist and be the earliest
  // purchase.
  const svg = [
    texto(largura / 2, 18, 'Que compras a contagem de 24 horas vê?', { ancora: 'middle', negrito: true }),
    texto(x(AVALIADA), 46, 'esta compra, 14h', { ancora: 'middle', negrito: true }),
    texto(x(RAJADA[0]!) - 10, yDasCompras + 4, 'rajada de fraude a partir das 10h', {
      ancora: 'end',
      cor: 'erro',
    }),
    agora(52, 98),
    ...compras(RAJADA, yDasCompras),
    ...linhas,
    segmento(x(-24), yDoEixo, x(24), yDoEixo),
    ...DIAS.flatMap(({ hora, nome, ancora }) => [
      segmento(x(hora), yDoEixo - 4, x(hora), yDoEixo + 4),
      texto(x(hora), yDoEixo + 18, nome, { ancora, cor: 'texto-sec' }),
    ]),
  ].join('');
  return { largura, altura: yDoEixo + 28, svg };
}

export const figuraJanelas = (): string =>
  figura(emDuasLarguras(560, desenharJanelas), {
    descricao:
      'Linha do tempo de 48 horas, com uma rajada de seis compras hoje, das 10h às 17h. A compra avaliada é a das 14h. A janela no ponto no tempo, das 14h de ontem às 14h de hoje, vê 3 compras da rajada. A da linha da data, que cobre o dia de hoje, vê 6: a própria compra e 2 do futuro entre elas. A da loja diária, que cobre o dia de ontem, não vê nenhuma.',
    legenda:
      'A mesma feature, para a mesma compra, com três valores. Quem treina com a linha da data aprende a olhar o futuro. A loja diária chega tarde para a rajada. Só o ponto no tempo mostra ao modelo o que ele verá num serviço em tempo real.',
  });

// ---------------------------------------------------------------- a AUC de cada montagem

export function figuraAucs(): string {
  const { certo, vazado, defasagem, loja } = medidas;
  // One list feeds both the bars and the text description, so the two can't disagree on names or
  // values. The const assertion keeps each entry a name and number pair, which the destructuring
  // below relies on.
  const montagens = [
    ['Ponto no tempo, tempo real', certo.auc],
    ['Vazamento, medido offline', vazado.offline],
    ['Vazamento, servido', vazado.servido],
    ['Loja diária, modelo exato', defasagem[24].servido],
    ['Loja diária, treino alinhado', defasagem[24].alinhado],
    ['Loja de features, 1 hora', loja.auc],
  ] as const;
  // The axis starts at 0.7, not zero, so bar lengths exaggerate the differences between AUCs. It
  // runs to 1.05 while the last mark is 1, the highest an AUC can be.
  return figura(
    comparacao({
      titulo: 'AUC no teste, conforme as features são montadas',
      linhas: montagens.map(([nome, auc]) => ({ nome, valores: [auc] })),
      eixo: { de: 0.7, ate: 1.05, marcas: [0.7, 0.8, 0.9, 1] },
      formato: (auc) => formatar(auc, 3),
    }),
    {
      descricao: `AUC no teste. ${montagens.map(([nome, auc]) => `${nome}: ${formatar(auc, 3)}`).join('; ')}.`,
      legenda:
        'O vazamento é o único cenário que parece melhor que o certo e, entre os que não têm defasagem, o pior quando servido. Contra fraude em rajada, a loja diária custa caro ao modelo treinado com as features exatas. Treinar com a mesma defasagem (o treino alinhado) recupera uma parte; recalcular a cada hora, quase tudo.',
    },
  );
}
