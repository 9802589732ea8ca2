/*
 * Checks where the tutor sends questions and how its panel holds a conversation. Before each test
 * the panel is mounted on the body with a fake fetch, and the helpers type, send with Ctrl+Enter,
 * read the messages and parse the request bodies. A test sets the fetch reply before asking, then
 * waits for the send button to be enabled again before looking at the outcome.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HOST_DA_HOSPEDAGEM, SITE } from '../../public/src/configuracao';
import { CAMINHO, enderecoTutor, montarTutor } from '../../public/src/ui/tutor';

// A relative path is used on the site, its hosting address and previews, whose prefix ends in
// "--". Elsewhere the full address is needed, as for a page opened from a folder, with origin
// 'null' and no hostname.
test.each([
  ['o site publicado', SITE, new URL(SITE).hostname, CAMINHO],
  ['o endereço da hospedagem', `https://${HOST_DA_HOSPEDAGEM}`, HOST_DA_HOSPEDAGEM, CAMINHO],
  ['uma prévia', `https://p--${HOST_DA_HOSPEDAGEM}`, `p--${HOST_DA_HOSPEDAGEM}`, CAMINHO],
  ['um site de nome parecido', `https://p${HOST_DA_HOSPEDAGEM}`, `p${HOST_DA_HOSPEDAGEM}`, SITE + CAMINHO],
  ['este computador', 'http://localhost:8000', 'localhost', SITE + CAMINHO],
  ['uma pasta', 'null', '', SITE + CAMINHO],
])('%s sabe para onde mandar as perguntas', (_, origin, hostname, esperado) => {
  expect(enderecoTutor({ origin, hostname })).toBe(esperado);
});

const artigo = document.createElement('article');
artigo.innerHTML = '<h2>A margem</h2><p>Uma faixa vazia.</p>';
const responder = vi.fn<typeof fetch>();
let limpar: () => void;

/**
 * Looked up on each call, since every test mounts a new panel.
 */
const campo = () => document.querySelector('textarea')!;
const enviar = () => document.querySelector<HTMLButtonElement>('[type=submit]')!;
const mensagens = () => [...document.querySelectorAll('.tutor-msg')].map((m) => [m.className, m.textContent]);
const pedidos = () => responder.mock.calls.map(([, opcoes]) => JSON.parse(String(opcoes?.body)));
const perguntar = (texto: string) => {
  campo().value = texto;
  campo().dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', ctrlKey: true }));
};
const respondido = () => vi.waitFor(() => expect(enviar().disabled).toBe(false));

beforeEach(() => {
  // mockReset drops the previous test's calls and reply, and returns the same mock for the stub.
  vi.stubGlobal('fetch', responder.mockReset());
  // jsdom has no scrollIntoView.
  Element.prototype.scrollIntoView = vi.fn();
  limpar = montarTutor(document.body, { topico: { titulo: 'SVM' }, artigo });
});

afterEach(() => {
  // The last test has already called it, so the cleanup must bear a second call.
  limpar();
  vi.unstubAllGlobals();
});

test('cada pergunta leva a lição e a conversa até ali', async () => {
  perguntar('   ');
  expect(responder).not.toHaveBeenCalled();

  responder.mockImplementation(async () => Response.json({ resposta: 'É a **faixa**.' }));
  perguntar(' O que é a margem? ');
  expect(mensagens()).toEqual([
    ['tutor-msg aluno', 'O que é a margem?'],
    ['tutor-msg tutor pensando', 'Pensando…'],
  ]);
  // Asked while the first is pending, this is not sent and stays in the field; the two requests
  // checked below confirm it.
  perguntar('Outra, antes da resposta');
  expect(campo().value).toBe('Outra, antes da resposta');
  await respondido();
  expect(mensagens()).toEqual([
    ['tutor-msg aluno', 'O que é a margem?'],
    ['tutor-msg tutor', 'É a faixa.'],
  ]);
  perguntar('E o C?');
  await respondido();

  // The history keeps the answer's raw Markdown, though the screen shows it formatted, and leaves
  // out the question being asked.
  const comum = { titulo: 'SVM', contexto: '## A margem\nUma faixa vazia.\n' };
  expect(pedidos()).toEqual([
    { ...comum, pergunta: 'O que é a margem?', historico: [] },
    {
      ...comum,
      pergunta: 'E o C?',
      historico: [
        { papel: 'aluno', texto: 'O que é a margem?' },
        { papel: 'tutor', texto: 'É a **faixa**.' },
      ],
    },
  ]);
});

test.each<[string, () => Promise<Response>, string]>([
  ['o erro do serviço', async () => Response.json({ erro: 'limite' }, { status: 500 }), 'limite'],
  [
    'um erro que não é JSON',
    async () => new Response('<html>', { status: 502 }),
    'Erro 502 ao falar com a IA.',
  ],
  ['um sucesso sem resposta', async () => Response.json(null), 'Erro 200 ao falar com a IA.'],
  [
    'uma resposta que não é texto',
    async () => Response.json({ resposta: {} }),
    'Erro 200 ao falar com a IA.',
  ],
  [
    'uma conexão recusada',
    () => Promise.reject(new TypeError()),
    'Não consegui falar com o servidor. Confira sua internet e tente de novo.',
  ],
])('%s aparece na conversa e não entra no histórico', async (_, resposta, texto) => {
  // A function builds a new Response per question: a body can be read just once, and two questions
  // are sent.
  responder.mockImplementation(resposta);
  perguntar('Um?');
  await respondido();
  expect(mensagens()[1]).toEqual(['tutor-msg erro', texto]);
  perguntar('Dois?');
  await respondido();
  // The failed question is left out too, not just its error message.
  expect(pedidos()[1].historico).toEqual([]);
});

test('sair da página cancela a pergunta e leva o botão e o painel', async () => {
  // A reply that never settles keeps the request open, so leaving the page is what aborts it.
  responder.mockReturnValue(new Promise(() => {}));
  perguntar('Um?');
  limpar();
  expect(responder.mock.calls[0]![1]?.signal?.aborted).toBe(true);
  expect(document.body.children).toHaveLength(0);
});
