"""O roteador contra a cascata em 20 outras sementes.

Roda depois do setup e da solução da última etapa do projeto guiado. A cascata vence no acerto em 17, no custo em
19 e nos dois em 16.
"""
_rng_do_projeto = _rng
vitorias = []
for semente in range(20):
    _rng = lambda *partes: _rng_do_projeto(semente, *partes)
    PED = gerar_pedidos()
    _U = {m: _rng(m).rand(20000) for m in _CORTE}
    _RUIDO_CONF = _rng('conf').randn(20000)
    meta = avaliar(lambda p: 'grande')[0] - 0.01
    rotas = [avaliar(lambda p: 'grande' if p['estimada'] > t / 20 else 'pequeno') for t in range(10)]
    rota = [r for r in rotas if r[0] >= meta][-1]
    acerto, gasto, _ = cascata(0.7)
    vitorias.append((acerto > rota[0], gasto < rota[1], acerto > rota[0] and gasto < rota[1]))
print(np.sum(vitorias, axis=0))
