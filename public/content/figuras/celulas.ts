/*
 * Draws a grid of coloured cells as SVG text and returns it as a `Desenho`. Margins for the row
 * names, column names and titles are measured first, since each later coordinate is offset by
 * them. Every cell then becomes a rounded rectangle with its optional text and note, and the total
 * size is derived from the same margins.
 */
import { type Cor, type Desenho, larguraDoTexto, tag, texto, tinta } from './base';

export interface Celula {
  texto?: string;
  nota?: string;
  /**
   * Without a colour the cell is painted with `superficie-2` at full opacity, and `forca` is
   * ignored.
   */
  cor?: Cor;
  /** Quanto da cor aparece no fundo, de 0 a 1. */
  forca?: number;
}

/**
 * Uma grade de células com nomes nas linhas e colunas: matriz de confusão, mapa de calor, tabela desenhada.
 *
 * @example
 * celulas([[{ texto: '50', cor: 'ok' }, { texto: '3', cor: 'erro' }]], { colunas: ['sim', 'não'], linhas: ['sim'] })
 */
export function celulas(
  linhas: readonly (readonly Celula[])[],
  opcoes: {
    colunas?: readonly string[];
    linhas?: readonly string[];
    tituloColunas?: string;
    tituloLinhas?: string;
    lado?: number;
    altura?: number;
  } = {},
): Desenho {
  const { colunas = [], linhas: nomes = [], tituloColunas, tituloLinhas, lado = 64, altura = 40 } = opcoes;
  // The row title counts here too because it shares the column names' baseline and would otherwise
  // run into the first one.
  const esquerda =
    8 + Math.max(0, ...[...nomes, tituloLinhas ?? ''].map((n) => larguraDoTexto(n))) + (nomes.length ? 6 : 0);
  const topo = 8 + (tituloColunas ? 18 : 0) + (colunas.length ? 18 : 0);
  // The longest row sets the width, so shorter rows leave a gap on the right; at least one row is
  // required.
  const quantas = Math.max(...linhas.map((l) => l.length));
  const meio = (c: number) => esquerda + lado * (c + 0.5);

  const svg = [
    tituloColunas &&
      texto(esquerda + (lado * quantas) / 2, 18, tituloColunas, { ancora: 'middle', cor: 'texto-sec' }),
    tituloLinhas && texto(8, topo - 6, tituloLinhas, { cor: 'texto-sec' }),
    ...colunas.map((nome, c) => texto(meio(c), topo - 6, nome, { ancora: 'middle' })),
    ...nomes.map((nome, l) => texto(esquerda - 6, topo + altura * (l + 0.5) + 4, nome, { ancora: 'end' })),
    ...linhas.flatMap((celulasDaLinha, l) =>
      celulasDaLinha.map((c, i) => {
        const [x, y] = [esquerda + lado * i, topo + altura * l];
        // Baseline of the main text: with `altura` 40 and `y` 26 it is 50 alone, or 44 with a note
        // at 58.
        const centro = y + altura / 2 + (c.nota ? -2 : 4);
        return [
          tag('rect', {
            x: x + 1,
            y: y + 1,
            width: lado - 2,
            height: altura - 2,
            rx: 4,
            fill: tinta(c.cor ?? 'superficie-2'),
            'fill-opacity': c.cor ? (c.forca ?? 0.22) : 1,
          }),
          c.texto && texto(meio(i), centro, c.texto, { ancora: 'middle', negrito: true }),
          c.nota && texto(meio(i), centro + 14, c.nota, { ancora: 'middle', tamanho: 11, cor: 'texto-sec' }),
        ].join('');
      }),
    ),
  ];
  return {
    largura: esquerda + lado * quantas + 8,
    altura: topo + altura * linhas.length + 8,
    svg: svg.filter(Boolean).join(''),
  };
}
