/*
 * Holds the topic's seven programming exercises as data: statement, cases, starter code, hint and
 * reference solution, with the Python kept in template strings. Cases in 'stdin' mode carry the
 * text a program reads, while those in 'variaveis' mode carry set-up code that defines names such
 * as X, y or df. The samples declared first serve both as the example shown in a statement and as
 * that exercise's opening case. Shared Python fragments open both the starter code and the
 * solution, so an edit to one reaches both. Some fragments use names that only the set-up code
 * defines, so that code has to run before them.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The expected text follows from the input by hand, so changing one means redoing the other. The
 * base is -2.25 - 0.25 × 5 + 0.6 × 1 = -2.90. The contributions are -0.25 × (3 - 5) = +0.50 for
 * renda and 0.6 × (2 - 1) = +0.60 for atrasos, and the score is -2.90 + 0.50 + 0.60 = -1.80. The
 * input lists renda first although it comes out second, so a program that skips the sort by
 * absolute value fails here. The lower-than-average renda with a negative weight also shows that
 * two minus signs give a positive push.
 */
const doisAtributos = {
  stdin: '-2.25\nrenda -0.25 3 5\natrasos 0.6 2 1\n',
  esperado: 'base: -2.90\natrasos: +0.60\nrenda: +0.50\nescore: -1.80\n',
};

/**
 * Four people are enough to show what the overall figure hides. Three of the four predictions are
 * right, so the general accuracy is 0.750, and one of the two real positives is found, so recall
 * is 0.500. Split by group, A gets everything right, while B has one hit in two and misses its
 * only positive. B prints 0.000 and not a dash, because it does have a real positive; the dash is
 * for a group with none, where the division would be by zero. The group jovem in the exercise's
 * last case, with only zeros in the real column, covers that.
 */
const doisGrupos = {
  stdin: 'A 1 1\nA 0 0\nB 1 0\nB 0 0\n',
  esperado:
    'geral: acuracia=0.750 recall=0.500\nA: acuracia=1.000 recall=1.000\nB: acuracia=0.500 recall=0.000\n',
};

/**
 * Here v(S) is 1 exactly when A is in S, which makes the answer checkable without a program. A
 * adds 1 to each of the four coalitions of the others, and their weights 1/3, 1/6, 1/6 and 1/3 sum
 * to 1, so its value is 1.0000. B and C never change v, so they get 0.0000. The last line, the
 * sum, has to equal v(ABC) - v(∅) = 1 - 0, a property that holds for Shapley values with whatever
 * eight numbers are given, and a quick check when new cases are written.
 */
const soAImporta = {
  stdin: '- 0\nA 1\nB 0\nC 0\nAB 1\nAC 1\nBC 0\nABC 1\n',
  esperado: '1.0000\n0.0000\n0.0000\n1.0000\n',
};

/**
 * Opens the starter code and the solution of exp-03 and exp-04, which share the same steps: split,
 * fit the forest on the training part, permute on the test part. The split, the forest and the
 * permutation each take random_state=0, and leaving out one of them would make the printed
 * decimals vary between runs. In exp-04 the impurity importances come from the fitted forest
 * itself and the permutation ones from X_teste, so the two ratios compare different data as well
 * as different methods. In its sample, 0.170 for id_cliente and a ratio of 0.65 imply a mean near
 * 0.26 for the real columns.
 */
const IMPORTAR_FLORESTA = py`
  from sklearn.ensemble import RandomForestClassifier
  from sklearn.inspection import permutation_importance
  from sklearn.model_selection import train_test_split
`;

/**
 * Used by exp-05 alone, in both its starter code and its solution. The order inside make_pipeline
 * matters there: modelo[0] must be the scaler, whose transform gives z, and modelo[-1] the
 * regression, which holds coef_ and intercept_. Fitting both on the training part makes z = 0 mean
 * "at the training average", and so the intercept can be read as the base value. The closing check
 * adds the intercept to all the contributions, not just the three printed, and compares the sum
 * with decision_function. That is the score in log-odds, not the probability printed on the first
 * line.
 */
const IMPORTAR_LOGISTICA = py`
  from sklearn.linear_model import LogisticRegression
  from sklearn.model_selection import train_test_split
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler
`;

/**
 * Reads exactly eight lines, one for each subset of three features (2³), into a dictionary, so
 * their order in the input doesn't matter. The empty coalition arrives as a dash because split()
 * has to yield two pieces; it is stored under '' so that len(S) gives 0 and sorted(S + j) gives
 * the key 'A' for j = 'A'. Keeping the dash as the key would break both. In the second case, A
 * gets (0.3 - 0.1)/3 + (0.6 - 0.2)/6 + (0.4 - 0.15)/6 + (0.9 - 0.35)/3 = 0.3583. A blank or
 * missing line makes the reading fail.
 */
const LER_COALIZOES = py`
  v = {}
  for _ in range(8):
      coalizao, valor = input().split()
      v['' if coalizao == '-' else coalizao] = float(valor)
`;

/**
 * Runs only after the case's set-up code, which defines df, metade and modelo. COLUNAS repeats the
 * columns in the order used in the fit, since a linear model pairs each coefficient with a
 * position. The slice from metade on takes just the rows the model has not seen, so r2_base is a
 * test score, and each drop is measured from it. Resetting the index makes the labels run from 0,
 * matching the positions held in idx. The solution still shuffles through to_numpy(), because
 * assigning a pandas object would align the rows by label and undo the permutation.
 */
const SEGUNDA_METADE = py`
  COLUNAS = ['x1', 'x1_copia', 'x2']
  teste = df.iloc[metade:].reset_index(drop=True)
  r2_base = modelo.score(teste[COLUNAS], teste['y'])
`;

/**
 * Builds a case for exp-07 that holds only set-up code. It calls _gerar, np and LinearRegression,
 * which come from the exercise's own set-up, so that one must run first. The seed changes just the
 * data: idx is drawn from a generator fixed at 0, and both cases therefore shuffle in the same
 * way. With the default 2000 rows, metade is 1000, the fit uses rows 0 to 999, and idx permutes 0
 * to 999, which are positions inside the second half and not in df. Its length is len(df) -
 * metade, so it would still fit an odd number of rows.
 */
const casoDaCopia = (semente: number) => ({
  setup: py`
    df = _gerar(${semente})
    metade = len(df) // 2
    modelo = LinearRegression().fit(df[['x1', 'x1_copia', 'x2']].iloc[:metade], df['y'].iloc[:metade])
    idx = np.random.default_rng(0).permutation(len(df) - metade)
  `,
});

/**
 * Seeds, split sizes and output formats are written both in the statement and in the solution, so
 * a change to one has to be made in the other. Figures typed into the text, such as the +0,69 in
 * exp-05, depend on that exact split and model and need recomputing with them. Several cases exist
 * for one edge: in the last of exp-01, b, a and c each contribute 1 × (3 - 1) = 2, and only a
 * stable sort keeps the input order b, a, c. In exp-03, the index is the second sort key for the
 * same reason.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'exp-01',
    titulo: 'As contribuições de um modelo linear',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz o intercepto de um modelo linear. Cada linha seguinte, até o fim, traz uma feature
        de um cliente: <code>nome peso valor media</code>. Ignore as linhas em branco.
      </p>
      <p>
        A contribuição de uma feature é peso × (valor − media). O valor base é o intercepto mais a soma de peso × media.
        Imprima, sempre com 2 casas decimais:
      </p>
      <ol>
        <li><code>base: B</code>;</li>
        <li>
          uma linha <code>nome: C</code> por feature, com o sinal da contribuição (<code>+0.50</code>, <code>-1.20</code>),
          da maior para a menor em valor absoluto. No empate, vale a ordem da entrada;
        </li>
        <li><code>escore: E</code>, o valor base mais todas as contribuições.</li>
      </ol>
      ${exemplo(doisAtributos)}
    `,
    setup: '',
    casos: [
      doisAtributos,
      { stdin: '0.5\ncomprometimento 0.05 55 30\nrenda -0.25 9 5\nconsultas 0.15 4 2\ntempo -0.1 10 4\n' },
      { stdin: '1.0\nidade -0.02 70 40\nimc 0.1 31 26\npressao 0.03 150 120\n' },
      { stdin: '0\nb 1 3 1\na 1 3 1\nc 1 3 1\n' },
    ],
    tolerancia: 0.01,
    template: py`
      import sys

      intercepto = float(input())
      linhas = [linha.split() for linha in sys.stdin if linha.strip()]

      # Calcule o valor base e a contribuição de cada feature
    `,
    dica: "sorted mantém a ordem dos empatados: ordene os pares (nome, C) pela chave -abs(C). O formato f'{c:+.2f}' escreve também o sinal de mais.",
    solucao: py`
      import sys

      intercepto = float(input())
      linhas = [linha.split() for linha in sys.stdin if linha.strip()]

      base = intercepto
      contribuicoes = []
      for nome, *numeros in linhas:
          peso, valor, media = map(float, numeros)
          base += peso * media
          contribuicoes.append((nome, peso * (valor - media)))

      print(f'base: {base:.2f}')
      for nome, c in sorted(contribuicoes, key=lambda par: -abs(par[1])):
          print(f'{nome}: {c:+.2f}')
      print(f'escore: {base + sum(c for _, c in contribuicoes):.2f}')
    `,
  },
  {
    id: 'exp-02',
    titulo: 'A acurácia que esconde um grupo',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada linha da entrada, até o fim, é uma pessoa: <code>grupo real previsto</code>. O real e o previsto valem 0 ou 1,
        e 1 é a classe positiva.
      </p>
      <p>
        Imprima <code>geral: acuracia=A recall=R</code> e, depois, uma linha no mesmo formato para cada grupo, em ordem
        alfabética, com o nome dele no lugar de <code>geral</code>. Use 3 casas decimais.
      </p>
      <p>
        O recall é a fração dos positivos reais que o modelo acertou. Se não houver nenhum positivo real, ele não existe:
        imprima <code>recall=-</code>.
      </p>
      ${exemplo(doisGrupos)}
    `,
    setup: '',
    casos: [
      doisGrupos,
      {
        stdin:
          'capital 1 1\ninterior 1 0\ncapital 0 0\ncapital 1 1\ninterior 0 0\ncapital 0 0\ninterior 1 0\ncapital 1 1\ninterior 0 0\ncapital 0 0\n',
      },
      { stdin: 'jovem 0 0\njovem 0 1\nidoso 1 1\nidoso 1 0\nadulto 1 1\nadulto 0 0\n' },
    ],
    tolerancia: 0.001,
    template: py`
      import sys

      linhas = [linha.split() for linha in sys.stdin if linha.strip()]

      # Resuma o conjunto todo e, depois, cada grupo
    `,
    dica: 'Escreva uma função que recebe uma lista de pares (real, previsto) e devolve o resumo. Aplique-a a todos os pares e, depois, aos de cada grupo.',
    solucao: py`
      import sys

      linhas = [linha.split() for linha in sys.stdin if linha.strip()]

      def resumir(pares):
          acuracia = sum(real == previsto for real, previsto in pares) / len(pares)
          nos_positivos = [previsto for real, previsto in pares if real == 1]
          recall = f'{sum(nos_positivos) / len(nos_positivos):.3f}' if nos_positivos else '-'
          return f'acuracia={acuracia:.3f} recall={recall}'

      todos, grupos = [], {}
      for grupo, real, previsto in linhas:
          par = (int(real), int(previsto))
          todos.append(par)
          grupos.setdefault(grupo, []).append(par)

      print('geral:', resumir(todos))
      for grupo in sorted(grupos):
          print(f'{grupo}:', resumir(grupos[grupo]))
    `,
  },
  {
    id: 'exp-03',
    titulo: 'Importância por permutação',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a matriz <code>X</code>, com 6 features, e as classes <code>y</code>. Só três features têm relação com a
        classe. Descubra quais:
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.3, random_state=0)</code>.</li>
        <li>Ajuste no treino um <code>RandomForestClassifier(n_estimators=100, random_state=0)</code>.</li>
        <li>
          Rode <code>permutation_importance</code> no <strong>teste</strong>, com <code>n_repeats=10</code> e
          <code>random_state=0</code>. A métrica é a padrão, a acurácia.
        </li>
      </ol>
      <p>
        Imprima uma linha por feature, com o nome (<code>x0</code> a <code>x5</code>), a média
        (<code>importances_mean</code>) e o desvio padrão (<code>importances_std</code>), com 3 casas decimais. Ordene da
        maior média para a menor; no empate, o menor índice vem antes. Com outros dados, o começo seria:
      </p>
      ${codigo('x4 0.215 0.021\nx1 0.087 0.014')}
    `,
    setup: py`
      from sklearn.datasets import make_classification as _make_classification

      def _gerar(seed):
          return _make_classification(
              n_samples=600, n_features=6, n_informative=3, n_redundant=0, shuffle=False, random_state=seed)
    `,
    casos: [
      { setup: 'X, y = _gerar(3)' },
      { setup: 'X, y = _gerar(4)' },
      // Embaralhar uma coluna constante não muda nada: x3, x4 e x5 empatam em zero.
      { setup: 'X, y = _gerar(4)\nX[:, 3:] = 0' },
    ],
    tolerancia: 0.001,
    template: py`
      ${IMPORTAR_FLORESTA}

      # Separe, ajuste a floresta e meça as importâncias no teste
    `,
    dica: 'Ordene os índices, e não os valores: sorted(range(6), key=lambda i: (-medias[i], i)).',
    solucao: py`
      ${IMPORTAR_FLORESTA}

      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=0)
      floresta = RandomForestClassifier(n_estimators=100, random_state=0).fit(X_treino, y_treino)
      resultado = permutation_importance(floresta, X_teste, y_teste, n_repeats=10, random_state=0)

      medias, desvios = resultado.importances_mean, resultado.importances_std
      for i in sorted(range(len(medias)), key=lambda i: (-medias[i], i)):
          print(f'x{i} {medias[i]:.3f} {desvios[i]:.3f}')
    `,
  },
  {
    id: 'exp-04',
    titulo: 'O ID que parecia importante',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem o DataFrame <code>X</code> e as classes <code>y</code>. As colunas <code>renda</code>, <code>saldo</code> e
        <code>limite</code> têm relação com a classe. <code>canal</code> (3 valores) e <code>id_cliente</code> (500 valores)
        são puro ruído.
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.3, random_state=0)</code>.</li>
        <li>Ajuste no treino um <code>RandomForestClassifier(n_estimators=100, random_state=0)</code>.</li>
        <li>
          Para cada coluna, na ordem de <code>X</code>, imprima <code>nome mdi perm</code>, com 3 casas decimais.
          <code>mdi</code> é a importância por impureza. <code>perm</code> é a média de <code>permutation_importance</code>
          no teste, com <code>n_repeats=10</code> e <code>random_state=0</code>.
        </li>
        <li>
          Para cada método, divida a importância de <code>id_cliente</code> pela média das importâncias de
          <code>renda</code>, <code>saldo</code> e <code>limite</code>, com os valores sem arredondar. Imprima as duas razões
          com 2 casas decimais.
        </li>
      </ol>
      <p>Com outros dados, as três últimas linhas seriam:</p>
      ${codigo('id_cliente 0.170 0.004\nid_cliente vs reais (mdi): 0.65\nid_cliente vs reais (permutacao): 0.05')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from sklearn.datasets import make_classification as _make_classification

      def _gerar(seed):
          reais, y = _make_classification(
              n_samples=500, n_features=3, n_informative=3, n_redundant=0, flip_y=0.3, class_sep=0.8,
              random_state=seed)
          X = pd.DataFrame(reais, columns=['renda', 'saldo', 'limite'])
          rng = np.random.default_rng(seed)
          X['canal'] = rng.integers(0, 3, 500)
          X['id_cliente'] = rng.permutation(500)
          return X, y
    `,
    casos: [{ setup: 'X, y = _gerar(6)' }, { setup: 'X, y = _gerar(7)' }],
    tolerancia: 0.001,
    template: py`
      ${IMPORTAR_FLORESTA}

      # Compare a importância por impureza com a importância por permutação
    `,
    dica: 'Monte um dicionário para cada método, com dict(zip(X.columns, valores)). A mesma conta da razão serve para os dois.',
    solucao: py`
      ${IMPORTAR_FLORESTA}

      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=0)
      floresta = RandomForestClassifier(n_estimators=100, random_state=0).fit(X_treino, y_treino)
      resultado = permutation_importance(floresta, X_teste, y_teste, n_repeats=10, random_state=0)

      mdi = dict(zip(X.columns, floresta.feature_importances_))
      perm = dict(zip(X.columns, resultado.importances_mean))
      for nome in X.columns:
          print(f'{nome} {mdi[nome]:.3f} {perm[nome]:.3f}')

      for metodo, importancia in [('mdi', mdi), ('permutacao', perm)]:
          reais = sum(importancia[nome] for nome in ['renda', 'saldo', 'limite']) / 3
          razao = importancia['id_cliente'] / reais
          print(f'id_cliente vs reais ({metodo}): {razao:.2f}')
    `,
  },
  {
    id: 'exp-05',
    titulo: 'Explicando um diagnóstico na fronteira',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um hospital usa uma regressão logística para apoiar a triagem de biópsias de mama. Uma
        paciente ficou perto dos 50%, e a médica quer saber que medidas mais pesaram. Um LLM vai redigir o relatório com os
        números que você der, então eles precisam estar certos. Já existem <code>X</code>, <code>y</code> (1 é benigno) e
        <code>nomes</code>, a lista dos nomes das features.
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>.</li>
        <li>
          Ajuste no treino um pipeline de <code>StandardScaler()</code> e <code>LogisticRegression(max_iter=1000)</code>.
        </li>
        <li>
          A paciente é a linha 2 do teste, contando do 0. A contribuição de cada feature é coeficiente × z, em que z é o
          valor padronizado.
        </li>
      </ol>
      <p>Imprima:</p>
      <ol>
        <li><code>probabilidade de benigno: P</code>, com 3 casas decimais;</li>
        <li>
          <code>valor base: B</code>, com 3 casas. É o intercepto: com as features padronizadas, ele é o escore de uma
          paciente que tem todas as medidas na média do treino;
        </li>
        <li>
          as três maiores contribuições em valor absoluto, da maior para a menor, uma por linha, como <code>nome: C</code>,
          com sinal e 2 casas (por exemplo, <code>mean area: -0.42</code>);
        </li>
        <li>
          <code>soma confere: True</code>, se o intercepto mais <em>todas</em> as contribuições ficar a menos de
          <code>1e-9</code> do <code>decision_function</code> do pipeline para a paciente. Se não ficar, a mesma linha com
          <code>False</code>.
        </li>
      </ol>
      <p>
        Num relatório de verdade, junte as colunas aparentadas: as nove de raio, perímetro e área somam +0,69, mais que
        qualquer coluna sozinha.
      </p>
    `,
    setup: py`
      from sklearn.datasets import load_breast_cancer as _load_breast_cancer

      _dados = _load_breast_cancer()
      X, y = _dados.data, _dados.target
      nomes = _dados.feature_names.tolist()
    `,
    casos: [{ setup: '' }],
    tolerancia: 0.001,
    template: py`
      ${IMPORTAR_LOGISTICA}

      # Ajuste o pipeline e explique a linha 2 do teste
    `,
    dica: 'modelo[0] é a padronização: o transform dela dá o z. modelo[-1] é a regressão, com coef_[0] e intercept_[0]. Uma contribuição positiva empurra para benigno.',
    solucao: py`
      ${IMPORTAR_LOGISTICA}

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)
      modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000)).fit(X_treino, y_treino)

      paciente = X_teste[[2]]
      base = modelo[-1].intercept_[0]
      contribuicoes = modelo[-1].coef_[0] * modelo[0].transform(paciente)[0]

      print(f'probabilidade de benigno: {modelo.predict_proba(paciente)[0, 1]:.3f}')
      print(f'valor base: {base:.3f}')
      for nome, c in sorted(zip(nomes, contribuicoes), key=lambda par: -abs(par[1]))[:3]:
          print(f'{nome}: {c:+.2f}')
      escore = modelo.decision_function(paciente)[0]
      print('soma confere:', abs(base + contribuicoes.sum() - escore) < 1e-9)
    `,
  },
  {
    id: 'exp-06',
    titulo: 'Shapley com três atributos, à mão',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Um modelo tem três features, A, B e C. A entrada traz 8 linhas <code>coalizão valor</code>, em qualquer ordem, com o
        v(S) de cada coalizão. As letras de uma coalizão vêm em ordem alfabética, e a vazia é escrita <code>-</code>.
      </p>
      <p>
        O valor de Shapley de uma feature j é a média ponderada do que ela acrescenta, v(S ∪ {j}) − v(S), a cada coalizão S
        das outras duas. O peso de S é a fração das 6 ordens de entrada em que j encontra exatamente as features de S já
        dentro.
      </p>
      <p>Imprima os valores de A, B e C, um por linha, e a soma dos três na última, tudo com 4 casas decimais.</p>
      ${exemplo(soAImporta)}
    `,
    setup: '',
    casos: [
      soAImporta,
      { stdin: 'ABC 0.9\n- 0.1\nBC 0.35\nA 0.3\nAC 0.4\nB 0.2\nAB 0.6\nC 0.15\n' },
      { stdin: '- 0\nA 0\nB 0\nC 0\nAB 1\nAC 1\nBC 1\nABC 1\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      ${LER_COALIZOES}

      # Calcule o valor de Shapley de A, B e C
    `,
    dica: "O peso de uma coalizão S é |S|! × (3 − |S| − 1)! ÷ 3!. Para achar a chave de S com a letra j, junte as letras em ordem: ''.join(sorted(S + j)).",
    solucao: py`
      from math import factorial

      ${LER_COALIZOES}

      def shapley(j):
          phi = 0
          for S in v:
              if j not in S:
                  peso = factorial(len(S)) * factorial(3 - len(S) - 1) / factorial(3)
                  phi += peso * (v[''.join(sorted(S + j))] - v[S])
          return phi

      valores = [shapley(j) for j in 'ABC']
      for phi in valores:
          print(f'{phi:.4f}')
      print(f'{sum(valores):.4f}')
    `,
  },
  {
    id: 'exp-07',
    titulo: 'Permutar um grupo de colunas',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        No DataFrame <code>df</code>, <code>y</code> é 2 × <code>x1</code> + <code>x2</code>, mais ruído, e
        <code>x1_copia</code> é quase igual a <code>x1</code>. O <code>modelo</code>, uma regressão linear com as três
        features, já foi ajustado na primeira metade das linhas. O código inicial separa a segunda metade,
        <code>teste</code>, e calcula o R² nela.
      </p>
      <p>
        Para embaralhar uma coluna, use a permutação <code>idx</code>, que já existe: a linha <code>i</code> recebe o valor
        da linha <code>idx[i]</code>. Partindo sempre do <code>teste</code> intacto, imprima quanto o R² cai ao embaralhar:
      </p>
      <ol>
        <li>só <code>x1</code>;</li>
        <li>só <code>x1_copia</code>;</li>
        <li>só <code>x2</code>;</li>
        <li><code>x1</code> e <code>x1_copia</code> juntas, com a mesma permutação.</li>
      </ol>
      <p>
        É um número por linha, com 3 casas decimais. A queda pode passar de 1, porque o R² de um modelo pior que a média é
        negativo.
      </p>
      <p>
        Não espere que as duas cópias dividam a importância ao meio, como os sensores na floresta do artigo. A regressão
        reparte o peso 2 entre elas ao sabor do ruído, e uma pode até ficar com peso negativo. Só a queda do grupo mede
        quanto vale a informação.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from sklearn.linear_model import LinearRegression

      def _gerar(seed, n=2000):
          rng = np.random.default_rng(seed)
          x1 = rng.normal(size=n)
          x1_copia = x1 + rng.normal(0, 0.05, n)
          x2 = rng.normal(size=n)
          y = 2 * x1 + x2 + rng.normal(0, 0.5, n)
          return pd.DataFrame({'x1': x1, 'x1_copia': x1_copia, 'x2': x2, 'y': y})
    `,
    casos: [casoDaCopia(1), casoDaCopia(2)],
    tolerancia: 0.001,
    template: py`
      ${SEGUNDA_METADE}

      # Embaralhe cada grupo de colunas e meça a queda do R²
    `,
    dica: 'Escreva queda(colunas): copie teste[COLUNAS], troque essas colunas por X[colunas].to_numpy()[idx] e devolva r2_base menos o novo R².',
    solucao: py`
      ${SEGUNDA_METADE}

      def queda(colunas):
          X = teste[COLUNAS].copy()
          X[colunas] = X[colunas].to_numpy()[idx]
          return r2_base - modelo.score(X, teste['y'])

      for colunas in [['x1'], ['x1_copia'], ['x2'], ['x1', 'x1_copia']]:
          print(f'{queda(colunas):.3f}')
    `,
  },
];
