/*
 * Lines up the naive effect with regression, propensity and difference-in-differences estimates in
 * one Python expression, exported with projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/inferencia-causal';

/**
 * The keys of 'faixas' are built from those of est, so a key 5 comes out as 'com5'; renaming a key
 * in est renames the result.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'ingenua': round(ingenua, 2),
    'difEngajamento': round(dif_engajamento, 2),
    'faixas': {f'com{k}': round(efeito, 2) for k, efeito in est.items()},
    'regressao': {'comEngajamento': round(reg_eng, 2), 'comVip': round(reg_vip, 2)},
    'propensao': {'extremos': round(frac_extremos, 3), 'maiorPeso': round(peso_max), 'ipw': round(ipw, 2),
                  'aparado': round(ipw_aparado, 2)},
    'lojas': {'contraAsOutras': round(trat_vs_ctrl, 1), 'antesEDepois': round(antes_depois, 1), 'did': round(did, 1)},
    'placebo': {'paralelas': round(placebo_ok, 1), 'diferentes': round(placebo_torto, 1),
                'didDiferentes': round(did_torto, 1)},
  }`,
};
