/*
 * Pairs the imported projeto and medidas with contas, a Python dictionary expression kept as text
 * that condenses costs, latencies and model shares. Names such as custo_real and curva_cascata are
 * free in that text, so the scope that evaluates it has to define them first.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/escolha-modelos';

/**
 * The outer lambda binds pct once: a fraction becomes a percentage with one decimal, so 0.1234
 * gives 12.3. curva_cascata is read at the exact float keys 0.4, 0.6 and 0.7, and a threshold
 * absent from it makes the whole expression fail.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pct: {
    'custoReal': round(custo_real, 2),
    'custoPlanilha': round(custo_planilha, 2),
    'partes': {k: pct(v) for k, v in partes.items()},
    'latencias': {m: [round(v, 1) for v in (p['p50'], p['p95'], p['p99'], p95_com_teto[m])] for m, p in percentis.items()},
    'medianaDoMedio': round(percentis['medio']['p50'], 2),
    'candidatos': {m: [CUSTOS_CAND[m], pct(GC[m].mean()), pct(freq_fronteira[m])] for m in GC},
    'estrategias': {k: [pct(r[0]), round(r[1], 4)] for k, r in dict(
      pequeno=so_pequeno, grande=so_grande, roteador=roteador[limiar_escolhido],
      cascata07=curva_cascata[0.7], cascata06=curva_cascata[0.6]).items()},
    'roteadosAoGrande': round(100 * ao_grande),
    'aceitasErradas': {'limiar04': pct(curva_cascata[0.4][2]), 'limiar07': pct(curva_cascata[0.7][2])},
    'leituras': [pct(taxa) for taxa, _ in cache.values()],
    'razoesDoCache': [round(razao, 2) for _, razao in cache.values()],
    'custosMes': [[round(v) for v in opcoes.values()] for opcoes in custos_mes.values()],
  })(lambda v: round(100 * float(v), 1))`,
};
