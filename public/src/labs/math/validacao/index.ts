/** Reamostragem, validação e os modelos pequenos dos laboratórios sobre complexidade. */

export { mse } from '../comum';
export { ajustePolinomial } from './polinomio';
export { bootstrap, kfold, kfoldEstratificado, permutacao } from './reamostragem';
export { gradientBoosting, type Toco, tocoClassificacao, tocoRegressao } from './tocos';
