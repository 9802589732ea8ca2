import {
  type Cor,
  type Desenho,
  larguraDoTexto,
  quebrar,
  setaPor,
  type Traco,
  tag,
  texto,
  tinta,
  tracos,
} from './base';

/** Uma caixa, posta numa grade de colunas e linhas contadas de 0; frações valem. */
export interface Caixa {
  coluna: number;
  linha: number;
  titulo: string;
  /** O texto pequeno embaixo do título; uma lista começa uma linha nova a cada item. */
  nota?: string | readonly string[];
  cor?: Cor;
  /** A menor largura da caixa; sem isto, a que a coluna dá. */
  largura?: number;
  /** Um círculo: neurônio, soma, começo e fim. */
  redonda?: boolean;
}

export interface Ligacao extends Traco {
  de: string;
  para: string;
  rotulo?: string;
  /**
   * Sem isto, a seta é reta. `vertical` e `horizontal` dizem como ela sai de uma caixa e chega à outra, com uma
   * dobra no meio; `de-lado` vai reto do lado de uma caixa ao lado da outra, para ligar colunas; `por-cima` e
   * `por-baixo` dão a volta por fora, para fechar um ciclo.
   */
  caminho?: 'vertical' | 'horizontal' | 'de-lado' | 'por-cima' | 'por-baixo';
  semPonta?: boolean;
}

/** Um contorno tracejado em volta de algumas caixas, com o nome do que elas formam. */
export interface Quadro {
  titulo: string;
  caixas: readonly string[];
  cor?: Cor;
  /** O título fica sob o contorno, quando setas chegam por cima. */
  tituloEmbaixo?: boolean;
}

type Ponto = readonly [x: number, y: number];

interface Posta extends Caixa {
  x: number;
  y: number;
  largura: number;
  altura: number;
  titulos: string[];
  notas: string[];
}

const NOTA = 11;
/** Quanto uma seta que dá a volta se afasta das caixas. */
const VOLTA = 20;
const FOLGA_DO_QUADRO = 10;

/**
 * Caixas ligadas por setas: etapas, redes, árvores, ciclos. Cada caixa tem um nome, que as ligações usam. Duas
 * setas em sentidos opostos entre as mesmas caixas correm lado a lado.
 *
 * @example
 * fluxo({
 *   caixas: {
 *     texto: { coluna: 0, linha: 0, titulo: 'Documentos', nota: 'PDF, wiki' },
 *     trechos: { coluna: 1, linha: 0, titulo: 'Trechos' },
 *     busca: { coluna: 1, linha: 1, titulo: 'Busca' },
 *   },
 *   ligacoes: [...emFila('texto', 'trechos'), { de: 'trechos', para: 'busca', rotulo: 'os 3 melhores' }],
 * })
 */
export function fluxo(opcoes: {
  largura?: number;
  caixas: Record<string, Caixa>;
  ligacoes?: readonly Ligacao[];
  quadros?: readonly Quadro[];
  /** Títulos à esquerda e acima de uma linha de caixas. */
  faixas?: readonly { linha: number; titulo: string }[];
  /** Distância entre os centros de duas linhas; sem isto, a que as caixas pedem. */
  alturaDaLinha?: number;
  /** Que parte da coluna a caixa ocupa; o resto é o vão das setas. */
  ocupacao?: number;
}): Desenho {
  const { largura = 540, ligacoes = [], quadros = [], faixas = [], ocupacao = 0.8 } = opcoes;
  const colunas = Math.max(...Object.values(opcoes.caixas).map((c) => c.coluna)) + 1;
  const vao = faixas.length ? 44 : 30;
  const caixas = postar(opcoes.caixas, largura / colunas, ocupacao, vao, opcoes.alturaDaLinha);

  const lista = Object.values(caixas);
  const altoDe = (postas: readonly Posta[]) => Math.min(...postas.map((c) => c.y - c.altura / 2));
  const base = Math.max(...lista.map((c) => c.y + c.altura / 2));
  const volta = (caminho: Ligacao['caminho']) =>
    ligacoes.some((l) => l.caminho === caminho) ? VOLTA + 12 : 0;
  const quadro = quadros.length ? FOLGA_DO_QUADRO : 0;
  const titulos = {
    emCima: faixas.length || quadros.some((q) => !q.tituloEmbaixo) ? 18 : 0,
    embaixo: quadros.some((q) => q.tituloEmbaixo) ? 18 : 0,
  };
  const topo = altoDe(lista) - 10 - quadro - titulos.emCima - volta('por-cima');

  const temVolta = ({ de, para, caminho }: Ligacao) =>
    !caminho && ligacoes.some((l) => !l.caminho && l.de === para && l.para === de);

  const svg = [
    ...quadros.map((q) => desenharQuadro(q, caixas)),
    ...faixas.map(({ linha, titulo }) => {
      const daLinha = lista.filter((c) => c.linha === linha);
      const x = Math.min(...daLinha.map((c) => c.x - c.largura / 2));
      return texto(x, altoDe(daLinha) - 8, titulo, { cor: 'texto-sec' });
    }),
    ...ligacoes.map((l) => desenharLigacao(caixas[l.de]!, caixas[l.para]!, l, temVolta(l))),
    ...lista.map(desenharCaixa),
  ];
  return {
    largura,
    altura: base - topo + 10 + quadro + titulos.embaixo + volta('por-baixo'),
    svg: tag('g', { transform: `translate(0 ${(-topo).toFixed(1)})` }, svg.join('')),
  };
}

/**
 * As ligações de uma caixa à seguinte, na ordem dada.
 *
 * @example
 * emFila('a', 'b', 'c'); // [{ de: 'a', para: 'b' }, { de: 'b', para: 'c' }]
 */
export const emFila = (...nomes: string[]): Ligacao[] =>
  nomes.slice(1).map((para, i) => ({ de: nomes[i]!, para }));

// ---------------------------------------------------------------- caixas

/** Cada caixa no seu lugar; o centro da linha 0 fica em y = 0. */
function postar(
  caixas: Record<string, Caixa>,
  coluna: number,
  ocupacao: number,
  vao: number,
  alturaPedida?: number,
): Record<string, Posta> {
  const medidas = Object.entries(caixas).map(([nome, caixa]) => ({
    nome,
    ...caixa,
    ...medir(caixa, caixa.largura ?? coluna * ocupacao),
  }));
  const alturaDaLinha = alturaPedida ?? Math.max(...medidas.map((c) => c.altura)) + vao;

  return Object.fromEntries(
    medidas.map((c) => {
      // Na mesma linha, as caixas têm a altura da maior.
      const vizinhas = medidas.filter((v) => v.linha === c.linha && !v.redonda);
      const altura = c.redonda ? c.altura : Math.max(...vizinhas.map((v) => v.altura));
      return [c.nome, { ...c, altura, x: coluna * (c.coluna + 0.5), y: alturaDaLinha * c.linha }];
    }),
  );
}

function medir({ titulo, nota = [], redonda }: Caixa, largura: number) {
  if (redonda) {
    const diametro = Math.max(26, larguraDoTexto(titulo, { negrito: true }) + 12);
    return { titulos: [titulo], notas: [], largura: diametro, altura: diametro };
  }
  const titulos = quebrar(titulo, largura - 8, { negrito: true });
  const notas = [nota].flat().flatMap((n) => quebrar(n, largura - 8, { tamanho: NOTA }));
  // Uma palavra que não cabe alarga a caixa.
  const textos = [
    ...titulos.map((t) => larguraDoTexto(t, { negrito: true })),
    ...notas.map((n) => larguraDoTexto(n, { tamanho: NOTA })),
  ];
  return {
    titulos,
    notas,
    largura: Math.max(largura, ...textos.map((t) => t + 8)),
    altura: 14 + 15 * titulos.length + 13 * notas.length,
  };
}

function desenharCaixa({ x, y, largura, altura, titulos, notas, cor, redonda }: Posta): string {
  const alto = y - (15 * titulos.length + 13 * notas.length) / 2;
  return [
    tag('rect', {
      x: x - largura / 2,
      y: y - altura / 2,
      width: largura,
      height: altura,
      rx: redonda ? altura / 2 : 7,
      stroke: tinta(cor ?? 'texto-sec'),
      'stroke-width': 1.5,
      // Um fundo opaco: as setas passam por trás.
      style: `fill:${cor ? `color-mix(in srgb, ${tinta(cor)} 12%, var(--superficie))` : 'var(--superficie)'}`,
    }),
    ...titulos.map((t, i) => texto(x, alto + 11.5 + 15 * i, t, { ancora: 'middle', negrito: true })),
    ...notas.map((t, i) =>
      texto(x, alto + 10 + 15 * titulos.length + 13 * i, t, {
        ancora: 'middle',
        tamanho: NOTA,
        cor: 'texto-sec',
      }),
    ),
  ].join('');
}

function desenharQuadro(
  { titulo, caixas, cor = 'texto-sec', tituloEmbaixo }: Quadro,
  postas: Record<string, Posta>,
): string {
  const dentro = caixas.map((nome) => postas[nome]!);
  const x = Math.min(...dentro.map((c) => c.x - c.largura / 2)) - FOLGA_DO_QUADRO;
  const y = Math.min(...dentro.map((c) => c.y - c.altura / 2)) - FOLGA_DO_QUADRO;
  const direita = Math.max(...dentro.map((c) => c.x + c.largura / 2)) + FOLGA_DO_QUADRO;
  const base = Math.max(...dentro.map((c) => c.y + c.altura / 2)) + FOLGA_DO_QUADRO;
  return (
    tag('rect', {
      x,
      y,
      width: direita - x,
      height: base - y,
      rx: 10,
      ...tracos({ cor, largura: 1.2, tracejada: true }),
    }) +
    texto((x + direita) / 2, tituloEmbaixo ? base + 17 : y - 6, titulo, {
      cor,
      negrito: true,
      ancora: 'middle',
    })
  );
}

// ---------------------------------------------------------------- setas

function desenharLigacao(de: Posta, para: Posta, ligacao: Ligacao, temVolta: boolean): string {
  const { rotulo, semPonta, ...traco } = ligacao;
  const pontos = tracar(de, para, ligacao.caminho, temVolta ? 7 : 0);
  const desenho = setaPor(pontos, traco, !semPonta);
  return rotulo ? desenho + rotular(pontos, rotulo, traco.cor, temVolta) : desenho;
}

function tracar(de: Posta, para: Posta, caminho: Ligacao['caminho'], desvio: number): Ponto[] {
  const sentido = (a: number, b: number) => Math.sign(b - a);
  const borda = (c: Posta) => ({ x: c.largura / 2 + 2, y: c.altura / 2 + 2 });

  if (caminho === 'vertical') {
    const y1 = de.y + sentido(de.y, para.y) * borda(de).y;
    const y2 = para.y - sentido(de.y, para.y) * borda(para).y;
    const meio = (y1 + y2) / 2;
    return [
      [de.x, y1],
      [de.x, meio],
      [para.x, meio],
      [para.x, y2],
    ];
  }
  if (caminho === 'horizontal' || caminho === 'de-lado') {
    const x1 = de.x + sentido(de.x, para.x) * borda(de).x;
    const x2 = para.x - sentido(de.x, para.x) * borda(para).x;
    if (caminho === 'de-lado') {
      return [
        [x1, de.y],
        [x2, para.y],
      ];
    }
    const meio = (x1 + x2) / 2;
    return [
      [x1, de.y],
      [meio, de.y],
      [meio, para.y],
      [x2, para.y],
    ];
  }
  if (caminho) {
    const lado = caminho === 'por-cima' ? -1 : 1;
    const [y1, y2] = [de.y + lado * borda(de).y, para.y + lado * borda(para).y];
    const fora = lado * Math.max(lado * y1, lado * y2) + lado * VOLTA;
    return [
      [de.x, y1],
      [de.x, fora],
      [para.x, fora],
      [para.x, y2],
    ];
  }

  const longe = Math.hypot(para.x - de.x, para.y - de.y);
  // Para a esquerda de quem anda na seta: a que volta, virada para o outro lado, desvia para o outro lado.
  const [dx, dy] = [((para.y - de.y) / longe) * desvio, (-(para.x - de.x) / longe) * desvio];
  return [naBorda(de, para), naBorda(para, de)].map(([x, y]): Ponto => [x + dx, y + dy]);
}

/** O ponto da borda de `caixa` por onde passa a reta até o centro de `outra`. */
function naBorda(caixa: Posta, outra: Posta): Ponto {
  const [dx, dy] = [outra.x - caixa.x, outra.y - caixa.y];
  const [meia, alta] = [caixa.largura / 2 + 2, caixa.altura / 2 + 2];
  const escala = caixa.redonda
    ? meia / Math.hypot(dx, dy)
    : Math.min(dx ? meia / Math.abs(dx) : Infinity, dy ? alta / Math.abs(dy) : Infinity);
  return [caixa.x + dx * escala, caixa.y + dy * escala];
}

/** O texto de uma seta, junto do seu trecho mais longo: acima dele, ou à direita se ele está em pé. */
function rotular(
  pontos: readonly Ponto[],
  rotulo: string,
  cor: Cor = 'texto-sec',
  temVolta: boolean,
): string {
  const trechos = pontos.slice(1).map((fim, i) => ({ inicio: pontos[i]!, fim }));
  const tamanhoDe = ({ inicio, fim }: (typeof trechos)[number]) =>
    Math.hypot(fim[0] - inicio[0], fim[1] - inicio[1]);
  const { inicio, fim } = trechos.reduce((a, b) => (tamanhoDe(b) > tamanhoDe(a) ? b : a));
  const [x, y] = [(inicio[0] + fim[0]) / 2, (inicio[1] + fim[1]) / 2];
  const estilo = { cor, tamanho: NOTA, contorno: true };

  const deitada = Math.abs(fim[1] - inicio[1]) < Math.abs(fim[0] - inicio[0]);
  if (deitada) {
    const embaixo = temVolta && fim[0] < inicio[0];
    return texto(x, embaixo ? y + 15 : y - 6, rotulo, { ...estilo, ancora: 'middle' });
  }
  const aEsquerda = temVolta && fim[1] < inicio[1];
  return texto(aEsquerda ? x - 7 : x + 7, y + 4, rotulo, { ...estilo, ancora: aEsquerda ? 'end' : 'start' });
}
