/**
 * As peças de que os laboratórios são feitos: controles com rótulo, medidas, caixas de texto, tabelas e a
 * moldura dos gráficos. Cada controle guarda o próprio valor e avisa quando o estudante o muda.
 */

import type { Limpeza } from '../tipos';
import { el, type Filho, formatar } from '../ui/dom';
import { botao } from '../ui/pecas';
import { type AtributosSvg, type Escala, escala, type FilhoSvg, marcas, s } from './svg';

export { porcento } from '../formato';
export { botao };

// ---------------------------------------------------------------- controles

export interface Controle<T> {
  /** O rótulo com o controle dentro, para pôr na tela. */
  elemento: HTMLLabelElement;
  readonly valor: T;
  /** Muda o valor sem avisar `aoMudar`. */
  definir(valor: T): void;
}

/**
 * Um controle deslizante: o rótulo com o valor em negrito e a barra embaixo.
 *
 * @example
 * const k = deslizante({ rotulo: 'k = ', min: 1, max: 21, valor: 3, aoMudar: desenhar });
 */
export function deslizante(opcoes: {
  rotulo: Filho;
  min: number;
  max: number;
  /** `'any'` aceita qualquer valor entre os limites. */
  passo?: number | 'any';
  valor: number;
  /** Como o valor aparece no rótulo. */
  formato?: (valor: number) => string;
  aoMudar: () => void;
}): Controle<number> {
  const { rotulo, min, max, passo = 1, valor, formato = String, aoMudar } = opcoes;
  // Com o lugar do maior valor guardado, um rótulo comprido não cresce nem empurra os controles ao lado.
  const largura = Math.max(formato(min).length, formato(max).length);
  const mostrado = el('b', { style: `min-width: ${largura}ch` });
  // O valor vem por último: posto antes dos limites, seria preso aos limites de fábrica (0 a 100).
  const barra = el('input', { type: 'range', min, max, step: passo, value: valor });
  const mostrar = () => {
    mostrado.textContent = formato(barra.valueAsNumber);
  };
  barra.addEventListener('input', () => {
    mostrar();
    aoMudar();
  });
  mostrar();
  return {
    elemento: el('label', null, el('span', null, rotulo, mostrado), barra),
    get valor() {
      return barra.valueAsNumber;
    },
    definir(novo) {
      barra.value = String(novo);
      mostrar();
    },
  };
}

/** Uma caixa de marcar com o texto ao lado. */
export function caixaDeMarcar(opcoes: {
  rotulo: Filho;
  marcada?: boolean;
  classe?: string;
  aoMudar: () => void;
}): Controle<boolean> {
  const { classe = 'check' } = opcoes;
  const caixa = el('input', { type: 'checkbox', checked: opcoes.marcada, onchange: opcoes.aoMudar });
  return {
    elemento: el('label', { class: classe }, caixa, el('span', null, opcoes.rotulo)),
    get valor() {
      return caixa.checked;
    },
    definir(marcada) {
      caixa.checked = marcada;
    },
  };
}

/** Uma lista de escolha; cada opção é um par [valor, texto]. */
export function selecao<T extends string>(opcoes: {
  rotulo: string;
  opcoes: readonly (readonly [valor: T, texto: string])[];
  valor?: T;
  aoMudar: () => void;
}): Controle<T> {
  const lista = el(
    'select',
    { onchange: opcoes.aoMudar },
    opcoes.opcoes.map(([valor, texto]) =>
      el('option', { value: valor, selected: valor === opcoes.valor }, texto),
    ),
  );
  return {
    elemento: el('label', null, el('span', null, opcoes.rotulo), lista),
    get valor() {
      return lista.value as T;
    },
    definir(valor) {
      lista.value = valor;
    },
  };
}

/** As opções de uma lista de escolha, na ordem de um registro de coisas que têm nome. */
export const chavesENomes = <T extends string>(registro: Record<T, { nome: string }>) =>
  (Object.keys(registro) as T[]).map((chave) => [chave, registro[chave].nome] as const);

/** Um campo de texto ou de número; `atributos` vão para o campo (`type`, `min`, `inputmode`…). */
export function campo(opcoes: {
  rotulo: string;
  valor: string | number;
  atributos?: Record<string, string | number>;
  aoMudar?: () => void;
}): Controle<string> {
  const entrada = el('input', {
    type: 'text',
    ...opcoes.atributos,
    value: opcoes.valor,
    oninput: opcoes.aoMudar,
  });
  return {
    elemento: el('label', null, el('span', null, opcoes.rotulo), entrada),
    get valor() {
      return entrada.value;
    },
    definir(valor) {
      entrada.value = valor;
    },
  };
}

/** O que se digitou num campo de contagem: um inteiro de 0 a um bilhão. O que não se lê vale 0. */
export const lerContagem = (texto: string): number =>
  Math.min(1e9, Math.max(0, Math.round(Number(texto)) || 0));

export const controles = (...filhos: Filho[]): HTMLElement => el('div', { class: 'controles' }, filhos);

// ---------------------------------------------------------------- textos e resultados

/** O que o laboratório propõe, ou um comentário ao resultado. */
export const paragrafo = (...filhos: Filho[]): HTMLElement => el('p', { class: 'texto-sec' }, filhos);

/** As medidas do laboratório, cada uma um trio [rótulo, valor, explicação ao passar o ponteiro]. */
export function metricas(
  ...medidas: readonly (readonly [rotulo: string, valor: Filho, titulo?: string | null])[]
): HTMLElement {
  return el(
    'div',
    { class: 'metricas' },
    medidas.map(([rotulo, valor, titulo]) =>
      el(
        'div',
        { class: 'metrica', title: titulo },
        el('div', { class: 'rotulo' }, rotulo),
        el('div', { class: 'valor' }, valor),
      ),
    ),
  );
}

export const aviso = (...filhos: Filho[]): HTMLElement => el('div', { class: 'aviso' }, filhos);

/** Algum destes números já não cabe num desenho nem numa linha de texto? */
export const grandesDemais = (...numeros: (number | readonly number[])[]): boolean =>
  numeros.flat().some((n) => !(Math.abs(n) <= 1e15));

export const avisoDeGrandes = (): HTMLElement =>
  aviso('Valores grandes demais: use números de até 15 algarismos.');

export const explicacao = (...filhos: Filho[]): HTMLElement => el('div', { class: 'explicacao' }, filhos);

export const formula = (...filhos: Filho[]): HTMLElement => el('div', { class: 'formula' }, filhos);

/** Uma conta que se lê da esquerda para a direita, uma linha por vez; a que não cabe quebra. */
export const conta = (...linhas: Filho[]): HTMLElement =>
  el(
    'div',
    { class: 'formula conta' },
    linhas.map((linha) => el('div', null, linha)),
  );

/**
 * Uma conta comprida dentro de uma caixa de texto: um passo por linha, com o resultado em negrito. Linhas
 * falsas são puladas.
 */
export const contaExplicada = (...linhas: Filho[]): HTMLElement =>
  el(
    'div',
    { class: 'explicacao conta' },
    linhas.filter(Boolean).map((linha) => el('div', null, linha)),
  );

/**
 * Um número já escrito, para pôr no meio de uma conta: o negativo vai entre parênteses.
 *
 * @example
 * operando(formatar(-0.5)); // "(-0,50)"
 */
export const operando = (numero: string): string => (/^[-−]/.test(numero) ? `(${numero})` : numero);

/**
 * Um número com no máximo `casas` decimais, sem zeros à direita.
 *
 * @example
 * formatarAte(1234.5, 2); // "1.234,5"
 */
export const formatarAte = (numero: number, casas: number): string =>
  formatar(numero, casas)
    .replace(/(,\d*?)0+$/, '$1')
    .replace(/,$/, '');

/**
 * O mesmo que `formatar`, mas curto também para um valor enorme, que vai em notação científica a partir de
 * `limite`.
 *
 * @example
 * formatarCurto(1234567, 2); // "1,23e+6"
 */
export const formatarCurto = (numero: number, casas: number, limite = 1e6): string =>
  Number.isFinite(numero) && Math.abs(numero) >= limite
    ? numero.toExponential(2).replace('.', ',')
    : formatar(numero, casas);

/**
 * Uma quantidade com o nome no singular ou no plural.
 *
 * @example
 * contar(1, 'passo', 'passos'); // "1 passo"
 */
export const contar = (n: number, um: string, varios: string): string =>
  `${formatar(n, 0)} ${n === 1 ? um : varios}`;

/** Uma barra preenchida até `porcento` do seu trilho; sem `cor`, na da primeira série. */
export const trilho = (porcento: number, cor?: string): HTMLElement =>
  el(
    'div',
    { class: 'trilho' },
    el('div', { style: `width: ${porcento.toFixed(1)}%;${cor ? ` background: ${cor}` : ''}` }),
  );

/** Um texto com a sua barra, para comparar valores um embaixo do outro. */
export const linhaComBarra = (rotulo: Filho, porcento: number, cor?: string): HTMLElement =>
  el('div', { class: 'linha-chamada' }, el('span', null, rotulo), trilho(porcento, cor));

/**
 * A cor de uma série para letras, ou para o fundo de letras na cor da superfície: mais perto da cor do texto, para
 * se ler também em letra miúda.
 */
export const corDeLetra = (cor: string): string => `color-mix(in srgb, ${cor} 68%, var(--texto))`;

/** O que cada cor de um gráfico mostra. Fica fora do desenho, onde quebra a linha num celular. */
export const legenda = (...itens: readonly (readonly [cor: string, texto: string])[]): HTMLElement =>
  el(
    'div',
    { class: 'legenda' },
    itens.map(([cor, texto]) => el('span', null, el('i', { style: `background: ${cor}` }), texto)),
  );

/** O que pode ir numa célula: o conteúdo, ou o conteúdo com a classe que o marca. */
export type Celula = Filho | { conteudo: Filho; classe: string | null };

/** Uma tabela que rola para o lado quando não cabe. */
export function tabela(
  cabecalho: readonly Filho[],
  linhas: readonly (readonly Celula[])[],
  classe = 'tabela-dados',
): HTMLElement {
  const celula = (c: Celula) =>
    c !== null && typeof c === 'object' && 'conteudo' in c
      ? el('td', { class: c.classe }, c.conteudo)
      : el('td', null, c as Filho);
  return el(
    'div',
    { class: 'tabela-rolavel' },
    el(
      'table',
      { class: classe },
      el(
        'thead',
        null,
        el(
          'tr',
          null,
          cabecalho.map((texto) => el('th', null, texto)),
        ),
      ),
      el(
        'tbody',
        null,
        linhas.map((linha) => el('tr', null, linha.map(celula))),
      ),
    ),
  );
}

// ---------------------------------------------------------------- conversas

/** De quem é uma mensagem: da pessoa, do modelo ou do código que roda em volta dele. */
export type Quem = 'usuario' | 'modelo' | 'codigo';

/** Uma mensagem ou etapa de uma conversa; a cor da borda mostra de quem ela é. */
export const mensagem = (quem: Quem, rotulo: string, ...conteudo: Filho[]): HTMLElement =>
  el('div', { class: `passo-ciclo ${quem}` }, el('div', { class: 'rotulo-trecho' }, rotulo), conteudo);

/** O que viaja numa mensagem: um texto como está, ou qualquer outro valor em JSON. */
export function blocoJson(valor: unknown, classe = 'json-ciclo'): HTMLElement {
  const escrito = typeof valor === 'string' ? valor : JSON.stringify(valor, null, 2);
  // Num celular, um nome comprido demais quebra depois da barra, e não no meio de uma palavra.
  const partes = escrito.split('/').map((parte, i) => (i ? ['/', el('wbr'), parte] : parte));
  return el('pre', { class: classe }, partes);
}

/**
 * Uma história contada um cartão por vez, com os botões de voltar e avançar.
 *
 * @example
 * const historia = passoAPasso(desenhar);
 * container.append(historia.botoes, historia.lista);
 * // e, em `desenhar`:
 * const vistos = historia.mostrar(cartoes);
 */
export function passoAPasso(aoMudar: () => void) {
  let vistos = 1;
  const lista = el('div', null);
  const anterior = botao('◀ Anterior', () => {
    vistos -= 1;
    aoMudar();
  });
  const proximo = botao(
    'Próximo ▶',
    () => {
      vistos += 1;
      aoMudar();
      lista.lastElementChild?.scrollIntoView({ block: 'nearest' });
    },
    'botao primario',
  );
  return {
    botoes: el('div', { class: 'acoes passo-a-passo' }, anterior, proximo),
    lista,
    /** Mostra os primeiros cartões, até onde o estudante chegou, e devolve quantos são. */
    mostrar(cartoes: readonly HTMLElement[]): number {
      vistos = Math.min(vistos, cartoes.length);
      anterior.disabled = vistos === 1;
      proximo.disabled = vistos === cartoes.length;
      lista.replaceChildren(...cartoes.slice(0, vistos));
      return vistos;
    },
    recomecar() {
      vistos = 1;
    },
  };
}

// ---------------------------------------------------------------- gráficos

/**
 * A moldura de um gráfico: um desenho que cresce com o cartão e diz o que mostra a quem não o vê. Num celular
 * o desenho encolhe, e `--largura` deixa o estilo aumentar as letras na mesma medida.
 */
export function grafico(
  largura: number,
  altura: number,
  rotulo: string,
  ...filhos: FilhoSvg[]
): SVGSVGElement {
  const viewBox = `0 0 ${largura} ${altura}`;
  const svg = s('svg', { viewBox, 'aria-label': rotulo, style: `--largura: ${largura}` }, filhos);
  // Uma imagem esconde de quem não a vê os botões que há nela.
  svg.setAttribute('role', svg.querySelector('[tabindex]') ? 'group' : 'img');
  return svg;
}

/**
 * O cartão está estreito, como num celular? Um desenho largo demais para encolher pode então empilhar o que
 * mostraria lado a lado.
 */
export const estreito = (cartao: HTMLElement): boolean => cartao.clientWidth > 0 && cartao.clientWidth < 560;

/** Avisa quando o cartão fica `estreito` ou deixa de ser, como ao virar o celular. */
export function aoVirar(cartao: HTMLElement, redesenhar: () => void): Limpeza {
  let era = estreito(cartao);
  const conferir = () => {
    if (era === estreito(cartao)) return;
    era = !era;
    redesenhar();
  };
  window.addEventListener('resize', conferir);
  return () => window.removeEventListener('resize', conferir);
}

/** Um texto do gráfico; `ancora` diz que ponto dele fica em (x, y). */
export function texto(
  x: number,
  y: number,
  conteudo: string | number,
  ancora: 'start' | 'middle' | 'end' = 'start',
  atributos: AtributosSvg = {},
): SVGTextElement {
  return s('text', { x, y, 'text-anchor': ancora, ...atributos }, conteudo);
}

/**
 * O valor de uma marca de eixo, com as casas decimais que ele tem.
 *
 * @example
 * escreverMarca(0.25); // "0,25"
 */
export const escreverMarca = (valor: number): string =>
  formatarCurto(valor, String(valor).split('.')[1]?.length ?? 0, 1e7);

type Faixa = readonly [de: number, ate: number];

export const vertical = (x: number, [de, ate]: Faixa, atributos: AtributosSvg): SVGLineElement =>
  s('line', { x1: x, x2: x, y1: de, y2: ate, ...atributos });

export const horizontal = (y: number, [de, ate]: Faixa, atributos: AtributosSvg): SVGLineElement =>
  s('line', { x1: de, x2: ate, y1: y, y2: y, ...atributos });

/** Linhas de grade verticais, do alto à base, com o valor 16 unidades abaixo da base. */
export function gradeX(
  x: Escala,
  valores: readonly number[],
  [alto, base]: Faixa,
  formato: (valor: number) => string = String,
): SVGElement[] {
  return valores.flatMap((v) => [
    vertical(x(v), [alto, base], { class: 'grade' }),
    texto(x(v), base + 16, formato(v), 'middle'),
  ]);
}

/** Linhas de grade horizontais, com o valor à esquerda da primeira ponta. */
export function gradeY(
  y: Escala,
  valores: readonly number[],
  [esquerda, direita]: Faixa,
  formato: (valor: number) => string = String,
): SVGElement[] {
  return valores.flatMap((v) => [
    horizontal(y(v), [esquerda, direita], { class: 'grade' }),
    texto(esquerda - 6, y(v) + 4, formato(v), 'end'),
  ]);
}

/** A largura e a altura de um desenho feito sobre o `quadro`. */
export const LADO_DO_QUADRO = 444;

/**
 * O quadro de 0 a 10 nos dois eixos, em que vivem os pontos de vários laboratórios: as escalas e a grade de
 * 2 em 2. É quadrado, para que distâncias e ângulos sejam na tela o que são nos dados. O que passa por `recortar`
 * não sai dele.
 */
export function quadro() {
  const [direita, base] = [LADO_DO_QUADRO - 14, LADO_DO_QUADRO - 34];
  const x = escala(0, 10, 30, direita);
  const y = escala(0, 10, base, 10);
  return {
    x,
    y,
    grade: [...gradeX(x, marcas(0, 10), [10, base]), ...gradeY(y, marcas(0, 10), [30, direita])],
    /** `id` é do recorte, e não se repete na página. */
    recortar: (id: string, ...filhos: FilhoSvg[]): SVGElement[] => [
      s('clipPath', { id }, s('rect', { x: 30, y: 10, width: direita - 30, height: base - 10 })),
      s('g', { 'clip-path': `url(#${id})` }, filhos),
    ],
  };
}

/** O anel em volta de um ponto que o modelo errou. O vão entre os dois separa o vermelho do laranja. */
export const anelDeErro = (cx: number, cy: number, raio: number): SVGCircleElement =>
  s('circle', { cx, cy, r: raio + 3.5, fill: 'none', stroke: 'var(--erro)', 'stroke-width': 2.5 });

/**
 * Um valor de uma categoria: um ponto no alto de uma haste, com o valor em cima e o nome embaixo. O que está em
 * `destaque` é a escolha do estudante.
 */
export function haste(
  x: number,
  [alto, base]: readonly [number, number],
  { valor, nome, destaque }: { valor: string; nome: string; destaque: boolean },
): SVGElement[] {
  const cor = destaque ? 'var(--ok)' : 'var(--serie-1)';
  return [
    s('line', { x1: x, x2: x, y1: base, y2: alto, stroke: cor, 'stroke-width': destaque ? 3 : 2 }),
    s('circle', { cx: x, cy: alto, r: destaque ? 6 : 4.5, fill: cor }),
    texto(x, alto - 10, valor, 'middle', { style: 'fill: var(--texto)' }),
    texto(x, base + 16, nome, 'middle'),
  ];
}

type PontoNoDesenho = readonly [x: number, y: number];

/** O traçado que une os pontos na ordem dada, para o atributo `d` de um `path`. */
export function tracado(pontos: readonly PontoNoDesenho[]): string {
  return pontos.length ? `M${pontos.map(([x, y]) => `${x},${y}`).join('L')}` : '';
}

/** Uma linha que une os pontos na ordem dada. */
export const linha = (
  pontos: readonly PontoNoDesenho[],
  cor: string,
  atributos: AtributosSvg = {},
): SVGPathElement =>
  s('path', { d: tracado(pontos), fill: 'none', stroke: cor, 'stroke-width': 2, ...atributos });

/**
 * Os pontos da curva y = f(x) entre `de` e `ate`, as duas pontas incluídas.
 *
 * @example
 * linha(curva(Math.sin, [0, 10], x, y), 'var(--serie-1)')
 */
export function curva(
  f: (valor: number) => number,
  [de, ate]: Faixa,
  x: Escala,
  y: Escala,
): PontoNoDesenho[] {
  const partes = 400;
  return Array.from({ length: partes + 1 }, (_, i) => {
    const valor = de + ((ate - de) * i) / partes;
    return [x(valor), y(f(valor))];
  });
}

/** O contorno da área entre a curva e a linha do zero. */
export function areaSob(f: (valor: number) => number, faixa: Faixa, x: Escala, y: Escala): string {
  const [de, ate] = faixa;
  return `${tracado([...curva(f, faixa, x, y), [x(ate), y(0)], [x(de), y(0)]])}Z`;
}

// ---------------------------------------------------------------- gráficos que respondem

/**
 * Uma parte do desenho que é um botão, ao ponteiro e ao teclado. `nome` a descreve a quem não a vê e inclui o que
 * está escrito nela.
 */
export function parteClicavel(nome: string, aoClicar: () => void, ...filhos: FilhoSvg[]): SVGGElement {
  const parte = s('g', { role: 'button', tabindex: 0, 'aria-label': nome, cursor: 'pointer' }, filhos);
  parte.addEventListener('click', aoClicar);
  parte.addEventListener('keydown', (evento) => {
    if (evento.key !== 'Enter' && evento.key !== ' ') return;
    evento.preventDefault();
    aoClicar();
  });
  return parte;
}

const SETAS: Readonly<Record<string, readonly [dx: number, dy: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, 1],
  ArrowDown: [0, -1],
};

/** Move também pelas setas do teclado o que o ponteiro arrasta ou põe no lugar; para cima, `dy` é 1. */
export function moverComSetas(alvo: SVGElement, mover: (dx: number, dy: number) => void): void {
  alvo.setAttribute('tabindex', '0');
  alvo.addEventListener('keydown', (evento) => {
    const direcao = SETAS[evento.key];
    if (!direcao) return;
    evento.preventDefault();
    mover(...direcao);
  });
}

/** Troca o que há em `caixa`; a parte do desenho que tinha o foco do teclado continua com ele. */
export function redesenhar(caixa: Element, ...novos: Node[]): void {
  const partes = () => [...caixa.querySelectorAll<SVGElement>('svg [tabindex]')];
  const comFoco = partes().indexOf(document.activeElement as SVGElement);
  caixa.replaceChildren(...novos);
  partes()[comFoco]?.focus({ preventScroll: true });
}
