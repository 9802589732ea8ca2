/*
 * Builds the K-Means exercises as plain data, in which statements, starter templates, hints and
 * model solutions are strings and the Python in them is not run here. Two samples are declared
 * first because each is used twice in its exercise: exemplo() shows it in the statement and the
 * list of cases runs it as the first test. In the 'variaveis' exercises, data comes from setup
 * code instead of stdin. Statement, template and solution repeat the same settings, such as
 * random_state, n_init or the reference date of km-04, so a change to one must reach the others or
 * the printed numbers stop matching the text.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The first line gives k = 2 and n = 5, then come two centroids and five points. Point (5, 5)
 * decides the case: its squared distance is 16 + 16 = 32 to (1, 1) and 16 + 9 = 25 to (9, 8), so
 * it gets label 1. Centroid 0 becomes the mean of (1, 1) and (2, 1), which is (1.50, 1.00).
 * Centroid 1 averages (8, 9), (9, 8) and (5, 5), which gives 22 / 3 = 7.33 on both axes. The
 * expected text is typed by hand, so it must be worked out again whenever a point changes.
 */
const cincoPontos = {
  stdin: '2 5\n1 1\n9 8\n1 1\n2 1\n8 9\n9 8\n5 5\n',
  esperado: '0 0 1 1 1\n1.50 1.00\n7.33 7.33\n',
};

/**
 * The first point is the centre already chosen, so its own D² is 0 and its chance is 0.000. The
 * other two have D² of 1 and 9, the sum is 10, and the chances are 0.100 and 0.900. The squares
 * are what set the ratio at 1 to 9; plain distances would give 1 to 3. The sum must be above zero,
 * so a case needs at least one point that differs from the first.
 */
const tresPontos = { stdin: '3\n0 0\n1 0\n3 0\n', esperado: '0.000\n0.100\n0.900\n' };

/**
 * An exercise's setup must run before the setup of its case, because the case calls what the
 * exercise defines, such as _gerar, np or make_blobs. The cases of km-01 cover the two rules in
 * its statement: centroid (100, 100) gets no points and stays put, and (2, 0) lies 2 away from
 * both (0, 0) and (4, 0), so it takes label 0. Ties go to the lowest index or k because Python's
 * min and max, like np.argmax, keep the first winner. In km-06 the argmax needs + 1, since
 * position 0 holds k = 1.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'km-01',
    titulo: 'Uma iteração do K-Means',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>Faça uma iteração do K-Means sem biblioteca:</p>
      <ol>
        <li>
          atribua cada ponto ao centroide mais próximo, pela distância euclidiana; no empate, vale o de menor índice;
        </li>
        <li>mova cada centroide para a média dos seus pontos; um centroide sem nenhum ponto fica onde está.</li>
      </ol>
      <p>
        A primeira linha da entrada traz k e n. Depois vêm k linhas com um centroide <code>x y</code> e n linhas com um
        ponto <code>x y</code>.
      </p>
      <p>
        Imprima na primeira linha o índice do centroide de cada ponto (de 0 a k − 1), na ordem da entrada e separados por
        um espaço. Depois, os k centroides novos, um por linha, no formato <code>x y</code> com 2 casas decimais.
      </p>
      ${exemplo(cincoPontos)}
    `,
    setup: '',
    casos: [
      cincoPontos,
      { stdin: '3 6\n0 0\n5 5\n10 0\n1 0\n0 2\n4 6\n6 4\n9 1\n11 -1\n' },
      { stdin: '2 3\n0 0\n100 100\n1 1\n2 2\n3 3\n' },
      { stdin: '2 3\n0 0\n4 0\n2 0\n2 5\n5 1\n' },
    ],
    tolerancia: null,
    template: py`
      k, n = map(int, input().split())
      centroides = [tuple(map(float, input().split())) for _ in range(k)]
      pontos = [tuple(map(float, input().split())) for _ in range(n)]

      # Atribua os pontos, mova os centroides e imprima
    `,
    dica: 'min(range(k), key=...) devolve o índice com a menor distância². Se dois empatam, min fica com o primeiro, como o enunciado pede.',
    solucao: py`
      k, n = map(int, input().split())
      centroides = [tuple(map(float, input().split())) for _ in range(k)]
      pontos = [tuple(map(float, input().split())) for _ in range(n)]

      def mais_proximo(x, y):
          return min(range(k), key=lambda c: (x - centroides[c][0]) ** 2 + (y - centroides[c][1]) ** 2)

      rotulos = [mais_proximo(x, y) for x, y in pontos]
      print(*rotulos)
      for c in range(k):
          grupo = [p for p, r in zip(pontos, rotulos) if r == c]
          x, y = centroides[c]
          if grupo:
              x = sum(p[0] for p in grupo) / len(grupo)
              y = sum(p[1] for p in grupo) / len(grupo)
          print(f'{x:.2f} {y:.2f}')
    `,
  },
  {
    id: 'km-02',
    titulo: 'Inércia de um agrupamento',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code>, um array com um ponto (x, y) por linha, e <code>rotulos</code>, a lista com o grupo de
        cada ponto, de 0 a k − 1. Calcule o centroide de cada grupo e a inércia: a soma, sobre todos os pontos, da
        distância ao quadrado até o centroide do seu grupo.
      </p>
      <p>
        Imprima a inércia com 2 casas decimais. Na outra linha, o tamanho de cada grupo, do 0 ao k − 1, separados por um
        espaço. Com os cinco pontos do artigo, sai:
      </p>
      ${codigo('17.83\n2 3')}
    `,
    setup: 'import numpy as np',
    casos: [
      {
        setup: py`
          X = np.array([[1, 1], [2, 1], [8, 9], [9, 8], [5, 5]], dtype=float)
          rotulos = [0, 0, 1, 1, 1]
        `,
      },
      {
        setup: py`
          X = np.array([[0, 0], [0, 2], [2, 0], [2, 2], [10, 10], [11, 9], [-5, 7]], dtype=float)
          rotulos = [0, 0, 0, 0, 1, 1, 2]
        `,
      },
    ],
    tolerancia: 0.01,
    template: py`
      import numpy as np

      rotulos = np.array(rotulos)
      # Calcule e imprima a inércia e os tamanhos
    `,
    dica: 'Para cada grupo c, X[rotulos == c] são os membros dele. Tire a média com mean(axis=0) e some os desvios ao quadrado.',
    solucao: py`
      import numpy as np

      rotulos = np.array(rotulos)
      grupos = [X[rotulos == c] for c in range(rotulos.max() + 1)]
      inercia = sum(((grupo - grupo.mean(axis=0)) ** 2).sum() for grupo in grupos)
      print(f'{inercia:.2f}')
      print(*[len(grupo) for grupo in grupos])
    `,
  },
  {
    id: 'km-03',
    titulo: 'Cotovelo e silhueta',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existe <code>X</code>, com 300 pontos em duas dimensões. Para cada k de 2 a 8, ajuste
        <code>KMeans(n_clusters=k, n_init=10, random_state=42)</code> e calcule a inércia e a silhueta
        (<code>silhouette_score</code>) dos rótulos.
      </p>
      <p>
        Imprima uma linha por k, com k, a inércia (1 casa decimal) e a silhueta (3 casas), separados por um espaço. Na
        última linha, o k de maior silhueta; no empate, o menor. Se k fosse só de 2 a 4, e com outros dados, sairia:
      </p>
      ${codigo('2 2150.4 0.581\n3 498.7 0.702\n4 431.0 0.566\n3')}
    `,
    setup: py`
      from sklearn.datasets import make_blobs

      def _gerar(seed, centros):
          return make_blobs(n_samples=300, centers=centros, cluster_std=0.9, random_state=seed)[0]
    `,
    casos: [{ setup: 'X = _gerar(3, 4)' }, { setup: 'X = _gerar(3, 3)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.cluster import KMeans
      from sklearn.metrics import silhouette_score

      # Para cada k de 2 a 8, ajuste, calcule e imprima
    `,
    dica: 'Depois do fit, a inércia está em inertia_ e os rótulos em labels_. Guarde as silhuetas num dicionário e, no fim, pegue o k do maior valor.',
    solucao: py`
      from sklearn.cluster import KMeans
      from sklearn.metrics import silhouette_score

      silhuetas = {}
      for k in range(2, 9):
          modelo = KMeans(n_clusters=k, n_init=10, random_state=42).fit(X)
          silhuetas[k] = silhouette_score(X, modelo.labels_)
          print(f'{k} {modelo.inertia_:.1f} {silhuetas[k]:.3f}')
      print(max(silhuetas, key=silhuetas.get))
    `,
  },
  {
    id: 'km-04',
    titulo: 'Segmentação RFM do e-commerce',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma loja online de cosméticos quer falar de um jeito com quem é fiel, de outro com quem
        está sumindo e de outro com quem acabou de chegar. A segmentação clássica usa três medidas, as RFM: recência,
        frequência e valor monetário. Cada linha de <code>df</code> é uma compra, com <code>cliente</code>,
        <code>data</code> e <code>valor</code>.
      </p>
      <ol>
        <li>
          Para cada cliente, calcule <code>recencia</code> (dias da última compra até a data de referência, 1/10/2026),
          <code>frequencia</code> (número de compras) e <code>monetario</code> (soma de <code>valor</code>).
        </li>
        <li>
          Monte as features <code>recencia</code>, <code>frequencia</code> e log(1 + <code>monetario</code>), nesta ordem,
          e padronize-as com <code>StandardScaler</code>.
        </li>
        <li>Ajuste <code>KMeans(n_clusters=4, n_init=10, random_state=42)</code>.</li>
        <li>Ordene os segmentos pela média de <code>monetario</code>, da maior para a menor.</li>
      </ol>
      <p>
        Imprima uma linha por segmento, nessa ordem: o número de clientes e as médias de <code>recencia</code> e
        <code>frequencia</code> (1 casa decimal) e de <code>monetario</code> (2 casas), em dias, compras e reais. Cada
        linha tem esta forma:
      </p>
      ${codigo('clientes 52 recencia 18.3 frequencia 14.0 monetario 2310.55')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          referencia = pd.Timestamp('2026-10-01')
          # Clientes, dias desde a última compra, número de compras e ticket médio
          perfis = [(40, (1, 30), (12, 25), 180), (120, (5, 60), (3, 8), 90),
                    (80, (150, 360), (2, 6), 80), (60, (1, 40), (1, 2), 60)]
          linhas = []
          cliente = 1001
          for quantos, ultima, compras, ticket in perfis:
              for _ in range(quantos):
                  n = r.integers(compras[0], compras[1] + 1)
                  desde = r.integers(ultima[0], ultima[1] + 1)
                  dias = np.sort(desde + r.integers(0, 400, n))
                  dias[0] = desde
                  for d in dias:
                      valor = round(r.gamma(4, ticket / 4), 2)
                      linhas.append((cliente, referencia - pd.Timedelta(days=int(d)), valor))
                  cliente += 1
          return pd.DataFrame(linhas, columns=['cliente', 'data', 'valor'])
    `,
    casos: [{ setup: 'df = _gerar(5)' }],
    tolerancia: 0.01,
    template: py`
      import numpy as np
      import pandas as pd
      from sklearn.cluster import KMeans
      from sklearn.preprocessing import StandardScaler

      referencia = pd.Timestamp('2026-10-01')
      rfm = df.groupby('cliente').agg(
          ultima=('data', 'max'), frequencia=('data', 'count'), monetario=('valor', 'sum'))
      # Calcule a recência, agrupe os clientes e imprima os segmentos
    `,
    dica: "(referencia - rfm['ultima']).dt.days dá a recência. Guarde os rótulos em rfm['segmento']; depois, um groupby('segmento') dá o tamanho e as médias, e sort_values os põe em ordem.",
    solucao: py`
      import numpy as np
      import pandas as pd
      from sklearn.cluster import KMeans
      from sklearn.preprocessing import StandardScaler

      referencia = pd.Timestamp('2026-10-01')
      rfm = df.groupby('cliente').agg(
          ultima=('data', 'max'), frequencia=('data', 'count'), monetario=('valor', 'sum'))
      rfm['recencia'] = (referencia - rfm['ultima']).dt.days

      X = np.column_stack([rfm['recencia'], rfm['frequencia'], np.log1p(rfm['monetario'])])
      Z = StandardScaler().fit_transform(X)
      rfm['segmento'] = KMeans(n_clusters=4, n_init=10, random_state=42).fit_predict(Z)

      segmentos = rfm.groupby('segmento').agg(
          clientes=('recencia', 'size'), recencia=('recencia', 'mean'),
          frequencia=('frequencia', 'mean'), monetario=('monetario', 'mean'))
      for s in segmentos.sort_values('monetario', ascending=False).itertuples():
          print(f'clientes {s.clientes} recencia {s.recencia:.1f} '
                f'frequencia {s.frequencia:.1f} monetario {s.monetario:.2f}')
    `,
  },
  {
    id: 'km-05',
    titulo: 'O sorteio do k-means++',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        O k-means++ já escolheu o primeiro centro: o primeiro ponto da entrada. Qual é a chance de cada ponto ser sorteado
        como segundo centro? Ela é D²/ΣD², em que D é a distância do ponto ao primeiro centro.
      </p>
      <p>
        A primeira linha da entrada traz N. Cada uma das N linhas seguintes traz um ponto <code>x y</code>. Imprima N
        linhas, com a chance de cada ponto em 3 casas decimais.
      </p>
      ${exemplo(tresPontos)}
    `,
    setup: '',
    casos: [tresPontos, { stdin: '4\n1 1\n2 2\n1 5\n7 1\n' }, { stdin: '3\n0 0\n0 2\n2 0\n' }],
    tolerancia: 0.001,
    template: py`
      n = int(input())
      pontos = [tuple(map(float, input().split())) for _ in range(n)]

      # Calcule e imprima a chance de cada ponto
    `,
    dica: 'Não precisa de raiz quadrada: a chance já usa D², que é a soma dos quadrados das diferenças em x e em y.',
    solucao: py`
      n = int(input())
      pontos = [tuple(map(float, input().split())) for _ in range(n)]

      cx, cy = pontos[0]
      d2 = [(x - cx) ** 2 + (y - cy) ** 2 for x, y in pontos]
      for d in d2:
          print(f'{d / sum(d2):.3f}')
    `,
  },
  {
    id: 'km-06',
    titulo: 'Há grupos aqui? A estatística gap',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A inércia sempre cai quando k cresce, com grupos ou sem eles. A estatística gap pergunta se ela cai mais do que
        cairia em dados espalhados por igual. Já existe <code>X</code>. Para cada k de 1 a 5:
      </p>
      <ol>
        <li>
          calcule o log (natural) da inércia de <code>KMeans(k, n_init=3, random_state=0)</code> em <code>X</code>;
        </li>
        <li>
          calcule o mesmo em cinco conjuntos de referência e tire a média. O conjunto b, de 0 a 4, vem de
          <code>np.random.RandomState(b).uniform(minimo, maximo, X.shape)</code>, com o mínimo e o máximo de cada coluna
          de <code>X</code>;
        </li>
        <li>o gap é essa média menos o log da inércia em <code>X</code>.</li>
      </ol>
      <p>
        Imprima os cinco gaps, um por linha, com 3 casas decimais. Na última linha, o k de maior gap; no empate, o menor.
        Com outros dados, sairia:
      </p>
      ${codigo('0.112\n0.705\n0.648\n0.590\n0.571\n2')}
      <p>Em dados sem grupos, o gap quase não cresce com k.</p>
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_blobs
    `,
    casos: [
      { setup: 'X = make_blobs(300, centers=3, cluster_std=0.6, random_state=1)[0]' },
      { setup: 'X = np.random.RandomState(3).uniform(size=(300, 2))' },
      // Dois pares de grupos: o gap sobe em k = 2, cai e sobe mais
      {
        setup:
          'X = make_blobs(24, centers=[[0, 0], [4, 4], [40, 0], [44, 4]], cluster_std=0.6, random_state=0)[0]',
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.cluster import KMeans

      # Calcule o gap de cada k, de 1 a 5, e imprima
    `,
    dica: 'Escreva uma função pequena, log_inercia(dados, k), e use-a tanto em X quanto nos conjuntos de referência.',
    solucao: py`
      import numpy as np
      from sklearn.cluster import KMeans

      def log_inercia(dados, k):
          return np.log(KMeans(k, n_init=3, random_state=0).fit(dados).inertia_)

      minimo, maximo = X.min(axis=0), X.max(axis=0)
      referencias = [np.random.RandomState(b).uniform(minimo, maximo, X.shape) for b in range(5)]

      gaps = []
      for k in range(1, 6):
          gaps.append(np.mean([log_inercia(ref, k) for ref in referencias]) - log_inercia(X, k))
          print(f'{gaps[-1]:.3f}')
      print(np.argmax(gaps) + 1)
    `,
  },
  {
    id: 'km-07',
    titulo: 'Onde abrir os centros de distribuição?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma transportadora vai abrir 3 centros de distribuição. Cada linha de <code>df</code> é
        uma cidade, com as coordenadas <code>x</code> e <code>y</code> (km) e a <code>demanda</code> (toneladas). O
        primeiro estudo tratou todas as cidades como iguais, e a diretoria quer saber se ignorar a demanda custa caro.
      </p>
      <ol>
        <li>
          Ajuste <code>KMeans(3, n_init=10, random_state=0)</code> nas coordenadas duas vezes: uma sem pesos e outra com
          <code>sample_weight</code> igual à demanda.
        </li>
        <li>
          Para cada modelo, calcule o custo médio por tonelada: Σ(demanda × distância)/Σ demanda, com a distância
          euclidiana (sem quadrado) da cidade ao centro mais próximo.
        </li>
        <li>
          Com os custos sem arredondar, calcule a economia do modelo com pesos, em % do custo do modelo sem pesos.
        </li>
      </ol>
      <p>
        Imprima três linhas: o custo sem pesos e o custo com pesos, com 2 casas decimais, e a economia, com 1. Com outros
        dados, sairia:
      </p>
      ${codigo('80.00\n60.00\n25.0')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.RandomState(seed)
          x = np.concatenate([r.uniform(0, 500, 180), r.normal(420, 15, 20)])
          y = np.concatenate([r.uniform(0, 500, 180), r.normal(420, 15, 20)])
          demanda = np.concatenate([r.lognormal(1.0, 0.7, 180), r.lognormal(4.0, 0.5, 20)]).round(1)
          return pd.DataFrame({'x': x, 'y': y, 'demanda': demanda})
    `,
    casos: [{ setup: 'df = _gerar(5)' }, { setup: 'df = _gerar(8)' }],
    tolerancia: 0.01,
    template: py`
      import numpy as np
      from sklearn.cluster import KMeans

      P = df[['x', 'y']].to_numpy()
      # Ajuste os dois modelos e imprima os custos e a economia
    `,
    dica: 'modelo.transform(P) dá a distância de cada cidade a cada centro; o mínimo de cada linha é a distância ao mais próximo.',
    solucao: py`
      import numpy as np
      from sklearn.cluster import KMeans

      P = df[['x', 'y']].to_numpy()

      def custo(pesos):
          modelo = KMeans(3, n_init=10, random_state=0).fit(P, sample_weight=pesos)
          return np.average(modelo.transform(P).min(axis=1), weights=df['demanda'])

      sem_pesos = custo(None)
      com_pesos = custo(df['demanda'])
      print(f'{sem_pesos:.2f}')
      print(f'{com_pesos:.2f}')
      print(f'{100 * (sem_pesos - com_pesos) / sem_pesos:.1f}')
    `,
  },
];
