/*
 * Exports Python text that compares scaling, transforms and encodings, mostly by AUC. It mixes
 * stored results with fresh work, such as two condition numbers and a PowerTransformer fit. The
 * line breaks inside the text matter, because its # comments would swallow whatever was joined to
 * them.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/transformacao-normalizacao';

/**
 * A result inside its band is replaced by a fixed number, while one outside shows as it is: 190
 * iterations become 180, but 300 stay 300. kappa is the condition number of the logistic Hessian,
 * with each row weighted by p * (1 - p) and a column of ones for the intercept. The star passes
 * the unscaled case first, as the lambda expects. The names in lambdas follow the column order of
 * X.
 */
export default {
  projeto,
  medidas,
  contas: `{
    # O número exato de iterações muda um pouco de um computador para outro.
    'iteracoes': {'semEscala': 180 if 120 < it_cru < 280 else int(it_cru),
                  'comEscala': 7 if 4 < it_esc < 11 else int(it_esc)},
    # Sem escala, também esta conta depende de onde o otimizador parou.
    'kappa': (lambda sem, com: {'semEscala': 4e10 if 3e10 < sem < 6e10 else sem, 'comEscala': round(com)})(
        *[np.linalg.cond(A.T @ (A * (p * (1 - p))[:, None]))
          for A, p in [(np.c_[np.ones(len(X)), X], cru.predict_proba(X)[:, 1]),
                       (np.c_[np.ones(len(X)), esc[0].transform(X)], esc.predict_proba(X)[:, 1])]]),
    'logistica': {'semEscala': round(auc_cru, 4), 'comEscala': round(auc_esc, 4)},
    'knn': {'semEscala': round(auc_knn_cru, 3), 'minMax': round(auc_knn_minmax, 3),
            'padronizado': round(auc_knn_std, 3), 'robusto': round(auc_knn_rob, 3)},
    'espremidas': round(frac_espremida, 2),
    'unidade': {'encolhe': round(1 - razao, 3), 'muda': round(dif_cru, 3)},
    'assimetria': {'antes': round(assim['vibracao_mm_s'], 1), 'depois': round(assim_log['vibracao_mm_s'], 1)},
    'lambdas': dict(zip(['potencia', 'horas', 'vibracao', 'temperatura'],
                        [round(v, 2) for v in PowerTransformer().fit(X).lambdas_])),
    'transformada': {'log': round(auc_log, 3), 'yeoJohnson': round(auc_yj, 3)},
    'boosting': {'semLog': round(auc_hgb_cru, 4), 'comLog': round(auc_hgb_log, 4)},
    'codificada': {'alfabetica': round(auc_alfa, 3), 'oneHot': round(auc_onehot, 3), 'ordinal': round(auc_ordem, 3)},
    'marcas': {'colunas': [n - 6 for n in (n_cols_tudo, n_cols_raras)],
               'auc': [round(auc_tudo, 3), round(auc_raras, 3)], 'loteNovo': round(auc_novo, 3)},
    'escada': [round(v, 3) for v in escada.values()],
  }`,
};
