"""As simulações que só o artigo cita. Continuam o projeto guiado: rode-as depois do setup e da solução da última etapa."""


def repetir(s):
    """As etapas 6 a 8 com outras transações, outros pesos iniciais e outros sorteios: as acurácias na validação."""
    X, y = dados_fraude(semente=s)
    Xt, yt, Xv, yv = X[:1600], y[:1600], X[1600:], y[1600:]
    ordem = np.argsort(yt[:, 0], kind='stable')

    def pequena(linhas=slice(None), **opcoes):
        m = Sequential(Linear(3, 16, s), ReLU(), Linear(16, 1, s))
        return treinar(m, Xt[linhas], yt[linhas], semente=s, **opcoes)

    redes = {
        'com zero_grad': pequena(),
        'sem zero_grad': pequena(zerar=False),
        'com shuffle': pequena(ordem, lr=0.3),
        'sem shuffle': pequena(ordem, lr=0.3, embaralhar=False),
        'com shuffle, taxa 0,1': pequena(ordem),
        'sem shuffle, taxa 0,1': pequena(ordem, embaralhar=False),
        'sem shuffle, sem ordenar': pequena(lr=0.3, embaralhar=False),
    }
    r = {nome: acc(m, Xv, yv) for nome, m in redes.items()}
    r['razão das perdas'] = (bce_com_logits(redes['sem zero_grad'](Xv), yv)[0]
                             / bce_com_logits(redes['com zero_grad'](Xv), yv)[0])
    r['fraudes a mais'] = np.mean(redes['sem shuffle'](Xv) > 0) - yv.mean()

    m = Sequential(Linear(3, 64, s), ReLU(), Dropout(0.5, s), Linear(64, 1, s))
    treinar(m, Xt, yt, semente=s)
    r['train'] = np.mean([acc(m, Xv, yv) for _ in range(20)])
    r['eval'] = acc(m.eval(), Xv, yv)
    return r


rodadas = [repetir(s) for s in range(1, 21)]
coluna = lambda nome: np.array([r[nome] for r in rodadas])

for certo, errado in [('com zero_grad', 'sem zero_grad'), ('com shuffle', 'sem shuffle'), ('eval', 'train'),
                      ('com shuffle, taxa 0,1', 'sem shuffle, taxa 0,1'), ('com shuffle', 'sem shuffle, sem ordenar')]:
    custo = 100 * (coluna(certo) - coluna(errado))
    print(f'{errado}: piora em {np.sum(custo > 0)}, média de {custo.mean():.2f} pontos, de {custo.min():.2f} a {custo.max():.2f}')
for nome in ['razão das perdas', 'fraudes a mais']:
    print(nome, np.sort(coluna(nome)).round(2), 'mediana', np.median(coluna(nome)).round(2))

for zerar in [True, False]:
    m = treinar(Sequential(Linear(3, 16), ReLU(), Linear(16, 1)), X_TR, Y_TR, zerar=zerar)
    print('zerar', zerar, 'logit típico', np.median(np.abs(m(X_VA))).round(1))
