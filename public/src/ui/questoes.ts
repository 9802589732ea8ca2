import { ordemDoTopico } from '../quiz/quiz';
import type { Limpeza, Progresso, Questao, Topico } from '../tipos';
import { el } from './dom';
import { botao } from './pecas';

export const LETRAS = 'ABCDE';

let proximoCartao = 0;

interface OpcoesCartao {
  numero: number;
  /** `imediato` corrige ao responder; `prova` só anota a escolha e espera quem a criou chamar `revelar`. */
  modo?: 'imediato' | 'prova';
  aoResponder?: (acertou: boolean) => void;
  aoEscolher?: (i: number) => void;
  /** Fica ao lado do número da questão. */
  extra?: HTMLElement | null;
}

export interface CartaoQuestao {
  elemento: HTMLElement;
  /** Mostra a correção e diz se a escolha está certa; sem `escolha`, vale a que está marcada no cartão. */
  revelar(escolha?: number): boolean;
}

/** O cartão de uma questão, com as alternativas na ordem em que ela as traz. */
export function montarCartaoQuestao(
  q: Questao,
  { numero, modo = 'imediato', aoResponder = () => {}, aoEscolher = () => {}, extra = null }: OpcoesCartao,
): CartaoQuestao {
  // Cada cartão tem o seu grupo de opções: a mesma questão pode aparecer duas vezes na página.
  const nome = `questao-${proximoCartao++}`;
  let marcada: number | undefined;

  const responder = el(
    'button',
    {
      type: 'button',
      class: 'botao primario',
      disabled: true,
      onclick() {
        const acertou = revelar();
        responder.remove();
        // O botão que tinha o foco sumiu; daqui o leitor de tela lê o resultado.
        feedback.focus({ preventScroll: true });
        aoResponder(acertou);
      },
    },
    'Responder',
  );

  const alternativas = q.alternativas.map((alternativa, i) => {
    const opcao = el('input', {
      type: 'radio',
      name: nome,
      value: i,
      onchange() {
        marcada = i;
        responder.disabled = false;
        aoEscolher(i);
      },
    });
    const explicacao = el('div', { class: 'explicacao-alt', hidden: true, html: alternativa.explicacao });
    const item = el(
      'li',
      { role: 'none' },
      el(
        'label',
        null,
        opcao,
        el('span', { class: 'letra' }, letra(i)),
        el('span', { html: alternativa.texto }),
      ),
      explicacao,
    );
    return { opcao, explicacao, item };
  });

  const feedback = el('div', { class: 'feedback-questao', tabindex: -1 });

  function revelar(escolha = marcada): boolean {
    const acertou = escolha === q.correta;
    alternativas.forEach(({ opcao, explicacao, item }, i) => {
      opcao.disabled = true;
      opcao.checked = i === escolha;
      item.classList.toggle('correta', i === q.correta);
      item.classList.toggle('errada', i === escolha && !acertou);
      explicacao.hidden = false;
    });
    feedback.className = `feedback-questao ${acertou ? 'certo' : 'errado'}`;
    feedback.textContent = textoDoFeedback(escolha, q.correta);
    return acertou;
  }

  const elemento = el(
    'section',
    { class: 'cartao questao' },
    el('div', { class: 'cabecalho-questao' }, el('h2', { class: 'rotulo' }, `Questão ${numero}`), extra),
    el('div', { class: 'enunciado', id: `${nome}-enunciado`, html: q.enunciado }),
    el(
      'ol',
      { class: 'alternativas', role: 'radiogroup', 'aria-labelledby': `${nome}-enunciado` },
      alternativas.map(({ item }) => item),
    ),
    modo === 'imediato' && el('div', { class: 'acoes' }, responder),
    feedback,
  );
  return { elemento, revelar };
}

const letra = (i: number) => `${LETRAS[i]})`;

function textoDoFeedback(escolha: number | undefined, correta: number): string {
  if (escolha === correta) return '✔ Você acertou!';
  if (escolha === undefined) return `Em branco. A correta é a ${letra(correta)}`;
  return `✖ Você marcou a ${letra(escolha)}, mas a correta é a ${letra(correta)}`;
}

interface Opcoes {
  topico: Topico;
  progresso: Pick<Progresso, 'questao' | 'responderQuestao'>;
  aoResponder?: () => void;
}

/** A aba "Questões" de um tópico: todas as questões dele, corrigidas uma a uma. */
export function montarQuestoes(
  container: HTMLElement,
  { topico, progresso, aoResponder = () => {} }: Opcoes,
): Limpeza {
  function criarCartao(q: Questao, numero: number): HTMLElement {
    const anterior = progresso.questao(q.id);
    const { elemento } = montarCartaoQuestao(q, {
      numero,
      extra: anterior && selo(anterior.acertou),
      aoResponder(acertou) {
        progresso.responderQuestao(q.id, acertou);
        aoResponder();
        const deNovo = botao('↻ Tentar de novo', tentarDeNovo, 'botao discreto');
        elemento.append(el('div', { class: 'acoes acoes-revisao' }, deNovo));
      },
    });
    function tentarDeNovo() {
      const novo = criarCartao(q, numero);
      elemento.replaceWith(novo);
      novo.querySelector('input')?.focus();
    }
    return elemento;
  }

  const questoes = ordemDoTopico(topico.questoes ?? [], topico.id);
  container.append(
    el(
      'p',
      { class: 'texto-sec' },
      'Questões objetivas. Marque uma alternativa e clique em Responder para ver a explicação de cada uma.',
    ),
    el(
      'div',
      { class: 'lista-questoes' },
      questoes.map((q, i) => criarCartao(q, i + 1)),
    ),
    el('p', null, el('a', { class: 'botao', href: '#/simulado' }, '📝 Fazer um simulado (10 questões) →')),
  );
  return () => {};
}

function selo(acertou: boolean): HTMLElement {
  return acertou
    ? el('span', { class: 'selo certo' }, '✔ acertou da última vez')
    : el('span', { class: 'selo errado' }, '✖ errou da última vez');
}
