/*
 * Exports a vector database project with its medidas and a Python expression assembled from small
 * text templates.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/bancos-vetoriais';

/** Uma fração em porcentagem, arredondada como o projeto a imprime. */
const impressa = (fracao: string) => `float(format(${fracao}, '.1%')[:-1])`;
/**
 * r and f are Python names here, bound by the comprehension that receives this text. A value of
 * 0.9634 prints as '96.3%' and becomes 96.3.
 */
const ponto = `{'recall': ${impressa('r')}, 'custo': ${impressa('f')}}`;

/**
 * The labels for devolvidos and gb follow dict order, so that order must hold. Scanning a fraction
 * of 0.05 gives economiaCom10 = 20.0.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'listas': {'menor': tamanhos[0], 'maior': tamanhos[1]},
    'ivf': {p: ${ponto} for p, (r, f) in curva.items()},
    'economiaCom10': round(1 / curva[10][1], 1),
    'lsh': {f'{t}×{b}': ${ponto} for (t, b), (r, f) in res_lsh.items()},
    'int8': {'sozinho': ${impressa('recall_int8')}, 'reordenado': ${impressa('recall_int8_reord')}},
    'binario': {'sozinho': ${impressa('recall_bin')}, 'reordenado': ${impressa('recall_bin_reord')}},
    'fatiaDoCliente': ${impressa('meus.mean()')},
    'devolvidos': dict(zip(['posFiltro', 'comFolga', 'preFiltro'], [float(f'{v:.2f}') for v in devolvidos.values()])),
    'gb': dict(zip(['float32', 'int8', 'binario', 'grafo', 'ids'], gb.values())),
  }`,
};
