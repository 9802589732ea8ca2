/*
 * Turns the project's measurements and a few hand-written examples into the lesson's figures, each
 * returned as a string that teoria.ts embeds. The arena and bias charts read their numbers from
 * medidas, so they follow the simulation, while the two-order diagram and the agreement table hold
 * fixed values that must match the prose. An exported function composes the shared drawing helpers
 * and hands the result to figura with a description and a legend. Nothing here keeps state, so the
 * functions can be called in any order.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  type Celula,
  type Cor,
  celulas,
  emDuasLarguras,
  figura,
  fluxo,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  paineis,
  pontos,
  referencia,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/avaliacao-llm';

/** Um par julgado nas duas ordens: quem o juiz escolhe em cada uma e o que fica valendo. */
function parJulgado(
  titulo: string,
  escolhas: readonly [string, string],
  veredito: readonly [string, string],
  cor: Cor,
) {
  // The column number does two jobs: it places the box and picks the matching entry of escolhas.
  // The colour follows the answer chosen, not the place it was shown in, so pair 1 (A, A) stays on
  // colour 1 and pair 2 (A, B) moves from 1 to 2.
  const ordem = (coluna: 0 | 1, respostas: string) => ({
    coluna,
    linha: 0,
    titulo: `ordem ${coluna + 1}: ${respostas}`,
    nota: `o juiz escolhe ${escolhas[coluna]}`,
    cor: escolhas[coluna] === 'A' ? (1 as const) : (2 as const),
  });
  // The links name their boxes by key, so renaming ida, volta or veredito in caixas means changing
  // ligacoes too. Column 0.5 puts the verdict halfway between the two orders that lead to it.
  return fluxo({
    largura: LARGURA_DO_CELULAR,
    faixas: [{ linha: 0, titulo }],
    caixas: {
      ida: ordem(0, 'A, B'),
      volta: ordem(1, 'B, A'),
      veredito: { coluna: 0.5, linha: 1, titulo: veredito[0], nota: veredito[1], cor, largura: 180 },
    },
    ligacoes: ['ida', 'volta'].map((de) => ({ de, para: 'veredito' })),
  });
}

/**
 * In pair 1 the judge stays with A even when A is shown second, so the choice follows the answer.
 * In pair 2 it picks A and then B, which is the first place both times. The verdict texts and
 * colours are passed in rather than worked out from the choices, so edit them together.
 */
export const figuraDuasOrdens = (): string =>
  figura(
    paineis(
      [
        parJulgado('Par 1: diferença clara', ['A', 'A'], ['A vence nas', 'duas ordens ✓'], 'ok'),
        parJulgado(
          'Par 2: respostas parecidas',
          ['A', 'B'],
          ['mudou com a ordem:', 'conta como empate'],
          'erro',
        ),
      ],
      1,
    ),
    {
      descricao:
        'Dois pares julgados em duas ordens. No par 1, o juiz escolhe A nas duas, e A vence. No par 2, escolhe sempre a primeira resposta, e o par conta como empate.',
      legenda:
        'Cada par é julgado duas vezes, com a ordem trocada. Se as duas escolhas coincidem, há um vencedor. Se a escolha acompanha a posição, é empate.',
    },
  );

export function figuraArena(): string {
  // Each entry reads as lower limit, rating, upper limit. Its index becomes the row in the chart
  // and the number after "m" in the description, so the order inside medidas.arena has to match
  // the list of names below.
  const notas = Object.values(medidas.arena);
  // The strengths in these labels are typed by hand. They are the values set in the simulator,
  // shown beside the estimated ratings so the reader can compare the two.
  const nomes = [
    'm1 (força 1.200)',
    'm2 (força 1.150)',
    'm3 (força 1.140)',
    'm4 (força 1.050)',
    'm5 (âncora, 1.000)',
  ];
  // The last model is the anchor, fixed at 1,000, so no interval is drawn for it. Cutting from the
  // end leaves the other indexes unchanged, and they still point at the right rows. An anchor
  // placed elsewhere in the list would break this.
  const incertas = notas.slice(0, -1);
  const n0 = (valor: number) => formatar(valor, 0);
  // The callback passes the width it receives to both the chart and its legend, which keeps them
  // equal. The x axis runs from 975 to 1235, so a limit outside that range after a new simulation
  // calls for new bounds. The description and the chart labels share n0, so they round alike.
  return figura(
    emDuasLarguras(560, (largura) =>
      paineis(
        [
          grafico(
            {
              largura,
              alturaDosDados: 230,
              x: { de: 975, ate: 1235, marcas: [1000, 1050, 1100, 1150, 1200], grade: true, formato: n0 },
              y: { categorias: nomes },
            },
            segmentos(
              incertas.map(([li, , ls], y) => [li, y, ls, y] as const),
              { cor: 'texto-sec', largura: 2 },
            ),
            pontos(
              incertas.flatMap(
                ([li, , ls], y) =>
                  [
                    [li, y],
                    [ls, y],
                  ] as const,
              ),
              { cor: 'texto-sec', raio: 3 },
            ),
            pontos(
              notas.map(([, nota], y) => [nota, y] as const),
              { raio: 5.5 },
            ),
            ...notas.map(([, nota], y) =>
              rotulo(nota, y, n0(nota), { lado: 'acima', cor: 1, negrito: true }),
            ),
          ),
          legendaDeCores(
            [
              [1, 'nota Bradley–Terry'],
              ['texto-sec', 'limites do intervalo de 95% (bootstrap)'],
            ],
            { largura },
          ),
        ],
        1,
      ),
    ),
    {
      descricao: `Notas Bradley–Terry com intervalos de 95%. ${notas.map(([li, nota, ls], i) => `m${i + 1}: ${n0(nota)}, de ${n0(li)} a ${n0(ls)}`).join('; ')}.`,
      legenda: `Os intervalos de m2 e m3 se sobrepõem. Só 10 pontos de força os separam, e o ranking por intervalos os mostra empatados. Com os mesmos 6.000 votos em 20 ordens, o Elo, com k = 32, deu ${medidas.ordensElo} rankings diferentes.`,
    },
  );
}

export function figuraVieses(): string {
  const { verboso, vitoriaDeA } = medidas;
  // Each key of taxas is both the row label and the name used in the description. Object.keys,
  // Object.values and Object.entries follow the same order, which keeps a rate on its own row. The
  // const assertion keeps cor as the literal 2 or 3 instead of a plain number.
  const grupos = [
    {
      titulo: 'Taxa de vitória do modelo verboso sobre o base',
      cor: 2,
      taxas: {
        'juiz, sem controle': verboso.juiz,
        'juiz, controlando o tamanho': verboso.controlada,
        pessoa: verboso.humano,
      },
    },
    {
      titulo: 'Taxa de vitória do modelo A sobre o B',
      cor: 3,
      taxas: {
        'juiz da família de A': vitoriaDeA.familia,
        'juiz de outra família': vitoriaDeA.outra,
        pessoa: vitoriaDeA.humano,
      },
    },
  ] as const;
  // Both panels share the 0.4 to 0.8 range, so the distance from the tie line at 0.5 can be
  // compared between them. A label moves to the left of its dot above 0.7, where little axis is
  // left: 73.2% is written on the left, 53.7% on the right.
  const desenhos = grupos.map(({ titulo, cor, taxas }) =>
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        alturaDosDados: 140,
        titulo,
        x: { de: 0.4, ate: 0.8, marcas: [0.4, 0.5, 0.6, 0.7, 0.8], grade: true, formato: (v) => porcento(v) },
        y: { categorias: Object.keys(taxas) },
      },
      referencia('x', 0.5, { rotulo: 'empate', tracejada: true }),
      pontos(
        Object.values(taxas).map((taxa, y) => [taxa, y] as const),
        { cor, raio: 5.5 },
      ),
      ...Object.values(taxas).map((taxa, y) =>
        rotulo(taxa, y, porcento(taxa, 1), {
          cor,
          negrito: true,
          folga: 10,
          lado: taxa > 0.7 ? 'esquerda' : 'direita',
        }),
      ),
    ),
  );
  // The description is generated from the same groups as the dots, with the same one-decimal
  // format, so new measurements change both. The legend is fixed text and states a conclusion,
  // which has to be read again when the rates move.
  return figura(paineis(desenhos, 1), {
    descricao: grupos
      .map(
        ({ titulo, taxas }) =>
          `${titulo}. ${Object.entries(taxas)
            .map(([quem, taxa]) => `${quem}: ${porcento(taxa, 1)}`)
            .join('; ')}.`,
      )
      .join(' '),
    legenda:
      'No primeiro painel, o juiz simulado favorece o modelo verboso muito mais que a pessoa; controlar o tamanho o traz de volta. No segundo, o juiz da família de A transforma um quase empate em vitória.',
  });
}

export function figuraConcordancia(): string {
  const acordo = (n: number): Celula => ({ texto: `${n}`, cor: 'ok' });
  const desacordo = (n: number): Celula => ({ texto: `${n}`, cor: 'erro', forca: 0.12 });
  const total = (n: number): Celula => ({ texto: `${n}` });
  // Rows are the person and columns the judge, so the diagonal holds the agreements. The totals
  // are typed, not summed: 5 + 1 = 6 and 2 + 2 = 4 across, 5 + 2 = 7 and 1 + 2 = 3 down. The
  // worked kappa in teoria.ts takes its 0.6, 0.7, 0.4 and 0.3 from these margins, so a changed
  // cell affects both places.
  return figura(
    celulas(
      [
        [acordo(5), desacordo(1), total(6)],
        [desacordo(2), acordo(2), total(4)],
        [total(7), total(3), total(10)],
      ],
      {
        colunas: ['aprova', 'reprova', 'total'],
        linhas: ['aprova', 'reprova', 'total'],
        tituloColunas: 'juiz',
        tituloLinhas: 'humano:',
      },
    ),
    {
      descricao:
        'Dez respostas: 5 aprovadas pelos dois, 2 reprovadas pelos dois, 1 aprovada só pela pessoa e 2 só pelo juiz.',
      legenda:
        'A diagonal tem as concordâncias: 5 + 2 = 7 de 10. Os totais dizem quanto cada um aprova: a pessoa, 6 de 10; o juiz, 7 de 10.',
    },
  );
}
