import {
  type Cor,
  type Desenho,
  type EstiloTexto,
  emDuasLarguras,
  larguraDoTexto,
  quebrar,
  tag,
  texto,
  tinta,
} from './base';

/**
 * O que cada cor de um gráfico quer dizer, em linhas que cabem na largura. Fica acima ou abaixo dele com `paineis`.
 *
 * @example
 * paineis([legendaDeCores([[1, 'treino'], [2, 'teste']]), grafico(…)], 1)
 */
export function legendaDeCores(
  cores: readonly (readonly [cor: Cor, nome: string, forma?: 'anel'])[],
  { largura: pedida = 520 }: { largura?: number } = {},
): Desenho {
  return emDuasLarguras(pedida, (largura) => {
    let [x, y] = [14, 20];
    const svg = cores.map(([cor, nome, forma]) => {
      const ocupa = 14 + larguraDoTexto(nome);
      if (x > 14 && x + ocupa > largura - 8) [x, y] = [14, y + 18];
      const pintura = forma
        ? { fill: 'none', stroke: tinta(cor), 'stroke-width': 1.5 }
        : { fill: tinta(cor) };
      const item = tag('circle', { cx: x + 4, cy: y - 4, r: 5, ...pintura }) + texto(x + 14, y, nome);
      x += ocupa + 16;
      return item;
    });
    return { largura, altura: y + 6, svg: svg.join('') };
  });
}

/**
 * Frases centradas, uma sob a outra, cada uma em quantas linhas precisar: o título de um desenho, ou a conclusão
 * dele. Fica acima ou abaixo com `paineis`.
 *
 * @example
 * paineis([letreiro(largura, ['Antes e depois', { negrito: true }], 'em 20 sorteios'), grafico(…)], 1)
 */
export function letreiro(
  largura: number,
  ...frases: readonly (string | readonly [frase: string, estilo: EstiloTexto])[]
): Desenho {
  const linhas = frases.flatMap((frase) => {
    const [conteudo, estilo] = typeof frase === 'string' ? [frase, {}] : frase;
    return equilibrar(conteudo, largura - 12, estilo).map((linha) => ({ linha, estilo }));
  });
  const svg = linhas.map(({ linha, estilo }, i) =>
    texto(largura / 2, 18 + 16 * i, linha, { ...estilo, ancora: 'middle' }),
  );
  return { largura, altura: 10 + 16 * linhas.length, svg: svg.join('') };
}

/** Quebra uma frase em linhas de comprimento parecido: nenhuma palavra sobra sozinha na última. */
function equilibrar(frase: string, largura: number, estilo: EstiloTexto): string[] {
  const linhas = quebrar(frase, largura, estilo);
  const sobraLugar = largura > 100 && quebrar(frase, largura - 10, estilo).length === linhas.length;
  return linhas.length > 1 && sobraLugar ? equilibrar(frase, largura - 10, estilo) : linhas;
}
