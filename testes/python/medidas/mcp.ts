/*
 * Summarises a tool server's traffic, token use, replicas, defences, timeouts and scopes in a
 * Python expression, exported with projeto and medidas. Mostly it reads finished tallies, but
 * 'cepsComHifen' generates the traffic again and handles part of it during evaluation.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/mcp';

/**
 * desfechos mixes text keys such as 'ok' with negative integer codes, so the codes must stay
 * numbers for the lookups to work. In 'cepsComHifen' the text test comes first, and only messages
 * that pass it reach tratar. 'maiorCliente' is the share of the most frequent value in REQ: 30 of
 * 200 requests give 15.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pc: {
    'trafego': {
      'mensagens': sum(desfechos.values()),
      'ok': desfechos['ok'],
      'listas': desfechos['lista'],
      'notificacoes': desfechos['notificação'],
      'execucao': desfechos['isError'],
      'parametros': desfechos[-32602],
      'metodo': desfechos[-32601],
      'requisicao': desfechos[-32600],
      'cepsComHifen': sum('1234-567' in str(m) and desfecho(tratar(m)) == 'ok' for m in gerar_trafego()),
    },
    'ferramentas': len(catalogo),
    'sumiriam': sumiriam,
    'tokens': {
      'definicoes': sum(tokens_servidor.values()),
      'todos': round(todos),
      'sobDemanda': round(sob_demanda),
      'economia': round(100 * economia),
    },
    'replicas': {
      'requisicoes': len(REQ),
      'falhas': pc(resultado_replicas['sessao_rodizio'][0]),
      'desequilibrio': round(resultado_replicas['sessao_fixa'][1], 2),
      'maiorCliente': round(100 * max(Counter(REQ).values()) / len(REQ)),
    },
    'descricoes': {'mudancas': len(alertas_fixacao), 'maliciosas': pegas_fixacao, 'pegasPorPalavras': pegas_palavras},
    'injecao': {
      'tarefas': len(TI),
      'atacadas': sum(t['injecao'] for t in TI),
      'nada': pc(inj['nada'][0]),
      'delimitar': pc(inj['delimitar'][0]),
      'aprovar': pc(inj['delimitar + aprovação'][0]),
      'pedidos': round(inj['delimitar + aprovação'][1]),
    },
    'timeouts': [{'segundos': t, 'sucesso': pc(s), 'p99': round(p, 1)} for t, (s, p) in timeouts.items()],
    'escopos': {'oferecidos': len(token_amplo), 'usados': sum(raio_minimo.values()), 'reducao': round(100 * reducao)},
  })(lambda fracao: float(f'{100 * fracao:.1f}'))`,
};
