/*
 * Checks probability models against observed frequencies and raw rates against shrunken ones, in a
 * Python expression exported with projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/probabilidade-bayes';

/**
 * 'erroAMenos' is a relative gain: errors of 0.6 and 0.8 give 1 - 0.75 = 0.25, and a negative
 * value would mean shrinking made it worse. Both champions read info, whose entries must hold
 * clicks, rate and second month in that order.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'aceitacao': [[p, round(aceito, 3)] for p, aceito in curva_oc.items()],
    'taxaFixa': {'previsto': round(p_mais8_teo, 4), 'observado': round(p_mais8_obs, 4)},
    'taxaVariavel': {'razao': round(razao_var, 1), 'previsto': round(p_estouro_poisson, 3),
                     'observado': round(p_estouro_obs, 4)},
    'espera': {'mais10': round(p_10, 3), 'mais10DepoisDe10': round(p_20_dado_10, 3)},
    'priori': {'a': round(a, 2), 'b': round(b, 2)},
    'erroAMenos': round(1 - erro_encolhida / erro_bruta, 2),
    'campeaoBruto': dict(zip(['cliques', 'taxa', 'mes2'], [round(float(v), 3) for v in info[top_bruto]])),
    'campeaoEncolhido': dict(zip(['cliques', 'taxa', 'mes2'], [round(float(v), 3) for v in info[top_encolhido]])),
    'cobertura': {'credibilidade': round(cob_cred, 2), 'wald': round(cob_wald, 2)},
    'chanceDeB': round(p_b_melhor, 2),
    'ganhoDeB': round(ganho_esperado, 4),
    'cliques': anuncios['cliques'].tolist(),
    'conversoes': anuncios['conversoes'].tolist(),
  }`,
};
