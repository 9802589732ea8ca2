import { saiuPorQuerer } from '../py/relato';
import type { EstadoPython, ResultadoExecucao, Veredito } from '../tipos';
import { el } from './dom';

/** O que todas as telas de código têm em comum: o botão de rodar, a saída de um programa e o veredito. */

/** O botão de rodar só responde com o interpretador pronto, e diz quando ele ainda carrega. */
export function pintarRodar(botao: HTMLButtonElement, estado: EstadoPython, rotulo = '▶ Rodar'): void {
  botao.disabled = estado !== 'pronto';
  botao.textContent = estado === 'pronto' ? rotulo : 'Carregando Python…';
}

/**
 * Desliga botões enquanto um programa roda. Desligado, um botão perde o foco: a função devolvida, chamada depois de
 * religá-los, o entrega a quem o tinha, se o estudante não o levou a outro lugar.
 */
export function desligar(...botoes: HTMLButtonElement[]): () => void {
  const focado = botoes.find((botao) => botao === document.activeElement);
  for (const botao of botoes) botao.disabled = true;
  const devolver = () => {
    if (document.activeElement === document.body) focado?.focus({ preventScroll: true });
  };
  return () => {
    // Depois de um Time Limit, o botão só volta a responder quando o Python recomeça.
    if (focado?.disabled) document.addEventListener('python-estado', devolver, { once: true });
    else devolver();
  };
}

/** Uma linha discreta no lugar do resultado que ainda não há. */
export function mostrarEspera(area: HTMLElement, texto: string): void {
  area.replaceChildren(el('p', { class: 'saida-vazia' }, texto));
}

export function mostrarSaida(
  saida: HTMLElement,
  r: Partial<ResultadoExecucao> & Pick<ResultadoExecucao, 'stdout'>,
): void {
  if (r.tempoEsgotado) {
    const aviso = 'Time Limit: o código passou do limite de tempo e foi interrompido.';
    saida.replaceChildren(el('div', { class: 'saida-erro' }, aviso));
    return;
  }
  saida.replaceChildren();
  if (r.stdout) saida.append(el('pre', { class: 'saida-texto' }, r.stdout));
  const erro = saiuPorQuerer(r.erro) ? null : r.erro;
  if (erro) saida.append(el('pre', { class: 'saida-erro' }, erro));
  if (r.stderr?.trim()) {
    saida.append(
      el('span', { class: 'rotulo' }, 'Avisos do Python (não contam na correção)'),
      el('pre', { class: 'saida-aviso' }, r.stderr),
    );
  }
  if (!r.stdout && !erro) {
    saida.append(el('p', { class: 'saida-vazia' }, '(nada foi impresso; use print())'));
  }
}

export function mostrarVeredito(area: HTMLElement, r: Veredito): void {
  const aceito = r.veredito === 'Accepted';
  area.replaceChildren(
    el(
      'div',
      { class: `veredito ${aceito ? 'ok' : 'falha'}` },
      el('strong', null, aceito ? '✔ ' : '✖ ', r.veredito),
      !aceito && r.casoIndice !== null && ` no caso de teste ${r.casoIndice + 1}`,
    ),
  );
  const detalhes = explicar(r);
  if (detalhes) area.append(detalhes);
}

function explicar(r: Veredito): HTMLElement | null {
  if (r.checagens) {
    return el(
      'ul',
      { class: 'checagens' },
      r.checagens.map(({ ok, texto }) =>
        el('li', { class: ok ? 'ok-texto' : 'erro-texto' }, ok ? '✔ ' : '✖ ', texto),
      ),
    );
  }
  switch (r.veredito) {
    case 'Wrong Answer':
      return el(
        'div',
        { class: 'comparacao' },
        el('div', null, el('span', { class: 'rotulo' }, 'Esperado'), el('pre', null, r.esperado)),
        el('div', null, el('span', { class: 'rotulo' }, 'Sua saída'), el('pre', null, r.obtido || '(vazio)')),
      );
    case 'Runtime Error':
      return el('pre', { class: 'saida-erro' }, r.erro);
    case 'Time Limit':
      return el(
        'p',
        null,
        'O código passou do limite de tempo e foi interrompido. Procure um loop que nunca termina ou, se é um treino, use menos árvores ou uma grade menor.',
      );
    default:
      return null;
  }
}
