/** O tamanho do texto da lição que acompanha uma pergunta, em caracteres. */
export const LIMITE_CONTEXTO = 9000;

const SEPARADOR = '\n\n';

/** Onde termina um pedaço de texto que o HTML pode encostar no seguinte: "<td>a</td><td>b</td>". */
const PEDACOS = 'td, th, li, p, h3, h4, div, br';

/**
 * O texto do artigo, cortado a cada `h2`, com uma linha por parágrafo, lista ou tabela. As figuras ficam de
 * fora.
 *
 * @example
 * // <h2>Ideia</h2><p>O k-NN olha os vizinhos.</p>
 * secoesDoArtigo(artigo); // ['## Ideia\nO k-NN olha os vizinhos.\n']
 */
export function secoesDoArtigo(artigo: Element): string[] {
  const secoes: string[] = [];
  for (const filho of artigo.children) {
    if (filho.matches('figure, svg')) continue;
    const texto = textoDe(filho);
    if (!texto) continue;
    const linha = `${filho.matches('h2, h3') ? '## ' : ''}${texto}\n`;
    if (!secoes.length || filho.matches('h2')) secoes.push(linha);
    else secoes[secoes.length - 1] += linha;
  }
  return secoes;
}

function textoDe(elemento: Element): string {
  const copia = elemento.cloneNode(true) as Element;
  for (const pedaco of copia.querySelectorAll(PEDACOS)) pedaco.after(' ');
  return copia.textContent.replace(/\s+/g, ' ').trim();
}

/**
 * O texto da lição que ajuda a responder a `pergunta`: a lição inteira quando cabe em `limite`; senão, a
 * primeira seção e as que têm mais palavras em comum com a pergunta, na ordem do artigo.
 */
export function escolherContexto(
  secoes: readonly string[],
  pergunta: string,
  limite = LIMITE_CONTEXTO,
): string {
  const procuradas = [...palavras(pergunta)];
  const candidatas = secoes.map((secao, i) => {
    const daSecao = palavras(secao);
    const emComum = procuradas.filter((palavra) => daSecao.has(palavra)).length;
    return { i, custo: secao.length + SEPARADOR.length, pontos: i === 0 ? Infinity : emComum };
  });
  let livre = limite;
  const escolhidas = new Set<number>();
  for (const { i, custo } of candidatas.sort((a, b) => b.pontos - a.pontos)) {
    if (custo > livre) continue;
    livre -= custo;
    escolhidas.add(i);
  }
  return secoes.filter((_, i) => escolhidas.has(i)).join(SEPARADOR);
}

/** As palavras de quatro letras ou mais, sem acentos nem maiúsculas: "Ação!" e "acao" são a mesma. */
function palavras(texto: string): Set<string> {
  const semAcentos = texto
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
  return new Set(semAcentos.match(/[a-z0-9]{4,}/g));
}
