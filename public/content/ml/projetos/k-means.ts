/*
 * Builds a guided machine learning project in eight steps, in which Python code generates
 * simulated customers, groups them with K-Means and turns the groups into a business decision.
 * Each step pairs a Portuguese statement with Python for the starting code, the solution and the
 * checks, plus a hint. The Python names carry the data from step to step: the scaled table feeds
 * the clustering, the chosen k feeds the final model, and its labels feed the segment names,
 * cancellation rates and revenue at risk. Measured results sit in one exported constant, and two
 * steps insert some of them into their checks as expected values.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * Every column is drawn from the same hidden type g, which is what gives the clusters something to
 * find; g itself is not returned. All draws share one seeded generator, so adding, removing or
 * reordering a draw shifts the later ones and the numbers the checks expect. With n = 1200, max(3,
 * 1200 // 300) picks 4 giants, whose ticket grows 40 times and pedidos 6 times. Since receita is
 * computed after that, their revenue grows about 240 times. The last line keeps a copy of the
 * column list and a second reference to the generator, so checks still work if a learner rebinds
 * either name.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  COLUNAS = ['recencia', 'pedidos', 'ticket', 'itens', 'atraso', 'desconto']

  def gerar_clientes(n, semente):
      r = np.random.RandomState(semente)
      # O tipo de cada cliente: contas-chave, recorrentes, ocasionais e dormentes
      g = r.choice(4, n, p=[0.10, 0.35, 0.35, 0.20])

      def em_torno_de(medianas, desvio):
          return np.exp(np.log(np.array(medianas)[g]) + desvio * r.randn(n))

      df = pd.DataFrame({
          'recencia': em_torno_de([6, 15, 60, 240], 0.4).round(),
          'pedidos': em_torno_de([70, 26, 6, 2], 0.3).round() + 1,
          'ticket': em_torno_de([2600, 420, 700, 240], 0.4).round(2),
          'itens': em_torno_de([60, 14, 8, 3], 0.3).round() + 1,
          'atraso': np.maximum(r.normal(np.array([3, 4, 6, 9])[g], 3), 0).round(1),
          'desconto': np.maximum(r.normal(np.array([14, 8, 5, 4])[g], 2.0), 0).round(1),
      })
      gigantes = r.choice(n, max(3, n // 300), replace=False)
      df.loc[gigantes, 'ticket'] *= 40
      df.loc[gigantes, 'pedidos'] *= 6

      chance = np.clip(np.array([0.04, 0.08, 0.20, 0.50])[g] + 0.04 * r.randn(n), 0, 1)
      df['cancelou'] = (r.random_sample(n) < chance).astype(int)
      df['receita'] = (df['pedidos'] * df['ticket']).round(2)
      return df

  _colunas, _gerar = list(COLUNAS), gerar_clientes
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  /** De k = 2 a k = 8. */
  estabilidade: [0.994, 0.907, 0.993, 0.961, 0.886, 0.873, 0.746],
  silhueta: [0.376, 0.375, 0.378, 0.374, 0.369, 0.362, 0.33],
  /** O menor grupo sem o log, e quanto aquele agrupamento concorda com o que usa o log. */
  semLog: { gigantes: 3, ari: 0.44 },
  /** Clientes no mesmo grupo em dois treinos, em %. */
  concordancia: 99.8,
  /** Taxa de cancelamento, em %. */
  churn: { dormentes: 46, contasChave: 7 },
  /** Que parte da receita em risco está nas contas-chave, em %. */
  parcelaDoRisco: 75,
} as const;

/**
 * Order matters: later steps read names set by earlier ones, such as Z, escala, k_escolhido,
 * modelo, segmento and churn. Seeds are fixed so that checks can compare numbers; changing a seed,
 * n_init or the generator means measuring them again, both in medidas and in the literals inside
 * the checks. The stability list starts at k = 2, so index 2 is k = 4, value 0.993. Percentages
 * are divided by 100, so 75 becomes 0.75, accepted within 0.01. The templates read medidas while
 * this call is evaluated, so that constant must stay above it.
 */
export default montarProjeto({
  prefixo: 'pkm',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Preparar os dados',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma distribuidora de peças quer dividir 1.200 clientes em segmentos e decidir onde
          investir para não perder nenhum importante. Os dados são simulados. Seis colunas, listadas em
          <code>COLUNAS</code>, descrevem o comportamento: dias desde a última compra (<code>recencia</code>), número de
          <code>pedidos</code>, valor médio de cada um (<code>ticket</code>), <code>itens</code> por pedido, dias de
          <code>atraso</code> no pagamento e <code>desconto</code> médio, em %. Outras duas, <code>cancelou</code> e
          <code>receita</code>, ficam fora do agrupamento. Elas servem depois, para conferir se os segmentos dizem algo.
        </p>
        <p>
          <strong>Esta etapa:</strong> poucos clientes compram muitíssimo, e o K-Means é sensível a isso. O log encolhe
          essas caudas. Crie:
        </p>
        <ul>
          <li>
            <strong><code>assim_cru</code></strong>: a maior assimetria (<code>skew</code>, do pandas) entre as
            <code>COLUNAS</code>;
          </li>
          <li>
            <strong><code>X_log</code></strong>: log(1 + x) de <code>clientes[COLUNAS]</code>, uma tabela com as mesmas
            colunas;
          </li>
          <li><strong><code>assim_log</code></strong>: a maior assimetria de <code>X_log</code>;</li>
          <li>
            <strong><code>escala</code></strong>: um <code>StandardScaler</code> ajustado em <code>X_log</code>;
          </li>
          <li><strong><code>Z</code></strong>: <code>X_log</code> transformada por ele.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.preprocessing import StandardScaler

          clientes = gerar_clientes(1200, 1)
        `,
        py`
          assim_cru = clientes[COLUNAS].skew().max()
          X_log = np.log1p(clientes[COLUNAS])
          assim_log = X_log.skew().max()
          escala = StandardScaler().fit(X_log)
          Z = escala.transform(X_log)
          print(f'maior assimetria: {assim_cru:.1f} → {assim_log:.1f}')
        `,
      ),
      dica: 'np.log1p calcula log(1 + x) e aceita a tabela inteira. tabela.skew() dá uma assimetria por coluna.',
      verificacao: py`
        ${REF}
        _checar('assim_cru é a maior assimetria das seis colunas',
                lambda: _perto(assim_cru, _gerar(1200, 1)[_colunas].skew().max()))
        _checar('X_log tem as mesmas colunas, na mesma ordem', lambda: list(X_log.columns) == _colunas)
        _checar('com o log, a assimetria cai a menos de um quinto', lambda: assim_log < assim_cru / 5)
        _checar('cada coluna de Z tem média 0 e desvio 1',
                lambda: np.shape(Z) == (1200, 6) and (abs(np.mean(np.asarray(Z), axis=0)) < 1e-9).all()
                and (abs(np.std(np.asarray(Z), axis=0) - 1) < 1e-9).all())
        _checar('assim_log confere',
                lambda: _perto(assim_log, np.log1p(_gerar(1200, 1)[_colunas]).skew().max(), 0.01))
      `,
    },
    {
      titulo: 'O algoritmo de Lloyd do zero',
      enunciado: html`
        <p>
          Escreva <strong><code>lloyd(X, C0)</code></strong>, o K-Means sem biblioteca. Ela repete, até os rótulos pararem
          de mudar:
        </p>
        <ol>
          <li>atribua cada ponto ao centroide mais próximo;</li>
          <li>anote a inércia dessa atribuição: a soma das distâncias ao quadrado;</li>
          <li>mova cada centroide para a média do seu grupo. Um grupo vazio mantém o centroide onde estava.</li>
        </ol>
        <p>
          A função devolve três coisas: os rótulos, os centroides e a lista das inércias. Rode-a com os quatro primeiros
          clientes como centroides iniciais, <code>C0 = Z[:4]</code>, e guarde o resultado em
          <strong><code>rot_z</code></strong>, <strong><code>C_z</code></strong> e <strong><code>hist_z</code></strong>. O
          histórico nunca pode subir. Se subir, há um erro no código.
        </p>
      `,
      esqueleto: py`
        def lloyd(X, C0):
            C = C0.copy()
            historico = []
            rotulos = None
            # Repita: atribuir, anotar a inércia, mover os centroides
            return rotulos, C, historico

        C0 = Z[:4]
        # rot_z, C_z, hist_z = ...
      `,
      codigo: py`
        def lloyd(X, C0):
            C = C0.copy()
            historico = []
            rotulos = None
            while True:
                d2 = ((X[:, None, :] - C[None, :, :]) ** 2).sum(axis=2)
                novos_rotulos = d2.argmin(axis=1)
                historico.append(d2.min(axis=1).sum())
                if rotulos is not None and (novos_rotulos == rotulos).all():
                    return rotulos, C, historico
                rotulos = novos_rotulos
                for c in range(len(C)):
                    if (rotulos == c).any():
                        C[c] = X[rotulos == c].mean(axis=0)

        C0 = Z[:4]
        rot_z, C_z, hist_z = lloyd(Z, C0)
        print(f'{len(hist_z)} atribuições: inércia de {hist_z[0]:.0f} a {hist_z[-1]:.0f}')
      `,
      dica: '((X[:, None, :] - C[None, :, :]) ** 2).sum(axis=2) dá uma tabela com a distância² de cada ponto a cada centroide. O argmin de cada linha é o grupo, e o min é o que entra na inércia.',
      verificacao: py`
        ${REF}
        import sys as _sys
        from sklearn.cluster import KMeans as _KMeans
        _km = _KMeans(4, init=Z[:4], n_init=1, tol=0, algorithm='lloyd').fit(Z)
        _checar('a inércia nunca sobe', lambda: all(b <= a + 1e-9 for a, b in zip(hist_z, hist_z[1:])))
        _checar('a última inércia é a do scikit-learn com o mesmo início',
                lambda: _perto(hist_z[-1], _km.inertia_, 1e-3 * _km.inertia_))
        _checar('há um rótulo para cada cliente', lambda: len(rot_z) == 1200)
        def _preserva():
            inicio = Z[4:8].copy()
            lloyd(Z, inicio)
            return np.array_equal(inicio, Z[4:8])
        
        _checar('os centroides iniciais saem intactos (Z[:4] é uma vista de Z: copie antes de mexer)', _preserva)
        _checar('C_z confere', lambda: np.allclose(C_z, _km.cluster_centers_, atol=1e-4))

        # Sem a regra, o centroide vira nan e o laço não para: por isso o limite de linhas executadas.
        _linhas = iter(range(1_000_000))
        def _contar(*_):
            if next(_linhas, None) is None:
                raise RuntimeError('o laço não para')
            return _contar

        def _mantem():
            inicio = np.vstack([Z[:3], np.full(6, 99.0)])
            _sys.settrace(_contar)
            try:
                _, centroides, _ = lloyd(Z[:10].copy(), inicio)
            finally:
                _sys.settrace(None)
            return np.allclose(np.asarray(centroides)[3], 99)

        _checar('um grupo vazio mantém o centroide onde estava', _mantem)
      `,
    },
    {
      titulo: 'O início importa',
      enunciado: html`
        <p>
          O algoritmo sempre para, mas nem sempre no melhor lugar. Para ver isso, use k = 6, que tem mais mínimos locais.
          Com os dados <code>Z</code>, crie:
        </p>
        <ul>
          <li>
            <strong><code>inercias_rand</code></strong>: a lista das inércias de 30 treinos de
            <code>KMeans(6, init='random', n_init=1, random_state=s)</code>, com s de 0 a 29;
          </li>
          <li>
            <strong><code>inercia_pp</code></strong>: a inércia de <code>KMeans(6, n_init=10, random_state=0)</code>, que
            usa o k-means++ e fica com a melhor de 10 tentativas;
          </li>
          <li>
            <strong><code>excesso_pior</code></strong>: quanto o pior início aleatório fica acima de
            <code>inercia_pp</code>, em fração. Por exemplo, 0,14 quer dizer 14% acima.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.cluster import KMeans
        `,
        py`
          inercias_rand = [KMeans(6, init='random', n_init=1, random_state=s).fit(Z).inertia_ for s in range(30)]
          inercia_pp = KMeans(6, n_init=10, random_state=0).fit(Z).inertia_
          excesso_pior = max(inercias_rand) / inercia_pp - 1
          print(f'início aleatório: de {min(inercias_rand):.0f} a {max(inercias_rand):.0f} | k-means++: {inercia_pp:.0f}')
          print(f'o pior início fica {excesso_pior:.1%} acima')
        `,
      ),
      dica: 'Depois do fit, a inércia está em modelo.inertia_. O excesso é a razão entre as duas inércias, menos 1.',
      verificacao: py`
        ${REF}
        from sklearn.cluster import KMeans as _KMeans
        _um_deles = _KMeans(6, init='random', n_init=1, random_state=6).fit(Z).inertia_
        _checar('são 30 inícios aleatórios',
                lambda: len(inercias_rand) == 30 and any(_perto(i, _um_deles, 1) for i in inercias_rand))
        _checar('inercia_pp é a do k-means++ com 10 tentativas',
                lambda: _perto(inercia_pp, _KMeans(6, n_init=10, random_state=0).fit(Z).inertia_))
        _checar('excesso_pior compara o pior início com inercia_pp',
                lambda: _perto(excesso_pior, max(inercias_rand) / inercia_pp - 1))
        _checar('um início ruim custa mais de 5%', lambda: excesso_pior > 0.05)
      `,
    },
    {
      titulo: 'Quantos segmentos?',
      enunciado: html`
        <p>
          A distribuidora não sabe quantos segmentos tem. O esqueleto traz <code>estabilidade(k)</code>: ela sorteia duas
          reamostras dos clientes, treina um modelo em cada uma e mede, com o ARI, se os dois dividem a base do mesmo
          jeito. Faz isso dez vezes e devolve a média. Perto de 1, a divisão não depende da amostra. Crie:
        </p>
        <ul>
          <li>
            <strong><code>tabela</code></strong>: um DataFrame com índice de 2 a 8, o k, e as colunas
            <code>inercia</code>, <code>silhueta</code> e <code>estabilidade</code>, nesta ordem. As duas primeiras vêm de
            <code>KMeans(k, n_init=10, random_state=0)</code> em <code>Z</code>;
          </li>
          <li>
            <strong><code>k_escolhido</code></strong>: o k mais estável a partir de 3. Dois segmentos seriam grosseiros
            demais para o negócio.
          </li>
        </ul>
        <p>Olhe a silhueta: de 2 a 5 ela quase empata. Sozinha, não escolheria nada. Esta etapa leva alguns segundos.</p>
      `,
      ...continuar(
        py`
          from sklearn.metrics import adjusted_rand_score, silhouette_score

          def estabilidade(k, repeticoes=10):
              n = len(Z)
              aris = []
              for s in range(repeticoes):
                  r = np.random.RandomState(s)
                  a = r.randint(0, n, n)
                  b = r.randint(0, n, n)
                  modelo_a = KMeans(k, n_init=3, random_state=s).fit(Z[a])
                  modelo_b = KMeans(k, n_init=3, random_state=s + 100).fit(Z[b])
                  aris.append(adjusted_rand_score(modelo_a.predict(Z), modelo_b.predict(Z)))
              return float(np.mean(aris))
        `,
        py`
          linhas = {}
          for k in range(2, 9):
              km = KMeans(k, n_init=10, random_state=0).fit(Z)
              linhas[k] = [km.inertia_, silhouette_score(Z, km.labels_), estabilidade(k)]
          tabela = pd.DataFrame.from_dict(linhas, orient='index', columns=['inercia', 'silhueta', 'estabilidade'])
          k_escolhido = int(tabela.loc[3:, 'estabilidade'].idxmax())
          print(tabela.round(3))
          print('k escolhido:', k_escolhido)
        `,
      ),
      dica: 'Guarde uma linha por k num dicionário e monte a tabela no fim. tabela.loc[3:] fica com os k a partir de 3, e idxmax() devolve o índice do maior valor.',
      verificacao: py`
        ${REF}
        _checar('a tabela vai de k = 2 a k = 8, com as três colunas',
                lambda: list(tabela.index) == list(range(2, 9))
                and list(tabela.columns) == ['inercia', 'silhueta', 'estabilidade'])
        _checar('a inércia nunca sobe quando k cresce', lambda: tabela['inercia'].is_monotonic_decreasing)
        _checar('a silhueta quase empata de 2 a 5',
                lambda: tabela.loc[2:5, 'silhueta'].max() - tabela.loc[2:5, 'silhueta'].min() < 0.03)
        _checar('o k mais estável a partir de 3 é 4', lambda: k_escolhido == 4)
        _checar('k = 4 é claramente mais estável que k = 3',
                lambda: tabela.loc[4, 'estabilidade'] - tabela.loc[3, 'estabilidade'] > 0.03)
        _checar('silhueta e estabilidade conferem',
                lambda: np.allclose(tabela['silhueta'], ${JSON.stringify(medidas.silhueta)}, atol=0.01)
                and np.allclose(tabela['estabilidade'], ${JSON.stringify(medidas.estabilidade)}, atol=0.01))
      `,
    },
    {
      titulo: 'E sem o log?',
      enunciado: html`
        <p>
          O esqueleto treina o modelo final, <code>modelo</code>, e guarda os grupos em <code>rotulos</code>. O log da
          primeira etapa fez diferença? Treine o mesmo modelo sem ele e compare. Crie:
        </p>
        <ul>
          <li>
            <strong><code>modelo_cru</code></strong>: um <code>KMeans</code> com os mesmos parâmetros, ajustado em
            <code>clientes[COLUNAS]</code> padronizada, sem log;
          </li>
          <li>
            <strong><code>tamanhos_cru</code></strong>: a lista dos tamanhos dos grupos dele, em ordem crescente, com
            números inteiros;
          </li>
          <li><strong><code>ari_cru</code></strong>: o ARI entre os rótulos dos dois modelos;</li>
          <li>
            <strong><code>ticket_menor</code></strong>: a mediana de <code>ticket</code> no menor grupo de
            <code>modelo_cru</code>.
          </li>
        </ul>
        <p>
          Sem o log, uns poucos clientes gigantes ganham um centroide só para eles, e os outros 1.197 dividem os que
          sobram.
        </p>
      `,
      ...continuar(
        py`
          modelo = KMeans(k_escolhido, n_init=10, random_state=0).fit(Z)
          rotulos = modelo.labels_
        `,
        py`
          Z_cru = StandardScaler().fit_transform(clientes[COLUNAS])
          modelo_cru = KMeans(k_escolhido, n_init=10, random_state=0).fit(Z_cru)
          contagem = np.bincount(modelo_cru.labels_)
          tamanhos_cru = sorted(contagem.tolist())
          ari_cru = adjusted_rand_score(rotulos, modelo_cru.labels_)
          ticket_menor = clientes.loc[modelo_cru.labels_ == contagem.argmin(), 'ticket'].median()
          print('sem log:', tamanhos_cru, '| com log:', sorted(np.bincount(rotulos).tolist()))
          print(f'ARI {ari_cru:.2f} | ticket mediano do menor grupo: {ticket_menor:.0f}')
        `,
      ),
      dica: 'np.bincount(rótulos) conta quantos clientes há em cada grupo, e o argmin dessa contagem é o número do menor. Use um StandardScaler novo, para não estragar a escala do modelo principal.',
      verificacao: py`
        ${REF}
        _checar('modelo tem k_escolhido grupos, e cada cliente tem um rótulo',
                lambda: modelo.n_clusters == 4 and len(rotulos) == 1200)
        _checar('tamanhos_cru soma 1.200 e está em ordem crescente',
                lambda: sum(tamanhos_cru) == 1200 and list(tamanhos_cru) == sorted(tamanhos_cru))
        _checar('sem o log, aparece um grupo minúsculo', lambda: min(tamanhos_cru) <= 10)
        _checar('os dois agrupamentos discordam bastante', lambda: ari_cru < 0.7)
        _checar('o menor grupo é feito de clientes gigantes', lambda: ticket_menor > 10000)
        _checar('ari_cru e ticket_menor conferem',
                lambda: np.allclose([ari_cru, ticket_menor], [0.441, 30103], rtol=0.05))
      `,
    },
    {
      titulo: 'Dar nome aos segmentos',
      enunciado: html`
        <p>
          O número de um grupo é arbitrário: no próximo treino, o 0 pode virar 3. Por isso os nomes saem de uma regra sobre
          o perfil de cada um. O esqueleto calcula <code>perfil</code>, a mediana de cada coluna por grupo, nas unidades
          originais. É a mediana porque a média das contas-chave seria puxada pelos gigantes. Crie:
        </p>
        <ul>
          <li>
            <strong><code>nomes</code></strong>: um dicionário do número do grupo para o nome, com estas regras, em ordem:
            <ol>
              <li>o de maior mediana de <code>pedidos</code> é <code>contas-chave</code>;</li>
              <li>o de maior mediana de <code>recencia</code> é <code>dormentes</code>;</li>
              <li>
                dos dois que sobram, o de mais <code>pedidos</code> é <code>recorrentes</code>, e o outro,
                <code>ocasionais</code>;
              </li>
            </ol>
          </li>
          <li><strong><code>segmento</code></strong>: uma Series com o nome do segmento de cada cliente.</li>
        </ul>
      `,
      ...continuar(
        py`
          perfil = clientes[COLUNAS].groupby(rotulos).median()
        `,
        py`
          chave = perfil['pedidos'].idxmax()
          dormente = perfil['recencia'].idxmax()
          ocasional, recorrente = perfil['pedidos'].drop([chave, dormente]).sort_values().index
          nomes = {chave: 'contas-chave', dormente: 'dormentes', recorrente: 'recorrentes', ocasional: 'ocasionais'}
          segmento = pd.Series(rotulos).map(nomes)
          print(perfil.rename(index=nomes).round(1))
          print(segmento.value_counts())
        `,
      ),
      dica: "perfil['pedidos'].idxmax() é o número do grupo com mais pedidos. Tire os dois já nomeados com drop e ordene o que sobra. pd.Series(rotulos).map(nomes) troca cada número pelo nome.",
      verificacao: py`
        ${REF}
        _por_nome = lambda: perfil.rename(index=nomes)
        _checar('perfil tem 4 grupos e 6 colunas', lambda: perfil[_colunas].shape == (4, 6))
        _checar('os quatro nomes aparecem, uma vez cada',
                lambda: sorted(nomes.values()) == ['contas-chave', 'dormentes', 'ocasionais', 'recorrentes'])
        _checar('contas-chave é quem mais pede', lambda: _por_nome()['pedidos'].idxmax() == 'contas-chave')
        _checar('dormentes é quem está há mais tempo sem comprar',
                lambda: _por_nome()['recencia'].idxmax() == 'dormentes')
        _checar('recorrentes pedem mais que ocasionais',
                lambda: _por_nome().loc['recorrentes', 'pedidos'] > _por_nome().loc['ocasionais', 'pedidos'])
        _checar('todo cliente tem um segmento', lambda: len(segmento) == 1200 and segmento.notna().all())
      `,
    },
    {
      titulo: 'Validar fora do agrupamento',
      enunciado: html`
        <p>
          O K-Means sempre devolve grupos. Estes servem para alguma coisa? Há dois testes. O primeiro já está no esqueleto:
          <code>churn</code>, a taxa de cancelamento por segmento. O modelo nunca viu <code>cancelou</code>; se a taxa muda
          muito de um segmento para outro, eles dizem algo do mundo.
        </p>
        <p>
          O segundo é o tempo. <code>novos</code> são os clientes do ano seguinte. Um modelo treinado neles acharia os mesmos
          grupos? Crie:
        </p>
        <ul>
          <li>
            <strong><code>rot_novos</code></strong>: os grupos dos clientes novos pela <code>escala</code> e pelo
            <code>modelo</code> que você já tem, sem treinar nada;
          </li>
          <li>
            <strong><code>rot_refeito</code></strong>: os rótulos de um novo
            <code>KMeans(k_escolhido, n_init=10, random_state=1)</code>, treinado nos mesmos dados novos padronizados;
          </li>
          <li><strong><code>ari_tempo</code></strong>: o ARI entre os dois;</li>
          <li>
            <strong><code>concordancia</code></strong>: a fração de clientes no mesmo grupo, depois de alinhar os números
            com <code>linear_sum_assignment</code>. Ela acha a correspondência entre grupos que dá mais acordo.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from scipy.optimize import linear_sum_assignment

          churn = clientes['cancelou'].groupby(segmento.to_numpy()).mean()
          novos = gerar_clientes(1200, 2)
        `,
        py`
          Z_novos = escala.transform(np.log1p(novos[COLUNAS]))
          rot_novos = modelo.predict(Z_novos)
          rot_refeito = KMeans(k_escolhido, n_init=10, random_state=1).fit_predict(Z_novos)
          ari_tempo = adjusted_rand_score(rot_novos, rot_refeito)

          pares = np.zeros((k_escolhido, k_escolhido), dtype=int)
          np.add.at(pares, (rot_novos, rot_refeito), 1)
          antigo, refeito = linear_sum_assignment(-pares)
          concordancia = pares[antigo, refeito].sum() / len(novos)
          print(churn.round(3))
          print(f'ARI {ari_tempo:.3f} | mesmo grupo: {concordancia:.1%}')
        `,
      ),
      dica: 'Conte numa tabela k × k quantos clientes têm cada par (grupo antigo, grupo refeito). linear_sum_assignment minimiza; com a tabela negativa, ela maximiza o acordo e devolve as linhas e as colunas que se correspondem.',
      verificacao: py`
        ${REF}
        _checar('churn tem os quatro segmentos, pelo nome',
                lambda: sorted(churn.index) == ['contas-chave', 'dormentes', 'ocasionais', 'recorrentes'])
        _checar('dormentes cancelam mais que o dobro de qualquer outro',
                lambda: churn['dormentes'] > 2 * churn.drop('dormentes').max())
        _checar('rot_novos vem da escala e do modelo já treinados',
                lambda: (np.asarray(rot_novos)
                         == modelo.predict(escala.transform(np.log1p(_gerar(1200, 2)[_colunas])))).all())
        _checar('um ano depois, o ARI passa de 0,9', lambda: ari_tempo > 0.9)
        _checar('mais de 95% dos clientes ficam no mesmo grupo', lambda: concordancia > 0.95)
        _checar('ari_tempo e concordancia conferem',
                lambda: np.allclose([ari_tempo, concordancia], [0.993, 0.9975], atol=0.01))
      `,
    },
    {
      titulo: 'Onde investir: risco, e não taxa',
      enunciado: html`
        <p>
          A maior taxa de cancelamento nem sempre é a maior perda. O esqueleto soma a receita de cada segmento em
          <code>receita_seg</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>risco</code></strong>: <code>churn</code> × <code>receita_seg</code>, a receita que se espera
            perder em cada segmento;
          </li>
          <li><strong><code>maior_taxa</code></strong>: o segmento de maior <code>churn</code>;</li>
          <li><strong><code>prioridade</code></strong>: o segmento de maior <code>risco</code>;</li>
          <li>
            <strong><code>relatorio</code></strong>: um dicionário com as chaves <code>k</code>,
            <code>estabilidade</code> (a da tabela, no k escolhido), <code>concordancia</code>, <code>prioridade</code> e
            <code>parcela_risco</code> (a fração do risco total que está no segmento prioritário).
          </li>
        </ul>
        <p>
          Um limite: a segmentação diz onde está o risco, e não a causa dele. Para saber se uma campanha reduz o
          cancelamento, é preciso um teste com grupo de controle.
        </p>
      `,
      ...continuar(
        py`
          receita_seg = clientes['receita'].groupby(segmento.to_numpy()).sum()
        `,
        py`
          risco = churn * receita_seg
          maior_taxa = churn.idxmax()
          prioridade = risco.idxmax()
          relatorio = {
              'k': k_escolhido,
              'estabilidade': tabela.loc[k_escolhido, 'estabilidade'],
              'concordancia': concordancia,
              'prioridade': prioridade,
              'parcela_risco': risco.max() / risco.sum(),
          }
          print(risco.sort_values(ascending=False).round(0))
          print(pd.Series(relatorio))
        `,
      ),
      dica: 'As duas Series têm os nomes dos segmentos como índice, e o pandas multiplica nome com nome. idxmax() devolve o nome do maior.',
      verificacao: py`
        ${REF}
        _checar('risco é a taxa vezes a receita do segmento',
                lambda: np.allclose(np.sort(pd.Series(risco)), np.sort(churn * receita_seg)))
        _checar('a maior taxa é a dos dormentes', lambda: maior_taxa == 'dormentes')
        _checar('a prioridade são as contas-chave', lambda: prioridade == 'contas-chave')
        _checar('relatorio tem as cinco chaves',
                lambda: set(dict(relatorio)) >= {'k', 'estabilidade', 'concordancia', 'prioridade', 'parcela_risco'})
        _checar('mais da metade do risco está na prioridade', lambda: 0.5 < relatorio['parcela_risco'] < 1)
        _certos = {'k': 4, 'estabilidade': ${medidas.estabilidade[2]}, 'concordancia': ${medidas.concordancia / 100},
                   'parcela_risco': ${medidas.parcelaDoRisco / 100}}
        _checar('os valores de relatorio conferem',
                lambda: relatorio['prioridade'] == prioridade
                and all(_perto(relatorio[_c], _certos[_c], 0.01) for _c in _certos))
      `,
    },
  ],
});
