/*
 * Exports a Python expression on how the choice of error metric changes a demand forecast, with
 * projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/metricas-regressao';

/**
 * tabela is read by row 'mse' and columns 'rmse' and 'mae', so both axes need those exact labels.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'demanda': {'media': round(y_tr.mean(), 1), 'mediana': np.median(y_tr), 'zeros': round(zeros, 2),
                'pico': y_tr.max()},
    'mape': {'constante': c_mape, 'total': round(total_mape, 2)},
    'modeloMse': {m: round(tabela.loc['mse', m], 1) for m in ['rmse', 'mae']},
    'familias': {'piorMae': pior_mae, 'piorWape': pior_wape},
    'log': {'razao': round(razao_log, 2), 'fator': round(fator, 2), 'corrigida': round(razao_corrigida, 2)},
    'cobertura': round(cobertura, 2),
  }`,
};
