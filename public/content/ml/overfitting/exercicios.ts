/*
 * Supplies seven overfitting exercises as plain data, each bundling the HTML statement, starter
 * Python, a hint, a reference solution and the test cases. The module computes nothing beyond
 * building template strings when it loads. Exercises in stdin mode carry cases with input text and
 * leave the setup empty, while those in variaveis mode carry cases made of Python lines that
 * define or change the variables the solution reads. Three sample cases are declared first,
 * because each is used twice: rendered inside a statement and listed as the first test case, so
 * the example a student sees and the one tested cannot drift apart.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The expected text is what the solution of ov-01 prints for this input: the lowest validation
 * error is 0.14, so the degree is 3, and 0.14 − 0.10 gives 0.04. Degree 9 has the lowest training
 * error, 0.01, so an answer that picks by training prints 9 instead. The first number of the input
 * must equal the count of lines that follow, since the solution reads exactly that many. Ties are
 * left to the other cases: there degrees 4 and 6 share 0.20, once with 6 listed first, and the
 * tuple comparison still returns 4, with 0.08 as the difference.
 */
const tresGraus = { stdin: '3\n1 0.50 0.52\n3 0.10 0.14\n9 0.01 0.80\n', esperado: '3\n0.04\n' };
/**
 * Training accuracy 1.00 is not below 0.75, so the first rule of ov-02 is skipped, and 1.00 − 0.74
 * = 0.26 exceeds 0.10, which gives overfitting. This single line exercises only the second rule;
 * the remaining cases cover the rest. There, reta has a gap of 0.31 but training 0.71, so it must
 * come out as underfitting, which fails if the rules are tested in the other order. The model rede
 * sits exactly at 0.75 and must be ok, because the comparison is strict. One input ends in a blank
 * line, where indexing the empty split result would raise an error.
 */
const umaArvore = { stdin: 'arvore 1.00 0.74\n', esperado: 'arvore: overfitting\n' };
/**
 * Worked through for ov-06: f is 10 and the noise variance is 4. The predictions 11, 13, 9 and 11
 * average 11, so the squared bias is (11 − 10)² = 1. The squared deviations 0, 4, 4 and 0 add to
 * 8, and dividing by R = 4 gives a variance of 2. The expected error is 4 + 1 + 2 = 7. Dividing by
 * R − 1 would give 2.667 instead, so this sample already tells the two definitions apart. R is
 * never stated in the input: the solution takes it from the length of the second line, which
 * therefore needs at least one value.
 */
const quatroTreinos = { stdin: '10 4\n11 13 9 11\n', esperado: '1.000\n2.000\n7.000\n' };

/**
 * Setup code at exercise level has to run before the setup of a case, since cases call the _gerar
 * defined there, or, in ov-05, rebind the y it loaded. Fixed seeds and random_state values keep
 * the printed numbers repeatable, so changing one changes the expected output. The tolerance is
 * null in ov-02, whose output is only words, and 0.001 where numbers are printed. Some cases sit
 * on a limit on purpose: in ov-07 the variances 7 and 13 average 10, and an error of 13.0 equals
 * 1.3 × 10, so ≤ must choose the sensor.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'ov-01',
    titulo: 'O grau com menor erro de validação',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Alguém testou polinômios de vários graus e anotou os erros. A primeira linha da entrada traz o número de testes,
        N. Cada uma das N linhas seguintes traz <code>grau erro_treino erro_validacao</code>.
      </p>
      <p>Imprima:</p>
      <ol>
        <li>o grau com o menor erro de validação; no empate, o menor grau;</li>
        <li>o erro de validação desse grau menos o erro de treino dele, com 2 casas decimais.</li>
      </ol>
      ${exemplo(tresGraus)}
    `,
    setup: '',
    casos: [
      tresGraus,
      { stdin: '4\n2 0.30 0.33\n4 0.12 0.20\n6 0.08 0.20\n8 0.02 0.45\n' },
      { stdin: '2\n5 0.20 0.21\n1 0.35 0.36\n' },
      { stdin: '3\n6 0.05 0.20\n4 0.12 0.20\n1 0.40 0.41\n' },
    ],
    tolerancia: 0.001,
    template: py`
      n = int(input())
      linhas = [input().split() for _ in range(n)]

      # Escolha o grau e imprima as duas linhas
    `,
    dica: 'O min compara tuplas pelo primeiro item e, no empate, pelo segundo. Monte pares (erro de validação, grau).',
    solucao: py`
      n = int(input())
      linhas = [input().split() for _ in range(n)]

      testes = [(float(validacao), int(grau), float(treino)) for grau, treino, validacao in linhas]
      validacao, grau, treino = min(testes)
      print(grau)
      print(f'{validacao - treino:.2f}')
    `,
  },
  {
    id: 'ov-02',
    titulo: 'Diagnóstico pela nota',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada traz um modelo: <code>nome acuracia_treino acuracia_validacao</code>. Leia até o fim da
        entrada e pule as linhas em branco. Para cada modelo, aplique a primeira regra que servir:
      </p>
      <ol>
        <li>acurácia de treino menor que 0,75: <code>underfitting</code>;</li>
        <li>treino menos validação maior que 0,10: <code>overfitting</code>;</li>
        <li>nenhuma das duas: <code>ok</code>.</li>
      </ol>
      <p>Imprima uma linha por modelo, na ordem da entrada: o nome, dois-pontos, um espaço e o diagnóstico.</p>
      ${exemplo(umaArvore)}
    `,
    setup: '',
    casos: [
      umaArvore,
      { stdin: 'logistica 0.68 0.67\nfloresta 0.88 0.85\nknn1 1.00 0.81\n' },
      { stdin: 'svm 0.93 0.86\nreta 0.71 0.40\nboosting 0.99 0.80\n\n' },
      { stdin: 'rede 0.75 0.70\n' },
    ],
    tolerancia: null,
    template: py`
      import sys

      for linha in sys.stdin:
          partes = linha.split()
          # Pule as linhas vazias, aplique as regras e imprima o diagnóstico
    `,
    dica: 'Uma linha em branco dá uma lista vazia, que conta como falsa no if. Teste o underfitting primeiro: ele vale mesmo quando a distância é grande.',
    solucao: py`
      import sys

      for linha in sys.stdin:
          partes = linha.split()
          if not partes:
              continue
          nome, treino, validacao = partes[0], float(partes[1]), float(partes[2])
          if treino < 0.75:
              diagnostico = 'underfitting'
          elif treino - validacao > 0.10:
              diagnostico = 'overfitting'
          else:
              diagnostico = 'ok'
          print(f'{nome}: {diagnostico}')
    `,
  },
  {
    id: 'ov-03',
    titulo: 'A curva de validação da árvore',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> e <code>y</code>, de um problema de duas classes. Use <code>validation_curve</code> com
        <code>DecisionTreeClassifier(random_state=42)</code>, variando <code>max_depth</code> de 1 a 10
        (<code>range(1, 11)</code>), com <code>cv=5</code>.
      </p>
      <p>
        Imprima uma linha por profundidade: a profundidade, a acurácia média no treino e a acurácia média na validação, com
        3 casas decimais e separadas por um espaço. Na última linha, imprima <code>melhor: </code> e a profundidade com a
        maior média de validação; no empate, a menor. Com outros dados, a primeira linha e as duas últimas seriam:
      </p>
      ${codigo('1 0.702 0.690\n…\n10 0.998 0.785\nmelhor: 4')}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      def _gerar(seed):
          return make_classification(n_samples=400, n_features=8, n_informative=4, flip_y=0.1, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(11)' }, { setup: 'X, y = _gerar(12)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import validation_curve
      from sklearn.tree import DecisionTreeClassifier

      # Calcule a curva, imprima as dez linhas e a melhor profundidade
    `,
    dica: 'validation_curve devolve (notas de treino, notas de validação), com uma linha por profundidade e uma coluna por fold. Tire a média com mean(axis=1). O np.argmax devolve o primeiro máximo.',
    solucao: py`
      import numpy as np
      from sklearn.model_selection import validation_curve
      from sklearn.tree import DecisionTreeClassifier

      profundidades = range(1, 11)
      treino, validacao = validation_curve(
          DecisionTreeClassifier(random_state=42), X, y,
          param_name='max_depth', param_range=profundidades, cv=5)
      treino, validacao = treino.mean(axis=1), validacao.mean(axis=1)
      for prof, t, v in zip(profundidades, treino, validacao):
          print(f'{prof} {t:.3f} {v:.3f}')
      print('melhor:', profundidades[np.argmax(validacao)])
    `,
  },
  {
    id: 'ov-04',
    titulo: 'Do grau 1 ao grau 15, e o Ridge',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem os arrays <code>x</code> e <code>y</code>: 40 pontos de uma onda com ruído. Separe-os com
        <code>train_test_split(x.reshape(-1, 1), y, test_size=0.3, random_state=0)</code>.
      </p>
      <ol>
        <li>
          Para cada grau em 1, 3, 9 e 15, ajuste
          <code>make_pipeline(PolynomialFeatures(grau), LinearRegression())</code> no treino. Imprima o grau, o erro
          quadrático médio no treino e o do teste.
        </li>
        <li>
          Ajuste <code>make_pipeline(PolynomialFeatures(15), Ridge(alpha=0.001))</code> e imprima a palavra
          <code>ridge</code> e os dois erros.
        </li>
      </ol>
      <p>Use 3 casas decimais e um espaço entre os valores. Com outros dados, sairia:</p>
      ${codigo('1 0.241 0.305\n3 0.080 0.117\n9 0.061 0.162\n15 0.032 8.904\nridge 0.078 0.121')}
      <p>O Ridge tem o mesmo grau 15. Compare o erro de teste dos dois.</p>
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.default_rng(seed)
          x = r.uniform(0, 1, 40)
          return x, np.sin(2 * np.pi * x) + r.normal(0, 0.3, 40)
    `,
    casos: [{ setup: 'x, y = _gerar(1)' }, { setup: 'x, y = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.linear_model import LinearRegression, Ridge
      from sklearn.metrics import mean_squared_error
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import PolynomialFeatures

      # Separe os dados, ajuste os cinco modelos e imprima os erros
    `,
    dica: 'Escreva uma função que recebe um pipeline, ajusta e devolve os dois erros. Ela serve para os quatro graus e para o Ridge.',
    solucao: py`
      from sklearn.linear_model import LinearRegression, Ridge
      from sklearn.metrics import mean_squared_error
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import PolynomialFeatures

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          x.reshape(-1, 1), y, test_size=0.3, random_state=0)

      def erros(modelo):
          modelo.fit(X_treino, y_treino)
          treino = mean_squared_error(y_treino, modelo.predict(X_treino))
          teste = mean_squared_error(y_teste, modelo.predict(X_teste))
          return f'{treino:.3f} {teste:.3f}'

      for grau in (1, 3, 9, 15):
          print(grau, erros(make_pipeline(PolynomialFeatures(grau), LinearRegression())))
      print('ridge', erros(make_pipeline(PolynomialFeatures(15), Ridge(alpha=0.001))))
    `,
  },
  {
    id: 'ov-05',
    titulo: 'Vale a pena rotular mais dígitos?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma empresa digitaliza formulários e reconhece os dígitos escritos à mão. Cada imagem
        nova precisa de alguém que diga qual é o dígito, e isso custa. Há dois modelos candidatos, e a gerente quer saber,
        para cada um, se pagar por mais rótulos ajuda. Já existem <code>X</code> e <code>y</code>, com 1.797 dígitos reais. No
        segundo caso de teste, <code>y</code> diz só se o dígito é zero.
      </p>
      <p>Os modelos, nesta ordem:</p>
      <ul>
        <li><code>knn</code>: <code>KNeighborsClassifier(n_neighbors=3)</code>;</li>
        <li><code>arvore</code>: <code>DecisionTreeClassifier(max_depth=3, random_state=42)</code>.</li>
      </ul>
      <p>
        Para cada um, use
        <code>learning_curve(modelo, X, y, train_sizes=[0.1, 0.25, 0.5, 0.75, 1.0], cv=5)</code> e imprima:
      </p>
      <ol>
        <li>o nome do modelo;</li>
        <li>
          cinco linhas com o número de imagens de treino, a acurácia média no treino e a da validação, com 3 casas decimais e
          separadas por um espaço;
        </li>
        <li>
          o diagnóstico, pelo maior tamanho: <code>vies alto: mais dados nao resolvem</code>, se o treino está abaixo de
          0,8; se não, <code>variancia: mais dados ajudam</code>, se treino menos validação passa de 0,02; se não,
          <code>ok</code>.
        </li>
      </ol>
      <p>Com outros dados, o trecho de um modelo seria:</p>
      ${codigo('knn\n80 0.950 0.801\n200 0.962 0.850\n400 0.970 0.902\n600 0.975 0.921\n800 0.978 0.930\nvariancia: mais dados ajudam')}
    `,
    setup: py`
      from sklearn.datasets import load_digits

      X, y = load_digits(return_X_y=True)
    `,
    casos: [{ setup: '' }, { setup: 'y = (y == 0).astype(int)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import learning_curve
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.tree import DecisionTreeClassifier

      # Calcule e imprima a curva e o diagnóstico de cada modelo
    `,
    dica: 'learning_curve devolve (tamanhos, notas de treino, notas de validação), com uma linha por tamanho e uma coluna por fold. Tire a média com mean(axis=1); o diagnóstico olha o último item.',
    solucao: py`
      from sklearn.model_selection import learning_curve
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.tree import DecisionTreeClassifier

      modelos = {
          'knn': KNeighborsClassifier(n_neighbors=3),
          'arvore': DecisionTreeClassifier(max_depth=3, random_state=42),
      }
      for nome, modelo in modelos.items():
          tamanhos, treino, validacao = learning_curve(
              modelo, X, y, train_sizes=[0.1, 0.25, 0.5, 0.75, 1.0], cv=5)
          treino, validacao = treino.mean(axis=1), validacao.mean(axis=1)
          print(nome)
          for n, t, v in zip(tamanhos, treino, validacao):
              print(f'{n} {t:.3f} {v:.3f}')
          if treino[-1] < 0.8:
              print('vies alto: mais dados nao resolvem')
          elif treino[-1] - validacao[-1] > 0.02:
              print('variancia: mais dados ajudam')
          else:
              print('ok')
    `,
  },
  {
    id: 'ov-06',
    titulo: 'Viés e variância num ponto',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        O mesmo modelo foi treinado R vezes, cada vez com outros dados, e previu o mesmo ponto. A primeira linha da entrada
        traz o valor verdadeiro f e a variância do ruído, s2. A segunda traz as R previsões.
      </p>
      <p>Imprima, uma por linha e com 3 casas decimais:</p>
      <ol>
        <li>o viés²: (média das previsões − f)²;</li>
        <li>a variância: a média de (previsão − média das previsões)², dividindo por R;</li>
        <li>o erro esperado: s2 + viés² + variância.</li>
      </ol>
      ${exemplo(quatroTreinos)}
    `,
    setup: '',
    casos: [quatroTreinos, { stdin: '0 1\n0.5 -0.5 0.5 -0.5 0\n' }, { stdin: '3.5 0.25\n2 2.5 3 2 2.5 3\n' }],
    tolerancia: 0.001,
    template: py`
      f, s2 = map(float, input().split())
      p = [float(v) for v in input().split()]

      # Calcule e imprima o viés², a variância e o erro esperado
    `,
    dica: 'Comece pela média de p. A variância divide por R porque aqui ela é a própria definição, e não uma estimativa, que dividiria por R − 1.',
    solucao: py`
      f, s2 = map(float, input().split())
      p = [float(v) for v in input().split()]

      media = sum(p) / len(p)
      vies2 = (media - f) ** 2
      variancia = sum((v - media) ** 2 for v in p) / len(p)
      print(f'{vies2:.3f}')
      print(f'{variancia:.3f}')
      print(f'{s2 + vies2 + variancia:.3f}')
    `,
  },
  {
    id: 'ov-07',
    titulo: 'O modelo está no limite do sensor?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma fábrica de cerâmica prevê a resistência de cada piso. O erro parece alto, e a
        diretoria quer pagar por um modelo mais sofisticado. Antes de assinar, alguém propôs medir cada peça três vezes: se
        o próprio sensor discorda de si mesmo, nenhum modelo resolve.
      </p>
      <p>
        Já existem <code>medidas</code>, uma lista com as três medidas de cada peça, e <code>mse_modelo</code>, o erro
        quadrático médio do modelo na validação. Calcule <code>piso</code>: a variância amostral (dividindo por n − 1) das
        medidas de cada peça e, depois, a média dessas variâncias. Imprima:
      </p>
      <ol>
        <li><code>piso</code>, com 2 casas decimais;</li>
        <li>a folga, <code>mse_modelo</code> − <code>piso</code>, com 2 casas decimais;</li>
        <li>
          <code>melhorar o sensor</code>, se <code>mse_modelo</code> ≤ 1,3 × <code>piso</code>; se não,
          <code>melhorar o modelo</code>.
        </li>
      </ol>
      <p>Com <code>medidas = [[10, 12, 14], [20, 20, 23]]</code> e <code>mse_modelo = 4.0</code>, sai:</p>
      ${codigo('3.50\n0.50\nmelhorar o sensor')}
    `,
    setup: py`
      import random

      def _gerar(seed, n):
          r = random.Random(seed)
          niveis = [r.uniform(40, 60) for _ in range(n)]
          return [[round(nivel + r.gauss(0, 2), 2) for _ in range(3)] for nivel in niveis]
    `,
    casos: [
      { setup: 'medidas = _gerar(1, 40)\nmse_modelo = 4.6' },
      { setup: 'medidas = _gerar(2, 40)\nmse_modelo = 11.0' },
      { setup: 'medidas = [[10, 12, 14], [20, 20, 23]]\nmse_modelo = 4.0' },
      { setup: 'medidas = [[11, 12, 7], [11, 13, 6]]\nmse_modelo = 13.0' },
    ],
    tolerancia: 0.001,
    template: py`
      piso = 0
      # Calcule o piso e imprima as três linhas
    `,
    dica: 'statistics.variance já divide por n − 1. O piso é a média das variâncias, uma por peça, e não a variância de todas as medidas juntas.',
    solucao: py`
      import statistics

      piso = statistics.mean(statistics.variance(peca) for peca in medidas)
      print(f'{piso:.2f}')
      print(f'{mse_modelo - piso:.2f}')
      print('melhorar o sensor' if mse_modelo <= 1.3 * piso else 'melhorar o modelo')
    `,
  },
];
