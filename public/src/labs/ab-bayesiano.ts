/*
 * Compares two conversion rates the Bayesian way, from typed counts to curves and a verdict. The
 * fields hold the only state: whenever one changes, desenhar reads them all again, adds the counts
 * to the chosen prior, passes the four Beta parameters to abBayesiano, and replaces the drawing
 * and the text below it. Curves, metrics and decision come from that one result, so they cannot
 * drift apart.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { abBayesiano } from './math/estatistica';
import {
  aviso,
  campo,
  chavesENomes,
  conta,
  controles,
  explicacao,
  grafico,
  horizontal,
  lerContagem,
  linha,
  metricas,
  paragrafo,
  porcento,
  selecao,
  texto,
} from './pecas';
import { escala, s } from './svg';

/** O que se sabia das taxas antes dos dados: `a` conversões e `b` visitas sem conversão, nas duas versões. */
const PRIORIS = {
  '1': { nome: 'Uniforme, Beta(1, 1)', a: 1, b: 1 },
  '100': { nome: 'Fraca: Beta(5, 95), vale 100 visitas', a: 5, b: 95 },
  '1000': { nome: 'Moderada: Beta(50, 950)', a: 50, b: 950 },
  '10000': { nome: 'Forte: Beta(500, 9.500)', a: 500, b: 9500 },
} as const;

/** A perda que se aceita correr ao escolher uma versão: 0,05 ponto percentual. */
const PERDA_ACEITA = 0.0005;

/** Perdas mais próximas que isto só diferem pelo arredondamento da conta. */
const EMPATE = 1e-12;

export function montar(container: HTMLElement): Limpeza {
  const contagem = (rotulo: string, valor: number) =>
    campo({
      rotulo,
      valor,
      atributos: { type: 'number', min: 0, step: 1, style: 'width: 7rem' },
      aoMudar: desenhar,
    });
  const visitasA = contagem('Visitas de A', 4000);
  const conversoesA = contagem('Conversões de A', 200);
  const visitasB = contagem('Visitas de B', 4000);
  const conversoesB = contagem('Conversões de B', 236);
  const priori = selecao({
    rotulo: 'Priori nas duas',
    opcoes: chavesENomes(PRIORIS),
    aoMudar: desenhar,
  });
  const desenho = el('div', { class: 'grafico', style: 'max-width: 560px' });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🎲 Laboratório: o teste A/B bayesiano'),
    paragrafo(
      'As curvas são as posterioris das taxas de conversão de A e de B. Quanto mais a de B fica à direita da de A, maior P(B > A). Diminua as visitas para 200 (com 10 e 16 conversões) e troque a priori: com poucos dados, ela pesa muito; com milhares, só a forte ainda pesa.',
    ),
    controles(
      visitasA.elemento,
      conversoesA.elemento,
      visitasB.elemento,
      conversoesB.elemento,
      priori.elemento,
    ),
    desenho,
    resultado,
  );
  // This has to wait until all fields and both output boxes are initialised. The fields could take
  // desenhar as a callback earlier because function declarations are hoisted, but running it then
  // would read constants that do not exist yet and throw.
  desenhar();
  return () => {};

  function desenhar() {
    const nA = lerContagem(visitasA.valor);
    const nB = lerContagem(visitasB.valor);
    // Conversions are capped at the visits, so the count of visits without conversion never goes
    // below zero. With 200 visits and 300 conversions typed, cA becomes 200; uncapped, the uniform
    // prior would give 1 + 200 − 300 = −99, which no Beta accepts.
    const cA = Math.min(nA, lerContagem(conversoesA.valor));
    const cB = Math.min(nB, lerContagem(conversoesB.valor));
    // Both versions start from the same prior, which acts like a + b earlier visits. With the
    // strong one, 236 conversions in 4,000 visits give Beta(736, 13264): a mean near 5.3%, pulled
    // from the observed 5.9% towards the prior's 5%.
    const { a, b } = PRIORIS[priori.valor];
    const r = abBayesiano({ aA: a + cA, bA: b + nA - cA, aB: a + cB, bB: b + nB - cB });
    const chanceB = porcento(r.pBmaior, 1);
    // A must win by more than the rounding margin; a tie falls to B, so equal data cannot flip the
    // answer through noise in the last digits.
    const menosArriscada = r.perdaA < r.perdaB - EMPATE ? 'A' : 'B';
    // Losses are fractions here, so 0.0005 is the 0.05 point quoted in the messages. Null means
    // neither loss is below it, and the warning replaces the decision.
    const escolha = Math.min(r.perdaA, r.perdaB) < PERDA_ACEITA ? menosArriscada : null;

    desenho.replaceChildren(desenharPosterioris(r, chanceB));
    resultado.replaceChildren(
      metricas(
        ['P(B > A)', chanceB],
        ['Perda se escolher A', `${formatar(100 * r.perdaA, 3)} p.p.`],
        ['Perda se escolher B', `${formatar(100 * r.perdaB, 3)} p.p.`],
      ),
      conta([
        el('b', null, 'Conta: '),
        `posteriori de A = Beta(${a} + ${cA}; ${b} + ${nA - cA}); de B = Beta(${a} + ${cB}; ${b} + ${nB - cB}). A perda de escolher B é a média de max(taxa A − taxa B, 0): o quanto se perde nos cenários em que B é pior.`,
      ]),
      escolha
        ? explicacao(
            `Com limite de perda de 0,05 ponto, a decisão é ${escolha}: a perda média, contando a chance de ${escolha} ser a pior, é pequena.`,
          )
        : aviso(
            'Nenhuma das duas perdas fica abaixo de 0,05 ponto: com estes dados, qualquer escolha ainda arrisca caro. Mais visitas, ou aceite o risco conscientemente.',
          ),
    );
  }
}

function desenharPosterioris({ xs, densA, densB }: ReturnType<typeof abBayesiano>, chanceB: string) {
  const menor = xs[0]!;
  const maior = xs.at(-1)!;
  const x = escala(menor, maior, 20, 540);
  // Both curves share one scale, set by the taller, so their heights can be compared. The extra 8%
  // keeps that peak near 33, below the top edge at 20.
  const y = escala(0, 1.08 * Math.max(...densA, ...densB), 190, 20);
  // A grade é mais fina que os pixels: um ponto em cada quatro desenha a mesma curva.
  const posteriori = (densidades: number[], cor: string) =>
    linha(
      densidades.flatMap((d, i) => (i % 4 ? [] : [[x(xs[i]!), y(d)] as const])),
      cor,
      { 'stroke-width': 2.5 },
    );
  const naLegenda = (nome: string, cor: string, inicio: number) => [
    s('circle', { cx: inicio, cy: 222, r: 5, fill: cor }),
    texto(inicio + 10, 226, nome, 'start', { style: 'fill: var(--texto)' }),
  ];

  return grafico(
    560,
    230,
    `Posterioris das taxas de conversão de A e B; P(B > A) = ${chanceB}`,
    horizontal(190, [20, 540], { stroke: 'var(--texto-sec)' }),
    [0, 0.25, 0.5, 0.75, 1].map((parte) => {
      // Labels split the grid's range into four equal steps, so they follow the data and are
      // rarely round numbers.
      const taxa = menor + parte * (maior - menor);
      // As das pontas ficam um pouco para dentro: num celular, as letras maiores sairiam do quadro.
      return texto(Math.min(530, Math.max(30, x(taxa))), 207, porcento(taxa, 1), 'middle');
    }),
    posteriori(densA, 'var(--serie-2)'),
    posteriori(densB, 'var(--serie-1)'),
    naLegenda('A', 'var(--serie-2)', 30),
    naLegenda('B', 'var(--serie-1)', 70),
  );
}
