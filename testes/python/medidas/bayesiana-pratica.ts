/*
 * Exports a Bayesian testing project with its medidas and the text of a Python expression that
 * rounds its results into a dict.
 */
import projeto, { medidas } from '../../../public/content/estatistica/projetos/bayesiana-pratica';

/**
 * Losses are scaled before rounding, so 0.00123 becomes 0.123. Each porPriori list follows the
 * order of PRIORIS, and tabela needs an entry for each n and prior pair.
 */
export default {
  projeto,
  medidas,
  contas: `{
    'chanceDeB': round(p_b_melhor, 3),
    'p': round(p_freq, 3),
    'ganhoRelativo': [round(v, 3) for v in ic_lift],
    'perda': {'a': round(100 * perda_a, 3), 'b': round(100 * perda_b, 3)},
    'rope': {'pior': round(p_pior, 3), 'equivalente': round(p_equivalente, 3), 'vale': round(p_vale, 3)},
    'porPriori': {f'com{n}': [round(tabela[n, a, b], 2) for a, b in PRIORIS] for n in DADOS},
    'testesAA': {'noFim': round(fp_fim, 3), 'todoDia': round(fp_espiando, 3)},
    'ganhoPorSemana': [round(v, 2) for v in lift_semana],
    'ganhoFinal': round(lift_final, 2),
    'segmentos': {'peso': round(w, 2), 'erroBruto': round(erro_bruto, 2),
                  'erroEncolhido': round(erro_encolhido, 2), 'negativos': negativos},
  }`,
};
