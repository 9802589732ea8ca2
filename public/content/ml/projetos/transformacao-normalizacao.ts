/*
 * Defines a guided eight-step Python project that measures how scaling, transforms and category
 * encoding change a motor-failure classifier, mostly a logistic regression. SETUP supplies the
 * simulator gerar_motores, and montarProjeto receives it with the steps, where starter code,
 * solution, hint and checks sit beside each statement. Python names carry over between steps: the
 * first creates df, X, y, cv and auc, the fourth adds com_log, and the last only gathers AUCs
 * already computed, so reordering steps breaks later ones. The rounded results in medidas are also
 * thresholds: two of them are interpolated into the checks of the sixth and seventh steps.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/** A frota simulada. O risco cresce com a vibração em relação à esperada para a potência do motor. */
const SETUP = py`
  import numpy as np
  import pandas as pd

  _MARCAS = [f'F{i:02d}' for i in range(1, 21)]
  _RISCO = dict(zip(_MARCAS, np.linspace(-0.5, 0.6, 20)))


  def gerar_motores(semente, n=4000, marcas_novas=False):
      r = np.random.RandomState(semente)
      pesos = np.array([0.12] * 6 + [0.28 / 14] * 14)
      marca = r.choice(_MARCAS, n, p=pesos / pesos.sum())
      if marcas_novas:
          marca = np.where(r.uniform(size=n) < 0.05, 'F99', marca)

      potencia = np.exp(r.uniform(np.log(0.75), np.log(400), n)).round(2)
      horas = r.gamma(2, 9000, n).round()
      esperada = np.exp(0.2 + 0.25 * np.log(potencia))
      vibracao = (esperada * np.exp(r.normal(0, 0.45, n))).round(2)
      pico = r.uniform(size=n) < 0.02
      vibracao[pico] = (vibracao[pico] * r.uniform(8, 25, pico.sum())).round(2)
      temperatura = (55 + 0.6 * np.log(potencia) + r.normal(0, 7, n)).round(1)
      desbalanco = np.abs(r.normal(1.5, 1.2, n)).round(2)
      nivel = r.choice(4, n, p=[0.25, 0.4, 0.25, 0.1])

      logit = (-3.0 + 1.1 * np.log(vibracao / esperada) + 0.9 * np.log(1 + horas / 10000)
               + 0.06 * (temperatura - 60) + 0.25 * desbalanco + 0.55 * nivel
               + np.array([_RISCO.get(m, 0.3) for m in marca]))
      falha = (r.uniform(size=n) < 1 / (1 + np.exp(-logit))).astype(int)
      return pd.DataFrame({
          'potencia_kw': potencia,
          'horas_uso': horas,
          'vibracao_mm_s': vibracao,
          'temperatura_c': temperatura,
          'desbalanco_pct': desbalanco,
          'condicao': np.array(['otimo', 'bom', 'regular', 'ruim'])[nivel],
          'marca': marca,
          'falha': falha,
      })
`;

/** O que as etapas medem e o artigo cita. */
export const medidas = {
  iteracoes: { semEscala: 180, comEscala: 7 },
  /** A maior curvatura do log loss dividida pela menor, no ponto em que cada modelo parou. */
  kappa: { semEscala: 4e10, comEscala: 5 },
  logistica: { semEscala: 0.6755, comEscala: 0.6754 },
  knn: { semEscala: 0.552, minMax: 0.62, padronizado: 0.63, robusto: 0.643 },
  /** A fração das vibrações que o Min-Max deixa abaixo de 0,05. */
  espremidas: 0.97,
  /** Quanto o coeficiente das horas encolhe além do esperado, e quanto isso muda uma probabilidade. */
  unidade: { encolhe: 0.075, muda: 0.039 },
  assimetria: { antes: 11.6, depois: 2 },
  lambdas: { potencia: -0.07, horas: 0.3, vibracao: -0.67, temperatura: 0.93 },
  transformada: { log: 0.699, yeoJohnson: 0.704 },
  boosting: { semLog: 0.689, comLog: 0.6889 },
  codificada: { alfabetica: 0.711, oneHot: 0.723, ordinal: 0.725 },
  marcas: { colunas: [20, 7], auc: [0.74, 0.737], loteNovo: 0.766 },
  escada: [0.622, 0.675, 0.699, 0.725, 0.737],
} as const;

/**
 * Checks compare against fixed numbers, so results must stay reproducible: gerar_motores draws
 * everything from one seeded RandomState, and adding or reordering a draw shifts the later columns
 * and the expected AUCs. Changing n or the brand weights also moves the column counts. Of 4,000
 * motors, six brands expect 480 each and fourteen expect 80, below min_frequency=100, so those
 * share one column: 6 + 1 = 7, plus five numeric and one ordinal gives 13, against 26 ungrouped.
 * In the last step, the rounded ladder rises 0.053, 0.024, 0.026 and 0.012; argmax gives 0, and
 * adding 1 selects 'padronizado'.
 */
export default montarProjeto({
  prefixo: 'ptn',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Sem escala, o otimizador sofre',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> a equipe de manutenção de uma fábrica quer saber quais motores elétricos correm risco de
          falhar nos próximos 90 dias. São 4.000 motores, de 0,75 a 400 kW, com algumas centenas ou dezenas de milhares de horas
          de uso. A tabela traz também a vibração (às vezes com picos do sensor), a temperatura, o desbalanceamento da corrente,
          a condição na última inspeção e a marca, uma entre 20. A função <code>gerar_motores</code> já existe e simula esses
          dados. O modelo será quase sempre o mesmo, uma regressão logística. O que muda é a preparação.
        </p>
        <p>
          <strong>Esta etapa:</strong> use só as cinco colunas numéricas, <code>X</code> (no esqueleto). A função
          <code>auc(modelo)</code>, também do esqueleto, devolve a AUC média em cinco folds: 0,5 é sorteio, 1 é perfeito. Crie:
        </p>
        <ul>
          <li>
            <strong><code>it_cru</code></strong> e <strong><code>it_esc</code></strong>: quantas iterações a
            <code>LogisticRegression(max_iter=10000)</code> leva para convergir, ajustada em todo o <code>X</code>, sem escala e
            depois de um <code>StandardScaler</code>;
          </li>
          <li><strong><code>auc_cru</code></strong> e <strong><code>auc_esc</code></strong>: a AUC desses dois modelos;</li>
          <li>
            <strong><code>auc_100</code></strong>: a AUC do modelo sem escala com o limite padrão,
            <code>LogisticRegression()</code>, que para em 100 iterações.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          import warnings
          warnings.filterwarnings('ignore')

          from sklearn.linear_model import LogisticRegression
          from sklearn.model_selection import StratifiedKFold, cross_val_score
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler

          df = gerar_motores(1)
          NUM = ['potencia_kw', 'horas_uso', 'vibracao_mm_s', 'temperatura_c', 'desbalanco_pct']
          X, y = df[NUM], df['falha']
          cv = StratifiedKFold(5, shuffle=True, random_state=0)

          def auc(modelo, dados=None):
              return cross_val_score(modelo, X if dados is None else dados, y, cv=cv, scoring='roc_auc').mean()

          print(X.describe().round(1))
        `,
        py`
          cru = LogisticRegression(max_iter=10000)
          esc = make_pipeline(StandardScaler(), LogisticRegression(max_iter=10000))
          it_cru = cru.fit(X, y).n_iter_[0]
          it_esc = esc.fit(X, y)[-1].n_iter_[0]

          auc_cru, auc_esc = auc(cru), auc(esc)
          auc_100 = auc(LogisticRegression())
          print(f'iterações: sem escala {it_cru} | com escala {it_esc}')
          print(f'AUC: sem escala {auc_cru:.4f} | com escala {auc_esc:.4f} | parado em 100 {auc_100:.4f}')
        `,
      ),
      dica: 'Depois do fit, n_iter_[0] diz quantas iterações o modelo levou. Num pipeline, quem tem esse atributo é o último passo: pipeline[-1].',
      verificacao: py`
        ${REF}
        _checar('com escala converge em menos de 20 iterações', lambda: it_esc < 20)
        _checar('sem escala precisa de mais de 10 vezes mais', lambda: it_cru > 10 * it_esc)
        _checar('convergidos, os dois chegam à mesma AUC', lambda: abs(auc_cru - auc_esc) < 0.002)
        _checar('parado em 100 iterações, o cru perde AUC', lambda: auc_100 < auc_esc - 0.03)
        _checar('it_cru passa do limite padrão, de 100 iterações', lambda: it_cru > 100)
      `,
    },
    {
      titulo: 'A régua do k-NN',
      enunciado: html`
        <p>
          O k-NN procura os motores mais parecidos, e "parecido" é uma distância. Sem escala, as horas, que vão aos milhares,
          decidem quase tudo. Com <code>KNeighborsClassifier(n_neighbors=25)</code>, calcule a AUC de quatro versões:
        </p>
        <ul>
          <li><strong><code>auc_knn_cru</code></strong>: sem escala;</li>
          <li>
            <strong><code>auc_knn_minmax</code></strong>, <strong><code>auc_knn_std</code></strong> e
            <strong><code>auc_knn_rob</code></strong>: com <code>MinMaxScaler</code>, <code>StandardScaler</code> e
            <code>RobustScaler</code> antes do k-NN, num pipeline.
          </li>
        </ul>
        <p>
          Crie também <strong><code>frac_espremida</code></strong>: a fração das vibrações que ficam abaixo de 0,05 depois de um
          <code>MinMaxScaler</code> ajustado em <code>X</code>.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.neighbors import KNeighborsClassifier
          from sklearn.preprocessing import MinMaxScaler, RobustScaler
        `,
        py`
          knn = KNeighborsClassifier(n_neighbors=25)
          auc_knn_cru = auc(knn)
          auc_knn_minmax = auc(make_pipeline(MinMaxScaler(), knn))
          auc_knn_std = auc(make_pipeline(StandardScaler(), knn))
          auc_knn_rob = auc(make_pipeline(RobustScaler(), knn))

          vibracao = MinMaxScaler().fit_transform(X)[:, NUM.index('vibracao_mm_s')]
          frac_espremida = (vibracao < 0.05).mean()
          print(f'AUC do k-NN: sem escala {auc_knn_cru:.3f} | Min-Max {auc_knn_minmax:.3f} | '
                f'padronização {auc_knn_std:.3f} | robusto {auc_knn_rob:.3f}')
          print(f'vibrações abaixo de 0,05 com Min-Max: {frac_espremida:.1%}')
        `,
      ),
      dica: "Faça um make_pipeline para cada scaler. fit_transform(X) devolve uma matriz, e a vibração é a coluna NUM.index('vibracao_mm_s').",
      verificacao: py`
        ${REF}
        _checar('sem escala o k-NN fica perto do acaso', lambda: auc_knn_cru < 0.58)
        _checar('qualquer escala melhora muito',
                lambda: min(auc_knn_minmax, auc_knn_std, auc_knn_rob) > auc_knn_cru + 0.05)
        _checar('o robusto ganha dos outros dois', lambda: auc_knn_rob > max(auc_knn_std, auc_knn_minmax))
        _checar('o Min-Max espreme quase todas as vibrações', lambda: frac_espremida > 0.9)
        _checar('auc_knn_minmax, auc_knn_std e auc_knn_rob conferem, com a escala dentro do pipeline',
                lambda: np.allclose([auc_knn_minmax, auc_knn_std, auc_knn_rob],
                                    [0.6205, 0.6299, 0.6427], atol=0.0006))
      `,
    },
    {
      titulo: 'A unidade muda a penalidade',
      enunciado: html`
        <p>
          Medir o uso em horas ou em milhares de horas não devia mudar nada: o coeficiente fica 1.000 vezes maior e a previsão é a
          mesma. Só que a regularização castiga coeficientes grandes. <code>X_mil</code> (no esqueleto) é <code>X</code> com as
          horas em milhares. Com a penalidade forte de <code>LogisticRegression(C=0.0001, max_iter=10000)</code>, ajuste um modelo
          em <code>X</code> e outro em <code>X_mil</code> e crie:
        </p>
        <ul>
          <li>
            <strong><code>razao</code></strong>: o coeficiente das horas em <code>X_mil</code> dividido por 1.000 vezes o de
            <code>X</code>. Sem penalidade, daria 1;
          </li>
          <li>
            <strong><code>dif_cru</code></strong>: a maior diferença absoluta entre as probabilidades de falha dos dois modelos,
            cada um na sua tabela;
          </li>
          <li>
            <strong><code>dif_esc</code></strong>: a mesma diferença, com um <code>StandardScaler</code> antes de cada modelo.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          X_mil = X.copy()
          X_mil['horas_uso'] = X_mil['horas_uso'] / 1000
          i = NUM.index('horas_uso')
        `,
        py`
          def forte():
              return LogisticRegression(C=0.0001, max_iter=10000)

          em_horas, em_milhares = forte().fit(X, y), forte().fit(X_mil, y)
          razao = em_milhares.coef_[0, i] / (1000 * em_horas.coef_[0, i])
          dif_cru = np.abs(em_horas.predict_proba(X) - em_milhares.predict_proba(X_mil)).max()

          esc_horas = make_pipeline(StandardScaler(), forte()).fit(X, y)
          esc_milhares = make_pipeline(StandardScaler(), forte()).fit(X_mil, y)
          dif_esc = np.abs(esc_horas.predict_proba(X) - esc_milhares.predict_proba(X_mil)).max()
          print(f'razão dos coeficientes: {razao:.3f}')
          print(f'maior diferença: sem escala {dif_cru:.4f} | com escala {dif_esc:.1e}')
        `,
      ),
      dica: 'O coeficiente das horas de um modelo ajustado é modelo.coef_[0, i]. Para as diferenças, np.abs(a - b).max() com as saídas de predict_proba.',
      verificacao: py`
        ${REF}
        _checar('em milhares de horas o coeficiente encolhe mais', lambda: razao < 0.97)
        _checar('sem escala, mudar a unidade muda as previsões', lambda: dif_cru > 0.01)
        _checar('com escala, a unidade não importa', lambda: dif_esc < 1e-9)
        _checar('dif_cru confere', lambda: _perto(dif_cru, 0.0386, 0.01))
      `,
    },
    {
      titulo: 'Caudas longas e efeitos multiplicativos',
      enunciado: html`
        <p>
          Três colunas têm cauda longa: muitos valores pequenos e alguns enormes. Estão em <code>LOGC</code> (no esqueleto). A
          função <code>com_log()</code>, também do esqueleto, aplica o log a essas três e padroniza as cinco. Crie:
        </p>
        <ul>
          <li>
            <strong><code>assim</code></strong>: um dicionário de cada coluna de <code>LOGC</code> para a sua assimetria, calculada
            com <code>skew</code>;
          </li>
          <li><strong><code>assim_log</code></strong>: o mesmo depois de <code>np.log1p</code>;</li>
          <li>
            <strong><code>auc_log</code></strong>: a AUC de <code>com_log()</code> seguido de
            <code>LogisticRegression(max_iter=1000)</code>;
          </li>
          <li>
            <strong><code>auc_yj</code></strong>: a AUC de <code>PowerTransformer()</code> nas cinco colunas, seguido do mesmo
            modelo. Por padrão, ele usa Yeo-Johnson e já padroniza.
          </li>
        </ul>
        <p>Compare as duas com <code>auc_esc</code>, da etapa 1.</p>
      `,
      ...continuar(
        py`
          from scipy.stats import skew
          from sklearn.compose import ColumnTransformer
          from sklearn.preprocessing import FunctionTransformer, PowerTransformer

          LOGC = ['potencia_kw', 'horas_uso', 'vibracao_mm_s']

          def com_log():
              return ColumnTransformer([
                  ('log', make_pipeline(FunctionTransformer(np.log1p), StandardScaler()), LOGC),
                  ('num', StandardScaler(), ['temperatura_c', 'desbalanco_pct']),
              ])
        `,
        py`
          assim = {c: float(skew(X[c])) for c in LOGC}
          assim_log = {c: float(skew(np.log1p(X[c]))) for c in LOGC}
          auc_log = auc(make_pipeline(com_log(), LogisticRegression(max_iter=1000)))
          auc_yj = auc(make_pipeline(PowerTransformer(), LogisticRegression(max_iter=1000)))
          print('assimetria:', {c: round(v, 2) for c, v in assim.items()})
          print('com log:   ', {c: round(v, 2) for c, v in assim_log.items()})
          print(f'AUC: padronizado {auc_esc:.4f} | log {auc_log:.4f} | Yeo-Johnson {auc_yj:.4f}')
        `,
      ),
      dica: 'O primeiro dicionário é {c: skew(X[c]) for c in LOGC}. Para auc_log, ponha com_log() e a regressão logística num make_pipeline.',
      verificacao: py`
        ${REF}
        _checar('a vibração é a mais assimétrica e o log a encolhe',
                lambda: max(assim, key=assim.get) == 'vibracao_mm_s'
                and assim_log['vibracao_mm_s'] < assim['vibracao_mm_s'] / 5)
        _checar('o log ganha mais de 0,015 de AUC', lambda: auc_log > auc_esc + 0.015)
        _checar('Yeo-Johnson chega perto ou passa do log', lambda: auc_yj > auc_log - 0.005)
        _checar('assim, auc_log e auc_yj conferem',
                lambda: np.allclose([assim['vibracao_mm_s'], auc_log, auc_yj], [11.59, 0.6988, 0.704], rtol=0.01))
        _checar('assim_log confere',
                lambda: np.allclose([assim_log[c] for c in LOGC], [0.167, -0.727, 2.02], atol=0.02))
      `,
    },
    {
      titulo: 'Árvores só olham a ordem',
      enunciado: html`
        <p>
          Uma árvore só pergunta se um valor passa de um limite. O log não muda a ordem dos valores, então não devia mudar a
          árvore. Confira:
        </p>
        <ul>
          <li>
            <strong><code>iguais</code></strong>: treine <code>DecisionTreeClassifier(max_depth=4, random_state=0)</code> em
            <code>X</code> e em <code>np.log1p(X)</code>. A variável é <code>True</code> se as probabilidades das duas árvores, cada
            uma na sua tabela, forem idênticas, número por número;
          </li>
          <li>
            <strong><code>auc_hgb_cru</code></strong> e <strong><code>auc_hgb_log</code></strong>: a AUC do boosting
            <code>hgb</code> (no esqueleto) em <code>X</code> e em <code>np.log1p(X)</code>.
          </li>
        </ul>
        <p>Compare o boosting com <code>auc_log</code>, a regressão logística da etapa 4.</p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingClassifier
          from sklearn.tree import DecisionTreeClassifier

          hgb = HistGradientBoostingClassifier(max_iter=150, learning_rate=0.05, max_depth=3, random_state=0)
        `,
        py`
          X_log = np.log1p(X)
          arvore = DecisionTreeClassifier(max_depth=4, random_state=0)
          p_cru = arvore.fit(X, y).predict_proba(X)
          p_log = arvore.fit(X_log, y).predict_proba(X_log)
          iguais = np.array_equal(p_cru, p_log)

          auc_hgb_cru, auc_hgb_log = auc(hgb), auc(hgb, X_log)
          print('árvores iguais:', iguais)
          print(f'AUC: boosting {auc_hgb_cru:.4f} | boosting com log {auc_hgb_log:.4f} | logística com log {auc_log:.4f}')
        `,
      ),
      dica: 'np.array_equal(a, b) compara duas matrizes número por número. A função auc aceita outra tabela: auc(hgb, np.log1p(X)).',
      verificacao: py`
        ${REF}
        _checar('a árvore dá as mesmas probabilidades com e sem log', lambda: iguais)
        _checar('o boosting quase não muda com o log', lambda: abs(auc_hgb_cru - auc_hgb_log) < 0.003)
        _checar('a logística com log ganha do boosting aqui', lambda: auc_log > auc_hgb_cru)
      `,
    },
    {
      titulo: 'A ordem das categorias',
      enunciado: html`
        <p>
          A condição do motor tem ordem: otimo &lt; bom &lt; regular &lt; ruim. Sem argumentos, o <code>OrdinalEncoder</code> não
          sabe disso e numera em ordem alfabética. Crie <strong><code>ordem_padrao</code></strong>, a lista das categorias na ordem
          que um <code>OrdinalEncoder()</code> ajustado em <code>df[['condicao']]</code> escolhe.
        </p>
        <p>
          <code>com_cond(enc)</code> (no esqueleto) monta o modelo da etapa 4 mais a condição, codificada por <code>enc</code>.
          Meça a AUC em <code>XC</code> com três codificadores:
        </p>
        <ul>
          <li><strong><code>auc_alfa</code></strong>: <code>OrdinalEncoder()</code>;</li>
          <li><strong><code>auc_ordem</code></strong>: <code>OrdinalEncoder(categories=[ORDEM])</code>;</li>
          <li><strong><code>auc_onehot</code></strong>: <code>OneHotEncoder()</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.preprocessing import OneHotEncoder, OrdinalEncoder

          ORDEM = ['otimo', 'bom', 'regular', 'ruim']
          XC = df[NUM + ['condicao']]

          def com_cond(enc):
              colunas = ColumnTransformer(com_log().transformers + [('condicao', enc, ['condicao'])])
              return make_pipeline(colunas, LogisticRegression(max_iter=1000))
        `,
        py`
          ordem_padrao = OrdinalEncoder().fit(df[['condicao']]).categories_[0].tolist()
          auc_alfa = auc(com_cond(OrdinalEncoder()), XC)
          auc_ordem = auc(com_cond(OrdinalEncoder(categories=[ORDEM])), XC)
          auc_onehot = auc(com_cond(OneHotEncoder()), XC)
          print('ordem padrão:', ordem_padrao)
          print(f'AUC: alfabética {auc_alfa:.4f} | ordem certa {auc_ordem:.4f} | one-hot {auc_onehot:.4f}')
        `,
      ),
      dica: 'Depois do fit, categories_[0] guarda as categorias da primeira coluna. As três AUCs têm a forma auc(com_cond(codificador), XC).',
      verificacao: py`
        ${REF}
        _checar('a ordem padrão é alfabética', lambda: list(np.ravel(ordem_padrao)) == ['bom', 'otimo', 'regular', 'ruim'])
        _checar('a ordem certa ganha da alfabética', lambda: auc_ordem > auc_alfa + 0.008)
        _checar('ordinal certo e one-hot ficam próximos', lambda: abs(auc_ordem - auc_onehot) < 0.005)
        _checar('as três ganham de não usar a condição', lambda: min(auc_alfa, auc_ordem, auc_onehot) > ${medidas.transformada.log})
      `,
    },
    {
      titulo: 'Marcas raras e marcas novas',
      enunciado: html`
        <p>
          São 20 marcas, e 14 delas têm menos de 100 motores cada. Pior: o lote <code>novo</code> (no esqueleto) traz motores da
          marca F99, que o treino nunca viu. <code>final(enc_marca)</code>, também do esqueleto, monta o modelo com a condição em
          ordem e a marca codificada por <code>enc_marca</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>erro</code></strong>: o nome do tipo da exceção que aparece quando <code>final(OneHotEncoder())</code>,
            ajustado em <code>XM</code>, prevê <code>novo[COLS]</code>; <code>None</code> se não houver exceção;
          </li>
          <li>
            <strong><code>enc_raras</code></strong>:
            <code>OneHotEncoder(min_frequency=100, handle_unknown='infrequent_if_exist')</code>, que junta as marcas raras numa só
            coluna;
          </li>
          <li>
            <strong><code>n_cols_tudo</code></strong> e <strong><code>n_cols_raras</code></strong>: quantas colunas saem do
            pré-processamento com <code>OneHotEncoder(handle_unknown='ignore')</code> e com <code>enc_raras</code>;
          </li>
          <li>
            <strong><code>auc_tudo</code></strong> e <strong><code>auc_raras</code></strong>: a AUC dessas duas versões em
            <code>XM</code>;
          </li>
          <li>
            <strong><code>auc_novo</code></strong>: a AUC em <code>novo</code> da versão com <code>enc_raras</code>, ajustada em
            <code>XM</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.metrics import roc_auc_score

          COLS = NUM + ['condicao', 'marca']
          XM = df[COLS]
          novo = gerar_motores(2, 2000, marcas_novas=True)

          def final(enc_marca):
              colunas = ColumnTransformer(com_log().transformers + [
                  ('condicao', OrdinalEncoder(categories=[ORDEM]), ['condicao']),
                  ('marca', enc_marca, ['marca']),
              ])
              return make_pipeline(colunas, LogisticRegression(max_iter=1000))
        `,
        py`
          erro = None
          try:
              final(OneHotEncoder()).fit(XM, y).predict(novo[COLS])
          except Exception as e:
              erro = type(e).__name__

          enc_tudo = OneHotEncoder(handle_unknown='ignore')
          enc_raras = OneHotEncoder(min_frequency=100, handle_unknown='infrequent_if_exist')
          modelo_tudo = final(enc_tudo).fit(XM, y)
          modelo_raras = final(enc_raras).fit(XM, y)
          n_cols_tudo = modelo_tudo[0].transform(XM.head()).shape[1]
          n_cols_raras = modelo_raras[0].transform(XM.head()).shape[1]

          auc_tudo, auc_raras = auc(final(enc_tudo), XM), auc(final(enc_raras), XM)
          auc_novo = roc_auc_score(novo['falha'], modelo_raras.predict_proba(novo[COLS])[:, 1])
          print('erro do one-hot comum:', erro)
          print(f'colunas: {n_cols_tudo} e {n_cols_raras} | AUC: {auc_tudo:.4f} e {auc_raras:.4f} | lote novo: {auc_novo:.4f}')
        `,
      ),
      dica: 'Use try e except Exception as e, e guarde type(e).__name__. O pré-processamento é o primeiro passo do pipeline ajustado: modelo[0].transform(XM.head()).shape[1] conta as colunas.',
      verificacao: py`
        ${REF}
        _checar('o one-hot comum quebra com a marca nova', lambda: 'ValueError' in str(erro))
        _checar('agrupar as raras corta as colunas da marca', lambda: n_cols_raras < n_cols_tudo - 10)
        _checar('e quase não custa AUC', lambda: auc_raras > auc_tudo - 0.005)
        _checar('as marcas ajudam', lambda: auc_tudo > ${medidas.codificada.ordinal} + 0.01)
        _checar('o modelo prevê o lote novo sem erro e bem', lambda: auc_novo > 0.7)
        # Do pré-processamento inteiro saem 26 e 13 colunas; só da marca, 20 e 7.
        _checar('n_cols_tudo e n_cols_raras conferem',
                lambda: (n_cols_tudo, n_cols_raras) in [(26, 13), (20, 7)])
        _checar('auc_raras e auc_novo conferem',
                lambda: np.allclose([auc_raras, auc_novo], [0.7374, 0.7661], atol=0.005))
      `,
    },
    {
      titulo: 'A escada completa',
      enunciado: html`
        <p>
          Falta mostrar à equipe o que cada preparo rendeu. Monte o dicionário <strong><code>escada</code></strong> com a AUC de
          cada versão, nesta ordem e com estas chaves:
        </p>
        <ul>
          <li><code>'cru, 100 iterações'</code>: <code>auc_100</code>;</li>
          <li><code>'padronizado'</code>: <code>auc_esc</code>;</li>
          <li><code>'log'</code>: <code>auc_log</code>;</li>
          <li><code>'+ condição'</code>: <code>auc_ordem</code>;</li>
          <li><code>'+ marcas'</code>: <code>auc_raras</code>.</li>
        </ul>
        <p>
          Depois crie <strong><code>ganho_total</code></strong>, o último valor menos o primeiro, e
          <strong><code>maior_degrau</code></strong>, o nome da versão que mais subiu em relação à anterior (a primeira, se houver
          empate).
        </p>
      `,
      esqueleto: py`
        escada = {}
      `,
      dica: 'Com nomes = list(escada) e valores = list(escada.values()), np.diff(valores) dá as subidas. A subida de posição i leva à versão nomes[i + 1].',
      codigo: py`
        escada = {
            'cru, 100 iterações': auc_100,
            'padronizado': auc_esc,
            'log': auc_log,
            '+ condição': auc_ordem,
            '+ marcas': auc_raras,
        }
        nomes, valores = list(escada), list(escada.values())
        ganho_total = valores[-1] - valores[0]
        maior_degrau = nomes[np.argmax(np.diff(valores)) + 1]

        for nome, valor in escada.items():
            print(f'{nome:>20} {valor:.4f}')
        print(f'ganho total: {ganho_total:+.4f} | maior degrau: {maior_degrau}')
      `,
      verificacao: py`
        ${REF}
        _checar('a escada tem os 5 degraus na ordem',
                lambda: list(escada) == ['cru, 100 iterações', 'padronizado', 'log', '+ condição', '+ marcas'])
        _checar('cada degrau sobe', lambda: (np.diff(list(escada.values())) > 0).all())
        _checar('ganho_total confere', lambda: _perto(ganho_total, auc_raras - auc_100))
        _checar('o maior degrau é a escala', lambda: maior_degrau == 'padronizado')
      `,
    },
  ],
});
