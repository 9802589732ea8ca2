"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from scipy import stats
from sklearn.ensemble import RandomForestClassifier
from sklearn.feature_selection import SelectKBest
from sklearn.linear_model import LogisticRegression
from sklearn.model_selection import (GroupKFold, KFold, LeaveOneOut, RepeatedKFold, ShuffleSplit, TimeSeriesSplit,
                                     cross_val_score)
from sklearn.neighbors import KNeighborsRegressor
from sklearn.pipeline import make_pipeline

R = np.random.RandomState


def gerar(semente, n, pesos=(1, 1, 0.5, 0.5, 0)):
    r = R(semente)
    X = r.normal(size=(n, len(pesos)))
    return X, (r.rand(n) < 1 / (1 + np.exp(-X @ pesos))).astype(int)


def notas(X, y, divisao):
    return np.array([LogisticRegression().fit(X[i], y[i]).score(X[j], y[j]) for i, j in divisao.split(X)])


FUTURO = gerar(10 ** 6, 20_000)


def verdadeira(X, y):
    return LogisticRegression().fit(X, y).score(*FUTURO)


print('Viés, desvio e correlação')
for n, divisoes in [(100, [ShuffleSplit(1, test_size=0.3, random_state=0), KFold(2), KFold(5), KFold(10), LeaveOneOut()]),
                    (1000, [KFold(2)])]:
    bases = [gerar(s, n) for s in range(150)]
    certas = np.array([verdadeira(*base) for base in bases])
    for divisao in divisoes:
        e = np.array([notas(*base, divisao).mean() for base in bases])
        print(n, str(divisao)[:18], np.round([np.mean(e - certas), e.std(), np.corrcoef(e, certas)[0, 1]], 3))

print('Erro padrão ingênuo, desvio real e cobertura')
for n in (100, 1000):
    bases = [gerar(s, n) for s in range(400)]
    certas = np.array([verdadeira(*base) for base in bases])
    for k in (5, 10):
        N = np.array([notas(*base, KFold(k)) for base in bases])
        ep = N.std(axis=1, ddof=1) / k ** 0.5
        cobre = abs(N.mean(axis=1) - certas) <= stats.t.ppf(0.975, k - 1) * ep
        print(n, k, np.round([ep.mean(), N.mean(axis=1).std(), cobre.mean()], 4))

print('Vazamentos: honesta e vazada, média de 10 sorteios')
casos, com_gap = [], []
for s in range(10):
    r, floresta = R(s), RandomForestClassifier(30, random_state=0)
    embaralhado = KFold(5, shuffle=True, random_state=0)
    X, y = r.normal(size=(100, 2000)), np.arange(100) % 2
    selecao = [cross_val_score(make_pipeline(SelectKBest(k=20), LogisticRegression()), X, y).mean(),
               cross_val_score(LogisticRegression(), SelectKBest(k=20).fit_transform(X, y), y).mean()]

    X, y = r.normal(size=(500, 10)), (np.arange(500) % 10 == 0).astype(int)
    copiar = lambda linhas: np.r_[linhas, np.repeat(linhas[y[linhas] == 1], 8)]
    todas = copiar(np.arange(500))
    oversampling = [cross_val_score(floresta, X, y, cv=[(copiar(i), j) for i, j in KFold(5).split(X)], scoring='roc_auc'),
                    cross_val_score(floresta, X[todas], y[todas], cv=embaralhado, scoring='roc_auc')]

    maquina = np.repeat(np.arange(40), 30)
    X = r.normal(size=(40, 5))[maquina] + r.normal(0, 0.3, (1200, 5))
    y = r.rand(1200) < r.beta(1, 2, 40)[maquina]
    entidade = [cross_val_score(floresta, X, y, cv=cv.split(X, y, grupos), scoring='roc_auc')
                for cv, grupos in ((GroupKFold(5), maquina), (embaralhado, None))]

    t, serie = np.arange(500)[:, None], r.normal(0, 0.1, 500).cumsum() + r.normal(0, 0.5, 500)
    tempo = [-cross_val_score(KNeighborsRegressor(10), t, serie, cv=cv, scoring='neg_mean_absolute_error')
             for cv in (TimeSeriesSplit(5), embaralhado)]
    com_gap.append(-cross_val_score(KNeighborsRegressor(10), t, serie, cv=TimeSeriesSplit(5, gap=20),
                                    scoring='neg_mean_absolute_error').mean())
    casos.append([selecao, *[np.mean(par, axis=1) for par in (oversampling, entidade, tempo)]])
print(dict(zip(['seleção', 'oversampling', 'entidade', 'tempo'], np.mean(casos, axis=0).round(3).tolist())))
print('tempo, com um gap de 20 passos:', np.mean(com_gap).round(3))

print('Dois modelos, cada um com uma feature: a diferença real e quanto o t comum e o corrigido a declaram')
for pesos in ((1, 1), (1.1, 0.9)):
    X, y = gerar(10 ** 6, 200_000, pesos)
    real, declarou = np.subtract(*np.mean((X > 0) == y[:, None], axis=0)), []
    for s in range(100):
        X, y = gerar(s, 300, pesos)
        d = np.subtract(*[notas(X[:, [c]], y, RepeatedKFold(n_splits=5, n_repeats=10, random_state=0)) for c in (0, 1)])
        declarou.append([abs(d.mean()) > 2.01 * np.sqrt(d.var(ddof=1) * fator) for fator in (1 / 50, 1 / 50 + 1 / 4)])
    print(round(real, 3), np.mean(declarou, axis=0))


def auc(y, escore):
    """A AUC de cada linha das duas matrizes."""
    postos, positivos = stats.rankdata(escore, axis=1), y.sum(axis=1)
    return ((postos * y).sum(axis=1) - positivos * (positivos + 1) / 2) / (positivos * (y.shape[1] - positivos))


CERTA = stats.norm.cdf(1.2 / 2 ** 0.5)
print(f'Bootstrap da AUC, que é {CERTA:.3f}: largura e cobertura')
for n in (100, 300, 1000):
    r, y, pontas = R(0), np.arange(n) % 5 == 0, []
    for _ in range(300):
        escore, i = r.normal(1.2 * y), r.randint(0, n, (500, n))
        pontas.append(np.percentile(auc(y[i], escore[i]), [2.5, 97.5]))
    de, ate = np.transpose(pontas)
    print(n, np.round([np.mean(ate - de), np.mean((de <= CERTA) & (CERTA <= ate))], 3))
