"""Os números de dados.ts, que o projeto guiado não imprime.

Roda depois do setup e da solução da última etapa do projeto.
"""
from sklearn.ensemble import HistGradientBoostingClassifier

SEMENTES = range(20)


def prob(X, modelo=MODELO):
    return modelo.predict_proba(X)[:, 1]


def logistica():
    return make_pipeline(StandardScaler(), LogisticRegression(max_iter=500))


def resumo(valores):
    return np.round([np.min(valores), np.mean(valores), np.max(valores)], 4).tolist()


def mundo(nome, semente, n=10000):
    """Os mundos do projeto com outra semente, um em que a renda cai 10% e um de campanha forte."""
    if nome != 'rotulo':
        mudanca = {'nenhum': {}, 'covariado': {'renda_media': 2.6, 'idade_media': 30},
                   'conceito': {'conceito': 1.0}, 'leve': {'renda_media': 3.6},
                   'campanha': {'renda_media': 1.8, 'idade_media': 25}}[nome]
        return clientes(n, (nome, semente), **mudanca)
    X, y = clientes(4 * n, (nome, semente))
    k = round(2 * y.mean() * n)
    linhas = np.concatenate([np.flatnonzero(y == 1)[:k], np.flatnonzero(y == 0)[:n - k]])
    linhas = _rng('ordem', semente).permutation(linhas)
    return X[linhas], y[linhas]


# Cada mundo com vinte sementes: o que o painel decide e quanto rende retreinar com 20.000 clientes dele
for nome in ['nenhum', 'covariado', 'rotulo', 'conceito', 'leve', 'campanha']:
    sem, com, apontadas, medidos = [], [], [], []
    for s in SEMENTES:
        X, y = mundo(nome, s)
        p, atraso = prob(X), proxy(y, (nome, s))
        sem.append(monitorar(X)[1])
        com.append(monitorar(X, atraso)[1])
        separa, pi = classificador_de_dominio(X), estimar_proporcao(p)
        apontadas.append(separa['mais_mudou'])
        retreinado = logistica().fit(*mundo(nome, ('retreino', s), 20000))
        medidos.append({
            'auc': auc(y, p), 'erro da estimada': auc_esperada(p) - auc(y, p), 'domínio': separa['auc'],
            'EM': pi, 'real': y.mean(), 'Brier': brier(y, p), 'Brier ajustado': brier(y, ajustar(p, pi)),
            'ganho do retreino': auc(y, prob(X, retreinado)) - auc(y, p),
            'Brier retreinado': brier(y, prob(X, retreinado)), 'taxa do proxy': atraso.mean(),
        })
    print(nome, *({v: lista.count(v) for v in set(lista)} for lista in (sem, com, apontadas)))
    print({medida: resumo([m[medida] for m in medidos]) for medida in medidos[0]})

# As mesmas colunas em outra combinação: o uso do limite passa a acompanhar a renda
medidos = []
for s in SEMENTES:
    X, _ = clientes(3000, ('combinacao', s))
    ordem = np.argsort(np.log(X[:, 0]) + _rng('ruido', s).normal(0, 0.25, 3000))
    X[ordem, 2] = np.sort(X[:, 2])
    juntos, origem = np.vstack([X_REF[:3000], X]), np.repeat([0, 1], 3000)
    teste = _rng('dominio', 3000).random(6000) < 0.5
    arvores = HistGradientBoostingClassifier(random_state=0).fit(juntos[~teste], origem[~teste])
    medidos.append([max(ks(X[:, j], X_REF[:, j]) for j in range(5)), classificador_de_dominio(X)['auc'],
                    auc(origem[teste], prob(juntos[teste], arvores))])
print('combinação (KS, logística, árvores):', [resumo(coluna) for coluna in zip(*medidos)])

# As cartas com muitos fluxos, para tirar o acaso dos 300 e dos 20 anos
for nome, detector in DETECTORES.items():
    r = _rng('muitos', nome)
    dias = np.mean([detector(r.normal(size=10000).tolist()) + 1 for _ in range(10000)])
    atrasos = [np.mean([detector(r.normal(tamanho, 1, 2000).tolist()) for _ in range(10000)]) for tamanho in (salto, 4)]
    print(nome, 'falsos por ano:', round(365 / dias, 2), 'atraso com o salto do projeto e com 4:', np.round(atrasos, 2))

# Os alarmes falsos em cinco anos, quando a média e o desvio saem de 60 dias
for nome, detector in DETECTORES.items():
    r, alarmes = _rng('est', nome), 0
    for _ in range(1000):
        base = r.normal(size=60)
        serie = ((r.normal(size=365 * 5) - base.mean()) / base.std(ddof=1)).tolist()
        while (i := detector(serie)) is not None:
            alarmes += 1
            serie = serie[i + 1:]
    print(nome, 'falsos por ano, com 60 dias de base:', round(alarmes / 5000, 2))

# Vinte carteiras novas: os dias dos dois alarmes
alarmes = []
for s in SEMENTES:
    lotes = [clientes(500, ('carteira', s, d), conceito=float(d >= 150)) for d in range(300)]
    SCORE_CART = prob(np.vstack([X for X, _ in lotes]))
    calote = np.concatenate([y for _, y in lotes])
    alarmes.append([dia_do_alarme(90, calote), dia_do_alarme(30, proxy(calote, ('carteira', s)))])
print('alarmes (calote, proxy):', [sorted(dias) for dias in zip(*alarmes)], 'vantagem:', resumo([a - b for a, b in alarmes]))
