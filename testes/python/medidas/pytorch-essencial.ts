/*
 * Exports projeto, medidas and a Python expression that records the effect of common training
 * mistakes: broadcasting, gradients left uncleared, unshuffled data and the wrong mode.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/pytorch-essencial';

/**
 * The labels 'com' and 'sem' are matched to laco and embaralhar by position, so the correct
 * variant must come first in both. 'fraudes' is the mean of Y_VA, the base rate against which
 * those accuracies can be read.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'broadcast': {'mseErrado': round(broadcast['mse_errado'], 2), 'r2Certo': round(broadcast['r2_certo'], 4)},
    'parametros': {'linear': modulos['linear_10_4'], 'mnist': modulos['mnist']},
    'derivada': {'numerica': round(backward['numerico'], 7), 'analitica': round(backward['analitico'], 7)},
    'zerar': {nome: {'perda': round(r['perda'], 3), 'acuracia': r['acuracia']}
              for nome, r in zip(['com', 'sem'], laco.values())},
    'embaralhar': {**{nome: {'acuracia': r['acuracia'], 'preveFraude': r['preve_fraude']}
                      for nome, r in zip(['com', 'sem'], embaralhar.values())},
                   'fraudes': float(Y_VA.mean())},
    'modos': {'eval': round(modos['media_eval'], 4), 'train': round(modos['media_train'], 3),
              'pior': min(acc_train), 'melhor': max(acc_train),
              'perda': round(bce_com_logits(modelo(X_VA), Y_VA)[0], 3)},
  }`,
};
