/*
 * Pairs the imported project and measures with a Python expression, kept as text, that gathers the
 * counts, lifts and p-values of an association-rule run in a nested dict. The names inside it are
 * Python variables, so TypeScript checks none of them and each must be bound where the text is
 * evaluated.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/regras-associacao';

/**
 * porTamanho has four counts, for itemsets of 1 to 4 items, because range(1, 5) stops before 5.
 * natalComChurrasco tests both columns of a pair against each group, so the order of a and b does
 * not matter. In panetone, the one-element list at the end only names the two-column slice vendas,
 * which then yields both mean shares and, through all(axis=1), the rows holding both products.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'vendas': N,
    'produtos': len(itens),
    'pares': len(regras),
    'apriori': {'forcaBruta': forca_bruta, 'contados': testados, 'frequentes': len(frequentes),
                'porTamanho': [sum(len(c) == k for c in frequentes) for k in range(1, 5)]},
    'maiorLift': {'salmao': int(C['salmao_defumado'].sum()), 'trufa': int(C['trufa'].sum()),
                  'juntos': int(top_lift['juntos']), 'lift': round(top_lift['lift'])},
    'reais': {'liftAlto': n_lift2, 'significativas': n_signif},
    'embaralhadas': {'liftAlto': falsas_lift2, 'significativas': falsas_signif},
    'embaralhadasSemCorrecao': int((p_s < 0.05).sum()),
    'natalComChurrasco': int((sig_r[['a', 'b']].isin(_MISSOES['natal']).any(axis=1)
                              & sig_r[['a', 'b']].isin(_MISSOES['churrasco']).any(axis=1)).sum()),
    'panetone': {nome: {'lift': round(lift, 2), **vendas.mean().round(3), 'juntos': int(vendas.all(axis=1).sum())}
                 for nome, lift, linhas in [('ano', lift_ano, mes_venda > 0), ('dezembro', lift_dez, mes_venda == 12),
                                            ('resto', lift_resto, mes_venda != 12)]
                 for vendas in [C.loc[linhas, ['panetone', 'picanha']]]},
    'pValorDoPanetone': round(regras.set_index(['a', 'b']).loc[('panetone', 'picanha'), 'p'], 4),
    'semestre': {'significativas': {'regras': int(significativas.sum()), 'repetem': round(rep_signif, 2)},
                 'outras': {'regras': int((~significativas).sum()), 'repetem': round(rep_nao, 2)}},
    'peloLift': {'lift': round(por_lift['lift'].mean()), 'extra': round(extra_top_lift),
                 'liftEmDezembro': round(np.mean([lift_em(X[mes_venda == 12], *par) for par in top_lift3]), 1)},
    'peloVolume': {'lift': round(por_extra['lift'].mean()), 'extra': round(extra_top_extra)},
  }`,
};
