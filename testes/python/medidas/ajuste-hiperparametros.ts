/*
 * Pairs the quoted tuning figures with a Python expression that rebuilds them from the project's
 * final variables, rounded to three decimals.
 */
import projeto, { medidas } from '../../../public/content/ml/projetos/ajuste-hiperparametros';

/**
 * `int` and `float` turn NumPy scalars into plain numbers that `json` can write. `empatadas` goes
 * from the highest score to the lowest; equal rounded scores keep the order of `candidatas`,
 * because the sort is stable.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda n: {
    'padrao': {'validacao': n(cv_padrao), 'mesSeguinte': n(te_padrao)},
    'logistica': {'validacao': n(cv_log), 'mesSeguinte': n(te_log)},
    'ajustado': {'validacao': n(sorteio.best_score_), 'mesSeguinte': n(te_campeao)},
    'porProfundidade': {d: n(auc) for d, auc in por_prof.items()},
    'outrosFolds': [n(nota) for nota in notas],
    'ruido': n(ruido),
    'sorte': n(otimismo_puro),
    'ganho': {'validacao': n(ganho_cv), 'mesSeguinte': n(ganho_te), 'sobreLogistica': n(ganho_sobre_log)},
    'empatadas': sorted(
        [{'profundidade': int(p['max_depth']), 'folha': int(p['min_samples_leaf']), 'nota': n(notas_todas[todas.index(p)])}
         for p in candidatas], key=lambda c: -c['nota']),
  })(lambda v: round(float(v), 3))`,
};
