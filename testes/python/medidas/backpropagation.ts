/*
 * Exports a backpropagation project with its medidas and a Python expression, as text, whose list
 * of training steps comes from medidas itself.
 */
import projeto, { medidas } from '../../../public/content/deep-learning/projetos/backpropagation';

/**
 * A JSON array of numbers is also a valid Python list, so it can be pasted into the expression
 * unchanged.
 */
const passos = JSON.stringify(medidas.logistica.passos);

/**
 * Steps count from 1, hence curva[p - 1]. The exponent is a floor: an error of 3e-9 has log10 near
 * -8.5 and gives -9.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'autograd': {'perda': round(L.dado, 4), 'gradW2': np.round(grad_w2, 4).tolist(),
                 'gradW1': np.round(grad_w1, 4).tolist()},
    'erroPorEps': {m: [float(f'{e[m]:.1e}') for e in erro_eps.values()] for m in melhor},
    'conferencia': {'expoenteDoCerto': math.floor(math.log10(erro_bp)), 'erroDoBug': round(erro_bug, 2)},
    'custo': {'parametros': n_param, 'forwards': forwards_numerico},
    'logistica': {'passoDos90': passos_ate_90['entropia'], 'passos': ${passos},
                  **{perda: [curva[p - 1] for p in ${passos}] for perda, curva in curvas.items()}},
    'taxas': [{'taxa': taxa, 'passos': passos} for taxa, passos in taxas.items()],
    'ruido': [{'lote': B, 'erro': round(erro, 2)} for B, erro in ruido_lote.items()],
    'memoria': {'floats': mem['tudo']['floats'], 'tudo': mb['tudo'], 'raiz': mb['raiz'], 'k50': mb['k=50']},
  }`,
};
