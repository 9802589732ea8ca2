/*
 * Builds an eight-stage Python exercise on monitoring a credit model whose labels arrive late, and
 * exports the figures measured in it. The Python in SETUP creates the model, the validation sample
 * and the loan portfolio that the stages share. Stage one adds four simulated worlds and their
 * diagnostics, which later stages read by name, and the last stage combines the earlier detectors
 * into one action. The figures in medidas are typed in rather than computed, and the checks hold
 * their own copies of many of them, so a change to a seed, sample size or formula means measuring
 * again and updating both.
 */
import { montarProjeto, RNG } from '../../ml/projetos/montar';
import { html, py } from '../../texto';

/** Os números do projeto que o artigo e as questões citam. */
export const medidas = {
  aucValidacao: 0.767,
  mundos: {
    nenhum: {
      ks: 0.012,
      auc: 0.771,
      estimada: 0.768,
      previsto: 0.215,
      real: 0.216,
      dominio: 0.49,
      em: 0.212,
    },
    covariado: {
      ks: 0.418,
      auc: 0.742,
      estimada: 0.742,
      previsto: 0.351,
      real: 0.355,
      dominio: 0.83,
      em: 0.969,
    },
    rotulo: { ks: 0.048, auc: 0.771, estimada: 0.768, previsto: 0.251, real: 0.435, dominio: 0.55, em: 0.43 },
    conceito: {
      ks: 0.013,
      auc: 0.696,
      estimada: 0.77,
      previsto: 0.217,
      real: 0.482,
      dominio: 0.5,
      em: 0.223,
    },
  },
  /** Com quatro casas, para a diferença aparecer. */
  covariadoDePerto: { auc: 0.7422, estimada: 0.7415 },
  maisSepara: { covariado: 'idade', rotulo: 'renda' },
  testes: { semCorrecao: { porDia: 2, dias: 0.867 }, bonferroni: { porDia: 0.07, dias: 0.067 } },
  diaGrande: { ks: 0.021, p: 3e-7 },
  /** `quedas`: a AUC da janela menos a base, em pontos, de 3 em 3 dias a partir de 30 + `atraso`. */
  rotulos: {
    calote: {
      atraso: 90,
      base: 0.769,
      alarme: 246,
      expostos: 48000,
      quedas: [
        -0.2, 0.3, 0.1, 0.4, 0.3, 0.5, 0.8, 0.6, 0.4, 0.5, 0.8, 0.5, 0.4, 0.2, 0.4, 0.4, 0, 0, 0, -0.2, -0.3,
        -0.4, -0.2, -0.2, -0.2, -0.7, -0.5, -0.5, -0.5, -0.4, -0.4, -0.3, -0.3, -0.3, -0.2, 0.2, 0.5, 0.7,
        0.5, 0.4, -0.1, -1.6, -3.2, -4.1, -4.9, -5.4, -6.1, -6.6, -6.8, -6.9, -6.8, -7, -6.7, -6.9, -7, -7.1,
        -7.3, -7.3, -7.2, -7.1,
      ],
    },
    proxy: {
      atraso: 30,
      base: 0.7,
      alarme: 190,
      expostos: 20000,
      quedas: [
        -0.5, -0.1, -0.4, 0, 0.2, 0.2, 0.6, 0.5, 0.6, 0.7, 1, 1.1, 1, 0.8, 0.6, 0.8, 0.3, 0.4, 0, 0.1, -0.1,
        -0.3, -0.2, 0, 0, -0.6, -0.4, -0.1, -0.1, -0.3, -0.5, -0.6, -0.8, -0.8, -0.5, 0, -0.1, -0.2, -0.4,
        -0.5, -0.4, -0.9, -2, -2.7, -3.6, -4.1, -4.9, -5.3, -5.7, -5.7, -5.7, -6.1, -5.5, -5.6, -5.6, -5.5,
        -5.4, -5.5, -5.6, -5.8, -6.1, -6.2, -6.7, -7, -6.8, -7.1, -6.9, -6.8, -6.6, -6.5, -6.4, -6.4, -6.4,
        -6.4, -6.5, -6.2, -5.9, -6.1, -6.2, -6.2,
      ],
    },
  },
  taxaDoProxy: { antes: 0.18, depois: 0.35 },
  fluxo: {
    media: 0.214,
    desvio: 0.01,
    salto: 0.95,
    z: [
      0.94, -0.07, -0.09, 1.06, -1.02, 1.36, -0.69, 1.75, 0.67, 0.86, -0.93, 0.9, -0.58, 1.14, 2.9, 0.63,
      -0.09, -0.23, -0.24, -0.42, -0.59, -0.99, 0.04, 1.2, -1.24, -1.55, -0.29, 0.64, 0.55, -0.22, -1.18,
      -1.36, 1.31, -0.18, -0.89, -0.45, 1.25, 0.93, -0.01, -0.36, 0.56, 1.63, 0.74, 0.69, 1.72, -0.17, 2.42,
      0.3, 1.17, 0.69, 2.68, 2.23, 0.89, 0.73, 2.03, -0.05, 0.66, 0.67, 1.99, 1.3, 0.21, 0.88, 2.71, 1.15,
      1.09, 1.21, 0.97, 0.91, 1.44, 1.66, 1.22, 1.99, 2.18, 1.87, 0.61, 0.85, -0.41, -0.27, 1.62, -0.5, 2.12,
      -0.64, 1.96, 0.96, 0.64, 2.83, 1.58, 0.5, 2.19, 1.91, -0.34, 1.69, 2.07, 1.74, 3.05, 0.82, 1.69, 0.2,
      1.54, 0.01, -0.84, 0.46, 1, 1.97, 1.61, 1.32, -0.18, -0.15, 2.03, 0.17, 0.89, 1.24, 0.61, 0.48, 2.67,
      -0.55, 0.32, 0.85, 0.97, 0.25, 0.17, -0.25, 0.8, 0.96, 1.64, -0.19, 0.23, 0.82, 1.24, 0.16, 0.11, 0.83,
      1.15, 0.46, 0.19, 0.19, 1.56, 1.7, 1.25, 1.2, 0.04, 0.26, 0.52, -0.63, 2.42, 1.13, 1.39, 0.31, 0.73,
      0.4, 1.3, 1.33, 0.43, 0.77, 2.1, 0.02, 0.37, 1.92, -0.27, -0.79,
    ],
  },
  /** `dia` conta desde o começo de `fluxo.z`; `deteccao` e `atraso`, desde a mudança. */
  cartas: {
    shewhart: { dia: 94, deteccao: 54, atraso: 49.1, falsos: 1.4 },
    cusum: { dia: 50, deteccao: 10, atraso: 9.5, falsos: 0.8 },
  },
  recalibracao: { treino: 0.215, brierAntes: 0.23, brierDepois: 0.192 },
  /** Os sinais ligados em cada mundo, já com o proxy. */
  painel: {
    nenhum: { sinais: [], acao: 'nada' },
    covariado: { sinais: ['entradas', 'queda_estimada'], acao: 'investigar' },
    rotulo: { sinais: ['proporcao'], acao: 'recalibrar' },
    conceito: { sinais: ['proxy'], acao: 'retreinar' },
  },
};

/**
 * Expected results depend on the exact random draws, so keep the seeds and the order of calls on
 * r. The seed in clientes includes n and both means but leaves out conceito, so changing only
 * conceito keeps the same features and alters just the labels. auc sums the ranks of the
 * positives: labels 0, 1, 0, 1 in rising score order give ranks 2 + 4 = 6, minus 3, over 2 × 2 =
 * 0.75. It needs both classes present, and tied scores get consecutive ranks, not averaged ones.
 * RNG must come before clientes runs, because that calls _rng.
 */
const SETUP = py`
  import math
  import zlib

  import numpy as np
  from sklearn.linear_model import LogisticRegression
  from sklearn.pipeline import make_pipeline
  from sklearn.preprocessing import StandardScaler

  def auc(y, s):
      """A AUC pela soma dos postos dos positivos."""
      positivos = np.asarray(y) == 1
      n, m = len(positivos), int(positivos.sum())
      postos = np.empty(n)
      postos[np.argsort(s)] = np.arange(1, n + 1)
      return float((postos[positivos].sum() - m * (m + 1) / 2) / (m * (n - m)))

  _auc_pronta = auc  # as checagens a devolvem ao lugar: auc também é um bom nome de variável

  ${RNG}

  FEATURES = ['renda', 'idade', 'uso_limite', 'atrasos', 'meses_cliente']

  def clientes(n, semente, renda_media=4.0, idade_media=42.0, conceito=0.0):
      """As features e o calote de n clientes. O conceito só muda os rótulos."""
      r = _rng('cli', semente, n, renda_media, idade_media)
      renda = np.exp(r.normal(math.log(renda_media), 0.5, n))
      idade = np.clip(r.normal(idade_media, 11, n), 18, 80)
      uso = r.beta(2, 3, n)
      atrasos = r.poisson(0.6, n).astype(float)
      meses = r.exponential(36, n)
      z = (-1.0 + 2.4 * uso + 0.7 * atrasos - (0.35 - 0.3 * conceito) * renda
           - 0.03 * (idade - 42) - 0.012 * meses
           + conceito * (1.5 * uso * (idade < 30) + 0.8 * (meses < 6)))
      y = (r.random(n) < 1 / (1 + np.exp(-z))).astype(int)
      return np.column_stack([renda, idade, uso, atrasos, meses]), y

  X_REF, Y_REF = clientes(20000, 'treino')
  MODELO = make_pipeline(StandardScaler(), LogisticRegression(max_iter=500)).fit(X_REF, Y_REF)
  # As checagens leem _val_pronta e _cart_pronta: o estudante pode juntar colunas a X_CART ou trocar Y_VAL pelo proxy.
  X_VAL, Y_VAL = _val_pronta = clientes(10000, 'validacao')
  AUC_REF = auc(Y_VAL, MODELO.predict_proba(X_VAL)[:, 1])

  def proxy(y, semente):
      """Quem atrasa 30 dias a primeira parcela: 70% dos que darão calote e 4% dos outros."""
      y = np.asarray(y)
      r = _rng('proxy', semente, len(y))
      u1, u2 = r.random(len(y)), r.random(len(y))
      return np.where(y == 1, u1 < 0.7, u2 < 0.04).astype(int)

  def _carteira(dias=300, por_dia=500, dia_mudanca=150):
      lotes = [clientes(por_dia, ('carteira', d), conceito=1.0 if d >= dia_mudanca else 0.0)
               for d in range(dias)]
      X = np.vstack([lote[0] for lote in lotes])
      y = np.concatenate([lote[1] for lote in lotes])
      return np.repeat(np.arange(dias), por_dia), X, y, proxy(y, 'carteira')

  DIA, X_CART, Y_CART, PROXY_CART = _cart_pronta = _carteira()
`;

/**
 * Stage order matters: CENARIOS and tres feed later stages, and monitorar calls functions from
 * stages four, five and seven. It sets proporcao after entradas because the EM estimate assumes
 * unchanged class profiles; under covariate shift it reaches 0.969 against a real 0.355. The proxy
 * is tested first, so retraining wins when several signals fire. In stage three, an alarm on day
 * 246 exposes (246 − 150) × 500 = 48000 loans. In stage six both detectors draw from one
 * generator, so DETECTORES must list shewhart first, and detection index 54 in z[40:] is day 94 of
 * the series.
 */
export default montarProjeto({
  prefixo: 'pmon',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Três tipos de drift',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um modelo de crédito está em produção, e você vai montar o monitoramento dele.
          <code>clientes(n, semente, ...)</code> sorteia n clientes e devolve <code>(X, y)</code>: uma matriz com as cinco
          colunas de <code>FEATURES</code> e um vetor com 1 para quem deu calote. O <code>MODELO</code> foi treinado em
          <code>X_REF</code> e <code>Y_REF</code>, a referência, e a probabilidade de calote é
          <code>MODELO.predict_proba(X)[:, 1]</code>. Também já existem <code>auc(y, s)</code>, a AUC de validação
          <code>AUC_REF</code> e <code>_rng(...)</code>, que dá um gerador do numpy com a semente tirada dos argumentos.
        </p>
        <p><strong>Esta etapa:</strong> ponha o modelo em quatro mundos e veja que sinal se mexe em cada um. Crie:</p>
        <ul>
          <li>
            <strong><code>ks(a, b, ordenados=False)</code></strong>: a distância de Kolmogorov–Smirnov entre dois arrays. Para
            cada valor, tome a fração de <code>a</code> e a de <code>b</code> que vão até ele; a distância é a maior diferença
            absoluta entre as duas. Com <code>ordenados=True</code>, os arrays já chegam em ordem. Cuidado com a coluna
            <code>atrasos</code>, cheia de empates: as frações sobem aos saltos, e é preciso comparar os dois lados de cada
            salto.
          </li>
          <li>
            <strong><code>cenario(nome)</code></strong>: o <code>(X, y)</code> de um mundo de 10.000 clientes.
            <ul>
              <li><code>'nenhum'</code>, em que nada muda: <code>clientes(10000, 'c-nenhum')</code>;</li>
              <li><code>'covariado'</code>: <code>clientes(10000, 'c-cov', renda_media=2.6, idade_media=30)</code>;</li>
              <li>
                <code>'rotulo'</code>, com o dobro de calotes e o mesmo perfil em cada classe: sorteie
                <code>clientes(40000, 'c-rot')</code> e faça k = 2 × a taxa de calote desse sorteio × 10.000, arredondado. Junte
                os índices dos k primeiros que deram calote e os dos 10.000 − k primeiros que pagaram, nessa ordem, e
                embaralhe-os com <code>_rng('c-rot-ordem').permutation</code>;
              </li>
              <li><code>'conceito'</code>: <code>clientes(10000, 'c-conc', conceito=1.0)</code>.</li>
            </ul>
          </li>
          <li>
            <strong><code>diagnostico(X, y)</code></strong>: um dicionário com <code>'auc'</code>, <code>'prevista'</code> (a
            média das probabilidades), <code>'real'</code> (a taxa de calote) e <code>'ks_max'</code> (a maior das cinco
            distâncias entre uma coluna de <code>X</code> e a mesma de <code>X_REF</code>).
          </li>
          <li>
            <strong><code>CENARIOS</code></strong> e <strong><code>tres</code></strong>: dois dicionários com os quatro nomes
            como chaves. O primeiro guarda o <code>(X, y)</code> de cada mundo, e o segundo, o diagnóstico.
          </li>
        </ul>
      `,
      esqueleto: py`
        print(FEATURES, round(AUC_REF, 4), Y_REF.mean())
      `,
      dica: "Com as duas amostras em ordem, np.searchsorted(b, a, side='right') / len(b) é a fração de b logo depois de cada ponto de a. Com side='left', é a fração logo antes. Compare cada uma com a fração de a do mesmo lado.",
      codigo: py`
        def ks(a, b, ordenados=False):
            if not ordenados:
                a, b = np.sort(a), np.sort(b)
            maior = 0.0
            for lado in ('right', 'left'):
                fracao_a = np.searchsorted(a, a, side=lado) / len(a)
                fracao_b = np.searchsorted(b, a, side=lado) / len(b)
                maior = max(maior, np.abs(fracao_a - fracao_b).max())
            return float(maior)

        def cenario(nome, n=10000):
            if nome == 'nenhum':
                return clientes(n, 'c-nenhum')
            if nome == 'covariado':
                return clientes(n, 'c-cov', renda_media=2.6, idade_media=30)
            if nome == 'conceito':
                return clientes(n, 'c-conc', conceito=1.0)
            X, y = clientes(4 * n, 'c-rot')
            k = int(round(2 * y.mean() * n))
            linhas = np.concatenate([np.flatnonzero(y == 1)[:k], np.flatnonzero(y == 0)[:n - k]])
            linhas = _rng('c-rot-ordem').permutation(linhas)
            return X[linhas], y[linhas]

        def diagnostico(X, y):
            p = MODELO.predict_proba(X)[:, 1]
            return {
                'auc': auc(y, p),
                'prevista': float(p.mean()),
                'real': float(y.mean()),
                'ks_max': max(ks(X[:, j], X_REF[:, j]) for j in range(len(FEATURES))),
            }

        CENARIOS = {nome: cenario(nome) for nome in ['nenhum', 'covariado', 'rotulo', 'conceito']}
        tres = {nome: diagnostico(X, y) for nome, (X, y) in CENARIOS.items()}
        for nome, sinais in tres.items():
            print(nome, {sinal: round(valor, 4) for sinal, valor in sinais.items()})
      `,
      verificacao: py`
        _checar('sem mudança, as entradas e a AUC ficam onde estavam',
                lambda: tres['nenhum']['ks_max'] < 0.03 and abs(tres['nenhum']['auc'] - AUC_REF) < 0.01)
        _checar('no covariado, as entradas mudam muito e a calibração segue boa',
                lambda: tres['covariado']['ks_max'] > 0.3
                and abs(tres['covariado']['prevista'] - tres['covariado']['real']) < 0.02)
        _checar('na mudança de rótulo, a AUC fica e a calibração quebra',
                lambda: abs(tres['rotulo']['auc'] - AUC_REF) < 0.01
                and tres['rotulo']['real'] - tres['rotulo']['prevista'] > 0.1)
        _checar('no conceito, as entradas não mudam e a AUC cai',
                lambda: tres['conceito']['ks_max'] < 0.03 and tres['conceito']['auc'] < AUC_REF - 0.05)
        _pares = [([5, 4, 6], [3, 1, 5, 2], 3 / 4), ([1, 0, 1, 1], [1, 2, 0, 0, 1], 1 / 5), ([1, 1, 2], [2, 1, 1], 0)]
        _checar('ks confere em amostras pequenas, com empates e nas duas ordens',
                lambda: all(abs(ks(np.array(a, float), np.array(b, float)) - d) < 1e-9
                            for um, outro, d in _pares for a, b in [(um, outro), (outro, um)]))
        _checar('CENARIOS confere: 10.000 clientes em cada mundo, e os de rotulo embaralhados',
                lambda: all(np.shape(CENARIOS[m][0]) == (10000, 5) for m in ['nenhum', 'covariado', 'rotulo', 'conceito'])
                and abs(np.mean(CENARIOS['rotulo'][1][:3000]) - 0.435) < 0.04)
        _tres = {'nenhum': (0.771, 0.215, 0.216, 0.012), 'covariado': (0.742, 0.351, 0.355, 0.418),
                 'rotulo': (0.771, 0.251, 0.435, 0.048), 'conceito': (0.696, 0.217, 0.482, 0.013)}
        _checar('tres confere nos quatro mundos',
                lambda: all(np.allclose([tres[m][s] for s in ['auc', 'prevista', 'real', 'ks_max']], v, atol=0.01)
                            for m, v in _tres.items()))
      `,
    },
    {
      titulo: 'Quarenta testes por dia',
      enunciado: html`
        <p>
          Todo dia, o painel compara 40 colunas de 1.000 clientes com uma referência de 5.000. São as 5 features e 35 colunas de
          apoio, que nunca mudam. Quantas vezes ele alarma num mês em que nada aconteceu? Crie:
        </p>
        <ul>
          <li>
            <strong><code>p_ks(d, n, m)</code></strong>: o p-valor aproximado de uma distância KS d entre amostras de tamanhos n
            e m. Com λ = d·√(n·m ÷ (n + m)), ele vale 1 se λ &lt; 0,3. Senão, é 2·Σ (−1)<sup>k−1</sup>·e<sup>−2k²λ²</sup>, com k de
            1 a 29, e no máximo 1.
          </li>
          <li>
            <strong><code>colunas(X, semente)</code></strong>: as 5 colunas de <code>X</code> seguidas das 35 de
            <code>_rng('extra', semente, len(X)).normal(size=(len(X), 35))</code>.
          </li>
          <li>
            <strong><code>REF40</code></strong>: <code>colunas(X_REF[:5000], 'ref')</code>.
          </li>
          <li>
            <strong><code>pvalores_do_dia(dia)</code></strong>: os 40 p-valores, na ordem das colunas. O lote do dia é o
            <code>X</code> de <code>clientes(1000, ('dia', dia))</code>, passado por <code>colunas(X, ('dia', dia))</code>.
          </li>
          <li>
            <strong><code>alarmes_por_dia</code></strong>: quantas colunas têm p &lt; 0,05 num dia, na média dos dias de
            <code>range(30)</code>.
          </li>
          <li>
            <strong><code>dias_com_alarme</code></strong>: um dicionário com a fração desses dias, de 0 a 1, que teve algum
            alarme. As chaves são <code>'p &lt; 0,05'</code> e <code>'Bonferroni'</code>, a regra p &lt; 0,05 ÷ 40.
          </li>
        </ul>
        <p>
          Depois veja o problema inverso. Num dia de muito movimento,
          <code>clientes(200000, 'grande', renda_media=4.08)</code>, a renda subiu só 2%. Crie
          <strong><code>d_grande</code></strong>, a distância KS entre a renda desse dia e a de <code>X_REF</code> inteiro, e
          <strong><code>p_grande</code></strong>, o p-valor dela.
        </p>
      `,
      esqueleto: '',
      dica: 'Ordene a referência uma vez, e o lote uma vez por dia, com np.sort(..., axis=0). Depois chame ks com ordenados=True, coluna a coluna: assim a referência não é ordenada 40 vezes por dia.',
      codigo: py`
        def p_ks(d, n, m):
            lam = d * math.sqrt(n * m / (n + m))
            if lam < 0.3:
                return 1.0
            soma = sum((-1) ** (k - 1) * math.exp(-2 * (k * lam) ** 2) for k in range(1, 30))
            return min(1.0, 2 * soma)

        def colunas(X, semente):
            return np.hstack([X, _rng('extra', semente, len(X)).normal(size=(len(X), 35))])

        REF40 = np.sort(colunas(X_REF[:5000], 'ref'), axis=0)

        def pvalores_do_dia(dia):
            X, _ = clientes(1000, ('dia', dia))
            lote = np.sort(colunas(X, ('dia', dia)), axis=0)
            return [p_ks(ks(lote[:, j], REF40[:, j], ordenados=True), 1000, 5000) for j in range(40)]

        P_DIAS = np.array([pvalores_do_dia(dia) for dia in range(30)])
        alarmes_por_dia = float((P_DIAS < 0.05).sum(axis=1).mean())
        dias_com_alarme = {
            'p < 0,05': float((P_DIAS < 0.05).any(axis=1).mean()),
            'Bonferroni': float((P_DIAS < 0.05 / 40).any(axis=1).mean()),
        }

        X_GRANDE, _ = clientes(200000, 'grande', renda_media=4.08)
        d_grande = ks(X_GRANDE[:, 0], X_REF[:, 0])
        p_grande = p_ks(d_grande, 200000, 20000)
        print(alarmes_por_dia, dias_com_alarme, round(d_grande, 4), p_grande)
      `,
      verificacao: py`
        _checar('sem drift, quase todo dia tem algum alarme', lambda: dias_com_alarme['p < 0,05'] > 0.7)
        _checar('são uns 2 alarmes falsos por dia (40 × 5%)', lambda: 1 <= alarmes_por_dia <= 3)
        _checar('com Bonferroni, os dias com alarme caem para perto de 5%', lambda: dias_com_alarme['Bonferroni'] < 0.15)
        _checar('com 200 mil clientes, uma mudança irrelevante dá p minúsculo',
                lambda: p_grande < 1e-4 and d_grande < 0.05)
        _checar('p_ks confere com distâncias de 0 a 0,05',
                lambda: p_ks(0.0, 1000, 5000) == 1 and abs(p_ks(0.02, 1000, 5000) - 0.8928) < 1e-3
                and abs(p_ks(0.05, 1000, 5000) - 0.0310) < 1e-3)
        _checar('alarmes_por_dia e dias_com_alarme conferem',
                lambda: abs(alarmes_por_dia - 2.0) < 0.01 and abs(dias_com_alarme['p < 0,05'] - 0.867) < 0.04
                and abs(dias_com_alarme['Bonferroni'] - 0.067) < 0.04)
        _checar('d_grande e p_grande conferem', lambda: abs(d_grande - 0.021) < 0.001 and 1e-7 < p_grande < 1e-6)
        _checar('colunas confere: as 5 features, seguidas das 35 de apoio',
                lambda: np.allclose(colunas(X_REF[:4], 'teste'),
                                    np.hstack([X_REF[:4], _rng('extra', 'teste', 4).normal(size=(4, 35))])))
      `,
    },
    {
      titulo: 'O rótulo chega 90 dias depois',
      enunciado: html`
        <p>
          A carteira já existe: 500 empréstimos por dia, do dia 0 ao 299. Para cada um, <code>DIA</code> diz quando foi feito, e
          <code>X_CART</code>, as features. No dia 150, o conceito muda, e o modelo passa a errar mais. Só que o calote,
          <code>Y_CART</code>, leva 90 dias para ser conhecido. O atraso de 30 dias na primeira parcela,
          <code>PROXY_CART</code>, é um rótulo pior e sai em 30. Qual avisa antes? Crie:
        </p>
        <ul>
          <li><strong><code>SCORE_CART</code></strong>: o array com a probabilidade que o modelo dá a cada empréstimo.</li>
          <li>
            <strong><code>auc_janela(hoje, atraso, alvo)</code></strong>: a AUC dos empréstimos mais recentes que já têm rótulo,
            os dos 30 dias que terminam no dia <code>hoje - atraso</code>, inclusive. O <code>alvo</code> é
            <code>Y_CART</code> ou <code>PROXY_CART</code>.
          </li>
          <li>
            <strong><code>dia_do_alarme(atraso, alvo, queda=0.03)</code></strong>: o primeiro dia, de <code>30 + atraso</code> a
            299, em que a janela fica mais de <code>queda</code> abaixo da base, ou <code>None</code> se isso não acontece. A base
            é a AUC, com o mesmo alvo, de todos os empréstimos anteriores ao dia 120.
          </li>
          <li>
            <strong><code>alarme</code></strong>: um dicionário com o dia do alarme de cada rótulo, nas chaves
            <code>'calote (90 dias)'</code> e <code>'atraso de 30 dias'</code>.
          </li>
          <li>
            <strong><code>expostos</code></strong>: nas mesmas chaves, quantos empréstimos foram feitos do dia 150 até a véspera
            do alarme.
          </li>
        </ul>
      `,
      esqueleto: py`
        print(DIA[:3], X_CART.shape, Y_CART.mean(), PROXY_CART.mean())
      `,
      dica: 'Com fim = hoje - atraso, a janela é a máscara (DIA > fim - 30) & (DIA <= fim). A base do proxy é outra, mais baixa, porque ele é um alvo com mais ruído.',
      codigo: py`
        SCORE_CART = MODELO.predict_proba(X_CART)[:, 1]

        def auc_janela(hoje, atraso, alvo):
            fim = hoje - atraso
            janela = (DIA > fim - 30) & (DIA <= fim)
            return auc(alvo[janela], SCORE_CART[janela])

        def dia_do_alarme(atraso, alvo, queda=0.03):
            base = auc(alvo[DIA < 120], SCORE_CART[DIA < 120])
            for hoje in range(30 + atraso, 300):
                if auc_janela(hoje, atraso, alvo) < base - queda:
                    return hoje
            return None

        alarme = {
            'calote (90 dias)': dia_do_alarme(90, Y_CART),
            'atraso de 30 dias': dia_do_alarme(30, PROXY_CART),
        }
        expostos = {rotulo: (dia - 150) * 500 for rotulo, dia in alarme.items()}
        print(alarme, expostos)
      `,
      verificacao: py`
        _checar('com o calote, o alarme só vem mais de 90 dias depois da mudança', lambda: alarme['calote (90 dias)'] > 240)
        _checar('com o atraso de 30 dias, vem antes do dia 200', lambda: alarme['atraso de 30 dias'] < 200)
        _checar('e o rótulo lento deixa passar mais que o dobro de empréstimos',
                lambda: expostos['calote (90 dias)'] > 2 * expostos['atraso de 30 dias'])
        from sklearn.metrics import roc_auc_score as _auc
        auc = auc if callable(auc) else _auc_pronta
        _dia, _X, _y = _cart_pronta[:3]
        _janela = (_dia >= 131) & (_dia <= 160)
        _escore = MODELO.predict_proba(_X[_janela])[:, 1]
        _checar('auc_janela confere: no dia 250, com atraso de 90, valem os dias 131 a 160',
                lambda: abs(auc_janela(250, 90, Y_CART) - _auc(_y[_janela], _escore)) < 1e-4)
        _alarme = {'calote (90 dias)': 246, 'atraso de 30 dias': 190}
        _checar('alarme confere, com cada rótulo comparado à sua própria base',
                lambda: all(alarme[r] == dia for r, dia in _alarme.items()))
        _checar('expostos confere: 500 por dia, do dia 150 à véspera do alarme',
                lambda: all(expostos[r] == (alarme[r] - 150) * 500 for r in _alarme))
        _checar('SCORE_CART confere: é a probabilidade de calote',
                lambda: np.allclose(np.asarray(SCORE_CART)[_janela], _escore, atol=1e-3))
        _checar('dia_do_alarme confere com uma queda que nunca acontece: devolve None',
                lambda: dia_do_alarme(90, Y_CART, 0.2) is None)
      `,
    },
    {
      titulo: 'O desempenho estimado sem rótulo',
      enunciado: html`
        <p>
          Se as probabilidades do modelo estão certas, dá para estimar a AUC sem nenhum rótulo. A chance de o cliente i dar
          calote e o cliente j pagar é p<sub>i</sub>·(1 − p<sub>j</sub>). O par é um acerto do modelo quando i tem o escore
          maior, e aqui o escore é a própria probabilidade. Crie:
        </p>
        <ul>
          <li>
            <strong><code>auc_esperada(p)</code></strong>: para um array de probabilidades, a soma de
            p<sub>i</sub>·(1 − p<sub>j</sub>) nos pares em que i tem o escore maior, dividida pela mesma soma em todos os pares
            com i ≠ j. Não use dois laços, porque cada mundo tem 100 milhões de pares: ordene <code>p</code> e use uma soma
            acumulada.
          </li>
          <li>
            <strong><code>estimada</code></strong>: um dicionário que leva cada mundo de <code>CENARIOS</code> à AUC esperada das
            probabilidades do modelo.
          </li>
          <li>
            <strong><code>erro_estimativa</code></strong>: para cada mundo, a AUC estimada menos a real, que está em
            <code>tres</code>.
          </li>
        </ul>
        <p>Antes de rodar, aposte: em qual mundo a estimativa vai errar?</p>
      `,
      esqueleto: '',
      dica: 'Com p em ordem, o número esperado de pagadores abaixo de cada cliente é np.cumsum(1 - p) menos o 1 - p dele mesmo. O denominador é Σp × Σ(1 − p) − Σp(1 − p).',
      codigo: py`
        def auc_esperada(p):
            p = np.sort(p)
            paga = 1 - p
            pagadores_abaixo = np.cumsum(paga) - paga
            acertos = (p * pagadores_abaixo).sum()
            pares = p.sum() * paga.sum() - (p * paga).sum()
            return float(acertos / pares)

        estimada = {nome: auc_esperada(MODELO.predict_proba(X)[:, 1]) for nome, (X, _) in CENARIOS.items()}
        erro_estimativa = {nome: estimada[nome] - tres[nome]['auc'] for nome in CENARIOS}
        print({nome: round(valor, 4) for nome, valor in estimada.items()})
        print({nome: round(valor, 4) for nome, valor in erro_estimativa.items()})
      `,
      verificacao: py`
        _checar('sem mudança, a estimativa acerta a menos de 1 ponto', lambda: abs(erro_estimativa['nenhum']) < 0.01)
        _checar('no covariado, ela vê a queda real da AUC',
                lambda: abs(erro_estimativa['covariado']) < 0.01 and estimada['covariado'] < AUC_REF - 0.02)
        _checar('no conceito, ela fica cega: erra por mais de 5 pontos', lambda: erro_estimativa['conceito'] > 0.05)
        _checar('auc_esperada confere com três clientes, sem o par de um cliente com ele mesmo',
                lambda: abs(auc_esperada(np.array([0.5, 0.8, 0.2])) - 1.44 / 1.68) < 1e-4)
        _estimada = {'nenhum': 0.768, 'covariado': 0.742, 'rotulo': 0.768, 'conceito': 0.770}
        _checar('estimada e erro_estimativa conferem nos quatro mundos',
                lambda: all(abs(estimada[m] - v) < 0.002 and abs(erro_estimativa[m] - (v - tres[m]['auc'])) < 0.002
                            for m, v in _estimada.items()))
      `,
    },
    {
      titulo: 'O que mudou nas entradas',
      enunciado: html`
        <p>
          Um teste por coluna olha uma de cada vez: não junta as mudanças nem diz qual pesa mais no conjunto. Um
          <em>classificador de domínio</em> olha todas e tenta adivinhar se cada linha veio da referência ou do lote atual. Uma
          AUC perto de 0,5 quer dizer que ele não achou diferença.
        </p>
        <p>Escreva <strong><code>classificador_de_dominio(X_atual, n=3000)</code></strong>:</p>
        <ol>
          <li>
            Empilhe as primeiras n linhas de <code>X_REF</code>, com rótulo 0, e as primeiras n de <code>X_atual</code>, com
            rótulo 1.
          </li>
          <li>Separe para teste as linhas em que <code>_rng('dominio', n).random(2 * n) &lt; 0.5</code>.</li>
          <li>Treine <code>make_pipeline(StandardScaler(), LogisticRegression(max_iter=500))</code> nas outras.</li>
          <li>
            Devolva um dicionário com <code>'auc'</code>, a AUC das probabilidades no teste, e <code>'mais_mudou'</code>, o nome
            da feature de maior coeficiente em valor absoluto.
          </li>
        </ol>
        <p>
          Guarde em <strong><code>dominio</code></strong> o dicionário que leva cada mundo ao seu resultado. Repare que
          <code>'mais_mudou'</code> sempre aponta alguém: com a AUC em 0,5, é só ruído.
        </p>
      `,
      esqueleto: '',
      dica: 'Os coeficientes estão em coef_[0] do último passo do pipeline, modelo[-1]. Como as colunas foram padronizadas, dá para comparar uns com os outros.',
      codigo: py`
        def classificador_de_dominio(X_atual, n=3000):
            X = np.vstack([X_REF[:n], X_atual[:n]])
            origem = np.repeat([0, 1], n)
            teste = _rng('dominio', n).random(2 * n) < 0.5
            modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=500))
            modelo.fit(X[~teste], origem[~teste])
            return {
                'auc': auc(origem[teste], modelo.predict_proba(X[teste])[:, 1]),
                'mais_mudou': FEATURES[np.abs(modelo[-1].coef_[0]).argmax()],
            }

        dominio = {nome: classificador_de_dominio(X) for nome, (X, _) in CENARIOS.items()}
        print(dominio)
      `,
      verificacao: py`
        _checar('sem mudança, o classificador não separa nada', lambda: dominio['nenhum']['auc'] < 0.55)
        _checar('no covariado, ele separa bem e aponta idade ou renda',
                lambda: dominio['covariado']['auc'] > 0.75 and dominio['covariado']['mais_mudou'] in ('idade', 'renda'))
        _checar('no conceito, as entradas são as mesmas', lambda: dominio['conceito']['auc'] < 0.55)
        _dominio = {'nenhum': 0.489, 'covariado': 0.829, 'rotulo': 0.548, 'conceito': 0.499}
        _checar('dominio confere: a AUC é a das linhas de teste, e os coeficientes, os das colunas padronizadas',
                lambda: all(abs(dominio[m]['auc'] - v) < 0.005 for m, v in _dominio.items())
                and dominio['covariado']['mais_mudou'] == 'idade')
      `,
    },
    {
      titulo: 'Vigiar o score: Shewhart ou CUSUM',
      enunciado: html`
        <p>
          O escore médio do dia é o sinal mais barato que há, e não precisa de rótulo. Um canal de vendas novo vai trazer 10% dos
          clientes, com renda menor. Quanto tempo você leva para notar? Primeiro, a série:
        </p>
        <ul>
          <li>
            <strong><code>media_do_dia(dia, novo_canal=0.0, n=300)</code></strong>: a probabilidade média de
            <code>clientes(n, ('fluxo', dia))</code>. Se <code>novo_canal</code> não é zero, antes troque as primeiras
            <code>k = round(novo_canal * n)</code> linhas pelas de <code>clientes(k, ('canal', dia), renda_media=2.5)</code>.
          </li>
          <li>
            <strong><code>MU</code></strong> e <strong><code>SIGMA</code></strong>: a média e o desvio padrão
            (<code>ddof=1</code>) desse sinal nos dias de <code>range(60)</code>, sem o canal.
          </li>
          <li>
            <strong><code>FLUXO</code></strong>: o array do sinal nos dias 60 a 219, com <code>novo_canal=0.10</code> do 41º valor
            (o dia 100) em diante. E <strong><code>z</code></strong> = (FLUXO − MU) ÷ SIGMA.
          </li>
        </ul>
        <p>
          Depois, dois detectores. Cada um devolve o índice do primeiro alarme, contado de 0 na série que recebeu, ou
          <code>None</code>:
        </p>
        <ul>
          <li><strong><code>shewhart(z, limite=3.0)</code></strong> alarma quando |z| &gt; limite.</li>
          <li>
            <strong><code>cusum(z, k=0.5, h=5.0)</code></strong> mantém duas somas, que começam em 0. A das subidas faz
            S = max(0, S + z − k), e a das quedas, o mesmo com −z. Ele alarma quando uma delas passa de h.
          </li>
        </ul>
        <p>
          Por fim, a comparação. Crie <strong><code>salto</code></strong>, a média de <code>z[40:]</code>, e quatro dicionários
          com as chaves <code>'shewhart'</code> e <code>'cusum'</code>:
        </p>
        <ul>
          <li>
            <strong><code>antes</code></strong> e <strong><code>deteccao</code></strong>: o que cada detector devolve para
            <code>z[:40]</code> e para <code>z[40:]</code>.
          </li>
          <li>
            <strong><code>falsos</code></strong>: os alarmes por ano em 20 anos sem drift. Os dois percorrem a mesma série,
            <code>_rng('sem-drift').normal(size=365 * 20)</code>, e recomeçam do zero no dia seguinte a cada alarme.
          </li>
          <li>
            <strong><code>atraso_medio</code></strong>: a média do índice do alarme em 300 fluxos
            <code>r.normal(salto, 1, 400)</code>; um fluxo sem alarme conta 400. Use um só
            <strong><code>r</code></strong> = <code>_rng('atrasos')</code>: primeiro os 300 fluxos do Shewhart, depois os 300 do
            CUSUM.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'Guarde dois acumuladores: alto = max(0, alto + v - k) e baixo = max(0, baixo - v - k). O k é metade do salto que se quer pegar depressa. E teste o resultado com "is None": um alarme no índice 0 também é alarme.',
      codigo: py`
        def media_do_dia(dia, novo_canal=0.0, n=300):
            X, _ = clientes(n, ('fluxo', dia))
            if novo_canal:
                k = int(round(novo_canal * n))
                X[:k] = clientes(k, ('canal', dia), renda_media=2.5)[0]
            return float(MODELO.predict_proba(X)[:, 1].mean())

        dias_normais = np.array([media_do_dia(d) for d in range(60)])
        MU, SIGMA = dias_normais.mean(), dias_normais.std(ddof=1)
        FLUXO = np.array([media_do_dia(60 + d, novo_canal=0.10 if d >= 40 else 0.0) for d in range(160)])
        z = (FLUXO - MU) / SIGMA

        def shewhart(z, limite=3.0):
            for i, v in enumerate(z):
                if abs(v) > limite:
                    return i
            return None

        def cusum(z, k=0.5, h=5.0):
            alto = baixo = 0.0
            for i, v in enumerate(z):
                alto = max(0.0, alto + v - k)
                baixo = max(0.0, baixo - v - k)
                if alto > h or baixo > h:
                    return i
            return None

        def falsos_por_ano(detector, anos=20):
            serie = _rng('sem-drift').normal(size=365 * anos)
            alarmes = 0
            while (i := detector(serie)) is not None:
                alarmes += 1
                serie = serie[i + 1:]
            return alarmes / anos

        def dias_ate_alarmar(detector, r):
            indices = [detector(r.normal(salto, 1, 400)) for _ in range(300)]
            return float(np.mean([400 if i is None else i for i in indices]))

        DETECTORES = {'shewhart': shewhart, 'cusum': cusum}
        salto = float(z[40:].mean())
        antes = {nome: detector(z[:40]) for nome, detector in DETECTORES.items()}
        deteccao = {nome: detector(z[40:]) for nome, detector in DETECTORES.items()}
        falsos = {nome: falsos_por_ano(detector) for nome, detector in DETECTORES.items()}
        r = _rng('atrasos')
        atraso_medio = {nome: dias_ate_alarmar(detector, r) for nome, detector in DETECTORES.items()}
        print(round(salto, 2), antes, deteccao, falsos, atraso_medio)
      `,
      verificacao: py`
        _checar('o canal novo move o score em quase 1 desvio do dia', lambda: 0.7 < salto < 1.3)
        _checar('nenhum dos dois alarma antes da mudança', lambda: dict(antes) == {'shewhart': None, 'cusum': None})
        _checar('o CUSUM pega em média mais de 3 vezes mais rápido',
                lambda: atraso_medio['cusum'] < atraso_medio['shewhart'] / 3)
        _checar('sem alarmar mais à toa', lambda: falsos['cusum'] <= falsos['shewhart'])
        _checar('shewhart confere numa subida e numa queda',
                lambda: all(shewhart(s * np.array([1.0, 2.9, 3.1, 4.0])) == 2 for s in (1, -1)))
        _checar('cusum confere numa subida e numa queda',
                lambda: all(cusum(s * np.array([-2.0, 2.5, 0.0, 2.5, 2.5, 2.5])) == 4 for s in (1, -1)))
        _checar('salto e deteccao conferem',
                lambda: abs(salto - 0.95) < 0.02 and dict(deteccao) == {'shewhart': 54, 'cusum': 10})
        _checar('falsos confere, em alarmes por ano',
                lambda: abs(falsos['shewhart'] - 1.4) < 0.11 and abs(falsos['cusum'] - 0.8) < 0.11)
        _checar('atraso_medio confere: os fluxos seguem a ordem do enunciado, e um alarme no índice 0 conta 0',
                lambda: abs(atraso_medio['shewhart'] - 49.1) < 3 and abs(atraso_medio['cusum'] - 9.5) < 0.5)
        _checar('MU e SIGMA conferem, com ddof=1', lambda: abs(MU - 0.2142) < 2e-4 and abs(SIGMA - 0.010276) < 4e-5)
        _checar('FLUXO confere na véspera do canal novo e no primeiro dia dele',
                lambda: np.allclose(FLUXO[39:41], [media_do_dia(99), media_do_dia(100, 0.10)], atol=1e-4))
      `,
    },
    {
      titulo: 'Mudou a proporção: ajustar sem rótulo',
      enunciado: html`
        <p>
          No mundo <code>'rotulo'</code>, só a proporção de calotes mudou. O modelo ordena os clientes tão bem quanto antes, mas
          as probabilidades ficaram baixas demais. Isso se corrige sem rótulo. Com π, a proporção do treino, e π′, a nova:
        </p>
        <p>p′ = a ÷ (a + b), em que a = p·π′/π e b = (1 − p)·(1 − π′)/(1 − π).</p>
        <p>Crie:</p>
        <ul>
          <li><strong><code>PI_TREINO</code></strong>: a taxa de calote de <code>Y_REF</code>.</li>
          <li>
            <strong><code>ajustar(p, pi_novo, pi_velho=PI_TREINO)</code></strong>: o array dos p′, sem arredondar.
          </li>
          <li>
            <strong><code>estimar_proporcao(p)</code></strong>: a estimativa de π′ pelo algoritmo EM. Comece com π′ = π e repita
            π′ ← média de <code>ajustar(p, π′)</code>, sempre com o <code>p</code> original. Pare quando π′ mudar menos de
            10<sup>−7</sup>, ou depois de 200 voltas.
          </li>
          <li><strong><code>brier(y, p)</code></strong>: a média de (p − y)².</li>
          <li>
            <strong><code>proporcao</code></strong>: para cada mundo, um dicionário com <code>'estimada'</code> (o π′ do EM),
            <code>'real'</code> (a taxa de calote), <code>'brier_antes'</code>, <code>'brier_depois'</code> e
            <code>'auc_depois'</code>. "Depois" é com as probabilidades ajustadas para a proporção estimada.
          </li>
        </ul>
      `,
      esqueleto: '',
      dica: 'O EM só vale quando vale a suposição dele: o perfil de cada classe não mudou. Rode-o nos quatro mundos e olhe o que acontece no covariado.',
      codigo: py`
        PI_TREINO = float(Y_REF.mean())

        def ajustar(p, pi_novo, pi_velho=PI_TREINO):
            a = p * pi_novo / pi_velho
            b = (1 - p) * (1 - pi_novo) / (1 - pi_velho)
            return a / (a + b)

        def estimar_proporcao(p, iteracoes=200):
            pi = PI_TREINO
            for _ in range(iteracoes):
                novo = float(ajustar(p, pi).mean())
                if abs(novo - pi) < 1e-7:
                    break
                pi = novo
            return pi

        def brier(y, p):
            return float(np.mean((p - y) ** 2))

        proporcao = {}
        for nome, (X, y) in CENARIOS.items():
            p = MODELO.predict_proba(X)[:, 1]
            pi = estimar_proporcao(p)
            q = ajustar(p, pi)
            proporcao[nome] = {
                'estimada': pi,
                'real': float(y.mean()),
                'brier_antes': brier(y, p),
                'brier_depois': brier(y, q),
                'auc_depois': auc(y, q),
            }
            print(nome, {medida: round(valor, 4) for medida, valor in proporcao[nome].items()})
      `,
      verificacao: py`
        _checar('na mudança de rótulo, o EM acha a proporção nova a menos de 2 pontos',
                lambda: abs(proporcao['rotulo']['estimada'] - proporcao['rotulo']['real']) < 0.02)
        _checar('e o Brier melhora', lambda: proporcao['rotulo']['brier_depois'] < proporcao['rotulo']['brier_antes'] - 0.02)
        from sklearn.metrics import roc_auc_score as _auc
        _X, _y = CENARIOS['rotulo']
        _checar('o ajuste não muda a ordem, então a AUC fica igual',
                lambda: abs(proporcao['rotulo']['auc_depois'] - _auc(_y, MODELO.predict_proba(_X)[:, 1])) < 1e-5)
        _checar('no covariado a suposição falha e o EM dispara', lambda: proporcao['covariado']['estimada'] > 0.8)
        _checar('ajustar confere numa proporção que vai de 0,2 a 0,4',
                lambda: np.allclose(ajustar(np.array([0.2, 0.5]), 0.4, 0.2), [0.4, 8 / 11]))
        _proporcao = {'nenhum': (0.212, 0.216, 0.140, 0.140), 'covariado': (0.969, 0.355, 0.191, 0.598),
                      'rotulo': (0.430, 0.435, 0.230, 0.192), 'conceito': (0.223, 0.482, 0.290, 0.287)}
        _checar('proporcao confere nos quatro mundos, com o ajuste feito pela proporção estimada',
                lambda: all(np.allclose([proporcao[m][s] for s in ['estimada', 'real', 'brier_antes', 'brier_depois']], v,
                                        atol=0.02 if m == 'covariado' else 0.003) for m, v in _proporcao.items()))
        _checar('estimar_proporcao confere quando a proporção cai',
                lambda: abs(estimar_proporcao(np.array([0.02, 0.05, 0.1, 0.1, 0.2, 0.6])) - 0.086) < 0.005)
      `,
    },
    {
      titulo: 'O painel decide a ação',
      enunciado: html`
        <p>Falta juntar os sinais numa decisão. Comece pelas bases, medidas na validação (<code>X_VAL</code> e <code>Y_VAL</code>):</p>
        <ul>
          <li><strong><code>P_VAL</code></strong>: as probabilidades do modelo;</li>
          <li><strong><code>AUC_ESP_REF</code></strong>: a AUC esperada delas;</li>
          <li>
            <strong><code>PROXY_BASE</code></strong>: a AUC delas contra o atraso de 30 dias, que é
            <code>proxy(Y_VAL, 'validacao')</code>.
          </li>
        </ul>
        <p>
          Escreva <strong><code>monitorar(X, proxy_y=None)</code></strong>, que devolve <code>(sinais, acao)</code>. Os sinais são
          um dicionário de quatro booleanos:
        </p>
        <ul>
          <li><code>'entradas'</code>: a AUC do classificador de domínio passa de 0,6;</li>
          <li><code>'queda_estimada'</code>: a AUC esperada está mais de 0,02 abaixo de <code>AUC_ESP_REF</code>;</li>
          <li>
            <code>'proxy'</code>: há um <code>proxy_y</code>, e a AUC contra ele está mais de 0,03 abaixo de
            <code>PROXY_BASE</code>;
          </li>
          <li>
            <code>'proporcao'</code>: o sinal das entradas está desligado, e a proporção do EM está a mais de 0,05 de
            <code>PI_TREINO</code>, para cima ou para baixo.
          </li>
        </ul>
        <p>
          A ação é a primeira que couber: <code>'retreinar'</code>, se o proxy caiu; <code>'recalibrar'</code>, se a proporção
          mudou; <code>'investigar'</code>, se as entradas mudaram ou a estimativa caiu; <code>'nada'</code>, nos outros casos.
        </p>
        <p>
          Por fim, crie o dicionário <strong><code>painel</code></strong>, com a ação de seis situações. Quatro são os mundos de
          <code>CENARIOS</code>, sem proxy, cada um na chave do seu nome. As outras são
          <code>'conceito, com o atraso de 30 dias'</code> e <code>'nenhum, com o atraso de 30 dias'</code>, em que
          <code>proxy_y</code> é <code>proxy(y, nome)</code>, com o y e o nome do mundo.
        </p>
        <p>
          Com o painel pronto, tente enganá-lo: o que ele manda fazer com o X de
          <code>clientes(10000, 'leve', renda_media=3.6)</code>?
          O artigo conta por que a resposta está errada.
        </p>
      `,
      esqueleto: '',
      dica: 'Reaproveite classificador_de_dominio, auc_esperada e estimar_proporcao. A proporção só conta quando as entradas não mudaram, porque o EM dispara no mundo covariado.',
      codigo: py`
        P_VAL = MODELO.predict_proba(X_VAL)[:, 1]
        AUC_ESP_REF = auc_esperada(P_VAL)
        PROXY_BASE = auc(proxy(Y_VAL, 'validacao'), P_VAL)

        def monitorar(X, proxy_y=None):
            p = MODELO.predict_proba(X)[:, 1]
            sinais = {
                'entradas': classificador_de_dominio(X)['auc'] > 0.6,
                'queda_estimada': AUC_ESP_REF - auc_esperada(p) > 0.02,
                'proxy': proxy_y is not None and PROXY_BASE - auc(proxy_y, p) > 0.03,
            }
            sinais['proporcao'] = not sinais['entradas'] and abs(estimar_proporcao(p) - PI_TREINO) > 0.05
            if sinais['proxy']:
                return sinais, 'retreinar'
            if sinais['proporcao']:
                return sinais, 'recalibrar'
            if sinais['entradas'] or sinais['queda_estimada']:
                return sinais, 'investigar'
            return sinais, 'nada'

        painel = {nome: monitorar(X)[1] for nome, (X, _) in CENARIOS.items()}
        for nome in ['conceito', 'nenhum']:
            X, y = CENARIOS[nome]
            painel[f'{nome}, com o atraso de 30 dias'] = monitorar(X, proxy(y, nome))[1]
        print(painel)
      `,
      verificacao: py`
        _checar('cada cenário recebe a ação certa', lambda: dict(painel).items() >= {
            'nenhum': 'nada', 'covariado': 'investigar', 'rotulo': 'recalibrar', 'conceito': 'nada',
            'conceito, com o atraso de 30 dias': 'retreinar', 'nenhum, com o atraso de 30 dias': 'nada'}.items())
        auc = auc if callable(auc) else _auc_pronta
        _checar('sem rótulo nem proxy, a mudança de conceito passa em branco',
                lambda: monitorar(CENARIOS['conceito'][0])[1] == 'nada')
        from sklearn.metrics import roc_auc_score as _auc
        _x_val, _y_val = _val_pronta
        _p_val = MODELO.predict_proba(_x_val)[:, 1]
        _checar('AUC_ESP_REF e PROXY_BASE conferem',
                lambda: abs(AUC_ESP_REF - auc_esperada(_p_val)) < 1e-4
                and abs(PROXY_BASE - _auc(proxy(_y_val, 'validacao'), _p_val)) < 1e-4)

        def _responde(X, proxy_y, ligados, acao):
            sinais, escolhida = monitorar(X, proxy_y)
            return escolhida == acao and all(
                bool(sinais[s]) == (s in ligados) for s in ['entradas', 'queda_estimada', 'proxy', 'proporcao'])

        _checar('os sinais conferem no covariado: o da proporção fica desligado',
                lambda: _responde(CENARIOS['covariado'][0], None, ['entradas', 'queda_estimada'], 'investigar'))
        _X, _y = CENARIOS['rotulo']
        _checar('a ordem confere: se o proxy cai e a proporção muda, a ação é retreinar',
                lambda: _responde(_X, _y[::-1], ['proxy', 'proporcao'], 'retreinar'))
        _X, _y = CENARIOS['nenhum']
        _checar('o sinal da proporção confere num lote só de pagadores: uma queda também conta',
                lambda: _responde(_X[_y == 0], None, ['proporcao'], 'recalibrar'))
        _p = MODELO.predict_proba(_X)[:, 1]
        _checar('a ação confere quando só a AUC esperada cai: investigar',
                lambda: _responde(_X[(_p > 0.05) & (_p < 0.55)], None, ['queda_estimada'], 'investigar'))
        _checar('a ação confere quando só as entradas mudam: investigar',
                lambda: _responde(_X + [0, 10, 0, 0, 0], None, ['entradas'], 'investigar'))
      `,
    },
  ],
});
