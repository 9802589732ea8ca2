/**
 * A resposta do tutor em HTML. O texto é escapado antes de tudo, e as únicas marcas que saem daqui são as que
 * as regras abaixo escrevem: links, imagens e qualquer HTML da resposta aparecem como texto.
 *
 * @example
 * markdownSimples('Use **poucos** `k`.'); // '<p>Use <strong>poucos</strong> <code>k</code>.</p>'
 */
export function markdownSimples(texto: string): string {
  // O código sai do texto, para que nenhuma outra regra mexa nele, e volta no fim. No lugar dele fica "&pre0;"
  // ou "&code0;", que resposta nenhuma consegue escrever: escapado, todo "&" dela começa uma entidade.
  const codigos: string[] = [];
  const guardar = (lugar: 'pre' | 'code', html: string) => `&${lugar}${codigos.push(html) - 1};`;

  return escapar(texto)
    .replace(CERCADO, (_, codigo: string) =>
      guardar('pre', `<pre><code>${codigo.replace(/\n[ \t]*$/, '')}</code></pre>`),
    )
    .replace(TRECHO, (_, codigo) => guardar('code', `<code>${codigo}</code>`))
    .split(/\n{2,}/)
    .map((bloco) => converterBloco(bloco.trim()))
    .join('')
    .replace(/&(?:pre|code)(\d+);/g, (_, i) => codigos[i]!);
}

/** Código entre cercas de três crases; o nome da linguagem só é nome se ocupa sozinho o resto da linha. */
const CERCADO = /```(?:[\w+#.-]*[ \t]*\n)?([\s\S]*?)```/g;

/** Código entre crases, no meio do texto. */
const TRECHO = /`((?:(?!&pre)[^`\n])+)`/g;

/** O lugar de um código cercado. */
const LUGAR_CERCADO = /(&pre\d+;)/;

/** O começo de um item de lista. */
const MARCADOR = /^\s*(?:[-*]|(\d+)[.)])\s+/;

/** As aspas ficam como estão: nenhum atributo é escrito com texto da resposta. */
function escapar(texto: string): string {
  return texto.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
}

function converterBloco(bloco: string): string {
  if (bloco === '' || /^&pre\d+;$/.test(bloco)) return bloco;
  if (/^(-{3,}|\*{3,})$/.test(bloco)) return '<hr>';
  const linhas = bloco.split('\n');
  if (ehTabela(linhas)) return tabela(linhas);
  if (linhas.every((linha) => MARCADOR.test(linha))) return lista(linhas);
  // Um parágrafo não pode conter um bloco de código: o texto de antes e o de depois são blocos à parte.
  const partes = bloco.split(LUGAR_CERCADO);
  if (partes.length > 1) return partes.map((parte) => converterBloco(parte.trim())).join('');
  const titulo = /^#{1,4}[ \t]+(.+)$/.exec(bloco)?.[1];
  if (titulo) return `<p><strong>${enfases(titulo)}</strong></p>`;
  return `<p>${enfases(bloco).replaceAll('\n', '<br>')}</p>`;
}

function ehTabela(linhas: string[]): boolean {
  const entreBarras = linhas.map((linha) => linha.trim()).every((l) => l.startsWith('|') && l.endsWith('|'));
  return entreBarras && /^[\s|:-]+$/.test(linhas[1] ?? '');
}

function tabela([cabecalho, , ...dados]: string[]): string {
  const linha = (texto: string, tag: 'th' | 'td') => {
    const celulas = texto.trim().slice(1, -1).split('|');
    return `<tr>${celulas.map((celula) => `<${tag}>${enfases(celula.trim())}</${tag}>`).join('')}</tr>`;
  };
  const corpo = dados.map((texto) => linha(texto, 'td')).join('');
  return `<div class="tabela-rolavel"><table><thead>${linha(cabecalho!, 'th')}</thead><tbody>${corpo}</tbody></table></div>`;
}

function lista(linhas: string[]): string {
  const itens = linhas.map((linha) => `<li>${enfases(linha.replace(MARCADOR, ''))}</li>`).join('');
  const numero = MARCADOR.exec(linhas[0]!)?.[1];
  if (!numero) return `<ul>${itens}</ul>`;
  return `<ol${numero === '1' ? '' : ` start="${numero}"`}>${itens}</ol>`;
}

/** Negrito e itálico. Um asterisco encostado numa letra ou num número é uma conta: 2*3*4. */
function enfases(texto: string): string {
  return texto
    .replace(/\*\*([^*\n]+)\*\*/g, '<strong>$1</strong>')
    .replace(/(^|[^*\w])\*([^*\s][^*\n]*)\*(?!\w)/g, '$1<em>$2</em>');
}
