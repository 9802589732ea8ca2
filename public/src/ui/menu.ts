/*
 * Draws the side menu: fixed links on top, then one collapsible section per area with its topics
 * grouped, then the support link. It keeps no state of its own, so the caller runs it again after
 * a change of route or progress. The route decides which link is current and which area starts
 * open, and `progresso` supplies the counter and the marks beside topics.
 */
import { APOIE } from '../configuracao';
import { montarRota } from '../rotas';
import type { Area, Progresso, Rota, Topico, TopicoEmBreve } from '../tipos';
import { el } from './dom';

export { APOIE };

interface Opcoes {
  areas: readonly Area[];
  progresso: Progresso;
  rota: Rota;
}

/**
 * The screens whose route needs nothing but its name. The other two carry ids, so `fixo` couldn't
 * build their links.
 */
type TelaFixa = Exclude<Rota['tela'], 'desafio' | 'topico'>;

/** Refaz o menu inteiro para a tela `rota`. */
export function montarMenu(container: HTMLElement, { areas, progresso, rota }: Opcoes): void {
  // A single challenge has no entry of its own, so it highlights the link to the list of
  // challenges.
  const naTela = rota.tela === 'desafio' ? 'desafios' : rota.tela;
  const paraRever = progresso.listaRever().length;
  const fixo = (tela: TelaFixa, texto: string, contador?: HTMLElement | false) =>
    el(
      'a',
      {
        class: tela === naTela ? 'item-topo atual' : 'item-topo',
        href: montarRota({ tela }),
        'aria-current': tela === naTela && 'page',
      },
      texto,
      contador,
    );
  // Everything is replaced, so a section opened or closed by hand returns to the state the route
  // gives it.
  container.replaceChildren(
    fixo('inicio', '🏠 Início'),
    fixo('simulado', '📝 Simulado'),
    fixo('receita', '📋 Receita de projeto'),
    fixo('desafios', '🏆 Desafios'),
    fixo(
      'meus-estudos',
      '🔖 Rever e concluídos',
      paraRever > 0 && el('span', { class: 'contador' }, paraRever),
    ),
    el(
      'ul',
      { class: 'areas' },
      areas.map((area) => el('li', null, secaoDaArea(area, progresso, rota))),
    ),
    el(
      'a',
      { class: 'item-topo apoie', href: APOIE, target: '_blank', rel: 'noopener' },
      '💛 Apoie a Quintaval School',
    ),
  );
}

function secaoDaArea(area: Area, progresso: Progresso, rota: Rota): HTMLElement {
  // On a topic screen its own area opens; on any other screen the area with id `ml` does.
  const aberta = area.id === (rota.tela === 'topico' ? rota.area : 'ml');
  // `every` is true for an empty list, so an area with no topics is dimmed just like one whose
  // topics are all still to come.
  return el(
    'details',
    { open: aberta },
    el(
      'summary',
      { class: area.topicos.every((t) => t.emBreve) ? 'apagado' : null },
      el('span', { class: 'num' }, area.icone),
      area.titulo,
    ),
    area.topicos.length === 0 && el('p', { class: 'em-breve' }, 'em breve'),
    agrupar(area.topicos).map(([grupo, topicos]) => [
      el('p', { class: 'grupo-menu' }, grupo),
      el(
        'ul',
        null,
        topicos.map((topico) => itemDoTopico(area, topico, progresso, rota)),
      ),
    ]),
  );
}

function itemDoTopico(
  area: Area,
  topico: Topico | TopicoEmBreve,
  progresso: Progresso,
  rota: Rota,
): HTMLElement {
  // Returning here also narrows the type: below this point `topico` is a full `Topico`.
  if (topico.emBreve) {
    return el('li', { class: 'apagado' }, topico.titulo, el('span', { class: 'tag' }, 'em breve'));
  }
  // Compares the topic id alone, so ids must be unique across areas or two entries would be marked
  // as current.
  const atual = rota.tela === 'topico' && rota.topico === topico.id;
  return el(
    'li',
    null,
    el(
      'a',
      {
        class: atual ? 'atual' : null,
        href: montarRota({ tela: 'topico', area: area.id, topico: topico.id }),
        'aria-current': atual && 'page',
      },
      topico.titulo,
      progresso.paraRever(topico.id) && marca('marca-rever', '🔖', 'Na lista para rever'),
      progresso.concluido(topico.id) && marca('check', '✔', 'Concluída'),
    ),
  );
}

/**
 * The role and label make a screen reader say the name instead of describing the symbol.
 */
const marca = (classe: string, simbolo: string, nome: string) =>
  el('span', { class: classe, title: nome, role: 'img', 'aria-label': nome }, simbolo);

/** Os tópicos sob o título do seu grupo, na ordem em que cada grupo aparece. */
function agrupar(topicos: Area['topicos']): [string, Area['topicos']][] {
  // A Map keeps the order of first insertion. Topics in groups A, B, A come out as A with the
  // first and third, then B with the second.
  const grupos = new Map<string, Area['topicos']>();
  for (const topico of topicos) grupos.set(topico.grupo, [...(grupos.get(topico.grupo) ?? []), topico]);
  return [...grupos];
}
