import { media, mse, quociente } from '../comum';
import { pearson, variancia } from '../estatistica';

/**
 * O mesmo erro de previsão contado de várias maneiras. O que não tem valor definido é `NaN`: o R² e a
 * correlação sem variação nos dados, e o MAPE quando algum valor real é 0.
 *
 * @example
 * metricasRegressao([100, 200], [110, 180]).mae; // 15
 */
export function metricasRegressao(
  y: readonly number[],
  yhat: readonly number[],
): {
  /** O tamanho médio dos erros, na unidade de y. */
  mae: number;
  /** A média dos quadrados, em que os erros grandes pesam mais. */
  mse: number;
  /** A raiz do MSE, de volta à unidade de y. */
  rmse: number;
  /** A parte do erro de prever sempre a média que o modelo elimina. */
  r2: number;
  /** O erro médio em porcentagem do valor real. */
  mape: number;
  /** O quanto reais e previstos sobem e descem juntos; não vê deslocamento. */
  correlacao: number;
  /** Real menos previsto, na ordem da entrada. */
  residuos: number[];
} {
  const residuos = y.map((real, i) => real - yhat[i]!);
  const erro = mse(y, yhat);
  // O erro de prever sempre a média é a própria variância.
  const erroDaMedia = variancia(y, false);
  return {
    mae: media(residuos.map(Math.abs)),
    mse: erro,
    rmse: Math.sqrt(erro),
    r2: 1 - quociente(erro, erroDaMedia, Number.NaN),
    mape: 100 * media(residuos.map((r, i) => Math.abs(quociente(r, y[i]!, Number.NaN)))),
    correlacao: pearson(y, yhat),
    residuos,
  };
}
