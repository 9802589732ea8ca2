/*
 * Runs K-Means on one generated point set for five values of k and shows how three internal
 * indices judge the results. avaliar does the computing and returns the points with one result per
 * k; montar builds the page and keeps the current evaluation in a variable that its two inner
 * functions share. calcular picks the evaluation for the checkbox state, redraws the table and
 * then calls desenhar, which draws the chosen k. The slider calls desenhar alone, so moving it
 * does not rerun K-Means.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { calinskiHarabasz, daviesBouldin, kmeans, silhueta } from './math/agrupamento';
import { criarRng } from './math/sorteio';
import { CORES_CLUSTER, gerarNuvens, type Ponto } from './nuvens';
import {
  caixaDeMarcar,
  controles,
  deslizante,
  explicacao,
  gradeX,
  grafico,
  paragrafo,
  tabela,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/**
 * Four centres, a number that the fixed texts and the comparisons with 4 in explicar take for
 * granted: adding or removing one means changing those too. The coordinates stay inside the 0 to
 * 10 span that desenharPontos draws.
 */
const CENTROS: Ponto[] = [
  [2.5, 7.5],
  [7.5, 7.8],
  [3.2, 2.6],
  [7.6, 3.0],
];

/**
 * Must hold each value the slider can give, 2 to 6, because desenhar looks the result up by k and
 * takes it as found.
 */
const KS = [2, 3, 4, 5, 6];

/** O K-Means de cada k sobre as mesmas nuvens, com o que cada índice diz dele. */
function avaliar(desvio: number) {
  const pontos = gerarNuvens(11, CENTROS, 20, desvio);
  const resultados = KS.map((k) => {
    // The generator is created anew from 100 + k, so k = 4 starts from 104 whatever ran before it
    // and its groups do not depend on the other runs.
    const { rotulos } = kmeans(pontos, k, criarRng(100 + k), 5);
    const { media, valores } = silhueta(pontos, rotulos);
    return {
      k,
      rotulos,
      silhuetas: valores,
      silhueta: media,
      calinski: calinskiHarabasz(pontos, rotulos),
      davies: daviesBouldin(pontos, rotulos),
    };
  });
  return { pontos, resultados };
}

type Avaliacao = ReturnType<typeof avaliar>;
type Resultado = Avaliacao['resultados'][number];

export function montar(container: HTMLElement): Limpeza {
  const avaliacoes = new Map<number, Avaliacao>();
  let avaliacao: Avaliacao;

  const misturadas = caixaDeMarcar({ rotulo: 'Nuvens mais misturadas', aoMudar: calcular });
  const escolha = deslizante({
    rotulo: 'Ver o resultado com k = ',
    min: 2,
    max: 6,
    valor: 4,
    aoMudar: desenhar,
  });
  const indices = el('div', null);
  const grupos = el('div', { class: 'grafico' });
  const silhuetas = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '📊 Laboratório: avaliando agrupamentos sem rótulos'),
    paragrafo(
      'Rodamos o K-Means para k = 2 a 6 nos mesmos dados (que têm 4 nuvens) e medimos cada resultado com três índices internos.',
    ),
    controles(misturadas.elemento, escolha.elemento),
    indices,
    el('div', { class: 'lado-a-lado' }, grupos, silhuetas),
    painel,
  );
  // Has to run after the elements above exist, and gives avaliacao its first value before desenhar
  // reads it.
  calcular();
  return () => {};

  function calcular() {
    const desvio = misturadas.valor ? 1.6 : 0.8;
    // A given desvio is evaluated the first time it is asked for; later toggles between 0.8 and
    // 1.6 find the finished evaluation in the map.
    avaliacao = avaliacoes.get(desvio) ?? avaliar(desvio);
    avaliacoes.set(desvio, avaliacao);
    indices.replaceChildren(
      desenharTabela(avaliacao.resultados),
      legendar('Verde = melhor valor de cada índice. ↑ quanto maior, melhor; ↓ quanto menor, melhor.'),
    );
    desenhar();
  }

  function desenhar() {
    const k = escolha.valor;
    const resultado = avaliacao.resultados.find((r) => r.k === k)!;
    grupos.replaceChildren(
      legendar(`K-Means com k = ${k}`),
      desenharPontos(avaliacao.pontos, resultado.rotulos),
    );
    silhuetas.replaceChildren(
      legendar('Silhueta de cada ponto (tracejado = média)'),
      desenharSilhuetas(resultado),
    );
    painel.replaceChildren(explicacao(explicar(resultado)));
  }
}

const legendar = (frase: string) => el('div', { class: 'rotulo' }, frase);

function desenharTabela(resultados: readonly Resultado[]) {
  /** O valor escrito; em verde, se for o melhor da coluna. */
  const coluna = (valor: (r: Resultado) => number, melhorDe: typeof Math.max, casas: number) => {
    // indexOf finds the first position of the best value, so a tie colours one cell, the one with
    // the smaller k. With silhouettes 0.50, 0.58, 0.71, 0.64 and 0.55 under Math.max, the position
    // is 2 and the row of k = 4 turns green.
    const melhor = resultados.map(valor).indexOf(melhorDe(...resultados.map(valor)));
    return (r: Resultado, i: number) => ({
      conteudo: formatar(valor(r), casas),
      classe: i === melhor ? 'cel-preenchido' : null,
    });
  };
  const colunas = [
    coluna((r) => r.silhueta, Math.max, 3),
    coluna((r) => r.calinski, Math.max, 1),
    coluna((r) => r.davies, Math.min, 3),
  ];
  return tabela(
    ['k', 'Silhueta ↑', 'Calinski-Harabasz ↑', 'Davies-Bouldin ↓'],
    resultados.map((r, i) => [r.k, ...colunas.map((celula) => celula(r, i))]),
  );
}

function desenharPontos(pontos: readonly Ponto[], rotulos: readonly number[]) {
  const x = escala(0, 10, 10, 310);
  const y = escala(0, 10, 290, 10);
  return grafico(
    320,
    300,
    'Pontos agrupados',
    pontos.map(([px, py], i) =>
      s('circle', { cx: x(px), cy: y(py), r: 5, fill: CORES_CLUSTER[rotulos[i]!] }),
    ),
  );
}

/** Uma barra por ponto, das maiores para as menores em cada grupo, com uma linha vazia depois do grupo. */
function desenharSilhuetas({ k, rotulos, silhuetas, silhueta: media }: Resultado) {
  const x = escala(-0.2, 1, 30, 304);
  // The 270 units between 10 and 280 are shared by the bars plus one empty row per group: 80
  // points with k = 4 give 270 / 84, about 3.2 units a row.
  const altura = 270 / (silhuetas.length + k);
  let alto = 10;
  const barras = [...Array(k).keys()].flatMap((grupo) => {
    // The filter has to come before the sort, since i pairs a silhouette with its label by
    // original position. It also yields a new array, so sorting leaves the cached silhuetas in
    // point order.
    const doGrupo = silhuetas.filter((_, i) => rotulos[i] === grupo).sort((a, b) => b - a);
    // A rect cannot have a negative width, so a bar starts at the smaller of x(0) and x(v): a
    // negative silhouette starts at its own value and ends at zero.
    const barrasDoGrupo = doGrupo.map((v, i) =>
      s('rect', {
        x: Math.min(x(0), x(v)),
        y: alto + i * altura,
        width: Math.abs(x(v) - x(0)),
        height: Math.max(1, altura - 0.5),
        fill: CORES_CLUSTER[grupo],
      }),
    );
    alto += (doGrupo.length + 1) * altura;
    return barrasDoGrupo;
  });

  return grafico(
    320,
    300,
    'Gráfico de silhueta',
    gradeX(x, [0, 0.5, 1], [10, 280], (v) => formatar(v, 1)),
    barras,
    vertical(x(media), [10, 280], { stroke: 'var(--erro)', 'stroke-width': 2, 'stroke-dasharray': '5 4' }),
  );
}

function explicar({ k, silhueta: media, silhuetas }: Resultado): string {
  // A count of 0 is falsy, so the warning about negative points vanishes from the sentence.
  const negativas = silhuetas.filter((v) => v < 0).length;
  const ressalva = negativas
    ? `, e ${negativas} ponto(s) com silhueta negativa (provavelmente no grupo errado)`
    : '';
  const leitura =
    k < 4
      ? 'Com k menor que o número real de nuvens, grupos diferentes são forçados a ficar juntos: as barras ficam mais curtas.'
      : k > 4
        ? 'Com k maior que o número de nuvens, alguma nuvem é partida: os pontos da fronteira ficam com silhueta perto de 0.'
        : 'k = 4 é o número real de nuvens destes dados. Com as nuvens separadas, as barras ficam longas e parecidas em todos os grupos; com as nuvens misturadas, veja como todos os índices pioram.';
  return `Com k = ${k}: silhueta média ${formatar(media, 3)}${ressalva}. ${leitura} Na vida real, combine os índices com o bom senso de negócio. E se houver rótulos verdadeiros (um piloto rotulado), use índices externos: ARI, AMI, FMI.`;
}
