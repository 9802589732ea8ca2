/*
 * Lists the linear regression exercises, each one an object that pairs a statement in HTML with
 * Python source kept as text. The Python parts depend on one another by name: an entry's setup
 * defines a generator or an import, a case's setup then fills in variables such as df, X or x0,
 * and the template and solution read those variables without defining them. So the entry's setup
 * has to run before the case's, since cases call _gerar. The stdin exercise is the exception: its
 * setup is empty and the data comes through input().
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Used twice in rl-01, as the example shown in the statement and as the first test case, so the
 * two can't drift apart. The first input line is N = 3. The means are 2 and 3.667, the products of
 * deviations add up to 1.667 + 0 + 1.333 = 3 and the squares of x to 2, so a = 1.50 and b = 3.667
 * − 1.5·2 = 0.67. These are also the three points of `alunos` in dados.ts, so the answer matches
 * the line drawn in the article.
 */
const tresAlunos = { stdin: '3\n1 2\n2 4\n3 5\n', esperado: '1.50\n0.67\n' };

/**
 * Array order differs from id order: rl-04, the real-world case, comes last. Where a tolerance is
 * set, it equals one unit of the last decimal the solution prints: 0.01 for two decimals, 0.001
 * for three. Names created in setup must match those in template and solution. In rl-06, t belongs
 * to the length of x: 8 points leave 6 degrees of freedom and t = 2.447, so adding a point means
 * changing t too. In rl-07 there is no intercept column because X is standardised and y centred;
 * centring already makes the intercept zero.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rl-01',
    titulo: 'A reta na mão (sem sklearn)',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Calcule a reta de mínimos quadrados ŷ = a·x + b com as fórmulas do artigo, sem o scikit-learn:
      </p>
      <ul>
        <li>a = Σ(xᵢ − x̄)(yᵢ − ȳ) / Σ(xᵢ − x̄)²</li>
        <li>b = ȳ − a·x̄</li>
      </ul>
      <p>
        A primeira linha da entrada traz N. Cada uma das N linhas seguintes traz um par x y, separado por um espaço.
        Imprima a na primeira linha e b na segunda, com 2 casas decimais.
      </p>
      ${exemplo(tresAlunos)}
    `,
    setup: '',
    casos: [tresAlunos, { stdin: '4\n0 1\n1 3\n2 5\n3 7\n' }, { stdin: '5\n1 10\n2 8\n3 7\n4 5\n5 2\n' }],
    tolerancia: null,
    template: py`
      n = int(input())
      xs, ys = [], []
      for _ in range(n):
          x, y = input().split()
          xs.append(float(x))
          ys.append(float(y))

      # Calcule e imprima a e b
    `,
    dica: 'Comece pelas médias de xs e de ys. Depois, cada somatório das duas fórmulas vira um sum(... for x, y in zip(xs, ys)).',
    solucao: py`
      n = int(input())
      xs, ys = [], []
      for _ in range(n):
          x, y = input().split()
          xs.append(float(x))
          ys.append(float(y))

      xm = sum(xs) / n
      ym = sum(ys) / n
      a = sum((x - xm) * (y - ym) for x, y in zip(xs, ys)) / sum((x - xm) ** 2 for x in xs)
      b = ym - a * xm
      print(f'{a:.2f}')
      print(f'{b:.2f}')
    `,
  },
  {
    id: 'rl-02',
    titulo: 'Coeficiente e intercepto com LinearRegression',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as colunas <code>x</code> e <code>y</code>. Ajuste uma
        <code>LinearRegression</code> em todas as linhas, sem separar treino e teste.
      </p>
      <p>
        Imprima o coeficiente na primeira linha e o intercepto na segunda, com 2 casas decimais. Se a reta fosse
        ŷ = 1,5x + 0,667, sairia:
      </p>
      ${codigo('1.50\n0.67')}
      <p class="destaque">
        O scikit-learn espera um X de duas dimensões, mesmo com uma feature só: <code>df[['x']]</code>, com colchetes
        duplos, é uma tabela de uma coluna; <code>df['x']</code> é uma lista de valores e dá erro.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed, a, b):
          r = np.random.default_rng(seed)
          x = r.uniform(0, 10, 80)
          y = a * x + b + r.normal(0, 1.5, 80)
          return pd.DataFrame({'x': x, 'y': y})
    `,
    casos: [{ setup: 'df = _gerar(1, 3, 5)' }, { setup: 'df = _gerar(2, -1.2, 20)' }],
    tolerancia: null,
    template: py`
      from sklearn.linear_model import LinearRegression

      modelo = LinearRegression()
      # Ajuste o modelo e imprima o coeficiente e o intercepto
    `,
    dica: "modelo.fit(df[['x']], df['y']). Depois, coef_ é um array com um coeficiente por feature: pegue o primeiro.",
    solucao: py`
      from sklearn.linear_model import LinearRegression

      modelo = LinearRegression()
      modelo.fit(df[['x']], df['y'])
      print(f'{modelo.coef_[0]:.2f}')
      print(f'{modelo.intercept_:.2f}')
    `,
  },
  {
    id: 'rl-03',
    titulo: 'Simples × múltipla',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Cada linha de <code>df</code> é um imóvel, com <code>area</code>, <code>quartos</code>, <code>idade</code> e o
        alvo, <code>preco</code> (R$ mil). Quanto se ganha usando mais de uma feature? Compare dois modelos:
      </p>
      <ol>
        <li>o simples, só com <code>area</code>;</li>
        <li>o múltiplo, com <code>area</code>, <code>quartos</code> e <code>idade</code>.</li>
      </ol>
      <p>
        Para cada um, separe os dados com
        <code>train_test_split(X, y, test_size=0.25, random_state=42)</code>, ajuste no treino e calcule o RMSE no teste.
        O mesmo <code>random_state</code> põe as mesmas linhas no teste, então a comparação é justa.
      </p>
      <p>Imprima o RMSE do simples e, na outra linha, o do múltiplo, com 2 casas decimais. Com outros dados, sairia:</p>
      ${codigo('71.20\n44.95')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 250
          area = r.uniform(40, 250, n).round()
          quartos = (area / 45 + r.normal(0, 0.8, n)).round().clip(1, 5)
          idade = r.integers(0, 40, n)
          preco = (area * 6.5 + quartos * 40 - idade * 4 + r.normal(0, 40, n)).round(1)
          return pd.DataFrame({'area': area, 'quartos': quartos, 'idade': idade, 'preco': preco})
    `,
    casos: [{ setup: 'df = _gerar(10)' }, { setup: 'df = _gerar(20)' }],
    tolerancia: 0.01,
    template: py`
      import numpy as np
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_squared_error
      from sklearn.model_selection import train_test_split

      y = df['preco']
      # Calcule e imprima o RMSE de cada modelo
    `,
    dica: 'Escreva uma função que recebe a lista de colunas e devolve o RMSE no teste, e chame-a duas vezes.',
    solucao: py`
      import numpy as np
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_squared_error
      from sklearn.model_selection import train_test_split

      y = df['preco']

      def rmse(colunas):
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              df[colunas], y, test_size=0.25, random_state=42)
          modelo = LinearRegression().fit(X_treino, y_treino)
          return np.sqrt(mean_squared_error(y_teste, modelo.predict(X_teste)))

      print(f"{rmse(['area']):.2f}")
      print(f"{rmse(['area', 'quartos', 'idade']):.2f}")
    `,
  },
  {
    id: 'rl-05',
    titulo: 'Equações normais com numpy',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>x1</code> e <code>x2</code> e o alvo <code>y</code>. Ajuste a
        regressão múltipla sem o scikit-learn:
      </p>
      <ol>
        <li>monte X com uma coluna de 1s seguida de <code>x1</code> e <code>x2</code> (o template já faz isso);</li>
        <li>resolva as equações normais, XᵀX·w = Xᵀy, com <code>np.linalg.solve</code>;</li>
        <li>some os resíduos, y − X·w.</li>
      </ol>
      <p>
        Imprima, uma por linha e com 3 casas decimais: o intercepto, w₁, w₂ e o valor absoluto da soma dos resíduos. Com
        outros dados, sairia:
      </p>
      ${codigo('2.113\n0.950\n-1.204\n0.000')}
      <p>A soma dos resíduos dá sempre zero. Antes de abrir a dica, tente dizer por quê.</p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 60
          x1 = r.uniform(0, 10, n)
          x2 = r.normal(5, 2, n)
          y = 4 + 1.5 * x1 - 0.8 * x2 + r.normal(0, 1, n)
          return pd.DataFrame({'x1': x1, 'x2': x2, 'y': y})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np

      X = np.column_stack([np.ones(len(df)), df['x1'], df['x2']])
      y = df['y'].to_numpy()
      # Resolva as equações normais e imprima os pesos e a soma dos resíduos
    `,
    dica: 'w = np.linalg.solve(X.T @ X, X.T @ y). A soma é zero porque o vetor de resíduos é perpendicular à coluna de 1s (Xᵀe = 0).',
    solucao: py`
      import numpy as np

      X = np.column_stack([np.ones(len(df)), df['x1'], df['x2']])
      y = df['y'].to_numpy()
      w = np.linalg.solve(X.T @ X, X.T @ y)
      for peso in w:
          print(f'{peso:.3f}')
      print(f'{abs((y - X @ w).sum()):.3f}')
    `,
  },
  {
    id: 'rl-06',
    titulo: 'Intervalo da média × intervalo de predição',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem as listas <code>x</code> e <code>y</code>, um ponto novo <code>x0</code> e o valor crítico
        <code>t</code>, da t de Student com n − 2 graus de liberdade e 95% de confiança. Calcule:
      </p>
      <ul>
        <li>β = Σ(xᵢ − x̄)(yᵢ − ȳ)/Sxx, com Sxx = Σ(xᵢ − x̄)², e α = ȳ − β·x̄;</li>
        <li>σ̂ = √(Σ(yᵢ − ŷᵢ)²/(n − 2));</li>
        <li>a margem da média: t·σ̂·√(1/n + (x0 − x̄)²/Sxx);</li>
        <li>a margem da predição: t·σ̂·√(1 + 1/n + (x0 − x̄)²/Sxx).</li>
      </ul>
      <p>
        Imprima, uma por linha e com 3 casas decimais: a previsão ŷ₀ = α + β·x0, a margem da média e a margem da
        predição. No primeiro caso, com x de 1 a 8 e x0 = 9, sai:
      </p>
      ${codigo('18.014\n0.344\n0.559')}
    `,
    setup: 'import math',
    casos: [
      {
        setup: py`
          x = [1, 2, 3, 4, 5, 6, 7, 8]
          y = [2.1, 3.9, 6.2, 7.8, 10.1, 12.2, 13.8, 16.1]
          x0, t = 9, 2.447
        `,
      },
      {
        setup: py`
          x = [10, 12, 15, 18, 20, 25, 30, 33, 40, 45]
          y = [55, 60, 62, 70, 74, 80, 95, 97, 110, 118]
          x0, t = 28, 2.306
        `,
      },
      {
        setup: py`
          x = [0.5, 1.0, 1.5, 2.0, 2.5, 3.0]
          y = [3.2, 2.9, 2.1, 2.0, 1.1, 0.8]
          x0, t = 0, 2.776
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      n = len(x)
      xm = sum(x) / n
      ym = sum(y) / n
      # Calcule a reta, o desvio do ruído e as duas margens
    `,
    dica: 'Os dois intervalos só diferem pelo 1 dentro da raiz: é o ruído de um indivíduo, que não some com mais dados.',
    solucao: py`
      n = len(x)
      xm = sum(x) / n
      ym = sum(y) / n
      sxx = sum((xi - xm) ** 2 for xi in x)
      beta = sum((xi - xm) * (yi - ym) for xi, yi in zip(x, y)) / sxx
      alfa = ym - beta * xm

      sqr = sum((yi - alfa - beta * xi) ** 2 for xi, yi in zip(x, y))
      sigma = math.sqrt(sqr / (n - 2))
      incerteza = 1 / n + (x0 - xm) ** 2 / sxx
      print(f'{alfa + beta * x0:.3f}')
      print(f'{t * sigma * math.sqrt(incerteza):.3f}')
      print(f'{t * sigma * math.sqrt(1 + incerteza):.3f}')
    `,
  },
  {
    id: 'rl-07',
    titulo: 'Ridge pela fórmula fechada',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> (features padronizadas, sem coluna de 1s), <code>y</code> (centrado: a média é zero) e
        a lista <code>lambdas</code>. Para cada λ, calcule os pesos do Ridge e o tamanho deles:
      </p>
      <ul>
        <li>w = (XᵀX + λ·I)⁻¹·Xᵀy, com <code>np.linalg.solve</code> e <code>np.eye</code>;</li>
        <li>‖w‖ = √(Σwⱼ²).</li>
      </ul>
      <p>
        Imprima ‖w‖ com 3 casas decimais, uma linha por λ, na ordem da lista. Veja os pesos encolherem. Com outros dados e
        três lambdas, sairia:
      </p>
      ${codigo('2.950\n2.410\n0.873')}
    `,
    setup: py`
      import numpy as np

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 80
          Z = r.normal(size=(n, 4))
          Z[:, 1] = 0.9 * Z[:, 0] + 0.3 * Z[:, 1]
          Z = (Z - Z.mean(axis=0)) / Z.std(axis=0)
          y = Z @ np.array([2.0, 1.0, 0.0, -1.5]) + r.normal(0, 1.5, n)
          return Z, y - y.mean()
    `,
    casos: [
      { setup: 'X, y = _gerar(3)\nlambdas = [0, 1, 10, 100, 1000]' },
      { setup: 'X, y = _gerar(4)\nlambdas = [0, 5, 50, 500]' },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np

      p = X.shape[1]
      for lam in lambdas:
          pass  # Calcule w e imprima a norma dele
    `,
    dica: 'w = np.linalg.solve(X.T @ X + lam * np.eye(p), X.T @ y), e np.linalg.norm(w) dá a norma. Com λ = 0, é a regressão comum.',
    solucao: py`
      import numpy as np

      p = X.shape[1]
      for lam in lambdas:
          w = np.linalg.solve(X.T @ X + lam * np.eye(p), X.T @ y)
          print(f'{np.linalg.norm(w):.3f}')
    `,
  },
  {
    id: 'rl-04',
    titulo: 'Prevendo o faturamento da cafeteria',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de cafeterias quer prever o faturamento de cada dia para planejar as compras e
        a escala da equipe. O histórico <code>df</code> tem um ano de dados: <code>temperatura</code> (°C),
        <code>dia_semana</code> (seg, ter, qua, qui, sex, sab ou dom), <code>promocao</code> (1 em dia de promoção, 0 nos
        outros) e o alvo, <code>faturamento</code> (R$).
      </p>
      <ol>
        <li>
          Transforme o dia da semana em colunas 0/1 com
          <code>pd.get_dummies(df, columns=['dia_semana'], drop_first=True)</code>.
        </li>
        <li>Use como X todas as colunas menos <code>faturamento</code>, que é o y.</li>
        <li>Separe com <code>train_test_split(X, y, test_size=0.2, random_state=42)</code>.</li>
        <li>Ajuste uma <code>LinearRegression</code> no treino.</li>
      </ol>
      <p>Imprima o RMSE e, na outra linha, o R² do teste, com 2 casas decimais. Com outros dados, sairia:</p>
      ${codigo('231.40\n0.76')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 365
          efeito = {'seg': -300, 'ter': -200, 'qua': -100, 'qui': 0, 'sex': 400, 'sab': 900, 'dom': 600}
          dias = [list(efeito)[i % 7] for i in range(n)]
          temperatura = r.normal(24, 5, n).round(1)
          promocao = r.integers(0, 2, n)
          do_dia = np.array([efeito[dia] for dia in dias])
          faturamento = 3000 - 35 * temperatura + do_dia + 450 * promocao + r.normal(0, 180, n)
          return pd.DataFrame({
              'temperatura': temperatura,
              'dia_semana': dias,
              'promocao': promocao,
              'faturamento': faturamento.round(2),
          })
    `,
    casos: [{ setup: 'df = _gerar(5)' }, { setup: 'df = _gerar(6)' }],
    tolerancia: 0.01,
    template: py`
      import numpy as np
      import pandas as pd
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_squared_error, r2_score
      from sklearn.model_selection import train_test_split

      print(df.head())  # só para ver os dados: apague antes de enviar
    `,
    dica: "Depois das dummies, X é a tabela sem a coluna do alvo: drop(columns='faturamento'). O RMSE é a raiz de mean_squared_error.",
    solucao: py`
      import numpy as np
      import pandas as pd
      from sklearn.linear_model import LinearRegression
      from sklearn.metrics import mean_squared_error, r2_score
      from sklearn.model_selection import train_test_split

      dados = pd.get_dummies(df, columns=['dia_semana'], drop_first=True)
      X = dados.drop(columns='faturamento')
      y = dados['faturamento']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.2, random_state=42)

      modelo = LinearRegression().fit(X_treino, y_treino)
      pred = modelo.predict(X_teste)
      print(f'{np.sqrt(mean_squared_error(y_teste, pred)):.2f}')
      print(f'{r2_score(y_teste, pred):.2f}')
    `,
  },
];
