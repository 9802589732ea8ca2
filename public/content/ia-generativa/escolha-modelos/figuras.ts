/*
 * Draws the topic's four figures, each returned as a string by a function without arguments. A
 * function gathers its numbers, turns them into chart marks and passes the chart to `figura` with
 * a description and a caption. The percentile and cache charts take their values from the
 * project's `medidas`, while the frontier and waiting-time charts use constants typed in place.
 * The captions are fixed text in all four, so a change in the measurements or constants can leave
 * their conclusions behind.
 */
import { formatar } from '../../../src/formato';
import {
  comparacao,
  empilhadas,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  type Marca,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { type Cor, tag, tinta } from '../../figuras/base';
import { medidas } from '../projetos/escolha-modelos';

const largura = LARGURA_DO_CELULAR;

/** Um círculo vazado em torno de um ponto dos dados. */
const anel =
  (px: number, py: number, cor: Cor, raio = 4): Marca =>
  ({ x, y }) =>
    tag('circle', { cx: x(px), cy: y(py), r: raio, fill: 'none', stroke: tinta(cor), 'stroke-width': 1.5 });

/**
 * Plots cost against quality for the same six models and the same minimum of 85 as the first case
 * of esc-02, so the figure and that exercise have to change together.
 */
export function figuraFronteira(): string {
  // `as const` keeps each pair as a two-element tuple; without it the type checker would reject
  // spreading `fronteira.D` into the parameters of `anel`. The entries run from cheapest to
  // dearest because the connecting line takes them in this order.
  const fronteira = { A: [0.002, 70], B: [0.004, 78], D: [0.012, 88], F: [0.02, 92] } as const;
  // The split is made by hand, not computed: C costs more than B (0.006 against 0.004) and scores
  // less (74 against 78), and E loses to D in the same way. After changing a value, check which
  // group each model belongs to.
  const dominados = { C: [0.006, 74], E: [0.015, 85] } as const;
  // Frontier models get filled dots and dominated ones hollow rings. D gets both, with a ring of
  // radius 9 that clears its dot of radius 5. Its name goes above because the ring and the other
  // labels crowd the usual place.
  return figura(
    grafico(
      {
        largura,
        altura: 260,
        x: {
          de: 0.001,
          ate: 0.03,
          log: true,
          marcas: [0.001, 0.003, 0.01, 0.03],
          // Two decimals would show 0.001 and 0.003 as zero, so ticks below 0.01 get three.
          formato: (v) => formatar(v, v < 0.01 ? 3 : 2),
          titulo: 'US$ por requisição (escala log)',
        },
        y: {
          de: 65,
          ate: 95,
          marcas: [70, 80, 90],
          formato: (v) => `${v}%`,
          titulo: 'qualidade no golden set',
        },
      },
      referencia('y', 85, { cor: 'erro', tracejada: true }),
      linha(Object.values(fronteira)),
      pontos(Object.values(fronteira), { raio: 5 }),
      ...Object.values(dominados).map(([x, y]) => anel(x, y, 'texto-sec')),
      anel(...fronteira.D, 'ok', 9),
      rotulo(0.001, 83.5, 'qualidade mínima: 85%', { cor: 'erro', lado: 'direita', folga: 4 }),
      rotulo(0.012, 89, 'o mais barato que passa', { cor: 'ok', lado: 'esquerda', folga: 14 }),
      ...Object.entries(fronteira).map(([nome, [x, y]]) =>
        rotulo(x, y, nome, { lado: nome === 'D' ? 'acima' : 'abaixo', folga: 11 }),
      ),
      ...Object.entries(dominados).map(([nome, [x, y]]) => rotulo(x, y, nome, { lado: 'abaixo' })),
    ),
    {
      descricao:
        'Qualidade contra custo de seis modelos. A, B, D e F formam a fronteira; C e E são dominados; D é o mais barato acima de 85%',
      legenda:
        'B domina C, e D domina E. Na fronteira, só D e F passam de 85%. D é o mais barato; F compensa se você precisar de mais de 88% ou se cada erro custar caro.',
    },
  );
}

export function figuraPercentis(): string {
  // Each model's entry is unpacked further down by position, as p50, p95, p99 and p95 with the
  // output cap, so the order in `medidas` matters.
  const { pequeno, medio, grande } = medidas.latencias;
  const modelos = [
    ['pequeno', pequeno],
    ['médio', medio],
    ['grande', grande],
  ] as const;
  const n1 = (v: number) => formatar(v, 1);
  // The row index doubles as the y coordinate, which ties the marks to the category names. The
  // capped value is labelled below the row to keep it apart from the p95 label. The axis ends at
  // 22 s, so a larger p99 would need a wider range.
  return figura(
    paineis(
      [
        grafico(
          {
            largura,
            altura: 250,
            x: { de: 0, ate: 22, marcas: [0, 5, 10, 15, 20], grade: true, titulo: 'latência (s)' },
            y: { categorias: modelos.map(([nome]) => nome) },
          },
          referencia('x', 6, { cor: 'erro', tracejada: true, rotulo: 'SLA: p95 ≤ 6 s' }),
          ...modelos.flatMap(([, [p50, p95, p99, comTeto]], y) => [
            segmentos([[p50, y, p99, y]], { cor: 'texto-sec' }),
            pontos([[p50, y]]),
            pontos([[p95, y]], { cor: 2 }),
            pontos([[comTeto, y]], { cor: 3 }),
            anel(p99, y, 'texto-sec'),
            rotulo(p50, y, n1(p50), { cor: 1, lado: 'esquerda', folga: 5 }),
            rotulo(p95, y, n1(p95), { cor: 2 }),
            rotulo(comTeto, y, n1(comTeto), { cor: 3, lado: 'abaixo' }),
          ]),
        ),
        legendaDeCores(
          [
            [1, 'p50'],
            [2, 'p95'],
            ['texto-sec', 'p99', 'anel'],
            [3, 'p95 com teto de 300 tokens'],
          ],
          { largura },
        ),
      ],
      1,
    ),
    {
      descricao: `p50, p95, p99 e p95 com teto, em segundos. ${modelos.map(([nome, valores]) => `Modelo ${nome}: ${valores.map(n1).join('; ')}`).join('. ')}`,
      legenda:
        'São 2.000 requisições simuladas por modelo. Saídas longas e filas levam o p95 a cerca de 2,5 vezes a mediana. Sem teto, só o pequeno cumpre o SLA. Com teto, o médio também cumpre, porque quase toda a espera é geração.',
    },
  );
}

export function figuraCache(): string {
  // Paired with `razoesDoCache` by index, so both lists need the same order and length. The read
  // shares in the names are typed text and do not follow the measurements.
  const nomes = [
    '2 por hora (17% de leituras)',
    '10 por hora (60%)',
    '60 por hora (99,3%)',
    '600 por hora (quase 100%)',
  ];
  // Each ratio mixes reads and writes. With the exercise's multipliers of 0.1 and 1.25, a 99.3%
  // read share gives 0.099 + 0.009, about 0.11. With no reads the ratio is 1.25, which is where
  // the axis ends.
  const razoes = medidas.razoesDoCache;
  return figura(
    comparacao(
      {
        series: [[2, 'custo do prefixo com cache ÷ sem cache']],
        linhas: nomes.map((nome, i) => ({ nome, valores: [razoes[i]!] })),
        eixo: { de: 0, ate: 1.25, marcas: [0, 0.25, 0.5, 0.75, 1], formato: (v) => formatar(v, 2) },
      },
      referencia('x', 1, { tracejada: true, rotulo: 'sem cache', lado: 'esquerda' }),
    ),
    {
      descricao: `Custo relativo do prefixo com 2, 10, 60 e 600 pedidos por hora: ${razoes.map((v) => formatar(v, 2)).join('; ')}`,
      legenda:
        'Um prefixo de 4.000 tokens, válido por cinco minutos. Com 2 pedidos por hora, a maioria paga os 25% a mais da escrita, e o cache dá prejuízo. Ele compensa a partir de uns 3 por hora; com 60, o prefixo custa cerca de um décimo.',
    },
  );
}

export function figuraEspera(): string {
  // Name, TTFT in seconds and tokens per second. For D, 0.5 + 400 ÷ 90 gives the 4.94 s quoted in
  // the description. The 400 output tokens also appear in the series label and in the division
  // below, so change them together.
  const modelos = [
    ['B', 0.3, 150],
    ['D', 0.5, 90],
    ['F', 0.9, 60],
  ] as const;
  return figura(
    empilhadas({
      largura,
      series: [
        [2, 'TTFT (espera até o 1º token)'],
        [1, 'geração: 400 ÷ tokens/s'],
      ],
      linhas: modelos.map(([nome, ttft, velocidade]) => ({ nome, valores: [ttft, 400 / velocidade] })),
      eixo: { de: 0, ate: 9.2, marcas: [0, 2, 4, 6, 8], titulo: 'segundos' },
      formato: (v) => `${formatar(v, 2)} s`,
    }),
    {
      descricao: 'A resposta leva 2,97 s em B, 4,94 s em D e 7,57 s em F, quase tudo em geração',
      legenda:
        'O TTFT é a parte pequena. Por isso, encurtar a saída reduz a latência quase na mesma proporção.',
    },
  );
}
