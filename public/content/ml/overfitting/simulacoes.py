"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.datasets import make_classification
from sklearn.ensemble import RandomForestClassifier
from sklearn.model_selection import cross_validate
from sklearn.tree import DecisionTreeClassifier

R = np.random.RandomState

print('Por grau: viés², variância, soma, teste (média e mediana) e treino')
grade = np.linspace(0, 1, 200)
f = np.sin(2 * np.pi * grade)
for grau in (1, 3, 5, 7, 9, 12):
    r, previsoes, treino = R(0), [], []
    for _ in range(500):
        x = r.rand(40)
        y = np.sin(2 * np.pi * x) + r.normal(0, 0.3, 40)
        p = np.polynomial.Polynomial.fit(x, y, grau)
        previsoes.append(p(grade))
        treino.append(np.mean((p(x) - y) ** 2))
    P = np.array(previsoes)
    vies2, variancia = np.mean((P.mean(0) - f) ** 2), P.var(0).mean()
    teste = np.mean((P - f - r.normal(0, 0.3, P.shape)) ** 2, axis=1)
    print(grau, *np.round([vies2, variancia, vies2 + variancia + 0.09, teste.mean(), np.median(teste), np.mean(treino)], 3))

print('Otimismo')
for d in (5, 20, 50, 90):
    r = R(0)
    X, (y, novo) = r.normal(size=(100, d)), r.normal(size=(2, 100, 2000))
    ajuste = X @ np.linalg.lstsq(X, y, rcond=None)[0]
    print(d, round(np.mean((novo - ajuste) ** 2) - np.mean((y - ajuste) ** 2), 2))

print('Treino e validação, média de 5 sorteios')
bases = [make_classification(1500, n_features=10, n_informative=4, flip_y=0.3, random_state=s) for s in range(5)]
for modelo in [*[RandomForestClassifier(min_samples_leaf=n, random_state=0) for n in (1, 20, 50)],
               *[DecisionTreeClassifier(max_depth=p, random_state=0) for p in (None, 4)]]:
    notas = [cross_validate(modelo, X, y, return_train_score=True) for X, y in bases]
    print(modelo, *[np.mean([n[parte] for n in notas]).round(3) for parte in ('train_score', 'test_score')])

print('Dupla descida: sem penalidade e com Ridge')
for p in (5, 10, 20, 30, 36, 40, 44, 50, 60, 80, 120, 200, 400, 800):
    erros = []
    for s in range(40):
        r = R(s)
        X = r.normal(size=(1040, 20))
        y = X.sum(axis=1) / 20 ** 0.5 + r.normal(0, 0.3, 1040)
        F = np.maximum(0, X @ r.normal(size=(20, p))) / (20 * p) ** 0.5
        A, b = F[:40], y[:40]
        pesos = [np.linalg.pinv(A) @ b, A.T @ np.linalg.solve(A @ A.T + 0.1 * np.eye(40), b)]
        erros.append([np.mean((F[40:] @ w - y[40:]) ** 2) for w in pesos])
    print(p, *np.mean(erros, axis=0).round(2))
erros = []
for s in range(40):
    r = R(s)
    X = r.normal(size=(1040, 20))
    y = X.sum(axis=1) / 20 ** 0.5 + r.normal(0, 0.3, 1040)
    erros.append(np.mean((X[40:] @ np.linalg.pinv(X[:40]) @ y[:40] - y[40:]) ** 2))
print('regressão linear nas 20 colunas', np.mean(erros).round(2))
