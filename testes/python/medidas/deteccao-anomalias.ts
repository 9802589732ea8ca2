/*
 * Exports an anomaly detection project with its medidas and the text of a Python expression that
 * rounds scores and alarm counts.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/deteccao-anomalias';

/**
 * The key 'if' is renamed to floresta. False alarms are those raised where anom2 is false, and
 * culpaDaCarga is the share of contexto rows whose accused column is carga_pct.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'leituras': pd.Series(tipo).value_counts().to_dict(),
    'ap': {'floresta' if nome == 'if' else nome: arredondar(ap) for nome, ap in aps.items()},
    'combinacao': arredondar({'dois': ap_comb2, 'tres': ap_comb3}),
    'segundoDia': {'anomalias': int(anom2.sum()), 'limiar': round(lim, 1), 'alarmes': n_alarmes,
                   'falsos': int((alarme & ~anom2).sum()), 'precisao': round(prec_lim, 3), 'recall': round(rec_lim, 3)},
    'topo': {'precisao': round(prec_100, 2), 'recall': round(rec_100, 3), 'picos': int((tipo2[topo] == 'pico').sum())},
    'comRotulos': arredondar({'mcd': ap_mcd2, 'supervisionado': ap_sup, 'juntos': ap_sup_mcd}),
    'acerto': {'regime': arredondar(acerto_regime, 2), 'maha': arredondar(acerto_maha, 2)},
    'culpaDaCarga': round((acusado_maha[tipo == 'contexto'] == 'carga_pct').mean(), 2),
  }`,
};
