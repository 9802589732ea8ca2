/*
 * Draws the topic's three figures, each as a drawing with a text description and a caption. Two of
 * them are waterfalls that start at a base value, add one signed contribution per row and end at
 * the model's output; both go through cascata, which works out the running totals. The third
 * compares, column by column, the drop in AUC on training and on test data. The numbers come from
 * medidas and pedido, and the same values feed the drawing and its description, so those two stay
 * in step. Much of the caption wording is fixed and has to be checked again when the numbers
 * change.
 */
import { comSinal, formatar, n3, numero, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import {
  barras,
  comparacao,
  type Desenho,
  type Eixo,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  pontos,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/explicabilidade';
import { pedido } from './dados';

/**
 * The meaning of valor depends on where the step is used. For the base and the end it is a
 * position on the axis; for the parts in between it is a signed change, added to the total so far.
 */
interface Degrau {
  nome: string;
  valor: number;
}

/**
 * The caller must make base.valor plus all the parts equal fim.valor. The end point is drawn where
 * fim says and not where the sum lands, so a mismatch would leave it away from the last connecting
 * line. The limits in eixo are required because the side of each label is chosen from the middle
 * of the axis.
 */
interface Cascata {
  base: Degrau;
  partes: readonly Degrau[];
  fim: Degrau & { nota?: string };
  eixo: Eixo & { de: number; ate: number };
  casas: number;
}

/** Do valor base à previsão, uma barra por contribuição: cada uma começa onde a anterior acabou. */
function cascata({ base, partes, fim, eixo, casas }: Cascata): Desenho {
  // Running total after the first so many parts: depoisDe(0) is the base itself, and part i spans
  // from depoisDe(i) to depoisDe(i + 1). With a base of 0.2 and parts +0.3 and -0.1, the totals
  // are 0.2, 0.5 and 0.4.
  const depoisDe = (quantas: number) => base.valor + soma(partes.slice(0, quantas).map((p) => p.valor));
  // Row of the end point. Row 0 is the base and part i sits on row i + 1, so five parts put the
  // end on row 6 and make seven rows, for a height of 58 + 34 × 7 = 296.
  const ultima = partes.length + 1;
  const meio = (eixo.de + eixo.ate) / 2;
  // Without a nota, filter drops the undefined entry and the label is just the number, with no
  // stray colon.
  const textoDoFim = [numero(fim.valor, casas), fim.nota].filter(Boolean).join(': ');

  return grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 58 + 34 * (ultima + 1),
      x: eixo,
      y: { categorias: [base, ...partes, fim].map((d) => d.nome) },
    },
    segmentos(
      Array.from({ length: ultima }, (_, i) => [depoisDe(i), i, depoisDe(i), i + 1] as const),
      { largura: 1 },
    ),
    ...partes.map(({ valor }, i) =>
      barras([[i + 1, depoisDe(i + 1)]], {
        base: depoisDe(i),
        deitadas: true,
        largura: 0.6,
        cor: valor > 0 ? 'erro' : 'ok',
      }),
    ),
    pontos(
      [
        [base.valor, 0],
        [fim.valor, ultima],
      ],
      { cor: 'texto', raio: 5 },
    ),
    rotulo(base.valor, 0, numero(base.valor, casas), { lado: 'direita', folga: 10, negrito: true }),
    ...partes.map(({ valor }, i) => {
      // A negative part ends to the left of where it began, so the ends are sorted before one is
      // taken as the left or the right.
      const pontas = [depoisDe(i), depoisDe(i + 1)];
      const [esquerda, direita] = [Math.min(...pontas), Math.max(...pontas)];
      // Puts the label on the side with more room. On an axis from 0 to 1, a bar from 0.2 to 0.35
      // ends before the middle, 0.5, and is labelled on its right; one from 0.4 to 0.7 is labelled
      // on its left.
      const aDireita = direita < meio;
      return rotulo(aDireita ? direita : esquerda, i + 1, comSinal(valor, casas), {
        lado: aDireita ? 'direita' : 'esquerda',
      });
    }),
    rotulo(fim.valor, ultima, textoDoFim, { lado: 'esquerda', folga: 10, negrito: true }),
  );
}

export function figuraMaiorRisco(): string {
  const m = medidas.maiorRisco;
  // The last entry gathers the remaining contributions in one bar. Without it, the named bars
  // would stop short of the prediction or go past it.
  const partes = [
    { nome: 'visitas técnicas', valor: m.visitas },
    { nome: 'torque', valor: m.torque },
    { nome: 'torque, sensor 2', valor: m.sensor2 },
    { nome: 'rotação', valor: m.rotacao },
    { nome: 'as outras cinco', valor: m.outras },
  ];
  return figura(
    cascata({
      base: { nome: 'média do fundo', valor: m.base },
      partes,
      fim: { nome: 'previsão', valor: m.previsao },
      eixo: { de: 0, ate: 1, marcas: [0, 0.5, 1], titulo: 'risco de falha' },
      casas: 3,
    }),
    {
      descricao: `Cascata do valor base, ${n3(m.base)}, à previsão, ${n3(m.previsao)}. ${partes.map((p) => `${p.nome}: ${comSinal(p.valor, 3)}`).join('; ')}.`,
      legenda: `Os valores de Shapley da máquina de maior risco, arredondados. Os dois sensores de torque repartem quase ao meio uma informação só, que vale ${comSinal(m.doisTorques, 3)}: mais que as visitas.`,
    },
  );
}

/**
 * Keyed by the measured columns, so a column added to medidas.permutacao without a label here, or
 * a label without a column, is a type error.
 */
const NOMES: Record<keyof typeof medidas.permutacao, string> = {
  desgaste: 'desgaste',
  visitas_tecnicas: 'visitas',
  rotacao: 'rotação',
  torque: 'torque',
  torque_sensor2: 'sensor 2',
  tipo_cod: 'tipo',
  operador: 'operador',
};

export function figuraPermutacao(): string {
  // Object.entries types its keys as plain strings, hence the cast. The rows follow the key order
  // of medidas.permutacao; nothing sorts them here.
  const linhas = Object.entries(medidas.permutacao).map(([coluna, { treino, teste }]) => ({
    nome: NOMES[coluna as keyof typeof NOMES],
    valores: [treino, teste] as const,
  }));
  // The axis limits are fixed, so new measurements must fit between -0.04 and 0.12. It starts
  // below zero because a drop can be negative: shuffling a useless column sometimes raises the AUC
  // a little by chance.
  return figura(
    comparacao({
      series: [
        [2, 'treino'],
        [1, 'teste'],
      ],
      linhas,
      eixo: {
        de: -0.04,
        ate: 0.12,
        marcas: [0, 0.05, 0.1],
        formato: (v) => formatar(v),
        titulo: 'queda da AUC ao embaralhar a coluna',
      },
      formato: (v) => n3(v),
    }),
    {
      descricao: `A queda da AUC no treino e no teste. ${linhas.map(({ nome, valores: [treino, teste] }) => `${nome}: ${n3(treino)} e ${n3(teste)}`).join('; ')}.`,
      legenda:
        'No treino, toda coluna parece útil, até o operador: embaralhá-la desfaz combinações que a floresta decorou. No teste, ele não vale nada. Os dois torques ficam baixos por outro motivo: um cobre a falta do outro.',
    },
  );
}

/**
 * The bars are in units of the score, because that is where the contributions of a linear model
 * add up; the risk, a probability, appears only as a note beside the end point. The caption states
 * that all three features push the score up, which holds only while each contribuicao in pedido is
 * positive.
 */
export function figuraPedido(): string {
  const { features, base, escore, risco } = pedido;
  return figura(
    cascata({
      base: { nome: 'cliente médio', valor: base },
      partes: features.map(({ nome, contribuicao }) => ({ nome, valor: contribuicao })),
      fim: { nome: 'este cliente', valor: escore, nota: `risco de ${porcento(risco)}` },
      eixo: { de: -1.6, ate: 1.1, marcas: [-1, 0, 1], formato: (v) => numero(v, 0), titulo: 'escore' },
      casas: 2,
    }),
    {
      descricao: `Cascata do escore do cliente médio, ${numero(base, 2)}, ao deste cliente, ${numero(escore, 2)}, um risco de ${porcento(risco)}. ${features.map((f) => `${f.nome}: ${comSinal(f.contribuicao)}`).join('; ')}.`,
      legenda:
        'As três features empurram o escore para cima. Num modelo linear, os valores SHAP do escore são exatamente estas contribuições.',
    },
  );
}
