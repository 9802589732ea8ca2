/*
 * Holds the seven Python exercises of a neural network lesson as plain data, from a single neuron
 * computed by hand to networks trained with scikit-learn. Each entry joins the statement shown to
 * the student, the starting code, a hint, a full solution and the cases that supply different
 * inputs. Data reaches the student's code in two ways: in 'stdin' mode a case carries text that
 * the solution reads with input(), and in 'variaveis' mode it carries Python code that defines the
 * names the solution uses. Statement, hint, cases and solution depend on the same names, seeds and
 * print order, so a change to one usually means changing the others.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Shared by the four exercises that train with a low or moderate epoch limit: rn-03, rn-04, rn-06
 * and rn-07, with max_iter between 80 and 500. scikit-learn raises this warning when training
 * reaches max_iter before the loss settles, yet the model is still fitted and can predict. A
 * student who raises max_iter to silence it gets different weights, and so possibly an accuracy
 * beyond the 0.001 tolerance, which is why the notice tells them to leave it alone. It sits at the
 * end of each statement, right after the sample output.
 */
const AVISO = html`
  <p class="destaque">
    Pode aparecer um <code>ConvergenceWarning</code>. Ele só diz que a rede parou no limite de épocas, e não conta no
    julgamento.
  </p>
`;

/**
 * Used twice in rn-01, as the example in the statement and as the first case, so the two can't
 * drift apart. The four input lines follow the order in which the solution calls input(): x, w, b
 * and the activation. Traced: 1·0.8 + 0.5·(−1.2) + 2·0.4 − 0.5 = 0.8 − 0.6 + 0.8 − 0.5 = 0.5, and
 * the sigmoid of 0.5 is 0.6225. The expected text is typed by hand with the final line break that
 * print leaves, so editing stdin means working out both numbers again.
 */
const NEURONIO = { stdin: '1 0.5 2\n0.8 -1.2 0.4\n-0.5\nsigmoide\n', esperado: '0.5000\n0.6225\n' };

/**
 * A case's setup builds on the exercise's own: it calls _gerar, slices the X already loaded, or is
 * empty to keep the default data, so the exercise's setup has to come first. Fixed random_state
 * values make the trained results repeatable, which a tolerance of 0.001 needs. Some cases aim at
 * boundaries. In rn-01, 2·0.5 + 1·(−1) + 0 gives z = 0, where the step must return 1. In rn-02,
 * the last case has a row of zeros whose output is exactly 0.5 and must be counted, while the
 * other row gives σ(−1) ≈ 0.2689, so the count is 1.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rn-01',
    titulo: 'Um neurônio na mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>Calcule a saída de um neurônio. A entrada tem 4 linhas:</p>
      <ol>
        <li>os valores de x, separados por espaços;</li>
        <li>os pesos w, na mesma quantidade;</li>
        <li>o viés b;</li>
        <li>a ativação: <code>sigmoide</code>, <code>relu</code>, <code>tanh</code> ou <code>degrau</code>.</li>
      </ol>
      <p>O degrau vale 1 se z ≥ 0, e 0 se não.</p>
      <p>
        Imprima em duas linhas, com 4 casas decimais, z = Σ xᵢ·wᵢ + b e a saída f(z).
      </p>
      ${exemplo(NEURONIO)}
    `,
    setup: '',
    casos: [
      NEURONIO,
      { stdin: '2 3\n-1 0.5\n-0.25\nrelu\n' },
      { stdin: '0.5 -1 1.5 2\n1 1 -0.5 0.25\n0.1\ntanh\n' },
      { stdin: '2 1\n0.5 -1\n0\ndegrau\n' },
      { stdin: '1 2\n1 0.5\n0.5\nrelu\n' },
      { stdin: '1 1\n-1 -1\n0.5\ndegrau\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      import math

      x = [float(v) for v in input().split()]
      w = [float(v) for v in input().split()]
      b = float(input())
      ativacao = input().strip()

      # Calcule z e a saída do neurônio
    `,
    dica: 'z é sum(xi * wi for xi, wi in zip(x, w)) + b. A sigmoide é 1 / (1 + math.exp(-z)); a ReLU, max(0.0, z); a tanh, math.tanh(z).',
    solucao: py`
      import math

      x = [float(v) for v in input().split()]
      w = [float(v) for v in input().split()]
      b = float(input())
      ativacao = input().strip()

      z = sum(xi * wi for xi, wi in zip(x, w)) + b
      if ativacao == 'sigmoide':
          saida = 1 / (1 + math.exp(-z))
      elif ativacao == 'relu':
          saida = max(0.0, z)
      elif ativacao == 'tanh':
          saida = math.tanh(z)
      else:
          saida = 1.0 if z >= 0 else 0.0
      print(f'{z:.4f}')
      print(f'{saida:.4f}')
    `,
  },
  {
    id: 'rn-02',
    titulo: 'Forward de uma rede pequena',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma rede tem 2 entradas, 3 neurônios ocultos com ReLU e 1 saída com sigmoide. Já existem os arrays <code>X</code> (um
        exemplo por linha), <code>W1</code>, <code>b1</code>, <code>W2</code> e <code>b2</code>. Calcule:
      </p>
      <div class="formula">H = ReLU(X·W1 + b1)<br />saída = σ(H·W2 + b2)</div>
      <p>
        Imprima a saída de cada linha de <code>X</code>, com 4 casas decimais. Na última linha, imprima quantas saídas são
        maiores ou iguais a 0,5. Com outros dados, sairia:
      </p>
      ${codigo('0.6457\n0.3100\n1')}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          X = np.array([[1, 2], [0.5, -1], [-2, 0]])
          W1 = np.array([[0.5, -1, 0.25], [1, 0.5, -0.5]])
          b1 = np.array([0, 0.5, 0.1])
          W2 = np.array([[1], [-1.5], [2]])
          b2 = np.array([-0.5])
        `,
      },
      {
        setup: py`
          X = np.array([[0, 0], [1, 1], [3, -1], [-1, 2]])
          W1 = np.array([[1, -1, 0.5], [-1, 1, 0.5]])
          b1 = np.array([0, 0, -0.5])
          W2 = np.array([[2], [2], [-3]])
          b2 = np.array([-1])
        `,
      },
      {
        setup: py`
          X = np.array([[0, 0], [1, 1]])
          W1 = np.array([[1, 0, -1], [0, 1, -1]])
          b1 = np.array([0, 0, 0])
          W2 = np.array([[1], [-2], [2]])
          b2 = np.array([0])
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      H = X @ W1 + b1  # Falta a ReLU
    `,
    dica: 'A ReLU é np.maximum(0, ...), elemento por elemento. A sigmoide é 1 / (1 + np.exp(-z)). A saída tem o formato (n, 1): saida[:, 0] é a coluna.',
    solucao: py`
      import numpy as np

      H = np.maximum(0, X @ W1 + b1)
      saida = 1 / (1 + np.exp(-(H @ W2 + b2)))
      for p in saida[:, 0]:
          print(f'{p:.4f}')
      print((saida >= 0.5).sum())
    `,
  },
  {
    id: 'rn-03',
    titulo: 'Quando a reta não basta',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Em <code>X</code> e <code>y</code>, uma classe forma um anel em volta da outra. Separe os dados com
        <code>train_test_split(X, y, test_size=0.3, random_state=42)</code> e ajuste no treino:
      </p>
      <ul>
        <li><code>make_pipeline(StandardScaler(), LogisticRegression())</code>;</li>
        <li>
          <code>make_pipeline(StandardScaler(), MLPClassifier(hidden_layer_sizes=(16,), max_iter=500, random_state=42))</code>.
        </li>
      </ul>
      <p>
        Imprima a acurácia no teste da regressão logística e, na outra linha, a da rede, com 3 casas decimais. Com outros dados,
        sairia:
      </p>
      ${codigo('0.522\n0.978')}
      ${AVISO}
    `,
    setup: py`
      from sklearn.datasets import make_circles

      def _gerar(seed):
          return make_circles(n_samples=300, noise=0.1, factor=0.5, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(5)' }, { setup: 'X, y = _gerar(6)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      # Separe os dados e compare os dois modelos
    `,
    dica: 'Os dois usam a mesma separação. A logística só traça retas e fica perto do acaso, ou abaixo dele; a camada oculta curva a fronteira.',
    solucao: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_train, X_test, y_train, y_test = train_test_split(X, y, test_size=0.3, random_state=42)
      rede = MLPClassifier(hidden_layer_sizes=(16,), max_iter=500, random_state=42)
      for modelo in [LogisticRegression(), rede]:
          pipeline = make_pipeline(StandardScaler(), modelo).fit(X_train, y_train)
          print(f'{pipeline.score(X_test, y_test):.3f}')
    `,
  },
  {
    id: 'rn-04',
    titulo: 'Lendo CEPs escritos à mão',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um centro de triagem dos correios quer ler os CEPs escritos à mão. Cada dígito é uma imagem
        de 8 × 8: 64 pixels, com valores de 0 a 16. Além do acerto, o centro quer saber qual troca de dígitos é a mais comum.
      </p>
      <p>
        Já existem <code>X</code> e <code>y</code>. Separe-os com
        <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code> e ajuste no treino
        <code>make_pipeline(StandardScaler(), MLPClassifier(hidden_layer_sizes=(16,), max_iter=200, random_state=42))</code>.
        Imprima em três linhas:
      </p>
      <ol>
        <li>a acurácia no teste, com 3 casas decimais;</li>
        <li>o número de erros no teste;</li>
        <li>
          a confusão mais frequente, no formato <code>real -&gt; previsto</code>. É a maior célula de
          <code>confusion_matrix(y_test, y_pred)</code> fora da diagonal. No empate, vale a primeira, linha por linha.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('0.931\n31\n4 -> 9')}
      ${AVISO}
    `,
    setup: py`
      from sklearn.datasets import load_digits

      X, y = load_digits(return_X_y=True)
    `,
    casos: [{ setup: '' }, { setup: 'X, y = X[:900], y[:900]' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.metrics import confusion_matrix
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      # Treine a rede e procure a confusão mais frequente
    `,
    dica: 'Zere a diagonal de uma cópia da matriz com np.fill_diagonal. np.unravel_index(m.argmax(), m.shape) dá a linha e a coluna do maior valor, e argmax já fica com o primeiro no empate.',
    solucao: py`
      import numpy as np
      from sklearn.metrics import confusion_matrix
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_train, X_test, y_train, y_test = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)
      rede = MLPClassifier(hidden_layer_sizes=(16,), max_iter=200, random_state=42)
      modelo = make_pipeline(StandardScaler(), rede).fit(X_train, y_train)
      y_pred = modelo.predict(X_test)

      trocas = confusion_matrix(y_test, y_pred)
      np.fill_diagonal(trocas, 0)
      real, previsto = np.unravel_index(trocas.argmax(), trocas.shape)
      print(f'{(y_pred == y_test).mean():.3f}')
      print((y_pred != y_test).sum())
      print(f'{real} -> {previsto}')
    `,
  },
  {
    id: 'rn-05',
    titulo: 'Quantos neurônios fecham a região?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Em <code>X</code> e <code>y</code>, uma classe está no centro e a outra em volta. Quantos neurônios a rede precisa para
        cercar o centro? Separe os dados com <code>train_test_split(X, y, test_size=0.3, random_state=42)</code>. Para h igual a
        1, 2, 3 e 8, nesta ordem, ajuste no treino, sem mudar a escala:
      </p>
      ${codigo(py`
        MLPClassifier(hidden_layer_sizes=(h,), activation='relu',
                      solver='lbfgs', max_iter=2000, random_state=1)
      `)}
      <p>Imprima a acurácia no teste de cada rede, uma por linha, com 3 casas decimais. Com outros dados, sairia:</p>
      ${codigo('0.642\n0.808\n0.983\n0.992')}
    `,
    setup: py`
      from sklearn.datasets import make_circles

      def _gerar(seed):
          return make_circles(n_samples=400, noise=0.08, factor=0.5, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(5)' }, { setup: 'X, y = _gerar(6)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier

      # Treine uma rede para cada h e imprima a acurácia no teste
    `,
    dica: 'Faça um for h in [1, 2, 3, 8] e crie uma rede nova em cada volta, com hidden_layer_sizes=(h,).',
    solucao: py`
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier

      X_train, X_test, y_train, y_test = train_test_split(X, y, test_size=0.3, random_state=42)
      for h in [1, 2, 3, 8]:
          rede = MLPClassifier(hidden_layer_sizes=(h,), activation='relu',
                               solver='lbfgs', max_iter=2000, random_state=1)
          rede.fit(X_train, y_train)
          print(f'{rede.score(X_test, y_test):.3f}')
    `,
  },
  {
    id: 'rn-06',
    titulo: 'A semente muda o resultado',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Uma rede começa com pesos sorteados, e cada sorteio termina num lugar diferente. Meça quanto isso pesa. Em
        <code>X</code> e <code>y</code> há imagens de dígitos, com pixels entre 0 e 1. Separe-as com
        <code>train_test_split(X, y, test_size=0.3, stratify=y, random_state=42)</code> e treine
        <code>MLPClassifier(hidden_layer_sizes=(16,), max_iter=80, random_state=s)</code> para s igual a 0, 1, 2, 3 e 4.
      </p>
      <p>Imprima em três linhas, com 3 casas decimais:</p>
      <ol>
        <li>a menor acurácia no teste entre as cinco redes;</li>
        <li>a maior;</li>
        <li>
          a acurácia das cinco juntas: tire a média das matrizes de <code>predict_proba</code> e responda a classe de maior média.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('0.871\n0.907\n0.921')}
      ${AVISO}
    `,
    setup: py`
      from sklearn.datasets import load_digits

      def _gerar(n):
          X, y = load_digits(return_X_y=True)
          return X[:n] / 16, y[:n]
    `,
    casos: [{ setup: 'X, y = _gerar(600)' }, { setup: 'X, y = _gerar(800)' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier

      # Treine as cinco redes e junte as probabilidades
    `,
    dica: 'Guarde as acurácias numa lista e some as matrizes de predict_proba: a soma e a média têm o máximo na mesma coluna. No fim, (soma.argmax(axis=1) == y_test).mean().',
    solucao: py`
      import numpy as np
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier

      X_train, X_test, y_train, y_test = train_test_split(
          X, y, test_size=0.3, stratify=y, random_state=42)
      acuracias = []
      soma = 0
      for s in range(5):
          rede = MLPClassifier(hidden_layer_sizes=(16,), max_iter=80, random_state=s)
          rede.fit(X_train, y_train)
          acuracias.append(rede.score(X_test, y_test))
          soma = soma + rede.predict_proba(X_test)
      print(f'{min(acuracias):.3f}')
      print(f'{max(acuracias):.3f}')
      print(f'{np.mean(soma.argmax(axis=1) == y_test):.3f}')
    `,
  },
  {
    id: 'rn-07',
    titulo: 'Inspeção de peças: quem merece confiança?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> numa linha de produção, uma rede estima a probabilidade de cada peça ter defeito. Essa
        probabilidade decide quais peças vão para a inspeção manual, então ela precisa merecer confiança. Os rótulos têm ruído:
        os inspetores também erram.
      </p>
      <p>
        Já existem <code>X</code> e <code>y</code>. Separe-os com
        <code>train_test_split(X, y, test_size=0.4, random_state=0)</code>. Ajuste um <code>StandardScaler</code> no treino e
        aplique-o às duas partes. Treine
        <code>MLPClassifier(hidden_layer_sizes=(64,), max_iter=120, random_state=0, alpha=alpha)</code> com
        <code>alpha</code> igual a 0.00001 e depois a 3.
      </p>
      <p>Para cada <code>alpha</code>, imprima uma linha com três números no teste, com 3 casas decimais:</p>
      <ol>
        <li>a acurácia;</li>
        <li>a <code>log_loss</code> das probabilidades da classe 1;</li>
        <li>a confiança média: a média de max(p, 1 − p), em que p é a probabilidade da classe 1.</li>
      </ol>
      <p>Na última linha, imprima o <code>alpha</code> de menor log loss. Com outros dados, sairia:</p>
      ${codigo('0.850 0.510 0.941\n0.862 0.362 0.848\n3')}
      ${AVISO}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      X, y = make_classification(n_samples=1000, n_features=20, n_informative=8, flip_y=0.08, random_state=1)
    `,
    casos: [
      { setup: '' },
      {
        setup: py`
          X, y = make_classification(n_samples=400, n_features=20, n_informative=8, class_sep=2, flip_y=0,
                                     random_state=8)
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.metrics import log_loss
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier
      from sklearn.preprocessing import StandardScaler

      # Compare os dois valores de alpha
    `,
    dica: 'p é predict_proba(...)[:, 1], e a confiança, np.maximum(p, 1 - p).mean(). Guarde as perdas num dicionário: min(perdas, key=perdas.get) dá o alpha da menor.',
    solucao: py`
      import numpy as np
      from sklearn.metrics import log_loss
      from sklearn.model_selection import train_test_split
      from sklearn.neural_network import MLPClassifier
      from sklearn.preprocessing import StandardScaler

      X_train, X_test, y_train, y_test = train_test_split(X, y, test_size=0.4, random_state=0)
      escala = StandardScaler().fit(X_train)
      X_train, X_test = escala.transform(X_train), escala.transform(X_test)

      perdas = {}
      for alpha in [0.00001, 3]:
          rede = MLPClassifier(hidden_layer_sizes=(64,), max_iter=120, random_state=0, alpha=alpha)
          rede.fit(X_train, y_train)
          p = rede.predict_proba(X_test)[:, 1]
          perdas[alpha] = log_loss(y_test, p)
          confianca = np.maximum(p, 1 - p).mean()
          print(f'{rede.score(X_test, y_test):.3f} {perdas[alpha]:.3f} {confianca:.3f}')
      print(min(perdas, key=perdas.get))
    `,
  },
];
