/*
 * Exports Python text that collects recurrent-network states, parameter counts, gradient gains and
 * forecast errors, with contagem looked up by a four-part tuple key.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/rnn-sequencias';

/**
 * The gains pass through the .3e format because round(x, 3) would turn tiny ones into 0:
 * 0.0000123456 stays 1.235e-05. Removing _ruido must leave distinct names, or the later error
 * replaces the earlier one.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'estados': np.round(hs, 4).tolist(),
    'lstm': {nome: round(valor, 4) for nome, valor in {**portoes, 'c': c_novo, 'h': h_novo}.items()},
    'parametros': {**{tipo: contagem[(tipo, 3, 4, False)] for tipo in ['rnn', 'gru', 'lstm']},
                   'lstmNoPytorch': contagem[('lstm', 3, 4, True)],
                   'rnnGrande': contagem[('rnn', 100, 128, False)],
                   'lstmGrande': contagem[('lstm', 100, 128, False)]},
    'ganhos': [{'rho': rho, 'semEntrada': float(f'{ganho[(rho, 0.0)]:.3e}'),
                'saturada': float(f'{ganho[(rho, 2.0)]:.3e}')} for rho in [0.5, 0.9, 1.0, 1.5]],
    'caminhoDaCelula': round(caminho_celula[0.99], 2),
    'janela': {'exemplos': janela['exemplos'], 'ultimoAlvoDoTreino': janela['ultimo_alvo_treino'],
               'primeiroAlvoDoTeste': janela['primeiro_alvo_teste']},
    'previsao': {nome.removesuffix('_ruido'): round(erro, 4) for nome, erro in previsao.items()},
    'ordem': ordem,
    'semMascara': np.round(padding['preenchida_sem_mascara'], 4).tolist(),
  }`,
};
