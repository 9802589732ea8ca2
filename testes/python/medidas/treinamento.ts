/*
 * Exports Python text that reports signal scales, batch sizes, schedules and loss curves. The
 * entries in agendas train a new network for each schedule, so evaluating them takes time.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/treinamento';

/**
 * Names are paired with sinal and agendas by position, so the order of those dicts must hold. Any
 * rule other than 'fixo' scales the rate with the batch: 128 gives 0.1 * 128 / 32 = 0.4. A scale
 * of zero would make log10 fail.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'sinal': {nome: {'final': float(f'{sinal[desvio]:.2e}'),
                     'expoentes': [round(math.log10(escala), 1) for escala in escala_do_sinal(desvio)]}
              for nome, desvio in zip(['pequeno', 'xavier', 'he', 'grande'], sinal)},
    'normalizado': {'pequeno': round(bn[(0.01, True)], 2), 'grande': round(bn[(0.2, True)], 2)},
    'simetria': {'iguais': simetria['acc_iguais'], 'aleatorios': simetria['acc_aleatorios']},
    'vale': vale,
    'acuracia': {nome: resultado['acuracia'] for nome, resultado in otim.items()},
    'lotes': [{'lote': B, 'lr': 0.1 if regra == 'fixo' else 0.1 * B / 32, **resultado}
              for (B, regra), resultado in lote_lr.items()],
    'agendas': {nome: {'validacao': round(agendas[nome]['val_final'], 2),
                       'treino': np.round(treinar(iniciar([2, 32, 32, 1]), X_TR, Y_TR, adam(0.05), 20,
                                                  agenda=agenda)['treino'], 3).tolist()}
                for nome, agenda in zip(agendas, [None, degraus, cosseno(20)])},
    'curvas': {nome: {parte: np.round(perdas, 2 if nome == 'diverge' else 3).tolist()
                      for parte, perdas in historico.items()}
               for nome, historico in curvas.items()},
  }`,
};
