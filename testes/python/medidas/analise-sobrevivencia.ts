/*
 * Exports a survival project with its medidas and a Python expression, held as text, that builds a
 * nested dict from results such as the curve table tab and the data frame df.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/analise-sobrevivencia';

/**
 * The month 12 risk is conditional on reaching month 11: survival of 0.60 then 0.57 gives 1 - 0.95
 * = 0.05. The expected log-rank count adds, for each row of tab, its events times the share of b
 * still at risk; 2 events with 30 of 100 at risk add 0.6.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'censurados': round(frac_censurados, 2),
    'medianaIngenua': round(mediana_ingenua, 1),
    's12': {'kaplanMeier': round(s12_km, 3), 'verdade': round(s12_real, 3), 'descartando': round(s12_descartando, 2),
            'classificacao': round(s12_classificacao, 2), 'exponencial': round(np.exp(-lam * 12), 3)},
    'mediana': round(mediana_km, 1),
    'basico': {'s12': round(s12_plano[0], 3), 'mediana': round(mediana_plano[0], 1)},
    'premium': {'s12': round(s12_plano[1], 3), 'mediana': round(mediana_plano[1], 1),
                'emRiscoNaMediana': int((p_['tempo'] >= mediana_plano[1]).sum())},
    'logRank': {'cancelamentos': int(b['cancelou'].sum()), 'qui2': round(qui2_lr),
                'esperados': round(sum(d * (b['tempo'] >= u).sum() / n
                                       for u, n, d in zip(tab['t'], tab['risco'], tab['eventos'])))},
    'riscoPorMes': [round(h, 3) for h in risco_mes],
    'riscoDoMes12': round(1 - S_em(tab, 12) / S_em(tab, 11), 3),
    'exponencial': {'cancelamentos': int(df['cancelou'].sum()), 'meses': round(df['tempo'].sum()),
                    'risco': round(lam, 3)},
    's3': {'exponencial': round(s3_exp, 3), 'kaplanMeier': round(s3_km, 3)},
    'razaoDeRisco': {'premium': round(hr[0], 2), 'idade': round(hr[1], 2)},
    'indiceC': {'cox': round(c_cox, 3), 'sorteio': round(c_sorteio, 3)},
  }`,
};
