/*
 * Adds leituras to medidas and exports a Python expression that recomputes it as compact text
 * beside the PCA limits and alarms.
 */
import { leituras } from '../../../public/content/ml/pca/dados';
import projeto, { medidas } from '../../../public/content/ml/projetos/pca';

/**
 * T2 and spe alternate in 'leituras', each written as two base-36 digits of (log10(v) + 2) times
 * 200 or 400. A T2 of 10 gives 600, or 'go'; an spe of 0.1 gives 400, or 'b4'. Two digits hold 0
 * to 1295, and a larger code would shift the pairs that follow. The spread comes first, so
 * leituras replaces a key of that name in medidas.
 */
export default {
  projeto,
  medidas: { ...medidas, leituras },
  contas: `{
    'paresFortes': pares_fortes,
    'autovalores': autovalores[1:3].round(2).tolist(),
    'angulos': np.median(angulos, axis=0).round().tolist(),
    'limT2': round(lim_T2, 2),
    'limSpe': round(lim_spe, 3),
    'alarmes': {nome: linha.round(3).tolist() for nome, linha in tabela.iterrows()},
    'leituras': {nome: ''.join(np.base_repr(int(v), 36).lower().zfill(2)
                               for v in np.round((np.log10(np.c_[T2, spe]) + 2) * [200, 400]).ravel())
                 for nome, d in casos.items()
                 for T2, spe, _ in [monitorar(d[:300 if nome == 'normal' else 80])]},
  }`,
};
