/*
 * Defines an eight-step machine-learning project about predicting defective ceramic pieces, and
 * exports the figures its steps measure. The shared Python setup simulates the factory and returns
 * both the table of pieces and the true defect probability, which later steps use as the ceiling
 * for a model's scores. Steps build on one another's Python names: the labels and `prev` come
 * first, then the model factories and `p_log`, then `modelo` and `forno`, and finally
 * `adversarial`, so reordering or renaming breaks the later ones. The checks compare learners'
 * results with numbers tied to fixed seeds, and the third step's check also interpolates two
 * values from `medidas`.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/** A fábrica simulada. Além das peças, devolve a probabilidade verdadeira de defeito de cada uma. */
const SETUP = py`
  import numpy as np
  import pandas as pd


  def gerar_ceramica(semente=1, n=4000, forno=0.0, argila_nova=False):
      r = np.random.RandomState(semente)
      temperatura = r.normal(1180 + forno, 12, n)
      umidade = r.normal(6.0, 0.8, n)
      pressao = r.normal(250, 15, n)
      secagem = r.normal(24, 3, n)
      espessura = r.normal(9.0, 0.6, n)

      logit = (-2.4 + 0.0035 * (temperatura - 1180) ** 2 / 10
               + (0.2 if argila_nova else 0.9) * (umidade - 6.0)
               - 0.04 * (pressao - 250) - 0.15 * (secagem - 24) + 0.8 * (espessura - 9.0))
      if argila_nova:
          logit = logit + 0.9 * (secagem < 22)
      p = 1 / (1 + np.exp(-logit))

      defeito = r.uniform(size=n) < p
      tipo = np.where(defeito, r.choice(['trinca', 'empeno', 'bolha'], n, p=[0.5, 0.3, 0.2]), 'ok')
      minusculas = r.uniform(size=n) < 0.6
      pecas = pd.DataFrame({
          'temperatura_c': temperatura.round(1),
          'umidade_pct': umidade.round(2),
          'pressao_bar': pressao.round(1),
          'secagem_h': secagem.round(1),
          'espessura_mm': espessura.round(2),
          'laudo': [t if c else t.upper() + ' ' for t, c in zip(tipo, minusculas)],
      })
      return pecas, p
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  defeitos: 0.1305,
  logLoss: { media: 0.3937, boosting: 0.3448, logistica: 0.3345, bayes: 0.3333 },
  auc: { logistica: 0.771, bayes: 0.772 },
  /** Que parte do caminho entre a taxa média e o teto a regressão logística andou. */
  caminho: 0.98,
  /** Por fração de laudos trocados: a AUC no teste certo e no teste com laudos igualmente ruins. */
  laudosTrocados: [
    [0, 0.771, 0.771],
    [0.1, 0.77, 0.649],
    [0.2, 0.764, 0.591],
  ],
  /** O intervalo de 95% da AUC em testes de dois tamanhos. */
  testes: [
    { pecas: 200, defeitos: 28, de: 0.704, ate: 0.879, largura: 0.175 },
    { pecas: 5000, defeitos: 660, de: 0.743, ate: 0.78, largura: 0.037 },
  ],
  forno: { auc: 0.773, teto: 0.776, previstos: 0.136, reais: 0.157 },
  argila: { auc: 0.728, teto: 0.773, previstos: 0.131, reais: 0.162 },
  /** A AUC de separar o treino de cada lote novo. */
  adversarial: { mesma: 0.49, forno: 0.92, argila: 0.5 },
} as const;

/**
 * Expected numbers depend on the order of random draws, not just the seeds. `trocar` shares one
 * generator, so rates must run 0, 0.1, 0.2, with training labels swapped before test labels; rate
 * 0 flips nothing yet still consumes draws. The bootstrap continues the generator that picked
 * `amostras`, hence 200 before 5000. Adding or moving a draw in `gerar_ceramica` shifts the later
 * ones, so `medidas`, the texts and the checks need measuring again. For `falta_log`, the rounded
 * losses give (0.3345 − 0.3333) / (0.3937 − 0.3333) ≈ 0.02, which matches `caminho` at 0.98.
 */
export default montarProjeto({
  prefixo: 'pfu',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Do laudo ao rótulo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma fábrica de cerâmica quer saber quais peças a inspeção vai rejeitar. De cada peça
          ela conhece cinco parâmetros do processo: a temperatura do forno, a umidade da massa, a pressão da prensa, o tempo
          de secagem e a espessura. Os dados são simulados por <code>gerar_ceramica</code>, que devolve duas coisas: a tabela
          das peças e a probabilidade verdadeira de defeito de cada uma. Na vida real ninguém conhece a segunda. Aqui ela
          permite medir o que os dados reais escondem.
        </p>
        <p>
          <strong>Esta etapa:</strong> o alvo não vem pronto. O que existe é a coluna <code>laudo</code>, o texto que o
          inspetor digitou. O esqueleto sorteia o treino, <code>tr</code>, e o teste, <code>te</code>, e conta os textos que
          aparecem. Complete:
        </p>
        <ul>
          <li>
            <strong><code>rotulo(df)</code></strong>: devolve um array do numpy com 1 para peça com qualquer defeito e 0 para
            peça boa. Maiúsculas e espaços nas pontas não contam: <code>'OK '</code> é peça boa;
          </li>
          <li><strong><code>y</code></strong> e <strong><code>yt</code></strong>: os rótulos de <code>tr</code> e de <code>te</code>;</li>
          <li><strong><code>prev</code></strong>: a fração de peças com defeito em <code>y</code>.</li>
        </ul>
      `,
      esqueleto: py`
        import warnings
        warnings.filterwarnings('ignore')

        NUM = ['temperatura_c', 'umidade_pct', 'pressao_bar', 'secagem_h', 'espessura_mm']
        tr, p_tr = gerar_ceramica(1)
        te, p_te = gerar_ceramica(2, n=20000)
        print(tr['laudo'].value_counts())

        def rotulo(df):
            pass
      `,
      dica: "Em df['laudo'].str ficam strip(), que tira os espaços das pontas, e lower(). Compare o resultado com 'ok' e converta para inteiro.",
      codigo: py`
        import warnings
        warnings.filterwarnings('ignore')

        NUM = ['temperatura_c', 'umidade_pct', 'pressao_bar', 'secagem_h', 'espessura_mm']
        tr, p_tr = gerar_ceramica(1)
        te, p_te = gerar_ceramica(2, n=20000)
        print(tr['laudo'].value_counts())

        def rotulo(df):
            return (df['laudo'].str.strip().str.lower() != 'ok').astype(int).to_numpy()

        y, yt = rotulo(tr), rotulo(te)
        prev = y.mean()
        print(f'peças rejeitadas no treino: {prev:.1%}')
      `,
      verificacao: py`
        ${REF}
        _laudos = pd.DataFrame({'laudo': ['ok', 'OK ', 'trinca', 'EMPENO ', 'bolha']})
        _checar('"OK " e "ok" contam como peça boa', lambda: list(rotulo(_laudos)) == [0, 0, 1, 1, 1])
        _checar('y e yt têm o tamanho das bases', lambda: len(y) == len(tr) and len(yt) == len(te))
        _checar('a taxa de defeitos fica entre 10% e 16%', lambda: 0.10 < prev < 0.16)
        _checar('prev é a fração de defeitos em y', lambda: _perto(prev, np.mean(y)))
      `,
    },
    {
      titulo: 'Régua e primeiro modelo',
      enunciado: html`
        <p>
          Um número sozinho não diz se o modelo é bom. A régua, aqui, é responder a mesma coisa para toda peça: a taxa média
          de defeitos, <code>prev</code>. O esqueleto traz duas fábricas de modelos, <code>logistica()</code> e
          <code>boosting()</code>. Treine um de cada em <code>tr[NUM]</code> e <code>y</code>, e meça tudo no teste. Crie:
        </p>
        <ul>
          <li><strong><code>ll_media</code></strong>: o log loss de prever <code>prev</code> para todas as peças;</li>
          <li>
            <strong><code>p_log</code></strong>, <strong><code>auc_log</code></strong> e
            <strong><code>ll_log</code></strong>: as probabilidades de defeito da regressão logística, a AUC e o log loss
            delas;
          </li>
          <li>
            <strong><code>p_hgb</code></strong>, <strong><code>auc_hgb</code></strong> e
            <strong><code>ll_hgb</code></strong>: o mesmo para o boosting.
          </li>
        </ul>
        <p>
          O log loss castiga probabilidades erradas: quanto menor, melhor. A AUC é a chance de uma peça com defeito receber
          probabilidade maior que uma peça boa: 0,5 é sorteio, 1 é perfeito.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingClassifier
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import log_loss, roc_auc_score
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler

          def logistica():
              return make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))

          def boosting():
              return HistGradientBoostingClassifier(max_depth=3, random_state=0)
        `,
        py`
          ll_media = log_loss(yt, np.full(len(yt), prev))

          p_log = logistica().fit(tr[NUM], y).predict_proba(te[NUM])[:, 1]
          auc_log, ll_log = roc_auc_score(yt, p_log), log_loss(yt, p_log)

          p_hgb = boosting().fit(tr[NUM], y).predict_proba(te[NUM])[:, 1]
          auc_hgb, ll_hgb = roc_auc_score(yt, p_hgb), log_loss(yt, p_hgb)

          print(f'log loss: média {ll_media:.4f} | logística {ll_log:.4f} | boosting {ll_hgb:.4f}')
          print(f'AUC: logística {auc_log:.4f} | boosting {auc_hgb:.4f}')
        `,
      ),
      dica: 'A previsão constante é np.full(len(yt), prev). predict_proba(te[NUM]) tem duas colunas, e a segunda, [:, 1], é a probabilidade de defeito.',
      verificacao: py`
        ${REF}
        _checar('os dois modelos ganham da média', lambda: max(ll_log, ll_hgb) < ll_media)
        _checar('a logística ganha do boosting aqui', lambda: auc_log > auc_hgb and ll_log < ll_hgb)
        _checar('ll_media, auc_log e ll_log conferem',
                lambda: np.allclose([ll_media, auc_log, ll_log], [0.3937, 0.7706, 0.3345], atol=0.0006))
        _checar('auc_hgb e ll_hgb conferem',
                lambda: np.allclose([auc_hgb, ll_hgb], [0.7558, 0.3448], atol=0.006))
      `,
    },
    {
      titulo: 'O teto que nenhum modelo passa',
      enunciado: html`
        <p>
          A logística chegou a uma AUC de 0,77. Dá para melhorar? Com dados reais, ninguém saberia. Aqui, <code>p_te</code>
          guarda a probabilidade verdadeira de cada peça do teste. Prever com ela é usar o
          <strong>classificador de Bayes</strong>, o melhor possível com estas cinco colunas. O erro que sobra é irredutível:
          duas peças feitas do mesmo jeito podem ter destinos diferentes.
        </p>
        <p>Crie:</p>
        <ul>
          <li>
            <strong><code>auc_bayes</code></strong> e <strong><code>ll_bayes</code></strong>: a AUC e o log loss de
            <code>p_te</code> contra <code>yt</code>;
          </li>
          <li>
            <strong><code>falta_log</code></strong>: que parte do caminho entre a previsão constante e o teto a logística
            ainda não andou, (ll_log − ll_bayes) ÷ (ll_media − ll_bayes).
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'São as mesmas duas métricas da etapa anterior, com p_te no lugar das probabilidades do modelo.',
      codigo: py`
        auc_bayes, ll_bayes = roc_auc_score(yt, p_te), log_loss(yt, p_te)
        falta_log = (ll_log - ll_bayes) / (ll_media - ll_bayes)
        print(f'Bayes: AUC {auc_bayes:.4f} | log loss {ll_bayes:.4f}')
        print(f'a logística já andou {1 - falta_log:.0%} do caminho')
      `,
      verificacao: py`
        ${REF}
        _checar('nenhum modelo passa o Bayes no log loss', lambda: ll_bayes < ${medidas.logLoss.logistica})
        _checar('a logística está a menos de 0,005 de AUC do teto', lambda: auc_bayes - ${medidas.auc.logistica} < 0.005)
        _checar('falta menos de 5% do caminho', lambda: 0 <= falta_log < 0.05)
        _checar('auc_bayes, ll_bayes e falta_log conferem',
                lambda: np.allclose([auc_bayes, ll_bayes, falta_log], [0.7724, 0.3333, 0.02082], atol=0.003))
      `,
    },
    {
      titulo: 'Inspetores que erram',
      enunciado: html`
        <p>
          E se o inspetor trocar o laudo de algumas peças, no treino e no teste? O esqueleto traz
          <code>trocar(v, taxa)</code>, que devolve uma cópia dos rótulos com essa fração deles invertida, e o dicionário
          vazio <code>ruido</code>.
        </p>
        <p>Para cada taxa, 0, 0.1 e 0.2, nesta ordem:</p>
        <ol>
          <li>treine uma <code>logistica()</code> com os rótulos do treino trocados a essa taxa;</li>
          <li>
            guarde em <strong><code>ruido[taxa]</code></strong> um par: a AUC no teste com os rótulos certos,
            <code>yt</code>, e a AUC no mesmo teste com <code>yt</code> trocado à mesma taxa.
          </li>
        </ol>
        <p>O primeiro número diz quanto o modelo piorou. O segundo, quanto ele <em>parece</em> ter piorado.</p>
      `,
      ...continuar(
        py`
          r = np.random.RandomState(0)

          def trocar(v, taxa):
              return np.where(r.uniform(size=len(v)) < taxa, 1 - v, v)

          ruido = {}
        `,
        py`
          for taxa in [0, 0.1, 0.2]:
              p = logistica().fit(tr[NUM], trocar(y, taxa)).predict_proba(te[NUM])[:, 1]
              ruido[taxa] = (roc_auc_score(yt, p), roc_auc_score(trocar(yt, taxa), p))
              print(f'{taxa:.0%} trocados: AUC {ruido[taxa][0]:.3f} | com teste ruim {ruido[taxa][1]:.3f}')
        `,
      ),
      dica: 'Dentro do for: p = logistica().fit(tr[NUM], trocar(y, taxa)).predict_proba(te[NUM])[:, 1]. Depois, o par com as duas AUCs de p.',
      verificacao: py`
        ${REF}
        _checar('as 3 taxas foram testadas', lambda: set(ruido) == {0, 0.1, 0.2})
        _checar('o modelo em si quase não piora', lambda: ruido[0.2][0] > ruido[0][0] - 0.03)
        _checar('mas, medido com laudos ruins, parece muito pior', lambda: ruido[0.2][1] < ruido[0][1] - 0.12)
        _checar('ruido confere', lambda: np.allclose([ruido[0][0], ruido[0][1]], [0.7706, 0.7706], atol=0.002))
        _checar('ruido confere',
                lambda: np.allclose([ruido[0.1][1], ruido[0.2][1]], [0.6493, 0.591], atol=0.02))
        _checar('os rótulos do treino também foram trocados', lambda: ruido[0.2][0] != ruido[0][0])
      `,
    },
    {
      titulo: 'Quanto teste é preciso',
      enunciado: html`
        <p>
          O teste tem 20.000 peças. Poucas fábricas têm tantas. O esqueleto sorteia dois testes menores, de 200 e de 5.000
          peças: <code>amostras</code> liga cada tamanho às posições sorteadas. Quanto se pode confiar na AUC de
          <code>p_log</code> em cada um?
        </p>
        <p>
          Use o bootstrap: sorteie as n peças de novo, com reposição, 300 vezes, com
          <code>rb.randint(0, n, n)</code> e começando pelo teste menor. Calcule a AUC de cada sorteio. O intervalo
          de 95% vai do percentil 2,5 ao 97,5 dessas AUCs. Um sorteio com uma classe só não tem AUC: pule-o. Crie:
        </p>
        <ul>
          <li><strong><code>ic</code></strong> (no esqueleto, vazio): de cada tamanho ao par (limite de baixo, limite de cima);</li>
          <li><strong><code>larguras</code></strong>: um dicionário de cada tamanho à largura do intervalo.</li>
        </ul>
      `,
      ...continuar(
        py`
          rb = np.random.RandomState(1)
          amostras = {n: rb.choice(len(te), n, replace=False) for n in [200, 5000]}
          ic = {}
        `,
        py`
          for n, linhas in amostras.items():
              ya, pa = yt[linhas], p_log[linhas]
              aucs = []
              for _ in range(300):
                  i = rb.randint(0, n, n)
                  if 0 < ya[i].sum() < n:
                      aucs.append(roc_auc_score(ya[i], pa[i]))
              ic[n] = tuple(np.percentile(aucs, [2.5, 97.5]))
              print(f'{n} peças, {ya.sum()} com defeito: AUC entre {ic[n][0]:.3f} e {ic[n][1]:.3f}')

          larguras = {n: cima - baixo for n, (baixo, cima) in ic.items()}
        `,
      ),
      dica: 'Para cada tamanho, comece com ya, pa = yt[linhas], p_log[linhas]. Cada reamostra é i = rb.randint(0, n, n), e a AUC dela é a de ya[i] e pa[i].',
      verificacao: py`
        ${REF}
        _checar('os dois tamanhos têm intervalo',
                lambda: set(ic) == {200, 5000} and all(baixo < cima for baixo, cima in ic.values()))
        _checar('com 200 peças, o intervalo passa de 0,12 de largura', lambda: larguras[200] > 0.12)
        _checar('com 5.000, fica abaixo de 0,06', lambda: larguras[5000] < 0.06)
        _checar('larguras confere',
                lambda: np.allclose([larguras[200], larguras[5000]], [0.175, 0.0369], rtol=0.06))
      `,
    },
    {
      titulo: 'O forno novo',
      enunciado: html`
        <p>
          A fábrica trocou o forno, e o novo trabalha 25 °C mais quente. A relação entre processo e defeito é a mesma. O que
          mudou foram as peças: elas vêm de uma região que o treino quase não viu. O esqueleto treina <code>modelo</code> com
          os dados antigos e traz um lote do forno novo: <code>forno</code>, <code>p_forno</code> e <code>y_forno</code>.
          Crie:
        </p>
        <ul>
          <li><strong><code>auc_forno</code></strong>: a AUC de <code>modelo</code> no lote;</li>
          <li><strong><code>auc_forno_bayes</code></strong>: a AUC de <code>p_forno</code>, o teto;</li>
          <li><strong><code>taxa_real_forno</code></strong>: a fração de peças com defeito no lote;</li>
          <li><strong><code>taxa_prev_forno</code></strong>: a média das probabilidades previstas por <code>modelo</code>.</li>
        </ul>
        <p>A AUC só olha a ordem das peças. As duas taxas dizem se as probabilidades ainda estão no tamanho certo.</p>
      `,
      ...continuar(
        py`
          modelo = logistica().fit(tr[NUM], y)
          forno, p_forno = gerar_ceramica(3, forno=25.0)
          y_forno = rotulo(forno)
        `,
        py`
          prev_forno = modelo.predict_proba(forno[NUM])[:, 1]
          auc_forno, auc_forno_bayes = roc_auc_score(y_forno, prev_forno), roc_auc_score(y_forno, p_forno)
          taxa_real_forno, taxa_prev_forno = y_forno.mean(), prev_forno.mean()
          print(f'forno novo: AUC {auc_forno:.3f} | teto {auc_forno_bayes:.3f}')
          print(f'defeitos: previstos {taxa_prev_forno:.1%} | reais {taxa_real_forno:.1%}')
        `,
      ),
      dica: 'Guarde as probabilidades do lote, modelo.predict_proba(forno[NUM])[:, 1]. A AUC e a taxa prevista saem delas.',
      verificacao: py`
        ${REF}
        _checar('a ordenação quase não piora', lambda: auc_forno > auc_forno_bayes - 0.01)
        _checar('mas o modelo subestima os defeitos', lambda: taxa_prev_forno < taxa_real_forno - 0.01)
        _checar('auc_forno, auc_forno_bayes, taxa_real_forno e taxa_prev_forno conferem',
                lambda: np.allclose([auc_forno, auc_forno_bayes, taxa_real_forno, taxa_prev_forno],
                                    [0.7727, 0.776, 0.1565, 0.1361], atol=0.002))
      `,
    },
    {
      titulo: 'Validação adversarial',
      enunciado: html`
        <p>
          Dá para notar a troca do forno sem esperar os laudos? Treine um modelo para separar peças do treino (classe 0) de
          peças novas (classe 1), só pelas colunas do processo. Se ele não consegue, com AUC perto de 0,5, os dois lotes se
          parecem. Se consegue, algo mudou, e as colunas de que ele mais precisa dizem o quê.
        </p>
        <p>O esqueleto traz <code>mesma</code>, outro lote da mesma fábrica. Crie:</p>
        <ul>
          <li>
            <strong><code>adversarial(novo)</code></strong>: junta <code>tr[NUM]</code> e, embaixo, <code>novo[NUM]</code>, com
            rótulos 0 e 1, e devolve a AUC média de <code>boosting()</code> em
            <code>StratifiedKFold(5, shuffle=True, random_state=0)</code>;
          </li>
          <li>
            <strong><code>adv_mesma</code></strong> e <strong><code>adv_forno</code></strong>: o resultado para
            <code>mesma</code> e para <code>forno</code>;
          </li>
          <li>
            <strong><code>coluna_suspeita</code></strong>: o nome da coluna de maior importância média por permutação num
            <code>boosting()</code> treinado para separar <code>tr</code> de <code>forno</code>. Use
            <code>permutation_importance</code> nesses mesmos dados, com <code>scoring='roc_auc'</code>,
            <code>n_repeats=3</code> e <code>random_state=0</code>.
          </li>
        </ul>
      `,
      esqueleto: py`
        from sklearn.inspection import permutation_importance
        from sklearn.model_selection import StratifiedKFold, cross_val_score

        mesma, _ = gerar_ceramica(4)

        def adversarial(novo):
            pass
      `,
      dica: "X = pd.concat([tr[NUM], novo[NUM]]), origem = np.r_[np.zeros(len(tr)), np.ones(len(novo))] e a média de cross_val_score(boosting(), X, origem, cv=..., scoring='roc_auc'). NUM[i] é o nome da coluna i, e argmax() acha a maior importância.",
      codigo: py`
        from sklearn.inspection import permutation_importance
        from sklearn.model_selection import StratifiedKFold, cross_val_score

        mesma, _ = gerar_ceramica(4)

        def juntar(novo):
            return pd.concat([tr[NUM], novo[NUM]]), np.r_[np.zeros(len(tr)), np.ones(len(novo))]

        def adversarial(novo):
            X, origem = juntar(novo)
            folds = StratifiedKFold(5, shuffle=True, random_state=0)
            return cross_val_score(boosting(), X, origem, cv=folds, scoring='roc_auc').mean()

        adv_mesma, adv_forno = adversarial(mesma), adversarial(forno)

        X, origem = juntar(forno)
        importancias = permutation_importance(
            boosting().fit(X, origem), X, origem, scoring='roc_auc', n_repeats=3, random_state=0)
        coluna_suspeita = NUM[importancias.importances_mean.argmax()]
        print(f'mesma fábrica: {adv_mesma:.3f} | forno novo: {adv_forno:.3f}, por causa de {coluna_suspeita}')
      `,
      verificacao: py`
        ${REF}
        _checar('a mesma fábrica é indistinguível', lambda: abs(adv_mesma - 0.5) < 0.05)
        _checar('o forno novo é facilmente distinguível', lambda: adv_forno > 0.85)
        _checar('e a temperatura é a culpada', lambda: coluna_suspeita == 'temperatura_c')
        _checar('adv_forno confere', lambda: np.isclose(adv_forno, 0.9239, atol=0.01))
      `,
    },
    {
      titulo: 'A argila nova',
      enunciado: html`
        <p>
          Agora mudou o fornecedor da argila. Os parâmetros do processo continuam como antes. O que mudou foi a relação deles
          com o defeito: a umidade pesa menos, e uma secagem curta passou a estragar peças. É o <em>concept drift</em>. O
          esqueleto traz um lote com a argila nova: <code>argila</code>, <code>p_argila</code> e <code>y_argila</code>. Crie:
        </p>
        <ul>
          <li><strong><code>adv_argila</code></strong>: a validação adversarial do lote;</li>
          <li>
            <strong><code>auc_argila</code></strong> e <strong><code>auc_argila_bayes</code></strong>: a AUC de
            <code>modelo</code> e a de <code>p_argila</code>;
          </li>
          <li>
            <strong><code>taxa_real_argila</code></strong> e <strong><code>taxa_prev_argila</code></strong>: a fração de
            defeitos e a média prevista por <code>modelo</code>.
          </li>
        </ul>
        <p>
          Compare com o forno. Lá, as colunas denunciavam a mudança antes de qualquer laudo. Aqui, só os laudos novos a
          mostram. Por isso, um modelo em uso precisa de rótulos novos de tempos em tempos.
        </p>
      `,
      ...continuar(
        py`
          argila, p_argila = gerar_ceramica(5, argila_nova=True)
          y_argila = rotulo(argila)
        `,
        py`
          adv_argila = adversarial(argila)
          prev_argila = modelo.predict_proba(argila[NUM])[:, 1]
          auc_argila, auc_argila_bayes = roc_auc_score(y_argila, prev_argila), roc_auc_score(y_argila, p_argila)
          taxa_real_argila, taxa_prev_argila = y_argila.mean(), prev_argila.mean()
          print(f'validação adversarial: {adv_argila:.3f}, as colunas não revelam nada')
          print(f'argila nova: AUC {auc_argila:.3f} | teto {auc_argila_bayes:.3f}')
          print(f'defeitos: previstos {taxa_prev_argila:.1%} | reais {taxa_real_argila:.1%}')
        `,
      ),
      dica: 'adversarial(argila) dá a primeira. O resto é a etapa do forno de novo, com modelo.predict_proba(argila[NUM])[:, 1].',
      verificacao: py`
        ${REF}
        _checar('a validação adversarial não vê nada', lambda: abs(adv_argila - 0.5) < 0.05)
        _checar('mas o modelo ficou bem abaixo do teto', lambda: auc_argila < auc_argila_bayes - 0.03)
        _checar('e subestima os defeitos', lambda: taxa_prev_argila < taxa_real_argila - 0.02)
        _checar('auc_argila, auc_argila_bayes, taxa_real_argila e taxa_prev_argila conferem',
                lambda: np.allclose([auc_argila, auc_argila_bayes, taxa_real_argila, taxa_prev_argila],
                                    [0.7276, 0.7728, 0.1625, 0.1306], atol=0.002))
      `,
    },
  ],
});
