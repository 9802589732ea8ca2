"""As simulações que só o artigo cita: `python simulacoes.py` imprime os números dele."""

import numpy as np
from sklearn.ensemble import RandomForestClassifier
from sklearn.inspection import permutation_importance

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
    com_copia.append(RandomForestClassifier(random_state=0).fit(Xc[:1200], y[:1200]).feature_importances_[[0, -1]])
print(np.mean(medidas, axis=0).round(3))
print('O MDI de x1 e o de uma cópia quase igual:', np.mean(com_copia, axis=0).round(3))
