/*
 * Compares four simple forecasts for the last 4 weeks of a generated daily sales series. The
 * series, its split into training and test and the seasonal error used as reference are computed
 * once, when the module loads. After that, each change of method or k runs `atualizar`, which
 * draws the chosen forecast over the real sales and rebuilds the table, where all the methods are
 * scored with the same k.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos, media } from './math/comum';
import { dividirTempo, mae, mape, previsaoIngenua, previsaoSazonal } from './math/series';
import { criarRng, sortearNormal } from './math/sorteio';
import {
  chavesENomes,
  controles,
  corDeLetra,
  deslizante,
  grafico,
  horizontal,
  linha,
  paragrafo,
  selecao,
  tabela,
  texto,
} from './pecas';
import { escala, s } from './svg';

/** Quanto cada dia da semana vende a mais que o mais fraco. */
const SEMANA = [0, 3, 2, 4, 12, 24, 15];

/** Dezesseis semanas de vendas diárias: tendência, dia da semana e ruído. */
function gerar(semente: number): number[] {
  // The generator is seeded, so the same seed gives the same series.
  const rng = criarRng(semente);
  // Before noise, day 0 is 60 and day 111 is 60 + 27.75 + 15 = 102.75, because 111 % 7 = 6. The
  // noise has its scale set by the factor 3, and the sum is rounded to whole sales.
  return Array.from({ length: 112 }, (_, dia) =>
    Math.round(60 + 0.25 * dia + SEMANA[dia % 7]! + 3 * sortearNormal(rng)),
  );
}

const SERIE = gerar(21);
/**
 * Four whole weeks. With 112 days, 84 are left for training, also whole weeks, and the weekday
 * alignment in `mediaSazonal` depends on that.
 */
const N_TESTE = 28;
const { treino, teste } = dividirTempo(SERIE, N_TESTE);
/**
 * Denominator of the "÷ sazonal" column; it does not depend on k.
 */
const MAE_SAZONAL = mae(teste, previsaoSazonal(treino, N_TESTE, 7));

/** Cada previsão olha para as últimas `k` semanas do treino, ou nem isso. */
const METODOS = {
  ingenua: {
    nome: 'Ingênua (repete o último dia)',
    cor: 'var(--erro)',
    prever: () => previsaoIngenua(treino, N_TESTE),
  },
  sazonal: {
    nome: 'Sazonal (repete a última semana)',
    cor: 'var(--ok)',
    prever: () => previsaoSazonal(treino, N_TESTE, 7),
  },
  media: {
    nome: 'Média das últimas k semanas',
    cor: 'var(--aviso)',
    // With k = 3 this averages the last 21 training days and repeats that value for each test day;
    // `teste` serves only for its length. k must be at least 1, because `slice(-0)` would return
    // the whole training set.
    prever: (k: number) => teste.map(() => media(treino.slice(-7 * k))),
  },
  mediaSazonal: {
    nome: 'Média do mesmo dia nas últimas k semanas',
    cor: 'var(--serie-3)',
    // The slice has 7k days and ends where the test begins, so its index 0 falls on the same
    // weekday as test day 0. Comparing remainders by 7 therefore picks matching weekdays: with k =
    // 3, three values per average.
    prever: (k: number) =>
      teste.map((_, i) => media(treino.slice(-7 * k).filter((_, dia) => dia % 7 === i % 7))),
  },
};

type Metodo = keyof typeof METODOS;

export function montar(container: HTMLElement): Limpeza {
  const metodo = selecao({
    rotulo: 'Método',
    opcoes: chavesENomes(METODOS),
    valor: 'sazonal',
    aoMudar: atualizar,
  });
  const k = deslizante({ rotulo: 'k (para as médias) = ', min: 1, max: 8, valor: 3, aoMudar: atualizar });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 520px' });
  const comparacao = el('div', null);

  container.append(
    el('h3', null, '📅 Laboratório: prevendo as vendas das próximas 4 semanas'),
    paragrafo(
      'Uma loja tem 16 semanas de vendas diárias. As 12 primeiras são o treino; as 4 últimas ficam escondidas como teste, porque em série temporal o teste é sempre o futuro. Escolha um baseline e veja quanto ele erra.',
    ),
    controles(metodo.elemento, k.elemento),
    desenho,
    comparacao,
    paragrafo(
      'A coluna "÷ sazonal" divide o MAE de cada método pelo da previsão sazonal: abaixo de 1, o método ganha desse baseline; acima de 1, perde. Um modelo de ML (com lags e dia da semana como features) só vale a pena se ficar abaixo do melhor desta tabela.',
    ),
  );
  atualizar();
  return () => {};

  function atualizar() {
    // k goes to whichever method was chosen; the ingênua and sazonal ones take no parameter and
    // ignore it.
    const { cor, prever } = METODOS[metodo.valor];
    desenho.replaceChildren(desenhar(prever(k.valor), cor));
    comparacao.replaceChildren(comparar(metodo.valor, k.valor));
  }
}

function desenhar(previsao: number[], cor: string) {
  // Shows the last 56 days: 28 of training, for context, and the 28 of the test.
  const inicio = SERIE.length - 56;
  const visiveis = SERIE.slice(inicio);
  const [menor, maior] = extremos(visiveis);
  const x = escala(inicio, SERIE.length - 1, 20, 390);
  const y = escala(menor - 5, maior + 5, 220, 15);
  // Places a run of values on the chart from a given day, so that sales and forecast share one
  // horizontal axis although their arrays start on different days.
  const aPartirDe = (primeiroDia: number, valores: number[]) =>
    valores.map((v, i) => [x(primeiroDia + i), y(v)] as const);
  const titulo = (dia: number, nome: string, corDoTitulo: string) =>
    texto(x(dia), 26, nome, 'middle', {
      class: 'contorno',
      style: `--letra: 12px; fill: ${corDeLetra(corDoTitulo)}; font-weight: 700`,
    });

  // The shaded area starts half a day before the first test day, at 83.5, so the boundary falls
  // between two points. The titles sit near the middle of each half, on days 98 and 70; these are
  // fixed numbers and must follow any change in the series or test length.
  return grafico(
    400,
    250,
    'As 8 últimas semanas da série, com o teste sombreado e a previsão do método escolhido',
    s('rect', {
      x: x(treino.length - 0.5),
      y: 10,
      width: x(SERIE.length - 0.5) - x(treino.length - 0.5),
      height: 215,
      fill: 'var(--serie-2)',
      opacity: 0.07,
    }),
    titulo(98, 'teste: 4 semanas', 'var(--serie-2)'),
    titulo(70, 'treino (últimas 4 semanas)', 'var(--serie-1)'),
    linha(aPartirDe(inicio, visiveis), 'var(--serie-1)'),
    linha(aPartirDe(treino.length, previsao), cor, { 'stroke-width': 2.5, 'stroke-dasharray': '6 3' }),
    horizontal(225, [20, 390], { stroke: 'var(--texto-sec)' }),
    texto(390, 242, 'últimas 8 semanas (cada ponto é um dia)', 'end', { style: '--letra: 12px' }),
  );
}

function comparar(escolhido: Metodo, k: number): HTMLElement {
  const erros = Object.entries(METODOS).map(([chave, { nome, prever }]) => {
    const previsao = prever(k);
    return { chave, nome, mae: mae(teste, previsao), mape: mape(teste, previsao) };
  });
  // The comparison is strict, so on a tie the method listed first in `METODOS` keeps the trophy.
  const melhor = erros.reduce((m, e) => (e.mae < m.mae ? e : m));
  return tabela(
    ['Método', 'MAE', 'MAPE', '÷ sazonal'],
    erros.map((e) =>
      [
        `${e === melhor ? '🏆 ' : ''}${e.nome}`,
        formatar(e.mae, 1),
        `${formatar(e.mape, 1)}%`,
        formatar(e.mae / MAE_SAZONAL),
      ].map((valor) => (e.chave === escolhido ? el('b', null, valor) : valor)),
    ),
    'tabela compacta',
  );
}
