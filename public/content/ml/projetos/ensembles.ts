/*
 * Defines an eight-stage guided exercise in Python, held as template strings, that takes simulated
 * casting data from a simple baseline through gradient boosting to a cost-based inspection
 * decision. The setup string defines the data generator. REF rebuilds the same lots, split and
 * medians under underscore names, and REF_TABELA embeds REF to add the categorical tables, so
 * checks compare the student's variables with independently computed values. Both need the setup's
 * np, pd and _gerar_lotes to exist first. The exported measurements pair with RODADAS by index: at
 * rate 1, round 7 is the fifth entry, log loss 0.385, so the lists must keep equal lengths.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * Mould effects use their own fixed seed, so every lot shares them, while semente drives the rest.
 * The draws from r are sequential: adding, removing or reordering one changes the data and the
 * figures quoted later. Cold metal and low pressure matter only together: 675 and 740 add 1.3 × 1
 * × 1 = 1.3 to the log-odds, but at 690 or above the product is 0. Labels use unrounded values.
 * The sensor fails with probability 0.20 below 195 and 0.02 otherwise, so a blank itself carries
 * information. The _gerar_lotes alias keeps the checks working if a student rebinds gerar_lotes.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  _MOLDES = [f'M{i:02d}' for i in range(1, 25)]

  def gerar_lotes(semente, n=8000):
      # Os moldes são os mesmos em qualquer lote, e três deles estão gastos.
      efeito = np.random.RandomState(7).normal(0, 0.5, len(_MOLDES))
      efeito[[3, 11, 19]] += 1.6

      r = np.random.RandomState(semente)
      molde = r.randint(0, 24, n)
      turno = r.choice(['A', 'B', 'C'], n, p=[0.4, 0.35, 0.25])
      t_metal = r.normal(680, 15, n)
      t_molde = r.normal(220, 25, n)
      pressao = r.normal(800, 60, n)
      umidade = r.uniform(30, 90, n)
      ciclo = r.normal(45, 5, n)
      z = (-3.5 + 0.035 * (umidade - 60)
           + 1.3 * np.maximum((690 - t_metal) / 15, 0) * np.maximum((800 - pressao) / 60, 0)
           + 0.0012 * (t_molde - 220) ** 2
           + efeito[molde] + 0.3 * (turno == 'C') - 0.03 * (ciclo - 45))
      poroso = r.uniform(size=n) < 1 / (1 + np.exp(-z))
      falha = r.uniform(size=n) < np.where(t_molde < 195, 0.20, 0.02)
      return pd.DataFrame({
          'temp_metal': t_metal.round(1),
          'temp_molde': np.where(falha, np.nan, t_molde.round(1)),
          'pressao': pressao.round(),
          'umidade': umidade.round(1),
          'ciclo': ciclo.round(1),
          'molde': np.array(_MOLDES)[molde],
          'turno': turno,
          'poroso': poroso.astype(int),
      })

  _gerar_lotes = gerar_lotes
`;

/** Os lotes e a separação refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  from sklearn.ensemble import HistGradientBoostingClassifier as _HGB
  from sklearn.linear_model import LogisticRegression as _Logistica
  from sklearn.metrics import log_loss as _log_loss
  from sklearn.pipeline import make_pipeline as _make_pipeline
  from sklearn.preprocessing import StandardScaler as _StandardScaler

  _dados = _gerar_lotes(1)
  _treino, _valid, _teste = _dados.iloc[:5000], _dados.iloc[5000:6500], _dados.iloc[6500:]
  _NUM = ['temp_metal', 'temp_molde', 'pressao', 'umidade', 'ciclo']
  _medianas = _treino[_NUM].median()
  _Xtr, _Xva, _Xte = (_d[_NUM].fillna(_medianas).to_numpy() for _d in (_treino, _valid, _teste))
  _ytr, _yva, _yte = (_d['poroso'].to_numpy() for _d in (_treino, _valid, _teste))
  _perda = lambda modelo, X: _log_loss(_yte, modelo.predict_proba(X)[:, 1])
`;

/** As tabelas da etapa 6 em diante, com os moldes e os vazios. */
const REF_TABELA = py`
  ${REF}
  def _tabela(df, imputar=False):
      t = df[['molde', 'turno'] + _NUM].astype({'molde': 'category', 'turno': 'category'})
      return t.fillna({'temp_molde': _medianas['temp_molde']}) if imputar else t

  _Ttr, _Tte = _tabela(_treino), _tabela(_teste)

  def _restringe(modelo):
      # A biblioteca aceita um dicionário ou uma lista com um sinal por coluna.
      sinais = modelo.monotonic_cst
      pares = sinais.items() if isinstance(sinais, dict) else zip(_Ttr.columns, sinais)
      return {coluna: sinal for coluna, sinal in pares if sinal}
`;

/** As rodadas em que a figura do artigo lê as curvas de validação da etapa 3. */
export const RODADAS = [1, 2, 3, 5, 7, 10, 15, 24, 27, 40, 55, 75, 94, 125, 160, 194, 250, 300, 350, 400];

/** O que o artigo e as questões citam deste projeto. */
export const medidas = {
  curvas: [
    {
      taxa: 1,
      fundo: 7,
      logLoss: [
        0.415, 0.394, 0.392, 0.392, 0.385, 0.391, 0.413, 0.431, 0.436, 0.441, 0.456, 0.475, 0.5, 0.539, 0.585,
        0.619, 0.658, 0.705, 0.742, 0.789,
      ],
    },
    {
      taxa: 0.3,
      fundo: 24,
      logLoss: [
        0.443, 0.413, 0.405, 0.389, 0.378, 0.371, 0.365, 0.364, 0.364, 0.366, 0.371, 0.377, 0.38, 0.389,
        0.399, 0.404, 0.414, 0.423, 0.43, 0.436,
      ],
    },
    {
      taxa: 0.1,
      fundo: 94,
      logLoss: [
        0.472, 0.454, 0.442, 0.425, 0.414, 0.404, 0.39, 0.378, 0.376, 0.369, 0.366, 0.365, 0.363, 0.365,
        0.368, 0.371, 0.377, 0.38, 0.383, 0.386,
      ],
    },
  ],
  parada: { rodada: 93, logLoss: 0.392, semParar: 0.463, ideal: { rodada: 86, logLoss: 0.391 } },
  regiaoFria: { real: 0.48, aditivo: 0.35, livre: 0.46 },
  moldes: { nativo: 0.369, oneHot: 0.37, codigos: 0.376 },
  sensorFalho: { pecas: 75, real: 0.44, nativo: 0.31, imputado: 0.22 },
  umidade: { violacoes: 135, logLoss: 0.367 },
  pilha: 0.37,
  limiar: 0.17,
  custo: { modelo: 6213, todas: 10_000, nenhuma: 11_400 },
} as const;

/**
 * Stage order matters because later solutions read earlier names: stage 6 prints ll_parado, stage
 * 7 scores nativo, and stage 8 stacks mono. Stage 7's check rebinds Tte because the student's
 * violacoes reads that global. Most expected results are literals with tolerances, tied to the
 * seeds and model parameters; stage 6 instead interpolates medidas.parada.logLoss, requiring less
 * than 0.392 − 0.01 = 0.382. In stage 8 the threshold is chosen on validation and costed on test.
 * Limit 0.0 inspects everything, costing 10 × 1000 = 10,000 per thousand; 1.1 inspects nothing,
 * costing 60,000 times the porous rate, so 11,400 means 19% porous.
 */
export default montarProjeto({
  prefixo: 'pbo',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A linha de base',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma fundição injeta alumínio em moldes. Algumas peças saem porosas, com bolhas por
          dentro que só o raio-X encontra. O exame custa R$ 10 por peça, e uma peça porosa que chega ao cliente custa
          R$ 60. Quais peças devem ir ao raio-X?
        </p>
        <p>
          Cada linha de <code>gerar_lotes(1)</code> é uma peça, com dados simulados: as temperaturas do metal e do molde
          (°C), a pressão de injeção (bar), a umidade do ar (%), o tempo de ciclo (s), o molde (são 24), o turno e o rótulo
          <code>poroso</code>. Às vezes o sensor de temperatura do molde falha, e o valor fica vazio.
        </p>
        <p>
          A decisão vai sair de uma conta com a <em>probabilidade</em> de cada peça ser porosa. Por isso a métrica é o log
          loss, que avalia a probabilidade, e não só a classe. Quanto menor, melhor.
        </p>
        <p>
          <strong>Esta etapa:</strong> o código já separa treino, validação e teste (<code>treino</code>, <code>valid</code> e
          <code>teste</code>), e preenche os vazios com as medianas do treino. Calcule os dois baselines que o boosting terá de vencer:
        </p>
        <ul>
          <li>
            <strong><code>ll_constante</code></strong>: o log loss no teste de quem prevê, para toda peça, a taxa de
            porosidade do treino;
          </li>
          <li>
            <strong><code>ll_logistica</code></strong>: o log loss no teste de
            <code>make_pipeline(StandardScaler(), LogisticRegression())</code>, ajustado em <code>Xtr</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import log_loss
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler

          dados = gerar_lotes(1)
          treino, valid, teste = dados.iloc[:5000], dados.iloc[5000:6500], dados.iloc[6500:]
          NUM = ['temp_metal', 'temp_molde', 'pressao', 'umidade', 'ciclo']
          medianas = treino[NUM].median()

          def numericas(df):
              return df[NUM].fillna(medianas).to_numpy()

          Xtr, Xva, Xte = numericas(treino), numericas(valid), numericas(teste)
          ytr, yva, yte = (parte['poroso'].to_numpy() for parte in (treino, valid, teste))
        `,
        py`
          ll_constante = log_loss(yte, np.full(len(yte), ytr.mean()))
          logistica = make_pipeline(StandardScaler(), LogisticRegression()).fit(Xtr, ytr)
          ll_logistica = log_loss(yte, logistica.predict_proba(Xte)[:, 1])
          print(f'porosidade no treino: {ytr.mean():.3f}')
          print(f'log loss constante: {ll_constante:.4f} | logística: {ll_logistica:.4f}')
        `,
      ),
      dica: 'np.full(len(yte), ytr.mean()) repete a taxa do treino para cada peça do teste. Na logística, a probabilidade de ser porosa é a segunda coluna de predict_proba.',
      verificacao: py`
        ${REF}
        _logistica = _make_pipeline(_StandardScaler(), _Logistica()).fit(_Xtr, _ytr)
        _checar('treino, valid e teste têm 5.000, 1.500 e 1.500 peças',
                lambda: (len(treino), len(valid), len(teste)) == (5000, 1500, 1500))
        _checar('ll_constante é o log loss, no teste, da taxa de porosidade do treino',
                lambda: _perto(ll_constante, _log_loss(_yte, np.full(len(_yte), _ytr.mean()))))
        _checar('ll_logistica é o log loss, no teste, da logística padronizada',
                lambda: _perto(ll_logistica, _perda(_logistica, _Xte)))
        _checar('a logística vence a previsão constante', lambda: ll_logistica < ll_constante)
      `,
    },
    {
      titulo: 'Boosting do zero',
      enunciado: html`
        <p>O gradient boosting cabe em vinte linhas. Cada peça tem um escore F, em log-odds, que melhora a cada rodada:</p>
        <ol>
          <li>No começo, todas têm F = f0 = ln(p̄/(1 − p̄)), em que p̄ é a taxa de porosidade.</li>
          <li>
            Em cada rodada, calcule p = 1/(1 + e<sup>−F</sup>) e o resíduo r = y − p, que é o gradiente do log loss com o
            sinal trocado. Ajuste a r uma
            <code>DecisionTreeRegressor(max_depth=prof, min_samples_leaf=20, random_state=0)</code>.
          </li>
          <li>
            Da árvore, aproveite só os cortes. O valor de cada folha é o passo de Newton, Σr / Σp(1 − p), com as somas
            sobre as peças da folha. Some <code>taxa_apr</code> vezes esse valor ao F delas.
          </li>
        </ol>
        <p>Complete as duas funções e compare com a biblioteca:</p>
        <ul>
          <li>
            <strong><code>meu_boosting(X, y, rodadas, taxa_apr, prof)</code></strong> devolve <code>(f0, arvores)</code>. Cada
            item da lista é um par: a árvore e um dicionário do número da folha para o valor dela, ainda sem a taxa;
          </li>
          <li>
            <strong><code>prever(modelo, X, taxa_apr)</code></strong> parte de f0, soma <code>taxa_apr</code> vezes o valor da
            folha em que a linha cai em cada árvore e devolve a sigmoide: um array com uma probabilidade por linha;
          </li>
          <li>
            <strong><code>p_zero</code></strong>: <code>prever(meu_boosting(Xtr, ytr, 100, 0.1, 3), Xte, 0.1)</code>;
          </li>
          <li>
            <strong><code>p_sk</code></strong>: as probabilidades da classe 1, no teste, de
            <code>GradientBoostingClassifier(n_estimators=100, learning_rate=0.1, max_depth=3, criterion='squared_error',
            min_samples_leaf=20, random_state=0)</code>, ajustado em <code>Xtr</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        from sklearn.ensemble import GradientBoostingClassifier
        from sklearn.tree import DecisionTreeRegressor

        def meu_boosting(X, y, rodadas, taxa_apr, prof):
            f0 = np.log(y.mean() / (1 - y.mean()))
            F = np.full(len(y), f0)
            arvores = []
            # Em cada rodada: o resíduo, a árvore, o valor de cada folha e o novo F
            return f0, arvores

        def prever(modelo, X, taxa_apr):
            f0, arvores = modelo
            # Parta de f0, some o que cada árvore diz e devolva a sigmoide
      `,
      dica: 'arvore.apply(X) dá o número da folha de cada linha. Percorra np.unique(folhas): a máscara folhas == folha escolhe as peças que entram nas duas somas.',
      codigo: py`
        from sklearn.ensemble import GradientBoostingClassifier
        from sklearn.tree import DecisionTreeRegressor

        def meu_boosting(X, y, rodadas, taxa_apr, prof):
            f0 = np.log(y.mean() / (1 - y.mean()))
            F = np.full(len(y), f0)
            arvores = []
            for _ in range(rodadas):
                p = 1 / (1 + np.exp(-F))
                r, curvatura = y - p, p * (1 - p)
                arvore = DecisionTreeRegressor(max_depth=prof, min_samples_leaf=20, random_state=0)
                folhas = arvore.fit(X, r).apply(X)
                valores = {}
                for folha in np.unique(folhas):
                    dentro = folhas == folha
                    valores[folha] = r[dentro].sum() / curvatura[dentro].sum()
                    F[dentro] += taxa_apr * valores[folha]
                arvores.append((arvore, valores))
            return f0, arvores

        def prever(modelo, X, taxa_apr):
            f0, arvores = modelo
            F = np.full(len(X), f0)
            for arvore, valores in arvores:
                folhas = arvore.apply(X)
                for folha, valor in valores.items():
                    F[folhas == folha] += taxa_apr * valor
            return 1 / (1 + np.exp(-F))

        p_zero = prever(meu_boosting(Xtr, ytr, 100, 0.1, 3), Xte, 0.1)
        pronto = GradientBoostingClassifier(
            n_estimators=100, learning_rate=0.1, max_depth=3, criterion='squared_error',
            min_samples_leaf=20, random_state=0)
        p_sk = pronto.fit(Xtr, ytr).predict_proba(Xte)[:, 1]
        print(f'log loss do zero: {log_loss(yte, p_zero):.4f} | scikit-learn: {log_loss(yte, p_sk):.4f}')
        print('maior diferença entre as probabilidades:', np.abs(p_zero - p_sk).max())
      `,
      verificacao: py`
        ${REF}
        from sklearn.ensemble import GradientBoostingClassifier as _GBC

        def _da_biblioteca(rodadas, taxa, prof):
            modelo = _GBC(
                n_estimators=rodadas, learning_rate=taxa, max_depth=prof, criterion='squared_error',
                min_samples_leaf=20, random_state=0)
            return modelo.fit(_Xtr, _ytr).predict_proba(_Xte)[:, 1]

        _logistica = _make_pipeline(_StandardScaler(), _Logistica()).fit(_Xtr, _ytr)
        _checar('p_zero tem uma probabilidade por peça do teste, entre 0 e 1',
                lambda: np.shape(p_zero) == (len(_yte),) and 0 < np.min(p_zero) and np.max(p_zero) < 1)
        _checar('com 0 rodadas, prever devolve a taxa do treino',
                lambda: _perto(np.ravel(prever(meu_boosting(_Xtr, _ytr, 0, 0.1, 3), _Xte[:5], 0.1))[0], _ytr.mean()))
        _checar('p_sk vem do GradientBoostingClassifier do enunciado',
                lambda: _perto(_log_loss(_yte, p_sk), _log_loss(_yte, _da_biblioteca(100, 0.1, 3))))
        _checar('p_zero e p_sk diferem em menos de 10⁻⁸',
                lambda: np.abs(np.subtract(p_zero, p_sk)).max() < 1e-8)
        _checar('o seu boosting vence a logística', lambda: _log_loss(_yte, p_zero) < _perda(_logistica, _Xte))
        _checar('meu_boosting confere também com 3 rodadas, taxa 0,5 e profundidade 2',
                lambda: np.allclose(prever(meu_boosting(_Xtr, _ytr, 3, 0.5, 2), _Xte, 0.5), _da_biblioteca(3, 0.5, 2)))
      `,
    },
    {
      titulo: 'Taxa e rodadas',
      enunciado: html`
        <p>
          Daqui em diante, use o <code>HistGradientBoostingClassifier</code>. A ideia é a que você programou, mas ele agrupa
          cada variável em até 255 faixas antes de procurar os cortes, e treina muito mais depressa.
        </p>
        <p>
          Passos grandes ou pequenos? Para cada taxa de aprendizado, ajuste em <code>Xtr</code> um
          <code>HistGradientBoostingClassifier(learning_rate=taxa, max_iter=400, max_depth=3, early_stopping=False,
          random_state=0)</code> e preencha os dois dicionários:
        </p>
        <ul>
          <li>
            <strong><code>curvas</code></strong>: em <code>curvas[taxa]</code>, a lista dos 400 valores do log loss na
            <strong>validação</strong>, um depois de cada rodada. <code>staged_predict_proba(Xva)</code> entrega as
            probabilidades rodada a rodada;
          </li>
          <li>
            <strong><code>melhor</code></strong>: em <code>melhor[taxa]</code>, o par (rodadas, log loss) do ponto mais
            baixo da curva, com as rodadas contadas a partir de 1. No empate, vale o primeiro.
          </li>
        </ul>
        <p>
          São 1.200 medições. Use <code>log_loss_rapido</code>, que faz a conta de <code>log_loss</code> sem validar os dados
          a cada chamada. Depois compare o fundo de cada curva com o fim dela.
        </p>
      `,
      esqueleto: py`
        from sklearn.ensemble import HistGradientBoostingClassifier

        def log_loss_rapido(y, p):  # p é a probabilidade da classe 1
            return -np.log(np.where(y == 1, p, 1 - p)).mean()

        curvas, melhor = {}, {}
        for taxa in [1.0, 0.3, 0.1]:
            pass  # Ajuste o modelo e preencha curvas[taxa] e melhor[taxa]
      `,
      dica: 'A curva é [log_loss_rapido(yva, p[:, 1]) for p in modelo.staged_predict_proba(Xva)]. np.argmin dá a posição do mínimo, que começa em 0: some 1.',
      codigo: py`
        from sklearn.ensemble import HistGradientBoostingClassifier

        def log_loss_rapido(y, p):  # p é a probabilidade da classe 1
            return -np.log(np.where(y == 1, p, 1 - p)).mean()

        curvas, melhor = {}, {}
        for taxa in [1.0, 0.3, 0.1]:
            modelo = HistGradientBoostingClassifier(
                learning_rate=taxa, max_iter=400, max_depth=3, early_stopping=False, random_state=0)
            modelo.fit(Xtr, ytr)
            curva = [log_loss_rapido(yva, p[:, 1]) for p in modelo.staged_predict_proba(Xva)]
            curvas[taxa] = curva
            melhor[taxa] = (int(np.argmin(curva)) + 1, min(curva))
            print(f'taxa {taxa}: melhor rodada {melhor[taxa][0]}, log loss {min(curva):.4f}, '
                  f'depois de 400: {curva[-1]:.4f}')
      `,
      verificacao: py`
        ${REF}
        _taxas = [1.0, 0.3, 0.1]
        _uma = _HGB(learning_rate=1.0, max_iter=1, max_depth=3, early_stopping=False, random_state=0).fit(_Xtr, _ytr)
        _checar('cada uma das três curvas tem 400 pontos', lambda: all(len(curvas[t]) == 400 for t in _taxas))
        _checar('melhor traz a rodada do mínimo, contada a partir de 1, e o log loss nela',
                lambda: all(melhor[t][0] == np.argmin(curvas[t]) + 1 and _perto(melhor[t][1], min(curvas[t]))
                            for t in _taxas))
        _checar('a curva da taxa 1,0 começa no log loss de uma rodada, medido na validação',
                lambda: _perto(list(curvas[1.0])[0], _log_loss(_yva, _uma.predict_proba(_Xva)[:, 1])))
        _checar('quanto menor a taxa, mais rodadas até o fundo',
                lambda: melhor[1.0][0] < melhor[0.3][0] < melhor[0.1][0])
        _checar('com taxa 1,0, o log loss termina acima do dobro do mínimo',
                lambda: list(curvas[1.0])[-1] > 2 * min(curvas[1.0]))
        _checar('curvas confere: os fundos ficam perto de 0,385, 0,364 e 0,363',
                lambda: np.allclose([min(curvas[t]) for t in _taxas], [0.385, 0.364, 0.363], atol=0.003))
      `,
    },
    {
      titulo: 'Parar na hora certa',
      enunciado: html`
        <p>
          Treinar 400 rodadas para usar 94 é desperdício. Com a <strong>parada antecipada</strong>, o modelo reserva uma parte
          do próprio treino, mede o log loss nela a cada rodada e para quando ele fica algumas rodadas sem melhorar.
        </p>
        <p>
          Ajuste em <code>Xtr</code> dois <code>HistGradientBoostingClassifier</code> com os parâmetros de <code>PARAR</code>,
          e crie:
        </p>
        <ul>
          <li><strong><code>lento</code></strong>: o modelo com <code>early_stopping=False</code>;</li>
          <li>
            <strong><code>parado</code></strong>: o modelo com
            <code>early_stopping=True, validation_fraction=0.2, n_iter_no_change=20</code>;
          </li>
          <li>
            <strong><code>ll_sem_parar</code></strong> e <strong><code>ll_parado</code></strong>: o log loss de cada um no
            teste;
          </li>
          <li><strong><code>n_parado</code></strong>: quantas rodadas <code>parado</code> treinou (<code>n_iter_</code>).</li>
        </ul>
        <p>Compare também as duas acurácias. Olhando só para elas, você perceberia o tamanho do estrago?</p>
      `,
      ...continuar(
        py`
          PARAR = dict(learning_rate=0.1, max_iter=1000, max_depth=3, random_state=0)
        `,
        py`
          lento = HistGradientBoostingClassifier(early_stopping=False, **PARAR).fit(Xtr, ytr)
          parado = HistGradientBoostingClassifier(
              early_stopping=True, validation_fraction=0.2, n_iter_no_change=20, **PARAR).fit(Xtr, ytr)
          p_lento, p_parado = lento.predict_proba(Xte)[:, 1], parado.predict_proba(Xte)[:, 1]
          ll_sem_parar, ll_parado = log_loss(yte, p_lento), log_loss(yte, p_parado)
          n_parado = parado.n_iter_
          print(f'1000 rodadas: {ll_sem_parar:.4f} | parou em {n_parado} rodadas: {ll_parado:.4f}')
          print(f'acurácia: {np.mean((p_lento > 0.5) == yte):.3f} contra {np.mean((p_parado > 0.5) == yte):.3f}')
        `,
      ),
      dica: 'Os dois asteriscos abrem o dicionário em argumentos: HistGradientBoostingClassifier(early_stopping=False, **PARAR). No outro modelo, passe os três argumentos da parada.',
      verificacao: py`
        ${REF}
        _checar('lento treinou 1.000 rodadas, e ll_sem_parar é o log loss dele no teste',
                lambda: lento.n_iter_ == 1000 and _perto(ll_sem_parar, _perda(lento, _Xte)))
        _checar('n_parado é o número de rodadas de parado, menor que 1.000', lambda: n_parado == parado.n_iter_ < 1000)
        _checar('ll_parado é o log loss de parado no teste',
                lambda: _perto(ll_parado, _perda(parado, _Xte)))
        _checar('parar baixa o log loss em mais de 0,03', lambda: ll_parado < ll_sem_parar - 0.03)
        _checar('parado confere: reserva 20% do treino, espera 20 rodadas e fica perto de 0,392',
                lambda: (parado.validation_fraction, parado.n_iter_no_change) == (0.2, 20)
                and _perto(ll_parado, 0.392, 0.003))
        _checar('lento confere: o log loss fica perto de 0,463', lambda: _perto(ll_sem_parar, 0.463, 0.01))
      `,
    },
    {
      titulo: 'Profundidade é interação',
      enunciado: html`
        <p>
          Os engenheiros de processo dizem que a pressão baixa só faz bolhas quando o metal está frio. Isso é uma
          <strong>interação</strong>: o efeito de uma variável depende de outra. Uma árvore de profundidade d combina até d
          variáveis no caminho até uma folha, e <code>interaction_cst</code> pode proibir as combinações. O que se perde sem
          elas?
        </p>
        <p>
          A máscara <code>frio</code> marca as peças do teste com metal frio e pressão baixa. Ajuste em <code>Xtr</code> dois
          <code>HistGradientBoostingClassifier</code> com os parâmetros de <code>INTER</code>, e crie:
        </p>
        <ul>
          <li>
            <strong><code>aditivo</code></strong>: o modelo com <code>interaction_cst=[[0], [1], [2], [3], [4]]</code>. Cada
            número é uma coluna de <code>Xtr</code>, sozinha no seu grupo: cada árvore só pode usar uma variável;
          </li>
          <li><strong><code>livre</code></strong>: o modelo sem restrição;</li>
          <li><strong><code>real_frio</code></strong>: a taxa real de porosidade nas peças de <code>frio</code>;</li>
          <li>
            <strong><code>prev_aditivo</code></strong> e <strong><code>prev_livre</code></strong>: a probabilidade média que
            cada modelo dá a essas peças.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          INTER = dict(max_iter=120, learning_rate=0.1, max_depth=3, early_stopping=False, random_state=0)
          frio = ((teste['temp_metal'] < 675) & (teste['pressao'] < 760)).to_numpy()
        `,
        py`
          aditivo = HistGradientBoostingClassifier(interaction_cst=[[0], [1], [2], [3], [4]], **INTER)
          livre = HistGradientBoostingClassifier(**INTER)
          p_aditivo = aditivo.fit(Xtr, ytr).predict_proba(Xte)[:, 1]
          p_livre = livre.fit(Xtr, ytr).predict_proba(Xte)[:, 1]
          real_frio = yte[frio].mean()
          prev_aditivo, prev_livre = p_aditivo[frio].mean(), p_livre[frio].mean()
          print(f'{frio.sum()} peças com metal frio e pressão baixa: real {real_frio:.3f} '
                f'| aditivo {prev_aditivo:.3f} | livre {prev_livre:.3f}')
          print(f'log loss no teste: aditivo {log_loss(yte, p_aditivo):.4f} | livre {log_loss(yte, p_livre):.4f}')
        `,
      ),
      dica: 'A máscara escolhe linhas dos dois arrays: yte[frio] são os rótulos da região, e Xte[frio], as peças a passar para predict_proba.',
      verificacao: py`
        ${REF}
        _frio = ((_teste['temp_metal'] < 675) & (_teste['pressao'] < 760)).to_numpy()
        _na_regiao = lambda modelo: modelo.predict_proba(_Xte[_frio])[:, 1].mean()
        _checar('real_frio é a taxa de porosidade da região no teste',
                lambda: _perto(real_frio, _yte[_frio].mean()))
        _checar('aditivo tem cada variável sozinha num grupo e treinou 120 rodadas',
                lambda: (aditivo.interaction_cst == 'no_interactions'
                         or sorted(map(list, aditivo.interaction_cst)) == [[0], [1], [2], [3], [4]])
                and aditivo.n_iter_ == 120)
        _checar('livre não tem restrição, e prev_livre é a probabilidade média dele na região',
                lambda: livre.interaction_cst is None and _perto(prev_livre, _na_regiao(livre)))
        _checar('o modelo aditivo subestima a região em mais de 0,08', lambda: prev_aditivo < real_frio - 0.08)
        _checar('o modelo livre chega mais perto da taxa real',
                lambda: abs(prev_livre - real_frio) < abs(prev_aditivo - real_frio))
        _checar('prev_aditivo confere: é a probabilidade média de aditivo na região, perto de 0,346',
                lambda: _perto(prev_aditivo, _na_regiao(aditivo)) and _perto(prev_aditivo, 0.346, 0.005))
        _checar('prev_livre confere: fica perto de 0,464', lambda: _perto(prev_livre, 0.464, 0.005))
      `,
    },
    {
      titulo: 'Moldes e sensores falhos',
      enunciado: html`
        <p>
          Até aqui, o modelo ignorou o molde e o turno, e os vazios do sensor viraram a mediana. O boosting com histogramas
          dispensa as duas simplificações. Numa variável categórica, ele corta separando as categorias em dois grupos. E, em
          cada corte, aprende para que lado mandar os valores faltantes.
        </p>
        <p><code>tabela(df)</code> traz as categóricas e mantém os vazios. Crie:</p>
        <ul>
          <li>
            <strong><code>nativo</code></strong>:
            <code>HistGradientBoostingClassifier(categorical_features='from_dtype', **PARAMS)</code>, ajustado em
            <code>Ttr</code>;
          </li>
          <li><strong><code>ll_nativo</code></strong>: o log loss dele no teste;</li>
          <li>
            <strong><code>ll_imputado</code></strong>: o log loss no teste de outro modelo igual, mas com
            <code>imputar=True</code> na tabela do treino e na do teste.
          </li>
        </ul>
        <p>
          Depois olhe só as peças de <code>falho</code>, as do teste em que o sensor falhou. Compare a taxa real de
          porosidade com a probabilidade média de cada modelo. O sensor falha ao acaso?
        </p>
      `,
      ...continuar(
        py`
          COLS = ['molde', 'turno'] + NUM
          PARAMS = dict(learning_rate=0.1, max_iter=1000, max_depth=3, early_stopping=True,
                        validation_fraction=0.2, n_iter_no_change=20, random_state=0)

          def tabela(df, imputar=False):
              t = df[COLS].astype({'molde': 'category', 'turno': 'category'})
              if imputar:
                  t['temp_molde'] = t['temp_molde'].fillna(medianas['temp_molde'])
              return t

          Ttr, Tte = tabela(treino), tabela(teste)
          falho = teste['temp_molde'].isna().to_numpy()
        `,
        py`
          nativo = HistGradientBoostingClassifier(categorical_features='from_dtype', **PARAMS)
          p_nativo = nativo.fit(Ttr, ytr).predict_proba(Tte)[:, 1]
          imputado = HistGradientBoostingClassifier(categorical_features='from_dtype', **PARAMS)
          imputado.fit(tabela(treino, imputar=True), ytr)
          p_imputado = imputado.predict_proba(tabela(teste, imputar=True))[:, 1]
          ll_nativo, ll_imputado = log_loss(yte, p_nativo), log_loss(yte, p_imputado)
          print(f'log loss: nativo {ll_nativo:.4f} | sensor imputado {ll_imputado:.4f} '
                f'| só numéricas {ll_parado:.4f}')
          print(f'{falho.sum()} peças com sensor falho: real {yte[falho].mean():.2f} '
                f'| nativo {p_nativo[falho].mean():.3f} | imputado {p_imputado[falho].mean():.3f}')
        `,
      ),
      dica: 'Crie um segundo modelo com o mesmo construtor, para não refazer o ajuste de nativo. Ele treina em tabela(treino, imputar=True) e prevê tabela(teste, imputar=True).',
      verificacao: py`
        ${REF_TABELA}
        _imputado = _HGB(
            categorical_features='from_dtype', learning_rate=0.1, max_iter=1000, max_depth=3, early_stopping=True,
            validation_fraction=0.2, n_iter_no_change=20, random_state=0)
        _imputado.fit(_tabela(_treino, imputar=True), _ytr)
        _checar('nativo trata molde e turno como categóricas',
                lambda: list(nativo.is_categorical_) == [True, True, False, False, False, False, False])
        _checar('ll_nativo é o log loss de nativo no teste',
                lambda: _perto(ll_nativo, _perda(nativo, _Tte)))
        _checar('ll_imputado vem de um modelo treinado e avaliado com a mediana nos vazios',
                lambda: _perto(ll_imputado, _perda(_imputado, _tabela(_teste, imputar=True))))
        _checar('com molde e turno, o log loss cai mais de 0,01', lambda: ll_nativo < ${medidas.parada.logLoss} - 0.01)
        _checar('manter o vazio é melhor que imputar', lambda: ll_nativo < ll_imputado)
        _checar('ll_nativo confere: fica perto de 0,369', lambda: _perto(ll_nativo, 0.369, 0.003))
      `,
    },
    {
      titulo: 'Física no modelo',
      enunciado: html`
        <p>
          Quanto mais úmido o ar, mais hidrogênio entra no alumínio: o risco de bolhas só pode subir com a umidade. O modelo
          não sabe disso e aprende, por acaso, degraus que descem. <code>monotonic_cst</code> proíbe a previsão de cair
          quando uma variável sobe. Crie:
        </p>
        <ul>
          <li>
            <strong><code>violacoes(modelo)</code></strong>: põe a umidade das 300 primeiras peças do teste em cada valor de
            <code>GRADE</code>, um de cada vez, e devolve o número de <strong>peças</strong> cuja probabilidade cai mais de
            10<sup>−9</sup> entre dois valores seguidos. Uma peça que cai várias vezes conta uma só;
          </li>
          <li>
            <strong><code>mono</code></strong>: um modelo como <code>nativo</code>, mais
            <code>monotonic_cst={'umidade': 1}</code>, ajustado em <code>Ttr</code>;
          </li>
          <li>
            <strong><code>viol_livre</code></strong> e <strong><code>viol_mono</code></strong>: as violações de
            <code>nativo</code> e de <code>mono</code>;
          </li>
          <li><strong><code>ll_mono</code></strong>: o log loss de <code>mono</code> no teste.</li>
        </ul>
        <p class="destaque">
          ⚠️ Confira sempre se a restrição funcionou. No scikit-learn 1.4, o deste curso, ela vai parar na coluna errada, sem
          aviso, quando há colunas categóricas depois da restrita. O defeito foi corrigido na versão 1.5. É por isso que
          <code>COLS</code> começa pelas categóricas.
        </p>
      `,
      esqueleto: py`
        GRADE = np.linspace(30, 90, 13)

        def violacoes(modelo):
            pecas = Tte.iloc[:300].copy()
            # Preveja com cada umidade de GRADE e conte as peças em que o risco desce
      `,
      dica: 'Empilhe as probabilidades numa matriz de 13 × 300, uma linha por umidade. np.diff(matriz, axis=0) dá os degraus, e .any(axis=0) diz em que peças algum deles desce.',
      codigo: py`
        GRADE = np.linspace(30, 90, 13)

        def violacoes(modelo):
            pecas = Tte.iloc[:300].copy()
            # As 13 versões das peças numa tabela só: uma previsão em vez de 13.
            versoes = pd.concat([pecas.assign(umidade=u) for u in GRADE])
            riscos = modelo.predict_proba(versoes)[:, 1].reshape(len(GRADE), len(pecas))
            return int((np.diff(riscos, axis=0) < -1e-9).any(axis=0).sum())

        mono = HistGradientBoostingClassifier(
            categorical_features='from_dtype', monotonic_cst={'umidade': 1}, **PARAMS).fit(Ttr, ytr)
        viol_livre, viol_mono = violacoes(nativo), violacoes(mono)
        ll_mono = log_loss(yte, mono.predict_proba(Tte)[:, 1])
        print(f'peças em que o risco desce com a umidade: livre {viol_livre} | com restrição {viol_mono}')
        print(f'log loss: livre {ll_nativo:.4f} | com restrição {ll_mono:.4f}')
      `,
      verificacao: py`
        ${REF_TABELA}
        Tte = _Tte  # violacoes lê esta tabela

        def _violacoes(modelo):
            versoes = pd.concat([_Tte.iloc[:300].assign(umidade=u) for u in np.linspace(30, 90, 13)])
            riscos = modelo.predict_proba(versoes)[:, 1].reshape(13, 300)
            return (np.diff(riscos, axis=0) < -1e-9).any(axis=0).sum()

        _checar('viol_livre é violacoes(nativo), entre 1 e 300',
                lambda: violacoes(nativo) == viol_livre and 0 < viol_livre <= 300)
        _checar('mono só restringe a umidade, para cima', lambda: _restringe(mono) == {'umidade': 1})
        _checar('com a restrição, o risco não desce em nenhuma peça', lambda: viol_mono == 0 == _violacoes(mono))
        _checar('ll_mono é o log loss de mono no teste',
                lambda: _perto(ll_mono, _perda(mono, _Tte)))
        _checar('a restrição não piora o log loss em 0,005 ou mais', lambda: ll_mono < _perda(nativo, _Tte) + 0.005)
        _checar('viol_livre confere: cada peça com alguma descida conta uma vez',
                lambda: viol_livre == _violacoes(nativo))
        _checar('ll_mono confere: fica perto de 0,367', lambda: _perto(ll_mono, 0.367, 0.003))
      `,
    },
    {
      titulo: 'Comitê e decisão',
      enunciado: html`
        <ol>
          <li>
            <strong>Um comitê faria melhor?</strong> <code>lin</code> é uma logística que também vê o molde e o turno. Crie
            <strong><code>pilha</code></strong>, um
            <code>StackingClassifier([('hgb', mono), ('lin', lin)], final_estimator=LogisticRegression(), cv=5)</code>
            ajustado em <code>Ttr</code>, e <strong><code>ll_pilha</code></strong>, o log loss dele no teste. Compare com
            <code>ll_mono</code>: o segundo modelo compensa?
          </li>
          <li>
            <strong>Quem vai ao raio-X?</strong> <code>custo(p, y, limiar)</code> examina as peças com p ≥ limiar e dá o
            custo por mil peças. Com as probabilidades de <code>mono</code>, crie:
            <ul>
              <li>
                <strong><code>limiar</code></strong>: o valor de <code>LIMIARES</code> com o menor custo na
                <strong>validação</strong>, <code>tabela(valid)</code>. No empate, o primeiro;
              </li>
              <li><strong><code>custo_modelo</code></strong>: o custo no teste com esse limiar;</li>
              <li>
                <strong><code>custo_todas</code></strong> e <strong><code>custo_nenhuma</code></strong>: o custo no teste de
                examinar todas as peças (limiar 0.0) e de não examinar nenhuma (limiar 1.1).
              </li>
            </ul>
          </li>
        </ol>
        <p>
          Examinar uma peça custa R$ 10, e deixá-la passar custa, em média, R$ 60 vezes p. Compare o seu limiar com o ponto
          de empate, R$ 10 / R$ 60 ≈ 0,167. Essa conta só vale se as probabilidades forem calibradas.
        </p>
        <p class="texto-sec">
          Esta etapa refaz as sete anteriores, com milhares de árvores. Num celular, ela pode passar do limite de tempo.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.compose import make_column_transformer
          from sklearn.ensemble import StackingClassifier
          from sklearn.impute import SimpleImputer
          from sklearn.preprocessing import OneHotEncoder

          lin = make_pipeline(
              make_column_transformer(
                  (OneHotEncoder(handle_unknown='ignore'), ['molde', 'turno']),
                  (make_pipeline(SimpleImputer(strategy='median'), StandardScaler()), NUM)),
              LogisticRegression(max_iter=1000))

          C_RAIOX, C_ESCAPE = 10.0, 60.0
          LIMIARES = np.round(np.linspace(0.01, 0.60, 60), 2)

          def custo(p, y, limiar):
              examinadas = p >= limiar
              escapam = ~examinadas & (y == 1)
              return (C_RAIOX * examinadas.sum() + C_ESCAPE * escapam.sum()) / len(y) * 1000
        `,
        py`
          pilha = StackingClassifier([('hgb', mono), ('lin', lin)], final_estimator=LogisticRegression(), cv=5)
          ll_pilha = log_loss(yte, pilha.fit(Ttr, ytr).predict_proba(Tte)[:, 1])
          print(f'log loss: boosting {ll_mono:.4f} | comitê {ll_pilha:.4f} '
                f'| pesos do meta-modelo {pilha.final_estimator_.coef_[0].round(2)}')

          p_valid = mono.predict_proba(tabela(valid))[:, 1]
          limiar = LIMIARES[np.argmin([custo(p_valid, yva, candidato) for candidato in LIMIARES])]
          p_teste = mono.predict_proba(Tte)[:, 1]
          custo_modelo = custo(p_teste, yte, limiar)
          custo_todas, custo_nenhuma = custo(p_teste, yte, 0.0), custo(p_teste, yte, 1.1)
          print(f'limiar {limiar} | custo por mil peças: modelo {custo_modelo:.0f} '
                f'| tudo no raio-X {custo_todas:.0f} | nada {custo_nenhuma:.0f}')
          print(f'vão ao raio-X {np.mean(p_teste >= limiar):.1%} das peças; '
                f'escapam {yte[p_teste < limiar].sum()} de {yte.sum()} porosas')
        `,
      ),
      dica: 'As probabilidades da validação são mono.predict_proba(tabela(valid))[:, 1]. Calcule o custo de cada limiar e use np.argmin para indexar LIMIARES. Os três custos finais usam as probabilidades do teste.',
      verificacao: py`
        ${REF_TABELA}
        _p_valid, _p_teste = mono.predict_proba(_tabela(_valid))[:, 1], mono.predict_proba(_Tte)[:, 1]
        _LIMIARES = np.round(np.linspace(0.01, 0.60, 60), 2)

        def _custo(p, y, limiar):
            return (10 * (p >= limiar).sum() + 60 * ((p < limiar) & (y == 1)).sum()) / len(y) * 1000

        _checar('pilha junta hgb e lin, nesta ordem, com 5 folds',
                lambda: pilha.cv == 5 and [nome for nome, _ in pilha.estimators] == ['hgb', 'lin'])
        _checar('ll_pilha é o log loss de pilha no teste',
                lambda: _perto(ll_pilha, _perda(pilha, _Tte)))
        _checar('limiar é o de menor custo na validação',
                lambda: _perto(limiar, _LIMIARES[np.argmin([_custo(_p_valid, _yva, t) for t in _LIMIARES])]))
        _checar('os três custos são os do teste, por mil peças',
                lambda: _perto(custo_todas, 10000) and _perto(custo_nenhuma, 60000 * _yte.mean())
                and _perto(custo_modelo, _custo(_p_teste, _yte, limiar)))
        _checar('o modelo economiza mais de 20% sobre a melhor regra sem modelo',
                lambda: custo_modelo < 0.8 * min(custo_todas, custo_nenhuma))
        _checar('pilha confere: usa o boosting com restrição e fica perto de 0,370',
                lambda: _restringe(pilha.estimators[0][1]) == {'umidade': 1} and _perto(ll_pilha, 0.370, 0.003))
      `,
    },
  ],
});
