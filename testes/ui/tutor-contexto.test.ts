/*
 * Checks how a lesson becomes the tutor's context: the article is cut into text sections, then the
 * ones that fit a length limit are picked by the question.
 */
import { expect, test } from 'vitest';
import { escolherContexto, secoesDoArtigo } from '../../public/src/ui/tutor';

test('o artigo é cortado a cada h2, sem as figuras e sem grudar as células das tabelas', () => {
  const artigo = document.createElement('article');
  artigo.innerHTML = `
    texto solto
    <p>Antes do primeiro título.</p>
    <h2>A <em>margem</em></h2>
    <p>Uma   faixa
       vazia.</p>
    <figure><figcaption>legenda</figcaption></figure>
    <h3>Detalhe</h3>
    <table><tr><th>C</th><th>efeito</th></tr><tr><td>1</td><td>larga</td></tr></table>
    <h2>Vetores</h2>
    <ul><li>um</li><li>dois</li></ul>`;
  // Bare text outside any element is left out, runs of whitespace shrink to one space, and an h3
  // gets the same "## " but opens no new section.
  expect(secoesDoArtigo(artigo)).toEqual([
    'Antes do primeiro título.\n',
    '## A margem\nUma faixa vazia.\n## Detalhe\nC efeito 1 larga\n',
    '## Vetores\num dois\n',
  ]);
});

test('uma lição que cabe no limite vai inteira, contado o espaço entre as seções', () => {
  const secoes = ['a'.repeat(10), 'b'.repeat(10)];
  // Each section counts with a two-character separator, 12 + 12 = 24, so at 23 just the first
  // remains.
  expect(escolherContexto(secoes, '', 24)).toBe(secoes.join('\n\n'));
  expect(escolherContexto(secoes, '', 23)).toBe(secoes[0]);
});

test('numa lição longa vão a primeira seção e as que falam do que foi perguntado, na ordem do artigo', () => {
  const secao = (texto: string, tamanho = 100) => texto.padEnd(tamanho, ' .');
  // At 102 each, three sections take 306 of the 330 and a fourth would not fit. Accents and case
  // are ignored in matching, and of the two equal "kernel" sections the earlier wins.
  const secoes = [
    secao('abertura'),
    secao('nada a ver'),
    secao('regularização do kernel', 300),
    secao('o kernel'),
    secao('a regularizacao com kernel'),
    secao('outro kernel'),
  ];
  // Cabem três seções de 100: a de duas palavras em comum passa à frente, e a grande demais é pulada.
  expect(escolherContexto(secoes, 'E a REGULARIZAÇÃO? Kernel, kernel com que?', 330)).toBe(
    [secoes[0], secoes[3], secoes[4]].join('\n\n'),
  );
});
