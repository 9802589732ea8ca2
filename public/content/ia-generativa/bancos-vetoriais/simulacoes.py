"""O projeto refeito com vinte sementes, e a quantização binária em mais dimensões."""
import numpy as np


def gerar(semente, n=20000, d=64, grupos=150):
    r = np.random.RandomState(semente)
    centros = r.normal(size=(grupos, d))
    unitarios = lambda V: (V / np.linalg.norm(V, axis=1, keepdims=True)).astype(np.float32)
    X = unitarios(centros[r.randint(grupos, size=n)] + r.normal(0, 1.35, (n, d)))
    r.rand(n), r.randint(50, size=n)  # os clientes, que aqui não entram
    Q = unitarios(centros[r.randint(grupos, size=200)] + r.normal(0, 1.35, (200, d)))
    return X, Q


def melhores(S, k):
    return np.argpartition(-S, k, axis=1)[:, :k]


def recall(vistos, verdade):
    return np.take_along_axis(vistos, verdade, axis=1).mean()


def ivf(X, Q, verdade):
    C = X[np.random.RandomState(0).choice(len(X), 100, replace=False)]
    for _ in range(10):
        grupo = (X @ C.T).argmax(axis=1)
        for j in np.unique(grupo):
            media = X[grupo == j].mean(axis=0)
            C[j] = media / np.linalg.norm(media)
    posicao = np.argsort(np.argsort(-Q @ C.T, axis=1), axis=1)[:, (X @ C.T).argmax(axis=1)]
    return [recall(posicao < nprobe, verdade) for nprobe in (1, 5, 10)]


def lsh(X, Q, verdade):
    r = np.random.RandomState(1)
    vistos = np.zeros((len(Q), len(X)), dtype=bool)
    for _ in range(16):
        H = r.normal(size=(X.shape[1], 8)).astype(np.float32)
        cq, cx = (np.packbits(V @ H > 0, axis=1) for V in (Q, X))
        vistos |= cq == cx.T
    return recall(vistos, verdade)


def binario(X, Q, verdade):
    primeiros = melhores(np.sign(Q) @ np.sign(X).T, 100)
    return (verdade[:, :, None] == primeiros[:, None, :]).any(axis=2).mean()


linhas = []
for semente in range(20):
    X, Q = gerar(semente)
    verdade = melhores(Q @ X.T, 10)
    linhas.append([*ivf(X, Q, verdade), lsh(X, Q, verdade), binario(X, Q, verdade)])
print('IVF com nprobe 1, 5 e 10; LSH 16 × 8; binário com reordenação')
print('mínimo:', np.min(linhas, axis=0).round(3), 'máximo:', np.max(linhas, axis=0).round(3))

for grupos in (150, 15):
    X, Q = gerar(0, d=768, grupos=grupos)
    print(f'binário com reordenação, d = 768, {grupos} assuntos:', binario(X, Q, melhores(Q @ X.T, 10)))

X, Q = gerar(0, grupos=20000)
print('IVF quase sem grupos nos dados:', ivf(X, Q, melhores(Q @ X.T, 10)))
