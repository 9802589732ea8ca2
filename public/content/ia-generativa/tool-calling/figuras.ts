/*
 * Draws the three figures of the article, each one returned as a string by its own function: the
 * message cycle, the accuracy by number of visible tools, and the cost of parallel against
 * sequential calls. Only the accuracy figure takes its numbers from the project's measurements;
 * the other two use illustrative values written here. The text description and the caption travel
 * with each drawing, and where they quote numbers by hand they must be updated together with the
 * data.
 */
import { formatar } from '../../../src/formato';
import { soma } from '../../../src/labs/math/comum';
import {
  blocos,
  type Cor,
  comparacao,
  type Eixo,
  emDuasLarguras,
  figura,
  grafico,
  legendaDeCores,
  paineis,
  rotulo,
  sequencia,
} from '../../figuras';
import { medidas } from '../projetos/tool-calling';

/** Um valor que já está em porcentagem. */
export const pc = (valor: number, casas = 1) => `${formatar(valor, casas)}%`;

// ---------------------------------------------------------------- o ciclo

export function figuraCiclo(): string {
  // The order of the array is the order of the arrows, and the numbers in the texts follow it.
  // Steps 4 and 5 repeat their number because the two calls belong to the same round. The caption
  // cites arrows 3, 4 and 6 by number, so renumbering the messages means rewriting it.
  return figura(
    sequencia({
      largura: 620,
      participantes: { voce: 'Você', codigo: 'Seu código', modelo: 'Modelo', apis: 'APIs externas' },
      mensagens: [
        { de: 'voce', para: 'codigo', texto: '1. tempo em Recife? E o dólar?' },
        { de: 'codigo', para: 'modelo', texto: '2. mensagens + ferramentas' },
        {
          de: 'modelo',
          para: 'codigo',
          texto: '3. tool_use: clima e câmbio (em paralelo)',
          cor: 2,
          tracejada: true,
        },
        { de: 'codigo', para: 'apis', texto: '4. clima de Recife', cor: 1 },
        { de: 'codigo', para: 'apis', texto: '4. cotação do dólar', cor: 1 },
        { de: 'apis', para: 'codigo', texto: '5. timeout ✗', cor: 'erro', tracejada: true },
        { de: 'apis', para: 'codigo', texto: '5. USD = R$ 5,40 ✓', cor: 'ok', tracejada: true },
        { de: 'codigo', para: 'modelo', texto: '6. dois tool_result, um com is_error', cor: 1 },
        { de: 'modelo', para: 'codigo', texto: '7. o texto da resposta', cor: 2, tracejada: true },
        { de: 'codigo', para: 'voce', texto: '8. o dólar, e um aviso sobre o clima', tracejada: true },
      ],
    }),
    {
      descricao:
        'Diagrama de sequência entre você, o seu código, o modelo e as APIs externas. O modelo pede o clima e o câmbio. O código chama as duas APIs, recebe um timeout e a cotação, devolve os dois resultados ao modelo e entrega a resposta.',
      legenda:
        'O modelo só pede (seta 3). Quem chama as APIs é o seu código (setas 4), que devolve os dois resultados juntos, inclusive o erro (seta 6). Nenhuma seta liga o modelo às APIs.',
    },
  );
}

// ---------------------------------------------------------------- quantas ferramentas

export function figuraEscolha(): string {
  const { com5, descricaoRuim, descricaoBoa, com60, roteado } = medidas.acerto;
  // A single list feeds both the bars and the text description, so the two show the same values in
  // the same order.
  const linhas = [
    ['5 ferramentas visíveis', com5],
    ['20 visíveis, descrição pobre', descricaoRuim],
    ['20 visíveis, descrição boa', descricaoBoa],
    ['60 visíveis', com60],
    ['60, com roteador que deixa 8', roteado],
  ] as const;
  // The axis starts at 60, not at zero, so bar lengths exaggerate the differences, and a
  // measurement below 60 would not fit the range.
  return figura(
    comparacao({
      linhas: linhas.map(([nome, acerto]) => ({ nome, valores: [acerto] })),
      eixo: {
        de: 60,
        ate: 100,
        marcas: [60, 70, 80, 90, 100],
        // Wrapped to drop the decimal place on the axis marks; the bar values keep the default of
        // one.
        formato: (valor) => pc(valor, 0),
        titulo: 'ferramenta certa',
      },
      formato: pc,
    }),
    {
      descricao: `Acerto na escolha da ferramenta. ${linhas.map(([nome, acerto]) => `${nome}: ${pc(acerto)}`).join('; ')}.`,
      legenda:
        'O mesmo modelo simulado, nas mesmas tarefas. O roteador recupera a maior parte do acerto que a lista comprida tira. Onde nada se diz, as descrições são as boas.',
    },
  );
}

// ---------------------------------------------------------------- paralelo ou sequência

type Barra = readonly (readonly [valor: number, cor: Cor])[];

const [MODELO, CLIMA, CAMBIO, AS_DUAS] = [1, 2, 3, 4] as const;

/** As duas barras de um painel, a do paralelo e a da sequência, cada uma com o total na ponta. */
function painel(titulo: string, x: Eixo, casas: number, barras: readonly [Barra, Barra]) {
  const marcas = barras.flatMap((partes, y) => {
    // Sum of the first parts, which gives both ends of each segment. For 1.2, 0.8 and 1.2, the
    // second segment goes from 1.2 to 2.0, and the whole bar ends at 3.2.
    const ate = (quantas: number) => soma(partes.slice(0, quantas).map(([valor]) => valor));
    const total = ate(partes.length);
    return [
      blocos(
        partes.map(([valor, cor], i) => ({
          de: ate(i),
          ate: ate(i + 1),
          y,
          cor,
          texto: formatar(valor, casas),
        })),
      ),
      rotulo(total, y, formatar(total, casas), { lado: 'direita', folga: 5, negrito: true }),
    ];
  });
  // The index y of each bar matches the position of its category, so the parallel bar must come
  // first in the pair.
  return emDuasLarguras(520, (largura) =>
    grafico(
      { largura, alturaDosDados: 76, titulo, x, y: { categorias: ['paralelo', 'sequência'] } },
      ...marcas,
    ),
  );
}

export function figuraParalelo(): string {
  const chamadas = (...tokens: number[]): Barra => tokens.map((quantos) => [quantos, MODELO]);
  const modelo = [1.2, MODELO] as const;
  // The axis limits, 3800 and 5.5, leave room to the right of the longest bars, 3150 tokens and
  // 4.9 s, for the total. The sequence makes three calls to the model instead of two, and the
  // difference of 1050 tokens is exactly the middle call.
  return figura(
    paineis(
      [
        painel('Tokens de entrada', { de: 0, ate: 3800, marcas: [0, 1000, 2000, 3000] }, 0, [
          chamadas(950, 1150),
          chamadas(950, 1050, 1150),
        ]),
        painel('Tempo até a resposta, em segundos', { de: 0, ate: 5.5, marcas: [0, 1, 2, 3, 4, 5] }, 1, [
          [modelo, [0.8, AS_DUAS], modelo],
          [modelo, [0.8, CLIMA], modelo, [0.5, CAMBIO], modelo],
        ]),
        legendaDeCores([
          [MODELO, 'chamada ao modelo'],
          [AS_DUAS, 'as duas APIs juntas'],
          [CLIMA, 'clima'],
          [CAMBIO, 'câmbio'],
        ]),
      ],
      1,
    ),
    {
      descricao:
        'Barras empilhadas. Tokens de entrada: 950 + 1.150 = 2.100 em paralelo, e 950 + 1.050 + 1.150 = 3.150 em sequência. Tempo: 3,2 s em paralelo (modelo, APIs, modelo) e 4,9 s em sequência (modelo, clima, modelo, câmbio, modelo).',
      legenda: 'Em paralelo há uma chamada a menos ao modelo: são 1.050 tokens e 1,7 s a menos.',
    },
  );
}
