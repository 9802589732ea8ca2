/*
 * Exports Python text that turns two tables into nested lists, which drops their row and column
 * labels.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/testes-tabelas';

export default {
  projeto,
  medidas,
  contas: `{
    'planos': tab.to_numpy().tolist(),
    'falsosPositivos': {'quiQuadrado': fp_qui2, 'fisher': fp_fisher},
    'redesenho': pd.crosstab(rd['antes'], rd['depois']).to_numpy().tolist(),
  }`,
};
