/*
 * Builds an eight-step Python lesson that clusters simulated seed lots and scores the groupings
 * with and without the true variety. The first step turns four measurements into the standardized
 * X and defines km. Later steps read names left by earlier ones, such as indices in the second and
 * lab3 and lab4 in the sixth and seventh, so their order matters. Numbers from medidas are pasted
 * into the check strings at load time. There porK keys a list from k = 2, so the silhouettes
 * become 2: 0.47, 3: 0.561 and so on. Changing a seed or model setting means measuring medidas
 * again.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * The array v holds one variety index per lot, and centros[v] and escalas[v] expand it to n rows
 * of four values, so a lot with index 1 is drawn around 7.2 mm and one with index 3 around 7.0 mm.
 * That 0.2 gap is below their 0.30 spread, which is why these two are hard to separate.
 * Germination uses the same v but is kept out of the clustering columns, so it can judge the
 * groups later. The draws share one generator, so reordering them changes the data behind medidas.
 * The _gerar alias lets checks rebuild the varieties even if a student rebinds gerar_sementes.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_sementes(semente=1, n=1200):
      r = np.random.RandomState(semente)
      v = r.choice(4, n, p=[0.35, 0.25, 0.25, 0.15])
      # Uma linha por variedade, de A a D. A segunda e a quarta quase coincidem.
      centros = np.array([[6.0, 4.2, 150, 11.0], [7.2, 4.6, 190, 12.0],
                          [6.4, 5.4, 175, 13.5], [7.0, 4.5, 182, 11.6]])
      escalas = np.array([[0.25, 0.18, 9, 0.5], [0.30, 0.20, 10, 0.5],
                          [0.28, 0.22, 10, 0.6], [0.30, 0.20, 10, 0.5]])
      medidas = centros[v] + r.normal(size=(n, 4)) * escalas[v]
      germinacao = np.array([88, 93, 80, 70])[v] + r.normal(0, 4, n)
      df = pd.DataFrame(medidas.round(3),
                        columns=['comprimento_mm', 'largura_mm', 'massa_mg', 'umidade_pct'])
      df['germinacao_pct'] = germinacao.clip(40, 100).round(1)
      return df, np.array(['A', 'B', 'C', 'D'])[v]

  _gerar = gerar_sementes
`;

/** O que o projeto dá. O artigo cita estes números, e as checagens conferem com eles sem treinar de novo. */
export const medidas = {
  /** O K-Means nos lotes, de k = 2 a k = 7. */
  silhueta: [0.47, 0.561, 0.41, 0.277, 0.268, 0.184],
  ch: [1168, 2001, 1513, 1233, 1063, 961],
  db: [0.812, 0.668, 1.212, 1.577, 1.502, 1.761],
  ari: [0.47, 0.82, 0.832, 0.653, 0.622, 0.513],
  /** A silhueta em dados uniformes, para os mesmos k. */
  semGrupos: [0.216, 0.189, 0.198, 0.208, 0.207, 0.209],
  /** De k = 2 a k = 6. */
  estabilidade: [0.999, 0.998, 0.886, 0.838, 0.714],
  /** Dois agrupamentos sorteados, um sem relação com o outro. */
  acaso: [
    { grupos: 2, nmi: 0, ami: -0.001 },
    { grupos: 50, nmi: 0.258, ami: 0.003 },
    { grupos: 200, nmi: 0.644, ami: 0.004 },
  ],
  /** O ARI de cada candidato nos 300 lotes do piloto, e o da mistura em todos os lotes. */
  piloto: { kmeans3: 0.812, kmeans4: 0.826, gmm4: 0.838 },
  misturaEmTodos: 0.85,
  /** O η² da germinação. */
  explicada: { k3: 0.136, k4: 0.249, mistura: 0.293, verdade: 0.797 },
  luas: { kmeans: { silhueta: 0.486, ari: 0.255 }, dbscan: { silhueta: 0.331, ari: 1 } },
} as const;

/**
 * Short names for the two nested records that the last two steps paste into their checks as plain
 * Python numbers. The first feeds np.allclose with atol=0.01, so the 0.136 stored for three groups
 * accepts roughly 0.126 to 0.146. The second holds the counterexample of the last step: K-Means
 * has the higher silhouette, 0.486 against 0.331, but the lower ARI, 0.255 against 1. That step
 * also checks this ordering directly, so new values must keep it or its text and checks stop
 * agreeing.
 */
const { explicada, luas } = medidas;

/** Uma lista das medidas como um dicionário de Python, com k a partir de 2. */
const porK = (valores: readonly number[]) => `dict(enumerate(${JSON.stringify(valores)}, start=2))`;

/**
 * Steps that call continuar pass it the given code and then the solution, while the fourth and
 * seventh write esqueleto and codigo out because their skeleton holds a function stub. Loops that
 * share a generator must visit k in the stated order, or later draws shift away from the stored
 * values. The stability step compares predict(X) from both models because their labels_ cover
 * different rows. In the eta2 check, values 1, 2, 3, 10 with the last one alone have mean 4 and
 * group means 2 and 10, so the result is (3 × 4 + 1 × 36) / 50 = 0.96.
 */
export default montarProjeto({
  prefixo: 'pmk',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Três índices, um k',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma cooperativa recebe lotes de sementes de soja sem a variedade identificada. A
          variedade importa, porque muda a taxa de germinação e o preço. A ideia é agrupar 1.200 lotes por quatro medidas:
          comprimento, largura, massa e umidade. Os dados são simulados, e o gerador também devolve a
          <code>variedade</code> verdadeira de cada lote. A cooperativa não a conhece: aqui ela só serve para avaliar.
        </p>
        <p>
          <strong>Esta etapa:</strong> quantos grupos há? Pergunte aos três índices internos. A função <code>km(k)</code>
          devolve os rótulos de um K-Means com k grupos em <code>X</code>, as medidas padronizadas. Use-a com k de 2 a 7 e
          crie:
        </p>
        <ul>
          <li>
            <strong><code>indices</code></strong>: um dicionário que leva cada k à tupla (silhueta, Calinski-Harabasz,
            Davies-Bouldin), os três medidos em <code>X</code>;
          </li>
          <li>
            <strong><code>k_sil</code></strong>, <strong><code>k_ch</code></strong> e <strong><code>k_db</code></strong>: o k
            que cada índice escolhe. Lembre que no Davies-Bouldin o menor é o melhor.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          import warnings
          from sklearn.cluster import KMeans
          from sklearn.metrics import (adjusted_rand_score, calinski_harabasz_score,
                                       davies_bouldin_score, silhouette_score)
          from sklearn.preprocessing import StandardScaler

          warnings.filterwarnings('ignore')

          df, variedade = gerar_sementes()
          COLS = ['comprimento_mm', 'largura_mm', 'massa_mg', 'umidade_pct']
          X = StandardScaler().fit_transform(df[COLS])

          def km(k, Z=X):
              return KMeans(k, n_init=10, random_state=0).fit_predict(Z)

          indices = {}
        `,
        py`
          for k in range(2, 8):
              rotulos = km(k)
              sil = silhouette_score(X, rotulos)
              ch = calinski_harabasz_score(X, rotulos)
              db = davies_bouldin_score(X, rotulos)
              indices[k] = (sil, ch, db)
              print(f'k={k}: silhueta {sil:.3f}  CH {ch:7.0f}  DB {db:.3f}')

          k_sil = max(indices, key=lambda k: indices[k][0])
          k_ch = max(indices, key=lambda k: indices[k][1])
          k_db = min(indices, key=lambda k: indices[k][2])
          print(f'escolhas: silhueta {k_sil}, CH {k_ch}, DB {k_db}')
        `,
      ),
      dica: 'Num laço com range(2, 8), chame km(k) uma vez e passe X e os rótulos aos três índices. min(indices, key=lambda k: indices[k][2]) dá o k do menor Davies-Bouldin.',
      verificacao: py`
        ${REF}
        _sil = ${porK(medidas.silhueta)}
        _ch = ${porK(medidas.ch)}
        _db = ${porK(medidas.db)}
        _checar('os 6 valores de k foram avaliados', lambda: sorted(indices) == [2, 3, 4, 5, 6, 7])
        _checar('os três índices concordam', lambda: k_sil == k_ch == k_db)
        _checar('e escolhem 3 grupos', lambda: k_sil == 3)
        _checar('indices confere: silhueta, CH e DB de km(k), nesta ordem, medidos em X',
                lambda: all(_perto(indices[k][0], _sil[k], 0.02) and _perto(indices[k][1], _ch[k], 20)
                            and _perto(indices[k][2], _db[k], 0.06) for k in _sil))
      `,
    },
    {
      titulo: 'Contra dados sem grupos',
      enunciado: html`
        <p>
          Com 4 grupos, a silhueta deu 0,41. Isso é bom? Depende de quanto dariam dados sem grupo nenhum, porque o K-Means
          reparte qualquer coisa.
        </p>
        <p>
          Para cada k de 2 a 7, em ordem, sorteie com o gerador <code>r</code> uma matriz uniforme do formato de
          <code>X</code>, cada coluna entre o mínimo e o máximo da mesma coluna de <code>X</code>. Agrupe essa matriz com
          <code>km(k, matriz)</code> e meça a silhueta nela. Crie dois dicionários, com k como chave:
        </p>
        <ul>
          <li><strong><code>sil_ref</code></strong>: a silhueta dos dados uniformes;</li>
          <li><strong><code>excesso</code></strong>: a silhueta real, da etapa 1, menos a de <code>sil_ref</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          r = np.random.RandomState(0)
          sil_ref = {}
        `,
        py`
          excesso = {}
          for k in range(2, 8):
              uniforme = r.uniform(X.min(axis=0), X.max(axis=0), size=X.shape)
              sil_ref[k] = silhouette_score(uniforme, km(k, uniforme))
              excesso[k] = indices[k][0] - sil_ref[k]
              print(f'k={k}: real {indices[k][0]:.3f}; sem grupos {sil_ref[k]:.3f}; '
                    f'excesso {excesso[k]:+.3f}')
        `,
      ),
      dica: 'r.uniform(X.min(axis=0), X.max(axis=0), size=X.shape) sorteia a matriz inteira. Ela entra duas vezes na conta: em km, que a agrupa, e em silhouette_score.',
      verificacao: py`
        ${REF}
        _sil = ${porK(medidas.silhueta)}
        _ref = ${porK(medidas.semGrupos)}
        _checar('dados sem grupos ainda dão silhueta de uns 0,2',
                lambda: len(sil_ref) > 0 and all(0.15 < v < 0.3 for v in dict(sil_ref).values()))
        _checar('o maior excesso está em k = 3', lambda: pd.Series(excesso).idxmax() == 3)
        _checar('em k = 7, a silhueta real fica perto da de dados sem grupos', lambda: abs(excesso[7]) < 0.05)
        _checar('sil_ref confere: uma medida para cada k, de 2 a 7',
                lambda: all(_perto(sil_ref[k], _ref[k], 0.03) for k in _ref) and len(set(dict(sil_ref).values())) > 1)
        _checar('excesso confere: a silhueta real menos a de sil_ref',
                lambda: all(_perto(excesso[k], _sil[k] - sil_ref[k], 0.02) for k in _sil))
        _checar('o sorteio confere: cada coluna vai do seu mínimo ao seu máximo', lambda: sil_ref[2] > 0.1985)
      `,
    },
    {
      titulo: 'Os grupos sobrevivem a outra amostra?',
      enunciado: html`
        <p>
          Um grupo de verdade reaparece quando os dados mudam um pouco. Para cada k de 2 a 6, em ordem, repita 5 vezes, com
          <code>b</code> de 0 a 4:
        </p>
        <ol>
          <li>
            Sorteie com <code>rs.choice</code> as linhas de duas subamostras, uma depois da outra. Cada uma tem 80% dos lotes
            (960), sem reposição.
          </li>
          <li>
            Ajuste um <code>KMeans(k, n_init=5)</code> em cada uma, com sementes diferentes: <code>random_state=b</code> na
            primeira e <code>random_state=b + 100</code> na segunda.
          </li>
          <li>Rotule <em>todos</em> os lotes com os dois modelos e meça o ARI entre as duas respostas.</li>
        </ol>
        <p>
          Preencha <strong><code>estab</code></strong>, o dicionário que leva cada k à média dos 5 ARIs. Repare que a variedade
          não entra: o ARI compara um modelo com o outro.
        </p>
      `,
      ...continuar(
        py`
          rs = np.random.RandomState(1)
          estab = {}
        `,
        py`
          tamanho = int(0.8 * len(X))
          for k in range(2, 7):
              acordos = []
              for b in range(5):
                  primeira = rs.choice(len(X), tamanho, replace=False)
                  segunda = rs.choice(len(X), tamanho, replace=False)
                  um = KMeans(k, n_init=5, random_state=b).fit(X[primeira])
                  outro = KMeans(k, n_init=5, random_state=b + 100).fit(X[segunda])
                  acordos.append(adjusted_rand_score(um.predict(X), outro.predict(X)))
              estab[k] = float(np.mean(acordos))
          print({k: round(v, 3) for k, v in estab.items()})
        `,
      ),
      dica: 'rs.choice(len(X), int(0.8 * len(X)), replace=False) dá as linhas de uma subamostra, e KMeans(k, n_init=5, random_state=b).fit(X[linhas]), o modelo. Compare os dois predict(X): os labels_ são de lotes diferentes.',
      verificacao: py`
        ${REF}
        _estab = ${porK(medidas.estabilidade)}
        _checar('k de 2 a 6 avaliados', lambda: sorted(dict(estab)) == [2, 3, 4, 5, 6])
        _checar('2 e 3 grupos são quase perfeitamente estáveis', lambda: min(estab[2], estab[3]) > 0.98)
        _checar('a estabilidade cai a partir de 5', lambda: estab[5] < estab[3] - 0.1)
        _checar('estab confere: a média de 5 pares de subamostras, com os sorteios e as sementes do enunciado',
                lambda: all(_perto(estab[k], _estab[k], 0.05) for k in _estab))
      `,
    },
    {
      titulo: 'O ARI, conta por conta',
      enunciado: html`
        <p>
          O ARI compara dois agrupamentos por pares de pontos. Ele sai da tabela de contingência: nᵢⱼ é quantos pontos estão no
          grupo i de um e no grupo j do outro, aᵢ são as somas das linhas, bⱼ são as das colunas e n é o total de pontos. Com m
          pontos formam-se C(m) = m(m − 1)/2 pares.
        </p>
        <div class="formula">
          ARI = [Σ C(nᵢⱼ) − E]<br>÷ [½ (Σ C(aᵢ) + Σ C(bⱼ)) − E]<br><br>E = Σ C(aᵢ) × Σ C(bⱼ) ÷ C(n)
        </div>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>ari(u, v)</code></strong>: essa conta, feita com <code>pd.crosstab</code> e sem arredondar. Ela recebe
            duas listas ou dois arrays de rótulos e tem que dar o mesmo que <code>adjusted_rand_score</code>;
          </li>
          <li>
            <strong><code>lab3</code></strong> e <strong><code>lab4</code></strong>: os rótulos de <code>km(3)</code> e de
            <code>km(4)</code>;
          </li>
          <li>
            <strong><code>ari_k3</code></strong> e <strong><code>ari_k4</code></strong>: o ARI de cada um contra a
            <code>variedade</code>.
          </li>
        </ul>
        <p>Imprima também a tabela da variedade contra <code>lab3</code>. Quem foi parar no mesmo grupo?</p>
      `,
      esqueleto: py`
        def C2(m):
            return m * (m - 1) / 2

        def ari(u, v):
            pass
      `,
      codigo: py`
        def C2(m):
            return m * (m - 1) / 2

        def ari(u, v):
            tabela = pd.crosstab(np.asarray(u), np.asarray(v)).to_numpy(dtype=float)
            juntos = C2(tabela).sum()
            linhas = C2(tabela.sum(axis=1)).sum()
            colunas = C2(tabela.sum(axis=0)).sum()
            esperado = linhas * colunas / C2(tabela.sum())
            return (juntos - esperado) / ((linhas + colunas) / 2 - esperado)

        lab3, lab4 = km(3), km(4)
        ari_k3, ari_k4 = ari(variedade, lab3), ari(variedade, lab4)
        print(f'ARI contra a variedade: k=3 {ari_k3:.3f}; k=4 {ari_k4:.3f}')
        print(pd.crosstab(variedade, lab3, rownames=['variedade'], colnames=['grupo (k=3)']))
      `,
      dica: 'Transforme a tabela num array, com to_numpy(). C2 funciona em arrays inteiros: aplique-a às células, às somas das linhas e às somas das colunas, e some cada resultado. E sai das duas últimas somas.',
      verificacao: py`
        ${REF}
        from sklearn.metrics import adjusted_rand_score as _ari
        _u, _v = [0, 0, 1, 1, 2], [1, 1, 0, 2, 2]
        _variedade = _gerar()[1]
        _checar('bate com o scikit-learn',
                lambda: _perto(ari(_variedade, lab4), _ari(_variedade, lab4), 1e-12)
                and _perto(ari(_u, _v), _ari(_u, _v), 1e-12))
        _checar('nomes diferentes não mudam o ARI', lambda: _perto(ari([0, 0, 1, 1], [5, 5, 9, 9]), 1))
        _checar('contra a verdade, 4 grupos ganham de 3', lambda: ari_k4 > ari_k3)
        _checar('ari_k3 e ari_k4 conferem: lab3 e lab4, de 3 e 4 grupos, contra a variedade',
                lambda: len(set(lab3)) == 3 and len(set(lab4)) == 4
                and _perto(ari_k3, _ari(_variedade, lab3), 1e-3) and _perto(ari_k4, _ari(_variedade, lab4), 1e-3)
                and _perto(ari_k3, ${medidas.ari[1]}, 0.01) and _perto(ari_k4, ${medidas.ari[2]}, 0.01))
      `,
    },
    {
      titulo: 'NMI ou AMI',
      enunciado: html`
        <p>
          A informação mútua normalizada (NMI) também compara dois agrupamentos, mas não desconta o acaso. Veja o que ela diz de
          dois agrupamentos que nada têm em comum.
        </p>
        <p>
          Para k = 2, 50 e 200, nesta ordem, sorteie com <code>ra</code> dois agrupamentos independentes de 1.200 pontos: dois
          arrays de inteiros de 0 a k − 1. Preencha <strong><code>acaso</code></strong>, o dicionário que leva cada k à tupla
          (NMI, AMI, ARI) entre os dois, sem arredondar. Um índice honesto daria zero nos três casos.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.metrics import adjusted_mutual_info_score, normalized_mutual_info_score

          ra = np.random.RandomState(2)
          acaso = {}
        `,
        py`
          for k in (2, 50, 200):
              u = ra.randint(0, k, 1200)
              v = ra.randint(0, k, 1200)
              nmi = normalized_mutual_info_score(u, v)
              ami = adjusted_mutual_info_score(u, v)
              rand = adjusted_rand_score(u, v)
              acaso[k] = (nmi, ami, rand)
              print(f'{k:3} grupos ao acaso: NMI {nmi:.3f}; AMI {ami:+.3f}; ARI {rand:+.3f}')
        `,
      ),
      dica: 'Chame ra.randint(0, k, 1200) duas vezes para cada k. Os três índices recebem os mesmos dois arrays, e a tupla vai em acaso[k].',
      verificacao: py`
        ${REF}
        _nmi = {${medidas.acaso.map(({ grupos, nmi }) => `${grupos}: ${nmi}`).join(', ')}}
        _checar('com 200 grupos ao acaso, o NMI passa de 0,5', lambda: acaso[200][0] > 0.5)
        _checar('AMI e ARI ficam perto de zero em todos',
                lambda: all(abs(acaso[k][1]) < 0.02 and abs(acaso[k][2]) < 0.02 for k in _nmi))
        _checar('acaso confere: o NMI esperado em cada k, e três índices diferentes',
                lambda: all(_perto(acaso[k][0], _nmi[k], 0.03) for k in _nmi)
                and any(acaso[k][1] != acaso[k][2] for k in _nmi))
        from sklearn.metrics import adjusted_rand_score as _ari
        _sorteio = np.random.RandomState(2)
        _rand = {k: _ari(_sorteio.randint(0, k, 1200), _sorteio.randint(0, k, 1200)) for k in _nmi}
        # Outro sorteio também vale: só se recusa o ARI deste no lugar do AMI.
        _checar('a ordem de acaso confere: o AMI vem antes do ARI',
                lambda: not all(_perto(acaso[k][1], _rand[k], 1e-9) for k in _nmi))
      `,
    },
    {
      titulo: 'A amostra piloto',
      enunciado: html`
        <p>
          Na vida real, ninguém tem a variedade dos 1.200 lotes. Mas o laboratório identificou a de 300, cujas posições estão em
          <code>piloto</code>. É só um quarto dos lotes, e já dá para comparar agrupamentos.
        </p>
        <p>
          Os três <code>candidatos</code> foram ajustados em todos os lotes, sem ver variedade nenhuma: <code>'kmeans3'</code>,
          <code>'kmeans4'</code> e <code>'gmm4'</code>, uma mistura de 4 gaussianas, que aceita grupos de formas e tamanhos
          diferentes. Crie:
        </p>
        <ul>
          <li>
            <strong><code>piloto_ari</code></strong>: um dicionário que leva o nome de cada candidato ao ARI dele contra a
            variedade, <em>só nos lotes do piloto</em>;
          </li>
          <li><strong><code>escolhido</code></strong>: o nome do candidato de maior ARI no piloto.</li>
        </ul>
        <p>
          Depois, aproveite que os dados são simulados e imprima o ARI em todos os lotes. O piloto pôs os candidatos na ordem
          certa? Repare como as diferenças são pequenas: com outros lotes, o vencedor pode ser outro.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.mixture import GaussianMixture

          piloto = np.random.RandomState(3).choice(len(X), 300, replace=False)
          gmm4 = GaussianMixture(4, n_init=3, random_state=0).fit_predict(X)
          candidatos = {'kmeans3': lab3, 'kmeans4': lab4, 'gmm4': gmm4}
        `,
        py`
          piloto_ari = {nome: adjusted_rand_score(variedade[piloto], rotulos[piloto])
                        for nome, rotulos in candidatos.items()}
          escolhido = max(piloto_ari, key=piloto_ari.get)
          print({nome: round(v, 3) for nome, v in piloto_ari.items()}, '| escolhido:', escolhido)
          print('ARI em todos os lotes:', {nome: round(adjusted_rand_score(variedade, rotulos), 3)
                                           for nome, rotulos in candidatos.items()})
        `,
      ),
      dica: 'Uma compreensão de dicionário sobre candidatos.items() resolve. Recorte os dois lados com as mesmas posições: variedade[piloto] e rotulos[piloto].',
      verificacao: py`
        ${REF}
        from sklearn.metrics import adjusted_rand_score as _ari
        _variedade = _gerar()[1]
        _no_piloto = lambda nome: _ari(_variedade[piloto], candidatos[nome][piloto])
        _checar('o piloto tem 300 lotes distintos', lambda: len(piloto) == len(set(piloto)) == 300)
        _checar('o piloto descarta os 3 grupos',
                lambda: escolhido != 'kmeans3'
                and piloto_ari['kmeans3'] < min(piloto_ari['kmeans4'], piloto_ari['gmm4']))
        _checar('piloto_ari confere: o ARI de cada candidato só nos lotes do piloto',
                lambda: all(_perto(piloto_ari[nome], _no_piloto(nome), 1e-3) for nome in candidatos))
        _checar('escolhido confere: o nome do maior ARI no piloto',
                lambda: escolhido == max(candidatos, key=_no_piloto))
      `,
    },
    {
      titulo: 'O que o grupo explica',
      enunciado: html`
        <p>
          O agrupamento serve a uma decisão: separar os lotes pela germinação esperada. Ela não entrou no K-Means, e por isso é
          um bom teste. O η² (eta ao quadrado) diz que parte da variação de y está <em>entre</em> os grupos:
        </p>
        <div class="formula">
          η² = Σ n<sub>g</sub> (média<sub>g</sub> − média)²<br>÷ Σ (yᵢ − média)²
        </div>
        <p>A primeira soma percorre os grupos, cada um com n<sub>g</sub> lotes. A segunda percorre os lotes. Crie:</p>
        <ul>
          <li>
            <strong><code>eta2(y, grupos)</code></strong>: essa conta, um número de 0 a 1. Ela aceita listas, arrays ou colunas;
          </li>
          <li>
            <strong><code>eta_k3</code></strong>, <strong><code>eta_k4</code></strong> e
            <strong><code>eta_verdade</code></strong>: o η² de <code>df['germinacao_pct']</code> com <code>lab3</code>, com
            <code>lab4</code> e com a <code>variedade</code>.
          </li>
        </ul>
        <p>
          No ARI, 3 e 4 grupos quase empataram. E aqui? Veja também a distância até a variedade verdadeira: é o que as quatro
          medidas deixam escapar.
        </p>
      `,
      esqueleto: py`
        def eta2(y, grupos):
            pass
      `,
      codigo: py`
        def eta2(y, grupos):
            y = pd.Series(y, dtype=float)
            por_grupo = y.groupby(np.asarray(grupos))
            entre = (por_grupo.size() * (por_grupo.mean() - y.mean()) ** 2).sum()
            return entre / ((y - y.mean()) ** 2).sum()

        germ = df['germinacao_pct']
        eta_k3, eta_k4, eta_verdade = eta2(germ, lab3), eta2(germ, lab4), eta2(germ, variedade)
        print(f'germinação explicada: k=3 {eta_k3:.1%}; k=4 {eta_k4:.1%}; '
              f'variedade verdadeira {eta_verdade:.1%}')
        print('germinação média, k=3:', germ.groupby(lab3).mean().round(1).tolist(),
              '| k=4:', germ.groupby(lab4).mean().round(1).tolist())
      `,
      dica: 'pd.Series(y).groupby(np.asarray(grupos)) tem size() e mean(), um valor por grupo. Com eles sai a soma entre os grupos; divida-a pela soma dos quadrados de y menos a média geral.',
      verificacao: py`
        ${REF}
        _checar('eta2 aceita listas: dá 1 quando os grupos explicam tudo e 0 quando não explicam nada',
                lambda: _perto(eta2([1, 1, 5, 5], [0, 0, 1, 1]), 1) and _perto(eta2([1, 5, 1, 5], [0, 0, 1, 1]), 0))
        _checar('4 grupos explicam bem mais da germinação que 3', lambda: eta_k4 > eta_k3 + 0.1)
        _checar('nenhum agrupamento passa a variedade verdadeira', lambda: eta_verdade >= max(eta_k3, eta_k4))
        _checar('eta2 confere em listas, com grupos de tamanhos diferentes',
                lambda: _perto(eta2([1, 2, 3, 10], [0, 0, 0, 1]), 0.96))
        _checar('eta_k3, eta_k4 e eta_verdade conferem',
                lambda: np.allclose([eta_k3, eta_k4, eta_verdade],
                                    [${explicada.k3}, ${explicada.k4}, ${explicada.verdade}], atol=0.01))
      `,
    },
    {
      titulo: 'Quando o índice prefere o errado',
      enunciado: html`
        <p>
          Antes de levar a silhueta para outro problema, um último teste. Os índices internos medem uma ideia de grupo: compacto
          e afastado dos outros. E quando os grupos têm outra forma?
        </p>
        <p>
          <code>Xl</code> traz duas meias-luas encaixadas, e <code>y_lua</code> diz de qual lua é cada ponto. Os rótulos de um
          K-Means com 2 grupos estão em <code>lab_km</code>, e os de um DBSCAN, em <code>lab_db</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>sil_km</code></strong> e <strong><code>sil_db</code></strong>: a silhueta de cada agrupamento, com todos
            os pontos de <code>Xl</code>;
          </li>
          <li>
            <strong><code>ari_km</code></strong> e <strong><code>ari_db</code></strong>: o ARI de cada um contra
            <code>y_lua</code>.
          </li>
        </ul>
        <p>Se você só tivesse a silhueta, qual dos dois escolheria?</p>
      `,
      ...continuar(
        py`
          from sklearn.cluster import DBSCAN
          from sklearn.datasets import make_moons

          Xl, y_lua = make_moons(600, noise=0.06, random_state=0)
          lab_km = KMeans(2, n_init=10, random_state=0).fit_predict(Xl)
          lab_db = DBSCAN(eps=0.2, min_samples=5).fit_predict(Xl)
        `,
        py`
          sil_km, sil_db = silhouette_score(Xl, lab_km), silhouette_score(Xl, lab_db)
          ari_km, ari_db = adjusted_rand_score(y_lua, lab_km), adjusted_rand_score(y_lua, lab_db)
          print(f'K-Means: silhueta {sil_km:.3f}, ARI {ari_km:.3f}')
          print(f'DBSCAN:  silhueta {sil_db:.3f}, ARI {ari_db:.3f}')
        `,
      ),
      dica: 'A silhueta recebe os pontos, Xl, e os rótulos de um agrupamento. O ARI não vê os pontos: recebe y_lua e os rótulos.',
      verificacao: py`
        ${REF}
        _checar('o DBSCAN acerta as luas', lambda: ari_db > 0.95)
        _checar('o K-Means corta as luas', lambda: ari_km < 0.6)
        _checar('e mesmo assim a silhueta prefere o K-Means', lambda: sil_km > sil_db)
        _checar('sil_km e sil_db conferem',
                lambda: _perto(sil_km, ${luas.kmeans.silhueta}, 0.01) and _perto(sil_db, ${luas.dbscan.silhueta}, 0.01))
        _checar('ari_km e ari_db conferem',
                lambda: _perto(ari_km, ${luas.kmeans.ari}, 0.02) and _perto(ari_db, ${luas.dbscan.ari}, 0.02))
      `,
    },
  ],
});
