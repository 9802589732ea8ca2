/*
 * Exports Python text that compares a correct feature with leaked, delayed and differently coded
 * versions of it, mostly by AUC.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/skew-feature-store';

/**
 * Each key of auc_cod becomes a top-level entry and must also exist in taxa_alerta, precisao and
 * alerta_novos. alertasPorDia spreads the alerts over 15 days: a rate of 0.02 on 15000 rows gives
 * 20 a day.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'transacoes': len(TX_HORA),
    'fraudes': int(TX_FRAUDE.sum()),
    'certo': {'auc': round(auc_certo, 3), 'peso': round(MODELO.coef_[0, 0], 1)},
    'vazado': {'offline': round(auc['vazado no teste offline'], 3), 'servido': round(auc['vazado servido'], 3),
               'peso': round(modelo_vazado.coef_[0, 0], 1)},
    'defasagem': {H: {'servido': round(auc_servido[H], 3), 'alinhado': round(auc_alinhado[H], 3)} for H in auc_servido},
    **{lado: {'auc': round(auc_cod[lado], 3), 'alertasPorDia': round(taxa_alerta[lado] * len(Y_TESTE) / 15),
              'precisao': round(precisao[lado], 3), 'semHistoricoAlertadas': round(alerta_novos[lado] * n_novos)}
       for lado in auc_cod},
    'diferencas': {nome: round(fracao, 4) for nome, fracao in diferencas.items()},
    'semHistorico': {'compras': n_novos, 'primeiras': int(np.isnan(F_TESTE['horas_desde_ultima']).sum()),
                     'fraudes': int(Y_TESTE[novos].sum())},
    'loja': {'auc': round(resumo['auc servido'], 3), 'alertas': round(resumo['alerta servido'], 3)},
  }`,
};
