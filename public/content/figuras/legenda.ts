import { type Cor, type Desenho, emDuasLarguras, larguraDoTexto, tag, texto, tinta } from './base';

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
