/*
 * Builds Python text that counts both kinds of error at two thresholds. A probability equal to the
 * threshold counts as positive, since the tests are < and >=.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/regressao-logistica';

export default {
  projeto,
  medidas,
  contas: `{
    'exames': len(y_teste),
    **{nome: {'limiar': round(limiar, 3), 'escapam': int(((prob_cv < limiar) & (y_teste == 1)).sum()),
              'aToa': int(((prob_cv >= limiar) & (y_teste == 0)).sum()), 'custo': round(custo, 2)}
       for nome, limiar, custo in [('limiarMeio', 0.5, custo_05), ('limiarOtimo', p_estrela, custo_otimo)]},
  }`,
};
