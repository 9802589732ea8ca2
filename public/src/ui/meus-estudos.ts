/*
 * Shows the lessons the student marked for review or as concluded, and moves progress between
 * devices through a JSON file. An index from id to lesson supplies the title, place and link of
 * each mark. Any change, by button or by import, goes through one path: notify the caller with
 * `aoMarcar`, then redraw both lists from `progresso`.
 */
import { montarRota } from '../rotas';
import type { Area, Desafio, Marcacao, Progresso } from '../tipos';
import { el } from './dom';
import { botao, cabecalho, cartaoEmLinha } from './pecas';

interface Opcoes {
  areas: readonly Area[];
  desafios: readonly Desafio[];
  progresso: Progresso;
  /** Chamado quando uma marca muda, aqui ou por uma importação. */
  aoMarcar?: () => void;
}

/** Uma lição como aparece nas listas; `onde` é a área e o grupo dela. */
interface Licao {
  /**
   * Ready for display: everything an entry needs apart from the date and the action.
   */
  titulo: string;
  onde: string;
  href: string;
}

/** As lições marcadas pelo estudante e o arquivo que leva o progresso para outro aparelho. */
export function montarMeusEstudos(container: HTMLElement, opcoes: Opcoes): void {
  const { areas, desafios, progresso, aoMarcar = () => {} } = opcoes;
  const licoes = indiceDeLicoes(areas, desafios);
  // The headings are created once and reused in every redraw, so they can still take the focus
  // after the button that was clicked is gone. The negative tabindex lets code focus them without
  // adding a Tab stop.
  const tituloRever = el('h2', { tabindex: -1 });
  const tituloConcluidas = el('h2', { tabindex: -1 });
  const listas = el('div');
  const aoMudar = () => {
    aoMarcar();
    desenharListas();
  };

  function desenharListas(): void {
    // Marks whose id isn't in the index, such as a topic now `emBreve`, are hidden but not erased.
    // This filter is what makes the non-null lookups in the item builders hold, and the counts in
    // the headings follow it.
    const rever = progresso.listaRever().filter(({ id }) => licoes.has(id));
    const concluidas = progresso.listaConcluidos().filter(({ id }) => licoes.has(id));
    tituloRever.textContent = `🔖 Para rever (${rever.length})`;
    tituloConcluidas.textContent = `✔ Concluídas (${concluidas.length})`;
    listas.replaceChildren(
      tituloRever,
      rever.length > 0
        ? el('ul', { class: 'lista-progresso' }, rever.map(itemParaRever))
        : el(
            'p',
            { class: 'texto-sec' },
            'Nada para rever. Clique em "🔖 Rever depois" no topo de uma lição para ela aparecer aqui.',
          ),
      tituloConcluidas,
      concluidas.length > 0
        ? el('ul', { class: 'lista-progresso' }, concluidas.map(itemConcluido))
        : el(
            'p',
            { class: 'texto-sec' },
            'Nenhuma lição concluída ainda. Quando terminar de estudar uma, clique em ' +
              '"✔ Marcar como concluída" no topo dela.',
          ),
    );
  }

  const itemParaRever = ({ id, em }: Marcacao) =>
    item(licoes.get(id)!, '🔖', `marcada em ${data(em)}`, botaoRever(id, '✔ Já revisei', tituloRever));

  // A concluded lesson already on the review list gets a label instead of a button. The button
  // toggles, so here it would take the lesson off that list.
  const itemConcluido = ({ id, em }: Marcacao) =>
    item(
      licoes.get(id)!,
      '✔',
      `concluída em ${data(em)}`,
      progresso.paraRever(id)
        ? el('span', { class: 'texto-sec rotulo-acao' }, '🔖 na lista para rever')
        : botaoRever(id, '🔖 Rever depois', tituloConcluidas),
    );

  const botaoRever = (id: string, texto: string, titulo: HTMLElement) =>
    botao(texto, () => {
      // The same toggle removes in the first list and adds in the second, because each list only
      // offers the button in the matching state.
      progresso.alternarRever(id);
      aoMudar();
      // O botão sumiu: quem usa o teclado segue do começo da lista.
      titulo.focus({ preventScroll: true });
    });

  // Has to come after the `const` builders above, which the drawing uses as soon as there is a
  // mark.
  desenharListas();
  container.append(
    cabecalho('Seu estudo', 'Rever e concluídos'),
    listas,
    cartaoLevarProgresso(progresso, aoMudar),
  );
}

/**
 * Topics go in first and challenges second, so on an equal id the challenge would win. Both share
 * one index because marks store only an id.
 */
function indiceDeLicoes(areas: readonly Area[], desafios: readonly Desafio[]): Map<string, Licao> {
  const indice = new Map<string, Licao>();
  for (const area of areas) {
    for (const { id, titulo, grupo, emBreve } of area.topicos) {
      const href = montarRota({ tela: 'topico', area: area.id, topico: id });
      if (!emBreve) indice.set(id, { titulo, onde: `${area.titulo} · ${grupo}`, href });
    }
  }
  for (const { id, titulo } of desafios) {
    indice.set(id, { titulo, onde: 'Desafios', href: montarRota({ tela: 'desafio', id }) });
  }
  return indice;
}

const item = ({ titulo, onde, href }: Licao, icone: string, detalhe: string, acao: HTMLElement) =>
  cartaoEmLinha('li', {
    icone,
    titulo: el('a', { href }, titulo),
    detalhe: `${onde} · ${detalhe}`,
    acao,
  });

/**
 * `em` is a time in milliseconds, shown as a date in the reader's own time zone, day first.
 */
const data = (em: number) => new Date(em).toLocaleDateString('pt-BR');

/** Baixa o progresso num arquivo e junta ao progresso daqui o de um arquivo baixado em outro lugar. */
function cartaoLevarProgresso(progresso: Progresso, aoImportar: () => void): HTMLElement {
  const aviso = el('p', { class: 'texto-sec', role: 'status' });

  function baixar(): void {
    const endereco = URL.createObjectURL(new Blob([progresso.exportar()], { type: 'application/json' }));
    // The first ten characters of the ISO form are the year, month and day, in UTC.
    const hoje = new Date().toISOString().slice(0, 10);
    // The link is clicked without ever being put on the page; `download` makes the browser save
    // the file instead of opening it.
    el('a', { href: endereco, download: `meu-progresso-${hoje}.json` }).click();
    // O navegador precisa de um instante para começar a ler o arquivo.
    setTimeout(() => URL.revokeObjectURL(endereco), 1000);
    aviso.textContent =
      'Arquivo baixado. No outro aparelho ou endereço, abra esta mesma tela e use "Importar progresso".';
  }

  async function importar(): Promise<void> {
    const arquivo = seletor.files?.[0];
    // No file chosen, so the previous notice stays as it is.
    if (!arquivo) return;
    try {
      // Either step may fail, reading the file or interpreting it, and both end in the same
      // `catch`.
      const novas = progresso.importar(await arquivo.text());
      aviso.textContent = progresso.guardado()
        ? `Progresso importado: ${novas} lição(ões) concluída(s) a mais. Nada do que já estava aqui foi apagado.`
        : 'Li o arquivo, mas o navegador não conseguiu guardar o progresso: ele vale só até você fechar ou recarregar a página. Libere espaço, ou permita dados deste site, e importe de novo.';
      // Runs even when the browser couldn't store the result, since the imported progress is valid
      // until the page closes and the lists must show it.
      aoImportar();
    } catch (erro) {
      aviso.textContent = `Não deu para importar: ${motivo(erro)}`;
    }
    // Sem isto, escolher o mesmo arquivo outra vez não seria uma mudança.
    seletor.value = '';
  }

  // Kept hidden; the import button opens it through `click()`.
  const seletor = el('input', {
    type: 'file',
    accept: 'application/json,.json',
    hidden: true,
    onchange: importar,
  });

  return el(
    'section',
    { class: 'cartao levar-progresso' },
    el('h2', null, '📦 Levar o progresso para outro lugar'),
    el(
      'p',
      { class: 'texto-sec' },
      'O progresso fica guardado neste navegador. Para continuar em outro aparelho ou num endereço novo do ' +
        'curso, baixe o arquivo aqui e importe lá. Importar junta os dois progressos, sem apagar nada. O Safari, do ' +
        'iPhone e do Mac, pode apagar o progresso de quem passa uma semana sem abrir o curso: antes de uma pausa, baixe o arquivo.',
    ),
    el(
      'div',
      { class: 'acoes' },
      botao('⬇ Baixar meu progresso', baixar),
      botao('⬆ Importar progresso', () => seletor.click()),
    ),
    seletor,
    aviso,
  );
}

/**
 * Turns the error into the end of a sentence for the student. `JSON.parse` reports bad text as a
 * SyntaxError and the browser reports a failed read as a DOMException. Anything else shows its own
 * message, so errors thrown by the import should be readable by a student.
 */
function motivo(erro: unknown): string {
  if (erro instanceof SyntaxError) return 'o arquivo está incompleto ou não é um progresso baixado do curso.';
  if (erro instanceof DOMException) return 'o navegador não conseguiu ler o arquivo.';
  return (erro as Error).message;
}
