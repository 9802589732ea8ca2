import { HOST_DA_HOSPEDAGEM, SITE } from '../../configuracao';
import type { Limpeza, Topico } from '../../tipos';
import { el } from '../dom';
import { escolherContexto, secoesDoArtigo } from './contexto';
import { markdownSimples } from './markdown';

export { escolherContexto, LIMITE_CONTEXTO, secoesDoArtigo } from './contexto';
export { markdownSimples } from './markdown';

/** Onde o site publicado atende às perguntas. */
export const CAMINHO = '/.netlify/functions/perguntar';

const SEM_INTERNET =
  'Você está sem internet. Para perguntar, conecte-se; o resto do app continua funcionando offline.';
const SEM_RESPOSTA = 'Não consegui falar com o servidor. Confira sua internet e tente de novo.';

interface Fala {
  papel: 'aluno' | 'tutor';
  texto: string;
}

interface Pergunta {
  titulo: string;
  contexto: string;
  pergunta: string;
  /** As perguntas já respondidas, cada uma seguida da resposta. */
  historico: Fala[];
}

interface Opcoes {
  topico: Pick<Topico, 'titulo'>;
  /** O artigo da aba de teoria, de onde sai o texto que acompanha as perguntas. */
  artigo: Element;
}

/** O botão flutuante e o painel em que o estudante pergunta sobre a lição. */
export function montarTutor(container: HTMLElement, { topico, artigo }: Opcoes): Limpeza {
  const historico: Fala[] = [];
  let ocupado = false;
  /** Termina com o painel, e com ele a pergunta que estiver no ar. */
  const vida = new AbortController();

  const abrir = el(
    'button',
    {
      type: 'button',
      class: 'botao primario tutor-botao',
      'aria-haspopup': 'dialog',
      'aria-expanded': 'false',
      onclick: () => mostrar(true),
    },
    '💬 Perguntar',
  );
  const fechar = el(
    'button',
    {
      type: 'button',
      class: 'botao discreto',
      'aria-label': 'Fechar o painel de perguntas',
      onclick: () => mostrar(false),
    },
    '✕',
  );
  const mensagens = el(
    'div',
    { class: 'tutor-mensagens', role: 'log', 'aria-live': 'polite', 'aria-label': 'Conversa', tabindex: 0 },
    el(
      'p',
      { class: 'texto-sec' },
      `Pergunte qualquer dúvida sobre ${topico.titulo}. A resposta usa o texto desta lição como base.`,
    ),
  );
  const aviso = el('p', { class: 'tutor-aviso', role: 'status', hidden: true });
  const campo = el('textarea', {
    class: 'tutor-campo',
    rows: 3,
    maxlength: 1200,
    placeholder: 'Ex.: quando devo usar isto e quando não? (Ctrl+Enter envia)',
    'aria-label': 'Sua pergunta',
    onkeydown(evento: KeyboardEvent) {
      if (evento.key === 'Enter' && (evento.ctrlKey || evento.metaKey)) formulario.requestSubmit();
    },
  });
  const botaoEnviar = el('button', { type: 'submit', class: 'botao primario' }, 'Perguntar');
  const formulario = el(
    'form',
    { class: 'tutor-form', onsubmit: enviar },
    campo,
    el(
      'div',
      { class: 'acoes' },
      botaoEnviar,
      el('span', { class: 'texto-sec tutor-nota' }, 'Precisa de internet. Respostas de IA podem errar.'),
    ),
  );
  const painel = el(
    'div',
    {
      class: 'tutor-painel',
      role: 'dialog',
      'aria-label': `Perguntas sobre ${topico.titulo}`,
      hidden: true,
      onkeydown(evento: KeyboardEvent) {
        if (evento.key === 'Escape') mostrar(false);
      },
    },
    el('div', { class: 'tutor-topo' }, el('strong', null, '💬 Me pergunte sobre este tópico'), fechar),
    mensagens,
    aviso,
    formulario,
  );

  function mostrar(aberto: boolean): void {
    painel.hidden = !aberto;
    abrir.hidden = aberto;
    abrir.setAttribute('aria-expanded', String(aberto));
    atualizarRede();
    (aberto ? campo : abrir).focus();
  }

  function atualizarRede(): void {
    aviso.hidden = !semInternet();
    aviso.textContent = semInternet() ? SEM_INTERNET : '';
    botaoEnviar.disabled = semInternet() || ocupado;
  }

  function dizer(classe: string, texto: string): HTMLElement {
    const html = classe === 'tutor' ? markdownSimples(texto) : null;
    const mensagem = el('div', { class: `tutor-msg ${classe}`, html }, html === null && texto);
    mensagens.append(mensagem);
    mensagem.scrollIntoView({ block: 'nearest' });
    return mensagem;
  }

  async function enviar(evento: SubmitEvent): Promise<void> {
    evento.preventDefault();
    const pergunta = campo.value.trim();
    atualizarRede();
    if (!pergunta || ocupado || semInternet()) return;

    // O botão vai ficar desligado, e com o foco nele o painel não ouviria mais o teclado.
    if (evento.submitter) mensagens.focus();
    ocupado = true;
    atualizarRede();
    dizer('aluno', pergunta);
    campo.value = '';
    const pensando = dizer('tutor pensando', 'Pensando…');

    const contexto = escolherContexto(secoesDoArtigo(artigo), pergunta);
    const resultado = await perguntar({ titulo: topico.titulo, contexto, pergunta, historico }, vida.signal);
    if (vida.signal.aborted) return;

    pensando.remove();
    if ('resposta' in resultado) {
      dizer('tutor', resultado.resposta);
      historico.push({ papel: 'aluno', texto: pergunta }, { papel: 'tutor', texto: resultado.resposta });
    } else {
      dizer('erro', semInternet() ? SEM_RESPOSTA : resultado.erro);
    }
    ocupado = false;
    atualizarRede();
  }

  container.append(abrir, painel);
  window.addEventListener('online', atualizarRede, { signal: vida.signal });
  window.addEventListener('offline', atualizarRede, { signal: vida.signal });
  return () => {
    vida.abort();
    abrir.remove();
    painel.remove();
  };
}

const semInternet = () => navigator.onLine === false;

async function perguntar(
  pergunta: Pergunta,
  signal: AbortSignal,
): Promise<{ resposta: string } | { erro: string }> {
  try {
    const resposta = await fetch(enderecoTutor(), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(pergunta),
      signal,
    });
    const corpo = lerCorpo(await resposta.text());
    if (resposta.ok && corpo.resposta) return { resposta: corpo.resposta };
    return { erro: corpo.erro || `Erro ${resposta.status} ao falar com a IA.` };
  } catch {
    return { erro: SEM_RESPOSTA };
  }
}

/** Os dois textos que o serviço pode mandar; o que não vier, ou não for texto, fica vazio. */
function lerCorpo(texto: string): { resposta: string; erro: string } {
  let corpo: Record<string, unknown> | null = null;
  try {
    corpo = JSON.parse(texto);
  } catch {
    // Uma página de erro no lugar do JSON: quem chamou mostra o número do erro.
  }
  const campo = (nome: string) => (typeof corpo?.[nome] === 'string' ? corpo[nome].trim() : '');
  return { resposta: campo('resposta'), erro: campo('erro') };
}

type Endereco = Pick<Location, 'origin' | 'hostname'>;

/**
 * Para onde vão as perguntas. O site publicado e as prévias dele falam com o próprio endereço; qualquer outra
 * cópia do curso (no computador, no aplicativo do celular) fala com o site.
 */
export function enderecoTutor(local: Endereco | undefined = globalThis.location): string {
  const doSite =
    local?.origin === SITE ||
    local?.hostname === HOST_DA_HOSPEDAGEM ||
    local?.hostname.endsWith(`--${HOST_DA_HOSPEDAGEM}`);
  return doSite ? CAMINHO : SITE + CAMINHO;
}
