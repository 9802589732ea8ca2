/*
 * Supplies six Python exercises on judging a clustering, from a hand-written silhouette to the
 * share of a numeric column that a segmentation explains. Each entry holds the statement, a
 * starting template, a hint, a full solution and the cases with a numeric tolerance. Data reaches
 * the Python code in two ways: the `stdin` exercises read text through `input()`, while the
 * `variaveis` ones find names such as `X` or `df` already defined by the setup code. Two inputs
 * are declared ahead of the list because a statement shows them as its worked example and the same
 * exercise runs them again as its first case.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * The first line is n, then one `x y rotulo` per point. The four points form two mirrored pairs,
 * so all share one silhouette: for (0, 0), a = 1 and b = (5 + √26) / 2 ≈ 5.050, giving 4.050 /
 * 5.050 ≈ 0.802. The mean is the same number, which is why the statement builds its expected
 * output by repeating one line five times: four points plus the mean. Moving a point breaks that
 * symmetry, and the repeated text would then have to be written out line by line. The expected
 * output is added only for the statement; the case carries the input alone.
 */
const quatroPontos = { stdin: '4\n0 0 0\n0 1 0\n5 0 1\n5 1 1\n' };
/**
 * One labelling per line, both for the same six points. The label pairs occur 2, 1 and 3 times, so
 * soma = 1 + 0 + 3 = 4; sa = 3 + 3 = 6 and sb = 1 + 6 = 7. With C(6) = 15, E = 42 / 15 = 2.8, and
 * the ARI is (4 − 2.8) / (6.5 − 2.8) ≈ 0.3243. Unlike the four points above, `esperado` travels
 * with the input into the case too, so editing either labelling means recomputing it. The ARI and
 * FMI in the sample output of `mc-03` agree with these labels: 0.324 and 4 / √42 ≈ 0.617.
 */
const seisRotulos = { stdin: '0 0 0 1 1 1\n0 0 1 1 1 1\n', esperado: '0.3243\n' };

/**
 * Shared setup must run before a case's own: in `mc-02` and `mc-06` it defines `_gerar`, which the
 * cases call. Cases cover the rules in the statements: `mc-01` has one-point groups, which score 0
 * yet count in the mean, and `mc-05` has renamed labels, where (3 − 0.6) / (3 − 0.6) = 1. The last
 * `mc-06` case swaps the column names, so the winning name swaps too. Ties rely on `max` and `min`
 * keeping the first key inserted, so the order of k, models and segments matters. Python braces
 * stay literal in these templates unless preceded by a dollar sign.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'mc-01',
    titulo: 'Silhueta na mão',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>Sem bibliotecas, calcule a silhueta de cada ponto, s = (b − a) / max(a, b), com a distância euclidiana:</p>
      <ul>
        <li><strong>a</strong> é a distância média do ponto aos <em>outros</em> pontos do seu grupo;</li>
        <li>
          <strong>b</strong> sai dos demais grupos: calcule a distância média do ponto a cada um deles e fique com a menor;
        </li>
        <li>um ponto sozinho no seu grupo tem s = 0.</li>
      </ul>
      <p>
        A primeira linha da entrada traz n. Cada uma das n seguintes traz <code>x y rotulo</code>: dois números e um inteiro. Há
        pelo menos dois grupos.
      </p>
      <p>
        Imprima a silhueta de cada ponto, uma por linha, na ordem da entrada. Na última linha, imprima a média das n, contando os
        zeros dos pontos sozinhos. Use 3 casas decimais.
      </p>
      ${exemplo({ ...quatroPontos, esperado: '0.802\n'.repeat(5) })}
    `,
    setup: '',
    casos: [
      quatroPontos,
      { stdin: '7\n0 0 0\n0 1 0\n1 0 0\n5 5 1\n5 6 1\n6 5 1\n10 0 0\n' },
      { stdin: '5\n0 0 0\n1 0 0\n2 0 1\n9 9 2\n3 0 1\n' },
    ],
    tolerancia: 0.001,
    template: py`
      n = int(input())
      pontos = []
      for _ in range(n):
          x, y, rotulo = input().split()
          pontos.append((float(x), float(y), int(rotulo)))

      # Imprima a silhueta de cada ponto e, no fim, a média
    `,
    dica: 'Para cada ponto, guarde as distâncias a todos os outros num dicionário de listas, uma por rótulo. a é a média da lista do próprio rótulo, e b, a menor média entre as outras.',
    solucao: py`
      n = int(input())
      pontos = []
      for _ in range(n):
          x, y, rotulo = input().split()
          pontos.append((float(x), float(y), int(rotulo)))

      def silhueta(i):
          x, y, meu = pontos[i]
          distancias = {}
          for j, (xj, yj, rotulo) in enumerate(pontos):
              if j != i:
                  distancias.setdefault(rotulo, []).append(((x - xj) ** 2 + (y - yj) ** 2) ** 0.5)
          if meu not in distancias:
              return 0
          medias = {rotulo: sum(d) / len(d) for rotulo, d in distancias.items()}
          a = medias.pop(meu)
          b = min(medias.values())
          return (b - a) / max(a, b)

      valores = [silhueta(i) for i in range(n)]
      for s in valores:
          print(f'{s:.3f}')
      print(f'{sum(valores) / n:.3f}')
    `,
  },
  {
    id: 'mc-02',
    titulo: 'Três índices, um k',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A matriz <code>X</code> traz 300 pontos sem rótulo. Quantos grupos há? Para cada k de 2 a 6, agrupe <code>X</code>, como
        está, com o <code>fit_predict</code> de <code>KMeans(n_clusters=k, n_init=10, random_state=42)</code>.
      </p>
      <p>
        Imprima uma linha por k, com quatro valores separados por um espaço: k, a silhueta (3 casas decimais), o
        Calinski-Harabasz (1 casa) e o Davies-Bouldin (3 casas). Na última linha, imprima o melhor k de cada índice, no formato
        abaixo: o de maior silhueta, o de maior CH e o de menor DB. No empate, vale o menor k. Com outros dados, sairia:
      </p>
      ${codigo('2 0.512 402.7 0.731\n3 0.604 688.1 0.552\n4 0.571 701.4 0.640\n5 0.455 633.0 0.871\n6 0.398 590.2 0.994\nsil 3 ch 4 db 3')}
    `,
    setup: py`
      from sklearn.datasets import make_blobs

      def _gerar(seed, centros):
          return make_blobs(n_samples=300, centers=centros, cluster_std=0.9, random_state=seed)[0]
    `,
    casos: [{ setup: 'X = _gerar(3, 4)' }, { setup: 'X = _gerar(3, 3)' }, { setup: 'X = _gerar(14, 6)' }],
    tolerancia: 0.01,
    template: py`
      from sklearn.cluster import KMeans
      from sklearn.metrics import calinski_harabasz_score, davies_bouldin_score, silhouette_score

      # Avalie k de 2 a 6
    `,
    dica: 'Guarde os três valores de cada k num dicionário. Depois escolha com uma função key: max para a silhueta e o CH, min para o DB.',
    solucao: py`
      from sklearn.cluster import KMeans
      from sklearn.metrics import calinski_harabasz_score, davies_bouldin_score, silhouette_score

      indices = {}
      for k in range(2, 7):
          rotulos = KMeans(n_clusters=k, n_init=10, random_state=42).fit_predict(X)
          sil = silhouette_score(X, rotulos)
          ch = calinski_harabasz_score(X, rotulos)
          db = davies_bouldin_score(X, rotulos)
          indices[k] = (sil, ch, db)
          print(f'{k} {sil:.3f} {ch:.1f} {db:.3f}')

      k_sil = max(indices, key=lambda k: indices[k][0])
      k_ch = max(indices, key=lambda k: indices[k][1])
      k_db = min(indices, key=lambda k: indices[k][2])
      print('sil', k_sil, 'ch', k_ch, 'db', k_db)
    `,
  },
  {
    id: 'mc-03',
    titulo: 'Os nomes dos grupos não importam',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A lista <code>y_true</code> traz os rótulos verdadeiros, e <code>y_pred</code>, os de um agrupamento. Imprima quatro
        valores, um por linha, com 3 casas decimais:
      </p>
      <ol>
        <li>o ARI entre as duas listas;</li>
        <li>o AMI;</li>
        <li>o FMI;</li>
        <li>
          o ARI de novo, depois de trocar cada rótulo de <code>y_pred</code> por <code>(rotulo + 1) % k</code>, em que k é o
          número de rótulos distintos de <code>y_pred</code>.
        </li>
      </ol>
      <p>A quarta linha tem que repetir a primeira: os nomes mudaram, os grupos não. Com outros dados, sairia:</p>
      ${codigo('0.324\n0.355\n0.617\n0.324')}
    `,
    setup: '',
    casos: [
      {
        setup: py`
          y_true = [0, 0, 0, 1, 1, 1, 2, 2, 2]
          y_pred = [1, 1, 1, 0, 0, 2, 2, 2, 2]
        `,
      },
      {
        setup: py`
          y_true = [0, 0, 1, 1, 1, 2, 2, 0, 1, 2]
          y_pred = [0, 0, 0, 1, 1, 1, 1, 0, 1, 2]
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      from sklearn.metrics import adjusted_mutual_info_score, adjusted_rand_score, fowlkes_mallows_score

      # Imprima ARI, AMI, FMI e o ARI com os grupos renomeados
    `,
    dica: 'k é len(set(y_pred)). Aqui os rótulos vão de 0 a k − 1, então a troca só gira os nomes: nenhum grupo se junta a outro.',
    solucao: py`
      from sklearn.metrics import adjusted_mutual_info_score, adjusted_rand_score, fowlkes_mallows_score

      for indice in (adjusted_rand_score, adjusted_mutual_info_score, fowlkes_mallows_score):
          print(f'{indice(y_true, y_pred):.3f}')

      k = len(set(y_pred))
      renomeados = [(rotulo + 1) % k for rotulo in y_pred]
      print(f'{adjusted_rand_score(y_true, renomeados):.3f}')
    `,
  },
  {
    id: 'mc-04',
    titulo: 'Qual algoritmo segmenta melhor?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma operadora de telefonia vai segmentar os seus clientes e precisa escolher o algoritmo. Ela
        tem uma amostra piloto: 400 clientes que responderam a uma pesquisa. As medidas deles estão em <code>X</code>, e o
        segmento "verdadeiro" de cada um, em <code>y</code>.
      </p>
      <p>
        Padronize todo o <code>X</code> com <code>StandardScaler</code> e agrupe os dados padronizados com o
        <code>fit_predict</code> de três modelos, nesta ordem:
      </p>
      <ul>
        <li><code>kmeans</code>: <code>KMeans(n_clusters=4, n_init=10, random_state=42)</code>;</li>
        <li><code>ward</code>: <code>AgglomerativeClustering(n_clusters=4, linkage='ward')</code>;</li>
        <li><code>dbscan</code>: <code>DBSCAN(eps=0.3, min_samples=8)</code>.</li>
      </ul>
      <p>
        Meça a silhueta nos dados padronizados, só com os pontos que não são ruído (rótulo diferente de −1). Meça o ARI contra
        <code>y</code> com todos os pontos: o ruído conta como mais um grupo.
      </p>
      <p>
        Imprima uma linha por modelo, no formato abaixo e com 3 casas decimais. Na última, imprima o nome do modelo de maior ARI
        (no empate, o primeiro da lista). Com outros dados, sairia:
      </p>
      ${codigo('kmeans sil 0.541 ari 0.802\nward sil 0.533 ari 0.846\ndbscan sil 0.590 ari 0.715\nward')}
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_blobs

      X, y = make_blobs(n_samples=400, centers=[[0, 0], [5, 1], [1, 6], [6, 6]],
                        cluster_std=[0.6, 1.0, 1.5, 0.8], random_state=8)
    `,
    casos: [{ setup: '' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.cluster import DBSCAN, AgglomerativeClustering, KMeans
      from sklearn.metrics import adjusted_rand_score, silhouette_score
      from sklearn.preprocessing import StandardScaler

      Xp = StandardScaler().fit_transform(X)
      # Compare os três modelos
    `,
    dica: 'Percorra uma lista de pares (nome, modelo). Para a silhueta, a máscara rotulos != -1 recorta tanto Xp quanto os rótulos.',
    solucao: py`
      from sklearn.cluster import DBSCAN, AgglomerativeClustering, KMeans
      from sklearn.metrics import adjusted_rand_score, silhouette_score
      from sklearn.preprocessing import StandardScaler

      Xp = StandardScaler().fit_transform(X)
      modelos = [
          ('kmeans', KMeans(n_clusters=4, n_init=10, random_state=42)),
          ('ward', AgglomerativeClustering(n_clusters=4, linkage='ward')),
          ('dbscan', DBSCAN(eps=0.3, min_samples=8)),
      ]

      aris = {}
      for nome, modelo in modelos:
          rotulos = modelo.fit_predict(Xp)
          com_grupo = rotulos != -1
          sil = silhouette_score(Xp[com_grupo], rotulos[com_grupo])
          aris[nome] = adjusted_rand_score(y, rotulos)
          print(f'{nome} sil {sil:.3f} ari {aris[nome]:.3f}')
      print(max(aris, key=aris.get))
    `,
  },
  {
    id: 'mc-05',
    titulo: 'ARI pela tabela de pares',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada traz dois agrupamentos dos mesmos n pontos, um em cada linha, com os rótulos separados por espaço. Trate os
        rótulos como texto. Calcule o ARI sem o scikit-learn. Com C(m) = m(m − 1)/2:
      </p>
      <ol>
        <li>
          <strong>soma</strong>: conte quantas vezes aparece cada par (rótulo da primeira linha, rótulo da segunda) e some C dessas
          contagens;
        </li>
        <li>
          <strong>sa</strong>: some C das contagens de cada rótulo da primeira linha; <strong>sb</strong>: o mesmo, na segunda;
        </li>
        <li>E = sa × sb ÷ C(n);</li>
        <li>ARI = (soma − E) ÷ (½(sa + sb) − E).</li>
      </ol>
      <p>Imprima o ARI com 4 casas decimais.</p>
      ${exemplo(seisRotulos)}
    `,
    setup: '',
    casos: [
      seisRotulos,
      { stdin: '0 0 1 1 2 2\n5 5 7 7 9 9\n' },
      { stdin: '0 0 0 0 1 1 1 1 2 2\n1 1 0 0 1 1 2 2 2 2\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      u = input().split()
      v = input().split()

      # Calcule e imprima o ARI
    `,
    dica: 'Conte os pares (u[i], v[i]) num dicionário: são as células da tabela. A mesma função que soma C das contagens serve aos pares, a u e a v.',
    solucao: py`
      from collections import Counter

      u = input().split()
      v = input().split()

      def C(m):
          return m * (m - 1) / 2

      def pares_juntos(rotulos):
          return sum(C(m) for m in Counter(rotulos).values())

      soma = pares_juntos(zip(u, v))
      sa, sb = pares_juntos(u), pares_juntos(v)
      E = sa * sb / C(len(u))
      print(f'{(soma - E) / ((sa + sb) / 2 - E):.4f}')
    `,
  },
  {
    id: 'mc-06',
    titulo: 'Quanto o grupo explica',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Duas equipes segmentaram os mesmos 900 clientes. O DataFrame <code>df</code> traz a <code>receita</code> de cada cliente e
        o segmento que cada equipe lhe deu, em <code>seg_a</code> e <code>seg_b</code>. Qual segmentação explica mais da receita?
      </p>
      <div class="formula">η² = Σ n<sub>g</sub> (média<sub>g</sub> − média)²<br>÷ Σ (y − média)²</div>
      <p>
        Aqui y é a receita. A primeira soma percorre os segmentos, cada um com n<sub>g</sub> clientes, e a segunda percorre os
        clientes.
      </p>
      <p>
        Imprima o η² de cada segmentação, no formato abaixo e com 3 casas decimais. Depois, o nome da que explica mais (no empate,
        <code>seg_a</code>). Com outros dados, sairia:
      </p>
      ${codigo('seg_a: 0.118\nseg_b: 0.352\nseg_b')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 900
          real = r.integers(0, 3, n)
          receita = np.array([100.0, 160.0, 240.0])[real] + r.normal(0, 40, n)
          seg_a = np.where(r.random(n) < 0.8, real, r.integers(0, 3, n))
          seg_b = r.integers(0, 4, n)
          return pd.DataFrame({'receita': receita.round(2), 'seg_a': seg_a, 'seg_b': seg_b})
    `,
    casos: [
      { setup: 'df = _gerar(1)' },
      { setup: 'df = _gerar(2)' },
      { setup: "df = _gerar(1).rename(columns={'seg_a': 'seg_b', 'seg_b': 'seg_a'})" },
    ],
    tolerancia: 0.001,
    template: py`
      def eta2(y, g):
          pass
    `,
    dica: 'y.groupby(g) dá o tamanho e a média de cada segmento. Some tamanho × (média do segmento − média geral)² e divida pela soma total dos quadrados.',
    solucao: py`
      def eta2(y, g):
          grupos = y.groupby(g)
          entre = (grupos.size() * (grupos.mean() - y.mean()) ** 2).sum()
          return entre / ((y - y.mean()) ** 2).sum()

      explicado = {nome: eta2(df['receita'], df[nome]) for nome in ('seg_a', 'seg_b')}
      for nome, valor in explicado.items():
          print(f'{nome}: {valor:.3f}')
      print(max(explicado, key=explicado.get))
    `,
  },
];
