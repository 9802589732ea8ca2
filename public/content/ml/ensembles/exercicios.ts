/*
 * Holds seven practice exercises on ensembles as plain data records. Each one joins an HTML
 * statement, Python setup, test cases, a tolerance, a starter template, a hint and a model
 * solution. The Python fragments declared above the list are spliced into both the template and
 * the solution of one exercise, so the student and the solution start from the same names.
 * Exercises in stdin mode feed text to the program, while those in variaveis mode define X and y
 * through setup code. The fragments must stay above the list, because its template literals read
 * them as the module loads.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * One object serves both as the worked example in the statement and as the first case of ens-01,
 * so the two can't drift apart. It makes the two votes disagree. Only 0.9 reaches 0.5, and one
 * vote out of three is not more than 1.5, so the hard vote is 0. The mean is 1.75 / 3 = 0.583,
 * printed as 0.58, and it passes 0.5, so the soft vote is 1.
 */
const tresModelos = { stdin: '3\n0.9\n0.4\n0.45\n', esperado: '0\n0.58\n1\n' };
/**
 * The statement of ens-02 and its first case share this object. For ε = 0.1, α is half of ln(0.9 /
 * 0.1) = ln 9, or 1.099. For 0.3 it is 0.424, and for 0.45 only 0.100, since a model close to a
 * coin toss earns almost no weight. The last line is 1 because the first round has the largest α
 * and rounds are counted from 1.
 */
const tresRodadas = { stdin: '0.1 0.3 0.45\n', esperado: '1.099\n0.424\n0.100\n1\n' };
/**
 * Shared by the statement of ens-06 and its first case, and easy to check by hand. With λ = 1, the
 * left side has G = −1 and H = 0.5, so w = 1 / 1.5 = 0.6667. The right side mirrors it with G = 1
 * and gets −0.6667. The whole node has G = 0, so its term vanishes and the gain is ½ · (0.6667 +
 * 0.6667) = 0.6667.
 */
const corteLimpo = { stdin: '1\n1 1\n0.5 0.5\n0 0\n0.5 0.5\n', esperado: '0.6667\n-0.6667\n0.6667\n' };

/**
 * The solution of ens-01 relies on the names n and probs left here, so renaming either one breaks
 * it. N is odd, so votos > n / 2 can't meet a tie, and N is at least 1, so the mean never divides
 * by zero. The soft vote must compare the mean before rounding: the case 0.49, 0.5, 0.498 has mean
 * 0.496, which prints as 0.50 and yet gives class 0.
 */
const LER_COMITE = py`
  n = int(input())
  probs = [float(input()) for _ in range(n)]
`;

/**
 * The import sits here because the solution of ens-02 calls math.log right after this fragment.
 * Each ε must lie strictly between 0 and 1: zero would divide by zero, and one would ask for the
 * logarithm of zero. An ε of 0.5 gives weight 0, and a larger one gives a negative weight, such as
 * −1.472 for 0.95. In the case 0.95 0.1 0.1 the last two tie at 1.099, and index returns the first
 * of them, so the answer is round 2.
 */
const LER_ERROS = py`
  import math

  erros = [float(v) for v in input().split()]
`;

/**
 * Brings in the classes for ens-03 but not the data: setup defines _gerar, and each case calls it
 * with its own seed to create X and y. DecisionTreeClassifier is used twice, alone and as the base
 * of the bagging. The split leaves 350 rows for training and 150 for the test, so one hit moves
 * the accuracy by about 0.007, well above the tolerance of 0.001. The seeds given in the statement
 * must match those in the solution, or the printed accuracies could differ.
 */
const IMPORTAR_QUATRO = py`
  from sklearn.ensemble import AdaBoostClassifier, BaggingClassifier, GradientBoostingClassifier
  from sklearn.model_selection import train_test_split
  from sklearn.tree import DecisionTreeClassifier
`;

/**
 * Used by ens-04, where a single fit of 300 rounds is enough: staged_predict yields the test
 * predictions after each round, and the solution turns them into a list of 300 errors. The
 * position of the minimum starts at 0, so a minimum at index 26 is printed as 27, and index keeps
 * the earliest round on a tie. The generated noise has standard deviation 1.5, so even the true
 * function would have an expected MSE of 2.25.
 */
const IMPORTAR_REGRESSOR = py`
  from sklearn.ensemble import GradientBoostingRegressor
  from sklearn.metrics import mean_squared_error
  from sklearn.model_selection import train_test_split
`;

/**
 * Serves ens-05, where k-NN and the SVM depend on distances and therefore come after a
 * StandardScaler. Keeping the scaler inside the pipeline means that each of the five folds of the
 * stacking learns its scale from its own training part. StackingClassifier fits clones, so the
 * same list can be given to it and then fitted model by model. The names in that list are also the
 * printed labels. A quarter of 569 rows, rounded up, gives the 143 test exams mentioned in the
 * statement.
 */
const IMPORTAR_COMITE = py`
  from sklearn.ensemble import StackingClassifier
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import train_test_split
  from sklearn.neighbors import KNeighborsClassifier
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler
  from sklearn.svm import SVC
  from sklearn.tree import DecisionTreeClassifier
`;

/**
 * The five reads must follow the order promised in the statement of ens-06: λ, then labels and
 * probabilities of the left side, then those of the right. The name lam avoids lambda, a reserved
 * word in Python. Labels and probabilities must pair up, because zip would drop extra items in
 * silence while H still counted every probability. A strong λ can make the gain negative: in the
 * case with λ = 5, G is −0.95 and −0.4, and the gain is −0.0614.
 */
const LER_CORTE = py`
  lam = float(input())
  y_esq = [int(v) for v in input().split()]
  p_esq = [float(v) for v in input().split()]
  y_dir = [int(v) for v in input().split()]
  p_dir = [float(v) for v in input().split()]
`;

/**
 * Supports ens-07, whose loop builds three columns per model. cross_val_predict works on clones,
 * so the model still has to be fitted on the whole training half before it predicts the training
 * and test rows. Column order sets coefficient order: tree, k-NN, logistic. The unpruned tree
 * memorises its rows, so its inside column practically copies the labels. For seed 3, dados.ts
 * records weights 8.15, 1.74 and 0.93 inside against 0.61, 4.91 and 1.21 outside, with accuracy
 * 0.775 against 0.827.
 */
const IMPORTAR_META = py`
  import numpy as np
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import cross_val_predict, train_test_split
  from sklearn.neighbors import KNeighborsClassifier
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler
  from sklearn.tree import DecisionTreeClassifier
`;

/**
 * In stdin exercises only the first case carries an expected output, the one shown in the
 * statement. In variaveis exercises the setup of the record prepares what its cases share. A
 * numeric tolerance equals one unit of the last decimal printed, such as 0.0001 for four decimals;
 * ens-07 mixes two and three decimals and takes the coarser 0.01. When a formula, seed or output
 * format changes, the statement, hint and solution have to change together, since each repeats it
 * in its own words.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ens-01',
    titulo: 'Voto rígido × voto suave',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um comitê de N modelos avalia o mesmo exemplo. A primeira linha da entrada traz N, que é ímpar. Cada uma das N
        linhas seguintes traz a probabilidade que um modelo dá à classe 1. Imprima três linhas:
      </p>
      <ol>
        <li>
          a classe do <strong>voto rígido</strong>, 0 ou 1: cada modelo vota em 1 se a probabilidade dele é ≥ 0,5, e vence a
          maioria;
        </li>
        <li>a média das probabilidades, com 2 casas decimais;</li>
        <li>a classe do <strong>voto suave</strong>: 1 se a média, sem arredondar, é ≥ 0,5; senão, 0.</li>
      </ol>
      ${exemplo(tresModelos)}
    `,
    setup: '',
    casos: [
      tresModelos,
      { stdin: '5\n0.6\n0.5\n0.75\n0.1\n0.05\n' },
      { stdin: '3\n0.8\n0.7\n0.2\n' },
      { stdin: '1\n0.3\n' },
      { stdin: '3\n0.49\n0.5\n0.498\n' },
      { stdin: '1\n0.5\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_COMITE}

      # Imprima o voto rígido, a média e o voto suave
    `,
    dica: 'Conte as probabilidades que são ≥ 0.5 e compare a contagem com n / 2. A média é sum(probs) / n.',
    solucao: py`
      ${LER_COMITE}

      votos = sum(p >= 0.5 for p in probs)
      media = sum(probs) / n
      print(int(votos > n / 2))
      print(f'{media:.2f}')
      print(int(media >= 0.5))
    `,
  },
  {
    id: 'ens-02',
    titulo: 'O peso de cada modelo no AdaBoost',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>No AdaBoost, quem erra menos tem mais voz. O modelo de erro ponderado ε vota com o peso α = ½·ln((1 − ε)/ε).</p>
      <p>
        A entrada é uma linha com o ε de cada rodada, separados por espaço, todos maiores que 0 e menores que 1. Imprima o α
        de cada rodada, um por linha, com 3 casas decimais. Na última linha, imprima o número da rodada de maior α, contando
        a partir de 1. No empate, vale a primeira.
      </p>
      ${exemplo(tresRodadas)}
    `,
    setup: '',
    casos: [
      tresRodadas,
      { stdin: '0.4 0.2 0.5 0.35\n' },
      { stdin: '0.48 0.47 0.05\n' },
      { stdin: '0.95 0.1 0.1\n' },
    ],
    tolerancia: 0.001,
    template: py`
      ${LER_ERROS}

      # Imprima o peso de cada rodada e, no fim, a rodada de maior peso
    `,
    dica: 'math.log é o logaritmo natural. alfas.index(max(alfas)) dá a posição do primeiro máximo, que começa em 0: some 1.',
    solucao: py`
      ${LER_ERROS}

      alfas = [0.5 * math.log((1 - erro) / erro) for erro in erros]
      for alfa in alfas:
          print(f'{alfa:.3f}')
      print(alfas.index(max(alfas)) + 1)
    `,
  },
  {
    id: 'ens-03',
    titulo: 'Árvore, bagging e dois boostings',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Quanto se ganha ao trocar uma árvore por cem? Já existem <code>X</code> e <code>y</code>, com 500 exemplos. Separe-os
        com <code>train_test_split(X, y, test_size=0.3, random_state=42)</code> e ajuste no mesmo treino:
      </p>
      <ul>
        <li><code>arvore</code>: <code>DecisionTreeClassifier(random_state=42)</code>;</li>
        <li>
          <code>bagging</code>:
          <code>BaggingClassifier(estimator=DecisionTreeClassifier(random_state=42), n_estimators=100, random_state=42)</code>;
        </li>
        <li><code>adaboost</code>: <code>AdaBoostClassifier(n_estimators=100, algorithm='SAMME', random_state=42)</code>;</li>
        <li><code>gradient</code>: <code>GradientBoostingClassifier(n_estimators=100, random_state=42)</code>.</li>
      </ul>
      <p>
        Imprima, nessa ordem, o nome de cada modelo e a acurácia dele no teste, com 3 casas decimais. Com outros dados,
        sairia:
      </p>
      ${codigo('arvore: 0.720\nbagging: 0.807\nadaboost: 0.767\ngradient: 0.813')}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      def _gerar(seed):
          return make_classification(n_samples=500, n_features=10, n_informative=4, flip_y=0.1, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(5)' }, { setup: 'X, y = _gerar(6)' }],
    tolerancia: 0.001,
    template: py`
      ${IMPORTAR_QUATRO}

      # Separe os dados, ajuste os quatro modelos e imprima as acurácias
    `,
    dica: 'Guarde os modelos num dicionário, do nome para o modelo. Um laço sobre items() ajusta cada um e imprime o score dele no teste.',
    solucao: py`
      ${IMPORTAR_QUATRO}

      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=42)
      modelos = {
          'arvore': DecisionTreeClassifier(random_state=42),
          'bagging': BaggingClassifier(
              estimator=DecisionTreeClassifier(random_state=42), n_estimators=100, random_state=42),
          'adaboost': AdaBoostClassifier(n_estimators=100, algorithm='SAMME', random_state=42),
          'gradient': GradientBoostingClassifier(n_estimators=100, random_state=42),
      }
      for nome, modelo in modelos.items():
          modelo.fit(X_treino, y_treino)
          print(f'{nome}: {modelo.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'ens-04',
    titulo: 'Quantas rodadas de boosting?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        No treino, o erro do boosting cai a cada rodada. Em dados novos, não. Já existem <code>X</code> e <code>y</code>, uma
        regressão com 300 exemplos e bastante ruído.
      </p>
      <ol>
        <li>Separe-os com <code>train_test_split(X, y, test_size=0.3, random_state=42)</code>.</li>
        <li>
          Ajuste no treino um
          <code>GradientBoostingRegressor(n_estimators=300, learning_rate=0.3, max_depth=3, random_state=42)</code>.
        </li>
        <li>Calcule o MSE no teste depois de cada rodada, com as previsões de <code>staged_predict(X_teste)</code>.</li>
      </ol>
      <p>
        Imprima três linhas: o número de rodadas com o menor MSE, contando a partir de 1 (no empate, o menor número); esse
        MSE; e o MSE depois das 300 rodadas. Os dois erros vão com 2 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('27\n4.12\n4.68')}
      <p>
        Ao escolher a rodada, este teste passa a fazer o papel de validação. Num projeto, o erro final seria medido numa
        terceira parte dos dados.
      </p>
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.default_rng(seed)
          X = r.uniform(-3, 3, size=(300, 4))
          y = 3 * np.sin(X[:, 0]) + X[:, 1] ** 2 - 2 * X[:, 2] + r.normal(0, 1.5, 300)
          return X, y
    `,
    casos: [{ setup: 'X, y = _gerar(1)' }, { setup: 'X, y = _gerar(2)' }],
    tolerancia: 0.01,
    template: py`
      ${IMPORTAR_REGRESSOR}

      # Ajuste o modelo e meça o erro no teste, rodada a rodada
    `,
    dica: 'Monte a lista dos erros com um mean_squared_error para cada previsão de staged_predict. A posição do mínimo começa em 0, e as rodadas, em 1.',
    solucao: py`
      ${IMPORTAR_REGRESSOR}

      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=42)
      modelo = GradientBoostingRegressor(n_estimators=300, learning_rate=0.3, max_depth=3, random_state=42)
      modelo.fit(X_treino, y_treino)

      erros = [mean_squared_error(y_teste, previsto) for previsto in modelo.staged_predict(X_teste)]
      print(erros.index(min(erros)) + 1)
      print(f'{min(erros):.2f}')
      print(f'{erros[-1]:.2f}')
    `,
  },
  {
    id: 'ens-05',
    titulo: 'Um comitê para a triagem de câncer de mama',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um hospital quer um modelo que apoie a triagem de câncer de mama. Os analistas testaram
        três e perguntam se vale a pena combiná-los. <code>X</code> e <code>y</code> trazem 569 exames reais, com 30 medidas
        das células de cada um.
      </p>
      <p>
        Separe os dados com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code> e ajuste no
        treino:
      </p>
      <ul>
        <li><code>knn</code>: <code>make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=7))</code>;</li>
        <li><code>arvore</code>: <code>DecisionTreeClassifier(max_depth=4, random_state=42)</code>;</li>
        <li><code>svm</code>: <code>make_pipeline(StandardScaler(), SVC(random_state=42))</code>;</li>
        <li>
          <code>stacking</code>: um <code>StackingClassifier</code> dos três, com esses nomes e nessa ordem,
          <code>final_estimator=LogisticRegression(max_iter=1000)</code> e <code>cv=5</code>.
        </li>
      </ul>
      <p>Imprima a acurácia de cada um no teste, com 3 casas decimais. Com outros dados, sairia:</p>
      ${codigo('knn: 0.951\narvore: 0.923\nsvm: 0.965\nstacking: 0.958')}
      <p>Antes de responder ao hospital, lembre que o teste tem 143 exames: cada acerto vale 0,007.</p>
    `,
    setup: py`
      from sklearn.datasets import load_breast_cancer

      X, y = load_breast_cancer(return_X_y=True)
    `,
    casos: [{ setup: '' }],
    tolerancia: 0.001,
    template: py`
      ${IMPORTAR_COMITE}

      # Avalie os três modelos e, depois, o stacking deles
    `,
    dica: 'StackingClassifier recebe uma lista de pares (nome, modelo), o final_estimator e o cv. Ele treina cópias, então a mesma lista serve para avaliar os modelos um a um.',
    solucao: py`
      ${IMPORTAR_COMITE}

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)
      modelos = [
          ('knn', make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=7))),
          ('arvore', DecisionTreeClassifier(max_depth=4, random_state=42)),
          ('svm', make_pipeline(StandardScaler(), SVC(random_state=42))),
      ]
      pilha = StackingClassifier(modelos, final_estimator=LogisticRegression(max_iter=1000), cv=5)

      for nome, modelo in modelos + [('stacking', pilha)]:
          modelo.fit(X_treino, y_treino)
          print(f'{nome}: {modelo.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'ens-06',
    titulo: 'O valor da folha e o ganho do corte, como no XGBoost',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um corte divide um nó em dois lados, o esquerdo (E) e o direito (D). Ele vale a pena? Com o log loss, cada exemplo
        tem gradiente g = p − y e curvatura h = p·(1 − p). Em cada lado, G é a soma dos g, e H, a soma dos h.
      </p>
      <ul>
        <li>O valor de uma folha é w = −G/(H + λ).</li>
        <li>
          O ganho do corte é ½·[G<sub>E</sub>²/(H<sub>E</sub> + λ) + G<sub>D</sub>²/(H<sub>D</sub> + λ) −
          (G<sub>E</sub> + G<sub>D</sub>)²/(H<sub>E</sub> + H<sub>D</sub> + λ)].
        </li>
      </ul>
      <p>
        A entrada tem 5 linhas, com os valores separados por espaço: λ; os rótulos y do lado esquerdo; as probabilidades
        atuais p desses exemplos; os rótulos do lado direito; as probabilidades deles.
      </p>
      <p>
        Imprima três linhas, com 4 casas decimais: o w da esquerda, o w da direita e o ganho. O ganho sai negativo quando o
        corte não paga a penalidade λ.
      </p>
      ${exemplo(corteLimpo)}
    `,
    setup: '',
    casos: [
      corteLimpo,
      { stdin: '0\n1 1 0\n0.3 0.4 0.2\n0 0 1 0\n0.6 0.7 0.5 0.4\n' },
      { stdin: '5\n1\n0.05\n0 1 0\n0.2 0.1 0.3\n' },
      { stdin: '1\n0 0 0 1 1\n0.1 0.2 0.15 0.3 0.25\n1 1 1\n0.4 0.6 0.5\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      ${LER_CORTE}

      # Imprima o valor de cada folha e o ganho do corte
    `,
    dica: 'Escreva uma função que recebe rótulos e probabilidades e devolve (G, H). O G e o H do nó inteiro são as somas dos dois lados, e o λ entra uma vez só em cada denominador.',
    solucao: py`
      ${LER_CORTE}

      def somas(rotulos, probs):
          G = sum(p - y for y, p in zip(rotulos, probs))
          H = sum(p * (1 - p) for p in probs)
          return G, H

      G_esq, H_esq = somas(y_esq, p_esq)
      G_dir, H_dir = somas(y_dir, p_dir)
      G, H = G_esq + G_dir, H_esq + H_dir
      ganho = 0.5 * (G_esq ** 2 / (H_esq + lam) + G_dir ** 2 / (H_dir + lam) - G ** 2 / (H + lam))

      # Somar 0.0 tira o sinal de um zero negativo.
      print(f'{-G_esq / (H_esq + lam) + 0.0:.4f}')
      print(f'{-G_dir / (H_dir + lam) + 0.0:.4f}')
      print(f'{ganho:.4f}')
    `,
  },
  {
    id: 'ens-07',
    titulo: 'O meta-modelo que confiou em quem decorou',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Monte um stacking à mão, do jeito errado e do jeito certo. Já existem <code>X</code> e <code>y</code>. Separe-os com
        <code>train_test_split(X, y, test_size=0.5, random_state=3)</code>. Os modelos de base são os da seção "Stacking sem
        vazamento", nesta ordem:
      </p>
      <ol>
        <li><code>DecisionTreeClassifier(random_state=0)</code>;</li>
        <li><code>make_pipeline(StandardScaler(), KNeighborsClassifier(15))</code>;</li>
        <li><code>LogisticRegression(max_iter=1000)</code>.</li>
      </ol>
      <p>Faça duas matrizes de treino para o meta-modelo. Cada coluna é a probabilidade da classe 1 segundo um modelo:</p>
      <ul>
        <li><strong>dentro:</strong> o modelo é ajustado no treino inteiro e prevê o próprio treino;</li>
        <li>
          <strong>fora:</strong> as previsões vêm de
          <code>cross_val_predict(modelo, X_treino, y_treino, cv=5, method='predict_proba')</code>.
        </li>
      </ul>
      <p>
        Ajuste uma <code>LogisticRegression()</code> em cada matriz. No teste, as duas recebem a mesma entrada: as
        probabilidades dos modelos de base ajustados no treino inteiro. Imprima os três coeficientes de cada meta-modelo, com
        2 casas decimais, e a acurácia dele no teste, com 3, neste formato:
      </p>
      ${codigo('pesos_dentro: a b c\nacc_dentro: x\npesos_fora: a b c\nacc_fora: x')}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      def _gerar(seed):
          return make_classification(n_samples=3000, n_features=12, n_informative=6, flip_y=0.08,
                                     class_sep=0.8, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(3)' }, { setup: 'X, y = _gerar(4)' }],
    tolerancia: 0.01,
    template: py`
      ${IMPORTAR_META}

      # Monte as matrizes dentro, fora e a do teste; depois, os dois meta-modelos
    `,
    dica: 'Guarde as colunas em três listas e junte cada uma com np.column_stack. Para a do teste, ajuste o modelo no treino e pegue predict_proba(X_teste)[:, 1].',
    solucao: py`
      ${IMPORTAR_META}

      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.5, random_state=3)
      modelos = [
          DecisionTreeClassifier(random_state=0),
          make_pipeline(StandardScaler(), KNeighborsClassifier(15)),
          LogisticRegression(max_iter=1000),
      ]

      dentro, fora, teste = [], [], []
      for modelo in modelos:
          fora.append(cross_val_predict(modelo, X_treino, y_treino, cv=5, method='predict_proba')[:, 1])
          modelo.fit(X_treino, y_treino)
          dentro.append(modelo.predict_proba(X_treino)[:, 1])
          teste.append(modelo.predict_proba(X_teste)[:, 1])

      for nome, colunas in [('dentro', dentro), ('fora', fora)]:
          meta = LogisticRegression().fit(np.column_stack(colunas), y_treino)
          print(f'pesos_{nome}:', ' '.join(f'{peso:.2f}' for peso in meta.coef_[0]))
          print(f'acc_{nome}: {meta.score(np.column_stack(teste), y_teste):.3f}')
    `,
  },
];
