/*
 * Exports an AutoML project with its medidas and a Python expression, as text, that collects
 * scores from rankings with and without the multa_rescisao column. The expression also fits
 * pipelines of its own, so evaluating it trains models.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/automl';

/**
 * Passing the fitted pipeline as a lambda argument trains it once for both AUC figures. The helper
 * apontar fits on the given columns and predicts just the test rows whose label is 1, with the fee
 * set to zero; summing those 0/1 predictions counts hits, so cancelaram is their ceiling.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda rankings, vazada, apontar: {
    'clientes': len(df),
    'noTeste': len(X_teste),
    **{nome: ranking['auc'].drop('baseline').round(3).to_dict() for nome, ranking in rankings.items()},
    'desvioDaLogistica': {nome: round(ranking.loc['logistica', 'desvio'], 3) for nome, ranking in rankings.items()},
    'sozinhas': auc_sozinha.head(2).round(2).tolist(),
    'boostingAjustado': round(auc_boosting_ajustado, 3),
    'ensemble': round(auc_ensemble, 3),
    'aucNoTeste': round(auc_teste, 3),
    'treinadaComMulta': {
        nome: round(roc_auc_score(y_teste, vazada.predict_proba(linhas)[:, 1]), 3)
        for nome, linhas in {'noTeste': X_teste, 'comMultaZerada': X_teste.assign(multa_rescisao=0.0)}.items()},
    'apontados': {'cancelaram': int(y_teste.sum()),
                  'treinadaComMulta': apontar(list(X.columns)), 'treinadaSemMulta': apontar(colunas_limpas)},
  })({'comMulta': ranking_bruto, 'semMulta': ranking_limpo},
     make_pipeline(preparador(list(X.columns), True), LogisticRegression(max_iter=500)).fit(X_treino, y_treino),
     lambda colunas: int(make_pipeline(preparador(colunas, True), LogisticRegression(max_iter=500))
                         .fit(X_treino, y_treino).predict(X_teste[y_teste == 1].assign(multa_rescisao=0.0)).sum()))`,
};
