/*
 * Exports a deep network project with its medidas and a Python expression, as text, that gathers
 * its results.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/do-mlp-ao-deep';

/**
 * Norms keep three significant digits, so tiny values survive: 0.012345 becomes 0.0123.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'colapso': {'difRelu': round(dif_relu), 'acuracia': acc_linear_profunda},
    'largura': largura,
    'forma': forma,
    'normas': {ativacao: [float(f'{n:.3g}') for n in normas(ativacao)] for ativacao in razao},
    'reluMorta': {'taxaBaixa': relu_morta[0.003], 'taxaAlta': relu_morta[0.3]},
    'credito': {**{nome: tab[nome] for nome in ('maioria', 'logistica', 'mlp', 'boosting')},
                'mlpTreino': tab['mlp_treino'], 'boostingTreino': boosting.score(X_TAB, Y_TAB)},
  }`,
};
