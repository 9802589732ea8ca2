/*
 * Holds the k-NN practice set as plain data: each entry joins a statement in Portuguese, starter
 * Python, a hint, a worked solution and the inputs it is tried on. In stdin mode a case carries
 * the text that input() reads; in variaveis mode it carries Python code that defines the names the
 * solution uses without creating them. An exercise's own setup supplies what its cases build on,
 * so it has to run before the case's setup. The solutions print in exactly the line order and
 * decimals that the statement asks for, so statement, template, solution and sample output have to
 * change together.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Shared by the first exercise's statement and its first case, so the sample a student reads
 * cannot drift from the input that is run. The points (1, 2) and (4, 6) differ by 3 and 4, which
 * gives √(9 + 16) = 5.00 for the Euclidean line and 3 + 4 = 7.00 for Manhattan. The output is
 * written by hand, so new coordinates need new numbers here.
 */
const doisPontos = { stdin: '1 2\n4 6\n', esperado: '5.00\n7.00\n' };

/**
 * Samples introduced by "No primeiro caso" are the real output of case one and must follow its
 * data: in knnr-06, A weighs 1/0.5 = 2.00 and B 1/2 + 1/2.5 = 0.90, so B wins the plain vote and A
 * the weighted one. Samples under "Com outros dados" belong to no case. Two cases lean on their
 * exercise's setup: knn-03 calls _gerar, and knn-04 slices an X and y that already exist. The
 * seeds and random_state values keep scores repeatable, and exercises that print scores have a
 * tolerance of 0.001. Ties go to the smaller k, through a strict comparison or the grid's order.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'knn-01',
    titulo: 'Euclidiana × Manhattan',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem duas linhas, cada uma com as coordenadas de um ponto separadas por espaço. As duas têm a mesma
        quantidade de números, que podem ser decimais ou negativos.
      </p>
      <p>
        Imprima a distância euclidiana entre os pontos na primeira linha e a de Manhattan na segunda, com 2 casas
        decimais.
      </p>
      ${exemplo(doisPontos)}
    `,
    setup: '',
    casos: [doisPontos, { stdin: '0 0 0\n1 2 2\n' }, { stdin: '2.5 -1 3\n-0.5 1 3\n' }],
    tolerancia: null,
    template: py`
      a = [float(v) for v in input().split()]
      b = [float(v) for v in input().split()]

      # Calcule e imprima as duas distâncias
    `,
    dica: 'zip(a, b) junta as coordenadas aos pares. Numa distância, some os quadrados das diferenças e tire a raiz; na outra, some os valores absolutos.',
    solucao: py`
      a = [float(v) for v in input().split()]
      b = [float(v) for v in input().split()]

      euclidiana = sum((x - y) ** 2 for x, y in zip(a, b)) ** 0.5
      manhattan = sum(abs(x - y) for x, y in zip(a, b))
      print(f'{euclidiana:.2f}')
      print(f'{manhattan:.2f}')
    `,
  },
  {
    id: 'knn-02',
    titulo: 'k-NN na mão',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>clientes</code>, uma lista de tuplas (x1, x2, classe), o cliente novo <code>novo</code>, uma tupla
        (x1, x2), e o número <code>k</code>. Sem usar o scikit-learn, ache os k clientes mais próximos de
        <code>novo</code> pela distância euclidiana.
      </p>
      <p>
        Imprima na primeira linha a classe da maioria deles (não há empate) e, na segunda, as k distâncias, da menor para a
        maior, com 2 casas decimais e separadas por um espaço. No primeiro caso, sai:
      </p>
      ${codigo('sim\n0.45 0.67 0.89')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          clientes = [(1, 1, 'sim'), (2, 1, 'sim'), (5, 5, 'nao'), (6, 5, 'nao'), (1.5, 2, 'nao')]
          novo = (1.2, 1.4)
          k = 3
        `,
      },
      {
        setup: py`
          clientes = [(0, 0, 'A'), (9, 9, 'B'), (8, 9, 'B'), (9, 7, 'B'), (1, 1, 'A'), (7, 8, 'A')]
          novo = (8, 8)
          k = 5
        `,
      },
      {
        setup: py`
          clientes = [(0, 0, 'A'), (1, 0, 'B'), (0, 2, 'B'), (5, 5, 'A'), (6, 5, 'A')]
          novo = (0.1, 0)
          k = 3
        `,
      },
    ],
    tolerancia: null,
    template: py`
      distancias = []
      for x1, x2, classe in clientes:
          pass  # Guarde o par (distância, classe)
    `,
    dica: 'Uma lista de pares (distância, classe) se ordena pela distância: sorted(distancias)[:k] são os vizinhos. Para a maioria, max(set(classes), key=classes.count).',
    solucao: py`
      distancias = []
      for x1, x2, classe in clientes:
          d = ((x1 - novo[0]) ** 2 + (x2 - novo[1]) ** 2) ** 0.5
          distancias.append((d, classe))

      vizinhos = sorted(distancias)[:k]
      classes = [classe for _, classe in vizinhos]
      print(max(set(classes), key=classes.count))
      print(' '.join(f'{d:.2f}' for d, _ in vizinhos))
    `,
  },
  {
    id: 'knn-03',
    titulo: 'A escala muda tudo',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> traz <code>renda</code> (R$), <code>idade</code> e <code>compra</code> (0 ou 1) de 300
        clientes. Quem decide a compra é, principalmente, a idade. O k-NN vai perceber?
      </p>
      <ol>
        <li>
          Separe as colunas <code>renda</code> e <code>idade</code> (X) e <code>compra</code> (y) com
          <code>train_test_split(X, y, test_size=0.25, random_state=42)</code>.
        </li>
        <li>Ajuste no treino um <code>KNeighborsClassifier(n_neighbors=5)</code>.</li>
        <li>
          Ajuste no mesmo treino um pipeline com <code>StandardScaler()</code> e o mesmo classificador.
        </li>
      </ol>
      <p>
        Imprima a acurácia no teste do modelo sem padronização e, na outra linha, a do modelo com ela, com 3 casas
        decimais. Com outros dados, sairia:
      </p>
      ${codigo('0.587\n0.893')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 300
          idade = r.integers(18, 70, n)
          renda = r.normal(5000, 1500, n).round(2)
          trocada = r.random(n) < 0.08
          compra = ((idade > 40) ^ trocada).astype(int)
          return pd.DataFrame({'renda': renda, 'idade': idade, 'compra': compra})
    `,
    casos: [{ setup: 'df = _gerar(3)' }, { setup: 'df = _gerar(4)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import train_test_split
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X = df[['renda', 'idade']]
      y = df['compra']
      # Compare o k-NN sem e com padronização
    `,
    dica: 'Os dois modelos usam o mesmo treino e o mesmo teste. modelo.score(X_teste, y_teste) dá a acurácia, também num pipeline.',
    solucao: py`
      from sklearn.model_selection import train_test_split
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X = df[['renda', 'idade']]
      y = df['compra']
      X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.25, random_state=42)

      cru = KNeighborsClassifier(n_neighbors=5)
      padronizado = make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=5))
      for modelo in (cru, padronizado):
          modelo.fit(X_treino, y_treino)
          print(f'{modelo.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'knn-04',
    titulo: 'A cooperativa de vinhos',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> o laboratório de uma cooperativa de vinhos precisa identificar o cultivar da uva (3
        classes) a partir de 13 medidas químicas. O k deve ser escolhido de forma honesta: por validação cruzada, só com os
        dados de treino. Já existem <code>X</code> e <code>y</code>.
      </p>
      <ol>
        <li>
          Separe com <code>train_test_split(X, y, test_size=0.3, random_state=42, stratify=y)</code>.
        </li>
        <li>
          Para cada k de 1 a 15, calcule a média de <code>cross_val_score</code>, com <code>cv=5</code> e só no treino, de
          um pipeline com <code>StandardScaler()</code> e <code>KNeighborsClassifier(n_neighbors=k)</code>.
        </li>
        <li>Fique com o k da maior média. No empate, com o menor.</li>
        <li>Ajuste o pipeline desse k em todo o treino e meça a acurácia no teste.</li>
      </ol>
      <p>
        Imprima o melhor k, a média dele na validação cruzada e a acurácia no teste, uma por linha, as duas últimas com 3
        casas decimais. Com outros dados, sairia:
      </p>
      ${codigo('4\n0.921\n0.907')}
    `,
    setup: py`
      from sklearn.datasets import load_wine

      X, y = load_wine(return_X_y=True)
    `,
    casos: [{ setup: '' }, { setup: 'X, y = X[::3], y[::3]' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import cross_val_score
      from sklearn.model_selection import train_test_split
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.3, random_state=42, stratify=y)
      # Experimente k de 1 a 15
    `,
    dica: 'Num laço de 1 a 15, guarde o melhor k e a média dele. Troque só quando a média nova for estritamente maior: assim, no empate, fica o menor k.',
    solucao: py`
      from sklearn.model_selection import cross_val_score
      from sklearn.model_selection import train_test_split
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.3, random_state=42, stratify=y)

      def modelo(k):
          return make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=k))

      melhor_k, melhor_media = 0, 0
      for k in range(1, 16):
          media = cross_val_score(modelo(k), X_treino, y_treino, cv=5).mean()
          if media > melhor_media:
              melhor_k, melhor_media = k, media

      final = modelo(melhor_k).fit(X_treino, y_treino)
      print(melhor_k)
      print(f'{melhor_media:.3f}')
      print(f'{final.score(X_teste, y_teste):.3f}')
    `,
  },
  {
    id: 'knnr-05',
    titulo: 'Padronize e veja o vizinho mudar',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>clientes</code>, uma lista de tuplas (renda, idade), e <code>novo</code>, uma tupla (renda, idade).
        Com o numpy, ache o cliente mais próximo de <code>novo</code> pela distância euclidiana, duas vezes:
      </p>
      <ol>
        <li>com os valores como estão;</li>
        <li>
          depois de padronizar com z = (x − média) ÷ desvio padrão. A média e o desvio de cada coluna vêm só de
          <code>clientes</code>, e <code>novo</code> passa pela mesma conta. Use o desvio populacional, o padrão do numpy e
          do <code>StandardScaler</code>.
        </li>
      </ol>
      <p>
        Em cada linha, imprima a posição do cliente, contada de 0, e a distância com 2 casas decimais, separadas por um
        espaço. Se houver empate, vale a menor posição. No primeiro caso, sai:
      </p>
      ${codigo('0 103.08\n1 0.44')}
      <p>Se as duas posições forem diferentes, foi a escala que mudou quem é o vizinho.</p>
    `,
    setup: '',
    casos: [
      {
        setup: py`
          clientes = [(5100, 55), (5400, 31), (6200, 29), (4300, 62), (7000, 45)]
          novo = (5000, 30)
        `,
      },
      {
        setup: py`
          clientes = [(3000, 25), (3400, 51), (8000, 27), (9500, 60), (5200, 40), (4100, 33)]
          novo = (3100, 50)
        `,
      },
      {
        setup: py`
          clientes = [(2000, 20), (2100, 21), (2300, 22), (9000, 60)]
          novo = (2200, 21)
        `,
      },
      { setup: 'clientes = [(3000, 30), (3000, 30), (5000, 50)]\nnovo = (3200, 31)' },
    ],
    tolerancia: 0.01,
    template: py`
      import numpy as np

      dados = np.array(clientes, dtype=float)
      p = np.array(novo, dtype=float)

      # 1. O mais próximo com os valores como estão

      # 2. O mais próximo depois de padronizar
    `,
    dica: 'np.linalg.norm(dados - p, axis=1) dá todas as distâncias de uma vez, e argmin() acha a posição da menor. dados.mean(axis=0) e dados.std(axis=0) servem para os dois.',
    solucao: py`
      import numpy as np

      dados = np.array(clientes, dtype=float)
      p = np.array(novo, dtype=float)

      def mais_proximo(pontos, alvo):
          distancias = np.linalg.norm(pontos - alvo, axis=1)
          i = distancias.argmin()
          print(f'{i} {distancias[i]:.2f}')

      media, desvio = dados.mean(axis=0), dados.std(axis=0)
      mais_proximo(dados, p)
      mais_proximo((dados - media) / desvio, (p - media) / desvio)
    `,
  },
  {
    id: 'knnr-06',
    titulo: 'Votação ponderada por 1/d',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>vizinhos</code> traz os k vizinhos de um ponto, como tuplas (distância, classe). Sem usar o
        scikit-learn, decida a classe de duas formas: por maioria simples, em que cada vizinho vale 1, e com peso
        w = 1 ÷ d.
      </p>
      <p>
        Se algum vizinho estiver à distância 0, siga a regra do scikit-learn: os que estão à distância 0 pesam 1, e todos
        os outros, 0. Não há empates.
      </p>
      <p>Imprima três linhas:</p>
      <ol>
        <li>a classe da maioria simples;</li>
        <li>a classe da votação ponderada;</li>
        <li>
          a soma dos pesos de cada classe, em ordem alfabética, com 2 casas decimais e no formato do exemplo.
        </li>
      </ol>
      <p>No primeiro caso, sai:</p>
      ${codigo('B\nA\nA=2.00 B=0.90')}
    `,
    setup: '',
    casos: [
      { setup: "vizinhos = [(0.5, 'A'), (2.0, 'B'), (2.5, 'B')]" },
      { setup: "vizinhos = [(1.0, 'A'), (1.0, 'B'), (4.0, 'B'), (5.0, 'A'), (10.0, 'B')]" },
      { setup: "vizinhos = [(0.0, 'A'), (0.1, 'B'), (0.2, 'B')]" },
      { setup: "vizinhos = [(0.5, 'B'), (1.0, 'A'), (2.0, 'B')]" },
    ],
    tolerancia: null,
    template: py`
      # Conte os votos simples e some os pesos de cada classe
      placar = {}
    `,
    dica: 'Antes do laço, veja se há alguma distância 0: disso depende a conta do peso. Com as somas num dicionário, max(sorted(placar), key=placar.get) dá a classe vencedora.',
    solucao: py`
      tem_zero = any(d == 0 for d, _ in vizinhos)
      votos = {}
      placar = {}
      for d, classe in vizinhos:
          peso = float(d == 0) if tem_zero else 1 / d
          votos[classe] = votos.get(classe, 0) + 1
          placar[classe] = placar.get(classe, 0) + peso

      classes = sorted(placar)
      print(max(classes, key=votos.get))
      print(max(classes, key=placar.get))
      print(' '.join(f'{classe}={placar[classe]:.2f}' for classe in classes))
    `,
  },
  {
    id: 'knnr-07',
    titulo: 'k e pesos com Pipeline e busca em grade',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code> e <code>y</code>, de um problema de classificação com features em escalas diferentes.
        Escolha k e os pesos ao mesmo tempo:
      </p>
      <ol>
        <li>
          Separe com <code>train_test_split(X, y, test_size=0.25, random_state=0, stratify=y)</code>.
        </li>
        <li>Monte <code>make_pipeline(StandardScaler(), KNeighborsClassifier())</code>.</li>
        <li>
          Ajuste no treino um <code>GridSearchCV</code> com <code>cv=5</code>, testando <code>n_neighbors</code> em 1, 3, 5,
          7, 9, 11, 15 e 21, e <code>weights</code> em <code>'uniform'</code> e <code>'distance'</code>, nesta ordem: no
          empate, fica o primeiro. Num pipeline, o nome de cada parâmetro leva na frente
          <code>kneighborsclassifier__</code>.
        </li>
      </ol>
      <p>
        Imprima, uma por linha: o melhor <code>n_neighbors</code>, o melhor <code>weights</code>, o
        <code>best_score_</code> e a acurácia do melhor modelo no teste, os dois últimos com 3 casas decimais. Com outros
        dados, sairia:
      </p>
      ${codigo('7\nuniform\n0.942\n0.930')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          from sklearn.datasets import load_breast_cancer
          X, y = load_breast_cancer(return_X_y=True)
        `,
      },
      {
        setup: py`
          from sklearn.datasets import load_wine
          X, y = load_wine(return_X_y=True)
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      from sklearn.model_selection import GridSearchCV
      from sklearn.model_selection import train_test_split
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=0, stratify=y)
    `,
    dica: "A grade é um dicionário, como {'kneighborsclassifier__n_neighbors': [1, 3, ...], ...}. Depois do fit, veja best_params_ e best_score_; o score da busca já usa o melhor modelo, reajustado em todo o treino.",
    solucao: py`
      from sklearn.model_selection import GridSearchCV
      from sklearn.model_selection import train_test_split
      from sklearn.neighbors import KNeighborsClassifier
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.25, random_state=0, stratify=y)

      grade = {
          'kneighborsclassifier__n_neighbors': [1, 3, 5, 7, 9, 11, 15, 21],
          'kneighborsclassifier__weights': ['uniform', 'distance'],
      }
      busca = GridSearchCV(make_pipeline(StandardScaler(), KNeighborsClassifier()), grade, cv=5)
      busca.fit(X_treino, y_treino)
      print(busca.best_params_['kneighborsclassifier__n_neighbors'])
      print(busca.best_params_['kneighborsclassifier__weights'])
      print(f'{busca.best_score_:.3f}')
      print(f'{busca.score(X_teste, y_teste):.3f}')
    `,
  },
];
