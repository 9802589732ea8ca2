/*
 * Exports projeto, medidas and a Python expression that compares graph runs with and without
 * reducers, parallel steps and checkpoints.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/langgraph';

/**
 * pct gives one decimal, so 0.256 becomes 25.6. 'grandes' adds up booleans and uses a strict
 * comparison: a refund of exactly 500 is not counted. Kilobytes here are 1000 bytes, so 12,300
 * bytes show as 12 in 'completoKb'.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pct: {
    'acerto': {'semReducer': pct(acerto_sem), 'comReducer': pct(acerto_com)},
    'tempo': {'sequencia': {'media': round(media_seq, 2), 'p95': round(p95_seq, 2)},
              'paralelo': {'media': round(media_par, 2), 'p95': round(p95_par, 2)}},
    'desperdicio': {'semCheckpoint': pct(desperdicio_sem), 'comCheckpoint': pct(desperdicio_com)},
    'reembolsos': {'total': len(REEMB), 'grandes': sum(p['valor'] > 500 for p in REEMB.values())},
    'auditoria': {grafo: list(contagens.values()) for grafo, contagens in auditoria.items()},
    'memoria': {politica: [tokens, round(100 * acerto)] for politica, (tokens, acerto) in memoria.items()},
    'tamanho': {'completoKb': round(bytes_completo / 1000), 'deltaKb': round(bytes_delta / 1000, 1), 'razao': round(razao, 1)},
    'viagem': {'afetados': len(afetados), 'doInicio': chamadas_do_inicio, 'doCheckpoint': chamadas_do_checkpoint},
  })(lambda v: round(100 * v, 1))`,
};
