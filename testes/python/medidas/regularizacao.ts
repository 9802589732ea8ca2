/*
 * Exports Python text that sums up several trained networks: losses, accuracies, weight norms, a
 * learning curve and two decision maps. Evaluating it is not just a lookup, because it trains one
 * more network and runs forward passes over a 70 by 70 grid.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/regularizacao';

/**
 * menorPerda must stay before the spread that follows it: the walrus binds h there, and the next
 * entry reads h.items(). Each map row is stored as the columns where the class flips. With
 * prepend=False, a row 0 0 1 1 0 becomes "2 4", and a row that starts above 0.5 begins with 0. The
 * cell centres run from -1.57 to 2.57 in x and from -1.18 to 1.58 in y.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'trocados': int(TROCADOS.sum()),
    'decorados': decorados,
    'redes': {nome: {'perdaTreino': round(perda(rede, X_TR, Y_TR), 3), 'perdaVal': round(val[nome], 3),
                     'accTreino': round(acuracia(rede, X_TR, Y_TR), 4), 'accVal': round(acuracia(rede, X_VA, Y_VA), 3),
                     'norma': round(norma(rede), 1), 'verdade': round(verdade[nome], 3)}
              for nome, rede in MODELOS.items()},
    'semUso': [{'lambda': wd, **{modo: round(brinquedo[modo, wd][1], 3) for modo in ('l2', 'adamw')}}
               for wd in (0.01, 0.0001)],
    'parada': {'melhorEpoca': antecipada['melhor_epoca'], 'parou': antecipada['parou']},
    'curva': {
      'melhorEpoca': base['grande']['melhor_epoca'],
      'menorPerda': round(min((h := treinar(iniciar([2, 32, 32, 1]), X_TR, Y_TR, 200, lr=0.02, Xv=X_VA, yv=Y_VA))['validacao']), 3),
      **{nome: [round(valor, 3) for valor in perdas[::2]] for nome, perdas in h.items()},
    },
    'selecao': {'honesto': round(selecao['excesso_honesto'], 3), 'otimista': round(selecao['excesso_otimista'], 3),
                'distintos': selecao['otimistas_distintos']},
    'pontos': {'x': X_TR[:, 0].round(2).tolist(), 'y': X_TR[:, 1].round(2).tolist(),
               'trocados': np.flatnonzero(TROCADOS).tolist()},
    'mapas': {nome: '|'.join(
                ' '.join(map(str, np.flatnonzero(np.diff(
                  forward(MODELOS[nome], np.column_stack([-1.6 + 4.2 * (np.arange(70) + 0.5) / 70,
                                                          np.full(70, -1.2 + 2.8 * (linha + 0.5) / 70)]))[-1][:, 0] > 0.5,
                  prepend=False))))
                for linha in range(70))
              for nome in ('grande', 'dropout 0.5')},
  }`,
};
