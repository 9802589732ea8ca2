/*
 * Exports a correlation project with its medidas and the text of a Python expression that rounds
 * its coefficients.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/correlacao';

/**
 * The slice [1:] skips the first entry of vif, and the four names go to the rest by position, so
 * the order of the columns matters.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'r': {'todos': round(r_todos, 3), 'contratados': round(r_contratados, 3), 'unidades': round(r_unidades, 3),
          'treinamento': round(r_trein, 3), 'semExperiencia': round(r_parcial, 3)},
    'desvioDaNota': {grupo: round(dp, 1) for grupo, dp in dp_nota.items()},
    'comVinteECinco': [round(r, 2) for r in faixa_95],
    'naCurva': dict(zip(['pearson', 'spearman', 'kendall'], [round(r, 3) for r in monotona])),
    'pontoExtremo': {'sem': round(sem_outlier, 2), 'com': round(com_outlier[0], 3)},
    'acaso': {'significativos': n_signif, 'maiorR': round(maior_r, 2)},
    'vif': dict(zip(['anos', 'treinamento', 'meses', 'soma'], [round(v) for v in list(vif.values())[1:]])),
  }`,
};
