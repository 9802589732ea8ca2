/*
 * Exports a project, its medidas and a Python expression that rounds latency, timeout, error and
 * robustness statistics into one dictionary, reading variables that must already exist in the
 * evaluating scope.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/estatistica-descritiva';

/**
 * 'mediaPonderada' multiplies and sums without dividing, so it is a weighted mean when volume
 * holds shares adding up to 1. In 'lixo' the precision depends on the size: 12.34 becomes 12.3,
 * while 1234.6 becomes 1235.0.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'latencia': {'media': round(resumo['media']), 'mediana': round(resumo['mediana'])},
    'timeouts': round(frac_timeout, 4),
    'semTimeouts': {'media': round(media_sem, 1), 'mediana': round(mediana_sem, 1)},
    'mediana': {'cache': round(mediana_cache[1], 1), 'modelo': round(mediana_cache[0], 1)},
    'p95': {'doServico': round(p95_global), 'mediaDosServidores': round(media_p95),
            'mediaPonderada': round(sum(p95_serv[s] * volume[s] for s in volume)),
            'maior': round(max(p95_serv.values()))},
    'erros': {'servidores': [round(taxa, 4) for taxa in taxa_serv.values()], 'media': round(media_taxas, 4),
              'doServico': round(taxa_global, 4)},
    'p95De20': {'de': round(min(p95_metodos[20].values()), 1), 'ate': round(max(p95_metodos[20].values()), 1)},
    'lixo': [[fracao, *[round(v, 1 if v < 1000 else 0) for v in [
        m['media'], m['mediana'], m['aparada10'], m['dp'], m['mad']]]] for fracao, m in ruptura.items()],
    'variacao': {nome: [round(v, 3) for v in par] for nome, par in cv_dias.items()},
  }`,
};
