/*
 * Joins a project and its medidas with contas, the text of a Python expression that gathers
 * sampling results into a dict.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/amostragem-intervalos';

/**
 * Keys 5 and 400 must both exist in cob. Calling round without a digit count gives a whole number,
 * so a design effect of 4 would make clientesQueValem 1000 / 4 = 250.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'amostra': {'media': round(media, 2), 'ep': round(ep, 2), 'ic': [round(v, 2) for v in ic], 'verdade': round(mu, 2)},
    'coberturaDaT': {'com5': round(cob[5], 3), 'com400': round(cob[400], 3)},
    'proporcaoRara': {'wald': round(cob_wald, 3), 'wilson': round(cob_wilson, 3)},
    'coberturaDoBootstrap': cob_boot,
    'desvio': {'simples': round(dp_simples, 2), 'estratificada': round(dp_estrat, 2),
               'razaoDasVariancias': round(razao_var, 2)},
    'lojas': {'ingenua': cob_ingenua, 'certa': cob_lojas,
              'clientesQueValem': round(1000 / efeito_desenho)},
    'pesquisa': {'respostas': n_resp, 'media': round(media_resp, 2), 'verdade': round(verdade, 2),
                 'erro': round(erro_resp, 2), 'erroDos500': round(erro_aleat, 2)},
    'modelo': {'acertos': acertos, 'ic': [round(v, 3) for v in ic_acc], 'comNovos': round(acc_real, 3),
               'testePara1Ponto': n_para_1pp},
  }`,
};
