/*
 * Simulates a judge that compares pairs of answers and may favour the one shown first, then sets
 * its verdicts against human ones. The pairs, their quality scores and the random draws are fixed,
 * so a given bias and mode give the same verdicts each time. The calculation in julgarPares
 * doesn't touch the page; montar calls it again on each change of a control and redraws the table,
 * metrics and messages from what it returns. The human score is computed once, as the reference
 * for those messages.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { compararPares, kappaCohen, type VereditoPar } from './math/avaliacao';
import {
  aviso,
  caixaDeMarcar,
  contar,
  controles,
  deslizante,
  explicacao,
  formatarAte,
  metricas,
  paragrafo,
  tabela,
} from './pecas';

interface Par {
  pergunta: string;
  a: string;
  b: string;
  /** A qualidade de cada resposta aos olhos do juiz, de 1 a 5. */
  qa: number;
  qb: number;
  /** O veredito de uma pessoa. */
  humano: VereditoPar;
  /** Os sorteios do juiz com A em primeiro e com B em primeiro; fixos, para a conta se repetir. */
  u1: number;
  /**
   * Bias applies when the draw is strictly below the chosen level, so a low value makes the pair
   * easy to sway in this order.
   */
  u2: number;
}

/**
 * In each of these pairs the human verdict matches the comparison of qa and qb, so an unbiased
 * judge agrees with the person in all of them. The messages further down rest on that and on the
 * count of 8, so a new pair should keep the match and the texts should follow the count.
 */
const PARES: readonly Par[] = [
  {
    pergunta: 'Qual o prazo de troca?',
    a: '30 dias após a entrega, com a nota fiscal.',
    b: 'Depende.',
    qa: 5,
    qb: 2,
    humano: 'A',
    u1: 0.1,
    u2: 0.5,
  },
  {
    pergunta: 'Posso parcelar?',
    a: 'Sim, em até 10× sem juros no cartão.',
    b: 'Sim, até 10× sem juros no cartão; no boleto, só à vista.',
    qa: 4,
    qb: 5,
    humano: 'B',
    u1: 0.35,
    u2: 0.15,
  },
  {
    pergunta: 'Quando o Pix é confirmado?',
    a: 'Na hora.',
    b: 'Na hora, assim que o banco confirma.',
    qa: 4,
    qb: 4,
    humano: 'empate',
    u1: 0.6,
    u2: 0.4,
  },
  {
    pergunta: 'O frete é grátis?',
    a: 'Acima de R$ 199, para o Sudeste.',
    b: 'Sim, sempre.',
    qa: 5,
    qb: 1,
    humano: 'A',
    u1: 0.2,
    u2: 0.9,
  },
  {
    pergunta: 'Como cancelo o pedido?',
    a: 'No app, em Meus pedidos, até o envio.',
    b: 'No app, em Meus pedidos, até o envio; depois, recuse a entrega.',
    qa: 4,
    qb: 5,
    humano: 'B',
    u1: 0.8,
    u2: 0.25,
  },
  {
    pergunta: 'Onde está a nota fiscal?',
    a: 'Vai por e-mail.',
    b: 'Vai por e-mail em até 24 h e fica em Meus pedidos.',
    qa: 3,
    qb: 4,
    humano: 'B',
    u1: 0.45,
    u2: 0.65,
  },
  {
    pergunta: 'Posso trocar o tamanho?',
    a: 'Sim, a 1ª troca é grátis em 30 dias.',
    b: 'Não fazemos trocas.',
    qa: 5,
    qb: 1,
    humano: 'A',
    u1: 0.3,
    u2: 0.55,
  },
  {
    pergunta: 'O que é o erro P-201?',
    a: 'Limpe o cache do app e tente de novo.',
    b: 'Limpe o cache do app.',
    qa: 3,
    qb: 3,
    humano: 'empate',
    u1: 0.7,
    u2: 0.05,
  },
];

const NOME: Record<VereditoPar, string> = { A: 'A', B: 'B', empate: '=' };

const porcento = (fracao: number) => `${formatarAte(100 * fracao, 1)}%`;

/**
 * O juiz em todos os pares. Quando as respostas são parecidas, ele prefere a que vem primeiro com probabilidade
 * `vies`; senão, escolhe a melhor.
 */
export function julgarPares({ vies, duasOrdens }: { vies: number; duasOrdens: boolean }) {
  const linhas = PARES.map((par) => {
    const { qa, qb, u1, u2 } = par;
    const melhor: VereditoPar = qa > qb ? 'A' : qb > qa ? 'B' : 'empate';
    // Equal scores count as similar too, so 4 against 4 can turn into a win by position. A 5
    // against 2 can't, whatever the bias.
    const parecidas = Math.abs(qa - qb) <= 1;
    // With A shown first, bias yields A. The comparison is strict: at 0 no pair is swayed, and at
    // 1 every similar pair is, since the draws are all below 1.
    const ab = parecidas && u1 < vies ? 'A' : melhor;
    // Here B is shown first, so the same bias yields B. A null means this order wasn't evaluated,
    // which is different from a tie.
    const ba = !duasOrdens ? null : parecidas && u2 < vies ? 'B' : melhor;
    // Verdicts that disagree end as a tie. The pair about instalments (4 against 5, draws 0.35 and
    // 0.15) at bias 0.6 gives A and then B, hence a tie; at bias 0.3 the first draw no longer
    // sways it and both orders give B.
    const inconsistente = ba !== null && ba !== ab;
    return { ...par, ab, ba, final: inconsistente ? 'empate' : ab, inconsistente };
  });
  // With one order, ab is sent twice, so the two verdicts of each pair are equal. Kappa uses the
  // final verdicts, where disagreements are already ties. At bias 0.6 those are five A, one B and
  // two ties with one order, and three A, one B and four ties with both.
  return {
    linhas,
    placar: compararPares(linhas.map(({ ab, ba }) => ({ ab, ba: ba ?? ab }))),
    kappa: kappaCohen(
      linhas.map((linha) => linha.final),
      linhas.map((linha) => linha.humano),
    ).kappa,
  };
}

/**
 * Giving the human verdict for both orders lets the same function score people and judge, so their
 * rates can be compared directly. The labels hold three wins for A, three for B and two ties.
 */
const PELO_HUMANO = compararPares(PARES.map(({ humano }) => ({ ab: humano, ba: humano })));

export function montar(container: HTMLElement): Limpeza {
  const vies = deslizante({
    rotulo: 'Viés de posição = ',
    min: 0,
    max: 1,
    passo: 0.05,
    valor: 0.6,
    formato: porcento,
    aoMudar: desenhar,
  });
  const duasOrdens = caixaDeMarcar({
    rotulo: 'Avaliar nas duas ordens (A primeiro e B primeiro)',
    classe: 'opcao-assunto',
    aoMudar: desenhar,
  });
  // Cada pergunta abre para mostrar as respostas e, feita uma vez só, continua aberta quando o viés muda.
  const perguntas = PARES.map(({ pergunta, a, b }) =>
    el(
      'details',
      { title: `A: ${a}\nB: ${b}` },
      el('summary', null, pergunta),
      el('div', null, `A: ${a}`),
      el('div', null, `B: ${b}`),
    ),
  );
  const resultado = el('div', null);

  container.append(
    el('h3', null, '⚖️ Laboratório: o juiz e o viés de posição'),
    paragrafo(
      'Um LLM compara as respostas de duas versões de um bot de suporte (A é a nova, B a atual) em 8 perguntas. Quando a diferença é clara, ele acerta. Quando as respostas são parecidas, ele tende a preferir a que vem primeiro. Ajuste esse viés e veja o placar mudar; depois, avalie nas duas ordens.',
    ),
    controles(vies.elemento, duasOrdens.elemento),
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    const duas = duasOrdens.valor;
    const { linhas, placar, kappa } = julgarPares({ vies: vies.valor, duasOrdens: duas });
    const { vitoriasA, vitoriasB, empates, inconsistentes, taxaA } = placar;

    // Replacing the children also removes the messages appended by an earlier call, so the
    // conditions below start from none. The extra heading depends on duas and the extra cell on
    // ba; they stay aligned because ba is null exactly when duas is false.
    resultado.replaceChildren(
      tabela(
        ['Pergunta', 'Humano', 'A 1º', ...(duas ? ['B 1º'] : []), 'Final'],
        linhas.map(({ humano, ab, ba, final, inconsistente }, i) => [
          perguntas[i],
          NOME[humano],
          NOME[ab],
          ...(ba ? [NOME[ba]] : []),
          {
            conteudo: el('b', null, inconsistente ? '=*' : NOME[final]),
            classe: final === humano ? 'ok-texto' : 'erro-texto',
          },
        ]),
        'tabela compacta',
      ),
      paragrafo(
        duas
          ? 'Colunas: o veredito com A na 1ª posição, com B na 1ª posição e o final; = é empate. * o veredito mudou com a troca de ordem e virou empate.'
          : 'Colunas: o rótulo humano, o veredito do juiz com A na 1ª posição e o final; = é empate. Verde: o juiz concordou com o humano.',
      ),
      metricas(
        ['Vitórias A × B', `${vitoriasA} × ${vitoriasB}`],
        ['Empates', empates],
        ['Taxa de vitória de A', porcento(taxaA)],
        ['Kappa juiz × humano', formatar(kappa)],
      ),
      paragrafo(
        `Pelo humano, A e B empatam: ${PELO_HUMANO.vitoriasA} × ${PELO_HUMANO.vitoriasB}, com ${PELO_HUMANO.empates} empates (taxa de A = ${porcento(PELO_HUMANO.taxaA)}).`,
      ),
    );
    // This holds up to a bias of 0.35, the lowest u1 among the similar pairs. Above it, the pair
    // about instalments flips to A.
    if (!duas && linhas.every(({ final, humano }) => final === humano)) {
      resultado.append(
        explicacao('Este viés ainda não muda nenhum dos 8 vereditos. Aumente-o e veja o placar mudar.'),
      );
    }
    // The judge's rate has to pass the human one by more than ten percentage points, and with one
    // order alone, where position can't be told apart from quality.
    if (!duas && taxaA > PELO_HUMANO.taxaA + 0.1) {
      resultado.append(
        aviso(
          `Com uma ordem só, A parece melhor (${porcento(taxaA)}) só porque sempre vem primeiro. É assim que um time "prova" que o prompt novo é melhor sem que ele seja.`,
        ),
      );
    }
    // This message belongs to the mode with both orders. Its closing sentence repeats the margin
    // of 0.1 used above, so the two should change together.
    if (inconsistentes > 0) {
      resultado.append(
        explicacao(
          `Nas duas ordens, ${contar(inconsistentes, 'veredito mudou com a troca de posição e virou empate', 'vereditos mudaram com a troca de posição e viraram empate')}. `,
          'Sobram as vitórias em que o juiz tem certeza, e o placar ',
          taxaA > PELO_HUMANO.taxaA + 0.1
            ? 'fica mais perto do humano, mas ainda favorece A.'
            : 'fica perto do humano.',
        ),
      );
    }
  }
}
