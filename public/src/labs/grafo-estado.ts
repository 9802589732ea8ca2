/*
 * Walks through a refund conversation modelled as a state graph, one node per click. Each redraw
 * runs the whole graph again from the initial state with the current amount, pause option and
 * decision; vistos then says how many of the resulting steps to show. This replay works because
 * the nodes depend on nothing but the state and those inputs. When the run stops before the
 * approval node, the person's decision is stored, and the next replay carries on past the pause.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { executarGrafo, type Grafo } from './math/agentes';
import {
  aviso,
  blocoJson,
  botao,
  caixaDeMarcar,
  controles,
  corDeLetra,
  explicacao,
  grafico,
  mensagem,
  paragrafo,
  type Quem,
  selecao,
  texto,
} from './pecas';
import { s } from './svg';

/** Reembolsos acima deste valor, em reais, passam pela aprovação de uma pessoa. */
const LIMITE = 500;

interface Mensagem {
  tipo: 'humano' | 'ia' | 'ferramenta';
  texto: string;
  /**
   * Present when the agent asks for a tool; its absence from the latest "ia" message is what ends
   * the graph. valor is missing from the order lookup, which involves no money.
   */
  chamada?: { nome: string; args: { numero: number; valor?: number } };
}

type Decisao = 'aprovar' | 'negar';

/**
 * decisao is what the person chose and enters the state on resuming; aprovado is what the approval
 * node made of it. An undefined aprovado means that the node hasn't run, which is not the same as
 * false.
 */
interface Estado {
  mensagens: Mensagem[];
  decisao?: Decisao;
  aprovado?: boolean;
}

type No = 'agente' | 'ferramentas' | 'aprovacao';

/**
 * Looks at the latest "ia" message even if a tool has replied since, and gives undefined when that
 * message carries no call. It doesn't fall back to an older call, or the graph would not end.
 */
const ultimaChamada = ({ mensagens }: Estado) => mensagens.findLast(({ tipo }) => tipo === 'ia')?.chamada;

/**
 * Nodes return partial updates, and the "adicionar" reducer appends their messages. Without
 * approval the path is agente, ferramentas, agente, ferramentas, agente: five steps. Approval adds
 * one step before the second ferramentas, which makes six.
 */
function grafoReembolso(valor: number, pausar: boolean): Grafo<Estado, No> {
  // The message goes inside an array because the reducer joins lists. When chamada is undefined
  // the spread adds no key at all.
  const dizer = (tipo: Mensagem['tipo'], texto: string, chamada?: Mensagem['chamada']) => ({
    mensagens: [{ tipo, texto, ...(chamada && { chamada }) }],
  });
  const numero = 4521;

  return {
    inicio: 'agente',
    nos: {
      agente({ mensagens, aprovado }) {
        // The agent finds its turn by counting its own earlier messages: 0 looks up the order, 1
        // asks for the refund, 2 closes. As the state is its sole memory, a resumed run picks up
        // at the right turn.
        const falas = mensagens.filter(({ tipo }) => tipo === 'ia').length;
        if (falas === 0) {
          return dizer('ia', 'Vou consultar o pedido.', { nome: 'consultar_pedido', args: { numero } });
        }
        if (falas === 1) {
          return dizer('ia', `Entregue com defeito. Vou pedir o reembolso de R$ ${valor}.`, {
            nome: 'reembolsar',
            args: { numero, valor },
          });
        }
        // The refusal is recognised by the words "não aprovado" in the last message, which the
        // ferramentas node writes. The two texts must change together, or a refused refund would
        // be announced as registered.
        return dizer(
          'ia',
          mensagens.at(-1)?.texto.includes('não aprovado')
            ? `O reembolso de R$ ${valor} não foi aprovado pelo supervisor. Abri um chamado para revisão.`
            : `Pronto: o reembolso de R$ ${valor} foi ${aprovado ? 'aprovado' : 'registrado'} e cai em até 5 dias úteis.`,
        );
      },
      ferramentas(estado) {
        if (ultimaChamada(estado)?.nome === 'consultar_pedido') {
          return dizer('ferramenta', `Pedido ${numero}: entregue em 02/10; cliente relata defeito.`);
        }
        // Sem a pausa ninguém decide nada, e o reembolso sai.
        return dizer(
          'ferramenta',
          estado.aprovado === false
            ? 'Reembolso não aprovado pelo supervisor.'
            : `Reembolso de R$ ${valor} registrado.`,
        );
      },
      // Anything other than "aprovar" counts as a refusal, a missing decision included.
      aprovacao: ({ decisao }) => ({ aprovado: decisao === 'aprovar' }),
    },
    arestas: { ferramentas: 'agente', aprovacao: 'ferramentas' },
    condicionais: {
      agente(estado) {
        const chamada = ultimaChamada(estado);
        if (!chamada) return 'END';
        // A call without valor counts as 0, so the lookup goes straight to the tools. The limit is
        // strict: 800 needs approval, exactly 500 would not.
        return pausar && (chamada.args.valor ?? 0) > LIMITE ? 'aprovacao' : 'ferramentas';
      },
    },
    reducers: { mensagens: 'adicionar' },
  };
}

const estadoInicial = (valor: number): Estado => ({
  mensagens: [
    { tipo: 'humano', texto: `Quero o reembolso de R$ ${valor} do pedido 4521; veio com defeito.` },
  ],
});

/** O atendimento até o fim ou até a pausa; com uma decisão, também o que vem depois da pausa. */
export function rodarReembolso(opcoes: { valor: number; pausar: boolean; decisao: Decisao | null }) {
  const { valor, pausar, decisao } = opcoes;
  const grafo = grafoReembolso(valor, pausar);
  const interromperAntes: No[] = pausar ? ['aprovacao'] : [];
  const ida = executarGrafo(grafo, estadoInicial(valor), { interromperAntes });
  // Without an interruption a decision has no use, and without a decision the run stays paused;
  // both cases return the first leg as it is.
  if (ida.fim !== 'interrompido' || !decisao) return { passos: ida.estados, fim: ida.fim };

  // Starts at the node the first leg stopped before, with the decision merged into the saved
  // state. The pause list still names that node, hence retomar.
  const volta = executarGrafo(
    { ...grafo, inicio: ida.proximo },
    { ...ida.estado, decisao },
    { interromperAntes, retomar: true },
  );
  // The first leg's steps keep their positions: with R$ 800 there are 3 before the decision and 6
  // after it. vistos = 3 thus still points at the same step, but is no longer the end.
  return { passos: [...ida.estados, ...volta.estados], fim: volta.fim };
}

const QUEM: Record<Mensagem['tipo'], readonly [quem: Quem, icone: string]> = {
  humano: ['usuario', '👤'],
  ia: ['modelo', '🤖'],
  ferramenta: ['codigo', '⚙️'],
};

export function montar(container: HTMLElement): Limpeza {
  // Number of steps already shown; 0 is the initial state, before any node runs.
  let vistos = 0;
  let decisao: Decisao | null = null;

  const valor = selecao({
    rotulo: 'Valor do reembolso',
    opcoes: [
      ['800', 'R$ 800 (acima do limite)'],
      ['300', 'R$ 300'],
    ],
    aoMudar: reiniciar,
  });
  const pausar = caixaDeMarcar({
    rotulo: 'Pausar para aprovação humana (interrupt)',
    marcada: true,
    classe: 'opcao-assunto',
    aoMudar: reiniciar,
  });
  const proximo = botao(
    'Próximo passo ▶',
    () => {
      // Needs no upper bound because desenhar disables the button once the last available step is
      // on screen.
      vistos += 1;
      desenhar();
      // Numa pausa, o que há a fazer está no fim do painel.
      painel.querySelector('.acoes')?.scrollIntoView({ block: 'nearest' });
    },
    'botao primario',
  );
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🕸️ Laboratório: um grafo de estado, passo a passo'),
    paragrafo(
      `O agente cuida de um pedido de reembolso. Acima de R$ ${LIMITE}, o pedido passa por um nó de aprovação humana, e o grafo pausa nele. A cada passo, um nó roda, o reducer junta a atualização ao estado e um checkpoint é salvo.`,
    ),
    controles(valor.elemento, pausar.elemento),
    el('div', { class: 'acoes passo-a-passo' }, proximo, botao('Reiniciar', reiniciar)),
    desenho,
    painel,
  );
  desenhar();
  return () => {};

  // Also runs when the amount or the pause option changes, since the step count and the decision
  // belong to the previous run.
  function reiniciar() {
    vistos = 0;
    decisao = null;
    desenhar();
  }

  /** Decidir não avança: o próximo passo fica liberado, e o estudante o dá. */
  function decidir(nova: Decisao) {
    decisao = nova;
    // Must come before the focus call: this redraw enables the button again, and a disabled button
    // can't take focus. It also removes the clicked approval button from the panel.
    desenhar();
    proximo.focus({ preventScroll: true });
  }

  function desenhar() {
    const reais = Number(valor.valor);
    const { passos, fim } = rodarReembolso({ valor: reais, pausar: pausar.valor, decisao });
    // True at the end of the available steps, which may be the real end or just the pause; the
    // next line tells them apart.
    const acabou = vistos === passos.length;
    const esperando = acabou && fim === 'interrompido';
    const passo = passos[vistos - 1];
    proximo.disabled = acabou;

    // At the pause the last step run was agente, yet the highlight belongs to the node that waits.
    // Likewise the final step lights END instead of agente. Once a decision is made the highlight
    // returns to agente until the next click.
    const ativo = !passo ? 'START' : esperando ? 'aprovacao' : acabou ? 'END' : passo.no;
    desenho.replaceChildren(desenharGrafo(ativo, pausar.valor && reais > LIMITE));

    // The state before the current step, used to tell which messages are new: they are appended,
    // so those at or beyond the old length came from this step. At step 1 the index is -1 and the
    // initial state takes over. With no step shown both states are the same and nothing is marked,
    // as also happens after the approval node, which adds no message.
    const antes = passos[vistos - 2]?.estado ?? estadoInicial(reais);
    const { mensagens, aprovado } = passo?.estado ?? antes;
    painel.replaceChildren(
      el(
        'div',
        { class: 'rotulo-trecho' },
        passo
          ? `passo ${vistos}: rodou o nó "${ROTULO[passo.no]}" · checkpoint ${vistos} salvo (thread_id = "pedido-4521")`
          : 'estado inicial (antes do 1º passo)',
      ),
      el(
        'h4',
        null,
        `Estado: mensagens (${mensagens.length})`,
        aprovado !== undefined && ` · aprovado = ${aprovado}`,
      ),
      ...mensagens.map((m, i) => mostrarMensagem(m, i >= antes.mensagens.length)),
    );
    // A pause also satisfies acabou, so it has to be tested first.
    if (esperando) {
      painel.append(
        aviso(
          `⏸️ interrupt: o grafo pausou no nó de aprovação e salvou o estado. Ele pode esperar horas; ao retomar com Command(resume=...), segue do checkpoint ${vistos}, sem refazer as chamadas anteriores.`,
        ),
        el(
          'div',
          { class: 'acoes' },
          botao('Aprovar', () => decidir('aprovar'), 'botao primario'),
          botao('Negar', () => decidir('negar')),
        ),
      );
    } else if (acabou) {
      painel.append(
        explicacao(
          !pausar.valor && reais > LIMITE
            ? `Sem a pausa, o reembolso de R$ ${reais} saiu sem ninguém olhar. É para isso que serve o interrupt.`
            : `Fim: ${vistos} passos, ${vistos} checkpoints. Rode de novo com outro valor ou sem a pausa.`,
        ),
      );
    }
  }
}

function mostrarMensagem({ tipo, texto, chamada }: Mensagem, nova: boolean): HTMLElement {
  const [quem, icone] = QUEM[tipo];
  const cartao = mensagem(
    quem,
    `${icone} ${tipo}${nova ? ' · acrescentada pelo reducer neste passo' : ''}`,
    texto,
    chamada && blocoJson(`${chamada.nome}(${JSON.stringify(chamada.args)})`),
  );
  cartao.classList.toggle('novo-estado', nova);
  return cartao;
}

// ---------------------------------------------------------------- o desenho

const POS = {
  START: [40, 40],
  agente: [170, 40],
  ferramentas: [330, 40],
  aprovacao: [330, 130],
  END: [170, 130],
} as const;

type Lugar = keyof typeof POS;

const ROTULO: Record<Lugar, string> = {
  START: 'START',
  agente: 'agente',
  ferramentas: 'ferramentas',
  aprovacao: 'aprovação',
  END: 'END',
};

/**
 * The edges are placed by hand to meet the shapes drawn by desenharNo. START is centred at x = 40
 * with radius 22, so its edge leaves at 62; the agente box begins at 170 − 52 = 118, so that edge
 * stops at 114. Changing POS or a shape's size means changing these coordinates too. The nodes are
 * added last and cover any line that touches them.
 */
function desenharGrafo(ativo: Lugar, comAprovacao: boolean): SVGSVGElement {
  const lugares = (Object.keys(POS) as Lugar[]).filter((lugar) => comAprovacao || lugar !== 'aprovacao');
  const miuda = { style: '--letra: 10px' };
  return grafico(
    400,
    170,
    'Grafo com START, agente, ferramentas, aprovação e END; o nó ativo fica destacado',
    s(
      'marker',
      {
        id: 'seta-ge',
        viewBox: '0 0 7 7',
        markerWidth: 7,
        markerHeight: 7,
        refX: 6,
        refY: 3.5,
        orient: 'auto',
        markerUnits: 'userSpaceOnUse',
      },
      s('path', { d: 'M0,0L7,3.5L0,7Z', fill: 'var(--texto-sec)' }),
    ),
    aresta([62, 40], [114, 40]),
    aresta([222, 33], [274, 33], true),
    aresta([278, 48], [226, 48]),
    aresta([170, 60], [170, 104], true),
    texto(250, 14, 'pediu ferramenta', 'middle', miuda),
    texto(176, 88, 'respondeu', 'start', miuda),
    comAprovacao
      ? [
          aresta([222, 58], [275, 113], true),
          aresta([330, 110], [330, 64]),
          texto(228, 106, `> R$ ${LIMITE}`, 'middle', {
            style: `--letra: 10px; fill: ${corDeLetra('var(--serie-2)')}`,
          }),
        ]
      : null,
    lugares.map((lugar) => desenharNo(lugar, lugar === ativo)),
  );
}

type Ponto = readonly [x: number, y: number];

/** Uma ligação do grafo; tracejada quando depende do estado. */
const aresta = ([x1, y1]: Ponto, [x2, y2]: Ponto, condicional = false) =>
  s('line', {
    x1,
    y1,
    x2,
    y2,
    stroke: 'var(--texto-sec)',
    'stroke-width': 1.5,
    'stroke-dasharray': condicional ? '5 4' : null,
    'marker-end': 'url(#seta-ge)',
  });

/**
 * POS holds centres, while an SVG rect is placed by its corner, hence x − 52 and y − 20, half of
 * 104 and of 40. In the active box the fill comes after contorno so that it replaces the default
 * one; an active circle changes just its outline.
 */
function desenharNo(lugar: Lugar, ativo: boolean) {
  const [x, y] = POS[lugar];
  const contorno = {
    fill: 'var(--superficie-2)',
    stroke: ativo ? 'var(--serie-2)' : 'var(--borda)',
    'stroke-width': ativo ? 3 : 1.5,
  };
  const redondo = lugar === 'START' || lugar === 'END';
  const forma = redondo
    ? s('circle', { cx: x, cy: y, r: 22, ...contorno })
    : s('rect', {
        x: x - 52,
        y: y - 20,
        width: 104,
        height: 40,
        rx: 8,
        ...contorno,
        ...(ativo && { fill: 'var(--serie-2)', 'fill-opacity': 0.25 }),
      });
  const letra = `--letra: ${redondo ? 11 : 12}px; font-weight: 700; fill: var(--texto)`;
  return [forma, texto(x, y + 4, ROTULO[lugar], 'middle', { style: letra })];
}
