/*
 * Holds seven Python exercises on hierarchical clustering as plain data; the TypeScript does no
 * clustering itself and only carries the Python as text. Each entry joins a Portuguese statement,
 * a starting template, a hint, a worked solution and the cases that feed it. Input reaches the
 * Python in one of two ways: as lines of text read with `input()`, or as a variable, `X` or `df`,
 * that setup code creates. Snippets and sample cases used in more than one place are constants
 * above the array, because the template strings read them while the module loads, and a `const`
 * read before its declaration throws.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';

/**
 * Serves hc-01 twice, as the example shown in the statement and as the first case, so the two
 * cannot drift apart. The pairs, in the order the solution builds them, are |1 − 5| = 4, |1 − 7| =
 * 6, |2 − 5| = 3 and |2 − 7| = 5; their sum is 18, and 18 / 4 gives 4.50. With the same groups,
 * `single` would give 3.00 and `complete` 6.00. The statement also spells out those four distances
 * by hand, so a change to the values here has to be repeated there, and `esperado` worked out
 * again with 2 decimals.
 */
const ligacaoMedia = { stdin: '1 2\n5 7\naverage\n', esperado: '4.50\n' };
/**
 * Example and first case of hc-05. The means are 1.5 and 6.5 and the weight is 2 × 2 / (2 + 2) =
 * 1, so the increase is 1 × (−5)² = 25.000 and the height is √(2 × 25) = √50 ≈ 7.071. Counting
 * inertia directly agrees: each pair alone has 0.5, or 1 in total, while the four values around
 * their common mean of 4 have 9 + 4 + 4 + 9 = 26, which is 25 more. The order of the two expected
 * lines follows the solution, which prints the increase before the height.
 */
const doisPares = { stdin: '1 2\n6 7\n', esperado: '25.000\n7.071\n' };

/**
 * Goes into both the template and the solution of hc-01 and hc-05, so the student starts from the
 * same `a` and `b` that the solution uses; renaming either one breaks both solutions. It must
 * consume exactly two lines, because hc-01 calls `input()` once more right after it to get the
 * linkage name. Splitting on whitespace lets the groups differ in size, as with `3.5` against `1 8
 * 9.5`. Each group needs at least one value: a blank line becomes an empty list, and then `min`
 * and `max` raise an error and the means divide by zero.
 */
const LER_GRUPOS = py`
  a = [float(v) for v in input().split()]
  b = [float(v) for v in input().split()]
`;

/**
 * Needs `df` from the setup of hc-04. `cats` leaves out `loja`, whose text codes cannot be scaled,
 * and `columns=cats` puts back the names that `idxmax` later returns for printing. Scaling decides
 * which category stands out. A store built to favour `padaria` has about (0.10 + 0.08) / 1.08 ≈
 * 0.167 there but 0.22 / 1.08 ≈ 0.204 in `bebidas`, so raw averages would pick `bebidas`; measured
 * against each column's own mean, `padaria` wins. The clustering import is used only by the code
 * that follows the snippet. That code selects `Z[cats]`, which keeps the added `perfil` column out
 * of the clustering.
 */
const PADRONIZAR_LOJAS = py`
  import pandas as pd
  from sklearn.cluster import AgglomerativeClustering
  from sklearn.preprocessing import StandardScaler

  cats = ['hortifruti', 'acougue', 'padaria', 'bebidas', 'limpeza', 'higiene']
  Z = pd.DataFrame(StandardScaler().fit_transform(df[cats]), columns=cats)
`;

/**
 * An exercise's own `setup` must run before the `setup` of its cases, which call its helpers
 * (`_gerar`, `_lojas`) or rely on its imports, as in hc-06. Random data is seeded so that a case
 * can be reproduced. In hc-07, `fcluster` numbers groups from 1, so `bincount` has an unused zero
 * at index 0 that `[1:]` drops. Its third case plants three groups of 30, which brings the tie
 * rule into play: `principal.index` is ascending and `sorted` is stable, so the lower label comes
 * first. hc-04 plants 20, 16, 14 and 10 stores, all different, and its statement gives no tie
 * rule.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'hc-01',
    titulo: 'Distância entre dois grupos',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem três linhas: os valores do grupo A, os do grupo B e o nome de uma ligação. A distância entre dois valores
        é |a − b|. Considere todos os pares com um valor de A e um de B:
      </p>
      <ul>
        <li><code>single</code> fica com a menor distância;</li>
        <li><code>complete</code>, com a maior;</li>
        <li><code>average</code>, com a média de todas.</li>
      </ul>
      <p>Imprima a distância entre os dois grupos, com 2 casas decimais.</p>
      ${exemplo(ligacaoMedia)}
      <p>As quatro distâncias são 4, 6, 3 e 5.</p>
    `,
    setup: '',
    casos: [
      ligacaoMedia,
      { stdin: '1 2\n5 7\nsingle\n' },
      { stdin: '0 10 4\n12 20\ncomplete\n' },
      { stdin: '3.5\n1 8 9.5\naverage\n' },
    ],
    tolerancia: null,
    template: py`
      ${LER_GRUPOS}
      ligacao = input().strip()

      # Calcule e imprima a distância entre os grupos
    `,
    dica: 'Monte a lista de todas as distâncias. A ligação simples é o mínimo dela, a completa é o máximo, e a média é a soma dividida pelo tamanho.',
    solucao: py`
      ${LER_GRUPOS}
      ligacao = input().strip()

      distancias = [abs(x - y) for x in a for y in b]
      if ligacao == 'single':
          d = min(distancias)
      elif ligacao == 'complete':
          d = max(distancias)
      else:
          d = sum(distancias) / len(distancias)
      print(f'{d:.2f}')
    `,
  },
  {
    id: 'hc-02',
    titulo: 'Simples × Ward com um outlier',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A matriz <code>X</code> tem duas nuvens de pontos e, na última linha, um ponto muito distante das duas. Agrupe
        <code>X</code> com <code>AgglomerativeClustering</code> e <code>n_clusters=2</code>, primeiro com a ligação
        <code>'single'</code> e depois com <code>'ward'</code>.
      </p>
      <p>
        Para cada ligação, imprima uma linha com o nome dela, dois-pontos e os tamanhos dos dois grupos, o maior primeiro. Com
        outros dados, sairia:
      </p>
      ${codigo('single: 60 1\nward: 32 29')}
      <p>Repare que a ligação simples gasta um dos seus dois grupos com o outlier.</p>
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_blobs

      def _gerar(seed, n):
          X, _ = make_blobs(n_samples=n, centers=[(0, 0), (6, 0)], cluster_std=1.0, random_state=seed)
          return np.vstack([X, [3, 25]])
    `,
    casos: [
      { setup: 'X = _gerar(1, 120)' },
      { setup: 'X = _gerar(2, 90)' },
      { setup: 'X = _gerar(2, [30, 60])' },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      from sklearn.cluster import AgglomerativeClustering

      # Agrupe X com cada ligação e imprima os tamanhos
    `,
    dica: 'np.bincount(rotulos) conta os pontos de cada grupo, e sorted(..., reverse=True) põe o maior na frente.',
    solucao: py`
      import numpy as np
      from sklearn.cluster import AgglomerativeClustering

      for ligacao in ['single', 'ward']:
          rotulos = AgglomerativeClustering(n_clusters=2, linkage=ligacao).fit_predict(X)
          maior, menor = sorted(np.bincount(rotulos), reverse=True)
          print(f'{ligacao}: {maior} {menor}')
    `,
  },
  {
    id: 'hc-03',
    titulo: 'Lendo as alturas do dendrograma',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A matriz <code>X</code> já está padronizada. Construa a árvore com <code>Z = linkage(X, 'ward')</code>. Cada linha de
        <code>Z</code> é uma junção, da mais baixa para a mais alta, e a coluna de índice 2 traz a altura. Imprima, um valor
        por linha:
      </p>
      <ol>
        <li>as três maiores alturas, da maior para a menor, com 2 casas decimais;</li>
        <li>
          quantos grupos sobram ao cortar a árvore em 50% da maior altura, com
          <code>fcluster(Z, t, criterion='distance')</code>;
        </li>
        <li>quantos sobram ao cortar em 10% da maior altura.</li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('21.40\n12.75\n1.98\n3\n3')}
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_blobs

      def _gerar(seed, centros):
          X, _ = make_blobs(n_samples=200, centers=centros, cluster_std=0.8, random_state=seed)
          return (X - X.mean(axis=0)) / X.std(axis=0)
    `,
    casos: [{ setup: 'X = _gerar(3, 4)' }, { setup: 'X = _gerar(7, 3)' }],
    tolerancia: 0.01,
    template: py`
      import numpy as np
      from scipy.cluster.hierarchy import fcluster, linkage

      # Construa a árvore, leia as alturas e faça os dois cortes
    `,
    dica: 'Z[-3:, 2][::-1] são as três maiores alturas, já em ordem. O número de grupos é o de rótulos distintos que fcluster devolve.',
    solucao: py`
      import numpy as np
      from scipy.cluster.hierarchy import fcluster, linkage

      Z = linkage(X, 'ward')
      maiores = Z[-3:, 2][::-1]
      for altura in maiores:
          print(f'{altura:.2f}')
      for fracao in [0.5, 0.1]:
          rotulos = fcluster(Z, fracao * maiores[0], criterion='distance')
          print(len(np.unique(rotulos)))
    `,
  },
  {
    id: 'hc-04',
    titulo: 'Perfis das lojas do supermercado',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de supermercados manda o mesmo sortimento para as suas 60 lojas. Ela quer ajustá-lo
        ao perfil de cada uma, com poucos perfis e que sejam fáceis de explicar. O DataFrame <code>df</code> tem uma linha por
        loja: a coluna <code>loja</code> e a fração das vendas que vem de cada uma de seis categorias.
      </p>
      <ol>
        <li>
          Padronize as seis categorias com <code>StandardScaler</code>, num DataFrame <code>Z</code>. O template já faz isso.
        </li>
        <li>Agrupe <code>Z</code> com <code>AgglomerativeClustering(n_clusters=4, linkage='ward')</code>.</li>
        <li>Ache o destaque de cada perfil: a categoria de maior média em <code>Z</code> entre as lojas dele.</li>
      </ol>
      <p>
        Imprima uma linha por perfil, do que tem mais lojas para o que tem menos, no formato
        <code>lojas N destaque CATEGORIA</code>. Com outros dados, a primeira linha poderia ser:
      </p>
      ${codigo('lojas 25 destaque limpeza')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          base = np.array([0.18, 0.20, 0.10, 0.22, 0.15, 0.15])
          linhas = []
          for lojas, destaque in [(20, 0), (16, 1), (14, 2), (10, 3)]:
              for _ in range(lojas):
                  v = base + r.normal(0, 0.012, 6)
                  v[destaque] += 0.08
                  linhas.append(v / v.sum())
          df = pd.DataFrame(np.round(linhas, 4),
                            columns=['hortifruti', 'acougue', 'padaria', 'bebidas', 'limpeza', 'higiene'])
          df.insert(0, 'loja', [f'L{i:02d}' for i in r.permutation(60)])
          return df.sample(frac=1, random_state=seed).reset_index(drop=True)
    `,
    casos: [{ setup: 'df = _gerar(13)' }],
    tolerancia: null,
    template: py`
      ${PADRONIZAR_LOJAS}
      # Agrupe as lojas e descreva cada perfil
    `,
    dica: "Guarde os rótulos em Z['perfil']. Z.groupby('perfil').mean().idxmax(axis=1) dá o destaque de cada perfil, e value_counts(), os tamanhos em ordem.",
    solucao: py`
      ${PADRONIZAR_LOJAS}
      Z['perfil'] = AgglomerativeClustering(n_clusters=4, linkage='ward').fit_predict(Z[cats])

      destaques = Z.groupby('perfil').mean().idxmax(axis=1)
      for perfil, lojas in Z['perfil'].value_counts().items():
          print(f'lojas {lojas} destaque {destaques[perfil]}')
    `,
  },
  {
    id: 'hc-05',
    titulo: 'O custo de Ward',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada tem duas linhas: os valores do grupo A e os do grupo B. Juntar os dois aumenta a inércia, a soma dos
        quadrados das distâncias de cada ponto à média do seu grupo, em
      </p>
      <p>Δ = (n<sub>A</sub> × n<sub>B</sub> / (n<sub>A</sub> + n<sub>B</sub>)) × (média de A − média de B)²</p>
      <p>
        Aqui, n<sub>A</sub> e n<sub>B</sub> são os tamanhos dos grupos. Imprima Δ e, na linha seguinte, a altura que o scipy dá
        a essa junção, √(2Δ). Use 3 casas decimais.
      </p>
      ${exemplo(doisPares)}
    `,
    setup: '',
    casos: [doisPares, { stdin: '0\n3 3 3\n' }, { stdin: '1 2 3 4\n10 11\n' }],
    tolerancia: 0.001,
    template: py`
      ${LER_GRUPOS}

      # Calcule e imprima o aumento da inércia e a altura
    `,
    dica: 'Confira com um caso simples: dois pontos sozinhos, à distância d, têm Δ = d²/2 e altura d.',
    solucao: py`
      ${LER_GRUPOS}

      peso = len(a) * len(b) / (len(a) + len(b))
      delta = peso * (sum(a) / len(a) - sum(b) / len(b)) ** 2
      print(f'{delta:.3f}')
      print(f'{(2 * delta) ** 0.5:.3f}')
    `,
  },
  {
    id: 'hc-06',
    titulo: 'Qual ligação é mais fiel?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        A matriz <code>X</code> já existe. Para cada ligação, na ordem <code>single</code>, <code>complete</code>,
        <code>average</code> e <code>ward</code>:
      </p>
      <ol>
        <li>construa a árvore de <code>X</code> com <code>linkage</code>;</li>
        <li>calcule, com <code>cophenet</code>, a correlação cofenética entre a árvore e <code>pdist(X)</code>;</li>
        <li>corte em 3 grupos, com <code>fcluster(Z, 3, criterion='maxclust')</code>, e conte os pontos do maior.</li>
      </ol>
      <p>
        Imprima uma linha por ligação, com o nome, a correlação, sempre com 3 casas decimais, e o tamanho do maior grupo. Com
        outros dados, a primeira linha poderia ser:
      </p>
      ${codigo('single 0.710 98')}
      <p>No segundo caso de teste, <code>X</code> é puro ruído. Mesmo assim, cada ligação devolve a sua árvore.</p>
    `,
    setup: py`
      import numpy as np
      from sklearn.datasets import make_blobs
    `,
    casos: [
      { setup: 'X = make_blobs(150, centers=3, cluster_std=1.2, random_state=2)[0]' },
      { setup: 'X = np.random.RandomState(1).normal(size=(120, 4))' },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      from scipy.cluster.hierarchy import cophenet, fcluster, linkage
      from scipy.spatial.distance import pdist

      # Compare as quatro ligações
    `,
    dica: 'O maior grupo é np.bincount(rotulos).max(). cophenet(Z, distancias) devolve um par, e a correlação é o primeiro item.',
    solucao: py`
      import numpy as np
      from scipy.cluster.hierarchy import cophenet, fcluster, linkage
      from scipy.spatial.distance import pdist

      distancias = pdist(X)
      for ligacao in ['single', 'complete', 'average', 'ward']:
          Z = linkage(X, ligacao)
          cofenetica = cophenet(Z, distancias)[0]
          maior = np.bincount(fcluster(Z, 3, criterion='maxclust')).max()
          print(f'{ligacao} {cofenetica:.3f} {maior}')
    `,
  },
  {
    id: 'hc-07',
    titulo: 'O mix das lojas',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma rede de materiais de construção tem lojas de tamanhos muito diferentes. Ela quer
        agrupá-las pelo mix de vendas, para mandar a cada família um planograma, o mapa das prateleiras. A primeira tentativa
        só separou as lojas grandes das pequenas. O DataFrame <code>df</code> tem uma linha por loja, com as vendas de
        <code>acabamento</code>, <code>hidraulica</code>, <code>eletrica</code>, <code>ferramentas</code> e
        <code>cimento</code>.
      </p>
      <ol>
        <li>
          Repita a tentativa: construa a árvore de Ward de <code>df</code> com <code>linkage</code> e corte em 3 grupos, com
          <code>fcluster</code> e <code>'maxclust'</code>. Imprima os três tamanhos numa linha, do maior para o menor.
        </li>
        <li>Divida cada linha pela soma dela, agrupe essas frações do mesmo jeito e imprima os tamanhos em outra linha.</li>
        <li>
          Para cada grupo do item 2, do maior para o menor, imprima numa linha a categoria de maior fração média. No empate de
          tamanho, o grupo de menor rótulo vem primeiro.
        </li>
      </ol>
      <p>Com outros dados, sairia:</p>
      ${codigo('70 15 5\n40 30 20\nferramentas\neletrica\ncimento')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      _CAT = ['acabamento', 'hidraulica', 'eletrica', 'ferramentas', 'cimento']
      _MIX = np.array([[0.5, 0.1, 0.1, 0.1, 0.2], [0.1, 0.4, 0.3, 0.1, 0.1], [0.1, 0.1, 0.1, 0.1, 0.6]])

      def _lojas(seed, perfis=None):
          r = np.random.RandomState(seed)
          if perfis is None:
              perfis = r.choice([0, 1, 2], 90, p=[0.5, 0.3, 0.2])
          tamanhos = np.exp(r.normal(5, 1, 90))[:, None]
          mix = np.array([r.dirichlet(60 * _MIX[perfil]) for perfil in perfis])
          return pd.DataFrame((tamanhos * mix).round(2), columns=_CAT)
    `,
    casos: [
      { setup: 'df = _lojas(4)' },
      { setup: 'df = _lojas(9)' },
      { setup: 'df = _lojas(1, np.repeat([2, 1, 0], 30))' },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      from scipy.cluster.hierarchy import fcluster, linkage

      # Agrupe pelas vendas e, depois, pelas frações
    `,
    dica: 'df.div(df.sum(axis=1), axis=0) dá as frações. Depois, groupby(rotulos).mean() e idxmax(axis=1) dão a categoria de cada grupo.',
    solucao: py`
      import numpy as np
      from scipy.cluster.hierarchy import fcluster, linkage

      def agrupar(tabela):
          return fcluster(linkage(tabela, 'ward'), 3, criterion='maxclust')

      def tamanhos(rotulos):
          return sorted(np.bincount(rotulos)[1:].tolist(), reverse=True)

      print(*tamanhos(agrupar(df)))

      fracoes = df.div(df.sum(axis=1), axis=0)
      rotulos = agrupar(fracoes)
      print(*tamanhos(rotulos))

      principal = fracoes.groupby(rotulos).mean().idxmax(axis=1)
      for grupo in sorted(principal.index, key=lambda g: -(rotulos == g).sum()):
          print(principal[grupo])
    `,
  },
];
