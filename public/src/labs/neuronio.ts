/*
 * Shows a single neuron with three inputs at work: the weighted sum z, the activation applied to
 * it and the point where z falls on the activation's curve. The fields hold the state, and a
 * change in one of them recomputes and redraws the whole result. Sums that overflow end in a
 * warning; otherwise z and the output go both to the written formula and to the chart. Names,
 * notes and vertical ranges are tables keyed by activation, so a new activation needs an entry in
 * all three.
 */
import type { Limpeza } from '../tipos';
import { el } from '../ui/dom';
import { type Ativacao, ativacao, neuronio } from './math/modelos';
import {
  aviso,
  campo,
  controles,
  curva,
  escreverMarca,
  explicacao,
  formatarCurto,
  gradeY,
  grafico,
  linha,
  operando,
  paragrafo,
  selecao,
  texto,
  vertical,
} from './pecas';
import { escala, marcas, s } from './svg';

/**
 * Entry order is the order of the options in the selector. The formula line cuts off anything from
 * " (" on, so "Degrau (perceptron)" becomes "Degrau(z)" there.
 */
const NOMES: Record<Ativacao, string> = {
  sigmoide: 'Sigmoide',
  relu: 'ReLU',
  tanh: 'Tangente hiperbólica (tanh)',
  degrau: 'Degrau (perceptron)',
};

/** O que o eixo vertical mostra em cada ativação, com z até `zMax`. Só a ReLU cresce com z. */
const FAIXAS: Record<Ativacao, (zMax: number) => readonly [number, number]> = {
  sigmoide: () => [-0.1, 1.1],
  // The strip below zero is a sixth of the height above it, so the flat part for negative z stays
  // visible: zMax = 6 gives −1 to 6.
  relu: (zMax) => [-zMax / 6, zMax],
  tanh: () => [-1.2, 1.2],
  degrau: () => [-0.1, 1.1],
};

const NOTAS: Record<Ativacao, string> = {
  sigmoide:
    'Sigmoide: espreme z para (0, 1). Boa na saída de classificação binária (probabilidade), mas em camadas ocultas os gradientes "somem" para |z| grande.',
  relu: 'ReLU = max(0, z): o padrão nas camadas ocultas. Simples e rápida, e não satura para z positivo. Para z < 0 a saída é 0 (neurônio "desligado").',
  tanh: 'tanh: parecida com a sigmoide, mas vai de −1 a 1 e é centrada em zero.',
  degrau:
    'Degrau: o perceptron original (1 se z ≥ 0, senão 0). Não tem derivada útil, então não dá para treinar redes de várias camadas com backpropagation.',
};

/** Curto também para os números enormes que se podem digitar. */
const parcela = (v: number) => operando(formatarCurto(v, 2));

export function montar(container: HTMLElement): Limpeza {
  const numero = (rotulo: string, valor: number) =>
    campo({
      rotulo,
      valor,
      atributos: { type: 'number', step: 0.1, style: 'width: 80px' },
      aoMudar: desenhar,
    });
  const entradas = [numero('x1', 1), numero('x2', 0.5), numero('x3', 2)];
  const pesos = [numero('w1', 0.8), numero('w2', -1.2), numero('w3', 0.4)];
  const vies = numero('viés b', -0.5);
  const funcao = selecao({
    rotulo: 'Ativação',
    opcoes: Object.entries(NOMES) as [Ativacao, string][],
    aoMudar: desenhar,
  });
  const resultado = el('div', null);

  container.append(
    el('h3', null, '🧠 Laboratório: um neurônio por dentro'),
    paragrafo(
      'O neurônio multiplica cada entrada pelo seu peso, soma tudo com o viés (z = w·x + b) e passa z por uma função de ativação.',
    ),
    controles([...entradas, ...pesos, vies, funcao].map((controle) => controle.elemento)),
    resultado,
  );
  desenhar();
  return () => {};

  function desenhar() {
    // `Number` turns empty text into 0, so a cleared field counts as zero instead of spoiling the
    // sum.
    const x = entradas.map((entrada) => Number(entrada.valor));
    const w = pesos.map((peso) => Number(peso.valor));
    const b = Number(vies.valor);
    const nome = funcao.valor;
    let { z, saida } = neuronio(x, w, b, nome);
    // Typed values such as 1e200 × 1e200 overflow to Infinity, and opposite infinities add up to
    // NaN. Neither can be placed on an axis, so drawing stops here.
    if (!Number.isFinite(z)) {
      resultado.replaceChildren(
        aviso('Valores grandes demais: z saiu do alcance dos números do computador.'),
      );
      return;
    }
    // 0,3 − 0,1 − 0,2 deixa um resto minúsculo, que faria o degrau errar de lado.
    if (Math.abs(z) < 1e-12) {
      // Both values must change together: the step function gives 0 for a tiny negative z but 1
      // for exactly 0, so keeping the old output would contradict the z on display.
      z = 0;
      saida = ativacao(nome, 0);
    }

    resultado.replaceChildren(
      explicacao(
        `z = ${w.map((peso, i) => `${parcela(peso)}·${parcela(x[i]!)}`).join(' + ')} + ${parcela(b)} = `,
        el('b', null, formatarCurto(z, 3)),
        ` → ${NOMES[nome].replace(/ \(.*/, '')}(z) = `,
        el('b', null, formatarCurto(saida, 4)),
      ),
      el('div', { class: 'grafico' }, desenharAtivacao(nome, z, saida)),
      explicacao(NOTAS[nome]),
    );
  }
}

function desenharAtivacao(nome: Ativacao, z: number, saida: number) {
  // The horizontal range is symmetric, at least ±6, and leaves room beyond the point: z = 0.5
  // keeps 6, while z = −7.2 gives 8 + 1 = 9. It stops at a million, and a z beyond that gets no
  // marker although its curve is still drawn.
  const zMax = Math.min(1e6, Math.max(6, Math.ceil(Math.abs(z)) + 1));
  const [min, max] = FAIXAS[nome](zMax);
  const marcasY = marcas(min, max, 4);
  // Números compridos empurram o quadro para a direita.
  const esquerda = Math.max(40, ...marcasY.map((v) => 10 + 11 * escreverMarca(v).length));
  const x = escala(-zMax, zMax, esquerda, 590);
  const y = escala(min, max, 230, 10);
  // Números compridos precisam de espaço entre si e até a borda.
  const valoresDeZ = zMax < 1000 ? marcas(-zMax, zMax, 8) : marcas(-0.8 * zMax, 0.8 * zMax, 4);

  // Later children are painted over earlier ones, so the marker for z has to come after the curve.
  return grafico(
    600,
    270,
    `Gráfico da ${NOMES[nome]}`,
    gradeY(y, marcasY, [esquerda, 590], escreverMarca),
    valoresDeZ.map((v) => texto(x(v), 248, escreverMarca(v), 'middle')),
    vertical(x(0), [10, 230], { class: 'eixo' }),
    linha(
      curva((v) => ativacao(nome, v), [-zMax, zMax], x, y),
      'var(--serie-1)',
      { 'stroke-width': 3 },
    ),
    Math.abs(z) <= zMax
      ? [
          vertical(x(z), [230, y(saida)], { stroke: 'var(--serie-2)', 'stroke-dasharray': '4 3' }),
          s('circle', { cx: x(z), cy: y(saida), r: 7, fill: 'var(--serie-2)' }),
        ]
      : null,
    texto(590, 265, 'z', 'end'),
  );
}
