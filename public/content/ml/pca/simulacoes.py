"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.cluster import KMeans
from sklearn.datasets import load_breast_cancer, make_blobs
from sklearn.decomposition import PCA
from sklearn.linear_model import LogisticRegression
from sklearn.manifold import TSNE
from sklearn.metrics import silhouette_score
from sklearn.model_selection import StratifiedKFold, cross_val_score
from sklearn.pipeline import make_pipeline
from sklearn.preprocessing import StandardScaler, scale

R = np.random.RandomState


def acuracia(X, y, *preparo, cv=5):
    return cross_val_score(make_pipeline(*preparo, LogisticRegression(max_iter=1000)), X, y, cv=cv).mean()


X = R(0).normal(size=(100, 3)) * [1, 1, 1e-6]
print(f'Número de condição: {np.linalg.cond(X):.1e} em X, {np.linalg.cond(X.T @ X):.1e} em XᵀX')

notas = []
for s in range(100):
    y = np.arange(600) % 2
    X = R(s).normal(size=(600, 3)) * [10, 5, 0.55] + np.outer(y, [0, 0, 1.65])
    notas.append([acuracia(X, y), acuracia(X, y, PCA(2)), acuracia(X, y, StandardScaler(), PCA(2))])
print('O sinal jogado fora: médias', np.mean(notas, axis=0).round(2), 'e piores', np.min(notas, axis=0).round(2))


def dentro_e_fora(X, y, cv=5):
    preparo = make_pipeline(StandardScaler(), PCA(10, svd_solver='full'))
    return acuracia(X, y, preparo, cv=cv), acuracia(preparo.fit_transform(X), y, cv=cv)


tumores = load_breast_cancer(return_X_y=True)
print('Vazamento nos tumores:', np.mean(
    [dentro_e_fora(*tumores, StratifiedKFold(5, shuffle=True, random_state=s)) for s in range(20)], axis=0).round(3))
print('Vazamento em ruído:', np.mean(
    [dentro_e_fora(R(s).normal(size=(60, 500)), np.arange(60) % 2) for s in range(200)], axis=0).round(3))

for desvios in ([3, 2, 1, 1, 1], [2, 1.9, 1, 1, 1]):
    giros = []
    for s in range(20):
        r = R(s)
        X = r.normal(size=(200, 5)) * desvios
        pc1 = PCA(1).fit(X).components_[0]
        giros += [abs(PCA(1).fit(X[r.randint(0, 200, 200)]).components_[0] @ pc1) for _ in range(50)]
    print('Giro mediano da PC1', desvios, np.degrees(np.arccos(np.median(giros))).round())

print('Três fatores em 60 sorteios: acertos da análise paralela, de Minka e de Minka com as colunas padronizadas')
for n, p, ruido in ((200, 20, 1.5), (200, 20, 3), (60, 40, 2)):
    nulos = [PCA().fit(scale(R(1000 + s).normal(size=(n, p)))).explained_variance_ for s in range(20)]
    acertos = []
    for s in range(60):
        r = R(s)
        X = r.normal(size=(n, 3)) @ r.normal(size=(3, p)) + ruido * r.normal(size=(n, p))
        paralela = np.argmax(PCA().fit(scale(X)).explained_variance_ < np.quantile(nulos, 0.95, axis=0))
        acertos.append([paralela == 3, *[PCA('mle').fit(Z).n_components_ == 3 for Z in (X, scale(X))]])
    print(n, p, ruido, np.sum(acertos, axis=0))

print('Distâncias: de A a B, de A a C e o espalhamento de cada grupo, sobre o de A')
X, y = make_blobs([100] * 3, centers=np.outer([0, 10, 100], np.eye(10)[0]), cluster_std=[1, 1, 8], random_state=0)
for Z in (X, PCA(2).fit_transform(X), *[TSNE(init='random', random_state=s).fit_transform(X) for s in range(3)]):
    centros = np.array([Z[y == g].mean(axis=0) for g in range(3)])
    raios = np.array([np.linalg.norm(Z[y == g] - centros[g], axis=1).mean() for g in range(3)])
    print(np.linalg.norm(centros[1:] - centros[0], axis=1).round(), (raios / raios[0]).round(1))

X = R(0).normal(size=(500, 20))
print('Silhueta em ruído: dados, t-SNE, PCA e duas colunas', [
    round(float(silhouette_score(Z, KMeans(4, n_init=10, random_state=0).fit_predict(Z))), 2)
    for Z in (X, TSNE(random_state=0).fit_transform(X), PCA(2).fit_transform(X), X[:, :2])])
