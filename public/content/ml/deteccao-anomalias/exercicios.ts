/*
 * Builds a list of Python exercises on anomaly detection, from z-scores and boxplot fences to
 * Mahalanobis distance, Isolation Forest, LOF, PCA reconstruction error and ranking metrics. Each
 * entry joins an HTML statement to starter code, a hint, a worked solution and the inputs for
 * them. Those inputs take two shapes: text for standard input, or Python that creates the
 * variables the solution reads. Two small inputs are shared between statements and cases, so a
 * printed example and its case cannot drift apart. The outputs quoted in the statements are fixed
 * text, so a change to an input or a solution means working them out again by hand.
 */
import type { Exercicio } from '../../../src/tipos';
import { codigo, exemplo, html, py } from '../../texto';
import { FORNO } from './dados';

/**
 * Holds only the input, because an-01 and an-02 share it and each adds its own `esperado` for the
 * example; the case itself carries none. Both solutions read a single line, hence the join by
 * spaces. The readings give a mean of 25.6 and a deviation of 12.1399, so 60 has z = 34.4 ÷
 * 12.1399 ≈ 2.83, under 3. With ten values, z cannot exceed 9 ÷ √10 ≈ 2.85. The median 22 and MAD
 * 1 give 0.6745 × 38 ≈ 25.6, far above 3.5. Changing `FORNO` makes both `esperado` texts and the
 * remark about 60 stale.
 */
const forno = { stdin: `${FORNO.join(' ')}\n` };
/**
 * Serves an-06 as both the printed example and the first case, so here the case carries its output
 * too. The leading 5 must match the number of rows, since the solution reads exactly that many,
 * and at least one label must be 1, or the recall and the AP divide by zero. The top two hold one
 * of the two anomalies, so precision and recall at 2 are both 1/2. The AP is (1/1 + 2/3) ÷ 2 ≈
 * 0.833. These rows already come in descending order; the other cases are shuffled, and 10.5
 * against 9.2 exposes scores sorted as text.
 */
const cincoAlertas = {
  stdin: '5 2\n0.9 1\n0.8 0\n0.7 1\n0.3 0\n0.1 0\n',
  esperado: '0.500\n0.500\n0.833\n',
};

/**
 * In `stdin` entries the shared `setup` is empty and each case is raw text. In `variaveis` entries
 * `setup` defines `_gerar`, and each case calls it to create the names the solution uses, such as
 * `df` or `treino`, so renaming one means changing both. Seeds are fixed, but reordering the
 * random draws inside `_gerar` still changes the data. `tolerancia` is null where only integers
 * and labels are printed, and otherwise equals one unit of the last decimal printed, as 0.01 for
 * two places. The an-07 solution uses `np` without importing it, so it depends on the import in
 * `setup`.
 */
export const exercicios: Exercicio[] = [
  {
    id: 'an-01',
    titulo: 'Z-score contra z-score robusto',
    nivel: 'aquecimento',
    modo: 'stdin',
    enunciado: html`
      <p>A entrada é uma linha de números separados por espaço. Imprima seis linhas:</p>
      <ol>
        <li>a média;</li>
        <li>o desvio padrão amostral, que divide por n − 1;</li>
        <li>a mediana;</li>
        <li>o MAD, a mediana de |x − mediana|;</li>
        <li>quantos valores o z-score clássico marca: |(x − média) ÷ desvio padrão| &gt; 3;</li>
        <li>quantos o z-score robusto marca: |0,6745 × (x − mediana) ÷ MAD| &gt; 3,5.</li>
      </ol>
      <p>
        As quatro primeiras têm 4 casas decimais, e as contagens são inteiras. Se o desvio padrão ou o MAD for zero, o
        critério que depende dele marca 0 valores.
      </p>
      ${exemplo({ ...forno, esperado: '25.6000\n12.1399\n22.0000\n1.0000\n0\n1\n' })}
      <p>O 60 escapa do z clássico, mas não do robusto.</p>
    `,
    setup: '',
    casos: [
      forno,
      { stdin: '50 52 49 51 48 53 50 52 51 49 50 51 52 49 120\n' },
      { stdin: '10 11 12 11 10 12 11\n' },
      { stdin: '10 11 12 11 10 12 11 16\n' },
      { stdin: '5 5 5 5 5 5 9\n' },
      { stdin: '7 7 7 7\n' },
    ],
    tolerancia: 0.0001,
    template: py`
      import numpy as np

      x = np.array([float(v) for v in input().split()])

      # Imprima a média, o desvio padrão, a mediana, o MAD,
      # a contagem do z clássico e a do z robusto
    `,
    dica: 'O desvio padrão amostral é x.std(ddof=1), e o MAD, np.median(np.abs(x - mediana)). Para contar, some uma máscara de booleanos.',
    solucao: py`
      import numpy as np

      x = np.array([float(v) for v in input().split()])

      media, desvio = x.mean(), x.std(ddof=1)
      mediana = np.median(x)
      mad = np.median(np.abs(x - mediana))
      z = (x - media) / desvio if desvio > 0 else np.zeros(len(x))
      z_robusto = 0.6745 * (x - mediana) / mad if mad > 0 else np.zeros(len(x))

      for valor in (media, desvio, mediana, mad):
          print(f'{valor:.4f}')
      print((np.abs(z) > 3).sum())
      print((np.abs(z_robusto) > 3.5).sum())
    `,
  },
  {
    id: 'an-02',
    titulo: 'Cercas do boxplot (IQR)',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A entrada é uma linha de números separados por espaço. Calcule os quartis Q1 e Q3 com <code>np.percentile</code>,
        que por padrão interpola em linha reta, como o pandas. O IQR é Q3 − Q1, e as cercas são Q1 − 1,5 × IQR e
        Q3 + 1,5 × IQR.
      </p>
      <p>
        Imprima Q1, Q3, o IQR, a cerca inferior e a superior, um por linha, com 2 casas decimais. Na sexta linha, imprima
        os valores que ficam fora das cercas, separados por um espaço, na ordem da entrada e escritos como vieram. Se não
        houver, imprima <code>nenhum</code>. Um valor em cima da cerca está dentro.
      </p>
      ${exemplo({ ...forno, esperado: '21.00\n22.75\n1.75\n18.38\n25.38\n60\n' })}
    `,
    setup: '',
    casos: [
      forno,
      { stdin: '5 7 8 9 10 12 13 14 15 -20 40\n' },
      { stdin: '3 4 5 6 7 8\n' },
      { stdin: '0 4 5 6 7 8 12\n' },
    ],
    tolerancia: 0.01,
    template: py`
      import numpy as np

      texto = input().split()
      x = np.array([float(v) for v in texto])

      # Imprima os quartis, o IQR, as cercas e quem fica fora delas
    `,
    dica: "np.percentile(x, [25, 75]) dá os dois quartis. Percorra zip(texto, x), guarde o texto de quem está fora e junte com ' '.join; para a lista vazia, imprima nenhum.",
    solucao: py`
      import numpy as np

      texto = input().split()
      x = np.array([float(v) for v in texto])

      q1, q3 = np.percentile(x, [25, 75])
      iqr = q3 - q1
      inferior, superior = q1 - 1.5 * iqr, q3 + 1.5 * iqr
      fora = [escrito for escrito, v in zip(texto, x) if v < inferior or v > superior]

      for valor in (q1, q3, iqr, inferior, superior):
          print(f'{valor:.2f}')
      print(' '.join(fora) if fora else 'nenhum')
    `,
  },
  {
    id: 'an-03',
    titulo: 'Distância de Mahalanobis',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        Já existem <code>X</code>, um array com 400 linhas de duas variáveis correlacionadas, e <code>pontos</code>, uma
        lista de pontos [x1, x2]. O centro <code>mu</code> é a média de cada coluna de <code>X</code>. Calcule Σ, a
        covariância amostral das colunas (que divide por n − 1), e inverta-a com <code>np.linalg.inv</code>.
      </p>
      <p>
        Para cada ponto p, na ordem da lista, imprima uma linha com a distância euclidiana até <code>mu</code> e a de
        Mahalanobis, √((p − μ)ᵀ Σ⁻¹ (p − μ)), com 3 casas decimais e separadas por um espaço. Com outros dados, sairia:
      </p>
      ${codigo('2.828 2.108\n2.828 6.325')}
      <p>O que muda entre pontos cujas distâncias euclidianas são parecidas?</p>
    `,
    setup: py`
      import numpy as np

      def _gerar(seed, rho):
          r = np.random.RandomState(seed)
          return r.multivariate_normal([10, 20], [[4, 6 * rho], [6 * rho, 9]], 400)
    `,
    casos: [
      {
        setup: py`
          X = _gerar(0, 0.8)
          pontos = [[12, 23], [12, 17], [10, 20], [14, 26]]
        `,
      },
      {
        setup: py`
          X = _gerar(1, -0.6)
          pontos = [[12, 17], [12, 23], [8, 20]]
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np

      mu = X.mean(axis=0)
      # Inverta a covariância e imprima as duas distâncias de cada ponto
    `,
    dica: 'A covariância das colunas é np.cov(X, rowvar=False). Com d = np.array(p) - mu, uma distância é np.linalg.norm(d), e a outra, a raiz de d @ inversa @ d.',
    solucao: py`
      import numpy as np

      mu = X.mean(axis=0)
      inversa = np.linalg.inv(np.cov(X, rowvar=False))

      for p in pontos:
          d = np.array(p, dtype=float) - mu
          print(f'{np.linalg.norm(d):.3f} {np.sqrt(d @ inversa @ d):.3f}')
    `,
  },
  {
    id: 'an-04',
    titulo: 'Isolation Forest e LOF',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code>, com as colunas <code>x1</code> e <code>x2</code>, tem 300 pontos normais seguidos de 15
        espalhados, sem rótulos. Dois detectores marcam os mesmos? Use o <code>fit_predict</code> destes dois, em
        <code>df</code> como está. Em ambos, −1 quer dizer anomalia.
      </p>
      <ul>
        <li><code>IsolationForest(n_estimators=100, contamination=0.05, random_state=0)</code></li>
        <li><code>LocalOutlierFactor(n_neighbors=20, contamination=0.05)</code></li>
      </ul>
      <p>Imprima quatro inteiros, um por linha:</p>
      <ol>
        <li>quantos pontos o Isolation Forest marca;</li>
        <li>quantos o LOF marca;</li>
        <li>quantos são marcados pelos dois;</li>
        <li>
          a posição, contada de 0, do ponto mais anômalo para o Isolation Forest: o de menor <code>score_samples</code>.
        </li>
      </ol>
      <p>As duas primeiras contagens saem iguais. Isso quer dizer que os detectores concordam?</p>
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.RandomState(seed)
          normais = r.multivariate_normal([0, 0], [[1, 0.6], [0.6, 1]], 300)
          espalhados = r.uniform(-7, 7, (15, 2))
          return pd.DataFrame(np.vstack([normais, espalhados]), columns=['x1', 'x2'])
    `,
    casos: [{ setup: 'df = _gerar(0)' }, { setup: 'df = _gerar(3)' }],
    tolerancia: null,
    template: py`
      import numpy as np
      from sklearn.ensemble import IsolationForest
      from sklearn.neighbors import LocalOutlierFactor

      # Ajuste os dois detectores e compare o que eles marcam
    `,
    dica: 'Guarde a floresta numa variável, para chamar score_samples depois; argmin dá a posição do menor. Os marcados pelos dois são ((a == -1) & (b == -1)).sum().',
    solucao: py`
      import numpy as np
      from sklearn.ensemble import IsolationForest
      from sklearn.neighbors import LocalOutlierFactor

      floresta = IsolationForest(n_estimators=100, contamination=0.05, random_state=0).fit(df)
      pela_floresta = floresta.predict(df) == -1
      pelo_lof = LocalOutlierFactor(n_neighbors=20, contamination=0.05).fit_predict(df) == -1

      print(pela_floresta.sum())
      print(pelo_lof.sum())
      print((pela_floresta & pelo_lof).sum())
      print(np.argmin(floresta.score_samples(df)))
    `,
  },
  {
    id: 'an-05',
    titulo: 'Sensores: erro de reconstrução do PCA',
    nivel: 'caso-real',
    modo: 'variaveis',
    enunciado: html`
      <p>
        <strong>Contexto:</strong> uma fábrica monitora 6 sensores correlacionados de uma prensa, de <code>s0</code> a
        <code>s5</code>. O DataFrame <code>treino</code> tem 400 leituras de operação normal. O <code>teste</code> tem 100
        leituras novas e a coluna <code>falha</code>, que vale 1 nas poucas em que um defeito foi confirmado depois.
      </p>
      <ol>
        <li>Padronize os sensores com um <code>StandardScaler</code> ajustado só no treino.</li>
        <li>Ajuste um <code>PCA(n_components=2)</code> no treino padronizado.</li>
        <li>
          O erro de uma leitura é a soma dos quadrados das diferenças entre ela, padronizada, e a sua reconstrução (o
          <code>inverse_transform</code> do <code>transform</code>).
        </li>
        <li>
          O limiar é o percentil 99 dos erros do treino, por <code>np.percentile</code>. Uma leitura do teste é marcada
          quando o erro dela passa do limiar.
        </li>
      </ol>
      <p>
        Imprima cinco linhas: o limiar, o número de leituras marcadas, a precisão, o recall e a precisão@5, que é a fração
        de falhas entre as 5 leituras de maior erro no teste. A contagem é inteira, e o resto tem 3 casas decimais. Se o
        denominador da precisão ou do recall for zero, o valor é 0. Com outros dados, sairia:
      </p>
      ${codigo('0.412\n8\n0.625\n0.833\n0.800')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.RandomState(seed)
          W = r.normal(size=(2, 6))

          def bloco(n):
              return r.normal(size=(n, 2)) @ W + r.normal(0, 0.15, (n, 6))

          sensores = [f's{i}' for i in range(6)]
          treino = pd.DataFrame(bloco(400), columns=sensores)
          leituras = bloco(100)
          linhas = r.choice(100, 6, replace=False)
          leituras[linhas] += r.normal(0, 2.0, (6, 6))
          falha = np.zeros(100, dtype=int)
          falha[linhas] = 1
          return treino, pd.DataFrame(leituras, columns=sensores).assign(falha=falha)
    `,
    casos: [
      { setup: 'treino, teste = _gerar(0)' },
      { setup: 'treino, teste = _gerar(1)' },
      {
        // Nenhuma falha e nenhuma leitura marcada
        setup: py`
          treino, _ = _gerar(0)
          teste = treino.head(20).assign(falha=0)
        `,
      },
    ],
    tolerancia: 0.001,
    template: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      X_teste = teste.drop(columns='falha')
      y_teste = teste['falha'].to_numpy()
      # Aprenda o normal no treino e meça o erro de cada leitura do teste
    `,
    dica: 'Escreva uma função de erro e aplique-a ao treino e ao teste. A precisão@5 é a média de y_teste nas posições np.argsort(erro)[-5:].',
    solucao: py`
      import numpy as np
      from sklearn.decomposition import PCA
      from sklearn.preprocessing import StandardScaler

      X_teste = teste.drop(columns='falha')
      y_teste = teste['falha'].to_numpy()

      escala = StandardScaler().fit(treino)
      pca = PCA(n_components=2).fit(escala.transform(treino))

      def erro(leituras):
          Z = escala.transform(leituras)
          return ((Z - pca.inverse_transform(pca.transform(Z))) ** 2).sum(axis=1)

      limiar = np.percentile(erro(treino), 99)
      erro_teste = erro(X_teste)
      marcadas = erro_teste > limiar
      acertos = y_teste[marcadas].sum()
      precisao = acertos / marcadas.sum() if marcadas.any() else 0.0
      recall = acertos / y_teste.sum() if y_teste.any() else 0.0

      print(f'{limiar:.3f}')
      print(marcadas.sum())
      print(f'{precisao:.3f}')
      print(f'{recall:.3f}')
      print(f'{y_teste[np.argsort(erro_teste)[-5:]].mean():.3f}')
    `,
  },
  {
    id: 'an-06',
    titulo: 'O topo da fila e a precisão média',
    nivel: 'pratica',
    modo: 'stdin',
    enunciado: html`
      <p>
        A primeira linha da entrada traz N e k. Cada uma das N linhas seguintes traz um escore e um rótulo: 1 para anomalia
        confirmada, 0 para normal. Não há escores empatados, e há pelo menos uma anomalia.
      </p>
      <p>Ordene do maior escore para o menor e imprima, uma por linha, com 3 casas decimais:</p>
      <ol>
        <li>a precisão@k: as anomalias entre os k primeiros, divididas por k;</li>
        <li>o recall@k: as mesmas, divididas pelo total de anomalias;</li>
        <li>
          a precisão média (AP): percorra a fila inteira, calcule a precisão até a posição de cada anomalia e tire a média.
        </li>
      </ol>
      ${exemplo(cincoAlertas)}
      <p>As anomalias estão na 1ª e na 3ª posição, e a AP é (1/1 + 2/3) ÷ 2.</p>
    `,
    setup: '',
    casos: [
      cincoAlertas,
      { stdin: '8 3\n2.5 0\n9.1 1\n4.4 1\n0.2 0\n7.7 0\n3.3 1\n1.1 0\n6.0 0\n' },
      { stdin: '6 4\n0.11 0\n0.95 1\n0.54 0\n0.87 1\n0.32 1\n0.08 0\n' },
      { stdin: '5 1\n9.2 0\n10.5 1\n3.1 1\n2.7 0\n0.4 1\n' },
    ],
    tolerancia: 0.001,
    template: py`
      n, k = map(int, input().split())
      dados = [input().split() for _ in range(n)]  # pares [escore, rótulo], ainda como texto
    `,
    dica: 'Ordene com key=lambda par: -float(par[0]). Percorra a fila contando os acertos e, a cada anomalia, guarde acertos ÷ posição.',
    solucao: py`
      n, k = map(int, input().split())
      dados = [input().split() for _ in range(n)]

      fila = [int(rotulo) for _, rotulo in sorted(dados, key=lambda par: -float(par[0]))]
      total = sum(fila)

      acertos = 0
      precisoes = []
      for posicao, rotulo in enumerate(fila, start=1):
          if rotulo == 1:
              acertos += 1
              precisoes.append(acertos / posicao)

      print(f'{sum(fila[:k]) / k:.3f}')
      print(f'{sum(fila[:k]) / total:.3f}')
      print(f'{sum(precisoes) / total:.3f}')
    `,
  },
  {
    id: 'an-07',
    titulo: 'Normal dentro do grupo',
    nivel: 'pratica',
    modo: 'variaveis',
    enunciado: html`
      <p>
        O DataFrame <code>df</code> traz o <code>consumo</code> de energia de uma fábrica e o <code>turno</code> de cada
        leitura: <code>madrugada</code>, <code>manha</code> ou <code>tarde</code>. De madrugada, o consumo é naturalmente
        baixo. À tarde, é alto.
      </p>
      <p>
        Marque as leituras com |0,6745 × (x − mediana) ÷ MAD| &gt; 3,5, em que o MAD é a mediana de |x − mediana|. Faça isso
        de dois jeitos: com a mediana e o MAD da coluna inteira, e com os de cada turno.
      </p>
      <p>
        Imprima quantas são marcadas do primeiro jeito e, na linha seguinte, quantas do segundo. Depois, a contagem do
        segundo jeito em cada turno, em ordem alfabética, neste formato:
      </p>
      ${codigo('2\n9\nmadrugada: 5\nmanha: 1\ntarde: 3')}
    `,
    setup: py`
      import numpy as np
      import pandas as pd

      def _gerar(seed):
          r = np.random.default_rng(seed)
          turno = np.repeat(['madrugada', 'manha', 'tarde'], 300)
          consumo = np.repeat([20.0, 50.0, 80.0], 300) + r.normal(0, 3, 900)
          consumo[r.choice(300, 6, replace=False)] += 30
          consumo[600 + r.choice(300, 4, replace=False)] += 22
          return pd.DataFrame({'turno': turno, 'consumo': consumo.round(2)})
    `,
    casos: [
      { setup: 'df = _gerar(1)' },
      { setup: 'df = _gerar(2)' },
      {
        // Há também consumos baixos demais
        setup: py`
          df = _gerar(3)
          df.loc[[10, 700, 701], 'consumo'] -= 30
        `,
      },
    ],
    tolerancia: null,
    template: py`
      def zr(v):
          pass  # Devolva o z robusto de cada valor, em módulo
    `,
    dica: "df.groupby('turno')['consumo'].transform(zr) dá o z de cada leitura dentro do seu turno.",
    solucao: py`
      def zr(v):
          mediana = np.median(v)
          mad = np.median(np.abs(v - mediana))
          return np.abs(0.6745 * (v - mediana) / mad)

      na_coluna = zr(df['consumo']) > 3.5
      no_turno = df.groupby('turno')['consumo'].transform(zr) > 3.5

      print(na_coluna.sum())
      print(no_turno.sum())
      for turno, quantas in no_turno.groupby(df['turno']).sum().items():
          print(f'{turno}: {quantas}')
    `,
  },
];
