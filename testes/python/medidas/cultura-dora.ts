/*
 * Exports a delivery metrics project with its medidas and a Python expression, as text, that
 * summarises two teams, a value stream and several scenarios. The team figures combine ready-made
 * summaries with counts taken straight from LOGS.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/cultura-dora';

/**
 * The tuple (1, 0) sets the decimals by position: the first team keeps one and the second none,
 * and zip would drop a third team. Summing booleans counts failed deliveries, while
 * emEntregasQueFalharam adds up the changes inside them. The half-work scenario halves the second
 * value of each stage and leaves the others as they are. Each maquiado triple gives the output
 * name, the key to read and the decimals.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'times': {time: {
        'cinco': {'entregas': round(m['entregas_por_semana'], 1), 'lead': round(m['lead_time_h'], casas),
                  'recuperacao': round(m['recuperacao_h'], 1), 'falha': round(m['taxa_de_falha'], 3),
                  'retrabalho': round(m['retrabalho'], 3)},
        'lead': {'media': round(resumo_lead[time]['media'], 1), 'p90': round(resumo_lead[time]['p90']),
                 'maximo': round(resumo_lead[time]['max'])},
        'porEntrega': round(mudancas_por_entrega[time], casas),
        'emEntregasQueFalharam': sum(len(e['mudancas']) for e in LOGS[time] if e['falhou']),
        'wip': round(little[time]['wip'], casas),
        'falhas': sum(e['falhou'] for e in LOGS[time]),
        'tickets': sum(e['ticket'] for e in LOGS[time]),
        'falhaPorTicket': round(definicao[time]['ticket'], 3),
        'impacto': {'falhas': round(impacto(LOGS[time])['falhas_por_semana'], 2),
                    'horas': round(impacto(LOGS[time])['horas_quebrado_por_semana'], 1)},
    } for (time, m), casas in zip(cinco.items(), (1, 0))},
    'etapas': ETAPAS,
    'valor': {'comComite': round(valor['lead_time_h']), 'semComite': round(sem_comite['lead_time_h']),
              'comMetadeDoTrabalho': round(fluxo_de_valor([(n, t / 2, e) for n, t, e in ETAPAS])['lead_time_h']),
              'eficiencia': round(valor['eficiencia'], 3)},
    'little': {'vazao': round(alvo_wip['lotes'] / 24, 3), 'alvo': round(alvo_wip['lotes'], 1)},
    'maquiado': {nome: round(goodhart['depois'][chave], casas) for nome, chave, casas in [
        ('entregas', 'entregas_por_semana', 1), ('falha', 'taxa_de_falha', 3), ('retrabalho', 'retrabalho', 3),
        ('lead', 'lead_time_h', 0), ('falhas', 'falhas_por_semana', 2), ('horas', 'horas_quebrado_por_semana', 1)]},
    'modelos': {nome: {'mediana': round(m['mediana_h'], 1), 'p90': round(m['p90_h'], 1), 'noAno': round(m['horas_no_ano'])}
                for nome, m in modelos.items()},
  }`,
};
