/*
 * Tests the tutor's conversation against a small local service, and its Markdown conversion
 * against thousands of random texts. In the first test, requests to the tutor's public address are
 * diverted to servico, whose behaviour depends on the question and which records each request in
 * pedidos. The second test leaves the service out: markdownSimples runs in Node, and the browser
 * parses its output to show which elements really come out.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { SITE } from '../../public/src/configuracao';
import { criarRng } from '../../public/src/quiz/quiz';
import { CAMINHO, markdownSimples } from '../../public/src/ui/tutor';
import { abrirPagina } from './pagina';

interface Pedido {
  pergunta: string;
  historico: unknown[];
}

/** O serviço do tutor, neste computador: cada pergunta diz o que ele deve fazer. */
const pedidos: Pedido[] = [];
const servico = createServer(async (pedido, resposta) => {
  const corpo = (await json(pedido)) as Pedido;
  // Recorded before the behaviour is chosen, so questions that get no answer count too.
  pedidos.push(corpo);
  // "caia" drops the connection without a response, and "demore" matches neither branch, so its
  // request stays open. Other questions are echoed in bold.
  if (corpo.pergunta === 'caia') pedido.socket.destroy();
  else if (corpo.pergunta !== 'demore') {
    // The page's origin differs from the tutor's address, so the browser withholds the answer from
    // it without this header.
    resposta.setHeader('access-control-allow-origin', '*');
    resposta.end(JSON.stringify({ resposta: `Você disse **${corpo.pergunta}**` }));
  }
});

beforeAll(async () => {
  await once(servico.listen(0, '127.0.0.1'), 'listening');
});

afterAll(() => {
  // close alone would wait for the request that "demore" left open.
  servico.closeAllConnections();
  servico.close();
});

test('uma conversa que passa por uma queda da internet', async () => {
  const pagina = await abrirPagina({ rota: '#/ml/regressao-linear/teoria' });
  const local = `http://127.0.0.1:${(servico.address() as AddressInfo).port}`;
  // A dropped local connection becomes null here and then an aborted request, which the page sees
  // as a network failure. The last catch covers a page that has closed before its answer arrives.
  await pagina.route(SITE + CAMINHO, async (rota) => {
    const resposta = await rota.fetch({ url: local }).catch(() => null);
    await (resposta ? rota.fulfill({ response: resposta }) : rota.abort()).catch(() => {});
  });
  const campo = pagina.getByLabel('Sua pergunta');
  // exact is needed because the button that opens the panel also contains "Perguntar".
  const enviar = pagina.getByRole('button', { name: 'Perguntar', exact: true });
  const mensagem = (texto: string) => pagina.locator('.tutor-msg', { hasText: texto }).waitFor();

  await pagina.getByRole('button', { name: '💬 Perguntar' }).click();
  // Typing without choosing a field first relies on the panel placing the focus in the question
  // box when it opens.
  await pagina.keyboard.type('<img src=x onerror=alert(1)>');
  await pagina.keyboard.press('Control+Enter');
  await mensagem('Você disse <img src=x onerror=alert(1)>');
  // The one strong element is the service's bold; the tag typed in the question came back as plain
  // text.
  expect(await pagina.locator('.tutor-msg strong').count()).toBe(1);

  await campo.fill('e agora?');
  await pagina.context().setOffline(true);
  await pagina.getByText('Você está sem internet.').waitFor();
  expect(await enviar.isDisabled()).toBe(true);
  // The shortcut must respect the lack of internet just as the button does, and keep the question
  // in the field.
  await campo.press('Control+Enter');
  expect(await campo.inputValue()).toBe('e agora?');

  await pagina.context().setOffline(false);
  await enviar.click();
  await mensagem('Você disse e agora?');
  expect(await pagina.getByText('Você está sem internet.').isVisible()).toBe(false);
  // The first question goes with no history and the second with two entries, the earlier question
  // and its answer. Exactly two requests also show that the offline attempt sent nothing.
  expect(pedidos.map(({ pergunta, historico }) => [pergunta, historico.length])).toEqual([
    ['<img src=x onerror=alert(1)>', 0],
    ['e agora?', 2],
  ]);

  await campo.fill('caia');
  await enviar.click();
  await mensagem('Não consegui falar com o servidor.');

  await campo.fill('demore');
  await enviar.click();
  await mensagem('Pensando…');
  // Com o botão desligado, o teclado ainda fecha o painel, e a pergunta continua no ar.
  await pagina.keyboard.press('Escape');
  expect(await pagina.getByRole('dialog').isVisible()).toBe(false);
  expect(await pagina.evaluate(() => document.activeElement?.textContent)).toBe('💬 Perguntar');
  // Leaving the theory tab must remove both the button and the panel, even with a question still
  // unanswered.
  await pagina.getByRole('tab', { name: 'Questões' }).click();
  expect(await pagina.locator('.tutor-botao, .tutor-painel').count()).toBe(0);
});

/**
 * Fragments chosen to collide when joined: Markdown signs, pieces of HTML, entities and unusual
 * characters. "$&" and "$'" have special meaning in the replacement text of String.replace, and
 * the last item is half of a surrogate pair.
 */
const PEDACOS = [
  ...[
    '*',
    '**',
    '***',
    '`',
    '```',
    '```python\n',
    '|',
    '|--|',
    '- ',
    '1. ',
    '99) ',
    '# ',
    '---',
    '\n',
    '\n\n',
    ' ',
  ],
  ...['<script>x()</script>', '<img src=x onerror=x()>', '"><svg/onload=x()>', '</code>', '</p><b>', '<!--'],
  ...[
    '[a](javascript:x())',
    '&lt;i&gt;',
    '&#60;i>',
    '&#0;',
    '&pre0;',
    '&code1;',
    '&amp',
    '\0',
    '0',
    '$&',
    "$'",
  ],
  ...['<', '>', '&', '"', "'", 'texto', 'ação', '2', '_', '\\', '\r', '\u2028', '\ud83d'],
];

test('nenhuma resposta vira marcação além da permitida, nem perde sinais', async () => {
  // The fixed seed yields the same texts in each run, so a failure can be repeated.
  const rng = criarRng(7);
  // Array.from drops the fraction of the length: a draw of 0.5 gives 1 + 12 = 13 fragments.
  const textos = Array.from({ length: 5000 }, () =>
    Array.from({ length: 1 + rng() * 24 }, () => PEDACOS[Math.floor(rng() * PEDACOS.length)]).join(''),
  );
  const pagina = await abrirPagina();
  const vistos = await pagina.evaluate(
    (htmls) =>
      htmls.map((html) => {
        const div = document.createElement('div');
        div.innerHTML = html;
        // Describes each element by its name and attributes, such as "ol start=3", so the list
        // below can judge both together.
        const marcas = [...div.querySelectorAll('*')].map((e) =>
          [e.localName, ...[...e.attributes].map((a) => `${a.name}=${a.value}`)].join(' '),
        );
        return { marcas, texto: div.textContent };
      }),
    textos.map(markdownSimples),
  );

  // The pattern covers the whole description, so a permitted element with an unexpected attribute
  // is refused: "code" passes and "code class=x" does not.
  const permitidas =
    /^(pre|code|hr|div class=tabela-rolavel|table|thead|tbody|tr|th|td|ol( start=\d+)?|ul|li|p|strong|em|br)$/;
  // Keeps just the three signs that HTML treats specially: "a < b && c" becomes "<&&". An entity
  // typed as "&lt;" must still read "&lt;" on screen and so count as "&"; if it were decoded it
  // would count as "<" and differ.
  const sinais = (texto: string) => texto.replace(/[^<>&]/g, '');
  expect(vistos.flatMap(({ marcas }) => marcas).filter((marca) => !permitidas.test(marca))).toEqual([]);
  expect(vistos.map(({ texto }) => sinais(texto))).toEqual(textos.map(sinais));
});
