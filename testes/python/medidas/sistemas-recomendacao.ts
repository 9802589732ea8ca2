/*
 * Exports Python text that compares recommenders under a time split and a random one. Two snippets
 * are pasted into it: one ranks ten items per row, giving those already bought an infinite key so
 * that they sort last, and the other blends two score matrices.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/sistemas-recomendacao';

/** Os 10 livros de cada cliente, para uma matriz de escores. */
const listas = (notas: string) => `np.argsort(np.where(Xtr > 0, np.inf, -${notas}), axis=1)[:, :10]`;

/**
 * A weight of 0 leaves only the ease scores and 1 only the content ones. The text has no outer
 * parentheses, so passing it straight to listas would negate just its first term; the loop binds
 * it to notas first.
 */
const HIBRIDO = '(1 - w_escolhido) * padroniza(notas_ease) + w_escolhido * padroniza(notas_cont)';

/**
 * next() takes the single dict of a generator whose two one-item loops exist to name inedito,
 * estreia and estimativa. The estimate is the mean of vendas30 for items released from day 270 to
 * 299, and it stands in for the sales of items released from day 300 on.
 */
export default {
  projeto,
  medidas,
  contas: `next({
    'vazias': round(esparsidade, 3),
    'ineditos': {'livros': int(inedito.sum()), 'noTempo': round(frac_novos, 2),
                 'semOUltimoDia': round(inedito[te.loc[te['dia'] < 365, 'item']].mean(), 2),
                 'noSorteio': (~te_s['item'].isin(tr_s['item'])).mean()},
    'noTempo': {nome: {metrica: round(float(v), 3) for metrica, v in zip(['recall', 'ndcg', 'cobertura'], res)}
                for nome, res in [('ano', res_pop), ('mes', res_pop30), ('knn', res_knn), ('ease', res_ease),
                                  ('conteudo', res_cont), ('hibrido', res_hib)]},
    'noSorteio': {nome: round(r, 3) for nome, r in zip(['ano', 'mes', 'knn', 'ease'], sorteio.values())},
    'validacao': [round(val_w[w], 3) for w in PESOS],
    'peso': {'escolhido': w_escolhido, 'melhorNoTeste': melhor_w_teste},
    'ganhoDoHibrido': round(ganho_hib, 2),
    'ineditosNasListas': sum(int(inedito[${listas('notas')}].sum())
                             for notas in [notas_pop, notas_pop30, notas_knn, notas_ease, notas_cont, ${HIBRIDO}]),
    'recentesNasListas': {nome: round(((estreia >= 240) & (estreia < 300))[${listas('notas')}].mean(), 2)
                          for nome, notas in [('mes', notas_pop30), ('ease', notas_ease), ('conteudo', notas_cont)]},
    'comEstimativa': {
      'vendas': round(estimativa),
      'recall': round(avalia(afin[:, genero] * np.where(estreia >= 300, estimativa, vendas30 + 1), Xtr, Xte)[0], 3)},
  } for inedito, estreia in [(Xtr.sum(axis=0) == 0, catalogo['lancamento'].to_numpy())]
    for estimativa in [vendas30[(estreia >= 270) & (estreia < 300)].mean()])`,
};
