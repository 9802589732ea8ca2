import projeto, { medidas } from '../../../public/content/ml/projetos/validacao-cruzada';

export default {
  projeto,
  medidas,
  // As bombas têm o mesmo número de linhas, e a ordem em que o GroupKFold as reparte muda com o processador. Estes
  // são os folds da página.
  contas: `(lambda arredondar, folds: {
    'porLinhas': {'logistica': arredondar(notas['kf_lr']), 'floresta': arredondar(notas['kf_rf'])},
    'porBombas': {nome: arredondar(cross_val_score(modelo, X, y, cv=folds, scoring='roc_auc').mean())
                  for nome, modelo in [('logistica', logistica), ('floresta', floresta)]},
    'reservadas': {'logistica': arredondar(nota_teste), 'floresta': arredondar(
        roc_auc_score(y_t, clone(floresta).fit(X, y).predict_proba(teste[COLUNAS])[:, 1]))},
    'cortes': [arredondar(nota) for nota in notas_tempo.values()],
    **{nome: [arredondar(ponta) for ponta in ic_auc(
        sortear, _y, cross_val_predict(logistica, X, y, cv=folds, method='predict_proba')[:, 1])]
       for nome, sortear in [('icLinhas', sortear_linhas), ('icBombas', sortear_bombas)]},
  })(lambda v: round(float(v), 3), __import__('sklearn.model_selection').model_selection.PredefinedSplit(
      np.repeat([4, *(np.arange(2, 29) % 5), 1, 0], 40)))`,
};
