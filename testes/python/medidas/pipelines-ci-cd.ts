/*
 * Exports projeto, medidas and a Python expression on rebuilt steps, quality gates, retraining
 * policies and training windows.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/pipelines-ci-cd';

/**
 * zip names the sizes in refeitos by position, so its entries must come in the order 'c',
 * 'janela', 'dados'. 'portoes' walks PORTOES, and both of its tables need an entry for each gate.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'refeitos': dict(zip(['c', 'janela', 'dados'], map(len, refeitos.values()))),
    'portoes': {p: {'falhaAToa': round(falha_a_toa[p], 3), 'deixaPassar': deixa_passar[p]} for p in PORTOES},
    'acuracias': {p: [round(a, 3) for a in r['acuracias']] for p, r in resultado.items()},
    'politicas': {p: {'retreinos': r['retreinos'], 'media': round(float(np.mean(r['acuracias'])), 3),
                      'valor': round(valores[p])} for p, r in politicas.items()},
    'janelas': {'media': [round(a, 4) for a in por_janela.values()],
                'depoisDoSalto': list(depois_do_salto.values()), 'soOMes9': mes_a_mes[1][9]},
    'positivos': list(taxa_positivos.values()),
    'referencia': REF_POS,
    'estrago': {caso: round(a, 4) for caso, a in estrago.items()},
  }`,
};
