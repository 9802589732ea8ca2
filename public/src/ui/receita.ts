/*
 * Fills a container with a sequence of content blocks: prose goes in as HTML, and a code block
 * becomes a card whose two buttons run the code through the given client or copy it. Both actions
 * report inside the card, in the output area or in the label of the copy button. The cleanup
 * returned gathers those of the code cards.
 */
import { blocos } from '../../content/receita';
import { LIMITE_VERIFICACAO_MS } from '../judge/juiz';
import type { Cliente, Limpeza } from '../tipos';
import { aoEstadoPython, el } from './dom';
import { botao, cabecalho } from './pecas';
import { desligar, mostrarEspera, mostrarSaida, pintarRodar } from './resultado';

/** O guia de um projeto de ML, com as duas receitas que o estudante copia ou roda ali mesmo. */
export function montarReceita(container: HTMLElement, { cliente }: { cliente: Cliente }): Limpeza {
  const limpezas: Limpeza[] = [];
  container.append(cabecalho('Guia', 'Receita de um projeto de ML'));
  for (const bloco of blocos) {
    if ('html' in bloco) container.append(el('article', { class: 'teoria', html: bloco.html }));
    else limpezas.push(montarCodigo(container, bloco, cliente));
  }
  return () => {
    for (const limpar of limpezas) limpar();
  };
}

function montarCodigo(
  container: HTMLElement,
  { titulo, codigo }: { titulo: string; codigo: string },
  cliente: Cliente,
): Limpeza {
  const rotuloRodar = '▶ Rodar aqui';
  const rotuloCopiar = 'Copiar código';
  const saida = el('div', { class: 'saida', role: 'status' });

  const rodar = async () => {
    // Comes before the wait because it has to note which button holds the focus before disabling
    // takes it away.
    const devolverFoco = desligar(botaoRodar);
    mostrarEspera(saida, 'Rodando… (treinar modelos leva alguns segundos)');
    mostrarSaida(saida, await cliente.executar({ code: codigo, limiteMs: LIMITE_VERIFICACAO_MS }));
    // Painted from the state of this moment instead of simply enabled: if Python is not ready, the
    // button stays disabled until the state listener repaints it.
    pintarRodar(botaoRodar, cliente.estado(), rotuloRodar);
    // Has to follow the repaint: it checks whether the button is still disabled to choose between
    // focusing now and waiting for the next state event.
    devolverFoco();
  };
  const copiar = async () => {
    try {
      await navigator.clipboard.writeText(codigo);
      botaoCopiar.textContent = 'Copiado ✔';
    } catch {
      botaoCopiar.textContent = 'Não consegui copiar; selecione o texto';
    }
    setTimeout(() => {
      botaoCopiar.textContent = rotuloCopiar;
    }, 2000);
  };
  const botaoRodar = botao(rotuloRodar, rodar, 'botao primario');
  const botaoCopiar = botao(rotuloCopiar, copiar);

  container.append(
    el(
      'section',
      { class: 'cartao receita-codigo' },
      el('h3', null, titulo),
      el('pre', { class: 'codigo-receita', tabindex: 0 }, codigo),
      el('div', { class: 'acoes' }, botaoRodar, botaoCopiar),
      saida,
    ),
  );
  return aoEstadoPython(cliente, (estado) => pintarRodar(botaoRodar, estado, rotuloRodar));
}
