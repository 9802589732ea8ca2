/*
 * Holds the data for five Python exercises on machine learning basics, from picking feature
 * columns to detecting shifted data, each pairing a statement with starter code, a hint, a
 * solution and test cases. Most exercises work on variables that Python setup code creates
 * beforehand, while the sample-size one reads lines from stdin. Where a case calls a generator,
 * the exercise's own setup defines it, so that setup has to run before the case's. Generators use
 * fixed seeds, which makes the data repeatable from run to run. Statement, template, hint and
 * solution repeat the same parameters, such as test sizes and random states, so a change to one
 * must reach the others.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Used twice in fml-04, as the worked example in the statement and as the first test case, so an
 * edit here changes both together. The expected text must agree with that exercise's solution: for
 * p = 0.9 and m = 0.01, p·(1 − p) is 0.09, the standard error is √0.00009 ≈ 0.00949, printed as
 * 0.0095, and n is 3.8416 · 0.09 ÷ 0.0001 = 3457.44, which rounds up to 3458. Both strings end in
 * a newline because the input is read line by line and print adds one to its output.
 */
const umaLinha = { stdin: '0.9 0.01\n', esperado: '0.0095 3458\n' };

/**
 * Cases are picked to separate right answers from near misses. In fml-01 the second target sits
 * mid-table, so dropping the last column fails; the right output is 4, then idade, renda, dividas,
 * emprego. In fml-02, 37 rows give 27 and 10, since scikit-learn rounds the test share of 9.25 up.
 * In fml-05 a desvio of 0.0 draws both tables from one distribution, leaving the AUC near 0.5,
 * while 1.0 moves only column a by one standard deviation. Tolerance is null for counts, text and
 * fml-04's fixed-format numbers, and otherwise equals one unit of the last printed decimal: 0.01
 * for the MAE, 0.001 for the AUC.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'fml-01',
    titulo: 'Features e target',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem a tabela <code>df</code> e o texto <code>target</code>, com o nome da coluna que se quer prever. Todas as
        outras colunas são features.
      </p>
      <p>
        Imprima, na primeira linha, quantas são as features. Na segunda, os nomes delas separados por vírgula e espaço, na
        ordem da tabela. Com as colunas <code>area</code>, <code>quartos</code> e <code>preco</code> e o target
        <code>preco</code>, sai:
      </p>
      ${codigo('2\narea, quartos')}
    `,
    setup: 'import pandas as pd',
    casos: [
      {
        setup: py`
          df = pd.DataFrame(columns=['area', 'quartos', 'idade', 'preco'])
          target = 'preco'
        `,
      },
      {
        setup: py`
          df = pd.DataFrame(columns=['idade', 'renda', 'aprovado', 'dividas', 'emprego'])
          target = 'aprovado'
        `,
      },
    ],
    tolerancia: null,
    template: py`
      print(list(df.columns))  # só para ver os dados: apague antes de enviar
      # Imprima o número de features e os nomes delas
    `,
    dica: "Uma lista com if pula o target: [c for c in df.columns if ...]. Depois, ', '.join(lista) junta os nomes.",
    solucao: py`
      features = [coluna for coluna in df.columns if coluna != target]
      print(len(features))
      print(', '.join(features))
    `,
  },
  {
    id: 'fml-02',
    titulo: 'Separando treino e teste',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>x1</code> e <code>x2</code> e o target <code>y</code>. Separe-o com
        <code>train_test_split</code>, usando <code>test_size=0.25</code> e <code>random_state=42</code>.
      </p>
      <p>
        Imprima o número de linhas do treino e, na outra linha, o do teste. Com uma tabela de 20 linhas, sairia:
      </p>
      ${codigo('15\n5')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(n):
          r = np.random.default_rng(n)
          return pd.DataFrame({
              'x1': r.normal(size=n),
              'x2': r.normal(size=n),
              'y': r.integers(0, 2, n),
          })
    `,
    casos: [{ setup: 'df = _gerar(100)' }, { setup: 'df = _gerar(37)' }],
    tolerancia: null,
    template: py`
      from sklearn.model_selection import train_test_split

      X = df[['x1', 'x2']]
      y = df['y']
      # Separe X e y e imprima os dois tamanhos
    `,
    dica: 'train_test_split(X, y, ...) devolve quatro pedaços, nesta ordem: X_treino, X_teste, y_treino, y_teste. len() conta as linhas.',
    solucao: py`
      from sklearn.model_selection import train_test_split

      X = df[['x1', 'x2']]
      y = df['y']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.25, random_state=42)
      print(len(X_treino))
      print(len(X_teste))
    `,
  },
  {
    id: 'fml-03',
    titulo: 'O baseline da imobiliária',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma imobiliária quer prever o preço de venda dos imóveis. Antes de qualquer modelo, ela
        precisa saber quanto erra o palpite mais simples. Cada linha de <code>df</code> é um imóvel vendido, com
        <code>area</code>, <code>quartos</code>, <code>idade</code> e <code>preco</code> (R$ mil).
      </p>
      <ol>
        <li>Use <code>area</code>, <code>quartos</code> e <code>idade</code> como X e <code>preco</code> como y.</li>
        <li>Separe com <code>train_test_split(X, y, test_size=0.2, random_state=42)</code>.</li>
        <li>Ajuste um <code>DummyRegressor(strategy='mean')</code> no treino.</li>
      </ol>
      <p>Imprima o MAE dele no teste, com 2 casas decimais. Com outros dados, sairia:</p>
      ${codigo('312.75')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 300
          area = r.uniform(40, 250, n).round()
          quartos = (area / 45 + r.normal(0, 0.7, n)).round().clip(1, 5)
          idade = r.integers(0, 40, n)
          preco = (6.5 * area + 40 * quartos - 3 * idade + r.normal(0, 60, n)).round(1)
          return pd.DataFrame({'area': area, 'quartos': quartos, 'idade': idade, 'preco': preco})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.dummy import DummyRegressor
      from sklearn.metrics import mean_absolute_error
      from sklearn.model_selection import train_test_split

      # Separe os dados, ajuste o baseline e imprima o MAE no teste
    `,
    dica: 'O DummyRegressor tem fit e predict, como qualquer modelo. Preveja o teste e compare com mean_absolute_error(y_teste, previsoes).',
    solucao: py`
      from sklearn.dummy import DummyRegressor
      from sklearn.metrics import mean_absolute_error
      from sklearn.model_selection import train_test_split

      X = df[['area', 'quartos', 'idade']]
      y = df['preco']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.2, random_state=42)
      baseline = DummyRegressor(strategy='mean').fit(X_treino, y_treino)
      print(f'{mean_absolute_error(y_teste, baseline.predict(X_teste)):.2f}')
    `,
  },
  {
    id: 'fml-04',
    titulo: 'Quantos exemplos no teste',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        Antes de separar o teste, convém saber de que tamanho ele precisa ser. Cada linha da entrada traz a acurácia que se
        espera, p, e a margem que se aceita, m, separadas por um espaço. A margem é metade da largura do intervalo de 95%.
      </p>
      <p>Para cada linha, imprima dois números separados por um espaço:</p>
      <ul>
        <li>o erro padrão com 1.000 exemplos, √(p·(1 − p) ÷ 1000), com 4 casas decimais;</li>
        <li>o menor número inteiro n de exemplos com 1,96·√(p·(1 − p) ÷ n) ≤ m.</li>
      </ul>
      <p>Pule as linhas em branco.</p>
      ${exemplo(umaLinha)}
    `,
    setup: '',
    casos: [umaLinha, { stdin: '0.5 0.03\n0.95 0.005\n0.8 0.02\n' }],
    tolerancia: null,
    template: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          p, m = map(float, linha.split())
          # Calcule e imprima o erro padrão e o n
    `,
    dica: 'Isolando n, n ≥ 1,96²·p·(1 − p) ÷ m². Arredonde essa conta para 9 casas antes do math.ceil: o computador pode chegar a 2401.0000000000005 onde a conta exata dá 2401, e o ceil somaria um exemplo.',
    solucao: py`
      import math
      import sys

      for linha in sys.stdin:
          if not linha.strip():
              continue
          p, m = map(float, linha.split())
          erro_padrao = math.sqrt(p * (1 - p) / 1000)
          n = math.ceil(round(1.96 ** 2 * p * (1 - p) / m ** 2, 9))
          print(f'{erro_padrao:.4f} {n}')
    `,
  },
  {
    id: 'fml-05',
    titulo: 'Validação adversarial',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        As tabelas <code>treino</code> e <code>producao</code> têm as mesmas colunas numéricas. Os dados de produção ainda se
        parecem com os do treino? Treine um modelo para separar uns dos outros:
      </p>
      <ol>
        <li>junte as duas tabelas, com rótulo 0 para <code>treino</code> e 1 para <code>producao</code>;</li>
        <li>
          calcule a AUC média de
          <code>RandomForestClassifier(n_estimators=50, min_samples_leaf=10, random_state=0)</code> na validação cruzada com
          <code>StratifiedKFold(5, shuffle=True, random_state=0)</code>.
        </li>
      </ol>
      <p>
        Imprima a AUC com 3 casas decimais e, na outra linha, <code>mudou</code> se ela for maior que 0,6 ou
        <code>igual</code> se não for. Com outros dados, sairia:
      </p>
      ${codigo('0.834\nmudou')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import StratifiedKFold, cross_val_score

      def _gerar(seed, desvio):
          r = np.random.default_rng(seed)
          def lote(media):
              return pd.DataFrame({
                  'a': r.normal(media, 1, 800),
                  'b': r.normal(5, 2, 800),
                  'c': r.uniform(0, 1, 800),
              })
          return lote(0), lote(desvio)
    `,
    casos: [{ setup: 'treino, producao = _gerar(1, 0.0)' }, { setup: 'treino, producao = _gerar(2, 1.0)' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      import pandas as pd
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import StratifiedKFold, cross_val_score

      X = pd.concat([treino, producao], ignore_index=True)
      # Crie os rótulos, calcule a AUC média e imprima a conclusão
    `,
    dica: "Os rótulos são [0] * len(treino) + [1] * len(producao). Em cross_val_score, passe cv=StratifiedKFold(...) e scoring='roc_auc', e tire a média.",
    solucao: py`
      import numpy as np
      import pandas as pd
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import StratifiedKFold, cross_val_score

      X = pd.concat([treino, producao], ignore_index=True)
      origem = np.array([0] * len(treino) + [1] * len(producao))
      floresta = RandomForestClassifier(n_estimators=50, min_samples_leaf=10, random_state=0)
      folds = StratifiedKFold(5, shuffle=True, random_state=0)
      auc = cross_val_score(floresta, X, origem, cv=folds, scoring='roc_auc').mean()
      print(f'{auc:.3f}')
      print('mudou' if auc > 0.6 else 'igual')
    `,
  },
];
