import { type Escala, escala, marcas as marcasRedondas } from '../../src/labs/math/escala';
import { comCasas, type Desenho, larguraDoTexto, quebrar, segmento, tag, texto, tracos } from './base';
import { criarRotulador, type Rotulador } from './rotulador';

/** Um eixo: numérico, logarítmico, ou de categorias, cada uma uma unidade a partir de 0. */
export interface Eixo {
  de?: number;
  ate?: number;
  titulo?: string;
  /** Nomes no lugar de números; o primeiro fica em 0, à esquerda ou no alto. */
  categorias?: readonly string[];
  log?: boolean;
  /** Os valores marcados; sem isto, cerca de cinco valores redondos. Uma lista vazia tira as marcas. */
  marcas?: readonly number[];
  formato?: (valor: number) => string;
  /** Linhas de grade nas marcas. */
  grade?: boolean;
}

/** O que uma marca precisa para se desenhar: as escalas, a área dos dados e o lugar livre para rótulos. */
export interface Plano {
  x: Escala;
  y: Escala;
  area: { esquerda: number; direita: number; topo: number; base: number };
  rotulos: Rotulador;
}

/** Que parte da largura os nomes de um eixo y de categorias podem tomar. */
export const LARGURA_DOS_NOMES = 0.4;

export type Marca = (plano: Plano) => string;

export interface OpcoesGrafico {
  largura?: number;
  altura?: number;
  /** No lugar de `altura`: só a da área dos dados, a que se somam os títulos e o eixo. */
  alturaDosDados?: number;
  titulo?: string;
  /** Uma ou duas linhas pequenas sob o título: o que reparar, o resultado. */
  nota?: string;
  x?: Eixo;
  y?: Eixo;
  /** A unidade de x do tamanho da de y, para quadrados, círculos e ângulos retos. A altura sai daí. */
  mesmaEscala?: boolean;
  /** Um contorno em volta da área dos dados, para gráficos pequenos lado a lado. */
  moldura?: boolean;
}

/**
 * Um gráfico: eixos e, dentro deles, as marcas na ordem dada. As margens crescem com os textos dos eixos.
 *
 * @example
 * grafico(
 *   { x: { de: 0, ate: 10, titulo: 'horas de estudo' }, y: { de: 0, ate: 10, titulo: 'nota' } },
 *   curva((h) => 2.75 + 0.79 * h),
 *   pontos(alunos, { cor: 3 }),
 * )
 */
export function grafico(opcoes: OpcoesGrafico, ...marcas: Marca[]): Desenho {
  const { largura = 520, titulo, nota, x: eixoX = {}, y: eixoY = {}, mesmaEscala, moldura } = opcoes;
  const [mx, my] = [prepararEixo(eixoX), prepararEixo(eixoY)];
  const notas = nota ? quebrar(nota, largura - 12, PEQUENO) : [];

  // O nome de uma categoria comprida ocupa várias linhas, e sobra largura para os dados.
  const nomesEmY = my.marcas.map((m) =>
    eixoY.categorias ? quebrar(m.texto, LARGURA_DOS_NOMES * largura) : [m.texto],
  );

  const esquerda = Math.max(14, 12 + Math.max(0, ...nomesEmY.flat().map((nome) => larguraDoTexto(nome))));
  const direita = largura - Math.max(14, larguraDoTexto(mx.marcas.at(-1)?.texto ?? '') / 2 + 6);
  const topo = 12 + (titulo ? 20 : 0) + 14 * notas.length + (eixoY.titulo ? 18 : 0);
  const rodape = 10 + (mx.marcas.length ? 18 : 0) + (eixoX.titulo ? 18 : 0);
  const extensao = ([inicio, fim]: readonly [number, number]) => fim - inicio;
  const alturaDosDados = mesmaEscala
    ? ((direita - esquerda) * extensao(my.limites)) / extensao(mx.limites)
    : opcoes.alturaDosDados;
  const altura = alturaDosDados ? topo + alturaDosDados + rodape : (opcoes.altura ?? 300);
  const area = { esquerda, direita, topo, base: altura - rodape };
  const x = posicoes(eixoX, mx.limites, area.esquerda, area.direita);
  const [de, ate] = eixoY.categorias ? [area.topo, area.base] : [area.base, area.topo];
  const y = posicoes(eixoY, my.limites, de, ate);

  const rotulos = criarRotulador(largura, altura);
  const dizer = (...args: Parameters<typeof texto>) => {
    rotulos.ocupar(args[0], args[1], args[2], args[3]);
    return texto(...args);
  };

  const svg = [
    titulo && dizer(largura / 2, 18, titulo, { ancora: 'middle', negrito: true }),
    ...notas.map((n, i) =>
      dizer(largura / 2, (titulo ? 34 : 16) + 14 * i, n, { ...PEQUENO, ancora: 'middle', cor: 'texto-sec' }),
    ),
    eixoY.titulo && dizer(8, area.topo - 10, eixoY.titulo, { cor: 'texto-sec' }),
    eixoX.titulo && dizer(area.direita, altura - 8, eixoX.titulo, { cor: 'texto-sec', ancora: 'end' }),
    ...mx.marcas.flatMap(({ valor, texto: t }) => [
      eixoX.grade && segmento(x(valor), area.topo, x(valor), area.base, { cor: 'borda', largura: 1 }),
      dizer(x(valor), area.base + 16, t, { cor: 'texto-sec', ancora: 'middle' }),
    ]),
    ...my.marcas.flatMap(({ valor }, i) => [
      (eixoY.grade ?? !eixoY.categorias) &&
        segmento(area.esquerda, y(valor), area.direita, y(valor), { cor: 'borda', largura: 1 }),
      ...nomesEmY[i]!.map((nome, linha, linhas) =>
        dizer(area.esquerda - 6, y(valor) + 4 + 14 * (linha - (linhas.length - 1) / 2), nome, {
          cor: 'texto-sec',
          ancora: 'end',
        }),
      ),
    ]),
    moldura &&
      tag('rect', {
        x: area.esquerda,
        y: area.topo,
        width: area.direita - area.esquerda,
        height: area.base - area.topo,
        ...tracos({ cor: 'borda', largura: 1 }),
      }),
    mx.marcas.length && segmento(area.esquerda, area.base, area.direita, area.base, { largura: 1 }),
    ...marcas.map((marca) => marca({ x, y, area, rotulos })),
  ];
  return { largura, altura, svg: svg.filter(Boolean).join('') };
}

const PEQUENO = { tamanho: 11 };

function prepararEixo(eixo: Eixo) {
  const { categorias, log, de = 0, ate = 1 } = eixo;
  if (categorias) {
    return {
      limites: [-0.5, categorias.length - 0.5] as const,
      marcas: categorias.map((nome, valor) => ({ valor, texto: nome })),
    };
  }
  const valores = eixo.marcas ?? (log ? potenciasDeDez(de, ate) : marcasRedondas(de, ate));
  const formato = eixo.formato ?? (log ? (v: number) => comCasas([v])(v) : comCasas(valores));
  return { limites: [de, ate] as const, marcas: valores.map((valor) => ({ valor, texto: formato(valor) })) };
}

function potenciasDeDez(de: number, ate: number): number[] {
  const expoentes = [Math.ceil(Math.log10(de) - 1e-9), Math.floor(Math.log10(ate) + 1e-9)] as const;
  return Array.from({ length: expoentes[1] - expoentes[0] + 1 }, (_, i) => 10 ** (expoentes[0] + i));
}

function posicoes(eixo: Eixo, [de, ate]: readonly [number, number], inicio: number, fim: number): Escala {
  if (!eixo.log) return escala(de, ate, inicio, fim);
  const linear = escala(Math.log10(de), Math.log10(ate), inicio, fim);
  return Object.assign((v: number) => linear(Math.log10(v)), {
    inversa: (p: number) => 10 ** linear.inversa(p),
  });
}
