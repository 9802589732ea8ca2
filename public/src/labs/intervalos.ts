/*
 * Draws 50 samples from a population whose mean is known, computes a confidence interval for each
 * and shows how many contain that mean. The controls choose the population, sample size,
 * confidence and quantile; a change in one of them runs the same update, which reads them all
 * again, rebuilds the chart and rewrites the numbers. The seed is the one piece of state kept
 * outside the controls, and the button advances it to get new samples.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { intervaloMedia, media } from './math/estatistica';
import { criarRng, type Rng } from './math/sorteio';
import {
  botao,
  chavesENomes,
  controles,
  deslizante,
  explicacao,
  grafico,
  horizontal,
  metricas,
  paragrafo,
  selecao,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

const AMOSTRAS = 50;

/** Um valor da normal padrão. O piso evita o logaritmo de zero. */
function gauss(rng: Rng): number {
  // This is the Box-Muller transform: two uniform draws make one normal value, both taken from the
  // shared generator in this order. With the floor of 1e-12 the radius can't exceed about 7.4.
  const u = Math.max(1e-12, rng());
  return Math.sqrt(-2 * Math.log(u)) * Math.cos(2 * Math.PI * rng());
}

interface Populacao {
  nome: string;
  /** A média verdadeira, que os intervalos tentam conter. */
  media: number;
  sortear: (rng: Rng) => number;
  /** Os valores que o gráfico mostra. */
  lo: number;
  hi: number;
}

/**
 * satisfies checks each entry against Populacao while keeping the literal keys in the type, which
 * a plain Record annotation would lose.
 */
const POPULACOES = {
  normal: {
    nome: 'Tempo de atendimento (simétrico)',
    media: 12,
    // The deviation is 3 around a mean of 12, so the chart's 0 to 24 covers four deviations on
    // each side.
    sortear: (rng) => 12 + 3 * gauss(rng),
    lo: 0,
    hi: 24,
  },
  lognormal: {
    nome: 'Gasto por cliente (cauda longa)',
    media: Math.exp(4 + 0.9 ** 2 / 2),
    // The logarithm is normal with mean 4 and deviation 0.9, so the true mean is exp(4.405), about
    // 81.9, well above the median of about 54.6. The mean above has to change together with these
    // two numbers.
    sortear: (rng) => Math.exp(4 + 0.9 * gauss(rng)),
    lo: 0,
    hi: 200,
  },
} satisfies Record<string, Populacao>;

type Intervalo = ReturnType<typeof intervaloMedia> & { acertou: boolean };

export function montar(container: HTMLElement): Limpeza {
  let semente = 1;

  const pop = selecao({
    rotulo: 'População',
    opcoes: chavesENomes(POPULACOES),
    aoMudar: atualizar,
  });
  const tamanho = deslizante({
    rotulo: 'Tamanho da amostra n = ',
    min: 3,
    max: 200,
    valor: 10,
    aoMudar: atualizar,
  });
  const conf = selecao({
    rotulo: 'Confiança',
    opcoes: [
      ['0.8', '80%'],
      ['0.9', '90%'],
      ['0.95', '95%'],
      ['0.99', '99%'],
    ],
    valor: '0.95',
    aoMudar: atualizar,
  });
  const metodo = selecao<'t' | 'z'>({
    rotulo: 'Quantil',
    opcoes: [
      ['t', 't de Student'],
      ['z', 'normal (z)'],
    ],
    aoMudar: atualizar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 560px' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🎯 Laboratório: o que "95% de confiança" quer dizer'),
    paragrafo(
      'A média verdadeira da população é conhecida (a linha tracejada). O laboratório sorteia 50 amostras e calcula o intervalo de cada uma. Os que erram ficam em vermelho. Compare: n = 5 com a normal e com a t; e a população de cauda longa com n pequeno, em que nem a t salva.',
    ),
    controles(pop.elemento, tamanho.elemento, conf.elemento, metodo.elemento),
    botao('🎲 Sortear outras 50 amostras', () => {
      semente += 1;
      atualizar();
    }),
    desenho,
    painel,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const P: Populacao = POPULACOES[pop.valor];
    // The size also enters the seed below, so a new n draws new samples. Since n stays under 7919,
    // two different pairs of seed and n can't give the same number: seed 2 with n = 10 gives
    // 15848.
    const n = tamanho.valor;
    const confianca = Number(conf.valor);
    // A semente não depende dos outros controles: trocar a confiança refaz as contas das mesmas amostras.
    const rng = criarRng(semente * 7919 + n);
    // One generator feeds all the samples in sequence, so each sample depends on how many draws
    // came before it.
    const intervalos = Array.from({ length: AMOSTRAS }, (): Intervalo => {
      const amostra = Array.from({ length: n }, () => P.sortear(rng));
      const intervalo = intervaloMedia(amostra, confianca, metodo.valor);
      // An edge that falls exactly on the true mean counts as a hit. The test uses the real
      // limits, not the ones clipped for drawing.
      return { ...intervalo, acertou: intervalo.inf <= P.media && P.media <= intervalo.sup };
    });
    const acertos = intervalos.filter(({ acertou }) => acertou).length;
    const alvo = Math.round(100 * confianca);
    // The intervals share n, confidence and quantile choice, so the first one's quantile is quoted
    // for them all.
    const q = formatar(intervalos[0]!.q, 3);

    desenho.replaceChildren(desenharIntervalos(intervalos, P, acertos));
    painel.replaceChildren(
      metricas(
        ['Acertaram', `${acertos} de ${AMOSTRAS}`],
        ['Prometido', `${alvo}%`],
        ['Quantil usado', q],
        ['Largura média', formatar(media(intervalos.map(({ inf, sup }) => sup - inf)), 1)],
      ),
      explicacao(
        `Cada intervalo é média ± ${q} × s ÷ √${n}. Com 50 amostras, é normal acertar alguns a mais ou a menos que ${alvo}%; sorteie várias vezes. Se, a cada sorteio, os erros ficarem quase todos do mesmo lado, a população é assimétrica e n é pequeno demais para a aproximação.`,
      ),
    );
  }
}

/**
 * Inside this function media is the population's mean and hides the imported function of the same
 * name.
 */
function desenharIntervalos(intervalos: Intervalo[], { media, lo, hi }: Populacao, acertos: number) {
  const x = escala(lo, hi, 30, 540);
  // Values beyond the displayed range stop at its edge: an interval from 60 to 260 in the
  // long-tailed population is drawn only up to 200.
  const noGrafico = (valor: number) => x(Math.min(hi, Math.max(lo, valor)));
  return grafico(
    560,
    390,
    `${AMOSTRAS} intervalos de confiança, um por amostra; ${acertos} contêm a média verdadeira e ${AMOSTRAS - acertos} erram`,
    intervalos.map((intervalo, i) => {
      // Rows are 7 units apart, from 14 to 357 for 50 samples, just above the axis at 366. A
      // larger AMOSTRAS would need a taller chart.
      const y = 14 + 7 * i;
      return [
        horizontal(y, [noGrafico(intervalo.inf), noGrafico(intervalo.sup)], {
          stroke: intervalo.acertou ? 'var(--serie-1)' : 'var(--erro)',
          'stroke-width': intervalo.acertou ? 2 : 3,
        }),
        s('circle', { cx: noGrafico(intervalo.media), cy: y, r: 2, fill: 'var(--texto)' }),
      ];
    }),
    vertical(x(media), [6, 364], { stroke: 'var(--texto)', 'stroke-width': 1.5, 'stroke-dasharray': '4 3' }),
    horizontal(366, [30, 540], { stroke: 'var(--texto-sec)' }),
    [0, 0.25, 0.5, 0.75, 1].map((parte) => {
      const valor = lo + parte * (hi - lo);
      return texto(x(valor), 382, formatar(valor, 0), 'middle');
    }),
  );
}
