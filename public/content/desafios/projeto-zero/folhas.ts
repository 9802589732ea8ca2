/*
 * Defines two blank-sheet exercises, churn classification and diabetes regression, that learners
 * solve in Python from a near-empty template. Within an entry, the HTML statement names the
 * variables to create, the model solution creates them, and the verification code reads those same
 * names as globals, so renaming one means changing all three. The verification strings run after
 * the learner's code and lean on pd, np, _m, _orig, _checar, _perto, _final, _em_comum and
 * _sem_vazamento, which they neither import nor define; the environment running them must supply
 * these. The checks judge results rather than comparing source text, so solutions other than the
 * model one can pass.
 */
import { html, py } from '../../texto';
import type { FolhaEmBranco } from '../montar';

/**
 * Sizes and thresholds are repeated in statement and checks, so change them together. 1000 unique
 * rows at 20% give 200 test and 800 training; 442 × 0.2 = 88.4, which train_test_split rounds up
 * to 89, leaving 353. Duplicates go before the split, or copies of one row could land on both
 * sides. Imputation and scaling stay inside the Pipeline, so cross-validation refits them per fold
 * and raw NaN reaches predict_proba. GridSearchCV refits best_estimator_ on all of X_treino, hence
 * no extra fit; 'reg__alpha' must match the step name 'reg'. Checks are lambdas, so an undefined
 * learner variable fails only when that check is called.
 */
export const folhas: FolhaEmBranco[] = [
  {
    titulo: 'folha em branco, o projeto inteiro sozinho',
    enunciado: html`
      <p>
        Agora sem código pronto. Refaça o projeto de memória e só volte às etapas anteriores quando travar. Vale
        qualquer classificador que tenha <code>predict_proba</code>. No fim, devem existir:
      </p>
      <ul>
        <li>
          <strong><code>X_treino, X_teste, y_treino, y_teste</code></strong>: o arquivo sem as linhas duplicadas,
          com as 8 features cruas (sem <code>id_cliente</code>), 20% no teste, estratificado e com
          <code>random_state=42</code>;
        </li>
        <li>
          <strong><code>modelo_final</code></strong>: um <code>Pipeline</code> treinado só com o treino, que
          recebe os dados crus, com <code>NaN</code> e texto. Todo o tratamento fica dentro dele;
        </li>
        <li>
          <strong><code>auc_teste</code></strong>: a AUC de <code>modelo_final</code> no teste, sem arredondar. Deve
          ser de pelo menos 0,70.
        </li>
      </ul>
      <p>Ficou abaixo de 0,70? Compare outros modelos por validação cruzada, no treino.</p>
    `,
    template: py`
      # Etapa 13: o projeto inteiro, do zero.
      # Roteiro: carregar > duplicadas > X e y > treino/teste > pipeline > validação cruzada > avaliar no teste.
    `,
    dica: 'Siga o roteiro da introdução: ler, tirar as duplicadas, X e y, divisão estratificada, um ColumnTransformer dentro de um Pipeline, fit só no treino e roc_auc_score com predict_proba no teste.',
    solucao: py`
      from sklearn.compose import ColumnTransformer
      from sklearn.impute import SimpleImputer
      from sklearn.linear_model import LogisticRegression
      from sklearn.metrics import roc_auc_score
      from sklearn.model_selection import cross_val_score, train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import OneHotEncoder, StandardScaler

      df = pd.read_csv('/dados/clientes.csv').drop_duplicates()
      X = df.drop(columns=['id_cliente', 'cancelou'])
      y = df['cancelou']
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.2, stratify=y, random_state=42)

      numericas = X.select_dtypes('number').columns
      categoricas = X.select_dtypes('object').columns
      prep = ColumnTransformer([
          ('num', Pipeline([
              ('imputar', SimpleImputer(strategy='median')),
              ('escalar', StandardScaler()),
          ]), numericas),
          ('cat', Pipeline([
              ('imputar', SimpleImputer(strategy='most_frequent')),
              ('onehot', OneHotEncoder(handle_unknown='ignore')),
          ]), categoricas),
      ])
      modelo_final = Pipeline([('prep', prep), ('clf', LogisticRegression(max_iter=1000))])

      notas = cross_val_score(modelo_final, X_treino, y_treino, cv=5, scoring='roc_auc')
      print(f'AUC na validação cruzada: {notas.mean():.3f}')

      modelo_final.fit(X_treino, y_treino)
      auc_teste = roc_auc_score(y_teste, modelo_final.predict_proba(X_teste)[:, 1])
      print(f'AUC no teste: {auc_teste:.3f}')
    `,
    verificacao: py`
      def _prob(m):
          return m.predict_proba(X_teste)[:, 1]

      def _auc(m):
          return _m.roc_auc_score(y_teste, _prob(m))

      def _valores_crus():
          juntos, crus = pd.concat([X_treino, X_teste]), _orig.drop_duplicates()
          numeros = crus.drop(columns='cancelou').select_dtypes('number')
          return (X_teste['plano'].isin(['basico', 'padrao', 'premium']).all()
                  and all(np.allclose(np.sort(juntos[c].astype(float)), np.sort(crus[c]), equal_nan=True)
                          for c in numeros))

      _checar('1000 linhas sem duplicadas, 20% no teste',
              lambda: len(X_treino) == len(y_treino) == 800 and len(X_teste) == len(y_teste) == 200)
      _checar('treino e teste não têm linhas em comum', lambda: not _em_comum())
      _checar('as features não têm id_cliente nem cancelou',
              lambda: not {'id_cliente', 'cancelou'} & set(X_treino.columns))
      _checar('X_treino e X_teste têm as 8 colunas com os valores crus do CSV (o tratamento fica no pipeline)',
              lambda: X_treino.shape[1] == 8 and _valores_crus())
      _checar('modelo_final é um Pipeline que prevê direto dos dados crus (com NaN e texto)',
              lambda: isinstance(_final(modelo_final), _Pipe) and X_teste.isna().any().any()
              and len(modelo_final.predict_proba(X_teste)) == 200)
      _checar('sem vazamento: o modelo_final não viu o teste (re-treinado só no treino, dá a mesma nota)',
              lambda: _sem_vazamento(modelo_final, _prob))
      _checar('auc_teste confere com modelo_final no teste', lambda: _perto(auc_teste, _auc(modelo_final)))
      _checar('AUC no teste de pelo menos 0,70', lambda: auc_teste >= 0.70)
    `,
  },
  {
    titulo: 'folha em branco, agora uma regressão',
    enunciado: html`
      <p>
        O mesmo roteiro serve para outro problema. O <code>load_diabetes</code>, do scikit-learn, traz 442
        pacientes com 10 medidas cada um. O alvo é um número: quanto a doença avançou um ano depois. É uma
        regressão, e as métricas passam a ser o R² e o RMSE.
      </p>
      <p>
        Carregue com <code>dados = load_diabetes(as_frame=True)</code>. As features estão em
        <code>dados.data</code>, e o alvo, em <code>dados.target</code>. No fim, devem existir:
      </p>
      <ul>
        <li>
          <strong><code>X_treino, X_teste, y_treino, y_teste</code></strong>: 20% no teste, com
          <code>random_state=42</code>;
        </li>
        <li>
          <strong><code>r2_baseline</code></strong>: o R² no teste, sem arredondar, de um
          <code>DummyRegressor()</code>, que responde sempre a média do treino;
        </li>
        <li>
          <strong><code>modelo_final</code></strong>: um <code>Pipeline</code> treinado só com <code>X_treino</code> e
          <code>y_treino</code>, por exemplo <code>StandardScaler</code> e <code>Ridge</code>, com o <code>alpha</code>
          escolhido por <code>GridSearchCV</code>;
        </li>
        <li>
          <strong><code>r2_teste</code></strong> e <strong><code>rmse_teste</code></strong>: as notas de
          <code>modelo_final</code> no teste, sem arredondar. O R² deve ser de pelo menos 0,30.
        </li>
      </ul>
    `,
    template: py`
      # Etapa 14: regressão do zero com load_diabetes.
      # Roteiro: carregar > treino/teste > baseline > pipeline > validação cruzada/GridSearch > avaliar no teste.
    `,
    dica: 'Use r2_score e mean_squared_error; o RMSE é a raiz quadrada do MSE. Numa regressão não há classes, então a divisão não leva stratify.',
    solucao: py`
      from sklearn.datasets import load_diabetes
      from sklearn.dummy import DummyRegressor
      from sklearn.linear_model import Ridge
      from sklearn.metrics import mean_squared_error, r2_score
      from sklearn.model_selection import GridSearchCV, train_test_split
      from sklearn.pipeline import Pipeline
      from sklearn.preprocessing import StandardScaler

      dados = load_diabetes(as_frame=True)
      X, y = dados.data, dados.target
      X_treino, X_teste, y_treino, y_teste = train_test_split(
          X, y, test_size=0.2, random_state=42)

      baseline = DummyRegressor().fit(X_treino, y_treino)
      r2_baseline = r2_score(y_teste, baseline.predict(X_teste))

      pipeline = Pipeline([('escalar', StandardScaler()), ('reg', Ridge())])
      busca = GridSearchCV(pipeline, {'reg__alpha': [0.1, 1, 10, 100]}, cv=5, scoring='r2')
      busca.fit(X_treino, y_treino)
      modelo_final = busca.best_estimator_
      print('melhor alpha:', busca.best_params_)

      pred = modelo_final.predict(X_teste)
      r2_teste = r2_score(y_teste, pred)
      rmse_teste = mean_squared_error(y_teste, pred) ** 0.5
      print(f'R² baseline {r2_baseline:.3f} | R² teste {r2_teste:.3f} | RMSE teste {rmse_teste:.1f}')
    `,
    verificacao: py`
      from sklearn.dummy import DummyRegressor as _DR

      def _prever(m):
          return m.predict(X_teste)

      def _r2(m):
          return _m.r2_score(y_teste, _prever(m))

      def _rmse(m):
          return _m.mean_squared_error(y_teste, _prever(m)) ** 0.5

      _checar('20% das 442 linhas no teste, sem sobreposição',
              lambda: len(X_treino) + len(X_teste) == 442 and len(X_teste) == len(y_teste) == 89
              and not _em_comum())
      _checar('r2_baseline é o R² do DummyRegressor no teste',
              lambda: _perto(r2_baseline, _r2(_DR().fit(X_treino, y_treino))))
      _checar('modelo_final é um Pipeline treinado',
              lambda: isinstance(_final(modelo_final), _Pipe) and len(modelo_final.predict(X_teste)) == 89)
      _checar('sem vazamento: o modelo_final não viu o teste (re-treinado só no treino, dá a mesma nota)',
              lambda: _sem_vazamento(modelo_final, _prever))
      _checar('r2_teste e rmse_teste conferem com modelo_final no teste',
              lambda: _perto(r2_teste, _r2(modelo_final)) and abs(rmse_teste - _rmse(modelo_final)) < 1e-6)
      _checar('R² no teste de pelo menos 0,30 (bem acima do baseline)', lambda: r2_teste >= 0.30)
    `,
  },
];
