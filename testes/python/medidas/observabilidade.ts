/*
 * Exports projeto, medidas and a Python expression that condenses traces, sampling, cost, alerts,
 * answer quality, drift and repeated testing. It rounds results already in scope and adds a few
 * counts and means of its own.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/observabilidade';

/**
 * In 'alertas' the names are matched to resultado by position, so its order must be threshold
 * first, burn rate second. r['atraso'] is spread after 'falsos', and a key of that name inside it
 * would replace the count. 'comLimiar' averages booleans: 3 of 60 values strictly above z_espiando
 * give 0.05.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'caminho': {'vetorial': round(no_caminho['busca_vetorial'], 3), 'bm25': round(no_caminho['busca_bm25'], 3),
                'soma': round(soma_sobre_duracao, 3)},
    'p95': {'requisicoes': len(REQ), 'dia': round(p95_dia, 2), 'media': round(media_dos_p95, 2),
            'ponderado': round(p95_ponderado, 2), 'madrugada': round(p95_madrugada, 2), 'pico': round(p95_pico, 2)},
    'amostras': {'erros': int(ERRO.sum()),
                 **{onde: {'guardado': round(r['fracao_guardada'], 3), 'erros': r['erros_guardados'],
                           'direta': round(r['taxa_erro_ingenua'], 4), 'comPesos': round(r['taxa_erro_ponderada'], 4)}
                    for onde, r in resumo.items()}},
    'custo': {'total': round(custo_total, 2), 'usuarios': len(custo_por_usuario), 'maiores': k,
              'topo': round(fracao_top1, 3), 'lacos': len(em_laco), 'dosLacos': round(lacos['fracao_custo'], 3),
              'economia': round(economia_teto, 3)},
    'alertas': {nome: {'falsos': r['falsos'], **r['atraso']}
                for nome, r in zip(['limiar', 'burnRate'], resultado.values())},
    'qualidade': {'cobertura': round(cobertura, 3),
                  **{v: {'cliques': round(pelo_feedback[v], 3), 'real': round(real[v], 3),
                         **{qual: round(taxa, 3) for qual, taxa in pelo_juiz[v].items()}} for v in DADOS}},
    'deriva': {'psi': [round(valor, 3) for valor in psi_por_dia.values()],
               'novasNoLancamento': temas_do_dia(18)['produto_novo']},
    'aa': {'noFim': round(fp_no_fim, 3), 'espiando': round(fp_espiando, 3), 'limiar': z_espiando,
           'comLimiar': round(float(np.mean(maior_z > z_espiando)), 3)},
  }`,
};
