"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.datasets import load_breast_cancer, make_classification, make_moons
from sklearn.linear_model import LogisticRegression
from sklearn.model_selection import GridSearchCV, cross_val_predict, train_test_split
from sklearn.pipeline import make_pipeline
from sklearn.preprocessing import StandardScaler
from sklearn.svm import SVC, LinearSVC

SEMENTES = range(20)


def com_escala(modelo):
    return make_pipeline(StandardScaler(), modelo)


print('Acerto da SVM linear e da logística, e previsões iguais: média de 20 sorteios')
for nome, base in {
    'duas luas': lambda s: make_moons(2000, noise=0.3, random_state=s),
    'sintética': lambda s: make_classification(4000, n_features=20, n_informative=8, flip_y=0.05, random_state=s),
    'câncer de mama': lambda s: load_breast_cancer(return_X_y=True),
}.items():
    medidas = []
    for s in SEMENTES:
        Xa, Xt, ya, yt = train_test_split(*base(s), test_size=0.3, random_state=s)
        svm, logistica = (com_escala(m).fit(Xa, ya).predict(Xt) for m in (LinearSVC(dual=False), LogisticRegression()))
        medidas.append([np.mean(svm == yt), np.mean(logistica == yt), np.mean(svm == logistica)])
    print(nome, np.mean(medidas, axis=0).round(3))

acertos = []
for s in SEMENTES:
    Xa, Xt, ya, yt = train_test_split(*load_breast_cancer(return_X_y=True), test_size=0.3, random_state=s)
    busca = GridSearchCV(com_escala(LinearSVC(dual=False)), {'linearsvc__C': [0.001, 0.01, 0.1, 1, 10]}, cv=5)
    acertos.append(busca.fit(Xa, ya).score(Xt, yt))
print('câncer de mama, SVM com C escolhido por validação cruzada:', np.mean(acertos).round(3))


def erros(y, alarme):
    """Falhas não vistas, inspeções à toa e o custo delas."""
    perdidas, a_toa = np.sum((y == 1) & ~alarme), np.sum((y == 0) & alarme)
    return perdidas, a_toa, 100 * perdidas + 5 * a_toa


print('Máquinas, com a regra padrão, as classes balanceadas e o limiar pelo custo: média de 20 sorteios')
medidas, falhas = [], []
for s in SEMENTES:
    X, y = make_classification(3000, n_features=10, n_informative=5, weights=[0.95], flip_y=0.01, class_sep=0.8, random_state=s)
    Xa, Xt, ya, yt = train_test_split(X, y, test_size=0.3, stratify=y, random_state=s)
    fora = cross_val_predict(com_escala(SVC()), Xa, ya, cv=5, method='decision_function')
    limiar = min(np.arange(-2, 1, 0.01), key=lambda t: erros(ya, fora >= t)[2])
    escores = com_escala(SVC()).fit(Xa, ya).decision_function(Xt)
    balanceada = com_escala(SVC(class_weight='balanced')).fit(Xa, ya).predict(Xt) == 1
    medidas.append([erros(yt, alarme) for alarme in (escores >= 0, balanceada, escores >= limiar)])
    falhas.append(yt.sum())
medidas = np.array(medidas)
print(medidas.mean(axis=0).round(1), 'falhas no teste:', np.mean(falhas))
print('O limiar custa menos que balancear em', np.sum(medidas[:, 2, 2] < medidas[:, 1, 2]), 'de 20')
