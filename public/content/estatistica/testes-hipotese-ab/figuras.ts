/*
 * Builds the topic's figures, each returned through figura with a text description and a caption.
 * The numbers behind the curves, bars and intervals are mostly computed here, from the normal
 * distribution, an enumeration of groups, a seeded simulation or a z test, while the CUPED
 * intervals start from the project's medidas. Z_CRITICO ties the power, peeking and worked-example
 * figures to one two-sided 5% limit. Several descriptions and captions state results as fixed
 * text, so a change to an input, a seed or a sample size also means rereading the prose beside it.
 */
import { comSinal, formatar, numero, porcento } from '../../../src/formato';
import { media, soma } from '../../../src/labs/math/comum';
import { normalCdf, normalPdf, testeDuasProporcoes } from '../../../src/labs/math/estatistica';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  curva,
  type Desenho,
  faixa,
  figura,
  fluxo,
  grafico,
  histograma,
  LARGURA_DO_CELULAR,
  linha,
  paineis,
  pontos,
  referencia,
  regiao,
  rotulo,
  segmentos,
} from '../../figuras';
import { medidas } from '../projetos/testes-hipotese-ab';

/** Além deste z, dos dois lados, ficam os 5% mais raros quando H0 é verdadeira. */
const Z_CRITICO = 1.96;
/**
 * Two-sided and strict: −2.1 and 2.1 both count, while exactly 1.96 does not. figuraEspiar uses
 * this one test to split the runs and to find the red dots, so the two cannot disagree.
 */
const alemDoCritico = (z: number) => Math.abs(z) > Z_CRITICO;

/** Marcas de um eixo que tem o zero no meio. */
const emVoltaDeZero = (casas: number) => (v: number) => (v ? comSinal(v, casas) : '0');

/** O que quer dizer cada área pintada de um gráfico. */
const legendaDeAreas = (areas: readonly (readonly [Cor, texto: string, opacidade: number])[]): Desenho =>
  grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 24 + 20 * areas.length,
      x: { marcas: [] },
      y: { de: areas.length, ate: 0, marcas: [] },
    },
    ...areas.flatMap(([cor, texto, opacidade], i) => [
      regiao([0.06, i + 0.2, 0.12, i + 0.8], { cor, opacidade }),
      rotulo(0.12, i + 0.5, texto, { lado: 'direita' }),
    ]),
  );

// ---------------------------------------------------------------- os dois erros

export const figuraDecisao = () =>
  figura(
    fluxo({
      largura: LARGURA_DO_CELULAR,
      ocupacao: 0.94,
      alturaDaLinha: 92,
      faixas: [
        { linha: 0, titulo: 'Realidade (que você não vê)' },
        { linha: 1, titulo: 'Sua decisão' },
      ],
      caixas: {
        verdadeira: { coluna: 1, linha: 0, titulo: 'H0 verdadeira', nota: 'a novidade não muda nada' },
        falsa: { coluna: 2, linha: 0, titulo: 'H0 falsa', nota: 'a novidade ajuda mesmo' },
        rejeitei: { coluna: 0, linha: 1, titulo: 'Rejeitei H0', nota: 'lancei a novidade' },
        naoRejeitei: { coluna: 0, linha: 2, titulo: 'Não rejeitei H0', nota: 'deixei como estava' },
        tipoI: {
          coluna: 1,
          linha: 1,
          titulo: 'Erro tipo I',
          nota: ['falso positivo: lancei algo inútil', 'α = 5%'],
          cor: 'erro',
        },
        percebi: {
          coluna: 2,
          linha: 1,
          titulo: 'Acerto',
          nota: ['achei o efeito', 'poder = 1 − β'],
          cor: 'ok',
        },
        naoInventei: {
          coluna: 1,
          linha: 2,
          titulo: 'Acerto',
          nota: ['não inventei nada', '1 − α = 95%'],
          cor: 'ok',
        },
        tipoII: {
          coluna: 2,
          linha: 2,
          titulo: 'Erro tipo II',
          nota: ['falso negativo: perdi a melhora', 'β = 20%, digamos'],
          cor: 'aviso',
        },
      },
    }),
    {
      descricao:
        'Uma grade com a realidade nas colunas e a decisão nas linhas. Rejeitar H0 verdadeira é o erro tipo I, com probabilidade α. Rejeitar H0 falsa é um acerto, com probabilidade igual ao poder. Não rejeitar H0 verdadeira é um acerto. Não rejeitar H0 falsa é o erro tipo II, com probabilidade β.',
      legenda:
        'Os dois erros nunca acontecem juntos: o tipo I só existe quando H0 é verdadeira, e o tipo II, quando é falsa. Diminuir α aumenta β, a não ser que a amostra cresça.',
    },
  );

// ---------------------------------------------------------------- o poder

const [HOJE, NOVA] = [0.1, 0.11];

/** As duas curvas do z com `n` usuários por grupo: sem efeito e com o ganho de 1 ponto. */
function painelPoder(n: number, dizerEfeito: (errosPadrao: string) => string): Desenho {
  // Distance between the two curves, in standard errors of the difference between two proportions.
  // With n = 5000 the error is √((0.09 + 0.0979) / 5000) ≈ 0.00613, so a gain of 0.01 becomes
  // about 1.63. With n = 14750 it becomes about 2.80: the gap grows with √n, not with n.
  const efeito = (NOVA - HOJE) / Math.sqrt((HOJE * (1 - HOJE) + NOVA * (1 - NOVA)) / n);
  // Under H1 the z keeps the same spread and only its centre moves from 0 to efeito, so the same
  // density serves both curves.
  const comEfeito = (z: number) => normalPdf(z, efeito);
  // β is the part of the H1 curve below the critical value. For n = 5000, 1.96 − 1.63 ≈ 0.33 gives
  // β ≈ 63% and power ≈ 37%; for n = 14750, 1.96 − 2.80 ≈ −0.84 gives β ≈ 20%. The sliver of H1
  // beyond −1.96 counts as β too, but is only about 0.02% at n = 5000.
  const beta = normalCdf(Z_CRITICO, efeito);
  // The amber and green areas split the H1 curve at the same point, so they add up to 1 and match
  // the two percentages in the axis title. The red area covers only the right tail of H0, which is
  // why the legend in figuraPoder says 2.5% and not 5%. The H1 label is placed relative to efeito,
  // so it follows the curve when n changes.
  return grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 220,
      titulo: `n = ${formatar(n, 0)} por grupo`,
      nota: dizerEfeito(formatar(efeito)),
      x: {
        de: -3.4,
        ate: 7,
        marcas: [-2, 0, 2, 4, 6],
        // Espaços que o navegador não junta num só.
        titulo: `poder = ${porcento(1 - beta)}\u00a0\u00a0\u00a0β = ${porcento(beta)}`,
      },
      y: { de: 0, ate: 0.5, marcas: [] },
    },
    faixa(comEfeito, undefined, { cor: 'aviso', ate: Z_CRITICO, opacidade: 0.3 }),
    faixa(comEfeito, undefined, { cor: 'ok', de: Z_CRITICO, opacidade: 0.3 }),
    faixa(normalPdf, undefined, { cor: 'erro', de: Z_CRITICO, opacidade: 0.8 }),
    curva(normalPdf, { largura: 2 }),
    curva(comEfeito, { cor: 2, largura: 2 }),
    referencia('x', Z_CRITICO, { tracejada: true, rotulo: 'valor crítico 1,96' }),
    rotulo(0, 0.4, 'H0', { cor: 1, negrito: true }),
    rotulo(efeito + 1, 0.24, 'H1 (efeito real)', { cor: 2, lado: 'direita', negrito: true }),
  );
}

/**
 * Both panels share the same axes and differ only in n, so the shift of the H1 curve can be
 * compared by eye. The colours and opacities given to legendaDeAreas repeat those in painelPoder
 * and must change together with them. The percentages in the panels are computed, but the 37% and
 * 80% in the description are typed in and hold only for 5000 and 14750 users.
 */
export const figuraPoder = () =>
  figura(
    paineis(
      [
        painelPoder(5000, (efeito) => `efeito de 1 ponto percentual = ${efeito} erros padrão`),
        painelPoder(14750, (efeito) => `o mesmo efeito, agora ${efeito} erros padrão`),
        legendaDeAreas([
          ['erro', 'α = 2,5% (falso positivo)', 0.8],
          ['aviso', 'β (efeito real, mas não detectado)', 0.3],
          ['ok', 'poder = 1 − β (efeito real detectado)', 0.3],
        ]),
      ],
      1,
    ),
    {
      descricao:
        'As curvas do z sem efeito (H0) e com um ganho de 1 ponto (H1), e o valor crítico 1,96. Com 5.000 usuários por grupo, as curvas quase se cobrem, e só 37% da H1 passa do valor crítico. Com 14.750, elas se afastam, e passam 80%.',
      legenda:
        'Em azul, o z se não há efeito (H0); em laranja, com um ganho real de 1 ponto (H1). Mais usuários afastam as duas curvas. O poder, em verde, cresce à custa do β, em amarelo. O α, em vermelho, não muda: são 2,5% aqui e 2,5% na ponta esquerda.',
    },
  );

// ---------------------------------------------------------------- permutação

const ROTA_A = [32, 35, 29, 40, 33, 38];
/**
 * Adds up to 180, a mean of 30, against 207 and 34.5 for ROTA_A: the difference is the 4.5 minutes
 * quoted in the figure's text. Both routes need six values, because figuraPermutacao uses 6 as the
 * size of either group.
 */
const ROTA_B = [28, 31, 27, 35, 30, 29];

/** As somas de todos os grupos de `k` valores da lista. */
function somasDeGrupos(k: number, [primeiro, ...resto]: readonly number[]): number[] {
  // Must come before the empty-list test. A group completed with the last value arrives here with
  // k = 0 and an empty list, and has to count as one group of sum 0; with the tests swapped, those
  // groups would be lost.
  if (k === 0) return [0];
  // The list ran out before the group was full, so this path yields no group. Comparing with
  // undefined, and not testing for a falsy value, lets a time of 0 still take part.
  if (primeiro === undefined) return [];
  // Each group either contains the first value or does not, so the two halves never overlap and
  // none is missed. For k = 2 and [1, 2, 3] the result is [3, 4, 5]. Equal values in different
  // positions count as different deliveries, and repeated sums are kept, since the histogram needs
  // their frequency. The number of results grows fast: 6 out of 12 already gives 924.
  return [...somasDeGrupos(k - 1, resto).map((s) => s + primeiro), ...somasDeGrupos(k, resto)];
}

/**
 * Runs the permutation test exhaustively: it goes through every split of the 12 deliveries, not a
 * random sample of them, so the figure comes out the same on each call.
 */
export function figuraPermutacao(): string {
  // Under H0 the route does not matter, so the two lists are pooled and any six deliveries could
  // have been route A.
  const tempos = [...ROTA_A, ...ROTA_B];
  // Positive, because route A has the larger mean. The filter for extremas depends on that: with a
  // negative value here, every split would pass it.
  const observada = media(ROTA_A) - media(ROTA_B);
  // Only the sum s of one group is needed, since the other group has the rest: s/6 − (total − s)/6
  // = (2s − total)/6. The real split has s = 207 and total = 387, which gives 27/6 = 4.5.
  const diferencas = somasDeGrupos(6, tempos).map((s) => (2 * s - soma(tempos)) / 6);
  // Both tails count, and ties count as well, so the real split is itself among the extremes. The
  // comparison can do without a tolerance because 4.5 is represented exactly on both sides.
  const extremas = diferencas.filter((d) => Math.abs(d) >= observada);

  // 28 edges make 27 bars of half a minute, from −6.5 to 7. The smallest possible sum is 174 and
  // the largest is 213, so the differences run from −6.5 to 6.5. The extra bar after 6.5 is needed
  // because contar leaves out the right edge of each bar.
  const limites = Array.from({ length: 28 }, (_, i) => -6.5 + i / 2);
  // Each bar includes its left edge and excludes its right one, so a difference that falls on an
  // edge, such as 4.5, is counted once. The 0.5 must equal the step between the edges in limites.
  const contar = (valores: readonly number[]) =>
    limites.slice(1).map((fim) => valores.filter((d) => d >= fim - 0.5 && d < fim).length);

  // The two histograms share the same edges, and extremas is a subset of diferencas, so each red
  // bar fits inside the pale one. Halving the count for the two labels works because swapping the
  // groups turns a difference d into −d: with groups of equal size, both tails hold the same
  // number of splits. The counts in the text are computed, but the 4.5 minutes are typed in.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 250,
        x: {
          de: -7.5,
          ate: 7.5,
          marcas: [-observada, 0, observada],
          formato: emVoltaDeZero(1),
          titulo: 'diferença das médias (min)',
        },
        y: { de: 0, ate: 110, titulo: 'divisões das 12 entregas' },
      },
      histograma(limites, contar(diferencas), { opacidade: 0.5 }),
      histograma(limites, contar(extremas), { cor: 'erro', opacidade: 1 }),
      rotulo(-5.6, 14, `${extremas.length / 2}`, { cor: 'erro', negrito: true }),
      rotulo(5.6, 14, `${extremas.length / 2}`, { cor: 'erro', negrito: true }),
    ),
    {
      descricao: `Histograma das diferenças de médias nas ${diferencas.length} divisões das 12 entregas em dois grupos de 6. As pontas, a partir de ±4,5 minutos, estão em vermelho e somam ${extremas.length} divisões.`,
      legenda: `Em vermelho, as ${extremas.length} divisões com uma diferença de 4,5 minutos ou mais. As barras sobem e descem porque os tempos são inteiros: a diferença anda de ⅓ em ⅓ de minuto, e em cada barra cabem dois valores ou um só.`,
    },
  );
}

// ---------------------------------------------------------------- espiar

/**
 * O z de 20 testes A/A em cada um de 10 dias. A semente dá um sorteio típico: 4 passam do limite em algum dia, e 1
 * termina além dele.
 */
function testesAA(): number[][] {
  // One generator serves all 20 tests in sequence. Changing the seed, the number of tests or days,
  // or the order of the draws changes the lines, and the counts of four and one in the text of
  // figuraEspiar would have to be checked again.
  const rng = criarRng(74);
  return Array.from({ length: 20 }, () => {
    // Starts over for each test but is kept from one day to the next, because a real test
    // accumulates its data. That is what makes neighbouring days resemble each other.
    let total = 0;
    return Array.from({ length: 10 }, (_, dia) => {
      total += sortearNormal(rng);
      // A sum of n independent standard normal draws has standard deviation √n, so dividing by it
      // brings each day back to the scale of a z. With draws of 1.0 and 1.8, day 1 gives 1.0 and
      // day 2 gives 2.8 / √2 ≈ 1.98, already past the limit. The + 1 turns the index into a number
      // of days and avoids dividing by zero on the first.
      return total / Math.sqrt(dia + 1);
    });
  });
}

/**
 * Shows why stopping at the first significant day inflates false positives: the tests have no real
 * effect, so any crossing of the limit is an error.
 */
export function figuraEspiar(): string {
  const testes = testesAA();
  // One day beyond the limit is enough, even if the test later comes back, since whoever peeks
  // would have stopped there.
  const enganam = testes.filter((zs) => zs.some(alemDoCritico));
  // The exact complement of enganam, so each test is drawn once, either as a faint line or as a
  // highlighted one.
  const quietos = testes.filter((zs) => !zs.some(alemDoCritico));
  // Turns the index into the day number, from 1 to 10, to match the horizontal axis. The lines,
  // the axis marks and the red dots all go through this conversion.
  const porDia = (zs: readonly number[]) => zs.map((z, i) => [i + 1, z] as const);

  // The red dot is the first day beyond the limit, because find stops at the first match. The
  // non-null assertion holds because enganam keeps only tests with at least one such day.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 270,
        x: { de: 1, ate: 10, marcas: porDia(testes[0]!).map(([dia]) => dia), titulo: 'dia do teste' },
        y: {
          de: -3,
          ate: 3,
          marcas: [-Z_CRITICO, 0, Z_CRITICO],
          formato: emVoltaDeZero(2),
          titulo: 'z',
        },
      },
      referencia('y', Z_CRITICO, { cor: 'erro', tracejada: true }),
      referencia('y', -Z_CRITICO, { cor: 'erro', tracejada: true }),
      ...quietos.map((zs) => linha(porDia(zs), { cor: 'texto-sec', largura: 1, opacidade: 0.4 })),
      ...enganam.map((zs) => linha(porDia(zs), { cor: 2, largura: 2 })),
      pontos(
        enganam.map((zs) => porDia(zs).find(([, z]) => alemDoCritico(z))!),
        { cor: 'erro', raio: 5 },
      ),
    ),
    {
      descricao:
        'O z de 20 testes sem diferença real, dia a dia. Quatro passam de ±1,96 em algum dos 10 dias. Três deles voltam, e só um termina além do limite.',
      legenda:
        'Um sorteio escolhido por ser típico. Quatro testes passaram do limite em algum dia. Quem espia para no ponto vermelho e anuncia uma vitória. Três deles teriam voltado: no último dia, só um continua fora.',
    },
  );
}

// ---------------------------------------------------------------- CUPED

/** Quanto B fatura a mais por cliente: 3% da média que o gerador do projeto tem com infinitos clientes. */
const GANHO_REAL = 0.03 * (0.7 * 0.6 * Math.exp(3.5) + 0.5 * Math.exp(3));

/**
 * Compares two intervals for the same revenue difference, and marks zero and GANHO_REAL, about
 * 0.72, as reference lines.
 */
export function figuraCuped(): string {
  const { bruta, comCuped } = medidas.receita;
  // The second number of each pair is treated as the full width of the interval, so half goes to
  // each side of the difference: 0.5 with a width of 0.8 would run from 0.1 to 0.9. The order of
  // this list decides the rest: bruta goes to row 1 and comCuped to row 2, through i + 1, matching
  // the categories on the vertical axis.
  const intervalos = [bruta, comCuped].map(([dif, largura]) => ({
    dif,
    inferior: dif - largura / 2,
    superior: dif + largura / 2,
  }));
  const reais = (v: number) => `R$ ${numero(v)}`;
  // Relies on the order of intervalos: the first text is without CUPED and the second with it.
  const [sem, com] = intervalos.map((i) => `de ${reais(i.inferior)} a ${reais(i.superior)}`);
  // The limits in the description come from medidas, but the statements that one interval contains
  // zero and the other does not are fixed text. If the project's measurements change, those
  // statements and the axis range from −0.4 to 1.4 need checking.
  return figura(
    grafico(
      {
        largura: LARGURA_DO_CELULAR,
        altura: 190,
        x: {
          de: -0.4,
          ate: 1.4,
          marcas: [0, 0.5, 1],
          formato: reais,
          titulo: 'receita de B − A, por cliente',
        },
        y: { categorias: ['', 'sem CUPED', 'com CUPED'] },
      },
      referencia('x', 0, { cor: 'texto', rotulo: 'sem efeito' }),
      referencia('x', GANHO_REAL, { cor: 'ok', tracejada: true, rotulo: 'efeito real' }),
      segmentos(
        intervalos.map(({ inferior, superior }, i) => [inferior, i + 1, superior, i + 1]),
        { cor: 1, largura: 4 },
      ),
      pontos(
        intervalos.map(({ dif }, i) => [dif, i + 1]),
        { raio: 6 },
      ),
    ),
    {
      descricao: `O intervalo de 95% da diferença de receita. Sem o CUPED, vai ${sem} e contém o zero. Com o CUPED, vai ${com} e não contém.`,
      legenda: `Os mesmos clientes, com e sem o CUPED. B fatura 3% a mais, ${reais(GANHO_REAL)} por cliente. Sem o CUPED, o intervalo contém o zero, e o ganho passaria despercebido.`,
    },
  );
}

// ---------------------------------------------------------------- exemplo resolvido

export function figuraExemplo(): string {
  // Conversions of 10% and 11.4% give a standard error near 0.0062, so z ≈ 0.014 / 0.0062 ≈ 2.26,
  // with a two-sided p-value of about 2.4%.
  const { z, p } = testeDuasProporcoes({ nA: 5000, cA: 500, nB: 5000, cB: 570 });
  // Shades both tails, because the test is two-sided. The cut must be positive: with a negative
  // one the two areas would overlap and cover the whole curve.
  const pontas = (corte: number, cor: Cor, opacidade: number) => [
    faixa(normalPdf, undefined, { cor, opacidade, ate: -corte }),
    faixa(normalPdf, undefined, { cor, opacidade, de: corte }),
  ];
  // The tails beyond z lie inside those beyond 1.96, which shows in areas why p is smaller than α.
  // This needs a z above Z_CRITICO: the text says that it falls in the rejection region whatever
  // the computed value is, so counts that gave a smaller z would contradict it.
  return figura(
    paineis(
      [
        grafico(
          {
            largura: LARGURA_DO_CELULAR,
            altura: 230,
            x: {
              de: -3.8,
              ate: 3.8,
              marcas: [-Z_CRITICO, 0, Z_CRITICO],
              formato: emVoltaDeZero(2),
              titulo: 'z, se as páginas fossem iguais',
            },
            y: { de: 0, ate: 0.42, marcas: [] },
          },
          ...pontas(Z_CRITICO, 'aviso', 0.35),
          ...pontas(z, 'erro', 0.8),
          curva(normalPdf, { largura: 2 }),
          segmentos([[z, 0, z, 0.16]], { cor: 'erro', largura: 2 }),
          rotulo(z, 0.16, `z = ${formatar(z)}`, { cor: 'erro', negrito: true }),
        ),
        legendaDeAreas([
          ['aviso', 'região de rejeição: 5% da área (α)', 0.35],
          ['erro', `p-valor: ${porcento(p, 2)} da área`, 0.8],
        ]),
      ],
      1,
    ),
    {
      descricao: `A curva normal do z quando não há diferença. A região de rejeição são as duas pontas além de ±1,96, com 5% da área. O z observado, ${formatar(z)}, cai dentro dela, e as pontas além dele somam ${porcento(p, 2)}.`,
      legenda:
        'A curva é o que o acaso produz quando H0 é verdadeira. O z da loja caiu na região de rejeição, e por isso o p-valor é menor que α.',
    },
  );
}
