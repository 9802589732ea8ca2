/*
 * Supplies the figures quoted about the agents project together with a Python expression that
 * recomputes them from the variables left by its last stage. Most entries only reshape existing
 * results, but `VEREDITOS` runs the agent again for every task with a recording `verificador`. The
 * original function is captured as an argument before the global is replaced; otherwise the
 * wrapper would call itself forever. `append` returns None, so `or ditos[-1]` hands the verdict
 * back to the agent.
 */
import projeto, { medidas } from '../../../public/content/ia-generativa/projetos/agentes';

/** O verificador só vê respostas erradas: a conta anota o que ele diz de cada uma, rodando o agente de novo. */
const VEREDITOS = `(lambda ditos, original: (
  globals().update(verificador=lambda *a: ditos.append(original(*a)) or ditos[-1]),
  [rodar_verificado(t) for t in T],
  {'vistas': len(ditos), 'pegas': sum(ditos)},
)[-1])([], verificador)`;

/**
 * The keys and the rounding have to match `medidas`. `pc` turns a fraction into a percentage with
 * one decimal, so 0.1234 becomes 12.3, and `mil` turns 12345 tokens into 12.3 thousand.
 */
export default {
  projeto,
  medidas,
  contas: `(lambda pc, mil: {
    'tarefas': {
      'todas': len(T),
      'fixas': sum(t['tipo'] == 'fixa' for t in T),
      'abertas': sum(t['tipo'] == 'aberta' for t in T),
      'arriscadas': sum(t['arriscada'] for t in T),
    },
    'porTamanho': {f: pc(taxa) for f, taxa in por_tamanho.items()},
    'porLimite': {m: {'sucesso': pc(s), 'mil': mil(tokens)} for m, (s, tokens) in curva.items()},
    'tokensAMaisDe12a40': round(100 * (curva[40][1] / curva[12][1] - 1)),
    'comAviso': {'sucesso': pc(sucesso_com), 'mil': mil(tokens_com), 'economia': pc(1 - tokens_com / tokens_sem)},
    'compactacao': {
      'longas': len(longas), 'nasLongas': pc(economia_longas), 'emTodas': pc(economia_todas), 'perda': pc(perda),
    },
    'rodadas': {
      'emMedia': pc(pass_1), 'emTodas': pc(pass_4), 'emAlguma': pc(pass_at_4), 'seIndependentes': pc(pass_1 ** 4),
    },
    'desenhos': {
      nome: {'sucesso': pc(s), 'custo': round(c, 4), 'porResolvida': round(c / s, 4)}
      for nome, (s, c) in {
        'agente': (sucesso_base, custo_base),
        'verificado': opcoes['só agente'],
        'workflow': opcoes['só workflow'],
        'roteador': opcoes['roteador'],
      }.items()
    },
    'respostasErradas': ${VEREDITOS},
    'aprovacao': {
      'indevidasSem': indevidas_livre,
      'indevidasCom': indevidas_aprov,
      'pedidosPorMil': round(pedidos_por_mil),
      'sucessoSem': pc(media(livre, 'ok')),
      'sucessoCom': pc(media(aprovado, 'ok')),
    },
  })(lambda fracao: float(f'{100 * fracao:.1f}'), lambda tokens: round(tokens / 1000, 1))`,
};
