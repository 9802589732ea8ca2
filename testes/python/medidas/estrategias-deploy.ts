/*
 * Gathers the outcomes of shadow, canary, ramp, sample-size and bandit runs into one Python
 * dictionary held as text, exported beside projeto and medidas.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/estrategias-deploy';

/**
 * sutil, grave and alarme_falso are read with the same f, so they need an entry for each value in
 * FRACOES. The labels of 'falsosPositivos' are matched to fp by position: reordering fp would put
 * rates under the wrong names without an error. 'tamanhos' runs from the largest mde down.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'sombra': {'requisicoes': len(TRAFEGO), 'excecoes': relatorio['erros_por_canal']['parceiro'],
               'concordancia': round(relatorio['concordancia'], 3), 'p50': relatorio['p50'], 'p99': relatorio['p99']},
    'canarios': [{'fracao': f, 'minutos': sutil[f]['minutos'], 'sutil': sutil[f]['erros_a_mais'],
                  'grave': grave[f]['erros_a_mais'], 'alarmeFalso': alarme_falso[f]} for f in FRACOES],
    'rampas': {nome: {'estagio': r[0], 'servidas': r[2]} for nome, r in rampas.items()},
    'tamanhos': [{'mde': m, 'porBraco': tamanhos[m], 'dias': dias[m]} for m in sorted(tamanhos, reverse=True)],
    'falsosPositivos': dict(zip(['porRequisicao', 'unidadesTrocadas', 'porUsuario'],
                                [round(taxa, 3) for taxa in fp.values()])),
    'srm': {'emA': n_a, 'emB': n_b, 'p': round(p_srm, 6), 'aparente': round(lift_aparente, 4),
            'semPerda': round(converteu[em_b].mean() - conv['A'], 4)},
    'bandit': {**{e: round(perdidas) for e, perdidas in comparacao.items()},
               'trafego': [round(f, 3) for f in trafego_thompson]},
  }`,
};
