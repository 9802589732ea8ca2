/*
 * Holds the decision-tree exercises as data: each entry joins an HTML statement with Python source
 * for the starter code, the solution and the input of its cases. The first exercise reads its
 * numbers from stdin, while the others find variables that setup code has already defined. Three
 * constants at the top feed both a statement and the first case of the same exercise, so the
 * example a student reads and the case that runs cannot drift apart. The threshold exercises
 * follow the same rules as folhas in arvore.ts: midpoints as candidates, x ≤ t to the left, and
 * the first candidate kept on a tie.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Shown in the statement of arv-01 and used as its first case. With 5 and 5, p is 0.5 twice, so
 * Gini = 1 − 0.25 − 0.25 = 0.5 and entropy = 0.5 + 0.5 = 1. The case '7 0' covers the empty class:
 * without the pi > 0 filter, math.log2(0) raises an error. There the solution's "0 - sum" also
 * matters, because negating a sum of 0.0 would print -0.0000 instead of 0.0000.
 */
const meioAMeio = { stdin: '5 5\n', esperado: '0.5000\n1.0000\n' };

/**
 * The same ages and answers as clientes in dados.ts, retyped as Python, so a change there must be
 * repeated here along with esperado. The best cut lies between 29 and 33: t = (29 + 33) / 2 = 31.
 * On the left the classes are 0, 0, 1, 0, with Gini 1 − 0.0625 − 0.5625 = 0.375; on the right all
 * are 1, with Gini 0. The weighted value is 4/8 · 0.375 + 4/8 · 0 = 0.1875, which gives the two
 * expected lines.
 */
const oitoClientes = {
  setup: py`
    x = [18, 22, 25, 29, 33, 38, 45, 52]
    y = [0, 0, 1, 0, 1, 1, 1, 1]
  `,
  esperado: '31.0\n0.1875\n',
};

/**
 * The same points as degrau in dados.ts, so the two must change together. The jump from 11 to 30
 * puts the cut at t = (3 + 4) / 2 = 3.5. The left side 10, 12, 11 has mean 11 and squares 1 + 1 +
 * 0 = 2; the right side 30, 32, 31 has mean 31 and also 2, so the total is 4. The expected lines
 * are the threshold and the two means, not that total.
 */
const seisPontos = {
  setup: py`
    x = [1, 2, 3, 4, 5, 6]
    y = [10, 12, 11, 30, 32, 31]
  `,
  esperado: '3.50\n11.00\n31.00\n',
};

/**
 * The array order differs from the id order: arv-04, the real case, comes last. Where a case calls
 * _gerar, the exercise's own setup must run first, since it defines that function; the fixed seeds
 * make the data repeatable. Some cases exist for ties. In arv-05, y = 0, 1, 1, 1, 0 gives 0.3 at
 * both 1.5 and 4.5, and in arv-06, y = 0, 3, 3, 0 gives 6 at both 1.5 and 3.5; the strict < keeps
 * 1.5. In arv-02 both divisions of a case must add up to the same parent, or their gains would not
 * be comparable.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'arv-01',
    titulo: 'Gini e entropia de um nó',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha com quantos exemplos de cada classe há num nó da árvore: dois ou mais inteiros, separados
        por espaços. Calcule o índice de Gini e a entropia do nó, na base 2:
      </p>
      <ul>
        <li>Gini = 1 − Σ pᵢ²</li>
        <li>entropia = −Σ pᵢ · log₂ pᵢ</li>
      </ul>
      <p>Imprima o Gini na primeira linha e a entropia na segunda, com 4 casas decimais.</p>
      ${exemplo(meioAMeio)}
    `,
    setup: '',
    casos: [meioAMeio, { stdin: '8 2\n' }, { stdin: '3 3 6\n' }, { stdin: '7 0\n' }],
    tolerancia: 0.0001,
    template: py`
      import math

      contagens = [int(c) for c in input().split()]
      # Calcule as proporções e, com elas, o Gini e a entropia
    `,
    dica: 'p = contagem / total, para cada classe. Na entropia, pule as classes com p = 0: o logaritmo de 0 não existe.',
    solucao: py`
      import math

      contagens = [int(c) for c in input().split()]
      total = sum(contagens)
      p = [c / total for c in contagens]
      gini = 1 - sum(pi ** 2 for pi in p)
      entropia = 0 - sum(pi * math.log2(pi) for pi in p if pi > 0)
      print(f'{gini:.4f}')
      print(f'{entropia:.4f}')
    `,
  },
  {
    id: 'arv-02',
    titulo: 'Qual pergunta é melhor?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>divisao_a</code> e <code>divisao_b</code>, duas maneiras de dividir o mesmo nó. Cada uma é uma
        lista de filhos, e cada filho, uma lista com a contagem de cada classe: em <code>[[4, 1], [1, 4]]</code>, o
        primeiro filho tem 4 exemplos de uma classe e 1 da outra.
      </p>
      <p>
        Calcule o ganho de Gini de cada divisão: o Gini do pai menos a média dos Gini dos filhos, em que cada filho pesa
        conforme o seu tamanho. O pai é a soma dos filhos, classe por classe.
      </p>
      <p>
        Imprima o ganho de A, o de B, com 4 casas decimais, e a letra da divisão de maior ganho, uma coisa por linha. Com
        outros dados, sairia:
      </p>
      ${codigo('0.0450\n0.1200\nB')}
    `,
    setup: '',
    casos: [
      { setup: 'divisao_a = [[4, 1], [1, 4]]\ndivisao_b = [[5, 3], [0, 2]]' },
      { setup: 'divisao_a = [[10, 10], [0, 20]]\ndivisao_b = [[9, 15], [1, 15]]' },
      { setup: 'divisao_a = [[3, 3, 0], [2, 2, 6]]\ndivisao_b = [[5, 0, 1], [0, 5, 5]]' },
    ],
    tolerancia: null,
    template: py`
      def gini(contagens):
          total = sum(contagens)
          return 1 - sum((c / total) ** 2 for c in contagens)

      # Calcule o ganho de cada divisão
    `,
    dica: 'O pai soma os filhos coluna por coluna: [sum(c) for c in zip(*filhos)]. O peso de um filho é o total dele sobre o do pai.',
    solucao: py`
      def gini(contagens):
          total = sum(contagens)
          return 1 - sum((c / total) ** 2 for c in contagens)

      def ganho(filhos):
          pai = [sum(classe) for classe in zip(*filhos)]
          n = sum(pai)
          return gini(pai) - sum(sum(filho) / n * gini(filho) for filho in filhos)

      a, b = ganho(divisao_a), ganho(divisao_b)
      print(f'{a:.4f}')
      print(f'{b:.4f}')
      print('A' if a > b else 'B')
    `,
  },
  {
    id: 'arv-03',
    titulo: 'A árvore que decorou',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem as features <code>x1</code> a <code>x4</code> e o alvo <code>y</code>, de 0 e 1,
        com bastante ruído. Separe com <code>train_test_split(X, y, test_size=0.3, random_state=42)</code> e treine duas
        <code>DecisionTreeClassifier</code> com <code>random_state=42</code>: uma sem limites e outra com
        <code>max_depth=3</code>.
      </p>
      <p>
        Imprima quatro acurácias com 3 casas decimais, uma por linha: treino e teste da árvore sem limites, depois treino
        e teste da de profundidade 3. Com outros dados, sairia:
      </p>
      ${codigo('1.000\n0.640\n0.770\n0.725')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 400
          X = r.normal(size=(n, 4))
          y = (X[:, 0] + 0.5 * X[:, 1] + r.normal(0, 1, n) > 0).astype(int)
          return pd.DataFrame(X, columns=['x1', 'x2', 'x3', 'x4']).assign(y=y)
    `,
    casos: [{ setup: 'df = _gerar(5)' }, { setup: 'df = _gerar(6)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import train_test_split
      from sklearn.tree import DecisionTreeClassifier

      X = df[['x1', 'x2', 'x3', 'x4']]
      y = df['y']
      # Separe os dados, treine as duas árvores e imprima as acurácias
    `,
    dica: 'Para cada árvore, imprima o score no treino e depois no teste, com :.3f. A sem limites dá 1.000 no treino.',
    solucao: py`
      from sklearn.model_selection import train_test_split
      from sklearn.tree import DecisionTreeClassifier

      X = df[['x1', 'x2', 'x3', 'x4']]
      y = df['y']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.3, random_state=42)

      for profundidade in [None, 3]:
          arvore = DecisionTreeClassifier(max_depth=profundidade, random_state=42).fit(X_treino, y_treino)
          print(f'{arvore.score(X_treino, y_treino):.3f}')
          print(f'{arvore.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'arv-05',
    titulo: 'Varrendo os limiares',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Faça o que a árvore faz em cada nó. Já existem <code>x</code>, uma feature em ordem crescente e sem repetições, e
        <code>y</code>, a classe (0 ou 1) de cada exemplo.
      </p>
      <ol>
        <li>Cada par de vizinhos dá um limiar candidato: t = (x[i] + x[i+1]) / 2.</li>
        <li>À esquerda ficam os exemplos com x ≤ t; à direita, os outros.</li>
        <li>Calcule o Gini ponderado dos dois filhos.</li>
      </ol>
      <p>
        Imprima o limiar de menor Gini ponderado, com 1 casa decimal, e, na outra linha, esse Gini, com 4. No empate, fica
        o primeiro. Com os oito clientes do artigo, sai:
      </p>
      ${codigo(oitoClientes.esperado)}
    `,
    setup: '',
    casos: [
      oitoClientes,
      { setup: 'x = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]\ny = [1, 1, 1, 0, 1, 0, 0, 0, 0, 0]' },
      { setup: 'x = [0.5, 1.5, 2.0, 3.5, 4.0, 6.0]\ny = [0, 1, 0, 1, 1, 1]' },
      { setup: 'x = [1, 2, 3, 4, 5]\ny = [0, 1, 1, 1, 0]' },
    ],
    tolerancia: null,
    template: py`
      def gini(classes):
          if not classes:
              return 0
          p1 = sum(classes) / len(classes)
          return 1 - p1 ** 2 - (1 - p1) ** 2

      melhor = None
      for i in range(len(x) - 1):
          t = (x[i] + x[i + 1]) / 2
          # Divida y em esquerda e direita e calcule o Gini ponderado
    `,
    dica: 'esquerda = [yi for xi, yi in zip(x, y) if xi <= t]. Cada lado pesa len(lado) / len(y). Para ficar com o primeiro no empate, compare com <.',
    solucao: py`
      def gini(classes):
          if not classes:
              return 0
          p1 = sum(classes) / len(classes)
          return 1 - p1 ** 2 - (1 - p1) ** 2

      melhor = None
      for i in range(len(x) - 1):
          t = (x[i] + x[i + 1]) / 2
          esquerda = [yi for xi, yi in zip(x, y) if xi <= t]
          direita = [yi for xi, yi in zip(x, y) if xi > t]
          ponderado = len(esquerda) / len(y) * gini(esquerda) + len(direita) / len(y) * gini(direita)
          if melhor is None or ponderado < melhor[1]:
              melhor = (t, ponderado)

      print(f'{melhor[0]:.1f}')
      print(f'{melhor[1]:.4f}')
    `,
  },
  {
    id: 'arv-06',
    titulo: 'O corte de uma árvore de regressão',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Agora o alvo é um número. Já existem <code>x</code>, em ordem crescente e sem repetições, e <code>y</code>. Ache o
        corte que uma árvore de regressão faz na raiz.
      </p>
      <p>
        Os candidatos são os pontos médios entre valores vizinhos de x. Para cada um, some Σ(y − média)² do lado esquerdo
        (x ≤ t) e do direito, cada lado com a sua média. Ganha a menor soma; no empate, o primeiro.
      </p>
      <p>
        Imprima o limiar, a média do lado esquerdo e a do direito, uma por linha, com 2 casas decimais. Com os seis pontos
        do artigo, sai:
      </p>
      ${codigo(seisPontos.esperado)}
    `,
    setup: '',
    casos: [
      seisPontos,
      { setup: 'x = [2, 4, 6, 8, 10, 12, 14]\ny = [5.0, 5.5, 6.1, 6.0, 15.2, 16.0, 15.5]' },
      {
        setup: py`
          x = [0.1, 0.4, 0.9, 1.3, 1.8, 2.2, 2.9, 3.5]
          y = [100, 98, 140, 145, 139, 143, 210, 205]
        `,
      },
      { setup: 'x = [1, 2, 3, 4]\ny = [0, 3, 3, 0]' },
      { setup: 'x = [1, 2, 3, 4, 5]\ny = [0, 0, 0, 5, 10]' },
    ],
    tolerancia: 0.01,
    template: py`
      def sq(valores):
          if not valores:
              return 0
          media = sum(valores) / len(valores)
          return sum((v - media) ** 2 for v in valores)

      # Teste cada ponto médio e fique com a menor soma dos dois lados
    `,
    dica: 'esquerda = [yi for xi, yi in zip(x, y) if xi <= t]. A previsão de cada folha é a média do seu lado.',
    solucao: py`
      def sq(valores):
          if not valores:
              return 0
          media = sum(valores) / len(valores)
          return sum((v - media) ** 2 for v in valores)

      melhor = None
      for i in range(len(x) - 1):
          t = (x[i] + x[i + 1]) / 2
          esquerda = [yi for xi, yi in zip(x, y) if xi <= t]
          direita = [yi for xi, yi in zip(x, y) if xi > t]
          total = sq(esquerda) + sq(direita)
          if melhor is None or total < melhor[0]:
              melhor = (total, t, sum(esquerda) / len(esquerda), sum(direita) / len(direita))

      for valor in melhor[1:]:
          print(f'{valor:.2f}')
    `,
  },
  {
    id: 'arv-07',
    titulo: 'A árvore não extrapola',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> tem 36 meses de vendas que crescem sempre, nas colunas <code>mes</code> e
        <code>vendas</code>. Ajuste em todos os meses uma
        <code>DecisionTreeRegressor(max_depth=4, random_state=0)</code> e uma <code>LinearRegression()</code>, com
        <code>mes</code> como única feature. Depois preveja os meses 40, 48 e 60, que ainda não aconteceram.
      </p>
      <p>
        Imprima as três previsões da árvore numa linha e as três da regressão na outra, separadas por um espaço, com 1
        casa decimal. Com outros dados, sairia:
      </p>
      ${codigo('171.3 171.3 171.3\n182.0 198.4 223.0')}
      <p>Repare que a árvore repete um valor só. Por quê?</p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          mes = np.arange(1, 37)
          return pd.DataFrame({'mes': mes, 'vendas': 100 + 3.5 * mes + r.normal(0, 6, 36)})
    `,
    casos: [{ setup: 'df = _gerar(1)' }, { setup: 'df = _gerar(2)' }],
    tolerancia: 0.1,
    template: py`
      from sklearn.linear_model import LinearRegression
      from sklearn.tree import DecisionTreeRegressor

      X = df[['mes']]
      y = df['vendas']
      futuro = pd.DataFrame({'mes': [40, 48, 60]})
      # Ajuste os dois modelos e imprima as previsões de cada um
    `,
    dica: "predict(futuro) devolve três valores. ' '.join(f'{v:.1f}' for v in ...) os põe numa linha.",
    solucao: py`
      from sklearn.linear_model import LinearRegression
      from sklearn.tree import DecisionTreeRegressor

      X = df[['mes']]
      y = df['vendas']
      futuro = pd.DataFrame({'mes': [40, 48, 60]})
      for modelo in [DecisionTreeRegressor(max_depth=4, random_state=0), LinearRegression()]:
          previsoes = modelo.fit(X, y).predict(futuro)
          print(' '.join(f'{v:.1f}' for v in previsoes))
    `,
  },
  {
    id: 'arv-04',
    titulo: 'Regras de crédito da cooperativa',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma cooperativa de crédito quer prever a inadimplência com um modelo que o comitê
        consiga ler e auditar. Por isso, uma árvore rasa. O DataFrame <code>df</code> tem <code>renda</code>,
        <code>idade</code>, <code>comprometimento</code> (a fração da renda já presa em parcelas),
        <code>atrasos_12m</code>, <code>vinculo</code> (clt, autonomo ou servidor) e o alvo, <code>inadimplente</code>.
      </p>
      <ol>
        <li>
          X são todas as colunas menos o alvo, com <code>vinculo</code> em colunas 0/1 (o template já faz isso).
        </li>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>.</li>
        <li>
          Treine <code>DecisionTreeClassifier(max_depth=4, min_samples_leaf=10, random_state=42)</code>.
        </li>
      </ol>
      <p>
        Imprima três linhas: a acurácia no teste, com 3 casas decimais; o nome da feature mais importante; e a pergunta da
        raiz, com o limiar em 2 casas. Com outros dados, sairia:
      </p>
      ${codigo('0.793\nrenda\nidade <= 32.50')}
      <p class="destaque">
        A feature mais importante nem sempre é a da raiz: a importância soma o ganho de todos os cortes de uma feature.
      </p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 600
          renda = r.lognormal(8.2, 0.5, n).round(2)
          idade = r.integers(20, 70, n)
          comp = r.beta(2, 3, n).round(3)
          atrasos = r.poisson(0.8, n)
          vinculo = r.choice(['clt', 'autonomo', 'servidor'], n, p=[0.55, 0.3, 0.15])
          z = (4 * comp + 0.9 * atrasos - 0.0002 * renda + 0.6 * (vinculo == 'autonomo')
               - 0.8 * (vinculo == 'servidor') - 2.6 + r.normal(0, 0.7, n))
          return pd.DataFrame({
              'renda': renda,
              'idade': idade,
              'comprometimento': comp,
              'atrasos_12m': atrasos,
              'vinculo': vinculo,
              'inadimplente': (z > 0).astype(int),
          })
    `,
    casos: [{ setup: 'df = _gerar(11)' }, { setup: 'df = _gerar(12)' }],
    tolerancia: 0.001,
    template: py`
      import pandas as pd
      from sklearn.model_selection import train_test_split
      from sklearn.tree import DecisionTreeClassifier

      X = pd.get_dummies(df.drop(columns='inadimplente'), columns=['vinculo'], dtype=int)
      y = df['inadimplente']
      # Separe, treine e imprima a acurácia, a feature mais importante e a pergunta da raiz
    `,
    dica: 'X.columns[arvore.feature_importances_.argmax()] é a mais importante. A raiz é a posição 0 de arvore.tree_.feature e de arvore.tree_.threshold.',
    solucao: py`
      import pandas as pd
      from sklearn.model_selection import train_test_split
      from sklearn.tree import DecisionTreeClassifier

      X = pd.get_dummies(df.drop(columns='inadimplente'), columns=['vinculo'], dtype=int)
      y = df['inadimplente']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=42, stratify=y)

      arvore = DecisionTreeClassifier(max_depth=4, min_samples_leaf=10, random_state=42)
      arvore.fit(X_treino, y_treino)
      print(f'{arvore.score(X_teste, y_teste):.3f}')
      print(X.columns[arvore.feature_importances_.argmax()])
      print(f'{X.columns[arvore.tree_.feature[0]]} <= {arvore.tree_.threshold[0]:.2f}')
    `,
  },
];
