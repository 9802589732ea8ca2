/*
 * Exports a hierarchical clustering project with its medidas and a Python expression, as text,
 * that reads the merge table Z.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/clustering-hierarquico';

/**
 * With 150 points, row i of Z creates node 150 + i, so nodes 288 to 298 are the last 11 rows.
 * Every branch must be a merged node, because a single point's id would give a negative index.
 */
export default {
  projeto,
  medidas,
  // `ids` são os nós do alto da árvore: os 12 ramos, na ordem do desenho, e as 11 junções.
  contas: `(lambda ids: {
    'maiorCru': tamanhos_eucl[0],
    'cofenetica': tabela['cofenetica'].round(2).tolist(),
    'maiorDaMedia': int(tabela.loc['average', 'maior']),
    'ari': {'media': round(adjusted_rand_score(dados['tipo'], fcluster(linkage(N, 'average'), 5, 'maxclust')), 2),
            'ward': round(ari_tipo, 2)},
    'corte': {'absoluto': k_abs, 'razao': k_razao},
    'ramos': [int(Z[i - 150, 3]) for i in ids[:12]],
    'juncoes': [[ids.index(a), ids.index(b), round(altura, 2)] for a, b, altura, _ in Z[-11:]],
    'familias': familia.value_counts().to_dict(),
    'encaixeKMeans': encaixe_kmeans,
    'estabilidade': round(estabilidade, 2),
    'acertoNovas': round(acerto_novas, 3),
  })([*__import__('scipy.cluster').cluster.hierarchy.dendrogram(Z, 12, 'lastp', no_plot=True)['leaves'],
      *range(288, 299)])`,
};
