/*
 * Shows one set of 2D points first with known labels and then without them, lets K-Means group
 * them step by step, and ends with a quiz on kinds of learning problem. Choosing a mode goes
 * through `trocar`, which stops a running animation before repainting; the K-Means button starts a
 * timer whose ticks assign points, move centres and redraw. The two modes share the points in
 * `PONTOS`, and labels or groups are matched to them by index. The quiz keeps its own state per
 * question and touches nothing in the drawing.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { atribuir, atualizarCentroides } from './math/agrupamento';
import { criarRng } from './math/sorteio';
import { CORES_CLUSTER, gerarNuvens, type Ponto } from './nuvens';
import { botao, explicacao, grafico, horizontal, paragrafo, texto, vertical } from './pecas';
import { escala, s } from './svg';

/**
 * Used both to generate the clouds and to derive `ROTULOS`, so the two stay in step. The labels
 * rely on the points coming cloud by cloud: index 30 gives floor(30 / 25) = 1, the second cloud.
 */
const POR_NUVEM = 25;
const PONTOS = gerarNuvens(
  42,
  [
    [2.5, 7],
    [7, 7.5],
    [5, 2.5],
  ],
  POR_NUVEM,
  0.9,
);
/** O rótulo de cada ponto: a nuvem de que ele saiu. */
const ROTULOS = PONTOS.map((_, i) => Math.floor(i / POR_NUVEM));

/**
 * The keys are exactly the members of `Tipo` and `Tarefa`, which lets the quiz use a choice
 * directly as the key to its button text.
 */
const NOMES = {
  sup: 'Supervisionado',
  nao: 'Não supervisionado',
  classificacao: 'Classificação',
  regressao: 'Regressão',
  agrupamento: 'Agrupamento',
};

type Tipo = 'sup' | 'nao';
type Tarefa = 'classificacao' | 'regressao' | 'agrupamento';

/** O que se diz a quem errou, pela tarefa certa. */
const PISTAS: Record<Tarefa, string> = {
  regressao: 'Existe uma resposta conhecida nos dados históricos (rótulo). A resposta é um número.',
  classificacao: 'Existe uma resposta conhecida nos dados históricos (rótulo). A resposta é uma categoria.',
  agrupamento: 'Ninguém deu as respostas: o algoritmo descobre a estrutura sozinho.',
};

/**
 * The second and third entries are the expected answer, compared with the reader's choices in
 * `montarQuiz`.
 */
const CENARIOS: readonly [texto: string, tipo: Tipo, tarefa: Tarefa][] = [
  [
    'Prever o preço de venda de uma casa a partir da área, bairro e nº de quartos (temos vendas passadas com preço).',
    'sup',
    'regressao',
  ],
  [
    'Separar os clientes de um e-commerce em grupos parecidos para campanhas, sem nenhum rótulo prévio.',
    'nao',
    'agrupamento',
  ],
  [
    'Detectar se um e-mail é spam, usando milhares de e-mails já marcados como spam/não spam.',
    'sup',
    'classificacao',
  ],
  ['Prever a nota final de um aluno a partir das horas de estudo e da frequência.', 'sup', 'regressao'],
  ['Organizar notícias por assunto quando ninguém definiu as categorias.', 'nao', 'agrupamento'],
  [
    'Prever se um cliente vai cancelar a assinatura no próximo mês (churn), com o histórico de quem cancelou.',
    'sup',
    'classificacao',
  ],
];

export function montar(container: HTMLElement): Limpeza {
  let relogio: ReturnType<typeof setInterval> | undefined;
  // Harmless before the first run and after the end: `clearInterval` ignores `undefined` and
  // timers already cleared.
  const parar = () => clearInterval(relogio);

  const modos = alternativas(
    [
      ['sup', '🏷️ Supervisionado'],
      ['nao', '🔍 Não supervisionado'],
    ],
    trocar,
  );
  const agrupar = botao('▶ Deixar o algoritmo agrupar (K-Means, k = 3)', kmeansPassoAPasso, 'botao primario');
  const desenho = el('div', { class: 'grafico' });
  const descricao = explicacao();

  container.append(
    el('h3', null, '🧭 Laboratório: supervisionado × não supervisionado'),
    el('div', { class: 'acoes' }, modos, agrupar),
    desenho,
    descricao,
    el('h3', { style: 'margin-top: 24px' }, '🎯 Quiz: que tipo de problema é?'),
    paragrafo('Para cada cenário, escolha o tipo de aprendizado e a tarefa.'),
    montarQuiz(),
  );
  // A simulated click rather than a direct call to `trocar`, so the button is highlighted as well.
  // It has to come after `desenho` and `descricao` exist, because `trocar` fills both.
  modos[0]?.click();
  // The cleanup must stop the timer, or it would go on redrawing a lab that has left the page.
  return parar;

  function trocar(modo: Tipo) {
    // Without this, a later tick would paint K-Means colours over the mode just chosen.
    parar();
    agrupar.hidden = modo === 'sup';
    desenho.replaceChildren(desenhar(modo === 'sup' ? ROTULOS : null));
    descricao.replaceChildren(...descrever(modo));
  }

  /** Uma iteração a cada 700 ms, até os centros pararem. */
  function kmeansPassoAPasso() {
    // A second click during a run would otherwise leave two timers drawing in turn, with only the
    // newer one reachable through `relogio`.
    parar();
    // The seed comes from the clock, so another click usually starts from other centres, which is
    // what the closing message in `narrar` counts on.
    const rng = criarRng(Date.now() % 1000);
    // A draw of 0.5 lands on 1 + 8 × 0.5 = 5, the middle of the 0 to 10 plane; the offset of 1
    // keeps low draws off the edge.
    let centroides = Array.from({ length: 3 }, (): Ponto => [1 + 8 * rng(), 1 + 8 * rng()]);
    let iteracao = 0;

    relogio = setInterval(() => {
      const grupos = atribuir(PONTOS, centroides);
      const novos = atualizarCentroides(PONTOS, grupos, 3, centroides);
      // Compared before `centroides` is overwritten, since afterwards there would be nothing to
      // compare with. The shift is the sum of the changes in x and y, and anything up to 1e-6
      // counts as standing still.
      const moveu = novos.some(([x, y], k) => {
        const [antesX, antesY] = centroides[k]!;
        return Math.abs(x - antesX) + Math.abs(y - antesY) > 1e-6;
      });
      centroides = novos;
      iteracao += 1;
      // Stops on convergence or, failing that, at iteration 16, the first above 15. Clearing the
      // timer does not cut the current tick short, so the final state is still drawn below.
      if (!moveu || iteracao > 15) parar();

      // The colours come from the assignment made with the previous centres, while the × marks are
      // already at the new positions. On a converged tick the two coincide.
      desenho.replaceChildren(desenhar(grupos, centroides));
      descricao.replaceChildren(...descrever('nao'), el('br'), narrar(iteracao, moveu));
    }, 700);
  }
}

/** Botões de que só um fica escolhido por vez; no começo, nenhum. */
function alternativas<T extends string>(
  opcoes: readonly (readonly [valor: T, texto: string])[],
  aoEscolher: (valor: T) => void,
): HTMLButtonElement[] {
  // The handlers use `destacar` before its declaration, which works because they run only on a
  // click. The highlight changes before the callback is told.
  const botoes = opcoes.map(([valor, nome], i) =>
    botao(nome, () => {
      destacar(i);
      aoEscolher(valor);
    }),
  );
  // Called without an argument, it matches no index and so clears every button. The class and
  // `aria-pressed` are set together, keeping the look and the accessible state equal.
  const destacar = (escolhido?: number) => {
    for (const [i, b] of botoes.entries()) {
      b.classList.toggle('ativo', i === escolhido);
      b.setAttribute('aria-pressed', String(i === escolhido));
    }
  };
  destacar();
  return botoes;
}

/**
 * Data runs from 0 to 10 on both axes; the y range is reversed because SVG's y grows downwards.
 * The axes in `desenhar` repeat the pixel limits 20, 300 and 500, so a change here must be made
 * there too.
 */
const x = escala(0, 10, 20, 500);
const y = escala(0, 10, 300, 20);

/** Sem `grupos`, ninguém sabe de que grupo é cada ponto, e todos ficam cinza. */
function desenhar(grupos: number[] | null, centroides: Ponto[] = []) {
  return grafico(
    520,
    320,
    'Pontos 2D',
    horizontal(300, [20, 500], { class: 'eixo' }),
    vertical(20, [20, 300], { class: 'eixo' }),
    texto(500, 314, 'feature 1', 'end'),
    texto(24, 16, 'feature 2'),
    PONTOS.map(([px, py], i) =>
      s('circle', {
        cx: x(px),
        cy: y(py),
        r: 6,
        fill: grupos ? CORES_CLUSTER[grupos[i]!] : 'var(--texto-sec)',
        opacity: 0.85,
      }),
    ),
    centroides.map(([cx, cy], k) => [
      s('circle', {
        cx: x(cx),
        cy: y(cy),
        r: 11,
        fill: 'none',
        stroke: CORES_CLUSTER[k],
        'stroke-width': 3,
      }),
      texto(x(cx), y(cy) + 4, '×', 'middle', { style: 'font-weight: 700' }),
    ]),
  );
}

/**
 * Builds new nodes at each call, so the result can be handed straight to `replaceChildren` on
 * every tick.
 */
function descrever(modo: Tipo): (Node | string)[] {
  return modo === 'sup'
    ? [
        el('b', null, 'Supervisionado:'),
        ' cada ponto já vem com a ',
        el('em', null, 'resposta'),
        ' (a cor = o rótulo, ex.: tipo de cliente). O modelo aprende a relação features → rótulo para prever a cor de pontos novos. Exemplos: regressão, KNN, árvores.',
      ]
    : [
        el('b', null, 'Não supervisionado:'),
        ' os mesmos pontos, mas ',
        el('em', null, 'sem rótulo'),
        ' (cinza, até o algoritmo os agrupar). Ninguém disse a resposta. O algoritmo procura uma estrutura sozinho, como grupos de pontos próximos. Exemplos: K-Means, DBSCAN, PCA.',
      ];
}

/**
 * The closing note is added only when no centre moved. A run that ends at the iteration limit
 * while still moving therefore does not claim convergence.
 */
function narrar(iteracao: number, moveu: boolean): HTMLElement {
  return el(
    'em',
    null,
    `Iteração ${iteracao}: cada ponto vai para o centro (×) mais próximo, e cada centro se move para a média do seu grupo.`,
    !moveu && [
      ' ',
      el('b', null, 'Convergiu!'),
      ' Repare: as cores podem não bater com os rótulos do modo supervisionado, porque o algoritmo não sabe o "nome" de cada grupo. E, se duas nuvens ficaram com a mesma cor, foi o sorteio dos centros iniciais: clique de novo.',
    ],
  );
}

function montarQuiz(): HTMLElement {
  return el(
    'ol',
    { class: 'quiz' },
    CENARIOS.map(([cenario, tipo, tarefa]) => {
      // One object per question, held by the closures below, so the answers to one question never
      // affect another.
      const escolha: { tipo?: Tipo; tarefa?: Tarefa } = {};
      const feedback = el('div', { class: 'feedback', role: 'status' });

      const responder = (parte: typeof escolha) => {
        // Each click brings only one half of the answer; merging keeps the other half. Picking
        // again overwrites the earlier choice and the verdict is worked out anew, so a wrong
        // answer can be corrected.
        Object.assign(escolha, parte);
        // No verdict until both halves are chosen.
        if (!escolha.tipo || !escolha.tarefa) return;
        const certo = escolha.tipo === tipo && escolha.tarefa === tarefa;
        feedback.className = `feedback ${certo ? 'certo' : 'errado'}`;
        feedback.textContent = certo
          ? `✔ Isso! ${NOMES[tipo]} · ${NOMES[tarefa]}.`
          : `✖ Ainda não. ${PISTAS[tarefa]}`;
      };
      const grupo = <T extends Tipo | Tarefa>(chaves: readonly T[], aoEscolher: (chave: T) => void) =>
        el(
          'div',
          { class: 'acoes', style: 'margin: 0' },
          alternativas(
            chaves.map((chave) => [chave, NOMES[chave]] as const),
            aoEscolher,
          ),
        );

      return el(
        'li',
        { class: 'quiz-item' },
        el('div', { class: 'pergunta' }, cenario),
        grupo(['sup', 'nao'], (t) => responder({ tipo: t })),
        grupo(['classificacao', 'regressao', 'agrupamento'], (t) => responder({ tarefa: t })),
        feedback,
      );
    }),
  );
}
