/*
 * Turns typed numbers into descriptive statistics, a box plot, a histogram and a z-score. The
 * textarea is the single source of data: the buttons write into it and then call atualizar, which
 * parses it, stops early on unusable input and otherwise rebuilds the results. The z-score field
 * has its own path through mostrarZ, a function that atualizar replaces so that it carries the
 * current mean and deviation. Changing x therefore doesn't redraw the charts.
 */
import type { Limpeza } from '../tipos';
import { el, formatar } from '../ui/dom';
import { extremos } from './math/comum';
import { desvioPadrao, media, moda, parseNumeros, quartis, variancia, zscore } from './math/estatistica';
import {
  aviso,
  avisoDeGrandes,
  botao,
  campo,
  controles,
  escreverMarca,
  explicacao,
  gradeX,
  gradeY,
  grafico,
  grandesDemais,
  horizontal,
  metricas,
  paragrafo,
  porcento,
  selecao,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, normalAleatoria, s } from './svg';

const EXEMPLO = '7; 8,5; 6; 9; 10; 5,5; 8; 7';

/** A largura dos dois gráficos. */
const L = 640;

export function montar(container: HTMLElement): Limpeza {
  const entrada = el(
    'textarea',
    { rows: 3, spellcheck: 'false', 'aria-label': 'Seus números', oninput: atualizar },
    EXEMPLO,
  );
  // Has no change callback: the quantity is read when the button is pressed, so editing it leaves
  // the current data alone.
  const tamanho = campo({
    rotulo: 'Quantos aleatórios',
    valor: 30,
    atributos: { type: 'number', min: 2, max: 2000, style: 'width: 90px' },
  });
  const tipo = selecao({
    rotulo: 'Variância/desvio',
    opcoes: [
      ['amostral', 'Amostral (n − 1)'],
      ['populacional', 'Populacional (n)'],
    ],
    aoMudar: atualizar,
  });
  const valorX = campo({
    rotulo: 'Valor x para o z-score',
    valor: '10',
    atributos: { inputmode: 'decimal', style: 'width: 90px' },
    // The arrow looks mostrarZ up at the moment of the call. Passing the variable itself would
    // fail, as it is declared further down, and would also miss later replacements.
    aoMudar: () => mostrarZ(),
  });
  const resultado = el('div', null);
  // Does nothing until atualizar has valid statistics to put in its place.
  let mostrarZ = () => {};

  const preencher = (numeros: string) => {
    entrada.value = numeros;
    atualizar();
  };

  container.append(
    el('h3', null, '🧮 Laboratório: medidas de um conjunto de números'),
    paragrafo(
      'Digite números separados por espaço, ponto e vírgula ou quebra de linha. Vírgula decimal funciona (8,5).',
    ),
    entrada,
    controles(
      tamanho.elemento,
      botao('🎲 Gerar aleatórios (normal, média 70, desvio 10)', () => {
        // Text that isn't a number, an empty field and 0 fall back to 30. Other values are held
        // between 2 and 2000 and rounded down: 1 becomes 2, 5000 becomes 2000 and 12.7 becomes 12.
        const n = Math.floor(Math.min(2000, Math.max(2, Number(tamanho.valor) || 30)));
        // The values are rounded to one decimal as text and then parsed again, so the statistics
        // describe what the textarea shows, not the raw draws. The semicolon keeps the separator
        // distinct from the decimal comma.
        preencher(Array.from({ length: n }, () => formatar(normalAleatoria(70, 10), 1)).join('; '));
      }),
      botao('Voltar ao exemplo', () => preencher(EXEMPLO), 'botao discreto'),
      tipo.elemento,
    ),
    resultado,
  );
  atualizar();
  return () => {};

  function atualizar() {
    const { numeros: xs, invalidos } = parseNumeros(entrada.value);
    const amostral = tipo.valor === 'amostral';
    const divisor = amostral ? 'n−1' : 'n';

    // Cleared before the checks, so an early return leaves the warnings on screen without stale
    // results under them.
    resultado.replaceChildren();
    // Invalid pieces don't stop the calculation. The first ten are listed, and an ellipsis tells
    // that there are more.
    if (invalidos.length) {
      const reticencias = invalidos.length > 10 ? '…' : '';
      resultado.append(
        aviso(`Ignorei o que não é número: ${invalidos.slice(0, 10).join(', ')}${reticencias}`),
      );
    }
    if (grandesDemais(xs)) {
      resultado.append(avisoDeGrandes());
      return;
    }
    // The sample variance divides by n − 1, which would be zero for a single number.
    if (xs.length < 2) {
      resultado.append(aviso('Digite pelo menos 2 números.'));
      return;
    }

    const m = media(xs);
    const [min, max] = extremos(xs);
    const q = quartis(xs);
    const dp = desvioPadrao(xs, amostral);
    // There may be several modes. The panel shows up to three, adds an ellipsis beyond that and
    // says "nenhuma" for an empty list. In the example the mode is 7, which occurs twice.
    const modas = moda(xs);
    // Captures the mean and deviation of this update. fraseZ is declared on the next line, which
    // works because the function runs later, once the constant exists. Only the first number in
    // the field is used.
    mostrarZ = () => fraseZ.replaceChildren(explicarZ(parseNumeros(valorX.valor).numeros[0], m, dp));
    const fraseZ = explicacao();

    resultado.append(
      metricas(
        ['n', xs.length],
        ['Média', formatar(m), 'soma ÷ n'],
        ['Mediana', formatar(q.q2), 'valor do meio'],
        [
          'Moda',
          modas
            .slice(0, 3)
            .map((v) => formatar(v, Number(v.toFixed(1)) === v ? 1 : 2))
            .concat(modas.length > 3 ? '…' : [])
            .join(' · ') || 'nenhuma',
          'valor(es) mais frequente(s)',
        ],
        [`Variância (${divisor})`, formatar(variancia(xs, amostral))],
        [`Desvio (${divisor})`, formatar(dp)],
        ['Mínimo', formatar(min)],
        ['Máximo', formatar(max)],
        ['Q1', formatar(q.q1), '25% dos dados estão abaixo'],
        ['Q3', formatar(q.q3), '75% dos dados estão abaixo'],
        ['IQR', formatar(q.q3 - q.q1), 'Q3 − Q1'],
        ['CV', porcento(dp / m, 1), 'desvio ÷ média'],
      ),
      explicacao(
        amostral
          ? 'Amostral divide por n − 1: use quando seus dados são uma amostra de algo maior (o caso mais comum). É o padrão do pandas (.std()).'
          : 'Populacional divide por n: use quando você tem a população inteira. É o padrão do numpy (np.std()).',
      ),
      el(
        'div',
        { class: 'rotulo' },
        'Boxplot (laranja tracejado = média, pontos vermelhos = outliers fora de 1,5·IQR)',
      ),
      el('div', { class: 'grafico' }, desenharBoxplot(xs, q, m)),
      el('div', { class: 'rotulo' }, 'Histograma (laranja tracejado = média, verde = mediana)'),
      el('div', { class: 'grafico' }, desenharHistograma(xs, m, q.q2)),
      controles(valorX.elemento),
      fraseZ,
    );
    mostrarZ();
  }
}

/**
 * The checks run from missing, to too large, to undefined z, so the final sentence always has a
 * finite result. With the example data and x = 10, the mean is 7.625, the sample deviation about
 * 1.53 and z about 1.55.
 */
function explicarZ(x: number | undefined, m: number, dp: number): string {
  if (x === undefined) return 'Digite um valor para x.';
  if (grandesDemais(x)) return 'Valor grande demais para x.';
  const z = zscore(x, m, dp);
  if (!Number.isFinite(z)) return 'Sem variação nos dados, o desvio é zero e o z não existe.';
  const lado = z >= 0 ? 'acima' : 'abaixo';
  return `z = (${formatar(x)} − ${formatar(m)}) ÷ ${formatar(dp)} = ${formatar(z)} → x está a ${formatar(Math.abs(z))} desvio(s) ${lado} da média.`;
}

/** A média tem a mesma linha nos dois gráficos. */
const LINHA_DA_MEDIA = { stroke: 'var(--serie-2)', 'stroke-width': 2, 'stroke-dasharray': '4 3' };

function desenharBoxplot(xs: number[], { q1, q2, q3 }: ReturnType<typeof quartis>, m: number) {
  const [min, max] = extremos(xs);
  // Distance from the quartiles to the outlier limits. With Q1 = 6 and Q3 = 9 it is 4.5, so values
  // below 1.5 or above 13.5 are outliers; a value exactly on a limit is not.
  const alcance = 1.5 * (q3 - q1);
  const dentro = xs.filter((v) => v >= q1 - alcance && v <= q3 + alcance);
  const outliers = xs.filter((v) => v < q1 - alcance || v > q3 + alcance);
  // The whiskers end at the extreme values inside the limits, not at the limits themselves.
  const [ponta1, ponta2] = extremos(dentro);
  // When the values are equal the margin would be 0 and the scale would have no width, so 1 is
  // used: data made of 7s is drawn from 6 to 8.
  const margem = 0.05 * (max - min) || 1;
  const x = escala(min - margem, max + margem, 30, L - 30);
  const haste = { stroke: 'var(--texto-sec)', 'stroke-width': 2 };

  return grafico(
    L,
    110,
    'Boxplot',
    gradeX(x, marcas(min - margem, max + margem, 8), [10, 85], escreverMarca),
    horizontal(50, [x(ponta1), x(q1)], haste),
    horizontal(50, [x(q3), x(ponta2)], haste),
    [ponta1, ponta2].map((v) => vertical(x(v), [38, 62], haste)),
    s('rect', {
      x: x(q1),
      y: 28,
      width: Math.max(1, x(q3) - x(q1)),
      height: 44,
      rx: 4,
      fill: 'var(--acento-suave)',
      stroke: 'var(--serie-1)',
      'stroke-width': 2,
    }),
    vertical(x(q2), [28, 72], { stroke: 'var(--serie-1)', 'stroke-width': 3 }),
    vertical(x(m), [22, 78], LINHA_DA_MEDIA),
    outliers.map((v) =>
      s('circle', { cx: x(v), cy: 50, r: 5, fill: 'var(--erro)' }, s('title', {}, `outlier: ${v}`)),
    ),
  );
}

function desenharHistograma(xs: number[], m: number, mediana: number) {
  const [min, maximo] = extremos(xs);
  // The number of bins is the square root of n, rounded up, with a ceiling of 20: 8 numbers give 3
  // bins, 30 give 6 and 2000 stop at 20.
  const quantas = Math.min(20, Math.ceil(Math.sqrt(xs.length)));
  // Equal values would give a width of 0 and a division by zero when choosing the bin, hence the
  // fallback to 1. In the example, (10 − 5.5) / 3 = 1.5. The value 10 would land in bin 3, so it
  // is moved back to bin 2, and the counts are 2, 3 and 3.
  const largura = (maximo - min) / quantas || 1;
  const contagens = new Array<number>(quantas).fill(0);
  // O maior valor cai na última faixa, que é fechada dos dois lados.
  for (const v of xs) contagens[Math.min(quantas - 1, Math.floor((v - min) / largura))]! += 1;

  // The axis ends where the last bin ends. That matches the largest value, up to rounding, except
  // when the values are equal and the fallback width pushes it further right.
  const max = min + quantas * largura;
  const maior = Math.max(...contagens);
  const x = escala(min, max, 44, L - 30);
  const y = escala(0, maior, 170, 15);

  return grafico(
    L,
    200,
    'Histograma',
    gradeY(y, marcas(0, maior, 4), [44, L - 30]),
    contagens.map((contagem, i) => {
      // Bin edges in data units. The bar starts one pixel in and loses two in width, which leaves
      // a gap between neighbours.
      const de = min + i * largura;
      const ate = de + largura;
      return s(
        'rect',
        {
          x: x(de) + 1,
          y: y(contagem),
          width: Math.max(1, x(ate) - x(de) - 2),
          height: 170 - y(contagem),
          rx: 2,
          fill: 'var(--serie-1)',
          opacity: 0.75,
        },
        s('title', {}, `${formatar(de)} a ${formatar(ate)}: ${contagem}`),
      );
    }),
    vertical(x(m), [10, 170], LINHA_DA_MEDIA),
    vertical(x(mediana), [10, 170], { stroke: 'var(--serie-3)', 'stroke-width': 2 }),
    horizontal(170, [44, L - 30], { class: 'eixo' }),
    texto(44, 190, formatar(min)),
    texto(L - 30, 190, formatar(max), 'end'),
  );
}
