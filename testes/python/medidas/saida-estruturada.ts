/*
 * Exports Python text that wraps its dict in a lambda, so that one helper, pc, turns each fraction
 * into a percentage with one decimal: 0.1234 becomes 12.3.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/saida-estruturada';

/**
 * retentativasCertas divides the requests solved after a first failure by all the extra calls.
 * Attempts 1, 2, 3, all solved, give 2 / 3, or 67. With no retry at all the division would fail.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pc: {
    'pedidos': len(pedidos),
    'semJson': pc(1 - taxa_parse['texto']),
    'validos': {m: pc(taxa_valida[m]) for m in MODOS},
    'errosDoModoJson': erros_json,
    'certos': {m: pc(taxa_certa[m]) for m in MODOS},
    'validosEmTres': pc(sucesso_3),
    'chamadas': float(f'{media_chamadas:.2f}'),
    'retentativasCertas': round(100 * sum(r for t, r in zip(tentativas, resolvidos) if t > 1)
                                / sum(t - 1 for t in tentativas)),
    'vagos': sum(vagos),
    'chutesComSaida': pc(chutes[True]),
    'certosComSaida': pc(certos_esquema[True]),
    'errados': len(errados),
    'pegos': sum(map(regra_total, errados)),
    'falsosAlarmes': falsos_alarmes,
    'porCampo': {c: pc(taxa) for c, taxa in acerto_campo.items()},
    'custoPorMil': {nome.split()[0]: round(custo, 2) for nome, custo in custo_mil.items()},
  })(lambda fracao: float(f'{100 * fracao:.1f}'))`,
};
