/*
 * Exports Python text that compares naive, ridge and boosting forecasts of a daily series. The
 * outer lambda receives values computed in the last two lines: the row of one holiday, a ridge
 * fitted on y / media_28, the highest boosting prediction and a function that logs features.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/series-temporais';

/**
 * The double brackets in te.loc keep the single day as a one-row table, which predict needs.
 * em_log takes logs of the first four entries of COLS only, so their order matters and those
 * values must be positive; np.exp brings the prediction back to the original scale. The minus
 * before cross_val_score undoes the negated error. subidaDoNivel is a ratio less one, so means of
 * 110 and 100 give 0.1.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda finados, relativo, maior_previsao, em_log: {
    'autocorrelacao': {f'r{k}': round(acf(y, k), 2) for k in (1, 7, 364, 365)},
    'passeios': {'niveis': frac_nivel, 'diferencas': frac_dif, 'mediana': round(np.median(cor_nivel), 2)},
    'ingenua': round(mae_ingenua, 1),
    'sazonal': {'treino': round(mae(tr['y'], tr['lag_7']), 1), 'teste': round(mae_sazonal, 1)},
    'mase': round(mase, 2),
    'ridge': {**{nome: round(-cross_val_score(Ridge(), tr[COLS], tr['y'], cv=divisor,
                                              scoring='neg_mean_absolute_error').mean(), 1)
                 for nome, divisor in [('kFold', KFold(5, shuffle=True, random_state=0)), ('noTempo', TimeSeriesSplit(5))]},
              'teste': round(mae_ridge, 1), 'relativo': round(mae_ridge_rel, 1)},
    'boosting': {'kFold': round(cv_kfold, 1), 'noTempo': round(cv_tempo, 1), 'teste': round(mae_hgb, 1),
                 'relativo': round(mae_hgb_rel, 1)},
    'teto': {'maiorDoTreino': round(tr['y'].max()), 'acimaDoTreino': round(teto, 2),
             'maiorPrevisao': round(maior_previsao), 'acimaDaPrevisao': round((te['y'] > maior_previsao).mean(), 2)},
    'feriadoNoDomingo': {
        'real': round(finados['y'].iloc[0]), 'ridge': round(ridge.predict(finados[COLS])[0]),
        'relativo': round(prev_te['2025-11-02']),
        'log': round(np.exp(Ridge().fit(em_log(tr), np.log(tr['y'])).predict(em_log(finados))[0])),
        'semFeriado': round(relativo.predict(finados[COLS].assign(feriado=0))[0], 2),
        'desconto': round(-relativo.coef_[COLS.index('feriado')], 2)},
    'janelas': {chave: round(erro, 1) for chave, erro in janelas.items()},
    'faixa': {'q10': round(q10, 3), 'q90': round(q90, 3), 'razoes': round(cobertura, 2),
              'diferencas': round(cobertura_abs, 2), 'subidaDoNivel': round(te['y'].mean() / cal['y'].mean() - 1, 2)},
  })(te.loc[['2025-11-02']], Ridge().fit(tr[COLS], tr['y'] / tr['media_28']),
     hgb().fit(tr[COLS], tr['y']).predict(te[COLS]).max(), lambda t: np.c_[np.log(t[COLS[:4]]), t[COLS[4:]]])`,
};
