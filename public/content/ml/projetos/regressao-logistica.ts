/*
 * Builds a guided Python exercise in eight stages, taking a breast cancer dataset from loading to
 * a decision threshold picked by cost. Each stage pairs a statement, a skeleton, a solution and a
 * hint with Python assertions, all kept as text and handed to montarProjeto. The stages form a
 * chain: later solutions reuse names created earlier, such as X_teste, modelo and prob_cv, so
 * their order matters. Each verification begins with the text of REF, which rebuilds the data,
 * split and model under underscore names, so the expected values don't come from the student's own
 * variables.
 */
import { html, py } from '../../texto';
import { continuar, montarProjeto, REF as PERTO } from './montar';

/**
 * Binds np and pd for the whole project. No stage imports them: the solutions call np.exp,
 * np.logspace, pd.Series and pd.cut directly, and the verifications call np.allclose, np.asarray
 * and pd.Series. REF doesn't import them either, unlike its sklearn names, which it brings in
 * under underscore aliases. Renaming or dropping either alias here would therefore break both the
 * solutions and the checks that judge them.
 */
const SETUP = py`
  import numpy as np
  import pandas as pd
`;

/** Os dados, a separação e o modelo refeitos à parte, para conferir o trabalho do estudante. */
const REF = py`
  ${PERTO}
  from sklearn.datasets import load_breast_cancer as _load_breast_cancer
  from sklearn.linear_model import LogisticRegression as _LogisticRegression
  from sklearn.model_selection import train_test_split as _train_test_split
  from sklearn.pipeline import make_pipeline as _make_pipeline
  from sklearn.preprocessing import StandardScaler as _StandardScaler

  _dados = _load_breast_cancer(as_frame=True)
  _X, _y = _dados.data, (_dados.target == 0).astype(int)
  _Xtr, _Xte, _ytr, _yte = _train_test_split(_X, _y, test_size=0.25, stratify=_y, random_state=42)
  _m = _make_pipeline(_StandardScaler(), _LogisticRegression(max_iter=1000)).fit(_Xtr, _ytr)
  _p = _m.predict_proba(_Xte)[:, 1]
`;

/** O que o artigo conta da última etapa: os erros no teste com cada limiar. */
export const medidas = {
  exames: 143,
  limiarMeio: { limiar: 0.5, escapam: 4, aToa: 1, custo: 2.83 },
  limiarOtimo: { limiar: 0.048, escapam: 0, aToa: 12, custo: 0.42 },
} as const;

/**
 * The split parameters and the literal numbers must change together. With 569 exams,
 * test_size=0.25 gives 142.25, rounded up to 143 for the test and 426 for training; the checks,
 * the statements and medidas repeat these counts, and the calibration check also fixes the lowest
 * band at 0.0167 and 0.02247. The last stage weighs errors at 100 and 5, so its threshold is
 * 5/105, about 0.048. At 0.5, 4 misses and 1 false alarm cost (400 + 5)/143 = 2.83 per exam; at
 * 0.048, 12 false alarms cost 60/143 = 0.42.
 */
export default montarProjeto({
  prefixo: 'prg',
  setup: SETUP,
  etapas: [
    {
      titulo: 'Carregar e definir o alvo',
      enunciado: html`
        <p>
          <strong>O projeto:</strong> um laboratório quer um modelo de triagem de tumores de mama. Cada exame traz 30 medidas
          das células: raio, textura, concavidade e outras. O objetivo é a probabilidade de o tumor ser maligno. Deixar escapar
          um maligno é muito mais grave que pedir uma biópsia desnecessária, e na última etapa esse custo vai escolher o limiar.
          São 569 exames reais.
        </p>
        <p>
          <strong>Esta etapa:</strong> o esqueleto carrega os dados. Cuidado com o alvo: em <code>dados.target</code>, 0 quer
          dizer maligno. Crie:
        </p>
        <ul>
          <li><strong><code>X</code></strong>: a tabela das 30 medidas, <code>dados.data</code>;</li>
          <li><strong><code>y</code></strong>: 1 para maligno e 0 para benigno;</li>
          <li><strong><code>taxa_maligno</code></strong>: a fração de exames malignos.</li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.datasets import load_breast_cancer

          dados = load_breast_cancer(as_frame=True)
        `,
        py`
          X = dados.data
          y = (dados.target == 0).astype(int)
          taxa_maligno = y.mean()
          print(X.shape)
          print(f'malignos: {y.sum()} de {len(y)} ({taxa_maligno:.1%})')
        `,
      ),
      dica: 'Uma comparação dá True ou False em cada linha, e astype(int) os transforma em 1 e 0. A média de uma coluna de 0 e 1 é a fração de 1.',
      verificacao: py`
        ${REF}
        _checar('X tem 569 exames e 30 medidas', lambda: X.shape == (569, 30))
        _checar('y vale 1 nos 212 exames malignos',
                lambda: int(np.sum(y)) == 212 and bool((np.asarray(y) == _y.to_numpy()).all()))
        _checar('taxa_maligno é a fração de malignos, cerca de 37,3%', lambda: _perto(taxa_maligno, 212 / 569))
      `,
    },
    {
      titulo: 'Separar treino e teste estratificado',
      enunciado: html`
        <p>
          Separe os dados com
          <code>train_test_split(X, y, test_size=0.25, stratify=y, random_state=42)</code> em
          <strong><code>X_treino</code></strong>, <strong><code>X_teste</code></strong>,
          <strong><code>y_treino</code></strong> e <strong><code>y_teste</code></strong>, nesta ordem.
        </p>
        <p>
          Com <code>stratify=y</code>, os dois lados ficam com a mesma proporção de malignos. Sem isso, o acaso poderia deixar o
          teste com malignos de menos, e o recall seria medido em poucos casos.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import train_test_split
        `,
        py`
          X_treino, X_teste, y_treino, y_teste = train_test_split(
              X, y, test_size=0.25, stratify=y, random_state=42)
          print(len(X_treino), len(X_teste))
          print(f'malignos no treino: {y_treino.mean():.3f} | no teste: {y_teste.mean():.3f}')
        `,
      ),
      dica: 'A função devolve os quatro pedaços de uma vez. Confira as proporções com y_treino.mean() e y_teste.mean(): as duas devem ficar perto de 0,373.',
      verificacao: py`
        ${REF}
        _checar('426 exames no treino e 143 no teste',
                lambda: len(X_treino) == len(y_treino) == 426 and len(X_teste) == len(y_teste) == 143)
        _checar('a separação é a estratificada, com random_state=42',
                lambda: np.allclose(X_teste, _Xte))
      `,
    },
    {
      titulo: 'Baseline: o modelo que nunca acusa',
      enunciado: html`
        <p>
          O ponto de partida responde sempre a classe mais comum, "benigno". Ajuste um
          <code>DummyClassifier(strategy='most_frequent')</code> no treino e crie, com as previsões dele no teste:
        </p>
        <ul>
          <li><strong><code>acc_baseline</code></strong>: a acurácia;</li>
          <li><strong><code>recall_baseline</code></strong>: o recall da classe maligna.</li>
        </ul>
        <p>
          São 63% de acurácia sem detectar um único câncer. É por isso que a acurácia, sozinha, não serve aqui.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.dummy import DummyClassifier
          from sklearn.metrics import accuracy_score, recall_score
        `,
        py`
          baseline = DummyClassifier(strategy='most_frequent').fit(X_treino, y_treino)
          pred_baseline = baseline.predict(X_teste)
          acc_baseline = accuracy_score(y_teste, pred_baseline)
          recall_baseline = recall_score(y_teste, pred_baseline)
          print(f'baseline: acurácia {acc_baseline:.3f}, recall {recall_baseline:.3f}')
        `,
      ),
      dica: 'O DummyClassifier se usa como qualquer modelo, com fit e predict. As duas métricas recebem primeiro o real e depois o previsto.',
      verificacao: py`
        ${REF}
        _checar('acc_baseline é a fração de benignos no teste, cerca de 0,629',
                lambda: _perto(acc_baseline, 1 - _yte.mean()))
        _checar('recall_baseline é 0: nenhum maligno detectado', lambda: recall_baseline == 0)
      `,
    },
    {
      titulo: 'Regressão logística no Pipeline',
      enunciado: html`
        <p>Agora, o modelo. Crie:</p>
        <ul>
          <li>
            <strong><code>modelo</code></strong>: um pipeline de <code>StandardScaler()</code> e
            <code>LogisticRegression(max_iter=1000)</code>, ajustado no treino;
          </li>
          <li>
            <strong><code>prob</code></strong>: a probabilidade de maligno de cada exame do teste, a coluna 1 de
            <code>predict_proba</code>;
          </li>
          <li>
            <strong><code>acc</code></strong> e <strong><code>recall</code></strong>: a acurácia e o recall no teste, com o
            limiar padrão, 0,5;
          </li>
          <li>
            <strong><code>auc</code></strong> e <strong><code>perda</code></strong>: <code>roc_auc_score</code> e
            <code>log_loss</code> no teste. As duas julgam as próprias probabilidades, sem limiar.
          </li>
        </ul>
      `,
      ...continuar(
        py`
          from sklearn.linear_model import LogisticRegression
          from sklearn.metrics import log_loss, roc_auc_score
          from sklearn.pipeline import make_pipeline
          from sklearn.preprocessing import StandardScaler
        `,
        py`
          modelo = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
          modelo.fit(X_treino, y_treino)
          prob = modelo.predict_proba(X_teste)[:, 1]
          acc = accuracy_score(y_teste, prob >= 0.5)
          recall = recall_score(y_teste, prob >= 0.5)
          auc = roc_auc_score(y_teste, prob)
          perda = log_loss(y_teste, prob)
          print(f'acurácia {acc:.3f} | recall {recall:.3f} | AUC {auc:.4f} | log-loss {perda:.3f}')
        `,
      ),
      dica: 'predict_proba devolve uma coluna por classe; [:, 1] fica com a segunda. Para a AUC e o log loss, passe prob, não as classes.',
      verificacao: py`
        ${REF}
        from sklearn.metrics import log_loss as _log_loss, roc_auc_score as _roc_auc_score
        _checar('o pipeline só viu os 426 exames do treino', lambda: modelo[0].n_samples_seen_ == 426)
        _checar('prob é a probabilidade de maligno no teste', lambda: np.allclose(prob, _p))
        _checar('acc e recall usam o limiar 0,5',
                lambda: _perto(acc, ((_p >= 0.5) == _yte).mean())
                and _perto(recall, (_p[_yte == 1] >= 0.5).mean()))
        _checar('auc e perda julgam as probabilidades',
                lambda: _perto(auc, _roc_auc_score(_yte, _p)) and _perto(perda, _log_loss(_yte, _p)))
      `,
    },
    {
      titulo: 'Lendo os coeficientes como odds ratio',
      enunciado: html`
        <p>
          As features estão padronizadas, então cada coeficiente é o efeito de <strong>um desvio padrão</strong> a mais. Crie:
        </p>
        <ul>
          <li>
            <strong><code>coef</code></strong>: uma Series com os 30 coeficientes, tendo como índice os nomes das features;
          </li>
          <li>
            <strong><code>odds_ratio</code></strong>: e elevado a <code>coef</code>, o fator que multiplica as odds de maligno;
          </li>
          <li>
            <strong><code>top5</code></strong>: os nomes das cinco features de maior |coeficiente|, da maior para a menor.
          </li>
        </ul>
        <p>
          Leia com cautela. Muitas medidas são quase cópias umas das outras, como o raio, o perímetro e a área do tumor. Os
          coeficientes ficam instáveis, e alguns sinais contrariam a intuição. O modelo prevê bem; um coeficiente isolado diz
          pouco.
        </p>
      `,
      esqueleto: '# coef = pd.Series(..., index=X.columns)\n',
      codigo: py`
        coef = pd.Series(modelo[-1].coef_[0], index=X.columns)
        odds_ratio = np.exp(coef)
        top5 = list(coef.abs().sort_values(ascending=False).index[:5])
        for nome in top5:
            print(f'{nome:<25} coef {coef[nome]:+.2f}  odds × {odds_ratio[nome]:.2f}')
      `,
      dica: 'modelo[-1] é a regressão logística, e coef_ tem uma linha só: coef_[0]. Para ordenar pelo tamanho sem o sinal, use abs() antes de sort_values.',
      verificacao: py`
        ${REF}
        _coef = pd.Series(_m[-1].coef_[0], index=_X.columns)
        _checar('cada uma das 30 features com o seu coeficiente',
                lambda: len(coef) == 30 and all(_perto(coef[c], _coef[c]) for c in _coef.index))
        _checar('odds_ratio é e elevado ao coeficiente',
                lambda: np.allclose(np.sort(pd.Series(odds_ratio)), np.sort(np.exp(coef))))
        _checar('top5 vai do maior |coeficiente| para o menor',
                lambda: list(top5) == list(_coef.abs().sort_values(ascending=False).index[:5]))
      `,
    },
    {
      titulo: 'As probabilidades são confiáveis?',
      enunciado: html`
        <p>
          O limiar da última etapa só faz sentido se uma probabilidade de 0,8 quiser mesmo dizer 80%. Crie:
        </p>
        <ul>
          <li>
            <strong><code>brier</code></strong>: o escore de Brier no teste, a média de (prob − y)², com
            <code>brier_score_loss</code>;
          </li>
          <li>
            <strong><code>calibracao</code></strong>: um DataFrame com uma linha por faixa de probabilidade e as colunas
            <code>prob_media</code> (a média de <code>prob</code> na faixa), <code>taxa_real</code> (a fração de malignos nela) e
            <code>n</code> (quantos exames). O esqueleto já traz a <code>faixa</code> de cada exame.
          </li>
        </ul>
        <p>
          Num modelo calibrado, <code>prob_media</code> e <code>taxa_real</code> andam juntas. Mas olhe <code>n</code> antes de
          concluir: com 143 exames, as faixas do meio têm dois ou três casos cada.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.metrics import brier_score_loss

          faixa = pd.cut(prob, [0, 0.2, 0.4, 0.6, 0.8, 1.0], include_lowest=True)
        `,
        py`
          brier = brier_score_loss(y_teste, prob)
          exames = pd.DataFrame({'prob': prob, 'y': y_teste.to_numpy(), 'faixa': faixa})
          calibracao = exames.groupby('faixa', observed=True).agg(
              prob_media=('prob', 'mean'), taxa_real=('y', 'mean'), n=('y', 'size'))
          print(f'Brier: {brier:.4f}')
          print(calibracao.round(3))
        `,
      ),
      dica: "Junte prob, y_teste.to_numpy() e faixa num DataFrame e agrupe por faixa. No agg, cada coluna nova se escreve nome=('coluna', 'conta').",
      verificacao: py`
        ${REF}
        _faixas = lambda: calibracao.sort_values('prob_media')
        _checar('brier é a média de (prob − y)²', lambda: _perto(brier, ((_p - _yte) ** 2).mean()))
        _checar('calibracao tem prob_media, taxa_real e n',
                lambda: {'prob_media', 'taxa_real', 'n'} <= set(calibracao.columns))
        _checar('as faixas somam os 143 exames do teste', lambda: calibracao['n'].sum() == 143)
        _checar('na faixa mais alta, quase todos são malignos', lambda: _faixas()['taxa_real'].iloc[-1] > 0.9)
        _checar('calibracao confere',
                lambda: np.allclose(_faixas()[['prob_media', 'taxa_real']].iloc[0],
                                    [0.0167, 0.02247], atol=0.001))
      `,
    },
    {
      titulo: 'Escolher C por validação cruzada',
      enunciado: html`
        <p>
          O C controla a regularização. Escolha-o com <code>GridSearchCV</code>, só no treino, usando o mesmo pipeline da etapa 4.
          Crie:
        </p>
        <ul>
          <li>
            <strong><code>busca</code></strong>: a busca ajustada, com a grade
            <code>{'logisticregression__C': np.logspace(-3, 2, 6)}</code>, <code>cv=5</code> e
            <code>scoring='neg_log_loss'</code>;
          </li>
          <li><strong><code>melhor_C</code></strong>: o C escolhido;</li>
          <li>
            <strong><code>prob_cv</code></strong>: as probabilidades de maligno que o melhor modelo dá ao teste.
          </li>
        </ul>
        <p>
          O <code>neg_log_loss</code> premia boas probabilidades, e não só acertos. A próxima etapa vai depender delas.
        </p>
      `,
      ...continuar(
        py`
          from sklearn.model_selection import GridSearchCV
        `,
        py`
          busca = GridSearchCV(
              make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000)),
              {'logisticregression__C': np.logspace(-3, 2, 6)},
              cv=5, scoring='neg_log_loss')
          busca.fit(X_treino, y_treino)
          melhor_C = busca.best_params_['logisticregression__C']
          prob_cv = busca.predict_proba(X_teste)[:, 1]
          print(f'melhor C: {melhor_C:g} | log-loss no teste: {log_loss(y_teste, prob_cv):.3f}')
        `,
      ),
      dica: 'Depois do fit, a busca se comporta como o melhor modelo: busca.predict_proba(X_teste). O C escolhido está em busca.best_params_.',
      verificacao: py`
        ${REF}
        from sklearn.model_selection import GridSearchCV as _GridSearchCV
        _busca = _GridSearchCV(
            _make_pipeline(_StandardScaler(), _LogisticRegression(max_iter=1000)),
            {'logisticregression__C': np.logspace(-3, 2, 6)}, cv=5, scoring='neg_log_loss').fit(_Xtr, _ytr)
        _checar('a busca testa 6 valores de C em 5 folds, pelo log-loss',
                lambda: busca.scoring == 'neg_log_loss' and busca.n_splits_ == 5
                and len(busca.cv_results_['params']) == 6)
        _checar('melhor_C é o de menor log-loss na validação cruzada',
                lambda: _perto(melhor_C, _busca.best_params_['logisticregression__C']))
        _checar('prob_cv são as probabilidades do melhor modelo no teste',
                lambda: np.allclose(prob_cv, _busca.predict_proba(_Xte)[:, 1]))
      `,
    },
    {
      titulo: 'O limiar pelo custo',
      enunciado: html`
        <p>
          Um falso negativo, um maligno que escapa, custa 100. Um falso positivo, um benigno que vai para a biópsia, custa 5. Com
          <code>prob_cv</code>, acusando maligno quando a probabilidade é maior ou igual ao limiar, crie:
        </p>
        <ul>
          <li><strong><code>p_estrela</code></strong>: o limiar ótimo, C_FP/(C_FP + C_FN);</li>
          <li>
            <strong><code>custo_05</code></strong> e <strong><code>custo_otimo</code></strong>: o custo médio por exame do teste,
            com limiar 0,5 e com <code>p_estrela</code>;
          </li>
          <li><strong><code>recall_otimo</code></strong>: o recall dos malignos com <code>p_estrela</code>.</li>
        </ul>
        <p>
          O limiar sai perto de 0,048: a partir de uns 5% de chance de maligno, já se pede a biópsia. Só dá para confiar num
          limiar assim se as probabilidades forem calibradas.
        </p>
      `,
      esqueleto: py`
        C_FN, C_FP = 100, 5

        def custo_medio(limiar):
            acusa = prob_cv >= limiar
            # Conte os falsos positivos e os falsos negativos e devolva o custo médio
            return 0
      `,
      codigo: py`
        C_FN, C_FP = 100, 5

        def custo_medio(limiar):
            acusa = prob_cv >= limiar
            fp = (acusa & (y_teste == 0)).sum()
            fn = (~acusa & (y_teste == 1)).sum()
            return (C_FP * fp + C_FN * fn) / len(y_teste)

        p_estrela = C_FP / (C_FP + C_FN)
        custo_05 = custo_medio(0.5)
        custo_otimo = custo_medio(p_estrela)
        recall_otimo = recall_score(y_teste, prob_cv >= p_estrela)
        print(f'p* = {p_estrela:.3f}')
        print(f'custo médio por exame: limiar 0,5 → {custo_05:.2f} | p* → {custo_otimo:.2f}')
        print(f'recall com p*: {recall_otimo:.3f}')
      `,
      dica: 'Um falso positivo é acusa & (y_teste == 0); um falso negativo, ~acusa & (y_teste == 1). O .sum() conta os True.',
      verificacao: py`
        ${REF}
        _prob, _real = np.asarray(prob_cv), _yte.to_numpy()

        def _custo(limiar):
            acusa = _prob >= limiar
            return (5 * (acusa & (_real == 0)).sum() + 100 * (~acusa & (_real == 1)).sum()) / len(_real)

        _checar('p_estrela é 5/105, cerca de 0,048', lambda: abs(p_estrela - 5 / 105) < 1e-12)
        _checar('custo_05 é o custo médio com limiar 0,5', lambda: abs(custo_05 - _custo(0.5)) < 1e-9)
        _checar('custo_otimo é o custo médio com p*', lambda: abs(custo_otimo - _custo(5 / 105)) < 1e-9)
        _checar('recall_otimo é a fração dos malignos acusados com p*',
                lambda: abs(recall_otimo - (_prob[_real == 1] >= 5 / 105).mean()) < 1e-9)
        _checar('com p*, o custo não é maior que com 0,5', lambda: custo_otimo <= custo_05)
      `,
    },
  ],
});
