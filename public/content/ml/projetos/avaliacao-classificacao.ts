/*
 * Builds a guided Python project in which a classifier trained on simulated weld inspections with
 * 25% defects is judged on production data with about 3%. The setup code supplies the data
 * generator, and each step joins a statement, solution code, a hint and a check that tests the
 * variables left behind by the learner's code. Steps depend on their order: the model and labels
 * from the first feed the production probabilities, then the 3,000-weld sample, the corrected
 * probabilities, the cost threshold and the daily cap. The exported figures are typed in by hand,
 * so they agree with the exercises only while seeds, sizes and model settings stay the same.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * One random stream feeds the defect mask and then the columns in dictionary order, so adding,
 * removing or reordering a draw changes the values after it and invalidates the fixed numbers in
 * later checks. The defect count is itself random: 6,000 rows at 0.25 give around 1,500, not
 * exactly that. Defective welds draw their current around 166 or 194 with equal chance, while good
 * ones centre on 180; both classes therefore average 180, a pattern trees can split on but a
 * linear model on the raw column cannot. Thickness ignores the class. The underscored alias keeps
 * the generator reachable by checks if the learner rebinds the public name.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd

  def gerar_soldas(semente, n, taxa_defeito):
      r = np.random.RandomState(semente)
      defeito = r.uniform(size=n) < taxa_defeito
      k = defeito.sum()

      def coluna(boas, ruins, casas):
          valores = np.empty(n)
          valores[~defeito] = boas(n - k)
          valores[defeito] = ruins(k)
          return valores.round(casas)

      def corrente_ruim(k):
          baixa = r.uniform(size=k) < 0.5
          return np.where(baixa, r.normal(166, 7, k), r.normal(194, 7, k))

      return pd.DataFrame({
          'amplitude_db': coluna(lambda m: r.normal(-22, 4, m), lambda m: r.normal(-17, 5, m), 1),
          'largura_eco_mm': coluna(lambda m: r.lognormal(0.6, 0.35, m), lambda m: r.lognormal(0.9, 0.45, m), 2),
          'desvio_voo_us': coluna(lambda m: r.normal(0, 0.15, m), lambda m: r.normal(0.05, 0.35, m), 3),
          'corrente_a': coluna(lambda m: r.normal(180, 8, m), corrente_ruim, 0),
          'velocidade_mm_s': coluna(lambda m: r.normal(6, 0.6, m), lambda m: r.normal(6.3, 0.8, m), 2),
          'espessura_mm': r.uniform(6, 14, n).round(1),
          'defeito': defeito.astype(int),
      })

  _gerar_soldas = gerar_soldas
`;

/**
 * Shared opening for the checks, placed before any assertion because they call scikit-learn
 * through the underscored alias. That alias is imported afresh, so a learner who assigns something
 * else to the plain metrics name does not break the reference results. The first four steps use
 * this prefix directly; the last four use the longer one, which embeds it and regenerates the
 * production labels with seed 2, 30,000 rows and rate 0.03. Those arguments must match the ones in
 * the first step's starter code, otherwise the labels no longer line up row by row with the
 * learner's probabilities.
 */
const REF = py`
  ${PERTO}
  from sklearn import metrics as _metrics
`;

/** A verdade da produção e o custo por mil soldas: o estudante pode ter usado `yp` ou `custo` para outra coisa. */
const REF_PRODUCAO = py`
  ${REF}
  _yp = _gerar_soldas(2, 30000, 0.03)['defeito'].to_numpy()
  _custo = lambda p, y, limiar: (40 * (p >= limiar).sum() + 2000 * ((p < limiar) & (y == 1)).sum()) / len(y) * 1000
`;

/** O que o artigo e as questões citam deste projeto. */
export const medidas = {
  precisao: { laboratorio: 0.83, prevista: 0.32, producao: 0.31 },
  amostra: { defeitos: 88, recall: 0.77, bootstrap: [0.68, 0.86], wilson: [0.67, 0.85] },
  diferencaDeAuc: { valor: 0.06, ic: [0.03, 0.1], vitorias: 1 },
  correcao: { media: [0.099, 0.035], taxaReal: 0.03, logLoss: [0.15, 0.074] },
  custo: { limiarF1: 0.53, noF1: 28901, noLimiar: 14680 },
  sala: { alertasPorDia: 420, recall: 0.67, precisao: 0.4 },
  /** Por faixa de 0,1 das probabilidades na produção: [média prevista, taxa real de defeito]. */
  calibracao: {
    antes: [
      [0.019, 0.004],
      [0.142, 0.021],
      [0.244, 0.036],
      [0.346, 0.045],
      [0.448, 0.084],
      [0.551, 0.103],
      [0.65, 0.116],
      [0.749, 0.156],
      [0.852, 0.151],
      [0.969, 0.598],
    ] as [number, number][],
    depois: [
      [0.006, 0.009],
      [0.143, 0.118],
      [0.245, 0.137],
      [0.346, 0.157],
      [0.445, 0.19],
      [0.545, 0.284],
      [0.653, 0.324],
      [0.753, 0.51],
      [0.858, 0.623],
      [0.966, 0.918],
    ] as [number, number][],
  },
};

/**
 * Changing a name, seed or size in one step can break later ones. Bootstrap checks replay seed 0
 * with one index draw per round, so recall and precision must share that draw. Prevalence
 * correction rescales odds: 0.5 moved from 0.25 to 0.03 gives odds of about 0.0928 and a
 * probability near 0.085; being increasing, it preserves ranking and AUC but not log loss. In the
 * cost step, threshold 0 examines every weld, 40,000 per thousand, while 1.1 examines none because
 * probabilities stop at 1. The daily cap needs 30,000 rows in order, since both integer division
 * and reshaping assume ten blocks of 3,000.
 */
export default montarProjeto({
  prefixo: 'pmc',
  setup: SETUP,
  etapas: [
    {
      titulo: 'As métricas do laboratório',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> uma caldeiraria passa ultrassom em cada solda. O aparelho mede o eco, e um modelo
          aponta as soldas suspeitas, que vão para a radiografia. Os dados de treino vieram do laboratório, que juntou
          defeitos de propósito: 25% das soldas. Na produção, só 3% têm defeito. Uma auditoria radiografou 30 mil soldas da
          produção, e com ela você descobre quanto o modelo vale de verdade.
        </p>
        <p>
          <strong>Esta etapa:</strong> o código pronto treina um boosting e uma regressão logística com 4.000 soldas do
          laboratório. Em <code>prev_lab</code> estão as previsões do boosting para as outras 2.000, com limiar 0,5, e em
          <code>yte</code>, a verdade. Sem usar funções do scikit-learn, crie:
        </p>
        <ul>
          <li><strong><code>vp</code>, <code>fp</code>, <code>fn</code>, <code>vn</code></strong>: as quatro contagens;</li>
          <li>
            <strong><code>acuracia</code>, <code>precisao</code>, <code>recall</code>, <code>f1</code></strong>: as métricas
            que saem delas.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn import metrics
          from sklearn.ensemble import HistGradientBoostingClassifier
          from sklearn.linear_model import LogisticRegression
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler

          lab = gerar_soldas(1, 6000, 0.25)
          prod = gerar_soldas(2, 30000, 0.03)
          COLS = [c for c in lab.columns if c != 'defeito']
          Xtr, ytr = lab[COLS].to_numpy()[:4000], lab['defeito'].to_numpy()[:4000]
          Xte, yte = lab[COLS].to_numpy()[4000:], lab['defeito'].to_numpy()[4000:]
          Xp, yp = prod[COLS].to_numpy(), prod['defeito'].to_numpy()

          hgb = HistGradientBoostingClassifier(max_iter=200, learning_rate=0.05, random_state=0).fit(Xtr, ytr)
          logistica = make_pipeline(StandardScaler(), LogisticRegression()).fit(Xtr, ytr)
          p_lab = hgb.predict_proba(Xte)[:, 1]
          prev_lab = (p_lab >= 0.5).astype(int)
        `,
        py`
          vp = int(((prev_lab == 1) & (yte == 1)).sum())
          fp = int(((prev_lab == 1) & (yte == 0)).sum())
          fn = int(((prev_lab == 0) & (yte == 1)).sum())
          vn = int(((prev_lab == 0) & (yte == 0)).sum())
          acuracia = (vp + vn) / (vp + fp + fn + vn)
          precisao = vp / (vp + fp)
          recall = vp / (vp + fn)
          f1 = 2 * precisao * recall / (precisao + recall)
          print('VP', vp, 'FP', fp, 'FN', fn, 'VN', vn)
          print(f'acurácia {acuracia:.3f} | precisão {precisao:.3f} | recall {recall:.3f} | F1 {f1:.3f}')
        `,
      ),
      dica: 'Some uma máscara com as duas condições: ((prev_lab == 1) & (yte == 1)).sum(). A precisão divide pelos previstos positivos; o recall, pelos positivos reais.',
      verificacao: py`
        ${REF}
        _checar('a matriz bate com a confusion_matrix',
                lambda: [[vn, fp], [fn, vp]] == _metrics.confusion_matrix(yte, prev_lab).tolist())
        _checar('acurácia e precisão corretas',
                lambda: _perto(acuracia, _metrics.accuracy_score(yte, prev_lab))
                and _perto(precisao, _metrics.precision_score(yte, prev_lab)))
        _checar('recall e F1 corretos',
                lambda: _perto(recall, _metrics.recall_score(yte, prev_lab))
                and _perto(f1, _metrics.f1_score(yte, prev_lab)))
      `,
    },
    {
      titulo: 'Outra fábrica, outra precisão',
      enunciado: html`
        <p>
          O recall (TPR) e a FPR olham uma classe de cada vez. A precisão mistura as duas, e por isso depende de quantos
          defeitos existem. Com a prevalência π, a regra de Bayes dá:
        </p>
        <div class="formula">precisão = TPR × π /<br>(TPR × π + FPR × (1 − π))</div>
        <p>Antes de olhar a produção, preveja o que vai acontecer lá. Crie:</p>
        <ul>
          <li>
            <strong><code>tpr</code></strong> e <strong><code>fpr</code></strong>: as taxas do laboratório, com as previsões de
            <code>prev_lab</code>;
          </li>
          <li><strong><code>prec_prevista</code></strong>: a fórmula com π = 0,03;</li>
          <li>
            <strong><code>prec_producao</code></strong> e <strong><code>acc_producao</code></strong>: a precisão e a acurácia
            medidas na produção, com <code>prev_prod</code> e <code>yp</code>.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          PI_PROD = 0.03
          p_prod = hgb.predict_proba(Xp)[:, 1]
          prev_prod = (p_prod >= 0.5).astype(int)
        `,
        py`
          tpr = vp / (vp + fn)
          fpr = fp / (fp + vn)
          prec_prevista = tpr * PI_PROD / (tpr * PI_PROD + fpr * (1 - PI_PROD))
          prec_producao = metrics.precision_score(yp, prev_prod)
          acc_producao = metrics.accuracy_score(yp, prev_prod)
          print(f'precisão: laboratório {precisao:.3f} | prevista {prec_prevista:.3f} | produção {prec_producao:.3f}')
          print(f'acurácia: laboratório {acuracia:.3f} | produção {acc_producao:.3f}')
        `,
      ),
      dica: 'As duas taxas saem das contagens da etapa 1: vp / (vp + fn) e fp / (fp + vn). Na produção, use metrics.precision_score e metrics.accuracy_score.',
      verificacao: py`
        ${REF}
        _yte = _gerar_soldas(1, 6000, 0.25)['defeito'].to_numpy()[4000:]
        _checar('tpr e fpr vêm do laboratório',
                lambda: _perto(tpr, _metrics.recall_score(_yte, prev_lab)) and _perto(fpr, prev_lab[_yte == 0].mean()))
        _checar('prec_prevista segue a fórmula com π = 0,03',
                lambda: _perto(prec_prevista, tpr * 0.03 / (tpr * 0.03 + fpr * 0.97)))
        _checar('prec_producao e acc_producao medidas na produção',
                lambda: _perto(prec_producao, _metrics.precision_score(yp, prev_prod))
                and _perto(acc_producao, _metrics.accuracy_score(yp, prev_prod)))
        _checar('a fórmula acerta a precisão da produção com folga de 0,03',
                lambda: abs(prec_prevista - prec_producao) < 0.03)
        _checar('a precisão despencou, e a acurácia não acusou',
                lambda: prec_producao < _metrics.precision_score(_yte, prev_lab) / 2
                and acc_producao > _metrics.accuracy_score(_yte, prev_lab))
      `,
    },
    {
      titulo: 'ROC ou precisão × recall?',
      enunciado: html`
        <p>
          A AUC da curva ROC usa TPR e FPR, que não dependem da prevalência. A precisão média
          (<code>average_precision_score</code>), que resume a curva precisão × recall, depende. Quem ordena ao acaso tem AUC
          0,5 e precisão média igual à prevalência.
        </p>
        <p>Para o boosting, crie:</p>
        <ul>
          <li><strong><code>auc_lab</code></strong> e <strong><code>auc_prod</code></strong>: a AUC no laboratório (<code>yte</code>, <code>p_lab</code>) e na produção (<code>yp</code>, <code>p_prod</code>);</li>
          <li><strong><code>ap_lab</code></strong> e <strong><code>ap_prod</code></strong>: a precisão média nos mesmos dados.</li>
        </ul>
      `,
      esqueleto: '\n',
      codigo: py`
        auc_lab = metrics.roc_auc_score(yte, p_lab)
        auc_prod = metrics.roc_auc_score(yp, p_prod)
        ap_lab = metrics.average_precision_score(yte, p_lab)
        ap_prod = metrics.average_precision_score(yp, p_prod)
        print(f'AUC ROC: laboratório {auc_lab:.3f} | produção {auc_prod:.3f}')
        print(f'precisão média: laboratório {ap_lab:.3f} (acaso {yte.mean():.2f}) | '
              f'produção {ap_prod:.3f} (acaso {yp.mean():.2f})')
      `,
      dica: 'Chame metrics.roc_auc_score e metrics.average_precision_score com cada par: primeiro a verdade, depois a probabilidade.',
      verificacao: py`
        ${REF}
        _checar('as quatro métricas estão certas',
                lambda: _perto(auc_lab, _metrics.roc_auc_score(yte, p_lab))
                and _perto(auc_prod, _metrics.roc_auc_score(yp, p_prod))
                and _perto(ap_lab, _metrics.average_precision_score(yte, p_lab))
                and _perto(ap_prod, _metrics.average_precision_score(yp, p_prod)))
        _checar('a AUC quase não mudou', lambda: abs(auc_lab - auc_prod) < 0.03)
        _checar('a precisão média caiu muito', lambda: ap_prod < ap_lab - 0.2)
      `,
    },
    {
      titulo: 'Quanto o número balança',
      enunciado: html`
        <p>
          Ninguém audita 30 mil soldas toda semana. Suponha que só as 3.000 primeiras da produção foram radiografadas:
          <code>ya</code> é a verdade, e <code>prev_a</code>, a previsão com limiar 0,5. Crie:
        </p>
        <ul>
          <li>
            <strong><code>ic_recall</code></strong> e <strong><code>ic_precisao</code></strong>: as tuplas com os percentis 2,5
            e 97,5 de cada métrica em 1.000 reamostragens. Crie um <code>np.random.RandomState(0)</code> uma vez só e, em
            cada repetição, sorteie <code>randint(0, 3000, 3000)</code> e calcule as duas métricas com esses índices;
          </li>
          <li>
            <strong><code>wilson</code></strong>: o intervalo de Wilson do recall, com a função pronta
            <code>intervalo_wilson</code>.
          </li>
        </ul>
        <p>Compare a largura dos intervalos com o número de defeitos da amostra.</p>
      `,
      ...continuar(
        py`
          ya, pa = yp[:3000], p_prod[:3000]
          prev_a = (pa >= 0.5).astype(int)

          def intervalo_wilson(k, n, z=1.96):
              p = k / n
              centro = (p + z**2 / (2 * n)) / (1 + z**2 / n)
              meia = z * np.sqrt(p * (1 - p) / n + z**2 / (4 * n**2)) / (1 + z**2 / n)
              return centro - meia, centro + meia
        `,
        py`
          r = np.random.RandomState(0)
          recalls, precisoes = [], []
          for _ in range(1000):
              i = r.randint(0, 3000, 3000)
              recalls.append(prev_a[i][ya[i] == 1].mean())
              precisoes.append(ya[i][prev_a[i] == 1].mean())
          ic_recall = tuple(np.percentile(recalls, [2.5, 97.5]))
          ic_precisao = tuple(np.percentile(precisoes, [2.5, 97.5]))
          wilson = intervalo_wilson(int(prev_a[ya == 1].sum()), int(ya.sum()))
          print('defeitos na amostra:', ya.sum(), '| recall', round(prev_a[ya == 1].mean(), 3),
                '| precisão', round(ya[prev_a == 1].mean(), 3))
          print('IC bootstrap do recall', np.round(ic_recall, 3), '| Wilson', np.round(wilson, 3))
          print('IC bootstrap da precisão', np.round(ic_precisao, 3))
        `,
      ),
      dica: 'Com os índices i, o recall é prev_a[i][ya[i] == 1].mean(). Em Wilson, k são os defeitos detectados, e n, os defeitos da amostra.',
      verificacao: py`
        ${REF}
        def _intervalos():
            r, medidas = np.random.RandomState(0), []
            for _ in range(1000):
                i = r.randint(0, 3000, 3000)
                medidas.append((prev_a[i][ya[i] == 1].mean(), ya[i][prev_a[i] == 1].mean()))
            return np.percentile(medidas, [2.5, 97.5], axis=0).T
        # A folga aceita o percentil lido na lista ordenada, sem interpolar.
        _checar('ic_recall e ic_precisao vêm das 1.000 reamostragens',
                lambda: np.allclose([ic_recall, ic_precisao], _intervalos(), rtol=0, atol=0.0015))
        _checar('wilson usa os defeitos detectados sobre os defeitos reais',
                lambda: np.allclose(wilson, intervalo_wilson(prev_a[ya == 1].sum(), ya.sum()), rtol=0, atol=1e-6))
        _checar('com menos de 100 defeitos, o recall varia mais de 15 pontos',
                lambda: max(ic_recall) - min(ic_recall) > 0.15)
      `,
    },
    {
      titulo: 'Qual modelo é melhor?',
      enunciado: html`
        <p>
          O boosting ganha da regressão logística nas 3.000 soldas auditadas, ou foi sorte? Para comparar, a reamostragem tem
          que ser <strong>pareada</strong>: o mesmo sorteio de soldas avalia os dois modelos, e a sorte afeta ambos por igual.
          Crie:
        </p>
        <ul>
          <li><strong><code>dif_auc</code></strong>: a AUC do boosting (<code>pa</code>) menos a da logística (<code>pa_log</code>);</li>
          <li>
            <strong><code>ic_dif</code></strong>: os percentis 2,5 e 97,5 dessa diferença em 500 reamostragens, com
            <code>np.random.RandomState(1)</code> e <code>randint(0, 3000, 3000)</code>;
          </li>
          <li><strong><code>frac_maior</code></strong>: a fração das reamostragens em que o boosting ganhou.</li>
        </ul>
      `,
      ...continuar(
        'pa_log = logistica.predict_proba(Xp[:3000])[:, 1]',
        py`
          dif_auc = metrics.roc_auc_score(ya, pa) - metrics.roc_auc_score(ya, pa_log)
          r = np.random.RandomState(1)
          difs = []
          for _ in range(500):
              i = r.randint(0, 3000, 3000)
              difs.append(metrics.roc_auc_score(ya[i], pa[i]) - metrics.roc_auc_score(ya[i], pa_log[i]))
          ic_dif = tuple(np.percentile(difs, [2.5, 97.5]))
          frac_maior = float((np.array(difs) > 0).mean())
          print(f'AUC boosting − logística: {dif_auc:.3f}, IC {np.round(ic_dif, 3)}, '
                f'boosting ganhou em {frac_maior:.0%}')
        `,
      ),
      dica: 'Em cada repetição há um só sorteio de índices e a diferença de dois roc_auc_score calculados com ele.',
      verificacao: py`
        ${REF_PRODUCAO}
        _checar('dif_auc compara os dois modelos nas 3.000 soldas',
                lambda: _perto(dif_auc, _metrics.roc_auc_score(_yp[:3000], pa) - _metrics.roc_auc_score(_yp[:3000], pa_log)))
        _checar('ic_dif e frac_maior vêm de 500 reamostragens pareadas',
                lambda: min(ic_dif) < dif_auc < max(ic_dif) and 0 <= frac_maior <= 1)
        _checar('o intervalo não inclui o zero', lambda: min(ic_dif) > 0)
        _checar('ic_dif confere', lambda: np.allclose(np.asarray(ic_dif), [0.02871, 0.09614], atol=0.003))
        _checar('frac_maior confere', lambda: frac_maior > 0.97)
      `,
    },
    {
      titulo: 'Corrigir a prevalência',
      enunciado: html`
        <p>
          O boosting aprendeu que defeito é comum (25%). Na produção, as suas probabilidades são altas demais. Se só a
          prevalência mudou, e cada classe aparece nos sensores como antes, dá para corrigir sem treinar de novo:
        </p>
        <div class="formula">novas odds = p / (1 − p) ×<br>[π_prod / (1 − π_prod)] /<br>[π_lab / (1 − π_lab)]<br>novo p =<br>novas odds / (1 + novas odds)</div>
        <p>Crie:</p>
        <ul>
          <li><strong><code>corrigir(p, pi_lab, pi_prod)</code></strong>: a função da fórmula, que serve para um número ou um array;</li>
          <li>
            <strong><code>p_corr</code></strong>: <code>p_prod</code> corrigido, com a taxa de defeitos de <code>ytr</code> em
            <code>pi_lab</code> e <code>PI_PROD</code> em <code>pi_prod</code>;
          </li>
          <li><strong><code>ll_antes</code></strong> e <strong><code>ll_depois</code></strong>: o log loss na produção, sem e com a correção.</li>
        </ul>
        <p>Compare também a média das probabilidades com a taxa real de defeitos.</p>
      `,
      esqueleto: py`
        def corrigir(p, pi_lab, pi_prod):
            # Devolva a probabilidade corrigida
            pass
      `,
      codigo: py`
        def corrigir(p, pi_lab, pi_prod):
            odds = p / (1 - p) * (pi_prod / (1 - pi_prod)) / (pi_lab / (1 - pi_lab))
            return odds / (1 + odds)

        p_corr = corrigir(p_prod, ytr.mean(), PI_PROD)
        ll_antes = metrics.log_loss(yp, p_prod)
        ll_depois = metrics.log_loss(yp, p_corr)
        print(f'log loss: antes {ll_antes:.4f} | depois {ll_depois:.4f}')
        print(f'média das probabilidades: antes {p_prod.mean():.4f} | depois {p_corr.mean():.4f} | '
              f'taxa real {yp.mean():.4f}')
        print('a AUC mudou?', abs(metrics.roc_auc_score(yp, p_corr) - auc_prod) > 1e-6)
      `,
      dica: 'Calcule as novas odds numa linha e devolva odds / (1 + odds). Com arrays do numpy, a mesma conta vale para todas as soldas.',
      verificacao: py`
        ${REF_PRODUCAO}
        _checar('corrigir não muda nada quando as prevalências são iguais',
                lambda: _perto(corrigir(0.3, 0.2, 0.2), 0.3))
        _q = (0.03 / 0.97) / (0.25 / 0.75)
        _checar('corrigir segue a fórmula', lambda: _perto(corrigir(0.5, 0.25, 0.03), _q / (1 + _q)))
        _checar('p_corr usa a taxa do treino e π = 0,03',
                lambda: _perto(p_corr[0], corrigir(p_prod[0], ytr.mean(), 0.03)))
        _checar('o log loss caiu pela metade, e a ordem não mudou',
                lambda: ll_depois < ll_antes / 1.8 and _perto(_metrics.roc_auc_score(_yp, p_corr), _metrics.roc_auc_score(_yp, p_prod)))
        _checar('ll_antes e ll_depois conferem',
                lambda: np.allclose([ll_antes, ll_depois], [0.15, 0.0743], rtol=0.02))
      `,
    },
    {
      titulo: 'O limiar pelo custo',
      enunciado: html`
        <p>
          Uma radiografia custa R$ 40. Um defeito que escapa custa R$ 2.000 de reparo em campo. Com probabilidades
          calibradas, vale radiografar quando p × 2.000 &gt; 40, ou seja, acima de 0,02. A regra da lição só cobra os R$ 40 dos
          alarmes falsos e dá 40 / (40 + 2.000) ≈ 0,0196, quase o mesmo. Use a da lição. A função pronta <code>custo(p, y, limiar)</code> dá o custo por mil soldas. Crie:
        </p>
        <ul>
          <li><strong><code>limiar_custo</code></strong>: 40 / (40 + 2.000), e <strong><code>custo_teorico</code></strong>: o custo de <code>p_corr</code> nele;</li>
          <li><strong><code>custo_05</code></strong>: o custo de <code>p_prod</code>, sem correção, com limiar 0,5;</li>
          <li>
            <strong><code>limiar_f1</code></strong>: o valor de <code>np.linspace(0.01, 0.99, 99)</code> com o maior F1 de
            <code>p_corr</code>, e <strong><code>custo_f1</code></strong>: o custo de <code>p_corr</code> nele.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          C_RADIO, C_ESCAPE = 40.0, 2000.0

          def custo(p, y, limiar):
              radiografa = p >= limiar
              escapou = ~radiografa & (y == 1)
              return (C_RADIO * radiografa.sum() + C_ESCAPE * escapou.sum()) / len(y) * 1000
        `,
        py`
          limiar_custo = C_RADIO / (C_RADIO + C_ESCAPE)
          custo_teorico = custo(p_corr, yp, limiar_custo)
          custo_05 = custo(p_prod, yp, 0.5)
          grade = np.linspace(0.01, 0.99, 99)
          f1s = [metrics.f1_score(yp, p_corr >= limiar) for limiar in grade]
          limiar_f1 = float(grade[np.argmax(f1s)])
          custo_f1 = custo(p_corr, yp, limiar_f1)

          def reais(valor):
              return f'R$ {valor:,.0f}'.replace(',', '.')

          print(f'por mil soldas: limiar de custo {limiar_custo:.4f} → {reais(custo_teorico)} | '
                f'0,5 sem correção → {reais(custo_05)}')
          print(f'limiar do melhor F1 {limiar_f1:.2f} (F1 {max(f1s):.3f}) → {reais(custo_f1)}')
          print(f'radiografar tudo → {reais(custo(p_corr, yp, 0))} | nada → {reais(custo(p_corr, yp, 1.1))}')
        `,
      ),
      dica: 'Monte a lista dos F1, um por limiar da grade, com metrics.f1_score(yp, p_corr >= limiar). O np.argmax dá a posição do maior.',
      verificacao: py`
        ${REF_PRODUCAO}
        _checar('limiar_custo é 40 / 2040', lambda: _perto(limiar_custo, 40 / 2040))
        _checar('custo_teorico e custo_05 calculados como pedido',
                lambda: _perto(custo_teorico, _custo(p_corr, _yp, 40 / 2040)) and _perto(custo_05, _custo(p_prod, _yp, 0.5)))
        _checar('limiar_f1 maximiza o F1 na grade',
                lambda: _perto(_metrics.f1_score(_yp, p_corr >= limiar_f1),
                               max(_metrics.f1_score(_yp, p_corr >= t) for t in np.linspace(0.01, 0.99, 99))))
        _checar('o limiar de custo é o mais barato dos três', lambda: custo_teorico < custo_05 < custo_f1)
        _checar('custo_f1 confere', lambda: _perto(custo_f1, _custo(p_corr, _yp, limiar_f1), 1))
      `,
    },
    {
      titulo: 'A sala de radiografia tem limite',
      enunciado: html`
        <p>
          A fábrica solda 3.000 peças por dia, e a auditoria cobre 10 dias, em ordem. A sala de radiografia só examina 150 por
          dia. Com um teto, a pergunta deixa de ser "qual limiar?" e passa a ser "quais 150?". Crie:
        </p>
        <ul>
          <li>
            <strong><code>dias_acima</code></strong>: em quantos dias o limiar de custo mandaria mais de 150 soldas
            (<code>p_corr &gt;= limiar_custo</code>);
          </li>
          <li>
            <strong><code>recall_cap</code></strong> e <strong><code>prec_cap</code></strong>: escolhendo em cada dia as 150
            soldas de maior <code>p_corr</code>, a média dos dez recalls e a das dez precisões. Ordene com
            <code>np.argsort(-p)</code>.
          </li>
        </ul>
        <p>
          No fim, decida o que você diria à fábrica: ampliar a sala ou aceitar os defeitos que escapam?
        </p>
      `,
      ...continuar(
        py`
          CAP = 150
          dia = np.arange(len(yp)) // 3000
        `,
        py`
          dias_acima, recalls, precisoes = 0, [], []
          for d in range(10):
              p, y = p_corr[dia == d], yp[dia == d]
              dias_acima += int((p >= limiar_custo).sum() > CAP)
              escolhidas = y[np.argsort(-p)[:CAP]]
              recalls.append(escolhidas.sum() / y.sum())
              precisoes.append(escolhidas.mean())
          recall_cap, prec_cap = float(np.mean(recalls)), float(np.mean(precisoes))
          print('dias em que o limiar de custo estoura a sala:', dias_acima, 'de 10')
          print(f'com as 150 de maior risco por dia: recall {recall_cap:.3f} | precisão {prec_cap:.3f}')
        `,
      ),
      dica: 'Separe o dia com a máscara dia == d. Os defeitos entre as 150 escolhidas, divididos pelos defeitos do dia, dão o recall; divididos por 150, a precisão.',
      verificacao: py`
        ${REF_PRODUCAO}
        def _do_dia(d):
            p, y = np.reshape(p_corr, (10, 3000))[d], _yp.reshape(10, 3000)[d]
            achados = y[np.argsort(-p)[:150]].sum()
            return achados / y.sum(), achados / 150
        _checar('dias_acima conta os dias com mais de 150 alertas',
                lambda: dias_acima == ((np.reshape(p_corr, (10, 3000)) >= limiar_custo).sum(axis=1) > 150).sum())
        _checar('recall_cap e prec_cap usam as 150 maiores de cada dia',
                lambda: np.allclose([recall_cap, prec_cap], np.mean([_do_dia(d) for d in range(10)], axis=0),
                                    rtol=0, atol=1e-6))
        _checar('com o teto, a precisão sobe e o recall cai em relação ao limiar de custo',
                lambda: prec_cap > _metrics.precision_score(_yp, p_corr >= limiar_custo)
                and recall_cap < _metrics.recall_score(_yp, p_corr >= limiar_custo))
      `,
    },
  ],
});
