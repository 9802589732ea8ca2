/*
 * Builds two figures for the article as strings: a flow diagram of the CI, CD and CT cycles, and a
 * chart of monthly accuracy under three retraining policies. Both follow the same path: a callback
 * given to emDuasLarguras draws for the width it receives, and figura joins the drawing to a
 * description and a caption. The diagram depends only on a local table, while the chart takes its
 * series and averages from medidas. Part of the prose is computed from those same sources and part
 * is typed by hand, so a change in the data calls for rereading the text.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  type Caixa,
  emDuasLarguras,
  emFila,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  type Marca,
  paineis,
  referencia,
  rotulo,
} from '../../figuras';
import { tag, tracos } from '../../figuras/base';
import { medidas } from '../projetos/pipelines-ci-cd';

/**
 * The position in this list becomes the cycle's row, or its column on a phone. Each sigla must be
 * unique because it prefixes the box keys, and a repeated key would overwrite a box in
 * Object.fromEntries. The gatilho text is used twice, as the note of the first box and after
 * "quando" in the description, so it has to read well in both.
 */
const CICLOS = [
  {
    sigla: 'CI',
    gatilho: 'muda o código',
    cor: 1,
    passos: ['testes de unidade', 'treino curto', 'portão de métrica'],
  },
  { sigla: 'CD', gatilho: 'muda o artefato', cor: 2, passos: ['empacotar', 'deploy gradual', 'rollback'] },
  {
    sigla: 'CT',
    gatilho: 'chegam dados novos',
    cor: 3,
    passos: ['validar os dados', 'retreinar', 'validar o modelo'],
  },
] as const;

/**
 * Lays out one chain of boxes per cycle, the trigger first and its steps after it, and turns the
 * grid on its side for narrow screens. Adding a cycle or a step to CICLOS reaches the boxes, the
 * links and the description, but the words "Três gatilhos" and the caption are fixed text.
 */
export function figuraCiclos(): string {
  // The layout is decided inside the callback because it depends on the width: the same boxes need
  // different coordinates, row height and occupancy on a phone.
  const desenho = emDuasLarguras(560, (largura) => {
    // No celular, cada ciclo desce numa coluna.
    const emPe = largura <= LARGURA_DO_CELULAR;
    // Each cycle becomes a list of pairs of key and box, with the trigger at index 0. For CI the
    // keys run from CI0 to CI3; CI2, "treino curto", sits at column 2, row 0 on a wide drawing and
    // at column 0, row 2 on a phone. Only the trigger box carries a note and a colour.
    const filas = CICLOS.map(({ sigla, gatilho, cor, passos }, ciclo) =>
      [{ titulo: sigla, nota: gatilho, cor }, ...passos.map((titulo) => ({ titulo }))].map(
        (caixa, passo): [string, Caixa] => [
          `${sigla}${passo}`,
          { ...caixa, coluna: emPe ? ciclo : passo, linha: emPe ? passo : ciclo },
        ],
      ),
    );
    // The pairs are flattened one level to make a single dictionary of boxes, but the links are
    // built per cycle from the keys alone. Flattening before calling emFila would put the last
    // step of CI and the trigger of CD in the same chain.
    return fluxo({
      largura,
      ocupacao: emPe ? 0.88 : 0.84,
      alturaDaLinha: emPe ? 70 : 66,
      caixas: Object.fromEntries(filas.flat()),
      ligacoes: filas.flatMap((fila) => emFila(...fila.map(([nome]) => nome))),
    });
  });
  // The description is assembled from CICLOS so that it lists the same steps as the boxes, for
  // example "CI, quando muda o código: testes de unidade, treino curto, portão de métrica".
  return figura(desenho, {
    descricao: `Três gatilhos, três ciclos. ${CICLOS.map((c) => `${c.sigla}, quando ${c.gatilho}: ${c.passos.join(', ')}`).join('. ')}`,
    legenda:
      '<strong>Três gatilhos, três ciclos.</strong> O software comum só tem os dois primeiros. O terceiro também precisa de portões: dado ruim não entra, modelo pior não sai.',
  });
}

/**
 * Month held at index 0 of every accuracy series. Index and month convert through it in both
 * directions: month 14 is read at index 11, and index 11 is plotted at month 14.
 */
const PRIMEIRO_MES = 3;

/**
 * Each chave must exist in both acuracias and politicas, since it selects the line and the average
 * shown in the legend. The legend keeps this order, while the chart receives the lines reversed,
 * with mensal last. The colour is shared, which is what ties a line to its legend entry.
 */
const POLITICAS = [
  { chave: 'mensal', nome: 'todo mês', cor: 1 },
  { chave: 'gatilho', nome: 'por gatilho', cor: 3 },
  { chave: 'nunca', nome: 'nunca', cor: 2 },
] as const;

/** Uma linha em pé, que deixa no alto o lugar do seu rótulo. */
const pontilhada =
  (mes: number): Marca =>
  ({ x, area }) =>
    tag('path', {
      d: `M${x(mes).toFixed(1)} ${area.topo + 20}V${area.base}`,
      ...tracos({ cor: 'erro', largura: 2 }),
      'stroke-dasharray': '0.1 5',
      'stroke-linecap': 'round',
    });

/**
 * Draws the accuracy lines with the corrupted month and the jump marked, then stacks a legend of
 * averages under them. The helpers for the no-retraining series feed only the description and the
 * caption, so those figures come from the same data as the plotted line.
 */
export function figuraMeses(): string {
  const { acuracias, politicas } = medidas;
  // Takes a month, not an index. The assertion only quiets the type checker: a month before 3 or
  // past the end of the series yields undefined, and the subtraction in queda would then give NaN.
  const semRetreino = (mes: number) => acuracias.nunca[mes - PRIMEIRO_MES]!;
  // Returns the loss in percentage points, positive when accuracy falls from the first month to
  // the second. Accuracies of 0.85 and 0.80 give 5 points, before formatting to one decimal.
  const queda = (de: number, ate: number) => formatar(100 * (semRetreino(de) - semRetreino(ate)), 1);

  // The axis limits are fixed and not derived from the series, so new measurements beyond month 23
  // or outside 0.56 to 0.95 need new limits. The label of month 9 is anchored at 0.955, just above
  // the top of the scale, and goes below that point, in the space the dotted line leaves free. The
  // months 9 and 14 are also typed here and must agree with the simulated events.
  const meses = emDuasLarguras(600, (largura) =>
    grafico(
      {
        largura,
        altura: 270,
        titulo: 'Acurácia do modelo em uso, mês a mês',
        x: { de: PRIMEIRO_MES, ate: 23, marcas: [3, 8, 13, 18, 23], formato: (mes) => `mês ${mes}` },
        y: { de: 0.56, ate: 0.95, marcas: [0.6, 0.7, 0.8, 0.9], formato: (v) => porcento(v) },
      },
      referencia('x', 14, { tracejada: true, rotulo: 'salto (mês 14)' }),
      pontilhada(9),
      ...[...POLITICAS].reverse().map(({ chave, cor }) =>
        linha(
          acuracias[chave].map((acuracia, i) => [PRIMEIRO_MES + i, acuracia] as const),
          { cor },
        ),
      ),
      rotulo(9, 0.955, 'mês 9 corrompido', { cor: 'erro', lado: 'abaixo', folga: 6 }),
    ),
  );
  // Built once, outside the two-width callback, with the same 600 used for the chart. The averages
  // come from politicas and are not recomputed from the plotted points.
  const legenda = legendaDeCores(
    POLITICAS.map(
      ({ chave, nome, cor }) => [cor, `${nome} (média ${porcento(politicas[chave].media, 1)})`] as const,
    ),
    { largura: 600 },
  );
  // Only the interpolated numbers follow medidas. The "82%", the "90%", the dip in months 10 to 12
  // and the last month are literal text to check whenever the data changes. The starting value is
  // read from the nunca series and stated for all three policies, so it relies on them sharing
  // month 3. The two drops meet at month 13, so before rounding they add up to the whole loss from
  // month 3 to month 14.
  return figura(paineis([meses, legenda], 1), {
    descricao: `Acurácia do mês 3 ao 23. As três políticas partem de ${porcento(semRetreino(3), 1)}. Sem retreino, ela cai até ${porcento(semRetreino(23), 1)}; por gatilho, fica perto de 82%; com retreino todo mês, afunda nos meses 10 a 12 e termina perto de 90%`,
    legenda: `Sem retreino, o drift lento come ${queda(3, 13)} pontos até o mês 13, e o salto leva mais ${queda(13, 14)}. Quem retreina todo mês pagou pelo mês 9 nos meses 10 a 12.`,
  });
}
