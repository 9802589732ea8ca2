/*
 * Exports a normal distribution project with its medidas and a Python expression, as text, that
 * rounds its results.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/distribuicao-normal';

/**
 * Coverage is scaled before rounding, so 0.9347 becomes 93.5. The median and mean come straight
 * from tempos here, while frac_z3 passes through as it is.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'carta': {'de': round(lic, 2), 'ate': round(lsc, 2), 'falsos': round(alarme_ok, 4),
              'desregulada': round(alarme_desvio, 3), 'horasAteOAlarme': round(horas_ate_alarme, 1)},
    'assimetria': {n: round(a, 2) for n, a in assimetria.items()},
    'cobertura': {'com30': round(100 * cobertura_30, 1), 'com200': round(100 * cobertura_200, 1)},
    'alemDeTres': frac_z3,
    'alarmesPorDia': {nome: round(n) for nome, n in alarmes_dia.items()},
    'quantisDaT3': [round(q, 1) for q in qq['t3']],
    'reparos': {'assimetria': round(assim_bruto, 2), 'noLog': round(assim_log, 2),
                'mediana': round(np.median(tempos), 1), 'media': round(tempos.mean(), 1),
                'voltaMediana': round(volta_mediana, 1), 'voltaMedia': round(volta_media, 1)},
  }`,
};
