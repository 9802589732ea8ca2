/*
 * Visits each route of TELAS in a phone-sized browser and gathers stray values in the text or
 * markup, dead links, cut formulas and sideways overflow into one set that must end up empty.
 * percorrer runs inside the page and hands back plain snapshots; the first test turns them into
 * messages on the Node side, and console errors join the same set. Nothing is asserted until the
 * last route, so one run reports its findings together. A second test checks that the mock exam
 * screen mentions the group of each ready topic.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { esperarLabs } from '../../ferramentas/controles';
import { existeTela, TELAS } from '../../ferramentas/telas';
import { areas, pronto } from '../../public/content';
import { abrirPagina } from './pagina';

/** Lições que falam muito de NaN: nelas a palavra só é um defeito nos atributos, como os de um desenho. */
const FALAM_DE_NAN = [
  'limpeza-dados',
  'ensembles',
  'series-temporais',
  'treinamento',
  'pipelines-ci-cd',
  'skew-feature-store',
];

/** O que a tela mostra ao abrir, e depois com cada um dos seus exercícios ou etapas aberto. */
const percorrer = (pagina: Page) =>
  pagina.evaluate(() => {
    const principal = document.querySelector('main')!;
    // The prose comes from a clone, so dropping code and editors leaves the live page intact,
    // while the markup keeps tags and attributes with the text between them emptied: <p
    // class="a">oi</p> becomes <p class="a"></p>. Labels in aria-label are removed too, being
    // prose inside an attribute. Formulas get one pixel of tolerance because scrollWidth and
    // clientWidth are rounded.
    const retratar = (item: string) => {
      const prosa = principal.cloneNode(true) as HTMLElement;
      for (const trecho of prosa.querySelectorAll('code, .editor, textarea')) trecho.remove();
      return {
        item,
        texto: prosa.textContent,
        marcacao: principal.innerHTML.replace(/aria-label="[^"]*"/g, '').replace(/>[^<]*/g, '>'),
        links: [...document.querySelectorAll('a')].map((link) => link.getAttribute('href') ?? ''),
        cortadas: [...principal.querySelectorAll('.formula')]
          .filter((formula) => formula.scrollWidth > formula.clientWidth + 1)
          .map((formula) => formula.textContent.replace(/\s+/g, ' ').trim()),
        sobra: document.documentElement.scrollWidth - document.documentElement.clientWidth,
      };
    };
    // The empty item name marks the screen as it opened, before any click.
    const retratos = [retratar('')];
    const itens = '.lista-exercicios button, .playground button[aria-pressed]';
    // querySelectorAll returns a fixed list, so buttons that a click adds are not visited. Each
    // snapshot is taken in the same turn as its click and would miss anything drawn later.
    for (const botao of principal.querySelectorAll<HTMLElement>(itens)) {
      botao.click();
      retratos.push(retratar(botao.textContent));
    }
    return retratos;
  });

test('toda tela do curso abre inteira no celular, e todo link leva a algum lugar', async () => {
  const pagina = await abrirPagina({ curso: true, viewport: { width: 390, height: 800 } });
  // A set, so a message repeated on the same screen is reported once.
  const defeitos = new Set<string>();
  // Um laboratório que falha não derruba a página: só se queixa no console.
  pagina.on('console', (mensagem) => {
    if (mensagem.type() === 'error') defeitos.add(`${pagina.url()}: ${mensagem.text()}`);
  });
  for (const tela of TELAS) {
    await pagina.evaluate((hash) => {
      // Sem isto, a espera abaixo se contentaria com a tela anterior.
      document.querySelector('main')!.replaceChildren();
      location.hash = hash;
    }, tela);
    await pagina.locator('main h1').waitFor();
    if (tela.endsWith('/laboratorio')) await esperarLabs(pagina);
    // A route such as #/ml/regressao-linear/teoria splits into "#", "ml", "regressao-linear" and
    // "teoria", so index 2 is the lesson. Short routes such as #/simulado have no such part and
    // fall back to a name that is not in the list.
    const falaDeNaN = FALAM_DE_NAN.includes(tela.split('/')[2] ?? '');
    for (const { item, texto, marcacao, links, cortadas, sobra } of await percorrer(pagina)) {
      // Each pattern keeps up to twenty characters on either side, enough to find the spot in the
      // lesson. Lessons that discuss NaN are searched for it in their markup alone, where the text
      // has already been emptied.
      const achados = [
        ...(`${texto} ${marcacao}`.match(/.{0,20}(undefined|\[object |\$\{).{0,20}/g) ?? []),
        ...((falaDeNaN ? marcacao : texto + marcacao).match(/.{0,20}NaN.{0,20}/g) ?? []).map(
          (trecho) => `${trecho} (se é a palavra, e não uma conta que falhou, escreva <code>NaN</code>)`,
        ),
        ...links
          .filter((href) => !existeTela(href) && !/^https?:\/\//.test(href))
          .map((href) => `link ${href}`),
        ...cortadas.map(
          (formula) => `a fórmula "${formula}" não cabe no celular: quebre a linha num operador, com <br>`,
        ),
        ...(sobra > 0 ? [`rola ${sobra} px para o lado`] : []),
      ];
      for (const achado of achados) defeitos.add(`${tela} ${item}: ${achado}`);
    }
  }
  expect([...defeitos]).toEqual([]);
}, 600_000);

test('o simulado oferece os assuntos de todas as áreas que têm lições', async () => {
  const pagina = await abrirPagina({ curso: true, rota: '#/simulado' });
  const assuntos = await pagina.locator('main').textContent();
  // Repeated groups do no harm, since each one is merely looked up in the text. If the screen had
  // no text at all, every group would be reported.
  const grupos = areas.flatMap((area) => area.topicos.filter(pronto).map((topico) => topico.grupo));
  expect(grupos.filter((grupo) => !assuntos?.includes(grupo))).toEqual([]);
});
