/*
 * Draws a lab where a slider moves the decision threshold over forty fixed cases and a selector
 * swaps the wording of the scenario. The two controls hold all the changing state; both call the
 * same redraw, which reads them, counts hits and errors, derives the metrics and rebuilds the
 * chart and the panel. The scenario changes names and advice but no number, since the counts
 * depend on the cases and the threshold alone.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { type Contagens, matrizConfusao, metricas as medir } from './math/classificacao';
import {
  anelDeErro,
  chavesENomes,
  controles,
  deslizante,
  explicacao,
  grafico,
  horizontal,
  metricas,
  paragrafo,
  porcento,
  selecao,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/**
 * These 18 scores start at 0.31 while the negatives reach 0.81, so no threshold separates the
 * classes. Keeping that overlap is what makes precision and recall pull against each other.
 */
const POSITIVOS = [
  0.31, 0.38, 0.45, 0.52, 0.58, 0.61, 0.66, 0.7, 0.73, 0.77, 0.8, 0.83, 0.86, 0.88, 0.91, 0.93, 0.95, 0.97,
];
const NEGATIVOS = [
  0.02, 0.04, 0.07, 0.09, 0.12, 0.15, 0.18, 0.2, 0.23, 0.27, 0.3, 0.33, 0.36, 0.4, 0.44, 0.48, 0.55, 0.6,
  0.64, 0.69, 0.74, 0.81,
];

/** Quarenta casos: a probabilidade `p` que o modelo deu à classe positiva e a classe `real` (1 = positiva). */
export const CASOS: readonly { p: number; real: 0 | 1 }[] = [
  ...POSITIVOS.map((p) => ({ p, real: 1 }) as const),
  ...NEGATIVOS.map((p) => ({ p, real: 0 }) as const),
];

/**
 * Parallel lists in the order of CASOS: index i must be the same case in both, because the
 * counting receives them separately.
 */
const REAIS = CASOS.map((caso) => caso.real);
const PROBABILIDADES = CASOS.map((caso) => caso.p);

/** O mesmo modelo em três aplicações: o nome de cada classe e o que cada erro custa. */
const CENARIOS = {
  doenca: {
    nome: 'Diagnóstico de doença',
    pos: 'doente',
    osReais: 'dos doentes reais',
    neg: 'saudável',
    texto:
      'Um <b>falso negativo</b> (mandar um doente para casa) é muito grave. Prefira <b>recall alto</b>: use um limiar mais baixo e aceite mais falsos alarmes, que serão checados por outro exame.',
  },
  spam: {
    nome: 'Filtro de spam',
    pos: 'spam',
    osReais: 'dos spams reais',
    neg: 'e-mail normal',
    texto:
      'Um <b>falso positivo</b> (e-mail importante indo para o spam) irrita muito o usuário. Prefira <b>precisão alta</b>: use um limiar mais alto, mesmo deixando passar algum spam.',
  },
  fraude: {
    nome: 'Detecção de fraude',
    pos: 'fraude',
    osReais: 'das fraudes reais',
    neg: 'transação legítima',
    texto:
      'Deixar passar fraude custa dinheiro (FN), mas bloquear cartão de cliente bom também custa (FP). Busque <b>equilíbrio</b> (F1) ou um limiar baseado no custo de cada erro.',
  },
};

type Cenario = (typeof CENARIOS)[keyof typeof CENARIOS];

export function montar(container: HTMLElement): Limpeza {
  // The range keeps both predictions in play: even at 0.95 the case with 0.97 stays positive, so
  // the denominator of precision, VP + FP, never reaches zero.
  const limiar = deslizante({
    rotulo: 'Limiar = ',
    min: 0.05,
    max: 0.95,
    passo: 0.01,
    valor: 0.5,
    formato: formatar,
    aoMudar: desenhar,
  });
  const escolha = selecao({
    rotulo: 'Cenário',
    opcoes: chavesENomes(CENARIOS),
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico' });
  const painel = el('div', null);

  container.append(
    el('h3', null, '🎚️ Laboratório: limiar e matriz de confusão'),
    paragrafo(
      `Cada ponto é um caso com a probabilidade que o modelo previu (eixo x). Tudo à direita do limiar é previsto como positivo. Contorno vermelho = erro. Total: ${CASOS.length} casos.`,
    ),
    controles(limiar.elemento, escolha.elemento),
    desenho,
    painel,
  );
  // The first drawing waits until here because desenhar reads limiar, escolha, desenho and painel,
  // and a const cannot be read before its declaration has run.
  desenhar();
  return () => {};

  function desenhar() {
    const t = limiar.valor;
    const cenario = CENARIOS[escolha.valor];
    // At 0.5 the counts are VP 15, FN 3, FP 6 and VN 16: precision 15/21 ≈ 0.71, recall 15/18 ≈
    // 0.83 and accuracy 31/40 ≈ 0.78. The same counts feed the metrics and the matrix, so they
    // cannot disagree.
    const contagens = matrizConfusao(REAIS, PROBABILIDADES, t);
    const { acuracia, precisao, recall, f1 } = medir(contagens);

    const resumo = metricas(
      ['Acurácia', formatar(acuracia), '(VP+VN)/total'],
      ['Precisão', formatar(precisao), 'VP/(VP+FP): dos que eu disse positivo, quantos eram?'],
      ['Recall', formatar(recall), 'VP/(VP+FN): dos positivos reais, quantos eu peguei?'],
      ['F1', formatar(f1), 'média harmônica de precisão e recall'],
    );
    resumo.style.gridTemplateColumns = '1fr 1fr';

    desenho.replaceChildren(desenharCasos(t, cenario));
    painel.replaceChildren(
      el('div', { class: 'lado-a-lado' }, desenharMatriz(contagens, cenario), resumo),
      explicacao(
        el('b', null, 'Precisão'),
        `: dos que o modelo chamou de ${cenario.pos}, ${porcento(precisao)} eram mesmo. `,
        el('b', null, 'Recall'),
        `: ${cenario.osReais}, o modelo pegou ${porcento(recall)}.`,
        el('br'),
        '↑ Aumentar o limiar: em geral, ↑ precisão e ↓ recall. ↓ Baixar o limiar: em geral, ↑ recall e ↓ precisão.',
      ),
      el(
        'div',
        { class: 'destaque' },
        el('b', null, `${cenario.nome}:`),
        ' ',
        el('span', { html: cenario.texto }),
      ),
    );
  }
}

/**
 * SVG paints in order: the shaded positive area comes before the circles to stay behind them, and
 * the threshold line comes after to stay visible. The shading ends at 580, where the scale places
 * p = 1.
 */
function desenharCasos(t: number, { pos, neg }: Cenario) {
  const x = escala(0, 1, 30, 580);
  const negrito = { style: 'font-weight: 700' };
  return grafico(
    600,
    170,
    'Casos por probabilidade prevista',
    texto(576, 24, `previsto: ${pos}`, 'end'),
    texto(34, 24, `previsto: ${neg}`),
    s('rect', { x: x(t), y: 32, width: 580 - x(t), height: 103, fill: 'var(--acento-suave)', opacity: 0.7 }),
    texto(34, 58, `real: ${pos}`, 'start', negrito),
    texto(34, 110, `real: ${neg}`, 'start', negrito),
    CASOS.map(({ p, real }) => {
      // The comparison p >= t is evaluated first, so a case exactly on the threshold is predicted
      // positive. With t = 0.5, a real positive at 0.45 is an error and a real negative at 0.48 is
      // a hit. This rule has to match the one in matrizConfusao, or the red rings would not add up
      // to FN + FP.
      const acertou = p >= t === (real === 1);
      const cy = real ? 75 : 125;
      return [
        s(
          'circle',
          { cx: x(p), cy, r: 7, fill: real ? 'var(--serie-2)' : 'var(--serie-1)' },
          s('title', {}, `P = ${formatar(p)} · real: ${real ? pos : neg} · ${acertou ? 'acerto' : 'erro'}`),
        ),
        acertou ? null : anelDeErro(x(p), cy, 7),
      ];
    }),
    vertical(x(t), [32, 140], { stroke: 'var(--texto)', 'stroke-width': 2 }),
    horizontal(140, [30, 580], { class: 'eixo' }),
    [0, 0.25, 0.5, 0.75, 1].map((v) => texto(x(v), 158, formatar(v), 'middle')),
  );
}

/**
 * The cells have no coordinates, so their order is the layout: an empty corner and two headers,
 * then one row for each real class. The rows add up to 18 and 22 at whatever threshold.
 */
function desenharMatriz({ vp, fn, fp, vn }: Contagens, { pos, neg }: Cenario) {
  const celula = (classe: string, conteudo: string, titulo?: string) =>
    el('div', { class: classe, title: titulo }, conteudo);
  return el(
    'div',
    null,
    el('div', { class: 'rotulo' }, 'Matriz de confusão'),
    el(
      'div',
      { class: 'matriz' },
      el('div'),
      celula('cab', `previsto ${pos}`),
      celula('cab', `previsto ${neg}`),
      celula('cab', `real ${pos}`),
      celula('vp', `VP ${vp}`, 'Verdadeiro positivo'),
      celula('fn', `FN ${fn}`, 'Falso negativo'),
      celula('cab', `real ${neg}`),
      celula('fp', `FP ${fp}`, 'Falso positivo'),
      celula('vn', `VN ${vn}`, 'Verdadeiro negativo'),
    ),
  );
}
