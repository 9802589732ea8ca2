/*
 * Exports a Python expression on the effects of duplicates, misplaced decimals and gaps in the
 * data, next to projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/limpeza-dados';

/**
 * 'menorRazao' and 'maiorRazaoCerta' are the facing edges of two groups: if the first is larger, a
 * cut between them separates the errors from the correct rows. The masks casa and ~casa split the
 * rows in two.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'republicados': {'exatos': int(n_exatas), 'pelaChave': int(n_dup), 'noTeste': round(frac_copia, 3)},
    'errosDeVirgula': {'achados': int((suspeito & erro).sum()), 'menorRazao': round(razao[erro].min(), 1),
                       'maiorRazaoCerta': round(razao[~erro].max(), 1), 'pegosPeloZ': round(rec_z, 2)},
    'condominio': {'faltaNasCasas': round(vazio[casa].mean(), 2), 'faltaNosOutros': round(vazio[~casa].mean(), 2),
                   'aluguelSem': round(aluguel_falta), 'aluguelCom': round(aluguel_info),
                   'mediana': {'quemPaga': df.loc[~casa, 'condominio'].median(), 'comAsCasas': df['condominio'].median()}},
    'area': {'ausentes': round(p, 3), 'variancia': round(razao_var, 3),
             'erroGlobal': round(rmse_global, 1), 'erroGrupo': round(rmse_grupo, 1)},
    'erro': {'sujo': round(mae_sujo), 'limpo': round(mae_limpo), 'indicador': round(mae_ind)},
  }`,
};
