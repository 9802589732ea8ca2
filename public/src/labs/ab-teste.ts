/*
 * Runs a two-proportion z test on simulated traffic and explains each step of the arithmetic. The
 * sliders hold the only state: each change calls desenhar, which turns rates into whole
 * conversions through testar, then rebuilds the normal curve and the written account from the same
 * result. The verdict follows the p-value, while the confidence interval is checked separately
 * against zero, because the two use different standard errors and can disagree near the boundary.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { normalCdf, normalPdf, testeDuasProporcoes } from './math/estatistica';
import {
  areaSob,
  aviso,
  conta,
  controles,
  corDeLetra,
  curva,
  deslizante,
  explicacao,
  grafico,
  horizontal,
  linha,
  metricas,
  paragrafo,
  texto,
  vertical,
} from './pecas';
import { escala, s } from './svg';

/** Além deste z, dos dois lados, ficam os 5% mais raros quando não há diferença. */
const Z_CRITICO = 1.96;

/**
 * Serves both as the end of the visitor sliders and as the sample size tried before suggesting
 * more visitors, so the hint never promises something the controls cannot reach.
 */
const MAX_VISITANTES = 30_000;

const x = escala(-4, 4, 20, 460);
/**
 * The normal density peaks at about 0.399, so a ceiling of 0.42 puts the top of the curve near 28
 * and leaves a little room above it.
 */
const y = escala(0, 0.42, 190, 20);

const inteiro = (v: number) => formatar(v, 0);
const taxa = (v: number) => formatar(v, 4);
/** Uma taxa, ou uma diferença de taxas, em pontos percentuais. */
const perc = (v: number) => formatar(100 * v);
/**
 * The singular holds for anything under two points in size, as Portuguese does: 0.014 is 1.4
 * "ponto percentual", while 0.02 takes the plural.
 */
const comUnidade = (v: number) =>
  `${perc(v)} ${Math.abs(v) < 0.02 ? 'ponto percentual' : 'pontos percentuais'}`;

export function montar(container: HTMLElement): Limpeza {
  const visitantes = (rotulo: string) =>
    deslizante({
      rotulo,
      min: 200,
      max: MAX_VISITANTES,
      passo: 100,
      valor: 5000,
      formato: inteiro,
      aoMudar: desenhar,
    });
  // These sliders work in percent, not in fractions: 11.4 means 11.4%, and testar divides by 100.
  const conversao = (rotulo: string, valor: number) =>
    deslizante({
      rotulo,
      min: 1,
      max: 30,
      passo: 0.1,
      valor,
      formato: (v) => `${formatar(v, 1)}%`,
      aoMudar: desenhar,
    });
  const visitantesA = visitantes('Visitantes de A = ');
  const taxaA = conversao('Conversão de A = ', 10);
  const visitantesB = visitantes('Visitantes de B = ');
  const taxaB = conversao('Conversão de B = ', 11.4);
  const desenho = el('div', { class: 'grafico', style: 'max-width: 560px' });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧪 Laboratório: o teste A/B'),
    paragrafo(
      'Dois grupos de visitantes: A vê a página atual, B vê a nova. Escolha quantos visitantes cada grupo teve e a taxa de conversão de cada um. O laboratório refaz o teste z de duas proporções e mostra se a diferença cabe na sorte. O começo é a loja da teoria (5.000 por grupo, 10% contra 11,4%). Reduza para 1.000 por grupo: a mesma diferença deixa de ser "significativa".',
    ),
    controles(visitantesA.elemento, taxaA.elemento, visitantesB.elemento, taxaB.elemento),
    desenho,
    resultado,
  );
  desenhar();
  return () => {};

  // Conversions are rounded to whole people before the test, so the tested rate can differ from
  // the slider: 200 visitors at 1.3% give 2.6, hence 3 conversions and a rate of 1.5%. The sizes
  // are parameters because desenhar calls this twice, with the chosen visitors and with the
  // maximum in both groups, at the same slider rates.
  function testar(nA: number, nB: number) {
    const cA = Math.round((nA * taxaA.valor) / 100);
    const cB = Math.round((nB * taxaB.valor) / 100);
    return { cA, cB, ...testeDuasProporcoes({ nA, cA, nB, cB }) };
  }

  function desenhar() {
    const nA = visitantesA.valor;
    const nB = visitantesB.valor;
    // At the starting values, 500 and 570 conversions in 5,000 each give a pooled rate of 0.107, a
    // standard error near 0.00618 and z = 0.014 ÷ 0.00618 ≈ 2.26. The interval runs from about
    // 0.19 to 2.61 points.
    const { cA, cB, pA, pB, dif, pAgr, ep, z, p, epIc, icInf, icSup } = testar(nA, nB);
    const intervalo = `[${perc(icInf)}; ${perc(icSup)}]`;
    // The comparisons are strict: an interval that just touches zero counts as including it.
    const semZero = icInf > 0 || icSup < 0;
    // Built on every redraw but shown in two cases: p below 0.05 with zero inside the interval, or
    // p at 0.05 or above with zero outside.
    const discordam = `Mas o IC, de ${perc(icInf)} a ${perc(icSup)} pontos, ${semZero ? 'não inclui' : 'inclui'} o zero. Os dois discordam porque o teste usa a taxa agrupada e o IC, a de cada grupo: com poucas conversões, ou bem na fronteira, não confie em nenhum deles.`;

    desenho.replaceChildren(desenharCurva(z));
    resultado.replaceChildren(
      metricas(
        ['Diferença (B − A)', `${perc(dif)} pp`],
        ['z', formatar(z)],
        ['p-valor', formatar(p, 4)],
        ['IC de 95% (pp)', el('span', { style: 'font-size: 1rem' }, intervalo)],
      ),
      conta(
        ...[
          [
            '1. Taxas',
            `p̂A = ${cA} ÷ ${inteiro(nA)} = ${taxa(pA)}   p̂B = ${cB} ÷ ${inteiro(nB)} = ${taxa(pB)}`,
          ],
          ['2. Diferença', `p̂B − p̂A = ${taxa(pB)} − ${taxa(pA)} = ${taxa(dif)} (${comUnidade(dif)})`],
          ['3. Taxa agrupada', `p̂ = (${cA} + ${cB}) ÷ (${inteiro(nA)} + ${inteiro(nB)}) = ${taxa(pAgr)}`],
          [
            '4. Erro padrão',
            `EP = √( ${taxa(pAgr)} × ${taxa(1 - pAgr)} × (1/${nA} + 1/${nB}) ) = ${formatar(ep, 5)}`,
          ],
          ['5. Estatística z', `z = ${taxa(dif)} ÷ ${formatar(ep, 5)} = ${formatar(z)}`],
          [
            '6. p-valor',
            `p = 2 × (1 − Φ(${formatar(Math.abs(z))})) = 2 × ${taxa(1 - normalCdf(Math.abs(z)))} = ${formatar(p, 4)}`,
          ],
          ['7. IC de 95%', `${perc(dif)} ± 1,96 × ${perc(epIc)} = ${intervalo} pontos percentuais`],
        ].map(([titulo, passo]) => [el('b', null, titulo), `: ${passo}`]),
      ),
      p < 0.05
        ? explicacao(
            `p = ${formatar(p, 4)} < 0,05: rejeita H0. `,
            semZero
              ? `Há evidência de diferença, mas olhe o IC: o ganho real pode estar em qualquer ponto de ${perc(icInf)} a ${perc(icSup)} pontos percentuais.`
              : discordam,
          )
        : aviso(
            `p = ${formatar(p, 4)} ≥ 0,05: não rejeita H0. `,
            semZero
              ? discordam
              : `Os dados são compatíveis com "sem diferença", mas isso não demonstra que não há efeito: o IC vai de ${perc(icInf)} a ${perc(icSup)} pontos.`,
            // Entre taxas iguais, ou no fim dos controles, mais gente não baixa o p.
            testar(MAX_VISITANTES, MAX_VISITANTES).p < p &&
              ' Falta amostra? Aumente os visitantes e veja o p-valor cair.',
          ),
    );
  }
}

/** A normal que z seguiria se não houvesse diferença, com o z observado e as caudas tão raras quanto ele. */
function desenharCurva(z: number) {
  // The axis ends at ±4, so a larger z is drawn at ±3.95 to stay in the frame. The label still
  // prints the real value.
  const noGrafico = Math.min(3.95, Math.max(-3.95, z));
  // The cut must be zero or positive, since it is mirrored to form the left tail; hence the
  // absolute value for the observed z. At z = 0 the two tails meet and shade the whole curve,
  // matching p = 1.
  const caudas = (corte: number, cor: string, opacity: number) =>
    [
      [corte, 4],
      [-4, -corte],
    ].map(([de, ate]) => s('path', { d: areaSob(normalPdf, [de!, ate!], x, y), fill: cor, opacity }));
  // Os limites são escritos do lado em que o z não passa.
  const dentro = Math.abs(z) > Z_CRITICO;
  // The comparison lado > 0 is evaluated before the equality. The right label is anchored at its
  // end when inside and at its start when outside, and the left one the other way round, so the
  // text always runs away from its line.
  const limite = (valor: string, lado: 1 | -1) =>
    texto(x(lado * Z_CRITICO) + (dentro ? -4 : 4) * lado, 70, valor, dentro === lado > 0 ? 'end' : 'start', {
      style: `fill: ${corDeLetra('var(--aviso)')}`,
    });

  // Order matters, as later shapes cover earlier ones: the p-value tails go over the rejection
  // region, and the curve over both.
  return grafico(
    480,
    235,
    'Curva normal padrão sob H0 com a região de rejeição além de ±1,96 e as caudas do p-valor sombreadas',
    caudas(Z_CRITICO, 'var(--aviso)', 0.3),
    caudas(Math.abs(noGrafico), 'var(--erro)', 0.8),
    horizontal(y(0), [x(-4), x(4)], { stroke: 'var(--texto-sec)' }),
    linha(curva(normalPdf, [-4, 4], x, y), 'var(--serie-1)', { 'stroke-width': 2.5 }),
    [-3, -2, -1, 0, 1, 2, 3].map((v) => texto(x(v), 206, v, 'middle')),
    [-Z_CRITICO, Z_CRITICO].map((v) =>
      vertical(x(v), [y(0), 60], { stroke: 'var(--aviso)', 'stroke-dasharray': '4 3' }),
    ),
    // O z fica acima do pico da curva, e não sobre ela.
    vertical(x(noGrafico), [y(0), 20], { stroke: 'var(--erro)', 'stroke-width': 2 }),
    limite('+1,96', 1),
    limite('−1,96', -1),
    texto(
      x(noGrafico) + (noGrafico > 0 ? -4 : 4),
      16,
      `z = ${formatar(z)}`,
      noGrafico > 0 ? 'end' : 'start',
      { style: '--letra: 12px; fill: var(--erro); font-weight: 700' },
    ),
    texto(240, 226, 'amarelo = região de rejeição (α = 5%)   vermelho = p-valor', 'middle', {
      style: 'white-space: pre',
    }),
  );
}
