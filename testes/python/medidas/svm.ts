/*
 * Exports Python text that rounds two accuracies and three costs to three decimals beside a whole
 * support-vector count.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/svm';

export default {
  projeto,
  medidas,
  contas: `{
    'acerto': {'linear': round(acc_linear, 3), 'rbf': round(acc_rbf, 3)},
    'vetoresDeSuporte': int(n_sv_total),
    'custo': {'padrao': round(custo_padrao, 3), 'limiar': round(custo_limiar, 3),
              'balanceado': round(custo_balanceado, 3)},
  }`,
};
