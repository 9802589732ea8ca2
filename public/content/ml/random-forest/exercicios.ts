/*
 * Holds the practice exercises of the random forest lesson as one array of plain data. Each entry
 * joins a statement in HTML with Python code: what prepares the data, the starting template, a
 * hint and a reference solution. Input reaches the student's code in one of two ways, according to
 * the mode: as standard input text, or as variables created by the setup of the case. Where the
 * exercise's setup defines a helper or an import, the cases or the solution use it, so it has to
 * run before them.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Kept apart because it serves twice: as the example printed in the first statement and as that
 * exercise's first test case, so the two can't drift apart. There are three votes for sim and two
 * for nao. The solution visits the classes in alphabetical order, takes nao with 2, then replaces
 * it with sim because 3 > 2, and prints 3 / 5 as 0.60. The expected text ends in a line break, as
 * the output of print does. The N on the first line must equal the number of votes, since the
 * solution divides by it.
 */
const cincoVotos = { stdin: '5\nsim nao sim sim nao\n', esperado: 'sim\n0.60\n' };

/**
 * The order of the array is not the order of the ids: rf-05, rf-06 and rf-07 come before rf-04,
 * the longer real-world case, which closes the list. An id therefore can't be derived from a
 * position. Some cases carry a written expected output and others have just their input. Where it
 * is written, it must agree with the reference solution and with any sample output in the
 * statement that uses the same input, as in the variance exercise, whose first case repeats the
 * statement's numbers.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'rf-01',
    titulo: 'Contando os votos',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        Cada árvore de uma floresta votou numa classe. A primeira linha da entrada traz o número de árvores, N; a segunda,
        os N votos, separados por espaços.
      </p>
      <p>
        Imprima a classe vencedora e, na outra linha, a fração dos votos que ela teve, com 2 casas decimais. No empate,
        vence a primeira em ordem alfabética.
      </p>
      ${exemplo(cincoVotos)}
    `,
    setup: '',
    casos: [cincoVotos, { stdin: '4\ngato cao cao gato\n' }, { stdin: '7\nB C A C B C A\n' }],
    tolerancia: null,
    template: py`
      n = int(input())
      votos = input().split()
      # Conte os votos de cada classe
    `,
    dica: 'Conte com um dicionário ou com Counter. Para o empate, percorra as classes em ordem, com sorted, e troque a vencedora só quando a contagem for estritamente maior.',
    solucao: py`
      from collections import Counter

      n = int(input())
      votos = input().split()
      contagem = Counter(votos)
      vencedora = None
      for classe in sorted(contagem):
          if vencedora is None or contagem[classe] > contagem[vencedora]:
              vencedora = classe
      print(vencedora)
      print(f'{contagem[vencedora] / n:.2f}')
    `,
  },
  {
    id: 'rf-02',
    titulo: 'Uma árvore × uma floresta',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> e <code>y</code>, dados de classificação com bastante ruído. Separe com
        <code>train_test_split(X, y, test_size=0.3, random_state=42)</code> e treine os dois modelos na mesma parte:
      </p>
      <ul>
        <li><code>DecisionTreeClassifier(random_state=42)</code></li>
        <li><code>RandomForestClassifier(n_estimators=200, random_state=42)</code></li>
      </ul>
      <p>
        Imprima a acurácia no teste da árvore e, na outra linha, a da floresta, com 3 casas decimais. Com outros dados,
        sairia:
      </p>
      ${codigo('0.700\n0.815')}
    `,
    setup: py`
      from sklearn.datasets import make_classification

      def _gerar(seed):
          return make_classification(
              n_samples=600, n_features=10, n_informative=5, flip_y=0.15, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(1)' }, { setup: 'X, y = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import train_test_split
      from sklearn.tree import DecisionTreeClassifier

      # Separe os dados, treine os dois modelos e compare
    `,
    dica: 'Ajuste os dois com X_treino e y_treino. Depois, modelo.score(X_teste, y_teste) dá a acurácia de cada um.',
    solucao: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.model_selection import train_test_split
      from sklearn.tree import DecisionTreeClassifier

      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=42)
      arvore = DecisionTreeClassifier(random_state=42)
      floresta = RandomForestClassifier(n_estimators=200, random_state=42)
      for modelo in [arvore, floresta]:
          modelo.fit(X_treino, y_treino)
          print(f'{modelo.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'rf-03',
    titulo: 'O que mais pesa no preço?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem carros usados: <code>ano</code>, <code>km</code>, <code>motor</code>,
        <code>portas</code>, <code>cor_escura</code> e o alvo, <code>preco</code>, em milhares de reais. Ajuste
        <code>RandomForestRegressor(n_estimators=100, random_state=42)</code> em todos os dados, com todas as outras colunas
        como features.
      </p>
      <p>
        Imprima as três features de maior <code>feature_importances_</code>, da maior para a menor, uma por linha: o nome,
        dois-pontos, um espaço e a importância com 3 casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('km: 0.610\nportas: 0.220\nano: 0.100')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 400
          ano = r.integers(2008, 2025, n)
          km = (2025 - ano) * r.normal(12, 3, n).clip(2) * 1000
          motor = r.choice([1.0, 1.4, 1.6, 2.0], n)
          portas = r.choice([2, 4], n)
          cor_escura = r.integers(0, 2, n)
          preco = 25 + 3.2 * (ano - 2008) - 0.00012 * km + 18 * (motor - 1) + r.normal(0, 4, n)
          return pd.DataFrame({
              'ano': ano,
              'km': km.round(0),
              'motor': motor,
              'portas': portas,
              'cor_escura': cor_escura,
              'preco': preco.round(1),
          })
    `,
    casos: [
      { setup: 'df = _gerar(21)' },
      { setup: "df = _gerar(22)\ndf['preco'] = df['preco'] + 30 * (df['motor'] - 1)" },
    ],
    tolerancia: 0.001,
    template: py`
      import pandas as pd
      from sklearn.ensemble import RandomForestRegressor

      X = df.drop(columns='preco')
      y = df['preco']
      # Ajuste a floresta e imprima as três features mais importantes
    `,
    dica: 'pd.Series(floresta.feature_importances_, index=X.columns) junta nomes e valores. Ordene do maior para o menor e percorra os três primeiros com .items().',
    solucao: py`
      import pandas as pd
      from sklearn.ensemble import RandomForestRegressor

      X = df.drop(columns='preco')
      y = df['preco']
      floresta = RandomForestRegressor(n_estimators=100, random_state=42).fit(X, y)
      importancias = pd.Series(floresta.feature_importances_, index=X.columns)
      for nome, valor in importancias.sort_values(ascending=False).head(3).items():
          print(f'{nome}: {valor:.3f}')
    `,
  },
  {
    id: 'rf-05',
    titulo: 'O piso da variância',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>sigma2</code>, a variância de uma árvore, <code>rho</code>, a correlação entre duas árvores, e
        <code>Bs</code>, uma lista com quantidades de árvores. Para cada B, calcule a variância da média de B árvores:
      </p>
      <div class="formula">rho · sigma2<br>+ (1 − rho) · sigma2 / B</div>
      <p>
        Imprima um valor por linha, com 4 casas decimais. Na última linha, imprima o piso: o valor a que se chegaria com
        infinitas árvores. Com <code>sigma2 = 1.0</code>, <code>rho = 0.5</code> e <code>Bs = [1, 10, 100]</code>, sai:
      </p>
      ${codigo('1.0000\n0.5500\n0.5050\n0.5000')}
    `,
    setup: '',
    casos: [
      {
        setup: 'sigma2 = 1.0\nrho = 0.5\nBs = [1, 10, 100]',
        esperado: '1.0000\n0.5500\n0.5050\n0.5000\n',
      },
      { setup: 'sigma2 = 4.0\nrho = 0.2\nBs = [1, 5, 50, 500]' },
      { setup: 'sigma2 = 2.5\nrho = 0.05\nBs = [2, 25, 200]' },
    ],
    tolerancia: null,
    template: py`
      for B in Bs:
          ...
      # Depois do laço, imprima o piso
    `,
    dica: 'Quando B cresce sem limite, (1 − rho) · sigma2 / B some. Sobra rho · sigma2.',
    solucao: py`
      for B in Bs:
          variancia = rho * sigma2 + (1 - rho) * sigma2 / B
          print(f'{variancia:.4f}')
      print(f'{rho * sigma2:.4f}')
    `,
  },
  {
    id: 'rf-06',
    titulo: 'A maioria acerta?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>p</code>, a chance de cada árvore acertar, independente das outras, e <code>Bs</code>, uma lista com
        números ímpares de árvores. Para cada B, calcule a chance de a maioria acertar, somando de k = B//2 + 1 até B:
      </p>
      <div class="formula">Σ C(B, k) · pᵏ · (1 − p)ᴮ⁻ᵏ</div>
      <p>
        <code>math.comb(B, k)</code> dá C(B, k). Imprima um valor por linha, com 4 casas decimais. Com p = 0,65 e B = 5, sai:
      </p>
      ${codigo('0.7648')}
    `,
    setup: 'import math',
    casos: [
      { setup: 'p = 0.65\nBs = [1, 5, 25, 101]', esperado: '0.6500\n0.7648\n0.9396\n0.9990\n' },
      { setup: 'p = 0.55\nBs = [3, 11, 51, 201]' },
      { setup: 'p = 0.45\nBs = [1, 9, 49]' },
    ],
    tolerancia: 0.0001,
    template: py`
      for B in Bs:
          total = 0
          # Some a chance de exatamente k acertos, para cada k > B/2
          print(f'{total:.4f}')
    `,
    dica: 'for k in range(B // 2 + 1, B + 1): some uma parcela por vez. Repare no último caso: com p < 0,5, mais árvores pioram o resultado.',
    solucao: py`
      for B in Bs:
          total = 0
          for k in range(B // 2 + 1, B + 1):
              total += math.comb(B, k) * p ** k * (1 - p) ** (B - k)
          print(f'{total:.4f}')
    `,
  },
  {
    id: 'rf-07',
    titulo: 'A coluna de ruído engana o MDI',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem três features úteis, <code>x1</code>, <code>x2</code> e <code>x3</code>, uma coluna
        de puro acaso, <code>ruido</code>, e o alvo, <code>y</code>.
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.3, random_state=0)</code>.</li>
        <li>Treine <code>RandomForestClassifier(n_estimators=150, random_state=0)</code>.</li>
        <li>
          No teste, calcule <code>permutation_importance</code> com <code>n_repeats=5</code> e <code>random_state=0</code>.
        </li>
      </ol>
      <p>
        Imprima duas importâncias de <code>ruido</code>, com 3 casas decimais: na primeira linha, a por impureza
        (<code>feature_importances_</code>); na segunda, a por permutação (<code>importances_mean</code>). Com outros dados,
        sairia:
      </p>
      ${codigo('0.142\n-0.003')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 600
          x1, x2, x3 = r.normal(size=(3, n))
          z = 1.5 * x1 - 1.0 * x2 + 0.5 * x3
          y = (z + r.normal(0, 1, n) > 0).astype(int)
          return pd.DataFrame({'x1': x1, 'x2': x2, 'x3': x3, 'ruido': r.normal(size=n), 'y': y})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.002,
    template: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.inspection import permutation_importance
      from sklearn.model_selection import train_test_split

      X = df[['x1', 'x2', 'x3', 'ruido']]
      y = df['y']
      # Separe, treine e imprima as duas importâncias de ruido
    `,
    dica: 'ruido está na posição 3 de feature_importances_, e importances_mean segue a mesma ordem das colunas.',
    solucao: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.inspection import permutation_importance
      from sklearn.model_selection import train_test_split

      X = df[['x1', 'x2', 'x3', 'ruido']]
      y = df['y']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=0)
      modelo = RandomForestClassifier(n_estimators=150, random_state=0).fit(X_treino, y_treino)
      permutacao = permutation_importance(modelo, X_teste, y_teste, n_repeats=5, random_state=0)
      print(f'{modelo.feature_importances_[3]:.3f}')
      print(f'{permutacao.importances_mean[3]:.3f}')
    `,
  },
  {
    id: 'rf-04',
    titulo: 'Manutenção preditiva na fábrica',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma fábrica de autopeças quer prever quais máquinas vão falhar na próxima semana, para
        marcar a manutenção antes da quebra. As falhas são raras, cerca de 1 em 10, e deixar passar uma custa bem mais que
        uma manutenção desnecessária. O DataFrame <code>df</code> tem <code>temperatura</code>, <code>vibracao</code>,
        <code>pressao</code>, <code>rpm</code>, <code>horas_uso</code> e o alvo, <code>falha</code> (0 ou 1).
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>.</li>
        <li>
          Treine <code>RandomForestClassifier</code> com <code>n_estimators=200</code>, <code>min_samples_leaf=3</code>,
          <code>class_weight='balanced'</code>, <code>oob_score=True</code> e <code>random_state=42</code>.
        </li>
        <li>Calcule o recall e a precisão da classe 1 no teste com <code>predict</code>, isto é, com o limiar 0,5.</li>
        <li>
          O recall sai baixo para quem não quer perder nenhuma falha. Baixe o limiar: preveja falha quando a probabilidade
          for ≥ 0,3 e calcule os dois de novo.
        </li>
      </ol>
      <p>
        Imprima cinco linhas, com 3 casas decimais: a nota OOB, o recall e a precisão com 0,5, e o recall e a precisão com
        0,3. Com outros dados, sairia:
      </p>
      ${codigo('0.902\n0.520\n0.765\n0.800\n0.571')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 1200
          temp = r.normal(70, 8, n)
          vib = r.gamma(2, 1.5, n)
          pressao = r.normal(5, 0.6, n)
          rpm = r.normal(1800, 150, n)
          horas = r.uniform(0, 5000, n)
          z = (0.18 * (temp - 70) + 0.55 * (vib - 3) + 0.0007 * (horas - 2500)
               + 1.5 * (np.abs(pressao - 5) > 1) - 3.4 + r.normal(0, 0.6, n))
          return pd.DataFrame({
              'temperatura': temp.round(1),
              'vibracao': vib.round(2),
              'pressao': pressao.round(2),
              'rpm': rpm.round(0),
              'horas_uso': horas.round(0),
              'falha': (z > 0).astype(int),
          })
    `,
    casos: [{ setup: 'df = _gerar(31)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.metrics import precision_score, recall_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='falha')
      y = df['falha']
      # Separe, treine e meça com os dois limiares
    `,
    dica: 'A nota OOB é modelo.oob_score_. Para o limiar 0,3: (modelo.predict_proba(X_teste)[:, 1] >= 0.3).astype(int).',
    solucao: py`
      from sklearn.ensemble import RandomForestClassifier
      from sklearn.metrics import precision_score, recall_score
      from sklearn.model_selection import train_test_split

      X = df.drop(columns='falha')
      y = df['falha']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)

      modelo = RandomForestClassifier(
          n_estimators=200, min_samples_leaf=3, class_weight='balanced', oob_score=True, random_state=42)
      modelo.fit(X_treino, y_treino)
      print(f'{modelo.oob_score_:.3f}')

      com_03 = (modelo.predict_proba(X_teste)[:, 1] >= 0.3).astype(int)
      for previsto in [modelo.predict(X_teste), com_03]:
          print(f'{recall_score(y_teste, previsto):.3f}')
          print(f'{precision_score(y_teste, previsto):.3f}')
    `,
  },
];
