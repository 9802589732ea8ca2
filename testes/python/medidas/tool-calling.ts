/*
 * Exports Python text that reports tool-calling accuracy, latency, refunds and costs, with most
 * fractions passed through the helper pc given on the last line.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/tool-calling';

/**
 * pc formats a fraction as a percentage and cuts the sign off: 0.1234 becomes '12.3%' and then
 * 12.3. The names in custos are paired by position, so they rely on the order of that dict.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pc: {
    'ferramentas': len(F),
    'tarefas': len(T),
    'validas': {'primeira': pc(validas_1), 'segunda': pc(validas_2)},
    'erros': tipos_erro,
    'acerto': {
      'com5': pc(acerto_por_n[5]),
      'com60': pc(acerto_por_n[60]),
      'roteado': pc(acerto_roteado),
      'descricaoRuim': pc(acerto_desc['ruim']),
      'descricaoBoa': pc(acerto_desc['boa']),
    },
    'recallDoRoteador': pc(recall_roteador),
    'soBoa': so_boa,
    'soRuim': so_ruim,
    'latencia': {modo: {'media': round(media), 'p95': round(p95)} for modo, (media, p95) in latencia.items()},
    'reembolsos': {
      'criados': pc(sucesso),
      'duplicados': pc(duplicados_sem_chave),
      'duplicadosComChave': pc(duplicados_com_chave),
    },
    'custos': dict(zip(['todas', 'roteadas', 'comCache'], map(round, custos.values()))),
  })(lambda fracao: float(f'{fracao:.1%}'[:-1]))`,
};
