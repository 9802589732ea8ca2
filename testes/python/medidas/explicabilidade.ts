/*
 * Exports, with projeto and medidas, a Python expression that sums up how a model's risk is
 * explained: importances, one high-risk case, dependence curves and results by type.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/explicabilidade';

/**
 * In 'maiorRisco' the indices 3, 4, 5 and 7 are named one by one and np.delete drops those same
 * four before summing 'outras', so a change to one list must reach the other or a contribution is
 * counted twice or lost. 'falhas' recovers a count from a rate: 200 machines at 0.035 give 7.
 * por_tipo must be ordered L, M, H, because zip matches it by position.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'auc': round(auc_rf, 3),
    'impureza': {c: round(mdi[c], 3) for c in ['operador', 'tipo_cod', 'temp_ar', 'temp_proc']},
    'permutacao': {c: {'treino': round(perm_tr[c], 3), 'teste': round(perm_te[c], 3)}
                   for c in COLS if not c.startswith('temp')},
    'torquesJuntos': round(perm_grupo, 3),
    'maiorRisco': {
      'base': round(base_alto, 3),
      **{nome: round(phi_alto[j], 3) for nome, j in {'visitas': 7, 'torque': 4, 'sensor2': 5, 'rotacao': 3}.items()},
      'outras': round(np.delete(phi_alto, [3, 4, 5, 7]).sum(), 3),
      'previsao': round(fx_alto, 3),
      'doisTorques': round(soma_torques, 3),
      'numeroDeVisitas': int(x_alto[7]),
    },
    'dependencia': {
      'grade': GRADE,
      **{nome: [round(v, 3) for v in curva]
         for nome, curva in [('geral', pdp_geral), ('tipoL', pdp_tipo[0]), ('tipoH', pdp_tipo[2])]},
      'subida': {nome: round(curva[-1] - curva[0], 3)
                 for nome, curva in [('geral', pdp_geral), ('tipoL', pdp_tipo[0]), ('tipoH', pdp_tipo[2])]},
    },
    'risco': {'previsto': round(risco_previsto, 3), 'semVisitas': round(risco_sem_visitas, 3),
              'real': round(risco_real, 3)},
    'porTipo': {tipo: {'maquinas': n, 'falhas': round(n * taxa), 'auc': round(auc, 3), 'previsto': round(medio, 3),
                       'observado': round(taxa, 3), 'verdadeiro': round(p_te[te['tipo'] == tipo].mean(), 3)}
                for tipo, (n, auc, medio, taxa) in zip('LMH', por_tipo.values())},
  }`,
};
