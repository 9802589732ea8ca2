/*
 * Trains a boosting model on noisy samples of a known curve and shows how training and validation
 * errors change with the number of rounds. treinar fits the model up to the maximum and records
 * the error after each round, so the rounds slider just selects a position in finished results.
 * desenhar is the single redraw: it takes the model for the current rate from a map, or trains it,
 * and then updates the curve, the error chart and the explanation. New data must empty that map
 * before redrawing.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { criarRng, sortearNormal } from './math/sorteio';
import { gradientBoosting, mse } from './math/validacao';
import {
  botao,
  controles,
  curva,
  deslizante,
  explicacao,
  gradeY,
  grafico,
  linha,
  metricas,
  paragrafo,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, s } from './svg';

/** A curva de que os dados saem, antes do ruído. */
const verdade = (x: number) => 2 * Math.sin(x) + 0.3 * x;

/**
 * Parallel arrays: ys[i] is the value observed at xs[i].
 */
interface Dados {
  xs: number[];
  ys: number[];
}

function gerar(semente: number, n: number): Dados {
  const rng = criarRng(semente);
  const xs = Array.from({ length: n }, () => 10 * rng());
  // Noise is drawn from the same generator after the xs are complete, so changing n changes the
  // noise as well as the number of points.
  return { xs, ys: xs.map((x) => verdade(x) + 0.6 * sortearNormal(rng)) };
}

/** O máximo de rodadas do controle: o modelo é sempre treinado até aqui. */
const MAX = 300;

/** O modelo treinado e os seus erros depois de 0, 1, 2… rodadas. */
function treinar(treino: Dados, validacao: Dados, taxa: number) {
  const gb = gradientBoosting(treino.xs, treino.ys, MAX, taxa);
  // Keeps a running prediction for each point and adds one toco per round, instead of summing from
  // the start for each round count. The list begins with the error of f0 alone, so position m is
  // the error after m rounds.
  const erros = ({ xs, ys }: Dados) => {
    const previsto = xs.map(() => gb.f0);
    const lista = [mse(ys, previsto)];
    for (const toco of gb.tocos) {
      // The stump's output is scaled here, so taxa must be the rate used in training. With f0 = 2,
      // taxa = 0.5 and an output of 1.2, the prediction moves to 2.6.
      for (let i = 0; i < xs.length; i++) previsto[i]! += taxa * toco.prever(xs[i]!);
      lista.push(mse(ys, previsto));
    }
    return lista;
  };
  // The validation data is measured here but takes no part in the fit, so its error can reveal
  // overfitting.
  return { gb, erroTreino: erros(treino), erroVal: erros(validacao) };
}

type Modelo = ReturnType<typeof treinar>;

export function montar(container: HTMLElement): Limpeza {
  let semente = 1;
  let treino = gerar(semente, 30);
  // The offset of 1000 gives validation its own seed, 1001 beside 1 at the start, so the two sets
  // are separate draws from the same curve.
  let validacao = gerar(1000 + semente, 80);
  // Keyed by learning rate and valid for the current data alone.
  const modelos = new Map<number, Modelo>();

  const rodadas = deslizante({
    rotulo: 'Rodadas (n_estimators): ',
    min: 0,
    max: MAX,
    valor: 10,
    aoMudar: desenhar,
  });
  const taxa = deslizante({
    rotulo: 'learning_rate: ',
    min: 0.05,
    max: 1,
    passo: 0.05,
    valor: 0.5,
    formato: formatar,
    aoMudar: desenhar,
  });
  const curvas = el('div', { class: 'grafico' });
  const erros = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🚀 Laboratório: o boosting corrigindo o próprio erro'),
    paragrafo(
      'O modelo começa prevendo a média. A cada rodada, um toco (árvore com um corte só) aprende o resíduo que sobrou e entra somado, multiplicado pelo learning rate. Os pontos azuis são o treino; os cinza, a validação.',
    ),
    controles(
      rodadas.elemento,
      taxa.elemento,
      botao(
        'Novos dados',
        () => {
          // The order matters: the new seed feeds both sets, and clearing the map before desenhar
          // prevents a model fitted to the old points from being drawn over the new ones.
          semente += 1;
          treino = gerar(semente, 30);
          validacao = gerar(1000 + semente, 80);
          modelos.clear();
          desenhar();
        },
        'botao discreto',
      ),
    ),
    curvas,
    erros,
    painel,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const m = rodadas.valor;
    // Training happens on the first visit to a rate; moving the rounds slider afterwards reuses
    // the stored model.
    const modelo = modelos.get(taxa.valor) ?? treinar(treino, validacao, taxa.valor);
    modelos.set(taxa.valor, modelo);
    const { erroTreino, erroVal } = modelo;
    // On a tie, indexOf returns the earliest position, the model with fewer rounds.
    const melhor = erroVal.indexOf(Math.min(...erroVal));
    // Um mínimo na ponta do controle é só onde ele acaba: a curva ainda pode cair.
    const noFim = melhor > 0.95 * MAX;

    curvas.replaceChildren(desenharCurvas(treino, validacao, (x) => modelo.gb.prever(x, m)));
    erros.replaceChildren(desenharErros(modelo, m, melhor));
    // The difference passed to explicar cannot be negative, since melhor marks the lowest
    // validation error; it is 0 when m is the best round.
    painel.replaceChildren(
      metricas(
        ['MSE treino', formatar(erroTreino[m])],
        ['MSE validação', formatar(erroVal[m])],
        ['Melhor nº de rodadas (validação)', noFim ? `${melhor} ou mais` : melhor],
      ),
      explicacao(explicar(m, melhor, erroVal[m]! - erroVal[melhor]!, noFim, taxa.valor)),
    );
  }
}

function desenharCurvas(treino: Dados, validacao: Dados, prever: (x: number) => number) {
  const x = escala(0, 10, 40, 582);
  const y = escala(-4, 6, 270, 10);
  // Values are clamped to −4 to 6, the vertical span of the chart, so a curve that goes beyond it
  // runs along the edge instead of leaving the drawing.
  const traco = (f: (v: number) => number, cor: string, atributos: Record<string, string | number>) =>
    linha(
      curva((v) => Math.min(6, Math.max(-4, f(v))), [0, 10], x, y),
      cor,
      atributos,
    );
  const pontos = ({ xs, ys }: Dados, atributos: Record<string, string | number>) =>
    xs.map((px, i) => s('circle', { cx: x(px), cy: y(ys[i]!), ...atributos }));

  // Later shapes cover earlier ones: the faint validation points lie under the training points,
  // and the prediction is drawn last, on top.
  return grafico(
    600,
    300,
    'Previsão do boosting',
    gradeY(y, marcas(-4, 6), [40, 582]),
    marcas(0, 10).map((v) => texto(x(v), 288, v, 'middle')),
    traco(verdade, 'var(--texto-sec)', { 'stroke-width': 1, 'stroke-dasharray': '6 4' }),
    pontos(validacao, { r: 3.5, fill: 'var(--texto-sec)', opacity: 0.45 }),
    pontos(treino, { r: 5.5, fill: 'var(--serie-1)', stroke: 'var(--superficie)', 'stroke-width': 1.5 }),
    traco(prever, 'var(--serie-2)', { 'stroke-width': 3 }),
  );
}

function desenharErros({ erroTreino, erroVal }: Modelo, m: number, melhor: number) {
  // One top for both lists puts the two curves on the same scale, so their heights can be compared
  // directly.
  const topo = Math.max(...erroTreino, ...erroVal);
  const x = escala(0, MAX, 40, 582);
  const y = escala(0, topo, 170, 10);
  const traco = (erros: number[], cor: string) =>
    linha(
      erros.map((erro, rodada) => [x(rodada), y(erro)]),
      cor,
      { 'stroke-width': 2.5 },
    );

  return grafico(
    600,
    210,
    'Erro por rodada',
    gradeY(y, marcas(0, topo, 4), [40, 582], (v) => formatar(v, 1)),
    [0, 100, 200, 300].map((v) => texto(x(v), 188, v, 'middle')),
    texto(582, 205, 'rodadas · azul = MSE treino · laranja = MSE validação', 'end'),
    traco(erroTreino, 'var(--serie-1)'),
    traco(erroVal, 'var(--serie-2)'),
    s('circle', {
      cx: x(melhor),
      cy: y(erroVal[melhor]!),
      r: 5,
      fill: 'none',
      stroke: 'var(--serie-2)',
      'stroke-width': 2,
    }),
    vertical(x(m), [10, 170], { stroke: 'var(--texto-sec)' }),
  );
}

function explicar(m: number, melhor: number, excesso: number, noFim: boolean, taxa: number): string {
  // Tested first because round 0 could also meet the conditions below, and its model is a constant
  // with no stump added.
  if (m === 0) {
    return 'Rodada 0: o modelo é só a média do treino, uma reta horizontal. É viés puro (underfitting). Avance as rodadas e veja cada toco corrigir um pedaço do erro.';
  }
  // Within 0.05 of the minimum counts as near the best. The case at the end of the slider comes
  // before the general one, which would otherwise call that point the best without reservation.
  if (excesso <= 0.05 && noFim) {
    // The slider stops at 1, so at that rate there is no larger value to suggest.
    const dica = taxa < 1 ? ' Com um learning_rate maior, o melhor ponto chega antes.' : '';
    return `O menor erro de validação está no fim do controle, e ainda pode cair depois dali.${dica}`;
  }
  if (excesso <= 0.05) {
    return 'Perto do melhor ponto da validação. Com learning_rate = 1, o erro cai rápido, mas a curva fica serrilhada e o overfitting chega logo. Com 0,05, cada passo é pequeno e são precisas muito mais rodadas.';
  }
  // Reached when the excess is above 0.05, so m differs from melhor and its side decides the
  // reading: with melhor = 12, m = 3 is still improving and m = 40 has gone past.
  return m < melhor
    ? 'O erro de validação ainda está caindo: cada toco é fraco, mas somados eles reduzem o viés. Ainda dá para ganhar com mais rodadas.'
    : `Passou do ponto: o erro de treino continua caindo, mas o de validação subiu ${formatar(excesso)} desde a rodada ${melhor}. Os tocos estão aprendendo o ruído (overfitting). Diferente da Random Forest, no boosting rodadas demais fazem mal. O remédio é parar antes (early stopping) ou baixar o learning rate.`;
}
