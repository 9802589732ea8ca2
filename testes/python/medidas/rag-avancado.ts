/*
 * Compares retrieval methods and full pipelines by recall, MRR and time, in a Python expression
 * exported with projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/rag-avancado';

/**
 * 'fusaoPorNota' skips the first two entries of mrr_geral and gives the lowest and highest of the
 * rest, so inserting an entry near the front changes what is compared. Results are pairs: position
 * 0 feeds 'recall' and position 1 'mrrHibrida'.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'produto': docs[0],
    'consultas': {'sinonimos': consultas[0]['q'], 'codigo': consultas[1]['q']},
    'reescrita': reescrever(consultas[0]['q']),
    'recall': {nome: [round(res[tipo][0], 3) for tipo in ('codigo', 'semantica')]
               for nome, res in [('bm25', res_bm25), ('denso', res_denso), ('hibrida', res_hibrida),
                                 ('rerank', res_rerank), ('reescrita', res_hibrida_reescrita)]},
    'mrrHibrida': round(res_hibrida['semantica'][1], 3),
    'bm25ComReescrita': res_bm25_reescrita['semantica'][0],
    'mrrComPeso3': round(mrr_geral['RRF 1:3'], 3),
    'mrrComListasTrocadas': round(mrr(lambda q: rrf([denso(q), ranking(bm25(q))])), 3),
    'fusaoPorNota': [round(f(list(mrr_geral.values())[2:]), 3) for f in (min, max)],
    'recallPorN': {n: round(por_n[n][0], 3) for n in (10, 40)},
    'pipelines': {nome: [round(valor, 3), ms] for nome, (valor, ms)
                  in zip(['bm25', 'hibrida', 'rerank', 'reescrita'], pipelines.values())},
  }`,
};
