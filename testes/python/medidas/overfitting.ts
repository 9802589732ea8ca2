/*
 * Exports projeto, medidas and a Python expression that rounds the errors of trees and boosting
 * between a floor and a ceiling.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/overfitting';

/**
 * 'erro' is the lowest value in mse_etapas and 'com400' the last, so the two differ when the error
 * rises again.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'teto': round(teto, 1),
    'piso': round(piso, 1),
    'melhorArvore': round(curva['validacao'].min(), 1),
    'arvoreLivre': round(remedios['livre'][1], 1),
    'tresColunas': round(remedios['colunas'][1], 1),
    'boosting': {'arvores': melhor_n, 'erro': round(mse_etapas.min(), 1), 'com400': round(mse_etapas[-1], 1)},
  }`,
};
