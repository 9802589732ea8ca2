/*
 * Builds a list of exercises from Portuguese statements and Python source held as strings. Each
 * sample constant feeds both an exercise's statement and the first entry of its `casos`, so the
 * output shown and the output expected come from one string. `miniAutograd` wraps a whole Python
 * program around three rule bodies and is called twice, with placeholders for the template and
 * working rules for the solution, so the surrounding program stays identical. In that program
 * `backward` appends a node after its children and walks the list in reverse, so a node passes on
 * its gradient once the nodes computed from it have added theirs.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Sample for `dl5-01`, small enough to check by hand. The column means are 2 and 20 and the
 * population deviations 1 and 10, so Z is [[-1, -1], [1, 1]] and its absolute values add up to 4.
 * Dividing by n − 1 instead would make each entry about 0.7071 in size and the sum 2.8284, so the
 * sample tells the two deviations apart. The untouched template prints the right shape but
 * 44.0000. The setup uses `np`, which comes from the exercise's own `setup`, so that one has to
 * run first. Change the array and `esperado` together, including the final newline.
 */
const duasLinhas = { setup: 'X = np.array([[1.0, 10.0], [3.0, 30.0]])', esperado: '(2, 2)\n4.0000\n' };

/**
 * Sample for `dl5-02`; the input order is x, w, b, activation, and the output order is y, then the
 * gradients of x, w and b. Each half of the sum is 2·3·0.5 = 3, so the sum is 3 + 3 − 1 = 5 and
 * relu leaves it unchanged. Going back, each of the two relu nodes hands 0.5 to the sum, which
 * reaches 1. Each product w·x then gets 0.5 and gives x 3·0.5 = 1.5, twice, hence 3; w gets 1
 * twice, hence 2. A product rule written with `=` instead of `+=` would leave 1.5 and 1, which is
 * why the program computes things in halves.
 */
const reluAtiva = { stdin: '2 3 -1 relu\n', esperado: '5.0000\n3.0000\n2.0000\n1.0000\n' };

/**
 * Sample for `dl5-03`, with a single epoch so that the numbers can be followed. Starting from w =
 * b = 0 the errors are −2, −4 and −6, so the loss is (4 + 16 + 36)/3 = 18.6667. The gradients are
 * dw = −(4 + 16 + 36)/3 = −18.6667 and db = −(4 + 8 + 12)/3 = −8, and with lr = 0.1 the step gives
 * w = 1.8667 and b = 0.8. The printed loss belongs to the weights before the step; measured after
 * it, the loss would be 0.2963. Both gradients must come from the same errors, so neither weight
 * may change before dw and db are computed.
 */
const umaEpoca = {
  setup: py`
    x, y = np.array([1.0, 2.0, 3.0]), np.array([2.0, 4.0, 6.0])
    lr, epocas = 0.1, 1
  `,
  esperado: 'época 1: perda=18.6667\nw=1.8667\nb=0.8000\n',
};

/** O programa do mini-autograd, com o corpo de cada uma das três regras que o estudante escreve. */
const miniAutograd = (regras: { produto: string; tanh: string; relu: string }) => py`
  import math


  class Valor:
      def __init__(self, data, filhos=()):
          self.data = data
          self.grad = 0.0
          self._filhos = filhos
          self._voltar = lambda: None

      def __add__(self, outro):
          outro = outro if isinstance(outro, Valor) else Valor(outro)
          z = Valor(self.data + outro.data, (self, outro))

          def voltar():
              self.grad += z.grad
              outro.grad += z.grad
          z._voltar = voltar
          return z

      def __mul__(self, outro):
          outro = outro if isinstance(outro, Valor) else Valor(outro)
          z = Valor(self.data * outro.data, (self, outro))

          def voltar():
              ${regras.produto}
          z._voltar = voltar
          return z

      def tanh(self):
          z = Valor(math.tanh(self.data), (self,))

          def voltar():
              ${regras.tanh}
          z._voltar = voltar
          return z

      def relu(self):
          z = Valor(max(0.0, self.data), (self,))

          def voltar():
              ${regras.relu}
          z._voltar = voltar
          return z

      def backward(self):
          ordem, vistos = [], set()

          def visitar(no):
              if id(no) not in vistos:
                  vistos.add(id(no))
                  for filho in no._filhos:
                      visitar(filho)
                  ordem.append(no)

          visitar(self)
          self.grad = 1.0
          for no in reversed(ordem):
              no._voltar()


  *numeros, ativacao = input().split()
  x, w, b = [Valor(float(numero)) for numero in numeros]
  ativar = Valor.tanh if ativacao == 'tanh' else Valor.relu
  # Em duas metades: cada regra recebe só metade do gradiente, e as metades têm de se somar
  soma = w * x * 0.5 + w * x * 0.5 + b
  y = ativar(soma) * 0.5 + ativar(soma) * 0.5
  y.backward()
  for valor in [y.data, x.grad, w.grad, b.grad]:
      print(f'{valor + 0:.4f}')  # O + 0 troca um -0.0 por 0.0
`;

/**
 * Cases with `esperado` carry literal output; the others give just the input, and the random ones
 * use fixed seeds so that their data can be reproduced. In `dl5-02` the relu cases cover three
 * situations: a sum of 5, a sum of −1.5, where all gradients are 0, and 1·(−2) + 2 = 0, which
 * separates `> 0` from `>= 0`, since the latter would give x a gradient of −2. Templates run
 * before the student fills them in: `pass` keeps the rule bodies valid Python, and `dl5-04` prints
 * `?` while a result is `None`. The figures in the `dl5-04` statement show the format and are not
 * results of its cases.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'dl5-01',
    titulo: 'Broadcasting: padronizar as colunas',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existe o array <code>X</code>, de formato (n, f): n exemplos e f features. Padronize todas as colunas de uma vez, sem
        laço: <code>Z</code> é X menos a média da coluna, dividido pelo desvio padrão da coluna. Use <code>X.mean(axis=0)</code> e
        <code>X.std(axis=0)</code>, que é o desvio padrão populacional (divide por n).
      </p>
      <p>
        Imprima o formato de Z e, na linha seguinte, a soma dos valores absolutos de Z, com 4 casas decimais. Com
        X = [[1, 10], [3, 30]], as duas colunas viram [−1, 1], e sai:
      </p>
      ${codigo(duasLinhas.esperado)}
      <p>
        Ao levar essa linha para o PyTorch, cuidado: o <code>std</code> dele divide por n − 1. O equivalente é
        <code>X.std(dim=0, correction=0)</code>.
      </p>
    `,
    setup: 'import numpy as np',
    casos: [
      duasLinhas,
      { setup: 'X = np.random.default_rng(3).normal(5, 2, size=(6, 3))' },
      { setup: 'X = np.random.default_rng(4).uniform(0, 100, size=(10, 4))' },
    ],
    tolerancia: null,
    template: py`
      # Calcule a média e o desvio padrão de cada coluna, e padronize
      Z = X

      print(Z.shape)
      print(f'{np.abs(Z).sum():.4f}')
    `,
    dica: 'A média das colunas tem formato (f,). Em (n, f) − (f,), o broadcasting repete esse vetor em todas as linhas. Com a divisão é igual.',
    solucao: py`
      media = X.mean(axis=0)
      desvio = X.std(axis=0)
      Z = (X - media) / desvio

      print(Z.shape)
      print(f'{np.abs(Z).sum():.4f}')
    `,
  },
  {
    id: 'dl5-02',
    titulo: 'Mini-autograd: a classe Valor',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um <code>Valor</code> é um nó do grafo. Ele guarda o número (<code>data</code>), o gradiente (<code>grad</code>), os nós
        de que foi calculado (<code>_filhos</code>) e uma função, <code>_voltar</code>, que repassa a eles o seu gradiente. A soma
        e o <code>backward</code> estão prontos. Escreva as regras do produto, da <code>tanh</code> e da <code>relu</code>.
      </p>
      <p class="destaque">
        Em z = a·c, o gradiente de a recebe <code>c.data * z.grad</code>, e o de c, <code>a.data * z.grad</code>. A derivada da
        tanh é 1 − tanh². A da relu é 1 quando a entrada é positiva e 0 nos outros casos. Toda regra multiplica a derivada local
        por <code>z.grad</code> e <strong>soma</strong> (<code>+=</code>) o resultado ao <code>grad</code>.
      </p>
      <p>
        A entrada é uma linha, <code>x w b ativacao</code>, em que a ativação é <code>tanh</code> ou <code>relu</code>. O programa
        monta y = ativacao(w·x + b), com cada conta em duas metades, para pôr as suas regras à prova. Depois chama
        <code>y.backward()</code> e imprime y, ∂y/∂x, ∂y/∂w e ∂y/∂b, um por linha, com 4 casas decimais.
      </p>
      ${exemplo(reluAtiva)}
      <p>Aqui, w·x + b = 3·2 − 1 = 5. Como é positivo, a relu deixa passar o valor e o gradiente.</p>
    `,
    setup: '',
    casos: [
      reluAtiva,
      { stdin: '0.5 -1 0.3 tanh\n' },
      { stdin: '1 -2 0.5 relu\n' },
      { stdin: '1.5 0.8 -0.2 tanh\n' },
      { stdin: '1 -2 2 relu\n' },
    ],
    tolerancia: null,
    template: miniAutograd({
      produto: 'pass  # Cada fator recebe o valor do outro vezes z.grad',
      tanh: 'pass  # A derivada local é 1 − tanh²',
      relu: 'pass  # Repasse z.grad só se a entrada for positiva',
    }),
    dica: 'No produto, self.grad += outro.data * z.grad, e o mesmo com os papéis trocados. Na tanh, z.data já é a tanh: some (1 - z.data ** 2) * z.grad. Na relu, some z.grad só se self.data > 0.',
    solucao: miniAutograd({
      produto: 'self.grad += outro.data * z.grad\noutro.grad += self.data * z.grad',
      tanh: 'self.grad += (1 - z.data ** 2) * z.grad',
      relu: 'if self.data > 0:\n    self.grad += z.grad',
    }),
  },
  {
    id: 'dl5-03',
    titulo: 'O loop de treino na mão (regressão linear)',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem os arrays <code>x</code> e <code>y</code>, a taxa de aprendizado <code>lr</code> e o número de
        <code>epocas</code>. Treine ŷ = w·x + b a partir de w = 0 e b = 0. Cada época é um lote só, com todos os dados:
      </p>
      <ol>
        <li><strong>Forward:</strong> ŷ = w·x + b.</li>
        <li><strong>Perda:</strong> L é a média de (ŷ − y)².</li>
        <li><strong>Backward:</strong> dw é a média de 2·(ŷ − y)·x, e db, a média de 2·(ŷ − y).</li>
        <li><strong>Passo:</strong> subtraia lr·dw de w e lr·db de b.</li>
      </ol>
      <p>Aqui não há o que zerar, porque dw e db são calculados do zero a cada época.</p>
      <p>
        Imprima uma linha por época, contando de 1, com a perda de <strong>antes</strong> do passo. No fim, imprima w e b. Use 4
        casas decimais. Com x = [1, 2, 3], y = [2, 4, 6], lr = 0,1 e uma época, sai:
      </p>
      ${codigo(umaEpoca.esperado)}
    `,
    setup: py`
      import numpy as np


      def _gerar(seed, a, b, n=30):
          rng = np.random.default_rng(seed)
          x = rng.uniform(0, 3, n)
          return x, a * x + b + rng.normal(0, 0.2, n)
    `,
    casos: [
      umaEpoca,
      { setup: 'x, y = _gerar(1, 2.0, 1.0)\nlr, epocas = 0.1, 5' },
      { setup: 'x, y = _gerar(2, -1.5, 4.0)\nlr, epocas = 0.05, 4' },
    ],
    tolerancia: null,
    template: py`
      w, b = 0.0, 0.0
      for epoca in range(1, epocas + 1):
          yhat = w * x + b
          perda = 0.0  # Troque pelo MSE
          dw = 0.0  # Troque pelos gradientes
          db = 0.0
          print(f'época {epoca}: perda={perda:.4f}')
          # Atualize w e b

      print(f'w={w:.4f}')
      print(f'b={b:.4f}')
    `,
    dica: 'Com erro = yhat - y, a perda é np.mean(erro ** 2), dw é np.mean(2 * erro * x) e db é np.mean(2 * erro). O passo é w -= lr * dw e b -= lr * db.',
    solucao: py`
      w, b = 0.0, 0.0
      for epoca in range(1, epocas + 1):
          yhat = w * x + b
          erro = yhat - y
          perda = np.mean(erro ** 2)
          dw = np.mean(2 * erro * x)
          db = np.mean(2 * erro)
          print(f'época {epoca}: perda={perda:.4f}')
          w -= lr * dw
          b -= lr * db

      print(f'w={w:.4f}')
      print(f'b={b:.4f}')
    `,
  },
  {
    id: 'dl5-04',
    titulo: 'Detector de fraude com regressão logística treinada por gradiente',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um banco quer o seu primeiro detector de fraude. Cada linha de <code>X</code> é uma transação,
        com três features padronizadas: o valor, o horário incomum e a distância de casa. O vetor <code>y</code>, de formato (n,),
        vale 1 nas fraudes e 0 nas legítimas. No PyTorch, bastariam um <code>nn.Linear(3, 1)</code> e a
        <code>BCEWithLogitsLoss</code>. Faça em numpy a conta que eles fariam.
      </p>
      <p>Comece com três pesos w iguais a zero e b = 0. Treine por 300 épocas, com todos os dados num lote só e lr = 0,5:</p>
      <ol>
        <li>p = σ(X·w + b), em que σ(z) = 1/(1 + e<sup>−z</sup>).</li>
        <li>erro = p − y, que é o gradiente da entropia cruzada em relação ao logit.</li>
        <li>dw = Xᵀ·erro/n, e db é a média de erro.</li>
        <li>Subtraia lr·dw de w e lr·db de b.</li>
      </ol>
      <p>
        Com os pesos finais, calcule p mais uma vez e preveja fraude quando p ≥ 0,5. Imprima a entropia cruzada, que é a média de
        −[y·ln p + (1 − y)·ln(1 − p)], e a fração de acertos, com 4 casas decimais e neste formato:
      </p>
      ${codigo('perda=0.1234\nacuracia=0.5678')}
    `,
    setup: py`
      import numpy as np


      def _dados(seed, pesos, vies, n=400):
          rng = np.random.default_rng(seed)
          X = rng.normal(size=(n, 3))
          p = 1 / (1 + np.exp(-(X @ np.array(pesos) + vies)))
          return X, (rng.uniform(size=n) < p).astype(float)
    `,
    casos: [
      { setup: 'X, y = _dados(7, [2.0, 1.0, -1.5], -1.0)' },
      { setup: 'X, y = _dados(8, [1.0, -2.0, 0.5], 0.5)' },
    ],
    tolerancia: null,
    template: py`
      n = len(y)
      w, b = np.zeros(3), 0.0
      lr = 0.5

      for _ in range(300):
          p = 0.5  # Troque pela sigmoide dos logits
          erro = p - y
          # Calcule dw e db, e atualize w e b

      p = 1 / (1 + np.exp(-(X @ w + b)))
      perda = None
      acuracia = None
      print('perda=' + ('?' if perda is None else f'{perda:.4f}'))
      print('acuracia=' + ('?' if acuracia is None else f'{acuracia:.4f}'))
    `,
    dica: 'A sigmoide é 1 / (1 + np.exp(-z)). Os gradientes são X.T @ erro / n e erro.mean(). A acurácia é np.mean((p >= 0.5) == (y == 1)).',
    solucao: py`
      def sigmoide(z):
          return 1 / (1 + np.exp(-z))


      n = len(y)
      w, b = np.zeros(3), 0.0
      lr = 0.5

      for _ in range(300):
          p = sigmoide(X @ w + b)
          erro = p - y
          dw = X.T @ erro / n
          db = erro.mean()
          w -= lr * dw
          b -= lr * db

      p = sigmoide(X @ w + b)
      perda = -np.mean(y * np.log(p) + (1 - y) * np.log(1 - p))
      acuracia = np.mean((p >= 0.5) == (y == 1))
      print(f'perda={perda:.4f}')
      print(f'acuracia={acuracia:.4f}')
    `,
  },
];
