/*
 * Exports projeto, medidas and a Python expression that rounds cluster quality and churn figures.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/k-means';

/**
 * 'concordancia' ends as a number on the percentage scale: 0.9512 becomes '95.1%', then 95.1.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'estabilidade': [round(v, 3) for v in tabela['estabilidade']],
    'silhueta': [round(v, 3) for v in tabela['silhueta']],
    'semLog': {'gigantes': tamanhos_cru[0], 'ari': round(ari_cru, 2)},
    'concordancia': float(f'{concordancia:.1%}'[:-1]),
    'churn': {'dormentes': round(100 * churn['dormentes']), 'contasChave': round(100 * churn['contas-chave'])},
    'parcelaDoRisco': round(100 * risco['contas-chave'] / risco.sum()),
  }`,
};
