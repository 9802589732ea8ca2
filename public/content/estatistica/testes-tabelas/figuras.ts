/*
 * Turns the measurements in medidas into the numbers and the three figures of the
 * contingency-table lesson. The per-plan summary is worked out once, when the module loads, and
 * feeds both the residual figure and the table in the theory text, so the two can't disagree. The
 * figures are functions and are drawn only when called. Their descriptions interpolate the same
 * values that are plotted, while the legends are fixed sentences that must still fit if the
 * measurements change.
 */
import { numero, porcento } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import { quiQuadradoTabela } from '../../../src/labs/math/estatistica';
import {
  celulas,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/testes-tabelas';

// ---------------------------------------------------------------- resíduos ajustados

const { esperados } = quiQuadradoTabela(medidas.planos);
/**
 * Column total of the table: the second number in each row is who cancelled, the first who stayed.
 * The theory text quotes it as 789.
 */
const cancelamentos = soma(medidas.planos.map(([, cancelaram]) => cancelaram));
/**
 * Grand total n, over both columns of every plan. It must come from the same rows as the expected
 * counts, or the standard error below would mix two different samples.
 */
const total = soma(medidas.planos.flat());

/** O que a tabela de plano por cancelamento diz de cada plano. */
export const planos = ['Básico', 'Padrão', 'Premium'].map((nome, i) => {
  // Names and rows are paired only by position, so medidas.planos has to keep the order Básico,
  // Padrão, Premium. The non-null assertion silences the type checker only: with fewer than three
  // rows, this destructuring throws while the module loads.
  const [ficaram, cancelaram] = medidas.planos[i]!;
  const clientes = ficaram + cancelaram;
  // Index 1 picks the cancelled column, matching the [ficaram, cancelaram] order of the rows. For
  // the basic plan it is 3,048 × 789 ÷ 6,000 = 400.8.
  const esperado = esperados[i]![1]!;
  // Standard error of the adjusted residual: the root of the expected count, shrunk by the share
  // outside this row and the share outside this column. For the basic plan, √(400.8 × 0.492 ×
  // 0.8685) ≈ 13.09. A plan holding all the clients, or a table where everyone cancelled, would
  // make it zero and leave the residual without a finite value.
  const erroPadrao = Math.sqrt(esperado * (1 - clientes / total) * (1 - cancelamentos / total));
  // The rate is already formatted text, while the other figures stay as unrounded numbers for the
  // callers to format. A positive residual means more cancellations than expected: for the basic
  // plan, (519 − 400.8) ÷ 13.09 ≈ 9.03.
  return {
    nome,
    clientes,
    cancelaram,
    esperado,
    taxa: porcento(cancelaram / clientes, 1),
    residuo: (cancelaram - esperado) / erroPadrao,
  };
});

/**
 * The empty first category reserves height 0 for the ±2 label, which is why plan i is drawn at i +
 * 1 and the dashed limits run from 0.1 to 3.5, past the third plan. Only index 0 is falsy, so the
 * word "cancelam" is added to the first plan alone. The axis ends at 10 and the basic plan sits
 * near 9, so a larger residual needs a wider range. The claim that all three pass 2 is fixed text
 * and must be checked against new data.
 */
export const figuraResiduos = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 230,
        x: {
          // À esquerda, o lugar do número do premium.
          de: -12,
          ate: 10,
          marcas: [-10, -5, -2, 0, 2, 5, 10],
          grade: true,
          titulo: 'resíduo de quem cancelou',
        },
        y: {
          categorias: ['', ...planos.map(({ nome, taxa }, i) => `${nome} (${taxa}${i ? '' : ' cancelam'})`)],
        },
      },
      segmentos(
        [-2, 2].map((limite) => [limite, 0.1, limite, 3.5] as const),
        { cor: 'erro', tracejada: true },
      ),
      rotulo(0, 0.1, 'além de ±2: foge do esperado', { cor: 'erro' }),
      pontos(
        planos.map(({ residuo }, i) => [residuo, i + 1]),
        { raio: 6 },
      ),
      ...planos.map(({ residuo }, i) =>
        rotulo(residuo, i + 1, numero(residuo, 2), { cor: 1, lado: 'esquerda', folga: 10 }),
      ),
    ),
    {
      descricao: `O resíduo ajustado de quem cancelou, numa escala de −10 a 10. ${planos
        .map(({ nome, residuo }) => `${nome}: ${numero(residuo, 2)}`)
        .join('. ')}. Os três passam de 2 em valor absoluto.`,
      legenda:
        'O qui-quadrado diz que plano e cancelamento estão associados. Os resíduos dizem onde: o básico cancela muito mais que o esperado, e o premium, muito menos.',
    },
  );

// ---------------------------------------------------------------- falsos positivos

/**
 * Em que fração das tabelas sem diferença real cada teste dá p < 0,05. A primeira linha é a etapa 4 do projeto; a
 * segunda é exata, a soma das probabilidades binomiais de todas as tabelas em que o teste rejeita.
 */
const semDiferenca = [
  { nome: '60 e 6 peças, 8% de defeito', ...medidas.falsosPositivos },
  { nome: '100 e 10 peças, 5% de defeito', quiQuadrado: 0.055, fisher: 0.019 },
];

/**
 * Rates are stored as fractions: they are multiplied by 100 for the axis, so 0.055 lands at 5.5,
 * but go unscaled to porcento. The points at x = 0, heights 0 and 0.35, are the colour key, not
 * data; the empty first category makes room for them and moves row i to i + 1. Fisher's label goes
 * to the left and the chi-square's to the right, which keeps them apart as long as Fisher has the
 * lower rate. The axis stops at 8, so a rate above 0.08 would fall outside it.
 */
export const figuraFalsosPositivos = () =>
  figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 220,
        x: { de: -0.5, ate: 8, marcas: [0, 2, 4, 6, 8], formato: (v) => `${v}%`, grade: true },
        y: { categorias: ['', ...semDiferenca.map(({ nome }) => nome)] },
      },
      referencia('x', 5, { cor: 'texto', tracejada: true, lado: 'esquerda', rotulo: 'prometido: 5%' }),
      segmentos(
        semDiferenca.map(({ quiQuadrado, fisher }, i) => [100 * fisher, i + 1, 100 * quiQuadrado, i + 1]),
        { largura: 2 },
      ),
      pontos([[0, 0], ...semDiferenca.map(({ quiQuadrado }, i) => [100 * quiQuadrado, i + 1] as const)], {
        cor: 2,
        raio: 5,
      }),
      pontos([[0, 0.35], ...semDiferenca.map(({ fisher }, i) => [100 * fisher, i + 1] as const)], {
        raio: 5,
      }),
      rotulo(0, 0, 'qui-quadrado', { lado: 'direita', cor: 2 }),
      rotulo(0, 0.35, 'exato de Fisher', { lado: 'direita', cor: 1 }),
      ...semDiferenca.flatMap(({ quiQuadrado, fisher }, i) => [
        rotulo(100 * quiQuadrado, i + 1, porcento(quiQuadrado, 1), { cor: 2, lado: 'direita' }),
        rotulo(100 * fisher, i + 1, porcento(fisher, 1), { cor: 1, lado: 'esquerda' }),
      ]),
    ),
    {
      descricao: `Em quantas tabelas sem diferença real cada teste rejeita, com o prometido em 5%. ${semDiferenca
        .map(
          ({ nome, quiQuadrado, fisher }) =>
            `${nome}: qui-quadrado ${porcento(quiQuadrado, 1)}, Fisher ${porcento(fisher, 1)}`,
        )
        .join('. ')}.`,
      legenda:
        'Aqui se espera menos de 1 defeito do fornecedor pequeno. Mesmo assim, o qui-quadrado erra pouco na média. Fisher é conservador: rejeita bem menos que 5% e perde poder.',
    },
  );

// ---------------------------------------------------------------- McNemar

export const figuraMudaram = () => {
  // In the stored matrix the row is the answer before, the column is the answer after, and
  // dissatisfied comes first. Row 0, column 1 is therefore who went from dissatisfied to
  // satisfied. Swapping the two off-diagonal names would exchange b and c, and improvement would
  // read as worsening.
  const [[nunca, melhoraram], [pioraram, sempre]] = medidas.redesenho;
  // The drawing puts satisfied first on both axes, the reverse of the stored order, so the
  // always-satisfied count moves to the top left and b and c trade corners. The 400 in the
  // description is literal, so the four cells must add up to it: with 11 and 36 who changed, 353
  // gave the same answer twice.
  return figura(
    celulas(
      [
        [{ texto: `${sempre}` }, { texto: `${pioraram}`, nota: 'pioraram (b)', cor: 'erro' }],
        [{ texto: `${melhoraram}`, nota: 'melhoraram (c)', cor: 'ok' }, { texto: `${nunca}` }],
      ],
      {
        linhas: ['satisfeito', 'insatisfeito'],
        colunas: ['satisfeito', 'insatisfeito'],
        tituloLinhas: 'Antes',
        tituloColunas: 'Depois',
        lado: 108,
        altura: 52,
      },
    ),
    {
      descricao: `Os 400 clientes, pela resposta antes e depois. Responderam igual ${sempre} satisfeitos e ${nunca} insatisfeitos. Dos que mudaram, ${pioraram} pioraram e ${melhoraram} melhoraram.`,
      legenda: 'Só as duas casas coloridas entram no teste: as de quem mudou de ideia.',
    },
  );
};
