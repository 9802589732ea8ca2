"""Os números de dados.ts, que o projeto guiado não imprime.

Roda depois do setup e da solução da última etapa do projeto.
"""


def sem(*nomes):
    return [f for f in FEATURES if f not in nomes]


def trocadas(p, q):
    return np.mean(negados(p) != negados(q))


print('pontos de AUC sem as duas rendas:', 100 * (AUC_TODAS - auc_no_teste(treinar(sem('renda', 'renda_declarada')))))
print('decisões trocadas sem as colunas legado:', trocadas(p_antes, p_v1))


def laco(exploracao, semente=None, com_pesos=True, esquecer=False, crise_continua=False):
    """O laço da etapa 6. Sem semente, os clientes e os sorteios são os do projeto.

    Com "esquecer", do 4º ciclo em diante o treino só vê os três ciclos anteriores. Com "crise_continua", os autônomos
    seguem sem pagar, e até lá só os sorteados são aprovados.
    """
    extra = () if semente is None else (semente,)
    X_hist, y_hist = clientes(20_000, 'antigo' if semente is None else ('antigo', semente))
    aut = autonomos(X_hist)
    y_hist[aut] = _rng('crise', *extra).rand(aut.sum()) < 0.75
    lotes = [(X_hist[:, :11], y_hist, np.ones(20_000))]
    explorados = calotes = 0
    calotes_de_autonomos = []
    for c in range(6):
        X_hist, y_hist, pesos = map(np.concatenate, zip(*(lotes[-3:] if esquecer and c >= 3 else lotes)))
        m = make_pipeline(StandardScaler(), LogisticRegression(max_iter=1000))
        m.fit(X_hist, y_hist, logisticregression__sample_weight=pesos)
        X, y = clientes(8000, ('ciclo', c, *extra))
        aut = autonomos(X)
        p = m.predict_proba(X[:, :11])[:, 1]
        explorado = (p >= 0.3) & (_rng('explora', c, *extra).rand(8000) < exploracao)
        aprovado = (p < 0.3) | explorado
        if crise_continua:
            y[aut] = _rng('crise', c, *extra).rand(aut.sum()) < 0.75
            aprovado &= ~aut | explorado | (c >= 3)
        explorados, calotes = explorados + explorado.sum(), calotes + y[explorado].sum()
        peso = 1 / exploracao if exploracao and com_pesos else 1.0
        lotes.append((X[aprovado, :11], y[aprovado], np.where(explorado[aprovado], peso, 1.0)))
        calotes_de_autonomos.append(y[aut & aprovado].sum())
    return {'autonomos': aprovado[aut].mean(), 'auc': auc(y, p), 'explorados': explorados, 'calotes': calotes,
            'bons autônomos recusados': (aut & ~aprovado & (y == 0)).sum(),
            'calotes de autônomos no 4º ciclo': calotes_de_autonomos[3]}


print('com 5%:', laco(0.05))
print('com 5%, sem os pesos:', laco(0.05, com_pesos=False))
print('esquecendo a crise:', laco(0.0, esquecer=True))
for exploracao in (0.0, 0.05):
    print('esquecendo uma crise que continua:', laco(exploracao, esquecer=True, crise_continua=True))


def repetir(semente):
    """As medidas principais do projeto, com outros clientes de treino e de teste."""
    (X, y), (Xt, yt) = clientes(20_000, ('treino', semente)), clientes(20_000, ('teste', semente))
    todas, enxuto, a1 = treinar(FEATURES, X, y), treinar(uteis, X, y), treinar(GERAIS, X, y)
    p, p_enxuto = prever(todas, Xt), prever(enxuto, Xt)
    quebrado = Xt.copy()
    quebrado[:, FEATURES.index('legado_1')] *= 50
    aut, aut_t = autonomos(X), autonomos(Xt)
    b = LogisticRegression(max_iter=1000).fit(entrada_b(a1, X[aut]), y[aut])
    com_a1, com_a2 = (b.predict_proba(entrada_b(a, Xt[aut_t]))[:, 1] for a in (a1, enxuto))
    sem_explorar, explorando, esquecendo = laco(0.0, semente), laco(0.05, semente), laco(0.0, semente, esquecer=True)
    return {
        'trocadas sem a declarada': trocadas(p, prever(treinar(sem('renda_declarada'), X, y), Xt)),
        'trocadas num retreino com outra amostra': trocadas(p, prever(MODELO, Xt)),
        'pontos que o enxuto ganha': 100 * (auc(yt, p_enxuto) - auc(yt, p)),
        'pontos perdidos na quebra': 100 * (auc(yt, p) - auc(yt, prever(todas, quebrado))),
        'pontos perdidos na cascata': 100 * (auc(yt[aut_t], com_a1) - auc(yt[aut_t], com_a2)),
        'autônomos aprovados sem exploração': sem_explorar['autonomos'],
        'autônomos aprovados com 5%': explorando['autonomos'],
        'autônomos aprovados com 5%, sem os pesos': laco(0.05, semente, com_pesos=False)['autonomos'],
        'pontos ganhos com 5%': 100 * (explorando['auc'] - sem_explorar['auc']),
        'autônomos aprovados esquecendo a crise': esquecendo['autonomos'],
        'pontos de esquecer sobre explorar': 100 * (esquecendo['auc'] - explorando['auc']),
    }


repeticoes = [repetir(semente) for semente in range(20)]
for medida in repeticoes[0]:
    print(f'{medida} (mínimo, mediana, máximo):', np.percentile([r[medida] for r in repeticoes], [0, 50, 100]).round(4))
