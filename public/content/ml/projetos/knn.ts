/*
 * Builds an eight-step guided project in which the student tells wine cultivars apart with k-NN.
 * Later steps read names left by earlier ones: X and y feed the split, the split feeds
 * acc_sem_escala and knn_escala, and the last two steps question knn_escala, so the order of the
 * steps matters. Each check first rebuilds the data and split under underscore names through REF
 * or REF_MODELO, then compares the student's variables with figures computed from those, so a
 * wrong X_treino cannot bend the reference. The comparisons go to _checar as lambdas, which delays
 * reading the student's names until they are called.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * The step solutions and checks use np and pd without importing them, so both names have to exist
 * before the first step: its check already calls np.allclose. The sklearn imports stay out of here
 * because they are part of what each step shows the student. The checks bring in their own copies
 * under underscore names, such as _KNN, and so do not rely on which classes the student has
 * imported so far.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd
`;

/** Os vinhos e a separação refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  from sklearn.datasets import load_wine as _load_wine
  from sklearn.model_selection import cross_val_score as _cross_val_score
  from sklearn.model_selection import train_test_split as _train_test_split
  from sklearn.neighbors import KNeighborsClassifier as _KNN
  from sklearn.pipeline import make_pipeline as _make_pipeline
  from sklearn.preprocessing import StandardScaler as _StandardScaler

  _dados = _load_wine(as_frame=True)
  _X, _y = _dados.data, _dados.target
  _Xtr, _Xte, _ytr, _yte = _train_test_split(_X, _y, test_size=0.3, stratify=_y, random_state=42)
`;

/** O k-NN padronizado da etapa 4, que as etapas 7 e 8 interrogam. */
const REF_MODELO = py`
  ${REF}
  _modelo = _make_pipeline(_StandardScaler(), _KNN(n_neighbors=5)).fit(_Xtr, _ytr)
`;

/**
 * Several figures here move together. The split sends 0.3 × 178 = 53.4, rounded up to 54, to the
 * test and leaves 124; REF must keep the same size, stratification and seed. The scaler's
 * n_samples_seen_ of 124 shows it was fitted on training rows alone. range(1, 30, 2) gives 15
 * values of k, hence 30 candidates with two weightings, and its ascending order makes idxmax
 * settle ties on the smallest k. Changing k = 5 in the fourth step also affects REF_MODELO, the
 * five neighbours and the multiples of 0.2. Neighbour positions need iloc, since the split
 * shuffles the labels.
 */
export default montarProjeto({
  prefixo: 'pkn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Carregar e comparar as escalas',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma cooperativa de vinhos recebe garrafas sem rótulo e quer descobrir de qual
          cultivar de uva cada uma veio (classe 0, 1 ou 2). O laboratório faz 13 medidas químicas: álcool, acidez,
          magnésio, cor, prolina e outras. São 178 amostras reais. A ideia é simples: vinhos parecidos devem ser da mesma
          uva. Falta saber o que é "parecido".
        </p>
        <p>
          <strong>Esta etapa:</strong> o k-NN decide por distância, então comece pela régua. As medidas estão na mesma
          escala? Crie:
        </p>
        <ul>
          <li><strong><code>X</code></strong> e <strong><code>y</code></strong>: as medidas e a classe;</li>
          <li>
            <strong><code>desvios</code></strong>: uma Series com o desvio padrão de cada medida, do maior para o menor;
          </li>
          <li><strong><code>razao_escala</code></strong>: o maior desvio dividido pelo menor.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.datasets import load_wine

          dados = load_wine(as_frame=True)
        `,
        py`
          X = dados.data
          y = dados.target
          desvios = X.std().sort_values(ascending=False)
          razao_escala = desvios.max() / desvios.min()
          print(X.shape, y.value_counts().sort_index().tolist())
          print(desvios.round(3))
          print(f'o maior desvio é {razao_escala:.0f} vezes o menor')
        `,
      ),
      dica: 'As medidas estão em dados.data, e as classes, em dados.target. X.std() dá um desvio por coluna; sort_values os ordena.',
      verificacao: py`
        ${REF}
        _checar('são 178 amostras, 13 medidas e 3 classes',
                lambda: X.shape == (178, 13) and sorted(set(y)) == [0, 1, 2])
        _checar('desvios está em ordem decrescente, e proline vem primeiro',
                lambda: list(desvios.index) == list(_X.std().sort_values(ascending=False).index)
                and desvios.index[0] == 'proline')
        _checar('razao_escala é o maior desvio dividido pelo menor',
                lambda: _perto(razao_escala, _X.std().max() / _X.std().min()))
        _checar('os valores de desvios conferem',
                lambda: np.allclose(desvios.sort_index(), _X.std().sort_index(), rtol=0.01))
      `,
    },
    {
      titulo: 'Separar treino e teste',
      enunciado: html`
        <p>
          Separe os dados com <code>train_test_split(X, y, test_size=0.3, stratify=y, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>, nesta ordem.
        </p>
        <p>
          O <code>stratify=y</code> mantém nas duas partes a mesma proporção de cada uva. Sem ele, uma amostra pequena
          como esta poderia deixar uma das classes quase fora do teste.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import train_test_split
        `,
        py`
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              X, y, test_size=0.3, stratify=y, random_state=42)
          print(len(X_treino), len(X_teste))
        `,
      ),
      dica: 'Devem sobrar 124 amostras no treino e 54 no teste.',
      verificacao: py`
        ${REF}
        _checar('124 amostras no treino e 54 no teste',
                lambda: len(X_treino) == len(y_treino) == 124 and len(X_teste) == len(y_teste) == 54)
        _checar('a separação é estratificada, com random_state=42',
                lambda: np.allclose(X_teste, _Xte))
      `,
    },
    {
      titulo: 'k-NN sem padronizar',
      enunciado: html`
        <p>
          Antes de rodar, pense: a prolina (<code>proline</code>) varia em centenas e a tonalidade (<code>hue</code>), em
          décimos. Quem decide a distância entre dois vinhos?
        </p>
        <p>
          Ajuste um <code>KNeighborsClassifier(n_neighbors=5)</code> no treino, com os dados como estão, e crie
          <strong><code>acc_sem_escala</code></strong>, a acurácia dele no teste.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.metrics import accuracy_score
          from sklearn.neighbors import KNeighborsClassifier
        `,
        py`
          knn_cru = KNeighborsClassifier(n_neighbors=5).fit(X_treino, y_treino)
          acc_sem_escala = accuracy_score(y_teste, knn_cru.predict(X_teste))
          print(f'sem padronizar: {acc_sem_escala:.3f}')
        `,
      ),
      dica: 'accuracy_score recebe as classes reais e as previstas, nesta ordem.',
      verificacao: py`
        ${REF}
        _checar('acc_sem_escala é a acurácia no teste do k-NN com k = 5 e dados crus',
                lambda: _perto(acc_sem_escala, _KNN(n_neighbors=5).fit(_Xtr, _ytr).score(_Xte, _yte)))
      `,
    },
    {
      titulo: 'k-NN com padronização no Pipeline',
      enunciado: html`
        <p>Agora, o mesmo k-NN depois de um <code>StandardScaler()</code>. Crie:</p>
        <ul>
          <li>
            <strong><code>knn_escala</code></strong>: um pipeline com os dois passos, ajustado no treino;
          </li>
          <li><strong><code>acc_com_escala</code></strong>: a acurácia dele no teste;</li>
          <li>
            <strong><code>ganho_escala</code></strong>: <code>acc_com_escala - acc_sem_escala</code>.
          </li>
        </ul>
        <p>Os vinhos, o modelo e o k são os mesmos. Só mudou a régua das distâncias.</p>
      `,
      ...continuar(
        py`
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler
        `,
        py`
          knn_escala = make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=5))
          knn_escala.fit(X_treino, y_treino)
          acc_com_escala = accuracy_score(y_teste, knn_escala.predict(X_teste))
          ganho_escala = acc_com_escala - acc_sem_escala
          print(f'com padronização: {acc_com_escala:.3f} (+{ganho_escala:.3f})')
        `,
      ),
      dica: 'O pipeline se usa como um modelo: um fit ajusta os dois passos, e predict padroniza o teste com a média e o desvio do treino.',
      verificacao: py`
        ${REF_MODELO}
        _checar('a padronização só viu as 124 amostras do treino',
                lambda: knn_escala[0].n_samples_seen_ == 124)
        _checar('acc_com_escala é a acurácia do pipeline no teste',
                lambda: _perto(acc_com_escala, _modelo.score(_Xte, _yte)))
        _checar('ganho_escala é a diferença entre as duas acurácias',
                lambda: _perto(ganho_escala, acc_com_escala - acc_sem_escala))
        _checar('padronizar melhorou a acurácia', lambda: ganho_escala > 0)
      `,
    },
    {
      titulo: 'Escolher k por validação cruzada',
      enunciado: html`
        <p>
          O 5 foi um chute. Para cada k ímpar de 1 a 29, calcule a acurácia média de <code>cross_val_score</code>, com
          <code>cv=5</code>, do k-NN padronizado num pipeline, usando só o treino. Crie:
        </p>
        <ul>
          <li><strong><code>curva</code></strong>: uma Series do pandas com as médias, tendo k como índice;</li>
          <li>
            <strong><code>k_melhor</code></strong>: o k da maior média. No empate, o menor deles.
          </li>
        </ul>
        <p>Olhe a curva inteira, e não só o topo: vários valores de k ficam quase empatados.</p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import cross_val_score

          ks = range(1, 30, 2)
        `,
        py`
          medias = []
          for k in ks:
              candidato = make_pipeline(StandardScaler(), KNeighborsClassifier(n_neighbors=k))
              medias.append(cross_val_score(candidato, X_treino, y_treino, cv=5).mean())
          curva = pd.Series(medias, index=ks)
          k_melhor = int(curva.idxmax())
          print(curva.round(3))
          print('melhor k:', k_melhor)
        `,
      ),
      dica: 'Guarde as médias numa lista e monte pd.Series(lista, index=ks). idxmax() dá o índice do primeiro máximo.',
      verificacao: py`
        ${REF}
        _curva = pd.Series({
            _k: _cross_val_score(_make_pipeline(_StandardScaler(), _KNN(n_neighbors=_k)), _Xtr, _ytr, cv=5).mean()
            for _k in range(1, 30, 2)})
        _checar('o índice de curva são os 15 valores ímpares de k, de 1 a 29',
                lambda: sorted(pd.Series(curva).index) == list(range(1, 30, 2)))
        _checar('cada valor é a média da validação cruzada no treino, com a escala dentro do pipeline',
                lambda: np.allclose(pd.Series(curva).sort_index(), _curva))
        _checar('k_melhor é o menor k com a maior média', lambda: k_melhor == _curva.idxmax())
      `,
    },
    {
      titulo: 'Pesos por distância e o modelo final',
      enunciado: html`
        <p>
          Falta decidir se todo vizinho vale um voto ou se os mais próximos pesam mais. Procure k e pesos juntos: crie
          <strong><code>busca</code></strong>, um <code>GridSearchCV</code> do k-NN padronizado com <code>cv=5</code>,
          ajustado no treino, com esta grade:
        </p>
        <ul>
          <li><code>kneighborsclassifier__n_neighbors</code>: os mesmos 15 valores ímpares, de 1 a 29;</li>
          <li><code>kneighborsclassifier__weights</code>: <code>'uniform'</code> e <code>'distance'</code>.</li>
        </ul>
        <p>
          Depois crie <strong><code>acc_final</code></strong>, a acurácia do melhor modelo no teste. Repare na ordem: a
          escolha saiu inteira do treino, e só agora o teste entra para medir o resultado dela.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import GridSearchCV
        `,
        py`
          grade = {
              'kneighborsclassifier__n_neighbors': list(ks),
              'kneighborsclassifier__weights': ['uniform', 'distance'],
          }
          busca = GridSearchCV(make_pipeline(StandardScaler(), KNeighborsClassifier()), grade, cv=5)
          busca.fit(X_treino, y_treino)
          acc_final = busca.score(X_teste, y_teste)
          print(busca.best_params_)
          print(f'validação {busca.best_score_:.3f} | teste {acc_final:.3f}')
        `,
      ),
      dica: 'A grade é um dicionário: o nome do parâmetro e a lista de valores. Depois do fit, busca.score(...) já usa o melhor modelo.',
      verificacao: py`
        ${REF}
        from sklearn.model_selection import GridSearchCV as _GridSearchCV
        _busca = _GridSearchCV(
            _make_pipeline(_StandardScaler(), _KNN()),
            {'kneighborsclassifier__n_neighbors': list(range(1, 30, 2)),
             'kneighborsclassifier__weights': ['uniform', 'distance']},
            cv=5).fit(_Xtr, _ytr)
        _checar('a busca testou 30 combinações em 5 partes',
                lambda: len(busca.cv_results_['params']) == 30 and busca.n_splits_ == 5)
        _checar('os melhores parâmetros são os da busca no treino',
                lambda: busca.best_params_ == _busca.best_params_)
        _checar('acc_final é a acurácia do melhor modelo no teste',
                lambda: _perto(acc_final, _busca.score(_Xte, _yte)))
      `,
    },
    {
      titulo: 'Quem são os vizinhos?',
      enunciado: html`
        <p>
          O enólogo pergunta por que o modelo deu aquela resposta. No k-NN, a explicação é uma lista de garrafas. Pegue a
          primeira amostra do teste e o <code>knn_escala</code>, que usa k = 5. Padronize a amostra com o primeiro passo do
          pipeline e peça os vizinhos ao último, com <code>kneighbors</code>. Crie:
        </p>
        <ul>
          <li><strong><code>dist_vizinhos</code></strong>: as 5 distâncias;</li>
          <li>
            <strong><code>classes_vizinhos</code></strong>: a lista das classes desses vizinhos, que estão no treino;
          </li>
          <li>
            <strong><code>voto</code></strong>: a classe mais frequente entre elas. Tem que ser a mesma que o modelo prevê.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          amostra = X_teste.iloc[[0]]
        `,
        py`
          dist_vizinhos, posicoes = knn_escala[-1].kneighbors(knn_escala[0].transform(amostra))
          classes_vizinhos = y_treino.iloc[posicoes[0]].tolist()
          voto = int(pd.Series(classes_vizinhos).mode()[0])
          print('distâncias:', dist_vizinhos[0].round(2))
          print('classes:', classes_vizinhos, '| voto:', voto)
          print('previsão:', knn_escala.predict(amostra)[0], '| classe real:', y_teste.iloc[0])
        `,
      ),
      dica: 'kneighbors devolve dois arrays: as distâncias e as posições no treino. As posições pedem iloc, porque o índice de y_treino foi embaralhado.',
      verificacao: py`
        ${REF_MODELO}
        _dist, _pos = _modelo[-1].kneighbors(_modelo[0].transform(_Xte.iloc[[0]]))
        _checar('dist_vizinhos tem as 5 distâncias, medidas depois de padronizar',
                lambda: np.allclose(np.ravel(dist_vizinhos), _dist[0]))
        _checar('classes_vizinhos são as classes desses 5 vizinhos no treino',
                lambda: [int(c) for c in np.ravel(classes_vizinhos)] == _ytr.iloc[_pos[0]].tolist())
        _checar('voto é a classe que o modelo prevê', lambda: voto == _modelo.predict(_Xte.iloc[[0]])[0])
      `,
    },
    {
      titulo: 'As probabilidades em degraus',
      enunciado: html`
        <p>
          A cooperativa quer mandar para análise humana as garrafas em que o modelo tem dúvida. Para isso, ela precisa das
          probabilidades. Com k = 5 e votos iguais, cada uma é uma fração de 5 vizinhos: só pode ser 0, 0,2, 0,4, 0,6, 0,8
          ou 1. Confira. Crie:
        </p>
        <ul>
          <li>
            <strong><code>valores_uniforme</code></strong>: o conjunto (<code>set</code>) dos valores distintos de
            <code>proba_uniforme</code>, arredondados a 6 casas;
          </li>
          <li>
            <strong><code>n_distancia</code></strong>: quantos valores distintos, também com 6 casas, aparecem no mesmo
            pipeline com <code>weights='distance'</code>.
          </li>
        </ul>
        <p>
          Com pesos por distância, as probabilidades variam de forma contínua. Isso ajuda a ajustar um limiar: entre 0,6 e
          0,8 passam a existir garrafas.
        </p>
      `,
      ...continuar(
        py`
          proba_uniforme = knn_escala.predict_proba(X_teste)
        `,
        py`
          valores_uniforme = set(proba_uniforme.round(6).ravel().tolist())
          knn_dist = make_pipeline(
              StandardScaler(), KNeighborsClassifier(n_neighbors=5, weights='distance'))
          knn_dist.fit(X_treino, y_treino)
          n_distancia = len(set(knn_dist.predict_proba(X_teste).round(6).ravel().tolist()))
          print('votos iguais:', sorted(valores_uniforme))
          print('pesos por distância:', n_distancia, 'valores distintos')
        `,
      ),
      dica: 'predict_proba devolve uma tabela, com uma coluna por classe. ravel() a transforma numa lista só, e set(...) tira as repetições.',
      verificacao: py`
        ${REF_MODELO}
        _dist = _make_pipeline(_StandardScaler(), _KNN(n_neighbors=5, weights='distance')).fit(_Xtr, _ytr)
        _checar('as probabilidades com votos iguais são múltiplos de 0,2',
                lambda: len(valores_uniforme) > 1
                and all(abs(5 * v - round(5 * v)) < 1e-6 for v in valores_uniforme))
        _checar('valores_uniforme vem das probabilidades de knn_escala no teste',
                lambda: set(valores_uniforme) == set(_modelo.predict_proba(_Xte).round(6).ravel()))
        _checar('n_distancia conta os valores distintos com pesos por distância',
                lambda: n_distancia == len(set(_dist.predict_proba(_Xte).round(6).ravel())))
        _checar('os pesos por distância dão mais valores distintos',
                lambda: n_distancia > len(valores_uniforme))
      `,
    },
  ],
});
