/*
 * Gathers a parameter count, accuracies and costs into a Python dict expression, kept as text and
 * exported beside the imported project and measures.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/redes-neurais';

export default {
  projeto,
  medidas,
  contas: `{
    'parametros': int(n_parametros),
    'logistica': round(acc_log, 3),
    'rede': round(acc_rede, 3),
    'porNeuronios': {str(h): round(acc, 3) for h, acc in por_neuronios.items()},
    'custo': {'meio': round(custo_05, 3), 'estrela': round(custo_estrela, 3)},
  }`,
};
