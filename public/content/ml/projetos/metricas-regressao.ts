/*
 * Builds an eight-step Python lesson that forecasts simulated weekly demand for spare parts and
 * shows how the chosen loss changes the forecast and its cost. The first step creates the train
 * and test arrays and metricas. Later ones build on grade, custo, previsoes, tabela and
 * melhor_custo in turn, so steps cannot be reordered freely. The check strings are nested:
 * REF_GRADE contains REF_TESTE, which contains REF and rebuilds the test set and the cost under
 * underscored names. The exported medidas is not pasted into these checks, which recompute their
 * targets or carry literals, so a change to the data must be carried to both places.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * The effects add up in mu and act on demand through np.exp, so they multiply. A filtro row with
 * 10 machines, no stops and age 0 has mu = 0.2 + 0.3 - 0.5 = 0, a rate of 1 before noise, while
 * the same row as rolamento has mu = 1.1, a rate of about 3. The normal noise inside the exponent
 * leaves the median rate alone but raises its mean by exp(0.8² / 2), about 1.38, which gives the
 * long right tail that pulls mean and median apart. The Poisson draw can return 0, so the MAPE
 * step has to filter on y > 0.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_demanda(n, semente):
      r = np.random.RandomState(semente)
      familia = r.choice(['rolamento', 'vedacao', 'correia', 'filtro'], n, p=[0.3, 0.3, 0.25, 0.15])
      paradas = r.poisson(1.0, n)
      maquinas = r.randint(5, 40, n)
      idade = r.uniform(0, 15, n).round(1)
      mu = (0.2 + 0.03 * maquinas + 0.35 * paradas + 0.05 * idade
            + 0.6 * (familia == 'rolamento') - 0.5 * (familia == 'filtro'))
      taxa = np.exp(mu + r.normal(0, 0.8, n))
      return pd.DataFrame({'familia': familia, 'paradas': paradas, 'maquinas': maquinas,
                           'idade': idade, 'demanda': r.poisson(taxa).astype(float)})

  _gerar_demanda = gerar_demanda
`;

/**
 * Pasted into both the skeleton and the solution of the first step, so later steps find the same
 * arrays whichever one ran. Seeds 1 and 2 make train and test separate samples, and REF_TESTE must
 * repeat the 4000 and 2 used here or its targets stop matching. The target is dropped before
 * encoding so that it cannot leak into the features. Indexing the test table by X_tr.columns gives
 * both the same column order; a family found only in test would lose its column, and one found
 * only in train would raise a KeyError.
 */
const DADOS = py`
  from sklearn.metrics import r2_score

  treino = gerar_demanda(1500, 1)
  teste = gerar_demanda(4000, 2)
  X_tr = pd.get_dummies(treino.drop(columns='demanda'), dtype=float)
  X_te = pd.get_dummies(teste.drop(columns='demanda'), dtype=float)[X_tr.columns]
  y_tr = treino['demanda'].to_numpy()
  y_te = teste['demanda'].to_numpy()
`;

/** O teste e o custo de novo: o estudante pode ter usado `teste`, `y_te` ou `custo` para outra coisa. */
const REF_TESTE = py`
  ${REF}
  _teste = _gerar_demanda(4000, 2)
  _y_te = _teste['demanda'].to_numpy()
  _custo = lambda y, p: np.mean(8 * np.maximum(y - p, 0) + 2 * np.maximum(p - y, 0))
`;

/** Nas etapas de busca na grade: um valor confere quando nenhum outro dela perde menos. */
const REF_GRADE = py`
  ${REF_TESTE}
  _minimiza = lambda c, perda: perda(c) <= min(perda(_c) for _c in np.arange(0, 40, 0.25)) + 1e-9
`;

/** Os números do projeto que o artigo cita. */
export const medidas = {
  demanda: { media: 9.2, mediana: 5, zeros: 0.07, pico: 139 },
  mape: { constante: 2, total: 0.22 },
  modeloMse: { rmse: 12.6, mae: 6.6 },
  familias: { piorMae: 'rolamento', piorWape: 'filtro' },
  log: { razao: 0.72, fator: 1.37, corrigida: 0.98 },
  cobertura: 0.76,
} as const;

/**
 * The grid runs from 0 to 39.75 in steps of 0.25, so the best c for squared error lies within
 * 0.125 of the mean, which explains the 0.13 limit in its check. For cost, one more piece saves 8
 * when demand exceeds c and wastes 2 otherwise, so the two balance where 80% of weeks are covered,
 * hence tau = 0.8. The metricas check uses errors of 2, -5 and 1: MAE is 8/3, RMSE is the root of
 * 30/3, bias is -2/3 and R² is 1 - 30/200. The log correction takes fator from train alone, since
 * test totals would be unknown when forecasting.
 */
export default montarProjeto({
  prefixo: 'pmr',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Um boletim de métricas',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> o almoxarifado de uma fábrica precisa prever a demanda semanal de peças de reposição.
          Cada peça que falta custa R$ 8, porque pode parar uma máquina. Cada peça que sobra custa R$ 2, de estoque parado.
          Você vai descobrir qual métrica leva à decisão certa. Os dados são simulados por <code>gerar_demanda</code>, que já
          está definida. Cada linha é uma semana de um item.
        </p>
        <p>
          <strong>Esta etapa:</strong> escreva <strong><code>metricas(y, p)</code></strong>, que recebe dois arrays, o real e
          o previsto, e devolve um dicionário com cinco chaves, sem arredondar nada:
        </p>
        <ul>
          <li><code>'mae'</code> e <code>'rmse'</code>;</li>
          <li><code>'wape'</code>: Σ|y − p| / Σ|y|, como fração;</li>
          <li><code>'r2'</code>: calculado com <code>r2_score</code>;</li>
          <li>
            <code>'vies'</code>: a média de p − y, positiva quando a previsão é alta demais. Repare que o sinal é o oposto do
            sinal do resíduo.
          </li>
        </ul>
        <p>
          Depois meça dois baselines. <strong><code>base_media</code></strong> e <strong><code>base_mediana</code></strong> são
          as métricas, no teste, de quem prevê sempre a média ou sempre a mediana de <code>y_tr</code>. Qual dos dois é melhor?
        </p>
      `,
      esqueleto: py`
        ${DADOS}

        def metricas(y, p):
            pass  # Devolva o dicionário com as cinco métricas
      `,
      codigo: py`
        ${DADOS}

        def metricas(y, p):
            return {
                'mae': np.mean(np.abs(y - p)),
                'rmse': np.sqrt(np.mean((y - p) ** 2)),
                'wape': np.abs(y - p).sum() / np.abs(y).sum(),
                'r2': r2_score(y, p),
                'vies': np.mean(p - y),
            }

        base_media = metricas(y_te, np.full(len(y_te), y_tr.mean()))
        base_mediana = metricas(y_te, np.full(len(y_te), np.median(y_tr)))
        print('média:', {k: round(float(v), 3) for k, v in base_media.items()})
        print('mediana:', {k: round(float(v), 3) for k, v in base_mediana.items()})
      `,
      dica: 'O WAPE cabe numa linha: np.abs(y - p).sum() / np.abs(y).sum(). A previsão do primeiro baseline é um array constante, np.full(len(y_te), y_tr.mean()).',
      verificacao: py`
        ${REF_TESTE}
        _m = lambda: metricas(np.array([10.0, 20.0, 0.0]), np.array([12.0, 15.0, 1.0]))
        _checar('metricas tem as 5 chaves', lambda: set(_m()) == {'mae', 'rmse', 'wape', 'r2', 'vies'})
        _checar('mae e rmse conferem', lambda: _perto(_m()['mae'], 8 / 3) and _perto(_m()['rmse'], 10 ** 0.5))
        _checar('wape conta com zeros no y', lambda: _perto(_m()['wape'], 8 / 30))
        _checar('vies é previsto menos real', lambda: _perto(_m()['vies'], -2 / 3))
        _checar('a mediana tem MAE menor que a média', lambda: base_mediana['mae'] < base_media['mae'])
        _checar('a média tem RMSE menor que a mediana', lambda: base_media['rmse'] < base_mediana['rmse'])
        _checar('r2 confere: o real vem primeiro em r2_score', lambda: _perto(_m()['r2'], 1 - 30 / 200))
        _checar('base_media e base_mediana conferem: valor do treino, erro no teste',
                lambda: _perto(base_media['mae'], np.abs(_y_te - y_tr.mean()).mean(), 1e-3)
                and _perto(base_mediana['mae'], np.abs(_y_te - np.median(y_tr)).mean(), 1e-3))
      `,
    },
    {
      titulo: 'Cada perda escolhe um número',
      enunciado: html`
        <p>
          A média ganhou no RMSE, e a mediana, no MAE. Não foi acaso. Se você só pudesse prever um valor fixo c, qual seria?
          Experimente os 160 valores de <code>grade</code>, de 0 a 39,75, com y = <code>y_tr</code>, e guarde o melhor para cada
          perda:
        </p>
        <ul>
          <li><strong><code>c_mse</code></strong>: o c que minimiza a média de (y − c)²;</li>
          <li><strong><code>c_mae</code></strong>: o que minimiza a média de |y − c|;</li>
          <li><strong><code>c_custo</code></strong>: o que minimiza <code>custo(y, c)</code>, o custo médio em reais.</li>
        </ul>
        <p>
          O esqueleto já traz a função <code>custo</code> e cria <code>tau</code> = 8 / (8 + 2). Compare <code>c_mse</code> com
          a média de <code>y_tr</code>, <code>c_mae</code> com a mediana e <code>c_custo</code> com o quantil <code>tau</code>.
        </p>
      `,
      ...continuar(
        py`
          grade = np.arange(0, 40, 0.25)

          def custo(y, p, falta=8, sobra=2):
              return np.mean(falta * np.maximum(y - p, 0) + sobra * np.maximum(p - y, 0))

          tau = 8 / (8 + 2)
        `,
        py`
          c_mse = grade[np.argmin([np.mean((y_tr - c) ** 2) for c in grade])]
          c_mae = grade[np.argmin([np.mean(np.abs(y_tr - c)) for c in grade])]
          c_custo = grade[np.argmin([custo(y_tr, c) for c in grade])]
          print(f'MSE: {c_mse:.2f} | média {y_tr.mean():.2f}')
          print(f'MAE: {c_mae:.2f} | mediana {np.median(y_tr):.2f}')
          print(f'custo: {c_custo:.2f} | quantil {tau:.2f}: {np.quantile(y_tr, tau):.2f}')
        `,
      ),
      dica: 'np.argmin dá a posição da menor perda, e a grade dá o valor: c_mse = grade[np.argmin([np.mean((y_tr - c) ** 2) for c in grade])]. Repita com as outras duas perdas.',
      verificacao: py`
        ${REF_GRADE}
        _checar('c_mse fica na média', lambda: abs(c_mse - y_tr.mean()) <= 0.13)
        _checar('c_mae fica na mediana', lambda: abs(c_mae - np.median(y_tr)) <= 1)
        _checar('c_custo fica no quantil 0,8', lambda: abs(c_custo - np.quantile(y_tr, 0.8)) <= 1)
        _checar('a ordem é mediana, média, quantil', lambda: c_mae < c_mse < c_custo)
        _checar('c_mae e c_custo conferem: nenhum valor da grade perde menos no treino',
                lambda: _minimiza(c_mae, lambda c: np.abs(y_tr - c).mean())
                and _minimiza(c_custo, lambda c: _custo(y_tr, c)))
      `,
    },
    {
      titulo: 'A armadilha do MAPE',
      enunciado: html`
        <p>O gerente pediu o erro em porcentagem. Veja o que acontece se o MAPE escolher a previsão. Crie, sem arredondar:</p>
        <ul>
          <li>
            <strong><code>zeros</code></strong>: a fração, de 0 a 1, das semanas de <code>y_tr</code> com demanda zero. Nelas, o
            MAPE divide por zero;
          </li>
          <li>
            <strong><code>c_mape</code></strong>: o c da mesma <code>grade</code> que minimiza a média de |y − c| / y, só nas
            semanas do treino com y > 0, que estão em <code>pos</code>;
          </li>
          <li>
            <strong><code>total_mape</code></strong>: <code>c_mape</code> vezes o número de semanas do teste, dividido pela
            demanda total do teste. É a fração da demanda que seria comprada;
          </li>
          <li><strong><code>total_mse</code></strong>: a mesma conta com <code>c_mse</code>.</li>
        </ul>
        <p>O MAPE dá mais peso às semanas fracas, e por isso empurra a previsão para baixo.</p>
      `,
      ...continuar(
        py`
          pos = y_tr[y_tr > 0]
        `,
        py`
          zeros = np.mean(y_tr == 0)
          c_mape = grade[np.argmin([np.mean(np.abs(pos - c) / pos) for c in grade])]
          total_mape = c_mape * len(y_te) / y_te.sum()
          total_mse = c_mse * len(y_te) / y_te.sum()
          print(f'zeros: {zeros:.1%} | c_mape: {c_mape:.2f} | '
                f'demanda comprada: {total_mape:.0%} pelo MAPE, {total_mse:.0%} pelo MSE')
        `,
      ),
      dica: 'A busca é a da etapa anterior, com outra perda: grade[np.argmin([np.mean(np.abs(pos - c) / pos) for c in grade])]. A fração comprada é c * len(y_te) / y_te.sum().',
      verificacao: py`
        ${REF_GRADE}
        _pos = y_tr[y_tr > 0]
        _checar('zeros confere', lambda: _perto(zeros, np.mean(y_tr == 0)) and zeros > 0)
        _checar('c_mape fica abaixo da mediana', lambda: c_mape < np.median(y_tr))
        _checar('total_mape confere', lambda: _perto(total_mape, c_mape * 4000 / _y_te.sum()))
        _checar('o MAPE compra bem menos que a demanda', lambda: total_mape < 0.5 < total_mse)
        _checar('c_mape confere: nenhum valor da grade tem MAPE menor',
                lambda: _minimiza(c_mape, lambda c: np.mean(np.abs(_pos - c) / _pos)))
        _checar('total_mse confere', lambda: _perto(total_mse, c_mse * 4000 / _y_te.sum()))
      `,
    },
    {
      titulo: 'Três perdas, o mesmo modelo',
      enunciado: html`
        <p>
          Agora entram as features. A função <code>boosting</code> do esqueleto monta um
          <code>GradientBoostingRegressor(n_estimators=150, max_depth=3, random_state=0)</code> com a perda que você pedir.
          Treine três em <code>X_tr</code> e <code>y_tr</code>, com estes nomes e nesta ordem:
        </p>
        <ul>
          <li><code>'mse'</code>: <code>loss='squared_error'</code>;</li>
          <li><code>'mae'</code>: <code>loss='absolute_error'</code>;</li>
          <li><code>'quantil'</code>: <code>loss='quantile', alpha=tau</code>.</li>
        </ul>
        <p>
          Crie <strong><code>previsoes</code></strong>, um dicionário do nome para a previsão em <code>X_te</code>, e
          <strong><code>tabela</code></strong>, um DataFrame com os três nomes no índice, na mesma ordem, e as colunas
          <code>mae</code>, <code>rmse</code>, <code>wape</code>, <code>r2</code> e <code>vies</code>, calculadas com a sua
          função <code>metricas</code>. Qual coluna mais separa os modelos?
        </p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import GradientBoostingRegressor

          def boosting(**perda):
              return GradientBoostingRegressor(n_estimators=150, max_depth=3, random_state=0, **perda)
        `,
        py`
          previsoes = {
              'mse': boosting(loss='squared_error').fit(X_tr, y_tr).predict(X_te),
              'mae': boosting(loss='absolute_error').fit(X_tr, y_tr).predict(X_te),
              'quantil': boosting(loss='quantile', alpha=tau).fit(X_tr, y_tr).predict(X_te),
          }
          tabela = pd.DataFrame({nome: metricas(y_te, p) for nome, p in previsoes.items()}).T
          print(tabela.round(3))
        `,
      ),
      dica: "Cada valor de previsoes é algo como boosting(loss='squared_error').fit(X_tr, y_tr).predict(X_te). pd.DataFrame de um dicionário de dicionários põe os nomes nas colunas; .T os passa para as linhas.",
      verificacao: py`
        ${REF_TESTE}
        _maes = {'mse': 6.65, 'mae': 5.99, 'quantil': 7.99}
        _checar('tabela tem os 3 modelos e as 5 métricas',
                lambda: list(tabela.index) == ['mse', 'mae', 'quantil']
                and set(tabela.columns) == {'mae', 'rmse', 'wape', 'r2', 'vies'})
        _checar('o modelo de MAE tem o menor MAE', lambda: tabela['mae'].astype(float).idxmin() == 'mae')
        _checar('o modelo de MSE quase não tem viés',
                lambda: abs(tabela.loc['mse', 'vies']) < abs(tabela.loc['mae', 'vies']))
        _checar('o modelo de MAE prevê a menos', lambda: tabela.loc['mae', 'vies'] < 0)
        _checar('o modelo de quantil prevê a mais', lambda: tabela.loc['quantil', 'vies'] > 0)
        _checar('previsoes confere: os MAEs no teste ficam perto de 6,6, 6,0 e 8,0',
                lambda: all(_perto(np.abs(_y_te - previsoes[n]).mean(), mae, 0.15) for n, mae in _maes.items()))
        _checar('tabela confere com metricas(y_te, p)',
                lambda: all(_perto(tabela.loc[n, coluna], valor, 0.01)
                            for n in _maes for coluna, valor in metricas(_y_te, previsoes[n]).items()))
      `,
    },
    {
      titulo: 'A métrica do dono do dinheiro',
      enunciado: html`
        <p>
          O RMSE e o R² mal separam os três modelos. Mas o almoxarifado não paga RMSE: paga peça que falta e peça que sobra.
          Crie, sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>custos</code></strong>: um dicionário com <code>custo(y_te, p)</code> de cada item de
            <code>previsoes</code>, que o esqueleto já calcula, mais a chave <code>'media_fixa'</code>, o custo no teste de
            prever sempre <code>y_tr.mean()</code>;
          </li>
          <li><strong><code>melhor_custo</code></strong>: a chave de menor custo;</li>
          <li>
            <strong><code>economia</code></strong>: a fração, de 0 a 1, do custo de <code>'media_fixa'</code> que o melhor
            modelo poupa.
          </li>
        </ul>
        <p>Depois procure em <code>tabela</code> o R² do vencedor. Um R² baixo não impede uma economia grande.</p>
      `,
      ...continuar(
        py`
          custos = {nome: custo(y_te, p) for nome, p in previsoes.items()}
        `,
        py`
          custos['media_fixa'] = custo(y_te, y_tr.mean())
          melhor_custo = min(custos, key=custos.get)
          economia = 1 - custos[melhor_custo] / custos['media_fixa']
          print({nome: round(float(valor), 2) for nome, valor in custos.items()})
          print(f"melhor: {melhor_custo} | economia: {economia:.1%} | R²: {tabela.loc[melhor_custo, 'r2']:.3f}")
        `,
      ),
      dica: "custo aceita um número no lugar do array: custos['media_fixa'] = custo(y_te, y_tr.mean()). A economia é 1 − custo do melhor / custo da média fixa.",
      verificacao: py`
        ${REF_TESTE}
        _checar('custos tem 4 chaves', lambda: set(custos) == {'mse', 'mae', 'quantil', 'media_fixa'})
        _checar('o custo da média fixa confere', lambda: _perto(custos['media_fixa'], _custo(_y_te, y_tr.mean())))
        _checar('o modelo de quantil tem o menor custo', lambda: melhor_custo == 'quantil')
        _checar('economia confere', lambda: _perto(economia, 1 - custos['quantil'] / custos['media_fixa']))
        _checar('economiza mais de 15%', lambda: economia > 0.15)
        _checar('os custos dos três modelos conferem',
                lambda: all(_perto(custos[n], _custo(_y_te, p), 0.01) for n, p in previsoes.items()))
      `,
    },
    {
      titulo: 'O erro médio esconde quem',
      enunciado: html`
        <p>
          Um número só pode esconder uma família de peças que vai mal. O esqueleto junta em <code>aux</code> a família de cada
          linha do teste, a demanda real e o erro absoluto de <code>previsoes['mse']</code>. Crie
          <strong><code>por_familia</code></strong>, um DataFrame com a <code>familia</code> no índice e três colunas, sem
          arredondar:
        </p>
        <ul>
          <li><code>mae</code>: o erro absoluto médio;</li>
          <li><code>wape</code>: Σ|y − p| / Σy dentro da família, como fração;</li>
          <li><code>demanda</code>: a demanda média.</li>
        </ul>
        <p>
          Tire dele <strong><code>pior_mae</code></strong> e <strong><code>pior_wape</code></strong>, o nome da família com o
          maior valor de cada coluna. Se forem diferentes, a resposta a "qual família vai pior?" depende da métrica.
        </p>
      `,
      ...continuar(
        py`
          aux = pd.DataFrame({
              'familia': teste['familia'].to_numpy(),
              'y': y_te,
              'erro': np.abs(y_te - previsoes['mse']),
          })
        `,
        py`
          grupos = aux.groupby('familia')
          por_familia = pd.DataFrame({
              'mae': grupos['erro'].mean(),
              'wape': grupos['erro'].sum() / grupos['y'].sum(),
              'demanda': grupos['y'].mean(),
          })
          pior_mae = por_familia['mae'].idxmax()
          pior_wape = por_familia['wape'].idxmax()
          print(por_familia.round(3))
          print('pior em MAE:', pior_mae, '| pior em WAPE:', pior_wape)
        `,
      ),
      dica: "Com grupos = aux.groupby('familia'), cada coluna é uma conta: grupos['erro'].mean(), grupos['erro'].sum() / grupos['y'].sum() e grupos['y'].mean(). Junte as três num pd.DataFrame; idxmax() dá o nome da maior.",
      verificacao: py`
        ${REF_TESTE}
        _erro = np.abs(_y_te - previsoes['mse'])
        _linhas = {_f: (_teste['familia'] == _f).to_numpy() for _f in _teste['familia'].unique()}
        _wape = lambda f: _erro[_linhas[f]].sum() / _y_te[_linhas[f]].sum()
        _checar('por_familia tem as 4 famílias',
                lambda: len(por_familia) == 4 and set(por_familia.columns) == {'mae', 'wape', 'demanda'})
        _checar('wape de filtro confere', lambda: _perto(por_familia.loc['filtro', 'wape'], _wape('filtro')))
        _checar('pior_mae e pior_wape apontam os maiores',
                lambda: por_familia.loc[pior_mae, 'mae'] == por_familia['mae'].max()
                and por_familia.loc[pior_wape, 'wape'] == por_familia['wape'].max())
        _checar('a família mais vendida tem o maior MAE',
                lambda: pior_mae == por_familia['demanda'].astype(float).idxmax())
        _checar('por_familia confere nas 4 famílias',
                lambda: all(np.allclose(por_familia.loc[f, ['mae', 'wape', 'demanda']].astype(float),
                                        [_erro[dela].mean(), _wape(f), _y_te[dela].mean()], atol=0.01)
                            for f, dela in _linhas.items()))
      `,
    },
    {
      titulo: 'O log que some com a demanda',
      enunciado: html`
        <p>
          Com um alvo assimétrico, é comum treinar no logaritmo dele. Só que a volta do log dá algo perto da mediana, e não da
          média. A soma das previsões fica curta. Crie, sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>log_mod</code></strong>:
            <code>TransformedTargetRegressor(boosting(loss='squared_error'), func=np.log1p, inverse_func=np.expm1)</code>,
            ajustado em <code>X_tr</code> e <code>y_tr</code>;
          </li>
          <li>
            <strong><code>razao_log</code></strong>: a soma das previsões dele no teste dividida por <code>y_te.sum()</code>;
          </li>
          <li>
            <strong><code>fator</code></strong>: a soma de <code>y_tr</code> dividida pela soma das previsões em
            <code>X_tr</code>. É um ajuste simples, e sai só do treino: na hora de prever, ninguém conhece a demanda futura;
          </li>
          <li>
            <strong><code>razao_corrigida</code></strong>: a conta de <code>razao_log</code>, com as previsões multiplicadas
            por <code>fator</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.compose import TransformedTargetRegressor
        `,
        py`
          log_mod = TransformedTargetRegressor(
              boosting(loss='squared_error'), func=np.log1p, inverse_func=np.expm1)
          log_mod.fit(X_tr, y_tr)
          p_log = log_mod.predict(X_te)
          razao_log = p_log.sum() / y_te.sum()
          fator = y_tr.sum() / log_mod.predict(X_tr).sum()
          razao_corrigida = (fator * p_log).sum() / y_te.sum()
          print(f'sem correção: {razao_log:.3f} | fator: {fator:.3f} | corrigida: {razao_corrigida:.3f}')
        `,
      ),
      dica: 'predict já devolve peças, e não o log. A razão é log_mod.predict(X_te).sum() / y_te.sum(); o fator, y_tr.sum() / log_mod.predict(X_tr).sum(); e a razão corrigida, o produto dos dois.',
      // O boosting parte da média do alvo que recebeu: ela diz, sem outro treino, com que dados ele foi ajustado.
      verificacao: py`
        ${REF_TESTE}
        _treino = _gerar_demanda(1500, 1)
        def _soma(dados):
            X = pd.get_dummies(dados.drop(columns='demanda'), dtype=float)
            return log_mod.predict(X[getattr(log_mod, 'feature_names_in_', X.columns)]).sum()
        _checar('razao_log confere', lambda: _perto(razao_log, _soma(_teste) / _y_te.sum()))
        _checar('sem correção, falta mais de 15% da demanda', lambda: razao_log < 0.85)
        _checar('fator vem só do treino', lambda: _perto(fator, _treino['demanda'].sum() / _soma(_treino)))
        _checar('a correção chega perto do total',
                lambda: abs(razao_corrigida - 1) < 0.1 and abs(razao_corrigida - 1) < abs(razao_log - 1))
        _checar('razao_corrigida confere', lambda: _perto(razao_corrigida, fator * razao_log))
        _checar('log_mod confere: perda quadrática no log1p de y_tr',
                lambda: _perto(np.ravel(log_mod.regressor_.init_.constant_)[0], np.log1p(_treino['demanda']).mean()))
      `,
    },
    {
      titulo: 'Intervalo e relatório',
      enunciado: html`
        <p>
          Uma previsão útil vem com uma faixa. O esqueleto treina dois modelos com
          <code>boosting(loss='quantile', alpha=...)</code>, um com 0,1 e outro com 0,9, e guarda as previsões do teste em
          <code>inferior</code> e <code>superior</code>. Entre elas deveriam cair 80% das semanas. Crie, sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>cobertura</code></strong>: a fração de <code>y_te</code> que cai dentro da faixa, pontas incluídas;
          </li>
          <li><strong><code>largura</code></strong>: a largura média da faixa, em peças;</li>
          <li>
            <strong><code>relatorio</code></strong>: um dicionário com as chaves <code>'metrica'</code> (o texto
            <code>'custo'</code>), <code>'modelo'</code> (<code>melhor_custo</code>), <code>'economia'</code>,
            <code>'mae'</code> (o MAE desse modelo em <code>tabela</code>), <code>'cobertura'</code> e <code>'largura'</code>.
          </li>
        </ul>
        <p>
          Se a cobertura ficar abaixo de 80%, é esse número que vai para o relatório. Quantis estimados por um modelo não vêm
          com garantia de cobertura.
        </p>
      `,
      ...continuar(
        py`
          inferior = boosting(loss='quantile', alpha=0.1).fit(X_tr, y_tr).predict(X_te)
          superior = boosting(loss='quantile', alpha=0.9).fit(X_tr, y_tr).predict(X_te)
        `,
        py`
          cobertura = np.mean((y_te >= inferior) & (y_te <= superior))
          largura = np.mean(superior - inferior)
          relatorio = {
              'metrica': 'custo',
              'modelo': melhor_custo,
              'economia': economia,
              'mae': tabela.loc[melhor_custo, 'mae'],
              'cobertura': cobertura,
              'largura': largura,
          }
          print(relatorio)
        `,
      ),
      dica: 'A média de um array de verdadeiros e falsos é uma fração: np.mean((y_te >= inferior) & (y_te <= superior)). A largura é a média de superior - inferior.',
      verificacao: py`
        ${REF_TESTE}
        _checar('cobertura confere', lambda: _perto(cobertura, np.mean((_y_te >= inferior) & (_y_te <= superior))))
        _checar('largura é positiva', lambda: largura > 0)
        _checar('a cobertura fica perto do nominal', lambda: 0.6 < cobertura < 0.9)
        _checar('relatorio tem as 6 chaves',
                lambda: set(relatorio) >= {'metrica', 'modelo', 'economia', 'mae', 'cobertura', 'largura'})
        _checar('o relatório usa o custo e o modelo de quantil',
                lambda: relatorio['metrica'] == 'custo' and relatorio['modelo'] == 'quantil')
        _checar('largura confere', lambda: _perto(largura, np.mean(superior - inferior), 0.05))
        _checar('os números do relatório conferem',
                lambda: _perto(relatorio['economia'], economia, 0.005)
                and _perto(relatorio['mae'], tabela.loc['quantil', 'mae'], 0.05)
                and _perto(relatorio['cobertura'], cobertura, 0.005)
                and _perto(relatorio['largura'], largura, 0.05))
      `,
    },
  ],
});
