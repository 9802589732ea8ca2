/*
 * Exports an imbalanced data project with its medidas and the text of a Python expression that
 * compares ways of handling rare fraud. Some entries are rounded results, while others fit a model
 * during evaluation.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/dados-desbalanceados';

/**
 * The helper ap scores a fitted model on the test data B and y_te. For equivalencia, the
 * unweighted model is cut at the training fraud rate and the weighted one at 0.5; with a rate of
 * 0.02, scores of 0.03 and 0.6 both mark the order and so agree. The keys of curva are pairs, read
 * with 49 before 10.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda ap, resumo: {
    'treino': {'pedidos': len(y_tr), 'fraudes': int(y_tr.sum())},
    'teste': {'prevalencia': round(prev, 3), 'fraudes': int(y_te.sum())},
    'logistica': {'nenhuma': round(ap_log, 3), 'pesos': round(ap_bal, 3),
                  'copias': ap(LogisticRegression(max_iter=2000).fit(A_o, y_o)),
                  'smote': round(ap_smote, 3), 'undersampling': round(ap_sub, 3)},
    'boosting': {'nenhuma': round(ap_hgb, 3), 'pesos': ap(hgb().set_params(class_weight='balanced').fit(A, y_tr)),
                 'copias': round(ap_hgb_over, 3), 'smote': round(ap_hgb_smote, 3),
                 'undersampling': ap(hgb().fit(A[sub], y_tr[sub]))},
    'semPeso': resumo(p_log),
    'comPeso': resumo(p_bal),
    'equivalencia': {'deslocamento': round(desloc, 2),
                     'concordam': round(((p_log >= y_tr.mean()) == (p_bal >= 0.5)).mean(), 2)},
    'custo': {'semPeso': custo_log_05, 'comPeso': custo_bal_05, 'foraDoFold': custo_oof, 'pelaConta': custo_conta,
              'noTeste': melhor_log},
    'limiarForaDoFold': round(lim_oof, 4),
    'amostra': {'linhas': len(sub), 'logLoss': round(ll_sub, 3), 'corrigido': round(ll_corr, 4),
                'completo': round(ll_log, 4)},
    'curva': [{'fraudes': n, 'ap': [round(curva[(n, k)], 3) for k in (49, 10)]} for n in (50, 200, 800)],
  })(lambda modelo: round(average_precision_score(y_te, modelo.predict_proba(B)[:, 1]), 3),
     lambda p: {'media': round(p.mean(), 3), 'logLoss': round(log_loss(y_te, p), 3), 'marcados': int((p >= 0.5).sum())})`,
};
