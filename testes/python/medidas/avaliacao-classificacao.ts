/*
 * Exports a classifier evaluation project with its medidas and the text of a Python expression
 * that rounds precision, recall, cost and calibration results into a dict.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/avaliacao-classificacao';

/**
 * Calibration uses ten bins closed on the left: a = 3 takes 0.3 <= p < 0.4, and p = 1.0 falls in
 * none. An empty bin yields nan. Rounding to -1 keeps tens, so 1234 alerts over 10 days become
 * 123.4, then 120.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'precisao': {'laboratorio': round(precisao, 2), 'prevista': round(prec_prevista, 2),
                 'producao': round(prec_producao, 2)},
    'amostra': {'defeitos': int(ya.sum()), 'recall': round(prev_a[ya == 1].mean(), 2),
                'bootstrap': [round(v, 2) for v in ic_recall], 'wilson': [round(v, 2) for v in wilson]},
    'diferencaDeAuc': {'valor': round(dif_auc, 2), 'ic': [round(v, 2) for v in ic_dif], 'vitorias': frac_maior},
    'correcao': {'media': [round(p_prod.mean(), 3), round(p_corr.mean(), 3)], 'taxaReal': round(yp.mean(), 3),
                 'logLoss': [round(ll_antes, 3), round(ll_depois, 3)]},
    'custo': {'limiarF1': round(limiar_f1, 2), 'noF1': round(custo_f1), 'noLimiar': round(custo_teorico)},
    'sala': {'alertasPorDia': round((p_corr >= limiar_custo).sum() / 10, -1), 'recall': round(recall_cap, 2),
             'precisao': round(prec_cap, 2)},
    'calibracao': {nome: [[round(float(p[f].mean()), 3), round(float(yp[f].mean()), 3)]
                          for f in [(p >= a / 10) & (p < (a + 1) / 10) for a in range(10)]]
                   for nome, p in [('antes', p_prod), ('depois', p_corr)]},
  }`,
};
