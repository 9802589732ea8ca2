/*
 * Builds three figures for the neural network article and returns them as strings. The XOR figure
 * is computed from hand-picked weights when the module loads, and those same rows are exported so
 * that the article's table and the drawing agree. The sine figure joins stored bend points, and
 * the regions figure evaluates stored weights over a cloud of machines drawn from a fixed seed. No
 * training happens here: weights, bends and errors are literals, and the accuracies in the panel
 * captions come from the project's `medidas`.
 */
import { formatar } from '../../../src/formato';
import { criarRng, sortearNormal } from '../../../src/labs/math/sorteio';
import {
  type Cor,
  curva,
  figura,
  grafico,
  LARGURA_DO_CELULAR,
  legendaDeCores,
  linha,
  paineis,
  pontos,
  regiao,
  regioesDeDecisao,
  rotulo,
} from '../../figuras';
import { medidas } from '../projetos/redes-neurais';

/**
 * Horizontal value first. For the machines the pair holds temperature and vibration, in that
 * order.
 */
type Par = readonly [x: number, y: number];

/**
 * Shared by the XOR rows and the region scores, so both figures bend in the same way. At exactly 0
 * it returns 0.
 */
const relu = (z: number) => Math.max(0, z);

// ---------------------------------------------------------------- o XOR

/** Uma rede de pesos escolhidos à mão que resolve o XOR: a classe é 1 quando a saída é positiva. */
export const XOR = (
  [
    [0, 0],
    [0, 1],
    [1, 0],
    [1, 1],
  ] as const
).map(([x1, x2]) => {
  // The inputs are 0 or 1, so this sum is never negative and the ReLU changes nothing here: the
  // four rows give 0, 1, 1 and 2.
  const h1 = relu(x1 + x2);
  // The −1 keeps this neuron at 0 until both inputs are 1. The ReLU is essential here: without it
  // (0, 0) would give −1, and the output would be 0 + 2 − 0.5 = 1.5, the wrong class.
  const h2 = relu(x1 + x2 - 1);
  // `xor` is the true label, worked out apart from `saida`, so the two can be compared. In row
  // order the outputs are −0.5, 0.5, 0.5 and −0.5: at (1, 1), for example, 2 − 2·1 − 0.5 = −0.5.
  return { x1, x2, xor: x1 === x2 ? 0 : 1, h1, h2, saida: h1 - 2 * h2 - 0.5 };
});

/**
 * Plots the same four rows twice, first by input and then by hidden values. The labels, the dashed
 * line and the description on the hidden side are typed by hand, so new weights in `XOR` require
 * editing them too.
 */
export function figuraXor(): string {
  // Selects by the true label and not by the sign of `saida`, so the colours show what the answer
  // should be.
  const daClasse = (classe: number) => XOR.filter(({ xor }) => xor === classe);
  // The `Par` return type keeps a two-item tuple. Without it TypeScript would infer a plain array,
  // which does not fit a list of pairs.
  const naEntrada = (classe: number) => daClasse(classe).map(({ x1, x2 }): Par => [x1, x2]);
  // Both points of class 1 land on (1, 0), so two markers coincide there and share one label.
  // Class 0 lands on (0, 0) and (2, 1).
  const naOculta = (classe: number) => daClasse(classe).map(({ h1, h2 }): Par => [h1, h2]);
  const painel = { largura: 262, altura: 250 };
  // The dashed line is `saida` = 0 solved for h₂, which gives h₂ = (h₁ − 0.5) / 2. At h₁ = 1 it
  // passes at 0.25, above the class 1 point. At h₁ = 0 and h₁ = 2 it passes at −0.25 and 0.75,
  // below both class 0 points.
  return figura(
    paineis([
      grafico(
        {
          ...painel,
          titulo: 'Na entrada, nenhuma reta separa',
          x: { de: -0.4, ate: 1.4, marcas: [0, 1], titulo: 'x₁' },
          y: { de: -0.4, ate: 1.4, marcas: [0, 1], titulo: 'x₂' },
        },
        pontos(naEntrada(1), { cor: 1, raio: 7 }),
        pontos(naEntrada(0), { cor: 2, raio: 7 }),
        ...XOR.map(({ x1, x2, xor }) =>
          rotulo(x1, x2, `(${x1}, ${x2})`, { lado: x2 ? 'acima' : 'abaixo', cor: xor ? 1 : 2 }),
        ),
      ),
      grafico(
        {
          ...painel,
          titulo: 'Na camada oculta, uma reta separa',
          x: { de: -0.4, ate: 2.4, marcas: [0, 1, 2], titulo: 'h₁' },
          y: { de: -0.4, ate: 1.4, marcas: [0, 1], titulo: 'h₂' },
        },
        curva((h1) => (h1 - 0.5) / 2, { cor: 'texto-sec', tracejada: true }),
        pontos(naOculta(1), { cor: 1, raio: 7 }),
        pontos(naOculta(0), { cor: 2, raio: 7 }),
        rotulo(0, 0, '(0, 0)', { lado: 'acima', cor: 2 }),
        rotulo(1, 0, '(0, 1) e (1, 0)', { lado: 'abaixo', cor: 1 }),
        rotulo(2, 1, '(1, 1)', { lado: 'acima', cor: 2 }),
        rotulo(1.6, 0.55, 'h₁ − 2h₂ = 0,5', { lado: 'abaixo', cor: 'texto-sec', tamanho: 11 }),
      ),
    ]),
    {
      descricao:
        'À esquerda, os quatro pontos do XOR nos cantos de um quadrado, com as classes em cantos opostos. À direita, os mesmos pontos na camada oculta: (0, 1) e (1, 0) caem juntos em (1, 0), e a reta h₁ − 2h₂ = 0,5 os separa de (0, 0) e de (2, 1).',
      legenda:
        'A camada oculta dobra o espaço: os dois pontos da classe 1, em azul, caem no mesmo lugar. Uma reta então resolve o problema.',
    },
  );
}

// ---------------------------------------------------------------- dobras que seguem um seno

/**
 * As dobras de redes com uma camada de ReLU, treinadas em x = RandomState(0).uniform(-3, 3, 200) e y = sin(x):
 * MLPRegressor((n,), solver='lbfgs', random_state=s, max_iter=m), com (n, s, m) igual a (2, 2, 200), (3, 0, 200) e
 * (20, 0, 5000). `rmse` é o do treino. Com 2 neurônios, metade dos inícios para perto de 0,35, e o melhor chega a 0,15.
 */
// biome-ignore format: uma dobra por par
const SENOS: readonly { neuronios: number; cor: Cor; rmse: number; dobras: readonly Par[] }[] = [
  { neuronios: 2, cor: 3, rmse: 0.33, dobras: [[-7, -6.02], [-3, -1.2], [1.94, 1], [7, -2.86]] },
  { neuronios: 3, cor: 2, rmse: 0.07, dobras: [[-7, 2.01], [-1.45, -1.16], [1.49, 1.2], [1.5, 1.2], [7, -2.33]] },
  {
    neuronios: 20, cor: 1, rmse: 0.01,
    dobras: [
      [-7, 3.38], [-5.73, 2.26], [-5.01, 1.62], [-2.41, -0.67], [-2.13, -0.85], [-1.84, -0.97], [-1.34, -1.01],
      [-0.74, -0.69], [-0.19, -0.21], [-0.16, -0.17], [0.35, 0.36], [0.9, 0.8], [1.56, 1.06], [2.25, 0.8],
      [3.88, -0.59], [5.32, -1.79], [7, -3.18],
    ],
  },
];

/**
 * Joins the stored points with straight lines instead of running the networks. This loses nothing
 * but rounding, because a one-input ReLU network with a linear output is straight between bends.
 * The points at x = −7 and x = 7 are the ends of the frame and not bends, so the entry with 2
 * neurons has four points and two bends.
 */
export function figuraSeno(): string {
  // The shaded rectangle spans x from −3 to 3, the interval the training inputs came from, over
  // the full height of the axis. Some end points lie outside the y range, such as −6.02 at x = −7,
  // so those lines leave the frame before its side edge.
  const desenho = grafico(
    {
      largura: LARGURA_DO_CELULAR,
      altura: 270,
      x: { de: -7, ate: 7, marcas: [-6, -3, 0, 3, 6], titulo: 'x' },
      y: { de: -2, ate: 2, marcas: [-2, -1, 0, 1, 2] },
    },
    regiao([-3, -2, 3, 2], { cor: 'texto-sec' }),
    curva(Math.sin, { cor: 'texto-sec', tracejada: true }),
    ...SENOS.map(({ cor, dobras }) => linha(dobras, { cor })),
    rotulo(0, 1.9, 'dados de treino', { lado: 'abaixo', cor: 'texto-sec' }),
  );
  // Takes colours and counts from `SENOS`, so the legend follows the curves when an entry changes.
  // `as const` keeps each item a pair of colour and text.
  const legenda = legendaDeCores(
    [
      ...SENOS.map(({ cor, neuronios }) => [cor, `${neuronios} neurônios`] as const),
      ['texto-sec', 'função real, sen(x)'],
    ],
    { largura: LARGURA_DO_CELULAR },
  );
  // The word for neurons is missing on purpose: the caption joins these pieces with semicolons and
  // adds it once at the end.
  const erros = SENOS.map(({ neuronios, rmse }) => `${formatar(rmse)} com ${neuronios}`);
  // The errors follow `SENOS`, but the 0,15 for the best start with 2 neurons is typed in the
  // caption and must be updated by hand if the networks are trained again.
  return figura(paineis([legenda, desenho], 1), {
    descricao:
      'Três redes ajustadas a um seno, todas feitas de pedaços retos. A de 20 neurônios acompanha o seno entre −3 e 3. Fora daí, as três seguem em linha reta, e o seno não.',
    legenda: `RMSE no treino: ${erros.join('; ')} neurônios. Com 2, o resultado depende muito do início: o melhor chega a 0,15. Fora da região cinza, a rede segue em linha reta: o seno faz a curva, e ela não.`,
  });
}

// ---------------------------------------------------------------- dobras que cercam uma região

/** As mesmas regras das máquinas do projeto guiado, até haver 91 seguras e 45 com falha. */
function sortearMaquinas(): { seguras: Par[]; falhas: Par[] } {
  // The generator is created here with a fixed seed, so a call starts the sequence from the
  // beginning and does not depend on earlier draws elsewhere.
  const rng = criarRng(7);
  const seguras: Par[] = [];
  const falhas: Par[] = [];
  // Runs until both groups are full, so the sizes end at exactly 91 and 45. Surplus points of the
  // group that fills first are drawn and dropped.
  while (seguras.length < 91 || falhas.length < 45) {
    // The order of the draws is part of the result: temperature, vibration, then the failure test.
    // Swapping them would give another cloud from the same seed.
    const [t, v] = [sortearNormal(rng), sortearNormal(rng)];
    // The chance of failure grows with the squared distance from the centre and is 50% where t² +
    // v² = 2.4. At the centre it is 1/(1 + e^7.2), under 0.1%; at (2, 0) it is 1/(1 + e^−4.8),
    // about 99%.
    const falhou = rng() < 1 / (1 + Math.exp(-3 * (t * t + v * v - 2.4)));
    // Keeps the points inside the axes, which run from −3 to 3. The test comes after the failure
    // draw, so a rejected point has already used its random numbers; moving it up would shift the
    // whole sequence.
    if (Math.max(Math.abs(t), Math.abs(v)) > 2.9) continue;
    // The size check is repeated here because the loop goes on while the other group is still
    // short.
    if (falhou && falhas.length < 45) falhas.push([t, v]);
    if (!falhou && seguras.length < 91) seguras.push([t, v]);
  }
  return { seguras, falhas };
}

/**
 * A network with two inputs, one hidden ReLU layer and one output, in the form `figuraRegioes`
 * evaluates.
 */
interface Rede {
  nome: string;
  nota: string;
  /**
   * A fraction measured in the project, not computed from the weights beside it. Replacing
   * `neuronios` does not update it.
   */
  acerto: number;
  /** De cada neurônio oculto: o peso da temperatura, o da vibração, o viés e o peso na saída. */
  neuronios: readonly (readonly [t: number, v: number, b: number, saida: number])[];
  /**
   * The bias of the output neuron, where the score starts. It is separate from the third number of
   * each hidden neuron, which is added inside the ReLU.
   */
  b: number;
}

/** As redes da etapa 7 do projeto guiado: treinar(h, 0.5, 1500, 1). */
// biome-ignore format: um neurônio por grupo
const REDES: readonly Rede[] = [
  {
    nome: '1 neurônio', nota: 'traça uma reta', acerto: medidas.porNeuronios[1],
    neuronios: [[0.53, -2.36, -2.85, 3.35]], b: -1.07,
  },
  {
    nome: '3 neurônios', nota: 'fecham um polígono', acerto: medidas.porNeuronios[3],
    neuronios: [[2.72, -1.11, -0.68, 2.52], [-0.24, 2.73, -0.41, 2.6], [-2.45, -2.01, 0.03, 2.13]], b: -9.14,
  },
  {
    nome: '8 neurônios', nota: 'quase um círculo', acerto: medidas.porNeuronios[8],
    neuronios: [
      [2.15, -0.78, -0.56, 1.67], [-0.07, -0.23, 3.05, -3], [-1.04, 1.97, -0.46, 1.67], [-0.32, -3.31, -0.26, 2.4],
      [0.54, -0.38, 0.58, -0.28], [-2.89, 0.61, 0.05, 1.86], [2.27, 1.65, 0.23, 1.93], [-0.78, -1.31, 0.05, 0.76],
    ],
    b: -3.34,
  },
];

/**
 * Colours the plane by what each stored network predicts and lays the machines on top, so a reader
 * can see which points fall on the wrong side.
 */
export function figuraRegioes(): string {
  // Drawn once, outside the loop, so the three panels show the same machines and differ in the
  // network alone.
  const { seguras, falhas } = sortearMaquinas();
  const desenhos = REDES.map(({ nome, nota, acerto, neuronios, b }) => {
    // Computes the output before any sigmoid, starting from the output bias. With 3 neurons, the
    // centre gives −9.14 + 2.13·0.03, about −9.08, so it is safe. At (2, 0) only the first neuron
    // is active: −9.14 + 2.52·4.76, about 2.86, so it is a failure.
    const escore = (t: number, v: number) =>
      neuronios.reduce((total, [wt, wv, vies, saida]) => total + saida * relu(wt * t + wv * v + vies), b);
    // A score of 0 equals a sigmoid of 0.5, so cutting at 0 needs no sigmoid, and a tie counts as
    // failure. The background uses the codes of the points, 1 for safe and 2 for failure. The
    // accuracy takes the place of the horizontal axis title.
    return grafico(
      {
        largura: 178,
        altura: 226,
        titulo: nome,
        nota,
        x: { de: -3, ate: 3, marcas: [], titulo: `acerto no teste: ${formatar(acerto, 3)}` },
        y: { de: -3, ate: 3, marcas: [] },
        moldura: true,
      },
      regioesDeDecisao((t, v) => (escore(t, v) >= 0 ? 2 : 1), { divisoes: 60 }),
      pontos(seguras, { cor: 1, raio: 2 }),
      pontos(falhas, { cor: 2, raio: 2 }),
    );
  });
  // These codes must match both the background and the points drawn above.
  const legenda = legendaDeCores([
    [1, 'segura'],
    [2, 'falha'],
  ]);
  // The inner `paineis` groups the three drawings, and the outer one adds a single legend for all
  // of them.
  return figura(paineis([paineis(desenhos), legenda], 1), {
    descricao:
      'A mesma nuvem de máquinas, seguras no centro e com falha em volta, em três quadros. Com 1 neurônio, a rede separa só uma beirada com uma reta. Com 3, cerca o centro com um polígono. Com 8, a fronteira é quase um círculo.',
    legenda:
      'Temperatura na horizontal, vibração na vertical, e o ponto nominal no centro. O fundo tem a cor do que a rede prevê. São as redes da etapa 7 do projeto guiado.',
  });
}
