import { formatar } from '../../src/formato';
import { type Cor, type EstiloTexto, segmento, seta, type Traco, tag, texto, tinta, tracos } from './base';
import type { Marca, Plano } from './grafico';
import type { Lado } from './rotulador';

type Par = readonly [x: number, y: number];

/** Pontos nos dados. São todos um só traço de pontas redondas, para que nuvens de centenas pesem pouco. */
export function pontos(
  dados: readonly Par[],
  { cor = 1, raio = 4, opacidade }: { cor?: Cor; raio?: number; opacidade?: number } = {},
): Marca {
  return ({ x, y, rotulos }) => {
    for (const [px, py] of dados) rotulos.ocuparPonto(x(px), y(py), raio);
    const d = dados.map(([px, py]) => `M${x(px).toFixed(1)} ${y(py).toFixed(1)}h0`).join('');
    const traco = tracos({ cor, largura: 2 * raio, opacidade });
    return tag('path', { d, ...traco, 'stroke-linecap': 'round' });
  };
}

/** Valores numa reta: um ponto para cada um, na altura `y`. Os que se cobririam sobem uns sobre os outros. */
export function fileira(
  valores: readonly number[],
  { y: altura = 0, cor = 1, raio = 4 }: { y?: number; cor?: Cor; raio?: number } = {},
): Marca {
  return ({ x, y, rotulos }) => {
    const postos: Par[] = [];
    for (const valor of valores) {
      const px = x(valor);
      let py = y(altura);
      while (postos.some(([ox, oy]) => Math.hypot(px - ox, py - oy) < 2 * raio)) py -= 2 * raio + 1;
      postos.push([px, py]);
      rotulos.ocuparPonto(px, py, raio);
    }
    return postos.map(([cx, cy]) => tag('circle', { cx, cy, r: raio, fill: tinta(cor) })).join('');
  };
}

/** Uma linha pelos pontos, na ordem dada; o que sai da área dos dados não aparece. */
export function linha(dados: readonly Par[], { cor = 1, largura = 2.5, ...traco }: Traco = {}): Marca {
  return ({ x, y, area, rotulos }) => {
    const posicoes = dados.map(([px, py]): Par => [x(px), y(py)]);
    rotulos.ocuparLinha(posicoes);
    const d = recortar(posicoes, area);
    return tag('path', { d, ...tracos({ cor, largura, ...traco }), 'stroke-linejoin': 'round' });
  };
}

/** O gráfico de uma função, na área toda ou entre `de` e `ate`. */
export function curva(
  f: (x: number) => number,
  { de, ate, ...traco }: Traco & { de?: number; ate?: number } = {},
): Marca {
  return (plano) => linha(amostrar(f, plano, de, ate), traco)(plano);
}

/** Entre duas curvas, ou entre uma curva e o zero: incertezas, áreas de probabilidade. */
export function faixa(
  alto: (x: number) => number,
  baixo: (x: number) => number = () => 0,
  { cor = 1, opacidade = 0.2, de, ate }: { cor?: Cor; opacidade?: number; de?: number; ate?: number } = {},
): Marca {
  return (plano) => {
    const { x, y, area } = plano;
    const prender = (v: number) => Math.min(area.base, Math.max(area.topo, y(v)));
    const borda = (f: typeof alto) => amostrar(f, plano, de, ate).map(([px, py]) => [x(px), prender(py)]);
    const contorno = [...borda(alto), ...borda(baixo).reverse()];
    const d = `M${contorno.map((p) => p.map((v) => v!.toFixed(1)).join(' ')).join('L')}Z`;
    return tag('path', { d, fill: tinta(cor), opacity: opacidade });
  };
}

/** Barras a partir do zero, cada uma no seu lugar do eixo: em pé ou, com `deitadas`, para o lado. */
export function barras(
  dados: readonly Par[],
  opcoes: { cor?: Cor; largura?: number; deitadas?: boolean; opacidade?: number; base?: number } = {},
): Marca {
  const { cor = 1, largura = 0.7, deitadas, opacidade = 0.85, base = 0 } = opcoes;
  return (plano) =>
    dados
      .map(([lugar, valor]) => {
        const [de, ate] = [lugar - largura / 2, lugar + largura / 2];
        const cantos = deitadas ? ([base, de, valor, ate] as const) : ([de, base, ate, valor] as const);
        return bloco(plano, cantos, { fill: tinta(cor), opacity: opacidade });
      })
      .join('');
}

/**
 * Quantos valores há em cada faixa, em barras encostadas. A barra `i` vai de `limites[i]` a `limites[i + 1]`,
 * também num eixo logarítmico. Com `comValores`, cada barra traz a sua contagem.
 *
 * @example
 * histograma([0, 2, 4, 6], [8, 22, 15])
 */
export function histograma(
  limites: readonly number[],
  contagens: readonly number[],
  opcoes: { cor?: Cor; opacidade?: number; comValores?: boolean } = {},
): Marca {
  const { cor = 1, opacidade = 0.75, comValores } = opcoes;
  // O fio da cor do fundo separa as barras vizinhas.
  const cores = { fill: tinta(cor), 'fill-opacity': opacidade, stroke: 'var(--fundo)', 'stroke-width': 1 };
  return (plano) =>
    contagens
      .map((contagem, i) => {
        const [de, ate] = [limites[i]!, limites[i + 1]!];
        const barra = bloco(plano, [de, 0, ate, contagem], cores);
        if (!comValores) return barra;
        const meio = (plano.x(de) + plano.x(ate)) / 2;
        return (
          barra + rotular(plano, meio, plano.y(contagem), formatar(contagem, 0), { folga: 4, tamanho: 11 })
        );
      })
      .join('');
}

/** Um retângulo de (x1, y1) a (x2, y2), para marcar uma região. */
export function regiao(
  cantos: readonly [x1: number, y1: number, x2: number, y2: number],
  { cor = 1, opacidade = 0.12 }: { cor?: Cor; opacidade?: number } = {},
): Marca {
  return (plano) => bloco(plano, cantos, { fill: tinta(cor), opacity: opacidade });
}

/**
 * O fundo pintado pela cor que `f` dá a cada lugar: regiões de decisão de um modelo. `divisoes` é em quantas
 * partes cada lado da área se reparte.
 *
 * @example
 * regioesDeDecisao((x, y) => (x + y > 1 ? 1 : 2))
 */
export function regioesDeDecisao(
  f: (x: number, y: number) => Cor,
  { divisoes = 48, opacidade = 0.18 }: { divisoes?: number; opacidade?: number } = {},
): Marca {
  return ({ x, y, area }) => {
    const passoX = (area.direita - area.esquerda) / divisoes;
    const passoY = (area.base - area.topo) / divisoes;
    const tracados = new Map<Cor, string>();
    for (let linha = 0; linha < divisoes; linha++) {
      const topo = area.topo + passoY * linha;
      const valorY = y.inversa(topo + passoY / 2);
      const cores = Array.from({ length: divisoes }, (_, i) =>
        f(x.inversa(area.esquerda + passoX * (i + 0.5)), valorY),
      );
      // Vizinhos da mesma cor na linha viram um retângulo só.
      for (let de = 0, ate = 0; de < divisoes; de = ate) {
        const cor = cores[de]!;
        while (ate < divisoes && cores[ate] === cor) ate++;
        const [esquerda, largura] = [area.esquerda + passoX * de, passoX * (ate - de)];
        const retangulo = `M${esquerda.toFixed(1)} ${topo.toFixed(1)}h${largura.toFixed(1)}v${passoY.toFixed(1)}h${(-largura).toFixed(1)}z`;
        tracados.set(cor, (tracados.get(cor) ?? '') + retangulo);
      }
    }
    return [...tracados]
      .map(([cor, d]) =>
        tag('path', { d, fill: tinta(cor), opacity: opacidade, 'shape-rendering': 'crispEdges' }),
      )
      .join('');
  };
}

export interface Bloco {
  de: number;
  ate: number;
  /** A altura do meio do bloco no eixo y; num eixo de categorias, o número da categoria. */
  y?: number;
  texto?: string;
  cor?: Cor;
  /** Só o contorno: o que sobra, o que falta. */
  vazio?: boolean;
  opacidade?: number;
}

/**
 * Retângulos com um texto dentro, ao longo do eixo x: trechos de um texto, dobras, períodos.
 *
 * @example
 * blocos([{ de: 0, ate: 80, texto: 'treino' }, { de: 80, ate: 100, texto: 'teste', cor: 2 }])
 */
export function blocos(dados: readonly Bloco[], { altura = 24 }: { altura?: number } = {}): Marca {
  return ({ x, y, rotulos }) =>
    dados
      .map(({ de, ate, y: lugar = 0, texto: dentro, cor = 1, vazio, opacidade }) => {
        const meio = (x(de) + x(ate)) / 2;
        const retangulo = tag('rect', {
          x: x(de) + 1,
          y: y(lugar) - altura / 2,
          width: x(ate) - x(de) - 2,
          height: altura,
          rx: 4,
          ...tracos({ cor, tracejada: vazio }),
          ...(vazio ? {} : { fill: tinta(cor), 'fill-opacity': 0.18 }),
        });
        if (dentro) rotulos.ocupar(meio, y(lugar) + 4, dentro, { ancora: 'middle' });
        const escrito = dentro ? texto(meio, y(lugar) + 4, dentro, { ancora: 'middle' }) : '';
        return tag('g', { opacity: opacidade }, retangulo + escrito);
      })
      .join('');
}

/** Segmentos soltos, de (x1, y1) a (x2, y2): resíduos, intervalos, degraus. */
export function segmentos(
  dados: readonly (readonly [x1: number, y1: number, x2: number, y2: number])[],
  { comSeta, ...traco }: Traco & { comSeta?: boolean } = {},
): Marca {
  const desenhar = comSeta ? seta : segmento;
  return ({ x, y, rotulos }) =>
    dados
      .map(([x1, y1, x2, y2]) => {
        rotulos.ocuparLinha([
          [x(x1), y(y1)],
          [x(x2), y(y2)],
        ]);
        return desenhar(x(x1), y(y1), x(x2), y(y2), traco);
      })
      .join('');
}

/**
 * Uma linha reta de lado a lado da área, no valor dado de um dos eixos, com o rótulo na ponta. `lado` diz de que
 * lado de uma linha em pé o rótulo fica.
 */
export function referencia(
  eixo: 'x' | 'y',
  valor: number,
  opcoes: Traco & { rotulo?: string; lado?: 'direita' | 'esquerda' } = {},
): Marca {
  const { rotulo: nome, lado: pedido = 'direita', cor = 'texto-sec', ...resto } = opcoes;
  return (plano) => {
    const { x, y, area, rotulos } = plano;
    const [x1, x2] = eixo === 'x' ? [x(valor), x(valor)] : [area.esquerda, area.direita];
    const [y1, y2] = eixo === 'x' ? [area.base, area.topo] : [y(valor), y(valor)];
    rotulos.ocuparLinha([
      [x1, y1],
      [x2, y2],
    ]);
    const reta = segmento(x1, y1, x2, y2, { cor, ...resto });
    if (!nome) return reta;
    const [px, py, lado] = eixo === 'x' ? [x2, y2 + 10, pedido] : [x2 - 4, y2, 'acima' as const];
    return reta + rotular(plano, px, py, nome, { lado, cor, alinhado: eixo === 'y' ? 'end' : undefined });
  };
}

export interface OpcoesRotulo extends Omit<EstiloTexto, 'ancora' | 'contorno'> {
  /** Onde o texto fica em relação ao alvo, se houver lugar. */
  lado?: Lado;
  /** Distância entre o alvo e o texto. */
  folga?: number;
}

/** Um texto junto de um ponto dos dados, posto onde não cubra outro texto, um ponto ou uma linha já desenhados. */
export function rotulo(px: number, py: number, conteudo: string, opcoes: OpcoesRotulo = {}): Marca {
  return (plano) => rotular(plano, plano.x(px), plano.y(py), conteudo, opcoes);
}

function rotular(
  { rotulos }: Plano,
  x: number,
  y: number,
  conteudo: string,
  { lado = 'acima', folga = 8, alinhado, ...estilo }: OpcoesRotulo & { alinhado?: 'end' },
): string {
  if (alinhado) {
    rotulos.ocupar(x, y - 6, conteudo, { ...estilo, ancora: alinhado });
    return texto(x, y - 6, conteudo, { ...estilo, ancora: alinhado, contorno: true });
  }
  const lugar = rotulos.colocar(x, y, conteudo, lado, estilo, folga);
  return texto(lugar.x, lugar.y, conteudo, { ...estilo, ancora: lugar.ancora, contorno: true });
}

function bloco({ x, y }: Plano, [x1, y1, x2, y2]: readonly [number, number, number, number], cores: object) {
  return tag('rect', {
    x: Math.min(x(x1), x(x2)),
    y: Math.min(y(y1), y(y2)),
    width: Math.abs(x(x2) - x(x1)),
    height: Math.abs(y(y2) - y(y1)),
    ...cores,
  });
}

/** A função em 121 posições igualmente espaçadas no desenho, o que serve também a eixos logarítmicos. */
function amostrar(f: (x: number) => number, { x, area }: Plano, de?: number, ate?: number): Par[] {
  const inicio = de === undefined ? area.esquerda : x(de);
  const fim = ate === undefined ? area.direita : x(ate);
  return Array.from({ length: 121 }, (_, i) => {
    const valor = x.inversa(inicio + ((fim - inicio) * i) / 120);
    return [valor, f(valor)];
  });
}

/** O traçado de uma linha sem os trechos fora da área: cada segmento é cortado onde cruza a borda. */
function recortar(linha: readonly Par[], area: Plano['area']): string {
  let d = '';
  let fim: Par | null = null;
  for (let i = 1; i < linha.length; i++) {
    const [x1, y1] = linha[i - 1]!;
    const [x2, y2] = linha[i]!;
    // Que fração do segmento já entrou (t0) e ainda não saiu (t1) de cada uma das quatro bordas.
    let [t0, t1] = [0, 1];
    for (const [passo, sobra] of [
      [x1 - x2, x1 - area.esquerda],
      [x2 - x1, area.direita - x1],
      [y1 - y2, y1 - area.topo],
      [y2 - y1, area.base - y1],
    ] as const) {
      if (passo === 0 && sobra < 0) t1 = -1;
      else if (passo < 0) t0 = Math.max(t0, sobra / passo);
      else if (passo > 0) t1 = Math.min(t1, sobra / passo);
    }
    if (!(t0 <= t1)) {
      fim = null;
      continue;
    }
    const em = (t: number) => `${(x1 + t * (x2 - x1)).toFixed(1)} ${(y1 + t * (y2 - y1)).toFixed(1)}`;
    d += fim && t0 === 0 ? `L${em(t1)}` : `M${em(t0)}L${em(t1)}`;
    fim = t1 === 1 ? [x2, y2] : null;
  }
  return d;
}
