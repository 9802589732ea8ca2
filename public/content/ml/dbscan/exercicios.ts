/*
 * Defines the DBSCAN practice exercises as data: each entry joins a statement in HTML with Python
 * for the setup, the starting template, a hint, a reference solution and the cases to run it on.
 * Exercises in stdin mode get their input as text and leave the shared setup empty. Those in
 * variaveis mode define helpers in the exercise's setup, and each case's own setup then creates
 * the variables, so the shared part has to run first. Two cases are declared apart from the list
 * because the statement shows them as examples and the case list uses them too.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Shared by the statement and the cases of db-01, so the example a student reads is also one that
 * is run. The first line holds eps = 1.5, minPts = 3 and n = 4, and n must match the number of
 * point lines. The point at 1 reaches 0, 1 and 2, and the point at 2 reaches 1, 2 and 3.2, so both
 * have three points and are cores. The ends reach only two points each, counting themselves, but
 * lie within eps of a core, hence borda. No point here is ruido; the other cases cover that
 * answer.
 */
const quatroPontos = {
  stdin: '1.5 3 4\n0 0\n1 0\n2 0\n3.2 0\n',
  esperado: 'borda\nnucleo\nnucleo\nborda\n',
};

/**
 * Shared by the statement and the cases of db-05. The fields are n, area, eps and ms in that
 * order, and 4500000 is the 1500 × 3000 mm sheet, so the second output line agrees with
 * nucleosEsperados(500, 40, 4). μ is 500 / 4500000 × π × 1600 ≈ 0.5585. The terms for 0, 1 and 2
 * neighbours add up to about 0.9808, leaving 500 × 0.0192 ≈ 9.61. If the formula or the number of
 * decimals in the solution changes, esperado must change with it.
 */
const chapaLimpa = { stdin: '500 4500000 40 4\n', esperado: '0.5585\n9.61\n' };

/**
 * Some cases sit on a boundary, so their numbers must move together with eps and min_samples. In
 * the last db-06 case the training cores are 0.06 and 0.08: the new point 0.1 joins their group,
 * while 0.3 is 0.1 from the border point 0.2 but 0.22 from the nearest core, so it gets −1. In
 * db-07, _aneis groups only at eps = 0.30, where each centre reaches its ring at 0.28; 18 of 20
 * points are then covered, exactly the 0.9 that the solution's >= must accept.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'db-01',
    titulo: 'Núcleo, borda ou ruído?',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>Classifique cada ponto como o DBSCAN faz, sem biblioteca:</p>
      <ul>
        <li>
          <code>nucleo</code>: há pelo menos minPts pontos, ele incluído, a uma distância euclidiana de até eps;
        </li>
        <li><code>borda</code>: não é núcleo, mas está a até eps de um núcleo;</li>
        <li><code>ruido</code>: nem uma coisa nem outra.</li>
      </ul>
      <p>
        A primeira linha da entrada traz eps, minPts e n. Depois vêm n linhas com um ponto <code>x y</code>. Imprima uma
        palavra por linha, na ordem da entrada.
      </p>
      ${exemplo(quatroPontos)}
    `,
    setup: '',
    casos: [
      quatroPontos,
      { stdin: '1.5 3 7\n0 0\n0 1\n1 0\n5 5\n5 6\n6 5\n10 0\n' },
      { stdin: '1 3 5\n0 0\n0.5 0\n1 0\n1.9 0\n5 5\n' },
      { stdin: '1 4 6\n0 0\n0.5 0\n1 0\n1.9 0\n2.8 0\n5 5\n' },
    ],
    tolerancia: null,
    template: py`
      eps, min_pts, n = input().split()
      eps, min_pts, n = float(eps), int(min_pts), int(n)
      pontos = [tuple(map(float, input().split())) for _ in range(n)]

      # Classifique cada ponto e imprima
    `,
    dica: 'Monte primeiro a lista de vizinhos de cada ponto, ele incluído. O tamanho dela diz quem é núcleo. Só depois procure as bordas.',
    solucao: py`
      import math

      eps, min_pts, n = input().split()
      eps, min_pts, n = float(eps), int(min_pts), int(n)
      pontos = [tuple(map(float, input().split())) for _ in range(n)]

      vizinhos = [[j for j in range(n) if math.dist(pontos[i], pontos[j]) <= eps] for i in range(n)]
      nucleo = [len(v) >= min_pts for v in vizinhos]
      for i in range(n):
          if nucleo[i]:
              print('nucleo')
          elif any(nucleo[j] for j in vizinhos[i]):
              print('borda')
          else:
              print('ruido')
    `,
  },
  {
    id: 'db-02',
    titulo: 'Luas: DBSCAN × K-Means',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code>, com 300 pontos em duas luas, e <code>y</code>, a lua de cada um. Use <code>y</code> só
        para avaliar.
      </p>
      <ol>
        <li>Padronize <code>X</code> com <code>StandardScaler</code>.</li>
        <li>
          Ajuste <code>DBSCAN(eps=0.3, min_samples=5)</code> e
          <code>KMeans(n_clusters=2, n_init=10, random_state=42)</code> nos dados padronizados.
        </li>
      </ol>
      <p>
        Imprima quatro linhas: o número de grupos do DBSCAN, sem contar o ruído; o número de pontos de ruído; o ARI do
        DBSCAN; e o ARI do K-Means. O ARI é <code>adjusted_rand_score</code> entre <code>y</code> e os rótulos, com 3 casas
        decimais. A saída tem esta forma:
      </p>
      ${codigo('3\n12\n0.871\n0.402')}
    `,
    setup: py`
      from sklearn.datasets import make_moons

      def _gerar(seed):
          return make_moons(n_samples=300, noise=0.06, random_state=seed)
    `,
    casos: [{ setup: 'X, y = _gerar(1)' }, { setup: 'X, y = _gerar(2)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.cluster import DBSCAN, KMeans
      from sklearn.metrics import adjusted_rand_score
      from sklearn.preprocessing import StandardScaler

      Xp = StandardScaler().fit_transform(X)
      # Ajuste os dois modelos e compare
    `,
    dica: 'set(rotulos) tem um elemento por grupo e mais um, −1, se houver ruído. Desconte-o. O ruído é (rotulos == -1).sum().',
    solucao: py`
      from sklearn.cluster import DBSCAN, KMeans
      from sklearn.metrics import adjusted_rand_score
      from sklearn.preprocessing import StandardScaler

      Xp = StandardScaler().fit_transform(X)
      rotulos = DBSCAN(eps=0.3, min_samples=5).fit_predict(Xp)
      do_kmeans = KMeans(n_clusters=2, n_init=10, random_state=42).fit_predict(Xp)

      print(len(set(rotulos)) - (-1 in rotulos))
      print((rotulos == -1).sum())
      print(f'{adjusted_rand_score(y, rotulos):.3f}')
      print(f'{adjusted_rand_score(y, do_kmeans):.3f}')
    `,
  },
  {
    id: 'db-03',
    titulo: 'Escolhendo o eps pela k-distância',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existe <code>X</code>, com 265 pontos padronizados: três grupos e alguns pontos soltos. Com min_samples = 5, a
        k-distância de um ponto é a distância ao 5º vizinho, e ele mesmo conta como o primeiro.
      </p>
      <ol>
        <li>
          Ajuste <code>NearestNeighbors(n_neighbors=5)</code> em <code>X</code> e consulte-o com o próprio <code>X</code>.
        </li>
        <li>Calcule os percentis 50, 90 e 95 das k-distâncias.</li>
        <li>Ajuste um <code>DBSCAN</code> com <code>min_samples=5</code> e eps igual ao percentil 90.</li>
      </ol>
      <p>
        Imprima cinco linhas: os três percentis, com 3 casas decimais; o número de grupos, sem contar o ruído; e o número de
        pontos de ruído. A saída tem esta forma:
      </p>
      ${codigo('0.104\n0.315\n0.520\n4\n21')}
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_blobs

      def _gerar(seed):
          X = make_blobs(n_samples=250, centers=3, cluster_std=0.5, random_state=seed)[0]
          r = np.random.default_rng(seed)
          X = np.vstack([X, r.uniform(X.min(axis=0), X.max(axis=0), (15, 2))])
          return (X - X.mean(axis=0)) / X.std(axis=0)
    `,
    casos: [{ setup: 'X = _gerar(4)' }, { setup: 'X = _gerar(5)' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.cluster import DBSCAN
      from sklearn.neighbors import NearestNeighbors

      # Calcule as k-distâncias e os percentis; depois ajuste o DBSCAN
    `,
    dica: 'kneighbors(X) devolve as distâncias e os índices. A k-distância está na quinta coluna, a de índice 4. np.percentile aceita uma lista de percentis.',
    solucao: py`
      import numpy as np
      from sklearn.cluster import DBSCAN
      from sklearn.neighbors import NearestNeighbors

      distancias, _ = NearestNeighbors(n_neighbors=5).fit(X).kneighbors(X)
      p50, p90, p95 = np.percentile(distancias[:, 4], [50, 90, 95])
      rotulos = DBSCAN(eps=p90, min_samples=5).fit_predict(X)

      print(f'{p50:.3f}\n{p90:.3f}\n{p95:.3f}')
      print(len(set(rotulos)) - (-1 in rotulos))
      print((rotulos == -1).sum())
    `,
  },
  {
    id: 'db-04',
    titulo: 'Polos de pedidos do delivery',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um aplicativo de delivery quer abrir cozinhas só para entrega (<em>dark kitchens</em>).
        Ele precisa achar as regiões com muitos pedidos e separar os pedidos isolados, que não pagam uma cozinha. Cada linha
        de <code>df</code> é um pedido, com <code>lat</code> e <code>lon</code> em graus.
      </p>
      <p>
        O modelo <code>geo</code> já vem configurado. A distância <code>haversine</code> mede sobre a esfera e trabalha em
        radianos. Por isso o raio de 0,4 km é dividido pelo raio da Terra, 6.371 km. Ajuste-o na latitude e na longitude, nesta
        ordem e <strong>em radianos</strong>.
      </p>
      <p>
        Imprima o número de polos (os grupos, sem o ruído) e, na outra linha, o número de pedidos isolados. Depois, uma linha
        para cada um dos 3 maiores polos, do maior para o menor, com o número de pedidos e o centro: as médias de
        <code>lat</code> e de <code>lon</code>, em graus e com 4 casas decimais. A saída tem esta forma:
      </p>
      ${codigo('4\n35\npedidos 150 lat -19.9012 lon -43.9507\npedidos 98 lat -19.8820 lon -43.9611\npedidos 61 lat -19.9405 lon -43.9038')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          polos = [(-19.9245, -43.9352, 220), (-19.9386, -43.9389, 160), (-19.9668, -43.9435, 120),
                   (-19.8822, -43.9300, 90), (-19.9800, -44.0200, 60)]
          lat, lon = [], []
          for la, lo, n in polos:
              lat.append(r.normal(la, 0.0018, n))
              lon.append(r.normal(lo, 0.0018, n))
          lat.append(r.uniform(-20.03, -19.83, 80))
          lon.append(r.uniform(-44.06, -43.88, 80))
          return pd.DataFrame({'lat': np.concatenate(lat), 'lon': np.concatenate(lon)}).round(6)
    `,
    casos: [{ setup: 'df = _gerar(9)' }, { setup: 'df = _gerar(4).iloc[::-1].reset_index(drop=True)' }],
    tolerancia: 0.0001,
    template: py`
      import numpy as np
      from sklearn.cluster import DBSCAN

      geo = DBSCAN(eps=0.4 / 6371, min_samples=10, metric='haversine', algorithm='ball_tree')
      # Ajuste em radianos e descreva os polos
    `,
    dica: "np.radians converte a tabela inteira. Guarde os rótulos em df['polo'], tire as linhas de ruído e use groupby('polo') para o tamanho e as médias.",
    solucao: py`
      import numpy as np
      from sklearn.cluster import DBSCAN

      geo = DBSCAN(eps=0.4 / 6371, min_samples=10, metric='haversine', algorithm='ball_tree')
      df['polo'] = geo.fit_predict(np.radians(df[['lat', 'lon']]))

      polos = df[df['polo'] != -1].groupby('polo').agg(
          pedidos=('lat', 'size'), lat=('lat', 'mean'), lon=('lon', 'mean'))
      print(len(polos))
      print((df['polo'] == -1).sum())
      for p in polos.sort_values('pedidos', ascending=False).head(3).itertuples():
          print(f'pedidos {p.pedidos} lat {p.lat:.4f} lon {p.lon:.4f}')
    `,
  },
  {
    id: 'db-05',
    titulo: 'Quantos núcleos o acaso produz?',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        n pontos caem ao acaso numa área. Não há grupo nenhum, mas alguns ficam juntos por sorte. Quantos núcleos o DBSCAN
        veria?
      </p>
      <ol>
        <li>A média de vizinhos dentro do raio é μ = (n / área) × π × eps².</li>
        <li>
          Um ponto é núcleo com probabilidade P(N ≥ ms − 1), em que N segue uma Poisson de média μ. Ela vale 1 menos a soma
          de e<sup>−μ</sup>·μ<sup>k</sup>/k!, com k de 0 a ms − 2.
        </li>
        <li>O número esperado de núcleos é n vezes essa probabilidade.</li>
      </ol>
      <p>
        A entrada é uma linha com n, área, eps e ms. Imprima μ com 4 casas decimais e, na outra linha, o número esperado de
        núcleos com 2 casas.
      </p>
      ${exemplo(chapaLimpa)}
    `,
    setup: '',
    casos: [chapaLimpa, { stdin: '500 4500000 70 6\n' }, { stdin: '1000 4500000 40 10\n' }],
    tolerancia: null,
    template: py`
      import math

      n, area, eps, ms = input().split()
      n, area, eps, ms = int(n), float(area), float(eps), int(ms)

      # Calcule e imprima μ e o número esperado de núcleos
    `,
    dica: 'Some os termos da Poisson num laço com range(ms - 1), que vai de 0 a ms − 2. math.factorial(k) dá k!.',
    solucao: py`
      import math

      n, area, eps, ms = input().split()
      n, area, eps, ms = int(n), float(area), float(eps), int(ms)

      mu = n / area * math.pi * eps ** 2
      poucos = sum(math.exp(-mu) * mu ** k / math.factorial(k) for k in range(ms - 1))
      print(f'{mu:.4f}')
      print(f'{n * (1 - poucos):.2f}')
    `,
  },
  {
    id: 'db-06',
    titulo: 'Um predict para o DBSCAN',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O <code>DBSCAN</code> do scikit-learn não tem <code>predict</code>. Para classificar pontos novos sem treinar de novo,
        use a regra do próprio algoritmo: quem está a até eps de um núcleo entra no grupo dele.
      </p>
      <p>
        Já existem <code>X_treino</code> e <code>X_novo</code>, e <code>modelo</code> já vem ajustado, com eps = 0,15. Para
        cada ponto de <code>X_novo</code>, ache o núcleo mais próximo entre os de <code>modelo.components_</code>. Se a
        distância for de até 0,15, o ponto recebe o rótulo desse núcleo. Senão, recebe −1.
      </p>
      <p>
        Imprima o número de grupos do treino, sem contar o ruído. Depois, uma linha por grupo, a partir do 0, com quantos
        pontos novos ele recebeu. Na última linha, quantos ficaram com −1. Com três grupos, a saída teria esta forma:
      </p>
      ${codigo('3\n71\n64\n50\n15')}
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_moons

      def _gerar(seed):
          X = make_moons(n_samples=800, noise=0.06, random_state=seed)[0]
          r = np.random.RandomState(seed)
          X = np.vstack([X, r.uniform(-1.5, 2.5, (50, 2))])
          X = X[r.permutation(len(X))]
          return X[:650], X[650:]
    `,
    casos: [
      { setup: 'X_treino, X_novo = _gerar(2)' },
      { setup: 'X_treino, X_novo = _gerar(3)' },
      {
        // O segundo ponto novo está perto de uma borda, e longe dos núcleos
        setup: py`
          X_treino = np.column_stack([[0, 0.02, 0.04, 0.06, 0.08, 0.2], np.zeros(6)])
          X_novo = np.array([[0.1, 0], [0.3, 0]])
        `,
      },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      from sklearn.cluster import DBSCAN
      from sklearn.neighbors import NearestNeighbors

      modelo = DBSCAN(eps=0.15, min_samples=6).fit(X_treino)
      # Dê um rótulo a cada ponto novo e conte
    `,
    dica: 'Os rótulos dos núcleos são modelo.labels_[modelo.core_sample_indices_], na mesma ordem de components_. np.where(distancia <= 0.15, rotulo, -1) escolhe entre os dois.',
    solucao: py`
      import numpy as np
      from sklearn.cluster import DBSCAN
      from sklearn.neighbors import NearestNeighbors

      modelo = DBSCAN(eps=0.15, min_samples=6).fit(X_treino)
      dos_nucleos = modelo.labels_[modelo.core_sample_indices_]
      busca = NearestNeighbors(n_neighbors=1).fit(modelo.components_)
      distancia, indice = busca.kneighbors(X_novo)
      rotulos = np.where(distancia[:, 0] <= 0.15, dos_nucleos[indice[:, 0]], -1)

      grupos = dos_nucleos.max() + 1
      print(grupos)
      for g in range(grupos):
          print((rotulos == g).sum())
      print((rotulos == -1).sum())
    `,
  },
  {
    id: 'db-07',
    titulo: 'Regimes do compressor: silhueta com cobertura',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> a equipe de manutenção quer separar os regimes de operação de um compressor. Em
        <code>X</code> estão as leituras padronizadas de vazão e pressão. Os regimes formam faixas curvas, e há leituras
        soltas. Alguém propôs ficar com o eps de maior silhueta. Mostre o que essa escolha esconde.
      </p>
      <p>
        Com min_samples = 5 e eps em 0.08, 0.10, 0.12, 0.15, 0.20, 0.25 e 0.30, calcule o número de grupos, a cobertura (a
        fração dos pontos que não são ruído) e a silhueta só dos pontos agrupados. Ignore os eps com menos de 2 grupos.
      </p>
      <p>Imprima quatro linhas:</p>
      <ol>
        <li>o eps de maior silhueta, com 2 casas decimais;</li>
        <li>a cobertura com esse eps, com 3 casas;</li>
        <li>o eps de maior silhueta entre os de cobertura de pelo menos 0,9, com 2 casas;</li>
        <li>o número de grupos com esse segundo eps.</li>
      </ol>
      <p>A saída tem esta forma:</p>
      ${codigo('0.10\n0.702\n0.25\n3')}
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_moons

      def _gerar(seed):
          X = make_moons(n_samples=600, noise=0.08, random_state=seed)[0]
          r = np.random.RandomState(seed)
          X = np.vstack([X, r.uniform(-1.5, 2.5, (40, 2))])
          return (X - X.mean(axis=0)) / X.std(axis=0)

      # Dois anéis de 9 pontos, que só se agrupam com eps = 0,30, e 2 pontos soltos: cobertura de 0,9
      def _aneis():
          a = np.arange(8) * np.pi / 4
          anel = np.vstack([[0, 0], 0.28 * np.column_stack([np.cos(a), np.sin(a)])])
          return np.vstack([anel - [1, 0], anel + [1, 0], [[0, 3], [0, -3]]])
    `,
    casos: [{ setup: 'X = _gerar(3)' }, { setup: 'X = _gerar(4)' }, { setup: 'X = _aneis()' }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.cluster import DBSCAN
      from sklearn.metrics import silhouette_score

      resultados = []
      for eps in [0.08, 0.10, 0.12, 0.15, 0.20, 0.25, 0.30]:
          rotulos = DBSCAN(eps=eps, min_samples=5).fit_predict(X)
          # Guarde a silhueta, o eps, a cobertura e os grupos
    `,
    dica: 'Guarde tuplas (silhueta, eps, cobertura, grupos): max compara primeiro a silhueta. Para a segunda resposta, filtre pela cobertura antes do max.',
    solucao: py`
      import numpy as np
      from sklearn.cluster import DBSCAN
      from sklearn.metrics import silhouette_score

      resultados = []
      for eps in [0.08, 0.10, 0.12, 0.15, 0.20, 0.25, 0.30]:
          rotulos = DBSCAN(eps=eps, min_samples=5).fit_predict(X)
          dentro = rotulos != -1
          grupos = rotulos.max() + 1
          if grupos >= 2:
              silhueta = silhouette_score(X[dentro], rotulos[dentro])
              resultados.append((silhueta, eps, dentro.mean(), grupos))

      _, eps, cobertura, _ = max(resultados)
      print(f'{eps:.2f}\n{cobertura:.3f}')
      _, eps, _, grupos = max(r for r in resultados if r[2] >= 0.9)
      print(f'{eps:.2f}\n{grupos}')
    `,
  },
];
