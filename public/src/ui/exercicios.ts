/*
 * Swaps one container between the exercise list of a topic and a single open exercise. Opening an
 * entry builds its statement, editor and buttons. Rodar executes the code once with the setup of
 * the first case, while Enviar sends it to the judge and records an accepted answer. Each open
 * exercise returns its own cleanup, which the list holds in `sair` and runs before showing
 * anything else. The state of the Python client decides when the two main buttons can be used.
 */
import { julgar, LIMITE_VERIFICACAO_MS, setupDoCaso } from '../judge/juiz';
import type { Cliente, Exercicio, Limpeza, Nivel, Progresso, Topico } from '../tipos';
import { aoEstadoPython, el } from './dom';
import { criarEditor } from './editor';
import { botao } from './pecas';
import { criarRascunho } from './rascunho';
import { desligar, mostrarEspera, mostrarSaida, mostrarVeredito, pintarRodar } from './resultado';

export { mostrarVeredito };

export const NOMES_NIVEL: Record<Nivel, string> = {
  aquecimento: 'Aquecimento',
  pratica: 'Prática',
  'caso-real': 'Caso real',
};

interface Opcoes {
  topico: Pick<Topico, 'exercicios'>;
  cliente: Cliente;
  progresso: Progresso;
  /** Chamada a cada envio aceito. */
  aoResolver?: () => void;
}

/** A lista de exercícios de um tópico, que dá lugar a um exercício por vez. */
export function montarExercicios(
  container: HTMLElement,
  { topico, cliente, progresso, aoResolver = () => {} }: Opcoes,
): Limpeza {
  // Cleanup of the exercise now open, or a no-op while the list is showing.
  let sair: Limpeza = () => {};

  const itens = topico.exercicios.map((ex) => {
    const status = el('span', { class: 'status' });
    // This local `botao` hides the imported helper inside the callback. The click handler can name
    // it because it only runs after the assignment.
    const botao = el(
      'button',
      { type: 'button', onclick: () => abrir(ex, botao) },
      etiquetaNivel(ex),
      el('span', { class: 'titulo' }, ex.titulo),
      status,
    );
    return { ex, botao, status };
  });
  const lista = el(
    'ol',
    { class: 'lista-exercicios' },
    itens.map(({ botao }) => el('li', null, botao)),
  );

  const marcarResolvidos = () => {
    for (const { ex, status } of itens) status.textContent = progresso.resolvido(ex.id) ? '✔' : '';
  };
  const mostrarLista = () => {
    // The old cleanup runs first and is then replaced by a no-op, so leaving the page from the
    // list doesn't close the same exercise twice.
    sair();
    sair = () => {};
    marcarResolvidos();
    container.replaceChildren(lista);
  };
  const abrir = (ex: Exercicio, botao: HTMLButtonElement) => {
    sair();
    container.replaceChildren();
    sair = montarExercicio(container, {
      ex,
      cliente,
      progresso,
      // O veredito pode chegar quando o estudante já voltou à lista.
      aoResolver: () => {
        marcarResolvidos();
        aoResolver();
      },
      voltar: () => {
        mostrarLista();
        // The list must be back in the page before this, since a detached button can't take focus.
        botao.focus();
      },
    });
    container.scrollIntoView({ block: 'start' });
  };

  mostrarLista();
  // Reads `sair` at the time of the call, so it closes whichever exercise is open then, not the
  // one from mounting time.
  return () => sair();
}

const etiquetaNivel = ({ nivel }: Exercicio) => el('span', { class: `nivel ${nivel}` }, NOMES_NIVEL[nivel]);

interface OpcoesExercicio {
  ex: Exercicio;
  cliente: Cliente;
  progresso: Progresso;
  aoResolver: () => void;
  voltar: () => void;
}

function montarExercicio(
  container: HTMLElement,
  { ex, cliente, progresso, aoResolver, voltar }: OpcoesExercicio,
): Limpeza {
  const verificacao = ex.modo === 'verificacao';
  let jaEnviou = false;

  const titulo = el('h2', { tabindex: -1 }, ex.titulo, progresso.resolvido(ex.id) && ' ✔');
  const stdin = el('textarea', { class: 'stdin', id: 'stdin', rows: 3, spellcheck: 'false' });
  // Prefilled from the first case; stays blank when there are no cases or the case has no input.
  stdin.value = ex.casos[0]?.stdin ?? '';
  const caixa = el('div', { class: 'editor' });
  const rascunho = criarRascunho(progresso, ex, 500);
  const editor = criarEditor(caixa, { valor: rascunho.inicial, aoMudar: rascunho.mudou });

  const saida = el('div', { class: 'saida', role: 'status' });
  const resultado = el('div', { class: 'resultado', role: 'status' });
  const extra = el('div', { class: 'extra', role: 'status' });

  async function rodar() {
    // Ctrl+Enter calls this function directly, without going through the button, so the disabled
    // state has to be checked here too.
    if (botaoRodar.disabled) return;
    const devolverFoco = desligar(botaoRodar, botaoEnviar);
    mostrarEspera(saida, 'Rodando…');
    // Only the first case is used here. The textarea counts only in `stdin` mode, the one mode in
    // which it is put on the page.
    const r = await cliente.executar({
      setup: setupDoCaso(ex, ex.casos[0]),
      code: editor.valor(),
      stdin: ex.modo === 'stdin' ? stdin.value : '',
      limiteMs: verificacao ? LIMITE_VERIFICACAO_MS : undefined,
    });
    mostrarSaida(saida, r);
    // The buttons are enabled again before the focus is given back, because a disabled button
    // can't receive it.
    atualizarBotoes();
    devolverFoco();
  }

  async function enviar() {
    const devolverFoco = desligar(botaoRodar, botaoEnviar);
    mostrarEspera(resultado, verificacao ? 'Verificando…' : 'Julgando…');
    try {
      // `executar` is handed over as a bare function, so a client must not depend on `this` inside
      // it.
      const veredito = await julgar(ex, editor.valor(), cliente.executar);
      // Set for any verdict, right or wrong. If `julgar` throws, it stays false and the solution
      // still asks for confirmation.
      jaEnviou = true;
      mostrarVeredito(resultado, veredito);
      if (veredito.veredito === 'Accepted') {
        progresso.marcarResolvido(ex.id);
        aoResolver();
      }
    } catch (erro) {
      const mensagem = `Erro interno do exercício: ${(erro as Error).message}`;
      resultado.replaceChildren(el('pre', { class: 'saida-erro' }, mensagem));
    }
    atualizarBotoes();
    devolverFoco();
  }

  const verDica = () => extra.replaceChildren(el('div', { class: 'dica' }, `💡 ${ex.dica}`));

  function verSolucao() {
    if (!jaEnviou && !confirm('Ver a solução? Tente mais um pouco antes!')) return;
    extra.replaceChildren(
      el('span', { class: 'rotulo' }, 'Solução'),
      el('pre', { class: 'solucao' }, ex.solucao),
    );
  }

  function restaurar() {
    // Goes through the editor as an ordinary change, so the draft hears about it and Ctrl+Z brings
    // the student's code back.
    if (confirm('Apagar seu código e voltar ao template?')) editor.definir(ex.template);
  }

  const botaoRodar = botao('▶ Rodar', rodar);
  const botaoEnviar = botao(verificacao ? 'Verificar' : 'Enviar', enviar, 'botao primario');

  function atualizarBotoes() {
    pintarRodar(botaoRodar, cliente.estado());
    // Copies the state that `pintarRodar` has just set, so this line must come second.
    botaoEnviar.disabled = botaoRodar.disabled;
  }

  editor.aoAtalhoRodar(rodar);
  container.append(
    botao('← Exercícios', voltar, 'link-voltar'),
    el('header', { class: 'cabecalho-ex' }, etiquetaNivel(ex), titulo),
    el('div', { class: 'enunciado', html: ex.enunciado }),
  );
  if (ex.modo === 'stdin') {
    container.append(
      el('label', { class: 'rotulo', for: 'stdin' }, 'Entrada (stdin) para o botão Rodar'),
      stdin,
    );
  }
  container.append(
    caixa,
    el(
      'div',
      { class: 'acoes' },
      botaoRodar,
      botaoEnviar,
      el('span', { class: 'espaco' }),
      botao('💡 Dica', verDica, 'botao discreto'),
      botao('Ver solução', verSolucao, 'botao discreto'),
      botao('Restaurar template', restaurar, 'botao discreto'),
    ),
    saida,
    resultado,
    extra,
  );

  // O botão que abriu o exercício sumiu: quem usa teclado ou leitor de tela segue daqui.
  titulo.focus({ preventScroll: true });

  // Subscribed last, once both buttons that the callback touches exist.
  const pararDeSeguir = aoEstadoPython(cliente, atualizarBotoes);
  return () => {
    pararDeSeguir();
    rascunho.fechar();
    editor.fechar();
  };
}
