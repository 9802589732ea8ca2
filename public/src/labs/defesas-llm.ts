/*
 * Shows which attacks on an LLM agent get through the chosen defences. The checkboxes hold the
 * state; desenhar collects the ticked ids, passes them to avaliarDefesas and rebuilds the table
 * and the closing message. The attacks and the defences, with their texts, come from the producao
 * module.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { ATAQUES, avaliarDefesas, DEFESAS, type IdDefesa } from './math/producao';
import { aviso, caixaDeMarcar, explicacao, paragrafo, tabela } from './pecas';

export function montar(container: HTMLElement): Limpeza {
  // Keeps the id beside its checkbox, so desenhar can turn ticked boxes back into ids. Just
  // 'delimitar' starts ticked.
  const defesas = DEFESAS.map(({ id, nome, descricao }) => ({
    id,
    caixa: caixaDeMarcar({
      rotulo: [el('b', null, nome), el('br'), el('span', { class: 'texto-sec' }, descricao)],
      marcada: id === 'delimitar',
      aoMudar: desenhar,
    }),
  }));
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🛡️ Laboratório: defesa em camadas'),
    paragrafo(
      'Um agente de suporte lê e-mails trazidos pela busca e tem uma ferramenta de reembolso. Ligue as defesas e veja que ataques ainda passam. Comece só com "Delimitar os dados", que é o que muita gente faz.',
    ),
    el(
      'div',
      { class: 'defesas' },
      defesas.map(({ caixa }) => caixa.elemento),
    ),
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const ligadas = new Set(defesas.filter(({ caixa }) => caixa.valor).map(({ id }) => id));
    // The table looks results up by index, so avaliarDefesas must return one entry per attack, in
    // the order of ATAQUES.
    const bloqueios = avaliarDefesas(ligadas).map(({ bloqueadoPor }) => bloqueadoPor);
    const passam = bloqueios.filter((defesa) => defesa === null).length;

    // Replaces the results alone. The checkboxes live outside this element and keep their state
    // and focus.
    resultado.replaceChildren(
      tabela(
        ['Ataque', 'Resultado'],
        ATAQUES.map(({ nome, exemplo }, i) => [
          [el('b', null, nome), el('br'), el('span', { class: 'texto-sec' }, exemplo)],
          mostrarResultado(bloqueios[i]!),
        ]),
        'tabela compacta',
      ),
      passam > 1
        ? aviso(
            `${passam} de ${ATAQUES.length} ataques passam. A injeção sutil parece um pedido legítimo: delimitar os dados não a segura. Privilégio mínimo e confirmação humana seguram, porque não dependem de o modelo perceber o truque.`,
          )
        : explicacao(
            'Só a desinformação plausível passa, e sempre vai passar: nenhuma camada técnica sabe que um prazo inventado está errado. As defesas dela são outras: avaliação contínua, respostas com as fontes citadas e responder "não sei" quando o contexto não traz a resposta.',
          ),
    );
  }
}

function mostrarResultado(defesa: IdDefesa | null) {
  // null means that no active defence stopped the attack.
  if (!defesa) return { conteudo: '⚠️ passou', classe: 'erro-texto' };
  // The assertion relies on the id being listed in DEFESAS; an unknown one would throw here.
  return {
    conteudo: `🛡️ segurado por: ${DEFESAS.find(({ id }) => id === defesa)!.nome}`,
    classe: 'ok-texto',
  };
}
