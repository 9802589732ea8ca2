/*
 * Exports a technical debt project with its medidas and the text of a Python expression that
 * reports dependencies, model cascades, consumers, feedback loops and flags. Much of it turns
 * shares of the test set back into client counts, using the length of Y_TESTE.
 */
import projeto, { medidas } from '../../../public/content/mlops/projetos/divida-tecnica';

/**
 * A share of 0.0125 over 4000 clients becomes 50. In quedas, "or 0" turns a rounded 0.0 or -0.0
 * into a plain 0, and the rows run from the largest contribution down. The consumer keys are built
 * from a rule and a version, such as pct_v2. Each laco entry keeps the whole series for autonomos
 * but reads the other figures from the last round, and ciclo must have the keys 0.0 and 0.05. The
 * two flag lists share the order of caminhos.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'clientes': len(Y_TESTE),
    'aucTodas': round(AUC_TODAS, 4),
    'aucEnxuto': round(auc_enxuto, 4),
    'entrelacamento': {
      'aucSemDeclarada': round(cace['auc_depois'], 4),
      'rendaAntes': round(cace['coef_renda_antes'], 3),
      'declaradaAntes': round(coef(MODELO, 'renda_declarada'), 3),
      'rendaDepois': round(cace['coef_renda_depois'], 3),
      'trocadas': round(cace['decisoes_trocadas'] * len(Y_TESTE))},
    'quedas': [[f, round(100 * contribuicao[f], 2) or 0]
               for f in sorted(contribuicao, key=contribuicao.get, reverse=True)],
    'dependencias': {nome: {'features': len(colunas), 'fontes': custo[nome]['fontes'],
                            'incidentes': round(custo[nome]['incidentes_ano'], 2),
                            'anoLimpo': round(custo[nome]['ano_sem_incidente'], 3)}
                     for nome, colunas in [('todas', FEATURES), ('enxuto', uteis)]},
    'quebra': {'coeficiente': round(coef(MODELO, 'legado_1'), 3), 'estrago': round(estrago['todas'], 3),
               'mudou': round(mudou, 3)},
    'cascata': {
      'real': round(cascata['A1 + B']['real_aut'], 3),
      'aucSemCorrecao': round(medir(sistema(A_V1, X_TESTE, com_b=False))['auc_aut'], 3),
      'correcao': {'logit': round(B.coef_[0][0], 2), 'constante': round(B.intercept_[0], 2),
                   'porAno': round(B.coef_[0][1], 2)},
      'sistemas': {nome: {'auc': round(m['auc_aut'], 3), 'previsto': round(m['previsto_aut'], 3),
                          'aprovados': round(m['aprovados_aut'], 3), 'geral': round(m['auc_geral'], 3)}
                   for nome, m in cascata.items()}},
    'consumidor': {
      'aucV2': round(consumidor['auc_v2'], 4),
      'escoreMedio': [round(p.mean(), 2) for p in (p_v1, p_v2)],
      **{nome: [round(consumidor[f'{regra}_v{v}'] * len(Y_TESTE)) for v in (1, 2)]
         for nome, regra in [('cru', 'cru'), ('percentil', 'pct')]}},
    'laco': {nome: {'autonomos': [round(r['aprov_aut'], 3) for r in ciclo[e]],
                    'outros': round(ciclo[e][-1]['aprov_outros'], 3),
                    'calote': round(ciclo[e][-1]['calote_aprovados'], 3), 'auc': round(ciclo[e][-1]['auc'], 3),
                    'bonsRecusados': ciclo[e][-1]['bons_aut_recusados']}
             for nome, e in [('sem', 0.0), ('com', 0.05)]},
    'flags': {'mortas': len(flags_mortos), 'caminhos': list(caminhos.values()),
              'testados': [cobertura_suite[m] * caminhos[m] for m in caminhos]},
  }`,
};
