/*
 * Mounts a Python editor card that serves both a free draft and the checks of a topic, one choice
 * at a time. `atual` says which is selected, and choosing another closes the editor, opens a new
 * one and clears the results. Running shows the output, while verifying judges the code against
 * the chosen check and records success. Both wait for the Python client, so each remembers its
 * choice at the start and only draws its result if that choice is still selected.
 */
import { antesDasChecagens, julgar, LIMITE_VERIFICACAO_MS } from '../judge/juiz';
import type { ChecagemLab, Cliente, Limpeza, Progresso, Topico } from '../tipos';
import { comoExercicio } from './desafios-lab';
import { aoEstadoPython, el } from './dom';
import { criarEditor, type Editor } from './editor';
import { botao } from './pecas';
import { criarRascunho } from './rascunho';
import { desligar, mostrarEspera, mostrarSaida, mostrarVeredito, pintarRodar } from './resultado';

export { mostrarSaida };

/**
 * Used only by the free draft; a check brings its own setup.
 */
const SETUP_LIVRE = 'import numpy as np\nimport pandas as pd';

const TEXTO_LIVRE = `# Python livre: numpy (np) e pandas (pd) já importados.
# Ctrl+Enter roda o código.
dados = pd.Series([7, 8.5, 6, 9, 10])
print(dados.describe())
`;

interface Opcoes {
  cliente: Cliente;
  /**
   * Without a topic, or with one that has no checks, only the free draft is offered.
   */
  topico?: Pick<Topico, 'desafiosLab' | 'tituloDesafios'> | null;
  progresso?: Progresso | null;
}

/** O cartão no fim do laboratório: um rascunho livre de Python e, quando o tópico as tem, as checagens. */
export function montarPlayground(
  container: HTMLElement,
  { cliente, topico = null, progresso = null }: Opcoes,
): Limpeza {
  const checagens = topico?.desafiosLab ?? [];
  /** A checagem escolhida; `null` é o rascunho livre. */
  let atual: ChecagemLab | null = null;
  // Keeps the free text while the student visits the checks. It lives in memory, so mounting again
  // starts from the sample.
  let textoLivre = TEXTO_LIVRE;

  const botaoRodar = botao('▶ Rodar', rodar, 'botao primario');
  const botaoVerificar = botao('✔ Verificar', verificar);
  const botaoRecomecar = botao('↺ Recomeçar do template', () => {
    if (atual) editor.definir(atual.template);
  });
  // Checks come first and the free draft last, so position plus one is the number of a check.
  // Their labels start blank and are filled in by `pintarEscolhas`.
  const escolhas = [
    ...checagens.map((d) => ({ d, chip: botao('', () => escolher(d)) })),
    { d: null, chip: botao('Rascunho livre', () => escolher(null)) },
  ];

  const enunciado = el('div');
  const caixa = el('div', { class: 'editor' });
  const resultado = el('div', { class: 'resultado', role: 'status' });
  const saida = el('div', { class: 'saida', role: 'status' });
  // Opened after `caixa` and the state variables, which `abrirEditor` reads at once.
  let editor = abrirEditor();

  /** Cada escolha tem um editor seu, para que Ctrl+Z nunca traga o código de outra. */
  function abrirEditor(): Editor {
    // Only a check with `progresso` available has a saved draft. The text then comes from that
    // draft, else from the template, else from the free text.
    const rascunho = atual && progresso && criarRascunho(progresso, atual, 400);
    const aberto = criarEditor(caixa, {
      valor: rascunho?.inicial ?? atual?.template ?? textoLivre,
      aoMudar: (texto) => {
        // Each editor keeps the draft it was opened with, so its changes can't land in that of
        // another choice.
        if (rascunho) rascunho.mudou(texto);
        else if (!atual) textoLivre = texto;
      },
    });
    aberto.aoAtalhoRodar(rodar);
    // Same editor, except that closing it also closes its draft, so callers have a single thing to
    // close.
    return {
      ...aberto,
      fechar() {
        rascunho?.fechar();
        aberto.fechar();
      },
    };
  }

  function escolher(nova: ChecagemLab | null) {
    // Clicking the selected chip again must not rebuild the editor, which would lose the undo
    // history and the results.
    if (nova === atual) return;
    // Must change before `abrirEditor`, which reads `atual` to pick the text and the draft.
    atual = nova;
    editor.fechar();
    editor = abrirEditor();
    enunciado.replaceChildren(...(nova ? descrever(nova) : []));
    resultado.replaceChildren();
    saida.replaceChildren();
    pintarEscolhas();
  }

  function pintarEscolhas() {
    for (const [i, { d, chip }] of escolhas.entries()) {
      if (d) chip.textContent = `${progresso?.resolvido(d.id) ? '✔ ' : ''}${i + 1}. ${d.titulo}`;
      // The free draft has a null `d`, so this also marks its chip when no check is chosen. With
      // two checks and `atual` null, the third chip is pressed and the two check buttons are
      // hidden.
      chip.classList.toggle('primario', d === atual);
      chip.setAttribute('aria-pressed', String(d === atual));
    }
    botaoVerificar.hidden = botaoRecomecar.hidden = !atual;
  }

  async function rodar() {
    // Ctrl+Enter reaches this function even while the button is disabled.
    if (botaoRodar.disabled) return;
    const devolverFoco = desligar(botaoRodar);
    // The student may pick another choice during the wait; this copy tells whether the output
    // still belongs to what is on screen.
    const escolhida = atual;
    mostrarEspera(saida, 'Rodando…');
    const r = await cliente.executar({
      setup: escolhida?.setup ?? SETUP_LIVRE,
      code: editor.valor(),
      // O código de uma etapa repete o de todas as anteriores: precisa do mesmo tempo que a verificação.
      limiteMs: escolhida ? LIMITE_VERIFICACAO_MS : undefined,
    });
    if (escolhida === atual) mostrarSaida(saida, r);
    // Outside the test above: the button must be restored even when the output is dropped.
    pintarRodar(botaoRodar, cliente.estado());
    devolverFoco();
  }

  async function verificar() {
    if (!atual) return;
    const devolverFoco = desligar(botaoVerificar);
    const escolhida = atual;
    mostrarEspera(resultado, 'Verificando…');
    const veredito = await julgar(comoExercicio(escolhida), editor.valor(), cliente.executar);
    // Success counts even if the student has moved on, so it is recorded before the test on the
    // current choice, and the chip gets its tick.
    if (veredito.veredito === 'Accepted') {
      progresso?.marcarResolvido(escolhida.id);
      pintarEscolhas();
    }
    if (escolhida === atual) {
      mostrarVeredito(resultado, veredito);
      // Num erro, `obtido` pode trazer também o começo das checagens; nos outros vereditos, já vem sem elas.
      const impresso = veredito.checagens ? veredito.obtido : antesDasChecagens(veredito.obtido ?? '');
      // Output printed by the code goes to the same area Rodar uses; with none, the area is
      // emptied so that an older run doesn't remain under the new verdict.
      if (impresso) mostrarSaida(saida, { stdout: impresso });
      else saida.replaceChildren();
    }
    // Enabled again only if Python is ready, which may have changed during the wait.
    botaoVerificar.disabled = cliente.estado() !== 'pronto';
    devolverFoco();
  }

  container.append(
    el(
      'section',
      { class: 'cartao playground' },
      checagens.length
        ? [
            el('h3', null, topico?.tituloDesafios ?? 'Desafios em Python'),
            el(
              'p',
              { class: 'texto-sec' },
              'Escolha um desafio, escreva o código e clique em Verificar: as checagens conferem as variáveis que você criou. Ou use o rascunho livre para testar o que quiser.',
            ),
            el(
              'div',
              { class: 'acoes' },
              escolhas.map(({ chip }) => chip),
            ),
          ]
        : [
            el('h3', null, 'Playground Python'),
            el(
              'p',
              { class: 'texto-sec' },
              'Rascunho livre. Quer exercícios para fazer num editor como este? Treine o ',
              el('a', { href: '#/desafios/projeto-zero' }, 'Projeto do zero'),
              ', um projeto de ML completo em 14 etapas.',
            ),
          ],
      enunciado,
      caixa,
      el('div', { class: 'acoes' }, botaoRodar, botaoVerificar, botaoRecomecar),
      resultado,
      saida,
    ),
  );
  // Gives the chips their first labels and hides the buttons that make no sense for the free
  // draft.
  pintarEscolhas();

  const pararDeSeguir = aoEstadoPython(cliente, (estado) => {
    pintarRodar(botaoRodar, estado);
    botaoVerificar.disabled = botaoRodar.disabled;
  });
  // The subscription ends first, then the editor open at that moment closes along with its draft.
  return () => {
    pararDeSeguir();
    editor.fechar();
  };
}

function descrever(d: ChecagemLab): HTMLElement[] {
  // Placed on the page while still blank, so that a screen reader announces the hint when it is
  // filled in.
  const dica = el('div', { role: 'status' });
  return [
    el('div', { class: 'enunciado' }, el('h4', null, d.titulo), el('div', { html: d.enunciado })),
    botao('💡 Dica', () => dica.replaceChildren(el('div', { class: 'dica' }, `💡 ${d.dica}`))),
    dica,
  ];
}
