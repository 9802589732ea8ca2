/*
 * Exports projeto, medidas and a Python expression that sets internal cluster indices against
 * agreement with the known varieties.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/metricas-clustering';

/**
 * The first three lists take positions 0, 1 and 2 of the same indices entries, and 'ari' runs
 * km(k) over the same keys, so element i refers to one k in these four lists. Reordering indices
 * moves them together.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'silhueta': [round(v[0], 3) for v in indices.values()],
    'ch': [round(v[1]) for v in indices.values()],
    'db': [round(v[2], 3) for v in indices.values()],
    'ari': [round(ari(variedade, km(k)), 3) for k in indices],
    'semGrupos': [round(v, 3) for v in sil_ref.values()],
    'estabilidade': [round(v, 3) for v in estab.values()],
    'acaso': [{'grupos': k, 'nmi': round(v[0], 3), 'ami': round(v[1], 3)} for k, v in acaso.items()],
    'piloto': {nome: round(v, 3) for nome, v in piloto_ari.items()},
    'misturaEmTodos': round(ari(variedade, gmm4), 3),
    'explicada': {'k3': round(eta_k3, 3), 'k4': round(eta_k4, 3), 'mistura': round(eta2(germ, gmm4), 3),
                  'verdade': round(eta_verdade, 3)},
    'luas': {'kmeans': {'silhueta': round(sil_km, 3), 'ari': round(ari_km, 3)},
             'dbscan': {'silhueta': round(sil_db, 3), 'ari': round(ari_db, 3)}},
  }`,
};
