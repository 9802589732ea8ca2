/*
 * Exports an LLM evaluation project with its medidas and a Python expression, as text, that shapes
 * judge, arena and release-gate results into one dict.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/avaliacao-llm';

/**
 * The labels for vantagem and vitoria_a are attached by position, so reordering those dicts would
 * silently swap the figures. Each arena entry places nota_bt between its interval bounds, and
 * portao keeps the first two items of each row.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'taxas': taxas,
    'aprovadas': aprovadas,
    'ruido': {'media': round(media, 3), 'desvio': round(desvio, 4), 'teorico': round(desvio_teorico, 3),
              'pareceuPior': pareceu_pior},
    'bench': {'original': acerto_original, 'parafrase': acerto_parafrase, 'suspeitos': len(suspeitos),
              'vazados': round(precisao_suspeitos, 2)},
    'ordensElo': len(ordens_elo),
    'arena': {m: [round(li), round(nota_bt[m]), round(ls)] for m, (li, ls) in intervalos.items()},
    'verboso': {'juiz': round(vitoria_juiz, 3), 'controlada': round(vitoria_controlada, 3),
                'humano': round(vitoria_humano, 3)},
    'vantagem': dict(zip(['humano', 'familia'], vantagem.values())),
    'vitoriaDeA': {quem: round(taxa, 3) for quem, taxa in zip(['humano', 'familia', 'outra'], vitoria_a.values())},
    'geral': {'atual': round(media_atual, 3), 'nova': round(media_nova, 3)},
    'portao': {categoria: linha[:2] for categoria, linha in relatorio.items()},
  }`,
};
