import { areas, desafios, pronto } from '../content';
import { criarProgresso } from './progresso';
import { criarCliente } from './py/cliente';
import { abasDoTopico, montarRota, parseRota } from './rotas';
import type { EstadoPython, Limpeza, Rota } from './tipos';
import { el } from './ui/dom';
import { montarInicio, montarListaDesafios } from './ui/inicio';
import { montarMenu } from './ui/menu';
import { montarMeusEstudos } from './ui/meus-estudos';
import { montarReceita } from './ui/receita';
import { rolarPeloTeclado } from './ui/rolagem';
import { montarSimulado } from './ui/simulado';
import { montarTopico } from './ui/topico';

const cliente = criarCliente({
  criarWorker: () => new Worker(new URL('./py/worker.ts', import.meta.url), { type: 'module' }),
});
const progresso = criarProgresso();

const topo = document.querySelector<HTMLElement>('.topo')!;
const menu = document.getElementById('menu')!;
const principal = document.getElementById('principal')!;
const statusPython = document.getElementById('status-python')!;
const botaoMenu = document.getElementById('abrir-menu')!;

const nada: Limpeza = () => {};
/** Desfaz o que a tela em exibição deixou vivo; roda antes de desenhar a próxima. */
let limpar = nada;

function mostrarEstado(estado: EstadoPython): void {
  const textos = {
    carregando: 'Carregando Python…',
    pronto: 'Python pronto',
    erro: cliente.mensagemErro(),
  };
  statusPython.className = `status-python ${estado}`;
  statusPython.textContent = textos[estado];
}

/** Nas telas estreitas, o menu desliza por cima da página. */
function abrirMenu(aberto: boolean): void {
  document.body.classList.toggle('menu-aberto', aberto);
  botaoMenu.setAttribute('aria-expanded', String(aberto));
}

function desenhar(): void {
  limpar();
  limpar = nada;
  principal.replaceChildren();
  abrirMenu(false);
  const rota = parseRota(location.hash);
  const redesenharMenu = () => montarMenu(menu, { areas, progresso, rota });
  redesenharMenu();
  const tela = montarTela(rota, redesenharMenu);
  if (!tela) return;
  limpar = tela;
  // O menu e as abas nem sempre cabem inteiros: o que está aberto fica à vista.
  for (const aberto of document.querySelectorAll('#menu .atual, .abas .ativa')) {
    aberto.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }
  // E a página volta ao alto. O Tab também: o Chrome o faz partir do último elemento trazido à vista.
  document.body.scrollIntoView();
}

/** Devolve a limpeza da tela, ou nada se o endereço não leva a nenhuma. */
function montarTela(rota: Rota, aoMarcar: () => void): Limpeza | undefined {
  switch (rota.tela) {
    case 'inicio':
      montarInicio(principal, { areas, desafios, progresso });
      return nada;
    case 'simulado':
      return montarSimulado(principal, { areas, progresso });
    case 'receita':
      return montarReceita(principal, { cliente });
    case 'meus-estudos':
      montarMeusEstudos(principal, { areas, desafios, progresso, aoMarcar });
      return nada;
    case 'desafios':
      montarListaDesafios(principal, { desafios, progresso });
      return nada;
    case 'desafio': {
      const desafio = desafios.find((d) => d.id === rota.id);
      if (!desafio) break;
      return montarTopico(principal, {
        topico: desafio,
        aba: 'exercicios',
        abas: ['exercicios'],
        intro: desafio.teoria,
        hrefAba: () => montarRota(rota),
        cliente,
        progresso,
        aoMarcar,
      });
    }
    case 'topico': {
      const topico = areas.find((a) => a.id === rota.area)?.topicos.find((t) => t.id === rota.topico);
      if (!topico || !pronto(topico)) break;
      return montarTopico(principal, {
        topico,
        aba: abasDoTopico(topico).includes(rota.aba) ? rota.aba : 'teoria',
        hrefAba: (aba) => montarRota({ ...rota, aba }),
        cliente,
        progresso,
        aoMarcar,
      });
    }
  }
  principal.append(el('p', {}, 'Página não encontrada. ', el('a', { href: '#/' }, 'Voltar ao início')));
}

/** Troca de tela a pedido do estudante: quem usa o teclado segue do começo da tela nova, não do menu. */
function navegar(): void {
  desenhar();
  principal.focus({ preventScroll: true });
}

cliente.aoMudarEstado((estado) => {
  mostrarEstado(estado);
  document.dispatchEvent(new CustomEvent('python-estado', { detail: estado }));
});
mostrarEstado(cliente.estado());

botaoMenu.addEventListener('click', () => abrirMenu(!document.body.classList.contains('menu-aberto')));

window.addEventListener('hashchange', navegar);

// Um link para a tela em exibição não muda o endereço, mas deve levar ao começo dela: com um exercício
// aberto, "Exercícios" volta à lista.
document.addEventListener('click', (evento) => {
  const emOutraAba = evento.ctrlKey || evento.metaKey || evento.shiftKey;
  const href = (evento.target as Element).closest('a')?.getAttribute('href');
  if (emOutraAba || href !== (location.hash || '#/')) return;
  evento.preventDefault();
  navegar();
});

// Uma mensagem de erro comprida faz a barra crescer, e o estilo precisa saber onde ela acaba.
new ResizeObserver(() => {
  document.documentElement.style.setProperty('--altura-topo', `${topo.offsetHeight}px`);
}).observe(topo);

rolarPeloTeclado(document.body);
desenhar();
