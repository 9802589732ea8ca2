/*
 * Exports a boosting project with its medidas and a Python expression, as text, whose list of
 * rounds is written in from RODADAS, so both languages use the same points.
 */
import projeto, { medidas, RODADAS } from '../../../public/content/ml/projetos/ensembles';

/**
 * Rounds count from 1: round n sits at curva[n - 1], and the best test round is argmin plus 1. The
 * helper codificada encodes the training and test tables separately before fitting, so both must
 * declare the same categories; otherwise the columns or codes would not line up.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda no_teste, codificada: {
    'curvas': [{'taxa': taxa, 'fundo': melhor[taxa][0],
                'logLoss': [round(curva[n - 1], 3) for n in ${JSON.stringify(RODADAS)}]}
               for taxa, curva in curvas.items()],
    'parada': {'rodada': int(n_parado), 'logLoss': round(ll_parado, 3), 'semParar': round(ll_sem_parar, 3),
               'ideal': {'rodada': int(np.argmin(no_teste)) + 1, 'logLoss': round(min(no_teste), 3)}},
    'regiaoFria': {'real': round(real_frio, 2), 'aditivo': round(prev_aditivo, 2), 'livre': round(prev_livre, 2)},
    'moldes': {'nativo': round(ll_nativo, 3), 'oneHot': codificada(pd.get_dummies),
               'codigos': codificada(lambda t: t.assign(molde=t['molde'].cat.codes, turno=t['turno'].cat.codes))},
    'sensorFalho': {'pecas': int(falho.sum()), 'real': round(yte[falho].mean(), 2),
                    'nativo': round(p_nativo[falho].mean(), 2), 'imputado': round(p_imputado[falho].mean(), 2)},
    'umidade': {'violacoes': viol_livre, 'logLoss': round(ll_mono, 3)},
    'pilha': round(ll_pilha, 3),
    'limiar': limiar,
    'custo': {'modelo': round(custo_modelo), 'todas': round(custo_todas), 'nenhuma': round(custo_nenhuma)},
  })([log_loss_rapido(yte, p[:, 1]) for p in lento.staged_predict_proba(Xte)],
     lambda codificar: round(log_loss(yte, HistGradientBoostingClassifier(**PARAMS)
                                      .fit(codificar(Ttr), ytr).predict_proba(codificar(Tte))), 3))`,
};
