/** Os moldes em que o conteúdo é escrito: HTML e Python recuados como o código em volta. */

/**
 * Um trecho de HTML. Listas entram emendadas, e o recuo não importa ao navegador.
 *
 * @example
 * html`<ul>${metricas.map((m) => html`<li>${m}</li>`)}</ul>`
 */
export const html = (
  partes: TemplateStringsArray,
  ...valores: (string | number | readonly string[])[]
): string =>
  partes.reduce((texto, parte, i) => {
    const valor = valores[i - 1];
    return texto + (Array.isArray(valor) ? valor.join('') : valor) + parte;
  });

/**
 * Um programa em Python, sem o recuo do código em volta e sem as linhas vazias das pontas. As barras
 * invertidas chegam ao Python como estão escritas.
 *
 * @example
 * py`
 *   for n in range(3):
 *       print(n, end='\n')
 * `
 */
export function py(partes: TemplateStringsArray, ...valores: (string | number)[]): string {
  const linhas = String.raw(partes, ...valores)
    .replace(/^\s*\n|\s+$/g, '')
    .split('\n');
  const recuos = linhas.filter((l) => l.trim()).map((l) => l.length - l.trimStart().length);
  const recuo = Math.min(...recuos);
  return linhas.map((l) => l.slice(recuo).trimEnd()).join('\n');
}

/** Um programa mostrado num artigo, para ler e copiar. */
export const codigo = (programa: string): string =>
  `<pre><code>${programa.replaceAll('&', '&amp;').replaceAll('<', '&lt;')}</code></pre>`;
