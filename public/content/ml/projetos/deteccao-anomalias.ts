/*
 * Builds a guided Python project on anomaly detection over simulated compressor readings, and
 * exports the measured results that accompany it. The setup code generates the data, and eight
 * stages carry it from per-sensor scores through covariance, ensembles and a second-day threshold
 * to labels and explanations. Stages build on one another: names such as X, mcd and nota_regime
 * are created once and read later, so their order matters. The checks mostly recompute expected
 * values from a fresh call to the generator, while a few compare against figures taken from
 * medidas. Changing the generator, its seed or a model setting therefore affects the stage texts,
 * the checks and medidas together.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/** O que o código das etapas calcula, e o artigo e as questões citam. */
export const medidas = {
  leituras: { normal: 5578, pico: 180, contexto: 62, correlacao: 180 },
  /** A precisão média de cada detector no primeiro dia: com todas as anomalias e com um tipo por vez. */
  ap: {
    global: { geral: 0.514, pico: 1, contexto: 0.015, correlacao: 0.032 },
    regime: { geral: 0.898, pico: 1, contexto: 0.963, correlacao: 0.67 },
    maha: { geral: 0.889, pico: 0.984, contexto: 0.994, correlacao: 0.666 },
    mcd: { geral: 0.953, pico: 1, contexto: 0.992, correlacao: 0.855 },
    floresta: { geral: 0.625, pico: 0.787, contexto: 0.19, correlacao: 0.201 },
    lof: { geral: 0.272, pico: 0.049, contexto: 0.017, correlacao: 0.417 },
  },
  combinacao: { dois: 0.934, tres: 0.867 },
  segundoDia: { anomalias: 406, limiar: 20.5, alarmes: 358, falsos: 3, precisao: 0.992, recall: 0.874 },
  /** As 100 leituras de maior escore do segundo dia. */
  topo: { precisao: 1, recall: 0.246, picos: 99 },
  comRotulos: { mcd: 0.949, supervisionado: 0.874, juntos: 0.963 },
  /** Em que fração das anomalias cada explicação aponta o sensor alterado. */
  acerto: {
    regime: { pico: 1, contexto: 1, correlacao: 0.96 },
    maha: { pico: 1, contexto: 0.05, correlacao: 0.45 },
  },
  culpaDaCarga: 0.84,
};

/**
 * The order of the random draws is part of the data: adding or moving one changes later values for
 * the same seed. Slicing one permutation keeps the anomaly groups disjoint, so a reading gets one
 * type at most. With n=6000 and taxa=0.03, k is 180, but only candidates at low load become
 * contexto, which leaves 62. For a correlacao row at load 80, the expected current 20 + 72 = 92
 * loses 18 and then 8 or -8, giving 66 or 82 before noise. Rounding comes last, after the changes.
 * The _gerar alias lets checks reach the generator even if gerar_compressor is rebound.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_compressor(semente=1, n=6000, taxa=0.03):
      """Um dia de leituras e, à parte, o tipo de cada uma."""
      r = np.random.RandomState(semente)
      regime = r.choice(['baixa', 'media', 'alta'], n, p=[0.3, 0.45, 0.25])
      baixa, media, alta = [r.normal(centro, 3, n) for centro in (35, 60, 85)]
      carga = np.select([regime == 'baixa', regime == 'media'], [baixa, media], alta)
      corrente = 20 + 0.9 * carga + r.normal(0, 2.0, n)
      temperatura = 45 + 0.35 * carga + r.normal(0, 1.8, n)
      pressao = 4 + 0.05 * carga + r.normal(0, 0.25, n)
      vibracao = 1.2 + 0.02 * carga + r.normal(0, 0.15, n)

      tipo = np.full(n, 'normal', dtype=object)
      ordem = r.permutation(n)
      k = int(taxa * n)
      picos, candidatas, quebras = ordem[:k], ordem[k:2 * k], ordem[2 * k:3 * k]

      vibracao[picos] += r.uniform(1.5, 4.0, k)
      tipo[picos] = 'pico'

      # Só na carga baixa a temperatura sobe sem sair da faixa de costume do sensor.
      quentes = candidatas[regime[candidatas] == 'baixa']
      temperatura[quentes] += r.uniform(9, 13, len(quentes))
      tipo[quentes] = 'contexto'

      # A corrente fica perto de 66 ou de 82 A, qualquer que seja a carga.
      corrente[quebras] -= 0.9 * (carga[quebras] - 60) + 8 * r.choice([-1, 1], k)
      tipo[quebras] = 'correlacao'

      df = pd.DataFrame({
          'regime': regime,
          'carga_pct': carga.round(1),
          'corrente_a': corrente.round(2),
          'temperatura_c': temperatura.round(2),
          'pressao_bar': pressao.round(3),
          'vibracao_mm_s': vibracao.round(3),
      })
      return df, tipo

  _gerar = gerar_compressor
`;

/** O primeiro dia e a precisão média de cada detector, refeitos à parte. */
const REF_DIA = py`
  ${REF}
  from sklearn.metrics import average_precision_score as _ap

  _df, _tipo = _gerar()
  _num = ['carga_pct', 'corrente_a', 'temperatura_c', 'pressao_bar', 'vibracao_mm_s']
  _anom = _tipo != 'normal'
  _v = _df[_num].to_numpy()
  _padronizar = lambda m: (m - _v.mean(axis=0)) / _v.std(axis=0)

  def _por_tipo(nota):
      linhas = {'geral': _anom | ~_anom, **{t: (_tipo == t) | ~_anom for t in ('pico', 'contexto', 'correlacao')}}
      return {t: _ap(_anom[quais], np.asarray(nota)[quais]) for t, quais in linhas.items()}
`;

/** O z robusto refeito à parte, e a comparação de dois dicionários de números. */
const REF_Z = py`
  ${REF_DIA}
  _iguais = lambda a, b, tol=1e-3: all(_perto(a[_k], b[_k], tol) for _k in b)

  def _z(v):
      desvios = np.abs(v - np.median(v, axis=0))
      return 0.6745 * desvios / np.median(desvios, axis=0)
`;

/** O que a primeira etapa já traz pronto. */
const INICIO = py`
  import warnings
  from sklearn.metrics import average_precision_score

  warnings.filterwarnings('ignore')

  df, tipo = gerar_compressor()
  NUM = ['carga_pct', 'corrente_a', 'temperatura_c', 'pressao_bar', 'vibracao_mm_s']
  TIPOS = ['pico', 'contexto', 'correlacao']
  anom = tipo != 'normal'

  def ap_por_tipo(nota):
      """A AP geral e a de cada tipo contra as leituras normais, sem os outros dois."""
      nota = np.asarray(nota)
      ap = {'geral': average_precision_score(anom, nota)}
      for t in TIPOS:
          linhas = (tipo == t) | ~anom
          ap[t] = average_precision_score(anom[linhas], nota[linhas])
      return ap

  def arredondar(valores, casas=3):
      return {nome: round(float(v), casas) for nome, v in valores.items()}

  print(pd.Series(tipo).value_counts().to_dict())
`;

/**
 * These figures are interpolated into the Python checks as literals, for results that would
 * otherwise need a model refitted: the Isolation Forest, the LOF and the two classifiers. The
 * third argument of _perto differs by case: 0.04 around 0.625 for the forest, 0.02 around 0.874
 * for the classifier alone, and 0.005 for the LOF and for the classifier with the MCD column.
 * Editing a value in medidas thus changes what an answer must match. The ap seen inside the Python
 * blocks is a separate Python variable; only the dollar-brace expressions read this one.
 */
const { ap, comRotulos } = medidas;

/**
 * Later stages reuse fitted objects: esc and mcd come from day one, and refitting them on df2
 * would break the check that compares mcd distances with mcd.dist_. nota_if from the fourth stage
 * feeds the fifth, and nota2 from the sixth feeds the seventh. Reference blocks use underscore
 * names to stay apart from the learner's variables. The second-day figures fit together: 358
 * alarms with 3 false leave 355 hits, so precision is 355/358 = 0.992 and recall 355/406 = 0.874.
 * A list of 100 can reach at most 100/406 = 0.246 recall, even when its precision is 1.
 */
export default montarProjeto({
  prefixo: 'pan',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Um sensor por vez',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um compressor industrial tem cinco sensores (carga, corrente, temperatura, pressão e
          vibração) e trabalha em três regimes de carga. A equipe de manutenção quer uma lista diária de leituras suspeitas.
        </p>
        <p>
          Os dados são simulados. O gerador devolve as leituras, em <code>df</code>, e o <code>tipo</code> de cada uma:
          <code>normal</code>, <code>pico</code> (um pico de vibração), <code>contexto</code> (uma temperatura fora de
          contexto) ou <code>correlacao</code> (uma corrente que não acompanha a carga). Numa fábrica, ninguém tem esse
          gabarito. Aqui, ele serve para avaliar os detectores.
        </p>
        <p>
          Um detector dá a cada leitura um escore, que o código chama de <code>nota</code>: quanto maior, mais estranha. A
          função <code>ap_por_tipo</code>, já pronta, recebe os escores e devolve um dicionário com a precisão média (AP):
          a geral e a de cada tipo de anomalia. Um detector perfeito tira 1.
        </p>
        <p><strong>Esta etapa:</strong> comece pelo mais simples, um sensor por vez. Crie:</p>
        <ul>
          <li>
            <strong><code>z_robusto(v)</code></strong>: recebe um array do numpy e devolve outro, com
            |0,6745 × (v − mediana) ÷ MAD| de cada valor. O MAD é a mediana de |v − mediana|;
          </li>
          <li>
            <strong><code>nota_global</code></strong>: um array com o maior z robusto de cada leitura, entre os cinco
            sensores de <code>NUM</code>;
          </li>
          <li><strong><code>ap_global</code></strong>: <code>ap_por_tipo(nota_global)</code>.</li>
        </ul>
        <p>Qual dos três tipos esse detector enxerga?</p>
      `,
      esqueleto: py`
        ${INICIO}

        def z_robusto(v):
            pass
      `,
      codigo: py`
        ${INICIO}

        def z_robusto(v):
            mediana = np.median(v)
            mad = np.median(np.abs(v - mediana))
            return np.abs(0.6745 * (v - mediana) / mad)

        nota_global = np.column_stack([z_robusto(df[c].to_numpy()) for c in NUM]).max(axis=1)
        ap_global = ap_por_tipo(nota_global)
        print(arredondar(ap_global))
      `,
      dica: 'Aplique z_robusto a df[c].to_numpy() para cada c de NUM. np.column_stack põe os cinco resultados lado a lado, e max(axis=1) fica com o maior de cada linha.',
      verificacao: py`
        ${REF_Z}
        _exemplo = np.array([20., 21, 22, 22, 23, 60])
        _nota = _z(_v).max(axis=1)
        _checar('z_robusto usa a mediana e o MAD, e devolve valores absolutos',
                lambda: np.allclose(z_robusto(_exemplo.copy()), np.abs(0.6745 * (_exemplo - 22) / 1)))
        _checar('nota_global tem um valor por leitura', lambda: np.shape(nota_global) == (len(_df),))
        _checar('os picos são achados: AP acima de 0,95', lambda: ap_global['pico'] > 0.95)
        _checar('os outros dois tipos passam despercebidos: AP abaixo de 0,1',
                lambda: ap_global['contexto'] < 0.1 and ap_global['correlacao'] < 0.1)
        _checar('nota_global confere: é o maior z robusto de cada leitura',
                lambda: np.allclose(nota_global, _nota, atol=1e-3))
        _checar('ap_global confere', lambda: _iguais(ap_global, _por_tipo(_nota)))
      `,
    },
    {
      titulo: 'Normal para quem?',
      enunciado: html`
        <p>
          Uma temperatura de 70 °C é normal com carga alta e estranha com carga baixa. A mediana do dia inteiro mistura os
          três regimes e não vê isso. Compare cada leitura só com as do mesmo regime, que está em
          <code>df['regime']</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>zr</code></strong>: a matriz, hoje cheia de zeros, com uma linha por leitura e uma coluna por
            sensor, na ordem de <code>df</code> e de <code>NUM</code>. Cada valor é o z robusto calculado com a mediana e o
            MAD daquele sensor naquele regime;
          </li>
          <li><strong><code>nota_regime</code></strong>: o maior valor de cada linha de <code>zr</code>;</li>
          <li><strong><code>ap_regime</code></strong>: <code>ap_por_tipo(nota_regime)</code>.</li>
        </ul>
      `,
      ...continuar(
        py`
          zr = np.zeros((len(df), len(NUM)))
        `,
        py`
          for regime in df['regime'].unique():
              linhas = (df['regime'] == regime).to_numpy()
              for j, sensor in enumerate(NUM):
                  zr[linhas, j] = z_robusto(df.loc[linhas, sensor].to_numpy())
          nota_regime = zr.max(axis=1)
          ap_regime = ap_por_tipo(nota_regime)
          print(arredondar(ap_regime))
        `,
      ),
      dica: 'São dois laços, um pelos regimes e outro pelos sensores. Com a máscara das linhas do regime, zr[linhas, j] recebe o z_robusto só desses valores.',
      verificacao: py`
        ${REF_Z}
        _baixa = (_df['regime'] == 'baixa').to_numpy()
        _zr = _df.groupby('regime')[_num].transform(lambda v: _z(v.to_numpy())).to_numpy()
        _checar('na carga baixa, o z da temperatura usa só as leituras desse regime',
                lambda: np.allclose(np.asarray(zr)[_baixa, 2], _z(_v[_baixa, 2])))
        _checar('as temperaturas fora de contexto aparecem: AP acima de 0,9', lambda: ap_regime['contexto'] > 0.9)
        _checar('a AP geral sobe mais de 0,3',
                lambda: ap_regime['geral'] > _por_tipo(_z(_v).max(axis=1))['geral'] + 0.3)
        _checar('zr confere nos três regimes e nos cinco sensores', lambda: np.allclose(zr, _zr))
        _checar('nota_regime e ap_regime conferem',
                lambda: np.allclose(nota_regime, _zr.max(axis=1))
                and _iguais(ap_regime, _por_tipo(_zr.max(axis=1))))
      `,
    },
    {
      titulo: 'A forma da nuvem, sem se deixar levar',
      enunciado: html`
        <p>
          A corrente e a carga andam juntas. Uma corrente comum com uma carga comum pode formar um par impossível, e a
          distância de Mahalanobis vê isso. Mas ela usa a média e a covariância, que as próprias anomalias puxam. O MCD
          estima as duas a partir do miolo mais concentrado dos dados. Compare. Crie:
        </p>
        <ul>
          <li>
            <strong><code>esc</code></strong>: um <code>StandardScaler</code> ajustado em <code>df[NUM]</code>, e
            <strong><code>X</code></strong>, as leituras padronizadas por ele;
          </li>
          <li>
            <strong><code>ap_maha</code></strong>: o <code>ap_por_tipo</code> das distâncias de um
            <code>EmpiricalCovariance</code> ajustado em <code>X</code>. O método <code>mahalanobis(X)</code> as devolve já
            ao quadrado;
          </li>
          <li><strong><code>mcd</code></strong>: um <code>MinCovDet(random_state=0)</code> ajustado em <code>X</code>;</li>
          <li><strong><code>ap_mcd</code></strong>: o <code>ap_por_tipo</code> das distâncias dele.</li>
        </ul>
        <p>O ajuste do MCD leva alguns segundos.</p>
      `,
      ...continuar(
        py`
          from sklearn.covariance import EmpiricalCovariance, MinCovDet
          from sklearn.preprocessing import StandardScaler
        `,
        py`
          esc = StandardScaler().fit(df[NUM])
          X = esc.transform(df[NUM])
          ap_maha = ap_por_tipo(EmpiricalCovariance().fit(X).mahalanobis(X))
          mcd = MinCovDet(random_state=0).fit(X)
          ap_mcd = ap_por_tipo(mcd.mahalanobis(X))
          print('clássico:', arredondar(ap_maha))
          print('MCD:     ', arredondar(ap_mcd))
        `,
      ),
      dica: 'Os dois estimadores se usam do mesmo jeito: fit(X) e depois mahalanobis(X), que dá um escore por leitura.',
      verificacao: py`
        ${REF_Z}
        from sklearn.covariance import MinCovDet as _MinCovDet

        _X = _padronizar(_v)
        _d2 = (_X @ np.linalg.inv(np.cov(_X.T)) * _X).sum(axis=1)
        _checar('as colunas de X têm média zero', lambda: np.allclose(np.asarray(X).mean(axis=0), 0, atol=1e-9))
        _checar('o MCD supera a distância clássica em mais de 0,03 na AP geral',
                lambda: ap_mcd['geral'] > ap_maha['geral'] + 0.03)
        _checar('nas quebras de relação, o ganho passa de 0,1',
                lambda: ap_mcd['correlacao'] - ap_maha['correlacao'] > 0.1)
        _checar('a AP geral do MCD passa de 0,9', lambda: ap_mcd['geral'] > 0.9)
        _checar('X confere: são os cinco sensores, padronizados', lambda: np.allclose(X, _X, atol=1e-2))
        _checar('ap_maha confere', lambda: _iguais(ap_maha, _por_tipo(_d2)))
        _checar('ap_mcd confere: vem das distâncias de mcd em X',
                lambda: _iguais(ap_mcd, _por_tipo(mcd.mahalanobis(X))))
        _checar('mcd confere: é um MinCovDet ajustado em todas as leituras, sem o gabarito',
                lambda: isinstance(mcd, _MinCovDet) and len(mcd.dist_) == len(_df))
      `,
    },
    {
      titulo: 'Os famosos nem sempre servem',
      enunciado: html`
        <p>
          O Isolation Forest e o LOF são os detectores mais conhecidos. Ajuste os dois em <code>X</code>. No scikit-learn,
          eles dão os valores mais baixos às anomalias: troque o sinal, para que maior seja mais estranho. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ap_if</code></strong>: o <code>ap_por_tipo</code> de <code>-score_samples(X)</code> de um
            <code>IsolationForest(n_estimators=200, random_state=0)</code>;
          </li>
          <li>
            <strong><code>ap_lof</code></strong>: o <code>ap_por_tipo</code> de <code>-negative_outlier_factor_</code> de um
            <code>LocalOutlierFactor(n_neighbors=30)</code>;
          </li>
          <li>
            <strong><code>ranking</code></strong>: a lista dos nomes <code>'global'</code>, <code>'regime'</code>,
            <code>'maha'</code>, <code>'mcd'</code>, <code>'if'</code> e <code>'lof'</code>, da maior AP geral para a menor.
          </li>
        </ul>
        <p>
          Repare na AP do LOF nos picos, que até o detector da etapa 1 achava. São 180 picos, e o LOF olha 30 vizinhos.
          Quem são os vizinhos de um pico?
        </p>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import IsolationForest
          from sklearn.neighbors import LocalOutlierFactor
        `,
        py`
          nota_if = -IsolationForest(n_estimators=200, random_state=0).fit(X).score_samples(X)
          ap_if = ap_por_tipo(nota_if)
          ap_lof = ap_por_tipo(-LocalOutlierFactor(n_neighbors=30).fit(X).negative_outlier_factor_)

          aps = {'global': ap_global, 'regime': ap_regime, 'maha': ap_maha,
                 'mcd': ap_mcd, 'if': ap_if, 'lof': ap_lof}
          geral = {nome: ap['geral'] for nome, ap in aps.items()}
          ranking = sorted(geral, key=geral.get, reverse=True)
          for nome in ranking:
              print(f'{nome:>7}: {geral[nome]:.3f}')
        `,
      ),
      dica: 'negative_outlier_factor_ é um atributo, que existe depois do fit. Para o ranking, guarde as APs gerais num dicionário e use sorted(geral, key=geral.get, reverse=True).',
      verificacao: py`
        ${REF}
        _checar('o MCD é o primeiro do ranking', lambda: ranking[0] == 'mcd')
        _checar('o Isolation Forest e o LOF estão entre os três últimos', lambda: {'if', 'lof'} <= set(ranking[-3:]))
        _checar('o Isolation Forest fica abaixo de 0,4 nas temperaturas fora de contexto',
                lambda: ap_if['contexto'] < 0.4)
        _checar('a AP geral de ap_if confere', lambda: _perto(ap_if['geral'], ${ap.floresta.geral}, 0.04))
        _checar('a AP geral de ap_lof confere', lambda: _perto(ap_lof['geral'], ${ap.lof.geral}, 0.005))
        _checar('ranking confere: os seis nomes, da maior AP geral para a menor',
                lambda: list(ranking) == ['mcd', 'regime', 'maha', 'if', 'global', 'lof'])
      `,
    },
    {
      titulo: 'Juntar detectores',
      enunciado: html`
        <p>
          Três detectores juntos acertam mais que um? Os escores têm escalas diferentes: numa soma, o de números maiores
          decidiria sozinho. Troque cada um pelo seu <strong>posto</strong>, a posição da leitura na ordem daquele detector:
          <code>rankdata</code> dá 1 à menos estranha e 6.000 à mais estranha. O escore combinado é a média dos postos.
          Crie dois números:
        </p>
        <ul>
          <li>
            <strong><code>ap_comb3</code></strong>: a AP geral da média dos postos de <code>nota_regime</code>,
            <code>nota_mcd</code> e <code>nota_if</code>, o escore do Isolation Forest;
          </li>
          <li>
            <strong><code>ap_comb2</code></strong>: o mesmo, só com <code>nota_regime</code> e <code>nota_mcd</code>.
          </li>
        </ul>
        <p>Compare os dois com o MCD sozinho.</p>
      `,
      ...continuar(
        py`
          from scipy.stats import rankdata

          nota_mcd = mcd.mahalanobis(X)
        `,
        py`
          postos = [rankdata(nota) for nota in (nota_regime, nota_mcd, nota_if)]
          ap_comb3 = average_precision_score(anom, np.mean(postos, axis=0))
          ap_comb2 = average_precision_score(anom, np.mean(postos[:2], axis=0))
          print(f"AP geral: MCD {ap_mcd['geral']:.3f}; MCD + regime {ap_comb2:.3f}; "
                f'+ Isolation Forest {ap_comb3:.3f}')
        `,
      ),
      dica: 'Passe cada escore por rankdata antes de tirar a média. A AP geral é average_precision_score(anom, escore).',
      verificacao: py`
        ${REF_DIA}
        from scipy.stats import rankdata as _rankdata

        _dois = _rankdata(nota_regime) + _rankdata(nota_mcd)
        _checar('ap_comb3 é a AP da média dos postos dos três detectores',
                lambda: _perto(ap_comb3, _ap(_anom, _dois + _rankdata(nota_if)), 1e-3))
        _checar('o Isolation Forest piora a combinação', lambda: ap_comb3 < ap_comb2)
        _checar('nenhuma das duas alcança o MCD sozinho',
                lambda: max(ap_comb2, ap_comb3) < _ap(_anom, nota_mcd))
        _checar('ap_comb2 confere', lambda: _perto(ap_comb2, _ap(_anom, _dois), 1e-3))
      `,
    },
    {
      titulo: 'Um limiar para o dia seguinte',
      enunciado: html`
        <p>
          O modelo ajustado hoje vai julgar as leituras de amanhã, que estão em <code>df2</code>. Não ajuste nada de novo.
          Para decidir o que é alarme, há um limiar estatístico: se as leituras sadias têm distribuição normal, a
          distância ao quadrado delas segue uma qui-quadrado com um grau de liberdade por sensor. Crie:
        </p>
        <ul>
          <li>
            <strong><code>nota2</code></strong>: o <code>mcd.mahalanobis</code> de <code>df2[NUM]</code>, padronizado com o
            mesmo <code>esc</code>;
          </li>
          <li><strong><code>lim</code></strong>: o quantil 0,999 da qui-quadrado com 5 graus de liberdade;</li>
          <li><strong><code>n_alarmes</code></strong>: quantas leituras têm <code>nota2 &gt; lim</code>;</li>
          <li>
            <strong><code>prec_lim</code></strong>: a fração dos alarmes que são anomalias (<code>anom2</code>), e
            <strong><code>rec_lim</code></strong>: a fração das anomalias que deram alarme.
          </li>
        </ul>
        <p>
          Só que a equipe consegue olhar 100 leituras por dia. Crie também <strong><code>prec_100</code></strong> e
          <strong><code>rec_100</code></strong>, a precisão e o recall dos 100 maiores escores.
        </p>
      `,
      ...continuar(
        py`
          from scipy.stats import chi2

          df2, tipo2 = gerar_compressor(2)
          anom2 = tipo2 != 'normal'
        `,
        py`
          nota2 = mcd.mahalanobis(esc.transform(df2[NUM]))
          lim = chi2.ppf(0.999, df=len(NUM))
          alarme = nota2 > lim
          n_alarmes = int(alarme.sum())
          prec_lim = anom2[alarme].mean()
          rec_lim = alarme[anom2].mean()

          topo = np.argsort(-nota2)[:100]
          prec_100 = anom2[topo].mean()
          rec_100 = anom2[topo].sum() / anom2.sum()
          print(f'limiar {lim:.1f}: {n_alarmes} alarmes, precisão {prec_lim:.3f}, recall {rec_lim:.3f}')
          print(f'top 100: precisão {prec_100:.2f}, recall {rec_100:.3f}')
        `,
      ),
      dica: 'chi2.ppf(0.999, 5) dá o limiar, e np.argsort(-nota2)[:100], as posições do topo. Os dois recalls dividem por anom2.sum().',
      verificacao: py`
        ${REF_DIA}
        from scipy.stats import chi2 as _chi2

        _df2, _tipo2 = _gerar(2)
        _anom2 = _tipo2 != 'normal'
        _nota2 = mcd.mahalanobis(_padronizar(_df2[_num].to_numpy()))
        _lim = _chi2.ppf(0.999, 5)
        _alarme = _nota2 > _lim
        _topo = np.argsort(-_nota2)[:100]
        _checar('nota2 usa o MCD e a padronização do primeiro dia', lambda: np.allclose(nota2, _nota2))
        _checar('no limiar, a precisão passa de 0,95 e o recall, de 0,8', lambda: prec_lim > 0.95 and rec_lim > 0.8)
        _checar('há mais alarmes do que as 100 revisões da equipe', lambda: n_alarmes > 100)
        _checar('prec_100 é a fração de anomalias entre os 100 maiores escores',
                lambda: _perto(prec_100, _anom2[_topo].mean()))
        _checar('lim e n_alarmes conferem', lambda: _perto(lim, _lim, 0.02) and n_alarmes == _alarme.sum())
        _checar('prec_lim e rec_lim conferem',
                lambda: _perto(prec_lim, _anom2[_alarme].mean(), 1e-3)
                and _perto(rec_lim, _alarme[_anom2].mean(), 1e-3))
        _checar('rec_100 confere', lambda: _perto(rec_100, _anom2[_topo].sum() / _anom2.sum(), 1e-3))
        _checar('mcd confere: continua sendo o do primeiro dia',
                lambda: np.allclose(mcd.mahalanobis(_padronizar(_v)), mcd.dist_))
      `,
    },
    {
      titulo: 'Quando chegam alguns rótulos',
      enunciado: html`
        <p>
          Passadas algumas semanas, a equipe confirmou 40 anomalias do primeiro dia. Em <code>idx</code> estão as posições
          delas e de 2.000 leituras normais, e em <code>y_rot</code>, os rótulos. Já dá para trocar o detector por um
          classificador? Cada chamada a <code>hgb()</code> cria um gradient boosting novo.
        </p>
        <p>
          Treine só nas linhas <code>idx</code> do primeiro dia e meça no segundo, contra <code>anom2</code>. O escore de um
          classificador é a probabilidade da classe 1. Crie três números, todos de AP geral:
        </p>
        <ul>
          <li><strong><code>ap_sup</code></strong>: a do classificador treinado com as 5 colunas de <code>X</code>;</li>
          <li>
            <strong><code>ap_sup_mcd</code></strong>: a de outro, com o escore do MCD como sexta coluna:
            <code>nota_mcd</code> no treino e <code>nota2</code> no segundo dia;
          </li>
          <li><strong><code>ap_mcd2</code></strong>: a do MCD sozinho, sem rótulo nenhum.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import HistGradientBoostingClassifier

          sorteio = np.random.RandomState(0)
          idx = np.concatenate([sorteio.choice(np.flatnonzero(anom), 40, replace=False),
                                sorteio.choice(np.flatnonzero(~anom), 2000, replace=False)])
          y_rot = anom[idx].astype(int)
          X2 = esc.transform(df2[NUM])

          def hgb():
              return HistGradientBoostingClassifier(max_iter=200, learning_rate=0.05, random_state=0)
        `,
        py`
          def ap_no_dia_novo(hoje, amanha):
              modelo = hgb().fit(hoje[idx], y_rot)
              return average_precision_score(anom2, modelo.predict_proba(amanha)[:, 1])

          ap_mcd2 = average_precision_score(anom2, nota2)
          ap_sup = ap_no_dia_novo(X, X2)
          ap_sup_mcd = ap_no_dia_novo(np.column_stack([X, nota_mcd]), np.column_stack([X2, nota2]))
          print(f'AP no dia novo: MCD {ap_mcd2:.3f}; supervisionado {ap_sup:.3f}; '
                f'supervisionado + MCD {ap_sup_mcd:.3f}')
        `,
      ),
      dica: 'hgb().fit(X[idx], y_rot) treina, e predict_proba(X2)[:, 1] dá os escores. np.column_stack([X, nota_mcd]) acrescenta a sexta coluna.',
      verificacao: py`
        ${REF}
        from sklearn.metrics import average_precision_score as _ap

        _anom2 = _gerar(2)[1] != 'normal'
        _checar('são 40 anomalias confirmadas em 2.040 leituras', lambda: y_rot.sum() == 40 and len(y_rot) == 2040)
        _checar('com 40 rótulos, o classificador perde para o MCD', lambda: ap_sup < ap_mcd2)
        _checar('com o escore do MCD como feature, ele passa à frente', lambda: ap_sup_mcd > ap_mcd2)
        _checar('ap_mcd2 confere', lambda: _perto(ap_mcd2, _ap(_anom2, nota2), 1e-3))
        _checar('ap_sup confere', lambda: _perto(ap_sup, ${comRotulos.supervisionado}, 0.02))
        _checar('ap_sup_mcd confere', lambda: _perto(ap_sup_mcd, ${comRotulos.juntos}, 0.005))
      `,
    },
    {
      titulo: 'Qual sensor chamar',
      enunciado: html`
        <p>
          O técnico recebe o alerta e pergunta: qual sensor eu olho? <code>CULPADO</code> diz qual deles o simulador alterou
          em cada tipo de anomalia. Ponha à prova duas explicações, com as anomalias do primeiro dia. Crie:
        </p>
        <ul>
          <li>
            <strong><code>acerto_regime</code></strong>: o acusado é o sensor de maior z robusto dentro do regime, em
            <code>zr</code>;
          </li>
          <li>
            <strong><code>acerto_maha</code></strong>: o acusado é o sensor de maior contribuição para a distância do MCD.
            A contribuição do sensor j é c<sub>j</sub> = d<sub>j</sub> × (P d)<sub>j</sub>, com sinal, em que d é a linha de
            <code>X - mcd.location_</code> e P é <code>mcd.precision_</code>, a inversa da covariância. As cinco somam D².
          </li>
        </ul>
        <p>
          Os dois são dicionários com as chaves de <code>CULPADO</code>. O valor é a fração, de 0 a 1, das anomalias daquele
          tipo em que o acusado é o culpado. Depois veja quem o MCD acusa nas temperaturas fora de contexto. O melhor
          detector dá a melhor explicação?
        </p>
      `,
      ...continuar(
        py`
          CULPADO = {'pico': 'vibracao_mm_s', 'contexto': 'temperatura_c', 'correlacao': 'corrente_a'}
        `,
        py`
          d = X - mcd.location_
          contribuicoes = d * (d @ mcd.precision_)
          acusado_regime = np.array(NUM)[zr.argmax(axis=1)]
          acusado_maha = np.array(NUM)[contribuicoes.argmax(axis=1)]

          def acerto(acusado):
              return {t: (acusado[tipo == t] == sensor).mean() for t, sensor in CULPADO.items()}

          acerto_regime = acerto(acusado_regime)
          acerto_maha = acerto(acusado_maha)
          print('z por regime:', arredondar(acerto_regime, 2))
          print('contribuição Mahalanobis:', arredondar(acerto_maha, 2))
          print('o MCD culpa, no contexto:', pd.Series(acusado_maha[tipo == 'contexto']).value_counts().to_dict())
        `,
      ),
      dica: 'd * (d @ mcd.precision_) dá as contribuições de todas as leituras de uma vez. np.array(NUM)[matriz.argmax(axis=1)] é o nome do maior sensor de cada linha.',
      verificacao: py`
        ${REF_Z}
        _d = np.asarray(X) - mcd.location_
        _acerto = lambda m: {t: (np.asarray(m)[_tipo == t].argmax(axis=1) == _num.index(s)).mean()
                             for t, s in CULPADO.items()}
        _checar('os dois dicionários têm as chaves de CULPADO',
                lambda: set(dict(acerto_regime)) == set(dict(acerto_maha)) == set(CULPADO))
        _checar('o z por regime acerta mais de 95% em cada tipo', lambda: min(dict(acerto_regime).values()) > 0.95)
        _checar('a contribuição acerta menos da metade das temperaturas fora de contexto',
                lambda: acerto_maha['contexto'] < 0.5)
        _checar('acerto_regime confere', lambda: _iguais(acerto_regime, _acerto(zr), 0.005))
        _checar('acerto_maha confere', lambda: _iguais(acerto_maha, _acerto(_d * (_d @ mcd.precision_)), 0.005))
      `,
    },
  ],
});
