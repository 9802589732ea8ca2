/*
 * Condenses batching, retry policies, outages, caching and call logs into a Python expression
 * exported as text. The lambda at its end receives a percentage helper and the requests that fall
 * inside an outage.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/langchain';

/**
 * na_queda keeps the requests whose time satisfies inicio <= t < fim, so one at exactly fim is
 * outside. It keeps the index i from enumerate, which atender takes as an argument and
 * 'falhasAoAcaso' uses to leave those requests out.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pc, na_queda: {
    'umPorUm': round(tempos[1]),
    'lotes': {c: {'livre': round(tempos[c]), 'limitado': round(fim), 'recusas': recusas}
              for c, (fim, recusas) in limite.items()},
    'politicas': {nome: {'atendidos': pc(taxa), 'espera': round(espera, 2)}
                  for nome, (taxa, espera) in disponibilidade.items()},
    'quedas': {
      'pedidos': len(na_queda),
      'salvosComDuas': sum(atender(i, t, [1, 1], False)[0] for i, t in na_queda.items()),
      'salvosComQuatro': sum(atender(i, t, [1, 2, 4, 8], False)[0] for i, t in na_queda.items()),
      'falhasAoAcaso': sum(provedor(t, i, 0) == 'erro' for i, t in enumerate(CH) if i not in na_queda),
    },
    'cache': {
      'exato': pc(cache_exato),
      'normalizado': pc(cache_normalizado),
      'semDigitos': pc(acertos(PG, lambda p: re.sub('[0-9]', '', normalizar(p)))),
      'tokensPoupados': round(tokens_poupados),
    },
    'falhas': {nome: pc(taxa) for nome, taxa in falhas.items()},
    'rastro': {nome: {medida: gasto / len(perguntas) for medida, gasto in conta.items()} for nome, conta in LOG.items()},
  })(lambda fracao: round(100 * fracao, 2),
     {i: t for i, t in enumerate(CH) if any(inicio <= t < fim for inicio, fim in QUEDAS)})`,
};
