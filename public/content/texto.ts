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
 * Um programa em Python, sem o recuo do código em volta e sem as linhas vazias das pontas; escrito em linhas
 * próprias, termina como todo arquivo, com uma quebra. As barras invertidas chegam ao Python como estão escritas,
 * e um trecho de várias linhas entra com o recuo do seu lugar.
 *
 * @example
 * py`
 *   for n in range(3):
 *       print(n, end='\n')
 * `
 */
export function py(partes: TemplateStringsArray, ...valores: (string | number)[]): string {
  const recuados = valores.map((valor, i) => {
    const [recuoDoLugar] = /^ */.exec(partes.raw[i]!.split('\n').at(-1)!)!;
    return String(valor).trimEnd().replaceAll('\n', `\n${recuoDoLugar}`);
  });
  const bruto = String.raw(partes, ...recuados);
  const linhas = bruto.replace(/^\s*\n|\s+$/g, '').split('\n');
  const recuos = linhas.filter((l) => l.trim()).map((l) => l.length - l.trimStart().length);
  const recuo = Math.min(...recuos);
  const programa = linhas.map((l) => l.slice(recuo).trimEnd()).join('\n');
  return bruto.startsWith('\n') ? `${programa}\n` : programa;
}

/** Um programa mostrado num artigo, para ler e copiar. */
export const codigo = (programa: string): string =>
  `<pre><code>${programa.trimEnd().replaceAll('&', '&amp;').replaceAll('<', '&lt;')}</code></pre>`;

/**
 * O exemplo que fecha um enunciado: o que o programa lê e o que imprime. Vem do próprio caso de teste, para os
 * dois nunca discordarem.
 */
export const exemplo = ({ stdin, esperado }: { stdin: string; esperado: string }): string =>
  html`
    <p><strong>Exemplo:</strong> com a entrada</p>
    ${codigo(stdin)}
    <p>a saída é</p>
    ${codigo(esperado)}
  `;

/**
 * Uma tabela da largura do texto. As células são HTML; um título vazio é só o canto, e não se anuncia como título.
 *
 * @example
 * tabela(['Modelo', 'Erro'], resultados.map(({ nome, erro }) => [nome, formatar(erro)]))
 */
export const tabela = (titulos: readonly string[], linhas: readonly (readonly string[])[]): string => html`
  <table class="tabela">
    <thead>
      <tr>${titulos.map((titulo) => (titulo ? `<th>${titulo}</th>` : '<td></td>'))}</tr>
    </thead>
    <tbody>
      ${linhas.map((celulas) => `<tr>${celulas.map((celula) => `<td>${celula}</td>`).join('')}</tr>`)}
    </tbody>
  </table>
`;

/** Em negrito, onde não há um molde `html` em volta: a célula de uma `tabela`, por exemplo. */
export const forte = (conteudo: string | number): string => `<strong>${conteudo}</strong>`;

/** A entrada ou a saída de um caso de teste, uma linha por argumento. */
export const linhas = (...textos: string[]): string => `${textos.join('\n')}\n`;
