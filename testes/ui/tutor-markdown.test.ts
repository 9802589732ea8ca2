/*
 * Compares the tutor's small Markdown converter with exact HTML, one input per row. Rows cover the
 * supported marks, the escaping of HTML, and text that resembles a mark but must stay as written.
 */
import { expect, test } from 'vitest';
import { markdownSimples } from '../../public/src/ui/tutor';

/**
 * Kept apart so that the template strings below can hold a fence without escaping its backticks.
 */
const cerca = '```';

// Some results follow from less visible rules. A list takes its kind from its first item, and
// `start` appears when the number is not 1. A table needs its separator row, and a short row is
// not padded: "| 2 |" gives a single cell. An unclosed fence stays plain text.
test.each([
  [
    'um `trecho`, **negrito** e *itálico*',
    '<p>um <code>trecho</code>, <strong>negrito</strong> e <em>itálico</em></p>',
  ],
  ['2*3*4 e a * b', '<p>2*3*4 e a * b</p>'],
  ['use `2 ** 3` e `4 ** 2`', '<p>use <code>2 ** 3</code> e <code>4 ** 2</code></p>'],
  ['**`a*b` é `c`**', '<p><strong><code>a*b</code> é <code>c</code></strong></p>'],
  ['`só código`', '<p><code>só código</code></p>'],
  ['se a < b && c > d', '<p>se a &lt; b &amp;&amp; c &gt; d</p>'],
  ['<b>oi</b> [x](javascript:a)', '<p>&lt;b&gt;oi&lt;/b&gt; [x](javascript:a)</p>'],
  ['### Um título', '<p><strong>Um título</strong></p>'],
  ['#\nOutra linha', '<p>#<br>Outra linha</p>'],
  ['##### Cinco', '<p>##### Cinco</p>'],
  ['um\n\n---\n\n\ndois', '<p>um</p><hr><p>dois</p>'],
  ['3. três\n4) quatro', '<ol start="3"><li>três</li><li>quatro</li></ol>'],
  ['1. um\n- dois', '<ol><li>um</li><li>dois</li></ol>'],
  ['- um\n* dois', '<ul><li>um</li><li>dois</li></ul>'],
  ['- um\ndois', '<p>- um<br>dois</p>'],
  [
    '| a | **b** |\n|:--|--:|\n| 1 | `x|y` |\n| 2 |',
    '<div class="tabela-rolavel"><table><thead><tr><th>a</th><th><strong>b</strong></th></tr></thead>' +
      '<tbody><tr><td>1</td><td><code>x|y</code></td></tr><tr><td>2</td></tr></tbody></table></div>',
  ],
  ['| a | b |', '<p>| a | b |</p>'],
  [
    `${cerca}python\nx = 2 ** 3\n\nif x < 9: *y\n${cerca}`,
    '<pre><code>x = 2 ** 3\n\nif x &lt; 9: *y</code></pre>',
  ],
  // Encostado no texto, o bloco continua sendo um bloco, e a lista continua sendo uma lista.
  [
    `1. rode:\n${cerca}\nx\n${cerca}\n2. veja`,
    '<ol><li>rode:</li></ol><pre><code>x</code></pre><ol start="2"><li>veja</li></ol>',
  ],
  [`chame ${cerca}print(1)${cerca}`, '<p>chame</p><pre><code>print(1)</code></pre>'],
  [`${cerca}python\nsem fim`, `<p>${cerca}python<br>sem fim</p>`],
  // Textos iguais às marcas que guardam o lugar do código.
  ['&pre0; &code1; `a`', '<p>&amp;pre0; &amp;code1; <code>a</code></p>'],
])('%j', (texto, html) => {
  expect(markdownSimples(texto)).toBe(html);
});
