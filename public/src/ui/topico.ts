/*
 * Builds a lesson page: a header with the student's marks, a row of tab links with progress
 * counters, and the body of the one tab requested. The tabs are links, so nothing here switches
 * between them; the caller chooses the tab through `aba`. The counters are created here and
 * refreshed by callbacks handed to the questions and exercises tabs. The cleanup returned is that
 * of the mounted tab, and for the laboratory it may run while labs are still loading.
 */
import { labs } from '../labs';
import { abasDoTopico } from '../rotas';
import type { Aba, Cliente, Limpeza, Progresso, Referencia, Topico } from '../tipos';
import { el } from './dom';
import { montarExercicios } from './exercicios';
import { cabecalho } from './pecas';
import { montarPlayground } from './playground';
import { montarQuestoes } from './questoes';
import { montarTutor } from './tutor';

export { abasDoTopico };

const NOMES_ABAS: Record<Aba, string> = {
  teoria: 'Teoria',
  laboratorio: 'Laboratório',
  exercicios: 'Exercícios',
  questoes: 'Questões',
};

interface Opcoes {
  topico: Topico;
  aba: Aba;
  cliente: Cliente;
  progresso: Progresso;
  /** O endereço de cada aba desta página. */
  hrefAba: (aba: Aba) => string;
  /**
   * When left out, `abasDoTopico` decides which tabs the topic has.
   */
  abas?: Aba[];
  /** HTML mostrado entre o cabeçalho e as abas. */
  intro?: string;
  /** Chamado quando o estudante marca ou desmarca a lição. */
  aoMarcar?: () => void;
}

/** A página de uma lição: título, marcas do estudante, abas e o corpo da aba pedida. */
export function montarTopico(container: HTMLElement, opcoes: Opcoes): Limpeza {
  const { topico, aba, cliente, progresso, hrefAba, abas = abasDoTopico(topico), intro, aoMarcar } = opcoes;
  const contadorExercicios = el('span', { class: 'contador' });
  const contadorQuestoes = el('span', { class: 'contador' });
  const corpo = el('div', { class: 'corpo-aba' });

  const contarExercicios = () => {
    const resolvidos = topico.exercicios.filter((e) => progresso.resolvido(e.id));
    contadorExercicios.textContent = `${resolvidos.length}/${topico.exercicios.length}`;
  };
  // Runs once on mounting and again after each answer in the questions tab. A question with no
  // record yet stays out of the count.
  const contarQuestoes = () => {
    const questoes = topico.questoes ?? [];
    const acertadas = questoes.filter((q) => progresso.questao(q.id)?.acertou);
    contadorQuestoes.textContent = `${acertadas.length}/${questoes.length}`;
  };
  contarExercicios();
  contarQuestoes();

  container.append(
    cabecalho(topico.grupo, topico.titulo, botoesDaLicao(topico.id, progresso, aoMarcar)),
    ...(intro ? [el('div', { class: 'teoria', html: intro })] : []),
    el(
      'nav',
      { class: 'abas', role: 'tablist', 'aria-label': 'Partes da lição' },
      abas.map((nome) =>
        el(
          'a',
          {
            class: nome === aba ? 'ativa' : null,
            href: hrefAba(nome),
            role: 'tab',
            'aria-selected': String(nome === aba),
          },
          NOMES_ABAS[nome],
          nome === 'exercicios' && contadorExercicios,
          nome === 'questoes' && contadorQuestoes,
        ),
      ),
    ),
    corpo,
  );

  switch (aba) {
    case 'teoria':
      return montarTeoria(corpo, topico, progresso);
    case 'laboratorio':
      return montarLaboratorio(corpo, { topico, cliente, progresso });
    case 'questoes':
      return montarQuestoes(corpo, { topico, progresso, aoResponder: contarQuestoes });
    // Takes the exercises tab, the one value of `aba` left over.
    default:
      return montarExercicios(corpo, { topico, cliente, progresso, aoResolver: contarExercicios });
  }
}

function montarTeoria(corpo: HTMLElement, topico: Topico, progresso: Progresso): Limpeza {
  const artigo = el('article', { class: 'teoria', html: topico.teoria });
  corpo.append(artigo);
  if (topico.referencias?.length) corpo.append(secaoDeReferencias(topico.referencias));
  // Opening the theory is enough to mark the topic as seen; no scrolling is needed.
  progresso.marcarVisto(topico.id);
  // The tutor is given the body of the whole document, outside this tab, so its cleanup has to
  // reach the caller.
  return montarTutor(document.body, { topico, artigo });
}

function secaoDeReferencias(referencias: readonly Referencia[]): HTMLElement {
  return el(
    'section',
    { class: 'teoria referencias' },
    el('h2', null, 'Para aprofundar'),
    el(
      'ul',
      null,
      referencias.map(({ titulo, fonte, url, idioma }) =>
        el(
          'li',
          null,
          el('a', { href: url, target: '_blank', rel: 'noopener noreferrer' }, titulo),
          el('span', { class: 'texto-sec' }, ` · ${fonte}${idioma === 'en' ? ' · em inglês' : ''}`),
        ),
      ),
    ),
  );
}

/** Os laboratórios do tópico, que chegam um a um, e o playground depois deles. */
function montarLaboratorio(
  corpo: HTMLElement,
  { topico, cliente, progresso }: Pick<Opcoes, 'topico' | 'cliente' | 'progresso'>,
): Limpeza {
  const limpezas: (Limpeza | undefined)[] = [];
  // Becomes false on cleanup. A load already under way is not cancelled, so the flag is checked
  // after each wait, before anything else is mounted.
  let ativo = true;

  async function montarLab(id: string): Promise<void> {
    const cartao = el('section', { class: 'cartao lab' });
    // Added before loading, so the card holds its place and a failure has somewhere to show its
    // message.
    corpo.append(cartao);
    try {
      // An id missing from `labs` throws here too, and ends in the same message as a failed
      // download or a lab that breaks while mounting.
      const lab = await labs[id]!();
      if (ativo) limpezas.push(lab.montar(cartao));
    } catch (erro) {
      console.error(`Laboratório "${id}":`, erro);
      cartao.replaceChildren(
        el('p', { class: 'aviso' }, 'Este laboratório não abriu. Confira a internet e recarregue a página.'),
      );
    }
  }

  async function montarTudo(): Promise<void> {
    // One at a time, in the order of the topic. `montarLab` handles its own errors, so a lab that
    // fails does not keep the next ones or the playground from appearing.
    for (const id of topico.labs) {
      await montarLab(id);
      if (!ativo) return;
    }
    limpezas.push(montarPlayground(corpo, { topico, cliente, progresso }));
  }

  // Not awaited, because the cleanup must be returned at once. It reads `limpezas` when called,
  // and so covers whatever has been mounted by then.
  montarTudo();
  return () => {
    ativo = false;
    for (const limpar of limpezas) limpar?.();
  };
}

function botoesDaLicao(id: string, progresso: Progresso, aoMarcar?: () => void): HTMLElement {
  // `marcado` and `alternar` arrive as bare functions taken from `progresso` and are called
  // without it, so those methods must not depend on `this`.
  const marcador = (
    classe: string,
    [desligado, ligado]: [string, string],
    marcado: (id: string) => boolean,
    alternar: (id: string) => boolean,
  ) => {
    // What the button shows now, which may differ from what is stored.
    let mostrado: boolean;
    const pintar = (marca: boolean) => {
      mostrado = marca;
      botao.textContent = marca ? ligado : desligado;
      botao.classList.toggle('ligado', marca);
      botao.setAttribute('aria-pressed', String(marca));
    };
    const botao = el('button', {
      type: 'button',
      class: `botao marcador ${classe}`,
      // With both sides unmarked, the click toggles the store and paints the state it returns. If
      // the store is already marked while the button shows unmarked, toggling would undo the mark,
      // so the button is only painted as marked.
      onclick: () => {
        // Se a marca já mudou em outra aba do navegador, o clique só mostra o que o estudante pediu.
        pintar(marcado(id) === mostrado ? alternar(id) : !mostrado);
        aoMarcar?.();
      },
    });
    // Also gives `mostrado` its first value, which the click handler compares with the store.
    pintar(marcado(id));
    return botao;
  };
  return el(
    'div',
    { class: 'acoes-licao' },
    marcador(
      'concluir',
      ['✔ Marcar como concluída', '✔ Concluída'],
      progresso.concluido,
      progresso.alternarConcluido,
    ),
    marcador(
      'rever',
      ['🔖 Rever depois', '🔖 Na lista para rever'],
      progresso.paraRever,
      progresso.alternarRever,
    ),
  );
}
