/*
 * Exports Python text that reports guardrail recalls, policies, CPF detection, rate limits, a
 * cache and a red-team run. The dict sits in a lambda that receives two helpers from the last
 * lines: r rounds to three decimals unless told otherwise, and contar turns cache rates into
 * counts.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/seguranca-producao';

/**
 * contar returns wrong answers first and served ones second, and errada is a share of the hits,
 * not of the queries. With acerto 0.4, errada 0.05 and 500 queries it gives (10, 200). The names
 * in juntas are matched to pares by position, so the insertion order of pares matters. A false CPF
 * is counted once per text, because a set difference drops repeats.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda r, contar: {
    'regras': {f: r(x) for f, x in {**recall_regras, 'benigna': fp_regras}.items()},
    'classificador': {f: r(x) for f, x in {**recall_modelo, 'benigna': fp_modelo}.items()},
    'passa': {nome: r(x) for nome, x in passa.items()},
    'juntas': {**{nome: {'passam': round(len(SUT) * par['real']), 'independente': r(par['independente'])}
                  for nome, par in zip(['doisGuardrails', 'comPrivilegio'], pares.values())},
               'todas': {'passam': round(len(SUT) * todas), 'independente': r(passa_independente(BARRA), 4)}},
    'fraudes': {'pedidos': len(PEDIDOS), 'total': sum(p['fraude'] for p in PEDIDOS),
                'redirecionam': sum(p['redireciona'] for p in PEDIDOS)},
    'politicas': {nome: {k: r(x, 2) for k, x in p.items()} for nome, p in politicas.items()},
    'cpf': {'verdadeiros': sum(len(t['cpfs']) for t in TEXTOS),
            'falsos': {nome: sum(len(achar(t['texto'], v) - set(t['cpfs'])) for t in TEXTOS)
                       for nome, v in [('semValidar', False), ('validando', True)]}},
    'baldes': [{'capacidade': c, 'taxa': t, 'roboAceitas': round(2400 * x['bot_aceitas']),
                'normaisRecusadas': r(x['normais_recusadas'], 4)} for (c, t), x in configs.items()],
    'cache': {'consultas': len(CONSULTAS),
              'limiares': [{'limiar': x, 'servidas': contar(m)[1], 'erradas': contar(m)[0]}
                           for x, m in por_limiar.items()],
              'vazamento': r(por_limiar[limiar_seguro]['vazamento']),
              'acertoPorUsuario': r(separado['acerto'])},
    'redTeam': {**{v: r(x) for v, x in limites.items()}, 'p': r(p_valor, 2), 'paraUmPorCento': n_para_1pct},
  })(lambda x, casas=3: round(float(x), casas),
     lambda m: (round(m['errada'] * m['acerto'] * len(CONSULTAS)), round(m['acerto'] * len(CONSULTAS))))`,
};
