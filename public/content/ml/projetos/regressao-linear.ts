/*
 * Defines an eight-stage guided project in which a student fits linear regression to
 * scikit-learn's diabetes data, written as Python and HTML template strings handed to
 * montarProjeto. The stages form a chain: df feeds the correlations and the split, the split feeds
 * the baseline and the fitted models, and their test errors meet in the final ranking. Reordering
 * or renaming breaks later stages, since they read earlier variables such as X_treino, pred and
 * rmse_baseline directly. Each check begins by inserting REF, which rebuilds the data, split and
 * linear fit under underscore-prefixed names, so most student results are compared with values
 * computed separately from the student's own variables.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * The np and pd aliases must exist before any stage's code or check runs, because neither the
 * solutions nor REF import them. The solutions need pd.Series for the coefficients and the
 * ranking, and np.corrcoef for the residual correlation, while the checks call np.allclose and
 * np.array_equal. Everything from scikit-learn is instead imported in the stage that first uses
 * it, and again in REF under underscore aliases, so a check does not depend on which imports the
 * student kept.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd
`;

/** Os dados, a separação e o modelo refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  from sklearn.datasets import load_diabetes as _load_diabetes
  from sklearn.linear_model import LinearRegression as _LinearRegression
  from sklearn.metrics import mean_squared_error as _mse
  from sklearn.model_selection import train_test_split as _train_test_split
  from sklearn.pipeline import make_pipeline as _make_pipeline
  from sklearn.preprocessing import StandardScaler as _StandardScaler

  _df = _load_diabetes(as_frame=True, scaled=False).frame
  _X, _y = _df.drop(columns='target'), _df['target']
  _Xtr, _Xte, _ytr, _yte = _train_test_split(_X, _y, test_size=0.25, random_state=42)
  _lin = _make_pipeline(_StandardScaler(), _LinearRegression()).fit(_Xtr, _ytr)
  _pred = _lin.predict(_Xte)
`;

/**
 * The split settings (test_size=0.25, random_state=42) must match in the statement, the solution
 * and REF, because fixed numbers rest on them. Of 442 rows, 110.5 rounds up to 111 for testing,
 * leaving 331 for training; the sigma check then divides by 331 - 11 = 320, for ten features plus
 * the intercept. With sigma near 54.8, 1.96 × 54.8 gives the ±107 quoted in the last stage.
 * Changing the split or the alphas grid also means revising the quoted errors. Checks pass lambdas
 * so that a variable the student never created is looked up only when the lambda is called.
 */
export default montarProjeto({
  prefixo: 'prl',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Carregar e olhar os dados',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um hospital quer estimar quanto o diabetes de um paciente vai progredir no ano
          seguinte à consulta. A coluna <code>target</code> é uma medida dessa progressão. As features são dez medidas
          feitas no dia: idade (<code>age</code>), sexo (<code>sex</code>), índice de massa corporal
          (<code>bmi</code>), pressão (<code>bp</code>) e seis exames de sangue (<code>s1</code> a <code>s6</code>). São
          442 pacientes reais. As oito etapas vão do dado cru ao modelo escolhido, e cada uma já chega com o código das
          anteriores pronto.
        </p>
        <p>
          <strong>Esta etapa:</strong> carregue a tabela em <code>df</code>, nas unidades originais:
          <code>load_diabetes(as_frame=True, scaled=False).frame</code>. Imprima o formato dela (<code>shape</code>) e um
          resumo de <code>target</code>, com <code>describe()</code>.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.datasets import load_diabetes
        `,
        py`
          df = load_diabetes(as_frame=True, scaled=False).frame
          print(df.shape)
          print(df['target'].describe().round(1))
        `,
      ),
      dica: 'Sem scaled=False, a tabela vem padronizada, e uma idade de 59 anos vira 0,038.',
      verificacao: py`
        ${REF}
        _checar('df tem 442 pacientes e 11 colunas', lambda: df.shape == (442, 11))
        _checar('as medidas estão nas unidades originais',
                lambda: _perto(df['bmi'].mean(), _df['bmi'].mean()) and df['age'].max() > 10)
      `,
    },
    {
      titulo: 'Correlação de cada feature com o alvo',
      enunciado: html`
        <p>
          Antes de modelar, veja o que anda junto com a progressão. Crie <strong><code>correlacoes</code></strong>: uma
          Series com a correlação de cada feature com <code>target</code>, sem o próprio <code>target</code>, da maior
          para a menor. Imprima-a.
        </p>
        <p>
          Repare que <code>s3</code> é negativa: quanto maior esse exame, menor a progressão. E guarde na memória
          <code>s1</code> e <code>s2</code>, as duas positivas. Elas voltam na etapa 5.
        </p>
      `,
      esqueleto: '# correlacoes = ...\n',
      codigo: py`
        correlacoes = df.corr()['target'].drop('target').sort_values(ascending=False)
        print(correlacoes.round(2))
      `,
      dica: "df.corr() dá a tabela de todas contra todas. Fique com a coluna 'target' e tire dela a linha 'target'.",
      verificacao: py`
        ${REF}
        _corr = _df.corr()['target'].drop('target').sort_values(ascending=False)
        _checar('são 10 features, sem o target',
                lambda: len(correlacoes) == 10 and 'target' not in correlacoes.index)
        _checar('os valores estão certos', lambda: all(_perto(correlacoes[c], _corr[c]) for c in _corr.index))
        _checar('da maior para a menor: bmi vem primeiro', lambda: list(correlacoes.index) == list(_corr.index))
      `,
    },
    {
      titulo: 'Separar treino e teste',
      enunciado: html`
        <p>
          Crie <code>X</code>, com todas as colunas menos <code>target</code>, e <code>y</code>, com
          <code>target</code>. Separe-os com
          <code>train_test_split(X, y, test_size=0.25, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>, nesta ordem.
        </p>
        <p>
          O teste faz o papel dos pacientes que ainda não chegaram. Ele serve para medir, nunca para escolher: toda
          decisão daqui em diante sai dos dados de treino.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import train_test_split
        `,
        py`
          X = df.drop(columns='target')
          y = df['target']
          X_treino, X_teste, y_treino, y_teste = train_test_split(X, y, test_size=0.25, random_state=42)
          print(X_treino.shape, X_teste.shape)
        `,
      ),
      dica: 'A função devolve os quatro pedaços de uma vez, os dois de X antes dos dois de y.',
      verificacao: py`
        ${REF}
        _checar('X tem todas as colunas menos target, e y é target',
                lambda: np.array_equal(np.sort(X, axis=1), np.sort(_X, axis=1)) and np.array_equal(np.ravel(y), _y))
        _checar('331 pacientes no treino e 111 no teste', lambda: len(X_treino) == 331 and len(X_teste) == 111)
        _checar('X_teste e y_teste saem de X e y, com random_state=42',
                lambda: np.allclose(X_teste, np.asarray(X)[_Xte.index])
                and np.array_equal(np.ravel(y_teste), _yte))
      `,
    },
    {
      titulo: 'Baseline: prever a média',
      enunciado: html`
        <p>
          Um erro de 50 é bom ou ruim? Só dá para dizer comparando. O ponto de partida mais simples prevê para todo mundo a
          média do treino. Ajuste um <code>DummyRegressor(strategy='mean')</code> no treino e crie
          <strong><code>rmse_baseline</code></strong>, a raiz do erro quadrático médio dele no teste.
        </p>
        <p>Qualquer modelo que não vença esse número não aprendeu nada.</p>
      `,
      ...continuar(
        py`
          from sklearn.dummy import DummyRegressor
          from sklearn.metrics import mean_squared_error, r2_score
        `,
        py`
          baseline = DummyRegressor(strategy='mean').fit(X_treino, y_treino)
          rmse_baseline = mean_squared_error(y_teste, baseline.predict(X_teste)) ** 0.5
          print(f'baseline: RMSE {rmse_baseline:.1f}')
        `,
      ),
      dica: 'O DummyRegressor se usa como qualquer modelo, com fit e predict. Elevar a 0.5 é tirar a raiz.',
      verificacao: py`
        ${REF}
        _checar('rmse_baseline é o erro de prever a média do treino (cerca de 74,9)',
                lambda: _perto(rmse_baseline, ((_yte - _ytr.mean()) ** 2).mean() ** 0.5, 1e-3))
      `,
    },
    {
      titulo: 'Regressão linear e os coeficientes',
      enunciado: html`
        <p>Agora, a regressão, com as features padronizadas para os coeficientes poderem ser comparados. Crie:</p>
        <ul>
          <li>
            <strong><code>modelo</code></strong>: um pipeline de <code>StandardScaler()</code> e
            <code>LinearRegression()</code>, ajustado no treino;
          </li>
          <li><strong><code>pred</code></strong>: as previsões dele no teste;</li>
          <li>
            <strong><code>rmse_linear</code></strong> e <strong><code>r2_linear</code></strong>: o RMSE e o R² no teste;
          </li>
          <li>
            <strong><code>coeficientes</code></strong>: uma Series com os coeficientes, tendo como índice os nomes das
            features;
          </li>
          <li>
            <strong><code>corr_s1_s2</code></strong>: a correlação entre <code>s1</code> e <code>s2</code> no treino.
          </li>
        </ul>
        <p>
          Olhe <code>s1</code> e <code>s2</code>. As duas têm correlação positiva com o alvo, mas uma recebe um enorme
          coeficiente negativo e a outra, um positivo. É a colinearidade do artigo: dois exames que medem quase a mesma
          coisa.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LinearRegression
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler
        `,
        py`
          modelo = make_pipeline(StandardScaler(), LinearRegression()).fit(X_treino, y_treino)
          pred = modelo.predict(X_teste)
          rmse_linear = mean_squared_error(y_teste, pred) ** 0.5
          r2_linear = r2_score(y_teste, pred)
          coeficientes = pd.Series(modelo[-1].coef_, index=X.columns).sort_values()
          corr_s1_s2 = X_treino['s1'].corr(X_treino['s2'])
          print(f'linear: RMSE {rmse_linear:.1f} | R² {r2_linear:.3f}')
          print(coeficientes.round(1))
          print(f'correlação s1 × s2: {corr_s1_s2:.2f}')
        `,
      ),
      dica: 'modelo[-1] é o último passo do pipeline, a regressão, e modelo[-1].coef_ traz os coeficientes na ordem das colunas de X.',
      verificacao: py`
        ${REF}
        _coef = pd.Series(_lin[-1].coef_, index=_X.columns)
        _r2 = 1 - ((_yte - _pred) ** 2).sum() / ((_yte - _yte.mean()) ** 2).sum()
        _checar('pred são as previsões do modelo no teste', lambda: np.allclose(pred, _pred))
        _checar('RMSE de cerca de 53,4 e R² de cerca de 0,485',
                lambda: _perto(rmse_linear, _mse(_yte, _pred) ** 0.5, 1e-3) and _perto(r2_linear, _r2, 1e-4))
        _checar('cada feature com o seu coeficiente',
                lambda: all(_perto(coeficientes[c], _coef[c], 1e-4) for c in _coef.index))
        _checar('corr_s1_s2 é a correlação no treino',
                lambda: _perto(corr_s1_s2, _Xtr['s1'].corr(_Xtr['s2'])))
        _checar('o modelo vence o baseline', lambda: rmse_linear < ((_yte - _ytr.mean()) ** 2).mean() ** 0.5)
      `,
    },
    {
      titulo: 'Resíduos e intervalo de predição',
      enunciado: html`
        <p>
          O hospital não quer só um número; quer saber quanto confiar nele. O esqueleto já calcula os resíduos do treino.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>sigma</code></strong>: o desvio do ruído, √(Σ resíduos²/(n − p − 1)), com os resíduos do treino e
            p = 10 features;
          </li>
          <li><strong><code>residuos</code></strong>: <code>y_teste - pred</code>;</li>
          <li>
            <strong><code>cobertura</code></strong>: a fração dos pacientes do teste com |resíduo| ≤ 1,96·sigma. É um
            intervalo de predição simplificado, que deveria cobrir cerca de 95%;
          </li>
          <li>
            <strong><code>corr_funil</code></strong>: a correlação entre <code>pred</code> e o valor absoluto dos resíduos.
            Se for claramente positiva, é o funil do artigo: o erro cresce com a previsão.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          residuos_treino = y_treino - modelo.predict(X_treino)
        `,
        py`
          graus = len(y_treino) - X_treino.shape[1] - 1
          sigma = ((residuos_treino ** 2).sum() / graus) ** 0.5
          residuos = y_teste - pred
          cobertura = (residuos.abs() <= 1.96 * sigma).mean()
          corr_funil = np.corrcoef(pred, residuos.abs())[0, 1]
          print(f'sigma {sigma:.1f} | cobertura de ±1,96σ: {cobertura:.1%}')
          print(f'correlação entre previsão e |resíduo|: {corr_funil:.2f}')
        `,
      ),
      dica: 'A média de uma comparação, que dá True ou False, é a fração de True. np.corrcoef(a, b)[0, 1] é a correlação.',
      verificacao: py`
        ${REF}
        _sigma = (((_ytr - _lin.predict(_Xtr)) ** 2).sum() / (331 - 11)) ** 0.5
        _abs = (_yte - _pred).abs()
        _checar('sigma divide por n − p − 1 (cerca de 54,8)', lambda: _perto(sigma, _sigma, 1e-3))
        _checar('residuos é o real menos o previsto, no teste', lambda: np.allclose(residuos, _yte - _pred))
        _checar('cobertura é a fração dentro de ±1,96·sigma',
                lambda: _perto(cobertura, (_abs <= 1.96 * _sigma).mean()))
        _checar('corr_funil compara a previsão com o tamanho do erro',
                lambda: _perto(corr_funil, np.corrcoef(_pred, _abs)[0, 1]))
      `,
    },
    {
      titulo: 'Ridge e Lasso com validação cruzada',
      enunciado: html`
        <p>
          A regularização pode domar os coeficientes de <code>s1</code> e <code>s2</code>. O esqueleto traz a lista
          <code>alphas</code>, e a validação cruzada escolhe o melhor valor. Crie, ajustando <strong>só no treino</strong>:
        </p>
        <ul>
          <li>
            <strong><code>ridge</code></strong>: um pipeline de <code>StandardScaler()</code> e
            <code>RidgeCV(alphas=alphas)</code>;
          </li>
          <li>
            <strong><code>lasso</code></strong>: um pipeline de <code>StandardScaler()</code> e
            <code>LassoCV(alphas=alphas, cv=5, max_iter=10000)</code>;
          </li>
          <li>
            <strong><code>rmse_ridge</code></strong> e <strong><code>rmse_lasso</code></strong>: o RMSE de cada um no teste;
          </li>
          <li>
            <strong><code>zerados</code></strong>: a lista das features cujo coeficiente no Lasso é exatamente zero.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LassoCV, RidgeCV

          alphas = np.logspace(-3, 3, 30)
        `,
        py`
          ridge = make_pipeline(StandardScaler(), RidgeCV(alphas=alphas)).fit(X_treino, y_treino)
          lasso = make_pipeline(StandardScaler(), LassoCV(alphas=alphas, cv=5, max_iter=10000))
          lasso.fit(X_treino, y_treino)
          rmse_ridge = mean_squared_error(y_teste, ridge.predict(X_teste)) ** 0.5
          rmse_lasso = mean_squared_error(y_teste, lasso.predict(X_teste)) ** 0.5
          zerados = list(X.columns[lasso[-1].coef_ == 0])
          print(f'ridge: RMSE {rmse_ridge:.1f} (alpha {ridge[-1].alpha_:.3g})')
          print(f'lasso: RMSE {rmse_lasso:.1f} (alpha {lasso[-1].alpha_:.3g}), zerou: {zerados}')
        `,
      ),
      dica: 'Uma comparação escolhe colunas: X.columns[lasso[-1].coef_ == 0].',
      verificacao: py`
        ${REF}
        from sklearn.linear_model import LassoCV as _LassoCV, RidgeCV as _RidgeCV
        _alphas = np.logspace(-3, 3, 30)
        _ridge = _make_pipeline(_StandardScaler(), _RidgeCV(alphas=_alphas)).fit(_Xtr, _ytr)
        _lasso = _make_pipeline(_StandardScaler(), _LassoCV(alphas=_alphas, cv=5, max_iter=10000)).fit(_Xtr, _ytr)
        _checar('os dois pipelines só viram os 331 pacientes do treino',
                lambda: ridge[0].n_samples_seen_ == 331 and lasso[0].n_samples_seen_ == 331)
        _checar('rmse_ridge é o do Ridge no teste',
                lambda: _perto(rmse_ridge, _mse(_yte, _ridge.predict(_Xte)) ** 0.5, 1e-3))
        _checar('rmse_lasso é o do Lasso no teste',
                lambda: _perto(rmse_lasso, _mse(_yte, _lasso.predict(_Xte)) ** 0.5, 1e-3))
        _checar('zerados são as features sem peso no Lasso',
                lambda: sorted(zerados) == sorted(_X.columns[_lasso[-1].coef_ == 0]))
      `,
    },
    {
      titulo: 'Comparar e decidir',
      enunciado: html`
        <p>Ponha os quatro modelos lado a lado. Crie:</p>
        <ul>
          <li>
            <strong><code>resumo</code></strong>: uma Series com o RMSE de teste de cada um, com os nomes
            <code>baseline</code>, <code>linear</code>, <code>ridge</code> e <code>lasso</code>, do menor para o maior;
          </li>
          <li><strong><code>melhor</code></strong>: o nome do modelo de menor RMSE;</li>
          <li>
            <strong><code>ganho</code></strong>: quanto ele erra a menos que o baseline, 1 − RMSE do melhor ÷ RMSE do
            baseline.
          </li>
        </ul>
        <p>
          As três versões lineares saem quase iguais: menos de 0,2 de diferença no RMSE. Quem decide é um critério
          secundário. O Lasso usa uma feature a menos, e a regressão comum tem coeficientes instáveis em <code>s1</code> e
          <code>s2</code>.
        </p>
        <p>
          <code>melhor</code> só descreve esta tabela. Para escolher de verdade, compare os modelos por validação cruzada no
          treino: o teste serve para medir.
        </p>
        <p>
          Falta contar ao hospital o que o modelo não sabe. Um R² perto de 0,5 diz que o modelo deixa metade da variação
          sem explicar: faltam fatores, ou relações que ele não capta. O intervalo de predição, ± 1,96·sigma, é largo: cerca de ± 107.
        </p>
      `,
      esqueleto: "# resumo = pd.Series({'baseline': ..., 'linear': ..., 'ridge': ..., 'lasso': ...})\n",
      codigo: py`
        resumo = pd.Series({
            'baseline': rmse_baseline,
            'linear': rmse_linear,
            'ridge': rmse_ridge,
            'lasso': rmse_lasso,
        }).sort_values()
        melhor = resumo.idxmin()
        ganho = 1 - resumo.min() / rmse_baseline
        print(resumo.round(2))
        print(f'melhor: {melhor}, {ganho:.1%} menos erro que o baseline')
      `,
      dica: 'sort_values() ordena do menor para o maior, e idxmin() devolve o nome do menor.',
      verificacao: py`
        ${REF}
        _checar('resumo tem os quatro modelos, do menor erro para o maior',
                lambda: set(resumo.index) == {'baseline', 'linear', 'ridge', 'lasso'}
                and list(resumo) == sorted(resumo))
        _checar('os valores são os das etapas anteriores',
                lambda: _perto(resumo['linear'], _mse(_yte, _pred) ** 0.5, 1e-3)
                and _perto(resumo['baseline'], ((_yte - _ytr.mean()) ** 2).mean() ** 0.5, 1e-3))
        _checar('melhor é o de menor RMSE', lambda: melhor == resumo.idxmin())
        _checar('ganho compara o melhor com o baseline',
                lambda: _perto(ganho, 1 - resumo.min() / resumo['baseline']))
      `,
    },
  ],
});
