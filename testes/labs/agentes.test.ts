/*
 * Checks the labs on agents, MCP, chains, graphs and LoRA at two levels. roteiroCiclo,
 * mensagensMcp and executarCadeia are called directly and the data they return is compared. The
 * interactive tests open a lab by id with abrirLab, act on it through clicar and mudar, and read
 * back the message cards, the text and the measures. The opened lab keeps its position and choices
 * between actions, so the order of clicks and changes inside a test matters.
 */
import { beforeEach, expect, test } from 'vitest';
import { executarCadeia } from '../../public/src/labs/cadeia-lcel';
import { roteiroCiclo } from '../../public/src/labs/ciclo-ferramentas';
import { mensagensMcp } from '../../public/src/labs/fluxo-mcp';
import { abrirLab } from './cartao';

beforeEach(() => {
  // O jsdom não rola a página.
  Element.prototype.scrollIntoView = () => {};
});

/** O que o estudante lê em cada cartão de mensagem. */
const cartoes = (cartao: HTMLElement) =>
  [...cartao.querySelectorAll('.passo-ciclo')].map((c) => c.textContent);

/**
 * Finds a button by part of its text and gives undefined when none matches, which is what the
 * graph test uses to tell that Aprovar is back on screen.
 */
const botao = (cartao: HTMLElement, texto: string) =>
  [...cartao.querySelectorAll('button')].find((b) => b.textContent.includes(texto));

// ---------------------------------------------------------------- ciclo-ferramentas

test.each([
  { paralelo: true, falha: false, passos: 5, entradas: [950, 1150], saidas: [80, 60], latencia: 3.2 },
  {
    paralelo: false,
    falha: false,
    passos: 8,
    entradas: [950, 1050, 1150],
    saidas: [40, 40, 60],
    latencia: 4.9,
  },
  { paralelo: true, falha: true, passos: 5, entradas: [950, 1150], saidas: [80, 60], latencia: 5.4 },
  {
    paralelo: false,
    falha: true,
    passos: 8,
    entradas: [950, 1050, 1150],
    saidas: [40, 40, 60],
    latencia: 7.1,
  },
])(
  'o ciclo com paralelo = $paralelo e falha = $falha',
  ({ passos, entradas, saidas, latencia, ...opcoes }) => {
    // The expected values were taken out by the destructuring above, so opcoes holds just paralelo
    // and falha.
    const roteiro = roteiroCiclo(opcoes);
    expect(roteiro.passos).toHaveLength(passos);
    // Pairs the two lists by position. In parallel there are two model calls, 950 in and 80 out,
    // then 1150 in and 60 out; in sequence a third call appears and the 80 output tokens split
    // into 40 + 40.
    expect(roteiro.chamadasModelo).toEqual(entradas.map((entrada, i) => ({ entrada, saida: saidas[i] })));
    expect(roteiro.latencia).toBe(latencia);
  },
);

test('quando o clima falha, só o resultado dele volta como erro', () => {
  const { passos } = roteiroCiclo({ paralelo: true, falha: true });
  const erro = 'timeout: o serviço de clima não respondeu em 3 s';
  expect(passos[2]!.nota).toBe(
    `consultar_clima: erro (${erro}) · 3,0 s\ncotacao_moeda: USD = R$ 5,40 · 0,5 s`,
  );
  // Both results travel in one user message and are matched to their calls by tool_use_id. The
  // failure is flagged in its own item, so the exchange rate still arrives as a normal result.
  expect(passos[3]!.json).toEqual({
    role: 'user',
    content: [
      { type: 'tool_result', tool_use_id: 'toolu_01', content: `Erro: ${erro}`, is_error: true },
      { type: 'tool_result', tool_use_id: 'toolu_02', content: 'USD = R$ 5,40' },
    ],
  });
  expect(JSON.stringify(passos[4]!.json)).toContain('Quer que eu tente o clima de novo?');
});

test('a conversa avança um cartão por vez, e a conta só aparece no fim', async () => {
  const { cartao, clicar, mudar, medidas } = await abrirLab('ciclo-ferramentas');
  expect(cartoes(cartao)).toHaveLength(1);
  expect(botao(cartao, 'Anterior')!.disabled).toBe(true);

  // Turning this off makes the conversation sequential, with 8 steps instead of 5, so six clicks
  // from step 1 stop just short of the end.
  mudar('O modelo pede', false);
  for (let i = 0; i < 6; i++) clicar('Próximo');
  expect(cartao.textContent).toContain('Passo 7 de 8. Clique em "Próximo".');
  clicar('Próximo');
  expect(botao(cartao, 'Próximo')!.disabled).toBe(true);
  // The input total is 950 + 1.050 + 1.150 = 3.150, from the three sequential calls.
  expect(medidas()).toEqual({
    'Chamadas ao modelo': '3',
    'Tokens de entrada': '3.150',
    'Tempo total': '4,9 s',
  });

  // A conversa em paralelo é mais curta: o estudante continua no fim dela, e volta a partir dali.
  mudar('O modelo pede', true);
  // The position is cut from step 8 to step 5, the end of the parallel conversation, where the
  // total is 950 + 1.150 = 2.100. One click back must then show 4 cards; a position still at 8
  // would not give that.
  expect(medidas()).toMatchObject({ 'Tokens de entrada': '2.100', 'Tempo total': '3,2 s' });
  clicar('Anterior');
  expect(cartoes(cartao)).toHaveLength(4);
});

// ---------------------------------------------------------------- agente-passos

test('o agente vai até responder ou até o limite', async () => {
  const { cartao, mudar, medidas } = await abrirLab('agente-passos');
  // The agent has already run to its end when the lab opens, with no click needed.
  expect(cartoes(cartao).at(-1)).toContain('Enviei o resumo por e-mail.');
  expect(medidas()).toEqual({
    'Chamadas ao modelo': '6',
    'Tokens de entrada': '15.450',
    'Custo (US$, ilustrativo)': '0,0599',
  });

  // The sixth call accounts for 15.450 − 11.500 = 3.950 input tokens and brings the final answer,
  // so a limit of 5 stops just before it.
  mudar('Limite de passos', 5);
  expect(cartoes(cartao)).toHaveLength(10);
  expect(cartao.textContent).toContain('Parou no limite de 5 passo(s) sem responder.');
  expect(medidas()).toMatchObject({ 'Chamadas ao modelo': '5', 'Tokens de entrada': '11.500' });
});

test('com aprovação, o e-mail espera a decisão, que só a caixa de marcar esquece', async () => {
  const { cartao, clicar, mudar, medidas } = await abrirLab('agente-passos');
  const pergunta = 'Você aprova?';
  mudar('Pedir aprovação', true);
  // Five calls give 9 cards here, against the 10 of the run stopped at the limit, because the
  // e-mail has no result while the decision is pending.
  expect(cartoes(cartao)).toHaveLength(9);
  expect(cartao.textContent).toContain(pergunta);
  expect(medidas()).toMatchObject({ 'Chamadas ao modelo': '5' });

  // Com o limite em 4, o agente nem chega ao e-mail.
  mudar('Limite de passos', 4);
  expect(cartao.textContent).not.toContain(pergunta);
  expect(cartao.textContent).toContain('Parou no limite de 4');
  // With 5 the agent reaches the e-mail again. The limit is used up too, but the pending question
  // takes the place of the limit message.
  mudar('Limite de passos', 5);
  expect(cartao.textContent).toContain(pergunta);
  expect(cartao.textContent).not.toContain('Parou no limite');

  clicar('Negar');
  expect(cartoes(cartao).at(-1)).toContain('erro: o usuário não aprovou o envio');
  // The denial outlives the change of limit: with room for another call, the agent answers that
  // the e-mail was not approved instead of asking again.
  mudar('Limite de passos', 8);
  expect(cartoes(cartao).at(-1)).toContain('o envio não foi aprovado.');

  mudar('Pedir aprovação', false);
  expect(cartoes(cartao).at(-1)).toContain('Enviei o resumo');
  // Switching approval off and on clears the stored denial, so the question returns.
  mudar('Pedir aprovação', true);
  expect(cartao.textContent).toContain(pergunta);
});

// ---------------------------------------------------------------- fluxo-mcp

test('só a revisão antiga tem sessão, e só depois do initialize', () => {
  // Reduces an HTTP message to its protocol header lines. The session id keeps just its name, so
  // the expected lists need not know the value.
  const linhas = (revisao: '2025-11-25' | '2026-07-28') =>
    mensagensMcp({ revisao, transporte: 'http' }).map(({ http }) =>
      http!
        .split('\n')
        .filter((linha) => /^(MCP|Mcp)-/.test(linha))
        .map((linha) => linha.replace(/(Session-Id): .*/, '$1')),
    );
  const antiga = ['MCP-Protocol-Version: 2025-11-25', 'Mcp-Session-Id'];
  const nova = 'MCP-Protocol-Version: 2026-07-28';
  // The initialize request goes out without these headers, its response delivers the session id,
  // and the client's later messages repeat the version and the session. The other responses carry
  // neither.
  expect(linhas('2025-11-25')).toEqual([[], ['Mcp-Session-Id'], antiga, antiga, [], antiga, []]);
  // Requests and responses alternate, so there are six messages. A request names its method in a
  // header, and the tool call adds the tool's name.
  expect(linhas('2026-07-28')).toEqual([
    [nova, 'Mcp-Method: server/discover'],
    [],
    [nova, 'Mcp-Method: tools/list'],
    [],
    [nova, 'Mcp-Method: tools/call', 'Mcp-Name: consultar_pedido'],
    [],
  ]);
});

test('a revisão nova leva os metadados em cada pedido e diz que o resultado está completo', () => {
  const chaves = (revisao: '2025-11-25' | '2026-07-28') =>
    mensagensMcp({ revisao, transporte: 'stdio' }).map(({ json, http }) => {
      // Over stdio there is no HTTP envelope, so the field must be undefined.
      expect(http).toBeUndefined();
      const { params, result } = json as { params?: object; result?: object };
      // Joins the top-level keys with commas, then adds a space and the keys of params or result.
      // Empty params leave a trailing space, as in 'jsonrpc,method,params ', the notification,
      // which has no id either.
      return `${Object.keys(json)} ${Object.keys(params ?? result ?? {})}`;
    });
  expect(chaves('2025-11-25')).toEqual([
    'jsonrpc,id,method,params protocolVersion,capabilities,clientInfo',
    'jsonrpc,id,result protocolVersion,capabilities,serverInfo',
    'jsonrpc,method,params ',
    'jsonrpc,id,method,params ',
    'jsonrpc,id,result tools',
    'jsonrpc,id,method,params name,arguments',
    'jsonrpc,id,result content,isError',
  ]);
  expect(chaves('2026-07-28')).toEqual([
    'jsonrpc,id,method,params _meta',
    'jsonrpc,id,result resultType,supportedVersions,capabilities,_meta',
    'jsonrpc,id,method,params _meta',
    'jsonrpc,id,result resultType,tools',
    'jsonrpc,id,method,params name,arguments,_meta',
    'jsonrpc,id,result resultType,content,isError',
  ]);
});

test('trocar o transporte volta à primeira mensagem', async () => {
  const { cartao, clicar, mudar } = await abrirLab('fluxo-mcp');
  for (let i = 0; i < 4; i++) clicar('Próximo');
  // The first card plus one per click; the change of transport below must bring these 5 back to 1.
  expect(cartoes(cartao)).toHaveLength(5);
  mudar('Transporte', 'http');
  expect(cartoes(cartao)).toHaveLength(1);
  expect(cartoes(cartao)[0]).toContain('POST /mcp');
});

// ---------------------------------------------------------------- cadeia-lcel

const TEXTO = 'Sim. Produtos com defeito têm 90 dias para troca, então 60 dias ainda estão no prazo.';
const RECUSA = 'Não sei a política de trocas da loja; preciso dos documentos.';

// A parser that fails costs one stage: 4 instead of 5 with the retriever, 3 instead of 4 without
// it. The documents raise the input from 133 to 164 tokens. Without them the refusal comes as
// plain text even in JSON mode, so the JSON parser fails. The text quoted in an error stops after
// 60 characters, and the refusal, with 61, loses just its final period.
test.each([
  [true, 'json', 'json', 5, 164, { texto: TEXTO, fontes: [2] }],
  [true, 'json', 'texto', 5, 164, `{"texto":"${TEXTO}","fontes":[2]}`],
  [true, 'texto', 'json', 4, 164, /: "Sim\. .* 60 d…"$/],
  [true, 'texto', 'texto', 5, 164, `${TEXTO} [2]`],
  [false, 'json', 'json', 3, 133, /: "Não sei .* documentos…"$/],
  [false, 'texto', 'texto', 4, 133, RECUSA],
] as const)(
  'a cadeia com retriever = %s, modelo em %s e parser de %s',
  (retriever, formatoModelo, parser, quantas, tokens, fim) => {
    const { etapas, erro } = executarCadeia({ retriever, formatoModelo, parser });
    expect(etapas).toHaveLength(quantas);
    const pergunta = 'Posso trocar um produto com defeito depois de 60 dias?';
    // With the retriever the first stage holds the bare question; without it, the question is
    // already inside an object.
    expect(etapas[0]!.valor).toEqual(retriever ? pergunta : { pergunta });
    expect(etapas.find(({ nome }) => nome === 'modelo')!.valor).toMatchObject({
      usage_metadata: { input_tokens: tokens, output_tokens: 40 },
    });
    // A failing chain is checked by its message alone. A successful one must have a null error and
    // end in exactly this value.
    if (fim instanceof RegExp) expect(erro).toMatch(fim);
    else expect([erro, etapas.at(-1)!.valor]).toEqual([null, fim]);
  },
);

// ---------------------------------------------------------------- grafo-estado

test.each([
  ['Aprovar', 'true', 'Reembolso de R$ 800 registrado.', 'foi aprovado e cai em até 5 dias úteis.'],
  [
    'Negar',
    'false',
    'Reembolso não aprovado pelo supervisor.',
    'não foi aprovado pelo supervisor. Abri um chamado',
  ],
])(
  'o grafo pausa antes da aprovação; depois de %s, segue de onde parou',
  async (decisao, aprovado, registro, resposta) => {
    const { cartao, clicar } = await abrirLab('grafo-estado');
    const novas = () => cartao.querySelectorAll('.novo-estado').length;
    expect([cartoes(cartao).length, novas()]).toEqual([1, 0]);
    for (let i = 0; i < 3; i++) clicar('Próximo');
    // The initial state plus three steps make 4 cards. The graph then waits at checkpoint 3, with
    // Próximo disabled until a decision is made.
    expect([cartoes(cartao).length, novas()]).toEqual([4, 1]);
    expect(cartao.textContent).toContain('segue do checkpoint 3,');
    expect(botao(cartao, 'Próximo')!.disabled).toBe(true);

    // The decision does not advance the graph by itself. Three more clicks pass through the
    // approval, the record of the outcome and the answer, which makes 3 + 3 = 6 steps.
    clicar(decisao);
    expect(cartao.textContent).toContain('passo 3: rodou o nó "agente"');
    clicar('Próximo');
    expect(cartao.textContent).toContain(`Estado: mensagens (4) · aprovado = ${aprovado}`);
    // The approval step leaves nothing marked as novo-estado, unlike the agent step before it,
    // which left one mark.
    expect(novas()).toBe(0);
    clicar('Próximo');
    expect(cartoes(cartao).at(-1)).toContain(registro);
    clicar('Próximo');
    expect(cartoes(cartao).at(-1)).toContain(resposta);
    expect(cartao.textContent).toContain('Fim: 6 passos, 6 checkpoints.');

    // Recomeçar esquece a decisão.
    clicar('Reiniciar');
    for (let i = 0; i < 3; i++) clicar('Próximo');
    expect(botao(cartao, 'Aprovar')).toBeDefined();
  },
);

// A refund of 300 skips the approval and ends in 5 steps instead of 6. With the pause off, the
// refund of 800 goes through without a decision.
test.each([
  ['Valor do reembolso', '300', 'Fim: 5 passos, 5 checkpoints.'],
  ['Pausar para', false, 'Sem a pausa, o reembolso de R$ 800 saiu sem ninguém olhar.'],
])('o grafo vai até o fim sem pausar com %s = %s', async (rotulo, valor, fim) => {
  const { cartao, clicar, mudar } = await abrirLab('grafo-estado');
  clicar('Próximo');
  // The option changes after one step, with the run under way, and the graph must go back to its
  // initial state; the five clicks below count from there.
  mudar(rotulo, valor);
  expect(cartao.textContent).toContain('estado inicial');
  for (let i = 0; i < 5; i++) clicar('Próximo');
  expect(cartao.textContent).toContain(fim);
});

// ---------------------------------------------------------------- lora-parametros

test.each([
  [
    {},
    ['8,4 mi', '0,12%', '16,8 mi'],
    'total: 65.536 × 4 matrizes × 32 camadas = 8.388.608',
    'GPU de 24 GB: cabe LoRA, QLoRA · GPU de 80 GB: cabe LoRA, QLoRA',
  ],
  [
    { Matrizes: '7' },
    ['20 mi', '0,286%', '16,8 mi'],
    '× 4 + 120.832 × 3) × 32 camadas = 19.988.480',
    'cabe LoRA, QLoRA',
  ],
  [
    { Modelo: '70B', Posto: 6, Matrizes: '7' },
    ['901,8 mi', '1,288%', '67,1 mi'],
    'completo: ≈ 1.120 GBLoRA (base em 16 bits): ≈ 154,4 GBQLoRA (base em 4 bits): ≈ 49,4 GB',
    'GPU de 24 GB: nenhum cabe · GPU de 80 GB: cabe QLoRA',
  ],
  [
    { Modelo: '1B', Posto: 0, Matrizes: '2' },
    ['0,1 mi', '0,013%', '4,2 mi'],
    '≈ 2 GB',
    'GPU de 24 GB: cabe completo, LoRA, QLoRA',
  ],
])('o que o laboratório do LoRA mostra com %j', async (mudancas, medidas, ...trechos) => {
  const lab = await abrirLab('lora-parametros');
  for (const [rotulo, valor] of Object.entries(mudancas)) lab.mudar(rotulo, valor);
  // Values are compared in display order and without their labels, so reordering the measures in
  // the lab breaks this line.
  expect(Object.values(lab.medidas())).toEqual(medidas);
  // With 7 matrices, 65.536 × 4 + 120.832 × 3 = 624.640, and × 32 layers gives 19.988.480. In the
  // 70B row, QLoRA's 49,4 GB fits in 80 GB but not in 24, while LoRA's 154,4 GB fits in neither.
  for (const trecho of trechos) expect(lab.cartao.textContent).toContain(trecho);
});
