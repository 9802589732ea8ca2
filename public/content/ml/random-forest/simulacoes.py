"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.datasets import make_classification, make_friedman1
from sklearn.ensemble import RandomForestClassifier, RandomForestRegressor
from sklearn.inspection import permutation_importance
from sklearn.model_selection import train_test_split
from sklearn.tree import DecisionTreeClassifier


def correlacao(previsoes):
    """A correlação média, ao longo do teste, entre duas árvores."""
    return np.corrcoef(previsoes)[np.triu_indices(len(previsoes), 1)].mean()


print('Erro no teste (%) conforme se somam árvores, no bagging e na floresta: média de 20 sorteios')
ARVORES = np.array([1, 2, 3, 5, 8, 12, 20, 30, 50, 80, 120, 200, 300])
curvas, arvores, sozinha = [], [], []
for s in range(20):
    X, y = make_classification(1500, n_features=20, n_informative=6, n_redundant=4, flip_y=0.05, random_state=s)
    Xa, Xt, ya, yt = train_test_split(X, y, test_size=0.4, random_state=s)
    sozinha.append(1 - DecisionTreeClassifier(random_state=s).fit(Xa, ya).score(Xt, yt))
    for m in (None, 'sqrt'):
        floresta = RandomForestClassifier(300, max_features=m, random_state=s).fit(Xa, ya)
        votos = np.array([arvore.predict(Xt) for arvore in floresta.estimators_])
        curvas.append([np.mean((votos[:n].mean(axis=0) > 0.5) != yt) for n in ARVORES])
        arvores.append([np.mean(votos == yt), correlacao(votos)])
curvas = 100 * np.reshape(curvas, (20, 2, -1))
print(np.c_[ARVORES, curvas.mean(axis=0).T].round(2), 'uma árvore completa:', round(100 * np.mean(sozinha), 1))
print('Acerto de cada árvore e correlação entre elas:', np.reshape(arvores, (20, 2, 2)).mean(axis=0).round(3))
print('A floresta perde, empata e ganha:', [int(np.sum(np.sign(curvas[:, 0, -1] - curvas[:, 1, -1]) == v)) for v in (-1, 0, 1)])

print('Conforme m: correlação, erro de uma árvore e erro da floresta, média de 20 sorteios')
for m in (1, 2, 3, 4, 6, 10):
    medidas = []
    for s in range(20):
        Xa, Xt, ya, yt = train_test_split(*make_friedman1(1200, noise=1, random_state=s), test_size=0.4, random_state=s)
        floresta = RandomForestRegressor(200, max_features=m, random_state=s).fit(Xa, ya)
        previsoes = np.array([arvore.predict(Xt) for arvore in floresta.estimators_])
        medidas.append([correlacao(previsoes), np.mean((previsoes - yt) ** 2), np.mean((previsoes.mean(axis=0) - yt) ** 2)])
    print(m, np.mean(medidas, axis=0).round(2))

print('Importâncias de x1 a x4, do ruído contínuo e do binário: MDI e permutação, média de 10 sorteios')
medidas, com_copia = [], []
for s in range(10):
    r = np.random.RandomState(s)
    X = np.c_[r.normal(size=(2000, 5)), r.randint(0, 2, 2000)]
    y = X[:, :4] @ [1, 1, 0.4, 3] + r.logistic(size=2000) > 0
    floresta = RandomForestClassifier(random_state=0).fit(X[:1200], y[:1200])
    queda = permutation_importance(floresta, X[1200:], y[1200:], random_state=0).importances_mean
    medidas.append([floresta.feature_importances_, queda])
    Xc = np.c_[X, X[:, 0] + 0.05 * r.normal(size=2000)]
    floresta = RandomForestClassifier(random_state=0).fit(Xc[:1200], y[:1200])
    queda = permutation_importance(floresta, Xc[1200:], y[1200:], random_state=0).importances_mean
    com_copia.append([floresta.feature_importances_[[0, -1]], queda[[0, -1]]])
print(np.mean(medidas, axis=0).round(3))
print('O MDI e a permutação de x1 e de uma cópia quase igual:', np.mean(com_copia, axis=0).round(3))
