/*
 * Draws the article's three figures, each returned as a string by `figura` from a drawing and its
 * texts. Two of them hand measurements from the guided project to `comparacao`, and the third
 * builds its SVG piece by piece from the bakery counts. Drawing and texts read the same values, so
 * most numbers follow the data. Axis limits, positions and some wording are fixed, and need
 * checking when the data changes.
 */
import { formatar } from '../../../src/formato';
import { type Cor, comparacao, figura, LARGURA_DO_CELULAR, referencia } from '../../figuras';
import { tag, texto, tinta } from '../../figuras/base';
import { medidas } from '../projetos/regras-associacao';
import { PADARIA } from './dados';

/**
 * Contrasts real baskets with shuffled ones, where a rule can only come from chance. Each
 * `valores` pair follows the order of `series`: high lift first, significant second. The
 * description says in fixed words that no shuffled rule is significant, which holds only while
 * `embaralhadas.significativas` is 0, and the axis ends at 125.
 */
export function figuraAcaso(): string {
  const { reais, embaralhadas } = medidas;
  return figura(
    comparacao({
      largura: LARGURA_DO_CELULAR,
      series: [
        [2, 'lift > 2, em 3 vendas conjuntas ou mais'],
        [1, 'significativas, com Bonferroni'],
      ],
      linhas: [
        { nome: 'cestas reais', valores: [reais.liftAlto, reais.significativas] },
        { nome: 'cestas embaralhadas', valores: [embaralhadas.liftAlto, embaralhadas.significativas] },
      ],
      // O eixo começa antes do zero para caber o rótulo do ponto que fica nele.
      eixo: { de: -18, ate: 125, marcas: [0, 25, 50, 75, 100, 125], titulo: 'regras de pares' },
    }),
    {
      descricao: `Nas cestas reais, ${reais.liftAlto} regras têm lift acima de 2, e ${reais.significativas} são significativas. Nas embaralhadas, ${embaralhadas.liftAlto} têm lift acima de 2, e nenhuma é significativa.`,
      legenda: `Onde não há nada para achar, o filtro do lift acha ${embaralhadas.liftAlto} regras: são pares com um produto pouco vendido, que caíram juntos por acaso em umas poucas cestas. O teste derruba todas e, nas cestas reais, ainda aprova ${reais.significativas}.`,
    },
  );
}

/**
 * Shows how mixing periods can create lift. If two independent products each sell in 40% of
 * baskets in one half of the data and 10% in the other, they meet in (0.16 + 0.01) / 2 = 8.5%
 * overall, against 0.25 × 0.25 = 6.25% expected: lift 1.36, though it is 1 inside each half. The
 * axis is fixed from 0.8 to 1.8.
 */
export function figuraPanetone(): string {
  const { ano, dezembro, resto } = medidas.panetone;
  return figura(
    comparacao(
      {
        largura: LARGURA_DO_CELULAR,
        linhas: [
          { nome: 'o ano inteiro', valores: [ano.lift] },
          { nome: 'só dezembro', valores: [dezembro.lift] },
          { nome: 'os outros 11 meses', valores: [resto.lift] },
        ],
        eixo: {
          de: 0.8,
          ate: 1.8,
          marcas: [0.8, 1, 1.2, 1.4, 1.6, 1.8],
          titulo: 'lift de panetone → picanha',
        },
      },
      referencia('x', 1, { tracejada: true }),
    ),
    {
      descricao: `O lift de panetone e picanha é ${formatar(ano.lift)} no ano inteiro, ${formatar(dezembro.lift)} em dezembro e ${formatar(resto.lift)} nos outros meses.`,
      legenda: `Os dois vendem mais em dezembro. Dentro de cada período, o lift fica perto de 1, a linha tracejada da independência. O ponto que mais informa é o de dezembro, com ${dezembro.juntos} vendas conjuntas; o dos outros meses se apoia em apenas ${resto.juntos}.`,
    },
  );
}

export function figuraPadaria(): string {
  const { vendas, pao, manteiga, juntos } = PADARIA;
  // The order matters: the two groups with pão come first, so they fill the top of the grid. The
  // groups do not overlap and add up to all sales: 20 + 30 + 5 + 45 = 100. The last one adds
  // `juntos` back because those sales were subtracted twice, once with pão and once with manteiga.
  const grupos: { nome: string; quantas: number; cor: Cor; opacidade?: number; borda?: string }[] = [
    { nome: 'pão e manteiga', quantas: juntos, cor: 3 },
    { nome: 'só pão', quantas: pao - juntos, cor: 1, opacidade: 0.75 },
    { nome: 'só manteiga', quantas: manteiga - juntos, cor: 2 },
    {
      nome: 'nenhum dos dois',
      quantas: vendas - pao - manteiga + juntos,
      cor: 'superficie',
      borda: tinta('borda'),
    },
  ];
  const quadrado = (x: number, y: number, { cor, opacidade, borda }: (typeof grupos)[number]) =>
    tag('rect', { x, y, width: 13, height: 13, rx: 2, fill: tinta(cor), opacity: opacidade, stroke: borda });

  // Ten columns end at 12 + 9 × 15.5 + 13 = 164.5, which leaves the column at 178 free for legend
  // and sums.
  const [margem, passo, aoLado] = [12, 15.5, 178];
  // Repeats each group once per sale, then places the squares row by row. Square 57 goes to column
  // 7, row 5, so x = 120.5 and y = 89.5.
  const grade = grupos
    .flatMap((grupo) => Array.from({ length: grupo.quantas }, () => grupo))
    .map((grupo, i) => quadrado(margem + passo * (i % 10), margem + passo * Math.floor(i / 10), grupo));
  const legenda = grupos.map((grupo, i) => {
    const y = margem + 20 * i;
    return quadrado(aoLado, y, grupo) + texto(aoLado + 19, y + 11, `${grupo.nome}: ${grupo.quantas}`);
  });

  const [confianca, suporteDaManteiga] = [juntos / pao, manteiga / vendas];
  // The lift divides the unrounded values, not the formatted ones beside it: 0.4 ÷ 0.25 = 1.6.
  const contas = [
    `suporte: ${juntos} ÷ ${vendas} = ${formatar(juntos / vendas)}`,
    `confiança: ${juntos} ÷ ${pao} = ${formatar(confianca)}`,
    `lift: ${formatar(confianca)} ÷ ${formatar(suporteDaManteiga)} = ${formatar(confianca / suporteDaManteiga, 1)}`,
  ].map((conta, i) => texto(aoLado, 122 + 20 * i, conta));
  // "Cinco primeiras linhas" is fixed text, true because 50 squares fill five rows of ten.
  const notas = [
    `As ${pao} com pão são as cinco primeiras linhas.`,
    `As ${manteiga} com manteiga são as ${juntos} com os dois, mais ${manteiga - juntos}.`,
  ].map((nota, i) => texto(margem, 188 + 18 * i, nota, { cor: 'texto-sec' }));

  // The caption's "metade de cima" also depends on pão being in exactly half of the sales.
  return figura(
    { largura: LARGURA_DO_CELULAR, altura: 218, svg: [...grade, ...legenda, ...contas, ...notas].join('') },
    {
      descricao: `Uma grade de ${vendas} quadrados, um por venda. ${grupos.map((g) => `${g.nome}: ${g.quantas}`).join('; ')}.`,
      legenda:
        'Cada quadrado é uma venda. O suporte olha a grade inteira. A confiança olha só a metade de cima, a do pão. O lift compara a fatia da manteiga nessa metade com a fatia dela na grade inteira.',
    },
  );
}
