/*
 * Simulates a tool-using agent on a fixed five-step plan and draws its run as cards, cost bars and
 * totals. PLANO feeds both sides of the simulation: the requests the scripted model makes and the
 * results the fake tools return. roteiroAgente runs the loop and prices the model calls, and
 * montar redraws the whole run from scratch whenever a control changes or a button is pressed. The
 * approval pause is not a suspended run: the complete run is computed first, and the screen shows
 * it cut at the e-mail request until the user decides.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { type Evento, type Ferramentas, modeloDeRoteiro, rodarAgente } from './math/agentes';
import { custoRequisicao } from './math/avaliacao';
import { soma } from './math/comum';
import {
  aviso,
  blocoJson,
  botao,
  caixaDeMarcar,
  controles,
  deslizante,
  linhaComBarra,
  mensagem,
  metricas,
  paragrafo,
} from './pecas';

const ENTRADA_INICIAL = 1200;
/** O pedido do modelo (150 tokens) e o resultado da ferramenta (400) ficam no histórico. */
const CRESCE_POR_PASSO = 550;
/**
 * These 150 tokens are charged as output here and again as input in the next call, inside the 550
 * above, so the two constants have to change together.
 */
const SAIDA_POR_PASSO = 150;
/** Em dólares por milhão de tokens, para ilustrar. */
const PRECO_ENTRADA = 3;
const PRECO_SAIDA = 15;

const CLIENTE = 'cliente@example.com';

/** O que o agente pensa, a ferramenta que pede e o que ela devolve, na ordem. */
const PLANO = [
  {
    id: 'busca',
    nome: 'buscar_planos',
    args: { franquia_gb: 20 },
    pensa: 'Preciso dos planos com pelo menos 20 GB.',
    resultado: 'Leve 20 (R$ 49,90/mês) e Max 25 (R$ 39,90/mês + adesão de R$ 60)',
  },
  {
    id: 'leve',
    nome: 'ler_detalhes',
    args: { plano: 'Leve 20' },
    pensa: 'Achei 2 candidatos. Vou ler os detalhes do primeiro.',
    resultado: 'Leve 20: 20 GB, sem fidelidade, R$ 49,90/mês',
  },
  {
    id: 'max',
    nome: 'ler_detalhes',
    args: { plano: 'Max 25' },
    pensa: 'Agora o segundo, que tem taxa de adesão.',
    resultado: 'Max 25: 25 GB, adesão R$ 60, R$ 39,90/mês',
  },
  {
    id: 'conta',
    nome: 'calcular',
    args: { expressao: '49.90*12 vs 39.90*12 + 60' },
    pensa: 'Comparo o custo de 12 meses, com a taxa.',
    resultado: 'Leve 20: R$ 598,80/ano · Max 25: R$ 538,80/ano',
  },
  {
    id: 'email',
    nome: 'enviar_email',
    args: { para: CLIENTE, assunto: 'Plano mais barato' },
    pensa: 'O Max 25 sai mais barato no ano. Envio o resumo para o cliente.',
    resultado: `e-mail enviado para ${CLIENTE}`,
  },
];

/**
 * Writes the key of RESULTADOS, the key used to look it up and the text on the card. The first two
 * must match character for character, or the lookup finds nothing.
 */
const escreverChamada = (nome: string, argumentos: string) => `${nome}(${argumentos})`;

/**
 * One inner list per model turn, each with a single call. The arguments travel as JSON text, which
 * is also how mostrarEvento prints them.
 */
const PEDIDOS = PLANO.map(({ id, nome, args }) => [{ id, nome, argumentos: JSON.stringify(args) }]);

/**
 * Keyed by name plus arguments because ler_detalhes occurs twice in the plan:
 * ler_detalhes({"plano":"Leve 20"}) and ler_detalhes({"plano":"Max 25"}) need different results.
 * JSON.stringify follows property order, so arguments with the same values in another order would
 * miss.
 */
const RESULTADOS = new Map(
  PLANO.map(({ nome, args, resultado }) => [escreverChamada(nome, JSON.stringify(args)), resultado]),
);

type Decisao = 'aprovado' | 'negado';
/**
 * 'nao-pede' means the approval box is unticked; it lets the e-mail go just as 'aprovado' does,
 * since executar refuses on 'negado' alone.
 */
type Aprovacao = Decisao | 'nao-pede';

/** Ferramentas de mentira: o agente só lhes pede o que está no plano. */
function ferramentas(aprovacao: Aprovacao): Ferramentas {
  // Throws for a refused e-mail before looking anything up, so the success text in the plan can't
  // be returned for it.
  const executar = (nome: string, args: object) => {
    if (nome === 'enviar_email' && aprovacao === 'negado') throw new Error('o usuário não aprovou o envio');
    return RESULTADOS.get(escreverChamada(nome, JSON.stringify(args)))!;
  };
  // The five plan entries give four tools: the second ler_detalhes overwrites the first under the
  // same name. That loses nothing, because both entries forward to the same executar, which tells
  // them apart by their arguments.
  return Object.fromEntries(
    PLANO.map(({ nome }) => [
      nome,
      { esquema: { type: 'object' }, executar: (args) => executar(nome, args) },
    ]),
  );
}

const responder = (houveErro: boolean) =>
  houveErro
    ? 'O Max 25 sai R$ 60,00 mais barato em 12 meses. Não enviei o e-mail, porque o envio não foi aprovado.'
    : 'O Max 25 sai R$ 60,00 mais barato em 12 meses (R$ 538,80 contra R$ 598,80). Enviei o resumo por e-mail.';

/** O agente até responder ou até o limite, com o custo de cada chamada ao modelo. */
export function roteiroAgente({ maxPassos, aprovacao }: { maxPassos: number; aprovacao: Aprovacao }) {
  const { trace, motivo } = rodarAgente(
    modeloDeRoteiro(PEDIDOS, responder),
    ferramentas(aprovacao),
    maxPassos,
  );
  // Call i, counted from 0, sends 1200 + 550 × i tokens. A full run of six calls sends 1200, 1750,
  // 2300, 2850, 3400 and 3950, or 15450 in total, while the output stays at 150 per call.
  const custos = Array.from({ length: contarChamadas(trace) }, (_, i) => {
    const entrada = ENTRADA_INICIAL + CRESCE_POR_PASSO * i;
    const saida = SAIDA_POR_PASSO;
    return {
      entrada,
      saida,
      dolares: custoRequisicao({
        tokensEntrada: entrada,
        tokensSaida: saida,
        precoEntrada: PRECO_ENTRADA,
        precoSaida: PRECO_SAIDA,
      }),
    };
  });
  return { trace, motivo, custos };
}

/** Cada pedido e cada resposta são uma chamada ao modelo; os resultados vêm do código. */
const contarChamadas = (trace: readonly Evento[]) => trace.filter(({ tipo }) => tipo !== 'resultados').length;

export function montar(container: HTMLElement): Limpeza {
  // null means the user has not decided yet. Moving the limit keeps a decision already taken.
  let decisao: Decisao | null = null;

  const limite = deslizante({ rotulo: 'Limite de passos = ', min: 1, max: 8, valor: 8, aoMudar: desenhar });
  const pedirAprovacao = caixaDeMarcar({
    rotulo: 'Pedir aprovação humana antes de enviar e-mail',
    classe: 'opcao-assunto',
    // Ticking or unticking forgets the earlier decision, so switching approval on again asks
    // again.
    aoMudar: () => decidir(null),
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧭 Laboratório: um agente, passo a passo'),
    paragrafo(
      'Pedido do cliente: "Qual plano de celular com pelo menos 20 GB sai mais barato em um ano? Mande o resumo por e-mail para o cliente." O agente decide sozinho cada passo. Diminua o limite de passos, ou exija a sua aprovação antes do e-mail, e veja o que muda.',
    ),
    controles(limite.elemento, pedirAprovacao.elemento),
    resultado,
  );
  // The first drawing comes after the controls and resultado exist, because desenhar reads all
  // three.
  desenhar();
  return () => {};

  function decidir(nova: Decisao | null) {
    decisao = nova;
    desenhar();
  }

  // With the box ticked and no decision, the run is computed as if approved. That way the trace
  // reaches the e-mail request, which is where the pause goes.
  function desenhar() {
    const { trace, motivo, custos } = roteiroAgente({
      maxPassos: limite.valor,
      aprovacao: pedirAprovacao.valor ? (decisao ?? 'aprovado') : 'nao-pede',
    });
    // Gives -1 when the limit stops the agent earlier; with 4 steps the fifth request is never
    // made, so there is nothing to approve and no pause.
    const envio = trace.findIndex((e) => e.tipo === 'pedido' && e.chamadas[0]?.nome === 'enviar_email');
    const esperando = pedirAprovacao.valor && !decisao && envio >= 0;
    // The + 1 keeps the request itself on screen and leaves out its result and the final answer,
    // which would give away an approval not yet given.
    const vistos = esperando ? trace.slice(0, envio + 1) : trace;
    const chamadas = custos.slice(0, contarChamadas(vistos));
    // Measured over the whole run, not the visible part, so the bars already drawn keep their
    // length when the user approves and the last call appears.
    const maior = Math.max(...custos.map(({ entrada }) => entrada));

    resultado.replaceChildren(
      ...vistos.map((evento, i) => mostrarEvento(evento, contarChamadas(vistos.slice(0, i + 1)))),
      ...(esperando
        ? [
            aviso(`⏸️ O agente quer enviar um e-mail para ${CLIENTE}. Você aprova?`),
            el(
              'div',
              { class: 'acoes' },
              botao('Aprovar', () => decidir('aprovado'), 'botao primario'),
              botao('Negar', () => decidir('negado')),
            ),
          ]
        : []),
      ...(!esperando && motivo === 'limite'
        ? [
            aviso(
              `Parou no limite de ${limite.valor} passo(s) sem responder. O limite evita laços caros, mas baixo demais deixa a tarefa pela metade: este agente precisa de ${PLANO.length + 1} chamadas.`,
            ),
          ]
        : []),
      el('h4', null, 'Custo de cada chamada ao modelo'),
      ...chamadas.map(({ entrada }, i) =>
        linhaComBarra(`passo ${i + 1}: ${formatar(entrada, 0)} tokens de entrada`, (100 * entrada) / maior),
      ),
      metricas(
        ['Chamadas ao modelo', chamadas.length],
        ['Tokens de entrada', formatar(soma(chamadas.map(({ entrada }) => entrada)), 0)],
        ['Custo (US$, ilustrativo)', formatar(soma(chamadas.map(({ dolares }) => dolares)), 4)],
      ),
      paragrafo(
        `Cada passo reenvia o histórico inteiro, então a entrada cresce ${CRESCE_POR_PASSO} tokens por passo. Um workflow fixo (classificar e responder) faria o mesmo pedido em 2 chamadas.`,
      ),
    );
  }
}

/** O cartão de um evento; `passo` conta as chamadas ao modelo até ele. */
function mostrarEvento(evento: Evento, passo: number): HTMLElement {
  if (evento.tipo === 'resposta') {
    return mensagem('usuario', `passo ${passo} · 🤖 responde`, el('b', null, evento.texto));
  }
  if (evento.tipo === 'resultados') {
    // A result carries either erro or resultado; the test on the key picks the one to print.
    const textos = evento.resultados.map((r) => ('erro' in r ? `erro: ${r.erro}` : r.resultado));
    return mensagem(
      'codigo',
      '⚙️ ferramenta',
      textos.map((texto) => blocoJson(texto)),
    );
  }
  // What remains is a request. It counts itself, so passo is at least 1, and request number passo
  // matches PLANO[passo - 1] because PEDIDOS follows the plan's order.
  return mensagem(
    'modelo',
    `passo ${passo} · 🤖 pensa e pede`,
    el('p', null, `“${PLANO[passo - 1]!.pensa}”`),
    evento.chamadas.map(({ nome, argumentos }) => blocoJson(escreverChamada(nome, argumentos))),
  );
}
