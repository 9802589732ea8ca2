/*
 * Holds the Python exercises on logistic regression: the sigmoid, thresholds, log loss, one
 * gradient step, a cost-based cutoff and two scikit-learn tasks. Each entry joins the statement
 * for the student, a starter template, a hint, a reference solution and the cases that feed it
 * data. Three worked examples are kept as constants because the statement and the case list both
 * use them, so the example on the page and the case cannot drift apart. In the `variaveis` entries
 * the solutions take their data and helpers from the setups, and the exercise's setup has to run
 * before the case's, since `_gerar` is defined in the first and called in the second.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * With z = 0, e⁻⁰ is 1, so the sigmoid is 1 / (1 + 1) = 0.5, printed as 0.5000 by the solution's
 * `:.4f`. The newline that closes `esperado` matches the one Python's `print` adds. The same
 * object is rendered by `exemplo` and stands first among the cases of rlog-01, so an edit here
 * changes both. The other cases there give only an input and carry no expected text.
 */
const zero = { stdin: '0\n', esperado: '0.5000\n' };
/**
 * The four costs are −ln 0.9 ≈ 0.105, −ln 0.6 ≈ 0.511, −ln 0.8 ≈ 0.223 and −ln 0.3 ≈ 1.204. They
 * add up to about 2.043, and dividing by 4 gives 0.511. The last student, with y = 0 and p = 0.7,
 * accounts for more than half of the total. Any new probability must stay strictly between 0 and
 * 1: the solution evaluates both logarithms whatever the label is, and `math.log(0)` raises an
 * error even when its factor is zero. `setup` is also printed in the statement, so it has to stay
 * readable as well as valid Python.
 */
const quatroAlunos = { setup: 'y = [1, 1, 0, 0]\np = [0.9, 0.6, 0.2, 0.7]', esperado: '0.511\n' };
/**
 * These are the points of `seis` in dados.ts, typed again as Python, with the starting point and
 * default rate of `descer`; a change there must be repeated here. With w = b = 0 every p is 0.5,
 * so the products (p − y)·x are 0.5, 1, −1.5, 2, −2.5 and −3. Their sum is −3.5, gw = −3.5/6 ≈
 * −0.5833, and w becomes 0 + 0.1 · 0.5833 ≈ 0.0583. The errors themselves cancel, three of +0.5
 * and three of −0.5, so b stays at 0. The second case of rlog-06 starts from this rounded w, which
 * makes it the next step of the same descent.
 */
const primeiroPasso = {
  setup: py`
    x = [1, 2, 3, 4, 5, 6]
    y = [0, 0, 1, 0, 1, 1]
    w, b, eta = 0.0, 0.0, 0.1
  `,
  esperado: '0.0583\n0.0000\n',
};

/**
 * Array order is not id order: rlog-04 comes last. Several cases sit on a boundary on
 * purpose-sensitive values: in rlog-02, x = 3.75 gives z = 1.2 · 3.75 − 4.5 = 0 and p = 0.5, which
 * `>=` turns into class 1 and `>` would not. In rlog-07, costs 10 and 30 give p* = 0.25, equal to
 * one of the probabilities, so that purchase is blocked; the mean cost is 10.00 at t = 0.5 and
 * 12.50 at p*. The scikit-learn data depend on the seed and on the order of draws in `_gerar`, so
 * reordering those lines changes the results.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rlog-01',
    titulo: 'Calculando a sigmoide',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada traz um número real z. Calcule σ(z) = 1/(1 + e<sup>−z</sup>) e imprima o resultado com 4 casas decimais.
      </p>
      ${exemplo(zero)}
    `,
    setup: '',
    casos: [zero, { stdin: '1.5\n' }, { stdin: '-3\n' }, { stdin: '20\n' }],
    tolerancia: null,
    template: py`
      import math

      z = float(input())
      # Calcule e imprima a sigmoide de z
    `,
    dica: 'math.exp(-z) é e elevado a −z.',
    solucao: py`
      import math

      z = float(input())
      print(f'{1 / (1 + math.exp(-z)):.4f}')
    `,
  },
  {
    id: 'rlog-02',
    titulo: 'Do placar à classe',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um modelo de uma feature já foi treinado. Existem o peso <code>w</code>, o viés <code>b</code>, a lista
        <code>xs</code> com os valores da feature e o <code>limiar</code>. Para cada x de <code>xs</code>:
      </p>
      <ol>
        <li>calcule p = σ(w·x + b);</li>
        <li>preveja 1 se p for maior ou igual ao limiar, e 0 se não for.</li>
      </ol>
      <p>
        Imprima uma classe por linha, na ordem da lista. Com w = 1,2, b = −4,5, limiar 0,5 e <code>xs = [3, 4]</code>, sairia:
      </p>
      ${codigo('0\n1')}
    `,
    setup: 'import math',
    casos: [
      { setup: 'w, b = 1.2, -4.5\nxs = [1, 2, 3, 3.75, 4, 6]\nlimiar = 0.5' },
      { setup: 'w, b = 1.2, -4.5\nxs = [1, 2, 3, 3.75, 4, 6]\nlimiar = 0.8' },
      { setup: 'w, b = -0.8, 2.0\nxs = [-1, 0, 2, 2.5, 3, 5]\nlimiar = 0.5' },
    ],
    tolerancia: null,
    template: py`
      for x in xs:
          p = 0  # Calcule a probabilidade
          print(p)  # Imprima a classe, não a probabilidade
    `,
    dica: 'A sigmoide é 1 / (1 + math.exp(-z)), com z = w * x + b. Depois, imprima 1 se p alcança o limiar e 0 se não alcança.',
    solucao: py`
      for x in xs:
          p = 1 / (1 + math.exp(-(w * x + b)))
          print(int(p >= limiar))
    `,
  },
  {
    id: 'rlog-03',
    titulo: 'predict × predict_proba',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>x1</code> e <code>x2</code> e o alvo <code>y</code>, que vale 0 ou 1.
        O <code>predict</code> dá a classe; o <code>predict_proba</code>, a probabilidade por trás dela. Use os dois:
      </p>
      <ol>
        <li>separe os dados com <code>train_test_split(X, y, test_size=0.25, random_state=42)</code>;</li>
        <li>ajuste uma <code>LogisticRegression(max_iter=1000)</code> no treino.</li>
      </ol>
      <p>
        Imprima a acurácia no teste e, na outra linha, a probabilidade da classe 1 para a primeira linha de
        <code>X_test</code>, com 2 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('0.91\n0.37')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 200
          x1 = r.normal(0, 1, n)
          x2 = r.normal(0, 1, n)
          p = 1 / (1 + np.exp(-(1.8 * x1 - 1.1 * x2 + 0.3)))
          y = (r.uniform(size=n) < p).astype(int)
          return pd.DataFrame({'x1': x1, 'x2': x2, 'y': y})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import accuracy_score
      from sklearn.model_selection import train_test_split

      X = df[['x1', 'x2']]
      y = df['y']
      # Separe, ajuste e imprima a acurácia e a probabilidade
    `,
    dica: 'predict_proba devolve uma matriz de n linhas e 2 colunas, uma por classe. O valor pedido está na linha 0, coluna 1.',
    solucao: py`
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import accuracy_score
      from sklearn.model_selection import train_test_split

      X = df[['x1', 'x2']]
      y = df['y']
      X_train, X_test, y_train, y_test = train_test_split(X, y, test_size=0.25, random_state=42)

      modelo = LogisticRegression(max_iter=1000).fit(X_train, y_train)
      print(f'{accuracy_score(y_test, modelo.predict(X_test)):.2f}')
      print(f'{modelo.predict_proba(X_test)[0, 1]:.2f}')
    `,
  },
  {
    id: 'rlog-05',
    titulo: 'Log-loss na mão',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>y</code>, com os rótulos reais (0 ou 1), e <code>p</code>, com as probabilidades da classe 1
        que um modelo previu. Calcule o log loss sem o scikit-learn:
      </p>
      <div class="formula">−(1/n)·Σ[yᵢ·ln(pᵢ)<br>+ (1 − yᵢ)·ln(1 − pᵢ)]</div>
      <p>Imprima-o com 3 casas decimais. Com estas listas</p>
      ${codigo(quatroAlunos.setup)}
      <p>a saída é</p>
      ${codigo(quatroAlunos.esperado)}
    `,
    setup: 'import math',
    casos: [
      quatroAlunos,
      { setup: 'y = [1, 0, 1, 0, 1]\np = [0.5, 0.5, 0.5, 0.5, 0.5]' },
      { setup: 'y = [1, 0, 1]\np = [0.99, 0.02, 0.05]' },
    ],
    tolerancia: null,
    template: py`
      custo = 0
      for yi, pi in zip(y, p):
          pass  # Some o custo deste exemplo

      # Imprima a média
    `,
    dica: 'Um exemplo custa −ln(p) quando y = 1 e −ln(1 − p) quando y = 0. Some todos e divida pela quantidade. math.log é o logaritmo natural.',
    solucao: py`
      custo = 0
      for yi, pi in zip(y, p):
          custo -= yi * math.log(pi) + (1 - yi) * math.log(1 - pi)

      print(f'{custo / len(y):.3f}')
    `,
  },
  {
    id: 'rlog-06',
    titulo: 'Um passo do gradiente descendente',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>x</code> e <code>y</code>, os parâmetros atuais <code>w</code> e <code>b</code> e a taxa de
        aprendizado <code>eta</code>. Dê um passo do gradiente descendente:
      </p>
      <ol>
        <li>pᵢ = σ(w·xᵢ + b) para cada exemplo;</li>
        <li>gw = (1/n)·Σ(pᵢ − yᵢ)·xᵢ e gb = (1/n)·Σ(pᵢ − yᵢ);</li>
        <li>w ← w − eta·gw e b ← b − eta·gb.</li>
      </ol>
      <p>
        Os dois gradientes usam os parâmetros antigos. Imprima o novo w e, na outra linha, o novo b, com 4 casas decimais. No
        exemplo do artigo,
      </p>
      ${codigo(primeiroPasso.setup)}
      <p>a saída é</p>
      ${codigo(primeiroPasso.esperado)}
    `,
    setup: 'import math',
    casos: [
      primeiroPasso,
      {
        setup: py`
          x = [1, 2, 3, 4, 5, 6]
          y = [0, 0, 1, 0, 1, 1]
          w, b, eta = 0.0583, 0.0, 0.1
        `,
      },
      {
        setup: py`
          x = [-2, -1, 0.5, 1, 3]
          y = [1, 1, 0, 1, 0]
          w, b, eta = 0.5, -0.2, 0.3
        `,
      },
    ],
    tolerancia: 0.0001,
    template: py`
      n = len(x)
      gw = 0
      gb = 0
      # Some os gradientes, dê o passo e imprima w e b
    `,
    dica: 'Percorra os pares de x e y somando (p − yi)·xi em gw e (p − yi) em gb. Divida por n e só então atualize w e b.',
    solucao: py`
      n = len(x)
      gw = 0
      gb = 0
      for xi, yi in zip(x, y):
          p = 1 / (1 + math.exp(-(w * xi + b)))
          gw += (p - yi) * xi
          gb += p - yi

      w -= eta * gw / n
      b -= eta * gb / n
      print(f'{w:.4f}')
      print(f'{b:.4f}')
    `,
  },
  {
    id: 'rlog-07',
    titulo: 'Limiar a partir dos custos',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Um modelo de fraude calibrado deu as probabilidades <code>p</code> a algumas compras. Os rótulos reais estão em
        <code>y</code> (1 = fraude). Bloquear uma compra boa custa <code>c_fp</code>, e deixar passar uma fraude,
        <code>c_fn</code>.
      </p>
      <ul>
        <li>O limiar ótimo é p* = c_fp/(c_fp + c_fn).</li>
        <li>Com um limiar t, a compra é bloqueada quando p ≥ t.</li>
        <li>O custo médio é (c_fp·FP + c_fn·FN)/n.</li>
      </ul>
      <p>
        Imprima três linhas: p* com 3 casas decimais, o custo médio com t = 0,5 e o custo médio com t = p*, os dois com 2 casas.
        Com outros dados, sairia:
      </p>
      ${codigo('0.091\n37.50\n6.25')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          c_fp, c_fn = 20, 500
          p = [0.01, 0.03, 0.05, 0.2, 0.6, 0.02, 0.04, 0.9, 0.1, 0.01]
          y = [0, 0, 1, 0, 1, 0, 0, 1, 1, 0]
        `,
      },
      {
        setup: py`
          c_fp, c_fn = 10, 10
          p = [0.3, 0.7, 0.45, 0.55, 0.9, 0.1]
          y = [0, 1, 1, 0, 1, 0]
        `,
      },
      {
        setup: py`
          c_fp, c_fn = 5, 95
          p = [0.02, 0.08, 0.15, 0.04, 0.5, 0.06, 0.03, 0.2]
          y = [0, 1, 0, 0, 1, 1, 0, 0]
        `,
      },
      { setup: 'c_fp, c_fn = 10, 30\np = [0.5, 0.25, 0.1, 0.7]\ny = [0, 0, 1, 1]' },
    ],
    tolerancia: 0.01,
    template: py`
      def custo_medio(t):
          fp = 0
          fn = 0
          # Conte os falsos positivos e os falsos negativos
          return (c_fp * fp + c_fn * fn) / len(y)

      # Calcule p* e imprima os três números
    `,
    dica: 'Um falso positivo é p ≥ t com y = 0. Um falso negativo é p < t com y = 1.',
    solucao: py`
      def custo_medio(t):
          fp = 0
          fn = 0
          for pi, yi in zip(p, y):
              if pi >= t and yi == 0:
                  fp += 1
              if pi < t and yi == 1:
                  fn += 1
          return (c_fp * fp + c_fn * fn) / len(y)

      p_estrela = c_fp / (c_fp + c_fn)
      print(f'{p_estrela:.3f}')
      print(f'{custo_medio(0.5):.2f}')
      print(f'{custo_medio(p_estrela):.2f}')
    `,
  },
  {
    id: 'rlog-04',
    titulo: 'Risco de inadimplência no banco',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um banco digital quer prever quais clientes vão deixar de pagar
        (<code>inadimplente = 1</code>), para oferecer uma renegociação a tempo. Deixar passar um inadimplente sai caro, então o
        banco quer ver o que acontece com o recall quando o limiar baixa.
      </p>
      <p>
        O DataFrame <code>df</code> tem <code>renda</code> (R$), <code>idade</code>, <code>divida</code> (R$),
        <code>tipo_emprego</code> (texto) e o alvo, <code>inadimplente</code>.
      </p>
      <ol>
        <li>Use como X as quatro primeiras colunas, na ordem acima, e como y, <code>inadimplente</code>.</li>
        <li>
          Separe com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>.
        </li>
        <li>
          Monte um <code>Pipeline</code>: um <code>ColumnTransformer</code>, com <code>StandardScaler</code> nas três colunas
          numéricas e <code>OneHotEncoder(handle_unknown='ignore')</code> em <code>tipo_emprego</code>, seguido de
          <code>LogisticRegression(max_iter=1000)</code>. Ajuste-o no treino.
        </li>
      </ol>
      <p>
        Imprima três números do teste, um por linha e com 2 casas decimais: a acurácia, o recall da classe 1 com o limiar padrão e
        o recall da classe 1 quando se prevê inadimplente a partir de 0,3 de probabilidade. Com outros dados, sairia:
      </p>
      ${codigo('0.81\n0.42\n0.68')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 600
          efeito = {'CLT': 0.0, 'autonomo': 0.6, 'servidor': -0.8, 'desempregado': 1.5}
          tipo_emprego = r.choice(list(efeito), n, p=[0.5, 0.25, 0.15, 0.10])
          renda = r.lognormal(8.2, 0.5, n).round(2)
          idade = r.integers(18, 70, n)
          divida = (renda * r.uniform(0.1, 3.0, n)).round(2)
          do_emprego = np.array([efeito[tipo] for tipo in tipo_emprego])
          z = -2.2 + 1.3 * (divida / renda) - 0.02 * (idade - 40) - 0.00008 * (renda - 4000) + do_emprego
          inadimplente = (r.uniform(size=n) < 1 / (1 + np.exp(-z))).astype(int)
          return pd.DataFrame({
              'renda': renda,
              'idade': idade,
              'divida': divida,
              'tipo_emprego': tipo_emprego,
              'inadimplente': inadimplente,
          })
    `,
    casos: [{ setup: 'df = _gerar(42)' }, { setup: 'df = _gerar(7)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.compose import ColumnTransformer
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import accuracy_score, recall_score
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, StandardScaler

      print(df['inadimplente'].value_counts())  # só para ver os dados: apague antes de enviar
    `,
    dica: 'Para o limiar 0,3, pegue a coluna 1 de predict_proba, compare-a com 0.3 para ter 0 ou 1 e passe o resultado a recall_score.',
    solucao: py`
      from sklearn.compose import ColumnTransformer
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import accuracy_score, recall_score
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, StandardScaler

      numericas = ['renda', 'idade', 'divida']
      X = df[[*numericas, 'tipo_emprego']]
      y = df['inadimplente']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)

      prep = ColumnTransformer([
          ('num', StandardScaler(), numericas),
          ('cat', OneHotEncoder(handle_unknown='ignore'), ['tipo_emprego']),
      ])
      modelo = Pipeline([('prep', prep), ('clf', LogisticRegression(max_iter=1000))])
      modelo.fit(X_treino, y_treino)

      pred = modelo.predict(X_teste)
      pred_03 = (modelo.predict_proba(X_teste)[:, 1] >= 0.3).astype(int)
      print(f'{accuracy_score(y_teste, pred):.2f}')
      print(f'{recall_score(y_teste, pred):.2f}')
      print(f'{recall_score(y_teste, pred_03):.2f}')
    `,
  },
];
