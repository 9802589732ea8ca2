import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos } from './math/comum';
import { criarRng, sortearNormal } from './math/sorteio';
import { ajustePolinomial, mse, permutacao } from './math/validacao';
import {
  botao,
  controles,
  curva,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  horizontal,
  linha,
  metricas,
  paragrafo,
  selecao,
  texto,
  vertical,
} from './pecas';
import { type Escala, escala, type FilhoSvg, marcas, s } from './svg';

const GRAUS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];

/** Os pontos que existem para treinar; só os primeiros `N_TREINO` entram no ajuste de cima. */
const N_POOL = 60;
const N_TREINO = 15;

/** O desvio do ruído. O seu quadrado é o erro que nem a curva verdadeira evita. */
const RUIDO = 0.3;
const PISO = RUIDO ** 2;

/** O maior erro que cabe no gráfico de baixo. */
const TETO = 1;

const verdade = (x: number) => Math.sin(2 * Math.PI * x);

interface Dados {
  xs: number[];
  ys: number[];
}

interface Erros {
  treino: number;
  val: number;
}

/**
 * Pontos da curva verdadeira com ruído. Os 15 primeiros ficam um em cada faixa de x: um treino tão pequeno,
 * sorteado ao acaso, poderia deixar um pedaço da curva sem ponto nenhum.
 */
function gerar(semente: number, n: number, [de, ate]: readonly [number, number]): Dados {
  const rng = criarRng(semente);
  const espalhados = permutacao(N_TREINO, rng).map((faixa) => (faixa + rng()) / N_TREINO);
  const livres = Array.from({ length: n - N_TREINO }, rng);
  const xs = [...espalhados, ...livres].map((u) => de + (ate - de) * u);
  return { xs, ys: xs.map((x) => verdade(x) + RUIDO * sortearNormal(rng)) };
}

const primeiros = ({ xs, ys }: Dados, n: number): Dados => ({ xs: xs.slice(0, n), ys: ys.slice(0, n) });

/**
 * Os pontos de treino (`pool`) e os de validação. A validação fica dentro do alcance do treino: fora dele, um
 * polinômio de grau alto dispara, e o erro mediria só isso.
 */
export function gerarDados(semente: number): { pool: Dados; validacao: Dados } {
  const pool = gerar(semente, N_POOL, [0, 1]);
  const alcance = extremos(primeiros(pool, N_TREINO).xs);
  return { pool, validacao: gerar(500 + semente, 80, alcance) };
}

/** Ajusta o polinômio ao treino e mede o erro nele e na validação. */
function medir(treino: Dados, validacao: Dados, grau: number): Erros {
  const polinomio = ajustePolinomial(treino.xs, treino.ys, grau);
  const erro = ({ xs, ys }: Dados) => mse(ys, xs.map(polinomio));
  return { treino: erro(treino), val: erro(validacao) };
}

/** Os erros de cada grau, do 1 ao 12, com o mesmo treino. */
export function curvaDeValidacao(pool: Dados, validacao: Dados): Erros[] {
  return GRAUS.map((grau) => medir(primeiros(pool, N_TREINO), validacao, grau));
}

/** Os erros de um grau à medida que o treino cresce. */
function curvaAprendizado(pool: Dados, validacao: Dados, grau: number): (Erros & { n: number })[] {
  const tamanhos: number[] = [];
  for (let n = grau + 2; n <= N_POOL; n += n < 20 ? 1 : 4) tamanhos.push(n);
  return tamanhos.map((n) => ({ n, ...medir(primeiros(pool, n), validacao, grau) }));
}

export function montar(container: HTMLElement): Limpeza {
  let semente = 1;
  let dados = preparar(semente);

  const escolha = deslizante({
    rotulo: 'Grau do polinômio: ',
    min: 1,
    max: GRAUS.length,
    valor: 3,
    aoMudar: desenhar,
  });
  const visao = selecao({
    rotulo: 'Gráfico de baixo',
    opcoes: [
      ['validacao', 'Curva de validação'],
      ['aprendizado', 'Curva de aprendizado'],
    ],
    aoMudar: desenhar,
  });
  const ajuste = el('div', { class: 'grafico' });
  const erros = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '📈 Laboratório: simples demais, complexo demais'),
    paragrafo(
      `Um polinômio é ajustado a ${N_TREINO} pontos de treino (azuis) que vêm de uma senoide com ruído (tracejada). Os pontos cinza são a validação. Aumente o grau e compare o erro nos dois.`,
    ),
    controles(
      escolha.elemento,
      visao.elemento,
      botao(
        'Novos dados',
        () => {
          semente += 1;
          dados = preparar(semente);
          desenhar();
        },
        'botao discreto',
      ),
    ),
    ajuste,
    erros,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const grau = escolha.valor;
    const { pool, validacao, porGrau } = dados;
    const { treino, val } = porGrau[grau - 1]!;
    const menorErro = Math.min(...porGrau.map((e) => e.val));
    const melhor = 1 + porGrau.findIndex((e) => e.val === menorErro);
    // Depois que o erro subiu, um grau maior com um pouco menos de erro é só sorte.
    const pior = grau > melhor ? Math.max(...porGrau.slice(melhor, grau).map((e) => e.val)) : val;

    ajuste.replaceChildren(desenharAjuste(primeiros(pool, N_TREINO), validacao, grau));
    erros.replaceChildren(
      ...(visao.valor === 'validacao'
        ? desenharValidacao(porGrau, grau)
        : desenharAprendizado(curvaAprendizado(pool, validacao, grau), grau)),
    );
    painel.replaceChildren(
      metricas(
        ['MSE treino', formatar(treino, 3)],
        ['MSE validação', val > 100 ? '> 100' : formatar(val, 3)],
        ['Melhor grau (validação)', melhor],
      ),
      explicacao(diagnosticar(grau, melhor, pior, menorErro)),
    );
  }
}

function preparar(semente: number) {
  const { pool, validacao } = gerarDados(semente);
  return { pool, validacao, porGrau: curvaDeValidacao(pool, validacao) };
}

/** `erro` é o pior de validação do melhor grau até este; `menorErro`, o do melhor. */
function diagnosticar(grau: number, melhor: number, erro: number, menorErro: number): string {
  if (erro - menorErro <= 0.03) {
    return `Ponto bom: o erro de validação está perto do mínimo. Repare que o erro de treino continua caindo com o grau, mas isso não quer dizer que o modelo melhorou. Na curva de aprendizado, a linha tracejada é o ruído dos dados (${formatar(PISO)}): em média, nenhum modelo erra menos que isso em dados novos.`;
  }
  return grau < melhor
    ? 'Underfitting (viés alto): o polinômio é simples demais para a senoide. O erro é alto no treino e também na validação. Na curva de aprendizado, as duas linhas se encontram cedo e num patamar alto: mais dados não resolvem, é preciso um modelo mais flexível.'
    : `Overfitting (variância alta): o erro de treino é baixo, mas o de validação ${erro > 3 * menorErro ? 'disparou' : 'já subiu'}. O polinômio está passando pelos pontos e aprendendo o ruído. Na curva de aprendizado, há uma distância grande entre treino e validação, que diminui com mais dados. Remédios: modelo mais simples, regularização (Ridge, Lasso), mais dados.`;
}

// ---------------------------------------------------------------- os gráficos

/** As bordas dos dois gráficos; os números dos eixos ficam à esquerda e embaixo. */
const BORDAS = [44, 590] as const;

const numerosDeX = (x: Escala, valores: readonly number[], altura: number) =>
  valores.map((v) => texto(x(v), altura, v, 'middle'));

function desenharAjuste(treino: Dados, validacao: Dados, grau: number) {
  const polinomio = ajustePolinomial(treino.xs, treino.ys, grau);
  const x = escala(0, 1, ...BORDAS);
  const y = escala(-2, 2, 270, 10);
  const traco = (f: (v: number) => number) => curva(f, [0, 1], x, y);
  const pontos = ({ xs, ys }: Dados, atributos: Record<string, string | number>) =>
    xs.map((v, i) => s('circle', { cx: x(v), cy: y(ys[i]!), ...atributos }));

  return grafico(
    600,
    306,
    'Polinômio ajustado',
    s('clipPath', { id: 'quadro-complexidade' }, s('rect', { x: 44, y: 10, width: 546, height: 260 })),
    gradeY(y, marcas(-2, 2, 4), BORDAS),
    numerosDeX(x, marcas(0, 1, 6), 286),
    texto(590, 303, 'x', 'end'),
    linha(traco(verdade), 'var(--texto-sec)', { 'stroke-width': 1, 'stroke-dasharray': '6 4' }),
    pontos(validacao, { r: 3.5, fill: 'var(--texto-sec)', opacity: 0.45 }),
    pontos(treino, { r: 6, fill: 'var(--serie-1)', stroke: 'var(--superficie)', 'stroke-width': 1.5 }),
    linha(traco(polinomio), 'var(--serie-2)', {
      'stroke-width': 3,
      'clip-path': 'url(#quadro-complexidade)',
    }),
  );
}

const SERIES = [
  ['treino', 'var(--serie-1)'],
  ['val', 'var(--serie-2)'],
] as const;

const alturaDoErro = escala(0, TETO, 190, 10);
const noQuadro = (erro: number) => alturaDoErro(Math.min(TETO, erro));

const linhasDeErro = (x: Escala, erros: readonly (Erros & { n: number })[]) =>
  SERIES.map(([serie, cor]) =>
    linha(
      erros.map((e) => [x(e.n), noQuadro(e[serie])]),
      cor,
      { 'stroke-width': 2.5 },
    ),
  );

/** O quadro dos erros, com a legenda embaixo: dentro dele, ela não caberia num celular. */
const quadroDeErros = (nome: string, legenda: string, ...filhos: FilhoSvg[]) => [
  grafico(600, 216, nome, gradeY(alturaDoErro, marcas(0, TETO, 4), BORDAS, formatar), filhos),
  paragrafo(legenda),
];

function desenharValidacao(porGrau: readonly Erros[], grau: number) {
  const x = escala(1, GRAUS.length, ...BORDAS);
  const erros = porGrau.map((e, i) => ({ n: i + 1, ...e }));
  return quadroDeErros(
    'Curva de validação',
    'grau · azul = treino · laranja = validação · MSE acima de 1 fica no teto',
    numerosDeX(x, marcas(1, GRAUS.length, 6), 206),
    linhasDeErro(x, erros),
    SERIES.map(([serie, cor]) =>
      erros.map((e) => s('circle', { cx: x(e.n), cy: noQuadro(e[serie]), r: 3.5, fill: cor })),
    ),
    vertical(x(grau), [10, 190], { stroke: 'var(--texto-sec)' }),
  );
}

function desenharAprendizado(erros: readonly (Erros & { n: number })[], grau: number) {
  const x = escala(0, N_POOL, ...BORDAS);
  return quadroDeErros(
    'Curva de aprendizado',
    `nº de exemplos (grau ${grau}) · azul = treino · laranja = validação · tracejado = ruído`,
    numerosDeX(x, marcas(0, N_POOL, 6), 206),
    horizontal(alturaDoErro(PISO), BORDAS, { stroke: 'var(--texto-sec)', 'stroke-dasharray': '4 4' }),
    linhasDeErro(x, erros),
  );
}
