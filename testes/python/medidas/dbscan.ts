/*
 * Exports a DBSCAN project with its medidas, extended with the chapa data, and a Python
 * expression, as text, that reruns clustering and packs points into strings.
 */
import { chapa } from '../../../public/content/ml/dbscan/dados';
import projeto, { medidas } from '../../../public/content/ml/projetos/dbscan';

/**
 * Points are grouped by their two labels, divided by 2 and 3, and written as two base-36 digits
 * each: (100, 90) becomes (50, 30), then '1e0u'. Coordinates must be non-negative and below 2592
 * and 3888 to fit.
 */
export default {
  projeto,
  medidas: { ...medidas, chapa },
  contas: `{
    'pontos': len(dados),
    'fundo': int((origem == 'aleatorio').sum()),
    'mancha': [round(mancha_inteira(rot), 2) for rot in por_eps.values()],
    'epsMaxSepara': eps_max_separa,
    'epsMinMancha': eps_min_mancha,
    'ariMelhor': round(ari_melhor, 3),
    'acaso': [[n, eps, ms, np.mean(nucleos), int(np.count_nonzero(nucleos))]
              for n, eps, ms in [(500, 40, 4), (500, 40, 6), (500, 70, 6), (500, 70, 10),
                                 (1000, 40, 6), (1000, 70, 10), (1000, 70, 16)]
              for nucleos in [[len(DBSCAN(eps=eps, min_samples=ms).fit(
                  gerar_chapa(100 + s, n, False)[['x_mm', 'y_mm']]).core_sample_indices_) for s in range(40)]]],
    'falsos': {'semFiltro': round(falsos_hdb, 1), 'comFiltro': round(falsos_filtrados, 1)},
    'chapa': [{'hdbscan': int(g), 'dbscan': int(d),
               'pontos': ''.join(np.base_repr(int(v), 36).lower().zfill(2)
                                 for v in (X[(rot_h == g) & (por_eps[60] == d)] // [2, 3]).ravel())}
              for g, d in sorted(set(zip(rot_h, por_eps[60])))],
  }`,
};
