/*
 * Builds the three figures of the lesson and returns each as a string: accuracy per prompt
 * version, the parts of a prompt, and a before-and-after comparison. The first and last take their
 * numbers from `medidas` and `planoDeSaude`, hand them to the chart helpers and reuse them in the
 * description, so drawing and description change together. The middle one computes its own SVG
 * coordinates from a fixed list of parts. Some captions and descriptions also state counts or
 * conclusions as fixed text, which must be checked by hand when the data changes.
 */
import { formatar, porcento } from '../../../src/formato';
import {
  barras,
  type Cor,
  comparacao,
  type Desenho,
  emDuasLarguras,
  figura,
  grafico,
  paineis,
  rotulo,
} from '../../figuras';
import { quebrar, segmento, tag, texto, tinta, tracos } from '../../figuras/base';
import { medidas } from '../projetos/engenharia-prompt';
import { planoDeSaude } from './dados';

/**
 * Compares the seven measured variants on a single accuracy axis. The numbers in the description
 * follow the data, but the caption states as fixed text that v5 is below v3 and that voting adds
 * about 7 points, so new measurements call for rereading it.
 */
export function figuraVersoes(): string {
  const { v1, normalizada, v2, v3, v4, v5, maioria } = medidas.acuracia;
  // The order here is the order of the rows and of the description. `as const` keeps each entry a
  // [name, number] pair; without it both positions would have the type string or number, and the
  // multiplication by 100 below would not type-check.
  const versoes = [
    ['v1: só a tarefa', v1],
    ['v1 com a resposta normalizada', normalizada],
    ['v2: + formato', v2],
    ['v3: + definições', v3],
    ['v4: + um exemplo de cada', v4],
    ['v5: + quatro exemplos de cobrança', v5],
    ['v4, maioria de 5 chamadas', maioria],
  ] as const;
  // Accuracies arrive as fractions and are multiplied by 100 because the axis is in percent. It
  // runs from 40 to 104, so a value under 40% would fall outside it, and the stretch past the mark
  // at 100 leaves some room at the right end.
  return figura(
    comparacao({
      largura: 560,
      linhas: versoes.map(([nome, acuracia]) => ({ nome, valores: [100 * acuracia] })),
      eixo: {
        de: 40,
        ate: 104,
        marcas: [40, 50, 60, 70, 80, 90, 100],
        titulo: 'acurácia (%)',
      },
      // The value is already a percentage here, hence `formatar` plus a sign; `porcento`, used in
      // the description, is given the raw fraction instead.
      formato: (v) => `${formatar(v, 1)}%`,
    }),
    {
      descricao: `Acurácia de cada versão. ${versoes.map(([nome, v]) => `${nome}, ${porcento(v, 1)}`).join('; ')}.`,
      legenda:
        'Cada mudança medida no mesmo golden set, com o modelo simulado do projeto. Definições e exemplos variados ajudam. Exemplos de uma só categoria atrapalham: a v5 fica abaixo da v3, de onde partiu. Votar entre 5 chamadas soma cerca de 7 pontos, por 5 vezes o custo.',
    },
  );
}

/**
 * Order matters: the parts are drawn from top to bottom, and the system message takes the first
 * ones as a single unbroken run. The color separates role, rules, documents and question.
 */
const PECAS: readonly (readonly [peca: string, resolve: string, cor: Cor])[] = [
  ['Você é o assistente do plano de saúde', 'fixa o domínio', 1],
  ['Use só o que está em <documentos>', 'combate a invenção', 2],
  ['Responda em até 3 frases', 'resolve os textos enormes', 2],
  ['Cite o documento, como [2]', 'permite auditar', 2],
  ['Se faltar: "Não encontrei essa informação…"', 'saída para a dúvida, sem inventar', 2],
  ['<documentos> as duas regras de carência', 'dados separados das instruções', 3],
  ['<pergunta> Contratei ontem…', 'a pergunta vem depois dos dados', 4],
];
/**
 * Index where the user message begins: parts 0 to 4 go under the system bracket, 5 and 6 under the
 * user one. Inserting a system rule means raising this number too, or the last rule would slide
 * into the user bracket.
 */
const PECAS_DO_SISTEMA = 5;

/**
 * Draws the parts for a given width. Only horizontal measures depend on `largura`; the height
 * stays the same, so a narrower drawing has to fit its text by wrapping it inside boxes of fixed
 * height.
 */
function anatomia(largura: number): Desenho {
  // Boxes are 38 high and start every 44, which leaves a gap of 6. The left 32 units hold the
  // brackets. At width 520 the right edge of the boxes is round(317.2) = 317, leaving 275 for the
  // text inside and 192 for the note beside it. `escrever` centers wrapped lines around the
  // middle: two lines shift by -7 and +7, one line by 0, and the extra 4 lowers the baseline so
  // the letters look centered.
  const [esquerda, passo, alturaDaCaixa] = [32, 44, 38];
  const direita = Math.round(largura * 0.61);
  const topo = (i: number) => 4 + i * passo;
  const escrever = (x: number, meio: number, conteudo: string, cabe: number, estilo = {}) =>
    quebrar(conteudo, cabe, estilo)
      .map((linha, i, todas) => texto(x, meio + 4 + 14 * (i - (todas.length - 1) / 2), linha, estilo))
      .join('');

  // Each part is a tinted box with its text, a short connector and, on the right, what the part
  // solves, all in one color. Both texts share `meio`, so they stay level even when they wrap to
  // different numbers of lines.
  const caixas = PECAS.map(([peca, resolve, cor], i) => {
    const meio = topo(i) + alturaDaCaixa / 2;
    const caixa = { x: esquerda, y: topo(i), width: direita - esquerda, height: alturaDaCaixa, rx: 6 };
    return (
      tag('rect', { ...caixa, fill: tinta(cor), 'fill-opacity': 0.12, stroke: tinta(cor) }) +
      escrever(esquerda + 7, meio, peca, direita - esquerda - 10) +
      segmento(direita, meio, direita + 8, meio, { cor }) +
      escrever(direita + 11, meio, resolve, largura - direita - 11, { cor, negrito: true, tamanho: 11 })
    );
  });
  // Bracket from the top of the first part to the bottom of the last, both inclusive, with its
  // name rotated at the midpoint. For the system, parts 0 to 4 span 4 to 218 and the name sits at
  // 111; for the user, 224 to 306 puts it at 265.
  const colchete = (nome: string, primeira: number, ultima: number) => {
    const [de, ate] = [topo(primeira), topo(ultima) + alturaDaCaixa];
    return (
      tag('path', { d: `M27 ${de}H21V${ate}H27`, ...tracos({}) }) +
      tag(
        'g',
        { transform: `translate(14 ${(de + ate) / 2}) rotate(-90)` },
        texto(0, 0, nome, { ancora: 'middle' }),
      )
    );
  };
  // `topo` of one index past the last gives the height: 4 + 7 × 44 = 312, which is the bottom of
  // the last box, 306, plus one gap. Adding a part makes the drawing grow by itself.
  return {
    largura,
    altura: topo(PECAS.length),
    svg:
      caixas.join('') +
      colchete('sistema', 0, PECAS_DO_SISTEMA - 1) +
      colchete('usuário', PECAS_DO_SISTEMA, PECAS.length - 1),
  };
}

/**
 * Passes `anatomia` itself, not its result, so that the helper can call it with the width it
 * needs. The description says seven parts and four rules in fixed text, so it has to follow any
 * change in `PECAS`.
 */
export const figuraAnatomia = (): string =>
  figura(emDuasLarguras(520, anatomia), {
    descricao:
      'As sete peças do prompt. Na mensagem de sistema, o papel e quatro regras: usar só os documentos, até 3 frases, citar e o que dizer na dúvida. Na do usuário, os documentos e a pergunta.',
    legenda:
      'Cada peça conserta um problema do primeiro pedido. As regras fixas vão na mensagem de sistema. Os dados da chamada vão na do usuário, delimitados por tags.',
  });

/**
 * Two small charts with separate scales, since correct answers and tokens are different units.
 * Description and caption are built from the same object as the bars.
 */
export function figuraAntesEDepois(): string {
  const { perguntas, corretas, tokens } = planoDeSaude;
  // Drops a zero decimal: 26 / 40 gives 65%, while 37 / 40 keeps its decimal as 92,5%. The comma
  // matters, because the text being cut is the one already formatted.
  const taxa = (n: number) => porcento(n / perguntas, 1).replace(',0', '');
  // Draws one before-and-after pair. The index `y` does two jobs: it places the bar in its
  // category, and being 0 for `antes` it picks the faint opacity, so the order of the values must
  // match `categorias`. With no axis marks, the label at the end of each bar is what gives the
  // number.
  const par = (
    titulo: string,
    { antes, depois }: { antes: number; depois: number },
    ate: number,
    cor: Cor,
    escrito: (valor: number) => string,
  ) =>
    grafico(
      {
        largura: 360,
        altura: 110,
        titulo,
        x: { de: 0, ate, marcas: [] },
        y: { categorias: ['antes', 'depois'] },
      },
      ...[antes, depois].flatMap((valor, y) => [
        barras([[y, valor]], { cor, deitadas: true, opacidade: y ? 0.9 : 0.35 }),
        rotulo(valor, y, escrito(valor), { lado: 'direita', folga: 5, negrito: true }),
      ]),
    );
  // The limits 54 and 260 are well above the largest values, 37 and 180, to leave space for the
  // labels written to the right of the bars. Larger data would need larger limits.
  return figura(
    paineis(
      [
        par(`Respostas corretas (de ${perguntas})`, corretas, 54, 'ok', (n) => `${n} (${taxa(n)})`),
        par('Tamanho médio da resposta (tokens)', tokens, 260, 1, (n) => `~${n}`),
      ],
      1,
    ),
    {
      descricao: `As respostas corretas sobem de ${corretas.antes} para ${corretas.depois}, e o tamanho médio cai de ${tokens.antes} para ${tokens.depois} tokens.`,
      legenda: `A acurácia é corretas ÷ total: ${corretas.antes} ÷ ${perguntas} = ${taxa(corretas.antes)} antes e ${corretas.depois} ÷ ${perguntas} = ${taxa(corretas.depois)} depois.`,
    },
  );
}
