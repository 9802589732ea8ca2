/*
 * Defines five Python exercises that lead from computing a loss to gradient descent in one
 * dimension, backprop checked by finite differences, repeated training steps and a single trained
 * neuron. The constants and helpers above the list are pieces of Python source or test cases,
 * spliced into the exercises as text. In each exercise the same opening block goes into both
 * template and solucao, so the learner and the solution start from identical variables. Inputs
 * reach the Python code in two ways: through stdin, parsed by that block, or through variables
 * that a case's setup snippet creates.
 */
import type { Exercicio } from '../../../src/tipos';
import { exemplo, html, py } from '../../texto';

/**
 * The errors ŷ − y are −0.5 and 1, their squares 0.25 and 1, and the mean is 0.625. With the ½
 * factor of the other exercises it would be 0.3125, so this case also pins down that convention.
 * The same object goes to exemplo in the statement and to casos, which keeps the two in agreement.
 */
const doisErros = { stdin: '3 5\n2.5 6\nmse\n', esperado: '0.6250\n' };
/**
 * Each step multiplies the distance w − 3 by 1 − 2·eta, here 0.8: −3 becomes −2.4 and then −1.92,
 * so w is 0.6 and 1.08 and the losses are 5.76 and 3.6864. With eta = 1.1 the factor is −1.2, and
 * the loss grows at every step while w jumps from one side of 3 to the other.
 */
const doisPassos = { stdin: '0 0.1 2\n', esperado: '0.6000 5.7600\n1.0800 3.6864\n' };
/**
 * One step at rate 0.5, the same step that exemploResolvido takes in dados.ts. Before it z1 =
 * (0.9, −0.2), z2 ≈ 0.2465 and ŷ ≈ 0.5613, which gives ½·0.4387² ≈ 0.0962. After it ŷ ≈ 0.5846 and
 * the loss is 0.0863. Changing the starting weights or the rate makes these three outputs wrong.
 */
const umPasso = { stdin: '0.5 1\n', esperado: '0.0962\n0.0863\n0.5846\n' };

/**
 * Builds a case whose inputs come from a seeded generator, so the same seed gives the same
 * network. The draws share one rng: swapping two of them, or changing a size, alters the values
 * drawn afterwards. The shapes must fit x @ W1 + b1 and h @ W2 + b2, that is 2 inputs and 3 hidden
 * neurons. y arrives as text so that Python gets the float literal 1.0. The snippet uses np
 * without importing it; the exercise's own setup holds that import.
 */
const redeSorteada = (semente: number, y: string, b2: number) => ({
  setup: py`
    rng = np.random.default_rng(${semente})
    x = rng.normal(size=2).round(2)
    y = ${y}
    W1 = rng.normal(size=(2, 3)).round(2)
    b1 = rng.normal(size=3).round(2)
    W2 = rng.normal(size=3).round(2)
    b2 = ${b2}
  `,
});

/**
 * logit is a Python expression passed as text, and it reads X, so it has to be pasted after X is
 * drawn. Each label is 1 with probability σ(logit): a logit of 0 gives an even chance, and even a
 * high one can yield a 0. The labels are therefore noisy, and perfect accuracy is not to be
 * expected. astype(float) turns the booleans into the 0.0 and 1.0 used by the loss and by p − y.
 */
const clientes = (semente: number, n: number, logit: string, eta: number, epocas: number) => ({
  setup: py`
    rng = np.random.default_rng(${semente})
    X = rng.normal(size=(${n}, 2))
    logit = ${logit}
    y = (rng.random(${n}) < 1 / (1 + np.exp(-logit))).astype(float)
    eta = ${eta}
    epocas = ${epocas}
  `,
});

/**
 * Reads the lines in the fixed order y, ŷ, loss name. The float arrays allow elementwise
 * arithmetic, and strip keeps stray spaces from spoiling the comparison with 'mse'. In the
 * solution any other name falls into the cross-entropy branch.
 */
const LER_PERDA = py`
  import numpy as np

  y = np.array(input().split(), dtype=float)
  y_hat = np.array(input().split(), dtype=float)
  tipo = input().strip()
`;

/**
 * n goes through int because range needs an integer, so an input such as 2.0 in that position
 * would raise an error. w is the starting point and is then overwritten at each step.
 */
const LER_DESCIDA = py`
  partes = input().split()
  w, eta, n = float(partes[0]), float(partes[1]), int(partes[2])
`;

/**
 * Brings the numpy import along with sig, so code that splices it in needs no import of its own.
 * np.exp works elementwise, which lets the same function serve a whole layer or a single number.
 */
const SIGMOIDE = py`
  import numpy as np

  def sig(z):
      return 1 / (1 + np.exp(-z))
`;

/**
 * Repeats X, Y and INICIO from dados.ts by hand, so a change there must be made here too, and in
 * the expected output of umPasso. The values are floats because the solution updates the arrays in
 * place with -=, which numpy refuses when an integer array would receive float results.
 */
const REDE_DO_EXEMPLO = py`
  import numpy as np

  partes = input().split()
  eta, n = float(partes[0]), int(partes[1])

  x, y = np.array([1.0, 0.5]), 1.0
  W1, b1 = np.array([[0.5, -0.3], [0.8, 0.2]]), np.zeros(2)
  W2, b2 = np.array([0.6, -0.4]), 0.0
`;

/**
 * SIGMOIDE comes first because np.zeros needs its import, and y must already exist from the case's
 * setup. With w and b at zero, p is 0.5 for every client, so the initial loss is ln 2 ≈ 0.6931
 * whatever the labels; another start would contradict the statement. Zeros do not stall learning
 * here, since the cross-entropy of a single neuron is convex in w and b.
 */
const NEURONIO_ZERADO = py`
  ${SIGMOIDE}

  w, b = np.zeros(2), 0.0
  n = len(y)
`;

/**
 * Order matters in the solutions. In dl2-04, dz1 is computed before W2 changes, because the
 * in-place update would otherwise feed the new W2 into the hidden gradient. The training loops
 * finish before a last forward, so the printed loss belongs to the final weights. In dl2-03, perda
 * takes the matrix as an argument and the two perturbed copies leave W1 intact; np.ravel then lets
 * one loop print scalars, vectors and dW1 row by row. A tolerancia of 0.0001 equals one unit in
 * the last printed decimal.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl2-01',
    titulo: 'Perda MSE e entropia cruzada',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem três linhas: os valores reais y, as previsões ŷ (a mesma quantidade) e o nome da perda. Imprima a perda
        média, com 4 casas decimais.
      </p>
      <ul>
        <li><code>mse</code>: a média de (ŷ − y)², sem o ½.</li>
        <li>
          <code>bce</code>, a entropia cruzada binária: a média de −[y·ln(ŷ) + (1 − y)·ln(1 − ŷ)]. Aqui, cada y é 0 ou 1, e cada
          ŷ fica entre 0 e 1, sem tocar as pontas.
        </li>
      </ul>
      ${exemplo(doisErros)}
    `,
    setup: '',
    casos: [doisErros, { stdin: '1 0 1\n0.8 0.2 0.6\nbce\n' }, { stdin: '1 0\n0.8 0.8\nbce\n' }],
    tolerancia: 0.0001,
    template: py`
      ${LER_PERDA}

      # Calcule e imprima a perda média
    `,
    dica: 'O MSE é np.mean((y_hat - y) ** 2). A entropia cruzada é -np.mean(y * np.log(y_hat) + (1 - y) * np.log(1 - y_hat)); np.log já é o logaritmo natural.',
    solucao: py`
      ${LER_PERDA}

      if tipo == 'mse':
          perda = np.mean((y_hat - y) ** 2)
      else:
          perda = -np.mean(y * np.log(y_hat) + (1 - y) * np.log(1 - y_hat))
      print(f'{perda:.4f}')
    `,
  },
  {
    id: 'dl2-02',
    titulo: 'Gradiente descendente em uma dimensão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Minimize L(w) = (w − 3)², cuja derivada é 2·(w − 3). A entrada é uma linha, <code>w0 eta n</code>: o ponto de partida,
        a taxa de aprendizado e o número de passos.
      </p>
      <p>
        Em cada passo, faça w ← w − eta·gradiente e imprima uma linha com o novo w e a perda nele, separados por um espaço,
        com 4 casas decimais.
      </p>
      ${exemplo(doisPassos)}
      <p>Um dos casos usa eta = 1,1. Veja o que acontece com a perda: nesta parábola, o limite da taxa é 1.</p>
    `,
    setup: '',
    casos: [doisPassos, { stdin: '0 0.4 3\n' }, { stdin: '0 1.1 3\n' }],
    tolerancia: 0.0001,
    template: py`
      ${LER_DESCIDA}

      # Dê os n passos, imprimindo w e a perda depois de cada um
    `,
    dica: "Dentro do laço, primeiro w -= eta * 2 * (w - 3), e só depois print(f'{w:.4f} {(w - 3) ** 2:.4f}').",
    solucao: py`
      ${LER_DESCIDA}

      for _ in range(n):
          gradiente = 2 * (w - 3)
          w -= eta * gradiente
          print(f'{w:.4f} {(w - 3) ** 2:.4f}')
    `,
  },
  {
    id: 'dl2-03',
    titulo: 'Backprop de uma rede pequena, conferido por diferenças finitas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma rede 2-3-1 tem sigmoide em todos os neurônios: <code>h = sig(x @ W1 + b1)</code> e
        <code>y_hat = sig(h @ W2 + b2)</code>. A perda é L = ½(ŷ − y)². Já existem os arrays <code>x</code> (2 valores),
        <code>W1</code> (2 × 3), <code>b1</code> (3) e <code>W2</code> (3), e os números <code>y</code> e <code>b2</code>.
      </p>
      <p>Faça o forward e depois o backward. Em cada nome, o d quer dizer "a derivada de L em relação a":</p>
      <ul>
        <li>na saída, dz2 = (ŷ − y)·ŷ·(1 − ŷ), dW2 = dz2·h e db2 = dz2;</li>
        <li>na camada oculta, dz1 = dz2·W2·h·(1 − h), elemento a elemento;</li>
        <li>dW1 = <code>np.outer(x, dz1)</code>, o produto externo: dW1[i, j] = x[i]·dz1[j].</li>
      </ul>
      <p>
        Depois confira dW1[0, 0] pela diferença central: a perda com W1[0, 0] + ε, menos a perda com W1[0, 0] − ε, tudo
        dividido por 2ε, com ε = 10⁻⁵. Imprima cinco linhas, com 4 casas decimais e um espaço entre os valores:
      </p>
      <ol>
        <li>L;</li>
        <li>os 3 valores de dW2;</li>
        <li>db2;</li>
        <li>os 6 valores de dW1: os da primeira linha da matriz e, em seguida, os da segunda;</li>
        <li>o gradiente numérico, que tem que repetir o primeiro valor de dW1.</li>
      </ol>
    `,
    setup: 'import numpy as np',
    casos: [redeSorteada(5, '1.0', 0.1), redeSorteada(9, '0.0', -0.2)],
    tolerancia: 0.0001,
    template: py`
      ${SIGMOIDE}

      h = sig(x @ W1 + b1)

      # Termine o forward, faça o backward e confira dW1[0, 0]
    `,
    dica: 'Escreva uma função que recebe uma matriz no lugar de W1, refaz o forward inteiro e devolve a perda. Chame-a com duas cópias (W1.copy()): uma com 1e-5 a mais em [0, 0], outra com 1e-5 a menos.',
    solucao: py`
      ${SIGMOIDE}

      h = sig(x @ W1 + b1)
      y_hat = sig(h @ W2 + b2)

      dz2 = (y_hat - y) * y_hat * (1 - y_hat)
      dW2, db2 = dz2 * h, dz2
      dz1 = dz2 * W2 * h * (1 - h)
      dW1 = np.outer(x, dz1)

      def perda(pesos):
          return 0.5 * (sig(sig(x @ pesos + b1) @ W2 + b2) - y) ** 2

      eps = 1e-5
      mais, menos = W1.copy(), W1.copy()
      mais[0, 0] += eps
      menos[0, 0] -= eps
      numerico = (perda(mais) - perda(menos)) / (2 * eps)

      for valores in (perda(W1), dW2, db2, dW1, numerico):
          print(' '.join(f'{v:.4f}' for v in np.ravel(valores)))
    `,
  },
  {
    id: 'dl2-04',
    titulo: 'Treinando a rede 2-2-1 do exemplo',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        O exemplo resolvido deu um passo. Agora dê vários. A rede é a mesma, e o código inicial já traz os valores dela:
        x = (1; 0,5), y = 1, W₁ = [[0,5; −0,3], [0,8; 0,2]], b₁ = (0; 0), W₂ = (0,6; −0,4) e b₂ = 0. Todos os neurônios usam a
        sigmoide, e a perda é ½(ŷ − y)².
      </p>
      <p>
        A entrada é uma linha, <code>eta n</code>. Dê n passos de gradiente descendente com a taxa eta. Cada passo tem um
        forward, um backward e a atualização de W₁, b₁, W₂ e b₂. Calcule todos os gradientes antes de mexer em qualquer peso.
      </p>
      <p>
        Imprima três linhas, com 4 casas decimais: a perda inicial, a perda depois dos n passos e o ŷ depois dos n passos.
      </p>
      ${exemplo(umPasso)}
    `,
    setup: '',
    casos: [umPasso, { stdin: '0.5 100\n' }, { stdin: '2.0 50\n' }],
    tolerancia: 0.0001,
    template: py`
      ${REDE_DO_EXEMPLO}

      # Dê os n passos e imprima a perda inicial, a perda final e o ŷ final
    `,
    dica: 'Guarde a perda inicial antes do laço. Em cada passo: dz2 = (ŷ − y)·ŷ·(1 − ŷ) e dz1 = dz2·W2·h·(1 − h), ainda com o W2 antigo. Depois subtraia eta vezes dz2·h de W2, dz2 de b2, np.outer(x, dz1) de W1 e dz1 de b1. No fim, faça mais um forward.',
    solucao: py`
      ${REDE_DO_EXEMPLO}

      def sig(z):
          return 1 / (1 + np.exp(-z))

      def forward():
          h = sig(x @ W1 + b1)
          return h, sig(h @ W2 + b2)

      h, y_hat = forward()
      inicial = 0.5 * (y_hat - y) ** 2
      for _ in range(n):
          dz2 = (y_hat - y) * y_hat * (1 - y_hat)
          dz1 = dz2 * W2 * h * (1 - h)
          W2 -= eta * dz2 * h
          b2 -= eta * dz2
          W1 -= eta * np.outer(x, dz1)
          b1 -= eta * dz1
          h, y_hat = forward()

      print(f'{inicial:.4f}')
      print(f'{0.5 * (y_hat - y) ** 2:.4f}')
      print(f'{y_hat:.4f}')
    `,
  },
  {
    id: 'dl2-05',
    titulo: 'Um neurônio de previsão de churn por gradiente',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma operadora de telefonia quer prever o <em>churn</em>: quem vai cancelar o plano. O primeiro modelo é um neurônio só,
        com sigmoide, sobre duas features padronizadas, como os meses sem abrir o aplicativo e o número de chamados ao suporte.
        Já existem <code>X</code> (n × 2), <code>y</code> (1 para quem cancelou, 0 para quem ficou), a taxa de aprendizado
        <code>eta</code> e o número de <code>epocas</code>.
      </p>
      <p>Parta de w = (0; 0) e b = 0. Cada época é um passo com todos os clientes:</p>
      <ul>
        <li>p = σ(X·w + b);</li>
        <li>dz = p − y, o gradiente da entropia cruzada em z;</li>
        <li>w ← w − eta·(Xᵀ·dz)/n e b ← b − eta·média(dz).</li>
      </ul>
      <p>Imprima cinco linhas, com 4 casas decimais:</p>
      <ol>
        <li>a entropia cruzada média antes do treino, que tem que dar 0.6931;</li>
        <li>os dois valores finais de w, separados por um espaço;</li>
        <li>o b final;</li>
        <li>a entropia cruzada média com esses pesos;</li>
        <li>a acurácia com eles, de 0 a 1, prevendo 1 quando p ≥ 0,5.</li>
      </ol>
    `,
    setup: 'import numpy as np',
    casos: [
      clientes(0, 80, '1.5 * X[:, 0] - 1.0 * X[:, 1] - 0.3', 0.5, 200),
      clientes(4, 120, '-0.8 * X[:, 0] + 2.0 * X[:, 1] + 0.5', 0.3, 300),
      clientes(8, 60, '1.0 * X[:, 0] + 1.5 * X[:, 1] - 1.0', 1.0, 3),
    ],
    tolerancia: 0.0001,
    template: py`
      ${NEURONIO_ZERADO}

      # Imprima a perda inicial, treine e imprima w, b, a perda final e a acurácia
    `,
    dica: 'A perda é -np.mean(y * np.log(p) + (1 - y) * np.log(1 - p)). No laço: dz = sig(X @ w + b) - y, w -= eta * (X.T @ dz) / n e b -= eta * dz.mean(). Recalcule p depois do último passo.',
    solucao: py`
      ${NEURONIO_ZERADO}

      def entropia_cruzada(p):
          return -np.mean(y * np.log(p) + (1 - y) * np.log(1 - p))

      print(f'{entropia_cruzada(sig(X @ w + b)):.4f}')
      for _ in range(epocas):
          dz = sig(X @ w + b) - y
          w -= eta * (X.T @ dz) / n
          b -= eta * dz.mean()

      p = sig(X @ w + b)
      print(f'{w[0]:.4f} {w[1]:.4f}')
      print(f'{b:.4f}')
      print(f'{entropia_cruzada(p):.4f}')
      print(f'{np.mean((p >= 0.5) == y):.4f}')
    `,
  },
];
