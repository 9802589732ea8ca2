/*
 * Shows how much a positive test is worth by splitting a thousand people into four outcomes and
 * colouring one square for each person. montar creates the sliders and the squares once; desenhar
 * then reads the three sliders, gets the counts and probabilities from bayesTeste, recolours the
 * grid and rebuilds the text below it. Both the squares and the legend follow the order of
 * RESULTADOS, and explicar chooses the closing sentence from the probability and the prevalence.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { bayesTeste } from './math/estatistica';
import { controles, deslizante, formula, grafico, legenda, metricas, paragrafo, porcento } from './pecas';
import { s } from './svg';

/**
 * The slider runs over positions in this list, not over the fractions, because the steps are
 * uneven: small values need finer choices than large ones. The starting position 3 means 0.01.
 */
const PREVALENCIAS = [0.001, 0.002, 0.005, 0.01, 0.02, 0.05, 0.1, 0.2, 0.3, 0.5];

/** As mil pessoas, na ordem em que enchem a grade: os doentes vêm primeiro. */
const RESULTADOS = [
  { chave: 'vp', cor: 'var(--erro)', quem: ['doente', 'doentes'], resultado: 'positivo' },
  { chave: 'fn', cor: 'var(--serie-4)', quem: ['doente', 'doentes'], resultado: 'negativo' },
  { chave: 'fp', cor: 'var(--aviso)', quem: ['saudável', 'saudáveis'], resultado: 'positivo' },
  { chave: 'vn', cor: 'var(--borda)', quem: ['saudável', 'saudáveis'], resultado: 'negativo' },
] as const;

const PESSOAS = 1000;
/**
 * A thousand people in 50 columns make 20 rows. With a pitch of 8, the last square ends at 393 +
 * 6.5 = 399.5 across and 154 + 6.5 = 160.5 down, just inside the 400 by 165 drawing.
 */
const COLUNAS = 50;

export function montar(container: HTMLElement): Limpeza {
  const prevalencia = deslizante({
    rotulo: 'Prevalência = ',
    min: 0,
    max: PREVALENCIAS.length - 1,
    valor: 3,
    // Below 1% a whole number would hide the value, so 0.002 gets one decimal and shows as 0.2%,
    // while 0.05 needs none.
    formato: (i) => porcento(PREVALENCIAS[i]!, PREVALENCIAS[i]! < 0.01 ? 1 : 0),
    aoMudar: desenhar,
  });
  const sensibilidade = deslizante({
    rotulo: 'Sensibilidade = ',
    min: 0.5,
    max: 1,
    passo: 0.01,
    valor: 0.99,
    formato: (v) => porcento(v),
    aoMudar: desenhar,
  });
  const especificidade = deslizante({
    rotulo: 'Especificidade = ',
    min: 0.5,
    max: 1,
    passo: 0.005,
    valor: 0.95,
    // The slider moves in half points, so one decimal is needed to tell 95% from 95.5%.
    formato: (v) => porcento(v, 1),
    aoMudar: desenhar,
  });
  // Mil quadrados novos a cada movimento custariam mais que um quadro da tela: eles só trocam de cor.
  const pessoas = Array.from({ length: PESSOAS }, (_, i) =>
    s('rect', {
      x: 1 + 8 * (i % COLUNAS),
      y: 2 + 8 * Math.floor(i / COLUNAS),
      width: 6.5,
      height: 6.5,
      rx: 1.5,
    }),
  );
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧪 Laboratório: o teste da doença rara'),
    paragrafo(
      'Mil pessoas fazem um exame. A prevalência é a fração que tem a doença; a sensibilidade é a chance de o exame dar positivo num doente; a especificidade, a chance de dar negativo num saudável. Quanto vale um resultado positivo? (As contagens são arredondadas para 1000 pessoas: com um doente só, a sensibilidade não muda a conta.)',
    ),
    controles(prevalencia.elemento, sensibilidade.elemento, especificidade.elemento),
    el(
      'div',
      { class: 'grafico', style: 'max-width: 520px' },
      grafico(400, 165, 'Grade de 1000 pontos coloridos por resultado do teste', pessoas),
    ),
    resultado,
  );
  // The squares are created without a fill; this first call gives them their colours and fills in
  // the results.
  desenhar();
  return () => {};

  function desenhar() {
    const parteDoente = PREVALENCIAS[prevalencia.valor]!;
    const r = bayesTeste({
      prevalencia: parteDoente,
      sensibilidade: sensibilidade.valor,
      especificidade: especificidade.valor,
      n: PESSOAS,
    });

    // Turns the four counts into one colour per person: with vp = 2 and fn = 1, the first two
    // squares take the vp colour and the third that of fn. The counts must add up to PESSOAS, or
    // the last squares would find no colour.
    const cores = RESULTADOS.flatMap(({ chave, cor }) => new Array<string>(r[chave]).fill(cor));
    pessoas.forEach((pessoa, i) => {
      pessoa.setAttribute('fill', cores[i]!);
    });
    resultado.replaceChildren(
      legenda(
        ...RESULTADOS.map(({ chave, cor, quem: [um, muitos], resultado }) => {
          // The singular is for exactly 1; a count of 0 takes the plural.
          const n = r[chave];
          return [cor, `${n} ${n === 1 ? um : muitos} com ${resultado}`] as const;
        }),
      ),
      formula(
        `P(doente | positivo) = VP ÷ (VP + FP) = ${r.vp} ÷ (${r.vp} + ${r.fp}) = ${porcento(r.pDoenteDadoPositivo, 1)}`,
      ),
      metricas(
        ['P(doente | positivo)', porcento(r.pDoenteDadoPositivo, 1)],
        ['P(saudável | negativo)', porcento(r.pSaudavelDadoNegativo, 1)],
      ),
      paragrafo(explicar(r.pDoenteDadoPositivo, parteDoente)),
    );
  }
}

/** Quanto vale um positivo. Com `parteDoente` alta, os alarmes falsos não vêm da raridade, e sim do exame. */
function explicar(pDoente: number, parteDoente: number): string {
  if (pDoente < 0.5) {
    // Below 10% prevalence the blame goes to the rarity; from 10% up, 0.1 included, it goes to the
    // exam's errors.
    const motivo =
      parteDoente < 0.1
        ? 'com uma doença rara, os erros nos muitos saudáveis superam os acertos nos poucos doentes'
        : 'o exame erra com tantos saudáveis que os erros superam os acertos nos doentes';
    return `A maioria dos positivos é alarme falso: ${motivo}. Suba a prevalência ou a especificidade e veja o quadro mudar. Em ML é a mesma coisa: com classes desbalanceadas, a precisão cai mesmo com um modelo bom.`;
  }
  // Exactly one half is possible, when vp equals fp, as in 10 ÷ (10 + 10), and gets its own
  // wording.
  const comparacao =
    pDoente > 0.5 ? 'mais provável doente do que saudável' : 'tão provável doente quanto saudável';
  return `Agora um positivo é ${comparacao}. Repare que foi a prevalência (ou a especificidade) que mudou o quadro, não só a sensibilidade.`;
}
