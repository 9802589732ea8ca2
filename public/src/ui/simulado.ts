/*
 * Runs a practice exam in three views that replace one another in the same container: choosing
 * subjects, answering against a clock, and the corrected result. Choosing draws the questions, the
 * exam hands its items, answers and cards to the result, and the result leads back to choosing or
 * to a new round made of the missed questions. The views share the lesson list and a single timer,
 * which is stopped at each change of view. The result updates the record of the answered
 * questions, and outside practice rounds it also adds the score to the history.
 */
import {
  bancoDeQuestoes,
  corrigir,
  criarRng,
  embaralharAlternativas,
  type ItemBanco,
  pctDoSimulado,
  sortearQuestoes,
} from '../quiz/quiz';
import { montarRota } from '../rotas';
import type { Area, Limpeza, Progresso, RegistroSimulado, Topico } from '../tipos';
import { el, type Filho } from './dom';
import { botao, cabecalho } from './pecas';
import { type CartaoQuestao, montarCartaoQuestao } from './questoes';

export const QUESTOES_POR_SIMULADO = 10;

const HISTORICO_NA_TELA = 5;

interface Opcoes {
  areas: readonly Area[];
  progresso: Pick<Progresso, 'simulados' | 'registrarSimulado' | 'responderQuestao'>;
}

/** Um tópico que entra no simulado e a área em que ele mora. */
interface Licao {
  area: string;
  topico: Topico;
}

/** O que o estudante entregou. */
interface Entrega {
  itens: ItemBanco[];
  /** A alternativa escolhida em cada item, ou nada onde ficou em branco. */
  respostas: (number | undefined)[];
  /**
   * The very cards used in the exam: the result reveals the correction on them and shows them
   * again, so the student's marks stay in place.
   */
  cartoes: CartaoQuestao[];
  segundos: number;
  escopo: string;
  /**
   * True for a round made of missed questions, which is corrected as usual but kept out of the
   * history.
   */
  treino: boolean;
}

/** O simulado: a escolha dos assuntos, a prova cronometrada e o resultado, uma vista de cada vez. */
export function montarSimulado(container: HTMLElement, { areas, progresso }: Opcoes): Limpeza {
  const licoes = licoesComQuestoes(areas);
  const topicos = licoes.map(({ topico }) => topico);
  // Undefined until the first exam starts; clearing an undefined interval does nothing, so the
  // first view can go through `mostrar` as well.
  let cronometro: number | undefined;
  const pararCronometro = () => window.clearInterval(cronometro);

  function mostrar(...vista: Filho[]): void {
    pararCronometro();
    // Read before the swap: once the focused button leaves the page, the browser drops the focus
    // and this would come out false.
    const tinhaFoco = container.contains(document.activeElement);
    container.replaceChildren(el('div', null, vista));
    // O botão que trouxe até aqui sumiu: quem usa o teclado segue do começo da vista nova.
    if (tinhaFoco) container.focus({ preventScroll: true });
    window.scrollTo(0, 0);
  }

  function configurar(): void {
    // Subjects are the distinct `grupo` values in order of first appearance, so topics of
    // different areas with the same group share one checkbox.
    const assuntos = [...new Set(topicos.map(({ grupo }) => grupo))].map((nome) => ({
      nome,
      caixa: el('input', { type: 'checkbox', checked: true }),
    }));
    const aviso = el('p', { class: 'aviso', role: 'alert', hidden: true }, 'Escolha ao menos um assunto.');

    function comecar(): void {
      const escolhidos = assuntos.filter(({ caixa }) => caixa.checked).map(({ nome }) => nome);
      if (!escolhidos.length) {
        aviso.hidden = false;
        return;
      }
      const banco = bancoDeQuestoes(topicos.filter(({ grupo }) => escolhidos.includes(grupo)));
      prova(sortearQuestoes(banco, QUESTOES_POR_SIMULADO, criarRng(Date.now())), escolhidos.join(', '));
    }

    // Takes the head of the list, so calling these the latest relies on `simulados()` giving the
    // newest first.
    const historico = progresso.simulados().slice(0, HISTORICO_NA_TELA);
    mostrar(
      titulo(
        `Até ${QUESTOES_POR_SIMULADO} questões objetivas sorteadas dos assuntos escolhidos. Você responde tudo e só vê a correção quando entregar.`,
      ),
      el(
        'section',
        { class: 'cartao' },
        el('h2', { id: 'titulo-assuntos' }, 'Quais assuntos entram?'),
        el(
          'div',
          { class: 'lista-assuntos', role: 'group', 'aria-labelledby': 'titulo-assuntos' },
          assuntos.map(({ nome, caixa }) =>
            opcaoAssunto(
              caixa,
              nome,
              topicos.filter(({ grupo }) => grupo === nome),
            ),
          ),
        ),
        aviso,
        el('div', { class: 'acoes' }, botao('Começar simulado', comecar, 'botao primario')),
      ),
      historico.length > 0 &&
        el(
          'section',
          { class: 'cartao' },
          el('h2', null, 'Seus últimos simulados'),
          el('ul', { class: 'historico' }, historico.map(linhaDoHistorico)),
        ),
    );
  }

  function prova(itens: ItemBanco[], escopo: string, { treino = false } = {}): void {
    // O relógio do aparelho pode ser acertado no meio da prova; este só anda para a frente.
    const inicio = performance.now();
    const segundos = () => Math.floor((performance.now() - inicio) / 1000);
    // Keyed by position in the exam. Changing an answer overwrites its entry, so the size counts
    // answered questions and not clicks.
    const respostas = new Map<number, number>();
    const respondidas = () => `${respostas.size}/${itens.length} respondidas`;
    const relogio = el('span', { role: 'timer' }, `⏱ ${tempo(0)}`);
    const contador = el('span', { role: 'status' }, respondidas());

    const cartoes = itens.map(({ questao }, i) =>
      montarCartaoQuestao(questao, {
        numero: i + 1,
        modo: 'prova',
        aoEscolher(escolha) {
          respostas.set(i, escolha);
          contador.textContent = respondidas();
        },
      }),
    );

    function entregar(): void {
      const emBranco = itens.length - respostas.size;
      const aviso =
        emBranco === 1
          ? '1 questão em branco conta como erro'
          : `${emBranco} questões em branco contam como erro`;
      // Asks only when something is blank. Cancelling returns to the same exam, with its answers
      // intact and the clock still running.
      if (emBranco && !window.confirm(`${aviso}. Entregar mesmo assim?`)) return;
      resultado({
        itens,
        respostas: itens.map((_, i) => respostas.get(i)),
        cartoes,
        segundos: segundos(),
        escopo,
        treino,
      });
    }

    mostrar(
      titulo(),
      el('div', { class: 'barra-simulado' }, relogio, contador),
      cartoes.map(({ elemento }) => elemento),
      el('div', { class: 'acoes' }, botao('Entregar simulado', entregar, 'botao primario')),
    );
    // Started only after `mostrar`, which clears the current timer and would otherwise stop this
    // one at once. The tick just repaints: the time is worked out from `inicio`, so late or
    // skipped ticks do not distort it.
    cronometro = window.setInterval(() => {
      relogio.textContent = `⏱ ${tempo(segundos())}`;
    }, 1000);
  }

  function resultado({ itens, respostas, cartoes, segundos, escopo, treino }: Entrega): void {
    const { acertos, total, pct, porTopico, erradas } = corrigir(itens, respostas);
    cartoes.forEach((cartao, i) => {
      // For a blank the argument is undefined, so the card falls back on its own mark, which is
      // empty there too, and shows the question as left blank.
      const acertou = cartao.revelar(respostas[i]);
      // A blank is not recorded as an answer, so whatever was stored for that question is left
      // alone.
      if (respostas[i] !== undefined) progresso.responderQuestao(itens[i]!.questao.id, acertou);
    });
    if (!treino) {
      const data = new Date().toISOString();
      progresso.registrarSimulado({ data, acertos, total, pct, segundos, escopo });
    }

    function refazerErradas(): void {
      const rng = criarRng(Date.now());
      // Copies each missed item and replaces only its question, leaving the corrected items
      // untouched. The new round then builds its own cards, with no earlier mark or correction on
      // them.
      const itensDoTreino = erradas.map((item) => ({
        ...item,
        questao: embaralharAlternativas(item.questao, rng),
      }));
      prova(itensDoTreino, 'questões que errei', { treino: true });
    }

    const { faixa, mensagem } = avaliar(acertos, total);
    const placar = el(
      'section',
      { class: `cartao placar ${faixa}`, tabindex: -1 },
      el('p', { class: 'nota' }, `${acertos}/${total}`),
      el('p', null, el('strong', null, `${pct}% de acerto`)),
      el(
        'p',
        { class: 'texto-sec' },
        `Tempo: ${tempo(segundos)} · Escopo: ${escopo}`,
        treino && ' · treino, não entra no histórico',
      ),
      el('p', null, mensagem),
    );
    mostrar(
      titulo(),
      placar,
      el(
        'section',
        { class: 'cartao' },
        el('h2', null, 'Acertos por tópico'),
        tabelaPorTopico(licoes, porTopico),
        el(
          'div',
          { class: 'acoes' },
          erradas.length > 0 &&
            botao(`Refazer as que errei (${erradas.length})`, refazerErradas, 'botao primario'),
          botao('Novo simulado', configurar),
        ),
      ),
      el('h2', null, 'Revisão'),
      cartoes.map(({ elemento }) => elemento),
      el('div', { class: 'acoes' }, botao('Novo simulado', configurar)),
    );
    // Has to come after `mostrar`, since an element outside the page cannot take the focus. It
    // moves the focus on to the score, so that a screen reader starts from the result.
    placar.focus({ preventScroll: true });
  }

  if (topicos.length) configurar();
  else mostrar(titulo('Ainda não há questões cadastradas.'));
  // Reads the timer when called, not now, so it stops whichever exam is running when the page is
  // left.
  return pararCronometro;
}

/** Minutos e segundos: `tempo(75)` é "01:15" e `tempo(6000)` é "100:00". */
export function tempo(segundos: number): string {
  const doisDigitos = (n: number) => String(n).padStart(2, '0');
  // `padStart` fills up to two digits and never cuts, so minutes can grow past 99.
  return `${doisDigitos(Math.floor(segundos / 60))}:${doisDigitos(segundos % 60)}`;
}

/**
 * Keeps topics that have at least one question and are not flagged `emBreve`; the empty array
 * makes `flatMap` drop the others. The area id goes along because the result table needs it to
 * link to the theory.
 */
function licoesComQuestoes(areas: readonly Area[]): Licao[] {
  return areas.flatMap((area) =>
    area.topicos.flatMap((topico) =>
      !topico.emBreve && topico.questoes?.length ? [{ area: area.id, topico }] : [],
    ),
  );
}

function avaliar(acertos: number, total: number): { faixa: string; mensagem: string } {
  // Uses the unrounded fraction, with inclusive limits: 7 of 10 is `bom`, 5 of 10 is `medio` and 4
  // of 10 is `ruim`. A total of zero counts as 0, which avoids a NaN from the division.
  const fracao = total ? acertos / total : 0;
  if (fracao >= 0.7) return { faixa: 'bom', mensagem: 'Mandou bem! 🎉' };
  if (fracao >= 0.5) {
    return { faixa: 'medio', mensagem: 'Quase lá. Revise os tópicos marcados abaixo.' };
  }
  return { faixa: 'ruim', mensagem: 'Bora revisar a teoria dos tópicos abaixo e tentar de novo.' };
}

function titulo(subtitulo?: string): HTMLElement {
  return cabecalho(
    'Simulado',
    'Teste o que você aprendeu',
    subtitulo && el('p', { class: 'texto-sec' }, subtitulo),
  );
}

function opcaoAssunto(caixa: HTMLInputElement, nome: string, topicos: Topico[]): HTMLElement {
  // Counted with the same function that builds the bank for the draw, so the label agrees with
  // what the subject contributes.
  const questoes = bancoDeQuestoes(topicos).length;
  return el(
    'label',
    { class: 'opcao-assunto' },
    caixa,
    el(
      'span',
      null,
      el('strong', null, nome),
      ` · ${topicos.map(({ titulo }) => titulo).join(', ')} `,
      el('span', { class: 'texto-sec' }, `(${questoes} questões)`),
    ),
  );
}

function linhaDoHistorico(registro: RegistroSimulado): HTMLElement {
  // A record without a duration shows as 00:00.
  const { acertos, total, segundos = 0, escopo, data } = registro;
  // The date is stored in UTC by `toISOString` and shown here in the device's time zone.
  const quando = new Date(data).toLocaleString('pt-BR', { dateStyle: 'short', timeStyle: 'short' });
  return el(
    'li',
    null,
    el('strong', null, `${acertos}/${total}`),
    ` · ${pctDoSimulado(registro)}% · ${tempo(segundos)} · ${escopo} · `,
    el('span', { class: 'texto-sec' }, quando),
  );
}

function tabelaPorTopico(
  licoes: Licao[],
  porTopico: Record<string, { acertos: number; total: number }>,
): HTMLElement {
  // Rows follow the order of the lessons, not that of the exam. A topic that had no question drawn
  // has no entry in `porTopico` and gets no row; one with 2/3 is sent back to the theory, and 3/3
  // gets the tick.
  const linhas = licoes.flatMap(({ area, topico }) => {
    const placar = porTopico[topico.id];
    if (!placar) return [];
    const teoria = montarRota({ tela: 'topico', area, topico: topico.id, aba: 'teoria' });
    return [
      el(
        'tr',
        null,
        el('td', null, el('a', { href: teoria }, topico.titulo)),
        el('td', null, `${placar.acertos}/${placar.total}`),
        el('td', null, placar.acertos === placar.total ? '✔' : 'revisar a teoria'),
      ),
    ];
  });
  return el(
    'table',
    { class: 'tabela' },
    el('thead', null, el('tr', null, el('th', null, 'Tópico'), el('th', null, 'Acertos'), el('td'))),
    el('tbody', null, linhas),
  );
}
