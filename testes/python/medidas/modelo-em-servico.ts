/*
 * Reports how a model behaves once it is served: accuracy, input contract, batching, replicas,
 * stale predictions and timeouts. The Python expression reads stored results and also calls the
 * loaded model and simular while it is evaluated.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/modelo-em-servico';

/**
 * 'chamadas' counts groups of close finishing values: 10, 10.5, 14, 14.2 and 20 have two gaps
 * above 1, plus one for the first group, which gives 3. chegadas(50) is called twice there, so
 * both calls must return the same sequence for the sum to line up. In 'timeouts', a T of None or 0
 * gets the key 'sem'. 'riscoPorIdade' changes the age and keeps the other four inputs fixed.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'acuracia': {'pipeline': round(acuracias['pipeline'], 3), 'soModelo': round(acuracias['so_modelo'], 3),
                 'scalerNaRequisicao': round(acuracias['scaler_na_requisicao'], 3),
                 'alfabetica': round(acerto_alfabetica, 3)},
    'pagam': round(1 - Y_PROD.mean(), 3),
    'riscoPorIdade': {idade: round(carregado.predict_proba([[3000, idade, 4500, 2, 6]])[0, 1], 2)
                      for idade in (25, 150, 999)},
    'contrato': {'requisicoes': len(REQS), 'faltando': motivos['faltando'], 'naoNumerico': motivos['nao numerico'],
                 'nulo': motivos['nulo'], 'foraDaFaixa': motivos['fora da faixa'], 'erros500': ingenuo['erro 500']},
    'p95': {'semLote': [round(p95[50, 'sem lote'], 1), round(p95[300, 'sem lote'])],
            **{janela: [round(p95[taxa, janela], 1) for taxa in (50, 300)] for janela in (0, 20, 50)}},
    'chamadas': {janela: 1 + int((np.diff(simular(chegadas(50), janela) + chegadas(50)) > 1).sum())
                 for janela in (0, 50)},
    'replicas': {'servicoMedio': round(SV.mean(), 1), 'p95': {c: round(p95_replicas[c]) for c in (5, 6, 8)}},
    'dia': {'clientes': previsoes['lote'], 'visitas': previsoes['na_hora'], 'velhas': round(desatualizadas, 3),
            **{turno: round(fracao, 3) for turno, fracao in desatualizadas_por_turno.items()}},
    'timeouts': {T or 'sem': {'p99': round(r['p99']), 'reserva': round(r['reserva'], 3), 'acerto': round(r['acerto'], 3)}
                 for T, r in por_timeout.items()},
    'florestas': {nome: {'milNos': round(c['nos'] / 1000), 'acuracia': round(c['acuracia'], 3)}
                  for nome, c in [('maior', candidatos[200, None]), ('escolhida', candidatos[escolhido])]},
  }`,
};
