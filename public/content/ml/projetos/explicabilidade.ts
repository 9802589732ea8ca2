/*
 * Builds and exports a guided machine-learning project of eight steps, in which a student explains
 * a random forest trained on simulated machine failures. The Python lives in template strings: the
 * simulator goes in as the setup, and each step carries its statement, starter code, solution,
 * hint and checks. Steps run in order and share Python names, so `rf`, `te`, `perm_te`, `shapley`
 * and `phi_alto` from earlier steps feed later ones. The checks rebuild data from the same seeds
 * and compare the student's results with their own. The measured figures are exported separately
 * as constants, so a change to the simulator or forest does not update them.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * The order of the random draws is part of the contract: a draw added or moved before others
 * changes the data for the same seed, and with it the thresholds in the checks. `p` is computed
 * before `visitas`, so visits follow risk: p = 0.08 gives a mean of 1.1 visits, p = 0.9 gives 9.3.
 * Torque 40 at 1500 rpm gives a `potencia` of about 6.28, so z is near 0; `np.sign(z)` keeps the
 * squared term's direction. The extra torque slope is +0.04 for H and -0.024 otherwise.
 * `_gerar_cnc` keeps the simulator reachable if a student redefines `gerar_cnc`.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_cnc(semente=1, n=6000):
      """As leituras de n máquinas e a probabilidade verdadeira de cada uma falhar."""
      rng = np.random.RandomState(semente)
      tipo = rng.choice(['L', 'M', 'H'], n, p=[0.5, 0.3, 0.2])
      temp_ar = rng.normal(25, 2.0, n)
      temp_proc = temp_ar + 10 + rng.normal(0, 0.8, n)
      rotacao = rng.normal(1500, 180, n)
      torque = np.maximum(rng.normal(40, 10, n), 5)
      desgaste = rng.uniform(0, 240, n)

      potencia = torque * rotacao * 2 * np.pi / 60 / 1000
      z = (potencia - 6.3) / 1.6
      logit = (-4.2 + 0.018 * (desgaste - 120) + 0.9 * z ** 2 * np.sign(z)
               + 0.9 * (temp_proc - temp_ar - 10) / 0.8 * (rotacao < 1400)
               + 0.4 * (tipo == 'M') + 0.9 * (tipo == 'H')
               + 0.04 * (torque - 40) * np.where(tipo == 'H', 1.0, -0.6))
      p = 1 / (1 + np.exp(-logit))

      falha = (rng.uniform(size=n) < p).astype(int)
      visitas = rng.poisson(0.3 + 10 * p)
      operador = rng.randint(0, 400, n)
      sensor2 = torque + rng.normal(0, 1.0, n)
      leituras = pd.DataFrame({
          'tipo': tipo, 'temp_ar': temp_ar.round(2), 'temp_proc': temp_proc.round(2),
          'rotacao': rotacao.round(), 'torque': torque.round(1), 'torque_sensor2': sensor2.round(1),
          'desgaste': desgaste.round(), 'visitas_tecnicas': visitas, 'operador': operador, 'falha': falha})
      return leituras, p

  _gerar_cnc = gerar_cnc
`;

/**
 * O começo das checagens, com o treino e o teste de novo: o estudante pode ter mexido nos dele. A floresta só é treinada
 * de novo se ele reaproveitou o nome `rf`. `_FOLGA` aceita um resultado arredondado a 3 casas.
 */
const REF = py`
  ${PERTO}
  from sklearn.metrics import roc_auc_score as _auc
  _FOLGA = 6e-4
  _COLS = ['tipo_cod', 'temp_ar', 'temp_proc', 'rotacao', 'torque', 'torque_sensor2',
           'desgaste', 'visitas_tecnicas', 'operador']
  _tr, _te = (_dados.assign(tipo_cod=_dados['tipo'].map({'L': 0, 'M': 1, 'H': 2}))
              for _dados in (_gerar_cnc(1, 5000)[0], _gerar_cnc(2, 3000)[0]))
  if list(getattr(rf, 'feature_names_in_', [])) != _COLS:
      from sklearn.ensemble import RandomForestClassifier as _Floresta
      rf = _Floresta(n_estimators=50, min_samples_leaf=5, random_state=0, n_jobs=1).fit(_tr[_COLS], _tr['falha'])
  _risco = lambda X: rf.predict_proba(X)[:, 1]
`;

/** Os valores de Shapley refeitos à parte, com todas as coalizões numa só chamada à floresta. */
const REF_SHAPLEY = py`
  ${REF}
  def _shapley(x):
      from math import comb
      p = len(x)
      dentro = (np.arange(2 ** p)[:, None] >> np.arange(p)) & 1
      Z = np.where(dentro[:, None, :] == 1, x, _tr[_COLS].sample(30, random_state=0).to_numpy(dtype=float))
      v = _risco(Z.reshape(-1, p)).reshape(2 ** p, -1).mean(axis=1)
      tamanho = dentro.sum(axis=1).tolist()
      return [sum((v[s + 2 ** j] - v[s]) / (p * comb(p - 1, tamanho[s]))
                  for s in range(2 ** p) if not dentro[s, j]) for j in range(p)]
`;

/**
 * Goes into both the starter and the solution of the Shapley step, so the two begin from the same
 * state. `fundo` must use the same 30 rows as the check's own `_shapley`, because `phi_alto` is
 * compared within 1e-6: keep size, `random_state` and column order equal in both. `f_rf` calls the
 * low-level trees directly, which need float32 input, and averages their class 1 column; this
 * equals the forest's probability as long as leaves hold class fractions. Each coalition costs one
 * call on 30 rows, where the overhead of `predict_proba` would dominate. `X_te` is used again
 * later to pick `x_baixo`.
 */
const PREPARO_SHAPLEY = py`
  import itertools
  import math

  fundo = tr[COLS].sample(30, random_state=0).to_numpy(dtype=float)

  def f_rf(Z):
      """O mesmo que rf.predict_proba(Z)[:, 1], bem mais rápido em matrizes pequenas."""
      Z = np.ascontiguousarray(Z, dtype=np.float32)
      return sum(arvore.tree_.predict(Z)[:, 1] for arvore in rf.estimators_) / len(rf.estimators_)

  X_te = te[COLS].to_numpy(dtype=float)
  x_alto = X_te[f_rf(X_te).argmax()]
`;

/** O que o artigo e as questões citam deste projeto. */
export const medidas = {
  auc: 0.877,
  impureza: { operador: 0.056, tipo_cod: 0.025, temp_ar: 0.056, temp_proc: 0.053 },
  /** A queda da AUC ao embaralhar cada coluna. */
  permutacao: {
    desgaste: { treino: 0.092, teste: 0.064 },
    visitas_tecnicas: { treino: 0.034, teste: 0.029 },
    rotacao: { treino: 0.037, teste: 0.009 },
    torque: { treino: 0.022, teste: 0.009 },
    torque_sensor2: { treino: 0.019, teste: 0.009 },
    tipo_cod: { treino: 0.012, teste: -0.004 },
    operador: { treino: 0.008, teste: -0.005 },
  },
  torquesJuntos: 0.079,
  maiorRisco: {
    base: 0.098,
    visitas: 0.364,
    torque: 0.243,
    sensor2: 0.213,
    rotacao: 0.032,
    outras: 0.04,
    previsao: 0.989,
    doisTorques: 0.456,
    numeroDeVisitas: 16,
  },
  /** O risco médio previsto em cada torque da grade, e quanto ele sobe do primeiro ao último. */
  dependencia: {
    grade: [25, 35, 45, 55],
    geral: [0.037, 0.053, 0.07, 0.192],
    tipoL: [0.03, 0.045, 0.06, 0.166],
    tipoH: [0.065, 0.085, 0.114, 0.285],
    subida: { geral: 0.155, tipoL: 0.136, tipoH: 0.221 },
  },
  risco: { previsto: 0.087, semVisitas: 0.062, real: 0.082 },
  porTipo: {
    L: { maquinas: 1541, falhas: 108, auc: 0.861, previsto: 0.076, observado: 0.07, verdadeiro: 0.065 },
    M: { maquinas: 858, falhas: 62, auc: 0.876, previsto: 0.073, observado: 0.072, verdadeiro: 0.072 },
    H: { maquinas: 601, falhas: 70, auc: 0.902, previsto: 0.136, observado: 0.116, verdadeiro: 0.139 },
  },
} as const;

/**
 * The Shapley and `pdp` steps spell out starter and solution separately, since their starters hold
 * `pass` bodies that the solution replaces rather than extends. With 9 columns, a coalition of
 * size 0 or 8 weighs 1/9 and one of size 1 weighs 1/72. In the additive check, the background
 * means are 2, 2 and 0, so x = (3, 5, 7) gives 2 × (3 − 2) = 2, 5 − 2 = 3 and 0. In the last step,
 * type H wins `pior_calib` with 0.136 predicted against 0.116 observed, yet stays within 0.005 of
 * the true 0.139.
 */
export default montarProjeto({
  prefixo: 'pex',
  setup: SETUP,
  etapas: [
    {
      titulo: 'A importância que vem de graça',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma fábrica tem um modelo que estima o risco de falha das suas máquinas CNC, os tornos
          e as fresas comandados por computador. Antes de parar uma máquina, os engenheiros querem saber por que o modelo a
          apontou. Os dados são simulados: <code>gerar_cnc</code> devolve as leituras dos sensores e, para conferência, a
          probabilidade verdadeira de cada falha. Cada etapa esconde uma armadilha.
        </p>
        <p><strong>Esta etapa:</strong> o esqueleto treina uma floresta, <code>rf</code>. Crie:</p>
        <ul>
          <li>
            <strong><code>mdi</code></strong>: um dicionário que leva cada nome de <code>COLS</code> ao seu valor em
            <code>rf.feature_importances_</code>, sem arredondar. É a importância por impureza, calculada no treino;
          </li>
          <li>
            <strong><code>auc_rf</code></strong>: a AUC da floresta no teste, <code>te</code>. O alvo é a coluna
            <code>falha</code>.
          </li>
        </ul>
        <p>
          Depois compare duas colunas. <code>operador</code> é um código sorteado de 0 a 399, sem relação com as falhas.
          <code>tipo_cod</code> é o tipo de produto que a máquina fabrica (L, M ou H, como 0, 1 ou 2), e tem efeito de
          verdade. Qual ficou na frente?
        </p>
      `,
      ...continuar(
        py`
          import warnings
          from sklearn.ensemble import RandomForestClassifier
          from sklearn.metrics import roc_auc_score

          warnings.filterwarnings('ignore')

          tr, p_tr = gerar_cnc(1, 5000)
          te, p_te = gerar_cnc(2, 3000)
          for dados in (tr, te):
              dados['tipo_cod'] = dados['tipo'].map({'L': 0, 'M': 1, 'H': 2})

          COLS = ['tipo_cod', 'temp_ar', 'temp_proc', 'rotacao', 'torque', 'torque_sensor2',
                  'desgaste', 'visitas_tecnicas', 'operador']
          rf = RandomForestClassifier(n_estimators=50, min_samples_leaf=5, random_state=0, n_jobs=1)
          rf.fit(tr[COLS], tr['falha'])
        `,
        py`
          mdi = dict(zip(COLS, rf.feature_importances_))
          auc_rf = roc_auc_score(te['falha'], rf.predict_proba(te[COLS])[:, 1])
          print(f'AUC no teste: {auc_rf:.3f}')
          for coluna in sorted(mdi, key=mdi.get, reverse=True):
              print(f'{coluna:17}{mdi[coluna]:.3f}')
        `,
      ),
      dica: 'As importâncias vêm na ordem de COLS, e dict(zip(...)) junta as duas listas. A AUC pede a probabilidade da classe 1, a coluna [:, 1] de predict_proba.',
      verificacao: py`
        ${REF}
        _checar('mdi tem todas as colunas e soma 1',
                lambda: set(mdi.keys()) == set(_COLS) and _perto(sum(mdi[c] for c in _COLS), 1, 1e-9))
        _checar('o operador (ruído) aparece acima do tipo de produto', lambda: mdi['operador'] > mdi['tipo_cod'])
        _checar('o modelo é bom: AUC acima de 0,85', lambda: auc_rf > 0.85)
        _checar('mdi confere: cada coluna com a sua importância',
                lambda: np.allclose([mdi[c] for c in _COLS], rf.feature_importances_))
        _checar('auc_rf confere: é a AUC das probabilidades no teste',
                lambda: _perto(auc_rf, _auc(_te['falha'], _risco(_te[_COLS])), _FOLGA))
      `,
    },
    {
      titulo: 'Embaralhar no teste',
      enunciado: html`
        <p>
          A importância por permutação embaralha uma coluna e mede quanto a AUC cai. No teste, ela só premia o que
          generaliza. No treino, premia também o que a floresta decorou. Crie:
        </p>
        <ul>
          <li>
            <strong><code>perm_te</code></strong>: um dicionário que leva cada coluna ao seu valor no
            <code>importances_mean</code> de
            <code>permutation_importance(rf, te[COLS], te['falha'], scoring='roc_auc', n_repeats=3, random_state=0)</code>;
          </li>
          <li><strong><code>perm_tr</code></strong>: o mesmo, no treino.</li>
        </ul>
        <p>
          Imprima os dois lado a lado e procure o operador. Um valor um pouco abaixo de zero quer dizer que, por acaso, o
          modelo foi melhor com a coluna embaralhada.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.inspection import permutation_importance
        `,
        py`
          def permutar(X, y):
              resultado = permutation_importance(rf, X, y, scoring='roc_auc', n_repeats=3, random_state=0)
              return dict(zip(COLS, resultado.importances_mean))

          perm_te = permutar(te[COLS], te['falha'])
          perm_tr = permutar(tr[COLS], tr['falha'])
          for coluna in sorted(COLS, key=perm_te.get, reverse=True):
              print(f'{coluna:17}teste {perm_te[coluna]:+.4f} | treino {perm_tr[coluna]:+.4f}')
        `,
      ),
      dica: "Escreva uma função que recebe X e y e devolve o dicionário, e chame-a duas vezes. Sem scoring='roc_auc', a queda medida seria a da acurácia.",
      verificacao: py`
        ${REF}
        from sklearn.inspection import permutation_importance as _permutation_importance

        def _confere(perm, dados):
            quedas = _permutation_importance(
                rf, dados[_COLS], dados['falha'], scoring='roc_auc', n_repeats=3, random_state=0).importances_mean
            return np.allclose([perm[c] for c in _COLS], quedas, atol=_FOLGA)

        _checar('no teste, o operador não vale nada', lambda: perm_te['operador'] <= 0.001)
        _checar('no treino, o operador parece útil', lambda: perm_tr['operador'] > perm_te['operador'] + 0.005)
        _checar('o desgaste está entre as duas mais importantes no teste',
                lambda: 'desgaste' in sorted(_COLS, key=lambda c: -perm_te[c])[:2])
        _checar('perm_te confere: são as quedas da AUC no teste', lambda: _confere(perm_te, _te))
        _checar('perm_tr confere: são as quedas da AUC no treino', lambda: _confere(perm_tr, _tr))
      `,
    },
    {
      titulo: 'Dois sensores, uma informação',
      enunciado: html`
        <p>
          Pela etapa anterior, o torque quase não importa. Os engenheiros não acreditam, e têm razão. A máquina tem dois
          sensores de torque, que medem quase a mesma coisa: embaralhe um, e o modelo se vira com o outro. Crie:
        </p>
        <ul>
          <li>
            <strong><code>perm_t1</code></strong> e <strong><code>perm_t2</code></strong>: as importâncias de
            <code>torque</code> e de <code>torque_sensor2</code> no teste, que já estão em <code>perm_te</code>;
          </li>
          <li>
            <strong><code>perm_grupo</code></strong>: quanto a AUC do teste cai, a partir de <code>auc_base</code>, quando as
            duas colunas são embaralhadas juntas. Use a permutação <code>idx</code> (no esqueleto): a linha <code>i</code>
            recebe os dois torques da linha <code>idx[i]</code>. Trabalhe numa cópia de <code>te[COLS]</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          auc_base = roc_auc_score(te['falha'], rf.predict_proba(te[COLS])[:, 1])
          idx = np.random.RandomState(0).permutation(len(te))
        `,
        py`
          perm_t1, perm_t2 = perm_te['torque'], perm_te['torque_sensor2']

          torques = ['torque', 'torque_sensor2']
          embaralhado = te[COLS].copy()
          embaralhado[torques] = embaralhado[torques].to_numpy()[idx]
          perm_grupo = auc_base - roc_auc_score(te['falha'], rf.predict_proba(embaralhado)[:, 1])
          print(f'sensor 1: {perm_t1:.4f} | sensor 2: {perm_t2:.4f} | juntos: {perm_grupo:.4f}')
        `,
      ),
      dica: 'Reordene os valores com .to_numpy()[idx]. Se você atribuir um DataFrame reordenado com iloc, o pandas alinha pelo índice e desfaz o embaralhamento.',
      verificacao: py`
        ${REF}
        _idx = np.random.RandomState(0).permutation(3000)
        _X = _te[_COLS].assign(**{c: _te[c].to_numpy()[_idx] for c in ('torque', 'torque_sensor2')})
        _checar('cada sensor sozinho parece pouco importante', lambda: max(perm_t1, perm_t2) < 0.03)
        _checar('juntos, viram uma das informações mais importantes', lambda: perm_grupo > 3 * (perm_t1 + perm_t2))
        _checar('perm_t1 e perm_t2 conferem: são os valores de perm_te',
                lambda: _perto(perm_t1, perm_te['torque'], _FOLGA) and _perto(perm_t2, perm_te['torque_sensor2'], _FOLGA))
        _checar('perm_grupo confere: é a queda da AUC com as duas colunas na ordem de idx',
                lambda: _perto(perm_grupo, auc_base - _auc(_te['falha'], _risco(_X)), _FOLGA))
      `,
    },
    {
      titulo: 'Shapley por força bruta',
      enunciado: html`
        <p>
          Agora, uma máquina só, x. O valor de Shapley da coluna j é a média ponderada do que ela acrescenta ao entrar em
          cada coalizão S, um subconjunto das outras colunas. Com p colunas ao todo:
        </p>
        <div class="formula">φⱼ = Σ<sub>S</sub> |S|! (p − |S| − 1)! ÷ p!<br>× [v(S ∪ {j}) − v(S)]</div>
        <p>
          v(S) é a previsão média quando as colunas de S recebem os valores de x e as outras vêm do <code>fundo</code>, 30
          máquinas do treino.
        </p>
        <p>
          Complete <strong><code>shapley(f, x, fundo)</code></strong>. Ela recebe uma função <code>f</code>, que dá uma
          previsão por linha de uma matriz, o vetor <code>x</code> e a matriz <code>fundo</code>, e serve para qualquer
          número de colunas. Devolve <code>(phi, base, fx)</code>: o array dos φ, na ordem das colunas, v(∅) e v(todas as
          colunas). Guarde cada v(S) em <code>cache</code>, para não calcular nenhum duas vezes: são 512 coalizões, e sem
          ele seriam 4.608 chamadas ao modelo.
        </p>
        <p>
          Aplique-a a <code>f_rf</code> e <code>x_alto</code>, a máquina de maior risco do teste (no esqueleto), e crie
          <strong><code>phi_alto</code></strong>, <strong><code>base_alto</code></strong> e
          <strong><code>fx_alto</code></strong>, sem arredondar.
        </p>
      `,
      esqueleto: py`
        ${PREPARO_SHAPLEY}

        def shapley(f, x, fundo):
            p = len(x)
            cache = {}

            def v(S):
                pass  # A previsão média com as colunas de S vindas de x

            pass  # Calcule phi e devolva (phi, base, fx)
      `,
      dica: 'v(S) copia o fundo, escreve os valores de x nas colunas de S e tira a média de f. Para cada j, percorra itertools.combinations(outras, k), com k de 0 a p − 1. Use S como tupla ordenada: ela é a chave do cache.',
      codigo: py`
        ${PREPARO_SHAPLEY}

        def shapley(f, x, fundo):
            p = len(x)
            cache = {}

            def v(S):
                if S not in cache:
                    Z = fundo.copy()
                    Z[:, list(S)] = x[list(S)]
                    cache[S] = f(Z).mean()
                return cache[S]

            phi = np.zeros(p)
            for j in range(p):
                outras = [i for i in range(p) if i != j]
                for k in range(p):
                    peso = math.factorial(k) * math.factorial(p - k - 1) / math.factorial(p)
                    for S in itertools.combinations(outras, k):
                        phi[j] += peso * (v(tuple(sorted(S + (j,)))) - v(S))
            return phi, v(()), v(tuple(range(p)))

        phi_alto, base_alto, fx_alto = shapley(f_rf, x_alto, fundo)
        print(f'base {base_alto:.3f} + soma {phi_alto.sum():.3f} = previsão {fx_alto:.3f}')
        for j in np.argsort(-np.abs(phi_alto)):
            print(f'{COLS[j]:17}{phi_alto[j]:+.3f}')
      `,
      verificacao: py`
        ${REF_SHAPLEY}
        _x, _fundo = np.array([3.0, 5.0, 7.0]), np.array([[1.0, 1.0, 0.0], [3.0, 3.0, 0.0]])
        _checar('eficiência: base + soma = previsão', lambda: _perto(base_alto + np.sum(phi_alto), fx_alto, 1e-9))
        _checar('fx é a previsão da máquina', lambda: _perto(fx_alto, f_rf(x_alto.reshape(1, -1))[0], 1e-9))
        _checar('num modelo aditivo, φ = efeito × (x − média do fundo), e coluna sem efeito tem φ = 0',
                lambda: np.allclose(shapley(lambda Z: 2 * Z[:, 0] + Z[:, 1], _x, _fundo)[0], [2, 3, 0]))
        _checar('phi_alto confere: são os valores de Shapley de x_alto, na ordem de COLS',
                lambda: np.allclose(phi_alto, _shapley(x_alto), atol=1e-6))
      `,
    },
    {
      titulo: 'Explicar a máquina, não o modelo',
      enunciado: html`
        <p>
          Na permutação, o desgaste foi a coluna que, sozinha, mais pesou. O engenheiro, porém, está diante de uma máquina, e quer
          saber o que empurrou o risco <em>dela</em> para cima. Para a de maior risco, crie:
        </p>
        <ul>
          <li>
            <strong><code>top3</code></strong>: a lista dos nomes das 3 colunas de maior |φ|, da maior para a menor;
          </li>
          <li>
            <strong><code>soma_torques</code></strong>: a soma das contribuições de <code>torque</code> e
            <code>torque_sensor2</code>, que são uma informação só.
          </li>
        </ul>
        <p>Depois explique <code>x_baixo</code>, uma das máquinas de menor risco (no esqueleto), com o mesmo fundo:</p>
        <ul>
          <li><strong><code>phi_baixo</code></strong>: o array das contribuições dela;</li>
          <li><strong><code>sinal_baixo</code></strong>: quantas dessas contribuições são negativas.</li>
        </ul>
        <p>Compare <code>soma_torques</code> com a primeira de <code>top3</code>. O que você diria ao engenheiro?</p>
      `,
      ...continuar(
        py`
          x_baixo = X_te[f_rf(X_te).argmin()]
        `,
        py`
          top3 = [COLS[j] for j in np.argsort(-np.abs(phi_alto))[:3]]
          soma_torques = phi_alto[COLS.index('torque')] + phi_alto[COLS.index('torque_sensor2')]
          print(top3, f'| os dois torques: {soma_torques:+.3f}')

          phi_baixo = shapley(f_rf, x_baixo, fundo)[0]
          sinal_baixo = int((phi_baixo < 0).sum())
          print(f'na de menor risco, {sinal_baixo} contribuições negativas')
          for coluna, phi in zip(COLS, phi_baixo):
              print(f'{coluna:17}{phi:+.3f}')
        `,
      ),
      dica: 'np.argsort(-np.abs(phi_alto)) dá as posições, da maior contribuição para a menor. shapley devolve três valores, e phi_baixo é só o primeiro.',
      verificacao: py`
        ${REF_SHAPLEY}
        _X = _te[_COLS].to_numpy(dtype=float)
        _alto, _phi = np.array(_shapley(_X[_risco(_te[_COLS]).argmax()])), np.array(_shapley(x_baixo))
        _checar('top3 confere', lambda: list(top3) == [_COLS[j] for j in np.argsort(-np.abs(_alto))[:3]])
        _checar('na máquina de maior risco, as visitas técnicas estão no top 3', lambda: 'visitas_tecnicas' in list(top3))
        _checar('na de menor risco, a maioria das contribuições é negativa', lambda: sinal_baixo >= 5)
        _checar('soma_torques confere: é a soma dos dois sensores na máquina de maior risco',
                lambda: _perto(soma_torques, sum(f for c, f in zip(_COLS, _alto) if 'torque' in c), _FOLGA))
        _checar('phi_baixo e sinal_baixo conferem',
                lambda: np.allclose(phi_baixo, _phi, atol=_FOLGA) and sinal_baixo == (_phi < 0).sum())
      `,
    },
    {
      titulo: 'O efeito médio e o efeito por grupo',
      enunciado: html`
        <p>
          O torque importa. Mas a partir de quanto ele fica perigoso? A dependência parcial (PDP) fixa uma coluna no mesmo
          valor em todas as máquinas e tira a média das previsões. Crie:
        </p>
        <ul>
          <li>
            <strong><code>pdp(X, grade)</code></strong>: para cada valor g da grade, põe g em <code>torque</code> e em
            <code>torque_sensor2</code> (os dois medem a mesma coisa), numa cópia do DataFrame <code>X</code>, que tem as
            colunas de <code>COLS</code>. Devolve a lista das médias da probabilidade prevista de falha;
          </li>
          <li><strong><code>pdp_geral</code></strong>: a curva do teste inteiro, em <code>GRADE</code>;</li>
          <li>
            <strong><code>pdp_tipo</code></strong>: um dicionário que leva cada <code>tipo_cod</code> (0, 1 e 2) à curva só
            das máquinas de teste daquele tipo.
          </li>
        </ul>
        <p>Compare quanto o risco sobe de 25 a 55 N·m em cada tipo. A curva geral serve para os três?</p>
      `,
      esqueleto: py`
        GRADE = [25, 35, 45, 55]

        def pdp(X, grade):
            pass  # Uma média de probabilidades para cada valor da grade
      `,
      dica: "X.assign(torque=g, torque_sensor2=g) devolve uma cópia com as duas colunas trocadas. As máquinas de um tipo t são te.loc[te['tipo_cod'] == t, COLS].",
      codigo: py`
        GRADE = [25, 35, 45, 55]

        def pdp(X, grade):
            return [rf.predict_proba(X.assign(torque=g, torque_sensor2=g))[:, 1].mean() for g in grade]

        pdp_geral = pdp(te[COLS], GRADE)
        pdp_tipo = {t: pdp(te.loc[te['tipo_cod'] == t, COLS], GRADE) for t in (0, 1, 2)}
        print('geral ', np.round(pdp_geral, 3))
        for t, curva in pdp_tipo.items():
            print(f'tipo {t}', np.round(curva, 3), f'sobe {curva[-1] - curva[0]:.3f}')
      `,
      verificacao: py`
        ${REF}
        _riscos = np.array([_risco(_te[_COLS].assign(torque=g, torque_sensor2=g)) for g in GRADE])
        _do_tipo = lambda t: _riscos[:, (_te['tipo_cod'] == t).to_numpy()].mean(axis=1)
        _subida = lambda t: list(pdp_tipo[t])[-1] - list(pdp_tipo[t])[0]
        _checar('pdp_geral confere', lambda: np.allclose(pdp_geral, pdp(_te[_COLS], GRADE)))
        _checar('o risco sobe com o torque nos três tipos', lambda: all(_subida(t) > 0 for t in (0, 1, 2)))
        _checar('no tipo H (2), a subida é bem maior que no L (0)', lambda: _subida(2) > 1.3 * _subida(0))
        _checar('pdp_geral é a média das probabilidades com os dois sensores fixados',
                lambda: np.allclose(pdp_geral, _riscos.mean(axis=1), atol=_FOLGA))
        _checar('pdp_tipo confere: cada curva usa só as máquinas de teste daquele tipo',
                lambda: all(np.allclose(pdp_tipo[t], _do_tipo(t), atol=_FOLGA) for t in (0, 1, 2)))
      `,
    },
    {
      titulo: 'Explicação não é causa',
      enunciado: html`
        <p>
          As visitas técnicas pesam muito nas explicações, e um gerente tem uma ideia: cortar as visitas para baixar o risco.
          Só que, no simulador, elas são <em>consequência</em> do risco. O técnico vem porque a máquina já está mal. Veja o
          que o modelo responde ao gerente. Crie:
        </p>
        <ul>
          <li><strong><code>risco_previsto</code></strong>: a média da probabilidade prevista no teste;</li>
          <li>
            <strong><code>risco_sem_visitas</code></strong>: a mesma média em <code>X0</code> (no esqueleto), em que toda
            máquina tem zero visitas;
          </li>
          <li>
            <strong><code>risco_real</code></strong>: a média de <code>p_te</code>, a probabilidade verdadeira. O simulador a
            calcula antes de sortear as visitas, então ela é a mesma com ou sem o corte.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          X0 = te[COLS].copy()
          X0['visitas_tecnicas'] = 0
        `,
        py`
          risco_previsto = rf.predict_proba(te[COLS])[:, 1].mean()
          risco_sem_visitas = rf.predict_proba(X0)[:, 1].mean()
          risco_real = p_te.mean()
          print(f'previsto {risco_previsto:.3f} | sem visitas {risco_sem_visitas:.3f} | real {risco_real:.3f}')
        `,
      ),
      dica: 'Não treine outro modelo: é a mesma floresta, respondendo sobre dados alterados. Use predict_proba(...)[:, 1] e tire a média.',
      verificacao: py`
        ${REF}
        _p_te = _gerar_cnc(2, 3000)[1]
        _checar('o modelo promete uma queda grande', lambda: risco_sem_visitas < 0.8 * risco_previsto)
        _checar('mas o risco real não muda com as visitas', lambda: abs(risco_previsto - risco_real) < 0.01)
        _checar('risco_previsto e risco_sem_visitas conferem: são médias de probabilidades no teste',
                lambda: _perto(risco_previsto, _risco(_te[_COLS]).mean(), _FOLGA)
                and _perto(risco_sem_visitas, _risco(_te[_COLS].assign(visitas_tecnicas=0)).mean(), _FOLGA))
        _checar('risco_real confere: é a média de p_te', lambda: _perto(risco_real, _p_te.mean(), 1e-4))
      `,
    },
    {
      titulo: 'A média esconde um grupo',
      enunciado: html`
        <p>
          Uma boa AUC geral pode esconder um grupo mal atendido. Antes de entregar o modelo, avalie-o em cada tipo de
          produto, no teste. Crie:
        </p>
        <ul>
          <li>
            <strong><code>por_tipo</code></strong>: um dicionário que leva cada <code>tipo_cod</code> (0, 1 e 2) à tupla
            (número de máquinas, AUC, risco médio previsto, taxa observada de falhas). A taxa observada é a média de
            <code>falha</code>;
          </li>
          <li>
            <strong><code>pior_calib</code></strong>: o <code>tipo_cod</code> com a maior diferença, em valor absoluto, entre
            o risco médio previsto e a taxa observada.
          </li>
        </ul>
        <p>
          Num dos tipos, o previsto vai ficar bem acima da taxa observada. Falta a última armadilha: a taxa de um grupo
          pequeno também erra. Imprima ao lado a média de <code>p_te</code> em cada tipo, o risco verdadeiro. Quem ficou
          longe dele, o modelo ou a amostra?
        </p>
      `,
      ...continuar(
        py`
          por_tipo = {}
        `,
        py`
          previsto = rf.predict_proba(te[COLS])[:, 1]
          for t in (0, 1, 2):
              do_tipo = (te['tipo_cod'] == t).to_numpy()
              y, risco = te['falha'][do_tipo], previsto[do_tipo]
              por_tipo[t] = (int(do_tipo.sum()), roc_auc_score(y, risco), risco.mean(), y.mean())
              n, auc, medio, observado = por_tipo[t]
              print(f'tipo {t}: n={n} | AUC {auc:.3f} | previsto {medio:.3f} | observado {observado:.3f}'
                    f' | verdadeiro {p_te[do_tipo].mean():.3f}')

          pior_calib = max(por_tipo, key=lambda t: abs(por_tipo[t][2] - por_tipo[t][3]))
          print('mais longe da taxa observada: tipo', pior_calib)
        `,
      ),
      dica: "Calcule as probabilidades do teste uma vez e filtre com a máscara te['tipo_cod'] == t. max(por_tipo, key=...) devolve a chave de maior diferença.",
      verificacao: py`
        ${REF}
        _previsto, _falha, _p_te = _risco(_te[_COLS]), _te['falha'].to_numpy(), _gerar_cnc(2, 3000)[1]
        _do_tipo = lambda t: (_te['tipo_cod'] == t).to_numpy()
        _resumo = lambda m: (m.sum(), _auc(_falha[m], _previsto[m]), _previsto[m].mean(), _falha[m].mean())
        _checar('os três tipos somam o teste', lambda: sum(por_tipo[t][0] for t in (0, 1, 2)) == len(_te))
        _checar('o tipo H tem a pior calibração', lambda: pior_calib == 2)
        _checar('e é superestimado', lambda: por_tipo[2][2] > por_tipo[2][3])
        _checar('mas só diante da taxa observada: o previsto do tipo H fica a menos de 0,005 do risco verdadeiro',
                lambda: abs(por_tipo[2][2] - _p_te[_do_tipo(2)].mean()) < 0.005)
        _checar('por_tipo confere: número de máquinas, AUC, risco previsto e taxa observada, nesta ordem',
                lambda: all(np.allclose(por_tipo[t], _resumo(_do_tipo(t)), atol=_FOLGA) for t in (0, 1, 2)))
      `,
    },
  ],
});
