/*
 * Exports a prompt engineering project with its medidas and a Python expression, as text, that
 * reports accuracy, paired tests, errors and costs by prompt version.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/engenharia-prompt';

/**
 * The helper r converts to a plain float and keeps three decimals unless told otherwise. The names
 * in linhas are matched to tabela by position, so its order must stay v1, v3, v4, maioria. In
 * resultado, the first item is the accuracy and the rest is the interval. The first class is left
 * out of outrasCategorias, which gives the lowest and highest recall.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda r, linhas: {
    'foraDoFormato': r(invalidas_v1),
    'acuracia': {'v1': r(acc_v1), 'normalizada': r(acc_v1_normalizada), 'maioria': r(acc_maioria),
                 **{v: r(x[0]) for v, x in resultado.items()}},
    'intervaloDaV4': [r(x) for x in resultado['v4'][1:]],
    'v3ContraV4': {'soPrimeira': b, 'soSegunda': c, 'p': r(p_mcnemar, 4)},
    'pDeV2ContraV3': {'com300': r(p_v2_v3), 'com60': r(p_60, 2)},
    'pDeNormalizadaContraV2': r(
        mcnemar([normalizar(x) == y for x, y in zip(respostas_v1, rotulos)], acertos['v2'])[2], 2),
    'cincoExecucoes': {'menor': r(min(accs_v4)), 'maior': r(max(accs_v4)), 'media': r(np.mean(accs_v4)),
                       'instaveis': r(instaveis, 2)},
    'dificeis': {'itens': sum(i['dificil'] for i in golden),
                 'errosDaMaioria': sum(v != y for v, y in zip(votada, rotulos)),
                 'entreOsErros': sum(i['dificil'] and v != i['rotulo'] for v, i in zip(votada, golden))},
    'cobranca': {'naV5': r(frac_cobranca, 2), 'real': r(frac_real, 2)},
    'outrasCategorias': {v: [r(f(x[k] for k in CLASSES[1:]), 2) for f in (min, max)]
                         for v, x in recall_por_classe.items()},
    'custoMensal': {v: r(x[1], 2) for v, x in linhas.items()},
    'porMilAcertos': {v: r(x[2], 2) for v, x in linhas.items()},
  })(lambda x, casas=3: round(float(x), casas), dict(zip(['v1', 'v3', 'v4', 'maioria'], tabela.values())))`,
};
