/*
 * Builds five auto-graded Python exercises on training neural networks, each one plain data with a
 * statement, test cases, a starter template, a hint and a reference solution. The cases quoted in
 * four of the statements are constants declared first, and the same object feeds both the
 * statement and the list of cases, so the example a student reads cannot drift from the one that
 * is run. Exercises in stdin mode pass their input as text read by input(), while those in
 * variaveis mode pass Python code that defines the variables beforehand. Statements are HTML, and
 * the Python snippets go through the py template tag.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Setup of the four exercises whose solutions call np. Their templates do not import numpy, and
 * two of the cases in dl3-03 and its first one build arrays with np before the student's code
 * starts, so this line has to run ahead of the case setup. Changing the alias would break those
 * setups, the solutions and the statements that promise np.
 */
const NUMPY = 'import numpy as np';

/**
 * Division with a remainder: 50000 / 128 = 390.625, rounded up to 391 steps, and 391 × 10 = 3910
 * for the whole run. The last batch holds the 80 samples left after 390 × 128 = 49920. The
 * companion cases cover the other side: 60000 / 100 is exactly 600, where the shortcut N // B + 1
 * would answer 601, the mistake the hint warns about. Keep at least one exact division among the
 * cases, or that shortcut would pass.
 */
const dezEpocas = { stdin: '50000 128 10\n', esperado: '391\n3910\n' };
/**
 * Two steps from w0 = 3 with rate 0.1 and beta 0.9. SGD goes 3 → 2.4 → 1.92. Momentum also reaches
 * 2.4, but then v = 0.9 × 6 + 4.8 = 10.2 and w = 2.4 − 1.02 = 1.38. Adam first moves by almost
 * exactly the rate, to 2.9, because the corrected m and √v are both 6; the second step is about
 * 0.0999 and gives 2.8001. Two steps are the minimum that tells SGD from momentum, since with v
 * starting at 0 their first steps are identical.
 */
const doisPassos = { stdin: '0.1 0.9 3.0 2\n', esperado: '1.9200\n1.3800\n2.8001\n' };

/**
 * The column has mean 4 and variance (9 + 1 + 1 + 9) / 4 = 5, so the first value becomes −3 /
 * √5.00001 = −1.3416. Gamma 1 and beta 0 leave the normalized values untouched, which lets the
 * student check that stage alone; the next cases change both vectors. Dividing by n − 1 instead of
 * n would give a variance of 6.67 and print −1.1619. The statement prints only the expected output
 * and describes the column in words, so editing these numbers means editing that sentence too.
 */
const umaColuna = {
  setup: py`
    X = np.array([[1.0], [3.0], [5.0], [7.0]])
    gamma = np.array([1.0])
    beta = np.array([0.0])
  `,
  esperado: '-1.3416\n-0.4472\n0.4472\n1.3416\n',
};
/**
 * Two widths make one linear layer, hence one output line: He gives √(2 / 256) = 0.0884 and Xavier
 * √(2 / 384) = 0.0722. The setup string is also shown inside a sentence of the statement, so it
 * should stay a short, single line of Python. The longer lists in the other cases check the
 * pairing: three widths print two lines and four widths print three.
 */
const umaCamada = { setup: 'camadas = [256, 128]', esperado: '0.0884 0.0722\n' };

/**
 * The numeric exercises with decimals set a tolerance, while those that print integers or words
 * set null. In dl3-05 the cases pin down rule order and boundaries. The third has three rises in
 * training loss, 0.6 → 0.9, 0.5 → 1.1 and 0.4 → 0.8, and would also meet the underfitting and
 * overfitting rules, so lr_alto must be tested first. The fifth meets both later rules, 0.55 > 0.5
 * and 0.62 > 0.55, so underfitting must win. In the last, only the validation loss rises three
 * times, which catches counting on the wrong list.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl3-01',
    titulo: 'Passos por época e passos totais',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com três inteiros: N, o número de amostras de treino; B, o tamanho do lote; e E, o número de
        épocas. Cada lote dá um passo. O último lote da época pode ser menor que os outros, e também conta.
      </p>
      <p>Imprima dois inteiros, um por linha: os passos por época e os passos do treino inteiro.</p>
      ${exemplo(dezEpocas)}
    `,
    setup: '',
    casos: [dezEpocas, { stdin: '1000 32 5\n' }, { stdin: '60000 100 3\n' }],
    tolerancia: null,
    template: py`
      N, B, E = map(int, input().split())

      por_epoca = 0  # Divida e arredonde para cima
      print(por_epoca)
      print(por_epoca * E)
    `,
    dica: 'Use math.ceil, ou some B − 1 antes da divisão inteira. Cuidado com N // B + 1: ele erra quando a divisão é exata.',
    solucao: py`
      import math

      N, B, E = map(int, input().split())

      por_epoca = math.ceil(N / B)
      print(por_epoca)
      print(por_epoca * E)
    `,
  },
  {
    id: 'dl3-02',
    titulo: 'SGD, momentum e Adam em w² (numpy)',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Minimize L(w) = w², cujo gradiente é g = 2w. A entrada é uma linha com quatro números: a taxa de aprendizado
        <code>lr</code>, o <code>beta</code>, o peso inicial <code>w0</code> e o número de passos <code>n</code>. Dê n passos
        com cada otimizador, sempre a partir de w0 e recalculando g a cada passo:
      </p>
      <ul>
        <li><strong>SGD:</strong> w ← w − lr × g.</li>
        <li><strong>Momento:</strong> v ← beta × v + g; depois, w ← w − lr × v. O v começa em 0.</li>
        <li>
          <strong>Adam:</strong> m ← beta × m + (1 − beta) × g e v ← 0,999 × v + 0,001 × g²; depois,
          w ← w − lr × m̂ ÷ (√v̂ + 10⁻⁸), com m̂ = m ÷ (1 − beta<sup>t</sup>) e v̂ = v ÷ (1 − 0,999<sup>t</sup>). O m e o v começam
          em 0, e t vai de 1 a n.
        </li>
      </ul>
      <p>
        Imprima o w final de cada um, nessa ordem, um por linha, com 4 casas decimais. O numpy já está importado como
        <code>np</code>.
      </p>
      ${exemplo(doisPassos)}
    `,
    setup: NUMPY,
    casos: [doisPassos, { stdin: '0.05 0.8 -2.0 10\n' }, { stdin: '0.2 0.9 1.5 5\n' }],
    tolerancia: 0.001,
    template: py`
      lr, beta, w0, n = map(float, input().split())
      n = int(n)

      w = w0
      for _ in range(n):
          pass  # Um passo do SGD
      print(f'{w:.4f}')

      # Agora o momento e o Adam, cada um partindo de w0
    `,
    dica: 'Faça um laço para cada otimizador, e volte w para w0 e v para 0 antes de cada um. No Adam, use range(1, n + 1): as correções levam beta ** t e 0.999 ** t.',
    solucao: py`
      lr, beta, w0, n = map(float, input().split())
      n = int(n)

      w = w0
      for _ in range(n):
          g = 2 * w
          w -= lr * g
      print(f'{w:.4f}')

      w, v = w0, 0.0
      for _ in range(n):
          g = 2 * w
          v = beta * v + g
          w -= lr * v
      print(f'{w:.4f}')

      w, m, v = w0, 0.0, 0.0
      for t in range(1, n + 1):
          g = 2 * w
          m = beta * m + (1 - beta) * g
          v = 0.999 * v + 0.001 * g ** 2
          m_corrigido = m / (1 - beta ** t)
          v_corrigido = v / (1 - 0.999 ** t)
          w -= lr * m_corrigido / (np.sqrt(v_corrigido) + 1e-8)
      print(f'{w:.4f}')
    `,
  },
  {
    id: 'dl3-03',
    titulo: 'Normalização de lote',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a matriz <code>X</code>, com um exemplo por linha e uma feature por coluna, e os vetores
        <code>gamma</code> e <code>beta</code>, com um valor por coluna. São todos arrays do numpy, importado como
        <code>np</code>.
      </p>
      <p>
        Normalize cada coluna: x̂ = (x − μ) ÷ √(σ² + ε), com ε = 10⁻⁵. O μ é a média da coluna, e σ² é a variância dela, a do
        <code>np.var</code>, que divide pelo número de linhas. Depois calcule y = <code>gamma</code> × x̂ + <code>beta</code>.
      </p>
      <p>
        Imprima uma linha por exemplo, com os valores de y separados por um espaço e com 4 casas decimais. No primeiro caso, a
        única coluna é 1, 3, 5, 7, com gamma 1 e beta 0, e sai:
      </p>
      ${codigo(umaColuna.esperado)}
    `,
    setup: NUMPY,
    casos: [
      umaColuna,
      {
        setup: py`
          X = np.array([[1.0, 10.0], [3.0, 20.0], [5.0, 30.0], [7.0, 40.0]])
          gamma = np.array([2.0, 0.5])
          beta = np.array([1.0, -1.0])
        `,
      },
      {
        setup: py`
          X = np.array([[2.0, 0.0, 5.0], [4.0, 6.0, 5.5], [9.0, 3.0, 4.5]])
          gamma = np.array([1.0, 1.0, 3.0])
          beta = np.array([0.0, 2.0, 0.0])
        `,
      },
      {
        // Uma coluna que quase não varia: aqui o ε pesa.
        setup: py`
          X = np.array([[5.0], [5.01], [5.03]])
          gamma = np.array([2.0])
          beta = np.array([1.0])
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      eps = 1e-5
      media = X.mean(axis=0)
      y = X  # Calcule a variância, normalize, escale e desloque

      for linha in y:
          print(' '.join(f'{valor:.4f}' for valor in linha))
    `,
    dica: 'X.var(axis=0) dá uma variância por coluna. Daí em diante, escreva a fórmula com os arrays inteiros: o broadcasting repete cada vetor em todas as linhas.',
    solucao: py`
      eps = 1e-5
      media = X.mean(axis=0)
      variancia = X.var(axis=0)
      normalizado = (X - media) / np.sqrt(variancia + eps)
      y = gamma * normalizado + beta

      for linha in y:
          print(' '.join(f'{valor:.4f}' for valor in linha))
    `,
  },
  {
    id: 'dl3-04',
    titulo: 'Desvio padrão da inicialização He e Xavier',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>camadas</code> traz as larguras de uma rede, da entrada à saída. Cada par de larguras vizinhas,
        <code>n_in</code> e <code>n_out</code>, é uma camada linear. Calcule o desvio padrão dos pesos dela pelas duas
        receitas: √(2 ÷ <code>n_in</code>) na de He e √(2 ÷ (<code>n_in</code> + <code>n_out</code>)) na de Xavier.
      </p>
      <p>
        Imprima uma linha por camada linear, com o desvio de He e o de Xavier separados por um espaço e com 4 casas decimais.
        O numpy já está importado como <code>np</code>. Para <code>${umaCamada.setup}</code>, sai:
      </p>
      ${codigo(umaCamada.esperado)}
    `,
    setup: NUMPY,
    casos: [umaCamada, { setup: 'camadas = [784, 256, 10]' }, { setup: 'camadas = [20, 64, 64, 2]' }],
    tolerancia: 0.0001,
    template: py`
      for n_in, n_out in zip(camadas[:-1], camadas[1:]):
          he = 0.0
          xavier = 0.0
          print(f'{he:.4f} {xavier:.4f}')
    `,
    dica: 'O zip junta a lista sem o último elemento à lista sem o primeiro: cada par é uma camada. A fração é a variância; o desvio padrão é a raiz dela.',
    solucao: py`
      for n_in, n_out in zip(camadas[:-1], camadas[1:]):
          he = np.sqrt(2 / n_in)
          xavier = np.sqrt(2 / (n_in + n_out))
          print(f'{he:.4f} {xavier:.4f}')
    `,
  },
  {
    id: 'dl3-05',
    titulo: 'Diagnóstico das curvas de loss de um treino',
    nivel: 'caso-real',
    modo: 'stdin',
    enunciado: html`
      <p>
        Uma operadora de telefonia retreina toda noite o seu modelo de churn, que prevê quem vai cancelar o plano. A equipe de
        machine learning quer um alerta que leia as curvas de perda e diga a quem está de plantão o que ajustar.
      </p>
      <p>
        A entrada tem três linhas: o <code>limiar</code>, acima do qual a perda final de treino é alta; as perdas de treino; e
        as de validação. Há uma perda por época, a partir da época 1, separadas por espaço. Vale a primeira regra que se
        aplicar:
      </p>
      <ol>
        <li>
          <code>lr_alto</code>: em pelo menos 3 épocas, a perda de treino foi estritamente maior que a da época anterior;
        </li>
        <li><code>underfitting</code>: a perda final de treino é maior que o limiar;</li>
        <li><code>overfitting</code>: a perda final de validação é maior que 1,10 × a menor perda de validação;</li>
        <li><code>ok</code>: nenhuma das anteriores.</li>
      </ol>
      <p>
        Imprima o diagnóstico na primeira linha. Na segunda, imprima <code>melhor=E</code>, em que E é a época da menor perda
        de validação, contada a partir de 1. No empate, vale a primeira.
      </p>
      ${exemplo({ stdin: '0.5\n1.0 0.7 0.5 0.4\n1.1 0.8 0.6 0.5\n', esperado: 'ok\nmelhor=4\n' })}
    `,
    setup: NUMPY,
    casos: [
      {
        // No limite de cada regra: duas subidas e um patamar, o fim igual ao limiar, a validação 6% acima de um mínimo repetido.
        stdin:
          '0.28\n1.0 0.7 0.5 0.52 0.4 0.33 0.33 0.28 0.27 0.28\n1.05 0.75 0.55 0.56 0.46 0.4 0.37 0.35 0.35 0.37\n',
        esperado: 'ok\nmelhor=8\n',
      },
      { stdin: '0.5\n1.0 0.6 0.4 0.28 0.2 0.14 0.1 0.07\n1.05 0.7 0.5 0.45 0.47 0.52 0.6 0.7\n' },
      { stdin: '0.5\n1.0 0.6 0.9 0.5 1.1 0.4 0.8 0.7\n1.1 0.7 1.0 0.6 1.2 0.5 0.9 0.8\n' },
      { stdin: '0.5\n1.2 1.1 1.05 1.02 1.0 0.99 0.98 0.98\n1.25 1.15 1.1 1.06 1.04 1.03 1.02 1.01\n' },
      { stdin: '0.5\n1.0 0.6 0.45 0.5 0.55\n1.1 0.7 0.5 0.55 0.62\n' },
      { stdin: '0.5\n1.0 0.6 0.45 0.4 0.35 0.3\n1.1 0.7 0.5 0.54 0.58 0.6\n' },
    ],
    tolerancia: null,
    template: py`
      limiar = float(input())
      treino = np.array(input().split(), dtype=float)
      validacao = np.array(input().split(), dtype=float)

      # Aplique as regras, na ordem
      print('ok')
      print('melhor=0')
    `,
    dica: 'Conte os valores positivos de np.diff(treino). No overfitting, compare validacao[-1] com 1.10 * validacao.min(). A melhor época é argmin() + 1, e no empate o argmin já devolve a primeira.',
    solucao: py`
      limiar = float(input())
      treino = np.array(input().split(), dtype=float)
      validacao = np.array(input().split(), dtype=float)

      subidas = (np.diff(treino) > 0).sum()
      if subidas >= 3:
          diagnostico = 'lr_alto'
      elif treino[-1] > limiar:
          diagnostico = 'underfitting'
      elif validacao[-1] > 1.10 * validacao.min():
          diagnostico = 'overfitting'
      else:
          diagnostico = 'ok'
      print(diagnostico)
      print(f'melhor={validacao.argmin() + 1}')
    `,
  },
];
