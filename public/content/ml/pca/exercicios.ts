/*
 * Builds a list of seven PCA exercises whose statements are HTML and whose setup, template and
 * solution are Python source held in strings. The setup of an exercise brings in imports and
 * helpers, and the setup of a case then binds the data, so the exercise setup has to run first and
 * share its namespace with the case. The template and solution read names such as X, df, historico
 * or novos that they never define. Random data comes from fixed seeds, which keeps the printed
 * results repeatable. Two exercises share the same small data set, declared once.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, html, py } from '../../texto';

/**
 * Python source, not data: it runs as a case setup and needs np, which pca-01 and pca-05 both
 * import in their exercise setup. The numbers are chosen to be checkable by hand. The column means
 * are 3 and 4, both centred columns have squares summing to 10 and their products sum to 9, so
 * with n − 1 = 4 the covariance matrix is [[2.5, 2.25], [2.25, 2.5]]. Its eigenvalues are 4.75 and
 * 0.25, and 4.75 / 5 = 0.95. The statements of both exercises quote the points and results as
 * literal text, so changing a point means updating them too.
 */
const cincoPontos = 'X = np.array([[1, 2], [2, 3], [3, 5], [4, 4], [5, 6]], dtype=float)';
/**
 * Serves both as the sample shown in the pca-05 statement and as the expected output of its first
 * case, so the two cannot drift apart. Each line ends in a newline, as Python's print writes it.
 * First line: the centred points (0, 1) and (1, 0) lie off the diagonal and each leaves a squared
 * residual of 0.5, while the other three lie on it, giving 1.000. Second line: the smaller
 * eigenvalue times n − 1 is 0.25 × 4 = 1.000. It must be recomputed whenever the five points
 * change.
 */
const erroDosCinco = '1.000\n1.000\n';

/**
 * Several cases exist to separate near-miss answers. In pca-04 the case that applies 6 − q
 * reverses three answers, so loadings must be ranked by absolute value. In pca-06 the one-factor
 * case has eigenvalues near 5.03 and then seven near 1.10: eight exceed 1, but the second is
 * already under its noise limit, so k is 1, and counting every later value above its limit would
 * give more. In pca-07 the last case hides 4 shifted lots among 300 normal ones, so E² must be
 * summed over alarmed lots only. Only pca-06 prints nothing but integers, and its tolerance is
 * null.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'pca-01',
    titulo: 'PCA na mão com numpy',
    nivel: 'aquecimento',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existe <code>X</code>, um array com n linhas e 2 colunas. Ache a variância de cada componente, sem scikit-learn:</p>
      <ol>
        <li>calcule a matriz de covariância com <code>np.cov(X, rowvar=False)</code>, que divide por n − 1;</li>
        <li>calcule os autovalores dela com <code>np.linalg.eigh</code>.</li>
      </ol>
      <p>
        Imprima três linhas, com 3 casas decimais: o maior autovalor, o menor, e a fração da variância que a PC1 explica, maior
        / (maior + menor). Com os pontos (1, 2), (2, 3), (3, 5), (4, 4) e (5, 6), a saída é:
      </p>
      ${codigo('4.750\n0.250\n0.950')}
    `,
    setup: 'import numpy as np',
    casos: [
      { setup: cincoPontos },
      { setup: 'X = np.array([[2, 0], [0, 1], [-2, 0], [0, -1], [1, 0.4], [-1, -0.4]])' },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np

      S = np.cov(X, rowvar=False)
      # Calcule os autovalores de S e imprima
    `,
    dica: 'np.linalg.eigh devolve os autovalores, em ordem crescente, e os autovetores. Inverta a ordem com [::-1].',
    solucao: py`
      import numpy as np

      S = np.cov(X, rowvar=False)
      autovalores = np.linalg.eigh(S)[0][::-1]
      for valor in autovalores:
          print(f'{valor:.3f}')
      print(f'{autovalores[0] / autovalores.sum():.3f}')
    `,
  },
  {
    id: 'pca-02',
    titulo: 'Quantas componentes para 90%?',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existe <code>X</code>, com as features de um conjunto de dados. Padronize tudo com <code>StandardScaler</code> e
        ajuste <code>PCA()</code>, com todas as componentes.
      </p>
      <p>
        Imprima quatro linhas: a fração da variância que cada uma das três primeiras componentes explica, com 3 casas decimais,
        e o menor número de componentes que, juntas, explicam pelo menos 0,9. A saída tem esta forma:
      </p>
      ${codigo('0.512\n0.203\n0.094\n5')}
    `,
    setup: py`
      from sklearn.datasets import load_breast_cancer, load_wine

      def _dados(nome):
          carregar = load_wine if nome == 'wine' else load_breast_cancer
          return carregar(return_X_y=True)[0]
    `,
    casos: [{ setup: "X = _dados('wine')" }, { setup: "X = _dados('cancer')" }],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      # Padronize X, ajuste o PCA e imprima
    `,
    dica: 'np.cumsum acumula as frações. np.argmax(acumulada >= 0.9) é a primeira posição que chega lá; some 1, porque as posições começam em 0.',
    solucao: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      pca = PCA().fit(StandardScaler().fit_transform(X))
      fracoes = pca.explained_variance_ratio_
      for fracao in fracoes[:3]:
          print(f'{fracao:.3f}')
      print(np.argmax(np.cumsum(fracoes) >= 0.9) + 1)
    `,
  },
  {
    id: 'pca-03',
    titulo: '30 features × 2 componentes',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Quanto um classificador perde quando só vê 2 componentes? Já existem <code>X</code> e <code>y</code>: no primeiro caso,
        30 medidas de tumores; no segundo, 13 medidas de vinhos.
      </p>
      <ol>
        <li>Separe com <code>train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)</code>.</li>
        <li>
          Ajuste no treino <code>make_pipeline(StandardScaler(), LogisticRegression(max_iter=5000))</code>, com todas as
          features.
        </li>
        <li>Ajuste outro pipeline igual, com <code>PCA(n_components=2)</code> entre os dois passos.</li>
      </ol>
      <p>
        Imprima três linhas, com 3 casas decimais: a acurácia no teste com todas as features; a acurácia com 2 componentes; e a
        fração da variância do treino que as duas guardam juntas. A saída tem esta forma:
      </p>
      ${codigo('0.912\n0.874\n0.701')}
    `,
    setup: py`
      from sklearn.datasets import load_breast_cancer, load_wine

      X, y = load_breast_cancer(return_X_y=True)
    `,
    casos: [{ setup: '' }, { setup: 'X, y = load_wine(return_X_y=True)' }],
    tolerancia: 0.001,
    template: py`
      from sklearn.decomposition import PCA
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      # Separe os dados, ajuste os dois pipelines e compare
    `,
    dica: "O PCA já ajustado está dentro do pipeline: modelo.named_steps['pca'].",
    solucao: py`
      from sklearn.decomposition import PCA
      from sklearn.linear_model import LogisticRegression
      from sklearn.model_selection import train_test_split
      from sklearn.pipeline import make_pipeline
      from sklearn.preprocessing import StandardScaler

      X_tr, X_te, y_tr, y_te = train_test_split(X, y, test_size=0.25, random_state=42, stratify=y)
      completo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=5000)).fit(X_tr, y_tr)
      com_pca = make_pipeline(StandardScaler(), PCA(n_components=2), LogisticRegression(max_iter=5000)).fit(X_tr, y_tr)

      print(f'{completo.score(X_te, y_te):.3f}')
      print(f'{com_pca.score(X_te, y_te):.3f}')
      print(f"{com_pca.named_steps['pca'].explained_variance_ratio_.sum():.3f}")
    `,
  },
  {
    id: 'pca-04',
    titulo: 'O que a pesquisa de satisfação mede?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> um provedor de internet fez 12 perguntas a 500 clientes, com notas de 1 a 5. A diretoria
        desconfia que as 12 perguntas medem poucas coisas e quer um painel mais enxuto.
      </p>
      <p>
        Já existe <code>df</code>, com as colunas <code>q1</code> a <code>q12</code> fora de ordem. Padronize com
        <code>StandardScaler</code> e ajuste <code>PCA(n_components=3)</code>. Em cada componente, ache as 4 perguntas de maior
        carga, sem olhar o sinal.
      </p>
      <p>
        Imprima seis linhas: as três frações da variância explicada, com 3 casas decimais, e depois uma linha por componente,
        com as 4 perguntas em ordem de número (<code>q2</code> antes de <code>q10</code>). A saída tem esta forma:
      </p>
      ${codigo('0.401\n0.222\n0.105\nPC1: q2 q3 q7 q10\nPC2: q1 q4 q8 q12\nPC3: q5 q6 q9 q11')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          n = 500
          fatores = r.normal(size=(n, 3))
          ruidos = [0.45, 0.7, 0.95]
          df = pd.DataFrame({
              f'q{4 * f + j + 1}': np.clip(np.round(3 + 1.1 * fatores[:, f] + r.normal(0, ruidos[f], n)), 1, 5)
              for f in range(3) for j in range(4)
          })
          return df[[f'q{i}' for i in r.permutation(12) + 1]]
    `,
    casos: [
      { setup: 'df = _gerar(17)' },
      {
        // Uma pergunta de cada assunto foi feita ao contrário
        setup: py`
          df = _gerar(5)
          df[['q2', 'q7', 'q11']] = 6 - df[['q2', 'q7', 'q11']]
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      # Ajuste o PCA e descubra as perguntas de cada componente
    `,
    dica: 'As colunas estão embaralhadas: tire os nomes de df.columns. Para ordenar pelo número, use key=lambda q: int(q[1:]).',
    solucao: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      pca = PCA(n_components=3).fit(StandardScaler().fit_transform(df))
      for fracao in pca.explained_variance_ratio_:
          print(f'{fracao:.3f}')
      for i, cargas in enumerate(pca.components_, start=1):
          maiores = df.columns[np.argsort(-np.abs(cargas))[:4]]
          print(f'PC{i}:', *sorted(maiores, key=lambda q: int(q[1:])))
    `,
  },
  {
    id: 'pca-05',
    titulo: 'O erro é o que foi descartado',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existe <code>X</code>, um array com n linhas e 2 colunas. Sem scikit-learn:</p>
      <ol>
        <li>centre <code>X</code>: subtraia a média de cada coluna;</li>
        <li>tire a PC1 de <code>np.linalg.eigh(np.cov(X, rowvar=False))</code>;</li>
        <li>reconstrua cada ponto só com a PC1.</li>
      </ol>
      <p>
        Imprima duas linhas, com 3 casas decimais: o erro total, que é a soma dos quadrados de <code>X</code> centrado menos a
        reconstrução; e o menor autovalor vezes n − 1. Os dois são iguais. Com os pontos (1, 2), (2, 3), (3, 5), (4, 4) e (5,
        6), a saída é:
      </p>
      ${codigo(erroDosCinco)}
    `,
    setup: 'import numpy as np',
    casos: [
      { setup: cincoPontos, esperado: erroDosCinco },
      { setup: 'X = np.array([[2, 0.5], [0, 1], [-2, -0.5], [1, -1], [3, 2], [-1, 0.5]])' },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np

      C = X - X.mean(axis=0)
      # Ache a PC1, reconstrua os pontos e compare os dois números
    `,
    dica: 'A PC1 é a última coluna da matriz de autovetores. Com as coordenadas t = C @ w, a reconstrução é np.outer(t, w).',
    solucao: py`
      import numpy as np

      C = X - X.mean(axis=0)
      autovalores, autovetores = np.linalg.eigh(np.cov(X, rowvar=False))
      w = autovetores[:, -1]
      reconstrucao = np.outer(C @ w, w)

      print(f'{((C - reconstrucao) ** 2).sum():.3f}')
      print(f'{autovalores[0] * (len(X) - 1):.3f}')
    `,
  },
  {
    id: 'pca-06',
    titulo: 'Análise paralela',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>Já existe <code>X</code>, com poucos fatores reais e bastante ruído. Compare três regras para escolher k:</p>
      <ol>
        <li>
          Padronize <code>X</code> com <code>StandardScaler</code> e guarde os autovalores, o
          <code>explained_variance_</code> de <code>PCA()</code>.
        </li>
        <li>
          Para cada semente <code>s</code> de 0 a 19, gere <code>np.random.RandomState(s).normal(size=X.shape)</code>, padronize
          e guarde os autovalores.
        </li>
        <li>
          O limite de cada posição é o quantil 0,95 das 20 listas: <code>np.quantile(..., 0.95, axis=0)</code>.
        </li>
      </ol>
      <p>
        Imprima três inteiros, um por linha: quantos autovalores de <code>X</code> passam de 1; o menor número de componentes
        que explica pelo menos 0,9 da variância; e o k da análise paralela, quantos autovalores vêm antes do primeiro que fica
        abaixo do seu limite. A saída tem esta forma:
      </p>
      ${codigo('4\n11\n2')}
    `,
    setup: py`
      import numpy as np

      def _gerar(seed, n, p, k, ruido):
          r = np.random.RandomState(seed)
          return r.normal(size=(n, k)) @ r.normal(size=(k, p)) + ruido * r.normal(size=(n, p))

      # Um fator em 6 colunas e ruído quase sem correlação: depois do primeiro, há autovalores acima do limite
      def _um_fator():
          bruto = np.random.RandomState(3).normal(size=(200, 21))
          Q = np.linalg.qr(bruto - bruto.mean(axis=0))[0]
          X = Q[:, :20].copy()
          X[:, :6] += 2 * Q[:, [20]]
          X[:, 6:13] += 0.1 * X[:, 13:]
          return X
    `,
    casos: [
      { setup: 'X = _gerar(1, 200, 20, 3, 1.5)' },
      { setup: 'X = _gerar(2, 300, 15, 2, 2.0)' },
      { setup: 'X = _um_fator()' },
    ],
    tolerancia: null,
    template: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      # Compare os autovalores de X com os de ruído puro
    `,
    dica: 'np.argmax(reais < limite) é a primeira posição abaixo do limite. Como as posições começam em 0, é também quantos ficaram acima.',
    solucao: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      def autovalores(dados):
          return PCA().fit(StandardScaler().fit_transform(dados)).explained_variance_

      reais = autovalores(X)
      ruido = [autovalores(np.random.RandomState(s).normal(size=X.shape)) for s in range(20)]
      limite = np.quantile(ruido, 0.95, axis=0)

      print((reais > 1).sum())
      print(np.argmax(np.cumsum(reais) / reais.sum() >= 0.9) + 1)
      print(np.argmax(reais < limite))
    `,
  },
  {
    id: 'pca-07',
    titulo: 'Qual lote saiu do padrão?',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma fábrica de tintas mede 8 propriedades de cada lote. Quase nunca uma medida sozinha passa
        do limite, mas alguns lotes novos geram reclamações. A engenharia quer um alerta que olhe as medidas juntas e diga qual
        conferir primeiro.
      </p>
      <p>
        Já existem dois DataFrames, com uma linha por lote: <code>historico</code>, com lotes bons, e <code>novos</code>, com os
        lotes a conferir.
      </p>
      <ol>
        <li>Ajuste <code>StandardScaler</code> e <code>PCA(n_components=2)</code> só em <code>historico</code>.</li>
        <li>
          O resíduo de um lote é E = z − ẑ: as medidas padronizadas menos a reconstrução delas com as duas componentes. O SPE é
          a soma de E².
        </li>
        <li>O limite é <code>np.quantile</code> do SPE de <code>historico</code> em 0,99.</li>
        <li>Um lote novo dá alarme quando o seu SPE é maior que o limite.</li>
      </ol>
      <p>
        Imprima três linhas: o limite, com 3 casas decimais; quantos lotes de <code>novos</code> dão alarme; e a coluna com a
        maior soma de E² nesses lotes. A saída tem esta forma:
      </p>
      ${codigo('1.302\n7\nbrilho')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      _NOMES = ['viscosidade', 'densidade', 'brilho', 'cobertura', 'ph', 'solidos', 'secagem', 'aderencia']
      _L = np.array([[1, 1, 0, 0.8, 0, 1, 0.6, 0], [0, 0, 1, 0, 0.9, 0, 0.5, 1]])

      def _lotes(n, seed, desvio=None):
          r = np.random.RandomState(seed)
          df = pd.DataFrame(r.normal(size=(n, 2)) @ _L + 0.25 * r.normal(size=(n, 8)), columns=_NOMES)
          if desvio:
              df[desvio] += 1.0
          return df
    `,
    casos: [
      {
        setup: py`
          historico = _lotes(400, 1)
          novos = pd.concat([_lotes(30, 2), _lotes(10, 3, 'cobertura')], ignore_index=True)
        `,
      },
      {
        setup: py`
          historico = _lotes(400, 4)
          novos = pd.concat([_lotes(30, 5), _lotes(10, 6, 'ph')], ignore_index=True)
        `,
      },
      {
        // Somadas em todos os lotes, as maiores diferenças estão em outra coluna
        setup: py`
          historico = _lotes(400, 1)
          ruins = _lotes(4, 8)
          ruins['solidos'] -= 1.0
          novos = pd.concat([_lotes(300, 7), ruins], ignore_index=True)
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      # Ajuste em historico e confira novos
    `,
    dica: 'Escreva uma função residuo(df) que usa a escala e o PCA já ajustados, e chame-a com historico e com novos.',
    solucao: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      escala = StandardScaler().fit(historico)
      pca = PCA(n_components=2).fit(escala.transform(historico))

      def residuo(df):
          z = escala.transform(df)
          return z - pca.inverse_transform(pca.transform(z))

      limite = np.quantile((residuo(historico) ** 2).sum(axis=1), 0.99)
      E2 = residuo(novos) ** 2
      alarme = E2.sum(axis=1) > limite

      print(f'{limite:.3f}')
      print(alarme.sum())
      print(novos.columns[E2[alarme].sum(axis=0).argmax()])
    `,
  },
];
