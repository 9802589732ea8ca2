"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

from time import perf_counter

import numpy as np
from sklearn.cluster import BisectingKMeans, KMeans, MiniBatchKMeans
from sklearn.datasets import load_digits, make_blobs, make_moons
from sklearn.decomposition import PCA
from sklearn.linear_model import LogisticRegression
from sklearn.metrics import adjusted_rand_score, silhouette_score
from sklearn.mixture import GaussianMixture
from sklearn.model_selection import StratifiedKFold, cross_val_score
from sklearn.pipeline import make_pipeline
from sklearn.preprocessing import scale

R = np.random.RandomState


def kmeans(X, k, n_init=10):
    return KMeans(k, n_init=n_init, random_state=0).fit(X)


def ari(y, X, k):
    return adjusted_rand_score(y, kmeans(X, k).labels_)


print('O início: inércia média e pior, sobre a menor conhecida, e a parte a menos de 0,5% dela')
X, _ = make_blobs(3000, centers=15, center_box=(-50, 50), random_state=0)
inercias = {(init, n): np.array([KMeans(15, init=init, n_init=n, random_state=s).fit(X).inertia_ for s in range(60)])
            for init in ('random', 'k-means++') for n in (1, 10)}
menor = min(map(min, inercias.values()))
for opcao, v in inercias.items():
    print(opcao, np.round([v.mean() / menor, v.max() / menor, np.mean(v < 1.005 * menor)], 2))

print('Formas: mediana em 20 sorteios do K-Means, da mistura e da mistura com 20 inícios')
for nome, gerar in {
    'bolas': lambda s: make_blobs(600, centers=[[0, 0], [6, 0], [3, 5]], random_state=s),
    'tamanhos': lambda s: make_blobs([1000, 20, 20], centers=[[0, 0], [5, 0], [0, 5]],
                                     cluster_std=[1.2, 0.3, 0.3], random_state=s),
    'luas': lambda s: make_moons(400, noise=0.06, random_state=s),
}.items():
    notas = []
    for s in range(20):
        X, y = gerar(s)
        k = len(set(y))
        modelos = [KMeans(k, n_init=10, random_state=s), GaussianMixture(k, random_state=s),
                   GaussianMixture(k, n_init=20, init_params='k-means++', random_state=s)]
        notas.append([adjusted_rand_score(y, m.fit_predict(X)) for m in modelos])
    print(nome, np.median(notas, axis=0).round(2))


def gap(X, ks):
    r = R(0)
    nulos = np.log([[kmeans(r.uniform(X.min(0), X.max(0), X.shape), k, 1).inertia_ for k in ks] for _ in range(10)])
    g = nulos.mean(0) - np.log([kmeans(X, k).inertia_ for k in ks])
    folga = nulos.std(0) * 1.1 ** 0.5
    return next((k for i, k in enumerate(ks[:-1]) if g[i] >= g[i + 1] - folga[i + 1]), ks[-1])


print('Quantos grupos: a resposta mais comum de cada critério em 10 sorteios')
ks = list(range(1, 11))
for nome, gerar in {
    'um distante': lambda s: make_blobs(400, centers=[[0, 0], [5, 0], [2, 4], [25, 25]], random_state=s)[0],
    'sobrepostos': lambda s: make_blobs(400, centers=[[0, 0], [2, 0], [0, 2], [2, 2]], random_state=s)[0],
    'oito': lambda s: make_blobs(400, centers=[[8 * i, 8 * j] for i in range(4) for j in (0, 1)], random_state=s)[0],
    'uniforme': lambda s: R(s).rand(400, 2),
    'normal': lambda s: R(s).normal(size=(400, 5)),
}.items():
    respostas, melhores = [], []
    for s in range(10):
        X = gerar(s)
        silhuetas = [silhouette_score(X, kmeans(X, k, 3).labels_) for k in ks[1:]]
        bics = [GaussianMixture(k, random_state=0).fit(X).bic(X) for k in ks]
        respostas.append([np.argmax(silhuetas) + 2, gap(X, ks), np.argmin(bics) + 1])
        melhores.append(max(silhuetas))
    estavel = [adjusted_rand_score(*[kmeans(X[R(2 * s + i).randint(0, 400, 400)], 4).predict(X) for i in (0, 1)])
               for s in range(20)]
    print(nome, [np.bincount(c).argmax() for c in np.transpose(respostas)],
          f'melhor silhueta {np.mean(melhores):.2f}, estabilidade com k = 4: {np.mean(estavel):.2f}')

print('Escala: sem padronizar, padronizado e só a idade')
r, y = R(0), np.arange(600) % 3
X = np.c_[r.normal(25 + 20 * y, 3.5), r.normal(5000, 2000, 600)]
print(np.round([ari(y, Z, 3) for Z in (X, scale(X), X[:, :1])], 3))

print('Faixas: o menor e o maior ARI da mistura com 100 inícios em 20 sorteios, sem padronizar e padronizado')
notas = []
for s in range(20):
    y = np.repeat([0, 1, 2], 120)
    X = np.c_[10 * R(s).rand(360), 1.5 * y + 0.6 * (R(100 + s).rand(360) - 0.5)]
    mistura = GaussianMixture(3, n_init=100, init_params='k-means++', random_state=s)
    notas.append([adjusted_rand_score(y, mistura.fit_predict(Z)) for Z in (X, scale(X))])
print(np.min(notas, axis=0).round(2), np.max(notas, axis=0).round(2))

print('Colunas de ruído: K-Means, PCA + K-Means e K-Means sem padronizar')
for ruido in (0, 4, 16, 64):
    notas = []
    for s in range(5):
        X, y = make_blobs(300, centers=3.3 * np.eye(4), random_state=s)
        cru = np.c_[X, R(100 + s).normal(size=(300, ruido))]
        X = scale(cru)
        notas.append([ari(y, X, 4), ari(y, PCA(4, svd_solver='full').fit_transform(X), 4), ari(y, cru, 4)])
    print(ruido, np.mean(notas, axis=0).round(2))

print('Muitos dados: inércia e tempo do MiniBatchKMeans e do BisectingKMeans, sobre os do KMeans')
razoes = []
for s in range(20):
    X, _ = make_blobs(100_000, centers=10, random_state=s)
    medidas = []
    for modelo in KMeans(10, random_state=s), MiniBatchKMeans(10, random_state=s), BisectingKMeans(10, random_state=s):
        inicio = perf_counter()
        medidas.append([modelo.fit(X).inertia_, perf_counter() - inicio])
    razoes.append(np.divide(medidas[1:], medidas[0]))
print(np.median(razoes, axis=0).round(2))

print('Dígitos: acerto da regressão logística sem o K-Means e com as distâncias a 200 centroides')
X, y = load_digits(return_X_y=True)
for modelo in LogisticRegression(max_iter=3000), make_pipeline(KMeans(200, random_state=0), LogisticRegression(max_iter=3000)):
    print(np.mean([cross_val_score(modelo, X / 16, y, cv=StratifiedKFold(5, shuffle=True, random_state=s)).mean()
                   for s in range(5)]).round(3))
