// biome-ignore-all lint/suspicious/noApproximativeNumericConstant: 0,707 é uma AUC medida.
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF } from './montar';

/**
 * Everything random comes from the single RandomState r, so a seed and n fix the whole table, and
 * the AUCs in medidas hold only for this exact sequence of draws. Adding, removing or reordering a
 * draw shifts the later ones and changes the data. The six ruido_ columns are drawn after
 * cancelou, so they cannot influence the label. The logit uses the unrounded values, while the
 * table stores rounded ones. Some effects are not linear: idade adds 0.6 * ((idade - 45) / 20) **
 * 2, which is 0 at 45 and 0.6 at both 25 and 65, and concorrente counts only when mensalidade
 * exceeds 180.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_assinantes(semente=1, n=3000):
      """As features de n assinantes e quem cancelou no mês seguinte (1) ou ficou (0)."""
      r = np.random.RandomState(semente)
      meses = r.gamma(2.0, 12, n)
      mensalidade = r.uniform(70, 260, n)
      chamados = r.poisson(1.2, n)
      quedas = r.poisson(np.exp(0.5 + 0.004 * (mensalidade - 150)))
      velocidade_ok = r.beta(6, 2, n).clip(0, 1)
      fidelidade = (r.uniform(size=n) < 0.45).astype(int)
      idade = r.uniform(18, 80, n)
      concorrente = (r.uniform(size=n) < 0.3).astype(int)
      logit = (-1.0 - 0.9 * np.log1p(meses / 12) + 0.6 * np.tanh((chamados - 2) / 1.5)
               + 0.35 * np.sqrt(quedas) - 2.2 * (velocidade_ok - 0.75) - 1.1 * fidelidade
               + 0.8 * concorrente * (mensalidade > 180) + 0.6 * ((idade - 45) / 20) ** 2 - 0.4)
      cancelou = (r.uniform(size=n) < 1 / (1 + np.exp(-logit))).astype(int)
      assinantes = pd.DataFrame({
          'meses': meses.round(1), 'mensalidade': mensalidade.round(2), 'chamados': chamados,
          'quedas': quedas, 'velocidade_ok': velocidade_ok.round(3), 'fidelidade': fidelidade,
          'idade': idade.round(0), 'concorrente': concorrente})
      for i in range(6):
          assinantes[f'ruido_{i}'] = r.normal(size=n)
      return assinantes, cancelou
`;

/** O que o artigo cita deste projeto: AUCs e diferenças entre elas, calculadas antes de arredondar. */
export const medidas = {
  padrao: { validacao: 0.673, mesSeguinte: 0.694 },
  logistica: { validacao: 0.704, mesSeguinte: 0.718 },
  ajustado: { validacao: 0.712, mesSeguinte: 0.723 },
  porProfundidade: { 2: 0.707, 3: 0.691, 4: 0.678, 6: 0.664 },
  outrosFolds: [0.691, 0.698, 0.705, 0.695, 0.68],
  ruido: 0.008,
  sorte: 0.011,
  ganho: { validacao: 0.039, mesSeguinte: 0.029, sobreLogistica: 0.006 },
  /** As configurações a um desvio da melhor, da maior nota para a menor. */
  empatadas: [
    { profundidade: 2, folha: 86, nota: 0.712 },
    { profundidade: 3, folha: 190, nota: 0.707 },
    { profundidade: 3, folha: 100, nota: 0.706 },
    { profundidade: 3, folha: 20, nota: 0.705 },
  ],
};

/** Treinar de novo só para conferir dobraria a espera: as checagens comparam com as medidas, com esta folga. */
const FOLGA = 0.003;

/**
 * Shown from the fourth step to the last, since the two searches enter there and later steps use
 * their results. The 80 comes from adding up boosting fits with 3 folds: 4 in the first step (3
 * for validation, 1 for the next month), 12 for four depths, 15 for five fold draws, then 50 for
 * the searches, which is 16 configurations times 3 folds plus one final refit each. That makes 81,
 * and the champion and the simplest configuration add one fit each later. Changing the folds,
 * n_iter or the grid values makes this text wrong.
 */
const DEMORA = html`
  <p class="texto-sec">
    Esta etapa refaz as anteriores e treina o boosting umas 80 vezes. Use um computador: num celular, ela pode passar do
    limite de tempo.
  </p>
`;

/**
 * Steps share Python names, so order matters: the third reads por_prof, the fifth needs notas,
 * sorteio and te_padrao, and the seventh needs ruido and both searches. Renaming one means
 * changing later statements, solutions and checks too. Values from medidas are interpolated into
 * the checks: depth 3 expects 0.691 with a margin of 0.003, so np.allclose accepts roughly 0.688
 * to 0.694. Object.values yields integer keys in ascending order, matching (2, 3, 4, 6). In the
 * seventh, the cutoff is about 0.712 - 0.008 = 0.704, leaving four candidates; depth 2 wins, so
 * te_simples is compared with the champion's AUC.
 */
export default montarProjeto({
  prefixo: 'php',
  setup: SETUP,
  etapas: [
    {
      titulo: 'O padrão e uma régua simples',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um provedor de internet quer prever quais assinantes vão cancelar no mês seguinte.
          Você tem 3.000 assinantes (<code>X</code>, <code>y</code>) para desenvolver e ajustar o modelo. Outros 20.000, do
          mês seguinte (<code>Xt</code>, <code>yt</code>), servem só para conferir: nenhuma escolha pode depender deles. Os
          dados são simulados por <code>gerar_assinantes</code>, e 6 das 14 features são puro ruído.
        </p>
        <p>
          <strong>Esta etapa:</strong> antes de girar qualquer botão, meça o ponto de partida. O código inicial traz os
          folds (<code>cv</code>) e duas funções que recebem um modelo: <code>auc_cv</code> dá a AUC média na validação
          cruzada, e <code>auc_te</code>, a AUC no mês seguinte. Crie, sem arredondar:
        </p>
        <ul>
          <li>
            <strong><code>cv_padrao</code></strong> e <strong><code>te_padrao</code></strong>: as duas AUCs do boosting com
            os valores padrão, <code>HGB(random_state=0)</code>;
          </li>
          <li>
            <strong><code>cv_log</code></strong> e <strong><code>te_log</code></strong>: as de <code>logistica()</code>, uma
            regressão logística com as features padronizadas.
          </li>
        </ul>
        <p>Aposte antes de rodar: quem ganha?</p>
      `,
      ...continuar(
        py`
          import warnings

          from sklearn.ensemble import HistGradientBoostingClassifier as HGB
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import roc_auc_score
          from sklearn.model_selection import StratifiedKFold, cross_val_score
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler

          warnings.filterwarnings('ignore')

          X, y = gerar_assinantes(1)
          Xt, yt = gerar_assinantes(2, 20000)
          cv = StratifiedKFold(3, shuffle=True, random_state=0)

          def auc_cv(m, folds=cv):
              return float(cross_val_score(m, X, y, cv=folds, scoring='roc_auc').mean())

          def auc_te(m):
              return float(roc_auc_score(yt, m.fit(X, y).predict_proba(Xt)[:, 1]))

          def logistica():
              return make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))

          print(f'{y.mean():.1%} cancelaram')
        `,
        py`
          cv_padrao = auc_cv(HGB(random_state=0))
          cv_log = auc_cv(logistica())
          te_padrao = auc_te(HGB(random_state=0))
          te_log = auc_te(logistica())
          print(f'validação: boosting padrão {cv_padrao:.3f}, logística {cv_log:.3f}')
          print(f'mês seguinte: boosting padrão {te_padrao:.3f}, logística {te_log:.3f}')
        `,
      ),
      dica: 'São quatro chamadas: auc_cv e auc_te, uma vez com HGB(random_state=0) e outra com logistica(). As funções já fazem o fit.',
      verificacao: py`
        ${REF}
        from sklearn.model_selection import cross_val_score as _cvs
        _padrao = _cvs(HGB(random_state=0), X, y, cv=cv, scoring='roc_auc').mean()
        _checar('cv_padrao confere', lambda: _perto(cv_padrao, _padrao, 1e-9))
        _checar('o boosting padrão perde da logística', lambda: cv_padrao < cv_log and te_padrao < te_log)
        _checar('cv_log confere', lambda: _perto(cv_log, ${medidas.logistica.validacao}, ${FOLGA}))
        _checar('te_padrao e te_log conferem',
                lambda: _perto(te_padrao, ${medidas.padrao.mesSeguinte}, ${FOLGA})
                and _perto(te_log, ${medidas.logistica.mesSeguinte}, ${FOLGA}))
      `,
    },
    {
      titulo: 'Um botão de cada vez',
      enunciado: html`
        <p>
          O boosting perdeu de um modelo linear. Um suspeito: por padrão, cada árvore dele tem até 31 folhas. Com 3.000
          linhas e 15% de cancelamentos, pode ser complexidade demais. Gire um botão só, a profundidade das árvores, e deixe
          o resto como em <code>HGB(random_state=0)</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>por_prof</code></strong>: um dicionário que leva cada <code>max_depth</code> (os inteiros 2, 3, 4
            e 6) à sua AUC na validação cruzada, sem arredondar;
          </li>
          <li><strong><code>melhor_prof</code></strong>: a profundidade de maior AUC.</li>
        </ul>
      `,
      ...continuar(
        py`
          por_prof = {}
        `,
        py`
          for d in (2, 3, 4, 6):
              por_prof[d] = auc_cv(HGB(random_state=0, max_depth=d))
          melhor_prof = max(por_prof, key=por_prof.get)
          print({d: round(auc, 4) for d, auc in por_prof.items()}, '| melhor:', melhor_prof)
        `,
      ),
      dica: 'Num laço pelas quatro profundidades, guarde auc_cv(HGB(random_state=0, max_depth=d)). A chave do maior valor é max(por_prof, key=por_prof.get).',
      verificacao: py`
        ${REF}
        _checar('as 4 profundidades foram testadas', lambda: set(por_prof) == {2, 3, 4, 6})
        _checar('árvores rasas ganham', lambda: melhor_prof in (2, 3))
        _checar('e passam a logística', lambda: por_prof[melhor_prof] > ${medidas.logistica.validacao})
        _checar('por_prof confere: são as AUCs da validação cruzada',
                lambda: np.allclose([por_prof[d] for d in (2, 3, 4, 6)],
                                    [${Object.values(medidas.porProfundidade).join(', ')}], rtol=0, atol=${FOLGA}))
      `,
    },
    {
      titulo: 'Quanto a validação balança',
      enunciado: html`
        <p>
          A profundidade 2 passou a logística por 0,003. Isso é muito ou pouco? Antes de comparar configurações, meça o
          ruído da régua. Avalie sempre o mesmo modelo, <code>HGB(random_state=0, max_depth=3)</code>, com cinco sorteios de
          folds: <code>StratifiedKFold(3, shuffle=True, random_state=k)</code>, para k de 0 a 4. Crie:
        </p>
        <ul>
          <li><strong><code>notas</code></strong>: a lista das 5 AUCs médias, na ordem de k e sem arredondar;</li>
          <li><strong><code>ruido</code></strong>: o desvio padrão delas, com <code>np.std</code>.</li>
        </ul>
        <p>Uma diferença entre duas configurações menor que esse desvio não diz, sozinha, qual é a melhor.</p>
      `,
      ...continuar(
        py`
          notas = []
        `,
        py`
          for k in range(5):
              folds = StratifiedKFold(3, shuffle=True, random_state=k)
              notas.append(auc_cv(HGB(random_state=0, max_depth=3), folds))
          ruido = float(np.std(notas))
          print('mesmo modelo, 5 sorteios de dobras:', [round(nota, 4) for nota in notas], f'| desvio {ruido:.4f}')
          print(f'diferença entre profundidade 2 e 3: {por_prof[2] - por_prof[3]:+.4f}')
        `,
      ),
      dica: 'auc_cv aceita os folds como segundo argumento. Chame-a cinco vezes, mudando só o random_state do StratifiedKFold, e passe a lista a np.std.',
      verificacao: py`
        ${REF}
        _checar('são 5 notas', lambda: len(notas) == 5)
        _checar('o ruído passa de 0,005 de AUC', lambda: ruido > 0.005)
        _checar('a primeira nota é a da etapa anterior', lambda: _perto(notas[0], ${medidas.porProfundidade[3]}, ${FOLGA}))
        _checar('notas confere: só os folds mudam de uma nota para a outra',
                lambda: np.allclose(notas, [${medidas.outrosFolds.join(', ')}], rtol=0, atol=${FOLGA}))
        _checar('ruido confere: é o desvio padrão das notas',
                lambda: any(_perto(ruido, np.std(notas, ddof=d), 1e-4) for d in (0, 1)))
      `,
    },
    {
      titulo: 'Grade contra sorteio',
      enunciado: html`
        <p>
          Agora gire vários botões juntos. O orçamento é de 8 configurações, e há dois jeitos de gastá-lo. Faça as duas
          buscas sobre <code>HGB(random_state=0)</code>, com <code>cv=cv</code> e <code>scoring='roc_auc'</code>, e chame o
          <code>fit</code> de cada uma com <code>X</code> e <code>y</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>grade</code></strong>: um <code>GridSearchCV</code> com <code>learning_rate</code> em
            <code>[0.05, 0.2]</code>, <code>max_depth</code> em <code>[3, 6]</code> e <code>min_samples_leaf</code> em
            <code>[20, 100]</code>;
          </li>
          <li>
            <strong><code>sorteio</code></strong>: um <code>RandomizedSearchCV</code> com 8 sorteios de <code>DIST</code> e
            <code>random_state=0</code>;
          </li>
          <li>
            <strong><code>profs_grade</code></strong> e <strong><code>profs_sorteio</code></strong>: o conjunto
            (<code>set</code>) das profundidades que cada busca experimentou. Elas estão em
            <code>cv_results_['param_max_depth']</code>.
          </li>
        </ul>
        <p>Compare as duas melhores notas. A diferença entre elas passa do <code>ruido</code>?</p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          from scipy.stats import loguniform, randint
          from sklearn.model_selection import GridSearchCV, RandomizedSearchCV

          DIST = {
              'learning_rate': loguniform(0.01, 0.3),
              'max_depth': randint(2, 7),  # de 2 a 6: o limite de cima fica de fora
              'min_samples_leaf': randint(5, 200),
              'l2_regularization': loguniform(0.001, 10),
          }
        `,
        py`
          valores = {'learning_rate': [0.05, 0.2], 'max_depth': [3, 6], 'min_samples_leaf': [20, 100]}
          grade = GridSearchCV(HGB(random_state=0), valores, cv=cv, scoring='roc_auc').fit(X, y)
          sorteio = RandomizedSearchCV(
              HGB(random_state=0), DIST, n_iter=8, cv=cv, scoring='roc_auc', random_state=0).fit(X, y)
          profs_grade = {int(d) for d in grade.cv_results_['param_max_depth']}
          profs_sorteio = {int(d) for d in sorteio.cv_results_['param_max_depth']}
          print(f'grade: melhor {grade.best_score_:.4f}, profundidades testadas {sorted(profs_grade)}')
          print(f'sorteio: melhor {sorteio.best_score_:.4f}, profundidades testadas {sorted(profs_sorteio)}')
          print('melhor do sorteio:', {nome: round(v, 3) for nome, v in sorteio.best_params_.items()})
        `,
      ),
      dica: "GridSearchCV(modelo, {nome: lista de valores}, cv=cv, scoring='roc_auc').fit(X, y). A busca aleatória recebe DIST e n_iter=8. Depois, set(grade.cv_results_['param_max_depth']).",
      verificacao: py`
        ${REF}
        _profs = lambda busca: {p['max_depth'] for p in busca.cv_results_['params']}
        _checar('as duas testaram 8 configurações',
                lambda: len(grade.cv_results_['params']) == len(sorteio.cv_results_['params']) == 8)
        _checar('a grade só viu 2 profundidades; o sorteio, mais',
                lambda: len(profs_grade) == 2 and len(profs_sorteio) > 2)
        _checar('profs_grade e profs_sorteio conferem',
                lambda: set(profs_grade) == _profs(grade) == {3, 6} and set(profs_sorteio) == _profs(sorteio))
        _checar('a melhor e a pior AUC de grade conferem',
                lambda: _perto(grade.best_score_, 0.706, ${FOLGA})
                and _perto(min(grade.cv_results_['mean_test_score']), 0.647, ${FOLGA}))
        _checar('a melhor e a pior AUC de sorteio conferem',
                lambda: _perto(sorteio.best_score_, ${medidas.ajustado.validacao}, ${FOLGA})
                and _perto(min(sorteio.cv_results_['mean_test_score']), 0.679, ${FOLGA}))
      `,
    },
    {
      titulo: 'A maldição do vencedor',
      enunciado: html`
        <p>
          A melhor nota de uma busca é o maior de vários números com ruído, e o maior costuma ter tido sorte. Para ver a
          sorte sozinha, volte às 5 <code>notas</code> da etapa 3. São do mesmo modelo, com outros folds. Se fossem 5
          configurações, a mais alta seria a campeã, sem ser melhor em nada. Crie, sem arredondar:
        </p>
        <ul>
          <li><strong><code>otimismo_puro</code></strong>: a maior das 5 notas menos a média delas;</li>
          <li>
            <strong><code>ganho_cv</code></strong>: a melhor nota de <code>sorteio</code> menos <code>cv_padrao</code>, o
            ganho que a busca promete;
          </li>
          <li>
            <strong><code>te_campeao</code></strong>: a AUC, no mês seguinte, da configuração campeã do sorteio, que
            <code>campeao()</code> devolve;
          </li>
          <li><strong><code>ganho_te</code></strong>: <code>te_campeao - te_padrao</code>, o ganho que ela entrega.</li>
        </ul>
        <p>
          Nem toda a diferença entre os dois ganhos é maldição: os dois têm ruído, e em outra amostra a ordem pode se
          inverter. O artigo repete a conta em 20 amostras.
        </p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          def campeao():
              return HGB(random_state=0, **sorteio.best_params_)
        `,
        py`
          otimismo_puro = max(notas) - np.mean(notas)
          ganho_cv = sorteio.best_score_ - cv_padrao
          te_campeao = auc_te(campeao())
          ganho_te = te_campeao - te_padrao
          print(f'escolher a melhor de 5 cópias do mesmo modelo já rende {otimismo_puro:+.4f} de pura sorte')
          print(f'ganho na validação: {ganho_cv:+.4f} | ganho no mês seguinte: {ganho_te:+.4f}')
        `,
      ),
      dica: 'A sorte é max(notas) - np.mean(notas). A melhor nota da busca está em sorteio.best_score_, e a do mês seguinte sai de auc_te(campeao()).',
      verificacao: py`
        ${REF}
        _checar('otimismo_puro confere', lambda: _perto(otimismo_puro, max(notas) - np.mean(notas), 1e-12))
        _checar('a sorte sozinha já rende mais de 0,005', lambda: otimismo_puro > 0.005)
        _checar('a busca entregou menos do que prometeu', lambda: ganho_te < ganho_cv)
        _checar('te_campeao confere', lambda: _perto(te_campeao, ${medidas.ajustado.mesSeguinte}, ${FOLGA}))
        _checar('ganho_cv e ganho_te conferem',
                lambda: _perto(ganho_cv, sorteio.best_score_ - cv_padrao, 1e-4)
                and _perto(ganho_te, te_campeao - te_padrao, 1e-4))
      `,
    },
    {
      titulo: 'Escala do sorteio',
      enunciado: html`
        <p>
          Por que <code>DIST</code> usa <code>loguniform</code>? Porque uma busca aleatória só é boa se sorteia na escala
          certa. O bom valor de uma taxa de aprendizado, de um C ou de um alpha pode muito bem estar perto de 0,01, e não de
          0,5. Sorteie 10.000 valores entre 0,001 e 1, de dois jeitos, e veja quantos chegam lá embaixo. Crie, como frações
          entre 0 e 1:
        </p>
        <ul>
          <li>
            <strong><code>frac_unif</code></strong>: a fração abaixo de 0,01 nos sorteios uniformes, que são os primeiros
            10.000 de <code>r.uniform</code>;
          </li>
          <li>
            <strong><code>frac_log</code></strong>: a mesma fração nos sorteios log-uniformes, feitos com o método
            <code>rvs</code> de <code>loguniform(0.001, 1)</code> e <code>random_state=0</code>.
          </li>
        </ul>
        ${DEMORA}
      `,
      ...continuar(
        py`
          r = np.random.RandomState(0)
        `,
        py`
          frac_unif = (r.uniform(0.001, 1, 10000) < 0.01).mean()
          frac_log = (loguniform(0.001, 1).rvs(10000, random_state=0) < 0.01).mean()
          print(f'abaixo de 0,01: uniforme {frac_unif:.1%}; log-uniforme {frac_log:.1%}')
        `,
      ),
      dica: 'r.uniform(0.001, 1, 10000) < 0.01 é um array de verdadeiros e falsos, e a média dele é a fração. Para a outra, os sorteios vêm de .rvs(10000, random_state=0).',
      verificacao: py`
        ${REF}
        _checar('a uniforme quase nunca sorteia abaixo de 0,01', lambda: frac_unif < 0.02)
        _checar('a log-uniforme sorteia um terço das vezes', lambda: 0.3 < frac_log < 0.37)
        _uniformes = np.random.RandomState(0).uniform(0.001, 1, 10000)
        _checar('frac_unif confere', lambda: _perto(frac_unif, (_uniformes < 0.01).mean(), 0.0006))
      `,
    },
    {
      titulo: 'A regra de um desvio',
      enunciado: html`
        <p>
          Entre as configurações que ficaram a até um <code>ruido</code> da melhor nota, a validação não sabe escolher.
          Então escolha pela simplicidade. O código inicial junta as 16 configurações das duas buscas, <code>grade</code> e
          <code>sorteio</code>, em <code>todas</code>, e as notas delas, na mesma ordem, em <code>notas_todas</code>. Crie:
        </p>
        <ul>
          <li>
            <strong><code>candidatas</code></strong>: a lista dos dicionários de <code>todas</code> com nota maior ou igual
            a <code>melhor_nota - ruido</code>;
          </li>
          <li>
            <strong><code>simples</code></strong>: o dicionário da candidata de menor <code>max_depth</code> e, no empate,
            de maior <code>min_samples_leaf</code>;
          </li>
          <li>
            <strong><code>te_simples</code></strong>: a AUC, no mês seguinte, de um <code>HGB(random_state=0)</code> com
            esses hiperparâmetros.
          </li>
        </ul>
        <p>A mais simples pode ser a própria campeã. Nesse caso, a regra só confirma a escolha.</p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          todas = grade.cv_results_['params'] + sorteio.cv_results_['params']
          notas_todas = np.concatenate([grade.cv_results_['mean_test_score'], sorteio.cv_results_['mean_test_score']])
          melhor_nota = notas_todas.max()
        `,
        py`
          candidatas = [p for p, nota in zip(todas, notas_todas) if nota >= melhor_nota - ruido]
          simples = min(candidatas, key=lambda p: (p['max_depth'], -p['min_samples_leaf']))
          te_simples = auc_te(HGB(random_state=0, **simples))
          print(len(candidatas), 'configurações empatadas dentro do ruído')
          print('a mais simples:', {nome: round(v, 3) for nome, v in simples.items()})
          print(f'mês seguinte: campeã {te_campeao:.4f}; mais simples {te_simples:.4f}')
        `,
      ),
      dica: "Filtre zip(todas, notas_todas) pela nota. Depois use min com a chave (p['max_depth'], -p['min_samples_leaf']): o sinal de menos faz a folha maior vencer o empate. HGB(random_state=0, **simples) monta o modelo.",
      verificacao: py`
        ${REF}
        # Quem anota a nota nos dicionários de todas também a anota nos das buscas: são os mesmos.
        _todas = [{k: v for k, v in p.items() if 'param_' + k in sorteio.cv_results_}
                  for p in grade.cv_results_['params'] + sorteio.cv_results_['params']]
        _notas = np.concatenate([grade.cv_results_['mean_test_score'], sorteio.cv_results_['mean_test_score']])
        _na_faixa = [p for p, nota in zip(_todas, _notas) if nota >= _notas.max() - ruido]
        # Quem filtrou numa tabela tem os mesmos hiperparâmetros, com outro tipo de número ou uma chave a mais.
        _tem = lambda lista, p: any(all(k in c and np.isclose(c[k], p[k]) for k in p) for c in lista)
        _checar('a melhor de todas está entre as candidatas',
                lambda: _tem(candidatas, _todas[np.argmax(_notas)]))
        _checar('simples tem a menor profundidade entre as candidatas',
                lambda: simples['max_depth'] == min(p['max_depth'] for p in candidatas))
        _checar('a mais simples não perde mais que 0,01 no mês seguinte', lambda: te_simples > ${medidas.ajustado.mesSeguinte} - 0.01)
        _checar('candidatas confere: os dicionários de todas que estão na faixa, e só eles',
                lambda: len(candidatas) == len(_na_faixa) and all(_tem(candidatas, p) for p in _na_faixa))
        _checar('simples e te_simples conferem',
                lambda: any(_tem([simples], p) for p in _na_faixa) and _perto(te_simples, ${medidas.ajustado.mesSeguinte}, ${FOLGA}))
      `,
    },
    {
      titulo: 'Quanto valeu ajustar',
      enunciado: html`
        <p>Feche com a conta honesta, toda medida no mês seguinte. Crie, sem arredondar:</p>
        <ul>
          <li>
            <strong><code>placar</code></strong>: um dicionário com as chaves <code>'boosting padrão'</code>
            (<code>te_padrao</code>), <code>'logística padrão'</code> (<code>te_log</code>),
            <code>'boosting ajustado'</code> (<code>te_campeao</code>) e <code>'boosting simples'</code>
            (<code>te_simples</code>);
          </li>
          <li><strong><code>ganho_ajuste</code></strong>: a AUC do boosting ajustado menos a do boosting padrão;</li>
          <li><strong><code>ganho_sobre_log</code></strong>: a do boosting ajustado menos a da logística.</li>
        </ul>
        <p>
          Os dois ganhos são verdadeiros, e um relatório só com o primeiro enganaria. Diante do segundo, qual modelo você
          poria em produção?
        </p>
        ${DEMORA}
      `,
      ...continuar(
        py`
          placar = {}
        `,
        py`
          placar['boosting padrão'] = te_padrao
          placar['logística padrão'] = te_log
          placar['boosting ajustado'] = te_campeao
          placar['boosting simples'] = te_simples
          ganho_ajuste = te_campeao - te_padrao
          ganho_sobre_log = te_campeao - te_log
          for nome in sorted(placar, key=placar.get):
              print(f'{nome:>18}: {placar[nome]:.4f}')
          print(f'ajustar rendeu {ganho_ajuste:+.4f} sobre o padrão e {ganho_sobre_log:+.4f} sobre a logística')
        `,
      ),
      dica: "As quatro AUCs já existem: placar = {'boosting padrão': te_padrao, ...}. O primeiro ganho é te_campeao - te_padrao.",
      verificacao: py`
        ${REF}
        _placar = {'boosting padrão': te_padrao, 'logística padrão': te_log,
                   'boosting ajustado': te_campeao, 'boosting simples': te_simples}
        _checar('o placar tem os 4 modelos', lambda: set(placar) == set(_placar))
        _checar('ajustar valeu mais de 0,015 sobre o padrão', lambda: ganho_ajuste > 0.015)
        _checar('mas sobre a logística o ganho é bem menor', lambda: ganho_sobre_log < ganho_ajuste / 2)
        _checar('placar confere: são as AUCs do mês seguinte, sem arredondar',
                lambda: all(_perto(placar[nome], auc, 1e-4) for nome, auc in _placar.items()))
        _checar('ganho_ajuste e ganho_sobre_log conferem',
                lambda: _perto(ganho_ajuste, te_campeao - te_padrao, 1e-4)
                and _perto(ganho_sobre_log, te_campeao - te_log, 1e-4))
      `,
    },
  ],
});
