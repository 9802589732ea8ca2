/*
 * Compares feature sets by a validation score and a November score in a Python expression exported
 * as text. Some entries round results computed beforehand, while others fit a model during
 * evaluation, so the training frames and model builders must be in scope too.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/feature-engineering';

/**
 * em_novembro takes a fitted model and a frame, and scores the second predict_proba column against
 * y2, so the rows of X must follow the order of y2. Its models are fitted on FR or P and scored on
 * FR2.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda em_novembro: {
    'bairrosComClientes': FR['bairro'].nunique(),
    'cadastro': {'validacao': round(auc_cad, 3), 'comBairro': round(auc_cv(modelo(['antiguidade'], te=True), FR), 3)},
    'rfm': {'validacao': round(auc_rfm, 3), 'novembro': round(nov_certo, 3)},
    'vazado': {'validacao': round(auc_vazado, 3), 'novembro': round(nov_vazado, 3)},
    'relativas': {'validacao': round(auc_rel, 3), 'novembro': round(nov_rel, 3),
                  'soContagens': em_novembro(modelo(RFM + ['compras_30d', 'compras_90d']).fit(FR, y), FR2),
                  'soRazoes': em_novembro(modelo(RFM + ['tendencia', 'atraso_relativo']).fit(FR, y), FR2)},
    'bairro': {'oneHot': round(auc_onehot, 3), 'targetEncoder': round(auc_te, 3)},
    'ingenuo': {'validacao': round(auc_ingenuo, 3), 'novembro': round(nov_ingenuo, 3)},
    'fotos': {'linhas': len(P), 'uma': round(nov_hgb_1, 3), 'quatro': round(nov_hgb_4, 3),
              'umaComParada': em_novembro(hgb().set_params(early_stopping=True).fit(FR[REL], y), FR2[REL]),
              'logistica': em_novembro(modelo(REL).fit(P, P['y']), FR2)},
    'queda': {'frequencia': round(queda['frequência'], 3), 'recencia': round(queda['recência'], 4)},
  })(lambda m, X: round(roc_auc_score(y2, m.predict_proba(X)[:, 1]), 3))`,
};
