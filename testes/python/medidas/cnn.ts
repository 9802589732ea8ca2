/*
 * Exports a CNN project with its medidas and the text of a Python expression that compares
 * networks and feature maps.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/cnn';

/**
 * Each acesos pair counts cells active and unchanged after the shift, then cells active in either
 * map. Clipping at zero before pooling makes the sum test work.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'igualDepoisDoPooling': [translacao[d]['pool_igual'] for d in (1, 2)],
    'acesos': {nome: [[int((np.isclose(antes, depois) & (antes > 0)).sum()), int((antes + depois > 0).sum())]
                      for d in (1, 2)
                      for antes, depois in [(maxpool(a, t), maxpool(np.maximum(conv2d(com_cruz(2, 2 + d), W_ALEAT), 0), t))]]
               for nome, t in (('semPooling', 1), ('comPooling', 2))},
    'parametros': {nome: sum(p.size for p in P.values()) for nome, P in (('cnn', P_CNN), ('mlp', P_MLP))},
    **{parte: {nome: notas[parte] for nome, notas in comparacao.items()} for parte in ('treino', 'teste')},
    'deslocado': deslocado,
    'poucos': poucos,
    'filtro': P_CNN['W'][i, 0].round(2).tolist(),
    'cosseno': round(filtro['cos_xis_menos_cruz'], 2),
  }`,
};
