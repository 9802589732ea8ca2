import { type Cor, type Desenho, quebrar, seta, tag, texto, tinta } from './base';

/** Uma caixa, posta numa grade de colunas e linhas contadas de 0; frações valem. */
export interface Caixa {
  coluna: number;
  linha: number;
  titulo: string;
  /** O texto pequeno embaixo do título. */
  nota?: string;
  cor?: Cor;
}

export interface Ligacao {
  de: string;
  para: string;
  rotulo?: string;
  cor?: Cor;
  tracejada?: boolean;
}

interface Posta extends Caixa {
  x: number;
  y: number;
  largura: number;
  altura: number;
  titulos: string[];
  notas: string[];
}

/**
 * Caixas ligadas por setas: etapas, redes, ciclos. Cada caixa tem um nome, que as ligações usam; as setas
 * vão de borda a borda pelo caminho mais curto.
 *
 * @example
 * fluxo({
 *   caixas: {
 *     texto: { coluna: 0, linha: 0, titulo: 'Documentos', nota: 'PDF, wiki' },
 *     trechos: { coluna: 1, linha: 0, titulo: 'Trechos' },
 *   },
 *   ligacoes: [{ de: 'texto', para: 'trechos' }],
 * })
 */
export function fluxo(opcoes: {
  largura?: number;
  caixas: Record<string, Caixa>;
  ligacoes?: readonly Ligacao[];
  /** Títulos à esquerda e acima de uma linha de caixas. */
  faixas?: readonly { linha: number; titulo: string }[];
  alturaDaLinha?: number;
  /** Que parte da coluna a caixa ocupa; o resto é o vão das setas. */
  ocupacao?: number;
}): Desenho {
  const { largura = 540, caixas, ligacoes = [], faixas = [], alturaDaLinha = 84, ocupacao = 0.78 } = opcoes;
  const lista = Object.values(caixas);
  const coluna = largura / (Math.max(...lista.map((c) => c.coluna)) + 1);
  const topo = faixas.length ? 26 : 8;
  const altura =
    topo + alturaDaLinha * (Math.max(...lista.map((c) => c.linha)) + 1) - (faixas.length ? 14 : 8);

  const postas = Object.fromEntries(
    Object.entries(caixas).map(([nome, c]): [string, Posta] => {
      const l = coluna * ocupacao;
      const titulos = quebrar(c.titulo, l - 10, { negrito: true });
      const notas = c.nota ? quebrar(c.nota, l - 8, { tamanho: 11 }) : [];
      const a = 14 + 15 * titulos.length + 13 * notas.length;
      const [x, y] = [coluna * (c.coluna + 0.5), topo + alturaDaLinha * (c.linha + 0.5) - 8];
      return [nome, { ...c, x, y, largura: l, altura: a, titulos, notas }];
    }),
  );

  const svg = [
    ...faixas.map((f) =>
      texto(coluna * (1 - ocupacao) * 0.5, topo + alturaDaLinha * f.linha - 2, f.titulo, {
        cor: 'texto-sec',
      }),
    ),
    ...ligacoes.map((l) => desenharLigacao(postas[l.de]!, postas[l.para]!, l)),
    ...Object.values(postas).map(desenharCaixa),
  ];
  return { largura, altura, svg: svg.join('') };
}

function desenharCaixa({ x, y, largura, altura, titulos, notas, cor = 'texto-sec' }: Posta): string {
  const alto = y - altura / 2;
  return [
    tag('rect', {
      x: x - largura / 2,
      y: alto,
      width: largura,
      height: altura,
      rx: 7,
      fill: tinta('superficie'),
      stroke: tinta(cor),
      'stroke-width': 1.8,
    }),
    ...titulos.map((t, i) => texto(x, alto + 18 + 15 * i, t, { ancora: 'middle', negrito: true })),
    ...notas.map((t, i) =>
      texto(x, alto + 17 + 15 * titulos.length + 13 * i, t, {
        ancora: 'middle',
        tamanho: 11,
        cor: 'texto-sec',
      }),
    ),
  ].join('');
}

function desenharLigacao(de: Posta, para: Posta, { rotulo, cor = 'texto-sec', tracejada }: Ligacao): string {
  const [x1, y1] = naBorda(de, para);
  const [x2, y2] = naBorda(para, de);
  const traco = seta(x1, y1, x2, y2, { cor, tracejada });
  if (!rotulo) return traco;
  const [mx, my] = [(x1 + x2) / 2, (y1 + y2) / 2];
  const deitada = Math.abs(y2 - y1) < Math.abs(x2 - x1);
  const lugar = deitada
    ? texto(mx, my - 7, rotulo, { cor, ancora: 'middle', tamanho: 11, contorno: true })
    : texto(mx + 8, my + 4, rotulo, { cor, tamanho: 11, contorno: true });
  return traco + lugar;
}

/** O ponto da borda de `caixa` por onde passa a reta até o centro de `outra`; lado a lado, a seta é reta. */
function naBorda(caixa: Posta, outra: Posta): [x: number, y: number] {
  const [dx, dy] = [outra.x - caixa.x, outra.y - caixa.y];
  const [meia, alta] = [caixa.largura / 2 + 2, caixa.altura / 2 + 2];
  const escala = Math.min(dx ? meia / Math.abs(dx) : Infinity, dy ? alta / Math.abs(dy) : Infinity);
  return [caixa.x + dx * escala, caixa.y + dy * escala];
}
