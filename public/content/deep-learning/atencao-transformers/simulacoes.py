"""A etapa 7 do projeto, repetida com vinte sorteios dos pesos e dos dados. Imprime os números de dados.ts."""
import zlib

import numpy as np


def _rng(*partes):
    return np.random.RandomState(zlib.crc32('|'.join(map(str, partes)).encode()))


def ordenadas(n, T=8, d=16, semente=0):
    y = (np.arange(n) % 2).astype(float)
    valores = np.sort(_rng('ordem', n, T, d, semente).uniform(-1, 1, (n, T)), axis=1)
    valores[::2] = valores[::2, ::-1]
    angulos = valores[:, :, None] * np.arange(1, d // 2 + 1)
    return np.concatenate([np.sin(angulos), np.cos(angulos)], axis=2), y


ANGULOS = np.arange(8)[:, None] / 10000 ** (np.arange(0, 16, 2) / 16)
POSICOES = np.stack([np.sin(ANGULOS), np.cos(ANGULOS)], axis=2).reshape(8, 16)


def com_atencao(Z, Wq, Wk, Wv):
    pesos = np.exp(Z @ Wq @ (Z @ Wk).transpose(0, 2, 1) / 4)
    return (pesos / pesos.sum(axis=2, keepdims=True) @ Z @ Wv).mean(axis=1)


def acuracia(resumir, semente):
    (Xtr, ytr), (Xte, yte) = ordenadas(400, semente=2 * semente), ordenadas(400, semente=2 * semente + 1)
    Ftr, Fte = (np.column_stack([resumir(X), np.ones(400)]) for X in (Xtr, Xte))
    return np.mean((Fte @ np.linalg.lstsq(Ftr, 2 * ytr - 1, rcond=None)[0] > 0) == yte)


resultados = {'sem': [], 'com': [], 'semAtencao': []}
for semente in range(1, 21):
    W = _rng('features', semente).normal(0, 1 / 4, (3, 16, 16))
    resultados['sem'].append(acuracia(lambda X: com_atencao(X, *W), semente))
    resultados['com'].append(acuracia(lambda X: com_atencao(X + POSICOES, *W), semente))
    resultados['semAtencao'].append(acuracia(lambda X: (X + POSICOES).mean(axis=1), semente))

for nome, valores in resultados.items():
    print(nome, 'menor, mediana e maior:', np.percentile(valores, [0, 50, 100]).round(4))
print('a posição ajuda em', np.sum(np.greater(resultados['com'], resultados['sem'])), 'dos 20 sorteios')
