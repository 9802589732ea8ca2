"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.cluster import DBSCAN, HDBSCAN, OPTICS
from sklearn.datasets import make_blobs, make_moons
from sklearn.metrics import adjusted_rand_score, silhouette_score

R = np.random.RandomState

print('A ordem: em 60 bases, o maior número de pontos que mudam de grupo em 50 embaralhamentos')
modelo = DBSCAN(eps=0.25, min_samples=10)
mudaram = np.zeros((60, 50), dtype=int)
for b in range(60):
    X, _ = make_blobs(600, centers=[[0, 0], [2.4, 0]], cluster_std=0.5, random_state=b)
    base = modelo.fit_predict(X)
    for s in range(50):
        i = R(s).permutation(600)
        rot = modelo.fit_predict(X[i])
        mudaram[b, s] = sum((rot == g).sum() - np.bincount(base[i][rot == g]).max() for g in range(rot.max() + 1))
print((mudaram.max(axis=1) > 0).sum(), 'bases com mudança; no máximo', mudaram.max(), 'pontos')

print('A ponte: tamanho dos grupos, ruído e ARI, sem contar os pontos da fila')
X, y = make_blobs(400, centers=[[0, 0], [5, 0]], cluster_std=0.4, random_state=0)
fila = np.arange(0, 5, 0.21)
for ms in (3, 4, 8):
    rot = DBSCAN(eps=0.25, min_samples=ms).fit_predict(np.r_[X, np.c_[fila, 0 * fila]])
    print(ms, np.bincount(rot[rot >= 0]), (rot == -1).sum(), round(adjusted_rand_score(y, rot[:400]), 2))

print('A silhueta sem o ruído: grupos, cobertura, silhueta e ARI')
X, y = make_moons(400, noise=0.07, random_state=0)
X, y = np.r_[X, R(0).uniform([-1.5, -1], [2.5, 1.5], (40, 2))], np.r_[y, [-1] * 40]
for eps in (0.05, 0.08, 0.12, 0.2, 0.4):
    rot = DBSCAN(eps=eps, min_samples=5).fit_predict(X)
    dentro = rot != -1
    silhueta = silhouette_score(X[dentro], rot[dentro]) if rot.max() > 0 else np.nan
    print(eps, rot.max() + 1, np.round([dentro.mean(), silhueta, adjusted_rand_score(y, rot)], 2))

print('Dois grupos densos e um ralo: grupos, perdidos do ralo, ARI e ARI com um rótulo para cada ponto de ruído')
X, y = make_blobs([300] * 3, centers=[[0, 0], [1.2, 0], [8, 8]], cluster_std=[0.15, 0.15, 1.5], random_state=0)
for modelo in (DBSCAN(eps=0.2, min_samples=10), DBSCAN(eps=0.8, min_samples=10), HDBSCAN(min_cluster_size=25),
               OPTICS(min_samples=25, min_cluster_size=100)):
    rot = modelo.fit_predict(X)
    sozinhos = np.where(rot == -1, 1000 + np.arange(900), rot)
    print(modelo, rot.max() + 1, (rot[y == 2] == -1).sum(),
          round(adjusted_rand_score(y, rot), 2), round(adjusted_rand_score(y, sozinhos), 2))
