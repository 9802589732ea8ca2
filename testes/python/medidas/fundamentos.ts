/*
 * Exports a Python expression that sets models beside their Bayes reference and records label
 * noise, test size and two shifted scenarios, together with projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/fundamentos';

/**
 * The 'reais' rates are formatted as a percentage, stripped of the sign and divided by 100, so
 * 0.1234 passes through '12.3%' and ends as 0.123. In 'testes', the keys of ic drive the loop and
 * must exist in amostras and larguras too.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'defeitos': round(prev, 4),
    'logLoss': {'media': round(ll_media, 4), 'boosting': round(ll_hgb, 4), 'logistica': round(ll_log, 4),
                'bayes': round(ll_bayes, 4)},
    'auc': {'logistica': round(auc_log, 3), 'bayes': round(auc_bayes, 3)},
    'caminho': round(1 - falta_log, 2),
    'laudosTrocados': [[taxa, round(certo, 3), round(ruim, 3)] for taxa, (certo, ruim) in ruido.items()],
    'testes': [{'pecas': n, 'defeitos': int(yt[amostras[n]].sum()), 'de': round(ic[n][0], 3),
                'ate': round(ic[n][1], 3), 'largura': round(larguras[n], 3)} for n in ic],
    'forno': {'auc': round(auc_forno, 3), 'teto': round(auc_forno_bayes, 3),
              'previstos': round(taxa_prev_forno, 3), 'reais': float(f'{taxa_real_forno:.1%}'[:-1]) / 100},
    'argila': {'auc': round(auc_argila, 3), 'teto': round(auc_argila_bayes, 3),
               'previstos': round(taxa_prev_argila, 3), 'reais': float(f'{taxa_real_argila:.1%}'[:-1]) / 100},
    'adversarial': {'mesma': round(adv_mesma, 2), 'forno': round(adv_forno, 2), 'argila': round(adv_argila, 2)},
  }`,
};
