/*
 * Assembles an eight-stage Python exercise on model validation, with the simulation, starter code,
 * solutions and checks all held as text in template strings. The simulated pump table is split by
 * whole pumps, and the development part then goes through a hand-written cross-validation, a
 * leakage test on noise, row and pump folds, time cuts, a paired model comparison and bootstrap
 * intervals. The reserved pumps are scored only in the last stage. Later stages reuse Python names
 * made by earlier ones, so stage order matters. Checks rebuild their own reference data from the
 * same seeded generator and compare the student's variables with it.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * The fixed seed makes each call return the same frame, which lets the checks rebuild the data.
 * Draw order matters too: adding or moving a random call changes later values, and with them the
 * scores hard-coded in the checks. There are 36 × 40 = 1440 rows, sorted by pump and then week.
 * robustez enters the failure odds but is not a returned column, so rows of one pump share a
 * hidden offset. With sensors at their centres before week 28, z = -1.9 gives a failure chance
 * near 0.13; robustez = 2 lifts it to about 0.52. From week 28 the vibration weight goes from 1.1
 * to -0.2.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def _gerar_frota():
      r = np.random.RandomState(21)
      bombas, semanas = 36, 40
      n = bombas * semanas
      b = np.repeat(np.arange(bombas), semanas)
      s = np.tile(np.arange(semanas), bombas)
      base = r.normal(size=(bombas, 4))
      robustez = r.normal(0, 2.0, bombas)
      desgaste = (s + r.randint(0, 25, bombas)[b]) / 25
      vibracao = 3 + 0.7 * base[b, 0] + 0.5 * desgaste + r.normal(0, 0.5, n)
      temperatura = 70 + 5 * base[b, 1] + 3 * desgaste + r.normal(0, 3, n)
      corrente = 15 + 2 * base[b, 2] + r.normal(0, 1, n)
      pressao = 6 + 0.8 * base[b, 3] + r.normal(0, 0.5, n)
      # Na semana 28 a operação muda: a temperatura passa a contar mais que a vibração.
      novo = s >= 28
      z = (-1.9 + (1.1 - 1.3 * novo) * (vibracao - 3) + (0.02 + 0.13 * novo) * (temperatura - 70)
           - 0.6 * (pressao - 6) + robustez[b])
      falha = r.uniform(size=n) < 1 / (1 + np.exp(-z))
      return pd.DataFrame({
          'bomba': b, 'semana': s, 'vibracao': vibracao.round(3), 'temperatura': temperatura.round(2),
          'corrente': corrente.round(2), 'pressao': pressao.round(3), 'falha_30d': falha.astype(int)})

  frota = _gerar_frota()
`;

/**
 * Placed at the top of each stage's checks, so expected values come from a freshly generated frame
 * and not from the student's variables. The underscore names keep these objects apart from the
 * student's; reusing a template name such as _y or _por_bomba here would overwrite what a check is
 * about to read. Filtering keeps row order, so positions here match positions in the student's
 * dev, which the fold and bootstrap checks rely on. Labels do not match positions: pump 0 is
 * reserved, so the first development row is position 0 but label 40. The split leaves 30 pumps
 * (1200 rows) against 6 (240 rows).
 */
const REF = py`
  from sklearn.base import clone as _clone
  from sklearn.linear_model import LogisticRegression as _Logistica
  from sklearn.metrics import roc_auc_score as _auc
  from sklearn.pipeline import make_pipeline as _pipeline
  from sklearn.preprocessing import StandardScaler as _Escala
  ${PERTO}
  # O estudante pode ter dado este nome a uma nota.
  logistica = _pipeline(_Escala(), _Logistica(max_iter=500))
  _frota = _gerar_frota()
  _dev, _reservadas = _frota[_frota['bomba'] % 6 != 0], _frota[_frota['bomba'] % 6 == 0]
  _sensores = ['vibracao', 'temperatura', 'corrente', 'pressao']
  _X, _alvo, _bombas = _dev[_sensores], _dev['falha_30d'], _dev['bomba']
`;

/** Uma regressão que só vê uma coluna, para conferir se uma função usa o modelo que recebe. */
const OUTRO_MODELO = py`
  from sklearn.feature_selection import SelectKBest as _Melhores
  _outro = _pipeline(_Melhores(k=1), _Logistica())
`;

/** O começo da etapa 7, que o estudante recebe pronto. */
const INTERVALO = py`
  from scipy.stats import rankdata
  from sklearn.model_selection import cross_val_predict

  prob = cross_val_predict(logistica, X, y, groups=grupos, cv=GroupKFold(5), method='predict_proba')[:, 1]
  _y, _g = y.to_numpy(), grupos.to_numpy()
  _por_bomba = {b: np.flatnonzero(_g == b) for b in sorted(set(_g))}

  def ic_auc(sortear, y_, p_, b=300, semente=0):
      r = np.random.RandomState(semente)
      aucs = []
      for _ in range(b):
          i = sortear(r)
          falhas = y_[i].sum()
          if 0 < falhas < len(i):  # sem as duas classes não existe AUC
              # O mesmo que roc_auc_score(y_[i], p_[i]), em bem menos tempo
              pares_certos = rankdata(p_[i])[y_[i] == 1].sum() - falhas * (falhas + 1) / 2
              aucs.append(pares_certos / (falhas * (len(i) - falhas)))
      return tuple(np.percentile(aucs, [2.5, 97.5]))
`;

/** O começo da etapa 8. */
const MODELO_FINAL = py`
  final = clone(logistica).fit(X, y)
  y_t = teste['falha_30d'].to_numpy()
  p_t = final.predict_proba(teste[COLUNAS])[:, 1]
  _bt = teste['bomba'].to_numpy()
  _por_bomba_t = {b: np.flatnonzero(_bt == b) for b in sorted(set(_bt))}
`;

/** O que o artigo cita deste projeto: AUCs e intervalos de 95%. */
export const medidas = {
  porLinhas: { logistica: 0.64, floresta: 0.644 },
  porBombas: { logistica: 0.586, floresta: 0.524 },
  reservadas: { logistica: 0.677, floresta: 0.535 },
  cortes: [0.667, 0.755, 0.511, 0.55],
  icLinhas: [0.545, 0.612],
  icBombas: [0.477, 0.686],
};

/**
 * Stages lean on earlier names: clone comes from stage 2, floresta and GroupKFold from stage 4,
 * ic_auc, prob and ic_bombas from stage 7. Each pump fold tests 6 pumps and trains on 24, so
 * 240/960 gives the 1/4 in t_corrigido; with 15 differences that shrinks t_ingenuo to about 0.46
 * of its value. In the time stage, cut 22 trains on weeks 0 to 17 and tests on 22 to 27. Some
 * checks compare with fixed results, such as 0.041 for the mean difference, so changing the data,
 * seeds or model settings means measuring those again, along with medidas.
 */
export default montarProjeto({
  prefixo: 'pvc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Trancar o teste e medir a sorte',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma empresa acompanhou 36 bombas por 40 semanas e quer prever
          <code>falha_30d</code>: a bomba falha nos próximos 30 dias? O modelo vai servir a bombas novas, em semanas que
          ainda não chegaram. Os dados são simulados e estão em <code>frota</code>, com uma linha por bomba e semana. Em
          oito etapas, você descobre em qual nota acreditar.
        </p>
        <p>
          <strong>Esta etapa:</strong> reserve bombas inteiras para o teste, que só se abre na etapa 8. Depois, veja quanto
          a nota de um holdout depende do sorteio. Crie:
        </p>
        <ul>
          <li><strong><code>teste</code></strong>: as linhas em que <code>bomba % 6 == 0</code>;</li>
          <li><strong><code>dev</code></strong>: as outras linhas;</li>
          <li>
            <strong><code>X</code></strong>, <strong><code>y</code></strong> e <strong><code>grupos</code></strong>: de
            <code>dev</code>, as colunas <code>COLUNAS</code>, a <code>falha_30d</code> e a <code>bomba</code>;
          </li>
          <li>
            <strong><code>notas_holdout</code></strong>: uma lista. Para <code>rs</code> de 0 a 29, nesta ordem, separe com
            <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=rs)</code>, treine
            <code>logistica</code> e guarde a AUC na parte de teste;
          </li>
          <li><strong><code>amplitude</code></strong>: a maior nota menos a menor.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import roc_auc_score
          from sklearn.model_selection import train_test_split
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler

          COLUNAS = ['vibracao', 'temperatura', 'corrente', 'pressao']
          logistica = make_pipeline(StandardScaler(), LogisticRegression(max_iter=500))
        `,
        py`
          teste = frota[frota['bomba'] % 6 == 0]
          dev = frota[frota['bomba'] % 6 != 0]
          X, y, grupos = dev[COLUNAS], dev['falha_30d'], dev['bomba']

          notas_holdout = []
          for rs in range(30):
              X_tr, X_te, y_tr, y_te = train_test_split(X, y, test_size=0.25, stratify=y, random_state=rs)
              logistica.fit(X_tr, y_tr)
              notas_holdout.append(roc_auc_score(y_te, logistica.predict_proba(X_te)[:, 1]))
          amplitude = max(notas_holdout) - min(notas_holdout)
          print(f'holdout: de {min(notas_holdout):.3f} a {max(notas_holdout):.3f} (amplitude {amplitude:.3f})')
        `,
      ),
      dica: "Os filtros são frota[frota['bomba'] % 6 == 0] e o mesmo com != 0. A AUC é roc_auc_score(y_te, logistica.predict_proba(X_te)[:, 1]).",
      verificacao: py`
        ${REF}
        def _nota_7():
            from sklearn.model_selection import train_test_split as _separar
            a, b, c, d = _separar(_X, _alvo, test_size=0.25, stratify=_alvo, random_state=7)
            return _auc(d, _clone(logistica).fit(a, c).predict_proba(b)[:, 1])
        _checar('teste tem 6 bombas e 240 linhas', lambda: teste['bomba'].nunique() == 6 and len(teste) == 240)
        _checar('dev não tem nenhuma bomba do teste',
                lambda: len(dev) == 1200 and not set(dev['bomba']) & set(teste['bomba']))
        _checar('X, y e grupos vêm de dev',
                lambda: np.array_equal(X, _X) and np.array_equal(np.ravel(y), _alvo)
                and np.array_equal(np.ravel(grupos), _bombas))
        _checar('notas_holdout tem 30 notas de AUC',
                lambda: len(notas_holdout) == 30 and all(0 <= n <= 1 for n in notas_holdout))
        _checar('a nota com random_state=7 confere', lambda: _perto(notas_holdout[7], _nota_7()))
        _checar('amplitude é a maior nota menos a menor',
                lambda: _perto(amplitude, max(notas_holdout) - min(notas_holdout)))
      `,
    },
    {
      titulo: 'Validação cruzada à mão',
      enunciado: html`
        <p>
          Em vez de um sorteio, cinco folds: cada linha é testada uma vez. Escreva
          <strong><code>minha_cv(modelo, X, y, k, semente)</code></strong> sem usar <code>cross_val_score</code>:
        </p>
        <ol>
          <li>embaralhe as posições com <code>np.random.RandomState(semente).permutation(len(y))</code>;</li>
          <li>corte-as em k folds com <code>np.array_split</code>;</li>
          <li>para cada fold, em ordem, treine um <code>clone(modelo)</code> nos outros e calcule a AUC nele;</li>
          <li>devolva um array do NumPy com as k notas.</li>
        </ol>
        <p>
          O template já cria <strong><code>notas_cv</code></strong> com 5 folds e a semente 0. Crie também
          <strong><code>media_cv</code></strong>, a média delas, e <strong><code>desvio_cv</code></strong>, o desvio padrão
          com <code>ddof=1</code>.
        </p>
      `,
      esqueleto: py`
        from sklearn.base import clone

        def minha_cv(modelo, X, y, k, semente):
            pass  # devolva um array com as k notas

        notas_cv = minha_cv(logistica, X, y, 5, 0)
      `,
      codigo: py`
        from sklearn.base import clone

        def minha_cv(modelo, X, y, k, semente):
            folds = np.array_split(np.random.RandomState(semente).permutation(len(y)), k)
            notas = []
            for i, fold in enumerate(folds):
                treino = np.concatenate(folds[:i] + folds[i + 1:])
                m = clone(modelo).fit(X.iloc[treino], y.iloc[treino])
                notas.append(roc_auc_score(y.iloc[fold], m.predict_proba(X.iloc[fold])[:, 1]))
            return np.array(notas)

        notas_cv = minha_cv(logistica, X, y, 5, 0)
        media_cv, desvio_cv = notas_cv.mean(), notas_cv.std(ddof=1)
        print(f'K-Fold por linhas: {media_cv:.3f} ± {desvio_cv:.3f}')
      `,
      dica: 'As posições não são os rótulos das linhas: selecione com X.iloc[...] e y.iloc[...]. O treino da vez i junta, com np.concatenate, todos os folds menos o i.',
      verificacao: py`
        ${REF}
        ${OUTRO_MODELO}
        def _notas_ref():
            from sklearn.model_selection import PredefinedSplit, cross_val_score as _cvs
            rotulo = np.empty(len(_alvo), dtype=int)
            for i, f in enumerate(np.array_split(np.random.RandomState(0).permutation(len(_alvo)), 5)):
                rotulo[f] = i
            return _cvs(logistica, _X, _alvo, cv=PredefinedSplit(rotulo), scoring='roc_auc')
        _ref = _notas_ref()
        _checar('devolve k notas', lambda: len(minha_cv(logistica, X, y, 3, 1)) == 3)
        _checar('as notas conferem com um cross_val_score nos mesmos folds', lambda: np.allclose(notas_cv, _ref))
        _checar('a semente muda os folds', lambda: not np.allclose(minha_cv(logistica, X, y, 5, 1), notas_cv))
        _checar('media_cv e desvio_cv conferem',
                lambda: _perto(media_cv, _ref.mean()) and _perto(desvio_cv, _ref.std(ddof=1)))
        _checar('outro modelo muda as notas', lambda: not np.allclose(minha_cv(_outro, X, y, 5, 0), _ref))
      `,
    },
    {
      titulo: 'O teste do rótulo embaralhado',
      enunciado: html`
        <p>
          Como saber se o processo vaza? Dê a ele um problema sem resposta. O template cria 1.000 colunas de ruído e um
          alvo embaralhado: a nota honesta é perto de 0,5. Crie:
        </p>
        <ul>
          <li>
            <strong><code>nota_fora</code></strong>: escolha antes 20 colunas com
            <code>SelectKBest(f_classif, k=20).fit_transform(X_ruido, y_ruido)</code> e valide nelas uma
            <code>LogisticRegression(max_iter=500)</code>;
          </li>
          <li>
            <strong><code>nota_dentro</code></strong>: ponha a seleção e a regressão num só <code>make_pipeline</code> e
            valide-o em <code>X_ruido</code>.
          </li>
        </ul>
        <p>
          As duas são a média de <code>cross_val_score</code> com <code>cv=cv</code> e <code>scoring='roc_auc'</code>.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.feature_selection import SelectKBest, f_classif
          from sklearn.model_selection import StratifiedKFold, cross_val_score

          _r = np.random.RandomState(5)
          X_ruido = _r.normal(size=(100, 1000))
          y_ruido = _r.permutation([0] * 50 + [1] * 50)
          cv = StratifiedKFold(5, shuffle=True, random_state=0)
        `,
        py`
          escolhidas = SelectKBest(f_classif, k=20).fit_transform(X_ruido, y_ruido)
          nota_fora = cross_val_score(LogisticRegression(max_iter=500), escolhidas, y_ruido,
                                      cv=cv, scoring='roc_auc').mean()
          tudo = make_pipeline(SelectKBest(f_classif, k=20), LogisticRegression(max_iter=500))
          nota_dentro = cross_val_score(tudo, X_ruido, y_ruido, cv=cv, scoring='roc_auc').mean()
          print(f'seleção fora: {nota_fora:.3f}; seleção dentro: {nota_dentro:.3f}')
        `,
      ),
      dica: "A versão certa é cross_val_score(make_pipeline(SelectKBest(f_classif, k=20), LogisticRegression(max_iter=500)), X_ruido, y_ruido, cv=cv, scoring='roc_auc').mean().",
      verificacao: py`
        ${REF}
        _checar('nota_fora acusa o vazamento (acima de 0,85)', lambda: nota_fora > 0.85)
        _checar('nota_dentro fica perto do acaso', lambda: abs(nota_dentro - 0.5) < 0.15)
        _checar('as duas foram calculadas com a mesma validação', lambda: nota_fora - nota_dentro > 0.3)
        _checar('nota_fora e nota_dentro conferem',
                lambda: np.allclose([nota_fora, nota_dentro], [0.906, 0.452], atol=0.006))
      `,
    },
    {
      titulo: 'Linhas ou bombas?',
      enunciado: html`
        <p>
          As 40 linhas de uma bomba se parecem. Um modelo flexível pode reconhecer a bomba em vez de aprender o que a faz
          falhar. Compare dois modelos em duas validações: <code>kf</code> sorteia linhas, e <code>gk</code> separa bombas
          inteiras. Crie:
        </p>
        <ul>
          <li>
            <strong><code>notas</code></strong>: um dicionário com a AUC média de <code>cross_val_score</code>. As chaves são
            <code>'kf_lr'</code> e <code>'kf_rf'</code> (logística e floresta com <code>cv=kf</code>) e
            <code>'gk_lr'</code> e <code>'gk_rf'</code> (com <code>cv=gk</code> e <code>groups=grupos</code>);
          </li>
          <li>
            <strong><code>campeao_linhas</code></strong> e <strong><code>campeao_bombas</code></strong>:
            <code>'floresta'</code> se a nota dela for maior naquela validação; senão, <code>'logistica'</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.ensemble import RandomForestClassifier
          from sklearn.model_selection import GroupKFold, KFold

          floresta = RandomForestClassifier(n_estimators=40, min_samples_leaf=2, random_state=0)
          kf = KFold(5, shuffle=True, random_state=0)
          gk = GroupKFold(5)
        `,
        py`
          notas = {}
          for nome, modelo in [('lr', logistica), ('rf', floresta)]:
              notas[f'kf_{nome}'] = cross_val_score(modelo, X, y, cv=kf, scoring='roc_auc').mean()
              notas[f'gk_{nome}'] = cross_val_score(modelo, X, y, groups=grupos, cv=gk, scoring='roc_auc').mean()
          campeao_linhas = 'floresta' if notas['kf_rf'] > notas['kf_lr'] else 'logistica'
          campeao_bombas = 'floresta' if notas['gk_rf'] > notas['gk_lr'] else 'logistica'
          print({chave: round(float(notas[chave]), 3) for chave in ('kf_lr', 'kf_rf', 'gk_lr', 'gk_rf')})
          print('por linhas ganha:', campeao_linhas, '| por bombas ganha:', campeao_bombas)
        `,
      ),
      dica: "Por bombas: cross_val_score(modelo, X, y, groups=grupos, cv=gk, scoring='roc_auc').mean(). O campeão sai de um if em uma linha: 'floresta' if a > b else 'logistica'.",
      verificacao: py`
        ${REF}
        from sklearn.model_selection import GroupKFold as _GroupKFold, cross_val_score as _cvs
        _checar('notas tem as 4 chaves', lambda: set(notas) == {'kf_lr', 'kf_rf', 'gk_lr', 'gk_rf'})
        _checar('a nota por bombas da logística confere',
                lambda: _perto(notas['gk_lr'], _cvs(logistica, _X, _alvo, groups=_bombas, cv=_GroupKFold(5),
                                                    scoring='roc_auc').mean()))
        _checar('a floresta cai bastante ao separar as bombas', lambda: notas['kf_rf'] - notas['gk_rf'] > 0.08)
        _checar('por linhas, a floresta parece melhor', lambda: campeao_linhas == 'floresta')
        _checar('por bombas, a logística ganha', lambda: campeao_bombas == 'logistica')
      `,
    },
    {
      titulo: 'A nota pelo tempo',
      enunciado: html`
        <p>
          O alvo olha cerca de 4 semanas à frente. Só na semana 24 se sabe a resposta da linha da semana 20. Por isso o
          treino para 4 semanas antes do teste. Escreva
          <strong><code>nota_no_tempo(modelo, corte, gap=4, janela=6)</code></strong>, que usa <code>dev</code> e
          <code>COLUNAS</code>:
        </p>
        <ul>
          <li>treino: as linhas com semana menor que <code>corte - gap</code>;</li>
          <li>teste: as linhas com semana de <code>corte</code> a <code>corte + janela - 1</code>;</li>
          <li>devolva a AUC, no teste, de um clone do modelo.</li>
        </ul>
        <p>
          Crie também <strong><code>notas_tempo</code></strong>, um dicionário do corte para a nota da logística, com os
          cortes 16, 22, 28 e 34 nesta ordem, e <strong><code>pior_corte</code></strong>, o corte de menor nota.
        </p>
      `,
      esqueleto: py`
        def nota_no_tempo(modelo, corte, gap=4, janela=6):
            pass  # devolva a AUC nas semanas de teste

        notas_tempo = {}
      `,
      codigo: py`
        def nota_no_tempo(modelo, corte, gap=4, janela=6):
            treino = dev[dev['semana'] < corte - gap]
            depois = dev[(dev['semana'] >= corte) & (dev['semana'] < corte + janela)]
            m = clone(modelo).fit(treino[COLUNAS], treino['falha_30d'])
            return roc_auc_score(depois['falha_30d'], m.predict_proba(depois[COLUNAS])[:, 1])

        notas_tempo = {corte: nota_no_tempo(logistica, corte) for corte in (16, 22, 28, 34)}
        pior_corte = min(notas_tempo, key=notas_tempo.get)
        print({corte: round(float(nota), 3) for corte, nota in notas_tempo.items()}, '| pior corte:', pior_corte)
      `,
      dica: "O treino é dev[dev['semana'] < corte - gap]; o teste junta duas condições com &. O corte de menor nota é min(notas_tempo, key=notas_tempo.get).",
      verificacao: py`
        ${REF}
        ${OUTRO_MODELO}
        def _no_tempo(corte):
            a = _dev[_dev['semana'] < corte - 4]
            b = _dev[_dev['semana'].between(corte, corte + 5)]
            return _auc(b['falha_30d'], _clone(logistica).fit(a[_sensores], a['falha_30d']).predict_proba(b[_sensores])[:, 1])
        _checar('notas_tempo tem os 4 cortes', lambda: set(notas_tempo) == {16, 22, 28, 34})
        _checar('a nota do corte 22 confere (treino antes da semana 18)', lambda: _perto(notas_tempo[22], _no_tempo(22)))
        _checar('a nota do corte 34 confere', lambda: _perto(notas_tempo[34], _no_tempo(34)))
        _checar('o gap muda o treino', lambda: not _perto(nota_no_tempo(logistica, 22, gap=0), _no_tempo(22)))
        _checar('pior_corte é o corte de menor nota', lambda: notas_tempo[pior_corte] == min(notas_tempo.values()))
        _checar('a janela muda o teste', lambda: not _perto(nota_no_tempo(logistica, 22, janela=3), _no_tempo(22)))
        _checar('outro modelo muda a nota', lambda: not _perto(nota_no_tempo(_outro, 22), _no_tempo(22)))
      `,
    },
    {
      titulo: 'A diferença é real?',
      enunciado: html`
        <p>
          Por bombas, a logística ganhou. Pode ter sido sorte. Compare os dois modelos nos mesmos folds e repita a divisão
          três vezes: para <code>rep</code> em 0, 1 e 2, use os 5 folds de
          <code>StratifiedGroupKFold(5, shuffle=True, random_state=rep).split(X, y, grupos)</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>difs</code></strong>: um array com as 15 diferenças, a AUC da logística menos a da floresta;
          </li>
          <li><strong><code>t_ingenuo</code></strong>: média / √(s² / 15), com s² de <code>ddof=1</code>;</li>
          <li>
            <strong><code>t_corrigido</code></strong>: média / √(s² × (1/15 + 1/4)). O 1/4 é o tamanho do teste dividido
            pelo do treino;
          </li>
          <li>
            <strong><code>real</code></strong>: <code>True</code> se o valor absoluto de <code>t_corrigido</code> passa de
            2,14, o valor crítico de 95%.
          </li>
        </ul>
        <p>A regra de decisão: sem diferença demonstrada, fique com o modelo mais simples. Aqui, a regressão logística.</p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import StratifiedGroupKFold

          difs = []
        `,
        py`
          def auc_fold(modelo, treino, teste_f):
              m = clone(modelo).fit(X.iloc[treino], y.iloc[treino])
              return roc_auc_score(y.iloc[teste_f], m.predict_proba(X.iloc[teste_f])[:, 1])

          for rep in range(3):
              divisao = StratifiedGroupKFold(5, shuffle=True, random_state=rep)
              for treino, teste_f in divisao.split(X, y, grupos):
                  difs.append(auc_fold(logistica, treino, teste_f) - auc_fold(floresta, treino, teste_f))
          difs = np.array(difs)

          J, s2 = len(difs), difs.var(ddof=1)
          t_ingenuo = difs.mean() / np.sqrt(s2 / J)
          t_corrigido = difs.mean() / np.sqrt(s2 * (1 / J + 1 / 4))
          real = bool(abs(t_corrigido) > 2.14)
          print(f'diferença média {difs.mean():.3f}; t ingênuo {t_ingenuo:.2f}; '
                f't corrigido {t_corrigido:.2f}; real: {real}')
        `,
      ),
      dica: 'O split devolve pares (posições de treino, posições de teste). Em cada par, treine um clone de cada modelo com X.iloc[treino] e subtraia as AUCs.',
      verificacao: py`
        ${REF}
        _checar('difs tem 15 valores', lambda: np.size(difs) == 15)
        _checar('a logística ganha em média', lambda: np.mean(difs) > 0)
        _checar('t_ingenuo confere', lambda: _perto(t_ingenuo, np.mean(difs) / (np.std(difs, ddof=1) / 15 ** 0.5)))
        _checar('t_corrigido confere',
                lambda: _perto(t_corrigido, np.mean(difs) / (np.std(difs, ddof=1) * (1 / 15 + 0.25) ** 0.5)))
        _checar('real segue a regra do valor crítico', lambda: real == (abs(t_corrigido) > 2.14))
        _checar('cada repetição tem a sua divisão', lambda: not np.allclose(np.ravel(difs)[:5], np.ravel(difs)[5:10]))
        _checar('a média de difs confere', lambda: abs(np.mean(difs) - 0.041) < 0.006)
      `,
    },
    {
      titulo: 'Intervalo por linhas ou por bombas',
      enunciado: html`
        <p>
          Que margem dar à nota? O bootstrap sorteia os dados com reposição e recalcula a AUC, sem treinar de novo. A função
          <code>ic_auc</code>, já pronta, faz isso 300 vezes e devolve o intervalo de 95%. Falta dizer o que se sorteia.
          Escreva:
        </p>
        <ul>
          <li>
            <strong><code>sortear_linhas(r)</code></strong>: 1.200 posições sorteadas com reposição, com
            <code>r.randint</code>;
          </li>
          <li>
            <strong><code>sortear_bombas(r)</code></strong>: sorteie 30 bombas com reposição, com <code>r.choice</code>, e
            junte as posições de todas as linhas delas, que estão em <code>_por_bomba</code>.
          </li>
        </ul>
        <p>
          Crie <strong><code>ic_linhas</code></strong> e <strong><code>ic_bombas</code></strong>, chamando
          <code>ic_auc</code> com cada função, <code>_y</code> e <code>prob</code>. Qual é mais largo?
        </p>
      `,
      esqueleto: py`
        ${INTERVALO}

        def sortear_linhas(r):
            pass  # devolva 1200 posições

        def sortear_bombas(r):
            pass  # devolva as posições de 30 bombas sorteadas
      `,
      codigo: py`
        ${INTERVALO}

        def sortear_linhas(r):
            return r.randint(0, len(_y), len(_y))

        def sortear_bombas(r):
            return np.concatenate([_por_bomba[b] for b in r.choice(list(_por_bomba), len(_por_bomba))])

        ic_linhas = ic_auc(sortear_linhas, _y, prob)
        ic_bombas = ic_auc(sortear_bombas, _y, prob)
        print(f'por linhas: {ic_linhas[0]:.3f} a {ic_linhas[1]:.3f}; '
              f'por bombas: {ic_bombas[0]:.3f} a {ic_bombas[1]:.3f}')
      `,
      dica: 'Linhas: r.randint(0, len(_y), len(_y)). Bombas: np.concatenate de _por_bomba[b] para cada b em r.choice(list(_por_bomba), 30).',
      verificacao: py`
        ${REF}
        _checar('prob tem uma previsão por linha de dev', lambda: len(prob) == 1200)
        _checar('sortear_linhas devolve 1200 posições', lambda: len(sortear_linhas(np.random.RandomState(1))) == 1200)
        def _inteiras():
            i = sortear_bombas(np.random.RandomState(1))
            return len(i) == 1200 and len(set(_bombas.to_numpy()[i])) < 30
        _checar('sortear_bombas devolve linhas de bombas inteiras', _inteiras)
        _checar('os dois intervalos cercam a nota observada',
                lambda: all(ic[0] < _auc(_y, prob) < ic[1] for ic in (ic_linhas, ic_bombas)))
        _checar('o intervalo por bombas é mais largo',
                lambda: ic_bombas[1] - ic_bombas[0] > 1.3 * (ic_linhas[1] - ic_linhas[0]))
        _checar('os dois sorteios são com reposição e alcançam todas as linhas',
                lambda: all(len(set(f(np.random.RandomState(0)))) < 1200
                            and len({i for s in range(40) for i in f(np.random.RandomState(s))}) == 1200
                            for f in (sortear_linhas, sortear_bombas)))
        _checar('sortear_linhas e sortear_bombas usam r: com a mesma semente, o sorteio sai igual',
                lambda: all(np.array_equal(f(np.random.RandomState(3)), f(np.random.RandomState(3)))
                            for f in (sortear_linhas, sortear_bombas)))
      `,
    },
    {
      titulo: 'Abrir o teste e relatar',
      enunciado: html`
        <p>
          A escolha está feita: a regressão logística, validada por bombas. Agora o teste se abre, uma vez só. A floresta não
          entra: escolher depois de ver o teste faria dele mais uma validação. O template treina <code>final</code> em todo o
          <code>dev</code> e prevê as bombas reservadas. Crie:
        </p>
        <ul>
          <li>
            <strong><code>sortear_bombas_teste(r)</code></strong>: como na etapa 7, com as 6 bombas de
            <code>_por_bomba_t</code>;
          </li>
          <li><strong><code>nota_teste</code></strong>: a AUC de <code>p_t</code> em <code>y_t</code>;</li>
          <li><strong><code>ic_teste</code></strong>: o intervalo de <code>ic_auc</code> com esse sorteio;</li>
          <li>
            <strong><code>relatorio</code></strong>: um dicionário com <code>'modelo'</code> (<code>'logistica'</code>),
            <code>'validacao'</code> (<code>'GroupKFold'</code>), <code>'nota_cv'</code> (a AUC de <code>prob</code> em
            <code>_y</code>), <code>'ic_cv'</code> (<code>ic_bombas</code>), <code>'nota_teste'</code> e
            <code>'ic_teste'</code>.
          </li>
        </ul>
        <p>
          Com 6 bombas, o teste é impreciso, e o intervalo diz isso a quem lê o relatório. O que ele não diz: as bombas são
          novas, mas as semanas são as mesmas do treino. Nas que ainda vêm, a nota tende a ser menor.
        </p>
      `,
      esqueleto: py`
        ${MODELO_FINAL}

        def sortear_bombas_teste(r):
            pass  # devolva as posições de 6 bombas sorteadas
      `,
      codigo: py`
        ${MODELO_FINAL}

        def sortear_bombas_teste(r):
            return np.concatenate([_por_bomba_t[b] for b in r.choice(list(_por_bomba_t), len(_por_bomba_t))])

        nota_teste = roc_auc_score(y_t, p_t)
        ic_teste = ic_auc(sortear_bombas_teste, y_t, p_t)
        relatorio = {
            'modelo': 'logistica', 'validacao': 'GroupKFold',
            'nota_cv': roc_auc_score(_y, prob), 'ic_cv': ic_bombas,
            'nota_teste': nota_teste, 'ic_teste': ic_teste,
        }
        print(relatorio)
      `,
      dica: 'Copie o sorteio da etapa 7 e troque _por_bomba por _por_bomba_t. O intervalo é ic_auc(sortear_bombas_teste, y_t, p_t).',
      verificacao: py`
        ${REF}
        _checar('nota_teste confere',
                lambda: _perto(nota_teste, _auc(_reservadas['falha_30d'], _clone(logistica).fit(_X, _alvo)
                                                .predict_proba(_reservadas[_sensores])[:, 1])))
        _checar('ic_teste cerca a nota', lambda: ic_teste[0] < nota_teste < ic_teste[1])
        _checar('o intervalo do teste é mais largo que o da validação',
                lambda: ic_teste[1] - ic_teste[0] > ic_bombas[1] - ic_bombas[0])
        _checar('relatorio tem as 6 chaves',
                lambda: set(relatorio) >= {'modelo', 'validacao', 'nota_cv', 'ic_cv', 'nota_teste', 'ic_teste'})
        _checar('relatorio escolheu a logística e o GroupKFold',
                lambda: relatorio['modelo'] == 'logistica' and relatorio['validacao'] == 'GroupKFold')
        _checar('sortear_bombas_teste sorteia bombas inteiras',
                lambda: len(set(np.unique(sortear_bombas_teste(np.random.RandomState(1)), return_counts=True)[1])) <= 3
                and len(set(sortear_bombas_teste(np.random.RandomState(1)))) % (len(y_t) // 6) == 0)
        _checar('ic_teste confere', lambda: np.allclose(ic_teste, [0.506, 0.818], rtol=0, atol=0.07))
        _checar('nota_cv e ic_cv do relatório são os da validação por bombas',
                lambda: np.allclose([relatorio['nota_cv'], *relatorio['ic_cv']], [_auc(_alvo, prob), *ic_bombas],
                                    rtol=0, atol=0.001))
        _checar('sortear_bombas_teste usa r: com a mesma semente, o sorteio sai igual',
                lambda: np.array_equal(sortear_bombas_teste(np.random.RandomState(3)),
                                       sortear_bombas_teste(np.random.RandomState(3))))
      `,
    },
  ],
});
