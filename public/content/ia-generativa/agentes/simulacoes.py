"""O projeto refeito com as sementes 1 a 20: outras tarefas e outros sorteios. Os resultados estão em dados.ts.

Roda depois do setup e da solução da última etapa do projeto guiado.
"""


def entrada_cheia(r):
    n = r['chamadas']
    return n * E0 + DELTA * n * (n - 1) // 2


def medir(T):
    pc = lambda execucoes: 100 * media(execucoes, 'ok')
    corte = lambda depois, antes: 100 * (1 - media(depois, 'tokens') / media(antes, 'tokens'))
    dolares = lambda execucoes: np.mean([custo(r) for r in execucoes])

    solto, ate_12 = ([rodar(t, m, detectar=False) for t in T] for m in (40, 12))
    cheio, compacto = [rodar(t) for t in T], [rodar(t, janela=4) for t in T]
    repetido = [rodar(t, rodada=1) for t in T]
    longas = lambda execucoes: [r for r, c in zip(execucoes, cheio) if c['chamadas'] >= 8]
    # As mesmas execuções compactadas, cobradas pelo histórico inteiro: só a conta muda, e não os sorteios.
    sem_resumo = lambda execucoes: [{'tokens': entrada_cheia(r)} for r in execucoes]
    compridas = [r for r in compacto if r['chamadas'] >= 8]
    M = np.array([[rodar(t, rodada=k)['ok'] for k in range(4)] for t in T])
    V = [rodar_verificado(t) for t in T]
    rota = np.mean([(workflow(t)['ok'], 0.0093) if classificar(t) == 'fixa' else (v['ok'], custo(v))
                    for t, v in zip(T, V)], axis=0)
    livre, aprovado = ([rodar_seguro(t, a) for t in T] for a in (False, True))
    indevidas = sum(r['indevidas'] for r in aprovado)
    return {
        **{f'sucesso {f}': pc([r for t, r in zip(T, solto) if faixa(t) == f]) for f in por_tamanho},
        'pontos a mais, de 12 a 40': pc(solto) - pc(ate_12),
        'tokens a mais, de 12 a 40': -corte(solto, ate_12),
        'aviso: corte': corte(cheio, solto),
        'aviso: pontos a mais': pc(cheio) - pc(solto),
        'compactar: corte nas longas': corte(longas(compacto), longas(cheio)),
        'só repetir: corte nas longas': corte(longas(repetido), longas(cheio)),
        'mesma execução: corte nas longas': corte(compridas, sem_resumo(compridas)),
        'mesma execução: corte em todas': corte(compacto, sem_resumo(compacto)),
        'compactar: corte em todas': corte(compacto, cheio),
        'compactar: perda': pc(cheio) - pc(compacto),
        'pass^4 acima de pass^1 à quarta': 100 * (M.all(axis=1).mean() - M.mean() ** 4),
        'verificador: sucesso': pc(V),
        'verificador: custo a mais por resolvida': 100 * (dolares(V) / pc(V) / (dolares(cheio) / pc(cheio)) - 1),
        'roteador: corte': 100 * (1 - (rota[1] + 30 * P_IN) / dolares(V)),
        'roteador: perda': pc(V) - 100 * rota[0],
        'indevidas sem aprovação': sum(r['indevidas'] for r in livre),
        'indevidas com aprovação': indevidas,
        'aprovação: pontos a mais': pc(aprovado) - pc(livre),
    }


do_projeto = medir(T)
_rng_do_projeto, linhas = _rng, []
for semente in range(1, 21):
    _rng = lambda *partes: _rng_do_projeto(semente, *partes)
    linhas.append(medir(gerar_tarefas(semente=semente)))

for nome, valor in do_projeto.items():
    v = np.array([linha[nome] for linha in linhas])
    print(f'{nome}: projeto {valor:.1f}; média {v.mean():.1f}, de {v.min():.1f} a {v.max():.1f}; positivo em {(v > 1e-9).sum()}')
