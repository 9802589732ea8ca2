/*
 * Defines four graded exercises on recurrent networks, from counting parameters to forecasting
 * sales with a sliding window. Each entry holds the statement, a starter template, a hint, a
 * worked Python solution and the cases to run. The first exercise gets its input as stdin text;
 * the other three get variables created by each case's Python setup. Constants declared before the
 * list feed both a statement and its first case, so the example a student reads and the expected
 * output can't drift apart. The Python f-string braces have no dollar sign in front, so JavaScript
 * leaves them alone.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Worked by hand for i = 3 and h = 4: one block has 4 × (4 + 3) + 4 = 32 parameters, so the GRU
 * has 3 × 32 = 96 and the LSTM 4 × 32 = 128. The same object goes to exemplo in the statement and
 * into casos as the first case, so editing it changes both. Its labels, spacing and line breaks
 * must match what the solution prints. The other two cases carry only stdin; for 1 and 32, a block
 * has 32 × 33 + 32 = 1088 parameters.
 */
const camadaPequena = { stdin: '3 4\n', esperado: 'RNN: 32\nGRU: 96\nLSTM: 128\n' };
/**
 * One line per step, from inputs 1, 0.5 and −1 and a zero state. Step 1 has no past to add:
 * tanh(0.5) = 0.4621 and tanh(−0.3 + 0.1) = −0.1974. Step 2 mixes that state in: 0.25 + 0.4 ×
 * 0.4621 + 0.2 × (−0.1974) = 0.3954, whose tanh is 0.3760. Both components must be computed from
 * the old state before either is replaced, which the single matrix expression in the solution
 * guarantees. Changing X, Wx, Wh or b in the first case of dl7-02 means recomputing these lines.
 */
const TRES_ESTADOS = '0.4621 -0.1974\n0.3760 -0.2114\n-0.3730 0.2313\n';
/**
 * The lines are f, i, o, c and h; g is used but not printed. With [h_prev, x] = [0.5, 1], rows f
 * and o of W are equal and have zero bias, so both give sigmoid(1) = 0.7311. Row i gives
 * sigmoid(0.25 + 1 − 1) = 0.5622 and row g gives tanh(1.5) = 0.9051. Then c = 0.7311 × 0.8 +
 * 0.5622 × 0.9051 = 1.0937, and h = 0.7311 × tanh(1.0937) = 0.5835. Swapping rows of W without
 * their biases breaks this result.
 */
const PASSO_DE_LSTM = '0.7311\n0.5622\n0.7311\n1.0937\n0.5835\n';

/**
 * The tolerance follows the printed precision: null for integer counts, 0.0001 for four decimals,
 * 0.01 for two. In seeded setups the order of the rng calls matters, because each draw advances
 * the generator; moving Wx below Wh changes both matrices. In dl7-04, 12 sales and a window of 3
 * give 12 − 3 = 9 examples: the first is 120 135 128 with target 150, the last 176 190 205 with
 * target 198. Tomorrow's forecast reads 190 205 198, which has no target yet and so is not a row
 * of X.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl7-01',
    titulo: 'Quantos parâmetros tem a camada recorrente',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>A entrada é uma linha com dois inteiros: o tamanho da entrada, i, e o do estado oculto, h.</p>
      <p>
        Um bloco de pesos tem h×(h+i) + h parâmetros. A RNN simples tem 1 bloco, a GRU tem 3 e a LSTM, 4. Imprima o total
        de cada uma, em três linhas, exatamente no formato do exemplo.
      </p>
      ${exemplo(camadaPequena)}
    `,
    setup: '',
    casos: [camadaPequena, { stdin: '1 32\n' }, { stdin: '128 256\n' }],
    tolerancia: null,
    template: py`
      i, h = map(int, input().split())

      bloco = 0  # Complete: quantos parâmetros tem um bloco?
    `,
    dica: 'Um bloco é uma matriz de h linhas e h + i colunas, mais h vieses. A GRU tem 3 blocos, e a LSTM, 4.',
    solucao: py`
      i, h = map(int, input().split())

      bloco = h * (h + i) + h
      print(f'RNN: {bloco}')
      print(f'GRU: {3 * bloco}')
      print(f'LSTM: {4 * bloco}')
    `,
  },
  {
    id: 'dl7-02',
    titulo: 'Forward de uma célula RNN',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem os arrays <code>X</code>, de formato (T, i), com um passo da sequência por linha, <code>Wx</code> (h, i),
        <code>Wh</code> (h, h) e <code>b</code> (h,). Comece com o estado em zeros e, para cada linha x de <code>X</code>,
        calcule, com produtos de matriz por vetor:
      </p>
      <div class="formula">h ← tanh(Wx·x + Wh·h + b)</div>
      <p>
        Imprima o estado de cada passo numa linha, com 4 casas decimais e um espaço entre os valores. O primeiro caso é o
        exemplo resolvido do artigo, e nele sai:
      </p>
      ${codigo(TRES_ESTADOS)}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          X = np.array([[1.0], [0.5], [-1.0]])
          Wx = np.array([[0.5], [-0.3]])
          Wh = np.array([[0.4, 0.2], [-0.1, 0.6]])
          b = np.array([0.0, 0.1])
        `,
        esperado: TRES_ESTADOS,
      },
      {
        setup: py`
          rng = np.random.default_rng(4)
          X = rng.normal(size=(5, 2))
          Wx = rng.normal(scale=0.5, size=(3, 2))
          Wh = rng.normal(scale=0.5, size=(3, 3))
          b = np.zeros(3)
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      h = np.zeros(len(Wh))
      for x in X:
          pass  # Complete: atualize h e imprima o estado
    `,
    dica: "Atualize com h = np.tanh(Wx @ x + Wh @ h + b) e imprima ' '.join(f'{v:.4f}' for v in h). O estado novo de um passo é o anterior do passo seguinte.",
    solucao: py`
      import numpy as np

      h = np.zeros(len(Wh))
      for x in X:
          h = np.tanh(Wx @ x + Wh @ h + b)
          print(' '.join(f'{v:.4f}' for v in h))
    `,
  },
  {
    id: 'dl7-03',
    titulo: 'Um passo de LSTM com portões',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Na prática, os quatro blocos da LSTM ficam empilhados numa matriz só, e um único produto calcula todos. Já existem a
        entrada <code>x</code>, os vetores <code>h_prev</code> e <code>c_prev</code>, de tamanho H, a matriz <code>W</code> e o
        viés <code>b</code>, de tamanho 4H. As linhas de <code>W</code> vêm na ordem f, i, g, o, com H linhas para cada um. As
        colunas seguem a concatenação [h_prev, x].
      </p>
      <ol>
        <li>Calcule z = W·[h_prev, x] + b e corte z em quatro pedaços de tamanho H.</li>
        <li>f, i e o são a sigmoide dos seus pedaços; g é a tanh do dele.</li>
        <li>Calcule c = f ⊙ c_prev + i ⊙ g e h = o ⊙ tanh(c), em que ⊙ multiplica elemento a elemento.</li>
      </ol>
      <p>
        Imprima cinco linhas, com os vetores <strong>f, i, o, c e h</strong>, nesta ordem; g não aparece. Use 4 casas decimais
        e um espaço entre os valores. O primeiro caso é o da tabela do artigo, com H = 1, e nele sai:
      </p>
      ${codigo(PASSO_DE_LSTM)}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          x = np.array([1.0])
          h_prev = np.array([0.5])
          c_prev = np.array([0.8])
          W = np.array([[1.0, 0.5], [0.5, 1.0], [1.0, 1.0], [1.0, 0.5]])
          b = np.array([0.0, -1.0, 0.0, 0.0])
        `,
        esperado: PASSO_DE_LSTM,
      },
      {
        setup: py`
          rng = np.random.default_rng(11)
          x = rng.normal(size=3)
          h_prev = rng.normal(scale=0.5, size=2)
          c_prev = rng.normal(scale=0.5, size=2)
          W = rng.normal(scale=0.6, size=(8, 5))
          b = rng.normal(scale=0.2, size=8)
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      H = len(h_prev)
      z = W @ np.concatenate([h_prev, x]) + b

      # Complete: corte z em quatro pedaços de tamanho H, aplique as ativações e atualize c e h
    `,
    dica: 'f, i e o são a sigmoide de z[:H], z[H:2*H] e z[3*H:]; g é a tanh de z[2*H:3*H]. A sigmoide de v é 1 / (1 + np.exp(-v)).',
    solucao: py`
      import numpy as np

      def sigmoide(v):
          return 1 / (1 + np.exp(-v))

      H = len(h_prev)
      z = W @ np.concatenate([h_prev, x]) + b

      f = sigmoide(z[:H])
      i = sigmoide(z[H:2 * H])
      g = np.tanh(z[2 * H:3 * H])
      o = sigmoide(z[3 * H:])
      c = f * c_prev + i * g
      h = o * np.tanh(c)
      for vetor in [f, i, o, c, h]:
          print(' '.join(f'{v:.4f}' for v in vetor))
    `,
  },
  {
    id: 'dl7-04',
    titulo: 'Previsão de vendas com janela deslizante',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de lojas quer prever quanto um produto vai vender amanhã, a partir das vendas de
        cada dia. Antes de qualquer treino, a série precisa virar exemplos (X, y), e o caminho da janela até a previsão precisa
        funcionar. É essa parte que você vai montar. Os pesos são dados e não foram treinados, então espere previsões ruins.
      </p>
      <p>
        Já existem a lista de inteiros <code>vendas</code>, os números <code>janela</code> e <code>escala</code> e os arrays
        <code>Wx</code> (h, 1), <code>Wh</code> (h, h), <code>b</code> (h,), <code>Wo</code> (1, h) e <code>bo</code> (1,).
      </p>
      <ol>
        <li>
          Monte X e y. Cada linha de X tem <code>janela</code> valores seguidos, e o alvo é o valor que vem logo depois. São
          <code>len(vendas) - janela</code> exemplos.
        </li>
        <li>
          Para prever a partir de uma janela, divida-a por <code>escala</code> e leia um número x por passo, começando do
          estado zero: h ← tanh(Wx[:, 0]·x + Wh·h + b). A previsão é o único valor de Wo·h + bo, multiplicado por
          <code>escala</code>.
        </li>
      </ol>
      <p>Imprima, um item por linha:</p>
      <ol>
        <li>o número de exemplos;</li>
        <li>a primeira janela, em inteiros separados por um espaço;</li>
        <li>o primeiro alvo, inteiro;</li>
        <li>o erro quadrático médio das previsões contra y, na escala das vendas, com 2 casas decimais;</li>
        <li>a previsão para amanhã, feita com os últimos <code>janela</code> valores da série, com 2 casas decimais.</li>
      </ol>
      <p>No primeiro caso, as três primeiras linhas são:</p>
      ${codigo('9\n120 135 128\n150')}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          vendas = [120, 135, 128, 150, 162, 158, 171, 180, 176, 190, 205, 198]
          janela = 3
          escala = 100.0
          rng = np.random.default_rng(1)
          Wx = rng.normal(scale=0.5, size=(4, 1))
          Wh = rng.normal(scale=0.5, size=(4, 4))
          b = np.zeros(4)
          Wo = rng.normal(scale=0.5, size=(1, 4))
          bo = np.array([1.0])
        `,
      },
      {
        setup: py`
          vendas = [40, 42, 39, 45, 50, 48, 52, 55, 53, 58, 61, 60, 64, 67]
          janela = 4
          escala = 50.0
          rng = np.random.default_rng(2)
          Wx = rng.normal(scale=0.5, size=(3, 1))
          Wh = rng.normal(scale=0.5, size=(3, 3))
          b = np.zeros(3)
          Wo = rng.normal(scale=0.5, size=(1, 3))
          bo = np.array([1.0])
        `,
      },
    ],
    tolerancia: 0.01,
    template: py`
      import numpy as np

      serie = np.array(vendas, dtype=float)

      # Complete: monte X e y, preveja cada janela e imprima as cinco linhas
    `,
    dica: 'X é a lista das fatias serie[k:k + janela], e y é serie[janela:]. Ponha o laço da célula numa função prever(seq), que percorre seq / escala. Ela serve para cada linha de X e para serie[-janela:], que não é uma linha de X.',
    solucao: py`
      import numpy as np

      serie = np.array(vendas, dtype=float)
      X = np.array([serie[k:k + janela] for k in range(len(serie) - janela)])
      y = serie[janela:]

      def prever(seq):
          h = np.zeros(len(Wh))
          for x in seq / escala:
              h = np.tanh(Wx[:, 0] * x + Wh @ h + b)
          return (Wo @ h + bo)[0] * escala

      previsoes = np.array([prever(seq) for seq in X])
      print(len(X))
      print(' '.join(str(int(v)) for v in X[0]))
      print(int(y[0]))
      print(f'{np.mean((previsoes - y) ** 2):.2f}')
      print(f'{prever(serie[-janela:]):.2f}')
    `,
  },
];
