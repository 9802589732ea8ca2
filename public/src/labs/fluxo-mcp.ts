/*
 * Builds the JSON-RPC messages of one MCP tool call, from first contact to result, and shows them
 * step by step. mensagensMcp is a pure function of the protocol revision and the transport: the
 * revision decides how the conversation opens and what each request carries, and the transport
 * decides whether HTTP headers are attached. The page rebuilds the whole list on each draw and
 * hands it to the step-by-step widget, which is restarted whenever a selector changes.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { mensagemJsonRpc, respostaJsonRpc } from './math/agentes';
import { blocoJson, controles, explicacao, mensagem, paragrafo, passoAPasso, selecao } from './pecas';

/**
 * Both revisions send this identity, once in the initialize parameters for the older one and in
 * the _meta of each request for the newer one.
 */
const CLIENTE = { name: 'meu-host', version: '1.0.0' };
const SERVIDOR = { name: 'loja-mcp', version: '0.3.0' };

/**
 * tools/list sends it whole, while the call and its Mcp-Name header take only the name from it, so
 * the three can't drift apart. numero is declared as an integer, which is why the call passes 4521
 * as a number and not as text.
 */
const FERRAMENTA = {
  name: 'consultar_pedido',
  description: 'Status de um pedido da loja. Use quando o cliente perguntar onde está a encomenda.',
  inputSchema: { type: 'object', properties: { numero: { type: 'integer' } }, required: ['numero'] },
};

/**
 * The initialize response hands this value out and the later requests of the older revision repeat
 * it, so both sides must read the same constant.
 */
const SESSAO = '7c9e2b4a-51d8-4f36-9a0e-3b8d6c1f2e75';

/** A primeira revisão sem handshake nem sessão. */
const SEM_SESSAO = '2026-07-28';

/**
 * The names are dates in year-month-day order, so comparing them as strings also orders them in
 * time. mensagensMcp relies on that.
 */
type Revisao = '2025-11-25' | '2026-07-28';
type Transporte = 'stdio' | 'http';

/**
 * json is the message body in both transports. http exists only for the HTTP one, so its absence
 * is what tells the page to show the body alone.
 */
interface Mensagem {
  de: 'cliente' | 'servidor';
  titulo: string;
  json: object;
  /** A primeira linha e os cabeçalhos que importam ao protocolo. */
  http?: string;
}

/** Uma chave de `_meta` que o protocolo reserva para si. */
const reservada = (nome: string) => `io.modelcontextprotocol/${nome}`;

/** As mensagens de uma consulta a um pedido, do começo da conexão ao resultado da ferramenta. */
export function mensagensMcp({
  revisao,
  transporte,
}: {
  revisao: Revisao;
  transporte: Transporte;
}): Mensagem[] {
  // The strings are compared character by character: '2025-11-25' falls below '2026-07-28' at the
  // 5 against the 6, so it takes the older path.
  const moderna = revisao >= SEM_SESSAO;
  const mensagens: Mensagem[] = [];

  // A header that doesn't apply arrives as false, and filter(Boolean) drops it before the lines
  // are joined. In stdio the http key is left out altogether.
  function enviar(de: Mensagem['de'], titulo: string, json: object, cabecalhos: (string | false)[]) {
    const http = transporte === 'http' ? { http: cabecalhos.filter(Boolean).join('\n') } : {};
    mensagens.push({ de, titulo, json, ...http });
  }

  // Leaving out id makes the message a notification, which in JSON-RPC gets no response. Otherwise
  // the same number must be passed to the matching responder call, since nothing here pairs them
  // automatically.
  function pedir(titulo: string, metodo: string, params: object, id?: number) {
    const meta = {
      [reservada('protocolVersion')]: revisao,
      [reservada('clientInfo')]: CLIENTE,
      [reservada('clientCapabilities')]: {},
    };
    // O initialize é que negocia a versão e abre a sessão: só depois dele há o que repetir.
    const aberta = metodo !== 'initialize';
    // The conditions give three header lines to the older initialize, five to the older requests
    // after it, which add version and session, and six to a tools/call in the newer revision.
    // _meta is added to a copy, so the caller's params stay unchanged.
    enviar('cliente', titulo, mensagemJsonRpc(metodo, moderna ? { ...params, _meta: meta } : params, id), [
      'POST /mcp',
      'Content-Type: application/json',
      'Accept: application/json, text/event-stream',
      aberta && `MCP-Protocol-Version: ${revisao}`,
      moderna && `Mcp-Method: ${metodo}`,
      moderna && metodo === 'tools/call' && `Mcp-Name: ${FERRAMENTA.name}`,
      !moderna && aberta && `Mcp-Session-Id: ${SESSAO}`,
    ]);
  }

  function responder(titulo: string, id: number, resultado: object, ...cabecalhos: string[]) {
    // resultado is spread last, so a resultType of its own would replace 'complete'; none of the
    // calls below passes one.
    const completo = moderna ? { resultType: 'complete', ...resultado } : resultado;
    enviar('servidor', titulo, respostaJsonRpc(id, completo), [
      'HTTP/1.1 200 OK',
      'Content-Type: application/json',
      ...cabecalhos,
    ]);
  }

  // The newer path yields six messages in total and the older one seven, because of the
  // notification. The requests still carry ids 1, 2 and 3 in both, since a notification uses none,
  // and the shared part below can keep its fixed numbers.
  if (moderna) {
    pedir('Descobre o servidor (opcional; não abre sessão)', 'server/discover', {}, 1);
    responder('Versões aceitas, capacidades e identidade', 1, {
      supportedVersions: [revisao],
      capabilities: { tools: {} },
      _meta: { [reservada('serverInfo')]: SERVIDOR },
    });
  } else {
    const abertura = { protocolVersion: revisao, capabilities: {}, clientInfo: CLIENTE };
    pedir('Abre a sessão e negocia a versão', 'initialize', abertura, 1);
    responder(
      'Responde com as capacidades',
      1,
      { protocolVersion: revisao, capabilities: { tools: {} }, serverInfo: SERVIDOR },
      `Mcp-Session-Id: ${SESSAO}`,
    );
    pedir('Avisa que está pronto (notificação: sem id, sem resposta)', 'notifications/initialized', {});
  }
  pedir('Pergunta quais ferramentas existem', 'tools/list', {}, 2);
  responder('Lista com nome, descrição e esquema', 2, { tools: [FERRAMENTA] });
  // The order number appears again in the text of the result, so the two have to change together.
  const chamada = { name: FERRAMENTA.name, arguments: { numero: 4521 } };
  pedir('O modelo pediu a ferramenta; o cliente repassa', 'tools/call', chamada, 3);
  responder('Resultado da ferramenta', 3, {
    content: [{ type: 'text', text: 'Pedido 4521: saiu para entrega hoje.' }],
    isError: false,
  });
  return mensagens;
}

/**
 * The Record type makes a new transport fail to compile until it has a text here, but its option
 * in montar must still be added by hand.
 */
const SOBRE_TRANSPORTE: Record<Transporte, string> = {
  stdio:
    'Em stdio, o host inicia o servidor como um processo filho e troca com ele uma mensagem JSON por linha, pela entrada e pela saída padrão: bom para ferramentas locais, como arquivos e git.',
  http: 'Em Streamable HTTP, cada mensagem é um POST para um só endereço (/mcp), e a resposta pode vir como JSON ou como um fluxo (SSE): é o transporte dos servidores remotos, com OAuth para a autorização.',
};

const SOBRE_REVISAO: Record<Revisao, string> = {
  '2026-07-28':
    'A revisão 2026-07-28 não tem handshake nem sessão: cada requisição leva a versão e as capacidades em _meta, e qualquer réplica atrás de um balanceador de carga pode responder.',
  '2025-11-25':
    'Nas revisões até 2025-11-25, a conexão começa com initialize e a notificação initialized; em HTTP, o servidor devolve um Mcp-Session-Id, que o cliente repete em cada requisição.',
};

export function montar(container: HTMLElement): Limpeza {
  const revisao = selecao<Revisao>({
    rotulo: 'Revisão do protocolo',
    opcoes: [
      ['2026-07-28', '2026-07-28 (atual: sem handshake)'],
      ['2025-11-25', '2025-11-25 (com initialize e sessão)'],
    ],
    aoMudar: recomecar,
  });
  const transporte = selecao<Transporte>({
    rotulo: 'Transporte',
    opcoes: [
      ['stdio', 'stdio (processo local)'],
      ['http', 'Streamable HTTP (servidor remoto)'],
    ],
    aoMudar: recomecar,
  });
  // desenhar reads conversa and sobre, which are still being set up at this point, so it can only
  // run once both exist. That is why the first call comes after the elements are appended.
  const conversa = passoAPasso(desenhar);
  const sobre = explicacao();

  container.append(
    el('h3', null, '🔌 Laboratório: as mensagens do MCP, uma a uma'),
    paragrafo(
      'O host (a sua aplicação de IA) mantém um cliente MCP para cada servidor. Aqui estão as mensagens JSON-RPC de uma consulta a um pedido, do começo da conexão ao resultado da ferramenta. Troque a revisão do protocolo e o transporte e compare.',
    ),
    controles(revisao.elemento, transporte.elemento),
    conversa.botoes,
    conversa.lista,
    sobre,
  );
  desenhar();
  return () => {};

  function recomecar() {
    // The restart comes before the redraw because a step reached in the previous conversation
    // doesn't match the new one: step 3 is the notification in the older revision and tools/list
    // in the newer.
    conversa.recomecar();
    desenhar();
  }

  function desenhar() {
    const mensagens = mensagensMcp({ revisao: revisao.valor, transporte: transporte.valor });
    conversa.mostrar(
      mensagens.map(({ de, titulo, json, http }, i) =>
        mensagem(
          de === 'cliente' ? 'modelo' : 'codigo',
          `${i + 1}. ${de === 'cliente' ? '🖥️ cliente → servidor' : '🗄️ servidor → cliente'}`,
          el('b', null, titulo),
          http && blocoJson(http, 'json-ciclo http-mcp'),
          blocoJson(json),
        ),
      ),
    );
    // Joins one sentence for the transport and one for the revision, so two texts of each kind
    // cover the four combinations.
    sobre.textContent = `${SOBRE_TRANSPORTE[transporte.valor]} ${SOBRE_REVISAO[revisao.valor]}`;
  }
}
