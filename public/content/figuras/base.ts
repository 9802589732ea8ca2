import { numero } from '../../src/formato';
import { distancia } from '../../src/labs/math/comum';

/** As cores do tema, pelo nome ou pelo número da série. Nenhuma figura tem cor própria. */
export type Cor =
  | 1
  | 2
  | 3
  | 4
  | 5
  | 6
  | 'texto'
  | 'texto-sec'
  | 'borda'
  | 'acento'
  | 'acento-suave'
  | 'superficie'
  | 'superficie-2'
  | 'ok'
  | 'ok-suave'
  | 'erro'
  | 'erro-suave'
  | 'aviso'
  | 'aviso-suave';

export const tinta = (cor: Cor): string => `var(--${typeof cor === 'number' ? `serie-${cor}` : cor})`;

/** Um desenho pronto para entrar numa figura, sozinho ou ao lado de outros. */
export interface Desenho {
  largura: number;
  altura: number;
  svg: string;
  /** O mesmo conteúdo, arrumado para caber numa tela estreita. */
  noCelular?: Desenho;
}

export type Atributos = Record<string, string | number | null | undefined>;

const escapar = (texto: string): string =>
  texto.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');

/** Um elemento SVG em texto; atributos nulos somem e números ficam com duas casas, que bastam à tela. */
export function tag(nome: string, atributos: Atributos, conteudo = ''): string {
  const lista = Object.entries(atributos)
    .filter(([, valor]) => valor !== null && valor !== undefined)
    .map(
      ([chave, valor]) => ` ${chave}="${escapar(typeof valor === 'number' ? curto(valor) : String(valor))}"`,
    );
  return `<${nome}${lista.join('')}${conteudo ? `>${conteudo}</${nome}>` : '/>'}`;
}

const curto = (n: number) => String(Math.round(n * 100) / 100);

/** Números como os eixos os mostram: pt-BR e só as casas que o passo entre as marcas pede. */
export function comCasas(marcas: readonly number[]): (valor: number) => string {
  const casas = Math.max(
    0,
    ...marcas.map((m) => String(Number(m.toPrecision(6))).split('.')[1]?.length ?? 0),
  );
  return (valor) => numero(valor, casas);
}

// ---------------------------------------------------------------- textos

export interface EstiloTexto {
  cor?: Cor;
  negrito?: boolean;
  tamanho?: number;
  ancora?: 'start' | 'middle' | 'end';
  /** Um contorno da cor do fundo, para o texto se ler por cima de linhas. */
  contorno?: boolean;
}

export function texto(x: number, y: number, conteudo: string, estilo: EstiloTexto = {}): string {
  const { cor = 'texto', negrito, tamanho = 12, ancora = 'start', contorno } = estilo;
  const css = [
    cor === 'texto' ? '' : `fill:${tinta(cor)}`,
    tamanho === 12 ? '' : `font-size:${tamanho}px`,
    negrito ? 'font-weight:700' : '',
  ].filter(Boolean);
  const atributos = {
    x,
    y,
    class: contorno ? 'contorno' : null,
    'text-anchor': ancora === 'start' ? null : ancora,
    style: css.join(';') || null,
  };
  return tag('text', atributos, escapar(conteudo));
}

const ESTREITAS = /[iljtfI.,:;'|!()[\]\s]/;
const LARGAS = /[mwMW%@—→←↑↓√Σ∑≈≤≥×÷]/;
const MAIUSCULAS = /[A-ZÀ-Ý]/;

/**
 * A largura que um texto ocupa, em unidades do desenho. Cada aparelho tem a sua letra; a conta é a de uma
 * letra larga, para que em nenhum deles um texto alcance o vizinho.
 */
export function larguraDoTexto(
  conteudo: string,
  { tamanho = 12, negrito = false }: EstiloTexto = {},
): number {
  let em = 0;
  for (const c of conteudo)
    em += ESTREITAS.test(c) ? 0.36 : LARGAS.test(c) ? 0.9 : MAIUSCULAS.test(c) ? 0.7 : 0.61;
  return em * tamanho * (negrito ? 1.08 : 1);
}

/** Quebra um texto em linhas que cabem na largura. */
export function quebrar(conteudo: string, largura: number, estilo: EstiloTexto = {}): string[] {
  const linhas: string[] = [];
  for (const palavra of conteudo.split(' ')) {
    const atual = linhas.at(-1);
    const junta = `${atual} ${palavra}`;
    if (atual !== undefined && larguraDoTexto(junta, estilo) <= largura) linhas[linhas.length - 1] = junta;
    else linhas.push(palavra);
  }
  return linhas;
}

// ---------------------------------------------------------------- traços

export interface Traco {
  cor?: Cor;
  largura?: number;
  tracejada?: boolean;
  opacidade?: number;
}

export const tracos = ({ cor = 'texto-sec', largura = 1.5, tracejada, opacidade }: Traco): Atributos => ({
  fill: 'none',
  stroke: tinta(cor),
  'stroke-width': largura,
  'stroke-dasharray': tracejada ? '5 4' : null,
  opacity: opacidade,
});

export const segmento = (x1: number, y1: number, x2: number, y2: number, traco: Traco = {}): string =>
  tag('path', { d: `M${curto(x1)} ${curto(y1)}L${curto(x2)} ${curto(y2)}`, ...tracos(traco) });

/** Um segmento com ponta de seta no fim. */
export const seta = (x1: number, y1: number, x2: number, y2: number, traco: Traco = {}): string =>
  setaPor(
    [
      [x1, y1],
      [x2, y2],
    ],
    traco,
  );

/**
 * Uma seta que passa pelos pontos dados, com os cantos arredondados. A ponta é desenhada, e não um marcador, que
 * pediria um id único.
 */
export function setaPor(
  pontos: readonly (readonly [x: number, y: number])[],
  traco: Traco = {},
  comPonta = true,
): string {
  const { cor = 'texto-sec', largura = 1.5 } = traco;
  const tamanho = comPonta ? 5 + 2 * largura : 0;
  const [x2, y2] = pontos.at(-1)!;
  const [ux, uy] = rumo(pontos.at(-2)!, [x2, y2]);
  const [bx, by] = [x2 - ux * tamanho, y2 - uy * tamanho];

  let d = `M${pontos[0]!.map(curto).join(' ')}`;
  for (let i = 1; i < pontos.length - 1; i++) {
    const [antes, canto, depois] = [pontos[i - 1]!, pontos[i]!, pontos[i + 1]!];
    const raio = Math.min(8, distancia(antes, canto) / 2, distancia(canto, depois) / 2);
    const perto = (de: typeof canto) => {
      const [rx, ry] = rumo(canto, de);
      return `${curto(canto[0] + rx * raio)} ${curto(canto[1] + ry * raio)}`;
    };
    d += `L${perto(antes)}Q${canto.map(curto).join(' ')} ${perto(depois)}`;
  }
  const linha = tag('path', { d: `${d}L${curto(bx)} ${curto(by)}`, ...tracos(traco) });
  if (!comPonta) return linha;

  const aba = tamanho * 0.45;
  const ponta = [
    [x2, y2],
    [bx - uy * aba, by + ux * aba],
    [bx + uy * aba, by - ux * aba],
  ];
  const triangulo = `M${ponta.map((p) => p.map(curto).join(' ')).join('L')}Z`;
  return linha + tag('path', { d: triangulo, fill: tinta(cor), opacity: traco.opacidade });
}

/** A direção de um ponto a outro, com comprimento 1. */
function rumo(de: readonly [number, number], para: readonly [number, number]): [number, number] {
  const longe = distancia(de, para) || 1;
  return [(para[0] - de[0]) / longe, (para[1] - de[1]) / longe];
}

// ---------------------------------------------------------------- figura

/** A largura de um desenho que cabe inteiro no celular. No computador ele cresce um pouco. */
export const LARGURA_DO_CELULAR = 360;

/** Um painel até esta largura ainda se lê, um pouco reduzido, na tela do celular. */
const MAIOR_PAINEL = 400;

/**
 * Um desenho que se refaz mais estreito no celular, em vez de rolar.
 *
 * @example
 * emDuasLarguras(520, (largura) => grafico({ largura, x, y }, curva(f)))
 */
export const emDuasLarguras = (largura: number, desenhar: (largura: number) => Desenho): Desenho =>
  largura > LARGURA_DO_CELULAR
    ? { ...desenhar(largura), noCelular: desenhar(LARGURA_DO_CELULAR) }
    : desenhar(largura);

/**
 * A figura de um artigo: o desenho, o que ele mostra dito em palavras para quem não o vê (`descricao`) e a
 * legenda, que é HTML. No celular, um desenho mais largo que 360 dá lugar à sua versão estreita; se não tem uma,
 * rola para o lado em vez de encolher até sumir.
 *
 * @example
 * figura(grafico({ x: { de: 0, ate: 4 }, y: { de: 0, ate: 7 } }, pontos(alunos)), {
 *   descricao: 'Três alunos: nota contra horas de estudo',
 *   legenda: 'Quem estuda mais tira nota maior.',
 * })
 */
export function figura(
  desenho: Desenho,
  { descricao, legenda }: { descricao: string; legenda: string },
): string {
  const larga = desenho.largura > LARGURA_DO_CELULAR;
  const maxima = Math.round(larga ? desenho.largura : desenho.largura * 1.15);
  const emSvg = ({ largura, altura, svg }: Desenho, classe?: string) =>
    tag(
      'svg',
      {
        class: classe,
        viewBox: `0 0 ${curto(largura)} ${curto(altura)}`,
        role: 'img',
        'aria-label': descricao,
      },
      svg,
    );
  const desenhos =
    larga && desenho.noCelular
      ? emSvg(desenho, 'no-computador') + emSvg(desenho.noCelular, 'no-celular')
      : emSvg(desenho);
  return `<figure class="figura${larga ? ' larga' : ''}" style="max-width:${maxima}px">${desenhos}<figcaption>${legenda}</figcaption></figure>`;
}

/** Desenhos lado a lado, `porLinha` em cada linha. No celular, os que não cabem na linha descem para a seguinte. */
export function paineis(desenhos: readonly Desenho[], porLinha = desenhos.length): Desenho {
  const linhas: Desenho[][] = [];
  for (let i = 0; i < desenhos.length; i += porLinha) linhas.push(desenhos.slice(i, i + porLinha));
  const juntos = juntar(linhas);
  if (juntos.largura <= LARGURA_DO_CELULAR) return juntos;

  const estreitas = linhas.flatMap((linha) => repartir(linha.map((d) => d.noCelular ?? d)));
  const largura = Math.max(...estreitas.map(larguraDe));
  // Painéis pequenos ficam no meio do quadro, em vez de crescer até enchê-lo.
  return largura > MAIOR_PAINEL
    ? juntos
    : { ...juntos, noCelular: juntar(estreitas, Math.max(largura, 300)) };
}

const larguraDe = (linha: readonly Desenho[]) => linha.reduce((soma, d) => soma + d.largura, 0);

/** Uma linha de desenhos em tantas quantas forem precisas para caber no celular. */
function repartir(desenhos: readonly Desenho[]): Desenho[][] {
  const linhas: Desenho[][] = [];
  for (const desenho of desenhos) {
    const atual = linhas.at(-1);
    if (atual && larguraDe(atual) + desenho.largura <= MAIOR_PAINEL) atual.push(desenho);
    else linhas.push([desenho]);
  }
  return linhas;
}

/** As linhas uma sob a outra: encostadas à esquerda, ou no meio de um `quadro` desta largura. */
function juntar(linhas: readonly Desenho[][], quadro?: number): Desenho {
  let svg = '';
  let altura = 0;
  for (const linha of linhas) {
    let x = quadro ? (quadro - larguraDe(linha)) / 2 : 0;
    for (const d of linha) {
      svg += tag('g', { transform: `translate(${curto(x)} ${curto(altura)})` }, d.svg);
      x += d.largura;
    }
    altura += Math.max(...linha.map((d) => d.altura));
  }
  return { largura: quadro ?? Math.max(...linhas.map(larguraDe)), altura, svg };
}
