/*
 * Exports projeto, medidas and a Python expression covering memory, LoRA error, deduplication,
 * replay, DPO and the release gate. It mostly rounds existing results, but also calls memoria,
 * acuracia, treinar_dpo and intervalo while it is evaluated.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/fine-tuning';

/**
 * pct rounds twice: the first fixes three decimals, the second drops the binary noise of the
 * product, so 0.07 gives 7.0 and not 7.000000000000001. In 'pesosDoDpo' zip gives the first weight
 * one decimal and the second two, and would ignore further weights. 'replay' turns its fraction
 * keys into whole percentages, 0.25 into 25.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pct: {
    'memoria': {nome: [round(memoria(nome, modo), 1) for modo in MODOS] for nome in MODELOS},
    'gpus': {nome: list(modos.values()) for nome, modos in cabe.items()},
    'erroSemLora': round(erro_inicial, 3),
    'errosPorPosto': {r: round(e, 3) for r, e in erros_posto.items()},
    'excesso': {n: [round(e, 3) for e in formas.values()] for n, formas in excesso.items()},
    'registros': len(dados_coleta),
    'semDedup': [pct(a) for a in sem_dedup.values()],
    'comDedup': [pct(a) for a in com_dedup.values()],
    'curva': {n: pct(a) for n, a in curva.items()},
    'limpo': [pct(limpo_500['acuracia']), pct(limpo_500['recall']['cobranca'])],
    'ruidoso': [pct(ruidoso_2000['acuracia']), pct(ruidoso_2000['recall']['cobranca'])],
    'base': [pct(base_geral), round(100 * acuracia(W_BASE, B_BASE, XTV, YTV))],
    'porEpoca': {e: [pct(g), round(100 * t)] for e, (g, t) in por_epoca.items()},
    'replay': {round(100 * f): [pct(g), round(100 * t)] for f, (g, t) in replay.items()},
    'pesosDoDpo': [round(w, casas) for w, casas in zip(treinar_dpo(pares, 0.5).tolist(), [1, 2])],
    'politicas': {k: [round(m['qualidade'], 3), round(m['tamanho']), round(m['kl'], 2)] for k, m in dict(
      referencia=referencia, beta20=por_beta[2.0], beta05=por_beta[0.5], beta01=por_beta[0.1], rdpo=rdpo).items()},
    'portao': {nome: {
      **{c: [round(100 * float(a.mean()), 1), round(100 * float(d.mean()), 1), *map(pct, intervalo(a, d))]
         for c, (a, d) in conjuntos.items()},
      'decisao': decisoes[nome]} for nome, conjuntos in GOLDEN.items()},
  })(lambda v: round(100 * round(float(v), 3), 1))`,
};
