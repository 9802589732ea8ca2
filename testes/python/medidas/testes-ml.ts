/*
 * Exports Python text that sums up checks on data and models: value ranges, drift, AUC by slice,
 * skill and the tests each candidate fails. Several entries call functions on models and tables
 * again instead of reading stored results, so those objects must still be in scope.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/testes-ml';

/**
 * Looping f over (min, max) gives a pair, lowest then highest, and fails if bons or limiar is
 * empty. between includes both ends, and a missing income counts as outside. The lists in
 * porRegiao follow the sorted region keys, so treino and teste line up only while both hold the
 * same regions. falhas keeps the names of the tests that did not pass.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'rendasFora': [
      round(f((~b['renda'].between(ESQUEMA['renda']['min'], ESQUEMA['renda']['max'])).mean() for b in bons), 3)
      for f in (min, max)],
    'alarmeFixo': alarme_fixo,
    'limiares': [round(f(limiar.values()), 3) for f in (min, max)],
    'campanha': {c: round(distancia(REFERENCIA, lote_do_dia(6), c), 3) for c in deriva[6]},
    'porRegiao': {
      nome: df.groupby('regiao')['y'].mean().round(2).tolist() for nome, df in [('treino', REFERENCIA), ('teste', TESTE)]},
    'quebra': round(quebra['com regiao'], 3),
    'violacoes': round(violacoes['arvores'], 3),
    'auc': {
      'atual': round(auc_teste['sem regiao'], 3),
      'comRegiao': round(auc_teste['com regiao'], 3),
      'arvores': round(auc_arvores['arvores'], 3),
      'monotonicas': round(auc_arvores['arvores monotonas'], 3),
      'bugado': round(auc_bugado, 3),
    },
    'fatias': [
      {'nome': nome, 'n': n, 'atual': round(auc, 5), 'candidato': round(tabela_fatias[nome][1], 5)}
      for nome, n, auc in fatias(sem_regiao, TESTE)],
    'acuracia': {
      'atual': round(np.mean((sem_regiao.prob(REFERENCIA) > 0.5) == REFERENCIA['y']), 3),
      'bugado': round(acuracia_treino_bugado, 3),
      'majoritaria': round(1 - TAXA, 3),
    },
    'habilidade': {
      'atual': round(habilidade(sem_regiao, TESTE, TAXA), 3),
      'bugado': round(habilidade(bugado, TESTE, TAXA), 3),
    },
    'suite': {
      nome: {'falhas': [t for t, passou in resultados[nome].items() if not passou], 'pioras': pioras(m, sem_regiao, TESTE)}
      for nome, m in candidatos.items()},
  }`,
};
